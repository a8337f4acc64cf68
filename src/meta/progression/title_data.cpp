#include "meta/progression/title_data.h"

#include <algorithm>

namespace QDZ {

QDZProgressionTitleData::QDZProgressionTitleData(std::vector<QDZTitleData> argTitles) : titles(std::move(argTitles)) {
    for (std::size_t i = 0; i < titles.size(); ++i) {
        byLevel[titles[i].levelEarned] = i;
        byId.emplace(titles[i].titleId, i);
    }
}

const QDZTitleData* QDZProgressionTitleData::GetTitleForLevel(std::uint32_t argLevel) const {
    const auto found = byLevel.find(argLevel);
    return found == byLevel.end() ? nullptr : &titles[found->second];
}

const QDZTitleData* QDZProgressionTitleData::GetTitleForIDOrDefault(int argId) const {
    if (titles.empty()) return nullptr;
    const auto found = byId.find(argId);
    return &titles[found == byId.end() ? 0 : found->second];
}

std::vector<const QDZTitleData*> QDZProgressionTitleData::GetTitlesAvailableForLevel(std::uint32_t argLevel) const {
    std::vector<const QDZTitleData*> available;
    for (const auto& [level, place] : byLevel) {
        if (level <= argLevel) available.push_back(&titles[place]);
    }
    return available;
}

const QDZTitleData* QDZProgressionTitleData::GetNewestTitleForLevel(std::uint32_t argLevel) const {
    if (byLevel.empty()) return nullptr;
    if (argLevel <= byLevel.rbegin()->first) {
        const auto next = byLevel.upper_bound(argLevel);
        if (next == byLevel.begin() || std::prev(next)->first == 0) return nullptr;
        return &titles[std::prev(next)->second];
    }
    const QDZTitleData* newest = nullptr;
    std::uint32_t most = 0;
    for (const QDZTitleData& title : titles) {
        const std::uint32_t times = GetLevelForTitle(title.titleId, argLevel);
        if (times < most) continue;
        most = times;
        newest = &title;
    }
    return newest;
}

std::uint32_t QDZProgressionTitleData::GetLevelForTitle(int argId, std::uint32_t argPlayerLevel) const {
    if (titles.empty()) return 1;
    const std::uint32_t round = titles.back().levelEarned;
    if (round == 0 || argPlayerLevel <= round) return 1;
    return argPlayerLevel / round + (argPlayerLevel % round >= GetTitleForIDOrDefault(argId)->levelEarned ? 1 : 0);
}

void QDZProgressionTitleData::Read(ConfigReader& argFile) {
    std::vector<QDZTitleData> read;
    argFile.ForEach("titles", [&](ConfigReader& argTitle) {
        QDZTitleData title;
        int level = 0;
        std::string name, female;
        argTitle.Read("id", title.titleId);
        argTitle.Read("level", level);
        argTitle.Read("name", name);
        argTitle.Read("female", female);
        title.levelEarned = static_cast<std::uint32_t>(std::max(level, 0));
        title.maleTitleId = LocString::FromName(name);
        title.femaleTitleId = female.empty() ? title.maleTitleId : LocString::FromName(female);
        if (!title.maleTitleId.IsValid() || !title.femaleTitleId.IsValid())
            argTitle.Refuse("name", "this or the female title is not a known text");
        if (level < 1 || (!read.empty() && title.levelEarned <= read.back().levelEarned)) {
            argTitle.Refuse("level", "must be at least 1, and higher than for the previous title");
        }
        if (std::ranges::count(read, title.titleId, &QDZTitleData::titleId) > 0)
            argTitle.Refuse("id", "must be unique");
        read.push_back(title);
    });
    if (read.empty()) argFile.Refuse("titles", "at least one is needed");
    *this = QDZProgressionTitleData(std::move(read));
}

}  // namespace QDZ

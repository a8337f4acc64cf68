#pragma once

#include "foundation/config_reader.h"
#include "localization/loc_string.h"

#include <cstdint>
#include <map>
#include <vector>

namespace QDZ {

// A title that the player earns at a level. Most titles are the same for all genders.
struct QDZTitleData {
    int titleId = 0;
    std::uint32_t levelEarned = 1;
    LocString maleTitleId, femaleTitleId;
};

// All titles, by increasing level. After the last one, they repeat from the first.
class QDZProgressionTitleData {
public:
    QDZProgressionTitleData() = default;
    explicit QDZProgressionTitleData(std::vector<QDZTitleData> argTitles);

    const std::vector<QDZTitleData>& GetAllTitles() const { return titles; }
    const QDZTitleData* GetTitleForLevel(std::uint32_t argLevel) const;  // first earned at this level, or null
    const QDZTitleData* GetTitleForIDOrDefault(int argId) const;  // by default the first; null if there are no titles
    std::vector<const QDZTitleData*> GetTitlesAvailableForLevel(std::uint32_t argLevel) const;
    const QDZTitleData* GetNewestTitleForLevel(std::uint32_t argLevel) const;  // null below the first title's level
    // Returns how often the player has earned a title, since titles repeat. At least 1.
    std::uint32_t GetLevelForTitle(int argId, std::uint32_t argPlayerLevel) const;

    void Read(ConfigReader& argFile);

private:
    std::vector<QDZTitleData> titles;
    std::map<std::uint32_t, std::size_t> byLevel;  // indices in the list
    std::map<int, std::size_t> byId;
};

}  // namespace QDZ

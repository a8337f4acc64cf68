#pragma once

#include "foundation/config_reader.h"
#include "localization/loc_string.h"

#include <cstdint>
#include <map>
#include <vector>

namespace QDZ {

// A name that a player may carry from a level on. Most are the same for everybody.
struct QDZTitleData {
    int titleId = 0;
    std::uint32_t levelEarned = 1;
    LocString maleTitleId, femaleTitleId;
};

// All titles by rising level. Past the last one they come round again, from the first.
class QDZProgressionTitleData {
public:
    QDZProgressionTitleData() = default;
    explicit QDZProgressionTitleData(std::vector<QDZTitleData> argTitles);

    const std::vector<QDZTitleData>& GetAllTitles() const { return titles; }
    const QDZTitleData* GetTitleForLevel(std::uint32_t argLevel) const;  // earned at just this one, or null
    const QDZTitleData* GetTitleForIDOrDefault(int argId) const;         // else the first; null without any
    std::vector<const QDZTitleData*> GetTitlesAvailableForLevel(std::uint32_t argLevel) const;
    const QDZTitleData* GetNewestTitleForLevel(std::uint32_t argLevel) const;  // null below the first one
    // Which time round it is for a title: 1 at first.
    std::uint32_t GetLevelForTitle(int argId, std::uint32_t argPlayerLevel) const;

    void Read(ConfigReader& argFile);

private:
    std::vector<QDZTitleData> titles;
    std::map<std::uint32_t, std::size_t> byLevel;  // places in the list
    std::map<int, std::size_t> byId;
};

}  // namespace QDZ

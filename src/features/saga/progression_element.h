#pragma once

#include "platform/text/label.h"
#include "screens/progression/progression_elements.h"
#include "ui/horizontal_fill.h"

namespace QDZ {

// Shows the player's level and experience below the map.
class QDZSagaMapProgressionElement : public Component {
public:
    struct Parts {
        Ref<Label> textCurrentTitle, barLvlLabel, barXPLabel;
        Ref<KRTHorizontalFill> sliderXP;
    };

    explicit QDZSagaMapProgressionElement(const Parts& argParts) : parts(argParts) {}

    void Show(const QDZIProgressionElementsDataSource& argSource);

private:
    Parts parts;
};

// The player's progress. Without a progression manager, an anonymous player at level 1.
class QDZSagaMapProgressionElementsDataSource : public QDZIProgressionElementsDataSource {
public:
    std::string GetCurrentTitle() const override;
    std::uint32_t GetXpSinceLevel() const override;
    std::uint32_t GetXpToNextLevel() const override;
    std::uint32_t GetCurrentLevel() const override;
    std::uint32_t GetXpForLevel(std::uint32_t argPlayerLevel) const override;
    bool IsTitlePopupVisible() const override { return false; }
    bool CanTitleBeChanged() const override { return false; }
    void SetTitlePopupVisible(bool) override {}
    void SetTitlesScrollPercent(float) override {}
    float GetTitlesScrollPercent() const override { return 0.0f; }
};

}  // namespace QDZ

#pragma once

#include "meta/progression/progression_manager.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"
#include "ui/scroll_list.h"
#include "ui/toggle_group.h"

#include <cstdint>
#include <string>
#include <vector>

namespace QDZ {

// A title that the player can choose, or the next one to be unlocked.
class QDZTitleScrollListCell : public KRTScrollListCell {
public:
    enum class TitleState { Unlocked, Selected, Locked };
    struct CellViewData {
        TitleState cellStatus = TitleState::Unlocked;
        std::string titleName = {};
        std::string lvlUnlock = {};  // only for locked titles
        const QDZTitleData* source = nullptr;
        bool isNew = false;
    };
    struct Parts {
        Ref<Label> name, level;
        Ref<Node> selectedBackground, checkMark, newBadge;
        Ref<Button> button;
    };
    explicit QDZTitleScrollListCell(const Parts& argParts) : parts(argParts) {}

    void Show(const CellViewData& argData);
    void SetOnTapped(Callback<void(int)> argOnTapped) { onTapped = std::move(argOnTapped); }  // called with its index

    const Parts parts;

protected:
    void Wake() override;

private:
    Callback<void(int)> onTapped;
};

// The list in which players choose one of their titles. It also shows the next title, with a masked name. Its node must
// cover the space that is available on the screen.
class QDZTitleScrollList : public Component, public KRTIScrollListSource {
public:
    static constexpr int NUM_LOCKED_TITLES_TO_DISPLAY = 1;

    struct Parts {
        Ref<KRTScrollList> list;
        Template<QDZTitleScrollListCell> cell;
        float cellHeight = 0.0f;
        Ref<RectNode> elementToResize;
        float minimumHeight = 0.0f;
        int maxItemsBeforeScrolling = 7;
        float nextItemTeasePercentage = 0.5f;  // visible part of the next item, which shows that there are more
        Ref<RectNode> genderTabArea;           // above the list
        Ref<KRTToggleGroup> genderToggles;
    };
    explicit QDZTitleScrollList(const Parts& argParts) : parts(argParts) {}

    // Loads the titles for argLevel. argScrollPercent is a fraction of the whole height; if it is below 0, the list
    // scrolls to the selected title.
    void Load(std::uint32_t argLevel, float argScrollPercent);
    void Stop() { parts.list->StopMovement(); }
    bool IsScrolling() const { return parts.list->IsScrolling(); }
    void SetGenderSelectionAvailable(bool argIsAvailable);

    Callback<void(const QDZTitleData&)> titleSelected;
    Callback<void(KRTGender)> genderSelected;
    Callback<void(float)> scrollPercentChanged;

    int GetNumberOfCells(KRTScrollList&) override { return static_cast<int>(listData.size()); }
    float GetCellViewSize(KRTScrollList&, int) override { return parts.cellHeight; }
    Ref<KRTScrollListCell> GetCellView(KRTScrollList& argList, int argDataIndex, int argCellIndex) override;

    const Parts parts;

protected:
    void Wake() override;
    void RectChanged() override { FitHeight(); }

private:
    using Data = QDZTitleScrollListCell::CellViewData;

    void BuildData(std::uint32_t argLevel);
    void FitHeight();
    float TotalHeight() const { return parts.cellHeight * static_cast<float>(listData.size()); }
    float PositionOfSelected() const;
    void HandleTapped(int argDataIndex);
    void HandleGender(int argOption);

    std::vector<Data> listData;
};

}  // namespace QDZ

#include "screens/progression/title_scroll_list.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

#include <algorithm>

namespace QDZ {

namespace {

using State = QDZTitleScrollListCell::TitleState;

// Masks a title, so that only the number of its words and their lengths are visible.
std::string Mask(std::string_view argText) {
    const std::string mask = LocStringExtentions::Get(LocKey::QDZ_PROGRESSION_LOCKED_TITLE_CHAR);
    std::string masked;
    for (const char letter : argText) {
        const bool isContinuationByte = (static_cast<unsigned char>(letter) & 0xC0u) == 0x80u;  // of UTF-8
        if (letter == ' ')
            masked += letter;
        else if (!isContinuationByte)
            masked += mask;
    }
    return masked;
}

}  // namespace

// --- One title ---

void QDZTitleScrollListCell::Wake() {
    Listen(parts.button->onClick, [this] { onTapped(DataIndex()); });
}

void QDZTitleScrollListCell::Show(const CellViewData& argData) {
    const bool isSelected = argData.cellStatus == TitleState::Selected;
    const bool isLocked = argData.cellStatus == TitleState::Locked;
    parts.name->SetText(argData.titleName);
    parts.name->SetColor(isSelected ? kit::kIvory : isLocked ? kit::kDisabledInk : kit::kInk);
    parts.level->SetText(argData.lvlUnlock);
    parts.level->GetNode().SetActive(isLocked);
    parts.selectedBackground->SetActive(isSelected);
    parts.checkMark->SetActive(isSelected);
    parts.newBadge->SetActive(argData.isNew);
    parts.button->SetInteractable(!isLocked);
}

// --- The list ---

void QDZTitleScrollList::Wake() {
    parts.list->SetSource(this);
    Listen(parts.list->onChanged,
           [this](Vec2) { scrollPercentChanged(parts.list->ScrollPosition() / std::max(TotalHeight(), 1.0f)); });
}

void QDZTitleScrollList::Load(std::uint32_t argLevel, float argScrollPercent) {
    BuildData(argLevel);
    FitHeight();
    const int gender = QDZProgressionManager::instance->ShownTitleGender() == KRTGender::Male ? 1 : 0;
    if (parts.genderToggles->IsInitialized()) {
        parts.genderToggles->SetToggleActive(gender);
    } else {
        parts.genderToggles->Populate({LocStringExtentions::Get(LocKey::QDZ_PROGRESSION_FEMALE),
                                       LocStringExtentions::Get(LocKey::QDZ_PROGRESSION_MALE)},
                                      gender);
        parts.genderToggles->onSelectionChanged = {this, &QDZTitleScrollList::HandleGender};
    }
    const float position = argScrollPercent < 0.0f ? PositionOfSelected() : argScrollPercent * TotalHeight();
    parts.list->Reload(std::clamp(position, 0.0f, std::max(TotalHeight() - parts.list->VisibleSize(), 0.0f)));
}

void QDZTitleScrollList::BuildData(std::uint32_t argLevel) {
    const QDZProgressionManager& progression = *QDZProgressionManager::instance;
    const QDZTitleData* selected = progression.Titles().GetTitleForIDOrDefault(progression.TitleId());
    listData.clear();
    int locked = 0;
    for (const QDZTitleData& title : progression.Titles().GetAllTitles()) {
        const bool isLocked = title.levelEarned > argLevel;
        if (isLocked && ++locked > NUM_LOCKED_TITLES_TO_DISPLAY) break;
        const std::string name = progression.GetPlayerTitleForData(title);
        listData.push_back(isLocked ? Data{.cellStatus = State::Locked,
                                           .titleName = Mask(name),
                                           .lvlUnlock = LocStringExtentions::Format(LocKey::QDZ_PROGRESSION_BAR_LEVEL,
                                                                                    title.levelEarned),
                                           .source = &title}
                                    : Data{.cellStatus = &title == selected ? State::Selected : State::Unlocked,
                                           .titleName = name,
                                           .source = &title,
                                           .isNew = progression.IsTitleNew(title.titleId)});
    }
}

void QDZTitleScrollList::FitHeight() {
    constexpr float kMargin = 64.0f;  // below the sheet
    const auto maxRows = static_cast<float>(parts.maxItemsBeforeScrolling) + parts.nextItemTeasePercentage;
    const bool scrolls = static_cast<int>(listData.size()) > parts.maxItemsBeforeScrolling;
    const float rows = scrolls ? parts.cellHeight * maxRows : TotalHeight();
    const float tabs = parts.genderTabArea->IsActiveSelf() ? parts.genderTabArea->Size().y : 0.0f;
    const float room = GetRect().Size().y + parts.elementToResize->AnchoredPosition().y - kMargin;
    parts.elementToResize->SetSize(Axis::Vertical, std::min(parts.minimumHeight + tabs + rows, room));
}

float QDZTitleScrollList::PositionOfSelected() const {
    const auto selected = std::ranges::find(listData, State::Selected, &Data::cellStatus);
    if (selected == listData.end()) return 0.0f;
    const auto above = static_cast<int>(selected - listData.begin()) - parts.maxItemsBeforeScrolling / 2;
    return static_cast<float>(std::max(above, 0)) * parts.cellHeight;
}

void QDZTitleScrollList::SetGenderSelectionAvailable(bool argIsAvailable) {
    parts.genderTabArea->SetActive(argIsAvailable);
    RectNode& list = parts.list->GetRect();
    list.SetOffsetMax({list.OffsetMax().x, argIsAvailable ? -parts.genderTabArea->Size().y : 0.0f});
}

Ref<KRTScrollListCell> QDZTitleScrollList::GetCellView(KRTScrollList& argList, int argDataIndex, int) {
    const Ref<QDZTitleScrollListCell> cell = argList.TakeCell(parts.cell);
    cell->SetOnTapped({this, &QDZTitleScrollList::HandleTapped});
    cell->Show(listData[static_cast<std::size_t>(argDataIndex)]);
    return cell;
}

void QDZTitleScrollList::HandleTapped(int argDataIndex) {
    for (Data& data : listData) {
        if (data.cellStatus == State::Selected) data.cellStatus = State::Unlocked;
    }
    Data& tapped = listData[static_cast<std::size_t>(argDataIndex)];
    tapped.cellStatus = State::Selected;
    tapped.isNew = false;
    parts.list->RefreshActiveCells();
    titleSelected(*tapped.source);
}

void QDZTitleScrollList::HandleGender(int argOption) {
    if (!parts.genderTabArea->IsActiveSelf()) return;
    genderSelected(argOption == 0 ? KRTGender::Female : KRTGender::Male);
    for (Data& data : listData) {
        if (data.cellStatus != State::Locked)
            data.titleName = QDZProgressionManager::instance->GetPlayerTitleForData(*data.source);
    }
    parts.list->RefreshActiveCells();
}

}  // namespace QDZ

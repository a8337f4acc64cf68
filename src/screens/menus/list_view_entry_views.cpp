#include "screens/menus/list_view_entry_views.h"

#include "audio/feature_audio_manager.h"
#include "foundation/logger.h"
#include "localization/localization.h"
#include "screens/menus/list_view_elements.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr float kOptionMargins = 48.0f;  // sum of the margins at both sides of an option's text

void PlaySettingChanged() {
    if (QDZAudioManager* audio = QDZAudioManager::qdzInstance.Get())
        audio->QdzAudioHooks().defaultSettingChangedSound.Play();
}

}  // namespace

const std::type_info& QDZListViewEntryModelHeader::ViewType() const {
    return typeid(QDZListViewEntryViewHeader);
}
const std::type_info& QDZListViewEntryModelLink::ViewType() const {
    return typeid(QDZListViewEntryViewLink);
}
const std::type_info& QDZListViewEntryModelStat::ViewType() const {
    return typeid(QDZListViewEntryViewStat);
}
const std::type_info& QDZListViewEntryModelToggle::ViewType() const {
    return typeid(QDZListViewEntryViewToggle);
}
const std::type_info& QDZListViewEntryModelToggleGroup::ViewType() const {
    return typeid(QDZListViewEntryViewToggleGroup);
}
const std::type_info& KRTListViewEntryModelSpacer::ViewType() const {
    return typeid(QDZListViewEntryViewSpacer);
}

// --- Rows with a name ---

void QDZListViewSettingRow::Show(const QDZListViewEntryModelSettingBase& argModel) const {
    parts.nameLabel->SetText(argModel.name);
    if (parts.descriptionLabel) {
        parts.descriptionLabel->SetText(argModel.description);
        parts.descriptionLabel->GetNode().SetActive(!argModel.description.empty());
    } else if (!argModel.description.empty()) {
        KRTLogger::LogErrorFormat("No description label has been assigned for the {0} prefab",
                                  parts.nameLabel->GetNode().Name());
    }
    if (parts.button) parts.button->SetInteractable(argModel.Interactable() && !argModel.IsUnavailable());
}

void QDZListViewSettingRow::AddBadge(const Template<KRTBadge>& argBadge, int argCount) const {
    const Ref<KRTBadge> badge = KRTBadge::Attach(argBadge, &parts.nameLabel->GetNode());
    if (!badge) return;
    badge->SetContent(std::to_string(argCount));
    badge->SetPosition(KRTBadge::Location::MiddleLeft, Pin::Left, {parts.nameLabel->TextBounds().width + 28.0f, 0.0f});
}

void QDZListViewSettingRow::RemoveBadge() const {
    KRTBadge::Remove(&parts.nameLabel->GetNode());
}

// --- Link and statistic ---

void QDZListViewEntryViewLink::Show(QDZListViewEntryModelLink& argModel) {
    QDZListViewEntryViewSettingBase::Show(argModel);
    if (arrow) arrow->SetActive(!argModel.IsUnavailable());
    if (!icon) return;
    icon->SetSprite(argModel.icon.sprite);
    icon->GetNode().SetActive(argModel.icon.sprite != nullptr);
}

void QDZListViewEntryViewStat::Show(QDZListViewEntryModelStat& argModel) {
    QDZListViewEntryViewSettingBase::Show(argModel);
    statLabel->SetText(argModel.stat(KRTLocalization::CurrentCulture()));
}

// --- Toggle ---

void QDZListViewEntryViewToggle::Wake() {
    QDZListViewEntryViewSettingBase::Wake();
    for (const Ref<Toggle>& box : {checkBox, radioCheckBox}) {
        Listen(box->onValueChanged, &QDZListViewEntryViewToggle::OnCheckBoxValueChanged);
    }
}

void QDZListViewEntryViewToggle::Show(QDZListViewEntryModelToggle& argModel) {
    QDZListViewEntryViewSettingBase::Show(argModel);
    for (const Ref<Toggle>& box : {checkBox, radioCheckBox}) {
        box->SetIsOnQuietly(argModel.getCheckBoxValue());
        box->SetInteractable(!argModel.IsUnavailable());
        box->GetNode().SetActive(box.Get() == &ShownBox());
    }
}

void QDZListViewEntryViewToggle::HandlePressed() {
    ShownBox().SetIsOn(!ShownBox().IsOn());
}

// A radio button cannot be switched off, only replaced by another one.
void QDZListViewEntryViewToggle::OnCheckBoxValueChanged(bool argIsOn) {
    if (Model().displayAsRadioButton && !argIsOn) return Refresh();
    if (Model().getCheckBoxValue() == argIsOn) return;
    Model().setCheckBoxValue(argIsOn);
    PlaySettingChanged();
}

// --- Choice ---

void QDZListViewEntryViewToggleGroup::Show(QDZListViewEntryModelToggleGroup& argModel) {
    QDZListViewEntryViewSettingBase::Show(argModel);
    if (parts.toggleGroup->IsInitialized()) return parts.toggleGroup->SetToggleActive(argModel.getSelection());
    parts.toggleGroup->Populate(argModel.multiSelectionOptions, argModel.getSelection(), parts.minWidthInToggles);
    parts.toggleGroup->onSelectionChanged = {this, &QDZListViewEntryViewToggleGroup::OnMultiSelectionValueChanged};
    FitOptions(static_cast<int>(argModel.multiSelectionOptions.size()));
}

void QDZListViewEntryViewToggleGroup::OnMultiSelectionValueChanged(int argIndex) {
    if (Model().getSelection() == argIndex) return;
    Model().setSelection(argIndex);
    PlaySettingChanged();
}

// Gives all options the same width and font size, even if one of them is long.
void QDZListViewEntryViewToggleGroup::FitOptions(int argCount) const {
    const auto labelOf = [this](int argIndex) { return parts.toggleGroup->GetToggleAtIndex(argIndex)->GetLabel(); };
    const auto layoutElementOf = [this](int argIndex) {
        return parts.toggleGroup->GetToggleAtIndex(argIndex)->GetNode().Get<LayoutElement>();
    };
    float longest = 0.0f;
    for (int i = 0; i < argCount; ++i) longest = std::max(longest, labelOf(i)->PreferredWidth());
    if (longest + kOptionMargins <= layoutElementOf(0)->Requested().preferred.x) return;
    const float share = std::min((parts.wideOptionWidth - kOptionMargins) / longest, 1.0f);
    for (int i = 0; i < argCount; ++i) {
        layoutElementOf(i)->SetMin(Axis::Horizontal, parts.wideOptionWidth);
        layoutElementOf(i)->SetPreferred(Axis::Horizontal, parts.wideOptionWidth);
        const float size = labelOf(i)->LargestSize() * share;
        labelOf(i)->SetSizeRange(std::min(labelOf(i)->SmallestSize(), size), size);
    }
}

// --- Header ---

void QDZListViewEntryViewHeader::Wake() {
    Listen(parts.button->onClick, &QDZListViewEntryViewHeader::ToggleCollapsibleContainer);
}

void QDZListViewEntryViewHeader::Show(QDZListViewEntryModelHeader& argModel) {
    parts.headerLabel->SetText(argModel.header);
    parts.arrow->SetActive(argModel.isCollapsible);
    parts.button->SetInteractable(argModel.isCollapsible);
    SetContainerState(argModel.isCollapsed, true);
}

void QDZListViewEntryViewHeader::ToggleCollapsibleContainer() {
    SetCollapsibleContainerState(!Model().isCollapsed);
}

void QDZListViewEntryViewHeader::SetCollapsibleContainerState(bool argCollapse) {
    QDZListViewEntryModelHeader& model = Model();
    const bool isMoving = container && container->IsTweenInProgress();
    if (isMoving || !model.isCollapsible || model.isCollapsed == argCollapse) return;
    model.isCollapsed = argCollapse;
    SetContainerState(argCollapse, false);
    model.collapsibleStatusChanged(argCollapse);
}

void QDZListViewEntryViewHeader::SetContainerState(bool argCollapse, bool argInstant) {
    if (container && container->IsTweenInProgress()) return;
    if (!container) {
        auto* list = GetNode().GetInParents<QDZListViewElements>();
        if (!list) return;
        container = list->GatherSection(*this, parts.arrow);
    }
    if (argCollapse)
        container->Collapse(argInstant);
    else
        container->Expand(argInstant);
}

}  // namespace QDZ

#include "screens/paginated_popup.h"

#include "audio/feature_audio_manager.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "tween/widget_tweeners.h"

#include <utility>

namespace QDZ {

namespace {

constexpr float kInactiveDotScale = 0.68f;  // relative to the dot of the current page

void PlayTap() {
    if (const QDZAudioManager* audio = QDZAudioManager::qdzInstance.Get())
        audio->QdzAudioHooks().defaultButtonTapSound.Play();
}

void Show(const QDZPaginatedPopupPage& argPage, bool argIsShown) {
    argPage.parts.group->SetAlpha(argIsShown ? 1.0f : 0.0f);
    argPage.GetNode().SetActive(argIsShown);
}

}  // namespace

// --- One layout ---

void QDZPaginatedPopupElements::SetPages(const Pages& argPages) {
    pages = argPages;
    for (const Ref<Image>& dot : std::exchange(pageDots, {})) {
        if (dot) dot->GetNode().Destroy();
    }
    for (std::size_t i = 0; parts.pageDotGroup && i < pages.size(); ++i)
        pageDots.push_back(parts.pageDot.Instantiate(*parts.pageDotGroup));
    ShowPage(0);
}

void QDZPaginatedPopupElements::ShowPage(int argPageIndex) {
    if (argPageIndex < 0 || argPageIndex >= std::ssize(pages)) return;
    EndFades();
    currentPageIndex = argPageIndex;
    const auto current = static_cast<std::size_t>(argPageIndex);
    for (std::size_t i = 0; i < pages.size(); ++i) Show(*pages[i], i == current);
    UpdateNavigation();
}

bool QDZPaginatedPopupElements::TurnPage(int argStep) {
    const int next = currentPageIndex + argStep;
    if (IsAnimatingNextPage() || next < 0 || next >= std::ssize(pages)) return false;
    const int before = std::exchange(currentPageIndex, next);
    SwapPages(*pages[static_cast<std::size_t>(before)], *pages[static_cast<std::size_t>(next)]);
    UpdateNavigation();
    return true;
}

void QDZPaginatedPopupElements::SwapPages(QDZPaginatedPopupPage& argOutgoing, QDZPaginatedPopupPage& argIncoming) {
    EndFades();
    if (!IsActiveAndEnabled()) {
        Show(argOutgoing, false);
        return Show(argIncoming, true);
    }
    const auto fade = [](const QDZPaginatedPopupPage& argPage, float argTo, Action argThen) {
        const auto tweener = KRTCanvasGroupAlphaTweener::GetPooledTween(
            1.0f - argTo, argTo, argPage.parts.group.Get(), PAGE_ANIMATION_DURATION, 0.0f, KRTTweenEasing::IOSEaseInOut,
            std::move(argThen));
        tweener->Start();
        return tweener;
    };
    argIncoming.GetNode().SetActive(true);
    outTweener = fade(argOutgoing, 0.0f, {&argOutgoing, [&argOutgoing] { argOutgoing.GetNode().SetActive(false); }});
    inTweener = fade(argIncoming, 1.0f, {this, [this] { outTweener = inTweener = nullptr; }});
}

void QDZPaginatedPopupElements::EndFades() {
    for (const KRTTweenerPtr& running : {std::exchange(outTweener, nullptr), std::exchange(inTweener, nullptr)}) {
        if (running) running->Remove(true, true);
    }
}

void QDZPaginatedPopupElements::UpdateNavigation() {
    if (parts.pageCount) {
        parts.pageCount->SetText(
            LocStringExtentions::Format(LocKey::QDZ_PAGE_COUNT, currentPageIndex + 1, pages.size()));
    }
    for (std::size_t i = 0; i < pageDots.size(); ++i) {
        const bool isCurrent = i == static_cast<std::size_t>(currentPageIndex);
        const float size = isCurrent ? 1.0f : kInactiveDotScale;
        pageDots[i]->SetColor(isCurrent ? parts.pageDotActiveColor : parts.pageDotInactiveColor);
        pageDots[i]->GetNode().SetLocalScale({size, size, 1.0f});
    }
    if (parts.prevButton) parts.prevButton->SetInteractable(currentPageIndex > 0);
    if (parts.nextButton) parts.nextButton->SetInteractable(!IsOnLastPage());
}

bool QDZPaginatedPopupElements::HandleSwipe(int argStep) {
    if (IsAnimatingNextPage()) return false;
    argStep > 0 ? onNextAction() : onPreviousAction();
    return true;
}

// --- The popup ---

void QDZPaginatedPopupController::SetUpElements(QDZPaginatedPopupElements& argElements) {
    argElements.onNextAction = {this, [this] { OnNextButtonPressed(); }};
    argElements.onPreviousAction = {this, [this] { OnPreviousButtonPressed(); }};
    const QDZPaginatedPopupElements::Parts& parts = argElements.parts;
    if (parts.nextButton) parts.nextButton->onClick.Add(argElements.onNextAction);
    if (parts.prevButton) parts.prevButton->onClick.Add(argElements.onPreviousAction);
    if (parts.closeButton) Listen(parts.closeButton->onClick, [this] { OnCloseButtonPressed(); });
    argElements.SetPages(parts.pages);
}

void QDZPaginatedPopupController::SetHeader(std::string_view argHeaderText) {
    ForEachLayout([&](QDZPaginatedPopupElements& argElements) {
        if (argElements.parts.header) argElements.parts.header->SetText(argHeaderText);
    });
}

void QDZPaginatedPopupController::ShowPage(int argPageIndex) {
    ForEachLayout([&](QDZPaginatedPopupElements& argElements) { argElements.ShowPage(argPageIndex); });
}

void QDZPaginatedPopupController::SetCloseButtonInteractable(bool argInteractable) {
    ForEachLayout([&](QDZPaginatedPopupElements& argElements) {
        if (argElements.parts.closeButton) argElements.parts.closeButton->SetInteractable(argInteractable);
    });
}

bool QDZPaginatedPopupController::CanBeDismissed() const {
    const KRTTMPButton* close = CurrentlyDisplayedElement()->parts.closeButton.Get();
    return !close || close->IsSetInteractable();
}

void QDZPaginatedPopupController::OnCloseButtonPressed() {
    if (Dismiss()) PlayTap();
}

void QDZPaginatedPopupController::Turn(int argStep, const Action& argThen) {
    if (CurrentlyDisplayedElement()->IsAnimatingNextPage()) return;
    bool isTurned = false;
    ForEachLayout([&](QDZPaginatedPopupElements& argElements) { isTurned |= argElements.TurnPage(argStep); });
    if (!isTurned) return;
    argThen();
    PlayTap();
}

}  // namespace QDZ

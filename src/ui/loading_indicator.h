#pragma once

#include "app/timer.h"
#include "platform/scene/rect_node.h"
#include "platform/ui/button.h"
#include "ui/presentation_params.h"
#include "ui/view.h"

#include <map>
#include <memory>

namespace KRT {

// Covers the screen during a long operation. Touches are blocked at once, but the indicator is only visible after a
// delay. The owner shows and dismisses this view when setVisibilityDelegate is called.
//
//   const unsigned id = indicator->StartLoading({this, &Shop::GiveUp}, KRTLoadingIndicator::DEFAULT_DISPLAY_DELAY);
//   ...
//   indicator->StopLoading(id);
class KRTLoadingIndicator : public Component, public virtual KRTIPresentableUIView {
public:
    static constexpr float DEFAULT_DISPLAY_DELAY = 0.5f;  // in seconds
    static constexpr unsigned OPERATION_ID_START_INDEX = 1;
    using OnLoadingCancelled = Action;

    struct Parts {
        Ref<Node> inputBlocker;
        Ref<Node> visuals;
        Ref<RectNode> safeAreaContainer = {};
        Ref<Button> cancelButton = {};
        Ref<Node> presentationTarget = {};
        std::shared_ptr<const KRTPresentationParams> presentationParams = {};
    };

    explicit KRTLoadingIndicator(const Parts& argParts) : parts(argParts) {}

    Callback<void(bool)> setVisibilityDelegate;

    // argOnCancelled is called once, when the operation is stopped or the player cancels it. While an operation that
    // can't be cancelled is running, no other can be cancelled either.
    unsigned StartLoading(OnLoadingCancelled argOnCancelled, float argShowDelay, bool argIsCancelable = true);
    void StopLoading(unsigned argOperationId);  // ignored if the operation is not running
    void CancelLoading();

    bool LoadingFrameRateBlocker() const { return IsLoading(); }
    void SetVisualsActive(bool argIsActive) { parts.visuals->SetActive(argIsActive); }
    void SetInputBlockerActive(bool argIsActive) { parts.inputBlocker->SetActive(argIsActive); }

    void ViewWillBeShown() override;
    void ViewWasShown() override {}
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;
    std::shared_ptr<const KRTPresentationParams> GetPresentationParams() const override {
        return parts.presentationParams;
    }
    Node* GetPresentationTarget() const override { return parts.presentationTarget.Get(); }
    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}

protected:
    void Wake() override;

private:
    struct Operation {
        OnLoadingCancelled onCancelled;
        bool isCancelable;
    };

    bool IsLoading() const { return !operations.empty(); }
    bool IsCancelable() const;
    void Show();
    void Hide();
    void ShowCancelButton();
    void FitToSafeArea();

    Parts parts;
    std::map<unsigned, Operation> operations;  // running operations by id
    unsigned operationId = OPERATION_ID_START_INDEX;
    std::shared_ptr<KRTTimerBase> showDelayTimer;  // runs until the indicator is shown
};

}  // namespace KRT

#pragma once

#include "app/timer.h"
#include "platform/scene/rect_node.h"
#include "platform/ui/button.h"
#include "ui/presentation_params.h"
#include "ui/view.h"

#include <map>
#include <memory>

namespace KRT {

// Covers the screen while something takes its time. Touches are blocked at once, the picture comes only if it takes
// longer than a moment. The owner puts the view on the stack and takes it off as setVisibilityDelegate asks.
//
//   const unsigned id = indicator->StartLoading({this, &Shop::GiveUp}, KRTLoadingIndicator::DEFAULT_DISPLAY_DELAY);
//   ...
//   indicator->StopLoading(id);
class KRTLoadingIndicator : public Component, public virtual KRTIPresentableUIView {
public:
    static constexpr float DEFAULT_DISPLAY_DELAY = 0.5f;  // seconds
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

    // The callback comes once: when the operation stops or when the player cancels, whichever is first. As long as one
    // operation that can't be cancelled runs, none can.
    unsigned StartLoading(OnLoadingCancelled argOnCancelled, float argShowDelay, bool argIsCancelable = true);
    void StopLoading(unsigned argOperationId);  // nothing happens for one that doesn't run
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

    Parts parts;
    std::map<unsigned, Operation> operations;  // that run, by their id
    unsigned operationId = OPERATION_ID_START_INDEX;
    std::shared_ptr<KRTTimerBase> showDelayTimer;  // until the picture comes
};

}  // namespace KRT

#pragma once

#include "app/storage.h"
#include "platform/base/callback.h"
#include "services/shell/store_review.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace KRT {

// Asks in the game for a rating in the store.
class KRTIAppRaterUIProvider {
public:
    virtual ~KRTIAppRaterUIProvider() = default;
    // Answers once: does the player rate, and may we not ask again?
    virtual void ShowInGameAppRaterPrompt(Callback<void(bool, bool)> argOnPromptDismissed) = 0;
};

// Decides when to ask for a rating in the store: on set days after the beginning of a cycle, never twice within a few
// days, and again from the beginning a year after the last time. It prefers the store's own way of asking and falls
// back to one in the game.
class KRTAppRater : public KRTISaveable, public Tracked {
public:
    static constexpr int ANDROID_GOOGLE_REVIEW_VERSION = 21;  // of the phone's system, which knows the store's way

    KRTAppRater(std::string argAppStoreID, std::unique_ptr<KRTIAppRaterUIProvider> argUIProvider);

    void SetupWithListOfPromptDays(int argDaysBetweenPrompts, int argDaysBetweenCycles,
                                   std::vector<int> argPromptDaysList);
    int DaysBetweenPrompts() const { return daysBetweenPrompts; }
    int DaysBetweenCycles() const { return daysBetweenCycles; }
    const std::vector<int>& PromptDaysList() const { return promptDaysList; }
    void Reset(DateTime argStartDateTime);

    void PrepareRaterIfNeeded();  // a while before Show, for the store takes its time
    bool Show() { return Show(KRTDateTime::Now()); }
    bool Show(DateTime argCurrDateTime);  // false when it isn't time

    Action onShowingCallback, onDismissedCallback, onRatedCallback, onNoRateCallback, onRemindCallback;

    void SaveMyData(KRTIStorageWriter& argWriter) override;
    void LoadMyData(KRTIStorageReader& argReader) override;

private:
    void OnAdParamsReady();
    bool IsGoogleReviewsSupported() const;
    void CheckForNewCycle(DateTime argNow);
    bool ShouldShowNow(DateTime argNow) const;
    void DoShow(DateTime argNow);

    void PreloadGooglePlayReviewIfNeeded();
    void HandleReviewFlow(const StoreReviewFlow& argFlow);
    void ShowReviewFlow();
    void HandleReviewDone(const std::string& argError);
    void ShowInGamePrompt();
    void OnInAppPromptDismissed(bool argWasRated, bool argDontShowAgain);

    std::string appStoreID;
    std::unique_ptr<KRTIAppRaterUIProvider> uiProvider;
    int daysBetweenPrompts = 0;
    int daysBetweenCycles = 0;
    std::vector<int> promptDaysList;  // ascending; -1 ends the search

    DateTime startDateTime;
    int numPromptsShown = 0;
    DateTime lastPromptShownDateTime;  // the earliest date for never
    bool dontShowAgain = false;
    bool rated = false;

    bool isGoogleReviewsEnabledByAdParams = true;
    std::optional<StoreReviewFlow> reviewFlow;
    DateTime googlePlayReviewRequestTime;
    bool isPreloading = false;
    bool showsWhenLoaded = false;
};

}  // namespace KRT

#pragma once

#include "app/storage.h"
#include "platform/base/callback.h"
#include "services/shell/store_review.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace KRT {

// Shows the game's own dialog that asks for a rating in the store.
class KRTIAppRaterUIProvider {
public:
    virtual ~KRTIAppRaterUIProvider() = default;
    // Calls argOnPromptDismissed once. Its first argument is true if the player rates the game, its second if the
    // player does not want to be asked again.
    virtual void ShowInGameAppRaterPrompt(Callback<void(bool, bool)> argOnPromptDismissed) = 0;
};

// Asks for a rating in the store on certain days after the beginning of a cycle, with a minimum number of days between
// two dialogs. A new cycle begins a certain number of days after the last dialog. The store's own dialog is preferred,
// with the game's dialog as fallback.
class KRTAppRater : public KRTISaveable, public Tracked {
public:
    static constexpr int ANDROID_GOOGLE_REVIEW_VERSION = 21;  // first Android SDK level with the store's own dialog

    KRTAppRater(std::string argAppStoreID, std::unique_ptr<KRTIAppRaterUIProvider> argUIProvider);

    void SetupWithListOfPromptDays(int argDaysBetweenPrompts, int argDaysBetweenCycles,
                                   std::vector<int> argPromptDaysList);
    int DaysBetweenPrompts() const { return daysBetweenPrompts; }
    int DaysBetweenCycles() const { return daysBetweenCycles; }
    const std::vector<int>& PromptDaysList() const { return promptDaysList; }
    void Reset(DateTime argStartDateTime);

    void PrepareRaterIfNeeded();  // call it some time before Show, because the store's dialog loads slowly
    bool Show() { return Show(KRTDateTime::Now()); }
    bool Show(DateTime argCurrDateTime);  // false if no dialog is due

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
    DateTime lastPromptShownDateTime;  // DateTime::kMinValue for never
    bool dontShowAgain = false;
    bool rated = false;

    bool isGoogleReviewsEnabledByAdParams = true;
    std::optional<StoreReviewFlow> reviewFlow;
    DateTime googlePlayReviewRequestTime;
    bool isPreloading = false;
    bool showsWhenLoaded = false;
};

}  // namespace KRT

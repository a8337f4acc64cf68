#include "game/hud/settings_menu.h"

#include "app/app_manager.h"
#include "app/device.h"
#include "app/outside_pages.h"
#include "foundation/date_time.h"
#include "game/hud/game_ui_manager.h"
#include "game/hud/hud_controller.h"
#include "game/managers/analytics_events.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/i_game_logic.h"
#include "game/managers/user_settings.h"
#include "game/view/game_view.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "services/ads/ad_manager.h"
#include "services/support/customer_service_manager.h"

#include <algorithm>
#include <span>

namespace Tessaron::settings_menu {

namespace {

using Settings = TessaronUserSettings;
using Events = TessaronAnalyticsEvents;
using Service = KRTCustomerServiceManager;

Settings& UserSettings() {
    return Settings::instance;
}

void Log(const std::string& argName) {
    KRTIEventLog::Log<Events::SettingSelected>(UserSettings().gameType, argName);
}
void Log(LocKey argName) {
    Log(LocStringExtentions::GetEnglish(argName));
}

// --- Kinds of entries ---

auto Header(const char* argID, LocKey argName, bool Settings::*argIsCollapsed) {
    return ListEntry<QDZListViewEntryModelHeader>(argID, LocStringExtentions::Get(argName),
                                                  UserSettings().*argIsCollapsed, [=](bool isCollapsed) {
                                                      UserSettings().*argIsCollapsed = isCollapsed;
                                                      Log(argName);
                                                  });
}

auto Link(const char* argID, LocKey argName, void (*argOpen)(), Callback<bool()> argIsAvailable = nullptr) {
    auto entry = ListEntry<QDZListViewEntryModelLink>(argID, LocStringExtentions::Get(argName), [=] {
        argOpen();
        Log(argName);
    });
    entry->isAvailable = std::move(argIsAvailable);
    return entry;
}

auto MoreGames() {
    auto entry = Link(Settings::MORE_GAMES_SETTINGS_ENTRY_ID, LocKey::QDZ_MORE_GAMES,
                      &KRTAppManager::NavigateToBrisvaneStorePage, [] { return outside_pages::Exists("storePage"); });
    entry->onSelected = [open = entry->onSelected] {
        open();
        KRTIEventLog::Log<Events::MoreGameSettings>();
    };
    return entry;
}

auto Toggle(const char* argID, LocKey argName, LocKey argDescription, Callback<bool()> argGetter,
            Callback<void(bool)> argSetter) {
    auto entry = ListEntry<QDZListViewEntryModelToggle>(argID, LocStringExtentions::Get(argName), std::move(argGetter),
                                                        std::move(argSetter));
    if (argDescription != LocKey::INVALID_KEY) entry->description = LocStringExtentions::Get(argDescription);
    return entry;
}
auto Toggle(
    const char* argID, LocKey argName, LocKey argDescription, bool Settings::*argValue, void (*argApply)() = [] {}) {
    return Toggle(
        argID, argName, argDescription, [=] { return UserSettings().*argValue; },
        [=](bool isOn) {
            UserSettings().*argValue = isOn;
            argApply();
            Log(argName);
        });
}

// If the saved score is not one of argOptions, it is used all the same, but the menu shows argUsualOption.
auto WinningScore(const char* argID, LocKey argName, GameType argGameType, std::span<const int> argOptions,
                  int Settings::*argScore, int argUsualOption) {
    std::vector<std::string> texts;
    for (const int option : argOptions) texts.push_back(std::to_string(option));
    return ListEntry<QDZListViewEntryModelToggleGroup>(
        argID, LocStringExtentions::Get(argName), std::move(texts),
        [=] {
            const auto found = std::ranges::find(argOptions, UserSettings().*argScore);
            return found == argOptions.end() ? argUsualOption : static_cast<int>(found - argOptions.begin());
        },
        [=](int option) {
            UserSettings().*argScore = argOptions[static_cast<std::size_t>(option)];
            KRTIEventLog::Log<Events::SettingSelected>(argGameType, LocStringExtentions::GetEnglish(argName),
                                                       UserSettings().*argScore);
            // The new score does not apply to lessons, which have scores of their own.
            if (UserSettings().gameType == argGameType && IGameLogic::instance &&
                IGameLogic::instance->IsGameInProgress() &&
                IGameLogic::instance->IsTutorialCompleteForGameType(argGameType)) {
                TessaronUIManager::gameInstance->ShowVictoryScoreConfirmationDialog();
            }
        });
}

// --- Effects of changes ---

void ApplySounds() {
    if (KRTAdManager::instance) KRTAdManager::instance->SetAdAudioEnabled(UserSettings().areSoundsEnabled);
}

void ApplyTileHighlighting() {
    const GameModel* game = IGameLogic::ActiveGame();
    if (!game || !IGameLogic::instance->IsGameInProgress() || !GameView::instance) return;
    GameView::instance->UpdatePlayerHandTileState(*game->GetHumanPlayer(), false);
}

void SetScoringAssistance(bool argIsOn) {
    UserSettings().isScoringAssistanceEnabled = argIsOn;
    if (argIsOn) {
        if (GameView::instance) GameView::instance->ShowScoringAssistance();
        return;
    }
    TessaronUIManager::gameInstance->Hud()->ResetAllScoringAssistance();
    Log(LocKey::TESSARON_SETTINGS_SCORING_ASSISTANCE);
}

void SetRightHanded(bool argIsOn) {
    const KRTHandedness hand = argIsOn ? KRTHandedness::Right : KRTHandedness::Left;
    if (std::exchange(UserSettings().handednessPreference, hand) != hand)
        KRTUIManager::instance->HandleHandednessChanged(hand);
    Log(LocKey::QDZ_RIGHT_HANDED);
}

auto Orientation() {
    using Lock = KRTAppScreenManager::ScreenOrientationLock;
    const auto text = [](LocKey key) { return LocStringExtentions::Get(key); };
    return ListEntry<QDZListViewEntryModelToggleGroup>(
        "Orientation", text(LocKey::QDZ_ORIENTATION),
        std::vector<std::string>{text(LocKey::QDZ_PORTRAIT), text(LocKey::QDZ_LANDSCAPE), text(LocKey::QDZ_AUTO)},
        [] { return static_cast<int>(UserSettings().screenOrientationLock); },
        [](int option) {
            constexpr const char* kNames[]{"Portrait", "Landscape", "Auto"};
            UserSettings().screenOrientationLock = static_cast<Lock>(option);
            KRTAppScreenManager::instance->LockOrientationAndTurnWindow(UserSettings().screenOrientationLock);
            Log(LocStringExtentions::GetEnglish(LocKey::QDZ_ORIENTATION) + " " + kNames[option]);
        });
}

// --- Pages ---

bool MayOpenSupport() {
    if (!KRTUtil::IsDontKeepActivitiesEnabled()) return true;
    TessaronUIManager::gameInstance->ShowDisableDontKeepActivitiesPrompt();
    return false;
}

// If customer support is available, the page is opened there, otherwise outside the game.
auto RulesPage(const char* argID, LocKey argName, const char* argPublishId, const char* argPage) {
    auto entry = ListEntry<QDZListViewEntryModelLink>(argID, LocStringExtentions::Get(argName), [=] {
        Log(argName);
        if (!MayOpenSupport()) return;
        if (Service::instance)
            Service::instance->ShowFaqPage(argPublishId);
        else
            outside_pages::Open(argPage);
    });
    entry->isAvailable = [=] { return Service::instance || outside_pages::Exists(argPage); };
    return entry;
}

void OpenSupport() {
    KRTIEventLog::Log<Events::SupportClick>();
    Log(LocKey::QDZ_SUPPORT);
    if (!MayOpenSupport()) return;
    if (!Service::instance) {
        outside_pages::Open("support");
        return;
    }
    Service::instance->IsCustomerServiceResponseWaiting([](bool isWaiting) {
        if (!Service::instance) return;
        if (isWaiting)
            Service::instance->ContactUs();
        else
            Service::instance->ShowFaqs();
    });
}

auto CustomerSupport() {
    auto entry = ListEntry<QDZListViewEntryModelLink>("CustomerSupport", LocStringExtentions::Get(LocKey::QDZ_SUPPORT),
                                                      &OpenSupport);
    entry->onLongPressed = [] {
        if (Service::instance) Service::instance->ComposeCustomerServiceEmail();
    };
    entry->isAvailable = [] { return Service::instance || outside_pages::Exists("support"); };
    return entry;
}

std::string Copyright() {
    return LocStringExtentions::Format(LocKey::QDZ_COPYRIGHT, KRTDateTime::Now().Year());
}

auto AboutEntry() {
    auto entry = ListEntry<QDZListViewEntryModelLink>("Copyright", Copyright(), [] {
        KRTAppManager::NavigateToBrisvaneWebsite();
        Log(Copyright());
    });
    if (KRTAppManager::instance) entry->description = KRTAppManager::instance->GetVersionDescriptionLabel();
    entry->isAvailable = [] { return outside_pages::Exists("website"); };
    return entry;
}

}  // namespace

QDZListViewEntries GetSettingsMenuEntries() {
    constexpr LocKey none = LocKey::INVALID_KEY;
    QDZListViewEntries entries{
        Link(
            "Avatar", LocKey::QDZ_AVATAR_SELECTION, [] { TessaronAvatarManager::instance->ShowAvatarSelectorView(); },
            [] { return static_cast<bool>(TessaronAvatarManager::instance); }),
        Toggle("Sounds", LocKey::QDZ_SOUNDS, none, &Settings::areSoundsEnabled, &ApplySounds),
        Link("Statistics", LocKey::QDZ_STATISTICS, [] { TessaronUIManager::gameInstance->ShowStatisticsMenu(); }),

        Header("Header_GameRules", LocKey::TESSARON_SETTINGS_HEADER_GAME_RULES, &Settings::isGameRulesHeaderCollapsed),
        WinningScore("AllFivesWinningScore", LocKey::TESSARON_SETTINGS_ALL_FIVES_WINNING_SCORE, GameType::AllFives,
                     Settings::winningScoreOptionsAllFives, &Settings::scoreToWinAllFives, 1),
        WinningScore("DrawWinningScore", LocKey::TESSARON_SETTINGS_DRAW_WINNING_SCORE, GameType::Draw,
                     Settings::winningScoreOptionsDraw, &Settings::scoreToWinDraw, 0),

        Header("Header_Preferences", LocKey::TESSARON_SETTINGS_HEADER_PREFERENCES,
               &Settings::isPreferencesHeaderCollapsed),
        Toggle(
            "ScoringAssistance", LocKey::TESSARON_SETTINGS_SCORING_ASSISTANCE,
            LocKey::TESSARON_SETTINGS_SCORING_ASSISTANCE_DESCRIPTION,
            [] { return UserSettings().isScoringAssistanceEnabled; }, &SetScoringAssistance),
        Toggle("AutoHints", LocKey::QDZ_AUTO_HINTS, LocKey::QDZ_AUTO_HINTS_DESC, &Settings::areAutoHintsEnabled),
        Toggle("TileHighlighting", LocKey::TESSARON_SETTINGS_TILE_HIGHLIGHTING,
               LocKey::TESSARON_SETTINGS_TILE_HIGHLIGHTING_DESCRIPTION, &Settings::isTileHighlightingEnabled,
               &ApplyTileHighlighting),

        Header("Header_VisualStyle", LocKey::TESSARON_SETTINGS_HEADER_VISUAL_STYLE,
               &Settings::isVisualStylesHeaderCollapsed),
        Toggle("ShowReactions", LocKey::TESSARON_SETTINGS_SHOW_REACTIONS, none, &Settings::isShowReactionsEnabled),
        Toggle(
            "RightHanded", LocKey::QDZ_RIGHT_HANDED, none,
            [] { return UserSettings().handednessPreference == KRTHandedness::Right; }, &SetRightHanded),

        Header("Header_Rules", LocKey::TESSARON_SETTINGS_RULES, &Settings::isRulesHeaderCollapsed),
        RulesPage("Terminology", LocKey::TESSARON_SETTINGS_TERMINOLOGY, "3805", "terminology"),
        RulesPage("BasicRules", LocKey::TESSARON_SETTINGS_BASIC_RULES, "3806", "basicRules"),
        RulesPage("GeneralTips", LocKey::TESSARON_SETTINGS_GENERAL_TIPS, "3807", "generalTips"),

        Header("Header_Information", LocKey::QDZ_INFORMATION, &Settings::isInformationHeaderCollapsed),
        CustomerSupport(),
        Link("HowToPlay", LocKey::TESSARON_SETTINGS_HOW_TO_PLAY,
             [] { TessaronUIManager::gameInstance->ShowTutorialPopup(0, true, nullptr); }),
        MoreGames(),
        Link(Settings::FACEBOOK_SETTINGS_ENTRY_ID, LocKey::QDZ_LIKE_US_ON_FACEBOOK,
             &KRTAppManager::NavigateToFacebookLikePage),
        Link("Legal", LocKey::QDZ_GDPR_SETTINGS_LEGAL_ENTRY,
             [] { TessaronUIManager::gameInstance->ShowLegalSettings(); }),
        AboutEntry(),
    };
    const auto find = [&](const std::string& id) {
        return std::ranges::find(entries, id, [](const auto& entry) { return entry->ID; });
    };
    // Phones always use portrait orientation.
    if (KRTAppScreenManager::IsDeviceTablet()) entries.insert(find("ScoringAssistance"), Orientation());
    // The publisher may have no social page.
    if (!outside_pages::Exists("socialPage")) entries.erase(find(Settings::FACEBOOK_SETTINGS_ENTRY_ID));
    return entries;
}

}  // namespace Tessaron::settings_menu

#include "game/flow/game_hint_manager.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/managers/game_audio_manager.h"
#include "main/settings_menu_fixture.h"
#include "meta/avatars/avatar_selector_controller.h"
#include "platform/base/log_sink.h"
#include "screens/header_controller.h"
#include "screens/menus/list_view_controller.h"

#include <utility>

namespace Tessaron {
namespace {

// Records the last address or page that was opened in a browser.
class OpenedPages {
public:
    OpenedPages() {
        before = log_sink::Replace([this](LogLevel argLevel, std::string_view argText) {
            constexpr std::string_view kOpening = "Opening ";
            if (argText.starts_with(kOpening)) last = argText.substr(kOpening.size());
            before(argLevel, argText);
        });
    }
    ~OpenedPages() { log_sink::Replace(before); }

    static inline std::string last;

private:
    log_sink::Sink before;
};

template <const char* kPart>
bool Opened() {
    return std::exchange(OpenedPages::last, {}).find(kPart) != std::string::npos;
}
template <typename View>
bool Shows() {
    return KRTUIManager::instance->GetShowingUI<View>() != nullptr;
}

// Presses every row like a player. Starts with the last one, because a collapsed header hides the rows below it.
class SettingsWalkTest : public SettingsMenuTest {
protected:
    using Settings = TessaronUserSettings;
    struct Row {
        const char* id;
        bool (*isDone)();  // checks the effect that the player notices
        bool isKept = false;
        float across = 0.1f;  // where the row is touched, from 0 (left) to 1 (right)
    };

    void StartAtHumansTurn(const char* argDevice) {
        StartGame(argDevice, false, GameType::AllFives, 1);
        while (!IsHumansTurn() || !player->ChooseMove() || !UnplayableTile()) player->PlayStep();
        UI().DismissAllViewsImmediately();
        run->StepSeconds(1.0);
    }
    static bool IsHumansTurn() { return Logic().ActiveTurnState() == GameLogic::TurnState::PlayerActiveTurn; }
    static const TileModel* UnplayableTile() {
        for (const TileModel* tile : Game().GetHumanPlayer()->hand.GetTiles()) {
            if (!Game().DoesPlayerMovesContainTile(*Game().GetHumanPlayer(), tile)) return tile;
        }
        return nullptr;
    }
    // Returns the brightness of a tile in the hand that can't be played, beside its pips.
    int Brightness() {
        const Node& tile = GameView::instance->GetTileViewForModel(*UnplayableTile())->GetNode();
        const Vec2 at = TablePlayer::OnScreen(tile.ToWorldPoint({0.8f, 0.3f, 0.0f}));
        const Bitmap picture = run->TakePicture();
        return *picture.At(static_cast<int>(at.x), picture.height - 1 - static_cast<int>(at.y));
    }
    bool HintsByItself() {
        const int frames = static_cast<int>(60.0f * (TessaronHintManager::AUTO_HINT_DELAY + 1.0f));
        for (int i = 0; i < frames && !Logic().HintManager().ShowingHints(); ++i) run->Step();
        return Logic().HintManager().ShowingHints();
    }

    static bool IsCollapsed(std::string_view argID) {
        bool isCollapsed = false;
        Shown().ForEachEntryView([&](const QDZListViewEntryBase& argRow) {
            const auto* header = dynamic_cast<const QDZListViewEntryViewHeader*>(&argRow);
            if (header && header->DataModel()->ID == argID) isCollapsed = header->Container()->IsCollapsed();
        });
        return isCollapsed;
    }
    static bool ShowsAnotherList() {
        return std::ranges::any_of(UI().GetUiRoot().GetAllInChildren<QDZListViewController>(),
                                   [](const auto* list) { return list != UI().SettingsMenu(); });
    }
    static bool IsGearAtTheRight() {
        return UI().Header()->GetButton(QDZHeaderElements::Left)->GetRect().WorldPoint({0.5f, 0.5f}).x > 0.0f;
    }
    static bool BotReacts() {
        using Bubbles = TessaronPlayerBubblesController;
        TessaronPlayerBubble& bubble =
            Bubbles::instance->CurrentlyDisplayedElement()->Bubble(Bubbles::PlayersBubble::TopPlayer);
        bubble.CancelCurrentEmote(false);
        Bubbles::instance->PlayEmote(Bubbles::PlayersBubble::TopPlayer, Bubbles::Emote::Happy, false, 0);
        return bubble.IsWaiting();
    }
};

TEST_F(SettingsWalkTest, EveryRowTakesEffectAndSettingsAreKept) {
    static constexpr char kSite[] = "example.com/site", kSocial[] = "example.com/social",
                          kStore[] = "example.com/store", kTips[] = "generalTips", kRules[] = "basicRules",
                          kWords[] = "terminology", kSupport[] = "support";
    const Row rows[] = {
        {"Copyright", &Opened<kSite>},
        {"Legal", &ShowsAnotherList},
        {"LikeUsOnFacebook", &Opened<kSocial>},
        {"MoreGames", &Opened<kStore>},
        {"HowToPlay", &Shows<QDZFTUEHelpController>},
        {"CustomerSupport", &Opened<kSupport>},
        {"Header_Information", [] { return IsCollapsed("Header_Information"); }, true},
        {"GeneralTips", &Opened<kTips>},
        {"BasicRules", &Opened<kRules>},
        {"Terminology", &Opened<kWords>},
        {"Header_Rules", [] { return IsCollapsed("Header_Rules"); }, true},
        {"RightHanded", &IsGearAtTheRight, true},
        {"ShowReactions", [] { return !BotReacts(); }, true},
        {"Header_VisualStyle", [] { return IsCollapsed("Header_VisualStyle"); }, true},
        {"TileHighlighting", [] { return Settings::instance.isTileHighlightingEnabled; }, true},
        {"AutoHints", [] { return !Settings::instance.areAutoHintsEnabled; }, true},
        {"ScoringAssistance", [] { return !Game().isScoringAssistanceEnabledByUser(); }, true},
        {"Orientation", [] { return KRTAppScreenManager::instance->IsLandscape(); }, true, 0.7f},
        {"Header_Preferences", [] { return IsCollapsed("Header_Preferences"); }, true},
        {"DrawWinningScore", [] { return Settings::instance.GetScoreToWinForGameType(GameType::Draw) == 150; }, true,
         0.95f},
        {"AllFivesWinningScore", [] { return Settings::instance.GetScoreToWinForGameType(GameType::AllFives) == 100; },
         true, 0.8f},
        {"Header_GameRules", [] { return IsCollapsed("Header_GameRules"); }, true},
        {"Statistics", [] { return UI().IsViewDisplayed(UI().StatisticsMenu()); }},
        {"Sounds", [] { return !TessaronAudioManager::gameInstance->IsAudioEnabled(); }, true},
        {"Avatar", &Shows<QDZAvatarSelectorController>},
    };
    Set("links.website", "https://example.com/site");
    Set("links.socialPage", "https://example.com/social");
    Set("links.storePage", "https://example.com/store");
    const OpenedPages pages;
    for (const std::string device : {"phone", "tablet"}) {
        SCOPED_TRACE(device);
        StartAtHumansTurn(device.c_str());
        const int brightness = Brightness();
        EXPECT_TRUE(HintsByItself());

        std::vector<Row> walked(std::begin(rows), std::end(rows));
        if (device == "phone")
            std::erase_if(walked, [](const Row& row) { return row.id == std::string("Orientation"); });
        Open();
        auto next = walked.rbegin();
        for (const auto* entry : Rows()) EXPECT_EQ(entry->DataModel()->ID, next == walked.rend() ? "" : next++->id);
        for (const Row& row : walked) {
            Open();
            EXPECT_FALSE(row.isDone()) << row.id << " before the touch";
            PressRow(row.id, row.across);
            EXPECT_TRUE(row.isDone()) << row.id;
        }
        const auto expectAllKept = [&](const char* argWhen) {
            for (const Row& row : walked) {
                EXPECT_TRUE(!row.isKept || row.isDone()) << row.id << argWhen;
            }
            UI().DismissAllViewsImmediately();
            run->StepSeconds(1.0);
            EXPECT_LT(Brightness(), brightness - 20) << "a tile that doesn't fit is dark" << argWhen;
            EXPECT_FALSE(HintsByItself()) << argWhen;
        };
        expectAllKept(" in the end");
        Restart();
        expectAllKept(" after a restart");
        Logic().ForfeitGame();
        Logic().DealNextGame();
        EXPECT_EQ(Game().GetConfig().scoreToWin, 100);
    }
}

}  // namespace
}  // namespace Tessaron

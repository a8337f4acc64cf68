#pragma once

#include "app/timer.h"
#include "platform/draw/clip_player.h"
#include "tween/transform_tweeners.h"
#include "tween/widget_tweeners.h"
#include "ui/image_flasher.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <array>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace QDZ {

// The content of a cell: a text, or a number that counts up to its value.
struct QDZResultsTweenedValue {
    float targetValue;
    KRTNumericLabelTweener::ValueFormatter valueFormatter;
};
using QDZResultsValue = std::variant<std::string, QDZResultsTweenedValue>;

struct QDZResultsData {
    struct QDZResultDataRow {
        std::string rowTitle;
        QDZResultsValue leftColumnValue, rightColumnValue;
        bool newPersonalRecord = false;  // shows a rotating star beside the title
        int leaderboardRank = 0;         // shown there if there is no star; 0 for none
    };
    std::string leftColumnTitle, rightColumnTitle;
    std::vector<QDZResultDataRow> resultRows;
};

class QDZResultsElementsRow : public Component {
public:
    static constexpr float CONGRATULATIONS_ANIMATION_DURATION = 0.55f;  // counting begins after this
    static constexpr float VALUE_COUNT_UP_DURATION = 1.0f;
    static constexpr float VALUE_COUNT_UP_END_BOUNCE_DURATION = 0.15f;
    static constexpr float VALUE_COUNT_UP_END_BOUNCE_SCALE_AMOUNT = 1.4f;
    static constexpr float SCORE_COUNT_UP_AUDIO_INTERVAL_TIME = 0.08f;

    struct Parts {
        Ref<Label> rowTitle, leftColumnValue, rightColumnValue;
        Ref<ClipPlayer> personalRecordStar = {};
        Ref<Label> leaderboardRanking = {};
    };
    explicit QDZResultsElementsRow(const Parts& argParts) : parts(argParts) {}

    void Configure(const QDZResultsData::QDZResultDataRow& argRow, bool argPlayScoreAudio);
    void SetVisible(bool argIsVisible) { GetNode().SetActive(argIsVisible); }
    void StartStarRotation(float argSecondsPerTurn);  // after its opening animation
    void StopStarRotation();

protected:
    void Disable() override;

private:
    void SetColumnValue(Label& argLabel, const QDZResultsValue& argValue);
    void HandleCounted(Label& argLabel);
    void StartCountingSound();
    void StopCounting();

    Parts parts;
    bool shouldPlayScoreAudio = false;
    std::shared_ptr<KRTTimerBase> scoreCountUpAudioTimer, starTimer;
    std::shared_ptr<KRTRotationTweener> starRotationTweener;
};

enum class QDZResultIcons { Stars, Crown, JeweledCrown, MultiplayerGameLost };

class QDZResultsElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> headerLabel, subHeaderLabel, infoLabel;
        Ref<Node> newHighScore;  // a ribbon that replaces the sub-header
        Ref<Label> newHighScoreLabel;
        Ref<Label> leftColumnTitle, rightColumnTitle;
        std::vector<Ref<QDZResultsElementsRow>> resultRows;
        std::array<Ref<Node>, 4> resultIcons;  // in the order of QDZResultIcons
        Ref<Node> leaderboardContainer;        // below the table; hidden until its button is set up
        Ref<KRTTMPButton> leaderboardButton;
        Ref<KRTTMPButton> buttonOne, buttonTwo;
        Ref<KRTImageFlasher> nextDealFlasher;
    };
    explicit QDZResultsElements(Parts argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    void InsertTableEntries(const QDZResultsData& argData);
    void SetNextDealButtonFlashing(bool argIsFlashing);

    const Parts parts;
};

// The result of a game, for games without a results screen of their own. It has a title, a table with two columns, and
// two buttons, of which the second flashes and leads to the next game. Its content must be set before each showing.
class QDZResultsController : public KRTPopup<QDZResultsElements> {
public:
    static constexpr float GAME_RESULTS_TRAY_SMALL_PHONE_CUTOFF = 1.75f;  // height / width

    explicit QDZResultsController(Parts argParts);

    // Alternate layouts with space for the strip of other games below. If the strip is available, they replace the
    // usual layouts for the same device and orientation. Must be set before Init. Without them, phones in landscape
    // show no strip.
    LayoutVariants alternatePrefabsForCrossPromoTraySupport;
    bool UsingAlternatePrefabs() const { return usingAlternatePrefabs; }
    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;

    void SetHeaderText(const std::string& argText);  // hidden if empty
    void SetSubHeaderText(const std::string& argText, bool argNewHighScore);
    void SetInfoText(const std::string& argText);
    void SetResultIcon(QDZResultIcons argIcon);
    void InsertTableEntries(const QDZResultsData& argData);
    void SetupButtonOne(const std::string& argText, Action argOnPressed);  // also for the back key
    void SetupButtonTwo(const std::string& argText, Action argOnPressed);
    void SetupLeaderboardButton(const std::string& argText, Action argOnPressed);  // also shows the button
    void SetNextDealButtonFlashing(bool argIsFlashing);

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void ViewWillBeShown() override;
    void ViewWasShown() override { SetNextDealButtonFlashing(true); }
    void ViewWillBeDismissed() override;
    bool HandleBackButtonPressed() override;

protected:
    void SetUpElements(QDZResultsElements& argElements) override;

private:
    bool IsShown() const;  // false once it is being dismissed
    bool ShouldUseAlternatePrefabs(const KRTLayout& argCurrentLayout) const;
    void MakeRoomForOtherGames();

    Action delOnButtonOnePressed, delOnButtonTwoPressed, onLeaderboardPressed;
    bool usingAlternatePrefabs = false;
};

// "screens/results"
extern const Template<QDZResultsController> kResultsTemplate;
// "screens/results_beside_games": with an alternate layout for phones in landscape
extern const Template<QDZResultsController> kResultsBesideGamesTemplate;

}  // namespace QDZ

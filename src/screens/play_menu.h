#pragma once

#include "foundation/event.h"
#include "localization/loc_string.h"
#include "platform/draw/image.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <array>
#include <initializer_list>
#include <memory>
#include <optional>
#include <vector>

namespace QDZ {

// One choice in the play menu. The game defines the ids, for example by an enumeration.
struct QDZPlayButtonConfig {
    int id;
    LocKey labelLocKey;
    Action clickAction;
    Picture icon = {};
};

class QDZPlayMenuElementsButton : public KRTTMPButton {
public:
    // The button's position in the column. The outer buttons have round ends.
    enum class SimpleButtonType { Top, Middle, Bottom, Single };

    struct Parts {
        KRTTMPButton::Parts button;
        Ref<Image> buttonIcon;
        Ref<Node> buttonSeparator;           // between this button and the next one below
        std::array<Picture, 4> shapes = {};  // indexed by SimpleButtonType
        Ref<Image> weeklyEventBadge = {};    // hidden unless there is a badge to earn
    };
    explicit QDZPlayMenuElementsButton(const Parts& argParts) : KRTTMPButton(argParts.button), parts(argParts) {}

    void Load(const QDZPlayButtonConfig& argConfig);
    void SetIcon(const Picture& argIcon);  // an empty picture hides it
    void SetupSimpleButton(SimpleButtonType argType);
    void ShowWeeklyEventBadge(std::shared_ptr<const Sprite> argBadge);  // null hides it
    bool IsWeeklyEventBadgeShowing() const;

    std::optional<int> buttonId;  // empty while the button is not used

private:
    Parts parts;
};

class QDZPlayMenuElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> playMenuHeader;
        Ref<Node> playMenuButtonParent;  // a column with its first child at the bottom
        Template<QDZPlayMenuElementsButton> playMenuButtonPrefab;
        Ref<KRTTMPButton> cancelButton;
    };
    explicit QDZPlayMenuElements(Parts argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    void ConfigureWithButtons(const std::vector<QDZPlayButtonConfig>& argConfigs);
    void SetHeaderText(LocKey argText);
    QDZPlayMenuElementsButton* GetButton(int argId) const;  // logs an error and returns null if there is none

    const Parts parts;

private:
    std::vector<Ref<QDZPlayMenuElementsButton>> allButtons;  // unused ones are kept for longer menus
};

// The menu in which the player chooses the next game. It is a column of large buttons, which the game sets whenever the
// choices change:
//
//   playMenu->ConfigureWithButtons({{Draw, LocKey::TESSARON_PLAY_MENU_DRAW, &DealDraw},
//                                   {Fives, LocKey::TESSARON_PLAY_MENU_ALL_FIVES, &DealFives}});
class QDZPlayMenuController : public KRTPopup<QDZPlayMenuElements> {
public:
    explicit QDZPlayMenuController(Parts argParts)
        : KRTPopup(std::move(argParts), {.closesByBackKey = false, .closesByDimmer = true, .isKept = true}) {}

    void ConfigureWithButtons(const std::vector<QDZPlayButtonConfig>& argConfigs);
    void SetCancelButtonCallback(Action argCallback) { onCancelCallback = std::move(argCallback); }

    // --- Single buttons, by their ids ---
    void SetButtonCallback(int argId, const Action& argCallback);
    void SetButtonSprite(int argId, const Picture& argIcon);
    void SetButtonInteractability(bool argCanInteract, std::initializer_list<int> argIds);
    void SetButtonVisibility(bool argIsVisible, std::initializer_list<int> argIds);
    void SetupWeeklyEventsBadgeForId(int argId);  // shows the badge that can be earned in the weekly event

    KRTEvent<> onViewWillShow, onViewWillLeave;

    void ViewWillBeShown() override { onViewWillShow.Trigger(); }
    void ViewWillBeDismissed() override { onViewWillLeave.Trigger(); }
    void ViewDismissedByClickingDimmer() override { OnCancelButtonPressed(); }

protected:
    void SetUpElements(QDZPlayMenuElements& argElements) override;

private:
    template <typename Call>
    void ForEachButton(std::initializer_list<int> argIds, Call argCall) const;
    void OnCancelButtonPressed() { onCancelCallback(); }

    Action onCancelCallback;
};

// "screens/play_menu"
extern const Template<QDZPlayMenuController> kPlayMenuTemplate;

}  // namespace QDZ

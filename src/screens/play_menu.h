#pragma once

#include "foundation/event.h"
#include "localization/loc_key.h"
#include "platform/draw/image.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <array>
#include <initializer_list>
#include <memory>
#include <optional>
#include <vector>

namespace QDZ {

// One thing that the play menu offers. The id is the game's own: a number, or a value of an enumeration.
struct QDZPlayButtonConfig {
    int id;
    LocKey labelLocKey;
    Action clickAction;
    Picture icon = {};
};

class QDZPlayMenuElementsButton : public KRTTMPButton {
public:
    // Which part of the column it is: the outer ones are round at their end.
    enum class SimpleButtonType { Top, Middle, Bottom, Single };

    struct Parts {
        KRTTMPButton::Parts button;
        Ref<Image> buttonIcon;
        Ref<Node> buttonSeparator;           // from the next one below
        std::array<Picture, 4> shapes = {};  // by type
        Ref<Image> weeklyEventBadge = {};    // in its frame; hidden until there is an event to play for
    };
    explicit QDZPlayMenuElementsButton(const Parts& argParts) : KRTTMPButton(argParts.button), parts(argParts) {}

    void Load(const QDZPlayButtonConfig& argConfig);
    void SetIcon(const Picture& argIcon);  // none takes it away
    void SetupSimpleButton(SimpleButtonType argType);
    void ShowWeeklyEventBadge(std::shared_ptr<const Sprite> argBadge);  // null for none
    bool IsWeeklyEventBadgeShowing() const;

    std::optional<int> buttonId;  // none while it isn't used

private:
    Parts parts;
};

class QDZPlayMenuElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> playMenuHeader;
        Ref<Node> playMenuButtonParent;  // a column whose first child stands last
        Template<QDZPlayMenuElementsButton> playMenuButtonPrefab;
        Ref<KRTTMPButton> cancelButton;
    };
    explicit QDZPlayMenuElements(Parts argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    void ConfigureWithButtons(const std::vector<QDZPlayButtonConfig>& argConfigs);
    void SetHeaderText(LocKey argText);
    QDZPlayMenuElementsButton* GetButton(int argId) const;  // null, and reported, where none has the id

    const Parts parts;

private:
    std::vector<Ref<QDZPlayMenuElementsButton>> allButtons;  // kept, for a longer menu later
};

// What is to be played next? A column of large buttons, which the game fills whenever its choice changes:
//
//   playMenu->ConfigureWithButtons({{Draw, LocKey::PLAY_DRAW, &DealDraw}, {Fives, LocKey::PLAY_FIVES, &DealFives}});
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
    void SetupWeeklyEventsBadgeForId(int argId);  // the one that leads to the event: there is a badge to earn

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

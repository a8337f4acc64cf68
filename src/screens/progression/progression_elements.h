#pragma once

#include "platform/draw/clip_player.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"
#include "screens/progression/experience_award.h"
#include "screens/progression/progression_particles.h"
#include "screens/progression/title_scroll_list.h"
#include "tween/tweener_base.h"
#include "ui/horizontal_fill.h"
#include "ui/multi_layout_element.h"

#include <cstdint>
#include <memory>
#include <string>

namespace QDZ {

// Source of the values that a layout of the experience bar shows.
class QDZIProgressionElementsDataSource {
public:
    virtual ~QDZIProgressionElementsDataSource() = default;
    virtual std::string GetCurrentTitle() const = 0;
    virtual std::uint32_t GetXpSinceLevel() const = 0;
    virtual std::uint32_t GetXpToNextLevel() const = 0;
    virtual std::uint32_t GetCurrentLevel() const = 0;
    virtual std::uint32_t GetXpForLevel(std::uint32_t argPlayerLevel) const = 0;
    virtual bool IsTitlePopupVisible() const = 0;
    virtual bool CanTitleBeChanged() const = 0;
    virtual void SetTitlePopupVisible(bool argIsVisible) = 0;
    virtual void SetTitlesScrollPercent(float argNewPercent) = 0;  // below 0 to show the player's title
    virtual float GetTitlesScrollPercent() const = 0;
};

// One layout of the experience bar. It shows the current values and animates an award: coins fly in, the bar fills
// through as many levels as necessary, and its stripes fade out.
class QDZProgressionElements : public KRTMultiLayoutElementBase {
public:
    enum class AnimState { Done, Start, Award, Ending };

    // Distance of the bar's lower edge from the upper edge of the safe area on phones in portrait. Popups below the bar
    // must leave this space free.
    static constexpr float kEndOnPortraitPhone = 584.0f;

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<CanvasGroup> group;
        Ref<RectNode> presentationTarget;  // slides in from above
        float showHideOffset = 0.0f;       // distance of this movement
        Ref<RectNode> barContainer;
        Ref<Label> currentTitle, level, xp;
        Ref<Node> titleArrow, newTitlesBadge;  // both visible only while titles can be chosen
        Ref<Button> titleButton;
        Ref<KRTHorizontalFill> fill;
        Ref<QDZProgressionParticles> particles;
        Ref<ClipPlayer> coin;     // pulsates while experience arrives
        Ref<ClipPlayer> levelUp;  // hidden until a level is completed
        Curve stripeFade = Curve::Linear({{.time = 0.0f, .value = 0.0f}, {.time = 1.0f, .value = 0.5f}});
        float stripeFadeSeconds = 0.25f;
        Ref<CanvasGroup> titlesGroup;  // hidden by default; contains the list and its dark background
        Ref<Button> titlesBackground;
        Ref<QDZTitleScrollList> titles;
        float titlesFadeSeconds = 0.2f;
    };

    explicit QDZProgressionElements(const Parts& argParts);

    void SetDataSource(QDZIProgressionElementsDataSource& argSource) { dataSource = &argSource; }
    void ReloadViewData();
    void ReloadTitle();
    void SetInteractable(bool argIsInteractable);
    void SetShown(float argAlpha, float argPosition);  // 0 for hidden, 1 for in place
    float GetLowerEdge() const;                        // distance from the upper edge of the screen

    void ShowTitlesView(bool argAnimated);
    void HideTitlesView(bool argAnimated);

    // Returns false and does nothing while another animation is running.
    bool StartAnimation(const Node& argParticleOrigin, std::uint32_t argAmount);
    void CancelAnimation();
    bool IsAnimating() const { return currentAnimationState != AnimState::Done; }
    bool IsMoving() const { return IsAnimating() || parts.titles->IsScrolling(); }
    void DoUpdate(float argSeconds);

    const Parts parts;

protected:
    void Wake() override;
    void Enable() override;

private:
    void ToggleShowHideTitlesList();
    void FadeTitles(float argTo, Action argOnFaded);
    void HandleTitleSelected(const QDZTitleData& argTitle);
    void HandleGenderSelected(KRTGender argGender);
    void ShowLevel(std::uint32_t argLevel);
    void ShowExperience(std::uint32_t argXp, std::uint32_t argXpToNextLevel);
    void UpdateAward(float argSeconds);
    void LevelUp();
    void EndAward();
    void FadeStripes(float argSeconds);
    void CompleteAnimation(bool argWasCancelled);
    void StopCoin();

    QDZIProgressionElementsDataSource* dataSource = nullptr;  // an ancestor in the node tree
    const std::shared_ptr<Material> barMaterial;              // used only by this bar, for its stripes
    AnimState currentAnimationState = AnimState::Done;
    QDZExperienceAward award;
    bool isAwardOver = false;
    KRTTweenerPtr titlesFade;
    float stripeAlphaTime = 0.0f;
};

}  // namespace QDZ

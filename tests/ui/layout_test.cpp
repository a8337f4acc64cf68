#include "platform/ui/pointer_dispatcher.h"
#include "ui/view_fixture.h"

namespace KRT {
namespace {

constexpr KRTLayout kPhone{.device = KRTLayout::Phone};
constexpr KRTLayout kTablet{.device = KRTLayout::Tablet};
constexpr KRTLayout kLandscape{.orientation = KRTLayout::Landscape};

TEST(Layout, MatchesIfAllThreePropertiesShareAValue) {
    constexpr KRTLayout kBoth{.device = static_cast<KRTLayout::LayoutDevices>(3)};
    constexpr KRTLayout kUprightPhone{KRTLayout::Phone, KRTLayout::Portrait, KRTLayout::FourThree};
    struct Case {
        KRTLayout a, b;
        bool matches;
    };
    for (const Case& row :
         {Case{{}, {}, true}, Case{kBoth, kPhone, true}, Case{kBoth, kTablet, true}, Case{kPhone, kTablet, false},
          Case{kLandscape, kTablet, true}, Case{kUprightPhone, {KRTLayout::Phone, KRTLayout::Landscape}, false}}) {
        EXPECT_EQ(KRTLayout::IsMatch(row.a, row.b), row.matches);
        EXPECT_EQ(KRTLayout::IsMatch(row.b, row.a), row.matches);
    }
}

TEST_F(ViewTest, DetectsTheLayoutOfTheScreen) {
    struct Case {
        int width, height;
        float density;
        KRTLayout layout;
        const char* name;
        int dragThreshold;
    };
    using L = KRTLayout;
    for (const Case& row :
         {Case{1080, 2340, 440, {L::Phone, L::Portrait, L::SixteenNine}, "phonePortrait", 28},
          Case{2340, 1080, 480, {L::Phone, L::Landscape, L::SixteenNine}, "phoneLandscape", 30},
          Case{2048, 1536, 240, {L::Tablet, L::Landscape, L::FourThree}, "padLandscape", 15},
          Case{2560, 1600, 160, {L::Tablet, L::Landscape, L::SixteenNine}, "padLandscape", 10},
          Case{1600, 2134, 8, {L::Tablet, L::Portrait, L::FourThree}, "padPortrait", 1},          // 1.3338
          Case{1600, 2135, 160, {L::Tablet, L::Portrait, L::SixteenNine}, "padPortrait", 10}}) {  // 1.3344
        TakeDevice(row.width, row.height, row.density);
        TheScreen().Show(row.width < row.height ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft,
                         row.width, row.height, TheDevice());
        ResetStage();
        Node& managers = TheStage().Root().AddChild("managers");
        managers.Add<KRTAppScreenManager>();
        managers.Add<KRTTweenManager>();
        ui = &managers.Add<PlainUIManager>(AddUIRoot(TheStage().Root()));
        Begin();
        EXPECT_EQ(KRTUIManager::currentLayout, row.layout) << row.width << " x " << row.height;
        EXPECT_EQ(ui->GetCurrentDeviceAndOrientationString(), row.name);
        EXPECT_EQ(Pointers().DragThreshold(), row.dragThreshold);
        EXPECT_EQ(ui->GetCanvasSize(), ui->GetUiRoot().Size());
    }
}

TEST_F(ViewTest, ConvertsBetweenPixelsAndCanvasUnits) {
    EXPECT_EQ(ui->GetCanvasSize().x, 2048.0f);
    EXPECT_NEAR(ui->GetCanvasSize().y, 4437.33f, 0.01f);
    EXPECT_NEAR(KRTUIManager::safeAreaTopOffset, 250.3f, 0.05f);
    EXPECT_NEAR(KRTUIManager::safeAreaBottomOffset, 0.0f, 0.01f);

    // A view as large as the screen starts two thirds of its height below it.
    RectNode& full = ui->GetUiRoot().AddRectChild("full");
    full.SetSize(ui->GetCanvasSize());
    ui->CreateTweener(full, {})->SampleTween(0.0f, false);
    EXPECT_NEAR(full.LocalPosition().y, -5176.9f, 0.1f);

    const Vec2 corner = ui->GetCanvasPosition(KRTAnchor::Top | KRTAnchor::Left, {10.0f, 20.0f});
    EXPECT_NEAR(corner.x, -1034.0f, 0.01f);
    EXPECT_NEAR(corner.y, 2238.67f, 0.01f);
    EXPECT_TRUE(ui->IsPointInRectTransform({540.0f, 10.0f}, ui->GetUiRoot()));
    EXPECT_EQ(ui->UIToScreenSpace({1024.0f, 0.0f}).x, 540.0f);
}

// --- Variants ---

class Variant : public KRTMultiLayoutElementBase {
public:
    using KRTMultiLayoutElementBase::KRTMultiLayoutElementBase;
};

class Variants : public KRTMultiLayoutView<Variant, KRTIDimmableView, KRTIFullScreenCover> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;
    std::vector<std::string> Made() const {
        std::vector<std::string> names;
        ForEachLayout([&](const Variant& argVariant) { names.push_back(argVariant.GetNode().Name()); });
        return names;
    }
    std::string Shown() const { return CurrentlyDisplayedElement()->GetNode().Name(); }
};

LayoutVariant<Variant> Named(const std::string& argName, const KRTLayout& argLayout,
                             KRTMultiLayoutElementBase::Parts argParts = {}) {
    return {argLayout, [=](Build argAt, const KRTLayout&) {
                const Build node = argAt.Add(argName);
                KRTMultiLayoutElementBase::Parts parts = argParts;
                parts.target = node;
                return node.Attach<Variant>(parts);
            }};
}

TEST_F(ViewTest, CreatesOnlyTheVariantsThatTheDeviceMayNeed) {
    struct Case {
        Variants::LayoutVariants layouts;
        std::vector<std::string> made;
        std::string upright, lying;
    };
    const Case cases[] = {
        {{Named("first", kPhone), Named("tablet", kTablet), Named("lying", {KRTLayout::Phone, KRTLayout::Landscape})},
         {"lying", "first"},
         "first",
         "lying"},
        {{Named("tablet0", kTablet), Named("tablet1", kTablet)}, {"tablet0"}, "tablet0", "tablet0"},
        {{Named("early", {}), Named("late", {})}, {"late", "early"}, "late", "late"},
        {{Named("a", kLandscape), Named("b", kLandscape)}, {"b", "a"}, "a", "b"},  // one variant is always visible
    };
    for (const Case& row : cases) {
        const auto screen = ui->InstantiateMultiLayoutUI(ScreenTemplate<Variants>("variants", row.layouts));
        EXPECT_EQ(screen->Made(), row.made);
        EXPECT_EQ(screen->Shown(), row.upright);
        Turn(ScreenOrientation::LandscapeLeft);
        Step();
        EXPECT_EQ(screen->Shown(), row.lying);
        int seen = 0;
        screen->ForEachLayout([&](const Variant& argVariant) { seen += argVariant.GetNode().IsActive(); });
        EXPECT_EQ(seen, 1);
        Turn(ScreenOrientation::Portrait);
        Step();
        screen->GetNode().Destroy();
    }
}

TEST_F(ViewTest, ReleasesTheListenersOfAScreenThatWasNeverShown) {
    Node& hidden = ui->GetUiRoot().AddRectChild("hidden");
    hidden.SetActive(false);
    const auto screen = ScreenTemplate<Variants>("screen", {Named("only", {})}).Instantiate(hidden);
    screen->Init(KRTUIManager::currentLayout, ui->SupportedLayouts());
    hidden.Destroy();
    Step();
    Turn(ScreenOrientation::LandscapeLeft);
    Step();  // a listener of a destroyed object would be logged
}

TEST_F(ViewTest, EndsTheAnimationOfAScreenWhenRotated) {
    const KRTMultiLayoutElementBase::Parts slides{.presentation = presentation::SlideFromBelow()};
    const auto screen = ui->InstantiateMultiLayoutUI(
        ScreenTemplate<Variants>("turning", {Named("upright", {}, slides), Named("lying", kLandscape, slides)}));
    ui->ShowView(screen);
    Step(0.05f, 2);
    EXPECT_LT(screen->GetPresentationTarget()->LocalPosition().y, -1000.0f);
    Turn(ScreenOrientation::LandscapeRight);
    Step();
    EXPECT_EQ(screen->Shown(), "lying");
    EXPECT_EQ(screen->GetPresentationTarget()->LocalPosition(), Vec3());
    EXPECT_FALSE(ui->IsViewAnimating());

    ui->DismissView(screen);
    Step(0.05f, 2);
    Turn(ScreenOrientation::Portrait);
    Step();
    EXPECT_FALSE(screen->GetNode().IsActive());
    EXPECT_FALSE(ui->IsViewDisplayed());
}

// A listener of the rotation may show a screen at once, and the layout change is reported again after that.
TEST_F(ViewTest, AnimatesAViewThatIsShownDuringARotation) {
    Ref<Variants> screen;
    KRTAppScreenManager::instance->onScreenSizeChanged += [&](int, int) { ui->ShowView(screen); };
    for (const auto& params : {presentation::SlideFromBelow(), presentation::Rise()}) {
        screen = ui->InstantiateMultiLayoutUI(
            ScreenTemplate<Variants>("coming", {Named("only", {}, {.presentation = params})}));
        Turn(TheScreen().Width() < TheScreen().Height() ? ScreenOrientation::LandscapeLeft
                                                        : ScreenOrientation::Portrait);
        Step(0.01f);
        EXPECT_LT(screen->GetPresentationTarget()->LocalPosition().y, -20.0f);
        Settle();
        EXPECT_EQ(screen->GetPresentationTarget()->LocalPosition(), Vec3());
    }
}

TEST_F(ViewTest, KeepsAScreenInTheSafeAreaAndDimsTheRest) {
    const KRTMultiLayoutElementBase::Parts constrained{.isCovering = true, .constrainToSafeArea = true};
    const auto screen =
        ui->InstantiateMultiLayoutUI(ScreenTemplate<Variants>("safe", {Named("only", {}, constrained)}));
    EXPECT_NEAR(screen->GetRect().Size().y, 4437.33f - 250.3f, 0.1f);
    EXPECT_TRUE(screen->ShouldDoSafeAreaDim());
    ui->ShowView(screen);
    Settle();
    const Node* dimmer = ui->GetUiRoot().Find("DimmerSafeArea");
    ASSERT_TRUE(dimmer);
    EXPECT_EQ(dimmer->Get<Graphic>()->GetColor(), Color(0, 0, 0, 1));
    EXPECT_FALSE(ui->SharedBackgroundDimmer()->IsVisible());
    ui->DismissView(screen);
    Settle();
    EXPECT_EQ(dimmer->Get<Graphic>()->GetColor().a, 0.0f);
}

}  // namespace
}  // namespace KRT

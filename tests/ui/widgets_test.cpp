#include "platform/draw/material.h"
#include "platform/draw/mesh_renderer.h"
#include "support/expected_log.h"
#include "ui/badge.h"
#include "ui/canvas_particle_system.h"
#include "ui/fading_scrollbar.h"
#include "ui/hot_swapper.h"
#include "ui/image_flasher.h"
#include "ui/kit_controls.h"
#include "ui/node_functions.h"
#include "ui/raw_image_loader.h"
#include "ui/sprite_scale.h"
#include "ui/synchronized_text.h"
#include "ui/view_fixture.h"

namespace KRT {

namespace {

class WidgetsTest : public ViewTest {
protected:
    Build Place(Vec2 argSize = {400.0f, 100.0f}) { return Build(ui->GetUiRoot()).Add("place", Center(argSize)); }
};

TEST_F(WidgetsTest, ATargetHasOnlyOneBadge) {
    const Build target = Place();
    const Template<KRTBadge> badge(kit::BadgeTemplate);
    KRTBadge::Attach(badge, &target.GetNode())->SetContent("7");
    KRTBadge::Attach(badge, &target.GetNode());
    const auto badges = target.GetNode().GetAllInChildren<KRTBadge>();
    ASSERT_EQ(badges.size(), 1u);
    EXPECT_EQ(badges[0]->GetNode().GetInChildren<Label>()->Text(), "1");
    KRTBadge::Remove(&target.GetNode());
    EXPECT_FALSE(target.GetNode().GetInChildren<KRTBadge>(true));
    EXPECT_FALSE(KRTBadge::Attach(badge, nullptr));
}

TEST_F(WidgetsTest, ABadgeIsPlacedAtTheTextOfALabel) {
    const Build target = Place({1000.0f, 200.0f});
    const auto label = target.Text("label", Fill(), {.text = "Leagues", .size = 100.0f});
    const Ref<KRTBadge> badge = KRTBadge::Attach(Template<KRTBadge>(kit::BadgeTemplate), &target.GetNode());
    badge->SetPosition(*label, KRTBadge::Location::BottomLeft, Pin::Center, {10.0f, 20.0f});
    const Vec2 letters = label->TextBounds().Size() * 0.5f;
    ASSERT_LT(letters.x, 400.0f);
    EXPECT_NEAR(badge->GetRect().LocalPosition().x, 10.0f - letters.x, 0.01f);
    EXPECT_NEAR(badge->GetRect().LocalPosition().y, 20.0f - letters.y, 0.01f);
}

TEST_F(WidgetsTest, ABarFillsItsParentByItsFraction) {
    using Direction = KRTHorizontalFill::KRTHorizontalFillDirection;
    struct Case {
        KRTHorizontalFill::Parts parts;
        float fill;
        bool isSeen;
        float left, right, height;  // within a parent of 400 by 100
    };
    const Padding sides(4, 4, 0, 0);
    for (const Case& row : {
             Case{{.minimumWidth = 40}, 0.0f, false, 0, 40, 100},
             Case{{.minimumWidth = 40, .displayIfZero = true}, 0.0f, true, 0, 40, 100},
             Case{{.minimumWidth = 40}, 0.5f, true, 0, 220, 100},
             Case{{.padding = Padding(0, 10)}, 1.7f, true, 0, 400, 80},
             Case{{.fillDirection = Direction::RightToLeft}, 0.25f, true, 300, 400, 100},
             Case{{.padding = sides}, 0.02f, false, 4, 12, 100},
             Case{{.padding = sides}, 0.0f, true, 4, 4, 100},
         }) {
        const Build room = Place({300.0f, 100.0f});
        const auto bar = room.Picture("bar", Fill(), {});
        const Ref<KRTHorizontalFill> fill = bar.Attach<KRTHorizontalFill>(row.parts);
        fill->SetFillAmount(row.fill);
        room.GetRect().SetSize({400.0f, 100.0f});
        Step();
        const Rect shown = bar.GetRect().BoundsIn(room.GetNode());
        EXPECT_EQ(bar->IsEnabled(), row.isSeen) << row.fill;
        EXPECT_NEAR(shown.x + 200.0f, row.left, 0.01f) << row.fill;
        EXPECT_NEAR(shown.XMax() + 200.0f, row.right, 0.01f) << row.fill;
        EXPECT_NEAR(shown.height, row.height, 0.01f) << row.fill;
    }
}

TEST_F(WidgetsTest, AGraphicFlashesUntilItIsStopped) {
    const auto image = Place().Picture("image", Fill(), {});
    const Ref<KRTImageFlasher> flasher = image.Attach<KRTImageFlasher>({.graphic = image});
    const auto light = [&] { return image->GetMaterial()->GetColor("_ColorAdd").r; };
    for (int i = 0; i < 2; ++i) flasher->SetFlashing(true, 0.5f, 1.0f, 0.25f, false);
    Step(0.0f);
    EXPECT_EQ(KRTTweenManager::instance->GetTweenersForTarget(image->GetMaterial().get()).size(), 1u);
    for (const float expected : {0.25f, 0.5f, 0.25f, 0.0f, 0.0f, 0.0f, 0.0f, 0.0f, 0.25f}) {
        Step(0.125f);
        EXPECT_NEAR(light(), expected, 0.001f);
    }
    flasher->SetFlashing(false, 0.0f, 0.0f, 0.0f, false);
    Step(0.125f);
    EXPECT_EQ(light(), 0.0f);

    flasher->SetFlashing(true, 0.5f, 1.0f, 0.25f, true);
    Step(0.125f);
    image.GetNode().Destroy();
    Step(0.125f, 3);
    EXPECT_FALSE(KRTTweenManager::instance->AreBlockFrameRateTweenersActive()) << "the frame rate may drop again";

    expected_log::Expect("KRTImageFlasher, gameObject:place, Missing graphic");
    Place().Attach<KRTImageFlasher>({.graphic = nullptr})->SetFlashing(true, 1.0f, 1.0f, 0.25f, false);
    expected_log::Expect("KRTImageFlasher, gameObject:picture, Missing material");
    const auto other = Place().Picture("picture", Fill(), {});
    other.Attach<KRTImageFlasher>({.graphic = other, .materialWithColorAdd = nullptr})
        ->SetFlashing(true, 1.0f, 1.0f, 0.25f, false);
}

TEST_F(WidgetsTest, AScrollBarShowsWhileItsListMoves) {
    const kit::List list = kit::ScrollingList(Place({400.0f, 400.0f}), "list", Fill());
    list.content.Add("row", FlowingWide(4000.0f));
    const auto* bar = ui->GetUiRoot().GetInChildren<KRTFadingScrollbar>()->GetNode().Get<Image>();
    Step(0.05f, 4);
    const float seen = kit::kInk.WithAlpha(0.5f).a;
    EXPECT_EQ(bar->GetColor().a, 0.0f);
    list.scrollView->SetVelocity({0.0f, 1000.0f});
    list.scrollView->parts.slowdown = 1.0f;
    const auto roll = [&](float argSeconds) {
        for (float left = argSeconds; left > 0.001f; left -= 0.05f) {
            Step();
            TheStage().LateUpdate();
        }
    };
    roll(0.5f);
    EXPECT_FLOAT_EQ(bar->GetColor().a, seen);
    list.scrollView->StopMovement();
    roll(0.5f);
    EXPECT_GT(bar->GetColor().a, 0.8f * seen);
    roll(1.2f);
    EXPECT_EQ(bar->GetColor().a, 0.0f);
}

TEST_F(WidgetsTest, ScaledPicturesAreShared) {
    auto sprite = std::make_shared<Sprite>();
    sprite->size = {100.0f, 80.0f};
    sprite->borders = {20.0f, 20.0f, 20.0f, 20.0f};
    const auto show = [&](float argScale) {
        const auto image = Place().Picture("image", Fill(), {.sprite = sprite});
        image.Attach<KRTUISpriteScale>({.scaleAmt = argScale});
        EXPECT_EQ(image->GetSprite(), sprite);
        return image->ShownSprite();
    };
    const auto half = show(2.0f);
    EXPECT_EQ(half->size, Vec2(50.0f, 40.0f));
    EXPECT_EQ(half->borders.left, 10.0f);
    EXPECT_EQ(show(2.0f), half);
    EXPECT_EQ(show(0.125f), show(0.12f)) << "scales are rounded to hundredths, halves to even";
    KRTUISpriteScale::ClearSpriteCache();
    EXPECT_NE(show(2.0f), half);
}

TEST_F(WidgetsTest, ParticlesFadeWithTheirGroups) {
    const Build place = Place();
    const Ref<CanvasGroup> group = place.Attach<CanvasGroup>();
    const auto effect = place.Put<ParticleEffect>("effect", Fill());
    auto material = std::make_shared<Material>();
    material->SetColor({1.0f, 0.5f, 0.25f, 0.8f});
    effect->SetMaterial(material);
    effect.Attach<KRTCanvasParticleSystem>();
    group->SetAlpha(0.5f);
    EXPECT_EQ(effect->GetMaterial()->GetColor(), Color(1.0f, 0.5f, 0.25f, 0.4f));
    EXPECT_EQ(material->GetColor().a, 0.8f) << "the original material may be used elsewhere";
}

TEST_F(WidgetsTest, AnImageCanBeSwappedWithinItsBank) {
    enum class Crown { None, Bronze, Gold };
    auto bank = std::make_shared<KRTTypedHotSwapImageBank<Crown, Crown::Gold>>();
    ASSERT_EQ(bank->Count(), 3);
    for (Picture& picture : bank->items) picture = std::make_shared<Sprite>();
    const auto image = Place().Picture("crown", Fill(), {});
    const Ref<KRTHotSwapImage> swapper = image.Attach<KRTHotSwapImage>({.bank = bank});
    swapper->SwapTo(Crown::Gold);
    EXPECT_EQ(image->GetSprite(), (*bank)[Crown::Gold].sprite);
    for (const int beyond : {-1, 3}) {
        expected_log::Expect("crown can not swap to index " + std::to_string(beyond));
        swapper->SwapTo(beyond);
    }
    EXPECT_EQ(image->GetSprite(), (*bank)[2].sprite);
    EXPECT_EQ(swapper->GetCurrentHotSwapImageIndex(), 2);
    swapper->SetBank(std::make_shared<KRTHotSwapImageBank>(std::vector<Picture>(2)));
    EXPECT_EQ(swapper->GetCurrentHotSwapImageIndex(), 1);
    swapper->SetBank(nullptr);
    EXPECT_EQ(swapper->GetCurrentHotSwapImageIndex(), 0);
}

TEST_F(WidgetsTest, ATextureCanBeSwappedOnOneMaterialOfAMesh) {
    const auto bank = std::make_shared<KRTHotSwapTextureBank>(
        std::vector{std::make_shared<Texture>(Bitmap(1, 1)), std::make_shared<Texture>(Bitmap(1, 1))});
    const auto shared = std::make_shared<Material>();
    for (const bool changesShared : {false, true}) {
        const Build place = Place();
        const Ref<MeshRenderer> mesh = place.Attach<MeshRenderer>();
        mesh->materials = {shared, shared};
        Ref<KRTHotSwapMeshRendererMaterialBase> swapper;
        if (changesShared) {
            swapper = place.Attach<KRTHotSwapMeshRendererSharedMaterial>({.bank = bank});
        } else {
            swapper = place.Attach<KRTHotSwapMeshRendererMaterial>({.bank = bank});
        }
        swapper->SwapTo(1);
        EXPECT_EQ(mesh->materials[0]->GetTexture(), bank->items[1]);
        EXPECT_EQ(shared->GetTexture() != nullptr, changesShared);
        swapper->SetMaterialIndex(7);
        EXPECT_EQ(swapper->MaterialIndex(), 1);
        EXPECT_EQ(mesh->materials[1]->GetTexture(), bank->items[1]);
    }
    expected_log::Expect("place is not set up for hot swapping!");
    Place().Attach<KRTHotSwapMeshRendererMaterial>({.bank = bank})->SwapTo(0);
}

TEST_F(WidgetsTest, ALargePictureIsLoadedOnlyWhileItIsActive) {
    const auto image = Place().Put<RawImage>("picture", Fill());
    image.Attach<KRTRawImageResourceLoader>(
        {.resourceTexture = KRTStringBackedTextureAsset("Assets/Resources/backgrounds/felt_plum_thumbnail.png")});
    ASSERT_TRUE(image->texture);
    const std::weak_ptr<Texture> texture = image->texture;
    image.GetNode().SetActive(false);
    EXPECT_FALSE(image->texture);
    image.GetNode().SetActive(true);
    EXPECT_EQ(image->texture, texture.lock()) << "activated again in time";
    Step(0.05f, 8);
    image.GetNode().SetActive(false);
    EXPECT_FALSE(texture.expired());
    Step(0.05f, 6);
    EXPECT_TRUE(texture.expired());

    image.GetNode().Get<KRTRawImageResourceLoader>()->resourceTexture.SetAssetPath("backgrounds/none");
    expected_log::Expect("Unable to load asset from Resources path: backgrounds/none");
    expected_log::Expect("Unable to load texture from Resources path: backgrounds/none");
    image.GetNode().SetActive(true);
}

TEST_F(WidgetsTest, ALabelCopiesTheTextOfAnother) {
    Label& first = ui->GetUiRoot().AddRectChild("first").Add<Label>("One", 50.0f);
    Label& twin = ui->GetUiRoot().AddRectChild("twin").Add<Label>("", 20.0f);
    auto& tie = twin.GetNode().Add<KRTSynchronizedTextComponent>(
        KRTSynchronizedTextComponent::Parts{.targetTextComponent = &first, .syncFontSize = true});
    EXPECT_EQ(twin.Text(), "One");
    EXPECT_EQ(twin.FontSize(), 50.0f);
    first.SetText("Two");
    EXPECT_EQ(twin.Text(), "Two");
    tie.SetEnabled(false);
    first.SetText("Three");
    EXPECT_EQ(twin.Text(), "Two");
    tie.SetEnabled(true);
    EXPECT_EQ(twin.Text(), "Three");
}

TEST_F(WidgetsTest, AnAnimationClipIsShownAtAnyTime) {
    using namespace EngineAnimationExtensions;
    RectNode& node = ui->GetUiRoot().AddRectChild("node");
    ClipPlayer& player = node.Add<ClipPlayer>();
    const Curve rise = Curve::Linear({{0.0f, 0.0f}, {2.0f, 100.0f}});
    SampleTime(
        player, 0.5f, false,
        std::make_shared<AnimationClip>("rise", std::vector<AnimationClip::Track>{{"", Animated::AnchoredY, rise}}));
    EXPECT_FALSE(player.IsPlaying());
    const float quarter = node.AnchoredPosition().y;
    EXPECT_GT(quarter, 0.0f);
    SampleNormalizedTime(player, 0.25f, true);
    EXPECT_EQ(node.AnchoredPosition().y, quarter);
    Step();
    EXPECT_GT(node.AnchoredPosition().y, quarter) << "the clip continues from there";
}

TEST_F(WidgetsTest, ExistingAndFutureParticlesChangeTheirColors) {
    using namespace ParticleEffectExtensions;
    const Color red(1.0f, 0.0f, 0.0f), blue(0.0f, 0.0f, 1.0f);
    auto& effect = root.AddChild("effect").Add<ParticleEffect>(ParticleEffect::Parts{.colors = {red}, .burst = 1});
    effect.Play();
    const auto expect = [&](Color argExisting, const std::vector<Color>& argFuture) {
        effect.ForEachLiveColor([&](Color& color) { EXPECT_EQ(color, argExisting); });
        EXPECT_EQ(effect.parts.colors, argFuture);
    };
    ASSERT_EQ(effect.LiveCount(), 1);
    SetAlpha(effect, 0.5f);
    expect(red.WithAlpha(0.5f), {red.WithAlpha(0.5f)});
    EXPECT_EQ(GetAlpha(effect), 0.5f);
    SetAlpha(effect, {red, blue}, 0.5f);
    expect(red.WithAlpha(0.25f), {red.WithAlpha(0.5f), blue.WithAlpha(0.5f)});
    SetColor(effect, blue);
    expect(blue, {blue});
    effect.SetAlpha(0.5f);
    SetColorOverLifeTime(effect, red);
    EXPECT_EQ(effect.GetColor(), red.WithAlpha(0.5f));
}

TEST(Stage, ListsItsActiveNodes) {
    ResetStage();
    Node& table = TheStage().Root().AddChild("table");
    Node& hidden = table.AddChild("hidden");
    hidden.SetActive(false);
    hidden.AddChild("tile");
    const auto names = [](const std::vector<Node*>& argNodes) {
        std::string text;
        for (const Node* node : argNodes) text += node->Name() + " ";
        return text;
    };
    EXPECT_EQ(names(KRTUtil::GetActiveNodes()), "stage table ");
    EXPECT_EQ(names(KRTUtil::GetActiveNodesWithDescendants()), "stage table hidden tile table hidden tile ");
}

}  // namespace

}  // namespace KRT

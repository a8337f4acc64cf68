#include "game/hud/help.h"
#include "game/view/tile_picture.h"
#include "localization/loc_key.h"
#include "ui/kit.h"

#include <initializer_list>
#include <string>

namespace Tessaron {

namespace {

using Look = TilePicture::Look;

constexpr Color kPoints = Color::Hex(0xB5EE7C);
constexpr float kQuarterTurn = 90.0f;

void Tile(const Build& argAt, const TilePicture::Parts& argTile, float argUnit, Vec2 argPlace, float argTurn = 0.0f) {
    argAt.Put<TilePicture>("tile", Center(Vec2{2.0f, 4.0f} * argUnit, argPlace), argTile)
        .GetNode()
        .SetEuler({0.0f, 0.0f, argTurn});
}

// Adds a row of tiles, centred at argMiddle. They are horizontal if argStep is greater than 3, otherwise upright.
void Row(const Build& argAt, std::initializer_list<TilePicture::Parts> argTiles, float argUnit, Vec2 argMiddle,
         float argStep) {
    float x = argMiddle.x - argStep * argUnit * static_cast<float>(argTiles.size() - 1) / 2.0f;
    for (const TilePicture::Parts& tile : argTiles) {
        Tile(argAt, tile, argUnit, {x, argMiddle.y}, argStep > 3.0f ? kQuarterTurn : 0.0f);
        x += argStep * argUnit;
    }
}
void Line(const Build& argAt, std::initializer_list<TilePicture::Parts> argTiles, float argUnit, Vec2 argMiddle) {
    Row(argAt, argTiles, argUnit, argMiddle, 4.03f);
}
void LayHand(const Build& argAt, std::initializer_list<TilePicture::Parts> argTiles, float argUnit, Vec2 argMiddle) {
    Row(argAt, argTiles, argUnit, argMiddle, 2.2f);
}

void Number(const Build& argAt, const std::string& argText, Vec2 argPlace, float argSize = kit::kTitleSize,
            Color argColor = kit::kIvory) {
    argAt.Text("number", Center({900.0f, 240.0f}, argPlace),
               {.text = argText, .size = argSize, .color = argColor, .font = Font::Title(), .wraps = false});
}

void PaintMatchPage(const Build& argAt) {
    Line(argAt, {{2, 6}, {6, 3}, {3, 5, Look::Ghost}}, 113.0f, {0.0f, 218.0f});
    LayHand(argAt, {{0, 0}, {}, {4, 4}}, 145.0f, {0.0f, -374.0f});
    Tile(argAt, {3, 5}, 145.0f, {0.0f, -294.0f});
}

void PaintDrawPage(const Build& argAt) {
    Line(argAt, {{4, 1}, {1, 1}, {1, 6}}, 100.0f, {0.0f, 280.0f});
    const TilePicture::Parts back{.look = Look::FaceDown};
    LayHand(argAt, {back, back, back, back, back}, 112.0f, {0.0f, -330.0f});
    Tile(argAt, {6, 2, Look::Hinted}, 112.0f, {0.0f, -210.0f});
}

void PaintGoOutPage(const Build& argAt) {
    LayHand(argAt, {{1, 4}, {3, 3}}, 120.0f, {-330.0f, 0.0f});
    Number(argAt, "5 + 6", {330.0f, 110.0f});
    Number(argAt, "+11", {330.0f, -90.0f}, 224.0f, kPoints);
}

void PaintScoringPage(const Build& argAt) {
    Line(argAt, {{4, 1}, {1, 3}, {3, 6}}, 113.0f, {0.0f, -190.0f});
    Number(argAt, "4", {-570.0f, 40.0f});
    Number(argAt, "6", {570.0f, 40.0f});
    Number(argAt, "4 + 6 = 10", {0.0f, 240.0f}, 170.0f, kPoints);
}

void PaintSpinnerPage(const Build& argAt) {
    constexpr float kUnit = 72.0f, kMiddle = -300.0f, kBeside = 3.03f * kUnit, kBeyond = 4.03f * kUnit;
    Tile(argAt, {5, 5}, kUnit, {kMiddle, 0.0f});
    Tile(argAt, {2, 5}, kUnit, {kMiddle - kBeside, 0.0f}, kQuarterTurn);
    Tile(argAt, {5, 6}, kUnit, {kMiddle + kBeside, 0.0f}, kQuarterTurn);
    Tile(argAt, {4, 5}, kUnit, {kMiddle, kBeyond});
    Tile(argAt, {5, 3}, kUnit, {kMiddle, -kBeyond});
    Number(argAt, "2 + 4 + 6 + 3", {450.0f, 130.0f}, kit::kHeadingSize);
    Number(argAt, "15", {450.0f, -60.0f}, 224.0f, kPoints);
}

Ref<QDZPaginatedPopupElements> HelpTemplate(Build argAt, const KRTLayout& argLayout) {
    return HelpPopupTemplate(argAt, argLayout, LocKey::QDZ_HOW_TO_PLAY,
                             {{LocKey::TESSARON_FTUE_POPUP_PAGE_1, PaintMatchPage},
                              {LocKey::TESSARON_FTUE_POPUP_PAGE_2, PaintDrawPage},
                              {LocKey::TESSARON_FTUE_POPUP_PAGE_3, PaintGoOutPage},
                              {LocKey::TESSARON_FTUE_POPUP_PAGE_4, PaintScoringPage},
                              {LocKey::TESSARON_FTUE_POPUP_PAGE_5, PaintSpinnerPage}});
}

}  // namespace

const Template<QDZFTUEHelpController> kHelpTemplate =
    ScreenTemplate<QDZFTUEHelpController>("game/help", kit::PerOrientation(HelpTemplate));

}  // namespace Tessaron

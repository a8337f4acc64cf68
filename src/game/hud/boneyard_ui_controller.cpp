#include "game/hud/boneyard_ui_controller.h"

#include "foundation/logger.h"
#include "game/managers/i_game_logic.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "game/view/tile_view.h"
#include "platform/base/random.h"
#include "platform/scene/canvas_group.h"
#include "ui/rect_node_functions.h"
#include "ui/ui_manager.h"

#include <utility>

namespace Tessaron {

void BoneyardUIController::SetUpElements(BoneyardUIElements& argElements) {
    Listen(argElements.onTileButtonPressed, &BoneyardUIController::HandleTileButtonPressed);
}

void BoneyardUIController::Destroyed() {
    KRTMultiLayoutView::Destroyed();
    for (const Ref<TileView>& tile : boneyardTiles) {
        if (tile) tile->GetNode().Destroy();
    }
}

void BoneyardUIController::InitializeBoneyardUI(std::vector<bool> argSlots) {
    boneyardSlots = std::move(argSlots);
    while (boneyardTiles.size() < boneyardSlots.size())
        boneyardTiles.push_back(GameView::instance->CreateBoneyardDummyTile());
    while (boneyardTiles.size() > boneyardSlots.size()) {
        boneyardTiles.back()->GetNode().Destroy();
        boneyardTiles.pop_back();
    }
    ForEachLayout([&](BoneyardUIElements& argElements) { argElements.InitializeBoneyardTileButtons(boneyardSlots); });
}

// --- The tiles follow their buttons ---

void BoneyardUIController::RepositionBoneyardTiles() {
    if (!GetNode().IsActive()) return;
    if (boneyardSlots.empty()) {
        KRTLogger::LogError("Boneyard UI has not been initialized yet!");
        return;
    }
    const Camera& uiCamera = KRTUIManager::instance->GetUiCamera();
    const float nominalWidth = Playfield::instance->playfieldCalculator.Sizes().nominalTileSize.x;
    for (std::size_t i = 0; i < boneyardSlots.size(); ++i) {
        const auto* button = CurrentlyDisplayedElement()->GetTileButtonAtIndex(static_cast<int>(i));
        const Rect place = UIRectExtensions::GetWorldSpaceRectRelativeToCamera(button->GetRect(), uiCamera,
                                                                               GameView::instance->MainCamera());
        TileView& tile = *boneyardTiles[i];
        tile.GetNode().SetPosition(place.Center());
        tile.GetNode().SetLocalScale(Vec3{1.0f, 1.0f, 1.0f} * (place.width / nominalWidth));
        tile.GetNode().SetActive(boneyardSlots[i]);
        const float alpha = CanvasGroup::AlphaAt(button->GetNode());
        tile.SetTileBodyVertexColor(GameView::instance->GetTileBodyBaseColor().WithAlpha(alpha));
        tile.SetTileViewShadowAlpha(alpha);
    }
}

Vec3 BoneyardUIController::GetTilePosition(int argTileIndex) const {
    const auto index = static_cast<std::size_t>(argTileIndex);
    return index < boneyardTiles.size() ? boneyardTiles[index]->GetNode().Position() : Vec3();
}

Vec3 BoneyardUIController::GetLastPressedBoneyardTileScale() const {
    const auto index = static_cast<std::size_t>(lastBoneyardSlotPressed);
    return index < boneyardTiles.size() ? boneyardTiles[index]->GetNode().WorldScale() : Vec3(1.0f, 1.0f, 1.0f);
}

void BoneyardUIController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutView::HandleLayoutChanged(argCurrentLayout);
    if (!Playfield::instance || boneyardSlots.empty()) return;
    Playfield::instance->CalculatePlayfieldAndTileSizes();
    CurrentlyDisplayedElement()->PositionBoneyardTileButtons();
    RepositionBoneyardTiles();
}

void BoneyardUIController::DoUpdate(KRTTimeVals) {
    if (needsToRepositionTiles) RepositionBoneyardTiles();
}

void BoneyardUIController::ViewWillBeShown() {
    needsToRepositionTiles = true;
}

void BoneyardUIController::ViewWasShown() {
    needsToRepositionTiles = false;
    RepositionBoneyardTiles();
}

void BoneyardUIController::ViewWillBeDismissed() {
    needsToRepositionTiles = true;
}

void BoneyardUIController::ViewWasDismissed() {
    needsToRepositionTiles = false;
    for (const Ref<TileView>& tile : boneyardTiles) tile->GetNode().SetActive(false);
}

// --- Drawing ---

void BoneyardUIController::HandleTileButtonPressed(int argTileIndex) {
    const GameModel* game = IGameLogic::ActiveGame();
    if (!game || game->IsGameComplete() || game->IsRoundOver()) return;
    Player* human = game->GetHumanPlayer();
    const HandView* hand = Playfield::instance->GetHandViewForPlayer(*human);
    if (hand && hand->HandAnimationPlaying()) return;
    lastBoneyardSlotPressed = argTileIndex;
    ClearSlot(argTileIndex);
    IGameLogic::instance->DrawRandomTileFromBoneyard(*human);
}

void BoneyardUIController::DisableRandomBoneyardSlot() {
    std::vector<int> available;
    for (std::size_t i = 0; i < boneyardSlots.size(); ++i) {
        if (boneyardSlots[i]) available.push_back(static_cast<int>(i));
    }
    if (available.empty()) return;
    const int chosen = SharedRandom().NextInt(static_cast<int>(available.size()));
    ClearSlot(available[static_cast<std::size_t>(chosen)]);
}

void BoneyardUIController::ClearSlot(int argTileIndex) {
    const auto index = static_cast<std::size_t>(argTileIndex);
    boneyardSlots[index] = false;
    boneyardTiles[index]->GetNode().SetActive(false);
    ForEachLayout([&](BoneyardUIElements& argElements) { argElements.DisableTileButtonAtIndex(argTileIndex); });
}

}  // namespace Tessaron

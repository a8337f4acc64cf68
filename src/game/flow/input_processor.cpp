#include "game/flow/input_processor.h"

namespace Tessaron {

Ref<TileView> InputProcessor::currentlySelectedTileView;

void InputProcessor::Init() {}
bool InputProcessor::IsTileViewInPlayArea(const TileView&) {
    return false;
}
bool InputProcessor::IsInteractingWithTile() {
    return false;
}
void InputProcessor::ResetTap() {}
void InputProcessor::ResetTile() {}

}  // namespace Tessaron

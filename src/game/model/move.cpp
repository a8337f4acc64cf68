#include "game/model/move.h"

#include "game/model/model_logger.h"
#include "game/model/serialization_extensions.h"

namespace Tessaron {

namespace {

std::string_view Name(AttachmentID argId) {
    switch (argId) {
        case AttachmentID::Major:
            return "Major";
        case AttachmentID::Minor:
            return "Minor";
        case AttachmentID::Bonus1:
            return "Bonus1";
        case AttachmentID::Bonus2:
            return "Bonus2";
    }
    return "";
}

}  // namespace

Move::Move(TileModel* argTile, AttachmentPoint* argTarget)
    : tileToPlace(argTile), targetAttachment(argTarget), isInitialPlacement(!argTarget) {
    if (!argTarget) ModelLogger::LogError("Null targetAttachment in Move constructor");
}

std::string Move::ToString() const {
    const std::string tile = tileToPlace ? tileToPlace->ToString() : "none";
    return targetAttachment ? text::Format("{0} -> {1}", tile, targetAttachment->tile->ToString()) : tile;
}

void Move::SaveData(Json& argData) const {
    argData.Set("IsInitialPlacement", isInitialPlacement);
    if (!isInitialPlacement) {
        argData.Set("TargetTile", SerializationExtensions::SaveData(*targetAttachment->tile));
        argData.Set("TargetAttachmentID", static_cast<int>(targetAttachment->attachmentId));
    }
    argData.Set("TileToPlace", SerializationExtensions::SaveData(*tileToPlace));
}

std::optional<Move> Move::LoadMoveFromData(const Json& argData, std::span<TileModel* const> argGameTiles) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Null data dictionary.");
        return std::nullopt;
    }
    TileModel* tile = TileModel::LoadTileModelFromData(argData["TileToPlace"], argGameTiles);
    if (!tile) {
        ModelLogger::LogError("Unable to load tile to place.");
        return std::nullopt;
    }
    if (SerializationExtensions::GetBoolValue(argData, "IsInitialPlacement", false)) return Move(tile);

    TileModel* target = TileModel::LoadTileModelFromData(argData["TargetTile"], argGameTiles);
    if (!target) {
        ModelLogger::LogError("Unable to load target tile.");
        return std::nullopt;
    }
    const auto id = SerializationExtensions::GetEnumValue<AttachmentID>(argData, "TargetAttachmentID");
    for (AttachmentPoint* point : target->AllAttachments()) {
        if (point->attachmentId == id) return Move(tile, point);
    }
    ModelLogger::LogErrorFormat("Unable to find attachment with ID: {0}", Name(id));
    return std::nullopt;
}

}  // namespace Tessaron

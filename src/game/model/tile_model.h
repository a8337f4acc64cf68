#pragma once

#include "foundation/json.h"
#include "game/model/attachment_point.h"
#include "game/model/short_list.h"
#include "game/model/tile_set.h"

#include <optional>
#include <span>
#include <string>

namespace Tessaron {

using AttachmentPoints = ShortList<AttachmentPoint*, 4>;

// A tile of a game. Hands, boneyard, board and moves point to the same object, so tiles are compared by address.
class TileModel {
public:
    TileModel(int argValue1, int argValue2, const TileSet& argTileSet);
    TileModel(const TileModel&) = delete;
    TileModel& operator=(const TileModel&) = delete;

    const int majorValue;  // the larger one
    const int minorValue;

    bool IsDouble() const { return majorValue == minorValue; }
    bool IsSpinner() const { return isSpinner; }
    bool HasValue(int argValue) const { return majorValue == argValue || minorValue == argValue; }
    int TotalPips() const { return majorValue + minorValue; }
    int GetValueIdentifier() const;  // unique to the pair of values
    int GetPipValueForAttachments(std::span<const AttachmentID> argIds) const;
    std::string ToString() const;  // such as "5|3"

    AttachmentPoint majorValueAttachment;
    AttachmentPoint minorValueAttachment;
    std::optional<AttachmentPoint> bonus1Attachment;  // doubles only
    std::optional<AttachmentPoint> bonus2Attachment;  // doubles only

    // These return the points in the order Major, Minor, Bonus1, Bonus2.
    AttachmentPoints PrimaryAttachments();
    AttachmentPoints AllAttachments();
    AttachmentPoints OpenAttachments();
    AttachmentPoint* GetNextOpenAttachment();  // the first open one, or null

    // These return null if no tile is joined there, or if the tile has no such point.
    TileModel* TileAttachedToMajorValueAttachment() const { return majorValueAttachment.AttachedTile(); }
    TileModel* TileAttachedToMinorValueAttachment() const { return minorValueAttachment.AttachedTile(); }
    TileModel* TileAttachedToBonus1Attachment() const {
        return bonus1Attachment ? bonus1Attachment->AttachedTile() : nullptr;
    }
    TileModel* TileAttachedToBonus2Attachment() const {
        return bonus2Attachment ? bonus2Attachment->AttachedTile() : nullptr;
    }

    void SetAsSpinner();
    void OnAttached();  // opens a spinner's bonus points once both primary points are joined
    void Reset();       // does not update joined tiles: reset all tiles of a game together

    // Returns null if no tile has these values.
    static TileModel* Find(std::span<TileModel* const> argTiles, int argMajor, int argMinor);

    void SaveData(Json& argData) const;
    static TileModel* LoadTileModelFromData(const Json& argData,
                                            std::span<TileModel* const> argGameTiles);  // null if there is no such tile

private:
    bool isSpinner = false;
};

}  // namespace Tessaron

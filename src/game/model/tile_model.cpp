#include "game/model/tile_model.h"

#include "game/model/model_logger.h"
#include "game/model/serialization_extensions.h"

#include <algorithm>

namespace Tessaron {

TileModel::TileModel(int argValue1, int argValue2, const TileSet& argTileSet)
    : majorValue(std::max(argValue1, argValue2)),
      minorValue(std::min(argValue1, argValue2)),
      majorValueAttachment(this, majorValue, AttachmentID::Major),
      minorValueAttachment(this, minorValue, AttachmentID::Minor) {
    if (minorValue < argTileSet.minTileValue || majorValue > argTileSet.maxTileValue) {
        ModelLogger::LogFormat("Invalid Tile values {0} and {1} for supplied TileSet", argValue1, argValue2);
    }
    if (!IsDouble()) return;
    bonus1Attachment.emplace(this, majorValue, AttachmentID::Bonus1);
    bonus2Attachment.emplace(this, majorValue, AttachmentID::Bonus2);
    bonus1Attachment->SetValid(false);
    bonus2Attachment->SetValid(false);
}

int TileModel::GetValueIdentifier() const {
    const int sum = TotalPips();
    return sum * (sum + 1) / 2 + minorValue;
}

int TileModel::GetPipValueForAttachments(std::span<const AttachmentID> argIds) const {
    int pips = 0;
    for (const AttachmentID id : argIds) {
        if (id == AttachmentID::Major) pips += majorValue;
        if (id == AttachmentID::Minor) pips += minorValue;
    }
    return pips;
}

std::string TileModel::ToString() const {
    return text::Format("{0}|{1}", majorValue, minorValue);
}

AttachmentPoints TileModel::PrimaryAttachments() {
    AttachmentPoints points;
    points.Add(&majorValueAttachment);
    points.Add(&minorValueAttachment);
    return points;
}

AttachmentPoints TileModel::AllAttachments() {
    AttachmentPoints points = PrimaryAttachments();
    if (bonus1Attachment) points.Add(&*bonus1Attachment);
    if (bonus2Attachment) points.Add(&*bonus2Attachment);
    return points;
}

AttachmentPoints TileModel::OpenAttachments() {
    AttachmentPoints points;
    for (AttachmentPoint* point : AllAttachments()) {
        if (point->IsOpen()) points.Add(point);
    }
    return points;
}

AttachmentPoint* TileModel::GetNextOpenAttachment() {
    const AttachmentPoints open = OpenAttachments();
    return open.empty() ? nullptr : open[0];
}

void TileModel::SetAsSpinner() {
    isSpinner = true;
    for (auto* bonus : {&bonus1Attachment, &bonus2Attachment}) {
        if (!*bonus) continue;
        (*bonus)->SetValid(true);
        (*bonus)->SetOrderBlocked(true);
    }
}

void TileModel::OnAttached() {
    if (!isSpinner || !majorValueAttachment.IsFilled() || !minorValueAttachment.IsFilled()) return;
    if (bonus1Attachment) bonus1Attachment->SetOrderBlocked(false);
    if (bonus2Attachment) bonus2Attachment->SetOrderBlocked(false);
}

void TileModel::Reset() {
    isSpinner = false;
    for (AttachmentPoint* point : AllAttachments()) point->Reset();
    if (bonus1Attachment) bonus1Attachment->SetValid(false);
    if (bonus2Attachment) bonus2Attachment->SetValid(false);
}

TileModel* TileModel::Find(std::span<TileModel* const> argTiles, int argMajor, int argMinor) {
    const auto tile = std::ranges::find_if(argTiles, [=](const TileModel* candidate) {
        return candidate->majorValue == argMajor && candidate->minorValue == argMinor;
    });
    return tile == argTiles.end() ? nullptr : *tile;
}

void TileModel::SaveData(Json& argData) const {
    argData.Set("Major", majorValue);
    argData.Set("Minor", minorValue);
}

TileModel* TileModel::LoadTileModelFromData(const Json& argData, std::span<TileModel* const> argGameTiles) {
    if (!argData.IsObject()) {
        ModelLogger::LogError("Null data dictionary.");
        return nullptr;
    }
    return Find(argGameTiles, SerializationExtensions::GetIntValue(argData, "Major", -1),
                SerializationExtensions::GetIntValue(argData, "Minor", -1));
}

}  // namespace Tessaron

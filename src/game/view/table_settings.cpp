#include "game/view/table_settings.h"

#include "foundation/config_reader.h"
#include "game/layout/tile_position.h"

namespace Tessaron {

namespace {

void Read(ConfigReader& argFrom, std::string_view argName, Vec2& argVector) {
    ConfigReader vector = argFrom.Object(argName);
    vector.Read("x", argVector.x);
    vector.Read("y", argVector.y);
}

// Reads a duration in seconds. The curve rises from 0 to 1 and falls back to 0 within this time.
void Read(ConfigReader& argFrom, std::string_view argName, Curve& argCurve) {
    float seconds = 1.0f;
    argFrom.Read(argName, seconds);
    if (seconds <= 0.0f) argFrom.Refuse(argName, "a time above 0 is expected");
    argCurve = Curve{{.time = 0.0f}, {.time = seconds * 0.5f, .value = 1.0f}, {.time = seconds}};
}

void ReadHints(ConfigReader argHints, GameViewSettings& argLook) {
    argHints.Read("outlineFrom", argLook.tileHintOutlineColorStart);
    argHints.Read("outlineTo", argLook.tileHintOutlineColorEnd);
    argHints.Read("bodyFrom", argLook.tileHintBodyColorStart);
    argHints.Read("bodyTo", argLook.tileHintBodyColorEnd);
    Read(argHints, "askedForSeconds", argLook.manualHintTileHighlightCurve);
    Read(argHints, "automaticSeconds", argLook.autoHintTileHighlightCurve);
}

void ReadLook(ConfigReader& argFile, GameViewSettings& argLook) {
    argFile.Read("dimmedTile", argLook.tileDimColor);
    ReadHints(argFile.Object("hint"), argLook);
    {
        ConfigReader ghosts = argFile.Object("ghost");
        ghosts.Read("body", argLook.tileIndicatorColor);
        ghosts.Read("outline", argLook.tileIndicatorNotSelectedColor);
        ghosts.Read("landingOutline", argLook.tileIndicatorSelectedColor);
    }
    {
        ConfigReader light = argFile.Object("lamp");
        light.Read("x", argLook.tileLightDirection.x);
        light.Read("y", argLook.tileLightDirection.y);
        light.Read("z", argLook.tileLightDirection.z);
    }
    Read(argFile, "shadow", argLook.tileShadowOffset);
    Read(argFile, "draggedShadow", argLook.selectedTileShadowOffset);
    argFile.Read("tappedTileRise", argLook.tappedTileRise);
}

PlayfieldSettingsSO ReadPlayfield(ConfigReader& argFrom) {
    PlayfieldSettingsSO playfield;
    argFrom.Read("device", playfield.layoutType.device, {{"phone", KRTLayout::Phone}, {"tablet", KRTLayout::Tablet}});
    argFrom.Read("orientation", playfield.layoutType.orientation,
                 {{"portrait", KRTLayout::Portrait}, {"landscape", KRTLayout::Landscape}});
    argFrom.Read("shape", playfield.layoutType.aspectRatio,
                 {{"4:3", KRTLayout::FourThree}, {"longer", KRTLayout::SixteenNine}});

    const auto readWidth = [&](std::string_view argName, int& argWidth) {
        argFrom.Read(argName, argWidth);
        if (argWidth < SharedConsts::TileLengthInTileUnits || argWidth % 2 != 0) {
            argFrom.Refuse(argName, "an even number of tile units is expected, at least a tile's length");
        }
    };
    readWidth("tileUnitsAtHandSize", playfield.playfieldWidthForNominalTileSize);
    readWidth("tileUnitsOnBoard", playfield.playfieldWidthForBoardTileSize);

    PlayfieldSettingsSO::PlayfieldOffsets& offsets = playfield.playfieldOffsets;
    argFrom.Read("headerToPlayfield", offsets.headerToPlayfieldOffset);
    argFrom.Read("topHandToPlayfield", offsets.topHandToPlayfieldOffset);
    argFrom.Read("toolbarToHand", offsets.toolbarToHandOffset);
    argFrom.Read("bottomHandToPlayfield", offsets.bottomHandToPlayfieldOffset);
    argFrom.Read("scoreCardToBoard", offsets.scoreCardToBoardOffset);
    argFrom.Read("hintStrip", offsets.hintStripOffset);
    argFrom.Read("left", offsets.leftOffset);
    argFrom.Read("right", offsets.rightOffset);
    return playfield;
}

}  // namespace

std::string TableSettings::Load(const std::string& argPath) {
    return ReadConfigFile(argPath, [this](ConfigReader& argFile) {
        ReadLook(argFile, gameView);
        {
            ConfigReader preview = argFile.Object("scorePreview");
            preview.Read("plain", gameView.scoringAssistanceNoPointColor);
            preview.Read("scoring", gameView.scoringAssistanceEarnPointsColor);
            preview.Read("scoringScale", gameView.scoringAssistanceEarnPointsScale);
            preview.Read("verticalOffset", scoringAssistanceVerticalOffset);
            preview.Read("horizontalOffset", scoringAssistanceHorizontalOffset);
            preview.Read("lessonHorizontalOffset", scoringAssistanceFTUEHorizontalOffset);
        }
        playfieldSettings.clear();
        argFile.ForEach("playfields",
                        [this](ConfigReader& argFrom) { playfieldSettings.push_back(ReadPlayfield(argFrom)); });
        if (playfieldSettings.empty()) argFile.Refuse("playfields", "at least one is expected");
    });
}

}  // namespace Tessaron

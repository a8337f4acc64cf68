#include "game/model/lessons.h"

#include "foundation/config_reader.h"
#include "platform/base/plain_text.h"

#include <algorithm>

namespace Tessaron {

namespace {

using SerializableRound = TutorialDealScriptableObject::SerializableRound;
using SerializableTile = TutorialDealScriptableObject::SerializableTile;

// Reads one round. Tiles are written as "6|3", with the larger value first.
class RoundReader {
public:
    explicit RoundReader(ConfigReader& argRound) : reader(argRound) {}

    SerializableRound Read() {
        SerializableRound round;
        round.playerHand = ReadDealtTiles("playerHand");
        round.opponentHand = ReadDealtTiles("opponentHand");
        round.boneyardDrawOrder = ReadDealtTiles("boneyardDrawOrder");
        constexpr std::string_view kArrow = " -> ";
        const std::string moves = ReadText("opponentMoves");
        for (const std::string_view move : plain_text::Split(moves, ", ")) {
            const std::size_t at = move.find(kArrow);
            const SerializableTile tile = ToTile("opponentMoves", move.substr(0, at));
            round.opponentMoves.push_back({tile, at == std::string_view::npos
                                                     ? SerializableTile::invalid
                                                     : ToTile("opponentMoves", move.substr(at + kArrow.size()))});
        }
        if (reader.Has("forcedPlayerTileOnFirstMove")) {
            round.forcedPlayerTileOnFirstMove =
                ToTile("forcedPlayerTileOnFirstMove", ReadText("forcedPlayerTileOnFirstMove"));
        }
        reader.ForEach("boneyardDrawsPerTurn", [&](ConfigReader& draws) {
            auto& [turn, tilesToDraw] = round.boneyardDrawsPerTurn.emplace_back();
            draws.Read("turn", turn);
            draws.Read("tilesToDraw", tilesToDraw);
        });
        reader.Read("shouldShowScoringAssistance", round.shouldShowScoringAssistance);
        return round;
    }

private:
    std::string ReadText(std::string_view argName) {
        std::string text;
        reader.Read(argName, text);
        return text;
    }

    SerializableTile ToTile(std::string_view argName, std::string_view argText) {
        if (argText.size() == 3 && argText[1] == '|') {
            const SerializableTile tile{argText[0] - '0', argText[2] - '0'};
            if (tile.minor >= 0 && tile.minor <= tile.major && tile.major <= TileSet::doubleSix.maxTileValue)
                return tile;
        }
        reader.Refuse(argName, "\"" + std::string(argText) + "\" is no tile");
        return SerializableTile::invalid;
    }

    std::vector<SerializableTile> ReadDealtTiles(std::string_view argName) {
        std::vector<SerializableTile> tiles;
        const std::string hand = ReadText(argName);
        for (const std::string_view text : plain_text::Split(hand, " ")) {
            tiles.push_back(ToTile(argName, text));
            if (std::ranges::find(dealt, tiles.back()) != dealt.end()) {
                reader.Refuse(argName, std::string(text) + " is dealt twice");
            }
            dealt.push_back(tiles.back());
        }
        return tiles;
    }

    ConfigReader& reader;
    std::vector<SerializableTile> dealt;
};

std::vector<TutorialDealScriptableObject> ReadLessons(ConfigReader& argFile, std::string_view argName,
                                                      GameType argGameType) {
    std::vector<TutorialDealScriptableObject> lessons;
    argFile.ForEach(argName, [&](ConfigReader& lesson) {
        std::string about;  // a note for authors, otherwise unused
        int scoreToWin = 150;
        std::vector<SerializableRound> rounds;
        lesson.Read("about", about);
        lesson.Read("scoreToWin", scoreToWin);
        lesson.ForEach("rounds", [&](ConfigReader& round) { rounds.push_back(RoundReader(round).Read()); });
        lessons.emplace_back(argGameType, scoreToWin, std::move(rounds));
    });
    return lessons;
}

}  // namespace

std::string Lessons::ReadFile(const std::string& argPath) {
    return ReadConfigFile(argPath, *this, [](ConfigReader& argFile, Lessons& argLessons) {
        argLessons.tutorialDrawDeals = ReadLessons(argFile, "Draw", GameType::Draw);
        argLessons.tutorialAllFivesDeals = ReadLessons(argFile, "AllFives", GameType::AllFives);
    });
}

}  // namespace Tessaron

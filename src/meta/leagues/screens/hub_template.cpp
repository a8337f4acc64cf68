#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/leagues/leagues_manager.h"
#include "meta/leagues/screens/hub_controller.h"
#include "platform/draw/rect_clip.h"
#include "platform/scene/canvas_group.h"
#include "ui/input_blocker.h"
#include "ui/kit.h"

#include <algorithm>
#include <cmath>

namespace QDZ {

namespace {

using Row = QDZLeaguesHubLeaderboardLineItemView;

constexpr float kRow = 176.0f, kPlayerRow = 272.0f;
constexpr float kFootRail = 552.0f;
constexpr float kPaperWidth = 1830.0f, kPaperLip = 26.0f;
constexpr float kBesideRows = 96.0f, kAroundRows = 47.0f;

constexpr Color kUp = Color::Hex(0x286E43), kDown = Color::Hex(0xA23B27);
constexpr Color kUpOnFelt = Color::Hex(0xB5EE7C), kDownOnFelt = Color::Hex(0xF3B3A2);
using kit::kSoftIvory;
constexpr Color kWaitingLabel = Color::Hex(0xA08A72);
using kit::kHoney;

// --- The table ---

// Columns: the right end of the rank, the centres of the arrow and the picture, and the left end of the name.
constexpr float kRankEnd = 152.0f, kArrow = 194.0f, kAvatar = 344.0f, kName = 488.0f;

// Places a node in a row. argX is the distance of its pivot from the left end, or from the right end if negative.
Place InRow(float argX, Vec2 argSize, float argPivot) {
    Place place = Center(argSize, {argX, 0.0f});
    place.anchorMin.x = place.anchorMax.x = argX < 0.0f ? 1.0f : 0.0f;
    place.pivot.x = argPivot;
    return place;
}

Ref<Image> AvatarTemplate(const Build& argAt, std::string argName, const Place& argPlace) {
    const auto picture = argAt.Picture(std::move(argName), argPlace, {.catchesTouches = false});
    picture.Picture("ring", Fill(), {.sprite = "avatar_ring", .catchesTouches = false});
    return picture;
}

// The button covers the whole picture, not only the pencil.
Ref<KRTTMPButton> EditButtonTemplate(const Build& argRow, Vec2 argPicture) {
    const auto touch = argRow.Put<KRTNonDrawableGraphic>("edit", InRow(kAvatar, argPicture + Vec2{40.0f, 40.0f}, 0.5f));
    touch.Picture("pencil", Center({80.0f, 80.0f}, {72.0f, -68.0f}),
                  {.sprite = "avatar_pencil", .catchesTouches = false});
    return touch.Attach<KRTTMPButton>({.button = {.slidePressed = {}}});
}

Ref<Row> RowTemplate(const Build& argAt, bool argIsPlayer) {
    const float height = argIsPlayer ? kPlayerRow : kRow;
    const Build row = argAt.Add(argIsPlayer ? "player" : "bot", Strip(Edge::Bottom, height));
    const Build ground = argIsPlayer
                             ? row.Picture("felt", Fill(), {.sprite = "list_row_chosen", .catchesTouches = false})
                             : row.Picture("hairline", Strip(Edge::Bottom, 4.0f, -6.0f),
                                           {.sprite = "hairline", .catchesTouches = false});
    const Color ink = argIsPlayer ? kit::kIvory : kit::kInk;
    const float size = argIsPlayer ? kit::kButtonSize : kit::kTextSize;
    const auto text = [&](const char* name, const Place& place, Label::Parts parts) {
        parts.wraps = false;
        return row.Text(name, place, parts);
    };
    const auto rank = text("rank", InRow(kRankEnd, {150.0f, height}, 1.0f),
                           {.size = kit::kTextSize,
                            .color = argIsPlayer ? kit::kIvory : kit::kSoftInk,
                            .align = Pin::Right,
                            .font = argIsPlayer ? Font::Title() : nullptr,
                            .tabularFigures = true});
    const auto arrow = row.Picture("arrow", InRow(kArrow, {56.0f, 56.0f}, 0.5f), {.catchesTouches = false});
    const float face = argIsPlayer ? 208.0f : 136.0f;
    const Ref<Image> avatar = AvatarTemplate(row, "avatar", InRow(kAvatar, {face, face}, 0.5f));
    const auto name = text("name", InRow(kName, {584.0f, height}, 0.0f),
                           {.size = size,
                            .color = ink,
                            .align = Pin::Left,
                            .font = argIsPlayer ? Font::Title() : nullptr,
                            .smallestSize = size * 0.6f,
                            .hasTags = false});
    const LeaguesPointsTag tag =
        LeaguesPointsTagTemplate(row, Pin::Right, {-440.0f, 0.0f}, argIsPlayer ? 0.85f : 0.75f);
    const auto points =
        text("total", InRow(-48.0f, {290.0f, 120.0f}, 1.0f),
             {.size = size, .color = ink, .align = Pin::Right, .font = Font::Title(), .tabularFigures = true});
    return row.Attach<Row>({.rankNumberLabel = rank,
                            .avatarView = avatar,
                            .avatarName = name,
                            .movementIcon = arrow,
                            .movementUpColor = argIsPlayer ? kUpOnFelt : kUp,
                            .movementDownColor = argIsPlayer ? kDownOnFelt : kDown,
                            .pointsReceived = tag,
                            .pointsNumberLabel = points,
                            .editButton = argIsPlayer ? EditButtonTemplate(row, {face, face}) : nullptr,
                            .lineBelow = argIsPlayer ? Ref<Node>() : Ref<Node>(ground)});
}

// The window is slightly larger than the rows, to include the lip of the player's row.
Ref<QDZLeaguesHubLeaderboardListView> TableTemplate(const Build& argPaper, float argFromTop) {
    constexpr float kLip = 12.0f;
    const auto view = argPaper.Put<KRTNonDrawableGraphic>(
        "table", Fill({.left = kBesideRows, .bottom = kAroundRows, .right = kBesideRows, .top = argFromTop}));
    const Build window = view.Add("window", Fill(-kLip));
    window.Attach<RectClip>();
    const Build content = window.Add("rows", Strip(Edge::Top, 0.0f, kLip, kLip));
    const Ref<Row> player = RowTemplate(content, true);
    const auto edge =
        view.Picture("edge", Strip(Edge::Top, 4.0f, -kLip), {.sprite = "hairline", .catchesTouches = false});
    const Ref<ScrollView> scrollView = view.Attach<ScrollView>({.content = content, .viewport = view});
    return view.Attach<QDZLeaguesHubLeaderboardListView>(
        {.bot = Template<Row>([](Build argRows) { return RowTemplate(argRows, false); }),
         .player = player,
         .scrollRect = scrollView,
         .upperEdge = edge,
         .room = argPaper.GetNode().Get<LayoutElement>(),
         .aroundRows = argFromTop + kAroundRows});
}

// As high as its rows, if there is enough room.
Build PaperTemplate(const Build& argAt, const Place& argPlace) {
    const Build room = argAt.Group(Flow::Column, "room", argPlace);
    return room.Picture("paper", Flowing({.min = {kPaperWidth, 0.0f}, .preferred = {kPaperWidth, 0.0f}}),
                        {.sprite = "panel"});
}

// --- The next game ---

std::shared_ptr<const AnimationClip> NextGameInClip() {
    constexpr float kSeconds = 0.4f;
    const auto line = [](float from, float to, float until) {
        return Curve::Linear({{.time = 0.0f, .value = from}, {.time = until, .value = to}});
    };
    static const auto clip = std::make_shared<const AnimationClip>(
        "nextGameIn",
        std::vector<AnimationClip::Track>{{"opponents", Animated::Scale, line(0.5f, 1.0f, kSeconds)},
                                          {"opponents", Animated::Alpha, line(0.0f, 1.0f, kSeconds / 2.0f)},
                                          {"ready", Animated::Alpha, line(0.0f, 1.0f, kSeconds)}});
    return clip;
}

// Several opponents share the space of one.
std::vector<Ref<Image>> OpponentsTemplate(const Build& argRail, const Place& argPlace) {
    const int count = QDZLeaguesManager::instance->Configuration().numPlayersPerLeagueGame - 1;
    const int columns = static_cast<int>(std::ceil(std::sqrt(count)));
    const GridGroup::Parts grid{.cell = argPlace.sizeDelta / static_cast<float>(columns), .columns = columns};
    const Build seats = argRail.Grid("seats", argPlace, grid), opponents = argRail.Grid("opponents", argPlace, grid);
    opponents.Attach<CanvasGroup>();
    std::vector<Ref<Image>> avatars;
    for (int i = 0; i < count; ++i) {
        seats.Picture("seat", Flowing(), {.sprite = "seat_empty", .catchesTouches = false});
        avatars.push_back(AvatarTemplate(opponents, "opponent", Flowing()));
    }
    return avatars;
}

Ref<QDZLeaguesHubNextGameView> NextGameTemplate(const Build& argUnits) {
    constexpr float kSeatFromMiddle = 704.0f;
    constexpr Vec2 kSeat{232.0f, 232.0f};
    constexpr Vec2 kPlay{1048.0f, 250.0f};
    const Build rail = argUnits.Add("foot", Strip(Edge::Bottom, kFootRail));
    rail.Picture("rail",
                 Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                 {.sprite = "toolbar"});
    const auto at = [](float fromTop, Vec2 size, float across) {
        return Pinned(Pin::Top, size, {across, fromTop - size.y / 2.0f});
    };
    const auto status = rail.Text("status", at(94.0f, {1500.0f, 110.0f}, 0.0f),
                                  {.color = kit::kIvory, .wraps = false, .smallestSize = kit::kSmallSize});
    const Ref<Image> player = AvatarTemplate(rail, "player", at(296.0f, kSeat, -kSeatFromMiddle));
    const std::vector<Ref<Image>> opponents = OpponentsTemplate(rail, at(296.0f, kSeat, kSeatFromMiddle));

    const float middle = 168.0f + kPlay.y / 2.0f;
    const auto hollow = rail.Picture("waiting", at(middle, kPlay, 0.0f), {.sprite = "button_waiting"});
    hollow.Text("label", Fill(),
                {.text = LocStringExtentions::Get(LocKey::QDZ_PLAY),
                 .size = kit::kButtonSize,
                 .color = kWaitingLabel,
                 .font = Font::Title(),
                 .wraps = false});
    const Build ready = rail.Add("ready", at(middle, kPlay, 0.0f));
    ready.Attach<CanvasGroup>();
    const auto glow = ready.Picture("glow", Fill(-14.0f),
                                    {.sprite = "glow_soft", .color = kHoney.WithAlpha(0.6f), .catchesTouches = false});
    const auto play = kit::TextButton(ready, "play", Fill(), kit::ButtonColor::Green);
    return rail.Attach<QDZLeaguesHubNextGameView>(
        {.leagueGameStatusLabel = status,
         .buttonPlay = play,
         .nextDealFlasher = ready.Attach<KRTImageFlasher>({.graphic = glow, .flashFullIntensityColor = kHoney}),
         .playerAvatar = player,
         .leagueOpponents = opponents,
         .contentAnimationComponent = rail.Attach<ClipPlayer>(),
         .contentInAnimation = NextGameInClip()});
}

// --- The screen ---

// The rail slides in from the lower edge of the screen, while the rest moves up slightly.
std::shared_ptr<const KRTPresentationParams> Presentation() {
    constexpr float kRise = 48.0f, kSeconds = 0.22f;
    const auto clip = [](std::string name, float from, float to) {
        const auto line = [=](float length) {
            return Curve::Linear(
                {{.time = 0.0f, .value = -length * (1.0f - from)}, {.time = kSeconds, .value = -length * (1.0f - to)}});
        };
        const Curve alpha = Curve::Linear({{.time = 0.0f, .value = from}, {.time = kSeconds, .value = to}});
        return std::make_shared<const AnimationClip>(
            std::move(name), std::vector<AnimationClip::Track>{{"", Animated::Alpha, alpha},
                                                               {"content/body", Animated::AnchoredY, line(kRise)},
                                                               {"content/foot", Animated::AnchoredY, line(kFootRail)}});
    };
    static const auto params = std::make_shared<const KRTPresentationParams>(
        KRTPresentationParams{KRTPresentationParameter::Clip(clip("hubIn", 0.0f, 1.0f), KRTTweenEasing::CubeOut),
                              KRTPresentationParameter::Clip(clip("hubOut", 1.0f, 0.0f), KRTTweenEasing::QuadIn)});
    return params;
}

Label::Parts OneLine(float argSize, Color argColor, bool argIsTitle) {
    return {.size = argSize,
            .color = argColor,
            .font = argIsTitle ? Font::Title() : nullptr,
            .wraps = false,
            .smallestSize = argSize * 0.7f};
}

struct League {
    Ref<QDZLeaguesBadge> badge;
    Ref<Label> tier, progress;
    Ref<QDZLeaguesHubLeaderboardListView> table;
};

// Portrait: the league's name and its table are on one sheet.
League PortraitTemplate(const Build& argBody) {
    const Build paper = PaperTemplate(argBody, Fill({.bottom = 645.0f, .right = kPaperLip, .top = 608.0f}));
    const auto at = [](float fromTop, Vec2 size) { return Pinned(Pin::Top, size, {0.0f, fromTop - size.y / 2.0f}); };
    const auto tier = paper.Text("league", at(268.0f, {1500.0f, 180.0f}), OneLine(kit::kTitleSize, kit::kInk, true));
    const auto progress =
        paper.Text("progress", at(390.0f, {1500.0f, 110.0f}), OneLine(kit::kTextSize, kit::kSoftInk, false));
    const auto table = TableTemplate(paper, 484.0f);
    return {LeaguesBadgeTemplate(paper, at(-8.0f, {380.0f, 380.0f})), tier, progress, table};
}

// Scales two parts side by side down if the window is too narrow for them.
class SideBySideScaler : public Component {
public:
    struct Parts {
        Ref<Node> both;
        float width;
    };
    explicit SideBySideScaler(const Parts& argParts) : parts(argParts) {}

protected:
    void Enable() override { RectChanged(); }
    void RectChanged() override {
        const float scale = std::min(1.0f, GetRect().Size().x / parts.width);
        parts.both->SetLocalScale({scale, scale, 1.0f});
    }

private:
    const Parts parts;
};

constexpr float kBadgeAcross = -965.0f, kPaperAcross = 715.0f;
constexpr float kLeagueNameWidth = 1500.0f;

// Landscape: the league's name is to the left of its table.
League LandscapeTemplate(const Build& argBody) {
    const auto at = [](float fromTop, Vec2 size) {
        return Pinned(Pin::Top, size, {kBadgeAcross, fromTop - size.y / 2.0f});
    };
    Place room = Fill({.bottom = 645.0f, .top = 331.0f});
    room.position.x = kPaperAcross;
    return {LeaguesBadgeTemplate(argBody, at(1083.0f, {771.0f, 771.0f})),
            argBody.Text("league", at(1629.0f, {kLeagueNameWidth, 260.0f}), OneLine(194.0f, kit::kIvory, true)),
            argBody.Text("progress", at(1791.0f, {kLeagueNameWidth, 130.0f}), OneLine(91.0f, kSoftIvory, false)),
            TableTemplate(PaperTemplate(argBody, room), kAroundRows)};
}

Ref<QDZLeaguesHubElements> HubTemplate(Build argAt, const KRTLayout& argLayout) {
    const bool isPortrait = argLayout.orientation == KRTLayout::Portrait;
    const Build screen = kit::PopupScreen(argAt, "hub");
    const Build units = kit::PhoneUnits(screen, isPortrait ? kit::ScaleFor(argLayout) : kit::BarScaleFor(argLayout));
    const Build body = units.Add("body");
    const League league = isPortrait ? PortraitTemplate(body) : LandscapeTemplate(body);
    if (!isPortrait) units.Attach<SideBySideScaler>({.both = body, .width = kLeagueNameWidth - 2.0f * kBadgeAcross});
    const Vec2 disc{kit::kDiscSize, kit::kDiscSize};
    const Vec2 inwards = (kit::IsPortraitPhone(argLayout) ? Vec2{144.0f, 432.0f} : Vec2{148.0f, 148.0f}) - disc / 2.0f;
    return screen.Attach<QDZLeaguesHubElements>(
        {.screen = {.target = screen, .presentation = Presentation(), .constrainToSafeArea = true},
         .buttons = units.Attach<CanvasGroup>(),
         .buttonClose = kit::DiscButton(units, "close", Pinned(Pin::TopRight, disc, inwards), "disc_close"),
         .buttonHelp = kit::DiscButton(units, "help", Pinned(Pin::TopLeft, disc, inwards), "disc_help"),
         .leaguesBadge = league.badge,
         .leagueTierLabel = league.tier,
         .leagueTierProgressLabel = league.progress,
         .leaderboard = league.table,
         .nextGame = NextGameTemplate(units)});
}

}  // namespace

const Template<QDZLeaguesHubController> kLeaguesHubTemplate =
    ScreenTemplate<QDZLeaguesHubController>("leagues/hub", kit::PerOrientation(HubTemplate));

}  // namespace QDZ

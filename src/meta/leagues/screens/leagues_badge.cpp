#include "meta/leagues/screens/leagues_badge.h"

#include "localization/localization.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr Color kInkOnDarkTag = Color::Hex(0xFFE9B0);

void Show(Image& argImage, const std::string& argPicture) {
    argImage.GetNode().SetActive(!argPicture.empty());
    if (!argPicture.empty()) argImage.SetSprite(pictures::Find(argPicture));
}

}  // namespace

void QDZLeaguesBadge::SetUpLeagueBadgeIcon(const QDZLeaguesTierDefinition& argTier) const {
    Show(*parts.leagueTierBadgeBase, argTier.baseSprite);
    Show(*parts.leagueTierBadgePrize, argTier.prizeSprite);
    Show(*parts.leagueTierBadgeLaurel, argTier.laurelSprite);
}

Built<QDZLeaguesBadge> LeaguesBadgeTemplate(const Build& argAt, const Place& argPlace) {
    const Build root = argAt.Add("badge", argPlace);
    const auto layer = [&](const char* argName) {
        return root.Picture(argName, Fill(), {.catchesTouches = false}).Hidden();
    };
    const Build laurel = layer("laurel"), base = layer("base"), prize = layer("prize");
    const Ref<QDZLeaguesBadge> badge =
        root.Attach<QDZLeaguesBadge>({.leagueTierBadgeLaurel = Ref<Image>(laurel.GetNode().Get<Image>()),
                                      .leagueTierBadgeBase = Ref<Image>(base.GetNode().Get<Image>()),
                                      .leagueTierBadgePrize = Ref<Image>(prize.GetNode().Get<Image>())});
    return {root.GetNode(), *badge};
}

void LeaguesPointsTag::SetTier(const QDZLeaguesTierDefinition& argTier) const {
    face->SetSprite(pictures::Find(argTier.pointsBadgeSprite));
    points->SetColor(argTier.isPointsBadgeDark ? kInkOnDarkTag : kit::kInk);
}

void LeaguesPointsTag::SetPoints(int argPoints) const {
    points->SetText(KRTLocalization::CurrentCulture().Format("{0:+#;-#;0}", argPoints));
}

LeaguesPointsTag LeaguesPointsTagTemplate(const Build& argAt, Pin argPin, Vec2 argOffset, float argScale) {
    Place place = Pinned(argPin, LeaguesPointsTag::kSize);
    place.pivot = {0.5f, 0.5f};
    place.position = argOffset;
    const auto face = argAt.Picture("points", place, {.catchesTouches = false});
    face.GetNode().SetLocalScale({argScale, argScale, 1.0f});
    const auto label = face.Text("label", Fill(), {.size = kit::kTextSize, .font = Font::Title(), .wraps = false});
    return {face, label};
}

}  // namespace QDZ

#include "localization/localize_text.h"

#include "localization/loc_key.h"
#include "localization/localization_fixture.h"
#include "platform/scene/stage.h"
#include "platform/text/label.h"
#include "support/expected_log.h"

namespace KRT {

namespace {

class LocalizeTextTest : public LocalizationTest {
protected:
    LocalizeTextTest() { ResetStage(); }
    ~LocalizeTextTest() override { ResetStage(); }

    LocalizeText& Show(const std::string& argAuthored, const LocalizeText::Parts& argParts) {
        RectNode& node = TheStage().Root().AddRectChild("title");
        label = &node.Add<Label>(argAuthored);
        return node.Add<LocalizeText>(argParts);
    }

    Ref<Label> label;
};

TEST_F(LocalizeTextTest, ShowsItsKeyUnlessOverriddenOrSetInCode) {
    LocalizeText& text = Show("authored", {.locKeyId = LocKey::QDZ_DONE});
    EXPECT_EQ(label->Text(), "Done");
    text.SetOverrideId(LocKey::QDZ_TIME_VALUE_MINUTES, 3, 7);
    EXPECT_EQ(label->Text(), "3:07");
    text.RevertOverride();
    EXPECT_EQ(label->Text(), "Done");

    Show("authored", {.locKeyId = LocKey::QDZ_DONE, .isSetInCode = true});
    EXPECT_EQ(label->Text(), "authored");
    Show("authored", {.locKeyId = LocString::FromStored(1)});
    EXPECT_EQ(label->Text(), "authored");
}

TEST_F(LocalizeTextTest, TakesSizesFromTheLabelAndPositionsFromTheTranslation) {
    struct Case {
        const char *authored, *translated, *shown;
    };
    for (const Case& row : {
             Case{"<size=80%>a</size> <SIZE=60%>b</size>", "<size=100%>Bonjour</size> <size=100%>toi</size>",
                  "<size=80%>Bonjour</size> <SIZE=60%>toi</size>"},
             Case{"<size=80%>a</size>", "x <size=1>y</size> <size=2>z</size>", "x <size=80%>y</size> <size=2>z</size>"},
             Case{"a <size=80%", "<size=1>x", "<size=1>x"},
             Case{"<size=80%>a", "x <size=1", "x <size=1"},
             Case{"<size=80%>a", "plain", "plain"},
         }) {
        Show(row.authored, {.isSetInCode = true}).SetTextWithModifiers(row.translated);
        EXPECT_EQ(label->Text(), row.shown);
    }
}

TEST_F(LocalizeTextTest, ChangesTheCaseInAnyAlphabet) {
    Show("", {.stringMod = LocalizeText::StringModification::ToUpper}).SetTextWithModifiers("Раунд 2, größer");
    EXPECT_EQ(label->Text(), "РАУНД 2, GRÖSSER");
}

TEST_F(LocalizeTextTest, ReportsAMissingLabel) {
    expected_log::Expect("Unable to find text component on GameObject: lonely");
    TheStage().Root().AddChild("lonely").Add<LocalizeText>(LocalizeText::Parts{.locKeyId = LocKey::QDZ_DONE});
}

}  // namespace

}  // namespace KRT

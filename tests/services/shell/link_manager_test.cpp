#include "services/shell/link_manager.h"

#include "app/timer_manager.h"
#include "support/fresh_stage.h"

namespace KRT {
namespace {

using Links = KRTLinkManager;

struct Handler : Component, KRTILinkHandler {
    bool AttemptHandleLink(const std::string& argLink, const std::string& argParam, Links::HandlingContext) override {
        told += argLink + "=" + argParam + " ";
        EXPECT_FALSE(Links::instance->AttemptHandleLink(Links::ViewDismissed)) << "only one link is handled at a time";
        if (fails) throw std::runtime_error("deliberate");
        return takes;
    }
    std::string told;
    bool takes = true, fails = false;
};

using LinkManagerTest = FreshStage;

TEST_F(LinkManagerTest, OffersLinksUntilAHandlerAcceptsThem) {
    auto& links = root.Add<Links>();
    auto& handler = root.Add<Handler>();
    EXPECT_FALSE(links.OnLinkReceived("app://launch?deal=5")) << "there are no handlers";
    links.linkHandlers = {{&handler, "deal", Links::AfterStartupPrompts | Links::ViewDismissed}};

    EXPECT_FALSE(links.OnLinkReceived("app://launch"));
    EXPECT_FALSE(links.OnLinkReceived("app://launch?Deal=5&x=1"));
    EXPECT_TRUE(links.OnLinkReceived("app://launch?x=1&deal=5&deal=6"));
    EXPECT_FALSE(links.OnLinkReceived("app://launch?deal=5")) << "this link is already pending";
    EXPECT_FALSE(links.AttemptHandleLink(Links::InterruptStartupPrompts));
    EXPECT_EQ(handler.told, "");

    handler.fails = true;
    EXPECT_ANY_THROW(links.AttemptHandleLink(Links::AfterStartupPrompts));
    handler.fails = handler.takes = false;
    EXPECT_FALSE(links.AttemptHandleLink(Links::AfterStartupPrompts));
    handler.takes = true;
    EXPECT_TRUE(links.AttemptHandleLink(Links::ViewDismissed));
    EXPECT_EQ(handler.told, "deal=5 deal=5 deal=6 deal=5 ");
    EXPECT_FALSE(links.IsLinkPending("deal", "5"));
    EXPECT_TRUE(links.IsLinkPending("deal", "6"));
}

TEST(LinkManager, SplitsPairsAtTheFirstEqualsSign) {
    struct Case {
        const char* pair;
        Links::Pair split;
    };
    for (const Case& row :
         {Case{"a=b=c", {"a", "b=c"}}, Case{"a", {"a", ""}}, Case{"a=", {"a=", ""}}, Case{"=b", {"=b", ""}}}) {
        EXPECT_EQ(Links::GetSplitLink(row.pair), row.split) << row.pair;
    }
    EXPECT_EQ(Links::GetLinkParamPairs("x?a&&b").size(), 3u);
    EXPECT_EQ(Links::GetLinkSource(Links::GetLinkParamPairs("x?source=&source=mail&source=b")), "mail");
}

}  // namespace
}  // namespace KRT

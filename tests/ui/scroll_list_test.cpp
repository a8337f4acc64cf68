#include "ui/scroll_list.h"

#include "platform/ui/touched_canvas.h"
#include "tween/tween_manager.h"

#include <set>

namespace KRT {

namespace {

class NumberCell : public KRTScrollListCell {
public:
    int number = -1;
};

class CountedList : public KRTScrollList {
public:
    using KRTScrollList::KRTScrollList;
    int snaps = 0;

protected:
    void HandleSnapEnded() override { ++snaps; }
};

// Lists in a window of 1000 by 400, with numbered cells of 200 each.
class ScrollLists : public TouchedCanvas, public Tracked, public KRTIScrollListSource {
protected:
    ScrollLists() { root.Add<KRTTweenManager>(); }

    CountedList& Make(const KRTScrollList::Parts& argParts, int argCount) {
        count = argCount;
        list = window.Attach<CountedList>(argParts);
        list->SetSource(this);
        list->Reload();
        return *list;
    }
    CountedList& MakeRing(int argCount) {
        return Make({.content = content, .axis = Axis::Horizontal, .loops = true, .snaps = true, .restsAt = 0.5f},
                    argCount);
    }

    int GetNumberOfCells(KRTScrollList&) override { return count; }
    float GetCellViewSize(KRTScrollList&, int) override { return 200.0f; }
    Ref<KRTScrollListCell> GetCellView(KRTScrollList& argList, int argDataIndex, int) override {
        const Ref<NumberCell> cell = argList.TakeCell(kCell);
        cell->number = argDataIndex + offset;
        made.insert(cell.Get());
        return cell;
    }

    // Returns the visible numbers, from the left or the top.
    std::vector<int> Seen() const {
        std::vector<int> seen;
        for (const auto& cell : list->ActiveCells()) seen.push_back(static_cast<NumberCell&>(*cell).number);
        return seen;
    }
    int Middle() const {
        for (const auto& cell : list->ActiveCells()) {
            const Vec3 at = window.GetNode().ToLocalPoint(cell->GetNode().Position());
            if (std::abs(at.x) < 0.5f) return static_cast<NumberCell&>(*cell).number;
        }
        return -1;
    }
    void Frames(int argCount) {
        for (int i = 0; i < argCount; ++i) {
            KRTTweenManager::instance->DoUpdate({1.0f / 60.0f, 1.0f / 60.0f});
            EndFrame();
        }
    }

    const Template<NumberCell> kCell{
        [](Build argAt) -> Ref<NumberCell> { return argAt.Add("cell").Attach<NumberCell>(); }};
    Build window = canvas.Put<Surface>("window", Center({1000, 400}));
    Build content = window.Add("content");
    Ref<CountedList> list;
    int count = 0;
    int offset = 0;
    std::set<KRTScrollListCell*> made;
};

using Numbers = std::vector<int>;

TEST_F(ScrollLists, CreateOnlyTheVisibleCells) {
    Make({.content = content, .axis = Axis::Vertical}, 100000);
    EXPECT_EQ(Seen(), (Numbers{0, 1})) << "right after loading";
    for (int i = 0; i < 50; ++i) {
        list->SetScrollPosition(list->ScrollPosition() + 130.0f);
        Frames(1);
    }
    EXPECT_EQ(Seen(), (Numbers{32, 33, 34}));
    list->SetScrollPosition(1e9f);
    Frames(120);
    EXPECT_EQ(Seen(), (Numbers{99998, 99999})) << "the list springs back to its end";
    EXPECT_LE(made.size(), 4u);
    EXPECT_EQ(list->Content()->ChildCount(), static_cast<int>(made.size()));
}

TEST_F(ScrollLists, RefreshTheirCellsOnRequest) {
    Make({.content = content, .axis = Axis::Vertical}, 10);
    const auto before = list->ActiveCells();
    offset = 50;
    list->RefreshActiveCells();
    EXPECT_EQ(Seen(), (Numbers{50, 51}));
    EXPECT_EQ(list->ActiveCells(), before) << "cells are reused, because a finger may be on one";
    count = 1;
    list->Reload();
    EXPECT_EQ(Seen(), (Numbers{50}));
    count = 0;
    list->Reload();
    EXPECT_FALSE(list->HasLayout());
    list->JumpToDataIndex(3);
    list->Snap();
    Frames(2);
    EXPECT_TRUE(Seen().empty());
}

TEST_F(ScrollLists, ScrollARingInTheShorterDirection) {
    MakeRing(7);
    list->JumpToDataIndex(0);
    EXPECT_EQ(Seen(), (Numbers{5, 6, 0, 1, 2}));
    list->JumpToDataIndex(6, 0.25f);
    Frames(8);
    EXPECT_TRUE(list->IsTweening());
    EXPECT_EQ(Seen(), (Numbers{4, 5, 6, 0, 1, 2}));
    Frames(20);
    EXPECT_FALSE(list->IsTweening());
    EXPECT_EQ(Middle(), 6);
    for (int step = 0; step < 30; ++step) {
        const float before = list->ScrollPosition();
        list->JumpToDataIndex(Middle() + 1);
        EXPECT_NEAR(list->ScrollPosition(), before + 200.0f, 0.01f);
        Frames(1);
    }
    EXPECT_EQ(Middle(), (6 + 30) % 7);
    EXPECT_LT(std::abs(list->ScrollPosition()), 1400.0f) << "the position stays small after several rounds";
}

TEST_F(ScrollLists, MoveARingByOneCellForEachNotchOfTheWheel) {
    MakeRing(4);
    list->JumpToDataIndex(0);
    for (int notch = 0; notch < 3; ++notch, Frames(2)) list->HandleWheel({0, -1});
    Frames(30);
    EXPECT_EQ(Middle(), 3);
    for (int part = 0; part < 9; ++part, Frames(1)) list->HandleWheel({0, 0.25f});
    Frames(30);
    EXPECT_EQ(Middle(), 1);
    list->HandleWheel({0, -1});
    Frames(30);
    EXPECT_EQ(Middle(), 2) << "the last quarter of a notch does not reduce a notch in the other direction";
    list->HandleWheel({-1, 0.1f});
    Frames(30);
    EXPECT_EQ(Middle(), 1) << "the larger movement counts";
}

TEST_F(ScrollLists, SnapWhenReleased) {
    MakeRing(7);
    list->JumpToDataIndex(3);
    Down({0, 0});
    for (int i = 1; i <= 5; ++i) Move({i * 54.0f, 0});
    for (int i = 0; i < 20; ++i) Move({270, 0});  // the finger rests
    EXPECT_EQ(Middle(), -1);
    Up({270, 0});
    Frames(5);
    EXPECT_TRUE(list->IsTweening());
    Down({0, 0});
    for (int i = 0; i < 20; ++i) Move({-40, 0});
    EXPECT_FALSE(list->IsTweening()) << "a touch stops the animation";
    EXPECT_EQ(list->snaps, 0);
    Up({-40, 0});
    Frames(60);
    EXPECT_EQ(Middle(), 2);
    EXPECT_EQ(list->snaps, 1);

    window.GetRect().SetSize({1600, 400});
    Frames(1);
    EXPECT_EQ(Middle(), 2) << "also after the window is resized";
}

}  // namespace

}  // namespace KRT

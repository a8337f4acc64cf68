#pragma once

#include "platform/scene/template.h"
#include "platform/ui/scroll_view.h"
#include "tween/value_tweeners.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace KRT {

class KRTScrollList;

// What shows one entry of a scroll list. It serves another one as soon as its own is out of sight, so whoever hands it
// over sets all that it shows.
class KRTScrollListCell : public Component {
public:
    int DataIndex() const { return dataIndex; }

private:
    friend class KRTScrollList;

    int dataIndex = -1;
    int cellIndex = 0;  // of a looping list any whole number
};

// Whose entries a scroll list shows.
class KRTIScrollListSource {
public:
    virtual ~KRTIScrollListSource() = default;
    virtual int GetNumberOfCells(KRTScrollList& argList) = 0;
    virtual float GetCellViewSize(KRTScrollList& argList, int argDataIndex) = 0;  // along the list
    // From argList.TakeCell(template), filled; none leaves the place empty.
    virtual Ref<KRTScrollListCell> GetCellView(KRTScrollList& argList, int argDataIndex, int argCellIndex) = 0;
};

// A list as long as it may be that holds no more cells than are in sight. It may go round without an end, and may bring
// a cell to a certain place whenever it comes to rest.
//
// Positions are canvas units from the beginning of the list, the left or the top, to that of the view. In a looping
// list the first cell follows the last: there positions and cell indices are any numbers, and each stands for the entry
// that DataIndexOf tells.
class KRTScrollList : public ScrollView {
public:
    struct Parts {
        Ref<RectNode> content;        // an empty node right below the viewport; the list places it and fills it
        Ref<RectNode> viewport = {};  // its own rectangle where none is given
        Axis axis = Axis::Vertical;
        float spacing = 0.0f;
        bool loops = false;
        bool snaps = false;
        float restsAt = 0.0f;      // where cells come to rest: this share of the cell on the same share of the view
        float snapSpeed = 400.0f;  // units a second from which on a list that snaps does so
        float snapSeconds = 0.25f;
        KRTTweenEasing snapEasing = KRTTweenEasing::QuadOut;
        Ref<RectNode> bar = {};  // as in a scroll view
    };

    explicit KRTScrollList(const Parts& argParts);

    void SetSource(KRTIScrollListSource* argSource) { source = argSource; }
    // Asks for everything anew. When it returns, the cells stand where they will be seen.
    void Reload(float argScrollPosition = 0.0f);
    void RefreshActiveCells();                          // those in sight, for entries that look different now
    bool HasLayout() const { return !starts.empty(); }  // from the first Reload that found entries

    // For sources: a cell that is out of use, or a new one. Cells of one class can stand in for each other.
    template <typename T>
    Ref<T> TakeCell(const Template<T>& argTemplate) {
        for (std::size_t i = unused.size(); i > 0; --i) {
            T* cell = dynamic_cast<T*>(unused[i - 1].Get());
            if (!cell) continue;
            unused.erase(unused.begin() + static_cast<std::ptrdiff_t>(i - 1));
            return cell;
        }
        return Content() ? argTemplate.Instantiate(*Content()) : nullptr;
    }

    // --- Where it stands ---
    float ScrollPosition() const;
    void SetScrollPosition(float argPosition);
    float VisibleSize() const;  // along the list
    float TotalSize() const { return starts.empty() ? 0.0f : starts.back() - (setup.loops ? 0.0f : setup.spacing); }
    int NumberOfCells() const { return starts.empty() ? 0 : static_cast<int>(starts.size()) - 1; }
    int CellIndexAt(float argPosition) const;
    int DataIndexOf(int argCellIndex) const;                                           // -1 without entries
    const std::vector<Ref<KRTScrollListCell>>& ActiveCells() const { return active; }  // in order

    bool IsScrolling() const { return IsDragged() || Velocity() != Vec2(); }
    bool IsTweening() const { return tweener != nullptr; }

    // --- Moving it ---
    // Brings an entry to where cells rest, the shorter way round. Without seconds it is there at once.
    void JumpToDataIndex(int argDataIndex, float argSeconds = 0.0f, KRTTweenEasing argEasing = KRTTweenEasing::QuadOut);
    void Snap();  // the nearest cell

    void HandleBeginDrag(const PointerEvent& argEvent) override;
    void HandleWheel(Vec2 argNotches) override;

protected:
    void LateUpdate() override;
    virtual void HandleSnapEnded() {}  // after every Snap that wasn't stopped

private:
    float CellStart(int argCellIndex) const;
    float CellSize(int argCellIndex) const;
    float RestOf(int argCellIndex) const;  // the scroll position at which it rests
    void MoveTo(float argPosition, float argSeconds, KRTTweenEasing argEasing, Action argOnEnd);
    void StopTween();         // where it is
    void ComeRound();         // keeps the numbers of a looping list small
    void KeepRestingPlace();  // when the view has got another size
    void ShowCellsInSight();
    Ref<KRTScrollListCell> MakeCell(int argCellIndex);
    void PlaceCell(KRTScrollListCell& argCell);
    void ReleaseCells(int argFirst, int argEnd);
    void ReleaseAllCells() { ReleaseCells(firstActive, firstActive + static_cast<int>(active.size())); }
    void HideUnused();

    const Parts setup;
    Ref<KRTIScrollListSource> source;
    std::vector<float> starts;  // of the cells, and where the next one would begin
    float lastVisibleSize = 0.0f;
    int firstActive = 0;  // cell index
    std::vector<Ref<KRTScrollListCell>> active;
    std::vector<Ref<KRTScrollListCell>> unused;  // the one to be taken next comes last
    std::shared_ptr<KRTFloatValueTweener> tweener;
};

}  // namespace KRT

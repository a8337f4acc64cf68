#pragma once

#include "platform/scene/template.h"
#include "platform/ui/scroll_view.h"
#include "tween/value_tweeners.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace KRT {

class KRTScrollList;

// Shows one entry of a scroll list. A cell that is no longer visible is reused for another entry, so GetCellView must
// set its whole content.
class KRTScrollListCell : public Component {
public:
    int DataIndex() const { return dataIndex; }

private:
    friend class KRTScrollList;

    int dataIndex = -1;
    int cellIndex = 0;  // any integer in a looping list
};

// Interface for the data source of a scroll list.
class KRTIScrollListSource {
public:
    virtual ~KRTIScrollListSource() = default;
    virtual int GetNumberOfCells(KRTScrollList& argList) = 0;
    virtual float GetCellViewSize(KRTScrollList& argList, int argDataIndex) = 0;  // along the list
    // Returns a cell from argList.TakeCell(template) with its content set. Null leaves the position empty.
    virtual Ref<KRTScrollListCell> GetCellView(KRTScrollList& argList, int argDataIndex, int argCellIndex) = 0;
};

// A scroll view for lists of any length, which only has cells for the visible entries. It can loop endlessly, and can
// snap to a cell when it comes to rest.
//
// Positions are the distance from the beginning of the list (left or top) to the beginning of the view, in canvas
// units. In a looping list, the first cell follows the last one, and positions and cell indices can be any number.
// DataIndexOf returns the entry that belongs to a cell index.
class KRTScrollList : public ScrollView {
public:
    struct Parts {
        Ref<RectNode> content;        // an empty child of the viewport, positioned and filled by the list
        Ref<RectNode> viewport = {};  // by default its own rectangle
        Axis axis = Axis::Vertical;
        float spacing = 0.0f;
        bool loops = false;
        bool snaps = false;
        float restsAt = 0.0f;      // position of a resting cell in the view: 0 for the beginning, 0.5 for the middle
        float snapSpeed = 400.0f;  // in units per second; the list snaps once it is slower than this
        float snapSeconds = 0.25f;
        KRTTweenEasing snapEasing = KRTTweenEasing::QuadOut;
        Ref<RectNode> bar = {};  // as in a scroll view
    };

    explicit KRTScrollList(const Parts& argParts);

    void SetSource(KRTIScrollListSource* argSource) { source = argSource; }
    // Reloads everything from the source. The cells are at their final position when this returns.
    void Reload(float argScrollPosition = 0.0f);
    void RefreshActiveCells();                          // reloads the visible cells
    bool HasLayout() const { return !starts.empty(); }  // true after a Reload that found entries

    // For sources: returns an unused cell or creates a new one. All cells of one class are interchangeable.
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

    // --- Position ---
    float ScrollPosition() const;
    void SetScrollPosition(float argPosition);
    float VisibleSize() const;  // along the list
    float TotalSize() const { return starts.empty() ? 0.0f : starts.back() - (setup.loops ? 0.0f : setup.spacing); }
    int NumberOfCells() const { return starts.empty() ? 0 : static_cast<int>(starts.size()) - 1; }
    int CellIndexAt(float argPosition) const;
    int RestingCell() const;                  // index of the cell at the resting position, or moving there
    int DataIndexOf(int argCellIndex) const;  // -1 without entries
    const std::vector<Ref<KRTScrollListCell>>& ActiveCells() const { return active; }  // in order

    bool IsScrolling() const { return IsDragged() || Velocity() != Vec2(); }
    bool IsTweening() const { return tweener != nullptr; }

    // --- Movement ---
    // Scrolls to an entry, by the shorter way in a looping list. The entry is there at once if argSeconds is 0.
    void JumpToDataIndex(int argDataIndex, float argSeconds = 0.0f, KRTTweenEasing argEasing = KRTTweenEasing::QuadOut);
    void Snap();  // scrolls to the nearest cell

    void HandleBeginDrag(const PointerEvent& argEvent) override;
    void HandleWheel(Vec2 argNotches) override;

protected:
    void LateUpdate() override;
    virtual void HandleSnapEnded() {}  // called after every Snap that was not interrupted

private:
    float CellStart(int argCellIndex) const;
    float CellSize(int argCellIndex) const;
    float RestPositionOf(int argCellIndex) const;  // the scroll position at which it rests
    void MoveTo(float argPosition, float argSeconds, KRTTweenEasing argEasing, Action argOnEnd);
    void StopTween();            // at the current position
    void WrapAround();           // keeps the position and indices of a looping list small
    void AdjustToVisibleSize();  // after the size of the view has changed
    void ShowCellsInSight();
    Ref<KRTScrollListCell> MakeCell(int argCellIndex);
    void PlaceCell(KRTScrollListCell& argCell);
    void ReleaseCells(int argFirst, int argEnd);
    void ReleaseAllCells() { ReleaseCells(firstActive, firstActive + static_cast<int>(active.size())); }
    void HideUnused();

    const Parts setup;
    Ref<KRTIScrollListSource> source;
    std::vector<float> starts;  // start positions of all cells, and the one of a cell after the last
    float lastVisibleSize = 0.0f;
    int firstActive = 0;  // cell index
    std::vector<Ref<KRTScrollListCell>> active;
    std::vector<Ref<KRTScrollListCell>> unused;  // the last one is reused first
    std::shared_ptr<KRTFloatValueTweener> tweener;
    float tweenEnd = 0.0f;      // scroll position at which the tweener ends
    float wheelNotches = 0.0f;  // movement of the wheel that has not moved the list yet
};

}  // namespace KRT

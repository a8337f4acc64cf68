#include "ui/scroll_list.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace KRT {

namespace {

ScrollView::Parts ViewParts(const KRTScrollList::Parts& argParts) {
    const bool isAcross = argParts.axis == Axis::Horizontal;
    return {.content = argParts.content,
            .viewport = argParts.viewport,
            .horizontal = isAcross,
            .vertical = !isAcross,
            .movement = argParts.loops ? ScrollMovement::Free : ScrollMovement::Elastic,
            .horizontalBar = isAcross ? argParts.bar : nullptr,
            .verticalBar = isAcross ? nullptr : argParts.bar};
}

int FloorOfDivision(int argNumber, int argDivisor) {
    return argNumber / argDivisor - (argNumber % argDivisor < 0 ? 1 : 0);
}

}  // namespace

KRTScrollList::KRTScrollList(const Parts& argParts) : ScrollView(ViewParts(argParts)), setup(argParts) {}

// --- Entries ---

void KRTScrollList::Reload(float argScrollPosition) {
    StopTween();
    StopMovement();
    ReleaseAllCells();
    starts.clear();
    RectNode* content = Content();
    const int count = source ? source->GetNumberOfCells(*this) : 0;
    if (content && count > 0) {
        starts.push_back(0.0f);
        for (int i = 0; i < count; ++i)
            starts.push_back(starts.back() + std::max(source->GetCellViewSize(*this, i), 1.0f) + setup.spacing);
    }
    if (content) {
        const bool isAcross = setup.axis == Axis::Horizontal;
        content->SetAnchors(isAcross ? Vec2{0, 0} : Vec2{0, 1}, isAcross ? Vec2{0, 1} : Vec2{1, 1});
        content->SetPivot(isAcross ? Vec2{0.0f, 0.5f} : Vec2{0.5f, 1.0f});
        content->SetSizeDelta(isAcross ? Vec2{TotalSize(), 0.0f} : Vec2{0.0f, TotalSize()});
        content->SetAnchoredPosition({});
    }
    lastVisibleSize = VisibleSize();
    SetScrollPosition(argScrollPosition);
    HideUnused();
}

void KRTScrollList::RefreshActiveCells() {
    ReleaseAllCells();
    ShowCellsInSight();
}

int KRTScrollList::DataIndexOf(int argCellIndex) const {
    const int count = NumberOfCells();
    return count > 0 ? argCellIndex - FloorOfDivision(argCellIndex, count) * count : -1;
}

float KRTScrollList::CellStart(int argCellIndex) const {
    const int rounds = FloorOfDivision(argCellIndex, NumberOfCells());
    return static_cast<float>(rounds) * starts.back() + starts[static_cast<std::size_t>(DataIndexOf(argCellIndex))];
}

float KRTScrollList::CellSize(int argCellIndex) const {
    const auto index = static_cast<std::size_t>(DataIndexOf(argCellIndex));
    return starts[index + 1] - starts[index] - setup.spacing;
}

int KRTScrollList::CellIndexAt(float argPosition) const {
    if (!HasLayout()) return 0;
    const float at = argPosition + setup.spacing * 0.5f;  // each half of a gap belongs to the cell next to it
    const float rounds = setup.loops ? std::floor(at / starts.back()) : 0.0f;
    const auto next = std::upper_bound(starts.begin(), starts.end(), at - rounds * starts.back());
    const int index = std::clamp(static_cast<int>(next - starts.begin()) - 1, 0, NumberOfCells() - 1);
    return static_cast<int>(rounds) * NumberOfCells() + index;
}

// --- Position ---

float KRTScrollList::ScrollPosition() const {
    const RectNode* content = Content();
    if (!content) return 0.0f;
    return setup.axis == Axis::Horizontal ? -content->AnchoredPosition().x : content->AnchoredPosition().y;
}

void KRTScrollList::SetScrollPosition(float argPosition) {
    RectNode* content = Content();
    if (!content) return;
    content->SetAnchoredPosition(setup.axis == Axis::Horizontal ? Vec2{-argPosition, 0.0f} : Vec2{0.0f, argPosition});
    ShowCellsInSight();
}

float KRTScrollList::VisibleSize() const {
    const Vec2 size = Viewport().Size();
    return setup.axis == Axis::Horizontal ? size.x : size.y;
}

float KRTScrollList::RestPositionOf(int argCellIndex) const {
    const float rest = CellStart(argCellIndex) + (CellSize(argCellIndex) - VisibleSize()) * setup.restsAt;
    return setup.loops ? rest : std::clamp(rest, 0.0f, std::max(TotalSize() - VisibleSize(), 0.0f));
}

void KRTScrollList::JumpToDataIndex(int argDataIndex, float argSeconds, KRTTweenEasing argEasing) {
    if (!HasLayout()) return;
    int cell = DataIndexOf(argDataIndex);
    if (setup.loops) {
        const float away = ScrollPosition() - RestPositionOf(cell);
        cell += static_cast<int>(std::lround(away / starts.back())) * NumberOfCells();
    }
    MoveTo(RestPositionOf(cell), argSeconds, argEasing, nullptr);
}

int KRTScrollList::RestingCell() const {
    return CellIndexAt((IsTweening() ? tweenEnd : ScrollPosition()) + VisibleSize() * setup.restsAt);
}

void KRTScrollList::Snap() {
    if (!HasLayout()) return;
    MoveTo(RestPositionOf(RestingCell()), setup.snapSeconds, setup.snapEasing, {this, &KRTScrollList::HandleSnapEnded});
}

void KRTScrollList::MoveTo(float argPosition, float argSeconds, KRTTweenEasing argEasing, Action argOnEnd) {
    StopTween();
    StopMovement();
    if (argSeconds <= 0.0f) {
        SetScrollPosition(argPosition);
        argOnEnd();
        return;
    }
    tweenEnd = argPosition;
    tweener = KRTFloatValueTweener::Create(
        ScrollPosition(), argPosition, KRTFloatValueTweener::OnValueChanged(this, &KRTScrollList::SetScrollPosition),
        argSeconds, 0.0f, argEasing, Action(this, [this, argOnEnd] {
            tweener = nullptr;
            argOnEnd();
        }));
    tweener->Start();
}

void KRTScrollList::StopTween() {
    if (tweener) std::exchange(tweener, nullptr)->Remove(false, false);
}

// --- Input and updates ---

void KRTScrollList::HandleBeginDrag(const PointerEvent& argEvent) {
    StopTween();
    ScrollView::HandleBeginDrag(argEvent);
}

void KRTScrollList::HandleWheel(Vec2 argNotches) {
    if (!setup.loops) return ScrollView::HandleWheel(argNotches);
    // A looping list moves by whole cells. Touchpads report small fractions of a notch.
    const float notches = std::abs(argNotches.x) > std::abs(argNotches.y) ? argNotches.x : -argNotches.y;
    if (notches * wheelNotches < 0.0f) wheelNotches = 0.0f;  // the direction has changed
    wheelNotches += notches;
    const int cells = static_cast<int>(wheelNotches);
    if (cells == 0 || !HasLayout()) return;
    wheelNotches -= static_cast<float>(cells);
    MoveTo(RestPositionOf(RestingCell() + cells), setup.snapSeconds, setup.snapEasing, nullptr);
}

void KRTScrollList::LateUpdate() {
    ScrollView::LateUpdate();
    if (!HasLayout()) return;
    AdjustToVisibleSize();
    if (setup.loops && !IsDragged() && !IsTweening()) WrapAround();
    ShowCellsInSight();
    if (!setup.snaps || IsDragged() || IsTweening() || Velocity().Length() > setup.snapSpeed) return;
    if (std::abs(ScrollPosition() - RestPositionOf(RestingCell())) > 0.5f) Snap();
}

void KRTScrollList::AdjustToVisibleSize() {
    const float size = VisibleSize();
    const float grown = size - std::exchange(lastVisibleSize, size);
    if (grown != 0.0f && setup.restsAt != 0.0f) SetScrollPosition(ScrollPosition() - grown * setup.restsAt);
}

void KRTScrollList::WrapAround() {
    const auto rounds = static_cast<int>(std::floor(ScrollPosition() / starts.back()));
    if (rounds == 0) return;
    firstActive -= rounds * NumberOfCells();
    for (std::size_t i = 0; i < active.size(); ++i) {
        if (!active[i]) continue;
        active[i]->cellIndex = firstActive + static_cast<int>(i);
        PlaceCell(*active[i]);
    }
    SetScrollPosition(ScrollPosition() - static_cast<float>(rounds) * starts.back());
}

// --- Cells ---

void KRTScrollList::ShowCellsInSight() {
    if (!HasLayout()) return;
    const float from = ScrollPosition(), to = from + VisibleSize();
    const int first = CellIndexAt(from);
    int end = first + 1;
    while ((setup.loops || end < NumberOfCells()) && CellStart(end) < to) ++end;

    const int activeEnd = firstActive + static_cast<int>(active.size());
    ReleaseCells(std::max(end, firstActive), activeEnd);
    ReleaseCells(firstActive, std::min(first, activeEnd));
    if (active.empty()) firstActive = first;
    firstActive = std::max(firstActive, first);
    while (firstActive > first) {
        active.insert(active.begin(), MakeCell(firstActive - 1));
        --firstActive;
    }
    while (firstActive + static_cast<int>(active.size()) < end)
        active.push_back(MakeCell(firstActive + static_cast<int>(active.size())));
    HideUnused();
}

Ref<KRTScrollListCell> KRTScrollList::MakeCell(int argCellIndex) {
    const int dataIndex = DataIndexOf(argCellIndex);
    Ref<KRTScrollListCell> cell = source ? source->GetCellView(*this, dataIndex, argCellIndex) : nullptr;
    if (!cell) return nullptr;
    cell->dataIndex = dataIndex;
    cell->cellIndex = argCellIndex;
    PlaceCell(*cell);
    cell->GetNode().SetActive(true);
    return cell;
}

void KRTScrollList::PlaceCell(KRTScrollListCell& argCell) {
    const float size = CellSize(argCell.cellIndex);
    const float middle = CellStart(argCell.cellIndex) + size * 0.5f;
    const bool isAcross = setup.axis == Axis::Horizontal;
    RectNode& rect = argCell.GetRect();
    rect.SetAnchors(isAcross ? Vec2{0, 0} : Vec2{0, 1}, isAcross ? Vec2{0, 1} : Vec2{1, 1});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSizeDelta(isAcross ? Vec2{size, 0.0f} : Vec2{0.0f, size});
    rect.SetAnchoredPosition(isAcross ? Vec2{middle, 0.0f} : Vec2{0.0f, -middle});
}

// Backwards, so that cells that are reused immediately get the same entries as before.
void KRTScrollList::ReleaseCells(int argFirst, int argEnd) {
    if (argFirst >= argEnd) return;
    for (int i = argEnd; i > argFirst; --i) {
        const Ref<KRTScrollListCell>& cell = active[static_cast<std::size_t>(i - 1 - firstActive)];
        if (cell) unused.push_back(cell);
    }
    active.erase(active.begin() + (argFirst - firstActive), active.begin() + (argEnd - firstActive));
}

void KRTScrollList::HideUnused() {
    for (const Ref<KRTScrollListCell>& cell : unused) {
        if (cell) cell->GetNode().SetActive(false);
    }
}

}  // namespace KRT

/*
 * Shows a long list with cells for the visible rows only, and reuses a cell when its row leaves
 * the view. Reset sets the count and has the view laid out; Fit then measures the columns, and
 * ShowRows binds items to cells, as it does when Move has changed the offset. An entry of `live`
 * with index -1 is a free cell. With varying heights, rows start at the template's height, and
 * later calls of Fit correct them from the laid-out cells.
 */
#include "engine/canvas/lists/VirtualGrid.h"

namespace engine {

COMPONENT(VirtualGrid, _cell, _gap, _columns, _sameHeights)

static constexpr float away = -100000;           // where unused cells are put: if they were switched off, the whole canvas would have to be drawn again

// ---- positions of rows
float VirtualGrid::Top(int row) const { return _sameHeights ? float(row) * (cellHeight + _gap) : tops[size_t(row)]; }
float VirtualGrid::Length() const { return count ? Top(Rows()) - _gap : 0; }
int VirtualGrid::RowAt(float place) const
{
    if (_sameHeights) return int(std::max(0.f, place) / (cellHeight + _gap));
    // Finds the last row that starts at or before `place`: with tops 0, 60, 120, a place of 60 is
    // in row 1.
    return std::max(0, int(std::upper_bound(tops.begin(), tops.end(), place) - tops.begin()) - 1);
}
void VirtualGrid::SumTops(int fromRow)
{
    // The extra entry is the place after the last row, which Top(Rows()) reads. Entries up to
    // `fromRow` must already be right.
    tops.resize(size_t(Rows()) + 1);
    for (int row = fromRow; row < Rows(); row++) tops[size_t(row) + 1] = tops[size_t(row)] + heights[size_t(row)] + _gap;
}
void VirtualGrid::Measure()
{
    const Place& cell = Part<Rect>(*_cell)->Where();
    float wanted = std::max(1.f, cell.width);
    // A width of 350 with cells of 100 and a gap of 10 gives 360 / 110, so 3 columns, each widened
    // to 110.
    columns = _columns ? _columns : cell.width > 0 ? std::max(1, int((width + _gap) / (wanted + _gap))) : 1;
    cellWidth = (width - _gap * float(columns - 1)) / float(columns); // they are widened to fill the whole width
    cellHeight = std::max(1.f, cell.height);
    if (_sameHeights) return;
    heights.assign(size_t(Rows()), cellHeight);
    SumTops(0);
}
bool VirtualGrid::LearnHeights()
{
    if (_sameHeights) return false;
    std::map<int, float> needed;
    for (const Live& l : live)
        if (l.cell && l.index >= 0) needed[l.index / columns] = std::max(needed[l.index / columns], l.cell->Box().height);
    int first = Rows();
    float above = 0;                             // how much rows above the view have grown, which must not move the visible ones
    // Read before SumTops moves the rows. If a row above grows from 50 to 80, the offset gets 30
    // more and the visible rows stay put.
    int top = RowAt(offset);
    for (auto [row, tall] : needed)
    {
        if (tall <= 0) continue;
        if (heights[size_t(row)] == tall) continue;
        if (row < top) above += tall - heights[size_t(row)];
        heights[size_t(row)] = tall;
        first = std::min(first, row);
    }
    if (first == Rows()) return false;
    SumTops(first);
    offset += above;
    return true;
}

// ---- cells
void VirtualGrid::Reset(int newCount)
{
    Stop();
    count = std::max(0, newCount);
    offset = 0;
    aim = -1;
    // Makes Fit measure again, since the number of rows may differ.
    placed = false;
    FreeCells();
    if (Canvas* canvas = View().Canvas())
    {
        View().Resized();
        canvas->Prepare();
    }
    if (!placed && width > 0) Fit();             // Prepare does nothing when this is called during a layout
    if (!ready)
    {
        ready = true;
        OnReady.Raise();
    }
}
void VirtualGrid::Rebind()
{
    // By index, because Bind may scroll the list and change `live` meanwhile.
    for (size_t i = 0; i < live.size(); i++)
        if (live[i].cell && live[i].index >= 0) BindCell(live[i].cell.Object(), live[i].index);
}
void VirtualGrid::Rebind(int index)
{
    if (Ref<SceneObject> cell = CellAt(index)) BindCell(*cell, index);
}
Ref<SceneObject> VirtualGrid::CellAt(int index) const
{
    for (const Live& l : live)
        if (l.index == index && l.cell) return l.cell.Object();
    return nullptr;
}

Vector2 VirtualGrid::Move(Vector2 by)
{
    if (!placed) return {};
    aim = -1;
    float before = offset;
    offset = std::clamp(offset + by.y, 0.f, std::max(0.f, Length() - height));
    if (offset != before) ShowRows();
    return {0, offset - before};
}
void VirtualGrid::ScrollTo(int index)
{
    Stop();
    if (!count) return;
    index = std::clamp(index, 0, count - 1);
    if (placed) ScrollBy(Top(index / columns) - offset);
    // Set after scrolling, since Move clears it. Fit uses it to return to the item once real
    // heights are known.
    aim = index;
}
void VirtualGrid::Show(int index)
{
    if (!placed || index < 0 || index >= count) return;
    Stop();
    float top = Top(index / columns), bottom = Top(index / columns + 1) - _gap;
    if (top < offset) ScrollBy(top - offset);
    else if (bottom > offset + height) ScrollBy(bottom - height - offset);
}

void VirtualGrid::Fit()
{
    Area box = View().Box();
    if (!_cell || box.width <= 0 || box.height <= 0) return;
    if (placed && box.width == width && box.height == height)
    {
        if (!LearnHeights()) return;
        if (aim >= 0) offset = Top(aim / columns);
        offset = std::clamp(offset, 0.f, std::max(0.f, Length() - height));
        ShowRows();
        return;
    }
    const bool turned = placed && box.width != width;
    // The item is worked out with the old columns, before Measure: row 4 of 3 columns starts with
    // item 12, which is in row 3 of 4 columns.
    const int first = turned ? RowAt(offset) * columns : 0;
    width = box.width;
    height = box.height;
    if (turned || !placed) Measure();
    if (turned) offset = Top(first / columns);   // the same items stay in view
    else if (!placed && aim >= 0) offset = Top(aim / columns);
    placed = true;
    offset = std::clamp(offset, 0.f, std::max(0.f, Length() - height));
    ShowRows();
}

// Gives the item an unused cell of its template, or a new one.
VirtualGrid::Live& VirtualGrid::Take(int index)
{
    Ref<SceneObject> original = CellFor(index);
    Live* free = nullptr;
    for (Live& l : live)
        if (l.index < 0 && l.cell && l.original == original.Get()) free = &l;
    if (!free)
    {
        Rect& made = *Part<Rect>(CopyTree(*original, &Object(), nullptr, nullptr));
        if (!made.Object().ActiveSelf()) made.Object().SetActive(true);
        free = &live.emplace_back(Live{made, original.Get(), -1});
    }
    free->index = index;
    return *free;
}
void VirtualGrid::BindCell(SceneObject& cell, int index)
{
    bindings++;
    try { Bind(cell, index); }
    catch (...) { LogFailure(*this, "binding a cell"); }
}
void VirtualGrid::FreeCell(Live& shown)
{
    // Set first, so that the cell counts as free even if Free throws.
    shown.index = -1;
    try { Free(shown.cell.Object()); }
    catch (...) { LogFailure(*this, "freeing a cell"); }
}
void VirtualGrid::FreeCells()
{
    for (Live& l : live)
        if (l.cell && l.index >= 0) FreeCell(l);
}
void VirtualGrid::ShowRows()
{
    showsAgain = true;
    if (showing) return;                         // called by Bind, which may scroll or reset the list: the call that is running does it
    showing = true;
    // Four rounds at most, so that a Bind that scrolls each time can't keep this running forever.
    for (int round = 0; round < 4 && std::exchange(showsAgain, false); round++) BindRows();
    showing = false;
}
void VirtualGrid::BindRows()
{
    // The half unit leaves out a row that starts just at the lower edge: rows of 50 without a gap
    // in a height of 100 end with row 1, not 2.
    int first = RowAt(offset) * columns, last = std::min(count, (RowAt(offset + height - 0.5f) + 1) * columns);
    std::erase_if(live, [](const Live& l) { return !l.cell; });
    std::vector<bool> seen(size_t(std::max(0, last - first)));
    // Cells outside the range are freed first, so that Take can reuse them below.
    for (Live& l : live)
    {
        if (l.index < 0) continue;
        if (l.index >= first && l.index < last) seen[size_t(l.index - first)] = true;
        else FreeCell(l);
    }
    // Stops when Bind has scrolled or reset the list, as the range is then out of date; the next
    // round goes on.
    for (int i = first; i < last && !showsAgain; i++)
        if (!seen[size_t(i - first)]) BindCell(Take(i).cell.Object(), i);
    for (Live& l : live)
    {
        if (!l.cell) continue;
        if (l.index < 0) l.cell->PlaceAt({0, away, cellWidth, cellHeight});
        else l.cell->PlaceAt({float(l.index % columns) * (cellWidth + _gap), Top(l.index / columns) - offset, cellWidth, _sameHeights ? cellHeight : -cellHeight});
    }
}

}

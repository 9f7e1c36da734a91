#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/lists/Scroller.h"

namespace engine {

// A list or grid of any length. There are only as many cells as are visible; while it scrolls, they are used again for other items. Derived classes fill
// them in Bind.
class VirtualGrid : public Scroller
{
public:
    // Raised by the first Reset, after the first cells were bound.
    Event<> OnReady;
    bool IsReady() const { return ready; }
    // Shows so many items, scrolled to the start, and binds all visible cells again.
    void Reset(int newCount);
    // To call when items have changed, but not their number: binds the visible cells, or that of one item, again.
    void Rebind();
    void Rebind(int index);
    int Count() const { return count; }

    // Scrolls so that the item is the first one in view, or as far as possible. Can also be called before the list is laid out.
    void ScrollTo(int index);
    // Scrolls only so far that the item is completely visible.
    void Show(int index);
    void ScrollBy(float units) { Move({0, units}); }
    float Offset() const { return offset; }
    float Length() const;                        // the height of all rows in units
    Vector2 Range() const override { return {0, std::max(0.f, Length() - height)}; }
    // The cell that shows the item; none while it isn't visible.
    Ref<SceneObject> CellAt(int index) const;
    // How often Bind was called, for tests.
    int Bindings() const { return bindings; }

    void Fit() override;

protected:
    Ref<SceneObject> _cell;                      // the template
    float _gap = 8;
    int _columns = 0;                            // 0: as many as fit
    bool _sameHeights = true;                    // otherwise each row is as high as its cells need

    virtual void Bind(SceneObject& cell, int index) = 0;
    // Called when a cell isn't needed any more, since its item has left the view or the list was reset.
    virtual void Free(SceneObject& /*cell*/) {}
    void FreeCells();                            // all of them
    // The template for the cell of an item, for lists with several templates.
    virtual Ref<SceneObject> CellFor(int /*index*/) { return _cell; }
    Vector2 Move(Vector2 by) override;

private:
    struct Live { Ref<Rect> cell; const SceneObject* original; int index; };
    int Rows() const { return (count + columns - 1) / columns; }
    float Top(int row) const;
    int RowAt(float place) const;
    void Measure();                              // finds the number of columns, and the size of a cell
    bool LearnHeights();                         // takes the real heights of visible rows; true when one has changed
    void SumTops(int fromRow);
    void ShowRows();
    void BindRows();
    Live& Take(int index);
    // Call Bind and Free. Exceptions in them are logged, and the list goes on.
    void BindCell(SceneObject& cell, int index);
    void FreeCell(Live& shown);

    std::vector<Live> live;
    std::vector<float> heights, tops;            // of each row, when heights differ; `tops` also has the end of the last one
    int count = 0, columns = 1, bindings = 0;
    int aim = -1;                                // the item to stay at while the heights of rows aren't known yet
    float offset = 0, width = -1, height = -1, cellWidth = 0, cellHeight = 0;
    bool ready = false, placed = false, showing = false, showsAgain = false;
};

}

#pragma once
#include "engine/base/Event.h"
#include "engine/canvas/lists/Scroller.h"

namespace engine {

// A list or grid of any length. Cells exist for what is in view alone; they are bound again while it scrolls.
class VirtualGrid : public Scroller
{
public:
    // Raised inside the first Reset, when its first cells are bound.
    Event<> OnReady;
    bool IsReady() const { return ready; }
    // So many, from the start; every one in view is bound anew.
    void Reset(int newCount);
    // The same ones have changed: those in view are bound again, where they stand.
    void Rebind();
    void Rebind(int index);
    int Count() const { return count; }

    // Until it is the first in view, as far as that goes; also before the list was ever laid out.
    void ScrollTo(int index);
    // No further than it takes to see it whole.
    void Show(int index);
    void ScrollBy(float units) { Move({0, units}); }
    float Offset() const { return offset; }
    float Length() const;                        // of all rows
    Vector2 Range() const override { return {0, std::max(0.f, Length() - height)}; }
    // Its cell while it is in view, or none.
    Ref<SceneObject> CellAt(int index) const;
    // How many bindings there were.
    int Bindings() const { return bindings; }

    void Fit() override;

protected:
    Ref<SceneObject> _cell;                      // the template
    float _gap = 8;
    int _columns = 0;                            // 0: as many as fit
    bool _stretches = true;                      // cells share the whole width
    bool _sameHeights = true;                    // else each row is as high as its cells need

    virtual void Bind(SceneObject& cell, int index) = 0;
    // The cell left the view.
    virtual void Free(SceneObject& /*cell*/) {}
    void FreeCells();                            // all of them
    // The template for an index, where lists have several.
    virtual Ref<SceneObject> CellFor(int /*index*/) { return _cell; }
    Vector2 Move(Vector2 by) override;

private:
    struct Live { Ref<Rect> cell; const SceneObject* original; int index; };
    int Rows() const { return (count + columns - 1) / columns; }
    float Top(int row) const;
    int RowAt(float place) const;
    void Measure();                              // columns, and the size of a cell
    bool LearnHeights();                         // of rows that are laid out; whether any was another one
    void SumTops(int fromRow);
    void ShowRows();
    void BindRows();
    Live& Take(int index);
    // What fails in them is logged, and the list goes on.
    void BindCell(SceneObject& cell, int index);
    void FreeCell(Live& shown);

    std::vector<Live> live;
    std::vector<float> heights, tops;            // by row, where they differ; tops has one more
    int count = 0, columns = 1, bindings = 0;
    int aim = -1;                                // the index to stay at while heights are being learned
    float offset = 0, width = -1, height = -1, cellWidth = 0, cellHeight = 0;
    bool ready = false, placed = false, showing = false, showsAgain = false;
};

}

#pragma once
#include "engine/canvas/lists/LazyList.h"
#include "engine/canvas/lists/VirtualGrid.h"
#include "game/Game.h"

// Long lists and grids, which only have as many cells as can be seen. The window provides a model for each index. Cells are copies of the template that
// content names; a component on the template is an IViewHolder of the model, and shows it.
//     class CraftView : public View, public IViewHolder<CraftModel> { void SetModel(CraftModel& model) override; … };
//     class CraftScrollAdapter : public GridScrollAdapter<CraftModel> {};            COMPONENT(CraftScrollAdapter)
//     scroll->Initialize({this, &T::ModelOf});  scroll->ResetData(120);
namespace ui {

template<class Model> struct IViewHolder
{
    virtual ~IViewHolder() = default;
    virtual void SetModel(Model& model) = 0;
    // Called when the window closes, and when the cell no longer shows a model.
    virtual void Hide() {}
};

// A list with one row below the other.
template<class Model> class SimpleScrollAdapter : public VirtualGrid
{
public:
    // Sets where the models come from. Each is made when it is first needed, and kept until the next ResetData.
    void Initialize(Handler<std::shared_ptr<Model>(int)> modelSource)
    {
        FreeCells();                                             // before Data changes: their models are still there
        Data = LazyList<Model>(modelSource);
    }
    void ResetData(int size)
    {
        FreeCells();                                             // before Data changes: their models are still there
        Data.Reset(size);
        Reset(size);
    }
    // Calls Hide of all cells.
    void Hide()
    {
        for (const Ref<IViewHolder<Model>>& cell : this->Object().template GetAllInChildren<IViewHolder<Model>>())
            if (cell)
                cell->Hide();
    }

    LazyList<Model> Data;

protected:
    void Bind(SceneObject& cell, int index) override { cell.Get<IViewHolder<Model>>()->SetModel(*Data[index]); }
};

// A grid. Content says how many cells a row has; otherwise as many as fit.
template<class Model> using GridScrollAdapter = SimpleScrollAdapter<Model>;

// A list with several kinds of rows. The model's getID() is the key of its template in `views`; unknown ids get the first template.
// Stands ready: nothing in the game uses it yet.
//     COMPONENT(NewsScrollAdapter, views)
template<class Model> class DoubleScrollAdapter : public SimpleScrollAdapter<Model>
{
public:
    DoubleScrollAdapter() { this->_sameHeights = false; }
    struct Kind { std::string key; Ref<SceneObject> value; };
    std::vector<Kind> views;

protected:
    Ref<SceneObject> CellFor(int index) override
    {
        std::string_view id = this->Data[index]->getID();
        auto found = std::find_if(views.begin(), views.end(), [&](const Kind& kind) { return kind.key == id; });
        return found == views.end() ? views.at(0).value : found->value;
    }
};

}

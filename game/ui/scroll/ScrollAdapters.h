#pragma once
#include "engine/canvas/lists/LazyList.h"
#include "engine/canvas/lists/VirtualGrid.h"
#include "game/Game.h"

// Long lists and grids: a window gives a model for each index, and the cells in view show them. Cells come from the template that
// content names; a component on it is an IViewHolder of the model.
//     class CraftView : public View, public IViewHolder<CraftModel> { void SetModel(CraftModel& model) override; … };
//     class CraftScrollAdapter : public GridScrollAdapter<CraftModel> {};            COMPONENT(CraftScrollAdapter)
//     scroll->Initialize({this, &T::ModelOf});  scroll->ResetData(120);
namespace ui {

template<class Model> struct IViewHolder
{
    virtual ~IViewHolder() = default;
    virtual void SetModel(Model& model) = 0;
    // The window closes, or the cell shows nothing any more.
    virtual void Hide() {}
};

// Rows below each other.
template<class Model> class SimpleScrollAdapter : public VirtualGrid
{
public:
    // Each model is asked for when it is first needed, and kept until the next ResetData.
    void Initialize(Handler<std::shared_ptr<Model>(int)> modelSource)
    {
        FreeCells();                                             // they still know what they show
        Data = LazyList<Model>(modelSource);
    }
    void ResetData(int size)
    {
        FreeCells();                                             // they still know what they show
        Data.Reset(size);
        Reset(size);
    }
    // Tells every cell in view.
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

// Cells beside and below each other, as many in a row as content says or as fit.
template<class Model> using GridScrollAdapter = SimpleScrollAdapter<Model>;

// Rows of several kinds: a model's getID names its template among `views`. The first one serves ids that aren't known.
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

#pragma once
#include "game/Game.h"

namespace ui {

// Base of models in a list where one can be selected.
struct SelectableModel : Mortal
{
    bool Selected = false;
    Event<bool> OnSelect;
    void SetSelect(bool value)
    {
        Selected = value;
        OnSelect.Raise(value);
    }
};

// Holds the selected model of a list. Scroll adapters inherit it.
template<class Model> class Selection
{
public:
    // Selects this model instead of the former one. False when it was selected already.
    bool SetSelected(Model& model)
    {
        if (_selected.Get() == &model)
            return false;
        ClearSelected();
        _selected = model;
        model.SetSelect(true);
        return true;
    }
    void ClearSelected()
    {
        if (Ref<Model> former = std::exchange(_selected, nullptr))
            former->SetSelect(false);
    }

private:
    Ref<Model> _selected;
};

}

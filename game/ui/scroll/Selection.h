#pragma once
#include "game/Game.h"

namespace ui {

// What a list shows one of as chosen.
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

// The chosen one of a list. Its adapter inherits this.
template<class Model> class Selection
{
public:
    // In place of the former one. False when it was chosen already.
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

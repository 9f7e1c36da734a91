#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/windowing/InterfaceController.h"

namespace ui {

// A tab above a list. Tells its filter type when it is chosen. T is an enumeration.
//     class CraftFilter : public BaseFilterComponent<ElementTypes> {};   COMPONENT(CraftFilter, toggleSelected, filterType, mark)
template<class T> class BaseFilterComponent : public InterfaceComponent, public IUnsubscribe
{
public:
    void Subscribe(Handler<T> onFilterSelected)
    {
        _onFilterSelected = onFilterSelected;
        toggleSelected->OnChange.Add(this, &BaseFilterComponent::OnFilterSelect);
    }
    void Unsubscribe() override
    {
        _onFilterSelected = {};
        toggleSelected->OnChange.Remove(this, &BaseFilterComponent::OnFilterSelect);
    }
    void UnsubscribeAll() override { Unsubscribe(); }
    virtual void Show(bool isSelected) { toggleSelected->SetOn(isSelected); }
    void Hide() override { toggleSelected->SetOn(false); }
    void Release() override {}
    // Calls the subscriber even when the tab was chosen already.
    void SetSelect(bool value)
    {
        toggleSelected->SetOn(value);
        toggleSelected->OnChange.Raise(value);
    }
    // Despite its name, `true` disables the tab, for example when there are no recipes of its type.
    virtual void SetInteractable(bool locked) { toggleSelected->SetInteractable(!locked); }
    bool GetInteractable() const { return toggleSelected->IsInteractable(); }
    T GetFilterType() const { return filterType; }
    bool IsSelected() const { return toggleSelected->IsOn(); }

    Ref<Toggle> toggleSelected;
    T filterType{};
    Ref<Rect> mark;

protected:
    void OnFilterSelect(bool value)
    {
        if (value)
            _onFilterSelected(filterType);
    }

private:
    Handler<T> _onFilterSelected;
};

}

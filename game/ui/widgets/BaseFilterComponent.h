#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/ui/windowing/InterfaceController.h"

namespace ui {

// A tab that says what it filters by when it is chosen. T is an enumeration.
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
    // Tells again also when it was chosen already.
    void SetSelect(bool value)
    {
        toggleSelected->SetOn(value);
        toggleSelected->OnChange.Raise(value);
    }
    // `value`: it can't be chosen, such as one without recipes.
    virtual void SetInteractable(bool value) { toggleSelected->SetInteractable(!value); }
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

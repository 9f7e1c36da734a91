#pragma once
#include "game/windows/cells/BaseItemComponent.h"

namespace windows {

// A tap selects the item, a second one uses it, and it can be dragged.
class CommonItemComponent : public BaseItemComponent
{
public:
    static constexpr float TIME_FOR_CLICK = 0.1f, TIME_FOR_DOUBLECLICK = 0.5f;   // seconds
    static constexpr float DISTANCE_FOR_CLICK = 20;                              // canvas units

    using BaseItemComponent::OnPointerClick;
    void OnDragStart() override;
    void OnDragEnd(Pointer& pointer) override;
    void OnPointerClick() override;

protected:
    // Whether this tap is the second of a double tap.
    bool IsDoubleClick();
    // Uses the item as a double tap does. `source` tells analytics from where.
    void Use(std::string_view source);

private:
    double _startDraggingTime = 0;                               // game time, as is the next one
    std::optional<double> _firstClickTime;                       // empty: the next tap is the first of two
};

// An item on the belt, which is shown over the world. One tap uses it or takes it into the hand; it can't be dragged.
class BeltItemComponent : public CommonItemComponent
{
public:
    void OnBeginDrag(Pointer& pointer) override { InfoPointer::OnBeginDrag(pointer); }
    void OnDrag(Pointer&) override {}
    void OnEndDrag(Pointer&) override {}
    void OnPointerClick(Pointer& pointer) override;

private:
    bool CanEquipNow() const;
};

}

#pragma once
#include "game/windows/cells/BaseItemComponent.h"

namespace windows {

// A tap chooses it, a second one uses it, a drag carries it.
class CommonItemComponent : public BaseItemComponent
{
public:
    static constexpr float TIME_FOR_CLICK = 0.1f, TIME_FOR_DOUBLECLICK = 0.5f;   // seconds
    static constexpr float DISTANCE_FOR_CLICK = 20;                              // units

    using BaseItemComponent::OnPointerClick;
    void OnDragStart() override;
    void OnDragEnd(Pointer& pointer) override;
    void OnPointerClick() override;

protected:
    // Whether this tap is the second one of two.
    bool IsDoubleClick();
    // Uses it as a double tap does, and tells analytics from where.
    void Use(std::string_view source);

private:
    double _startDraggingTime = 0;                               // game time, as the next one
    std::optional<double> _firstClickTime;                       // none: the next tap is a first one
};

// On the belt, over the world: one tap uses it or takes it into the hand, and nothing drags it away.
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

/*
 * Hands each pointer event to the matching takers on the button's own object, then calls this
 * area's callback for that event.
 */
#include "game/ui/widgets/ButtonClickArea.h"

namespace ui {

COMPONENT(ButtonClickArea, _button)

template<class Taker> static void HandOn(const Ref<Button>& button, Pointer& pointer, void (Taker::*event)(Pointer&), Handler<> callback)
{
    // The list is fetched once, before the first taker runs, so each Ref is tested when its turn
    // comes.
    for (const Ref<Taker>& taker : button.Object().GetAll<Taker>())
        if (taker)
            (taker.Get()->*event)(pointer);
    // The handler was passed by value, so it is still there if a taker has replaced the area's
    // own.
    callback();
}
void ButtonClickArea::OnPointerDown(Pointer& pointer) { HandOn<IPress>(_button, pointer, &IPress::OnPointerDown, OnPointerDownCallback); }
void ButtonClickArea::OnPointerUp(Pointer& pointer) { HandOn<IPress>(_button, pointer, &IPress::OnPointerUp, OnPointerUpCallback); }
void ButtonClickArea::OnPointerEnter(Pointer& pointer) { HandOn<IHover>(_button, pointer, &IHover::OnPointerEnter, OnPointerEnterCallback); }
void ButtonClickArea::OnPointerExit(Pointer& pointer) { HandOn<IHover>(_button, pointer, &IHover::OnPointerExit, OnPointerExitCallback); }
void ButtonClickArea::OnPointerClick(Pointer& pointer) { HandOn<IClick>(_button, pointer, &IClick::OnPointerClick, OnPointerClickCallback); }

}

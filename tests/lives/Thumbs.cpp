#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/debug/Steering.h"
#include "game/ui/cells/BaseCellComponent.h"
#include "tests/lives/Life.h"

namespace lives {

Routine Tap(std::string widget)
{
    std::string line = "tap \"" + widget + "\"";
    Routine tap = ScriptLine(line);
    co_await tap;
    co_await Seconds(0.3f);                              // what it opens has to come
}

Routine TapCell(player::ItemPtr item, int times)
{
    for (const SeenWidget& widget : SeenWidgets())
        if (Ref<ui::BaseCellComponent> cell = widget.object->Get<ui::BaseCellComponent>(); cell && cell->GetItem() == item)
        {
            Vector2 point = TouchPoint(widget);
            for (int i = 0; i < times; i++)
            {
                FingerDown(0, point);
                co_await NextFrame();
                FingerUp(0);
                co_await NextFrame();
            }
            co_await Seconds(0.3f);
            co_return;
        }
    throw std::runtime_error("it isn't in view: " + item->ToString());
}

Routine Scroll(std::string list)
{
    constexpr int Steps = 10;
    Area area = FindWidget(list).area;
    Vector2 from = area.Middle() + Vector2{0, area.height * 0.4f};
    FingerDown(0, from);
    for (int i = 1; i <= Steps; i++)
    {
        co_await NextFrame();
        FingerMoved(0, from - Vector2{0, area.height * 0.8f * float(i) / Steps});
    }
    co_await Seconds(0.2f);                              // or it would run on
    FingerUp(0);
    co_await Seconds(0.3f);
}

Routine WalkTo(Vector3 goal, float near)
{
    constexpr float Patience = 20;                       // seconds
    double end = Time() + Patience;
    Vector3 before = Here();
    double moved = Time();
    while (Time() < end && IsPlaying())
    {
        Vector3 way = goal - Here();
        Vector2 stick = debug::StickTowards(goal);
        if (Length(Vector3{way.x, 0, way.z}) < near || stick == Vector2{})
            break;
        if (Distance(Here(), before) > 0.3f)
            before = Here(), moved = Time();
        if (Time() - moved > 2)                          // something is in the way
            break;
        debug::HoldStick(stick);
        co_await NextFrame();
    }
    debug::HoldStick({});
}

}

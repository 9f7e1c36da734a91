/*
 * Switch loads or destroys the one counter; while it lives, Update averages frames over at least
 * half a second of unscaled time.
 */
#include "game/debug/FpsCounter.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/object/Scenes.h"

namespace debug {

COMPONENT(FpsCounter, _label)

void FpsCounter::Switch(bool on)
{
    if (on == bool(instance))
        return;
    if (on)
        instance = LoadObjects("/fps-counter")->Get<FpsCounter>();
    else
        Destroy(std::exchange(instance, nullptr).Object());
}

void FpsCounter::Created() { KeepOverLoads(Object()); }
void FpsCounter::Update()
{
    frames++;
    seconds += UnscaledDeltaTime();
    if (seconds < 0.5f)
        return;
    // 30 frames in 0.5 s read 60, whatever the game's pace.
    _label->SetText(ToText(RoundToInt(frames / seconds)));
    frames = 0;
    seconds = 0;
}

}

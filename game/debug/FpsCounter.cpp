#include "game/debug/FpsCounter.h"
#include "engine/base/Numbers.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/object/Scenes.h"

namespace debug {

COMPONENT(FpsCounter, _label)

FpsCounter& FpsCounter::Add()
{
    if (!instance)
        instance = LoadObjects("/fps-counter")->Get<FpsCounter>();
    return *instance;
}
void FpsCounter::Remove()
{
    if (Ref<FpsCounter> last = std::exchange(instance, nullptr))
        Destroy(last.Object());
}

void FpsCounter::Created() { KeepOverLoads(Object()); }
void FpsCounter::Update()
{
    frames++;
    seconds += UnscaledDeltaTime();
    if (seconds < 0.5f)
        return;
    _label->SetText(ToText(RoundToInt(frames / seconds)));
    frames = 0;
    seconds = 0;
}

}

#include "engine/base/Numbers.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/object/Scenes.h"
#include "game/Game.h"

namespace debug {

// Shows how fast the game runs, anew each half a second.
class FpsCounter : public Component
{
    Ref<Label> _label;
    int frames = 0;
    float seconds = 0;

    void Created() override { KeepOverLoads(Object()); }
    void Update() override
    {
        frames++;
        seconds += UnscaledDeltaTime();
        if (seconds < 0.5f)
            return;
        _label->SetText(ToText(RoundToInt(frames / seconds)));
        frames = 0;
        seconds = 0;
    }
};
COMPONENT(FpsCounter, _label)

}

#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/orders/CollectableManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/windows/radio/DecryptionPanel.h"

// Steps of scripts about orders and the radio.
namespace debug {

// Turns the radio's knob to its left end and back until the message is clear, and lets go of it there.
static Routine Tune(ScriptWords)
{
    constexpr float step = 4;                                    // degrees
    constexpr int most = 260;                                    // how many steps the knob has from end to end
    Ref<windows::DecryptionPanel> radio = Find<windows::DecryptionPanel>();
    if (!radio)
        throw std::runtime_error("there is no radio in view");
    const Area knob = FindWidget("rotateStick").area;
    float at = 0;
    auto finger = [&] { return knob.Middle() + Vector2{std::cos(at * ToRadians), -std::sin(at * ToRadians)} * (knob.width * 0.4f); };
    FingerDown(0, finger());
    for (float way : {step, -step})
        for (int i = 0; i < most && radio->signal->Fill() < 1; i++)
        {
            at += way;
            FingerMoved(0, finger());
            co_await NextFrame();
        }
    const bool isClear = radio->signal->Fill() == 1;
    FingerUp(0);
    co_await NextFrame();
    if (!isClear)
        throw std::runtime_error("nobody can be understood");
}

// Puts all that an order asks for into it. The order is named by its id in the game's data.
static Routine FillOrder(ScriptWords words)
{
    Ref<orders::ICollectable> order = The<orders::CollectableManager>().GetCollectable(int(ScriptNumber(words[0])));
    if (!order)
        throw std::runtime_error("nobody has asked for that yet");
    player::ContainerModel& cells = order->GetContainer().GetContainer();
    int cell = 0;
    for (const player::Ingredient& line : order->GetModel().GetReceipt())
        cells.InstantiateItem(cell++, *line.Item, line.Count);
    co_return;
}

static const bool added = (AddScriptStep("tune", Tune), AddScriptStep("fill ORDER", FillOrder), true);

}

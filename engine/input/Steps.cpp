/*
 * Adds the script steps `press` and `stick`, which hold a button or both axes, wait in unscaled
 * time and then let go.
 */
#include "engine/frame/Clock.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"

namespace engine {

// What scripts do with buttons and the stick.
static Routine PressButton(ScriptWords words)
{
    HoldButton(words[0], true);
    double end = UnscaledTime() + (words.size() > 1 ? ScriptNumber(words[1]) : 0.1);
    co_await Until([end] { return UnscaledTime() >= end; });
    HoldButton(words[0], false);
}

static Routine MoveStick(ScriptWords words)
{
    HoldAxis("Horizontal", ScriptNumber(words[0]));
    HoldAxis("Vertical", ScriptNumber(words[1]));
    double end = UnscaledTime() + ScriptNumber(words[2]);
    co_await Until([end] { return UnscaledTime() >= end; });
    // An empty value gives the axis back to its controls, while 0 would hold it still.
    HoldAxis("Horizontal", {});
    HoldAxis("Vertical", {});
}

// Exists only for its initializer, which registers both steps.
static const bool added = (AddScriptStep("press BUTTON [SECONDS]", PressButton), AddScriptStep("stick X Y SECONDS", MoveStick), true);

}

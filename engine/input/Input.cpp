/*
 * Turns the values of keys and gamepad controls into named buttons and axes. SetControl stores a
 * value and then works out all buttons of the content file again, while HoldButton and HoldAxis
 * set them by name. A button remembers the frames in which it was last pressed and released, and
 * the queries compare these with the current frame, so nothing has to be reset when a frame ends.
 */
#include "engine/input/Input.h"
#include "engine/frame/Clock.h"
#include "engine/object/Content.h"
#include "engine/object/ContentFiles.h"

namespace engine {
namespace {

// The content file with the controls of each button and axis.
class InputNames : public Asset
{
public:
    std::map<std::string, std::vector<std::string>> _buttons;
    std::map<std::string, std::map<std::string, float>> _axes;       // by control: what it adds to the axis
};

// `wanted` is what HoldButton has asked for; it keeps the button down while no control does.
struct Button { bool held = false, wanted = false; int pressedIn = -1, releasedIn = -1; };

std::map<std::string, float, std::less<>> controls;
std::map<std::string, Button, std::less<>> buttons;
std::map<std::string, float, std::less<>> heldAxes;
float wheel = 0;
int wheelIn = -1;

// Input that comes between two frames counts for the next one.
int ComingFrame() { return FrameCount() + 1; }

const InputNames& Names()
{
    static const InputNames none;
    Ref<InputNames> names = Settings<InputNames>(TheContentFiles().controls);
    return names ? *names : none;
}

float ControlValue(std::string_view control)
{
    auto found = controls.find(control);
    return found == controls.end() ? 0 : found->second;
}

void Press(Button& button, bool down)
{
    // Only a change counts, so a key that reports 1 again while it is held isn't a new press.
    if (button.held == down) return;
    button.held = down;
    (down ? button.pressedIn : button.releasedIn) = ComingFrame();
}

void LookAtControls()
{
    for (auto& [name, list] : Names()._buttons)
    {
        // One control above the half is enough, so a button with two keys is released only when
        // both are up.
        bool down = std::any_of(list.begin(), list.end(), [](const std::string& control) { return ControlValue(control) > 0.5f; });
        Button& button = buttons[name];
        Press(button, down || button.wanted);
    }
}

const Button* Find(std::string_view name)
{
    auto found = buttons.find(name);
    return found != buttons.end() ? &found->second : nullptr;
}

}

bool IsHeld(std::string_view name) { const Button* b = Find(name); return b && b->held; }
bool WasPressed(std::string_view name) { const Button* b = Find(name); return b && b->pressedIn == FrameCount(); }
bool WasReleased(std::string_view name) { const Button* b = Find(name); return b && b->releasedIn == FrameCount(); }

float Axis(std::string_view name)
{
    if (auto held = heldAxes.find(name); held != heldAxes.end()) return held->second;
    auto axis = Names()._axes.find(std::string(name));
    if (axis == Names()._axes.end()) return 0;
    float sum = 0, turned = 0;
    for (auto& [control, share] : axis->second)
        if (control == "wheel") turned += wheelIn == FrameCount() ? wheel * share : 0;
        else sum += ControlValue(control) * share;
    // Only the controls are limited, not the wheel: a stick at 1 and a wheel turned by 3 lines
    // with a share of 0.5 give 1 + 1.5 = 2.5.
    return std::clamp(sum, -1.0f, 1.0f) + turned;
}

void SetControl(std::string_view control, float value)
{
    controls[std::string(control)] = value;
    LookAtControls();
}

void TurnWheel(float lines)
{
    // Turns within the same frame add up; the first one for a new frame starts from 0.
    if (wheelIn != ComingFrame()) wheel = 0;
    wheelIn = ComingFrame();
    wheel += lines;
}

void HoldButton(std::string_view name, bool down)
{
    Button& button = buttons[std::string(name)];
    button.wanted = down;
    Press(button, down);
}

std::vector<std::string> ButtonNames()
{
    std::vector<std::string> names;
    for (auto& [name, list] : Names()._buttons) names.push_back(name);
    return names;
}

void HoldAxis(std::string_view axis, std::optional<float> value)
{
    if (value) heldAxes[std::string(axis)] = *value;
    else heldAxes.erase(std::string(axis));
}

void ReleaseInput()
{
    // Forgets the controls as well, or the next SetControl would press their buttons again.
    controls.clear();
    heldAxes.clear();
    for (auto& [name, button] : buttons)
    {
        button.wanted = false;
        Press(button, false);
    }
}

ASSET(InputNames, _buttons, _axes)

}

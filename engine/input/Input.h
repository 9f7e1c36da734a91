#pragma once
#include "engine/base/Vector.h"
#include <optional>
#include <string_view>
#include <vector>

// Buttons and axes by their names. A content file (ContentFiles::controls) says which keys and gamepad controls belong to each:
//     if (WasPressed("Attack")) Strike();
namespace engine {

// ---- for the game. WasPressed and WasReleased are true for one frame
bool IsHeld(std::string_view button);
bool WasPressed(std::string_view button);
bool WasReleased(std::string_view button);
std::vector<std::string> ButtonNames();
// From -1 to 1; that of a mouse wheel can be larger.
float Axis(std::string_view axis);
// With false, nothing counts as held, and new input is ignored.
void SetInputOn(bool value);

// A finger on the screen that went down beside all widgets; the mouse is one while its button is down. It is also listed in the frame in which it ends.
struct Touch
{
    int finger = 0;
    Vector2 position, start, delta;      // in pixels from the upper left corner; delta: since the last frame
    bool began = false, ended = false;   // in this frame
};
std::vector<Touch> Touches();

// ---- for the window, scripts and tests, which report the input
// Sets a key or a gamepad control, such as "key space", "pad a" or "pad left x". Keys and buttons are 0 or 1.
void SetControl(std::string_view control, float value);
// Turns the mouse wheel, which counts for one frame.
void TurnWheel(float lines);
void TouchDown(int finger, Vector2 pixel);
void TouchMoved(int finger, Vector2 pixel);
void TouchUp(int finger);
// Set a button or an axis by its name in the game, whatever the controls say. Without a value, the controls of the axis count again.
void HoldButton(std::string_view button, bool down);
void HoldAxis(std::string_view axis, std::optional<float> value);
// Releases everything, for when the window loses the focus.
void ReleaseInput();

}

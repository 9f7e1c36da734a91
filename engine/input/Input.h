#pragma once
#include "engine/base/Vector.h"
#include <optional>
#include <string_view>
#include <vector>

// What the player does, under the names that content gives it: a button may be a key, a gamepad's button, or both.
namespace engine {

// ---- what the game asks; edges hold for one frame
bool IsHeld(std::string_view button);
bool WasPressed(std::string_view button);
bool WasReleased(std::string_view button);
std::vector<std::string> ButtonNames();
// Between -1 and 1; a wheel may go further.
float Axis(std::string_view axis);
// Off: nothing is held, and nothing comes in.
void SetInputOn(bool value);

// A finger on the screen, or the mouse while it is down. It is still listed in the frame in which it ends.
struct Touch
{
    int finger = 0;
    Vector2 position, start, delta;      // pixels from the upper left corner; since the last frame
    bool began = false, ended = false;   // in this frame
};
std::vector<Touch> Touches();

// ---- where it comes from: the window, scripts and tests
// A control by its plain name, such as "key space", "pad a" or "pad left x".
void SetControl(std::string_view control, float value);
// A wheel's turn counts for one frame.
void TurnWheel(float lines);
void TouchDown(int finger, Vector2 pixel);
void TouchMoved(int finger, Vector2 pixel);
void TouchUp(int finger);
// Named ones directly; none: the controls count again.
void HoldButton(std::string_view button, bool down);
void HoldAxis(std::string_view axis, std::optional<float> value);
// When the window loses the focus, nothing stays pressed.
void ReleaseInput();

}

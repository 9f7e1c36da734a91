#pragma once
#include <optional>
#include <string>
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

// ---- for the window, scripts and tests, which report the input
// Sets a key or a gamepad control, such as "key space", "pad a" or "pad left x". Keys and buttons are 0 or 1.
void SetControl(std::string_view control, float value);
// Turns the mouse wheel, which counts for one frame.
void TurnWheel(float lines);
// Set a button or an axis by its name in the game, whatever the controls say. Without a value, the controls of the axis count again.
void HoldButton(std::string_view button, bool down);
void HoldAxis(std::string_view axis, std::optional<float> value);
// Releases everything, for when the window loses the focus.
void ReleaseInput();

}

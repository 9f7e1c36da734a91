#pragma once
#include <functional>

namespace engine {

// Runs one frame that lasts so many seconds. Its steps are: FixedUpdate and physics, posted actions, Started, navigation, Update, routines, tweens, animation,
// LateUpdate, drawing, routines that wait for the end of the frame, and destroying objects.
void RunFrame(float seconds);

// The steps of a frame to which other parts of the engine add their work.
enum class Phase { Physics /* once a fixed step, after the fixed updates */, Navigation /* before the updates */, Animation, Drawing, Count };
void AddToPhase(Phase phase, void (*work)());

// Runs an action on the main thread in the next frame. Can be called from any thread.
void Post(std::function<void()> action);

// Call Paused, FocusChanged or Quitting of all components that have it.
void TellPaused(bool paused);
void TellFocusChanged(bool focused);
void TellQuitting();

// Prepares all registered classes. Call it once, before anything else.
void StartEngine();

}

#pragma once
#include <functional>

namespace engine {

// Runs one frame: fixed steps, posted actions, *started*, navigation, updates, routines, tweens, animation, late updates, drawing,
// end-of-frame routines, destruction.
void RunFrame(float seconds);

// Where other parts of the engine do their work in the frame.
enum class Phase { Physics /* once a fixed step, after the fixed updates */, Navigation /* before the updates */, Animation, Drawing, Count };
void AddToPhase(Phase phase, void (*work)());

// Runs an action on the main thread in the next frame. From any thread.
void Post(std::function<void()> action);

// Tells every component that writes the callback.
void TellPaused(bool paused);
void TellFocusChanged(bool focused);
void TellQuitting();

// Knows all classes; call it once before anything else.
void StartEngine();

}

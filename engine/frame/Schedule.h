#pragma once
#include "engine/frame/Routine.h"

// The frame's own calls into routines and tweens.
namespace engine {

void BeginRoutines();                                    // who waits for the next frame from now on, waits for one more
void ResumeRoutines(Moment moment);                      // Time: all that wait for a frame, a time or a condition
void RunTweens(float delta, float unscaledDelta);

}

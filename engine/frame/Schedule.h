#pragma once
#include "engine/frame/Routine.h"

// What RunFrame calls to run routines and tweens.
namespace engine {

void BeginRoutines();                                    // a routine that calls NextFrame() after this is resumed one frame later
void ResumeRoutines(Moment moment);                      // Moment::Time also resumes those that wait for the next frame or a condition
void RunTweens(float delta, float unscaledDelta);

}

#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/TouchRoom.h"
#include "game/Game.h"

namespace actors { struct IWorkTarget; }

namespace windows {

class RightControlsView;

// A touch on a thing in the world, or on the sign that floats over it, is one on the work button, for that thing, and lasts as long. What nothing can be done with says so.
// It waits for whoever still comes out of the lift, and until one finds what a dead one had.
class TouchedThings : public Component, public IPress
{
    void OnPointerDown(Pointer& pointer) override;
    void OnPointerUp(Pointer& pointer) override;
    void Update() override;
    void LookWhetherItRests();
    void LetGo();
    void Work();
    void Answer(const Pointer& pointer, bool isMeant);
    // False: not yet.
    bool Answer(const Ray& sight);

    std::optional<Pointer> touch;                        // as it began, until it is answered
    bool isResting = false;                              // it was, and the finger is still there
    Ref<RightControlsView> held;                         // works as long as that
    Ref<actors::IWorkTarget> belowSign;                  // where the touch began: signs move meanwhile, and so does the view
    Ray begun;
    std::optional<Ray> waiting;
    double touchedAt = 0;
    bool isOnWay = false;                                // to a door, until he walks himself
};

// Words that one sees the world through, or buttons over it: what there is to work on, the sign over it, doors, people and animals take a touch on the one and beside
// the others, while nobody is after the player. Beside a round button that is also what only stands there, and what lies close to the finger.
class LeavesThings : public Component, public ILeavesTouch
{
public:
    // Only what the task sends him to.
    void SetForTaskOnly(bool value) { isForTaskOnly = value; }

private:
    bool LeavesTouch(Vector2 pixel) const override;
    bool LeavesTouchBeside(Vector2 pixel) const override;
    bool isForTaskOnly = false;
};

}

#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace windows {

// One of the two big buttons: strike, or work. As long as a thumb holds it, the player goes on.
class MainButtonController : public View, public IPress
{
public:
    // A touch while there is nothing to work with: says why.
    Handler<> OnDisabledClick;
    // Whether there is something to do with it. The work button can't be used otherwise.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool value);

    // The ring: how much of the weapon or the tool is left.
    void SetProgress(float progress);
    void SetProgressColor(Color color);
    // None: the default one.
    void SetActionSprite(Sprite sprite);
    void SetActionDefault();
    // What it costs; 0: nothing.
    void SetSpend(int count);

    void OnPointerDown(Pointer& pointer) override;
    void OnPointerUp(Pointer& pointer) override;

private:
    void Update() override;
    void LateUpdate() override;
    void Disabled() override { SetPressed(false); }
    void SetPressed(bool value);

    Ref<Ring> progressFill;
    Ref<Image> actionImage, defaultIcon;
    Ref<SceneObject> energySpend, imageReady;            // what it costs, and the face of a button that can be used
    Ref<Label> labelSpendCount;
    bool isWorkButton = false, _interactable = false, _wasPressed = false;
    int _pressedIn = -1;                                 // the frame in which the touch began
    bool _isOver = false;                                // it ended in the same one
};

}

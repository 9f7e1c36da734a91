#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace windows {

// The attack button or the work button. The player acts as long as it is held.
class MainButtonController : public View, public IPress
{
public:
    // Called when the work button is touched while it is disabled.
    Handler<> OnDisabledClick;
    // Whether there is a target. Only the work button is disabled without one.
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool value);

    // The ring around the button: the durability of the weapon or the tool, 0…1.
    void SetProgress(float progress);
    void SetProgressColor(Color color);
    // Without a sprite the default icon is shown.
    void SetActionSprite(Sprite sprite);
    void SetActionDefault();
    // The energy that the action costs; 0 hides it.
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
    Ref<SceneObject> energySpend, imageReady;            // the cost; the look of an enabled button
    Ref<Label> labelSpendCount;
    bool isWorkButton = false, _interactable = false, _wasPressed = false;
    int _pressedIn = -1;                                 // the frame in which the touch began
    bool _isOver = false;                                // the touch ended in the same frame
};

}

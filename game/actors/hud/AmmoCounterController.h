#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace actors {

// Shows how much ammunition the player has for his weapon. Testers get more by a touch.
class AmmoCounterController : public View, public IClick
{
public:
    Sprite Icon() const { return _iconImage->Shown(); }
    void SetIcon(Sprite value) { _iconImage->SetSprite(value); }
    const std::string& CountText() const { return _ammoCountText->Text(); }
    // "0" gets a colour of its own: whoever has no ammunition strikes with the weapon itself, and should see why.
    void SetCountText(const std::string& value);

    void OnPointerClick(Pointer& pointer) override;

private:
    void Created() override;

    Ref<Label> _ammoCountText;
    Ref<Image> _iconImage;
};

}

#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/Game.h"

namespace actors {

// What there is to shoot. Testers get more by a touch.
class AmmoCounterController : public View, public IClick
{
public:
    Sprite Icon() const { return _iconImage->Shown(); }
    void SetIcon(Sprite value) { _iconImage->SetSprite(value); }
    const std::string& CountText() const { return _ammoCountText->Text(); }
    // Whoever has none left strikes with the weapon itself, and should see why.
    void SetCountText(const std::string& value);

    void OnPointerClick(Pointer& pointer) override;

private:
    void Created() override;

    Ref<Label> _ammoCountText;
    Ref<Image> _iconImage;
};

}

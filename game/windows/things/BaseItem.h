#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/windows/things/InfoPointer.h"

namespace windows {

// Draws a thing: its icon, how many there are, and the frame and mark of its quality.
class BaseItem : public InfoPointer
{
public:
    using InfoPointer::Set;
    void Set(const std::optional<player::Ingredient>& ingredient, bool showRarity);
    void Release() override;
    void FocusChanged(bool) override { DisablePopup(); }
    void Paused(bool paused) override { if (paused) DisablePopup(); }

    Ref<Image> imageRarity, imageIcon;                           // the first may be none
    Ref<Label> labelCount;
    Ref<SceneObject> panelCount;                                 // below the count, seen when there is one; may be none
    bool forceShowCount = false;                                 // also of what doesn't lie in stacks

protected:
    void SetCount(const std::string& text);
};

}

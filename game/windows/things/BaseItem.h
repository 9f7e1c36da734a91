#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/windows/things/InfoPointer.h"

namespace windows {

// Shows an item: its icon and number, and the background for its rarity.
class BaseItem : public InfoPointer
{
public:
    using InfoPointer::Set;
    void Set(const std::optional<player::Ingredient>& ingredient, bool showRarity);
    void Release() override;
    void FocusChanged(bool) override { DisablePopup(); }
    void Paused(bool paused) override { if (paused) DisablePopup(); }

    Ref<Image> imageRarity, imageIcon;                           // imageRarity can be none
    Ref<Label> labelCount;
    Ref<SceneObject> panelCount;                                 // behind the number, and only shown with it; can be none
    bool forceShowCount = false;                                 // also shows the number of an item that has no stacks

protected:
    void SetCount(const std::string& text);
};

}

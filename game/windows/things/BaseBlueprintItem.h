#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/things/BaseItem.h"

namespace player { class BlueprintAsset; }

namespace windows {

// Base of the recipes in the lists of the craft window and of the building window.
class BaseBlueprintItem : public BaseItem
{
public:
    using BaseItem::Set;
    virtual void Set(const player::BlueprintAsset& blueprint);
    virtual void SetSelected(bool value) { selected->SetActive(value); }
    bool IsSelected() const { return selected->IsActive(); }
    void Release() override;

    Ref<ui::SimpleButton> btnClick;
    Ref<Label> labelName, labelNeedLevel;
    Ref<Rect> canvasGroup;                                       // pale when the recipe can't be used yet
    Ref<SceneObject> selected, imageNotifyNew;
};

}

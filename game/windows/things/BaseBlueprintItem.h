#pragma once
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/things/BaseItem.h"

namespace player { class BlueprintAsset; }

namespace windows {

// A recipe in a list. Those of the craft and the building window derive from it.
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
    Ref<Rect> canvasGroup;                                       // pale for what can't be made yet
    Ref<SceneObject> selected, imageNotifyNew;
};

}

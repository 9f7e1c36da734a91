#pragma once
#include "game/core/pools/Decal.h"

namespace actors {

// Marks the ground under what the player has selected: it is on as long as that lasts. It stands beside the target's collider.
class SelectoinController : public Component
{
public:
    // The mark has come, or has gone.
    Event<bool> OnSelectionChanged;

    bool IsSelected() const { return IsOn(); }
    // Of the mark; from the next one on.
    float Scale() const { return _selectionScale; }
    void SetScale(float value) { _selectionScale = value; }

private:
    void Created() override { SetEnabled(false); }
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;
    void ReleaseDecal();

    float _selectionScale = 1;
    std::string _groundMarkPrefabName;                   // of the marks' pool
    Ref<SceneObject> _objectToActivateOnSelect;          // may be none
    Ref<core::Decal> _decal;
};

}

#pragma once
#include "game/core/pools/Decal.h"

namespace actors {

// The mark on the ground under the player's selection. Stands beside the target's collider; the sensor switches it on and off.
class SelectoinController : public Component
{
public:
    // The mark has come, or has gone.
    Event<bool> OnSelectionChanged;

    bool IsSelected() const { return IsOn(); }
    // The size of the mark, from its next appearance on.
    float Scale() const { return _selectionScale; }
    void SetScale(float value) { _selectionScale = value; }

private:
    void Created() override { SetEnabled(false); }
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;
    void ReleaseDecal();

    float _selectionScale = 1;
    std::string _groundMarkPrefabName;                   // a key of the DecalsPool
    Ref<SceneObject> _objectToActivateOnSelect;          // may be none
    Ref<core::Decal> _decal;
};

}

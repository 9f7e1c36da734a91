/*
 * Shows a selection while the component is on: a pooled decal lies under the object, listeners are
 * told, and an optional object is active.
 */
#include "game/actors/targets/SelectoinController.h"
#include "game/core/pools/PopFrom.h"

namespace actors {

COMPONENT(SelectoinController, _selectionScale, _groundMarkPrefabName, _objectToActivateOnSelect)

void SelectoinController::Enabled()
{
    // A decal still held goes back first, or the next line would overwrite its only reference
    // here.
    ReleaseDecal();
    _decal = core::PopFrom<core::DecalsPool, core::Decal>(_groundMarkPrefabName, Object().Position());
    if (_decal)
        _decal->SetScale(_selectionScale);
    OnSelectionChanged.Raise(true);
    if (_objectToActivateOnSelect)
        _objectToActivateOnSelect->SetActive(true);
}
void SelectoinController::Disabled()
{
    ReleaseDecal();
    OnSelectionChanged.Raise(false);
    if (_objectToActivateOnSelect)
        _objectToActivateOnSelect->SetActive(false);
}
void SelectoinController::ReleaseDecal()
{
    if (_decal)
        _decal->Release();
    _decal = nullptr;
}
void SelectoinController::LateUpdate()
{
    // The decal is moved by hand each frame to stay under the object.
    if (_decal)
        _decal.Object().SetPosition(Object().Position());
}

}

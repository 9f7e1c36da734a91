/*
 * Places the player's previews on a pivot and turns it when the other gender is chosen. Init takes
 * them from the pool and must come after the game knows its gender. OnGenderChanged sets the new
 * gender first and then starts the turn, during which the window is locked through
 * GenderSelectionLockModeCallback. OnStartGame hands the previews back. Either preview may be
 * null, and the methods allow for that.
 */
#include "game/windows/start/StartScreenScenery.h"
#include "game/actors/body/PlayerPreviewController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PlayerGender.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/player/inventory/Inventory.h"
#include "game/windows/start/StartFlow.h"

namespace windows {

using core::Game;
using core::PlayerGender;

COMPONENT(StartScreenScenery, _previewPivot, _femalePosition, _malePosition)

Ref<core::PoolableObject> StartScreenScenery::Place(PlayerGender gender, SceneObject& where)
{
    Ref<core::CompositeObjectPool> pool = The<core::PoolsManager>().GetPool<core::CompositeObjectPool>();
    Ref<core::PoolableObject> preview = pool ? pool->Pop(Game().Presets().PrefabPresets->GetPlayerPreviewPoolId(gender), &where) : nullptr;
    if (!preview)
        return nullptr;
    preview.Object().SetLocalPose({}, {});
    // Before there is an inventory the preview stays without the player's equipment.
    if (Game().Inventory)
        preview.Object().Get<actors::PlayerPreviewController>()->Construct(&Game().Inventory->Equipment());
    return preview;
}
void StartScreenScenery::Init(bool isGenderSelectionMode)
{
    PlayerGender gender = Game().PlayerGender();
    if (isGenderSelectionMode || gender == PlayerGender::Female)
        _femalePreview = Place(PlayerGender::Female, *_femalePosition);
    if (isGenderSelectionMode || gender == PlayerGender::Male)
        _malePreview = Place(PlayerGender::Male, *_malePosition);
    // Turns the chosen one to the front: 0 degrees for the woman, 180 for the man. The next line
    // hides the other.
    _previewPivot->SetLocalAngles({0, gender == PlayerGender::Female ? FEMALE_ANGLE : MALE_AHGLE, 0});
    SetPreviewVisible(gender, false);
}

void StartScreenScenery::SetPreviewVisible(PlayerGender gender, bool isVisible)
{
    if (Ref<core::PoolableObject> other = gender == PlayerGender::Female ? _malePreview : _femalePreview)
        other.Object().SetActive(isVisible);
}

void StartScreenScenery::OnGenderChanged(PlayerGender gender)
{
    // A choice during a turn is dropped, so two routines never move the pivot at once. Choosing
    // the current gender again does nothing.
    if (_isAnimating || gender == Game().PlayerGender())
        return;
    ChooseGender(gender);
    if (gender == PlayerGender::Male || gender == PlayerGender::Female)
        Start(RotatePivotCoroutine(0, gender == PlayerGender::Male ? MALE_AHGLE : FEMALE_ANGLE));
}
Routine StartScreenScenery::RotatePivotCoroutine(float delay, float angle)
{
    _isAnimating = true;
    GenderSelectionLockModeCallback(true);
    // Each call shows the one that isn't named, so the two together show both.
    SetPreviewVisible(PlayerGender::Female, true);
    SetPreviewVisible(PlayerGender::Male, true);
    co_await Seconds(delay);
    Quaternion from = _previewPivot->LocalRotation(), to = Rotation(0, angle, 0);
    // `t` grows by the frame time, so the turn takes about a second at any frame rate: some 60
    // steps at 60 frames per second.
    for (float t = 0; t < 1; t += DeltaTime())
    {
        _previewPivot->SetLocalRotation(Slerp(from, to, t));
        co_await NextFrame();
    }
    // The loop ends without drawing `t` = 1, so the exact end angle is set here.
    _previewPivot->SetLocalRotation(to);
    _isAnimating = false;
    GenderSelectionLockModeCallback(false);
    // The game's gender was already changed before the turn, so this hides the one who has just
    // turned away.
    SetPreviewVisible(Game().PlayerGender(), false);
}

void StartScreenScenery::OnStartGame()
{
    // Each reference is emptied before its release, so a second call gives nothing back twice.
    for (Ref<core::PoolableObject>* preview : {&_femalePreview, &_malePreview})
        if (Ref<core::PoolableObject> old = std::exchange(*preview, nullptr))
            old->Release();
}

}

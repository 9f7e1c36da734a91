/*
 * Gives a piece of the house its look and its reactions while the player builds, and its effect on
 * the grass below. A piece counts as saved when its client reports a row id, and Batch lets only
 * such pieces through. Selecting takes the renderers of a saved piece out of the batch and tints
 * them; deselecting undoes both. The building manager decides when a piece is placed, and a piece
 * that breaks turns to the manager in return.
 */
#include "game/building/BrickBase.h"
#include "engine/base/Numbers.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/items/BuildingAsset.h"
#include "game/world/land/EnviropmentManager.h"

namespace building {

using core::Game;
using things::IBuildingEventListener;

COMPONENT(BrickBase, _ruinPrefab, constructionType, _clearsGrass)
COMPONENT(BrickStab, _isSelectable)

// The templates of the construction pool.
struct ConstructionPoolObjectList : core::PoolableObjectList { bool AssetFilter(const core::PoolableObject& model) const override { return IsReady<BrickBase>(model); } };
ASSET(ConstructionPoolObjectList)

void BrickBase::Created()
{
    _client = Object().Get<interaction::WatchdogClientComponent>();
    // The lists are taken once, so a renderer added to the piece later is neither tinted nor taken
    // out of the batch.
    _meshRendrers = Object().GetAllInChildren<MeshRenderer>(true);
    _buildingEventListeners = Object().GetAllInChildren<IBuildingEventListener>(true);
}
Sprite BrickBase::PictureOf(const SceneObject& part)
{
    const Ref<BrickBase> piece = part.GetInParents<BrickBase>();
    return piece && piece->Asset ? piece->Asset->GetSprite() : Sprite();
}
int64_t BrickBase::DbID() const { return _client ? _client->DataBaseRowId() : -1; }
// The remainder turns an angle such as 359.7, which rounds to 360, into 0.
int BrickBase::Rotation() const { return RoundToInt(Object().LocalAngles().y) % 360; }

// ---- colour
void BrickBase::Tint(Color color)
{
    constexpr float leastLight = 0.55f;
    Properties look;
    look.SetColor("_MainColor", color);
    look.SetFloat("_AOLightClamp", leastLight);
    for (const Ref<MeshRenderer>& renderer : _meshRendrers)
        renderer->SetOverrides(look);
}
void BrickBase::ResetMaterialPropertyBlock()
{
    for (const Ref<MeshRenderer>& renderer : _meshRendrers)
        renderer->SetOverrides({});
}
void BrickBase::SetIsSelected(bool value)
{
    if (std::exchange(_isSelected, value) == value)
        return;
    if (!value)
        ResetMaterialPropertyBlock();
    // On selecting, the renderers leave the batch before they are tinted below; on deselecting,
    // the tint is already gone when they go back.
    OnSelectionStateChanged(value);
    if (value)
        Tint(Game().Presets().ColorPresets->BrickSelectedColor());
}
// Meant for a selected piece: false gives the colour of the selection, not the plain material, so
// an unselected piece would stay tinted.
void BrickBase::SetIsBlocked(bool value)
{
    _isBlocked = value;
    Ref<core::ColorPresets> colors = Game().Presets().ColorPresets;
    Tint(value ? colors->BrickCantPlaceColor() : colors->BrickSelectedColor());
}

void BrickBase::Batch()
{
    if (DbID() != -1)
        BatchablePoolObject::Batch();
}
void BrickBase::Unbatch()
{
    if (DbID() != -1)
        BatchablePoolObject::Unbatch();
}

// ---- events
void BrickBase::OnSelectionStateChanged(bool isSelected)
{
    for (const Ref<IBuildingEventListener>& listener : _buildingEventListeners)
        listener->OnSelectionModeChanged(isSelected);
    if (DbID() != -1)
        isSelected ? ExcludeRenderers(_meshRendrers) : IncludeRenderers(_meshRendrers);
}
void BrickBase::OnBuldingModeChanged(bool isBuildingOn)
{
    for (const Ref<IBuildingEventListener>& listener : _buildingEventListeners)
        listener->OnBuildingModeChanged(isBuildingOn);
}
void BrickBase::OnBuild()
{
    Batch();
    ClearGrass(true);
}
void BrickBase::OnPush()
{
    ClearGrass(false);
    BatchablePoolObject::OnPush();
}
void BrickBase::SetBroken()
{
    using enum config::BuildPlaceTypes;
    Ref<BuildingManager> house = Object().GetInParents<BuildingManager>();
    // Asset must be set, even for a piece outside a house. A floor matches neither case below and
    // stays as it is.
    const config::BuildPlaceTypes type = Asset->Type();
    if (house && (type == Wall || type == Window || type == Door))
        house->MakeWallBroken(*this);
    else if (house && type == Furniture)
        house->Destroy(*this);
}

// Hides the grass below the piece, or shows it again. A cell of the house is two squares of the ground wide.
void BrickBase::ClearGrass(bool value)
{
    Ref<world::EnviropmentManager> place = core::CurrentGame::IsApplicationQuitting() ? nullptr : Game().Enviropment;
    if (!_clearsGrass || !place || !place->LocationSettings())
        return;
    // Squares hidden earlier are shown first, since the piece may have moved. The exchange empties
    // the list, so a second call doesn't show them again.
    if (!_clearedGrass.empty())
        place->SetGrassVisible(true, std::exchange(_clearedGrass, {}));
    if (!value)
        return;
    const Vector3 middle = place.Object().FromWorld().Point(Object().Position());
    const float half = place->LocationSettings()->QuadSize() / 2;
    // With squares 1.25 wide, the points lie 0.625 to each side of the middle, one in each of the
    // four squares of a cell 2.5 wide.
    for (Vector3 corner : {Vector3{half, 0, half}, Vector3{-half, 0, half}, Vector3{half, 0, -half}, Vector3{-half, 0, -half}})
        _clearedGrass.push_back(place->GetCell(middle + corner));
    place->SetGrassVisible(false, _clearedGrass);
}

}

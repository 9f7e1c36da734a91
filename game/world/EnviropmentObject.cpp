/*
 * Gets pooled scenery ready for use and tidies it up when it goes back. Init can swap the meshes
 * for a debug mesh, and OnPush switches the optional parts off. Grass also remembers its own mesh
 * and tints copies of meshes for batching, while shacks hide grass areas when they are popped.
 */
#include "game/world/EnviropmentObject.h"
#include "engine/base/Numbers.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolableObjectList.h"
#include "game/core/settings/MeshPresets.h"
#include "game/world/land/HideGrassArea.h"

namespace world {

COMPONENT(EnviropmentObject, _toActivate, _room)
COMPONENT(EnviropmentGrass, _terrainColor)
COMPONENT(EnviropmentShack, _hideGrassArea)

struct EnviropmentPoolObjectList : core::PoolableObjectList { bool AssetFilter(const core::PoolableObject& model) const override { return IsReady<EnviropmentObject>(model); } };
ASSET(EnviropmentPoolObjectList)

void EnviropmentObject::Init(const core::IPoolIdentifier& newId)
{
    BatchablePoolObject::Init(newId);
    // With the debug preset on, each renderer below the object, inactive ones included, shows the
    // same mesh.
    if (Ref<core::MeshPresets> presets = core::Game().Presets().MeshPresets; presets && presets->UseDebugMesh())
        for (const Ref<MeshRenderer>& renderer : Object().GetAllInChildren<MeshRenderer>(true))
            renderer->SetMesh(FindMesh(presets->DebugMesh()));
}
void EnviropmentObject::OnPush()
{
    for (const Ref<SceneObject>& part : _toActivate)
        part->SetActive(false);
    BatchablePoolObject::OnPush();
}

void EnviropmentGrass::Init(const core::IPoolIdentifier& newId)
{
    // Has to come before the base Init, which may put the debug mesh in place; afterwards the
    // object's own mesh could no longer be read here.
    if (Ref<MeshRenderer> renderer = Object().GetInChildren<MeshRenderer>(true))
        _sharedMesh = renderer->GetMesh();
    EnviropmentObject::Init(newId);
}
void EnviropmentGrass::OnPush()
{
    if (Ref<MeshRenderer> renderer = Object().GetInChildren<MeshRenderer>(true))
        renderer->SetMesh(_sharedMesh);
    EnviropmentObject::OnPush();
}

// Mixes a quarter of the ground's colour into the mesh, in steps of 1/255.
std::shared_ptr<Mesh> EnviropmentGrass::PrepareMeshForBatch(const std::shared_ptr<Mesh>& mesh)
{
    // Works on a copy, since the mesh passed in may be shared with others that must keep their
    // colours.
    auto copy = std::make_shared<Mesh>(*mesh);
    auto blend = [](float from, float to) {
        // From 0.2 to 1: 51 + (255 - 51) / 4 = 102, which is 0.4. Fractions are cut off, so 7.5
        // becomes 7.
        float a = float(RoundToInt(Clamp01(from) * 255)), b = float(RoundToInt(Clamp01(to) * 255));
        return float(TruncToInt(a + (b - a) * 0.25f)) / 255;
    };
    for (Color& color : copy->colors)
        color = {blend(color.r, _terrainColor.r), blend(color.g, _terrainColor.g), blend(color.b, _terrainColor.b), blend(color.a, _terrainColor.a)};
    return copy;
}

void EnviropmentShack::OnPop()
{
    EnviropmentObject::OnPop();
    for (const Ref<HideGrassArea>& area : _hideGrassArea)
        area->SetGrassVisible(false);
}

}

#include "game/player/PlayerMeshCombiner.h"
#include "engine/picture/Mesh.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/MeshPresets.h"
#include "game/player/equipment/IEquipment.h"
#include "game/player/items/EquipableItems.h"

namespace player {

PlayerMeshCombiner::PlayerMeshCombiner(PlayerGender gender, Ref<IEquipment> equipment) : _gender(gender) { SetEquipment(equipment); }
void PlayerMeshCombiner::SetEquipment(Ref<IEquipment> equipment)
{
    _equipment = equipment;
    _equipment->OnEquipmentChangedEvent.Add(this, &PlayerMeshCombiner::SetDirty);
    SetDirty();
}

void PlayerMeshCombiner::UpdateMesh()
{
    if (!_isDirty)
        return;
    playerMesh = CombineMeshes(GetMeshArray());
    _isDirty = false;
    PlayerMeshUpdatedEvent.Raise(playerMesh);
}

PlayerMeshCombiner::Meshes PlayerMeshCombiner::GetMeshArray() const
{
    const std::vector<std::string>& bare = core::Game().Presets().MeshPresets->GetPlayerBaseMeshArray(_gender);
    Meshes meshes;
    for (EquipmentSlot slot : {EquipmentSlot::Head, EquipmentSlot::Body, EquipmentSlot::Legs, EquipmentSlot::Feet})
    {
        const std::string* name = &bare.at(size_t(slot));
        ItemPtr worn = (*_equipment)[slot];
        auto* armor = worn ? dynamic_cast<const EquipmentItemAsset*>(&worn->ItemAsset()) : nullptr;
        if (armor && armor->EquipmentSlot() == slot && !armor->GetMesh(_gender).empty())
            name = &armor->GetMesh(_gender);
        meshes[size_t(slot)] = FindMesh(*name);
    }
    return meshes;
}

// All hang on the same joints, so the first one's skeleton serves for the whole.
std::shared_ptr<Mesh> PlayerMeshCombiner::CombineMeshes(const Meshes& meshArray)
{
    auto whole = std::make_shared<Mesh>();
    whole->name = "CombineMesh";
    for (const std::shared_ptr<Mesh>& mesh : meshArray)
        if (mesh)
            whole->Append(*mesh, {});
    return whole;
}

}

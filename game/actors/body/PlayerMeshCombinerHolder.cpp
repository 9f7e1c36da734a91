/*
 * Puts the mesh that a combiner builds onto the figure's SkinnedRenderer: LateUpdate has the
 * combiner update, and its event hands the mesh to SetMesh. The combiner is either shared or owned
 * here.
 */
#include "game/actors/body/PlayerMeshCombinerHolder.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/core/settings/PlayerGender.h"

namespace actors {

COMPONENT(PlayerMeshCombinerHolder, _gender)

void PlayerMeshCombinerHolder::Construct(player::PlayerMeshCombiner& meshCombiner)
{
    Deconstruct();
    MeshCombiner = meshCombiner;
    MeshCombiner->SetDirty();
    MeshCombiner->PlayerMeshUpdatedEvent.Add(this, &PlayerMeshCombinerHolder::SetMesh);
}
void PlayerMeshCombinerHolder::Construct(Ref<player::IEquipment> equipment, const std::string& body)
{
    auto made = std::make_unique<player::PlayerMeshCombiner>(_gender, equipment, body);
    Construct(*made);
    // Kept only now, since the Construct above begins with Deconstruct, which empties `own` and
    // would destroy the new combiner.
    own = std::move(made);
}
void PlayerMeshCombinerHolder::Deconstruct()
{
    if (MeshCombiner)
        MeshCombiner->PlayerMeshUpdatedEvent.Remove(this, &PlayerMeshCombinerHolder::SetMesh);
    MeshCombiner = nullptr;
    own = nullptr;
}

void PlayerMeshCombinerHolder::LateUpdate()
{
    if (MeshCombiner)
        MeshCombiner->UpdateMesh();
}
void PlayerMeshCombinerHolder::SetMesh(const std::shared_ptr<Mesh>& mesh) { Object().Get<SkinnedRenderer>()->SetMesh(mesh); }

}

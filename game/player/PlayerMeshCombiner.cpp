/*
 * Turns a body and the equipment over it into a single mesh. A change of equipment only sets a
 * mark, and the work waits for UpdateMesh, so several changes cost one rebuild. GetMeshArray then
 * chooses the pieces, and CombineMeshes joins them. The backpack's mesh isn't joined; it only
 * decides whether there is room for loose hair.
 */
#include "game/player/PlayerMeshCombiner.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/MeshPresets.h"
#include "game/core/settings/PlayerGender.h"
#include "game/player/equipment/IEquipment.h"
#include "game/player/items/EquipableItems.h"

namespace player {

using core::PlayerGender;

PlayerMeshCombiner::PlayerMeshCombiner(PlayerGender gender, Ref<IEquipment> equipment, std::string body) : _gender(gender), _body(std::move(body)) { SetEquipment(equipment); }
// The equipment must exist, since its event is used at once.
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
    playerMesh = CombineMeshes(GetMeshArray(), PackMesh());
    // Cleared before the event, so that a listener who calls SetDirty isn't overruled.
    _isDirty = false;
    PlayerMeshUpdatedEvent.Raise(playerMesh);
}

// "woman-in-fibre-coat" is the mesh of the player in the coat. The coat alone is "fibre-coat-woman", and a man's is "fibre-coat".
static std::string PieceIn(const std::string& mesh, PlayerGender gender)
{
    // In "woman-in-fibre-coat" the mark starts at 5, so the piece's name starts at 9. A name
    // without the mark is returned as it is, with no ending added.
    size_t start = mesh.find("-in-");
    return start == mesh.npos ? mesh : mesh.substr(start + 4) + (gender == PlayerGender::Female ? "-woman" : "");
}
Meshes PlayerMeshCombiner::GetMeshArray() const
{
    const std::vector<std::string>& bare = core::Game().Presets().MeshPresets->GetPlayerBaseMeshArray(_gender);
    Meshes meshes;
    // The body has to come first, because the whole takes its skeleton from there.
    if (!_body.empty())
        meshes.push_back(FindMesh(_body));
    for (EquipmentSlot slot : {EquipmentSlot::Head, EquipmentSlot::Body, EquipmentSlot::Legs, EquipmentSlot::Feet})
    {
        ItemPtr worn = (*_equipment)[slot];
        auto* armor = worn ? dynamic_cast<const EquipmentItemAsset*>(&worn->ItemAsset()) : nullptr;
        // A piece in the wrong slot, or without a mesh for this gender, isn't drawn. The player
        // then shows his bare part; another raider's body needs nothing added.
        bool isSeen = armor && armor->EquipmentSlot() == slot && !armor->GetMesh(_gender).empty();
        if (_body.empty())
            meshes.push_back(FindMesh(isSeen ? armor->GetMesh(_gender) : bare.at(size_t(slot))));
        else if (isSeen)
            meshes.push_back(FindMesh(PieceIn(armor->GetMesh(_gender), _gender)));
    }
    return meshes;
}

std::shared_ptr<Mesh> PlayerMeshCombiner::PackMesh() const
{
    const ItemPtr worn = (*_equipment)[EquipmentSlot::Backpack];
    // No item, no container, no prefab or no renderer: each gives none, and then no hair gives way
    // to a pack.
    const auto* pack = worn ? dynamic_cast<const ContainerItemAsset*>(&worn->ItemAsset()) : nullptr;
    const Ref<MeshRenderer> seen = pack && pack->Prefab() ? pack->Prefab()->GetInChildren<MeshRenderer>(true) : nullptr;
    return seen ? seen->GetMesh() : nullptr;
}

static bool HangsLoose(const Mesh& body, const Meshes& pieces, const std::shared_ptr<Mesh>& pack)
{
    // Compares hair corners with a piece's bounding box, not its shape, so one corner inside the
    // box is enough. The body itself is left out, as its own box holds its hair. It must have a
    // second part, which CombineMeshes checks first.
    auto isInWay = [&](const std::shared_ptr<Mesh>& piece) {
        return piece && piece.get() != &body && std::ranges::any_of(body.parts[1], [&](uint32_t corner) { return piece->bounds.Contains(body.vertices[corner]); });
    };
    return !isInWay(pack) && std::ranges::none_of(pieces, isInWay);
}

// The whole uses the skeleton of the first piece.
std::shared_ptr<Mesh> CombineMeshes(const Meshes& pieces, const std::shared_ptr<Mesh>& pack)
{
    auto whole = std::make_shared<Mesh>();
    whole->name = "CombineMesh";
    size_t corners = 0;
    for (const std::shared_ptr<Mesh>& mesh : pieces)
        corners += mesh ? mesh->vertices.size() : 0;
    whole->vertices.reserve(corners);                    // to grow step by step costs more than all the copying
    whole->normals.reserve(corners);
    whole->colors.reserve(corners);
    whole->finish.reserve(corners);
    whole->bones.reserve(corners);
    // -1 takes the mesh with all its parts, 0 only the first. A body of two parts under a hat
    // whose box holds a corner of the hair gets 0.
    for (const std::shared_ptr<Mesh>& mesh : pieces)
        if (mesh)
            whole->Append(*mesh, {}, mesh->parts.size() < 2 || HangsLoose(*mesh, pieces, pack) ? -1 : 0);
    return whole;
}

}

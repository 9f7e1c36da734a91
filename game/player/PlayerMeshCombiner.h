#pragma once
#include "game/Game.h"
#include <memory>
#include <string>
#include <vector>

namespace engine { class Mesh; }

namespace core { enum class PlayerGender; }

namespace player {

enum class EquipmentSlot;
class InventoryItem;
struct IEquipment;

using Meshes = std::vector<std::shared_ptr<Mesh>>;
// Joins the meshes of a body and of what is worn over it, which all have the same joints. A body's second part is loose hair: it is left out where a piece,
// or the backpack, takes its room.
std::shared_ptr<Mesh> CombineMeshes(const Meshes& pieces, const std::shared_ptr<Mesh>& pack = nullptr);

// Makes one mesh of somebody's body and of what he wears on head, body, legs and feet. UpdateMesh does so when something has changed.
class PlayerMeshCombiner : public Mortal
{
public:
    // `body`: the mesh of another raider's body, over which his clothes are drawn; empty: the player's body.
    PlayerMeshCombiner(core::PlayerGender gender, Ref<IEquipment> equipment, std::string body = "");

    // The last mesh; empty before the first UpdateMesh.
    const std::shared_ptr<Mesh>& PlayerMesh() const { return playerMesh; }
    Event<const std::shared_ptr<Mesh>&> PlayerMeshUpdatedEvent;
    void SetDirty() { _isDirty = true; }
    // Shows other equipment from now on.
    void SetEquipment(Ref<IEquipment> equipment);
    void UpdateMesh();

private:
    Meshes GetMeshArray() const;                         // from the head down
    std::shared_ptr<Mesh> PackMesh() const;

    core::PlayerGender _gender;
    const std::string _body;
    Ref<IEquipment> _equipment;
    std::shared_ptr<Mesh> playerMesh;
    bool _isDirty = true;
};

}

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
// One mesh of a body and what is worn over it; all hang on the same joints. A body's second part is hair that hangs loose: it is left out where a piece, or
// the pack on the back, needs its room.
std::shared_ptr<Mesh> CombineMeshes(const Meshes& pieces, const std::shared_ptr<Mesh>& pack = nullptr);

// Makes one mesh of somebody's body and what he wears on head, trunk, legs and feet. It works when it is asked and something has changed.
class PlayerMeshCombiner : public Mortal
{
public:
    // `body`: somebody else's whole body, over which he wears what he has; empty: the player's.
    PlayerMeshCombiner(core::PlayerGender gender, Ref<IEquipment> equipment, std::string body = "");

    // The last one; none before the first UpdateMesh.
    const std::shared_ptr<Mesh>& PlayerMesh() const { return playerMesh; }
    Event<const std::shared_ptr<Mesh>&> PlayerMeshUpdatedEvent;
    void SetDirty() { _isDirty = true; }
    // Another one takes the place of what was worn.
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

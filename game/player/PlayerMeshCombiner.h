#pragma once
#include "game/Game.h"
#include <array>
#include <memory>

namespace engine { class Mesh; }

namespace player {

enum class EquipmentSlot;
enum class PlayerGender;
class InventoryItem;
struct IEquipment;

// Makes one mesh of somebody's body and what he wears on head, trunk, legs and feet. It works when it is asked and something has changed.
class PlayerMeshCombiner : public Mortal
{
public:
    PlayerMeshCombiner(PlayerGender gender, Ref<IEquipment> equipment);

    // The last one; none before the first UpdateMesh.
    const std::shared_ptr<Mesh>& PlayerMesh() const { return playerMesh; }
    Event<const std::shared_ptr<Mesh>&> PlayerMeshUpdatedEvent;
    void SetDirty() { _isDirty = true; }
    // Another one takes the place of what was worn.
    void SetEquipment(Ref<IEquipment> equipment);
    void UpdateMesh();

private:
    using Meshes = std::array<std::shared_ptr<Mesh>, 4>;             // by the slots, from the head down
    Meshes GetMeshArray() const;
    static std::shared_ptr<Mesh> CombineMeshes(const Meshes& meshArray);

    PlayerGender _gender;
    Ref<IEquipment> _equipment;
    std::shared_ptr<Mesh> playerMesh;
    bool _isDirty = true;
};

}

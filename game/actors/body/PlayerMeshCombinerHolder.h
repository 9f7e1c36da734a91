#pragma once
#include "game/player/PlayerMeshCombiner.h"

namespace actors {

// Shows on a figure what somebody wears, from the end of the frame on in which he puts it on. Until it is constructed the figure is as it was made.
class PlayerMeshCombinerHolder : public Component
{
public:
    // Shares the look of somebody, such as the player's.
    void Construct(player::PlayerMeshCombiner& meshCombiner);
    // Shows that equipment, on the usual body of its gender or on the mesh that `body` names.
    void Construct(Ref<player::IEquipment> equipment, const std::string& body = "");
    void Deconstruct();
    core::PlayerGender PlayerGender() const { return _gender; }

private:
    void LateUpdate() override;
    void SetMesh(const std::shared_ptr<Mesh>& mesh);

    core::PlayerGender _gender{};
    std::unique_ptr<player::PlayerMeshCombiner> own;
    Ref<player::PlayerMeshCombiner> MeshCombiner;
};

}

#pragma once
#include "game/core/pools/CompositeObjectPool.h"
#include "game/player/equipment/IEquipment.h"

namespace player { class PlayerMeshCombiner; }

namespace actors {

class AnimatorController;
class AppearanceController;
class CharacterPropController;
class PlayerArmatureController;
class PlayerMeshCombinerHolder;

// The player, as he stands in a window and on the start screen: with what he really wears, holds and carries, also when that changes.
class PlayerPreviewController : public Component, public core::IInjectDependenciesOnCompose
{
public:
    PlayerPreviewController();
    ~PlayerPreviewController() override;

    // Shares the player's look.
    void Construct(player::PlayerMeshCombiner& playerMeshCombiner);
    // Shows that equipment, on the usual body of the figure's gender.
    void Construct(Ref<player::IEquipment> equipment);

    void InjectDependency(Component& dependency) override;
    void OnInjectComplete() override {}
    void DropDependencies() override;

private:
    void Pose();

    Ref<AppearanceController> _appearanceController;
    Ref<AnimatorController> _animatorController;
    Ref<PlayerArmatureController> _armatureController;
    Ref<PlayerMeshCombinerHolder> _playerMeshCombinerHolder;
    std::unique_ptr<CharacterPropController> _propController;
};

}

#include "game/actors/body/PlayerPreviewController.h"
#include "game/actors/body/PlayerMeshCombinerHolder.h"

namespace actors {

COMPONENT(PlayerPreviewController)

void PlayerPreviewController::Construct(player::PlayerMeshCombiner& playerMeshCombiner)
{
    if (Ref<PlayerMeshCombinerHolder> look = Object().GetInChildren<PlayerMeshCombinerHolder>())
        look->Construct(playerMeshCombiner);
}

}

#pragma once
#include "game/world/StageManager.h"

namespace actors { class ActorController; }

namespace world {

// Puts animals into a place that doesn't fill itself yet. They live while the player is there.
class Wildlife : public StageManagerComponentBase
{
public:
    void Init(StageManager& stageManager) override;
    void OnStageActivated(bool isActive) override;

private:
    struct Animal { std::string Key; Vector3 Point; float Turn = 0; };  // of the enemies' pool, and where it stands, within the place
    void Place();

    std::vector<Animal> _animals;
    std::vector<Ref<actors::ActorController>> placed;
};

}

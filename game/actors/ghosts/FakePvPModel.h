#pragma once
#include "game/actors/ghosts/Ghost.h"
#include "game/player/numbers/ActorModels.h"

namespace actors {

// The model of another raider.
class FakePvPModel : public player::ActorModelBase
{
public:
    FakePvPModel(int id, std::shared_ptr<const Ghost> ghost, player::ActorAttributeContainer attributes, player::ActorPropertyContainer properties)
        : ActorModelBase(id, ghost->Name, std::move(attributes), std::move(properties)), GhostModel(std::move(ghost)) {}
    const std::shared_ptr<const Ghost> GhostModel;
    // The id of a raider's kind; 0 for everybody else.
    static int KindOf(const Ref<player::ActorModelBase>& who)
    {
        auto* ghost = dynamic_cast<const FakePvPModel*>(who.Get());
        return ghost ? ghost->GhostModel->Id : 0;
    }
};

}

#include "game/interaction/ThingElements.h"
#include "game/interaction/BrickBase.h"
#include "game/player/items/ItemsDatabase.h"

namespace interaction {

ConstructionInteractionModelElementBase::ConstructionInteractionModelElementBase(int id, const Guid& uuid, Ref<BrickBase> brick) : uuid(uuid), brick(brick)
{
    brick->Asset = The<player::ItemsDatabase>().Buildings().at(id);
}

}

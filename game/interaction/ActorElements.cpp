#include "game/interaction/ActorElements.h"
#include "game/player/containers/ContainerModel.h"

namespace interaction {

Ref<player::ContainerModel> CharacterEquipmentInteractionModelElement::Container() const { return dynamic_cast<player::ContainerModel*>(equipment.Get()); }

}

// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/Game.h"

namespace things { class ConctructionDoorControll; class ObjectSwitcherInteractionBehaviour; }

namespace places {

// A house that stands in a place: its rooms are hidden until a door opens, which takes the roof off. The place remembers how its doors were left.
class BuildingPrefabController : public Component
{
    static constexpr const char* PARAM_DOORS = "doors";

    void Started() override;
    void OnStageActivated();
    void OnDoor(bool isOpen);
    void RestoreDoors();
    void ShowInsideIfOpen();

    std::vector<Ref<SceneObject>> _rooms;
    std::vector<Ref<things::ConctructionDoorControll>> _doors;
    Ref<things::ObjectSwitcherInteractionBehaviour> _roofInteractionBehaviour;
    bool _alwaysCloseDoors = false;                      // nothing is remembered
    bool _alreadyActivated = false;
};

}

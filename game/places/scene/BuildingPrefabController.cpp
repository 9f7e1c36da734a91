/*
 * Ties the doors of a house to its roof, its rooms and a number saved with the stage. Started
 * subscribes to the doors and to the stage's activation. Activation hides the rooms, restores the
 * doors and then opens the view if a door stands open. From then on each door event may open the
 * view and writes the state of all the doors back.
 */
#include "game/places/scene/BuildingPrefabController.h"
#include "game/core/CurrentGame.h"
#include "game/run/Runner.h"
#include "game/things/ConctructionDoorControll.h"
#include "game/things/behaviours/ThingBehaviours.h"
#include "game/world/Here.h"
#include "game/world/StageParams.h"

namespace places {

using things::ConctructionDoorControll;

COMPONENT(BuildingPrefabController, _rooms, _doors, _roofInteractionBehaviour, _alwaysCloseDoors)

static Ref<world::StageParams> Params() { return world::StageComponentHere<world::StageParams>(); }

void BuildingPrefabController::Started()
{
    for (const Ref<ConctructionDoorControll>& door : _doors)
        door->DoorTriggerEvent.Add(this, &BuildingPrefabController::OnDoor);
    if (core::Game().Runner)
        core::Game().Runner->StageActivatedEvent.Add(this, &BuildingPrefabController::OnStageActivated);
}
void BuildingPrefabController::OnStageActivated()
{
    // The exchange lets the rooms be hidden at the first activation alone; later ones leave them
    // as they are.
    if (!std::exchange(_alreadyActivated, true))
        for (const Ref<SceneObject>& room : _rooms)
            room->SetActive(false);
    if (!_alwaysCloseDoors)
        RestoreDoors();
    // This comes after the restoring, since it asks the doors whether they are open.
    ShowInsideIfOpen();
}
void BuildingPrefabController::ShowInsideIfOpen()
{
    if (std::ranges::any_of(_doors, [](const Ref<ConctructionDoorControll>& door) { return door->IsOpened(); }))
        _roofInteractionBehaviour->OnInteractionStart();
}

// The saved number has a digit for each door, the last digit for the first door: 1 and 3 mean open to one side or the other, 2 means shut.
void BuildingPrefabController::RestoreDoors()
{
    Ref<world::StageParams> params = Params();
    std::optional<int> code = ParseInt(params ? params->GetValue(PARAM_DOORS).value_or("") : "");
    if (!code)
        return;
    for (const Ref<ConctructionDoorControll>& door : _doors)
    {
        // Digits 1, 2 and 3 become the states -1, 0 and 1. A saved 23 gives the first door 1 and
        // the second 0.
        door->SetState(float(*code % 10 - 2));
        *code /= 10;
    }
}
void BuildingPrefabController::OnDoor(bool isOpen)
{
    if (isOpen)
        _roofInteractionBehaviour->OnInteractionStart();
    Ref<world::StageParams> params = Params();
    if (_alwaysCloseDoors || !params)
        return;
    int code = 0;
    // Runs from the last door to the first, so that the first ends up in the last digit, where
    // RestoreDoors looks for it. First door open with sign 1, second shut: 2, then 2 * 10 + 3 =
    // 23.
    for (size_t i = _doors.size(); i-- > 0;)
        code = code * 10 + 2 + (_doors[i]->IsOpened() ? int(_doors[i]->OpenSign()) : 0);
    params->SetValue(PARAM_DOORS, ToText(code));
}

}

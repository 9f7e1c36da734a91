/*
 * Puts a guest beside the piece of furniture that suits the hour, or back home if none has room.
 * Settle does all the placing; it runs on enabling, when the stage has finished launching, and
 * whenever building starts or ends. The hour is read only then, so a guest doesn't move merely
 * because time passes.
 */
#include "game/interaction/scene/HouseGuest.h"
#include "engine/base/DateTime.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/interaction/building/Furniture.h"
#include "game/player/items/BuildingAsset.h"
#include "game/world/Grounded.h"
#include "game/world/HomeStageManager.h"

namespace interaction {

using core::Game;

COMPONENT(HouseGuest, _stays)

static Ref<BuildingManager> House()
{
    const Ref<world::HomeStageManagerBase> place = Game().GetStage<world::HomeStageManagerBase>();
    return place ? place->Buildings() : nullptr;
}

void HouseGuest::Created()
{
    // Kept before Settle moves the object, since every later placing starts from here.
    home = Object().Position();
    homeTurn = Object().Rotation();
}
// The house comes only once its place has grown.
void HouseGuest::Enabled()
{
    Settle();
    if (const Ref<world::StageManager> place = Game().StageManager)
        place->OnLaunchCompleteEvent.Add(this, &HouseGuest::Settle);
}
void HouseGuest::Disabled()
{
    if (const Ref<world::StageManager> place = Game().StageManager)
        place->OnLaunchCompleteEvent.Remove(this, &HouseGuest::Settle);
}
void HouseGuest::Update()
{
    const Ref<BuildingManager> house = House();
    // The exchange stores the new state and compares the old, so Settle runs once per change and
    // not each frame.
    if (const bool isBuiltOn = house && house->IsEnabled(); std::exchange(isBuilding, isBuiltOn) != isBuiltOn)
        Settle();
}

void HouseGuest::Settle()
{
    // Home comes first, so that every early way out below leaves the guest there, as during
    // building.
    Object().SetPosition(world::FloorBelow(home).value_or(home));
    Object().SetRotation(homeTurn);
    if (_stays.empty() || isBuilding)
        return;
    const int hour = DeviceTime().ToLocal().Hour();
    // The stays must be sorted by hour. With stays from 8, 13 and 20, hour 15 finds 20 and takes
    // the one before, 13; hour 3 finds 8, the first, and so takes the last, which runs on past
    // midnight.
    const auto next = std::ranges::find_if(_stays, [hour](const Stay& each) { return each.from > hour; });
    const std::vector<std::string>& names = (next == _stays.begin() ? _stays.back() : *std::prev(next)).beside;
    for (const Ref<BrickFurniture>& piece : FindAll<BrickFurniture>())
        if (std::ranges::find(names, piece.Object().Name()) != names.end())
            if (const std::optional<Vector3> place = RoomBeside(*piece))
            {
                const Vector3 way = piece.Object().Position() - *place;
                Object().SetPosition(*place);
                // Height is left out of the direction, so that the guest turns to the piece
                // without tilting.
                return Object().SetRotation(LookRotation({way.x, 0, way.z}));
            }
}
// So much that others still get past; rather behind it, as whoever uses it comes from the front.
std::optional<Vector3> HouseGuest::RoomBeside(const BrickFurniture& piece) const
{
    constexpr float Room = 0.7f, Floor = 0.15f;          // metres round about; what one stands on
    constexpr int Sides = 8;
    for (const float away : {1.4f, 1.8f})
        for (int side = 0; side < Sides; side++)
        {
            // Side 0 is straight behind the piece, the others follow in steps of 45 degrees; all
            // eight are tried at 1.4 before any at 1.8.
            const Vector3 place = piece.Object().Position() + piece.Object().Rotation() * (Rotation(0, 360.f / Sides * float(side), 0) * Vector3{0, 0, -away});
            const std::optional<Vector3> floor = NearestOnMesh(place, 0.2f) ? world::FloorBelow(place) : std::nullopt;
            // The sphere's centre is 0.85 above the floor and its radius 0.7, so it begins 0.15 up
            // and the floor itself doesn't count as an obstacle.
            if (floor && OverlapSphere(*floor + Vector3{0, Room + Floor, 0}, Room, Game().FindTerrainLayerMask()).empty())
                return floor;
        }
    return std::nullopt;
}

}

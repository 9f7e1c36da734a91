/*
 * Keeps the rows of built pieces in step with the pieces themselves. Pack turns a client and its
 * brick into column values, and TableOf chooses the table by the client's family. Adding a record
 * stores the new row's id in the client; updating and deleting go by that id and pass over a
 * client whose id is -1.
 */
#include "game/building/watchdogs/ConstructionPoolWatchdog.h"
#include "engine/base/Text.h"
#include "game/building/BuildingManager.h"
#include "game/building/watchdogs/ConstructionWatchdogClient.h"
#include "game/core/Dependency.h"
#include "game/player/items/BuildingAsset.h"
#include "game/save/DataBaseManager.h"

namespace building {

using interaction::WatchdogClientComponent;
using namespace save;

COMPONENT(ConstructionPoolWatchdog)

BuildingTable& ConstructionPoolWatchdog::TableOf(const WatchdogClientComponent& client)
{
    // Made on first use and then kept, so all clients of this watchdog share the same tables.
    if (!tables)
        tables = std::make_unique<BuildingDataDb>();
    // The cast is to a reference, so a client of another kind throws std::bad_cast instead of
    // landing in a wrong table.
    switch (dynamic_cast<const ConstructionWatchdogClientBase&>(client).FamilyType())
    {
    case ConstructionFamilyType::Floor: return tables->_floors;
    case ConstructionFamilyType::Wall: return tables->_walls;
    default: return tables->_machines;
    }
}

// Cell (3, -2) becomes "3:-2".
static std::string ToText(world::Cell cell) { return Format("{0}:{1}", cell.x, cell.y); }
// The values of the piece for all tables; each table takes those for which it has a column.
static LocationData Pack(WatchdogClientComponent& client)
{
    // The brick must sit on the same object as the client.
    const BrickBase& brick = *client.Object().Get<BrickBase>();
    const Vector3 place = brick.Object().LocalPosition();
    // Worked out for every piece, even a floor, because one set of values serves all tables.
    const WallLocation wall = BuildingManager::Position2WallLocation(place);
    return {{BuildingTable::ROWID_FIELD, client.DataBaseRowId()}, {BuildingTable::BUILDING_ID_FIELD, brick.Asset->ID()}, {BuildingTable::ROTATION_FIELD, brick.Rotation()},
            {BuildingTable::CELL_FIELD, ToText(BuildingManager::LocalPosition2Cell(place))}, {BuildingTable::CELL1_FIELD, ToText(wall.fl1)}, {BuildingTable::CELL2_FIELD, ToText(wall.fl2)},
            {BuildingTable::PARAMS_FIELD, client.GetParams()}};
}

void ConstructionPoolWatchdog::AddClientData(WatchdogClientComponent& client)
{
    // While the database manager is resting nothing is written and the client keeps its row id. A
    // client still at -1 is then passed over by later updates and deletions as well.
    if (!The<DataBaseManager>().IsResting())
        client.UpdateRowId(TableOf(client).AddRecord(Pack(client)));
}
void ConstructionPoolWatchdog::UpdateClientData(WatchdogClientComponent& client)
{
    if (client.DataBaseRowId() != -1)
        TableOf(client).UpdateRecord(Pack(client));
}
void ConstructionPoolWatchdog::DeleteClientData(WatchdogClientComponent& client)
{
    if (client.DataBaseRowId() != -1)
        TableOf(client).DeleteRecord({{BuildingTable::ROWID_FIELD, client.DataBaseRowId()}});
}

}

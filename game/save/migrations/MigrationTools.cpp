/*
 * Checks and repairs old saves with SQL. Functions such as HasLostStorages, OldTrolley and
 * IsMailTooSmall only read, while the others change tables or player values. Some need what they
 * work on to exist: FixQuestsRecord calls value() on the quests, and RestoreOldMineTrolley on the
 * old trolley. The repairs of the mail share Mail, MailSize and LastMailCell, which look the mail
 * up anew each time. No function here opens a transaction; DataBaseRebuilder puts one around each
 * rebuild.
 */
#include "game/save/migrations/MigrationTools.h"
#include "engine/base/DateTime.h"
#include "game/core/Dependency.h"
#include "game/core/IAnalyticsProvider.h"
#include "game/core/data/StoredText.h"
#include "game/save/ContainerType.h"

namespace save {

namespace {
// Rows of ItemsToContainers with this ItemUUID count as cells without an item: they are deleted,
// not moved.
const std::string noItem = "00000000-0000-0000-0000-000000000000";
// Put as text into several statements, so that the check, the move and the deletion all mean the
// same containers.
const char* const lostStorages = "ContainerType = 5 AND UUID NOT IN (SELECT Guid FROM BuildingFurniture)";
// The container of the old trolley gets this UUID in place of its own.
const char* const trolley = "53a80c96-0db6-4eff-acc3-6cebbc4f9bf8";
}

std::optional<int64_t> PlayerNumber(Database& save, std::string_view key)
{
    return core::ReadStored<int64_t>(PlayerValue<std::string>(save, key).value_or(""));
}

void AddLocations(Database& save)
{
    save.Execute("CREATE TABLE [Locations]([Name] VARCHAR(24) NOT NULL, [RSeed] VARCHAR(16) NOT NULL, [CreationTime] VARCHAR(24) NOT NULL);");
    // Without this date the table stays empty, and hlrs stays where it is.
    if (!PlayerValue<std::string>(save, "first_run_date"))
        return;
    // Home keeps its seed, even when the date of the first run can't be read.
    std::optional<int64_t> date = PlayerNumber(save, "first_run_date");
    DateTime firstRun = date ? DateTime::FromBinary(*date) : DeviceTime();
    // The seed moves from the player's values into this row, and is 0 when there is none. The cast
    // keeps the low 32 bits: 4294967297 becomes 1.
    save.Execute("INSERT INTO Locations (rowid, Name, RSeed, CreationTime) VALUES (100, 'Home', ?, ?)", int32_t(PlayerNumber(save, "hlrs").value_or(0)), firstRun.ToFileTime());
    DeletePlayerValue(save, "hlrs");
}

namespace {
std::string Mail(Database& save) { return PlayerValue<std::string>(save, "mail_uuid").value_or(""); }
std::optional<int> MailSize(Database& save) { return Scalar<int>(save, "SELECT Size FROM Container WHERE UUID = ?", Mail(save)); }
std::optional<int> LastMailCell(Database& save) { return Scalar<int>(save, "SELECT MAX(CellID) FROM ItemsToContainers WHERE ContainerUUID = ?", Mail(save)); }

// In some versions new games had a second chest that stood nowhere, but could be filled. Its contents are put behind everything in the mail, also
// behind items that lie beyond the mail's last cell.
void MailLostThings(Database& save)
{
    std::optional<int> cells = MailSize(save);
    if (!cells)
        return;
    // The rows are gathered first, because the updates below change the very table that the query
    // reads.
    std::vector<int64_t> things;
    for (Row row : save.Query(Format("SELECT rowid FROM ItemsToContainers WHERE ItemUUID != '{0}' AND ContainerUUID IN (SELECT UUID FROM Container WHERE {1})", noItem, lostStorages)))
        things.push_back(row.Get<int64_t>(0));
    *cells = std::max(*cells, LastMailCell(save).value_or(-1) + 1);
    // For example, a mail of 10 cells with an item in cell 12 goes on at cell 13: two lost things
    // get 13 and 14, and the size becomes 15.
    for (int64_t thing : things)
        save.Execute("UPDATE ItemsToContainers SET ContainerUUID = ?, CellID = ? WHERE rowid = ?", Mail(save), (*cells)++, thing);
    save.Execute("UPDATE Container SET Size = ? WHERE UUID = ?", *cells, Mail(save));
}
}
// The table of furniture is made with the first building. Before that no storage can be lost.
bool HasLostStorages(Database& save)
{
    // The tables are checked first, since the count would fail without them.
    return HasTable(save, "Container") && HasTable(save, "BuildingFurniture")
        && Scalar<int>(save, Format("SELECT COUNT(*) FROM Container WHERE {0}", lostStorages)) != 0;
}
void RemoveNonexistentStorages(Database& save)
{
    // Must come before the deletions, which remove whatever still belongs to a lost storage.
    MailLostThings(save);
    // The order matters: items are found through ItemsToContainers, and its rows through
    // Container, so the containers go last.
    save.Execute(Format("DELETE FROM Items WHERE UUID IN (SELECT ItemUUID FROM ItemsToContainers WHERE ItemUUID != '{0}' AND ContainerUUID IN (SELECT UUID FROM Container WHERE {1}));"
                        "DELETE FROM ItemsToContainers WHERE ContainerUUID IN (SELECT UUID FROM Container WHERE {1});"
                        "DELETE FROM Container WHERE {1}", noItem, lostStorages));
}

// Each quest has one digit. The eighth and ninth quests no longer exist.
void FixQuestsRecord(Database& save)
{
    // Removes the digits at index 7 and 8: "1234567890" becomes "12345670". Up to seven digits
    // stay as they are. A second run on a long record would cut further digits, so this must run
    // only once.
    auto shorten = [](std::string quests) { return quests.size() > 7 ? quests.erase(7, 2) : quests; };
    std::string quests = shorten(PlayerValue<std::string>(save, "quests").value());
    std::string showed = shorten(PlayerValue<std::string>(save, "quests_showed").value_or(""));
    SetPlayerValue(save, "quests", quests);
    // When no quest was recorded as showed, the quests themselves are taken for it.
    SetPlayerValue(save, "quests_showed", showed.empty() ? quests : showed);
}

// Stores the names of the quests, in the order of their digits. Older saves have no names: there the digits have the order of this list, or, in the
// oldest ones, which had more quests, the index beside each name.
void NameQuests(Database& save)
{
    constexpr size_t FewestAtFirst = 68;
    // The position in this list is the new place of a quest, the number its old index: "spear"
    // goes from 70 to 14.
    constexpr std::pair<const char*, size_t> tasks[] = {
        {"first-chest", 0}, {"fell-tree", 1}, {"gather", 2}, {"make-pick", 3}, {"bonfire", 4}, {"leave-home", 5}, {"berries", 6}, {"eat", 7}, {"auto", 8}, {"break-stone", 9},
        {"fight", 10}, {"bandage", 11}, {"start-night", 12}, {"win-night", 13}, {"spear", 70}, {"bench", 14}, {"plank", 15}, {"rope-belt", 139}, {"see-forest-2", 54},
        {"wall", 16}, {"bow", 17}, {"arrows", 18}, {"roast", 19}, {"win-night-2", 68}, {"bone-axe", 21}, {"see-gas-station", 55}, {"armour-bench", 26}, {"leather-pack", 27},
        {"leather-coat", 29}, {"water-filter", 28}, {"win-night-5", 56}, {"radio", 30}, {"bone-pick", 24}, {"win-night-7", 76}, {"furnace", 33}, {"see-forest-3", 58},
        {"ore", 34}, {"iron", 35}, {"win-night-10", 59}, {"stone-bench", 32}, {"iron-pick", 37}, {"iron-coat", 44}, {"stone-wall", 75}, {"win-night-15", 77},
        {"weapon-bench", 42}, {"crossbow", 43}, {"hiking-pack", 45}, {"see-forest-4", 60}, {"win-night-20", 62}, {"coal", 46}, {"steel", 48}, {"see-settlement", 61},
        {"steel-pick", 52}, {"pistol", 53}, {"win-night-25", 79}, {"see-mine", 63}, {"win-night-30", 64}, {"shotgun", 78}, {"see-stone-waste", 65}, {"alloy", 81},
        {"alloy-pick", 106}, {"see-marsh", 66}, {"win-night-35", 82}, {"win-night-39", 67}};
    std::string names;
    for (const auto& [name, place] : tasks)
        names += (names.empty() ? "" : " ") + std::string(name);
    SetPlayerValue(save, "quests_order", names);
    // Shorter records are in the order of the list already. A sorted one has 64 digits, one for
    // each entry, and so falls below the limit and isn't sorted again.
    for (const char* key : {"quests", "quests_showed"})
        if (const std::string digits = PlayerValue<std::string>(save, key).value_or(""); digits.size() >= FewestAtFirst)
        {
            // With 100 old digits, "spear" takes the one at index 70, while "rope-belt" with index
            // 139 lies beyond the end and gets '0'.
            std::string ordered;
            for (const auto& [name, place] : tasks)
                ordered += place < digits.size() ? digits[place] : '0';
            SetPlayerValue(save, key, ordered);
        }
    for (const char* key : {"quests_explained", "quest_awaited", "quest_errands"})
        DeletePlayerValue(save, key);
}

void SetBunkerInitLevel(Database& save)
{
    constexpr float levelConversionFactor = 0.3f;
    // The level is clamped to 0 to 1000 first, and the fraction is cut off. Level 25 gives 7 for
    // both values; level 2 gives 0, which leaves the elevator at 1 and the points at 0.
    int level = int(levelConversionFactor * float(std::clamp<int64_t>(PlayerNumber(save, "level").value_or(0), 0, 1000)));
    SetPlayerValue(save, "elevator_level", std::max(level, 1));
    // Points that the player has already are kept.
    if (!HasPlayerValue(save, "player_perk_pts"))
        SetPlayerValue(save, "player_perk_pts", level);
}

void MoveTimers(Database& save)
{
    // Copies before it deletes, since the rows come from Player. The key TIMER_night becomes the
    // timer "night".
    save.Execute("INSERT INTO Timers (Name, StartTime) SELECT replace(Key, 'TIMER_', ''), Value FROM Player WHERE Key LIKE 'TIMER_%';"
                 "DELETE FROM Player WHERE Key LIKE 'TIMER_%'");
}

std::optional<std::string> OldTrolley(Database& save)
{
    // The UUID is the second part between colons: "a:b:c" gives "b". With fewer than two parts
    // there is no old trolley.
    std::vector<std::string> params = Split(Scalar<std::string>(save, "SELECT Params FROM Environment WHERE Prefabs = 'oldminecart' AND Location = '500'").value_or(""), ':');
    return params.size() < 2 ? std::nullopt : std::optional(params[1]);
}
void RestoreOldMineTrolley(Database& save)
{
    // Read before the row that names it is deleted.
    std::string old = OldTrolley(save).value();
    save.Execute("DELETE FROM Environment WHERE Prefabs = 'oldminecart'");
    // The container and the rows of its contents must change to the new UUID together, or the
    // items would belong to no container.
    save.Execute("UPDATE Container SET UUID = ?, ContainerType = ? WHERE UUID = ?", trolley, ContainerType::Refillable, old);
    save.Execute("UPDATE ItemsToContainers SET ContainerUUID = ? WHERE ContainerUUID = ?", trolley, old);
    save.Execute("DELETE FROM ContainerToLocation WHERE UUID = ?", old);

    // The key contains the old UUID, while the timer below is named after the new one and starts
    // at the date stored here.
    std::string lastOpened = Format("reloot_{0}_last_open_date", old);
    std::string date = PlayerValue<std::string>(save, lastOpened).value_or("");
    if (date.empty())
        return;
    DeletePlayerValue(save, lastOpened);
    save.Execute("UPDATE Timers SET Name = ?, StartTime = ? WHERE Name = 'refillable_loot_timer'", Format("reloot_{0}_timer", trolley), date);
}

// A new player has no stored health yet, and is alive.
bool IsPlayerAliveWithoutHealth(Database& save)
{
    return PlayerNumber(save, "is_dead").value_or(0) == 0 && PlayerNumber(save, "health").value_or(1) <= 0;
}
void MarkPlayerDead(Database& save)
{
    save.Execute("UPDATE Player SET Value = '1' WHERE Key = 'is_dead';"
                 "UPDATE Player SET Value = '3' WHERE Key IN ('stage_nxt', 'stage_cur', 'stage_ll')");
}

// Tells analytics a little later, when the game has started.
static void ReportLostCell(int size, int cell)
{
    static Mortal whole; // lives as long as the game
    After(2.5f, {&whole, [size, cell] {
        if (Ref<core::IAnalyticsProvider> analytics = core::Dependency::Get<core::IAnalyticsProvider>())
            analytics->SendEvent("container_index_error", {{"type", "Mail"}, {"size", ToText(size)}, {"index", ToText(cell)}});
    }}).SetUnscaled();
}

bool IsMailTooSmall(Database& save)
{
    // Cells count from 0: a mail of size 10 ends with cell 9, so an item in cell 10 is already too
    // far. A mail that doesn't exist, or has size 0, isn't reported.
    std::optional<int> last = LastMailCell(save);
    int size = MailSize(save).value_or(0);
    return size > 0 && last && *last >= size;
}
void FixMailContainerSize(Database& save)
{
    std::string mail = Mail(save);
    int size = MailSize(save).value_or(0), cells = 0;
    // Comes first, because rows without an item would otherwise take up cells in the new
    // numbering.
    save.Execute("DELETE FROM ItemsToContainers WHERE ContainerUUID = ? AND ItemUUID = ?", mail, noItem);
    std::vector<std::pair<int64_t, int>> items;
    for (Row row : save.Query("SELECT rowid, CellID FROM ItemsToContainers WHERE ContainerUUID = ? ORDER BY CellID", mail))
        items.emplace_back(Column<int64_t>(row, 0), Column<int>(row, 1));
    // From the first cell on, so that two items never share one.
    for (auto [id, cell] : items)
        if (int place = cells++; cell != place)
        {
            save.Execute("UPDATE ItemsToContainers SET CellID = ? WHERE rowid = ?", place, id);
            ReportLostCell(size, cell);
        }
    save.Execute("UPDATE Container SET Size = ? WHERE UUID = ?", cells, mail);
}

}

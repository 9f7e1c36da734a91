/*
 * Combines what content and the remote config say about a place. Created fills the keys that
 * content left empty, and FillConfig then puts the remote values over content's own. The event
 * kinds call their base first and add their times to it.
 */
#include "game/windows/map/StageSettings.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/windows/map/MapPaths.h"

namespace windows {

#define STAGE_SETTINGS stageId, baseState, stageDbId, stageKey, nameKey, descriptionKey, difficultyKey, adviceKey, icon, iconTransfer, preview, level, locked, pathPoint
COMPONENT(CommonStageSettings, STAGE_SETTINGS)
COMPONENT(CollectableStageSettings, STAGE_SETTINGS, collectableId)
COMPONENT(EventStageSettings, STAGE_SETTINGS)
COMPONENT(TemporaryEventStageSettings, STAGE_SETTINGS)

void BaseStageSettings::Created()
{
    std::string place = core::PlaceName(stageId), text = "place." + place;
    // Only an empty key is filled, so content's own choice wins. A place named "x" gets the name
    // key "place.x.name" and the preview "place-x".
    auto fill = [](std::string& key, const std::string& usual) { if (key.empty()) key = usual; };
    fill(stageKey, std::string(NameOf(stageId)));
    fill(nameKey, text + ".name");
    fill(descriptionKey, text + ".description");
    fill(adviceKey, text + ".advice");
    fill(preview, "place-" + place);
    if (!iconTransfer)
        iconTransfer = icon;
}
const BaseStageSettings::Entry* BaseStageSettings::EntryOf(core::StageIDs stage)
{
    for (const Entry& entry : The<config::RemoteConfig>().Map.Get()->Locations)
        if (entry.StageId == int(stage))
            return &entry;
    return nullptr;
}
void BaseStageSettings::FillConfig(const Entry* entry)
{
    if (!entry)
        return;
    if (stageId != core::StageIDs::Home)                 // home can't be locked
    {
        // An entry can disable a place but not enable it: without Disabled, content's state stays.
        // The level is replaced either way.
        if (entry->Disabled)
            baseState = MapPointState::Disabled;
        level = entry->Level;
    }
    priority = entry->Priority;
    points = entry->Points;
}
void EventStageSettings::FillConfig(const Entry* entry)
{
    BaseStageSettings::FillConfig(entry);
    // The base's check for null ends only the base's own body, so it is repeated before the entry
    // is read.
    if (!entry)
        return;
    durationTime = entry->OpenTimer;
    refreshTime = entry->RefreshTime;
}
void TemporaryEventStageSettings::FillConfig(const Entry* entry)
{
    EventStageSettings::FillConfig(entry);
    if (entry)
        cooldownTime = entry->CooldownTimer;
}

}

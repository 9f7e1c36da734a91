#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"
#include "game/config/remote/MapModel.h"
#include "game/core/StageIDs.h"
#include "game/save/DatabaseLocation.h"
#include "game/windows/map/MapPointState.h"

namespace windows {

class Path;

// What the map knows of a place: content says how it looks, the game's data where it lies and who may go there.
class BaseStageSettings : public Component
{
public:
    using Entry = config::MapModel::StageModel;

    // What the game's data says of a place, if anything.
    static const Entry* EntryOf(core::StageIDs stage);
    // None: what content says holds.
    virtual void FillConfig(const Entry* entry);

    core::StageIDs stageId{};
    int baseState = MapPointState::Enabled;
    save::DatabaseLocation stageDbId{};
    int priority = 0;                                    // among the news that places can be entered
    std::string stageKey;                                // for analytics
    std::string nameKey, descriptionKey, difficultyKey, adviceKey; // those left out are called as the place is everywhere
    Sprite icon, iconTransfer;                           // on the map; in its window
    std::string preview;                                 // the name of a texture
    int level = 0;                                       // of the player, from which on one may enter
    bool locked = false;                                 // for everybody
    Ref<Path> pathPoint;                                 // where ways begin and end
    std::vector<Entry::Point> points;                    // where it may lie
    Entry::Point point;                                  // where it lies; ways are measured from here

private:
    void Created() override;
};
class CommonStageSettings : public BaseStageSettings {};
class CollectableStageSettings : public BaseStageSettings
{
public:
    int collectableId = 0;                               // the order that opens it
};
class EventStageSettings : public BaseStageSettings
{
public:
    void FillConfig(const Entry* entry) override;
    int durationTime = 0;                                // seconds that it stays open
    int refreshTime = 0;                                 // hours after midnight until it opens again
};
class TemporaryEventStageSettings : public EventStageSettings
{
public:
    void FillConfig(const Entry* entry) override;
    int cooldownTime = 0;                                // seconds until it is back
};

}

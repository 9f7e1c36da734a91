#pragma once
#include "engine/canvas/drawing/Sprite.h"
#include "game/Game.h"
#include "game/config/remote/MapModel.h"
#include "game/core/StageIDs.h"
#include "game/save/DatabaseLocation.h"
#include "game/windows/map/MapPointState.h"

namespace windows {

class Path;

// The settings of a place on the map. Content says how it looks, the remote config where it is and which level it needs.
class BaseStageSettings : public Component
{
public:
    using Entry = config::MapModel::StageModel;

    // The entry of a place in the remote config; empty when there is none.
    static const Entry* EntryOf(core::StageIDs stage);
    // Without an entry, the values of content are kept.
    virtual void FillConfig(const Entry* entry);

    core::StageIDs stageId{};
    int baseState = MapPointState::Enabled;
    save::DatabaseLocation stageDbId{};
    int priority = 0;                                    // the place with the highest one is announced first, and tasks point at it first
    std::string stageKey;                                // for analytics
    std::string nameKey, descriptionKey, difficultyKey, adviceKey; // all but difficultyKey have default values, made of the place's name
    Sprite icon, iconTransfer;                           // on the map; in MapTransferPopupController
    std::string preview;                                 // the name of a texture
    int level = 0;                                       // the level that the player needs
    bool locked = false;                                 // nobody can enter it
    Ref<Path> pathPoint;                                 // where ways begin and end
    std::vector<Entry::Point> points;                    // where it can be
    Entry::Point point;                                  // where it is; distances are measured from here

private:
    void Created() override;
};
class CommonStageSettings : public BaseStageSettings {};
class CollectableStageSettings : public BaseStageSettings
{
public:
    int collectableId = 0;                               // the order that the player has to complete
};
class EventStageSettings : public BaseStageSettings
{
public:
    void FillConfig(const Entry* entry) override;
    int durationTime = 0;                                // how many seconds it stays open
    int refreshTime = 0;                                 // how many hours after midnight it opens again
};
class TemporaryEventStageSettings : public EventStageSettings
{
public:
    void FillConfig(const Entry* entry) override;
    int cooldownTime = 0;                                // how many seconds it is gone before it comes back
};

}

#pragma once
#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Construction.h"
#include <map>

namespace player {

// Remembers the recipes that the player has not looked at yet, so that windows can mark them as new.
class NewBlueprintInspector : public Mortal
{
public:
    // With those that the save has.
    NewBlueprintInspector();

    // How many there are now.
    Event<config::BlueprintTypes, int> OnNewBlueprintCountChangedEvent;

    // All of that level are new. Unless it is silent the player is told, so many seconds later.
    void AddBlueprintsByLevel(int level, bool isSilent, float notificationDelay);
    // The player has looked at it.
    void RemoveId(int id);

    bool HasId(int id, config::BlueprintTypes type) const;
    int GetNewBlueprintsCount(config::BlueprintTypes type) const;
    // Whether there are new ones behind a filter of the craft window, or of the building window. The backpack stands for every place.
    bool HasFilterCraft(config::ElementTypes element, config::BlueprintTypes type, config::CraftPlaceTypes craftPlace) const;
    bool HasFilterBuild(config::FilterTypes element, config::BlueprintTypes type) const;

private:
    template<class T> bool AddNew(const T& blueprints, config::BlueprintTypes type, int level);
    void Notify(int level);

    std::map<config::BlueprintTypes, std::vector<int>> _newBlueprintIdMap;
};

}

#pragma once
#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Construction.h"
#include <map>

namespace player {

// Knows the recipes that the player hasn't looked at yet, so that windows can mark them as new.
class NewBlueprintInspector : public Mortal
{
public:
    // Reads the recipes that were saved as new.
    NewBlueprintInspector();

    // Raised with the number of new recipes of that type.
    Event<config::BlueprintTypes, int> OnNewBlueprintCountChangedEvent;

    // Marks all recipes of that level as new. Unless `isSilent`, the player is told after so many seconds.
    void AddBlueprintsByLevel(int level, bool isSilent, float notificationDelay);
    // Called when the player has looked at the recipe.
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

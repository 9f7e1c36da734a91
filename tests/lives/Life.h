#pragma once
#include "engine/Engine.h"
#include "game/player/containers/InventoryItem.h"
#include "tests/lives/Diary.h"
#include <set>

namespace player { class ItemAsset; }

// The tests' player: starts a new game and plays on, by what a person sees and with what a thumb can do.
//     build/play/lives --headless --seed 3 --data FOLDER --scene /main --script tests/scripts/evening.txt
namespace lives {

using namespace engine;

struct Character
{
    const char* name;
    float healsAt, fleesAt;                              // shares of health
    float eatsAt;                                        // the share left in stomach and throat
    float hesitates;                                     // seconds before each deed
    float forgets;                                       // the share of deeds that slip the mind
};

class Life;
// Something that one does when it is time for it. The first habit of the list whose time has come is followed, for a few seconds.
struct Habit
{
    const char* name;
    bool (*isTime)(Life& life);
    Routine (*act)(Life& life);
};

class Life
{
public:
    explicit Life(const Character& character) : character(character) {}
    // Looks round, and does the next thing.
    Routine Go();

    const Character character;
    Diary diary;

    // ---- what one has in mind
    std::string destination;                             // on the map; empty: none yet
    std::set<std::string> searched;                      // boxes of this place that were looked into
    double workedOut = 0;                                // when this place had nothing more to gather, or no room was left
    int standoffs = 0;                                   // how often in a row a fight has changed nothing

private:
    void Notice();
    void BeSureThatLifeGoesOn();

    std::map<const char*, double> tired;                 // until when a habit that failed is left alone
    int health = 1;
    std::string place, signs;
    double changed = 0;                                  // when something was different last
};

// ---- what a thumb does
Routine Tap(std::string widget);
Routine TapCell(player::ItemPtr item, int times);
// Drags a list upwards by most of its height.
Routine Scroll(std::string list);
// Goes there, unless somebody attacks or the way is too long.
Routine WalkTo(Vector3 goal, float near);

// ---- what one sees and knows
bool IsPlaying();
// And nothing else lies over it.
bool IsAtEase();
Vector3 Here();
bool IsAttacked(Life&);
std::string PlaceHere();                                 // "map", "forest-1"; empty between places
std::vector<player::ItemPtr> Carried();
// Of pockets and backpack.
int FreeCells();
// Whether it is better than what is worn and carried, or runs short.
bool IsMissed(const player::ItemAsset& asset);

// The habits of the places, by theme.
extern const std::vector<Habit> Caring, AtHome, Outside;

}

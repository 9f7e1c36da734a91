#pragma once
#include "engine/Engine.h"
#include "game/player/containers/InventoryItem.h"
#include "game/quests/Lack.h"
#include "tests/lives/Diary.h"
#include <set>

namespace config { enum class ConstructionTypes; }
namespace player { class CraftBlueprintAsset; class ItemAsset; }

// A player for tests: starts a new game and goes on playing. He only knows what a person sees, and only does what a thumb can do.
//     build/play/lives --headless --seed 3 --data FOLDER --scene /main --script tests/scripts/evening.txt
namespace lives {

using namespace engine;

struct Character
{
    const char* name;
    float healsAt, fleesAt;                              // the share of health below which he heals himself, and flees
    float eatsAt;                                        // how full hunger or thirst must still be, 0…1; below that he eats or drinks
    float hesitates;                                     // how many seconds he waits before each action
    float forgets;                                       // how many of his actions he forgets, 0…1
    bool isCurious = false;                              // also tries what he doesn't need to survive
};

class Life;
// Something that he does when it is time for it. He looks for the first habit in the list whose time has come, and follows it for a few seconds.
struct Habit
{
    const char* name;
    bool (*isTime)(Life& life);
    Routine (*act)(Life& life);
};

class Life
{
public:
    // `isAloud`: writes all that he does into the log.
    Life(const Character& character, bool isAloud) : character(character), isAloud(isAloud) {}
    // Chooses the next habit, and follows it.
    Routine Go();

    static constexpr double Fear = 900;                  // seconds for which he avoids a place that was too much for him
    static constexpr int MostStandoffs = 5;
    const Character character;
    Diary diary;

    // ---- what he remembers and plans
    std::string destination;                             // the place on the map to which he wants to go; empty: none yet
    std::set<std::string> searched;                      // boxes of this place into which he has looked
    std::set<std::pair<int, int>> seen;                  // squares of this place where he has been
    bool isWorkedOut = false;                            // he has gathered all that this place has
    int standoffs = 0;                                   // how often in a row a fight has changed nothing
    std::map<std::string, double> avoided;               // until when he leaves places alone that were too much for him, or had nothing left
    int broughtHere = 0;                                 // pieces in his bags when he came
    std::string grave;                                   // where he fell last, until he has been there again
    float arrivedWith = 1;                               // the share of health with which he came here
    double lastNight = 0;                                // when he began it, in UnscaledTime
    int lostAt = 0;                                      // his level when he lost the night that comes next; 0: he hasn't lost it
    int task = -1;                                       // the index of the last task that he was given; -1: none, or it is done
    std::string taskName;
    std::map<std::string, double> given;                 // until when he ignores a task, a box or an offer

private:
    const Habit* Next();
    void Notice();
    void NoticeFinds();
    void BeSureThatLifeGoesOn();

    const bool isAloud;
    std::string read;                                    // the task's last text
    std::map<const char*, double> tired;                 // until when he doesn't follow a habit that has failed
    std::set<const char*> minded;                        // habits that he hasn't forgotten in this place
    int health = 1, floor = 0, night = 0;                // `floor`: the lift's level; `night`: its level when he came here
    std::string place, signs;
    std::set<const player::InventoryItem*> brought;      // all that has been in his bags in this place
    bool isFetching = false;                             // he has died here before, and fetches his things
    double changed = 0;                                  // when anything has changed last
    int learned = 0;                                     // his experience; `learnedAt`: when that has changed last
    double learnedAt = 0;
};

// ---- what he does
// Waits in real time, since the game's time stands still while some windows are open.
Routine Pause(float seconds);
// The finger stays there for so many seconds; 0: for one frame.
Routine TapAt(Vector2 point, float seconds = 0);
// The finger rests at the end for so many seconds before it is lifted.
Routine Slide(Vector2 from, Vector2 to, int frames, float rests = 0);
Routine Tap(const char* widget);
Routine TapCell(const player::ItemPtr& item, int times);
// Drags an item into a cell. Both cells must be in view.
Routine DragToCell(const player::ItemPtr& item, player::ContainerModel& container, int cell);
// Drags a list upwards by most of its height.
Routine Scroll(const char* list);
// Goes there, unless something is in the way or it takes too long.
Routine WalkTo(Vector3 goal, float near);
// For this frame only: leaves a warning circle, strikes a foe in reach, or goes towards `foe`. Afterwards, "Jump" and the stick must be released.
void StrikeAt(Vector3 foe);
// Goes to something and uses it, until its window shows that widget.
Routine Open(SceneObject& thing, const char* widget);
Routine CloseWindow();
// Presses the phone's back key.
Routine GoBack();
// Leaves the place over the nearest border that he can reach.
Routine WalkOut(Life& life);

// ---- what he sees and knows
bool IsPlaying();
// Whether he is playing, and no other window is open.
bool IsAtEase();
Vector3 Here();
// The nearest one within so many metres that suits.
template<class T, class F> Ref<T> Nearest(float sight, F suits)
{
    Ref<T> nearest;
    for (const Ref<T>& each : FindAll<T>())
        if (const float away = Distance(each.Object().Position(), Here()); away < sight && suits(*each))
            nearest = each, sight = away;
    return nearest;
}
bool IsAttacked(Life&);
void NoticeTask(Life& life);
// The text that the game shows for the task, and what the task is about, such as "Bone axe".
std::string WordsOfTask();
std::string SubjectOfTask();
Routine Heal(Life&);
std::string PlaceHere();                                 // "map", "forest-1"; empty between places
bool IsAtHome();
int Level();
std::vector<player::ItemPtr> Carried();
// How many pieces he carries.
int Pieces();
// All that he carries or has in his boxes. The list is only valid in this frame.
const std::vector<player::ItemPtr>& Owned();
int Amount(const std::vector<player::ItemPtr>& there, const player::ItemAsset& asset);
// How many cells are free in his pockets and backpack.
int FreeCells();
// The shares of hunger, thirst, energy and health that an item restores, in this order. Health only counts when it is more than a meal gives.
std::array<float, 4> Restores(const player::ItemAsset& asset);
// Whether an item restores health.
bool IsMedicine(const player::ItemAsset& asset);
// 0.1 for an item that is nearly worn out, so that he prefers almost any other; 1 for all others.
float Lasts(const player::InventoryItem& item);
bool IsMaterial(const player::ItemAsset& asset);

// ---- what one would like to have
// The damage of a weapon in a second, the protection of armour, or the cells of a pack or belt; 0 for other things.
float Worth(const player::ItemAsset& asset);
// Whether he wants such an item beside those in `there`: it is better than they are, or he has too few.
bool IsWanted(const player::ItemAsset& asset, const std::vector<player::ItemPtr>& there, float lasts = 1);
// What is next for all that he would like to have, the most pressing first.
const std::vector<quests::Lack>& Plan();
// The recipe for a thing; empty when there is none.
const player::CraftBlueprintAsset* RecipeOf(const player::ItemAsset& thing);
// What he looks for now: the first few things of his plan that he has to gather.
std::vector<quests::Lack> Sought();
// How many pieces of the types from `first` to `last` stand at home.
int Standing(config::ConstructionTypes first, config::ConstructionTypes last);
// Whether something in his bags could as well stay at home.
bool HasSpare();
// Whether his boxes have hardly any room left.
bool IsShortOfRoom();
// What the lift still asks for.
std::vector<player::Ingredient> LiftLacks();
// How many pieces of a material he has beyond what his plan takes; below 0: too few for the plan.
int Spare(const player::ItemAsset& material);
// Whether no better weapon or armour can be made at his level.
bool IsWellArmed();
// Whether he owns what the lift still needs, beyond what the wishes before it take, such as his weapon.
bool HasAllForLift();

// The habits by theme, in the order in which he tries them.
extern const std::vector<Habit> Trying, Caring, Nights, Storing, Making, Tasks, Outside;

}

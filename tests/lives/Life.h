#pragma once
#include "engine/Engine.h"
#include "game/player/containers/InventoryItem.h"
#include "tests/lives/Diary.h"
#include <set>

namespace orders { struct ICollectable; }
namespace player { class ItemAsset; }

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

    static constexpr double Fear = 900;                  // seconds
    static constexpr int MostStandoffs = 5;
    const Character character;
    Diary diary;

    // ---- what he remembers and plans
    std::string destination;                             // the place on the map to which he wants to go; empty: none yet
    std::set<std::string> searched;                      // boxes of this place into which he has looked
    std::set<std::pair<int, int>> seen;                  // squares of this place where he has been
    bool isWorkedOut = false;                            // he has gathered all that this place has
    int standoffs = 0;                                   // how often in a row a fight has changed nothing
    std::map<std::string, double> feared;                // until when he stays away from places that were too dangerous for him
    std::map<std::string, double> bare;                  // until when he stays away from places where nothing was left
    std::map<std::string, int> yields;                   // how many pieces he brought from the last trip to each place
    std::map<std::string, int> falls;                    // how often he has died in each place
    int broughtHere = 0;                                 // how many pieces he had in his bags when he came here
    std::string grave;                                   // the place where he died last, until he has been there again
    float arrivedWith = 1;                               // the share of health with which he came here
    double nextNight = 0;                                // when he dares to begin the next night
    float lostWith = 0;                                  // how well he was armed when he lost a night; he arms himself better before the next
    int task = -1;                                       // the index of the task that he has seen last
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
    int learned = 0;                                     // his experience, and in `learnedAt`, when he has got it
    double learnedAt = 0;
};

// ---- what he does
// Waits in real time, since the game's time stands still while some windows are open.
Routine Pause(float seconds);
// The finger stays there for so many seconds; 0: for one frame.
Routine TapAt(Vector2 point, float seconds = 0);
// The finger rests at the end for so many seconds before it is lifted.
Routine Slide(Vector2 from, Vector2 to, int frames, float rests = 0);
Routine Tap(std::string widget);
Routine TapCell(player::ItemPtr item, int times);
// Drags an item from its cell on the screen into another one.
Routine DragToCell(player::ItemPtr item, player::ContainerModel& container, int cell);
// Drags a list upwards by most of its height.
Routine Scroll(std::string list);
// Goes there, but gives up when something is in the way, or when it takes too long.
Routine WalkTo(Vector3 goal, float near);
// For this frame only: strikes a foe in reach, or else goes towards `foe`. Afterwards, "Jump" and the stick must be released.
void StrikeAt(Vector3 foe);
// Goes to something and uses it, until its window shows that widget.
Routine Open(SceneObject& thing, std::string widget);
Routine CloseWindow();
// Leaves the place over the nearest border to which a way leads.
Routine WalkOut(Life& life);

// ---- what he sees and knows
bool IsPlaying();
// Whether he is playing, and no other window is open.
bool IsAtEase();
Vector3 Here();
bool IsAttacked(Life&);
void NoticeTask(Life& life);
// The text that says what the task wants, or what is missing for it.
std::string WordsOfTask();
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
// In pockets and backpack.
int FreeCells();
// Whether it heals wounds.
bool IsMedicine(const player::ItemAsset& asset);
// Whether it isn't nearly worn out.
bool IsLasting(const player::InventoryItem& item);
std::vector<player::ItemPtr> Lasting();

// ---- what he would like to have
// Whether it is better than what he has, or he has too little of it.
bool IsWanted(const player::ItemAsset& asset, const std::vector<player::ItemPtr>& there);
// Wished: how many pieces he needs at most for one of the things that he would like to make or build now. Needed: the same, also for what the lift asks for,
// and for making other materials.
int Wished(const player::ItemAsset& material);
int Needed(const player::ItemAsset& material);
// How many pieces he keeps for the next bench.
int KeptForBench(const player::ItemAsset& material);
// Whether he has less of it than he needs.
bool IsLacked(const player::ItemAsset& material);
// Whether he looks for it now: for medicine if he has none, then for what the next bench still needs.
bool IsSought(const player::ItemAsset& material);
// Whether he has no backpack.
bool IsWithoutPack();
// For the log: for what he saves, and what he looks for.
std::string Plans();
// Whether he carries something that he could leave at home.
bool HasSpare();
// Whether his boxes have hardly any room left.
bool IsShortOfRoom();
// What the lift asks for.
orders::ICollectable& LiftsOrder();
// How many pieces it still needs.
int LiftLacks(const player::ItemAsset& asset);
// How many pieces he keeps for other things.
int KeptFromLift(const player::ItemAsset& asset);
// Whether he gives some of it to the lift: beside what he keeps, he has all that it lacks, or ten pieces when he is short of room or has waited long.
bool IsGift(const player::ItemAsset& asset);

// The habits by theme, in the order in which he tries them.
extern const std::vector<Habit> Trying, Caring, Nights, Storing, Making, Tasks, Outside;

}

#pragma once
#include "engine/Engine.h"
#include "game/player/containers/InventoryItem.h"
#include "tests/lives/Diary.h"
#include <set>

namespace orders { struct ICollectable; }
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
    bool isCurious = false;                              // cares for all that a game offers beside surviving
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
    // `isAloud`: the log tells everything that he does.
    Life(const Character& character, bool isAloud) : character(character), isAloud(isAloud) {}
    // Looks round, and does the next thing.
    Routine Go();

    static constexpr double Fear = 900;                  // seconds
    static constexpr int MostStandoffs = 5;
    const Character character;
    Diary diary;

    // ---- what one has in mind
    std::string destination;                             // on the map; empty: none yet
    std::set<std::string> searched;                      // boxes of this place that were looked into
    std::set<std::pair<int, int>> seen;                  // squares of this place where he has been
    bool isWorkedOut = false;                            // this place had nothing more to gather
    int standoffs = 0;                                   // how often in a row a fight has changed nothing
    std::map<std::string, double> feared;                // until when he stays away from places that were too much for him
    std::map<std::string, double> bare;                  // until when he leaves places alone where there was nothing left
    std::map<std::string, int> yields;                   // pieces that the last trip to a place gave
    std::map<std::string, int> falls;                    // how often he fell there
    int broughtHere = 0;                                 // pieces in his bags when he came
    std::string grave;                                   // where he fell last, until he has been there again
    float arrivedWith = 1;                               // the share of health with which he came here
    double nextNight = 0;                                // when he dares to begin one
    float lostWith = 0;                                  // how well he was armed in a night that he hasn't won
    int task = -1;                                       // the one that was asked for last
    std::string taskName;
    std::map<std::string, double> given;                 // until when a task, a box or an offer is left alone

private:
    const Habit* Next();
    void Notice();
    void NoticeFinds();
    void BeSureThatLifeGoesOn();

    const bool isAloud;
    std::string read;                                    // what the task said last
    std::map<const char*, double> tired;                 // until when a habit that failed is left alone
    std::set<const char*> minded;                        // what he thinks of while he is here
    int health = 1, floor = 0, night = 0;                // the lift's floor, and that when he came here
    std::string place, signs;
    std::set<const player::InventoryItem*> brought;      // what he has had in his bags here
    bool isFetching = false;                             // he fell here, and takes back what was his
    double changed = 0;                                  // when something was different last
    int learned = 0;                                     // the last experience, and when it came
    double learnedAt = 0;
};

// ---- what a thumb does
// By the clock on the wall: the game's stands still while some windows are open.
Routine Pause(float seconds);
// Lies there for so long; 0: for a frame.
Routine TapAt(Vector2 point, float seconds = 0);
// Rests at the end before it is lifted.
Routine Slide(Vector2 from, Vector2 to, int frames, float rests = 0);
Routine Tap(const char* widget);
Routine TapCell(const player::ItemPtr& item, int times);
// From one open cell into another.
Routine DragToCell(const player::ItemPtr& item, player::ContainerModel& container, int cell);
// Drags a list upwards by most of its height.
Routine Scroll(const char* list);
// Goes there, unless something is in the way or it takes too long.
Routine WalkTo(Vector3 goal, float near);
// In this frame: strikes whoever is at hand, or else goes on towards there. Let go of "Jump" and of the stick afterwards.
void StrikeAt(Vector3 foe);
// Goes to something and uses it, until its window shows that widget.
Routine Open(SceneObject& thing, const char* widget);
Routine CloseWindow();
// With the phone's own key.
Routine GoBack();
// Out of the place, over its nearest border that can be reached.
Routine WalkOut(Life& life);

// ---- what one sees and knows
bool IsPlaying();
// And nothing else lies over it.
bool IsAtEase();
Vector3 Here();
bool IsAttacked(Life&);
void NoticeTask(Life& life);
// What the game says is to be done, or lacks for it.
std::string WordsOfTask();
Routine Heal(Life&);
std::string PlaceHere();                                 // "map", "forest-1"; empty between places
bool IsAtHome();
int Level();
std::vector<player::ItemPtr> Carried();
// Of all that he carries.
int Pieces();
// With what lies in his boxes; as it is in this frame.
const std::vector<player::ItemPtr>& Owned();
int Amount(const std::vector<player::ItemPtr>& there, const player::ItemAsset& asset);
// Of pockets and backpack.
int FreeCells();
// It dresses wounds.
bool IsMedicine(const player::ItemAsset& asset);
// It isn't nearly worn out.
bool IsLasting(const player::InventoryItem& item);
std::vector<player::ItemPtr> Lasting();

// ---- what one would like to have
// Whether it is better than what there is, or runs short.
bool IsWanted(const player::ItemAsset& asset, const std::vector<player::ItemPtr>& there);
// How much of it one thing takes at most, among all that one would like to make and build now; and the same with what the lift asks for,
// and with what other materials are made of.
int Wished(const player::ItemAsset& material);
int Needed(const player::ItemAsset& material);
// What the next bench takes of it: nothing else gets that.
int KeptForBench(const player::ItemAsset& material);
// There is less of it than is needed.
bool IsLacked(const player::ItemAsset& material);
// What one looks for now: what dresses wounds when there is nothing left, then what the next bench still needs.
bool IsSought(const player::ItemAsset& material);
// He has nothing to carry things in but his pockets.
bool IsWithoutPack();
// What he saves for and looks for, for the log.
std::string Plans();
// Something in his bag could as well stay at home.
bool HasSpare();
// His boxes have hardly any room left.
bool IsShortOfRoom();
// What the lift asks for.
orders::ICollectable& LiftsOrder();
// How much of that it still needs.
int LiftLacks(const player::ItemAsset& asset);
// How much of it stays for other things.
int KeptFromLift(const player::ItemAsset& asset);
// It gets what is left over, once that fills a line or would only lie in the way.
bool IsGift(const player::ItemAsset& asset);

// The habits, by theme, in the order in which they come to mind.
extern const std::vector<Habit> Trying, Caring, Nights, Storing, Making, Tasks, Outside;

}

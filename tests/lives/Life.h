#pragma once
#include "engine/Engine.h"
#include "game/player/containers/InventoryItem.h"
#include "game/quests/Lack.h"
#include "tests/lives/Diary.h"
#include <set>

namespace config { enum class ConstructionTypes; }
namespace player { class CraftBlueprintAsset; class ItemAsset; }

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
    std::map<std::string, double> avoided;               // until when he leaves places alone that were too much for him, or had nothing left
    std::map<std::string, int> falls;                    // how often he fell there
    int broughtHere = 0;                                 // pieces in his bags when he came
    std::string grave;                                   // where he fell last, until he has been there again
    float arrivedWith = 1;                               // the share of health with which he came here
    double lastNight = 0;                                // when he began it, by the clock on the wall
    int lostAt = 0;                                      // his level when he lost the next one; 0: he hasn't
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
// What the game says is to be done, or lacks for it; and what that is about, such as "Bone axe".
std::string WordsOfTask();
std::string SubjectOfTask();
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
// How much of a whole stomach, a whole throat, all energy and a whole body it gives back.
std::array<float, 4> Restores(const player::ItemAsset& asset);
// It dresses wounds.
bool IsMedicine(const player::ItemAsset& asset);
// How good it still is, as a share: what is nearly worn out gives its place to whatever lasts.
float Lasts(const player::InventoryItem& item);
bool IsMaterial(const player::ItemAsset& asset);

// ---- what one would like to have
// How much it does, or holds off, or holds.
float Worth(const player::ItemAsset& asset);
// Whether it is better than what there is, or runs short.
bool IsWanted(const player::ItemAsset& asset, const std::vector<player::ItemPtr>& there, float lasts = 1);
// What is next for all that he would like to have, the most pressing first.
const std::vector<quests::Lack>& Plan();
// Empty when it isn't made.
const player::CraftBlueprintAsset* RecipeOf(const player::ItemAsset& thing);
// What one looks for now: some of what is to be gathered.
std::vector<quests::Lack> Sought();
// How many such pieces stand at home.
int Standing(config::ConstructionTypes first, config::ConstructionTypes last);
// Something in his bag could as well stay at home.
bool HasSpare();
// His boxes have hardly any room left.
bool IsShortOfRoom();
// What the lift still asks for.
std::vector<player::Ingredient> LiftLacks();
// How much of it is left beside what he would like to have; below 0: it is too little for that.
int Spare(const player::ItemAsset& material);
// Nothing better to fight with or to wear can be made at his level.
bool IsWellArmed();
// He owns what the lift still needs, beside what his weapon takes.
bool HasAllForLift();

// The habits, by theme, in the order in which they come to mind.
extern const std::vector<Habit> Trying, Caring, Nights, Storing, Making, Tasks, Outside;

}

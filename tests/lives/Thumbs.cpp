/*
 * Turns what the habits want into touches, held buttons and steps. Cells, lists and building
 * pieces are first found on the screen and then touched through TapAt or Slide, while named
 * widgets go through script lines. These share finger 0, so such routines have to be awaited one
 * after the other. WalkTo ends without telling why, so WalkOut and Open check for themselves where
 * he stands. A cell that isn't in view or a thing that doesn't open ends the routine with an
 * exception, which skips the caller's remaining steps.
 */
#include "engine/base/Text.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Input.h"
#include "engine/picture/Camera.h"
#include "engine/script/Script.h"
#include "engine/window/Fingers.h"
#include "game/actors/PlayerController.h"
#include "game/building/BrickBase.h"
#include "game/core/CurrentGame.h"
#include "game/player/items/BuildingAsset.h"
#include "game/windows/cells/BaseCellComponent.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/lives/Life.h"
#include "tests/steps/Walking.h"

namespace lives {

Routine Pause(float seconds)
{
    // Counts on the unscaled clock, unlike the walking below, which goes by Time().
    const double end = UnscaledTime() + seconds;
    co_await Until([end] { return UnscaledTime() >= end; });
}
Routine TapAt(Vector2 point, float seconds)
{
    FingerDown(0, point);
    // The finger stays down for at least one frame, even when `seconds` is 0.
    co_await NextFrame();
    co_await Pause(seconds);
    FingerUp(0);
}
Routine Slide(Vector2 from, Vector2 to, int frames, float rests)
{
    FingerDown(0, from);
    for (int i = 1; i <= frames; i++)
    {
        co_await NextFrame();
        // Even steps from start to goal: with 10 frames and a way of 200 pixels it moves 20 per
        // frame, and the last step lands on `to` itself.
        FingerMoved(0, from + (to - from) * (float(i) / float(frames)));
    }
    co_await NextFrame();
    co_await Pause(rests);
    FingerUp(0);
}

Routine Tap(const char* widget)
{
    const std::string line = Format("tap \"{0}\"", widget);
    Routine tap = ScriptLine(line);
    co_await tap;
    co_await Pause(0.3f);                                // what it opens has to come
}

// Where the item is on the screen; empty when too little of its cell is seen for a thumb.
static std::optional<Vector2> PlaceOf(const player::ItemPtr& item)
{
    constexpr float Thumb = 30;                          // pixels
    // Compares the item itself, not its kind, so another stack of the same asset doesn't match.
    for (const SeenWidget& widget : SeenWidgets())
        if (Ref<windows::BaseCellComponent> cell = widget.object->Get<windows::BaseCellComponent>(); cell && cell->GetItem() == item && widget.area.height > Thumb)
            return TouchPoint(widget);
    return std::nullopt;
}
Routine TapCell(const player::ItemPtr& item, int times)
{
    for (int turns = 0; turns < 3 && !PlaceOf(item) && IsWithinReach("scrollLoot"); turns++) // a big box shows only some of its rows
        co_await Scroll("scrollLoot");
    // Looked up only after scrolling, because that moves the cells.
    const std::optional<Vector2> point = PlaceOf(item);
    if (!point)
        throw std::runtime_error("it isn't in view: " + item->ToString());
    for (int i = 0; i < times; i++)
    {
        // Each tap goes to the point found before the first one, wherever the item is by then. The
        // frame after it keeps two taps apart.
        co_await TapAt(*point);
        co_await NextFrame();
    }
    co_await Seconds(0.3f);
}

Routine DragToCell(const player::ItemPtr& item, player::ContainerModel& container, int cell)
{
    const std::optional<Vector2> from = PlaceOf(item);
    std::optional<Vector2> to;
    // The goal is found by container and index instead of by item, so it can be an empty cell.
    for (const SeenWidget& widget : SeenWidgets())
        if (Ref<windows::BaseCellComponent> each = widget.object->Get<windows::BaseCellComponent>(); each && each->GetContainer().Get() == &container && each->GetCellIndex() == cell)
            to = TouchPoint(widget);
    if (!from || !to)
        throw std::runtime_error("it isn't in view: " + item->ToString());
    co_await Slide(*from, *to, 10, 0.2f);
    co_await Seconds(0.3f);
}

Routine Scroll(const char* list)
{
    const Area area = FindWidget(list).area;
    // In a list 500 pixels high the finger starts 200 from the middle and ends 200 beyond it, so
    // it stays inside the list.
    const Vector2 reach{0, area.height * 0.4f};
    co_await Slide(area.Middle() + reach, area.Middle() - reach, 10, 0.2f); // without a rest it would run on
    co_await Seconds(0.3f);
}

// Ends on arrival, after 20 seconds, when play stops or when he is stuck; the caller can't tell
// which.
Routine WalkTo(Vector3 goal, float near)
{
    constexpr float Patience = 20;                       // seconds
    double end = Time() + Patience;
    Vector3 before = Here();
    double moved = Time();
    // WalkTowards steers and also gives the distance that is left, so it has to run in each round.
    // A `near` of 0 counts as 0.3.
    while (Time() < end && IsPlaying() && debug::WalkTowards(goal) >= std::max(near, 0.3f))
    {
        // `before` moves along only after more than 0.3, so slow steps add up: four of 0.1 in one
        // direction still count as progress.
        if (Distance(Here(), before) > 0.3f)
            before = Here(), moved = Time();
        if (Time() - moved > 2)                          // something is in the way
            break;
        co_await NextFrame();
    }
    debug::LetGoOfStick();
}
// Decides for one moment and returns without waiting; button and stick stay as set until something
// changes them. Leaving a circle comes before striking, and he strikes standing still.
void StrikeAt(Vector3 foe)
{
    const std::optional<Vector3> refuge = debug::WayOutOfCircle();
    const bool strikes = !refuge && actors::PlayerController::Current()->CombatSelection();
    HoldButton("Jump", strikes);
    if (strikes)
        debug::LetGoOfStick();
    else
        debug::WalkTowards(refuge ? *refuge : foe);
}
// Walks over the border. No way can be found there, so he just holds the stick.
static Routine StepOver(Vector3 border)
{
    // Height is dropped before normalizing, so a border 3 along x and 4 along z gives the axes 0.6
    // and 0.8.
    const Vector3 way = border - Here(), out = Normalized(Vector3{way.x, 0, way.z});
    HoldAxis("Horizontal", out.x);
    HoldAxis("Vertical", out.z);
    for (double end = Time() + 4; Time() < end && IsPlaying();)
        co_await NextFrame();
    debug::LetGoOfStick();
}
// His own house may have shut him in: takes down the nearest piece that holds nothing.
static Routine ClearWay(Life& life)
{
    const Ref<building::BrickBase> nearest = Nearest<building::BrickBase>(10, [](building::BrickBase& piece) {
        return piece.Model() && piece.ConstructionType() != config::ConstructionTypes::ConstructionFloor && piece.ConstructionType() != config::ConstructionTypes::FurnitureBox;
    });
    if (!nearest)
        co_return;
    // Kept now for the diary, which is written after the piece has been taken down.
    const std::string name = nearest->Asset ? nearest->Asset->GetElementName() : "";
    co_await Tap("btnBuild");
    // Worked out only after the tap on btnBuild, so that the point fits the view in which he
    // touches it.
    const Vector3 seen = Camera::Main()->ScreenFrom(nearest.Object().Position());
    co_await TapAt({seen.x, seen.y});
    co_await Seconds(0.6f);
    co_await Tap("btnDestroy");
    co_await Seconds(0.3f);
    co_await Tap("btnYes");
    life.diary.Note("takes down " + name);
    if (IsWithinReach("buildingControls/btnCancel"))
        co_await Tap("buildingControls/btnCancel");
    co_await CloseWindow();
}
Routine WalkOut(Life& life)
{
    const Vector3 start = Here();
    for (float turn : {0.f, 90.f, -90.f, 180.f})         // water or rocks may lie before a border
    {
        // Turns his starting point around the world's origin: from x = 10, a turn of 180 asks for
        // the exit nearest to x = -10.
        const Vector3 border = core::Game().Enviropment->GetNearestExitPoint(Rotation(0, turn, 0) * start);
        co_await WalkTo(border, 0);
        if (!IsPlaying())
            co_return;
        // Asked again from where he is now, as WalkTo may have stopped short of the border.
        const Vector3 nearest = core::Game().Enviropment->GetNearestExitPoint(Here());
        co_await StepOver(nearest);
        if (!IsPlaying() || IsAttacked(life))
            co_return;
    }
    // Reached only when all four directions have failed. He doesn't set out again here; Follow
    // does that in its next round, as long as the task leads out.
    if (IsAtHome() && Distance(Here(), start) < 4)
        co_await ClearWay(life);
}

// Whether the work button is for this thing. If others are close, he may have to go to another side of it.
static bool IsAtHand(const SceneObject& thing)
{
    Ref<actors::IWorkTarget> near = actors::PlayerController::Current()->WorkSelection();
    // Either object may be the parent of the other, so both directions count.
    return near && near->Transform() && (near->Transform()->IsPartOf(thing) || thing.IsPartOf(*near->Transform()));
}
Routine Open(SceneObject& thing, const char* widget)
{
    const Ref<SceneObject> still = thing;                // it may vanish meanwhile
    const std::string name = thing.Name();
    // Name and position are copied, so they can still be used when the thing is gone.
    const Vector3 goal = thing.Position();
    Vector3 side = Here() - goal;
    side = Normalized(Vector3{side.x, 0, side.z});
    // The first round goes straight to the thing. The others first go to a point 2 away from it,
    // turned from the side he came from: if he came from +x, 180 leads him to the -x side.
    for (float turn : {0.f, 90.f, -90.f, 180.f, 45.f, -45.f, 135.f, -135.f})
    {
        if (turn != 0)
        {
            const Vector3 beside = goal + Rotation(0, turn, 0) * side * 2.f;
            co_await WalkTo(beside, 0.5f);
        }
        // The closer approach is made only if the thing isn't at hand after the first.
        for (float near : {1.2f, 0.4f})
            if (IsPlaying() && still && !IsAtHand(*still))
                co_await WalkTo(goal, near);
        if (!IsPlaying() || !still || IsAtHand(*still))
            break;
    }
    if (!IsPlaying() || !still || !IsAtHand(*still))
        throw std::runtime_error("something else is at hand than the " + name);
    HoldButton("Use", true);
    for (double end = Time() + 6; Time() < end && !IsWithinReach(widget);)
        co_await NextFrame();
    // Let go before the check below, so that the button doesn't stay held when it throws. In
    // OpenBox that exception also skips the reset, which leaves the box shunned for its 300
    // seconds.
    HoldButton("Use", false);
    if (!IsWithinReach(widget))
        throw std::runtime_error("the " + name + " doesn't open");
}
Routine CloseWindow() { return Tap("btnClose"); }
Routine GoBack()
{
    Routine press = ScriptLine("press Back");
    co_await press;
    co_await Seconds(0.3f);
}

}

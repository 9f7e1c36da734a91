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
    const double end = UnscaledTime() + seconds;
    co_await Until([end] { return UnscaledTime() >= end; });
}
Routine TapAt(Vector2 point, float seconds)
{
    FingerDown(0, point);
    co_await NextFrame();
    Routine pause = Pause(seconds);
    co_await pause;
    FingerUp(0);
}
Routine Slide(Vector2 from, Vector2 to, int frames, float rests)
{
    FingerDown(0, from);
    for (int i = 1; i <= frames; i++)
    {
        co_await NextFrame();
        FingerMoved(0, from + (to - from) * (float(i) / float(frames)));
    }
    co_await NextFrame();
    Routine pause = Pause(rests);
    co_await pause;
    FingerUp(0);
}

Routine Tap(std::string widget)
{
    std::string line = "tap \"" + widget + "\"";
    Routine tap = ScriptLine(line);
    co_await tap;
    Routine pause = Pause(0.3f);                         // what it opens has to come
    co_await pause;
}

// Where the item is on the screen; empty when too little of its cell is seen for a thumb.
static std::optional<Vector2> PlaceOf(const player::ItemPtr& item)
{
    constexpr float Thumb = 30;                          // pixels
    for (const SeenWidget& widget : SeenWidgets())
        if (Ref<windows::BaseCellComponent> cell = widget.object->Get<windows::BaseCellComponent>(); cell && cell->GetItem() == item && widget.area.height > Thumb)
            return TouchPoint(widget);
    return std::nullopt;
}
Routine TapCell(player::ItemPtr item, int times)
{
    if (!PlaceOf(item) && IsWithinReach("scrollLoot"))   // a big box shows its first rows only
    {
        Routine scroll = Scroll("scrollLoot");
        co_await scroll;
    }
    const std::optional<Vector2> point = PlaceOf(item);
    if (!point)
        throw std::runtime_error("it isn't in view: " + item->ToString());
    for (int i = 0; i < times; i++)
    {
        Routine tap = TapAt(*point);
        co_await tap;
        co_await NextFrame();
    }
    co_await Seconds(0.3f);
}

Routine DragToCell(player::ItemPtr item, player::ContainerModel& container, int cell)
{
    const std::optional<Vector2> from = PlaceOf(item);
    std::optional<Vector2> to;
    for (const SeenWidget& widget : SeenWidgets())
        if (Ref<windows::BaseCellComponent> each = widget.object->Get<windows::BaseCellComponent>(); each && each->GetContainer().Get() == &container && each->GetCellIndex() == cell)
            to = TouchPoint(widget);
    if (!from || !to)
        throw std::runtime_error("it isn't in view: " + item->ToString());
    Routine slide = Slide(*from, *to, 10, 0.2f);
    co_await slide;
    co_await Seconds(0.3f);
}

Routine Scroll(std::string list)
{
    const Area area = FindWidget(list).area;
    const Vector2 reach{0, area.height * 0.4f};
    Routine slide = Slide(area.Middle() + reach, area.Middle() - reach, 10, 0.2f); // without a rest it would run on
    co_await slide;
    co_await Seconds(0.3f);
}

Routine WalkTo(Vector3 goal, float near)
{
    constexpr float Patience = 20;                       // seconds
    double end = Time() + Patience;
    Vector3 before = Here();
    double moved = Time();
    while (Time() < end && IsPlaying() && debug::WalkTowards(goal) >= std::max(near, 0.3f))
    {
        if (Distance(Here(), before) > 0.3f)
            before = Here(), moved = Time();
        if (Time() - moved > 2)                          // something is in the way
            break;
        co_await NextFrame();
    }
    debug::LetGoOfStick();
}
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
    Ref<building::BrickBase> nearest;
    for (const auto& piece : FindAll<building::BrickBase>())
        if (piece->Model() && piece->ConstructionType() != config::ConstructionTypes::ConstructionFloor && piece->ConstructionType() != config::ConstructionTypes::FurnitureBox &&
            (!nearest || Distance(piece.Object().Position(), Here()) < Distance(nearest.Object().Position(), Here())))
            nearest = piece;
    if (!nearest)
        co_return;
    const std::string name = nearest->Asset ? nearest->Asset->GetElementName() : "";
    Routine build = Tap("btnBuild");
    co_await build;
    const Vector3 seen = Camera::Main()->ScreenFrom(nearest.Object().Position());
    Routine choose = TapAt({seen.x, seen.y});
    co_await choose;
    co_await Seconds(0.6f);
    Routine destroy = Tap("btnDestroy");
    co_await destroy;
    co_await Seconds(0.3f);
    Routine sure = Tap("btnYes");
    co_await sure;
    life.diary.Note("takes down " + name);
    if (IsWithinReach("buildingControls/btnCancel"))
    {
        Routine cancel = Tap("buildingControls/btnCancel");
        co_await cancel;
    }
    Routine close = CloseWindow();
    co_await close;
}
Routine WalkOut(Life& life)
{
    const Vector3 start = Here();
    for (float turn : {0.f, 90.f, -90.f, 180.f})         // water or rocks may lie before a border
    {
        const Vector3 border = core::Game().Enviropment->GetNearestExitPoint(Rotation(0, turn, 0) * start);
        Routine walk = WalkTo(border, 0);
        co_await walk;
        if (!IsPlaying())
            co_return;
        const Vector3 nearest = core::Game().Enviropment->GetNearestExitPoint(Here());
        Routine step = StepOver(nearest);
        co_await step;
        if (!IsPlaying() || IsAttacked(life))
            co_return;
    }
    if (IsAtHome() && Distance(Here(), start) < 4)
    {
        Routine clear = ClearWay(life);
        co_await clear;
    }
}

// Whether the work button is for this thing. If others are close, he may have to go to another side of it.
static bool IsAtHand(const SceneObject& thing)
{
    Ref<actors::IWorkTarget> near = actors::PlayerController::Current()->WorkSelection();
    return near && near->Transform() && (near->Transform()->IsPartOf(thing) || thing.IsPartOf(*near->Transform()));
}
Routine Open(SceneObject& thing, std::string widget)
{
    const Ref<SceneObject> still = thing;                // it may vanish meanwhile
    const std::string name = thing.Name();
    const Vector3 goal = thing.Position();
    Vector3 side = Here() - goal;
    side = Normalized(Vector3{side.x, 0, side.z});
    for (float turn : {0.f, 90.f, -90.f, 180.f, 45.f, -45.f, 135.f, -135.f})
    {
        if (turn != 0)
        {
            const Vector3 beside = goal + Rotation(0, turn, 0) * side * 2.f;
            Routine round = WalkTo(beside, 0.5f);
            co_await round;
        }
        for (float near : {1.2f, 0.4f})
            if (IsPlaying() && still && !IsAtHand(*still))
            {
                Routine walk = WalkTo(goal, near);
                co_await walk;
            }
        if (!IsPlaying() || !still || IsAtHand(*still))
            break;
    }
    if (!IsPlaying() || !still || !IsAtHand(*still))
        throw std::runtime_error("something else is at hand than the " + name);
    HoldButton("Use", true);
    for (double end = Time() + 6; Time() < end && !IsWithinReach(widget);)
        co_await NextFrame();
    HoldButton("Use", false);
    if (!IsWithinReach(widget))
        throw std::runtime_error("the " + name + " doesn't open");
}
Routine CloseWindow() { return Tap("btnClose"); }

}

#include "game/actors/body/CameraFollowController.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/Decal.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/scene/ConctructionDoorControll.h"
#include "game/player/PlayerManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/night/GameOverWindowController.h"
#include "game/windows/night/NightWindows.h"
#include "game/world/Here.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using core::Game;
using ui::IWindowController;

COMPONENT(CameraFollowController, _particles)

void CameraFollowController::Created()
{
    _camera = Object().Get<engine::Camera>();
    Game().SelfRegisterCameraController(this);
    ui::WindowsManager::OnOpenWindow.Add(this, &CameraFollowController::OnOpenWindow);
}
void CameraFollowController::Enabled()
{
    Game().SelfRegisterMainCamera(_camera);
    FollowingCamera::Enabled();
}
void CameraFollowController::SetParticlesVisible(bool isVisible)
{
    if (_particles)
        _particles->SetActive(isVisible);
}

// A hare that runs by is only aimed at once he goes for it.
static Ref<ICombatTarget> AimedAt()
{
    const Ref<PlayerController> player = PlayerController::Current();
    const Ref<ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    return foe && (foe->Tag() != CombatTargetTag::Pacific || player->Target() == foe) ? foe : nullptr;
}
// Also when he hasn't seen yet who comes for him, or for his lift.
static bool IsFighting()
{
    return PlayerController::Current() && (AimedAt() || The<player::PlayerManager>().IsFought() || world::IsIn(world::StageType::Night));
}
// The ground under what he would open or take.
static std::optional<Vector3> ThingAtHand()
{
    const Ref<PlayerController> player = PlayerController::Current();
    const Ref<IWorkTarget> thing = player ? player->WorkSelection() : nullptr;
    if (!thing || !thing->Transform())
        return {};
    const Vector3 middle = thing->Transform()->Position();
    const RayHit ground = Raycast({middle, {0, -1, 0}}, 2, LayerMask::Of(core::Layers::Ground));
    return ground ? ground.point : middle;
}
// From his head to his feet: he doesn't lie where he stood.
static Camera::Others WhereHeLies(const PlayerController& fallen)
{
    constexpr float Room = 0.7f;                         // metres
    const Ref<Animator> body = fallen.Object().GetInChildren<Animator>();
    if (!body)
        return {};
    body->PlaceBones();
    auto at = [&](std::string_view bone) { return KeptSeen{body->BoneInWorld(bone).Position(), Room, 0}; };
    return {at("head"), at("hips"), at("foot.l")};
}
// Whoever is near him, the one he aims at first, that thing, and the mark that shows him the way.
static Camera::Others WhomToSee(const std::optional<Vector3>& atHand)
{
    constexpr float Near = 9, Room = 1.7f, ThingRoom = 1.5f, ThingFrom = 0.1f, MarkRoom = 0.7f; // metres
    const Ref<PlayerController> player = PlayerController::Current();
    if (!player)
        return {};
    if (player->IsDead())
        return WhereHeLies(*player);
    const Vector3 he = player.Object().Position();
    std::vector<KeptSeen> those;
    auto add = [&](const SceneObject& one, float room) { those.push_back({one.Position(), room * Clamp01(Near - Distance(one.Position(), he))}); };
    if (Ref<world::EnemyManager> foes = Game().Enemys)
        for (const Ref<world::Spawn>& foe : foes->Spawns())
            if (foe && Distance(foe.Object().Position(), he) < Near)
                add(foe.Object(), Room);
    std::ranges::sort(those, {}, [he](const KeptSeen& one) { return SquaredLength(one.place - he); });
    if (Ref<ICombatTarget> aimedAt = player->CombatSelection(); aimedAt && aimedAt->Transform())
    {
        const Vector3 there = aimedAt->Transform()->Position();
        std::erase_if(those, [there](const KeptSeen& one) { return one.place == there; });
        those.insert(those.begin(), {there, Room});
    }
    if (atHand)
        those.push_back({*atHand, ThingRoom * Clamp01(Near - Distance(*atHand, he)), ThingFrom}); // branches and stones lie low
    if (const Ref<core::DirectedDecal> way = Find<core::DirectedDecal>())
        those.push_back({way->Projector().Object().Position(), MarkRoom, Camera::Waist}); // it is seen through grass and branches
    Camera::Others first;
    std::copy_n(those.begin(), std::min(those.size(), first.size()), first.begin());
    return first;
}
// Also on his way to what he will bend down for, so that nothing flickers while he goes from one to the next.
static bool Bends(const PlayerController& player) { return player.IsCrouching() || dynamic_cast<const IWorkTarget*>(player.Target().Get()); }
// A hill opens when he stands behind it.
void CameraFollowController::LateUpdate()
{
    FollowingCamera::LateUpdate();
    constexpr float Shin = 0.3f;                         // metres over the ground
    const Vector3 eye = Object().Position(), way = (_target ? _target->Position() + Vector3{0, Shin, 0} : eye) - eye;
    if (!_camera)
        return;
    constexpr float Fallen = 0.2f;                       // metres
    const Ref<PlayerController> player = PlayerController::Current();
    _camera->SetSeenFrom(IsLow() || (player && player->IsDead()) ? Fallen : player && Bends(*player) ? Camera::Knee : Camera::Waist);
    const std::optional<Vector3> atHand = ThingAtHand();
    _camera->SetAtHand(atHand);
    _camera->SetKeepsTrunk(!IsFighting());
    _camera->SetAlsoSeen(WhomToSee(atHand));
    _camera->SetGroundGivesWay(_target && bool(Raycast({eye, way}, Length(way), Game().DefaultFloorLayerMask())));
}

// ---- before the edges
void CameraFollowController::SetLocationSize(Vector2 size)
{
    _stopValue1 = size.x < SMALL ? ENDLESS : size.x / 2 - 6;
    _stopValue2 = size.x < SMALL ? ENDLESS : size.x / 2 - 8;
}
// How far somebody stands outside what one sees well.
static Vector3 Outside(Vector3 way)
{
    constexpr float aside = 6.5f, above = 12, below = 3;
    return {way.x - std::clamp(way.x, -aside, aside), 0, way.z - std::clamp(way.z, -below, above)};
}
// Who lives and would come for him, whether they have seen him or not.
template<class F> static void ForHunters(F look)
{
    if (Ref<world::EnemyManager> foes = Game().Enemys)
        for (const Ref<world::Spawn>& foe : foes->Spawns())
            if (auto* creature = foe ? dynamic_cast<EnemyController*>(foe->Controller().Get()) : nullptr; creature && creature->IsHunting() && !creature->IsDead())
                look(*creature);
}
// Towards whom the player aims at, or else whoever may come for him; between two sides it stays in the middle.
static Vector3 LeanTo(const SceneObject& land, Vector3 he)
{
    constexpr float Far = 14, Near = 10;                 // metres
    auto way = [&](const SceneObject& to) { return land.FromWorld().Point(to.Position()) - he; };
    if (const Ref<ICombatTarget> foe = AimedAt(); foe && foe->Transform())
        return Outside(way(*foe->Transform()));
    Vector3 lean;
    ForHunters([&](const EnemyController& foe) { lean += Outside(way(foe.Object())) * Clamp01((Far - Length(way(foe.Object()))) / (Far - Near)); });
    return lean;
}
// How far it may look beside him, how far while nobody is fought, and how far it leans: he doesn't go to the panels at the sides. How far below him, so that he
// stands high in the picture, how far in peace, how far above him, and how far for whom he aims at from afar. Metres.
constexpr float ASIDE = 3.5f, CALM = 1.2f, LEAN = 1.5f, UNDER = 3, CALM_UNDER = 2, OVER = 1, FAR_OVER = 3.5f;
static Vector3 Near(Vector3 he, Vector3 at, float aside = ASIDE, float under = UNDER, float over = OVER)
{
    return {std::clamp(at.x, he.x - aside, he.x + aside), at.y, std::clamp(at.z, he.z - under, he.z + over)};
}
// What he has to see, how far it reaches around that place on the canvas, and how many metres it is worth that no button hides it.
struct Watched
{
    Vector3 place;
    float worth;
    Area around{-40, -40, 80, 120};                      // somebody, from his breast
    bool isFoe = false;
};
static Watched Whole(const Box& body, Vector3 place, float worth)
{
    const Area seen = windows::WhereSeen(body);
    const Vector2 at = ui::UIManager::WorldToCanvasPoint(place);
    return {place, worth, {seen.x - at.x, seen.y - at.y, seen.width, seen.height}};
}
// Who wants to go in touches the door.
static void AddDoors(std::vector<Watched>& those, Vector3 he, float near)
{
    constexpr float Worth = 6;
    for (const Ref<interaction::ConctructionDoorControll>& door : FindAll<interaction::ConctructionDoorControll>())
        if (const Ref<Renderer> leaf = door->IsOpened() || Distance(door.Object().Position(), he) > near ? nullptr : door.Object().GetInChildren<Renderer>())
            those.push_back(Whole(leaf->Bounds(), leaf->Bounds().center, Worth));
}
// Boxes that he hasn't looked into.
static void AddBoxes(std::vector<Watched>& those, Vector3 he)
{
    constexpr float Worth = 5, Steps = 5;                // the latter in metres
    for (const Ref<interaction::LootContainerInteractionController>& box : FindAll<interaction::LootContainerInteractionController>())
        if (const Ref<Collider> body = box->IsLeft() && Distance(box.Object().Position(), he) < Steps ? box.Object().GetInChildren<Collider>() : nullptr)
            those.push_back(Whole(body->Bounds(), body->Bounds().center, Worth));
}
// Whoever hunts a hare is in peace, too.
static bool IsInPeace()
{
    const Ref<ICombatTarget> foe = AimedAt();
    return PlayerController::Current() && (!IsFighting() || (foe && foe->Tag() == CombatTargetTag::Pacific && !The<player::PlayerManager>().IsFought()));
}
// Whoever may come for him, as far as one sees; while he aims at somebody only those near him.
static void AddFoes(std::vector<Watched>& those, const PlayerController& player)
{
    constexpr float Hunter = 20, Other = 12, Near = 11, Far = 14; // the last two in metres from him
    const bool isAiming = bool(AimedAt());
    auto add = [&](const SceneObject& foe, bool isComing) {
        if (const float left = (isAiming ? Near : Far) - Distance(foe.Position(), player.Object().Position()); left > 0)
            those.push_back({.place = foe.Position() + Vector3{0, 1, 0}, .worth = (isAiming ? Other : Hunter) * Clamp01(left), .isFoe = isComing || left > Far - Near});
    };
    ForHunters([&](const EnemyController& creature) { add(creature.Object(), bool(creature.Target())); });
    for (const Ref<CharacterActorController>& somebody : FindAll<CharacterActorController>())
        if (!somebody->IsDead() && somebody->Target() == player.SelfTargetComponent())
            add(somebody.Object(), true);
}
static bool IsAimingFar()
{
    const Ref<PlayerController> player = PlayerController::Current();
    return player && AimedAt() && player->CanFire();
}
static std::vector<Watched> WhomToFree()
{
    constexpr float Foe = 20, FarFoe = 40, Thing = 8, Near = 7; // the last one in metres from him
    constexpr Area Clear{-50, -100, 100, 180};            // nobody is looked for in a gap between the bars at the upper edge
    const Ref<PlayerController> player = PlayerController::Current();
    std::vector<Watched> those;
    if (!player)
        return those;
    const Ref<ICombatTarget> aimedAt = AimedAt();
    if (const Ref<SceneObject> aim = aimedAt ? aimedAt->AimTransform() : nullptr)
        those.push_back(IsAimingFar() ? Watched{aim->Position(), FarFoe, Clear} : Watched{aim->Position(), Foe});
    else if (const Ref<IWorkTarget> thing = player->WorkSelection(); thing && thing->Transform())
        those.push_back(thing->Collider() ? Whole(thing->Collider()->Bounds(), thing->Transform()->Position(), Thing) : Watched{thing->Transform()->Position(), Thing});
    if (!aimedAt)
    {
        AddDoors(those, player.Object().Position(), Near);
        AddBoxes(those, player.Object().Position());
    }
    AddFoes(those, *player);
    return those;
}
// How much of a body there lies under buttons or outside the picture; more than all of it when it is far outside.
static float Hidden(const Area& body, const std::vector<Area>& buttons)
{
    constexpr float Outside = 100;                       // units of the canvas
    const Vector2 screen = ui::UIManager::ScreenSize(), corner{body.x, body.y};
    const Vector2 inside{std::clamp(body.x, 0.f, std::max(screen.x - body.width, 0.f)), std::clamp(body.y, 0.f, std::max(screen.y - body.height, 0.f))};
    float hidden = Distance(corner, inside) / Outside;
    for (const Area& button : buttons)
        if (const Area both = Overlap(button, body); both.width > 0 && both.height > 0)
            hidden += both.width * both.height / (body.width * body.height);
    return hidden;
}
// 0 for a tablet, 1 for a phone.
static float Slimness(Vector2 screen)
{
    constexpr float Phone = 16 / 9.f, Tablet = 4 / 3.f;  // times as wide as high
    return Clamp01((screen.x / std::max(screen.y, 1.f) - Tablet) / (Phone - Tablet));
}
// Whoever is about would stand under the buttons or beyond the edge. The nearer they come the farther back, so that it moves no faster than they do. A tablet shows
// more above and below him.
static float BackFrom(Vector3 he, Vector2 screen)
{
    constexpr float Most = 7, Little = 3, Far = 18, Near = 10; // metres
    const float most = Lerp(Little, Most, Slimness(screen));
    float nearest = Far;
    ForHunters([&](const EnemyController& foe) { nearest = std::min(nearest, Distance(foe.Object().Position(), he)); });
    return most * Clamp01((Far - nearest) / (Far - Near));
}
float CameraFollowController::Aside() const
{
    constexpr float Middle = 0.34f;                      // of the way to the edge
    const Vector2 size = _camera ? _camera->Size() : Vector2{1, 1};
    return std::min(ASIDE, std::tan(_camera ? _camera->Lens() * ToRadians / 2 : 1) * Away() * size.x / std::max(size.y, 1.0f) * Middle);
}
float CameraFollowController::Under() const
{
    constexpr float Tablet = 4.5f;                       // metres
    return Lerp(Tablet, UNDER, Slimness(_camera ? _camera->Size() : Vector2{1, 1}));
}
Vector3 CameraFollowController::FromUnderButtons(const SceneObject& land, Vector3 he, Vector3 wanted) const
{
    constexpr float Step = 0.5f, Moving = 0.5f, He = 40; // metres; times as far; metres that it is worth that he is seen himself
    std::vector<Watched> those = WhomToFree();
    if (those.empty())
        return wanted;
    those.push_back({_target->Position() + _aim, He});
    const std::vector<Area>& buttons = windows::WhereButtonsAre();
    const Vector3 now = Object().Position() - _aim + Object().Rotation() * Vector3{0, 0, Away()}, before = land.FromWorld().Point(now);
    auto drawback = [&](Vector3 place) {
        const Vector3 aside = now - land.WorldMatrix().Point(place);
        float sum = Distance(place, wanted) + Moving * Distance(place, before);
        for (const Watched& each : those)
        {
            const Vector2 at = ui::UIManager::WorldToCanvasPoint(each.place + aside);
            sum += each.worth * Hidden({at.x + each.around.x, at.y + each.around.y, each.around.width, each.around.height}, buttons);
        }
        return sum;
    };
    Vector3 best = wanted;
    float least = drawback(wanted);
    const bool isInDanger = IsFighting() || std::ranges::any_of(those, &Watched::isFoe);
    const float most = isInDanger ? Aside() : std::min(Aside(), CALM), over = IsAimingFar() ? FAR_OVER : OVER;
    for (float x = -most; x <= most; x += Step)
        for (float z = isInDanger ? -Under() : -CALM_UNDER; z <= over; z += Step)
            if (const Vector3 place = he + Vector3{x, 0, z}; Distance(place, wanted) < least)
                if (const float sum = drawback(place); sum < least)
                    best = place, least = sum;
    return best;
}
Vector3 CameraFollowController::Place()
{
    Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land)
        return WorldPosition = _target->Position();
    // Where there is a way out he goes on, but not to the panels.
    const Vector3 he = land.Object().FromWorld().Point(_target->Position());
    const Vector3 at = Near(he, {std::clamp(he.x, -_stopValue2, _stopValue1), he.y, std::clamp(he.z, -_stopValue1, _stopValue2)}, CALM, CALM);
    WorldPosition = land.Object().WorldMatrix().Point(at);
    // Whoever stands in peace is about to touch something: it stays where he sees it, unless a button hides it.
    constexpr float Standing = 0.3f;                     // metres a second
    const Vector3 danger = LeanTo(land.Object(), he);
    const bool isCalm = IsInPeace() && (danger == Vector3{} || IsFighting()), rests = Distance(he, std::exchange(stood, he)) <= Standing * DeltaTime() && isCalm;
    const float aside = std::max(std::abs(at.x - he.x), LEAN);
    const Vector3 leant = rests ? Near(he, at + lean, CALM, CALM_UNDER) : Near(he, at + danger, aside), free = FromUnderButtons(land.Object(), he, leant);
    // So slowly that nobody gets sick, and yet in time for a fight.
    constexpr float Pace = 3, BackPace = 0.6f, Fast = 4, Fastest = 5; // metres a second
    back += (BackFrom(_target->Position(), _camera ? _camera->Size() : Vector2{1, 1}) - back) * (1 - std::exp(-BackPace * DeltaTime()));
    const Vector3 way = (free - at - lean) * (1 - std::exp(-(rests || IsFighting() ? Fast : Pace) * DeltaTime()));
    lean += way * std::min(1.f, Fastest * DeltaTime() / std::max(Length(way), 1e-6f));
    return land.Object().WorldMatrix().Point(Near(he, at + lean, Aside(), Under(), std::max(OVER, lean.z)));
}
// It comes after him, and he may run from where it leans to: he doesn't leave the middle of the picture, however wide that is.
Vector3 CameraFollowController::Kept(Vector3 place)
{
    Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land || !_camera)
        return place;
    const Vector3 at = land.Object().FromWorld().Point(place), near = Near(land.Object().FromWorld().Point(_target->Position()), at, Aside(), Under(), std::max(OVER, lean.z));
    isThere = isThere || near == at;
    return isThere ? land.Object().WorldMatrix().Point(near) : place;
}

// ---- windows
// Whether one still sees the world behind it.
static bool ShowsWorld(const IWindowController& window)
{
    return window.Is<windows::GameWindowController>() || window.Is<windows::BuildingWindowController>() || window.Is<windows::GameOverWindowController>()
        || window.Is<windows::NightVictoryWindowController>() || window.Is<windows::NightDefeatWindowController>();
}
void CameraFollowController::OnOpenWindow(Ref<IWindowController>, Ref<IWindowController>, bool, bool)
{
    const Ref<IWindowController> ground = ui::WindowsManager::GetGround();
    if (_camera)
        _camera->SetEnabled(!ground || ShowsWorld(*ground));
}

}

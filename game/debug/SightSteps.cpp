/*
 * Checks from the camera's place whether the player and the creatures can be seen, and fails the
 * script if they are hidden too much. Two steps go over a grid of walkable places and use CoverOf
 * to send rays at a body through the shown meshes: one for the player, one for a crowd around him;
 * both bring him home at the end. Another walks at random and asks whether creatures leave the
 * picture or slip under buttons. The last sets attackers on him and asks how much of them he
 * himself hides.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Met.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/script/Script.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/core/CurrentGame.h"
#include "game/debug/Walking.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/world/enemies/EnemyManager.h"

// Whether he is seen wherever he can walk.
namespace debug {

// by counts each thing on its own, so its shares can add up to more than what is hidden: two
// things that each cover half leave seen at 0.25, but stand in by with 0.5 each.
struct Cover { float seen = 1; std::map<std::string, float> by; }; // shares of the body
struct Posture { float low, high; };                     // metres over the ground that one looks at
constexpr Posture STANDING{0.7f, 1.6f}, DUCKED{0.35f, 1.1f};

// Looks at points of somebody who is there, through all that gives way.
static Cover CoverOf(Vector3 place, Vector3 eye, Posture posture = STANDING)
{
    constexpr std::array<float, 4> Heights{0, 1 / 3.f, 2 / 3.f, 1}; // from low to high
    constexpr std::array<float, 3> Asides{-0.2f, 0, 0.2f};
    constexpr float Wide = 1;
    // aside is level and at right angles to the look, so the three points of a row spread across
    // the body as the eye sees it.
    const Vector3 way = place + Vector3{0, 1, 0} - eye, aside = Normalized(Cross({0, 1, 0}, way));
    std::vector<const MeshRenderer*> between;
    for (const MeshRenderer* each : MeshRenderer::Shown())
        if (const Box box = each->Bounds(); !dynamic_cast<const SkinnedRenderer*>(each) && each->GetMesh() && !each->Object().GetInParents<actors::ActorController>())
        {
            // The nearest point to the box's centre on the line of sight, kept between eye and
            // body. A ball around the box, 1 m wider for the spread of the points, then drops
            // far-off meshes before the rays are tried.
            const float share = Clamp01(Dot(box.center - eye, way) / SquaredLength(way));
            if (Distance(eye + way * share, box.center) < Length(box.extents) + Wide)
                between.push_back(each);
        }
    Cover cover{0, {}};
    const float part = 1 / float(Heights.size() * Asides.size());
    for (float height : Heights)
        for (float right : Asides)
        {
            const Vector3 to = place + Vector3{0, Lerp(posture.low, posture.high, height), 0} + aside * right - eye;
            const Ray look{eye, Normalized(to)};
            float seen = 1;
            for (const MeshRenderer* each : between)
                if (const float distance = WhereMet(look, *each); distance < Length(to))
                {
                    // 1 left blocks the ray and 0 lets it through. The factors multiply: two
                    // things in a row with 0.5 left let 0.25 pass. What is met beyond the body
                    // doesn't get here.
                    const float left = each->LeftAt(look.At(distance));
                    seen *= 1 - left;
                    cover.by[each->GetMesh()->name] += left * part;
                }
            cover.seen += seen * part;
        }
    return cover;
}
static Routine ExpectSeenEverywhere(ScriptWords words)
{
    constexpr float Apart = 1.3f, Edge = 30;             // metres
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    const Ref<actors::CameraFollowController> camera = core::Game().CameraController;
    if (!person || !camera)
        throw std::runtime_error("nobody is here");
    const float least = words.empty() ? 0.3f : ScriptNumber(words[0]);
    // Any second word ducks him, so the least share has to be given along with it.
    const bool isDucked = words.size() > 1;
    person->SetIsCrouching(isDucked);
    const Vector3 home = person.Object().Position();
    int places = 0;
    std::vector<std::string> hidden;
    for (float x = -Edge; x <= Edge; x += Apart)
        for (float z = -Edge; z <= Edge; z += Apart)
        {
            // A grid point counts if walkable ground is within 0.5 m and a full path leads there
            // from where he stood at first; the others are passed over without a word.
            const std::optional<Vector3> there = NearestOnMesh({x, home.y, z}, 0.5f);
            if (!there || FindPath(home, *there).status != PathStatus::Complete)
                continue;
            // The camera is warped after him, so that it starts from his new place and doesn't
            // have to catch up from the former one.
            person->MovementModule()->Warp(*there);
            camera->Warp();
            co_await NextFrame();
            places++;
            RefreshScenery();                            // without a window nobody has since then
            const Cover cover = CoverOf(person.Object().Position(), camera.Object().Position(), isDucked ? DUCKED : STANDING);
            if (cover.seen >= least)
                continue;
            std::string by;
            for (const auto& [name, share] : cover.by)
                by += Format(" {0} {1:0.00}", name, share);
            hidden.push_back(Format("{0:0.0} {1:0.0}, {2:0.00} of him seen:{3}", x, z, cover.seen, by));
        }
    // He is brought home and upright before the result is judged, since the throw would skip it.
    person->MovementModule()->Warp(home);
    person->SetIsCrouching(false);
    LogInfo(Format("he is seen in {0} places, and hidden in {1}", places - int(hidden.size()), hidden.size()));
    if (!hidden.empty())
        throw std::runtime_error("hidden at " + Join(hidden, "; "));
}

// So many creatures stand around him, here and there in the place: each of those inside the picture is seen, whatever stands before it.
static Routine ExpectCrowdSeen(ScriptWords words)
{
    constexpr float Apart = 6, Edge = 24, Nearest = 2.5f, Farthest = 7.5f, Least = 0.3f; // metres; of its body
    constexpr double Soon = 0.7;                         // seconds
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    const Ref<actors::CameraFollowController> camera = core::Game().CameraController;
    const Ref<world::EnemyManager> foes = core::Game().Enemys;
    const Vector3 home = person.Object().Position();
    Random random(3);
    int looks = 0;
    std::vector<std::string> hidden;
    for (float x = -Edge; x <= Edge; x += Apart)
        for (float z = -Edge; z <= Edge; z += Apart)
        {
            const std::optional<Vector3> there = NearestOnMesh({x, home.y, z}, 0.5f);
            if (!there || FindPath(home, *there).status != PathStatus::Complete)
                continue;
            person->MovementModule()->Warp(*there);
            camera->Warp();
            std::vector<Ref<SceneObject>> crowd;
            // Each is put about 2.5 to 7.5 m from him in a random direction and switched off. A
            // spot without walkable ground or an empty Pop is passed over, so the crowd may be
            // smaller than asked.
            for (int i = 0; i < int(ScriptNumber(words[1])); i++)
                if (const std::optional<Vector3> at = NearestOnMesh(*there + Rotation(0, random.Range(0.f, 360.f), 0) * Vector3{0, 0, random.Range(Nearest, Farthest)}, 1))
                    if (const Ref<SceneObject> foe = foes->Pop(core::StringPoolIdentifier(words[0]), *at, {}))
                        foe->Get<actors::EnemyController>()->SetEnabled(false), crowd.push_back(foe);
            // The look comes 0.7 s later, which leaves what gives way the time to do so.
            for (const double end = Time() + Soon; Time() < end;)
                co_await NextFrame();
            RefreshScenery();                            // without a window nobody has since then
            // A box without size, 1 m above the feet, asks whether that point is in the picture;
            // creatures outside it count neither as looks nor as hidden.
            for (const Ref<SceneObject>& foe : crowd)
                if (const Vector3 at = foe->Position(); Camera::Main()->Sees({at + Vector3{0, 1, 0}, {}}))
                {
                    looks++;
                    if (const Cover cover = CoverOf(at, camera.Object().Position()); cover.seen < Least)
                        hidden.push_back(Format("{0:0.0} {1:0.0}, from {2:0.0} {3:0.0}", at.x, at.z, x, z));
                }
            // They go back switched on, and before the next place, so no later crowd mixes with
            // this one.
            for (const Ref<SceneObject>& foe : crowd)
                foe->Get<actors::EnemyController>()->SetEnabled(true);
            foes->ReleaseAll();
        }
    person->MovementModule()->Warp(home);
    LogInfo(Format("{0} looks at a crowd, {1} of them hidden", looks, hidden.size()));
    if (!hidden.empty())
        throw std::runtime_error("hidden at " + Join(hidden, "; "));
}

// Walks through a place whose creatures have noticed nothing: whoever is near is seen for most of the time, beside the buttons and inside the picture.
static Routine ExpectSeenOnTheWay(ScriptWords words)
{
    constexpr float Near = 10, Edge = 25, There = 1;     // metres
    constexpr double Patience = 15;                      // seconds for each way
    constexpr Vector2 Half{25, 30};                      // units of the canvas: its breast
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody is here");
    std::vector<Ref<actors::EnemyController>> calm;
    // Those that live and hunt are switched off, and only they are watched; the list also serves
    // to switch them on again at the end.
    for (const Ref<actors::EnemyController>& foe : FindAll<actors::EnemyController>())
        if (!foe->IsDead() && foe->IsHunting())
            foe->SetEnabled(false), calm.push_back(foe);
    Random random(1);
    int looks = 0, hidden = 0;
    float swayed = 0;                                    // metres
    // The camera's offset from him: it stays the same while the camera follows evenly, so its
    // changes add up to sway alone.
    auto view = [&] { return Camera::Main()->Object().Position() - person.Object().Position(); };
    const double start = Time(), end = start + ScriptNumber(words[0]);
    while (Time() < end)
    {
        const Vector3 goal = NearestOnMesh({random.Range(-Edge, Edge), 0, random.Range(-Edge, Edge)}, Edge).value_or(person.Object().Position());
        // WalkTowards steers and tells how far is left, so it runs anew each frame. A way ends
        // within 1 m of the goal or after 15 s, and isn't cut short when the whole time is up.
        for (const double late = Time() + Patience; Time() < late && WalkTowards(goal) > There;)
        {
            const Vector3 before = view();
            co_await NextFrame();
            swayed += Distance(view(), before);
            const Vector2 screen = ui::UIManager::ScreenSize();
            for (const Ref<actors::EnemyController>& foe : calm)
                if (Distance(foe->Object().Position(), person.Object().Position()) < Near)
                {
                    const Vector2 at = ui::UIManager::WorldToCanvasPoint(foe->Object().Position() + Vector3{0, 1, 0});
                    looks++;
                    // Scenery isn't asked about here: hidden means that the point at 1 m is off
                    // the canvas, or that buttons cover the box of 50 by 60 units around it.
                    hidden += !Area{0, 0, screen.x, screen.y}.Contains(at) || windows::IsCovering({at.x - Half.x, at.y - Half.y, Half.x * 2, Half.y * 2}, windows::WhereButtonsAre());
                }
        }
        // Passes a frame even if the goal was already reached; otherwise the loop could spin
        // without time moving on.
        co_await NextFrame();
    }
    LetGoOfStick();
    for (const Ref<actors::EnemyController>& foe : calm)
        foe->SetEnabled(true);
    const float share = float(hidden) / float(std::max(looks, 1));
    LogInfo(Format("{0} looks at who is near, {1:0.00} of them hidden; the view sways {2:0.00} m/s", looks, share, swayed / float(Time() - start)));
    if (words.size() > 1 && share > ScriptNumber(words[1]))
        throw std::runtime_error("whom he comes near to is hidden too often");
}

// How much of a creature he himself hides: joints, of all that it has.
static float HiddenBehind(const SceneObject& person, const SkinnedRenderer& creature, Vector3 eye)
{
    // He is taken for an upright board across the view, 1.7 m tall and 0.3 m to each side of his
    // feet.
    constexpr float Tall = 1.7f, Wide = 0.3f;            // metres
    const Vector3 foot = person.Position(), away = foot - eye, aside = Normalized(Cross({0, 1, 0}, away)), ahead = Cross(aside, {0, 1, 0});
    const size_t count = creature.GetMesh()->skeleton.size();
    int hidden = 0;
    for (size_t i = 0; i < count; i++)
    {
        const Vector3 joint = creature.JointInWorld(int(i)).Point({}) - eye;
        // Scales the look at the joint to his depth, then measures from his feet. With the eye 5 m
        // up and him 5 m ahead, a joint 6.25 m ahead and 1 m high shows at 1.8 m, over his head;
        // one 0.5 m high falls at 1.4 m and is hidden.
        const Vector3 there = joint * (Dot(away, ahead) / Dot(joint, ahead)) - away; // where one looks past him
        hidden += Dot(joint, ahead) > Dot(away, ahead) && std::abs(Dot(there, aside)) < Wide && there.y < Tall;
    }
    return float(hidden) / float(count);
}
// From each side one comes to strike him, and goes on for a while. Whoever strikes is seen beside him, or over his head, for most of the time.
static Routine ExpectSeenInFights(ScriptWords words)
{
    constexpr float From = 7, Near = 3.5f, Most = 0.6f;  // metres; of it
    constexpr double Long = 10;                          // seconds
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    const Ref<world::EnemyManager> foes = core::Game().Enemys;
    const Vector3 here = person.Object().Position();
    int looks = 0, hidden = 0;
    std::string sides;
    for (int side = 0; side < 360; side += 30)
    {
        const Vector3 way = Rotation(0, float(side), 0) * Vector3{0, 0, From};
        person->MovementModule()->Warp(here);
        const Ref<SceneObject> foe = foes->Pop(core::StringPoolIdentifier(words[0]), here + way, LookRotation(way * -1.f));
        const Ref<actors::EnemyController> creature = foe ? foe->Get<actors::EnemyController>() : throw std::invalid_argument("no \"" + words[0] + "\" can be met here");
        creature->SetManhuntTarget(person->SelfTargetComponent(), true);
        const Ref<SkinnedRenderer> body = foe->GetInChildren<SkinnedRenderer>();
        int looksHere = 0, hiddenHere = 0;
        for (const double end = Time() + Long; Time() < end; co_await NextFrame())
        {
            // Both are healed by their full health in each frame, so that the fight can go on for
            // its 10 s.
            person->Heal(person->Model()->Health()->MaxValue(), "script");
            creature->Heal(creature->Model()->Health()->MaxValue(), "script");
            if (Distance(foe->Position(), person.Object().Position()) > Near)
                continue;
            looksHere++;
            // A frame counts as hidden if more than 0.6 of the joints are behind him; frames with
            // the two over 3.5 m apart don't count at all.
            hiddenHere += HiddenBehind(person.Object(), *body, Camera::Main().Object().Position()) > Most;
        }
        sides += Format(" {0}: {1:0.00}", side, float(hiddenHere) / float(std::max(looksHere, 1)));
        // Sums of frames, not a mean of the sides: 50 of 100 on one side and 0 of 300 on another
        // give 0.125.
        looks += looksHere, hidden += hiddenHere;
        foes->ReleaseAll();
    }
    const float share = float(hidden) / float(std::max(looks, 1));
    LogInfo(Format("{0} behind himself for {1:0.00} of the fights;{2}", words[0], share, sides));
    if (words.size() > 1 && share > ScriptNumber(words[1]))
        throw std::runtime_error("he hides whom he fights too often");
}

static const bool added = (AddScriptStep("seen-in-fights CREATURE [HIDDEN]", ExpectSeenInFights), AddScriptStep("seen-crowd CREATURE COUNT", ExpectCrowdSeen), AddScriptStep("seen-everywhere [LEAST] [ducked]", ExpectSeenEverywhere), AddScriptStep("seen-on-the-way SECONDS [HIDDEN]", ExpectSeenOnTheWay), true);

}

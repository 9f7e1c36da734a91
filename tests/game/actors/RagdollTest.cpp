#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "game/actors/body/RagdollController.h"
#include <gtest/gtest.h>

namespace actors {

// Lets bodies fall, and looks from the south how they lie.
class Fallen : public testing::Test
{
protected:
    SceneObject* place = nullptr;

    // Makes new ground with that slope in degrees, and things on it.
    void Go(const std::string& things, float slope = 0)
    {
        Leave();
        place = LoadObjectsFrom(Format(R"({{ "name": "Place", "children": [ {{ "name": "Ground", "angles": [0, 0, {1}], "BoxCollider": {{ "_center": [0, -0.5, 0], "_size": [30, 1, 30] }} }},
            {{ "name": "Eye", "position": [0, 9, -12], "angles": [35, 0, 0], "Camera": {{}} }}{2}{0} ] }})", things, slope, things.empty() ? "" : ", "), "fallen");
        RunFrame(0.02f);
    }
    static std::string Wall(Vector3 at, Vector3 size) { return Format(R"({{ "layer": "solid", "position": [{0}, {1}, {2}], "BoxCollider": {{ "_size": [{3}, {4}, {5}] }} }})", at.x, at.y, at.z, size.x, size.y, size.z); }
    static std::string Body(const char* mesh, int facing = 0, const char* flat = "[1, 0, 0]")
    {
        return Format(R"({{ "name": "{0}", "angles": [0, {1}, 0], "layer": "body", "SkinnedRenderer": {{ "_mesh": "{0}" }}, "Ragdoll": {{ "_thickest": 0.15 }}, "RagdollController": {{ "_flat": {2} }}, "children": [ {{ "name": "hips" }} ] }})", mesh, facing, flat);
    }
    Ref<RagdollController> Fall(const char* name, Vector3 blow)
    {
        const Ref<RagdollController> body = place->FindPart(name)->Get<RagdollController>();
        body->SetRagdollActive(true, blow);
        return body;
    }
    static void Frames(int count) { for (int i = 0; i < count; i++) RunFrame(0.02f); }
    void Leave()
    {
        if (place)
            DestroyNow(*std::exchange(place, nullptr));
        RunFrame(0);
    }
    void TearDown() override { Leave(); }
};

// Otherwise a body that still stands, and is about to fall, would stay like that.
TEST_F(Fallen, RestOnlyAfterTheyHaveLainStillForAWhile)
{
    Go(R"({ "name": "Box", "position": [0, 0.5, 0], "BoxCollider": {}, "Rigidbody": {}, "RagdollController": {} })");
    Mortal listener;
    int calm = 0;
    Fall("Box", {})->OnRagdollCalmDown.Add({&listener, [&] { calm++; }});
    Frames(15);
    EXPECT_EQ(calm, 0);
    Frames(150);                                         // it rolls onto its side first
    EXPECT_EQ(calm, 1);
}

// A rock against which it is pushed mustn't keep it on its legs.
TEST_F(Fallen, AnimalsLieOnTheirSideWhateverStandsBesideThem)
{
    for (const float wall : {-0.7f, 0.7f, 9.0f})
    {
        Go(Wall({wall, 0.6f, 0}, {0.4f, 1.2f, 5}) + ", " + Body("boar-1"));
        const Ref<RagdollController> body = Fall("boar-1", {10, 0, 0});
        Frames(200);
        EXPECT_LT(body.Object().FindPart("hips")->Up().y, 0.6f) << "a wall at " << wall;
    }
}

// Players wouldn't look for them in the stream below.
TEST_F(Fallen, StayOnABank)
{
    Go(Body("boar-1"), 32);
    const Ref<RagdollController> body = Fall("boar-1", {10, 0, 0});
    Mortal listener;
    body->OnRagdollCalmDown.Add({&listener, [&] { body->Freeze(); }});
    const SceneObject& hips = *body.Object().FindPart("hips");
    Frames(75);
    const Vector3 fallen = hips.Position();
    Frames(175);
    EXPECT_LT(Distance(hips.Position(), fallen), 0.4f);
}

// The pieces must not appear in the middle of the place.
TEST_F(Fallen, ATornBodyLiesWhereItStood)
{
    Go(R"({ "name": "Torn", "position": [6, 0, 4], "TorndollController": { "_objectToHide": "Whole", "_objectToShow": "Pieces" }, "children": [ { "name": "Whole" },
        { "name": "Pieces", "children": [ { "name": "Piece", "position": [0, 1, 0], "BoxCollider": { "_size": [0.4, 0.4, 0.4] }, "Rigidbody": {} } ] } ] })");
    const Ref<RagdollController> body = Fall("Torn", {});
    Mortal listener;
    int calm = 0;
    body->OnRagdollCalmDown.Add({&listener, [&] { calm++; }});
    Frames(150);
    EXPECT_EQ(calm, 1);
    EXPECT_LT(Distance(body.Object().FindPart("Pieces/Piece")->Position(), body.Object().Position()), 1);
}

// Stiff legs would stick up into the air, and so would the shins of bodies that lie on their bellies.
TEST_F(Fallen, LegsFoldAndComeToTheGround)
{
    const struct { const char *mesh, *flat; } bodies[] = {{"walker-1", "[1, 0, 0]"}, {"deer-2", "[1, 0, 0]"}, {"hound-3", "[1, 0, 0]"}, {"screamer-3", "[0, 0, 1]"}, {"foreman-5", "[0, 0, 1]"}};
    for (const auto& [mesh, flat] : bodies)
        for (const int facing : {0, 90})
            for (const char* side : {".l", ".r"})
            {
                Go(Body(mesh, facing, flat));
                const SceneObject& body = Fall(mesh, {10, 0, 0}).Object();
                const SceneObject &thigh = *body.FindPart("thigh" + std::string(side)), &shin = *body.FindPart("shin" + std::string(side));
                Frames(20);
                EXPECT_GT(Angle(thigh.Rotation(), shin.Rotation()), 35) << mesh << side << ", which faced " << facing;
                Frames(130);
                EXPECT_LT(shin.WorldMatrix().Point(shin.Get<Rigidbody>()->CenterOfMass()).y, 0.33f) << mesh << side << ", which faced " << facing;
            }
}

// Seen from its head or feet, a body would seem to sit or stand.
TEST_F(Fallen, LieAcrossTheView)
{
    const struct { const char *mesh, *flat; } bodies[] = {{"walker-1", "[1, 0, 0]"}, {"hound-3", "[1, 0, 0]"}, {"screamer-3", "[0, 0, 1]"}, {"archer-5", "[1, 0, 0]"}, {"crawler-2", "[0, 1, 0]"}};
    for (const auto& [mesh, flat] : bodies)
        for (const int facing : {0, 90, 200})
        {
            Go(Body(mesh, facing, flat));
            const Ref<RagdollController> body = Fall(mesh, {0, 0, 10});
            Frames(150);
            Vector2 least{Far, Far}, most = least * -1;
            for (const Ref<Rigidbody>& limb : body.Object().Get<Ragdoll>()->Limbs())
            {
                const Vector3 at = limb.Object().Position();
                least = {std::min(least.x, at.x), std::min(least.y, at.z)};
                most = {std::max(most.x, at.x), std::max(most.y, at.z)};
            }
            EXPECT_LT(most.y - least.y, (most.x - least.x) * 1.2f) << mesh << ", which faced " << facing;
        }
}

}

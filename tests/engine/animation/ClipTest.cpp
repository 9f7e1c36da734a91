/*
 * Poses skeletons with the clips under art/clips at whole and fractional frames and measures where
 * the bones end up. At() is the common path: it starts from a rest pose, lays a sample of the clip
 * on it and places the bones. The tests hold such placed bodies against each other over time to
 * find gaps, sliding feet and badly timed blows. Others check the parser's messages and the
 * planting of feet by Feet. The folder is given relative to the working directory, so the tests
 * must run where art/clips can be reached.
 */
#include "engine/animation/Clip.h"
#include "engine/animation/Feet.h"
#include "engine/animation/Placing.h"
#include "engine/base/Log.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

// Files for which FindClip gives null are left out silently, so a caller that needs the full set
// has to check the count.
static std::vector<const Clip*> AllClips()
{
    std::vector<const Clip*> clips;
    for (const char* kind : {"person", "animal"})
        for (auto& file : std::filesystem::directory_iterator(std::string("art/clips/") + kind))
            if (const Clip* clip = FindClip(std::string(kind) + "/" + file.path().stem().string())) clips.push_back(clip);
    return clips;
}
// Those of bodies: things have no feet.
static const Skeleton& BodyOf(const Clip& clip) { return *FindSkeleton(clip.kind == BodyKind::Person ? "person" : "animal"); }
// Each call begins with a fresh rest pose, so frames can be asked for in any order and nothing
// carries over from one to the next.
static PlacedBody At(const Clip& clip, float frame)
{
    BodyPose pose = RestPose(clip.kind);
    Lay(clip.kind, pose, clip.Sample(frame), 1);
    return PlaceBody(BodyOf(clip), pose);
}

TEST(Clips, FeetReachTheirPlacesAndRoundsClose)
{
    std::vector<const Clip*> clips = AllClips();
    // With an empty list the loop below would pass without having checked anything.
    ASSERT_GE(clips.size(), 23u);
    for (const Clip* clip : clips)
    {
        float missed = 0;
        // Quarter frames also test the poses between whole frames. The largest miss of the clip is
        // kept.
        for (float frame = 0; frame < clip->frames; frame += 0.25f) missed = std::max(missed, At(*clip, frame).missed);
        EXPECT_LT(missed, 0.03f) << clip->name;
        if (!clip->loops) continue;
        // The last sample stays a thousandth of a frame short of the end, so the check doesn't
        // hang on how Sample treats the end itself.
        PlacedBody first = At(*clip, 0), last = At(*clip, clip->frames - 0.001f);
        for (size_t i = 0; i < BodyOf(*clip).joints.size(); i++)
            EXPECT_LT(Distance(first.bones[i].at, last.bones[i].at), 0.002f) << clip->name << " " << BodyOf(*clip).joints[i].name;
    }
}

// A sole that touches the ground must stay where it is, while the body travels over it.
TEST(Clips, StandingFeetDontSlide)
{
    for (const Clip* clip : AllClips())
    {
        const Skeleton& body = BodyOf(*clip);
        bool person = clip->kind == BodyKind::Person;
        for (const char* name : person ? std::vector{"foot.l", "foot.r"} : std::vector{"paw.l", "paw.r", "hock.l", "hock.r"})
        {
            int bone = body.Find(name);
            // Tells "paw" from "hock" by the first letter. For a person the value isn't used.
            bool fore = name[0] == 'p';
            float ahead = person ? body.ball : fore ? body.forepaw : body.hindpaw;
            // A point in the bone's own axes, as far below the joint as its rest.y and a little
            // ahead. The bone's turn and place bring it into the body's space below.
            Vector3 sole{0, -body.joints[bone].rest.y, ahead};
            std::optional<Vector3> place;
            for (float frame = 0; frame < clip->frames; frame += 0.25f)
            {
                PlacedBody now = At(*clip, frame);
                Vector3 point = now.bones[bone].at + now.bones[bone].turn * sole;
                // The share of the stride covered so far is added, as the pose alone doesn't
                // travel: a stride of 200 over 20 frames adds 1 at frame 10.
                point.z += clip->stride / 100 * frame / clip->frames;
                // A lifted sole, or a body whose first bone is below 60 percent of its rest
                // height, ends the contact. The next touch then gets a place of its own.
                if (point.y > 0.004f || now.bones[0].at.y < 0.6f * body.joints[0].at.y) { place.reset(); continue; }
                // Drift is measured from the first touch and not from the frame before, so a slow
                // slide adds up and shows.
                if (!place) place = point;
                EXPECT_LT(std::hypot(point.x - place->x, point.z - place->z), 0.03f) << clip->name << " " << name << " at " << frame;
            }
        }
    }
}

// Whatever strikes is at its fastest when the blow lands, and stops there.
TEST(Clips, BlowsLandWhenTheySay)
{
    for (const char* name : {"person/chop", "person/mine", "person/club", "person/spear", "person/maul", "person/fists"})
    {
        const Clip& clip = *FindClip(name);
        auto hit = std::find_if(clip.events.begin(), clip.events.end(), [](const Clip::Event& e) { return e.name == "Hit"; });
        int hand = BodyOf(clip).Find("grip.r");
        // A point half a metre ahead of the right grip, in the hand's axes, so a turn of the wrist
        // counts as well as the way of the hand.
        auto tool = [&](float frame) { PlacedBody body = At(clip, frame); return body.bones[hand].at + body.bones[hand].turn * Vector3{0, 0, 0.5f}; };
        float fastest = 0, when = 0;
        // All steps are a tenth of a frame long, so the longest way is also the greatest speed.
        for (float frame = 0; frame < clip.frames; frame += 0.1f)
            if (float way = Distance(tool(frame), tool(frame + 0.1f)); way > fastest)
            {
                fastest = way;
                when = frame;
            }
        EXPECT_NEAR(when, hit->frame, 1) << name;
        // Half a frame after the blow, an equal step must be shorter than a sixth of the fastest
        // one.
        EXPECT_LT(Distance(tool(hit->frame + 0.5f), tool(hit->frame + 0.6f)), fastest / 6) << name;
    }
}

TEST(Clips, SlipsAreReported)
{
    // Puts the rows into a small clip of a person and gives back the whole message, or "none" if
    // it parses.
    auto fault = [](const std::string& rows) -> std::string {
        try { Clip::Parse(R"({ "skeleton": "person", "frames": 10, "rows": )" + rows + " }", "x"); }
        catch (const std::exception& error) { return error.what(); }
        return "none";
    };
    EXPECT_EQ(fault(R"({ "frame": "0 5", "hips up": "1 2!" })"), "none");
    EXPECT_EQ(fault(R"({ "frame": "0 5", "Lid bow": "1 2" })"), "there is no row \"Lid bow\"") << "only things have lids";
    EXPECT_EQ(fault(R"({ "frame": "0 5", "hisp up": "1 2" })"), "there is no row \"hisp up\"");
    EXPECT_EQ(fault(R"({ "frame": "0 5", "hips up": "1 2 3" })"), "hips up has more cells than there are frames");
    EXPECT_EQ(fault(R"({ "frame": "0 5", "hips up": "1 x" })"), "hips up: \"x\" is no number");
    // Two equal frames are refused too.
    EXPECT_EQ(fault(R"({ "frame": "0 5 5", "hips up": "1" })"), "the frames must rise");
    LogCapture log;
    EXPECT_EQ(FindClip("person/none"), nullptr);
    EXPECT_EQ(log.Lines().size(), 1u);
}

// What touches the ground stays there while the body turns on the spot, or steps.
TEST(Clips, FeetStayOnTheGroundWhileTheBodyTurns)
{
    for (const char* kind : {"person", "animal"})
    {
        const Skeleton& body = *FindSkeleton(kind);
        const Clip& idle = *FindClip(std::string(kind) + "/idle");
        bool isPerson = body.kind == BodyKind::Person;
        for (float speed : {60.f, 180.f})                // degrees a second
            for (const char* name : isPerson ? std::vector{"foot.l", "foot.r"} : std::vector{"paw.l", "hock.r"})
            {
                // Feet remembers between frames, so each foot and speed begins with a new one.
                Feet feet;
                int bone = body.Find(name);
                Vector3 sole{0, -body.joints[size_t(bone)].rest.y, isPerson ? 0 : name[0] == 'p' ? body.forepaw : body.hindpaw};
                std::optional<Vector3> place;
                float slid = 0, stood = 0;
                // 300 frames of a sixtieth are five seconds, hence the division of slid by 5
                // below.
                for (int i = 0; i < 300; i++)
                {
                    float turn = float(i) * speed / 60;
                    BodyPose pose = RestPose(body.kind);
                    Lay(body.kind, pose, idle.Sample(float(i) / 2), 1);
                    // Has to come after Lay and before PlaceBody, as it works on the pose that is
                    // then placed.
                    feet.Plant(body, pose, {5, 3}, turn, 1 / 60.f);
                    PlacedBone placed = PlaceBody(body, pose).bones[bone];
                    // Turned with the body, but without adding {5, 3}: that place is constant and
                    // drops out of the differences.
                    Vector3 now = Rotation(0, turn, 0) * (placed.at + placed.turn * sole);
                    bool stands = now.y < 0.004f;
                    // Counts the way only if the sole also stood in the frame before, so a step
                    // through the air isn't a slide.
                    if (stands && place) slid += Length(now - *place), stood += 1 / 60.f;
                    place = stands ? std::optional(now) : std::nullopt;
                }
                EXPECT_LT(slid / 5, 0.02f) << name << " at " << speed << ", metres a second";
                // Without this, a foot that hardly touches the ground would pass the check for
                // sliding.
                EXPECT_GT(stood, 1.5f) << name << " at " << speed;
            }
    }
}

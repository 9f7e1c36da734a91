// Pictures of clips, to look at after every change: clip-sheet OUT.png MODEL[+TOOL] CLIP [MODEL CLIP…]
// Three rows a clip: from the side, from the front, and as the game's camera sees it from behind. A tool is held in the right hand.
#include "engine/Engine.h"
#include "engine/animation/Placing.h"
#include "engine/animation/Clip.h"
#include "engine/base/ErrorCount.h"
#include "engine/picture/Camera.h"
#include "engine/window/Display.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/Light.h"

using namespace engine;

// Size of one picture in pixels, and pictures in a row. A clip takes 1800 by 480 on the sheet: 12
// times 150, and three rows of 160.
static constexpr int Wide = 150, High = 160, Columns = 12;

// The room in which all the pictures are taken: light, a chequered floor and one camera. Members
// are made in the order they stand here, and camera refers to a part of eye, so eye has to stay
// before it.
struct Stage
{
    Display display{{.width = Wide, .height = High, .offscreen = true}};
    SceneObject& eye = Create("Eye");
    Camera& camera = eye.Add<Camera>();
    SceneObject* body = nullptr;

    Stage()
    {
        SceneObject& sun = Create("Sun");
        sun.Add<Sun>();
        sun.SetAngles({45, 220, 0});
        Air air;
        air.fogMost = 0;
        air.vignette = 0;
        sun.Add<Surroundings>().SetAir(air);
        SceneObject& ground = Create("Ground");
        sun.Get<Surroundings>()->SetFocus(ground);
        auto floor = std::make_shared<Mesh>();
        // 12 by 12 squares, halved in size below, so the floor reaches from -3 to 3 in both
        // directions.
        for (int x = -6; x < 6; x++)
            for (int z = -6; z < 6; z++)
            {
                // Each square gets four vertices of its own, since neighbours differ in colour and
                // shared corners would blend them. first is the number of the square's first
                // vertex.
                uint32_t first = uint32_t(floor->vertices.size());
                // The lowest bit tells odd from even for negative sums too: -6 + -5 = -11 is odd.
                Color color = (x + z) & 1 ? Color{0.42f, 0.47f, 0.32f} : Color{0.46f, 0.51f, 0.35f};
                for (Vector3 corner : {Vector3{0, 0, 0}, Vector3{0, 0, 1}, Vector3{1, 0, 1}, Vector3{1, 0, 0}})
                {
                    floor->vertices.push_back((corner + Vector3{float(x), 0, float(z)}) * 0.5f);
                    floor->colors.push_back(color);
                }
                // Two triangles that share the diagonal from the first corner to the third.
                floor->parts[0].insert(floor->parts[0].end(), {first, first + 1, first + 2, first, first + 2, first + 3});
            }
        // Normals and bounds follow from the vertices and triangles, so they come after the loop.
        floor->RecalculateNormals();
        floor->RecalculateBounds();
        ground.Add<MeshRenderer>().SetMesh(floor);
    }
    // The position is set first, because the direction of LookAt depends on where the eye stands.
    void Look(Vector3 from, Vector3 at, float lens)
    {
        eye.SetPosition(from);
        eye.LookAt(at);
        camera.SetLens(lens);
    }
};

// Puts the picture with its first texel at left, top. The target must have room for all of it.
static void Copy(const Texture& from, Texture& to, int left, int top)
{
    for (int y = 0; y < from.Height(); y++)
        for (int x = 0; x < from.Width(); x++) to.Set(left + x, top + y, from.Get(x, y));
}

// Loads one model, poses it at twelve moments of the clip and fills one column of three pictures
// for each. The body is destroyed at the end, so that it doesn't stand in the pictures of the next
// clip.
static void Draw(Stage& stage, const std::string& who, const Clip& clip, Texture& sheet, int top)
{
    // "NAME+TOOL" is cut at the plus. Without one, find gives npos, so substr returns the whole
    // word and the tool stays empty.
    std::string model = who.substr(0, who.find('+')), tool = who.find('+') == who.npos ? "" : who.substr(who.find('+') + 1);
    // The tool becomes a child named like the bone of the right hand. This is a piece of JSON that
    // begins with a comma, as it continues the object below.
    std::string held = tool.empty() ? "" : R"(, "children": [ { "name": "grip.r", "MeshRenderer": { "_mesh": ")" + tool + R"(" } } ])";
    SceneObject& body = *LoadObjectsFrom(R"({ "name": "Body", "SkinnedRenderer": { "_mesh": ")" + model + "\" }" + held + " }", "sheet");
    SkinnedRenderer& renderer = *body.Get<SkinnedRenderer>();
    if (!renderer.GetMesh()) return DestroyNow(body);    // an unknown model, which is in the log
    const Mesh& mesh = *renderer.GetMesh();
    const Skeleton& form = *FindSkeleton(clip.kind == BodyKind::Person ? "person" : "animal");
    std::vector<Vector3> rest;
    // A bone's bind matrix leads from the model into the bone, so its inverse holds the place of
    // the joint at rest. The model needs a bone for every joint of the skeleton.
    for (const Skeleton::Joint& joint : form.joints) rest.push_back(Inverse(mesh.skeleton[size_t(mesh.FindBone(joint.name))].bind).Position());
    Skeleton skeleton = form.Fitted(rest);
    for (int column = 0; column < Columns; column++)
    {
        BodyPose pose = RestPose(clip.kind);
        // The end of a loop looks like its start, so it is left out. With 24 frames, column 11
        // shows frame 24 * 11 / 12 = 22 of a loop, but 24 * 11 / 11 = 24 of a clip that ends.
        Lay(clip.kind, pose, clip.Sample(clip.frames * float(column) / float(Columns - !clip.loops)), 1);
        float pin = clip.kind == BodyKind::Person ? pose.value[person::FirstSide + person::HandPin] : 0;
        PlacedBody placed = PlaceBody(skeleton, pose, {{0, 0, -0.25f}, pin});
        std::vector<Matrix> joints;
        // The renderer gets its matrices in the order of the mesh's bones, which is why the placed
        // ones are looked up by name.
        for (const Bone& bone : mesh.skeleton)
        {
            const PlacedBone& p = placed.bones[skeleton.Find(bone.name)];
            joints.push_back(Pose(p.at, p.turn));
        }
        renderer.SetPose(joints);
        Vector3 middle{0, 0.95f, 0};
        stage.Look({6, 1.2f, 0}, middle, 24);
        Copy(*stage.display.Picture(stage.camera, Wide, High), sheet, column * Wide, top);
        stage.Look({0, 1.2f, 6}, middle, 24);
        Copy(*stage.display.Picture(stage.camera, Wide, High), sheet, column * Wide, top + High);
        stage.Look({-6.2f, 9.5f, -10.7f}, middle, 9); // 15 m away, 35 degrees down
        Copy(*stage.display.Picture(stage.camera, Wide, High), sheet, column * Wide, top + 2 * High);
    }
    DestroyNow(body);
}

int main(int count, char** words)
{
    // Program, output and pairs of words make an even count, at least 4.
    if (count < 4 || count % 2)
    {
        std::fputs("clip-sheet OUT.png MODEL[+TOOL] CLIP [MODEL CLIP…]\n", stderr);
        return 2;
    }
    StartEngine();
    Stage stage;
    // Six words hold two clips: 6 / 2 - 1 = 2, so the sheet is 960 high. The pair at i = 4 then
    // starts at row 480.
    Texture sheet(Wide * Columns, High * 3 * (count / 2 - 1));
    for (int i = 2; i < count; i += 2)
        if (const Clip* clip = FindClip(words[i + 1])) Draw(stage, words[i], *clip, sheet, (i / 2 - 1) * 3 * High);
    // The sheet is written even if errors were logged; either trouble makes the status 1.
    return !WritePicture(sheet, words[1]) || LoggedErrors();
}

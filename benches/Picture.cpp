/*
 * Builds a crowded scene and measures how it is drawn: the draw calls, the processor time for
 * choosing what to draw, the frames drawn while nothing changes, and the time to make the renderer
 * again. Scene owns the objects, Shot holds what was chosen from the camera's view, and BareLoop
 * copies a finished Shot into its own buffers to draw it with plain calls as a yardstick. BareLoop
 * needs the context of a living Display and the state left by its last picture, so the order of
 * the steps in the bench matters. The start of the whole game is timed last, after that Display is
 * gone.
 */
#include "benches/Compare.h"
#include "benches/GameProgram.h"
#include "benches/VirtualScreen.h"
#include "engine/Engine.h"
#include "engine/input/Device.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Quads.h"
#include "engine/picture/Shot.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/picture/drawing/Program.h"
#include "engine/picture/drawing/Shaders.h"
#include "engine/storage/Files.h"
#include "engine/window/Display.h"
#include <GLES3/gl3.h>
#include <SDL.h>
#include <chrono>
#include <cstdlib>
#include <fstream>
#include <numeric>

using namespace engine;

namespace {

// A scene with 3,000 things of 40 meshes, a third of them visible, 30 people, 6 lamps, 500 particles, and 300 quads of an interface.
struct Scene
{
    // Everything in the scene hangs below this object, so destroying it in the destructor takes
    // the rest along, including the object that camera points into.
    SceneObject& root = Create("Bench");
    Camera* camera = nullptr;
    Quads quads;

    Scene()
    {
        SceneObject& eye = Create("Eye", &root);
        eye.SetPosition({0, 9, -14});
        eye.SetAngles({34, 0, 0});
        camera = &eye.Add<Camera>();
        SceneObject& sun = Create("Sun", &root);
        sun.SetAngles({37, 60, 0});
        sun.Add<Sun>();
        root.Add<Surroundings>();
        std::vector<std::string> names;
        // Takes the first 40 small meshes without bones. The things below index up to names[39],
        // so the content has to provide all 40.
        for (const std::string& name : MeshNames())
            if (auto mesh = FindMesh(name); mesh && mesh->bones.empty() && mesh->TriangleCount() < 700 && mesh->bounds.extents.x < 2 && names.size() < 40) names.push_back(name);
        constexpr float Apart = 0.68f;
        for (int i = 0; i < 3000; i++)
        {
            SceneObject& thing = Create("Thing", &root);
            // Makes 50 rows of 60 things, with x from -20.4 to 19.72 and z from -6 to 27.32, which
            // reaches well beyond the view, so that choosing has something to leave out.
            thing.SetPosition({(float(i % 60) - 30) * Apart, 0, float(i / 60) * Apart - 6});
            // 7 and 40 have no common divisor, so any 40 things in a row get 40 different meshes:
            // 0, 7, 14, 21, 28, 35, 2 and so on. Each mesh is used 75 times.
            thing.Add<MeshRenderer>().SetMesh(FindMesh(names[size_t(i * 7 % 40)]));
        }
        for (int i = 0; i < 30; i++)
        {
            SceneObject& person = Create("Person", &root);
            person.SetPosition({float(i % 10) * 1.2f - 5.4f, 0, float(i / 10) * 1.6f - 3});
            person.Add<SkinnedRenderer>().SetMesh(FindMesh("man"));
        }
        for (int i = 0; i < 6; i++)
        {
            SceneObject& lamp = Create("Lamp", &root);
            lamp.SetPosition({float(i) * 2 - 5, 1.5f, float(i % 3) * 2});
            lamp.Add<Lamp>();
        }
        LoadObjectsFrom(R"({ "position": [0, 2, 0], "Particles": { "_burst": 500, "_life": { "from": 0, "to": 0 }, "_room": [6, 2, 4] } })", "bench", &root);
        quads.atlas = std::make_shared<Texture>(64, 64, Color{1, 1, 1, 1});
        for (int i = 0; i < 300; i++)
        {
            // Makes 10 rows of 30 quads with gaps of 4 between them. They cover x from 4 to 1260
            // and y from 500 to 696.
            float x = float(i % 30) * 42 + 4, y = float(i / 30) * 20 + 500;
            // The corners go around the quad. PrepareQuads relies on this order when it splits
            // each four into two triangles.
            for (Vector2 corner : {Vector2{0, 0}, Vector2{38, 0}, Vector2{38, 16}, Vector2{0, 16}}) quads.vertices.push_back({x + corner.x, y + corner.y, 0, 0, 0x80404040});
        }
        quads.Changed();
    }
    ~Scene() { DestroyNow(root); }
    // Puts a focus into the middle, which nothing may hide.
    void KeepInView()
    {
        constexpr float Sight = 1.7f;                    // metres
        SceneObject& focus = Create("Focus", &root);
        root.Get<Surroundings>()->SetFocus(focus);
        camera->SetSight(Sight);
    }
};

// Draws the same picture with a simple loop of draw calls, after everything was chosen, sorted and sent to the card.
// Light, bones and soft shapes are still there from the last picture.
class BareLoop
{
public:
    BareLoop(const Shot& shot, const Scenery& scenery, const Quads& quads)
    {
        using namespace shaders;
        // The place in this list is a sum: 1 for bones plus 2 for the shadow pass. Do computes the
        // same sum, so a skinned caster gets program 2 + 1 = 3.
        const char* defines[] = {"", "#define SKINNED\n", "#define SHADOW_PASS\n", "#define SHADOW_PASS\n#define SKINNED\n"};
        for (int i = 0; i < 4; i++) programs[i] = Link(LinkProgram(defines[i], Common, ModelVertexText, ModelFragmentText));
        flat = Link(LinkProgram("", Common, FlatVertexText, FlatFragmentText));
        // glUniform1f writes to the program in use, which is this one because Link has just
        // selected it.
        glUniform1f(glGetUniformLocation(flat, "uLit"), 1);
        piece = Link(LinkProgram("", "", QuadVertexText, QuadFragmentText));
        glUniform1f(glGetUniformLocation(piece, "uHeight"), 1);
        glUniform2f(glGetUniformLocation(piece, "uSize"), float(ThisDevice().width), float(ThisDevice().height));
        // Has to be filled before the runs are prepared, since Prepare points the attributes of
        // each thing into this buffer.
        instances = Filled(GL_ARRAY_BUFFER, shot.instances);
        for (const Shot::Run& run : shot.casters) shadows.push_back(Prepare(run, scenery));
        for (const Shot::Run& run : shot.seen) things.push_back(Prepare(run, scenery));
        // These vertices have three coordinates and texture coordinates scaled to 0 to 1. Those of
        // the interface have two, and their texture coordinates arrive as plain whole numbers.
        flats = PrepareQuads(shot.flats.vertices, 3, offsetof(FlatVertex, u), offsetof(FlatVertex, color), true);
        pieces = PrepareQuads(quads.vertices, 2, offsetof(QuadVertex, u), offsetof(QuadVertex, color), false);

        GLuint map = 0;
        glGenTextures(1, &map);
        // Binding the new map on unit 7 leaves units 1 and 2 alone, from which the programs read
        // uBones and uPicture as the last picture left them.
        glActiveTexture(GL_TEXTURE7);
        glBindTexture(GL_TEXTURE_2D, map);
        // The size must agree with the viewport that Draw sets for the shadow pass.
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, 1024, 1024);
        glGenFramebuffers(1, &shadowTarget);
        glBindFramebuffer(GL_FRAMEBUFFER, shadowTarget);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, map, 0);
        glActiveTexture(GL_TEXTURE2);
    }
    // Draws the casters into the shadow map first, then the solid things, then what is
    // transparent, and the interface on top. Each step changes only the state that differs from
    // the step before.
    void Draw()
    {
        glEnable(GL_DEPTH_TEST);
        glBindFramebuffer(GL_FRAMEBUFFER, shadowTarget);
        glViewport(0, 0, 1024, 1024);
        glClear(GL_DEPTH_BUFFER_BIT);
        glEnable(GL_POLYGON_OFFSET_FILL);
        for (const Call& call : shadows) Do(call, 2);
        glDisable(GL_POLYGON_OFFSET_FILL);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, ThisDevice().width, ThisDevice().height);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        for (const Call& call : things) Do(call, 0);
        glEnable(GL_BLEND);
        // Flat shapes are still hidden by solid things in front of them, but leave no depth of
        // their own, so they can't cut holes into each other.
        glDepthMask(false);
        glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
        glUseProgram(flat);
        glBindVertexArray(flats.array);
        glDrawElements(GL_TRIANGLES, flats.corners, GL_UNSIGNED_SHORT, nullptr);
        glDisable(GL_DEPTH_TEST);
        glUseProgram(piece);
        glBindVertexArray(pieces.array);
        glDrawElements(GL_TRIANGLES, pieces.corners, GL_UNSIGNED_SHORT, nullptr);
        // glClear obeys this mask. If it stayed off, the next Draw couldn't clear the old depth.
        glDepthMask(true);
        glDisable(GL_BLEND);
        SDL_GL_SwapWindow(SDL_GL_GetCurrentWindow());
    }

private:
    // One draw call: corners is the number of indices, count the number of instances. The quads
    // leave count at 0, since they are drawn directly and not through Do.
    struct Call { GLuint array = 0; GLsizei corners = 0, count = 0; bool skinned = false; };
    // The layout of a vertex in the buffer. Prepare describes it to the card by offsets and types,
    // so a changed field needs a changed attribute there.
    struct Corner { Vector3 place; int8_t normal[4]; uint32_t color; Finish finish; uint32_t bone; };
    GLuint programs[4] = {}, flat = 0, piece = 0, instances = 0, shadowTarget = 0;
    std::vector<Call> shadows, things;
    Call flats, pieces;

    // Selects the program before setting its texture units, as glUniform1i requires. A program
    // that lacks one of the names gives location -1, which is ignored.
    static GLuint Link(GLuint program)
    {
        glUseProgram(program);
        glUniform1i(glGetUniformLocation(program, "uBones"), 1);
        glUniform1i(glGetUniformLocation(program, "uPicture"), 2);
        return program;
    }
    // Leaves the new buffer bound, which callers count on: Point reads from the bound array
    // buffer, and the bound vertex array remembers the index buffer. So indices may only be filled
    // after their vertex array is bound.
    template<class T> static GLuint Filled(GLenum target, const std::vector<T>& data)
    {
        GLuint buffer = 0;
        glGenBuffers(1, &buffer);
        glBindBuffer(target, buffer);
        glBufferData(target, GLsizeiptr(data.size() * sizeof(T)), data.data(), GL_STATIC_DRAW);
        return buffer;
    }
    // With a buffer bound, the last argument of glVertexAttribPointer is an offset in bytes and
    // not an address. A divisor of 1 moves the attribute on once per instance instead of once per
    // vertex.
    static void Point(GLuint at, GLint size, GLenum type, bool normalized, size_t stride, size_t offset, bool perThing = false)
    {
        glEnableVertexAttribArray(at);
        glVertexAttribPointer(at, size, type, normalized, GLsizei(stride), reinterpret_cast<void*>(offset));
        if (perThing) glVertexAttribDivisor(at, 1);
    }
    Call Prepare(const Shot::Run& run, const Scenery& scenery)
    {
        const Scenery::Batch& batch = scenery.batches[size_t(run.batch)];
        const Mesh& mesh = *batch.mesh;
        std::vector<Corner> corners;
        for (size_t i = 0; i < mesh.vertices.size(); i++)
        {
            // Fits a normal into signed bytes, which the card divides by 127 again. The cast cuts
            // off the fraction: 0.5 becomes 63.5, then 63, and is read as about 0.496.
            Vector3 n = mesh.normals[i] * 127;
            corners.push_back({mesh.vertices[i], {int8_t(n.x), int8_t(n.y), int8_t(n.z), 0}, Packed(mesh.colors[i]), mesh.finish[i], batch.skinned ? mesh.bones[i] : 0u});
        }
        Call call{0, GLsizei(mesh.parts[0].size()), GLsizei(run.count), batch.skinned};
        glGenVertexArrays(1, &call.array);
        glBindVertexArray(call.array);
        Filled(GL_ARRAY_BUFFER, corners);
        Point(0, 3, GL_FLOAT, false, sizeof(Corner), offsetof(Corner, place));
        Point(1, 3, GL_BYTE, true, sizeof(Corner), offsetof(Corner, normal));
        Point(2, 3, GL_UNSIGNED_BYTE, true, sizeof(Corner), offsetof(Corner, color));
        Point(3, 4, GL_UNSIGNED_BYTE, true, sizeof(Corner), offsetof(Corner, finish));
        glEnableVertexAttribArray(9);
        glVertexAttribIPointer(9, 1, GL_UNSIGNED_INT, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, bone)));
        glBindBuffer(GL_ARRAY_BUFFER, instances);
        // OpenGL ES 3.0 can't start a draw at a later instance, so the start of the run goes into
        // the offsets. A run with first = 10 skips 10 * sizeof(Instance) bytes.
        size_t at = run.first * sizeof(Instance);
        // Attributes 4 to 6 are three rows of four floats, at bytes 0, 16 and 32 of an instance.
        for (GLuint row = 0; row < 3; row++) Point(4 + row, 4, GL_FLOAT, false, sizeof(Instance), at + row * 16, true);
        Point(7, 4, GL_UNSIGNED_BYTE, true, sizeof(Instance), at + offsetof(Instance, tint), true);
        Point(8, 2, GL_UNSIGNED_BYTE, true, sizeof(Instance), at + offsetof(Instance, leastShade), true);
        glEnableVertexAttribArray(10);
        glVertexAttribIPointer(10, 1, GL_UNSIGNED_SHORT, sizeof(Instance), reinterpret_cast<void*>(at + offsetof(Instance, firstBone)));
        glVertexAttribDivisor(10, 1);
        Filled(GL_ELEMENT_ARRAY_BUFFER, mesh.parts[0]);
        return call;
    }
    template<class T> Call PrepareQuads(const std::vector<T>& vertices, int size, size_t uv, size_t color, bool normalized)
    {
        Call call;
        glGenVertexArrays(1, &call.array);
        glBindVertexArray(call.array);
        Filled(GL_ARRAY_BUFFER, vertices);
        Point(0, size, GL_FLOAT, false, sizeof(T), 0);
        Point(1, 2, GL_UNSIGNED_SHORT, normalized, sizeof(T), uv);
        Point(2, 4, GL_UNSIGNED_BYTE, true, sizeof(T), color);
        std::vector<uint16_t> indices;
        // Quad 1 becomes 4, 5, 6 and 6, 7, 4. Indices of 16 bits reach 65,536 vertices, which is
        // 16,384 quads.
        for (size_t quad = 0; quad < vertices.size() / 4; quad++)
            for (size_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(uint16_t(quad * 4 + corner));
        Filled(GL_ELEMENT_ARRAY_BUFFER, indices);
        call.corners = GLsizei(indices.size());
        return call;
    }
    void Do(const Call& call, int pass)
    {
        glUseProgram(programs[pass + call.skinned]);
        glBindVertexArray(call.array);
        glDrawElementsInstanced(GL_TRIANGLES, call.corners, GL_UNSIGNED_INT, nullptr, call.count);
    }
};

}

BENCH(picture)
{
    bench::VirtualScreen screen;
    SetContentFolders({"content", "build/made"});
    {
        Display display({});
        Scene scene;
        RunFrame(0.02f);
        PictureChanged();
        display.Draw();
        bench::Measure("draw calls of a frame", 100, "calls", display.DrawCalls());

        Shot shot;
        shot.Build(AllScenery(), *scene.camera, 1024);
        size_t inView = 0;
        for (const Shot::Run& run : shot.seen) inView += run.count;
        std::printf("picture: %zu things are in view\n", inView);
        bench::Measure("processor time up to the calls into the graphics library", 0.5, "ms", bench::Milliseconds([&] {
            RefreshScenery();
            shot.Build(AllScenery(), *scene.camera, 1024);
        }, 101));
        scene.KeepInView();
        bench::Measure("the same while things give way to him and to all foes around him", 1, "ms", bench::Milliseconds([&] {
            RefreshScenery();
            shot.Build(AllScenery(), *scene.camera, 1024);
        }, 101));
        // Turns the sight off and builds the shot again, because BareLoop copies this shot and has
        // to draw the same things as the renderer it is compared with.
        scene.camera->SetSight(0);
        shot.Build(AllScenery(), *scene.camera, 1024);

        RunFrame(1 / 60.0f);                             // the next picture has no transparent things any more
        int before = display.PicturesDrawn();
        for (int i = 0; i < 300; i++) RunFrame(1 / 60.0f);
        bench::Measure("frames drawn in 5 seconds without a change", 0, "frames", display.PicturesDrawn() - before);

        BareLoop loop(shot, AllScenery(), scene.quads);
        // glFinish waits for the card on both sides, so the comparison covers the drawing itself
        // and not just the issuing of calls.
        bench::Compare("a whole frame", 1.15, [&] { PictureChanged(); display.Draw(); glFinish(); }, [&] { loop.Draw(); glFinish(); }, 21);

        auto picture = display.Picture();
        bench::Measure("making the renderer again", 0.2, "s", bench::Milliseconds([&] { display.Restore(); }, 7) / 1000);
        // Adds 1 for each pair of texels that differ, so A, B, C against A, X, C gives 1.
        bench::Measure("changed texels after that", 0, "texels", double(std::inner_product(picture->Texels().begin(), picture->Texels().end(), display.Picture()->Texels().begin(), 0,
                                                                                         std::plus<>(), std::not_equal_to<>())));
    }
    bench::Measure("process start to the first picture of the clearing", 0.7, "s", bench::SecondsOfGame("--scene /playground/clearing --data build/bench-data", "wait 0.0000001\nwait 0.0000001"));
}

/*
 * Measures how long the models and pictures take to make, how much room the models need, and what
 * it costs to draw a crowd. First it runs the built tools into a temporary folder, which it
 * removes again; then it loads a scene and draws it in turn with one mesh joined from the same
 * triangles. The paths are relative, so it must be started from the folder that holds build and
 * content.
 */
#include "benches/Compare.h"
#include "benches/VirtualScreen.h"
#include "engine/Engine.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/storage/Files.h"
#include "engine/window/Display.h"
#include <GLES3/gl3.h>
#include <chrono>
#include <filesystem>

using namespace engine;

// A failed command counts as 1e9 seconds, so it can't pass for a fast one.
static double Seconds(const std::string& command)
{
    auto start = std::chrono::steady_clock::now();
    if (std::system((command + " > /dev/null").c_str()) != 0) return 1e9;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

BENCH(art)
{
    const std::string folder = std::filesystem::temp_directory_path() / "bench-art";
    bench::Measure("making all models and pictures from nothing", 60, "s",
                   Seconds("build/play/art/models/models " + folder + "/models") + Seconds("build/play/art/pictures/pictures " + folder + "/pictures"));
    uintmax_t bytes = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder + "/models")) bytes += file.file_size();
    bench::Measure("models on disk", 60, "MB", double(bytes) / 1e6);
    std::filesystem::remove_all(folder);

    bench::VirtualScreen screen;
    SetContentFolders({"content", "build/made", "benches/content"});
    Display display({});
    SceneObject& crowd = *LoadObjects("/crowd");
    RunFrame(0.02f);
    PictureChanged();
    display.Draw();
    bench::Measure("draw calls of twenty people and creatures in view", 120, "calls", display.DrawCalls());

    // For comparison: the same triangles without movement.
    SceneObject& still = Create("Still");
    Mesh& whole = still.Add<MeshRenderer>().OwnMesh();
    SceneObject& all = *crowd.FindPart("All");
    for (SceneObject* one : all.Children())
        if (Ref<SkinnedRenderer> renderer = one->Get<SkinnedRenderer>()) whole.Append(*renderer->GetMesh(), one->WorldMatrix());
    whole.bones.clear();
    whole.skeleton.clear();
    // Just one of the two is active at a time, so neither frame contains the triangles twice.
    auto draw = [&](bool asOne) {
        all.SetActive(!asOne);
        still.SetActive(asOne);
        PictureChanged();
        display.Draw();
        // Waits until the graphics work is done; otherwise the time could cover little more than
        // handing over the commands.
        glFinish();
    };
    bench::Compare("a frame of them, against one mesh", 1.5, [&] { draw(false); }, [&] { draw(true); }, 21);
    DestroyNow(still);
    DestroyNow(crowd);
}

/*
 * Loads and unloads scenes in posted steps, and keeps a list of those that are there. A call adds
 * an entry to `works` and returns a task with its index; the posted function then does the work
 * and writes progress and result into that entry. Entries are never removed, so an index stays
 * good for as long as a task is kept.
 */
#include "engine/object/Scenes.h"
#include "engine/base/Log.h"
#include "engine/frame/Frame.h"
#include "engine/object/ContentDocuments.h"
#include "engine/object/ContentFiles.h"

namespace engine {

struct SceneWork
{
    std::string path;
    Ref<SceneObject> scene;
    float progress = 0;
};
static std::vector<SceneWork> works;
struct LoadedScene { std::string name; Ref<SceneObject> root; };
static std::vector<LoadedScene> loaded;

const std::vector<std::string>& SceneNames()
{
    static std::vector<std::string> names;
    if (names.empty())
        for (const JsonNode& name : ContentDocuments::Get(TheContentFiles().scenes)) names.push_back(name.get<std::string>());
    return names;
}

// An index of -1 stands for a task with nothing to do, such as a scene number out of range; it
// counts as done at once and has no scene.
float SceneTask::Progress() const { return index < 0 ? 1 : works[index].progress; }
Ref<SceneObject> SceneTask::Scene() const { return index < 0 ? nullptr : works[index].scene; }

// Waits until a worker has read the file, a frame at a time, and then makes the objects.
static void GoOn(int index)
{
    const std::string path = works[index].path;          // a copy, since a scene may load others, which moves all works in memory
    if (!Prefetch(path))
    {
        works[index].progress = 0.5f;
        return Post([index] { GoOn(index); });
    }
    SceneObject* root = LoadObjects(path);
    if (root)
    {
        std::string name = path.substr(1);
        // Stored without the leading slash, so "/places/forest-1" is found as "places/forest-1". A
        // scene loaded twice has two entries, and FindScene gives the first whose root is still
        // there.
        loaded.push_back({name, root});
        if (root->Name().empty()) root->SetName(name);
    }
    works[index].scene = root;
    works[index].progress = 1;
}
SceneTask LoadScene(const std::string& name)
{
    SceneTask task;
    task.index = int(works.size());
    works.push_back({name.starts_with('/') ? name : "/" + name});
    Post([index = task.index] { GoOn(index); });
    return task;
}
SceneTask LoadScene(int number)
{
    if (number >= 0 && number < int(SceneNames().size())) return LoadScene(SceneNames()[number]);
    LogError("there is no scene " + std::to_string(number));
    return {};
}
SceneTask UnloadScene(Ref<SceneObject> scene)
{
    SceneTask task;
    if (!scene) return task;
    task.index = int(works.size());
    works.push_back({"", scene});
    Post([index = task.index] {
        // A Ref of its own, since callbacks may load scenes and move `works`.
        if (Ref<SceneObject> scene = works[index].scene) DestroyNow(*scene);
        std::erase_if(loaded, [](const LoadedScene& s) { return !s.root; });
        works[index].progress = 1;
    });
    return task;
}
Ref<SceneObject> FindScene(std::string_view name)
{
    for (const LoadedScene& scene : loaded)
        if (scene.root && scene.name == name) return scene.root;
    return nullptr;
}
Ref<SceneObject> SceneOf(const SceneObject& object)
{
    for (const LoadedScene& scene : loaded)
        if (scene.root && object.IsPartOf(*scene.root)) return scene.root;
    return nullptr;
}
void KeepOverLoads(SceneObject& object) { object.SetParent(nullptr); }

}

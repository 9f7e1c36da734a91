#pragma once
#include "engine/base/Event.h"
#include "engine/frame/Routine.h"
#include "engine/object/SceneObject.h"

// Loads and unloads scenes. A scene is a content file; those in the list ContentFiles::scenes also have a number.
//     SceneTask task = LoadScene("places/forest-1");
//     co_await task;
//     Ref<SceneObject> forest = task.Scene();
namespace engine {

// The loading or unloading of a scene, which takes several frames. Wait for it with `co_await` in a routine, or ask for its progress.
class SceneTask
{
public:
    float Progress() const;                              // 0…1
    // True when all its objects have been created and enabled, or destroyed; also when loading has failed.
    bool IsDone() const { return Progress() >= 1; }
    // The root object of the scene; none while it is loading, or when it couldn't be loaded.
    Ref<SceneObject> Scene() const;
private:
    friend SceneTask LoadScene(const std::string& name);
    friend SceneTask UnloadScene(Ref<SceneObject> scene);
    int index = -1;
};
inline auto operator co_await(SceneTask task) { return Until([task] { return task.IsDone(); }); }

// Loads a scene. The scenes that are already there stay.
SceneTask LoadScene(const std::string& name);
SceneTask LoadScene(int number);
SceneTask UnloadScene(Ref<SceneObject> scene);
// The root object of the loaded scene of that name, or none.
Ref<SceneObject> FindScene(std::string_view name);
const std::vector<std::string>& SceneNames();

// The scene that an object belongs to; none after KeepOverLoads, and for objects that were made outside of scenes.
Ref<SceneObject> SceneOf(const SceneObject& object);
// Takes an object out of its scene, so that it stays when the scene is unloaded.
void KeepOverLoads(SceneObject& object);

}

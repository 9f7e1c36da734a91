#pragma once
#include "engine/base/Event.h"
#include "engine/frame/Routine.h"
#include "engine/object/SceneObject.h"

// The game's places. A scene is a file of the list that ContentFiles::scenes names; its place there is its number.
namespace engine {

// A scene that comes or goes over several frames. `co_await` it, or ask how far it is.
class SceneTask
{
public:
    float Progress() const;                              // 0…1
    // All of it has been created and enabled, or disabled and destroyed.
    bool IsDone() const { return Progress() >= 1; }
    // The scene that was loaded; none before, and when it could not be.
    Ref<SceneObject> Scene() const;
private:
    friend SceneTask LoadScene(const std::string& name);
    friend SceneTask UnloadScene(Ref<SceneObject> scene);
    int index = -1;
};
inline auto operator co_await(SceneTask task) { return Until([task] { return task.IsDone(); }); }

// Beside those that are loaded already.
SceneTask LoadScene(const std::string& name);
SceneTask LoadScene(int number);
SceneTask UnloadScene(Ref<SceneObject> scene);
// The loaded scene of that name; hide it with SetActive.
Ref<SceneObject> FindScene(std::string_view name);
const std::vector<std::string>& SceneNames();

// The scene that an object belongs to; none for what is kept.
Ref<SceneObject> SceneOf(const SceneObject& object);
// Takes an object out of its scene, so that it stays when that is unloaded.
void KeepOverLoads(SceneObject& object);

}

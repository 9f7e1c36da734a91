/*
 * Names the objects of singletons and carries them over scene loads.
 */
#include "game/core/MBSingleton.h"
#include "engine/object/Scenes.h"

namespace core {

SceneObject& CreateSingletonObject(std::string_view fullTypeName)
{
    std::string name(fullTypeName);
    for (size_t colons; (colons = name.find("::")) != name.npos;)
        name.replace(colons, 2, ".");
    // Without a dot, npos + 1 is 0, so the whole name stays.
    return Create(name.substr(name.rfind('.') + 1) + " [singleton (" + name + ")]");
}
void KeepSingleton(SceneObject& object)
{
    if (SceneOf(object))
        KeepOverLoads(object);
}

}

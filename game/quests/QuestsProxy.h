#pragma once
#include "game/Game.h"

namespace quests {

// The run's quests: they work only while a place is active.
class QuestsProxy : public Mortal
{
public:
    // No template: there are none.
    explicit QuestsProxy(Ref<SceneObject> prefab) : manager(prefab ? Copy(prefab) : nullptr) {}
    void SetQuestsActive(bool value) { if (manager) manager->SetActive(value); }
    void DestroyQuests()
    {
        if (manager)
            Destroy(*manager);
        manager = nullptr;
    }

private:
    Ref<SceneObject> manager;
};

}

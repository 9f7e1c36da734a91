#include "game/save/QueueCommitter.h"
#include "engine/storage/Preferences.h"
#include "game/save/DataBaseManager.h"

namespace save {

COMPONENT(QueueCommitter)

void QueueCommitter::LateUpdate() { DataBaseManager::Instance().OnLateUpdate(); }
void QueueCommitter::Paused(bool paused)
{
    if (!paused)
        return;
    StoredPreferences().Save();
    DataBaseManager::Instance().OnLateUpdate();
}
void QueueCommitter::Quitting() { DataBaseManager::Instance().Close(); }

}

/*
 * Forwards the end of a frame, a pause and quitting to DataBaseManager; a pause saves the stored
 * preferences first, and resuming does nothing.
 */
#include "game/save/QueueCommitter.h"
#include "engine/storage/Preferences.h"
#include "game/core/Dependency.h"
#include "game/save/DataBaseManager.h"

namespace save {

COMPONENT(QueueCommitter)

void QueueCommitter::LateUpdate() { The<DataBaseManager>().OnLateUpdate(); }
void QueueCommitter::Paused(bool paused)
{
    if (!paused)
        return;
    StoredPreferences().Save();
    The<DataBaseManager>().OnLateUpdate();
}
void QueueCommitter::Quitting() { The<DataBaseManager>().Close(); }

}

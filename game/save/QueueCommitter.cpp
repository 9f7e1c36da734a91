#include "game/save/QueueCommitter.h"
#include "game/save/DataBaseManager.h"

namespace save {

COMPONENT(QueueCommitter)

void QueueCommitter::LateUpdate() { DataBaseManager::Instance().OnLateUpdate(); }
void QueueCommitter::Quitting() { DataBaseManager::Instance().Close(); }

}

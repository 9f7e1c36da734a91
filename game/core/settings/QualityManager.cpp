#include "game/core/settings/QualityManager.h"
#include "engine/input/Device.h"
#include "engine/picture/Surroundings.h"

namespace core {

COMPONENT(QualityManager)

// All levels use the same sun with its shadow; Quality decides how large and soft that is.
void QualityManager::OnQuality(int level)
{
    SetPictureQuality(Quality(std::clamp(level, 0, 2)));
    OnQualityChangedEvent.Raise(level);
}
void QualityManager::ChangeFps(int value) { ThisDevice().targetFrameRate = value == 2 ? 60 : value == 1 ? 45 : 30; }

}

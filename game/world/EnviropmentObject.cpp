#include "game/world/EnviropmentObject.h"

namespace world {

COMPONENT(EnviropmentObject, _toActivate)

void EnviropmentObject::OnPush()
{
    for (const Ref<SceneObject>& part : _toActivate)
        part->SetActive(false);
    BatchablePoolObject::OnPush();
}

}

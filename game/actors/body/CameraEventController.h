// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/picture/CameraEvents.h"
#include "game/Game.h"

namespace engine { class Sun; }

namespace actors {

// Its camera sees the world in a light of its own, all others in that of the place.
class CameraEventController : public Component, public ICameraEvents
{
public:
    void OnPreCull() override { Swap(true); }
    void OnPostRender() override { Swap(false); }

    Ref<Sun> LightCurrentCamera;

private:
    void Swap(bool isOwn);
};

}

#pragma once
#include "game/Game.h"

namespace engine { class Animator; class NavigationAgent; }

namespace player {

class ItemAsset;

// The player's body in a place. So far it walks where the stick points, as the camera sees it.
class PlayerController : public Component
{
public:
    // None where nobody plays.
    static Ref<PlayerController> Current() { return current; }

    bool AutoWorkMode() const { return autoWorkMode; }
    void SetAutoWorkMode(bool value) { autoWorkMode = value; }
    bool IsCrouching() const { return isCrouching; }
    void SetIsCrouching(bool value);
    // Puts it down there, looking that way.
    void Warp(Vector3 point, Vector3 forward);
    // What was worn or held is gone.
    void OnWeaponBroken(const ItemAsset& weapon);

private:
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    static inline Ref<PlayerController> current;
    Ref<NavigationAgent> agent;
    Ref<Animator> animator;
    Vector3 velocity;
    bool autoWorkMode = false, isCrouching = false;
};

}

#pragma once
#include "game/core/pools/PoolableObject.h"

namespace engine { class Animator; class NavigationAgent; }

namespace player {

class ItemAsset;

// The player's body in a place. So far it walks where the stick points, as the camera sees it.
class PlayerController : public Component, public core::IPoolable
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

    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;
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

#pragma once
#include "game/save/watchdogs/WatchdogClientComponent.h"

namespace engine { class SpriteRenderer; }
namespace actors { class SelectoinController; }

namespace interaction {

enum class HealthBarGradient { Default, Trap };

// Shows over a thing how much of it is left. It follows the thing's model while that is out of its pool; its kinds decide when it is seen.
class HealthBarControllerBase : public Component, public core::IPoolable, public save::IWatchdogable
{
public:
    void AddModel(const save::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void LateUpdate() override;
    virtual void UpdateBars(float normalized);
    virtual void DamageableElement_OnHealthValueChangedEvent(int previous, int current, int max, float normalized);

    Vector2 _barSize{1, 0.12f};

private:
    Ref<SpriteRenderer> _backgroundBarSprite, _healthBarSprite;
    HealthBarGradient _gradientType{};
    bool _isSeen = true;                                 // as all its parts are
    save::ModelContainer _model;
};

// The lift's: at night, and while it isn't whole.
class BunkerHealthBarController : public HealthBarControllerBase
{
    void Created() override { place = Object().LocalPosition(); }
    void UpdateBars(float normalized) override;
    void LateUpdate() override;
    // So many metres down in the picture, until whom the player fights isn't written over it.
    float FindRoom(Vector3 there, Vector3 down) const;

    Vector3 place;                                       // beside the lift, with nothing in its way
    float lower = 0;                                     // metres
};
// A trap's: while it is selected.
class TrapHealthBarController : public HealthBarControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void OnSelectionChanged(bool isSelected) { Object().SetActive(isSelected); }
    Ref<actors::SelectoinController> _selectoinController;
};
// A wall's: for a moment when it changes; at night until it is mended.
class WallConstructionHealthBarController : public HealthBarControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    static constexpr float VisibleTime = 1.5f;           // seconds
    void DamageableElement_OnHealthValueChangedEvent(int previous, int current, int max, float normalized) override;
    Routine Hide();
    double _hideTime = 0;
    RoutineHandle hiding;
};

}

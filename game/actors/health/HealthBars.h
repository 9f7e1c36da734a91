#pragma once
#include "game/interaction/watchdogs/WatchdogClientComponent.h"

namespace engine { class SpriteRenderer; }
namespace actors { class SelectoinController; }

namespace actors {

enum class HealthBarGradient { Default, Trap };

// A bar over a thing that shows its health. Derived classes decide when it is seen.
class HealthBarControllerBase : public Component, public core::IPoolable, public interaction::IWatchdogable
{
public:
    void AddModel(const interaction::ModelContainer& model) override { _model = model; }
    void RemoveModel() override { _model = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    virtual void UpdateBars(float normalized);
    virtual void DamageableElement_OnHealthValueChangedEvent(int previous, int current, int max, float normalized);

private:
    Vector2 _barSize{1, 0.12f};
    Ref<SpriteRenderer> _backgroundBarSprite, _healthBarSprite;
    HealthBarGradient _gradientType{};
    interaction::ModelContainer _model;
};

// The lift's bar: seen at night, and while the lift isn't whole.
class BunkerHealthBarController : public HealthBarControllerBase
{
    void UpdateBars(float normalized) override;
};
// A trap's bar: seen while the trap is selected.
class TrapHealthBarController : public HealthBarControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void OnSelectionChanged(bool isSelected) { Object().SetActive(isSelected); }
    Ref<SelectoinController> _selectoinController;
};
// A wall's bar: seen for a moment when its health changes; at night until the wall is mended.
class WallConstructionHealthBarController : public HealthBarControllerBase
{
public:
    void OnPop(core::PoolableObject& po) override;

private:
    static constexpr float VisibleTime = 1.5f;           // seconds
    void DamageableElement_OnHealthValueChangedEvent(int previous, int current, int max, float normalized) override;
    void Update() override;
    double _hideTime = 0;
};

}

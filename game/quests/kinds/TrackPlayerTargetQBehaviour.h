#pragma once
#include "game/quests/kinds/TrackTransformQBehaviour.h"
#include "game/quests/marks/ArrowSlot.h"

namespace actors { struct ITarget; }
namespace core { class PoolMonitor; }
namespace interaction { struct IDamageableInteractionModelElement; }

namespace quests {

// What stands in the place by nature, who lives there, or what the player has built.
enum class PoolType { Objects, Enemys, Constructions };

// Leads to the nearest thing or creature of some kinds, and to the next one when that has gone or another one is nearer. Once the player has it before him, an arrow
// points at the button that works on it.
class TrackPlayerTargetQBehaviour : public TrackTransformQBehaviour
{
public:
    Ref<actors::ITarget> PlayerTrackingTarget;
    // Whether the player would work on it now.
    bool IsBeforePlayer() const;

    void End() override;

protected:
    void Created() override { _aliases = IdsOf(_enviropmrntObjectAliases); }
    void Update() override;
    void FindTrackTransform() override;
    void ClearTransform() override;
    // Whether that one would do.
    virtual bool TestPlayerTarget(actors::ITarget& target) const;
    virtual void OnTrackTargetSelected(bool isSelected);

    static std::vector<core::IPoolIdentifier> IdsOf(const std::vector<std::string>& aliases);

    std::vector<core::IPoolIdentifier> _aliases;         // none: all of the pool
    PoolType _poolType = PoolType::Objects;

private:
    static Ref<core::PoolMonitor> SwitchPool(PoolType type);
    void Follow(Ref<actors::ITarget> target);
    void OnTargetDead();
    void LookAgain();

    std::vector<std::string> _enviropmrntObjectAliases;
    std::string _workButtonTag = "work";
    Vector3 _offsetBtnWork, _rotationBtnWork;
    ArrowSlot _arrow;
    float untilNextLook = 0;                             // seconds
    Ref<interaction::IDamageableInteractionModelElement> life;       // of what it leads to; none for what can't die
};

}

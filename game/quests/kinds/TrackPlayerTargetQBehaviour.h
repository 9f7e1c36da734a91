#pragma once
#include "game/quests/kinds/TrackTransformQBehaviour.h"
#include "game/quests/marks/ArrowSlot.h"

namespace actors { struct ITarget; }
namespace core { class PoolMonitor; }
namespace interaction { struct IDamageableInteractionModelElement; }

namespace quests {

// Where the task looks for its target: among the things of nature, the creatures, or what the player has built.
enum class PoolType { Objects, Enemys, Constructions };

// Leads to the nearest target of certain kinds, and to another one when that is nearer or the first one is gone. When the player stands in front of it, an arrow points at
// the work button.
class TrackPlayerTargetQBehaviour : public TrackTransformQBehaviour
{
public:
    Ref<actors::ITarget> PlayerTrackingTarget;
    // Whether the work button would work on the target now.
    bool IsBeforePlayer() const;

    void End() override;

protected:
    void Created() override { _aliases = IdsOf(_enviropmrntObjectAliases); }
    void Update() override;
    void FindTrackTransform() override;
    void ClearTransform() override;
    // Whether the task accepts this target.
    virtual bool TestPlayerTarget(actors::ITarget& target) const;
    virtual void OnTrackTargetSelected(bool isSelected);

    static std::vector<core::IPoolIdentifier> IdsOf(const std::vector<std::string>& aliases);

    std::vector<core::IPoolIdentifier> _aliases;         // the kinds; empty: all of the pool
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
    Ref<interaction::IDamageableInteractionModelElement> life;       // the health of the target; none when it can't die
};

}

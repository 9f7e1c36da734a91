#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace interaction { class BaseInteractionInfo; }

namespace quests {

// What quests hear of, and what each tells them.
enum class QuestTriggerType
{
    None,
    Misc,                   // Text: what it was
    ItemUse,                // Id: the item's
    CraftItem,              // Id, Amount: what came out
    GameObjectInteract,     // Info
    GeatherResource,        // PoolId: the tree or rock; Id, Amount: what it gave
    ResourceDead,           // Id: the item that it gave
    EnemyKill,
    LeaveLocation,          // Id: the place's
    EnterLocation,          // Id: the place's
    Build                   // Id: the construction's
};
struct QuestTriggerArgs
{
    std::string Text;
    int Id = 0, Amount = 0;
    core::IPoolIdentifier PoolId;
    const interaction::BaseInteractionInfo* Info = nullptr;     // only while it is told
};

}

#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace interaction { class BaseInteractionInfo; }

namespace core {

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
    IPoolIdentifier PoolId;
    const interaction::BaseInteractionInfo* Info = nullptr;     // only while it is told
};

// What everybody tells the run's quests, without knowing them.
//     QuestTrigger::OnPost.Raise(QuestTriggerType::CraftItem, {.Id = 30010, .Amount = 1});
struct QuestTrigger
{
    static inline Event<QuestTriggerType, const QuestTriggerArgs&> OnPost;
    // They work only while the player can go on with them.
    static inline Event<bool> OnActivate;
};

}

#pragma once
#include "game/core/pools/IPoolIdentifier.h"

namespace interaction { class BaseInteractionInfo; }

namespace core {

// What quests are told of, and the arguments that come with it.
enum class QuestTriggerType
{
    None,
    Misc,                   // Text: the event's name, such as "night_success"
    ItemUse,                // Id: the item
    CraftItem,              // Id, Amount: what was made
    GameObjectInteract,     // Info
    GeatherResource,        // PoolId: the tree or rock; Id, Amount: what it gave
    ResourceDead,           // Id: the item that it gave
    EnemyKill,
    LeaveLocation,          // Id: the place
    EnterLocation,          // Id: the place
    Build                   // Id: the construction
};
struct QuestTriggerArgs
{
    std::string Text;
    int Id = 0, Amount = 0;
    IPoolIdentifier PoolId;
    const interaction::BaseInteractionInfo* Info = nullptr;     // only valid during the call
};

// Tells the quests what happens in the game. Whoever raises these events needs to know no quest.
//     QuestTrigger::OnPost.Raise(QuestTriggerType::CraftItem, {.Id = 30010, .Amount = 1});
struct QuestTrigger
{
    static inline Event<QuestTriggerType, const QuestTriggerArgs&> OnPost;
    // Whether the player can go on with his quests now. They pause between places, during nights, and after his death.
    static inline Event<bool> OnActivate;
};

}

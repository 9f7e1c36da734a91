#pragma once
#include "game/actors/actions/ActorAction.h"
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/ItemKinds.h"

// What actors do besides fighting: gathering, opening, using things.
namespace actors {

// Work by hand. Continuous work lasts for a given time, with a progress bar; other work is one stroke.
class WorkAction : public ActorAction
{
public:
    std::string SoundEventId;                            // the tool's sound; empty: none

    WorkAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType);
    Routine ActionCoroutine() override;
    void Perform(bool isClipEvent) override;
    void OnBreak() override;
    void InteractionBegin() override;
    void InteractionEnd() override;

protected:
    // Makes the message of a stroke; empty when its target has gone.
    std::shared_ptr<interaction::BaseInteractionInfo> CastWork(player::ToolType toolType);
    void Finish(interaction::BaseInteractionInfo& info);

private:
    bool IsContinuous() const;
    player::WorkAnimationType _workType{};
};

// Work with an axe or a pick, which wears out.
class ToolWorkAction : public WorkAction
{
public:
    player::ItemPtr Item;

    ToolWorkAction(Ref<IInteractionModule> interactionModule, player::ItemPtr item);
    Routine WaitForFinished() override;
    void Perform(bool isClipEvent) override;
    bool AdmitNextLoop() override;

private:
    // How much durability this stroke costs the tool.
    int Wear(Ref<Component> source) const;
};

// ---- using items, without a target
class UseItemAction : public WorkAction
{
public:
    UseItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item);
    void Perform(bool isClipEvent) override;

protected:
    player::ItemPtr _item;
};
// Takes no time: food, drinks, bandages.
class UseConsumableAction : public UseItemAction
{
public:
    using UseItemAction::UseItemAction;
    Routine ActionCoroutine() override;
};
// Lays a trap before the actor.
class InstallAction : public UseItemAction
{
public:
    InstallAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item);
    Vector3 GetInstallPosition() const;
    bool CanStartAction() const override;
    void Perform(bool isClipEvent) override;
    bool AdmitNextLoop() override { return false; }
};
// Turns one item into another, such as an empty bottle into a full one. Not possible at home.
class TransmuteItemAction : public UseItemAction
{
public:
    TransmuteItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item,
                        const player::ItemAsset& destItemAsset);
    bool CanStartAction() const override;
    void Perform(bool isClipEvent) override;

private:
    const player::ItemAsset& _destItemAsset;
};

}

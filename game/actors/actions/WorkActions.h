#pragma once
#include "game/actors/actions/ActorAction.h"
#include "game/player/containers/InventoryItem.h"
#include "game/player/items/ItemKinds.h"

// What actors do besides fighting: gathering, opening, using things.
namespace actors {

// By hand. Continuous work is done once its time is over, and the player sees how far it is.
class WorkAction : public ActorAction
{
public:
    std::string SoundEventId;                            // of the tool; empty: none

    WorkAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType);
    Routine ActionCoroutine() override;
    void Perform(bool isClipEvent) override;
    void OnBreak() override;
    void InteractionBegin() override;
    void InteractionEnd() override;

protected:
    // The message of a stroke; empty when there is nobody to tell.
    std::shared_ptr<interaction::BaseInteractionInfo> CastWork(player::ToolType toolType);
    void Finish(interaction::BaseInteractionInfo& info);

private:
    bool IsContinuous() const;
    player::WorkAnimationType _workType{};
};

// With an axe or a pick, which wears out.
class ToolWorkAction : public WorkAction
{
public:
    player::ItemPtr Item;

    ToolWorkAction(Ref<IInteractionModule> interactionModule, player::ItemPtr item);
    Routine WaitForFinished() override;
    void Perform(bool isClipEvent) override;
    bool AdmitNextLoop() override;

private:
    // What this stroke costs the tool.
    int Wear(Ref<Component> source) const;
};

// ---- things that are used, without a target
class UseItemAction : public WorkAction
{
public:
    UseItemAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item);
    void Perform(bool isClipEvent) override;

protected:
    player::ItemPtr _item;
};
// At once.
class UseConsumableAction : public UseItemAction
{
public:
    using UseItemAction::UseItemAction;
    Routine ActionCoroutine() override;
};
// Puts a trap down ahead.
class InstallAction : public UseItemAction
{
public:
    InstallAction(Ref<IInteractionModule> interactionModule, const ActorActionInfo& aaInfo, player::WorkAnimationType workType, player::ItemPtr item);
    Vector3 GetInstallPosition() const;
    bool CanStartAction() const override;
    void Perform(bool isClipEvent) override;
    bool AdmitNextLoop() override { return false; }
};
// Makes one thing of another, such as a full bottle of an empty one. Not at home.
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

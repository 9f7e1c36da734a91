#pragma once
#include "game/core/settings/PlayerGender.h"
#include "game/interaction/ModelElements.h"
#include "game/player/equipment/IEquipment.h"
#include "game/player/numbers/ActorModels.h"

namespace actors { class ActorController; }
namespace config { class EnemyModel; }

// Elements of the models of people and creatures, alive and dead.
namespace interaction {

// The actor's own model: the player's, an enemy's or another raider's.
template<class T> class ActorInteractionModelElement : public IActorInteractionModelElement,
                                                       public IActorPropertiesProviderInteractionModelElement,
                                                       public IActorAttributesProviderInteractionModelElement
{
public:
    explicit ActorInteractionModelElement(std::shared_ptr<T> actorModel) : actorModel(std::move(actorModel)) {}
    T& ActorModel() const override { return *actorModel; }
    player::IActorPropertiesProvider& PropertiesProvider() const override { return *actorModel; }
    player::IActorAttributesProvider& AttributesProvider() const override { return *actorModel; }

private:
    std::shared_ptr<T> actorModel;
};

// The actor itself.
struct ActorControllerProviderInteractionModelElement : IInteractionModelElement
{
    explicit ActorControllerProviderInteractionModelElement(Ref<actors::ActorController> actorController) : ActorController(actorController) {}
    const Ref<actors::ActorController> ActorController;
};

// What somebody wears and carries.
class CharacterEquipmentInteractionModelElement : public IContainerInteractionModelElement
{
public:
    explicit CharacterEquipmentInteractionModelElement(player::IEquipment& equipment) : equipment(equipment) {}
    // For another raider: makes new equipment out of the pieces that were drawn for him, whose properties change with what he wears.
    template<class Loot> CharacterEquipmentInteractionModelElement(const std::string& name, const std::vector<Loot>& loot, player::ActorPropertyContainer& properties)
        : equipment(MakeEquipment(name, int(loot.size())))
    {
        for (const Loot& piece : loot)
            Put(piece.ItemId, piece.Amount, piece.Durability);
        equipment->SetActorPropertyContainer(&properties);
    }
    player::IEquipment& Equipment() const { return *equipment; }
    Ref<player::ContainerModel> Container() const override;
    bool HideIfEmpty() const override { return false; }

private:
    static player::IEquipment& MakeEquipment(const std::string& name, int size);
    void Put(int itemId, int amount, float durability);
    Ref<player::IEquipment> equipment;
};

struct CharacterGenderInteractionModelElement : IInteractionModelElement
{
    explicit CharacterGenderInteractionModelElement(core::PlayerGender gender) : Gender(gender) {}
    const core::PlayerGender Gender;
};

// The enemy's entry in the game's data.
struct EnemyConfigProviderInteractionModelElement : IInteractionModelElement
{
    explicit EnemyConfigProviderInteractionModelElement(const config::EnemyModel& configModel) : ConfigModel(configModel) {}
    const config::EnemyModel& ConfigModel;
};

// Of a dead enemy: true when the body was loaded with the place, false when it has died just now.
struct EnemyCorpCreationTypeInteractionModelElement : IInteractionModelElement
{
    explicit EnemyCorpCreationTypeInteractionModelElement(bool isRestored) : IsRestored(isRestored) {}
    const bool IsRestored;
};

}

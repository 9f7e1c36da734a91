#pragma once
#include "game/core/settings/PlayerGender.h"
#include "game/interaction/ModelElements.h"
#include "game/player/equipment/IEquipment.h"
#include "game/player/numbers/ActorModels.h"

namespace actors { class ActorController; }
namespace config { class EnemyModel; }

// What the models of people and creatures tell about them, alive and dead.
namespace interaction {

// Who it is: the player's model, an enemy's, or another raider's.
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

// Who moves it.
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
    // Another raider's: new, with what was drawn, each piece with its ItemId, Amount and Durability. The properties follow from what is worn.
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

// What the game's data says about such enemies.
struct EnemyConfigProviderInteractionModelElement : IInteractionModelElement
{
    explicit EnemyConfigProviderInteractionModelElement(const config::EnemyModel& configModel) : ConfigModel(configModel) {}
    const config::EnemyModel& ConfigModel;
};

// An enemy's corpse: whether it lay there when the place was entered, or fell just now.
struct EnemyCorpCreationTypeInteractionModelElement : IInteractionModelElement
{
    explicit EnemyCorpCreationTypeInteractionModelElement(bool isRestored) : IsRestored(isRestored) {}
    const bool IsRestored;
};

}

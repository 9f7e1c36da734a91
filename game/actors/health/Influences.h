#pragma once
#include "game/config/balance/Influence.h"
#include "game/core/pools/CompositeObjectPool.h"
#include <map>

namespace interaction { class BaseInteractionInfo; class DamageableInteractionControllerBase; }

namespace actors {

class ActionController;
class ActorController;

using config::InfluenceAffectionType;

// One effect of an influence: how much health it takes each time, or by which factor it changes a property.
struct InfluenceEffect
{
    InfluenceAffectionType Type{};
    float Value = 0;
};

// Something that works on somebody for a while: hunger, poison, a stunning blow. Each object works on one body.
class InfluenceBase
{
public:
    // By its id in the game's data. With an unknown id it does nothing, and ends at once.
    explicit InfluenceBase(int id);
    explicit InfluenceBase(const config::InfluenceModel& model);
    virtual ~InfluenceBase() = default;

    int GetId() const { return _id; }
    std::string Name;                                    // a key of the texts
    std::vector<InfluenceEffect> Effects;
    float AffectTime = 0, LifeTime = 0;                  // seconds: how long it lasts (Far: until it is removed), and how long it has lasted
    float TriggerInterval = 0;                           // seconds between two losses of health; 0: there are none
    bool ReadyToAffect = false;                          // a loss of health is due
    Sprite IconSprite;
    Color BackgroundColor;
    std::string ParticleID;                              // a key of the EffectsPool; "default" or empty: the same as for blows; "none": nothing
    std::string SoundAlias;                              // empty: no sound
    bool DamageArmor = false;
    Ref<Component> Source;                               // who or what has caused it
    // Called for the message of each loss of health, to add more to it.
    Handler<interaction::BaseInteractionInfo&> AdditionalInteractionInfo;

    virtual bool IsTerminated() const { return LifeTime >= AffectTime; }
    virtual void Update(float deltaTime);
    // Makes the next loss of health due at once.
    void Restart();
    virtual void OnAdd() {}
    virtual void OnRemove() {}

private:
    int _id = 0;
    float _triggerTimeCounter = 0;
};

struct IInfluencesContainer
{
    using Predicate = std::function<bool(const InfluenceBase&)>;

    virtual ~IInfluencesContainer() = default;
    virtual int Count() const = 0;
    virtual void AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source) = 0;
    virtual const InfluenceBase& GetInfluenceAt(int index) const = 0;
    virtual Color GetInfluenceColor(int index) const = 0;
    virtual std::vector<std::shared_ptr<InfluenceBase>> GetInfluences(const Predicate& predicate) const = 0;
    virtual void RemoveInfluence(const InfluenceBase& influence) = 0;
    virtual void RemoveInfluences(const Predicate& predicate) = 0;
    virtual void InfluencesUpdate() = 0;
    virtual void Clear() = 0;
};

// All influences on one body. Takes its health, changes its properties, and stuns it. Emptied when the body dies or goes back to its pool.
class InfluencesContainer : public Component, public IInfluencesContainer, public core::IPoolable, public core::IInjectDependenciesOnCompose
{
public:
    // Does nothing when this very object works on the body already, or when the body is dead. Several objects with the same id can work on it at once.
    void AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source) override;
    void RemoveInfluence(const InfluenceBase& influence) override;
    void RemoveInfluences(const Predicate& predicate) override;
    void Clear() override;
    int Count() const override { return int(_influenceList.size()); }
    const InfluenceBase& GetInfluenceAt(int index) const override { return *_influenceList.at(size_t(index)); }
    Color GetInfluenceColor(int index) const override { return GetInfluenceAt(index).BackgroundColor; }
    std::vector<std::shared_ptr<InfluenceBase>> GetInfluences(const Predicate& predicate) const override;
    void InfluencesUpdate() override;

    // What is stunned. Creatures have one from the beginning; people get it together with their looks.
    void SetActionController(Ref<ActionController> value) { _actionController = value; }
    void InjectDependency(Component& dependency) override;
    void OnInjectComplete() override {}
    void DropDependencies() override { _actionController = nullptr; }
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    struct ActiveEffect { InfluenceEffect Effect; std::shared_ptr<InfluenceBase> Influence; };

    void Update() override;
    void Affect(const std::shared_ptr<InfluenceBase>& influence, float power);
    void PostChange(const InfluenceBase& influence, std::string_view name);
    std::string GetSoundEventId() const;

    Ref<ActorController> _actorController;               // the body's actor
    Ref<interaction::DamageableInteractionControllerBase> _damagableIntenteractionControlle;
    Ref<ActionController> _actionController;
    std::vector<std::shared_ptr<InfluenceBase>> _influenceList;
    std::map<InfluenceAffectionType, std::vector<ActiveEffect>> _effectsToInfluence;     // the effects that aren't modifiers of a property: loss of health, and stunning
};

}

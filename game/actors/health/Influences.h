#pragma once
#include "game/config/balance/Influence.h"
#include "game/core/pools/CompositeObjectPool.h"
#include <map>

namespace interaction { class BaseInteractionInfo; class DamageableInteractionControllerBase; }

namespace actors {

class ActionController;
class ActorController;

using config::InfluenceAffectionType;

// One thing that an influence does: how much health each pain costs, or by what it changes a number.
struct InfluenceEffect
{
    InfluenceAffectionType Type{};
    float Value = 0;
};

// Something that works on somebody for a while: hunger, poison, a stunning blow. It is made anew for each one whom it works on.
class InfluenceBase
{
public:
    // As the game's data knows it; an unknown one does nothing, and ends at once.
    explicit InfluenceBase(int id);
    explicit InfluenceBase(const config::InfluenceModel& model);
    virtual ~InfluenceBase() = default;

    int GetId() const { return _id; }
    std::string Name;                                    // a key of the texts
    std::vector<InfluenceEffect> Effects;
    float AffectTime = 0, LifeTime = 0;                  // seconds: in all (Far: until it is lifted), and until now
    float TriggerInterval = 0;                           // seconds between two pains; 0: there are none
    bool ReadyToAffect = false;                          // a pain is due
    Sprite IconSprite;
    Color BackgroundColor;
    std::string ParticleID;                              // of the effects; "default" or empty: as any blow, "none": nothing
    std::string SoundAlias;                              // empty: it is silent
    bool DamageArmor = false;
    Ref<Component> Source;                               // who brought it
    // More that each pain tells.
    Handler<interaction::BaseInteractionInfo&> AdditionalInteractionInfo;

    virtual bool IsTerminated() const { return LifeTime >= AffectTime; }
    virtual void Update(float deltaTime);
    // The next pain is due at once.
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

// All that works on one body, which loses health by it, changes in its numbers, or can't act. The dead and those who lie in a pool have nothing.
class InfluencesContainer : public Component, public IInfluencesContainer, public core::IPoolable, public core::IInjectDependenciesOnCompose
{
public:
    // One that the data knows can work on a body several times at once; one that is there already, or comes to a dead one, changes nothing.
    void AddInfluence(std::shared_ptr<InfluenceBase> influence, Ref<Component> source) override;
    void RemoveInfluence(const InfluenceBase& influence) override;
    void RemoveInfluences(const Predicate& predicate) override;
    void Clear() override;
    int Count() const override { return int(_influenceList.size()); }
    const InfluenceBase& GetInfluenceAt(int index) const override { return *_influenceList.at(size_t(index)); }
    Color GetInfluenceColor(int index) const override { return GetInfluenceAt(index).BackgroundColor; }
    std::vector<std::shared_ptr<InfluenceBase>> GetInfluences(const Predicate& predicate) const override;
    void InfluencesUpdate() override;

    // Who is stunned. Creatures have one of their own, people get it with their look.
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

    Ref<ActorController> _actorController;               // whose body it is
    Ref<interaction::DamageableInteractionControllerBase> _damagableIntenteractionControlle;
    Ref<ActionController> _actionController;
    std::vector<std::shared_ptr<InfluenceBase>> _influenceList;
    std::map<InfluenceAffectionType, std::vector<ActiveEffect>> _effectsToInfluence;     // those that are no mere change of a number
};

}

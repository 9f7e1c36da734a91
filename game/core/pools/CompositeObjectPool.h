#pragma once
#include "game/core/pools/ObjectPoolBase.h"

namespace core {

class CompositeSubPoolObject;

// A component of the main part that works with components of the sub part.
struct IInjectDependenciesOnCompose
{
    virtual ~IInjectDependenciesOnCompose() = default;
    // Once for each component that the sub part hands over.
    virtual void InjectDependency(Component& dependency) = 0;
    virtual void OnInjectComplete() = 0;
    virtual void DropDependencies() = 0;
};

// Takes things of two parts from a pool, such as a body with one of two looks. Each part lies there by itself; they are joined while they are out.
class CompositeObjectPool : public ObjectPoolBase
{
public:
    using ObjectPoolBase::Pop;
    // For a CompositePoolIdentifier it gives the main part, joined and complete when it is switched on.
    Ref<PoolableObject> Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive = true, SceneObject* parent = nullptr) override;
};

// Releasing it gives back both parts.
class CompositeMainPoolObject : public PoolableObject
{
public:
    SceneObject* SubModuleParent() const { return _subModuleParent.Get(); }
    virtual void ConnectSubmodule(CompositeSubPoolObject& subPoolObject);
    virtual void DisconnectSubmodule();

    void Init(const IPoolIdentifier& newId) override;
    void Release() override;

private:
    Ref<SceneObject> _subModuleParent;
    Ref<CompositeSubPoolObject> _subPoolObject;
    std::vector<Ref<IInjectDependenciesOnCompose>> _injectDependenciesCahce;
};

class CompositeSubPoolObject : public PoolableObject
{
public:
    virtual std::vector<Ref<Component>> GetDependencies() const;

private:
    std::vector<Ref<SceneObject>> _dependensies;         // it hands over all their components
};

}

#pragma once
#include "game/core/pools/ObjectPoolBase.h"

namespace core {

class CompositeSubPoolObject;

// A component of the main part that works with components of the second part.
struct IInjectDependenciesOnCompose
{
    virtual ~IInjectDependenciesOnCompose() = default;
    // Called for each component that the second part hands over.
    virtual void InjectDependency(Component& dependency) = 0;
    virtual void OnInjectComplete() = 0;
    virtual void DropDependencies() = 0;
};

// Pool for objects of two parts, such as a body and its man's or woman's looks. Each part has copies of its own; Pop joins two of them.
class CompositeObjectPool : public ObjectPoolBase
{
public:
    using ObjectPoolBase::Pop;
    // For a CompositePoolIdentifier it joins both parts, and returns the main part.
    Ref<PoolableObject> Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive = true, SceneObject* parent = nullptr) override;
};

// The main part. Release gives both parts back.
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
    std::vector<Ref<SceneObject>> _dependensies;         // the objects whose components it hands over
};

}

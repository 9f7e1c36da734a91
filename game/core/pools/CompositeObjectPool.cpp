/*
 * Builds one object out of two pooled parts. Pop splits a composite key, takes both parts from
 * this pool, hangs the second below the first and passes the second's components to receivers in
 * the main part. Release on the main part undoes this.
 */
#include "game/core/pools/CompositeObjectPool.h"

namespace core {

COMPONENT(CompositeObjectPool)
COMPONENT(CompositeMainPoolObject, _subModuleParent)
COMPONENT(CompositeSubPoolObject, _dependensies)

Ref<PoolableObject> CompositeObjectPool::Pop(const IPoolIdentifier& id, Vector3 position, Quaternion rotation, bool setActive, SceneObject* parent)
{
    if (!id.SubId())
        return ObjectPoolBase::Pop(id, position, rotation, setActive, parent);
    // Stays off until it is joined, so that it isn't switched on before its receivers have their
    // dependencies.
    Ref<CompositeMainPoolObject> main = Pop<CompositeMainPoolObject>(id.MainId(), position, rotation, false, parent);
    if (!main)
        return nullptr;
    Ref<CompositeSubPoolObject> sub = Pop<CompositeSubPoolObject>(id.SubId(), main->SubModuleParent());
    if (!sub)
    {
        main->Release();
        return nullptr;
    }
    // Pop has set a pose in the world; this puts the part exactly on its parent.
    sub.Object().SetLocalPose({}, {});
    main->ConnectSubmodule(*sub);
    main.Object().SetActive(setActive);
    return main;
}

std::vector<Ref<Component>> CompositeSubPoolObject::GetDependencies() const
{
    std::vector<Ref<Component>> all;
    for (const Ref<SceneObject>& object : _dependensies)
        if (object)
            all.insert(all.end(), object->Components().begin(), object->Components().end());
    return all;
}

void CompositeMainPoolObject::Init(const IPoolIdentifier& newId)
{
    // Runs when the copy is made, before a second part hangs below it, so only receivers of the
    // main part are listed.
    _injectDependenciesCahce = Object().GetAllInChildren<IInjectDependenciesOnCompose>();
    PoolableObject::Init(newId);
}
void CompositeMainPoolObject::ConnectSubmodule(CompositeSubPoolObject& subPoolObject)
{
    _subPoolObject = subPoolObject;
    for (const Ref<IInjectDependenciesOnCompose>& receiver : _injectDependenciesCahce)
    {
        for (const Ref<Component>& dependency : subPoolObject.GetDependencies())
            receiver->InjectDependency(*dependency);
        receiver->OnInjectComplete();
    }
}
void CompositeMainPoolObject::DisconnectSubmodule()
{
    for (const Ref<IInjectDependenciesOnCompose>& receiver : _injectDependenciesCahce)
        receiver->DropDependencies();
}
void CompositeMainPoolObject::Release()
{
    // The field is cleared first, so that a repeated Release can't give back a part that may
    // already serve another object.
    if (Ref<CompositeSubPoolObject> sub = std::exchange(_subPoolObject, nullptr))
    {
        sub->Release();
        DisconnectSubmodule();
    }
    PoolableObject::Release();
}

}

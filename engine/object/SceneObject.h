#pragma once
#include "engine/base/Vector.h"
#include "engine/object/Component.h"
#include <string>
#include <vector>

namespace engine {

// The parts of the engine that have to know which objects have moved. Each has its own list of them.
enum class MoveWatcher { Physics, Navigation, Picture, Count };
// What an object keeps of its position, rotation and scale when it gets another parent. Nothing: it stands at its parent's origin.
enum class Keep { WorldPose, LocalPose, Nothing };

// An object in a scene. It has a name, a pose (position, rotation and scale), child objects that move with it, and components that make it do something.
//     SceneObject& lamp = Create("Lamp", &room);
//     lamp.SetLocalPosition({0, 2, 0});
//     lamp.Add<Lamp>();
// The world owns all objects. They end with Destroy, or together with their parent.
class SceneObject final : public Mortal
{
public:
    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    // The names of its parents and its own: "Camp/Chest/Lid". Objects without a name are left out.
    std::string Path() const;
    const std::string& Tag() const { return tag; }
    void SetTag(std::string value) { tag = std::move(value); }
    int Layer() const { return layer; }                  // 0…31
    void SetLayer(int value) { layer = value; TellWatchers(); }
    // Sets the layer of this object and of everything below it.
    void SetLayers(int value);
    SceneObject* StandsOn() override { return this; }

    // ---- the tree
    SceneObject* Parent() const { return parent; }
    const std::vector<SceneObject*>& Children() const { return children; }
    // The object at a path below this one, such as "Body/Arm"; ".." is the parent. A null pointer when there is none.
    SceneObject* FindPart(std::string_view path) const;
    bool IsPartOf(const SceneObject& other) const;
    // Without a parent, the object stands in the world by itself. Throws when `to` is below this object or is being destroyed.
    void SetParent(SceneObject* to, Keep keep = Keep::WorldPose);
    int Index() const;                                   // its place among the parent's children
    void SetIndex(int value);
    // The template that it was copied from; a null pointer when there is none.
    const SceneObject* Template() const { return origin; }

    // ---- on and off
    bool IsActive() const { return activeInTree; }       // it and all its parents are switched on
    bool ActiveSelf() const { return activeSelf; }       // its own flag
    void SetActive(bool value);
    // Whether Destroy was called. The object works until the end of the frame, but rays and navigation don't find it any more.
    bool IsLeaving() const { return leaving; }

    // ---- the pose, in the world
    Vector3 Position() const { return WorldMatrix().Position(); }
    void SetPosition(Vector3 value);
    Quaternion Rotation() const;
    void SetRotation(Quaternion value);
    Vector3 Angles() const { return engine::Angles(Rotation()); }
    void SetAngles(Vector3 degrees) { SetRotation(engine::Rotation(degrees)); }
    Vector3 Scale() const;                               // only approximate below a parent that is both rotated and scaled unevenly
    Vector3 Forward() const { return Rotation() * Vector3{0, 0, 1}; }
    Vector3 Up() const { return Rotation() * Vector3{0, 1, 0}; }
    Vector3 Right() const { return Rotation() * Vector3{1, 0, 0}; }
    void SetForward(Vector3 direction) { SetRotation(LookRotation(direction)); }
    void LookAt(Vector3 point) { SetForward(point - Position()); }
    const Matrix& WorldMatrix() const { if (stale) Refresh(); return matrix; }
    Matrix FromWorld() const { return Inverse(WorldMatrix()); }

    // ---- the pose under its parent
    Vector3 LocalPosition() const { return position; }
    void SetLocalPosition(Vector3 value) { position = value; Moved(); }
    Quaternion LocalRotation() const { return rotation; }
    void SetLocalRotation(Quaternion value) { rotation = value; Moved(); }
    Vector3 LocalAngles() const { return engine::Angles(rotation); }
    void SetLocalAngles(Vector3 degrees) { SetLocalRotation(engine::Rotation(degrees)); }
    Vector3 LocalScale() const { return scale; }
    void SetLocalScale(Vector3 value) { scale = value; Moved(); }
    void SetLocalPose(Vector3 toPosition, Quaternion toRotation) { position = toPosition; rotation = toRotation; Moved(); }

    // Whether its pose in the world has changed since the last ClearMoved.
    bool HasMoved() const { return moved; }
    void ClearMoved() { WorldMatrix(); moved = false; }
    // While this is set, the object is added to the watcher's list when it moves or changes its layer. TakeMoved gives that list and empties it.
    void SetWatched(MoveWatcher watcher, bool value);
    static std::vector<Ref<SceneObject>> TakeMoved(MoveWatcher watcher);

    // ---- components, by class or by interface. The searches begin with this object, and go depth-first
    template<class T> T& Add() { return static_cast<T&>(AddComponent(*classOf<T>)); }
    Component& Add(ClassInfo& info) { return AddComponent(info); }
    template<class T> Ref<T> Get() const { return Part<T>(const_cast<SceneObject&>(*this)); }
    template<class T> Ref<T> GetInChildren(bool alsoInactive = false) const;
    template<class T> Ref<T> GetInParents() const;
    template<class T> std::vector<Ref<T>> GetAll() const;
    template<class T> std::vector<Ref<T>> GetAllInChildren(bool alsoInactive = false) const;
    const std::vector<Component*>& Components() const { return components; }

    SceneObject(std::string name, SceneObject* parent);
    ~SceneObject() override;
    static void* operator new(size_t size);
    static void operator delete(void* memory);

private:
    friend class World;
    friend class Component;
    friend class ContentLoader;
    friend void Destroy(SceneObject& object);
    friend SceneObject& Create(std::string name, SceneObject* parent);
    template<class T> friend T* Part(SceneObject&);
    Component& AddComponent(ClassInfo& info);
    void Moved();                                        // marks its pose, and that of everything below it, as changed
    void TellWatchers();
    void Refresh() const;
    void Detach();
    void TellPartsChanged();
    void SwitchTree(bool active);                        // switches the whole tree on or off, and calls Enabled or Disabled

    std::string name, tag;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
    Vector3 position, scale{1, 1, 1};
    Quaternion rotation;
    mutable Matrix matrix;
    const SceneObject* origin = nullptr;
    int layer = 0, part = -1;
    uint8_t watched = 0, listed = 0;                     // one bit for each MoveWatcher
    bool activeSelf = true, activeInTree = true, moved = true, dying = false, leaving = false, isTemplate = false, tellsParts = false;
    mutable bool stale = true;                           // `matrix` is out of date; then that of everything below is, too, and all watchers know it
};
inline float Distance(const SceneObject& a, const SceneObject& b) { return Distance(a.Position(), b.Position()); }

// Makes an object without components.
SceneObject& Create(std::string name, SceneObject* parent = nullptr);
// Destroys an object with everything below it, or a component, at the end of the frame. Until then it works as before.
void Destroy(SceneObject& object);
void Destroy(Component& component);
// Destroys an object at once. Its memory stays until the end of the frame, so that a method of it that is running can finish.
void DestroyNow(SceneObject& object);

SceneObject& CopyTree(SceneObject& original, SceneObject* parent, const Vector3* position, const Quaternion* rotation);

// A table that replaces dynamic_cast from Component to T, also when T is an interface: which classes are a T, and at which offset. Made when T is first asked for.
template<class T> struct Casts
{
    static constexpr int No = INT32_MIN;
    std::vector<int> offset;
    std::vector<ClassInfo*> classes;
    static const Casts& Table()
    {
        static const Casts casts = [] {
            Casts c;
            for (ClassInfo* info : Classes())
            {
                T* t = info->sample && !info->isAsset ? dynamic_cast<T*>(info->sample) : nullptr;
                c.offset.push_back(t ? int(reinterpret_cast<char*>(t) - reinterpret_cast<char*>(info->sample)) : No);
                if (t) c.classes.push_back(info);
            }
            return c;
        }();
        return casts;
    }
};
template<class T> T* As(Component& c)
{
    int offset = Casts<T>::Table().offset[c.info->index];
    return offset == Casts<T>::No ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(static_cast<Mortal*>(&c)) + offset);
}
template<class T> T* Part(SceneObject& object)
{
    if constexpr (std::is_same_v<T, SceneObject>) return &object;
    else
    {
        for (Component* c : object.components)
            if (T* t = As<T>(*c)) return t;
        return nullptr;
    }
}
template<class T> Ref<T> SceneObject::GetInChildren(bool alsoInactive) const
{
    if (!alsoInactive && !activeInTree && !isTemplate) return nullptr;
    if (Ref<T> t = Get<T>()) return t;
    for (SceneObject* child : children)
        if (Ref<T> t = child->GetInChildren<T>(alsoInactive)) return t;
    return nullptr;
}
template<class T> Ref<T> SceneObject::GetInParents() const
{
    for (const SceneObject* o = this; o; o = o->parent)
        if (Ref<T> t = o->Get<T>()) return t;
    return nullptr;
}
template<class T> std::vector<Ref<T>> SceneObject::GetAll() const
{
    std::vector<Ref<T>> found;
    for (Component* c : components)
        if (T* t = As<T>(*c)) found.push_back(t);
    return found;
}
template<class T> std::vector<Ref<T>> SceneObject::GetAllInChildren(bool alsoInactive) const
{
    if (!alsoInactive && !activeInTree && !isTemplate) return {};
    std::vector<Ref<T>> found;
    if constexpr (std::is_same_v<T, SceneObject>) found.push_back(const_cast<SceneObject*>(this));
    else found = GetAll<T>();
    for (SceneObject* child : children)
    {
        std::vector<Ref<T>> below = child->GetAllInChildren<T>(alsoInactive);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

// Finds all components that are a T on active objects, class by class in the order in which they were made. To search in every frame, keep the list: its memory is
// used again.
template<class T> void FindAll(std::vector<Ref<T>>& found)
{
    found.clear();
    for (ClassInfo* info : Casts<T>::Table().classes)
        for (Component* c : info->all.items)
            if (c && c->Object().IsActive()) found.push_back(As<T>(*c));
}
template<class T> std::vector<Ref<T>> FindAll()
{
    std::vector<Ref<T>> found;
    FindAll(found);
    return found;
}
template<class T> Ref<T> Find()
{
    for (ClassInfo* info : Casts<T>::Table().classes)
        for (Component* c : info->all.items)
            if (c && c->Object().IsActive()) return As<T>(*c);
    return nullptr;
}

// Copies the object that the original is or belongs to, with everything below it, and returns the copy of `original`. All its components have been created and
// enabled when this returns. References between objects of the original lead to the same objects of the copy.
template<class T> Ref<T> Copy(const Ref<T>& original, SceneObject* parent = nullptr) { return Part<T>(CopyTree(original.Object(), parent, nullptr, nullptr)); }
// The same, at a position in the world.
template<class T> Ref<T> Copy(const Ref<T>& original, SceneObject* parent, Vector3 position) { return Part<T>(CopyTree(original.Object(), parent, &position, nullptr)); }
template<class T> Ref<T> Copy(const Ref<T>& original, SceneObject* parent, Vector3 position, Quaternion rotation)
{
    return Part<T>(CopyTree(original.Object(), parent, &position, &rotation));
}

// Calls `each` for every component that a field of the view refers to and that is an I, in the order of the fields.
template<class I, class F> void ForParts(Component& view, F each)
{
    struct Context { F& each; } context{each};
    for (const Field& field : view.info->withRefs)
        field.kind->refs(reinterpret_cast<char*>(static_cast<Mortal*>(&view)) + field.offset, [](RefBase& ref, void* c) {
            if (auto* component = dynamic_cast<Component*>(ref.life.Who()))
                if (I* part = As<I>(*component)) static_cast<Context*>(c)->each(*part);
        }, &context);
}
template<class T> bool BindField(T& field, SceneObject& part)
{
    if constexpr (isRef<T>) field = Part<typename T::Target>(part);
    else
    {
        field.clear();
        for (SceneObject* child : part.Children())
            if (auto* found = Part<typename T::value_type::Target>(*child)) field.push_back(found);
    }
    if constexpr (isRef<T>) return bool(field);
    else return !field.empty();
}

}

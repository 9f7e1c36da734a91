#pragma once
#include "engine/base/Value.h"
#include "game/Game.h"

namespace core {

// The key of a template in its pool, and of all its copies. Keys never change, and are cheap to copy and compare.
// A key can also carry values for those who handle the copy. They don't count when keys are compared.
class IPoolIdentifier
{
public:
    // No key.
    IPoolIdentifier() = default;
    explicit operator bool() const { return name; }
    bool operator==(const IPoolIdentifier& other) const { return name == other.name; }
    size_t GetHashCode() const { return std::hash<const void*>()(name); }
    // The name in lower case, or the number; saves store it.
    const std::string& ToString() const;

    // The values that it carries; empty when there are none.
    const Value::List* Data() const { return data.get(); }
    // The two keys that a composite key was made of; no keys for a simple one.
    IPoolIdentifier MainId() const;
    IPoolIdentifier SubId() const;

protected:
    struct Name;                                         // shared by all equal keys, and never deleted
    explicit IPoolIdentifier(const Name* name) : name(name) {}
    static const Name* Find(std::string_view id);
    static const Name* Find(int id);
    static const Name* Find(const Name* main, const Name* sub);

    const Name* name = nullptr;
    std::shared_ptr<const Value::List> data;
};

// The usual key: a name, in which upper and lower case don't matter.
struct StringPoolIdentifier : IPoolIdentifier
{
    explicit StringPoolIdentifier(std::string_view id) : IPoolIdentifier(Find(id)) {}
};
struct IntPoolIdentifier : IPoolIdentifier
{
    explicit IntPoolIdentifier(int id) : IPoolIdentifier(Find(id)) {}
};
// The same key as another one, with values for the copy that is asked for.
struct PoolIdentifierWithParams : IPoolIdentifier
{
    PoolIdentifierWithParams(const IPoolIdentifier& poolIdentifier, Value::List params) : IPoolIdentifier(poolIdentifier)
    {
        data = std::make_shared<const Value::List>(std::move(params));
    }
};
// The key of an object of two parts. It carries the values of its main part's key.
struct CompositePoolIdentifier : IPoolIdentifier
{
    CompositePoolIdentifier(const IPoolIdentifier& mainId, const IPoolIdentifier& subId);
};

}

template<> struct std::hash<core::IPoolIdentifier>
{
    size_t operator()(const core::IPoolIdentifier& id) const { return id.GetHashCode(); }
};

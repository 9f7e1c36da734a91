#pragma once
#include "engine/base/Value.h"
#include "game/Game.h"

namespace core {

// Names a template in its pool, and so all copies of it. Keys never change: copy, compare and keep them freely.
// A key may carry values for whoever hears of the copy; they don't count when keys are compared.
class IPoolIdentifier
{
public:
    // No key.
    IPoolIdentifier() = default;
    explicit operator bool() const { return name; }
    bool operator==(const IPoolIdentifier& other) const { return name == other.name; }
    size_t GetHashCode() const { return std::hash<const void*>()(name); }
    // What saves remember: the text in lower case, or the number.
    const std::string& ToString() const;

    // The values that it carries; empty when there are none.
    const Value::List* Data() const { return data.get(); }
    // The keys that it was made of; none for a simple one.
    IPoolIdentifier MainId() const;
    IPoolIdentifier SubId() const;

protected:
    struct Name;                                         // there is one for all equal keys, and it stays
    explicit IPoolIdentifier(const Name* name) : name(name) {}
    static const Name* Find(std::string_view id);
    static const Name* Find(int id);
    static const Name* Find(const Name* main, const Name* sub);

    const Name* name = nullptr;
    std::shared_ptr<const Value::List> data;
};

// The usual key: a name in any case.
struct StringPoolIdentifier : IPoolIdentifier
{
    explicit StringPoolIdentifier(std::string_view id) : IPoolIdentifier(Find(id)) {}
};
struct IntPoolIdentifier : IPoolIdentifier
{
    explicit IntPoolIdentifier(int id) : IPoolIdentifier(Find(id)) {}
};
// Another key, with values for the copy that is asked for.
struct PoolIdentifierWithParams : IPoolIdentifier
{
    PoolIdentifierWithParams(const IPoolIdentifier& poolIdentifier, Value::List params) : IPoolIdentifier(poolIdentifier)
    {
        data = std::make_shared<const Value::List>(std::move(params));
    }
};
// A thing of two parts. It carries what the key of its main part carries.
struct CompositePoolIdentifier : IPoolIdentifier
{
    CompositePoolIdentifier(const IPoolIdentifier& mainId, const IPoolIdentifier& subId);
};

}

template<> struct std::hash<core::IPoolIdentifier>
{
    size_t operator()(const core::IPoolIdentifier& id) const { return id.GetHashCode(); }
};

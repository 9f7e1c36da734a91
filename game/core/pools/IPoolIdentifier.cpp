/*
 * Turns names, numbers and pairs of keys into shared Name records, one for each distinct value.
 * Equal keys therefore hold the same address, and comparing them is comparing pointers. Names and
 * numbers have separate tables, so the name "7" and the number 7 are different keys.
 */
#include "game/core/pools/IPoolIdentifier.h"
#include "engine/base/Text.h"

namespace core {

struct IPoolIdentifier::Name
{
    std::string text;
    const Name *main = nullptr, *sub = nullptr;
};

const std::string& IPoolIdentifier::ToString() const
{
    static const std::string none;
    return name ? name->text : none;
}
IPoolIdentifier IPoolIdentifier::MainId() const
{
    IPoolIdentifier main(name ? name->main : nullptr);
    main.data = data;
    return main;
}
IPoolIdentifier IPoolIdentifier::SubId() const { return IPoolIdentifier(name ? name->sub : nullptr); }

const IPoolIdentifier::Name* IPoolIdentifier::Find(std::string_view id)
{
    // A std::map never moves its nodes, so addresses handed out earlier stay valid while names are
    // added.
    static auto& names = *new std::map<std::string, Name>;
    std::string text = ToLower(id);
    auto [found, isNew] = names.try_emplace(text);
    if (isNew)
        found->second.text = std::move(text);
    return &found->second;
}
const IPoolIdentifier::Name* IPoolIdentifier::Find(int id)
{
    static auto& names = *new std::map<int, Name>;
    auto [found, isNew] = names.try_emplace(id);
    if (isNew)
        found->second.text = ToText(id);
    return &found->second;
}
const IPoolIdentifier::Name* IPoolIdentifier::Find(const Name* main, const Name* sub)
{
    // The order counts: main A with sub B is another key than main B with sub A.
    static auto& names = *new std::map<std::pair<const Name*, const Name*>, Name>;
    auto [found, isNew] = names.try_emplace({main, sub});
    std::hash<std::string> hash;
    if (isNew)
        found->second = {ToText(hash(main->text) ^ hash(sub->text)), main, sub};
    return &found->second;
}

CompositePoolIdentifier::CompositePoolIdentifier(const IPoolIdentifier& mainId, const IPoolIdentifier& subId) : IPoolIdentifier(mainId)
{
    // The base constructor has copied the main key with its values; only the name is replaced.
    // Values of the second key are dropped.
    name = Find(name, static_cast<const CompositePoolIdentifier&>(subId).name);
}

}

#pragma once
#include <initializer_list>
#include <list>
#include <stdexcept>
#include <tuple>
#include <unordered_map>
#include <utility>

namespace engine {

// A map with the interface of std::unordered_map that keeps its entries in the order in which their keys were added. References and iterators stay valid until
// their own entry is removed.
template<class Key, class Value> class OrderedMap
{
    using Items = std::list<std::pair<const Key, Value>>;

public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<const Key, Value>;
    using iterator = typename Items::iterator;
    using const_iterator = typename Items::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> from) { for (const value_type& item : from) (*this)[item.first] = item.second; }
    OrderedMap(const OrderedMap& other) : items(other.items) { for (auto at = begin(); at != end(); ++at) places.emplace(at->first, at); }
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept { swap(other); return *this; }
    void swap(OrderedMap& other) noexcept { items.swap(other.items); places.swap(other.places); }

    iterator begin() { return items.begin(); }
    iterator end() { return items.end(); }
    const_iterator begin() const { return items.begin(); }
    const_iterator end() const { return items.end(); }
    size_t size() const { return items.size(); }
    bool empty() const { return items.empty(); }
    bool operator==(const OrderedMap& other) const { return items == other.items; }

    iterator find(const Key& key) { auto place = places.find(key); return place == places.end() ? end() : place->second; }
    const_iterator find(const Key& key) const { return const_cast<OrderedMap*>(this)->find(key); }
    bool contains(const Key& key) const { return places.contains(key); }
    // Throws std::out_of_range when the key isn't there.
    Value& at(const Key& key)
    {
        auto found = find(key);
        if (found == end()) throw std::out_of_range("the map has no such key");
        return found->second;
    }
    const Value& at(const Key& key) const { return const_cast<OrderedMap*>(this)->at(key); }
    // The value of the key. A new key is added at the end, with a default value.
    Value& operator[](const Key& key)
    {
        auto [place, isNew] = places.try_emplace(key);
        if (isNew) place->second = items.emplace(items.end(), std::piecewise_construct, std::forward_as_tuple(key), std::tuple());
        return place->second->second;
    }
    // How many were removed: 0 or 1.
    size_t erase(const Key& key)
    {
        auto found = find(key);
        if (found == end()) return 0;
        erase(found);
        return 1;
    }
    iterator erase(iterator at)
    {
        places.erase(at->first);
        return items.erase(at);
    }
    void clear() { places.clear(); items.clear(); }

private:
    Items items;
    std::unordered_map<Key, iterator> places;
};

}

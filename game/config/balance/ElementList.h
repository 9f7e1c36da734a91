#pragma once
#include "game/config/balance/Element.h"
#include <memory>
#include <vector>

namespace config {

// Common parts of the lists of elements.
class AnyElementList
{
public:
    size_t size() const { return elements.size(); }
    bool empty() const { return elements.empty(); }
    void clear() { elements.clear(); }
    const BaseElementModel& At(size_t index) const { return *elements[index]; }
    // Adds an element of the list's type.
    void Add(std::unique_ptr<BaseElementModel> element) { elements.push_back(std::move(element)); }
    void RemoveIf(const std::function<bool(const BaseElementModel&)>& isUnwanted)
    {
        std::erase_if(elements, [&](const auto& element) { return isUnwanted(*element); });
    }

protected:
    std::vector<std::unique_ptr<BaseElementModel>> elements;
};

// Elements of one kind in the order of the document. Each keeps its place in memory for as long as it is in the list:
//     for (const WeaponModel& weapon : data.Weapons) …
template<class T> class ElementList : public AnyElementList
{
public:
    using value_type = T;
    template<class Element, class At> struct Iterator
    {
        At at;
        Element& operator*() const { return static_cast<Element&>(**at); }
        Iterator& operator++() { ++at; return *this; }
        bool operator==(const Iterator&) const = default;
    };
    auto begin() { return Iterator<T, decltype(elements.begin())>{elements.begin()}; }
    auto end() { return Iterator<T, decltype(elements.end())>{elements.end()}; }
    auto begin() const { return Iterator<const T, decltype(elements.begin())>{elements.begin()}; }
    auto end() const { return Iterator<const T, decltype(elements.end())>{elements.end()}; }
    T& operator[](size_t index) { return static_cast<T&>(*elements[index]); }
    const T& operator[](size_t index) const { return static_cast<const T&>(*elements[index]); }

    // Adds a new element at the end.
    T& Add()
    {
        AnyElementList::Add(std::make_unique<T>());
        return (*this)[size() - 1];
    }
    using AnyElementList::Add;
};

}

#pragma once
#include "game/interaction/ModelElements.h"

namespace interaction {

// The model of one thing that can be acted on: its name, and its elements.
//     if (auto* health = model->GetElement<IDamageableInteractionModelElement>()) …
class InteractionModelContainerBase : public Mortal
{
public:
    // Raised with this model and the element that has changed.
    Event<InteractionModelContainerBase&, IInteractionModelElement&> OnElementChangedEvent;

    const std::string& NameLocalizationKey() const { return nameLocalizationKey; }
    void UpdateLocalizationKey(std::string key) { nameLocalizationKey = std::move(key); }
    int Count() const { return int(_elements.size()); }

    // Throws std::invalid_argument when there is a T already.
    template<class T> T& AddElement(std::shared_ptr<T> element)
    {
        if (GetElement<T>())
            throw std::invalid_argument("List of sections already has element on same type (" + std::string(TypeName<T>()) + ").");
        Add(element);
        return *element;
    }
    template<class T> void RemoveElements()
    {
        for (size_t i = _elements.size(); i-- > 0;)
            if (dynamic_cast<T*>(_elements[i].get()))
                Remove(i);
    }
    // The first element that is a T, by class or by interface; empty when there is none.
    template<class T> T* GetElement() const
    {
        for (const Known& known : _cache)
            if (known.type == &typeid(T))
                return static_cast<T*>(known.element);
        T* found = nullptr;
        for (size_t i = 0; i < _elements.size() && !found; i++)
            found = dynamic_cast<T*>(_elements[i].get());
        _cache.push_back({&typeid(T), found});
        return found;
    }
    template<class T> std::vector<T*> GetElements() const
    {
        std::vector<T*> found;
        for (const std::shared_ptr<IInteractionModelElement>& element : _elements)
            if (T* t = dynamic_cast<T*>(element.get()))
                found.push_back(t);
        return found;
    }
    // False when there is none; then `element` is empty.
    template<class T> bool TryGetElement(T*& element) const { return (element = GetElement<T>()); }
    // True when there is one of each. After the first that is missing, all others are empty, too.
    template<class T, class... More> bool TryGetElements(T*& element, More*&... more) const
    {
        ((more = nullptr), ...);
        return TryGetElement(element) && (TryGetElement(more) && ...);
    }
    // Calls the action with one element of each type, if the model has them all.
    //     model->Do<IActorInteractionModelElement, IContainerInteractionModelElement>([](auto& actor, auto& container) { … });
    template<class... T, class F> void Do(F action) const
    {
        if ((GetElement<T>() && ...))
            action(*GetElement<T>()...);
    }

private:
    struct Known { const std::type_info* type; void* element; };
    void Add(std::shared_ptr<IInteractionModelElement> element);
    void Remove(size_t index);
    void Forward(IInteractionModelElement& element) { OnElementChangedEvent.Raise(*this, element); }

    std::string nameLocalizationKey;
    std::vector<std::shared_ptr<IInteractionModelElement>> _elements;
    mutable std::vector<Known> _cache;                   // also types that it doesn't have
};

}

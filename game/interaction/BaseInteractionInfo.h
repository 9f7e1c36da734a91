#pragma once
#include "game/interaction/InfoElements.h"
#include <any>

namespace actors { struct ITarget; }

namespace interaction {

// A message to one target about what is done to it: a blow, a stroke of work, a healing. Its elements say how strong that is, who does it, and so on. Handlers read
// and replace them, so that in the end the message says what has really happened. Messages only live while they are handled.
//     BaseInteractionInfo info(this, Object().Name(), target);
//     info.AddElement(DamagePowerInfoElement{7});
class BaseInteractionInfo
{
public:
    Ref<Component> Source;                               // who did it; may be none
    std::string SourceName;                              // for analytics; may be empty
    Ref<actors::ITarget> Target;                         // what was aimed at; may be none

    BaseInteractionInfo(Ref<Component> source, std::string sourceName, Ref<actors::ITarget> target)
        : Source(source), SourceName(std::move(sourceName)), Target(target) {}

    // Replaces the former element of that type.
    template<IInteractionInfoElement T> void AddElement(T element)
    {
        if (T* former = Find<T>())
            *former = std::move(element);
        else
            _elements.push_back(std::move(element));
    }
    template<IInteractionInfoElement T> bool HasElement() const { return Find<T>(); }
    // Throws std::out_of_range when there is none.
    template<IInteractionInfoElement T> T GetElement() const
    {
        const T* found = Find<T>();
        return found ? *found : throw std::out_of_range("the message has no " + std::string(TypeName<T>()));
    }
    // False when there is none; then `element` is a default one.
    template<IInteractionInfoElement T> bool TryGetElement(T& element) const
    {
        const T* found = Find<T>();
        element = found ? *found : T{};
        return found;
    }

private:
    template<class T> const T* Find() const
    {
        for (const std::any& element : _elements)
            if (const T* found = std::any_cast<T>(&element))
                return found;
        return nullptr;
    }
    template<class T> T* Find() { return const_cast<T*>(std::as_const(*this).template Find<T>()); }

    std::vector<std::any> _elements;
};

}

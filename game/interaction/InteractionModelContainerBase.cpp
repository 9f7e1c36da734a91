/*
 * Changes a model's list of elements and keeps the forwarding of their events in step with it.
 */
#include "game/interaction/InteractionModelContainerBase.h"

namespace interaction {

void InteractionModelContainerBase::Add(std::shared_ptr<IInteractionModelElement> element)
{
    // The cache also remembers types that weren't found, so an addition has to empty it, too.
    _cache.clear();
    if (auto* changeable = dynamic_cast<IChangeableInteractionModelElement*>(element.get()))
        changeable->OnElementChangedEvent.Add(this, &InteractionModelContainerBase::Forward);
    _elements.push_back(std::move(element));
}
void InteractionModelContainerBase::Remove(size_t index)
{
    _cache.clear();
    // Must come before the erasing, which may destroy the element.
    if (auto* changeable = dynamic_cast<IChangeableInteractionModelElement*>(_elements[index].get()))
        changeable->OnElementChangedEvent.Remove(this, &InteractionModelContainerBase::Forward);
    _elements.erase(_elements.begin() + ptrdiff_t(index));
}

}

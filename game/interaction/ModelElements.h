#pragma once
#include "game/Game.h"

// What a thing of the world can be, facet by facet. A thing has one element of each kind at most.
namespace interaction {

struct IInteractionModelElement { virtual ~IInteractionModelElement() = default; };

// It tells when it changes: then the save remembers it anew.
struct IChangeableInteractionModelElement : virtual IInteractionModelElement
{
    Event<IInteractionModelElement&> OnElementChangedEvent;
};
// It can be damaged, and dies of it.
struct IDamageableInteractionModelElement : virtual IInteractionModelElement
{
    virtual bool IsDead() const = 0;
    Event<> OnDeadEvent;
};

// The row that the thing is saved in.
struct DataRowIdInteractionModelElement : IInteractionModelElement
{
    explicit DataRowIdInteractionModelElement(int64_t rowId) : RowId(rowId) {}
    const int64_t RowId;
};

}

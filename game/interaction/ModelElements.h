#pragma once
#include "engine/base/Guid.h"
#include "game/Game.h"

namespace building { class BrickBase; }
namespace player { class ActorModelBase; class ContainerModel; class HealthAttributive; struct IActorAttributesProvider; struct IActorPropertiesProvider; }

// The elements of a thing's model (InteractionModelContainerBase.h), one for each of its sides: its health, what lies in it, who it is. A model has one of each kind at most.
namespace interaction {

struct IInteractionModelElement { virtual ~IInteractionModelElement() = default; };

// When it changes, the thing is saved again.
struct IChangeableInteractionModelElement : virtual IInteractionModelElement
{
    Event<IInteractionModelElement&> OnElementChangedEvent;
};
// The thing has health, and dies without.
struct IDamageableInteractionModelElement : virtual IInteractionModelElement
{
    Event<int, int, int, float> OnHealthValueChangedEvent;   // the value before, the value, its maximum, and its share of that
    Event<> OnDeadEvent;
    virtual player::HealthAttributive& Health() const = 0;
    virtual bool IsDead() const = 0;
};
struct IActorInteractionModelElement : virtual IInteractionModelElement
{
    virtual player::ActorModelBase& ActorModel() const = 0;
};
struct IActorPropertiesProviderInteractionModelElement : virtual IInteractionModelElement
{
    virtual player::IActorPropertiesProvider& PropertiesProvider() const = 0;
};
struct IActorAttributesProviderInteractionModelElement : virtual IInteractionModelElement
{
    virtual player::IActorAttributesProvider& AttributesProvider() const = 0;
};
// The thing was built at home.
struct IConstructionInteractionModelElement : virtual IInteractionModelElement
{
    virtual const Ref<building::BrickBase>& Brick() const = 0;
    virtual void UpdateUuid(const Guid& uuid) = 0;
};
// Something can lie in the thing.
struct IContainerInteractionModelElement : virtual IInteractionModelElement
{
    virtual Ref<player::ContainerModel> Container() const = 0;
    virtual bool HideIfEmpty() const = 0;
};
struct IUuidProviderInteractionModelElement : virtual IInteractionModelElement
{
    virtual const Guid& UUID() const = 0;
};

// The row in which the thing is saved.
struct DataRowIdInteractionModelElement : IInteractionModelElement
{
    explicit DataRowIdInteractionModelElement(int64_t rowId) : RowId(rowId) {}
    const int64_t RowId;
};

}

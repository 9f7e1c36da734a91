/*
 * Keeps the place a mover should stand, flags each change of it, and leaves reach and removal to
 * the target.
 */
#include "game/actors/targets/InteractionSocket.h"
#include "game/actors/targets/ITarget.h"

namespace actors {

void InteractionSocket::SetPosition(Vector3 value)
{
    position = value;
    IsChanged = true;
}
bool InteractionSocket::IsInInteractionDistance() const { return Target->IsInInteractionDistance(position, ActionDistance); }
void InteractionSocket::OnSocketFinalize()
{
    if (Target)
        Target->RemoveInteractionSocket(*this);
}

}

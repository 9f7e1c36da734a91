/*
 * Signs the player in when there is internet, else reports failure at once, and passes the
 * platform's answers to the waiting handlers.
 */
#include "game/run/SaveProviders.h"
#include "engine/outside/Outside.h"
#include "game/core/connection/ConnectionManager.h"

namespace run {

void ICloudSaveProvider::Initialize(Handler<bool> onInitialize)
{
    core::ConnectionManager::HasInternet() ? Outside().signIn->SignIn(onInitialize) : onInitialize(false);
}
// The handler is emptied before the call, so a new read begun inside it keeps its own handler.
void ICloudSaveProvider::OnReadComplete(const std::string& data, bool) { std::exchange(onRead, nullptr)(GameSaveInfo::FromString(data)); }
void ICloudSaveProvider::OnWriteComplete(bool) { std::exchange(onWrite, nullptr)({}); }

}

/*
 * Remembers whether the cloud is available, and passes data on to crash reports only if it is.
 */
#include "game/services/analytics/CloudAppManager.h"
#include "engine/outside/Outside.h"

namespace services {

void CloudAppManager::Initialize(Handler<> onInitialize)
{
    isInitialize = false;
    Outside().cloud->Start({this, [this, onInitialize](bool isAvailable) {
        isInitialize = isAvailable;
        if (isAvailable)
            Outside().crashReports->SetEnabled(true);
        // Called in either case, since the game's start must go on without the cloud too.
        onInitialize();
    }});
}
void CloudAppManager::SendCrashKey(const std::string& key, const std::string& value)
{
    if (isInitialize)
        Outside().crashReports->SetKey(key, value);
}
void CloudAppManager::SetUserId(const std::string& value)
{
    if (isInitialize)
        Outside().crashReports->SetUser(value);
}

}

#pragma once
#include "engine/outside/Advertising.h"
#include "engine/outside/Analytics.h"
#include "engine/outside/Cloud.h"
#include "engine/outside/ConsentForms.h"
#include "engine/outside/DevicePreferences.h"
#include "engine/outside/Notifications.h"
#include "engine/outside/Purchases.h"

namespace engine {

struct DeviceFacts
{
    std::string system;             // "Linux 6.1", "Android OS 13 / API-33"
    std::string model;
    std::string graphics;           // name of the graphics processor
    std::string graphicsVersion;    // "OpenGL ES 3.2"
    int shaderLevel = 0;            // 35: OpenGL ES 3.0, 50: 3.2
    int memory = 0;                 // megabytes
};

// The services of other companies and of the device that the game uses. All call back later, on the main thread. On a desktop they are
// stand-ins (StandIns.h); on a phone, the program has to set the real ones here at its start.
struct OutsideServices
{
    ICloud* cloud;
    ICloudAnalytics* analytics;
    IProfileAnalytics* profiles;
    ICrashReports* crashReports;
    IAttribution* attribution;
    IAdvertising* advertising;
    IConsentForms* consentForms;
    IPurchases* purchases;
    INotifications* notifications;
    IGameSignIn* signIn;
    IDevicePreferences* preferences;
    DeviceFacts device;
};
OutsideServices& Outside();

}

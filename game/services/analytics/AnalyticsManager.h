#pragma once
#include "game/core/IAnalyticsProvider.h"
#include "game/core/IAwaited.h"
#include "game/core/IInitializable.h"

namespace ui { class IWindowController; }

namespace services {

class AnalyticsController;
class AnalyticsFPSCounter;
class CloudAppManager;

// Sends events and values of the player's profile to analytics, from the beginning of its start on. The start ends when the device's id is known, or
// when there is none.
class AnalyticsManager : public Component, public core::IInitializable, public core::IAwaited, public core::IAnalyticsProvider
{
public:
    Ref<AnalyticsFPSCounter> FPSCounter;

    AnalyticsManager();
    ~AnalyticsManager() override;
    void Initialize(Handler<> onInitialize) override;
    void StopWaiting() override { OnDeviceIdComplete(""); }
    // The id that the profile service has for this device; may be empty.
    const std::string& ProfileDeviceId() const { return profileDeviceId; }

    // Before the start nothing is sent.
    void SendEvent(std::string_view name) override;
    void SendEvent(std::string_view name, const core::ParameterMap& parameters) override;
    void SendProfile(std::string_view key, const core::ProfileValue& value, core::ProfileAttributeType attributeType) override;
    void SetEnabled(bool enabled) override;

private:
    void Created() override;
    void OnDeviceIdComplete(const std::string& id);
    // Reports that the former window closes, and then that the new one opens.
    void OnWindowOpen(Ref<ui::IWindowController> previous, Ref<ui::IWindowController> actual, bool isPopup, bool isOpen);
    void OnFetchRemoteConfig();
    void CountPlayTime();
    void FPSCounter_AvgFPSEvent(int value, float updateTime);

    std::string profileDeviceId;
    std::unique_ptr<AnalyticsController> controller;
    Ref<CloudAppManager> cloudAppManager;
    Handler<> onInitialize;
};

}

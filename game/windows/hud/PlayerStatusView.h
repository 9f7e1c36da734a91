#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"

namespace core { enum class ConnectionStatus; }

namespace windows {

// The health of the player or of his target. For the player also hunger, thirst, energy and the connection.
class PlayerStatusView : public View, public ui::IUnsubscribe
{
public:
    void SetPlayerName(const std::string& name) { labelPlayerName->SetText(name); }
    void SetCurrentHeals(int currentHeals) { labelPlayerHealsCount->SetText(ToText(currentHeals)); }
    // `currentHeals` is a share of the maximum.
    void SetCurrentHeals(float currentHeals, Color fillColor);
    // Hunger and thirst in percent. The energy is ignored, since UIOutputValues provides its text.
    void SetStatus(int eat, int water, int energy);
    void SetConnectionStatus(core::ConnectionStatus status);
    void Subscribe(Handler<> onPlayerNameClick) { btnPlayerName->Subscribe(onPlayerNameClick); }
    void UnsubscribeAll() override;

private:
    Ref<Label> labelPlayerName, labelPlayerHealsCount;
    Ref<Bar> sliderPlayerHeals;
    Ref<Label> labelEatCount, labelWaterCount, labelEnergyCount;     // only used for the player, as is all that follows
    Ref<ui::SimpleButton> btnPlayerName;
    Ref<Image> imageConnectionStatus;
};

// The player's level, and his progress towards the next one.
class PlayerLevelView : public View
{
public:
    void SetCurrentLevel(const std::string& text);
    void SetTargetLevelExpText(float ratio);

private:
    void ShowBar();
    Ref<Label> labelCurrentLevel, labelExpTargetCount;
    Ref<Bar> sliderCurrentExpProgress;
};

}

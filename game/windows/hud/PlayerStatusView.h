#pragma once
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/SimpleButton.h"

namespace core { enum class ConnectionStatus; }

namespace windows {

// How somebody is: the player, or the foe that he has chosen, who has no needs.
class PlayerStatusView : public View, public ui::IUnsubscribe
{
public:
    void SetPlayerName(const std::string& name) { labelPlayerName->SetText(name); }
    void SetCurrentHeals(int currentHeals) { labelPlayerHealsCount->SetText(ToText(currentHeals)); }
    // As a share of the whole.
    void SetCurrentHeals(float currentHeals, Color fillColor);
    // Food and water; energy shows itself.
    void SetStatus(int eat, int water, int energy);
    void SetConnectionStatus(core::ConnectionStatus status);
    void Subscribe(Handler<> onPlayerNameClick) { btnPlayerName->Subscribe(onPlayerNameClick); }
    void UnsubscribeAll() override;

private:
    Ref<Label> labelPlayerName, labelPlayerHealsCount;
    Ref<Bar> sliderPlayerHeals;
    Ref<Label> labelEatCount, labelWaterCount, labelEnergyCount;     // these and what follows: only of the player
    Ref<ui::SimpleButton> btnPlayerName;
    Ref<Image> imageConnectionStatus;
};

// The level, and how far it is to the next.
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

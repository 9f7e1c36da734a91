/*
 * Shows the player's attributes in a panel that makes all its rows again whenever a cell calls the
 * handler given to it by Subscribe.
 */
#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// The player's health, hunger, thirst, energy, experience and level.
class PlayerPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Player; }
    Configs GenerateConfig() override;

private:
    static constexpr float PLAYER_MAX_HUNGER = 1, PLAYER_MAX_THIRST = 1;
    static constexpr int FLOAT_COEF = 100;
};

class PlayerPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Player; }
    void Subscribe() override { SubscribeCells({this, &PlayerPanelView::OnSet}); }

private:
    // The rebuild reads every attribute again, so a row whose value or maximum was changed through
    // another row is also up to date.
    void OnSet(BaseDebug&) { Refresh(); }
};

}

#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// Switches parts of the place off, to see what each costs, and which one looks wrong. Nothing of it is kept.
class RenderDebugPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::RenderDebug; }
    // What isn't there now has no row.
    Configs GenerateConfig() override;

private:
    void AddDepth(Configs& to);
    // Whether it is there.
    template<class T> static void AddObject(Configs& to, std::string name, const Ref<T>& part)
    {
        if (part)
            Add(to, CheckboxDebugConfig(std::move(name), part.Object().IsActive(), {&part.Object(), &SceneObject::SetActive}));
    }
};

class RenderDebugPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::RenderDebug; }
};

}

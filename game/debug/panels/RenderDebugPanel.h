#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// Switches parts of the picture off, to see how much time each one takes, or which one looks wrong. Nothing of that is saved.
class RenderDebugPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::RenderDebug; }
    // Parts that don't exist now have no row.
    Configs GenerateConfig() override;

private:
    void AddDepth(Configs& to);
    // Adds a switch for this object, if it exists.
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

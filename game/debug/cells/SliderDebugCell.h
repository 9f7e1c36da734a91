#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/debug/cells/BaseDebug.h"

namespace debug {

// A number between two limits, with a button for each of them. The config only gets it after a touch on btnSet.
template<class T> class SliderDebugCell : public BaseDebugCell<SliderDebugConfig<T>>
{
public:
    void Subscribe(BaseDebug::SetClick onSetClick) override;
    void Unsubscribe() override;
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override;
    void Hide() override;
    virtual void OnValueChange(float value);

    Ref<Slider> slider;
    Ref<Label> labelCurrent, labelMax, labelMin;
    Ref<ui::SimpleButton> btnMin, btnMax;

private:
    void OnSet() override;
    void OnMin() { if (std::shared_ptr config = this->Config()) MoveTo(config->Min, config->SliderMin); }
    void OnMax() { if (std::shared_ptr config = this->Config()) MoveTo(config->Max, config->SliderMax); }
    void MoveTo(T value, int place);
};
extern template class SliderDebugCell<int>;
extern template class SliderDebugCell<float>;

class SliderDebugCellInt : public SliderDebugCell<int> {};
class SliderDebugCellFloat : public SliderDebugCell<float> {};

}

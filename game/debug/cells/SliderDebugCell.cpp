/*
 * Shows a number on a slider of whole steps and keeps the config in line with it. Show works out
 * the limits and the place in steps, OnValueChange turns a moved slider back into a value, and the
 * buttons for the limits go through MoveTo. All of these only store the value; OnSet hands it to
 * the config's handler.
 */
#include "game/debug/cells/SliderDebugCell.h"
#include "engine/base/Numbers.h"

namespace debug {

COMPONENT(SliderDebugCellInt, slider, labelCurrent, labelMax, labelMin, btnMin, btnMax)
COMPONENT(SliderDebugCellFloat, slider, labelCurrent, labelMax, labelMin, btnMin, btnMax)

template<class T> void SliderDebugCell<T>::Subscribe(BaseDebug::SetClick onSetClick)
{
    BaseDebug::Subscribe(onSetClick);
    slider->OnChange.Add(this, &SliderDebugCell::OnValueChange);
    btnMin->Subscribe({this, &SliderDebugCell::OnMin});
    btnMax->Subscribe({this, &SliderDebugCell::OnMax});
}
template<class T> void SliderDebugCell<T>::Unsubscribe()
{
    BaseDebug::Unsubscribe();
    slider->OnChange.RemoveAll();
    btnMin->UnsubscribeAll();
    btnMax->UnsubscribeAll();
}

// SliderMin isn't multiplied by the factor, as all minimums are 0, or the factor is 1.
template<class T> void SliderDebugCell<T>::Show(std::shared_ptr<BaseDebugCellConfig> shown)
{
    BaseDebug::Show(shown);
    SliderDebugConfig<T>& config = *this->Config();
    config.SliderMin = TruncToInt(config.Min);
    config.SliderMax = TruncToInt(config.Max) * config.SliderFactor;
    // With a factor of 10, a current value of 2.5 becomes place 25, and a maximum of 5 becomes 50.
    // The labels show these places, not the values.
    config.SliderCurrent = TruncToInt(config.Current * T(config.SliderFactor));
    slider->SetQuietly(float(config.SliderCurrent), float(config.SliderMin), float(config.SliderMax));
    labelMax->SetText(ToText(config.SliderMax));
    labelCurrent->SetText(ToText(config.SliderCurrent));
    labelMin->SetText(ToText(config.SliderMin));
}
template<class T> void SliderDebugCell<T>::Hide()
{
    BaseDebug::Hide();
    // An empty row gets the plain range from 0 to 1, so that the limits still differ.
    slider->SetQuietly(0, 0, 1);
    for (Label* label : {labelMax.Get(), labelCurrent.Get(), labelMin.Get()})
        label->SetText("");
}

template<class T> void SliderDebugCell<T>::OnValueChange(float value)
{
    std::shared_ptr config = this->Config();
    if (!config)
        return;
    config->SliderCurrent = TruncToInt(value);
    // Whole numbers lose the rest: place 25 with a factor of 10 gives 2, where a float gives 2.5.
    // A factor of 0 gives 0 instead of a division by zero.
    if constexpr (std::is_same_v<T, int>)
        config->Current = config->SliderFactor == 0 ? 0 : config->SliderCurrent / config->SliderFactor;
    else
        config->Current = value / T(config->SliderFactor);
    labelCurrent->SetText(ToText(config->SliderCurrent));
}
// Expects a config, which OnMin and OnMax check before. `place` is the same limit as `value`,
// already in steps of the slider.
template<class T> void SliderDebugCell<T>::MoveTo(T value, int place)
{
    std::shared_ptr config = this->Config();
    config->Current = value;
    config->SliderCurrent = place;
    labelCurrent->SetText(ToText(place));
    slider->SetValue(float(place));
}
template<class T> void SliderDebugCell<T>::OnSet()
{
    // The config's handler comes first, then the panel's, which is told even when the row shows
    // nothing.
    if (std::shared_ptr config = this->Config())
        config->Call(config->Current);
    BaseDebug::TellSet();
}

// The bodies are in this file and the header declares both kinds extern, so they have to be
// instantiated here. Another number type needs a line in both places.
template class SliderDebugCell<int>;
template class SliderDebugCell<float>;

}

#include "game/debug/cells/BaseDebug.h"

namespace debug {

COMPONENT(BaseDebug, CellTypes, labelName, btnSet, imageBackground)

void BaseDebug::Subscribe(SetClick onSetClick)
{
    _onSetClick = onSetClick;
    if (btnSet)
        btnSet->Subscribe({this, &BaseDebug::OnSet});
}
void BaseDebug::Unsubscribe()
{
    if (btnSet)
        btnSet->UnsubscribeAll();
    _onSetClick = {};
}
void BaseDebug::Show(std::shared_ptr<BaseDebugCellConfig> config)
{
    _config = config;
    labelName->SetText(config->Name);
    if (imageBackground)
        imageBackground->SetFill(config->ColorBackground);
}
void BaseDebug::Hide()
{
    _config = nullptr;
    labelName->SetText("");
    if (imageBackground)
        imageBackground->SetFill({0, 0, 0, 0});
}
// Deactivates the row first, since destroyed objects are drawn once more.
void BaseDebug::Release()
{
    Object().SetActive(false);
    Destroy(Object());
}
void BaseDebug::TellSet()
{
    SetClick tell = _onSetClick;                                 // a copy, since the handler may rebuild the panel
    tell(*this);
}

}

#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/radio/DecryptionPanel.h"
#include "game/windows/radio/MessagesPanel.h"

// The radio, on which the player searches for messages.
namespace windows {

class RadioWindowView : public ui::AbstractWindowView
{
public:
    Ref<DecryptionPanel> decryption;
    Ref<MessagesPanel> messages;
    Ref<ui::SimpleButton> btnClose;
};

// Knows which message is on air, and which ones were heard. After each message the radio pauses for some hours.
class RadioWindowController : public ui::AbstractWindowController<RadioWindowView>
{
public:
    enum class Status { None, Message, Decrypted };
    struct Decryption
    {
        int Id = -1;                                             // the message on air; −1: there are no more
        std::vector<int> DecryptedIds;                           // the newest first
        float Rotation = 0.5f;                                   // the position of the knob, 0…1
        DecryptionStatus Status = DecryptionStatus::None;
        // Give keys of texts. The list ends with a message that every player has from the beginning.
        std::vector<std::string> GetMessageList() const;
        std::string GetCurrentMessage() const;
    };

    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"status", std::string(NameOf(_status))}}; }
    core::ParameterMap GetCloseParams() const override { return GetOpenParams(); }

private:
    void Load();
    void Save() const;
    void ShowDecryption(bool isFirstNew, bool resetScroll);
    void OnDecode(float value);
    void OnOverlayClick();

    Decryption _decryption;
    Status _status = Status::None;
};

}

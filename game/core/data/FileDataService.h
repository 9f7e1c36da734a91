// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/core/data/TextDataService.h"

namespace core {

// Keeps values in a file of its own, which is written half a second after the last change.
class FileDataService : public Component, public TextDataService
{
public:
    void Delete(const std::string& key) override;
    void Save() override;
    void Load() override;
    void Clear() override;

private:
    static constexpr const char* path = "localStorage.db";
    static constexpr float saveInterval = 0.5f;

    void Created() override { Load(); }
    void Quitting() override;
    const std::string* Find(const std::string& key) override;
    void Set(const std::string& key, std::string value) override;
    void Changed();

    std::map<std::string, std::string> read_;
    Tween waiting; // until the changes are written
};

}

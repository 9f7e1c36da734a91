/*
 * Reduces all typed access to two operations on texts, Find and Set, which a derived class
 * supplies. Setters turn the value into a text and pass it to Set; getters look the text up with
 * Find and parse it. Where and when the texts are kept for good is left to the derived class.
 */
#pragma once
#include "engine/base/Text.h"
#include "game/core/data/IDataService.h"

namespace core {

// Base of the services that keep every value as a text, such as "5", "0.25" or "True". Dates are kept as DateTime::ToBinary gives them.
class TextDataService : public IDataService
{
public:
    std::string GetString(const std::string& key, const std::string& defaultValue = "") override;
    void SetString(const std::string& key, const std::string& value) override { Set(key, value); }
    int GetInt(const std::string& key, int defaultValue = 0) override;
    void SetInt(const std::string& key, int value) override { Set(key, ToText(value)); }
    int64_t GetLong(const std::string& key, int64_t defaultValue = 0) override;
    void SetLong(const std::string& key, int64_t value) override { Set(key, ToText(value)); }
    float GetFloat(const std::string& key, float defaultValue = 0) override;
    void SetFloat(const std::string& key, float value) override { Set(key, ToText(value)); }
    bool GetBool(const std::string& key, bool defaultValue = false) override;
    void SetBool(const std::string& key, bool value) override { Set(key, ToText(value)); }
    DateTime GetDateTime(const std::string& key, DateTime defaultValue = {}) override;
    void SetDateTime(const std::string& key, DateTime value) override { SetLong(key, value.ToBinary()); }
    // Also true for an empty text, for which the getters of numbers, booleans and dates still give
    // their default.
    bool Has(const std::string& key) override { return Find(key) != nullptr; }

private:
    // Defined in the .cpp file, so a new getter that uses it must be defined there, too.
    template<class T> T Read(const std::string& key, T defaultValue);

protected:
    // Empty when the key is absent.
    virtual const std::string* Find(const std::string& key) = 0;
    virtual void Set(const std::string& key, std::string value) = 0;
};

}

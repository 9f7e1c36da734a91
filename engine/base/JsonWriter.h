#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Writes a document without blanks; commas come by themselves.
//     to.BeginObject(); to.Name("count"); to.Write(5); to.EndObject();
class JsonWriter
{
public:
    void BeginObject() { Separate(); text += '{'; }
    void EndObject() { text += '}'; }
    void BeginList() { Separate(); text += '['; }
    void EndList() { text += ']'; }
    void Name(std::string_view name) { Write(name); text += ':'; }

    void WriteNull() { Separate(); text += "null"; }
    void Write(bool value) { Separate(); text += value ? "true" : "false"; }
    void Write(int value) { Write(int64_t(value)); }
    void Write(int64_t value);
    void Write(uint64_t value);
    // With a point or an exponent always, so that they read back as what they were; NaN and infinity stand as texts.
    void Write(float value);
    void Write(double value);
    void Write(std::string_view value);
    void Write(const std::string& value) { Write(std::string_view(value)); }
    void Write(const char* value) { Write(std::string_view(value)); }

    std::string& Text() { return text; }

private:
    void Separate();
    template<class T> void WriteFraction(T value);
    std::string text;
};

}

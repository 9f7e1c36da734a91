#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Writes a JSON document without blanks. It adds the commas.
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
    // Always written with a point or an exponent, so that they are read as fractions again. NaN and infinity are written as texts.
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

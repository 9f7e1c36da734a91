#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

enum class JsonKind { Null, Bool, Whole, Fraction, Text, List, Object };

// Reads a JSON document value by value, in the order of the text. After the first mistake, nothing more is read: NextItem and NextMember return false,
// and so does Finish.
//     from.EnterObject();
//     while (from.NextMember(name)) name == "count" ? from.Read(count) : from.Skip();
class JsonReader
{
public:
    explicit JsonReader(std::string_view text);

    // The kind of the value that comes next; a number with a point, an exponent or too many digits is a fraction.
    JsonKind Next();
    // Skips the next value if it is null, and tells whether it was.
    bool TakeNull();
    void Skip();

    // Read the next value. Numbers may be written as texts, and the other way round. A number that is out of range for the type is a mistake.
    void Read(bool& to);
    void Read(int8_t& to);
    void Read(uint8_t& to);
    void Read(int16_t& to);
    void Read(uint16_t& to);
    void Read(int32_t& to);
    void Read(uint32_t& to);
    void Read(int64_t& to);
    void Read(uint64_t& to);
    void Read(float& to);
    void Read(double& to);
    void Read(std::string& to);
    // The whole number that a member's name is, for maps with numbers as keys. Anything else is a mistake.
    int64_t WholeNumber(std::string_view name);

    void EnterList();
    bool NextItem();
    void EnterObject();
    // The name is valid until the next value is read.
    bool NextMember(std::string_view& name);

    void Fail() { at = end; failed = true; }
    // To go on after a mistake inside one value, copy the reader before it, and Skip() the value with the copy.
    bool HasFailed() const { return failed; }
    // Whether there was no mistake, and nothing comes after the value that was read.
    bool Finish();

private:
    char Peek(); // skips blanks, and gives the next character without taking it; 0 at the end
    void Enter(char bracket);
    bool Continue(char bracket);
    std::string_view TakeNumber();
    std::string_view TakeQuoted();
    std::string_view TakeScalar();
    char32_t TakeEscape();
    template<class T> void ReadNumber(T& to);

    const char* at;
    const char* end;
    std::string unescaped;
    int depth = 0;
    bool first = false, failed = false;
};

}

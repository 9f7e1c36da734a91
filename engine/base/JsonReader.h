#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

enum class JsonKind { Null, Bool, Whole, Fraction, Text, List, Object };

// Walks through the text of a document, value by value, in the order in which they stand. After the first mistake everything ends:
// no loop goes on, and Finish() says false.
//     from.EnterObject();
//     while (from.NextMember(name)) name == "count" ? from.Read(count) : from.Skip();
class JsonReader
{
public:
    explicit JsonReader(std::string_view text);

    // The kind of the value that comes next; a number with a point, an exponent or too many digits is a fraction.
    JsonKind Next();
    // Takes a null, if one comes next.
    bool TakeNull();
    void Skip();

    // A number may stand as a text, and a text may be given as a number. What is out of range is a mistake.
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
    // The whole number that the name of a member stands for.
    int64_t WholeNumber(std::string_view name);

    void EnterList();
    bool NextItem();
    void EnterObject();
    // The name lasts until the next value is read.
    bool NextMember(std::string_view& name);

    void Fail() { at = end; failed = true; }
    // A copy made before a value can go on behind it with Skip().
    bool HasFailed() const { return failed; }
    // Whether the document was right, and ends here.
    bool Finish();

private:
    char Peek(); // the next character that is no blank; 0 at the end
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

/*
 * Cuts a statement into pieces of text, each with the index of the argument that follows it, and
 * later joins them with the values of a call. The pieces are made once in the constructor and only
 * read afterwards, so one object serves many calls.
 */
#include "game/core/tools/FastFormat.h"

namespace core {

FastFormat::FastFormat(std::string_view format)
{
    size_t start = 0;
    for (size_t open = 0; (open = format.find('{', open)) != format.npos; open++)
    {
        size_t close = format.find_first_not_of("0123456789", open + 1);
        // Braces that don't hold just digits, such as {} or {a}, stay in the text as they are.
        if (close == open + 1 || close == format.npos || format[close] != '}')
            continue;
        std::optional<int> id = ParseInt(format.substr(open + 1, close - open - 1));
        if (!id)
            throw std::invalid_argument("no such argument: " + std::string(format));
        _tokens.push_back({std::string(format.substr(start, open - start)), *id});
        start = close + 1;
    }
    _tokens.push_back({std::string(format.substr(start)), -1});
}

std::string FastFormat::Fill(std::span<const Argument> args) const
{
    size_t length = 0;
    for (const Token& token : _tokens)
    {
        // The cast keeps the −1 of the last piece below the size; compared as unsigned it would be
        // huge and throw.
        if (token.id >= int(args.size()))
            throw std::out_of_range("argument " + std::to_string(token.id) + " is missing");
        length += token.text.size() + (token.id < 0 ? 0 : args[token.id].Text().size());
    }
    std::string text;
    text.reserve(length);
    for (const Token& token : _tokens)
    {
        text += token.text;
        if (token.id >= 0)
            for (std::string_view rest = args[token.id].Text(); !rest.empty();)
            {
                // For O'Neil the first round takes O' and adds a quote. The second finds none, so
                // the minimum picks the last character and Neil is taken whole.
                size_t end = std::min(rest.find('\''), rest.size() - 1) + 1; // up to and with the next quote, which is written twice
                text += rest.substr(0, end);
                if (rest[end - 1] == '\'')
                    text += '\'';
                rest.remove_prefix(end);
            }
    }
    std::erase(text, '\0'); // the database would refuse a zero character, and everything else that is written in this frame
    return text;
}

}

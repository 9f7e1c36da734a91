/*
 * Writes lines to stderr or hands them to the innermost LogCapture, and counts errors. One mutex
 * guards the count and the current capture.
 */
#include "engine/base/Log.h"
#include "engine/base/ErrorCount.h"
#include <algorithm>
#include <cstdio>
#include <mutex>

namespace engine {

namespace {
std::mutex lock;
LogCapture* capture = nullptr;
int errors = 0;
}

void Log(LogLevel level, std::string_view text)
{
    std::lock_guard guard(lock);
    // Counted before the capture is looked at, so captured errors count too.
    errors += level == LogLevel::Error;
    if (capture && level >= capture->least)
    {
        capture->lines.emplace_back(text);
        return;
    }
    const char* mark[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", mark[int(level)], int(text.size()), text.data());
}

int LoggedErrors()
{
    std::lock_guard guard(lock);
    return errors;
}

LogCapture::LogCapture(LogLevel least) : least(least), outer(capture)
{
    std::lock_guard guard(lock);
    capture = this;
}
LogCapture::~LogCapture()
{
    std::lock_guard guard(lock);
    // Captures must end in the reverse order of their creation, or `capture` would point to a
    // destroyed one.
    capture = outer;
}
bool LogCapture::Has(std::string_view text) const
{
    return std::any_of(lines.begin(), lines.end(), [text](const std::string& line) { return line.find(text) != line.npos; });
}

}

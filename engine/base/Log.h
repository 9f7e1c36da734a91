#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Writes one line to the log (stderr), from any thread. Errors are for faults that a developer has to mend; the game goes on after them.
void Log(LogLevel level, std::string_view text);
inline void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
inline void LogError(std::string_view text) { Log(LogLevel::Error, text); }

// For tests: while this object exists, it collects all log lines of at least that level, and they aren't written.
class LogCapture
{
public:
    explicit LogCapture(LogLevel least = LogLevel::Warning);
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    const std::vector<std::string>& Lines() const { return lines; }
    // Whether a collected line contains the text.
    bool Has(std::string_view text) const;

private:
    friend void Log(LogLevel, std::string_view);
    LogLevel least;
    LogCapture* outer;
    std::vector<std::string> lines;
};

}

/*
 * Runs Xvfb as a child process and points DISPLAY at it, so whatever opens a window must start
 * after the construction and end before the destruction.
 */
#pragma once
#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <spawn.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

namespace bench {

// Starts a screen in memory when there is no other one, and ends it in its destructor.
class VirtualScreen
{
public:
    VirtualScreen()
    {
        // Here process stays 0, so the destructor leaves the existing screen alone.
        if (std::getenv("DISPLAY")) return;
        int ends[2];
        if (pipe(ends) != 0) return;
        std::string tell = std::to_string(ends[1]);
        // With -displayfd, Xvfb picks a free number and writes it to the pipe when it is ready.
        const char* words[] = {"Xvfb", "-displayfd", tell.c_str(), "-screen", "0", "1280x720x24", "-nolisten", "tcp", nullptr};
        posix_spawn_file_actions_t files;
        posix_spawn_file_actions_init(&files);
        posix_spawn_file_actions_addopen(&files, 2, "/dev/null", O_WRONLY, 0);
        if (posix_spawnp(&process, "Xvfb", &files, nullptr, const_cast<char**>(words), environ) != 0) process = 0;
        // With this end open, read() would wait forever if Xvfb ended without a word.
        close(ends[1]);
        char number[16] = "";
        ssize_t got = read(ends[0], number, sizeof number - 1);
        close(ends[0]);
        if (got > 0) setenv("DISPLAY", (":" + std::to_string(std::atoi(number))).c_str(), 1);
    }
    ~VirtualScreen()
    {
        if (!process) return;
        unsetenv("DISPLAY");
        kill(process, SIGTERM);
        waitpid(process, nullptr, 0);
    }

private:
    pid_t process = 0;
};

}

#include "platform/system_clock.h"
#include "practice/practice_server.h"
#include <csignal>
#include <iostream>

int main(int count, char** arguments)
{
    try {
        const std::vector<std::string> words(arguments + 1, arguments + count);
        if (!words.empty() && words[0] == "--help") {
            std::cout << practice::Usage;
            return 0;
        }
        // Every thread leaves the signals to the one that waits for them.
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGINT);
        sigaddset(&signals, SIGTERM);
        pthread_sigmask(SIG_BLOCK, &signals, nullptr);

        const SystemClock clock;
        practice::PracticeServer server(practice::readArguments(words), clock);
        server.start();
        std::cout << "web services  http://" << server.web().host << ":" << server.web().port << "/\n"
                  << "game server   " << server.game().host << ":" << server.game().port << std::endl;
        int signal = 0;
        sigwait(&signals, &signal);
        return 0;
    } catch (const std::exception& fault) {
        std::cerr << "practice server: " << fault.what() << "\n";
        return 1;
    }
}

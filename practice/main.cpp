#include "core/log_target.h"
#include "platform/system_clock.h"
#include "practice/practice_server.h"
#include <arpa/inet.h>
#include <csignal>
#include <ifaddrs.h>
#include <iostream>
#include <net/if.h>
#include <sys/resource.h>

namespace {
// Returns the addresses by which others reach a server that listens at `host`. "0.0.0.0" stands for all addresses of this
// machine.
std::vector<std::string> hostsOf(const std::string& host)
{
    if (host != "0.0.0.0" && host != "::")
        return {host};
    std::vector<std::string> hosts;
    ifaddrs* all = nullptr;
    getifaddrs(&all);
    for (auto* each = all; each; each = each->ifa_next) {
        char text[INET_ADDRSTRLEN];
        if (each->ifa_addr && each->ifa_addr->sa_family == AF_INET && !(each->ifa_flags & IFF_LOOPBACK)
            && inet_ntop(AF_INET, &reinterpret_cast<sockaddr_in*>(each->ifa_addr)->sin_addr, text, sizeof text))
            hosts.emplace_back(text);
    }
    freeifaddrs(all);
    return hosts.empty() ? std::vector<std::string>{"127.0.0.1"} : hosts;
}
}

int main(int count, char** arguments)
{
    try {
        const std::vector<std::string> words(arguments + 1, arguments + count);
        if (!words.empty() && words[0] == "--help") {
            std::cout << practice::USAGE;
            return 0;
        }
        // All threads leave these signals to sigwait() below.
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGINT);
        sigaddset(&signals, SIGTERM);
        pthread_sigmask(SIG_BLOCK, &signals, nullptr);

        // Shells usually let a program open 1024 files, so that a thousand idle clients would keep all others out.
        rlimit files{};
        getrlimit(RLIMIT_NOFILE, &files);
        files.rlim_cur = files.rlim_max;
        setrlimit(RLIMIT_NOFILE, &files);

        const ConsoleLog log; // shows what fails outside a request, such as a timer that cannot save since the disk is full
        const SystemClock clock;
        practice::PracticeServer server(practice::readArguments(words), clock);
        server.start();
        std::string places;
        for (const auto& host : hostsOf(server.web().host))
            places += "web services  http://" + host + ":" + std::to_string(server.web().port) + "/\n";
        for (const auto& host : hostsOf(server.game().host))
            places += "game server   " + host + ":" + std::to_string(server.game().port) + "\n";
        std::cout << places << std::flush;
        int signal = 0;
        sigwait(&signals, &signal);
        return 0;
    } catch (const std::exception& fault) {
        std::cerr << "practice server: " << fault.what() << "\n";
        return 1;
    }
}

#pragma once
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/Base.h"

/// Answers each request on this machine with what `answer` makes of its text; an empty answer leaves the caller
/// waiting.
class LocalServer {
public:
    explicit LocalServer(std::function<std::string(const std::string& request)> answer) : answer(std::move(answer)) {
        listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&place), size), 0);
        EXPECT_EQ(listen(listener, 16), 0);
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
        thread = std::thread([this] { Run(); });
    }
    ~LocalServer() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
        for (const int caller : waiting) close(caller);
    }
    std::string address;
    std::atomic<bool> isSlow = false;  // sends a hundred bytes a second

private:
    void Run() {
        for (int caller; (caller = accept(listener, nullptr, nullptr)) >= 0;) {
            std::string request;
            char buffer[4096];
            const auto complete = [&] {
                const size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
                return end != std::string::npos &&
                       (length == std::string::npos ||
                        request.size() >= end + 4 + std::strtoul(&request[length + 16], nullptr, 10));
            };
            for (ssize_t got; !complete() && (got = read(caller, buffer, sizeof buffer)) > 0;)
                request.append(buffer, static_cast<size_t>(got));
            const std::string text = answer(request);
            if (text.empty()) {
                waiting.push_back(caller);
                continue;
            }
            for (size_t sent = 0; sent < text.size();) {
                if (isSlow) std::this_thread::sleep_for(std::chrono::milliseconds(100));
                const size_t most = isSlow ? 10 : text.size();
                const ssize_t now = send(caller, text.data() + sent, std::min(most, text.size() - sent), MSG_NOSIGNAL);
                if (now <= 0) break;
                sent += static_cast<size_t>(now);
            }
            close(caller);
        }
    }
    std::function<std::string(const std::string&)> answer;
    int listener = -1;
    std::vector<int> waiting;
    std::thread thread;
};

inline std::string Response(const std::string& status, const std::string& body, const std::string& headers = {}) {
    return "HTTP/1.1 " + status + "\r\n" + headers + "Content-Length: " + std::to_string(body.size()) +
           "\r\nConnection: close\r\n\r\n" + body;
}

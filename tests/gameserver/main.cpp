// gameserver [--port 8080] [PACKED_CONTENT]
// A game server for people: `app --server http://127.0.0.1:8080` logs in to it, and gets what has changed in the packed
// content as a patch.

#include <iostream>

#include "tests/gameserver/GameServer.h"

int main(int argc, char** argv) {
    int port = 8080;
    std::string content;
    for (int i = 1; i < argc; ++i) {
        if (argv[i] == std::string_view("--port") && i + 1 < argc)
            port = ParseInt(argv[++i]).value_or(0);
        else
            content = argv[i];
    }
    GameServer server(port);
    // Each start is newer than the one before.
    if (!content.empty()) server.PublishContent(content, static_cast<int>(Clock::I().UtcMs() / 60'000));
    std::cout << "The game server answers at " << server.Address() << "; Enter ends it." << std::endl;
    std::cin.get();
}

#include "tools/pack/Packer.h"

// Apart from the tests, as the pack tool has a `Sprite` of its own.
int PackGame(const std::string& content, const std::string& output, bool web, const std::string& package) {
    return Packer(content, output, {.web = web, .package = package}).Run();
}

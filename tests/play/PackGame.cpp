#include "tools/pack/Packer.h"

// Apart from the tests, as the pack tool has a `Sprite` of its own.
int PackGame(const std::string& content, const std::string& target) { return Packer(content, target).Run(); }

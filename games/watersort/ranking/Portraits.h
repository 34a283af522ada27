#pragma once
#include <string>

namespace engine {
class Image;
}

namespace DrombPuzzle {

/// Shows who somebody is: his portrait with its frame around it. Where flags stand for people there are no frames.
void ShowPortrait(engine::Image* face, engine::Image* frame, const std::string& portrait, const std::string& frameName);

}  // namespace DrombPuzzle

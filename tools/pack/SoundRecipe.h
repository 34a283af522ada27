#pragma once

/// Renders a sound from its recipe (JSON, see content/README.md) to a WAV file's bytes: 16 bits, one channel.
/// Throws where the recipe can't be read.
std::string RenderSound(std::string_view recipe);

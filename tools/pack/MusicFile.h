#pragma once

/// What is long becomes Ogg Vorbis, a tenth as large; short sounds stay the WAV files that they are.
std::string StoreSound(std::string wave);

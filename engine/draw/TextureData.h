#pragma once
#include <functional>
#include <vector>

#include "engine/assets/Bytes.h"
#include "engine/draw/Texture.h"

namespace engine {

struct TextureData {
    int width = 0, height = 0;
    /// Of pictures that were made at run time: RGBA from the top, not premultiplied.
    std::vector<uint8_t> pixels;
    /// Of pictures from a bundle: as the card takes them (see `StoreAtlas`), and only until it has got them. Whoever
    /// needs them later reads the bundle again.
    SharedBytes stored;
    std::function<SharedBytes()> readAgain;
    std::vector<uint8_t> alphas;  // of every fourth pixel both ways, from the bottom: what taps on such a picture hit
    Filter filter = Filter::Linear;
    Wrap wrap = Wrap::Clamp;
    bool target = false;      // cameras draw into it
    bool oneChannel = false;  // a target that only keeps red, in a quarter of the memory
    bool stale = true;        // the pixels are newer than the card's

    unsigned id = 0, framebuffer = 0, depth = 0;
    int context = 0;
    int64_t seen = 0;  // the latest frame that showed it
    // Meshes have edges of their own, not only those in pictures: with them it is drawn here first, at four points a
    // pixel.
    unsigned smoothFramebuffer = 0, smoothColor = 0, smoothDepth = 0;
    int smoothSamples = 0;

    ~TextureData();
    /// The card's name for it, brought up to date.
    unsigned Ready();
    /// Where to draw into a target; `Resolve` brings what was drawn smoothly into the texture.
    unsigned Framebuffer(bool smooth);
    void Resolve() const;
    /// For things in space that are drawn without smoothing; flat ones need none.
    void GiveDepth();

    float AlphaAt(int x, int y) const;  // from the upper left corner; 1 where nobody knows
    /// A part of it, measured from the upper left corner, as `pixels` would hold it.
    std::vector<uint8_t> Straight(int x, int y, int width, int height) const;

    /// Takes its place in the row of those that `BringSome` brings to the card before anybody sees them.
    static void Announce(const std::shared_ptr<TextureData>& picture);
    /// Goes on for about so many seconds. A large picture takes several frames.
    static void BringSome(double seconds);

private:
    void Forget();
    void LeaveCard();
    /// Before another picture comes: those that nobody has seen for a while leave the card, where there are many.
    static void MakeRoom();
    void Make();
    void SetFilters(int levels) const;
    /// Answers whether the card has all of it.
    bool Bring(size_t bytes);
    SharedBytes Stored() const;
    int level = 0, row = 0;  // brought so far
};

}  // namespace engine

#pragma once
#include "engine/assets/BundleFormat.h"
#include "engine/assets/Bytes.h"
#include "engine/base/Object.h"

namespace engine {

class Asset;

struct EndsAsset {
    void operator()(Object* asset) const { DestroyNow(asset); }
};
/// An asset that goes again if what it is made of turns out to be damaged.
template <class T>
std::unique_ptr<T, EndsAsset> Making(T* asset = New<T>()) {
    return std::unique_ptr<T, EndsAsset>(asset);
}

/// Makes an asset of its stored bytes. Throws, or answers null after a log line of its own, when they are damaged.
/// Pictures let go of them once the graphics card has them, and ask `readAgain` when it has lost them.
Asset* ReadAsset(AssetKind kind, const std::string& path, SharedBytes bytes,
                 const std::function<SharedBytes()>& readAgain);

}  // namespace engine

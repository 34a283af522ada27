#pragma once
#include "engine/assets/BundleFormat.h"
#include "engine/base/Object.h"

namespace engine {

class Asset;

struct EndsAsset {
    void operator()(Object* asset) const { DestroyNow(asset); }
};
/// An asset that goes again if what it is made of turns out to be damaged.
template <class T>
std::unique_ptr<T, EndsAsset> Making(T* asset = New<T>()) { return std::unique_ptr<T, EndsAsset>(asset); }

/// Makes an asset of its stored bytes. Throws, or answers null after a log line of its own, when they are damaged.
Asset* ReadAsset(AssetKind kind, const std::string& path, std::string bytes);

}  // namespace engine

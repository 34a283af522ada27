#include "engine/assets/Bundle.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <condition_variable>
#include <future>

#include "engine/assets/AssetReaders.h"
#include "engine/assets/Assets.h"
#include "engine/assets/LoadedAssets.h"
#include "engine/assets/LoadQueue.h"
#include "engine/assets/TemplateReader.h"
#include "engine/draw/Texture.h"
#include "engine/sound/SoundFile.h"

namespace engine {

namespace {

std::vector<Bundle*> open;

std::vector<Ref<Asset>> everLoaded;  // the dead ones are taken out now and then

void ForgetDead() {
    std::erase_if(everLoaded, [](const Ref<Asset>& asset) { return !asset; });
}

void Remember(Asset* asset) {
    static size_t many = 1000;
    everLoaded.emplace_back(asset);
    if (everLoaded.size() < many) return;
    ForgetDead();
    many = 2 * everLoaded.size() + 1000;
}

/// Who opens a bundle wants its main asset. What shows such a picture, or plays such music, asks for it in the middle
/// of a frame.
bool IsLarge(const BundleEntry& entry) {
    switch (entry.kind) {
        case AssetKind::Atlas:
        case AssetKind::Texture: return entry.size > 200'000;
        case AssetKind::Sound: return entry.size > 20'000;
        default: return false;
    }
}

/// Reads and unpacks beside the main thread, one asset after the other.
class LoadThread {
public:
    ~LoadThread() {
        {
            std::lock_guard lock(mutex);
            ending = true;
        }
        wake.notify_one();
        if (thread.joinable()) thread.join();
    }

    std::future<SharedBytes> Run(std::function<SharedBytes()> read) {
        std::packaged_task<SharedBytes()> task(std::move(read));
        std::future<SharedBytes> result = task.get_future();
        {
            std::lock_guard lock(mutex);
            tasks.push_back(std::move(task));
        }
        if (!thread.joinable()) thread = std::thread([this] { Work(); });
        wake.notify_one();
        return result;
    }

private:
    void Work() {
        for (;;) {
            std::packaged_task<SharedBytes()> task;
            {
                std::unique_lock lock(mutex);
                wake.wait(lock, [this] { return ending || !tasks.empty(); });
                if (ending) return;
                task = std::move(tasks.front());
                tasks.pop_front();
            }
            task();
        }
    }

    std::mutex mutex;
    std::condition_variable wake;
    std::deque<std::packaged_task<SharedBytes()>> tasks;
    bool ending = false;
    std::thread thread;
};
LoadThread loadThread;

/// Loads answer in the order of asking, whichever is ready first.
struct Waiting {
    std::function<bool()> ready;
    std::function<void()> answer;
};
std::deque<Waiting> waiting;

Routine AnswerLoads() {
    while (!waiting.empty()) {
        co_await NextFrame();
        while (!waiting.empty() && waiting.front().ready()) {
            const Waiting next = std::move(waiting.front());
            waiting.pop_front();
            Guarded("asset load", next.answer);
        }
    }
}

void AnswerLater(Waiting load) {
    waiting.push_back(std::move(load));
    static Scope& loads = *new Scope;  // a handle alone would stop the routine at once
    static RoutineHandle running;
    if (!running.Running()) running = loads.Start(AnswerLoads());
}

/// Mapped: an open file for each model and window that was shown would be more than some systems allow. What was there
/// stays, too, when another file takes its place.
SharedBytes Map(const std::string& path, size_t offset) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat info {};
    const bool isFile = file >= 0 && ::fstat(file, &info) == 0 && S_ISREG(info.st_mode);
    const auto size = size_t(info.st_size);
    void* mapped = isFile ? ::mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    if (file >= 0) ::close(file);
    if (mapped == MAP_FAILED) throw std::runtime_error("can't be read");
    const std::string_view all(static_cast<const char*>(mapped), size);
    return {std::shared_ptr<const void>(mapped, [size](void* bytes) { ::munmap(bytes, size); }),
            all.substr(std::min(offset, size))};
}

/// What has been unpacked needn't be in memory twice: the file still has it.
void GiveBack(std::string_view mapped) {
    const auto page = uintptr_t(::sysconf(_SC_PAGESIZE)), at = uintptr_t(mapped.data()), begin = at / page * page;
    ::madvise(reinterpret_cast<void*>(begin), at + mapped.size() - begin, MADV_DONTNEED);
}

std::string_view FileName(std::string_view path) { return path.substr(path.rfind('/') + 1); }
std::string_view WithoutEnding(std::string_view path) {
    const size_t dot = path.rfind('.');
    return dot == std::string_view::npos || path.find('/', dot) != std::string_view::npos ? path : path.substr(0, dot);
}

/// Whether an asset of this kind can answer a request for the type.
bool Serves(AssetKind kind, const std::type_info& type) {
    struct Pair {
        AssetKind kind;
        const char* type;
    };
    if (type == typeid(Asset)) return kind != AssetKind::Scene;
    const std::string wanted = ShortClassNameOf(type);
    for (const Pair& pair :
         {Pair{AssetKind::Text, "TextAsset"}, Pair{AssetKind::Texture, "Texture"}, Pair{AssetKind::Texture, "Sprite"},
          Pair{AssetKind::Atlas, "Atlas"}, Pair{AssetKind::Atlas, "Sprite"}, Pair{AssetKind::Template, "Template"},
          Pair{AssetKind::Sound, "SoundClip"}, Pair{AssetKind::Font, "Font"}, Pair{AssetKind::Material, "Material"},
          Pair{AssetKind::Mesh, "Mesh"}, Pair{AssetKind::Clip, "AnimationClip"}})
        if (pair.kind == kind && pair.type == wanted) return true;
    return false;
}

}  // namespace

bool LoadsAreBehind() { return !waiting.empty() && !waiting.front().ready(); }

struct Bundle::File {
    std::string source;  // for log lines
    BundleDirectory directory;
    SharedBytes bytes;
    bool isMapped = false;
    std::map<size_t, std::future<SharedBytes>> expected;  // main thread only

    std::string_view At(uint64_t from, uint64_t length) const {
        if (from > bytes.view.size() || length > bytes.view.size() - from) throw std::runtime_error("ends too early");
        return bytes.view.substr(from, length);
    }

    std::string ReadEntry(size_t place) const {
        const BundleEntry& entry = directory.entries[place];
        const std::string_view stored = At(entry.offset, entry.stored);
        std::string bytes = UnpackEntry(entry, stored);
        if (isMapped) GiveBack(stored);
        if (entry.kind == AssetKind::Sound) return ToWave(std::move(bytes));
        return bytes;  // pictures are large: a copy would be felt
    }

    /// Fonts stay where they lie, as hardly any of their letters are ever looked at; all else is unpacked.
    bool StaysInPlace(size_t place) const {
        const BundleEntry& entry = directory.entries[place];
        return entry.kind == AssetKind::Font && entry.stored == entry.size;
    }
    SharedBytes EntryBytes(size_t place) const {
        const BundleEntry& entry = directory.entries[place];
        return StaysInPlace(place) ? bytes.Part(At(entry.offset, entry.size)) : SharedBytes(ReadEntry(place));
    }

    void ReadDirectory() {
        const size_t length = BundleDirectorySize(At(0, bundleHeadSize));
        directory = ReadBundleDirectory(At(bundleHeadSize, length), bytes.view.size());
    }

    /// By full path, path without ending, file name, file name without ending: the first that fits, in this order.
    std::optional<size_t> Find(std::string_view name, const std::type_info* type) const {
        const std::string wanted = Lower(name);
        for (auto* part :
             {+[](std::string_view path) { return path; }, +[](std::string_view path) { return WithoutEnding(path); },
              +[](std::string_view path) { return FileName(path); },
              +[](std::string_view path) { return WithoutEnding(FileName(path)); }})
            for (size_t i = 0; i < directory.entries.size(); ++i)
                if (part(directory.entries[i].path) == wanted && (!type || Serves(directory.entries[i].kind, *type)))
                    return i;
        return std::nullopt;
    }
};

Bundle::Bundle(std::shared_ptr<File> opened) : file(std::move(opened)) {
    loaded.resize(file->directory.entries.size());
    sprites.resize(loaded.size());
    open.push_back(this);
}

Bundle::~Bundle() { std::erase(open, this); }

Bundle* Bundle::Open(const std::string& path, size_t offset) {
    auto file = std::make_shared<File>();
    file->source = path;
    try {
        file->bytes = Map(path, offset);
        file->isMapped = true;
        file->ReadDirectory();
        auto* bundle = new Bundle(file);
        if (const auto& entries = file->directory.entries; !entries.empty() && IsLarge(entries.front()))
            bundle->Expect(entries.front().path);
        return bundle;
    } catch (const std::exception& error) {
        Log::Error(Format("Bundle {0} {1}", path, error.what()));
        return nullptr;
    }
}

Bundle* Bundle::Open(std::string name, std::string bytes) {
    auto file = std::make_shared<File>();
    file->source = std::move(name);
    file->bytes = SharedBytes(std::move(bytes));
    try {
        file->ReadDirectory();
        return new Bundle(file);
    } catch (const std::exception& error) {
        Log::Error(Format("Bundle {0} {1}", file->source, error.what()));
        return nullptr;
    }
}

const std::string& Bundle::Name() const { return file->directory.name; }

std::vector<std::string> Bundle::AssetNames() const {
    std::vector<std::string> names;
    for (const BundleEntry& entry : file->directory.entries) names.push_back(entry.path);
    return names;
}

std::vector<Asset*> LoadedAssets() {
    ForgetDead();
    std::vector<Asset*> alive;
    for (const Ref<Asset>& asset : everLoaded) alive.push_back(asset.Get());
    return alive;
}

bool Bundle::Has(std::string_view name) const { return file->Find(name, nullptr).has_value(); }

Asset* Bundle::Make(size_t place, SharedBytes bytes) {
    const BundleEntry& entry = file->directory.entries[place];
    try {
        Asset* asset = ReadAsset(entry.kind, entry.path, std::move(bytes),
                                 [file = file, place] { return file->EntryBytes(place); });
        if (asset && asset->Name().empty()) asset->SetName(WithoutEnding(FileName(entry.path)));
        loaded[place] = asset;
        Remember(asset);
        return asset;
    } catch (const std::exception& error) {
        Log::Error(Format("Bundle {0}: \"{1}\" {2}", file->source, entry.path, error.what()));
        return nullptr;
    }
}

/// What a loaded asset gives for the type asked for.
Asset* Bundle::Ready(size_t place, const std::type_info& type) {
    Asset* asset = loaded[place].Get();
    if (!asset || type != typeid(Sprite)) return asset;
    if (!sprites[place]) {
        if (auto* atlas = dynamic_cast<Atlas*>(asset); atlas && !atlas->All().empty()) return atlas->All().front();
        if (auto* texture = dynamic_cast<Texture*>(asset)) {
            sprites[place] = Sprite::FromTexture(texture);
            sprites[place]->SetName(texture->Name());
        }
    }
    return sprites[place].Get();
}

void Bundle::Expect(std::string_view name) {
    const auto place = file->Find(name, nullptr);
    if (!place || loaded[*place] || file->StaysInPlace(*place) || file->expected.contains(*place)) return;
    // The file stays as long as somebody reads it, but doesn't keep itself.
    file->expected[*place] = loadThread.Run([file = std::weak_ptr(file), place = *place] {
        const auto open = file.lock();
        return open ? open->EntryBytes(place) : SharedBytes();
    });
}

Asset* Bundle::LoadAny(std::string_view name, const std::type_info& type) {
    const auto place = file->Find(name, &type);
    if (!place) return nullptr;
    if (!loaded[*place]) {
        try {
            const auto expected = file->expected.extract(*place);
            Make(*place, expected.empty() ? file->EntryBytes(*place) : expected.mapped().get());
        } catch (const std::exception& error) {
            Log::Error(Format("Bundle {0} {1}", file->source, error.what()));
        }
    }
    return Ready(*place, type);
}

Later<Ref<Asset>> Bundle::LoadLater(std::string_view name, const std::type_info& type) {
    Later<Ref<Asset>> later;
    const auto place = file->Find(name, &type);
    if (place && loaded[*place] && waiting.empty()) {
        later.Set(Ready(*place, type));
        return later;
    }
    if (!place || loaded[*place]) {
        AnswerLater({[] { return true; }, [later, self = Ref<Bundle>(this), place,
                                           &type] { later.Set(self && place ? self->Ready(*place, type) : nullptr); }});
        return later;
    }
    auto expected = file->expected.extract(*place);
    auto read = std::make_shared<std::future<SharedBytes>>(
        expected.empty() ? loadThread.Run([file = file, place = *place] { return file->EntryBytes(place); })
                         : std::move(expected.mapped()));
    AnswerLater({[read] { return read->wait_for(std::chrono::seconds(0)) == std::future_status::ready; },
                 [=, self = Ref<Bundle>(this), &type] {
                     Asset* asset = nullptr;
                     try {
                         SharedBytes bytes = read->get();
                         if (self && !self->loaded[*place]) self->Make(*place, std::move(bytes));
                         if (self) asset = self->Ready(*place, type);
                     } catch (const std::exception& error) {
                         Log::Error(Format("Bundle {0} {1}", self ? self->file->source : "", error.what()));
                     }
                     later.Set(asset);
                 }});
    return later;
}

bool Bundle::BuildScene(std::string_view name) {
    const std::string wanted = Lower(name);
    for (size_t i = 0; i < file->directory.entries.size(); ++i) {
        const BundleEntry& entry = file->directory.entries[i];
        if (entry.kind != AssetKind::Scene || WithoutEnding(FileName(entry.path)) != wanted) continue;
        bool built = false;
        Guarded("scene " + entry.path, [&] { built = BuildSceneObjects(file->ReadEntry(i), entry.path); });
        return built;
    }
    return false;
}

void Bundle::Close(bool objects) {
    std::erase(open, this);
    if (objects)
        for (auto* list : {&sprites, &loaded})
            for (const Ref<Asset>& asset : *list) {
                if (auto* atlas = dynamic_cast<Atlas*>(asset.Get()))
                    for (Sprite* sprite : atlas->All()) DestroyNow(sprite);
                DestroyNow(asset);
            }
    DestroyNow(this);
}

std::vector<Bundle*> Bundle::AllOpen() { return open; }

}  // namespace engine

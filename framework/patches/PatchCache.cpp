#include "framework/patches/PatchCache.h"

#include <filesystem>

#include "engine/base/Json.h"
#include "framework/core/GameFrameworkException.h"
#include "framework/core/settings/GamePath.h"
#include "framework/tools/CLog.h"
#include "framework/tools/FileManager.h"

namespace CommonGameModule::Patch {

using GameFramework::Tools::FileManager;

void Note(const std::string& text) { CLog::Log(LogTAG::Patch, text); }

namespace {
/// -1 where the bundle isn't there.
uint64_t SizeOnDisk(const PatchElement& element) {
    std::error_code ignored;
    return std::filesystem::file_size(PatchDefine::PathOf(element), ignored);
}
}  // namespace

std::string PatchDefine::PrePatchMainfestPath() { return GameFramework::GamePath::Instance().PatchMainfestPath(); }
std::string PatchDefine::PrePatchAseetsPath() { return GameFramework::GamePath::Instance().PatchAseetsPath(); }

GameFramework::PatchManifest PatchDefine::ReadManifest(const std::string& text) {
    GameFramework::PatchManifest manifest(text);
    if (manifest.RefusedFiles > 0) throw GameFramework::GameFrameworkException("a list that leads elsewhere");
    for (const auto& [name, element] : manifest.DicPatchInfo())
        if (element.MD5.size() != 32 || element.MD5.find_first_not_of("0123456789abcdef") != std::string::npos)
            throw GameFramework::GameFrameworkException("no digest of " + name);
    return manifest;
}

PatchCache PatchCache::LoadCache(const std::string& path) {
    PatchCache cache(path);
    std::vector<PatchElement> list;
    try {
        const std::string text = FileManager::Instance().ReadFilByEncrypt(path);
        if (!text.empty() && !engine::FromJson(text, list)) throw std::runtime_error("no list of bundles");
    } catch (const std::exception& error) {
        CLog::Warning("PatchSystem：" + path + " " + error.what());
        cache.ClearCashFile();
    }
    for (const PatchElement& element : list) {
        // Lost with the phone's power, or to somebody who cleaned up.
        if (SizeOnDisk(element) != element.Size) {
            CLog::Warning("PatchSystem：" + element.EName + " is gone or damaged");
            continue;
        }
        if (cache.ContainsByMD5(element)) CLog::Warning("PatchSystem：缓存的资源清单中有重复的Key：" + element.EName);
        cache.elements.Put(element.MD5, element);
    }
    return cache;
}

bool PatchCache::SaveCache() const {
    FileManager::Instance().CheckFileSavePath(path, false);
    const bool saved = FileManager::Instance().SaveFileByEncrypt(path, engine::ToJson(All()));
    if (saved)
        Note("PatchSystem：Save cache to disk.");
    else
        CLog::Warning("PatchSystem：can't be written: " + path);
    return saved;
}

std::vector<PatchElement> PatchCache::All() const {
    std::vector<PatchElement> all;
    for (const auto& [digest, element] : elements) all.push_back(element);
    return all;
}

bool PatchCache::CacheDownloadPatchFiles(const std::vector<PatchElement>& added) {
    bool any = false;
    for (PatchElement element : added) {
        element.Size = SizeOnDisk(element);  // a list may say something else
        any |= elements.Add(element.MD5, element);
    }
    return !any || SaveCache();
}

void PatchCache::RemoveCashPatchFiles(const std::vector<PatchElement>& removed) {
    std::vector<std::string> files;
    for (const PatchElement& element : removed) {
        if (!elements.Remove(element.MD5)) continue;
        files.push_back(PatchDefine::PathOf(element));
        Note("PatchSystem：DelFile" + element.ObfuscatorName);
    }
    if (files.empty() || !SaveCache()) return;  // first: what it names must be there
    for (const std::string& file : files) FileManager::Instance().DelFile(file);
}

void PatchCache::KeepOnly(std::initializer_list<const std::optional<GameFramework::PatchManifest>*> lists) {
    std::set<std::string_view> needed;
    for (const auto* list : lists)
        if (*list)
            for (const auto& [name, element] : (*list)->DicPatchInfo()) needed.insert(element.MD5);
    std::vector<PatchElement> old = All();
    std::erase_if(old, [&](const PatchElement& element) { return needed.contains(element.MD5); });
    RemoveCashPatchFiles(old);
}

void PatchCache::ClearCashFile() const {
    FileManager::Instance().DelFile(path);
    Note("PatchSystem：DelFile" + path);
}

}  // namespace CommonGameModule::Patch

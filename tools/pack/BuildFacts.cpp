#include "tools/pack/BuildFacts.h"

#include "debug/upload/Encryption.h"
#include "engine/assets/AppKeys.h"

namespace {

/// Year, month, day, hour and minute of the last commit, two digits each: the same content packs the same bytes. Empty
/// where there is none.
std::string StampOf(const std::string& content) {
    const std::string command =
        "git -C '" + Replace(content, "'", "'\\''") + "' log -1 --format=%cd --date=format:%y%m%d%H%M 2>/dev/null";
    const std::unique_ptr<FILE, int (*)(FILE*)> answer(popen(command.c_str(), "r"), pclose);
    std::array<char, 32> line{};
    const bool read = answer && std::fgets(line.data(), int(line.size()), answer.get());
    return std::string(Trim(read ? line.data() : ""));
}

PackAsset Fact(const std::string& name, const std::string& text) {
    return {Lower(name) + ".txt", AssetKind::Text, text, [text] { return text; }, {}, {}};
}

}  // namespace

std::vector<PackAsset> BuildFacts(const std::string& content, bool web) {
    std::vector<PackAsset> facts;
    if (const std::string stamp = StampOf(content); !stamp.empty()) facts.push_back(Fact("AppBuildVersion", stamp));
    if (AppKeys::Has("logTextKey") && !AppKeys::Get("logTextKey").empty())
        facts.push_back(Fact("DefineSymbols",
                             CommonGameModule::Debugger::Encryption::Encrypt(std::string("GAMECOLLECTION;RELEASEAB;") +
                                                                             (web ? "XYX_DY" : "RPGOOGLE"))));
    return facts;
}

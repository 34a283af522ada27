#include "tools/pack/BuildFacts.h"

#include "debug/upload/Encryption.h"
#include "engine/assets/AppKeys.h"

std::string BuildStamp(const std::string& content) {
    const std::string command =
        "git -C '" + Replace(content, "'", "'\\''") + "' log -1 --format=%cd --date=format:%y%m%d%H%M 2>/dev/null";
    const std::unique_ptr<FILE, int (*)(FILE*)> answer(popen(command.c_str(), "r"), pclose);
    std::array<char, 32> line{};
    const bool read = answer && std::fgets(line.data(), int(line.size()), answer.get());
    return std::string(Trim(read ? line.data() : ""));
}

std::vector<PackAsset> BuildSymbols(bool web) {
    if (!AppKeys::Has("logTextKey") || AppKeys::Get("logTextKey").empty()) return {};
    const std::string text = CommonGameModule::Debugger::Encryption::Encrypt(std::string("GAMECOLLECTION;RELEASEAB;") +
                                                                             (web ? "XYX_DY" : "RPGOOGLE"));
    return {{"definesymbols.txt", AssetKind::Text, text, [text] { return text; }, {}, {}}};
}

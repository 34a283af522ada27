#include "tests/engine/draw/Looks.h"

#include <filesystem>

#include "common/landscape/Earth.h"
#include "engine/app/Engine.h"
#include "engine/assets/Bundle.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "tools/pack/Packer.h"

namespace fs = std::filesystem;

int PackLooks() {
    engine::RegisterEngineClasses(engine::ClassRegistry::I());
    engine::ClassRegistry::I().Add<Earth>();
    engine::ClassRegistry::I().Add<Water>();
    if (!engine::Bundle::AllOpen().empty()) return 0;
    const fs::path root = fs::path(engine::Device::ContentFolder()) / "../looks", content = root / "content",
                   output = root / "packed";
    fs::create_directories(content);
    for (const std::string folder : {"style", "common", "settings"}) {
        fs::remove(content / folder);
        fs::create_directory_symlink(fs::absolute("content/" + folder), content / folder);
    }
    fs::remove(content / "looks");
    fs::create_directory_symlink(fs::absolute("tests/engine/draw/looks"), content / "looks");
    const int faults = Packer(content, output).Run();
    for (const auto& entry : fs::directory_iterator(output / "Android/Looks"))
        if (const std::string name = entry.path().filename(); name[0] != '.' && name != "ABFiles.txt")
            engine::Bundle::Open(entry.path());
    return faults;
}

bool BuildLook(const std::string& scene) {
    for (engine::Bundle* bundle : engine::Bundle::AllOpen())
        if (bundle->BuildScene(scene)) return true;
    return false;
}

void CloseLooks() {
    for (engine::Bundle* bundle : engine::Bundle::AllOpen()) bundle->Close(true);
    engine::FreeDestroyedObjects();
}

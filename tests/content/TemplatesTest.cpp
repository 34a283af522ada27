#include <filesystem>

#include "app/App.h"
#include "engine/assets/Assets.h"
#include "engine/canvas/Controls.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Outlet.h"
#include "framework/ui/UIOutlet.h"

namespace {

using GameFramework::UIOutlet;

/// What the class of a window or an item wants and its template lacks, or has more than once: one of them may be right.
std::vector<std::string> MissingOutlets(const SceneObject& root) {
    std::vector<std::string> missing;
    const auto* mark = root.Get<UIOutlet>();
    if (!mark || mark->customName.empty()) return missing;
    const ClassInfo* info =
        ClassRegistry::I().Find(mark->customName);  // a layout's own of several with that short name
    if (!info) info = ClassRegistry::I().FindShort(mark->customName);
    if (!info || !info->create) return {"its class " + mark->customName + " isn't registered"};
    const auto parts = mark->OutletInfos();
    Object* owner = info->create();
    if (auto* outlets = dynamic_cast<OutletOwner*>(owner))
        for (OutletBase* outlet : outlets->Outlets()) {
            SceneObject* part = UIOutlet::Find(root, outlet->Name());
            if (!part || !outlet->Take(part))
                missing.push_back(outlet->Name() + (part ? " has no " + outlet->Kind() : " is missing"));
            const auto isOfThatName = [outlet](const auto& one) { return one.Name == outlet->Name(); };
            if (std::count_if(parts.begin(), parts.end(), isOfThatName) > 1)
                missing.push_back(outlet->Name() + " is there twice");
        }
    DestroyNow(owner);
    return missing;
}

struct Game {
    std::string name;
    FIELDS(name)
};

}  // namespace

/// Opens every template of every game against the classes that the app knows.
TEST(Templates, FitTheirClasses) {
    const std::string data = testing::TempDir() + "templates/";
    ASSERT_TRUE(StartApp({.window = false, .sound = false, .dataFolder = data, .contentFolder = {}}));
    std::vector<std::string> folders{
        ""};  // what is built in, then the games; not those that other tests pack meanwhile
    for (const auto& source : std::filesystem::directory_iterator("content")) {
        Game game;
        if (const auto facts = Files::Read(source.path() / "game.json"); facts && FromJson(*facts, game))
            folders.push_back(Device::ContentFolder() + "Android/" + game.name);
    }
    EXPECT_GT(folders.size(), 1u);
    int checked = 0;
    for (const std::string& folder : folders) {
        std::vector<Ref<Bundle>> bundles;
        ClassRegistry::I().home = std::filesystem::path(folder).filename();
        if (folder.empty())
            for (Bundle* open : Bundle::AllOpen()) bundles.push_back(open);
        else
            for (const std::string& from : {folder, Device::ContentFolder() + "Android/common"})
                for (const auto& entry : std::filesystem::directory_iterator(from))
                    if (const std::string name = entry.path().filename(); name[0] != '.' && name != "ABFiles.txt")
                        bundles.push_back(Bundle::Open(entry.path()));
        for (const Ref<Bundle>& bundle : bundles) {
            ASSERT_TRUE(bundle) << folder;
            for (const std::string& path : bundle->AssetNames()) {
                if (!EndsWith(path, ".prefab")) continue;
                LogCapture log;
                const auto* made = bundle->Load<Template>(path);
                ASSERT_TRUE(made && made->root) << folder << "/" << path;
                EXPECT_EQ(log.Count("Template"), 0) << folder << "/" << path << "\n" << log.Text();
                made->root->Walk([&](SceneObject& object) {
                    EXPECT_EQ(Join(MissingOutlets(object), ", "), "")
                        << folder << "/" << path << " at " << object.Name();
                    if (const auto* list = object.Get<ScrollView>())
                        EXPECT_TRUE(list->content)
                            << folder << "/" << path << ": " << object.Name() << " scrolls nothing";
                    return true;
                });
                ++checked;
            }
        }
        if (!folder.empty())
            for (const Ref<Bundle>& bundle : bundles) bundle->Close(true);
    }
    EXPECT_GT(checked, 3);
    StopApp();
    std::filesystem::remove_all(data);
}

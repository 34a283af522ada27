#include <filesystem>

#include "app/App.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/canvas/Controls.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/scene/Outlet.h"
#include "framework/ui/BaseUI.h"
#include "framework/ui/UIOutlet.h"

namespace {

using GameFramework::UIOutlet;

/// Titles, homes with their pages, boards and what stands on them: there the back key asks about leaving the app.
const std::set<std::string> screens{"HomeUI",
                                    "TrophyChall_insertUI",
                                    "RankList_insertUI",
                                    "HomeMenuUI",
                                    "AchievementUI",
                                    "HomeMenu_StickModelUI",
                                    "Tavik_LoadingUI",
                                    "NetOutageUI",
                                    "ActivityUI",
                                    "ForceGuideUI",
                                    "GameUI",
                                    "tavik_GamePlayNewUI"};

/// Whether none of a window's buttons is the one that the back key taps.
bool ForgetsTheBackKey(SceneObject& window) {
    bool hasButtons = false, isMarked = false;
    window.Walk([&](SceneObject& object) {
        hasButtons |= object.Get<Button>() != nullptr;
        isMarked |= object.Tag() == "BackKey";
        return true;
    });
    return hasButtons && !isMarked && !screens.contains(window.Name());
}

/// What the class of a window or an item wants and its template lacks, or has more than once: one of them may be right.
std::vector<std::string> MissingOutlets(SceneObject& root) {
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
    if (dynamic_cast<GameFramework::BaseUI*>(owner) && ForgetsTheBackKey(root))
        missing.emplace_back("no button has the tag BackKey");
    DestroyNow(owner);
    return missing;
}

struct Game {
    std::string name;
    FIELDS(name)
};

/// The content's folders of games, and what is built in.
std::vector<std::string> Folders() {
    std::vector<std::string> folders{"builtin"};
    for (const auto& entry : std::filesystem::directory_iterator("content"))
        if (Files::Exists(entry.path() / "game.json")) folders.push_back(entry.path().filename());
    return folders;
}

/// A folder's own bundles, and those that several games share.
std::vector<Ref<Bundle>> OpenBundles(const std::string& folder) {
    if (folder == "builtin") {
        const auto open = Bundle::AllOpen();
        return {open.begin(), open.end()};
    }
    Game game;
    FromJson(Files::Read("content/" + folder + "/game.json").value_or(""), game);
    ClassRegistry::I().home = game.name;
    std::vector<Ref<Bundle>> bundles;
    for (const std::string& from : {game.name, std::string("common")})
        for (const auto& entry : std::filesystem::directory_iterator(Device::ContentFolder() + "Android/" + from))
            if (const std::string name = entry.path().filename(); name[0] != '.' && name != "ABFiles.txt")
                bundles.push_back(Bundle::Open(entry.path()));
    return bundles;
}

/// One test a folder: `./test content/parking` asks for it by its name.
class Templates : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override {
        const std::string data = testing::TempDir() + "templates/";
        ASSERT_TRUE(StartApp({.window = false, .sound = false, .dataFolder = data, .contentFolder = {}}));
    }
    void TearDown() override { StopApp(); }
};
INSTANTIATE_TEST_SUITE_P(Content, Templates, testing::ValuesIn(Folders()), [](const auto& each) { return each.param; });

}  // namespace

/// Opens every template against the classes that the app knows.
TEST_P(Templates, FitTheirClasses) {
    int checked = 0;
    const auto bundles = OpenBundles(GetParam());
    for (const Ref<Bundle>& bundle : bundles) {
        ASSERT_TRUE(bundle);
        for (const std::string& path : bundle->AssetNames()) {
            if (!EndsWith(path, ".prefab")) continue;
            LogCapture log;
            const auto* made = bundle->Load<Template>(path);
            ASSERT_TRUE(made && made->root) << path;
            EXPECT_EQ(log.Count("Template"), 0) << path << "\n" << log.Text();
            made->root->Walk([&](SceneObject& object) {
                EXPECT_EQ(Join(MissingOutlets(object), ", "), "") << path << " at " << object.Name();
                if (const auto* list = object.Get<ScrollView>())
                    EXPECT_TRUE(list->content) << path << ": " << object.Name() << " scrolls nothing";
                return true;
            });
            ++checked;
        }
    }
    for (const Ref<Bundle>& bundle : bundles)
        if (GetParam() != "builtin") bundle->Close(true);
    EXPECT_GT(checked, 3);
}

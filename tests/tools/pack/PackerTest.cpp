#include "tools/pack/Packer.h"

#include <filesystem>
#include <fstream>

#include "debug/upload/Encryption.h"
#include "engine/assets/AppKeys.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Digest.h"
#include "engine/base/Json.h"
#include "engine/device/Files.h"
#include "engine/draw/Texture.h"
#include "framework/packages/PackageManifest.h"
#include "framework/tools/XXTEAHelper.h"

namespace fs = std::filesystem;

namespace {

class PackerTest : public testing::Test {
protected:
    void SetUp() override {
        fs::remove_all(root);
        Write("style/colours.json",
              R"({"colours": {"ink": "#112233"}, "families": {"green": ["#0f0", "#0e0", "#0d0", "#0c0"]}})");
        Write("style/defs.svg", "<svg><defs/></svg>");
        Write("style/styles.xml", "<Styles><Icon is='Image'/></Styles>");
        Write("style/kit/dot.svg",
              "<svg width='8' height='8' data-colours='green'><rect width='8' height='8' fill='url(#own)'/></svg>");
        Write("fish/game.json", R"({"name": "Fish"})");
        Write("fish/UI/MainUI.xml",
              "<Object><Icon sprite='kit/dot-green'/><Icon sprite='Sea/shell' size='30 20'/>"
              "<RawImage texture='sky'/></Object>");
        Write("fish/UIAtlas/Sea/wave.svg",
              "<svg width='40' height='20'><rect width='40' height='20' fill='var(--ink)'/></svg>");
        Write("fish/data/config/A.json", "[]");
        Write("fish/data/config/B.json", "[1]");
        Write("fish/Textures/sky.svg", "<svg width='4' height='4'/>");
        Write("common/UI/Toast.xml", "<Object name='common'/>");
    }
    void TearDown() override { fs::remove_all(root); }

    void Write(const std::string& path, const std::string& text) {
        ASSERT_TRUE(Files::Write(root + "content/" + path, text));
    }
    int Pack(const std::string& to = "out", const Packer::Target& target = {}) {
        return Packer(root + "content", root + to, target).Run();
    }
    /// The text of a bundle's first asset, by the name in the list.
    std::string TextIn(const std::string& name) {
        for (const std::string& line : Split(List(), '\n'))
            if (const auto fields = Split(line, '|'); fields[0] == name) {
                Bundle* bundle = Bundle::Open(root + "out/Android/Fish/" + fields[1]);
                const std::string text = bundle->Load<TextAsset>(bundle->AssetNames().front())->text;
                bundle->Close(true);
                return text;
            }
        return "none";
    }
    std::string List(const std::string& from = "out") {
        return GameFramework::Tools::XXTEAHelper::Decrypt(*Files::Read(root + from + "/Android/Fish/ABFiles.txt"),
                                                          AppKeys::Get("bundleKey"));
    }
    /// The directory of a bundle that the list names.
    BundleDirectory Open(const std::string& name) {
        for (const std::string& line : Split(List(), '\n'))
            if (const auto fields = Split(line, '|'); fields[0] == name) {
                const std::string bytes = *Files::Read(root + "out/Android/Fish/" + fields[1]);
                return ReadBundleDirectory(std::string_view(bytes).substr(bundleHeadSize, BundleDirectorySize(bytes)),
                                           bytes.size());
            }
        return {};
    }
    std::map<std::string, std::string> Files(const std::string& folder) {
        std::map<std::string, std::string> files;
        for (const auto& entry : fs::recursive_directory_iterator(root + folder))
            if (entry.is_regular_file())
                files[fs::relative(entry.path(), root + folder)] = *engine::Files::Read(entry.path());
        return files;
    }

    const std::string root = testing::TempDir() + "packer/";
};

}  // namespace

TEST_F(PackerTest, LaysAGameOutAsItsLoadersExpect) {
    ASSERT_EQ(Pack(), 0);
    const std::string list = List();
    EXPECT_TRUE(StartsWith(list, "1|")) << list;
    for (const char* name :
         {"ui/mainui.prefab.engine3d", "ui/toast.prefab.engine3d", "uiatlas/sea.spriteatlas.engine3d",
          "data/config.engine3d", "textures/sky.png.engine3d", "textures/sky.engine3d", "Fish"})
        EXPECT_THAT(list, testing::HasSubstr("\n" + std::string(name) + "|")) << list;
    EXPECT_EQ(Open("data/config.engine3d").entries.size(), 2u) << "all tables in one";
    EXPECT_EQ(Open("ui/mainui.prefab.engine3d").entries.at(0).path, "ui/mainui.prefab");
    std::string needs;
    for (const auto& [path, bytes] : Files("out/Android/Fish"))
        if (Bundle* bundle = path[0] == '.' || path == "ABFiles.txt" ? nullptr : Bundle::Open(path, bytes)) {
            if (bundle->Name() == "Fish") needs = bundle->Load<TextAsset>("AssetBundleManifest")->text;
            bundle->Close(true);
        }
    EXPECT_EQ(needs, "ui/mainui.prefab.engine3d|textures/sky.png.engine3d|uiatlas/sea.spriteatlas.engine3d\n");
}

TEST_F(PackerTest, JoinsTheFilesOfATable) {
    Write("fish/data/config/Texts.json", R"({"Datas": [{"id": "a", "en": "[A]"}]})");
    Write("fish/data/config/Texts/crab.json", R"([{"id": "b"}])");
    Write("fish/data/config/Texts/dab.json", R"({"Datas": [ ]})");
    Write("fish/data/config/Texts/eel.json", R"({"Datas": [{"id": "c"}]})");
    Write("fish/data/config/A/crab.json", "[7]");
    Write("fish/data/config/Settings.json", R"({"depth": [1, 2]})");
    Write("fish/data/config/Settings/crab.json", R"({"claws": 2})");
    ASSERT_EQ(Pack(), 0);
    std::map<std::string, std::string> tables;
    for (const auto& [path, bytes] : Files("out/Android/Fish"))
        if (Bundle* bundle = path[0] == '.' || path == "ABFiles.txt" ? nullptr : Bundle::Open(path, bytes)) {
            if (bundle->Name() == "data/config.engine3d")
                for (const std::string& name : bundle->AssetNames()) tables[name] = bundle->Load<TextAsset>(name)->text;
            bundle->Close(true);
        }
    EXPECT_EQ(tables,
              (std::map<std::string, std::string>{
                  {"data/config/a.json", "[7]"},
                  {"data/config/b.json", "[1]"},
                  {"data/config/settings.json", R"({"depth": [1, 2],"claws": 2})"},
                  {"data/config/texts.json", R"({"Datas": [{"id": "a", "en": "[A]"},{"id": "b"},{"id": "c"}]})"}}));

    Write("fish/data/config/Texts/fry.json", R"({"id": "d", "sizes": [1, 2]})");
    EXPECT_EQ(Pack(), 1) << "a row without its list";
}

TEST_F(PackerTest, APictureMayHaveOtherNamesInOtherAtlases) {
    Write("fish/UIAtlas/Sea/same.txt", "shell = kit/dot-green\nbig wave = Sea/wave\n");
    ASSERT_EQ(Pack(), 0);
    std::map<std::string, float> widths;
    for (const auto& [path, bytes] : Files("out/Android/Fish"))
        if (Bundle* bundle = path[0] == '.' || path == "ABFiles.txt" ? nullptr : Bundle::Open(path, bytes)) {
            if (const Atlas* sea = bundle->Load<Atlas>("Sea"))
                for (const Sprite* sprite : sea->All()) widths[sprite->Name()] = sprite->Size().x;
            bundle->Close(true);
        }
    EXPECT_EQ(widths, (std::map<std::string, float>{{"shell", 8}, {"big wave", 40}, {"wave", 40}}));

    Write("fish/UIAtlas/Sea/same.txt", "shell = kit/dot-red\n");
    EXPECT_EQ(Pack(), 1) << "there is no such picture";
}

TEST_F(PackerTest, SameInputSameBytesAndOnlyChangesAreWritten) {
    ASSERT_EQ(Pack(), 0);
    ASSERT_EQ(Pack("again"), 0);
    EXPECT_EQ(Files("out"), Files("again"));

    const auto times = [&] {
        std::map<std::string, fs::file_time_type> found;
        for (const auto& entry : fs::directory_iterator(root + "out/Android/Fish"))
            found[entry.path().filename()] = entry.last_write_time();
        return found;
    };
    const auto before = times();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    Write("fish/data/config/B.json", "[2]");
    fs::remove(root + "content/common/UI/Toast.xml");
    ASSERT_EQ(Pack(), 0);
    int same = 0, changed = 0;
    for (const auto& [name, time] : times())
        if (StartsWith(name, "ABF") || name[0] == '.')
            continue;
        else
            (before.at(name) == time ? same : changed)++;
    EXPECT_EQ(changed, 1);
    EXPECT_EQ(same, int(before.size()) - 4) << "the file of the template is gone";
}

TEST_F(PackerTest, SaysWhatIsWrongAndPacksTheRest) {
    Write("fish/UI/BadUI.xml", "<Object>\n<Icon style='none'/></Object>");
    Write("fish/UIAtlas/Sea/bad.svg", "no picture");
    Write("fish/data/config/Bad.json", "[1,");
    testing::internal::CaptureStdout();
    const int faults = Pack();
    const std::string said = testing::internal::GetCapturedStdout();
    EXPECT_EQ(faults, 3) << said;
    for (const char* part : {"BadUI.xml:2: Icon has no style \"none\"",
                             "Sea/bad.svg: ", "Bad.json: ", "1 sprites have no picture yet: Sea/shell"})
        EXPECT_THAT(said, testing::HasSubstr(part));
    EXPECT_THAT(List(), testing::HasSubstr("ui/mainui.prefab"));
}

TEST_F(PackerTest, WhatTwoGamesShareIsStoredOnce) {
    Write("bird/game.json", R"({"name": "Bird"})");
    Write("bird/Textures/sky.svg", "<svg width='8' height='8'/>");
    ASSERT_EQ(Pack(), 0);
    const auto placeOf = [&](const std::string& name) {
        for (const std::string& line : Split(List(), '\n'))
            if (const auto fields = Split(line, '|'); fields[0] == name) return fields[1];
        return std::string();
    };
    EXPECT_THAT(placeOf("ui/toast.prefab.engine3d"), testing::StartsWith("common/"));
    EXPECT_TRUE(fs::exists(root + "out/Android/" + placeOf("ui/toast.prefab.engine3d")));
    EXPECT_TRUE(fs::exists(root + "out/Android/Fish/" + placeOf("textures/sky.png.engine3d"))) << "each its own";
}

TEST_F(PackerTest, ScenesPlaceModelsAndNeedTheirMeshes) {
    Write("common/Model/Town/Gate.model.xml",
          "<Model colour='ink'><Box/><Part name='Arm' at='0 1 0'><Box/></Part></Model>");
    Write("common/Model/Town/Bad.model.xml", "<Model>\n<Box colour='purple'/></Model>");
    Write("fish/scene/Pond.xml", "<Scene><Model style='Town/Gate' position='1 0 0' Arm.rotation='0 0 80'/></Scene>");
    testing::internal::CaptureStdout();
    EXPECT_EQ(Pack(), 1);
    const std::string said = testing::internal::GetCapturedStdout();
    EXPECT_THAT(said, testing::HasSubstr("Bad.model.xml:2: there is no colour \"purple\""));
    for (const char* name :
         {"model/town/gate.prefab", "mesh/town/gate.mesh", "mesh/town/gate-arm.mesh", "scene/pond.unity"})
        EXPECT_THAT(List(), testing::HasSubstr("\n" + std::string(name) + ".engine3d|"));
    std::string needs;
    for (const auto& [path, bytes] : Files("out/Android/Fish"))
        if (Bundle* bundle = path[0] == '.' || path == "ABFiles.txt" ? nullptr : Bundle::Open(path, bytes)) {
            if (bundle->Name() == "Fish") needs = bundle->Load<TextAsset>("AssetBundleManifest")->text;
            bundle->Close(true);
        }
    for (const char* owner : {"scene/pond.unity", "model/town/gate.prefab"})
        EXPECT_THAT(needs,
                    testing::HasSubstr(std::string(owner) +
                                       ".engine3d|mesh/town/gate-arm.mesh.engine3d|mesh/town/gate.mesh.engine3d\n"));
}

TEST_F(PackerTest, SealsWhatTheSettingsAskToSeal) {
    Write("settings/keys.json", R"({"bundleKey": "list", "bundleSeed": "seed"})");
    ASSERT_TRUE(AppKeys::Load(root + "content/settings/keys.json"));
    ASSERT_EQ(Pack(), 0);
    const std::string list = List();
    AppKeys::Load("content/settings/keys.json");
    EXPECT_EQ(Split(list, '\n').front(), "1|1.0.0|0|seed");
    for (const std::string& line : Split(list, '\n')) {
        const auto fields = Split(line, '|');
        if (fields.size() != 4 || fields[0] == "1") continue;
        const std::string bytes = *engine::Files::Read(root + "out/Android/Fish/" + fields[1]);
        EXPECT_THROW(BundleDirectorySize(bytes), std::runtime_error) << fields[0];
        const bool table = StartsWith(fields[0], "data/");
        EXPECT_GT(
            BundleDirectorySize(table ? GameFramework::Tools::XXTEAHelper::Decrypt(bytes, "seed") : bytes.substr(512)),
            0u)
            << fields[0];
    }
}

TEST_F(PackerTest, ABuildSaysForWhomItWasMade) {
    Write("settings/keys.json", R"({"bundleKey": "list", "logTextKey": "K1234567", "logTextIV": "V7654321"})");
    ASSERT_TRUE(AppKeys::Load(root + "content/settings/keys.json"));
    ASSERT_EQ(Pack("out", {.web = true, .package = ""}), 0);
    Bundle* builtIn = Bundle::Open(root + "out/builtin.bundle");
    const std::string symbols = builtIn->Load<TextAsset>("DefineSymbols")->text;
    EXPECT_THAT(CommonGameModule::Debugger::Encryption::Decrypt(symbols), testing::EndsWith(";XYX_DY"));
    builtIn->Close(true);
    AppKeys::Load("content/settings/keys.json");
}

TEST_F(PackerTest, SealsNothingThatTheAppOpensFirstNorHeadersForTheWeb) {
    Write("settings/keys.json", R"({"bundleKey": "list", "bundleSeed": "seed"})");
    ASSERT_TRUE(AppKeys::Load(root + "content/settings/keys.json"));
    ASSERT_EQ(Pack("out", {.web = true, .package = ""}), 0);
    const std::string list = List();
    AppKeys::Load("content/settings/keys.json");
    EXPECT_GT(BundleDirectorySize(*engine::Files::Read(root + "out/builtin.bundle")), 0u);
    for (const std::string& line : Split(list, '\n')) {
        const auto fields = Split(line, '|');
        if (fields.size() != 4 || fields[0] == "1") continue;
        const std::string bytes = *engine::Files::Read(root + "out/Android/Fish/" + fields[1]);
        const bool table = StartsWith(fields[0], "data/");
        EXPECT_GT(BundleDirectorySize(table ? GameFramework::Tools::XXTEAHelper::Decrypt(bytes, "seed") : bytes), 0u);
    }
}

TEST_F(PackerTest, SomePhonesGetOtherPicturesUnderTheUsualNames) {
    Write("fish/variants/hd/Textures/sky.svg", "<svg width='8' height='8'/>");
    Write("fish/variants/sd/Textures/sky.svg", "<svg width='2' height='2'/>");
    ASSERT_EQ(Pack(), 0);
    EXPECT_THAT(TextIn("Fish"), testing::StartsWith("*textures/sky.png.engine3d\n*textures/sky.hd.engine3d\n"
                                                    "*textures/sky.sd.engine3d\n"));
    EXPECT_EQ(Open("textures/sky.hd.engine3d").entries.at(0).path, "textures/sky.png");
    Write("fish/variants/hd/Textures/sea.svg", "<svg width='8' height='8'/>");
    EXPECT_EQ(Pack(), 1) << "there is no usual one";
}

TEST_F(PackerTest, SoundsForThePhonesOwnPlayerLieThereAsTheyAre) {
    const std::string recipe = *engine::Files::Read("content/common/Audio/click.wav.json");
    Write("fish/Audio/Once/Plop.wav.json", recipe);
    ASSERT_EQ(Pack(), 0);
    EXPECT_THAT(List(), testing::HasSubstr("\naudio/once/Plop.wav|audio/once/Plop.wav|"));
    EXPECT_THAT(List(), testing::HasSubstr("\naudio/once/plop.wav.engine3d|")) << "for a phone without a player";
    EXPECT_TRUE(StartsWith(*engine::Files::Read(root + "out/Android/Fish/audio/once/Plop.wav"), "RIFF"));
    EXPECT_EQ(Open("data/config.engine3d").entries.back().path, "data/config/onceaudioconfig.json");
}

TEST_F(PackerTest, TheFirstPackCarriesWhatItsListNames) {
    Write("builtin/firstpack.json", R"(["ui/mainui.prefab.engine3d", "textures/sky.png.engine3d", "ui/no.engine3d"])");
    ASSERT_EQ(Pack(), 0);
    std::vector<std::string> carried;
    for (const BundleEntry& entry : Open("firstpack.engine3d").entries) carried.push_back(entry.path);
    EXPECT_THAT(carried, testing::ElementsAre("textures/sky.png", "ui/mainui.prefab"));
    EXPECT_THAT(TextIn("Fish"), testing::HasSubstr("\nfirstpack.engine3d|uiatlas/sea.spriteatlas.engine3d\n"));
    Bundle* builtIn = Bundle::Open(root + "out/builtin.bundle");
    EXPECT_TRUE(builtIn->Load<TextAsset>("firstpack")) << "where the app looks for the list";
    builtIn->Close(true);
}

TEST_F(PackerTest, PacksAGameAsAPackage) {
    Write("fish/Audio/Once/Plop.wav.json", *engine::Files::Read("content/common/Audio/click.wav.json"));
    const auto manifest = [&](const std::string& version) {
        GameFramework::PackageManifest read;
        const auto text = engine::Files::Read(root + "pack/Android/Fish/Fish_" + version + ".json");
        EXPECT_TRUE(text && FromJson(*text, read)) << version;
        return read;
    };
    const auto pack = [&](const std::string& encryption) {
        return Pack("pack", {.web = false, .package = encryption});
    };
    ASSERT_EQ(pack("offset"), 0);
    const GameFramework::PackageManifest first = manifest("1");
    for (const auto& [location, method] : std::map<std::string, int>{{"UI/MainUI.prefab", 1},
                                                                     {"Textures/sky.png", 1},
                                                                     {"Textures/sky", 1},
                                                                     {"UIAtlas/Sea.spriteatlas", 1},
                                                                     {"A", 2},
                                                                     {"all", 2},
                                                                     {"Audio/Once/Plop.wav", 0}}) {
        const auto* bundle = first.BundleOf(location);
        ASSERT_TRUE(bundle) << location;
        EXPECT_EQ(bundle->loadMethod, method) << location;
        const auto bytes = engine::Files::Read(root + "pack/Android/Fish/" + bundle->FileName);
        EXPECT_EQ(bytes ? Digest(*bytes) : "", bundle->FileHash) << location;
    }
    EXPECT_THAT(first.BundleOf("ui/mainui.prefab")->Needs,
                testing::ElementsAre("textures_sky.png.engine3d", "uiatlas_sea.spriteatlas.engine3d"));

    ASSERT_EQ(pack("offset"), 0);
    EXPECT_EQ(ToJson(manifest("1")), ToJson(first)) << "nothing has changed";
    Write("fish/data/config/B.json", "[2]");
    ASSERT_EQ(pack("offset"), 0);
    EXPECT_NE(manifest("2").BundleOf("B")->FileName, first.BundleOf("B")->FileName) << "both may be in use";
    EXPECT_THROW(pack("none"), std::runtime_error);
}

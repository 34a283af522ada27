#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/audio/AudioNodes.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/AppHooks.h"
#include "tests/framework/AnySource.h"

using namespace GameFramework;

namespace {

using Kind = AudioCompositeType;

/// Sounds of three seconds, silent, in step with the frames. Rows by their play type: 1 once, 2 loop, 3 fade, 4 loop
/// with fades; 5 is music that loops, 6 a sound of the phone's own player.
struct AudioTest : testing::Test {
    std::string events;  // "+guid -guid"
    std::map<std::string, std::function<void(Object*)>> loads;
    bool late = false;
    AnySource assets;
    SoundClip* clip = SoundClip::FromSamples(std::vector<int16_t>(3000), 1, 1000);
    UIAudioManager& player = UIAudioManager::Instance();

    AudioTest() {
        assets.ask = [this](const std::string& path, std::function<void(Object*)> answer) {
            Object* found = path == "Audio/missing" ? nullptr : clip;
            late ? void(loads[path] = answer) : answer(found);
        };
        std::vector<AudioData> rows;
        for (const int type : {1, 2, 3, 4, 2, 1, 1, 9, 1, 4}) {
            AudioData row;
            row.id = static_cast<int>(rows.size()) + 1;
            row.Ptype = type;
            row.ResPath = "Audio/" + std::to_string(row.id);
            rows.push_back(row);
        }
        rows[0].Atype = 1, rows[1].Atype = 2;
        rows[4].VoiceType = static_cast<int>(VoiceType::Music);
        rows[5].ResPath = "Audio/Once/Click";
        rows[6].ResPath = "Audio/missing";
        rows[8].EndTime = 1;
        rows[9].EndTime = 2;
        AudioManager::Instance().InitAudioManager(rows);
        MsgDispatcher::AddEventListener("AudioPlayStart",
                                        [this](const Args& args) { events += "+" + args[0].Text() + " "; });
        MsgDispatcher::AddEventListener("AudioPlayEnd",
                                        [this](const Args& args) { events += "-" + args[0].Text() + " "; });
    }
    ~AudioTest() override {
        AudioManager::ResetStatics();
        UpdateManager::Drop();
        MsgDispatcher::ClearEvent();
        GameFrameEntry::ResetStatics();
        appHooks.playNativeSound = [](const std::string&, float) { return 0; };
        Scenes::Clear();
        FreeDestroyedObjects();
        DestroyNow(clip);
    }
    static void Wait(float seconds) {
        for (int i = 0; i < static_cast<int>(std::round(seconds * 20)); ++i) FrameLoop::Step(0.05f);
    }
    int Play(int id) { return player.Play(Kind::Parallel, {id}).front(); }
    /// Events with guids counted from that of the first sound.
    std::string Events(int first) {
        std::string text;
        for (const std::string& each : Split(std::exchange(events, {}), ' ', false))
            text += each.substr(0, 1) + std::to_string(std::stoi(each.substr(1)) - first) + " ";
        return text;
    }
    static std::vector<SoundSource*> Sources() { return Scenes::FindComponents<SoundSource>(); }
    static float Volume() { return Sources().empty() ? -1 : Sources().front()->volume; }
    static size_t Listeners() { return Scenes::FindComponents<SoundSource>(true).size(); }
};

TEST_F(AudioTest, APitchCountsAlsoForAClipThatComesLater) {
    late = true;
    UIAudioManager::PlaySound(1, 1.5f);
    UIAudioManager::PlaySound(2);
    for (const auto& [path, answer] : std::map(loads)) answer(clip);
    std::vector<float> pitches;
    for (const SoundSource* source : Sources()) pitches.push_back(source->pitch);
    EXPECT_EQ(pitches, (std::vector{1.5f, 1.f}));
}

TEST_F(AudioTest, ARowSaysWhetherItsSoundIsInSpace) {
    std::vector<Vec2> heard;
    for (const int id : {1, 2, 5}) Play(id);
    for (const SoundSource* source : Sources()) heard.push_back({source->spatial, source->doppler});
    EXPECT_EQ(heard, (std::vector{Vec2(0, 1), Vec2(1, 0), Vec2(1, 1)}));
    EXPECT_TRUE(Scenes::Find("AudioListener"));
    AudioManager::Instance().Destroy();
    FreeDestroyedObjects();
    EXPECT_FALSE(Scenes::Find("AudioListener"));
}

TEST_F(AudioTest, NotesThatRiseFastAreEquallyLoud) {
    DestroyNow(std::exchange(clip, SoundClip::FromSamples(std::vector<int16_t>(3000, 3277), 1, 1000)));
    for (int step = 0; step < 4; ++step, Wait(0.05f)) UIAudioManager::PlayRising(1, step);
    std::vector<float> heard(2);
    SoundDevice::Mix(heard, 1000);
    EXPECT_NEAR(heard[0], 0.4f, 1e-3);
}

TEST_F(AudioTest, GroupsOfAnySizeEndOnTheKeynote) {
    late = true;
    const auto played = [&](int first, int ofAll) {
        loads.clear();
        for (int left = ofAll; left-- > 0;) UIAudioManager::PlayOfGroup(first, left, ofAll);
        return loads;
    };
    for (const int few : {1, 3, 5}) {
        const auto sounds = played(1, few);
        EXPECT_EQ(sounds.size(), static_cast<size_t>(few));
        EXPECT_TRUE(sounds.contains("Audio/5")) << few;
    }
    EXPECT_FALSE(played(1, 6).contains("Audio/4")) << "a larger group goes on in the second octave";
    EXPECT_EQ(played(1, 30).size(), played(1, 10).size()) << "those before it wait on the first note";
}

TEST_F(AudioTest, PlaysAtOnceAndEndsByItself) {
    const std::vector<int> guids = player.Play(Kind::Parallel, {1, 9, 99, 7, 8});
    ASSERT_EQ(guids.size(), 5u);
    EXPECT_EQ(guids[4], 0) << "a play type that doesn't exist";
    EXPECT_EQ(Sources().size(), 2u);
    Wait(1.2f);
    EXPECT_EQ(Events(guids[0]), "+0 +1 -3 -1 ") << "no clip ends at once; the end time counts; no row says nothing";
    Wait(2);
    EXPECT_EQ(Events(guids[0]), "-0 ");
    EXPECT_TRUE(Sources().empty());
}

TEST_F(AudioTest, LoopsUntilStoppedByIdentityOrKind) {
    const int rain = Play(2), music = Play(5);
    Wait(7);
    EXPECT_EQ(Events(rain), "+0 +1 ");
    player.StopParallelNode(VoiceType::Sound);
    EXPECT_EQ(Events(rain), "-0 ");
    player.StopParallelAudioByGUID(music);
    EXPECT_EQ(Events(rain), "-1 ");
    EXPECT_GT(Play(1), music) << "the node takes new sounds";
}

/// Levels are shorter than tunes, whose ends would never be heard; rain may begin anew.
TEST_F(AudioTest, ATuneGoesOnWhereItWas) {
    for (const int id : {2, 5}) {
        const int first = Play(id);
        Wait(1);
        player.StopParallelAudioByGUID(first);
        Wait(0.05f);
        Play(id);
        EXPECT_EQ(Sources().back()->Time() > 0.9f, id == 5);
    }
}

TEST_F(AudioTest, FadesInAndOut) {
    Play(3);
    Wait(0.5f);
    EXPECT_NEAR(Volume(), 0.5f, 0.06f);
    Wait(1);
    EXPECT_FLOAT_EQ(Volume(), 1);
    Wait(1);
    EXPECT_NEAR(Volume(), 0.5f, 0.12f) << "the last second of the clip";
    Wait(1);
    EXPECT_TRUE(Sources().empty());
    Events(0);

    const int loop = Play(4);
    Wait(2.5f);
    EXPECT_NEAR(Volume(), 0.5f, 0.12f) << "towards the loop";
    Wait(2);
    EXPECT_FLOAT_EQ(Volume(), 1);
    player.StopParallelAudioByGUID(loop);
    Wait(0.5f);
    EXPECT_NEAR(Volume(), 0.5f, 0.06f);
    EXPECT_EQ(Events(loop), "+0 ");
    Wait(0.6f);
    EXPECT_EQ(Events(loop), "-0 ");

    Play(10);
    Wait(1.5f);
    EXPECT_NEAR(Volume(), 0.5f, 0.12f) << "towards its end time";
    Wait(1);
    EXPECT_NEAR(Volume(), 0.5f, 0.12f) << "and in again, from the start";
    EXPECT_NEAR(Sources().front()->Time(), 0.5f, 0.12f);
}

TEST_F(AudioTest, SequenceAndSinglePlayOneAfterAnother) {
    player.Play(Kind::Sequence, {99, 2, 9, 7, 1});
    Wait(3.2f);
    const int first = Sources().empty() ? 0 : std::stoi(Sources().front()->Owner()->Name().substr(5)) - 1;
    EXPECT_EQ(Events(first), "+0 -0 +1 ") << "a missing row is passed over, a loop plays once";
    Wait(2);
    EXPECT_EQ(Events(first), "-1 -2 +3 ");
    player.StopAll();
    Wait(0.1f);
    EXPECT_TRUE(Sources().empty());
    Events(0);

    player.Play(Kind::Single, {3});
    Wait(1.5f);
    const int current = std::stoi(Sources().front()->Owner()->Name().substr(5));
    player.Play(Kind::Single, {1});
    Wait(0.5f);
    EXPECT_EQ(Events(current), "+0 ") << "the new sound waits until the old one has faded out";
    player.Play(Kind::Single, {9});
    EXPECT_EQ(Events(current), "+1 ") << "the second stop cuts the fade off; only the newest waits, and it does follow";
    Wait(1.1f);
    EXPECT_EQ(Events(current), "-1 ");
}

TEST_F(AudioTest, ClipsThatComeTooLateAreDropped) {
    late = true;
    const int once = Play(1), loop = Play(2);
    player.StopParallelAudioByGUID(once);  // goes on: it ends by itself
    player.StopParallelAudioByGUID(loop);
    for (const auto& [path, answer] : loads) answer(clip);
    EXPECT_EQ(Events(once), "-1 +0 ");
    EXPECT_EQ(Sources().size(), 1u) << "no loop that nobody can stop any more";
}

TEST_F(AudioTest, VolumesAndPausesReachWhatPlays) {
    GlobalData::SoundGameVolume = 1;
    Play(2);
    AudioManager::Instance().SetMusicGameVolume(VoiceType::Music, 0.2f);
    EXPECT_FLOAT_EQ(Volume(), 1);
    AudioManager::Instance().SetMusicGameVolume(VoiceType::Sound, 0.4f);
    EXPECT_FLOAT_EQ(Volume(), 0.4f);
    player.PauseAll(true);
    Wait(1);
    EXPECT_FALSE(Sources().front()->Playing());
    EXPECT_EQ(Sources().size(), 1u) << "paused is not ended";
    player.PauseAll(false);
    EXPECT_TRUE(Sources().front()->Playing());
    DestroyNow(Sources().front()->Owner());
    Events(0);
    Wait(0.1f);
    EXPECT_EQ(events.substr(0, 1), "-") << "a source that somebody destroyed ends its sound";

    Play(4);
    Wait(0.5f);
    player.PauseAll(true);
    player.StopParallelNode(VoiceType::All);
    Wait(1.1f);
    EXPECT_TRUE(Sources().empty()) << "a fading sound ends although it is paused";
}

TEST_F(AudioTest, ShortSoundsGoToThePhonesPlayer) {
    std::string told;
    appHooks.playNativeSound = [&](const std::string& path, float) {
        told = path;
        return 7;
    };
    const int guid = Play(6);
    EXPECT_TRUE(EndsWith(told, "audio/once/Click")) << told;
    EXPECT_TRUE(Sources().empty());
    Wait(0.1f);
    EXPECT_EQ(Events(guid), "-0 ") << "its length isn't in the list";
    appHooks.playNativeSound = [](const std::string&, float) { return 0; };
    Play(6);
    EXPECT_EQ(Sources().size(), 1u) << "a phone without a player leaves it to the engine";
}

TEST_F(AudioTest, TheNextGameStartsInSilence) {
    Play(2);
    player.Play(Kind::Single, {4});
    const Ref<UIAudioManager> old = &player;
    AudioManager& manager = AudioManager::Instance();
    EXPECT_EQ(manager.NodeCount(), 2u);
    MsgDispatcher::AddEventListener("AudioPlayEnd", [](const Args&) { UIAudioManager::PlaySound(2); });
    manager.Destroy();
    Wait(0.1f);
    EXPECT_EQ(manager.NodeCount(), 0u);
    EXPECT_TRUE(Sources().empty());
    EXPECT_FALSE(old);
    EXPECT_EQ(manager.GetAudioData(2), nullptr);
    EXPECT_EQ(Scenes::Find("AudioRoot"), nullptr);
    AudioData row;
    row.id = 3, row.Ptype = 1, row.ResPath = "Audio/3";
    manager.InitAudioManager({row, row});
    EXPECT_NE(manager.GetAudioData(3), nullptr);
}

/// A tap while a game ends still sounds: what it is heard by goes with that game's windows, its root doesn't.
TEST_F(AudioTest, TheNextGameIsHeardAfterALateSound) {
    AudioManager& manager = AudioManager::Instance();
    manager.Destroy();
    Wait(0.1f);
    UIAudioManager::PlaySound(1);
    DestroyNow(Scenes::Find("AudioListener"));
    manager.InitAudioManager({});
    EXPECT_TRUE(Scenes::Find("AudioListener"));
}

TEST_F(AudioTest, SceneSoundsHangOnTheirObject) {
    SceneObject* car = SceneObject::Make("car");
    SceneAudioManager::Instance().Play(Kind::Parallel, car, {2});
    EXPECT_EQ(car->ChildCount(), 1);
    SceneAudioManager::Instance().Destroy();
    Wait(0.1f);
    EXPECT_EQ(car->ChildCount(), 0);
    EXPECT_EQ(Scenes::Find("car"), car) << "the caller's object stays";
}

}  // namespace

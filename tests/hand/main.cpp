// hand [720x1280]
// Plays the app off screen by what it is told, a line each, from a person or a script; "help" lists the words. Places
// are those of its pictures, from the upper left corner. Time goes on only while it does something, faster than a
// watch.
//
//     printf '%s\n' 'tap WaterSort' 'tap btnStart' 'wait 2' 'shot level' | build/release/bin/hand

#include <iostream>

#include "debug/commands/GMRegistry.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Groups.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "tests/play/PlayDriver.h"

using CommonGameModule::Debugger::GMRegistry;

namespace {

/// What was said after the first word.
struct Rest {
    std::vector<std::string> words;
    std::string Word(size_t i) const { return i < words.size() ? words[i] : ""; }
    std::optional<double> Number(size_t i) const { return ParseDouble(Word(i)); }
    float Number(size_t i, double otherwise) const { return float(Number(i).value_or(otherwise)); }
    Vec2 Place(size_t i) const { return {Number(i, 0), Device::ScreenSize().y - Number(i + 1, 0)}; }
    std::string From(size_t i) const {
        std::string text = Word(i);
        while (++i < words.size()) text += " " + words[i];
        return text;
    }
};

bool See(PlayDriver& app) {
    for (SceneObject* top : Scenes::Tops())
        top->Walk([&](SceneObject& object) {
            if (!object.Active() || AlphaGroup::AlphaOf(&object) < 0.1f) return false;
            if (const auto at = object.Get<Button>() ? app.PointOf(object) : std::nullopt)
                std::cout << Format("{0} {1}  {2}\n", int(at->x), int(Device::ScreenSize().y - at->y), object.Path());
            if (const Text* text = object.Get<Text>(); text && !text->text.empty())
                std::cout << "    \"" << text->text << "\"\n";
            return true;
        });
    return true;
}

bool Strip(PlayDriver& app, const Rest& rest) {
    for (int i = 0; i < int(rest.Number(1, 12)); ++i, app.Step(int(rest.Number(2, 4))))
        if (!app.Shot(Format("{0}-{1:00}", rest.Word(0), i))) return false;
    return true;
}

bool Command(const Rest& rest) {
    if (!rest.words.empty()) return GMRegistry::Run(rest.Word(0), rest.From(1));
    for (const auto& command : GMRegistry::Waiting()) std::cout << command.name << "\n";
    return true;
}

const struct Meaning {
    std::string word;
    const char *use, *does;
    std::function<bool(PlayDriver& app, const Rest& rest)> act;
} meanings[] = {
    {"see", "", "all texts, and buttons with their places", [](auto& app, auto&) { return See(app); }},
    {"tap", "NAME or X Y", "as soon as it can be tapped",
     [](auto& app, auto& rest) {
         return rest.Number(1) ? app.TapAt(rest.Place(0)), true : app.TapWhenReady(rest.From(0));
     }},
    {"drag", "X Y X Y [SECONDS]", "from one place to the other",
     [](auto& app, auto& rest) { return app.Drag(rest.Place(0), rest.Place(2), rest.Number(4, 0.3)), true; }},
    {"back", "", "the phone's key", [](auto& app, auto&) { return app.PressBack(), true; }},
    {"wait", "SECONDS or NAME", "so long, or until it is seen",
     [](auto& app, auto& rest) {
         return rest.Number(0) ? app.Wait(rest.Number(0, 0)), true : app.WaitFor(rest.From(0));
     }},
    {"shot", "NAME", "a picture in build/shots", [](auto& app, auto& rest) { return app.Shot(rest.Word(0)); }},
    {"strip", "NAME [PICTURES [FRAMES]]", "one picture in so many frames, to see how something moves", &Strip},
    {"do", "[COMMAND [TEXT]]", "a testers' command of the game; alone it lists them",
     [](auto&, auto& rest) { return Command(rest); }},
    {"video", "watched, closed, failed, silent", "how the next ones end",
     [](auto& app, auto& rest) { return app.NextVideo(rest.Word(0)), true; }},
    {"kill", "[HOURS]", "ends the app as the system does, and starts it so much later",
     [](auto& app, auto& rest) { return app.KillAndRestart(rest.Number(0, 0) * 3600); }},
    {"errors", "", "what was logged as one", [](auto& app, auto&) { return std::cout << app.Errors(), true; }},
};

bool Obey(PlayDriver& app, const std::string& word, const Rest& rest) {
    for (const Meaning& meaning : meanings)
        if (meaning.word == word) return meaning.act(app, rest);
    for (const Meaning& meaning : meanings)
        std::printf("%-7s%-34s%s\n", meaning.word.c_str(), meaning.use, meaning.does);
    return word == "help";
}

}  // namespace

int main(int argc, char** argv) {
    const std::vector<std::string> sides = Split(argc > 1 ? argv[1] : "720x1280", 'x');
    const auto wide = ParseDouble(sides.front()), high = ParseDouble(sides.back());
    if (sides.size() != 2 || !wide || !high) return std::cerr << "hand [720x1280]\n", 2;
    Log::SetEcho(false);
    PlayDriver app({float(*wide), float(*high)});
    app.Wait(2);
    bool did = true;
    for (std::string line; std::getline(std::cin, line);) {
        Rest rest{Split(line, ' ', false)};
        if (rest.words.empty()) continue;
        const std::string word = rest.words.front();
        rest.words.erase(rest.words.begin());
        if (Obey(app, word, rest)) continue;
        std::cout << "It couldn't: " << line << std::endl;
        did = false;
    }
    return did ? 0 : 1;
}

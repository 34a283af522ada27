#include "games/packing/start/GMWindow.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/device/Device.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/ranking/RankControl.h"
#include "sdk/managers/AppInfoManager.h"

using CommonGameModule::Debugger::DebuggerSystemUGUI;
using CommonGameModule::Debugger::GMPanel;

namespace Proj_Sarn {

namespace {
constexpr const char* keyCabinet = "ABProcess_IsAddHZP";
int NumberOf(const std::string& text) { return ParseInt(text).value_or(0); }
}  // namespace

void GMWindow::OnUpdate() {
    const DebuggerSystemUGUI* console = DebuggerSystemUGUI::I();
    const bool allowed = console && console->ActiveWindow();
    if (allowed && !corner) {
        corner = &GMPanel::MakeCornerSwitch(*Owner());
        corner->changed.Add([this](bool on) { on ? OpenWindow() : CloseWindow(); });
    } else if (!allowed && corner) {
        CloseWindow();
        Destroy(corner->Owner()->Parent());
        corner = nullptr;
    }
    if (corner) corner->Owner()->SetActive(!console->ShowFullWindow());  // the console's way out is in that corner, too
}

void GMWindow::OpenWindow() {
    if (panel) return;
    panel = &GMPanel::Make("GMWindow");
    DrawWindow();
}

void GMWindow::CloseWindow() {
    if (panel) panel->Close();
    panel = nullptr;
    if (corner) corner->SetOnSilently(false);
}

void GMWindow::Jump(std::function<void()> jump) {
    CloseWindow();
    jump();
}

void GMWindow::DrawWindow() {
    auto& packages = panel->Row();
    const char* names[] = {"设置成A包", "设置成B包", "设置成C包", "设置成D包"};
    for (int id = 0; id < 4; ++id) packages.Button(names[id], [id] { ZephSDK::AppInfoManager::SetAppChannelId(id); });
    panel->Row()
        .Number(levelText)
        .Button("设置关卡", [this] { Jump([this] { LevelControl::I().GMSkipLevel(NumberOf(levelText)); }); })
        .Button("下一关", [this] { Jump([] { LevelControl::I().GMNextLevel(Levels().GetCurrentLevel() + 1); }); });
    panel->Row().Number(goldText).Button("添加金币", [this] {
        if (Item::ItemManager::Instance()) Item::ItemManager::AddGoldCount(NumberOf(goldText));
    });
    panel->Row().Number(rankText).Button("修改排名", [this] {
        RankControl::I().SetCurPlayerRank(std::max(1, NumberOf(rankText)));  // nobody stands before the first
    });
    panel->Row().Switch(
        "ABTest", [] { return Store::Int(keyCabinet) == 0; }, [](bool) { Store::Set(keyCabinet, 1); });
}

}  // namespace Proj_Sarn

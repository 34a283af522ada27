#pragma once
#include "framework/core/SingleClass.h"
#include "framework/data/ConfigRead.h"
#include "framework/resources/ResourcesInfo.h"

namespace CommonGameModule {

/// Base of a game's tables: `class ConfigMgr : public GameTables<ConfigMgr>`. The game's start class has them read.
/// Rows stay where they are until the game ends; `ConfigMgr::Instance().dicLevel.Find(id)` is null for an unknown id.
template <class T>
class GameTables : public GameFramework::SingleClass<T> {
public:
    static void SetConfigABRes(GameFramework::Resources::ResourcesInfo* resources) {
        GameFramework::ConfigRead::configRes = resources;
    }
    /// Reads everything, once. Tables that are missing or damaged stay empty; the log names them.
    void Initialize() {
        GameFramework::ConfigRead::IsUserJsonUtility = true;
        if (IsInitialize) return;
        ReadAll();
        IsInitialize = true;
    }
    /// Drops the tables: the next game reads them anew.
    static void Init() { GameTables::Drop(); }

    bool IsInitialize = false;

protected:
    virtual void ReadAll() = 0;
    /// Tables of rows, each named like its row's class.
    template <class... Tables>
    static void Read(Tables&... tables) {
        (GameFramework::ConfigRead::readConfigByEngineJson(tables), ...);
    }
    /// A table of one row; its defaults stay where it can't be read.
    template <class Row>
    static void ReadOne(Row& row) {
        if (auto read = GameFramework::ConfigRead::readConfigVByEngineJson<Row>()) row = std::move(*read);
    }
};

}  // namespace CommonGameModule

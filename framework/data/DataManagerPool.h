#pragma once
#include <string>
#include <typeindex>
#include <vector>

#include "framework/data/DataManagerBase.h"

namespace GameFramework {

/// The running game's data managers: makes, finds, saves and releases them. It owns every manager that it is given.
class DataManagerPool {
public:
    /// For callers that like to write it; all operations are static.
    static DataManagerPool Instance() { return {}; }

    /// Whether `OnInit` makes the running game's marked managers itself.
    static inline bool autoRegister = true;
    /// Records of managers that come only with the game, when its login is over. Until then their files are synced.
    static inline std::vector<std::string> laterKeys;

    static void OnInit();
    /// Saves, then releases all managers.
    static void OnRelease();
    /// All records and the app's stored values. One that throws doesn't stop the others. Nothing is saved while storage
    /// is disabled.
    static void SaveData();
    /// The same at the end of this frame, without waiting for the disk: for whatever a player has won, paid or bought.
    /// All that changed in the frame is kept, or nothing, however the app ends. While a game starts it waits, as
    /// records may be half read. What can't be stored is told to the player as soon as that is known, and saved again
    /// with the next save. False where no frames will come, or where `asking` isn't one of those that are saved.
    static bool SaveSoon(const DataManagerBase* asking = nullptr);
    /// Such a save is being made: what hasn't changed is no news.
    static bool SavesInPlay() { return saving && savingSoon.Running(); }

    /// Registers under the manager's own class and returns it. A second one of a class is returned but not registered.
    template <class T>
    static T* AddModel(T* model, bool init = false) {
        Add(model, init);
        return model;
    }
    /// The manager of exactly this class; none is logged.
    template <class T>
    static Ref<T> GetModel() {
        return static_cast<T*>(Find(typeid(T)));
    }
    static Ref<DataManagerBase> GetModel(const std::type_info* type);

    /// While a login runs. See also `StorageDisabled`.
    static void SetStorageDisabled(bool disabled);
    /// After the user's data were deleted: what is still in memory must not be written back. Lasts until `OnInit`.
    static void DisableStorageAfterClear();
    static bool StorageDisabled() { return loginRuns || cleared; }

    // between the managers and the game server
    /// Those whose records the server gets.
    static std::vector<Ref<DataManagerBase>> Synced();
    static std::vector<std::string> SyncedKeys();  // with the later ones
    static void ReceiveServerData(const std::string& key, const std::string& json);
    /// Feeds the upload with these records again and leaves their files alone.
    static void ResaveKeysForUpload(const std::vector<std::string>& keys);
    static void PushDataToServer();
    static void SetAutoSaveToServer(bool on);
    static void OnServerTime(int64_t time);

    /// As when the process starts; saves nothing. For tests.
    static void ResetStatics();

private:
    static void Add(DataManagerBase* model, bool init);
    static DataManagerBase* Find(const std::type_info& type);
    static void RegisterModels();
    static void DestroyAll();
    static Routine SaveAtEndOfFrame();
    static void SaveAll();
    static void SaveAllAgain();
    static void WatchLateSaves();
    static void CheckLateSaves();
    /// The managers as they are now: callbacks may change the table.
    static std::vector<Ref<DataManagerBase>> All();

    static inline OrderedMap<std::type_index, Ref<DataManagerBase>> models;
    static inline std::vector<Ref<DataManagerBase>> unregistered;  // second ones, owned all the same
    static inline bool loginRuns = false, cleared = false, saving = false;
    static inline RoutineHandle savingSoon;
    static inline int lateSaveHandle = -1;
};

/// Connects the stored values, the data managers and the config reader to `appHooks`. Called once at start-up.
void FillDataHooks();

}  // namespace GameFramework

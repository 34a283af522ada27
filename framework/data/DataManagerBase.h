#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Base.h"
#include "engine/base/Json.h"

namespace GameFramework {

/// Marks a data manager's class for its game: `registry.Add<GuideMgr>({ModelRegister("Parking")})`. The pool makes the
/// marked managers of the running game. Not `autoSyn`: the record stays on the device.
std::string ModelRegister(const std::string& gameName, bool autoSyn = true);

/// Keeps one record of a game. Most managers derive from `RecordManager` below and write only what they do.
class DataManagerBase : public Object {
public:
    bool saveLocal = true;      // off: a save only feeds the upload
    bool autoSyn = true;        // synced with the game server, and kept in the user's own folder
    bool joinsServers = false;  // joins the server's record with its own: each login fetches it, newer or not

    /// Names the save file and the server's item.
    virtual std::string DataKey() const { return ShortClassNameOf(*this); }
    /// Loads the record, or makes a fresh one.
    virtual void OnInit() = 0;
    /// Hands the record's text to `SaveLocalData`.
    virtual void OnSave() = 0;
    virtual void OnRelease() = 0;

    /// Writes and uploads the text unless it is the one saved last. Answers whether it was written; the disk may take
    /// it a moment later. A failed save is tried again by the next one.
    virtual bool SaveLocalData(const std::string& json);
    /// The next save writes the record even if it hasn't changed.
    void SaveAgain() { lastSaveMD5.clear(); }
    virtual std::string ReadLocalData();
    /// Gives the stored text to `UpdateDataCallBack`, the empty text where there is none. With a server login and
    /// `fromServer`, the server's text follows as soon as it arrives.
    virtual void UpdataData(bool fromServer);
    virtual void UpdateDataCallBack(const std::string&) {}
    virtual void SynServerTime(int64_t) {}

    /// Nothing is written for account types without save files.
    bool WriteLocalFile(const std::string& json);
    void OnServerTime(int64_t time) { SynServerTime(time); }
    /// Gives a text to `UpdateDataCallBack` and answers whether that understood it.
    bool Take(const std::string& json);

protected:
    /// `UpdateDataCallBack` says so of a text that it can't understand. One from the device is then kept under another
    /// name, as the next save would destroy it, and the record before it is read.
    void TextIsDamaged() { damaged = true; }

    bool emptiesItself = false;  // saves an empty text; else an empty file is a damaged one

private:
    friend class DataManagerPool;
    std::string lastSaveMD5;
    bool damaged = false;
};

/// Levels ahead are counted from the one that a record holds: none is so high that a sum overflows.
constexpr int HighestLevel = 1'000'000'000;

/// A data manager whose state is one record with FIELDS. The record's defaults are the new player's state.
template <class Record>
class RecordManager : public DataManagerBase {
public:
    Record data;

    void OnInit() override { UpdataData(true); }
    void OnSave() override { SaveLocalData(ToJson(data)); }
    void OnRelease() override {}

    void UpdateDataCallBack(const std::string& json) override {
        Record read;
        if (json.empty() || FromJson(json, read))
            data = std::move(read);
        else
            TextIsDamaged();
    }
};

}  // namespace GameFramework

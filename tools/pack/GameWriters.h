#pragma once
#include "tools/pack/BundleWriter.h"

/// A game on its way from the content folder to the app.
struct PackedGame {
    std::string name;
    std::vector<BundleJob> jobs;
    std::vector<std::string> variants;  // bundles of which the app takes one; the usual one goes before the others
};

/// Writes games as a loader of the app expects them, each in its folder.
class GameWriter {
public:
    virtual ~GameWriter() = default;
    virtual void Write(std::vector<PackedGame> games, const std::string& root, BundleWriter& writer) = 0;
};

/// Bundles and their list. What several games are given alike is stored once, beside their folders.
class BundledGames : public GameWriter {
public:
    /// With a seed they are sealed. The carried ones also lie in the first pack, which is opened before all others.
    BundledGames(std::string seed, bool forWeb, std::vector<std::string> carried)
        : seed(std::move(seed)), forWeb(forWeb), carried(std::move(carried)) {}
    void Write(std::vector<PackedGame> games, const std::string& root, BundleWriter& writer) override;

private:
    std::string seed;
    bool forWeb;
    std::vector<std::string> carried;
};

/// Packages, for the package loader: each holds all that its game needs. A package that has changed since the last run
/// gets the next version's number.
class PackagedGames : public GameWriter {
public:
    explicit PackagedGames(const std::string& encryption) : form(encryption) {}
    void Write(std::vector<PackedGame> games, const std::string& root, BundleWriter& writer) override;

private:
    void Write(PackedGame& game, const std::string& folder, BundleWriter& writer) const;
    PackageForm form;
};

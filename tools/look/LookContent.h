#pragma once
#include "tools/pack/models/ModelWork.h"

// What a picture needs of the content folder, without packing it.

/// The models of some recipes and folders. Prints what is wrong with others.
std::vector<std::shared_ptr<const ModelWork>> ReadModels(const std::string& content,
                                                         const std::vector<std::string>& paths);

struct LookScene {
    std::string xml;     // written out, as the app reads it
    std::string meshes;  // a bundle with all that it names
};
/// Throws with the file's name and line.
LookScene ReadLookScene(const std::string& content, const std::string& file);

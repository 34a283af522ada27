#pragma once
#include "tools/look/LookContent.h"

// Pictures of models and scenes, drawn with the app's own painter. They start it and leave their objects to the next
// scene. False, with a line that says why, where there is nothing to draw with.

/// Side by side, each as large as its place allows. Names, sizes and numbers of triangles go to the output.
bool DrawModels(const std::vector<std::shared_ptr<const ModelWork>>& models, const std::string& target,
                int width = 1500);
/// Each alone on nothing, as "<folder>/<name>.png": for screens that show what a level holds.
bool DrawPictures(const std::vector<std::shared_ptr<const ModelWork>>& models, const std::string& folder,
                  int size = 256);
bool DrawScene(const LookScene& scene, const std::string& target, int width, int height);

#pragma once

/// Draws the models of some recipes and folders side by side, with the app's own painter, each as large as its place
/// allows. Names, sizes and numbers of triangles go to the output.
void DrawModelSheet(const std::string& content, const std::string& target, const std::vector<std::string>& paths);

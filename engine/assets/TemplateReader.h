#pragma once
#include <string_view>

namespace engine {

class Template;

/// Makes object trees of XML: the tag names the main component ("Object" for none), attributes place the object and set
/// fields of its components, `<with class="..."/>` adds further components, other elements are children. See
/// content/README.md. The pack tool has resolved styles and colours before.
///
/// Unknown tags, fields and values are logged, each with the path to its element, and left out. Throws only where the
/// text is no XML.
Template* ReadTemplate(std::string_view xml);

/// Builds the children of the document's element at the top of the active scene. Their components are created after
/// all fields are set, in the order of the document. False, after a log line, where the text is no XML.
bool BuildSceneObjects(std::string_view xml, std::string_view name);

}  // namespace engine

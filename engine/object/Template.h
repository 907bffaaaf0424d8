// Creates objects from templates. These are XML files, found by their path without extension; upper and lower case
// don't matter.
//
//     <Window title="#MAILBOX_TITLE">
//       <XwMailbox m_max="50"/>
//       <Label ref="m_num" at="0 40" font="20"/>
//       <Repeat count="6" step="0 -40"><Label name="{n}"/></Repeat>
//     </Window>
//
// The tag of a component, such as XwMailbox, adds it to the enclosing object. Any other tag creates a child object: a
// widget, or a template of Common/. `ref` assigns the object to the member of that name, in the nearest enclosing
// object of this file that has one.
//
// All tags accept name, id, at, size, scale, angle, hidden, ref, click, layer and tag. Other attributes set members
// that are listed in XW_TEMPLATE.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Object.h"

// Creates a copy of a template. If there is no such template, returns null and logs an error.
Ref<Object> Make(std::string_view path, const Ref<Object>& parent = {});

class Templates {
public:
    static void SetFolder(const std::string& folder);  // templates of a later folder replace earlier ones
    static bool Exists(std::string_view path);
    static std::vector<std::string> All();  // paths of all template files, in lower case
    // Returns the errors of a template with file and line: unknown tags, attributes, references and handlers.
    static std::vector<std::string> Check(std::string_view path);
    // Returns the original of which copies are made. It is never active.
    static Object* Find(std::string_view path);
    // Registers the tag of a widget with its components, for example ("Button", "KitSprite KitBox KitButton").
    struct Tag {
        Tag(const char* tag, const char* components);
    };
    static const std::map<std::string_view, std::vector<std::string>>& GetTags();
    // Adds a template as text, for tests and tools.
    static void Add(const std::string& path, const std::string& xml);
};

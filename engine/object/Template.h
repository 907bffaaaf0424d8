// Objects made from templates: XML files found by path without extension, whatever the letter case.
//
//     <Window title="#MAILBOX_TITLE">                            any other tag is a child object: a widget or a
//     template of Common/
//       <XwMailbox m_max="50"/>                                  a component's tag adds it to the enclosing object
//       <Label ref="m_num" at="0 40" font="20"/>                 fills the field of that name, searched upwards within
//       this file <Repeat count="6" step="0 -40"><Label name="{n}"/></Repeat>
//     </Window>
//
// name at size scale angle hidden ref click layer tag belong to every tag; other attributes are listed members.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "Object.h"

// A copy of the template; none and a log line when there is no such template.
Ref<Object> Make(std::string_view path, const Ref<Object>& parent = {});

class Templates {
public:
    static void SetFolder(const std::string& folder);  // a later one's take the place of those before
    static bool Exists(std::string_view path);
    static std::vector<std::string> All();  // of the folder
    // What is wrong with a template: unknown tags, attributes, references, handlers, each with file and line.
    static std::vector<std::string> Check(std::string_view path);
    // The never active original that copies are made from.
    static Object* Find(std::string_view path);
    // A widget's tag and the components that it stands for, as in ("Button", "KitSprite KitBox KitButton").
    struct Tag {
        Tag(const char* tag, const char* components);
    };
    static const std::map<std::string_view, std::vector<std::string>>& GetTags();
    // A template given as text, for tests and tools.
    static void Add(const std::string& path, const std::string& xml);
};

#include "Template.h"

#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <sstream>

#include "Engine.h"
#include "Log.h"
#include "Texts.h"

namespace {

struct File {
    std::string path;  // file name without extension
    std::string source;
    pugi::xml_document xml;
    bool parsed = false;
};

struct Entry {
    std::string file;  // on disk; empty for templates that were added as text
    std::unique_ptr<File> text;
    Object* made = nullptr;
    std::vector<std::string> problems;
};

std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

std::map<std::string, Entry>& Entries() {
    static auto& entries = *new std::map<std::string, Entry>;  // never freed, like the originals
    return entries;
}
// All originals that were ever made. Existing objects may still copy from one whose file has been replaced.
std::vector<Object*>& Originals() {
    static auto& patterns = *new std::vector<Object*>;
    return patterns;
}

std::map<std::string_view, std::vector<std::string>>& Tags() {
    static std::map<std::string_view, std::vector<std::string>> tags;
    return tags;
}

Entry* FindEntry(std::string_view path) {
    const auto found = Entries().find(Lower(path));
    return found == Entries().end() ? nullptr : &found->second;
}

File* Load(Entry& entry) {
    if (!entry.text) {
        std::ifstream in(entry.file, std::ios::binary);
        entry.text = std::make_unique<File>();
        entry.text->path = std::filesystem::path(entry.file).stem().string();
        entry.text->source.assign(std::istreambuf_iterator<char>(in), {});
    }
    File& file = *entry.text;
    if (!file.parsed) {
        file.parsed = true;
        const auto result = file.xml.load_buffer(file.source.data(), file.source.size());
        if (!result) entry.problems.push_back(file.path + ".xml: " + result.description());
    }
    return &file;
}

}  // namespace

// Builds the original of a template, with the templates that it uses, without activating it.
class TemplateBuilder {
public:
    explicit TemplateBuilder(std::vector<std::string>& problems) : m_problems(problems) {}

    Object* Build(File& file) {
        Scope scope{.file = file};
        BuildTag(file.xml.document_element(), nullptr, scope, {});
        if (m_root) CheckReferences(*m_root, file);
        return m_root.release();
    }

private:
    using Words = std::map<std::string, std::string>;

    // One use of a template file by a tag of another file.
    struct Scope {
        File& file;
        Words params = {};
        pugi::xml_node use = {};  // the tag that uses the file; its children replace <Children/>
        Scope* user = nullptr;    // the scope that contains this tag
        Object* root = nullptr;   // the search for references ends here
    };

    static bool IsUniversal(const std::string& name) {
        static const std::set<std::string> names{"name",   "id",  "at",    "size",  "scale", "angle",
                                                 "hidden", "ref", "click", "layer", "tag"};
        return names.contains(name);
    }

    // Reports a problem with an attribute. If the attribute was passed by the tag that uses this file, reports that
    // tag.
    void ReportAttribute(const std::string& attribute, const Scope& inner, pugi::xml_node at, const std::string& what) {
        const Scope* scope = &inner;
        auto writer = std::pair(scope, at);
        while (scope->user && at == scope->file.xml.document_element()) {
            at = std::exchange(scope, scope->user)->use;
            if (at.attribute(attribute.c_str())) writer = {scope, at};
        }
        Problem(*writer.first, writer.second, what);
    }

    void Problem(const Scope& scope, pugi::xml_node at, const std::string& what) {
        const auto offset = std::min(size_t(std::max<std::ptrdiff_t>(at.offset_debug(), 0)), scope.file.source.size());
        const auto line =
            1 + std::count(scope.file.source.begin(), scope.file.source.begin() + std::ptrdiff_t(offset), '\n');
        m_problems.push_back(scope.file.path + ".xml:" + std::to_string(line) + ": <" + at.name() + "> " + what);
    }

    // Replaces {parameters} and #TEXTS. Placeholders such as {0} are left for Format.
    std::string ReplaceParameters(const std::string& text, const Scope& scope, pugi::xml_node at) {
        std::string filled;
        for (size_t i = 0; i < text.size(); ++i) {
            const size_t end = text[i] == '{' && std::isalpha(static_cast<unsigned char>(text[i + 1]))
                                   ? text.find('}', i)
                                   : std::string::npos;
            if (end == std::string::npos) {
                filled += text[i];
                continue;
            }
            const std::string word = text.substr(i + 1, end - i - 1);
            if (const auto value = scope.params.find(word); value != scope.params.end()) filled += value->second;
            else Problem(scope, at, "uses the unknown parameter {" + word + "}");
            i = end;
        }
        if (filled.size() > 1 && filled[0] == '#') return ::Text(filled.substr(1));
        return filled;
    }

    // Ends the build before the stack overflows, for example if a template uses itself.
    void Enter(const Scope& scope) {
        constexpr int MAX_DEPTH = 100;
        if (++m_depth > MAX_DEPTH) throw std::runtime_error(scope.file.path + ".xml is nested too deeply");
    }
    void Leave() { --m_depth; }

    // Creates the object of a tag. `given` are the attributes of the tag that uses this file. They replace those of the
    // file's root.
    Object* BuildTag(pugi::xml_node node, Object* parent, Scope& scope, const Words& given) {
        Enter(scope);
        const bool isRoot = node == scope.file.xml.document_element();
        Words attributes;
        for (const pugi::xml_attribute a : node.attributes()) attributes[a.name()] = a.value();
        if (isRoot) {
            for (const auto& [name, value] : given) attributes[name] = value;
            scope.params = attributes;
        }
        for (auto& [name, value] : attributes) value = ReplaceParameters(value, scope, node);
        if (isRoot)  // what the file uses as {name} is a parameter, not an attribute
            std::erase_if(attributes, [&](const auto& a) {
                return !IsUniversal(a.first) && scope.file.source.find("{" + a.first + "}") != std::string::npos;
            });
        const std::string ref = attributes["ref"];
        attributes.erase("ref");

        const auto widget = Tags().find(node.name());
        Object* object = widget != Tags().end() ? BuildWidget(node, parent, scope, attributes, widget->second)
                                                : BuildUse(node, parent, scope, attributes);
        if (object && !ref.empty()) m_refs.push_back({ref, object, parent, scope.root, &scope.file, node});
        Leave();
        return object;
    }

    Object* BuildWidget(pugi::xml_node node, Object* parent, Scope& scope, const Words& attributes,
                        const std::vector<std::string>& components) {
        Object& object = Object::CreateInactive(node.name(), parent);
        if (!parent) {
            m_root.reset(&object);
            object.m_asset = true;
        }
        for (Scope* s = &scope; s && !s->root; s = s->user) {
            s->root = &object;
            object.SetName(s->file.path);  // a root without a name is named after its file
        }
        for (const std::string& name : components) object.AddInactive(*Type::Find(name));
        // The size comes first, because it may add the widget to which other attributes belong.
        for (const bool size : {true, false})
            for (const auto& [name, value] : attributes)
                if ((name == "size") == size) SetAttribute(object, name, value, scope, node);
        BuildContent(node, object, scope, All);
        return &object;
    }

    Object* BuildUse(pugi::xml_node node, Object* parent, Scope& scope, Words attributes) {
        std::string path = std::string("Common/") + node.name();
        if (std::string_view(node.name()) == "Use") {
            path = attributes["template"];
            attributes.erase("template");
        }
        Entry* entry = FindEntry(path);
        if (!entry) {
            Problem(scope, node, "is neither a widget nor a component nor a template");
            return nullptr;
        }
        File& file = *Load(*entry);
        Scope inner{.file = file, .use = node, .user = &scope};
        Object* object = BuildTag(file.xml.document_element(), parent, inner, attributes);
        if (!object) return nullptr;
        BuildContent(node, *object, scope, ComponentsOnly);
        if (file.source.find("<Children") == std::string::npos) BuildContent(node, *object, scope, ObjectsOnly);
        return object;
    }

    enum Part { All, ComponentsOnly, ObjectsOnly };

    void BuildContent(pugi::xml_node node, Object& object, Scope& scope, Part part) {
        for (const pugi::xml_node child : node.children()) {
            if (child.type() != pugi::node_element) continue;
            const std::string tag = child.name();
            const Type* type = Type::Find(tag);
            if (part == All || (part == ComponentsOnly) == bool(type)) {
                if (type) BuildComponent(child, object, scope, *type);
                else if (tag == "Repeat") BuildRepeat(child, object, scope);
                else if (tag == "Children") BuildUsersChildren(object, scope);
                else BuildTag(child, &object, scope, {});
            }
        }
    }

    void BuildUsersChildren(Object& object, Scope& scope) {
        if (scope.user) BuildContent(scope.use, object, *scope.user, ObjectsOnly);
    }

    void BuildRepeat(pugi::xml_node node, Object& object, Scope& scope) {
        Enter(scope);
        Vec3 step;
        const auto number = [&](const char* name) {
            return std::atoi(ReplaceParameters(node.attribute(name).value(), scope, node).c_str());
        };
        const std::string stepText = ReplaceParameters(node.attribute("step").value(), scope, node);
        if (!stepText.empty() && !FromText(stepText, step)) Problem(scope, node, "has a step that isn't a vector");
        if (number("count") <= 0) Problem(scope, node, "needs a count");
        const auto outer =
            scope.params.find("n") != scope.params.end() ? std::optional(scope.params["n"]) : std::nullopt;
        for (int i = 0; i < number("count"); ++i) {
            scope.params["n"] = std::to_string(number("from") + i);
            const int before = object.GetChildCount();
            BuildContent(node, object, scope, All);
            for (int k = before; k < object.GetChildCount(); ++k) {
                Object& child = object.GetChild(k);
                child.SetLocalPosition(child.GetLocalPosition() + step * float(i));
            }
        }
        if (outer) scope.params["n"] = *outer;
        else scope.params.erase("n");
        Leave();
    }

    void BuildComponent(pugi::xml_node node, Object& object, Scope& scope, const Type& type) {
        if (!type.make) return Problem(scope, node, "is an abstract component");
        // If `click` has already added a KitBox, its attributes are set instead of adding a second one, which would
        // take its touches.
        const auto& present = object.GetComponents();
        const auto given = std::ranges::find_if(present, [&](const auto& c) { return &c->GetType() == &type; });
        const bool isGiven = given != present.end() && &type == Type::Find("KitBox");
        Component& component = isGiven ? **given : object.AddInactive(type);
        for (const pugi::xml_attribute a : node.attributes()) {
            const std::string name = a.name(), value = ReplaceParameters(a.value(), scope, node);
            if (name == "ref") m_refs.push_back({value, &object, &object, scope.root, &scope.file, node});
            else if (name == "off") component.m_enabled = value != "1";
            else if (const Member* member = type.FindMember(name))
                SetMember(component, *member, value, object, scope, node);
            else Problem(scope, node, "has no member " + name);
        }
    }

    // Whether any class has this handler. It may belong to an object above the template, so its class isn't known here.
    static bool HasHandler(const std::string& name) {
        return std::ranges::any_of(Type::All(), [&](const Type* type) { return type->FindMethod(name); });
    }

    void SetMember(Component& component, const Member& member, const std::string& value, Object& object,
                   const Scope& scope, pugi::xml_node node) {
        if (member.type->bind) {
            if (value == "none") m_none.insert(member.In(component));
            else if (value != "." || !member.type->bind(member.In(component), object, -1))
                ReportAttribute(member.name, scope, node, member.name + " can't refer to " + value);
        } else if (!member.type->parse || !member.type->parse(member.In(component), value)) {
            ReportAttribute(member.name, scope, node, member.name + " can't be \"" + value + "\"");
        } else if (member.type == &ValueOps<MethodName>::type && !value.empty() && !HasHandler(value)) {
            ReportAttribute(member.name, scope, node, member.name + ": no class has a handler " + value);
        }
    }

    void SetAttribute(Object& object, const std::string& name, const std::string& value, const Scope& scope,
                      pugi::xml_node node) {
        Vec3 v;
        const auto vector = [&] {
            if (!FromText(value, v)) ReportAttribute(name, scope, node, name + " isn't a vector");
            return v;
        };
        if (name == "name") return object.SetName(value);
        if (name == "at") return object.SetLocalPosition(vector());
        if (name == "hidden") return void(object.m_selfActive = value != "1");
        if (name == "tag") return object.SetTag(value);
        if (name == "layer") return object.SetLayer(std::atoi(value.c_str()));
        int id = 0;
        if (name == "id")
            return FromText(value, id) ? object.SetId(id) : ReportAttribute(name, scope, node, "id isn't a number");
        float number = 0;
        if (name == "scale")
            return object.SetLocalScale(FromText(value, number) ? Vec3(number, number, number) : vector());
        if (name == "angle") return object.SetLocalAngles(FromText(value, number) ? Vec3(0, 0, number) : vector());
        for (const auto& c : object.GetComponents())
            if (const Member* member = c->GetType().FindMember(name))
                return SetMember(*c, *member, value, object, scope, node);
        // Any object may have a size or a click handler, so the component for it is added if needed.
        const char* helper = name == "size" ? "KitWidget" : name == "click" ? "KitBox" : nullptr;
        const Type* type = helper ? Type::Find(helper) : nullptr;
        if (!type) return ReportAttribute(name, scope, node, "has no attribute " + name);
        Component& added = object.AddInactive(*type);
        SetMember(added, *type->FindMember(name), value, object, scope, node);
    }

    struct Reference {
        std::string name;
        Object* target;
        Object* from;  // the search for the member starts here and goes up
        Object* root;  // the search ends here
        File* file;
        pugi::xml_node node;
    };

    void Bind(const Reference& r) {
        const size_t bracket = r.name.find('[');
        const std::string name = r.name.substr(0, bracket);
        const int slot = bracket == std::string::npos ? -1 : std::atoi(r.name.c_str() + bracket + 1);
        bool full = false;  // a member of that name was found, but is already set
        for (Object* o = r.from; o; o = o == r.root ? nullptr : o->GetParent())
            for (const auto& c : o->GetComponents()) {
                const Member* member = c->GetType().FindMember(name);
                if (!member || !member->type->bind || m_none.contains(member->In(*c))) continue;
                if (!member->type->list && member->type->isSet(member->In(*c))) {
                    full = true;
                    continue;
                }
                if (!member->type->bind(member->In(*c), *r.target, slot))
                    Problem({.file = *r.file}, r.node, "lacks the component that " + r.name + " refers to");
                return;
            }
        Problem({.file = *r.file}, r.node,
                (full ? "is a second target for the reference " : "refers to an unknown member ") + r.name);
    }

    void CheckReferences(Object& root, const File& file) {
        for (const Reference& r : m_refs) Bind(r);
        for (const auto& component : root.GetAllBelow<Component>(true)) {
            const Type& type = component->GetType();
            if (type.name.starts_with("Kit")) continue;  // the references of widgets are optional
            for (const Member& m : type.members)
                if (m.type->isSet && !m.type->isSet(m.In(*component)) && !m_none.contains(m.In(*component)))
                    m_problems.push_back(file.path + ".xml: no ref sets " + type.name + "." + m.name);
        }
    }

    std::unique_ptr<Object> m_root;  // freed if the build fails
    std::vector<std::string>& m_problems;
    std::vector<Reference> m_refs;
    std::set<const void*> m_none;  // members that are "none" on purpose
    int m_depth = 0;
};

const std::map<std::string_view, std::vector<std::string>>& Templates::GetTags() { return Tags(); }
Templates::Tag::Tag(const char* tag, const char* components) { Tags()[tag] = SplitText(components); }
static const Templates::Tag s_node("Node", "");

void Templates::SetFolder(const std::string& folder) {
    std::error_code error;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder, error)) {
        if (file.path().extension() != ".xml") continue;
        const std::string path = file.path().lexically_relative(folder).replace_extension().generic_string();
        Entry& entry = Entries()[Lower(path)];
        entry = {};
        entry.file = file.path().string();
    }
    for (auto& [path, entry] : Entries()) entry.made = nullptr;  // it may use a template that was replaced
    if (error) Log::Error("no templates in " + folder + ": " + error.message());
}

void Templates::Add(const std::string& path, const std::string& xml) {
    Entry& entry = Entries()[Lower(path)];
    entry = {};
    entry.text = std::make_unique<File>();
    entry.text->path = path.substr(path.find_last_of('/') + 1);
    entry.text->source = xml;
}

bool Templates::Exists(std::string_view path) { return FindEntry(path); }

std::vector<std::string> Templates::All() {
    std::vector<std::string> paths;
    for (const auto& [path, entry] : Entries())
        if (!entry.file.empty()) paths.push_back(path);
    return paths;
}

Object* Templates::Find(std::string_view path) {
    Entry* entry = FindEntry(path);
    if (!entry) {
        Log::Error("no template " + std::string(path));
        return nullptr;
    }
    if (!entry->made && entry->problems.empty()) {
        try {
            entry->made = TemplateBuilder(entry->problems).Build(*Load(*entry));
            Originals().push_back(entry->made);
        } catch (const std::exception& e) { entry->problems.push_back(std::string(path) + ": " + e.what()); }
        for (const std::string& problem : entry->problems) Log::Error(problem);
    }
    return entry->made;
}

std::vector<std::string> Templates::Check(std::string_view path) {
    Find(path);
    const Entry* entry = FindEntry(path);
    return entry ? entry->problems : std::vector<std::string>{"no template " + std::string(path)};
}

Ref<Object> Make(std::string_view path, const Ref<Object>& parent) {
    Object* original = Templates::Find(path);
    if (!original) return {};
    return parent ? Copy(original, parent) : Copy(Ref<Object>(original));
}

#include "DialogueScript.h"

#include <charconv>

#include "Engine.h"
#include "Format.h"
#include "Log.h"

namespace CoreDialogue {

namespace {

struct ParseError {};

std::vector<std::string_view> Cut(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t at = 0; at != text.npos;) {
        const size_t end = text.find(separator, at);
        pieces.push_back(text.substr(at, end == text.npos ? end : end - at));
        at = end == text.npos ? end : end + 1;
    }
    return pieces;
}

// Returns the text between the first ( and the last ).
std::string_view Inside(std::string_view text) {
    const size_t open = text.find('('), close = text.rfind(')');
    if (open == text.npos || close == text.npos || close < open) throw ParseError();
    return text.substr(open + 1, close - open - 1);
}

template <class T>
T Number(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    if (text.starts_with('+')) text.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) throw ParseError();
    return number;
}

// An argument. It converts itself to the type of the field that it initializes.
struct Argument {
    std::string_view text;
    operator std::string() const { return std::string(text); }
    operator bool() const { return text == "true"; }
    operator float() const { return Number<float>(text); }
    operator PXDirection() const { return PXDirection(Number<int>(text)); }
    operator Vec3() const {
        const auto parts = Cut(Inside(text), '*');
        if (parts.size() < 3) throw ParseError();
        return {Number<float>(parts[0]), Number<float>(parts[1]), Number<float>(parts[2])};
    }
};
using Arguments = std::vector<Argument>;

struct Command {
    std::string_view head;
    size_t count;  // number of arguments, or ANY
    IActionMode (*read)(const Arguments&);
};
constexpr size_t ANY = ~size_t();

template <class Mode, size_t... I>
IActionMode ReadAll(const Arguments& a, std::index_sequence<I...>) {
    return Mode{a[I]...};
}
template <class Mode, size_t count>
IActionMode Read(const Arguments& arguments) {
    return ReadAll<Mode>(arguments, std::make_index_sequence<count>());
}

const Command COMMANDS[] = {
    {"NPCMove", 3, &Read<ActionMode_NPCMove, 3>},
    {"NPCDialogue", 2, &Read<ActionMode_NPCDialogue, 2>},
    {"NPCAct", 2, &Read<ActionMode_NPCAct, 2>},
    {"NPCCreate", 3, &Read<ActionMode_NPCCreate, 3>},
    {"NPCDestroy", 1, &Read<ActionMode_NPCDestroy, 1>},
    {"UISet", 1, &Read<ActionMode_UISet, 1>},
    {"UICinema", 1, &Read<ActionMode_UICinema, 1>},
    {"CameraMove", 2, &Read<ActionMode_CameraMove, 2>},
    {"CameraReset", ANY, &Read<ActionMode_CameraReset, 0>},
    {"CameraRecord", ANY, &Read<ActionMode_CameraRecord, 0>},
    {"CameraBind", 1, &Read<ActionMode_CameraBind, 1>},
    {"EffectPlay", 3, &Read<ActionMode_EffectPlay, 3>},
    {"NPCVisible", 2, &Read<ActionMode_NPCVisible, 2>},
};

IActionMode ReadLine(std::string_view line) {
    const size_t open = line.find('(');
    if (open == line.npos) Log::Error(Format("没有指令头(str:{0}", line));
    else if (line.find(')', open) == line.npos) Log::Error(Format("没有指令头)str:{0}", line));
    const std::string_view head = line.substr(0, open == line.npos ? 0 : open);
    const Command* command = std::ranges::find(COMMANDS, head, &Command::head);
    if (command == std::end(COMMANDS)) {
        Log::Error(Format("没有相应指令头解析?headAction:{0}", head));
        throw ParseError();
    }
    Arguments arguments;
    for (const std::string_view text : Cut(Inside(line), ',')) arguments.push_back({text});
    if (command->count != ANY && command->count != arguments.size()) {
        Log::Error(Format("[{0}]怎么输入的数据会与要求的不一致agrs.Length:{1}", Time::FrameCount(), arguments.size()));
        throw ParseError();
    }
    return command->read(arguments);
}

}  // namespace

DialogueMode ParseDialogueTxt::F_GetDialogue(std::string_view context) {
    DialogueMode script;
    for (std::string_view line : Cut(context, '\n')) {
        if (line.ends_with('\r')) line.remove_suffix(1);
        const char first = line.empty() ? ' ' : char(line[0] | 0x20);
        if (first < 'a' || first > 'z') continue;
        try {
            script.push_back(ReadLine(line));
        } catch (const ParseError&) { Log::Error(Format("[{0}]解析指令有问题:str:{1}", Time::FrameCount(), line)); }
    }
    return script;
}

}  // namespace CoreDialogue

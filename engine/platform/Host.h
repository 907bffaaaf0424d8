// The application around the game: login, payment, statistics, the forum. The game calls it by method name; it calls
// back by method name with one text.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

class Host {
public:
    using Value = std::variant<std::monostate, std::string, bool, int>;
    virtual ~Host() = default;
    // An unknown method answers {}.
    virtual Value Answer(std::string_view method, const std::vector<Value>& arguments) = 0;

    static void Install(std::shared_ptr<Host> host);  // none: the game stands alone
    static bool IsInstalled();

    // Host::Call("Login", name, password); int type = Host::Call<int>("GetSplashType");
    // Without a host, or with an answer of another type: empty text, 0, false; none for std::optional<std::string>.
    template <class R = void, class... A>
    static R Call(std::string_view method, const A&... arguments);

    // Any thread of the host: calls the game, which hears it on the main thread inside a frame.
    static void Notify(std::string method, std::string text);
    // The game's handler of one method; a later one replaces it, none takes it away.
    static void On(const std::string& method, std::function<void(const std::string&)> handler);

private:
    static Value Ask(std::string_view method, const std::vector<Value>& arguments);
    template <class T>
    static Value ToValue(const T& argument) {
        if constexpr (std::is_same_v<T, bool>) return argument;
        else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) return int(argument);
        else return std::string(argument);
    }
};

template <class R, class... A>
R Host::Call(std::string_view method, const A&... arguments) {
    const Value answer = Ask(method, {ToValue(arguments)...});
    if constexpr (std::is_void_v<R>) return;
    else if constexpr (std::is_same_v<R, bool> || std::is_same_v<R, int> || std::is_same_v<R, std::string>) {
        const R* value = std::get_if<R>(&answer);
        return value ? *value : R();
    } else {
        const std::string* text = std::get_if<std::string>(&answer);
        return text ? R(*text) : R();
    }
}

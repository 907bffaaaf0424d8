// The application in which the game runs. It provides login, payment, statistics and a forum. Both call each other by
// method name. Calls from the host to the game have one argument, a text.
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
    // Returns {} if the method is unknown.
    virtual Value Answer(std::string_view method, const std::vector<Value>& arguments) = 0;

    static void Install(std::shared_ptr<Host> host);  // null: the game runs without a host
    static bool IsInstalled();

    // For example Host::Call("Login", name, password) or int type = Host::Call<int>("GetSplashType"). Without a host,
    // or if it returns another type, the result is "", 0 or false, and nullopt for std::optional<std::string>.
    template <class R = void, class... A>
    static R Call(std::string_view method, const A&... arguments);

    // Called by the host, in any thread. The game's handler then runs on the main thread within a frame.
    static void Notify(std::string method, std::string text);
    // Sets the game's handler for a method. It replaces an earlier one; null removes it.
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

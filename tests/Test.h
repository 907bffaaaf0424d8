// TEST("what holds") { CHECK(condition, more to print...); CHECK_EQ(value, expected, more to print...); }
#pragma once
#include <sstream>
#include <string>
#include <vector>

#include "rec_walk.h"

namespace test {

struct Case {
    const char* name;
    const char* file;
    void (*run)();
};
std::vector<Case>& Cases();
void Fail(const char* file, int line, const std::string& what);  // notes the failure; the test goes on

struct Register {
    Register(const char* name, const char* file, void (*run)()) { Cases().push_back({name, file, run}); }
};

template <class T>
std::string Show(const T& value) {
    std::ostringstream out;
    if constexpr (requires { out << value; }) out << value;
    else if constexpr (rec::Record<T>) out << '\n' << rec::ToText(value);
    else if constexpr (requires { value.begin(); }) {
        out << '[';
        for (const auto& item : value) out << Show(item) << ' ';
        out << ']';
    } else out << "(?)";
    return out.str();
}

template <class T, class... More>
void Check(const char* file, int line, const char* what, const T& condition, const More&... more) {
    if (static_cast<bool>(condition)) return;
    std::string all = what;
    ((all += " (" + Show(more) + ")"), ...);
    Fail(file, line, all);
}

}  // namespace test

using Strings = std::vector<std::string>;

#define TEST_JOIN2(a, b) a##b
#define TEST_JOIN(a, b) TEST_JOIN2(a, b)
#define TEST(name) TEST_AT(name, __COUNTER__)
#define TEST_AT(name, n)                                                                                        \
    static void TEST_JOIN(RunTest, n)();                                                                        \
    static const test::Register TEST_JOIN(registerTest, n)(name, __FILE__, TEST_JOIN(RunTest, n));              \
    static void TEST_JOIN(RunTest, n)()

#define CHECK(...) test::Check(__FILE__, __LINE__, #__VA_ARGS__, __VA_ARGS__)
#define CHECK_EQ(value, expected, ...)                                                                             \
    do {                                                                                                           \
        const auto testValue = (value);                                                                            \
        const auto& testExpected = (expected);                                                                     \
        if (!(testValue == testExpected)) {                                                                        \
            std::string testWhat = #value " is " + test::Show(testValue) + ", not " + test::Show(testExpected);    \
            __VA_OPT__(testWhat += " (" + test::Show(__VA_ARGS__) + ")";)                                          \
            test::Fail(__FILE__, __LINE__, testWhat);                                                              \
        }                                                                                                          \
    } while (false)
#define CHECK_THROWS(...)                                                                     \
    do {                                                                                      \
        bool testThrew = false;                                                               \
        try { (void)(__VA_ARGS__); } catch (const std::exception&) { testThrew = true; }      \
        if (!testThrew) test::Fail(__FILE__, __LINE__, "no exception: " #__VA_ARGS__);        \
    } while (false)

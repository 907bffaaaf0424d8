// The test macros:
//     TEST("what must hold") { CHECK(condition, values to print...); CHECK_EQ(value, expected, values to print...); }
//     TEST_EACH("what must hold for each row", rows, const Row& row) {...}
// TEST_EACH is one test whose rows run in parallel processes; a row needs a member `name`. TEST_MANY is the same for
// hundreds of quick rows: several run one after the other in one process, so they must not fork, and static data of the
// previous row is still there, as after logging in again.
#pragma once
#include <sstream>
#include <string>
#include <vector>

#include "rec_walk.h"

namespace test {

struct Case {
    std::string name, file;
    std::function<void()> run;
    std::string row;       // name of the row, if any
    bool isQuick = false;  // of a TEST_MANY
};
std::vector<Case>& Cases();
std::vector<void (*)()>& RowLists();                                  // each function adds the cases of one TEST_EACH
void Fail(const char* file, int line, const std::string& what);       // the test continues, but ends after 100 failures
inline std::function<void(const std::string& what)> redirectFailure;  // gets the failures instead, in child processes

struct Register {
    Register(const char* name, const char* file, void (*run)());
    explicit Register(void (*list)()) { RowLists().push_back(list); }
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
#define TEST_AT(name, n)                                                                           \
    static void TEST_JOIN(RunTest, n)();                                                           \
    static const test::Register TEST_JOIN(registerTest, n)(name, __FILE__, TEST_JOIN(RunTest, n)); \
    static void TEST_JOIN(RunTest, n)()

#define TEST_EACH(what, rows, row) TEST_EACH_AT(what, rows, row, false, __COUNTER__)
#define TEST_MANY(what, rows, row) TEST_EACH_AT(what, rows, row, true, __COUNTER__)
#define TEST_EACH_AT(what, rows, row, isQuick, n)                                                                 \
    static void TEST_JOIN(RunTest, n)(row);                                                                       \
    static const test::Register TEST_JOIN(registerTest, n)([] {                                                   \
        for (const auto& one : rows)                                                                              \
            test::Cases().push_back({what, __FILE__, [&one] { TEST_JOIN(RunTest, n)(one); }, one.name, isQuick}); \
    });                                                                                                           \
    static void TEST_JOIN(RunTest, n)(row)

#define CHECK(...) test::Check(__FILE__, __LINE__, #__VA_ARGS__, __VA_ARGS__)
#define CHECK_EQ(value, expected, ...)                                                                          \
    do {                                                                                                        \
        const auto testValue = (value);                                                                         \
        const auto& testExpected = (expected);                                                                  \
        if (!(testValue == testExpected)) {                                                                     \
            std::string testWhat = #value " is " + test::Show(testValue) + ", not " + test::Show(testExpected); \
            __VA_OPT__(testWhat += " (" + test::Show(__VA_ARGS__) + ")";)                                       \
            test::Fail(__FILE__, __LINE__, testWhat);                                                           \
        }                                                                                                       \
    } while (false)
#define CHECK_THROWS(...)                                                              \
    do {                                                                               \
        bool testThrew = false;                                                        \
        try {                                                                          \
            (void)(__VA_ARGS__);                                                       \
        } catch (const std::exception&) { testThrew = true; }                          \
        if (!testThrew) test::Fail(__FILE__, __LINE__, "no exception: " #__VA_ARGS__); \
    } while (false)

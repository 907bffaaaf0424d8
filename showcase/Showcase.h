// The showcase. Each row opens a window with sample data. `./play --shot mailbox mailbox.png` takes a picture of it.
//
//     SHOWCASE("mailbox", "the mailbox with four mails") { XwUISystem::Instance->ShowUI("XwMailbox"); }
#pragma once
#include <functional>
#include <string>
#include <vector>

struct Show;  // argument of each row: see Show.h

struct ShowcaseRow {
    std::string name, what;
    std::function<void(Show& show)> open;
    static std::vector<ShowcaseRow>& All();
    static const ShowcaseRow* Find(const std::string& name);
};

struct ShowcaseRegister {
    ShowcaseRegister(const char* name, const char* what, void (*open)(Show&)) {
        ShowcaseRow::All().push_back({name, what, open});
    }
};

#define SHOWCASE(name, what) SHOWCASE_AT(name, what, __COUNTER__)
#define SHOWCASE_AT(name, what, n) SHOWCASE_AT2(name, what, n)
#define SHOWCASE_AT2(name, what, n)                                        \
    static void ShowRow##n(Show& show);                                    \
    static const ShowcaseRegister registerShow##n(name, what, ShowRow##n); \
    static void ShowRow##n([[maybe_unused]] Show& show)

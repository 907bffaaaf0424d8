#include "XwSingleton.h"

static std::vector<std::function<void()>> s_forget;  // destroys what must not outlive the session
static std::vector<void (*)()>& Earliest() {
    static std::vector<void (*)()> all;
    return all;
}

Singletons::Early::Early(void (*make)()) { Earliest().push_back(make); }

void Singletons::Begin() {
    DestroyAll();
    for (const auto make : Earliest()) make();
}

static std::vector<std::function<void()>>& Lasting() {
    static std::vector<std::function<void()>> all;
    return all;
}

void Singletons::OnEveryDestroy(std::function<void()> forget) { Lasting().push_back(std::move(forget)); }
void Singletons::OnNextDestroy(std::function<void()> forget) { s_forget.push_back(std::move(forget)); }

void Singletons::DestroyAll() {
    while (!s_forget.empty()) {  // newest first, since it may use older ones
        const auto forget = std::move(s_forget.back());
        s_forget.pop_back();
        forget();
    }
    for (const auto& forget : Lasting()) forget();
}

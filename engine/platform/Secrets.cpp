#include "Secrets.h"

#include <libsecret/secret.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>

#include "Device.h"
#include "Log.h"

namespace Secrets {
namespace {

constexpr std::chrono::seconds TIMEOUT(2);

// Never destroyed, because a thread may still be waiting for the secret service when the program ends.
struct Store {
    std::mutex lock;
    std::condition_variable changed;
    std::map<std::string, std::string> known;
    bool inMemory = false;
    std::mutex service;  // allows one request to the service at a time
};
Store& TheStore() {
    static auto* const store = new Store;
    return *store;
}

// Without a D-Bus session, the library would try to start one and wait for it.
bool HasService() {
    const char* const address = std::getenv("DBUS_SESSION_BUS_ADDRESS");
    const char* const folder = std::getenv("XDG_RUNTIME_DIR");
    return (address && *address) || (folder && access((std::string(folder) + "/bus").c_str(), F_OK) == 0);
}

const SecretSchema* Schema() {
    static const SecretSchema schema = [] {
        SecretSchema made{};
        made.name = "bellwild.Account";
        made.attributes[0] = {"name", SECRET_SCHEMA_ATTRIBUTE_STRING};
        return made;
    }();
    return &schema;
}

bool CheckSuccess(GError* error) {
    if (!error) return true;
    Log::Warning(std::string("The secret service doesn't work, so no passwords are saved: ") + error->message);
    g_error_free(error);
    return false;
}

bool Put(const std::string& name, const std::string& secret) {
    GError* error = nullptr;
    secret_password_store_sync(Schema(), SECRET_COLLECTION_DEFAULT, "铃野 Bellwild", secret.c_str(), nullptr, &error,
                               "name", name.c_str(), nullptr);
    return CheckSuccess(error);
}

// Creates and stores a random secret. Returns an empty one if it can't be stored, or if there already is a secret that
// the player hasn't unlocked, because that must not be replaced.
std::string Make(const std::string& name) {
    GError* error = nullptr;
    GList* const locked =
        secret_password_search_sync(Schema(), SECRET_SEARCH_NONE, nullptr, &error, "name", name.c_str(), nullptr);
    const bool isNone = CheckSuccess(error) && !locked;
    g_list_free_full(locked, g_object_unref);
    const std::string secret = Device::NewId();
    return isNone && Put(name, secret) ? secret : "";
}

void Fetch(const std::string& name, bool make) {
    Store& store = TheStore();
    std::lock_guard turn(store.service);
    GError* error = nullptr;
    gchar* const found = secret_password_lookup_sync(Schema(), nullptr, &error, "name", name.c_str(), nullptr);
    std::string secret = found ? found : "";
    secret_password_free(found);
    if (CheckSuccess(error) && secret.empty() && make) secret = Make(name);
    std::lock_guard guard(store.lock);
    if (!store.inMemory) store.known.try_emplace(name, secret);
    store.changed.notify_all();
}

void Keep(const std::string& name) {
    Store& store = TheStore();
    std::lock_guard turn(store.service);
    std::string secret;
    {
        std::lock_guard guard(store.lock);
        if (store.inMemory) return;
        secret = store.known[name];  // the latest value, which another call may have set since
    }
    if (!secret.empty()) return void(Put(name, secret));
    GError* error = nullptr;
    secret_password_clear_sync(Schema(), nullptr, &error, "name", name.c_str(), nullptr);
    CheckSuccess(error);
}

std::string Find(const std::string& name, bool make) {
    Store& store = TheStore();
    std::unique_lock guard(store.lock);
    if (make && store.inMemory) store.known.try_emplace(name, Device::NewId());
    if (!store.known.contains(name) && !store.inMemory && HasService()) {
        // The service may ask the player to unlock it. The game doesn't wait for long; a later call finds the secret.
        std::thread(Fetch, name, make).detach();
        store.changed.wait_for(guard, TIMEOUT, [&] { return store.known.contains(name); });
    }
    const auto found = store.known.find(name);
    return found == store.known.end() ? "" : found->second;
}

}  // namespace

std::string Get(const std::string& name) { return Find(name, false); }
std::string GetOrCreate(const std::string& name) { return Find(name, true); }

void Set(const std::string& name, const std::string& secret) {
    Store& store = TheStore();
    std::lock_guard guard(store.lock);
    store.known[name] = secret;
    if (!store.inMemory && HasService()) std::thread(Keep, name).detach();
}

bool ArePersistent() {
    Store& store = TheStore();
    std::lock_guard guard(store.lock);
    return store.inMemory || HasService();
}

void KeepInMemory() {
    Store& store = TheStore();
    std::lock_guard guard(store.lock);
    store.inMemory = true;
    store.known.clear();
}

}  // namespace Secrets

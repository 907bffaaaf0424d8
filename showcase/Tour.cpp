#include "Tour.h"

#include <cstdio>
#include <filesystem>

#include "Canvas.h"
#include "Engine.h"
#include "Log.h"

static std::vector<Station>& Stations() {
    static std::vector<Station> stations;
    return stations;
}

Tour::Register::Register(const char* what, const char* file, int line, void (*play)(Driver&)) {
    Stations().push_back({what, file, line, play});
}

// Takes pictures of the current state on a 16:9 and on a 4:3 screen.
static void TakePictures(const std::string& path) {
    constexpr Size WIDE{1280, 720}, OLD{1280, 960};
    for (const auto& [size, end] : {std::pair(OLD, "_4x3.png"), std::pair(WIDE, ".png")}) {
        Canvas::Get().SetResolution(size, false);
        // Battles are only updated as time passes, and hints reappear a few frames after the size has changed.
        for (int i = 0; i < 5; ++i) Engine::Frame(1.0f / 60);
        Canvas::Get().SavePicture(path + end);
    }
}

bool Tour::Play(const std::string& folder) {
    std::filesystem::create_directories(folder);
    // The log would bury the list of stations. So it goes to a file, whose name is only printed after problems.
    const std::string logFile = folder + "/log.txt";
    if (!std::freopen(logFile.c_str(), "w", stderr)) {
        std::printf("Can't write to %s\n", logFile.c_str());
        return false;
    }
    std::ranges::sort(Stations(), {}, [](const Station& s) {  // without the folder, which depends on the build
        return std::pair(std::filesystem::path(s.file).filename(), s.line);
    });
    int failures = 0, number = 0;
    const auto tell = [&](const std::string& what) {
        ++failures;
        std::printf("   ! %s\n", what.c_str());
    };
    Driver::fail = tell;
    std::puts("The game plays itself, and saves a picture at each of these moments:");
    Driver game(Driver::AT_THE_START);
    for (const Station& station : Stations()) {
        std::printf("%2d %s\n", ++number, station.what.c_str());
        std::fflush(stdout);
        Log::Info("station " + std::to_string(number) + ": " + station.what);
        Guarded(station.what, [&] {
            try {
                station.play(game);
            } catch (const std::exception& error) { tell(error.what()); }
        });
        game.Wait(0.6f);  // until windows have opened
        TakePictures(folder + "/" + (number < 10 ? "0" : "") + std::to_string(number));
    }
    std::printf("%d stations, %d problems. The pictures are in %s\n", number, failures, folder.c_str());
    if (failures) std::printf("The game's log is in %s\n", logFile.c_str());
    return failures == 0;
}

// Draws the art and packs it: everything that art/packages.tsv names, below one folder.
//   make-art ART OUT
// What is up to date stays as it is; what is no longer named goes.
#include "archive.h"
#include "atlas.h"
#include "catalogue.h"
#include "png_file.h"
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>
#include <future>
#include <iostream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

namespace {

std::string read(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw std::runtime_error("cannot read " + path.string());
    return {std::istreambuf_iterator<char>(file), {}};
}

void write(const fs::path& path, const std::string& content)
{
    fs::create_directories(path.parent_path());
    const auto temporary = path.string() + ".part";
    std::ofstream file(temporary, std::ios::binary);
    file.write(content.data(), std::streamsize(content.size()));
    file.close();
    if (!file)
        throw std::runtime_error("cannot write " + path.string());
    fs::rename(temporary, path);
}

// Each SVG is drawn once for each size, though several layouts ask for it.
class Studio {
public:
    std::shared_ptr<const Pixels> draw(const Drawing& drawing)
    {
        std::promise<std::shared_ptr<const Pixels>> promise;
        std::unique_lock lock(m_mutex);
        const auto [place, isFirst] = m_pictures.try_emplace({drawing.svg, drawing.width, drawing.height});
        if (isFirst)
            place->second = promise.get_future().share();
        const auto picture = place->second;
        lock.unlock();
        if (isFirst) {
            try {
                promise.set_value(std::make_shared<const Pixels>(::draw(read(drawing.svg), drawing.width, drawing.height)));
            } catch (const std::exception& error) {
                promise.set_exception(std::make_exception_ptr(std::runtime_error(drawing.svg.string() + ": " + error.what())));
            }
        }
        return picture.get();
    }

private:
    std::mutex m_mutex;
    std::map<std::tuple<fs::path, int, int>, std::shared_future<std::shared_ptr<const Pixels>>> m_pictures;
};

using Files = std::vector<std::pair<fs::path, std::string>>; // path and content

std::string replaced(std::string text, const std::string& mark, const std::string& value)
{
    if (const auto at = text.find(mark); at != std::string::npos)
        text.replace(at, mark.size(), value);
    return text;
}

// The game asks for pictures with lettering in English or in Chinese. All lettering is English, so both names get the same file.
Files makeAtlas(const Package& package, Studio& studio)
{
    std::vector<Sprite> sprites;
    for (const auto& drawing : package.drawings)
        sprites.push_back({drawing.name, studio.draw(drawing), drawing.keepsEdge, drawing.sliced});
    const Atlas atlas(sprites);
    const auto png = toPng(atlas.page(), atlas.sliced());
    const bool hasLanguages = package.target.ends_with("{n}");
    Files files;
    for (const std::string language : {"en", "zh"}) {
        const fs::path target = replaced(package.target, "{n}", language);
        const auto name = target.filename().string();
        if (package.kind == Package::Animation) // a PNG, too, under the name by which the game asks for animations
            files.emplace_back(target.parent_path() / "android" / (name + ".atf"), png);
        else
            files.emplace_back(target.string() + ".png", png);
        files.emplace_back(target.string() + ".xml", atlas.description(name + ".png", hasLanguages ? language : ""));
        if (!hasLanguages)
            break;
    }
    return files;
}

Files makePictures(const Package& package, Studio& studio)
{
    Files files;
    for (const auto& drawing : package.drawings) {
        const auto png = toPng(*studio.draw(drawing));
        files.emplace_back(replaced(package.target, "{T}", drawing.name) + ".png", png);
        if (drawing.name.ends_with("_en"))
            files.emplace_back(
                replaced(package.target, "{T}", drawing.name.substr(0, drawing.name.size() - 2) + "zh") + ".png", png);
    }
    return files;
}

// The config.txt of an archive of the store: what is written on its picture, and how. A layout may have one of its own.
std::string settingsOf(const Package& package)
{
    const auto folder = package.drawings.front().svg.parent_path();
    for (const auto& name : {"config@" + package.layout + ".txt", std::string("config.txt")})
        if (fs::exists(folder / name))
            return read(folder / name);
    return {};
}

Files makeArchive(const Package& package, Studio& studio)
{
    std::vector<std::pair<std::string, std::string>> entries;
    for (const auto& drawing : package.drawings)
        entries.emplace_back(drawing.name + ".png", toPng(*studio.draw(drawing)));
    if (const auto settings = settingsOf(package); !settings.empty())
        entries.emplace_back("config.txt", settings);
    return {{package.target, archive(entries)}};
}

Files make(const Package& package, Studio& studio)
{
    switch (package.kind) {
    case Package::Picture:
        return makePictures(package, studio);
    case Package::Archive:
        return makeArchive(package, studio);
    default:
        return makeAtlas(package, studio);
    }
}

// What the last run made, and from what: one line a package, with the sum of its sources and the names of its files.
class Ledger {
public:
    explicit Ledger(fs::path path)
        : m_path(std::move(path))
    {
        std::ifstream file(m_path);
        std::size_t sum;
        for (std::string line; file >> sum && std::getline(file.ignore(), line);) {
            std::istringstream names(line);
            std::vector<std::string> files;
            for (std::string name; std::getline(names, name, '\t');)
                files.push_back(name);
            m_before.emplace(sum, files);
        }
    }
    // Whether all that was made from these sources is still there; then all of it counts as made again.
    bool isUpToDate(std::size_t sum, const fs::path& out)
    {
        const auto found = m_before.find(sum);
        if (found == m_before.end()
            || !std::all_of(found->second.begin(), found->second.end(), [&](auto& name) { return fs::exists(out / name); }))
            return false;
        m_now.insert(*found);
        return true;
    }
    void add(std::size_t sum, std::vector<std::string> files)
    {
        const std::lock_guard lock(m_mutex);
        m_now.emplace(sum, std::move(files));
    }
    // Also removes what the last run made and this one did not.
    void close(const fs::path& out)
    {
        std::set<std::string> kept;
        std::ostringstream text;
        for (const auto& [sum, files] : m_now) {
            text << sum;
            for (const auto& name : files) {
                text << '\t' << name;
                kept.insert(name);
            }
            text << '\n';
        }
        for (const auto& [sum, files] : m_before)
            for (const auto& name : files)
                if (!kept.contains(name))
                    fs::remove(out / name);
        write(m_path, text.str());
    }

private:
    fs::path m_path;
    std::map<std::size_t, std::vector<std::string>> m_before, m_now;
    std::mutex m_mutex;
};

std::size_t sumOfSources(const Package& package)
{
    std::ostringstream all;
    all << package.kind << package.target;
    for (const auto& drawing : package.drawings)
        all << drawing.name << ' ' << drawing.width << ' ' << drawing.height << ' ' << drawing.keepsEdge << drawing.sliced
            << read(drawing.svg);
    if (package.kind == Package::Archive)
        all << settingsOf(package);
    return std::hash<std::string>{}(all.str());
}

void build(const fs::path& art, const fs::path& out)
{
    Ledger ledger(out / "art.made");
    std::vector<std::pair<Package, std::size_t>> open;
    std::set<std::string> targets; // what does not depend on the layout is made once
    for (const auto& layout : LAYOUTS)
        for (auto& package : packagesFor(layout, art))
            if (targets.insert(package.target).second)
                if (const auto sum = sumOfSources(package); !ledger.isUpToDate(sum, out))
                    open.emplace_back(std::move(package), sum);

    Studio studio;
    std::atomic<std::size_t> next = 0;
    std::atomic<bool> failed = false;
    const auto work = [&] {
        for (std::size_t i; !failed && (i = next++) < open.size();)
            try {
                std::vector<std::string> names;
                for (const auto& [path, content] : make(open[i].first, studio)) {
                    write(out / path, content);
                    names.push_back(path.string());
                }
                ledger.add(open[i].second, names);
            } catch (const std::exception& error) {
                std::cerr << "make-art: " + open[i].first.target + ": " + error.what() + '\n';
                failed = true;
            }
    };
    std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency())); // 0 means that nobody knows
    for (auto& worker : workers)
        worker = std::jthread(work);
    workers.clear();
    if (failed)
        throw std::runtime_error("nothing was noted as made");
    ledger.close(out);
    if (!open.empty())
        std::cout << open.size() << " packages of art made\n";
}

}

int main(int count, char** arguments)
try {
    if (count != 3)
        throw std::runtime_error("usage: make-art ART OUT");
    build(arguments[1], arguments[2]);
} catch (const std::exception& error) {
    std::cerr << "make-art: " << error.what() << '\n';
    return 1;
}

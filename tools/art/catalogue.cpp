#include "catalogue.h"
#include <cmath>
#include <fnmatch.h>
#include <fstream>
#include <map>
#include <sstream>
#include <stdexcept>

namespace {

using Row = std::map<std::string, std::string>;

std::vector<Row> readTable(const std::filesystem::path& path)
{
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error("cannot read " + path.string());
    std::vector<std::string> names;
    std::vector<Row> rows;
    for (std::string line; std::getline(file, line);) {
        std::vector<std::string> cells;
        std::istringstream stream(line);
        for (std::string cell; std::getline(stream, cell, '\t');)
            cells.push_back(cell);
        if (names.empty()) {
            names = cells;
            continue;
        }
        cells.resize(names.size());
        Row& row = rows.emplace_back();
        for (std::size_t i = 0; i < names.size(); ++i)
            row[names[i]] = cells[i];
    }
    return rows;
}

int rounded(double value)
{
    return int(std::floor(value + 0.5));
}

// "1.2" is a factor on the phone's size, "304x228" a size of its own.
void resize(Drawing& drawing, const std::string& size)
{
    if (const auto cross = size.find('x'); cross != std::string::npos) {
        drawing.width = std::stoi(size);
        drawing.height = std::stoi(size.substr(cross + 1));
    } else {
        drawing.width = rounded(drawing.width * std::stod(size));
        drawing.height = rounded(drawing.height * std::stod(size));
    }
}

void addDrawings(std::vector<Drawing>& drawings, const std::string& group, const Layout& layout, const std::filesystem::path& art)
{
    for (Row& row : readTable(art / (group + ".tsv"))) {
        const bool forWebOnly = row["tablet"].empty();
        if (forWebOnly && layout.name != "web")
            continue;
        const std::filesystem::path texture = row["texture"];
        const auto& slice = row["slice"]; // "tile", or insets with commas between them
        Drawing drawing{group, texture.parent_path(), texture.filename(), {}, std::stoi(row["width"]), std::stoi(row["height"]),
            !slice.empty(), slice.find(',') != std::string::npos};
        if (layout.name != "phone")
            resize(drawing, row[layout.name]);
        drawing.width *= layout.scale;
        drawing.height *= layout.scale;
        const auto base = (art / group / texture).string();
        const auto own = base + "@" + layout.name + ".svg";
        // Some of these files are links to another one, which is then drawn only once.
        drawing.svg = std::filesystem::canonical(std::filesystem::exists(own) ? own : base + ".svg");
        drawings.push_back(drawing);
    }
}

void replace(std::string& text, const std::string& mark, const std::string& value)
{
    for (auto at = text.find(mark); at != std::string::npos; at = text.find(mark, at + value.size()))
        text.replace(at, mark.size(), value);
}

// Pages of about the same area, in the order of the table, so that an animation's frames stay together.
std::vector<Package> spread(const Package& whole, int pages)
{
    double area = 0, before = 0;
    for (const auto& drawing : whole.drawings)
        area += double(drawing.width) * drawing.height;
    std::vector<Package> result;
    for (int page = 0; page < pages; ++page) {
        result.push_back({whole.kind, whole.layout, whole.target, {}});
        replace(result.back().target, "{N}", std::to_string(page));
    }
    for (const auto& drawing : whole.drawings) {
        result[std::size_t(before / area * pages)].drawings.push_back(drawing);
        before += double(drawing.width) * drawing.height;
    }
    return result;
}

// Reads a cell of the column `pages`, which art/README.md explains.
int pagesFor(const Layout& layout, const std::string& cell)
{
    int small = 1, phone = 1, tablet = 1;
    std::istringstream(cell) >> small >> phone >> tablet;
    return layout.scale == 1 ? small : layout.name == "tablet" ? tablet : phone;
}

}

std::vector<Package> packagesFor(const Layout& layout, const std::filesystem::path& art)
{
    std::vector<Drawing> left;
    for (const char* group :
        {"shell", "games", "popups", "store", "slots", "friends", "table", "table-classic", "table-theme2", "table-theme3"})
        addDrawings(left, group, layout, art);

    const std::map<std::string, Package::Kind> kinds{{"atlas", Package::Atlas}, {"animation", Package::Animation},
        {"picture", Package::Picture}, {"archive", Package::Archive}};
    std::vector<Package> result;
    for (Row& row : readTable(art / "packages.tsv")) {
        Package package{kinds.at(row["kind"]), layout.name, row["target"], {}};
        replace(package.target, "{L}", layout.name);
        replace(package.target, "{P}", layout.name == "web" ? "canvas" : layout.name);
        replace(package.target, "{S}", std::to_string(layout.scale));
        std::istringstream patterns(row["textures"]);
        for (std::string pattern; patterns >> pattern;)
            std::erase_if(left, [&](const Drawing& drawing) {
                const auto path = drawing.group + "/" + (drawing.folder.empty() ? "" : drawing.folder + "/") + drawing.name;
                if (fnmatch(pattern.c_str(), path.c_str(), FNM_PATHNAME) != 0)
                    return false;
                package.drawings.push_back(drawing);
                return true;
            });
        if (package.drawings.empty())
            continue;
        if (package.target.find("{D}") == std::string::npos) {
            for (auto& page : spread(package, pagesFor(layout, row["pages"])))
                result.push_back(std::move(page));
            continue;
        }
        std::map<std::string, Package> byFolder;
        for (auto& drawing : package.drawings) {
            auto& part
                = byFolder.try_emplace(drawing.folder, Package{package.kind, layout.name, package.target, {}}).first->second;
            replace(part.target, "{D}", drawing.folder);
            part.drawings.push_back(std::move(drawing));
        }
        for (auto& [folder, part] : byFolder)
            result.push_back(std::move(part));
    }
    if (!left.empty())
        throw std::runtime_error("art/packages.tsv has no place for " + left.front().group + "/" + left.front().name);
    return result;
}

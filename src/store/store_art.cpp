#include "store/store_art.h"
#include "assets/asset_store.h"
#include "services/config.h"
#include <fmt/format.h>

namespace {
constexpr std::string_view ROOT = "Social/store-assets-readable/";

// Pieces that are named twice are loaded once.
class FileList {
public:
    explicit FileList(const Resources& resources)
        : m_resources(resources)
    {
    }
    void add(const std::string& id, StoreArt::Kind kind)
    {
        if (!id.empty())
            add(StoreArt::file(m_resources, id, kind));
    }
    void add(ImageFile file)
    {
        if (std::none_of(m_files.begin(), m_files.end(), [&](const ImageFile& known) { return known.name == file.name; }))
            m_files.push_back(std::move(file));
    }
    std::vector<ImageFile> take() { return std::move(m_files); }

private:
    const Resources& m_resources;
    std::vector<ImageFile> m_files;
};
}

ImageFile StoreArt::file(const Resources& resources, const std::string& id, Kind kind)
{
    const auto folder = fmt::format(
        "{}{}{}/cgp/{}/", resources.config.current().baseUrl, ROOT, id, resources.pick("phone", "tablet", "canvas"));
    if (kind == Kind::Theme)
        return {.name = id, .url = folder + "resource.txt", .changesWithVersion = true};
    return {.name = id,
        .url = fmt::format("{}x{}/resource.{}", folder, resources.assets.artScale(), kind == Kind::Picture ? "png" : "zip"),
        .changesWithVersion = true};
}

std::vector<ImageFile> StoreArt::files(const Resources& resources, const Catalogue& catalogue)
{
    const auto& [theme, promo, items] = catalogue;
    FileList files(resources);
    files.add(theme.controlTheme, Kind::Theme);
    files.add(theme.background.value, Kind::Picture);
    files.add(theme.topBanner.value, Kind::Archive);
    files.add(theme.bottomBanner.value, Kind::Picture);
    files.add(theme.overlayResource.value, Kind::Archive);
    if (theme.hasGiftCardButton)
        files.add(theme.giftCardButtonResource.value, Kind::Archive);
    if (theme.hasPromoCodeButton) {
        files.add(theme.promoCodeButtonResource.value, Kind::Archive);
        files.add(promo.controlTheme, Kind::Theme);
        files.add(promo.backgroundResource.value, Kind::Picture);
        files.add(promo.submitButtonResource.value, Kind::Archive);
    }
    for (const auto& item : items) {
        files.add(item.calloutBanner.value, Kind::Archive);
        files.add(item.backgroundResource.value, Kind::Picture);
        files.add(item.packageImage.value, Kind::Picture);
        if (resources.app.form == FormFactor::Web) // elsewhere an item has no button: a tap on it buys
            files.add(item.buyButtonResource.value, Kind::Archive);
    }
    return files.take();
}

std::vector<ImageFile> StoreArt::archivedFiles(const Resources& resources, const Catalogue& catalogue)
{
    FileList files(resources);
    const auto add = [&](const std::string& id, std::initializer_list<std::string_view> pictures, bool hasConfig) {
        const auto archive = resources.assets.archive(id);
        const auto addEntry = [&](std::string_view name, std::string_view extension) {
            const auto entry = fmt::format("{}{}", name, extension);
            if (archive && archive->contains(entry))
                files.add({inside(id, name), fmt::format("{}.zip/{}", id, entry)});
        };
        for (const auto picture : pictures)
            addEntry(picture, ".png");
        if (hasConfig)
            addEntry(CONFIG, ".txt");
    };
    const auto addButton = [&](const std::string& id) { add(id, {DEFAULT, OVER, DOWN, DISABLED}, false); };
    const auto& [theme, promo, items] = catalogue;
    add(theme.topBanner.value, {BACKGROUND}, true);
    add(theme.overlayResource.value, {OVERLAY}, true);
    if (theme.hasGiftCardButton)
        addButton(theme.giftCardButtonResource.value);
    if (theme.hasPromoCodeButton) {
        addButton(theme.promoCodeButtonResource.value);
        addButton(promo.submitButtonResource.value);
    }
    for (const auto& item : items) {
        add(item.calloutBanner.value, {BACKGROUND}, true);
        if (resources.app.form == FormFactor::Web)
            addButton(item.buyButtonResource.value);
    }
    return files.take();
}

std::string StoreArt::inside(std::string_view archive, std::string_view entry)
{
    return fmt::format("{}/{}", archive, entry);
}

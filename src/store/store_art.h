#pragma once
#include "assets/asset_list.h"
#include "core/resources.h"
#include "services/rest/store_records.h"

// Knows where the art of the server's store themes lies. In the asset store, a loaded file has its id from the catalogue as its
// name. What an archive holds has names like "ID/background".
namespace StoreArt {
enum class Kind { Picture, Archive, Theme };
ImageFile file(const Resources& resources, const std::string& id, Kind kind);

// files() returns what the catalogue names. When these have loaded, archivedFiles() returns what the archives among them hold.
std::vector<ImageFile> files(const Resources& resources, const Catalogue& catalogue);
std::vector<ImageFile> archivedFiles(const Resources& resources, const Catalogue& catalogue);

// The names of what archives hold.
inline constexpr std::string_view CONFIG = "config", BACKGROUND = "background", OVERLAY = "overlay", DEFAULT = "default",
                                  OVER = "over", DOWN = "down", DISABLED = "disabled";
std::string inside(std::string_view archive, std::string_view entry); // the name of this entry in the asset store

// The background's picture of a page's window also holds the window's shadow, which lies outside the window.
inline constexpr Size WINDOW_SHADOW{10, 15};
}

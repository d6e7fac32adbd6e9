#pragma once
#include "assets/asset_list.h"
#include "core/resources.h"
#include "services/rest/store_records.h"

// Where the art of the server's store themes lies. What is loaded stands in the asset store by the id that the catalogue calls
// it; what comes out of an archive, by "ID/background" and the like.
namespace StoreArt {
enum class Kind { Picture, Archive, Theme };
ImageFile file(const Resources& resources, const std::string& id, Kind kind);

// First what the catalogue names, then, once that is there, what the archives among it hold.
std::vector<ImageFile> files(const Resources& resources, const Catalogue& catalogue);
std::vector<ImageFile> archivedFiles(const Resources& resources, const Catalogue& catalogue);

// What archives hold.
inline constexpr std::string_view CONFIG = "config", BACKGROUND = "background", OVERLAY = "overlay", DEFAULT = "default",
                                  OVER = "over", DOWN = "down", DISABLED = "disabled";
std::string inside(std::string_view archive, std::string_view entry); // its name in the asset store
}

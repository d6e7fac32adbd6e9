#pragma once
#include <string_view>

// Both layers use the same short keys for different fields. Which one is meant follows from where the record stands.
enum class Layer { Engine, Casino };

std::string_view keyName(std::string_view key, Layer layer); // empty for a key that the layer does not have

#pragma once
#include <string_view>

// The same short keys stand for different fields: in the engine's records, in the casino's, and in what a slot machine's spin
// has brought. Which one is meant follows from where the record stands.
enum class Layer { Engine, Casino, Outcome };

std::string_view keyName(std::string_view key, Layer layer); // empty for a key that the layer does not have

#pragma once
#include <string_view>

// The same short key stands for different fields in the engine's records, in the casino's, and in the outcomes of a slot
// machine's spin. The place of a record in its message tells which layer is meant.
enum class Layer { Engine, Casino, Outcome };

std::string_view keyName(std::string_view key, Layer layer); // empty for a key that the layer does not have

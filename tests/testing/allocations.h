#pragma once

// Returns how often the whole program has taken memory from the heap so far.
long allocations();

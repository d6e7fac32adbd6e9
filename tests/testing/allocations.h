#pragma once

// How often memory was taken from the heap so far, by the whole program.
long allocations();

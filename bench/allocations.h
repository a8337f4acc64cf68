#pragma once

// Pieces of memory that C++ code has asked for since the program began, on all threads.
long Allocations();

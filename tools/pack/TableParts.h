#pragma once
#include <string>

/// A table that lies in two files becomes one: two lists of rows, or two groups of settings. Throws where they don't
/// fit.
std::string JoinTables(const std::string& table, const std::string& part);

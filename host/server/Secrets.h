#pragma once

#include <string>

namespace server {

/// Nobody can guess it.
std::string newSecret();
/// What is kept of a secret: enough to know it again, too little to tell it.
std::string digest(const std::string& secret);

}  // namespace server

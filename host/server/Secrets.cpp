/*
 * Makes random secrets and the digests kept in their place, both as hexadecimal text: 32
 * characters for a secret, 64 for a digest.
 */
#include "host/server/Secrets.h"

#include <openssl/rand.h>
#include <openssl/sha.h>

#include <stdexcept>

namespace server {

namespace {

template <size_t size>
std::string hex(const unsigned char (&bytes)[size]) {
    std::string text;
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

}  // namespace

std::string newSecret() {
    unsigned char bytes[16];
    // Without randomness it throws, rather than return bytes that were never filled.
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("No random numbers for secrets");
    return hex(bytes);
}

std::string digest(const std::string& secret) {
    unsigned char bytes[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), bytes);
    return hex(bytes);
}

}  // namespace server

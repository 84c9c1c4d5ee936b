#pragma once

/// The program as it is at its start: with an empty screen, no records, no files and no host. It happens after each
/// test by itself.
void forgetEverything();

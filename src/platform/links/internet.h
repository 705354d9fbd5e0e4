// Whether a web page can be reached at all.
#pragma once

#include <functional>

// A test can answer in its place.
extern std::function<bool()> IsConnectedToInternet;

// Asked before a page with a download is opened. Without a connection it tells the user, and gives false.
bool RequireInternet();

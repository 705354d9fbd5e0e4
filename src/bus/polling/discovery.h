// Between the connect and the network view: how far the search for devices has got, and its end.
#pragma once

void WatchDiscovery();  // as long as it takes; the progress comes by BusEvents
void StopWatchingDiscovery();

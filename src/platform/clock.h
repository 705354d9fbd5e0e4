// The program's one clock: "now", timers and waits all come from it, so that a test can replace it.
#pragma once

// What the message line keeps when a unit hasn't told a tab what it needs.
#pragma once

inline constexpr char NoAnswerText[] =
    "Error processing command. Please press the corresponding tab to retry.";

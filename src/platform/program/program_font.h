// The letters that the windows' places are made for, and the ground that their colours are made for.
#pragma once

// Sets them for the whole program: Arial, or letters made as narrow as Arial's where a system doesn't have
// it.
void UseProgramFont();

// A light ground, also on a dark desktop: what the windows say in black, blue or red must be readable.
void UseLightColours();

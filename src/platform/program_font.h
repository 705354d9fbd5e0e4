// The letters that the windows' places are made for.
#pragma once

// Sets them for the whole program: Arial, or letters made as narrow as Arial's where a system doesn't have
// it.
void UseProgramFont();

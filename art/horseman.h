#pragma once

class Sheet;
struct Painting;

// Somebody on horseback who rides towards the viewer; its figure is the rider, `frame` the colour of the horse.
void paintHorseman(Sheet& sheet, const Painting& painting);

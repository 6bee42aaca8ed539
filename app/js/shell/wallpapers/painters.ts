/*
 * Joins each wallpaper id to the function that draws it and to the seed of its random numbers.
 * `WallpaperArt` imports this table on demand, so the drawing code is not loaded before a picture
 * is asked for.
 */
import type { Painter } from './paint.ts';
import { paintAurora, paintClouds, paintFirs, paintMeadow, paintSunset } from './painters/sky.ts';
import { paintNebula, paintOrbit, paintSpheres } from './painters/space.ts';
import { paintBoard, paintCarpet, paintGlyphfall, paintParquet, paintReef } from './painters/things.ts';
import { paintFlats, paintRain, paintWinter } from './painters/town.ts';
import { paintFractal, paintGridsun, paintJeans, paintMercury, paintNebulon, paintPool } from './painters/web.ts';

/**
 * The keys must match those of the catalogue, because `url` uses one id for both. `paintOn` takes
 * seed 1 where none is given; the same seed repeats the same picture, and another moves whatever
 * is placed at random.
 */
export const painters: Readonly<Record<string, Painter>> = {
  clouds: { paint: paintClouds },
  meadow: { paint: paintMeadow, seed: 12 },
  sunset: { paint: paintSunset, seed: 4 },
  firs: { paint: paintFirs, seed: 9 },
  aurora: { paint: paintAurora, seed: 7 },
  winter: { paint: paintWinter, seed: 3 },
  flats: { paint: paintFlats, seed: 8 },
  rain: { paint: paintRain, seed: 5 },
  nebula: { paint: paintNebula, seed: 2 },
  orbit: { paint: paintOrbit, seed: 6 },
  spheres: { paint: paintSpheres },
  reef: { paint: paintReef, seed: 10 },
  carpet: { paint: paintCarpet },
  parquet: { paint: paintParquet, seed: 11 },
  board: { paint: paintBoard, seed: 98 },
  glyphfall: { paint: paintGlyphfall, seed: 13 },
  nebulon: { paint: paintNebulon, seed: 14 },
  fractal: { paint: paintFractal },
  mercury: { paint: paintMercury },
  gridsun: { paint: paintGridsun, seed: 20 },
  pool: { paint: paintPool },
  jeans: { paint: paintJeans, seed: 15 },
};

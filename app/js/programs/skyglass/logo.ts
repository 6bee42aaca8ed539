/*
 * Draws an animated logo as text, one letter per pixel, with `.` where nothing is painted. For
 * each step, glass asks colorAt for every point of a square; the ring and sky stay fixed while the
 * strip of clouds is read from a shifted column. Reading the frames of the logo builds them anew.
 */
import type { MovingArt } from '#shell/icons.ts';

/** Clouds as they pass the glass: `9` is white, `i` their shade. The strip begins again where it ends. */
const clouds = `
................................................
......99........................................
....9999999.....................99..............
...99999999999................9999999...........
..iiii999999999.............9999999999..........
....iiiiiiiiii.............iiii99999iii.........
.........................................999....
..............................iii......9999999..
.............999......................iii999999i
...........99999999.....................iiiiii..
..........iii99999999...........................
............iiiiiii.............................`
  .trim()
  .split('\n');

const size = 38;
/**
 * Sixteen steps of three columns make 48, the width of the cloud strip, so the last frame leads
 * into the first without a jump. Change width, shift or count together.
 */
const steps = 16;
const sky = ['D', 'd', 'd', 'S', 'S', 's', 's', 'i'];

/** A round window in a golden ring: the sky stands still, its clouds do not. */
function glass(step: number): string {
  const middle = (size - 1) / 2;
  const colorAt = (x: number, y: number): string => {
    const distance = Math.hypot(x - middle, y - middle);
    if (distance > 18.8) return '.';
    if (distance > 17.6) return '0';
    if (distance > 14.8) return x + y < size - 8 ? 'c' : x + y < size + 8 ? 'h' : 'H';
    if (distance > 13.8) return 'N';
    // Clouds fill rows 11 to 22. Elsewhere the row is empty, charAt gives an empty string, and the
    // sky shows.
    const row = clouds[Math.floor(y - 11)] ?? '';
    const cloud = row.charAt((x + step * 3) % row.length);
    if (cloud && cloud !== '.') return cloud;
    const toSun = Math.hypot(x - 24, y - 12);
    if (toSun < 3.6) return toSun < 1.8 ? 'c' : 'y';
    // The offset of a quarter mixes neighbouring shades like a chessboard. At y = 23 the plain
    // value is 4.5: odd points round 4.75 to 5 (`s`), even ones 4.25 to 4 (`S`).
    const height = ((y - 5) / 28) * (sky.length - 1) + ((x + y) % 2 ? 0.25 : -0.25);
    return sky[Math.min(sky.length - 1, Math.max(0, Math.round(height)))]!;
  };
  return Array.from({ length: size }, (_, y) => Array.from({ length: size }, (_, x) => colorAt(x, y)).join('')).join(
    '\n',
  );
}

export const logo: MovingArt = {
  get frames() {
    return Array.from({ length: steps }, (_, step) => glass(step));
  },
  seconds: 2.4,
};

/*
 * Checks the drawn and sounding parts of the game by their data: that nothing lacks a picture,
 * that faces differ, that painting is repeatable and that tunes fill their bars. Pictures are
 * painted into small Inks and judged by their pixel numbers, so no stored images are needed for
 * comparison.
 */
import { expect, test } from 'vitest';
import { arrange } from '#kits/games/tunes.ts';
import { drawBust } from '../kit/lumeway/figures/figure.ts';
import { Ink } from '../kit/lumeway/figures/ink.ts';
import { CONE_PAINTERS } from './art/cone-painters.ts';
import { paintCone } from './art/cones.ts';
import { MENU_ART, paintIcon } from './art/menu-art.ts';
import { ABIL_PIX } from './data/abil-pix.ts';
import { CHARS } from './data/chars.ts';
import { CONE_PIX } from './data/cone-pix.ts';
import { CONES } from './data/cones.ts';
import { FOLK } from './data/folk.ts';
import { tunes } from './sound.ts';

test('every cone and every ability has a picture, and every person a face of their own', () => {
  const bare = Object.keys(CONES).filter((id) => !CONE_PIX[id] && !CONE_PAINTERS[id]);
  const silent = Object.keys(CHARS).flatMap((id) => ['q', 'e', 't', 'r'].filter((key) => !ABIL_PIX[`${id}-${key}`]));
  expect([bare, silent]).toEqual([[], []]);
  const faces = new Map<string, string>();
  for (const [id, { look, foe, thing }] of Object.entries(FOLK)) {
    if (foe || thing) continue;
    const ink = new Ink(40, 40, 100, 100);
    drawBust(ink, look, 50, 56, 90);
    // The rounded pixels joined into a text serve as the key, so two people who look alike at this
    // size are found, and the failure names the second.
    const face = ink.px.map(Math.round).join();
    expect(faces.get(face), id).toBeUndefined();
    faces.set(face, id);
  }
});

test('a cone painted twice is the same picture, and icons keep within their square', () => {
  for (const id of Object.keys(CONE_PAINTERS).slice(0, 12))
    expect(paintCone(id, 20, 28)!.px).toEqual(paintCone(id, 20, 28)!.px);
  for (const id of Object.keys(MENU_ART)) {
    const ink = new Ink(40, 40, 40, 40);
    ink.at(4, 4, () => paintIcon(ink, id, '#c090f0'));
    const isOutside = (_: number, at: number) => {
      // A pixel takes four numbers and a row 160: number 1003 is the alpha of x 10, y 6.
      const [x, y] = [Math.floor(at / 4) % 40, Math.floor(at / 160)];
      // Only alpha counts, and a trace up to 0.02 is let pass in the border of 4 pixels.
      return at % 4 === 3 && ink.px[at]! > 0.02 && (x < 4 || y < 4 || x >= 36 || y >= 36);
    };
    expect(ink.px.some(isOutside), id).toBe(false);
    expect(
      ink.px.some((value, at) => at % 4 === 3 && value > 0.9),
      id,
    ).toBe(true);
  }
});

test('every tune is as long as its chords, bar by bar', () => {
  for (const [name, { chords, parts }] of Object.entries(tunes)) {
    // Counts one chord a bar, with blanks and strokes both separating them.
    const count = chords.split(/[\s|]+/).length;
    for (const part of parts) {
      if (!('tune' in part)) continue;
      // Adds up the lengths written after the colons: 8, 4 and 4 fill a bar of 16. A bar too
      // short, too long or missing makes the lists differ.
      const bars = part.tune
        .split('|')
        .map((bar) => [...bar.matchAll(/:(\d+)/g)].reduce((sum, [, d]) => sum + Number(d), 0));
      expect(bars, name).toEqual(Array(count).fill(16));
    }
    expect(arrange({ bpm: 100, chords, parts }).ev.length, name).toBeGreaterThan(100);
  }
});

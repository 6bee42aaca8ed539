/*
 * Gives each land its colours and its distant scenery. backOf fills a 512 by 224 canvas with the
 * sky, lets far paint over it, and keeps the canvas, so the many small fills are made once per
 * land. Positions are worked out from loop counters rather than drawn by chance. paintCell takes
 * the ground colours from the same table.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { disc, fill, ridge, stars, stroke } from '../../kit/scenery.ts';
import type { Land } from './fronts.ts';

/** Eight bits know few colours: sky, two of the distance, two of the ground and its dark. */
interface Look {
  sky: string;
  ground: readonly [top: string, light: string, body: string, dark: string];
  /**
   * Paints onto a sky that is already filled; later calls cover earlier ones, so what is farthest
   * has to come first.
   */
  far(brush: Brush): void;
}
const wide = { width: 512, bottom: 224 };
export const looks: Record<Land, Look> = {
  jungle: {
    sky: '#081818',
    ground: ['#80d010', '#00a800', '#886830', '#402808'],
    far: (brush) => {
      stars(brush, 2, 40, 512, 60, ['#a4e4fc', '#3c6878']);
      ridge(brush, '#003840', { ...wide, seed: 3, base: 92, height: 30, sharp: true });
      for (let trunk = 0; trunk < 18; trunk++) {
        // Uneven gaps: trunk 3 stands at 87 + 39 % 11 = 93.
        const x = trunk * 29 + ((trunk * 13) % 11);
        fill(brush, '#004818', x, 84, 6, 140);
        fill(brush, '#007828', x, 84, 1, 140);
        for (const [dx, dy] of [
          [0, 0],
          [-9, 5],
          [10, 4],
          [2, -8],
        ] as const)
          disc(brush, '#005820', x + 3 + dx, 84 + dy, 10, 0.7);
        for (const [dx, dy] of [
          [-3, -3],
          [7, 2],
        ] as const)
          disc(brush, '#00a030', x + dx, 82 + dy, 5, 0.5);
      }
    },
  },
  falls: {
    sky: '#000c38',
    ground: ['#a8e0fc', '#6888b8', '#4c5878', '#202840'],
    far: (brush) => {
      for (let x = 0; x < 512; x += 64) {
        fill(brush, '#1c2c58', x, 30, 34, 200);
        // The remainder by 17 shifts each row of stones: y 36 by 6, y 47 by 5.
        for (let y = 36; y < 224; y += 11) fill(brush, '#30488c', x + ((y * 3) % 17), y, 15, 3);
        // Steps of 3 make stream even and odd in turn, so the two blues alternate.
        for (let stream = 0; stream < 30; stream += 3)
          fill(brush, stream % 2 ? '#3cbcfc' : '#a4e4fc', x + 34 + stream, 30 + ((stream * 7) % 9), 2, 200);
      }
      fill(brush, '#0c1c48', 0, 24, 512, 8);
    },
  },
  rails: {
    sky: '#381010',
    ground: ['#fca044', '#a85020', '#784020', '#341408'],
    far: (brush) => {
      disc(brush, '#f85800', 200, 90, 30);
      disc(brush, '#fca044', 200, 90, 25);
      ridge(brush, '#601810', { ...wide, seed: 8, base: 112, height: 26 });
      ridge(brush, '#280808', { ...wide, seed: 5, base: 150, height: 12 });
      for (let x = 0; x < 512; x += 48) {
        fill(brush, '#180404', x, 96, 3, 120);
        fill(brush, '#180404', x - 8, 104, 19, 2);
        // The wire ends at x + 40, where the crossbar of the next pole begins (48 - 8).
        stroke(brush, '#180404', x + 9, 105, x + 40, 105);
      }
    },
  },
  snow: {
    sky: '#182048',
    ground: ['#fcfcfc', '#b8c8e0', '#6878a0', '#303858'],
    far: (brush) => {
      ridge(brush, '#485888', { ...wide, seed: 12, base: 96, height: 44, sharp: true, light: '#fcfcfc' });
      for (let x = 10; x < 512; x += 38) {
        // Each fir grows row by row in tiers of 12: row 11 is 27 wide and row 12 only 5, and the
        // first three rows of a tier are light. The terms row / 5 and row / 2.5 widen the lower
        // tiers and keep them centred.
        for (let row = 0; row < 44; row++)
          fill(
            brush,
            row % 12 < 3 ? '#a8b8d8' : '#284858',
            x + 10 - Math.floor((row % 12) + row / 5),
            128 + row,
            Math.floor((row % 12) * 2 + row / 2.5) + 1,
            1,
          );
      }
      fill(brush, '#7888b8', 0, 172, 512, 60);
    },
  },
  works: {
    sky: '#080808',
    ground: ['#58f898', '#7c8088', '#585c68', '#282c38'],
    far: (brush) => {
      for (let x = 0; x < 512; x += 64) {
        fill(brush, '#181c28', x + 2, 40, 60, 190);
        fill(brush, '#282c40', x + 2, 40, 60, 2);
        fill(brush, '#101418', x + 16, 62, 26, 66);
        fill(brush, '#007848', x + 18, 64, 22, 62);
        // The level differs from tank to tank, but the lower edge stays at 124: 70 + 54, 79 + 45,
        // 88 + 36.
        fill(brush, '#00a860', x + 20, 70 + ((x / 64) % 3) * 9, 18, 54 - ((x / 64) % 3) * 9);
        for (let bubble = 0; bubble < 5; bubble++)
          fill(brush, '#58f898', x + 21 + ((bubble * 7) % 15), 80 + bubble * 8, 2, 2);
        fill(brush, '#e04020', x + 50, 70, 4, 3);
      }
      for (const y of [20, 30]) fill(brush, '#404860', 0, y, 512, 5);
    },
  },
  lair: {
    sky: '#180008',
    ground: ['#f87878', '#b02030', '#780818', '#300008'],
    far: (brush) => {
      for (let rib = 0; rib < 12; rib++) {
        // A fill is a straight box, so the bend of a rib is built from 170 boxes one pixel high,
        // each moved sideways by up to 17 pixels.
        for (let row = 0; row < 170; row++) {
          const x = rib * 43 + Math.round(Math.sin(row / 46) * 17);
          fill(brush, '#48040c', x, 24 + row, 12, 1);
          fill(brush, '#780c18', x, 24 + row, 2, 1);
        }
      }
      // Scattered by remainders: cell 10 lands at 198, 130 with radius 3.
      for (let cell = 0; cell < 40; cell++)
        disc(brush, cell % 2 ? '#30000c' : '#580814', (cell * 71) % 512, 40 + ((cell * 37) % 140), 3 + (cell % 5));
    },
  },
};

const backs = new Map<Land, OffscreenCanvas>();
export function backOf(land: Land): OffscreenCanvas {
  let back = backs.get(land);
  if (!back) {
    back = paintOnce(512, 224, (brush) => {
      fill(brush, looks[land].sky, 0, 0, 512, 224);
      looks[land].far(brush);
    });
    backs.set(land, back);
  }
  return back;
}

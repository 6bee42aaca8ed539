/*
 * Paints the backdrops that battles take place on, each as a fresh 640 by 352 picture. The caller
 * hands over an id, a matching scene runs on a new Ink, and the painted Ink is returned. Scenes
 * work from back to front: a wall or sky down to the horizon, then windows and furniture, then the
 * floor, and on top of it a carpet where there is one. Scattered details take their places from
 * hash with fixed numbers instead of Math.random, so a scene does not change between paints.
 */
import { clear, dark, hash, Ink, light } from '../../kit/lumeway/figures/ink.ts';
import type { BattleGround } from '../data/encounters.ts';

/**
 * The painters also write 640, 352 and the floor's height of 156 as plain numbers, so a new size
 * means changing those too.
 */
export const groundSize = { width: 640, height: 352 };
/** Where feet stand. */
export const horizon = 196;

type Scene = (ink: Ink) => void;

const floor = (ink: Ink, colour: string, boards: string) => {
  ink.rect(ink.down([dark(colour, 0.35), colour], horizon, 352), 0, horizon, 640, 156);
  // Boards fan out from the middle to give depth: 26 apart at the horizon and 86 apart at the
  // lower edge. Board 10 runs from x 580 to 1180, far past the picture's side.
  for (let i = -10; i <= 10; i++) ink.line(boards, [320 + i * 26, horizon, 320 + i * 86, 352], 1.2);
  // The gaps grow towards the viewer, 12, 20, 30 and then 42, for the same sense of depth.
  for (const y of [208, 228, 258, 300]) ink.line(clear(boards, 0.5), [0, y, 640, y], 1);
};
const wall = (ink: Ink, top: string, bottom: string, trim: string) => {
  ink.rect(ink.down([top, bottom], 0, horizon), 0, 0, 640, horizon);
  ink.rect(trim, 0, horizon - 6, 640, 4);
  // The shadow runs from 194 to 198, across the horizon. A floor painted afterwards covers its
  // lower half, so the wall has to come first.
  ink.rect('rgba(0,0,0,0.35)', 0, horizon - 2, 640, 4);
};
const night = (ink: Ink, x: number, y: number, w: number, h: number, seed: number) => {
  ink.rect(ink.down(['#0c1034', '#2c2c6c', '#5a4088'], y, y + h), x, y, w, h);
  // One star for every 4 units of width, so 28 in a coach window of 112. Every fifth is warmer and
  // larger, and the factor 0.8 keeps them out of the lowest fifth. The seed gives windows
  // different skies.
  for (let i = 0; i < w / 4; i++)
    ink.ell(i % 5 ? '#c8d0ff' : '#fff0b0', x + hash(i, seed, 1) * w, y + hash(i, seed, 2) * h * 0.8, i % 5 ? 0.8 : 1.3);
};
const lamp = (ink: Ink, x: number, y: number, colour = 'rgba(255,220,140,0.55)') => {
  // The glow goes beneath the bulb. The cord starts at the bulb's upper edge, 9 up, and ends 30
  // up.
  ink.glow(x, y, 74, colour);
  ink.ell('#fff4c8', x, y, 7, 9);
  ink.line('#8a6a30', [x, y - 9, x, y - 30], 2);
};
const seats = (ink: Ink, colour: string) => {
  // The first seat starts at -30, so the picture's left edge cuts it off and the row seems to go
  // on.
  for (const x of [-30, 150, 330, 510]) {
    ink.blob(dark(colour, 0.3), [x + 20, 108, x + 60, 100, x + 100, 108, x + 106, 194, x + 14, 194]);
    ink.blob(colour, [x + 26, 114, x + 60, 107, x + 94, 114, x + 98, 176, x + 22, 176]);
    ink.line(light(colour, 0.3), [x + 34, 118, x + 86, 118], 2);
    for (const dot of [42, 60, 78]) ink.ell(dark(colour, 0.35), x + dot, 142, 2);
  }
};

/**
 * Keyed by BattleGround, so the compiler asks for a scene for each id in that type.
 */
export const grounds: Readonly<Record<BattleGround, Scene>> = {
  coach: (ink) => {
    wall(ink, '#6a3c24', '#a06438', '#e8c060');
    for (const x of [36, 216, 396, 576]) {
      ink.rect('#3a1e10', x - 4, 26, 120, 78);
      night(ink, x, 30, 112, 70, x);
      ink.line('rgba(255,255,255,0.22)', [x + 8, 92, x + 60, 36], 6);
      ink.poly('#b83a40', [x - 6, 24, x + 20, 24, x + 6, 104, x - 6, 104]);
      ink.poly('#b83a40', [x + 118, 24, x + 92, 24, x + 106, 104, x + 118, 104]);
    }
    seats(ink, '#9a3440');
    for (const x of [186, 546]) lamp(ink, x, 40);
    floor(ink, '#8a5430', '#5c3418');
    // The carpet widens from 220 at the horizon to 480 at the front, in step with the boards. It
    // is see-through and laid after the floor, so the boards show.
    ink.poly('rgba(170,40,52,0.7)', [210, horizon, 430, horizon, 560, 352, 80, 352]);
  },
  diner: (ink) => {
    wall(ink, '#8a5c2c', '#d09a58', '#f8e0a0');
    for (const x of [50, 250, 450]) {
      ink.rect('#5c3414', x - 5, 22, 150, 90);
      night(ink, x, 27, 140, 80, x + 3);
      ink.poly('#f8f0d8', [x - 6, 20, x + 146, 20, x + 130, 44, x + 10, 44]);
    }
    for (const x of [20, 226, 432]) {
      ink.blob('#f8f4ec', [x, 150, x + 90, 144, x + 180, 150, x + 170, 194, x + 10, 194]);
      ink.ell('#d8a048', x + 60, 140, 6, 8);
      ink.ell('#ffffff', x + 112, 146, 16, 4);
      lamp(ink, x + 90, 118, 'rgba(255,200,110,0.5)');
    }
    floor(ink, '#9a3834', '#6a2020');
  },
  luggage: (ink) => {
    wall(ink, '#3c3024', '#6a5840', '#8a7048');
    const colours = ['#a85838', '#4a7890', '#8a8a48', '#985078', '#c09848'];
    for (let i = 0; i < 34; i++) {
      // Nine cases to a row, stacked upward in steps of 44. Case 33 is row 3, column 6, so the top
      // row stops short at seven.
      const [row, column] = [Math.floor(i / 9), i % 9];
      const [w, h] = [54 + hash(i, 1, 1) * 22, 32 + hash(i, 1, 2) * 12];
      const [x, y] = [column * 74 - 20 + hash(i, 1, 3) * 12, 192 - row * 44];
      // The index stays within the five colours only while hash is below 1.
      const colour = colours[Math.floor(hash(i, 1, 4) * 5)]!;
      ink.rect(dark(colour, 0.35), x, y - h, w, h);
      ink.rect(colour, x + 2, y - h + 2, w - 6, h - 6);
      for (const strap of [0.25, 0.7]) ink.rect(dark(colour, 0.5), x + w * strap, y - h, 5, h);
      ink.rect('#f0e8c8', x + w * 0.42, y - h * 0.7, 12, 8);
    }
    lamp(ink, 320, 34);
    floor(ink, '#6a5438', '#44341f');
  },
  platform: (ink) => {
    night(ink, 0, 0, 640, horizon, 9);
    ink.glow(520, 56, 90, 'rgba(255,230,170,0.5)');
    ink.ell('#ffe8b8', 520, 56, 30);
    ink.ell('rgba(220,180,130,0.6)', 510, 50, 9, 6);
    ink.rect('#1c2450', 0, 96, 640, 92);
    ink.rect('#c8d4e8', 0, 92, 640, 5);
    ink.rect('#e0b850', 0, 156, 640, 3);
    for (let i = 0; i < 12; i++) {
      ink.rect('#0c1028', 12 + i * 54, 108, 38, 30);
      ink.rect(hash(i, 2, 2) > 0.25 ? '#ffe098' : '#384070', 15 + i * 54, 111, 32, 24);
      // Lit windows and passengers use different hash keys, so one does not decide the other.
      if (hash(i, 2, 3) > 0.55)
        ink.blob('#5a4450', [22 + i * 54, 135, 24 + i * 54, 122, 32 + i * 54, 118, 39 + i * 54, 123, 41 + i * 54, 135]);
    }
    for (const x of [120, 420]) {
      ink.line('#5a6480', [x, 196, x, 40], 4);
      lamp(ink, x, 40, 'rgba(190,220,255,0.5)');
    }
    floor(ink, '#a0a8bc', '#747c94');
  },
  store: (ink) => {
    wall(ink, '#2c3648', '#5c6c84', '#e08838');
    for (const x of [10, 170, 330, 490]) {
      ink.rect('#20283a', x, 20, 140, 172);
      for (let row = 0; row < 4; row++) {
        for (let i = 0; i < 5; i++) {
          // Goods are 16 to 34 high and stand on a shelf at 58 + row * 42, so they fit below the
          // shelf above. The colour uses x + 1 to be independent of the height.
          const h = 16 + hash(i, row, x) * 18;
          ink.rect(
            ['#c87848', '#5898a8', '#b0b0c0', '#a86890', '#88a058'][Math.floor(hash(i, row, x + 1) * 5)]!,
            x + 6 + i * 26,
            58 + row * 42 - h,
            22,
            h,
          );
        }
        ink.rect('#8c9cb4', x, 58 + row * 42, 140, 4);
      }
    }
    lamp(ink, 320, 24, 'rgba(200,230,255,0.4)');
    floor(ink, '#66748a', '#465266');
  },
  control: (ink) => {
    wall(ink, '#20305c', '#4c6490', '#e0b850');
    ink.rect('#0c1430', 60, 16, 520, 128);
    for (let i = 0; i < 7; i++)
      ink.line(
        i % 2 ? '#3a80a8' : '#58c0d8',
        [70, 32 + i * 17, 180 + i * 20, 32 + i * 17, 240 + i * 16, 44 + i * 14, 570, 44 + i * 14],
        1.6,
      );
    for (let i = 0; i < 26; i++)
      ink.ell(['#f05848', '#f8d850', '#58e088'][i % 3]!, 80 + hash(i, 4, 1) * 470, 30 + hash(i, 4, 2) * 104, 3);
    for (const x of [30, 190, 350, 510]) {
      ink.blob('#d8e0ec', [x, 156, x + 104, 156, x + 112, 194, x - 8, 194]);
      for (let i = 0; i < 6; i++) ink.ell(['#f08848', '#58c8e0'][i % 2]!, x + 14 + i * 15, 168, 3);
    }
    floor(ink, '#8c98b0', '#606c88');
  },
  palace: (ink) => {
    wall(ink, '#54306c', '#a870a8', '#f0cc60');
    for (const x of [30, 190, 410, 570]) {
      ink.rect('#e8dcec', x, 10, 34, 184);
      ink.rect('#c0a8c8', x + 22, 10, 12, 184);
      ink.rect('#f0cc60', x - 6, 8, 46, 8);
      ink.rect('#f0cc60', x - 6, 184, 46, 10);
    }
    ink.blob('#34184a', [252, 194, 252, 70, 320, 36, 388, 70, 388, 194]);
    // Six steps, each 6 wider than the last and centred on x 320: the top one is 116 wide at y
    // 130, and the lowest 146 wide, ending at the horizon.
    for (let i = 0; i < 6; i++) ink.rect(i % 2 ? '#d8c8e0' : '#f0e4f4', 262 - i * 3, 130 + i * 11, 116 + i * 6, 11);
    ink.poly('#b82c50', [296, 130, 344, 130, 356, 196, 284, 196]);
    for (const x of [130, 510]) {
      ink.line('#c8a040', [x, 0, x, 34], 2);
      // Five lamps only 13 apart, the outer ones hanging 8 lower. Their glows overlap, hence the
      // weaker 0.25.
      for (let i = -2; i <= 2; i++) lamp(ink, x + i * 13, 48 + Math.abs(i) * 4, 'rgba(255,230,150,0.25)');
    }
    floor(ink, '#d0bcd4', '#a890b0');
    ink.poly('rgba(184,44,80,0.8)', [270, horizon, 370, horizon, 470, 352, 170, 352]);
  },
  office: (ink) => {
    wall(ink, '#5a6448', '#98a47c', '#e0d8a0');
    for (let i = 0; i < 5; i++) {
      const x = 24 + i * 122;
      ink.rect('#5c4830', x, 40, 100, 112);
      ink.rect('#c8e0d8', x + 8, 50, 84, 66);
      ink.rect('#f8f4e0', x + 32, 22, 36, 16);
      ink.line('#a83a2c', [x + 44, 26, x + 50, 34, x + 56, 26], 2);
      ink.rect('#8a6c44', x - 4, 126, 108, 8);
      ink.blob('#e8e0c0', [x + 20, 126, x + 24, 118, x + 50, 118, x + 54, 126]);
    }
    floor(ink, '#84745c', '#5c4f3c');
  },
  terminus: (ink) => {
    ink.rect(ink.down(['#14123c', '#3c3078', '#8a5a9a', '#d88a9a'], 0, horizon), 0, 0, 640, horizon);
    for (let i = 0; i < 60; i++) ink.ell('#e0e0ff', hash(i, 6, 1) * 640, hash(i, 6, 2) * 110, 0.9);
    ink.glow(320, 176, 220, 'rgba(255,190,170,0.6)');
    // The hills reach down to 200, and the floor painted later trims them at the horizon.
    ink.blob('#2c2458', [0, 196, 60, 160, 150, 176, 260, 150, 400, 178, 520, 154, 640, 174, 640, 200, 0, 200]);
    for (const x of [80, 300, 540]) {
      ink.line('#1c183c', [x, 196, x, 70], 4);
      lamp(ink, x, 70, 'rgba(200,200,255,0.5)');
    }
    ink.rect('#1c183c', 430, 90, 96, 46);
    ink.rect('#f0c840', 438, 98, 80, 8);
    ink.rect('#f0c840', 438, 112, 56, 8);
    floor(ink, '#565684', '#3c3c68');
  },
  sim: (ink) => {
    // The gradient fills the whole height because this scene calls neither wall nor floor; the
    // grid lines alone mark where the ground begins.
    ink.rect(ink.down(['#061424', '#0c3048'], 0, 352), 0, 0, 640, 352);
    for (let i = 0; i < 14; i++) ink.line('rgba(90,210,230,0.25)', [0, horizon - i * 14, 640, horizon - i * 14], 1);
    for (let i = 0; i <= 16; i++) ink.line('rgba(90,210,230,0.25)', [i * 40, 0, i * 40, horizon], 1);
    for (let i = -12; i <= 12; i++) ink.line('rgba(90,210,230,0.55)', [320 + i * 28, horizon, 320 + i * 100, 352], 1.2);
    for (const y of [196, 206, 224, 254, 300]) ink.line('rgba(90,210,230,0.55)', [0, y, 640, y], 1.2);
  },
};

/**
 * Takes any string: an id without a scene falls back to the sim grid instead of failing. Each call
 * makes and paints a new Ink, so a caller that needs the picture often should keep it.
 */
export function battleGround(id: string): Ink {
  const ink = new Ink(groundSize.width, groundSize.height);
  (grounds[id as BattleGround] ?? grounds.sim)(ink);
  return ink;
}

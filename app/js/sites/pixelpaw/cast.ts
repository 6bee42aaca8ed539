/*
 * Paints the actors of a cartoon shot out of small coloured boxes. paintActor reads a one-line
 * description of an actor, works out where it is at that moment, moves the pen there and calls the
 * painter listed under that name in the cast table. Painters draw around 0, 0, with heights as
 * negative y, and know nothing of the actor's place in the scene. They keep nothing between calls:
 * all movement is worked out from time, so the same time gives the same picture. The table is
 * built while the module loads, so the painters must stand above it.
 */
import type { Pen } from './pen.ts';

/** Draws somebody whose feet stand at 0, 0 and who looks to the right. */
type Painter = (pen: Pen, pose: string, time: number) => void;

const fur = { main: '#f4a63c', dark: '#c87820', light: '#ffe2b0' };

/**
 * Here x and y are the top left corner of the skull; the ears rise three rows above it. The chin
 * ends at y + 9, and the callers count on that: the sleeper passes -9 so that the head lies on the
 * floor, and the other poses put the collar exactly nine rows below y.
 */
function catHead(pen: Pen, x: number, y: number, time: number, isAsleep: boolean): void {
  pen
    .box(x + 1, y - 3, 3, 4, fur.main)
    .box(x + 9, y - 3, 3, 4, fur.main)
    .box(x + 2, y - 2, 1, 2, '#ff9cb4')
    .box(x + 10, y - 2, 1, 2, '#ff9cb4');
  pen
    .box(x, y, 13, 8, fur.main)
    .box(x + 1, y + 8, 11, 1, fur.main)
    .box(x + 5, y, 3, 2, fur.dark);
  // The eyes are shut for the first 0.14 of every 3.1 seconds. Time 0 falls inside that span, so a
  // cat painted at time 0 has its eyes closed even when it is not asleep.
  const isBlinking = isAsleep || time % 3.1 < 0.14;
  if (isBlinking) pen.box(x + 2, y + 4, 3, 1, '#2a1830').box(x + 9, y + 4, 3, 1, '#2a1830');
  else
    pen
      .box(x + 3, y + 2, 2, 4, '#2a1830')
      .box(x + 9, y + 2, 2, 4, '#2a1830')
      .box(x + 3, y + 2, 1, 1, '#fff')
      .box(x + 9, y + 2, 1, 1, '#fff');
  pen.box(x + 5, y + 5, 4, 3, fur.light).box(x + 6, y + 5, 2, 1, '#e0486a');
}
const collar = (pen: Pen, x: number, y: number, time: number): void => {
  const swing = Math.sin(time * 9) > 0.4 ? 1 : 0;
  pen
    .box(x, y, 9, 1, '#e0324a')
    .box(x + 3 + swing, y + 1, 3, 3, '#ffe04a')
    .box(x + 4 + swing, y + 3, 1, 1, '#8a5a00');
};

const paw: Painter = (pen, pose, time) => {
  if (pose === 'sleep') {
    const breath = Math.sin(time * 2) > 0 ? 1 : 0;
    pen
      .box(-11, -7 - breath, 20, 7 + breath, fur.main)
      .box(-9, -8 - breath, 15, 1, fur.main)
      .box(-7, -8 - breath, 2, 4, fur.dark)
      .box(-3, -8 - breath, 2, 4, fur.dark)
      .box(-12, -3, 14, 3, fur.dark);
    catHead(pen, 2, -9, time, true);
    return;
  }
  const sway = Math.round(Math.sin(time * 3) * 2);
  if (pose === 'walk' || pose === 'jump') {
    // A jump holds the stride at 2, which draws each pair of legs together: the hind ones move
    // from -9 and -5 to -7 and -7, the front ones from 2 and 5 to 4 and 3. In a walk it swings
    // between -2 and 2, and the two legs of a pair go opposite ways.
    const stride = pose === 'jump' ? 2 : Math.round(Math.sin(time * 11) * 2);
    pen
      .box(-12, -13, 3, 2, fur.main)
      .box(-14, -18 + sway, 2, 6, fur.main)
      .box(-14, -19 + sway, 2, 2, fur.dark);
    for (const [x, way] of [
      [-9, 1],
      [-5, -1],
      [2, 1],
      [5, -1],
    ] as const)
      pen.box(x + stride * way, -5, 2, 5, way > 0 ? fur.main : fur.dark);
    pen
      .box(-10, -12, 18, 7, fur.main)
      .box(-9, -13, 16, 1, fur.main)
      .box(-7, -13, 2, 3, fur.dark)
      .box(-3, -13, 2, 3, fur.dark)
      .box(1, -13, 2, 3, fur.dark)
      .box(-7, -6, 12, 1, fur.light);
    collar(pen, 4, -10, time);
    catHead(pen, 3, -19, time, false);
    return;
  }
  // Poses not handled above all end here, so a misspelt one gives a sitting cat and no error. For
  // lap the head drops 6 or 7 rows, changing five times a second, and moves forward by half as
  // much.
  const nod = pose === 'lap' ? 6 + (Math.floor(time * 5) % 2) : 0;
  pen
    .box(-12, -3, 6, 2, fur.main)
    .box(-14, -6 + Math.abs(sway), 2, 4, fur.main)
    .box(-8, -7, 8, 7, fur.main)
    .box(-6, -13, 11, 13, fur.main)
    .box(-6, -11, 3, 2, fur.dark)
    .box(-6, -7, 3, 2, fur.dark);
  pen.box(0, -9, 4, 8, fur.light).box(-1, -2, 3, 2, fur.light).box(3, -2, 3, 2, fur.light);
  collar(pen, -3, -12 + nod, time);
  catHead(pen, -4 + nod / 2, -21 + nod, time, false);
};

interface Clothes {
  hair: string;
  coat: string;
  legs: string;
}
/** A girl of pixels; two of them differ by hair and clothes. */
const girl =
  ({ hair, coat, legs }: Clothes): Painter =>
  (pen, pose, time) => {
    const isWalking = pose === 'walk';
    const step = isWalking ? Math.round(Math.sin(time * 9) * 2) : 0;
    // Lowers the whole upper body: top becomes -22 upright, -14 sitting and -16 kneeling. Zero
    // also means straight legs, so a new low pose needs a value here to get the folded ones.
    const down = pose === 'sit' ? 8 : pose === 'kneel' ? 6 : 0;
    if (down) pen.box(-4, -5, 11, 4, legs).box(5, -4, 4, 4, '#5a3020');
    else
      pen
        .box(-4 + step, -10, 3, 8, legs)
        .box(1 - step, -10, 3, 8, legs)
        .box(-4 + step, -2, 5, 2, '#5a3020')
        .box(1 - step, -2, 5, 2, '#5a3020');
    const top = -22 + down;
    pen
      .box(-5, top, 10, 13, coat)
      .box(-5, top + 11, 10, 2, '#00000033')
      .box(-1, top + 3, 2, 1, '#ffe04a');
    const arm = pose === 'kneel' ? Math.round(Math.sin(time * 12)) : step;
    pen
      .box(-7, top + 1, 2, 8, coat)
      .box(5, top + 1 - (pose === 'kneel' ? 1 : 0), 2 + (pose === 'kneel' ? 4 : 0), pose === 'kneel' ? 2 : 8, coat)
      .box(-7, top + 9, 2, 2, '#ffd8b8')
      .box(pose === 'kneel' ? 11 : 5, top + (pose === 'kneel' ? arm : 9), 2, 2, '#ffd8b8');
    pen
      .box(-6, top - 12, 12, 11, '#ffd8b8')
      .box(-7, top - 14, 14, 5, hair)
      .box(-7, top - 10, 3, 9, hair)
      .box(-9, top - 15, 4, 4, hair);
    if (time % 3.7 < 0.14) pen.box(0, top - 6, 2, 1, '#2a1830').box(4, top - 6, 2, 1, '#2a1830');
    else
      pen
        .box(0, top - 7, 2, 3, '#2a1830')
        .box(4, top - 7, 2, 3, '#2a1830')
        .box(0, top - 7, 1, 1, '#fff')
        .box(4, top - 7, 1, 1, '#fff');
    pen.box(2, top - 3, 2, 1, '#c8485a');
  };

/**
 * Only sleep changes the figure. Any other pose paints the same upright man, so in a walk his legs
 * stay still and paintActor alone moves him. Without hasMoustache he gets a mouth and also a
 * yellow bar across the front sleeve.
 */
const man =
  (coat: string, hat: string, hasMoustache: boolean): Painter =>
  (pen, pose, time) => {
    const isAsleep = pose === 'sleep';
    const top = isAsleep ? -24 : -30;
    if (isAsleep)
      pen
        .box(-11, -18, 4, 18, '#6a3a24')
        .box(-9, -7, 18, 3, '#6a3a24')
        .box(7, -5, 3, 5, '#6a3a24')
        .box(-2, -10, 13, 5, '#3a3a4c')
        .box(8, -6, 4, 6, '#3a3a4c')
        .box(8, -2, 6, 2, '#1a1a20');
    else
      pen
        .box(-5, -12, 4, 11, '#3a3a4c')
        .box(2, -12, 4, 11, '#3a3a4c')
        .box(-5, -2, 6, 2, '#1a1a20')
        .box(2, -2, 6, 2, '#1a1a20');
    pen
      .box(-7, top, 15, 19, coat)
      .box(-7, top + 12, 15, 2, '#00000033')
      .box(-9, top + 2, 3, 11, coat)
      .box(7, top + 2, 3, 11, coat)
      .box(-9, top + 13, 3, 2, '#f0c0a0')
      .box(7, top + 13, 3, 2, '#f0c0a0');
    pen
      .box(-5, top - 12, 12, 12, '#f0c0a0')
      .box(-6, top - 14, 14, 4, hat)
      .box(5, top - 11, 6, 1, hat)
      .box(7, top - 6, 2, 3, '#e0a080');
    pen.box(1, top - 7, 2, isAsleep ? 1 : 2, '#2a1830').box(5, top - 7, 2, isAsleep ? 1 : 2, '#2a1830');
    if (hasMoustache) pen.box(1, top - 3, 7, 2, '#e8e4dc');
    else pen.box(2, top - 2, 4, 1, '#a05050').box(8, top + 9, 8, 2, '#ffe04a');
    if (isAsleep)
      for (const late of [0, 1.4]) {
        const rise = (time + late) % 2.8;
        pen.rows(9 + rise * 3, top - 12 - rise * 6, ['###', '.#.', '###'], { '#': '#fff' });
      }
  };

const grumbold: Painter = (pen, pose, time) => {
  pen
    .box(-15, -56, 30, 54, '#b8283c')
    .box(-15, -56, 30, 3, '#e0566a')
    .box(-12, -2, 5, 2, '#222')
    .box(8, -2, 5, 2, '#222')
    .box(-12, -34, 18, 26, '#1c2438');
  // The cells count from 0 to 8, and cells 2 and 6 stay empty because they leave 2 when divided by
  // 4. The colour index stays within 0 to 3, so the white fallback is there for the type checker
  // and is not reached.
  const packs = ['#ffe04a', '#5ad08a', '#6aa8ff', '#ff8ab4'];
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++)
      if ((row * 3 + column) % 4 !== 2)
        pen.box(-10 + column * 5, -32 + row * 8, 4, 5, packs[(row + column) % 4] ?? '#fff');
  pen
    .box(8, -32, 5, 9, '#8a1c2c')
    .box(9, -31, 1, 1, '#fff')
    .box(11, -31, 1, 1, '#fff')
    .box(9, -28, 1, 1, '#fff')
    .box(11, -28, 1, 1, '#fff')
    .box(-12, -7, 18, 4, '#300c14');
  pen.box(-12, -51, 24, 13, '#0e2a1c');
  const isTalking = pose === 'talk' && Math.floor(time * 7) % 2 === 0;
  const isBlinking = time % 4 < 0.16;
  pen
    .box(-7, isBlinking ? -46 : -48, 4, isBlinking ? 1 : 3, '#6aff9a')
    .box(4, isBlinking ? -46 : -48, 4, isBlinking ? 1 : 3, '#6aff9a')
    .box(-8, -50, 5, 1, '#6aff9a')
    .box(4, -50, 5, 1, '#6aff9a')
    .box(-3, -43, 7, isTalking ? 3 : 1, '#6aff9a');
};

const blip: Painter = (pen, pose, time) => {
  const hop = pose === 'hop' ? Math.round(Math.abs(Math.sin(time * 6)) * 6) : 0;
  pen
    .box(-4, -8 - hop, 8, 8, '#ffffff30')
    .box(-3, -7 - hop, 6, 6, '#fff')
    .box(-1, -5 - hop, 1, 2, '#2a1830')
    .box(1, -5 - hop, 1, 2, '#2a1830');
};

const noise: Painter = (pen, _pose, time) => {
  const frame = Math.floor(time * 12);
  for (let row = 0; row < 9; row++) {
    // Half a sine wave makes the outline an oval: half is 4 in the first and last rows and 13 in
    // the middle one.
    const half = Math.round(Math.sin(((row + 1) / 10) * Math.PI) * 13);
    for (let column = -half; column < half; column += 2) {
      // A fixed formula, not a random number, so the grain changes twelve times a second yet
      // repeats for the same time. Columns on the left are negative and % keeps the sign, hence
      // the added 97. Column -13 in row 4 of frame 0 gives -345, then -54, then 43, and 43 % 4
      // picks the last colour. Without the 97 the index would be negative and find no colour.
      const grain = ((column * 73 + row * 151 + frame * 977) % 97) + 97;
      pen.box(column, -27 + row * 3, 2, 3, ['#e8e8f0', '#8c8c9c', '#3c3c4c', '#b8b8c8'][grain % 4] ?? '#888');
    }
  }
  pen.box(-6, -19, 4, 5, '#10101a').box(3, -19, 4, 5, '#10101a').box(-5, -18, 1, 2, '#fff').box(4, -18, 1, 2, '#fff');
};

const skin = '#f0c0a0';
const hand: Painter = (pen, pose, time) => {
  const wave = pose === 'wave' ? Math.round(Math.sin(time * 7) * 5) : 0;
  const [x, y] = pose === 'draw' ? [Math.sin(time * 5) * 6, Math.cos(time * 3.3) * 5] : [0, -26];
  pen
    .box(x + 20, y - 30, 60, 24, '#3c5a8c')
    .box(x + 14, y - 31, 8, 26, '#e8e4dc')
    .box(x - 8, y - 30, 24, 22, skin)
    .box(x - 8, y - 12, 24, 4, '#d89c7c');
  if (pose === 'draw')
    pen
      .box(x - 20, y - 24, 14, 6, skin)
      .box(x - 18, y - 17, 13, 5, '#e4ae8c')
      .box(x - 16, y - 30, 12, 5, skin)
      .box(x - 26, y - 19, 4, 3, '#2a1830')
      .box(x - 23, y - 22, 4, 4, '#e8c890')
      .box(x - 20, y - 26, 4, 5, '#ffd23c')
      .box(x - 17, y - 31, 4, 6, '#ffd23c')
      .box(x - 14, y - 36, 4, 6, '#ffd23c')
      .box(x - 11, y - 39, 4, 4, '#ff8aa8');
  else
    for (let finger = 0; finger < 4; finger++)
      pen.box(x - 8 + finger * 6 + wave, y - 46 + Math.abs(finger - 1) * 2, 5, 18, skin);
};

/**
 * Only the coin reads its pose. The others still need some word in that place, as in "glove lie
 * 92", because the pattern that paintActor uses demands one.
 */
const things: Record<string, Painter> = {
  coin: (pen, pose, time) => {
    const wide = pose === 'fly' ? Math.max(1, Math.round(Math.abs(Math.cos(time * 6)) * 6)) : 6;
    pen
      .box(-wide / 2, pose === 'fly' ? -7 : -2, wide, pose === 'fly' ? 7 : 2, '#e8d8a0')
      .box(-wide / 2, pose === 'fly' ? -7 : -2, 1, pose === 'fly' ? 7 : 1, '#fff');
  },
  saucer: (pen) => pen.box(-6, -2, 12, 2, '#e8f0f8').box(-4, -3, 8, 1, '#fff'),
  letter: (pen) =>
    pen
      .box(-6, -8, 12, 8, '#fff')
      .rows(-6, -8, ['#..........#', '.##......##.', '...##..##...', '.....##.....'], { '#': '#a8a8b8' })
      .box(3, -4, 2, 2, '#e0324a'),
  umbrella: (pen) =>
    pen
      .box(-14, -14, 28, 4, '#e0486a')
      .box(-10, -18, 20, 4, '#e0486a')
      .box(-4, -20, 8, 2, '#e0486a')
      .box(-10, -18, 4, 8, '#ff9cb4')
      .box(2, -18, 4, 8, '#ff9cb4')
      .box(0, -10, 1, 14, '#5a3020')
      .box(-3, 3, 3, 1, '#5a3020'),
  drip: (pen, _pose, time) => {
    // The drop starts at -124 and ends at -8, the top of the grey box. Squaring makes it speed up:
    // halfway through its time it has fallen 29 of the 116 rows.
    const fall = (time * 1.3) % 1;
    pen
      .box(-5, -8, 11, 8, '#7a8a9a')
      .box(-4, -9, 9, 1, '#a8c8e0')
      .box(0, -124 + fall * fall * 116, 1, 3, '#a8d8ff');
    if (fall > 0.94) pen.box(-2, -12, 1, 2, '#a8d8ff').box(3, -13, 1, 2, '#a8d8ff');
  },
  glove: (pen) =>
    pen
      .box(-4, -9, 7, 8, '#d83a5a')
      .box(3, -6, 2, 4, '#d83a5a')
      .box(-4, -2, 7, 2, '#fff')
      .box(-2, -9, 1, 3, '#a02440')
      .box(1, -9, 1, 3, '#a02440'),
  spark: (pen, _pose, time) => {
    const size = 2 + (Math.floor(time * 8) % 3);
    pen
      .box(0, -size, 1, size * 2 + 1, '#ffe04a')
      .box(-size, 0, size * 2 + 1, 1, '#ffe04a')
      .box(0, 0, 1, 1, '#fff');
  },
  screw: (pen) => pen.box(-2, -5, 5, 2, '#d8d8e0').box(-1, -3, 3, 1, '#8a8a9a').box(0, -2, 1, 2, '#d8d8e0'),
  bell: (pen, _pose, time) => {
    const ring = Math.floor(time * 4) % 3;
    pen
      .box(-8 - ring * 3, -8, 1, 7, '#ffe04a')
      .box(8 + ring * 3, -8, 1, 7, '#ffe04a')
      .box(-4, -8, 8, 6, '#ffe04a')
      .box(-3, -9, 6, 1, '#ffe04a')
      .box(-5, -2, 10, 1, '#c89a20')
      .box(-1, -1, 2, 2, '#8a5a00');
  },
  boat: (pen, _pose, time) => {
    const rock = Math.round(Math.sin(time * 2));
    pen
      .box(-10, -4 + rock, 20, 3, '#c8503c')
      .box(-8, -1 + rock, 16, 1, '#8a2c20')
      .box(0, -16 + rock, 1, 12, '#e8d8c0')
      .box(-2, -8 + rock, 3, 4, '#3c5a8c')
      .box(-2, -10 + rock, 3, 2, skin)
      .box(-3, -12 + rock, 5, 2, '#ffe04a');
  },
  beam: (pen, _pose, time) => {
    for (let ring = 0; ring < 4; ring++) {
      // 88 is four times 22, so the four rings stay evenly spaced as they run out and start again.
      // Each bar grows by out / 2.5 while its top rises by half of that, which keeps its middle at
      // -5.5.
      const out = (time * 26 + ring * 22) % 88;
      pen
        .box(10 + out, -8 - out / 5, 2, 5 + out / 2.5, '#ffe8a0')
        .box(-12 - out, -8 - out / 5, 2, 5 + out / 2.5, '#ffe8a0');
    }
  },
  tape: (pen) =>
    pen
      .box(-9, -10, 18, 10, '#1c1c24')
      .box(-6, -8, 12, 5, '#e8e4dc')
      .box(-4, -7, 3, 3, '#1c1c24')
      .box(1, -7, 3, 3, '#1c1c24'),
};

const momo = girl({ hair: '#2c6a6a', coat: '#4a7ad0', legs: '#4a7ad0' });
const cast: Record<string, Painter> = {
  ...things,
  paw,
  momo,
  dot: girl({ hair: '#c8602c', coat: '#5aa85a', legs: '#8a4a6a' }),
  dabble: man('#6a7a4a', '#5a4634', true),
  suit: man('#4a4a58', '#2a2a34', false),
  grumbold,
  blip,
  static: noise,
  hand,
  // Shown for half a second, then gone for half a second. The fixed time 0 freezes the cat with
  // closed eyes. The alpha has to go back to 1 here, or whatever is painted next on this context
  // would be faint too.
  ghost: (pen, _pose, time) => {
    if (Math.floor(time * 2) % 2) return;
    pen.context.globalAlpha = 0.35;
    paw(pen, 'sit', 0);
    pen.context.globalAlpha = 1;
  },
};

/**
 * Name, pose and starting x are required; height, target x and the < that turns the actor to the
 * left are optional. The height may stand before or after the target, so "20@30>110" and
 * "20>110@30" mean the same, and if both places are filled the first wins. Numbers have no sign,
 * so nobody can start left of 0.
 */
const form = /^(\w+) (\w+) (\d+)(?:@(\d+))?(?:>(\d+))?(?:@(\d+))?(<)?$/;

/** Draws one of a shot, `paw walk 20>110`, at a share of the shot's time. */
export function paintActor(pen: Pen, who: string, floor: number, share: number, time: number): void {
  // A text that does not fit the pattern leaves the name empty, so it ends in the same error as an
  // unknown actor.
  const [, name = '', pose = '', from = '0', above, to, later, back] = form.exec(who) ?? [];
  const painter = cast[name];
  if (!painter) throw new Error(`Nobody is ${who}`);
  const isWalking = pose === 'walk' || to !== undefined;
  // Reaches 1 at about 87% of the shot, so that the actor is in place a little before the end. For
  // "paw walk 20>110" at half the shot, way is 0.575 and x is 71.75.
  const way = Math.min(1, share * 1.15);
  const x = to === undefined ? Number(from) : Number(from) + (Number(to) - Number(from)) * way;
  let up = Number(above ?? later ?? 0);
  // Without a target the actor bounces on the spot up to the given height, so with no height it
  // stays down. With a target it leaves from that height and lands on the floor: from 30, halfway
  // there, it is at 30 * 0.75 + 14 = 36.5.
  if (pose === 'jump')
    up = to === undefined ? Math.abs(Math.sin(time * 5)) * up : up * (1 - way * way) + Math.sin(way * Math.PI) * 14;
  if (pose === 'float' || pose === 'fly') up += Math.sin(time * 2.2) * 3;
  // A walk without a target counts as well: "paw walk 70" trots on the spot and then sits down. A
  // jump without a target never arrives and goes on bouncing.
  const hasArrived = isWalking && way >= 1;
  pen.from(x, floor - up, back ? -1 : 1);
  painter(pen, hasArrived && (pose === 'walk' || pose === 'jump') ? (name === 'paw' ? 'sit' : 'stand') : pose, time);
}

/*
 * Paints the full-screen close-ups, 320 by 200: a launch, a landing, a view through a periscope
 * and a stretch of highway. A painter gets the frame, the game and a few parameters, and works out
 * the whole picture from the seconds since t0, so nothing is remembered between frames and a scene
 * can be drawn at any moment. Within a painter the order of calls is the depth: what is drawn
 * later covers what came before. The dusk backdrop and the eyepiece mask are shared constants of
 * the module.
 */
import { flat } from '../../kit/cast/figure.ts';
import { gaveltonHead } from '../../kit/cast/heads.ts';
import { Mask, still } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { starfield } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { blit, clamp, fill, grad, hash, rectFill, vgrad } from '../../kit/paint/tools.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { bathingNibbet } from './people.ts';
import { boom, flame, penguin, smoke, tree } from './props.ts';

/**
 * The evening behind both the launch and the highway. The grass begins at 164 and is painted after
 * the trees, which stand at 158, so it covers whatever reaches below that edge.
 */
const dusk = still((buf) => {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 170), [C.navy[1], C.navy[2], C.purple[2], C.rose[3], C.orange[4]], 0, 170, 0, 1);
  // The radius goes in twice: the lawn's painter passes a seed in that last place, and here the
  // size serves as one.
  for (const [x, r] of [
    [20, 22],
    [62, 17],
    [250, 19],
    [300, 25],
  ] as const)
    tree(pen, x, 158, r, r);
  vgrad(buf, pen.rect(0, 164, 320, 36), C.green, 164, 200, 0.45, 0.15);
});

/** A monument, of which nobody knew what it was for. */
function needle(pen: Pen, x: number, y: number, peeled: number): void {
  pen.part(pen.poly([x - 15, y, x - 10, y - 118, x, y - 136, x + 10, y - 118, x + 15, y]), C.grey, { b: 5 });
  // The first hash is a patch's own threshold: at peeled 0.4 the patches that drew 0.4 or less are
  // shown. Time enters none of the hashes, so a patch stays where it is and the red only spreads
  // as peeled grows.
  for (let i = 0; i < 46; i++) {
    if (hash(i, 1, 4) > peeled) continue;
    const [dx, dy] = [(hash(i, 2, 4) - 0.5) * 18, hash(i, 3, 4) * 116];
    pen.part(pen.ell(x + dx, y - dy, 4, 5), C.red, flat(2));
  }
  if (peeled > 0.6) for (const row of [34, 62, 90]) pen.part(pen.rect(x - 12, y - row, 24, 4), C.night, flat(1));
  for (const side of [-1, 1])
    pen.part(pen.poly([x + side * 14, y - 24, x + side * 27, y + 2, x + side * 14, y]), C.red, {
      b: peeled > 0.5 ? 2 : 4,
    });
}

/** `n` tells how often this has happened: each time the whitewash is thinner. */
const launch: CloseupPainter = (frame, game, { t0, n }) => {
  const t = game.time - t0;
  blit(frame, dusk(), 0, 0);
  const pen = new Pen(frame);
  // It stands for 1.2 seconds, then climbs with the square of the time: at t = 3.2 that is 2 × 2 ×
  // 34 = 136 pixels. At 260, shortly before t = 4, the foot is at 170 − 260 = −90, above the
  // frame, and the drawing of it stops.
  const up = t < 1.2 ? 0 : (t - 1.2) ** 2 * 34;
  const shake = t > 0.3 && t < 3 ? Math.round(Math.sin(t * 60)) : 0;
  if (t > 0.4) smoke(pen, 160, 176, 24 + Math.min(30, t * 12), 14, t);
  if (up < 260) {
    if (t > 0.9) flame(pen, 160, 168 - up, 2.2, t);
    // On the first launch peeled runs from 0 at 0.4 seconds to 1 at 1.65. With n = 2 it has a head
    // start of 0.4 and is full by 1.15. The clamp takes care of the negative values before 0.4
    // seconds.
    needle(pen, 160 + shake, 170 - up, clamp((t - 0.4) * 0.8 + (Number(n) - 1) * 0.4, 0, 1));
  }
  // The second cloud comes after the needle and so hides its foot, while the first one lies
  // behind.
  if (t > 0.4) smoke(pen, 160, 188, 20 + Math.min(36, t * 14), 12, -t);
};

/** Where it came down. `place` is a target, `k0` the moment it hits. */
const impact: CloseupPainter = (frame, game, { t0, place }) => {
  const t = game.time - t0;
  const pen = new Pen(frame);
  // Negative during the flight of 1.6 seconds, and afterwards the time since the landing.
  const hit = t - 1.6;
  if (place === 'antarctica') {
    vgrad(frame, pen.rect(0, 0, 320, 200), [C.sky[2], C.sky[3], C.sky[4], C.white], 0, 130, 0, 1);
    for (const [x, y, w] of [
      [40, 128, 70],
      [230, 124, 90],
      [150, 132, 60],
    ] as const)
      pen.part(pen.poly([x - w / 2, 140, x - w / 5, y - 26, x + w / 4, y - 14, x + w / 2, 140]), C.sky, {
        b: 4,
        ol: C.sky[2],
      });
    fill(frame, pen.rect(0, 138, 320, 62), C.grey[5]);
    for (let i = 0; i < 9; i++) {
      // The height of a hop. Nobody jumps before the hit; after it the negative half of the sine
      // is cut off, so a penguin rests between hops, i sets the neighbours out of step, and the
      // exponential lets the excitement die down from at most 26 pixels.
      const wait = hit > 0 ? Math.max(0, Math.sin(hit * 2 + i)) * 26 * Math.exp(-hit * 0.3) : 0;
      penguin(new Pen(frame, 40 + i * 30, 178 + (i % 3) * 8 - wait, 1.4), 0, 0, t > 0.4);
    }
  } else if (place === 'kseldor') {
    vgrad(frame, pen.rect(0, 0, 320, 200), [C.purple[1], C.rose[2], C.gold[3], C.gold[4]], 0, 150, 0, 1);
    for (const [x, h] of [
      [30, 50],
      [74, 74],
      [118, 40],
      [214, 60],
      [262, 84],
      [300, 46],
    ] as const) {
      pen.part(pen.rect(x - 15, 158 - h, 30, h + 4), C.brick, { b: 2 });
      pen.part(
        pen.path(
          `M${x - 17} ${158 - h} Q${x - 12} ${140 - h} ${x} ${132 - h} Q${x + 12} ${140 - h} ${x + 17} ${158 - h} Z`,
        ),
        C.teal,
        { b: 3 },
      );
    }
    vgrad(frame, pen.rect(0, 160, 320, 40), C.sand, 160, 200, 0.6, 0.3);
  } else {
    vgrad(frame, pen.rect(0, 0, 320, 200), [C.sky[2], C.sky[3], C.sky[4], C.cream[4]], 0, 140, 0, 1);
    pen.part(pen.rect(90, 92, 140, 108), C.brick, { b: 2 });
    pen.part(pen.rect(98, 108, 124, 18), C.mint, { b: 3 });
    font.drawCentered(frame, 'ВОЛЬНАЯ ЛАВКА', 160, 113, C.white, C.teal[0]);
    pen.part(pen.ell(196, 84, 17, 9, -0.6), C.grey, { b: 4 });
    pen.line(196, 84, 206, 66, C.grey[1]);
    pen.part(pen.rect(194, 88, 4, 8), C.grey, { b: 2 });
  }
  // The shop is the scenery for whatever place is not one of the two above, but only vottle moves
  // the aim up to the dish on its roof.
  const isShot = place === 'vottle';
  const [hx, hy] = isShot ? [206, 52] : [160, 138];
  // Sideways the flight is even, downwards it goes with the square of k. Halfway to the target at
  // 160, 138 the rocket is at x = 90 but only at y = 19.5. In kseldor no explosion follows: the
  // needle simply stands there.
  if (hit < 0) {
    const k = t / 1.6;
    const rocket = new Pen(frame, 20 + (hx - 20) * k, -20 + (hy + 20) * k * k, 0.8);
    rocket.part(rocket.cap(-18, -12, 4, 3, 5, 2), C.red, { b: 3 });
    flame(rocket, -20, -14, 0.7, t);
  } else if (place === 'kseldor') needle(pen, 160, 176, 0.2);
  else if (hit < 1.6) boom(pen, hx, hy, clamp(hit / 1.6, 0, 1));
  else smoke(pen, hx, hy, 26, 9, t);
};

const round = new Mask(0, 0, 320, 200);
round.m.fill(1);
/**
 * Everything outside the eyepiece. It has to be filled last, since the sky, the water and the
 * bather are all painted past its edge.
 */
const dark = round.minus(ellipseMask(160, 100, 92, 88));

/** Somebody on holiday would rather not be looked at from below. */
const periscope: CloseupPainter = (frame, game, { t0 }) => {
  const t = game.time - t0;
  const pen = new Pen(frame);
  vgrad(frame, pen.rect(0, 0, 320, 110), [C.sky[2], C.sky[3], C.sky[4]], 0, 110, 0, 1);
  for (const [x, r] of [
    [80, 26],
    [242, 30],
  ] as const)
    tree(pen, x, 84, r, r);
  pen.part(pen.rect(130, 58, 64, 44), C.pale, { b: 4, ol: C.pale[2] });
  pen.part(pen.poly([124, 58, 162, 38, 200, 58]), C.pale, { b: 4, ol: C.pale[2] });
  grad(
    frame,
    pen.rect(0, 104, 320, 96),
    C.teal,
    (x, y) => 0.35 + (y - 104) / 200 + Math.sin(x / 16 + y / 3 + t * 2) * 0.07,
  );
  bathingNibbet(
    new Pen(frame, 186, 134 + Math.sin(t * 2) * 2, 2.4),
    0,
    0,
    game.speech.some(({ who }) => who === 'nibbetfar'),
  );
  // The same sine as the bather's, so that the drink rides on the same wave.
  const glass = new Pen(frame, 214, 132 + Math.sin(t * 2) * 2, 1.4);
  glass.part(glass.poly([-5, -10, 5, -10, 3, 0, -3, 0]), C.orange, { b: 3 });
  glass.line(2, -10, 6, -17, C.red[3]);
  // Every fifth tick is a long one: 84, 124, 164, 204 and 244 leave less than 8 when divided by
  // 40.
  for (let x = 68; x < 252; x += 8) rectFill(frame, x, 100, x % 32 === 4 ? 1 : 1, x % 40 < 8 ? 7 : 3, C.black);
  rectFill(frame, 160, 20, 1, 160, C.black);
  fill(frame, dark, C.black);
};

/** Highway 95: six metres of candidate, and something that comes from above. */
const highway: CloseupPainter = (frame, game, { t0, stage }) => {
  const t = game.time - t0;
  const pen = new Pen(frame);
  blit(frame, dusk(), 0, 0);
  vgrad(frame, pen.poly([96, 164, 224, 164, 330, 200, -10, 200]), C.grey, 164, 200, 0.2, 0.4);
  for (const [y, w] of [
    [170, 3],
    [180, 5],
    [191, 8],
  ] as const)
    rectFill(frame, 160 - w / 2, y, w, 4, C.grey[4]);
  const sign = pen.part(pen.rect(232, 118, 52, 30), C.green, { b: 1 });
  font.drawCentered(frame, '95', sign.x0 + 27, 128, C.white);
  pen.part(pen.rect(256, 148, 4, 22), C.grey, { b: 2, sh: 0 });
  // This stage ends with its own return; what follows is the aftermath, for which t counts from a
  // new beginning only if the caller passes a new t0.
  if (stage === 'stands') {
    if (t > 5) {
      // A star, he thinks.
      const k = (t - 5) / 9;
      const [sx, sy] = [30 + 96 * k, 8 + 26 * k];
      for (let tail = 1; tail < 9; tail++) frame.set(sx - tail * 2, sy - tail * 0.6, C.orange[tail < 4 ? 4 : 3]);
      pen.part(pen.ell(sx, sy, 1.4 + k * 2, 1.4 + k * 2), C.yellow, { b: 4, sh: 0, ol: 0 });
    }
    game.art.spr(
      frame,
      'gavelton',
      {
        dir: 's',
        act: t % 6 > 3 ? 'think' : '',
        talk: game.speech.some(({ who }) => who === 'gavelfar') && Math.floor(t * 8) % 2 === 0,
      },
      1,
      160,
      182,
    );
    return;
  }
  // What remains of a character, and what was always above it.
  if (t < 1.4) boom(pen, 160, 120, t / 1.4);
  else {
    for (let i = 0; i < 12; i++)
      pen.part(pen.ell(80 + i * 15, 178 + (i % 3) * 6, 6 + (i % 4) * 2, 4), C.stone, { b: 2 + (i % 2) });
    smoke(pen, 160, 172, 30, 9, t);
  }
  // The head rises 44 pixels a second and shrinks until t = 9, when 1.6 − 9 × 0.14 reaches the
  // floor of 0.34. Past 190 pixels, at about 4.3 seconds, it has left through the top at y = −100,
  // and the scene changes to space. The 4.3 in way is that same moment, so change them together.
  // Eight seconds later the head is at 246, 54, on the moon's disc.
  const rise = t * 44;
  const k = Math.max(0.34, 1.6 - t * 0.14);
  let [x, y] = [160, 90 - rise];
  if (rise > 190) {
    starfield(frame, 11, C.night[0], C.night[1], C.night[3], C.white);
    pen.part(pen.ell(262, 64, 24, 24), C.cream, { b: 3 });
    for (const [cx, cy, r] of [
      [254, 58, 5],
      [270, 72, 6],
      [266, 54, 3],
    ] as const)
      pen.part(pen.ell(cx, cy, r, r * 0.9), C.cream, flat(2));
    // It will come down there, and stay.
    const way = clamp((t - 4.3) / 8, 0, 1);
    [x, y] = [150 + 96 * way, 170 - 116 * way + Math.sin(way * Math.PI) * -16];
  }
  // A negative width mirrors the head; swapping it three times a second makes it tumble.
  const isTurned = Math.floor(t * 3) % 2 === 1;
  gaveltonHead(new Pen(frame, x, y, isTurned ? -k : k, k), 0, 0, { talk: Math.floor(t * 6) % 2 === 0 });
};

export const closeups: Readonly<Record<string, CloseupPainter>> = { launch, impact, periscope, highway };

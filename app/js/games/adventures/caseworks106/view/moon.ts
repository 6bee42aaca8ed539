/*
 * Puts together the view outside on the Moon, which is wider than the screen and scrolls by camX.
 * The still landscape is painted from the sky forward; the set's move then adds stars, a satellite
 * and the Earth for the current time. Footprints, lander, case and flame are drawables, since they
 * depend on what has happened during the visit. Whatever is drawn per frame must take camX off its
 * room coordinates, either in the pen or by hand.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { blit, grad, hash, light, line, rectFill } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, sedan, shadowUnder, textCentred, thing } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { BOW, caseArt, earth, landerSprite, moonGround, space, talisman } from './props.ts';

export interface MoonLook {
  /** The Earth smiles. */
  calm: boolean;
}

/**
 * The two blocks are the feet of the car and the lander, so nobody walks through them.
 */
const plan = {
  w: 700,
  floor: [[2, 148, 698, 148, 698, 196, 2, 196]],
  blocks: [
    [18, 146, 126, 146, 126, 176, 18, 176],
    [192, 146, 280, 146, 280, 156, 192, 156],
  ],
  depth: [146, 0.95, 196, 1.1],
} satisfies Plan;

/**
 * The spots keep clear of the blocks: the car's is at 136, past its edge at 126, and the letter
 * turns the visitor back towards it.
 */
export const moon = {
  car: at(18, 142, 106, 36, 136, 178, 'w'),
  lander: at(200, 30, 72, 108, 184, 170, 'e'),
  shards: at(224, 134, 26, 20, 204, 168, 'e'),
  plaque: at(150, 96, 28, 52, 164, 160),
  hatch: at(288, 84, 48, 64, 336, 164, 'w'),
  shopDoor: at(356, 98, 30, 52, 369, 154),
  gate: at(536, 82, 44, 68, 560, 164),
  earth: at(448, 12, 54, 54, 474, 164),
  crater: at(630, 176, 56, 18, 616, 182, 'e'),
} as const;

function dome(buf: Buf, pen: Pen): void {
  // The upper half of a circle around 648, 150, cut off at the ground. The colours, the bow, the
  // light and the bushes are held inside it.
  const glass = ellipseMask(648, 150, 128, 128).and(pen.rect(500, 0, 200, 150));
  grad(
    buf,
    glass,
    [C.night[1], C.purple[1], C.purple[2], C.mint[2], C.mint[3]],
    (x, y) => (y - 30) / 126 + (hash(x >> 2, y >> 2, 6) - 0.5) * 0.05,
  );
  // Seven arcs, three pixels apart and two thick, which leaves a thin gap. With y pointing down,
  // 180 degrees is the left foot at 548, 150 and 270 the top at 648, 50.
  for (const [band, ramp] of BOW.entries())
    for (let angle = 180; angle < 300; angle++) {
      const a = (angle * Math.PI) / 180;
      const r = 100 - band * 3;
      for (const d of [0, 1])
        if (glass.has(648 + Math.cos(a) * (r - d), 150 + Math.sin(a) * (r - d)))
          buf.set(648 + Math.cos(a) * (r - d), 150 + Math.sin(a) * (r - d), ramp[2]!);
    }
  // The rim, more than 118 from the middle, gets 1.05 where the inside gets 0.35, so the glass has
  // an edge.
  light(buf, glass, 0, (x, y) => 0.35 + (Math.hypot(x - 648, y - 150) > 118 ? 0.7 : 0));
  for (const lean of [-0.9, -0.5, 0, 0.5])
    pen.curve(`M${648 + lean * 128} 150 Q${648 + lean * 120} 60 648 22`, C.sky[3]);
  pen.curve('M520 150 Q524 30 648 22 Q670 20 700 30', C.sky[4]);
  for (let x = 528; x < 710; x += 17)
    thing(pen, pen.ell(x, 148, 13, 8 + hash(x, 1, 3) * 9).and(glass), C.mint, { b: 1 });
  // Whoever sits in there can be seen from outside; that is part of it.
  for (const [x, s] of [
    [606, 1],
    [630, 0.8],
    [684, 1.1],
  ] as const) {
    // Legs, body and head are joined into one shape before painting, so the sitter is a single
    // shadow.
    pen.part(
      pen.ell(x, 146, 8 * s, 4 * s).or(pen.ell(x, 139, 4 * s, 7 * s), pen.ell(x, 130 - s * 2, 3.4 * s, 3.6 * s)),
      C.plum,
      flat(1),
    );
    pen.curve(`M${x - 6} ${124 - s * 3} Q${x} ${118 - s * 3} ${x + 6} ${124 - s * 3}`, C.lamp);
  }
}

function gateway(buf: Buf, pen: Pen): void {
  shadowUnder(buf, 558, 151, 34, 3);
  thing(pen, pen.path('M532 150 L532 92 Q558 66 584 92 L584 150 Z'), C.steel, { b: 2 });
  pen.part(pen.path('M539 150 L539 96 Q558 76 577 96 L577 150 Z'), C.night, { b: 0, sh: 0, hi: 0 });
  // The half places the lamps evenly about the middle of the arch: the fourth has the sine at 1
  // and sits at 78, the first and the last near 84.
  for (const [at7, ramp] of BOW.entries())
    pen.dot(536 + at7 * 6.4, 86 - Math.sin(((at7 + 0.5) / 7) * Math.PI) * 8, 3, 3, ramp[3]!);
}

function hut(buf: Buf, pen: Pen): void {
  shadowUnder(buf, 384, 151, 50, 3);
  thing(pen, pen.path('M342 150 L342 112 Q344 76 384 74 Q424 76 426 112 L426 150 Z'), C.cream, { b: 3 });
  // A stripe is 12.6 wide above and 15.4 below, so each covers the last 2.8 pixels of the one
  // before and no wall shows between them.
  for (let stripe = 0; stripe < 7; stripe++)
    thing(
      pen,
      pen.poly([
        340 + stripe * 12.6,
        92,
        352.6 + stripe * 12.6,
        92,
        354 + stripe * 12.6,
        102,
        338.6 + stripe * 12.6,
        102,
      ]),
      stripe % 2 ? C.cream : C.red,
      { b: stripe % 2 ? 4 : 3, sh: 0 },
    );
  thing(pen, pen.rect(348, 64, 72, 14), C.navy, { b: 2 });
  textCentred(buf, 'СУВЕНИРЫ', 384, 66, C.yellow[4]);
  thing(pen, pen.rect(357, 106, 27, 44), C.teal, { b: 2 });
  pen.part(pen.ell(370, 118, 7, 7), C.sky, { b: 3, sh: 0, ol: C.teal[0] });
  pen.dot(380, 130, 2, 3, C.gold[4]);
  thing(pen, pen.rect(394, 110, 25, 20), C.steel, { b: 2 });
  rectFill(buf, 397, 113, 19, 14, C.glow[3]);
  for (const [x, ramp] of [
    [399, C.red],
    [405, C.blue],
    [411, C.green],
  ] as const)
    pen.part(pen.rect(x, 120, 4, 6), ramp, { b: 3, sh: 0, hi: 0, ol: 0 });
}

function booth(buf: Buf, pen: Pen): void {
  shadowUnder(buf, 312, 150, 30, 3);
  thing(pen, pen.rect(287, 90, 50, 60), C.suit, { b: 2 });
  thing(pen, pen.rect(283, 80, 58, 13), C.orange, { b: 2 });
  textCentred(buf, 'УРОВНИ', 312, 82, C.white);
  rectFill(buf, 296, 100, 32, 48, C.night[0]);
  line(buf, 296, 100, 327, 100, C.suit[4]);
}

function paint(buf: Buf): void {
  const pen = new Pen(buf);
  // Sky, hills and dome come before moonGround, so that the ground is in front of their feet at y
  // 150. The booth, the hut and the gate stand on it and have to follow.
  space(buf, 7, 340);
  for (const [x, w, h] of [
    [40, 130, 26],
    [250, 170, 18],
    [452, 150, 30],
  ] as const) {
    // Here x is the middle of the hill, w its whole width and h its height; for 250, 170 the feet
    // are at 165 and 335.
    const hill = pen.path(
      `M${x - w / 2} 150 Q${x - w / 5} ${146 - h * 2} ${x + w / 6} ${148 - h} Q${x + w / 3} ${144 - h} ${x + w / 2} 150 Z`,
    );
    grad(
      buf,
      hill,
      [C.stone[0], C.stone[1], C.stone[2], C.grey[3]],
      (px, py) => 0.75 - (py - 100) / 90 - (px - x) / (w * 2),
    );
  }
  dome(buf, pen);
  moonGround(buf, 5, 138);
  // What is planted where somebody has been.
  shadowUnder(buf, 164, 149, 12, 2);
  thing(pen, pen.rect(152, 98, 2, 50), C.grey, { b: 4, sh: 0 });
  thing(pen, pen.poly([154, 99, 178, 102, 178, 117, 154, 114]), C.orange, { b: 3, sh: 0 });
  thing(pen, pen.rect(158, 130, 18, 12), C.gold, { b: 2, sh: 0 });
  thing(pen, pen.rect(166, 142, 2, 7), C.grey, { b: 2, sh: 0 });
  for (let row = 0; row < 3; row++) rectFill(buf, 161, 132 + row * 3, 11 - row * 2, 1, C.gold[0]);
  booth(buf, pen);
  hut(buf, pen);
  gateway(buf, pen);
  pool(buf, 370, 160, 70, 16, 0.8);
  pool(buf, 558, 164, 60, 16, 0.7);
  // Whoever lies down every day leaves a hollow.
  shadowUnder(buf, 452, 168, 40, 6);
  shadowUnder(buf, 70, 178, 58, 7);
  sedan(pen, 20, 144, C.teal);
}

const lander = still((buf) => blit(buf, landerSprite(), 0, 0), 80, 108);

export const moonSet = placeSet<MoonLook, typeof plan>(plan, {
  paint,
  move(frame, time, camX, { calm }) {
    for (let star = 0; star < 9; star++) {
      // The places are in room coordinates and camX is taken off, so the stars move with the
      // landscape.
      const [x, y] = [hash(star, 1, 12) * 690 - camX, 6 + hash(star, 2, 12) * 78];
      // Each star has its own speed and start, or they would blink together. Above 0.2 it shows,
      // and above 0.8 it grows a pixel on either side.
      const shine = Math.sin(time * (1 + star * 0.13) + star * 2);
      if (shine > 0.2) frame.set(x, y, C.white);
      if (shine > 0.8) for (const d of [-1, 1]) frame.set(x + d, y, C.grey[4]);
    }
    // Somebody's satellite is on time.
    const way = (time * 27) % 1100;
    const satellite = new Pen(frame, way - 120 - camX, 30 + Math.sin(way / 180) * 9);
    satellite.part(satellite.rect(-2, -2, 5, 4), C.grey, { b: 4, sh: 0 });
    for (const side of [-7, 4]) satellite.part(satellite.rect(side, -1, 4, 2), C.blue, { b: 3, sh: 0, hi: 0 });
    if (Math.floor(time * 2) % 2) satellite.dot(0, -4, 1, 1, C.ledR);
    const frameOf = Math.floor(time * 6) % 8;
    // The Earth belongs here and not in paint, because its face turns and follows calm. Its place
    // at 474, 38 matches the box in moon.earth.
    earth(new Pen(frame), 474 - camX, 38, 20, { greenmere: calm, ring: calm, k: frameOf });
  },
});

/** Where somebody has come down, and whose foot it was. */
export type Print = readonly [x: number, y: number, isRound: boolean];

/** His look like a complaint, and the partner's like a bun. */
function footprint(pen: Pen, [x, y, isRound]: Print): void {
  // The round print has three toes in front; the other is a sole with a separate heel. Both share
  // the pale edge below.
  if (isRound) {
    pen.part(pen.ell(x, y, 4, 2.2), C.stone, flat(1));
    for (const dx of [-3, 0, 3]) pen.dot(x + dx - 0.5, y - 3, 2, 1, C.stone[1]);
  } else {
    pen.part(pen.ell(x - 1, y, 4.4, 1.8), C.stone, flat(1));
    pen.part(pen.ell(x + 5, y, 1.8, 1.6), C.stone, flat(1));
    for (const dx of [-4, -2, 0]) pen.dot(x + dx, y - 1, 1, 2, C.stone[0]);
  }
  pen.dot(x - 4, y + 2, 9, 1, C.grey[5]);
}

export function moonSprites({ flags, visit, time }: Game): Drawable[] {
  // A visit without fireT counts as 0, so nothing burns until a time is set, and the fire goes out
  // by itself when the clock gets there.
  const isFiring = time < Number(visit.fireT ?? 0);
  return [
    {
      y: 2,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // No prints yet means an empty list. The cast checks nothing while the game runs, so
        // whoever stores prints must keep to the order x, y, isRound.
        for (const print of (visit.prints ?? []) as readonly Print[]) footprint(pen, print);
      },
    },
    {
      y: 151,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // The stones go before the lander, which then stands in front of them.
        for (const x of [201, 267]) pen.part(pen.rect(x - 7, 136, 14, 16), C.stone, { b: 3 });
        blit(frame, lander(), 196 - camX, 32);
        // A rope keeps children away.
        if (flags.caseUnder) caseArt(pen, 236, 153, Boolean(flags.caseBroken));
        if (flags.caseBroken) {
          // The spots are scattered by remainders and not by chance, so they lie still from frame
          // to frame: the second is at 243, 153, the third at 228, 154.
          for (let soot = 0; soot < 22; soot++)
            pen.dot(214 + ((soot * 29) % 44), 152 + ((soot * 7) % 6), 2, 1, C.grey[1]);
          if (!flags.spoonTaken) talisman(pen, 236, 145, 'spoon', 4.4);
        }
        // Below this there is nothing but fire, so whatever should be seen without it belongs
        // above.
        if (!isFiring) return;
        const flicker = Math.floor(time * 14) % 3;
        // From wide to narrow, because each flame is painted on the one before. The flicker, 0 to
        // 2, pushes the sides out by up to six pixels, and raises one while it lowers the other.
        for (const [wide, high, ramp, b] of [
          [26, 22, C.red, 3],
          [18, 19, C.orange, 4],
          [9, 15, C.yellow, 4],
        ] as const)
          pen.part(
            pen.path(
              `M${236 - 8} 131 Q${236 - wide - flicker * 3} ${140 + flicker} ${236 - wide} ${133 + high} L${236 + wide} ${133 + high} Q${236 + wide + flicker * 3} ${140 - flicker} ${236 + 8} 131 Z`,
            ),
            ramp,
            flat(b),
          );
        // The light works on the frame and not through the pen, so camX has to be taken off here
        // once more.
        light(frame, ellipseMask(236 - camX, 158, 80, 20), 1);
      },
    },
  ];
}

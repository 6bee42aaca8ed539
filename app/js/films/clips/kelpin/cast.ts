/*
 * Builds one singer, a guard and an uncle out of small drawing functions, then enters them in the
 * shared tables on Cast (hair, shells, forms, expressions and props) under string keys. The
 * drawing functions take a Builder, and those hung on a body part also take its dimensions, so
 * they size themselves to the figure. Nothing is drawn on import: the forms hold references to the
 * functions, and only the table entries are written then. Code that looks up these names therefore
 * needs this module to have run first.
 */
import { rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { star } from '#lib/gpu/shapes.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { Palette } from '../kit/cast/hair.ts';
import { glow, headPatch } from '../kit/cast/head.ts';
import { onHead, strand } from '../kit/cast/strand.ts';
import type { Bands, BodyMaker, Form } from '../kit/cast/types.ts';

const RED = 0xe0343c;
const RED_DARK = 0xa81e2c;
const GOLD = 0xf4c23c;
const GREEN = 0x2fa86a;
const WHITE = 0xfdfaf4;

// ── The singer ──

const fringe = [
  [-0.66, 0.1, 0.08],
  [-0.47, 0.11, 0.04],
  [-0.29, 0.1, -0.01],
  [-0.12, 0.1, 0.02],
  [0.05, 0.1, -0.03],
  [0.22, 0.1, 0.03],
  [0.39, 0.1, 0],
  [0.56, 0.1, 0.06],
  [0.72, 0.09, 0.1],
] as const;
/**
 * Rows are yaw, width and tip height. Only positive yaws are listed, because locks mirrors each
 * row to the other side.
 */
const beside = [
  [0.95, 0.12, -0.6],
  [1.16, 0.12, -0.7],
  [1.38, 0.13, -0.66],
  [1.62, 0.13, -0.74],
  [1.88, 0.14, -0.7],
] as const;

/**
 * Lays the hair in three groups: fringe, sides and back. In the fringe the i % 3 test comes before
 * the odd-even test, so strands 1, 4 and 7 take the highlight; the nine run mid, hi, mid, dark,
 * hi, dark, mid, hi, mid.
 */
export function locks(b: Builder, { dark, mid, hi }: Palette): void {
  for (const [i, [yaw, w, tip]] of fringe.entries())
    strand(b, i % 3 === 1 ? hi : i % 2 ? dark : mid, {
      yaw,
      w,
      top: 0.55,
      tip,
      kTop: 1.17,
      kTip: 1.13,
      curl: -0.08 * yaw,
    });
  // The sign flips both yaw and curl, so the two sides are mirror images, while the colour depends
  // on the row alone and matches left and right.
  for (const side of [-1, 1])
    for (const [i, [yaw, w, tip]] of beside.entries())
      strand(b, i % 2 ? mid : hi, { yaw: side * yaw, w, top: 0.18, tip, kTop: 1.16, kTip: 1.3, curl: side * 0.1 });
  // Dividing by 8 rather than 9 puts the last strand exactly on the far end: yaw runs from 2.15 to
  // 2π - 2.15, with strand 4 at π, the middle of the back. Tips cycle through -0.8, -0.85 and -0.9
  // to break up the lower edge.
  for (let i = 0; i < 9; i++)
    strand(b, i % 2 ? dark : mid, {
      yaw: 2.15 + (i / 8) * (2 * Math.PI - 4.3),
      w: 0.17,
      top: 0.05,
      tip: -0.8 - 0.05 * (i % 3),
      kTop: 1.15,
      kTip: 1.24,
    });
}

function pins(b: Builder): void {
  onHead(b, -0.5, 0.36, 1.19, () => {
    b.at(0, 0, 0.004, () => {
      for (const [turn, colour] of [
        [0.62, RED],
        [-0.62, GOLD],
      ] as const) {
        // Each bar gets its own push and pop; without the pop the second turn of -0.62 would
        // cancel the first instead of crossing it.
        b.push(M4.rotZ(turn));
        b.box(0.008, 0.05, 0.006, colour);
        b.pop();
      }
    });
    b.at(0.004, 0.034, 0.004, () => b.box(0.03, 0.006, 0.006, GOLD));
    b.at(0.004, 0.044, 0.004, () => b.box(0.026, 0.006, 0.006, GOLD));
  });
}

/** She sings into a wire before her mouth: both hands are free for the lesson. */
function wire(b: Builder): void {
  const from = Cast.headPoint(1.42, -0.12, 1.14);
  const mouth = Cast.headPoint(0.42, -0.62, 1.2);
  // The middle point lies 55% of the way to the mouth, nudged off the straight line so that the
  // rod bows.
  const bend = V3.add(V3.lerp(from, mouth, 0.55), [0.012, -0.008, 0.01]);
  rod(b, [from, bend, mouth], 0.0035, 0x2a2a30);
  b.at(...mouth, () => b.ellipsoid(0.009, 0.009, 0.009, 8, 5, RED));
  b.at(...from, () => b.ellipsoid(0.012, 0.02, 0.016, 8, 5, 0x2a2a30));
}

const collar: BodyMaker = (b, d) => {
  const top = d.torso;
  for (const s of [-1, 1]) {
    const outer = [s * 0.012, top - 0.004, 0.07];
    const tip = [s * 0.032, top - 0.072, 0.092];
    b.tri(outer, [s * 0.078, top - 0.03, 0.058], tip, RED, null, Array(3).fill([s * 0.3, 0.3, 1]));
    b.tri(outer, tip, [s * 0.004, top - 0.05, 0.08], RED_DARK, null, Array(3).fill([0, 0.2, 1]));
  }
  for (const [down, rx, ry] of [
    [0.03, 0.026, 0.014],
    [0.056, 0.032, 0.016],
    [0.084, 0.026, 0.015],
  ] as const) {
    // The second value of the profile is the torso's depth at that height, so each ruffle sits
    // 0.01 in front of the chest wherever it falls.
    const deep = Cast.profile(d, Math.min(top - down, top - 0.001))[1];
    b.at(0, top - down, deep + 0.01, () => b.ellipsoid(rx, ry, 0.009, 10, 4, WHITE));
  }
  b.at(0, top - 0.012, 0.062, () => b.ellipsoid(0.01, 0.011, 0.008, 8, 4, GREEN));
};

const medal: BodyMaker = (b, d) => {
  const [rx, rz] = Cast.profile(d, 0.27);
  // Solves the ellipse for z at x = 0.098, on a torso outline enlarged by 5%, then adds 0.006 to
  // clear the cloth. The enlarged half-width must exceed 0.098, or the root is of a negative
  // number and z becomes NaN. With rx = 0.14 the ratio is 0.098 / 0.147, about 0.667, and the root
  // about 0.745. The 0.098 here must stay equal to the x passed to b.at.
  const z = rz * 1.05 * Math.sqrt(1 - (0.098 / (rx * 1.05)) ** 2) + 0.006;
  b.at(0.098, 0.275, z, () => {
    b.box(0.022, 0.03, 0.004, GREEN);
    b.at(0, -0.006, 0.001, () => b.box(0.022, 0.006, 0.005, RED));
    b.at(0, -0.03, 0.003, () => star(b, 5, 0.014, 0.006, GOLD));
  });
};

/**
 * Joins an ellipse at y0 to one at y1 with n upright panels, leaving both ends open. Angle 0 faces
 * +z and grows towards +x; with n = 4, panel 0 runs from the front to the +x side. Even panels
 * take colB and odd ones colA, so n should be even, or two colB panels meet at the front seam.
 */
export function stripedTube(
  b: Builder,
  y0: number,
  y1: number,
  r0x: number,
  r0z: number,
  r1x: number,
  r1z: number,
  n: number,
  colA: Colour,
  colB: Colour,
): void {
  const point = (angle: number, y: number, rx: number, rz: number) => [rx * Math.sin(angle), y, rz * Math.cos(angle)];
  for (let i = 0; i < n; i++) {
    const [from, to] = [(i / n) * 2 * Math.PI, ((i + 1) / n) * 2 * Math.PI];
    // Normals are horizontal and come from the angle alone, ignoring taper and unequal radii.
    // Neighbouring panels share them at their common edge, which keeps the shading continuous.
    const [left, right] = [from, to].map((angle) => [Math.sin(angle), 0, Math.cos(angle)]) as [number[], number[]];
    b.quad(
      point(from, y0, r0x, r0z),
      point(to, y0, r0x, r0z),
      point(to, y1, r1x, r1z),
      point(from, y1, r1x, r1z),
      i % 2 ? colA : colB,
      null,
      [left, right, right, left],
    );
  }
}
/**
 * The forearm runs down from y = 0, so this covers its lower half, slightly wider at the bottom.
 * With d.fore = 0.24 it spans -0.2376 to -0.12.
 */
const cuffs: BodyMaker = (b, d) =>
  stripedTube(b, -d.fore * 0.99, -d.fore * 0.5, 0.05, 0.05, 0.041, 0.041, 14, RED, WHITE);
const puff: BodyMaker = (b) => {
  b.at(0, -0.02, 0, () => b.ellipsoid(0.068, 0.062, 0.066, 12, 8, WHITE));
  // The sleeve's ellipsoid ends at -0.082, inside this band's span of -0.088 to -0.058, so no gap
  // shows between them.
  stripedTube(b, -0.088, -0.058, 0.05, 0.05, 0.056, 0.056, 14, RED, GOLD);
};
const sash: BodyMaker = (b, d) => {
  stripedTube(
    b,
    0.0,
    0.055,
    d.waist * 1.15,
    d.depth * 1.04,
    d.waist * 1.09,
    d.depth * 1.0,
    26,
    GOLD,
    shade(GOLD, 0.86),
  );
  b.push(M4.translate(0, 0.04, -d.depth - 0.03));
  for (const side of [-1, 1]) {
    // Both matrices go in with one push and come off with one pop. Popping before the tail is
    // placed starts it from the knot again, not from the loop of the bow; the last pop after the
    // loop undoes the move to the back.
    b.push(M4.rotZ(0.3 * side), M4.translate(0.07 * side, 0, 0));
    b.ellipsoid(0.075, 0.045, 0.025, 10, 6, GOLD);
    b.pop().push(M4.rotZ(0.18 * side), M4.translate(0.02 * side, -0.12, 0));
    b.box(0.036, 0.2, 0.008, shade(GOLD, 0.9));
    b.pop();
  }
  b.ellipsoid(0.024, 0.026, 0.026, 8, 6, RED);
  b.pop();
};
/** White above the hem, as sugar on a sweet. */
const hem: BodyMaker = (b, d) => {
  const [wide, deep] = [d.waist * 1.87, d.depth * 1.83];
  stripedTube(b, -0.262, -0.236, wide + 0.006, deep + 0.006, wide - 0.002, deep - 0.002, 48, WHITE, GOLD);
};

/**
 * Splits 0 to top into equal bands that meet exactly, starting with the colour `other`. With 10,
 * RED and WHITE it gives [0, 0.1, WHITE], [0.1, 0.2, RED] and so on, ending in red at 1.
 */
const rings = (count: number, one: number, other: number, top = 1): Bands =>
  Array.from(
    { length: count },
    (_, at) => [(at / count) * top, ((at + 1) / count) * top, at % 2 ? one : other] as const,
  );

// The key kelpin must be the same here, in Cast.SHELLS and in the form's hair field.
Cast.HAIR.kelpin = { dark: 0xc05a1c, mid: 0xec8838, hi: 0xffc07a };
Cast.SHELLS.kelpin = {
  low: -0.5,
  tip: 0.5,
  k: 1.1,
  flare: 0.02,
  extra: (head, _back, palette) => {
    locks(head, palette);
    pins(head);
  },
};

const SKIN = 0xfbd6be;
/**
 * The extras are read when this object is built, so the constants they name must be declared above
 * it; moving it higher throws on import.
 */
const nerra: Form = {
  person: 'nerra',
  body: 'her',
  skin: SKIN,
  hair: 'kelpin',
  bust: 0.5,
  face: { iris: '#2f9a68', brow: '#a8501c', lip: '#d84a5c', mouth: '#7a1c30', blush: '#ff7a6a' },
  torso: { body: WHITE },
  torsoExtras: [collar, medal, sash],
  hips: WHITE,
  skirt: { type: 'pleat', col: RED, dark: RED_DARK },
  hipExtras: [hem],
  arm: {
    upper: [
      [0, 0.72, SKIN],
      [0.72, 1, WHITE],
    ],
    fore: [[0, 1, SKIN]],
    hand: WHITE,
    upperExtras: [puff],
    foreExtras: [cuffs],
  },
  leg: {
    thigh: [
      [0, 0.28, RED],
      [0.28, 0.36, GOLD],
      [0.36, 1, SKIN],
    ],
    shin: rings(10, RED, WHITE),
    shoe: { type: 'sneaker', col: RED, sole: GOLD },
  },
  gear: [wire],
};

// ── Those below the stage ──

const whole = (colour: number): Bands => [[0, 1, colour]];
const SUIT = 0x23242c;

const shirtFront: BodyMaker = (b, d) => {
  // Puts a point on the torso's curved front at the given height, lifted by off. The floor of 0.05
  // keeps the root real when x reaches or passes the half-width.
  const front = (x: number, y: number, off: number) => {
    const [wide, deep] = Cast.profile(d, y);
    return [x, y, deep * Math.sqrt(Math.max(0.05, 1 - (x / wide) ** 2)) + off];
  };
  const [top, low] = [d.torso - 0.01, 0.2];
  // Five strips let the shirt follow the changing chest depth. Its half-width grows from 0 at the
  // bottom to 0.052 at the collar, while the tie narrows from 0.016 to 0.011; each strip ends at
  // the width where the next begins. The tie is lifted 0.01 against the shirt's 0.006, so it stays
  // in front.
  for (let step = 0; step < 5; step++) {
    const [y0, y1] = [0, 1].map((next) => low + ((top - low) * (step + next)) / 5) as [number, number];
    const [w0, w1] = [0.052 * (step / 5), 0.052 * ((step + 1) / 5)];
    b.quad(front(-w0, y0, 0.006), front(w0, y0, 0.006), front(w1, y1, 0.006), front(-w1, y1, 0.006), WHITE);
    const [t0, t1] = [0.016 - step * 0.001, 0.015 - step * 0.001];
    b.quad(front(-t0, y0, 0.01), front(t0, y0, 0.01), front(t1, y1, 0.01), front(-t1, y1, 0.01), 0x8a2030);
  }
};
const badge: BodyMaker = (b, d) =>
  b.at(-0.07, 0.3, d.depth * 0.98, () => {
    b.box(0.05, 0.032, 0.008, GOLD);
    b.at(0, 0, 0.005, () => b.box(0.036, 0.006, 0.002, SUIT));
  });
const earpiece = (b: Builder) => {
  const [x, y, z] = Cast.headPoint(-1.5, -0.02, 1.06);
  b.at(x, y, z, () => b.ellipsoid(0.01, 0.013, 0.01, 8, 5, 0xf4e8d8));
  // Seven beads drop 0.016 apiece, with every second one shifted by 0.004 in x, which reads as a
  // coiled cord.
  for (let turn = 0; turn < 7; turn++)
    b.at(x - 0.004 * (turn % 2), y - 0.016 * (turn + 1), z - 0.012, () =>
      b.ellipsoid(0.006, 0.007, 0.006, 6, 4, 0xf4e8d8),
    );
};

/** He stands with his back to the stage, as he is paid for. */
const guard: Form = {
  body: 'him',
  skin: 0xe4b894,
  hair: 'crop',
  face: { iris: '#5a4a3a', brow: '#1c1612', lip: '#a86054', mouth: '#4a1818', browW: 12 },
  torso: { body: SUIT },
  torsoExtras: [shirtFront, badge],
  hips: SUIT,
  arm: {
    upper: whole(SUIT),
    fore: [
      [0, 0.06, WHITE],
      [0.06, 1, SUIT],
    ],
  },
  leg: { thigh: whole(SUIT), shin: whole(SUIT), shoe: { type: 'sneaker', col: 0x121216, sole: 0x0c0c10 } },
  gear: [earpiece],
};

/**
 * The outline is symmetrical about x = 128: each point on one side has a partner at 256 - x, such
 * as 178 and 78. Change both together.
 */
const moustache = (pen: CanvasRenderingContext2D) => {
  pen.fillStyle = '#6a4a34';
  pen.beginPath();
  pen.moveTo(128, 152);
  pen.bezierCurveTo(152, 148, 172, 158, 178, 172);
  pen.bezierCurveTo(158, 170, 142, 170, 128, 164);
  pen.bezierCurveTo(114, 170, 98, 170, 78, 172);
  pen.bezierCurveTo(84, 158, 104, 148, 128, 152);
  pen.fill();
};
const flatCap = (b: Builder) => {
  headPatch(b, 0.118, 0.15, 0.134, -Math.PI, Math.PI, 0.5, Math.PI / 2, 22, 6, 0x6a5a48);
  b.push(M4.translate(0, 0.066, 0.125), M4.rotX(0.16));
  b.ellipsoid(0.09, 0.008, 0.05, 14, 4, 0x5a4a3a);
  b.pop();
};
/** He came straight from the shop. */
const uncle: Form = {
  body: 'him',
  skin: 0xf0b898,
  hair: 'crop',
  face: { iris: '#4a7a9a', brow: '#6a4a34', lip: '#b8645a', mouth: '#541c1c', browW: 9, blush: '#f0505a' },
  pieces: { over: moustache },
  torso: { body: 0x4a6a58 },
  torsoExtras: [
    (b, d) => {
      for (const y of [0.14, 0.24]) {
        // Sizing each stripe from the profile at its own height, at least 5% larger, keeps it
        // outside the jumper.
        const [wide, deep] = Cast.profile(d, y);
        stripedTube(b, y - 0.02, y + 0.02, wide * 1.05, deep * 1.07, wide * 1.06, deep * 1.08, 24, 0xd8b060, 0xb8433c);
      }
    },
  ],
  hips: 0x3a3a44,
  arm: { upper: whole(0x4a6a58), fore: whole(0x4a6a58) },
  leg: { thigh: whole(0x3a3a44), shin: whole(0x3a3a44), shoe: { type: 'sneaker', col: 0x4a3020, sole: 0x2a1c14 } },
  gear: [flatCap],
};

// These keys are what other code looks up, and the first three entries of FORMS below must match
// them.
Object.assign(Cast.FORMS, { nerraKelpin: nerra, kelpinGuard: guard, kelpinUncle: uncle });
Object.assign(Cast.EXPRESSIONS, {
  /** All that he allows himself. */
  oneBrow: { crooked: 19, smile: 0, eyes: 0.78 },
  duty: { eyes: 0.56, tilt: 5, smile: -2 },
  yawn: { eyes: 0, open: [12, 17], brows: 8 },
});

/** What is bitten off a sausage is gone for the rest of the song. */
const sausage = (long: number) => (b: Builder) => {
  b.push(M4.rotX(0.2));
  // The upper end stays at 0.07 and only the lower end moves with long, so swapping props shortens
  // the sausage without shifting it in the hand: the three lengths are 0.33, 0.2 and 0.09.
  b.prism(10, 0.026, 0.026, -long, 0.027, 0.027, 0.07, 0xb84a3c, { topColor: 0xd87a68 });
  b.at(0, 0.07, 0, () => b.ellipsoid(0.026, 0.02, 0.026, 10, 5, 0xa83c30));
  b.at(0, -long, 0, () => b.ellipsoid(0.026, 0.012, 0.026, 10, 4, 0xf09a88));
  b.at(0, 0.094, 0, () => b.box(0.008, 0.016, 0.008, 0xf4e8d0));
  b.pop();
};
const stick = (colour: Colour) => (b: Builder) => {
  b.prism(8, 0.012, 0.012, -0.02, 0.013, 0.013, 0.07, 0xe8e4dc);
  b.prism(8, 0.013, 0.013, -0.26, 0.015, 0.015, -0.02, glow(colour));
  b.at(0, -0.26, 0, () => b.ellipsoid(0.013, 0.012, 0.013, 8, 4, glow(colour)));
};
/**
 * The index of each colour is the digit in its prop's name, so a reordering recolours kelpinStick0
 * to kelpinStick2, and a further colour needs its own prop entry.
 */
export const STICKS = [0xff9a28, 0xffd84a, 0xff6a8a] as const;
Object.assign(Cast.PROPS, {
  kelpinSausage: sausage(0.26),
  kelpinSausageBitten: sausage(0.13),
  kelpinSausageEnd: sausage(0.02),
  kelpinStick0: stick(STICKS[0]),
  kelpinStick1: stick(STICKS[1]),
  kelpinStick2: stick(STICKS[2]),
  kelpinTorch: (b: Builder) => {
    b.prism(10, 0.019, 0.019, -0.1, 0.019, 0.019, 0.1, 0x16161a);
    // The head is left open at the bottom so that the glowing lens, set just inside the rim, can
    // be seen.
    b.prism(12, 0.032, 0.032, -0.16, 0.02, 0.02, -0.1, 0x2a2a30, { capBottom: false });
    b.at(0, -0.157, 0, () => b.ellipsoid(0.028, 0.004, 0.028, 12, 4, glow(0xfff4d0)));
  },
});

/**
 * The mapped names run from crowd0 to crowd7. They are typed as plain string, so the element type
 * of the list widens to string and a misspelt name is not caught by the compiler.
 */
export const FORMS = [
  'nerraKelpin',
  'kelpinGuard',
  'kelpinUncle',
  ...Array.from({ length: 8 }, (_, at) => `crowd${at}`),
] as const;

/*
 * Paints the pictures that bodies, plants, trees and effects are covered with, without loading any
 * image. The lists of names below are packed into one atlas when the module loads; `paintAtlas`
 * then goes through its regions and calls the painter filed under the same name, or `face` for
 * heads. Each region gets a random source seeded from its name, so the order of the random calls
 * within a painter decides how its picture looks. The second half serves square ground tiles:
 * `Tile` lays down an uneven base and scatters marks on it, with `val` and `wrap` carrying noise
 * and marks over the edges.
 */
import { type Region as Place, pack } from '#kits/games/atlas.ts';
import type { Random } from '#lib/random.ts';
import { rng } from '../core.ts';
import type { Colour } from '../types.ts';

type Pen = CanvasRenderingContext2D;

/** Pixels of a painted leaf cell, and of a tile of ground. */
export const PX = 128;
/**
 * Side of a ground tile in pixels. `val`, `wrap` and `Tile` reckon with it, so a pen handed to
 * `Tile` needs a surface of this size.
 */
export const S = 128;

/**
 * A name here needs a painter of the same name in `painters`, or `paintAtlas` fails when it comes
 * to that region. The same goes for the other lists, except the faces.
 */
const cloths = [
  'wood',
  'iron',
  'steel',
  'leather',
  'linen',
  'felt',
  'straw',
  'skin',
  'hair',
  'trim',
  'boot',
  'wool',
  'quilt',
  'mail',
  'fur',
  'patchwork',
] as const;
/**
 * `face` reads the letter and the digit back out of these names, so their form matters: the digit
 * picks one of four sets of features.
 */
const faces = ['m0', 'm1', 'm2', 'm3', 'f0', 'f1', 'f2', 'f3'].map((name) => `face.${name}`);
const barks = ['barkOak', 'barkPine', 'barkBirch', 'barkSpruce', 'barkElder'] as const;
const leaves = ['leafOak', 'leafBirch', 'needles', 'spruce', 'fern', 'bush'] as const;
export const FAR = ['farSpruce', 'farPine', 'farOak', 'farBirch', 'farDead'] as const;
const tufts = ['grass', 'tall', 'flower', 'clover', 'mushroom', 'stone', 'twig', 'reed'] as const;
const effects = ['puff', 'flame', 'glow', 'drop', 'disc'] as const;

/**
 * Sizes are in pixels, and the painters rely on them; several use fixed positions that suit these
 * sizes only. Without gaps the regions take 446,464 of the 1,048,576 pixels, about 43 per cent, so
 * there is room for more.
 */
const atlas = pack(
  [
    ...cloths.map((id) => [id, 64, 64] as const),
    ...faces.map((id) => [id, 128, 64] as const),
    ...barks.map((id) => [id, 64, 128] as const),
    ...leaves.map((id) => [id, PX, PX] as const),
    ...FAR.map((id) => [id, 128, 192] as const),
    ...tufts.map((id) => [id, 64, 64] as const),
    ...effects.map((id) => [id, 64, 64] as const),
  ] as readonly (readonly [string, number, number])[],
  { name: 'kavrel', width: 1024, height: 1024, gap: 2 },
);

export type Region = Place;
export const REGIONS: Readonly<Record<string, Region>> = atlas.regions;

/** The atlas coordinate of a point of a region, from its left and its top. */
export const region = ([x, y, w, h]: Region, u: number, v: number): [number, number] => [
  (x + u * w) / atlas.width,
  (y + v * h) / atlas.height,
];

/**
 * Colour parts run from 0 to 1 and `k` brightens or darkens them. [0.5, 0.4, 0.2] with 1.2 becomes
 * 153, 122 and 61. Only the top is capped, so `k` should not be negative.
 */
export const rgb = ([r, g, b]: Colour, k = 1): string =>
  `rgb(${[r, g, b].map((part) => Math.round(Math.min(255, part * k * 255))).join(' ')})`;

// ── Leaves ──

export function leavesOn(
  pen: Pen,
  rnd: Random,
  shades: readonly Colour[],
  count: number,
  length: number,
  shape?: 'bush',
): void {
  const c = PX / 2;
  for (let leaf = 0; leaf < count; leaf++) {
    const a = 2 * Math.PI * rnd();
    // The square root spreads the leaves evenly over the disc; without it they would crowd in the
    // middle.
    const r = Math.sqrt(rnd()) * (c - 6);
    const x = c + r * Math.cos(a);
    // A bush folds the disc's lower half up and stands on the bottom edge: y runs from 124 at the
    // foot to about 54 at the top. Other leaves fill the round disc.
    const y = shape === 'bush' ? PX - 4 - Math.abs(Math.sin(a)) * r * 1.2 : c + r * Math.sin(a);
    // Leaves lower in the cell are darker, by up to a quarter, as if the crown shaded itself. A
    // bush goes without this.
    const k = 0.8 + 0.4 * rnd() - (shape === 'bush' ? 0 : (0.25 * y) / PX);
    pen.fillStyle = rgb(shades[Math.floor(rnd() * shades.length)]!, k);
    pen.beginPath();
    // An end angle of 7 is more than a full turn, which canvas draws as a closed ellipse. The same
    // 7 is used further down.
    pen.ellipse(x, y, length * (0.6 + 0.6 * rnd()), 0.45 * length, Math.PI * rnd(), 0, 7);
    pen.fill();
  }
}

function stroke(pen: Pen, x: number, y: number, tx: number, ty: number): void {
  pen.beginPath();
  pen.moveTo(x, y);
  pen.lineTo(tx, ty);
  pen.stroke();
}

/**
 * Short strokes in random directions from points spread evenly over a disc, which leaves gaps of
 * transparency between them.
 */
export function needles(pen: Pen, rnd: Random): void {
  const c = PX / 2;
  pen.lineWidth = 1.4;
  for (let needle = 0; needle < 420; needle++) {
    const a = 2 * Math.PI * rnd();
    const r = Math.sqrt(rnd()) * (c - 10);
    const [x, y] = [c + r * Math.cos(a), c + r * Math.sin(a)];
    const b = 2 * Math.PI * rnd();
    const length = 5 + 7 * rnd();
    pen.strokeStyle = rgb([0.16, 0.3, 0.14], 0.75 + 0.5 * rnd());
    stroke(pen, x, y, x + length * Math.cos(b), y + length * Math.sin(b));
  }
}

export function spruce(pen: Pen, rnd: Random): void {
  pen.lineWidth = 1.5;
  // Nine hanging strokes on every second row. They are painted from the top down, so lower ones
  // lie over the ends of those above.
  for (let y = 2; y < PX - 6; y += 2) {
    for (let n = 0; n < 9; n++) {
      const x = PX * rnd();
      const length = 6 + 9 * rnd();
      pen.strokeStyle = rgb([0.13, 0.27, 0.15], 0.7 + 0.5 * rnd());
      stroke(pen, x, y, x + 6 * (rnd() - 0.5), y + length);
    }
  }
  // Cuts the lower edge into strips three pixels wide and up to 16 different in height. Without it
  // the twigs would end in a straight line.
  for (let x = 0; x < PX; x += 3) {
    const cut = PX - 4 - 16 * rnd();
    pen.clearRect(x, cut, 3, PX - cut);
  }
}

export function fern(pen: Pen, rnd: Random): void {
  pen.lineWidth = 1.3;
  for (let f = 0; f <= 8; f++) {
    // Nine fronds fan out from the foot: the outermost lean 1.12 radians, some 64 degrees, to
    // either side, give or take a little chance.
    const a = -Math.PI / 2 + 0.28 * (f - 4) + 0.15 * (rnd() - 0.5);
    const L = PX * (0.55 + 0.35 * rnd());
    // Counting whole steps and multiplying keeps the number at exactly 25; `s` runs from 0 to 0.96
    // along the frond.
    for (let step = 0; step < 25; step++) {
      const s = step * 0.04;
      // The last term of y grows with the square of `s` and pulls the tip down, so that the frond
      // arches.
      const [x, y] = [
        PX / 2 + L * s * Math.cos(a) + 4 * Math.sin(3 * s),
        PX - 2 + L * s * Math.sin(a) + 0.35 * L * s * s,
      ];
      // Half the width of the leaflets: 11 at the root, about 2.4 at the tip. They are one stroke
      // laid across the stem.
      const w = 9 * (1 - s) + 2;
      pen.strokeStyle = rgb([0.24, 0.44, 0.16], 0.75 + 0.45 * rnd());
      stroke(pen, x - w * Math.sin(a), y + 0.4 * w * Math.cos(a), x + w * Math.sin(a), y - 0.4 * w * Math.cos(a));
    }
  }
}

// ── Cloth, metal, wood ──

function fill(pen: Pen, w: number, h: number, k: number): void {
  pen.fillStyle = rgb([k, k, k]);
  pen.fillRect(0, 0, w, h);
}
/** Specks and strokes on a light ground, which the kit's colours then dye. */
function grain(
  pen: Pen,
  rnd: Random,
  w: number,
  h: number,
  {
    count,
    dark,
    light,
    long = 1,
    thick = 1,
    upright = false,
  }: { count: number; dark: number; light: number; long?: number; thick?: number; upright?: boolean },
): void {
  for (let mark = 0; mark < count; mark++) {
    // Grey of a random lightness between the two bounds, without a hue of its own that would mix
    // into the dye.
    const k = dark + (light - dark) * rnd();
    pen.fillStyle = rgb([k, k, k]);
    // `long` is added to a length of 1, so wood, with 34 and upright, gets marks 1 wide and from 1
    // to 35 tall.
    const length = 1 + long * rnd();
    pen.fillRect(rnd() * w, rnd() * h, upright ? thick : length, upright ? length : thick);
  }
}

/**
 * One painter for each atlas name but the faces. They work in the region's own coordinates, from
 * 0, 0 to w, h. Some build on others through this table, as quilt does on linen, and then go on
 * with the same random source: a random call more or less in linen changes those as well.
 */
const painters: Readonly<Record<string, (pen: Pen, rnd: Random, w: number, h: number) => void>> = {
  wood(pen, rnd, w, h) {
    fill(pen, w, h, 0.8);
    grain(pen, rnd, w, h, { count: 190, dark: 0.58, light: 0.98, long: 34, upright: true });
  },
  iron(pen, rnd, w, h) {
    fill(pen, w, h, 0.76);
    grain(pen, rnd, w, h, { count: 420, dark: 0.56, light: 0.96, long: 3, thick: 2 });
  },
  steel(pen, rnd, w, h) {
    // Light and dark bands across the width stand in for reflections, whichever way the real light
    // falls.
    const shine = pen.createLinearGradient(0, 0, w, 0);
    for (const [at, k] of [
      [0, 0.72],
      [0.3, 1],
      [0.5, 0.66],
      [0.7, 0.98],
      [1, 0.74],
    ] as const)
      shine.addColorStop(at, rgb([k, k, k]));
    pen.fillStyle = shine;
    pen.fillRect(0, 0, w, h);
    grain(pen, rnd, w, h, { count: 60, dark: 0.7, light: 1, long: 20, upright: true });
  },
  leather(pen, rnd, w, h) {
    fill(pen, w, h, 0.78);
    grain(pen, rnd, w, h, { count: 520, dark: 0.62, light: 0.92, long: 4, thick: 2 });
  },
  linen(pen, rnd, w, h) {
    fill(pen, w, h, 0.86);
    // Threads one way on every second row with a slight chance in brightness; the threads across
    // are a thin white veil, so the weave below shows through.
    for (let y = 0; y < h; y += 2) {
      pen.fillStyle = rgb([0.78, 0.78, 0.78], 0.94 + 0.12 * rnd());
      pen.fillRect(0, y, w, 1);
    }
    for (let x = 0; x < w; x += 3) {
      pen.fillStyle = 'rgb(255 255 255 / 16%)';
      pen.fillRect(x, 0, 1, h);
    }
  },
  felt(pen, rnd, w, h) {
    fill(pen, w, h, 0.84);
    grain(pen, rnd, w, h, { count: 700, dark: 0.72, light: 0.96, long: 2, thick: 2 });
  },
  straw(pen, rnd, w, h) {
    fill(pen, w, h, 0.84);
    grain(pen, rnd, w, h, { count: 420, dark: 0.66, light: 1, long: 20, upright: true });
    // Whoever is stuffed with it is yellow, whatever he is dyed with.
    pen.globalCompositeOperation = 'multiply';
    pen.fillStyle = rgb([1, 0.82, 0.46]);
    pen.fillRect(0, 0, w, h);
    // The blend mode belongs to the pen and not to one fill, so it has to be put back or later
    // fills with this pen would multiply too.
    pen.globalCompositeOperation = 'source-over';
  },
  skin(pen, rnd, w, h) {
    fill(pen, w, h, 0.96);
    grain(pen, rnd, w, h, { count: 160, dark: 0.9, light: 1, long: 3, thick: 2 });
  },
  hair(pen, rnd, w, h) {
    fill(pen, w, h, 0.8);
    grain(pen, rnd, w, h, { count: 260, dark: 0.56, light: 1, long: 30, upright: true });
  },
  trim(pen, _rnd, w, h) {
    fill(pen, w, h, 0.9);
    pen.fillStyle = rgb([0.66, 0.66, 0.66]);
    // Upright triangles 8 wide and as tall as the region: eight of them in 64 pixels, which meet
    // at the foot.
    for (let x = 0; x < w; x += 8) {
      pen.beginPath();
      pen.moveTo(x, h);
      pen.lineTo(x + 4, 0);
      pen.lineTo(x + 8, h);
      pen.fill();
    }
  },
  boot(pen, rnd, w, h) {
    fill(pen, w, h, 0.76);
    grain(pen, rnd, w, h, { count: 300, dark: 0.6, light: 0.9, long: 5, thick: 2 });
    pen.fillStyle = rgb([0.5, 0.5, 0.5]);
    // Straps two pixels high at 12, 28, 44 and 60 of the 64 rows.
    for (let y = 12; y < h; y += 16) pen.fillRect(0, y, w, 2);
  },
  wool(pen, rnd, w, h) {
    fill(pen, w, h, 0.82);
    for (let y = 0; y < h; y += 4)
      for (let x = 0; x < w; x += 4) {
        // Stitches of 3 by 3 on a grid of 4 leave a line of ground between them. Every other row
        // is shifted by 2, like bricks.
        const k = 0.7 + 0.28 * rnd();
        pen.fillStyle = rgb([k, k, k]);
        pen.fillRect(x + (y % 8 ? 2 : 0), y, 3, 3);
      }
  },
  quilt(pen, rnd, w, h) {
    painters.linen!(pen, rnd, w, h);
    pen.strokeStyle = rgb([0.58, 0.58, 0.58]);
    pen.lineWidth = 2;
    // Seams both ways, 16 apart, make the diamonds. Starting at -w and going on to 2w lets
    // slanting lines that begin outside still cross the corners.
    for (let at = -w; at < w * 2; at += 16) {
      stroke(pen, at, 0, at + h, h);
      stroke(pen, at + h, 0, at, h);
    }
  },
  mail(pen, _rnd, w, h) {
    fill(pen, w, h, 0.42);
    for (let y = 0; y < h; y += 4)
      for (let x = 0; x < w; x += 5) {
        // The sine varies the brightness from ring to ring between 0.6 and 1 without using the
        // random source.
        pen.strokeStyle = rgb([0.95, 0.95, 0.95], 0.8 + 0.2 * Math.sin(x + y));
        pen.lineWidth = 1.2;
        pen.beginPath();
        // A little more than half a circle, the lower half, since y points down on a canvas. Rows
        // shifted by half a ring make the links seem to overlap.
        pen.arc(x + (y % 8 ? 2.5 : 0), y + 2, 2, 0, 3.3);
        pen.stroke();
      }
  },
  fur(pen, rnd, w, h) {
    fill(pen, w, h, 0.8);
    grain(pen, rnd, w, h, { count: 620, dark: 0.6, light: 1, long: 9, upright: true });
  },
  patchwork(pen, rnd, w, h) {
    painters.linen!(pen, rnd, w, h);
    for (const [x, y] of [
      [6, 10],
      [34, 36],
    ] as const) {
      pen.fillStyle = rgb([0.66, 0.66, 0.66]);
      pen.fillRect(x, y, 18, 16);
      pen.strokeStyle = rgb([0.98, 0.98, 0.98]);
      pen.setLineDash([3, 2]);
      pen.strokeRect(x + 0.5, y + 0.5, 18, 16);
    }
  },
  // ── Bark ──
  barkOak: (pen, rnd, w, h) => bark(pen, rnd, w, h, [0.36, 0.28, 0.2], 0.5),
  barkPine: (pen, rnd, w, h) => bark(pen, rnd, w, h, [0.5, 0.31, 0.19], 0.6),
  barkSpruce: (pen, rnd, w, h) => bark(pen, rnd, w, h, [0.3, 0.23, 0.18], 0.55),
  // Ordinary bark with larger green patches on top; the moss has to come after, or the cracks
  // would cover it.
  barkElder: (pen, rnd, w, h) => {
    bark(pen, rnd, w, h, [0.3, 0.24, 0.18], 0.42);
    for (let moss = 0; moss < 70; moss++) {
      pen.fillStyle = rgb([0.26, 0.38, 0.16], 0.7 + 0.5 * rnd());
      pen.fillRect(rnd() * w, rnd() * h, 3 + 5 * rnd(), 2 + 4 * rnd());
    }
  },
  barkBirch(pen, rnd, w, h) {
    pen.fillStyle = rgb([0.88, 0.87, 0.82]);
    pen.fillRect(0, 0, w, h);
    grain(pen, rnd, w, h, { count: 90, dark: 0.74, light: 0.98, long: 12 });
    // The dark marks lie across the trunk, while the cracks of `bark` run along it; that is why
    // birch does not use `bark`.
    for (let mark = 0; mark < 18; mark++) {
      pen.fillStyle = rgb([0.16, 0.14, 0.13]);
      pen.fillRect(rnd() * w, rnd() * h, 4 + 13 * rnd(), 1 + 3 * rnd());
    }
  },
  // ── Crowns ──
  leafOak: (pen, rnd) =>
    leavesOn(
      pen,
      rnd,
      [
        [0.28, 0.42, 0.13],
        [0.34, 0.47, 0.16],
        [0.22, 0.36, 0.13],
      ],
      330,
      8,
    ),
  leafBirch: (pen, rnd) =>
    leavesOn(
      pen,
      rnd,
      [
        [0.44, 0.56, 0.2],
        [0.52, 0.6, 0.22],
        [0.36, 0.5, 0.18],
      ],
      300,
      5.5,
    ),
  needles: (pen, rnd) => needles(pen, rnd),
  spruce: (pen, rnd) => spruce(pen, rnd),
  fern: (pen, rnd) => fern(pen, rnd),
  bush: (pen, rnd) =>
    leavesOn(
      pen,
      rnd,
      [
        [0.24, 0.39, 0.14],
        [0.3, 0.44, 0.16],
        [0.2, 0.33, 0.13],
      ],
      360,
      7,
      'bush',
    ),
  farSpruce: (pen, rnd, w, h) => farCone(pen, rnd, w, h, [0.12, 0.25, 0.14]),
  // The crown's numbers are shares of the region. In 192 rows this crown reaches from about 6 to
  // 98 and leaves the lower half to the bare trunk; the oak's goes down to about 154.
  farPine: (pen, rnd, w, h) =>
    farCrown(pen, rnd, w, h, {
      colour: [0.17, 0.31, 0.15],
      trunk: [0.46, 0.29, 0.18],
      middle: 0.27,
      tall: 0.24,
      wide: 0.34,
    }),
  farOak: (pen, rnd, w, h) =>
    farCrown(pen, rnd, w, h, {
      colour: [0.26, 0.39, 0.14],
      trunk: [0.3, 0.24, 0.18],
      middle: 0.42,
      tall: 0.38,
      wide: 0.47,
    }),
  farBirch: (pen, rnd, w, h) =>
    farCrown(pen, rnd, w, h, {
      colour: [0.42, 0.53, 0.2],
      trunk: [0.84, 0.83, 0.78],
      middle: 0.4,
      tall: 0.36,
      wide: 0.3,
    }),
  farDead(pen, rnd, w, h) {
    pen.strokeStyle = rgb([0.34, 0.29, 0.25]);
    pen.lineWidth = 6;
    stroke(pen, w / 2, h, w / 2, 10);
    pen.lineWidth = 3;
    // Limbs start between 12 and 72 per cent of the height and go to either side, and their ends
    // are never lower than their roots.
    for (let limb = 0; limb < 9; limb++) {
      const y = h * (0.12 + 0.6 * rnd());
      stroke(pen, w / 2, y, w / 2 + (rnd() - 0.5) * w * 0.7, y - 26 * rnd());
    }
  },
  // ── What grows low ──
  grass: (pen, rnd, w, h) => blades(pen, rnd, w, h, 30, 0.66, [0.4, 0.42, 0.14]),
  tall: (pen, rnd, w, h) => {
    blades(pen, rnd, w, h, 24, 0.98, [0.46, 0.42, 0.17]);
    for (let ear = 0; ear < 12; ear++) {
      pen.fillStyle = rgb([0.64, 0.5, 0.22], 0.75 + 0.4 * rnd());
      pen.fillRect(8 + rnd() * (w - 16), 3 + rnd() * 14, 2, 8);
    }
  },
  flower(pen, rnd, w, h) {
    blades(pen, rnd, w, h, 16, 0.6, [0.32, 0.46, 0.18]);
    const petals: readonly Colour[] = [
      [0.95, 0.9, 0.86],
      [0.94, 0.78, 0.24],
      [0.56, 0.5, 0.86],
      [0.86, 0.34, 0.42],
    ];
    for (let head = 0; head < 7; head++) {
      const [x, y] = [8 + rnd() * (w - 16), 10 + rnd() * 26];
      // A cross of two bars, 6 by 2 and 2 by 6, with the heart painted last over the square where
      // they meet.
      pen.fillStyle = rgb(petals[Math.floor(rnd() * 4)]!);
      pen.fillRect(x - 2, y, 6, 2);
      pen.fillRect(x, y - 2, 2, 6);
      pen.fillStyle = rgb([0.9, 0.68, 0.16]);
      pen.fillRect(x, y, 2, 2);
    }
  },
  clover: (pen, rnd, w, h) => {
    for (let leaf = 0; leaf < 60; leaf++) {
      pen.fillStyle = rgb([0.26, 0.42, 0.18], 0.8 + 0.5 * rnd());
      pen.beginPath();
      // Multiplying two random numbers favours small ones, so the leaves crowd near the ground: on
      // average 6.5 pixels up, at most 26.
      pen.arc(6 + rnd() * (w - 12), h - 3 - rnd() * rnd() * 26, 3, 0, 7);
      pen.fill();
    }
  },
  mushroom(pen, rnd, _w, h) {
    // Place, height and cap radius are fixed so that the three stand clear of each other in 64
    // pixels; chance only touches the shade of the caps.
    for (const [x, tall, r] of [
      [18, 22, 9],
      [38, 32, 12],
      [52, 15, 6],
    ] as const) {
      pen.fillStyle = rgb([0.88, 0.82, 0.7]);
      pen.fillRect(x - 2, h - tall, 5, tall);
      pen.fillStyle = rgb([0.72, 0.36, 0.14], 0.9 + 0.2 * rnd());
      pen.beginPath();
      // From pi to 0 is the upper half of the ellipse, a dome that sits on the stalk's end. The
      // stones are drawn the same way.
      pen.ellipse(x, h - tall, r, r * 0.7, 0, Math.PI, 0);
      pen.fill();
    }
  },
  stone(pen, rnd, w, h) {
    for (let stone = 0; stone < 5; stone++) {
      const [x, r] = [10 + rnd() * (w - 20), 6 + 9 * rnd()];
      const k = 0.75 + 0.4 * rnd();
      pen.fillStyle = rgb([0.48, 0.46, 0.43], k);
      pen.beginPath();
      // The centre is on the bottom edge, so the stone seems sunk into the ground. The smaller,
      // lighter dome after it is its lit top.
      pen.ellipse(x, h, r, r * 0.8, 0, Math.PI, 0);
      pen.fill();
      pen.fillStyle = rgb([0.64, 0.62, 0.57], k);
      pen.beginPath();
      pen.ellipse(x - 1, h - 2, r * 0.6, r * 0.55, 0, Math.PI, 0);
      pen.fill();
    }
  },
  twig(pen, rnd, w, h) {
    pen.strokeStyle = rgb([0.36, 0.27, 0.18]);
    pen.lineWidth = 2;
    for (let twig = 0; twig < 7; twig++) {
      const x = 8 + rnd() * (w - 16);
      stroke(pen, x, h - 1, x + (rnd() - 0.5) * 30, h - 6 - rnd() * 18);
    }
    leavesLying(pen, rnd, w, h);
  },
  reed: (pen, rnd, w, h) => {
    blades(pen, rnd, w, h, 22, 1, [0.38, 0.48, 0.22]);
    for (let head = 0; head < 4; head++) {
      pen.fillStyle = rgb([0.34, 0.2, 0.11]);
      pen.fillRect(10 + rnd() * (w - 20), 3 + rnd() * 8, 4, 15);
    }
  },
  // ── What drifts and glows ──
  puff(pen, rnd, w) {
    for (let blob = 0; blob < 26; blob++) {
      // A blob's centre lies at most 0.26 of the width from the middle and its radius is 0.2,
      // together 0.46. The puff thus fades out before the edge and shows no square outline.
      const [a, r] = [rnd() * 7, Math.sqrt(rnd()) * w * 0.26];
      const soft = pen.createRadialGradient(
        w / 2 + Math.cos(a) * r,
        w / 2 + Math.sin(a) * r,
        0,
        w / 2 + Math.cos(a) * r,
        w / 2 + Math.sin(a) * r,
        w * 0.2,
      );
      soft.addColorStop(0, 'rgb(255 255 255 / 26%)');
      soft.addColorStop(1, 'rgb(255 255 255 / 0%)');
      pen.fillStyle = soft;
      pen.fillRect(0, 0, w, w);
    }
  },
  flame(pen, rnd, w, h) {
    // From the large red layer to the small pale one; the order matters, since later tongues cover
    // earlier ones and the hottest colour must end up on top.
    for (const [colour, size, count] of [
      [[0.9, 0.3, 0.06], 1, 9],
      [[1, 0.62, 0.14], 0.7, 8],
      [[1, 0.93, 0.6], 0.42, 6],
    ] as const) {
      pen.fillStyle = rgb([...colour]);
      for (let tongue = 0; tongue < count; tongue++) {
        const x = w / 2 + (rnd() - 0.5) * w * 0.66 * size;
        // Tongues away from the middle are shorter. In the outer layer a middling one at the
        // centre ends at about row 15 of 64, and the last factor takes off up to a third towards
        // the sides.
        const top = h - h * size * (0.55 + 0.42 * rnd()) * (1 - Math.abs(x - w / 2) / w);
        pen.beginPath();
        pen.moveTo(x - 6 * size - 2, h);
        pen.quadraticCurveTo(x - 4, (h + top) / 2, x + (rnd() - 0.5) * 8, top);
        pen.quadraticCurveTo(x + 6, (h + top) / 2, x + 6 * size + 2, h);
        pen.fill();
      }
    }
  },
  glow: (pen, _rnd, w) =>
    soft(pen, w, [
      [0, 1],
      [0.2, 0.7],
      [1, 0],
    ]),
  // Solid up to 0.7 of the radius and gone at 0.75; the narrow ramp between them smooths the rim.
  drop: (pen, _rnd, w) =>
    soft(pen, w, [
      [0, 1],
      [0.7, 1],
      [0.75, 0],
    ]),
  disc: (pen, _rnd, w) =>
    soft(pen, w, [
      [0, 0.9],
      [0.55, 0.7],
      [1, 0],
    ]),
};

function soft(pen: Pen, w: number, stops: readonly (readonly [number, number])[]): void {
  // The circle touches the region's sides. Beyond it canvas goes on with the last stop, so that
  // one has to be fully transparent, as it is in the three uses above, or the corners would be
  // filled.
  const round = pen.createRadialGradient(w / 2, w / 2, 0, w / 2, w / 2, w / 2);
  for (const [at, alpha] of stops) round.addColorStop(at, `rgb(255 255 255 / ${alpha * 100}%)`);
  pen.fillStyle = round;
  pen.fillRect(0, 0, w, w);
}

function leavesLying(pen: Pen, rnd: Random, w: number, h: number): void {
  for (let leaf = 0; leaf < 16; leaf++) {
    pen.fillStyle = rgb([0.52, 0.36, 0.16], 0.7 + 0.5 * rnd());
    // Little flat marks within 8 pixels of the bottom edge, so they look as if they lay on the
    // ground.
    pen.fillRect(6 + rnd() * (w - 12), h - 2 - rnd() * 6, 4, 2);
  }
}

function bark(pen: Pen, rnd: Random, w: number, h: number, colour: Colour, deep: number): void {
  pen.fillStyle = rgb(colour);
  pen.fillRect(0, 0, w, h);
  for (let crack = 0; crack < 150; crack++) {
    // About half the marks are darker and half lighter than the bark. With `deep` at 0.5 the dark
    // ones lie between 0.5 and 0.8 of the colour, the light ones between 1.05 and 1.4.
    pen.fillStyle = rgb(colour, rnd() < 0.5 ? deep + 0.3 * rnd() : 1.05 + 0.35 * rnd());
    pen.fillRect(rnd() * w, rnd() * h, 1 + 2 * rnd(), 6 + 22 * rnd());
  }
}

function blades(pen: Pen, rnd: Random, w: number, h: number, count: number, tall: number, colour: Colour): void {
  pen.lineCap = 'round';
  for (let blade = 0; blade < count; blade++) {
    const x = w * (0.2 + 0.6 * rnd());
    // Blades lean outwards, the more so the further they stand from the middle, which opens the
    // tuft like a fan.
    const lean = (x - w / 2) * 0.7 + (rnd() - 0.5) * 16;
    const long = h * tall * (0.55 + 0.45 * rnd());
    pen.strokeStyle = rgb(colour, 0.68 + 0.6 * rnd());
    pen.lineWidth = 1.4 + rnd();
    pen.beginPath();
    pen.moveTo(x, h);
    // The tip is held 2 pixels inside the region. In a width of 64 a blade at 51 leans by 13.3
    // before chance and would end at 64.3; it is stopped at 62.
    pen.quadraticCurveTo(x + lean * 0.2, h - long * 0.6, Math.min(w - 2, Math.max(2, x + lean)), h - long);
    pen.stroke();
  }
}

function farCone(pen: Pen, rnd: Random, w: number, h: number, colour: Colour): void {
  pen.fillStyle = rgb([0.24, 0.18, 0.14]);
  pen.fillRect(w / 2 - 3, h - 22, 6, 22);
  pen.lineWidth = 2;
  for (let y = 4; y < h - 16; y += 2) {
    // Runs from 0 to nearly 1 within each 26 rows and then starts again, which gives the cone its
    // storeys.
    const tier = (y % 26) / 26;
    // Wider downwards and towards the foot of each storey. With a region of 128 by 192, row 76
    // reaches 22.6 to each side and row 78, where a new storey begins, only 16.5: that step makes
    // the jagged outline.
    const wide = (y / h) * w * 0.44 * (0.72 + 0.32 * tier);
    for (let n = 0; n < 5 + wide / 4; n++) {
      const x = w / 2 + (rnd() * 2 - 1) * wide;
      pen.strokeStyle = rgb(colour, 0.62 + 0.5 * rnd() + 0.2 * (1 - tier));
      stroke(pen, x, y, x + (x > w / 2 ? 3 : -3), y + 7 + 5 * rnd());
    }
  }
}

function farCrown(
  pen: Pen,
  rnd: Random,
  w: number,
  h: number,
  { colour, trunk, middle, tall, wide }: { colour: Colour; trunk: Colour; middle: number; tall: number; wide: number },
): void {
  pen.fillStyle = rgb(trunk);
  pen.fillRect(w / 2 - 3, h * middle, 7, h);
  for (let blob = 0; blob < 420; blob++) {
    // Again the square root for an even spread, here stretched into an ellipse by `wide` and
    // `tall` in the next step.
    const [a, r] = [rnd() * 7, Math.sqrt(rnd())];
    const [x, y] = [w / 2 + Math.cos(a) * r * w * wide, h * middle + Math.sin(a) * r * h * tall];
    // Brightness falls from 1.15 at the crown's top to 0.65 at its foot, with an eighth of chance
    // either way, as if lit from above.
    const light = 1.15 - 0.5 * ((y - h * (middle - tall)) / (2 * tall * h)) + 0.25 * (rnd() - 0.5);
    pen.fillStyle = rgb(colour, light);
    pen.beginPath();
    pen.ellipse(x, y, 5 + 3 * rnd(), 4, rnd() * 3, 0, 7);
    pen.fill();
  }
}

// ── Faces ──

/** Keeps its own colour, whatever the skin's: eyes are white on everybody. */
function own(pen: Pen, colour: Colour, x: number, y: number, w: number, h: number): void {
  // Clearing first is what brings the alpha down to one half. Painted straight over the opaque
  // skin, the pixel would stay opaque and lose the sign that tells it from what is dyed.
  pen.clearRect(x, y, w, h);
  pen.fillStyle = `rgb(${colour.map((part) => Math.round(part * 255)).join(' ')} / 50%)`;
  pen.fillRect(x, y, w, h);
}

/** The head unrolled: its face is in the middle. */
function face(pen: Pen, rnd: Random, w: number, h: number, name: string): void {
  painters.skin!(pen, rnd, w, h);
  // For a name such as `f2` the letter chooses the woman's features and the digit the variant,
  // which must be 0 to 3 to find an iris.
  const isWoman = name.startsWith('f');
  const variant = Number(name[1]);
  const c = w / 2;
  // Green and blue are taken down a little more than red, so the shadows on the skin look warm.
  const shade = (k: number, x: number, y: number, wide: number, tall: number) => {
    pen.fillStyle = rgb([k, k * 0.94, k * 0.92]);
    pen.fillRect(x, y, wide, tall);
  };
  // Cheeks, temples, the hollow under the brows and the shade under the jaw.
  pen.fillStyle = 'rgb(255 150 130 / 22%)';
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.ellipse(c + side * 11, 35, 5, 4, 0, 0, 7);
    pen.fill();
  }
  shade(0.8, c - 12, 20, 24, 3);
  shade(0.72, c - 30, 55, 60, 9);
  const irises: readonly Colour[] = [
    [0.2, 0.32, 0.42],
    [0.24, 0.17, 0.1],
    [0.24, 0.36, 0.2],
    [0.34, 0.3, 0.26],
  ];
  for (const side of [-1, 1]) {
    // Whole pixels keep such small features sharp. With the middle at 64 the eyes begin at 54 and
    // 70 and are 5 wide.
    const x = Math.round(c + side * 8 - 2.5);
    shade(0.66, x - 1, 22, 7, 1);
    own(pen, [0.93, 0.91, 0.87], x, 23, 5, 3);
    // The iris sits one pixel nearer to the nose on both sides, hence the different offsets. It
    // must come after the white and before the dark lid above.
    own(pen, irises[variant]!, x + (side < 0 ? 2 : 1), 23, 2, 3);
    own(pen, [0.12, 0.09, 0.08], x, 22, 5, 1);
    if (isWoman) own(pen, [0.12, 0.09, 0.08], x + (side < 0 ? -1 : 5), 22, 1, 1);
    // Brows, each face with its own.
    const k = isWoman ? 0.5 : 0.36;
    // Men's brows are darker and two pixels thick. Variant 1 has them a pixel lower.
    shade(k, x - 1, 18 + (variant === 1 ? 1 : 0), 7, isWoman ? 1 : 2);
    // Thickens the inner ends of the brows, next to the nose, which gives a frown.
    if (variant === 2) shade(k, x + (side < 0 ? 4 : -1), 19, 3, 2);
  }
  // Nose and mouth.
  shade(0.86, c - 1, 25, 3, 8);
  shade(0.7, c - 3, 33, 7, 2);
  pen.fillStyle = isWoman ? 'rgb(206 104 96)' : 'rgb(190 118 104)';
  const wide = variant === 3 ? 9 : 7;
  pen.fillRect(c - wide / 2, 41, wide, 2);
  shade(0.62, c - wide / 2, 40, wide, 1);
  shade(0.84, c - 3, 46, 6, 1);
  if (variant === 3 && !isWoman) shade(0.74, c + 9, 26, 1, 13); // An old cut.
  if (variant === 1) for (let spot = 0; spot < 14; spot++) shade(0.78, c - 12 + rnd() * 24, 28 + rnd() * 8, 1, 1);
  // Ears.
  for (const side of [-1, 1]) shade(0.78, c + side * 32 - 2, 23, 5, 10);
}

export function paintAtlas(): HTMLCanvasElement {
  return atlas.paint((id, pen, w, h) => {
    // The seed comes from the name's length and its first and last letters, not from the painting
    // order, so adding a region leaves the others' chance alone. Names alike in these share a
    // seed: `face.m0` and `face.f0` both give 10,049.
    const random = rng(id.length * 977 + id.charCodeAt(0) * 31 + id.charCodeAt(id.length - 1));
    if (id.startsWith('face.')) face(pen, random, w, h, id.slice(5));
    else painters[id]!(pen, random, w, h);
  });
}

// ── Ground and walls: tiles that repeat ──

/** Value noise that goes on over the edges of a tile. */
export function val(f: number, lattice: ArrayLike<number>, x: number, y: number): number {
  // `f` is the number of lattice cells along a tile's side, and it has to be whole for the pattern
  // to close. The lattice must hold f × f numbers.
  const [X, Y] = [(f * x) / S, (f * y) / S];
  const [i, j] = [Math.floor(X), Math.floor(Y)];
  const [u, v] = [X - i, Y - j];
  // Smooths the way between two lattice points, so that the cell borders do not show as creases.
  const [s, t] = [u * u * (3 - 2 * u), v * v * (3 - 2 * v)];
  // Both indices wrap round, and the second remainder mends negative ones. With f = 8 and x = 120
  // the cell is 7 and its right neighbour is column 0 again, so the right edge runs into the left.
  const at = (p: number, q: number) => lattice[(((q % f) + f) % f) * f + (((p % f) + f) % f)]!;
  const [A, B, C, D] = [at(i, j), at(i + 1, j), at(i, j + 1), at(i + 1, j + 1)];
  return A + (B - A) * s + (C - A) * t + (A - B - C + D) * s * t;
}

/** Draws at a point and wherever it comes back in over an edge. */
export function wrap(x: number, y: number, margin: number, draw: (x: number, y: number) => void): void {
  for (const dx of [-S, 0, S])
    for (const dy of [-S, 0, S]) {
      const [X, Y] = [x + dx, y + dy];
      // Tries nine places and draws where the mark would touch the tile. At x = 2 with a margin of
      // 5 it is drawn at 2 and at 130; near a corner `draw` can run four times.
      if (X > -margin && X < S + margin && Y > -margin && Y < S + margin) draw(X, Y);
    }
}

/** Marks on one layer, in its own colour or in others. */
export class Tile {
  readonly pen: Pen;
  readonly rnd: Random;
  private readonly base: Colour;

  constructor(pen: Pen, rnd: Random, base: Colour, rough = 0.12) {
    this.pen = pen;
    this.rnd = rnd;
    this.base = base;
    // 8 × 8 and 16 × 16 numbers, to match the 8 and 16 passed to `val` below.
    const lattice = Array.from({ length: 64 }, rnd);
    const fine = Array.from({ length: 256 }, rnd);
    for (let y = 0; y < S; y += 2)
      for (let x = 0; x < S; x += 2) {
        // The two noises average 0.5 and 0.6 × 0.5, together 0.8, so taking that off centres `k`
        // on 1. With the default roughness it stays between about 0.90 and 1.10 before the fine
        // grain of 4 per cent.
        const k = 1 + rough * (val(8, lattice, x, y) + 0.6 * val(16, fine, x, y) - 0.8);
        pen.fillStyle = this.col(k * (0.96 + 0.08 * rnd()));
        pen.fillRect(x, y, 2, 2);
      }
  }

  /**
   * Like `rgb`, but with an opacity and the tile's base colour as the default. Passing undefined
   * for `tint` also gives the base, which `dot` and `blade` count on when they get no tints.
   */
  col(k: number, opacity = 1, tint: Colour = this.base): string {
    return `rgb(${tint.map((part) => Math.round(Math.min(255, part * k * 255))).join(' ')} / ${opacity * 100}%)`;
  }

  dot(
    count: number,
    small: number,
    large: number,
    [low, high]: readonly [number, number],
    tints?: readonly Colour[],
  ): void {
    const { pen, rnd } = this;
    for (let mark = 0; mark < count; mark++) {
      const [x, y] = [S * rnd(), S * rnd()];
      const r = small + (large - small) * rnd();
      const k = low + (high - low) * rnd();
      // The ellipse reaches no further than `r` from its centre, so this margin finds all the
      // edges it touches.
      wrap(x, y, r + 2, (X, Y) => {
        pen.fillStyle = this.col(k, 1, tints ? tints[Math.floor(rnd() * tints.length)]! : undefined);
        pen.beginPath();
        pen.ellipse(X, Y, r, r * (0.6 + 0.4 * rnd()), 3.14 * rnd(), 0, 7);
        pen.fill();
      });
    }
  }

  blade(
    count: number,
    short: number,
    long: number,
    [low, high]: readonly [number, number],
    tints?: readonly Colour[],
    width = 1.2,
    upright = false,
  ): void {
    const { pen, rnd } = this;
    pen.lineCap = 'round';
    for (let mark = 0; mark < count; mark++) {
      const [x, y] = [S * rnd(), S * rnd()];
      const l = short + (long - short) * rnd();
      // Upright blades point up the tile, within 0.7 radians to either side; the others may point
      // anywhere.
      const a = upright ? -Math.PI / 2 + 1.4 * (rnd() - 0.5) : 6.28 * rnd();
      const k = low + (high - low) * rnd();
      // Chosen outside the callback, as `k` and `l` are, so that the copies over an edge share
      // colour, angle and length.
      const tint = tints ? tints[Math.floor(rnd() * tints.length)]! : undefined;
      wrap(x, y, l + 2, (X, Y) => {
        pen.strokeStyle = this.col(k, 0.9, tint);
        pen.lineWidth = width;
        pen.beginPath();
        pen.moveTo(X, Y);
        // The control point is halfway along with a shift of up to 1.5 sideways, which gives the
        // stroke a slight bend.
        pen.quadraticCurveTo(
          X + 0.5 * l * Math.cos(a) + 3 * (rnd() - 0.5),
          Y + 0.5 * l * Math.sin(a),
          X + l * Math.cos(a),
          Y + l * Math.sin(a),
        );
        pen.stroke();
      });
    }
  }
}

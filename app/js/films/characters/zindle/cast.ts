import type { Grip } from '#kits/films/hands.ts';
import { cloth, type Row, rowAt, torsoRows } from '#kits/films/person/cloth.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { type Size, sizeOf } from '#kits/films/person/sizes.ts';
import { loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { Figure } from '../kit/figure.ts';

export const names = ['woman', 'boy', 'dad', 'girl'] as const;
export type Who = (typeof names)[number];

const D: Record<Who, Size> = {
  woman: sizeOf({ base: 'woman', hips: 0.152 }),
  boy: sizeOf('child'),
  dad: sizeOf({ base: 'man', belly: 0.035, waist: 0.142 }),
  girl: sizeOf('girl'),
};
export const ZindleCast = { D };

export interface Look {
  /** Width and depth of the hips against the profile. */
  pelvis: readonly [sx: number, sz: number];
  bottom: Colour;
  limb?: number;
  skin: number;
  sock: Colour;
  shoe: Colour;
  sole: Colour;
  /** Share of the upper arm that is covered. */
  sleeve?: number;
  top: Colour;
  /** Share of the thigh that is covered. */
  leg: number;
  person: Omit<PersonLook, 'skin' | 'size'>;
}
export const LOOK: Record<Who, Look> = {
  woman: {
    pelvis: [1.02, 1],
    bottom: 0xd6e2d8,
    limb: 0.86,
    skin: 0xf0cbb0,
    sock: 0xe8c4a8,
    shoe: 0x8a2a3a,
    sole: 0x3a1a20,
    sleeve: 0.55,
    top: 0xe4ece6,
    leg: 0.9,
    person: {
      hair: ['waves', 0xb9a58c],
      glasses: ['round', 0x8a2a3a],
      earrings: 0xf0c860,
      face: { iris: 0x4a86a8, lips: 0xc8384a, lids: 0xc8a0b0 },
    },
  },
  boy: {
    pelvis: [0.74, 0.8],
    bottom: 0x3a5a8a,
    limb: 1.12,
    skin: 0xf4cdb0,
    sock: 0xf4f4f0,
    shoe: 0xd8442c,
    sole: 0xf4f4f0,
    sleeve: 0.6,
    top: 0xf0c030,
    leg: 0.8,
    person: { hair: ['shag', 0xb8702c], face: { iris: 0x5a7a3a, freckles: true, browSize: 1.2 } },
  },
  dad: {
    pelvis: [1.04, 1.12],
    bottom: 0x4a7a6a,
    skin: 0xeab690,
    sock: 0xf8f8f4,
    shoe: 0x7a4a2a,
    sole: 0x2a1a12,
    sleeve: 0.62,
    top: 0xfdfdfa,
    leg: 0.82,
    person: { hair: ['side', 0x6a3c1c], beard: ['moustache', 0x5a3016], face: { iris: 0x3f6fa0, nose: 1.25 } },
  },
  girl: {
    pelvis: [0.96, 0.95],
    bottom: 0x2a2c36,
    limb: 0.84,
    skin: 0xe8b088,
    sock: 0x2a2c36,
    shoe: 0xf4f4f0,
    sole: 0xc8202c,
    sleeve: 0.4,
    top: 0xc8303c,
    leg: 0.95,
    person: { hair: ['bun', 0x2a1a1e], earrings: 0xe8e8f0, face: { iris: 0x5a3a1e, lips: 0xc83a4a } },
  },
};

export const PELVIS: readonly (readonly [y: number, rx: number, rz: number, cz: number])[] = [
  [-0.13, 0.075, 0.07, 0],
  [-0.085, 0.132, 0.104, 0],
  [-0.02, 0.15, 0.112, 0],
  [0.045, 0.138, 0.095, 0],
  [0.1, 0.122, 0.086, 0],
];

/** Height, half width, half depth, colour and how far its middle lies forward. */
type Cut = readonly [y: number, rx: number, rz: number, col: Colour, cz?: number];
const rings = (cuts: readonly Cut[], s = 1): Ring[] =>
  cuts.map(([y, rx, rz, col, cz = 0]) => ({ y, rx: rx * s, rz: rz * s, cz: cz * s, col }));

// ── Limbs ──

export function buildPelvis(b: Builder, look: Look): void {
  const [sx, sz] = look.pelvis;
  loft(
    b,
    PELVIS.map(([y, rx, rz, cz]) => ({ y, rx: rx * sx, rz: rz * sz, cz, col: look.bottom })),
    14,
    { capTop: true, capBottom: true },
  );
  if (look !== LOOK.dad) return;
  const [top, low] = [0.095 * sz + 0.004, 0.112 * sz + 0.004];
  for (const side of [1, -1])
    b.quad(
      [side * 0.02, 0.045, top],
      [side * 0.027, 0.045, top],
      [side * 0.03, -0.02, low],
      [side * 0.023, -0.02, low],
      0xf6f6f2,
    );
}

export function buildThigh(b: Builder, look: Look, d: Size): void {
  const s = (d.thigh / 0.45) * (look.limb ?? 1);
  const hem = -d.thigh * look.leg;
  const cuts: Cut[] = [
    [-d.thigh - 0.01, 0.054, 0.058, look.skin],
    [hem, 0.06, 0.064, look.skin],
    [hem + 0.001, 0.076, 0.08, look.bottom],
    [-0.4 * d.thigh, 0.08, 0.084, look.bottom],
    [-0.03, 0.084, 0.09, look.bottom],
    [0.03, 0.07, 0.078, look.bottom],
  ];
  loft(b, rings(cuts, s), 12, { hard: true, capBottom: true, capTop: true });
}

export function buildShin(b: Builder, look: Look, d: Size): void {
  const { shin } = d;
  const s = (shin / 0.45) * (look.limb ?? 1);
  b.ellipsoid(0.056 * s, 0.054 * s, 0.058 * s, 8, 5, look.skin);
  const sock = -shin + (look === LOOK.woman ? 0.01 : 0.07);
  const cuts: Cut[] = [
    [-shin, 0.036, 0.038, look.sock],
    [sock, 0.039, 0.041, look.sock],
    [sock + 0.001, 0.04, 0.042, look.skin],
    [-0.55 * shin, 0.05, 0.056, look.skin, -0.006],
    [-0.25 * shin, 0.054, 0.06, look.skin, -0.008],
    [0, 0.052, 0.055, look.skin],
  ];
  loft(b, rings(cuts, s), 10, { hard: true, capBottom: true });
}

export function buildFoot(b: Builder, look: Look, d: Size): void {
  const s = d.shin / 0.45;
  const long = 0.24 * s;
  b.at(0, -0.03 * s, 0, () => b.ellipsoid(0.045 * s, 0.045 * s, 0.05 * s, 7, 4, look.shoe));
  b.push(M4.translate(0, -0.06 * s, 0.28 * long));
  b.box(0.09 * s, 0.065 * s, long, look.shoe, { faces: { bottom: look.sole } });
  b.at(0, -0.035 * s, 0, () => b.box(0.094 * s, 0.022 * s, long + 0.01, look.sole));
  b.at(0, -0.005 * s, 0.48 * long, () => b.ellipsoid(0.045 * s, 0.034 * s, 0.04 * s, 7, 3, look.shoe));
  b.pop();
}
/** How far below the ankle a sole lies. */
export const soleOf = (d: Pick<Size, 'shin'>): number => (0.106 * d.shin) / 0.45;

export function buildUpper(b: Builder, look: Look, d: Size): void {
  const { upper } = d;
  const { skin, top, sleeve = 0 } = look;
  const s = (upper / 0.31) * (look.limb ?? 1);
  b.ellipsoid(0.054 * s, 0.05 * s, 0.054 * s, 10, 6, sleeve > 0 ? top : skin);
  // The sleeve closes over the shoulder: an open one shows the ball in it.
  if (sleeve > 0) b.at(0, 0.028, 0, () => b.ellipsoid(0.066 * s, 0.036 * s, 0.068 * s, 10, 6, top));
  const hem = -upper * sleeve;
  const cuts: Cut[] = [
    [-upper - 0.01, 0.042, 0.044, skin],
    [-0.6 * upper, 0.05, 0.052, skin],
    ...(sleeve > 0
      ? ([
          [hem, 0.053, 0.055, skin],
          [hem + 0.001, 0.066, 0.068, top],
          [-0.03, 0.07, 0.072, top],
          [0.03, 0.066, 0.068, top],
        ] as Cut[])
      : ([
          [-0.04, 0.056, 0.058, skin],
          [0.03, 0.052, 0.054, skin],
        ] as Cut[])),
  ];
  cuts.sort((one, other) => one[0] - other[0]);
  loft(b, rings(cuts, s), 10, { hard: true, capBottom: true, capTop: true });
}

export function buildFore(b: Builder, look: Look, d: Size, watch = false): void {
  const { fore } = d;
  const { skin } = look;
  const s = (fore / 0.27) * (look.limb ?? 1);
  b.ellipsoid(0.05 * s, 0.05 * s, 0.05 * s, 10, 6, skin);
  const cuts: Cut[] = [
    [-fore + 0.005, 0.03, 0.037, skin],
    [-0.6 * fore, 0.042, 0.047, skin],
    [-0.2 * fore, 0.048, 0.05, skin],
    [0, 0.048, 0.05, skin],
  ];
  loft(b, rings(cuts, s), 12, { capBottom: true });
  if (!watch) return;
  const y = -fore + 0.035;
  b.prism(10, 0.036 * s, 0.041 * s, y - 0.012, 0.036 * s, 0.041 * s, y + 0.012, 0x2a2c30);
  b.push(M4.translate(0, y, 0.04 * s), M4.rotX(Math.PI / 2));
  b.box(0.03, 0.008, 0.036, 0x1a1c20);
  b.pop();
}

/** One finger, hanging from its joint; it bends to the side of the palm. */
export function buildFinger(
  b: Builder,
  colour: Colour,
  length: number,
  radius: number,
  curl: number,
  side: number,
): void {
  [0.46, 0.31, 0.23].forEach((share, at) => {
    const [long, r] = [length * share, radius * (1 - 0.1 * at)];
    b.push(M4.rotZ(-side * curl * (at === 0 ? 0.6 : 0.8)));
    b.ellipsoid(1.02 * r, 1.02 * r, 0.95 * r, 6, 4, colour);
    b.prism(6, 0.9 * r, 0.8 * r, -long, r, 0.88 * r, 0, colour, { capTop: false });
    b.push(M4.translate(0, -long, 0));
  });
  b.ellipsoid(0.8 * radius, 0.85 * radius, 0.72 * radius, 6, 4, colour);
  for (let frame = 0; frame < 6; frame++) b.pop();
}

/** How far each finger is bent, then the thumb. */
const bends: Partial<Record<Grip, readonly number[]>> = {
  open: [0.04, 0.03, 0.04, 0.08, 0],
  flat: [0, 0, 0, 0, 0.05],
  spread: [0, 0, 0, 0, -0.1],
  point: [0.02, 1.25, 1.28, 1.3, 0.7],
  pinch: [0.65, 0.8, 0.75, 0.6, 0.5],
  fist: [1.25, 1.25, 1.25, 1.25, 0.7],
  hold: [0.85, 0.88, 0.9, 0.92, 0.55],
  thumb: [1.25, 1.25, 1.25, 1.25, -0.2],
  claw: [0.55, 0.55, 0.55, 0.55, 0.3],
  victory: [0, 0, 1.25, 1.25, 0.7],
};
const relaxed = [0.2, 0.26, 0.3, 0.34, 0.2];

/** `side` is +1 for a left hand. */
export const handOf =
  (skin: Colour, size: number) =>
  (grip: Grip, side: 1 | -1) =>
  (b: Builder): void => {
    const curls = bends[grip] ?? relaxed;
    const fan = grip === 'spread' || grip === 'victory' ? 0.17 : 0.03;
    b.push(M4.scale(size));
    b.at(0, -0.046, 0, () => b.ellipsoid(0.017, 0.052, 0.043, 10, 7, skin));
    [0.031, 0.0105, -0.0105, -0.03].forEach((z, at) => {
      b.push(M4.translate(0, -0.082 + Math.abs(at - 1) * 0.004, z), M4.rotX((at - 1.4) * fan));
      buildFinger(b, skin, [0.074, 0.082, 0.077, 0.06][at]!, 0.0102, curls[at]!, side);
      b.pop();
    });
    b.push(M4.translate(-side * 0.006, -0.024, 0.032), M4.rotX(-0.72 + curls[4]! * 0.35), M4.rotZ(-side * 0.22));
    buildFinger(b, skin, 0.074, 0.0118, Math.max(0, curls[4]!) * 0.8, side);
    b.pop().pop();
  };

// ── Prints ──

export const texFloral: TexturePainter = (pen, w, h) => {
  const g = rand(77);
  pen.fillStyle = '#eef3ef';
  pen.fillRect(0, 0, w, h);
  const colours = [
    'rgba(232,120,170,0.75)',
    'rgba(120,200,140,0.75)',
    'rgba(110,160,230,0.75)',
    'rgba(250,215,90,0.75)',
    'rgba(170,120,220,0.7)',
    'rgba(90,190,200,0.7)',
  ];
  for (let blot = 0; blot < 160; blot++) {
    pen.fillStyle = colours[Math.floor(g() * colours.length)]!;
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 4 + 14 * g(), 3 + 8 * g(), g() * Math.PI, 0, 2 * Math.PI);
    pen.fill();
  }
  pen.strokeStyle = 'rgba(60,140,90,0.7)';
  pen.lineWidth = 2;
  for (let stem = 0; stem < 40; stem++) {
    const [x, y] = [g() * w, g() * h];
    pen.beginPath();
    pen.moveTo(x, y);
    pen.quadraticCurveTo(x + (g() - 0.5) * 30, y + 10, x + (g() - 0.5) * 20, y + 24);
    pen.stroke();
  }
};

export const texDadTee: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, w, h);
  const ink = '#1f3a40';
  pen.strokeStyle = ink;
  pen.fillStyle = ink;
  pen.lineWidth = 3;
  pen.beginPath();
  pen.arc(0.09 * w, 0.27 * h, 9, 0, 2 * Math.PI);
  pen.stroke();
  pen.fillRect(0.09 * w - 5, 0.27 * h - 1, 10, 3);
  pen.font = 'bold 7px Arial, sans-serif';
  pen.textAlign = 'left';
  pen.textBaseline = 'alphabetic';
  for (const [at, line] of ['ACTIVE  SUMMER  CLUB', 'beach  ·  sport  ·  fun', 'est. 1998'].entries())
    pen.fillText(line, 0.84 * w, h * (0.6 + 0.035 * at));
};

/** The barber's red shirt under a black apron, and the boy's stripes. */
const texStripes: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f0c030';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#2a6a9a';
  for (let band = 0; band < 5; band++) pen.fillRect(0, (0.16 + 0.17 * band) * h, w, 0.07 * h);
};
const texApron: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#c8303c';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#1e2028';
  for (const x of [0, 0.8]) pen.fillRect(x * w, 0.34 * h, 0.2 * w, 0.66 * h);
  pen.fillRect(0.1 * w, 0.12 * h, 0.022 * w, 0.24 * h);
  pen.fillRect(0.88 * w, 0.12 * h, 0.022 * w, 0.24 * h);
  pen.fillStyle = '#e2c27c';
  pen.font = 'bold 22px Georgia, serif';
  pen.textAlign = 'left';
  pen.fillText('98', 0.05 * w, 0.5 * h);
  // Two combs in the pocket.
  pen.fillRect(0.84 * w, 0.62 * h, 0.1 * w, 3);
  pen.fillStyle = '#f4f4f0';
  pen.fillRect(0.87 * w, 0.54 * h, 4, 0.08 * h);
  pen.fillRect(0.9 * w, 0.55 * h, 4, 0.07 * h);
};
const prints: Record<Who, TexturePainter> = { woman: texFloral, dad: texDadTee, boy: texStripes, girl: texApron };

/** A shirt from the hips to the neck; its seam lies at the front, so that a print runs once around. */
function buildShirt(b: Builder, d: Size): void {
  const rows = torsoRows(d);
  const heights = [
    -d.chestY + 0.012,
    -d.chestY + 0.05,
    -0.02,
    d.shY * 0.32,
    d.shY * 0.6,
    d.shY * 0.82,
    d.shY,
    d.shY + 0.035,
    d.neckY - 0.03,
  ];
  const own: Row[] = heights.map((y) => rowAt(rows, y));
  cloth(b, own, 0.014, () => 0, [1, 1, 1, 0.05], 28);
}
/** A skirt that is wide enough for a step. */
function buildSkirt(b: Builder): void {
  const cuts: Cut[] = [
    [-0.44, 0.235, 0.25, [1, 1, 1, 0.05]],
    [-0.25, 0.2, 0.2, [1, 1, 1, 0.05]],
    [-0.08, 0.17, 0.14, [1, 1, 1, 0.05]],
    [0.04, 0.15, 0.115, [1, 1, 1, 0.05]],
    [0.11, 0.125, 0.1, [1, 1, 1, 0.05]],
  ];
  loft(b, rings(cuts), 24, { uv: [2, 1.2] });
}

/** What is laid around whoever has his hair cut; it covers knees and chair. */
export function buildCape(b: Builder, d: Size): void {
  const k = d.shX / 0.14;
  const colours = [0x6fa8c8, 0xf2f4f4];
  const cuts: Cut[] = [
    [-0.36, 0.34, 0.4, 0, 0.24],
    [-0.14, 0.33, 0.4, 0, 0.21],
    [0.0, 0.31, 0.33, 0, 0.14],
    [0.14, 0.275, 0.2, 0, 0.04],
    [d.shY - 0.01, 0.225, 0.135, 0, 0],
    [d.shY + 0.045, 0.15, 0.1, 0, 0],
    [d.neckY - 0.02, 0.07, 0.07, 0, 0],
    [d.neckY + 0.01, 0.062, 0.062, 0, 0],
  ];
  cuts.slice(1).forEach((high, at) => {
    const pair = rings([cuts[at]!, high], k).map((ring, end) => ({
      ...ring,
      y: [cuts[at]!, high][end]![0],
      col: colours[at % 2]!,
    }));
    loft(b, pair, 22);
  });
}
/** Heaps of it on somebody's head, as `headPt` measures. */
export function buildFoam(b: Builder): void {
  const g = rand(12);
  for (let at = 0; at < 26; at++) {
    const [yaw, pitch, r] = [at * 2.4, 0.5 + g() * 1, 0.024 + g() * 0.024];
    b.at(
      Math.sin(yaw) * Math.cos(pitch) * 0.1,
      0.03 + Math.sin(pitch) * 0.1,
      Math.cos(yaw) * Math.cos(pitch) * 0.1 - 0.015,
      () => b.ellipsoid(r, r * 0.9, r, 9, 6, [0.97, 0.98, 1, 0.25]),
    );
  }
  b.at(0.01, 0.17, -0.01, () => b.ellipsoid(0.028, 0.04, 0.028, 10, 7, [0.98, 0.99, 1, 0.25]));
}

export function makeFigure(r: Renderer, who: Who): Figure {
  const [look, d] = [LOOK[who], D[who]];
  // A planted ankle stands so high over the pavement.
  const stand = who === 'woman' ? 0.07 : 0.078;
  const print = r.texture(who === 'dad' ? 640 : 256, prints[who], { height: who === 'dad' ? 320 : 256 });
  return new Figure(
    r,
    {
      ...look.person,
      skin: look.skin,
      size: d.shin < 0.3 ? { base: 'child', ...d } : { base: who === 'dad' ? 'man' : 'woman', ...d },
    },
    {
      pieces: {
        pelvis: (b) => buildPelvis(b, look),
        upper: (b) => buildUpper(b, look, d),
        fore: (b, side) => buildFore(b, look, d, who === 'dad' && side > 0),
        thigh: (b) => buildThigh(b, look, d),
        shin: (b) => buildShin(b, look, d),
        foot: (b) => b.at(0, soleOf(d) - stand, 0, () => buildFoot(b, look, d)),
      },
      printed: {
        chest: [(b) => buildShirt(b, d), print],
        ...(who === 'woman' && { pelvis: [buildSkirt, print] as const }),
      },
      ...(look.sleeve && { yoke: [look.top, (0.8 * d.upper) / 0.31] as const }),
      hand: handOf(look.skin, d.hands),
    },
  );
}

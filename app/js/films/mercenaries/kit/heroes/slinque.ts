/*
 * Models a man in a suit and a hood, bone by bone, and gives him a jacket skirt, a cigarette and
 * the stump of a neck besides. The build functions shape single bones in their own coordinates and
 * are handed to heroOf, whose result does the common posing, building and drawing. VossikSlinque
 * wraps that result: solve replaces the thigh matrices, build adds the extra meshes, and draw
 * moves the skirt to the solved pose before drawing it. Shirt front, lapels and tie lie on one
 * shared trunk surface, so they follow when its rings change.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type BodyParts, type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { smoothstep } from '../head.ts';
import { buildJacketSkirt, HIP, type JacketSkirt, moveJacketSkirt } from '../slinque-coat.ts';
import { hood, slinqueHead } from '../slinque-head.ts';
import { thighOf } from '../thighs.ts';
import type { Drawer, HeroLook, HeroModule, HeroOptions, PlacedHands, SomeBones } from '../types.ts';

// The infiltrator: a suit that has seen the inside of every wardrobe, and a hood that has seen the rest.

type Colours = Readonly<Record<string, number>>;
/**
 * Colours are 0xRRGGBB. The lookups below end in `!`, so a misspelt key compiles and shows itself
 * only in the paint. tarqColours has just five of these keys and cannot stand alone where others
 * are read.
 */
const COL: Record<string, number> = {
  suit: 0x7e3430,
  suitDk: 0x4e1e1c,
  tie: 0x2c1614,
  mask: 0x5e2623,
  maskDk: 0x34110f,
  shirt: 0xe6dfd0,
  shirtDk: 0xcfc6b4,
  glove: 0x2c2522,
  shoe: 0x241c19,
  sole: 0x0f0c0b,
  button: 0x2a1a16,
  silk: 0xf0e8d8,
  filter: 0xd29a52,
  paper: 0xf4f0e6,
  ember: 0xff7a2a,
  raw: 0x7a1410,
};
/** What the blue one wears. */
export const tarqColours: Colours = {
  suit: 0x3e6080,
  suitDk: 0x22384c,
  tie: 0x16222e,
  mask: 0x2e4a64,
  maskDk: 0x172836,
};

/**
 * In metres. Limb profiles count along these lengths as fractions: 0.5 of the upper arm is 0.1425.
 * The hips come from the module of the jacket skirt, so both work from one pair of numbers.
 * slinqueHeight follows the legs: 0.075 + 0.908 * 0.985 = 0.969, less hipY.
 */
const D = {
  upper: 0.285,
  fore: 0.265,
  thigh: 0.452,
  shin: 0.456,
  hipX: HIP.x,
  hipY: HIP.y,
  chestY: 0.09,
  shX: 0.176,
  shY: 0.388,
  neckY: 0.487,
  headY: 0.137,
  head: 0.26,
};
/** From the pelvis of whoever stands down to his soles. */
export const slinqueHeight = 0.075 + (D.thigh + D.shin) * 0.985 - D.hipY;

const curled = [1.5, 1.5, 0.85] as const;
/**
 * The shared shapes are spread first, so a pose of the same name written here would win.
 */
const HAND_POSES = {
  ...handShapes,
  /** Two fingers hold something thin, the others hold nothing and are proud of it. */
  smoke: {
    fingers: [
      [0.25, 0.3, 0.15],
      [0.32, 0.35, 0.15],
      [0.85, 0.9, 0.4],
      [1, 1, 0.5],
    ],
    thumb: [0.6, 0.45],
  },
  poke: { fingers: [0.03, curled, curled, curled], thumb: [0.95, 0.8] },
} as const;

// ── Body ──

const TORSO: readonly BodyRing[] = [
  { y: -0.12, rx: 0.144, rz: 0.11, cz: 0.004 },
  { y: -0.05, rx: 0.148, rz: 0.113, cz: 0.006 },
  { y: 0.04, rx: 0.14, rz: 0.106, cz: 0.006 },
  { y: 0.12, rx: 0.148, rz: 0.11, cz: 0.007 },
  { y: 0.22, rx: 0.164, rz: 0.117, cz: 0.006 },
  { y: 0.31, rx: 0.172, rz: 0.112, cz: 0.001 },
  { y: 0.37, rx: 0.163, rz: 0.1, cz: -0.005 },
  { y: 0.415, rx: 0.126, rz: 0.086, cz: -0.008 },
  { y: 0.446, rx: 0.088, rz: 0.074, cz: -0.006 },
  { y: 0.46, rx: 0.072, rz: 0.066, cz: -0.004 },
];
/**
 * Torso, straps, buttons and pocket ask this one surface for their places. The collar has rings of
 * its own and must be adjusted by hand if the upper rings here change.
 */
const trunk = new Trunk(TORSO);
/** Half the angle at which the jacket stands open. */
const openAt = (y: number) => 0.62 * smoothstep(0.12, 0.44, y);

/**
 * Three layers from the inside out: shirt collar, knot of the tie, jacket collar. The jacket's
 * rings are wider than the shirt's at the same height, which keeps the two from cutting through
 * each other.
 */
function buildCollar(b: Builder, { shirt, shirtDk, tie, suit }: Colours): void {
  const inner = [
    { y: 0.448, rx: 0.077, rz: 0.069, cz: 0 },
    { y: 0.47, rx: 0.07, rz: 0.064, cz: 0 },
    { y: 0.5, rx: 0.066, rz: 0.06, cz: -0.002 },
  ];
  bodyLoft(b, inner, 24, (_, y) => (y > 0.49 ? shirtDk! : shirt!));
  // One direction serves all corners of both collar tips. Mirroring by `s` turns the winding of
  // the second triangle round, but this direction stays the same.
  const ahead = [0, 0.25, 1];
  for (const s of [1, -1])
    b.tri([0.008 * s, 0.498, 0.066], [0.056 * s, 0.492, 0.046], [0.03 * s, 0.442, 0.08], shirt!, null, [
      ahead,
      ahead,
      ahead,
    ]);
  b.at(0, 0.455, 0.07, () => b.ellipsoid(0.015, 0.016, 0.012, 10, 7, tie!));
  const outer = [
    { y: 0.435, rx: 0.096, rz: 0.082, cz: -0.004 },
    { y: 0.46, rx: 0.084, rz: 0.075, cz: -0.003 },
    { y: 0.49, rx: 0.077, rz: 0.069, cz: -0.006 },
    { y: 0.512, rx: 0.074, rz: 0.066, cz: -0.008 },
  ];
  // `u` is 0.5 in front, so the gap from 0.3 to 0.7 opens 0.4 of a turn, 144 degrees, and lets
  // shirt and knot show.
  bodyLoft(b, outer, 24, suit!, { leaveOut: (u) => u > 0.3 && u < 0.7 });
}

function buildTorso(b: Builder, colours: Colours): void {
  const { suit, suitDk, shirt, tie, button, silk } = colours as Record<string, number>;
  // 26 rings in steps of 0.0232 run from -0.12 to 0.46, exactly the ends of TORSO. They are closer
  // than its ten, because the edge of the shirt is painted ring by ring.
  const rings = Array.from({ length: 26 }, (_, at) => trunk.ring(-0.12 + at * (0.58 / 25)));
  // The distance from the front, as an angle, is compared with openAt. At y = 0.28 that is 0.31,
  // so shirt shows where `u` is within 0.049 of 0.5. At 0.12 and below the angle is 0 and the
  // strict `<` leaves no shirt.
  bodyLoft(b, rings, 48, (u, y) => (Math.abs(u - 0.5) * 2 * Math.PI < openAt(y) ? shirt! : suit!), { sharp: true });
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.108, 0.402, -0.004), M4.rotZ(side * 0.22));
    b.ellipsoid(0.078, 0.047, 0.058, 14, 9, suit!);
    b.pop();
    const heights = [0.1, 0.15, 0.2, 0.25, 0.3, 0.35, 0.395, 0.43];
    // The lapel keeps its distance from the opening and moves further out as it rises: 0.09 beyond
    // the edge at y = 0.1, 0.16 from 0.34 upwards. The dark edge after it uses openAt too, so
    // changing that function moves paint, lapel and edge together.
    trunk.strap(
      b,
      heights.map((y) => [side * (openAt(y) + 0.09 + 0.07 * smoothstep(0.12, 0.34, y)), y] as const),
      0.056,
      0.009,
      shade(suit!, 0.9),
    );
    trunk.strap(
      b,
      heights.map((y) => [side * (openAt(y) + 0.02), y] as const),
      0.011,
      0.011,
      suitDk!,
    );
  }
  trunk.strap(
    b,
    [0.45, 0.4, 0.34, 0.27, 0.2, 0.14].map((y) => [0, y] as const),
    0.04,
    0.007,
    tie!,
  );
  // The edge of the jacket, its buttons, and a pocket with silk that is for nobody's nose.
  trunk.strap(
    b,
    [0.13, 0.06, -0.02, -0.12].map((y) => [0.05, y] as const),
    0.007,
    0.004,
    suitDk!,
  );
  // Both buttons sit below 0.12, where the jacket is closed, and a little to the other side of the
  // front than its dark edge: -0.04 against 0.05.
  for (const y of [0.085, 0.01]) {
    b.push(trunk.frame(-0.04, y, 0.003));
    b.ellipsoid(0.0095, 0.0095, 0.004, 10, 5, button!);
    b.pop();
  }
  b.push(trunk.frame(0.72, 0.27, 0.004));
  b.box(0.066, 0.011, 0.005, suitDk!);
  b.at(-0.012, 0.014, 0, () => b.box(0.02, 0.024, 0.006, silk!));
  // One push may take several matrices and is undone by one pop. The two pops after this close
  // this turn and the pocket's frame.
  b.push(M4.translate(0.01, 0.011, 0), M4.rotZ(0.5));
  b.box(0.02, 0.024, 0.006, shade(silk!, 0.94));
  b.pop().pop();
  buildCollar(b, colours);
}

/**
 * The trousers are the suit at 0.9 here, on the thighs and on the shins. Change one and the seams
 * show. The two ellipsoids fill out the tops of the legs.
 */
function buildHips(b: Builder, { suit }: Colours): void {
  const rings = [
    { y: -0.2, rx: 0.12, rz: 0.1, cz: -0.006 },
    { y: -0.1, rx: 0.14, rz: 0.108 },
    { y: 0, rx: 0.14, rz: 0.106, cz: 0.004 },
    { y: 0.06, rx: 0.136, rz: 0.104, cz: 0.006 },
  ];
  bodyLoft(b, rings, 20, shade(suit!, 0.9), { capBottom: true });
  for (const side of [-1, 1])
    b.at(side * 0.08, -0.08, 0, () => b.ellipsoid(0.084, 0.095, 0.094, 12, 8, shade(suit!, 0.9)));
}

function buildUpper(b: Builder, { suit }: Colours): void {
  // Folds gather towards the elbow: nothing before 0.4 of the length, up to 5 percent lighter or
  // darker from 0.9 on.
  const folds = (f: number) => shade(suit!, 1 - 0.05 * Math.sin(f * 30) * smoothstep(0.4, 0.9, f));
  limb(
    b,
    D.upper,
    [
      [-0.12, 0.036],
      [0, 0.056],
      [0.2, 0.055, 0.057],
      [0.5, 0.05],
      [0.9, 0.045],
      [1.1, 0.04],
    ],
    16,
    folds,
  );
  b.at(0, -0.002, 0, () => b.ellipsoid(0.057, 0.054, 0.058, 14, 9, suit!));
}
/**
 * The sleeve ends in steps: the radius drops between 0.84 and 0.845, and again between 0.92 and
 * 0.925. The colours change at 0.842 and 0.922, inside those steps, so rings and limits must be
 * moved together.
 */
function buildFore(b: Builder, { suit, suitDk, shirt, glove }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.1, 0.04],
      [0, 0.042],
      [0.3, 0.041, 0.039, 0.002],
      [0.6, 0.039, 0.037],
      [0.84, 0.038, 0.036],
      [0.845, 0.031, 0.03],
      [0.92, 0.031, 0.03],
      [0.925, 0.029, 0.027],
      [1.06, 0.028, 0.026],
    ],
    14,
    (f) => (f < 0.842 ? suit! : f < 0.922 ? shirt! : glove!),
  );
  // A dark hem around the cuff, 0.02 of the forearm or 5.3 mm long. Its radius of 0.04 lies just
  // outside the sleeve's 0.038.
  limb(
    b,
    D.fore,
    [
      [0.85, 0.04, 0.038],
      [0.83, 0.04, 0.038],
    ],
    14,
    suitDk!,
    'none',
  );
}
function buildThigh(b: Builder, { suit }: Colours): void {
  const trousers = (f: number) => shade(suit!, 0.9 - 0.04 * Math.sin(f * 30));
  limb(
    b,
    D.thigh,
    [
      [-0.12, 0.07],
      [0, 0.083, 0.09],
      [0.2, 0.082, 0.088],
      [0.55, 0.07, 0.074],
      [0.9, 0.058, 0.06],
      [1.05, 0.055],
    ],
    16,
    trousers,
  );
}
function buildShin(b: Builder, { suit, shoe }: Colours): void {
  const rings = [
    [-0.06, 0.054],
    [0.1, 0.054],
    [0.4, 0.052],
    [0.7, 0.05],
    [0.9, 0.05],
    [0.94, 0.05],
    [0.945, 0.04],
    [1.04, 0.038],
  ] as const;
  // The ring at 0.94 still belongs to the trousers, the one at 0.945 to the shoe, hence the strict
  // `>`.
  limb(b, D.shin, rings, 14, (f) => (f > 0.94 ? shoe! : shade(suit!, 0.9)));
}
function buildFoot(b: Builder, { shoe, sole }: Colours): void {
  // Ellipsoids take half their width and boxes the whole: 0.044 here and 0.09 for the sole are
  // nearly the same breadth.
  b.at(0, -0.022, 0.06, () => b.ellipsoid(0.044, 0.036, 0.13, 14, 8, shoe!));
  b.at(0, -0.052, 0.06, () => b.box(0.09, 0.016, 0.27, sole!));
  b.at(0, -0.04, 0.17, () => b.ellipsoid(0.04, 0.022, 0.05, 10, 6, shoe!));
  b.at(0, 0.008, -0.004, () => b.prism(12, 0.042, 0.042, -0.045, 0.04, 0.04, 0.03, shoe!));
}

/** Lit, along +z from the mouth's end; 7.5 cm, of which the last half glows. */
export function buildCig(b: Builder, { filter, paper, ember }: Colours = COL): void {
  const radius = 0.0036;
  // Split into channels from 0 to 1, since a plain colour has no room for the fourth value.
  // 0xff7a2a becomes 1, 0.478, 0.165.
  const glowing = [((ember! >> 16) & 255) / 255, ((ember! >> 8) & 255) / 255, (ember! & 255) / 255, 1];
  // Prisms grow along y, and this turn lays y onto +z. The three pieces meet at 0.016 and 0.07,
  // where filter and paper are left without lids.
  b.push(M4.rotX(Math.PI / 2));
  b.prism(10, radius, radius, 0, radius, radius, 0.016, filter!, { capTop: false });
  b.prism(10, radius, radius, 0.016, radius, radius, 0.07, paper!, { capTop: false, capBottom: false });
  b.prism(10, radius, radius, 0.07, 0.0034, 0.0034, 0.075, glowing);
  b.pop();
}

// ── The whole man ──

export interface SlinqueOptions extends HeroOptions {
  /** What is left when somebody has had the last word. */
  noHead?: boolean;
}
export interface SlinqueLook extends HeroLook<SlinqueOptions> {
  /** A lit cigarette in his right hand. */
  cig?: boolean;
}
export interface SlinqueParts extends BodyParts {
  skirt: JacketSkirt;
  cig: Mesh;
  stump: Mesh;
}

const plain = heroOf<SlinqueOptions>({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.7, -0.6, -0.45], eR: [-0.7, -0.6, -0.45] },
  hand: ({ glove }) => ({ size: 1.06, thick: 0.95, palm: glove!, fingers: glove! }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    upperL: buildUpper,
    upperR: buildUpper,
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    // Darkest in front under the chin: from y = 0.05 up the shade falls to 0.69 at `u` = 0.5,
    // while the nape stays at 0.94.
    neck: (b, { mask }) =>
      bodyLoft(
        b,
        [
          { y: -0.05, rx: 0.05, rz: 0.048, cz: -0.006 },
          { y: 0.02, rx: 0.053, rz: 0.05, cz: -0.012 },
          { y: 0.05, rx: 0.054, rz: 0.045, cz: -0.022 },
          { y: 0.08, rx: 0.048, rz: 0.034, cz: -0.034 },
        ],
        18,
        (u, y) => shade(mask!, 0.94 - 0.25 * smoothstep(-0.02, 0.05, y) * (1 - Math.abs(2 * u - 1))),
      ),
  },
  head: slinqueHead,
  skin: ({ mask, maskDk }) => hood(mask!, maskDk!),
});

/** Where a cigarette lies between two fingers; its ember looks away from the palm. */
export const cigPlace = (m: SomeBones, hands: PlacedHands = {}): Matrix =>
  M4.chain(
    hands.R?.M ?? M4.mul(m.handR!, M4.rotY(Math.PI / 2)),
    M4.translate(-0.0215, -0.132, 0.032),
    M4.rotY(Math.PI + 0.15),
    M4.rotX(0.25),
  );

/**
 * What follows the spread replaces the members of `plain`; anything not named here is inherited as
 * it is.
 */
export const VossikSlinque: HeroModule<SlinqueParts, SlinqueOptions, SlinqueLook> = {
  ...plain,
  // The thighs are worked out from the finished matrices, so plain.solve has to come first. A new
  // object is returned and `m` is left alone.
  solve(pose) {
    const m = plain.solve(pose);
    return { ...m, thighL: thighOf(m, 'L')!, thighR: thighOf(m, 'R')! };
  },
  handMesh: (parts, side, pose) => plain.handMesh(parts, side, pose),
  build(r: Renderer): SlinqueParts {
    const parts = plain.build(r);
    // The colours come from the built parts, not from COL, so skirt and cigarette match whatever
    // the body was built with.
    const { colours } = parts;
    return {
      ...parts,
      skirt: buildJacketSkirt(r, colours.suit!),
      cig: r.build((b) => buildCig(b, colours)),
      stump: r.build((b) => {
        b.ellipsoid(0.05, 0.018, 0.046, 14, 6, colours.raw!);
        b.at(0, 0.012, -0.012, () => b.ellipsoid(0.014, 0.014, 0.014, 8, 6, 0xe8dcc8));
      }),
    };
  },
  draw(target: Drawer, parts, look): void {
    const { m, hands, opts = {}, cig } = look;
    const common: DrawOptions = { ...(opts.pre && { pre: opts.pre }), ...(opts.tint && { tint: opts.tint }) };
    // The head is taken out of a copy. The parts outlive this call, and the next draw may want the
    // head again.
    plain.draw(target, opts.noHead ? { ...parts, head: null } : parts, look);
    // The stump reaches from 0.054 to 0.09 above the neck's origin and so covers the neck's open
    // upper edge at 0.08. It sits 2 cm back because the neck leans that way.
    if (opts.noHead)
      target.draw(parts.stump, M4.mul(m.neck, M4.translate(0, 0.072, -0.02)), { spec: [0.5, 24], ...common });
    // Must come before the draw, or the skirt would show the pose of the last call. It is drawn
    // without a bone matrix, unlike the stump.
    moveJacketSkirt(parts.r, parts.skirt, m);
    target.draw(parts.skirt.mesh, null, {
      texture: parts.skirt.cloth,
      spec: [0.08, 10],
      rim: 0.25,
      backDark: true,
      ...common,
    });
    // cigPlace takes the placed right hand if there is one, else handR with a quarter turn, so one
    // of the two must exist.
    if (cig) target.draw(parts.cig, cigPlace(m, hands), common);
  },
};

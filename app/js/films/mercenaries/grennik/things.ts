// What he holds, throws, drinks and mends. `build` makes every mesh once.
import { block } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { buildLauncher, grips } from '../kit/grennik-launcher.ts';
import { pipeMesh, VossikGrennik } from '../kit/heroes/grennik.ts';
import type { Drawer } from '../kit/types.ts';
import { cyl } from '../kit/zippet-props.ts';

/**
 * A look-up by name that may give null; the draw methods hand its result on as `texture` without a
 * check.
 */
type T = (key: string) => Texture | null;

const G = {
  iron: 0x4a4c4e,
  dark: 0x26282a,
  wood: 0x7a5232,
  brass: 0xb8923e,
  bomb: 0x3c3e44,
  bombDk: 0x1e1f23,
  band: 0xd8402c,
  bench: 0x7c6046,
  benchDk: 0x543e2c,
  crate: 0x9a7c5c,
  crateDk: 0x6e5640,
  stick: 0xb8342a,
  glass: 0x5a1626,
  cork: 0xc8a878,
  chrome: [0.74, 0.76, 0.8, -1],
  soot: 0x1a1614,
  cream: 0xe2d6b8,
} as const;
/**
 * Bench, papers and clutter are all built from these measures around one origin, so `drawBench`
 * can place the bench and its sheets with the same matrix.
 */
export const BENCH = { w: 1.9, d: 0.8, top: 0.9 } as const;
export const CRATE = { w: 0.66, h: 0.32, d: 0.44 } as const;
export const METAL: DrawOptions = { spec: [0.45, 22], rim: 0.25 };

// ── Weapons ──

function buildSticky(b: Builder): void {
  grips(b);
  cyl(b, [0, 0.1, -0.04], [0, 0.1, 0.26], [0.05, 0.058], G.iron, 16);
  cyl(b, [0, 0.1, 0.25], [0, 0.1, 0.35], [0.058, 0.082], G.brass, 16);
  // The dark disc ends at 0.3505, half a millimetre beyond the brass at 0.35. If both ended in the
  // same plane, they would flicker against each other.
  cyl(b, [0, 0.1, 0.3485], [0, 0.1, 0.3505], 0.07, 0x060606, 14);
  // A prism grows along y; the quarter turn about z lays it across the weapon. `push` and `pop`
  // must stay paired, or the turn would carry over to the parts that follow.
  b.push(M4.translate(0, 0.1, -0.1), M4.rotZ(Math.PI / 2));
  b.prism(18, 0.088, 0.088, -0.042, 0.088, 0.088, 0.042, 0x5a6a3e);
  // The hub is narrower but 0.005 longer on each side than the drum, so it shows at both ends
  // instead of vanishing inside.
  b.prism(18, 0.05, 0.05, -0.047, 0.05, 0.05, 0.047, G.dark);
  b.pop();
  b.at(0, 0.08, -0.25, () => b.box(0.046, 0.09, 0.18, G.wood));
  b.at(0, 0.17, 0.06, () => b.box(0.03, 0.02, 0.14, G.dark));
}

// ── What explodes ──

function buildBomb(b: Builder): void {
  b.ellipsoid(0.048, 0.048, 0.048, 14, 10, G.bomb);
  cyl(b, [0, -0.006, 0], [0, 0.006, 0], 0.05, G.band, 16);
  // A fixed seed, so that the spikes stand in the same places whenever the mesh is built.
  const next = rand(701);
  for (let spike = 0; spike < 14; spike++) {
    // An even height between -1 and 1 and an even angle spread the directions evenly over the
    // ball; two even angles would crowd them at the poles. `flat` is the radius left at that
    // height: for `u` = 0.6 it is 0.8, which keeps `way` at length 1.
    const u = 2 * next() - 1;
    const a = 2 * Math.PI * next();
    const flat = Math.sqrt(1 - u * u);
    const way: V = [flat * Math.cos(a), u, flat * Math.sin(a)];
    // Each spike starts at 0.04, inside the ball's radius of 0.048, so no gap shows at its foot,
    // and thins out to its tip at 0.068.
    cyl(b, V3.mul(way, 0.04), V3.mul(way, 0.068), [0.011, 0.002], G.bombDk, 6);
  }
}
function buildPlunger(b: Builder): void {
  block(b, 0.24, 0.2, 0.17, G.crate, 0.008);
  b.at(0, 0.1, 0.087, () => b.box(0.15, 0.05, 0.004, G.band));
  for (const x of [-0.08, 0.08]) cyl(b, [x, 0.2, 0.05], [x, 0.225, 0.05], 0.012, G.brass, 8);
}
function buildHandle(b: Builder): void {
  // The rod starts at the mesh's own origin, since `drawPlunger` moves the whole handle by that
  // point.
  cyl(b, [0, 0, 0], [0, 0.3, 0], 0.01, G.iron, 8);
  cyl(b, [-0.12, 0.3, 0], [0.12, 0.3, 0], 0.017, G.wood, 10);
}
function buildTimer(b: Builder): void {
  block(b, 0.12, 0.07, 0.05, G.dark, 0.006);
  b.at(0, 0.035, 0.026, () => b.box(0.09, 0.04, 0.003, [1, 0.16, 0.08, 0.9]));
  // `x` is 0 for the middle wire alone, which makes it falsy and gives that wire the other colour.
  for (const x of [-0.03, 0, 0.03]) cyl(b, [x, 0.07, 0], [x, 0.1, -0.03], 0.004, x ? G.band : 0x3f78a4, 5);
}

// ── Kitchen ──

export const TOASTER = { w: 0.3, h: 0.2, d: 0.18 } as const;
/**
 * Shared by the mesh and by `drawToaster`, so that what is put in lines up with the dark openings.
 */
const slots = [-0.036, 0.036] as const;
function buildToaster(b: Builder): void {
  const { w, h, d } = TOASTER;
  // The body is lifted by 0.014 and shortened by as much, so its top still lies at `h`, where the
  // slots and the ribbon are placed.
  b.at(0, 0.014, 0, () => block(b, w, h - 0.014, d, G.chrome, 0.026));
  b.at(0, 0.016, 0, () => b.box(w * 0.96, 0.032, d * 0.98, G.dark));
  for (const z of slots) b.at(0, h - 0.001, z, () => b.box(0.2, 0.004, 0.034, 0x0c0a0a));
  // The slit reaches from 0.05 to 0.17 in height. The lever, a mesh of its own, travels between
  // 0.165 and 0.055 and so stays within it.
  b.at(w / 2 + 0.001, 0.11, 0, () => b.box(0.004, 0.12, 0.014, 0x0c0a0a));
  b.push(M4.translate(w / 2 + 0.004, 0.055, 0.05), M4.rotZ(-Math.PI / 2));
  b.prism(14, 0.016, 0.016, 0, 0.014, 0.014, 0.016, G.dark);
  b.pop();
  // Two screws and a mouth between them: it looks back at him.
  for (const x of [-0.07, 0.07]) b.at(x, 0.125, d / 2 + 0.001, () => b.ellipsoid(0.013, 0.013, 0.005, 10, 5, G.dark));
  b.at(0, 0.078, d / 2 + 0.001, () => b.box(0.09, 0.007, 0.004, G.dark));
}
function buildBread(b: Builder): void {
  // The slice hangs mostly below its origin. `drawToaster` sets that origin at 0.1 when `out` is
  // 0, which puts the top of the slice at 0.166, hidden under the toaster's 0.2; at `out` = 1 the
  // top comes to 0.276.
  b.at(0, -0.02, 0, () => b.box(0.128, 0.11, 0.022, 0xe0b070, { faces: { left: 0x8a5428, right: 0x8a5428 } }));
  for (const x of [-0.036, 0.036]) b.at(x, 0.036, 0, () => b.ellipsoid(0.034, 0.03, 0.011, 10, 6, 0xd8a060));
  b.at(0, -0.077, 0, () => b.box(0.128, 0.004, 0.023, 0x8a5428));
}
function buildTape(b: Builder): void {
  block(b, 0.34, 0.2, 0.075, 0x6a3c34, 0.012);
  b.at(0, 0.115, 0.039, () => b.box(0.2, 0.08, 0.004, 0x1c1a1a));
  for (const x of [-0.132, 0.132]) b.at(x, 0.11, 0.038, () => b.ellipsoid(0.028, 0.05, 0.006, 12, 6, G.cream));
  for (let key = 0; key < 5; key++)
    b.at(-0.08 + 0.04 * key, 0.205, 0.01, () => b.box(0.03, 0.014, 0.03, key ? G.cream : G.band));
  b.at(0, 0.25, -0.01, () => b.box(0.3, 0.014, 0.02, G.dark));
  for (const x of [-0.146, 0.146]) b.at(x, 0.225, -0.01, () => b.box(0.014, 0.06, 0.02, G.dark));
}
function buildReel(b: Builder): void {
  // The quarter turn about x makes the disc face along z, like the front of the recorder, so
  // `drawTape` can spin it with a plain turn about z.
  b.push(M4.rotX(Math.PI / 2));
  b.prism(14, 0.031, 0.031, 0, 0.031, 0.031, 0.004, 0x6a5a50);
  b.pop();
  // Three teeth, 120 degrees apart, stand proud of the disc. On a plain round disc the turning
  // would not be seen.
  for (let tooth = 0; tooth < 3; tooth++) {
    b.push(M4.rotZ((tooth * 2 * Math.PI) / 3), M4.translate(0, 0.011, 0.006));
    b.box(0.007, 0.02, 0.004, G.cream);
    b.pop();
  }
}

function buildBottle(b: Builder): void {
  // The outline from bottom to top, as radius and height. Each neighbouring pair becomes one ring
  // of the bottle.
  const rows = [
    [0.046, 0],
    [0.05, 0.008],
    [0.05, 0.142],
    [0.044, 0.165],
    [0.02, 0.2],
    [0.016, 0.25],
    [0.019, 0.252],
    [0.019, 0.264],
  ] as const;
  // Because of `slice(1)`, `at` counts from the second row and therefore points to the row before
  // the current one in `rows`. Eight rows give seven rings, 0 to 6, and only the two outer ones
  // get a cap. Whoever adds a row must also raise the 6.
  rows.slice(1).forEach(([radius, y], at) => {
    const [r0, y0] = rows[at]!;
    b.prism(18, r0, r0, y0, radius, radius, y, [0.36, 0.09, 0.15, -0.6], { capBottom: at === 0, capTop: at === 6 });
  });
}
function buildLabel(b: Builder): void {
  const quads = 16;
  const at = (k: number, y: number): V => {
    // The label covers 2.6 radians, centred on the front. Its radius of 0.0515 keeps it 0.0015
    // outside the glass, and its heights of 0.05 to 0.13 lie within the straight part of the
    // bottle, which runs from 0.008 to 0.142.
    const a = -1.3 + (2.6 * k) / quads;
    return [0.0515 * Math.sin(a), y, 0.0515 * Math.cos(a)];
  };
  for (let k = 0; k < quads; k++) {
    // The normals point straight out from the axis and neighbouring strips share them at their
    // common edge, so the sixteen flat strips are shaded as one curve.
    const [n0, n1] = [k, k + 1].map((edge) => V3.norm([at(edge, 0)[0], 0, at(edge, 0)[2]])) as [V, V];
    // To the figure's left is the label's right.
    const [u0, u1] = [k / quads, (k + 1) / quads];
    b.quad(
      at(k, 0.05),
      at(k + 1, 0.05),
      at(k + 1, 0.13),
      at(k, 0.13),
      0xffffff,
      [
        [u0, 0],
        [u1, 0],
        [u1, 1],
        [u0, 1],
      ],
      [n0, n1, n1, n0],
    );
  }
}

// ── Crate and bench ──

function buildCrate(b: Builder): void {
  // Floor, back and two sides only: the front and the lid are meshes of their own, so that
  // `drawCrate` can take the front away and leave the sticks in view.
  const { w, h, d } = CRATE;
  b.at(0, 0.01, 0, () => b.box(w, 0.02, d, G.crateDk));
  b.at(0, h / 2, -d / 2 + 0.01, () => b.box(w, h, 0.02, G.crate));
  for (const x of [-1, 1]) b.at(x * (w / 2 - 0.01), h / 2, 0, () => b.box(0.02, h, d, G.crate));
  for (let row = 0; row < 3; row++)
    for (let stick = 0; stick < 9; stick++) {
      // Nine sticks from -0.27 to 0.27. The step of 0.0675 is a little more than the thickness of
      // 0.062, so they lie close without running into each other.
      const x = -0.27 + 0.0675 * stick;
      const y = 0.055 + 0.07 * row;
      cyl(b, [x, y, -0.17], [x, y, 0.15], 0.031, G.stick, 10);
      cyl(b, [x, y, 0.15], [x + 0.008, y + 0.01, 0.185], 0.004, G.cork, 4);
    }
}
function buildCrateFront(b: Builder): void {
  const { w, h } = CRATE;
  // The board leaves out its front face and stays just behind z = 0, where the quad with the label
  // lies. The label can thus have its own texture coordinates with nothing fighting it for the
  // same depth.
  b.at(0, h / 2, -0.011, () => b.box(w, h, 0.02, G.crateDk, { faces: { front: null } }));
  b.quad([-w / 2, 0, 0], [w / 2, 0, 0], [w / 2, h, 0], [-w / 2, h, 0], 0xffffff);
}
const buildCrateLid = (b: Builder) => {
  b.at(0, CRATE.h + 0.012, -0.02, () => b.box(CRATE.w + 0.03, 0.024, CRATE.d - 0.02, G.crate));
};

function buildBench(b: Builder): void {
  const { w, d, top } = BENCH;
  b.at(0, top - 0.03, 0, () => b.box(w, 0.06, d, G.bench, { faces: { top: 0x6a5240 } }));
  // With `base` a box stands on its origin instead of being centred on it. The legs rise from the
  // floor to `top - 0.06`, exactly the underside of the board.
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      b.at(x * (w / 2 - 0.08), 0, z * (d / 2 - 0.08), () => b.box(0.08, top - 0.06, 0.08, G.benchDk, { base: true }));
  b.at(0, 0.18, 0, () => b.box(w - 0.2, 0.04, d - 0.2, G.benchDk));
  // A vice that has never had to hold anything for long.
  b.at(0.84, top + 0.04, 0.3, () => b.box(0.12, 0.08, 0.1, 0x3c5c6a));
}
const sheets = [
  [-0.1, 0.05, 0.9, 0.55, 0.05],
  [0.45, -0.05, 0.5, 0.4, -0.2],
  [-0.62, 0.1, 0.45, 0.35, 0.3],
] as const;
/** The first sheet is the plan. */
const buildPaper = (only: (sheet: number) => boolean) => (b: Builder) => {
  // Called with a filter, `buildPaper` gives back a builder. That splits the sheets into two
  // meshes, since the plan and the rest can carry different textures.
  sheets.forEach(([x, z, w, d, turn], sheet) => {
    if (!only(sheet)) return;
    // Each sheet lies a millimetre above the one before it, because they overlap and would flicker
    // in one plane.
    b.push(M4.translate(x, BENCH.top + 0.002 + 0.001 * sheet, z), M4.rotY(turn));
    b.quad([-w / 2, 0, d / 2], [w / 2, 0, d / 2], [w / 2, 0, -d / 2], [-w / 2, 0, -d / 2], 0xffffff);
    b.pop();
  });
};
/** Tools, in the order in which he does without them. */
function buildClutter(b: Builder): void {
  const y = BENCH.top;
  // Lets a tool be modelled around its own origin and then sets it on the bench top, turned. The
  // `pop` at the end keeps one tool's place from shifting the next.
  const laid = (x: number, z: number, turn: number, build: () => void) => {
    b.push(M4.translate(x, y, z), M4.rotY(turn));
    build();
    b.pop();
  };
  for (let tool = 0; tool < 4; tool++)
    laid(0.42 + 0.075 * tool, 0.14, 0.06 * tool - 0.1, () => {
      cyl(b, [0, 0.012, 0.02], [0, 0.012, 0.13], 0.012, [G.band, 0xe0b030, 0x3f78a4, 0x3a8a4a][tool]!, 8);
      cyl(b, [0, 0.012, -0.11], [0, 0.012, 0.02], 0.004, 0xa8acb0, 6);
    });
  laid(0.62, -0.14, 0.5, () => {
    cyl(b, [0, 0.016, -0.14], [0, 0.016, 0.14], 0.013, G.wood, 8);
    b.at(0, 0.025, -0.15, () => b.box(0.12, 0.05, 0.04, G.iron));
  });
  laid(0.32, -0.2, 0, () => {
    // Without its upper cap the cup is open, and the two sticks lean out of it.
    b.prism(14, 0.05, 0.05, 0, 0.05, 0.05, 0.12, 0x3a6a5a, { capTop: false });
    for (const x of [-0.02, 0.015]) cyl(b, [x, 0.04, 0], [x * 2, 0.2, 0.01], 0.005, 0xe0b030, 6);
  });
  laid(-0.3, -0.24, 0.3, () => b.box(0.24, 0.05, 0.09, 0x8a2a20, { base: true }));
}

// ── What comes down again ──

const gibs = {
  cloth(b: Builder) {
    b.box(0.16, 0.12, 0.08, 0x557d9f);
    b.at(0, -0.07, 0, () => b.ellipsoid(0.07, 0.04, 0.05, 8, 5, 0x9a2a22));
  },
  boot(b: Builder) {
    b.box(0.1, 0.12, 0.22, 0x2a2420);
    b.at(0, 0.09, -0.04, () => b.ellipsoid(0.06, 0.05, 0.06, 8, 5, 0x3c5c7b));
  },
  meat(b: Builder) {
    b.ellipsoid(0.07, 0.05, 0.06, 8, 6, 0xa82a22);
    b.at(0.03, 0.02, 0, () => b.ellipsoid(0.04, 0.03, 0.04, 6, 4, 0x6a1a16));
  },
  plank: (b: Builder) => void b.box(0.3, 0.04, 0.08, 0x5a4434),
};

/**
 * The one list of meshes: `build` makes one for each key and `Parts` takes its fields from the
 * same keys. A new entry here is all that is needed to get a new mesh with its type.
 */
const builders = {
  launcher: buildLauncher,
  sticky: buildSticky,
  pipe: (b: Builder) => pipeMesh(b, VossikGrennik.COL),
  bomb: buildBomb,
  bottle: buildBottle,
  label: buildLabel,
  crate: buildCrate,
  crateFront: buildCrateFront,
  crateLid: buildCrateLid,
  bench: buildBench,
  plan: buildPaper((sheet) => sheet === 0),
  paper: buildPaper((sheet) => sheet > 0),
  clutter: buildClutter,
  plunger: buildPlunger,
  handle: buildHandle,
  timer: buildTimer,
  toaster: buildToaster,
  lever: (b: Builder) => void b.box(0.026, 0.022, 0.05, G.dark),
  bread: buildBread,
  tape: buildTape,
  reel: buildReel,
  sack: (b: Builder) => void b.ellipsoid(0.12, 0.15, 0.11, 16, 10, 0xffffff),
  ribbon(b: Builder) {
    for (const side of [-1, 1]) {
      b.push(M4.translate(side * 0.05, 0.035, 0), M4.rotZ(side * -0.5));
      b.ellipsoid(0.05, 0.024, 0.022, 12, 6, 0xd8342a);
      b.pop();
    }
    b.at(0, 0.026, 0, () => b.ellipsoid(0.02, 0.02, 0.02, 8, 6, 0xa82420));
  },
  tag(b: Builder) {
    b.quad([-0.08, -0.04, 0], [0.08, -0.04, 0], [0.08, 0.04, 0], [-0.08, 0.04, 0], 0xffffff);
  },
  chunk: (b: Builder) => void b.ellipsoid(1, 0.8, 0.7, 5, 3, 0xffffff, { flat: true }),
  ...gibs,
} as const;
/**
 * `gibs` is a second way to reach four of the meshes, as a list to choose from; it holds the same
 * objects, not copies.
 */
export type Parts = Record<keyof typeof builders, Mesh> & { gibs: readonly Mesh[] };

// ── Toasters have states ──

export interface ToasterState {
  M: Matrix;
  /** 0 up, 1 pressed down. */
  lever?: number;
  /** What stands in its two slots, and how far it looks out: 0 inside, 1 as it was put in. */
  slots?: readonly ({ kind: 'bread' | 'black' | 'pipe'; out: number } | null)[];
  soot?: number;
  /**
   * Adds the ribbon and the tag.
   */
  gift?: boolean;
}
export interface TapeState {
  M: Matrix;
  /**
   * An angle in radians, used for both reels.
   */
  turned: number;
  soot?: number;
}
/**
 * Goes from white, which leaves the colours as they are, to a warm near-black. At 0.5 it gives
 * [0.6, 0.585, 0.58]. `soot` is meant to lie between 0 and 1.
 */
const sooty = (soot: number): V => V3.lerp([1, 1, 1], [0.2, 0.17, 0.16], soot);

export const GrennikProps = {
  CRATE,
  METAL,
  build(r: Renderer): Parts {
    const made = Object.fromEntries(Object.entries(builders).map(([key, build]) => [key, r.build(build)]));
    // `Object.fromEntries` forgets which keys it was given; the cast restores them, and holds
    // because `made` has exactly the keys of `builders`.
    const parts = made as Record<keyof typeof builders, Mesh>;
    return { ...parts, gibs: [parts.cloth, parts.boot, parts.meat, parts.plank] };
  },
  drawSticky: (target: Drawer, P: Parts, M: ArrayLike<number>) => target.draw(P.sticky, M, METAL),
  /** Its muzzle, and where it shoots. */
  launcherMuzzle: (M: Matrix): { p: V; dir: V } => ({
    p: M4.point(M, [0, 0.105, 0.46]),
    dir: V3.norm(M4.dir(M, [0, 0, 1])),
  }),
  /** `soot` is what earlier repairs have left on it, `tools` how many metres they have slid away; without them it is bare. */
  drawBench(
    target: Drawer,
    P: Parts,
    M: ArrayLike<number>,
    T: T,
    { soot = 0, tools, papers }: { soot?: number; tools?: number; papers?: 'plan' | 'covered' } = {},
  ): void {
    const tint = sooty(soot);
    target.draw(P.bench, M, { spec: [0.06, 6], tint });
    if (papers) {
      // With 'covered' the plan's sheet is drawn as well, but with the same texture as the others,
      // so nothing of the plan is seen.
      target.draw(P.plan, M, { texture: T(papers === 'plan' ? 'plan' : 'blueprint'), rim: 0, tint });
      target.draw(P.paper, M, { texture: T('blueprint'), rim: 0, tint });
    }
    // The test is for undefined and not for falsy, since 0 means that the tools lie in their place
    // and must be drawn.
    if (tools === undefined) return;
    // For the first half metre the tools only slide. Past that they fall with the square of the
    // distance and tip over: at `tools` = 1, `over` is 0.5, the drop 0.6 and the tilt -0.15
    // radians.
    const over = Math.max(0, tools - 0.5);
    // `M` may be any list of numbers, so it is copied into a real matrix first; the caller's own
    // values stay untouched.
    const slid = M4.chain(new Float32Array(M), M4.translate(tools, -2.4 * over * over, 0), M4.rotZ(-0.3 * over));
    target.draw(P.clutter, slid, { spec: [0.2, 12], tint });
  },
  /** `isOpen`: its front leans before it, and one sees why it is heavy. */
  drawCrate(target: Drawer, P: Parts, M: ArrayLike<number>, T: T, isOpen = false): void {
    target.draw(P.crate, M, { spec: [0.1, 8] });
    target.draw(P.crateLid, M, { spec: [0.06, 6] });
    // Open, the front stands 0.16 before the crate, leaning back and a little shortened. Closed,
    // it sits at `CRATE.d / 2 + 0.01`, with its board's back at 0.209, clear of the fuses that end
    // at 0.185.
    const front = isOpen
      ? M4.chain(new Float32Array(M), M4.translate(0, 0, CRATE.d / 2 + 0.16), M4.rotX(-0.42), M4.scale(1, 0.82, 1))
      : M4.mul(new Float32Array(M), M4.translate(0, 0, CRATE.d / 2 + 0.01));
    target.draw(P.crateFront, front, { texture: T('crateLabel'), spec: [0.05, 6] });
  },
  drawBottle(target: Drawer, P: Parts, M: ArrayLike<number>, T: T): void {
    target.draw(P.bottle, M, { spec: [0.6, 30], rim: 0.5 });
    target.draw(P.label, M, { texture: T('label'), spec: [0.1, 8] });
  },
  drawToaster(target: Drawer, P: Parts, state: ToasterState, T: T): void {
    const { M, lever = 0, soot = 0, gift, slots: inside = [] } = state;
    const tint = sooty(soot);
    // The index in the list decides the slot, so null is needed to leave the first one empty and
    // fill the second. The list may hold two entries at most, as `slots` has no third place.
    inside.forEach((content, at) => {
      if (!content) return;
      const { kind, out } = content;
      const place = M4.mul(M, M4.translate(0, 0.1 + 0.11 * out, slots[at]!));
      // The pipe is shrunk to 0.62 for the slot and takes no notice of `kind`'s tints; bread and
      // burnt bread are one mesh, told apart by tint alone.
      if (kind === 'pipe') target.draw(P.pipe, M4.mul(place, M4.scale(0.62)), METAL);
      else target.draw(P.bread, place, { spec: [0.03, 5], tint: kind === 'black' ? [0.1, 0.09, 0.09] : [1, 1, 1] });
    });
    target.draw(P.toaster, M, { spec: [0.9, 40], rim: 0.35, tint });
    // From 0 to 1 the lever sinks by 0.11, the same distance that the contents travel between
    // `out` 1 and 0. The two values are separate, so the caller has to keep them in step.
    target.draw(P.lever, M4.mul(M, M4.translate(TOASTER.w / 2 + 0.015, 0.165 - 0.11 * lever, 0)), { tint });
    if (!gift) return;
    target.draw(P.ribbon, M4.mul(M, M4.translate(-0.1, TOASTER.h - 0.002, 0.06)), { spec: [0.3, 14] });
    const hangs = M4.chain(M, M4.translate(-0.09, 0.09, TOASTER.d / 2 + 0.012), M4.rotZ(0.12));
    target.draw(P.tag, hangs, { texture: T('tag'), rim: 0 });
  },
  drawTape(target: Drawer, P: Parts, { M, turned, soot = 0 }: TapeState): void {
    const tint = sooty(soot);
    target.draw(P.tape, M, { spec: [0.25, 14], tint });
    // Moved first and turned second, so that each reel spins about its own centre. Both turn the
    // same way.
    for (const x of [-0.048, 0.048])
      target.draw(P.reel, M4.chain(M, M4.translate(x, 0.115, 0.042), M4.rotZ(-turned)), { tint });
  },
  drawPlunger(target: Drawer, P: Parts, M: Matrix, down: number): void {
    target.draw(P.plunger, M, { spec: [0.1, 8] });
    // Pressed from 0 to 1, the handle sinks by 0.22. Its crossbar, 0.3 up the rod, goes from 0.49
    // to 0.27 and stops above the box, which is 0.2 high.
    target.draw(P.handle, M4.mul(M, M4.translate(0, 0.19 - 0.22 * down, 0)), METAL);
  },
};

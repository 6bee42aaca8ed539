// The bodies of everybody. What a limb wears hangs down from its joint; what a hand holds lies along z, its grip at the origin.
import { type HeadShape, hairLocks, hairShell, headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { headOf } from '#kits/films/person/heads.ts';
import type { PersonLook } from '#kits/films/person/look.ts';
import { loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { guardSize, keeperSize, type Point, sabrelSize } from './poses.ts';

const { sin, cos, PI } = Math;

/**
 * Entries are either a packed number or a list of four parts. `satisfies` checks each entry
 * against Colour while `as const` keeps the exact keys, so a misspelt colour name fails at compile
 * time.
 */
export const colours = {
  hair: 0x5a2a6e,
  hairTip: 0xff5ab4,
  hairDark: 0x32143e,
  hairLight: 0x8a4aa0,
  coat: 0x1d151b,
  lining: 0x7a1440,
  shorts: 0x241a26,
  strap: 0x4a2038,
  gold: 0xe0b45a,
  shirt: 0xf2ecf2,
  glove: 0x2a1c2c,
  gloveDark: 0x160e18,
  tsuba: 0xc8a050,
  blade: [0.88, 0.9, 0.96, -0.7],
  sheath: 0x1a1020,
  silver: 0xc8ccd6,
  smg: 0x34303c,
  smgLight: 0x6a6474,
  smgAccent: [1, 0.24, 0.6, 0.8],
  umbrella: 0xe8387e,
  navy: 0x26345e,
  navyLight: 0x3c5088,
  navyDark: 0x161e3a,
  red: 0xc02a3a,
  glove2: 0x1a1c28,
  rifle: 0x2c2e3a,
  brass: 0xc8a050,
  glow: [0.4, 1, 0.85, 1],
} as const satisfies Record<string, Colour>;
/**
 * The same object under the wide type Colour, so that the drawing helpers here need not deal with
 * literal types. A new entry in `colours` appears here by itself.
 */
const c: Record<keyof typeof colours, Colour> = colours;
/** Shows the picture that it is drawn with. */
const painted = [1, 1, 1, 0] as const;
/**
 * Goes both into the shape of her head and into her look; the two have to stay one colour.
 */
const skin = 0xf6d4c4;

// ── Surfaces ──

export interface StrandLook {
  /**
   * Yaw and pitch are angles on the head, with yaw 0 at the middle of the face. `top` is the pitch
   * of the root and `tip` the pitch of the end.
   */
  yaw: number;
  top: number;
  tip: number;
  /**
   * Half the width at the root, as an angle: 0.24 gives a lock about 0.49 wide, since 0.004 more
   * is added to either side.
   */
  w: number;
  /**
   * The exponent by which the lock narrows. At 1 it narrows evenly; at 0.42 it still has three
   * quarters of its width halfway down and closes late.
   */
  taper?: number;
  /**
   * How far the tip has drifted in yaw. It grows with the square of the way down, so at half
   * length a quarter of it is reached and the root stays where `yaw` puts it.
   */
  curl?: number;
  /**
   * The scale at which the root lies over the head; `lift` is added to it towards the tip, again
   * by the square.
   */
  inf: number;
  lift?: number;
  rows?: number;
  col: Colour;
  tipCol?: Colour;
}

/**
 * Mixes part by part, the fourth included: k = 0 gives `a` and k = 1 gives `b`. Nothing clamps k,
 * so callers keep it within 0 to 1.
 */
const blend = (a: Colour, b: Colour, k: number): number[] => {
  const [one, other] = [readColour(a), readColour(b)];
  return one.map((part, at) => part + (other[at]! - part) * k);
};

/** One lock of hair that lies on a head. */
export function strand(b: Builder, shape: HeadShape, s: StrandLook): void {
  // Without `tipCol` the lock keeps one colour, because the default takes the value of `col`.
  const { rows = 6, taper = 0.8, curl = 0, lift = 0, col, tipCol = col } = s;
  const row = (j: number) => {
    const v = j / rows;
    const pitch = s.top + (s.tip - s.top) * v;
    const middle = s.yaw + curl * v * v;
    // The constant 0.004 keeps the last row from shrinking to a point, so the last quad still has
    // four separate corners.
    const half = s.w * (1 - v) ** taper + 0.004;
    const scale = s.inf + lift * v * v;
    const edges = [middle - half, middle + half].map((yaw) => headPt(shape, yaw, pitch, scale));
    // The sum of the two edge points serves as a direction out of the head. Both edges share it,
    // so a lock is shaded as one rounded strip and not as separate facets.
    return { edges, normal: V3.norm(V3.add(edges[0]!, edges[1]!)), paint: blend(col, tipCol, v) };
  };
  // Row j + 1 is worked out again as the lower row of the next quad. Since `row` depends on
  // nothing but j, the two quads meet exactly.
  for (let j = 0; j < rows; j++) {
    const [low, high] = [row(j), row(j + 1)];
    b.quad(
      low.edges[0]!,
      low.edges[1]!,
      high.edges[1]!,
      high.edges[0]!,
      [low.paint, low.paint, high.paint, high.paint],
      null,
      [low.normal, low.normal, high.normal, high.normal],
    );
  }
}

/** A flat band along a line of points that shows its face to `out`. */
export function ribbon(
  b: Builder,
  pts: readonly Point[],
  widths: readonly number[],
  colA: Colour,
  colB: Colour,
  out: Point,
): void {
  // There must be a width for each point. A single point has no segment and draws nothing.
  const last = pts.length - 1;
  for (let i = 0; i < last; i++) {
    const [p0, p1] = [pts[i]!, pts[i + 1]!];
    // The band spreads at right angles to both its course and `out`. A segment that runs along
    // `out` has no such direction, so `out` must not be parallel to the line. Each segment finds
    // its own side; edges meet at a joint when these sides agree, as they do where the line bends
    // within one plane that contains `out`.
    const side = V3.norm(V3.cross(V3.norm(V3.sub(p1, p0)), out));
    const [s0, s1] = [V3.mul(side, widths[i]! / 2), V3.mul(side, widths[i + 1]! / 2)];
    // Colour goes by the number of the point, not by length, so closely spaced points pass through
    // the mix faster.
    const [from, to] = [blend(colA, colB, i / last), blend(colA, colB, (i + 1) / last)];
    b.quad(V3.sub(p0, s0), V3.add(p0, s0), V3.add(p1, s1), V3.sub(p1, s1), [from, from, to, to], null, [
      out,
      out,
      out,
      out,
    ]);
  }
}

/** A skin through rings that does not go all the way around. */
export function arcLoft(
  b: Builder,
  rings: readonly Ring[],
  a0: number,
  a1: number,
  sides: number,
  uv?: readonly [number, number],
): void {
  const last = rings.length - 1;
  // Angle 0 points along +z and PI / 2 along +x. An arc from 0.8 to 2 * PI - 0.8 therefore leaves
  // an opening of 1.6 at the front.
  const corner = (ring: Ring, angle: number): V => [
    (ring.cx ?? 0) + sin(angle) * ring.rx,
    ring.y,
    (ring.cz ?? 0) + cos(angle) * ring.rz,
  ];
  for (let at = 0; at < last; at++) {
    const [low, high] = [rings[at]!, rings[at + 1]!];
    for (let side = 0; side < sides; side++) {
      const [u0, u1] = [side / sides, (side + 1) / sides];
      const [from, to] = [a0 + (a1 - a0) * u0, a0 + (a1 - a0) * u1];
      // The normals follow the angle alone, with a slight tilt upwards, and ignore how flat or
      // sloped the rings are. Both rings of a band use the same pair, which keeps the shading
      // continuous from band to band.
      const [n0, n1] = [
        [sin(from), 0.15, cos(from)],
        [sin(to), 0.15, cos(to)],
      ];
      // Like the colours of a ribbon, the picture is spread by ring number: `uv` says how far it
      // runs over the whole arc and over all the rings, whatever their spacing.
      const [v0, v1] = [at / last, (at + 1) / last];
      const places = uv && [
        [u0 * uv[0], v0 * uv[1]],
        [u1 * uv[0], v0 * uv[1]],
        [u1 * uv[0], v1 * uv[1]],
        [u0 * uv[0], v1 * uv[1]],
      ];
      b.quad(
        corner(low, from),
        corner(low, to),
        corner(high, to),
        corner(high, from),
        [low.col, low.col, high.col, high.col],
        places ?? null,
        [n0, n1, n1, n0],
      );
    }
  }
}

/**
 * `cz` shifts the ring along z, which lets the coat sit further back than the body.
 */
const ring = (y: number, rx: number, rz: number, col: Colour, cz = 0): Ring => ({ y, rx, rz, col, cz });
const even = (y: number, r: number, col: Colour): Ring => ring(y, r, r, col);
function block(b: Builder, at: Point, size: Point, colour: Colour, turn = 0): void {
  // The turn comes after the move, so the block tilts about its own place and not about the joint.
  // The push is undone by the pop below.
  b.push(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotX(turn));
  b.box(size[0]!, size[1]!, size[2]!, colour).pop();
}

// ── The heroine ──

export function sabrelTail(b: Builder): void {
  // From the root down to the tip. Until the last two points x stays 0, so the band bends within
  // one plane there.
  const pts = [
    [0, 0.35, -0.08],
    [0, 0.22, -0.15],
    [0, 0, -0.205],
    [0, -0.25, -0.238],
    [0.01, -0.48, -0.264],
    [0.02, -0.66, -0.28],
  ];
  const widths = [0.12, 0.16, 0.17, 0.15, 0.1, 0.03];
  const moved = (x: number, y: number, z: number) => pts.map((point) => V3.add(point, [x, y, z]));
  const wide = (k: number) => widths.map((width) => width * k);
  // Backwards and a little up; it is the side from which the tail is mostly seen.
  const back = [0, 0.1, -1];
  ribbon(b, pts, widths, c.hair, c.hairTip, back);
  // A darker, narrower layer 0.02 nearer to the head gives the tail depth, and a light strand lies
  // 0.01 behind the main band.
  ribbon(b, moved(0, 0, 0.02), wide(0.9), c.hairDark, c.hairDark, back);
  ribbon(b, moved(0.035, -0.02, -0.01), wide(0.55), c.hairLight, c.hairTip, back);
  // This one faces sideways and so stands on edge inside the others. Without it the tail would
  // nearly vanish when seen from the side.
  ribbon(b, moved(0, 0, 0.01), wide(0.45), c.hairDark, c.hairTip, [1, 0, 0]);
}

/** The coat from its hem to the shoulders; the lower half is wider and hangs behind the arms. */
const upperCoat: readonly Ring[] = [
  ring(-0.16, 0.19, 0.15, painted, -0.035),
  ring(0, 0.196, 0.148, painted, -0.03),
  ring(0.12, 0.2, 0.14, painted, -0.025),
  ring(0.185, 0.19, 0.125, painted, -0.015),
  ring(0.218, 0.15, 0.11, painted, -0.01),
  ring(0.236, 0.1, 0.09, painted, -0.005),
];
/**
 * Its top ring repeats the bottom ring of the upper half, y = -0.16 with the same radii and shift.
 * Change both together or the coat tears at the waist.
 */
const lowerCoat: readonly Ring[] = [
  ring(-0.78, 0.27, 0.25, painted, -0.07),
  ring(-0.5, 0.235, 0.21, painted, -0.055),
  ring(-0.16, 0.19, 0.15, painted, -0.035),
];

export function sabrelCoatPlain(b: Builder): void {
  // The lining is the same shape drawn 0.008 smaller, which keeps it from lying in the same place
  // as the outside.
  const inner = (rings: readonly Ring[]) =>
    rings.map((each) => ({ ...each, rx: each.rx - 0.008, rz: each.rz - 0.008, col: c.lining }));
  arcLoft(b, inner(upperCoat), 0.8, 2 * PI - 0.8, 18);
  // The lower half opens 2.4 wide against 1.6 above, so the front of her legs stays free.
  arcLoft(b, inner(lowerCoat), 1.2, 2 * PI - 1.2, 16);
  // The collar, an arc of 2.6 centred on PI and thus on the nape.
  arcLoft(b, [ring(0.17, 0.11, 0.095, c.coat), ring(0.235, 0.105, 0.095, c.coat)], PI - 1.3, PI + 1.3, 8);
  // The sleeves hang empty. They follow fixed points of the coat and not the arm joints, while her
  // arms wear the shirt.
  for (const s of [1, -1]) {
    const sleeve = [
      [0.19 * s, 0.12, -0.11],
      [0.21 * s, -0.12, -0.14],
      [0.22 * s, -0.42, -0.15],
    ];
    K.tube(b, sleeve, [0.035, 0.042, 0.048], 7, c.coat);
    K.tube(b, [sleeve[2]!, [0.222 * s, -0.45, -0.15]], [0.048, 0.046], 7, c.lining);
  }
}
/** Its outside, with the web. */
export function sabrelCoatWeb(b: Builder): void {
  // The arcs must match those of the lining. The picture runs 2 high here and 3 below, whole
  // numbers, so both halves meet at the edge of a tile. Sideways they agree at the middle of the
  // back, where u is 2 for both, and drift apart towards the front because the arcs differ.
  arcLoft(b, upperCoat, 0.8, 2 * PI - 0.8, 20, [4, 2]);
  arcLoft(b, lowerCoat, 1.2, 2 * PI - 1.2, 18, [4, 3]);
}

export function sabrelPelvis(b: Builder): void {
  const shorts = [
    ring(-0.15, 0.162, 0.118, c.shorts),
    ring(-0.08, 0.158, 0.114, c.shorts),
    ring(0.04, 0.138, 0.1, c.shorts),
    ring(0.15, 0.118, 0.088, c.shorts),
  ];
  loft(b, shorts, 16, { hard: true, capBottom: true });
  // The belt stands about 0.002 to 0.003 outside the shorts at this height, enough to cover them.
  // The buckle in turn reaches z = 0.104, past the belt.
  loft(b, [ring(0.06, 0.136, 0.099, c.strap), ring(0.09, 0.132, 0.096, c.strap)], 16, { hard: true });
  block(b, [0, 0.075, 0.1], [0.03, 0.026, 0.008], c.gold);
}

export function sabrelUpper(b: Builder): void {
  const { upper } = sabrelSize;
  // The joint is at y = 0 and the elbow at -upper. Rings go from low to high, so `upper` has to
  // stay above 0.15 or the skin folds back on itself. The last ring narrows to close the shoulder.
  const rings = [
    even(-upper, 0.043, c.shirt),
    even(-0.15, 0.046, c.shirt),
    even(-0.03, 0.05, c.shirt),
    even(0.01, 0.034, c.shirt),
  ];
  loft(b, rings, 10, { capTop: true, capBottom: true });
  loft(b, [even(-0.1, 0.052, c.strap), even(-0.075, 0.053, c.strap)], 10, { hard: true });
  b.at(0, -0.088, 0.052, () => b.ellipsoid(0.008, 0.01, 0.004, 6, 4, c.gold));
}

export function sabrelFore(b: Builder): void {
  const { fore } = sabrelSize;
  // From wrist to elbow, with the same rule: `fore` must exceed 0.19. The rings at -0.15 and
  // -0.148 lie so close together that dark glove changes to shirt almost at once instead of
  // blending over the arm.
  const rings = [
    ring(-fore, 0.029, 0.026, c.glove),
    ring(-0.19, 0.036, 0.034, c.glove),
    ring(-0.15, 0.047, 0.045, c.gloveDark),
    ring(-0.148, 0.05, 0.05, c.shirt),
    ring(-0.1, 0.056, 0.056, c.shirt),
    ring(-0.04, 0.047, 0.047, c.shirt),
    ring(0.01, 0.042, 0.042, c.shirt),
  ];
  loft(b, rings, 10, { hard: true, capTop: true, capBottom: true });
}

export function sabrelThigh(b: Builder): void {
  const { thigh } = sabrelSize;
  const rings = [even(-thigh, 0.048, painted), ring(-thigh / 2, 0.06, 0.062, painted), even(0, 0.078, painted)];
  loft(b, rings, 12, { capTop: true, uv: [4, 5] });
  // A ball at the knee, slightly wider than the end of the thigh and the top of the shin, fills
  // the gap that would open when the leg bends.
  b.at(0, -thigh, 0, () => b.ellipsoid(0.049, 0.052, 0.05, 10, 6, painted));
}

/** Tights down to where the boots begin. */
export function sabrelShin(b: Builder): void {
  const { shin } = sabrelSize;
  // Lengths are shares of the shin, so the tights end at 55 percent of it. Neither end is closed:
  // the knee ball hides the upper one.
  loft(b, [even(-shin * 0.55, 0.044, painted), even(-shin * 0.3, 0.052, painted), even(0, 0.047, painted)], 12, {
    uv: [4, 3],
  });
}

function boot(b: Builder): void {
  // Measured from the hip of a straight leg, so that -whole is the height of the ankle. The two
  // strap rings make the band at the top of the shaft.
  const whole = sabrelSize.thigh + sabrelSize.shin;
  const leather = 0x1c1420;
  const rings = [
    even(-whole - 0.02, 0.045, leather),
    even(-whole + 0.08, 0.047, leather),
    even(-whole + 0.2, 0.059, leather),
    even(-whole + 0.235, 0.062, c.strap),
    even(-whole + 0.25, 0.062, c.strap),
  ];
  loft(b, rings, 12);
}

/** What lifts her ankles to the height at which she stands. */
function platform(b: Builder): void {
  // Both blocks end at y = -0.1: 0.087 + 0.013 for the sole and 0.08 + 0.02 for the heel. If one
  // is changed without the other, she no longer stands level.
  block(b, [0, -0.087, 0.07], [0.078, 0.026, 0.2], 0x100a14);
  block(b, [0, -0.08, -0.04], [0.06, 0.04, 0.06], 0x100a14);
}

/**
 * The fields below override what headOf returns, so the spread has to come first. Hair and look
 * use this same shape, which keeps the hair fitted to the face.
 */
const sabrelHead: HeadShape = {
  ...headOf({ size: 'woman', skin }),
  jaw: 0.36,
  gonion: 0,
  chinIn: 0.08,
  chinDrop: 0.03,
  cheek: 0.03,
};
function sabrelHair(b: Builder): void {
  const hair = {
    // The pitch of the hairline for a yaw. It stays at 0.62 over the brow, falls to -0.23 beside
    // the ear and to about -0.73 at the nape; a yaw of 1.05 gives 0.62 - 0.5 * 0.85 = 0.195. The
    // pieces meet at 0.6 and 1.5, so the line has no step.
    lower: (yaw: number) => {
      const a = Math.abs(yaw);
      return a < 0.6 ? 0.62 : a < 1.5 ? 0.62 - ((a - 0.6) / 0.9) * 0.85 : -0.23 - ((a - 1.5) / 1.64) * 0.5;
    },
    // Thin at the hairline and full a quarter above it. The clamp keeps the root from getting a
    // negative number. The cosine adds 0.004 at the front and back and takes 0.004 off at the
    // sides, where the edge comes down to 0 but not below.
    thickness: (yaw: number, pitch: number, low: number) =>
      0.004 + 0.019 * Math.sqrt(K.clamp((pitch - low) / 0.25, 0, 1)) + 0.004 * cos(yaw * 2),
    colour: [...readColour(c.hair).slice(0, 3), -0.3],
  };
  hairShell(b, sabrelHead, hair, 40, 12);
  hairLocks(b, sabrelHead, hair, { count: 34, width: 0.0055, wild: 0.12 });
  // A fringe that parts over one eye, and a lock on each side of the face.
  const locks: readonly (readonly [number, number, number, number, number])[] = [
    [-0.86, -0.02, 0.24, -0.1, 0.01],
    [-0.62, 0.1, 0.24, -0.12, 0.015],
    [-0.4, 0.16, 0.23, -0.12, 0.02],
    [-0.2, 0.22, 0.2, -0.1, 0.025],
    [0.02, 0.3, 0.17, 0.08, 0.03],
    [0.22, 0.24, 0.2, 0.14, 0.025],
    [0.44, 0.14, 0.23, 0.16, 0.02],
    [0.66, 0.06, 0.24, 0.14, 0.015],
    [0.88, -0.04, 0.24, 0.1, 0.01],
    [-1.16, -0.95, 0.24, 0.16, 0.04],
    [1.16, -0.95, 0.24, -0.16, 0.04],
  ];
  // The fringe curls away from a parting between yaw -0.2 and 0.02, while the two long locks at
  // 1.16 curl in towards the face. Tips below 0 take the bright colour, which are the two
  // outermost fringe locks and the two long ones.
  for (const [yaw, tip, w, curl, lift] of locks)
    strand(b, sabrelHead, {
      yaw,
      top: 1,
      tip,
      w,
      curl,
      lift,
      inf: 1.13,
      rows: 10,
      taper: 0.42,
      col: c.hair,
      tipCol: tip < 0 ? c.hairTip : c.hairLight,
    });
}

/**
 * Several colours here repeat entries of `colours` or literals used above: the shirt, shorts,
 * strap, gloves, boots and soles. Change them together, or the pieces will no longer match the
 * rest of the body.
 */
export const sabrelLook: PersonLook = {
  size: sabrelSize,
  skin,
  head: sabrelHead,
  face: {
    iris: 0xd0408c,
    lips: 0xc84a6a,
    brows: 0x3a1a48,
    lashes: true,
    eyes: 1.04,
    nose: 0.12,
    browSize: 0.8,
    lids: 0xd890a8,
  },
  top: { colour: 0xf2ecf2, neck: 'collar', tie: 0xb01c50, buttons: 0xe0b45a },
  legs: { kind: 'shorts', colour: 0x241a26, belt: 0x4a2038 },
  shoes: { kind: 'boots', colour: 0x1c1420, sole: 0x100a14 },
  gloves: 0x2a1c2c,
  pieces: {
    hair: { head: sabrelHair },
    hips: { pelvis: sabrelPelvis },
    arms: Object.fromEntries(
      (['armL', 'armR'] as const).map((side) => [
        side,
        (b: Builder) => {
          // The shirt goes on into the body.
          loft(b, [even(-0.03, 0.05, c.shirt), even(0.02, 0.05, c.shirt), even(0.08, 0.036, c.shirt)], 10);
          sabrelUpper(b);
          // The forearm is modelled from the elbow, so the origin moves down by the upper arm
          // first. Both parts are drawn as one straight arm.
          b.at(0, -sabrelSize.upper, 0, () => sabrelFore(b));
        },
      ]),
    ),
    legs: { legL: boot, legR: boot },
  },
  extras: { footL: platform, footR: platform },
};

// ── What she carries ──

/** The handle; its wrapping is painted. */
export function katana(b: Builder): void {
  const [segments, sides, r] = [4, 8, 0.016];
  b.grid(segments, sides, (u, v) => {
    const angle = v * 2 * PI;
    // The handle runs from z = -0.13 to 0.12 around the grip. The vertices at v = 1 lie on those
    // at v = 0 but carry their own picture coordinates, so the wrapping closes without a smear. It
    // is repeated twice along the length.
    return b.vertex([cos(angle) * r, sin(angle) * r, -0.13 + 0.25 * u], [cos(angle), sin(angle), 0], painted, 2 * u, v);
  });
}

export function katanaMetal(b: Builder): void {
  // Two discs make the guard, starting 0.005 beyond the end of the handle. The blade begins
  // between them at 0.13, so its root is hidden.
  for (const z of [0.125, 0.133]) K.discXY(b, 0, 0, z, 0.042, 12, c.tsuba);
  block(b, [0, 0, -0.135], [0.034, 0.034, 0.016], c.tsuba);
  const corners = [
    [0, 0.012, 0.13],
    [0, -0.012, 0.13],
    [0, -0.01, 0.84],
    [0, 0.014, 0.82],
  ] as const;
  b.quad(corners[0], corners[1], corners[2], corners[3], c.blade);
  // The other face lies 0.003 away. Its corners are taken in reverse order so that it looks the
  // opposite way. The cast restores the four places that `map` forgets.
  const [p, q, r, s] = corners.map(([, y, z]) => [0.003, y, z]) as unknown as [Point, Point, Point, Point];
  b.quad(s, r, q, p, c.blade);
  // Repeats the last two corners of the blade; a longer blade needs both changed.
  b.tri([0, 0.014, 0.82], [0, -0.01, 0.84], [0, 0, 0.88], c.blade);
  // The line where it was hardened.
  for (const x of [-0.001, 0.004]) {
    const edge = [0.6, 0.62, 0.74, -0.5];
    // The lines stand 0.001 outside either face, at x = 0 and x = 0.003, so that they do not
    // flicker against the steel.
    b.quad([x, 0.004, 0.13], [x, 0.002, 0.13], [x, 0.003, 0.83], [x, 0.005, 0.83], edge);
  }
}

export function sheath(b: Builder): void {
  // 0.76 long for a blade of 0.75, from 0.13 to the point at 0.88. The silver rings are wider than
  // the tube at its thickest, so they show at every place along it.
  K.tube(
    b,
    [
      [0, 0, 0],
      [0, 0, 0.76],
    ],
    [0.019, 0.016],
    8,
    c.sheath,
  );
  for (const z of [0.02, 0.2, 0.74])
    K.tube(
      b,
      [
        [0, 0, z],
        [0, 0, z + 0.025],
      ],
      [0.021, 0.021],
      8,
      c.silver,
    );
}

export function smg(b: Builder): void {
  block(b, [0, 0.03, 0.06], [0.034, 0.06, 0.24], c.smg);
  block(b, [0, 0.065, 0.06], [0.026, 0.012, 0.2], c.smgLight);
  block(b, [0, 0.035, 0.22], [0.02, 0.022, 0.1], c.smgLight);
  block(b, [0, -0.03, 0], [0.028, 0.08, 0.035], c.smg, 0.25);
  block(b, [0, -0.04, 0.09], [0.022, 0.1, 0.03], c.smg);
  // The body ends at x = 0.017 and the strips reach 0.02, so they stand out on both flanks.
  for (const s of [1, -1]) block(b, [0.018 * s, 0.03, 0.08], [0.004, 0.02, 0.16], c.smgAccent);
}

/** Shaft and handle. */
export function umbrellaStick(b: Builder): void {
  // Unlike the sword and the guns, the umbrella stands along y. The shaft ends at 0.95, just under
  // the top of the canopy at 0.97.
  K.tube(
    b,
    [
      [0, -0.05, 0],
      [0, 0.95, 0],
    ],
    [0.008, 0.008],
    5,
    c.silver,
  );
  const hook = [
    [0, -0.05, 0],
    [0, -0.12, 0.02],
    [0, -0.13, 0.06],
    [0, -0.1, 0.08],
  ];
  K.tube(b, hook, [0.012, 0.012, 0.012, 0.012], 6, c.umbrella);
}
/** The canopy stands by itself, so that it can open. */
export function umbrellaCanopy(b: Builder): void {
  const [radius, top] = [0.58, [0, 0.97, 0]];
  const rim = (angle: number) => [cos(angle) * radius, 0.72, sin(angle) * radius];
  for (let i = 0; i < 8; i++) {
    const [a0, a1] = [(2 * PI * i) / 8, (2 * PI * (i + 1)) / 8];
    const middle = (a0 + a1) / 2;
    // The middle of the outer edge is pulled in to 0.88 of the radius and up from 0.72 to 0.8.
    // That gives the cloth its scallops between the ribs.
    const mid = [cos(middle) * radius * 0.88, 0.8, sin(middle) * radius * 0.88];
    const paint = i % 2 ? c.umbrella : shade(c.umbrella, 0.86);
    b.tri(top, rim(a0), mid, paint);
    b.tri(top, mid, rim(a1), paint);
    // One rib at the start of each panel; the end of the last panel is the start of the first, so
    // none is doubled.
    K.tube(b, [top, rim(a0)], [0.004, 0.004], 3, c.silver);
  }
}
export function umbrella(b: Builder): void {
  umbrellaStick(b);
  umbrellaCanopy(b);
}

/** Thick enough to be held between two fingers, unlike what is painted on it. */
export function coinEdge(b: Builder): void {
  // The prism is built along y, and this turns its axis to z, the way the coin faces. Both ends
  // stay open for the painted sides. The coin is 1 across, so its scale is its diameter.
  b.push(M4.rotX(PI / 2));
  b.prism(28, 0.5, 0.5, -0.035, 0.5, 0.5, 0.035, [0.72, 0.68, 0.75, -0.6], { capTop: false, capBottom: false });
  b.pop();
}
export function coinSide(b: Builder): void {
  // Lies 0.001 beyond the rim, which ends at 0.035. It covers the +z end, so the other side needs
  // a second, turned call.
  K.discXY(b, 0, 0, 0.036, 0.5, 32, painted);
}

// ── Guards ──

export function guardFore(b: Builder): void {
  const { fore } = guardSize;
  const rings = [
    even(-fore, 0.05, c.glove2),
    even(-0.2, 0.07, c.navyLight),
    even(-0.06, 0.072, c.navy),
    even(0, 0.058, c.navyDark),
  ];
  // Six sides with hard edges make it look like plate. The red band at 0.075 lies just outside the
  // widest ring of 0.072.
  loft(b, rings, 6, { hard: true, capBottom: true });
  loft(b, [even(-0.14, 0.075, c.red), even(-0.12, 0.075, c.red)], 6, { hard: true });
}

function guardArm(b: Builder): void {
  const { upper } = guardSize;
  const rings = [
    even(-upper, 0.058, c.navyDark),
    even(-0.16, 0.062, c.navy),
    even(-0.04, 0.07, c.navy),
    even(0.05, 0.05, c.navy),
  ];
  loft(b, rings, 8, { capTop: true });
  // The shoulder plate is wider than the sleeve and covers its closed top.
  b.at(0, 0.012, 0, () => b.ellipsoid(0.092, 0.05, 0.09, 10, 5, c.navyLight));
  b.at(0, -upper, 0, () => guardFore(b));
}

/**
 * Helmet, glass, frame and lights all scale these radii, so they stay nested when the helmet
 * changes size. Their order outwards is 1.03 for the glass, 1.04 for the frame and 1.045 for the
 * lights.
 */
const dome = { x: 0.118, y: 0.124, z: 0.126 };
/** A round helmet with a dark pane, in the measure of heads. */
function helmet(b: Builder): void {
  b.ellipsoid(dome.x, dome.y, dome.z, 20, 14, c.navy, {
    // A red crest over the upper half, a dark rim below -0.055 and navy between. The crest needs y
    // above 0, so the first two cases cannot overlap.
    colorAt: ([x, y]) =>
      Math.abs(x) < 0.02 && y > 0 ? readColour(c.red) : y < -0.055 ? readColour(c.navyDark) : readColour(c.navy),
  });
  const pane = [0.05, 0.06, 0.1, -0.9];
  K.spherePatch(b, dome.x * 1.03, dome.y * 1.03, dome.z * 1.05, -1.02, 1.02, -0.4, 0.42, 14, 6, pane);
  // Its frame, two ears, a chin, and the badge of the house.
  const edge = (pitch: number) =>
    Array.from({ length: 15 }, (_, at) => {
      // Fifteen points make fourteen steps, from -1.04 to 1.04 with the middle one at 0. The frame
      // thus passes the glass by 0.02 at either end, as its two pitches do above and below.
      const yaw = -1.04 + (2.08 * at) / 14;
      return [dome.x * 1.04 * sin(yaw) * cos(pitch), dome.y * 1.04 * sin(pitch), dome.z * 1.06 * cos(yaw) * cos(pitch)];
    });
  for (const pitch of [-0.42, 0.44]) {
    const line = edge(pitch);
    K.tube(
      b,
      line,
      line.map(() => 0.0055),
      5,
      c.brass,
    );
  }
  for (const s of [1, -1]) {
    b.push(M4.translate(s * dome.x * 0.98, -0.01, 0), M4.rotZ(PI / 2));
    b.prism(10, 0.036, 0.036, -0.014, 0.03, 0.03, 0.014, c.navyLight);
    b.pop();
  }
  block(b, [0, -0.085, 0.085], [0.075, 0.035, 0.05], c.navyLight, -0.3);
  // Leans the badge back to follow the curve of the forehead.
  b.push(M4.translate(0, 0.086, dome.z * 0.78), M4.rotX(-0.75));
  const arc = Array.from({ length: 9 }, (_, at) => {
    const angle = (PI * at) / 8;
    return [cos(angle) * 0.02, sin(angle) * 0.02, 0.004];
  });
  // A fan of eight triangles over a half circle. Its centre lies 0.004 further out than the arc,
  // so the half disc bulges a little.
  for (let at = 0; at < 8; at++) b.tri([0, 0, 0.008], arc[at]!, arc[at + 1]!, c.brass);
  block(b, [0, -0.008, 0.004], [0.004, 0.022, 0.004], c.brass);
  b.pop();
}
/** Where the pane shows its lights. */
export function visorPane(b: Builder): void {
  // Smaller than the glass in both directions and a little outside it: at the front 0.126 * 1.065
  // = 0.1342 against 0.1323. The lights therefore cover the glass without touching its frame.
  K.spherePatch(b, dome.x * 1.045, dome.y * 1.045, dome.z * 1.065, -0.8, 0.8, -0.36, 0.38, 12, 5, painted);
}

/**
 * The helmet stands in for the head, which is why hair, hat and face are null.
 */
export const guardLook: PersonLook = {
  size: guardSize,
  skin: 0x1a1c28,
  top: { colour: 0x26345e, neck: 'turtle', buttons: 0xc8a050, stripes: [[0.3, 0.36, 0xc02a3a]] },
  legs: { colour: 0x1c2648, stripe: 0xc02a3a, belt: 0x12141f },
  shoes: { kind: 'boots', colour: 0x14151d },
  gloves: 0x1a1c28,
  pieces: {
    head: { head: helmet },
    hair: null,
    hat: null,
    face: null,
    arms: { armL: guardArm, armR: guardArm },
  },
};

export function rifle(b: Builder): void {
  // The blocks overlap by about 0.01 along z: the body spans -0.14 to 0.38, the barrel 0.37 to
  // 0.79 and the muzzle starts at 0.78. Keep that when moving one, or a gap shows.
  block(b, [0, 0.02, 0.12], [0.075, 0.13, 0.52], c.rifle);
  block(b, [0, 0, -0.3], [0.06, 0.1, 0.34], c.rifle, -0.08);
  block(b, [0, 0.04, 0.58], [0.05, 0.06, 0.42], c.rifle);
  block(b, [0, 0.1, 0.18], [0.04, 0.03, 0.4], c.brass);
  block(b, [0, -0.08, 0.18], [0.05, 0.12, 0.08], c.rifle, 0.2);
  block(b, [0, -0.05, -0.02], [0.045, 0.1, 0.045], c.rifle, 0.3);
  block(b, [0, 0.04, 0.8], [0.06, 0.07, 0.04], c.brass);
}

export function rifleGlow(b: Builder): void {
  for (const s of [1, -1]) {
    // The body is 0.0375 to either side, so the light lies 0.001 outside it.
    const x = 0.0385 * s;
    const band = (y0: number, z0: number, y1: number, z1: number) => {
      const way = V3.norm([0, y1 - y0, z1 - z0]);
      // A step of 0.006 at right angles to the band within the flank, which makes every band 0.012
      // wide whatever its slope.
      const [dy, dz] = [way[2] * 0.006, -way[1] * 0.006];
      b.quad(
        [x, y0 - dy, z0 - dz],
        [x, y1 - dy, z1 - dz],
        [x, y1 + dy, z1 + dz],
        [x, y0 + dy, z0 + dz],
        c.glow,
        null,
        Array(4).fill([s, 0, 0]),
      );
    };
    for (let i = 0; i < 6; i++) {
      // Even bands rise from 0 to 0.06 and odd ones fall back, each starting where the last one
      // ended. Six steps of 0.075 make a zigzag from z = -0.1 to 0.35.
      const [from, to] = i % 2 ? [0.06, 0] : [0, 0.06];
      band(from, -0.1 + 0.075 * i, to, -0.025 + 0.075 * i);
    }
    b.quad(
      [x, 0.028, -0.2],
      [x, 0.028, -0.1],
      [x, 0.036, -0.1],
      [x, 0.036, -0.2],
      c.glow,
      null,
      Array(4).fill([s, 0, 0]),
    );
  }
}

/** The man at the counter has been here longer than the palace. */
export const keeperLook: PersonLook = {
  size: keeperSize,
  skin: 0xeec2a6,
  face: { iris: 0x5a7a8c, nose: 1.5, brows: 0xd8d4d0, browSize: 1.7 },
  hair: ['bald', 0xdcd8d2],
  beard: ['moustache', 0xdcd8d2],
  glasses: ['round', 0xc8a050],
  top: { colour: 0xe8e4dc, neck: 'collar', bowTie: 0xb02a3a },
  over: { kind: 'vest', colour: 0x26345e, trim: 0xc8a050, buttons: 0xc8a050 },
  legs: { colour: 0x1c2648 },
};

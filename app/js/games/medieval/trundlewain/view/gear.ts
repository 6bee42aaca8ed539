/*
 * Builds the shapes of weapons, shields, dropped things, arrows and ground marks as quads added to
 * a mesh that the caller passes in. Small vector helpers feed boxAt, segBox lays such a box
 * between two points, and the weapon makers are lists of these bars in the weapon's own
 * directions. For a body, frameFrom turns joints into axes, and sheathed uses them to hang unheld
 * weapons through weaponGeom. Colours and picture cells are worked out once and shared, so nobody
 * may change the arrays they get.
 */
import { ITEMS, WEAPONS } from '../rules/items.ts';
import type { Decal, Drop } from '../rules/records.ts';
import { J } from '../rules/skeleton.ts';
import { type Mesh, type Triple, white } from './mesh.ts';

/** Cells of the shared picture of bodies and gear, sixteen in all. */
export const C_CLOTH = 0;
export const C_CHAIN = 1;
export const C_PLAIN = 2;
export const C_LEATHER = 3;
export const C_WOOD = 4;
export const C_HAIR = 5;
export const C_FUR = 6;
export const C_COW = 12;
export const IRONC = 0x9aa2ac;
export const WOODC = 0x8a6438;

const colours = new Map<number, Triple>();
/**
 * Splits a hex colour into shares of 1 with a fourth value of 1, and remembers the result.
 * 0x8a6438 becomes about 0.54, 0.39, 0.22, 1. The same array goes to every caller who asks for
 * that number.
 */
export function colour(hex: number): Triple {
  let one = colours.get(hex);
  if (!one) colours.set(hex, (one = [((hex >> 16) & 255) / 255, ((hex >> 8) & 255) / 255, (hex & 255) / 255, 1]));
  return one;
}

export type Vec = readonly [x: number, y: number, z: number];
/**
 * Adds b scaled by the last argument, so -1 subtracts and a zero first vector merely scales. Only
 * three entries are read, and a fourth is dropped.
 */
export const plus = (a: Triple, b: Triple, by = 1): Vec => [a[0]! + b[0]! * by, a[1]! + b[1]! * by, a[2]! + b[2]! * by];
/**
 * A vector of no length comes back as zeros, because the divisor falls back to 1; without that it
 * would turn into NaN and spread through the mesh.
 */
export const unit = (a: Triple): Vec => {
  const length = Math.hypot(a[0]!, a[1]!, a[2]!) || 1;
  return [a[0]! / length, a[1]! / length, a[2]! / length];
};
/**
 * The order of the arguments matters: swapping them turns the result round. Two unit vectors at
 * right angles give another unit vector, which several callers rely on without calling unit again.
 */
export const cross = (a: Triple, b: Triple): Vec => [
  a[1]! * b[2]! - a[2]! * b[1]!,
  a[2]! * b[0]! - a[0]! * b[2]!,
  a[0]! * b[1]! - a[1]! * b[0]!,
];
/**
 * Joints lie one after another, three numbers each, so joint 4 starts at index 12.
 */
export const jointOf = (Jt: ArrayLike<number>, joint: number): Vec => [
  Jt[joint * 3]!,
  Jt[joint * 3 + 1]!,
  Jt[joint * 3 + 2]!,
];

export interface BodyFrame {
  up: Vec;
  right: Vec;
  fwd: Vec;
}

/** The body's own axes: up along the spine, right across the shoulders. */
export function frameFrom(Jt: ArrayLike<number>, yaw: number): BodyFrame {
  const up = unit(plus(jointOf(Jt, J.neck), jointOf(Jt, J.pelvis), -1));
  let right: Vec = plus(jointOf(Jt, J.shR), jointOf(Jt, J.shL), -1);
  // Shoulders that meet in one point give no direction, so the yaw supplies one.
  if (Math.hypot(...right) < 0.001) right = [Math.cos(yaw), 0, Math.sin(yaw)];
  // Shoulders may tilt against the spine. Taking away the part of right that runs along up makes
  // the two perpendicular, and so fwd comes out with length 1.
  const along = right[0] * up[0] + right[1] * up[1] + right[2] * up[2];
  right = unit(plus(right, up, -along));
  return { up, right, fwd: cross(up, right) };
}

/**
 * Finds a cell in a grid of four by four: cell 12 is column 0, row 3, so its v runs from 0.758 to
 * 0.992. The small inset keeps smoothed reading of the picture from taking in colour of the
 * neighbouring cells.
 */
const uvOf = (cell: number): readonly (readonly [number, number])[] => {
  const [u, v] = [(cell % 4) / 4, Math.floor(cell / 4) / 4];
  const [a, b] = [0.008, 0.242];
  return [
    [u + a, v + b],
    [u + b, v + b],
    [u + b, v + a],
    [u + a, v + a],
  ];
};
const cells = Array.from({ length: 16 }, (_, cell) => uvOf(cell));

interface Axes {
  right: Triple;
  up: Triple;
  fwd: Triple;
}

/** A box of full sizes along three directions. */
export function boxAt(
  mb: Mesh,
  centre: Triple,
  { right, up, fwd }: Axes,
  [sx, sy, sz]: Vec,
  c: Triple,
  cell: number,
): void {
  // Takes -1 or 1 for each direction and goes half the size that way from the centre.
  const corner = (x: number, y: number, z: number) =>
    plus(plus(plus(centre, right, (x * sx) / 2), up, (y * sy) / 2), fwd, (z * sz) / 2);
  const uv = cells[cell]!;
  // Each turn lays the three faces on one side of the centre, with the axis times s as the outward
  // normal; two turns close the box.
  for (const s of [1, -1]) {
    mb.quad([corner(-1, -1, s), corner(1, -1, s), corner(1, 1, s), corner(-1, 1, s)], plus([0, 0, 0], fwd, s), uv, c);
    mb.quad([corner(s, -1, -1), corner(s, -1, 1), corner(s, 1, 1), corner(s, 1, -1)], plus([0, 0, 0], right, s), uv, c);
    mb.quad([corner(-1, s, -1), corner(1, s, -1), corner(1, s, 1), corner(-1, s, 1)], plus([0, 0, 0], up, s), uv, c);
  }
}

/** A bar between two points. */
export function segBox(
  mb: Mesh,
  a: Triple,
  b: Triple,
  [w, h]: readonly [number, number],
  side: Triple,
  c: Triple,
  cell: number,
): void {
  // The first size lies along side, the second across both side and bar. The side must not run
  // parallel to the bar: their cross product would be zero and the box would collapse into a
  // sheet.
  const along = unit(plus(b, a, -1));
  const flat = unit(cross(along, side));
  const length = Math.hypot(b[0]! - a[0]!, b[1]! - a[1]!, b[2]! - a[2]!);
  boxAt(mb, plus(a, along, length / 2), { right: unit(side), up: flat, fwd: along }, [w, h, length], c, cell);
}

const steel = colour(0xc4cad2);
const wood = colour(0x8a6438);
const dark = colour(0x4a3422);
const brass = colour(0xd0a040);

/**
 * The function at turns distances along the weapon, and aside from it, into points in space. Zero
 * lies where the weapon is gripped, and negative distances reach behind the hand. The side vector
 * is the thin direction of a blade, and flat is where aside leads.
 */
type Maker = (mb: Mesh, at: (along: number, aside?: number) => Vec, side: Vec, flat: Vec) => void;

/**
 * The last 14 percent of the blade narrows to 55 percent of its breadth as a point. With a length
 * of 0.86 the narrowing starts at about 0.74.
 */
const sword =
  (length: number, broad: number, guard = 0.22, metal = steel): Maker =>
  (mb, at, side) => {
    segBox(mb, at(-0.12), at(0.06), [0.035, 0.035], side, dark, C_LEATHER);
    // The guard runs aside, so its bar needs another side vector. Subtracting at(0) from at(1)
    // recovers the weapon's direction, which makers are not given by itself.
    segBox(mb, at(0.06, -guard / 2), at(0.06, guard / 2), [0.03, 0.04], unit(plus(at(1), at(0), -1)), brass, C_PLAIN);
    segBox(mb, at(0.07), at(length * 0.86), [0.014, broad], side, metal, C_PLAIN);
    segBox(mb, at(length * 0.86), at(length), [0.01, broad * 0.55], side, metal, C_PLAIN);
  };
const pole = (mb: Mesh, at: (along: number, aside?: number) => Vec, side: Vec, from: number, to: number) =>
  segBox(mb, at(from), at(to), [0.038, 0.038], side, wood, C_WOOD);

/** Each weapon as it looks, laid along its direction with its flat side towards the side vector. */
const makers: Readonly<Record<string, Maker>> = {
  blade: sword(0.86, 0.06),
  elven: sword(0.95, 0.045, 0.16, colour(0xd8ecd8)),
  sabre: (mb, at, side) => {
    // The maker type asks for a flat vector that sword does not read, so side fills the place. The
    // curved end starts at 0.48, a little before the straight half stops at 0.5, and leaves no
    // gap.
    sword(0.5, 0.06, 0.2)(mb, at, side, side);
    segBox(mb, at(0.48), at(0.9, 0.09), [0.014, 0.06], side, steel, C_PLAIN);
  },
  great: sword(1.28, 0.08, 0.34),
  cleaver: (mb, at, side) => {
    segBox(mb, at(-0.08), at(0.16), [0.035, 0.035], side, dark, C_WOOD);
    segBox(mb, at(0.14, 0.03), at(0.58, 0.03), [0.016, 0.15], side, steel, C_PLAIN);
  },
  hook: (mb, at, side) => {
    pole(mb, at, side, -0.1, 0.16);
    segBox(mb, at(0.16), at(0.36, 0.14), [0.014, 0.05], side, steel, C_PLAIN);
    segBox(mb, at(0.36, 0.14), at(0.52, 0.04), [0.014, 0.04], side, steel, C_PLAIN);
  },
  club: (mb, at, side) => {
    segBox(mb, at(-0.12), at(0.3), [0.045, 0.045], side, wood, C_WOOD);
    segBox(mb, at(0.3), at(0.68), [0.09, 0.09], side, wood, C_WOOD);
  },
  axe: (mb, at, side) => {
    pole(mb, at, side, -0.14, 0.78);
    // For a bar that runs aside, the second size lies along the handle. The head is thus 0.2 tall
    // here, and the thinner strip at its end spreads to 0.28 as the cutting edge.
    segBox(mb, at(0.62, 0.01), at(0.62, 0.2), [0.02, 0.2], side, steel, C_PLAIN);
    segBox(mb, at(0.62, 0.19), at(0.62, 0.23), [0.012, 0.28], side, steel, C_PLAIN);
  },
  mace: (mb, at, side, flat) => {
    pole(mb, at, side, -0.12, 0.5);
    // The same slab is laid twice, a quarter turn apart, so that the head shows ribs from all
    // sides.
    for (const turn of [side, flat]) segBox(mb, at(0.46), at(0.66), [0.16, 0.05], turn, steel, C_PLAIN);
  },
  maul: (mb, at, side) => {
    pole(mb, at, side, -0.5, 0.8);
    segBox(mb, at(0.8, -0.2), at(0.8, 0.2), [0.17, 0.17], side, colour(0x7c828a), C_PLAIN);
  },
  spear: (mb, at, side) => {
    pole(mb, at, side, -0.7, 1.3);
    segBox(mb, at(1.28), at(1.58), [0.016, 0.07], side, steel, C_PLAIN);
  },
  fork: (mb, at, side) => {
    pole(mb, at, side, -0.7, 0.95);
    segBox(mb, at(0.95, -0.14), at(0.95, 0.14), [0.03, 0.03], side, steel, C_PLAIN);
    for (const aside of [-0.13, 0, 0.13])
      segBox(mb, at(0.95, aside), at(1.32, aside), [0.02, 0.02], side, steel, C_PLAIN);
  },
  scythe: (mb, at, side) => {
    pole(mb, at, side, -0.7, 1.1);
    segBox(mb, at(1.1), at(1, 0.4), [0.012, 0.08], side, steel, C_PLAIN);
    segBox(mb, at(1, 0.4), at(0.78, 0.64), [0.012, 0.05], side, steel, C_PLAIN);
  },
  halberd: (mb, at, side) => {
    pole(mb, at, side, -0.7, 1.35);
    segBox(mb, at(1.35), at(1.7), [0.014, 0.05], side, steel, C_PLAIN);
    segBox(mb, at(1.16), at(1.16, 0.26), [0.018, 0.26], side, steel, C_PLAIN);
    segBox(mb, at(1.16), at(1.16, -0.16), [0.018, 0.08], side, steel, C_PLAIN);
  },
  xbow: (mb, at, side) => {
    segBox(mb, at(-0.3), at(0.46), [0.06, 0.07], side, wood, C_WOOD);
    // Both arms meet at 0.46 and fall back to 0.4 at their ends, which gives the slight sweep.
    segBox(mb, at(0.4, -0.4), at(0.46, 0), [0.03, 0.04], unit(plus(at(1), at(0), -1)), steel, C_PLAIN);
    segBox(mb, at(0.46, 0), at(0.4, 0.4), [0.03, 0.04], unit(plus(at(1), at(0), -1)), steel, C_PLAIN);
  },
};

/** A bow is held upright: its arms bend away from whoever draws it. */
function bow(mb: Mesh, o: Triple, dir: Triple, side: Vec, size: number): void {
  const up = unit(cross(side, dir));
  // The height grows with the size, but the bend backwards does not. At size 0.8 an arm ends 0.64
  // from the hand and still 0.24 behind it; the string joins these two ends.
  const tip = (end: number, back: number) => plus(plus(o, up, end * size), dir, -back);
  for (const s of [1, -1]) {
    segBox(mb, plus(o, up, s * 0.06), tip(s * 0.5, 0.07), [0.03, 0.04], side, wood, C_WOOD);
    segBox(mb, tip(s * 0.5, 0.07), tip(s * 0.8, 0.24), [0.022, 0.03], side, wood, C_WOOD);
  }
  segBox(mb, tip(0.8, 0.24), tip(-0.8, 0.24), [0.006, 0.006], side, white, C_PLAIN);
}

/**
 * Adds a weapon at the grip o, pointing along dir. An id that is not among the weapons adds
 * nothing. The sideways vector may lean, but must not run parallel to dir, or no thin direction is
 * left.
 */
export function weaponGeom(mb: Mesh, id: string, o: Triple, dir: Triple, sideways: Triple): void {
  const weapon = WEAPONS[id];
  if (!weapon) return;
  const along = unit(dir);
  let side: Vec = unit(sideways);
  // Takes out the part of side that runs along the weapon. With along (0, 0, 1) and side (0, 0.6,
  // 0.8) the share is 0.8, and what remains becomes (0, 1, 0).
  const share = side[0] * along[0] + side[1] * along[1] + side[2] * along[2];
  side = unit(plus(side, along, -share));
  if (weapon.look === 'bow' || weapon.look === 'longbow') {
    bow(mb, o, along, side, weapon.look === 'bow' ? 0.8 : 1);
    return;
  }
  const flat = cross(along, side);
  // Short blades are the long ones, only smaller.
  const size = weapon.look === 'blade' ? Math.max(0.5, weapon.len / 0.88) : 1;
  // A look without a maker is skipped quietly, so a new look stays invisible until it has an entry
  // above.
  makers[weapon.look ?? '']?.(mb, (way, aside = 0) => plus(plus(o, along, way * size), flat, aside * size), side, flat);
}

/**
 * Builds a shield that faces along facing. An unknown id becomes a round wooden one. The given up
 * is only a hint: over is worked out again from fwd and right, so a leaning up does not skew the
 * shape.
 */
export function shieldGeom(mb: Mesh, centre: Triple, facing: Triple, up: Triple, id: string): void {
  const item = ITEMS[id];
  const c = colour(item?.color ?? 0x8a6438);
  const fwd = unit(facing);
  const right = unit(cross(up, fwd));
  const over = cross(fwd, right);
  const axes = { right, up: over, fwd };
  // A new shield look needs its sizes here, because a look that is missing from this table cannot
  // be taken apart into two numbers and throws.
  const [w, h] = { small: [0.4, 0.4], round: [0.62, 0.62], kite: [0.6, 0.86], door: [0.8, 1.3] }[
    item?.look ?? 'round'
  ] as [number, number];
  if (item?.look === 'door') {
    boxAt(mb, centre, axes, [w, h, 0.06], c, C_WOOD);
    boxAt(mb, plus(plus(centre, right, 0.28), fwd, 0.05), axes, [0.07, 0.07, 0.06], brass, C_PLAIN);
    return;
  }
  const sides = 8;
  // Gives a point by angle, by share of the way to the rim and by height above the shield's plane.
  // The lower half of a kite is stretched by 1.25, so it reaches about 0.54 down but only 0.43 up.
  const point = (angle: number, share: number, out: number) => {
    const low = item?.look === 'kite' && Math.sin(angle) < 0 ? 1.25 : 1;
    return plus(
      plus(plus(centre, right, (Math.cos(angle) * w * share) / 2), over, (Math.sin(angle) * h * share * low) / 2),
      fwd,
      out,
    );
  };
  for (let side = 0; side < sides; side++) {
    const [a, b] = [(side / sides) * 6.283, ((side + 1) / sides) * 6.283];
    // The front rises from the rim to 0.08 at three tenths of the way out and stays open inside
    // that, where the steel boss is set.
    mb.quad([point(a, 1, 0), point(b, 1, 0), point(b, 0.3, 0.08), point(a, 0.3, 0.08)], fwd, cells[C_WOOD]!, c);
    // On the back the share of 0 brings the last two corners together, so the quad is really a
    // triangle and the eight of them close the disc.
    mb.quad(
      [point(a, 1, 0), point(b, 1, 0), point(b, 0, -0.01), point(a, 0, -0.01)],
      plus([0, 0, 0], fwd, -1),
      cells[C_WOOD]!,
      dark,
    );
    // The steel edge starts outside the wood at 1.08 and laps over it to 0.96, slightly raised, so
    // that it is not hidden in the boards.
    mb.quad(
      [point(a, 1.08, -0.01), point(b, 1.08, -0.01), point(b, 0.96, 0.025), point(a, 0.96, 0.025)],
      fwd,
      cells[C_PLAIN]!,
      steel,
    );
  }
  boxAt(mb, plus(centre, fwd, 0.09), axes, [0.15, 0.15, 0.06], steel, C_PLAIN);
}

/**
 * Falls back in steps: without a known item the given colour on cloth, without a colour of its own
 * grey, and without a listed look the plain cell.
 */
export function armorCol(id: string | null, fb: number): { col: number; cell: number } {
  const item = id ? ITEMS[id] : undefined;
  if (!item) return { col: fb, cell: C_CLOTH };
  const patterns: Readonly<Record<string, number>> = {
    chain: C_CHAIN,
    tabard: C_CHAIN,
    plate: C_PLAIN,
    cloth: C_LEATHER,
    bracers: C_LEATHER,
    boots: C_LEATHER,
  };
  return { col: item.color ?? 0x808080, cell: patterns[item.look ?? ''] ?? C_PLAIN };
}

/** What somebody carries and does not hold. */
export function sheathed(
  mb: Mesh,
  a: { equip: { main: string | null; ranged: string | null }; slot: string; drawn: boolean },
  Jt: ArrayLike<number>,
  { up, right, fwd }: BodyFrame,
): void {
  const { main, ranged } = a.equip;
  const [chest, pelvis] = [jointOf(Jt, J.chest), jointOf(Jt, J.pelvis)];
  // Both must hold: a chosen slot whose weapon is not drawn still shows at the body, and so does
  // the weapon of the other slot while one is in use.
  const isHeld = (slot: string) => a.drawn && a.slot === slot;
  if (main && WEAPONS[main] && !isHeld('melee')) {
    // Two-handed weapons go slanting across the back, others hang at the hip.
    if (WEAPONS[main].hand === 2)
      weaponGeom(mb, main, plus(plus(chest, fwd, -0.16), right, 0.15), unit(plus(up, right, -0.6)), fwd);
    // A scabbard hangs: its point looks at the ground behind the heel.
    else
      weaponGeom(
        mb,
        main,
        plus(plus(pelvis, right, -0.2), fwd, 0.05),
        unit(plus([-up[0], -up[1], -up[2]], fwd, -0.4)),
        right,
      );
  }
  if (ranged && !isHeld('ranged'))
    weaponGeom(mb, ranged, plus(plus(chest, fwd, -0.17), up, -0.05), unit(plus(up, right, 0.5)), fwd);
}

export function dropGeom(mb: Mesh, { id, x, y, z, yaw }: Drop): void {
  const right: Vec = [Math.cos(yaw), 0, Math.sin(yaw)];
  const fwd: Vec = [-Math.sin(yaw), 0, Math.cos(yaw)];
  const up: Vec = [0, 1, 0];
  const base: Vec = [x, y + 0.05, z];
  const item = ITEMS[id];
  const axes = { right, up, fwd };
  // Shields are tested before weapons and ammunition, and whatever is left becomes a small tied
  // sack. The shield gets the world's up as its facing and so lies on its back; a weapon gets up
  // as its side, which lays it flat, and starts 0.3 back so that it lies nearer the middle of the
  // spot.
  if (item?.type === 'shield') shieldGeom(mb, plus(base, up, 0.04), up, fwd, id);
  else if (WEAPONS[id]) weaponGeom(mb, id, plus(base, fwd, -0.3), fwd, up);
  else if (item?.type === 'pros')
    boxAt(mb, base, axes, [0.1, 0.1, 0.5], colour(id.startsWith('iron') ? IRONC : WOODC), C_WOOD);
  else {
    boxAt(mb, plus(base, up, 0.12), axes, [0.32, 0.26, 0.24], colour(0xa08a5a), C_CLOTH);
    boxAt(mb, plus(base, up, 0.27), axes, [0.1, 0.06, 0.1], colour(0x6a4a2a), C_CLOTH);
  }
}

/** A dark place on the ground where somebody was wounded, with an edge of its own; in quads, as all that moves. */
export function markGeom(mb: Mesh, { x, z, r }: Decal, heightAt: (x: number, z: number) => number): void {
  // Must be even, since each quad below uses up two steps of the rim.
  const corners = 8;
  const rim = Array.from({ length: corners }, (_, at): Vec => {
    const angle = (at / corners) * 2 * Math.PI;
    // The edge wavers between half of r and the whole of it. The wave depends on the place alone,
    // without chance, so a mark keeps its shape when it is built again.
    const away = r * (0.75 + 0.25 * Math.sin(at * 4 + x * 9 + z * 5));
    const [px, pz] = [x + Math.sin(angle) * away, z + Math.cos(angle) * away];
    // Each corner asks for its own ground height, so the mark follows a slope; the small lift
    // keeps it from flickering against the land.
    return [px, heightAt(px, pz) + 0.05, pz];
  });
  const middle: Vec = [x, heightAt(x, z) + 0.06, z];
  // Four quads fan out from the middle. The last takes corners 6, 7 and, by the remainder, 0,
  // which closes the ring.
  for (let at = 0; at < corners; at += 2)
    mb.quad([middle, rim[at]!, rim[at + 1]!, rim[(at + 2) % corners]!], [0, 1, 0], cells[C_PLAIN]!, colour(0x5a1c14));
}

/**
 * Built backwards from the tip, so the point stays exactly where it is given and the shaft trails
 * against the flight.
 */
export function arrowGeom(mb: Mesh, tip: Vec, velocity: Vec, len = 0.75): void {
  const d = unit(velocity);
  const tail = plus(tip, d, -len);
  // In nearly upright flight the cross product with the vertical would shrink to nothing, so
  // another axis takes its place.
  const side = unit(cross(d, Math.abs(d[1]) > 0.95 ? [1, 0, 0] : [0, 1, 0]));
  segBox(mb, tail, tip, [0.018, 0.018], side, colour(0x8a6a44), C_WOOD);
  segBox(mb, tail, plus(tail, d, 0.14), [0.05, 0.005], side, white, C_PLAIN);
}

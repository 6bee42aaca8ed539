/*
 * Turns posed people into falling bodies and steps them, and also creates, arms and empties those
 * people. A fall begins by turning frames into points with a previous position, so speed lives in
 * the gap between the two. Each step then picks the links still attached, gathers the obstacles
 * nearby, hands both to the shared solver and rebuilds the frames from the moved points. What is
 * attached and what stands nearby are cached on the body itself and replaced when they no longer
 * fit. People are drawn from side tables with seeded generators, and what they carry can later be
 * listed and taken by key.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import type { Vector } from '#lib/vector.ts';
import { simulate as fallOn, type KeepOut, nudge as push } from '../../kit/fallen.ts';
import { type Build, type Link, solvePair as solve } from '../../kit/links.ts';
import { apart, easeTo, farFrom, pickOf, rng, weighted } from '../core.ts';
import { PATROLS, POSTS } from '../land/places.ts';
import { body as movement } from '../move/move.ts';
import { away, type World } from '../move/world.ts';
import { ITEMS } from '../tables/items.ts';
import { LOADOUTS, nameFor, RANGED, SIDES } from '../tables/people.ts';
import { EXP_SHARE, LAUNCHERS, MISSILES, WEAPONS } from '../tables/weapons.ts';
import type {
  Act,
  Body,
  Fighter,
  Item,
  Kit,
  LimbEnd,
  Movement,
  Near,
  PartName,
  Person,
  Piece,
  Place,
  ProsKind,
  Side,
  Spot,
  Stack,
  State,
  Steering,
} from '../types.ts';
import { fighter } from './combat-record.ts';
import {
  capsules,
  figKey,
  figure,
  framesFrom,
  NP,
  ORIGIN_PT,
  OWNED,
  PARENT,
  PARTS,
  particles,
  THICK,
} from './figure.ts';
import { type Frames, setFrame } from './frames.ts';

export { HERO_GEAR, HEROES, nameFor } from '../tables/people.ts';
export { point } from './frames.ts';
export { capsules, figKey, figure, framesFrom, NP, ORIGIN_PT, OWNED, PARENT, PARTS, particles };

// ── What falls ──

export const SUB = 1 / 120;
/**
 * A soft limit: trim stops above it when the remaining bodies are too near, in view or being
 * carried.
 */
export const CAP = 26;
/**
 * Compared with the distance from the eye to a body's anchor point, in trim.
 */
export const CLEAR_RANGE = 34;

/** One byte a point: whether it belongs to what is left, or to the piece. */
export function activeMask(kit: Pick<Kit, 'cut'>, keep?: readonly number[] | null): Uint8Array {
  // A keep list wins over the cuts: with one, a part counts because it is listed, even if the kit
  // names it as cut.
  const isThere = (part: number) => (keep ? keep.includes(part) : !(PARTS[part]! in kit.cut));
  const on = new Uint8Array(NP);
  for (let part = 0; part < 11; part++) {
    if (isThere(part)) for (const point of OWNED[part]!) on[point] = 1;
    // The end of a stump stays with the body.
    else if (PARENT[part]! >= 0 && isThere(PARENT[part]!) && ORIGIN_PT[part]! >= 0) on[ORIGIN_PT[part]!] = 1;
  }
  return on;
}

/**
 * The key says what the mask and the build were made for. While it matches, both can be used again
 * without looking at the kit in detail.
 */
interface Runtime {
  key: string;
  on: Uint8Array;
  build: Build;
}

/** What a body is made of now; built anew only when something is missing that was there. */
export function runtime(b: Pick<Body, 'kit' | 'rt'> & { keep?: number[] }): Runtime {
  // One digit for each name in PARTS, 1 where it is cut, so two different sets of cuts cannot
  // share a key.
  const cut = PARTS.map((name) => (name in b.kit.cut ? 1 : 0)).join('');
  // The letter keeps the two forms apart: a piece keeping parts 5 and 6 starts with k5.6, a body
  // with c and its digits. The figure's own key follows, since the links depend on its shape too.
  const key = `${b.keep ? `k${b.keep.join('.')}` : `c${cut}`}${figKey(b.kit)}`;
  const before = b.rt as Runtime | undefined;
  if (before?.key === key) return before;
  const on = activeMask(b.kit, b.keep);
  const { pairs, ranges, inv } = figure(b.kit);
  // A link with one end missing would drag the body towards a point that is no longer simulated,
  // so both ends must be there.
  const isOn = ([a, z]: Link) => on[a] === 1 && on[z] === 1;
  const points = [...on.keys()].filter((at) => on[at]);
  // Points keep their numbers from the whole figure, so the position array and inv need no
  // renumbering after a cut. The fixed pairs come before the ranges in the list.
  const made: Runtime = { key, on, build: { points, links: [...pairs.filter(isOn), ...ranges.filter(isOn)], inv } };
  b.rt = made;
  return made;
}

/**
 * Takes the link as four plain arguments and packs them into the tuple that the shared solver
 * expects.
 */
export const solvePair = (
  p: Float64Array,
  inv: ArrayLike<number>,
  a: number,
  b: number,
  lo: number,
  hi: number,
): void => solve(p, [a, b, lo, hi], inv);

/**
 * The little that near needs, so that a loose thing can pass for a body by giving only its points
 * and an anchor.
 */
type Doll = Pick<Body, 'pts' | 'near' | 'anchor'>;

/** Boxes and trunks around a body, reused until it has gone on. */
export function near(b: Doll, W: World): Near {
  // Three numbers make a point, so the default anchor, point 8, starts at index 24.
  const at = (b.anchor ?? 8) * 3;
  const [x, z] = [b.pts[at]!, b.pts[at + 2]!];
  // The search reaches 3.2 around the anchor and is kept until the anchor has moved 1.2 sideways,
  // which leaves at least 2 of known surroundings on every side. Raising one number without the
  // other eats into that margin.
  if (b.near && Math.hypot(b.near.x - x, b.near.z - z) < 1.2) return b.near;
  const { trees, elder } = W.flora;
  const trunks: [number, number, number, number][] = [];
  W.flora.trunksNear(x, z, 3.2, (tree) => {
    // The distance is measured again here, so a tree handed over from farther away is left out.
    if (Math.hypot(trees.X[tree]! - x, trees.Z[tree]! - z) < 3.2)
      trunks.push([trees.X[tree]!, trees.Z[tree]!, trees.RAD[tree]!, trees.Y[tree]! + 8]);
  });
  // The elder tree's own radius is added because it is thick enough to matter while its middle is
  // still far off. Its top is infinite, so no point can pass above it.
  if (Math.hypot(elder.x - x, elder.z - z) < elder.r + 3.2)
    trunks.push([elder.x, elder.z, elder.r, Number.POSITIVE_INFINITY]);
  b.near = { x, z, boxes: W.near(x, z, 3.2), trunks };
  return b.near;
}

/** Ground, walls and trunks for points of some thickness. */
export const keepOutOf =
  (W: World, around: Near, thick: (point: number) => number): KeepOut =>
  (pts, at) => {
    // The solver hands over an index into the flat array, and the thickness is looked up by point
    // number.
    const r = thick(at / 3);
    let [x, y, z] = [pts[at]!, pts[at + 1]!, pts[at + 2]!];
    let hit = false;
    for (const [tx, tz, radius, top] of around.trunks) {
      const [dx, dz] = [x - tx, z - tz];
      const d = Math.hypot(dx, dz);
      // A point exactly on the axis has no direction to be pushed in, and dividing by that
      // distance would give NaN.
      if (y > top || d >= radius + r || d < 1e-6) continue;
      // Sets the point on the surface, grown by its own thickness: with a trunk of 0.4 and a point
      // of 0.1, one found 0.3 from the axis ends up at 0.5.
      x = tx + (dx / d) * (radius + r);
      z = tz + (dz / d) * (radius + r);
      hit = true;
    }
    for (const box of around.boxes) {
      // Touching the top or bottom face exactly does not count as being inside, so a point resting
      // on a box is not moved again.
      if (y - r >= box.y1 || y + r <= box.y0 || away(box, x, z) > r) continue;
      const up = box.y1 + r - y;
      const [dx, dz] = [x - box.x, z - box.z];
      // Turns the offset into the box's own axes, where its sides are straight and half the width
      // and depth can be compared directly.
      const [u, v] = [dx * box.cos + dz * box.sin, -dx * box.sin + dz * box.cos];
      // How far the point would have to travel to leave through the nearer side along each axis,
      // its thickness included.
      const [pu, pv] = [box.w / 2 + r - Math.abs(u), box.d / 2 + r - Math.abs(v)];
      // The shortest way out wins, and the top only if the lift is 0.5 or less. With up 0.1, pu
      // 0.3 and pv 0.6 the point is lifted. With up 0.8 it goes out sideways by 0.3 instead of
      // jumping onto the box.
      if (up <= Math.min(pu, pv, 0.5)) y += up;
      else if (pu < pv) {
        // The sign of zero is zero, which would leave a point on the middle line inside, so the
        // positive side is taken there.
        x += Math.sign(u || 1) * pu * box.cos;
        z += Math.sign(u || 1) * pu * box.sin;
      } else {
        // The depth axis of the box points along minus sine and cosine in the world, hence the
        // different signs from the branch above.
        x -= Math.sign(v || 1) * pv * box.sin;
        z += Math.sign(v || 1) * pv * box.cos;
      }
      hit = true;
    }
    // The ground comes last because trunks and boxes may have shifted the point to a place with
    // another height.
    const ground = W.terrain.meshHeightAt(x, z) + r;
    if (y < ground) {
      y = ground;
      hit = true;
    }
    if (hit) [pts[at], pts[at + 1], pts[at + 2]] = [x, y, z];
    return hit;
  };

/** One frame of a falling body or piece; true when it has just come to rest. */
export function simulate(b: Body | Piece, dt: number, W: World): boolean {
  // A resting body costs nothing, and one without previous positions has no speed to carry on
  // from.
  if (b.frozen || !b.prev) return false;
  const { build } = runtime(b);
  const isStill = fallOn(
    b,
    dt,
    build,
    keepOutOf(W, near(b, W), (point) => THICK[point]!),
  );
  // Read once at the anchor after the step, so the whole body shares one water level.
  const water = W.terrain.waterAt(b.pts[(b.anchor ?? 8) * 3]!, b.pts[(b.anchor ?? 8) * 3 + 2]!);
  // In the water it sinks slowly, and less far.
  if (b.prev)
    for (const at of build.points)
      if (b.pts[at * 3 + 1]! < water - 0.25) b.pts[at * 3 + 1] = easeTo(b.pts[at * 3 + 1]!, water - 0.25, 5, dt);
  // Frames follow from the points and have to be rebuilt after the water has moved them, or the
  // drawn body would lag behind the simulated one.
  framesFrom(b.pts, b.frames, figure(b.kit));
  // The surroundings are not needed at rest and are looked up again if the body is woken.
  if (isStill) b.near = undefined;
  return isStill;
}

/** Wakes a body and pushes it at a place. */
export function nudge<T extends Body | Piece>(b: T, at: Vector, dir: Vector, speed: number, radius = 0.5): T {
  // Surroundings found before the body came to rest may no longer hold, so waking it forces a new
  // search.
  if (b.frozen) b.near = undefined;
  push(b, at, dir, speed, radius);
  return b;
}

/**
 * The anchor point stands for the whole body wherever a single position is enough, and the copy
 * may be changed freely.
 */
export const anchorOf = (b: Pick<Body, 'pts' | 'anchor'>): Place => {
  const at = (b.anchor ?? 8) * 3;
  return [b.pts[at]!, b.pts[at + 1]!, b.pts[at + 2]!];
};

/**
 * What starts a fall. The velocity applies to the whole body alike, while the push grows with
 * height.
 */
interface Fall {
  id: number;
  vel?: Vector;
  push?: Vector;
  sack?: Stack[];
  born: number;
}
export function fall(
  kit: Kit,
  frames: ArrayLike<number>,
  { id, vel = [0, 0, 0], push: extra = [0, 0, 0], sack = [], born }: Fall,
): Body {
  // The frames are turned into points first, so the body starts in exactly the pose in which it
  // stood.
  const pts = particles(figure(kit), frames);
  // The higher a point, the more the push moves it: one topples, and does not glide.
  const low = pts[13 * 3 + 1]!;
  // The solver reads speed from the gap between now and before, so the old position is set one
  // substep of travel behind.
  const prev = pts.map((value, at) => {
    // The index is rounded down to its point and moved to the height. A point 0.7 above the lowest
    // reference gets half the push: a push of 3 becomes 1.5 a second, or 0.0125 in one substep.
    const high = clamp((pts[at - (at % 3) + 1]! - low) / 1.4);
    return value - (vel[at % 3]! + extra[at % 3]! * high) * SUB;
  });
  // The frames are copied, so later steps do not write into those of whoever fell. The kit and the
  // sack are handed on as they are.
  return { id, kit, sack, born, pts, prev, frames: Float32Array.from(frames), t: 0, still: 0, frozen: false, who: {} };
}

// ── Questions ──

/** Where a ray meets a rounded stick; −1 where it passes. */
export function raySeg(o: Vector, d: Vector, len: number, a: Vector, b: Vector, r: number): number {
  // Finds where the ray and the stick's axis come closest and compares that gap with the radius.
  // The direction must not be zero, as its square is a divisor.
  const u = [b[0] - a[0], b[1] - a[1], b[2] - a[2]] as const;
  const w = [o[0] - a[0], o[1] - a[1], o[2] - a[2]] as const;
  const dot = (p: Vector, q: Vector) => p[0] * q[0] + p[1] * q[1] + p[2] * q[2];
  const ray = dot(d, d);
  const stick = dot(u, u);
  const along = dot(d, u);
  const rayOff = dot(d, w);
  const stickOff = dot(u, w);
  const den = ray * stick - along * along;
  // Nearly parallel lines have no single closest place, so the search starts at the ray's origin.
  let s = clamp(den > 1e-9 ? (along * stickOff - stick * rayOff) / den : 0, 0, len);
  const t = stick > 1e-9 ? clamp((along * s + stickOff) / stick) : 0;
  // Limiting t to the stick's ends moves the closest place, so s is worked out again from the
  // limited t.
  s = clamp((along * t - rayOff) / ray, 0, len);
  const off = Math.hypot(w[0] + d[0] * s - u[0] * t, w[1] + d[1] * s - u[1] * t, w[2] + d[2] * s - u[2] * t);
  // The result is the closest approach and not the entry into the surface. A ray from the origin
  // along x against an upright stick at x = 4 gives 4, whatever the radius.
  return off <= r ? s : -1;
}

export function pick(
  list: readonly Body[],
  eye: Vector,
  dir: Vector,
  reach: number,
): { body: Body; dist: number } | null {
  let best: { body: Body; dist: number } | null = null;
  let dist = reach;
  for (const body of list) {
    // A cheap test first: numbers 33 and 35 are the x and z of the third part's origin, and the 2
    // allows for limbs that reach out from there.
    if (Math.hypot(body.frames[33]! - eye[0], body.frames[35]! - eye[2]) > reach + 2) continue;
    for (const { a, b, r } of capsules(body.kit, body.frames)) {
      // The best distance so far is passed as the ray's length, so later sticks are searched only
      // up to it.
      const hit = raySeg(eye, dir, dist, a, b, r);
      if (hit < 0 || hit >= dist) continue;
      dist = hit;
      best = { body, dist };
    }
  }
  return best;
}

/** Takes the oldest bodies away that lie far off and out of sight. */
export function trim(list: Body[], eye: ArrayLike<number>, visible: (body: Body) => boolean, cap = CAP): Body[] {
  // The list is shortened in place, and the removed bodies are returned so the caller can clear up
  // after them.
  const gone: Body[] = [];
  while (list.length > cap) {
    // Takes the first match from the front, which is the oldest as long as new bodies are added at
    // the end. A carried body stays, however far off it is.
    const at = list.findIndex(
      (body) => (body.carrier ?? null) === null && apart(anchorOf(body), eye) > CLEAR_RANGE && !visible(body),
    );
    // Nothing left qualifies, and without this the loop would not end.
    if (at < 0) break;
    gone.push(...list.splice(at, 1));
  }
  return gone;
}

export { separate } from '../move/move.ts';

// ── Loose things ──

export function itemFrame(item: Pick<Item, 'pts' | 'item' | 'edge'>, out: Frames = new Float32Array(12)): Frames {
  const { pts } = item;
  const [dx, dy, dz] = [pts[3]! - pts[0]!, pts[4]! - pts[1]!, pts[5]! - pts[2]!];
  // Two points on the same spot would give a length of zero, and dividing by 1 instead keeps the
  // frame free of NaN.
  const long = Math.hypot(dx, dy, dz) || 1;
  const y: Place = [dx / long, dy / long, dz / long];
  // A shield is placed by its middle, slightly raised, and its facing is fixed so that it lies
  // flat.
  if (item.item === 'shield') {
    const middle: Place = [(pts[0]! + pts[3]!) / 2, (pts[1]! + pts[4]!) / 2 + 0.02, (pts[2]! + pts[5]!) / 2];
    setFrame(out, 0, y, [0, -1, 0], middle);
    return out;
  }
  // Measures how far the edge leans along the shaft. Above 0.95, or with an edge of almost no
  // length, it cannot say which way the thing is turned, and straight up is used.
  const along = item.edge[0] * y[0] + item.edge[1] * y[1] + item.edge[2] * y[2];
  const edge: Vector = Math.hypot(...item.edge) < 0.01 || Math.abs(along) > 0.95 ? [0, 1, 0] : item.edge;
  // The frame sits at the grip, which on a spear lies 0.6 up from the first point.
  const grip = item.item === 'spear' ? 0.6 : 0;
  setFrame(
    out,
    0,
    y,
    [-edge[0], -edge[1], -edge[2]],
    [pts[0]! + y[0] * grip, pts[1]! + y[1] * grip, pts[2]! + y[2] * grip],
  );
  return out;
}

/**
 * A blade is shorter than its reach, which counts the arm too: a reach of 1.5 gives 0.98. Missiles
 * are found through their ammunition, and whatever is in neither table gets 0.5.
 */
export const lengthOfItem = (kind: string): number =>
  kind === 'shield'
    ? 0.5
    : kind in WEAPONS
      ? WEAPONS[kind]!.reach - 0.72 + 0.2
      : (Object.values(MISSILES).find(({ ammo }) => ammo === kind)?.len ?? 0.5);

/** Lays a thing loose along a frame. */
export function drop(
  kind: string,
  frame: ArrayLike<number>,
  { uid, vel, born }: { uid: number; vel: Vector; born: number },
): Item {
  const len = lengthOfItem(kind);
  // The first point lies behind the frame's origin: half the length for a shield, which centres
  // it, and 0.15 for the rest.
  const back = kind === 'shield' ? len / 2 : 0.15;
  const y = [frame[3]!, frame[4]!, frame[5]!];
  const pts = new Float64Array(6);
  for (let axis = 0; axis < 3; axis++) {
    pts[axis] = frame[9 + axis]! - y[axis]! * back;
    pts[3 + axis] = pts[axis]! + y[axis]! * len;
  }
  // The far end gets 0.5 more speed along x than the near one, so a dropped thing turns as it
  // falls.
  const prev = pts.map((value, at) => value - (vel[at % 3]! + (at > 2 && at % 3 === 0 ? 0.5 : 0)) * SUB);
  // The edge is stored with its sign turned, and itemFrame turns it back when it builds the frame.
  return {
    uid,
    item: kind,
    len,
    pts,
    prev,
    edge: [-frame[6]!, -frame[7]!, -frame[8]!],
    born,
    frozen: false,
    t: 0,
    still: 0,
  };
}

/**
 * A loose thing is two points, and the link between them is added for each item because its length
 * differs.
 */
const pair: Build = { points: [0, 1], links: [] };
export function simulateItem(item: Item, dt: number, W: World): boolean {
  if (item.frozen || !item.prev) return false;
  const around: Near = near({ pts: item.pts, anchor: 0 } as Doll, W);
  // Equal lower and upper limits make the link a rigid rod.
  const build = { ...pair, links: [[0, 1, item.len, item.len]] as const };
  const isStill = fallOn(
    item,
    dt,
    build,
    keepOutOf(W, around, () => 0.025),
  );
  // The points have moved, so a frame worked out earlier no longer fits.
  item.frame = null;
  return isStill;
}

// ── Who stands ──

/** A look; one seed always gives one. */
export function kit(side: Side, fig: string | null, r: Random): Kit {
  // The order of the draws below is part of the result. Adding or moving one changes the look of
  // everybody whose seed stays the same.
  const table = SIDES[side];
  const shape = fig ?? pickOf(table.figures, r);
  const face = Math.floor(r() * 4);
  const hair = pickOf(table.styles[shape] ?? table.styles.m!, r);
  const beard = shape !== 'f' && r() < table.beard;
  // Headgear is either one list for the whole side or a list for each figure, and a figure without
  // a list goes bareheaded.
  const heads = Array.isArray(table.heads)
    ? table.heads
    : ((table.heads as Record<string, readonly (readonly [string | null, number])[]>)[shape] ?? [[null, 1]]);
  const head = weighted(heads as readonly (readonly [string | null, number])[], r);
  const armor = table.armor.filter(([, share]) => r() < share).map(([id]) => id);
  const pros: Partial<Record<PartName, ProsKind>> = {};
  for (const [part, kind, share] of table.pros) {
    // The side of the body is drawn only after this roll succeeds.
    if (r() >= share) continue;
    const key = `${r() < 0.5 ? 'l' : 'r'}${part === 'fore' ? 'Fore' : 'Shin'}` as LimbEnd;
    // If two entries land on the same limb, the first one stays.
    pros[key] ??= kind;
  }
  // Colours are copied out of the table, so repainting one person leaves the rest of the side
  // alone.
  return {
    side: table.look ?? side,
    fig: shape,
    face,
    skin: [...table.skin],
    hair,
    hairColor: [...table.hair],
    beard,
    head,
    main: [...table.main],
    accent: [...table.accent],
    metal: [...table.metal],
    armor,
    pros,
    cut: {},
    eyes: {},
  };
}

/** The arms of somebody of a side: the same for the same number. */
export function arm(side: Side, id: number): Fighter {
  // Seeded from the number alone, so the arms do not depend on how many draws the look has used.
  const r = rng(id * 977 + 13);
  const loadout = LOADOUTS[side];
  if (!loadout) return fighter({ weapon: null, shield: false });
  const [weapon, share] = weighted(
    loadout.map(([one, shield, weight]) => [[one, shield] as const, weight] as const),
    r,
  );
  // A spear may go with a shield whatever its number of hands. For other two-handed weapons the
  // shield is not even rolled.
  const mayShield = weapon !== null && (WEAPONS[weapon]!.hands === 1 || weapon === 'spear');
  const shield = mayShield && r() < share;
  return fighter({ weapon, shield, exp: weighted(EXP_SHARE, r) });
}

export function rangedFor(side: Side, id: number): Stack[] {
  const r = rng(id * 313 + 5);
  const list: Stack[] = [];
  for (const [launcher, share, ammo, low, high] of RANGED[side] ?? []) {
    if (r() >= share) continue;
    const { item } = LAUNCHERS[launcher]!;
    // A thrown weapon is its own ammunition and would otherwise be listed twice.
    if (item !== ammo) list.push({ id: item, n: 1 });
    // Both limits are included: from 6 to 10, a draw of 0.5 gives 8.
    list.push({ id: ammo, n: low + Math.floor(r() * (high - low + 1)) });
  }
  return list;
}

export function sackFor(side: Side, r: Random): Stack[] {
  const list: Stack[] = [];
  // With 9 the purse holds between 3 and 12, since 0.4 of the number is added before rounding
  // down.
  const silver = { elf: 3, guard: 9, villain: 7, town: 8, watch: 6, robber: 5, merc: 12, straw: 0 }[side];
  // Amounts of zero leave no empty stack behind.
  const add = (id: string, n: number) => n > 0 && list.push({ id, n });
  add('silver', Math.floor(r() * silver + silver * 0.4));
  if (r() < 0.55) add('bandage', 1 + Math.floor(r() * 2));
  const food = side === 'elf' ? ['berries', 'mushroom', 'bread'] : ['bread', 'apple', 'cheese', 'driedMeat'];
  if (r() < 0.5) add(pickOf(food, r), 1);
  if (side === 'robber' && r() < 0.3) add('foxHide', 1);
  return list;
}

/**
 * A bare start, unarmed and with an empty sack, which the callers below fill in.
 */
export function person(id: number, look: Kit, x: number, z: number, yaw: number, W: World, act: Act | null): Person {
  return { id, kit: look, mv: movement(W, x, z, yaw), act, leg: 0, wait: 0, sack: [], fight: fighter({}) };
}

/** Somebody of a side with all that he has. */
export function member(
  id: number,
  side: Side,
  x: number,
  z: number,
  yaw: number,
  W: World,
  act: Act | null = null,
): Person {
  // Look, arms, sack and launchers each have their own seed, so a change to one table does not
  // reshuffle the others.
  const look = kit(side, null, rng(id * 131 + 17));
  const one = person(id, look, x, z, yaw, W, act);
  one.fight = arm(side, id);
  one.sack = [...sackFor(side, rng(id * 31 + 7)), ...rangedFor(side, id)];
  one.team = side;
  one.role = side;
  one.name = nameFor(side, look.fig, id);
  one.debt = 0;
  one.home = [x, z];
  return one;
}

/**
 * Uses the same seeds as member, but hands out no launchers or ammunition.
 */
export function watchman(id: number, x: number, z: number, yaw: number, W: World, act: Act): Person {
  const look = kit('watch', null, rng(id * 131 + 17));
  const one = person(id, look, x, z, yaw, W, act);
  return Object.assign(one, {
    fight: arm('watch', id),
    sack: sackFor('watch', rng(id * 31 + 7)),
    team: 'watch' as const,
    role: 'watch',
    name: nameFor('watch', look.fig, id),
    debt: 0,
    home: [x, z] as Spot,
  });
}

export function strawman(id: number, x: number, z: number, yaw: number, W: World): Person {
  const { skin, hair, main, accent, metal } = SIDES.straw;
  const look: Kit = {
    side: 'straw',
    fig: 'm',
    face: 0,
    skin: [...skin],
    hair: 'bald',
    hairColor: [...hair],
    beard: false,
    head: null,
    main: [...main],
    accent: [...accent],
    metal: [...metal],
    armor: [],
    pros: {},
    cut: {},
    eyes: {},
  };
  const one = person(id, look, x, z, yaw, W, { kind: 'straw', post: [x, z], face: yaw });
  // No amount of damage brings infinity down.
  one.fight.life = Number.POSITIVE_INFINITY;
  one.regrow = {};
  one.team = 'straw';
  return one;
}

/** Those who stand at posts and walk patrols when a game begins. */
export function garrison(W: World, from: number): Person[] {
  // Numbers are handed out in sequence, posts before patrols, so reordering the tables changes who
  // stands where.
  let id = from;
  const standing = POSTS.map(({ side, at, face }) => {
    const act: Act = { kind: 'stand', post: [...at], face };
    return side === 'watch'
      ? watchman(id++, at[0], at[1], face, W, act)
      : member(id++, side, at[0], at[1], face, W, act);
  });
  const walking = PATROLS.flatMap(({ side, route: [a, b], n }) => {
    const far = Math.hypot(a[0] - b[0], a[1] - b[1]);
    // A unit step from the second end of the route back past the first. Where both ends coincide
    // it is zero, and the whole patrol starts on one spot.
    const u = far ? [(a[0] - b[0]) / far, (a[1] - b[1]) / far] : [a[0] - b[0], a[1] - b[1]];
    const yaw = Math.atan2(-u[0]!, u[1]!);
    return Array.from({ length: n }, (_, i) => {
      // The patrol lines up behind its leader: three people start 0, 1.8 and 3.6 back from the
      // first end.
      const [x, z] = [a[0] + u[0]! * 1.8 * i, a[1] + u[1]! * 1.8 * i];
      const act: Act = { kind: 'walk', route: [[...a], [...b]] };
      const one = side === 'watch' ? watchman(id++, x, z, yaw, W, act) : member(id++, side, x, z, yaw, W, act);
      // They start at the first end, so the second one is their first goal.
      one.leg = 1;
      return one;
    });
  });
  return [...standing, ...walking];
}

/**
 * A fallen body keeps its name under who, and anybody without a name is called by his title.
 */
export const nameOf = (one: Person | Body): string => ('who' in one ? one.who.name : one.name) ?? title(one.kit);

/** What one sees of a stranger. */
export function title(look: Kit): string {
  const sex = look.fig === 'f' ? 'f' : 'm';
  return SIDES[look.side].name[sex] ?? SIDES[look.side].name.m ?? 'Человек';
}

/** Carries out a standing activity when nothing else steers. */
export function drive(one: Person, dt: number): Steering {
  const { act, mv } = one;
  const still = { fwd: 0, side: 0, yaw: mv.yaw };
  if (!act) return still;
  if (act.kind === 'walk' && act.route?.length) {
    const to = act.route[one.leg % act.route.length]!;
    // Counts as arrived within 0.9, then waits 2.5 seconds before the next leg. The index wraps,
    // so the route repeats.
    if (farFrom(mv.pos, to) < 0.9) {
      one.wait += dt;
      if (one.wait > 2.5) [one.wait, one.leg] = [0, (one.leg + 1) % act.route.length];
      return still;
    }
    mv.walk = true;
    return { fwd: 1, side: 0, yaw: turned(mv.yaw, Math.atan2(to[0] - mv.pos[0], mv.pos[2] - to[1]), dt) };
  }
  const post = act.post;
  // Somebody shoved off his post by more than 0.4 walks back, a little slower than on patrol.
  if (post && farFrom(mv.pos, post) > 0.4) {
    mv.walk = true;
    return { fwd: 0.8, side: 0, yaw: turned(mv.yaw, Math.atan2(post[0] - mv.pos[0], mv.pos[2] - post[1]), dt) };
  }
  return { ...still, yaw: turned(mv.yaw, act.face ?? mv.yaw, dt * 0.5) };
}
/**
 * Sine and cosine bring the difference into half a turn, so the short way round is taken. From 3
 * to −3 that is about 0.28, and a step of 0.05 seconds allows 0.25. The result is not wrapped.
 */
const turned = (from: number, to: number, dt: number) =>
  from + clamp(Math.atan2(Math.sin(to - from), Math.cos(to - from)), -5 * dt, 5 * dt);

// ── What is carried ──

/** Onto the first stack of its kind, or as a new one. */
export function stash(bag: Stack[], id: string, n: number): void {
  const stack = bag.find((one) => one.id === id);
  if (stack) stack.n += n;
  else bag.push({ id, n });
}

/**
 * The key names one entry for take. Sack entries use the bare id, and other sources put a prefix
 * before theirs, except headgear.
 */
export interface Belonging {
  key: string;
  id: string;
  n: number;
  stuck?: number;
  thing?: Item | Piece;
}

const prosItem: Readonly<Record<ProsKind, readonly [fore: string, shin: string]>> = {
  iron: ['ironHand', 'ironLeg'],
  hook: ['hookHand', 'hookHand'],
  carved: ['carvedHand', 'carvedHand'],
  peg: ['pegLeg', 'pegLeg'],
  willow: ['willowLeg', 'willowLeg'],
  hinge: ['hingeLeg', 'hingeLeg'],
};
export const prosthesisItem = (part: string, kind: ProsKind): string => prosItem[kind][part.endsWith('Fore') ? 0 : 1];
const headItem: Readonly<Record<string, string>> = {
  helm: 'helm',
  kettle: 'kettle',
  coif: 'coif',
  horned: 'helm',
  cap: 'cap',
  straw: 'strawHat',
};

/** Whatever can be taken from somebody who lies there, in the order in which hands find it. */
export function belongings(b: Body, S: State): Belonging[] {
  const list: Belonging[] = b.sack.filter(({ n }) => n > 0).map(({ id, n }) => ({ key: id, id, n }));
  for (const stuck of S.stuck)
    if (stuck.host === b.id)
      list.push({ key: `stuck:${stuck.id}`, id: MISSILES[stuck.kind]!.ammo, n: 1, stuck: stuck.id });
  // Height is left out of the distance, and a thing still moving cannot be picked up yet.
  for (const item of S.items)
    if (farFrom([item.pts[0]!, 0, item.pts[2]!], [b.frames[33]!, b.frames[35]!]) < 2 && item.frozen)
      list.push({ key: `item:${item.uid}`, id: item.item, n: 1, thing: item });
  for (const piece of S.parts)
    if (piece.owner === b.id && piece.item) list.push({ key: `piece:${piece.id}`, id: piece.item, n: 1, thing: piece });
  const head = b.kit.head && headItem[b.kit.head];
  if (head) list.push({ key: 'head', id: head, n: 1 });
  // Armor without an entry among the items cannot be taken.
  for (const id of b.kit.armor) if (id in ITEMS) list.push({ key: `armor:${id}`, id, n: 1 });
  for (const [part, kind] of Object.entries(b.kit.pros))
    list.push({ key: `pros:${part}`, id: prosthesisItem(part, kind), n: 1 });
  return list;
}

export function take(b: Body, key: string, bag: Stack[], S: State): Belonging | null {
  // The list is built afresh, so a key whose thing has meanwhile gone yields null and changes
  // nothing.
  const entry = belongings(b, S).find((one) => one.key === key);
  if (!entry) return null;
  // item:12 splits into item and 12, while a sack key has no colon and leaves the rest empty.
  const [kind, rest = ''] = key.split(':');
  if (entry.stuck !== undefined) {
    S.stuck = S.stuck.filter(({ id }) => id !== entry.stuck);
    stash(bag, entry.id, 1);
    return entry;
  }
  if (kind === 'item') S.items = S.items.filter(({ uid }) => `${uid}` !== rest);
  else if (kind === 'piece') {
    // The piece itself stays in the world and merely has nothing more to give.
    const piece = S.parts.find(({ id }) => `${id}` === rest);
    if (piece) piece.item = null;
  } else if (key === 'head') b.kit.head = null;
  else if (kind === 'armor') b.kit.armor = b.kit.armor.filter((id) => id !== rest);
  else if (kind === 'pros') {
    const { [rest as PartName]: _taken, ...left } = b.kit.pros;
    b.kit.pros = left;
    // The limb has to be marked as missing, because a kit with neither a cut nor a prosthesis
    // there counts as having its own limb.
    b.kit.cut = { ...b.kit.cut, [rest]: 'healed' };
  } else b.sack = b.sack.filter(({ id }) => id !== key);
  stash(bag, entry.id, entry.n);
  b.version = (b.version ?? 0) + 1;
  return entry;
}

export type { Movement };

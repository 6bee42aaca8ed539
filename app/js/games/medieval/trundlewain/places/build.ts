/*
 * Puts up buildings and furnishings out of simple shapes. Each builder works in the measures of
 * its own site and calls `part`, which turns them into world coordinates, adds the shape to
 * `W.parts` and, if it is solid, a collider to `W.colliders`. Some also enter something to use,
 * open or read in the lists of the world. What is seen and what stops a walker are therefore
 * separate: much of the trim has `solid: false` and leaves only the main body to bump into.
 */
import type { Collider, Container, Goods, Part, PartPlan, Site, Spot, Use } from './records.ts';
import type { World } from './world.ts';

/** From a building's own measures to the world. */
export function toWorld({ x, z, rot = 0 }: Site, lx: number, lz: number): Required<Pick<Spot, 'x' | 'z'>> {
  // A quarter turn takes the site's own (1, 0) to (0, 1) in the world, so positive `rot` turns x
  // towards z.
  const [c, s] = [Math.cos(rot), Math.sin(rot)];
  return { x: x + lx * c - lz * s, z: z + lx * s + lz * c };
}

/** How something must be turned so that its front looks at a point. */
export const facing = (x: number, z: number, toX: number, toZ: number): number => Math.atan2(x - toX, toZ - z);

export function part(W: World, o: Site, plan: PartPlan): Part {
  const { abs, x = 0, z = 0, y = 0, rot = 0, burn, ...rest } = plan;
  // With `abs`, `y` is already a height in the world. Otherwise it counts from the site's `y` or,
  // failing that, from the ground at the site's middle, so all parts of a building share one level
  // even on a slope.
  const base = abs ? 0 : (o.y ?? W.height(o.x, o.z));
  const one: Part = {
    s: 'box',
    mat: 'plank',
    solid: true,
    gate: null,
    ...rest,
    ...toWorld(o, x, z),
    y: base + y,
    rot: (o.rot ?? 0) + rot,
    burn: burn ?? o.burn ?? null,
  };
  W.parts.push(one);
  // Cones and spheres get no collider even when they are solid.
  if (one.solid && one.s !== 'cone' && one.s !== 'sphere') addCollider(W, one);
  return one;
}

export function addCollider(W: World, { s, x, z, y, w, h, d, rot, burn, gate }: Part): Collider {
  // A prism stops things only up to half its height: one at 3 that is 2 high ends at 4. Any shape
  // but a cylinder or a ramp is treated as a box.
  const collider: Collider = {
    t: s === 'cyl' ? 'cyl' : s === 'ramp' ? 'ramp' : 'box',
    x,
    z,
    burn,
    gate,
    hw: w / 2,
    hd: d / 2,
    c: Math.cos(rot),
    s: Math.sin(rot),
    r: w / 2,
    y0: y,
    y1: y + (s === 'prism' ? h / 2 : h),
    roof: s === 'prism',
    br: 0,
  };
  W.colliders.push(collider);
  return collider;
}

interface Chest {
  name: string;
  items?: Goods[];
  gold?: number;
  fac?: string;
}

export function container(
  W: World,
  o: Site,
  id: string,
  at: readonly [lx: number, lz: number, ly?: number],
  chest: Chest,
): Container {
  const [lx, lz, ly = 0] = at;
  const { name, items = [], gold = 0, fac = null } = chest;
  const { x, z, y } = part(W, o, { x: lx, z: lz, y: ly, w: 1, h: 0.7, d: 0.65, mat: 'chest' });
  // Takes its place from the part just built, so it is in world coordinates. The list of items is
  // kept as given, not copied; two chests given the same array would share it.
  const one: Container = { id, x, y, z, name, items, gold, fac, open: false };
  W.containers.push(one);
  return one;
}

/**
 * Both ends are in the site's own measures, not the world's.
 */
type Line = readonly [x1: number, z1: number, x2: number, z2: number];
type WallPlan = Partial<PartPlan> & { t: number; h: number; mat: string; dy?: number };

/**
 * Turns a line into a box lying along it: from (0, 0) to (3, 4) gives a wall 5 long, centred on
 * (1.5, 2). The height is worked out here, hence `abs`; `dy` lifts the wall above that. `solid`
 * comes after the extras, so a plan cannot switch it off.
 */
export function wallLine(W: World, o: Site, [x1, z1, x2, z2]: Line, { t, dy = 0, y, ...extra }: WallPlan): Part {
  return part(W, o, {
    w: Math.hypot(x2 - x1, z2 - z1),
    d: t,
    x: (x1 + x2) / 2,
    z: (z1 + z2) / 2,
    rot: Math.atan2(z2 - z1, x2 - x1),
    ...extra,
    solid: true,
    y: (y ?? o.y ?? W.height(o.x, o.z)) + dy,
    abs: true,
  });
}

export function stall(W: World, o: Site, cloth = 'cloth_red'): void {
  for (const x of [-1.6, 1.6])
    for (const z of [-1.1, 1.1]) part(W, o, { x, z, w: 0.15, h: 2.5, d: 0.15, mat: 'wood_dark', solid: false });
  part(W, o, { z: 0.9, w: 3.2, h: 0.95, d: 0.6 });
  part(W, o, { s: 'prism', y: 2.5, w: 3.6, h: 0.6, d: 2.6, mat: cloth, solid: false });
}

export function tower(W: World, o: Site, size: { w: number; h: number; mat: string }, crenel = false): void {
  const { w, h, mat } = size;
  part(W, o, { w, h, d: w, mat });
  if (!crenel) return;
  for (let side = 0; side < 4; side++) {
    const [c, s] = [Math.cos((side * Math.PI) / 2), Math.sin((side * Math.PI) / 2)];
    // Sets the merlons in from the edge. A tower 6 wide has them 2.7 out from the middle and 1.5
    // to either side, two on each of the four sides.
    const out = w / 2 - 0.3;
    for (const k of [-1, 1])
      part(W, o, {
        x: c * out - (s * k * w) / 4,
        z: s * out + (c * k * w) / 4,
        y: h,
        w: 0.8,
        h: 0.9,
        d: 0.8,
        mat,
        solid: false,
      });
  }
}

/** Merlons on top of a wall, both ends included. */
export function crenellate(
  W: World,
  o: Site,
  [x1, z1, x2, z2]: Line,
  { t, h, mat }: { t: number; h: number; mat: string },
): void {
  const length = Math.hypot(x2 - x1, z2 - z1);
  // There is one merlon more than there are gaps: a length of 10 gives 4 gaps of 2.5 and five
  // merlons. The line must be at least 2.2 long, or `n` is 0 and the shares below are no numbers.
  const n = Math.floor(length / 2.2);
  // A merlon is 0.5 deep, so this brings its outer face level with the wall's. For a line running
  // along x it moves towards positive z.
  const aside = t / 2 - 0.25;
  for (let i = 0; i <= n; i++)
    part(W, o, {
      x: x1 + ((x2 - x1) * i) / n - ((z2 - z1) / length) * aside,
      z: z1 + ((z2 - z1) * i) / n + ((x2 - x1) / length) * aside,
      rot: Math.atan2(z2 - z1, x2 - x1),
      y: h,
      w: 0.8,
      h: 0.9,
      d: 0.5,
      mat,
      solid: false,
    });
}

// ── Houses and what stands in them ──

export interface HousePlan {
  w: number;
  d: number;
  h?: number;
  /**
   * 'plaster' is more than a look: it also brings the extra timbers on the side walls.
   */
  wall?: string;
  roof?: string;
  /** How high the roof is. */
  top?: number;
  hasChimney?: boolean;
}

/** Four walls around one room; its door looks along the building's own z. */
export function house(W: World, o: Site, plan: HousePlan): void {
  const { w, d, h = 2.9, wall = 'plaster', roof = 'roof_shingle', top = w > 11 ? 3.4 : 2.8, hasChimney = true } = plan;
  const t = 0.26;
  // Wall lines run half a thickness inside, so the outer faces lie exactly on `w` and `d`; for a
  // width of 8 that is 3.87.
  const [x, z] = [w / 2 - t / 2, d / 2 - t / 2];
  // Half the width of the doorway, which is thus 2.1 wide.
  const door = 1.05;
  part(W, o, { w: w + 0.2, h: 0.14, d: d + 0.2, mat: 'floor' });
  wallLine(W, o, [-w / 2, -z, w / 2, -z], { t, h, mat: wall });
  for (const side of [-x, x]) wallLine(W, o, [side, -d / 2, side, d / 2], { t, h, mat: wall });
  wallLine(W, o, [-w / 2, z, -door, z], { t, h, mat: wall });
  wallLine(W, o, [door, z, w / 2, z], { t, h, mat: wall });
  // The piece over the door begins at 2.2, so `h` must be greater than that; the usual 2.9 leaves
  // it 0.7 high.
  wallLine(W, o, [-door, z, door, z], { t, h: h - 2.2, dy: 2.2, mat: wall });
  const isHalfTimbered = wall === 'plaster';
  const beam = { mat: 'beam', solid: false };
  for (const sx of [-1, 1]) {
    for (const sz of [-1, 1]) part(W, o, { x: (sx * w) / 2, z: (sz * d) / 2, w: 0.24, h, d: 0.24, ...beam });
    part(W, o, { x: sx * (door + 0.09), z: d / 2, w: 0.18, h: 2.3, d: 0.34, ...beam });
    if (!isHalfTimbered) continue;
    part(W, o, { x: (sx * w) / 2, y: h * 0.48, w: 0.3, h: 0.14, d, ...beam });
    for (const at of [-0.5, 0.5]) part(W, o, { x: (sx * w) / 2, z: at * d * 0.5, w: 0.3, h, d: 0.14, ...beam });
  }
  for (const sz of [-1, 1]) part(W, o, { z: (sz * d) / 2, y: h - 0.2, w, h: 0.2, d: 0.32, ...beam });
  part(W, o, { z: d / 2, y: 2.2, w: 2.5, h: 0.2, d: 0.36, ...beam });
  for (const sx of [-1, 1]) {
    // No hole is cut for a window: it is a thicker box set on the wall's outer face, from which it
    // stands out by 0.17.
    part(W, o, { x: (sx * w) / 2, y: 1.1, w: 0.34, h: 0.95, d: 0.9, mat: 'window', solid: false });
    if (w > 7)
      part(W, o, { x: sx * (w / 4 + 0.7), z: d / 2, y: 1.1, w: 0.9, h: 0.95, d: 0.34, mat: 'window', solid: false });
  }
  // The inner prism fills the gables with the wall's material. The roof over it is larger on all
  // sides and peaks 0.18 higher, so it hides the slopes; it alone is solid.
  part(W, o, { s: 'prism', y: h, w: w - 0.06, h: top - 0.12, d: d - 0.06, mat: wall, solid: false, top: 'gable' });
  part(W, o, { s: 'prism', y: h - 0.14, w: w + 0.9, h: top + 0.2, d: d + 1.1, mat: roof });
  if (hasChimney)
    part(W, o, {
      x: w / 2 - 1,
      z: -d / 5,
      y: h,
      w: 0.8,
      h: top + 0.5,
      d: 0.8,
      mat: 'stone',
      solid: false,
      top: 'chimney',
    });
}

export function bed(W: World, o: Site, at: readonly [lx: number, lz: number], owner?: Use['bed']): void {
  const [lx, lz] = at;
  // 0.14 is the thickness of a house floor, so the bed stands on the boards.
  part(W, o, { x: lx, z: lz, y: 0.14, w: 1, h: 0.4, d: 2, mat: 'wood_dark' });
  part(W, o, { x: lx, z: lz + 0.2, y: 0.54, w: 0.94, h: 0.12, d: 1.5, mat: 'cloth_red', solid: false });
  part(W, o, { x: lx, z: lz - 0.75, y: 0.54, w: 0.8, h: 0.16, d: 0.4, mat: 'linen', solid: false });
  // Without an owner the entry has no `bed` key at all.
  W.uses.push({ kind: 'bed', ...toWorld(o, lx, lz), ...(owner && { bed: owner }) });
}

export function table(W: World, o: Site, lx: number, lz: number, w = 1.8): void {
  part(W, o, { x: lx, z: lz, y: 0.74, w, h: 0.1, d: 0.9, mat: 'plank' });
  for (const side of [-1, 1]) {
    part(W, o, { x: lx + side * (w / 2 - 0.2), z: lz, w: 0.12, h: 0.74, d: 0.7, mat: 'wood_dark', solid: false });
    part(W, o, { x: lx, z: lz + side * 0.85, w: w * 0.9, h: 0.45, d: 0.3, mat: 'plank', solid: false });
  }
}

export const barrel = (W: World, o: Site, lx: number, lz: number): Part =>
  part(W, o, { s: 'cyl', x: lx, z: lz, w: 0.7, h: 0.95, d: 0.7, mat: 'barrel' });

/**
 * The turn is taken from the crate's own x, so neighbours stand at different angles and yet the
 * same ones at each build.
 */
export const crate = (W: World, o: Site, lx: number, lz: number, size = 0.8): Part =>
  part(W, o, { x: lx, z: lz, w: size, h: size, d: size, rot: lx, mat: 'crate' });

export function fire(W: World, o: Site): void {
  for (let stone = 0; stone < 7; stone++) {
    const angle = (stone / 7) * 6.28;
    part(W, o, {
      x: Math.cos(angle) * 0.7,
      z: Math.sin(angle) * 0.7,
      w: 0.34,
      h: 0.24,
      d: 0.28,
      rot: angle,
      mat: 'stone',
      solid: false,
    });
  }
  // Neither stones nor logs are solid, so a fire stops nobody.
  for (const rot of [0.3, 1.4, 2.5]) part(W, o, { w: 1.1, h: 0.16, d: 0.16, y: 0.06, rot, mat: 'bark', solid: false });
  W.uses.push({ kind: 'fire', x: o.x, z: o.z });
}

export function well(W: World, o: Site): void {
  part(W, o, { s: 'cyl', w: 1.9, h: 0.85, d: 1.9, mat: 'stone' });
  for (const x of [-0.8, 0.8]) part(W, o, { x, w: 0.14, h: 2.2, d: 0.14, mat: 'wood_dark', solid: false });
  part(W, o, { s: 'prism', y: 2.1, w: 2.2, h: 0.7, d: 1.7, mat: 'roof_shingle', solid: false });
  W.uses.push({ kind: 'well', x: o.x, z: o.z });
}

export function tent(W: World, o: Site, cloth: string, w = 4, d = 3.4): void {
  // The cloth does not stop anybody; only the two poles at the ends of the width do.
  part(W, o, { s: 'prism', w, h: 2.5, d, mat: cloth, solid: false });
  for (const side of [-1, 1]) part(W, o, { x: (side * w) / 2, w: 0.12, h: 2.7, d: 0.12, mat: 'wood_dark' });
}

/** A post with a board; the text can be read from both sides. */
export function signpost(W: World, o: Site, text: string, lx = 0, height = 2.1): void {
  const { x, z, y } = part(W, o, { x: lx, w: 0.16, h: height, d: 0.16, mat: 'wood_dark' });
  // `y` came back from `part` as a height in the world, so the board hangs 0.45 below the top of
  // the post on any ground.
  W.signs.push({ x, z, y: y + height - 0.45, rot: o.rot ?? 0, text });
}

export function banner(W: World, o: Site, lx: number, lz: number, cloth: string, height = 5): void {
  part(W, o, { x: lx, z: lz, w: 0.12, h: height, d: 0.12, mat: 'wood_dark', solid: false });
  part(W, o, { x: lx + 0.5, z: lz, y: height - 2, w: 0.9, h: 1.9, d: 0.04, mat: cloth, solid: false });
}

export function fence(W: World, o: Site, line: Line): void {
  const [x1, z1, x2, z2] = line;
  const length = Math.hypot(x2 - x1, z2 - z1);
  // A length of 10 makes 4 panels of 2.5 and five posts; even a very short line gets one panel.
  const count = Math.max(1, Math.round(length / 2.4));
  for (let post = 0; post <= count; post++) {
    const share = post / count;
    // Each post becomes a site of its own without a `y`, so it stands on the ground at that very
    // place and the fence follows a slope. The rails do the same from the middle of their panel.
    const at = toWorld(o, x1 + (x2 - x1) * share, z1 + (z2 - z1) * share);
    part(W, at, { w: 0.14, h: 1.1, d: 0.14, mat: 'wood_dark', solid: false });
    if (post === count) continue;
    const next = toWorld(o, x1 + ((x2 - x1) * (post + 0.5)) / count, z1 + ((z2 - z1) * (post + 0.5)) / count);
    const rot = (o.rot ?? 0) + Math.atan2(z2 - z1, x2 - x1);
    // One collider for each panel is enough, so only the upper rail is solid.
    part(W, { ...next, rot }, { y: 0.75, w: length / count, h: 0.1, d: 0.07, mat: 'plank' });
    part(W, { ...next, rot }, { y: 0.35, w: length / count, h: 0.1, d: 0.07, mat: 'plank', solid: false });
  }
}

/*
 * Builds furniture, fences, vehicles and other small things out of simple shapes on a shared
 * Builder. A typical function pushes a frame at its position, adds shapes and colliders in local
 * coordinates and pops the frame again; push and pop must stay paired, or what is built next lands
 * in the wrong frame. Short ones such as the shelf, the stove and the crate push nothing and hand
 * their position straight to the shape. The hull functions at the end work together: `hullWidth`
 * gives the outline, `stations` says where to cut it, and `hullStrip` draws one piece of a side
 * between two cuts.
 */
import type { Builder, FaceOptions, Point3 } from './builder.ts';
import { FLAG } from './builder.ts';
import type { Point } from './maths.ts';

/** Things that many places have. All stand in the frame of their place. */

const inside = (isOutdoors?: boolean): FaceOptions => (isOutdoors ? {} : { flags: FLAG.INDOOR });

/**
 * The top is a slab from 0.72 to 0.78 and the legs end at 0.72, right under it. One collider of
 * 0.78 covers the whole table, so the space between the legs is closed too.
 */
export function table(b: Builder, x: number, y: number, z: number, yaw = 0, isOutdoors = false): void {
  const face = inside(isOutdoors);
  b.push(x, y, z, yaw);
  b.box(0, 0, 0.72, 1.4, 0.8, 0.06, 'planks', { ...face, hasBottom: true });
  for (const lx of [-0.6, 0.6]) for (const ly of [-0.32, 0.32]) b.box(lx, ly, 0, 0.07, 0.07, 0.72, 'darkplanks', face);
  b.collider(0, 0, 0, 1.4, 0.8, 0.78, 0, 'wood');
  b.pop();
}

/**
 * Made like the table: legs up to 0.42, a seat of 0.06 on them, and one collider up to 0.48 that
 * must follow if either height changes.
 */
export function bench(b: Builder, x: number, y: number, z: number, yaw = 0, isOutdoors = false): void {
  const face = inside(isOutdoors);
  b.push(x, y, z, yaw);
  b.box(0, 0, 0.42, 1.5, 0.32, 0.06, 'planks', { ...face, hasBottom: true });
  for (const lx of [-0.6, 0.6]) b.box(lx, 0, 0, 0.08, 0.28, 0.42, 'darkplanks', face);
  b.collider(0, 0, 0, 1.5, 0.32, 0.48, 0, 'wood');
  b.pop();
}

export function shelf(b: Builder, x: number, y: number, z: number, yaw = 0, tex = 'bar'): void {
  b.box(x, y, z, 1.6, 0.36, 1.9, tex, {
    yaw,
    flags: FLAG.INDOOR,
    uv: 1.9,
    top: 'darkplanks',
    mat: 'wood',
    isBare: true,
  });
}

/**
 * The head is at -x: the pillow lies there, and that end board is 0.85 high against 0.62 at the
 * foot. The collider ends at 0.5, a little above the mattress at 0.46, and leaves the end boards
 * out.
 */
export function bed(b: Builder, x: number, y: number, z: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0.3, 1.9, 0.8, 0.16, 'canvas', { flags: FLAG.INDOOR, hasBottom: true });
  b.box(-0.78, 0, 0.46, 0.34, 0.6, 0.1, 'white', { flags: FLAG.INDOOR });
  for (const lx of [-0.92, 0.92]) b.box(lx, 0, 0, 0.06, 0.82, lx < 0 ? 0.85 : 0.62, 'metal', { flags: FLAG.INDOOR });
  b.collider(0, 0, 0, 1.9, 0.8, 0.5, 0, 'wood');
  b.pop();
}

export function stove(b: Builder, x: number, y: number, z: number, roof = 2.9): void {
  b.box(x, y, z, 0.7, 0.6, 0.9, 'metal', { flags: FLAG.INDOOR, mat: 'metal' });
  // The pipe starts on top of the stove at 0.9 and is as long as `roof` is high, so it ends 0.9
  // above the roof. With the default of 2.9 its top is at 3.8.
  b.cylinder(x, y + 0.1, z + 0.9, 0.09, roof - 0.9 + 0.9, 'rust', { sides: 6 });
  b.lamp(x, y - 0.31, z + 0.35, 0.16, [1, 0.5, 0.2], { flicker: true });
}

export function logPile(b: Builder, x: number, y: number, z: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  // Rows of four, three and two logs, each row centred on y = 0. Four logs lie at -0.9, -0.3, 0.3
  // and 0.9 and the three above at -0.6, 0 and 0.6, over the hollows. With 0.5 between rows the
  // centres are 0.58 apart, just more than two radii of 0.28, so the logs do not cut into each
  // other.
  [4, 3, 2].forEach((count, row) => {
    for (let k = 0; k < count; k++) {
      b.hcylinder(0, (k - (count - 1) / 2) * 0.6, 0.28 + row * 0.5, 0.28, 6, 'bark', { sides: 7, ends: 'planks' });
    }
  });
  b.collider(0, 0, 0, 6, 2.4, 1.4, 0, 'wood');
  b.pop();
}

/** A wall along a line of points. `gaps` of a segment are open. */
export function fenceLine(
  b: Builder,
  pts: readonly Point[],
  z: number,
  h: number,
  texture: string,
  gaps: Readonly<Record<number, { a: number; b: number }>> = {},
  mat = 'wood',
): void {
  pts.slice(0, -1).forEach(([x, y], at) => {
    const [nx, ny] = pts[at + 1]!;
    const gap = gaps[at];
    // The opening reaches 1 above the wall, so no strip is left over the gap. `gaps` is keyed by
    // the index of the segment, which allows one gap in each.
    const openings = gap ? [{ ...gap, z0: 0, z1: h + 1 }] : [];
    b.wall(x, y, nx, ny, z, h, texture, { thick: 0.2, uv: h, openings, mat });
  });
}

/**
 * Cuts each segment into equal pieces as near to `step` as a whole number allows, and keeps the
 * given corners. With a step of 7, a segment of 10 stays whole and one of 11 becomes two pieces of
 * 5.5. An empty line gives an empty result.
 */
export function resample(pts: readonly Point[], step: number): [number, number][] {
  const points: [number, number][] = [];
  pts.slice(0, -1).forEach(([x, y], at) => {
    const [nx, ny] = pts[at + 1]!;
    const pieces = Math.max(1, Math.round(Math.hypot(nx - x, ny - y) / step));
    // A segment adds its start but not its end, because the next one starts there. The last point
    // of the line is therefore added after the loop.
    for (let k = 0; k < pieces; k++) points.push([x + ((nx - x) * k) / pieces, y + ((ny - y) * k) / pieces]);
  });
  const last = pts.at(-1);
  if (last) points.push([last[0], last[1]]);
  return points;
}

/** Carries wires; they hang across its own y. */
export function gantry(b: Builder, x: number, y: number, z: number, h: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  for (const side of [-3.2, 3.2]) {
    // The feet stand 0.9 to either side and close to 0.12 at the top, which makes a narrow A on
    // each side of the wires.
    for (const foot of [-0.9, 0.9]) b.beam([foot, side, 0], [foot * 0.133, side, h], 0.2, 'rust');
    b.beam([-0.6, side, 0.4 * h], [0.6, side, 0.4 * h], 0.15, 'rust');
    b.beam([-0.7, side, 0.15 * h], [0.3, side, 0.62 * h], 0.12, 'rust');
    // Colliders stand at the two legs alone, so the way between them stays open.
    b.collider(0, side, 0, 1.2, 0.5, 0.6 * h, 0, 'metal', false);
  }
  b.beam([0, -3.6, h], [0, 3.6, h], 0.35, 'rust');
  b.beam([0, -3.6, h - 1.2], [0, 3.6, h - 1.2], 0.2, 'rust');
  for (const hanger of [-2.2, 0, 2.2]) b.beam([0, hanger, h - 0.2], [0, hanger, h - 1.4], 0.1, 'metal');
  b.pop();
}

export function transformer(b: Builder, x: number, y: number, z: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0, 3.4, 2.4, 0.4, 'concrete', { mat: 'concrete' });
  // The parts are stacked by hand: base to 0.4, body to 2.6, insulators to 3.7, then their caps. A
  // change to one height has to be carried into those above it.
  b.box(0, 0, 0.4, 2.6, 1.8, 2.2, 'rust', { top: 'metal', mat: 'metal', isBare: true });
  for (const at of [-0.8, 0, 0.8]) {
    b.box(at, 1.1, 0.7, 0.12, 0.5, 1.6, 'metal');
    b.cylinder(at, 0, 2.6, 0.14, 1.1, 'white', { sides: 6 });
    b.cylinder(at, 0, 3.7, 0.25, 0.15, 'concrete', { sides: 6 });
  }
  b.pop();
}

export interface Cabin {
  w?: number;
  d?: number;
  /** Where its door stands on the south wall. */
  door?: number;
  name?: string;
  hasGable?: boolean;
  bunks?: boolean;
  wall?: string;
  roof?: string;
  inner?: string;
  /** Somebody lives here. */
  isLit?: boolean;
}

/**
 * Everything inside is placed in the cabin's frame, so the beds turn with the house. `inner` falls
 * back to `wall`, also when the caller has chosen another `wall`.
 */
export function cabin(b: Builder, x: number, y: number, z: number, yaw = 0, options: Cabin = {}): void {
  const {
    w = 5,
    d = 4,
    door = 0,
    name = 'Домик',
    hasGable = true,
    bunks,
    wall = 'planks',
    roof = 'roof',
    inner = wall,
    isLit,
  } = options;
  b.push(x, y, z, yaw);
  b.room({
    w,
    d,
    h: 2.5,
    wall,
    inner,
    floor: 'darkplanks',
    ceiling: 'darkplanks',
    doors: [{ side: 's', at: door, w: 1.1 }],
    windows: [{ side: 'e' }, { side: 'w' }, { side: 'n', at: -1 }, { side: 'n', at: 1 }],
    roof: hasGable ? 'gable' : 'flat',
    roofTex: roof,
    ridge: 1.3,
    zone: { name, shelter: true, dark: isLit ? 0.25 : 0.45 },
    ...(isLit && { isLit }),
  });
  // Two beds lie along the north wall. With w = 5 their middles are at -1.3 and 1.3, which leaves
  // 0.7 between them; below w = 4.3 they would overlap.
  if (bunks) for (const side of [-1, 1]) bed(b, side * (w / 2 - 1.2), d / 2 - 0.7, 0.06, 0);
  b.pop();
}

/** Panels of three metres. A gap drops them, a fallen one lies to the left of the fence. */
export function concreteFence(
  b: Builder,
  pts: readonly Point[],
  z: number,
  gaps: readonly (readonly [segment: number, from: number, to: number])[] = [],
  fallen: readonly (readonly [segment: number, index: number])[] = [],
): void {
  pts.slice(0, -1).forEach(([x0, y0], segment) => {
    const [x1, y1] = pts[segment + 1]!;
    const length = Math.hypot(x1 - x0, y1 - y0);
    // The panels are stretched or squeezed to fill the segment exactly. A length of 10 gives three
    // panels, 3.33 from middle to middle, each 3.28 wide with a joint of 0.05.
    const count = Math.max(1, Math.round(length / 3));
    const wide = length / count - 0.05;
    // The frame is turned along the segment, so local x is the distance from its start and +y is
    // the left side.
    b.push(x0, y0, z, Math.atan2(y1 - y0, x1 - x0));
    for (let k = 0; k < count; k++) {
      const at = ((k + 0.5) * length) / count;
      // A panel is dropped when its middle lies inside the gap, so a gap works in whole panels. On
      // the segment of 10 the middles are at 1.67, 5 and 8.33, and a gap from 4 to 6 takes out the
      // second. This comes before the test for fallen ones, so a gap wins.
      if (gaps.some(([which, from, to]) => which === segment && at > from && at < to)) continue;
      // The index counts places along the segment from zero, dropped panels included.
      if (fallen.some(([which, index]) => which === segment && index === k)) {
        b.box(at, 1.2, 0, wide, 2.4, 0.2, 'fence', { top: 'fence', uv: 2.4, mat: 'concrete' });
      } else b.box(at, 0, 0, wide, 0.2, 2.4, 'fence', { top: 'concrete', uv: 2.4, mat: 'concrete', isBare: true });
    }
    b.pop();
  });
}

/** Planks on posts, with their top at `z`. */
export function walkway(b: Builder, x0: number, y0: number, x1: number, y1: number, z: number, w = 1.4): void {
  const length = Math.hypot(x1 - x0, y1 - y0);
  // The frame stays at height 0 although it is moved and turned, because `z` is used as a height
  // inside it.
  b.push(x0, y0, 0, Math.atan2(y1 - y0, x1 - x0));
  for (let at = 0; at < length; at += 2) {
    // Pieces start every 2 and are 2.05 long, so they overlap a little; the last is cut to what
    // remains. A length of 5 gives 2.05, 2.05 and 1.
    const piece = Math.min(2.05, length - at);
    b.box(at + piece / 2, 0, z - 0.2, piece, w, 0.2, 'planks', { hasBottom: true });
    // Posts come in pairs at 0, 6, 12 and so on. They start 2.5 below zero and end 2.2 above the
    // planks.
    if (Math.round(at) % 6 === 0)
      for (const side of [-1, 1]) b.box(at, side * (w / 2), -2.5, 0.16, 0.16, z + 4.7, 'bark');
  }
  // The body is solid from 2.5 below zero up to `z`, so its top is level with the planks and
  // nothing passes beneath.
  b.collider(length / 2, 0, -2.5, length, w, z + 2.5, 0, 'wood');
  b.pop();
}

export function container(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw = 0,
  texture = 'corrugated',
  isOpen = false,
): void {
  b.push(x, y, z, yaw);
  // An open container is a room with a door in its east end, a closed one a single box.
  if (isOpen) {
    b.room({
      w: 6,
      d: 2.4,
      h: 2.4,
      wall: texture,
      inner: 'corrugated',
      floor: 'darkplanks',
      ceiling: 'corrugated',
      roofTex: texture,
      doors: [{ side: 'e', w: 2, h: 2.2 }],
      mat: 'metal',
      thick: 0.1,
      zone: { name: 'Контейнер', shelter: true, dark: 0.6 },
    });
  } else b.box(0, 0, 0, 6, 2.4, 2.5, texture, { uv: 2.5, mat: 'metal' });
  b.pop();
}

export const crate = (b: Builder, x: number, y: number, z: number, size = 0.9, yaw = 0, texture = 'planks'): void =>
  b.box(x, y, z, size, size, size * 0.9, texture, { yaw, uv: size, mat: 'wood' });

export const barrel = (b: Builder, x: number, y: number, z: number, texture = 'rust'): void =>
  b.cylinder(x, y, z, 0.3, 0.9, texture, { uv: 1, mat: 'metal' });

/** Hub and tyre, turning across the vehicle. */
const wheel = (b: Builder, x: number, y: number, r: number): void =>
  b.hcylinder(x, y, r, r, 0.26, 'coal', { yaw: Math.PI / 2, sides: 8, ends: 'coal' });

export type VehicleKind = 'uaz' | 'truck' | 'bus' | 'tractor' | 'apc' | 'car';

/**
 * The front of each kind points to +x, and `texture` replaces the default paint of the kind.
 * Wheels take their radius as their height, so they touch the ground at z = 0 of the vehicle's
 * frame.
 */
export function vehicle(
  b: Builder,
  kind: VehicleKind,
  x: number,
  y: number,
  z: number,
  yaw = 0,
  texture?: string,
): void {
  b.push(x, y, z, yaw);
  const glass = { uv: 1.4 };
  if (kind === 'uaz' || kind === 'car') {
    const paint = texture ?? (kind === 'uaz' ? 'olive' : 'blue');
    for (const lx of [-1.25, 1.25]) for (const ly of [-0.75, 0.75]) wheel(b, lx, ly, 0.36);
    b.box(0, 0, 0.42, 4, 1.75, 0.62, paint, { hasBottom: true, mat: 'metal' });
    b.box(-0.5, 0, 1.04, 2.3, 1.6, 0.7, 'glass', { ...glass, top: kind === 'uaz' ? 'canvas' : paint, mat: 'metal' });
    // Thin posts in the paint colour stand over the sides of the one glass box and divide it into
    // windows.
    for (const ly of [-0.8, 0.8]) for (const lx of [-1.6, -0.5, 0.6]) b.box(lx, ly, 1.04, 0.09, 0.06, 0.7, paint);
    b.box(2.02, 0, 0.5, 0.08, 1.6, 0.12, 'metal');
    for (const ly of [-0.6, 0.6]) b.box(2.01, ly, 0.72, 0.04, 0.22, 0.2, 'white');
  } else if (kind === 'bus') {
    const paint = texture ?? 'yellow';
    for (const lx of [-2.7, 2.7]) for (const ly of [-1.1, 1.1]) wheel(b, lx, ly, 0.48);
    b.box(0, 0, 0.45, 8.4, 2.4, 0.95, paint, { hasBottom: true, uv: 3 });
    // The stripe is 0.03 larger than the body on each end and 0.02 on each side, so its faces do
    // not coincide with those behind it.
    b.box(0, 0, 0.95, 8.46, 2.44, 0.14, 'white', { uv: 3 });
    b.box(0, 0, 1.4, 8.1, 2.26, 0.85, 'glass', { uv: 1.6 });
    b.box(0, 0, 2.25, 8.3, 2.36, 0.3, 'white', { uv: 3, top: paint });
    b.box(0, 0, 2.55, 7.2, 1.9, 0.14, paint);
    for (let k = -4; k <= 4; k++) for (const ly of [-1.16, 1.16]) b.box(k * 1.01, ly, 1.4, 0.13, 0.08, 0.85, paint);
    for (const lx of [-4.12, 4.12]) {
      for (const ly of [-1.1, 0, 1.1]) b.box(lx, ly, 1.4, 0.08, 0.13, 0.85, paint);
      // The factor moves the lamps to 4.21, across the end of the body at 4.2, so they show. White
      // ones are at the front and red ones at the back.
      for (const ly of [-0.85, 0.85]) b.box(lx * 1.022, ly, 0.75, 0.06, 0.3, 0.2, lx > 0 ? 'white' : 'red');
      b.box(lx * 1.03, 0, 0.42, 0.14, 2.3, 0.16, 'metal');
    }
    for (const lx of [1.4, -3.2]) b.box(lx, -1.2, 0.5, 0.95, 0.05, 1.75, 'door', { uv: 1.8 });
    b.collider(0, 0, 0, 8.4, 2.4, 2.67, 0, 'metal');
  } else if (kind === 'truck' || kind === 'tractor') {
    const paint = texture ?? (kind === 'truck' ? 'olive' : 'red');
    const isTruck = kind === 'truck';
    // A truck has two axles behind and one in front. A tractor has two, with wheels of 0.75 behind
    // and 0.42 in front.
    for (const lx of isTruck ? [-2, -0.9, 2] : [-0.9, 1.2])
      for (const ly of [-0.9, 0.9]) wheel(b, lx, ly, isTruck ? 0.48 : lx < 0 ? 0.75 : 0.42);
    b.box(isTruck ? 2.1 : 0.9, 0, 0.6, isTruck ? 1.5 : 1.9, isTruck ? 2 : 0.9, 1, paint, { mat: 'metal' });
    b.box(isTruck ? 1.5 : -0.5, 0, 1.2, 1.3, isTruck ? 2.1 : 1.4, 1.2, 'glass', { ...glass, top: paint, mat: 'metal' });
    if (isTruck) {
      b.box(-1.3, 0, 0.9, 4.2, 2.2, 0.2, 'darkplanks', { hasBottom: true, mat: 'wood' });
      b.box(-1.3, 0, 1.1, 4.2, 2.2, 1.3, 'canvas', { uv: 2.6, mat: 'wood' });
    }
  } else {
    for (const lx of [-2.4, -0.8, 0.8, 2.4]) for (const ly of [-1.2, 1.2]) wheel(b, lx, ly, 0.5);
    b.box(0, 0, 0.6, 6.6, 2.4, 0.8, texture ?? 'olive', { hasBottom: true, mat: 'metal' });
    b.box(-0.3, 0, 1.4, 5, 2, 0.6, texture ?? 'olive', { mat: 'metal' });
    b.cylinder(0.6, 0, 2, 0.7, 0.5, texture ?? 'olive', { r2: 0.5, mat: 'metal' });
    // The barrel starts inside the turret, whose base reaches x = 1.3, so no gap shows where they
    // meet.
    b.beam([1.1, 0, 2.25], [2.9, 0, 2.4], 0.12, 'metal');
  }
  b.pop();
}

export function carWreck(b: Builder, x: number, y: number, z: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0.14, 3.9, 1.65, 0.55, 'rust', { hasBottom: true, mat: 'metal' });
  b.box(-0.3, 0, 0.69, 1.9, 1.5, 0.5, 'rust', { mat: 'metal' });
  // A dark box 0.02 wider on each side than the cabin stands out of it and reads as empty windows.
  b.box(-0.3, 0, 0.72, 1.94, 1.54, 0.34, 'coal');
  b.hcylinder(2.3, 1.2, 0.12, 0.34, 0.24, 'coal', { yaw: 0.4 });
  b.pop();
}

export function signpost(b: Builder, x: number, y: number, z: number, yaw = 0, texture = 'sign', size = 0.8): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0, 0.09, 0.09, 2.2, 'metal', { mat: 'metal', isBare: true });
  // The back of the board is at y = -0.05 and the post ends at -0.045, so the board hangs just in
  // front of it and faces -y.
  b.box(0, -0.07, 1.45, size, 0.04, size, texture, { uv: size, top: 'metal' });
  b.pop();
}

/** A fire with logs to sit on. Where nobody lives it is cold. */
export function campfire(b: Builder, x: number, y: number, z: number, name?: string, isCold = false): void {
  b.push(x, y, z);
  for (let k = 0; k < 8; k++) {
    const angle = (k / 8) * 2 * Math.PI;
    b.box(0.5 * Math.cos(angle), 0.5 * Math.sin(angle), 0, 0.22, 0.18, 0.16, 'rock', { yaw: angle });
  }
  // Three logs cross at 0, 60 and 120 degrees, each 0.03 higher than the one before.
  for (let k = 0; k < 3; k++)
    b.hcylinder(0, 0, 0.12 + 0.03 * k, 0.07, 0.8, 'charred', { yaw: (k * Math.PI) / 3, sides: 5 });
  b.hcylinder(0, -1.9, 0.2, 0.2, 1.8, 'bark', { sides: 7, ends: 'planks', mat: 'wood' });
  b.hcylinder(-1.8, 0.5, 0.2, 0.2, 1.8, 'bark', { yaw: 1.3, sides: 7, ends: 'planks', mat: 'wood' });
  // This light goes straight into the list and not through `b.lamp`, so its place has to be turned
  // into world coordinates here, while the frame is still pushed.
  if (!isCold)
    b.lights.push({
      ...point(b, 0, 0, 0.5),
      color: [1, 0.55, 0.22],
      size: 0.9,
      flicker: true,
      indoor: false,
      beacon: false,
    });
  if (name) b.marker(name, 0, 0, 0);
  b.pop();
}

const point = (b: Builder, x: number, y: number, z: number) => {
  const [wx, wy, wz] = b.world(x, y, z);
  return { x: wx, y: wy, z: wz };
};

/** A lamp on a pole, which burns when it is dark. */
export function lampPost(b: Builder, x: number, y: number, z: number, yaw = 0, h = 4.6): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0, 0.16, 0.16, h, 'bark', { mat: 'wood', isBare: true });
  b.beam([0, 0, h - 0.2], [0.9, 0, h], 0.07, 'metal');
  // The lamp hangs 0.08 under the outer end of the arm; both use x = 0.9 and must move together.
  b.lamp(0.9, 0, h - 0.08, 0.34, [1, 0.86, 0.6], { indoor: false });
  b.pop();
}

/**
 * Outline of a hull seen from above, symmetrical about y = 0. The values of x must rise in the
 * order `sternX`, `sternFull`, `bowStart`, `bowX`.
 */
export interface HullSpec {
  /** The end of the stern, and half its width there. */
  sternX: number;
  sternW: number;
  /** Where the hull has its full half width `w`. */
  sternFull: number;
  w: number;
  bowStart: number;
  bowX: number;
}

/**
 * Half the width at x: it grows evenly from the stern, stays at `w`, then closes in a quarter of
 * an ellipse. With a stern of 0.5 at -2.2, full width 0.72 from -1.1 to 0 and the bow at 2.2, x =
 * -1.65 gives 0.61 and x = 1.1 gives about 0.62.
 */
export function hullWidth(spec: HullSpec, x: number): number {
  const { sternX, sternW, sternFull, w, bowStart, bowX } = spec;
  if (x <= sternX) return sternW;
  if (x < sternFull) return sternW + ((w - sternW) * (x - sternX)) / (sternFull - sternX);
  if (x <= bowStart) return w;
  // The limit of 1 keeps the root from going negative beyond the bow, where the width is 0.
  const t = Math.min(1, (x - bowStart) / (bowX - bowStart));
  return w * Math.sqrt(1 - t * t);
}

/** The stations at which a hull's sides are cut: closer together where it bends. */
export function stations(spec: HullSpec, straight = 6): number[] {
  const { sternX, sternFull, bowStart, bowX } = spec;
  // Leaves out `to`, since the next stretch starts with it; `bowX` closes the list at the end.
  const cut = (from: number, to: number, pieces: number) =>
    Array.from({ length: pieces }, (_, k) => from + ((to - from) * k) / pieces);
  return [
    ...cut(sternX, sternFull, 2),
    ...cut(sternFull, bowStart, Math.max(1, Math.round((bowStart - sternFull) / straight))),
    ...cut(bowStart, bowX, 7),
    bowX,
  ];
}

/**
 * Draws one upright piece of a side between two stations and two heights. `inset` moves it
 * inwards, and `reverse` turns its face to the inside, which is how the inner walls are made.
 */
export function hullStrip(
  b: Builder,
  spec: HullSpec,
  side: 'n' | 's',
  xa: number,
  xb: number,
  z0: number,
  z1: number,
  texture: string,
  top: number,
  options: { inset?: number; reverse?: boolean; flags?: number } = {},
): void {
  const { inset = 0, reverse = false, flags = 0 } = options;
  const sign = side === 'n' ? 1 : -1;
  const half = (x: number) => Math.max(0, hullWidth(spec, x) - inset);
  // At the very tip of the bow both ends have no width, and there is nothing to draw.
  if (half(xa) < 0.01 && half(xb) < 0.01) return;
  const [ya, yb] = [sign * half(xa), sign * half(xb)];
  // The southern side runs from stern to bow and the northern one from bow to stern, so the
  // corners go round the same way seen from outside. The third number is the place along the
  // texture: x / 2 on the south and -x / 2 on the north. It depends on x alone, so the pattern
  // runs on from strip to strip.
  const from: [number, number, number] = side === 's' ? [xa, ya, xa / 2] : [xb, yb, -xb / 2];
  const to: [number, number, number] =
    side === 's' ? [xb, yb, xa / 2 + (xb - xa) / 2] : [xa, ya, -xb / 2 + (xb - xa) / 2];
  const [first, last] = reverse ? [to, from] : [from, to];
  // Measured down from `top`, not from the upper edge of this piece, so strips above each other
  // join if they are given the same `top`. With a top of 5, the height 2.5 gives 1.
  const v = (z: number) => (top - z) / 2.5;
  const p: Point3[] = [
    [first[0], first[1], z0],
    [last[0], last[1], z0],
    [last[0], last[1], z1],
    [first[0], first[1], z1],
  ];
  b.quad(p, texture, {
    flags,
    uvs: [
      [first[2], v(z0)],
      [last[2], v(z0)],
      [last[2], v(z1)],
      [first[2], v(z1)],
    ],
  });
}

/*
 * Assembles ships, towers, cranes, a helicopter, houses and rails from the Builder's shapes and
 * from the hull and line helpers in props. Most functions push a frame, add shapes with their
 * colliders, and pop it; `ship` and `rails` instead draw in the frame that is current when they
 * are called. What people can walk on or are stopped by is often given apart from what is seen, as
 * a few simple colliders or a slope. Shapes and colliders share dimensions by plain numbers, so
 * they have to be changed together.
 */
import { type Builder, FLAG, type Point3 } from './builder.ts';
import { railway } from './layout.ts';
import type { Point } from './maths.ts';
import { type HullSpec, hullStrip, hullWidth, resample, stations } from './props.ts';
import type { Terrain } from './terrain.ts';

/** Larger things that more than one place has. */

export interface ShipOptions {
  /**
   * Heights here are z in the frame of the ship, with `keel` lowest, then `deck`, then `rail`.
   * `water` is where the lower texture `low` gives way to `side`.
   */
  keel: number;
  deck: number;
  /** The top of the bulwark. */
  rail: number;
  water: number;
  side?: string;
  low?: string;
  floor?: string;
  /** A way in through the southern side, from x to x, up to a height. */
  door?: { from: number; to: number; h: number };
  /** Where the bulwark of the southern side is open. */
  gap?: { from: number; to: number };
  /** The inside shows its own walls between these stations. */
  hold?: { from: number; to: number };
}

/** A hull along x, with its bow at +x, its deck and all that stops people. */
export function ship(b: Builder, spec: HullSpec, options: ShipOptions): void {
  // The hull is built slice by slice from stern to bow. Each slice gets both sides with their
  // colliders, then the deck, and the flat stern closes the hull at the end.
  const { keel, deck, rail, water, side = 'hull', low = 'hullred', floor = 'deck', door, gap, hold } = options;
  // The ends of the door, the gap and the hold become extra cuts, so that a slice lies either
  // wholly inside such a span or wholly outside. The set removes values that are there twice,
  // which would give slices of no length.
  const cuts = new Set(stations(spec));
  for (const each of [door?.from, door?.to, gap?.from, gap?.to, hold?.from, hold?.to])
    if (each !== undefined) cuts.add(each);
  // Sorting needs the comparison, since the default would order the numbers as text.
  const line = [...cuts].sort((one, other) => one - other);
  line.slice(0, -1).forEach((xa, at) => {
    const xb = line[at + 1]!;
    const middle = (xa + xb) / 2;
    // The middle of the slice decides, which is enough because the ends of the span are cuts
    // themselves.
    const within = (span?: { from: number; to: number }) =>
      span !== undefined && middle > span.from && middle < span.to;
    for (const board of ['n', 's'] as const) {
      const isDoor = board === 's' && within(door);
      // In the gap the side ends at the deck, and the collider below ends with it, so one can step
      // off there.
      const top = board === 's' && within(gap) ? deck : rail;
      // At the door the side begins at `door.h`, which leaves the hull open from the keel up to
      // that height.
      const foot = isDoor ? door!.h : keel;
      // The side changes its texture at the waterline. Where a door reaches above the water this
      // lower strip falls away, and the next one starts at the top of the door.
      if (foot < water) hullStrip(b, spec, board, xa, xb, foot, water, low, rail);
      hullStrip(b, spec, board, xa, xb, Math.max(foot, water), top, side, rail);
      // The inner face of the bulwark, turned towards the deck. It is left out in the gap, where
      // no bulwark stands.
      if (top > deck) hullStrip(b, spec, board, xa, xb, deck, top, side, rail, { inset: 0.12, reverse: true });
      if (within(hold))
        hullStrip(b, spec, board, xa, xb, Math.max(foot, 0), deck - 0.15, side, rail, {
          inset: 0.25,
          reverse: true,
          flags: FLAG.INDOOR,
        });
      const sign = board === 'n' ? 1 : -1;
      const [ya, yb] = [hullWidth(spec, xa) * sign, hullWidth(spec, xb) * sign];
      const length = Math.hypot(xb - xa, yb - ya);
      // A slab 0.3 thick, turned along the slice and moved 0.12 inwards. It is 0.1 longer than the
      // slice so that neighbours overlap at the bends, and it spans the same heights as the
      // visible side, so the door and the gap are open for people too.
      b.collider(
        middle,
        (ya + yb) / 2 - sign * 0.12,
        foot,
        length + 0.1,
        0.3,
        top - foot,
        Math.atan2(yb - ya, xb - xa),
        'metal',
        false,
      );
    }
    const [wa, wb] = [hullWidth(spec, xa) - 0.1, hullWidth(spec, xb) - 0.1];
    // Near the tip there is no room for a deck. The sides and their colliders for this slice are
    // already in place by then.
    if (wa < 0.05 && wb < 0.05) return;
    const plate = (z: number, texture: string, isUp: boolean, flags = 0) => {
      const p: Point3[] = [
        [xa, -wa, z],
        [xb, -wb, z],
        [xb, wb, z],
        [xa, wa, z],
      ];
      // The corners run so that the plate faces up; reversed, it faces down and serves as a
      // ceiling.
      b.quad(isUp ? p : p.toReversed(), texture, { planar: true, uv: 3, flags });
    };
    plate(deck, floor, true);
    if (within(hold)) plate(deck - 0.15, 'darkplanks', false, FLAG.INDOOR);
    // The collider is a plain box, so it takes the narrower end of the slice and adds 0.3. With
    // half widths of 2 and 1.5 it is 3.3 wide. At the tip, where the half width is -0.1, the
    // addition still leaves 0.1.
    b.collider(middle, 0, deck - 0.25, xb - xa + 0.05, 2 * Math.min(wa, wb) + 0.3, 0.25, 0, 'metal');
  });
  const w = spec.sternW;
  // A flat plate across the stern, seen from both sides, with a collider of the same width and
  // height.
  b.quad(
    [
      [spec.sternX, w, keel],
      [spec.sternX, -w, keel],
      [spec.sternX, -w, rail],
      [spec.sternX, w, rail],
    ],
    side,
    { uv: 2.5, flags: FLAG.TWO_SIDED },
  );
  b.collider(spec.sternX, 0, keel, 0.3, 2 * w, rail - keel, 0, 'metal', false);
}

/** A little boat of planks, keel up or down. */
export function boat(b: Builder, x: number, y: number, z: number, yaw = 0, tex = 'planks', long = 4.4): void {
  b.push(x, y, z, yaw);
  // The shape scales with `long`, but the width does not. At 4.4 the stern is at -2.2, full width
  // runs from -1.1 to 0 and the bow is at 2.2.
  const spec: HullSpec = { sternX: -long / 2, sternW: 0.5, sternFull: -long / 4, w: 0.72, bowStart: 0, bowX: long / 2 };
  const line = stations(spec, 2);
  line.slice(0, -1).forEach((xa, at) => {
    for (const board of ['n', 's'] as const) {
      hullStrip(b, spec, board, xa, line[at + 1]!, 0, 0.5, tex, 0.5);
      // A second skin 0.04 further in and turned inwards, so the boat has an inside as well.
      hullStrip(b, spec, board, xa, line[at + 1]!, 0.05, 0.5, 'darkplanks', 0.5, { inset: 0.04, reverse: true });
    }
  });
  b.box(-long * 0.08, 0, 0.02, long * 0.72, 1, 0.08, 'darkplanks');
  for (const seat of [-0.22, 0.08]) b.box(long * seat, 0, 0.3, 0.28, 1.3, 0.05, 'planks');
  b.collider(-0.1, 0, 0, long * 0.8, 1.3, 0.42, 0, 'wood');
  b.pop();
}

/** Steps up along x, from the ground to `h`. */
export function stairs(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw: number,
  length: number,
  h: number,
  w = 1.2,
  tex = 'planks',
): void {
  // The frame is at the middle of the flight: the foot is at -length / 2 and the top at +length /
  // 2.
  b.push(x, y, z, yaw);
  // Steps are about 0.3 high, and there are at least three. A height of 3 gives ten steps; the top
  // of the first is at 0.3 and that of the last at 3.
  const count = Math.max(3, Math.round(h / 0.3));
  for (let k = 0; k < count; k++) {
    const at = ((k + 0.5) / count - 0.5) * length;
    b.box(at, 0, ((k + 1) / count) * h - 0.08, length / count + 0.04, w, 0.08, tex, { hasBottom: true });
  }
  for (const side of [-w / 2, w / 2]) b.beam([-length / 2, side, 0], [length / 2, side, h - 0.06], 0.1, tex);
  // People walk on one smooth slope, not on the single steps.
  b.slope(0, 0, 0, length, w, 0.05, h, 0, 'wood');
  b.pop();
}

export function railing(b: Builder, pts: readonly Point[], z: number, tex = 'metal', h = 1): void {
  pts.slice(0, -1).forEach(([x, y], at) => {
    const [nx, ny] = pts[at + 1]!;
    for (const high of [h, h * 0.55]) b.beam([x, y, z + high], [nx, ny, z + high], 0.05, tex);
    // Posts stand about 2 apart and at both ends. A segment of 5 is divided into three, which
    // gives four posts 1.67 apart.
    const posts = Math.max(1, Math.round(Math.hypot(nx - x, ny - y) / 2));
    for (let k = 0; k <= posts; k++)
      b.box(x + ((nx - x) * k) / posts, y + ((ny - y) * k) / posts, z, 0.06, 0.06, h, tex);
    const length = Math.hypot(nx - x, ny - y);
    b.collider((x + nx) / 2, (y + ny) / 2, z, length, 0.08, h, Math.atan2(ny - y, nx - x), 'metal', false);
  });
}

/** A tower of four legs with a platform, a roof and steps that lead up to it. */
export function watchTower(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw: number,
  h: number,
  tex = 'bark',
  marker?: string,
): void {
  b.push(x, y, z, yaw);
  const half = 1.5;
  for (const lx of [-half, half])
    for (const ly of [-half, half]) {
      // The legs lean inwards from 1.875 below the ground to 1.5 at the edge of the roof. The
      // colliders are upright, so they stand at 1.12 times `half`, about the middle of the lean.
      b.beam([lx * 1.25, ly * 1.25, -0.5], [lx, ly, h + 2.1], 0.2, tex);
      b.collider(lx * 1.12, ly * 1.12, 0, 0.3, 0.3, h, 0, 'wood', false);
    }
  for (const side of [-half, half]) {
    b.beam([-half * 1.2, side * 1.2, 0.6], [half * 1.05, side * 1.05, h - 0.3], 0.1, tex);
    b.beam([side * 1.2, -half * 1.2, 0.6], [side * 1.05, half * 1.05, h - 0.3], 0.1, tex);
  }
  b.box(0, 0, h - 0.14, 3.3, 3.3, 0.14, 'planks', { hasBottom: true, mat: 'wood' });
  // The steps come from -x and their upper end meets the platform. With h = 6 their middle is at
  // -5.32 and they are 7.5 long, so they end at -1.57, just inside the platform's edge at -1.65.
  stairs(b, -1.6 - h * 0.62, 0, 0, 0, h * 1.25, h, 1.1);
  // Walls on the north, east and south; the west side stays open for the steps.
  for (const [x0, y0, x1, y1] of [
    [-half, half, half, half],
    [half, half, half, -half],
    [half, -half, -half, -half],
  ] as const)
    b.wall(x0, y0, x1, y1, h, 0.95, 'planks', { thick: 0.08 });
  b.gable(3.9, 3.9, h + 2.1, 0.8, 'roof', 'planks');
  if (marker) b.marker(marker, 0.5, 0, h, 0);
  b.pop();
}

/** Bars that cross, thinner above: for masts and chimneys of radio. */
export function latticeMast(
  b: Builder,
  x: number,
  y: number,
  z: number,
  h: number,
  foot: number,
  colors: readonly string[] = ['red', 'white'],
): void {
  b.push(x, y, z);
  const pieces = Math.max(3, Math.round(h / 5));
  // A corner of the mast at level k. The half width falls from `foot` at the ground to 0.18 of it
  // at the top: with a foot of 2, from 2 to 0.36.
  const at = (k: number, sx: number, sy: number): Point3 => {
    const r = foot * (1 - (0.82 * k) / pieces);
    return [sx * r, sy * r, (h * k) / pieces];
  };
  const corners = [
    [1, 1],
    [-1, 1],
    [-1, -1],
    [1, -1],
  ] as const;
  for (let k = 0; k < pieces; k++) {
    // The colours repeat upwards from the ground, one to a level, so the list needs at least one.
    const tex = colors[k % colors.length]!;
    corners.forEach(([sx, sy], c) => {
      // The corners go round in order and the last wraps to the first. Each therefore adds its
      // leg, a diagonal to the next corner and the bar above, and the four sides close without
      // drawing a bar twice.
      const [nx, ny] = corners[(c + 1) % 4]!;
      b.beam(at(k, sx, sy), at(k + 1, sx, sy), 0.16 + foot * 0.03, tex);
      b.beam(at(k, sx, sy), at(k + 1, nx, ny), 0.1, tex);
      b.beam(at(k + 1, sx, sy), at(k + 1, nx, ny), 0.1, tex);
    });
  }
  b.lamp(0, 0, h + 0.3, 0.5, [1, 0.12, 0.08], { beacon: true, indoor: false });
  // One block as wide as the foot over the full height, so nobody walks between the legs.
  b.collider(0, 0, 0, foot * 2, foot * 2, h, 0, 'metal', false);
  b.pop();
}

/** A crane that walks over a quay on four legs. */
export function portalCrane(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw: number,
  boom: number,
  tex = 'yellow',
): void {
  b.push(x, y, z, yaw);
  const [w, d, h] = [4, 5, 9];
  for (const lx of [-w, w])
    for (const ly of [-d, d]) {
      // The legs lean in to 0.7 of their spread at the top. The ties further down sit at 0.6 of
      // the height, where the legs are at 0.82, and so use 0.8.
      b.beam([lx, ly, 0], [lx * 0.7, ly * 0.7, h], 0.7, tex);
      b.box(lx, ly, 0, 1.6, 1, 0.7, 'rust', { mat: 'metal' });
      b.collider(lx * 0.95, ly * 0.95, 0, 1, 1, h * 0.6, 0, 'metal', false);
    }
  for (const side of [-1, 1]) {
    b.beam([-w * 0.8, side * d * 0.8, h * 0.6], [w * 0.8, side * d * 0.8, h * 0.6], 0.35, tex);
    b.beam([side * w * 0.8, -d * 0.8, h * 0.6], [side * w * 0.8, d * 0.8, h * 0.6], 0.35, tex);
  }
  b.box(0, 0, h, 7.2, 8.4, 0.7, tex, { hasBottom: true });
  b.cylinder(0, 0, h + 0.7, 1.7, 0.8, 'rust', { sides: 10 });
  // A second frame on top of the turntable, turned by `boom` on top of `yaw`. The house, jib and
  // hook are drawn in it, which is why two frames are popped at the end.
  b.push(0, 0, h + 1.5, boom);
  b.box(-2, 0, 0, 6, 3.2, 3.4, tex, { hasBottom: true, uv: 3 });
  b.box(1.8, 1.2, 0.4, 1.8, 1.4, 2.2, 'glass', { top: tex, hasBottom: true, uv: 1.4 });
  // The end of the jib in the upper frame. The braces below repeat the way to it as 18 along and
  // 12.4 up, counted from (1, 0.6), so a new tip means new numbers there as well.
  const tip: Point3 = [19, 0, 13];
  for (const side of [-0.7, 0.7]) {
    b.beam([1, side * 1.6, 0.6], [tip[0], side * 0.3, tip[2]], 0.36, tex);
    b.beam([-1, side, 3.4], [-0.4, side * 0.4, 9.5], 0.3, tex);
  }
  for (let k = 1; k < 8; k++) {
    const share = k / 8;
    // A brace crosses from one chord to the other and narrows with them. At k = 4 it goes from x =
    // 10, y = -0.69 to x = 11.08, y = 0.69.
    b.beam(
      [1 + 18 * share, -1.1 * (1 - share * 0.75), 0.6 + 12.4 * share],
      [1 + 18 * (share + 0.06), 1.1 * (1 - share * 0.75), 0.6 + 12.4 * (share + 0.06)],
      0.14,
      tex,
    );
  }
  b.wire([-0.4, 0, 9.5], tip, 0.2);
  b.beam([-0.4, 0, 9.5], [-4.6, 0, 3], 0.12, 'metal');
  b.wire(tip, [tip[0], 0, 2]);
  // The block reaches up to 2.1 and the wire comes down to 2, so the two join.
  b.box(tip[0], 0, 1.2, 0.5, 0.4, 0.9, 'rust', { hasBottom: true });
  b.lamp(-0.4, 0, 9.8, 0.4, [1, 0.12, 0.08], { beacon: true, indoor: false });
  b.pop();
  b.pop();
}

export interface CopterOptions {
  burnt?: boolean;
  /** Light in the cabin, and nobody who lit it. */
  isLit?: boolean;
  /** The tail has come off and lies so far behind. */
  broken?: number;
  marker: string;
}

/** A transport helicopter on its belly, nose towards +x. One can climb into its hold. */
export function copter(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw: number,
  { burnt, isLit, broken, marker }: CopterOptions,
): void {
  const skin = burnt ? 'charred' : 'heli';
  b.push(x, y, z, yaw);
  const h = 2.4;
  b.room({
    w: 6.4,
    d: 2.3,
    h,
    wall: skin,
    inner: 'metal',
    floor: 'deck',
    ceiling: 'metal',
    roofTex: skin,
    mat: 'metal',
    thick: 0.12,
    uv: 3,
    doors: [{ side: 's', at: 0.9, w: 1.5, h: 2 }],
    windows: [-2.2, -1.2, 2.6].flatMap((at) => [
      { side: 'n' as const, at, w: 0.6 },
      ...(at < 0 ? [{ side: 's' as const, at, w: 0.6 }] : []),
    ]),
    zone: { name: 'Вертолёт', shelter: !burnt, dark: isLit ? 0.1 : 0.6 },
    ...(isLit && { isLit }),
  });
  // The nose: two panes over a round chin.
  b.hcylinder(4.06, 0, 1, 1.02, 1.6, skin, { sides: 10 });
  b.box(3.95, 0, 1.25, 1.3, 1.9, 0.95, isLit ? 'litwindow' : 'glass', {
    top: skin,
    uv: 1.2,
    ...(isLit && { flags: FLAG.EMISSIVE }),
  });
  b.collider(3.9, 0, 0, 1.6, 2, 2.2, 0, 'metal', false);
  b.hcylinder(0.4, 0, h + 0.55, 0.55, 4.2, skin, { sides: 8 });
  b.cylinder(0, 0, h + 0.9, 0.24, 0.7, 'metal', { sides: 6 });
  for (let k = 0; k < 5; k++) {
    const angle = (k / 5) * 2 * Math.PI + 0.3;
    // In a burnt machine the second and fourth blades are broken off at 3.4. The third hangs
    // lowest in any case: its tip drops by 2.74 and ends 1.16 above the ground, while the other
    // long ones drop by 0.68.
    const reach = burnt && k % 2 ? 3.4 : 7.6;
    b.beam(
      [0, 0, h + 1.5],
      [reach * Math.cos(angle), reach * Math.sin(angle), h + 1.5 - reach * (k === 2 ? 0.36 : 0.09)],
      0.22,
      'metal',
    );
  }
  // The tail has a frame of its own. Whole, it starts at the rear wall at -3.2; broken, it lies
  // further back, to the side, half a metre lower and turned. With broken = 3 it starts at x = -7.
  // A value of 0 counts as whole.
  b.push(broken ? -4 - broken : -3.2, broken ? 1.4 : 0, broken ? -0.5 : 0, broken ? 0.5 : 0);
  // Four pieces, each thinner and a little higher than the last. They are 1.75 long at a distance
  // of 1.7, so they overlap, and the first reaches slightly into the body.
  for (let k = 0; k < 4; k++) b.hcylinder(-0.8 - k * 1.7, 0, 1.8 + k * 0.06, 0.72 - k * 0.13, 1.75, skin, { sides: 8 });
  b.box(-7.4, 0, 1.7, 1.1, 0.14, 2.2, skin, { uv: 2 });
  b.box(-6.4, 0, 2, 0.7, 2.4, 0.1, skin);
  for (let k = 0; k < 3; k++)
    b.beam([-7.4, 0.2, 3.6], [-7.4 + Math.cos(k * 2.1) * 1.2, 0.2, 3.6 + Math.sin(k * 2.1) * 1.2], 0.14, 'metal');
  b.collider(-3.8, 0, 0.9, 7, 1.2, 1.6, 0, 'metal', false);
  b.pop();
  for (const side of [-1, 1]) b.hcylinder(-0.4, side * 1.5, 0.65, 0.3, 3.2, skin, { sides: 7 });
  if (isLit) {
    b.lamp(0.4, 0, 2.25, 0.3, [1, 0.82, 0.5]);
    b.lamp(5.1, 0, 0.6, 0.2, [1, 0.82, 0.5], { indoor: false });
    b.lamp(0.9, -1.3, 2.2, 0.2, [1, 0.82, 0.5], { indoor: false });
  }
  // The outer marker stands in front of the door, at the same x of 0.9. The second, named with
  // `_inside`, is on the floor of the hold.
  b.marker(marker, 0.9, -2.2, 0, Math.PI / 2);
  b.marker(`${marker}_inside`, -1.6, 0, 0.06, 0);
  b.pop();
}

/** A long house with a corridor of windows: barracks, school, office. */
export function longHouse(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw: number,
  options: {
    w: number;
    d?: number;
    h?: number;
    wall: string;
    inner?: string;
    roof?: string;
    floor?: string;
    name: string;
    dark?: number;
    back?: boolean;
    flat?: boolean;
    isLit?: boolean;
  },
): void {
  const {
    w,
    d = 7,
    h = 3,
    wall,
    inner = 'plaster',
    roof = 'slate',
    floor = 'darkplanks',
    name,
    dark = 0.5,
    back,
    flat,
  } = options;
  // One place for a window to each 3.2 of length, centred on the house. With w = 17 there are
  // five, at -6.4, -3.2, 0, 3.2 and 6.4; a very short house still has one, at 0.
  const count = Math.max(1, Math.floor(w / 3.2));
  const spots = Array.from({ length: count }, (_, k) => (k - (count - 1) / 2) * 3.2);
  // No frame is pushed, because the room takes the position and the yaw itself.
  b.room({
    x,
    y,
    z,
    yaw,
    w,
    d,
    h,
    wall,
    inner,
    floor,
    ceiling: 'white',
    roof: flat ? 'flat' : 'gable',
    roofTex: roof,
    ridge: d * 0.3,
    mat: 'brick',
    thick: 0.28,
    doors: [{ side: 's', at: 0, w: 1.5 }, ...(back ? [{ side: 'n' as const, at: spots[0]!, w: 1.1 }] : [])],
    windows: [
      ...spots.filter((at) => Math.abs(at) > 1.4).map((at) => ({ side: 's' as const, at, w: 1.1 })),
      ...spots.filter((at) => !back || at !== spots[0]).map((at) => ({ side: 'n' as const, at, w: 1.1 })),
    ],
    zone: { name, shelter: true, dark },
    ...(options.isLit && { isLit: true }),
  });
}

/** A freight car on its wheels. */
export function wagon(b: Builder, x: number, y: number, z: number, yaw: number, tex = 'red', isOpen = false): void {
  b.push(x, y, z, yaw);
  // The axles are turned across the wagon, and the radius of 0.44 keeps the wheels just above z =
  // 0.
  for (const lx of [-4, -2.8, 2.8, 4]) b.hcylinder(lx, 0, 0.45, 0.44, 1.7, 'rust', { yaw: Math.PI / 2, sides: 8 });
  b.box(0, 0, 0.75, 11.6, 2.7, 0.3, 'rust', { hasBottom: true, mat: 'metal' });
  if (isOpen) {
    b.room({
      z: 1,
      w: 11.2,
      d: 2.7,
      h: 2.4,
      wall: tex,
      inner: 'planks',
      ceiling: 'planks',
      roofTex: 'metal',
      doors: [{ side: 's', w: 2.2 }],
      thick: 0.12,
      zone: { name: 'Вагон', shelter: true, dark: 0.6 },
    });
    // The steps climb towards +y. They are 2.1 long around y = -2.4, so they end at -1.35, exactly
    // at the side of the wagon and in front of its door.
    stairs(b, 0, -2.4, 0, Math.PI / 2, 2.1, 1.05, 1.4);
  } else b.box(0, 0, 1.05, 11.2, 2.7, 2.5, tex, { top: 'metal', uv: 2.5, mat: 'metal', isBare: true });
  b.pop();
}

/** Steel on round legs, or standing on the ground. */
export function tank(b: Builder, x: number, y: number, z: number, r: number, h: number, tex = 'white'): void {
  b.cylinder(x, y, z, r, h, tex, { sides: 14, uv: 4, top: 'metal' });
  // Two square blocks, one turned by 45 degrees, stand in for the round wall. Their sides are 0.86
  // of the radius from the axis.
  b.collider(x, y, z, r * 1.72, r * 1.72, h, 0, 'metal');
  b.collider(x, y, z, r * 1.72, r * 1.72, h, Math.PI / 4, 'metal');
  for (let k = 0; k < 8; k++) {
    // Start and end angle of one of the eight pieces of the rail; the last ends at a full turn and
    // closes the ring.
    const [one, other] = [k, k + 1].map((step) => (step / 8) * 2 * Math.PI) as [number, number];
    b.beam(
      [x + r * Math.cos(one), y + r * Math.sin(one), z + h + 0.9],
      [x + r * Math.cos(other), y + r * Math.sin(other), z + h + 0.9],
      0.07,
      'rust',
    );
  }
}

export function tent(
  b: Builder,
  x: number,
  y: number,
  z: number,
  yaw: number,
  w = 5,
  d = 4,
  tex = 'canvas',
  name = 'Палатка',
): void {
  b.push(x, y, z, yaw);
  const flags = FLAG.TWO_SIDED;
  const h = 2.5;
  const [a, c] = [w / 2, d / 2];
  // Both long sides are made from the same corners. For the second, x and y change sign together,
  // a half turn, so the order of the corners is kept. The cloth rises straight to 1 and then
  // slopes to the ridge at 2.5.
  for (const side of [-1, 1]) {
    b.quad(
      [
        [-side * a, side * c, 1],
        [side * a, side * c, 1],
        [side * a, 0, h],
        [-side * a, 0, h],
      ],
      tex,
      { flags },
    );
    b.quad(
      [
        [side * a, side * c, 0],
        [-side * a, side * c, 0],
        [-side * a, side * c, 1],
        [side * a, side * c, 1],
      ],
      tex,
      { flags },
    );
    b.collider(0, side * c, 0, w, 0.12, 1.3, 0, 'cloth', false);
  }
  // The closed end has five corners, and a quad takes four of them. The triangle that is left, up
  // to the corner at (c, 1), is drawn next.
  b.quad(
    [
      [-a, c, 0],
      [-a, -c, 0],
      [-a, -c, 1],
      [-a, 0, h],
      [-a, c, 1],
    ].slice(0, 4) as unknown as Point3[],
    tex,
    { flags },
  );
  b.quad(
    [
      [-a, c, 0],
      [-a, 0, h],
      [-a, c, 1],
    ],
    tex,
    {
      flags,
      uvs: [
        [0, 1],
        [0.5, 0],
        [0, 0.6],
      ],
    },
  );
  b.collider(-a, 0, 0, 0.12, d, 1.6, 0, 'cloth', false);
  b.box(a, 0, 0, 0.1, 0.1, h, 'bark');
  b.pop();
  // The zone is given the position and yaw itself, so it comes after the pop, in the caller's
  // frame.
  b.zone(x, y, z, w, d, 2.4, yaw, { name, shelter: true, dark: 0.3 });
}

/** A hut over the well, with its wheel. */
export function well(b: Builder, x: number, y: number, z: number): void {
  b.box(x, y, z, 1.3, 1.3, 0.85, 'logs', { top: 'coal', uv: 1, mat: 'wood', isBare: true });
  for (const side of [-0.55, 0.55]) b.box(x + side, y, z + 0.85, 0.1, 0.1, 1.2, 'bark');
  b.hcylinder(x, y, z + 1.45, 0.1, 1.1, 'bark', { sides: 6 });
  // The gable takes no x and y, so it needs a frame. The posts end at 0.85 + 1.2 = 2.05, the
  // height at which it begins.
  b.push(x, y, z);
  b.gable(1.7, 1.5, 2.05, 0.5, 'planks', 'planks');
  // This removes the last two colliders in the list, so it has to follow the gable directly;
  // anything added between would be taken instead.
  b.colliders.splice(-2, 2); // Nobody walks on that roof.
  b.pop();
}

export function outhouse(b: Builder, x: number, y: number, z: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0, 1.1, 1.2, 2.1, 'planks', { uv: 1.6, top: 'roof', mat: 'wood', isBare: true });
  // The door lies against the front wall at y = -0.6 and stands out by 0.04.
  b.box(0, -0.62, 0.05, 0.74, 0.04, 1.8, 'door', { uv: 1.8 });
  b.pop();
}

export function grave(b: Builder, x: number, y: number, z: number, yaw = 0): void {
  b.push(x, y, z, yaw);
  b.box(0, 0, 0, 1.8, 0.8, 0.16, 'rock');
  // The cross stands at the +x end of the mound, with its bar at 0.85.
  b.box(0.85, 0, 0, 0.1, 0.12, 1.3, 'darkplanks');
  b.box(0.85, 0, 0.85, 0.1, 0.7, 0.12, 'darkplanks', { hasBottom: true });
  b.pop();
}

/** Rails over the whole map, on their bed. */
export function rails(b: Builder, terrain: Terrain): void {
  const points = resample(railway, 7);
  // The height is taken at each corner, so the bed also tilts sideways with the ground. The 0.14
  // keeps it above the surface.
  const z = (x: number, y: number) => terrain.heightAt(x, y) + 0.14;
  points.slice(0, -1).forEach(([x, y], at) => {
    const [nx, ny] = points[at + 1]!;
    const length = Math.hypot(nx - x, ny - y);
    // A step of 1.5 to the left of the track, which makes the bed 3 wide. For a piece along +x it
    // is (0, 1.5). Dividing by the length requires that neighbouring points of the railway differ.
    const [sx, sy] = [(-(ny - y) / length) * 1.5, ((nx - x) / length) * 1.5];
    b.quad(
      [
        [x - sx, y - sy, z(x - sx, y - sy)],
        [nx - sx, ny - sy, z(nx - sx, ny - sy)],
        [nx + sx, ny + sy, z(nx + sx, ny + sy)],
        [x + sx, y + sy, z(x + sx, y + sy)],
      ],
      'rails',
      {
        uvs: [
          [0, 0],
          [0, length / 3],
          [1, length / 3],
          [1, 0],
        ],
        flags: FLAG.TWO_SIDED,
      },
    );
  });
}

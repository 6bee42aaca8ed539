/*
 * Turns a house's record into one mesh by running passes over its floors, all of which append to
 * the same `Out`. build() sets the order: first the floors, then foundation, walls and stairs, and
 * at last the roofs and the landmark. Before each group it sets `out.flags`, which the passes
 * leave as they found it. A `view` of null means the house is seen from outside, so faces towards
 * rooms and the stairs are left out; with a view, the storeys above the one looked at are left out
 * instead.
 */
import { METRICS, WAYS } from '../rules/core.ts';
import * as House from '../rules/house.ts';
import type { House as HouseRecord, RoofForm, Wall } from '../rules/types.ts';
import { styleOf } from '../tables/styles.ts';
import { buildLandmark } from './landmarks.ts';
import {
  type Bounds,
  boundsOf,
  box3,
  FLAG_DIM,
  FLAG_GLASS,
  FLAG_SKY,
  flatQuad,
  type Mesh,
  Out,
  type Point,
  sides,
  wallFace,
} from './mesh.ts';

/**
 * How far the board under the eaves hangs down from the roof's lower edge.
 */
const FASCIA = 0.24;
/**
 * Half a wall's thickness. Walls stand centred on the lines between tiles, so they are 0.16 thick.
 */
const HALF = 0.08;
const LOW_WALL = 0.34;

// Shapes made of cells.

function roofNormal(a: Point, b: Point, c: Point): Point {
  const [ux, uy, uz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const [vx, vy, vz] = [c[0] - a[0], c[1] - a[1], c[2] - a[2]];
  const n = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx] as const;
  // The sign turns a normal that points down, so callers needn't mind the order of the corners.
  // (0,0,0), (1,0,0), (0,0,1) give (0,-1,0), which becomes (0,1,0). Corners on one line have
  // length 0, and the 1 avoids dividing by it.
  const length = (Math.hypot(...n) || 1) * (n[1] < 0 ? -1 : 1);
  return [n[0] / length || 0, n[1] / length || 0, n[2] / length || 0];
}

const slopeUv = (n: Point, x: number, z: number): [number, number] => {
  // n[1] is the cosine of the slope, so dividing by it turns a run on the plan into a length on
  // the roof: with 0.8, a run of 4 becomes 5. The floor of 0.3 limits the stretch on steep roofs.
  const slope = 1 / Math.max(0.3, n[1]);
  return Math.abs(n[0]) > Math.abs(n[2]) ? [z, x * slope] : [x, z * slope];
};

/** The faces of one roof share the corners of each plane. */
class RoofFaces {
  private readonly out: Out;
  private readonly row: number;
  private readonly known = new Map<string, number>();

  constructor(out: Out, row: number) {
    this.out = out;
    this.row = row;
  }
  vertex(p: Point, n: Point): number {
    // The normal is part of the key, so planes that meet at a ridge keep vertices of their own and
    // the edge stays sharp. Rounding it to steps of 1/127 lets tiny differences within one plane
    // still match.
    const key = `${p.join()}|${n.map((part) => Math.round(part * 127)).join()}`;
    let index = this.known.get(key);
    if (index === undefined) {
      index = this.out.vert(p, ...slopeUv(n, p[0], p[2]), n, 1, this.row, 0);
      this.known.set(key, index);
    }
    return index;
  }
  tri(a: Point, b: Point, c: Point): void {
    const n = roofNormal(a, b, c);
    this.out.tri(this.vertex(a, n), this.vertex(b, n), this.vertex(c, n));
  }
  quad(a: Point, b: Point, c: Point, d: Point): void {
    // Three corners give the normal for all four, so the quad must be flat.
    const n = roofNormal(a, b, d);
    this.out.quad(this.vertex(a, n), this.vertex(b, n), this.vertex(c, n), this.vertex(d, n));
  }
}

function pyramidRoof(
  out: Out,
  house: HouseRecord,
  box: Bounds,
  base: number,
  over: number,
  row: number,
  trim: number,
): void {
  const e = over / 2;
  const { pitch } = house.roof;
  const [x0, z0, x1, z1] = [box.x0 - e, box.z0 - e, box.x1 + e, box.z1 + e];
  // Lowering the eaves by pitch * e lets the slope pass through `base` right above the wall's
  // line, however far the roof hangs over.
  const low = base - pitch * e;
  // The rise is the pitch times half the mean side: 6 by 6 with a pitch of 0.5 gives 0.5 * 12 / 4
  // = 1.5.
  const apex: Point = [(x0 + x1) / 2, base + (pitch * (box.sx + box.sz)) / 4, (z0 + z1) / 2];
  const corners: Point[] = [
    [x0, low, z0],
    [x1, low, z0],
    [x1, low, z1],
    [x0, low, z1],
  ];
  const faces = new RoofFaces(out, row);
  // Corner `side` and the next one bound the edge whose normal is sides[side]; the corners must
  // keep that order, or the fascia would face the wrong way.
  for (let side = 0; side < 4; side++) {
    const [a, b] = [corners[side]!, corners[(side + 1) % 4]!];
    faces.tri(a, b, apex);
    fascia(out, a, b, side, low, trim);
  }
}
const fascia = (out: Out, a: Point, b: Point, side: number, low: number, trim: number): void => {
  const n = sides[side]!;
  wallFace(out, [a[0], a[2], b[0], b[2]], [0, FASCIA], n, [Math.abs(n[2]), Math.abs(n[0])], {
    row: trim,
    room: 0,
    base: low - FASCIA,
  });
};

// The passes.

const at = (house: HouseRecord, x: number, y: number, z: number): Point => [house.x + x, y, house.z + z];

/**
 * A flight that starts on the floor below opens three tiles here in each of its columns: from (2,
 * 3) along x these are (2, 3), (3, 3) and (4, 3).
 */
const isStairHole = (house: HouseRecord, k: number, x: number, z: number): boolean =>
  house.stairs.some(
    (stair) =>
      stair.floor === k - 1 &&
      House.stairColumns(stair).some(({ start }) =>
        [0, 1, 2].some(
          (step) => start[0] + WAYS[stair.dir]![0] * step === x && start[1] + WAYS[stair.dir]![1] * step === z,
        ),
      ),
  );

function buildFloors(out: Out, house: HouseRecord, k: number): void {
  // The small lift keeps the floor from flickering against the foundation's top, which reaches
  // slightly under it at the plain height.
  const y = House.floorY(house, k) + 0.012;
  house.floors[k]!.paint.forEach((row, cell) => {
    // Row 0 means that the cell has no floor.
    if (!row) return;
    const [x, z] = [cell % house.w, Math.floor(cell / house.w)];
    if (isStairHole(house, k, x, z)) return;
    const room = House.roomAt(house, k, x, z);
    flatQuad(
      out,
      [at(house, x, y, z), at(house, x + 1, y, z), at(house, x + 1, y, z + 1), at(house, x, y, z + 1)],
      [0, 1, 0],
      row,
      room,
    );
  });
}

function buildFoundation(out: Out, house: HouseRecord): void {
  if (house.floors.length === 0 || house.lift <= 0) return;
  const row = house.paints.foundation ?? 0;
  const y = House.floorY(house, 0);
  house.floors[0]!.paint.forEach((paint, cell) => {
    if (!paint) return;
    const [x, z] = [cell % house.w, Math.floor(cell / house.w)];
    for (const [side, [dx, dz]] of WAYS.entries()) {
      // Only edges without a room on the other side get a face, so the foundation follows the
      // outline of the ground floor.
      if (House.roomAt(house, 0, x + dx, z + dz) > 0) continue;
      const o = 0.13;
      const [px, pz] = [house.x + x, house.z + z];
      // One line for each entry of WAYS, in the same order: low z, high x, high z, low x. Both
      // ends reach out by `o`, so that neighbouring faces meet at the corners.
      const lines = [
        [px - o, pz - o, px + 1 + o, pz - o],
        [px + 1 + o, pz - o, px + 1 + o, pz + 1 + o],
        [px - o, pz + 1 + o, px + 1 + o, pz + 1 + o],
        [px - o, pz - o, px - o, pz + 1 + o],
      ] as const;
      wallFace(out, lines[side]!, [0, y - house.base], sides[side]!, side % 2 ? [0, 1] : [1, 0], {
        row,
        room: 0,
        base: house.base,
      });
      const [ax, az, bx, bz] = lines[side]!;
      // The ledge runs from 0.13 outside the tile to 0.026 inside it, since 0.13 * 1.2 = 0.156.
      // That leaves no gap beside the wall.
      const [ix, iz] = [-dx * o * 1.2, -dz * o * 1.2];
      flatQuad(
        out,
        [
          [ax, y, az],
          [bx, y, bz],
          [bx + ix, y, bz + iz],
          [ax + ix, y, az + iz],
        ],
        [0, 1, 0],
        row,
        0,
      );
    }
  });
}

/** One tile of a wall: two faces, its top, and what is cut into it. */
function buildWall(out: Out, house: HouseRecord, k: number, wall: Wall, view: House.HouseView | null): void {
  const { x0, z0, x1, z1, a, b } = wall;
  const isAlongX = z0 === z1;
  // `ra` is the room on the side of lower coordinates and `rb` the one on the other; 0 stands for
  // outdoors. Styles `a` and `b` belong to the same sides.
  const [ra, rb] = isAlongX
    ? [House.roomAt(house, k, x0, z0 - 1), House.roomAt(house, k, x0, z0)]
    : [House.roomAt(house, k, x0 - 1, z0), House.roomAt(house, k, x0, z0)];
  if (!view && ra > 0 && rb > 0) return;
  const isLow = House.wallIsLow(house, k, wall, view);
  // A lowered wall loses its window, but a door or an arch still leaves its gap.
  const cut = isLow && wall.cut?.kind === 'window' ? null : wall.cut;
  const top = isLow ? LOW_WALL : METRICS.floorStep;
  const base = House.floorY(house, k);
  const hasNext = (step: number) =>
    isAlongX
      ? House.wallAt(house, k, x0 + step, z0, x1 + step, z0) !== undefined
      : House.wallAt(house, k, x0, z0 + step, x0, z1 + step) !== undefined;
  // Where no wall goes on in the same line, this one is lengthened by half its thickness, which
  // fills the corner with a wall that turns off.
  const [before, after] = [hasNext(-1) ? 0 : HALF, hasNext(1) ? 0 : HALF];
  const [hx, hz] = [house.x, house.z];
  // Along the wall from `from` to `to`, on the side −1 or 1.
  const line = (from: number, to: number, side: number): [number, number, number, number] =>
    isAlongX
      ? [hx + x0 + from, hz + z0 + side * HALF, hx + x0 + to, hz + z0 + side * HALF]
      : [hx + x0 + side * HALF, hz + z0 + from, hx + x0 + side * HALF, hz + z0 + to];
  const along = isAlongX ? ([1, 0] as const) : ([0, 1] as const);
  const face = (from: number, to: number, low: number, high: number) => {
    // Empty pieces are dropped here, so the calls below may pass ranges that come to nothing, such
    // as the part over an arch that reaches the top.
    if (to - from < 1e-3 || high - low < 1e-3) return;
    for (const [side, row, room] of [
      [-1, a, ra],
      [1, b, rb],
    ] as const) {
      if (!view && room > 0) continue;
      const n: Point = isAlongX ? [0, 0, side] : [side, 0, 0];
      wallFace(out, line(from, to, side), [low, high], n, along, { row, room, base });
    }
  };
  const flat = (from: number, to: number, y: number, up: 1 | -1, row: number) => {
    const [ax, az, bx, bz] = line(from, to, -1);
    // Taken from `to` back to `from`, so that the four corners go round the quad instead of
    // crossing over.
    const [cx, cz, dx, dz] = line(to, from, 1);
    flatQuad(
      out,
      [
        [ax, base + y, az],
        [bx, base + y, bz],
        [cx, base + y, cz],
        [dx, base + y, dz],
      ],
      [0, up, 0],
      row,
      ra || rb,
    );
  };
  const cap = house.paints.cap ?? a;
  if (!cut) {
    face(-before, 1 + after, 0, top);
    if (view) flat(-before, 1 + after, top, 1, cap);
    ends(out, house, wall, base, top, isAlongX, before > 0, after > 0, cap);
    return;
  }
  // Parts of the tile's width: an arch takes all of it, a door leaves 0.05 on each side, a window
  // 0.1.
  const [from, to] = cut.kind === 'arch' ? [0, 1] : cut.kind === 'door' ? [0.05, 0.95] : [0.1, 0.9];
  // In a lowered wall 0.34 high, a door 2 high is cut at 0.34. Nothing is left above it, and the
  // cap below falls into two pieces beside the gap.
  const y1 = Math.min(top, cut.y1);
  face(-before, from, 0, top);
  face(to, 1 + after, 0, top);
  face(from, to, 0, Math.min(cut.y0, top));
  face(from, to, y1, top);
  if (view && top > cut.y1) flat(-before, 1 + after, top, 1, cap);
  else if (view) {
    flat(-before, from, top, 1, cap);
    flat(to, 1 + after, top, 1, cap);
  }
  const trim = house.paints.trim ?? a;
  // The sides of the hole, and its sill.
  for (const [x, nx] of [
    [from, 1],
    [to, -1],
  ] as const) {
    // Both lines are taken at the same place along the wall, one on each side, so the face spans
    // its thickness and looks into the hole.
    const [ax, az] = line(x, x, -1);
    const [bx, bz] = line(x, x, 1);
    wallFace(out, [ax, az, bx, bz], [cut.y0, y1], isAlongX ? [nx, 0, 0] : [0, 0, nx], isAlongX ? [0, 1] : [1, 0], {
      row: trim,
      room: ra || rb,
      base,
    });
  }
  if (cut.kind !== 'window') {
    // Houses into which nobody looks have their doors painted on.
    if (!view && (ra === 0 || rb === 0))
      pane(out, house, wall, base, [from, to, 0.02, cut.y1], isAlongX, 0, house.paints.door ?? styleOf('doorwood'));
    return;
  }
  flat(from, to, cut.y0, 1, trim);
  pane(out, house, wall, base, [from, to, cut.y0, cut.y1], isAlongX, FLAG_GLASS, styleOf('glass'));
  // Four bars go round the window and one down its middle. Each is a strip given by its extent
  // along the wall and its height.
  for (const [x0p, x1p, low, high] of [
    [from - 0.07, to + 0.07, cut.y0 - 0.1, cut.y0],
    [from - 0.07, to + 0.07, cut.y1, cut.y1 + 0.08],
    [from - 0.07, from, cut.y0, cut.y1],
    [to, to + 0.07, cut.y0, cut.y1],
    [0.48, 0.52, cut.y0, cut.y1],
  ] as const)
    for (const [side, room] of [
      [-1, ra],
      [1, rb],
    ] as const) {
      if (!view && room > 0) continue;
      // Measured in half thicknesses: 1.25 puts the frame 0.1 from the middle, just proud of the
      // wall at 0.08, and 0.4 puts the middle bar at 0.032, just before the glass at 0.02.
      const [ax, az, bx, bz] = line(x0p, x1p, side * (x0p === 0.48 ? 0.4 : 1.25));
      wallFace(out, [ax, az, bx, bz], [low, high], isAlongX ? [0, 0, side] : [side, 0, 0], along, {
        row: trim,
        room,
        base,
      });
    }
}

function pane(
  out: Out,
  house: HouseRecord,
  { x0, z0 }: Wall,
  base: number,
  [from, to, low, high]: readonly [number, number, number, number],
  isAlongX: boolean,
  flag: number,
  row: number,
): void {
  const { flags } = out;
  // The flag holds for these two faces only, and the former flags are put back at the end.
  // Otherwise whatever is built next would count as glass, too.
  out.flags |= flag;
  const [hx, hz] = [house.x + x0, house.z + z0];
  for (const side of [-0.02, 0.02]) {
    const ends = isAlongX
      ? ([hx + from, hz + side, hx + to, hz + side] as const)
      : ([hx + side, hz + from, hx + side, hz + to] as const);
    const n: Point = isAlongX ? [0, 0, Math.sign(side)] : [Math.sign(side), 0, 0];
    wallFace(out, ends, [low, high], n, isAlongX ? [1, 0] : [0, 1], { row, room: 0, base });
  }
  out.flags = flags;
}

/** The narrow ends of a wall that stops. */
function ends(
  out: Out,
  house: HouseRecord,
  { x0, z0, x1, z1 }: Wall,
  base: number,
  top: number,
  isAlongX: boolean,
  atFrom: boolean,
  atTo: boolean,
  row: number,
): void {
  // buildWall() has already drawn the long faces out to HALF beyond the tile, so the end faces
  // stand at that same distance to close the box.
  const [hx, hz] = [house.x, house.z];
  if (isAlongX) {
    if (atFrom)
      wallFace(out, [hx + x0 - HALF, hz + z0 - HALF, hx + x0 - HALF, hz + z0 + HALF], [0, top], [-1, 0, 0], [0, 1], {
        row,
        room: 0,
        base,
      });
    if (atTo)
      wallFace(out, [hx + x1 + HALF, hz + z0 - HALF, hx + x1 + HALF, hz + z0 + HALF], [0, top], [1, 0, 0], [0, 1], {
        row,
        room: 0,
        base,
      });
  } else {
    if (atFrom)
      wallFace(out, [hx + x0 - HALF, hz + z0 - HALF, hx + x0 + HALF, hz + z0 - HALF], [0, top], [0, 0, -1], [1, 0], {
        row,
        room: 0,
        base,
      });
    if (atTo)
      wallFace(out, [hx + x0 - HALF, hz + z1 + HALF, hx + x0 + HALF, hz + z1 + HALF], [0, top], [0, 0, 1], [1, 0], {
        row,
        room: 0,
        base,
      });
  }
}

function buildWalls(out: Out, house: HouseRecord, k: number, view: House.HouseView | null): void {
  for (const wall of house.floors[k]!.walls.values()) buildWall(out, house, k, wall, view);
}

function buildStairs(out: Out, house: HouseRecord, k: number, view: House.HouseView | null): void {
  if (!view) return;
  const row = house.paints.stair ?? 0;
  for (const stair of house.stairs) {
    if (stair.floor !== k) continue;
    const [dx, dz] = WAYS[stair.dir]!;
    const base = House.floorY(house, k);
    const steps = 10;
    for (const { start } of House.stairColumns(stair))
      for (let step = 0; step < steps; step++) {
        // Ten steps share the flight's run and one storey's height. Step 0 has its tread at a
        // tenth of the storey, and the last lies level with the floor above.
        const run = METRICS.stairRun / steps;
        const y = (METRICS.floorStep * (step + 1)) / steps;
        const low = (METRICS.floorStep * step) / steps;
        // From the middle of the first tile's near edge along the flight.
        const cx = house.x + start[0] + 0.5 - dx * 0.5;
        const cz = house.z + start[1] + 0.5 - dz * 0.5;
        // Turns a place on the flight, given as distance along it, distance aside and height, into
        // the world, so one set of corners serves all four directions.
        const p = (along: number, aside: number, high: number): Point => [
          cx + dx * along - dz * aside,
          base + high,
          cz + dz * along + dx * aside,
        ];
        const [f, t] = [step * run, (step + 1) * run];
        const room = House.roomAt(house, k, start[0], start[1]);
        // Each step is a tread, a riser that looks back down the flight, and two sides that reach
        // to the floor. So the flight looks solid and needs no underside.
        flatQuad(out, [p(f, -0.46, y), p(t, -0.46, y), p(t, 0.46, y), p(f, 0.46, y)], [0, 1, 0], row, room);
        flatQuad(out, [p(f, -0.46, low), p(f, 0.46, low), p(f, 0.46, y), p(f, -0.46, y)], [-dx, 0, -dz], row, room);
        for (const side of [-0.46, 0.46])
          flatQuad(
            out,
            [p(f, side, 0), p(t, side, 0), p(t, side, y), p(f, side, y)],
            [-dz * Math.sign(side), 0, dx * Math.sign(side)],
            row,
            room,
          );
      }
  }
}

/** A rail around the hole through which one comes up. */
function buildStairHoles(out: Out, house: HouseRecord, k: number): void {
  for (const stair of house.stairs) {
    // The flight belongs to the floor below; its rail stands on this one.
    if (stair.floor !== k - 1) continue;
    const [dx, dz] = WAYS[stair.dir]!;
    const base = House.floorY(house, k);
    for (const { start } of House.stairColumns(stair)) {
      const [cx, cz] = [house.x + start[0] + 0.5 - dx * 0.5, house.z + start[1] + 0.5 - dz * 0.5];
      // Slightly wider than the steps, which end at 0.46, so the rail doesn't cut into them.
      for (const side of [-0.48, 0.48]) {
        const a = [cx - dz * side, cz + dx * side] as const;
        const b = [a[0] + dx * METRICS.stairRun, a[1] + dz * METRICS.stairRun] as const;
        const n: Point = [-dz * Math.sign(side), 0, dx * Math.sign(side)];
        for (const [low, high] of [
          [0.78, 0.86],
          [0.4, 0.45],
        ] as const)
          wallFace(out, [a[0], a[1], b[0], b[1]], [low, high], n, [Math.abs(dx), Math.abs(dz)], {
            row: house.paints.stair ?? 0,
            room: 0,
            base,
          });
      }
    }
  }
}

function buildRoof(out: Out, house: HouseRecord, k: number, form: RoofForm): void {
  const above = house.floors[k + 1] ? House.rooms(house, k + 1) : null;
  // A roof covers only cells that have a room here and none on the floor above, so a lower storey
  // that juts out gets its own.
  const mask = House.rooms(house, k).map((room, cell) => (room > 0 && !above?.[cell] ? 1 : 0));
  const box = boundsOf(mask, house.w, house.d);
  if (box.count === 0) return;
  const row = house.paints.roof ?? 0;
  const trim = house.paints.trim ?? 0;
  const base = House.floorY(house, k + 1);
  // Moving the box leaves `sx`, `sz` and `count` as they were, so they are taken over from the
  // house's own box.
  const world: Bounds = {
    ...box,
    x0: box.x0 + house.x,
    x1: box.x1 + house.x,
    z0: box.z0 + house.z,
    z1: box.z1 + house.z,
  };
  if (form === 'flat') flatRoof(out, house, world, base);
  else if (form === 'hip' && Math.abs(box.sx - box.sz) < 2)
    pyramidRoof(out, house, world, base, house.roof.over, row, trim);
  else ridgeRoof(out, house, world, base, form, row, trim);
  if (form !== 'flat' && k === house.floors.length - 1 && house.id.startsWith('home'))
    chimney(out, world, base, house.roof.pitch);
}

function flatRoof(out: Out, house: HouseRecord, { x0, z0, x1, z1 }: Bounds, base: number): void {
  const [o, high] = [0.12, 0.5];
  const trim = house.paints.band ?? 0;
  flatQuad(
    out,
    [
      [x0, base + 0.08, z0],
      [x1, base + 0.08, z0],
      [x1, base + 0.08, z1],
      [x0, base + 0.08, z1],
    ],
    [0, 1, 0],
    house.paints.flat ?? 0,
    0,
  );
  const corners = [
    [x0, z0],
    [x1, z0],
    [x1, z1],
    [x0, z1],
  ] as const;
  for (let side = 0; side < 4; side++) {
    const n = sides[side]!;
    const [a, b] = [corners[side]!, corners[(side + 1) % 4]!];
    // Moves an edge along its normal by `by` and lengthens it by `o` at both ends. For an edge
    // along x facing low z, 0.12 turns (x0, z0)–(x1, z0) into (x0 - 0.12, z0 - 0.12)–(x1 + 0.12,
    // z0 - 0.12).
    const push = (by: number) =>
      [
        a[0] + n[0] * by - Math.abs(n[2]) * o * Math.sign(b[0] - a[0]),
        a[1] + n[2] * by - Math.abs(n[0]) * o * Math.sign(b[1] - a[1]),
        b[0] + n[0] * by + Math.abs(n[2]) * o * Math.sign(b[0] - a[0]),
        b[1] + n[2] * by + Math.abs(n[0]) * o * Math.sign(b[1] - a[1]),
      ] as const;
    const [outer, inner] = [push(o), push(-o)];
    const along = [Math.abs(n[2]), Math.abs(n[0])] as const;
    wallFace(out, outer, [0, high], n, along, { row: trim, room: 0, base });
    // The inner face starts at 0.08, the height of the roof's surface; what lies lower is hidden
    // by it.
    wallFace(out, inner, [0.08, high], [-n[0], 0, -n[2]], along, { row: trim, room: 0, base });
    flatQuad(
      out,
      [
        [outer[0], base + high, outer[1]],
        [outer[2], base + high, outer[3]],
        [inner[2], base + high, inner[3]],
        [inner[0], base + high, inner[1]],
      ],
      [0, 1, 0],
      trim,
      0,
    );
  }
  // Something that hums stands on every flat roof where nobody plays.
  if (house.id === 'stadium') return;
  const [cx, cz] = [(x0 + x1) / 2 + 2, (z0 + z1) / 2 - 1];
  box3(out, [cx - 1, cz - 0.7, cx + 1, cz + 0.7], base, 0.08, 1.1, house.paints.cap ?? 0);
}

/** A ridge along the longer side; a gable ends in upright walls, a hip slopes there, too. */
function ridgeRoof(
  out: Out,
  house: HouseRecord,
  box: Bounds,
  base: number,
  form: RoofForm,
  row: number,
  trim: number,
): void {
  const { pitch, over } = house.roof;
  const e = over / 2;
  const isAlongX = box.sx >= box.sz;
  const [x0, z0, x1, z1] = [box.x0 - e, box.z0 - e, box.x1 + e, box.z1 + e];
  // Half the shorter side with its overhang. At 10 by 6, a pitch of 0.5 and an overhang of 0.6,
  // `half` is 3.3, `low` is base - 0.15 and `high` is base + 1.5.
  const half = (isAlongX ? z1 - z0 : x1 - x0) / 2;
  const low = base - pitch * e;
  const high = low + pitch * half;
  // Drawing the ridge in by `half` gives the ends of a hip the same pitch as its sides. With 0 the
  // ridge reaches both ends, and the triangles below are left out.
  const inset = form === 'gable' ? 0 : half;
  const [r0, r1]: [Point, Point] = isAlongX
    ? [
        [x0 + inset, high, (z0 + z1) / 2],
        [x1 - inset, high, (z0 + z1) / 2],
      ]
    : [
        [(x0 + x1) / 2, high, z0 + inset],
        [(x0 + x1) / 2, high, z1 - inset],
      ];
  const corners: Point[] = [
    [x0, low, z0],
    [x1, low, z0],
    [x1, low, z1],
    [x0, low, z1],
  ];
  const [a, b, c, d] = corners as [Point, Point, Point, Point];
  const faces = new RoofFaces(out, row);
  if (isAlongX) {
    faces.quad(a, b, r1, r0);
    faces.quad(c, d, r0, r1);
    if (inset) {
      faces.tri(b, c, r1);
      faces.tri(d, a, r0);
    }
  } else {
    faces.quad(b, c, r1, r0);
    faces.quad(d, a, r0, r1);
    if (inset) {
      faces.tri(a, b, r0);
      faces.tri(c, d, r1);
    }
  }
  for (let side = 0; side < 4; side++) {
    // Sides 1 and 3 lie across the x axis, so they are the gables of a ridge along x. They get
    // sloping boards from gables() and no level fascia.
    const isGable = form === 'gable' && side % 2 === (isAlongX ? 1 : 0);
    if (!isGable) fascia(out, corners[side]!, corners[(side + 1) % 4]!, side, low, trim);
  }
  if (form === 'gable') gables(out, house, box, base, isAlongX, trim);
}

function gables(out: Out, house: HouseRecord, box: Bounds, base: number, isAlongX: boolean, trim: number): void {
  const { pitch, over } = house.roof;
  const row = house.paints.outside ?? 0;
  const half = (isAlongX ? box.sz : box.sx) / 2;
  const e = over / 2;
  for (const side of [0, 1]) {
    const wall = side ? (isAlongX ? box.x1 : box.z1) : isAlongX ? box.x0 : box.z0;
    const sign = side ? 1 : -1;
    const n: Point = isAlongX ? [sign, 0, 0] : [0, 0, sign];
    // `across` is measured from the middle of the gable and `off` outwards from the wall's line,
    // so the same corners serve both ends and both directions.
    const p = (across: number, y: number, off: number): Point =>
      isAlongX
        ? [wall + sign * off, y, (box.z0 + box.z1) / 2 + across]
        : [(box.x0 + box.x1) / 2 + across, y, wall + sign * off];
    const uv = (q: Point): [number, number] => [isAlongX ? q[2] : q[0], q[1] - base];
    // HALF puts the triangle flush with the outer face of the wall below. It uses the box without
    // its overhang, and its tip still meets the ridge, as the eaves were lowered by the same
    // pitch.
    const corners = [p(-half, base, HALF), p(half, base, HALF), p(0, base + pitch * half, HALF)];
    const [a, b, c] = corners.map((q) => out.vert(q, ...uv(q), n, 1, row, 0)) as [number, number, number];
    out.tri(a, b, c);
    // Boards along both slopes.
    for (const to of [-1, 1]) {
      // The boards follow the roof out to its overhang, and `e` sets them at its outer edge, not
      // at the wall.
      const foot = (half + e) * to;
      const low = base - pitch * e;
      const top = base + pitch * half;
      flatQuad(
        out,
        [p(foot, low - 0.06, e), p(0, top - 0.06, e), p(0, top - 0.3, e), p(foot, low - 0.3, e)],
        n,
        trim,
        0,
      );
    }
  }
}

const chimney = (out: Out, { x0, x1, z0, z1 }: Bounds, base: number, pitch: number): void => {
  const [cx, cz] = [x0 + (x1 - x0) * 0.3, z0 + (z1 - z0) * 0.36];
  // Half the shorter side times the pitch is the height of the ridge, and the chimney stands 0.7
  // above it: at 10 by 6 with a pitch of 0.5 that is 2.2.
  const top = pitch * Math.min(x1 - x0, z1 - z0) * 0.5 + 0.7;
  box3(out, [cx - 0.35, cz - 0.35, cx + 0.35, cz + 0.35], base, 0, top, styleOf('brick'));
  box3(out, [cx - 0.42, cz - 0.42, cx + 0.42, cz + 0.42], base, top, top + 0.14, styleOf('cap'));
};

export function build(house: HouseRecord, view: House.HouseView | null): Mesh {
  const out = new Out(house);
  const lastFloor = house.floors.length - 1;
  // A view may name a floor higher than this house has, so it is held to the last one.
  const last = view ? Math.min(view.floor, lastFloor) : lastFloor;
  const hasRoof = House.showsRoof(house, view);
  // Storeys below the one looked at are dimmed, unless the roof is on and the house is seen whole.
  const dimOf = (k: number) => (view && k < view.floor && !hasRoof ? FLAG_DIM : 0);
  for (let k = 0; k <= last; k++) {
    out.flags = dimOf(k);
    buildFloors(out, house, k);
  }
  // Marks where the floors end in the indices. Every floor has to be built before this line and
  // everything upright after it, or the mark would split the mesh in the wrong place.
  out.solidStart = out.index.length;
  out.flags = dimOf(0);
  buildFoundation(out, house);
  for (let k = 0; k <= last; k++) {
    out.flags = dimOf(k);
    buildWalls(out, house, k, view);
    buildStairs(out, house, k, view);
    buildStairHoles(out, house, k);
  }
  out.flags = FLAG_SKY;
  if (hasRoof) {
    for (let k = 0; k <= lastFloor; k++) {
      const { form } = house.roof;
      // The house's own form goes on the top storey alone; parts that jut out lower down get a
      // hip, unless the roof is flat throughout.
      buildRoof(out, house, k, k === lastFloor || form === 'flat' ? form : 'hip');
    }
    buildLandmark(out, house);
  }
  return out.pack();
}

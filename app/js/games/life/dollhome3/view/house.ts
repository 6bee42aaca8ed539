/*
 * Builds walls, doors, windows, fences and roofs as quads and blocks in world coordinates, where a
 * tile is 1 wide and a storey WALL_H high. wallGeo decides what a wall consists of and puts it
 * together from slabs around its openings; the moving door leaf is built separately by doorLeaf,
 * since its shape changes with the opening. For roofs, computeRoofRects first splits the rooms
 * into rectangles, which give the measures for roofShape and eaves. Those two use the same
 * overhang and have to be changed together. Nothing is stored here: every function adds to the Geo
 * it is given or returns new data.
 */
import { type Colour, col, type Geo, mulCol, norm, type Point, WALL_H } from '../../kit/geo.ts';
import type { Lot, RoofPiece, Wall, World } from '../rules/world.ts';
import { DOORS, WINDOWS } from '../tables/build.ts';
import { OBJECTS } from '../tables/objects.ts';

export const CUT_H = 0.4;
/**
 * Half the thickness of a wall, which is centred on the line between two tiles.
 */
const half = 0.065;
const dark: Colour = [0.2, 0.19, 0.2];

interface Piece {
  /** Along the wall, from 0 to 1. */
  from: number;
  to: number;
  low: number;
  high: number;
}

/** Faces a and b of a wall, each with its own paint, and its ends. */
function slab(g: Geo, wall: Wall, { from, to, low, high }: Piece, isCut: boolean): void {
  const base = wall.lv * WALL_H;
  const along = wall.o === 'h';
  // Turns a place along the wall, a distance across it and a height above its storey into a point.
  // The rest of slab can thus ignore which way the wall runs.
  const at = (along_: number, across: number, z: number): Point =>
    along ? [wall.x + along_, wall.y + across, base + z] : [wall.x + across, wall.y + along_, base + z];
  // Seen from its own side, a picture is never mirrored.
  const face = (side: -1 | 1, paint: string) => {
    const n: Point = along ? [0, side, 0] : [side, 0, 0];
    // Which end is on the left depends on the side one looks from, and for walls along y it is the
    // other way round than for walls along x. Both l and r and the picture's u follow this flag.
    const isTurned = along ? side < 0 : side > 0;
    const [l, r] = isTurned ? [to, from] : [from, to];
    for (let z = low; z < high - 0.001; ) {
      // A picture is 1.3 high, so a face is cut at multiples of 1.3. The piece above a door, from
      // 2.15, goes up to 2.6 at most before the next picture starts. The 0.001 guards against
      // rounding: a z just short of a multiple would otherwise give a top equal to itself, and the
      // loop would hardly move.
      const top = Math.min(high, (Math.floor(z / 1.3 + 0.001) + 1) * 1.3);
      // Counts from the foot of the picture in which z lies, even for the top edge. At z 0 the
      // height 1.3 therefore gives 0, the upper rim, and does not wrap round to 1.
      const v = (height: number) => 1 - (height - Math.floor(z / 1.3 + 0.001) * 1.3) / 1.3;
      const u = (place: number) => (isTurned ? 1 - place : place);
      g.quad(
        at(l, side * half, z),
        at(r, side * half, z),
        at(r, side * half, top),
        at(l, side * half, top),
        '#ffffff',
        {
          n,
          cell: paint,
          uv: [
            [u(l), v(z)],
            [u(r), v(z)],
            [u(r), v(top)],
            [u(l), v(top)],
          ],
        },
      );
      // v reads z, so z may move on only after the quad has been made.
      z = top;
    }
  };
  face(-1, wall.a);
  face(1, wall.b);
  const top = isCut ? dark : col('#d8d2c4');
  // At the true ends of a wall the top reaches half a thickness farther and fills the corner where
  // walls meet. Ends beside an opening stay where they are, or they would stick out into it.
  const [e0, e1] = [from === 0 ? from - half : from, to === 1 ? to + half : to];
  g.quad(at(e0, half, high), at(e1, half, high), at(e1, -half, high), at(e0, -half, high), top, { n: [0, 0, 1] });
  // Only pieces that start above the floor, such as the one over a door, can be seen from below.
  if (low > 0.05)
    g.quad(at(from, half, low), at(to, half, low), at(to, -half, low), at(from, -half, low), '#d8d2c4', {
      n: [0, 0, -1],
    });
  // Inner ends are closed as well; they form the sides of door and window openings.
  for (const [end, sign] of [
    [from === 0 ? from - half : from, -1],
    [to === 1 ? to + half : to, 1],
  ] as const)
    g.quad(
      at(end, -half, low),
      at(end, half, low),
      at(end, half, high),
      at(end, -half, high),
      isCut ? dark : '#e0dacc',
      { n: along ? [sign, 0, 0] : [0, sign, 0] },
    );
}

/** A leaf that stands ajar when somebody is near. */
export function doorLeaf(g: Geo, wall: Wall, share: number, height: number): void {
  const door = DOORS[wall.door ?? ''];
  // An arch has no leaf, and walls shown lower than 1 are cut away, so a full leaf would stand
  // alone above them.
  if (!door || door.arch || height < 1) return;
  const base = wall.lv * WALL_H;
  const along = wall.o === 'h';
  // A share of 0 is shut and 1 is about 100 degrees open.
  const angle = share * 1.75;
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const at = (place: number, depth: number, z: number): Point => {
    // The leaf turns about a hinge at 0.12 along the wall. Shut, it spans 0.12 to 0.88 in an
    // opening from 0.1 to 0.9, with 0.02 to spare on each side. For walls along y the two results
    // are swapped, and so are the parts of the normal below.
    const [x, y] = [0.12 + place * c + depth * s, place * s - depth * c];
    return along ? [wall.x + x, wall.y + y, base + z] : [wall.x + y, wall.y + x, base + z];
  };
  const n: Point = along ? [-s, c, 0] : [c, -s, 0];
  const back: Point = [-n[0], -n[1], 0];
  for (const [depth, way] of [
    [-0.02, n],
    [0.02, back],
  ] as const) {
    g.quad(at(0, depth, 0.02), at(0.76, depth, 0.02), at(0.76, depth, 2.1), at(0, depth, 2.1), door.colour, {
      n: way,
      cell: 'wood',
    });
    // The panels lie at 1.4 times the depth, which is 0.008 in front of the leaf; in the same
    // plane the two surfaces would flicker.
    for (const [low, high] of [
      [0.15, 0.9],
      [1.05, 1.95],
    ] as const)
      g.quad(
        at(0.12, depth * 1.4, low),
        at(0.64, depth * 1.4, low),
        at(0.64, depth * 1.4, high),
        at(0.12, depth * 1.4, high),
        door.glass ? [0.62, 0.78, 0.86] : mulCol(door.colour, 0.86),
        { n: way, e: door.glass ? 0.15 : 0 },
      );
  }
  for (const depth of [-0.05, 0.05]) {
    const [x, y, z] = at(0.68, depth, 1.02);
    g.sphere(x, y, z, 0.028, 0.028, 0.028, 6, 4, [0.85, 0.7, 0.35]);
  }
}

/** One wall, up to the height at which it is shown. */
export function wallGeo(g: Geo, wall: Wall, height: number, isLit: boolean): void {
  const isCut = height < WALL_H - 0.1;
  // Fences are settled before doors, because a fence with a door is a gate and has neither slabs
  // nor lintel. They ignore the height and are not cut.
  if (wall.fence) {
    fence(g, wall);
    return;
  }
  if (wall.door) {
    // Two posts of 0.1 leave a gap of 0.8. The part above the gap exists only at full height, as a
    // cut wall ends below it.
    slab(g, wall, { from: 0, to: 0.1, low: 0, high: height }, isCut);
    slab(g, wall, { from: 0.9, to: 1, low: 0, high: height }, isCut);
    if (!isCut) slab(g, wall, { from: 0.1, to: 0.9, low: 2.15, high: height }, isCut);
    return;
  }
  const win = WINDOWS[wall.win ?? ''];
  // A cut wall loses its window and becomes one solid piece, and so does a wall whose window is
  // not in the table.
  if (!win || isCut) {
    slab(g, wall, { from: 0, to: 1, low: 0, high: height }, isCut);
    return;
  }
  // wide is half the width of the window: 0.3 makes an opening from 0.2 to 0.8. Four slabs then
  // frame it on the left, on the right, below and above.
  const [l, r] = [0.5 - win.wide, 0.5 + win.wide];
  slab(g, wall, { from: 0, to: l, low: 0, high: height }, false);
  slab(g, wall, { from: r, to: 1, low: 0, high: height }, false);
  slab(g, wall, { from: l, to: r, low: 0, high: win.low }, false);
  slab(g, wall, { from: l, to: r, low: win.high, high: height }, false);
  const base = wall.lv * WALL_H;
  const along = wall.o === 'h';
  // A block centred on the wall, with deep as the distance to either side. Sill and frame take
  // more than half and stand out from the wall, while the pane at 0.01 sits inside it.
  const box = (a: number, b: number, low: number, high: number, deep: number, colour: string | Colour, e = 0) =>
    along
      ? g.block(wall.x + a, wall.x + b, wall.y - deep, wall.y + deep, base + low, base + high, colour, { e })
      : g.block(wall.x - deep, wall.x + deep, wall.y + a, wall.y + b, base + low, base + high, colour, { e });
  const rim = 0.035;
  box(l - rim, r + rim, win.low - rim, win.low, half + 0.045, win.colour);
  box(l - rim, r + rim, win.high, win.high + rim, half + 0.025, win.colour);
  for (const x of [l - rim, r]) box(x, x + rim, win.low, win.high, half + 0.025, win.colour);
  box(l, r, win.low, win.high, 0.01, isLit ? [1, 0.86, 0.55] : [0.5, 0.66, 0.78], isLit ? 0.9 : 0.12);
  // The bars divide the pane evenly: two of them in an opening from 0.2 to 0.8 stand at 0.4 and
  // 0.6. They are deeper than the pane, so they show on both sides.
  for (let bar = 1; bar <= (win.bars ?? 0); bar++) {
    const x = l + ((r - l) * bar) / ((win.bars ?? 0) + 1);
    box(x - 0.012, x + 0.012, win.low, win.high, 0.026, win.colour);
  }
  if (win.bars) box(l, r, (win.low + win.high) / 2 - 0.012, (win.low + win.high) / 2 + 0.012, 0.026, win.colour);
}

function fence(g: Geo, wall: Wall): void {
  const base = wall.lv * WALL_H;
  const at = (place: number, z: number): Point =>
    wall.o === 'h' ? [wall.x + place, wall.y, base + z] : [wall.x, wall.y + place, base + z];
  const n: Point = wall.o === 'h' ? [0, 1, 0] : [1, 0, 0];
  const colour = col('#efe9dc');
  // A gate has no rails and just two taller posts at its ends. An ordinary length has five posts,
  // the outer ones 0.06 in from the ends, so neighbouring lengths do not put two posts in one
  // place.
  if (!wall.door) for (const z of [0.3, 0.74]) g.beam(at(0, z), at(1, z), 0.022, colour);
  for (const place of wall.door ? [0, 1] : [0.06, 0.28, 0.5, 0.72, 0.94]) {
    g.beam(at(place, 0), at(place, place === 0 || place === 1 ? 1.08 : 0.92), 0.032, colour, { n });
    g.sphere(...at(place, 0.95), 0.035, 0.035, 0.05, 5, 3, colour);
  }
}

// Roofs.

interface RoofRect {
  x: number;
  y: number;
  w: number;
  h: number;
  level: number;
}

/** As few rectangles as cover all rooms that have no room above. */
export function computeRoofRects(world: World, lot: Lot): RoofRect[] {
  const rects: RoofRect[] = [];
  // A hole over a staircase belongs to the storey above.
  const isRoom = (x: number, y: number, level: number) => {
    // Above the top storey there is never a room. Otherwise an indoor tile counts, and so does one
    // occupied by stairs that start on the storey below, since the opening above them is not
    // indoors itself.
    if (level >= world.L || world.indoor(x, y, level)) return level < world.L;
    const ob = level > 0 ? world.objAt(x, y, 'occ', level) : undefined;
    return ob !== undefined && ob.lv === level - 1 && OBJECTS[ob.t]!.stairs === true;
  };
  for (let level = 0; level < world.L; level++) {
    // Tiles of this storey that need a roof: a room here, no room above, and no floor above
    // either, as a terrace already covers what lies beneath it.
    const open = new Set<number>();
    for (let y = lot.y; y < lot.y + lot.h; y++)
      for (let x = lot.x; x < lot.x + lot.w; x++)
        if (isRoom(x, y, level) && !isRoom(x, y, level + 1) && !(level + 1 < world.L && world.floorAt(x, y, level + 1)))
          open.add(world.idx(x, y));
    // Each round takes the largest rectangle found and removes it, for at most 24 rounds in a
    // storey. This is greedy, so the result is small but need not be the smallest possible.
    for (let guard = 0; open.size > 0 && guard < 24; guard++) {
      let best: RoofRect | undefined;
      for (const cell of open) {
        const [x, y] = [cell % world.W, Math.floor(cell / world.W)];
        // A tile with open neighbours both to the left and above is not tried as a corner, which
        // saves most of the work inside a room.
        if (open.has(world.idx(x - 1, y)) && open.has(world.idx(x, y - 1))) continue;
        let widest = Number.POSITIVE_INFINITY;
        // Grows downwards row by row and never gets wider again. Rows of 4, 4 and 2 open tiles
        // give areas of 4, 8 and 6, so 4 by 2 wins and the last row is left for a later round.
        for (let h = 0; open.has(world.idx(x, y + h)) && widest > 0; h++) {
          let w = 0;
          while (w < widest && open.has(world.idx(x + w, y + h))) w++;
          widest = w;
          if (w * (h + 1) > (best ? best.w * best.h : 0)) best = { x, y, w, h: h + 1, level };
        }
      }
      if (!best) break;
      for (let y = best.y; y < best.y + best.h; y++)
        for (let x = best.x; x < best.x + best.w; x++) open.delete(world.idx(x, y));
      // A single tile is removed from the set but gets no roof. It had to be removed first, or the
      // next round would find it again.
      if (best.w > 1 || best.h > 1) rects.push(best);
    }
  }
  return rects;
}

/** A sloping face, cut into pieces on which the shingles keep their size. */
function slope(g: Geo, a: Point, b: Point, c: Point, d: Point, colour: Colour): void {
  const length = (p: Point, q: Point) => Math.hypot(q[0] - p[0], q[1] - p[1], q[2] - p[2]);
  // Pieces are about 2 long and 1.7 high. An edge of 9 is cut into 5, and a slope of 4 into 2; at
  // least one piece remains however small the face is.
  const across = Math.max(1, Math.round(Math.max(length(a, b), length(d, c)) / 2));
  const up = Math.max(1, Math.round(length(a, d) / 1.7));
  const mix = (p: Point, q: Point, share: number): Point => [
    p[0] + (q[0] - p[0]) * share,
    p[1] + (q[1] - p[1]) * share,
    p[2] + (q[2] - p[2]) * share,
  ];
  // u runs along the eaves from a to b and v up towards d and c. Where c and d are the same point
  // the pieces narrow towards it, so triangles work too.
  const at = (u: number, v: number) => mix(mix(a, b, u), mix(d, c, u), v);
  const [ux, uy, uz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const [vx, vy, vz] = [d[0] - a[0], d[1] - a[1], d[2] - a[2]];
  let n = norm([uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx]);
  // The sign depends on the order of the corners, so it is turned upwards here and callers may go
  // round either way.
  if (n[2] < 0) n = [-n[0], -n[1], -n[2]];
  for (let i = 0; i < across; i++)
    for (let j = 0; j < up; j++)
      g.quad(
        at(i / across, j / up),
        at((i + 1) / across, j / up),
        at((i + 1) / across, (j + 1) / up),
        at(i / across, (j + 1) / up),
        colour,
        { n, cell: 'shingles' },
      );
}

export function roofShape(
  g: Geo,
  x: number,
  y: number,
  w: number,
  h: number,
  z: number,
  style: string,
  pitch: number,
  colour: Colour,
  isPlaced = false,
): void {
  const over = isPlaced ? 0.12 : 0.42;
  const [x0, y0, x1, y1] = [x - over, y - over, x + w + over, y + h + over];
  // A flat roof sits close to the walls: adding over again cancels the overhang. It is a plate
  // with a raised rim on all four sides and has no ridge, so the rest is skipped.
  if (style === 'flat') {
    g.block(x0 + over - 0.1, x1 - over + 0.1, y0 + over - 0.1, y1 - over + 0.1, z, z + 0.16, mulCol(colour, 1.15), {
      cell: 'rock',
    });
    for (const [a, b, c, d] of [
      [x - 0.14, x + w + 0.14, y - 0.14, y + 0.02],
      [x - 0.14, x + w + 0.14, y + h - 0.02, y + h + 0.14],
      [x - 0.14, x + 0.02, y - 0.14, y + h + 0.14],
      [x + w - 0.02, x + w + 0.14, y - 0.14, y + h + 0.14],
    ] as const)
      g.block(a, b, c, d, z, z + 0.42, colour);
    return;
  }
  // The ridge follows the longer side; a square counts as lying across.
  const isAcross = w >= h;
  const short = (isAcross ? y1 - y0 : x1 - x0) / 2;
  // Without placing, a house of 8 by 6 is 6.84 deep with its overhang, so short is 3.42 and the
  // ridge rises 2.12 above z at pitch 1. The eaves lie 0.1 below z, so the slope starts under the
  // top of the wall.
  const top = z + short * 0.62 * pitch;
  const low = z - 0.1;
  // A gable keeps the ridge at full length; any other style draws its ends in by short, which
  // gives all four faces the same slope. In the example above a ridge of 2 remains. On a square
  // the 0.01 leaves a ridge of 0.02, so its ends never coincide.
  const inset = style === 'gable' ? 0 : Math.min(short, (isAcross ? x1 - x0 : y1 - y0) / 2 - 0.01);
  const [cx, cy] = [(x0 + x1) / 2, (y0 + y1) / 2];
  const [r0, r1]: [Point, Point] = isAcross
    ? [
        [x0 + inset, cy, top],
        [x1 - inset, cy, top],
      ]
    : [
        [cx, y0 + inset, top],
        [cx, y1 - inset, top],
      ];
  const [nw, ne, se, sw]: Point[] = [
    [x0, y0, low],
    [x1, y0, low],
    [x1, y1, low],
    [x0, y1, low],
  ];
  if (isAcross) {
    slope(g, sw!, se!, r1, r0, colour);
    slope(g, ne!, nw!, r0, r1, colour);
  } else {
    slope(g, se!, ne!, r0, r1, colour);
    slope(g, nw!, sw!, r1, r0, colour);
  }
  const [one, other] = isAcross
    ? [
        [nw!, sw!, r0],
        [se!, ne!, r1],
      ]
    : [
        [ne!, nw!, r0],
        [sw!, se!, r1],
      ];
  for (const [a, b, ridge] of [one, other] as unknown as [Point, Point, Point][]) {
    if (style !== 'gable') slope(g, a, b, ridge, ridge, mulCol(colour, 0.96));
    else {
      // Moves the gable wall in by the overhang, so that it stands above the wall of the house
      // while the roof reaches out past it.
      const pull = (p: Point): Point =>
        isAcross ? [p[0] + (p[0] < cx ? over : -over), p[1], p[2]] : [p[0], p[1] + (p[1] < cy ? over : -over), p[2]];
      const n: Point = isAcross ? [a[0] < cx ? -1 : 1, 0, 0] : [0, a[1] < cy ? -1 : 1, 0];
      g.quad(pull(a), pull(b), pull(ridge), pull(ridge), '#e4dccb', { n, cell: 'siding_white' });
    }
  }
  g.beam(r0, r1, 0.05, mulCol(colour, 0.75));
  // A brick stack for large roofs only: 8 by 8 has one, 10 by 6 with exactly 60 does not. It ends
  // 0.55 above the ridge.
  if (w * h > 60 && !isPlaced && style !== 'flat')
    g.block(cx + 0.9, cx + 1.45, cy - 1.3, cy - 0.75, z + 0.5, top + 0.55, '#9a5a48', { cell: 'brick' });
}

/** A board along the eaves, but not where a roof runs into its neighbour. */
export function eaves(g: Geo, { x, y, w, h, level }: RoofRect, others: readonly RoofRect[], isPlaced = false): void {
  const over = isPlaced ? 0.12 : 0.42;
  const z = (level + 1) * WALL_H - 0.1;
  const [x0, y0, x1, y1] = [x - over, y - over, x + w + over, y + h + over];
  // Whether a point lies over a roof of the same storey, each widened by 0.4. That is just less
  // than the overhang of 0.42, so a roof found in its own list does not cover its own edge; a
  // placed one, with 0.12, would.
  const isCovered = (px: number, py: number) =>
    others.some(
      (one) =>
        one.level === level &&
        px > one.x - 0.4 &&
        px < one.x + one.w + 0.4 &&
        py > one.y - 0.4 &&
        py < one.y + one.h + 0.4,
    );
  for (const [ax, ay, bx, by] of [
    [x0, y0, x1, y0],
    [x1, y0, x1, y1],
    [x1, y1, x0, y1],
    [x0, y1, x0, y0],
  ] as const) {
    // The edge is walked in steps of at most half a tile, and each is judged by its middle. Free
    // steps in a row become one beam: if 0 to 4 are free and 5 is covered, it runs from 0 to 5.
    const steps = Math.ceil(2 * Math.hypot(bx - ax, by - ay));
    const at = (step: number): Point => [ax + ((bx - ax) * step) / steps, ay + ((by - ay) * step) / steps, z];
    let begun = -1;
    // One turn more than there are steps; the last is never free, so a board that reaches the
    // corner is finished too.
    for (let step = 0; step <= steps; step++) {
      const [px, py] = at(step + 0.5);
      const isFree = step < steps && !isCovered(px, py);
      if (isFree && begun < 0) begun = step;
      if (isFree || begun < 0) continue;
      g.beam(at(begun), at(step), 0.045, '#ece6da');
      begun = -1;
    }
  }
}

/**
 * Gives a placed roof the same shape as a computed one, so that both can go through eaves.
 */
export const pieceOf = ({ x, y, w, h, lv }: RoofPiece): RoofRect => ({ x, y, w, h, level: lv });

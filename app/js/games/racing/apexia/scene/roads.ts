/*
 * Builds streets, bridges and junctions as strips, walls and fans in a chunk's `surf` batch.
 * roadMesh takes one run of an edge, cuts it back at the junction mouths and has pathOf turn it
 * into points, from which ribbon makes flat faces and wallStrip upright ones. junction fills the
 * area which those cuts leave open, and cornerWalk joins the pavements there. Both sides must
 * therefore agree on mouths, on heights and on which nodes are seamless, or gaps and overlaps
 * appear between them. pylons stands apart and is also used for sights seen from afar.
 */
import { lerp, type Point } from '../core/math.ts';
import { texLen } from '../pictures/surfaces.ts';
import { isSeamless } from '../world/junctions.ts';
import type { Arm, Corner, Edge, RoadNode, Walk } from '../world/records.ts';
import { KERB, type World } from '../world/world.ts';
import { type Batch, type Colour, MAT, shade } from './batch.ts';
import { type Chunk, type RoadRun, type Scene, surf } from './scene.ts';

/** A line with its height, its right-hand direction, and how far along each point lies. */
interface Path {
  x: number;
  z: number;
  y: number;
  rx: number;
  rz: number;
  s: number;
}
const LIFT = 0.02;

/** Where directions change, the right hand lies between both, so that edges meet. */
function pathOf(w: World, e: Edge, from: number, to: number): Path[] {
  // Points closer than 0.3 to either end are dropped, as they would make slivers beside the end
  // points.
  const along = [from, ...[...e.s].filter((s) => s > from + 0.3 && s < to - 0.3), to];
  return along.map((s) => {
    const p = w.edgePoint(e, s);
    const { i } = p;
    let [rx, rz] = [p.rx, p.rz];
    if (i > 0 && Math.abs(s - e.s[i]!) < 0.01) {
      const [a, b] = [e.pts[i - 1]!, e.pts[i]!];
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
      const [ox, oz] = [-(b[1] - a[1]) / length, (b[0] - a[0]) / length];
      // Scales the sum of both right hands so that a strip keeps its width on either side of the
      // bend. For a right angle, (1, 0) and (0, 1) give (1, 1), about 1.41 long, so the result is
      // no unit vector. The floor of 0.5 stops the corner from shooting far out where a line
      // nearly turns back on itself.
      const k = 2 / Math.max(0.5, (rx + ox) ** 2 + (rz + oz) ** 2);
      [rx, rz] = [(rx + ox) * k, (rz + oz) * k];
    }
    return { x: p.x, z: p.z, y: p.y, rx, rz, s };
  });
}

/** A strip along a line, from one lateral offset to another. */
export function ribbon(
  b: Batch,
  path: readonly Path[],
  [left, right]: readonly [number, number],
  lift: number,
  length: number,
  colour: Colour,
  mat: number = MAT.ROAD,
  isAcross = false,
): void {
  b.need(path.length * 2, (path.length - 1) * 6);
  // Taken before the vertices go in, because the indices below count from it: two for each point,
  // left then right. Callers have to pass the smaller offset first, or the faces turn over.
  const first = b.n;
  const wide = (right - left) / 4;
  for (const { x, z, y, rx, rz, s } of path) {
    // Measured along the whole edge and not from the start of the run, so the picture goes on
    // without a jump where two runs meet.
    const v = s / length;
    b.v(x + rx * left, y + lift, z + rz * left, 0, v, 0, 1, 0, colour, mat);
    b.v(x + rx * right, y + lift, z + rz * right, isAcross ? wide : 1, v, 0, 1, 0, colour, mat);
  }
  for (let at = 0; at + 1 < path.length; at++) {
    const a = first + at * 2;
    b.quadIdx(a, a + 1, a + 3, a + 2);
  }
}

/** An upright face along a line, seen from its right side or its left. */
function wallStrip(
  b: Batch,
  path: readonly Path[],
  offset: number,
  low: number,
  high: number,
  colour: Colour,
  isRight: boolean,
): void {
  b.need(path.length * 2, (path.length - 1) * 6);
  const first = b.n;
  const sign = isRight ? 1 : -1;
  for (const { x, z, y, rx, rz, s } of path) {
    const [px, pz] = [x + rx * offset, z + rz * offset];
    b.v(px, y + low, pz, s / 4, (high - low) / 4, rx * sign, 0, rz * sign, colour, MAT.SOIL);
    b.v(px, y + high, pz, s / 4, 0, rx * sign, 0, rz * sign, colour, MAT.SOIL);
  }
  for (let at = 0; at + 1 < path.length; at++) {
    const a = first + at * 2;
    // The winding turns together with the normal above; change one and the other has to follow.
    if (isRight) b.quadIdx(a, a + 2, a + 3, a + 1);
    else b.quadIdx(a, a + 1, a + 3, a + 2);
  }
}

const stone = surf('pave', 250, 246, 238);
const granite = surf('pave', 205, 200, 194);

function pavement(w: World, b: Batch, e: Edge, { side, a, b: end }: Walk, from: number, to: number): void {
  // Stops where the corners of the junctions take over, at the sIn of either end, which may lie
  // elsewhere than the mouth of the roadway. Runs that keep less than 0.4 get no pavement.
  const [start, stop] = [Math.max(from, a.sIn), Math.min(to, end.sIn)];
  if (stop - start < 0.4) return;
  const path = pathOf(w, e, start, stop);
  const near = e.hw * side;
  const far = (e.hw + e.k.side) * side;
  ribbon(b, path, [Math.min(near, far), Math.max(near, far)], KERB + LIFT, 4, stone, MAT.ROAD, true);
  wallStrip(b, path, near, -0.1, KERB + LIFT, granite, side < 0);
  wallStrip(b, path, far, -0.5, KERB + LIFT, granite, side > 0);
}

/**
 * How much of the roadway to leave out at one end, because floor covers it. It is 0 where junction
 * lays no floor for this edge, as at a seamless node, so the ribbon there runs right up to the
 * end.
 */
const mouthOf = (w: World, e: Edge, end: 0 | 1): number => {
  const node = w.nodes[e.nodes[end]];
  if (!node || e.outer || isSeamless(node)) return 0;
  return node.arms.find((arm) => arm.e === e && arm.end === end)?.mouth ?? 0;
};

export function roadMesh({ w }: Scene, chunk: Chunk, { e, from, to }: RoadRun): void {
  const b = chunk.g('surf');
  const start = Math.max(e.s[from]!, mouthOf(w, e, 0));
  const stop = Math.min(e.s[to]!, e.len - mouthOf(w, e, 1));
  // A run may lie wholly inside a mouth and then has no roadway, yet its pavement or bridge below
  // is still built.
  if (stop - start > 0.3) {
    const path = pathOf(w, e, start, stop);
    ribbon(
      b,
      path,
      [-e.hw, e.hw],
      LIFT,
      texLen(e.k.tex),
      surf(e.k.tex),
      e.k.side || e.surf === 2 ? MAT.ROAD : MAT.SOIL,
    );
    if (!e.k.side && !e.bridge)
      for (const side of [-1, 1]) wallStrip(b, path, e.hw * side, -0.5, LIFT, surf('dirt', 190), side > 0);
    chunk.grow(Math.min(...path.map(({ y }) => y)) - 1, Math.max(...path.map(({ y }) => y)) + 3);
  }
  if (e.bridge) bridgeRun(w, chunk, e, e.s[from]!, e.s[to]!);
  else for (const walk of e.walks) pavement(w, b, e, walk, e.s[from]!, e.s[to]!);
}

// ── Bridges ──

const concrete = surf('pave', 214, 212, 206);
/** Blocks without a picture of their own. */
const pier = surf('white', 158, 156, 150);
const steel = surf('white', 96, 112, 120);

function bridgeRun(w: World, chunk: Chunk, e: Edge, from: number, to: number): void {
  const b = chunk.g('surf');
  const path = pathOf(w, e, from, to);
  const [start, stop] = [Math.max(from, mouthOf(w, e, 0)), Math.min(to, e.len - mouthOf(w, e, 1))];
  // Walkways and railings keep out of the mouths, while the underside further down uses the full
  // path, so that the deck has no hole beneath a junction.
  const open = stop - start > 0.3 ? pathOf(w, e, start, stop) : [];
  for (const side of open.length ? ([-1, 1] as const) : []) {
    const [near, far] = [e.hw * side, (e.hw + 1.6) * side];
    ribbon(b, open, [Math.min(near, far), Math.max(near, far)], KERB + LIFT, 4, stone, MAT.ROAD, true);
    wallStrip(b, open, near, 0, KERB + LIFT, granite, side < 0);
    wallStrip(b, open, far, -1.5, KERB, concrete, side > 0);
    for (const [low, high] of [
      [0.95, 1.06],
      [0.5, 0.56],
    ] as const) {
      // Each bar is drawn twice, once for either side, since a strip shows its face to one side
      // only.
      wallStrip(b, open, far - 0.1 * side, low, high, steel, true);
      wallStrip(b, open, far - 0.1 * side, low, high, steel, false);
    }
    // Posts stand on multiples of 3 along the edge, whatever the run: a start of 10 puts the first
    // at 12. That keeps their spacing even across runs.
    for (let s = Math.ceil(start / 3) * 3; s < stop; s += 3) {
      const p = w.edgePoint(e, s);
      b.box(p.x + p.rx * (far - 0.1 * side), p.y + 0.6, p.z + p.rz * (far - 0.1 * side), 0.05, 0.5, 0.05, steel);
    }
  }
  // From below, and what it stands on.
  const under = path.map((p) => ({ ...p, rx: -p.rx, rz: -p.rz }));
  ribbon(b, under, [-e.hw - 1.6, e.hw + 1.6], -1.5, 4, shade(concrete, 0.6), MAT.SOIL, true);
  for (let s = Math.ceil((from + 1) / 58) * 58; s < to; s += 58) {
    const p = w.edgePoint(e, s);
    const floor = w.terrainH(p.x, p.z);
    if (s < 20 || s > e.len - 20 || floor > p.y - 2.4) continue;
    b.setM(p.x, 0, p.z, Math.atan2(p.tx, -p.tz));
    // Goes from 1 below the floor to 1.4 under the road, a little into the underside at 1.5. With
    // the floor at -4 and the road at 10 the middle is 1.8 and the half height 6.8, so -5 to 8.6.
    // Heights count from 0 here, as setM was given no height.
    b.box(0, (floor + p.y) / 2 - 1.2, 0, e.hw * 0.86, (p.y - floor) / 2 - 0.2, 1.1, pier);
    b.box(0, 0.6, 0, e.hw, 0.9, 1.9, shade(pier, 0.9));
    b.clearM();
    chunk.grow(floor - 1, p.y);
  }
}

/** Pylons and cables, which one knows a bridge by from afar. */
export function pylons({ w }: Scene, chunk: Chunk, e: Edge): void {
  const places: Readonly<Record<string, readonly [share: number, height: number][]>> = {
    'Vanšu tilts': e.len > 300 ? [[0.6, 78]] : [],
    'Dienvidu tilts': [
      [0.16, 15],
      [0.33, 15],
      [0.5, 15],
      [0.67, 15],
      [0.84, 15],
    ],
  };
  const white = surf('white', 226, 228, 226);
  const b = chunk.g('surf');
  // A bridge without an entry gets nothing and leaves the chunk's height as it was, which is how
  // sightsOf comes to drop it.
  for (const [share, height] of places[e.bridge!] ?? []) {
    const p = w.edgePoint(e, e.len * share);
    b.setM(p.x, p.y, p.z, Math.atan2(p.tx, -p.tz));
    const isTall = height > 40;
    for (const side of [-1, 1]) {
      const foot = side * (e.hw + 2.4);
      if (isTall) b.beam([foot, -9, 0], [0, height * 0.62, 0], 2.8, white);
      else b.box(foot, height / 2 - 3, 0, 0.8, height / 2 + 3, 1.3, white);
    }
    if (isTall) b.box(0, height * 0.8, 0, 1.4, height * 0.2, 1.4, white);
    b.clearM();
    chunk.grow(0, p.y + height + 2);
    for (const way of [-1, 1]) {
      for (let k = 1; k <= (isTall ? 7 : 5); k++) {
        // With k from 1 to 7, the tall pylon's cables land 40 to 184 away on one side and 33 to
        // 135 on the other; low ones reach 11 to 35. Those that would land within 6 of either end
        // are left out below.
        const away = isTall ? 16 + k * (way < 0 ? 24 : 17) : 5 + k * 6;
        const s = e.len * share + way * away;
        if (s < 6 || s > e.len - 6) continue;
        const q = w.edgePoint(e, s);
        for (const side of isTall ? [-0.1, 0.1] : [-1, 1]) {
          const wide = isTall ? side : side * (e.hw + 2);
          // The further out a cable lands, the higher it starts, so they fan out without crossing:
          // at a height of 78, k 1 starts about 64 above the road and k 7 about 77.
          const top = p.y + (isTall ? height * (0.99 - (7 - k) * 0.028) : height * (0.5 + k * 0.09));
          b.beam(
            [p.x + p.rx * wide, top, p.z + p.rz * wide],
            [q.x + q.rx * wide, q.y + 0.2, q.z + q.rz * wide],
            isTall ? 0.34 : 0.2,
            white,
          );
        }
      }
    }
  }
}

// ── Junctions ──

const sameStone = new Set(['cobble', 'dirt', 'gravel', 'sandtrack', 'grasstrack']);

export function junction({ w }: Scene, chunk: Chunk, node: RoadNode): void {
  const { arms, corners, x, z, y } = node;
  if (arms.length === 0) return;
  const b = chunk.g('surf');
  const kinds = new Set(arms.map(({ e }) => e.k.tex));
  const only = kinds.size === 1 ? [...kinds][0]! : '';
  // Only if all arms share one of these surfaces does the junction take it over; any mixture
  // becomes asphalt.
  const tex = sameStone.has(only) ? only : 'asph';
  const colour = surf(tex);
  const uv = tex === 'cobble' ? 3.2 : 8;
  const mat = arms.some(({ e }) => e.surf === 2 || e.k.side) ? MAT.ROAD : MAT.SOIL;
  if (arms.length === 1) {
    if (!w.out?.exits.has(node.id)) b.disc(x, y + 0.05, z, node.r, 16, colour, mat, (px, pz) => [px / 8, pz / 8]);
    return;
  }
  // Must use the same test as mouthOf: a seamless node has no cut-back roadways, so a floor would
  // lie on top of them.
  if (!isSeamless(node)) floor(w, b, node, colour, mat, uv);
  for (const corner of corners)
    if (corner.type !== 'none' && (corner.A.side || corner.B.side)) cornerWalk(b, node, corner);
}

/**
 * s counts from the junction outwards; an arm whose edge ends here has to be read from the far end
 * backwards.
 */
const heightAt = (w: World, arm: Arm, s: number) => w.edgePoint(arm.e, arm.end ? arm.e.len - s : s).y;

/**
 * Lays a fan of triangles from the node to a closed rim. The rim takes both edges of each arm's
 * mouth, then the kerb towards the next arm, so arms and corners must come in the same order
 * around the node, with corner k between arm k and the one after it. The triangles count on the
 * rim's vertices following the centre one by one.
 */
function floor(
  w: World,
  b: Batch,
  { arms, corners, x, z, y }: RoadNode,
  colour: Colour,
  mat: number,
  uv: number,
): void {
  const rim: [number, number, number][] = [];
  arms.forEach((arm, at) => {
    const { kerb, type } = corners[at]!;
    const next = arms[(at + 1) % arms.length]!;
    for (const side of [-1, 1]) {
      const [px, pz] = edgeOf(w, arm, arm.mouth, side * arm.hw);
      rim.push([px, heightAt(w, arm, arm.mouth), pz]);
    }
    if (type === 'none') return;
    const [from, to] = [heightAt(w, arm, corners[at]!.a.sIn), heightAt(w, next, corners[at]!.b.sIn)];
    // Heights slide evenly along the kerb from one arm to the next: of 5 points, the third gets
    // the mean. A kerb needs two points or more, else this divides by 0.
    for (const [k, [px, pz]] of kerb.entries()) rim.push([px, lerp(from, to, k / (kerb.length - 1)), pz]);
  });
  b.need(rim.length + 1, rim.length * 3);
  const put = (px: number, py: number, pz: number) => b.v(px, py + LIFT, pz, px / uv, pz / uv, 0, 1, 0, colour, mat);
  const centre = put(x, y, z);
  for (const point of rim) put(...point);
  for (let k = 0; k < rim.length; k++) b.tri(centre, centre + 1 + ((k + 1) % rim.length), centre + 1 + k);
}

function edgeOf(w: World, { e, end, lat }: Arm, s: number, right: number): Point {
  const p = w.edgePoint(e, end ? e.len - s : s);
  return [p.x + p.rx * right * lat, p.z + p.rz * right * lat];
}

/** The pavement goes round the corner, in one piece with those of both streets. */
function cornerWalk(b: Batch, { y }: RoadNode, { kerb, outer, A, B }: Corner): void {
  const top = y + KERB + LIFT;
  const up = (p: Point): [number, number, number] => [p[0], top, p[1]];
  const isWide = A.side > 0 || B.side > 0;
  if (!isWide) return;
  for (let k = 0; k + 1 < kerb.length; k++) {
    // Pairs kerb and outer by index, so both lists need the same number of points.
    const [a, c, d, e] = [kerb[k]!, kerb[k + 1]!, outer[k + 1]!, outer[k]!];
    const uv = [a, c, d, e].flatMap(([x, z]) => [x / 4, z / 4]);
    b.quad(up(a), up(c), up(d), up(e), stone, MAT.ROAD, uv, [0, 1, 0]);
    const length = Math.hypot(c[0] - a[0], c[1] - a[1]) || 1;
    const normal = [(c[1] - a[1]) / length, 0, -(c[0] - a[0]) / length] as const;
    b.quad(
      [c[0], y - 0.1, c[1]],
      [a[0], y - 0.1, a[1]],
      up(a),
      up(c),
      granite,
      MAT.SOIL,
      [0, 0.1, 1, 0.1, 1, 0, 0, 0],
      normal,
    );
  }
}

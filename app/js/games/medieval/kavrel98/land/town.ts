/*
 * Turns the tables of places into one Layout of boxes, parts, props, lights, ladders and wells,
 * set on the heights of a Terrain. The layout is looked up by terrain and built on the first
 * request. While building, the same layout goes from helper to helper and they append to it,
 * directly or through a Mason. Sideways coordinates given to a Mason are offsets from its centre,
 * but its heights are absolute, like those pushed straight into the layout.
 */
import { mix } from '#lib/numbers.ts';
import type { Spot } from '../types.ts';
import { crown, emptyLayout, type Layout, Mason, span, stakes, teeth } from './blocks.ts';
import { raise } from './houses.ts';
import { landmarks } from './landmarks.ts';
import {
  BRIDGE,
  BUILDINGS,
  CARTS,
  FIRES,
  FORT_PTS,
  GRAVES,
  LANTERNS,
  SIGNPOSTS,
  TOWERS,
  WALLS,
  type Wall,
  WELLS,
} from './places.ts';
import { milestones, type Terrain } from './terrain.ts';

export type { Layout } from './blocks.ts';

/**
 * Held weakly, so a layout can be collected along with its terrain. Callers with the same terrain
 * share one object.
 */
const layouts = new WeakMap<Terrain, Layout>();

/** Everything that people have built. Made once for each land. */
export function town(T: Terrain): Layout {
  let layout = layouts.get(T);
  if (!layout) layouts.set(T, (layout = build(T)));
  return layout;
}

function build(T: Terrain): Layout {
  const layout = emptyLayout();
  for (const building of BUILDINGS) raise(layout, T, building);
  for (const wall of WALLS) raiseWall(layout, T, wall);
  for (const { x, z, side, height, kind } of TOWERS) {
    const { g } = span(T, { x, z, w: side, d: side }, 0);
    const mason = new Mason(layout, T, { x, z, w: side, d: side });
    // The body starts 1.5 below g so that uneven ground leaves no gap under it. Without stone, the
    // roof starts 1.6 above the body's top and the space between stays open.
    mason.block(0, 0, side, side, g - 1.5, g + height, kind === 'stone' ? 'stone' : 'log');
    if (kind === 'stone') crown(layout, { x, z, w: side, d: side }, g + height, 'stone');
    else
      mason.block(0, 0, side + 1, side + 1, g + height + 1.6, g + height + 3.4, 'thatch', {
        roof: 'peak',
        kind: false,
      });
  }
  gateHouse(layout, T);
  for (const z of [682, 720]) wallLadder(layout, T, z);
  for (const grave of GRAVES) buryAt(layout, T, grave);
  for (const one of CARTS) cart(layout, T, one);
  bridge(layout, T);
  square(layout, T);
  for (const at of LANTERNS) lantern(layout, T, at);
  for (const at of WELLS) well(layout, T, at);
  for (const { at, size, hasPot } of FIRES) {
    fireplace(layout, T, at, size);
    if (hasPot) layout.props.push({ mesh: 'pot', at: [at[0], T.heightAt(...at), at[1]], rot: at[1] });
  }
  // The turn comes from the coordinates, so it varies yet is the same in each build: x = 100 gives
  // 700 % 6 = 4 radians.
  for (const { at } of SIGNPOSTS)
    layout.props.push({ mesh: 'signpost', at: [at[0], T.heightAt(...at), at[1]], rot: (at[0] * 7) % 6 });
  for (const { at, verst } of milestones()) {
    layout.props.push({ mesh: 'milestone', at: [at[0], T.heightAt(...at) - 0.05, at[1]], rot: verst });
  }
  fortYard(layout, T);
  landmarks(layout, T);
  return layout;
}

/**
 * Takes the wall side by side: finds the unit direction between neighbouring points, cuts out the
 * gates on that side and hands the stretches between them to run. Neighbouring points must differ,
 * or dividing by length gives NaN.
 */
function raiseWall(layout: Layout, T: Terrain, wall: Wall): void {
  for (let at = 1; at < wall.pts.length; at++) {
    const [a, b] = [wall.pts[at - 1]!, wall.pts[at]!];
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
    const [tx, tz] = [(b[0] - a[0]) / length, (b[1] - a[1]) / length];
    const out: Spot = [-tz * wall.outside, tx * wall.outside];
    // s is how far along the side a gate lies, off how far from its line. Under a metre off and
    // strictly between the ends, it belongs to this side.
    const gaps = wall.gates
      .map(({ at: gate, width }) => ({
        s: (gate[0] - a[0]) * tx + (gate[1] - a[1]) * tz,
        off: Math.abs(-(gate[0] - a[0]) * tz + (gate[1] - a[1]) * tx),
        width,
      }))
      .filter(({ s, off }) => off < 1 && s > 0 && s < length)
      .sort((one, other) => one.s - other.s);
    let from = 0;
    // The added entry closes the last stretch. With length 40 and a gate 6 wide at s = 10, the
    // runs are 0 to 7 and 13 to 40. The gaps have to be sorted, because from is meant to move
    // forward.
    for (const { s, width } of [...gaps, { s: length, width: 0 }]) {
      run(layout, T, wall, { a, tx, tz, out }, from, s - width / 2);
      from = s + width / 2;
    }
  }
}

interface Course {
  a: Spot;
  tx: number;
  tz: number;
  out: Spot;
}
/** A wall in pieces of twelve metres at most, so that it follows the land. */
function run(layout: Layout, T: Terrain, wall: Wall, { a, tx, tz, out }: Course, from: number, to: number): void {
  // A stretch of 27 metres gives 3 pieces of 9. The minimum of one keeps the next line from
  // dividing by zero.
  const pieces = Math.max(1, Math.ceil((to - from) / 12));
  const size = (to - from) / pieces;
  for (let piece = 0; piece < pieces; piece++) {
    const s = from + (piece + 0.5) * size;
    // Pieces are laid without a turn, so sides are expected to run along x or z; this decides
    // which of w and d gets the length.
    const isAlongX = Math.abs(tx) > 0.5;
    const [w, d] = isAlongX ? [size, wall.thick] : [wall.thick, size];
    const b = { x: a[0] + tx * s, z: a[1] + tz * s, w, d, out };
    const { g, top } = span(T, b, wall.height);
    if (wall.kind === 'palisade') {
      stakes(layout, T, b, wall.height);
      // The stakes get one plain box per piece, reaching 2 below g; continue then skips the
      // masonry and the teeth.
      layout.boxes.push({ x: b.x, z: b.z, w, d, rot: 0, y0: g - 2, y1: top, kind: 'log' });
      continue;
    }
    new Mason(layout, T, b).block(0, 0, w, d, g - 2, top, 'stone');
    teeth(layout, b, top, 'stone', 1.6);
  }
}

/** The arch over the palace's gate; its leaves stand open inside. */
function gateHouse(layout: Layout, T: Terrain): void {
  // The first wall has to be the palace's, with this gate first in its list. wallLadder relies on
  // the same wall, so the order of WALLS matters.
  const gate = WALLS[0]!.gates[0]!.at;
  const g = T.heightAt(...gate);
  const mason = new Mason(layout, T, { x: gate[0], z: gate[1], w: 2, d: 6 });
  mason.block(0, 0, 2.4, 9, g + 6, g + 9.2, 'stone', { kind: 'roof' });
  crown(layout, { x: gate[0], z: gate[1], w: 2.4, d: 9 }, g + 9.2, 'stone');
  // The leaves stand 3.2 to either side and 2.6 towards +x. With solids 0.26 thick, a way of 6.14
  // stays open between them.
  for (const side of [-1, 1]) {
    layout.props.push({
      mesh: 'gateLeaf',
      at: [gate[0] + 2.6, g - 0.05, gate[1] + side * 3.2],
      rot: (side * Math.PI) / 2,
    });
    mason.solid(2.6, side * 3.2, 3.1, 0.26, g, g + 6, 'wood');
    mason.light(-1.6, side * 3.4, g + 3.2, [1, 0.6, 0.25], 1.1, 0.5);
  }
  mason.block(-0.9, 0, 0.08, 2.4, g + 6.2, g + 8.8, 'cloth', { kind: false, tint: [0.72, 0.16, 0.14] });
}

/** From the yard up to where the guard walks. */
function wallLadder(layout: Layout, T: Terrain, z: number): void {
  // The ladder leans on the wall's first side, which has to run along z for this x to hold at the
  // given z.
  const x = WALLS[0]!.pts[0]![0];
  const { top } = span(T, { x, z, w: WALLS[0]!.thick, d: 1 }, WALLS[0]!.height);
  const foot = x + WALLS[0]!.thick / 2 + 0.34;
  const y = T.meshHeightAt(foot, z);
  const beam = (dz: number, d: number, y0: number, y1: number) =>
    layout.parts.push({ x: foot - 0.16, z: z + dz, w: 0.08, d, y0, y1, rot: 0, mat: 'beam' });
  for (const dz of [-0.28, 0.28]) beam(dz, 0.08, y - 0.2, top + 0.9);
  // Rungs stop below the top: a rise of 6 gives 17 of them, the last at 5.95.
  for (let rung = y + 0.35; rung < top; rung += 0.35) beam(0, 0.5, rung, rung + 0.05);
  // The climb ends 0.1 from the wall's middle line, and fx = -1 points from the foot towards the
  // wall.
  layout.ladders.push({ x: foot, z, y0: y, y1: top, topX: x + 0.1, topZ: z, fx: -1, fz: 0 });
}

function buryAt(layout: Layout, T: Terrain, { x, z, rot }: { x: number; z: number; rot: number }): void {
  const y = T.heightAt(x, z);
  layout.parts.push({ x, z, w: 0.08, d: 0.08, y0: y - 0.1, y1: y + 0.95, rot, mat: 'beam' });
  layout.parts.push({ x, z, w: 0.55, d: 0.07, y0: y + 0.62, y1: y + 0.7, rot, mat: 'beam' });
  // The mound's middle is 0.95 from the cross in the direction of rot. Being 1.7 long, it runs
  // from 0.1 to 1.8.
  const [gx, gz] = [x + Math.sin(rot) * 0.95, z + Math.cos(rot) * 0.95];
  layout.parts.push({ x: gx, z: gz, w: 0.8, d: 1.7, y0: y - 0.1, y1: y + 0.16, rot, mat: 'dirt' });
}

function cart(layout: Layout, T: Terrain, { x, z, rot }: { x: number; z: number; rot: number }): void {
  const mason = new Mason(layout, T, { x, z, w: 1.5, d: 2.8, rot: (rot * 180) / Math.PI });
  const y = T.heightAt(x, z);
  mason.block(0, 0, 1.4, 2.7, y + 0.6, y + 0.74, 'plank', { kind: false });
  for (const u of [-1, 1]) {
    mason.block(u * 0.7, 0, 0.07, 2.7, y + 0.74, y + 1.15, 'plank', { kind: false });
    mason.block(u * 0.35, 2.3, 0.08, 2, y + 0.6, y + 0.68, 'beam', { kind: false });
    mason.prop('w.cartWheel', u * 0.86, -0.2, y + 0.58);
  }
  mason.block(0, -1.32, 1.4, 0.07, y + 0.74, y + 1.15, 'plank', { kind: false });
  mason.block(0.1, -0.4, 1, 1.3, y + 0.74, y + 1.3, 'hay', { kind: false });
  // One solid stands for the whole cart, since the blocks above pass kind: false. The shafts reach
  // 3.3 along v, past its edge at 1.4.
  mason.solid(0, 0, 1.9, 2.8, y, y + 1.2, 'wood');
}

function bridge(layout: Layout, T: Terrain): void {
  const { from, to, width } = BRIDGE;
  // The bridge runs along x at from's z, with from as its eastern end, so from[0] must be the
  // greater. The 4 added below puts 2 metres past each end.
  const [x, z] = [(from[0] + to[0]) / 2, from[1]];
  const length = from[0] - to[0] + 4;
  const [east, west] = [T.heightAt(...from), T.heightAt(...to)];
  const mason = new Mason(layout, T, { x, z, w: length, d: width });
  const planks = 40;
  for (let at = 0; at < planks; at++) {
    const u = -length / 2 + ((at + 0.5) * length) / planks;
    const deck = mix(west, east, u / length + 0.5) + 0.04;
    // A parabola on top of the slope between the banks: 0.5 in the middle, 0.375 halfway to an
    // end, 0 at the ends.
    const arch = 0.5 * (1 - ((2 * u) / length) ** 2);
    mason.block(u, 0, (length / planks) * 0.94, width, deck + arch - 0.14, deck + arch, 'plank', {
      kind: false,
      tint: [0.86 + ((at * 31) % 7) * 0.03, 0.9, 0.86],
    });
    // The drawn planks leave gaps of 6 percent, but the solids overlap by 0.02 so that the floor
    // has no cracks.
    mason.solid(u, 0, length / planks + 0.02, width, deck + arch - 0.5, deck + arch, 'plank');
    for (const side of [-1, 1]) {
      const v = side * (width / 2 - 0.1);
      if (at % 4 === 0) mason.block(u, v, 0.16, 0.16, deck + arch - 0.6, deck + arch + 1.05, 'beam', { kind: false });
      mason.block(u, v, length / planks + 0.02, 0.1, deck + arch + 0.9, deck + arch + 1, 'beam', { kind: false });
      mason.solid(u, v, length / planks + 0.02, 0.16, deck + arch, deck + arch + 1.05, 'wood');
    }
  }
  // These offsets do not follow BRIDGE: with a length under 28 the outer piles would stand beyond
  // its ends.
  for (const u of [-14, 0, 14])
    for (const v of [-2, 2]) mason.block(u, v, 0.6, 0.6, west - 9, Math.min(east, west) + 0.2, 'log');
}

/** Stalls, crates and a trough between the inn and the smithy. */
function square(layout: Layout, T: Terrain): void {
  const stalls = [
    [874, 947, 0.2, 0.75, 0.22, 0.18],
    [896, 955, 1.5, 0.28, 0.4, 0.62],
    [889, 969, 2.9, 0.72, 0.6, 0.2],
  ] as const;
  for (const [x, z, turn, ...tint] of stalls) {
    const mason = new Mason(layout, T, { x, z, w: 3, d: 2, rot: (turn * 180) / Math.PI });
    const y = T.heightAt(x, z);
    for (const u of [-1.3, 1.3])
      for (const v of [-0.8, 0.8]) mason.block(u, v, 0.1, 0.1, y - 0.2, y + 2.3 - v * 0.2, 'beam', { kind: false });
    mason.block(0, 0, 3.2, 2.3, y + 2.2, y + 2.9, 'cloth', { roof: 'gable', kind: false, tint: [...tint] });
    mason.block(0, 0.5, 2.6, 0.7, y, y + 0.85, 'plank');
    for (const u of [-0.8, 0, 0.8]) mason.prop(u ? 'loaf' : 'sack', u, 0.5, y + 0.85, u, u ? 1 : 0.4);
    mason.prop('barrel', 1.9, -0.3, y);
    mason.solid(1.9, -0.3, 0.6, 0.6, y, y + 0.9, 'wood');
  }
}

/** Oil in an iron cage: it burns from dusk on. */
function lantern(layout: Layout, T: Terrain, at: Spot): void {
  const mason = new Mason(layout, T, { x: at[0], z: at[1], w: 0.3, d: 0.3, rot: (at[0] * 37) % 90 });
  const y = T.heightAt(...at);
  mason.block(0, 0, 0.14, 0.14, y - 0.4, y + 2.7, 'beam');
  mason.block(0.24, 0, 0.5, 0.08, y + 2.58, y + 2.68, 'beam', { kind: false });
  mason.block(0.42, 0, 0.2, 0.2, y + 2.2, y + 2.5, 'iron', { kind: false, tint: [1.2, 0.9, 0.5] });
  mason.light(0.42, 0, y + 2.1, [1, 0.66, 0.3], 1.5);
}

function well(layout: Layout, T: Terrain, at: Spot): void {
  const mason = new Mason(layout, T, { x: at[0], z: at[1], w: 1.6, d: 1.6, rot: 20 });
  const y = T.heightAt(...at);
  // Two long sides, and two short ones that fit between them, leave a square shaft one metre
  // across.
  for (const [u, v, w, d] of [
    [0, 0.65, 1.6, 0.3],
    [0, -0.65, 1.6, 0.3],
    [0.65, 0, 0.3, 1],
    [-0.65, 0, 0.3, 1],
  ] as const)
    mason.block(u, v, w, d, y - 0.4, y + 0.8, 'stone');
  for (const u of [-0.75, 0.75]) mason.block(u, 0, 0.14, 0.14, y, y + 2.1, 'beam', { kind: false });
  mason.block(0, 0, 2.2, 1.9, y + 2, y + 2.7, 'shingle', { roof: 'gable', kind: false });
  mason.block(0, 0, 1.6, 0.12, y + 1.7, y + 1.82, 'beam', { kind: false });
  layout.wells.push({ at });
}

function fireplace(layout: Layout, T: Terrain, at: Spot, size: number): void {
  const y = T.heightAt(...at);
  layout.props.push({ mesh: 'campfire', at: [at[0], y, at[1]], rot: at[0], size });
  layout.lights.push({ at: [at[0], y + 0.7, at[1]], colour: [1, 0.55, 0.2], strength: 1.8 * size, fire: size });
  layout.boxes.push({
    x: at[0],
    z: at[1],
    w: 0.9 * size,
    d: 0.9 * size,
    rot: 0,
    y0: y - 1,
    y1: y + 0.6,
    kind: 'stone',
  });
  for (const turn of [0.4, 2.5, 4.4]) {
    const mason = new Mason(layout, T, { x: at[0], z: at[1], w: 1, d: 1, rot: (turn * 180) / Math.PI });
    // The seats move back with the root of the size: 2.1 for a fire of 1, 4.2 for one of 4.
    mason.block(0, 2.1 * Math.sqrt(size), 1.7, 0.4, y - 0.1, y + 0.38, 'log');
  }
}

/** Pit, mine and the villain's heap of beams. */
function fortYard(layout: Layout, T: Terrain): void {
  const at = (id: string) => FORT_PTS[id]!;
  const [px, pz] = at('pit');
  layout.props.push({ mesh: 'cage', at: [px, T.heightAt(px, pz), pz], rot: 0.2 });
  layout.boxes.push({ x: px, z: pz, w: 2.6, d: 2.6, rot: 0, y0: 0, y1: T.heightAt(px, pz) + 0.5, kind: 'wood' });
  const [mx, mz] = at('mine');
  const y = T.heightAt(mx, mz);
  const mason = new Mason(layout, T, { x: mx, z: mz - 2.6, w: 6, d: 5 });
  for (const side of [-1, 1]) mason.block(side * 2.4, 0, 2.4, 5, y - 2, y + 3.4, 'stone');
  mason.block(0, 0, 7, 5, y + 2.3, y + 5, 'stone', { kind: 'roof' });
  // Closes the back. The mouth between the side blocks is 2.4 wide, and the hollow ends 4.2 behind
  // the front face.
  mason.block(0, -2.2, 3, 1, y - 2, y + 3, 'dirt', { tint: [0.18, 0.15, 0.14] });
  for (const side of [-1, 1]) mason.block(side * 1.15, 2.55, 0.24, 0.24, y - 0.3, y + 2.3, 'beam', { kind: false });
  mason.block(0, 2.55, 3, 0.26, y + 2.1, y + 2.4, 'beam', { kind: false });
  const heap = new Mason(layout, T, { x: 262, z: 222, w: 4, d: 2, rot: 8 });
  // Rows of 4, 3 and 2 logs, centred so that logs lie over the joints below: -0.54, -0.18, 0.18,
  // 0.54, then -0.36, 0, 0.36.
  for (let row = 0; row < 3; row++)
    for (let log = 0; log < 4 - row; log++)
      heap.block(
        0,
        (log - (3 - row) / 2) * 0.36,
        4,
        0.34,
        T.heightAt(262, 222) + row * 0.32,
        T.heightAt(262, 222) + row * 0.32 + 0.33,
        'log',
      );
}

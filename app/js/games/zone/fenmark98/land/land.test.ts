/*
 * Checks the land code from its small parts up to the whole map: random draws, geometry, nested
 * frames, painted surfaces, then movement and terrain on a bare plain. The last test builds the
 * full `World` and asks that its places can be reached and seen from one another, so edits to the
 * layout can fail it.
 */
import { expect, test } from 'vitest';
import { Builder } from './builder.ts';
import { MinHeap, makeRandom, polylineDistance } from './maths.ts';
import { hullStrip, resample } from './props.ts';
import { PAINTERS, Texture, texIndex } from './surfaces.ts';
import { Terrain } from './terrain.ts';
import { World } from './world.ts';

test('chance repeats itself', () => {
  const [zero, golden] = [makeRandom(0), makeRandom(0x9e3779b9)];
  expect([zero(), zero()]).toEqual([golden(), golden()]);
  const state = zero.state();
  const next = zero();
  zero.setState(state);
  expect(zero()).toBe(next);
});

test('a heap, a line and its pieces', () => {
  const heap = new MinHeap<number>();
  for (const key of [3, 1, 2]) heap.push(key, key);
  expect([heap.pop(), heap.pop(), heap.pop(), heap.pop()]).toEqual([1, 2, 3, undefined]);
  // The point is 1 away from both segments, at 1 along the line and again at 3; the first of the
  // two must win.
  expect(
    polylineDistance(1, 1, [
      [0, 0],
      [2, 0],
      [2, 2],
    ]),
  ).toEqual({ d: 1, along: 1, total: 4 });
  // One point makes no segment, so there is nothing to measure to.
  expect(polylineDistance(1, 1, [[0, 0]]).d).toBe(Number.POSITIVE_INFINITY);
  // A length of 5 does not divide by 2, so it becomes three equal pieces of 5/3 with both ends
  // kept.
  expect(
    resample(
      [
        [0, 0],
        [5, 0],
      ],
      2,
    ).map(([x]) => x),
  ).toEqual([0, 5 / 3, 10 / 3, 5]);
});

test('frames within frames', () => {
  const b = new Builder(texIndex);
  const before = b.frame;
  b.push(10, 0, 1, Math.PI / 2).push(5, 0, 1, Math.PI / 2);
  // The inner frame turns (1, 0) to (0, 1) and shifts it to (5, 1); the outer turns that to (-1,
  // 5) and shifts it to (9, 5). The two lifts of 1 add up to 2.
  expect(b.world(1, 0, 0).map(Math.round)).toEqual([9, 5, 2]);
  b.pop().pop();
  expect(b.frame).toEqual(before);
  hullStrip(b, { sternX: 0, sternW: 1, sternFull: 1, w: 2, bowStart: 2, bowX: 4 }, 'n', 4, 4.5, 0, 1, 'hull', 1);
  expect(b.tris.length).toBe(0);
});

test('surfaces are painted alike each time, and only a lattice has holes', () => {
  const paint = (name: string) => {
    const texture = new Texture(name);
    PAINTERS[name]!(texture, texture.s);
    return texture;
  };
  expect(paint('rust').levels[0]).toEqual(paint('rust').levels[0]);
  expect([paint('lattice').hasHoles, paint('window').hasHoles]).toEqual([true, false]);
  const [wall, scrawl] = [paint('concrete').levels[0]!, paint('graffiti').levels[0]!];
  // The scrawl lies on the same concrete, so a texel either matches the wall at that index or has
  // the one paint colour.
  expect(scrawl.every((texel, at) => texel === wall[at] || texel === 0xff242896)).toBe(true);
});

/** A plain at height 1 with nothing on it. */
function plain(): World {
  const world = new World({ isSliced: true });
  world.terrain = new Terrain(1, true);
  world.terrain.height.fill(1);
  return world;
}

test('one steps up half a metre, and no more', () => {
  const world = plain();
  const b = new Builder(texIndex);
  b.collider(100, 100, 1, 2, 2, 0.5, 0, 'wood');
  b.collider(110, 100, 1, 2, 2, 0.6, 0, 'wood');
  // Both zones fill the same box, and the one not marked `indoor: false` must be found. Zones do
  // not block, unlike colliders.
  b.zone(120, 100, 1, 2, 2, 2, 0, { name: 'outside', indoor: false });
  b.zone(120, 100, 1, 2, 2, 2, 0, { name: 'inside' });
  // The lists must be in place before the grid is built from them.
  Object.assign(world, { colliders: b.colliders, zones: b.zones });
  world.buildColliderGrid();
  expect(world.groundAt(100, 100, 1)).toEqual({ h: 1.5, mat: 'wood' });
  expect(world.groundAt(110, 100, 1)).toEqual({ h: 1 });
  expect([world.zoneAt(121, 100, 1)?.name, world.blockedByStructure(121, 100, 0)]).toEqual(['inside', false]);
  const walker = { x: 107, y: 100, z: 1 };
  world.move(walker, 6, 0);
  // The box's near face is at 110 - 1 = 109, and the walker stops 0.35 short of it instead of
  // reaching 113.
  expect(walker.x).toBeCloseTo(108.65, 1);
  expect(world.lineOfSight(105, 100, 1.3, 115, 100, 1.3)).toBe(false);
  expect(world.ray(105, 100, 1.3, 1, 0, 0, 50)).toMatchObject({ what: 'structure', mat: 'wood' });
});

test('the ground is shaped as told', () => {
  const { terrain } = plain();
  expect(terrain.heightAt(-50, 2000)).toBe(1);
  expect(terrain.raycast(10, 10, 5, -1, 0, 0, 100)).toBeUndefined();
  expect(terrain.raycast(10, 10, 0, 1, 0, 0, 9)!.t).toBeLessThanOrEqual(0.05);
  // A ford only raises: one at height 0 leaves ground at 1 alone.
  terrain.raiseFord({ x: 100, y: 100, r: 5, h: 0 });
  expect(terrain.heightAt(100, 100)).toBe(1);
  terrain.height.fill(-2);
  // The ground under the deck stays at -2, while just before `y0` it is raised nearly to the deck.
  terrain.applyBridge({ x: 200, y0: 180, y1: 220, w: 6, z: 4 } as never);
  expect([terrain.heightAt(200, 200), terrain.heightAt(200, 179) > 3.5]).toEqual([-2, true]);
});

test('every place can be walked to from the landing, and two others are seen from it', () => {
  const world = new World();
  const { player_start: from, ...markers } = world.markers;
  const all = Object.values(world.places);
  // Samples the sight line about every 4 units, without its ends, against the terrain alone. The
  // target is the highest collider top near the other place, or 0 if there is none.
  const isSeen = (x: number, y: number, eye: number, other: (typeof all)[number]) => {
    const away = Math.hypot(other.x - x, other.y - y);
    const top = Math.max(
      0,
      ...world.colliders
        .filter((each) => Math.hypot(each.x - other.x, each.y - other.y) < other.r + 8)
        .map((each) => each.z1),
    );
    const steps = Math.ceil(away / 4);
    return Array.from({ length: steps - 1 }, (_, k) => (k + 1) / steps).every(
      (share) => eye + (top - eye) * share > world.heightAt(x + (other.x - x) * share, y + (other.y - y) * share),
    );
  };
  for (const place of all) {
    const yard = markers[place.id]!;
    const way = world.path(from!.x, from!.y, yard.x, yard.y);
    // It is the last point but one that must come within 10 of the yard. A way with fewer than two
    // points falls back to the start, and so fails for yards further off.
    const [x, y] = way.at(-2) ?? [from!.x, from!.y];
    expect(Math.hypot(x - yard.x, y - yard.y), `the way to ${place.id}`).toBeLessThan(10);
    const seen = all.filter((other) => {
      const away = Math.hypot(other.x - yard.x, other.y - yard.y);
      return other !== place && away < 380 && isSeen(yard.x, yard.y, yard.z + 1.7, other);
    });
    expect(seen.length, `seen from ${place.id}`).toBeGreaterThanOrEqual(2);
  }
});

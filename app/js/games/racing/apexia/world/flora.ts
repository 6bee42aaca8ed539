/*
 * Scatters bushes, rocks, hedges and fallen wood over the world, pass by pass, and reports its
 * progress between the passes. Each pass proposes spots, floraOk refuses those too near roads,
 * junctions or other plants, and addFlora records the rest in world.flora, in the planter's own
 * grid and, where they have a body, among the colliders. Since the grid is shared, what an earlier
 * pass planted keeps its ground against the later ones. The passes draw from one seeded random
 * stream, so the order of passes and draws decides the result. Trees, buildings, roads and
 * occupancy must be there first.
 */
import { Grid, hash2, inPoly, noise2, polyArea, polyBox, polyEdgeDist, type Rng, rng, segGap } from '../core/math.ts';
import { DISTRICTS } from '../map/districts.ts';
import { PARKS } from '../map/places.ts';
import { BUSH } from '../scene/species.ts';
import type { Collider, Flora } from './records.ts';
import { CS, type World } from './world.ts';

/**
 * What a plant demands of its spot: road is the least gap to the outer edge of a street, node the
 * distance handed to nodeNear, and solid asks for ground without a collider.
 */
interface Clearance {
  r: number;
  road: number;
  node: number;
  glade?: boolean;
  solid?: boolean;
}
interface Placed {
  x: number;
  z: number;
  r: number;
}
const urban = new Set(['hansa', 'jugend', 'industry', 'port', 'airport']);

/** Bushes and stones, where nothing else is. */
class Planter {
  readonly world: World;
  readonly floraProps = new Grid<Placed>(16);
  private landShore: Uint8Array | undefined;

  constructor(world: World) {
    this.world = world;
  }

  /** How many cells to the next water, up to 8. */
  shoreMap(): Uint8Array {
    // Kept after the first call, so the water must be final by then.
    if (this.landShore) return this.landShore;
    const { water, nx, nz } = this.world;
    // 255 stays where no water lies within 8 cells.
    const map = new Uint8Array(nx * nz).fill(255);
    const queue: number[] = [];
    for (let at = 0; at < map.length; at++)
      if (water[at]) {
        map[at] = 0;
        queue.push(at);
      }
    // Walks outward from all water cells at once. The queue is in order of distance, so the first
    // number a cell gets is its smallest.
    for (let head = 0; head < queue.length; head++) {
      const at = queue[head]!;
      const d = map[at]! + 1;
      if (d > 8) continue;
      const ix = at % nx;
      // Left and right are checked by column, or at - 1 would wrap into the row before; the bounds
      // test below catches the first and last row.
      for (const next of [ix ? at - 1 : -1, ix < nx - 1 ? at + 1 : -1, at - nx, at + nx])
        if (next >= 0 && next < map.length && map[next]! > d) {
          map[next] = d;
          queue.push(next);
        }
    }
    return (this.landShore = map);
  }

  /**
   * Distance to the outer edge of the nearest street, capped at R and negative on the street
   * itself. A segment 9 away with hw 4 and side 3 gives 2.
   */
  roadGap(x: number, z: number, R = 20): number {
    let best = R;
    for (const { ax, az, bx, bz, hw, side } of this.world.segGrid.query(x - R, z - R, x + R, z + R))
      best = Math.min(best, segGap(x, z, ax, az, bx, bz) - hw - side);
    return best;
  }

  floraOk(x: number, z: number, { r, road, node, solid }: Clearance): boolean {
    const { world } = this;
    const cell = world.oi(x, z);
    if (cell < 0 || ![0, 7].includes(world.occ[cell]!) || world.patchSurf[cell] || world.terrainH(x, z) < 0.3)
      return false;
    // The search reaches past road, for with a cap below road even a spot far from any street
    // would be refused.
    if (this.roadGap(x, z, Math.max(8, road + 1)) < road || world.nodeNear(x, z, node)) return false;
    const near = this.floraProps.query(x - 4, z - 4, x + 4, z + 4);
    // Newcomers may overlap a little: a bush of r 0.8 beside another of r 0.8 needs 0.8 + 0.48 =
    // 1.28 between the middles.
    if (near.some((one) => Math.hypot(one.x - x, one.z - z) < one.r + r * 0.6)) return false;
    return !solid || world.colliders(x - r, z - r, x + r, z + r).length === 0;
  }

  floraCollider({ type, kind, x, z, y, r = 0.5, len = 3, yaw, w, h }: Flora): Collider | null {
    // Small stones have no body. The others reach 1 below their ground, so that a slope leaves no
    // gap underneath.
    if (kind === 'stone') return null;
    if (type === 'bush') return { k: 'circ', x, z, r: w * 0.34, y0: y - 1, y1: y + h, soft: true };
    if (type === 'rock' || type === 'stump') return { k: 'circ', x, z, r: r * 0.85, y0: y - 1, y1: y + h };
    const [dx, dz] = [(Math.cos(yaw) * len) / 2, (Math.sin(yaw) * len) / 2];
    return {
      k: 'seg',
      x,
      z,
      x1: x - dx,
      z1: z - dz,
      x2: x + dx,
      z2: z + dz,
      r: type === 'hedge' ? w / 2 : 0.3,
      y0: y - 1,
      y1: y + h,
      soft: type === 'hedge',
    };
  }

  addFlora(item: Omit<Flora, 'y'>): Flora {
    const flora: Flora = { ...item, y: this.world.terrainH(item.x, item.z) };
    this.world.flora.push(flora);
    const collider = this.floraCollider(flora);
    // The collider points back to its plant and the plant to its collider.
    if (collider) flora.col = this.world.addCollider({ ...collider, src: flora });
    const { type, x, z, len = 0, w, r = 1 } = flora;
    const isLong = type === 'hedge' || type === 'log' || type === 'pile';
    const half = type === 'hedge' ? len / 2 + w : type === 'pile' ? len / 2 + 1 : type === 'log' ? len / 2 + 0.6 : r;
    this.floraProps.add({ x, z, r: isLong ? 0.8 : r }, x - half, z - half, x + half, z + half);
    return flora;
  }

  putBush(random: Rng, kind: string, x: number, z: number, { s = 1, road = 3, glade = false } = {}): Flora | null {
    const { h: high, w: wide } = BUSH[kind]!;
    // Both sizes are drawn before the spot is tested, so a refused bush uses up two draws as well.
    const h = random.range(...high) * s;
    const w = random.range(...wide) * s;
    if (!this.floraOk(x, z, { r: 0.4 * w, road, node: 8, glade })) return null;
    return this.addFlora({
      type: 'bush',
      kind,
      x,
      z,
      h,
      w,
      r: 0.4 * w,
      yaw: random() * 2 * Math.PI,
      seed: Math.floor(random() * 1e6),
    });
  }

  putRock(random: Rng, x: number, z: number, R: number, { road = 6, moss = false } = {}): Flora | null {
    // From 0.6 up a rock is a boulder with a collider and keeps well off the road; smaller ones
    // may lie 1.5 from it.
    const isBoulder = R >= 0.6;
    if (!this.floraOk(x, z, { r: R, road: isBoulder ? road : 1.5, node: isBoulder ? 15 : 6, solid: isBoulder }))
      return null;
    const h = R * random.range(0.55, 0.85);
    const yaw = random() * 2 * Math.PI;
    const green = moss ? random.range(0.3, 0.8) : random.range(0, 0.25);
    return this.addFlora({
      type: 'rock',
      kind: isBoulder ? 'boulder' : 'stone',
      x,
      z,
      h,
      w: 2 * R,
      r: R,
      yaw,
      moss: green,
      seed: Math.floor(random() * 1e6),
    });
  }

  parkFlora(random: Rng): void {
    for (const { poly, plaza, field, trees } of PARKS) {
      if (plaza || field || trees === 'none') continue;
      const box = polyBox(poly);
      // These are tries, not clumps: a park of 10000 gets 3, and those outside the outline or
      // within 4 of its edge are lost.
      const count = Math.round(0.00028 * polyArea(poly));
      for (let k = 0; k < count; k++) {
        const [x, z] = [random.range(box.x0, box.x1), random.range(box.z0, box.z1)];
        if (!inPoly(x, z, poly) || polyEdgeDist(x, z, poly) < 4) continue;
        const kind = random.pick(['lilac', 'jasmine', 'lilac', 'rose', 'hazel']);
        const many = random.int(2, 5);
        for (let m = 0; m < many; m++) {
          const angle = random() * 2 * Math.PI;
          // The first bush stands in the middle of the clump, the others round it.
          const away = m ? random.range(1.8, 4.5) : 0;
          this.putBush(random, kind, x + Math.cos(angle) * away, z + Math.sin(angle) * away);
        }
      }
    }
  }

  shoreFlora(random: Rng): void {
    const { world } = this;
    const map = this.shoreMap();
    for (let at = 0; at < map.length; at++) {
      if ((map[at] !== 1 && map[at] !== 2) || world.biome[at] === 1) continue;
      const [x, z] = [world.b.x0 + (at % world.nx) * CS, world.b.z0 + Math.floor(at / world.nx) * CS];
      // The noise gathers the willows into thickets; within those about a third of the cells get a
      // try.
      if (noise2(x / 40, z / 40, 81) < 0.55 || random() > 0.32) continue;
      // District numbers start at 1. For 0 the lookup finds nothing, and the shore counts as open
      // country.
      const district = DISTRICTS[world.districtOf[at]! - 1];
      if (district && (urban.has(district.style) || district.own)) continue;
      this.putBush(random, 'willow', x + random.range(-4, 4), z + random.range(-4, 4));
    }
  }

  wasteFlora(random: Rng): void {
    for (const { poly, style } of DISTRICTS) {
      if (style !== 'industry' && style !== 'port' && style !== 'meadow') continue;
      const box = polyBox(poly);
      const count = Math.round(0.00022 * polyArea(poly));
      for (let k = 0; k < count; k++) {
        const [x, z] = [random.range(box.x0, box.x1), random.range(box.z0, box.z1)];
        if (inPoly(x, z, poly)) this.putBush(random, random.pick(['sapling', 'sapling', 'willow', 'rose']), x, z);
      }
    }
  }

  /** On the floor of the woods: hazel, stones, what has fallen, and ants. */
  woodFlora(random: Rng): void {
    const { world } = this;
    for (const { x, z, street } of [...world.trees]) {
      if (!street || world.biome[world.gi(x, z)] !== 3 || hash2(x, z, 91) > 0.2) continue;
      const [px, pz] = [x + random.range(-5, 5), z + random.range(-5, 5)];
      // One draw settles the kind by ranges: 0.3 is a hazel, 0.5 a sapling, 0.7 a rock, 0.86 a
      // stump, 0.92 a log, 0.96 a pile and 0.99 an ant heap.
      const what = random();
      if (what < 0.62) this.putBush(random, what < 0.4 ? 'hazel' : 'sapling', px, pz, { s: 0.8 });
      else if (what < 0.84) this.putRock(random, px, pz, random.range(0.25, 1.3), { moss: true });
      else if (this.floraOk(px, pz, { r: 1, road: 5, node: 12, solid: true })) {
        const yaw = random() * 6.28;
        const seed = Math.floor(random() * 1e6);
        if (what < 0.9) this.addFlora({ type: 'stump', kind: '', x: px, z: pz, h: 0.4, w: 0.8, r: 0.34, yaw, seed });
        else if (what < 0.95)
          this.addFlora({ type: 'log', kind: '', x: px, z: pz, h: 0.5, w: 0.6, r: 0.26, len: 4, yaw, seed });
        else
          this.addFlora({
            type: what < 0.98 ? 'pile' : 'bush',
            kind: what < 0.98 ? '' : 'ant',
            x: px,
            z: pz,
            h: what < 0.98 ? 1.1 : 0.6,
            w: 1,
            r: 0.8,
            len: 3.6,
            yaw,
            seed,
          });
      }
    }
  }

  /** Before the houses of the suburbs. */
  hedges(random: Rng): void {
    for (const { style, poly, seed, y } of this.world.buildings) {
      // About one house in five, chosen by its seed, so the choice costs no draw.
      if ((style !== 'villa' && style !== 'wood') || seed % 5) continue;
      const [a, b] = [poly[0]!, poly[1]!];
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
      // The front runs from the first corner to the second, and this normal points away from the
      // house. The hedge stands 1.7 before the wall.
      const [nx, nz] = [(b[1] - a[1]) / length, -(b[0] - a[0]) / length];
      const [x, z] = [(a[0] + b[0]) / 2 + nx * 1.7, (a[1] + b[1]) / 2 + nz * 1.7];
      if (!this.floraOk(x, z, { r: 0.6, road: 0.4, node: 5 }) || y < 0) continue;
      this.addFlora({
        type: 'hedge',
        kind: 'hazel',
        x,
        z,
        h: random.range(0.8, 1.3),
        w: 0.7,
        len: length * 0.7,
        yaw: Math.atan2(b[1] - a[1], b[0] - a[0]),
        seed,
      });
    }
  }
}

export function* buildFlora(world: World): Generator<number> {
  const planter = new Planter(world);
  const random = rng(world.seed + 53);
  planter.parkFlora(random);
  yield 0.2;
  planter.shoreFlora(random);
  yield 0.4;
  planter.wasteFlora(random);
  yield 0.6;
  planter.woodFlora(random);
  yield 0.8;
  planter.hedges(random);
}

/*
 * Keeps solid prisms and floors in two spatial hashes and answers where the ground is, what a ray
 * meets and how a body leaves a wall. A shape is filed under the squares its box touches when it
 * is added, so later changes to its footprint or box are not followed, while its flags are read
 * anew by the queries. A ray goes through solids, then terrain, then floors, and each stage gets
 * the distance found so far as its limit. Sight lines are built on that same ray, while ground
 * height and pushing read the hashes directly.
 */
import { boxOf, type Point, type Poly, pointInPoly, polyArea, rect, SpatialHash, segDist } from './core.ts';
import type { Triple3 } from './records.ts';

/**
 * An upright prism: the footprint poly, filled from height y0 up to y1.
 */
export interface Solid {
  poly: Poly;
  /**
   * Bounds in the order least x, least z, greatest x, greatest z.
   */
  box: readonly [number, number, number, number];
  y0: number;
  y1: number;
  tag: string;
  /**
   * Lets groundAt use the top as ground; without it the solid still stops rays and bodies.
   */
  walk?: boolean;
  /**
   * Rays pass through, but pushOut still keeps bodies out.
   */
  noRay?: boolean;
  disabled?: boolean;
}
export interface Floor {
  poly: Poly;
  box: readonly [number, number, number, number];
  /**
   * Ignored once a slope is given, since floorY then takes the height from the slope's two ends.
   */
  y: number;
  /** Rises from one height to the other between two places. */
  slope?: { ax: number; az: number; ay: number; bx: number; bz: number; by: number };
  disabled?: boolean;
}
export interface RayHit {
  /**
   * Distance along the ray, counted in lengths of its direction, so it is a true distance for a
   * direction of length 1. A hit on terrain carries neither solid nor floor.
   */
  t: number;
  x: number;
  y: number;
  z: number;
  n: Triple3;
  solid?: Solid;
  floor?: Floor;
}
interface Ray {
  ox: number;
  oy: number;
  oz: number;
  dx: number;
  dy: number;
  dz: number;
}

/** Side of the squares that solids are found by. */
const CELL = 16;

/** What stands in a place: prisms that stop bodies, looks and shots, and floors to stand on. */
export class Collision {
  readonly hash = new SpatialHash<Solid>(CELL);
  readonly fhash = new SpatialHash<Floor>(CELL);
  readonly solids: Solid[] = [];
  /**
   * Ground height under everything else; it can be replaced after construction and is flat at 0 by
   * default.
   */
  terrainH: (x: number, z: number) => number;

  constructor(terrainH: (x: number, z: number) => number = () => 0) {
    this.terrainH = terrainH;
  }

  addPoly(poly: Poly, y0: number, y1: number, tag: string): Solid {
    // The wall normals in rayPrism and pushOut come from the order of the corners, so the area
    // must be positive. A reversed footprint would turn its walls inward: rays would miss the near
    // side and bodies would be pushed deeper in.
    const outward = polyArea(poly) < 0 ? [...poly].reverse() : poly;
    const solid: Solid = { poly: outward, box: boxOf(outward), y0, y1, tag };
    this.hash.insert(solid, ...solid.box);
    this.solids.push(solid);
    return solid;
  }
  /**
   * Middle and size are given as x and z; the height comes separately as foot and top.
   */
  addBox(middle: Point, size: Point, yaw: number, [y0, y1]: readonly [foot: number, top: number], tag: string): Solid {
    return this.addPoly(rect(...middle, ...size, yaw), y0, y1, tag);
  }
  addFloor(poly: Poly, y: number, slope?: Floor['slope']): Floor {
    const floor: Floor = { poly, box: boxOf(poly), y, ...(slope && { slope }) };
    this.fhash.insert(floor, ...floor.box);
    return floor;
  }

  /**
   * The padded box rejects far places cheaply. With a pad, a place outside the footprint still
   * counts when it is nearer than the pad to an edge.
   */
  inside({ poly, box }: Solid, x: number, z: number, pad = 0): boolean {
    if (x < box[0] - pad || z < box[1] - pad || x > box[2] + pad || z > box[3] + pad) return false;
    if (pointInPoly(x, z, poly)) return true;
    return pad > 0 && poly.some(([ax, az], i) => segDist(x, z, ax, az, ...poly[(i + 1) % poly.length]!).d < pad);
  }
  floorY({ y, slope }: Floor, x: number, z: number): number {
    if (!slope) return y;
    const { ax, az, ay, bx, bz, by } = slope;
    const [dx, dz] = [bx - ax, bz - az];
    // Share of the way from a to b, measured along the slope's line. With a at x 0 and height 0,
    // and b at x 10 and height 2, x 5 gives 0.5 and height 1. When both ends coincide the divisor
    // becomes 1, t is 0 and the height is ay.
    const t = ((x - ax) * dx + (z - az) * dz) / (dx * dx + dz * dz || 1);
    return ay + (by - ay) * Math.min(1, Math.max(0, t));
  }

  /**
   * Finds the highest surface that can be reached from yRef by one step. From height 1 with the
   * default step, a floor at 1.5 counts and one at 1.6 does not. The terrain is the starting value
   * whatever its height, so there is an answer even where nothing was built.
   */
  groundAt(x: number, z: number, yRef: number, step = 0.55): number {
    let best = this.terrainH(x, z);
    // One bucket is enough here, because insert files a shape under every square its box touches.
    for (const floor of this.fhash.at(x, z)) {
      const { box, poly } = floor;
      if (floor.disabled || x < box[0] || z < box[1] || x > box[2] || z > box[3] || !pointInPoly(x, z, poly)) continue;
      const y = this.floorY(floor, x, z);
      if (y <= yRef + step && y > best) best = y;
    }
    for (const solid of this.hash.at(x, z)) {
      if (!solid.walk || solid.disabled || solid.y1 > yRef + step || solid.y1 <= best) continue;
      if (this.inside(solid, x, z, 0)) best = solid.y1;
    }
    return best;
  }

  /** Where a ray enters a prism: through a wall, the top or the bottom. */
  rayPrism(solid: Solid, ray: Ray, limit: number): RayHit | undefined {
    const { ox, oy, oz, dx, dy, dz } = ray;
    const { poly, y0, y1 } = solid;
    let best: RayHit | undefined;
    // Keeps a hit that is no farther than the best so far, or than the limit while there is none.
    const meet = (t: number, n: Triple3) => {
      if (t >= 0 && t <= (best?.t ?? limit)) best = { t, x: ox + dx * t, y: oy + dy * t, z: oz + dz * t, n, solid };
    };
    for (let i = 0; i < poly.length; i++) {
      const [ax, az] = poly[i]!;
      const [bx, bz] = poly[(i + 1) % poly.length]!;
      const [ex, ez] = [bx - ax, bz - az];
      // The ray's direction against the wall's outward normal, so a negative value means it is
      // coming in from outside.
      const towards = dx * ez - dz * ex;
      if (towards >= 0) continue; // Leaves here, or runs along it.
      // Solves for the crossing of ray and edge. From x -5 along +x, a wall at x 0 running from z
      // 1 to z -1 gives towards -2, t 5 and along 0.5: the middle of the wall, five units away.
      const t = ((ax - ox) * ez - (az - oz) * ex) / towards;
      const along = ((ax - ox) * dz - (az - oz) * dx) / towards;
      const y = oy + dy * t;
      const length = Math.hypot(ex, ez);
      if (along >= 0 && along <= 1 && y >= y0 && y <= y1) meet(t, [ez / length, 0, -ex / length]);
    }
    // A level ray cannot cross the top or bottom, and dividing by so small a dy would give useless
    // distances.
    if (Math.abs(dy) > 1e-6) {
      // A falling ray can enter through the top and a rising one through the bottom, so the other
      // face need not be tried.
      const [y, n]: [number, Triple3] = dy < 0 ? [y1, [0, 1, 0]] : [y0, [0, -1, 0]];
      const t = (y - oy) / dy;
      if (t >= 0 && t <= (best?.t ?? limit) && pointInPoly(ox + dx * t, oz + dz * t, poly)) meet(t, n);
    }
    return best;
  }

  raySolids(ray: Ray, maxT: number): RayHit | undefined {
    const { ox, oz, dx, dz } = ray;
    const seen = new Set<Solid>();
    let best: RayHit | undefined;
    const steps = Math.ceil(maxT / CELL) + 1;
    for (let i = 0; i <= steps; i++) {
      // Samples lie one square apart, and each looks one square to every side, so neighbouring
      // searches overlap and cover the ray between them.
      const t = Math.min(maxT, i * CELL);
      // The nearest hit already lies more than a square behind this sample, so what is found from
      // here on would be farther away.
      if (best && best.t < t - CELL) break;
      const [x, z] = [ox + dx * t, oz + dz * t];
      for (const solid of this.hash.query(x - CELL, z - CELL, x + CELL, z + CELL)) {
        if (seen.has(solid)) continue;
        seen.add(solid);
        if (solid.disabled || solid.noRay) continue;
        // The best distance is the limit for the next prism; a farther one answers undefined and
        // the old hit stays.
        best = this.rayPrism(solid, ray, best?.t ?? maxT) ?? best;
      }
    }
    return best;
  }

  rayFloors({ ox, oy, oz, dx, dy, dz }: Ray, maxT: number): RayHit | undefined {
    // A level ray would need a division by nearly zero to reach a floor's height.
    if (Math.abs(dy) < 1e-6) return undefined;
    const seen = new Set<Floor>();
    let best: RayHit | undefined;
    const steps = Math.ceil(maxT / CELL) + 1;
    for (let i = 0; i <= steps; i++) {
      const t = Math.min(maxT, i * CELL);
      const [x, z] = [ox + dx * t, oz + dz * t];
      for (const floor of this.fhash.query(x - CELL, z - CELL, x + CELL, z + CELL)) {
        if (floor.disabled || seen.has(floor)) continue;
        seen.add(floor);
        const tt = (this.floorY(floor, x, z) - oy) / dy;
        if (tt < 0 || tt > maxT || tt >= (best?.t ?? Number.POSITIVE_INFINITY)) continue;
        const [hx, hz] = [ox + dx * tt, oz + dz * tt];
        // The normal faces the side the ray came from: up for a falling ray, down for a rising
        // one.
        if (pointInPoly(hx, hz, floor.poly))
          best = { t: tt, x: hx, y: oy + dy * tt, z: hz, n: [0, dy < 0 ? 1 : -1, 0], floor };
      }
    }
    return best;
  }

  /** Steps along until it is below the ground, then halves the last step. */
  rayTerrain({ ox, oy, oz, dx, dy, dz }: Ray, limit: number): RayHit | undefined {
    const above = (t: number) => oy + dy * t - this.terrainH(ox + dx * t, oz + dz * t);
    // A ray that starts under the ground meets no terrain.
    if (above(0) < 0) return undefined;
    let last = 0;
    // The stride is 0.6 of the height above ground, kept between 0.8 and 6: at height 5 it is 3,
    // at height 20 it is 6. The limit itself is tested last.
    for (let t = Math.min(1, limit); ; t = Math.min(limit, t + Math.max(0.8, Math.min(6, above(t) * 0.6)))) {
      if (above(t) < 0) {
        let [from, to] = [last, t];
        // Ten halvings shrink even a stride of 6 to about 0.006. The place kept in to is below the
        // ground throughout, and from is not.
        for (let turn = 0; turn < 10; turn++) {
          const middle = (from + to) / 2;
          if (above(middle) < 0) to = middle;
          else from = middle;
        }
        return { t: to, x: ox + dx * to, y: oy + dy * to, z: oz + dz * to, n: [0, 1, 0] };
      }
      if (t >= limit) return undefined;
      last = t;
    }
  }

  /** The first thing that is met from a place, along a way of length 1. */
  raycast([ox, oy, oz]: Triple3, [dx, dy, dz]: Triple3, maxT: number): RayHit | undefined {
    const ray = { ox, oy, oz, dx, dy, dz };
    let best = this.raySolids(ray, maxT);
    // Each stage looks no farther than the hit before it, so whatever it returns may replace that
    // hit outright.
    best = this.rayTerrain(ray, best?.t ?? maxT) ?? best;
    return this.rayFloors(ray, best?.t ?? maxT) ?? best;
  }

  /** Whether two places see each other. */
  los(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): boolean {
    const length = Math.hypot(x1 - x0, y1 - y0, z1 - z0);
    // Places this close count as seeing each other, which also avoids dividing by a length of
    // zero.
    if (length < 0.05) return true;
    const [dx, dy, dz] = [(x1 - x0) / length, (y1 - y0) / length, (z1 - z0) / length];
    // Stops 0.05 short, so that a surface right at the far end does not hide it: over a distance
    // of 10 the ray runs 9.95.
    return !this.raycast([x0, y0, z0], [dx, dy, dz], length - 0.05);
  }

  /** Pushes a round body out of the walls that it stands in. */
  pushOut(x: number, z: number, radius: number, feet: number, head: number): [number, number, boolean] {
    let [px, pz, isPushed] = [x, z, false];
    // Leaving one wall may press the body into another, so the solids are gone through again,
    // three times at most, until nothing moves it.
    for (let turn = 0; turn < 3; turn++) {
      let moved = false;
      for (const solid of this.hash.query(px - radius, pz - radius, px + radius, pz + radius)) {
        // Passes under what begins above the head and over what ends within 0.55 of the feet, the
        // same height as the default step in groundAt.
        if (solid.disabled || solid.y0 > head || solid.y1 <= feet + 0.55) continue;
        const { poly, box } = solid;
        if (px < box[0] - radius || pz < box[1] - radius || px > box[2] + radius || pz > box[3] + radius) continue;
        let near: { d: number; x: number; z: number; nx: number; nz: number } | undefined;
        for (let i = 0; i < poly.length; i++) {
          const [ax, az] = poly[i]!;
          const [bx, bz] = poly[(i + 1) % poly.length]!;
          const found = segDist(px, pz, ax, az, bx, bz);
          if (near && found.d >= near.d) continue;
          const L = Math.hypot(bx - ax, bz - az) || 1;
          near = { ...found, nx: (bz - az) / L, nz: -(bx - ax) / L };
        }
        if (!near) continue;
        const isIn = pointInPoly(px, pz, poly);
        if (!isIn && near.d >= radius) continue;
        // From inside, the line from the edge to the body points the wrong way, and on the edge it
        // has no length, so the wall's outward normal is used instead.
        if (isIn || near.d < 1e-5) {
          px = near.x + near.nx * (radius + 0.001);
          pz = near.z + near.nz * (radius + 0.001);
        } else {
          // Stretches the gap to the radius plus a hair: for radius 0.4 and distance 0.3 the
          // factor is 0.401 / 0.3, about 1.34. The extra 0.001 keeps the next pass from finding
          // the same contact.
          const by = (radius + 0.001) / near.d;
          px = near.x + (px - near.x) * by;
          pz = near.z + (pz - near.z) * by;
        }
        moved = isPushed = true;
      }
      if (!moved) break;
    }
    return [px, pz, isPushed];
  }
}

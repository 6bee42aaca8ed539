import { Nav } from '../rules/nav.ts';
import type { AreaDef, Box, LampDef, NpcDef, ObjectDef, ZoneDef } from '../rules/records.ts';

export const LIGHT = {
  warm: [1, 0.78, 0.5],
  cold: [0.55, 0.75, 1],
  green: [0.45, 1, 0.65],
  rose: [1, 0.5, 0.6],
  violet: [0.72, 0.5, 1],
  ember: [1, 0.52, 0.22],
} as const;
export type LightName = keyof typeof LIGHT;
type Side = 'n' | 's' | 'e' | 'w';
/** A door in a wall: its side, where its middle lies, how wide it is, and the gate that shuts it. */
type Door = readonly [side: Side, at: number, width?: number, gate?: string];

const golden = 2.39996;

/** Draws a zone from rooms, rows and furniture. North is −z, east is +x; all measures are metres. */
export class Plan {
  readonly boxes: Box[] = [];
  readonly decor: Box[] = [];
  readonly lamps: LampDef[] = [];
  readonly npcs: NpcDef[] = [];
  readonly objects: ObjectDef[] = [];
  readonly areas: AreaDef[] = [];
  readonly foes: ZoneDef['foes'] = [];
  private mats = 0;

  solid(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, tag: string, gate?: string): void {
    this.boxes.push(gate ? [x0, y0, z0, x1, y1, z1, tag, gate] : [x0, y0, z0, x1, y1, z1, tag]);
  }
  seen(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, tag: string): void {
    this.decor.push([x0, y0, z0, x1, y1, z1, tag]);
  }
  /** A box by its middle, its size and where it stands. */
  box(x: number, z: number, [w, h, d]: readonly [number, number, number], tag: string, y = 0): void {
    this.solid(x - w / 2, y, z - d / 2, x + w / 2, y + h, z + d / 2, tag);
  }
  show(x: number, z: number, [w, h, d]: readonly [number, number, number], tag: string, y = 0): void {
    this.seen(x - w / 2, y, z - d / 2, x + w / 2, y + h, z + d / 2, tag);
  }
  floor(x0: number, z0: number, x1: number, z1: number, tag = 'floor', top = 0): void {
    this.solid(x0, top - 0.4, z0, x1, top, z1, tag);
  }
  /** Thin and on the floor: carpets, stripes, rails. */
  mat(x0: number, z0: number, x1: number, z1: number, tag: string, top = 0): void {
    this.mats++; // What is laid later lies higher, or they would flicker through each other.
    this.seen(x0, top - 0.1, z0, x1, top + 0.01 + this.mats * 0.012, z1, tag);
  }

  /** One wall along x or z, with openings. */
  wall(x0: number, z0: number, x1: number, z1: number, h: number, tag: string, doors: readonly Door[] = []): void {
    const isAcross = x1 - x0 > z1 - z0;
    const [from, to] = isAcross ? [x0, x1] : [z0, z1];
    const piece = (a: number, b: number, low: number, high: number, made: string, gate?: string) => {
      if (b - a < 0.01) return;
      if (isAcross) this.solid(a, low, z0, b, high, z1, made, gate);
      else this.solid(x0, low, a, x1, high, b, made, gate);
    };
    let at = from;
    for (const [, middle, width = 3, gate] of doors.toSorted((one, other) => one[1] - other[1])) {
      piece(at, middle - width / 2, 0, h, tag);
      if (h > 3.4) piece(middle - width / 2, middle + width / 2, 3.2, h, tag);
      if (gate) piece(middle - width / 2, middle + width / 2, 0, 3.2, 'gate', gate);
      at = middle + width / 2;
    }
    piece(at, to, 0, h, tag);
  }
  room(x0: number, z0: number, x1: number, z1: number, h: number, tag: string, doors: readonly Door[] = []): void {
    const on = (side: Side) => doors.filter(([one]) => one === side);
    const t = 0.5;
    this.wall(x0, z0 - t, x1, z0, h, tag, on('n'));
    this.wall(x0, z1, x1, z1 + t, h, tag, on('s'));
    this.wall(x0 - t, z0 - t, x0, z1 + t, h, tag, on('w'));
    this.wall(x1, z0 - t, x1 + t, z1 + t, h, tag, on('e'));
  }

  lamp(x: number, z: number, colour: LightName = 'warm', reach = 15, y = 5): void {
    this.lamps.push({ x, y: y - 0.3, z, colour: LIGHT[colour], reach });
    this.show(x, z, [0.9, 0.25, 0.9], `lamp_${colour}`, y);
    this.show(x, z, [0.08, 3, 0.08], 'pipe', y + 0.25);
  }
  post(x: number, z: number, colour: LightName = 'warm', reach = 13): void {
    this.box(x, z, [0.3, 3.4, 0.3], 'pipe');
    this.show(x, z, [0.6, 0.5, 0.6], `lamp_${colour}`, 3.4);
    this.lamps.push({ x, y: 3.5, z, colour: LIGHT[colour], reach });
  }

  column(x: number, z: number, h = 7, w = 1.2): void {
    this.box(x, z, [w + 0.5, 0.5, w + 0.5], 'trim');
    this.box(x, z, [w, h - 0.5, w], 'panel', 0.5);
    this.show(x, z, [w + 0.6, 0.4, w + 0.6], 'trim', h);
  }
  bench(x: number, z: number, isAlong = false): void {
    const size = (w: number, h: number, d: number) => (isAlong ? [d, h, w] : [w, h, d]) as [number, number, number];
    this.box(x, z, size(2.4, 0.48, 0.7), 'wood');
    const [bx, bz] = isAlong ? [x + 0.35, z] : [x, z + 0.35];
    this.box(bx, bz, size(2.4, 0.5, 0.12), 'wood', 0.48);
  }
  table(x: number, z: number): void {
    this.box(x, z, [2, 0.85, 1.2], 'wood');
    this.show(x, z, [2.2, 0.08, 1.4], 'cloth', 0.85);
    for (const side of [-1, 1]) this.box(x, z + side * 1.3, [1.6, 0.46, 0.5], 'wood');
  }
  bunk(x: number, z: number): void {
    this.box(x, z, [1.1, 0.55, 2.3], 'bed');
    this.show(x, z, [1.1, 0.16, 2.3], 'bed', 1.7);
    for (const [dx, dz] of [
      [-0.5, -1.1],
      [0.5, -1.1],
      [-0.5, 1.1],
      [0.5, 1.1],
    ] as const)
      this.show(x + dx, z + dz, [0.1, 2.3, 0.1], 'pipe');
    this.show(x, z - 0.85, [0.8, 0.18, 0.45], 'cloth', 0.55);
  }
  /** Some crates that somebody has put there in no hurry. */
  crates(x: number, z: number, seed = 0): void {
    this.box(x, z, [1.6, 1.5, 1.6], 'crate');
    const side = seed % 2 ? 1 : -1;
    this.box(x + side * 1.75, z + 0.15, [1.3, 1.2, 1.3], 'crate');
    if (seed % 3) this.box(x + 0.1, z - 0.1, [1.15, 1.05, 1.15], 'crate', 1.5);
    if (seed % 4 === 1) this.box(x, z + 1.55, [1, 0.9, 1], 'crate');
  }
  /** Tall shelves full of what somebody will come back for. */
  shelf(x: number, z: number, length: number, isAlong = false, h = 3.6): void {
    const put = (
      along: number,
      across: number,
      size: readonly [number, number, number],
      tag: string,
      y: number,
      isSeen: boolean,
    ) => {
      const [dx, dz] = isAlong ? [across, along] : [along, across];
      const [l, hh, d] = size;
      const turned = (isAlong ? [d, hh, l] : [l, hh, d]) as [number, number, number];
      if (isSeen) this.show(x + dx, z + dz, turned, tag, y);
      else this.box(x + dx, z + dz, turned, tag, y);
    };
    put(0, 0, [length, h, 1.1], 'rack', 0, false); // Not seen itself, but on the map.
    for (let y = 0; y <= h; y += 1.2) put(0, 0, [length, 0.1, 1.3], 'shelf', Math.min(y, h - 0.1), true);
    for (let at = -length / 2; at <= length / 2 + 0.01; at += length / Math.ceil(length / 3))
      put(at, 0, [0.12, h, 1.3], 'shelf', 0, true);
    const kinds = ['crate', 'case', 'cloth', 'case2', 'crate', 'bed'];
    for (let y = 0.1, row = 0; y + 1 < h; y += 1.2, row++)
      for (let at = -length / 2 + 0.8, n = row * 3; at < length / 2 - 0.5; at += 1.25, n++) {
        if ((n * 7 + row * 5 + Math.round(x + z)) % 5 === 0) continue;
        const size = [0.75 + ((n * 3) % 4) * 0.1, 0.55 + ((n * 5) % 4) * 0.12, 0.9] as const;
        put(at, 0, size, kinds[(n + Math.abs(Math.round(x))) % kinds.length]!, y, true);
      }
  }
  planter(x: number, z: number, size = 2): void {
    this.box(x, z, [size, 0.6, size], 'trim');
    this.show(x, z, [size - 0.3, 0.1, size - 0.3], 'soil', 0.58);
    this.show(x, z, [size * 0.6, 1.1, size * 0.6], 'plant', 0.65);
    this.show(x + 0.1, z - 0.1, [size * 0.36, 0.9, size * 0.36], 'plant', 1.6);
    this.box(x, z, [0.5, 1.4, 0.5], 'hidden', 0.6);
  }
  screen(x: number, z: number, w: number, y = 2.2, isAlong = false): void {
    this.show(x, z, isAlong ? [0.2, w * 0.5, w] : [w, w * 0.5, 0.2], 'pipe', y);
    this.show(x, z, isAlong ? [0.26, w * 0.44, w * 0.94] : [w * 0.94, w * 0.44, 0.26], 'screen', y + w * 0.03);
  }
  /** Steps up to a gallery; `dir` is where they lead. */
  stairs(x: number, z: number, dir: Side, h: number, width = 3): void {
    const steps = Math.round(h / 0.4);
    for (let at = 0; at < steps; at++) {
      const [high, away] = [(at + 1) * 0.4, at * 0.7 + 0.35];
      const [dx, dz] = { n: [0, -away], s: [0, away], e: [away, 0], w: [-away, 0] }[dir] as [number, number];
      const isAlong = dir === 'n' || dir === 's';
      this.box(x + dx, z + dz, isAlong ? [width, high, 0.7] : [0.7, high, width], 'trim');
    }
  }
  /** A floor up there, with rails on the sides that are named. */
  gallery(x0: number, z0: number, x1: number, z1: number, y: number, rails: string): void {
    this.solid(x0, y - 0.3, z0, x1, y, z1, 'deck');
    const rail = (a: number, b: number, c: number, d: number) => {
      this.solid(a, y, b, c, y + 0.12, d, 'trim');
      this.solid(a, y + 0.95, b, c, y + 1.05, d, 'trim');
      this.solid(a, y + 0.12, b, c, y + 0.95, d, 'glass');
    };
    if (rails.includes('n')) rail(x0, z0, x1, z0 + 0.12);
    if (rails.includes('s')) rail(x0, z1 - 0.12, x1, z1);
    if (rails.includes('w')) rail(x0, z0, x0 + 0.12, z1);
    if (rails.includes('e')) rail(x1 - 0.12, z0, x1, z1);
  }
  /** Coaches of the Express, which has time. */
  coach(x0: number, z0: number, length: number): void {
    const [x1, z1] = [x0 + length, z0 + 3.4];
    this.solid(x0, 0.5, z0, x1, 4, z1, 'train');
    this.solid(x0 + 1, -0.2, z0 + 0.4, x1 - 1, 0.5, z1 - 0.4, 'pipe');
    this.seen(x0 + 0.2, 4, z0 + 0.3, x1 - 0.2, 4.35, z1 - 0.3, 'deck');
    this.seen(x0 + 0.1, 1.1, z1, x1 - 0.1, 1.3, z1 + 0.04, 'trim');
    for (let x = x0 + 2; x < x1 - 2; x += 2.4) this.seen(x, 1.8, z1, x + 1.5, 3, z1 + 0.05, 'lamp_warm');
  }

  npc(id: string, name: string, x: number, z: number, rest: Partial<NpcDef> = {}): void {
    this.npcs.push({ id, name, x, z, yaw: Math.PI, ...rest });
  }
  thing(id: string, name: string, look: string, x: number, z: number, rest: Partial<ObjectDef> = {}): void {
    this.objects.push({ id, name, look, x, z, ...rest });
  }
  area(id: string, name: string, x0: number, z0: number, x1: number, z1: number): void {
    this.areas.push({ id, name, x0, x1, z0, z1 });
  }
  /** Some of a kind around a place, each a few steps from the next. */
  pack(id: string, lvl: number, x: number, z: number, count: number, apart = 4.2): void {
    for (let at = 0; at < count; at++) {
      const away = count === 1 ? 0 : apart * Math.sqrt(at + 0.6);
      const angle = at * golden + x;
      this.foes.push({
        id,
        lvl: lvl + (at % 3 === 2 ? 1 : 0),
        x: x + Math.cos(angle) * away,
        z: z + Math.sin(angle) * away,
        yaw: angle,
      });
    }
  }

  /** Nobody stands in a shelf, or behind a wall where none of us will ever come. */
  private placeFoes(spawn: { x: number; z: number }): void {
    const nav = new Nav(this);
    const reached = nav.reachable(spawn.x, spawn.z);
    for (const foe of this.foes) {
      if (reached.has(nav.cellOf(foe.x, foe.z))) continue;
      let nearest = Infinity;
      const { x, z } = foe;
      for (const cell of reached) {
        const point = nav.pointOf(cell);
        const away = Math.hypot(point.x - x, point.z - z);
        if (away < nearest) {
          nearest = away;
          Object.assign(foe, point);
        }
      }
    }
  }

  zone(
    id: string,
    name: string,
    rest: Pick<ZoneDef, 'spawn' | 'medpoints' | 'fog' | 'fogNear' | 'fogFar' | 'music'>,
  ): ZoneDef {
    this.placeFoes(rest.spawn);
    const { boxes, decor, lamps, npcs, objects, areas, foes } = this;
    return { id, name: `Станция «Vessmark»: ${name}`, boxes, decor, lamps, npcs, objects, areas, foes, ...rest };
  }
}

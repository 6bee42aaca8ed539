/*
 * Gathers the boxes, lamps, people, objects, areas and foes of one zone and hands them over as a
 * single definition. Walls, floors and furniture are broken down into upright boxes that end in
 * one of two lists: solid ones, which the checks for free and covered places read, and decor,
 * which those checks pass over. The order of calls matters: walls, people, objects and lamps come
 * first, then the scattering of loose furniture, which keeps clear of what is already there.
 * Closing the zone comes last, because it moves badly placed foes according to the boxes present
 * at that moment.
 */
import { hash } from '../../kit/lumeway/figures/ink.ts';
import { Nav } from '../rules/nav.ts';
import type { AreaDef, Box, LampDef, NpcDef, ObjectDef, ZoneDef } from '../rules/records.ts';

/**
 * The keys do double duty: a lamp takes its light from the value here, and its box gets the tag
 * `lamp_` plus the key. A new colour therefore needs a look for that tag as well.
 */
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

/**
 * The golden angle in radians, about 137.5 degrees. Turning by it from one foe to the next keeps a
 * pack from lining up in spokes.
 */
const golden = 2.39996;
/** What is higher than a table, so that its name stands over it. */
const tall: Readonly<Record<string, number>> = { anchor: 2.5, vendor: 2.1, rift: 2.4 };

/** Whether something high lies over or in a place. */
export const isCovered = (boxes: readonly Box[], { x, z }: { x: number; z: number }, r = 0.5): boolean =>
  boxes.some((box) => box[4] > 0.45 && x + r > box[0] && x - r < box[3] && z + r > box[2] && z - r < box[5]);

/** Draws a zone from rooms, rows and furniture. North is −z, east is +x; all measures are metres. */
export class Plan {
  /**
   * A box holds its low corner, then its high corner, then its tag and perhaps a gate. Index 4 is
   * thus the top, which the checks for covered and free places compare with a height.
   */
  readonly boxes: Box[] = [];
  /**
   * Same layout as the solid boxes, but neither isCovered nor scatter looks here, so something
   * that must keep furniture or foes away needs a solid box too.
   */
  readonly decor: Box[] = [];
  readonly lamps: LampDef[] = [];
  readonly npcs: NpcDef[] = [];
  readonly objects: ObjectDef[] = [];
  readonly areas: AreaDef[] = [];
  /**
   * Positions here are provisional until zone() runs, which may move a foe to the nearest place
   * that can be reached.
   */
  readonly foes: ZoneDef['foes'] = [];
  /**
   * Counts the mats of the whole plan, not of one room, so the lift of a mat depends on how many
   * were laid before it.
   */
  private mats = 0;
  /**
   * Filled by wall() and read by scatter(), which leaves 4.5 m around each opening. Doors have to
   * be drawn before anything is scattered.
   */
  private readonly doors: { x: number; z: number }[] = [];

  /**
   * The corners are stored as given, never sorted: a low corner that is greater than the high one
   * would fail the overlap tests. The eighth entry exists only where a gate was named.
   */
  solid(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, tag: string, gate?: string): void {
    this.boxes.push(gate ? [x0, y0, z0, x1, y1, z1, tag, gate] : [x0, y0, z0, x1, y1, z1, tag]);
  }
  seen(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, tag: string): void {
    this.decor.push([x0, y0, z0, x1, y1, z1, tag]);
  }
  /** The foot of walls around a floor that lies lower than the others, or one would see out under them. */
  foot(x0: number, z0: number, x1: number, z1: number, depth: number, tag: string, sides: string): void {
    const t = 0.5;
    // The extra 0.4 is the thickness that floor() gives its slab. For a floor 1.2 m down, the slab
    // reaches from −1.2 to −1.6, and so does the foot.
    const low = -depth - 0.4;
    if (sides.includes('n')) this.seen(x0 - t, low, z0 - t, x1 + t, 0, z0, tag);
    if (sides.includes('s')) this.seen(x0 - t, low, z1, x1 + t, 0, z1 + t, tag);
    if (sides.includes('w')) this.seen(x0 - t, low, z0 - t, x0, 0, z1, tag);
    if (sides.includes('e')) this.seen(x1, low, z0 - t, x1 + t, 0, z1, tag);
  }
  /** A box by its middle, its size and where it stands. */
  box(x: number, z: number, [w, h, d]: readonly [number, number, number], tag: string, y = 0): void {
    // x and z are the middle, but y is the underside. A size of 2 by 0.85 by 1.2 at (10, 4) fills
    // x 9 to 11, y 0 to 0.85 and z 3.4 to 4.6.
    this.solid(x - w / 2, y, z - d / 2, x + w / 2, y + h, z + d / 2, tag);
  }
  show(x: number, z: number, [w, h, d]: readonly [number, number, number], tag: string, y = 0): void {
    this.seen(x - w / 2, y, z - d / 2, x + w / 2, y + h, z + d / 2, tag);
  }
  /**
   * `top` is the surface one walks on; the slab hangs 0.4 below it.
   */
  floor(x0: number, z0: number, x1: number, z1: number, tag = 'floor', top = 0): void {
    this.solid(x0, top - 0.4, z0, x1, top, z1, tag);
  }
  /** Thin and on the floor: carpets, stripes, rails. */
  mat(x0: number, z0: number, x1: number, z1: number, tag: string, top = 0): void {
    this.mats++; // What is laid later lies higher, or they would flicker through each other.
    // The first mat ends 0.014 above its floor, the second 0.018. The hundredth would already
    // stand 0.41 high, so the count should stay modest. Its underside is sunk into the floor,
    // which leaves no gap at the edge.
    this.seen(x0, top - 0.1, z0, x1, top + 0.01 + this.mats * 0.004, z1, tag);
  }

  /** One wall along x or z, with openings. */
  wall(x0: number, z0: number, x1: number, z1: number, h: number, tag: string, doors: readonly Door[] = []): void {
    // The longer side tells which way the wall runs, and the positions of its doors are read along
    // that axis. A square footprint counts as running along z.
    const isAcross = x1 - x0 > z1 - z0;
    const [from, to] = isAcross ? [x0, x1] : [z0, z1];
    const piece = (a: number, b: number, low: number, high: number, made: string, gate?: string) => {
      // Drops slivers and also negative lengths, which arise when a door touches the end of the
      // wall or overlaps the one before it.
      if (b - a < 0.01) return;
      if (isAcross) this.solid(a, low, z0, b, high, z1, made, gate);
      else this.solid(x0, low, a, x1, high, b, made, gate);
    };
    let at = from;
    // The walk goes from one end to the other, so the doors must come in order; toSorted makes a
    // copy and leaves the caller's list alone. A wall from 0 to 20, 5 m high, with a door at 8
    // becomes a piece from 0 to 6.5, a lintel from 6.5 to 9.5 and a piece from 9.5 to 20.
    for (const [, middle, width = 3, gate] of doors.toSorted((one, other) => one[1] - other[1])) {
      this.doors.push(isAcross ? { x: middle, z: z0 } : { x: x0, z: middle });
      piece(at, middle - width / 2, 0, h, tag);
      // An opening is 3.2 m high. In a wall of 3.4 m or less the lintel would be a mere strip, so
      // there the opening goes right up to the top.
      if (h > 3.4) piece(middle - width / 2, middle + width / 2, 3.2, h, tag);
      if (gate) piece(middle - width / 2, middle + width / 2, 0, 3.2, 'gate', gate);
      at = middle + width / 2;
    }
    piece(at, to, 0, h, tag);
  }
  /**
   * Door positions are coordinates of the zone, not distances from the corner: x for north and
   * south walls, z for east and west ones.
   */
  room(x0: number, z0: number, x1: number, z1: number, h: number, tag: string, doors: readonly Door[] = []): void {
    const on = (side: Side) => doors.filter(([one]) => one === side);
    const t = 0.5;
    // The walls stand outside the given rectangle, so the room keeps its full inner measure. West
    // and east walls run half a metre further at both ends and close the corners.
    this.wall(x0, z0 - t, x1, z0, h, tag, on('n'));
    this.wall(x0, z1, x1, z1 + t, h, tag, on('s'));
    this.wall(x0 - t, z0 - t, x0, z1 + t, h, tag, on('w'));
    this.wall(x1, z0 - t, x1 + t, z1 + t, h, tag, on('e'));
  }

  lamp(x: number, z: number, colour: LightName = 'warm', reach = 15, y = 5): void {
    // The light hangs 0.3 under the lamp's underside, outside the box that shows it.
    this.lamps.push({ x, y: y - 0.3, z, colour: LIGHT[colour], reach });
    this.show(x, z, [0.9, 0.25, 0.9], `lamp_${colour}`, y);
    // The rod starts at the top of the lamp, 0.25 above y, and goes up 3 m whatever the height of
    // the ceiling.
    this.show(x, z, [0.08, 3, 0.08], 'pipe', y + 0.25);
  }
  post(x: number, z: number, colour: LightName = 'warm', reach = 13): void {
    // Only the pole is solid; the head on top of it is decor, with the light inside at 3.5.
    this.box(x, z, [0.3, 3.4, 0.3], 'pipe');
    this.show(x, z, [0.6, 0.5, 0.6], `lamp_${colour}`, 3.4);
    this.lamps.push({ x, y: 3.5, z, colour: LIGHT[colour], reach });
  }

  /**
   * Foot and shaft together reach h, and the capital sits on top of that, so the whole is 0.4
   * higher than h.
   */
  column(x: number, z: number, h = 7, w = 1.2): void {
    this.box(x, z, [w + 0.5, 0.5, w + 0.5], 'trim');
    this.box(x, z, [w, h - 0.5, w], 'panel', 0.5);
    this.show(x, z, [w + 0.6, 0.4, w + 0.6], 'trim', h);
  }
  bench(x: number, z: number, isAlong = false): void {
    const size = (w: number, h: number, d: number) => (isAlong ? [d, h, w] : [w, h, d]) as [number, number, number];
    this.box(x, z, size(2.4, 0.48, 0.7), 'wood');
    // The back stands on the south edge, or on the east edge when the bench is turned.
    const [bx, bz] = isAlong ? [x + 0.35, z] : [x, z + 0.35];
    this.box(bx, bz, size(2.4, 0.5, 0.12), 'wood', 0.48);
  }
  table(x: number, z: number): void {
    this.box(x, z, [2, 0.85, 1.2], 'wood');
    this.show(x, z, [2.2, 0.08, 1.4], 'cloth', 0.85);
    // At 0.46 the seats are just over the 0.45 that isCovered asks for, so foes are kept off them
    // as well as off the table.
    for (const side of [-1, 1]) this.box(x, z + side * 1.3, [1.6, 0.46, 0.5], 'wood');
  }
  bunk(x: number, z: number): void {
    this.box(x, z, [1.1, 0.55, 2.3], 'bed');
    // The upper bed and its posts are decor; only the lower bed takes up room in the solid list.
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
  /** One's own bed, on legs; its mattress is the thing to lie down on. */
  cot(x: number, z: number): void {
    this.show(x, z + 0.1, [0.96, 0.16, 1.66], 'wood', 0.3);
    for (const [dx, dz] of [
      [-0.4, -0.65],
      [0.4, -0.65],
      [-0.4, 0.85],
      [0.4, 0.85],
    ] as const)
      this.show(x + dx, z + dz, [0.12, 0.3, 0.12], 'wood');
    // The frame above is decor only. It is this object that makes scatter() keep its distance, 4 m
    // from the middle.
    this.thing('bed', 'Ваша койка', 'bed', x, z, { act: 'bed', r: 0.5, h: 0.6 });
  }
  /** Some crates that somebody has put there in no hurry. */
  crates(x: number, z: number, seed = 0): void {
    this.box(x, z, [1.6, 1.5, 1.6], 'crate');
    // The seed alone decides the heap, so the same plan gives the same crates. Seed 5 puts the
    // neighbour to the east, one crate on top and one to the south; seed 0 leaves just two, with
    // the neighbour to the west.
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
      // The rest of the method thinks in lengths along the shelf and across it; only here are they
      // turned into x and z.
      const [dx, dz] = isAlong ? [across, along] : [along, across];
      const [l, hh, d] = size;
      const turned = (isAlong ? [d, hh, l] : [l, hh, d]) as [number, number, number];
      if (isSeen) this.show(x + dx, z + dz, turned, tag, y);
      else this.box(x + dx, z + dz, turned, tag, y);
    };
    put(0, 0, [length, h, 1.1], 'rack', 0, false); // Not seen itself, but on the map.
    // The highest board is pulled down so that it ends at h: with 3.6 the boards lie at 0, 1.2,
    // 2.4 and 3.5.
    for (let y = 0; y <= h; y += 1.2) put(0, 0, [length, 0.1, 1.3], 'shelf', Math.min(y, h - 0.1), true);
    // Uprights stand at most 3 m apart and always at both ends: a length of 4 gives −2, 0 and 2.
    // The 0.01 saves the last one from rounding.
    for (let at = -length / 2; at <= length / 2 + 0.01; at += length / Math.ceil(length / 3))
      put(at, 0, [0.12, h, 1.3], 'shelf', 0, true);
    const kinds = ['crate', 'case', 'cloth', 'case2', 'crate', 'bed'];
    // A row needs a metre of height above its board. With h at 3.6 there are three rows, with 2.4
    // only two.
    for (let y = 0.1, row = 0; y + 1 < h; y += 1.2, row++)
      for (let at = -length / 2 + 0.8, n = row * 3; at < length / 2 - 0.5; at += 1.25, n++) {
        // Leaves one place in five empty. The shelf's own position shifts the gaps, so neighbours
        // differ while each stays the same every time it is drawn.
        if ((n * 7 + row * 5 + Math.round(x + z)) % 5 === 0) continue;
        const size = [0.75 + ((n * 3) % 4) * 0.1, 0.55 + ((n * 5) % 4) * 0.12, 0.9] as const;
        // Without Math.abs a shelf at x = −7 would start with −7 % 6, which is −1, and find no tag
        // there.
        put(at, 0, size, kinds[(n + Math.abs(Math.round(x))) % kinds.length]!, y, true);
      }
  }
  planter(x: number, z: number, size = 2): void {
    this.box(x, z, [size, 0.6, size], 'trim');
    this.show(x, z, [size - 0.3, 0.1, size - 0.3], 'soil', 0.58);
    this.show(x, z, [size * 0.6, 1.1, size * 0.6], 'plant', 0.65);
    this.show(x + 0.1, z - 0.1, [size * 0.36, 0.9, size * 0.36], 'plant', 1.6);
    // The leaves are decor, so this core, from 0.6 to 2 m, is what stands in the way above the
    // rim.
    this.box(x, z, [0.5, 1.4, 0.5], 'hidden', 0.6);
  }
  screen(x: number, z: number, w: number, y = 2.2, isAlong = false): void {
    this.show(x, z, isAlong ? [0.2, w * 0.5, w] : [w, w * 0.5, 0.2], 'pipe', y);
    // The picture is 0.06 thicker than its frame and so shows on both faces, with an even margin
    // of 3% of the width above and below.
    this.show(x, z, isAlong ? [0.26, w * 0.44, w * 0.94] : [w * 0.94, w * 0.44, 0.26], 'screen', y + w * 0.03);
  }
  /** Steps up to a gallery; `dir` is where they lead. */
  stairs(x: number, z: number, dir: Side, h: number, width = 3): void {
    // The height is rounded to whole steps of 0.4: 3.2 gives eight steps and a run of 5.6 m, but 3
    // also gives eight and ends 0.2 too high. Heights should be multiples of 0.4.
    const steps = Math.round(h / 0.4);
    for (let at = 0; at < steps; at++) {
      // Each step is a block from the ground up, and `away` is its middle: the first covers 0 to
      // 0.7 from the foot, which is where x and z lie.
      const [high, away] = [(at + 1) * 0.4, at * 0.7 + 0.35];
      const [dx, dz] = { n: [0, -away], s: [0, away], e: [away, 0], w: [-away, 0] }[dir] as [number, number];
      const isAlong = dir === 'n' || dir === 's';
      this.box(x + dx, z + dz, isAlong ? [width, high, 0.7] : [0.7, high, width], 'trim');
    }
  }
  /** A floor up there, with rails on the sides that are named. */
  gallery(x0: number, z0: number, x1: number, z1: number, y: number, rails: string): void {
    // y is the surface one walks on. A named side gets a rail along its full length, so the side
    // where the stairs arrive must be left out and any partial rail laid with rail().
    this.solid(x0, y - 0.3, z0, x1, y, z1, 'deck');
    if (rails.includes('n')) this.rail(x0, z0, x1, z0 + 0.12, y);
    if (rails.includes('s')) this.rail(x0, z1 - 0.12, x1, z1, y);
    if (rails.includes('w')) this.rail(x0, z0, x0 + 0.12, z1, y);
    if (rails.includes('e')) this.rail(x1 - 0.12, z0, x1, z1, y);
  }
  rail(x0: number, z0: number, x1: number, z1: number, y: number): void {
    this.solid(x0, y, z0, x1, y + 0.12, z1, 'trim');
    this.solid(x0, y + 0.95, z0, x1, y + 1.05, z1, 'trim');
    this.solid(x0, y + 0.12, z0, x1, y + 0.95, z1, 'glass');
  }
  /** Coaches of the Express, which has time. */
  coach(x0: number, z0: number, length: number): void {
    const [x1, z1] = [x0 + length, z0 + 3.4];
    this.solid(x0, 0.5, z0, x1, 4, z1, 'train');
    this.solid(x0 + 1, -0.2, z0 + 0.4, x1 - 1, 0.5, z1 - 0.4, 'pipe');
    this.seen(x0 + 0.2, 4, z0 + 0.3, x1 - 0.2, 4.35, z1 - 0.3, 'deck');
    this.seen(x0 + 0.1, 1.1, z1, x1 - 0.1, 1.3, z1 + 0.04, 'trim');
    // Windows are on the south side only. The last one starts more than 2 m before the end, so at
    // 1.5 m wide it stays within the coach. A length of 12 gives four, at 2, 4.4, 6.8 and 9.2.
    for (let x = x0 + 2; x < x1 - 2; x += 2.4) this.seen(x, 1.8, z1, x + 1.5, 3, z1 + 0.05, 'lamp_warm');
  }

  npc(id: string, name: string, x: number, z: number, rest: Partial<NpcDef> = {}): void {
    // `rest` is spread last, so a yaw given there wins over the half turn used by default.
    this.npcs.push({ id, name, x, z, yaw: Math.PI, ...rest });
  }
  thing(id: string, name: string, look: string, x: number, z: number, rest: Partial<ObjectDef> = {}): void {
    const h = tall[look];
    // Looks that are not in `tall` get no h at all rather than an undefined one, and an h in
    // `rest` still wins.
    this.objects.push({ id, name, look, x, z, ...(h && { h }), ...rest });
  }
  area(id: string, name: string, x0: number, z0: number, x1: number, z1: number): void {
    this.areas.push({ id, name, x0, x1, z0, z1 });
  }
  /** A place up on a gallery, and the way there from the foot of its stairs. */
  view(
    id: string,
    name: string,
    [x0, z0, x1, z1]: readonly [number, number, number, number],
    y: number,
    climb: AreaDef['climb'] & object,
  ): void {
    this.areas.push({ id, name, x0, x1, z0, z1, y, climb });
  }
  /** Some of a kind around a place, each a few steps from the next. */
  pack(id: string, lvl: number, x: number, z: number, count: number, apart = 4.2): void {
    for (let at = 0; at < count; at++) {
      // The root keeps the spacing even as the pack grows outwards: with 4.2 the first three stand
      // 3.25, 5.31 and 6.77 m from the middle. A single foe stands on the spot itself.
      const away = count === 1 ? 0 : apart * Math.sqrt(at + 0.6);
      // Adding x turns the whole pattern, so that packs in different places do not look alike.
      // Every third foe is one level higher.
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

  // What makes a hall a place where somebody lives

  /** Narrow below, broad in the middle, and a small cap, as far as boxes can be round. */
  egg(x: number, z: number, size: number, y: number): void {
    // Width, start and height as shares of the size. Each part begins where the one below ends,
    // and the whole comes to 0.96 of the size.
    const parts = [
      [0.5, 0, 0.16],
      [0.72, 0.16, 0.5],
      [0.54, 0.66, 0.2],
      [0.3, 0.86, 0.1],
    ] as const;
    for (const [wide, from, high] of parts)
      this.show(x, z, [wide * size, high * size, wide * size], 'egg', y + from * size);
  }
  /** Girders with small lamps under the glass, and now and then a cloth that somebody has hung out. */
  roof(x0: number, z0: number, x1: number, z1: number, y = 9.5, step = 15): void {
    for (let z = z0 + step / 2, row = 0; z < z1; z += step, row++) {
      this.seen(x0, y, z - 0.2, x1, y + 0.35, z + 0.2, 'pipe');
      this.seen(x0, y - 1.1, z - 0.1, x1, y - 0.95, z + 0.1, 'pipe');
      for (let x = x0 + 2.5, at = 0; x < x1; x += 5, at++) {
        this.seen(x, y - 1, z - 0.08, x + 0.14, y, z + 0.08, 'pipe');
        this.seen(x + 2, y - 1.4, z - 0.1, x + 2.2, y - 1.15, z + 0.1, at % 3 ? 'lamp_warm' : 'lamp_rose');
        // Hangs a cloth on every eighth place and shifts it by one from row to row: place 5 in the
        // first, 6 in the second, 7 in the third.
        if ((at * 5 + row * 3) % 8 === 1)
          this.seen(x + 0.6, y - 4.2, z - 0.05, x + 2.4, y - 1.1, z + 0.05, (at + row) % 2 ? 'cloth' : 'star');
      }
    }
  }
  /** Pillars in an outer wall, and something to look at between them. */
  hull(x0: number, z0: number, x1: number, z1: number, h: number): void {
    const put = (x: number, z: number, isAlong: boolean, at: number) => {
      const size = (w: number, d: number) => (isAlong ? [d, w] : [w, d]) as [number, number];
      const [w, d] = size(0.9, 0.7);
      this.show(x, z, [w, h + 0.5, d], 'trim');
      const [ox, oz] = isAlong ? [0, 6] : [6, 0];
      const [pw, pd] = size(3, 0.16);
      const pictures = ['screen', 'cloth', 'star', 'clock', 'bed', 'screen'] as const;
      const tag = pictures[at % pictures.length]!;
      const [cw, cd] = tag === 'clock' ? size(2, 0.2) : [pw, pd];
      this.show(x + ox, z + oz, [cw, 2, cd], tag, 2.6);
    };
    // The picture hangs 6 m beyond its pillar and is up to 3 m wide, so it needs 7.5 m; stopping 8
    // m before the end keeps it on the wall. Opposite walls start at different pictures, so the
    // same one never faces itself.
    for (let x = x0 + 6, at = 0; x < x1 - 8; x += 12, at++) {
      put(x, z0 + 0.1, false, at);
      put(x, z1 - 0.1, false, at + 2);
    }
    for (let z = z0 + 6, at = 0; z < z1 - 8; z += 12, at++) {
      put(x0 + 0.1, z, true, at + 1);
      put(x1 - 0.1, z, true, at + 3);
    }
  }

  /**
   * The keys are the words that scatter() accepts. Each entry gets the middle of its place and a
   * seed for variety, and should stay within the 2.6 m that scatter() checks to every side.
   */
  private readonly things: Readonly<Record<string, (x: number, z: number, seed: number) => void>> = {
    cases: (x, z, seed) => {
      const [one, other] = seed % 2 ? ['case', 'case2'] : ['case2', 'case'];
      this.box(x, z, [1.3, 0.8, 0.6], one!);
      this.box(x + 0.15, z + 0.02, [1, 0.45, 0.5], other!, 0.8);
      this.box(x - 0.5, z + 0.75, [0.55, 0.85, 0.7], other!);
      if (seed % 3 === 0) this.show(x + 0.1, z, [0.6, 0.35, 0.4], 'cloth', 1.25);
    },
    crate: (x, z, seed) => this.crates(x, z, seed),
    plant: (x, z) => {
      this.box(x, z, [0.8, 0.7, 0.8], 'brick');
      this.show(x, z, [1.1, 0.9, 1.1], 'plant', 0.7);
      this.show(x, z, [0.7, 0.7, 0.7], 'plant', 1.5);
    },
    bench: (x, z, seed) => this.bench(x, z, seed % 2 === 1),
    barrel: (x, z, seed) => {
      this.box(x, z, [0.8, 1.1, 0.8], 'metal');
      this.show(x, z, [0.86, 0.12, 0.86], 'stripe', 0.7);
      if (seed % 2) this.box(x + 0.95, z + 0.2, [0.75, 1, 0.75], 'metal');
    },
    kiosk: (x, z, seed) => {
      this.box(x, z, [2.2, 1, 1], 'wood');
      for (const side of [-1, 1]) this.show(x + side * 1, z, [0.1, 1.6, 0.1], 'pipe', 1);
      this.show(x, z, [2.6, 0.16, 1.7], seed % 2 ? 'cloth' : 'bed', 2.5);
      for (let at = 0; at < 4; at++)
        this.show(x - 0.75 + at * 0.5, z, [0.32, 0.26, 0.5], ['case', 'plant', 'crate', 'egg'][(at + seed) % 4]!, 1);
    },
    sign: (x, z, seed) => {
      this.box(x, z, [0.2, 2.6, 0.2], 'pipe');
      this.show(x, z, [1.7, 0.55, 0.16], seed % 2 ? 'trim' : 'screen', 2.3);
      this.show(x + 0.2, z, [1.4, 0.45, 0.14], 'wood', 1.75);
    },
    wardrobe: (x, z) => {
      this.box(x, z, [1.5, 2.2, 0.7], 'wood');
      this.show(x, z, [1.6, 0.14, 0.8], 'trim', 2.2);
    },
    table: (x, z) => {
      this.box(x, z, [1.1, 0.75, 1.1], 'wood');
      this.show(x, z, [1.3, 0.06, 1.3], 'cloth', 0.75);
      this.show(x + 0.2, z - 0.1, [0.16, 0.35, 0.16], 'lamp_warm', 0.81);
    },
    cart: (x, z, seed) => {
      this.box(x, z, [1, 0.35, 1.7], 'deck', 0);
      this.box(x, z - 0.3, [0.8, 0.6, 0.7], seed % 2 ? 'crate' : 'case', 0.35);
      this.show(x, z + 0.85, [1, 1.1, 0.08], 'pipe', 0.35);
    },
    shelf: (x, z, seed) => this.shelf(x, z, 4, seed % 2 === 1, 2.4),
    /** Blankets that somebody has carried here, one over the other, and who lies in them. */
    nest: (x, z, seed) => {
      this.box(x, z, [2.6, 0.35, 2.2], seed % 2 ? 'bed' : 'cloth');
      this.box(x + 0.1, z - 0.1, [2, 0.3, 1.7], seed % 2 ? 'carpet' : 'bed', 0.35);
      // 0.65 is the height of the two blankets together, 0.35 and 0.3.
      this.egg(x, z, 1.1, 0.65);
      if (seed % 3 === 0) this.egg(x + 0.8, z + 0.3, 0.7, 0.65);
    },
    stove: (x, z) => {
      this.box(x, z, [1.2, 1.5, 1.2], 'metal');
      // A little deeper than the stove itself, so the glow shows at the front and the back.
      this.show(x, z, [0.7, 0.45, 1.26], 'lamp_warm', 0.35);
      this.show(x, z, [1.3, 0.12, 1.3], 'trim', 1.5);
      this.show(x, z, [0.3, 5, 0.3], 'pipe', 1.6);
    },
    rack: (x, z, seed) => {
      const isLong = seed % 2 === 1;
      const size = (long: number, deep: number): [number, number] => (isLong ? [deep, long] : [long, deep]);
      const [w, d] = size(4.4, 1);
      this.box(x, z, [w, 0.5, d], 'metal');
      for (const y of [1.5, 2.6]) this.show(x, z, [w, 0.12, d], 'trim', y);
      for (const side of [-1, 1]) {
        const [sx, sz] = size(side * 2.1, 0);
        this.show(x + sx, z + sz, [0.14, 2.7, 0.14], 'pipe');
      }
      for (let at = 0; at < 12; at++) {
        // Seed 1 leaves places 2 and 7 empty, which makes ten eggs out of twelve.
        if ((at * 7 + seed) % 5 === 0) continue; // Somebody has got up already.
        const [ex, ez] = size((at % 4) * 1.05 - 1.6, 0);
        // Four to a level, standing on the metal base at 0.5 and on the boards, whose tops are at
        // 1.62 and 2.72.
        this.egg(x + ex, z + ez, 0.7, [0.5, 1.62, 2.72][Math.floor(at / 4)]!);
      }
    },
  };
  /** Puts so many things where there is room, and where nobody has to squeeze past. */
  scatter([x0, z0, x1, z1]: readonly [number, number, number, number], kinds: string, count: number, seed = 1): void {
    const names = kinds.split(' ');
    // Taken once at the start, so people, objects and lamps must be in place before this call. The
    // boxes, by contrast, are read anew at each test, and so each thing put down keeps the next
    // one away. Boxes whose top is at 0.3 or lower, such as ordinary floors, do not count, but a
    // gallery overhead does.
    const important = [...this.npcs, ...this.objects, ...this.lamps];
    const isFree = (x: number, z: number) =>
      !this.boxes.some(
        (box) => box[4] > 0.3 && x + 2.6 > box[0] && x - 2.6 < box[3] && z + 2.6 > box[2] && z - 2.6 < box[5],
      ) &&
      !important.some((one) => Math.hypot(one.x - x, one.z - z) < ('colour' in one ? 1.5 : 4)) &&
      !this.doors.some((door) => Math.hypot(door.x - x, door.z - z) < 4.5);
    for (let at = 0; at < count; at++)
      for (let tries = 0; tries < 14; tries++) {
        // The number of the try goes into the hash, or each try would land on the same spot; the
        // shifted seed keeps z from following x.
        const [x, z] = [x0 + hash(at, seed, tries) * (x1 - x0), z0 + hash(at, seed + 50, tries) * (z1 - z0)];
        if (!isFree(x, z)) continue;
        // The kinds take turns, beginning at the seed: 'plant bench' with seed 1 starts with a
        // bench. A word that is missing from the table throws here.
        this.things[names[(at + seed) % names.length]!]!(x, z, at + seed);
        break;
      }
  }

  /** Nobody stands in a shelf, or behind a wall where none of us will ever come. */
  private placeFoes(spawn: { x: number; z: number }): void {
    const nav = new Nav(this);
    // Under a gallery one would be put onto it.
    const reached = [...nav.reachable(spawn.x, spawn.z)].filter((cell) => !isCovered(this.boxes, nav.pointOf(cell)));
    const open = new Set(reached);
    for (const foe of this.foes) {
      // A foe that already stands on open, reachable ground keeps its exact place; the others are
      // moved to the middle of the search below.
      if (open.has(nav.cellOf(foe.x, foe.z)) && !isCovered(this.boxes, foe)) continue;
      // If no cell can be reached, nothing is nearer than this and the foe stays where it was.
      let nearest = Infinity;
      // Copied before the loop, because Object.assign below changes the foe while the search still
      // measures from its first place.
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

  /**
   * To be called last: boxes added later would not be considered for the foes, and foes added
   * later would not be moved. The lists are passed on as they are, not copied, so the definition
   * and the plan go on sharing them.
   */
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

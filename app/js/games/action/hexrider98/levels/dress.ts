/*
 * Fills a finished area with small props, in place, and returns the same def. Walls come first, at
 * even steps; then random points on the floor are tried. Each new prop joins def.props at once,
 * and isFree reads that list, so later pieces keep clear of earlier ones. Dressing an area twice
 * would add a second layer.
 */
import { mulberry32 } from '#lib/random.ts';
import type { AreaDef, SolidBox } from '../rules/records.ts';

export interface Look {
  /** What lies about, and what stands or hangs at walls. */
  floor: readonly string[];
  /**
   * Used in turn along the walls, so the order shows. Neither list may be empty, or the props get
   * no kind.
   */
  wall: readonly string[];
  /** Pieces on a hundred square metres. */
  much?: number;
}

/**
 * A wall is a drawn box that starts near the floor, is at least 2.6 high, thinner than 0.9 and
 * longer than 4. Pillars and slabs fall out.
 */
const isWall = ({ x0, x1, y0, y1, z0, z1, render }: SolidBox) =>
  render && y1 - y0 >= 2.6 && y0 < 1 && Math.min(x1 - x0, z1 - z0) < 0.9 && Math.max(x1 - x0, z1 - z0) > 4;

/** Puts into an area what nobody would miss, and without which it is empty. The same area is always dressed alike. */
export function dress(def: AreaDef, { floor, wall, much = 5 }: Look): AreaDef {
  const [x0, z0, x1, z1] = def.bounds;
  // The seed includes the number of props, so it must be taken before any are added; one more prop
  // in the level gives another scatter.
  const random = mulberry32(Math.round((x1 - x0) * 31 + (z1 - z0) * 17 + def.props.length));
  const middle = { x: (x0 + x1) / 2, z: (z0 + z1) / 2 };
  const isFree = (x: number, z: number, room: number) =>
    def.doors.every((door) => Math.hypot(door.x - x, door.z - z) > room) &&
    Object.values(def.spawns).every((spawn) => Math.hypot(spawn.x - x, spawn.z - z) > 1.8) &&
    def.props.every((prop) => Math.hypot(prop.x - x, prop.z - z) > room * 0.5);
  let next = 0;
  for (const box of def.boxes.filter(isWall)) {
    const isAlongX = box.x1 - box.x0 > box.z1 - box.z0;
    const [from, to] = isAlongX ? [box.x0, box.x1] : [box.z0, box.z1];
    // A wall from 0 to 12 gets places at 2.6 and 7.2; the next, 11.8, is too near the end.
    for (let at = from + 2.6; at < to - 1.6; at += 4.6) {
      // The side that looks to the middle of the area. The prop goes 0.02 off that face and is
      // turned inwards.
      const side = isAlongX ? Math.sign(middle.z - box.z0) : Math.sign(middle.x - box.x0);
      const x = isAlongX ? at : (side > 0 ? box.x1 : box.x0) + side * 0.02;
      const z = isAlongX ? (side > 0 ? box.z1 : box.z0) + side * 0.02 : at;
      if (!isFree(x, z, 2.6)) continue;
      const rot = isAlongX ? (side > 0 ? 0 : Math.PI) : (side * Math.PI) / 2;
      // The counter moves only when a prop is placed and runs on from wall to wall, so a blocked
      // place does not break the sequence.
      def.props.push({ kind: wall[next++ % wall.length]!, x, z, y: box.y0, rot });
    }
  }
  // Counts tries, not pieces, since a refused point is not replaced. An area of 30 by 30 with much
  // 11 would give 99 and is held at 90.
  const count = Math.min(90, Math.round(((x1 - x0) * (z1 - z0) * much) / 100));
  for (let piece = 0; piece < count; piece++) {
    const [x, z] = [x0 + 1 + random() * (x1 - x0 - 2), z0 + 1 + random() * (z1 - z0 - 2)];
    const under = def.boxes.filter(
      (box) => box.x0 < x - 0.4 && box.x1 > x + 0.4 && box.z0 < z - 0.4 && box.z1 > z + 0.4 && box.y1 < 4,
    );
    // The highest surface under the point wins, so pieces lie on top of a low slab and not inside
    // it.
    const top = under.reduce<SolidBox | undefined>((best, box) => (best && best.y1 >= box.y1 ? best : box), undefined);
    // A refused point has used two random numbers, a placed one uses five. Any change to what is
    // refused therefore shifts all the pieces after it.
    if (!top?.render || top.y1 < -2 || !isFree(x, z, 1.6)) continue;
    def.props.push({
      kind: floor[Math.floor(random() * floor.length)]!,
      x,
      z,
      y: top.y1,
      rot: random() * 6.3,
      s: 0.7 + random() * 0.6,
    });
  }
  return def;
}

/**
 * Repeating a name is its weight: in the garden 'tuft' fills two of four entries, so about half
 * the floor pieces are tufts.
 */
export const looks = {
  garden: { floor: ['tuft', 'tuft', 'flowers', 'pebbles'], wall: ['ivy', 'ivy', 'bush'], much: 11 },
  chapel: { floor: ['papers', 'pebbles', 'planks'], wall: ['pilaster', 'banner', 'pilaster', 'torchwall'], much: 3 },
  quarry: { floor: ['pebbles', 'pebbles', 'planks', 'puddle'], wall: ['boulder', 'props', 'boulder'], much: 8 },
  works: {
    floor: ['planks', 'puddle', 'pebbles', 'scrap'],
    wall: ['pilaster', 'pipework', 'pilaster', 'valve'],
    much: 5,
  },
  wood: { floor: ['tuft', 'tuft', 'flowers', 'mushrooms', 'pebbles'], wall: ['ivy', 'bush'], much: 14 },
  spa: { floor: ['puddle', 'towels', 'papers'], wall: ['pilaster', 'valve', 'pilaster', 'lampwall'], much: 3 },
  ball: { floor: ['papers', 'petalsheap', 'papers'], wall: ['pilaster', 'lampwall', 'pilaster', 'banner'], much: 2.4 },
  table: { floor: ['papers', 'pebbles', 'scrap'], wall: ['pilaster', 'banner'], much: 3 },
  tower: { floor: ['papers', 'planks', 'snowheap'], wall: ['pilaster', 'torchwall', 'pilaster', 'props'], much: 4 },
  ship: { floor: ['puddle', 'ropecoil', 'planks', 'papers'], wall: ['pipework', 'lampwall', 'valve'], much: 5 },
  town: { floor: ['papers', 'pebbles', 'planks', 'puddle'], wall: ['pilaster', 'lampwall', 'banner', 'ivy'], much: 5 },
} satisfies Record<string, Look>;

/*
 * Puts direction boards ahead of large junctions and street names on house walls. Candidate
 * approaches are sorted by rank and taken greedily, and a board is stored only once its spot is
 * free and at least two directions have a goal to show. The name plates are a separate pass over
 * the finished buildings, and each stores an index into the sorted street list rather than the
 * name itself.
 */
import { type Point, wrap } from '../core/math.ts';
import { ROADS } from '../map/kinds.ts';
import { polyFree, rectangle } from './houses.ts';
import type { Arm, RoadNode, Signpost } from './records.ts';
import type { World } from './world.ts';

/** Cells of the picture that holds all boards. */
export const BOARD = { cols: 4, rows: 6 } as const;

/** Where people say they are going. */
const goals: readonly (readonly [name: string, x: number, z: number])[] = [
  ['Centrs', 700, 60],
  ['Vecrīga', 330, -120],
  ['Stacija', 1080, 190],
  ['Osta', -300, -2400],
  ['Mežaparks', 1600, -2500],
  ['Biķernieki', 2900, -560],
  ['Pļavnieki', 2700, 500],
  ['Ķengarags', 1800, 2200],
  ['Bišumuiža', 900, 2250],
  ['Āgenskalns', -700, 200],
  ['Imanta', -2200, -600],
  ['Lidosta', -2450, 1050],
  ['Jūrmala', -3100, -2100],
  ['Bolderāja', -1500, -2400],
  ['Tallina', 3400, -2900],
  ['Daugavpils', 3000, 2950],
  ['Jelgava', -600, 2990],
  ['Liepāja', -3450, 900],
];

/** Boards before the large crossings, far from each other, so that a stranger meets one now and then. */
export function signposts(world: World): void {
  const spots = world.nodes.flatMap((node) => {
    const large = node.arms.filter(({ e }) => ROADS[e.kind].rank >= 2);
    return large.length < 3
      ? []
      : large.map((arm) => ({ node, arm, rank: ROADS[arm.e.kind].rank + node.arms.length / 9 }));
  });
  // Holds junctions, not board positions, so a junction also rules out its own other arms once it
  // has one board.
  const taken: Point[] = [];
  for (const { node, arm } of spots.toSorted((one, other) => other.rank - one.rank)) {
    if (world.signposts.length >= BOARD.cols * BOARD.rows) return;
    const { e, end, hw, side, mouth, lat } = arm;
    // Measured back from the junction: with a mouth of 10 the board stands at 44, and the edge
    // must be at least 64 long.
    const s = mouth + 34;
    if (e.bridge || e.len < s + 20 || taken.some(([x, z]) => Math.hypot(x - node.x, z - node.z) < 560)) continue;
    const p = world.edgePoint(e, end ? e.len - s : s);
    // He comes towards the node, so his right is the arm's left.
    const off = -(hw + side + 2.9) * lat;
    const [x, z] = [p.x + p.rx * off, p.z + p.rz * off];
    // Edge tangents point from start to far end, so they are flipped when the junction is at the
    // start. The result is the direction of a driver approaching it.
    const sign = end ? 1 : -1;
    const [dx, dz] = [p.tx * sign, p.tz * sign];
    if (!polyFree(world, rectangle(x, z, -dz, dx, 4.4, 1.6))) continue;
    const ways = waysFrom(node, arm);
    // Rejected before the junction is recorded, so another arm or a junction close by can still
    // get the board.
    if (ways.length < 2) continue;
    taken.push([node.x, node.z]);
    const yaw = Math.atan2(dx, -dz);
    const y = world.terrainH(x, z);
    world.signposts.push({ id: world.signposts.length, x, z, y, yaw, ways });
    for (const own of [-1.7, 1.7]) {
      const [px, pz] = [x + Math.cos(yaw) * own, z + Math.sin(yaw) * own];
      world.addCollider({ k: 'circ', x: px, z: pz, r: 0.1, y0: y - 1, y1: y + 5 });
    }
  }
}

/** For each way on from a junction, the goal that lies best in that direction. */
function waysFrom(node: RoadNode, from: Arm): Signpost['ways'] {
  // The arm looks away from the junction, so both components are negated to get the heading of
  // someone arriving along it.
  const ahead = Math.atan2(-from.dx, from.dz);
  const named = new Set<string>();
  const ways: Signpost['ways'] = [];
  for (const arm of node.arms) {
    if (arm === from || ROADS[arm.e.kind].rank < 2) continue;
    const heading = Math.atan2(arm.dx, -arm.dz);
    const turn = wrap(heading - ahead);
    const arrow = Math.abs(turn) < 0.6 ? 'on' : turn > 0 ? 'right' : 'left';
    // Beyond 2.6 radians, about 149 degrees, the way almost doubles back. Each arrow is used once,
    // by the first arm that finds a goal for it.
    if (Math.abs(turn) > 2.6 || ways.some((way) => way.arrow === arrow)) continue;
    // Radians off course plus a small charge for distance: a goal 0.3 off and 1800 away scores
    // 0.5. Each name appears once per board.
    const best = goals
      .map(([name, x, z]) => {
        const [dx, dz] = [x - node.x, z - node.z];
        const away = Math.hypot(dx, dz);
        return { name, away, bad: Math.abs(wrap(Math.atan2(dx, -dz) - heading)) + away / 9000 };
      })
      .filter(({ name, away, bad }) => away > 320 && bad < 1.15 && !named.has(name))
      .sort((one, other) => one.bad - other.bad)[0];
    if (!best) continue;
    named.add(best.name);
    ways.push({ arrow, name: best.name });
  }
  return ways;
}

/** Streets tell their names at the corners, on the houses. */
export function namePlates(world: World): void {
  world.streetNames = [...new Set(world.edges.filter(({ name }) => name).map(({ name }) => name))].sort();
  const numbers = new Map(world.streetNames.map((name, at) => [name, at]));
  const done = new Set<string>();
  for (const { style, poly, front, y } of world.buildings) {
    if (style === 'panel' || style === 'industry' || style === 'garden') continue;
    for (const side of front) {
      const [a, b] = [poly[side]!, poly[(side + 1) % poly.length]!];
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
      if (length < 5) continue;
      const [tx, tz] = [(b[0] - a[0]) / length, (b[1] - a[1]) / length];
      for (const s of [0.9, length - 0.9]) {
        const [x, z] = [a[0] + tx * s, a[1] + tz * s];
        const node = world.nodeNear(x, z, 15);
        if (!node) continue;
        const road = world.nearestRoad(x, z, 16, ({ nodes }) => nodes.includes(node.id));
        const text = numbers.get(road?.e.name ?? '');
        // An index of 0 is a valid name, hence the test against undefined. The dot product drops
        // walls more than about 26 degrees out of line with the street, such as the flank round
        // the corner.
        if (!road || text === undefined || Math.abs(road.tx * tx + road.tz * tz) < 0.9) continue;
        const key = `${node.id}/${text}/${road.side}`;
        if (done.has(key)) continue;
        done.add(key);
        // Out of the wall, towards the street.
        const toRoad = (road.x - x) * tz - (road.z - z) * tx > 0 ? 1 : -1;
        const [nx, nz] = [tz * toRoad, -tx * toRoad];
        // The yaw is the heading into the wall, that of a person reading the plate.
        world.plates.push({ x: x + nx * 0.06, z: z + nz * 0.06, y: y + 3.05, yaw: Math.atan2(-nx, nz), text });
      }
    }
  }
}

/*
 * Works out how streets meet, and marks the ground they take. For each node it gathers the arms,
 * sorts them by angle and shapes a corner between each arm and the next: a rounded kerb, a plain
 * join, or none where the angle is too tight. The corners tell how far each junction reaches into
 * its arms, which gives the node its radius. Only when all nodes are done can the pavements be
 * measured, as each edge needs the corners at both ends. Carriageways, free strips and bridge
 * railings follow from there.
 */
import { clamp, type Point, TAU } from '../core/math.ts';
import type { Arm, Corner, CornerEnd, Edge, RoadNode } from './records.ts';
import type { World } from './world.ts';

export function armOf(world: World, nd: RoadNode, e: Edge, end: 0 | 1): Arm {
  // The direction is taken some way along the edge, so a small kink at the node doesn't upset the
  // order of the angles.
  const away = Math.min(10, e.len / 2);
  const p = world.edgePoint(e, end ? e.len - away : away);
  const length = Math.hypot(p.x - nd.x, p.z - nd.z) || 1;
  const [dx, dz] = [(p.x - nd.x) / length, (p.z - nd.z) / length];
  return {
    nd,
    e,
    end,
    lat: end ? -1 : 1,
    hw: e.hw,
    side: e.bridge ? 0 : e.k.side,
    band: e.bridge ? 0.6 : e.k.side,
    dx,
    dz,
    ang: Math.atan2(dz, dx),
    lim: Math.min(e.len / 2 - 0.25, 40),
    mouth: 0,
  };
}

/** A point beside an arm: metres from the node, and to its right as one looks away from the node. */
export function beside(world: World, { e, end, lat, nd, dx, dz }: Arm, s: number, right: number): Point {
  // At or behind the node there is no edge to follow, so the arm is continued as a straight line.
  // Further out the point follows the bends, and lat turns the edge's own right into that of the
  // arm.
  if (s <= 0) return [nd.x + dx * s - dz * right, nd.z + dz * s + dx * right];
  const p = world.edgePoint(e, end ? e.len - s : s);
  return [p.x + p.rx * right * lat, p.z + p.rz * right * lat];
}

const ending = (sIn: number, sOut = sIn, cap = false): CornerEnd => ({ sIn, sOut, cap });
const steps = 5;

/** The right side of A meets the left side of B, which follows it in the order of their angles. */
export function corner(world: World, A: Arm, B: Arm): Corner {
  let phi = B.ang - A.ang;
  if (phi <= 0) phi += TAU;
  const sin = Math.sin(phi);
  const cos = Math.cos(phi);
  /** Where lines at these distances from the middles meet, measured along both arms. */
  const meet = (a: number, b: number): [number, number] => [(b + a * cos) / sin, (a + b * cos) / sin];
  // Near a straight line the sine goes to 0 and the meeting point runs off, so such corners and
  // wider ones are joined instead.
  if (phi < Math.PI - 0.02) {
    const usual = Math.max(A.side, B.side) || 3;
    const [sa, sb] = meet(A.hw, B.hw);
    const wall = meet(A.hw + A.side, B.hw + B.side);
    // Tries a smaller radius when the curve doesn't fit within the limits of both arms. At a right
    // angle the tangent equals the radius.
    for (const share of [1, 0.6, 0.35]) {
      const tangent = (usual * share) / Math.tan(phi / 2);
      const [inA, inB] = [Math.max(sa + tangent, wall[0]), Math.max(sb + tangent, wall[1])];
      if (inA > A.lim || inB > B.lim || Math.min(sa, sb) + tangent < 0) continue;
      return fillet(world, A, B, [sa + tangent, sb + tangent], [inA, inB], usual * share, wall);
    }
    if (phi < 2.2) {
      const none = ending(0, 0, true);
      return { type: 'none', A, B, a: none, b: { ...none }, kerb: [], outer: [] };
    }
  }
  return join(world, A, B, phi, meet);
}

function fillet(
  world: World,
  A: Arm,
  B: Arm,
  [ta, tb]: [number, number],
  [inA, inB]: [number, number],
  radius: number,
  wall: [number, number],
): Corner {
  const a = ending(inA, wall[0]);
  const b = ending(inB, wall[1]);
  const from = beside(world, A, inA, A.hw);
  const to = beside(world, B, inB, -B.hw);
  const [ax, az] = beside(world, A, Math.min(ta, inA), A.hw);
  const [bx, bz] = beside(world, B, Math.min(tb, inB), -B.hw);
  // The circle lies on the far side of the kerb, at a right angle to the arm.
  const centre: Point = [ax - A.dz * radius, az + A.dx * radius];
  const start = Math.atan2(az - centre[1], ax - centre[0]);
  let turn = Math.atan2(bz - centre[1], bx - centre[0]) - start;
  // The arc runs towards smaller angles. A tiny turn above 0 would become almost a full circle,
  // which the next line takes back.
  if (turn > 0) turn -= TAU;
  if (turn < -Math.PI * 1.1) turn += TAU;
  const kerb: Point[] = [from];
  for (let at = 0; at <= steps; at++) {
    const t = at / steps;
    const angle = start + turn * t;
    // Both ends lie exactly on the kerbs, whatever the arms do.
    const x = centre[0] + Math.cos(angle) * radius;
    const z = centre[1] + Math.sin(angle) * radius;
    // The gap at the far end of the arc is spread over its points, from nothing at the first to
    // the whole at the last.
    const end = [
      centre[0] + Math.cos(start + turn) * radius - bx,
      centre[1] + Math.sin(start + turn) * radius - bz,
    ] as const;
    kerb.push([x - end[0] * t, z - end[1] * t]);
  }
  kerb.push(to);
  const wide: [Point, Point] = [beside(world, A, wall[0], A.hw + A.side), beside(world, B, wall[1], -B.hw - B.side)];
  const point: Point = [(wide[0][0] + wide[1][0]) / 2, (wide[0][1] + wide[1][1]) / 2];
  // As many points as the kerb, so the two can be paired one to one. All but the first and last
  // lie on the corner of the walls.
  const outer = kerb.map((): Point => point);
  outer[0] = beside(world, A, inA, A.hw + A.side);
  outer[outer.length - 1] = beside(world, B, inB, -B.hw - B.side);
  return { type: 'fillet', A, B, a, b, kerb, outer };
}

function join(world: World, A: Arm, B: Arm, phi: number, meet: (a: number, b: number) => [number, number]): Corner {
  const isStraight = Math.abs(phi - Math.PI) < 0.3;
  // Gives a change of width some length: 7 against 5 on a straight street takes 2 * 1.5 + 1 = 4.
  // Equal widths round a bend need none.
  const step = clamp(
    Math.abs(A.hw + A.side - B.hw - B.side) * 1.5 + (isStraight ? 1 : 0),
    0,
    Math.min(A.lim, B.lim, 9),
  );
  const a = ending(step);
  const b = ending(step);
  const middle = (sideA: number, sideB: number): Point => {
    if (isStraight) {
      const one = beside(world, A, 0, sideA);
      const other = beside(world, B, 0, -sideB);
      return [(one[0] + other[0]) / 2, (one[1] + other[1]) / 2];
    }
    // On the outside of a bend the lines meet behind the node, so the distance is at most 0, and
    // no more than 16 back at a sharp turn.
    return beside(world, A, clamp(meet(sideA, sideB)[0], -16, 0), sideA);
  };
  return {
    type: 'join',
    A,
    B,
    a,
    b,
    kerb: [beside(world, A, step, A.hw), middle(A.hw, B.hw), beside(world, B, step, -B.hw)],
    outer: [
      beside(world, A, step, A.hw + A.side),
      middle(A.hw + A.side, B.hw + B.side),
      beside(world, B, step, -B.hw - B.side),
    ],
  };
}

/** Two halves of one street that only happen to be two edges. */
export function isSeamless({ arms: [A, B, more] }: RoadNode): boolean {
  // The mouths count only after buildJunctions has set them; before that they are 0.
  return !!A && !!B && !more && A.e.kind === B.e.kind && Math.abs(A.hw - B.hw) < 0.5 && A.mouth < 1 && B.mouth < 1;
}

export function* buildJunctions(world: World): Generator<number> {
  for (const node of world.nodes) {
    if (node.id % 300 === 299) yield (0.5 * node.id) / world.nodes.length;
    const arms = node.edges.flatMap((e) => {
      // An edge that returns to its own node has two arms there, one for each end.
      const ends: (0 | 1)[] = e.nodes[0] === e.nodes[1] ? [0, 1] : [e.nodes[0] === node.id ? 0 : 1];
      return ends.map((end) => armOf(world, node, e, end));
    });
    // Such a loop may stand twice in the list of edges, so each end is kept once.
    node.arms = arms.filter((arm, at) => arms.findIndex(({ e, end }) => e === arm.e && end === arm.end) === at);
    // Corner i lies between arm i and the next; walksOf relies on this order.
    node.arms.sort((one, other) => one.ang - other.ang);
    if (node.arms.length > 1)
      node.corners = node.arms.map((arm, at) => corner(world, arm, node.arms[(at + 1) % node.arms.length]!));
    const isBend = node.arms.length === 2 && Math.abs(Math.abs(node.arms[0]!.ang - node.arms[1]!.ang) - Math.PI) < 0.06;
    for (const { A, B, a, b } of node.corners) {
      A.mouth = Math.max(A.mouth, a.sIn);
      B.mouth = Math.max(B.mouth, b.sIn);
    }
    // A street that runs straight on in the same kind isn't interrupted, even if its corners have
    // a length.
    if (isBend && node.arms[0]!.e.kind === node.arms[1]!.e.kind) for (const arm of node.arms) arm.mouth = 0;
    node.r = Math.max(
      node.arms.length === 1 ? node.arms[0]!.hw + 1 : 5,
      ...node.arms.map(({ mouth, hw }) => Math.max(mouth, hw)),
    );
    world.nodeGrid.add(node, node.x - node.r, node.z - node.r, node.x + node.r, node.z + node.r);
  }
  for (const edge of world.edges) edge.walks = edge.bridge || !edge.k.side ? [] : walksOf(world, edge);
  yield 0.6;
  for (const edge of world.edges) {
    if (edge.id % 500 === 499) yield 0.6 + (0.3 * edge.id) / world.edges.length;
    markRoad(world, edge);
    if (edge.bridge) railings(world, edge);
  }
}

/** Nobody leaves a bridge by its side, nor comes up there. */
function railings(world: World, edge: Edge): void {
  const mouth = (end: 0 | 1) =>
    world.nodes[edge.nodes[end]]?.arms.find((arm) => arm.e === edge && arm.end === end)?.mouth ?? 0;
  // Railings begin 4 beyond each mouth. A bridge of 100 with mouths 5 and 3 has them from 9 to 93,
  // in 7 pieces of 12 on either side. If nothing remains between the mouths, there are none.
  const [from, to] = [mouth(0) + 4, edge.len - mouth(1) - 4];
  const count = Math.ceil((to - from) / 12);
  for (const side of [-1, 1]) {
    const at = (k: number) => {
      const p = world.edgePoint(edge, from + ((to - from) * k) / count);
      const out = (edge.hw + 1.5) * side;
      return { x: p.x + p.rx * out, z: p.z + p.rz * out, y: p.y };
    };
    for (let k = 0; k < count; k++) {
      const [a, b] = [at(k), at(k + 1)];
      const [x, z] = [(a.x + b.x) / 2, (a.z + b.z) / 2];
      const [y0, y1] = [Math.min(a.y, b.y) - 1.4, Math.max(a.y, b.y) + 1.1];
      world.addCollider({ k: 'seg', x, z, x1: a.x, z1: a.z, x2: b.x, z2: b.z, r: 0.1, y0, y1, rail: true });
    }
  }
}

/**
 * Shared by all dead ends, so it must not be changed in place.
 */
const whole = ending(0);

function walksOf(world: World, edge: Edge): Edge['walks'] {
  const ends = ([0, 1] as const).map((end) => {
    const node = world.nodes[edge.nodes[end]]!;
    const at = node.arms.findIndex((arm) => arm.e === edge && arm.end === end);
    // At a dead end the pavement runs the full length.
    if (node.corners.length === 0) return { right: whole, left: whole };
    const after = node.corners[at]!;
    const before = node.corners[(at + node.arms.length - 1) % node.arms.length]!;
    // As one looks away from the node.
    return { right: after.a, left: before.b };
  });
  // Measured from the start; at the far end one looks the other way.
  const far = (end: CornerEnd): CornerEnd => ({ ...end, sIn: edge.len - end.sIn, sOut: edge.len - end.sOut });
  const [start, end] = ends as [(typeof ends)[0], (typeof ends)[0]];
  return [
    { side: -1, a: start.left, b: far(end.right) },
    { side: 1, a: start.right, b: far(end.left) },
  ];
}

/** 1 is the carriageway, 2 the pavement and what must stay free beside it. */
function markRoad(world: World, { pts, hw, k, bridge }: Edge): void {
  const { occ } = world;
  for (let i = 0; i + 1 < pts.length; i++) {
    const [ax, az] = pts[i]!;
    const [bx, bz] = pts[i + 1]!;
    // The strip takes only empty cells, while the carriageway below overwrites what is there. So
    // where streets cross the carriageway wins, whichever edge comes first.
    world.rasterSeg(ax, az, bx, bz, hw + (bridge ? 4 : k.side) + 0.4, (cell) => (occ[cell] ||= 2));
    world.rasterSeg(ax, az, bx, bz, hw, (cell) => (occ[cell] = 1));
  }
}

import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { reach } from '#lib/gpu/reach.ts';
import { limits } from '../figure/arm.ts';
import type { Joint } from '../figure/bones.ts';
import { boneM, ik, type Solved } from '../rig.ts';
import type { Size } from './sizes.ts';

type Point = readonly number[];
type Side = 'L' | 'R';
const signOf = (side: Side) => (side === 'L' ? 1 : -1);
/** From the wrist to the middle of the palm. */
const palm = 0.075;

/**
 * Lays a palm on a place of the world, whatever the arm did before: a hand on a stand, a glass, a shoulder. The elbow
 * points to `pole`, seen from the chest. Call it before the bones are drawn.
 */
export function putHand(m: Solved, d: Size, side: Side, place: Point, pole?: Point): Solved {
  const sign = signOf(side);
  const shoulder = m.pts[`shoulder${side}`];
  const out = M4.dir(m.chest, pole ?? [sign * 0.5, -0.6, -0.4]);
  let wrist = place as V;
  let arm = ik(shoulder, wrist, d.upper, d.fore, out);
  for (let round = 0; round < 3; round++) {
    wrist = V3.sub(place, V3.mul(V3.norm(V3.sub(arm.end, arm.mid)), palm * d.hands));
    arm = ik(shoulder, wrist, d.upper, d.fore, out);
  }
  const { mid, end } = arm;
  const inside = V3.sub(V3.lerp(shoulder, end, 0.5), mid);
  const front = V3.len(inside) > 1e-3 ? inside : V3.mul(out, -1);
  m.pts[`elbow${side}`] = mid;
  m.pts[`wrist${side}`] = end;
  m[`upper${side}`] = boneM(shoulder, mid, front);
  m[`fore${side}`] = boneM(mid, end, front);
  const hand = new Float32Array(m[`fore${side}`]);
  hand.set(end, 12);
  m[`hand${side}`] = hand;
  return m;
}

/** Where the palm of a jointed arm is, seen from the chest. */
function palmAt(d: Size, side: Side, [pitch, yaw, roll, elbow]: Point): V {
  const k = signOf(side);
  const fore = M4.chain(
    M4.translate(k * d.shX, d.shY, 0),
    M4.rotY(-k * yaw!),
    M4.rotX(-pitch!),
    M4.rotZ(k * roll!),
    M4.translate(0, -d.upper, 0),
    M4.rotX(-elbow!),
  );
  return M4.point(fore, [0, -d.fore - palm * d.hands, 0]);
}

const found = new Map<string, readonly number[]>();

/**
 * Three angles of the shoulder and the bend of the elbow that bring a palm to a place, seen from the chest. For poses by
 * joints, and as `reach` of a `Dance`. Found once for each body and place.
 */
export function armAngles(d: Size, side: Side, place: Point, near: Point = [0.8, 0.3, 0.2, 1.3]): readonly number[] {
  const key = `${side} ${d.shX} ${d.upper} ${place.map((part) => part.toFixed(3)).join(' ')}`;
  let angles = found.get(key);
  if (!angles) {
    angles = reach((tried) => palmAt(d, side, tried), place, near, { limits });
    found.set(key, angles);
  }
  return angles;
}

/** The same as the two joints of a pose: `{ ...armTo(size, 'R', [0, 0.3, 0.3]) }`. */
export function armJoints(d: Size, side: Side, place: Point, near?: Point): Record<string, Joint> {
  const [pitch, yaw, roll, elbow] = armAngles(d, side, place, near);
  return { [`sh${side}`]: [pitch!, yaw!, roll!], [`el${side}`]: [elbow!, 0, 0] };
}

import { boneM } from '#kits/films/rig.ts';
import { type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Side, SomeBones } from './types.ts';

/**
 * A thigh whose z is the side that knees bend to, for coats that lie on it. The rig takes the knee's pole for that, and a
 * pole in line with the thigh of somebody who sits turns it upside down.
 */
export function thighOf(m: SomeBones, side: Side): Matrix | undefined {
  const own = m[`thigh${side}`];
  const [hip, knee, ankle] = [m.pts?.[`hip${side}`], m.pts?.[`knee${side}`], m.pts?.[`ankle${side}`]];
  if (!own || !hip || !knee || !ankle || !m.pelvis) return own;
  const bend = V3.sub(knee, V3.lerp(hip, ankle, 0.5));
  const ahead = [m.pelvis[8]!, m.pelvis[9]!, m.pelvis[10]!];
  return boneM(hip, knee, V3.add(V3.mul(bend, 6), V3.mul(ahead, 0.4)));
}

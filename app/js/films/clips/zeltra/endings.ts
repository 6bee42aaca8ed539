import { knockOver } from '#kits/films/acting/joints.ts';
import type { Pose } from '#kits/films/figure/bones.ts';
import { ease, lerp, within } from '#kits/films/frame.ts';
import { clamp } from '#lib/numbers.ts';
import { hold } from './hands.ts';
import { poses } from './poses.ts';

/** How everybody says goodbye: each does what the credits say of him. `t` is counted from his shot, which lasts `length`. */
export const ENDINGS: Readonly<Record<string, (p: Pose, t: number, length: number, b: number) => Pose>> = {
  /** He films himself at last, and likes what he sees. */
  teo(p, t, length) {
    hold(p, 'teo', 'camera');
    const turn = ease((t - length * 0.3) / 0.35);
    p.shR = [lerp(p.shR[0], 1.45, turn), lerp(p.shR[1], -0.25, turn), lerp(p.shR[2], 0.25, turn)];
    p.elR = [lerp(p.elR[0], 0.25, turn), 0, 0];
    p.shL = [lerp(p.shL[0], 2.2, turn), lerp(p.shL[1], 0.2, turn), 0.3];
    p.elL = [lerp(p.elL[0], 2.2, turn), 0, 0]; // A hand for the hair.
    p.neck = [-0.05, 0.25 * turn, 0.14 * turn];
    p.mood = turn > 0.5 ? 'cool' : 'calm';
    return p;
  },
  /** A bow, so deep that his hair falls over him, and up again. */
  ruvo(p, t, length) {
    const low = within(t, length * 0.18, length * 0.85, length * 0.24);
    p.spine = [1.15 * low - 0.12 * (1 - low), 0, 0];
    p.neck = [0.5 * low, 0, 0];
    p.shR = [0.7 + 0.3 * low, 1.05 * low, 0.2];
    p.elR = [1.7, 0, 0];
    p.shL = [-0.5 * low, 0, 0.9 * low + 0.1]; // The other hand holds the coat away.
    p.elL = [0.3, 0, 0];
    p.mood = 'happy';
    return p;
  },
  /** Too cool to see where he steps. */
  lev(p, t, length) {
    poses.poseCool(p);
    const since = t - length * 0.5;
    if (since > -0.3) p.mood = since > -0.1 ? 'scared' : 'cool';
    return since < 0 ? p : knockOver(p, since, [0.15, -1], { far: 0.7, high: 0.3 });
  },
  /** He drives home, and honks. */
  bo(p, t) {
    const steer = Math.sin(t * 5.2) * 0.6;
    hold(p, 'bo', 'wheel');
    p.shL = [p.shL[0] + 0.35 * steer, p.shL[1], p.shL[2]];
    p.shR = [p.shR[0] - 0.35 * steer, p.shR[1], p.shR[2]];
    p.spine = [0.05, 0, 0.22 * steer];
    p.neck = [0.05, 0.25 * steer, -0.2 * steer];
    p.knL = [0.45, 0, 0];
    p.knR = [0.45, 0, 0];
    p.hipL = [0.3, 0, 0.2];
    p.hipR = [0.3, 0, 0.2];
    p.mood = 'happy';
    return p;
  },
  /** She swims out of the film. */
  miro(p, t) {
    const stroke = t * 6.5;
    for (const [side, phase] of [
      ['L', 0],
      ['R', Math.PI],
    ] as const) {
      const k = (((stroke + phase) / (2 * Math.PI)) % 1) * 2 * Math.PI;
      p[`sh${side}`] = [1.6 + 1.35 * Math.cos(k), 0, 0.22 + 0.3 * Math.max(0, Math.sin(k))];
      p[`el${side}`] = [0.25 + 0.9 * Math.max(0, Math.sin(k)), 0, 0];
    }
    p.spine = [0.35, 0.3 * Math.sin(stroke), 0];
    p.neck = [-0.3, 0.45 * Math.max(0, Math.sin(stroke)), 0];
    p.mood = 'happy';
    p.mouth = 0.25 + 0.3 * Math.max(0, Math.sin(stroke));
    p.wide = -1;
    return p;
  },
  /** She leaves the picture by its upper edge, and comes back. */
  nika(p, t, length) {
    const k = clamp((t - length * 0.28) / (length * 0.55));
    const ready = within(t, 0, length * 0.3, length * 0.13);
    if (k > 0 && k < 1) poses.jumpArc(p, k, 1.15);
    else {
      p.hipL = p.hipR = [0.15 + 0.65 * ready, 0, 0.12];
      p.knL = p.knR = [0.2 + 1.1 * ready, 0, 0];
      p.spine = [0.1 + 0.45 * ready, 0, 0];
      p.shL = p.shR = [0.3 - 1 * ready, 0, 0.3];
    }
    p.mood = 'happy';
    p.mouth = k > 0 && k < 1 ? 0.8 : 0;
    return p;
  },
};

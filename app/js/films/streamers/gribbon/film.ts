/*
 * Dresses the shared reaction film for the village video: light, viewer count and trembling are
 * given as functions of time, and a washing machine hops in near the end. The machine is built
 * once and then placed anew for each frame from the time alone.
 */
import { lerp, rise } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { reactionFilm } from '../kit/reactor/film.ts';
import * as script from './script.ts';

/** His own one. It has heard the noise. */
function buildMachine(b: Builder): void {
  const white = 0xe6e8ea;
  b.box(0.56, 0.8, 0.5, white, { base: true });
  b.at(0, 0.74, 0.253, () => b.box(0.54, 0.1, 0.01, 0xb8c4d0));
  b.at(0.18, 0.74, 0.262, () => b.ellipsoid(0.03, 0.03, 0.015, 10, 5, 0x4a5a70));
  b.at(-0.14, 0.74, 0.262, () => b.box(0.16, 0.03, 0.01, [0.3, 0.9, 0.5, 0.9]));
  // Twenty-five points for 24 steps: the last angle is a full turn and repeats the first point, so
  // the tube closes into a ring.
  const ring = Array.from({ length: 25 }, (_, at) => {
    const a = (at / 24) * 2 * Math.PI;
    return [0.17 * Math.sin(a), 0.38 + 0.17 * Math.cos(a), 0.262];
  });
  K.tube(
    b,
    ring,
    ring.map(() => 0.022),
    6,
    0x9aa4b0,
  );
  K.discXY(b, 0, 0.38, 0.262, 0.16, 20, 0x1c2a3c);
  // The basin, worn as a hat.
  b.at(0, 0.84, 0, () => b.prism(16, 0.29, 0.26, 0, 0.2, 0.18, 0.14, 0x3a86d0));
}

/** How near it has come. */
const comes = (t: number) => rise(t, 13.3, 14.9);
/**
 * The absolute value turns each half wave into a hop; it touches zero every 0.33 seconds, which
 * makes three hops a second.
 */
const hop = (t: number) => Math.abs(Math.sin(t * 9.5));

export const film = reactionFilm(script, {
  light: (t) => (t > 12.8 ? [0.92, 1, 0.78] : t > 6.8 && t < 9.2 ? [0.5, 0.62, 0.8] : [0.95, 0.92, 0.74]),
  keepsakes: 3,
  viewers: (t) => 212 + Math.floor(t * 3),
  // What spins next door is felt here, too.
  tremble: (t) => Math.sin(t * 62) * 0.0035 * clamp(rise(t, 9.4, 13)),
  more(r) {
    const machine = r.build(buildMachine);
    return ({ stage: { t } }) => {
      const k = comes(t);
      if (k <= 0) return;
      // The rocking uses the same 9.5 without the absolute value, so the machine leans one way on
      // one hop and the other way on the next.
      const place = M4.chain(
        M4.translate(lerp(-1.75, -0.55, k), -0.72 + 0.13 * hop(t), -1.15),
        M4.rotY(0.35),
        M4.rotZ(0.09 * Math.sin(t * 9.5)),
      );
      r.draw(machine, place, { spec: [0.2, 20], tint: [1.6, 1.6, 1.65] });
    };
  },
});

/*
 * Gives the film its light: sun, ambient and fog for each set, a colour grade that changes with
 * time, and the mesh of the evening sky. The first two are asked for at each frame, the sky is
 * built once.
 */
import { ease } from '#kits/films/frame.ts';
import { sky } from '#kits/films/things/sky.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { moments } from './script.ts';
import type { SetName } from './track.ts';

/** Low, from the right. */
export const SUN = [-0.74, -0.5, -0.45];

/** The light of a set. */
export function baseEnv(set: SetName): Lighting {
  // Fog and background share this colour, so distant things melt into it without an edge.
  const fogColor = [0.62, 0.57, 0.58];
  return {
    sunDir: SUN,
    sunColor: set === 'yard' ? [0.62, 0.5, 0.38] : [0.52, 0.45, 0.38],
    ambTop: set === 'yard' ? [0.62, 0.58, 0.62] : [0.66, 0.63, 0.68],
    ambBottom: [0.4, 0.35, 0.3],
    fogColor,
    fogNear: 30,
    fogFar: set === 'field' ? 300 : 240,
    clear: fogColor,
    points: [],
  };
}

/** Wind cools the colours; where it stands still, the air gets thick and yellow. */
export function gradeAt(set: SetName, t: number): number[] {
  const { shut, lift } = moments;
  // Rises over eight seconds, starting one second after `shut`, and falls within 1.2 seconds from
  // `lift`. Outside the field it is 0.
  const heat = set === 'field' ? ease((t - shut - 1) / 8) * (1 - ease((t - lift) / 1.2)) : 0;
  const base = set === 'field' ? [1.3, 1.31, 1.3] : set === 'road' ? [1.36, 1.27, 1.22] : [1.34, 1.28, 1.2];
  return [...V3.lerp(base, [1.62, 1.36, 0.98], heat), 0.06];
}

const dome = [
  [-0.1, 0x9e9194],
  [0.01, 0xb09c92],
  [0.06, 0xd8ac80],
  [0.15, 0xc0a096],
  [0.34, 0x8a8a9c],
  [0.7, 0x5a6682],
  [1, 0x4a5674],
] as const;

export function buildHeaven(b: Builder): void {
  sky(b, dome, 180);
  veils(b);
}

/** Long thin clouds with the last light under them. */
function veils(b: Builder): void {
  // A fixed seed gives the same clouds at each build. Adding or reordering calls of `g` changes
  // those that follow.
  const g = rand(19);
  for (let at = 0; at < 22; at++) {
    const [turn, high, long] = [g() * 2 * Math.PI, 0.09 + g() ** 1.6 * 0.4, 22 + g() * 40];
    // Warmth fades with height: 0.64 at the lowest, 0.09, and none from 0.25 up.
    const warm = Math.max(0, 1 - high * 4);
    const tone = [0.54 + 0.36 * warm, 0.52 + 0.14 * warm, 0.6 - 0.12 * warm, 1];
    b.push(M4.rotY(turn), M4.translate(0, 170 * high, 168));
    b.ellipsoid(long, 0.7 + g() * 1.5, 0.5, 14, 4, tone);
    b.pop();
  }
}

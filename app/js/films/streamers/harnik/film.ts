import { lerp, rise } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { curve } from '#kits/films/tracks.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { reactionFilm } from '../kit/reactor/film.ts';
import * as script from './script.ts';

/** Where the tip of the trunk is: it looks round, smells at his hair, thinks of the shelf, and finds the camera. */
const tip = curve(
  [
    [9, -1.2, 0.05, -1],
    [9.9, -0.5, 0.06, -0.75],
    [10.7, -0.36, 0.3, -0.6],
    [11.5, -0.2, 0.34, -0.4],
    [12.5, 0, 0.265, -0.16],
    [13.2, 0.02, 0.25, -0.14],
    [13.6, -0.3, 0.34, -0.3],
    [14.5, -0.3, 0.16, -0.2],
    [15.5, -0.24, 0.1, 0],
    [16.4, -0.2, 0.16, 0.12],
    [17.4, -0.17, 0.09, 0.3],
    [18.1, -0.09, 0.09, 0.5],
    [18.5, -0.01, 0.07, 0.74],
  ],
  0.8,
);

/** A trunk from behind the curtain to its tip, which curls when it has nothing to do. */
function fillTrunk(b: Builder, t: number): Builder {
  const end = V3.add(tip(t) as V, K.wobble(t * 2.6, 0.02, 4));
  const root: V = [-1.25, 0.1, -1];
  const over: V = [lerp(root[0], end[0], 0.45), end[1] + 0.3, lerp(root[2], end[2], 0.5)];
  const points = Array.from({ length: 15 }, (_, at) => {
    const k = at / 14;
    return V3.lerp(V3.lerp(root, over, k), V3.lerp(over, end, k), k);
  });
  const last = points.at(-1)!;
  const curl = 0.5 + 0.5 * Math.sin(t * 3);
  points.push(V3.add(last, [0.03, -0.035, 0.012]), V3.add(last, [0.065 + 0.02 * curl, -0.04 + 0.03 * curl, 0.02]));
  const radii = points.map((_, at) => lerp(0.15, 0.036, (at / 16) ** 0.8) * (at % 2 ? 0.94 : 1.04));
  K.tube(b, points, radii, 10, 0x8d8792);
  return b;
}

export const film = reactionFilm(script, {
  light: () => [0.93, 1, 0.94],
  viewers: (t) => 41 + Math.floor(rise(t, 9, 18) * 300),
  offAt: script.offAt,
  more(r) {
    const builder = new Builder();
    const trunk = r.mesh(fillTrunk(builder, 10));
    return ({ stage: { t } }) => {
      if (t < 9 || t > script.offAt + 0.05) return;
      r.mesh(fillTrunk(builder.clear(), t), trunk);
      r.draw(trunk, null, { rim: 0.35, tint: [1.25, 1.2, 1.25] });
    };
  },
});

import { lerp, rise } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { basisM } from '#kits/films/rig.ts';
import { curve } from '#kits/films/tracks.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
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

const skin = 0x77717a;
/** A trunk from behind the curtain to its tip. */
function fillTrunk(b: Builder, t: number): Builder {
  const end = V3.add(tip(t) as V, K.wobble(t * 2.6, 0.02, 4));
  const root: V = [-1.25, 0.1, -1];
  const over: V = [lerp(root[0], end[0], 0.45), end[1] + 0.3, lerp(root[2], end[2], 0.5)];
  const points = Array.from({ length: 25 }, (_, at) => {
    const k = at / 24;
    return V3.lerp(V3.lerp(root, over, k), V3.lerp(over, end, k), k);
  });
  // It grows thin early: near the lens, anything is large.
  const radii = points.map((_, at) => lerp(0.13, 0.034, (at / 24) ** 0.6) * (at % 2 ? 0.965 : 1.03));
  K.tube(b, points, radii, 14, skin);
  // The tip has two nostrils and a finger above them, which feels its way.
  const way = V3.norm(V3.sub(end, points.at(-3)!));
  const side = V3.norm(V3.cross(way, [0, 1, 0.01]));
  const up = V3.cross(side, way);
  b.push(basisM(end, side, up, V3.mul(way, -1)));
  b.ellipsoid(0.035, 0.035, 0.016, 14, 8, skin);
  for (const s of [-1, 1]) b.at(s * 0.013, -0.004, -0.013, () => b.ellipsoid(0.008, 0.011, 0.006, 9, 6, 0x2c2024));
  b.push(M4.translate(0, 0.03, -0.008), M4.rotX(-0.5 - 0.35 * Math.sin(t * 3)));
  b.ellipsoid(0.012, 0.012, 0.026, 9, 7, skin);
  b.pop().pop();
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

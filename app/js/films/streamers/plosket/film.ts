import { ease, lerp, rise } from '#kits/films/frame.ts';
import { curve } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { R } from '../kit/reactor/body.ts';
import { reactionFilm } from '../kit/reactor/film.ts';
import * as script from './script.ts';

const white = 0xf4f1ea;

function buildOwl(b: Builder): void {
  b.push(M4.rotX(0.5));
  b.ellipsoid(0.085, 0.15, 0.08, 12, 9, white);
  b.pop();
  b.at(0, 0.13, 0.09, () => {
    b.ellipsoid(0.085, 0.08, 0.075, 12, 9, white);
    for (const s of [-1, 1]) {
      b.at(s * 0.032, 0.012, 0.062, () => b.ellipsoid(0.024, 0.026, 0.014, 9, 6, 0xf0c040));
      b.at(s * 0.032, 0.012, 0.074, () => b.ellipsoid(0.012, 0.014, 0.006, 7, 5, 0x141014));
    }
    b.at(0, -0.014, 0.076, () => b.ellipsoid(0.01, 0.018, 0.014, 7, 5, 0x3a3028));
  });
  for (const s of [-1, 1]) b.at(s * 0.035, -0.12, 0.05, () => b.prism(5, 0.01, 0.01, -0.05, 0.014, 0.014, 0, 0xd8a040));
}
/** Along +x from the shoulder. */
function buildWing(b: Builder): void {
  for (let feather = 0; feather < 6; feather++) {
    const x = 0.04 + feather * 0.062;
    b.push(M4.translate(x, 0, -0.04 - 0.01 * feather), M4.rotY(0.2 + feather * 0.12));
    b.ellipsoid(0.042, 0.008, 0.15 - feather * 0.009, 8, 5, feather % 2 ? white : 0xe4ded2);
    b.pop();
  }
}
function buildLetter(b: Builder): void {
  b.box(0.17, 0.006, 0.115, 0xf0e2c0);
  b.at(0, 0.004, 0, () => b.ellipsoid(0.019, 0.005, 0.019, 10, 5, 0xb02828));
}

/** It comes in over the shelf, lets go over his head, and is gone through the curtain. */
const path = curve([
  [18.5, 1.1, 0.25, -0.7],
  [19, 0.5, 0.1, -0.42],
  [19.45, 0.12, 0.27, -0.22],
  [19.75, -0.1, 0.29, -0.22],
  [20.3, -0.5, 0.14, -0.4],
  [20.9, -1.2, 0.3, -0.8],
]);
const lands = 19.95;

export const film = reactionFilm(script, {
  light: (t) => (t > 0.7 && t < 3.5 ? [1, 0.84, 0.62] : t > 6.5 && t < 7.7 ? [0.9, 1, 1] : [0.95, 0.95, 0.98]),
  keepsakes: 1,
  viewers: (t) => 87 + Math.floor(t / 2),
  more(r) {
    const [owl, wing, letter] = [buildOwl, buildWing, buildLetter].map((fill) => r.build(fill));
    return ({ stage: { t }, body: { head } }) => {
      if (t < 18.4) return;
      const at = path(t) as V;
      const hasLetter = t < 19.5;
      const place = M4.chain(M4.translate(...at), M4.rotY(-Math.PI / 2 + 0.65), M4.scale(0.82));
      if (t < 20.9) {
        r.draw(owl!, place, { rim: 0.3, tint: [1.5, 1.5, 1.55] });
        const beat = Math.sin(t * 19) * 0.75 + 0.2;
        for (const s of [1, -1]) {
          const bone = M4.chain(place, M4.scale(s, 1, 1), M4.translate(0.06, 0.07, 0), M4.rotZ(beat));
          r.draw(wing!, bone, { rim: 0.3, tint: [1.4, 1.4, 1.45] });
        }
      }
      if (hasLetter) {
        r.draw(letter!, M4.chain(M4.translate(at[0], at[1] - 0.14, at[2] + 0.03), M4.rotX(0.9)));
        return;
      }
      // On his head, where he feels it before he sees it.
      const falls = ease((t - 19.5) / (lands - 19.5));
      const rest = M4.chain(
        head,
        M4.translate(0.01, 1.13 * R + lerp(0.16, 0, falls * falls), 0.075),
        M4.rotX(0.45),
        M4.rotY(0.3 + 2 * (1 - falls)),
      );
      r.draw(letter!, M4.mul(rest, M4.rotZ(0.12 * (1 - rise(t, lands, 20.4)) * Math.sin(t * 25))), {
        tint: [1.2, 1.2, 1.2],
      });
    };
  },
});

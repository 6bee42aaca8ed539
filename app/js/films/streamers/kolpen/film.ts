/*
 * Gives this video's script what only its film needs: light, keepsakes, a viewer count, trembling
 * and a lute. The lute is built once for a renderer and then placed from the stage's time alone,
 * so it carries no state from one picture to the next.
 */
import { K } from '#kits/films/kit.ts';
import { ring } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { reactionFilm } from '../kit/reactor/film.ts';
import * as script from './script.ts';

/** All that is left of the argument. */
function buildLute(b: Builder): void {
  b.ellipsoid(0.12, 0.15, 0.05, 16, 10, 0xb8742e);
  b.at(0, 0.01, 0.048, () => b.ellipsoid(0.036, 0.036, 0.006, 12, 4, 0x20120a));
  b.at(0, 0.26, 0.02, () => b.box(0.032, 0.26, 0.024, 0x5a3418));
  b.push(M4.translate(0, 0.4, 0), M4.rotX(-0.9));
  b.box(0.06, 0.1, 0.02, 0x3a2010).pop();
  for (let string = 0; string < 4; string++) {
    const x = (string - 1.5) * 0.007;
    K.tube(
      b,
      [
        [x * 1.6, -0.08, 0.056],
        [x, 0.37, 0.036],
      ],
      [0.0012, 0.0012],
      4,
      0xf0e8d0,
    );
  }
}

/**
 * Impact follows 0.42 seconds later, at 15.97, when sound.ts plays its knock.
 */
const falls = 15.55;

export const film = reactionFilm(script, {
  light: () => [1, 0.72, 0.5],
  keepsakes: 2,
  viewers: (t) => 140 + Math.floor(t),
  tremble: (t) => 0.018 * ring(t, script.lands, 7, 5) + 0.006 * ring(t, falls + 0.42, 9, 8),
  more(r) {
    const lute = r.build(buildLute);
    return ({ stage: { t } }) => {
      if (t < falls) return;
      // Out of nowhere, past his nose, and down onto the desk, where it stays leaning.
      const k = clamp((t - falls) / 0.42);
      // Squaring k speeds the fall up: 0.55 at first, 0.37 halfway, −0.17 on the desk. The bounce
      // counts only once k is 1, and its absolute value keeps it from going below the desk.
      const y = 0.55 - 0.72 * k * k + 0.05 * Math.abs(ring(t, falls + 0.42, 2.2, 5)) * (k < 1 ? 0 : 1);
      r.draw(
        lute,
        M4.chain(M4.translate(0.17, y, 0.16), M4.rotZ(-0.28 + 0.5 * (1 - k)), M4.rotY(-0.2), M4.scale(0.85)),
        { spec: [0.25, 24] },
      );
    };
  },
});

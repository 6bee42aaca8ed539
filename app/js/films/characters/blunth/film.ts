/*
 * Puts the film together: for a given time it asks script.ts for bones, faces and camera and draws
 * them into the yard. The world is built at once in create, but the figures only when warm is run
 * to its end, which has to happen before render. Frames do not build on one another, so they can
 * be asked for in any order.
 */
import { FilmFrame, rise } from '#kits/films/frame.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { buildCast, type Cast, draw } from './cast.ts';
import { cameraAt, duration, faceAt, otherAt, subtitles, workerAt } from './script.ts';
import { buildWorld, drawWorld } from './world.ts';

/** An hour before the end of the shift. */
const light: Lighting = {
  sunDir: V3.norm([0.62, -0.5, -0.55]),
  sunColor: [0.86, 0.68, 0.46],
  ambTop: [0.52, 0.56, 0.66],
  ambBottom: [0.46, 0.4, 0.36],
  fogColor: [0.86, 0.78, 0.66],
  fogNear: 9,
  fogFar: 60,
  clear: [0.8, 0.78, 0.72],
};

export const film: SpokenFilm = {
  duration,
  aspect: 16 / 9,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r);
    const yard = buildWorld(r);
    // Empty until warm fills it; render reads the same object.
    const cast = { V: {}, T: {} } as Cast;
    return {
      warm: () => buildCast(r, cast),
      render(time) {
        const t = clamp(time, 0, duration);
        const worker = workerAt(t);
        const other = otherAt(t);
        frame.clear();
        frame.begin(light, { near: 0.1, far: 90, ...cameraAt(t), fx: { vignette: 0.24, grain: 0.025, time: t } });
        drawWorld(r, yard);
        // Draws him a second time with the options for shadows, after the ground they fall on and
        // before the figure itself.
        throwShadows(r, floorAt(0), { dir: light.sunDir! }, (options) => draw(r, cast, worker, options), 0.34);
        draw(r, cast, worker, { face: faceAt(t) });
        // The second man is the same meshes with other bones, and is missing while his neck is
        // down.
        if (other) draw(r, cast, other.bones, { face: other.face });
        return {
          polys: frame.polys,
          shot: { scene: 'yard', cam: '0' },
          fade: Math.max(1 - rise(t, 0, 0.3), rise(t, duration - 0.3, duration)),
        };
      },
    };
  },
};

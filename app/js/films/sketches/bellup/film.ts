/*
 * Puts the scene together and renders it for a given second. Meshes and textures are made once in
 * create and reused; each render asks the stage for the pose and camera, casts Harnel's shadow,
 * and then draws the scenery, the elephants and the people. What moves is worked out from the
 * clamped time, so seconds can be rendered in any order.
 */
import { rise } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { drawElephant, ELEPHANTS, FLOOR } from './elephants.ts';
import { buildSet } from './enclosure.ts';
import { drawHarnel, makeHarnel } from './harnel.ts';
import { anticOf, buildLog, drawHelper, drawLog } from './mischief.ts';
import { foliage, hide, rock, straw } from './painters.ts';
import { duration as DURATION, speech, switchedOff } from './script.ts';
import { buildSparrow, drawSparrow } from './sparrow.ts';
import { screenToWorld, stage } from './stage.ts';

/** A mild morning with a thin veil of clouds. */
const ENV: Lighting = {
  sunDir: [-0.5, -0.72, -0.62],
  sunColor: [0.92, 0.86, 0.72],
  ambTop: [0.46, 0.52, 0.6],
  ambBottom: [0.34, 0.31, 0.26],
  fogColor: [0.7, 0.78, 0.84],
  fogNear: 9,
  fogFar: 70,
  clear: [0.6, 0.73, 0.86],
};

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  aspect: 4 / 3,
  create(r) {
    const set = buildSet(r);
    const man = makeHarnel(r);
    const sparrow = buildSparrow(r);
    const lights = new Lights(r);
    const log = buildLog(r);
    const textures = {
      straw: r.texture(128, straw),
      rock: r.texture(128, rock),
      foliage: r.texture(64, foliage),
      hide: r.texture(256, hide),
    };
    return {
      warm() {},
      render(t) {
        // Times outside the film show its first or last moment.
        const tt = Math.max(0, Math.min(DURATION, t));
        const st = stage(tt);
        r.polys = 0;
        // Harnel alone is drawn into the shadow map, with the same pose as in the picture below.
        // The elephants get soft spots on the floor instead.
        r.shadows(
          ENV.sunDir!,
          [0, 1.1, 0],
          1.6,
          () => {
            drawHarnel(r, man, st.bones, st.grips, st.expression);
          },
          1024,
          0.9,
        );
        r.begin(ENV, st.camera);
        r.draw(set.ground, null, { texture: textures.straw });
        r.draw(set.backdrop);
        r.draw(set.trees, null, { texture: textures.foliage });
        r.draw(set.steel);
        // While he talks, a bucket of it is eaten.
        const left = 1 - 0.6 * rise(tt, 12, 43);
        // The hay is scaled about the floor, not about zero: straw 0.3 above the floor is 0.12
        // above it when 0.4 is left, and the floor itself stays put.
        r.draw(set.hay, M4.chain(M4.translate(0, FLOOR, 0), M4.scale(1, left, 1), M4.translate(0, -FLOOR, 0)), {
          texture: textures.straw,
        });
        // Worked out once for both loops, so that an elephant and its spot of shade use the same
        // offsets.
        const antics = ELEPHANTS.map((_, index) => anticOf(index, tt));
        ELEPHANTS.forEach(({ x, z, scale = 1 }, index) => {
          const { x: dx, y, z: dz } = antics[index]!;
          // The spot gets fainter as the animal leaves the ground: 0.55 at rest, about 0.34 at a
          // height of 1.
          lights.shade([x + dx + 0.3, FLOOR, z + dz - 0.3], 4.6 * scale, 0.55 / (1 + y * 0.6));
        });
        ELEPHANTS.forEach((elephant, index) => {
          const tip = drawElephant(r, set, elephant, tt, textures.hide, antics[index]!);
          // The log follows the end of the first elephant's trunk, so it can't be drawn before
          // that frame is known.
          if (index === 0) drawLog(r, log, tip, tt);
        });
        r.draw(set.rock, null, { texture: textures.rock });
        r.draw(set.wall);
        drawSparrow(r, sparrow, tt);
        drawHarnel(r, man, st.bones, st.grips, st.expression);
        drawHelper(r, set, tt, screenToWorld);
        // Once the film is switched off, full fade overrides whatever the stage asks for.
        return { polys: Math.round(r.polys), fade: tt > switchedOff ? 1 : st.fade };
      },
    };
  },
};

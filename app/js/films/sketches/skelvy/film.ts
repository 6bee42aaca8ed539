import { rise } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { cookieMatrix, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { castAt } from './acting.ts';
import { buildCast, castIds, drawActor } from './cast.ts';
import { buildClassroom, drawClassroom, windowLight } from './classroom.ts';
import { duration, speech } from './lines.ts';
import { buildProps, draw as drawProps, drawWings, held } from './props.ts';
import { propsAt, shotCamera } from './script.ts';
import { SHOTS } from './track.ts';

/** Late light through dusty windows: it makes everybody look as if something mattered. */
const sunDir = [0.93, -0.2, -0.06];
const light: Lighting = {
  sunDir,
  sunColor: [1.1, 0.86, 0.56],
  ambTop: [0.57, 0.59, 0.66],
  ambBottom: [0.47, 0.43, 0.41],
  points: [{ pos: [-1.3, 1.85, -1.5], color: [0.68, 0.7, 0.76] }],
  fogColor: [0.62, 0.6, 0.58],
  fogNear: 4,
  fogFar: 26,
  clear: [0.7, 0.78, 0.85],
};
/** Where the pattern of the windows lies: the whole room is in it. */
const pattern = { dir: sunDir, center: [-0.5, 1.2, -0.4], half: 5.4 };

/** Cold, except when somebody is kind. */
const gradeAt = (t: number): number[] => {
  const warm = clamp(rise(t, 43, 45) - rise(t, 50, 52) + rise(t, 119, 123));
  return [0.94 + warm * 0.1, 1, 1.06 - warm * 0.11, 0.26 - warm * 0.16];
};

export const film: SpokenFilm = {
  duration,
  aspect: 4 / 3,
  lines: linesOf(speech),
  create(r) {
    const classroom = buildClassroom(r);
    const cast = buildCast(r);
    const props = buildProps(r);
    const lights = new Lights(r);
    const { dir, center, half } = pattern;
    const tex = r.texture(512, windowLight(cookieMatrix(dir, center, half)), { clamp: true });
    const cookie = { ...pattern, tex, strength: 0.72 };
    return {
      warm() {},
      render(time) {
        const t = clamp(time, 0, duration);
        const shot = Math.max(
          0,
          SHOTS.findLastIndex(([start]) => start <= t),
        );
        const scene = castAt(t);
        // The camera waits where he will come up from under the desk.
        const camera = shotCamera(shot, t, SHOTS[shot]![0] === 19.6 && t < 21.4 ? castAt(21.4) : scene);
        // The small lamp on the camera: faces against the windows would be dark, and eyes without a spark.
        const lamp = { pos: V3.add(camera.eye!, [0, 0.12, 0]), color: [0.46, 0.42, 0.37] };
        r.shadows(
          [0.93, -0.42, -0.25],
          [-1.2, 0.9, -2.2],
          3.4,
          () => {
            for (const at of [0, 1, 5, 7]) r.draw(classroom[at]!.mesh);
            for (const who of castIds) {
              const [m, act] = [scene[who]?.m, scene.acts[who]];
              if (!m || !act) continue;
              drawActor(cast[who], m, act);
              if (act.held) held(r, props.PR, act.held, m);
            }
            drawProps(r, props.PR, propsAt(t, scene));
          },
          1024,
          0.8,
        );
        r.begin(
          { ...light, cookie, points: [...light.points!, lamp] },
          {
            ...camera,
            near: 0.04,
            far: 60,
            grade: gradeAt(t),
            fx: { vignette: 0.3, grain: 0.035, time: t },
          },
        );
        drawClassroom(r, classroom);
        for (const who of castIds) {
          const points = scene[who]?.m?.pts;
          if (!points) continue;
          const [x, y, z] = points.pelvis;
          lights.shade([x, 0, z], 1.15 - 0.3 * Math.min(1, y), 0.5);
          for (const [footX, footY, footZ] of [points.ankleL, points.ankleR])
            lights.shade([footX, 0, footZ], 0.42, clamp(0.75 - footY * 2.2));
        }
        for (const who of castIds) {
          const [m, act] = [scene[who]?.m, scene.acts[who]];
          if (!m || !act) continue;
          drawActor(cast[who], m, act);
          if (act.held) held(r, props.PR, act.held, m);
          if (who === 'reader')
            held(r, props.PR, { hand: 'R', item: 'pencil', off: [0.02, 0.02, 0.03], rot: [0.5, 0, 0.3] }, m);
        }
        const free = propsAt(t, scene);
        drawProps(r, props.PR, free);
        for (const owl of free.filter(({ item }) => item === 'owl'))
          drawWings(r, props, owl, Math.sin(t * 17) * 0.75 + 0.15);
        return {
          polys: Math.round(r.polys),
          shot,
          fade: Math.max(1 - rise(t, 0, 1), rise(t, duration - 1.6, duration - 0.2)),
        };
      },
    };
  },
};

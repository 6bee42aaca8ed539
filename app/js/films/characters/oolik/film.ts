/*
 * Plays the film: for a given time it looks up the shot and draws set, people, props and lit air,
 * then bloom and blur over the picture. Meshes, textures and the cast's resources are created in
 * create and shared by the inner functions through the closure. A caller is meant to run warm
 * through first, as it hands the cast to buildCast, and then to call render with any time, since
 * what is drawn depends on the time and not on the previous call.
 */
import { FilmFrame, rise } from '#kits/films/frame.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { axesOf } from '#lib/gpu/camera.ts';
import { rand } from '#lib/gpu/chance.ts';
import { V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clamp } from '#lib/numbers.ts';
import { shaft } from './art.ts';
import { buildCast, castResources, drawFigure, drawFree, drawProp, guitarOnBack, solve } from './cast.ts';
import { beam, billboard, buildSet, draw as drawSet } from './diner.ts';
import { envOf } from './light.ts';
import { duration, subtitles } from './lines.ts';
import type { Frame } from './script.ts';
import { shotAt, timeline } from './shots.ts';

/** Light that falls past the soffit when there is something in the air to show it. */
const beams = [
  [[0.5, 3.6, -1.7], [2.1, 0.9, -3.5], 0.7],
  [[1.7, 3.7, -1.5], [2.7, 0.9, -3.3], 0.5],
  [[3.3, 3.6, -1.8], [2.5, 0.9, -3.4], 0.6],
  [[-3.2, 3.4, -2.4], [-3.1, 0, -4.6], 0.9],
] as const;

/** Where each mote of dust hangs: across and up in the picture, and how deep. */
const motes = (() => {
  // A fixed seed, so the dust hangs alike on each run.
  const g = rand(9);
  return Array.from({ length: 70 }, () => [g() * 2 - 1, g() * 2 - 1, g(), g() * 6] as const);
})();

export const film: SpokenFilm = {
  duration,
  aspect: 16 / 9,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r);
    const set = buildSet(r);
    const cast = castResources(r);
    // A square of side 1 around the origin, so the matrices from billboard and beam give its size
    // directly.
    const plate = r.build((b) => b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 1]));
    const bar = r.texture(64, shaft, { clamp: true });
    const spot = r.texture(
      64,
      (pen, w) => {
        const light = pen.createRadialGradient(w / 2, w / 2, 0, w / 2, w / 2, w / 2);
        light.addColorStop(0, '#fff');
        light.addColorStop(0.3, 'rgb(255 255 255 / 45%)');
        light.addColorStop(1, 'rgb(255 255 255 / 0%)');
        pen.fillStyle = light;
        pen.fillRect(0, 0, w, w);
      },
      { clamp: true },
    );
    const dust = new Sprites(r);
    const shines: DrawOptions = { additive: true, glows: true, noFog: true };

    function drawAir({ camera, glows = [], dust: air }: Frame, t: number): void {
      for (const { p, s, a, col } of glows)
        r.draw(plate, billboard(camera, p, s, s), { ...shines, texture: spot, tint: col, alpha: clamp(a) });
      if (!air) return;
      for (const [a, b, w] of beams)
        r.draw(plate, beam(camera, a, b, w), { ...shines, texture: bar, tint: [1, 0.78, 0.42], alpha: air.a * 0.5 });
      const { forward, right, up } = axesOf(camera);
      dust.begin(camera);
      for (const [x, y, z, phase] of motes) {
        const far = 0.4 + z * air.depth;
        // The remainder wraps a mote from one edge to the other: x = 0.9 at t = 10 gives 2.2 % 2 -
        // 1 = -0.8. Multiplying by far widens the spread with depth, so near and far motes fill
        // the picture alike.
        const aside = (((x + 1 + 0.03 * t) % 2) - 1) * far * 0.9;
        const high = (((y + 1 + 0.02 * t) % 2) - 1 + 0.03 * Math.sin(t + phase)) * far * 0.5;
        const at = V3.add(camera.eye, V3.add(V3.mul(forward, far), V3.add(V3.mul(right, aside), V3.mul(up, high))));
        const alpha = air.a * (0.5 + 0.5 * Math.sin(t * 1.3 + phase));
        dust.square(at, 0.012 + 0.01 * z, { colour: [1, 0.86, 0.55], alpha });
      }
      dust.draw({ texture: spot, additive: true, noFog: true });
    }

    function drawScene(st: Frame, t: number): void {
      const env = envOf(st);
      // The shot's camera is spread after near and far and may replace them, but not fx, which
      // follows it.
      frame.begin(env, { near: 0.04, far: 60, ...st.camera, fx: { vignette: 0.24, grain: 0.02, time: t } });
      drawSet(r, set, st);
      // Bones are solved once per person and then serve the shadow, the figure, held props and the
      // guitar on the back.
      const people = st.cast.map((acted) => ({ acted, bones: solve(acted.who, acted.pose) }));
      if (people.length > 0)
        throwShadows(
          r,
          floorAt(0.002),
          { dir: [0.12, -1, -0.14] },
          (options) => {
            for (const { acted, bones } of people) drawFigure(cast, bones, acted, options);
          },
          0.3,
        );
      for (const { acted, bones } of people) {
        drawFigure(cast, bones, acted);
        for (const held of acted.held ?? []) drawProp(cast, bones, held);
        // A guitar among the loose props means that it is off his back; without this check it
        // would be drawn twice.
        const plays = st.props?.some(({ kind }) => kind === 'guitar');
        if (acted.who === 'oddrick' && !plays) drawFree(cast, 'guitar', guitarOnBack(bones));
      }
      for (const { kind, m } of st.props ?? []) drawFree(cast, kind, m);
      drawAir(st, t);
      if (st.dust) frame.bloom({ strength: 0.32 * st.dust.a, add: -1.1 });
      if (st.soft) frame.blur(st.soft * 0.2, { share: 0.85 });
      const [dx = 0, dy = 0, strength = 0] = st.smear ?? [];
      if (strength > 0.02) {
        // Five samples along the smear: for dx 1 and strength 1 they lie at 0, 25, 50, 75 and 100.
        const taps = [0, 1, 2, 3, 4].map((k) => [dx * 25 * k * strength, dy * 25 * k * strength]);
        frame.blur(1, { share: 1, taps });
      }
    }

    return {
      // Yields progress: building the cast fills the first half, and drawing one frame of each
      // shot the second. With four shots that half goes 0.625, 0.75, 0.875, 1.
      *warm() {
        for (const share of buildCast(r, cast)) yield share * 0.5;
        for (const [index, [from]] of timeline.entries()) {
          drawScene(shotAt(from + 0.2).frame, from);
          yield 0.5 + (0.5 * (index + 1)) / timeline.length;
        }
      },
      render(time) {
        const t = clamp(time, 0, duration);
        const { name, index, frame: st } = shotAt(t);
        frame.clear();
        drawScene(st, t);
        return {
          polys: frame.polys,
          shot: { scene: 'diner', cam: `${index} ${name}` },
          fade: Math.max(1 - rise(t, 0, 0.35), rise(t, duration - 0.12, duration)),
        };
      },
    };
  },
};

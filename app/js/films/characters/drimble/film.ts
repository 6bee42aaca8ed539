import { FilmFrame, rise } from '#kits/films/frame.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { Girl } from './cast.ts';
import { subtitles } from './lines.ts';
import { CUTS, DURATION, peepAt, stage } from './script.ts';
import { addPeepRing, buildHalfLeaf, buildSparrow, buildYard, draw } from './yard.ts';

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, { width: 640, height: 360 });
    const yard = buildYard(r);
    const girl = new Girl(r);
    const sparrow = r.build(buildSparrow);
    const leaf = r.build(buildHalfLeaf);
    const shape = new Builder();
    let peep: Mesh | undefined;

    /** Hops along the screen, and leaves when the telephone rings off. */
    function drawSparrow(t: number): void {
      const hop = t * 1.3;
      const step = Math.floor(hop) % 4;
      const k = Math.min(1, (hop - Math.floor(hop)) * 5);
      const along = [0, 0.07, 0.11, 0.04];
      const x = along[step]! + (along[(step + 1) % 4]! - along[step]!) * k;
      const flown = Math.max(0, t - 15.42);
      const place = M4.chain(
        M4.translate(-1.12 + x + flown * 1.6, 1.715 + 0.05 * Math.sin(Math.PI * k) + flown * 1.9, -2.36),
        M4.rotY(0.5 * Math.sin(Math.floor(hop) * 2.3)),
        M4.scale(1.5),
      );
      r.draw(sparrow, place, { rim: 0.2 });
    }

    /** It has met the ring on its way down. */
    function drawLeaf(t: number): void {
      const k = (t - 8.1) / 0.75;
      if (k < 0 || k > 1.05) return;
      for (const side of [-1, 1]) {
        const place = M4.chain(
          M4.translate(side * (0.008 + 0.035 * k), 1.43 - 0.24 * k, 0.17),
          M4.rotZ(side * -1.6 * k),
          M4.rotY(side * 0.9 * Math.sin(k * 7)),
          M4.scale(side, 1, 1),
        );
        r.draw(leaf, place, { rim: 0.1 });
      }
    }

    function drawPeep(size: number): void {
      if (size >= 3) return;
      shape.clear();
      const k = Math.max(0.0001, size);
      addPeepRing(shape, k * 1.04, Math.max(3, k * 1.1), [0.03, 0.02, 0.04]);
      addPeepRing(shape, k, k * 1.05, [0.97, 0.82, 0.42], [0.42, 0.26, 0.08]);
      addPeepRing(shape, k * 0.965, k, [0.16, 0.14, 0.18], [0.36, 0.3, 0.3]);
      peep = r.mesh(shape, peep ?? r.movingMesh(new Builder()));
      frame.overlay();
      r.draw(peep, null, { glows: true, noFog: true });
    }

    return {
      *warm() {
        for (const [index, t] of [1, ...CUTS].entries()) {
          this.render(t + 0.3);
          yield (index + 1) / 6;
        }
      },
      render(time) {
        const { t, shot, env, camera, pose } = stage(time);
        frame.clear();
        frame.begin(env, { near: 0.03, far: 60, ...camera, fx: { vignette: 0.2, grain: 0.02, time: t } });
        draw(r, yard);
        drawSparrow(t);
        throwShadows(r, floorAt(0.005), { dir: env.sunDir! }, (options) => girl.draw(pose, options), 0.3);
        girl.draw(pose);
        drawLeaf(t);
        drawPeep(peepAt(t));
        return { polys: frame.polys, shot: { scene: 'yard', cam: String(shot) }, fade: 1 - rise(t, 0, 0.25) };
      },
    };
  },
};

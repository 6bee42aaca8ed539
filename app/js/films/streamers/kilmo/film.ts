/*
 * Turns a time into a finished picture: the stage for that time is looked up, its world drawn,
 * then the overlay, what `drawOver` adds, and a flash on top. `warm` has to run to its end before
 * `render`, because it fills `props` and `sets`, which the drawing functions share. It also draws
 * each shot once and yields its progress as a share of 1.
 */
import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, rise } from '#kits/films/frame.ts';
import { linesOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, DrawOptions } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { ZentikCast } from '../kit/blogger/zentik.ts';
import { DURATION, speech } from './lines.ts';
import { drawOver } from './over.ts';
import { buildProps, Sets } from './sets.ts';
import { SHOTS, shotIndex, stageAt } from './shots.ts';
import { PORTRAIT, type Stage } from './stage.ts';

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const captions = new Captions(frame);
    const { main } = frame;
    // Width is rounded to an even number, so 607.5 becomes 608, and the area is centred in the
    // main one.
    const upright: Area = { ...main, w: Math.round((main.h * PORTRAIT) / 2) * 2 };
    upright.x = main.x + Math.round((main.w - upright.w) / 2);
    let sets: Sets;
    let props: ReturnType<typeof buildProps> extends Generator<unknown, infer P> ? P : never;
    const cast = ZentikCast.build(r);

    const drawWorld = (stage: Stage) => {
      const { t, env, camera, gain = [1, 1, 1], grain = 0.03 } = stage;
      // The aspect is taken out so that it doesn't reach `begin` with the rest of the camera.
      const { aspect: _, ...view } = camera;
      const area = stage.portrait ? upright : main;
      if (stage.portrait) {
        // Fills the whole frame first, as the world then covers only the upright strip.
        frame.begin({ clear: [0.3, 0.08, 0.08] }, {});
      }
      const lens = { near: 0.02, far: 14, fx: { grain, vignette: 0.24, time: t % 60 }, grade: [...gain, 0] };
      frame.begin(sets.lightOf(stage), { ...lens, ...view }, area);
      sets.draw(stage);
      for (const { who, pose, hands } of stage.cast ?? []) {
        const bones = ZentikCast.solve(who, pose);
        const act = (options?: DrawOptions) => cast.get(who).draw(bones, pose, options);
        // Shadows come first, so that the figure is drawn over them. Both passes share one set of
        // bones. The environment must have a `sunDir` whenever someone is in the cast.
        throwShadows(r, floorAt(0.01), { dir: env.sunDir! }, act, 0.3);
        act();
        for (const rig of hands) sets.drawRig(rig);
      }
    };

    const drawOverlay = ({ t, overlay }: Stage) => {
      if (overlay === 'store') {
        // The whole page first, then small beside what was bought there.
        const small = ease((t - 27.3) / 0.5);
        const away = rise(t, 31, 31.5);
        const texture = props.T.get('store')!;
        frame.cards([
          {
            texture,
            zoom: 1 - 0.56 * small,
            x: -0.24 * small,
            y: -0.2 * small,
            turn: -0.05 * small,
            alpha: clamp((t - 26.133) / 0.15) * (1 - away),
          },
        ]);
      } else if (overlay === 'stream') frame.cards([{ texture: props.T.get('stream')! }]);
    };

    return {
      *warm() {
        const steps = buildProps(r);
        let step = steps.next();
        // Stepped by hand, since `for...of` would drop the generator's return value, and that is
        // the props.
        for (; !step.done; step = steps.next()) yield step.value;
        props = step.value;
        sets = new Sets(r, props);
        yield 0.85;
        for (const [at, [from]] of SHOTS.entries()) {
          frame.clear();
          drawWorld(stageAt(from + 0.5));
          if (at % 12 === 0) yield 0.85 + (0.15 * at) / SHOTS.length;
        }
      },
      render(time) {
        const stage = stageAt(time);
        const { t } = stage;
        frame.clear();
        drawWorld(stage);
        drawOverlay(stage);
        drawOver(captions, frame, stage);
        // Jumps to 0.9 just after 141.2 and fades quickly: 0.2 seconds later it is 0.9 · e⁻¹,
        // about 0.33. The last factor keeps it at 0 before that and from 143 on.
        frame.flash(0.9 * Math.exp(-Math.max(0, t - 141.2) * 5) * (t > 141.2 && t < 143 ? 1 : 0), [1, 0.8, 0.6]);
        return {
          polys: frame.polys,
          shot: { scene: stage.set, cam: String(shotIndex(t)) },
          fade: rise(t, 485.3, 485.95),
        };
      },
    };
  },
};

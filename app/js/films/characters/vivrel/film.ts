/*
 * Draws the film from nothing but a time: `sceneAt` tells what is seen, and one inner function
 * paints it in a fixed order, from the set through shadows and people to effects and flash. The
 * frame, cast, world and effects are made once and shared by warming up and rendering. Both clear
 * the frame first, because the drawing function does not.
 */
import { FilmFrame, rise } from '#kits/films/frame.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import { Cast, type Dancer } from './cast.ts';
import { subtitles } from './music.ts';
import { DURATION, sceneAt, timeline } from './script.ts';
import { BOARD, MOON, World } from './world.ts';

/** Beside her, or she would hide it; pressed onto the paper moon, larger than life, or onto the wall of the classroom. */
const pressed = {
  stage: M4.chain(M4.translate(0.5, 0.1, MOON.z + 0.05), M4.scale(1.3, 1.3, 0.015)),
  class: M4.chain(M4.translate(0, 0.12, BOARD.z + 0.07), M4.scale(1.12, 1.12, 0.012)),
};

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r);
    const cast = new Cast(r);
    const world = new World(r);
    const fx = new Effects(r);

    function draw(t: number): string {
      const { set, camera, girl, flat, shadow, bang, name, wash } = sceneAt(t);
      const isStage = set === 'stage';
      const light = world.lights[set];
      const lens = { near: 0.05, far: 40, ...camera, fx: { vignette: isStage ? 0.4 : 0.24, grain: 0.02, time: t } };
      frame.begin(light, lens);
      if (isStage) world.drawStage();
      else world.drawClass();
      // It comes after the set, because it is blended over it: nearly solid on the moon at 0.94,
      // while the classroom wall shows through at 0.62.
      if (flat)
        r.once(() =>
          cast.draw(flat, {
            pre: pressed[set],
            flat: isStage ? [0.2, 0.04, 0.1, 0.94] : [0.05, 0.04, 0.12, 0.62],
            blend: true,
            noFog: true,
          }),
        );
      // A flat shadow is left out, so it throws no shadow on the floor and gets no beam.
      const people = [girl, shadow].filter((who): who is Dancer => !!who);
      throwShadows(
        r,
        floorAt(0.006),
        { dir: isStage ? light.sunDir! : [0.5, -0.7, -0.2] },
        (options) => {
          for (const who of people) cast.draw(who, options);
        },
        isStage ? 0.5 : 0.3,
      );
      for (const who of people) cast.draw(who);
      fx.begin(lens, t);
      if (isStage) {
        for (const who of people) world.drawBeam(who.pose.p![0]!, who.pose.p![2]!, people.length > 1 ? 0.05 : 0.08);
      }
      if (bang !== undefined) fx.confetti([0.02, 1.15, 0.95], bang);
      fx.draw();
      frame.flash(wash, [1, 0.94, 0.86]);
      return name;
    }

    return {
      *warm() {
        // One picture from the middle of each shot; the last step yields exactly 1.
        for (const [index, { from, to }] of timeline.entries()) {
          frame.clear();
          draw((from + to) / 2);
          yield (index + 1) / timeline.length;
        }
      },
      render(time) {
        frame.clear();
        const cam = draw(time);
        // Two fades in one: the opening clears within 0.4 seconds, the closing starts 0.35 seconds
        // before the end, and the larger one counts.
        const fade = Math.max(1 - rise(time, 0, 0.4), rise(time, DURATION - 0.35, DURATION));
        return { polys: frame.polys, shot: { scene: sceneAt(time).set, cam }, fade };
      },
    };
  },
};

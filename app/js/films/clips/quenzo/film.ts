/*
 * Puts the film together: shots, song, forms, textures, things and places all go into one stage,
 * which asks worldFor what the world is like at a moment. After the scene, the stage's over hook
 * leads back to effects, which works on the finished picture. The order inside effects decides
 * what covers what. Whoever plays the film sees only a duration and the two functions that create
 * returns.
 */
import type { Film } from '#kits/films/film-player.ts';
import { Builder } from '#lib/gpu/builder.ts';
import type { Mesh } from '#lib/gpu/renderer.ts';
import { Cast } from '../kit/cast/cast.ts';
import { type CastMoment, CastStage } from '../kit/cast/stage.ts';
import { sheet } from '../kit/pieces.ts';
import { FORMS } from './cast.ts';
import { TEXTURES } from './paint.ts';
import { hotelRoom, lab, labThings, lift, roomThings } from './places/indoors.ts';
import { bus, campus, streetThings } from './places/outdoors.ts';
import { club, concert, hall, hallThings, showThings } from './places/venues.ts';
import { DURATION, music, SHOTS, song } from './shots.ts';
import { drawThoughts } from './thoughts.ts';
import type { World } from './views/view.ts';
import { worldFor } from './world.ts';

/**
 * Passed on so that the loader in clip.ts gets film and music from one import.
 */
export { music };

class Quenzo extends CastStage<World> {
  /**
   * Builder and mesh are kept between frames, since the lids change their shape while they close.
   */
  private readonly lids = new Builder();
  private lidMesh: Mesh | undefined;

  /** What happens to the picture itself: eyes that close, memories that come apart, light, and words. */
  effects(now: CastMoment<World>): void {
    const { t, world } = now;
    const { fx = {} } = world;
    const { frame, r, captions } = this;
    const { lids = 0, phase = 0, white = 0, title = 0, dark = 0 } = fx;
    // The picture must be grabbed before the cards are drawn, because both cards show that copy.
    // They slide in opposite directions, by at most 0.03 at phase 1, and their tints part like
    // badly printed colours.
    if (phase > 0.01) {
      r.grab(frame.full, frame.main.x, frame.main.y, frame.main.w, frame.main.h);
      const shift = 0.03 * phase * Math.sin(t * 23);
      frame.cards([
        { texture: frame.full, x: shift, zoom: 1 + 0.05 * phase, tint: [1, 0.35, 0.8], alpha: 0.5 * phase },
        { texture: frame.full, x: -shift, zoom: 1 + 0.1 * phase, tint: [0.35, 0.9, 1], alpha: 0.4 * phase },
      ]);
    }
    // From here on each layer covers the ones before: thoughts, white, black, lids, title. The
    // title comes last so that it can still be read over closed eyes.
    drawThoughts(this, now);
    frame.flash(white);
    if (dark > 0) frame.flash(dark, [0, 0, 0]);
    if (lids > 0.005) this.closeEyes(lids);
    if (title > 0) {
      captions.begin();
      const font = 'Georgia, "Times New Roman", serif';
      captions.text(
        'КВЕНЗО',
        0.5,
        0.42,
        { size: 0.06, font, spacing: 0.5, colour: '#ffd0f0', shadow: 0.7 },
        { alpha: title },
      );
      captions.text(
        'Мы знакомы',
        0.5,
        0.53,
        { size: 0.15, font, italic: true, colour: '#ffffff', shadow: 0.8 },
        { alpha: title },
      );
    }
  }

  /** Between two lids that are round, as eyes are. */
  private closeEyes(k: number): void {
    const { lids, frame, r } = this;
    lids.clear();
    // Half the height of the opening at its middle; at k 1 it is 0 and the lids meet.
    const open = 0.78 * (1 - k);
    const steps = 16;
    // A parabola over x from 0 to 1, which leaves 28 per cent of the opening at the sides. At k
    // 0.5 the gap runs from 0.11 to 0.89 in the middle and from about 0.39 to 0.61 at the edges.
    const edge = (x: number) => open * (1 - 0.72 * (2 * x - 1) ** 2);
    for (let at = 0; at < steps; at++) {
      const [x0, x1] = [at / steps, (at + 1) / steps];
      // The outer edges lie at -1 and 2, well beyond the picture, so no strip stays uncovered
      // above or below.
      lids.quad([x0, -1, 0], [x1, -1, 0], [x1, 0.5 - edge(x1), 0], [x0, 0.5 - edge(x0), 0], [0.02, 0.01, 0.02, 1]);
      lids.quad([x0, 0.5 + edge(x0), 0], [x1, 0.5 + edge(x1), 0], [x1, 2, 0], [x0, 2, 0], [0.02, 0.01, 0.02, 1]);
    }
    // The former mesh is handed back in for reuse; on the first call it is undefined.
    this.lidMesh = r.mesh(lids, this.lidMesh);
    frame.overlay(1, 1);
    r.draw(this.lidMesh, null, { glows: true });
  }
}

const { PROPS } = Cast;
/**
 * On equal names the later entry wins, so the things written out here override those of the
 * places.
 */
const things = {
  ...roomThings,
  ...labThings,
  ...streetThings,
  ...hallThings,
  ...showThings,
  letter: PROPS.letter!,
  phone: PROPS.phone!,
  card: (b: Builder) => {
    sheet(b, [-0.15, -0.11, 0], [0.3, 0, 0], [0, 0.22, 0], [1, 1], [1, 1, 1, 0.3]);
  },
  label: (b: Builder) => sheet(b, [-0.09, -0.03, 0], [0.18, 0, 0], [0, 0.11, 0], [1, 1], [1, 1, 1, 0.3]),
  pole: (b: Builder) => {
    b.prism(10, 0.018, 0.018, 0, 0.018, 0.018, 1.52, 0xb8885c);
    b.prism(14, 0.2, 0.2, 0, 0.16, 0.16, 0.03, 0x8a5a38);
  },
  heart: (b: Builder) => {
    const colour = [1, 0.36, 0.56, 0.8];
    // The well-known heart curve, divided by 17 and raised by 0.2: the notch comes to about y 0.49
    // and the tip to -0.8.
    const rim = (at: number) => {
      const a = (2 * Math.PI * at) / 28;
      const y = 13 * Math.cos(a) - 5 * Math.cos(2 * a) - 2 * Math.cos(3 * a) - Math.cos(4 * a);
      return [(16 * Math.sin(a) ** 3) / 17, y / 17 + 0.2, 0];
    };
    // A fan around a point inside the heart. The last step reaches rim(28), which is rim(0) again,
    // and so closes it.
    for (let at = 0; at < 28; at++) b.tri([0, 0.2, 0], rim(at + 1), rim(at), colour);
  },
  jarWithPhoto: (b: Builder) => {
    b.prism(12, 0.11, 0.095, 0.3, 0.11, 0.095, 0.345, [0.95, 0.8, 0.4, 0.2]);
    b.at(0, 0.14, 0.02, () => b.box(0.17, 0.2, 0.004, 0xfaf8f0));
    b.at(0, 0.155, 0.024, () => b.box(0.14, 0.13, 0.002, [0.78, 0.3, 0.6, 0.3]));
  },
} satisfies Record<string, (b: Builder) => unknown>;

export const film: Film = {
  duration: DURATION,
  create(r) {
    const clip: Quenzo = new Quenzo(r, {
      duration: DURATION,
      shots: SHOTS,
      song,
      forms: FORMS,
      textures: TEXTURES,
      things,
      places: { concert, room: hotelRoom, bus, campus, lift, hall, lab, club },
      worldFor,
      fades: [0.5, 0.4],
      // The arrow reads clip only when it is called, which must be after the constructor has
      // returned.
      over: (_stage, now) => clip.effects(now),
    });
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};

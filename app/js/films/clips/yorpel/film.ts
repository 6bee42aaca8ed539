/*
 * Plays the clip: for a given time it finds the shot, renders either the staged world or a table
 * of photographs, and lays title, flash and fade over it. The photographs are renderings of
 * earlier moments of the same film, kept in a map after the first request. Warming fills that map
 * ahead of playback, and drawPhotos falls back on the same method.
 */
import type { Film } from '#kits/films/film-player.ts';
import { ease, rise, shotIn, within } from '#kits/films/frame.ts';
import { swing } from '#kits/films/tracks.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { CastStage } from '../kit/cast/stage.ts';
import { FORMS } from './cast.ts';
import { TEXTURES } from './paint.ts';
import { warmArms } from './people.ts';
import { LIGHTS, PLACES, THINGS } from './places.ts';
import { DURATION, music, PHOTOS, SHOTS, shotOf, song, type Take } from './shots.ts';
import { type World, worldFor } from './world.ts';

export { music };

/** White for a moment whenever somebody takes a picture. */
export const flashAt = (t: number): number =>
  Math.max(0, ...PHOTOS.filter(({ at }) => at <= t).map(({ at }) => 0.85 * Math.exp(-(t - at) * 6) - 0.01));
/** Gone before she stands behind it. */
export const titleAt = (t: number): number => within(t, 9.05, 12.1, 0.4);

/** Where a picture falls on the table, and how it lies there. */
const LIES = [
  [-0.33, -0.2, -0.1],
  [0.33, -0.2, 0.08],
  [-0.01, -0.2, 0.03],
  [0.32, 0.21, -0.09],
  [-0.33, 0.21, 0.09],
  [0, 0.21, -0.05],
  [0.01, 0, 0.04],
] as const;
/**
 * Seconds between one picture landing and the next. LIES needs a place for each entry of PHOTOS.
 */
const EVERY = 1.5;

class Yorpel extends CastStage<World> {
  /**
   * Keyed by camera name, so two photos with the same camera would share one picture.
   */
  private readonly photos = new Map<string, Texture>();

  constructor(r: Renderer) {
    super(r, {
      duration: DURATION,
      shots: SHOTS,
      song,
      forms: FORMS,
      textures: TEXTURES,
      things: THINGS,
      places: PLACES,
      frame: { width: 512, height: 216 },
      worldFor: (t, shot) => worldFor(t, shot as Take),
    });
  }

  /**
   * Each picture is its own step, which lets the caller spread the work.
   */
  override *warm(): Generator<number> {
    warmArms();
    yield* super.warm();
    for (const { cam } of PHOTOS) {
      this.photoOf(cam);
      yield 1;
    }
  }

  /** Taken on the way: the moment is always the same, so it is developed only once. */
  private photoOf(cam: string): Texture {
    let photo = this.photos.get(cam);
    if (!photo) {
      const { at } = PHOTOS.find((each) => each.cam === cam)!;
      // The shot running at that moment, seen through the photo's own camera.
      const shot = { ...shotIn(SHOTS, at), cam };
      const develop = () =>
        this.frame.feed(this.r.frameTexture(), 0.62, (area) => void this.shoot(at, shot, area), 1.6);
      photo = this.r.inEarnest(develop);
      this.photos.set(cam, photo);
    }
    return photo;
  }

  private drawPhotos(t: number): void {
    const { frame, tools, r } = this;
    const { start } = shotOf('photos');
    // Fetched before the table is drawn, because a picture not yet made runs a whole shoot here.
    const pictures = PHOTOS.map(({ cam }) => this.photoOf(cam));
    const { aspect } = frame;
    const slow = 1 + 0.05 * ease((t - start) / (DURATION - start));
    frame.cards([{ texture: tools.T.get('table')!, zoom: 1.02 * slow }]);
    for (const [index, { text }] of PHOTOS.entries()) {
      const from = start + 0.15 + index * EVERY;
      // Start times grow with the index, so once one picture is not due, the rest are not either.
      // The third falls at start + 3.15.
      if (t < from) break;
      const k = swing(t, from - 0.1, from + 0.45, 0, 0.06);
      const [x, y, turn] = LIES[index]!;
      const isLast = index === PHOTOS.length - 1;
      const high = (isLast ? 0.7 : 0.5) * slow * (1 + 0.7 * (1 - k));
      const wide = high * 1.6;
      // At k = 0 the sheet is 1.7 times its size, 0.9 away in y and turned by an extra 0.5; at k =
      // 1 it lies as LIES says.
      const place = M4.chain(
        M4.translate(aspect * (0.5 + x * slow * k), 0.5 + y * slow * k + 0.9 * (1 - k), 0),
        M4.rotZ(turn + 0.5 * (1 - k)),
      );
      // Texture coordinates run upwards, the overlay downwards.
      const sheet = (u: number, v: number, w: number, h: number) =>
        M4.chain(place, M4.translate((u - 0.5) * wide, (v + h - 0.5) * high, 0), M4.scale(w * wide, -h * high, 1));
      // The shadow's offset is applied after the turn, so it falls the same way for every sheet.
      // Shadow, paper and picture must be drawn in this order.
      r.draw(frame.square, M4.mul(M4.translate(0.012, 0.016, 0), sheet(0, 0, 1, 1)), {
        flat: [0.1, 0.05, 0.02, 0.32],
        blend: true,
      });
      r.draw(frame.square, sheet(0, 0, 1, 1), { texture: tools.T.get(`paper:${text}`) });
      r.draw(frame.square, sheet(0.05, 0.06, 0.9, 0.72), { texture: pictures[index]! });
    }
  }

  override render(time: number) {
    const { frame, tools } = this;
    const t = clamp(time, 0, DURATION);
    const shot = shotIn(SHOTS, t);
    frame.clear();
    if (shot.scene === 'table') this.drawPhotos(t);
    else {
      const { world } = this.shoot(t, shot);
      frame.bloom({ strength: LIGHTS[shot.light].bloom * (world.bloom ? 1 : 0.6), gain: 2.3, add: -1.55 });
    }
    const title = titleAt(t);
    if (title > 0.01) {
      frame.overlay();
      frame.rect(262, 50, 240, 120, { texture: tools.T.get('title'), blend: true, alpha: title });
    }
    // Starts at 0.84 and reaches exactly 0 about 0.74 seconds after a picture, thanks to the 0.01
    // taken off.
    frame.flash(flashAt(t));
    // The fade is 1 at the very start, and is complete again 0.05 seconds before the end.
    const fade = Math.max(1 - rise(t, 0, 0.4), rise(t, DURATION - 1, DURATION - 0.05));
    return { shot, polys: frame.polys, fade, overlay: null };
  }
}

export const film: Film = {
  duration: DURATION,
  // Each call gets its own stage and its own set of photos.
  create(r) {
    const clip = new Yorpel(r);
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};

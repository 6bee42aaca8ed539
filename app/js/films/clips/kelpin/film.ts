/*
 * Draws the clip for any given second. It finds the shot covering that second, has the inherited
 * stage draw the world, and lays bloom, flashes and the fade over it. The big screen needs a
 * picture of its own: the singer is drawn from near into a texture which the arena has held since
 * construction, so this feed comes before the stage in each frame.
 */
import type { Film } from '#kits/films/film-player.ts';
import { rise, shotIn } from '#kits/films/frame.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { Cast } from '../kit/cast/cast.ts';
import { CastStage } from '../kit/cast/stage.ts';
import { arena, BLOOM, backdrop, things } from './arena.ts';
import { FORMS } from './cast.ts';
import { TEXTURES } from './paint.ts';
import { nerra, placed, warmArms } from './people.ts';
import { BACK, bar, DARK, DURATION, music, SHOTS, song, type Take } from './shots.ts';
import { type World, worldFor } from './world.ts';

export { music };

/**
 * Each flash starts at 0.75 - 0.01 = 0.74 and decays; the 0.01 makes it end at zero after about
 * 0.86 s instead of trailing on. Of overlapping flashes the strongest counts, not the sum. Before
 * the first one the list is empty and the leading 0 is the answer.
 */
const flashes = [bar(2), bar(22), bar(58), bar(90), BACK, bar(119)];
/** How white the whole picture is. */
export const flashAt = (t: number): number =>
  Math.max(0, ...flashes.filter((at) => at <= t).map((at) => 0.75 * Math.exp(-(t - at) * 5) - 0.01));

class Kelpin extends CastStage<World> {
  private readonly live: Texture;

  constructor(r: Renderer) {
    // Made before `super`, because the arena passed there needs it and `this` cannot be touched
    // until `super` returns.
    const live = r.frameTexture();
    const meshes = new Map<string, Mesh>();
    // Builds each mesh at the first request and then hands out the same one.
    const meshOf = (thing: 'body' | 'heads' | 'stick') => {
      let mesh = meshes.get(thing);
      if (!mesh) meshes.set(thing, (mesh = r.build(things[thing])));
      return mesh;
    };
    super(r, {
      duration: DURATION,
      shots: SHOTS,
      song,
      forms: FORMS,
      textures: TEXTURES,
      things,
      places: { arena: arena(live, meshOf) },
      worldFor: (t, shot) => worldFor(t, shot as Take),
    });
    this.live = live;
  }

  override *warm(): Generator<number> {
    warmArms();
    yield* super.warm();
    // Renders the middle of the first shot of each camera, so that this work is done before
    // playing. A camera named here must occur in SHOTS, or the next step has no shot to read.
    for (const cam of ['rows', 'screen', 'disco', 'sea']) {
      const shot = SHOTS.find((each) => each.cam === cam)!;
      this.render((shot.start + shot.end) / 2);
      yield 1;
    }
  }

  /** What the cameras before the stage see of her face. */
  private film(t: number): void {
    const { r, frame, tools } = this;
    // `placed` fills in the head position read below.
    const singer = placed(nerra(t));
    const { ry = 0 } = singer.pose;
    const [x, y, z] = singer.head!;
    const at = [x, y - 0.1, z];
    // The camera stands 1.1 before her face and turns with her: at `ry` 0 it is straight ahead
    // along z.
    const eye = [x + 1.1 * Math.sin(ry), y - 0.06, z + 1.1 * Math.cos(ry)];
    const light = {
      sunDir: [-0.4 * Math.cos(ry) - 0.7 * Math.sin(ry), -0.5, -0.7 * Math.cos(ry)],
      sunColor: [0.5, 0.44, 0.36],
      ambTop: [0.66, 0.6, 0.56],
      ambBottom: [0.5, 0.4, 0.38],
    };
    frame.feed(this.live, 0.5, (area) => {
      frame.begin(light, { eye, at, fov: 30, up: [0, 1, 0], near: 0.05, far: 30 }, area);
      r.draw(tools.lights.plate, backdrop(at, ry), { flat: [1, 0.82, 0.4, 1], noFog: true });
      Cast.drawActor(r, tools.parts, singer);
    });
  }

  override render(time: number) {
    const { frame } = this;
    const t = clamp(time, 0, DURATION);
    const shot = shotIn(SHOTS, t);
    frame.clear();
    // From DARK up to BACK no feed is drawn, even in a live shot; at BACK itself it is drawn
    // again.
    if (shot.screen === 'live' && !(t >= DARK && t < BACK)) this.film(t);
    const { world } = this.shoot(t, shot);
    const { gain, cut, k } = BLOOM[world.stage.light];
    // By day the bloom grows with the daylight, so `up` 0.5 gives half of `k`; other lights take
    // `k` whole.
    frame.bloom({ strength: k * (world.stage.light === 'day' ? world.stage.up : 1), gain, add: cut });
    frame.flash(flashAt(t));
    // Full at 0, gone after 0.6 s, and full again for the last 0.05 s.
    const fade = Math.max(1 - rise(t, 0, 0.6), rise(t, DURATION - 0.9, DURATION - 0.05));
    return { shot, polys: frame.polys, fade, overlay: null };
  }
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    const clip = new Kelpin(r);
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};

/*
 * Draws the film for any given time, from the shot list and the state of the world at that moment.
 * Each frame first films the pictures seen inside the picture, such as television screens and the
 * singer's poster, into textures, and then shoots the main view that shows them. Glow, iris,
 * flashes and title are laid over it in that order. The places and the filming code share textures
 * by name, so both must use the same names.
 */
import type { Film } from '#kits/films/film-player.ts';
import { lerp, rise, within } from '#kits/films/frame.ts';
import { project } from '#lib/gpu/camera.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Area, Camera, Lighting, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { Cast } from '../kit/cast/cast.ts';
import { CastStage } from '../kit/cast/stage.ts';
import type { CastActor } from '../kit/cast/types.ts';
import { FORMS } from './cast.ts';
import { TEXTURES } from './paint.ts';
import {
  girlKneels,
  headOf,
  keyboardistAt,
  micPoint,
  placed,
  reachesOut,
  silverAt,
  singerPoster,
  twinAt,
  WHITE_KEYS,
} from './people.ts';
import { placesFor, THINGS } from './places.ts';
import { ringMesh } from './sets/pieces.ts';
import { whiteRig } from './sets/studios.ts';
import { bob, DURATION, music, SHOTS, shotAt, song, type Take } from './shots.ts';
import { TVS, type World, worldFor } from './world.ts';

export { music };

const FEED_ENV: Lighting = {
  sunDir: [-0.3, -0.5, -0.8],
  sunColor: [0.5, 0.48, 0.46],
  ambTop: [0.66, 0.66, 0.7],
  ambBottom: [0.5, 0.46, 0.5],
};
/** Behind whoever is seen on a screen. */
const FEED_BG: Readonly<Record<string, V>> = {
  twins: [0.92, 0.3, 0.62],
  wheel: [0.16, 0.2, 0.34],
  keys: [0.9, 0.92, 0.96],
  singer: [0.96, 0.6, 0.2],
  before: [0.1, 0.2, 0.42],
  silver: [0.36, 0.16, 0.5],
  after: [0.36, 0.16, 0.5],
  keysZoom: [0.9, 0.92, 0.96],
  eye: [0.08, 0.14, 0.34],
};
/** Silver and violet, as on old sleeves; black stays black, for it lies in the sky as light. */
const POSTER_M = [0.5, 0.34, 0.62, 0.42, 0.46, 0.5, 0.1, 0.2, 0.42];
const POSTER_ADD = [-0.05, -0.06, -0.03];

interface Feed {
  cast: readonly CastActor[];
  camera: Camera;
  rig?: boolean;
}
/**
 * Puts the camera `far` in front of the point along z and a little above it. `dy` lifts eye and
 * target together, while `dx` moves only the eye, so the view comes from the side. For the twins,
 * [0, 1.42, 0] with 1.7 gives an eye at [0, 1.44, 1.7] looking at [0, 1.42, 0].
 */
const before = (point: readonly number[], far: number, fov: number, dx = 0, dy = 0): Camera => ({
  eye: V3.add(point, [dx, dy + 0.02, far]),
  at: V3.add(point, [0, dy, 0]),
  fov,
});
/** What has happened, or is going to. */
const FEEDS: Readonly<Record<string, (t: number) => Feed>> = {
  twins: (t) => ({
    cast: [twinAt(t, 0, { x: -0.2, z: 0, ry: 0.2 }), twinAt(t, 1, { x: 0.22, z: 0, ry: -0.2 })],
    camera: before([0, 1.42, 0], 1.7, 32),
  }),
  // Time is held at 27 whatever the frame, so this screen shows one past moment, not the present
  // one.
  before: () => {
    const t = 27;
    return { cast: [girlKneels(t, ['happy', 'smile'])], camera: before([0.32, 0.6, 0], 2.3, 34, -0.5) };
  },
  singer: (t) => {
    const one = placed(reachesOut(t));
    return { cast: [one], camera: before(V3.add(headOf(one), [0, -0.12, 0]), 1.25, 38) };
  },
  keys: (t) => ({
    cast: [keyboardistAt(t, 'keys', 'sorvelKeysSilver', WHITE_KEYS)],
    camera: before([0, 1.2, 0], 2, 44),
    rig: true,
  }),
  // Between 152 and 160 the distance shrinks from 2.2 to 1.1, which takes the eye from z = 2 to z
  // = 0.9. The start matches the depth of the plain `keys` camera.
  keysZoom: (t) => ({
    cast: [keyboardistAt(t, 'keys', 'sorvelKeysSilver', WHITE_KEYS)],
    camera: before([0, 1.25, -0.2], 2.2 - 1.1 * rise(t, 152, 160), 44, 0.25),
    rig: true,
  }),
  silver: (t) => ({ cast: [silverAt(t + 30, { x: 0, z: 0, ry: 0.1 })], camera: before([0, 1, 0], 3, 42) }),
  after: (t) => ({
    cast: [silverAt(t + 40, { x: -0.35, z: 0, ry: 0.1 }), twinAt(t, 0, { x: 0.35, z: -0.2, ry: 0 }, 'dance')],
    camera: before([0, 1.05, 0], 2.8, 42),
  }),
  // The camera keeps 0.42 from the head, turned 0.2 radians away from where the body faces. Its
  // target sways sideways by up to 0.04, and since the eye is reckoned from that target, the whole
  // camera sways without turning.
  eye: (t) => {
    const one = placed(girlKneels(t, ['wide', bob(t) > 0.5 ? 'smile' : 'oh']));
    const { ry = 0 } = one.pose;
    const head = headOf(one);
    const way: V = [Math.sin(ry - 0.2), 0, Math.cos(ry - 0.2)];
    const at = V3.add(head, [0.04 * Math.sin(t * 0.8), 0.01, 0]);
    return { cast: [one], camera: { eye: V3.add(at, V3.mul(way, 0.42)), at, fov: 40 } };
  },
};

const flashes: readonly (readonly [time: number, much: number])[] = [
  [50.1, 1],
  [82, 0.5],
  [134, 0.35],
  [136, 0.35],
  [140.6, 0.6],
  [178, 0.4],
];
/**
 * The strongest flash wins; they are not added up. A flash of 1 at 50.1 has fallen to about 0.36
 * by 50.3. Taking off 0.01 lets the tail reach a true zero, after about 0.9 seconds for a full
 * flash, and the leading 0 covers both that and the time before the first flash.
 */
export const flashAt = (t: number): number =>
  Math.max(0, ...flashes.filter(([at]) => at <= t).map(([at, much]) => much * Math.exp(-(t - at) * 5) - 0.01));
/** She flies so high that nothing else is seen. */
export const whiteOutAt = (t: number): number => (t < 163.3 ? rise(t, 162.5, 163.25) : 1 - rise(t, 163.3, 163.9));

class Sorvel extends CastStage<World> {
  private readonly poster: Texture;
  private readonly screenOf: (name: string) => Texture;
  private readonly iris: Mesh;
  private readonly rig: Mesh;

  /**
   * The textures are made as locals because the places need them in the call to `super`, before
   * `this` may be touched. They become fields afterwards.
   */
  constructor(r: Renderer) {
    const poster = r.frameTexture();
    const screens = new Map<string, Texture>();
    // Makes a screen's texture at the first request and hands out the same one from then on. This
    // is what lets a place show a screen that is filled elsewhere.
    const screenOf = (name: string) => {
      let texture = screens.get(name);
      if (!texture) screens.set(name, (texture = r.frameTexture()));
      return texture;
    };
    super(r, {
      duration: DURATION,
      shots: SHOTS,
      song,
      forms: FORMS,
      textures: TEXTURES,
      things: THINGS,
      places: placesFor({ poster, feed: screenOf }),
      worldFor: (t, shot) => worldFor(t, shot as Take),
    });
    this.poster = poster;
    this.screenOf = screenOf;
    this.iris = r.build((b) => ringMesh(b, 1, 5, 0, 0x000000));
    this.rig = r.build(whiteRig);
  }

  /**
   * After the stage's own warming, renders the middle of three shots once, and yields after each
   * so that the caller can spread the work. The `cam` names must exist in SHOTS, or the
   * destructuring throws.
   */
  override *warm(): Generator<number> {
    yield* super.warm();
    for (const cam of ['knob', 'eye', 'tvHeap']) {
      const { start, end } = SHOTS.find((shot) => shot.cam === cam)!;
      this.render((start + end) / 2);
      yield 1;
    }
  }

  // ── Pictures within the picture ──

  private film(name: string, t: number, area: Area): void {
    const { r, frame, tools } = this;
    // The name must be a key of FEEDS. The wheel has a background colour but no entry there, so it
    // has to go through `filmWheel`.
    const { cast, camera, rig } = FEEDS[name]!(t);
    const clear = FEED_BG[name] ?? [0.3, 0.7, 0.9];
    // Fog takes the background's colour, so whatever lies far off melts into it. The camera is
    // spread last, and would override the defaults before it.
    frame.begin(
      { ...FEED_ENV, clear, fogColor: clear, fogNear: 20, fogFar: 40 },
      { near: 0.03, far: 40, up: [0, 1, 0], ...camera },
      area,
    );
    if (rig) r.draw(this.rig);
    for (const one of cast) Cast.drawActor(r, tools.parts, one);
  }

  /** Somebody has seen a wheel turn, and has left the camera on. */
  private filmWheel(t: number, area: Area): void {
    const { r, frame, tools } = this;
    const clear = FEED_BG.wheel!;
    frame.begin({ ...FEED_ENV, clear }, { eye: [0, 0, 1.5], at: [0, 0, 0], fov: 34, near: 0.03, far: 40 }, area);
    // The mural plate stands behind the reel at z = -1 and takes no fog, so it stays a plain
    // backdrop.
    r.draw(tools.lights.plate, M4.chain(M4.translate(0, 0, -1), M4.scale(4, 3, 1)), {
      texture: tools.T.get('mural'),
      noFog: true,
      glows: true,
    });
    tools.draw('reel', M4.chain(M4.rotY(0.9 * t), M4.rotX(0.4 * t), M4.scale(1.7)));
  }

  private filmPoster(t: number, isFront: boolean): void {
    const { r, frame, tools } = this;
    const one = placed(singerPoster(t, isFront));
    const head = headOf(one);
    // From the front the camera looks almost straight at the head. In the other picture the target
    // lies 0.27 to the side, which moves the head off centre and leaves room beside it.
    const camera = isFront
      ? { eye: V3.add(head, [0, -0.02, 0.66]), at: V3.add(head, [0, -0.08, 0]), fov: 38 }
      : { eye: V3.add(head, [0, -0.08, 0.98]), at: V3.add(head, [0.27, -0.2, 0]), fov: 40 };
    const light: Lighting = {
      sunDir: [-0.75, -0.35, -0.5],
      sunColor: isFront ? [0.8, 0.76, 0.7] : [0.95, 0.9, 0.85],
      ambTop: isFront ? [0.5, 0.48, 0.54] : [0.3, 0.32, 0.44],
      ambBottom: [0.16, 0.16, 0.26],
      // As light in the sky it stands on black, as a picture on its own ground.
      clear: isFront ? [0.62, 0.16, 0.42] : [0, 0, 0],
    };
    frame.feed(this.poster, isFront ? 1 : 0.62, (area) => {
      frame.begin(light, { near: 0.03, far: 20, colorM: POSTER_M, colorAdd: POSTER_ADD, ...camera }, area);
      Cast.drawActor(r, tools.parts, one);
      r.draw(tools.parts.prop('sorvelMic'), M4.translate(...V3.add(micPoint(isFront), [0, -0.035, 0])));
    });
  }

  /** Everything that a screen of this moment shows. */
  private filmAll(t: number, world: World): void {
    const { frame } = this;
    const { poster, tv, tvs, swap, eye, dial } = world.stage;
    // An unseen poster is not filmed at all, which saves a whole pass.
    if (poster && poster.alpha > 0.001) this.filmPoster(t, poster.mode === 'front');
    const feed = (name: string, share: number) =>
      frame.feed(this.screenOf(name), share, (area) =>
        name === 'wheel' ? this.filmWheel(t, area) : this.film(name, t, area),
      );
    if (tv) feed(tv, 0.4);
    if (eye) feed('eye', 0.5);
    // The dial shows the `bandWide` shot at the present time, so a full shot is drawn into a
    // texture here. The result of `shoot` is of no use and is dropped.
    if (dial) {
      const inside = SHOTS.find(({ cam }) => cam === 'bandWide')!;
      frame.feed(this.screenOf('dial'), 0.34, (area) => void this.shoot(t, inside, area), 0.61);
    }
    if (!tvs) return;
    // A set is filmed only if it is in front of the camera and near enough to the picture to show.
    // Its apparent size is its height over its distance, and serves as the margin: height 0.6 at
    // distance 2 gives 0.3, so x may run from -0.3 to 1.3. The floor of 0.3 keeps the size from
    // exploding close to the lens.
    for (const [at, { at: place, feed: name, h }] of TVS.entries()) {
      const [x, y, far] = project(world, place, frame.aspect);
      const size = h / Math.max(0.3, far);
      // The second set changes to the zooming keyboard once `swap` passes one half; that picture
      // has a texture of its own. Sets that look larger than 0.4 get the bigger share.
      if (far > 0 && x > -size && x < 1 + size && y > -size && y < 1 + size)
        feed(at === 1 && swap > 0.5 ? 'keysZoom' : name, size > 0.4 ? 0.6 : 0.25);
    }
  }

  // ── The frame ──

  override render(time: number) {
    const { frame, tools } = this;
    const t = clamp(time, 0, DURATION);
    const shot = shotAt(t);
    const world = worldFor(t, shot);
    // For the first shot this reads index -1 and gives undefined, so `k` below stays 1 and nothing
    // is mixed in.
    const last = SHOTS[SHOTS.indexOf(shot) - 1];
    frame.clear();
    // Screens and poster have to be filled before the main view is shot, for its surfaces show
    // these textures.
    this.filmAll(t, world);
    const k = shot.mix && last ? rise(t, shot.start, shot.start + shot.mix) : 1;
    frame.crossFade(
      k,
      () => this.shoot(t, last!),
      () => this.shoot(t, shot),
    );
    const { poster, iris } = world.stage;
    if (poster?.mode === 'front' && poster.alpha > 0.001) {
      // He grows out of his television. Faded in over it he would have two faces.
      const k = poster.alpha;
      // In unit coordinates the poster grows from a small rectangle to the full frame. At k = 0.5
      // it starts at (0.15, 0.175) and measures 0.7175 each way. It is opaque from k = 0.125 on,
      // so the growth is seen and not a long fade.
      frame.overlay(1, 1);
      frame.rect(0.3 * (1 - k), 0.35 * (1 - k), lerp(0.435, 1, k), lerp(0.435, 1, k), {
        texture: this.poster,
        blend: true,
        alpha: clamp(8 * k),
      });
    }
    frame.bloom({ strength: this.play.places[shot.scene]!.bloom ?? 0.5, gain: 3.4, add: -2.75 });
    // The overlay is as wide as the aspect ratio and 1 high, so equal scales keep the opening
    // round. The power of 1.5 makes it open slowly at first: `iris` 0.25 gives about 0.16, and 1
    // would give 1.12.
    if (iris < 1) {
      frame.overlay(frame.aspect, 1);
      const open = 0.02 + 1.1 * iris ** 1.5;
      this.r.draw(
        this.iris,
        M4.chain(M4.translate(frame.aspect / 2, 0.5, 0), M4.scale(open, open, 1), M4.scale(1, 1, 0)),
        { flat: [0, 0, 0, 1] },
      );
    }
    frame.flash(flashAt(t));
    // White climbs from 162.5, is full by 163.25 and is gone by 163.9. Both halves are at full
    // white at 163.3, so they join without a jump.
    frame.flash(whiteOutAt(t) * (t > 162 && t < 164 ? 1 : 0), [1, 1, 1]);
    const title = within(t, 4.4, 9.6, 0.8);
    if (title > 0) {
      // The title's rectangle is centred in a width of 512, and 320 by 120 keeps the proportions
      // of its 512 by 192 texture.
      frame.overlay(512, 288);
      frame.rect(96, 168, 320, 120, { texture: tools.T.get('title'), blend: true, alpha: title });
    }
    // A value of 1 means fully faded. It falls during the first 0.8 seconds and is back at 1 just
    // before the end, so the last frame is covered too.
    const fade = Math.max(1 - rise(t, 0, 0.8), rise(t, DURATION - 0.9, DURATION - 0.05));
    return { shot, polys: frame.polys, fade, overlay: null };
  }
}

export const film: Film = {
  duration: DURATION,
  // Each renderer gets a stage of its own, and callers receive only the two functions they need.
  create(r) {
    const clip = new Sorvel(r);
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};

// Flames, smoke, bubbles and rainbows: lists in, a few draws out. All of it depends on the time alone.
import { K } from '#kits/films/kit.ts';
import type { Camera } from '#lib/gpu/camera.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type SpriteOptions, Sprites } from '#lib/gpu/sprites.ts';
import { nozzleOf } from './acting.ts';
import type { Embers, Fire, Flame, Flat, Rainbow, Smoke, Sparkle, Stream, TorchelShot, TorchelState } from './shot.ts';

const { frac } = K;

// ── What shots put into their lists ──

export interface FireOptions {
  smoke?: boolean;
  /** Size of each flame. */
  s?: number;
}
/**
 * The same seed gives the same fire, since every random number comes from one generator in a fixed
 * order. Adding, dropping or swapping a g() call reshapes every flame after it.
 */
export function fireAt(p: V, w: number, h: number, n: number, seed: number, { smoke, s = 1 }: FireOptions = {}): Fire {
  const g = rand(seed);
  const flames: Flame[] = [];
  for (let at = 0; at < n; at++) {
    const x = (g() - 0.5) * w;
    // Highest in the middle.
    const tall = h * (0.45 + 0.55 * g()) * (1 - 0.5 * Math.abs((2 * x) / Math.max(0.1, w)));
    const place: V = [p[0] + x, p[1] + 0.1 * h * g(), p[2] + (g() - 0.5) * Math.min(w, 1) * 0.6];
    flames.push({
      p: place,
      w: s * (0.24 + 0.32 * g()) * Math.max(0.55, Math.min(1.9, tall)),
      h: tall,
      phase: g(),
      rate: 0.8 + 0.9 * g(),
    });
  }
  return {
    flames,
    glow: { p: V3.add(p, [0, 0.45 * h, 0]), s: 1.5 * Math.max(w, h) },
    ...(smoke && {
      smoke: {
        p: V3.add(p, [0, 0.8 * h, 0]),
        w: 0.7 * w,
        h: 1.6 * h,
        s: 0.9 * Math.max(1, w),
        n: 6,
        a: 0.4,
        tint: [0.42, 0.32, 0.28],
      },
    }),
  };
}
export const streamOf = (state: TorchelState, length: number, grow = 1, width = 1): Stream[] => {
  // A stream that has hardly begun yields an empty list, so a shot can store the result without
  // testing for it.
  if (grow <= 0.01) return [];
  const { tip, dir } = nozzleOf(state);
  // Growing changes only the length; the width is full from the start.
  return [{ from: tip, dir, length: length * grow, width }];
};
/** Always the same corners of a burning room. */
export function interiorFires(seed: number): Fire[] {
  // Each fire takes the next seed, so no two corners burn alike. Only the first one smokes.
  return [
    fireAt([-3.6, 0, -3.4], 1.8, 2.6, 9, seed, { smoke: true }),
    fireAt([-1.3, 0, -4], 1.6, 1.7, 7, seed + 1),
    fireAt([1.4, 0, -4.1], 2, 2.4, 9, seed + 2),
    fireAt([3.6, 0, -3.2], 1.5, 2, 8, seed + 3),
  ];
}

// ── Drawing ──

const shines: DrawOptions = { additive: true, glows: true, noFog: true };
/**
 * Covers what lies behind instead of adding light to it, so here the order of drawing shows. That
 * is why smoke is sorted and the additive flames are not.
 */
const flat: DrawOptions = { blend: true, glows: true, noFog: true };

/**
 * Every effect goes through one shared sprite batch: filled, drawn, then filled again for the next
 * texture. Both far and draw store the camera first, because each batch begins with it. Apart from
 * that camera, no state passes from frame to frame.
 */
export class Weather {
  private readonly sprites: Sprites;
  private readonly T: (key: string) => Texture | null;
  private camera: Camera = {};

  constructor(r: Renderer, T: (key: string) => Texture | null) {
    this.sprites = new Sprites(r);
    this.T = T;
  }

  /**
   * One batch, one texture, and no draw at all if fill adds nothing. As the batch is shared, fill
   * must not call this method again.
   */
  private with(texture: string, options: DrawOptions, fill: (sprites: Sprites) => void): void {
    const { sprites } = this;
    sprites.begin(this.camera);
    fill(sprites);
    if (sprites.count > 0) sprites.draw({ texture: this.T(texture), ...options });
  }

  /** Clouds, before anything that is near. */
  far({ backSprites = [] }: TorchelShot, camera: Camera): void {
    this.camera = camera;
    this.flats(backSprites);
  }

  private flats(list: readonly Flat[]): void {
    // One draw per texture, in order of first appearance. A list with textures A, B, A draws both
    // A sprites before B, so list order decides overlap only within one texture.
    for (const texture of new Set(list.map(({ tex }) => tex)))
      this.with(texture, flat, (sprites) => {
        for (const { p, s, tex, spin = 0, tint, alpha = 1 } of list)
          if (tex === texture)
            sprites.square(p, s, {
              turn: spin,
              alpha,
              ...(tint && { colour: tint }),
              ...(tex === 'landCloud' && { height: 0.6 * s }),
            });
      });
  }

  draw(st: TorchelShot, camera: Camera, t: number): void {
    this.camera = camera;
    const { sprites = [], smoke = [], fires = [], streams = [], pilots = [], embers = [], flashes = [] } = st;
    const { rainbows = [], sparkles = [], bubbles = [], glows = [] } = st;
    // Covering layers come first, so that flames and glows add their light on top of clouds and
    // smoke.
    this.flats(sprites);
    // Smoke from fires follows the shot's own, and a plume's position in this joined list seeds
    // it. One more plume in front therefore changes the shape of those behind.
    this.smoke([...smoke, ...fires.flatMap((fire) => fire.smoke ?? [])], t);
    this.fires(fires, t);
    this.streams(streams, t);
    this.pilots(pilots, t);
    this.embers(embers, t);
    this.rainbows(rainbows);
    this.sparkles(sparkles, t);
    this.with('bubble', shines, (list) => {
      for (const { p, s, spin } of bubbles) list.square(p, s, { turn: spin, alpha: 0.9 });
    });
    this.with('glow', shines, (list) => {
      for (const { p, s, a, tint } of glows) list.square(p, s, { alpha: a, colour: tint });
    });
    this.with('flash', shines, (list) => {
      for (const { p, s, a = 1 } of flashes) list.square(p, s, { turn: 9 * t, alpha: a });
    });
  }

  private smoke(list: readonly Smoke[], t: number): void {
    this.with('smokeLump', flat, (sprites) => {
      for (const [
        number,
        { p, n = 8, w = 1, d = 1, h = 3, s = 2, a = 0.5, rate = 0.08, drift = 1, tint },
      ] of list.entries()) {
        // Started afresh every frame, so each puff gets the same offsets again and doesn't jitter.
        const g = rand(number + 31);
        for (let puff = 0; puff < n; puff++) {
          // Puffs are spread evenly over one cycle. With n = 8 and rate 0.08 a cycle takes 12.5
          // seconds, and a puff starts about every 1.6.
          const k = frac(t * rate + puff / n);
          const at: V = [p[0] + (g() - 0.5) * w + k * drift, p[1] + k * h, p[2] + (g() - 0.5) * d];
          // Zero at both ends of the cycle, so the jump from top back to bottom can't be seen.
          // With a = 0.5 it peaks at k = 0.25, with 0.5 × 1 × 0.75 = 0.375.
          const alpha = a * Math.min(1, 4 * k) * (1 - k);
          sprites.square(at, s * (0.6 + k), { turn: 6 * g() + 0.1 * t, alpha, ...(tint && { colour: tint }) });
        }
      }
      // Waits until all plumes are in, because puffs of different plumes can overlap.
      sprites.sort();
    });
  }

  private fires(fires: readonly Fire[], t: number): void {
    this.with('flameTongue', shines, (sprites) => {
      for (const { flames } of fires) {
        for (const { p, w, h, phase, rate } of flames) {
          const k = frac(t * rate + phase);
          // Runs from 0.72 h to 1.1 h and back within a cycle. The foot drops back when the cycle
          // wraps, which is when the flame is at its shortest and faintest.
          const high = h * (0.72 + 0.38 * Math.sin(Math.PI * k));
          const lean = 0.1 * h * Math.sin(5 * t + 9 * phase);
          const foot: V = [p[0], p[1] + 0.18 * h * k - 0.06 * h, p[2]];
          const tip: V = [p[0] + lean, foot[1] + high, p[2]];
          // Swapping the left and right texture edges mirrors the picture, so about half the
          // flames don't look like copies. The phase decides, which keeps a flame from flipping
          // midway.
          const part = phase > 0.5 ? ([1, 0, 0, 1] as const) : ([0, 0, 1, 1] as const);
          sprites.strip(foot, tip, w * (0.8 + 0.25 * Math.sin(11 * t + 20 * phase)), {
            alpha: 0.55 + 0.35 * Math.sin(Math.PI * k),
            part,
          });
        }
      }
    });
    // A second pass, since the glow needs another texture. Its x position shifts the flicker, so
    // fires side by side don't pulse together.
    this.with('glow', shines, (sprites) => {
      for (const { glow } of fires)
        sprites.square(glow.p, glow.s * (1 + 0.05 * Math.sin(13 * t + glow.p[0])), {
          colour: [1, 0.45, 0.14],
          alpha: 0.34,
        });
    });
  }

  private streams(streams: readonly Stream[], t: number): void {
    const each = (
      sprites: Sprites,
      n: number,
      draw: (place: V, k: number, turn: number, width: number) => SpriteOptions & { size: number },
    ) => {
      for (const { from, dir, length, width } of streams) {
        // The same seed for every stream and frame: a ball keeps its sideways path for the whole
        // flight.
        const g = rand(11);
        for (let at = 0; at < n; at++) {
          const k = frac(2.3 * t + at / n);
          // The offset grows with k, from nothing at the nozzle, which makes a cone. Subtracting
          // 0.35 instead of 0.5 lets the fire drift upwards on the whole.
          const off: V = [
            (g() - 0.5) * 0.3 * width * k,
            (g() - 0.35) * 0.34 * width * k,
            (g() - 0.5) * 0.3 * width * k,
          ];
          const { size, ...options } = draw(
            V3.add(V3.add(from, V3.mul(dir, length * k)), off),
            k,
            6 * g() + 2 * t,
            width,
          );
          sprites.square(
            [...V3.add(from, V3.mul(dir, length * k))].map((part, axis) => part + off[axis]!),
            size,
            options,
          );
        }
      }
    };
    this.with('fireball', shines, (sprites) => {
      // Balls swell from 0.09 to 0.09 + 0.62 × width, and on the way they fade out and turn from
      // pale yellow to orange red.
      each(sprites, 34, (_, k, turn, width) => ({
        size: 0.09 + width * 0.62 * k ** 0.8,
        turn,
        alpha: 0.85 * (1 - k) ** 0.6,
        colour: [1, 0.92 - 0.5 * k, 0.7 - 0.6 * k],
      }));
    });
    this.with('glow', shines, (sprites) => {
      for (const { from, dir, length } of streams)
        sprites.square(V3.add(from, V3.mul(dir, 0.4 * length)), 1.3 * length, { colour: [1, 0.5, 0.16], alpha: 0.4 });
    });
  }

  private pilots(pilots: readonly { p: V; s?: number }[], t: number): void {
    // Two fast sines of unequal speed keep the height between 0.87 and 1.13 of s without an
    // obvious beat. All pilots share it.
    const flicker = 1 + 0.08 * Math.sin(37 * t) + 0.05 * Math.sin(23 * t);
    this.with('pilot', shines, (sprites) => {
      for (const { p, s = 0.03 } of pilots)
        sprites.square(V3.add(p, [0, 0.4 * s, 0]), 0.55 * s, { height: s * flicker });
    });
    this.with('glow', shines, (sprites) => {
      for (const { p, s = 0.03 } of pilots) sprites.square(p, 4 * s, { colour: [0.4, 0.55, 1], alpha: 0.35 });
    });
  }

  private embers(list: readonly Embers[], t: number): void {
    this.with('ember', shines, (sprites) => {
      // The default d = w works only because w is unpacked before it.
      for (const [number, { p, n = 30, w, h, d = w, s = 0.035 }] of list.entries()) {
        const g = rand(number + 21);
        for (let at = 0; at < n; at++) {
          // The first number sets the speed, the second the start. Speeds of 0.12 to 0.32 mean a
          // climb of roughly 3 to 8 seconds.
          const k = frac(t * (0.12 + 0.2 * g()) + g());
          const x = p[0] + (g() - 0.5) * w + 0.2 * Math.sin(1.3 * t + at);
          const place: V = [x, p[1] + k * h, p[2] + (g() - 0.5) * d];
          sprites.square(place, s * (0.6 + g()), { alpha: 0.9 * (1 - k) });
        }
      }
    });
  }

  private rainbows(list: readonly Rainbow[]): void {
    this.with('rainbow', flat, (sprites) => {
      for (const { pts, width, alpha, grow = 1 } of list) {
        // Counts whole segments: 11 points with grow 0.5 give 5 of 10. Lists of no or one point
        // draw nothing, and grow must not exceed 1, or the loop reads past the last point.
        const last = Math.floor((pts.length - 1) * grow);
        for (let at = 0; at < last; at++) {
          // Both ends fade.
          const k = at / (pts.length - 1);
          // Measured along the full arc, not the grown part, so the fade stays put while the
          // rainbow extends. Opacity starts at 0.2 of alpha and is full from k of about 0.13.
          sprites.strip(pts[at]!, pts[at + 1]!, width, { alpha: alpha * Math.min(1, 6 * k + 0.2, 6 * (1 - k) + 0.2) });
        }
      }
    });
  }

  private sparkles(list: readonly Sparkle[], t: number): void {
    this.with('sparkle', shines, (sprites) => {
      for (const [at, { p, s, a = 0.9, tint }] of list.entries()) {
        // Twinkles between 0.2 and 1 times s, never down to zero. Five speeds, 7 to 11, and a
        // shift per index keep neighbours out of step.
        const size = s * (0.6 + 0.4 * Math.sin(t * (7 + (at % 5)) + 1.7 * at));
        sprites.square(p, size, { turn: 1.5 * t + at, alpha: a, ...(tint && { colour: tint }) });
      }
    });
  }
}

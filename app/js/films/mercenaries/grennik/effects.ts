// Fire, smoke, splinters and everything else that follows an answer. Chances begin anew in each picture, so that every spark
// stays itself; all sprites of a picture are drawn at once, and so are all splinters.
import { lerp } from '#kits/films/frame.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clamp } from '#lib/numbers.ts';
import type { Point } from '../kit/types.ts';
import { METAL, type Parts } from './things.ts';

/**
 * What u means depends on the effect: a boom lives between 0 and 1, while fires and embers loop
 * over a u that keeps growing. The defaults for s and n also differ from one effect to another,
 * and rays and embers ignore s.
 */
export interface Burst {
  p: Point;
  u: number;
  s?: number;
  n?: number;
}
export interface Fire extends Burst {
  w?: number;
}
export interface Smoke extends Burst {
  tint?: Point;
}
export interface Ray extends Burst {
  len: number;
}
/**
 * v is the speed and u the time since the piece flew off. The seed fixes its turn, size and
 * colour, so it has to stay the same from picture to picture.
 */
export interface Piece {
  p: Point;
  v: Point;
  u: number;
  grav: boolean;
  s: number;
  seed: number;
}
export interface Pipe {
  M: Matrix;
  glow: number;
}
export interface Gib {
  p: Point;
  spin: number;
  kind: number;
}
/** A grenade on its way; below 0 it has not been fired yet, above 1 it has arrived. */
export interface Trail {
  from: Point;
  to: Point;
  k: number;
  i: number;
  kind: 'pipe';
  h: number;
}
/**
 * The length of dir counts: it scales how far ahead the star sits, and the tracers' length and
 * spacing.
 */
export interface Flash {
  p: Point;
  dir: Point;
  s: number;
}
/**
 * A list left out draws nothing. Fires, smokes and shots take their chances or rhythm from their
 * position in the list, so removing an earlier one changes the look of those after it.
 */
export interface EffectLists {
  pipes?: readonly Pipe[];
  gibs?: readonly Gib[];
  debris?: readonly Piece[];
  fires?: readonly Fire[];
  smokes?: readonly Smoke[];
  booms?: readonly Burst[];
  rays?: readonly Ray[];
  trails?: readonly Trail[];
  flashes?: readonly Flash[];
  embers?: readonly Burst[];
  /** Shots from two muzzles. */
  shots?: readonly Flash[];
}

/**
 * Each shape is one quarter of the 'sprites' picture. Sharing a picture is what lets all sprites
 * go out in a single draw.
 */
const cells = {
  glow: [0, 0.5, 0.5, 1],
  flame: [0.5, 0.5, 1, 1],
  smoke: [0, 0, 0.5, 0.5],
  star: [0.5, 0, 1, 0.5],
} as const;
/**
 * Negative numbers also land from 0 up to 1: -0.25 gives 0.75.
 */
const fraction = (x: number) => x - Math.floor(x);

export class Blasts {
  private readonly r: Renderer;
  private readonly parts: Parts;
  private readonly T: (key: string) => Texture | null;
  private readonly sprites: Sprites;
  private readonly chunks: Copies;
  private t = 0;

  constructor(r: Renderer, parts: Parts, T: (key: string) => Texture | null) {
    this.r = r;
    this.parts = parts;
    this.T = T;
    this.sprites = new Sprites(r);
    this.chunks = r.copies();
  }

  /** Everything of a moment, after all that is solid. */
  draw(lists: EffectLists, camera: Camera, t: number): void {
    // Set before anything else, because flames, embers, flashes and shots read it while they are
    // being queued.
    this.t = t;
    this.sprites.begin(camera);
    this.chunks.clear();
    // Pipes and gibs are drawn at once, but their glows merely join the queue, as do splinters and
    // all other sprites.
    for (const pipe of lists.pipes ?? []) this.pipe(pipe);
    for (const gib of lists.gibs ?? []) this.gib(gib);
    for (const piece of lists.debris ?? []) this.chunk(piece);
    for (const [at, fire] of (lists.fires ?? []).entries()) this.fire(fire, at);
    for (const [at, smoke] of (lists.smokes ?? []).entries()) this.smoke(smoke, at);
    for (const boom of lists.booms ?? []) this.boom(boom);
    for (const ray of lists.rays ?? []) this.rays(ray);
    for (const trail of lists.trails ?? []) this.trail(trail);
    for (const [at, shot] of (lists.shots ?? []).entries()) this.shot(shot, at);
    for (const flash of lists.flashes ?? []) this.flash(flash);
    for (const ember of lists.embers ?? []) this.embers(ember);
    // Splinters are solid and go before the sprites, so that smoke and flames can lie over them.
    this.r.drawMany(this.parts.chunk, this.chunks, { spec: [0.05, 4], rim: 0.3 });
    this.sprites.sort().draw({ texture: this.T('sprites'), mixed: true, noFog: true });
  }

  // ── Sprites ──

  private glowAt(p: Point, size: number, alpha: number, colour: Point): void {
    if (alpha > 0.005) this.sprites.square(p, size, { part: cells.glow, colour, alpha: clamp(alpha), adds: true });
  }
  /** Covers what is behind it: against a bright sky, light alone would not be seen. */
  private blazeAt(p: Point, size: number, turn: number, alpha: number, colour: Point): void {
    // The clamp is needed: a boom asks for up to 1.1 at its start.
    if (alpha > 0.005) this.sprites.square(p, size, { part: cells.flame, turn, colour, alpha: clamp(alpha) });
  }
  private fireAt(p: Point, size: number, turn: number, alpha: number, colour: Point): void {
    if (alpha > 0.005)
      this.sprites.square(p, size, { part: cells.flame, turn, colour, alpha: clamp(alpha), adds: true });
  }
  private cloudAt(p: Point, size: number, turn: number, alpha: number, colour: Point): void {
    if (alpha > 0.005) this.sprites.square(p, size, { part: cells.smoke, turn, colour, alpha: clamp(alpha) });
  }

  // ── What is seen ──

  private pipe({ M, glow }: Pipe): void {
    this.r.draw(this.parts.pipe, M, METAL);
    // Two small lights sit on the pipe's own axis and follow M; with glow at 0 the loop is
    // skipped.
    if (glow) for (const y of [0.06, -0.06]) this.glowAt(M4.point(M, [0, y, 0]), 0.12, 0.5 * glow, [1, 0.3, 0.2]);
  }

  private gib({ p, spin, kind }: Gib): void {
    const M = M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.rotZ(spin), M4.rotX(0.7 * spin));
    this.r.draw(this.parts.gibs[kind % 4]!, M, { spec: [0.1, 6], rim: 0.5 });
    this.glowAt(p, 0.4, 0.25, [1, 0.35, 0.2]);
  }

  private chunk({ p, v, u, grav, s, seed }: Piece): void {
    if (u <= 0) return;
    // The place is worked out from the start each time, so no motion is stored between pictures.
    // With an upward speed of 5, a falling piece is 5 - 4.9 = 0.1 above its start after one
    // second.
    const at = V3.add(p, V3.mul(v, u));
    if (grav) at[1] -= 4.9 * u * u;
    // This height is absolute, not measured from where the piece began.
    if (at[1] < -0.2) return;
    const next = rand(seed);
    // The order of the next() calls decides what each piece looks like; one more call in the
    // middle would change all that follows it.
    const turn = M4.chain(M4.translate(...at), M4.rotX(7 * u + 6 * next()), M4.rotZ(5 * u + 6 * next()));
    const size = M4.scale(s * (1 + next()), s * (0.6 + 0.6 * next()), s);
    this.chunks.add(M4.mul(turn, size), next() < 0.5 ? [0.32, 0.25, 0.2] : [0.5, 0.42, 0.34]);
  }

  private fire({ p, u, n = 16, s, w = 1.2 }: Fire, index: number): void {
    const next = rand(17 + index);
    // A given s sets both height and size, but without it they differ: 1 and 0.6. Passing 1 is
    // therefore not the same as leaving it out.
    const [high, size] = [s ?? 1, s ?? 0.6];
    for (let i = 0; i < n; i++) {
      // i / n spreads the tongues over the whole rise, and each starts again at the bottom after 1
      // / 1.3, about 0.77, of u. With n 16, i 8, u 1 and a chance of 0.5 the sum is 1.95, so that
      // tongue is at 0.95, near the top.
      const ph = fraction(1.3 * u + i / n + 0.3 * next());
      const at = V3.add(p, [w * (next() - 0.5), 1.4 * ph * high, 0.8 * (next() - 0.5)]);
      // A tongue swells and then shrinks: 0.55 of size at the bottom, about 1.06 halfway, 0.385 at
      // the top.
      const wide = size * (0.55 + 0.7 * Math.sin(Math.PI * ph)) * (1 - 0.3 * ph);
      const colour = [1, lerp(0.55, 1, 1 - ph), lerp(0.4, 1, (1 - ph) ** 2)];
      this.fireAt(at, wide, 6 * next() + 0.5 * this.t, 0.95 - 0.5 * ph, colour);
    }
    this.glowAt(V3.add(p, [0, 0.5, 0]), 2.4 * high, 0.25, [1, 0.55, 0.25]);
  }

  private smoke({ p, u, s = 1, n = 10, tint = [0.5, 0.46, 0.43] }: Smoke, index: number): void {
    const next = rand(41 + index);
    for (let i = 0; i < n; i++) {
      // Smoke does not loop. Its alpha stays at 0.6 until ph 0.4 and reaches nothing at 1.4, so
      // from u 1.4 on no cloud is left. There is no check for a start: a u below 0 still shows a
      // young cloud.
      const ph = clamp(u + 0.3 * next(), 0, 1.4);
      const [x, y, z] = [next() - 0.5, next(), next() - 0.5];
      const at = V3.add(p, [s * (0.4 + ph) * x, 0.5 * s * ph + 0.5 * y, 0.6 * s * z]);
      this.cloudAt(at, s * (0.5 + 0.7 * ph), 6 * next(), 0.6 * clamp(1.4 - ph), tint);
    }
  }

  /** A ball of fire that goes out from within, and leaves soot behind. */
  private boom({ p, u, s = 2 }: Burst): void {
    if (u <= 0 || u >= 1) return;
    // The fixed seed gives all booms the same shape. Both branches below take no chances of their
    // own, so smoke and flame can be changed without disturbing the rest.
    const next = rand(53);
    // The root makes it burst out fast and then slow down. With s 2, R goes from 0.35 to 1.1 and
    // is already 0.725 at u 0.25.
    const R = 0.5 * s * (0.35 + 0.75 * Math.sqrt(u));
    for (let i = 0; i < 26; i++) {
      // The angle e runs from -0.45 to 1.05, so more of the ball goes up than down.
      const [a, e] = [2 * Math.PI * next(), 1.5 * (next() - 0.3)];
      const far = R * (0.25 + 0.75 * next());
      const way: V = [Math.cos(a) * Math.cos(e), Math.sin(e), Math.sin(a) * Math.cos(e)];
      const size = R * (0.7 + 0.6 * next());
      const at = V3.add(p, V3.add(V3.mul(way, far), [0, 0.5 * R * u, 0]));
      const spin = 6 * next() + u;
      if (i % 2)
        this.cloudAt(
          at,
          size * 1.15,
          spin,
          0.85 * clamp(u * 3) * (1 - u),
          V3.lerp([0.5, 0.3, 0.2], [0.2, 0.18, 0.17], u),
        );
      else this.blazeAt(at, size * 1.3, spin, 1.1 * (1 - u) ** 0.6, [1, 0.95 - 0.5 * u, 0.85 - 0.7 * u]);
    }
    // It is brightest where it began.
    for (let i = 0; i < 7; i++) {
      const way = [next() - 0.5, next() - 0.3, next() - 0.5];
      // These inner flames are gone by u 2/3, while the outer ball still burns.
      this.fireAt(
        V3.add(p, V3.mul(way, 0.9 * R)),
        R * (1.1 - 0.3 * u),
        6 * next(),
        0.9 * clamp(1 - 1.5 * u),
        [1, 0.85, 0.5],
      );
    }
    this.glowAt(p, 3.4 * R, 0.8 * (1 - u) ** 2, [1, 0.7, 0.35]);
  }

  private rays({ p, u, n = 12, len }: Ray): void {
    const next = rand(61);
    for (let i = 0; i < n; i++) {
      const [a, e] = [2 * Math.PI * next(), 1.4 * (next() - 0.4)];
      const way: V = [Math.cos(a) * Math.cos(e), Math.sin(e), Math.sin(a) * Math.cos(e)];
      const long = len * (0.4 + 0.8 * next());
      // u pushes the rays outwards without fading them, so they last as long as they are listed.
      // With long 1.6 and u 0.5, a ray reaches from 0.64 to 1.44.
      const from = V3.add(p, V3.mul(way, long * (0.2 + 0.4 * u)));
      this.sprites.strip(from, V3.add(from, V3.mul(way, long / 2)), 0.035, {
        part: cells.glow,
        colour: [1, 0.85, 0.4],
        alpha: 0.8,
        adds: true,
      });
    }
  }

  private trail({ from, to, k, i, h }: Trail): void {
    if (k <= 0) return;
    if (k >= 1) {
      // The caller has to let k run on past 1 for the blast to play; it is over at about k 1.71.
      this.boom({ p: to, u: (k - 1) * 1.4, s: 2.2 });
      return;
    }
    const at = (share: number): V => V3.add(V3.lerp(from, to, share), [0, h * Math.sin(Math.PI * share), 0]);
    const M = M4.chain(M4.translate(...at(k)), M4.rotZ(11 * k + i), M4.rotX(0.6), M4.scale(1.5));
    this.pipe({ M, glow: 1 });
    // Five puffs follow, each 0.035 further back, larger and fainter. Just after firing they
    // gather at the start, since the share cannot go below 0.
    for (let puff = 1; puff < 6; puff++)
      this.cloudAt(
        at(Math.max(0, k - 0.035 * puff)),
        0.12 + 0.05 * puff,
        puff + i,
        0.4 - 0.06 * puff,
        [0.9, 0.88, 0.85],
      );
  }

  private flash({ p, dir, s }: Flash): void {
    const before = V3.add(p, V3.mul(dir, 0.25 * s));
    this.sprites.square(before, s, { part: cells.star, turn: 9 * this.t, adds: true });
    this.glowAt(before, 2.4 * s, 0.5, [1, 0.6, 0.25]);
  }

  private shot(shot: Flash, at: number): void {
    // Adding at makes two muzzles take turns. Flashes come on even rounds, so round % 4 is 0 or 2
    // and the size switches between 0.7 and 0.9.
    const round = Math.floor(this.t * 22) + at;
    if (round % 2 === 0) this.flash({ ...shot, s: shot.s * (0.7 + 0.1 * (round % 4)) });
    for (let tracer = 0; tracer < 4; tracer++) {
      // Tracers run from 0.6 to 19.6 along dir and begin again; the 4.6 spreads the four over that
      // stretch, and at keeps the muzzles out of step.
      const from = V3.add(shot.p, V3.mul(shot.dir, ((this.t * 34 + tracer * 4.6 + at * 2) % 19) + 0.6));
      this.sprites.strip(from, V3.add(from, V3.mul(shot.dir, 1.6)), 0.05, {
        part: cells.glow,
        colour: [1, 0.78, 0.35],
        adds: true,
      });
    }
  }

  private embers({ p, u, n = 30 }: Burst): void {
    const next = rand(71);
    for (let i = 0; i < n; i++) {
      const ph = fraction(0.25 * u + next());
      const [x, y, z] = [next() - 0.5, next(), next() - 0.5];
      const at = V3.add(p, [8 * x + 0.3 * Math.sin(this.t + i), 2 * y - 7 * ph, 3 * z]);
      // An ember fades out as it falls, so its leap back to the top is not seen.
      this.glowAt(at, 0.12 + 0.1 * next(), 0.8 * (1 - ph), [1, 0.4, 0.2]);
    }
  }
}

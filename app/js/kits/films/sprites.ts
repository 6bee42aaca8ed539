// Fire, smoke, sparks, rain, snow, confetti, debris and blasts: all of a frame in one draw, all of them functions of time, so
// that a film can be wound to any place.
//   const effects = new Effects(r);                       // once
//   effects.begin(camera, t);                             // in the pass of the world, after everything solid
//   effects.fire([0, 0, -2]); effects.smoke([0, 0.8, -2]); effects.rain(); effects.blast([3, 0, -5], 12.4);
//   effects.draw();
import { type Axes, axesOf, type Camera } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Renderer, Texture } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { speck } from '#lib/noise.ts';
import { clamp } from '#lib/numbers.ts';
import { ease } from './frame.ts';
import { soft } from './painters.ts';

type Point = readonly number[];

/** Cells of the texture, four in each row. */
const cells = { flame: 0, spot: 4, puff: 5, drop: 6, plain: 7, shard: 8, glint: 9, ring: 10, flake: 11, puff2: 12 };
/**
 * Turns a cell number into [left, bottom, right, top]. Rows are counted from the top, as
 * paintCells lays them out, but heights here run from 1 down to 0. Cell 5 is column 1 of row 1, so
 * before the edge is taken off it spans 0.25 to 0.5 across and 0.5 to 0.75 up.
 */
const partOf = (cell: number): readonly [number, number, number, number] => {
  const [x, y] = [(cell % 4) / 4, 1 - Math.floor(cell / 4) / 4];
  const edge = 1 / 256; // Its neighbour must not shine in.
  return [x + edge, y - 0.25 + edge, x + 0.25 - edge, y - edge];
};
const parts = Object.fromEntries(Object.entries(cells).map(([name, cell]) => [name, partOf(cell)])) as Record<
  keyof typeof cells,
  readonly [number, number, number, number]
>;
/**
 * The numbers 0 to 3 belong to the flame, which is why `spot` starts at 4; paintCells fills the
 * same four.
 */
const flames = [0, 1, 2, 3].map((at) => partOf(cells.flame + at));

/** Things that fly off once: when they stand still again, and where. */
interface Throw {
  /** How many, how fast in metres a second, and how long they last in seconds. */
  count?: number;
  /**
   * Each thing gets its own share of this in `flight`, from 0.45 up to 1.2 times.
   */
  speed?: number;
  lasting?: number;
  /**
   * The same seed gives the same throw again; two throws from one place need different seeds or
   * they fly alike.
   */
  seed?: number;
  /** Where the ground is; they come to rest on it. */
  floor?: number;
  /**
   * Sparks take it as the width of their streak, debris as the measure from which each piece gets
   * its own width.
   */
  size?: number;
  colour?: Point;
  /** Mainly this way; up when left out. */
  towards?: Point;
}

/**
 * Nothing about single particles is kept between frames. Each effect works out its particles anew
 * from the time, the camera and `speck`, whose arguments are the particle's index, a number for
 * the quality wanted and a seed, and puts them into `sprites`. Things that go on for ever split a
 * running count into a whole part, which picks new chances for each round, and a fraction, which
 * is the age within the round.
 */
export class Effects {
  readonly sprites: Sprites;
  readonly texture: Texture;
  private t = 0;
  private axes: Axes = axesOf({});

  constructor(r: Renderer) {
    this.sprites = new Sprites(r);
    this.texture = r.texture(256, paintCells, { clamp: true });
  }

  /**
   * Effects read the time and the axes at the moment they are called, not in `draw`, so this has
   * to come before the first of them in a frame.
   */
  begin(camera: Camera, t: number): this {
    this.t = t;
    this.axes = axesOf(camera);
    this.sprites.begin(camera);
    return this;
  }

  /** One draw for all. */
  draw(): void {
    // Sprites that add light and sprites that cover share this draw, and covering ones blend
    // rightly only in order of depth, hence the sort first.
    this.sprites.sort().draw({ texture: this.texture, mixed: true, noFog: true });
  }

  /** At least as wide as a point of the picture, or far rain would not be seen. */
  private wide(at: Point, width: number): number {
    const { eye, forward } = this.axes;
    // The dot product is the depth before the camera. A drop 0.012 wide keeps its width up to
    // about 3.5 m; at 10 m it is widened to 0.034. Behind the camera the depth is negative and the
    // given width stands.
    return Math.max(width, V3.dot(V3.sub(at, eye), forward) * 0.0034);
  }

  // ── What burns ──

  /** Flames that stand on a point; `size` 1 is a camp fire, 0.12 a torch, 0.03 a candle. */
  fire(at: Point, size = 1, { seed = 0, colour = [1, 0.86, 0.62], strength = 0.9 } = {}): void {
    const { t, sprites } = this;
    const { right } = this.axes;
    // Shifts the phase of every wave below, so that fires with different seeds don't flicker in
    // step.
    const own = seed * 1.7;
    for (let flame = 0; flame < 3; flame++) {
      // Stays between 0.5 and 1.2, so a flame never shrinks to nothing.
      const flicker = 0.85 + 0.25 * Math.sin(13 * t + 2.1 * flame + own) + 0.1 * Math.sin(31 * t + flame + own);
      // Twelve pictures a second, with `& 3` wrapping into the four there are. At t = 1 and seed 0
      // the three flames show 0, 3 and 2, so they don't all look the same.
      const frame = Math.floor(12 * t + 3 * flame + own) & 3;
      const height = 0.9 * size * flicker;
      // Goes -0.14, 0, 0.14 times the size along the camera's right, so the flames stand side by
      // side from wherever one looks.
      const shift = (flame - 1) * 0.14 * size;
      // The middle rises with the height, which keeps the foot near the point while the top
      // flickers.
      const middle = [at[0]! + right[0] * shift, at[1]! + height * 0.54, at[2]! + right[2] * shift];
      sprites.square(middle, 0.55 * size, { height, part: flames[frame]!, colour, alpha: strength, adds: true });
    }
    // Before the ground, which would cut it off.
    const glow = V3.sub([at[0]!, at[1]! + 0.3 * size, at[2]!], V3.mul(this.axes.forward, size * 0.8));
    sprites.square(glow, size * 1.8, {
      part: parts.spot,
      colour: [1, 0.5, 0.18],
      alpha: 0.24 * strength * (0.9 + 0.1 * Math.sin(17 * t + own)),
      adds: true,
    });
    // A camp fire has seven embers; a torch of 0.12 gives a limit of 0.84 and so still has one.
    for (let ember = 0; ember < Math.min(7, size * 7); ember++) {
      const life = (t * 0.6 + speck(ember, 1, seed)) % 1;
      // Goes up by one exactly when `life` starts again, so an ember keeps its drift during a
      // flight and gets another for the next.
      const round = Math.floor(t * 0.6 + speck(ember, 1, seed));
      const drift = (speck(ember, round, seed + 5) - 0.5) * size * (0.5 + life);
      const place = [at[0]! + right[0] * drift, at[1]! + size * (0.4 + life * 1.5), at[2]! + right[2] * drift];
      sprites.square(place, 0.03 * size, { part: parts.spot, colour: [1, 0.6, 0.2], alpha: 1 - life, adds: true });
    }
  }

  /** Puffs that rise, grow and fade. `dense` 0 to 1; `wind` carries them by so many metres a second. */
  smoke(
    at: Point,
    size = 1,
    {
      seed = 0,
      colour = [0.34, 0.34, 0.36],
      dense = 0.5,
      height = 3,
      wind = [0.25, 0, 0],
      puffs = 12,
    }: {
      seed?: number;
      colour?: Point;
      dense?: number;
      /**
       * Counted in sizes, not metres: a puff ends `size * height` above the point.
       */
      height?: number;
      /**
       * Only x and z are used; a y has no effect.
       */
      wind?: Point;
      puffs?: number;
    } = {},
  ): void {
    // Rounds in a second, so a puff lives 1 / 0.22, about 4.5 seconds.
    const pace = 0.22;
    for (let puff = 0; puff < puffs; puff++) {
      // Spreads the puffs evenly over the round: of twelve, puff 3 is always a quarter of a life
      // ahead of puff 0, and the column has no gaps.
      const whole = this.t * pace + puff / puffs;
      const life = whole % 1;
      // Every rebirth gets a new index and with it new chances. The factor 31 keeps the indices of
      // neighbouring rounds apart as long as there are no more than 31 puffs. The last argument is
      // the age in seconds: a life of 0.5 is about 2.3.
      this.puff(at, size, life, Math.floor(whole) * 31 + puff, seed, colour, dense, height, wind, life / pace);
    }
  }

  private puff(
    at: Point,
    size: number,
    life: number,
    index: number,
    seed: number,
    colour: Point,
    dense: number,
    height: number,
    wind: Point,
    seconds: number,
  ): void {
    // A chance is fixed by its `kind`, so a new quality needs a number not used here yet, or it
    // will go hand in hand with another.
    const chance = (kind: number) => speck(index, kind, seed);
    const spread = size * (0.1 + life * 0.7);
    // Wind is multiplied by the age and again by `life`, so a puff leaves the source almost
    // straight up and is bent away more and more. The power 0.8 makes it rise fastest at the
    // start.
    const place = [
      at[0]! + (chance(1) - 0.5) * spread + wind[0]! * seconds * life,
      at[1]! + size * height * life ** 0.8,
      at[2]! + (chance(2) - 0.5) * spread + wind[2]! * seconds * life,
    ];
    const tone = 0.82 + 0.36 * chance(3) + 0.12 * life;
    // Alpha is 0 at both ends of the life, full after the first seventh at the earliest; this
    // hides the jump back to the source. `life` must stay within 0 to 1, as the fractional powers
    // give NaN for negative numbers.
    this.sprites.square(place, size * (0.35 + 1.3 * life), {
      part: chance(4) < 0.5 ? parts.puff : parts.puff2,
      turn: chance(5) * 6.3 + (chance(6) - 0.5) * seconds * 0.7,
      colour: V3.mul(colour, tone),
      alpha: dense * Math.min(1, life * 7) * (1 - life) ** 1.3,
    });
  }

  // ── What flies off ──

  /** Where something thrown is after a time; on the ground it stays. */
  private flight(
    at: Point,
    index: number,
    since: number,
    { speed = 4, seed = 0, floor = 0, towards = [0, 1, 0] }: Throw,
    spread = 1,
  ) {
    // The offset keeps these chances apart from those that the callers draw for the same index
    // with the plain seed.
    const chance = (kind: number) => speck(index, kind, seed + 77);
    const angle = chance(1) * 2 * Math.PI;
    const rise = (chance(2) - 0.5) * 2 * spread;
    // With a spread of 1, `rise` and `flat` are the two sides of a right triangle with hypotenuse
    // 1, so the directions cover a whole sphere around `towards`. With the default [0, 1, 0] the
    // upward part lies between 0.3 and 1.7 before it is normed, so everything starts upwards.
    const flat = Math.sqrt(Math.max(0, 1 - (rise / Math.max(1, spread)) ** 2)) * spread;
    const way = V3.norm([
      towards[0]! + Math.cos(angle) * flat,
      towards[1]! + rise * 0.7,
      towards[2]! + Math.sin(angle) * flat,
    ]);
    const pace = speed * (0.45 + 0.75 * chance(3));
    const velocity = V3.mul(way, pace);
    const fall = 9.8;
    // Until it meets the floor.
    const drop = at[1]! - floor;
    // The later root of drop + v·t - 4.9·t² = 0. From 1 m up with 2 m/s upwards it gives (2 +
    // √23.6) / 9.8, about 0.7 s. The inner maximum keeps the root real for a start below the
    // floor.
    const lands = (velocity[1] + Math.sqrt(Math.max(0, velocity[1] ** 2 + 2 * fall * drop))) / fall;
    // Holding the time here is what makes a thing stay where it fell, without anything being
    // remembered.
    const time = Math.min(since, lands);
    const place: V = [
      at[0]! + velocity[0] * time,
      Math.max(floor, at[1]! + velocity[1] * time - (fall / 2) * time * time),
      at[2]! + velocity[2] * time,
    ];
    // After landing `velocity` is still that of the impact, not zero; who needs to know that it
    // rests must look at `isDown`.
    return { place, velocity: [velocity[0], velocity[1] - fall * time, velocity[2]] as V, isDown: since > lands, time };
  }

  /** A burst of sparks at a moment `from`: a cut cable, swords, a short circuit. */
  sparks(at: Point, from: number, options: Throw = {}): void {
    const { count = 40, lasting = 0.9, size = 0.02, colour = [1, 0.78, 0.4], seed = 0 } = options;
    const since = this.t - from;
    if (since < 0 || since > lasting) return;
    for (let index = 0; index < count; index++) {
      // Each spark lives 0.4 to 1 times `lasting`, so a burst thins out instead of vanishing at
      // once.
      const life = since / (lasting * (0.4 + 0.6 * speck(index, 9, seed)));
      if (life >= 1) continue;
      const { place, velocity, isDown } = this.flight(at, index, since, options);
      // The streak reaches back to about where the spark was 0.022 s ago: 11 cm at 5 m/s. On the
      // ground it has no tail, and the small lift of 0.004 in the next step is all the length the
      // strip keeps.
      const tail = V3.sub(place, V3.mul(velocity, isDown ? 0 : 0.022));
      // Nearly white at first, at its own colour after 40 % of its life.
      const hot = V3.lerp([1, 1, 0.9], colour, clamp(life * 2.5));
      this.sprites.strip(tail, V3.add(place, [0, 0.004, 0]), this.wide(place, size), {
        part: parts.drop,
        colour: hot,
        alpha: 1 - life * life,
        adds: true,
      });
    }
    const flash = 1 - since / 0.12;
    if (flash > 0) this.sprites.square(at, size * 30, { part: parts.glint, colour, alpha: flash, adds: true });
  }

  /** Sparks that go on flying, a burst every `every` seconds: a welder, a loose contact, a grindstone. */
  sparkling(at: Point, every = 0.35, options: Throw = {}): void {
    const { lasting = 0.9, seed = 0 } = options;
    const newest = Math.floor(this.t / every);
    // Goes back over all bursts that may still glow. With the defaults the limit is 3.57 below the
    // newest, so four are tried; `sparks` itself drops those that are over or not yet begun.
    // `every` must be above 0.
    for (let burst = newest; burst > newest - lasting / every - 1; burst--) {
      // Starts up to 0.6 of an interval late, for an uneven rhythm. The delay hangs on the burst's
      // number alone, so it is the same in every frame.
      const from = (burst + 0.6 * speck(burst, 3, seed)) * every;
      this.sparks(at, from, { ...options, count: options.count ?? 14, seed: seed + burst * 13 });
    }
  }

  /** Pieces that fly off, tumble and stay where they fall: wood, glass, plaster. Colour is one, or a list to choose from. */
  debris(at: Point, from: number, options: Throw & { colours?: readonly Point[] } = {}): void {
    // A single `colour` becomes a list of one, so `piece` has only lists to deal with.
    const { count = 30, lasting = 6, size = 0.13, seed = 0, colours = [options.colour ?? [0.5, 0.42, 0.34]] } = options;
    const since = this.t - from;
    if (since < 0 || since > lasting) return;
    for (let index = 0; index < count; index++) {
      const { place, isDown, time } = this.flight(at, index, since, { speed: 5, ...options });
      const own = size * (0.35 + speck(index, 8, seed));
      // `time` stops at the landing, and the turning stops with it. The pieces fade out in the
      // last half second.
      this.piece(
        place,
        own,
        own * 0.7,
        index,
        seed,
        time * 9,
        isDown,
        colours,
        Math.min(1, (lasting - since) * 2),
        parts.shard,
      );
    }
  }

  /** A flat piece that tumbles, lit by how it lies. */
  private piece(
    place: Point,
    width: number,
    height: number,
    index: number,
    seed: number,
    turned: number,
    isDown: boolean,
    colours: readonly Point[],
    alpha: number,
    part: readonly [number, number, number, number],
  ): void {
    const chance = (kind: number) => speck(index, kind, seed + 31);
    const yaw = chance(1) * 6.3 + turned * (chance(2) - 0.5) * 0.6;
    // A piece that is down gets tilt 0, which makes its second edge horizontal too, so it lies
    // flat.
    const tilt = isDown ? 0 : chance(3) * 6.3 + turned * (0.5 + chance(4));
    const x = [Math.cos(yaw), 0, Math.sin(yaw)];
    // Both edges have length 1 and are at right angles for any yaw and tilt, so a piece never
    // looks skewed.
    const y = [-Math.sin(yaw) * Math.cos(tilt), Math.sin(tilt), Math.cos(yaw) * Math.cos(tilt)];
    const colour = colours[Math.floor(chance(5) * colours.length)]!;
    // Brightest, 1.07, when it lies flat, and 0.62 when it stands upright.
    const light = 0.62 + 0.45 * Math.abs(Math.cos(tilt));
    // Raised off the ground, and each index by a hair more, so that pieces lying over one another
    // don't flicker in a fight for the same depth.
    const middle = isDown ? [place[0]!, place[1]! + 0.008 + index * 1e-5, place[2]!] : place;
    this.sprites.put(middle, V3.mul(x, width / 2), V3.mul(y, height / 2), {
      part,
      colour: V3.mul(colour, light),
      alpha,
    });
  }

  /** Dust where something heavy lands, a foot brakes, or a fist hits. */
  dust(at: Point, from: number, size = 0.5, colour: Point = [0.72, 0.66, 0.56]): void {
    const since = this.t - from;
    const life = since / 1.1;
    if (life < 0 || life >= 1) return;
    for (let index = 0; index < 9; index++) {
      // Each of the nine puffs is shifted only within its own ninth of the circle, so the ring is
      // uneven but not lopsided.
      const angle = ((index + speck(index, 1, 7)) / 9) * 2 * Math.PI;
      const far = size * (0.2 + ease(life ** 0.5) * (0.7 + 0.5 * speck(index, 2, 7)));
      const place = [
        at[0]! + Math.cos(angle) * far,
        at[1]! + size * (0.12 + 0.3 * life),
        at[2]! + Math.sin(angle) * far,
      ];
      const options = { part: index % 2 ? parts.puff : parts.puff2, turn: angle + life, colour };
      this.sprites.square(place, size * (0.4 + 0.7 * life), { ...options, alpha: 0.7 * (1 - life) });
    }
  }

  /** An explosion with flash, fire, smoke, sparks and debris; `size` 1 throws a car into the air. */
  blast(
    at: Point,
    from: number,
    size = 1,
    {
      seed = 0,
      floor = 0,
      colours = [
        [0.2, 0.18, 0.17],
        [0.42, 0.33, 0.25],
      ] as readonly Point[],
    } = {},
  ): void {
    const since = this.t - from;
    // Long enough for all the parts: smoke lives at most 5.1 s, debris 6 and sparks 1.5.
    if (since < 0 || since > 7) return;
    const flash = 1 - since / 0.16;
    if (flash > 0) {
      // Before everything, or the ground would cut it off.
      const away = V3.len(V3.sub(at, this.axes.eye));
      // Brought forward by four sizes but by no more than 0.8 of the distance, so that it doesn't
      // end up behind a near camera.
      const near = V3.sub(at, V3.mul(this.axes.forward, Math.min(size * 4, 0.8 * away)));
      this.sprites.square(near, size * 6 * (1.3 - flash * 0.5), {
        part: parts.spot,
        colour: [1, 0.9, 0.7],
        alpha: flash,
        adds: true,
      });
    }
    const wave = since / 0.45;
    if (wave < 1) {
      // The wave runs fast and then slows down, and is five sizes in radius when it has faded away
      // after 0.45 s.
      const half = size * 5 * ease(wave ** 0.6);
      this.sprites.put([at[0]!, floor + 0.03, at[2]!], [half, 0, 0], [0, 0, half], {
        part: parts.ring,
        colour: [1, 0.85, 0.65],
        alpha: 0.5 * (1 - wave),
        adds: true,
      });
    }
    for (let index = 0; index < 22; index++) {
      const chance = (kind: number) => speck(index, kind, seed + 3);
      const angle = chance(1) * 2 * Math.PI;
      // Thrown out quickly and then braked: half a second brings a puff 95 % of its way. Upwards
      // the same happens more slowly, with a steady climb of 0.45 sizes a second on top.
      const out = size * (0.3 + 1.5 * chance(2)) * (1 - Math.exp(-since * 6));
      const up = size * ((0.3 + 1.7 * chance(3)) * (1 - Math.exp(-since * 4)) + since * 0.45);
      const place = [at[0]! + Math.cos(angle) * out, at[1]! + up, at[2]! + Math.sin(angle) * out];
      // Stays at 1 for a moment, then falls to 0 between about 0.6 and 1.4 s, while the soot of
      // the same puff lives for 2.6 s or more. So the fire burns out and leaves smoke in its
      // place.
      const hot = clamp(1.15 - since / (0.5 + 0.7 * chance(4)));
      const life = since / (2.6 + 2.5 * chance(5));
      const grown = size * (0.6 + 1.5 * (1 - Math.exp(-since * 3)));
      const options = { part: index % 2 ? parts.puff : parts.puff2, turn: angle + since * (chance(6) - 0.5) };
      const soot = 0.1 + 0.14 * chance(7);
      if (life < 1)
        this.sprites.square(place, grown, {
          ...options,
          colour: [soot, soot * 0.95, soot * 0.92],
          alpha: 0.75 * (1 - life) * clamp(since * 12),
        });
      // Drawn at the same place as the soot but 2 cm nearer to the camera, so that it comes over
      // it. As `hot` falls, green and blue go down and the colour turns from pale yellow to red.
      if (hot > 0)
        this.sprites.square(V3.add(place, V3.mul(this.axes.forward, -0.02)), grown * 0.92, {
          ...options,
          colour: [1, 0.35 + 0.5 * hot, 0.1 + 0.45 * hot * hot],
          alpha: hot,
          adds: true,
        });
    }
    this.sparks(at, from, { count: 50, speed: 10 * size, lasting: 1.5, size: 0.045 * size, seed, floor });
    this.debris(at, from, { count: 30, speed: 9 * size, size: 0.22 * size, seed: seed + 1, floor, colours });
  }

  // ── What falls ──

  /** Rain around the camera; `strength` 1 is a downpour. Drops that meet the floor splash. */
  rain({ strength = 0.6, wind = 0.12, colour = [0.72, 0.8, 0.92] as Point, floor = 0, reach = 9 } = {}): void {
    const { t, axes } = this;
    const count = Math.round(900 * strength);
    for (let index = 0; index < count; index++) {
      const chance = (kind: number) => speck(index, kind, 11);
      const pace = 8 + 3 * chance(1);
      const tall = 8;
      // Counts the falls of this drop. One fall is 8 m at 8 to 11 m/s, so it takes 0.7 to 1 s, and
      // `chance(2)` keeps the drops from starting together.
      const whole = (t * pace) / tall + chance(2);
      const round = Math.floor(whole);
      const [x, z] = this.around(speck(index, round, 12), speck(index, round, 13), reach);
      // The column of 8 m starts at the floor or 4 m below the eye, whichever is higher, so a
      // camera high above the ground still has rain around it.
      const y = Math.max(floor, axes.eye[1]! - 4) + tall * (1 - (whole - round));
      const long = 0.24 + 0.22 * chance(3);
      // Shifted by the way fallen, and the streak's upper end by the same slope, so drops move
      // along their own slant. A positive wind drives them towards negative x.
      const low = [x - wind * (floor + tall - y), y, z];
      const options = { part: parts.drop, colour, alpha: (0.3 + 0.3 * chance(4)) * Math.min(1, strength + 0.4) };
      this.sprites.strip(low, [low[0]! + wind * long, y + long, z], this.wide(low, 0.012), options);
      // Every third index makes a ring on the ground, with a clock and place of its own, not those
      // of the drop. Seen from more than 4 m up they are left out.
      if (index % 3 || axes.eye[1]! - floor > 4) continue;
      const life = (t * 3 + chance(5)) % 1;
      const [sx, sz] = this.around(speck(index, Math.floor(t * 3 + chance(5)), 14), chance(6), reach);
      const half = 0.02 + 0.07 * life;
      this.sprites.put([sx, floor + 0.012, sz], [half, 0, 0], [0, 0, half], {
        part: parts.ring,
        colour,
        alpha: 0.35 * (1 - life),
      });
    }
  }

  /** Flakes that drift down around the camera. */
  snow({ strength = 0.6, wind = 0.3, colour = [0.95, 0.97, 1] as Point, size = 0.06, reach = 8 } = {}): void {
    const { t, axes } = this;
    for (let index = 0; index < 900 * strength; index++) {
      const chance = (kind: number) => speck(index, kind, 21);
      const whole = (t * (0.7 + 0.5 * chance(1))) / 6 + chance(2);
      const round = Math.floor(whole);
      const [x, z] = this.around(speck(index, round, 22), speck(index, round, 23), reach);
      const sway = 0.18 * Math.sin(t * (0.8 + chance(3)) + index);
      // Falls from 3.5 m above the eye to 2.5 m below it; a floor plays no part. The wind's share
      // starts from 0 with each fall.
      const place = [x + sway + wind * (whole - round) * 3, axes.eye[1]! - 2.5 + 6 * (1 - (whole - round)), z];
      this.sprites.square(place, this.wide(place, size * (0.5 + chance(4))) * 1.2, {
        part: parts.flake,
        colour,
        alpha: 0.85,
      });
    }
  }

  /** A place before the camera and beside it, that stays in the world while the camera turns. */
  private around(a: number, b: number, reach: number): readonly [number, number] {
    const { eye, forward } = this.axes;
    const [cx, cz] = [eye[0]! + forward[0] * reach * 0.75, eye[2]! + forward[2] * reach * 0.75];
    // The places repeat every 2 * reach, and this takes the copy nearest to the centre. With reach
    // 9 and share 0.5 the place is 9; for a centre at 30 it becomes 27. While the camera moves a
    // little the result stays the same, and only things at the rim jump to the other side.
    const wrap = (share: number, centre: number) => {
      const place = share * 2 * reach;
      return place + Math.round((centre - place) / (2 * reach)) * 2 * reach;
    };
    return [wrap(a, cx), wrap(b, cz)];
  }

  /** Paper that rains over a place from a moment on, or is shot up from it with `shot`. */
  confetti(
    at: Point,
    from: number,
    {
      count = 280,
      wide = 4,
      height = 3.5,
      floor = 0,
      seed = 0,
      size = 0.075,
      lasting = 12,
      shot = false,
      colours = party,
    } = {},
  ): void {
    const since = this.t - from;
    if (since < 0 || since > lasting) return;
    for (let index = 0; index < count; index++) {
      const chance = (kind: number) => speck(index, kind, seed + 41);
      // Rain of paper sets in over 2.5 s; a shot leaves nearly at once.
      const delay = shot ? chance(1) * 0.08 : chance(1) * 2.5;
      const time = since - delay;
      if (time < 0) continue;
      const pace = 0.75 + 0.5 * chance(2);
      const up = shot ? height * (0.5 + 0.6 * chance(3)) * (1 - Math.exp(-time * 3.2)) : height;
      const out = wide * (shot ? 1 - Math.exp(-time * 2.5) : 1);
      // Shot paper hangs for 0.6 s before it begins to sink, while `up` is still bringing it to
      // its height.
      const fall = pace * Math.max(0, time - (shot ? 0.6 : 0));
      const y = at[1]! + up - fall;
      const isDown = y <= floor;
      // For raining paper this is the time it took to reach the floor, such as 3.5 s from 3.5 m at
      // pace 1. Sway and tumbling use it, so a piece lies still once it is down.
      const air = isDown ? (at[1]! + up - floor) / pace : time;
      const place = [
        at[0]! + (chance(4) - 0.5) * out + 0.12 * Math.sin(air * 2.4 + index),
        Math.max(floor, y),
        at[2]! + (chance(5) - 0.5) * out + 0.12 * Math.cos(air * 2 + index),
      ];
      const own = size * (0.7 + 0.6 * chance(6));
      this.piece(
        place,
        own,
        own * 0.55,
        index,
        seed,
        air * 6,
        isDown,
        colours,
        clamp((lasting - since) * 2),
        parts.plain,
      );
    }
  }
}

/**
 * Stands below the class that uses it, which works because the default is read only when
 * `confetti` is called, after the module has loaded.
 */
const party: readonly Point[] = [
  [0.95, 0.25, 0.3],
  [1, 0.8, 0.2],
  [0.25, 0.7, 0.95],
  [0.4, 0.85, 0.4],
  [0.85, 0.4, 0.9],
  [1, 0.55, 0.2],
];

function paintCells(pen: CanvasRenderingContext2D, w: number): void {
  const side = w / 4;
  // Runs a painter inside one cell as if it were a picture of 64 by 64, whatever the real width.
  // The row and column must agree with `partOf`. Clipping keeps blurred edges out of the
  // neighbours, and the restore undoes whatever the painter set.
  const cell = (index: number, paint: () => void) => {
    pen.save();
    pen.translate((index % 4) * side, Math.floor(index / 4) * side);
    pen.beginPath();
    pen.rect(0, 0, side, side);
    pen.clip();
    pen.scale(side / 64, side / 64);
    paint();
    pen.restore();
  };
  for (let frame = 0; frame < 4; frame++) cell(cells.flame + frame, () => paintFlame(pen, frame));
  cell(cells.spot, () => {
    // Ends at 31, just short of the cell's edge at 32, so the square doesn't show.
    const light = pen.createRadialGradient(32, 32, 0, 32, 32, 31);
    for (const [at, alpha] of [
      [0, 1],
      [0.25, 0.55],
      [0.55, 0.16],
      [1, 0],
    ] as const)
      light.addColorStop(at, `rgb(255 255 255 / ${alpha})`);
    pen.fillStyle = light;
    pen.fillRect(0, 0, 64, 64);
  });
  for (const [index, seed] of [
    [cells.puff, 3],
    [cells.puff2, 8],
  ] as const) {
    cell(index, () => {
      for (let ball = 0; ball < 26; ball++) {
        // The square root spreads the balls evenly over the disc; without it they would crowd in
        // the middle.
        const [angle, far] = [speck(ball, 1, seed) * 6.3, 15 * Math.sqrt(speck(ball, 2, seed))];
        const radius = 7 + 9 * speck(ball, 3, seed);
        // The canvas counts y downwards, so a positive sine is the lower side, which gets darker
        // as if lit from above.
        const tone = Math.round(175 + 80 * speck(ball, 4, seed) - Math.sin(angle) * 20);
        soft(
          pen,
          32 + Math.cos(angle) * far,
          32 + Math.sin(angle) * far,
          radius,
          radius,
          `${tone},${tone},${tone}`,
          0.5,
        );
      }
    });
  }
  cell(cells.drop, () => {
    // Fades only across, from the middle column to both sides; the full length stays even, and
    // `strip` can stretch it to any streak.
    const across = pen.createLinearGradient(18, 0, 46, 0);
    for (const [at, alpha] of [
      [0, 0],
      [0.5, 1],
      [1, 0],
    ] as const)
      across.addColorStop(at, `rgb(255 255 255 / ${alpha})`);
    pen.fillStyle = across;
    pen.fillRect(0, 0, 64, 64);
  });
  cell(cells.plain, () => {
    pen.fillStyle = '#fff';
    pen.fillRect(0, 0, 64, 64);
  });
  // White, like most of the cells, so that the sprite's own colour decides how it looks.
  cell(cells.shard, () => {
    pen.fillStyle = '#fff';
    pen.beginPath();
    // On an empty path the first `lineTo` only sets the starting point, and `fill` closes the
    // outline.
    for (const [x, y] of [
      [6, 20],
      [30, 5],
      [58, 24],
      [48, 56],
      [16, 50],
    ] as const)
      pen.lineTo(x, y);
    pen.fill();
  });
  cell(cells.glint, () => {
    soft(pen, 32, 32, 14, 14, '#fff', 1);
    soft(pen, 32, 32, 31, 2.5, '#fff', 1);
    soft(pen, 32, 32, 2.5, 31, '#fff', 1);
  });
  cell(cells.ring, () => {
    // Clear up to radius 20, strongest at 26.6 and clear again at 31.
    const ring = pen.createRadialGradient(32, 32, 20, 32, 32, 31);
    for (const [at, alpha] of [
      [0, 0],
      [0.6, 1],
      [1, 0],
    ] as const)
      ring.addColorStop(at, `rgb(255 255 255 / ${alpha})`);
    pen.fillStyle = ring;
    pen.fillRect(0, 0, 64, 64);
  });
  cell(cells.flake, () => soft(pen, 32, 32, 31, 31, '#fff', 1));
}

/** White heart, yellow body, red tongues; each of the four leans and licks another way. */
function paintFlame(pen: CanvasRenderingContext2D, frame: number): void {
  const lean = [-5, 3, 6, -2][frame]!;
  // All tongues stand on the same base at 54; `lean` moves the tip and the curves near it but not
  // the foot.
  const tongue = (x: number, width: number, top: number, colour: string, alpha: number, blur: number) => {
    pen.filter = `blur(${blur}px)`;
    pen.globalAlpha = alpha;
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(x - width, 54);
    pen.bezierCurveTo(x - width * 1.5, 38, x - width * 0.2 + lean, 32, x + lean, top);
    pen.bezierCurveTo(x + width * 0.5 + lean, 30, x + width * 1.6, 40, x + width, 54);
    pen.quadraticCurveTo(x, 64, x - width, 54);
    pen.fill();
  };
  const side = frame % 2 ? 1 : -1;
  // The order matters: each tongue is painted over those before, from the wide red one to the
  // narrow white heart.
  tongue(32, 13, 6 + frame * 1.5, '#ff4a10', 0.8, 2.5);
  tongue(32 + side * 11, 6, 22 + frame * 2, '#ff6a18', 0.75, 2);
  tongue(32 - side * 10, 5, 28 - frame, '#ff5a14', 0.7, 2);
  tongue(32, 9, 18 + frame, '#ffa828', 0.9, 2);
  tongue(32, 5.5, 31, '#fff2b0', 0.95, 1.5);
  pen.filter = 'none';
  pen.globalAlpha = 1;
}

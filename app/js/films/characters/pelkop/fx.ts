// Lights, bubbles, smoke, circles: lists that are made anew for every moment, from a seed.
import { ease } from '#kits/films/frame.ts';
import { loft } from '#kits/films/rig.ts';
import type { TextureTable } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Renderer } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clamp } from '#lib/numbers.ts';
import type { Circle, Dome, Foe, Point, Sprite, SpriteKind, Stage } from './stage.ts';

/**
 * Turns a seed and a moment into lists of sprites, circles and rocks, and draws such lists. The
 * makers keep no state: they start a new generator at each call, so the same arguments give the
 * same picture and a film can be entered at any time. The order in which they draw random numbers
 * is therefore part of the look. Air is the other half: it builds its meshes and sprite lists
 * once, then refills the lists from the stage at every draw. Covering pictures go first and the
 * adding sprites last.
 */
const { PI, sin, cos } = Math;

export interface BurstOptions {
  up?: boolean;
  flat?: boolean;
  ys?: number;
  zs?: number;
  /**
   * How far everything has sunk at k = 1. The fall grows with the square of k, so a value of 2
   * gives 0.5 at k = 0.5.
   */
  grav?: number;
  size?: number;
  grow?: boolean;
  kind?: SpriteKind;
  /**
   * When it is absent the sprite carries no colour at all, and Air.draw picks the default for its
   * kind.
   */
  color?: Point;
  alpha?: number;
  fade?: boolean;
}
/** What flies apart, so far as `k` says from 0 to 1. */
export function burst(
  seed: number,
  n: number,
  centre: Point,
  radius: number,
  k: number,
  options: BurstOptions = {},
): Sprite[] {
  const { up, flat, ys = 1, zs = 1, grav = 0, size = 0.1, grow, kind = 'glow', color, alpha = 1, fade } = options;
  const g = rand(seed);
  return Array.from({ length: n }, () => {
    const a = 2 * PI * g();
    // Elevation is -90 to 90 degrees by default and about -18 to 162 with up; beyond 90 the cosine
    // turns negative, and the particle simply leans to the opposite side. With flat the range
    // shrinks to 0.3 of that, so the default becomes -27 to 27.
    const e = (up ? g() - 0.1 : g() - 0.5) * PI * (flat ? 0.3 : 1);
    const d = radius * (0.3 + 0.7 * g()) * k;
    const own = size * (0.5 + g()) * (grow ? 0.4 + k : 1);
    return {
      p: [
        centre[0]! + cos(a) * cos(e) * d,
        centre[1]! + sin(e) * d * ys - grav * k * k,
        centre[2]! + sin(a) * cos(e) * d * zs,
      ],
      size: own,
      roll: 2 * PI * g(),
      kind,
      ...(color && { color }),
      alpha: fade ? alpha * clamp(1 - k) : alpha,
    };
  });
}

export interface FieldOptions {
  size?: number;
  kind?: SpriteKind;
  color?: Point;
  alpha?: number;
  rise?: number;
  drift?: Point;
  twinkle?: boolean;
}
/** What floats in a box; whoever leaves it comes in again on the other side, and fades at both. */
export function field(
  seed: number,
  n: number,
  centre: Point,
  spread: Point,
  tt: number,
  options: FieldOptions = {},
): Sprite[] {
  const { size = 0.05, kind = 'glow', color, alpha = 1, rise = 0, drift = [0, 0, 0], twinkle } = options;
  const g = rand(seed);
  const speed = [drift[0]!, drift[1]! + rise, drift[2]!];
  return Array.from({ length: n }, () => {
    const own = 0.6 + 0.8 * g();
    const shares = speed.map((pace, axis) => {
      // The place along an axis is kept as a share of the box, and the whole part is cut off
      // below: 0.9 moved by 0.3 gives 1.2 and comes in again at 0.2. Floor does this for negative
      // drift too. A spread of zero would divide by zero, hence the 1.
      const share = g() + (pace * own * tt) / (spread[axis] || 1);
      return share - Math.floor(share);
    });
    // Only axes with movement count, since nothing crosses the border on the others. Brightness
    // rises over the outer eighth: a share of 0.05 gives 0.4, and from 0.125 on it is full. The
    // closing 1 is the cap, and also the result when nothing moves.
    const edge = Math.min(...shares.filter((_, axis) => speed[axis]).map((share) => Math.min(share, 1 - share) * 8), 1);
    const phase = 2 * PI * g();
    return {
      p: shares.map((share, axis) => centre[axis]! + (share - 0.5) * spread[axis]!),
      size: size * own,
      roll: kind === 'smoke' || kind === 'dust' ? phase : 0,
      kind,
      ...(color && { color }),
      alpha: alpha * edge * (twinkle ? 0.5 + 0.5 * sin(7 * tt * own + phase) : 1),
    };
  });
}

/** Glints in the air around somebody important. */
export const sparkSky = (seed: number, tt: number, centre: Point, spread: Point, n: number): Sprite[] =>
  field(seed, n, centre, spread, tt, { kind: 'spark', size: 0.09, color: [1, 0.96, 0.82], twinkle: true, alpha: 0.75 });

/** Five circles that open one after another from the lowest up, and turn against each other. */
export function circleStack(k: number, centre: Point, tilt = 0): Circle[] {
  return [0, 1, 2, 3, 4].flatMap((at) => {
    // Circle number at starts once k passes 0.15 * at / 1.6: the lowest at once, the top one at
    // 0.375. The lowest is fully open at 0.625, the top one exactly at k = 1.
    const own = clamp(1.6 * k - 0.15 * at);
    if (own <= 0) return [];
    return {
      p: V3.add(centre, [0, 14 * at, 0]),
      r: (30 - 4 * at) * ease(own),
      yaw: 0.5,
      tilt,
      spin: 0.8 * k * (at % 2 ? 1 : -1),
      alpha: own,
      color: [1, 0.75, 0.5],
    };
  });
}

/** Rocks that rise, drift and tumble. */
export function debrisField(seed: number, n: number, centre: Point, spread: Point, tt: number): Foe[] {
  // Unlike in field, nothing wraps here: the rocks climb 1.5 per unit of tt without end, so the
  // caller's time span decides how far they get. Depth only goes from the centre towards negative
  // z.
  const g = rand(seed);
  return Array.from({ length: n }, () => ({
    kind: 'debris' as const,
    pos: [
      centre[0]! + (g() - 0.5) * spread[0]! + tt * (g() - 0.5) * 2,
      centre[1]! + (g() - 0.5) * spread[1]! + 1.5 * tt,
      centre[2]! - g() * spread[2]!,
    ],
    yaw: tt * (g() + 0.5) * 2,
    pitch: tt * g(),
    scale: 0.3 + 1.6 * g(),
  }));
}

/** Which pictures add their light, and which cover what is behind them. */
export const KIND: Record<SpriteKind, 'add' | 'blend'> = {
  glow: 'add',
  bubble: 'add',
  cross: 'add',
  spark: 'add',
  smoke: 'blend',
  dust: 'blend',
};
/**
 * Taken from KIND, so a kind added there gets its own list and is drawn without further changes.
 */
const kinds = Object.keys(KIND) as SpriteKind[];
const faint = 0.003;

/** Draws the air of a stage: everything of one kind at once. */
export class Air {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  /**
   * Besides one list per kind, bands holds the lines with a texture, and flats holds plain lines
   * and all ribbons.
   */
  private readonly lists: Record<SpriteKind | 'bands' | 'flats', Sprites>;
  private readonly disc;
  private readonly ball;
  private readonly column;

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
    const names = [...kinds, 'bands', 'flats'] as const;
    this.lists = Object.fromEntries(names.map((name) => [name, new Sprites(r)])) as typeof this.lists;
    this.disc = r.build((b) => {
      const corners = [
        [-1, 0, 1],
        [1, 0, 1],
        [1, 0, -1],
        [-1, 0, -1],
      ] as const;
      b.quad(...corners, [1, 1, 1, 1]);
    });
    this.ball = r.build((b) => b.ellipsoid(1, 1, 1, 28, 18, [1, 1, 1, 1]));
    this.column = r.build((b) => {
      const ring = (y: number) => ({ y, rx: 1, rz: 1, col: [1, 1, 1, 1] });
      loft(b, [ring(0), ring(1)], 24, { uv: [4, 1] });
    });
  }

  draw(st: Stage, camera: Camera): void {
    const { r, T, lists } = this;
    // All lists are begun before anything goes in, even those that stay empty, because all of them
    // are drawn further down.
    for (const list of Object.values(lists)) list.begin(camera);
    for (const sprite of st.sprites) {
      const { p, size, sx = 1, sy = 1, roll = 0, kind = 'glow', alpha = 1 } = sprite;
      // Many bubbles before each other would be nothing but white.
      const { color = kind === 'bubble' ? [0.5, 0.52, 0.56] : [1, 1, 1] } = sprite;
      if (alpha <= faint) continue;
      lists[kind].square(p, size * sx, { height: size * sy, turn: roll, colour: color, alpha });
    }
    // A line whose ends coincide has no direction to lay a strip along, so it is skipped.
    for (const { a, b, w, color = [1, 1, 1], alpha = 1, tex } of st.lines)
      if (V3.len(V3.sub(b, a)) >= 0.00001) lists[tex ? 'bands' : 'flats'].strip(a, b, w, { colour: color, alpha });
    // Since the first point is cut off, index at in the full list is the point before this one. A
    // ribbon of a single point draws nothing.
    for (const { pts, w, color, alpha = 1 } of st.ribbons)
      pts.slice(1).forEach((point, at) => {
        lists.flats.strip(pts[at]!, point, w, { colour: color, alpha });
      });
    // What covers must be sorted and come before the light; drawn later, smoke would hide glows
    // that had already been added. Adding gives the same sum in any order, so those kinds are not
    // sorted.
    for (const kind of kinds)
      if (KIND[kind] === 'blend') lists[kind].sort().draw({ texture: T.get(kind), noFog: true });
    lists.flats.draw({ noFog: true });
    for (const { p, r: size, yaw = 0, tilt = 0, spin = 0, alpha = 1, color = [1, 0.85, 0.7] } of st.circles) {
      // Read from the bottom up: the circle is sized, spun about its own axis, then tilted, turned
      // and moved. Spinning after the tilt would make the whole circle wobble.
      const place = M4.chain(
        M4.translate(p[0]!, p[1]!, p[2]!),
        M4.rotY(yaw),
        M4.rotX(tilt),
        M4.rotY(spin),
        M4.scale(size, 1, size),
      );
      r.draw(this.disc, place, {
        texture: T.get('circleTex'),
        additive: true,
        glows: true,
        alpha,
        tint: V3.mul(color, 1.5),
        noFog: true,
      });
    }
    // Drawn twice, the second time at 0.62 of the width, so the light adds up to a brighter core.
    for (const { p, r: size, h, color, alpha } of st.pillars)
      for (const k of [1, 0.62])
        r.draw(this.column, M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.scale(size * k, h, size * k)), {
          tint: color,
          additive: true,
          glows: true,
          alpha,
          noFog: true,
        });
    for (const each of st.domes) this.dome(each);
    lists.bands.draw({ texture: T.get('streakTex'), additive: true, noFog: true });
    for (const kind of kinds)
      if (KIND[kind] === 'add') lists[kind].draw({ texture: T.get(kind), additive: true, noFog: true });
  }

  private dome({ p, r: size, squash = 1, color = [1, 0.8, 0.4], alpha = 1, flat }: Dome): void {
    const place = M4.chain(M4.translate(p[0]!, p[1]!, p[2]!), M4.scale(size, size * squash, size));
    // A flat dome takes its opacity from alpha; a fourth value in flat is dropped.
    if (flat) this.r.draw(this.ball, place, { flat: [...flat.slice(0, 3), alpha], blend: alpha < 1, noFog: true });
    else
      this.r.draw(this.ball, place, {
        texture: this.T.get('dome'),
        tint: color,
        additive: true,
        glows: true,
        alpha,
        noFog: true,
      });
  }
}

/*
 * Keeps and draws what is short-lived: particles, rings, reaching arms, the blade's trail,
 * shadows, glowing shots and a passing light. `show` turns a happening of the game into particles,
 * rings and light, while `draw` runs once a frame, gathers all squares into batches by texture and
 * blending, moves the particles on and sends the batches last. All squares go through `quad`,
 * which writes nine numbers a corner; the input list at the end and the counts in `send` rest on
 * that. `show` needs the game that `draw` has stored, at least for happenings around the hero.
 */
import type { OwnMesh } from '#lib/gpu/tool.ts';
import type { Game } from '../rules/game.ts';
import type { Happening, Triple } from '../rules/records.ts';
import type { Renderer } from './renderer.ts';

type Point = readonly [number, number, number];
/** Red, green, blue and how much of it covers. */
type Colour = readonly [number, number, number, number];

/**
 * `t` runs from 0 to `life` in seconds. `grow` and `grav` count per second, but `drag` is the
 * share of speed kept in a sixtieth of a second, so 1 means no braking. `add` chooses adding light
 * over covering what lies behind.
 */
export interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  life: number;
  t: number;
  size: number;
  grow: number;
  col: Triple;
  add: boolean;
  grav: number;
  drag: number;
  tex: string;
}
interface Burst {
  speed?: number;
  spread?: number;
  up?: number;
  life?: number;
  size?: number;
  grow?: number;
  col?: Triple;
  add?: boolean;
  grav?: number;
  drag?: number;
  tex?: string;
}
/**
 * The most particles alive at once, so a long fight cannot swell the batches without end.
 */
const most = 900;

/** One square of an effect as two triangles; its texture runs from row `v0` at its first edge to `v1` at its second. */
// biome-ignore lint/complexity/useMaxParams: four corners and how they look
export function quad(
  out: number[],
  a: Point,
  b: Point,
  c: Point,
  d: Point,
  colour: Colour,
  v0: number,
  v1: number,
): void {
  // `a` and `c` are written twice, since the triangles share no indices. `a` and `b` make the
  // first edge, `c` and `d` the second.
  const put = ([x, y, z]: Point, u: number, v: number) =>
    out.push(x, y, z, u, v, colour[0], colour[1], colour[2], colour[3]);
  put(a, 0, v0);
  put(b, 1, v0);
  put(c, 1, v1);
  put(a, 0, v0);
  put(c, 1, v1);
  put(d, 0, v1);
}

export function ringQuads(
  out: number[],
  x: number,
  y: number,
  z: number,
  radius: number,
  [r, g, b]: Triple,
  alpha: number,
): void {
  // A ring is a flat band from 0.8 of the radius to its full width, in 20 pieces. Piece 20 lands
  // on the angle of piece 0 and closes it.
  const at = (segment: number, share: number, up: number): Point => {
    const angle = (segment / 20) * Math.PI * 2;
    return [x + Math.sin(angle) * radius * share, y + up, z + Math.cos(angle) * radius * share];
  };
  for (let i = 0; i < 20; i++)
    quad(out, at(i, 0.8, 0), at(i + 1, 0.8, 0), at(i + 1, 1, 0.02), at(i, 1, 0.02), [r, g, b, alpha], 0, 1);
}

/**
 * The keys are the kinds of a hit; `hit` falls back to `spark` for others.
 */
const colours = {
  blood: [0.95, 0.72, 0.3],
  spark: [1, 0.8, 0.4],
  metal: [1, 0.95, 0.7],
  block: [0.7, 0.85, 1],
  ice: [0.7, 0.95, 1],
  fire: [1, 0.5, 0.15],
  cloth: [0.6, 0.3, 0.9],
  note: [1, 0.85, 0.4],
} satisfies Record<string, Triple>;
const dusty: Triple = [0.55, 0.5, 0.45];

/** Sparks, smoke, trails, shadows: all that is gone in a moment. */
export class Effects {
  parts: Particle[] = [];
  /**
   * The list belongs to the actors, who hand it over in each frame; here it is only read.
   */
  trail: readonly { from: number[]; to: number[]; t: number }[] = [];
  /** The brightest light of the moment, and its strength. */
  flash = [0, 0, 0, 0];
  flashColour: Triple = [1, 0.7, 0.4];
  /**
   * `r` is the radius a ring ends with, not the one it starts with.
   */
  private rings: { x: number; y: number; z: number; r: number; t: number; life: number; col: Triple }[] = [];
  private arms: { to: Point; t: number; dur: number }[] = [];
  private readonly view: Renderer;
  private dyn: OwnMesh | undefined;
  /**
   * Lives for one frame: `draw` empties it before anything is gathered.
   */
  private batches = new Map<string, number[]>();

  constructor(view: Renderer) {
    this.view = view;
  }

  /**
   * The batches may stay, since the next `draw` clears them, and the buffer is worth keeping.
   */
  clear(): void {
    Object.assign(this, { parts: [], rings: [], arms: [], trail: [] });
    this.flash = [0, 0, 0, 0];
  }

  /**
   * When all is full the new particle is dropped without a word and the old ones live on.
   */
  add(particle: Particle): void {
    if (this.parts.length < most) this.parts.push(particle);
  }

  burst(x: number, y: number, z: number, count: number, options: Burst = {}): void {
    // What is left in `more` can only be `grow`, `col`, `grav`, `drag` and `tex`, which replace
    // the defaults below.
    const { speed = 3, spread = 0, up = 0, life = 0.6, size = 0.2, add = true, ...more } = options;
    const r = Math.random;
    for (let at = 0; at < count; at++) {
      const azimuth = Math.PI * 2 * r();
      // An even choice of height between -1 and 1, with the matching circle in `flat`, spreads the
      // directions evenly over a ball. Two even angles would crowd them at the poles.
      const height = 2 * r() - 1;
      const flat = Math.sqrt(1 - height * height);
      // From 0.3 to 1.3 of the speed, so that a burst does not fly as one thin shell.
      const pace = speed * (0.3 + r());
      this.add({
        grow: 0,
        col: [1, 1, 1],
        grav: 0,
        drag: 1,
        tex: 'particle',
        ...more,
        add,
        x: x + (r() - 0.5) * spread,
        y: y + (r() - 0.5) * spread,
        z: z + (r() - 0.5) * spread,
        vx: Math.sin(azimuth) * flat * pace,
        vy: height * pace + up,
        vz: Math.cos(azimuth) * flat * pace,
        life: life * (0.6 + 0.7 * r()),
        size: size * (0.6 + 0.8 * r()),
        t: 0,
      });
    }
  }

  private lightUp(x: number, y: number, z: number, strength: number, colour: Triple): void {
    // Measured against what is left of the old light: after a blast of 2.4 a shattering of 1.4 is
    // ignored for about 0.11 seconds, then it takes over.
    if (strength < this.flash[3]!) return;
    this.flash = [x, y, z, strength];
    this.flashColour = colour;
  }

  // ── What has happened ──

  show(event: Happening): void {
    if (event.t === 'hit') this.hit(event);
    else if (event.t === 'explode') this.explode(event);
    else if (event.t === 'shatter') {
      this.burst(event.x, event.y, event.z, 26, { speed: 6, size: 0.22, col: colours.ice, grav: 9, tex: 'spark' });
      this.lightUp(event.x, event.y, event.z, 1.4, colours.ice);
    } else if (event.t === 'muzzle') {
      // Gone after a few frames; the light does most of the work.
      this.burst(event.x, event.y, event.z, 4, { speed: 1, size: 0.5, life: 0.08, col: [1, 0.8, 0.4], tex: 'spark' });
      this.lightUp(event.x, event.y, event.z, 1.6, [1, 0.75, 0.4]);
    } else if (event.t === 'break') {
      // Decides the colour only: stone breaks reddish grey, all else like wood.
      const isStone = ['vase', 'tombstone', 'rockpile'].includes(event.kind);
      const col: Triple = isStone ? [0.62, 0.5, 0.42] : [0.5, 0.34, 0.2];
      this.burst(event.x, event.y + 0.5, event.z, 14, {
        speed: 4,
        up: 3,
        size: 0.2,
        col,
        add: false,
        grav: 12,
        life: 0.8,
        tex: 'petal',
      });
      // Slow smoke that swells, under the chips that fall quickly.
      this.burst(event.x, event.y + 0.4, event.z, 5, {
        speed: 1.2,
        size: 0.6,
        grow: 1.2,
        col: dusty,
        add: false,
        tex: 'smoke',
        life: 0.7,
      });
    } else if (event.t === 'arm') this.arms.push({ to: [event.x, event.y, event.z], t: 0, dur: event.dur });
    else if (event.t === 'exact') {
      // The happening brings no place of its own, so the hero's is used. `game` has to be set by
      // then, which `draw` does.
      const { player } = this.game!;
      this.ring(player.x, player.y + 0.1, player.z, event.max ? 3 : 1.8, event.max ? [1, 0.9, 0.4] : [1, 0.5, 0.15]);
      this.burst(player.x, player.y + 1.1, player.z, event.max ? 22 : 10, {
        speed: 4,
        size: 0.24,
        col: [1, 0.55, 0.15],
        tex: 'spark',
      });
    } else if (event.t === 'rev') {
      const { player } = this.game!;
      // A step of 0.3 against the facing direction, so the sparks come from behind the hero.
      this.burst(player.x - Math.sin(player.face) * 0.3, player.y + 0.9, player.z - Math.cos(player.face) * 0.3, 5, {
        speed: 1.6,
        size: 0.2,
        col: [1, 0.45, 0.1],
      });
    }
  }
  game: Game | undefined;

  private hit({ x, y, z, kind, big }: Extract<Happening, { t: 'hit' }>): void {
    const col = colours[kind as keyof typeof colours] ?? colours.spark;
    // Notes float up and have neither sparks nor light.
    if (kind === 'note') {
      this.burst(x, y, z, 3, { speed: 0.8, up: 1.6, size: 0.4, life: 1, col, tex: 'note' });
      return;
    }
    // Straw and stuffing instead of blood.
    if (kind === 'blood')
      this.burst(x, y, z, big ? 14 : 6, {
        speed: big ? 5 : 3.4,
        up: 2,
        size: 0.14,
        col,
        add: false,
        grav: 12,
        life: 0.6,
        tex: 'petal',
      });
    this.burst(x, y, z, big ? 9 : 4, {
      speed: big ? 6 : 4,
      size: big ? 0.3 : 0.2,
      life: 0.25,
      col: [1, 0.93, 0.75],
      tex: 'spark',
    });
    // Straw has had its share above; the other kinds get theirs here in their own colour.
    if (kind !== 'blood') this.burst(x, y, z, big ? 12 : 5, { speed: 4, size: 0.12, col, grav: 8, life: 0.45 });
    // One still flare at the point of impact. It swells by 5 a second for 0.12 seconds, so a small
    // one goes from 0.9 to 1.5.
    this.add({
      x,
      y,
      z,
      vx: 0,
      vy: 0,
      vz: 0,
      life: 0.12,
      t: 0,
      size: big ? 1.7 : 0.9,
      grow: 5,
      col: [1, 0.9, 0.7],
      add: true,
      grav: 0,
      drag: 1,
      tex: 'spark',
    });
    if (big) this.lightUp(x, y, z, 0.9, [1, 0.85, 0.6]);
  }

  private explode({ x, y, z, r, kind }: Extract<Happening, { t: 'explode' }>): void {
    // These kinds only draw a ring on the ground, without particles or light.
    if (kind === 'mark' || kind === 'ring') {
      this.ring(x, y + 0.05, z, r, kind === 'mark' ? [1, 0.25, 0.1] : [1, 0.85, 0.5], kind === 'mark' ? 0.55 : 0.7);
      return;
    }
    if (kind === 'dust') {
      this.ring(x, y + 0.05, z, r, [0.9, 0.8, 0.65], 0.4);
      // The drag of 0.94 leaves about a fortieth of the speed after a second, so the dust rolls
      // out and then hangs.
      this.burst(x, y + 0.2, z, 16, {
        speed: r * 1.5,
        up: 1,
        size: 0.9,
        grow: 1.5,
        col: dusty,
        add: false,
        tex: 'smoke',
        life: 0.8,
        drag: 0.94,
      });
      return;
    }
    const tones: Record<string, Triple> = {
      ravok: [0.6, 0.25, 1],
      tears: [0.5, 0.8, 1],
      glass: [1, 0.92, 0.7],
      heart: [1, 0.2, 0.3],
    };
    // `fire` has no entry of its own and takes this orange, as unknown kinds do.
    const col = tones[kind] ?? [1, 0.5, 0.15];
    this.ring(x, y, z, r, col, 0.45);
    // The speed follows the radius, so a wide blast also throws its sparks farther.
    this.burst(x, y, z, 26, { speed: r * 2.4, size: 0.5, life: 0.5, col, grow: 0.6 });
    this.burst(x, y, z, 12, { speed: r * 3, size: 0.34, life: 0.4, col: [1, 0.95, 0.8], tex: 'spark' });
    if (kind === 'fire')
      this.burst(x, y + 0.4, z, 8, {
        speed: 1.5,
        up: 1,
        size: 1,
        grow: 1.2,
        col: [0.2, 0.18, 0.18],
        add: false,
        tex: 'smoke',
        life: 1.1,
      });
    this.lightUp(x, y + 0.6, z, 2.4, col);
  }

  private ring(x: number, y: number, z: number, r: number, col: Triple, life = 0.4): void {
    this.rings.push({ x, y, z, r, t: 0, life, col });
  }

  // ── Drawing ──

  private batch(texture: string, isAdding: boolean): number[] {
    // The first character tells how to blend and the rest is the texture; `send` takes the key
    // apart again and also relies on its sorting.
    const key = `${isAdding ? '+' : ' '}${texture}`;
    let numbers = this.batches.get(key);
    if (!numbers) this.batches.set(key, (numbers = []));
    return numbers;
  }

  /** A square that faces the camera. */
  private sprite(out: number[], x: number, y: number, z: number, size: number, colour: Colour): void {
    const { V } = this.view;
    const half = size / 2;
    // The first row of the view matrix is the camera's right in the world, the second its up. A
    // square spanned by them faces the viewer wherever the camera looks.
    const [rx, ry, rz] = [V[0]! * half, V[4]! * half, V[8]! * half];
    const [ux, uy, uz] = [V[1]! * half, V[5]! * half, V[9]! * half];
    const at = (s: number, t: number): Point => [x + s * rx + t * ux, y + s * ry + t * uy, z + s * rz + t * uz];
    // The rows run from 1 to 0, so the first row of the texture lies at the upper edge.
    quad(out, at(-1, -1), at(1, -1), at(1, 1), at(-1, 1), colour, 1, 0);
  }

  beamQuad(out: number[], a: Point, b: Point, w: number, colour: Colour): void {
    const { cam } = this.view;
    const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
    const [mx, my, mz] = [(a[0] + b[0]) / 2 - cam[0], (a[1] + b[1]) / 2 - cam[1], (a[2] + b[2]) / 2 - cam[2]];
    // The cross product of the beam and the line of sight is square to both, so the strip turns
    // its broad side to the camera.
    const s = [dy * mz - dz * my, dz * mx - dx * mz, dx * my - dy * mx] as const;
    // The offset becomes `w` long on each side, so the strip is 2 * `w` wide. Seen exactly from
    // its end the product is zero; the 1 then avoids NaN and the strip has no width.
    const length = (Math.hypot(...s) || 1) / w;
    const [sx, sy, sz] = [s[0] / length, s[1] / length, s[2] / length];
    const minus = ([x, y, z]: Point): Point => [x - sx, y - sy, z - sz];
    const plus = ([x, y, z]: Point): Point => [x + sx, y + sy, z + sz];
    // One texture row for the whole length: the beam fades across its width but not towards its
    // ends.
    quad(out, minus(a), plus(a), plus(b), minus(b), colour, 0.5, 0.5);
  }

  draw(game: Game, seconds: number): void {
    this.game = game;
    this.batches.clear();
    // A light of 2.4 is out after about 0.27 seconds.
    this.flash[3] = Math.max(0, this.flash[3]! - seconds * 9);
    this.drawShadows(game);
    this.drawPickups(game);
    this.drawShots(game);
    this.drawTrail(game);
    this.drawArms(game, seconds);
    if (game.sealed) this.drawSeal(game);
    if (game.beam) this.drawBeam(game.beam);
    // Comes before `fly`, so that a new flake is already drawn in this frame.
    this.drawAir(game, seconds);
    this.fly(seconds);
    this.send();
  }

  private fly(seconds: number): void {
    for (const part of this.parts) {
      part.t += seconds;
      part.vy -= part.grav * seconds;
      // Raised to the time passed, so braking does not depend on the frame rate: with 0.94 a frame
      // of a thirtieth keeps 0.94 squared, about 0.88.
      const drag = part.drag ** (seconds * 60);
      part.vx *= drag;
      part.vy *= drag;
      part.vz *= drag;
      part.x += part.vx * seconds;
      part.y += part.vy * seconds;
      part.z += part.vz * seconds;
      part.size += part.grow * seconds;
      // Fades evenly to zero. The floor at 0 matters in the last frame, when `t` may have run past
      // `life`.
      const left = Math.max(0, 1 - part.t / part.life);
      const alpha = part.add ? left : left * 0.85;
      this.sprite(this.batch(part.tex, part.add), part.x, part.y, part.z, part.size, [...part.col, alpha]);
    }
    // Sorted out only after drawing, when the finished ones were already invisible.
    this.parts = this.parts.filter(({ t, life }) => t < life);
    for (const ring of this.rings) {
      ring.t += seconds;
      // The root in the radius below makes a ring leap out and then slow down: after a quarter of
      // its life it has 0.625 of its full size.
      const u = Math.min(1, ring.t / ring.life);
      ringQuads(
        this.batch('glow', true),
        ring.x,
        ring.y,
        ring.z,
        ring.r * (0.25 + 0.75 * Math.sqrt(u)),
        ring.col,
        (1 - u) * 0.8,
      );
    }
    this.rings = this.rings.filter(({ t, life }) => t < life);
  }

  private drawShadows({ W, player, foes, cut }: Game): void {
    const out = this.batch('particle', false);
    const shade = (x: number, y: number, z: number, r: number) => {
      // The search begins 0.4 above the feet, so a figure slightly sunk into a step still finds
      // its floor.
      const floor = W.groundAt(x, z, 0.2, y + 0.4);
      if (!Number.isFinite(floor) || y - floor > 9) return;
      const [half, up] = [r * 1.9, floor + 0.03];
      // On the ground 0.75, five above it 0.375; past nine the shadow is left out.
      const dark = 0.75 * (1 - (y - floor) / 10);
      // Raised by 0.03, or it would flicker against the floor in the same plane.
      quad(
        out,
        [x - half, up, z - half],
        [x + half, up, z - half],
        [x + half, up, z + half],
        [x - half, up, z + half],
        [0, 0, 0, dark],
        0,
        1,
      );
    };
    if (cut) for (const { hidden, x, y, z } of Object.values(cut.actors)) hidden || shade(x, y, z, 0.45);
    // The same choice as for the figures themselves, so the hero's shadow does not lie there
    // without him.
    if (!cut || !('tarven' in cut.actors)) shade(player.x, player.y, player.z, player.r);
    for (const { x, y, z, r, hidden, spawnT, boss } of foes)
      if (!hidden && (boss || !cut) && spawnT <= 0) shade(x, y, z, r);
    // Whoever comes, comes out of the floor.
    for (const { x, y, z, r, spawnT } of foes) {
      // The glowing mark takes the place of the shadow until the foe has fully risen.
      if (spawnT <= 0) continue;
      const [half, up] = [r * 2.4 + 0.4, y + 0.06];
      const glow = this.batch('seal', true);
      quad(
        glow,
        [x - half, up, z - half],
        [x + half, up, z - half],
        [x + half, up, z + half],
        [x - half, up, z + half],
        [1, 0.6, 0.5, 0.9],
        0,
        1,
      );
    }
  }

  private drawPickups({ pickups }: Game): void {
    const tones = { red: [1, 0.16, 0.08], green: [0.3, 1, 0.35], white: [0.8, 0.85, 1] } as const;
    for (const { kind, x, y, z, v } of pickups) {
      // Red ones show their worth: a `v` of 5 gives 0.4, and from 12.5 on the size stays at 0.55.
      const size = kind === 'red' ? 0.3 + Math.min(0.25, v * 0.02) : 0.5;
      this.sprite(this.batch('particle', true), x, y, z, size * 2, [...tones[kind], 0.6]);
      this.sprite(this.batch('particle', true), x, y, z, size * 0.8, [1, 0.85, 0.75, 0.9]);
    }
  }

  private drawShots({ shots }: Game): void {
    const { view } = this;
    for (const { kind, x, y, z, vx, vz, life } of shots) {
      // Shots keep no direction of their own, so it comes from their flight over the ground.
      // Glowing kinds go into batches and wait for `send`, while solid ones are drawn at once
      // through the view. A kind without a branch is taken as the name of an object.
      const face = Math.atan2(vx, vz);
      if (kind === 'fireball') {
        this.sprite(this.batch('particle', true), x, y, z, 1.5, [1, 0.4, 0.1, 0.9]);
        this.sprite(this.batch('particle', true), x, y, z, 0.7, [1, 0.9, 0.5, 1]);
      } else if (kind === 'bubble') {
        this.sprite(this.batch('particle', true), x, y, z, 1.2, [0.4, 1, 0.6, 0.8]);
        this.sprite(this.batch('particle', true), x, y, z, 0.4, [1, 1, 1, 0.9]);
      } else if (kind === 'bullet')
        this.beamQuad(this.batch('glow', true), [x, y, z], [x - vx * 0.03, y, z - vz * 0.03], 0.05, [1, 0.85, 0.4, 1]);
      else if (kind === 'glad') view.drawObj('gladiusMesh', x, y, z, face, 1.3, { rx: -0.3, rz: life * 20 });
      else if (kind === 'ball') view.drawObj('ball', x, y, z, 0, 0.35);
      else view.drawObj(kind, x, y, z, face, 1, { rx: kind === 'flask' ? life * 9 : 0 });
    }
  }

  private drawTrail({ player }: Game): void {
    const { trail } = this;
    const colour = player.ravokOn ? [0.7, 0.35, 1] : player.ex ? [1, 0.5, 0.12] : [0.75, 0.9, 1];
    const out = this.batch('swoosh', true);
    // Each piece spans a square with the one before it, so a single piece draws nothing.
    for (let at = 1; at < trail.length; at++) {
      const [a, b] = [trail[at - 1]!, trail[at]!];
      // Older pieces come first in the list and are fainter. The 0.16 lies just above the age of
      // 0.15 at which the actors drop a piece, so it is almost gone by then and does not snap
      // away.
      const alpha = 0.85 * (at / trail.length) ** 1.5 * (1 - b.t / 0.16);
      quad(
        out,
        a.from as unknown as Point,
        a.to as unknown as Point,
        b.to as unknown as Point,
        b.from as unknown as Point,
        [colour[0]!, colour[1]!, colour[2]!, Math.max(0, alpha)],
        0,
        1,
      );
    }
  }

  /** The arm reaches out: a glowing ghost of it, with a fist at its end. */
  private drawArms({ player }: Game, seconds: number): void {
    const { x, y, z, face } = player;
    // Starts 0.3 to the side of the body and 1.25 up, and follows the hero while the arm is out.
    const from: Point = [x + Math.cos(face) * 0.3, y + 1.25, z - Math.sin(face) * 0.3];
    for (const arm of this.arms) {
      arm.t += seconds;
      // The fist arrives after about 0.56 of the time, before the fading begins at 0.6.
      const u = Math.min(1, (arm.t / arm.dur) * 1.8);
      const to: Point = [
        from[0] + (arm.to[0] - from[0]) * u,
        from[1] + (arm.to[1] - from[1]) * u,
        from[2] + (arm.to[2] - from[2]) * u,
      ];
      const fade = Math.max(0, 1 - Math.max(0, arm.t / arm.dur - 0.6) * 2.5);
      // A wide dim strip with a narrow bright one on it looks like a glowing core.
      this.beamQuad(this.batch('glow', true), from, to, 0.16, [0.9, 0.15, 0.1, 0.5 * fade]);
      this.beamQuad(this.batch('glow', true), from, to, 0.05, [1, 0.7, 0.4, 0.9 * fade]);
      this.sprite(this.batch('particle', true), ...to, 1.1, [1, 0.3, 0.12, fade]);
      this.sprite(this.batch('spark', true), ...to, 1.4, [1, 0.7, 0.4, fade]);
    }
    this.arms = this.arms.filter(({ t, dur }) => t < dur);
  }

  /** The ghosts of walls around a fight: seen where one comes close to them. */
  private drawSeal({ sealed, player }: Game): void {
    const [x0, z0, x1, z1] = sealed!;
    const out = this.batch('seal', true);
    const { cam } = this.view;
    // `isAcross` means a wall that runs along x and stands at a fixed z; otherwise the two axes
    // change places.
    const wall = (isAcross: boolean, at: number, from: number, to: number) => {
      const [own, along] = isAcross ? [player.z, player.x] : [player.x, player.z];
      // 1 at the wall itself, 0 from 4.5 away.
      const near = 1 - Math.min(1, Math.abs(own - at) / 4.5);
      // Not between the camera and the hero: one would see nothing else.
      const isBehind = Math.sign(at - own) === Math.sign((isAcross ? cam[2] : cam[0]) - own);
      // A wall on the camera's side is still shown if the camera is within 2 of the hero on that
      // axis.
      if (near <= 0 || (isBehind && Math.abs((isAcross ? cam[2] : cam[0]) - own) > 2)) return;
      // Panels start at multiples of 2.5, so the pattern stands still while the hero walks past.
      // At `along` 7 they begin at 0, unless the wall itself starts later.
      for (let s = Math.max(from, Math.floor((along - 5) / 2.5) * 2.5); s < Math.min(to, along + 5); s += 2.5) {
        const e = Math.min(to, s + 2.5);
        const point = (p: number, up: number): Point => (isAcross ? [p, player.y + up, at] : [at, player.y + up, p]);
        // Panels also fade along the wall, measured from their middle, so the lit piece has no
        // hard ends.
        const alpha = near * 0.6 * (1 - Math.min(1, Math.abs(s + 1.25 - along) / 5.5));
        quad(out, point(s, 0), point(e, 0), point(e, 2.5), point(s, 2.5), [1, 0.35, 0.25, Math.max(0, alpha)], 1, 0);
      }
    };
    wall(true, z0, x0, x1);
    wall(true, z1, x0, x1);
    wall(false, x0, z0, z1);
    wall(false, x1, z0, z1);
  }

  /** The one light of a dark stage: a pool on the ground, and the air above it. */
  private drawBeam({ x, z, r }: NonNullable<Game['beam']>): void {
    const pool = this.batch('particle', true);
    const half = r * 1.35;
    // The pool lies at a fixed height of 0.06, so it fits a stage whose floor is at 0.
    const at = (dx: number, dz: number): Point => [x + dx * half, 0.06, z + dz * half];
    quad(pool, at(-1, -1), at(1, -1), at(1, 1), at(-1, 1), [0.55, 0.7, 1, 0.55], 0, 1);
    ringQuads(this.batch('glow', true), x, 0.08, z, r, [0.5, 0.65, 1], 0.13);
    // The shaft leans and reaches below the floor, so its lower end is never seen as a cut.
    this.beamQuad(this.batch('particle', true), [x, -6, z], [x + 5, 26, z + 5], r * 1.1, [0.4, 0.52, 0.85, 0.3]);
  }

  private drawAir({ env, player }: Game, seconds: number): void {
    // `rate` is meant per second. `down` is the upward speed in spite of its name: negative kinds
    // fall, while sparks rise with 1.6.
    const kinds: Record<string, Burst & { rate: number; down: number }> = {
      ash: { rate: 10, down: -0.5, size: 0.07, col: [1, 0.5, 0.25], life: 4 },
      sparks: { rate: 12, down: 1.6, size: 0.08, col: [1, 0.6, 0.2], life: 2.4 },
      dust: { rate: 7, down: -0.1, size: 0.06, col: [0.9, 0.85, 0.7], life: 5 },
      petals: { rate: 9, down: -1.1, size: 0.13, col: [0.95, 0.6, 0.65], life: 4, add: false, tex: 'petal' },
      snow: { rate: 14, down: -1.4, size: 0.09, col: [0.9, 0.95, 1], life: 4, add: false },
      rain: { rate: 46, down: -17, size: 0.05, col: [0.6, 0.7, 0.85], life: 0.6 },
    };
    const air = env.air && kinds[env.air];
    // Weather stops at half of the room, which leaves 450 places for hits and blasts.
    if (!air || this.parts.length > most / 2) return;
    const { rate, down, ...look } = air;
    // At most one a frame, by chance: snow at 60 frames a second comes in about 23 of 100 frames.
    if (Math.random() > rate * seconds) return;
    // Falling things start 2 to 7 above the hero's feet, rising ones just over the ground.
    const height = down < 0 ? 5 : 0.3;
    this.burst(
      player.x + (Math.random() - 0.5) * 22,
      player.y + height * (0.4 + Math.random()),
      player.z + (Math.random() - 0.5) * 22,
      1,
      { speed: 0.4, up: down, ...look },
    );
  }

  /** All batches lie behind each other in the one buffer. */
  private send(): void {
    const { view } = this;
    const { pp } = view;
    // A space sorts before a plus, so covering squares are drawn first and the added light then
    // lies over shadows and smoke.
    const keys = [...this.batches.keys()].filter((key) => this.batches.get(key)!.length).sort();
    const length = keys.reduce((sum, key) => sum + this.batches.get(key)!.length, 0);
    // Without this an empty frame would still touch the buffer.
    if (!length) return;
    const numbers = new Float32Array(length);
    const parts: [string, number, number][] = [];
    let from = 0;
    for (const key of keys) {
      const batch = this.batches.get(key)!;
      numbers.set(batch, from);
      // Counted in corners, not numbers: two squares are 108 numbers and 12 corners.
      parts.push([key, from / 9, batch.length / 9]);
      from += batch.length;
    }
    // The buffer is made by the first frame that has something to show and refilled after that.
    if (this.dyn) pp.refill(this.dyn, numbers);
    else this.dyn = pp.mesh(effectInputs, numbers);
    for (const [key, start, count] of parts) {
      const isAdding = key.startsWith('+');
      // A texture name the view does not know falls back to the plain particle.
      const values = { uVP: view.VP, uAt: [0, 0, 0], uTex: view.tex[key.slice(1)] ?? view.tex.particle! };
      pp.draw(this.dyn, values, { from: start, count, ...(isAdding ? { additive: true } : { blend: true }) });
    }
  }
}
/**
 * Three, two and four numbers make the nine that `quad` writes; a change here must also reach
 * `quad` and the divisions in `send`.
 */
const effectInputs = [
  { name: 'aPos', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aCol', size: 4 },
] as const;

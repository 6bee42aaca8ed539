/*
 * Holds the short-lived sights of a match and turns them into triangles and lights for the
 * renderer. Events add particles, marks, trails, bolts, pieces and lights to lists, missiles in
 * flight add smoke and light each frame, and the update ages, moves and drops what is there. The
 * lights and the sheets are then read from the same lists. In a frame the update must come before
 * the missiles are handled, and the lights be read after that: a missile's light has a life of 0,
 * so the next update removes it.
 */
import {
  type Axes,
  axesOf,
  type Chance,
  clamp,
  rng,
  vcross,
  vdist,
  vdot,
  vma,
  vnorm,
  vscale,
  vsub,
} from '../rules/core.ts';
import { eyeOf } from '../rules/firing.ts';
import type { Game } from '../rules/game.ts';
import type { Face, GameEvent, Missile, Player, Vec } from '../rules/records.ts';
import { WEAPONS, WP } from '../rules/tables.ts';
import type { World } from '../rules/world.ts';
import { type DynLight, decalQuad, quadData, type Sheet } from './renderer.ts';

/**
 * Parts of 1, not of 255 as in the painted pictures. Strong glows go above 1, such as the 1.4 of a
 * quad flash.
 */
type Rgba = readonly [r: number, g: number, b: number, a: number];
/**
 * Over its life a particle goes evenly from size to size1 and from col to col1. Size is the whole
 * edge of its square, and is halved when drawn.
 */
export interface Particle {
  pos: Vec;
  vel: Vec;
  life: number;
  age: number;
  size: number;
  size1: number;
  col: Rgba;
  col1: Rgba;
  grav: number;
  tex: string;
  blend: 'add' | 'alpha';
  rot: number;
  rotv: number;
}
export interface Gib {
  pos: Vec;
  vel: Vec;
  rot: Vec;
  rotv: Vec;
  /** "brass", or which of the five. */
  mesh: 'brass' | number;
  life: number;
  age: number;
  sc: number;
  blood: boolean;
}
/**
 * The data are finished triangles with nine numbers to a corner: three for the place, two for the
 * picture, four for the colour. They are cut once, when the mark is made.
 */
interface Mark {
  tex: string;
  data: number[];
  life: number;
  age: number;
}
interface Trail {
  from: Vec;
  to: Vec;
  col: Vec;
  width: number;
  life: number;
  age: number;
  tex: string;
}
/**
 * With a life of 0 a light shines at full strength until the next update.
 */
interface FadingLight extends DynLight {
  life: number;
  age: number;
}
export interface FXOptions {
  marks: boolean;
  brass: boolean;
}

const mostParticles = 700;
const mostMarks = 90;
const nearestLights = 8;

/** Sparks, smoke, pieces and short-lived lights. It has a chance of its own and changes nothing in the match. */
export class FX {
  parts: Particle[] = [];
  marks: Mark[] = [];
  trails: Trail[] = [];
  lights: FadingLight[] = [];
  gibs: Gib[] = [];
  /**
   * Kept by the player's id, so a new bolt replaces that player's last one. The end is counted on
   * the clock below, not on that of the match.
   */
  bolts = new Map<number, { from: Vec; to: Vec; until: number }>();
  time = 0;
  readonly opts: FXOptions;
  readonly rng: Chance = rng(12345);
  readonly batches = new Map<string, Sheet>();
  /**
   * The key is the brush times 256 plus the plane, so brush 3 with plane 5 gives 773. It is unique
   * while a brush has at most 256 planes, and the search for a face must build it the same way.
   */
  readonly faceMap = new Map<number, Face>();
  private readonly world: World;
  /**
   * When each missile, by its id, last left smoke.
   */
  private readonly puffed = new Map<number, number>();

  constructor(world: World, opts: FXOptions = { marks: true, brass: true }) {
    this.world = world;
    this.opts = opts;
    for (const face of world.faces) this.faceMap.set(face.brush * 256 + face.plane, face);
  }

  private spread(by: number): number {
    return this.rng.crandom() * by;
  }

  // ── What there is ──

  part(particle: Partial<Particle> & Pick<Particle, 'pos' | 'vel' | 'life' | 'size' | 'col'>): void {
    // When the list is full the oldest particle makes room for the new one.
    if (this.parts.length >= mostParticles) this.parts.shift();
    const { size, col } = particle;
    // The given values are spread last and win over the defaults. Without size1 or col1 a particle
    // keeps its size or colour; a field passed as undefined would wipe out its default.
    this.parts.push({
      age: 0,
      size1: size,
      col1: col,
      grav: 0,
      tex: 'spark',
      blend: 'add',
      rot: 0,
      rotv: 0,
      ...particle,
    });
  }

  light(pos: Vec, r: number, col: Vec, life: number): void {
    // The place is copied, so the light stays where it was made even if the caller's vector
    // changes later.
    this.lights.push({ pos: [...pos], r, col, life, age: 0 });
  }

  sparks(pos: Vec, normal: Vec, count: number, col: Rgba = [1, 0.85, 0.5, 1], speed = 200): void {
    for (let at = 0; at < count; at++) {
      // Chance bends the normal on each axis, and making it a unit again leaves the speed to the
      // next step alone.
      const dir = vnorm(normal.map((part) => part + this.spread(0.7)) as Vec);
      const vel = vscale(dir, speed * (0.4 + this.rng()));
      this.part({ pos: [...pos], vel, life: 0.25 + this.rng() * 0.3, size: 2.5, size1: 0.5, col, grav: 500 });
    }
  }

  /**
   * A puff rises, grows to 2.6 times its size and fades to clear grey. It is blended by alpha, so
   * it can darken what is behind it, which added light could not.
   */
  smoke(pos: Vec, size = 10, life = 1, col: Rgba = [0.55, 0.55, 0.55, 0.45]): void {
    const vel: Vec = [this.spread(6), this.spread(6), 16 + this.rng() * 10];
    this.part({
      pos: [...pos],
      vel,
      life,
      size,
      size1: 2.6 * size,
      col,
      col1: [0.4, 0.4, 0.4, 0],
      tex: 'smoke',
      blend: 'alpha',
      rot: this.rng() * 6,
      rotv: this.spread(0.75),
    });
  }

  shell(_event: unknown, player: Player): void {
    if (!this.opts.brass) return;
    const { fwd, right } = axesOf(player.ps.yaw, player.ps.pitch);
    const pos = vma(vma(eyeOf(player), 14, fwd), 4, right); // Six behind the muzzle.
    pos[2] -= 7;
    const vel = vscale(right, 60 + this.rng() * 40);
    vel[2] += 80 + this.rng() * 40;
    this.gibs.push({
      pos,
      vel,
      rot: [0, 0, player.ps.yaw],
      rotv: [this.spread(12), this.spread(12), 12],
      mesh: 'brass',
      life: 2.5,
      age: 0,
      sc: 0.55,
      blood: false,
    });
  }

  gibBurst(pos: Vec): void {
    const from: Vec = [pos[0], pos[1], pos[2] + 10];
    // Eight pieces share five shapes, so the first three shapes come twice.
    for (let at = 0; at < 8; at++)
      this.gibs.push({
        pos: [...from],
        vel: [this.spread(200), this.spread(200), 200 + this.rng() * 300],
        mesh: at % 5,
        rot: [this.rng() * 6, this.rng() * 6, this.rng() * 6],
        rotv: [this.spread(8), this.spread(8), this.spread(8)],
        life: 5 + this.rng() * 3,
        age: 0,
        sc: 1,
        blood: true,
      });
    for (let at = 0; at < 18; at++)
      this.part({
        pos: [...from],
        vel: [this.spread(150), this.spread(150), this.rng() * 300],
        life: 0.7,
        size: 7,
        size1: 12,
        col: [0.7, 0.05, 0.03, 1],
        col1: [0.3, 0, 0, 0],
        grav: 600,
        tex: 'smoke',
        blend: 'alpha',
      });
    // The normal points straight up, so this leaves a stain only where a floor lies close enough
    // below.
    this.mark('blood', pos, [0, 0, 1], 48, [1, 1, 1, 0.95], 20);
  }

  /** A picture on the surface that was hit. It ends where the surface ends. */
  mark(tex: string, pos: Vec, normal: Vec, size: number, col: Rgba, life: number): void {
    if (!this.opts.marks) return;
    const face = this.faceAt(pos, normal);
    if (!face) return;
    // Moves the place along the normal onto the plane and then 0.3 out, so the mark does not
    // flicker against the surface. At 5 above the plane the step is -4.7.
    const on = vma(pos, face.d - vdot(face.n, pos) + 0.3, face.n);
    const { pts } = decalQuad({ tex, pos: on, size, rot: this.rng() * 6.28, n: face.n, glow: false });
    // Gives the four corners their places in the picture, in order (0,1), (1,1), (1,0) and (0,0).
    let polygon = pts.map((point, at): [Vec, number, number] => [point, at === 1 || at === 2 ? 1 : 0, at < 2 ? 1 : 0]);
    face.verts.forEach((vert, at) => {
      const next = face.verts[(at + 1) % face.verts.length]!;
      let out = vnorm(vcross(vsub(next, vert), face.n));
      // Which way the cross product points depends on the order of the corners. If the centre lies
      // on that side, it is turned round, as the cut keeps what is inside.
      if (vdot(out, vsub(face.center, vert)) > 0) out = vscale(out, -1);
      polygon = clipCorners(polygon, out, vdot(out, vert));
    });
    // Nothing is left when the square lies wholly outside the face.
    if (polygon.length < 3) return;
    const corner = ([[x, y, z], u, v]: [Vec, number, number]) => [x, y, z, u, v, ...col];
    const data: number[] = [];
    // A fan from the first corner: five corners make three triangles, which is 81 numbers. This
    // holds because cutting a square by straight edges leaves it convex.
    for (let at = 2; at < polygon.length; at++)
      data.push(...corner(polygon[0]!), ...corner(polygon[at - 1]!), ...corner(polygon[at]!));
    if (this.marks.length >= mostMarks) this.marks.shift();
    this.marks.push({ tex, data, life, age: 0 });
  }

  /**
   * Finds the nearest face that looks nearly the same way as the normal, within about 26 degrees,
   * and lies less than 40 away. Sky takes no marks, and planes without a face are passed over.
   */
  private faceAt(pos: Vec, normal: Vec): Face | undefined {
    let [best, least] = [undefined as Face | undefined, 40];
    // The box reaches 40 down but only 4 to the other sides, so a burst in the air can still mark
    // the floor below it.
    const reach: [Vec, Vec] = [
      [pos[0] - 4, pos[1] - 4, pos[2] - 40],
      [pos[0] + 4, pos[1] + 4, pos[2] + 4],
    ];
    this.world.query(...reach, ({ planes }, index) => {
      planes.forEach(({ n, d }, plane) => {
        const far = Math.abs(vdot(n, pos) - d);
        const face = this.faceMap.get(index * 256 + plane);
        if (!face || far >= least || vdot(n, normal) < 0.9 || face.mat === 'sky') return;
        // Compares just the axes the plane does not mainly face: for a floor, x and y. The bounds
        // are a box with 1 to spare; the exact outline is left to the cutting in the mark.
        const isBeside = [0, 1, 2].some(
          (axis) => Math.abs(n[axis]!) < 0.5 && (pos[axis]! < face.min[axis]! - 1 || pos[axis]! > face.max[axis]! + 1),
        );
        if (!isBeside) [best, least] = [face, far];
      });
    });
    return best;
  }

  // ── Each frame ──

  /** What flies leaves smoke behind and carries its light. */
  projectiles({ projectiles }: Pick<Game, 'projectiles'>): void {
    for (const missile of projectiles) {
      const { id, kind, pos, quad, resting } = missile;
      // A missile not yet noted counts as last seen at -1, so it smokes at once.
      const since = this.time - (this.puffed.get(id) ?? -1);
      if (kind === 'rocket') {
        // The gap is measured in time, so the trail does not thicken with the frame rate. At 60
        // frames a second a puff comes every second frame.
        if (since > 0.028) this.puff(missile, 7, 1.1, [0.7, 0.7, 0.7, 0.55]);
        this.light(pos, 190, quad ? [0.4, 0.5, 1.2] : [1.3, 0.7, 0.25], 0);
      } else if (kind === 'grenade') {
        if (!resting && since > 0.05) this.puff(missile, 4, 0.7, [0.6, 0.6, 0.6, 0.4]);
      } else if (kind === 'plasma') this.light(pos, 120, [0.6, 0.4, 1.2], 0);
      else this.light(pos, 240, [0.4, 1.4, 0.4], 0);
    }
    // Ids of missiles that are gone are not removed one by one. Emptying the map costs those in
    // flight no more than one early puff.
    if (this.puffed.size > 200) this.puffed.clear();
  }

  private puff({ id, pos }: Missile, size: number, life: number, col: Rgba): void {
    this.puffed.set(id, this.time);
    this.smoke(pos, size, life, col);
  }

  update(dt: number): void {
    this.time += dt;
    // The filter also does the ageing, so each list must pass through it exactly once per update.
    const alive = <T extends { age: number; life: number }>(list: T[]) =>
      list.filter((one) => {
        one.age += dt;
        return one.age < one.life;
      });
    this.parts = alive(this.parts);
    this.marks = alive(this.marks);
    this.trails = alive(this.trails);
    this.lights = alive(this.lights);
    this.gibs = alive(this.gibs);
    for (const part of this.parts) {
      // Gravity changes the speed before the speed moves the particle. Below zero it would make
      // the particle rise.
      part.vel[2] -= part.grav * dt;
      part.pos = vma(part.pos, dt, part.vel);
      part.rot += part.rotv * dt;
    }
    for (const gib of this.gibs) this.tumble(gib, dt);
    for (const [id, { until }] of this.bolts) if (until < this.time) this.bolts.delete(id);
  }

  private tumble(gib: Gib, dt: number): void {
    // A piece that has come to rest is not traced again; it lies there until its life ends.
    if (gib.vel[0] === 0 && gib.vel[2] === 0) return;
    gib.vel[2] -= 800 * dt;
    const trace = this.world.trace(gib.pos, vma(gib.pos, dt, gib.vel), undefined, undefined, 1);
    gib.pos = trace.endpos;
    gib.rot = vma(gib.rot, dt, gib.rotv);
    if (trace.fraction === 1 || !trace.normal) return;
    // Stains come from hard falls alone, so a piece that hops to rest does not litter the floor.
    if (gib.blood && Math.abs(gib.vel[2]) > 150) this.mark('blood', gib.pos, trace.normal, 26, [1, 1, 1, 0.8], 14);
    const into = vdot(gib.vel, trace.normal);
    // Turns the speed into the surface round at half strength, then slows everything. A fall of
    // 100 becomes a rise of 30, and 100 along the floor becomes 60.
    gib.vel = vscale(vma(gib.vel, -1.5 * into, trace.normal), 0.6);
    // Stops slow pieces on ground that is flat enough; at a wall they go on falling. Without this
    // they would hop in ever smaller steps.
    if (Math.hypot(...gib.vel) < 40 && trace.normal[2] > 0.7) gib.vel = [0, 0, 0];
  }

  dynLights(view: Vec, { players, time }: Pick<Game, 'players' | 'time'>, extra: readonly DynLight[] = []): DynLight[] {
    const shining = this.lights.map(({ pos, r, col, life, age }): DynLight => {
      // Lights of a single frame skip the division, which for a life of 0 would be 0 by 0.
      const k = life <= 0.01 ? 1 : clamp(1 - age / life);
      // The colour fades to nothing but the radius only to 0.6. Halfway through its life a light
      // has half its colour and 0.8 of its radius.
      return { pos, r: r * (0.6 + 0.4 * k), col: vscale(col, k) };
    });
    for (const { alive, powerups, ps } of players) {
      if (!alive) continue;
      // Powerups hold the match time at which they end. Quad comes first, so a player with both
      // gives one light.
      if (powerups.quad > time) shining.push({ pos: ps.origin, r: 170, col: [0.3, 0.4, 1.1] });
      else if (powerups.battlesuit > time) shining.push({ pos: ps.origin, r: 150, col: [0.9, 0.7, 0.2] });
    }
    // Sorting works on a new list, so the order of the stored lights stays as it was. Beyond the
    // eight nearest to the view, lights are dropped for this frame.
    return [...shining, ...extra]
      .sort((one, other) => vdist(one.pos, view) - vdist(other.pos, view))
      .slice(0, nearestLights);
  }

  // ── What the match tells ──

  hear(event: GameEvent): void {
    // Each kind of event takes one branch, and a kind not named here passes without effect.
    if (event.t === 'fire') this.flash(event.p, event.weapon, event.quad);
    else if (event.t === 'bullet') {
      this.sparks(event.pos, event.normal, 3);
      this.smoke(event.pos, 3, 0.5, [0.5, 0.48, 0.45, 0.35]);
      this.mark('hole', event.pos, event.normal, 6, [1, 1, 1, 0.9], 14);
    } else if (event.t === 'blood') this.bleed(event.pos, event.n);
    else if (event.t === 'explode') this.blast(event);
    else if (event.t === 'gib') this.gibBurst(event.pos);
    else if (event.t === 'rail') {
      const col: Vec = [...WEAPONS[WP.RAILGUN]!.col];
      this.trails.push({ from: event.from, to: event.to, col, width: 5, life: 0.9, age: 0, tex: 'beam' });
      this.helix(event.from, event.to, col);
      this.light(event.to, 130, col, 0.35);
    } else if (event.t === 'bolt') {
      // The bolt outlives its event by 0.07 seconds, which bridges the frames between two such
      // events if they follow closely enough.
      this.bolts.set(event.p.id, { from: event.from, to: event.to, until: this.time + 0.07 });
      this.light(event.to, 140, [0.7, 0.85, 1.3], 0.05);
      if (this.rng() < 0.4) this.sparks(event.to, vnorm(vsub(event.from, event.to)), 2, [0.7, 0.9, 1, 1]);
    } else if (event.t === 'teleport_in' || event.t === 'teleport_out') this.swirl(event.pos);
    else if (event.t === 'spawn') this.swirl(event.p.ps.origin);
    else if (event.t === 'respawn') this.sparks(event.item.pos, [0, 0, 1], 6, [0.6, 0.9, 1, 1], 80);
    else if (event.t === 'jumppad')
      this.sparks(vma(event.p.ps.origin, -20, [0, 0, 1]), [0, 0, 1], 8, [1, 0.6, 0.2, 1], 260);
  }

  private flash(p: Player, weapon: number, quad: boolean): void {
    if (weapon === WP.GAUNTLET) return;
    const { fwd, right, up } = axesOf(p.ps.yaw, p.ps.pitch);
    const col: Vec = quad ? [0.4, 0.5, 1.4] : [...WEAPONS[weapon]!.col];
    this.light(vma(eyeOf(p), 24, fwd), 160, col, 0.06);
    // Lightning gets the light but no flare at the muzzle.
    if (weapon !== WP.LIGHTNING) {
      const muzzle = vma(vma(vma(eyeOf(p), 42, fwd), 6.4, right), -6.6, up);
      const size = weapon === WP.MACHINEGUN ? 9 : 15;
      this.part({
        pos: muzzle,
        vel: vscale(fwd, 60),
        life: 0.055,
        size,
        size1: size * 1.4,
        col: [...col, 1],
        tex: 'flare',
        rot: this.rng() * 6,
      });
    }
    if (weapon === WP.MACHINEGUN || weapon === WP.SHOTGUN) this.shell(undefined, p);
  }

  private bleed(pos: Vec, n: number): void {
    // The amount sets both number and size: 2 gives six puffs that grow from 6 to 12.
    for (let at = 0; at < 3 * n; at++)
      this.part({
        pos: [...pos],
        vel: [this.spread(50), this.spread(50), 20 + this.spread(50)],
        life: 0.45,
        size: 3 * n,
        size1: 6 * n,
        col: [0.6, 0.04, 0.03, 0.9],
        col1: [0.3, 0, 0, 0],
        grav: 300,
        tex: 'smoke',
        blend: 'alpha',
      });
  }

  private blast({ kind, pos, normal, quad }: Extract<GameEvent, { t: 'explode' }>): void {
    // This one number scales the light, the fireballs and the burn. A rocket's 30 gives a light of
    // radius 270 and a burn of 72.
    const size = { rocket: 30, grenade: 32, plasma: 9, bfg: 40 }[kind];
    const isFire = kind === 'rocket' || kind === 'grenade';
    const col: Vec = quad
      ? [0.5, 0.6, 1.4]
      : isFire
        ? [1.4, 0.75, 0.3]
        : kind === 'bfg'
          ? [0.4, 1.4, 0.4]
          : [0.7, 0.45, 1.3];
    this.light(pos, size * 9, col, isFire ? 0.45 : 0.25);
    // The fire picture has its own colours and is left white; the energy picture is grey and takes
    // its colour from here.
    const glow: Rgba = isFire ? [1, 1, 1, 1] : [col[0], col[1], col[2], 1];
    for (let at = 0; at < (isFire ? 9 : 3); at++) {
      // The fixed push along the normal carries the random cloud away from the surface.
      const vel = vma([this.spread(90), this.spread(90), this.spread(90)], 40, normal);
      this.part({
        pos: vma(pos, 6, normal),
        vel,
        life: 0.28 + this.rng() * 0.25,
        size: size * 1.3,
        size1: size * (2 + this.rng()),
        col: glow,
        col1: [glow[0] * 0.6, glow[1] * 0.2, glow[2] * 0.1, 0],
        tex: isFire ? 'fire' : 'energy',
        rot: this.rng() * 6,
      });
    }
    if (kind !== 'plasma') this.sparks(pos, normal, 14, isFire ? [1, 0.75, 0.35, 1] : glow, 330);
    if (isFire)
      for (let at = 0; at < 4; at++) this.smoke(vma(pos, 10 + at * 9, normal), 24, 1.6, [0.3, 0.28, 0.27, 0.75]);
    this.mark('burn', pos, normal, size * (kind === 'plasma' ? 1.4 : 2.4), [1, 1, 1, 0.85], 18);
  }

  private helix(from: Vec, to: Vec, col: Vec): void {
    const way = vsub(to, from);
    // The cap keeps a long shot from filling the particle list: at 1600 the spiral takes 132
    // particles.
    const length = Math.min(1600, Math.hypot(...way));
    const dir = vnorm(way);
    // A cross product with a parallel direction is zero, so a nearly vertical shot is measured
    // against x instead of z.
    const side = vnorm(vcross(dir, Math.abs(dir[2]) > 0.9 ? [1, 0, 0] : [0, 0, 1]));
    const up = vcross(side, dir);
    for (let at = 24; at < length; at += 12) {
      // One turn takes about 39 units. With a particle every 12 that is a little over three to a
      // turn.
      const [c, s] = [Math.cos(at * 0.16), Math.sin(at * 0.16)];
      const out = vma(vscale(side, c), s, up);
      const pos = vma(vma(from, at, dir), 4.5, out);
      this.part({
        pos,
        vel: vscale(out, 7),
        life: 0.6 + this.rng() * 0.4,
        size: 3,
        size1: 1,
        col: [...col, 1],
        col1: [...col, 0],
        tex: 'energy',
      });
    }
  }

  private swirl([x, y, z]: Vec): void {
    this.light([x, y, z], 220, [0.5, 0.6, 1.4], 0.5);
    for (let at = 0; at < 26; at++) {
      const angle = at * 0.9;
      // The ring climbs from 22 below the place to 33 above it in about three and a half turns,
      // and each particle sets off along the circle and upwards.
      const pos: Vec = [x + Math.cos(angle) * 18, y + Math.sin(angle) * 18, z - 22 + at * 2.2];
      const vel: Vec = [-Math.sin(angle) * 60, Math.cos(angle) * 60, 30];
      this.part({
        pos,
        vel,
        life: 0.7,
        tex: 'flare',
        size: 11,
        size1: 3,
        col: [0.6, 0.75, 1, 1],
        col1: [0.3, 0.3, 1, 0],
      });
    }
  }

  // ── The picture ──

  /** All of it as sheets that face whoever looks. */
  sheets(eye: Vec, { right, up }: Axes): Sheet[] {
    const { batches } = this;
    // The sheets are kept from call to call and just their data are replaced, so a returned sheet
    // holds good only until the next call.
    for (const sheet of batches.values()) sheet.data = [];
    const into = (tex: string, additive: boolean): number[] => {
      const key = `${tex} ${additive}`;
      let sheet = batches.get(key);
      if (!sheet) batches.set(key, (sheet = { tex, additive, data: [] }));
      return sheet.data;
    };
    for (const { tex, data, life, age } of this.marks) {
      // A mark keeps its alpha until its last two seconds: with a life of 14 it is at half when
      // its age is 13. Alpha is the last of each nine numbers, hence the remainder of 8 below.
      const fade = clamp((life - age) / 2);
      const list = into(tex, false);
      for (let at = 0; at < data.length; at++) list.push(at % 9 === 8 ? data[at]! * fade : data[at]!);
    }
    for (const { from, to, col, width, life, age, tex } of this.trails)
      into(tex, true).push(...ribbon(eye, from, to, width * (1 - (0.5 * age) / life), [...col, 1 - age / life], 1));
    for (const { from, to } of this.bolts.values()) {
      const start = vma(from, 16, vnorm(vsub(to, from)));
      start[2] -= 6;
      // The picture repeats every 190 units, so a long bolt is not a stretched one.
      into('bolt', true).push(...ribbon(eye, start, to, 14, [0.8, 0.9, 1, 1], vdist(start, to) / 190));
    }
    for (const part of this.parts) {
      const share = part.age / part.life;
      const size = (part.size + (part.size1 - part.size) * share) / 2;
      const colour = part.col.map((value, at) => value + (part.col1[at]! - value) * share);
      // Turning and half the size go into one pair of numbers. Without a turn, a particle of size
      // 10 has its corners 5 to each side.
      const [c, s] = [Math.cos(part.rot) * size, Math.sin(part.rot) * size];
      const corner = (a: number, b: number) => vma(vma(part.pos, a * c - b * s, right), a * s + b * c, up);
      into(part.tex, part.blend === 'add').push(
        ...quadData([corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)], colour),
      );
    }
    // Blended sheets come before the added ones, so smoke does not cover the glow.
    return [...batches.values()].sort((one, other) => Number(one.additive) - Number(other.additive));
  }
}

function ribbon(eye: Vec, from: Vec, to: Vec, width: number, colour: readonly number[], repeat: number): number[] {
  // The side stands across both the line and the view to its start, which turns the strip's broad
  // face to the eye.
  const side = vscale(vnorm(vcross(vsub(to, from), vsub(from, eye))), width / 2);
  const [low, high] = [vscale(side, -1), side];
  const at = (point: Vec, aside: Vec) => vma(point, 1, aside);
  return quadData([at(from, low), at(to, low), at(to, high), at(from, high)], colour, repeat);
}

/** Cuts a polygon whose corners have places in a picture. */
function clipCorners(polygon: [Vec, number, number][], n: Vec, d: number): [Vec, number, number][] {
  // Keeps the part where the product with n is at most d. Each corner yields itself if it is
  // inside, and then the crossing on its way to the next corner, so the order round the edge
  // holds. The result may be empty.
  return polygon.flatMap((corner, at) => {
    const next = polygon[(at + 1) % polygon.length]!;
    const [here, there] = [vdot(n, corner[0]) - d, vdot(n, next[0]) - d];
    const kept: [Vec, number, number][] = here <= 0 ? [corner] : [];
    // A corner exactly on the line gives a product of 0; it is already kept above and must not be
    // added twice.
    if (here * there < 0) {
      // With -2 here and 6 there the share is 0.25, a quarter of the way. The picture's
      // coordinates use the same share, so cutting does not distort it.
      const share = here / (here - there);
      const between = (a: number, b: number) => a + (b - a) * share;
      kept.push([
        vma(corner[0], share, vsub(next[0], corner[0])),
        between(corner[1], next[1]),
        between(corner[2], next[2]),
      ]);
    }
    return kept;
  });
}

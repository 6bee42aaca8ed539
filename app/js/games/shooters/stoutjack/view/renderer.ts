/*
 * Draws the game each frame with WebGL-style meshes, and turns what happens in it into particles,
 * lights and shaking. `setLevel` must come first: it frees the last level and builds ground,
 * props, sky and water, while `draw` and `show` do nothing without a game. `draw` settles the
 * camera before anything else, then renders the world, and in a second pass the weapon with an
 * angle of its own. The camera is kept, because `show` needs it later to start beams at the
 * muzzle. Textures, item models and weapon parts are cached by name and outlive a level.
 */
import { bakeProps } from '#kits/games/baked-props.ts';
import { Effects, type FadingLight } from '#kits/games/effects.ts';
import type { Prop } from '#kits/games/level-builder.ts';
import { drawEffects, LevelView, pointLights } from '#kits/games/level-view.ts';
import { type Axes, axesOf, type Camera, frustum } from '#lib/gpu/camera.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import { type Lighting, type PointLight, pickLights } from '#lib/gpu/pass.ts';
import { Renderer as Gpu, isSlowMachine, type Mesh, type Texture } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clouds } from '#lib/noise.ts';
import { clamp, ease, mix } from '#lib/numbers.ts';
import { Work } from '#lib/slices.ts';
import type { Game } from '../rules/game.ts';
import { eye, forward } from '../rules/player.ts';
import type { Enemy, Env, Happening, Item, Player, WeaponId } from '../rules/records.ts';
import { WEAPONS } from '../rules/tables.ts';
import { Bodies, upright } from './bodies.ts';
import { Fires } from './fires.ts';
import { muzzleFire, PICKUPS, VIEW, VIEW_POS } from './guns.ts';
import { clayOf } from './models.ts';
import { PROPS } from './props.ts';
import { paintTexture } from './textures.ts';

/** Lights of a frame at most. */
const MAXL = 8;
/** Of half the angle at which the weapon in hand is seen. */
const handTangent = Math.tan((29 * Math.PI) / 180);

type Place = readonly [x: number, y: number, z: number];

interface Piece {
  mesh: Mesh;
  texture: Texture;
}

export interface ViewOptions {
  time: number;
  /**
   * Replaces the player's own view; the weapon is not drawn then.
   */
  camera?: Camera;
  brightness: number;
  shadows: boolean;
  /** The picture does not shake nor sway. */
  calm: boolean;
}

const rgb = (colour: number): [number, number, number] => [
  ((colour >> 16) & 255) / 255,
  ((colour >> 8) & 255) / 255,
  (colour & 255) / 255,
];

/** How a revolver is loaded again: it tilts in, its cylinder swings open, is shaken out, spins and closes. */
export function coltReloadPose(player: Pick<Player, 'reloadT' | 'switchT' | 'dual'>, hand: 1 | -1) {
  // While weapons are changed there is no reload pose, even if `reloadT` is still running.
  if (player.reloadT <= 0 || player.switchT > 0) return undefined;
  const u = clamp(1 - player.reloadT / WEAPONS.colt.reload);
  // With two revolvers the left one follows 0.06 behind, so that they do not move as one.
  const v = clamp(u - (player.dual && hand < 0 ? 0.06 : 0));
  // The clamp makes each step below hold still at 0 or 1 outside its own stretch of time.
  const eased = (x: number) => ease(clamp(x));
  // Rising and falling parts are multiplied: the cylinder opens from 0.15 to 0.27, stays open, and
  // closes from 0.72 to 0.82. The jerk lies between 0.3 and 0.42 and the spin between 0.45 and
  // 0.75, both while it is open. The spin ends at one and a half turns.
  return {
    tilt: eased(v / 0.15) * (1 - eased((v - 0.85) / 0.15)),
    open: eased((v - 0.15) / 0.12) * (1 - eased((v - 0.72) / 0.1)),
    jerk: v > 0.3 && v < 0.42 ? -0.35 * Math.sin((Math.PI * (v - 0.3)) / 0.12) : 0,
    side: player.dual ? 0.35 : 1,
    spin: eased((v - 0.45) / 0.3) * 3 * Math.PI,
  };
}

/** Draws a level and never changes it. */
export class Renderer {
  readonly r: Gpu;
  readonly effects = new Effects({ most: 1500 });
  readonly bodies: Bodies;
  game: Game | undefined;
  /**
   * That of the last frame drawn. It is empty before the first, and `trail` then shows no beam.
   */
  camera: Camera = {};
  private readonly sprites: Sprites;
  private readonly textures = new Map<string, Texture>();
  private readonly itemCache = new Map<string, Mesh>();
  private readonly viewParts = new Map<string, Mesh>();
  /**
   * One list of places for each kind of model, filled anew in every frame.
   */
  private readonly crowds = new Map<string, Copies>();
  /** Models of those who will come, and of what lies about: a little of it is made in each frame. */
  private readonly soon = new Work();
  /**
   * The dark disc under each enemy, since enemies are not in the shadow picture.
   */
  private readonly blob: { mesh: Mesh; copies: Copies };
  private level: LevelView | undefined;
  private pieces: Piece[] = [];
  private sky: Mesh | undefined;
  private water: Mesh | undefined;
  /**
   * Where the shadow picture was last taken; `undefined` forces a new one.
   */
  private shade: { x: number; z: number } | undefined;
  private staticLights: FadingLight[] = [];
  /**
   * Takes `effects` while the fields are being set, so it must stay below that field.
   */
  private readonly fires = new Fires(this.effects);
  private shake = 0;
  /**
   * Brightness of the weapon, which follows `shadeAt` in steps; `shadeT` is the time left until
   * the next step.
   */
  private shadeK = 1;
  private shadeT = 0;

  constructor(canvas: HTMLCanvasElement, onRestored?: () => void) {
    this.r = new Gpu(canvas, onRestored ? { onRestored } : {});
    this.sprites = new Sprites(this.r);
    this.bodies = new Bodies(this.r);
    this.blob = { mesh: this.r.build((b) => b.disc(1, 12, [0, 0, 0, 1, 0.34])), copies: this.r.copies() };
  }

  /** Uploads a picture once. What repeats has smaller pictures of itself for what is far away. */
  upload(image: HTMLCanvasElement, mip = true): Texture {
    return this.r.texture(image.width, (pen) => pen.drawImage(image, 0, 0), {
      height: image.height,
      clamp: !mip,
      mipmaps: mip,
    });
  }

  texture(name: string): Texture {
    let texture = this.textures.get(name);
    // `spot`, used for the effects, is clamped at its edges and has no smaller pictures; all other
    // textures repeat.
    if (!texture) this.textures.set(name, (texture = this.upload(paintTexture(name), name !== 'spot')));
    return texture;
  }

  // ── A new level ──

  setLevel(game: Game): void {
    // Compares the object itself: to start a level again, a new `Game` has to be handed in.
    if (game === this.game) return;
    // Must come before the assignment below, because it also sets `game` to `undefined`.
    this.free();
    this.game = game;
    const { def, W } = game;
    const { env, land, fx } = def;
    // Gates are drawn as the world has them now.
    const boxes = def.boxes.map((box) => (box.gate && W.gates.get(box.gate)?.find(({ src }) => src === box)) || box);
    this.level = new LevelView(
      this.r,
      { boxes, land },
      {
        texture: (name) => this.texture(name),
        moves: (box) => 'gate' in box,
        ground: {
          colour: (x, z) => groundColour(env, land.normal(x, z)[1], x, z),
          texture: this.texture('sand'),
          scale: 6,
        },
        step: 3,
        beyond: 99,
        piece: 48,
      },
    );
    // The work of `prepare` is done as one steps through it; the empty loop finishes it all before
    // the first frame.
    for (const _ of this.level.prepare());
    this.pieces = this.bake(def.props);
    this.sky = this.makeSky(env);
    const pools = fx.filter(({ kind }) => kind === 'water');
    // All pools share one mesh, and so one draw call. The texture coordinates are divided by 7, so
    // the ripples have the same size in every pool: one 14 wide shows the picture twice.
    this.water = pools.length
      ? this.r.build((b) => {
          for (const { x, y, z, w = 10, d = 10 } of pools)
            b.quad(
              [x, y, z + d],
              [x + w, y, z + d],
              [x + w, y, z],
              [x, y, z],
              [1, 1, 1, 0.25],
              [
                [0, d / 7],
                [w / 7, d / 7],
                [w / 7, 0],
                [0, 0],
              ],
            );
        })
      : undefined;
    this.staticLights = def.lights.map(({ x, y, z, r, c }) => ({ x, y, z, r, col: c }));
    // Only queued here; `draw` works through it bit by bit. This spares a long halt when a kind
    // first appears.
    for (const { groups } of def.waves) for (const { t } of groups) this.soon.add(t, () => this.bodies.make(t));
    for (const { kind } of def.items) this.soon.add(kind, () => void this.itemMesh(kind));
  }

  private bake(list: readonly Prop[]): Piece[] {
    return bakeProps(this.r, list, PROPS, 50).map(({ texture, ...piece }) => ({
      ...piece,
      texture: this.texture(texture),
    }));
  }

  private makeSky(env: Env): Mesh {
    const [top, horizon] = env.sky.map(rgb) as [[number, number, number], [number, number, number]];
    const [sx, sy, sz] = env.sun;
    const size = Math.hypot(sx, sy, sz);
    return this.r.build((b) => {
      b.grid(56, 28, (u, v) => {
        // From a little below the horizon (-0.18) to almost straight up (1.57), so that no gap
        // shows under the edge of the land.
        const [yaw, pitch] = [u * 2 * Math.PI, v * 1.75 - 0.18];
        const at = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)] as const;
        // Share of the upper colour: 0 at the horizon and below it, 1 from where the sine of the
        // pitch reaches 0.625.
        const share = clamp(Math.sin(pitch) * 1.6) ** 0.55;
        // `sun` is the way the light travels, hence the minus. The result is 1 when one looks
        // straight at the sun and 0 from a right angle on.
        const towards = clamp(-(at[0] * sx + at[1] * sy + at[2] * sz) / size);
        const glow = env.night ? towards ** 30 * 0.3 : towards ** 8 * 0.3 + towards ** 90 * 0.6;
        const colour = [0, 1, 2].map(
          (c) => mix(horizon[c]!, top[c]!, share) + glow * Math.min(1, env.sunCol[c]! + 0.1),
        );
        return b.vertex([at[0] * 700, at[1] * 700, at[2] * 700], [0, 1, 0], [...colour, 1], 0, 0);
      });
      // Turns the disc to face the middle from the sun's side. At 680 it lies before the stars at
      // 684 and the dome at 700; all of it stays within the `far` of 900.
      const facing = [Math.atan2(-sx, -sz), Math.asin(-sy / size)] as const;
      b.push(M4.chain(M4.rotY(facing[0]), M4.rotX(-facing[1]), M4.translate(0, 0, 680), M4.rotX(Math.PI / 2)));
      b.disc(env.night ? 26 : 31, 24, env.night ? [0.92, 0.93, 0.86, 1] : [1, 0.97, 0.82, 1]);
      b.pop();
      if (!env.night) return;
      for (let star = 0; star < 260; star++) {
        // Steps by the golden angle and by a fixed fraction scatter the stars evenly without
        // chance, so each night has the same sky. The sine of the pitch stays between 0.04 and
        // 0.99, which keeps them all above the horizon.
        const [yaw, pitch] = [star * 2.39996, Math.asin(((star * 0.7549) % 1) * 0.95 + 0.04)];
        b.push(M4.chain(M4.rotY(yaw), M4.rotX(-pitch), M4.translate(0, 0, 684)));
        const s = 0.9 + (star % 5) * 0.4;
        const light = 0.4 + (star % 7) * 0.09;
        b.quad([-s, -s, 0], [s, -s, 0], [s, s, 0], [-s, s, 0], [light, light, light * 1.15, 1]);
        b.pop();
      }
    });
  }

  /**
   * Also safe to run before the first level, when there is nothing to free. Forgetting `shade`
   * matters: otherwise a new level that starts near the old spot would keep the old shadows.
   */
  private free(): void {
    const { r } = this;
    this.level?.dispose();
    for (const { mesh } of this.pieces) r.freeMesh(mesh);
    for (const mesh of [this.sky, this.water]) if (mesh) r.freeMesh(mesh);
    this.pieces = [];
    this.shade = undefined;
    this.effects.clear();
    this.bodies.clear();
    this.game = undefined;
  }

  // ── What lies about ──

  /** A weapon that lies about is the weapon in hand, larger. What has no model shows that it has none. */
  itemMesh(kind: string): Mesh {
    let mesh = this.itemCache.get(kind);
    if (mesh) return mesh;
    const meshes = new Meshes();
    const model = PICKUPS[kind];
    if (model) model(meshes);
    else if (kind.startsWith('w_')) {
      // `w_colt` gives the parts of `colt`. The hands are left out, and so is the pump. An id
      // without parts gives an empty mesh here, not the magenta cube.
      const parts = Object.entries(VIEW[kind.slice(2) as WeaponId] ?? {});
      meshes.with(M4.scale(1.8), (m) => {
        for (const [name, build] of parts)
          if (!name.startsWith('hand') && name !== 'pump') m.with(M4.translate(...partPlace(name)), build);
      });
    } else meshes.cbox(0, 0, 0, 0.1, 0.1, 0.1, [1, 0, 1, 1]);
    mesh = this.r.mesh(meshes.builder);
    this.itemCache.set(kind, mesh);
    return mesh;
  }

  private drawItems({ items, projs }: Game, time: number, sees: ReturnType<typeof frustum>): void {
    // Every list is emptied, even of kinds that are gone by now; they would otherwise be drawn
    // again at their last places.
    for (const copies of this.crowds.values()) copies.clear();
    const add = (kind: string, matrix: Matrix) => {
      let copies = this.crowds.get(kind);
      if (!copies) this.crowds.set(kind, (copies = this.r.copies()));
      copies.add(matrix);
    };
    const isShown = ({ left }: Item) => (left ?? 9) > 5 || Math.sin(time * 14) > 0; // It blinks before it is gone.
    for (const item of items) {
      const { kind, x, y, z } = item;
      if (!isShown(item) || !sees([x, y + 0.7, z], 1)) continue;
      // `x` shifts the phase, so that things side by side do not bob together.
      const up = y + 0.75 + Math.sin(time * 2.4 + x) * 0.1;
      add(kind, upright(x, up, z, time * 1.6 + x, kind.startsWith('w_') ? 1.15 : 1.25));
    }
    for (const { kind, x, y, z, vx, vy, vz, t } of projs) {
      if (kind === 'flame') continue;
      // A rocket points along its flight, also up and down; everything else tumbles with its age.
      const pitch = kind === 'rocket' ? Math.atan2(-vy, Math.hypot(vx, vz)) : t * 9;
      add(
        kind === 'plate' ? 'disc' : kind,
        M4.chain(M4.translate(x, y, z), M4.rotY(Math.atan2(vx, vz)), M4.rotX(pitch)),
      );
    }
    for (const [kind, copies] of this.crowds) this.r.drawMany(this.itemMesh(kind), copies);
  }

  // ── What happens ──

  show(event: Happening): void {
    const { effects, game } = this;
    if (!game) return;
    const { player } = game;
    if (event.t === 'boom') {
      const { x, y, z, r } = event;
      effects.puff(x, y, z, 10 + r * 3, {
        col: [1, 0.6, 0.2, 0.9],
        add: true,
        speed: r * 1.4,
        life: 0.4,
        size: r * 0.17,
        grow: 1,
        spread: 0.6,
      });
      effects.puff(x, y, z, 8 + r * 2, {
        col: [0.5, 0.4, 0.28, 0.6],
        speed: r * 0.7,
        life: 1.5,
        size: r * 0.18,
        grow: r * 0.16,
        up: 1.4,
        drag: 1.8,
      });
      effects.flash(x, y + 1, z, r * 3.5, [3, 1.9, 0.9], 0.3);
      // The larger shake wins instead of adding up, so a row of blasts stays below 0.6. A blast of
      // radius 4 at a distance of 4 gives 4.4 / 8 = 0.55.
      this.shake = Math.max(this.shake, clamp((r * 1.1) / (4 + Math.hypot(x - player.x, z - player.z)), 0, 0.6));
    } else if (event.t === 'blood') {
      const [r, g, b] = clayOf(event.kind);
      effects.puff(event.x, event.y, event.z, event.n, {
        col: [r, g, b, 0.95],
        speed: 3,
        life: 0.45,
        size: event.big ? 0.11 : 0.07,
        grav: 1.2,
        up: 1.2,
      });
    } else if (event.t === 'kill') {
      const { e, dmg, kind } = event;
      // The 1 avoids a division by zero when both stand on the same spot; the pieces then get no
      // direction.
      const away = Math.hypot(e.x - player.x, e.z - player.z) || 1;
      // Damage of 44 gives a force of 3, and from 132 on it stays at 7. A blast has a fixed 4.
      const force = kind === 'blast' ? 4 : Math.min(7, 1 + dmg / 22);
      this.bodies.shatter(e, (e.x - player.x) / away, (e.z - player.z) / away, force);
      const [r, g, b] = clayOf(e.kind);
      effects.puff(e.x, e.y + e.h * 0.5, e.z, 6 + e.h * 3, {
        col: [r * 0.6 + 0.35, g * 0.6 + 0.3, b * 0.6 + 0.22, 0.55],
        speed: 1.6,
        spread: e.r,
        life: 0.8,
        size: 0.25 * e.h,
        grow: 0.5,
        up: 0.6,
        drag: 2,
      });
    } else if (event.t === 'hit') {
      const isMetal = event.what === 'metal';
      const col = { stone: [0.85, 0.72, 0.5, 0.8], sand: [0.95, 0.8, 0.52, 0.8], metal: [1, 0.85, 0.45, 1] }[
        event.what
      ] as [number, number, number, number];
      effects.puff(event.x, event.y, event.z, 5, {
        col,
        speed: isMetal ? 5 : 1.5,
        life: 0.4,
        size: isMetal ? 0.035 : 0.09,
        grow: 0.3,
        up: 1,
        grav: isMetal ? 1 : 0.3,
        add: isMetal,
      });
    } else if (event.t === 'spawn') {
      effects.puff(event.x, event.y + 0.1, event.z, 5 + event.r * 4, {
        col: [0.92, 0.76, 0.5, 0.6],
        speed: 1.6,
        spread: event.r * 2,
        flatY: true,
        life: 0.8,
        size: 0.24 + event.r * 0.2,
        grow: 0.5,
        up: 1.6,
        drag: 1.6,
      });
    } else if (event.t === 'shock') {
      this.shake = Math.max(this.shake, 0.4);
      effects.puff(event.x, event.y, event.z, 14, {
        col: [0.9, 0.74, 0.5, 0.7],
        speed: 6,
        flatY: true,
        life: 0.9,
        size: 0.5,
        grow: 1,
        up: 2,
      });
    } else if (event.t === 'trace') this.trail(event);
    else if (event.t === 'fire') {
      const [x, y, z] = eye(player);
      const way = forward(player);
      const col = event.w === 'laser' ? ([0.5, 2, 1] as const) : ([2.4, 1.6, 0.7] as const);
      if (event.w !== 'shovel') effects.flash(x + way[0] * 1.2, y, z + way[2] * 1.2, 9, col, 0.07);
    }
  }

  /** Beams begin where the muzzle is seen. */
  private trail({ to, w, hand }: Extract<Happening, { t: 'trace' }>): void {
    const { effects, game, camera } = this;
    if (!game || !camera.eye) return;
    const axes = axesOf(camera);
    // Only a second revolver is on the left; for any other weapon `hand` is ignored.
    const a = this.muzzleTipWorld(game.player, w, axes, game.player.dual && w === 'colt' && hand ? -1 : 1);
    // A laser is two beams, a wide green one and a thin white core. Of the pellets of `shotgun`
    // and `double` only about four in ten leave a trace.
    if (w === 'laser') {
      effects.beams.push({ a, b: to, w: 0.05, col: [0.35, 1, 0.6, 0.9], life: 0.11, t: 0 });
      effects.beams.push({ a, b: to, w: 0.016, col: [1, 1, 1, 1], life: 0.09, t: 0 });
    } else if (w !== 'shotgun' && w !== 'double')
      effects.beams.push({ a, b: to, w: 0.014, col: [1, 0.88, 0.55, 0.55], life: 0.06, t: 0 });
    else if (Math.random() < 0.4)
      effects.beams.push({ a, b: to, w: 0.012, col: [1, 0.85, 0.5, 0.4], life: 0.05, t: 0 });
  }

  /** The weapon is drawn with an angle of its own: its muzzle is carried over into the world's. */
  muzzleTipWorld(
    { muzzle }: Pick<Player, 'muzzle'>,
    weapon: WeaponId,
    { eye: from, right: R, up: U, forward: F }: Axes,
    hand: 1 | -1 = 1,
  ): Place {
    const V = VIEW_POS[weapon];
    const { aspect, tanH, tanV } = this.lens;
    const { reach, tangent: vm } = this.grip;
    const x = V.at[0] * hand * reach + muzzle[0];
    const y = V.at[1] + V.muzzle[1] + muzzle[1];
    const z = -(V.at[2] + V.muzzle[2]);
    const D = 0.6;
    // Dividing by the weapon's own tangent gives the share of half the screen; the world's tangent
    // turns that into a shift at depth `D`. With `x` 0.2, `z` 0.5, a tangent of 0.554 and an
    // aspect of 2 the share is 0.361; times a `tanH` of 1.4 and 0.6 that is 0.303 to the right.
    const cx = (x / z / (vm * aspect)) * tanH * D;
    const cy = (y / z / vm) * tanV * D;
    return [0, 1, 2].map((at) => from[at]! + R[at]! * cx + U[at]! * cy + F[at]! * D) as unknown as Place;
  }

  private get aspect(): number {
    const { width, height } = this.r.canvas;
    return width / Math.max(1, height);
  }

  /** How far from the middle weapons are held, and how much is seen of them: a screen that is higher than wide needs room for both hands. */
  private get grip(): { reach: number; tangent: number } {
    const { aspect } = this;
    // An aspect of 1 or more keeps the full reach and the usual angle. At 0.5 the hands come in to
    // 0.8 and the tangent widens to 0.84. `muzzleTipWorld` and `draw` must both use these values,
    // or beams would start beside the muzzle.
    return { reach: Math.min(1, 0.6 + 0.4 * aspect), tangent: Math.max(handTangent, 0.42 / aspect) };
  }

  private get lens(): { aspect: number; tanH: number; tanV: number } {
    const { aspect } = this;
    // `fov` is the whole upright angle in degrees; dividing by 360 instead of 180 halves it as
    // well.
    const tanV = Math.tan(((this.camera.fov ?? 70) * Math.PI) / 360);
    return { aspect, tanV, tanH: tanV * aspect };
  }

  /** How bright the weapon is where he stands: in the sun, in a shadow, beside a fire. */
  shadeAt(x: number, y: number, z: number): number {
    const { game } = this;
    if (!game) return 1;
    const { sun } = game.def.env;
    const size = Math.hypot(...sun);
    const way = sun.map((part) => -part / size) as [number, number, number];
    // Looks from chest height towards the sun: anything but the ground within 60 puts him in
    // shadow.
    let light = game.W.ray([x, y + 1.5, z], way, 60, { ground: false }) ? 0.45 : 1;
    for (const one of this.staticLights) {
      const away = Math.hypot(one.x - x, one.y - y - 1.5, one.z - z);
      // Each light in reach adds up to 0.6, fading evenly to its edge. In shadow, at half the
      // radius of one light, that makes 0.45 + 0.3 = 0.75.
      if (away < one.r) light += (1 - away / one.r) * 0.6;
    }
    return Math.min(1.2, light);
  }

  // ── A frame ──

  draw(seconds: number, options: ViewOptions): void {
    const { r, game } = this;
    if (!game) return;
    // One millisecond at most goes into models that are needed later.
    this.soon.run({ ms: 1 });
    const { aspect } = this;
    // Has to be set before the rest, since `lens`, the lights and the culling depend on it.
    this.camera = options.camera ?? this.playerCamera(game, seconds, options.calm);
    const { camera } = this;
    const at = camera.eye!;
    this.fires.step(game, seconds, at);
    this.effects.step(seconds);
    const light = this.lighting(game, at, options.brightness);
    if (options.shadows) this.castShadows(game, at);
    else r.noShadows();
    r.begin(light, camera);
    // The sky moves along with the eye, so nobody can come nearer to it, and fog would swallow it
    // at that distance.
    r.draw(this.sky!, M4.translate(at[0]!, at[1]! - 6, at[2]!), { glows: true, noFog: true });
    if (game.def.env.horizon) this.drawHorizon(game.def.env, at, options.time);
    this.level!.draw(camera, aspect);
    for (const { mesh, texture } of this.pieces) r.draw(mesh, null, { texture });
    const sees = frustum(camera, aspect);
    this.drawItems(game, options.time, sees);
    // Tests a ball around the middle of the body, wide enough that raised arms at the edge of the
    // picture do not vanish.
    const shown = game.enemies.filter(({ x, y, z, h }) => sees([x, y + h / 2, z], h * 0.8 + 0.5));
    this.drawBlobs(shown, game.W);
    this.bodies.draw(shown, at, seconds);
    if (this.water)
      r.draw(this.water, null, {
        texture: this.texture('water'),
        blend: true,
        alpha: 0.8,
        uvScroll: [options.time * 0.012, options.time * 0.02],
      });
    drawEffects(this.effects, this.sprites, camera, this.texture('spot'));
    if (options.camera || game.player.dead) return;
    // The ray of `shadeAt` is cast only every 0.15 seconds, and each result is taken over by half.
    // Stepping into a shadow, the value goes from 1 to 0.725 and then 0.588 on its way to 0.45.
    this.shadeT -= seconds;
    if (this.shadeT <= 0) {
      this.shadeT = 0.15;
      this.shadeK = mix(this.shadeK, this.shadeAt(...([game.player.x, game.player.y, game.player.z] as const)), 0.5);
    }
    const fov = (360 / Math.PI) * Math.atan(this.grip.tangent);
    // The weapon gets a closer near plane, or the parts next to the eye would be cut off.
    r.begin(light, { ...camera, near: 0.02, fov }, null, true);
    this.drawWeapon(game, options);
  }

  private playerCamera({ player: p }: Game, seconds: number, isCalm: boolean): Camera {
    const [x, y, z] = eye(p);
    const way = forward({ ...p, pitch: p.pitch + (isCalm ? 0 : p.kick * 0.006) });
    // Fades by 0.9 a second, so the strongest blast is over after two thirds of a second. It also
    // runs down when the view is calm, where it is not shown.
    this.shake = Math.max(0, this.shake - seconds * 0.9);
    const jolt = () => (isCalm ? 0 : (Math.random() - 0.5) * this.shake * 0.18);
    const bob = isCalm ? 0 : Math.abs(p.bob) * 0.035;
    const low = p.dead ? 1.1 : 0;
    const from = [x + jolt(), y - bob - low + jolt(), z];
    // On a screen that is higher than wide, as much is seen to both sides as one needs.
    const fov = (360 / Math.PI) * Math.atan(Math.max(0.7, 0.56 / this.aspect));
    // A dead player sees from 1.1 lower with the head tilted. The colour grade is there only while
    // `power` lasts.
    return {
      eye: from,
      at: [from[0]! + way[0], from[1]! + way[1], from[2]! + way[2]],
      fov,
      near: 0.08,
      far: 900,
      roll: p.dead ? 0.7 : 0,
      ...(p.power > 0 && { grade: [1.15, 0.92, 1.12, 0] }),
    };
  }

  /** The lights that matter most where somebody looks from. */
  setLights(lights: readonly PointLight[], at: readonly number[]): readonly PointLight[] {
    // Slow machines get three lights instead of eight.
    return pickLights(lights, at, isSlowMachine() ? 3 : MAXL);
  }

  private lighting({ def }: Game, at: readonly number[], brightness: number): Lighting {
    const { env } = def;
    // Drops lights too far away to matter before the choice is made; a large light counts from
    // further off.
    const near = this.staticLights.filter(({ x, z, r }) => Math.hypot(x - at[0]!, z - at[2]!) < 34 + r);
    const points = near.map(
      ({ x, y, z, r, col }): PointLight => ({
        pos: [x, y, z],
        color: col,
        k: (env.night ? 2 : 0.55) + Math.random() * 0.2,
        fall: 0.1,
        radius: r * 1.5,
      }),
    );
    // The brightness setting scales the sun and the ambient light, but neither the fog nor the
    // point lights.
    const scaled = (colour: readonly number[]) => colour.map((part) => part * brightness);
    const horizon = rgb(env.sky[1]);
    // Fog and background share the horizon's colour, so that distant land fades into the sky
    // without an edge.
    return {
      sunDir: env.sun,
      sunColor: scaled(env.sunCol),
      ambTop: scaled(env.above),
      ambBottom: scaled(env.below),
      fogColor: horizon,
      clear: horizon,
      fogNear: env.fog[0],
      fogFar: env.fog[1],
      points: this.setLights([...points, ...pointLights(this.effects)], at),
    };
  }

  /** Only what stands still, and only when somebody has gone on: it costs one more picture each time. */
  private castShadows({ def }: Game, at: readonly number[]): void {
    // Within 10 of the last spot the old picture still serves; it reaches far enough around.
    if (this.shade && Math.hypot(this.shade.x - at[0]!, this.shade.z - at[2]!) < 10) return;
    this.shade = { x: at[0]!, z: at[2]! };
    // Looks straight down from high above, so that the level draws what lies around the player and
    // not just what he faces.
    const camera: Camera = { eye: [at[0]!, at[1]! + 200, at[2]!], at: [at[0]!, at[1]!, at[2]!], fov: 60, far: 900 };
    const draw = () => {
      this.level!.draw(camera, 1);
      for (const { mesh, texture } of this.pieces) this.r.draw(mesh, null, { texture });
    };
    this.r.shadows(def.env.sun, [at[0]!, at[1]!, at[2]!], 52, draw, 2048, def.env.night ? 0.5 : 0.72);
  }

  private drawBlobs(shown: readonly Enemy[], W: Game['W']): void {
    const { copies, mesh } = this.blob;
    copies.clear();
    for (const e of shown) {
      // In the air the disc belongs on the floor below, which has to be asked for; on the ground
      // `y` is that floor already.
      const floor = e.onGround ? e.y : W.floorAt(e.x, e.z, 0.2, e.y + 0.5);
      // Shrinks with height: 5 above the floor leaves 0.4 of the size, and it stops at 0.3.
      const size = e.r * 1.5 * Math.max(0.3, 1 - (e.y - floor) * 0.12);
      copies.add(upright(e.x, floor + 0.06, e.z, 0, size, 1));
    }
    this.r.drawMany(mesh, copies, { blend: true });
  }

  /** Guests as large as hills walk along the horizon; nobody comes nearer to them. */
  private drawHorizon({ horizon, sky }: Env, at: readonly number[], time: number): void {
    const [size, count] = horizon!;
    const colour = rgb(sky[1]).map((part) => part * 0.62);
    const places = Array.from({ length: count }, (_, each) => {
      const angle = (each / count) * 2 * Math.PI + time * 0.008 + Math.sin(each * 5) * 0.2;
      // Measured from the eye, so they stay 260 away however far one walks.
      const [x, z] = [at[0]! + Math.sin(angle) * 260, at[2]! + Math.cos(angle) * 260];
      // Sizes vary from 0.7 to 1.24 of `size`, fixed by the number of each, so nobody changes size
      // between frames.
      const k = size * (0.7 + ((each * 37) % 10) * 0.06);
      return {
        root: M4.chain(M4.translate(x, -k * 0.35, z), M4.rotY(angle + Math.PI / 2), M4.scale(k)),
        walk: time * 1.1 + each * 2,
      };
    });
    this.bodies.drawFar('runner', places, { flat: colour, noFog: true });
  }

  // ── In his hands ──

  private part(weapon: string, name: string): Mesh {
    const key = `${weapon} ${name}`;
    let mesh = this.viewParts.get(key);
    if (!mesh) {
      const meshes = new Meshes();
      // `fire` is no weapon: it stands for the flash, and `name` is not used for it.
      if (weapon === 'fire') muzzleFire(meshes);
      else VIEW[weapon as WeaponId][name]!(meshes);
      this.viewParts.set(key, (mesh = this.r.mesh(meshes.builder)));
    }
    return mesh;
  }

  private drawWeapon({ player: p }: Game, { calm, time }: ViewOptions): void {
    const { right, up, forward: ahead, eye: from } = axesOf(this.camera);
    // From the hands' space into the world, column by column. That space looks along −z, hence
    // `ahead` turned round.
    const eyes = new Float32Array([...right, 0, ...up, 0, ...ahead.map((part) => -part), 0, ...from.slice(0, 3), 1]);
    // `switchT` counts down from 0.4: the weapon is lowest at 0.2 and back up at 0.
    const low = p.switchT > 0 ? Math.sin(clamp(p.switchT / 0.4) * Math.PI) : 0;
    const swing = p.swingT < 0.42 ? Math.sin((p.swingT / 0.42) * Math.PI) : 0;
    const isShovel = p.cur === 'shovel';
    const hands = p.cur === 'colt' && p.dual ? ([1, -1] as const) : ([1] as const);
    for (const hand of hands) {
      // When the shovel strikes while something else is held, the right hand's weapon makes room
      // by sinking; the shovel is then drawn as well, below.
      const away = swing > 0 && !isShovel && hand === 1 ? swing : 0;
      this.drawHeld(eyes, p, p.cur, hand, calm ? 0 : 1, low + away * 0.9, isShovel ? swing : 0, time);
    }
    if (swing > 0 && !isShovel) this.drawHeld(eyes, p, 'shovel', 1, 0, 0, swing, time);
  }

  private drawHeld(
    eyes: Matrix,
    p: Player,
    weapon: WeaponId,
    hand: 1 | -1,
    sway: number,
    low: number,
    swing: number,
    time: number,
  ): void {
    const { at, muzzle } = VIEW_POS[weapon];
    const fired = p.fired[hand < 0 ? 1 : 0];
    // The recoil dies away fast: half of it is left after about 0.05 seconds. Its strength grows
    // with the weapon's `kick` up to 1.6.
    const kick = weapon === 'shovel' ? 0 : Math.exp(-fired * 13) * Math.min(1.6, 0.5 + WEAPONS[weapon].kick * 0.35);
    const pose = weapon === 'colt' ? coltReloadPose(p, hand) : undefined;
    const [tilt, open, jerk] = [pose?.tilt ?? 0, pose?.open ?? 0, pose?.jerk ?? 0];
    const shake = weapon === 'cannon' && p.charging ? (Math.random() - 0.5) * 0.012 * p.charge : 0;
    // Read from the end: the weapon is rolled, pitched and turned around its own origin, then
    // moved to the hand, and `eyes` carries it into the world last. Another order would swing it
    // around the player's head.
    const place = M4.chain(
      eyes,
      M4.translate(
        at[0] * hand * this.grip.reach + p.muzzle[0] * 1.6 * sway * hand - tilt * 0.05 * hand + shake - swing * 0.14,
        at[1] +
          p.muzzle[1] * 1.6 * sway -
          low * 0.26 +
          Math.sin(time * 1.5) * 0.0015 * sway +
          tilt * 0.05 +
          swing * 0.12,
        at[2] + kick * 0.055 + shake,
      ),
      M4.rotY(swing * 0.55 - tilt * 0.25 * hand),
      M4.rotX(kick * 0.3 + tilt * 0.5 + jerk + low * -0.5 - swing * 0.2),
      M4.rotZ(tilt * 0.5 * hand * (pose?.side ?? 1) + swing * 1.2),
    );
    const tint = [this.shadeK, this.shadeK, this.shadeK];
    for (const name of Object.keys(VIEW[weapon])) {
      const [x, y, z] = partPlace(name);
      let matrix = place;
      if (name === 'cylinder') {
        // 1.047 is a sixth of a turn, one chamber for each shot. Two revolvers share `clip`, so
        // each shows half, rounded up: 7 left turn it by 4 chambers.
        const turn = (pose?.spin ?? 0) + Math.ceil(p.clip / (p.dual ? 2 : 1)) * 1.047;
        matrix = M4.chain(place, M4.translate(x - open * 0.045 * hand, y - open * 0.012, z), M4.rotZ(turn));
      } else if (name === 'hammer') matrix = M4.chain(place, M4.translate(x, y, z), M4.rotX(fired < 0.07 ? -0.7 : 0));
      else if (name === 'pump')
        matrix = M4.mul(
          place,
          M4.translate(0, 0, fired > 0.22 && fired < 0.6 ? Math.sin(((fired - 0.22) / 0.38) * Math.PI) * 0.1 : 0),
        );
      else if (name === 'drum')
        matrix = M4.chain(place, M4.translate(x, y, z), M4.rotZ(Math.min(1, fired / 0.4) * 1.047));
      else if (x || y || z) matrix = M4.mul(place, M4.translate(x, y, z));
      this.r.draw(this.part(weapon, name), matrix, { tint });
    }
    const isSilent = weapon === 'shovel' || weapon === 'laser' || weapon === 'flamer';
    if (fired > 0.045 || isSilent) return;
    // Turning it by the time since the shot makes the flash look different in each of its few
    // frames.
    const fire = M4.chain(
      place,
      M4.translate(...muzzle),
      M4.rotZ(fired * 90),
      M4.scale(0.6 + WEAPONS[weapon].kick * 0.28),
    );
    this.r.draw(this.part('fire', ''), fire, { glows: true, additive: true });
  }

  destroy(): void {
    this.r.dispose();
  }
}

/** Where the parts lie that turn by themselves. */
function partPlace(name: string): Place {
  // Parts that turn are modelled around their own axis, and this puts the axis where it belongs on
  // the weapon. `itemMesh` uses the same places, so a weapon on the ground fits together too.
  if (name === 'cylinder') return [0, 0.047, -0.032];
  if (name === 'hammer') return [0, 0.084, 0.026];
  return name === 'drum' ? [0, 0.035, -0.03] : [0, 0, 0];
}

/** Sand with darker hollows, and bare rock where it is steep. */
function groundColour({ sand, rock }: Env, up: number, x: number, z: number): [number, number, number] {
  // `up` is the upright part of the normal: sand alone from 0.93, rock alone from about 0.82 down,
  // and a mixture between.
  const bare = clamp((0.93 - up) * 9);
  const light = 0.84 + 0.32 * clouds(x / 17, z / 17, 9, { count: 3 });
  return [0, 1, 2].map((at) => mix(sand[at]!, rock[at]!, bare) * light) as [number, number, number];
}

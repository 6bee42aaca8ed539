/*
 * Turns the state of a running game into a picture for each frame. A level is first built into
 * meshes once, after the former level's meshes are given back; until that has happened, drawing
 * returns at once. Each frame then reads the game anew, lets fires and snow feed the shared
 * effects, works out lights and shadows, and paints the world, the water, the effects and at last
 * the hero's hands. Textures, rigs, guns and movable props are cached by name and outlive a level,
 * while the baked ground, signs, doors, sky and water belong to one level.
 */
import { bakeProps } from '#kits/games/baked-props.ts';
import { Effects } from '#kits/games/effects.ts';
import { poseMatrices, rootOf } from '#kits/games/figures.ts';
import { Groves } from '#kits/games/groves.ts';
import { lineDist } from '#kits/games/land.ts';
import type { Prop } from '#kits/games/level-builder.ts';
import { drawEffects, LevelView, pointLights } from '#kits/games/level-view.ts';
import { makeRig, type Rig } from '#kits/games/rigs.ts';
import { axesOf, type Camera, frustum } from '#lib/gpu/camera.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import { type Lighting, type PointLight, pickLights } from '#lib/gpu/pass.ts';
import { isSlowMachine, type Mesh, Renderer, type Texture } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clamp, mix } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';
import type { WeaponId } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import { eye, forward } from '../rules/hero.ts';
import type { Actor, Door, Good, Happening, Level } from '../rules/records.ts';
import { MODELS, tankParts } from './beasts.ts';
import { GUNS, muzzleFire } from './guns.ts';
import { drawHands } from './hands.ts';
import { humanModel } from './looks.ts';
import { props } from './props.ts';
import { signTexture, surface } from './surfaces.ts';

interface Piece {
  mesh: Mesh;
  texture: Texture;
}

export interface ViewOptions {
  time: number;
  /** Another place to look from, as behind the menu. */
  camera?: Camera;
  /**
   * Multiplies sunlight and ambient light. Sky, fog and lamps keep their own strength.
   */
  brightness: number;
  shadows: boolean;
}

/**
 * Ground colours are mixed towards this near water.
 */
const sand = [0.43, 0.31, 0.16] as const;
const blend = (from: readonly number[], to: readonly number[], share: number) =>
  from.map((value, at) => mix(value, to[at]!, share)) as [number, number, number];

/** How much of the ground is beach, from 0 to 1: low and near the water. */
function shoreAt({ water, field }: Level, x: number, z: number): number {
  let most = 0;
  for (const { x0, z0, x1, z1, y } of water) {
    // Distance to the nearest edge of the water, and 0 inside it, because the point is first
    // clamped into the rectangle.
    const away = Math.hypot(x - clamp(x, x0, x1), z - clamp(z, z0, z1));
    // Two fades are multiplied. Sand is full up to 10 units away and gone at 16, so 13 units give
    // 0.5; it is also full up to 1.2 above the water level and gone at 2.2, which keeps high banks
    // green. With several waters the strongest wins.
    if (away < 16) most = Math.max(most, clamp((16 - away) / 6) * clamp((y + 2.2 - field.surface(x, z)) / 1));
  }
  return most;
}

/** Beyond the border stand woods, so that nobody sees the end of the world. */
function woodsAround({ bounds: [x0, z0, x1, z1], field, env, water, roads }: Level): Level['trees'] {
  // The fixed seed gives a level the same woods each time it is built.
  const random = mulberry32(77);
  const trees: Level['trees'] = [];
  for (let tries = 0; tries < 420; tries++) {
    const [x, z] = [x0 - 40 + random() * (x1 - x0 + 80), z0 - 40 + random() * (z1 - z0 + 80)];
    // Drawn before the tests below, so that every try uses up five random numbers and a rejected
    // tree does not alter the dice of the next one.
    const [s, rot, chance] = [1 + random() * 0.8, random() * 6, random()];
    // The margin of 3 keeps trunks off the border itself.
    const isInside = x > x0 - 3 && x < x1 + 3 && z > z0 - 3 && z < z1 + 3;
    const isWet = water.some((one) => x > one.x0 - 4 && x < one.x1 + 4 && z > one.z0 - 4 && z < one.z1 + 4);
    if (isInside || isWet || roads.some(({ pts, w }) => lineDist(x, z, pts).d < w)) continue;
    trees.push({ x, z, y: field.surface(x, z), s, rot, kind: env.snow ? 'snowpine' : chance < 0.6 ? 'pine' : 'oak' });
  }
  return trees;
}

/**
 * Splits a 0xRRGGBB number into parts from 0 to 1: 0xff8000 becomes 1, about 0.5 and 0.
 */
const rgb = (colour: number): [number, number, number] => [
  ((colour >> 16) & 255) / 255,
  ((colour >> 8) & 255) / 255,
  (colour & 255) / 255,
];

/** Draws a mission and never changes it. */
export class View {
  readonly r: Renderer;
  readonly effects = new Effects({ most: 1400 });
  game: Game | undefined;
  private readonly sprites: Sprites;
  /**
   * Shared by name and kept from level to level, so nothing that borrows one may free it.
   */
  private readonly textures = new Map<string, Texture>();
  private readonly rigs = new Map<string, Rig>();
  private readonly guns = new Map<string, { mesh: Mesh; copies: Copies }>();
  /**
   * Keyed by the door object itself, so the entries are useless for another level and are freed
   * with it.
   */
  private readonly doors = new Map<Door, Mesh>();
  /**
   * Props by kind, and the tank's parts under keys starting with "tank ". They are built around
   * the origin and placed by a matrix, which lets them serve any level.
   */
  private readonly things = new Map<string, Piece[]>();
  private level: LevelView | undefined;
  private pieces: Piece[] = [];
  private readonly groves: Groves;
  private signs: Piece[] = [];
  private sky: Mesh | undefined;
  private water: Mesh | undefined;
  /**
   * Where the shadows were last drawn for. Undefined forces them to be drawn again.
   */
  private shade: { x: number; z: number } | undefined;
  /**
   * Strength of the camera shake, raised by explosions up to 0.6 and worn down by the player's
   * camera.
   */
  private shake = 0;
  /** Where the last picture was seen from, for words over heads. */
  camera: Camera = {};
  /**
   * Seconds until the next burst of flames and snow.
   */
  private flameT = 0;

  constructor(canvas: HTMLCanvasElement, onRestored?: () => void) {
    this.r = new Renderer(canvas, onRestored ? { onRestored } : {});
    this.sprites = new Sprites(this.r);
    this.groves = new Groves(this.r, {
      texture: (name) => this.texture(name),
      tint: ({ x, z }) => {
        // Brightness comes from the tree's place, so it stays the same in every frame while
        // neighbours differ. At x 1 and z 2 the sum is 13.5, its remainder 0.5, and the light 1.
        const light = 0.85 + 0.3 * ((x * 7.3 + z * 3.1) % 1);
        return [light, light, light];
      },
    });
  }

  texture(name: string): Texture {
    let texture = this.textures.get(name);
    if (!texture) {
      const canvas = surface(name);
      // The pattern matches whole names, so a new image that needs clamped edges has to be added
      // here.
      const options = /^(leaves|pine|snowpine|spot)$/.test(name) ? { clamp: true } : {};
      this.textures.set(name, (texture = this.r.texture(canvas.width, (pen) => pen.drawImage(canvas, 0, 0), options)));
    }
    return texture;
  }

  // ── A new level ──

  setLevel(game: Game): void {
    // Compared by identity: calling this again with the same game costs nothing, and a restart
    // needs a new Game object to be built afresh.
    if (game === this.game) return;
    // Has to come before the next line, because it also sets the game to undefined.
    this.free();
    this.game = game;
    const { def } = game;
    const { env, field } = def;
    const look = {
      texture: (name: string) => this.texture(name),
      ground: {
        colour: (x: number, z: number) => {
          const bright = env.snow ? 1.25 : 1.7;
          // Snowy levels have no beach, which also saves the search through the waters.
          const wet = env.snow ? 0 : shoreAt(def, x, z);
          const [grass, dirt] = [env.grassCol, env.dirtCol].map((colour) => blend(colour, sand, wet));
          return field.colour(x, z, { grass: grass!, dirt: dirt!, bright });
        },
        texture: this.texture('ground'),
        scale: 3,
      },
      beyond: 44,
    };
    this.level = new LevelView(this.r, { boxes: def.boxes, gables: def.gables, land: field }, look);
    // The work is done while looping. The empty body runs all the steps here, so the level is
    // ready when this method returns.
    for (const _ of this.level.prepare());
    this.pieces = [...this.bake(def.props), ...this.layRails(def)];
    for (const _ of this.groves.plant([...def.trees, ...woodsAround(def)]));
    this.signs = def.signs.map(({ text, x, y, z, yaw, w }) => {
      const canvas = signTexture(text);
      // 256 by 64 is the same 4 to 1 shape as the board below, so letters are not stretched. Each
      // sign owns its texture, unlike the other pieces.
      const texture = this.r.texture(256, (pen) => pen.drawImage(canvas, 0, 0), { height: 64, clamp: true });
      const mesh = this.r.build((b) => {
        b.push(M4.chain(M4.translate(x, y, z), M4.rotY(yaw)));
        b.box(w, w / 4, 0.05, 0xffffff);
        b.pop();
      });
      return { mesh, texture };
    });
    this.sky = this.makeSky(def);
    this.water = this.makeWater(def);
  }

  private bake(list: readonly Prop[]): Piece[] {
    // Baking yields texture names; they are exchanged here for the shared textures.
    return bakeProps(this.r, list, props).map(({ texture, ...piece }) => ({
      ...piece,
      texture: this.texture(texture),
    }));
  }

  /** Two rails on sleepers, in pieces that are left out when nobody sees them. */
  private layRails({ rails, field }: Level): Piece[] {
    const texture = this.texture('metal');
    return rails.flatMap(({ pts }) => {
      // A rail is laid as one straight run between its first two points.
      const [[x0, z0], [x1, z1]] = pts as [readonly [number, number], readonly [number, number]];
      const length = Math.hypot(x1 - x0, z1 - z0);
      // Turns the z axis, along which a piece is built, into the direction of the run. A run
      // straight along x gives a quarter turn.
      const turn = M4.rotY(Math.atan2(x1 - x0, z1 - z0));
      // No piece is longer than 24: a run of 60 becomes three pieces of 20. A run without length
      // gives none, so the divisions below never happen with 0.
      const count = Math.ceil(length / 24);
      return Array.from({ length: count }, (_, piece) => {
        const [sx, sz] = [(x1 - x0) / count, (z1 - z0) / count];
        // The middle of the piece. The ground height is taken here alone, so each piece lies level
        // and a slope is climbed in steps.
        const [x, z] = [x0 + sx * (piece + 0.5), z0 + sz * (piece + 0.5)];
        const long = length / count;
        const mesh = this.r.build((b) => {
          b.push(M4.mul(M4.translate(x, field.surface(x, z), z), turn));
          for (const side of [-0.72, 0.72])
            b.at(side, 0.13, 0, (at) => at.box(0.07, 0.14, long, 0x9a928a, { faces: { bottom: null } }));
          // Starts at the piece's rear end and stops short of its front end, where the next piece
          // begins. A piece of 20 gets 22 sleepers.
          for (let at = -long / 2; at < long / 2; at += 0.95)
            b.at(0, 0.03, at, (tie) => tie.box(2.3, 0.08, 0.24, 0x54463a, { faces: { bottom: null } }));
          b.pop();
        });
        return { mesh, texture };
      });
    });
  }

  private makeSky({ env }: Level): Mesh {
    const [top, horizon] = env.sky.map(rgb) as [[number, number, number], [number, number, number]];
    const [sx, sy, sz] = env.sun;
    const size = Math.hypot(sx, sy, sz);
    return this.r.build((b) => {
      b.grid(20, 9, (u, v) => {
        // From a little below the horizon, at -0.18, to 1.57, which is almost straight up. The
        // lower rim hides the gap under the horizon.
        const [yaw, pitch] = [u * 2 * Math.PI, v * 1.75 - 0.18];
        const at = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)] as const;
        // At and below the horizon this is 0, leaving the plain horizon colour, which is also the
        // fog colour. The top colour is reached where the sine is about 0.59.
        const share = clamp(Math.sin(pitch) * 1.7) ** 0.6;
        // The sun vector is negated, so the glow sits where the light comes from. Clamping comes
        // before the even power, which would otherwise light the opposite side too. At 45 degrees
        // from the sun only an eighth is left.
        const glow = clamp(-(at[0] * sx + at[1] * sy + at[2] * sz) / size) ** 6 * (env.stars ? 0.1 : 0.35);
        const colour = [0, 1, 2].map((c) => mix(horizon[c]!, top[c]!, share) + glow * env.sunCol[c]!);
        return b.vertex([at[0] * 230, at[1] * 230, at[2] * 230], [0, 1, 0], [...colour, 1], 0, 0);
      });
      if (!env.stars) return;
      for (let star = 0; star < 160; star++) {
        // Fixed steps instead of chance give the same scattered stars each time. The sine stays
        // between 0.04 and 0.99, above the horizon and within what asin accepts.
        const [yaw, pitch] = [star * 2.39996, Math.asin(((star * 0.7549) % 1) * 0.95 + 0.04)];
        // Slightly inside the dome of 230, so that the sky does not cover the stars. The disc
        // below stands nearer still, at 222.
        b.push(M4.chain(M4.rotY(yaw), M4.rotX(-pitch), M4.translate(0, 0, 225)));
        const s = 0.35 + (star % 5) * 0.13;
        const light = 0.35 + (star % 7) * 0.09;
        b.quad([-s, -s, 0], [s, -s, 0], [s, s, 0], [-s, s, 0], [light, light, light * 1.1, 1]);
        b.pop();
      }
      b.push(M4.chain(M4.rotY(0.5), M4.rotX(-0.42), M4.translate(0, 0, 222)));
      b.push(M4.rotX(Math.PI / 2));
      b.disc(8, 20, [0.95, 0.94, 0.84, 1]);
      b.pop();
      b.pop();
    });
  }

  private makeWater({ water }: Level): Mesh | undefined {
    // Without water there is no mesh, and the frame skips that step.
    if (!water.length) return undefined;
    return this.r.build((b) => {
      for (const { x0, z0, x1, z1, y } of water) {
        // One repeat for every 9 units keeps the ripples equally large on any water: 18 by 27
        // units give 2 by 3 repeats.
        const [u, v] = [(x1 - x0) / 9, (z1 - z0) / 9];
        b.quad(
          [x0, y, z1],
          [x1, y, z1],
          [x1, y, z0],
          [x0, y, z0],
          [0.2, 0.32, 0.4, -0.7],
          [
            [0, v],
            [u, v],
            [u, 0],
            [0, 0],
          ],
        );
      }
    });
  }

  /**
   * Gives back what belongs to the level alone. Textures of the pieces come from the shared cache
   * and stay; those of the signs are freed. Before the first level the lists are empty and nothing
   * happens.
   */
  private free(): void {
    const { r } = this;
    this.level?.dispose();
    for (const { mesh } of [...this.pieces, ...this.signs]) r.freeMesh(mesh);
    for (const { texture } of this.signs) r.freeTexture(texture);
    this.groves.clear();
    for (const mesh of [...this.doors.values(), this.sky, this.water]) if (mesh) r.freeMesh(mesh);
    this.doors.clear();
    this.signs = [];
    // Otherwise a hero who starts near the last spot would keep the shadows of the former level.
    this.shade = undefined;
    this.effects.clear();
    this.game = undefined;
  }

  // ── What happens ──

  /** Smoke, sparks and flashes of what the rules have left. */
  show(event: Happening): void {
    const { effects } = this;
    if (event.t === 'explosion') {
      const { x, y, z, r } = event;
      effects.blast(x, y, z, r);
      const p = this.game?.player;
      // The larger value wins, so a weak blast never calms a strong one. A radius of 5 shakes by
      // 0.2 from 26 units away, and reaches the limit of 0.6 at 6 units.
      if (p) this.shake = Math.max(this.shake, clamp((r * 1.2) / (4 + Math.hypot(x - p.x, z - p.z)), 0, 0.6));
    } else if (event.t === 'impact') {
      const { x, y, z, what } = event;
      const col = {
        wall: [0.62, 0.58, 0.52, 0.8],
        ground: [0.36, 0.3, 0.2, 0.9],
        body: [0.45, 0.06, 0.05, 0.8],
        metal: [1, 0.8, 0.4, 1],
      }[what] as [number, number, number, number];
      effects.puff(x, y, z, what === 'body' ? 5 : 6, {
        col,
        speed: what === 'metal' ? 4 : 1.4,
        life: 0.5,
        size: what === 'metal' ? 0.03 : 0.09,
        grow: 0.25,
        up: 0.8,
        grav: what === 'metal' ? 1 : 0.3,
        add: what === 'metal',
      });
    } else if (event.t === 'tracer') {
      effects.beams.push({ a: event.a, b: event.b, w: 0.018, col: [1, 0.85, 0.5, 0.5], life: 0.07, t: 0 });
    } else if (event.t === 'fire' && event.x !== undefined) {
      // A shot that carries no place gets no flash; y and z are taken to come along with x.
      effects.puff(event.x, event.y!, event.z!, 2, {
        col: [1, 0.75, 0.35, 0.9],
        add: true,
        speed: 0.5,
        life: 0.06,
        size: 0.2,
      });
      effects.flash(event.x, event.y!, event.z!, 8, [1.8, 1.2, 0.6], 0.07);
    }
  }

  private burn(seconds: number, at: readonly number[]): void {
    const { game, effects } = this;
    this.flameT -= seconds;
    if (!game || this.flameT > 0) return;
    // Set rather than added to, so a long frame makes one burst and not a whole row of them.
    this.flameT = 0.06;
    // Measured on the ground, without height.
    const isNear = (one: { x: number; z: number }) => Math.hypot(one.x - at[0]!, one.z - at[2]!) < 55;
    const flame = (x: number, y: number, z: number, size: number) => {
      effects.puff(x, y, z, 1, {
        col: [1, 0.5, 0.14, 0.85],
        add: true,
        speed: 0.25,
        up: 1.5,
        life: 0.5,
        size: size * 0.32,
        grow: -0.4,
        spread: size * 0.4,
      });
      // About three bursts in ten also give smoke, which lives far longer than the flame.
      if (Math.random() < 0.3)
        effects.puff(x, y + size, z, 1, {
          col: [0.2, 0.19, 0.18, 0.35],
          speed: 0.3,
          up: 1.6,
          life: 2.6,
          size: size * 0.3,
          grow: 0.5,
          spread: 0.3,
        });
    };
    for (const fire of game.def.fires) if (isNear(fire)) flame(fire.x, fire.y + 0.2, fire.z, 1);
    for (const tank of game.tanks) if (tank.dead && isNear(tank)) flame(tank.x, tank.y + 2, tank.z, 2);
    for (const target of game.targets)
      if (target.down && target.kind !== 'radio' && isNear(target)) flame(target.x, target.y + 0.6, target.z, 1.8);
    for (const plant of game.def.plants)
      if (plant.id === 'beacon' && plant.done && isNear(plant)) flame(plant.x, plant.y + 1.6, plant.z + 1.8, 1.7);
    if (game.def.env.snow && !game.player.isIndoors) {
      // Five flakes for each burst, in a square of 34 around the viewer. They start 7 above the
      // eye and sink 1.9 a second for 5 seconds, ending about 2.5 below it.
      for (let flake = 0; flake < 5; flake++) {
        const [dx, dz] = [(Math.random() - 0.5) * 34, (Math.random() - 0.5) * 34];
        effects.add({
          x: at[0]! + dx,
          y: at[1]! + 7,
          z: at[2]! + dz,
          vx: 0.6,
          vy: -1.9,
          vz: 0.3,
          t: 0,
          life: 5,
          size: 0.035,
          grow: 0,
          col: [1, 1, 1, 0.9],
          add: false,
          grav: 0,
          drag: 0,
        });
      }
    }
  }

  // ── A frame ──

  draw(seconds: number, options: ViewOptions): void {
    const { r, game } = this;
    if (!game) return;
    const { width, height } = r.canvas;
    // A canvas folded to no height would otherwise divide by zero.
    const aspect = width / Math.max(1, height);
    // A camera from outside bypasses the hero's, so the shake does not wear off meanwhile.
    const camera = options.camera ?? this.playerCamera(game, seconds);
    this.camera = camera;
    const at = camera.eye!;
    this.burn(seconds, at);
    this.effects.step(seconds);
    const light = this.lighting(game, at, options.brightness);
    // Shadows are a picture of their own and must be finished before the main one begins.
    if (options.shadows) this.castShadows(game, at);
    else r.noShadows();
    r.begin(light, camera);
    // The dome travels with the eye, so nobody can come closer to it. Fog is off because it would
    // swallow something this far away.
    r.draw(this.sky!, M4.translate(at[0]!, at[1]! - 6, at[2]!), { glows: true, noFog: true });
    // Beyond the fog nothing is told from it.
    this.drawStatic({ ...camera, far: light.fogFar! }, aspect);
    this.drawDoors(game);
    // Adds smoke trails and glints to the effects, so it has to run before they are drawn.
    this.drawThings(game, options.time);
    this.drawActors(game, frustum(camera, aspect));
    for (const tank of game.tanks) if (!tank.hidden) this.drawTank(tank);
    // Blended, hence after the solid things that should show through it.
    if (this.water)
      r.draw(this.water, null, {
        texture: this.texture('water'),
        blend: true,
        alpha: 0.82,
        uvScroll: [options.time * 0.012, options.time * 0.02],
      });
    drawEffects(this.effects, this.sprites, camera, this.texture('spot'));
    if (options.camera || game.player.dead) return;
    // The hands have their own lens: a nearer front plane, so that they are not cut off, and a
    // fixed angle, so that aiming does not enlarge them.
    r.begin(light, { ...camera, near: 0.02, fov: 58 }, null, true);
    const { right, up, forward: ahead } = axesOf(camera);
    // Leads from the eye's space to the world: right, up, backwards and the eye's place, four
    // numbers each. Ahead is negated because a camera looks along its negative z.
    const hands = new Float32Array([...right, 0, ...up, 0, ...ahead.map((part) => -part), 0, ...at.slice(0, 3), 1]);
    drawHands(this, game, hands, options.time);
  }

  private playerCamera({ player }: Game, seconds: number): Camera {
    const at = eye(player);
    const way = forward(player);
    // The strongest shake, 0.6, is over in two thirds of a second.
    this.shake = Math.max(0, this.shake - seconds * 0.9);
    // Steps rock the view less the further the hero aims, and not at all at full aim.
    const bob = Math.sin(player.stride * 2 * Math.PI) * 0.02 * (1 - player.aim);
    // Rolled anew for each axis, at most 0.048 either way.
    const jolt = () => (Math.random() - 0.5) * this.shake * 0.16;
    // The point looked at is derived from this shaken place, so eye and target move together and
    // the direction of aim stays true.
    const from = [at[0] + jolt(), at[1] + bob + jolt(), at[2]];
    return {
      eye: from,
      at: [from[0]! + way[0], from[1]! + way[1], from[2]! + way[2]],
      fov: 64 - 20 * player.aim,
      near: 0.08,
      far: 280,
      roll: player.lean * 0.1 + (player.dead ? 0.7 : 0),
      ...(player.hurtT > 0 && { grade: [1.15, 0.85, 0.85, 0.25] }),
    };
  }

  private lighting({ def }: Game, at: readonly number[], brightness: number): Lighting {
    const { env, lights, fires } = def;
    // Lamps with a wide reach count from further away.
    const isNear = ({ x, z, r }: { x: number; z: number; r: number }) => Math.hypot(x - at[0]!, z - at[2]!) < 34 + r;
    const points: PointLight[] = lights.filter(isNear).map(({ x, y, z, r, col }) => ({
      pos: [x, y, z],
      color: col,
      k: 2.2,
      fall: 0.12,
      radius: r * 1.5,
    }));
    // A lamp within 1 unit of a fire flickers, between 2.2 and 2.7, with a new value each frame.
    for (const light of points)
      if (fires.some((fire) => Math.hypot(fire.x - light.pos[0]!, fire.z - light.pos[2]!) < 1))
        light.k = 2.2 + Math.random() * 0.5;
    const scaled = (colour: readonly number[]) => colour.map((part) => part * brightness);
    // Fog and background share the sky's lower colour, so distant things melt into it without an
    // edge.
    const horizon = rgb(env.sky[1]);
    return {
      sunDir: env.sun,
      sunColor: scaled(env.sunCol),
      ambTop: scaled(env.above),
      ambBottom: scaled(env.below),
      fogColor: horizon,
      clear: horizon,
      fogNear: env.fog[0],
      fogFar: env.fog[1],
      points: pickLights([...points, ...pointLights(this.effects)], at, isSlowMachine() ? 3 : 8),
    };
  }

  /** Only what stands still, and only when somebody has gone on: it costs one more picture each time. */
  private castShadows({ def }: Game, at: readonly number[]): void {
    // The shadows reach 46 units to each side, so after a walk of 9 at least 37 are still covered
    // ahead.
    if (this.shade && Math.hypot(this.shade.x - at[0]!, this.shade.z - at[2]!) < 9) return;
    this.shade = { x: at[0]!, z: at[2]! };
    const half = 46;
    // Looks straight down for the level's own drawing. From 200 up, 60 degrees span about 115
    // units to each side, well over the 46 needed.
    const camera: Camera = { eye: [at[0]!, at[1]! + 200, at[2]!], at: [at[0]!, at[1]!, at[2]!], fov: 60, far: 900 };
    this.r.shadows(
      def.env.sun,
      [at[0]!, at[1]!, at[2]!],
      half,
      () => {
        this.level!.draw(camera, 1);
        for (const { mesh, texture } of this.pieces) this.r.draw(mesh, null, { texture });
        this.groves.drawShades(at, half);
      },
      isSlowMachine() ? 1024 : 2048,
      0.82,
    );
  }

  private drawStatic(camera: Camera, aspect: number): void {
    const { r } = this;
    this.level!.draw(camera, aspect);
    // No matrix is needed, as these meshes were built in world coordinates.
    for (const { mesh, texture } of [...this.pieces, ...this.signs]) r.draw(mesh, null, { texture });
    this.groves.draw(frustum(camera, aspect), camera.eye!, camera.far!);
  }

  private drawDoors({ def }: Game): void {
    for (const door of def.doors) {
      let mesh = this.doors.get(door);
      const length = door.b - door.a;
      if (!mesh) {
        const half = door.tex === 'bars' ? 0.03 : door.gate ? 0.1 : 0.06;
        mesh = this.r.build((b) => {
          // Moves the leaf so that its hinge lies at the origin; turning it below then swings it
          // around that edge and not around its middle.
          b.push(M4.translate(length / 2, door.h / 2, 0));
          b.box(length, door.h, half * 2, 0xffffff);
          b.pop();
        });
        this.doors.set(door, mesh);
      }
      // A door along x starts at a and has c as its z. The other kind swaps the two and takes a
      // quarter turn, which points its length along positive z.
      const [x, z, turn] = door.dir === 'x' ? [door.a, door.c, 0] : [door.c, door.a, -Math.PI / 2];
      // An open value of 1 turns the leaf by 1.62, about 93 degrees, and the sign of swing picks
      // the side.
      const angle = turn - door.open * 1.62 * door.swing;
      this.r.draw(mesh, M4.mul(M4.translate(x, door.y, z), M4.rotY(angle)), { texture: this.texture(door.tex) });
    }
  }

  /** A prop that can move or vanish: one mesh for each texture. */
  thing(kind: string): Piece[] {
    let made = this.things.get(kind);
    if (!made) this.things.set(kind, (made = this.bake([{ kind, x: 0, y: 0, z: 0, rot: 0 }])));
    return made;
  }

  private drawThing(kind: string, place: Matrix): void {
    for (const { mesh, texture } of this.thing(kind)) this.r.draw(mesh, place, { texture });
  }

  private drawThings(game: Game, time: number): void {
    for (const good of game.pickups) this.drawGood(good, time);
    for (const { kind, x, y, z, t, rot } of game.projs) {
      const { mesh } = this.gun(kind === 'bazooka' ? 'stick' : kind);
      this.r.draw(mesh, M4.chain(M4.translate(x, y, z), M4.rotX(rot), M4.rotZ(rot * 0.7)));
      if (kind === 'bazooka' && t > 0.03)
        this.effects.puff(x, y, z, 2, { col: [0.7, 0.68, 0.64, 0.5], speed: 0.4, life: 0.9, size: 0.16, grow: 0.6 });
    }
    for (const plant of game.def.plants) {
      // A laid charge is seen until its fuse has run down to 0; one without a fuse stays.
      if (plant.done && !plant.work && (plant.fuse === undefined || plant.fuse > 0))
        this.drawThing('charge', M4.translate(plant.x, plant.y, plant.z));
    }
    for (const target of game.targets) {
      if (!target.down && props[target.kind]) this.drawThing(target.kind, M4.translate(target.x, target.y, target.z));
    }
  }

  private drawGood({ kind, x, y, z, item }: Good, time: number): void {
    // The turn follows from the place, so goods lie at different angles yet do not spin.
    const place = M4.mul(M4.translate(x, y, z), M4.rotY(x * 3 + z));
    if (kind in GUNS) {
      // Lifted a little and rolled by about 83 degrees, so that the weapon lies on its side.
      this.r.draw(this.gun(kind as WeaponId).mesh, M4.chain(place, M4.translate(0, 0.04, 0), M4.rotZ(1.45)));
    } else this.drawThing(kind === 'item' ? (`item_${item}` in props ? `item_${item}` : 'item') : kind, place);
    // True for roughly a fifth of a second in every 2.9, and shifted by x so that goods do not all
    // glint together.
    if (Math.sin(time * 2.2 + x) > 0.97)
      this.effects.add({
        x,
        y: y + 0.25,
        z,
        vx: 0,
        vy: 0.25,
        vz: 0,
        t: 0,
        life: 0.5,
        size: 0.07,
        grow: 0,
        col: [1, 0.95, 0.7, 0.8],
        add: true,
        grav: 0,
        drag: 0,
      });
  }

  gun(id: string): { mesh: Mesh; copies: Copies } {
    let gun = this.guns.get(id);
    if (!gun) {
      const meshes = new Meshes();
      if (id === 'flash') muzzleFire(meshes);
      else GUNS[id as WeaponId]?.(meshes);
      this.guns.set(id, (gun = { mesh: this.r.mesh(meshes.builder), copies: this.r.copies() }));
    }
    return gun;
  }

  // ── Who moves ──

  rig(key: string): Rig {
    // Actors of one look share a rig. Keys starting with "h:" carry a human look after the prefix;
    // others are names in MODELS.
    let rig = this.rigs.get(key);
    if (!rig) {
      const model = key.startsWith('h:') ? humanModel(key.slice(2)) : MODELS[key]!;
      this.rigs.set(key, (rig = makeRig(this.r, model)));
    }
    return rig;
  }

  private drawActors(game: Game, sees: (at: readonly number[], radius: number) => boolean): void {
    const rigs = new Set<Rig>();
    const guns = new Set<{ mesh: Mesh; copies: Copies }>();
    for (const actor of game.actors) {
      // Tests a ball of radius 1.6 around the middle of the body, so someone half out of the
      // picture is still drawn.
      if (actor.hidden || actor.saved || !sees([actor.x, actor.y + 0.9, actor.z], 1.6)) continue;
      const rig = this.rig(actor.kind === 'dog' ? 'dog' : `h:${actor.look}`);
      // The cached rig still holds last frame's copies. They are cleared at its first use in this
      // frame, which is why the test stands before the add.
      if (!rigs.has(rig)) for (const { copies } of rig.parts) copies.clear();
      rigs.add(rig);
      const matrices = poseMatrices(rig.model, rootOf(actor), actor);
      for (const { name, copies } of rig.parts) copies.add(matrices[name]!);
      this.placeGun(actor, matrices.gun, guns);
    }
    // All places are gathered first, so each body part is drawn in one go for everyone who shares
    // it.
    for (const { parts } of rigs) for (const { mesh, copies } of parts) this.r.drawMany(mesh, copies);
    for (const { mesh, copies } of guns) this.r.drawMany(mesh, copies);
  }

  private placeGun({ weapon }: Actor, at: Matrix | undefined, used: Set<{ mesh: Mesh; copies: Copies }>): void {
    // Also leaves out actors whose model has no matrix for a gun.
    if (!weapon || !at || !GUNS[weapon]) return;
    const gun = this.gun(weapon);
    // Works as for the rigs, and relies on gun() returning the same object for the same weapon.
    if (!used.has(gun)) gun.copies.clear();
    used.add(gun);
    gun.copies.add(M4.mul(at, M4.rotY(Math.PI)));
  }

  private drawTank({ x, y, z, yaw, aim, dead, flash }: Game['tanks'][number]): void {
    const build = (name: 'hull' | 'turret') => {
      let made = this.things.get(`tank ${name}`);
      if (!made) {
        const meshes = new Meshes();
        tankParts[name](meshes);
        this.things.set(
          `tank ${name}`,
          (made = [{ mesh: this.r.mesh(meshes.builder), texture: this.texture('metal') }]),
        );
      }
      return made[0]!;
    };
    // Dead comes first, so a wreck stays dark even while a hit would make it flash.
    const tint = dead ? [0.28, 0.25, 0.23] : flash > 0 ? [1.8, 1.5, 1.2] : [1, 1, 1];
    // Both angles are turned from the world and not from each other, so the turret keeps its aim
    // while the hull steers. On a wreck the turret hangs askew.
    for (const [name, turn, roll] of [
      ['hull', yaw, 0],
      ['turret', aim, dead ? 0.16 : 0],
    ] as const) {
      const { mesh, texture } = build(name);
      this.r.draw(mesh, M4.chain(M4.translate(x, y, z), M4.rotY(turn), M4.rotZ(roll)), { texture, tint });
    }
  }

  dispose(): void {
    this.r.dispose();
  }
}

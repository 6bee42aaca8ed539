/*
 * Turns the state of a running game into pictures. A level must first be prepared: its meshes are
 * built step by step, and until that is finished drawing returns at once. Happenings passed in
 * between frames become particles, camera shake and lightning, which the following frames use up.
 * A frame goes from sky and lights through shadows, solid things and blended ones to the hands,
 * which get a pass of their own. Textures, rigs, items and hand meshes are made on first use and
 * outlive a level, while scenery, signs and water are released before the next one is built.
 */
import { bakeProps } from '#kits/games/baked-props.ts';
import { Effects } from '#kits/games/effects.ts';
import { humanModel, poseMatrices, rootOf } from '#kits/games/figures.ts';
import { Groves } from '#kits/games/groves.ts';
import { lineDist } from '#kits/games/land.ts';
import type { Prop, Tree } from '#kits/games/level-builder.ts';
import { drawEffects, LevelView, pointLights } from '#kits/games/level-view.ts';
import { makeRig, type Rig } from '#kits/games/rigs.ts';
import { axesOf, type Camera, frustum } from '#lib/gpu/camera.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Meshes } from '#lib/gpu/meshes.ts';
import { type Lighting, type PointLight, pickLights } from '#lib/gpu/pass.ts';
import { isSlowMachine, type Mesh, Renderer, type Texture } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { clouds } from '#lib/noise.ts';
import { clamp, mix } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';
import { inSlot } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { eye } from '../rules/hero.ts';
import { IT } from '../rules/items.ts';
import type { Happening, Level, LooseItem, Triple } from '../rules/records.ts';
import { drawAnomalies } from './anomalies.ts';
import { MODELS } from './beasts.ts';
import { buildThing } from './goods.ts';
import { GroundCover } from './ground-cover.ts';
import { drawHands, muzzleFire, viewHands } from './hands.ts';
import { Haze } from './haze.ts';
import { looks } from './looks.ts';
import { props } from './props.ts';
import { type Sky, skyOf } from './sky.ts';
import { signTexture, surface } from './surfaces.ts';

/**
 * A baked mesh with its surface. For scenery the vertices are already in world coordinates, so x
 * and z serve only to judge the distance; stashes and the guitar are baked at the origin and need
 * a matrix when drawn.
 */
interface Piece {
  mesh: Mesh;
  texture: Texture;
  x: number;
  z: number;
}
/**
 * Passing a camera replaces the player's view for the frame, and the hands are then left out.
 */
export interface ViewOptions {
  time: number;
  /** Another place to look from, as behind the menu. */
  camera?: Camera;
  /**
   * Multiplies the light of the sun and the ambient light, but neither fog nor point lights.
   */
  brightness: number;
  shadows: boolean;
}

/** Beyond the border stand woods, so that nobody sees the end of the world. */
function woodsAround({ bounds: [x0, z0, x1, z1], field, water, roads, id }: Level): Tree[] {
  // The fixed seed gives a level the same woods each time it is built. Each try draws five numbers
  // before anything is rejected, so a refused place does not shift the sequence for the next.
  const random = mulberry32(77);
  const trees: Tree[] = [];
  for (let tries = 0; tries < 700; tries++) {
    // Places are scattered over the level plus 42 on each side. Those that fall inside, with a
    // margin of 2, are thrown away below, so fewer than 700 trees may remain.
    const [x, z] = [x0 - 42 + random() * (x1 - x0 + 84), z0 - 42 + random() * (z1 - z0 + 84)];
    const [s, rot, chance] = [1 + random() * 0.7, random() * 6, random()];
    const isInside = x > x0 - 2 && x < x1 + 2 && z > z0 - 2 && z < z1 + 2;
    const isWet = water.some((one) => x > one.x0 - 2 && x < one.x1 + 2 && z > one.z0 - 4 && z < one.z1 + 4);
    // Near water and on roads nothing grows, so that a road leading out of the level stays open.
    if (isInside || isWet || roads.some(({ pts, w }) => lineDist(x, z, pts).d < w)) continue;
    trees.push({
      x,
      z,
      y: field.surface(x, z),
      s,
      rot,
      kind: id === 'garbage' && chance < 0.5 ? 'deadbush' : chance < 0.6 ? 'pine' : 'birch',
    });
  }
  return trees;
}

/** Draws a level and never changes it. */
export class View {
  readonly r: Renderer;
  readonly effects = new Effects({ most: 1500 });
  readonly sprites: Sprites;
  /** Beyond this nothing is told from the fog. */
  farthest = isSlowMachine() ? 95 : 140;
  /**
   * Undefined while a level is being built. This is what keeps a frame from drawing scenery that
   * is half released or half made.
   */
  game: Game | undefined;
  /**
   * The level that is built or being built. It is compared by identity to decide whether anything
   * must be built anew.
   */
  def: Level | undefined;
  levelId = '';
  sky: Sky = skyOf(12 * 3600, 0, 0xa0a8a0);
  /** Where the last picture was seen from, for words over heads. */
  camera: Camera = {};
  /**
   * Shared by name among scenery, figures and effects, so releasing a level must not free them.
   */
  private readonly textures = new Map<string, Texture>();
  private readonly rigCache = new Map<string, Rig>();
  /**
   * Holds stashes under a prefixed key and other single props under their bare kind, all baked at
   * the origin.
   */
  private readonly propCache = new Map<string, Piece[]>();
  /**
   * The mesh serves for things on the ground and in hands alike; the copies gather the places of
   * held weapons during a frame.
   */
  private readonly items = new Map<string, { mesh: Mesh; copies: Copies }>();
  private readonly handMeshes = new Map<string, Mesh>();
  cover: GroundCover | undefined;
  private muzzleMesh: Mesh | undefined;
  private level: LevelView | undefined;
  private pieces: Piece[] = [];
  /** How many of its props stand there: some come only after something has happened. */
  private standing = 0;
  private readonly groves: Groves;
  private signs: Piece[] = [];
  private dome: { mesh: Mesh; key: string } | undefined;
  private water: Mesh | undefined;
  /** A level that is being built. */
  private work: Generator<number, void> | undefined;
  /**
   * Where and at what hour the shadows were last cast. Undefined forces a new casting.
   */
  private shade: { x: number; z: number; hour: number } | undefined;
  /**
   * Ranges from 0 to 0.6 and falls by 0.9 a second, so the hardest jolt is over in two thirds of a
   * second.
   */
  private shake = 0;
  /**
   * Set to 1 by a stroke and falls by 2.6 a second, so it is gone after about 0.4 seconds.
   */
  private lightning = 0;
  private readonly haze = new Haze(this.effects);
  private flameMesh: Mesh | undefined;

  constructor(canvas: HTMLCanvasElement, onRestored?: () => void) {
    this.r = new Renderer(canvas, onRestored ? { onRestored } : {});
    this.sprites = new Sprites(this.r);
    this.groves = new Groves(this.r, {
      texture: (name) => this.texture(name),
      dead: 'deadbush',
      // The brightness follows from the place, so a tree keeps its shade from build to build. It
      // lies between 0.78 and 1.12: at x 1 and z 1 the sum is 10.4, its fraction 0.4, and the
      // light 0.916.
      tint: ({ x, z, kind }, texture) => {
        const light = 0.78 + 0.34 * (Math.abs(x * 7.3 + z * 3.1) % 1);
        // Autumn has come to some of them.
        return kind === 'birch' && texture === 'leaves'
          ? [light * 1.5, light * 1.15, light * 0.6]
          : [light, light, light];
      },
    });
  }

  texture(name: string): Texture {
    let texture = this.textures.get(name);
    if (!texture) {
      const canvas = surface(name);
      // Pictures of single shapes must not repeat, or the opposite edge would bleed in along the
      // border.
      const options = /^(leaves|pine|deadbush|tuft|spot|flame\d)$/.test(name) ? { clamp: true } : {};
      this.textures.set(name, (texture = this.r.texture(canvas.width, (pen) => pen.drawImage(canvas, 0, 0), options)));
    }
    return texture;
  }

  // ── A new level ──

  /** Builds it at once. */
  setLevel(game: Game): void {
    // The empty loop is needed: a generator does nothing until somebody asks for its steps.
    for (const _ of this.prepare(game));
  }

  /** Builds it in small steps, each of which tells the share that is done. What has been begun is gone on with. */
  *prepare(game: Game): Generator<number, void> {
    // The same game may have gone on to another level.
    const standing = game.def.props.filter(({ after }) => !after || game.flags[String(after)]);
    this.effects.clear();
    // A prop whose flag has been set since the last build changes the count, and then even the
    // same level is built again. Otherwise the finished meshes are kept.
    if (this.def !== game.def || this.standing !== standing.length) {
      // Noted before the first step runs, so that a second call for the same level finds the work
      // under way and continues it instead of starting over.
      this.def = game.def;
      this.standing = standing.length;
      this.work = this.build(game, standing);
    }
    if (this.work) yield* this.work;
    this.work = undefined;
    // Set last, since this is what lets frames be drawn again. It is also set when nothing was
    // built, as a new game may use the same level.
    this.game = game;
    this.levelId = game.levelId;
  }

  private *build(game: Game, standing: readonly Prop[]): Generator<number, void> {
    // Must come before the release, so that no frame reaches for freed meshes.
    this.game = undefined;
    this.free();
    const { def } = game;
    const { env, field } = def;
    const look = {
      texture: (name: string) => this.texture(name),
      ground: {
        colour: (x: number, z: number) => field.colour(x, z, { grass: env.grassCol, dirt: env.dirtCol }),
        texture: this.texture('ground'),
        scale: 3,
      },
      beyond: 44,
      step: 2.5,
    };
    this.level = new LevelView(this.r, { boxes: def.boxes, gables: def.gables, land: field }, look);
    let share = 0;
    // The number of steps is not known beforehand, so each covers a 150th of what is left up to
    // 0.8. The share keeps rising without reaching it: about 0.005 after one step, about 0.5 after
    // 150.
    for (const _ of this.level.prepare()) yield (share += (0.8 - share) / 150);
    this.pieces = this.bake(standing);
    yield 0.85;
    for (const _ of this.groves.plant([...def.trees, ...woodsAround(def)])) yield 0.9;
    // Each sign has a texture of its own, as the text is drawn in the player's language. It is
    // therefore freed together with the sign.
    this.signs = def.signs.map(({ text, x, y, z, yaw, w }) => {
      const canvas = signTexture(game.inLanguage(text));
      // The picture is four times as wide as high, the same as the face of the box below, so the
      // letters are not stretched.
      const texture = this.r.texture(256, (pen) => pen.drawImage(canvas, 0, 0), { height: 64, clamp: true });
      const mesh = this.r.build((b) => {
        // The transform is baked into the vertices, which is why signs are later drawn without a
        // matrix.
        b.push(M4.chain(M4.translate(x, y, z), M4.rotY(yaw + Math.PI)));
        b.box(w, w / 4, 0.05, 0xffffff);
        b.pop();
      });
      return { mesh, texture, x, z };
    });
    this.water =
      def.water.length === 0
        ? undefined
        : this.r.build((b) => {
            // All waters go into one mesh, so they cost one draw call.
            for (const { x0, z0, x1, z1, y } of def.water) {
              // The texture repeats every 9 units: a pond 18 wide gets it twice, whatever its
              // length.
              const [u, v] = [(x1 - x0) / 9, (z1 - z0) / 9];
              b.quad(
                [x0, y, z1],
                [x1, y, z1],
                [x1, y, z0],
                [x0, y, z0],
                [0.2, 0.27, 0.24, -0.7],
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
   * Baking yields names of textures; here they are exchanged for the shared textures themselves.
   */
  private bake(list: readonly Prop[]): Piece[] {
    return bakeProps(this.r, list, props).map(({ texture, ...piece }) => ({
      ...piece,
      texture: this.texture(texture),
    }));
  }

  private makeDome({ top, horizon, sun, sunCol, stars }: Sky, drift: number): Mesh {
    const size = Math.hypot(...sun);
    return this.r.build((b) => {
      b.grid(52, 20, (u, v) => {
        // The rows reach from slightly below the horizon, at -0.15, to 1.57, straight overhead.
        // The exponent crowds them low down, where the colours change fastest: halfway up the grid
        // the pitch is only about 0.5.
        const [yaw, pitch] = [u * 2 * Math.PI, v ** 1.4 * 1.72 - 0.15];
        const at = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)] as const;
        const share = clamp(Math.sin(pitch) * 1.7) ** 0.6;
        // The sun's vector points the way its light travels, hence the minus: the glow is
        // strongest when looking against it. The high power keeps it close to the sun.
        const glow = clamp(-(at[0] * sun[0] + at[1] * sun[1] + at[2] * sun[2]) / size) ** 7 * 0.4;
        // Low clouds, flattened towards the horizon.
        const away = 1 / (Math.max(0, at[1]) + 0.22);
        // The divisor makes the clouds crowd together low down: the noise is stretched about 4.5
        // times at the horizon and 0.8 times overhead. The drift moves them on with the time of
        // day.
        const cover = clouds(at[0] * away * 1.6 + drift, at[2] * away * 1.6 + 9, 17, { count: 4 });
        // Clouds fade out below a height of 0.2, so the rim of the dome keeps the plain horizon
        // colour that the fog also has. At full starlight their contrast is halved.
        const shade = 1 + (cover - 0.5) * 1.1 * clamp(at[1] * 5) * (1 - stars * 0.5);
        const colour = [0, 1, 2].map((c) => (mix(horizon[c]!, top[c]!, share) + glow * sunCol[c]!) * shade);
        return b.vertex([at[0] * 150, at[1] * 150, at[2] * 150], [0, 1, 0], [...colour, 1], 0, 0);
      });
      if (stars < 0.15) return;
      for (let star = 0; star < 150; star++) {
        // Turning by the golden angle spreads the stars evenly without chance, so they stay put
        // when the dome is rebuilt. The sine of the height lies between 0.04 and 0.99, so none
        // sinks below the horizon.
        const [yaw, pitch] = [star * 2.39996, Math.asin(((star * 0.7549) % 1) * 0.95 + 0.04)];
        // Slightly inside the dome's radius of 150, or the dome would hide them.
        b.push(M4.chain(M4.rotY(yaw), M4.rotX(-pitch), M4.translate(0, 0, 147)));
        const s = 0.22 + (star % 5) * 0.08;
        const light = (0.35 + (star % 7) * 0.09) * stars + top[1];
        b.quad([-s, -s, 0], [s, -s, 0], [s, s, 0], [-s, s, 0], [light, light, light * 1.1, 1]);
        b.pop();
      }
    });
  }

  /**
   * Releases what belongs to one level. Only signs give back their textures, since those of the
   * other pieces come from the shared cache.
   */
  private free(): void {
    const { r } = this;
    this.level?.dispose();
    for (const { mesh } of [...this.pieces, ...this.signs]) r.freeMesh(mesh);
    for (const { texture } of this.signs) r.freeTexture(texture);
    this.groves.clear();
    if (this.water) r.freeMesh(this.water);
    this.water = undefined;
    this.pieces = [];
    this.signs = [];
    // Without this the new level could stand in the shadows of the old one.
    this.shade = undefined;
  }

  // ── What happens ──

  /** Smoke, sparks and flashes of what the rules have left. */
  show(event: Happening): void {
    const { effects } = this;
    if (event.t === 'blast') {
      const { x, y, z, r } = event;
      effects.blast(x, y, z, r);
      const p = this.game?.player;
      // A nearer or larger blast shakes harder: radius 5 gives 6 / 10 = 0.6 from 6 away and 6 / 20
      // = 0.3 from 16 away. Taking the maximum keeps a weak blast from calming a strong one.
      if (p) this.shake = Math.max(this.shake, clamp((r * 1.2) / (4 + Math.hypot(x - p.x, z - p.z)), 0, 0.6));
    } else if (event.t === 'impact') {
      const { x, y, z, what } = event;
      const col = what === 'wall' ? ([0.62, 0.6, 0.54, 0.8] as const) : ([0.34, 0.29, 0.2, 0.9] as const);
      effects.puff(x, y, z, 5, { col, speed: 1.4, life: 0.5, size: 0.08, grow: 0.25, up: 0.8, grav: 0.3 });
    } else if (event.t === 'blood') {
      effects.puff(event.x, event.y, event.z, event.n, {
        col: [0.42, 0.05, 0.04, 0.85],
        speed: 1.5,
        life: 0.5,
        size: 0.05,
        grow: 0.1,
        grav: 0.8,
      });
    } else if (event.t === 'tracer') {
      effects.beams.push({ a: event.a, b: event.b, w: 0.016, col: [1, 0.85, 0.5, 0.45], life: 0.06, t: 0 });
    } else if (event.t === 'fire' && event.x !== undefined) {
      // A shot without a place leaves no flash here. Where x is given, y and z are taken to be
      // given too.
      effects.puff(event.x, event.y!, event.z!, 2, {
        col: [1, 0.75, 0.35, 0.9],
        add: true,
        speed: 0.5,
        life: 0.06,
        size: 0.18,
      });
      effects.flash(event.x, event.y!, event.z!, 8, [1.8, 1.2, 0.6], 0.07);
    } else if (event.t === 'lightning') this.lightning = 1;
    else if (event.t === 'anom' && event.phase === 'strike') this.haze.strike(event.type, event.x, event.y, event.z);
  }

  /** A fire is three planes that cross, seen from both sides: twelve triangles, from which nobody wants to get up. */
  private drawFires({ def }: Game, at: readonly number[]): void {
    this.flameMesh ??= this.r.build((b) => {
      // The last three turns repeat the first three from behind, half a circle further round,
      // which makes the planes visible from both sides.
      for (let plane = 0; plane < 6; plane++) {
        b.push(M4.rotY((plane * Math.PI) / 3));
        b.quad([-0.62, 0, 0], [0.62, 0, 0], [0.62, 1.25, 0], [-0.62, 1.25, 0], 0xffffff);
        b.pop();
      }
    });
    const texture = this.texture(this.haze.flame);
    for (const { x, y, z, fire } of def.lights) {
      // Lights without a fire need no flames, and beyond 90 they are left out.
      if (!fire || Math.hypot(x - at[0]!, z - at[2]!) > 90) continue;
      this.r.draw(this.flameMesh, M4.translate(x, y - 0.85, z), { texture, additive: true, glows: true, noFog: true });
    }
  }

  // ── A frame ──

  draw(seconds: number, options: ViewOptions): void {
    const { r, game } = this;
    if (!game) return;
    const { width, height } = r.canvas;
    // A canvas without height must not lead to a division by zero.
    const aspect = width / Math.max(1, height);
    const camera = options.camera ?? this.playerCamera(game, seconds);
    this.camera = camera;
    const at = camera.eye!;
    const { env } = game.def;
    this.sky = skyOf(game.time, game.weather.rain, env.haze);
    // The dome is costly, so it is rebuilt only when the time passes a multiple of 400 or the rain
    // changes by about a twelfth. At noon, 43200, with rain 0.5 the key is "108 6".
    const key = `${Math.floor(game.time / 400)} ${Math.round(game.weather.rain * 12)}`;
    if (this.dome?.key !== key) {
      if (this.dome) r.freeMesh(this.dome.mesh);
      this.dome = { mesh: this.makeDome(this.sky, game.time / 9000), key };
    }
    this.lightning = Math.max(0, this.lightning - seconds * 2.6);
    this.haze.step(game, seconds, at);
    this.effects.step(seconds);
    // Comes after the effects have moved on, because their flashes are among the point lights
    // gathered here.
    const light = this.lighting(game, at, options.brightness);
    // Shadows are cast before the picture is begun, since the casting draws the scenery in a pass
    // of its own. Under a starry sky there are none.
    if (options.shadows && this.sky.stars < 0.7) this.castShadows(game, at);
    else r.noShadows();
    r.begin(light, camera);
    // The dome travels with the eye, so nobody can walk towards it. Scaled by 140 / 165, its
    // radius of 150 becomes about 127 and stays within the far plane.
    r.draw(this.dome.mesh, M4.chain(M4.translate(at[0]!, at[1]! - 5, at[2]!), M4.scale(this.farthest / 165)), {
      glows: true,
      noFog: true,
    });
    const sees = frustum(camera, aspect);
    this.drawStatic(camera, aspect, sees, at);
    this.cover ??= new GroundCover(this);
    this.cover.draw(game, at);
    this.drawThings(game, at, options.time);
    this.drawActors(game, sees, at);
    // Drawn after the solid things, since it is blended with whatever lies behind it.
    if (this.water)
      r.draw(this.water, null, {
        texture: this.texture('water'),
        blend: true,
        alpha: 0.84,
        uvScroll: [options.time * 0.02, options.time * 0.006],
      });
    this.drawFires(game, at);
    drawAnomalies(this, game, at, options.time, seconds);
    drawEffects(this.effects, this.sprites, camera, this.texture('spot'));
    if (game.weather.rain > 0.05 && !game.player.isIndoors) this.drawRain(camera, game.weather.rain, options.time);
    if (options.camera || game.player.dead) return;
    // The near plane moves closer, or it would cut into the hands. The fixed angle keeps them the
    // same size while the world is zoomed.
    r.begin(light, { ...camera, near: 0.02, fov: 58 }, null, true);
    const { right, up, forward: ahead } = axesOf(camera);
    // The columns are right, up, backwards and the eye's place. This takes models made in front of
    // an eye looking along negative z into the world.
    const hands = new Float32Array([...right, 0, ...up, 0, ...ahead.map((part) => -part), 0, ...at.slice(0, 3), 1]);
    drawHands(this, game, hands, options.time);
  }

  /** Streaks around the eye: where each falls follows from the time alone. */
  private drawRain(camera: Camera, rain: number, time: number): void {
    const { sprites } = this;
    const [ex, ey, ez] = camera.eye as Triple;
    const count = Math.floor(rain * (isSlowMachine() ? 90 : 260));
    const reach = 9;
    // Shifts a value by whole multiples of 18 until it lies within 9 of the eye. For 7.13 around
    // 100, the remainder is -2.87, then 24.13, then 6.13, which gives 97.13. Adding 27 is needed
    // because a remainder keeps its minus sign. Streaks thus keep their places in the world while
    // the player walks.
    const wrap = (value: number, around: number) =>
      around + ((((value - around) % (reach * 2)) + reach * 3) % (reach * 2)) - reach;
    sprites.begin(camera);
    for (let drop = 0; drop < count; drop++) {
      const x = wrap((drop * 7.13) % 41, ex);
      const z = wrap((drop * 3.71) % 37, ez);
      // Each streak falls from 6 above the eye to 4 below and starts again; the drop's number
      // staggers them.
      const y = ey + 6 - ((time * 11 + drop * 1.37) % 10);
      sprites.strip([x, y, z], [x + 0.03, y + 0.42, z], 0.012, { colour: [0.68, 0.74, 0.78], alpha: 0.34 });
    }
    sprites.draw({ texture: this.texture('spot'), blend: true });
  }

  private playerCamera({ player, cur, slots, inv }: Game, seconds: number): Camera {
    const at = eye(player);
    // At yaw 0 and pitch 0 this looks along positive z.
    const way = [
      Math.sin(player.yaw) * Math.cos(player.pitch),
      Math.sin(player.pitch),
      Math.cos(player.yaw) * Math.cos(player.pitch),
    ] as const;
    this.shake = Math.max(0, this.shake - seconds * 0.9);
    // The swaying of the steps is full from a speed of 4 and vanishes when standing or aiming
    // fully.
    const bob = Math.sin(player.bob * 2.2 * 2) * 0.018 * (1 - player.aim) * clamp(Math.hypot(player.vx, player.vz) / 4);
    // Called once for each axis, so the two jolts differ. At the strongest shake each stays within
    // 0.048.
    const jolt = () => (Math.random() - 0.5) * this.shake * 0.16;
    const from = [at[0] + jolt(), at[1] + bob + jolt() - player.landT * 0.3, at[2]];
    const weapon = inv.find(({ uid }) => uid === slots[cur as 'rifle']);
    // With nothing that magnifies, aiming still narrows the view a little, from 66 to about 47.
    // Binoculars narrow it to about 9.
    const zoom = cur === 'binoc' ? 7 : ((weapon && IT[weapon.id]!.zoom) ?? 1.4);
    const drunk = clamp(player.drunk / 80);
    // Begins below 30 health: at 15 it is 0.5, which makes the red tint 0.45 strong.
    const wound = clamp((30 - player.hp) / 30);
    return {
      eye: from,
      at: [from[0]! + way[0], from[1]! + way[1], from[2]! + way[2]],
      fov: mix(66, 66 / zoom, player.aim),
      near: 0.08,
      far: this.farthest,
      roll: player.lean * 0.1 + (player.dead ? 0.7 : 0) + drunk * 0.09 * Math.sin(player.bob + performance.now() / 900),
      ...((player.hurtT > 0 || wound > 0) && { grade: [1.12, 0.88, 0.88, 0.2 + wound * 0.5] }),
    };
  }

  private lighting({ def, projs, player }: Game, at: readonly number[], brightness: number): Lighting {
    const { env, lights } = def;
    const { sun, sunCol, above, below, horizon, clear, stars } = this.sky;
    // A lamp's own radius is added, so that a large one does not go out while its light still
    // reaches the surroundings.
    const isNear = ({ x, z, r }: { x: number; z: number; r: number }) => Math.hypot(x - at[0]!, z - at[2]!) < 36 + r;
    // Lamps are nearly twice as strong under full stars as by day. Fires get a new random strength
    // each frame, which makes them flicker.
    const points: PointLight[] = lights.filter(isNear).map(({ x, y, z, r, col, fire }) => ({
      pos: [x, y, z],
      color: col,
      k: (fire ? 2 + Math.random() * 0.5 : 2) * (0.6 + 0.5 * stars),
      fall: 0.12,
      radius: r * 1.5,
    }));
    for (const one of projs)
      if (one.kind === 'flares')
        points.push({
          pos: [one.x, one.y, one.z],
          color: [2.6, 0.9, 0.7],
          k: 3 + Math.random(),
          fall: 0.02,
          radius: 60,
        });
    // A small lamp on the chest, so that nobody loses his own hands at night.
    if (stars > 0.3 && !player.dead)
      points.push({
        pos: [at[0]!, at[1]! - 0.3, at[2]!],
        color: [0.8, 0.78, 0.65],
        k: stars * 2.3,
        fall: 0.16,
        radius: 11,
      });
    // Squaring lets the flash drop quickly: 1.6 at the stroke, but only 0.4 when half of it is
    // left.
    const flash = this.lightning ** 2 * 1.6;
    const scaled = (colour: readonly number[]) => colour.map((part) => (part + flash) * brightness);
    const fog = horizon.map((part) => part + flash * 0.4);
    // Fog and background share one colour, so the edge of the view does not show. The fog closes
    // at 96 percent of the farthest distance at the latest, before the far plane can cut things
    // off. Slower machines get three point lights instead of eight.
    return {
      sunDir: sun,
      sunColor: scaled(sunCol),
      ambTop: scaled(above),
      ambBottom: scaled(below),
      fogColor: fog,
      clear: fog,
      fogNear: env.fog[0] * clear * 0.8,
      fogFar: Math.min(env.fog[1] * clear, this.farthest * 0.96),
      points: pickLights([...points, ...pointLights(this.effects)], at, isSlowMachine() ? 3 : 8),
    };
  }

  /** Only what stands still, and only when somebody has gone on, or the sun has. */
  private castShadows(game: Game, at: readonly number[]): void {
    const hour = Math.floor(game.time / 1200);
    // Within the same hour step the old shadows serve until the eye has gone 9 units, which is
    // little against the 44 covered on each side.
    if (this.shade?.hour === hour && Math.hypot(this.shade.x - at[0]!, this.shade.z - at[2]!) < 9) return;
    this.shade = { x: at[0]!, z: at[2]!, hour };
    const half = 44;
    // Looks straight down from high above, so that the level draws what lies around the player on
    // all sides, not just what is in view.
    const camera: Camera = { eye: [at[0]!, at[1]! + 200, at[2]!], at: [at[0]!, at[1]!, at[2]!], fov: 60, far: 900 };
    // The margin takes in pieces that stand outside the square but reach or cast their shade into
    // it.
    const isNear = (x: number, z: number, more: number) =>
      Math.abs(x - at[0]!) < half + more && Math.abs(z - at[2]!) < half + more;
    this.r.shadows(
      this.sky.sun,
      [at[0]!, at[1]!, at[2]!],
      half,
      () => {
        this.level!.draw(camera, 1);
        for (const { mesh, texture, x, z } of this.pieces) if (isNear(x, z, 45)) this.r.draw(mesh, null, { texture });
        this.groves.drawShades(at, half);
      },
      isSlowMachine() ? 1024 : 2048,
      0.8 * (1 - 0.7 * game.weather.rain),
    );
  }

  private drawStatic(
    camera: Camera,
    aspect: number,
    sees: (at: readonly number[], radius: number) => boolean,
    at: readonly number[],
  ): void {
    const { r } = this;
    this.level!.draw(camera, aspect);
    // A piece may reach well beyond its x and z, so 30 is added to keep it from vanishing while
    // part of it is still in sight.
    const isNear = (x: number, z: number) => Math.hypot(x - at[0]!, z - at[2]!) < this.farthest + 30;
    for (const { mesh, texture, x, z } of [...this.pieces, ...this.signs])
      if (isNear(x, z)) r.draw(mesh, null, { texture });
    this.groves.draw(sees, at, this.farthest);
  }

  /** The models of a thing that lies about or stands alone: one mesh for each surface. */
  stashMesh(kind: string): Piece[] {
    // One bake at the origin serves all stashes of a kind; the caller moves and turns it.
    const key = `stash_${kind}`;
    let made = this.propCache.get(key);
    if (!made) this.propCache.set(key, (made = this.bake([{ kind: key, x: 0, y: 0, z: 0, rot: 0 }])));
    return made;
  }

  item(id: string): { mesh: Mesh; copies: Copies } {
    let item = this.items.get(id);
    if (!item) {
      const meshes = new Meshes();
      buildThing(meshes, id);
      this.items.set(id, (item = { mesh: this.r.mesh(meshes.builder), copies: this.r.copies() }));
    }
    return item;
  }

  hands(id: string, sleeve: number): Mesh {
    // The sleeve is part of the key because its colour is built into the mesh's making, along with
    // the thing held.
    const key = `${id} ${sleeve}`;
    let mesh = this.handMeshes.get(key);
    if (!mesh) {
      const meshes = new Meshes();
      viewHands(meshes, id, sleeve);
      this.handMeshes.set(key, (mesh = this.r.mesh(meshes.builder)));
    }
    return mesh;
  }

  muzzle(): Mesh {
    this.muzzleMesh ??= this.r.mesh(muzzleFire().builder);
    return this.muzzleMesh;
  }

  private drawThings(game: Game, at: readonly number[], time: number): void {
    const { r } = this;
    const far = ({ x, z }: { x: number; z: number }) => Math.hypot(x - at[0]!, z - at[2]!);
    for (const one of game.items) if (far(one) < 45) this.drawLoose(one, far(one), time);
    for (const stash of game.stashes) {
      // A hidden one is seen only by whoever knows of it, or stands before it.
      if (far(stash) > 70 || (stash.hidden && !stash.found && !game.knownStashes[stash.id] && far(stash) > 5)) continue;
      // The turn follows from the place, so stashes look differently laid but do not move between
      // frames.
      const place = M4.mul(M4.translate(stash.x, stash.y, stash.z), M4.rotY(stash.x * 1.7));
      for (const { mesh, texture } of this.stashMesh(stash.kind))
        r.draw(mesh, place, { texture, tint: stash.opened ? [0.7, 0.7, 0.7] : [1, 1, 1] });
    }
    for (const { kind, x, y, z, rot } of game.projs) {
      // A flare has no mesh here: it adds a short-lived glow each frame, and these overlap into a
      // trail as it flies.
      if (kind === 'flares') {
        this.effects.add({
          x,
          y,
          z,
          vx: 0,
          vy: 0.2,
          vz: 0,
          t: 0,
          life: 0.4,
          size: 0.5,
          grow: -0.5,
          col: [1, 0.5, 0.4, 1],
          add: true,
          grav: 0,
          drag: 0,
        });
      } else r.draw(this.item(kind).mesh, M4.chain(M4.translate(x, y, z), M4.rotX(rot), M4.rotZ(rot * 0.7)));
    }
  }

  private drawLoose({ id, x, y, z, ph }: LooseItem, far: number, time: number): void {
    const { kind } = IT[id]!;
    const isArt = kind === 'art';
    // Artifacts are heard before they are seen.
    if (isArt && far > 5.5) return;
    // An artifact hovers between 0.23 and 0.47 above its place. The item's own phase keeps
    // neighbours from moving in step.
    const lift = isArt ? 0.35 + Math.sin(time * 1.6 + ph) * 0.12 : 0;
    const isGun = kind === 'weapon';
    const size = isGun ? 1 : isArt ? 1.3 : 1.25;
    // Read from the end: scaled, laid on its side if it is a gun, turned, and only then moved to
    // its place.
    const place = M4.chain(
      M4.translate(x, y + lift + (isGun ? 0.03 : 0), z),
      M4.rotY(ph + (isArt ? time * 0.8 : 0)),
      isGun ? M4.rotZ(1.45) : M4.ident(),
      M4.scale(size),
    );
    // An artifact fades in on approach: half visible at 5.5, solid from 5 on, where blending is no
    // longer needed.
    this.r.draw(this.item(id).mesh, place, isArt ? { alpha: clamp(6 - far), blend: far > 5 } : {});
    // The light lasts 0.03 seconds and is renewed each frame. Other things glint instead, for
    // about a fifth of a second in every three.
    if (isArt) this.effects.flash(x, y + 0.5, z, 4, [0.5, 0.6, 0.8], 0.03);
    else if (Math.sin(time * 2.2 + ph) > 0.975)
      this.effects.add({
        x,
        y: y + 0.2,
        z,
        vx: 0,
        vy: 0.25,
        vz: 0,
        t: 0,
        life: 0.5,
        size: 0.06,
        grow: 0,
        col: [1, 0.95, 0.7, 0.7],
        add: true,
        grav: 0,
        drag: 0,
      });
  }

  // ── Who moves ──

  /** A jointed model: people by their look, beasts by their kind. */
  rig(key: string): Rig {
    let rig = this.rigCache.get(key);
    if (!rig) {
      const isShort = (weapon: string) => IT[weapon]?.slot === 'pistol';
      // The prefix tells people from beasts. An unknown look falls back to the novice, whereas an
      // unknown beast has no such fallback.
      const model = key.startsWith('h:') ? humanModel(looks[key.slice(2)] ?? looks.novice!, isShort) : MODELS[key]!;
      this.rigCache.set(key, (rig = makeRig(this.r, model)));
    }
    return rig;
  }

  private drawActors(
    game: Game,
    sees: (at: readonly number[], radius: number) => boolean,
    at: readonly number[],
  ): void {
    // These sets record whose copies have been emptied this frame. The first actor of a rig clears
    // the list, the later ones add to it, and each part is then drawn once for all of them.
    const rigs = new Set<Rig>();
    const guns = new Set<{ mesh: Mesh; copies: Copies }>();
    for (const actor of game.actors) {
      if (actor.hidden || Math.hypot(actor.x - at[0]!, actor.z - at[2]!) > 130) continue;
      // A ball of radius 1.8 around the middle of the body stands for the whole figure.
      if (!sees([actor.x, actor.y + 0.9, actor.z], 1.8)) continue;
      const rig = this.rig(MODELS[actor.type] ? actor.type : `h:${actor.look}`);
      // Whoever lies there wounded lies like the dead, but on his back.
      const shown = actor.wounded ? { ...actor, dead: true, deadT: 9, uid: 1 } : actor;
      const root = MODELS[actor.type] || !actor.type ? rootOf(shown) : rootOf({ ...shown, kind: 'human' });
      const matrices = poseMatrices(rig.model, root, shown);
      // Transparency is set for a whole draw call, so a fading figure is drawn part by part,
      // outside the shared copies. Above 0.95 nothing is drawn, and in either case its weapon is
      // left out.
      if (actor.invis > 0.05) {
        if (actor.invis < 0.95)
          for (const { name, mesh } of rig.parts)
            this.r.draw(mesh, matrices[name]!, { blend: true, alpha: 1 - actor.invis });
        continue;
      }
      if (!rigs.has(rig)) for (const { copies } of rig.parts) copies.clear();
      rigs.add(rig);
      for (const { name, copies } of rig.parts) copies.add(matrices[name]!);
      if (actor.guitar && actor.sitting) {
        for (const { mesh, texture } of this.bakeOnce('guitar'))
          this.r.draw(mesh, M4.chain(matrices.torso!, M4.translate(-0.05, 0.1, 0.26)), { texture });
      } else if (actor.weapon && matrices.gun && !actor.dead && !actor.wounded && !actor.sitting) {
        const gun = this.item(actor.weapon);
        // Cleared on the first use in a frame, or the weapons of the last frame would remain in
        // the air.
        if (!guns.has(gun)) gun.copies.clear();
        guns.add(gun);
        gun.copies.add(M4.mul(matrices.gun, M4.rotY(Math.PI)));
      }
    }
    // Must wait until the loop is over, when the lists of places are complete.
    for (const { parts } of rigs) for (const { mesh, copies } of parts) this.r.drawMany(mesh, copies);
    for (const { mesh, copies } of guns) this.r.drawMany(mesh, copies);
  }

  /**
   * Shares its cache with the stashes, whose prefix keeps the keys apart.
   */
  private bakeOnce(kind: string): Piece[] {
    let made = this.propCache.get(kind);
    if (!made) this.propCache.set(kind, (made = this.bake([{ kind, x: 0, y: 0, z: 0, rot: 0 }])));
    return made;
  }

  /**
   * Nothing is freed singly here; the whole view ends with its renderer and cannot draw
   * afterwards.
   */
  dispose(): void {
    this.r.dispose();
  }
}

/** Whether somebody looks through a telescope now. */
export const isScoped = (game: Game): boolean =>
  game.player.aim > 0.85 &&
  (game.cur === 'pistol' || game.cur === 'rifle') &&
  (IT[inSlot(game, game.cur)?.id ?? '']?.zoom ?? 0) > 3;

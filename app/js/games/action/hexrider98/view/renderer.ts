/*
 * Puts one frame of a running game on a WebGL canvas: render() rebuilds the area's meshes if the
 * area has changed, sets up the camera, then draws sky, level, things, actors and effects in that
 * order. The lit tool serves solid things and the pp tool the sky. Uniform values carry over from
 * one draw to the next, so the first level mesh sends the common ones and setLight later replaces
 * the light for what follows. Textures are painted in the constructor, while object and prop
 * meshes are made when first asked for and then kept by kind.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Renderer as Graphics, type Texture } from '#lib/gpu/renderer.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import type { Foe, Thing, Triple } from '../rules/records.ts';
import { Actors } from './actors.ts';
import { addLamp, bake, skyOf } from './bake.ts';
import { Effects } from './effects.ts';
import type { Mesh } from './mesh.ts';
import { model } from './models.ts';
import { objectMesh } from './objects.ts';
import { propMeshes } from './props.ts';
import { litFragment, litVertex, ppFragment, ppVertex } from './shaders.ts';
import { clamped, MAKERS, paintTexture } from './textures.ts';

export interface View {
  eye: Triple;
  at: Triple;
  /** Vertical, in degrees. */
  fov: number;
  /** Since the last frame; 0 while the game waits. */
  seconds: number;
  brightness: number;
  /** Less shaking, fewer flashes. */
  calm: boolean;
}

export interface ObjectOptions {
  rx?: number;
  rz?: number;
  /**
   * The fourth number is the share by which the tint replaces the lit colour: [1, 1, 1, 0.5] goes
   * half way to white.
   */
  tint?: readonly [number, number, number, number];
  alpha?: number;
  tex?: string;
  /** Stretches it along its own axes. */
  size?: Triple;
}

/**
 * Names match the inputs of litVertex. The sizes add up to 13 numbers for one corner, and
 * Mesh.numbers has to be packed in this order.
 */
const inputs = [
  { name: 'aPos', size: 3 },
  { name: 'aNrm', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aCol', size: 4 },
  { name: 'aBone', size: 1 },
] as const;
const effectInputs = [
  { name: 'aPos', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aCol', size: 4 },
] as const;
/**
 * A share of 0 in the last place leaves the colour as the light made it.
 */
const noTint = [0, 0, 0, 0] as const;
/** What grows into the picture. */
const thin: readonly string[] = ['leaves', 'bark', 'vine', 'reed'];
/**
 * One matrix shared as uM and uBones by many draws, so whoever imports it must only read it.
 */
const identity = M4.ident();

/** Fills a view matrix. */
export function lookAt(matrix: Matrix, ex: number, ey: number, ez: number, tx: number, ty: number, tz: number): Matrix {
  // A vector of length 0 is divided by 1 and stays 0 instead of turning into NaN.
  const unit = ([x, y, z]: readonly number[]): [number, number, number] => {
    const length = Math.hypot(x!, y!, z!) || 1;
    return [x! / length, y! / length, z! / length];
  };
  // f points ahead, r to the right and u up. r is the cross product of f and the world's up, so
  // the line of sight needs some horizontal part; straight up or down would leave r and u at zero.
  const f = unit([tx - ex, ty - ey, tz - ez]);
  const r = unit([-f[2], 0, f[0]]);
  const u = [r[1] * f[2] - r[2] * f[1], r[2] * f[0] - r[0] * f[2], r[0] * f[1] - r[1] * f[0]] as const;
  const from = (axis: readonly number[]) => axis[0]! * ex + axis[1]! * ey + axis[2]! * ez;
  // Written column by column, as WebGL reads it. With the eye at (0, 0, 5) looking at the origin,
  // f is (0, 0, -1) and the last column is (0, 0, -5, 1): the origin lies 5 ahead, on the negative
  // z axis.
  matrix.set([r[0], u[0], -f[0], 0, r[1], u[1], -f[1], 0, r[2], u[2], -f[2], 0, -from(r), -from(u), from(f), 1]);
  return matrix;
}

/** Draws a mission and never changes it. */
export class Renderer {
  readonly r: Graphics;
  readonly lit: Tool;
  readonly pp: Tool;
  readonly tex: Record<string, Texture> = {};
  readonly objs = new Map<string, OwnMesh>();
  readonly breakMeshes = new Map<string, [string, OwnMesh][]>();
  /**
   * Refilled in place by lookAt each frame, whereas P and VP are replaced by new matrices.
   */
  readonly V: Matrix = M4.ident();
  P: Matrix = M4.ident();
  VP: Matrix = M4.ident();
  cam: Triple = [0, 0, 0];
  /**
   * Sum of the seconds handed to render, so bobbing and pulsing stand still while the game waits.
   */
  time = 0;
  readonly fx: Effects;
  private readonly actors: Actors;
  /** Of the two lights that change from one to the next. */
  private readonly places: Record<'near' | 'sun', WebGLUniformLocation | null>;
  private game: Game | undefined;
  /**
   * The def whose meshes are loaded now; undefined makes prepare build them again.
   */
  private shown: unknown;
  private level: { texture: string; mesh: OwnMesh }[] = [];
  private sky: OwnMesh | undefined;

  constructor(canvas: HTMLCanvasElement, onRestored: () => void = () => {}) {
    try {
      this.r = new Graphics(canvas, { onRestored });
    } catch {
      throw new Error('WebGL недоступен');
    }
    this.lit = new Tool(this.r, litVertex, litFragment);
    this.pp = new Tool(this.r, ppVertex, ppFragment);
    // Looked up once because setLight writes these two uniforms itself and not through Tool.draw.
    const place = (name: string) => this.r.gl.getUniformLocation(this.lit.program, name);
    this.places = { near: place('uNear'), sun: place('uSun') };
    for (const name of Object.keys(MAKERS)) {
      const isClamped = clamped.includes(name);
      // Textures that repeat get mipmaps; the clamped ones, mostly cut-out shapes, go without.
      this.tex[name] = this.r.texture(64, (pen) => paintTexture(name, pen), { clamp: isClamped, mipmaps: !isClamped });
    }
    // Both are handed this object before the constructor has ended, so they come after the tools
    // and textures.
    this.fx = new Effects(this);
    this.actors = new Actors(this);
  }

  resize(width: number, height: number): void {
    const { canvas } = this.r;
    // Setting a canvas's width or height wipes it even when the value is the same, hence the
    // comparison.
    if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  }

  glMesh(mesh: Mesh): OwnMesh {
    // Indices are stored in 16 bits, so one mesh can address at most 65536 corners; a larger index
    // would wrap round to a wrong one.
    return this.lit.mesh(inputs, new Float32Array(mesh.numbers), new Uint16Array(mesh.indices));
  }

  dispose(): void {
    this.r.dispose();
  }

  // ── A frame ──

  /** A new mission, or the same one again. */
  setArea(game: Game): void {
    this.game = game;
    // A restarted mission may bring the same def object, which prepare would otherwise take for
    // already loaded.
    this.shown = undefined;
    this.fx.clear();
  }

  /** Walls, props and sky of the area in which the hero is now. */
  private prepare(game: Game): void {
    // Compares by identity, so the costly baking runs when def becomes another object and not in
    // each frame. Changes made inside the same def do not show.
    if (this.shown === game.def) return;
    this.shown = game.def;
    // Old meshes go back to the tool that made them: the level to lit, the sky to pp.
    for (const { mesh } of this.level) this.lit.free(mesh);
    this.level = [];
    for (const [texture, meshes] of bake(game.def, game.W))
      for (const mesh of meshes) if (mesh.count) this.level.push({ texture, mesh: this.glMesh(mesh) });
    if (this.sky) this.pp.free(this.sky);
    this.sky = this.pp.mesh(effectInputs, skyOf(game.env));
    this.fx.clear();
  }

  /** Light that falls on whoever stands somewhere: of lamps near him, and whether the sun reaches him. */
  lightAt(x: number, y: number, z: number): { uNear: number[]; isSunny: boolean } {
    // Needs a game, so setArea or render must have run before.
    const { def, W, env } = this.game!;
    const uNear = [0, 0, 0];
    for (const lamp of def.lights) addLamp(uNear, lamp, [x, y + 1, z], [0, 0.6, 0]);
    const [sx, sy, sz] = env.sunDir;
    // The sun's direction is the way its light travels, so the ray runs against it, from 1.2 above
    // the given point. With sunDir (0, -1, 0) it ends 30 straight above.
    return { uNear, isSunny: W.boxes.los(x, y + 1.2, z, x - sx * 30, y + 1.2 - sy * 30, z - sz * 30) };
  }

  render(game: Game, view: View): void {
    const { r, lit, pp } = this;
    // A new Game object resets the effects first; prepare then decides whether anything has to be
    // baked.
    if (game !== this.game) this.setArea(game);
    this.prepare(game);
    const { eye, at, fov, seconds } = view;
    this.time += seconds;
    this.cam = eye;
    // The lower bound of 1 keeps a canvas of height 0 from causing a division by zero.
    const aspect = r.canvas.width / Math.max(1, r.canvas.height);
    lookAt(this.V, ...eye, ...at);
    this.P = M4.perspective(fov, aspect, 0.12, 240);
    this.VP = M4.mul(this.P, this.V);
    const { env } = game;
    r.begin({ clear: env.fog }, { eye, at, fov });
    const gain = view.brightness;
    // The sky follows the eye in x and z but not in height, so one can never walk up to it. The
    // plain white glow texture lets its corner colours through unchanged, and being drawn first it
    // lies behind all else.
    pp.draw(this.sky!, { uVP: this.VP, uAt: [eye[0], 0, eye[2]], uTex: this.tex.glow!, uGain: gain }, { blend: true });
    const common = {
      uVP: this.VP,
      uM: identity,
      uBones: identity,
      uBaked: 1,
      uSky: env.sky,
      uGround: env.ground,
      uSun: env.sun,
      uSunDir: unit(env.sunDir),
      uNear: [0, 0, 0],
      uEye: eye,
      uFar: env.far,
      uFog: env.fog,
      uFlash: this.fx.flash,
      uFlashCol: this.fx.flashColour,
      uTint: noTint,
      uAlpha: 1,
      uGain: gain,
    };
    // Only the first mesh carries the common values, which then stay in the program for the rest.
    // Its uNear and uSun are overwritten when drawThings sets the light, so the level must be
    // drawn before. A uThin of 0 keeps a texture from ever being thinned out.
    for (const [index, { texture, mesh }] of this.level.entries())
      lit.draw(mesh, {
        ...(index === 0 && common),
        uTex: this.tex[texture] ?? this.tex.plain!,
        uThin: thin.includes(texture) ? 6 : 0,
      });
    this.drawThings(game);
    this.actors.draw(game, seconds);
    this.fx.draw(game, seconds);
  }

  /** Where a point of the world lies on the screen, from 0 to 1; nothing when it is not in view. */
  project(x: number, y: number, z: number): [number, number] | undefined {
    const m = this.VP;
    // Multiplies the point by one row of the column-major matrix; row 3 gives the depth by which
    // the others are divided.
    const part = (row: number) => m[row]! * x + m[row + 4]! * y + m[row + 8]! * z + m[row + 12]!;
    const depth = part(3);
    // Points behind the camera or almost on it are dropped before the division, which would mirror
    // them or blow them up.
    if (depth < 0.1) return undefined;
    const [across, down] = [0.5 + part(0) / depth / 2, 0.5 - part(1) / depth / 2];
    // A margin of 0.2 around the screen still counts as in view, so results can run from -0.2 to
    // 1.2. They refer to the frame drawn last.
    return across < -0.2 || across > 1.2 || down < -0.2 || down > 1.2 ? undefined : [across, down];
  }

  // ── Single objects ──

  obj(kind: string): OwnMesh {
    let mesh = this.objs.get(kind);
    if (!mesh) this.objs.set(kind, (mesh = this.glMesh(objectMesh(kind))));
    return mesh;
  }

  drawObj(kind: string, x: number, y: number, z: number, yaw = 0, scale = 1, options: ObjectOptions = {}): void {
    const { rx = 0, rz = 0, tint, alpha = 1, tex = 'plain', size } = options;
    // The factors act on the mesh from last to first: size, scale, rz, rx, yaw and then the move.
    // Stretching thus follows the object's own axes, however it is turned.
    let uM = M4.mul(M4.translate(x, y, z), M4.rotY(yaw));
    if (rx) uM = M4.mul(uM, M4.rotX(rx));
    if (rz) uM = M4.mul(uM, M4.rotZ(rz));
    if (scale !== 1) uM = M4.mul(uM, M4.scale(scale));
    if (size) uM = M4.mul(uM, M4.scale(...size));
    const values = {
      uBaked: 0,
      uBones: identity,
      uM,
      uTint: tint ?? noTint,
      uAlpha: alpha,
      uTex: this.tex[tex] ?? this.tex.plain!,
    };
    // Blending is switched on for alpha below 1 only; a tint alone does not need it.
    this.lit.draw(this.obj(kind), values, alpha < 1 ? { blend: true } : {});
  }

  /** A sword that flies by itself, without any joint. */
  drawRigid(foe: Foe, tilt = 0): void {
    // Sways around its own axis by up to 0.3 radians to either side, driven by the foe's own clock
    // t.
    const uM = M4.chain(
      M4.translate(foe.x, foe.y, foe.z),
      M4.rotY(foe.face),
      M4.rotX(tilt),
      M4.rotZ(0.3 * Math.sin(6 * foe.t)),
    );
    const uTint = foe.flash > 0 ? [1, 1, 1, 0.7] : noTint;
    const values = { uBaked: 0, uBones: identity, uM, uTint, uAlpha: 1, uTex: this.tex.plain! };
    this.lit.draw(this.obj('gladiusMesh'), values);
  }

  drawObjBreak({ x, y, z, b, flash }: Thing): void {
    const { kind, rot = 0 } = b!;
    let meshes = this.breakMeshes.get(kind);
    if (!meshes) {
      // Built once at the origin and shared by all props of this kind; place and turn come from uM
      // below.
      const made = Object.entries(propMeshes({ kind, x: 0, z: 0 }));
      meshes = made.map(([texture, mesh]) => [texture, this.glMesh(mesh)]);
      this.breakMeshes.set(kind, meshes);
    }
    const uM = M4.mul(M4.translate(x, y, z), M4.rotY(rot));
    const uTint = flash ? [1, 1, 1, 0.5] : noTint;
    for (const [texture, mesh] of meshes) {
      const values = { uBaked: 0, uBones: identity, uM, uTint, uAlpha: 1, uTex: this.tex[texture] ?? this.tex.plain! };
      this.lit.draw(mesh, values);
    }
  }

  private drawThings(game: Game): void {
    const { time, cam } = this;
    const { flags, def, player } = game;
    // One sample of light, taken where the hero stands, serves all things, doors and barriers
    // drawn here.
    this.light(player.x, player.y, player.z);
    // Measured on the ground, without height. Doors and barriers are drawn at any distance.
    const isFar = (x: number, z: number) => Math.hypot(x - cam[0], z - cam[2]) > 55;
    for (const thing of game.objs) {
      if (isFar(thing.x, thing.z)) continue;
      if (thing.kind === 'break') this.drawObjBreak(thing);
      else this.drawThing(game, thing);
    }
    for (const { x, y, z, face, need, h } of def.doors) {
      const isOpen = !game.sealed && !game.fight && (!need || flags.has(need));
      // Steps back against the direction of face: with face 0 the door stands at z - 0.5 and its
      // lamp at z - 0.3, slightly in front of it.
      this.drawObj('door', x - Math.sin(face) * 0.5, y, z - Math.cos(face) * 0.5, face);
      this.drawObj(isOpen ? 'lampOpen' : 'lampShut', x - Math.sin(face) * 0.3, y + h + 0.1, z - Math.cos(face) * 0.3);
    }
    for (const { on, bar } of game.barriers) {
      if (!on) continue;
      const [x0, z0, x1, z1] = bar.zone;
      // The longer side of the zone becomes the bar's length. Zone [0, 0, 1, 6] gives size [6, h,
      // 1] turned by a quarter, centred on (0.5, 3); [0, 0, 6, 1] needs no turn.
      const isAcross = x1 - x0 > z1 - z0;
      const [wide, thick] = isAcross ? [x1 - x0, z1 - z0] : [z1 - z0, x1 - x0];
      const size = [wide, bar.h, thick] as const;
      this.drawObj('bar', (x0 + x1) / 2, bar.y, (z0 + z1) / 2, isAcross ? 0 : Math.PI / 2, 1, { size });
    }
    const { board, boss } = game;
    // What will sweep over the whole yard is announced on the whole yard.
    if (boss?.atk?.name === 'sweep' && boss.atk.t < 1.35 && !boss.dead)
      this.drawObj('elecPlane', 0, 0.06, 0, 0, 1, {
        tint: [1, 0.2, 0.1, 0.8],
        alpha: 0.14 + 0.1 * Math.sin(time * 20),
      });
    // Without a board the list is empty, which is why board! may be used inside.
    for (const [at, [x, z]] of (board?.places ?? []).entries()) {
      const colours: Record<string, readonly [number, number, number, number]> = {
        orbs: [0.9, 0.25, 0.2, 0.45],
        tea: [0.3, 0.8, 0.4, 0.45],
        back: [0.25, 0.25, 0.3, 0.5],
        again: [0.95, 0.8, 0.3, 0.45],
        start: [1, 1, 1, 0.3],
        end: [1, 0.7, 0.1, 0.6],
      };
      // The square at pos pulses white with a share between 0.1 and 0.5; a kind missing from the
      // table gets the violet fallback.
      const tint =
        at === board!.pos
          ? ([1, 1, 1, 0.3 + 0.2 * Math.sin(time * 5)] as const)
          : (colours[board!.kinds[at]!] ?? [0.6, 0.2, 0.7, 0.45]);
      this.drawObj('square', x, 0, z, 0, 1, { tex: 'board', tint });
    }
  }

  private drawThing(game: Game, thing: Thing): void {
    const { time } = this;
    const { kind, x, y, z, id = '', flash = 0, spin = 0 } = thing;
    const tint = flash > 0 ? { tint: [1, 1, 1, 0.5] as const } : {};
    // Stays between 0.23 and 0.47. Adding x to the phase keeps items at different x from bobbing
    // in step.
    const bob = 0.35 + 0.12 * Math.sin(time * 2.4 + x);
    if (kind === 'item') this.drawObj(id.startsWith('frag') ? 'frag' : 'key', x, y + bob, z, time * 1.6);
    else if (kind === 'switch') this.drawObj(thing.on ? 'switch' : 'switchOff', x, y, z, 0, 1, tint);
    else if (kind === 'gyro') this.drawObj('gyro', x, y, z, spin, 1, tint);
    else if (kind === 'die')
      this.drawObj(
        'die',
        x,
        y + (thing.t !== undefined && game.board?.hop ? Math.abs(Math.sin(time * 9)) * 0.8 : 0),
        z,
        game.board?.hop ? time * 9 : 0.3,
        1,
        tint,
      );
    else if (kind === 'rope') this.drawObj('counterweight', x, y, z, 0, 1, tint);
    else if (kind === 'machine') this.drawObj('machine', x, y, z, Math.atan2(thing.out![0] - x, thing.out![1] - z));
    else if (kind === 'cannon') this.drawObj('cannon', x, y, z, spin, 1, tint);
    else if (kind === 'grip') {
      // In this mission the grip is darkened until the flag is set, and it shows no flash.
      const isAsleep = game.M.id === 'm2' && !game.flags.has('evilLegacy');
      this.drawObj('grip', x, y, z, 0, 1, isAsleep ? { tint: [0.2, 0.2, 0.24, 0.85] } : {});
    } else if (kind === 'trial') this.drawObj('trial', x, y, z, thing.spin ?? 0, 1, tint);
    else this.drawObj(kind, x, y, z, spin, 1, tint);
  }

  /** Sets the light for all that is drawn next. */
  light(x: number, y: number, z: number): void {
    const { uNear, isSunny } = this.lightAt(x, y, z);
    this.setLight(uNear, isSunny);
  }

  setLight(uNear: readonly number[], isSunny: boolean): void {
    // Writes past the tool, so the program has to be made current first: uniform3f acts on the
    // program in use. The values hold until the next call.
    const { gl } = this.r;
    const { sun } = this.game!.env;
    // Shade keeps 12 percent of the sun, so a sun channel of 1 becomes 0.12.
    const share = isSunny ? 1 : 0.12;
    gl.useProgram(this.lit.program);
    gl.uniform3f(this.places.near, uNear[0]!, uNear[1]!, uNear[2]!);
    gl.uniform3f(this.places.sun, sun[0] * share, sun[1] * share, sun[2] * share);
  }
}

function unit([x, y, z]: Triple): [number, number, number] {
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
}

export { clamp, effectInputs, identity, model };

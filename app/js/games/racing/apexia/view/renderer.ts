/*
 * Draws a frame of the city with WebGL 2: a sun shadow map, then sky, chunks, near trees and
 * sprites into a multisampled buffer, which is resolved, shrunk, blurred and toned onto the
 * canvas. Before the first frame, `paintAll` must have run to its end, `enterWorld` must have
 * stored the city map and `resize` must have made the buffers. In a frame, `drawShadows` precedes
 * `begin`, which hands the shadow matrix to the programs and binds the buffer to fill;
 * `flushSprites` and `finish` come last. A change of preset sets the size to zero, so `resize`
 * must follow it.
 */
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { M4, type Matrix, type Plane } from '../core/matrices.ts';
import { adatlas } from '../pictures/ads.ts';
import { paintBoards } from '../pictures/boards.ts';
import { FACADES, paintFacade, WALL } from '../pictures/facades.ts';
import { paintFar, paintLeaves } from '../pictures/leaves.ts';
import { paintMarks } from '../pictures/marks.ts';
import { paintStalls } from '../pictures/stalls.ts';
import { paintStreet } from '../pictures/street.ts';
import { paintSurface, SURFACE, SURFACES } from '../pictures/surfaces.ts';
import { eachPixel, paintTexture, penOf, periodicNoise, rainsheet } from '../pictures/tex.ts';
import { Batch, type Colour, type Place } from '../scene/batch.ts';
import type { World } from '../world/world.ts';
import { type ChunkStore, rank } from './chunk-store.ts';
import { paintCityMap } from './city-map.ts';
import { Gpu, type GpuMesh, type Program, type Target } from './gl.ts';
import type { Environment } from './light.ts';
import { Mirror } from './mirror.ts';
import * as shaders from './shaders.ts';

/**
 * The optional parts get their defaults in `camera`: up is (0, 1, 0), near 0.3, far 3000 and no
 * shift. `mirror` must reach `begin` too, which turns the winding to match.
 */
export interface CameraInput {
  x: number;
  y: number;
  z: number;
  tx: number;
  ty: number;
  tz: number;
  ux?: number;
  uy?: number;
  uz?: number;
  /** Vertical, in degrees. */
  fov: number;
  near?: number;
  far?: number;
  mirror?: boolean;
  shiftX?: number;
  lodK?: number;
}
export interface CameraMatrices {
  proj: Matrix;
  view: Matrix;
  vp: Matrix;
  planes: Plane[];
  inv: Matrix;
  skyInv: Matrix;
}
/**
 * Settings for the last pass in `finish`. `bloom` and `rays` count as zero unless the preset has
 * post effects or `forcePost` is set.
 */
export interface Tone {
  expo: number;
  contrast: number;
  sat: number;
  tint: readonly [number, number, number];
  bloom: number;
  rays: number;
  vig: number;
  grain: number;
  blur: number;
  /** Where the blur runs to, as shares of the picture; without it, its middle. */
  blurC?: readonly [number, number];
  /** A filter: red, green and blue out of red, green and blue, row by row, and what is added. */
  mat?: readonly number[];
  /**
   * A given seed holds the grain still; without one it follows the frame number.
   */
  off?: readonly [number, number, number];
  seed?: number;
  dof?: Lens;
}
/** What a photographer sets: distances in metres, how quickly things blur, and at most how many pixels wide. */
export interface Lens {
  near: number;
  far: number;
  focus: number;
  k: number;
  maxR: number;
}
/**
 * The direction matters for spots alone and falls back to (0, 0, -1); for lamps it is ignored.
 */
export interface Light {
  x: number;
  y: number;
  z: number;
  k: number;
  dx?: number;
  dy?: number;
  dz?: number;
}
export type Preset = 'retro' | 'low' | 'medium' | 'high' | 'ultra';
/**
 * `shadow` is the side of the shadow map in texels, 0 for no shadows; `samples` is a wish that
 * `resize` caps at what the device can do; `near` is the base of `leafReach`.
 */
interface Quality {
  shadow: number;
  samples: number;
  isFine: boolean;
  hasPost: boolean;
  near: number;
}
const presets: Readonly<Record<Preset, Quality>> = {
  retro: { shadow: 0, samples: 0, isFine: false, hasPost: false, near: 0 },
  low: { shadow: 1024, samples: 0, isFine: false, hasPost: false, near: 40 },
  medium: { shadow: 2048, samples: 0, isFine: false, hasPost: true, near: 60 },
  high: { shadow: 2048, samples: 4, isFine: true, hasPost: true, near: 85 },
  ultra: { shadow: 4096, samples: 4, isFine: true, hasPost: true, near: 110 },
};

/**
 * Texture units by sampler name, given to each program when it is compiled. `uTex` and `uPic`
 * share unit 0, which is bound anew for each group, sprite batch and pass; the others keep their
 * own unit, so that binding a picture doesn't push them out.
 */
const units = { uTex: 0, uPic: 0, uCity: 1, uNoise: 2, uMask: 3, uMirror: 4, uShadow: 5, uBloom: 6, uDepth: 7 };
const shadowReach = 190;
/**
 * The filter that changes nothing, used by `finish` when the tone brings no matrix.
 */
const plain = [1, 0, 0, 0, 1, 0, 0, 0, 1];
/** Groups of things that stand about, each with its own picture. */
const things = new Set<string>(['street', 'dirboards', 'posters', 'marks', 'mkt']);
type ProgramName =
  'surf' | 'walls' | 'thing' | 'leaf' | 'water' | 'sky' | 'sprite' | 'shadow' | 'small' | 'blur' | 'lens' | 'post';
/**
 * Programs that `setWorldUniforms` fills. One that needs camera, fog or sun must be listed here,
 * or it keeps its old values from frame to frame.
 */
const withAir: readonly ProgramName[] = ['surf', 'walls', 'thing', 'leaf', 'water', 'sky', 'sprite'];

/** Draws the city and what moves in it. The order of a frame stands in `frame`. */
export class Renderer {
  readonly gpu: Gpu;
  readonly isSlow = isSlowMachine();
  /**
   * `flora` picks from three steps in `leafReach` and must be 0, 1 or 2; another number would make
   * the reach NaN.
   */
  readonly opts = { dither: false, draw: 900, flora: 2 };
  /**
   * One space of names for city groups, sprites and canvases alike: two pictures under one name
   * would displace or stand in for each other.
   */
  readonly textures = new Map<string, WebGLTexture>();
  preset: Preset = 'ultra';
  /** A photographer wants all effects, and sharp and soft places, whatever the preset says. */
  forcePost = false;
  /**
   * Depth blur needs both this flag and a `dof` in the tone.
   */
  wantDepth = false;
  frameNo = 0;
  /** Where something brushes by the leaves. */
  push: [number, number, number, number] = [0, 0, 0, 0];
  private readonly programs = new Map<ProgramName, Program>();
  private readonly meshes = new Map<string, GpuMesh>();
  private cityRect = [0, 0, 1, 1];
  /**
   * Zero by zero means that the buffers don't fit the preset yet, which makes the next `resize`
   * build them.
   */
  private size = { w: 0, h: 0 };
  private scene: Target | undefined;
  private smooth: { fbo: WebGLFramebuffer; colour: WebGLRenderbuffer; depth: WebGLRenderbuffer } | undefined;
  private small: Target | undefined;
  private glow: [Target, Target] | undefined;
  /**
   * True once `finish` has filled `small` at the present size. Until then the wet street has no
   * picture to reflect, and the shaders are told so.
   */
  private hasMirror = false;
  private deep: { fbo: WebGLFramebuffer; tex: WebGLTexture; dof: Target } | undefined;
  readonly mirror: Mirror;
  private shadow: { fbo: WebGLFramebuffer; tex: WebGLTexture; size: number } | undefined;
  private readonly shadowVP = M4.ident();
  /**
   * What the shadow map was last drawn for. Empty means that the present map holds nothing yet,
   * and `setWorldUniforms` then switches shadows off.
   */
  private shadowKey = '';
  private readonly ident = M4.ident();
  /**
   * Sprites gathered since the last flush, by picture name, with a leading "+" for those that add
   * light.
   */
  private readonly sprites = new Map<string, Batch>();
  private readonly spritePart;

  constructor(canvas: HTMLCanvasElement, life: Lifetime) {
    this.gpu = new Gpu(canvas, life);
    this.spritePart = this.gpu.dynamic();
    // The mirror gets a function rather than the program itself, because each change of preset
    // deletes the programs and makes new ones.
    this.mirror = new Mirror(this.gpu, () => this.use('small'));
    this.setGfx(this.isSlow ? 'low' : 'ultra');
  }

  get gl(): WebGL2RenderingContext {
    return this.gpu.gl;
  }
  get quality(): Quality {
    return presets[this.preset];
  }

  setGfx(preset: string): void {
    // An unknown name falls back to "ultra".
    const wanted = (preset in presets ? preset : 'ultra') as Preset;
    // `preset` starts as "ultra", so the name alone would make the constructor's first call stop
    // here with nothing compiled; the count of programs prevents that.
    if (wanted === this.preset && this.programs.size) return;
    this.preset = wanted;
    this.compile();
    // The number of samples belongs to the preset, so the buffers must be made again even if the
    // canvas keeps its size.
    this.size = { w: 0, h: 0 };
    this.shadowKey = '';
    this.makeShadowMap();
  }

  private compile(): void {
    const { gpu } = this;
    for (const { p } of this.programs.values()) gpu.gl.deleteProgram(p);
    const fine = this.quality.isFine ? '#define FINE\n' : '';
    const make = (name: ProgramName, vertex: string, fragment: string) =>
      this.programs.set(name, gpu.program(vertex, fragment, units));
    make('surf', shaders.cityVertex, shaders.cityFragment(fine));
    make('walls', shaders.cityVertex, shaders.cityFragment(`${fine}#define WALLS\n`));
    make('thing', shaders.thingVertex, shaders.thingFragment(fine));
    make('leaf', shaders.leafVertex, shaders.leafFragment(''));
    make('water', shaders.waterVertex, shaders.waterFragment(''));
    make('sky', shaders.screenVertex, shaders.skyFragment);
    make('sprite', shaders.spriteVertex, shaders.spriteFragment);
    make('shadow', shaders.shadowVertex, shaders.shadowFragment);
    make('small', shaders.screenVertex, shaders.smallFragment);
    make('blur', shaders.screenVertex, shaders.blurFragment);
    make('lens', shaders.screenVertex, shaders.lensFragment);
    // Without multisampling, the last pass is compiled with EDGES. The line goes in before the
    // first "precision" and not at the top, as GLSL wants a version line to stay first.
    const edges = this.quality.samples ? '' : '#define EDGES\n';
    make('post', shaders.screenVertex, shaders.postFragment.replace('precision', `${edges}precision`));
  }

  private makeShadowMap(): void {
    const { gl } = this;
    if (this.shadow) {
      gl.deleteFramebuffer(this.shadow.fbo);
      gl.deleteTexture(this.shadow.tex);
    }
    // With shadows off a tiny map is still made, since the programs have it bound and
    // `setWorldUniforms` divides by its size.
    const size = this.quality.shadow || 16;
    const tex = gl.createTexture();
    this.gpu.bind(units.uShadow, tex);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, size, size);
    // With this mode a lookup answers how far a depth passes the comparison, not the depth itself,
    // and linear filtering then softens the edge between lit and dark.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
    for (const side of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, side, gl.LINEAR);
    for (const side of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, side, gl.CLAMP_TO_EDGE);
    const fbo = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, fbo);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, tex, 0);
    // There is no colour attachment, so colour output is switched off for this framebuffer.
    gl.drawBuffers([gl.NONE]);
    this.shadow = { fbo, tex, size };
  }

  // ── Pictures ──

  /** Everything that must be painted before the city is seen, piece by piece. */
  *paintAll(): Generator<number> {
    const { gpu } = this;
    // The 10 stands for the steps after the two stacks: leaves and far trees count 3 each, street,
    // marks, posters and stalls 1 each. The last yield is therefore exactly 1.
    const all = SURFACES.length + FACADES.length + 10;
    let done = 0;
    const surfaces = gpu.stack(SURFACE, SURFACES.length);
    for (const [at, name] of SURFACES.entries()) {
      gpu.layer(surfaces, at, paintSurface(name));
      yield ++done / all;
    }
    gpu.finishStack(surfaces);
    const walls = gpu.stack(WALL, FACADES.length);
    for (const [at, name] of FACADES.entries()) {
      gpu.layer(walls, at, paintFacade(name));
      yield ++done / all;
    }
    gpu.finishStack(walls);
    // The stacks get their names only after both are finished. A caller that stops the generator
    // early leaves `drawCity` without pictures.
    this.textures.set('surf', surfaces);
    this.textures.set('walls', walls);
    const leaves = paintLeaves() as HTMLCanvasElement & { bytes: ImageData };
    yield (done += 3) / all;
    // The far trees are painted out of the leaves, so this order can't be turned round. For both,
    // the pixel data that hangs on the canvas is uploaded, not the canvas.
    const far = paintFar(leaves) as HTMLCanvasElement & { bytes: ImageData };
    yield (done += 3) / all;
    this.textures.set('leaves', gpu.texture(leaves.bytes, { mips: true }));
    this.textures.set('trees', gpu.texture(far.bytes, { mips: true }));
    this.textures.set('noise', gpu.texture(noise(), { mips: true, repeat: true }));
    this.textures.set('street', gpu.texture(paintStreet(), { mips: true }));
    yield ++done / all;
    this.textures.set('marks', gpu.texture(paintMarks(), { mips: true }));
    yield ++done / all;
    this.textures.set('posters', gpu.texture(adatlas(), { mips: true }));
    yield ++done / all;
    this.textures.set('mkt', gpu.texture(paintStalls(), { mips: true }));
    yield 1;
  }

  /**
   * Paints a picture at its first use and keeps it. Names that are already in the map, such as
   * "street", come back as they are.
   */
  tex(name: string): WebGLTexture {
    let texture = this.textures.get(name);
    if (!texture) {
      const isRain = name === 'rainsheet'; // Smaller pictures of it would be nothing but haze.
      texture = this.gpu.texture(isRain ? rainsheet() : paintTexture(name), { mips: !isRain, repeat: true });
      this.textures.set(name, texture);
    }
    return texture;
  }
  /**
   * The canvas is read when the key is new or `dirty` is set. Otherwise the stored texture comes
   * back, even if the canvas has changed or is another one; pass the same `mips` for a key each
   * time.
   */
  canvasTex(key: string, canvas: HTMLCanvasElement, dirty = false, mips = true): WebGLTexture {
    let texture = this.textures.get(key);
    if (!texture) this.textures.set(key, (texture = this.gpu.texture(canvas, { mips })));
    else if (dirty) this.gpu.repaint(texture, canvas, mips);
    return texture;
  }

  enterWorld(world: World): void {
    const { width, height, data } = paintCityMap(world);
    this.textures.set('city', this.gpu.bytes(width, height, data));
    this.textures.set('dirboards', this.gpu.texture(paintBoards(world.streetNames, world.signposts), { mips: true }));
    const { b } = world;
    // Corner and inverse size, so that a shader gets from metres to a share of the map by one
    // subtraction and one product. With x0 = -500 and x1 = 500, x = 0 gives 500 * 0.001 = 0.5.
    this.cityRect = [b.x0, b.z0, 1 / (b.x1 - b.x0), 1 / (b.z1 - b.z0)];
  }

  /** A mesh that is made when it is first wanted, and kept. */
  mesh(key: string, build: () => Batch): GpuMesh {
    // The key alone decides: a second `build` under the same key is never called, so whatever
    // shapes the mesh must be part of its key.
    let mesh = this.meshes.get(key);
    if (!mesh) this.meshes.set(key, (mesh = this.gpu.upload(build().finish())));
    return mesh;
  }

  // ── Camera and light ──

  camera(
    { x, y, z, tx, ty, tz, ux = 0, uy = 1, uz = 0, fov, near = 0.3, far = 3000, mirror, shiftX = 0 }: CameraInput,
    aspect: number,
  ): CameraMatrices {
    const projection = (from: number, to: number) => {
      const proj = M4.persp((fov * Math.PI) / 180, aspect, from, to);
      // Turns left and right round. This also reverses the winding of triangles, which is why
      // `begin` then takes clockwise ones as front faces.
      if (mirror) proj[0]! *= -1;
      // This entry is multiplied by depth, and the later division by w takes the depth out again.
      // What remains is the same sideways shift for near and far things, counted in half widths of
      // the picture.
      proj[8] = -shiftX;
      return proj;
    };
    const proj = projection(near, far);
    const view = M4.lookAt([x, y, z], [tx, ty, tz], [ux, uy, uz]);
    const vp = M4.mul(proj, view);
    // The sky depends on where one looks, not on where one stands, so the copy loses its
    // translation (entries 12 to 14). The original `view` must stay whole, as it is returned too.
    const turned = view.slice();
    turned.fill(0, 12, 15);
    return {
      proj,
      view,
      vp,
      planes: M4.planes(vp),
      inv: M4.invert(vp),
      skyInv: M4.invert(M4.mul(projection(1, 2), turned)),
    };
  }

  /** Air, sun and lamps for every program that shows surfaces. */
  setWorldUniforms(
    env: Environment,
    cam: CameraInput,
    { vp, skyInv, view }: CameraMatrices,
    spots: readonly Light[],
    lamps: readonly Light[],
  ): void {
    const { gl, gpu } = this;
    // Room for 4 spots and 8 lamps of four numbers each. Further ones are cut off from the end, so
    // the caller should put the most important first.
    const spotData = new Float32Array(16);
    const spotDirs = new Float32Array(16);
    for (const [at, { x, y, z, k, dx = 0, dy = 0, dz = -1 }] of spots.slice(0, 4).entries()) {
      spotData.set([x, y, z, k], at * 4);
      spotDirs.set([dx, dy, dz, 0], at * 4);
    }
    const lampData = new Float32Array(32);
    for (const [at, { x, y, z, k }] of lamps.slice(0, 8).entries()) lampData.set([x, y, z, k], at * 4);
    gpu.bind(units.uCity, this.textures.get('city') ?? null);
    gpu.bind(units.uNoise, this.textures.get('noise') ?? null);
    // This is the small picture that the last `finish` left, so reflections lag one frame behind.
    gpu.bind(units.uMirror, this.small?.tex ?? null);
    gpu.bind(units.uShadow, this.shadow!.tex);
    // Shadows need a map that has been drawn and a sun with enough red in it; at 0.06 or below,
    // the first part of `uShadowBias` is 0.
    const hasShadow = this.quality.shadow > 0 && this.shadowKey !== '' && env.sunCol[0] > 0.06;
    for (const name of withAir) {
      const { p, u } = this.programs.get(name)!;
      gl.useProgram(p);
      // Not each program has each of these uniforms; the two helpers pass over the ones that are
      // missing.
      const three = (key: string, value: readonly number[]) =>
        u[key] && gl.uniform3f(u[key], value[0]!, value[1]!, value[2]!);
      const four = (key: string, a: number, b: number, c: number, d: number) =>
        u[key] && gl.uniform4f(u[key], a, b, c, d);
      three('uEye', [cam.x, cam.y, cam.z]);
      three('uSunDir', env.sunDir);
      three('uSunCol', env.sunCol);
      three('uAmbUp', env.ambUp);
      three('uAmbDown', env.ambDown);
      three('uZenith', env.zenith);
      three('uHorizon', env.horizon);
      three('uGlow', env.glow);
      three('uLampCol', env.lamp);
      // The remainder keeps the time small enough for shader floats: 7265 is sent as 65.
      four('uFog', env.fog, env.thin, env.night, env.time % 3600);
      four('uWet', env.wet, env.rain, this.hasMirror && !cam.mirror ? 1 : 0, env.expo);
      four('uCityRect', ...(this.cityRect as [number, number, number, number]));
      four('uShadowBias', hasShadow ? 1 : 0, 0.0009, 1 / this.shadow!.size, 0.16);
      gl.uniformMatrix4fv(u.uVP!, false, vp);
      if (u.uShadowVP) gl.uniformMatrix4fv(u.uShadowVP, false, this.shadowVP);
      if (u.uSpots) {
        gl.uniform4fv(u.uSpots, spotData);
        gl.uniform4fv(u.uSpotDirs!, spotDirs);
        gl.uniform1i(u.uSpotCount!, Math.min(4, spots.length));
        if (u.uLamps) gl.uniform4fv(u.uLamps, lampData);
        gl.uniform1i(u.uLampCount!, Math.min(8, lamps.length));
      }
      if (u.uSkyInv) gl.uniformMatrix4fv(u.uSkyInv, false, skyInv);
      four('uClouds', env.cover, env.dark, env.flash, env.isMoon ? 1 : 0);
      // City chunks are drawn without setting a model matrix, so they rely on the identity being
      // put back here.
      if (u.uModel) gl.uniformMatrix4fv(u.uModel, false, this.ident);
    }
    // Entries 0 and 8 of the view are the camera's right-hand axis without its height, so leaves
    // turn towards the viewer about the upright. This call leaves "leaf" as the program in use.
    this.sway(this.use('leaf'), env, [view[0]!, 0, view[8]!], 0);
  }

  /**
   * The program must already be in use, because uniforms go to the current one.
   */
  private sway({ u }: Program, env: Environment, side: readonly [number, number, number], near: number): void {
    const { gl } = this;
    // The side is brought to length 1: (3, 0, 4) becomes (0.6, 0, 0.8). A side with no level part
    // has length 0, and the 1 avoids dividing by it.
    const length = Math.hypot(side[0], side[2]) || 1;
    gl.uniform3f(u.uSide!, side[0] / length, 0, side[2] / length);
    gl.uniform4f(u.uWind!, 0.8, 0.6, env.wind, env.time % 3600);
    if (u.uPush) gl.uniform4f(u.uPush, ...this.push);
    if (u.uLod) gl.uniform4f(u.uLod, this.leafReach, 10, near, 0);
  }

  /** How far away trees still have leaves and branches of their own. */
  get leafReach(): number {
    // On "medium" with `flora` 1 this is 60 * 0.6 = 36; with `flora` 0 it is 0 on any preset.
    return this.quality.near * [0, 0.6, 1][this.opts.flora]!;
  }

  use(name: ProgramName): Program {
    const program = this.programs.get(name)!;
    this.gl.useProgram(program.p);
    return program;
  }

  /** Houses and trees throw shadows; the map is drawn anew only when one has gone on. */
  drawShadows(chunks: ChunkStore, env: Environment, cam: CameraInput): void {
    const { gl, gpu, quality } = this;
    if (!quality.shadow) return;
    const step = 24;
    const [dx, dz] = [cam.tx - cam.x, cam.tz - cam.z];
    const away = Math.hypot(dx, dz) || 1;
    // The map is centred 95 ahead of the camera, on a grid of 24, so that small moves don't cause
    // a new drawing. At x = 100, looking along x, 195 snaps to 192 and stays there until x reaches
    // 109. Looking straight down, the centre is the camera's own place.
    const cx = Math.round((cam.x + (dx / away) * 95) / step) * step;
    const cz = Math.round((cam.z + (dz / away) * 95) / step) * step;
    // The sun counts in steps of 1/160, so its slow course redraws the map now and then, not each
    // frame. The chunk version brings in houses that have come or gone.
    const key = [cx, cz, ...env.sunDir.map((part) => Math.round(part * 160)), chunks.version].join();
    if (key === this.shadowKey) return;
    this.shadowKey = key;
    const [sx, sy, sz] = env.sunDir;
    const view = M4.lookAt([cx + sx * 400, 5 + sy * 400, cz + sz * 400], [cx, 5, cz]);
    M4.mul(M4.ortho(shadowReach, shadowReach, 20, 800), view, this.shadowVP);
    const { fbo, size } = this.shadow!;
    gl.bindFramebuffer(gl.FRAMEBUFFER, fbo);
    gl.viewport(0, 0, size, size);
    gl.enable(gl.DEPTH_TEST);
    gl.depthMask(true);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    // With culling off, surfaces throw shadows whichever side faces the sun.
    gl.disable(gl.CULL_FACE);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    // Pushes the stored depths a little away from the sun, so that lit surfaces don't shade
    // themselves in stripes.
    gl.polygonOffset(2, 4);
    const program = this.use('shadow');
    gl.uniformMatrix4fv(program.u.uVP!, false, this.shadowVP);
    gl.uniformMatrix4fv(program.u.uModel!, false, this.ident);
    // The map outlives many frames, so a gust must not be frozen into it; the wind is set to zero.
    this.sway(program, { ...env, wind: 0 }, [view[0]!, 0, view[8]!], 0);
    const planes = M4.planes(this.shadowVP);
    gpu.bind(0, this.textures.get('trees') ?? null);
    for (const chunk of chunks.ready) {
      if (!M4.boxVisible(planes, chunk.x0, chunk.y0, chunk.z0, chunk.x1, chunk.y1, chunk.z1)) continue;
      for (const [group, mesh] of chunk.groups) {
        if (group === 'water' || group === 'rocks') continue;
        // Only trees are cut out by their picture, which was bound before the loop; other groups
        // count as solid.
        gl.uniform1f(program.u.uHoles!, group === 'trees' ? 1 : 0);
        gpu.draw(mesh);
      }
    }
    gl.disable(gl.POLYGON_OFFSET_FILL);
    gl.enable(gl.CULL_FACE);
  }

  // ── A frame ──

  resize(w: number, h: number): void {
    // Returns at once if nothing has changed. Otherwise whatever depends on the size is freed and
    // made anew.
    if (this.size.w === w && this.size.h === h) return;
    this.size = { w, h };
    const { gl, gpu } = this;
    for (const target of [this.scene, this.small, ...(this.glow ?? [])]) if (target) gpu.freeTarget(target);
    if (this.smooth) {
      gl.deleteFramebuffer(this.smooth.fbo);
      gl.deleteRenderbuffer(this.smooth.colour);
      gl.deleteRenderbuffer(this.smooth.depth);
    }
    this.freeDeep();
    this.hasMirror = false;
    this.scene = gpu.target(w, h);
    // A quarter of each side, but at least one pixel: 1920 by 1080 gives 480 by 270, and a width
    // of 3 gives 1 instead of 0.
    const [qw, qh] = [Math.max(1, w >> 2), Math.max(1, h >> 2)];
    this.small = gpu.target(qw, qh);
    this.glow = [gpu.target(qw, qh), gpu.target(qw, qh)];
    const fbo = gl.createFramebuffer();
    const [colour, depth] = [gl.createRenderbuffer(), gl.createRenderbuffer()];
    // Asking for more samples than the device allows is a WebGL error. With 0, this is an ordinary
    // buffer, and the rest of the frame works the same way.
    const samples = Math.min(this.quality.samples, gl.getParameter(gl.MAX_SAMPLES));
    gl.bindFramebuffer(gl.FRAMEBUFFER, fbo);
    for (const [buffer, format, place] of [
      [colour, gl.RGBA8, gl.COLOR_ATTACHMENT0],
      [depth, gl.DEPTH_COMPONENT24, gl.DEPTH_ATTACHMENT],
    ] as const) {
      gl.bindRenderbuffer(gl.RENDERBUFFER, buffer);
      gl.renderbufferStorageMultisample(gl.RENDERBUFFER, samples, format, w, h);
      gl.framebufferRenderbuffer(gl.FRAMEBUFFER, place, gl.RENDERBUFFER, buffer);
    }
    this.smooth = { fbo, colour, depth };
  }

  /** Opens the picture: sky first, then the city. */
  begin(
    env: Environment,
    cam: CameraInput,
    C: CameraMatrices,
    lights: readonly [readonly Light[], readonly Light[]],
    into?: Target,
  ): void {
    const { gl, gpu } = this;
    this.frameNo++;
    gpu.stats.draws = 0;
    gpu.stats.tris = 0;
    this.setWorldUniforms(env, cam, C, ...lights);
    gl.bindFramebuffer(gl.FRAMEBUFFER, into?.fbo ?? this.smooth!.fbo);
    gl.viewport(0, 0, into?.w ?? this.size.w, into?.h ?? this.size.h);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LEQUAL);
    gl.enable(gl.CULL_FACE);
    gl.frontFace(cam.mirror ? gl.CW : gl.CCW);
    gl.disable(gl.BLEND);
    // Clearing obeys the depth mask: if it were off, the old depths would stay and hide the new
    // picture.
    gl.depthMask(true);
    gl.clear(gl.DEPTH_BUFFER_BIT | gl.COLOR_BUFFER_BIT);
  }

  drawSky(): void {
    const { gl } = this;
    this.use('sky');
    // The sky leaves no depth, so whatever is drawn later covers it, however far away.
    gl.depthMask(false);
    // In a mirror, everything is turned round, and the sky has but one side.
    gl.disable(gl.CULL_FACE);
    this.gpu.fullscreen();
    gl.enable(gl.CULL_FACE);
    gl.depthMask(true);
  }

  /** All chunks in view, group by group, so that programs and pictures change seldom. */
  drawCity(chunks: ChunkStore, cam: CameraInput, C: CameraMatrices): void {
    const { gl, gpu } = this;
    const seen = chunks.visible(cam, C.planes, this.opts.draw);
    // Each group name once, in the order that `rank` gives.
    const groups = [...new Set(seen.flatMap(({ groups: own }) => [...own.keys()]))].sort((a, b) => rank(a) - rank(b));
    for (const group of groups) {
      const isLeaf = group === 'trees' || group === 'rocks';
      // Groups outside `things` and the two leafy ones must bear the name of a program, since the
      // name is looked up as one. A new kind of group has to fit one of these cases.
      const { u } = this.use(isLeaf ? 'leaf' : things.has(group) ? 'thing' : (group as ProgramName));
      if (u.uFlood) gl.uniform1f(u.uFlood, group === 'marks' ? 0.5 : 0);
      // Surfaces and walls are stacks of layers and need the array target; water binds nothing of
      // its own. Rocks share the leaves' picture, while chunk trees use the far one.
      if (group === 'surf' || group === 'walls') gpu.bind(0, this.textures.get(group)!, gl.TEXTURE_2D_ARRAY);
      else if (group !== 'water') gpu.bind(0, this.textures.get(group === 'rocks' ? 'leaves' : group)!);
      if (isLeaf) gl.disable(gl.CULL_FACE);
      for (const { groups: own } of seen) {
        const mesh = own.get(group);
        if (mesh) gpu.draw(mesh);
      }
      if (isLeaf) gl.enable(gl.CULL_FACE);
    }
    // Others draw with "thing" after the city, so the value for marks must not linger.
    gl.uniform1f(this.use('thing').u.uFlood!, 0);
  }

  /** Whole trees, where one is near enough to see their leaves. */
  drawTiles(tiles: readonly GpuMesh[]): void {
    if (!tiles.length) return;
    const { gl, gpu } = this;
    const { u } = this.use('leaf');
    const radius = this.leafReach;
    gl.uniform4f(u.uLod!, radius, 10, 1, 0);
    gpu.bind(0, this.textures.get('leaves')!);
    gl.disable(gl.CULL_FACE);
    for (const tile of tiles) gpu.draw(tile);
    gl.enable(gl.CULL_FACE);
    gl.uniform4f(u.uLod!, radius, 10, 0, 0);
  }

  // ── Sprites ──

  /** A quad by its middle and two half axes. */
  sprite(
    name: string,
    additive: boolean,
    [x, y, z]: Place,
    [rx, ry, rz]: Place,
    [ux, uy, uz]: Place,
    colour: Colour,
    uv: readonly number[] = [0, 0, 1, 1],
  ): void {
    // One name can be used both ways; the sign keeps the two apart, as they need different
    // blending.
    const key = `${additive ? '+' : ''}${name}`;
    let batch = this.sprites.get(key);
    if (!batch) this.sprites.set(key, (batch = new Batch(256)));
    // Once a batch has passed this mark, further sprites of its key are dropped until
    // `flushSprites` sets it back.
    if (batch.n > 60000) return;
    batch.need(4, 6);
    // Colours run from 0 to 1 and are clamped: 1.2 becomes 306 and then 255.
    const bytes = colour.map((value) => Math.max(0, Math.min(255, value * 255))) as [number, number, number, number];
    const [u0, v0, u1, v1] = uv as [number, number, number, number];
    // The corners go round from the one at minus both axes. The lower ones take v1 and the upper
    // ones v0, because pictures have their first row at the top.
    const a = batch.v(x - rx - ux, y - ry - uy, z - rz - uz, u0, v1, 0, 1, 0, bytes);
    batch.v(x + rx - ux, y + ry - uy, z + rz - uz, u1, v1, 0, 1, 0, bytes);
    batch.v(x + rx + ux, y + ry + uy, z + rz + uz, u1, v0, 0, 1, 0, bytes);
    batch.v(x - rx + ux, y - ry + uy, z - rz + uz, u0, v0, 0, 1, 0, bytes);
    batch.quadIdx(a, a + 1, a + 2, a + 3);
  }
  billboard(
    name: string,
    additive: boolean,
    at: Place,
    size: number,
    colour: Colour,
    { view }: CameraMatrices,
    stretchUp = 0,
  ): void {
    // `size` is half the width. The stretch is added to the half height and the middle stays, so
    // the sprite grows both up and down: size 1 with stretch 3 is 2 wide and 8 high.
    const high = size + stretchUp;
    this.sprite(
      name,
      additive,
      at,
      [view[0]! * size, view[4]! * size, view[8]! * size],
      [view[1]! * high, view[5]! * high, view[9]! * high],
      colour,
    );
  }

  /**
   * Draw solid things first: sprites are tested against depth but write none, so anything solid
   * drawn later behind them would paint over them. Batches go in the order in which their keys
   * first appeared, not by distance.
   */
  flushSprites(): void {
    const { gl, gpu } = this;
    const { u } = this.use('sprite');
    gl.enable(gl.BLEND);
    gl.depthMask(false);
    gl.disable(gl.CULL_FACE);
    for (const [key, batch] of this.sprites) {
      if (!batch.n) continue;
      const isAdded = key.startsWith('+');
      gl.blendFunc(isAdded ? gl.ONE : gl.SRC_ALPHA, isAdded ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA);
      gl.uniform1f(u.uAdd!, isAdded ? 1 : 0);
      gpu.bind(0, this.tex(isAdded ? key.slice(1) : key));
      // One buffer serves all batches in turn, so each must be drawn before the next refill. The
      // 28 is the bytes per vertex and must agree with `Batch`.
      gpu.refill(this.spritePart, batch.u8.subarray(0, batch.n * 28), batch.idx.subarray(0, batch.ni));
      gpu.drawPart(this.spritePart);
      // Setting the counts back empties the batch but keeps its memory for the next frame.
      batch.n = 0;
      batch.ni = 0;
    }
    gl.disable(gl.BLEND);
    gl.depthMask(true);
    gl.enable(gl.CULL_FACE);
  }

  // ── After the picture ──

  finish(tone: Tone, sun: { x: number; y: number; seen: number }, output: { w: number; h: number }): void {
    const { gl, gpu, size, scene, small, glow, quality } = this;
    if (!scene || !small || !glow) return;
    gl.bindFramebuffer(gl.READ_FRAMEBUFFER, this.smooth!.fbo);
    gl.bindFramebuffer(gl.DRAW_FRAMEBUFFER, scene.fbo);
    // A multisampled buffer can't be read as a texture, so its samples are merged into `scene`
    // first. WebGL demands the same rectangle on both sides for this.
    gl.blitFramebuffer(0, 0, size.w, size.h, 0, 0, size.w, size.h, gl.COLOR_BUFFER_BIT, gl.NEAREST);
    gl.disable(gl.DEPTH_TEST);
    gl.disable(gl.CULL_FACE);
    // Prepares a pass and returns its program, so that the caller can set more uniforms before
    // `fullscreen` draws it. `dx` and `dy` choose the direction: 1 and 0 on a source 480 wide
    // gives a step of 1/480 sideways.
    const pass = (
      name: ProgramName,
      from: Target,
      to: Target | { fbo: null; w: number; h: number },
      dx = 1,
      dy = 1,
    ) => {
      gpu.aim(to);
      const program = this.use(name);
      gpu.bind(0, from.tex);
      gl.uniform2f(program.u.uTexel!, dx / from.w, dy / from.h);
      return program;
    };
    // Runs on each preset, because the next frame's reflections read this picture.
    pass('small', scene, small);
    gpu.fullscreen();
    this.hasMirror = true;
    const hasPost = quality.hasPost || this.forcePost;
    if (hasPost) {
      // Sideways into one, then upright into the other, as a texture can't be read while it is
      // being drawn into. The result ends in `glow[1]`, which the last pass takes as its bloom.
      const [one, other] = glow;
      gl.uniform1f(pass('blur', small, one, 1, 0).u.uFrom!, 0.66);
      gpu.fullscreen();
      gl.uniform1f(pass('blur', one, other, 0, 1).u.uFrom!, 0);
      gpu.fullscreen();
    }
    const picture = this.wantDepth && tone.dof ? this.dofPass(tone.dof) : scene;
    const { u } = pass('post', picture, { fbo: null, ...output });
    gpu.bind(units.uBloom, glow[1].tex);
    gpu.bind(0, picture.tex);
    gl.uniform4f(u.uTone!, tone.expo, tone.contrast, tone.sat, tone.vig);
    // Without post effects `glow[1]` isn't renewed, so bloom and rays are sent as 0. The grain's
    // seed runs from 0 to 96 with the frames; a given seed of 0 is kept.
    gl.uniform4f(
      u.uExtra!,
      hasPost ? tone.bloom : 0,
      hasPost ? tone.rays : 0,
      tone.grain,
      tone.seed ?? this.frameNo % 97,
    );
    gl.uniform4f(u.uSun!, sun.x, sun.y, sun.seen, this.opts.dither ? 1 : 0);
    gl.uniform3f(u.uTint!, ...tone.tint);
    gl.uniform3f(u.uBlur!, tone.blur, ...(tone.blurC ?? ([0.5, 0.5] as const)));
    // The list stands row by row and WebGL stores columns, hence the transposing `true`.
    gl.uniformMatrix3fv(u.uMat!, true, tone.mat ?? plain);
    gl.uniform3f(u.uOff!, ...(tone.off ?? ([0, 0, 0] as const)));
    gpu.fullscreen();
    // Lets go of the last vertex array, so that a later binding of an index buffer can't change it
    // by mistake.
    gl.bindVertexArray(null);
  }

  /** Blurs what lies before and behind the distance that one looks at; answers the new picture. */
  dofPass({ near, far, focus, k, maxR }: Lens): Target {
    const { gl, gpu, size, scene } = this;
    // Made at the first use and kept until `resize` frees it.
    if (!this.deep) {
      const [tex, fbo] = [gl.createTexture(), gl.createFramebuffer()];
      gpu.bind(units.uDepth, tex);
      // A depth blit works only between equal formats, so this must stay the same as the depth
      // buffer in `resize`. Depth read without comparison also calls for nearest filtering.
      gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, size.w, size.h);
      for (const side of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER])
        gl.texParameteri(gl.TEXTURE_2D, side, gl.NEAREST);
      gl.bindFramebuffer(gl.FRAMEBUFFER, fbo);
      gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, tex, 0);
      gl.drawBuffers([gl.NONE]);
      this.deep = { tex, fbo, dof: gpu.target(size.w, size.h) };
    }
    const { fbo, tex, dof } = this.deep;
    gl.bindFramebuffer(gl.READ_FRAMEBUFFER, this.smooth!.fbo);
    gl.bindFramebuffer(gl.DRAW_FRAMEBUFFER, fbo);
    gl.blitFramebuffer(0, 0, size.w, size.h, 0, 0, size.w, size.h, gl.DEPTH_BUFFER_BIT, gl.NEAREST);
    gpu.aim(dof);
    const { u } = this.use('lens');
    gpu.bind(units.uDepth, tex);
    gpu.bind(0, scene!.tex);
    const r = Math.max(1, maxR);
    gl.uniform4f(u.uLens!, near, far, focus, k);
    // The widest blur as a share of the picture, at least one pixel: 12 pixels on a width of 1920
    // is 0.00625.
    gl.uniform2f(u.uStep!, r / size.w, r / size.h);
    gpu.fullscreen();
    return dof;
  }
  private freeDeep(): void {
    if (!this.deep) return;
    this.gl.deleteFramebuffer(this.deep.fbo);
    this.gl.deleteTexture(this.deep.tex);
    this.gpu.freeTarget(this.deep.dof);
    this.deep = undefined;
  }

  /**
   * The size given to the last `resize`, or zero by zero after a change of preset.
   */
  get pixels(): { w: number; h: number } {
    return this.size;
  }
}

/** Four clouds in one picture, each in another size, stretched to all values. */
function noise(): ImageData {
  const size = 256;
  const image = new ImageData(size, size);
  for (let channel = 0; channel < 4; channel++) {
    const values = new Float32Array(size * size);
    // Both start on the wrong side, so that the first sum replaces them.
    let [low, high] = [9, -9];
    for (let at = 0; at < values.length; at++) {
      const [x, y] = [at % size, Math.floor(at / size)];
      let sum = 0;
      for (let octave = 0; octave < 4; octave++) {
        // The octaves have 4, 8, 16 and 32 cells, and twice as many in channel 2; the other
        // channels differ by the last argument alone. The cell count is also passed as the period,
        // so the picture repeats without seams.
        const cells = (4 << octave) * (channel === 2 ? 2 : 1);
        sum +=
          periodicNoise((x * cells) / size, (y * cells) / size, cells, cells, 600 + channel * 9 + octave) *
          0.55 ** octave;
      }
      values[at] = sum;
      low = Math.min(low, sum);
      high = Math.max(high, sum);
    }
    for (let at = 0; at < values.length; at++)
      image.data[at * 4 + channel] = ((values[at]! - low) / (high - low)) * 255;
  }
  return image;
}

/**
 * Passed on for modules that import them from here; nothing above uses them.
 */
export { eachPixel, penOf };

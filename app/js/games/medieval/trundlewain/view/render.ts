import { axesOf, type Camera, cameraMatrix } from '#lib/gpu/camera.ts';
import { Renderer as Gpu, isSlowMachine } from '#lib/gpu/renderer.ts';
import { type Input, type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { CELL, HALF, N, PLACES, SPECIES, WATER_Y } from '../places/map.ts';
import type { Part } from '../places/records.ts';
import type { World } from '../places/world.ts';
import { frustumPlanes, hash2, type Plane, rng } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Happening } from '../rules/records.ts';
import { poseOf } from '../rules/skeleton.ts';
import { beast, bodyTex, person } from './bodies.ts';
import { arrowGeom, boxAt, C_CLOTH, colour, dropGeom, segBox, type Vec } from './gear.ts';
import { cloudTex, grainTex, paintLand, yards } from './ground.ts';
import { FL, Mesh, type Triple } from './mesh.ts';
import { type Particle, puff, stepParticles } from './particles.ts';
import { groundFragment, groundVertex, litFragment, litVertex, MAXL, skyFragment, skyVertex } from './shaders.ts';
import { type Env, envAt } from './sky.ts';
import { chunk, heapsOf, roadMeshes } from './statics.ts';
import { canvas, signTex, TEXTURES } from './tex.ts';
import { farTree, treeMesh } from './trees.ts';
import { drawSails, drawWagon } from './wagons.ts';

const inputs: readonly Input[] = [
  { name: 'aPos', size: 3 },
  { name: 'aNrm', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aCol', size: 4 },
];
const copies: readonly Input[] = [
  { name: 'aOff', size: 4 },
  { name: 'aRot', size: 1 },
];
const groundInputs: readonly Input[] = [
  { name: 'aPos', size: 3 },
  { name: 'aNrm', size: 3 },
];

export interface Light {
  x: number;
  y: number;
  z: number;
  r: number;
  g: number;
  b: number;
  rad: number;
}
interface Still {
  mesh: OwnMesh;
  mat: string;
  burn: string | null;
  gate: string | null;
  x: number;
  y: number;
  z: number;
  r: number;
  tex?: WebGLTexture;
}
/** Copies of one mesh, gathered anew in each frame. */
class Crowd {
  readonly mesh: OwnMesh;
  n = 0;
  private numbers = new Float32Array(5 * 256);

  constructor(mesh: OwnMesh) {
    this.mesh = mesh;
  }

  add(x: number, y: number, z: number, size: number, rot: number): void {
    const at = this.n++ * 5;
    if (at + 5 > this.numbers.length) {
      const larger = new Float32Array(this.numbers.length * 2);
      larger.set(this.numbers);
      this.numbers = larger;
    }
    this.numbers[at] = x;
    this.numbers[at + 1] = y;
    this.numbers[at + 2] = z;
    this.numbers[at + 3] = size;
    this.numbers[at + 4] = rot;
  }

  send(tool: Tool): void {
    if (this.n > 0) tool.refill(this.mesh, this.numbers.subarray(0, this.n * 5), 'copies');
  }
}
interface Tile {
  x: number;
  z: number;
  r: number;
  y: number;
  near: OwnMesh;
  far: OwnMesh;
  trees: number[];
}

/** Quads that change in each frame. */
const mostQuads = 24_000;

export class Renderer {
  readonly r: Gpu;
  readonly gl: WebGL2RenderingContext;
  readonly lit: Tool;
  readonly ground: Tool;
  readonly sky: Tool;
  readonly tex = new Map<string, WebGLTexture>();
  readonly particles: Particle[] = [];
  readonly isSlow = isSlowMachine();
  /** How far trees are drawn. */
  farthest = this.isSlow ? 250 : 480;
  camera: Camera = {};
  env: Env = envAt(600);
  /** The valley from above, for the map. */
  chart: HTMLCanvasElement | undefined;
  /** Nobody plays: the hero is not there. */
  hidesHero = false;
  world: World | undefined;
  private tiles: Tile[] = [];
  private stills: Still[] = [];
  private readonly own: OwnMesh[] = [];
  private readonly painted = new Set<WebGLTexture>();
  private land: WebGLTexture | undefined;
  private readonly trees: { bark: Crowd; leaf: Crowd; far: Crowd; barkTex: string; leafTex: string }[];
  private readonly tufts: Crowd[];
  private readonly grass = new Map<number, Float32Array | null>();
  private readonly crowd = new Mesh(6000);
  private readonly soft = new Mesh(2000);
  private readonly glow = new Mesh(1000);
  private readonly crowdGL: OwnMesh;
  private readonly softGL: OwnMesh;
  private readonly screen: OwnMesh;
  private planes: Plane[] = [];
  private vp: Float32Array = new Float32Array(16);
  private time = 0;
  private smokeT = 0;
  private chimneys: readonly Part[] = [];

  constructor(screen: HTMLCanvasElement, onRestored?: () => void) {
    this.r = new Gpu(screen, onRestored ? { onRestored } : {});
    this.gl = this.r.gl;
    this.lit = new Tool(this.r, litVertex, litFragment);
    this.ground = new Tool(this.r, groundVertex, groundFragment);
    this.sky = new Tool(this.r, skyVertex, skyFragment);
    this.screen = this.sky.mesh(
      [{ name: 'aPos', size: 2 }],
      new Float32Array([-1, -1, 1, -1, 1, 1, -1, -1, 1, 1, -1, 1]),
    );
    const quads = new Uint32Array(mostQuads * 6);
    for (let quad = 0; quad < mostQuads; quad++)
      quads.set(
        [0, 1, 2, 0, 2, 3].map((corner) => quad * 4 + corner),
        quad * 6,
      );
    this.crowdGL = this.lit.mesh(inputs, new Float32Array(FL), quads);
    this.softGL = this.lit.mesh(inputs, new Float32Array(FL), quads.slice(0, 6 * 4000));
    const many = (mesh: Mesh) =>
      new Crowd(this.lit.mesh(inputs, mesh.v.subarray(0, mesh.nv * FL), mesh.i.slice(0, mesh.ni), copies));
    this.trees = SPECIES.map((_, s) => {
      const { bark, leaf } = treeMesh(s);
      return {
        ...{ bark: many(bark), leaf: many(leaf), far: many(farTree(s)) },
        barkTex: s === 2 ? 'birch' : s === 4 ? 'barkdark' : 'bark',
        leafTex: s === 0 || s === 3 ? 'needles' : s === 2 ? 'leaves_birch' : 'leaves',
      };
    });
    this.tufts = [0, 1].map(() => {
      const one = new Mesh(16);
      one.cross({ x: 0, y: -0.04, z: 0, w: 0.72, h: 0.42, rot: 0 }, [0.92, 0.9, 0.82, 1], 2);
      return many(one);
    });
  }

  // ── Pictures and meshes ──

  upload(img: HTMLCanvasElement, repeat: boolean, alpha = false): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    const isEven = [img.width, img.height].every((side) => (side & (side - 1)) === 0);
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, img);
    if (isEven) gl.generateMipmap(gl.TEXTURE_2D);
    const small = !isEven ? gl.LINEAR : alpha || this.isSlow ? gl.LINEAR_MIPMAP_NEAREST : gl.LINEAR_MIPMAP_LINEAR;
    const wrap = repeat && isEven ? gl.REPEAT : gl.CLAMP_TO_EDGE;
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, small],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
      [gl.TEXTURE_WRAP_S, wrap],
      [gl.TEXTURE_WRAP_T, wrap],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.painted.add(texture);
    return texture;
  }

  texture(name: string): WebGLTexture {
    let texture = this.tex.get(name);
    if (texture) return texture;
    const img =
      name === 'bodies'
        ? bodyTex()
        : name === 'grain'
          ? grainTex()
          : name === 'clouds'
            ? cloudTex()
            : (TEXTURES[name] ?? TEXTURES.plank!)();
    texture = this.upload(img, !['tuft', 'flower', 'spot'].includes(name), /needles|leaves|tuft|flower/.test(name));
    this.tex.set(name, texture);
    return texture;
  }

  meshToGL(m: Mesh): OwnMesh {
    const mesh = this.lit.mesh(inputs, m.v.slice(0, m.nv * FL), m.i.slice(0, m.ni));
    this.own.push(mesh);
    return mesh;
  }

  // ── A world ──

  setWorld(W: World): void {
    for (const _ of this.prepare(W)) {
      // All at once.
    }
  }

  /** Builds land, houses, roads and woods in slices, each of which tells its share. */
  *prepare(W: World): Generator<number, void> {
    this.free();
    const picture = yield* this.paint(W);
    this.land = this.upload(picture, false);
    this.chart = canvas(512, 512);
    this.chart.getContext('2d')!.drawImage(picture, 0, 0, 512, 512);
    yield 0.6;
    for (let at = 0; at < 100; at++) {
      this.tiles.push(this.makeTile(W, Math.floor(at / 10), at % 10));
      if (at % 12 === 11) yield 0.6 + at / 500;
    }
    for (let tree = 0; tree < W.tx.length; tree++)
      this.tiles[Math.floor((W.tx[tree]! + HALF) / chunk) * 10 + Math.floor((W.tz[tree]! + HALF) / chunk)]!.trees.push(
        tree,
      );
    for (const { mat, mesh, burn, gate } of heapsOf(W)) this.addStill(mesh, { mat, burn, gate });
    yield 0.9;
    for (const { mesh } of roadMeshes(W, WATER_Y)) this.addStill(mesh, { mat: 'dirt', burn: null, gate: null });
    for (const { x, y, z, rot, text } of W.signs) {
      const mesh = new Mesh(32);
      mesh.box(
        { x, y, z, w: Math.max(1.7, Math.min(3.4, text.length * 0.11)), h: 0.62, d: 0.08, rot },
        [1, 1, 1, 1],
        true,
      );
      this.addStill(mesh, { mat: 'sign', burn: null, gate: null, tex: this.upload(signTex(text), false) });
    }
    this.chimneys = W.parts.filter(({ top }) => top === 'chimney');
    this.world = W;
    this.grass.clear();
  }

  private *paint(W: World): Generator<number, HTMLCanvasElement> {
    const work = paintLand(W, this.isSlow ? 1024 : 2048);
    for (;;) {
      const { done, value } = work.next();
      if (done) return value;
      yield value * 0.6;
    }
  }

  private addStill(
    mesh: Mesh,
    about: { mat: string; burn: string | null; gate: string | null; tex?: WebGLTexture },
  ): void {
    const [low, high] = [
      [1e9, 1e9, 1e9],
      [-1e9, -1e9, -1e9],
    ];
    for (let at = 0; at < mesh.nv; at++)
      for (let axis = 0; axis < 3; axis++) {
        const value = mesh.v[at * FL + axis]!;
        low[axis] = Math.min(low[axis]!, value);
        high[axis] = Math.max(high[axis]!, value);
      }
    const [x, y, z] = low.map((value, axis) => (value + high[axis]!) / 2) as [number, number, number];
    this.stills.push({
      ...about,
      mesh: this.meshToGL(mesh),
      x,
      y,
      z,
      r: Math.hypot(high[0]! - x, high[1]! - y, high[2]! - z),
    });
  }

  private makeTile(W: World, a: number, b: number): Tile {
    const cells = chunk / CELL;
    const normal = (i: number, j: number): Vec => {
      const h = (p: number, q: number) => W.H[Math.min(N - 1, Math.max(0, q)) * N + Math.min(N - 1, Math.max(0, p))]!;
      const [dx, dz] = [(h(i + 1, j) - h(i - 1, j)) / (2 * CELL), (h(i, j + 1) - h(i, j - 1)) / (2 * CELL)];
      const length = Math.hypot(dx, 1, dz);
      return [-dx / length, 1 / length, -dz / length];
    };
    const build = (step: number) => {
      const across = cells / step + 1;
      const numbers: number[] = [];
      const indices: number[] = [];
      const put = (i: number, j: number, drop = 0) => {
        const [gi, gj] = [a * cells + i * step, b * cells + j * step];
        numbers.push(gi * CELL - HALF, W.H[gj * N + gi]! - drop, gj * CELL - HALF, ...normal(gi, gj));
      };
      for (let j = 0; j < across; j++) for (let i = 0; i < across; i++) put(i, j);
      // The same diagonals as those on which people walk.
      for (let j = 0; j < across - 1; j++)
        for (let i = 0; i < across - 1; i++) {
          const at = j * across + i;
          indices.push(at, at + 1, at + across, at + 1, at + across + 1, at + across);
        }
      // A skirt hides where fine land meets coarse land.
      const edge = (list: readonly (readonly [number, number])[]) => {
        list.forEach(([i, j], at) => {
          put(i, j, 9);
          if (at === 0) return;
          const low = numbers.length / 6 - 1;
          const [pi, pj] = list[at - 1]!;
          indices.push(pj * across + pi, j * across + i, low, pj * across + pi, low, low - 1);
        });
      };
      const line = Array.from({ length: across }, (_, at) => at);
      edge(line.map((i) => [i, 0]));
      edge(line.map((i) => [i, across - 1]));
      edge(line.map((j) => [0, j]));
      edge(line.map((j) => [across - 1, j]));
      return this.ground.mesh(groundInputs, new Float32Array(numbers), new Uint32Array(indices));
    };
    const [x, z] = [a * chunk + chunk / 2 - HALF, b * chunk + chunk / 2 - HALF];
    return { x, z, y: W.height(x, z), r: chunk * 0.92, near: build(1), far: build(5), trees: [] };
  }

  private free(): void {
    for (const mesh of this.own) this.lit.free(mesh);
    for (const { near, far } of this.tiles) for (const mesh of [near, far]) this.ground.free(mesh);
    for (const { tex } of this.stills) if (tex) this.forget(tex);
    if (this.land) this.forget(this.land);
    this.land = undefined;
    this.own.length = 0;
    this.tiles = [];
    this.stills = [];
    this.particles.length = 0;
  }

  private forget(texture: WebGLTexture): void {
    this.gl.deleteTexture(texture);
    this.painted.delete(texture);
  }

  // ── What happens ──

  show(g: Game, { type, d }: Happening): void {
    const { particles } = this;
    if (type === 'hurt' && d.amount > 1)
      puff(particles, Math.min(14, 3 + d.amount * 0.5), {
        x: d.x,
        y: d.y,
        z: d.z,
        col: [0.5, 0.04, 0.03, 0.95],
        g: 9.8,
        vy: 1.4,
        speed: 1.3,
        life: 3,
        size: 0.024,
      });
    else if (type === 'blocked')
      puff(particles, 9, {
        x: d.x,
        y: d.y,
        z: d.z,
        col: [1, 0.84, 0.4, 1],
        g: 6,
        vy: 1.6,
        speed: 2.2,
        life: 0.4,
        size: 0.03,
        shines: true,
      });
    else if (type === 'gatehit') {
      const gate = g.world.gates[d.id]!;
      puff(particles, 8, {
        x: gate.x,
        y: g.world.height(gate.x, gate.z) + 1.4,
        z: gate.z,
        col: [0.5, 0.36, 0.2, 1],
        g: 9.8,
        vy: 2,
        speed: 1.6,
        life: 4,
        size: 0.06,
        spread: 1,
      });
    }
  }

  private burn(g: Game, seconds: number): void {
    this.smokeT -= seconds;
    if (this.smokeT > 0) return;
    this.smokeT = 0.06;
    const { particles } = this;
    const { player, world } = g;
    const near = (x: number, z: number, r: number) => Math.hypot(x - player.x, z - player.z) < r;
    for (const { kind, x, z } of world.uses) {
      if (kind !== 'fire' || !near(x, z, 70)) continue;
      const y = world.height(x, z) + 0.25;
      puff(particles, 2, {
        x,
        y,
        z,
        col: [1, 0.5 + Math.random() * 0.25, 0.14, 0.85],
        vy: 1.5,
        speed: 0.3,
        spread: 0.5,
        life: 0.55,
        size: 0.34,
        grow: -0.4,
        shines: true,
      });
      if (Math.random() < 0.2)
        puff(particles, 1, {
          x,
          y: y + 1,
          z,
          col: [0.4, 0.38, 0.36, 0.3],
          vy: 1.3,
          speed: 0.25,
          life: 3.5,
          size: 0.4,
          grow: 0.5,
        });
    }
    for (const { x, y, z, h } of this.chimneys)
      if (near(x, z, 130) && Math.random() < 0.03)
        puff(particles, 1, {
          ...{ x, y: y + h, z, col: [0.72, 0.72, 0.74, 0.34], vy: 1.1, speed: 0.2 },
          ...{ spread: 0.2, life: 6, size: 0.35, grow: 0.42 },
        });
    for (const { x, z, state } of Object.values(world.burn)) {
      if (state !== 'fire' || !near(x, z, 320)) continue;
      const y = world.height(x, z);
      puff(particles, 4, {
        x,
        y: y + 3,
        z,
        col: [1, 0.46 + Math.random() * 0.3, 0.1, 0.9],
        vy: 3,
        speed: 0.8,
        spread: 6,
        life: 0.8,
        size: 1.1,
        grow: -0.8,
        shines: true,
      });
      if (Math.random() < 0.5)
        puff(particles, 1, {
          x,
          y: y + 6,
          z,
          col: [0.16, 0.14, 0.14, 0.5],
          vy: 4,
          speed: 0.7,
          spread: 3,
          life: 7,
          size: 1.6,
          grow: 1.5,
        });
    }
    for (const a of g.actors) {
      if (!a.torch || a.dead || !a.pose || !near(a.x, a.z, 50)) continue;
      const [x, y, z] = a.pose.off as Vec;
      puff(particles, 1, {
        x,
        y: y + 0.54,
        z,
        col: [1, 0.6, 0.18, 0.9],
        vy: 0.9,
        speed: 0.12,
        spread: 0.06,
        life: 0.35,
        size: 0.17,
        grow: -0.3,
        shines: true,
      });
    }
  }

  private lights(g: Game, at: Triple): Light[] {
    const flicker = 0.9 + Math.sin(this.time * 13) * 0.06 + Math.sin(this.time * 7.3) * 0.05;
    const { world } = g;
    const lights: Light[] = [];
    const add = (x: number, y: number, z: number, rad: number, k: number) =>
      lights.push({ x, y, z, r: 1.5 * k * flicker, g: 0.82 * k * flicker, b: 0.36 * k * flicker, rad });
    for (const { kind, x, z } of world.uses) if (kind === 'fire') add(x, world.height(x, z) + 1.3, z, 15, 1);
    for (const { x, z, state } of Object.values(world.burn))
      if (state === 'fire') add(x, world.height(x, z) + 4, z, 34, 1.6);
    for (const a of g.actors) if (a.torch && !a.dead && (a.dist2p ?? 0) < 60 ** 2) add(a.x, a.y + 2, a.z, 13, 1);
    const away = ({ x, y, z }: Light) => (x - at[0]!) ** 2 + (y - at[1]!) ** 2 + (z - at[2]!) ** 2;
    return lights
      .filter((one) => away(one) < 75 ** 2)
      .sort((one, other) => away(one) - away(other))
      .slice(0, MAXL);
  }

  // ── A frame ──

  private sees(x: number, y: number, z: number, r: number): boolean {
    for (const [a, b, c, d] of this.planes) if (a * x + b * y + c * z + d < -r) return false;
    return true;
  }

  draw(g: Game, camera: Camera, seconds: number, brightness = 1): void {
    const { r, gl, world } = this;
    if (!world) return;
    this.time += seconds;
    const { width, height } = r.canvas;
    const aspect = width / Math.max(1, height);
    this.camera = camera;
    const shot = { near: 0.12, far: 1700, ...camera };
    this.vp = cameraMatrix(shot, aspect);
    this.planes = frustumPlanes(this.vp);
    const eye = camera.eye!;
    const env = (this.env = envAt(g.time));
    this.burn(g, seconds);
    stepParticles(this.particles, seconds, world);
    r.begin({ clear: env.hor }, shot);
    const lamps = this.lights(g, eye);
    const lift = (colours: Triple) => colours.map((part) => part * brightness);
    const scene = {
      uVP: this.vp,
      uSun: env.sun,
      uSunCol: lift(env.sunCol),
      uAmb: lift(env.amb),
      uFogCol: env.fogCol,
      uFog: env.fog,
      uCam: eye,
      uLP: this.pack(lamps.map(({ x, y, z }) => [x, y, z, 1])),
      uLC: this.pack(lamps.map((one) => [one.r, one.g, one.b, one.rad])),
      uLN: lamps.length,
    };
    this.drawSky(camera, aspect);
    this.drawLand(scene, eye);
    gl.useProgram(this.lit.program);
    const plain = {
      ...scene,
      uTint: [0, 0, 0, 0],
      uDither: [0, 0, 1],
      uInst: 0,
      uFlat: 0,
      uBlend: 0,
      uAlphaTest: 0,
      uCut: 1e6,
      uGlow: 0,
      uMove: [0, 0, 0],
      uSway: 0,
      uTime: this.time,
    };
    this.drawStills(plain, eye);
    this.drawTrees(plain, eye);
    this.drawGrass(plain, eye);
    this.drawCrowd(g, plain, eye);
    this.drawWater(plain);
    this.drawSoft(g, plain, camera);
  }

  private pack(rows: readonly (readonly number[])[]): Float32Array {
    const numbers = new Float32Array(MAXL * 4);
    rows.forEach((row, at) => {
      numbers.set(row, at * 4);
    });
    return numbers;
  }

  private drawSky(camera: Camera, aspect: number): void {
    const { forward, right, up } = axesOf(camera);
    const reach = Math.tan(((camera.fov ?? 60) * Math.PI) / 360);
    const { sun, sunCol, hor, top, night } = this.env;
    this.sky.draw(
      this.screen,
      {
        uFwd: forward,
        uRight: right.map((part) => part * reach * aspect),
        uUp: up.map((part) => part * reach),
        uSun: sun,
        uSunCol: sunCol,
        uHor: hor,
        uTop: top,
        uNight: night,
        uTime: this.time,
        uClouds: this.texture('clouds'),
      },
      { inFront: true, noDepth: true },
    );
  }

  private drawLand(scene: Record<string, number | ArrayLike<number>>, eye: Triple): void {
    let values: Parameters<Tool['draw']>[1] = { ...scene, uMap: this.land!, uGrain: this.texture('grain') };
    for (const { x, y, z, r, near, far } of this.tiles) {
      const away = Math.hypot(x - eye[0]!, z - eye[2]!);
      if (!this.sees(x, y, z, r + 90)) continue;
      this.ground.draw(away < (this.isSlow ? 130 : 190) ? near : far, values);
      values = {};
    }
  }

  private drawStills(plain: Record<string, number | ArrayLike<number>>, eye: Triple): void {
    const { world, lit, env } = this;
    let values: Parameters<Tool['draw']>[1] = plain;
    const byMat = this.stills.filter(
      ({ x, y, z, r }) => this.sees(x, y, z, r) && Math.hypot(x - eye[0]!, z - eye[2]!) - r < (r < 3 ? 90 : 620),
    );
    for (const one of byMat) {
      const { mat, burn, gate, mesh, tex } = one;
      const own: Record<string, number | ArrayLike<number> | WebGLTexture> = {
        uTex: tex ?? this.texture(mat),
        uAlphaTest: mat === 'dirt' ? 0.03 : 0,
        uGlow: mat === 'window' ? env.night * 0.55 : mat === 'embers' ? 1.2 : 0,
        uTint: [0, 0, 0, 0],
        uCut: 1e6,
        uMove: [0, 0, 0],
        uBlend: 0,
      };
      if (mat === 'window' && env.night > 0.2) own.uTint = [1, 0.74, 0.34, 0.62 * env.night];
      if (burn) {
        const { state, fire, x, z } = world!.burn[burn]!;
        if (state === 'fire') own.uTint = [0.09, 0.06, 0.05, Math.min(0.85, fire / 70)];
        if (state === 'ruin') Object.assign(own, { uTint: [0.1, 0.09, 0.09, 0.88], uCut: world!.height(x, z) + 1.3 });
      }
      if (gate) {
        const { closed, hp } = world!.gates[gate]!;
        if (hp <= 0) continue;
        if (!closed) own.uMove = [0, 2.6, 0];
      }
      if (mat === 'dirt') own.uBlend = 1;
      lit.draw(mesh, { ...values, ...own }, mat === 'dirt' ? { blend: true } : {});
      values = {};
    }
  }

  private drawTrees(plain: Record<string, number | ArrayLike<number>>, eye: Triple): void {
    const W = this.world!;
    const { lit, trees } = this;
    for (const { bark, leaf, far } of trees) bark.n = leaf.n = far.n = 0;
    const close = this.isSlow ? 34 : 62;
    const heightOf = SPECIES.map(({ h }) => h);
    for (const tile of this.tiles) {
      if (
        tile.trees.length === 0 ||
        Math.hypot(tile.x - eye[0]!, tile.z - eye[2]!) > this.farthest + 80 ||
        !this.sees(tile.x, tile.y, tile.z, tile.r + 40)
      )
        continue;
      for (const tree of tile.trees) {
        const [x, y, z] = [W.tx[tree]!, W.ty[tree]!, W.tz[tree]!];
        const away = Math.hypot(x - eye[0]!, z - eye[2]!);
        if (away > this.farthest) continue;
        const s = W.ts[tree]!;
        const one = trees[s]!;
        const size = W.th[tree]! / heightOf[s]!;
        if (away >= close) one.far.add(x, y, z, size, W.trot[tree]!);
        else if (this.sees(x, y + 5, z, 9)) {
          one.bark.add(x, y, z, size, W.trot[tree]!);
          one.leaf.add(x, y, z, size, W.trot[tree]!);
        }
      }
    }
    const values = { ...plain, uInst: 1 };
    for (const { bark, leaf, far, barkTex, leafTex } of trees)
      for (const [crowd, texture, test] of [
        [bark, barkTex, 0],
        [leaf, leafTex, 0.5],
        [far, leafTex, 0.3],
      ] as const) {
        if (crowd.n === 0) continue;
        crowd.send(lit);
        lit.draw(
          crowd.mesh,
          { ...values, uTex: this.texture(texture), uAlphaTest: test, uSway: crowd === leaf ? 1 : 0 },
          { copies: crowd.n },
        );
      }
  }

  /** Nothing grows where many feet go. */
  private isTrodden(x: number, z: number): boolean {
    return yards.some(
      ([id, r]) =>
        Math.hypot(x - PLACES[id]!.x, z - PLACES[id]!.z) <
        r * (0.75 + 0.35 * hash2(Math.round(x * 3), Math.round(z * 3), 9)),
    );
  }

  /** Which tufts stand on one square of four metres. */
  private tuftsAt(a: number, b: number): Float32Array | null {
    const key = a * 1000 + b;
    let known = this.grass.get(key);
    if (known !== undefined) return known;
    const W = this.world!;
    const numbers: number[] = [];
    const R = rng(key * 7919 + 5);
    for (let at = 0; at < 12; at++) {
      const [x, z, chance, size, turn] = [
        (a + R()) * 4 - HALF,
        (b + R()) * 4 - HALF,
        R(),
        R.range(0.6, 1.25),
        R.range(0, 3),
      ];
      const surface = W.surfaceAt(x, z);
      if ((surface !== 'grass' && surface !== 'forest') || chance < (surface === 'forest' ? 0.4 : 0.1)) continue;
      if (this.isTrodden(x, z) || W.roadDist(x, z).d < 4 || W.nearBuilding(x, z, 0.3)) continue;
      numbers.push(x, W.height(x, z), z, size, turn);
    }
    known = numbers.length ? new Float32Array(numbers) : null;
    this.grass.set(key, known);
    return known;
  }

  private drawGrass(plain: Record<string, number | ArrayLike<number>>, eye: Triple): void {
    const reach = this.isSlow ? 4 : 8;
    const [a, b] = [Math.floor((eye[0]! + HALF) / 4), Math.floor((eye[2]! + HALF) / 4)];
    for (const crowd of this.tufts) crowd.n = 0;
    for (let i = a - reach; i <= a + reach; i++)
      for (let j = b - reach; j <= b + reach; j++) {
        if ((i - a) ** 2 + (j - b) ** 2 > reach * reach) continue;
        const tufts = this.tuftsAt(i, j);
        if (!tufts || !this.sees(i * 4 - HALF + 2, tufts[1]!, j * 4 - HALF + 2, 4)) continue;
        for (let at = 0; at < tufts.length; at += 5)
          this.tufts[hash2(i, j, at) > 0.88 ? 1 : 0]!.add(
            tufts[at]!,
            tufts[at + 1]!,
            tufts[at + 2]!,
            tufts[at + 3]!,
            tufts[at + 4]!,
          );
      }
    for (const [at, crowd] of this.tufts.entries()) {
      if (crowd.n === 0) continue;
      crowd.send(this.lit);
      this.lit.draw(
        crowd.mesh,
        { ...plain, uInst: 1, uFlat: 1, uSway: 6, uAlphaTest: 0.45, uTex: this.texture(at ? 'flower' : 'tuft') },
        { copies: crowd.n },
      );
    }
  }

  private drawCrowd(g: Game, plain: Record<string, number | ArrayLike<number>>, eye: Triple): void {
    const { crowd } = this;
    crowd.clear();
    for (const a of g.actors) {
      const away = Math.hypot(a.x - eye[0]!, a.z - eye[2]!);
      if (this.hidesHero && a.player) continue;
      if (away > (this.isSlow ? 110 : 190) || !this.sees(a.x, a.y + 1, a.z, 2.4)) continue;
      poseOf(g, a);
      if (a.quad) beast(crowd, a, away < 24);
      else person(crowd, a, away < 22);
      if (crowd.ni > (mostQuads - 2500) * 6) break;
    }
    for (const drop of g.drops) if (Math.hypot(drop.x - eye[0]!, drop.z - eye[2]!) < 60) dropGeom(crowd, drop);
    for (const { x, y, z, vx, vy, vz } of g.missiles) arrowGeom(crowd, [x, y, z], [vx, vy, vz]);
    for (const { rag, color } of g.pieces) {
      const { pts } = rag;
      for (let at = 3; at < pts.length; at += 3)
        segBox(
          crowd,
          [...pts.subarray(at - 3, at)],
          [...pts.subarray(at, at + 3)],
          [0.1, 0.1],
          [0, 1, 0.01],
          colour(color),
          C_CLOTH,
        );
    }
    for (const wagon of g.wagons)
      if (!wagon.gone && this.sees(wagon.x, g.world.height(wagon.x, wagon.z) + 1, wagon.z, 5))
        drawWagon(crowd, wagon, g.world);
    drawSails(crowd, g.world, this.time, (x, y, z) => this.sees(x, y, z, 7));
    for (const { id, x, z, hp } of Object.values(g.world.gates))
      if (hp <= 0)
        for (let at = 0; at < 6; at++)
          boxAt(
            crowd,
            [x + hash2(at, 1, 3) * 5 - 2.5, g.world.height(x, z) + 0.12, z + hash2(at, id.length, 4) * 4 - 2],
            { right: [Math.cos(at), 0, Math.sin(at)], up: [0, 1, 0], fwd: [-Math.sin(at), 0, Math.cos(at)] },
            [0.4, 0.14, 2.6],
            colour(0x5a3a1e),
            4,
          );
    if (crowd.ni === 0) return;
    this.lit.refill(this.crowdGL, crowd.v.subarray(0, crowd.nv * FL));
    this.lit.draw(this.crowdGL, { ...plain, uTex: this.texture('bodies') }, { count: crowd.ni });
  }

  private drawWater(plain: Record<string, number | ArrayLike<number>>): void {
    const { lake } = this.world!;
    const { hor } = this.env;
    if (!this.sees(lake.x, WATER_Y, lake.z, lake.r + 60)) return;
    const mesh = this.soft;
    mesh.clear();
    const r = lake.r + 40;
    const drift = this.time * 0.02;
    const [x, z, n] = [lake.x, lake.z, r / 6];
    mesh.quad(
      [
        [x - r, WATER_Y, z - r],
        [x + r, WATER_Y, z - r],
        [x + r, WATER_Y, z + r],
        [x - r, WATER_Y, z + r],
      ],
      [0, 1, 0],
      [
        [drift, drift * 0.6],
        [n + drift, drift * 0.6],
        [n + drift, n + drift * 0.6],
        [drift, n + drift * 0.6],
      ],
      [1, 1, 1, 1],
    );
    this.lit.refill(this.softGL, mesh.v.subarray(0, mesh.nv * FL));
    this.lit.draw(
      this.softGL,
      {
        ...plain,
        uTex: this.texture('water'),
        uBlend: 1,
        uTint: [0.4 * hor[0] + 0.08, 0.45 * hor[1] + 0.15, 0.5 * hor[2] + 0.22, 0.3],
      },
      { blend: true, count: 6 },
    );
  }

  /** Shadows under feet, smoke, blood and flames. */
  private drawSoft(g: Game, plain: Record<string, number | ArrayLike<number>>, camera: Camera): void {
    const { soft, glow } = this;
    soft.clear();
    glow.clear();
    const eye = camera.eye!;
    const uv = [
      [0, 1],
      [1, 1],
      [1, 0],
      [0, 0],
    ] as const;
    const flat = (x: number, y: number, z: number, r: number, c: Triple) =>
      soft.quad(
        [
          [x - r, y, z + r],
          [x + r, y, z + r],
          [x + r, y, z - r],
          [x - r, y, z - r],
        ],
        [0, 1, 0],
        uv,
        c,
      );
    for (const a of g.actors) {
      if ((this.hidesHero && a.player) || Math.hypot(a.x - eye[0]!, a.z - eye[2]!) > 60 || !this.sees(a.x, a.y, a.z, 2))
        continue;
      flat(a.x, g.world.floorAt(a.x, a.z, a.y + 0.2) + 0.05, a.z, a.quad ? 0.95 * a.look.size : 0.55, [
        0.05,
        0.05,
        0.04,
        0.5 - this.env.night * 0.25,
      ]);
    }
    for (const w of g.wagons)
      if (!w.gone) flat(w.x, g.world.height(w.x, w.z) + 0.12, w.z, 2.7, [0.05, 0.05, 0.04, 0.5]);
    const { right, up } = axesOf(camera);
    for (const p of this.particles) {
      const size = Math.max(0.01, p.size + p.grow * p.t);
      const [rx, ux] = [right.map((part) => part * size), up.map((part) => part * size)];
      const share = p.t / p.life;
      const c = [p.col[0], p.col[1], p.col[2], p.col[3] * Math.min(1, 2.2 * (1 - share))];
      const corner = (a: number, b: number): Triple => [
        p.x + rx[0]! * a + ux[0]! * b,
        p.y + rx[1]! * a + ux[1]! * b,
        p.z + rx[2]! * a + ux[2]! * b,
      ];
      (p.shines ? glow : soft).quad([corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)], [0, 1, 0], uv, c);
    }
    for (const [mesh, way, flatness] of [
      [soft, { blend: true }, 1],
      [glow, { additive: true }, 2],
    ] as const) {
      if (mesh.ni === 0) continue;
      this.lit.refill(this.softGL, mesh.v.subarray(0, Math.min(mesh.nv, 16_000) * FL));
      this.lit.draw(
        this.softGL,
        { ...plain, uTex: this.texture('spot'), uBlend: 1, uFlat: flatness },
        { ...way, count: Math.min(mesh.ni, 24_000) },
      );
    }
  }

  destroy(): void {
    this.free();
    for (const texture of this.painted) this.gl.deleteTexture(texture);
    for (const tool of [this.lit, this.ground, this.sky]) tool.dispose();
    this.r.dispose();
  }
}

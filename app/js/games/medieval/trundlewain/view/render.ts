/*
 * Draws the game view with WebGL, one call of `draw` for each frame. Before that, `prepare` turns
 * a world into meshes and pictures that stay from frame to frame. A frame aims the shared `sight`,
 * works out `env` and the lamps, and passes the same uniforms along: sky, land and still things
 * come first, then moving bodies, then see-through water, shadows and smoke. Bodies and soft quads
 * are rebuilt each frame in reused meshes and sent to two GPU meshes whose index lists are fixed.
 */
import { axesOf, type Camera, cameraMatrix } from '#lib/gpu/camera.ts';
import { Renderer as Gpu, isSlowMachine } from '#lib/gpu/renderer.ts';
import { type Input, type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { WATER_Y } from '../places/map.ts';
import type { World } from '../places/world.ts';
import { hash2 } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { poseOf } from '../rules/skeleton.ts';
import { beast, person } from './bodies.ts';
import { Fires } from './fires.ts';
import { arrowGeom, boxAt, C_CLOTH, colour, dropGeom, markGeom, segBox } from './gear.ts';
import { Land } from './land.ts';
import { FL, Mesh, type Triple } from './mesh.ts';
import { Pictures } from './pictures.ts';
import { litFragment, litVertex, MAXL, skyFragment, skyVertex } from './shaders.ts';
import { Sight } from './sight.ts';
import { type Env, envAt } from './sky.ts';
import { heapsOf, roadMeshes } from './statics.ts';
import { Stills } from './stills.ts';
import { signTex } from './tex.ts';
import { drawSails, drawWagon } from './wagons.ts';
import { Woods } from './woods.ts';

/**
 * Must match the order in which `Mesh.vert` writes; the sizes add up to `FL`, 12.
 */
const inputs: readonly Input[] = [
  { name: 'aPos', size: 3 },
  { name: 'aNrm', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aCol', size: 4 },
];

/** Quads that change in each frame. */
const mostQuads = 24_000;

/** One picture of the valley after the other: what stands, grows and burns draws itself, people are drawn here. */
export class Renderer {
  readonly r: Gpu;
  readonly gl: WebGL2RenderingContext;
  readonly lit: Tool;
  readonly sky: Tool;
  readonly pictures: Pictures;
  readonly isSlow = isSlowMachine();
  env: Env = envAt(600);
  /** Nobody plays: the hero is not there. */
  hidesHero = false;
  world: World | undefined;
  private readonly sight = new Sight();
  readonly fires = new Fires();
  private readonly land: Land;
  private readonly stills: Stills;
  private readonly woods: Woods;
  /**
   * What `meshToGL` has made for the present world, kept so that `free` can let go of it.
   */
  private readonly own: OwnMesh[] = [];
  private readonly crowd = new Mesh(6000);
  /**
   * Filled twice in a frame, by the water and then by the shadows and smoke, so each must upload
   * and draw before the next one clears it.
   */
  private readonly soft = new Mesh(2000);
  private readonly glow = new Mesh(1000);
  private readonly crowdGL: OwnMesh;
  private readonly softGL: OwnMesh;
  private readonly screen: OwnMesh;
  private time = 0;

  constructor(screen: HTMLCanvasElement, onRestored?: () => void) {
    this.r = new Gpu(screen, onRestored ? { onRestored } : {});
    this.gl = this.r.gl;
    this.lit = new Tool(this.r, litVertex, litFragment);
    this.sky = new Tool(this.r, skyVertex, skyFragment);
    // Two triangles that cover the whole screen in clip space; `skyVertex` uses them without a
    // matrix.
    this.screen = this.sky.mesh(
      [{ name: 'aPos', size: 2 }],
      new Float32Array([-1, -1, 1, -1, 1, 1, -1, -1, 1, 1, -1, 1]),
    );
    // One index list for good: quad 1 is 4 5 6, 4 6 7. Later only vertices are refilled and the
    // indices that `Mesh` gathered are not sent, so whatever goes into `crowd` or `soft` must come
    // as four vertices and six indices in that pattern. A lone `tri` would shift every quad after
    // it.
    const quads = new Uint32Array(mostQuads * 6);
    for (let quad = 0; quad < mostQuads; quad++)
      quads.set(
        [0, 1, 2, 0, 2, 3].map((corner) => quad * 4 + corner),
        quad * 6,
      );
    this.crowdGL = this.lit.mesh(inputs, new Float32Array(FL), quads);
    // Room for 4000 quads, which is 16,000 vertices and 24,000 indices; `drawSoft` cuts off at
    // these numbers.
    this.softGL = this.lit.mesh(inputs, new Float32Array(FL), quads.slice(0, 6 * 4000));
    const { isSlow, sight } = this;
    // Made before land, stills and woods, which are all handed the same pictures and the same
    // `sight`.
    const pictures = (this.pictures = new Pictures(this.gl, isSlow));
    this.land = new Land(this.r, { pictures, sight, isSlow });
    this.stills = new Stills(this.lit, pictures, sight, (mesh) => this.meshToGL(mesh));
    this.woods = new Woods(this.lit, inputs, { pictures, sight, isSlow });
  }

  /** The valley from above, for the map. */
  get chart(): HTMLCanvasElement | undefined {
    return this.land.chart;
  }

  /**
   * `slice` copies the used part, so the caller may go on to clear or refill `m`.
   */
  meshToGL(m: Mesh): OwnMesh {
    const mesh = this.lit.mesh(inputs, m.v.slice(0, m.nv * FL), m.i.slice(0, m.ni));
    this.own.push(mesh);
    return mesh;
  }

  // ── A world ──

  setWorld(W: World): void {
    // A generator does nothing until it is stepped, so this loop is what does the building.
    for (const _ of this.prepare(W)) {
      // All at once.
    }
  }

  /** Builds land, houses, roads and woods in slices, each of which tells its share. */
  *prepare(W: World): Generator<number, void> {
    const { stills } = this;
    // The old world's meshes go first, so that two worlds need not fit in memory together.
    this.free();
    yield* this.land.prepare(W);
    for (const { mat, mesh, burn, gate } of heapsOf(W)) stills.add(mesh, { mat, burn, gate });
    // Roads, signs, fires and woods follow in one last slice without a further pause.
    yield 0.9;
    for (const { mesh } of roadMeshes(W, WATER_Y)) stills.add(mesh, { mat: 'dirt', burn: null, gate: null });
    // The board grows with its text within limits: 10 letters get 1.7, 20 get 2.2 and 40 get 3.4.
    // `fits` is on, so that each side shows the text whole.
    for (const { x, y, z, rot, text } of W.signs) {
      const mesh = new Mesh(32);
      mesh.box(
        { x, y, z, w: Math.max(1.7, Math.min(3.4, text.length * 0.11)), h: 0.62, d: 0.08, rot },
        [1, 1, 1, 1],
        true,
      );
      stills.add(mesh, { mat: 'sign', burn: null, gate: null, tex: this.pictures.upload(signTex(text), false) });
    }
    this.fires.light(W);
    // Needs the tiles, so the land has to be prepared by now.
    this.woods.grow(W, this.land.tiles);
    // Set last: while the first world is being built, `draw` finds none and returns.
    this.world = W;
  }

  private free(): void {
    for (const mesh of this.own) this.lit.free(mesh);
    // Emptied in place, as the field is readonly; a mesh left in the list would be freed again at
    // the next change.
    this.own.length = 0;
    this.land.free();
    this.stills.free();
    this.fires.particles.length = 0;
  }

  // ── A frame ──

  draw(g: Game, camera: Camera, seconds: number, brightness = 1): void {
    const { r, gl, world } = this;
    if (!world) return;
    // Seconds drawn so far, for sway, clouds, sails and water; the light of the day follows
    // `g.time` instead.
    this.time += seconds;
    const { width, height } = r.canvas;
    // `Math.max` guards against a canvas without height.
    const aspect = width / Math.max(1, height);
    // The camera is spread last, so it can override near and far.
    const shot = { near: 0.12, far: 1700, ...camera };
    const view = cameraMatrix(shot, aspect);
    const eye = camera.eye!;
    // Must come before anything that asks `sight` what is near or in view.
    this.sight.look(eye, view);
    const env = (this.env = envAt(g.time));
    this.fires.step(g, seconds);
    r.begin({ clear: env.hor }, shot);
    const lamps = this.fires.lamps(g, eye);
    // Scales sunlight and ambient light only; lamps, fog colour and sky keep their strength.
    const lift = (colours: Triple) => colours.map((part) => part * brightness);
    const scene = {
      uVP: view,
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
    this.land.draw(scene);
    gl.useProgram(this.lit.program);
    // Neutral values that leave a mesh as it is: no tint, no copies, no glow, a `uDither` whose
    // last part of 1 drops no pixel, and a cut far above everything. Each drawer overrides what it
    // needs.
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
    this.stills.draw(plain, world, env);
    this.woods.draw(plain);
    this.drawCrowd(g, plain, eye);
    this.drawWater(plain);
    this.drawSoft(g, plain, camera);
  }

  private pack(rows: readonly (readonly number[])[]): Float32Array {
    // Always the full size of the shader's array, with zeros after the last lamp; `uLN` tells
    // where to stop. More than `MAXL` rows would make `set` throw.
    const numbers = new Float32Array(MAXL * 4);
    rows.forEach((row, at) => {
      numbers.set(row, at * 4);
    });
    return numbers;
  }

  private drawSky(camera: Camera, aspect: number): void {
    const { forward, right, up } = axesOf(camera);
    // Half the field of view in radians, hence 360: a `fov` of 60 gives tan 30°, about 0.58, the
    // reach of the upper edge at distance 1.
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
        uClouds: this.pictures.get('clouds'),
      },
      { inFront: true, noDepth: true },
    );
  }

  private drawCrowd(g: Game, plain: Record<string, number | ArrayLike<number>>, eye: Triple): void {
    const { crowd } = this;
    crowd.clear();
    for (const a of g.actors) {
      const away = this.sight.away(a.x, a.z);
      if (this.hidesHero && a.player) continue;
      // Far bodies are left out, sooner on slow machines; the 1 aims at the middle of the body
      // rather than its feet.
      if (away > (this.isSlow ? 110 : 190) || !this.sight.sees(a.x, a.y + 1, a.z, 2.4)) continue;
      // Posed just before its body is built, and only if it is to be drawn.
      poseOf(g, a);
      if (a.quad) beast(crowd, a, away < 24);
      else person(crowd, a, away < 22);
      // Leaves 2500 quads for the things below. The fixed index list ends at `mostQuads`, and
      // `count` must not run past it.
      if (crowd.ni > (mostQuads - 2500) * 6) break;
    }
    for (const drop of g.drops) if (Math.hypot(drop.x - eye[0]!, drop.z - eye[2]!) < 60) dropGeom(crowd, drop);
    for (const mark of g.decals)
      if (Math.hypot(mark.x - eye[0]!, mark.z - eye[2]!) < 40) markGeom(crowd, mark, (x, z) => g.world.groundAt(x, z));
    for (const { x, y, z, vx, vy, vz } of g.missiles) arrowGeom(crowd, [x, y, z], [vx, vy, vz]);
    for (const { rag, color } of g.pieces) {
      const { pts } = rag;
      // `pts` holds x, y, z in a row, and each point is joined to the one before: 12 numbers are 4
      // points and make 3 pieces.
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
      if (!wagon.gone && this.sight.sees(wagon.x, g.world.height(wagon.x, wagon.z) + 1, wagon.z, 5))
        drawWagon(crowd, wagon, g.world);
    drawSails(crowd, g.world, this.time, (x, y, z) => this.sight.sees(x, y, z, 7));
    // A broken gate leaves six boards. Their scatter is reckoned from the board's number and the
    // length of the gate's id, which stay the same although the heap is built anew each frame.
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
    // `subarray` is a view without a copy and leaves out old vertices beyond `nv`.
    this.lit.refill(this.crowdGL, crowd.v.subarray(0, crowd.nv * FL));
    this.lit.draw(this.crowdGL, { ...plain, uTex: this.pictures.get('bodies') }, { count: crowd.ni });
  }

  private drawWater(plain: Record<string, number | ArrayLike<number>>): void {
    const { lake } = this.world!;
    const { hor } = this.env;
    if (!this.sight.sees(lake.x, WATER_Y, lake.z, lake.r + 60)) return;
    const mesh = this.soft;
    mesh.clear();
    const r = lake.r + 40;
    const drift = this.time * 0.02;
    const { x, z } = lake;
    // The square is 2r wide and shows r / 6 pictures, so one covers 12 units: r 120 gives 20 over
    // 240. `drift` is added to all corners alike and slides the picture without stretching it.
    const n = r / 6;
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
        uTex: this.pictures.get('water'),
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
    // A level square around (x, z). Callers lift it a little off the ground, or the two surfaces
    // would flicker through each other.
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
      if (
        (this.hidesHero && a.player) ||
        Math.hypot(a.x - eye[0]!, a.z - eye[2]!) > 60 ||
        !this.sight.sees(a.x, a.y, a.z, 2)
      )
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
    // Quads spanned by the camera's own axes face the viewer from every side.
    const { right, up } = axesOf(camera);
    for (const p of this.fires.particles) {
      // A negative `grow` would turn the quad inside out: size 0.1 with grow -0.2 is -0.1 after a
      // second, so 0.01 is used.
      const size = Math.max(0.01, p.size + p.grow * p.t);
      const [rx, ux] = [right.map((part) => part * size), up.map((part) => part * size)];
      const share = p.t / p.life;
      // Full strength for a bit more than half of its life, then an even fade: at three quarters
      // the factor is 0.55, at the end 0.
      const c = [p.col[0], p.col[1], p.col[2], p.col[3] * Math.min(1, 2.2 * (1 - share))];
      const corner = (a: number, b: number): Triple => [
        p.x + rx[0]! * a + ux[0]! * b,
        p.y + rx[1]! * a + ux[1]! * b,
        p.z + rx[2]! * a + ux[2]! * b,
      ];
      (p.shines ? glow : soft).quad([corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)], [0, 1, 0], uv, c);
    }
    // Both layers pass through the one GPU mesh, so each is drawn before the next refill. Glowing
    // specks come second and add their light to what is there; flatness 2 also frees them from
    // shading and fog.
    for (const [mesh, way, flatness] of [
      [soft, { blend: true }, 1],
      [glow, { additive: true }, 2],
    ] as const) {
      if (mesh.ni === 0) continue;
      this.lit.refill(this.softGL, mesh.v.subarray(0, Math.min(mesh.nv, 16_000) * FL));
      this.lit.draw(
        this.softGL,
        { ...plain, uTex: this.pictures.get('spot'), uBlend: 1, uFlat: flatness },
        { ...way, count: Math.min(mesh.ni, 24_000) },
      );
    }
  }

  /**
   * Meshes go first, as `free` still needs the tool that made them; the GPU renderer beneath
   * everything goes last.
   */
  destroy(): void {
    this.free();
    this.land.dispose();
    this.pictures.dispose();
    for (const tool of [this.lit, this.sky]) tool.dispose();
    this.r.dispose();
  }
}

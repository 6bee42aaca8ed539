import { speck } from '#lib/noise.ts';
import type { State, Thing } from '../../kit/blocks.ts';
import { buildFurniture } from '../../kit/furniture.ts';
import { type Colour, col, GEO_STRIDE, Geo, mulCol, type Point, WALL_H } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { forward, sideways, TER } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import type { Sim } from '../rules/sim.ts';
import { footprint, type Lot, type Ob, type Wall, type World } from '../rules/world.ts';
import { FLOOR_LIST } from '../tables/build.ts';
import { BED_H } from '../tables/looks.ts';
import { OBJECTS, type ObjectDef } from '../tables/objects.ts';
import { COLLECT } from '../tables/skills.ts';
import { dims, emitSim } from './body.ts';
import { Camera, ortho } from './camera.ts';
import { CUT_H, computeRoofRects, doorLeaf, eaves, pieceOf, roofShape, wallGeo } from './house.ts';
import { lampLight, type Sky, skyAt, weatherLook } from './light.ts';
import { poseOf } from './poses.ts';
import { handThing } from './props.ts';
import { fragmentSource, shadowFragment, shadowVertex, vertexSource } from './shaders.ts';
import { carOf, rabbit } from './street.ts';

export const CH = 16;
const shadowSize = 2048;

export interface Buffer {
  buf: WebGLBuffer;
  count: number;
}

interface Program {
  p: WebGLProgram;
  u: Record<string, WebGLUniformLocation>;
}

export interface FrameOptions {
  focusLot?: number;
  lumgem?: boolean;
}

export interface Pick {
  hit: { kind: 'sim'; sim: Sim } | { kind: 'obj'; ob: Ob } | null;
}

interface LotMeshes {
  walls?: Buffer;
  roof?: Buffer;
  things?: Buffer;
  wallKey: string;
  roofKey: string;
  thingKey: string;
  blobs?: Buffer;
  /** Trees that stand before the rooms one looks into. */
  veil?: Buffer;
}

/** What of a thing's state can be seen. */
const seen = [
  'on',
  'play',
  'cooking',
  'water',
  'mail',
  'dirty',
  'recipe',
  'servings',
  'c',
  'p',
  'dead',
  'top',
  'art',
  'seed',
  'channel',
] as const;

export function buildObject(geo: Geo, ob: Thing, def: ObjectDef, env: { night?: boolean } = {}): number | undefined {
  if (def.rabbit) return rabbit(geo, def.rabbit, def.size[0], def.size[1]);
  const isFind = ob.t === 'collectible';
  const found = isFind ? COLLECT[String(ob.st?.c)]?.color : undefined;
  return buildFurniture(
    geo,
    { ...ob, t: def.model ?? ob.t, ...(found && { col: [found] }) },
    isFind ? [found ?? '#cc3348', '#cccccc'] : def.col,
    env,
  );
}

/** Draws the town as it stands, and never changes it. */
export class Renderer {
  readonly cam = new Camera();
  readonly canvas: HTMLCanvasElement;
  readonly atlas: Atlas;
  game!: Game;
  world!: World;
  W = 0;
  H = 0;
  time = 0;
  focusLot = -1;
  fullView = false;
  viewLv = 0;
  wallMode: 'up' | 'down' | 'cut' = 'cut';
  showRoofs = false;
  showCeil = false;
  noShadows = false;
  extra: ((geo: Geo) => void)[] = [];
  stats = { draws: 0, tris: 0 };
  readonly heights = new Map<string, number>();
  readonly prog: Program;
  readonly dyn: WebGLBuffer;
  /** Where heads are now, for what is drawn over them. */
  readonly heads = new Map<number, Point>();
  hoverSim = 0;
  private readonly gl: WebGL2RenderingContext;
  private readonly shadowProg: Program;
  private readonly texture: WebGLTexture;
  private readonly lamps: WebGLTexture;
  private readonly shadowMap: WebGLTexture;
  private readonly shadowFrame: WebGLFramebuffer;
  private lampPicture = new Uint8Array(0);
  private lampKey = '';
  private shadowKey = '';
  private shadowView: Float32Array = new Float32Array(16);
  private readonly models = new Map<string, Float32Array>();
  private readonly lots = new Map<number, LotMeshes>();
  private ground: (Buffer | undefined)[] = [];
  private water: (Buffer | undefined)[] = [];
  private groundKeys: number[] = [];
  private townThings: (Buffer | undefined)[] = [];
  private townKey = '';
  private hills: Buffer | undefined;
  private objTick = 0;
  private sky!: Sky;
  private readonly people: Geo;
  private readonly soft: Geo;
  private readonly marks: Geo;

  constructor(canvas: HTMLCanvasElement, atlas: Atlas) {
    this.canvas = canvas;
    this.atlas = atlas;
    const gl = canvas.getContext('webgl2', { antialias: true, alpha: false, powerPreference: 'high-performance' });
    if (!gl) throw new Error('WebGL');
    this.gl = gl;
    this.people = new Geo(atlas);
    this.soft = new Geo(atlas);
    this.marks = new Geo(atlas);
    this.prog = this.program(vertexSource, fragmentSource, ['aPos', 'aNormal', 'aColour', 'aUV']);
    this.shadowProg = this.program(shadowVertex, shadowFragment, ['aPos', 'aNormal', 'aColour', 'aUV']);
    this.dyn = gl.createBuffer();
    this.texture = this.makeTexture(atlas.canvas);
    this.lamps = gl.createTexture();
    this.shadowMap = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, this.shadowMap);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, shadowSize, shadowSize);
    for (const [name, value] of [
      [gl.TEXTURE_MIN_FILTER, gl.LINEAR],
      [gl.TEXTURE_MAG_FILTER, gl.LINEAR],
      [gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE],
      [gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE],
      [gl.TEXTURE_COMPARE_FUNC, gl.LEQUAL],
    ] as const)
      gl.texParameteri(gl.TEXTURE_2D, name, value);
    this.shadowFrame = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadowFrame);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, this.shadowMap, 0);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.enable(gl.DEPTH_TEST);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
  }

  /** Another town, or the same one loaded again. */
  show(game: Game): void {
    const isNew = this.world !== game.world;
    this.game = game;
    this.world = game.world;
    this.W = game.world.W;
    this.H = game.world.H;
    if (isNew) this.forget();
    this.lampKey = '';
  }

  /** Everything is built anew. */
  forget(): void {
    const { gl } = this;
    const drop = (buffer: Buffer | undefined) => buffer && gl.deleteBuffer(buffer.buf);
    for (const lot of this.lots.values())
      for (const part of [lot.walls, lot.roof, lot.things, lot.blobs, lot.veil]) drop(part);
    for (const list of [this.ground, this.water, this.townThings]) list.forEach(drop);
    drop(this.hills);
    this.hills = undefined;
    this.lots.clear();
    this.bodies.clear();
    this.ground = [];
    this.water = [];
    this.townThings = [];
    this.groundKeys = [];
    this.townKey = '';
    this.shadowKey = '';
  }

  destroy(): void {
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }

  dirtyObjs(): void {
    this.objTick++;
  }

  lightsChanged(): void {
    this.lampKey = '';
  }

  // The card.

  program(vertex: string, fragment: string, attributes: readonly string[]): Program {
    const { gl } = this;
    const p = gl.createProgram();
    for (const [type, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(type)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? 'shader');
      gl.attachShader(p, shader);
    }
    for (const [at, name] of attributes.entries()) gl.bindAttribLocation(p, at, name);
    gl.linkProgram(p);
    if (!gl.getProgramParameter(p, gl.LINK_STATUS)) throw new Error(gl.getProgramInfoLog(p) ?? 'program');
    const u: Program['u'] = {};
    for (let at = 0; at < gl.getProgramParameter(p, gl.ACTIVE_UNIFORMS); at++) {
      const { name } = gl.getActiveUniform(p, at)!;
      u[name] = gl.getUniformLocation(p, name)!;
    }
    return { p, u };
  }

  makeTexture(canvas: HTMLCanvasElement): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
    for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
    return texture;
  }

  upload(geometry: Geo | Float32Array, previous?: Buffer): Buffer {
    const { gl } = this;
    const floats = geometry instanceof Geo ? geometry.data : geometry;
    const buf = previous?.buf ?? gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, floats, gl.STATIC_DRAW);
    return { buf, count: floats.length / GEO_STRIDE };
  }

  bindMain(buf: WebGLBuffer): void {
    const { gl } = this;
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    for (const [at, size, offset] of [
      [0, 3, 0],
      [1, 3, 12],
      [2, 4, 24],
      [3, 2, 40],
    ] as const) {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, size, gl.FLOAT, false, 4 * GEO_STRIDE, offset);
    }
  }

  draw(buffer: Buffer | undefined, alpha = 1, mode = 0, tint: Colour = [1, 1, 1]): void {
    if (!buffer?.count) return;
    const { gl, prog, stats } = this;
    this.bindMain(buffer.buf);
    gl.uniform1f(prog.u.uAlpha!, alpha);
    gl.uniform1i(prog.u.uMode!, mode);
    gl.uniform3f(prog.u.uTint!, ...tint);
    gl.drawArrays(gl.TRIANGLES, 0, buffer.count);
    stats.draws++;
    stats.tris += buffer.count / 3;
  }

  drawArray(
    array: Float32Array | readonly number[],
    alpha = 1,
    mode = 0,
    tint: Colour = [1, 1, 1],
    buffer: WebGLBuffer = this.dyn,
  ): void {
    if (array.length === 0) return;
    const { gl } = this;
    const floats = array instanceof Float32Array ? array : new Float32Array(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    gl.bufferData(gl.ARRAY_BUFFER, floats, gl.DYNAMIC_DRAW);
    this.draw({ buf: buffer, count: floats.length / GEO_STRIDE }, alpha, mode, tint);
  }

  // Ground.

  weatherVis() {
    return weatherLook(this.game);
  }

  tileCell(x: number, y: number): string {
    const floor = this.world.floorAt(x, y);
    if (floor) return `fl_${FLOOR_LIST[floor]}`;
    const terrain = this.world.ter(x, y);
    const h = speck(x, y, 5);
    switch (terrain) {
      case TER.grass:
        return `grass${Math.floor(4 * h)}`;
      case TER.grass2:
        return `grass2_${Math.floor(2 * h)}`;
      case TER.bridge:
        return this.world.road[this.world.idx(x, y)]! & 3 ? this.roadCell(x, y) : 'bridge';
      case TER.road:
        return this.roadCell(x, y);
      default:
        return named[terrain] ?? 'grass0';
    }
  }

  roadCell(x: number, y: number): string {
    const { world } = this;
    const code = (cx: number, cy: number) => (world.inb(cx, cy) ? world.road[world.idx(cx, cy)]! : 0);
    const isCrossing = (cx: number, cy: number) => (code(cx, cy) & 3) === 3;
    const [direction, lane] = [code(x, y) & 3, Math.min(3, code(x, y) >> 2)];
    if (direction === 1) return isCrossing(x - 1, y) || isCrossing(x + 1, y) ? 'cross_h' : `road_h${lane}`;
    if (direction === 2) return isCrossing(x, y - 1) || isCrossing(x, y + 1) ? 'cross_v' : `road_v${lane}`;
    return 'road';
  }

  tileZ(x: number, y: number): number {
    const { world } = this;
    if (!world.inb(x, y)) return 0;
    if (world.floorAt(x, y)) return 0.03;
    switch (world.ter(x, y)) {
      case TER.walk:
        return 0.06;
      case TER.plaza:
        return 0.03;
      case TER.bridge:
        return 0.3;
      case TER.sea:
      case TER.pond:
      case TER.pool:
        return -0.5;
      default:
        return 0;
    }
  }

  private chunk(cx: number, cy: number, at: number): void {
    const { world, atlas } = this;
    const g = new Geo(atlas);
    const water = new Geo(atlas);
    for (let y = cy * CH; y < Math.min(this.H, (cy + 1) * CH); y++)
      for (let x = cx * CH; x < Math.min(this.W, (cx + 1) * CH); x++) {
        const terrain = world.ter(x, y);
        const isWet = terrain >= TER.sea;
        const z = this.tileZ(x, y);
        const isSoft = terrain <= TER.flowers && !world.floorAt(x, y);
        const tone = (px: number, py: number): Colour => {
          if (isWet) return terrain === TER.pool ? [0.62, 0.86, 0.94] : [0.78, 0.74, 0.58];
          if (!isSoft) return [1, 1, 1];
          const k = 0.9 + 0.2 * speck(px, py, 3);
          return [k, k, k * 0.97];
        };
        const cell = g.cell(isWet ? (terrain === TER.pool ? 'fl_tile_white' : 'sand') : this.tileCell(x, y));
        // Each tile lies in one of four ways, so that no pattern shows.
        const turn = isSoft ? Math.floor(speck(x, y, 8) * 4) : 0;
        const corners = [
          [x, y + 1],
          [x + 1, y + 1],
          [x + 1, y],
          [x, y],
        ] as const;
        const uv = [
          [0, 1],
          [1, 1],
          [1, 0],
          [0, 0],
        ] as const;
        for (const at of [0, 1, 2, 0, 2, 3]) {
          const [px, py] = corners[at]!;
          const [s, t] = uv[(at + turn) % 4]!;
          g.vert(
            px,
            py,
            z,
            0,
            0,
            1,
            tone(px, py),
            0,
            cell.u0 + (cell.u1 - cell.u0) * s,
            cell.v0 + (cell.v1 - cell.v0) * t,
          );
        }
        if (isWet) {
          const depth = terrain === TER.sea ? Math.min(1, this.fromShore(x, y) / 9) : 0.2;
          const tint: Colour =
            terrain === TER.pool ? [0.36, 0.74, 0.88] : [0.2 - 0.08 * depth, 0.56 - 0.2 * depth, 0.66 - 0.12 * depth];
          water.quad([x, y + 1, -0.14], [x + 1, y + 1, -0.14], [x + 1, y, -0.14], [x, y, -0.14], tint, {
            n: [0, 0, 1],
            e: terrain === TER.pool ? 0.55 : 0.6 + 0.36 * depth,
          });
        }
        // Kerbs and banks, where one tile lies lower than the next.
        for (const [nx, ny, a, b, n] of [
          [x, y + 1, [x, y + 1], [x + 1, y + 1], [0, 1, 0]],
          [x, y - 1, [x + 1, y], [x, y], [0, -1, 0]],
          [x + 1, y, [x + 1, y + 1], [x + 1, y], [1, 0, 0]],
          [x - 1, y, [x, y], [x, y + 1], [-1, 0, 0]],
        ] as const) {
          const other = this.tileZ(nx, ny);
          if (!world.inb(nx, ny) || other >= z - 0.02) continue;
          const isPool = world.ter(nx, ny) === TER.pool;
          g.quad(
            [a[0], a[1], other],
            [b[0], b[1], other],
            [b[0], b[1], z],
            [a[0], a[1], z],
            isPool ? [0.9, 0.95, 0.97] : z > 0.2 ? [0.55, 0.4, 0.26] : z > 0 ? [0.72, 0.7, 0.66] : [0.8, 0.72, 0.52],
            { n, cell: isPool ? 'fl_tile_blue' : 'white' },
          );
        }
      }
    this.ground[at] = this.upload(g, this.ground[at]);
    this.water[at] = this.upload(water, this.water[at]);
  }

  private fromShore(x: number, y: number): number {
    let least = 10;
    for (let dy = -9; dy <= 9; dy += 1)
      for (let dx = -9; dx <= 3; dx += 1) {
        const away = Math.hypot(dx, dy);
        if (away < least && !this.world.isWater(x + dx, y + dy)) least = away;
      }
    return least;
  }

  /** Beyond the grid: hills in the west, woods in the north and south, and the sea as far as one sees. */
  private buildHills(): Buffer {
    const g = new Geo(this.atlas);
    const { W, H } = this;
    const [from, step] = [-96, 6];
    const high = (x: number, y: number) => {
      const west = Math.max(0, -x) / 60;
      const edge = Math.max(0, -y, y - H) / 60;
      const away = Math.min(1.3, Math.max(west, edge * 0.8));
      const isSea = x > 200 ? Math.max(0, 1 - (x - 200) / 14) : 1;
      return (
        (away * away * 15 + away * 7 * speck(Math.round(x / 18), Math.round(y / 18), 4)) *
        isSea *
        (0.75 + 0.5 * speck(Math.round(x / 30), Math.round(y / 24), 9))
      );
    };
    const cell = g.cell('hill');
    for (let y = from; y < H - from; y += step)
      for (let x = from; x < W; x += step) {
        if (x >= 0 && x < W - step && y >= 0 && y < H - step + 2) continue;
        const corners = [
          [x, y + step],
          [x + step, y + step],
          [x + step, y],
          [x, y],
        ] as const;
        const isIn = (px: number, py: number) => px >= 0 && px <= W && py >= 0 && py <= H;
        const z = (px: number, py: number) => (isIn(px, py) ? -0.04 : high(px, py) - 0.04);
        if (x > 202) continue;
        const n: Point = [(z(x, y) - z(x + step, y)) / step, (z(x, y) - z(x, y + step)) / step, 1];
        const length = Math.hypot(...n);
        const tone = 0.78 + 0.22 * speck(x, y, 2);
        for (const at of [0, 1, 2, 0, 2, 3]) {
          const [px, py] = corners[at]!;
          const [s, t] = (
            [
              [0, 1],
              [1, 1],
              [1, 0],
              [0, 0],
            ] as const
          )[at]!;
          g.vert(
            px,
            py,
            z(px, py),
            n[0] / length,
            n[1] / length,
            n[2] / length,
            [tone, tone, tone * 0.92],
            0,
            cell.u0 + (cell.u1 - cell.u0) * s,
            cell.v0 + (cell.v1 - cell.v0) * t,
          );
        }
        for (let tree = 0; tree < 2; tree++) {
          const [tx, ty] = [x + step * speck(x, y, 20 + tree), y + step * speck(x, y, 30 + tree)];
          if (isIn(tx, ty) || speck(x, y, 40 + tree) < 0.35) continue;
          const size = 1.2 + speck(x, y, 50 + tree);
          const green: Colour = [0.2, 0.36 + 0.08 * speck(x, y, 60), 0.2];
          g.cyl(tx, ty, z(tx, ty) + 0.3, z(tx, ty) + 2.6 * size, 0.9 * size, 0.04, 6, green, {
            cell: 'foliage',
            noTop: true,
          });
        }
      }
    return this.upload(g);
  }

  // Things.

  placeGeo(geo: Geo, ob: Ob, env: { night?: boolean } = {}): number | undefined {
    const def = OBJECTS[ob.t]!;
    const [cx, cy, z] = this.standing(ob, def);
    const [[sx, sy], [fx, fy]] = [sideways(ob.r), forward(ob.r)];
    geo.setTransform(cx, cy, z, sx, sy, fx, fy, 1);
    const height = buildObject(geo, { ...ob, st: ob.st as State }, def, env);
    geo.clearTransform();
    return height;
  }

  private standing(ob: Ob, def: ObjectDef): Point {
    const { world } = this;
    const [w, d] = footprint(def, ob.r);
    let z = 0;
    if (ob.layer === 'surf') {
      const base = world.objAt(ob.x, ob.y, 'occ', ob.lv);
      z = (base && OBJECTS[base.t]!.surface) ?? 0.75;
    } else if (ob.layer !== 'wall' && ob.layer !== 'ceil') z = ob.lv > 0 ? 0.03 : Math.max(0, this.tileZ(ob.x, ob.y));
    if (def.water) z = -0.25;
    return [ob.x + w / 2, ob.y + d / 2, z + ob.lv * WALL_H];
  }

  /** The same through a store of models, for what stands still. */
  private stamp(geo: Geo, ob: Ob, isNight: boolean): void {
    const def = OBJECTS[ob.t]!;
    const st = ob.st as Record<string, unknown>;
    const work = st.work as { p: number; by: number } | undefined;
    const growth =
      ob.t === 'plant_garden' ? `${Math.round(Number(st.growth) * 8)}/${Math.round(Number(st.weeds) / 20)}` : '';
    const shape = def.tree || def.block === false ? ob.id % 5 : 0;
    const key = `${ob.t}|${ob.col}|${seen.map((name) => st[name] ?? '').join()}|${work ? `${Math.round(work.p * 12)}/${work.by}` : ''}|${growth}|${shape}|${Number(st.fill ?? 0) > 5}|${ob.art ?? ''}|${isNight && def.light ? 1 : 0}${ob.t === 'lighthouse' && isNight ? 1 : 0}`;
    let made = this.models.get(key);
    if (!made) {
      const g = new Geo(this.atlas);
      buildObject(g, { ...ob, id: shape + 1, st: (def.elevator ? { ...st, lv: ob.lv } : st) as State }, def, {
        night: isNight,
      });
      this.models.set(key, (made = g.toArray()));
    }
    const [cx, cy, z] = this.standing(ob, def);
    const [[sx, sy], [fx, fy]] = [sideways(ob.r), forward(ob.r)];
    geo.push(
      made,
      [sx, sy, 0, 0, fx, fy, 0, 0, 0, 0, 1, 0, cx, cy, z, 1],
      ob.held ? [0.6, 0.9, 0.6] : ob.broken ? [0.62, 0.58, 0.56] : null,
    );
  }

  blob(geo: Geo, x: number, y: number, rx: number, ry: number, opacity: number, z = 0): void {
    const cell = geo.cell('blob');
    const h = z + 0.02;
    const corners = [
      [x - rx, y - ry, cell.u0, cell.v0],
      [x + rx, y - ry, cell.u1, cell.v0],
      [x + rx, y + ry, cell.u1, cell.v1],
      [x - rx, y + ry, cell.u0, cell.v1],
    ] as const;
    for (const at of [0, 1, 2, 0, 2, 3]) {
      const [px, py, u, v] = corners[at]!;
      geo.vert(px, py, h, 0, 0, 1, [0, 0, 0], opacity, u, v);
    }
  }

  heightOf(type: string): number {
    let height = this.heights.get(type);
    if (height === undefined) {
      const geo = new Geo();
      const def = OBJECTS[type]!;
      try {
        buildObject(geo, { t: type, col: def.col, st: {}, id: 1 }, def);
        height = geo.maxZ > -1e8 ? geo.maxZ : 1;
      } catch {
        height = 1;
      }
      height = Math.max(0.1, height);
      this.heights.set(type, height);
    }
    return height;
  }

  // Houses.

  wallHeight(wall: Wall, lotId: number): number {
    const { world, cam } = this;
    if (wall.fence) return 1;
    if (lotId !== this.focusLot || this.fullView || wall.lv < this.viewLv || this.wallMode === 'up') return WALL_H;
    if (this.wallMode === 'down') return CUT_H;
    const [x, y] =
      wall.o === 'h' ? [wall.x, cam.F[1] < 0 ? wall.y - 1 : wall.y] : [cam.F[0] < 0 ? wall.x - 1 : wall.x, wall.y];
    return world.inb(x, y) && world.indoor(x, y, wall.lv) ? CUT_H : WALL_H;
  }

  buildRoof(lot: Lot): Geo {
    const geo = new Geo(this.atlas);
    const colour = col(lot.roof || '#7a4a3a');
    const style = lot.roofStyle || 'hip';
    const pitch = lot.roofPitch || 1;
    const rects = style === 'none' ? [] : computeRoofRects(this.world, lot);
    for (const rect of rects) {
      const { x, y, w, h, level } = rect;
      roofShape(geo, x, y, w, h, (level + 1) * WALL_H, style, pitch, colour);
      const others = rects.filter((one) => one !== rect);
      if (style !== 'flat') eaves(geo, rect, others);
    }
    for (const piece of lot.roofPieces) {
      if (piece.style !== 'flat') eaves(geo, pieceOf(piece), [], true);
      roofShape(
        geo,
        piece.x,
        piece.y,
        piece.w,
        piece.h,
        (piece.lv + 1) * WALL_H,
        piece.style || 'hip',
        pitch,
        colour,
        true,
      );
    }
    return geo;
  }

  private isShown(ob: Ob, isFocus: boolean): boolean {
    if (ob.held) return false;
    if (ob.layer === 'ceil') return this.showCeil && isFocus && ob.lv === this.viewLv;
    if (!isFocus || this.fullView) return !this.world.indoor(ob.x, ob.y, ob.lv) || ob.t.startsWith('rb_');
    if (ob.lv > this.viewLv) return false;
    const wall = ob.layer === 'wall' ? this.world.wallOfSlot(ob.x, ob.y, ob.r, ob.lv) : null;
    return !wall || this.wallHeight(wall, ob.lot) >= WALL_H;
  }

  /** Whether it stands between the eye and a room. */
  private isBefore(ob: Ob): boolean {
    const { F } = this.cam;
    for (const high of [1.6, 2.6, 3.6])
      for (const share of [0.35, 0.7, 1]) {
        const away = (high * share) / -F[2];
        if (this.world.indoor(Math.floor(ob.x + 0.5 + F[0] * away), Math.floor(ob.y + 0.5 + F[1] * away))) return true;
      }
    return false;
  }

  private lotMeshes(lot: Lot): LotMeshes {
    const { world, cam } = this;
    let meshes = this.lots.get(lot.id);
    if (!meshes) this.lots.set(lot.id, (meshes = { wallKey: '', roofKey: '', thingKey: '' }));
    const isFocus = lot.id === this.focusLot && !this.fullView;
    const { isNight } = this.sky;
    const side = `${cam.F[0] < 0}${cam.F[1] < 0}`;
    const view = isFocus ? `${this.viewLv}${this.wallMode}${side}` : 'all';
    const wallKey = `${world.wallVersion}|${view}|${isNight}`;
    if (meshes.wallKey !== wallKey) {
      meshes.wallKey = wallKey;
      const g = new Geo(this.atlas);
      for (const wall of world.walls) {
        if (!wall || wall.lot !== lot.id || (isFocus && wall.lv > this.viewLv)) continue;
        const height = this.wallHeight(wall, lot.id);
        wallGeo(g, wall, height, isNight && !isFocus && (wall.x * 7 + wall.y * 3 + lot.id) % 5 < 3);
        if (!isFocus && wall.door) doorLeaf(g, wall, 0, height);
      }
      for (let lv = 1; lv <= (isFocus ? this.viewLv : world.L - 1); lv++) this.storey(g, lot, lv);
      meshes.walls = this.upload(g, meshes.walls);
    }
    const hasRoof = !isFocus || this.showRoofs;
    const roofKey = hasRoof
      ? `${world.wallVersion}|${lot.roof}${lot.roofStyle}${lot.roofPitch}|${lot.roofPieces.length}`
      : 'none';
    if (meshes.roofKey !== roofKey) {
      meshes.roofKey = roofKey;
      meshes.roof = this.upload(hasRoof ? this.buildRoof(lot) : new Float32Array(0), meshes.roof);
    }
    const thingKey = `${world.changes.get(lot.id) ?? 0}|${view}|${isNight}|${isFocus ? this.objTick : 0}|${this.showCeil}`;
    if (meshes.thingKey !== thingKey) {
      meshes.thingKey = thingKey;
      const g = new Geo(this.atlas);
      const blobs = new Geo(this.atlas);
      const veil = new Geo(this.atlas);
      for (const ob of world.eachInLot(lot.id)) {
        if (ob.t === 'fire' || !this.isShown(ob, isFocus)) continue;
        this.stamp(isFocus && OBJECTS[ob.t]!.tree && this.isBefore(ob) ? veil : g, ob, isNight);
        if (ob.layer !== 'occ' || ob.t.startsWith('rb_')) continue;
        const [w, d] = footprint(OBJECTS[ob.t]!, ob.r);
        const [cx, cy, z] = this.standing(ob, OBJECTS[ob.t]!);
        this.blob(blobs, cx, cy, w * 0.62, d * 0.62, 0.4, z);
      }
      meshes.things = this.upload(g, meshes.things);
      meshes.blobs = this.upload(blobs, meshes.blobs);
      meshes.veil = this.upload(veil, meshes.veil);
    }
    return meshes;
  }

  /** The floors of an upper storey, with the edge of the slab. */
  private storey(g: Geo, lot: Lot, lv: number): void {
    const { world } = this;
    const z = lv * WALL_H + 0.012;
    for (let y = lot.y; y < lot.y + lot.h; y++)
      for (let x = lot.x; x < lot.x + lot.w; x++) {
        const floor = world.floorAt(x, y, lv);
        if (!floor) continue;
        g.quad([x, y + 1, z], [x + 1, y + 1, z], [x + 1, y, z], [x, y, z], '#ffffff', {
          n: [0, 0, 1],
          cell: `fl_${FLOOR_LIST[floor]}`,
        });
        for (const [nx, ny, a, b, n] of [
          [x, y + 1, [x, y + 1], [x + 1, y + 1], [0, 1, 0]],
          [x, y - 1, [x, y], [x + 1, y], [0, -1, 0]],
          [x + 1, y, [x + 1, y], [x + 1, y + 1], [1, 0, 0]],
          [x - 1, y, [x, y], [x, y + 1], [-1, 0, 0]],
        ] as const)
          if (!world.floorAt(nx, ny, lv))
            g.quad([a[0], a[1], z - 0.2], [b[0], b[1], z - 0.2], [b[0], b[1], z], [a[0], a[1], z], '#cfc6b4', { n });
      }
  }

  // What is on the screen.

  visibleChunks(): [number, number][] {
    const found: [number, number][] = [];
    for (let cy = 0; cy < Math.ceil(this.H / CH); cy++)
      for (let cx = 0; cx < Math.ceil(this.W / CH); cx++) {
        if (this.isOnScreen(cx * CH, cy * CH, (cx + 1) * CH, (cy + 1) * CH, -1, 8, 40)) found.push([cx, cy]);
      }
    return found;
  }

  private isOnScreen(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    low: number,
    high: number,
    margin: number,
  ): boolean {
    const { cam } = this;
    let [left, top, right, bottom] = [1e9, 1e9, -1e9, -1e9];
    for (const x of [x0, x1])
      for (const y of [y0, y1])
        for (const z of [low, high]) {
          const p = cam.toScreen(x, y, z);
          left = Math.min(left, p.x);
          right = Math.max(right, p.x);
          top = Math.min(top, p.y);
          bottom = Math.max(bottom, p.y);
        }
    return right >= -margin && bottom >= -margin && left <= cam.w + margin && top <= cam.h + margin;
  }

  boxVisible(x0: number, y0: number, x1: number, y1: number, height: number): boolean {
    return this.isOnScreen(x0, y0, x1, y1, 0, height, 0);
  }

  showerWater(geo: Geo, ob: Ob): void {
    const { x, y } = ob.t.startsWith('bathtub') ? this.world.center(ob) : { x: ob.x + 0.5, y: ob.y + 0.5 };
    for (let i = 0; i < 14; i++) {
      const a = 2.39 * i + 7 * this.time;
      const r = 0.08 + 0.05 * (i % 4);
      const z0 = ob.lv * WALL_H + 0.4 + 1.3 * ((3 * this.time + 0.37 * i) % 1);
      const [px, py] = [x + r * Math.cos(a), y + r * Math.sin(a)];
      geo.beam([px, py, z0], [px, py, z0 + 0.18], 0.006, [0.7, 0.85, 1], { e: 0.6 });
    }
  }

  private lights(): void {
    const { gl, world } = this;
    const key = `${this.sky.isNight}|${world.wallVersion}|${this.objTick}|${world.changes.get(this.focusLot) ?? 0}|${this.game.fires.length}`;
    if (key === this.lampKey) return;
    this.lampKey = key;
    const size = world.W * world.H * world.L * 4;
    if (this.lampPicture.length !== size) this.lampPicture = new Uint8Array(size);
    lampLight(world, this.sky.isNight, this.lampPicture);
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, this.lamps);
    gl.texImage2D(
      gl.TEXTURE_2D,
      0,
      gl.RGBA,
      world.W,
      world.H * world.L,
      0,
      gl.RGBA,
      gl.UNSIGNED_BYTE,
      this.lampPicture,
    );
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
    for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
  }

  /** Shadows of what stands still; they are drawn anew when the sun, the view or the houses have moved. */
  private castShadows(lots: readonly LotMeshes[], chunks: readonly number[]): void {
    const { gl, cam, sky } = this;
    const reach = Math.min(60, (cam.w / cam.s) * 0.75 + 12);
    const [cx, cy] = [Math.round(cam.tx / 6) * 6, Math.round(cam.ty / 6) * 6];
    const key = `${sky.step}|${cx},${cy}|${Math.round(reach / 5)}|${[...this.lots.values()].map(({ wallKey, thingKey, roofKey }) => wallKey + thingKey + roofKey).join()}`;
    if (key === this.shadowKey) return;
    this.shadowKey = key;
    const [sx, sy, sz] = sky.sunDir;
    const F: Point = [-sx, -sy, -sz];
    const length = Math.hypot(sx, sy) || 1;
    const R: Point = [-F[1] / length, F[0] / length, 0];
    const U: Point = [F[1] * R[2] - F[2] * R[1], F[2] * R[0] - F[0] * R[2], F[0] * R[1] - F[1] * R[0]];
    this.shadowView = ortho([cx, cy, 1], F, R, U, shadowSize / (2 * reach), shadowSize, shadowSize, 90);
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadowFrame);
    gl.viewport(0, 0, shadowSize, shadowSize);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.colorMask(false, false, false, false);
    gl.useProgram(this.shadowProg.p);
    gl.uniformMatrix4fv(this.shadowProg.u.uView!, false, this.shadowView);
    gl.uniform1i(this.shadowProg.u.uAtlas!, 0);
    gl.activeTexture(gl.TEXTURE0);
    gl.bindTexture(gl.TEXTURE_2D, this.texture);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    gl.polygonOffset(1.5, 3);
    const cast = (buffer: Buffer | undefined) => {
      if (!buffer?.count) return;
      this.bindMain(buffer.buf);
      gl.drawArrays(gl.TRIANGLES, 0, buffer.count);
    };
    for (const { walls, roof, things } of lots) cast(walls), cast(roof), cast(things);
    for (const at of chunks) cast(this.townThings[at]);
    gl.disable(gl.POLYGON_OFFSET_FILL);
    gl.colorMask(true, true, true, true);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  private townObjects(): void {
    const { world, sky } = this;
    const key = `${world.changes.get(-1) ?? 0}|${sky.isNight}`;
    if (key === this.townKey) return;
    this.townKey = key;
    const across = Math.ceil(this.W / CH);
    const parts = new Map<number, Geo>();
    for (const ob of world.eachInLot(-1)) {
      const at = Math.floor(ob.y / CH) * across + Math.floor(ob.x / CH);
      let g = parts.get(at);
      if (!g) parts.set(at, (g = new Geo(this.atlas)));
      this.stamp(g, ob, sky.isNight);
    }
    for (const [at, g] of parts) this.townThings[at] = this.upload(g, this.townThings[at]);
  }

  frame(seconds: number, { focusLot = this.focusLot, lumgem = true }: FrameOptions = {}): void {
    const { gl, cam, prog, world, game, canvas } = this;
    this.time += seconds;
    this.focusLot = focusLot;
    this.stats = { draws: 0, tris: 0 };
    cam.resize(canvas.width, canvas.height);
    const look = this.weatherVis();
    this.sky = skyAt(game.t, look);
    const { sky } = this;
    const flash = game.fxList.some(({ kind }) => kind === 'lightning') && Math.sin(this.time * 50) > 0;
    this.lights();
    this.townObjects();
    const across = Math.ceil(this.W / CH);
    const chunks = this.visibleChunks().map(([cx, cy]) => {
      const at = cy * across + cx;
      if (this.groundKeys[at] !== world.floorVersion) {
        this.groundKeys[at] = world.floorVersion;
        this.chunk(cx, cy, at);
      }
      return at;
    });
    const lots = world.lots.filter(({ x, y, w, h }) => this.isOnScreen(x, y, x + w, y + h, 0, 9, 30));
    const meshes = lots.map((lot) => this.lotMeshes(lot));
    const hasShadows = !this.noShadows && cam.zoom < 3;
    if (hasShadows) this.castShadows(meshes, chunks);
    gl.viewport(0, 0, canvas.width, canvas.height);
    gl.clearColor(...sky.clear, 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.useProgram(prog.p);
    const { u } = prog;
    gl.uniformMatrix4fv(u.uView!, false, cam.matrix);
    gl.uniformMatrix4fv(u.uShadowView!, false, this.shadowView);
    gl.activeTexture(gl.TEXTURE0);
    gl.bindTexture(gl.TEXTURE_2D, this.texture);
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, this.lamps);
    gl.activeTexture(gl.TEXTURE2);
    gl.bindTexture(gl.TEXTURE_2D, this.shadowMap);
    gl.uniform1i(u.uAtlas!, 0);
    gl.uniform1i(u.uLamps!, 1);
    gl.uniform1i(u.uShadow!, 2);
    gl.uniform2f(u.uSize!, this.W, this.H);
    gl.uniform3f(u.uSunDir!, ...sky.sunDir);
    gl.uniform3f(u.uSun!, ...(flash ? ([1.2, 1.2, 1.5] as const) : sky.sun));
    gl.uniform3f(u.uSky!, ...sky.sky);
    gl.uniform3f(u.uGround!, ...sky.ground);
    gl.uniform3f(u.uIndoors!, ...sky.indoors);
    gl.uniform1f(u.uWet!, look.wet);
    gl.uniform1f(u.uTime!, this.time);
    gl.uniform1f(u.uShadows!, hasShadows ? 1 : 0);
    this.hills ??= this.buildHills();
    this.draw(this.hills);
    for (const at of chunks) this.draw(this.ground[at]);
    for (const { walls, things, roof } of meshes) this.draw(walls), this.draw(things), this.draw(roof);
    for (const at of chunks) this.draw(this.townThings[at]);
    this.drawPeople(lumgem);
    gl.enable(gl.BLEND);
    gl.depthMask(false);
    if (!this.noShadows) {
      for (const { blobs } of meshes) this.draw(blobs, 1, 3);
      this.drawArray(this.soft.data, 1, 3);
    }
    for (const at of chunks) this.draw(this.water[at], 1, 1);
    for (const { veil } of meshes) this.draw(veil, 0.17);
    this.drawArray(this.ghosts.data, 1, 4);
    this.marks.clear();
    if (look.rain > 0.02 && cam.zoom < 3) this.rain(look.rain);
    for (const add of this.extra) add(this.marks);
    this.drawArray(this.marks.data, 0.72, 2);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }

  private readonly ghosts = new Geo();

  private rain(much: number): void {
    const { cam, marks } = this;
    for (let drop = 0; drop < 330 * much; drop++) {
      const [a, b] = [speck(drop, 1, 3), speck(drop, 2, 3)];
      const [px, py] = [a * cam.w, ((b + this.time * (1.6 + 0.5 * a)) % 1) * cam.h];
      // The roof is only taken off for us.
      const isUnder = (high: number) => {
        const { x, y } = cam.ground(px, py, this.viewLv * WALL_H + high);
        const [tx, ty] = [Math.floor(x), Math.floor(y)];
        return this.world.lotAt(tx, ty) === this.focusLot && this.world.indoor(tx, ty, this.viewLv);
      };
      if (!this.fullView && [0, 1, 2, 2.9].some(isUnder)) continue;
      const from = cam.ray(px, py);
      const at: Point = [from[0] + cam.F[0] * 70, from[1] + cam.F[1] * 70, from[2] + cam.F[2] * 70];
      marks.beam(at, [at[0] + 0.04, at[1], at[2] + 0.55], 0.6 / cam.s, [0.75, 0.82, 0.92], { n: [0, 0, 1] });
    }
  }

  // People.

  /** Whether somebody is not hidden behind walls, roofs or in another storey. */
  isSeen(sim: Sim): boolean {
    if ((sim.dead && !sim.ghost) || sim.hidden || sim.inside !== null || sim.riding !== null) return false;
    const isIn = this.world.indoor(Math.floor(sim.x), Math.floor(sim.y), sim.lv);
    if (sim.lot === this.focusLot && !this.fullView) return sim.lv <= this.viewLv;
    return !isIn;
  }

  private drawPeople(lumgem: boolean): void {
    const { game, people, soft, cam, time, ghosts, atlas } = this;
    this.count++;
    people.clear();
    soft.clear();
    ghosts.clear();
    this.heads.clear();
    if (cam.zoom < 3) {
      for (const sim of game.dollhome.values()) {
        if (!this.isSeen(sim)) continue;
        const p = cam.toScreen(sim.x, sim.y, sim.lv * WALL_H + 0.8);
        if (p.x < -90 || p.y < -140 || p.x > cam.w + 90 || p.y > cam.h + 140) continue;
        this.person(sim, time, lumgem);
      }
    }
    for (const car of game.cars) {
      const p = cam.toScreen(car.x, car.y, 0.5);
      if (p.x < -200 || p.y < -200 || p.x > cam.w + 200 || p.y > cam.h + 200) continue;
      const [c, s] = [Math.cos(car.face), Math.sin(car.face)];
      people.push(carOf(car.kind, car.colour, this.sky.isNight, atlas), [
        s,
        -c,
        0,
        0,
        c,
        s,
        0,
        0,
        0,
        0,
        1,
        0,
        car.x,
        car.y,
        0,
        1,
      ]);
      this.blob(soft, car.x, car.y, 1.6, 1.6, 0.5);
    }
    this.movingParts();
    this.drawArray(people.data);
  }

  private person(sim: Sim, time: number, lumgem: boolean): void {
    const { people, game, ghosts, atlas } = this;
    const pose = poseOf(sim, time);
    const floor =
      sim.lv > 0
        ? 0.03
        : this.world.indoor(Math.floor(sim.x), Math.floor(sim.y))
          ? 0.03
          : Math.max(0, this.tileZ(Math.floor(sim.x), Math.floor(sim.y)));
    let z = sim.lv * WALL_H + sim.zOff + (sim.swimming ? 0.52 : floor);
    const { k } = dims(sim, game.t);
    let { x, y, face: yaw } = sim;
    if (sim.carriedBy !== null) {
      const carrier = game.dollhome.get(sim.carriedBy);
      const hand = carrier && this.heads.get(carrier.id);
      if (!carrier || !hand) return;
      // Across both arms, the head at the elbow.
      yaw = carrier.face + Math.PI / 2;
      const [dx, dy] = [Math.cos(carrier.face), Math.sin(carrier.face)];
      [x, y, z] = [carrier.x + 0.22 * dx, carrier.y + 0.22 * dy, hand[2] - 0.46];
      pose.lie = 1;
    } else if (sim.lieH > 0) z += sim.lieH - floor;
    else if (sim.sitH > 0) {
      // The hips rest on the seat.
      const legs = sim.isKid ? 0.9 : 1;
      z += sim.sitH + 0.1 * k - 0.9 * legs * k;
    }
    const geo = sim.ghost ? ghosts : people;
    // Whoever stays where he is moves at half the pace of the picture; nobody sees it, and twice as many fit in.
    const still = `${x},${y},${z},${sim.face},${sim.anim},${sim.outfit},${sim.prop},${sim.ghost}`;
    const last = this.bodies.get(sim.id);
    const mayRest = sim.id !== game.sel && !sim.onFire && !sim.censor;
    if (mayRest && (sim.id + this.count) % 2 && last?.still === still && last.drawn === this.count - 1) {
      geo.room(last.size).set(last.floats.subarray(0, last.size), geo.size);
      geo.size += last.size;
      this.heads.set(sim.id, last.head);
      this.underFoot(sim, x, y, k, floor);
      if (sim.id === this.hoverSim) this.gem(last.head, 0, 0.5);
      return;
    }
    const from = geo.size;
    const emitted = emitSim(geo, sim, atlas, {
      x,
      y,
      z,
      yaw,
      pose,
      now: game.t,
      ...(sim.ghost && { opacity: 0.5 }),
      ...(sim.onFire && { tint: [1, 0.6, 0.45] as Colour }),
    });
    this.heads.set(sim.id, emitted.head);
    if (sim.censor) this.censor(people, x, y, z, sim.lieH > 0);
    const thing = sim.prop ? handThing(sim.prop, atlas) : undefined;
    if (thing) geo.push(thing, emitted.hand);
    if (mayRest) {
      const size = geo.size - from;
      const floats = last && last.floats.length >= size ? last.floats : new Float32Array(size + 1200);
      floats.set(geo.data.subarray(from));
      this.bodies.set(sim.id, { floats, size, head: emitted.head, still, drawn: this.count });
    }
    this.underFoot(sim, x, y, k, floor);
    if (lumgem && sim.id === game.sel && game.isActive(sim)) this.gem(emitted.head, game.selected?.mood ?? 0);
    else if (sim.id === this.hoverSim) this.gem(emitted.head, 0, 0.5);
  }

  private underFoot(sim: Sim, x: number, y: number, k: number, floor: number): void {
    if (sim.swimming || sim.lieH > 0) return;
    const radius = 0.3 * k + 0.06;
    this.blob(this.soft, x, y, radius, radius, 0.55, sim.lv * WALL_H + floor + Math.max(0, sim.zOff));
  }

  /** Bodies as they were drawn last. */
  private readonly bodies = new Map<
    number,
    { floats: Float32Array; size: number; head: Point; still: string; drawn: number }
  >();
  private count = 0;

  /** A double pyramid, green while all is well. */
  private gem([x, y, z]: Point, mood: number, size = 1): void {
    const { people, time } = this;
    const colour: Colour = mood < -35 ? [0.95, 0.25, 0.2] : mood < 0 ? [0.95, 0.8, 0.2] : [0.25, 0.95, 0.3];
    const [r, h, at] = [0.1 * size, 0.17 * size, z + 0.45 + 0.04 * Math.sin(time * 2)];
    for (let side = 0; side < 4; side++) {
      const [t0, t1] = [time + (side * Math.PI) / 2, time + ((side + 1) * Math.PI) / 2];
      const [p, q]: Point[] = [
        [x + r * Math.cos(t0), y + r * Math.sin(t0), at],
        [x + r * Math.cos(t1), y + r * Math.sin(t1), at],
      ];
      const tone = mulCol(colour, 0.7 + 0.15 * side);
      people.tri(p!, q!, [x, y, at + h], mulCol(tone, 1.2), { e: 0.9 });
      people.tri(p!, q!, [x, y, at - h], tone, { e: 0.9 });
    }
  }

  /** Nobody is stared at. */
  private censor(geo: Geo, x: number, y: number, z: number, lies: boolean): void {
    const { cam, time } = this;
    const size = 0.13;
    const low = lies ? 0 : 0.45;
    for (let row = 0; row < (lies ? 4 : 7); row++)
      for (let column = -3; column < 3; column++) {
        const tone = 0.55 + 0.35 * speck(row, column, Math.floor(time * 6));
        const at = (dx: number, dz: number): Point => [
          x + cam.R[0] * (column + dx) * size - cam.F[0] * 0.5,
          y + cam.R[1] * (column + dx) * size - cam.F[1] * 0.5,
          z + low + (row + dz) * size - cam.F[2] * 0.5,
        ];
        geo.quad(at(0, 0), at(1, 0), at(1, 1), at(0, 1), [0.92 * tone, 0.78 * tone, 0.68 * tone], {
          n: [0, 0, 1],
          e: 0.5,
        });
      }
  }

  /** Doors that open, running water, flames. */
  private movingParts(): void {
    const { world, people, game } = this;
    const lot = world.lots[this.focusLot];
    if (lot && !this.fullView && this.cam.zoom < 3) {
      for (const wall of this.doorsOf(lot)) {
        if (wall.lv > this.viewLv) continue;
        const [mx, my] = wall.o === 'h' ? [wall.x + 0.5, wall.y] : [wall.x, wall.y + 0.5];
        let near = 9;
        for (const sim of game.dollhome.values())
          if (sim.lv === wall.lv && sim.isThere) near = Math.min(near, Math.hypot(sim.x - mx, sim.y - my));
        doorLeaf(people, wall, Math.max(0, Math.min(1, 1.9 - near * 1.3)), this.wallHeight(wall, lot.id));
      }
      for (const ob of world.eachInLot(lot.id))
        if (ob.lv <= this.viewLv && (ob.st.water === true || ob.st.on) && /^(shower|bathtub)/.test(ob.t))
          this.showerWater(people, ob);
    }
    for (const fire of game.fires) {
      const ob = world.objects.get(fire.id);
      if (ob) this.placeGeo(people, { ...ob, st: { t: this.time } });
    }
  }

  private doors: { key: string; list: Wall[] } = { key: '', list: [] };
  private doorsOf(lot: Lot): readonly Wall[] {
    const key = `${lot.id}|${this.world.wallVersion}`;
    if (this.doors.key !== key)
      this.doors = {
        key,
        list: this.world.walls.filter((wall): wall is Wall => wall?.lot === lot.id && wall.door !== null),
      };
    return this.doors.list;
  }

  // What lies under the pointer.

  pick(
    px: number,
    py: number,
    {
      dollhome = true,
      trees = true,
      filter,
    }: { dollhome?: boolean; trees?: boolean; filter?: (ob: Ob) => boolean } = {},
  ): Pick {
    const { cam, game, world } = this;
    const ratio = this.canvas.width / (this.canvas.clientWidth || this.canvas.width);
    const [x, y] = [px * ratio, py * ratio];
    const from = cam.ray(x, y);
    let hit: Pick['hit'] = null;
    let nearest = Number.POSITIVE_INFINITY;
    const test = (
      x0: number,
      y0: number,
      z0: number,
      x1: number,
      y1: number,
      z1: number,
      found: () => Pick['hit'],
      bonus = 0,
    ) => {
      const t = rayBox(from, cam.F, [x0, y0, z0], [x1, y1, z1]);
      if (t !== undefined && t - bonus < nearest) [hit, nearest] = [found(), t - bonus];
    };
    if (dollhome)
      for (const sim of game.dollhome.values()) {
        if (!this.isSeen(sim) || sim.carriedBy !== null) continue;
        const z = sim.lv * WALL_H + sim.zOff + (sim.lieH || 0);
        const high = 1.8 * dims(sim, game.t).k + 0.1;
        if (sim.lieH > 0)
          test(sim.x - 0.7, sim.y - 0.7, z, sim.x + 0.7, sim.y + 0.7, z + 0.35, () => ({ kind: 'sim', sim }), 1.5);
        else
          test(sim.x - 0.28, sim.y - 0.28, z, sim.x + 0.28, sim.y + 0.28, z + high, () => ({ kind: 'sim', sim }), 0.8);
      }
    const ground = cam.ground(x, y, this.viewLv * WALL_H);
    for (const ob of world.objects.values()) {
      if (Math.abs(ob.x - ground.x) > 16 || Math.abs(ob.y - ground.y) > 16) continue;
      const def = OBJECTS[ob.t]!;
      if (
        (def.tree && !trees) ||
        (filter && !filter(ob)) ||
        (ob.lot >= 0 && !this.isShown(ob, ob.lot === this.focusLot)) ||
        ob.layer === 'rug' ||
        // A floor lies over it.
        (ob.lv < this.viewLv && ob.lot === this.focusLot && world.floorAt(ob.x, ob.y, this.viewLv) > 0)
      )
        continue;
      const [w, d] = footprint(def, ob.r);
      const z = this.standing(ob, def)[2];
      const high = Math.max(0.12, def.tree ? 1.6 : this.heightOf(ob.t));
      if (ob.layer === 'wall') {
        const [fx, fy] = forward(ob.r);
        const [cx, cy] = [ob.x + 0.5 - fx * 0.4, ob.y + 0.5 - fy * 0.4];
        test(
          cx - (fx ? 0.12 : 0.45),
          cy - (fy ? 0.12 : 0.45),
          z + 1.1,
          cx + (fx ? 0.12 : 0.45),
          cy + (fy ? 0.12 : 0.45),
          z + Math.max(1.9, high),
          () => ({ kind: 'obj', ob }),
          0.2,
        );
      } else
        test(
          ob.x + 0.08,
          ob.y + 0.08,
          z,
          ob.x + w - 0.08,
          ob.y + d - 0.08,
          z + high,
          () => ({ kind: 'obj', ob }),
          ob.layer === 'surf' ? 0.4 : 0,
        );
    }
    return { hit };
  }
}

const named: Readonly<Record<number, string>> = {
  [TER.dirt]: 'dirt',
  [TER.flowers]: 'flowers',
  [TER.gravel]: 'gravel',
  [TER.sand]: 'sand',
  [TER.walk]: 'walk',
  [TER.plaza]: 'plaza',
  [TER.path]: 'path',
  [TER.rock]: 'rock',
};

function rayBox(from: Point, way: Point, low: Point, high: Point): number | undefined {
  let [near, far] = [-1e9, 1e9];
  for (let axis = 0; axis < 3; axis++) {
    const d = way[axis]!;
    if (Math.abs(d) < 1e-9) {
      if (from[axis]! < low[axis]! || from[axis]! > high[axis]!) return undefined;
      continue;
    }
    const [a, b] = [(low[axis]! - from[axis]!) / d, (high[axis]! - from[axis]!) / d];
    near = Math.max(near, Math.min(a, b));
    far = Math.min(far, Math.max(a, b));
  }
  return near <= far && far > 0 ? near : undefined;
}

export const bedHeight = (type: string): number => BED_H[type] ?? 0.5;

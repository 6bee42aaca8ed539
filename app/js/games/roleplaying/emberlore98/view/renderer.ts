import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { Work } from '#lib/slices.ts';
import { isHuman } from '../rules/character.ts';
import type { Game } from '../rules/game.ts';
import { clamp } from '../rules/nav.ts';
import type { AreaObject, Creature, Layout } from '../rules/types.ts';
import { AREAS } from '../story/index.ts';
import { PROPS } from '../tables/props.ts';
import { THEMES, type Theme } from '../tables/themes.ts';
import { Batches, Geo, type P3, type Rgb, rgb } from './geo.ts';
import {
  doorMesh,
  floorNames,
  groundMesh,
  hardMark,
  isLaid,
  lintel,
  roofMesh,
  wallMeshes,
  waterMesh,
} from './ground.ts';
import { type Lamp, lampsOf, lightMap } from './light.ts';
import { buildModel, type Model } from './models.ts';
import { type BurstOptions, Particles } from './particles.ts';
import { pose } from './poses.ts';
import { propMesh, variants } from './props.ts';
import { ground, surface } from './shaders.ts';
import { paintPixels, sizeOf, texturePixels, textureSize } from './textures.ts';

export interface Camera {
  tx: number;
  ty: number;
  tz: number;
  yaw: number;
  pitch: number;
  dist: number;
  fov?: number;
}
export interface Mesh {
  buf: WebGLBuffer;
  vao: WebGLVertexArrayObject;
  count: number;
}
interface Program {
  p: WebGLProgram;
  u: Record<string, WebGLUniformLocation>;
}
interface DrawOptions {
  tint?: Rgb;
  lit?: boolean;
  amb?: Rgb;
  sunC?: Rgb;
  cut?: boolean;
  alpha?: number;
  emis?: boolean;
  blood?: number;
  uv?: readonly [number, number];
}
interface Uploaded {
  tex: string;
  mesh: Mesh;
}
/** All copies of one piece of furniture. */
interface Copies {
  batches: { tex: string; count: number; vao: WebGLVertexArrayObject; buf: WebGLBuffer }[];
  matrices: Float32Array;
  places: readonly (readonly [x: number, z: number])[];
  buffer: WebGLBuffer;
  shown: number;
}
interface DrawnModel extends Omit<Model, 'parts'> {
  parts: { name: string; parent: number; at: P3; batches: Uploaded[]; m: Matrix }[];
}
export type Hover = { ent: Creature } | { obj: AreaObject } | { ground: [number, number] } | null;

const stride = 44;
const none = [0, 0] as const;
/** Whoever speaks is a little better lit than the room. */
const faceLight = [1.38, 1.34, 1.26] as const;
const white: Rgb = [1, 1, 1];
const black: Rgb = [0, 0, 0];
const identity = M4.ident();
const cutOut = new Set(['foliage', 'needles', 'blades', 'petals', 'fernleaf', 'flame']);
const sways = new Set(['foliage', 'needles', 'blades', 'petals', 'fernleaf', 'hedge']);
const ownLight = new Set(['flame', 'lava', 'glass']);
const modelSlots = ['main', 'off', 'chest', 'head', 'gloves', 'boots'];
const mostModels = 160;
const shadeSize = 2048;
const sightOfProps = 34;

/** Rows a second pass can look up: an inverse by cofactors would be longer and no better. */
function invert(m: Matrix): Matrix {
  const rows = [0, 1, 2, 3].map((row) => [
    ...[0, 1, 2, 3].map((c) => m[c * 4 + row]!),
    ...[0, 1, 2, 3].map((c) => Number(c === row)),
  ]);
  for (let at = 0; at < 4; at++) {
    let pivot = at;
    for (let row = at + 1; row < 4; row++) if (Math.abs(rows[row]![at]!) > Math.abs(rows[pivot]![at]!)) pivot = row;
    [rows[at], rows[pivot]] = [rows[pivot]!, rows[at]!];
    const by = rows[at]![at]! || 1e-9;
    rows[at] = rows[at]!.map((value) => value / by);
    for (let row = 0; row < 4; row++) {
      const factor = rows[row]![at]!;
      if (row !== at) rows[row] = rows[row]!.map((value, column) => value - factor * rows[at]![column]!);
    }
  }
  return new Float32Array([0, 1, 2, 3].flatMap((c) => [0, 1, 2, 3].map((row) => rows[row]![4 + c]!)));
}

/** Shows an area and whoever walks there, with a drawing context of its own. */
export class Renderer {
  readonly canvas: HTMLCanvasElement;
  readonly gl: WebGL2RenderingContext;
  readonly models = new Map<string, DrawnModel>();
  readonly particles = new Particles();
  V: Matrix = M4.ident();
  P: Matrix = M4.ident();
  VP: Matrix = M4.ident();
  invVP: Matrix = M4.ident();
  eye: P3 = [0, 0, 0];
  camR: P3 = [1, 0, 0];
  camU: P3 = [0, 1, 0];
  cw = 1;
  lights: Float32Array = new Float32Array(3);
  theme: Theme = THEMES.day!;

  private readonly textures = new Map<string, WebGLTexture>();
  private readonly main: Program;
  private readonly floors: Program;
  private readonly floorArray: WebGLTexture;
  private readonly floorsDone = new Set<number>();
  private readonly noise: WebGLTexture;
  private readonly shadeMap: WebGLTexture;
  private readonly shadeTarget: WebGLFramebuffer;
  private readonly lightTexture: WebGLTexture;
  private readonly cellTexture: WebGLTexture;
  private readonly dynamic: Mesh;
  private readonly cards = new Float32Array(700 * 66);
  private readonly sun = M4.ident();
  private shadeM: Matrix = M4.ident();
  private readonly isSlow = isSlowMachine();
  private L: Layout | null = null;
  private area: {
    ground?: Mesh;
    water?: Mesh;
    walls: Uploaded[];
    roofs: { batches: Uploaded[]; from: Layout['roofs'][number] }[];
    copies: Copies[];
  } = { walls: [], roofs: [], copies: [] };
  private lamps: Lamp[] = [];
  private loose = new Map<string, Uploaded[]>();
  private sky: { key: string; mesh: Mesh } | null = null;
  private time = 0;
  private seenFrom = '';
  private readonly work = new Work();
  private bound = '';

  constructor(canvas: HTMLCanvasElement, { keeps = false } = {}) {
    this.canvas = canvas;
    const gl = canvas.getContext('webgl2', { antialias: !this.isSlow, preserveDrawingBuffer: keeps, alpha: false });
    if (!gl) throw new Error('The picture needs a graphics context');
    this.gl = gl;
    this.main = this.program(surface.vertex, surface.fragment, surface.attributes);
    this.floors = this.program(ground.vertex, ground.fragment, ground.attributes);
    this.floorArray = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, this.floorArray);
    gl.texStorage3D(gl.TEXTURE_2D_ARRAY, 7, gl.RGBA8, textureSize / 2, textureSize / 2, floorNames.length);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    this.noise = this.flat(64, 64, noisePixels(), gl.REPEAT);
    this.lightTexture = gl.createTexture();
    this.cellTexture = gl.createTexture();
    this.shadeMap = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, this.shadeMap);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, shadeSize, shadeSize);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_FUNC, gl.LEQUAL);
    this.shadeTarget = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadeTarget);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, this.shadeMap, 0);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    const buf = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, this.cards.byteLength, gl.DYNAMIC_DRAW);
    this.dynamic = { buf, vao: this.layout(buf), count: 0 };
  }

  // ── What the graphics card keeps ──

  program(vertex: string, fragment: string, attributes: readonly string[]): Program {
    const { gl } = this;
    const p = gl.createProgram();
    for (const [kind, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(kind)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? 'shader');
      gl.attachShader(p, shader);
      gl.deleteShader(shader);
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

  /** Eleven numbers a corner: place, texture, normal, colour. */
  private layout(buf: WebGLBuffer): WebGLVertexArrayObject {
    const { gl } = this;
    const vao = gl.createVertexArray();
    gl.bindVertexArray(vao);
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    for (const [at, numbers, offset] of [
      [0, 3, 0],
      [1, 2, 12],
      [2, 3, 20],
      [3, 3, 32],
    ] as const) {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, numbers, gl.FLOAT, false, stride, offset);
    }
    gl.bindVertexArray(null);
    return vao;
  }

  upload(geo: Geo): Mesh {
    const { gl } = this;
    const buf = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(geo.v), gl.STATIC_DRAW);
    return { buf, vao: this.layout(buf), count: geo.count };
  }
  free(mesh: Mesh): void {
    this.gl.deleteVertexArray(mesh.vao);
    this.gl.deleteBuffer(mesh.buf);
  }
  private uploadAll = (batches: Batches): Uploaded[] =>
    [...batches.all].filter(([, geo]) => geo.count > 0).map(([tex, geo]) => ({ tex, mesh: this.upload(geo) }));

  private flat(w: number, h: number, pixels: ArrayBufferView, wrap: number): WebGLTexture {
    const { gl } = this;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, w, h, 0, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    gl.generateMipmap(gl.TEXTURE_2D);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, wrap);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, wrap);
    return texture;
  }

  /** Painted when it is first needed. */
  texture(name: string): WebGLTexture {
    let found = this.textures.get(name);
    if (!found) {
      const size = sizeOf(name);
      const { gl } = this;
      found = this.flat(
        size,
        size,
        new Uint8Array(pixelsOf(name).buffer),
        cutOut.has(name) || name === 'glow' ? gl.CLAMP_TO_EDGE : gl.REPEAT,
      );
      this.textures.set(name, found);
      this.bound = '';
    }
    return found;
  }
  private floorLayer(index: number): void {
    if (this.floorsDone.has(index) || !floorNames[index]) return;
    const { gl } = this;
    const half = textureSize / 2;
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, this.floorArray);
    gl.texSubImage3D(
      gl.TEXTURE_2D_ARRAY,
      0,
      0,
      0,
      index,
      half,
      half,
      1,
      gl.RGBA,
      gl.UNSIGNED_BYTE,
      new Uint8Array(halved(pixelsOf(floorNames[index]!)).buffer),
    );
    this.floorsDone.add(index);
  }

  // ── One mesh ──

  drawMesh(mesh: Mesh | null | undefined, texture: string, matrix: Matrix = identity, options: DrawOptions = {}): void {
    if (!mesh?.count) return;
    const { gl } = this;
    const { u } = this.main;
    gl.bindVertexArray(mesh.vao);
    this.dress(texture, options);
    gl.uniformMatrix4fv(u.uM!, false, matrix);
    gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
  }
  /** What the main program holds: a number is sent only when it is another one. */
  private readonly held = new Float64Array(20).fill(Number.NaN);
  private send(at: number, name: string, value: number): void {
    if (this.held[at] === value) return;
    this.held[at] = value;
    this.gl.uniform1f(this.main.u[name]!, value);
  }
  private send3(at: number, name: string, [x, y, z]: readonly [number, number, number]): void {
    const { held } = this;
    if (held[at] === x && held[at + 1] === y && held[at + 2] === z) return;
    [held[at], held[at + 1], held[at + 2]] = [x, y, z];
    this.gl.uniform3f(this.main.u[name]!, x, y, z);
  }
  private dress(texture: string, options: DrawOptions): void {
    const { tint = white, lit, amb = white, sunC = black, cut, alpha = 1, emis, blood = 0, uv } = options;
    this.bind(texture);
    this.send3(0, 'uTint', tint);
    this.send3(3, 'uTintE', tint);
    this.send(6, 'uLit', lit ? 1 : 0);
    if (lit) {
      this.send3(7, 'uAmb', amb);
      this.send3(10, 'uSunC', sunC);
    }
    this.send(13, 'uCut', cut ? 0.5 : 0.02);
    this.send(14, 'uAlpha', alpha);
    this.send(15, 'uEmis', emis ? 1 : 0);
    this.send(16, 'uBlood', blood);
    const [across, along] = uv ?? none;
    if (this.held[17] === across && this.held[18] === along) return;
    [this.held[17], this.held[18]] = [across, along];
    this.gl.uniform2f(this.main.u.uUV!, across, along);
  }
  private bind(texture: string): void {
    if (this.bound === texture) return;
    const found = this.texture(texture);
    this.gl.activeTexture(this.gl.TEXTURE0);
    this.gl.bindTexture(this.gl.TEXTURE_2D, found);
    this.bound = texture;
  }

  // ── Figures ──

  modelFor(c: Pick<Creature, 'look' | 'equip' | 'mouse'>): DrawnModel {
    const look = c.mouse ? { kind: 'mouse', col: '#8a7a6a', size: 1.3 } : c.look;
    const gear = isHuman(c.look) ? modelSlots.map((slot) => c.equip[slot] ?? null) : null;
    const isArmed = !gear && modelSlots.some((slot) => c.equip[slot]);
    const key = JSON.stringify([
      look,
      gear ?? (isArmed ? [c.equip.main, c.equip.off, c.equip.chest, c.equip.head] : null),
    ]);
    const known = this.models.get(key);
    if (known) return known;
    const { parts, ...model } = buildModel(look, c.mouse ? null : c.equip);
    const made: DrawnModel = {
      ...model,
      parts: parts.map(({ name, parent, at, batches }) => ({
        name,
        at,
        parent: parts.findIndex((one) => one.name === parent),
        batches: batches.filter(({ geo }) => geo!.count > 0).map(({ tex, geo }) => ({ tex, mesh: this.upload(geo!) })),
        m: M4.ident(),
      })),
    };
    for (const { batches } of made.parts) for (const { tex } of batches) this.texture(tex);
    this.models.set(key, made);
    if (this.models.size > mostModels) {
      const [oldest, gone] = this.models.entries().next().value!;
      for (const { batches } of gone.parts) for (const { mesh } of batches) this.free(mesh);
      this.models.delete(oldest);
    }
    return made;
  }

  private drawCreature(c: Creature, t: number, options: DrawOptions = {}): void {
    const model = this.modelFor(c);
    const { gl } = this;
    const { u } = this.main;
    const { P, rootY, rootRx, rootRz, rootZ } = pose(model, c, t, { walkPhase: c.walkPhase, moving: c.moving });
    const root = place(rootMatrix, c.x, c.y, c.z, c.face, model.size, rootY, rootZ, rootRx, rootRz);
    const isLight = model.kind === 'wisp' || model.kind === 'rage';
    this.dress('plain', { lit: true, sunC: this.theme.sun, ...options });
    for (const part of model.parts) {
      joint(part.m, part.parent < 0 ? root : model.parts[part.parent]!.m, part.at, P[part.name]);
      if (part.batches.length === 0) continue;
      gl.uniformMatrix4fv(u.uM!, false, part.m);
      for (const { tex, mesh } of part.batches) {
        this.bind(tex);
        if (isLight) this.send(15, 'uEmis', 1);
        gl.bindVertexArray(mesh.vao);
        gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
      }
    }
  }

  // ── The area ──

  private clearArea(): void {
    const { gl, area } = this;
    for (const mesh of [area.ground, area.water]) if (mesh) this.free(mesh);
    for (const { mesh } of [...area.walls, ...area.roofs.flatMap(({ batches }) => batches)]) this.free(mesh);
    for (const { batches, buffer } of area.copies) {
      for (const { vao, buf } of batches) {
        gl.deleteVertexArray(vao);
        gl.deleteBuffer(buf);
      }
      gl.deleteBuffer(buffer);
    }
    this.area = { walls: [], roofs: [], copies: [] };
  }

  setArea(game: Game): void {
    const { L } = game;
    if (!L) return;
    const { gl } = this;
    this.clearArea();
    this.particles.list = [];
    this.L = L;
    this.theme = THEMES[AREAS[game.areaId]?.theme ?? 'day'] ?? THEMES.day!;
    this.lamps = lampsOf(L.objects);
    this.cw = L.w + 1;
    this.lights = lightMap(L, this.lamps, this.theme);
    const pixels = new Uint8Array((this.lights.length / 3) * 4);
    for (let at = 0; at * 3 < this.lights.length; at++)
      for (let channel = 0; channel < 3; channel++)
        pixels[at * 4 + channel] = clamp((this.lights[at * 3 + channel]! / 2.5) * 255, 0, 255);
    gl.bindTexture(gl.TEXTURE_2D, this.lightTexture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, L.w + 1, L.h + 1, 0, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
    for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
    const cells = L.floor.map((kind) => kind | (isLaid(floorNames[kind]!) ? hardMark : 0));
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
    gl.bindTexture(gl.TEXTURE_2D, this.cellTexture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.R8UI, L.w, L.h, 0, gl.RED_INTEGER, gl.UNSIGNED_BYTE, cells);
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER])
      gl.texParameteri(gl.TEXTURE_2D, name, gl.NEAREST);
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 4);
    for (const kind of new Set(L.floor)) this.floorLayer(kind);
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, this.floorArray);
    gl.generateMipmap(gl.TEXTURE_2D_ARRAY);
    this.bound = '';

    const walls = wallMeshes(L, this.theme.night ?? false);
    for (const door of L.objects) if (door.t === 'door') walls.append(lintel(L, door));
    this.area.ground = this.upload(groundMesh(L));
    this.area.water = this.upload(waterMesh(L));
    this.area.walls = this.uploadAll(walls);
    this.area.roofs = L.roofs.map((from) => {
      const base = L.nav.heightAt(from.x + from.w / 2, from.z + from.d / 2);
      return { from, batches: this.uploadAll(roofMesh(from, base)) };
    });
    this.area.copies = this.furnish(L);
    this.seenFrom = '';
    this.castShade(L);
  }

  /** Furniture that is always there is drawn in copies. */
  private furnish(L: Layout): Copies[] {
    const kinds = new Map<string, { batches: Batches; matrices: number[]; places: [number, number][] }>();
    L.objects.forEach((obj, at) => {
      if (obj.t !== 'prop' || obj.if || obj.unless) return;
      const variant = at % variants;
      const key = `${obj.kind}${variant}`;
      let group = kinds.get(key);
      if (!group) {
        group = { batches: propMesh(obj.kind!, variant), matrices: [], places: [] };
        kinds.set(key, group);
      }
      group.matrices.push(...this.placeOf(obj, L));
      group.places.push([obj.x, obj.z]);
    });
    const { gl } = this;
    return [...kinds.values()].map(({ batches, matrices, places }) => {
      const buffer = gl.createBuffer();
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(matrices), gl.DYNAMIC_DRAW);
      const drawn = this.uploadAll(batches).map(({ tex, mesh }) => {
        gl.bindVertexArray(mesh.vao);
        gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
        for (let column = 0; column < 4; column++) {
          gl.enableVertexAttribArray(4 + column);
          gl.vertexAttribPointer(4 + column, 4, gl.FLOAT, false, 64, column * 16);
          gl.vertexAttribDivisor(4 + column, 1);
        }
        gl.bindVertexArray(null);
        return { tex, ...mesh };
      });
      return { batches: drawn, matrices: new Float32Array(matrices), places, buffer, shown: places.length };
    });
  }
  private placeOf(obj: AreaObject, L: Layout): Matrix {
    const size = obj.size ?? 1;
    return M4.chain(
      M4.translate(obj.x, (obj.y ?? 0) + L.nav.heightAt(obj.x, obj.z), obj.z),
      M4.rotY((-(obj.rot ?? 0) * Math.PI) / 2),
      M4.scale(size),
    );
  }

  /** The shadows of all that stands still, cast once. */
  private castShade(L: Layout): void {
    const { gl, theme } = this;
    const [dx, dy, dz] = theme.dir;
    const middle: P3 = [L.w / 2, 0, L.h / 2];
    const far = Math.hypot(L.w, L.h) / 2 + 3;
    const view = M4.lookAt([middle[0] + dx * 60, dy * 60, middle[2] + dz * 60], middle);
    const flat = M4.ident();
    flat[0] = 1 / far;
    flat[5] = 1 / far;
    flat[10] = -1 / 70;
    flat[14] = -62 / 70;
    this.shadeM = M4.mul(flat, view);
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadeTarget);
    gl.viewport(0, 0, shadeSize, shadeSize);
    gl.enable(gl.DEPTH_TEST);
    gl.depthMask(true);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.useProgram(this.main.p);
    this.frameUniforms(this.shadeM, false);
    if (theme.outdoor) {
      for (const { tex, mesh } of this.area.walls) this.drawMesh(mesh, tex);
      for (const { batches } of this.area.roofs) for (const { tex, mesh } of batches) this.drawMesh(mesh, tex);
      this.drawCopies();
    }
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  private frameUniforms(vp: Matrix, isMapped: boolean): void {
    const { gl, theme } = this;
    const { u } = this.main;
    gl.uniformMatrix4fv(u.uVP!, false, vp);
    gl.uniform1f(u.uTime!, this.time);
    gl.uniform1f(u.uWind!, 0);
    gl.uniform1f(u.uTri!, 0);
    gl.uniform1f(u.uOpen!, 0);
    gl.uniform1f(u.uMapped!, isMapped ? 1 : 0);
    gl.uniform3f(u.uSun!, ...theme.dir);
    gl.uniform3f(u.uEye!, ...this.eye);
    gl.uniform3f(u.uFogC!, ...theme.horizon);
    gl.uniform1f(u.uFog!, theme.fog);
    gl.uniformMatrix4fv(u.uShadeM!, false, this.shadeM);
    if (this.L) gl.uniform2f(u.uSize!, this.L.w, this.L.h);
    gl.uniform1i(u.uT!, 0);
    gl.uniform1i(u.uLights!, 1);
    gl.uniform1i(u.uShade!, 2);
    for (let column = 0; column < 4; column++)
      gl.vertexAttrib4f(
        4 + column,
        Number(column === 0),
        Number(column === 1),
        Number(column === 2),
        Number(column === 3),
      );
    // While shadows are cast, the map that takes them must not be read.
    for (const [unit, texture] of [
      [1, this.lightTexture],
      [2, isMapped ? this.shadeMap : null],
    ] as const) {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, texture);
    }
    gl.activeTexture(gl.TEXTURE0);
    this.bound = '';
  }

  /** From the middle between four corners of the ground. */
  sampleLight(x: number, z: number): Rgb {
    const L = this.L!;
    const [px, pz] = [clamp(x, 0, L.w - 0.001), clamp(z, 0, L.h - 0.001)];
    const [x0, z0] = [Math.floor(px), Math.floor(pz)];
    const [fx, fz] = [px - x0, pz - z0];
    const at = (cx: number, cz: number, channel: number) => this.lights[(cz * this.cw + cx) * 3 + channel]!;
    const channel = (c: number) =>
      at(x0, z0, c) * (1 - fx) * (1 - fz) +
      at(x0 + 1, z0, c) * fx * (1 - fz) +
      at(x0, z0 + 1, c) * (1 - fx) * fz +
      at(x0 + 1, z0 + 1, c) * fx * fz;
    return [channel(0), channel(1), channel(2)];
  }

  // ── Where one looks from ──

  camera({ tx, ty, tz, yaw, pitch, dist, fov = 0.95 }: Camera, aspect: number): P3 {
    const flat = Math.cos(pitch) * dist;
    this.eye = [tx - Math.sin(yaw) * flat, ty + Math.sin(pitch) * dist, tz - Math.cos(yaw) * flat];
    this.V = M4.lookAt(this.eye, [tx, ty, tz]);
    this.P = M4.perspective((fov * 180) / Math.PI, aspect, 0.15, 400);
    this.VP = M4.mul(this.P, this.V);
    this.invVP = invert(this.VP);
    const { V } = this;
    this.camR = [V[0]!, V[4]!, V[8]!];
    this.camU = [V[1]!, V[5]!, V[9]!];
    return this.eye;
  }
  project(x: number, y: number, z: number): [x: number, y: number, depth: number] | null {
    const { VP } = this;
    const row = (at: number) => VP[at]! * x + VP[4 + at]! * y + VP[8 + at]! * z + VP[12 + at]!;
    const w = row(3);
    if (w <= 0.01) return null;
    const { clientWidth, clientHeight } = this.canvas;
    return [((row(0) / w) * 0.5 + 0.5) * clientWidth, (1 - ((row(1) / w) * 0.5 + 0.5)) * clientHeight, w];
  }
  ray(px: number, py: number): { o: P3; d: P3 } {
    const nx = (px / this.canvas.clientWidth) * 2 - 1;
    const ny = 1 - (py / this.canvas.clientHeight) * 2;
    const at = (nz: number): P3 => {
      const m = this.invVP;
      const row = (r: number) => m[r]! * nx + m[4 + r]! * ny + m[8 + r]! * nz + m[12 + r]!;
      const w = row(3);
      return [row(0) / w, row(1) / w, row(2) / w];
    };
    const [o, far] = [at(-1), at(1)];
    const d: P3 = [far[0] - o[0], far[1] - o[1], far[2] - o[2]];
    const length = Math.hypot(...d);
    return { o, d: [d[0] / length, d[1] / length, d[2] / length] };
  }

  /** What lies under a point of the picture: people first, then things, then the ground. */
  pick(game: Game, px: number, py: number): Hover {
    const { L } = game;
    if (!L) return null;
    const { o, d } = this.ray(px, py);
    let best = Number.POSITIVE_INFINITY;
    let found: Hover = null;
    const column = (x: number, y: number, z: number, r: number, tall: number, hit: Hover, bias = 0) => {
      // The nearest that the ray comes to an upright line.
      const [ox, oz] = [o[0] - x, o[2] - z];
      const flat = d[0] ** 2 + d[2] ** 2 || 1e-6;
      const t = -(ox * d[0] + oz * d[2]) / flat;
      const miss = Math.hypot(ox + d[0] * t, oz + d[2] * t);
      const high = o[1] + d[1] * t - y;
      if (t <= 0 || miss > r || high < -0.1 || high > tall || t + bias >= best) return;
      best = t + bias;
      found = hit;
    };
    for (const c of game.ents) {
      if (c.gone || (c.dead && c.kind !== 'party')) continue;
      const big = (c.look.size ?? 1) * (c.look.kind === 'ogre' ? 1.7 : 1);
      // Friends who stand before something do not hide it.
      const bias = c === game.leader ? 1.5 : !game.combat && game.party.includes(c) ? 2.5 : 0;
      column(c.x, c.y, c.z, 0.42 * big, c.down ? 0.6 : 1.85 * big, { ent: c }, bias);
    }
    for (const obj of game.objs) {
      if (!['door', 'box', 'exit', 'use'].includes(obj.t) || !game.objOn(obj)) continue;
      const y = L.nav.heightAt(obj.x, obj.z);
      column(obj.x, y, obj.z, obj.t === 'exit' ? 0.9 : 0.55, obj.t === 'door' ? 2.2 : 1.1, { obj }, 0.4);
    }
    if (found) return found;
    // Down to the ground, in steps that grow finer.
    let t = 0;
    for (let step = 0; step < 400; step++) {
      t += 0.25;
      const [x, y, z] = [o[0] + d[0] * t, o[1] + d[1] * t, o[2] + d[2] * t];
      if (x < 0 || z < 0 || x >= L.w || z >= L.h) continue;
      if (y <= L.nav.heightAt(x, z)) return { ground: [x, z] };
    }
    return null;
  }

  wallDir({ w, h, solid }: Layout, x: number, z: number): [number, number] {
    const [cx, cz] = [Math.floor(x), Math.floor(z)];
    for (const [dx, dz] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      const [px, pz] = [cx + dx, cz + dz];
      if (px < 0 || pz < 0 || px >= w || pz >= h) continue;
      if (solid[pz * w + px] === 1 || solid[pz * w + px] === 2) return [dx, dz];
    }
    return [0, 0];
  }

  burst(x: number, y: number, z: number, count: number, options: BurstOptions = {}): void {
    this.particles.burst(x, y, z, count, options);
  }

  drawSkyGradient(matrix: Matrix, top: Rgb, horizon: Rgb): void {
    const key = `${top.join()};${horizon.join()}`;
    if (this.sky?.key !== key) {
      if (this.sky) this.free(this.sky.mesh);
      const dome = new Geo();
      for (let row = 0; row < 8; row++)
        for (let part = 0; part < 20; part++) {
          const corner = (r: number, p: number) => {
            const up = (r / 8) * (Math.PI / 2) - 0.25;
            const turn = (p / 20) * Math.PI * 2;
            const k = clamp(1 - Math.sin(Math.max(0, up)) * 1.5, 0, 1);
            const tone: Rgb = [
              top[0] + (horizon[0] - top[0]) * k,
              top[1] + (horizon[1] - top[1]) * k,
              top[2] + (horizon[2] - top[2]) * k,
            ];
            dome.vert(
              [Math.sin(turn) * Math.cos(up) * 300, Math.sin(up) * 300, Math.cos(turn) * Math.cos(up) * 300],
              [0, 0],
              [0, 1, 0],
              tone,
            );
          };
          for (const [r, p] of [
            [row, part],
            [row, part + 1],
            [row + 1, part + 1],
            [row, part],
            [row + 1, part + 1],
            [row + 1, part],
          ] as const)
            corner(r, p);
        }
      this.sky = { key, mesh: this.upload(dome) };
    }
    this.drawMesh(this.sky.mesh, 'plain', matrix);
  }

  // ── A frame ──

  render(game: Game, cam: Camera, dt: number, marks: readonly Mark[] = []): void {
    const { gl, theme, L } = this;
    if (!L) return;
    this.time += dt;
    this.work.run({ ms: 3 });
    const { width, height } = this.canvas;
    this.camera(cam, width / Math.max(1, height));
    gl.viewport(0, 0, width, height);
    gl.clearColor(...theme.horizon, 1);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LEQUAL);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    this.drawGround(theme);
    gl.useProgram(this.main.p);
    this.frameUniforms(this.VP, true);
    const { u } = this.main;
    // The sky neither fades nor hides anything.
    gl.uniform1f(u.uFog!, 1e6);
    gl.depthMask(false);
    this.drawSkyGradient(M4.translate(...(this.eye as [number, number, number])), theme.top, theme.horizon);
    gl.depthMask(true);
    gl.uniform1f(u.uFog!, theme.fog);
    this.openView(game);
    const lit = { lit: true, sunC: theme.sun };
    for (const { tex, mesh } of this.area.walls) {
      gl.uniform1f(u.uTri!, tex === 'rock' ? 0.27 : 0);
      this.drawMesh(mesh, tex, identity, { ...lit, emis: ownLight.has(tex) });
    }
    gl.uniform1f(u.uTri!, 0);
    this.chooseCopies(cam);
    this.drawCopies(lit);
    this.drawRoofs(game, lit);
    this.drawThings(game, lit);
    gl.uniform1f(u.uOpen!, 0);
    for (const c of game.ents)
      if (!c.gone && this.isNear(c, cam) && !this.isInTheWay(c, cam))
        this.drawCreature(c, this.time, {
          tint: c.effects.some(({ st }) => st === 'freeze')
            ? [0.6, 0.85, 1.3]
            : cam.dist < 4.6 && Math.hypot(c.x - cam.tx, c.z - cam.tz) < 0.9
              ? faceLight
              : white,
        });
    this.drawSoft(game, marks, dt);
    gl.bindVertexArray(null);
  }
  /** Whoever stands between the eye and a face that speaks. */
  private isInTheWay = ({ x, z }: { x: number; z: number }, { dist, tx, tz }: Camera): boolean =>
    dist < 4.6 && Math.hypot(x - tx, z - tz) > 0.9 && Math.hypot(x - this.eye[0], z - this.eye[2]) < 2.3;
  private isNear = ({ x, z }: { x: number; z: number }, { tx, tz }: Camera): boolean =>
    Math.hypot(x - tx, z - tz) < sightOfProps;

  private drawGround(theme: Theme): void {
    const { gl, area, L } = this;
    const { p, u } = this.floors;
    gl.useProgram(p);
    const units = [
      [gl.TEXTURE_2D_ARRAY, this.floorArray, 'uFloors'],
      [gl.TEXTURE_2D, this.lightTexture, 'uLights'],
      [gl.TEXTURE_2D, this.shadeMap, 'uShade'],
      [gl.TEXTURE_2D, this.cellTexture, 'uCells'],
      [gl.TEXTURE_2D, this.noise, 'uNoise'],
    ] as const;
    units.forEach(([target, texture, name], unit) => {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(target, texture);
      gl.uniform1i(u[name]!, unit);
    });
    gl.uniformMatrix4fv(u.uVP!, false, this.VP);
    gl.uniformMatrix4fv(u.uShadeM!, false, this.shadeM);
    gl.uniform2f(u.uSize!, L!.w, L!.h);
    gl.uniform3f(u.uSunC!, ...theme.sun);
    gl.uniform3f(u.uSun!, ...theme.dir);
    gl.uniform3f(u.uEye!, ...this.eye);
    gl.uniform3f(u.uFogC!, ...theme.horizon);
    gl.uniform1f(u.uFog!, theme.fog);
    gl.bindVertexArray(area.ground!.vao);
    gl.drawArrays(gl.TRIANGLES, 0, area.ground!.count);
  }

  /** The leader is never hidden. */
  private openView({ leader }: Game): void {
    const { gl } = this;
    const { u } = this.main;
    if (!leader) return;
    const { VP } = this;
    const y = leader.y + 1.1;
    const row = (at: number) => VP[at]! * leader.x + VP[4 + at]! * y + VP[8 + at]! * leader.z + VP[12 + at]!;
    const w = row(3);
    const { width, height } = this.canvas;
    const nearer = row(2) / w - 0.0016;
    gl.uniform1f(u.uOpen!, 1);
    gl.uniform1f(u.uNear!, Math.hypot(this.eye[0] - leader.x, this.eye[1] - y, this.eye[2] - leader.z) * 0.62);
    gl.uniform4f(
      u.uHole!,
      ((row(0) / w) * 0.5 + 0.5) * width,
      ((row(1) / w) * 0.5 + 0.5) * height,
      height * 0.3,
      nearer * 0.5 + 0.5,
    );
  }

  /** Copies that are far away or behind the eye are left out. */
  private chooseCopies({ tx, tz, yaw, dist }: Camera): void {
    const key = `${Math.round(tx / 2)},${Math.round(tz / 2)},${Math.round(yaw * 5)},${Math.round(dist)}`;
    if (key === this.seenFrom) return;
    this.seenFrom = key;
    const { gl } = this;
    const [dx, dz] = [Math.sin(yaw), Math.cos(yaw)];
    const far = this.isSlow ? 22 : sightOfProps;
    for (const copies of this.area.copies) {
      const seen: number[] = [];
      copies.places.forEach(([x, z], at) => {
        const ahead = (x - tx) * dx + (z - tz) * dz;
        if (Math.hypot(x - tx, z - tz) < far && ahead > -dist - 5) seen.push(at);
      });
      copies.shown = seen.length;
      if (seen.length === 0) continue;
      const chosen = new Float32Array(seen.length * 16);
      for (const [to, from] of seen.entries()) chosen.set(copies.matrices.subarray(from * 16, from * 16 + 16), to * 16);
      gl.bindBuffer(gl.ARRAY_BUFFER, copies.buffer);
      gl.bufferSubData(gl.ARRAY_BUFFER, 0, chosen);
    }
  }
  private drawCopies(options: DrawOptions = {}): void {
    const { gl } = this;
    const { u } = this.main;
    gl.uniformMatrix4fv(u.uM!, false, identity);
    for (const { batches, shown } of this.area.copies)
      for (const { tex, count, vao } of batches) {
        if (shown === 0) continue;
        const isCut = cutOut.has(tex);
        this.dress(tex, { ...options, cut: isCut, emis: ownLight.has(tex), uv: [0, 0] });
        gl.uniform1f(u.uWind!, sways.has(tex) ? 1 : tex === 'flame' ? 6 : 0);
        gl.bindVertexArray(vao);
        gl.drawArraysInstanced(gl.TRIANGLES, 0, count, shown);
      }
    gl.uniform1f(u.uWind!, 0);
  }

  private drawRoofs({ leader }: Game, lit: DrawOptions): void {
    for (const { from, batches } of this.area.roofs) {
      const { x, z, w, d, hideInside } = from;
      const isInside = leader && leader.x >= x && leader.x < x + w && leader.z >= z && leader.z < z + d;
      if (hideInside && isInside) continue;
      for (const { tex, mesh } of batches) this.drawMesh(mesh, tex, identity, lit);
    }
  }

  private thing(key: string, make: () => Batches): Uploaded[] {
    let found = this.loose.get(key);
    if (!found) {
      found = this.uploadAll(make());
      this.loose.set(key, found);
    }
    return found;
  }
  /** What may open, go or come: doors, chests, things under conditions. */
  private drawThings(game: Game, lit: DrawOptions): void {
    const L = this.L!;
    for (const obj of game.objs) {
      const isProp = obj.t === 'prop' && (obj.if || obj.unless) && game.objOn(obj);
      if (obj.t === 'door') {
        const wanted = obj.open ? 1.65 : 0;
        const turn = this.turns.get(obj.sk) ?? wanted;
        const next = Math.abs(turn - wanted) < 0.02 ? wanted : turn + (wanted - turn) * 0.14;
        this.turns.set(obj.sk, next);
        const along = (obj.rot ?? 0) % 2 ? Math.PI / 2 : 0;
        const base = L.nav.heightAt(obj.x, obj.z);
        const hinge = along ? M4.translate(obj.x, base, obj.z + 0.49) : M4.translate(obj.x - 0.49, base, obj.z);
        const matrix = M4.chain(hinge, M4.rotY(along + next));
        for (const { tex, mesh } of this.thing('door', doorMesh))
          this.drawMesh(mesh, tex, matrix, { ...lit, tint: obj.lit ? [1.4, 1.3, 1.1] : white });
      } else if (obj.t === 'box' || isProp) {
        const kind = obj.kind! in PROPS ? obj.kind! : 'chest';
        const matrix = this.placeOf(obj, L);
        for (const { tex, mesh } of this.thing(kind, () => propMesh(kind, 0)))
          this.drawMesh(mesh, tex, matrix, {
            ...lit,
            cut: cutOut.has(tex),
            emis: ownLight.has(tex),
            tint: obj.lit ? [1.5, 1.4, 1.15] : obj.empty ? [0.72, 0.72, 0.74] : white,
          });
      }
    }
  }
  private readonly turns = new Map<string, number>();

  /** Shadows under feet, rings, water, things that fly, light and air. */
  private drawSoft(game: Game, marks: readonly Mark[], dt: number): void {
    const { gl, theme } = this;
    const { u } = this.main;
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    gl.depthMask(false);
    const plane = this.thing('plane', () => {
      const on = new Batches();
      on.of('shadow').hplane(0, 0, 0, 1, 1);
      return on;
    })[0]!.mesh;
    const lay = (tex: string, x: number, z: number, size: number, options: DrawOptions) => {
      const y = this.L!.nav.heightAt(x, z) + 0.03;
      this.drawMesh(plane, tex, M4.mul(M4.translate(x, y, z), M4.scale(size, 1, size)), options);
    };
    for (const c of game.ents)
      if (!c.gone && !c.dead)
        lay(
          'shadow',
          c.x - theme.dir[0] * 0.1,
          c.z - theme.dir[2] * 0.1,
          1.15 * (c.look.size ?? 1) * (c.look.kind === 'ogre' ? 1.6 : 1),
          { alpha: 0.72 },
        );
    for (const { x, z, r, col, tex = 'ring', alpha = 0.9 } of marks)
      lay(tex, x, z, r * 2, { tint: rgb(col), alpha, emis: true });
    for (const field of game.fields)
      lay('disc', field.x, field.z, field.r * 2, {
        tint: fieldColours[field.area.el] ?? white,
        alpha: 0.6,
        emis: true,
      });
    if (this.area.water!.count)
      this.drawMesh(this.area.water, 'water', identity, {
        lit: true,
        sunC: theme.sun,
        uv: [this.time * 0.018, this.time * 0.012],
        alpha: 0.86,
      });
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    for (const shot of game.projectiles) {
      const kind = shot.kind;
      const mesh = this.thing(`shot_${kind}`, () => shotMesh(kind));
      const turn = Math.atan2(shot.tx - shot.x, shot.tz - shot.z);
      for (const one of mesh)
        this.drawMesh(one.mesh, one.tex, M4.chain(M4.translate(shot.x, shot.y, shot.z), M4.rotY(turn)), {
          lit: true,
          sunC: theme.sun,
          emis: kind !== 'arrow' && kind !== 'bomb',
        });
      if (kind.startsWith('staff'))
        this.burst(shot.x, shot.y, shot.z, 2, {
          speed: 0.4,
          life: 0.4,
          size: 0.16,
          col: elementColours[kind.slice(6)] ?? white,
        });
    }
    this.breathe(game, dt);
    this.particles.step(dt);
    gl.enable(gl.BLEND);
    gl.depthMask(false);
    gl.uniform1f(u.uFog!, 1e6);
    for (const [tex, add] of [
      ['smoke', false],
      ['glow', true],
      ['spark', true],
      ['leather', false],
    ] as const) {
      const count = this.particles.cards(tex, add, this.camR, this.camU, this.cards);
      if (count === 0) continue;
      gl.blendFunc(add ? gl.ONE : gl.SRC_ALPHA, add ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA);
      gl.bindBuffer(gl.ARRAY_BUFFER, this.dynamic.buf);
      gl.bufferSubData(gl.ARRAY_BUFFER, 0, this.cards, 0, count * 11);
      this.drawMesh({ ...this.dynamic, count }, tex);
    }
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }

  /** Fires throw sparks, and the air of each place has something in it. */
  private breathe({ leader }: Game, dt: number): void {
    const r = Math.random;
    if (!leader || this.isSlow) return;
    for (const lamp of this.lamps) {
      if (!lamp.fire || Math.hypot(lamp.x - leader.x, lamp.z - leader.z) > 18 || r() > dt * 5) continue;
      const y = this.L!.nav.heightAt(lamp.x, lamp.z) + lamp.y;
      this.burst(lamp.x, y + 0.2, lamp.z, 1, { speed: 0.35, up: 2.4, life: 1.5, size: 0.05, col: [1, 0.6, 0.25] });
      if (r() < 0.4)
        this.burst(lamp.x, y + 0.5, lamp.z, 1, {
          speed: 0.25,
          up: 2.2,
          life: 2.4,
          size: 0.3,
          grow: 0.35,
          col: [0.24, 0.22, 0.22],
          tex: 'smoke',
          add: false,
        });
    }
    const { air } = this.theme;
    if (!air) return;
    const count = { rain: 90, snow: 26, fireflies: 3, ash: 9, motes: 5, leaves: 2.4 }[air] * dt;
    for (let left = count; left > 0 && r() < left; left--) {
      const [x, z] = [leader.x + (r() - 0.5) * 24, leader.z + (r() - 0.5) * 24];
      const y = leader.y;
      const drop = { x, z, vx: 0, vz: 0, life: 0, grow: 0, grav: 0, drag: 0, tex: 'glow', add: true };
      if (air === 'rain')
        this.particles.emit({ ...drop, y: y + 9, vy: -15, vx: 1.5, max: 0.62, size: 0.05, col: [0.5, 0.58, 0.68] });
      else if (air === 'snow')
        this.particles.emit({ ...drop, y: y + 7, vy: -1.3, vx: 0.4, max: 5, size: 0.07, col: [1, 1, 1] });
      else if (air === 'ash')
        this.particles.emit({
          ...drop,
          y: y + r() * 4,
          vy: 0.35,
          vx: 0.4,
          max: 4,
          size: 0.05,
          col: r() < 0.4 ? [1, 0.5, 0.2] : [0.4, 0.38, 0.38],
        });
      else if (air === 'leaves')
        this.particles.emit({
          ...drop,
          y: y + 5,
          vy: -0.8,
          vx: 0.6,
          vz: r() - 0.5,
          max: 6,
          size: 0.11,
          col: [0.9, 0.5, 0.16],
          tex: 'leather',
          add: false,
        });
      else
        this.particles.emit({
          ...drop,
          y: y + 0.4 + r() * 2.4,
          vy: 0.08,
          vx: (r() - 0.5) * 0.5,
          vz: (r() - 0.5) * 0.5,
          max: 4,
          size: air === 'motes' ? 0.035 : 0.08,
          col: air === 'motes' ? [0.6, 0.5, 0.34] : [0.6, 1, 0.4],
        });
    }
  }

  /** One figure alone: a face for a portrait, or the whole of it. */
  renderPreview(c: Creature, { head = false, bg = [0.1, 0.09, 0.08] as Rgb, turn = 0.35 } = {}): void {
    const { gl } = this;
    const { width, height } = this.canvas;
    const model = this.modelFor(c);
    const { tall } = model;
    const isMan = model.kind === 'humanoid';
    const top = head ? tall * (isMan ? 0.885 : 0.76) : tall * 0.52;
    const dist = head ? (isMan ? 0.86 * model.size : tall * 1.5) : tall * 1.35 + 0.3;
    this.camera(
      { tx: 0, ty: top, tz: 0, yaw: Math.PI - turn, pitch: head ? 0.03 : 0.12, dist, fov: 0.72 },
      width / height,
    );
    const before = this.theme;
    this.theme = { ...before, dir: [0.45, 0.62, 0.64], fog: 1e6 };
    gl.viewport(0, 0, width, height);
    gl.clearColor(...bg, 1);
    gl.enable(gl.DEPTH_TEST);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.useProgram(this.main.p);
    this.frameUniforms(this.VP, false);
    const still = { ...c, x: 0, y: 0, z: 0, face: 0, moving: false, dead: false, down: false, anim: '', effects: [] };
    this.drawCreature(still, head ? 0 : this.time, { amb: [0.62, 0.58, 0.56], sunC: [0.86, 0.76, 0.6] });
    this.time += 1 / 60;
    this.theme = before;
    gl.bindVertexArray(null);
  }

  /** Paints textures ahead, a little in each frame. */
  prepare(names: readonly string[]): void {
    for (const name of names) this.work.add(name, () => void this.texture(name));
  }
  runWork(ms: number): boolean {
    this.work.run({ ms });
    return this.work.isIdle;
  }

  destroy(): void {
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

export interface Mark {
  x: number;
  z: number;
  r: number;
  col: string;
  tex?: string;
  alpha?: number;
}
export const elementColours: Readonly<Record<string, Rgb>> = {
  fire: [1, 0.55, 0.2],
  cold: [0.5, 0.8, 1],
  spirit: [0.75, 0.5, 1],
  nature: [0.6, 0.9, 0.35],
  phys: [0.8, 0.76, 0.68],
};
const fieldColours: Readonly<Record<string, Rgb>> = {
  fire: [1, 0.4, 0.12],
  cold: [0.6, 0.86, 1],
  phys: [0.85, 0.75, 0.5],
};

function shotMesh(kind: string): Batches {
  const on = new Batches();
  if (kind === 'arrow') {
    on.of('grain').rod([0, 0, -0.32], [0, 0, 0.32], 0.012, 0.012, { segs: 4, col: '#d8b888' });
    on.of('metal').rod([0, 0, 0.3], [0, 0, 0.42], 0.025, 0.002, { segs: 4, col: '#c0c4cc' });
  } else if (kind === 'bomb') on.of('skin').ball(0, 0, 0, 0.13, 0.13, 0.13, { segs: 9, rows: 6, col: '#b8683e' });
  else on.of('plain').ball(0, 0, 0, 0.1, 0.1, 0.16, { segs: 8, rows: 6, col: elementColours[kind.slice(6)] ?? white });
  return on;
}

// ── Matrices made in place, hundreds of times a frame ──

const rootMatrix = M4.ident();
function place(
  m: Matrix,
  x: number,
  y: number,
  z: number,
  face: number,
  size: number,
  up: number,
  ahead: number,
  lean: number,
  roll: number,
): Matrix {
  const [sy, cy] = [Math.sin(face), Math.cos(face)];
  const [sx, cx] = [Math.sin(lean), Math.cos(lean)];
  const [sz, cz] = [Math.sin(roll), Math.cos(roll)];
  // Turned about y, then leaning about x, then rolled about z.
  const r = [
    cy * cz + sy * sx * sz,
    cx * sz,
    -sy * cz + cy * sx * sz,
    -cy * sz + sy * sx * cz,
    cx * cz,
    sy * sz + cy * sx * cz,
    sy * cx,
    -sx,
    cy * cx,
  ];
  for (let column = 0; column < 3; column++)
    for (let row = 0; row < 3; row++) m[column * 4 + row] = r[column * 3 + row]! * size;
  m[12] = x + sy * ahead * size;
  m[13] = y + up * size;
  m[14] = z + cy * ahead * size;
  return m;
}
const turned = M4.ident();
function joint(m: Matrix, parent: Matrix, at: P3, turn: readonly [number, number, number] | undefined): void {
  if (turn) {
    const [sx, cx] = [Math.sin(turn[0]), Math.cos(turn[0])];
    const [sy, cy] = [Math.sin(turn[1]), Math.cos(turn[1])];
    const [sz, cz] = [Math.sin(turn[2]), Math.cos(turn[2])];
    // About x first, then z, then y.
    turned[0] = cy * cz;
    turned[1] = sz;
    turned[2] = -sy * cz;
    turned[4] = -cy * sz * cx + sy * sx;
    turned[5] = cz * cx;
    turned[6] = sy * sz * cx + cy * sx;
    turned[8] = cy * sz * sx + sy * cx;
    turned[9] = -cz * sx;
    turned[10] = -sy * sz * sx + cy * cx;
  } else {
    turned.fill(0);
    turned[0] = 1;
    turned[5] = 1;
    turned[10] = 1;
    turned[15] = 1;
  }
  turned[12] = at[0];
  turned[13] = at[1];
  turned[14] = at[2];
  for (let column = 0; column < 16; column += 4)
    for (let row = 0; row < 4; row++)
      m[column + row] =
        parent[row]! * turned[column]! +
        parent[4 + row]! * turned[column + 1]! +
        parent[8 + row]! * turned[column + 2]! +
        parent[12 + row]! * turned[column + 3]!;
}

function noisePixels(): Uint8Array {
  return new Uint8Array(paintPixels(64, (x, y) => [smooth(x, y, 1), smooth(x, y, 2), smooth(x, y, 3)]).buffer);
}
function smooth(x: number, y: number, seed: number): number {
  const value = (px: number, py: number) => {
    const n = Math.sin(((px + 16) % 16) * 127.1 + ((py + 16) % 16) * 311.7 + seed * 74.7) * 43758.5453;
    return n - Math.floor(n);
  };
  const [px, py] = [x / 4, y / 4];
  const [ix, iy] = [Math.floor(px), Math.floor(py)];
  const [fx, fy] = [px - ix, py - iy];
  const top = value(ix, iy) * (1 - fx) + value(ix + 1, iy) * fx;
  const bottom = value(ix, iy + 1) * (1 - fx) + value(ix + 1, iy + 1) * fx;
  return (top * (1 - fy) + bottom * fy) * 255;
}

/** Both renderers of the game share what was painted. */
const painted = new Map<string, Uint8ClampedArray<ArrayBuffer>>();
function pixelsOf(name: string): Uint8ClampedArray<ArrayBuffer> {
  let found = painted.get(name);
  if (!found) {
    found = texturePixels(name);
    painted.set(name, found);
  }
  return found;
}
function halved(pixels: Uint8ClampedArray): Uint8ClampedArray<ArrayBuffer> {
  const half = textureSize / 2;
  const small = new Uint8ClampedArray(half * half * 4);
  for (let y = 0; y < half; y++)
    for (let x = 0; x < half; x++)
      for (let channel = 0; channel < 4; channel++) {
        const at = (py: number, px: number) => pixels[((y * 2 + py) * textureSize + x * 2 + px) * 4 + channel]!;
        small[(y * half + x) * 4 + channel] = (at(0, 0) + at(0, 1) + at(1, 0) + at(1, 1)) / 4;
      }
  return small;
}

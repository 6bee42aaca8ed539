import type { Lifetime } from '#lib/lifetime.ts';
import { GEO_STRIDE } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { METRICS } from '../rules/core.ts';
import { plantAt } from '../rules/garden.ts';
import { FLAG_CUT, FLAG_HIDDEN, type HouseView, itemFlags, roomAt, showsRoof, toViewer } from '../rules/house.ts';
import { carSprite, scaleOf } from '../rules/sim.ts';
import { PAINT, type Terrain } from '../rules/terrain.ts';
import type { Item, Lot, Sim, World } from '../rules/types.ts';
import { KINDS } from '../tables/objects.ts';
import { buildBody, buildProp, HEIGHTS, pose } from './body.ts';
import { type Camera, RANGE } from './camera.ts';
import { CLIPS } from './clips.ts';
import { Gpu, type Program } from './gl.ts';
import { build } from './house-mesh.ts';
import type { Variant } from './models.ts';
import { type Patterns, paintStyles } from './patterns.ts';
import * as shaders from './shaders.ts';
import { type Quality, Sprites } from './sprites.ts';

/** From this step of the zoom on people are pawns. */
export const FIGURES_FROM = 3;
const MARK_ABOVE = 0.42;
const MARK_SIZE = 0.13;
const MARK_SPIN = 1.6;
const COPY = 11;

export interface View {
  time: number;
  /** Light outdoors, then in each room of the house into which one looks. */
  rooms: Float32Array;
  sky: readonly [number, number, number];
  night: number;
  /** Whether somebody is awake in the house one looks into. */
  lamps: boolean;
  shadows: number;
  selected: Sim | null;
  state: HouseView | null;
}

interface HouseMesh {
  array: WebGLVertexArrayObject;
  vertices: WebGLBuffer;
  index: WebGLBuffer;
  bytes: number;
  count: number;
  solidStart: number;
  top: number;
  key: string;
}
interface Batch {
  buffer: WebGLBuffer;
  array: WebGLVertexArrayObject;
  count: number;
  key: string;
  /** Shadows lie in the same buffer, after the things. */
  shades: number;
  isWhole: boolean;
}

const copyAttributes = [
  { at: 1, size: 3, isCopy: true },
  { at: 2, size: 4, isCopy: true },
  { at: 3, size: 4, isCopy: true },
];

/** Draws the town as it stands, and never changes it. */
export class Render {
  readonly gpu: Gpu;
  readonly atlas: Atlas;
  sprites: Sprites;
  private world: World | null = null;
  private readonly surfaces: WebGLTexture;
  private readonly programs: Record<
    'sprite' | 'shade' | 'house' | 'cast' | 'ground' | 'doll' | 'walker' | 'blob' | 'mark',
    Program
  >;
  private readonly corner: WebGLBuffer;
  private readonly style: WebGLTexture;
  private readonly pattern: WebGLTexture;
  private readonly houses = new Map<number, HouseMesh>();
  private readonly batches = new Map<string, Batch>();
  private readonly bodies = new Map<string, { array: WebGLVertexArrayObject; buffer: WebGLBuffer; count: number }>();
  private ground: { array: WebGLVertexArrayObject; ranges: Uint32Array } | null = null;
  private paint: WebGLTexture | null = null;
  /** Where the land around the town lies in the ground's indices. */
  private beyond: [from: number, count: number] = [0, 0];
  private mask: { texture: WebGLTexture; frame: WebGLFramebuffer; w: number; h: number } | null = null;
  private readonly pawn: { array: WebGLVertexArrayObject; copies: WebGLBuffer; count: number };
  private readonly marker: WebGLVertexArrayObject;
  private readonly blobs: { array: WebGLVertexArrayObject; copies: WebGLBuffer };
  private readonly greens = new Map<number, Item[]>();

  /** What the card has to make before the first picture, a little in each frame. */
  static *create(canvas: HTMLCanvasElement, atlas: Atlas, quality: Quality, life: Lifetime): Generator<void, Render> {
    const gpu = new Gpu(canvas);
    life.onEnd(() => gpu.destroy());
    yield* gpu.prepare([
      [shaders.spriteVertex, shaders.spriteFragment],
      [shaders.spriteVertex, shaders.shadeFragment],
      [shaders.houseVertex, shaders.houseFragment],
      [shaders.castVertex, shaders.castFragment],
      [shaders.groundVertex, shaders.groundFragment],
      [shaders.dollVertex, shaders.dollFragment],
      [shaders.walkerVertex, shaders.walkerFragment],
      [shaders.blobVertex, shaders.blobFragment],
      [shaders.markVertex, shaders.markFragment],
      [shaders.bakeVertex, shaders.bakeFragment],
    ]);
    const patterns = yield* paintStyles();
    return new Render(gpu, atlas, quality, patterns);
  }

  private constructor(gpu: Gpu, atlas: Atlas, quality: Quality, { layers, table, side }: Patterns) {
    this.gpu = gpu;
    this.atlas = atlas;
    const { gl } = this.gpu;
    this.surfaces = this.gpu.texture(atlas.canvas.width, atlas.canvas.height, atlas.canvas, true);
    this.sprites = new Sprites(this.gpu, atlas, this.surfaces, quality);
    const make = (vertex: string, fragment: string) => this.gpu.program(vertex, fragment);
    this.programs = {
      sprite: make(shaders.spriteVertex, shaders.spriteFragment),
      shade: make(shaders.spriteVertex, shaders.shadeFragment),
      house: make(shaders.houseVertex, shaders.houseFragment),
      cast: make(shaders.castVertex, shaders.castFragment),
      ground: make(shaders.groundVertex, shaders.groundFragment),
      doll: make(shaders.dollVertex, shaders.dollFragment),
      walker: make(shaders.walkerVertex, shaders.walkerFragment),
      blob: make(shaders.blobVertex, shaders.blobFragment),
      mark: make(shaders.markVertex, shaders.markFragment),
    };
    this.corner = this.floats(new Float32Array([0, 0, 1, 0, 0, 1, 1, 1]));
    this.style = this.gpu.texture(2, table.length / 8, table);
    this.pattern = this.patternArray(layers, side);
    this.pawn = this.makePawn();
    this.marker = this.gpu.array(this.floats(markMesh()), [{ at: 0, size: 4 }]);
    const copies = gl.createBuffer();
    const array = this.gpu.array(this.corner, [{ at: 0, size: 2 }]);
    gl.bindVertexArray(array);
    this.gpu.attach(copies, [{ at: 1, size: 4, isCopy: true }]);
    gl.bindVertexArray(null);
    this.blobs = { array, copies };
  }

  private floats(data: Float32Array): WebGLBuffer {
    const { gl } = this.gpu;
    const buffer = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
    gl.bufferData(gl.ARRAY_BUFFER, data, gl.STATIC_DRAW);
    this.gpu.bytes += data.byteLength;
    return buffer;
  }

  private patternArray(layers: readonly HTMLCanvasElement[], side: number): WebGLTexture {
    const { gl } = this.gpu;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, texture);
    gl.texStorage3D(gl.TEXTURE_2D_ARRAY, Math.log2(side) + 1, gl.RGBA8, side, side, layers.length);
    layers.forEach((layer, at) => {
      gl.texSubImage3D(gl.TEXTURE_2D_ARRAY, 0, 0, 0, at, side, side, 1, gl.RGBA, gl.UNSIGNED_BYTE, layer);
    });
    gl.generateMipmap(gl.TEXTURE_2D_ARRAY);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_WRAP_S, gl.REPEAT);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_WRAP_T, gl.REPEAT);
    return texture;
  }

  private makePawn() {
    const { gl } = this.gpu;
    const { vertices, index } = capsule();
    const buffer = this.floats(vertices);
    const indices = gl.createBuffer();
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, indices);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, index, gl.STATIC_DRAW);
    const array = this.gpu.array(
      buffer,
      [
        { at: 0, size: 3 },
        { at: 1, size: 3 },
      ],
      indices,
    );
    const copies = gl.createBuffer();
    gl.bindVertexArray(array);
    this.gpu.attach(copies, [{ at: 2, size: 4, isCopy: true }]);
    gl.bindVertexArray(null);
    return { array, copies, count: index.length };
  }

  /** Another town, or the same one loaded again. */
  show(world: World): void {
    if (this.world?.terrain !== world.terrain) for (const _ of this.raise(world));
    this.world = world;
    for (const batch of this.batches.values()) batch.key = '';
  }

  /** Lays the ground of a new town, a little in each step. */
  *raise(world: World): Generator<void, void> {
    yield* this.layGround(world.terrain);
    this.world = world;
    this.greens.clear();
    this.yards.clear();
    for (const item of world.greens) {
      const chunk =
        Math.floor(item.x / METRICS.chunk) + Math.floor(item.z / METRICS.chunk) * (METRICS.town / METRICS.chunk);
      this.greens.set(chunk, [...(this.greens.get(chunk) ?? []), item]);
    }
  }

  setQuality(quality: Quality): void {
    this.sprites.destroy();
    this.sprites = new Sprites(this.gpu, this.atlas, this.surfaces, quality);
    for (const batch of this.batches.values()) batch.key = '';
  }

  // The ground.

  private *layGround(terrain: Terrain): Generator<void, void> {
    const { gl } = this.gpu;
    const { chunk, town } = METRICS;
    const n = town / chunk;
    const vertices: number[] = [];
    const index: number[] = [];
    const ranges = new Uint32Array(n * n * 2);
    for (let cz = 0; cz < n; cz++) {
      yield;
      for (let cx = 0; cx < n; cx++) {
        const at = cx + cz * n;
        let isFlat = true;
        for (let z = cz * chunk; z <= (cz + 1) * chunk && isFlat; z++)
          for (let x = cx * chunk; x <= (cx + 1) * chunk; x++)
            if (Math.abs(terrain.heights[x + z * terrain.side]!) > 0.001) isFlat = false;
        const step = isFlat ? chunk : 1;
        ranges[at * 2] = index.length;
        const across = chunk / step + 1;
        const first = vertices.length / 3;
        for (let z = 0; z < across; z++)
          for (let x = 0; x < across; x++) {
            const [px, pz] = [cx * chunk + x * step, cz * chunk + z * step];
            vertices.push(px, terrain.heights[px + pz * terrain.side]!, pz);
          }
        for (let z = 0; z + 1 < across; z++)
          for (let x = 0; x + 1 < across; x++) {
            const a = first + x + z * across;
            index.push(a, a + 1, a + across, a + 1, a + across + 1, a + across);
          }
        ranges[at * 2 + 1] = index.length - ranges[at * 2]!;
      }
    }
    this.beyond = [index.length, 0];
    layBorder(terrain, vertices, index);
    this.beyond[1] = index.length - this.beyond[0];
    const indices = gl.createBuffer();
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, indices);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, new Uint32Array(index), gl.STATIC_DRAW);
    this.ground = {
      array: this.gpu.array(this.floats(new Float32Array(vertices)), [{ at: 0, size: 3 }], indices),
      ranges,
    };
    yield;
    this.paint = this.gpu.texture(town, town, paintPicture(terrain));
  }

  // Houses.

  private houseMesh(lot: Lot, view: HouseView | null): HouseMesh {
    const { gl } = this.gpu;
    const key = view ? `${lot.house.version}|${view.floor}|${view.mode}|${view.rot}` : `${lot.house.version}`;
    const id = lot.index + (view ? 1000 : 0);
    let mesh = this.houses.get(id);
    if (mesh?.key === key) return mesh;
    const made = build(lot.house, view);
    if (!mesh) {
      const [vertices, index] = [gl.createBuffer(), gl.createBuffer()];
      const array = this.gpu.array(
        vertices,
        [
          { at: 0, size: 3 },
          { at: 1, size: 2 },
          { at: 2, size: 3 },
          { at: 3, size: 4 },
        ],
        index,
      );
      mesh = { array, vertices, index, bytes: 0, count: 0, solidStart: 0, top: 0, key };
      this.houses.set(id, mesh);
    }
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.vertices);
    gl.bufferData(gl.ARRAY_BUFFER, made.data, gl.DYNAMIC_DRAW);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, mesh.index);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, made.index, gl.DYNAMIC_DRAW);
    const bytes = made.data.byteLength + made.index.byteLength;
    this.gpu.bytes += bytes - mesh.bytes;
    Object.assign(mesh, { bytes, count: made.count, solidStart: made.solidStart, top: made.top, key });
    return mesh;
  }

  // Things.

  private variantOf(lot: Lot | null, item: Item, isNight: boolean): [Variant, string] {
    const kind = KINDS[item.kind]!;
    const isOn =
      item.kind === 'door'
        ? (this.world!.doors.find((door) => door.item === item)?.open ?? false)
        : (item.on ?? false) || (kind.light > 0 && isNight);
    if (kind.base === 'garden') {
      const plant = plantAt(lot, item.index);
      if (!plant) return [{}, 'empty'];
      const grow = plant.fruit ? 1 : Math.floor(plant.grow * 4) / 4 + 0.12;
      return [
        { plant: { id: plant.id, grow, weeds: plant.weeds, dead: plant.dead } },
        `${plant.id}${grow}${plant.weeds}${plant.dead}`,
      ];
    }
    const burnt = item.burnt ?? false;
    return [{ on: isOn, burnt }, `${isOn ? 1 : 0}${burnt ? 'b' : ''}`];
  }

  /** The pictures of many things, laid ready for one call. */
  private batch(id: string, key: string, lot: Lot | null, items: readonly Item[], camera: Camera, view: View): Batch {
    const { gl } = this.gpu;
    let batch = this.batches.get(id);
    if (!batch) {
      const buffer = gl.createBuffer();
      const array = this.gpu.array(this.corner, [{ at: 0, size: 2 }]);
      gl.bindVertexArray(array);
      this.gpu.attach(buffer, copyAttributes);
      gl.bindVertexArray(null);
      batch = { buffer, array, count: 0, key: '', shades: 0, isWhole: false };
      this.batches.set(id, batch);
    }
    const full = batch.isWhole ? `${key}|${this.resets}` : `${key}|${this.sprites.version}|${this.resets}`;
    if (batch.key === full) return batch;
    const things: number[] = [];
    const shades: number[] = [];
    const { house } = lot ?? {};
    const state = house && view.state?.house === house ? view.state : null;
    const unit = this.unitOf(camera);
    let isWhole = true;
    for (const item of items) {
      const flags = house ? itemFlags(house, item, state) : item.facing;
      if (flags & (FLAG_HIDDEN | FLAG_CUT)) continue;
      const [x, z] = [item.x + (lot?.x ?? 0), item.z + (lot?.z ?? 0)];
      const room = house && state && !item.outdoor ? roomAt(house, item.floor, item.x, item.z) : 0;
      const y =
        lot && (room > 0 || !item.outdoor)
          ? house!.base + house!.lift + item.floor * METRICS.floorStep + (KINDS[item.kind]!.isFlat ? 0.014 : 0)
          : groundAt(this.world!.terrain, x, z);
      const turn = (item.facing + camera.rot) & 3;
      const [variant, variantKey] = this.variantOf(lot, item, room > 0 ? view.lamps : view.night > 0.5);
      for (const isShadow of [false, true]) {
        if (isShadow && (KINDS[item.kind]!.isFlat || KINDS[item.kind]!.isHung || item.seg || camera.zoom > 2)) continue;
        const sprite = this.sprites.get(item.kind, turn, unit, variant, variantKey, isShadow);
        if (!sprite) {
          isWhole = false;
          continue;
        }
        (isShadow ? shades : things).push(
          x,
          y,
          z,
          sprite.x,
          sprite.y,
          sprite.w,
          sprite.h,
          sprite.layer,
          sprite.ax,
          sprite.ay,
          room,
        );
      }
    }
    gl.bindBuffer(gl.ARRAY_BUFFER, batch.buffer);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([...things, ...shades]), gl.DYNAMIC_DRAW);
    Object.assign(batch, {
      count: things.length / COPY,
      shades: shades.length / COPY,
      isWhole,
      key: isWhole ? `${key}|${this.resets}` : full,
    });
    return batch;
  }
  /** How often the pages of pictures have been begun anew. */
  private resets = 0;

  unitOf({ zoom, scale }: Camera): number {
    return ([84, 44, 22, 22][zoom]! * scale) / Math.SQRT2;
  }

  private drawBatch({ array, buffer, count, shades }: Batch, isShadow: boolean): void {
    const { gl } = this.gpu;
    const many = isShadow ? shades : count;
    if (many === 0) return;
    gl.bindVertexArray(array);
    if (isShadow || count > 0) {
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      let offset = isShadow ? count * COPY * 4 : 0;
      for (const { at, size } of copyAttributes) {
        gl.vertexAttribPointer(at, size, gl.FLOAT, false, COPY * 4, offset);
        offset += size * 4;
      }
    }
    gl.drawArraysInstanced(gl.TRIANGLE_STRIP, 0, 4, many);
    this.gpu.draws++;
    this.gpu.tris += 2 * many;
  }

  private cars(camera: Camera, view: View): Batch {
    const items = this.world!.cars.flatMap(({ car, ride, id }): Item[] => {
      if (!car || !camera.sees(car.x - 3, car.z - 3, car.x + 3, car.z + 3, 0, 3)) return [];
      const { kind, facing } = carSprite(car.dx, car.dz, ride, id);
      // Cars are drawn with their front to the side.
      return [{ index: 0, kind, floor: 0, x: car.x, z: car.z, facing: (facing + 3) & 3, outdoor: true }];
    });
    return this.batch('cars', `${view.time}`, null, items, camera, view);
  }

  // People.

  private body(sim: Sim): { array: WebGLVertexArrayObject; buffer: WebGLBuffer; count: number } {
    const { look, sex, age } = sim;
    return this.mesh(`b${Object.values(look).join()}${sex}${age}`, () => buildBody(this.atlas, look, sex, age))!;
  }
  private mesh(key: string, make: () => Float32Array | undefined) {
    let mesh = this.bodies.get(key);
    if (!mesh) {
      const data = make();
      if (!data) return undefined;
      const buffer = this.floats(data);
      mesh = {
        buffer,
        count: data.length / GEO_STRIDE,
        array: this.gpu.array(buffer, [
          { at: 0, size: 3 },
          { at: 1, size: 3 },
          { at: 2, size: 4 },
          { at: 3, size: 2 },
        ]),
      };
      this.bodies.set(key, mesh);
    }
    return mesh;
  }

  /** Who can be seen: outdoors, or in the house into which one looks. */
  isShown(sim: Sim, state: HouseView | null): boolean {
    if (sim.inside || sim.car) return false;
    const { lot, floor, x, z } = sim;
    if (!lot || (floor === 0 && roomAt(lot.house, 0, x - lot.x, z - lot.z) === 0)) return true;
    return state?.house === lot.house && floor <= state.floor && !showsRoof(lot.house, state);
  }

  private drawDolls(people: readonly Sim[], camera: Camera, view: View): void {
    const { gl } = this.gpu;
    const { program, u } = this.programs.doll;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform4f(u.uView!, ...toViewer(camera.rot), 0, 0);
    this.gpu.bind(0, gl.TEXTURE_2D, this.surfaces, u.uAtlas);
    for (const sim of people) {
      const scale = scaleOf(sim);
      const { bones, lift } = pose(sim, scale);
      const { lot } = sim;
      const room =
        lot && view.state?.house === lot.house ? roomAt(lot.house, sim.floor, sim.x - lot.x, sim.z - lot.z) : 0;
      gl.uniformMatrix4fv(u.uBones!, false, bones);
      gl.uniform4f(u.uPlace!, sim.x, sim.y + lift, sim.z, scale);
      gl.uniform4f(u.uFace!, Math.sin(sim.yaw), Math.cos(sim.yaw), 0, 0);
      gl.uniform3fv(u.uLight!, view.rooms.subarray(room * 3, room * 3 + 3));
      const prop = CLIPS[sim.clip]?.prop;
      for (const mesh of [
        this.body(sim),
        prop && camera.zoom < 2 ? this.mesh(`p${prop}`, () => buildProp(this.atlas, prop)) : undefined,
      ]) {
        if (!mesh) continue;
        gl.bindVertexArray(mesh.array);
        gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
        this.gpu.draws++;
        this.gpu.tris += mesh.count / 3;
      }
    }
  }

  /** Somebody's face, for the panels. */
  portrait(sim: Sim, size: number): HTMLCanvasElement {
    const { gl } = this.gpu;
    const side = size * 2;
    const texture = this.gpu.texture(side, side, null, true);
    const depth = gl.createRenderbuffer();
    const frame = gl.createFramebuffer();
    gl.bindRenderbuffer(gl.RENDERBUFFER, depth);
    gl.renderbufferStorage(gl.RENDERBUFFER, gl.DEPTH_COMPONENT16, side, side);
    gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0);
    gl.framebufferRenderbuffer(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.RENDERBUFFER, depth);
    gl.viewport(0, 0, side, side);
    gl.clearColor(0, 0, 0, 0);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.DEPTH_TEST);
    gl.disable(gl.BLEND);
    const { program, u } = this.programs.doll;
    const scale = scaleOf(sim);
    const { bones } = pose({ ...sim, clip: 'idle', phase: 0.2, blend: 1, seat: null }, scale);
    gl.useProgram(program);
    const k = 1 / (0.235 * scale);
    const middle = 1.63 * scale;
    gl.uniformMatrix4fv(u.uM!, false, new Float32Array([k, 0, 0, 0, 0, k, 0, 0, 0, 0, -0.5, 0, 0, -middle * k, 0, 1]));
    gl.uniform4f(u.uView!, 0, 1, 0, 0);
    gl.uniformMatrix4fv(u.uBones!, false, bones);
    gl.uniform4f(u.uPlace!, 0, 0, 0, scale);
    gl.uniform4f(u.uFace!, 0.26, 0.966, 0, 0);
    gl.uniform3f(u.uLight!, 1.08, 1.05, 1.02);
    this.gpu.bind(0, gl.TEXTURE_2D, this.surfaces, u.uAtlas);
    const mesh = this.body(sim);
    gl.bindVertexArray(mesh.array);
    gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
    gl.bindVertexArray(null);
    const pixels = new Uint8ClampedArray(side * side * 4);
    gl.readPixels(0, 0, side, side, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.deleteFramebuffer(frame);
    gl.deleteRenderbuffer(depth);
    gl.deleteTexture(texture);
    const large = Object.assign(document.createElement('canvas'), { width: side, height: side });
    large.getContext('2d')!.putImageData(new ImageData(pixels, side, side), 0, 0);
    const small = Object.assign(document.createElement('canvas'), { width: size, height: size });
    const pen = small.getContext('2d')!;
    pen.imageSmoothingQuality = 'high';
    pen.translate(0, size);
    pen.scale(1, -1);
    pen.drawImage(large, 0, 0, size, size);
    return small;
  }

  private drawWalkers(people: readonly Sim[], camera: Camera, view: View): void {
    if (people.length === 0) return;
    const { gl } = this.gpu;
    const { program, u } = this.programs.walker;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform4f(u.uView!, ...toViewer(camera.rot), 0, 0);
    gl.uniform3fv(u.uSky!, view.rooms.subarray(0, 3));
    gl.bindBuffer(gl.ARRAY_BUFFER, this.pawn.copies);
    gl.bufferData(
      gl.ARRAY_BUFFER,
      new Float32Array(people.flatMap(({ x, y, z, id }) => [x, y, z, (id * 0.37) % 1])),
      gl.DYNAMIC_DRAW,
    );
    gl.bindVertexArray(this.pawn.array);
    gl.drawElementsInstanced(gl.TRIANGLES, this.pawn.count, gl.UNSIGNED_SHORT, 0, people.length);
    this.gpu.draws++;
  }

  private drawMark(sim: Sim, camera: Camera, time: number): void {
    const { gl } = this.gpu;
    const { program, u } = this.programs.mark;
    const high = sim.car ? 1.6 : HEIGHTS[sim.age];
    const y = sim.y + high + MARK_ABOVE - (sim.clip.startsWith('sleep') ? 0.9 : 0.45 * sim.seatW * scaleOf(sim));
    gl.disable(gl.DEPTH_TEST);
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform3f(u.uCenter!, sim.x, y, sim.z);
    gl.uniform1f(u.uMark!, (MARK_SIZE * (1 + 0.7 * camera.zoom) ** 2) / (1 + 0.3 * camera.zoom));
    gl.uniform1f(u.uSpin!, time * MARK_SPIN);
    gl.uniform3f(u.uColor!, 0.36, 0.86, 0.34);
    // What is turned away is left out instead of hidden.
    gl.enable(gl.CULL_FACE);
    gl.cullFace(gl.FRONT);
    gl.bindVertexArray(this.marker);
    gl.drawArrays(gl.TRIANGLES, 0, 24);
    gl.disable(gl.CULL_FACE);
    gl.enable(gl.DEPTH_TEST);
  }

  // The frame.

  private maskFor(w: number, h: number) {
    const { gl } = this.gpu;
    const [mw, mh] = [Math.ceil(w / 2), Math.ceil(h / 2)];
    if (this.mask?.w === mw && this.mask.h === mh) return this.mask;
    if (this.mask) {
      gl.deleteTexture(this.mask.texture);
      gl.deleteFramebuffer(this.mask.frame);
    }
    const texture = this.gpu.texture(mw, mh, null, true);
    const frame = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0);
    this.mask = { texture, frame, w: mw, h: mh };
    return this.mask;
  }

  frame(camera: Camera, view: View): void {
    const { world } = this;
    if (!world || !this.ground) return;
    const { gl } = this.gpu;
    this.gpu.draws = 0;
    this.gpu.tris = 0;
    const { w, h } = camera;
    const { chunk, town } = METRICS;
    const n = town / chunk;
    const chunks: number[] = [];
    for (let at = 0; at < n * n; at++) {
      const [x, z] = [(at % n) * chunk, Math.floor(at / n) * chunk];
      if (camera.sees(x, z, x + chunk, z + chunk, world.terrain.chunks[at * 2]!, world.terrain.chunks[at * 2 + 1]! + 4))
        chunks.push(at);
    }
    const lots = world.lots.filter(({ x, z, w: lw, d }) => camera.sees(x, z, x + lw, z + d, 0, 14));
    const rot = `${camera.rot}|${Math.min(camera.zoom, 2)}|${Math.round(camera.scale * 100)}|${view.night > 0.5}${view.lamps}`;
    const houses = lots
      .filter(({ house }) => house.floors.length > 0)
      .map((lot) => ({ lot, mesh: this.houseMesh(lot, view.state?.house === lot.house ? view.state : null) }));
    const batches = [
      ...lots.map((lot) => {
        const isActive = view.state?.house === lot.house;
        const key = `${rot}|${isActive ? `${view.state!.floor}${view.state!.mode}` : ''}|${this.marks.get(lot.index) ?? 0}`;
        const items = isActive ? lot.house.items : this.outdoors(lot);
        return this.batch(`lot${lot.index}${isActive ? 'in' : ''}`, key, lot, items, camera, view);
      }),
      ...chunks.flatMap((at) =>
        this.greens.has(at) ? [this.batch(`green${at}`, rot, null, this.greens.get(at)!, camera, view)] : [],
      ),
      this.cars(camera, view),
    ];
    const shown = world.dollhome.filter(
      (sim) =>
        !sim.inside &&
        !sim.car &&
        camera.sees(sim.x - 1, sim.z - 1, sim.x + 1, sim.z + 1, sim.y, sim.y + 2) &&
        this.isShown(sim, view.state),
    );
    const isNear = camera.zoom < FIGURES_FROM;
    const mask = this.maskFor(w, h);
    this.drawShadows(camera, view, mask, houses, batches, shown);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.viewport(0, 0, w, h);
    gl.clearColor(view.sky[0], view.sky[1], view.sky[2], 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LEQUAL);
    gl.disable(gl.BLEND);
    this.drawGround(camera, view, mask.texture, chunks);
    this.drawHouses(camera, view, mask.texture, houses);
    this.drawSprites(camera, view, batches);
    this.drawDolls(isNear ? shown.filter(({ live }) => live) : [], camera, view);
    this.drawWalkers(isNear ? shown.filter(({ live }) => !live) : shown, camera, view);
    if (view.selected && !view.selected.inside) this.drawMark(view.selected, camera, view.time);
    gl.bindVertexArray(null);
  }

  /** Raised for a lot whose things look otherwise now. */
  readonly marks = new Map<number, number>();
  touch(lot: Lot): void {
    this.marks.set(lot.index, (this.marks.get(lot.index) ?? 0) + 1);
  }
  private readonly yards = new Map<number, Item[]>();
  private outdoors(lot: Lot): Item[] {
    let items = this.yards.get(lot.index);
    if (!items) this.yards.set(lot.index, (items = lot.house.items.filter((item) => item.outdoor)));
    return items;
  }

  private drawShadows(
    camera: Camera,
    view: View,
    mask: { frame: WebGLFramebuffer; w: number; h: number },
    houses: readonly { mesh: HouseMesh; lot: Lot }[],
    batches: readonly Batch[],
    people: readonly Sim[],
  ): void {
    const { gl } = this.gpu;
    gl.bindFramebuffer(gl.FRAMEBUFFER, mask.frame);
    gl.viewport(0, 0, mask.w, mask.h);
    gl.clearColor(0, 0, 0, 1);
    gl.clear(gl.COLOR_BUFFER_BIT);
    if (view.shadows <= 0) return;
    gl.disable(gl.DEPTH_TEST);
    gl.enable(gl.BLEND);
    gl.blendEquation(gl.MAX);
    const [vx, vz] = toViewer(camera.rot);
    const { cast, shade, blob } = this.programs;
    gl.useProgram(cast.program);
    gl.uniformMatrix4fv(cast.u.uM!, false, camera.matrix);
    gl.uniform4f(cast.u.uView!, vx, vz, 0, 0);
    for (const { mesh } of houses) {
      gl.bindVertexArray(mesh.array);
      const from = mesh.solidStart;
      gl.drawElements(gl.TRIANGLES, mesh.count - from, gl.UNSIGNED_INT, from * 4);
    }
    gl.useProgram(shade.program);
    this.spriteUniforms(shade, camera, 0.4);
    for (const batch of batches) this.drawBatch(batch, true);
    if (people.length > 0) {
      gl.useProgram(blob.program);
      gl.uniformMatrix4fv(blob.u.uM!, false, camera.matrix);
      const spots = people.flatMap((sim) => {
        const isIn =
          sim.lot &&
          view.state?.house === sim.lot.house &&
          roomAt(sim.lot.house, sim.floor, sim.x - sim.lot.x, sim.z - sim.lot.z) > 0;
        return [sim.x, sim.y, sim.z, (isIn ? -1 : 1) * 0.34 * scaleOf(sim)];
      });
      gl.bindBuffer(gl.ARRAY_BUFFER, this.blobs.copies);
      gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(spots), gl.DYNAMIC_DRAW);
      gl.bindVertexArray(this.blobs.array);
      gl.drawArraysInstanced(gl.TRIANGLE_STRIP, 0, 4, people.length);
    }
    gl.blendEquation(gl.FUNC_ADD);
    gl.disable(gl.BLEND);
  }

  private spriteUniforms({ u }: Program, camera: Camera, fine: number): void {
    const { gl } = this.gpu;
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform2f(u.uSize!, camera.w, camera.h);
    gl.uniform1f(u.uRatio!, camera.unit / (this.unitOf(camera) * fine));
    this.gpu.bind(1, gl.TEXTURE_2D_ARRAY, this.sprites.color, u.uColour);
    if (u.uData) this.gpu.bind(2, gl.TEXTURE_2D_ARRAY, this.sprites.data, u.uData);
  }

  private drawGround(camera: Camera, view: View, mask: WebGLTexture, chunks: readonly number[]): void {
    const { gl } = this.gpu;
    const { program, u } = this.programs.ground;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform2f(u.uSize!, camera.w, camera.h);
    gl.uniform3fv(u.uRooms!, view.rooms);
    gl.uniform1f(u.uTime!, view.time);
    gl.uniform3f(u.uSky!, ...view.sky);
    gl.uniform1f(u.uDetail!, camera.zoom < 2 ? 1 : camera.zoom === 2 ? 0.5 : 0);
    this.gpu.bind(1, gl.TEXTURE_2D, this.paint!, u.uPaint);
    this.gpu.bind(2, gl.TEXTURE_2D, mask, u.uMask);
    const { array, ranges } = this.ground!;
    gl.bindVertexArray(array);
    for (const at of chunks) {
      gl.drawElements(gl.TRIANGLES, ranges[at * 2 + 1]!, gl.UNSIGNED_INT, ranges[at * 2]! * 4);
      this.gpu.draws++;
    }
    const edge = 60;
    if (Math.min(camera.x, camera.z, METRICS.town - camera.x, METRICS.town - camera.z) < edge * (1 + camera.zoom))
      gl.drawElements(gl.TRIANGLES, this.beyond[1], gl.UNSIGNED_INT, this.beyond[0] * 4);
  }

  private drawHouses(
    camera: Camera,
    view: View,
    mask: WebGLTexture,
    houses: readonly { mesh: HouseMesh; lot: Lot }[],
  ): void {
    if (houses.length === 0) return;
    const { gl } = this.gpu;
    const { program, u } = this.programs.house;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform4f(u.uView!, ...toViewer(camera.rot), 0, 0);
    gl.uniform2f(u.uSize!, camera.w, camera.h);
    gl.uniform3fv(u.uRooms!, view.rooms);
    gl.uniform1f(u.uNight!, view.night);
    this.gpu.bind(1, gl.TEXTURE_2D, this.style, u.uStyle);
    this.gpu.bind(2, gl.TEXTURE_2D_ARRAY, this.pattern, u.uPattern);
    this.gpu.bind(3, gl.TEXTURE_2D, mask, u.uMask);
    for (const { mesh, lot } of houses) {
      gl.uniform1f(u.uActive!, Number(view.state?.house === lot.house));
      gl.bindVertexArray(mesh.array);
      gl.drawElements(gl.TRIANGLES, mesh.count, gl.UNSIGNED_INT, 0);
      this.gpu.draws++;
      this.gpu.tris += mesh.count / 3;
    }
  }

  private drawSprites(camera: Camera, view: View, batches: readonly Batch[]): void {
    const { gl } = this.gpu;
    const { sprite } = this.programs;
    gl.useProgram(sprite.program);
    this.spriteUniforms(sprite, camera, this.sprites.fine);
    gl.uniform3fv(sprite.u.uRooms!, view.rooms);
    gl.uniform1f(sprite.u.uRange!, RANGE);
    for (const batch of batches) this.drawBatch(batch, false);
  }

  /** Makes pictures that are waited for; answers whether something new can be seen. */
  work(milliseconds: number): boolean {
    const before = this.sprites.version;
    const isNew = this.sprites.work(milliseconds);
    if (this.sprites.version > before + 1) this.resets++;
    return isNew;
  }
}

/** Beyond the last tile the land goes on as it was there, as far as one sees. */
function layBorder({ heights, side }: Terrain, vertices: number[], index: number[]): void {
  const far = 220;
  const step = 8;
  const last = side - 1;
  const strip = (at: (along: number) => readonly [x: number, z: number], dx: number, dz: number) => {
    for (let along = -far; along <= last + far; along += step) {
      const [x, z] = at(Math.min(last, Math.max(0, along)));
      const aside = along - Math.min(last, Math.max(0, along));
      const y = heights[x + z * side]!;
      const first = vertices.length / 3;
      const [sx, sz] = [dx ? 0 : aside, dz ? 0 : aside];
      vertices.push(x + sx, y, z + sz, x + sx + dx * far, y, z + sz + dz * far);
      if (along > -far) index.push(first - 2, first - 1, first, first - 1, first + 1, first);
    }
  };
  strip((x) => [x, 0], 0, -1);
  strip((x) => [x, last], 0, 1);
  strip((z) => [0, z], -1, 0);
  strip((z) => [last, z], 1, 0);
}

const groundAt = ({ heights, side }: Terrain, x: number, z: number): number =>
  heights[Math.round(x) + Math.round(z) * side]!;

/** What the ground's shader reads of each tile: its paint, a road's marks, how far the shore is, and crossings. */
function paintPicture({ paint, marks }: Terrain): Uint8Array {
  const side = METRICS.town;
  const away = new Float32Array(side * side).fill(99);
  for (let at = 0; at < away.length; at++) if (paint[at] !== PAINT.seabed) away[at] = 0;
  const near = (at: number, by: number, cost: number) => {
    if (away[at + by]! + cost < away[at]!) away[at] = away[at + by]! + cost;
  };
  for (let z = 1; z < side; z++)
    for (let x = 1; x < side - 1; x++)
      for (const [by, cost] of [
        [-1, 1],
        [-side, 1],
        [-side - 1, 1.4],
        [-side + 1, 1.4],
      ] as const)
        near(x + z * side, by, cost);
  for (let z = side - 2; z >= 0; z--)
    for (let x = side - 2; x > 0; x--)
      for (const [by, cost] of [
        [1, 1],
        [side, 1],
        [side + 1, 1.4],
        [side - 1, 1.4],
      ] as const)
        near(x + z * side, by, cost);
  const picture = new Uint8Array(side * side * 4);
  for (let at = 0; at < paint.length; at++) {
    const way = marks[at]! & 3;
    const step = way === 1 ? 1 : side;
    const isCrossing =
      paint[at] === PAINT.road && way < 3 && [marks[at + step], marks[at - step]].some((mark) => (mark! & 3) === 3);
    picture.set([paint[at]!, marks[at]!, Math.min(255, (away[at]! / 26) * 255), isCrossing ? 100 : 255], at * 4);
  }
  return picture;
}

/** A double pyramid that turns over the chosen one. */
export function markMesh(): Float32Array {
  const square = [
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
  ] as const;
  const shades = [1.15, 0.95, 0.7, 0.9];
  const floats: number[] = [];
  for (const [tip, dim] of [
    [1.45, 1],
    [-1.45, 0.72],
  ] as const)
    square.forEach(([ax, az], side) => {
      const [bx, bz] = square[(side + 1) % 4]!;
      const shade = shades[side]! * dim;
      const foot = [
        [ax, 0, az, shade],
        [bx, 0, bz, shade],
      ];
      if (tip < 0) foot.reverse();
      floats.push(...foot.flat(), 0, tip, 0, shade);
    });
  return new Float32Array(floats);
}

/** Somebody from afar. */
export function capsule(): { vertices: Float32Array; index: Uint16Array } {
  const rings = [
    [0, 0.1],
    [0.75, 0.2],
    [1.2, 0.27],
    [1.38, 0.09],
    [1.48, 0.2],
    [1.68, 0.19],
    [1.8, 0.03],
  ] as const;
  const vertices: number[] = [];
  const index: number[] = [];
  rings.forEach(([y, r], ring) => {
    for (let at = 0; at < 8; at++) {
      const [c, s] = [Math.cos((at * Math.PI) / 4), Math.sin((at * Math.PI) / 4)];
      vertices.push(r * c, y, r * s, c, ring === 0 ? -0.6 : ring > 4 ? 0.8 : 0.15, s);
    }
  });
  for (let ring = 0; ring < rings.length - 1; ring++)
    for (let at = 0; at < 8; at++) {
      const [a, b] = [ring * 8 + at, ring * 8 + ((at + 1) % 8)];
      const [c, d] = [a + 8, b + 8];
      index.push(a, b, c, b, d, c);
    }
  return { vertices: new Float32Array(vertices), index: new Uint16Array(index) };
}

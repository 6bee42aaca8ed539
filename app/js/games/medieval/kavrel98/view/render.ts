/*
 * Builds the GPU meshes and textures of one landscape, then draws it from a moving eye at a given
 * hour and weather. The slow work is a generator, which the constructor runs to its end unless a
 * caller has already stepped through it and hands in the result. A picture takes two calls in
 * order: begin works out light, camera matrix and culling planes and fills the uniform block that
 * the shaders share, and draw uses these for land and solid objects first, then for sky, water,
 * sprites and rain.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import type { Tool } from '#lib/gpu/tool.ts';
import { clamp } from '#lib/numbers.ts';
import { invert, type Vector } from '#lib/vector.ts';
import * as Edge from '../land/edge.ts';
import type { Flora } from '../land/flora.ts';
import { fbm, lattice } from '../land/noise.ts';
import { CHUNK, chunkIndices, N, riverHalf, riverLevel, riverX, STEP, type Terrain } from '../land/terrain.ts';
import { type Layout, town } from '../land/town.ts';
import type { Weather } from '../land/weather.ts';
import { bolt as boltAt } from '../land/weather.ts';
import type { World } from '../move/world.ts';
import type { Colour, Place } from '../types.ts';
import { type Daylight, daylight } from './daylight.ts';
import { type Device, Gathered } from './device.ts';
import { Forest, type Sees } from './forest.ts';
import { Fx } from './fx.ts';
import {
  edgeFragment,
  edgeVertex,
  landFragment,
  landVertex,
  rainFragment,
  rainVertex,
  skyFragment,
  skyVertex,
  spriteFragment,
  spriteVertex,
  wallFragment,
  wallVertex,
  waterFragment,
  waterVertex,
} from './shaders.ts';
import { Shadows } from './shadows.ts';
import { paintAtlas, REGIONS, region } from './tex.ts';
import { Things } from './things.ts';
import { groundPainters, wallPainters } from './tiles.ts';
import { openness, Walls } from './walls.ts';

/**
 * A point is on the inner side when a * x + b * y + c * z + d is at least zero. The normal a, b, c
 * need not have length one, so that sum is a distance only after dividing by its length.
 */
export type Plane = [a: number, b: number, c: number, d: number];

/** The six planes of a view: left, right, bottom, top, near, far. What is seen lies on their inner sides. */
export function frustum(m: ArrayLike<number>): Plane[] {
  // The matrix lies in memory column after column, so one row is spread over the places r, r + 4,
  // r + 8 and r + 12.
  const row = (r: number) => [0, 4, 8, 12].map((c) => m[c + r]!);
  const last = row(3);
  // A point is in view when its clip x, y and z lie between -w and w. Adding a row to the last one
  // gives the limit at -w, subtracting it the limit at w. begin relies on this order when it cuts
  // the list.
  return [0, 1, 2].flatMap((r) => [1, -1].map((sign) => row(r).map((value, at) => last[at]! + sign * value) as Plane));
}

/** Light from a place: where, which colour, how strong. */
export type LightRecord = readonly [
  x: number,
  y: number,
  z: number,
  red: number,
  green: number,
  blue: number,
  strength: number,
];

export interface Eye {
  pos: Place;
  yaw: number;
  pitch: number;
  /** Radians, from below to above. */
  fov: number;
  roll?: number;
}
export interface Shot {
  eye: Eye;
  hour: number;
  weather: Weather;
  /** Of the game, which moves waves and clouds. */
  time: number;
  seed: number;
  dither: boolean;
  brightness: number;
  treeRadius: number;
  detail: number;
  border: boolean;
  fogScale: number;
  lights: readonly LightRecord[];
  width: number;
  height: number;
}
/** Something soft that faces the eye, or lies on the ground. */
export interface Sprite {
  at: Place;
  size: number;
  colour: Colour;
  alpha: number;
  picture: keyof typeof pictures;
  tall?: number;
  flat?: boolean;
  turn?: number;
}
/**
 * These numbers are places in spriteRegions below, so both must keep the same order.
 */
const pictures = { puff: 0, flame: 1, glow: 2, drop: 3, disc: 4 } as const;
/**
 * Two opposite corners make one vec4 for a picture. The shader declares six regions, so the disc
 * stands in twice to fill the array with 6 * 4 = 24 numbers.
 */
const spriteRegions = ['puff', 'flame', 'glow', 'drop', 'disc', 'disc'].flatMap((name) => [
  ...region(REGIONS[name]!, 0, 0),
  ...region(REGIONS[name]!, 1, 1),
]);

interface Made {
  layout: Layout;
  atlas: WebGLTexture;
  layers: WebGLTexture;
  wallTiles: WebGLTexture;
  things: Things;
  forest: Forest;
  walls: Walls;
  shadows: Shadows;
  beyond: Float32Array<ArrayBuffer>;
}
/** What takes long, piece by piece: a menu can move in between. */
export function* prepare(device: Device, T: Terrain, F: Flora): Generator<undefined, Made> {
  const { r } = device;
  // The layout comes first because walls and shadows are built from it; in the same way the forest
  // further down needs the finished atlas.
  const layout = town(T);
  yield;
  const atlas = device.atlas(paintAtlas());
  yield;
  const layers = r.layers(128, groundPainters);
  yield;
  const wallTiles = r.layers(128, wallPainters);
  yield;
  const things = new Things(device);
  yield;
  const forest = new Forest(device, T, F, atlas);
  yield;
  const walls = new Walls(device.tool(wallVertex, wallFragment), layout, T);
  yield;
  const shadows = new Shadows(device, T, F, layout);
  yield;
  return { layout, atlas, layers, wallTiles, things, forest, walls, shadows, beyond: Edge.mesh(T) };
}

/**
 * Runs the generator without a pause. What it yields on the way is undefined and thrown away; the
 * result is the returned value, which arrives together with done.
 */
function atOnce(steps: Generator<undefined, Made>): Made {
  for (;;) {
    const { done, value } = steps.next();
    if (done) return value;
  }
}

/** Draws the land and all that is on it. */
export class Renderer {
  readonly device: Device;
  readonly fx = new Fx();
  readonly things: Things;
  readonly layout: Layout;
  light: Daylight;
  readonly T: Terrain;
  private readonly forest: Forest;
  private readonly walls: Walls;
  private readonly shadows: Shadows;
  private readonly atlas: WebGLTexture;
  private readonly layers: WebGLTexture;
  private readonly wallTiles: WebGLTexture;
  private readonly clouds: WebGLTexture;
  private readonly ground: {
    heights: WebGLTexture;
    weights0: WebGLTexture;
    weights1: WebGLTexture;
    aux: WebGLTexture;
    tints: WebGLTexture;
  };
  private readonly landTool: Tool;
  private readonly chunks: Gathered[];
  private readonly chunkHeights: Float32Array;
  private readonly sky: { tool: Tool; mesh: ReturnType<Tool['mesh']> };
  private readonly waterTool: Tool;
  private readonly waters: ReturnType<Tool['mesh']>[];
  private readonly edge: { tool: Tool; mesh: ReturnType<Tool['mesh']> };
  private readonly sprites: { soft: Gathered; bright: Gathered };
  private readonly rain: { tool: Tool; copies: Gathered };
  /**
   * The uniform block as std140 lays it out: 16 numbers of camera, seven vec4 for eye, light and
   * weather, then eight lamp places and eight lamp colours, together 108 numbers or 432 bytes. A
   * change here also needs one in the Scene block of the shaders and in the offsets of write.
   */
  private readonly numbers = new Float32Array(16 + 28 + 64);
  private readonly buffer: WebGLBuffer;
  /**
   * Empty until the first begin; with no plane to fail, sees then says yes to everything.
   */
  private planes: Plane[] = [];

  constructor(device: Device, T: Terrain, _W: World, F: Flora, made: Made = atOnce(prepare(device, T, F))) {
    this.device = device;
    this.T = T;
    const { gl } = device;
    this.layout = made.layout;
    this.atlas = made.atlas;
    this.layers = made.layers;
    this.wallTiles = made.wallTiles;
    this.clouds = this.paintClouds();
    this.ground = this.groundTextures(T);
    this.landTool = device.tool(landVertex, landFragment);
    // Three grids for the same piece of land, each twice as coarse as the one before. A copy
    // carries just two numbers, the corner where its chunk begins, because the vertex shader takes
    // heights from a texture.
    this.chunks = [STEP, STEP * 2, STEP * 4].map((spacing) => {
      const mesh = this.landTool.mesh([{ name: 'corner', size: 3 }], corners(spacing), chunkIndices(spacing), [
        { name: 'chunk', size: 2 },
      ]);
      return new Gathered(this.landTool, mesh, 2, 256);
    });
    const many = T.SIZE / CHUNK;
    // Row after row, with j along z; drawLand reads with the same index. The height at the middle
    // of a chunk becomes the centre of its culling sphere.
    this.chunkHeights = new Float32Array(many * many);
    for (let j = 0; j < many; j++)
      for (let i = 0; i < many; i++) this.chunkHeights[j * many + i] = T.heightAt((i + 0.5) * CHUNK, (j + 0.5) * CHUNK);
    this.things = made.things;
    this.forest = made.forest;
    this.walls = made.walls;
    this.shadows = made.shadows;
    // Two triangles from -1 to 1, shared by sky, sprites and rain. For the sky they are the whole
    // screen, for the others a small shape that the vertex shader puts in place.
    const square = new Float32Array([-1, -1, 1, -1, 1, 1, -1, -1, 1, 1, -1, 1]);
    const skyTool = device.tool(skyVertex, skyFragment);
    this.sky = { tool: skyTool, mesh: skyTool.mesh([{ name: 'corner', size: 2 }], square) };
    this.waterTool = device.tool(waterVertex, waterFragment);
    // 3 + 4 + 4 = 11 numbers a vertex. Order and sizes must agree with what riverMesh pushes.
    const waterInputs = [
      { name: 'position', size: 3 },
      { name: 'river', size: 4 },
      { name: 'flow', size: 4 },
    ] as const;
    this.waters = [riverMesh(T), Edge.water(T)].map((data) => this.waterTool.mesh(waterInputs, data));
    const edgeTool = device.tool(edgeVertex, edgeFragment);
    this.edge = {
      tool: edgeTool,
      mesh: edgeTool.mesh(
        [
          { name: 'position', size: 3 },
          { name: 'facing', size: 3 },
        ],
        made.beyond,
      ),
    };
    const spriteTool = device.tool(spriteVertex, spriteFragment);
    const sprite = () =>
      new Gathered(
        spriteTool,
        spriteTool.mesh([{ name: 'corner', size: 2 }], square, null, [
          { name: 'spot', size: 4 },
          { name: 'colour', size: 4 },
          { name: 'kind', size: 4 },
        ]),
        12,
        256,
      );
    this.sprites = { soft: sprite(), bright: sprite() };
    const rainTool = device.tool(rainVertex, rainFragment);
    this.rain = {
      tool: rainTool,
      copies: new Gathered(
        rainTool,
        rainTool.mesh([{ name: 'corner', size: 2 }], square, null, [{ name: 'spot', size: 4 }]),
        4,
        1024,
      ),
    };
    // Filled and sent once. Three numbers give a start within the box of rain and the fourth a
    // speed; the shader moves the drops from time and wind, so nothing here has to be refilled.
    for (let drop = 0; drop < 900; drop++)
      this.rain.copies.addAll(
        new Float32Array([lattice(drop, 1), lattice(drop, 2), lattice(drop, 3), 9 + 4 * lattice(drop, 4)]),
      );
    this.rain.copies.send();
    this.buffer = gl.createBuffer();
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.buffer);
    gl.bufferData(gl.UNIFORM_BUFFER, this.numbers.byteLength, gl.DYNAMIC_DRAW);
    device.frees.push(() => gl.deleteBuffer(this.buffer));
    // Noon under a clear sky, so that light has a value before the first begin.
    this.light = daylight(12, { cloud: 0, rain: 0, mist: 0, storm: 0 });
  }

  private groundTextures(T: Terrain) {
    const { device } = this;
    const { weights, aux, M } = T.ground();
    // The weights of a cell lie side by side, M to a cell. A texture has four channels, so layers
    // 0 to 3 go into one and 4 to 7 into the other; landFragment joins them again in that order.
    const half = (from: number) => {
      const part = new Uint8Array(N * N * 4);
      for (let k = 0; k < N * N; k++) for (let at = 0; at < 4; at++) part[k * 4 + at] = weights[k * M + from + at]!;
      return part;
    };
    const tints = new Uint8Array(N * N * 4);
    // Shade is divided out of the colour, since landFragment brings it in again with the light.
    // The floor of 0.3 limits the gain in dark cells. A colour of 0.6 at shade 0.2 gives 0.6 / 0.3
    // * 180 = 360, cut to 255; without the cut the byte would wrap round to 104.
    for (let k = 0; k < N * N; k++)
      for (let at = 0; at < 3; at++)
        tints[k * 4 + at] = Math.min(255, Math.round((T.COLS[k * 3 + at]! / Math.max(0.3, T.SHADE[k]!)) * 180));
    return {
      heights: device.numbers(N, N, T.H),
      weights0: device.numbers(N, N, half(0), true),
      weights1: device.numbers(N, N, half(4), true),
      aux: device.numbers(N, N, aux, true),
      tints: device.numbers(N, N, tints, true),
    };
  }

  /** Soft spots that repeat: clouds, ripples, and woods on far hills. */
  private paintClouds(): WebGLTexture {
    const size = 128;
    return this.device.r.texture(size, (pen) => {
      const data = pen.createImageData(size, size);
      for (let y = 0; y < size; y++)
        for (let x = 0; x < size; x++) {
          // Four copies that fade into each other meet at the edges.
          const [u, v] = [x / size, y / size];
          // The shift is a whole tile, so what the copy at -1 has at u = 1 is what the unshifted
          // one has at u = 0.
          const at = (dx: number, dy: number) => fbm((u + dx) * 5, (v + dy) * 5, 91, 4);
          const value =
            at(0, 0) * (1 - u) * (1 - v) + at(-1, 0) * u * (1 - v) + at(0, -1) * (1 - u) * v + at(-1, -1) * u * v;
          // Averaging noise flattens it, and dividing by the root of the summed squares of the
          // four weights restores the contrast. The root is 1 in a corner, where one copy counts
          // alone, and 0.5 in the middle, where four quarters meet and the value is doubled.
          const weight = Math.sqrt(((1 - u) ** 2 + u ** 2) * ((1 - v) ** 2 + v ** 2));
          const level = Math.round(255 * clamp(0.5 + (0.78 * value) / weight));
          data.data.set([level, level, level, 255], (y * size + x) * 4);
        }
      pen.putImageData(data, 0, 0);
    });
  }

  /**
   * A sphere passes unless it lies wholly outside one plane. Near the corners of the view a few
   * are kept that cannot be seen, which costs time but loses nothing. As an arrow field it can be
   * handed to walls and forest and still find this.
   */
  sees: Sees = (x, y, z, r) =>
    this.planes.every(([a, b, c, d]) => a * x + b * y + c * z + d >= -r * Math.hypot(a, b, c));

  /** Where something stands in the last picture, as shares of its width and height; nothing for what is not in it. */
  placeOf([x, y, z]: Place): [across: number, down: number] | null {
    // The first sixteen numbers are still the camera matrix of the last begin, so the answer fits
    // that picture and not an eye that has moved since.
    const m = this.numbers;
    const part = (row: number) => m[row]! * x + m[row + 4]! * y + m[row + 8]! * z + m[row + 12]!;
    const deep = part(3);
    // Turns -1 to 1 into 0 to 1, with down counted from the top. A clip x of 2 at depth 4 gives
    // 0.5 + 2 / 4 / 2 = 0.75.
    const [across, down] = [0.5 + part(0) / deep / 2, 0.5 - part(1) / deep / 2];
    // Behind the eye the depth is negative and the division would mirror a point into view, so it
    // has to be refused here. A margin of 3 percent at the sides and 6 above and below also counts
    // as outside.
    return deep > 0.5 && across > 0.03 && across < 0.97 && down > 0.06 && down < 0.94 ? [across, down] : null;
  }

  // ── One picture ──

  /** Sky, land, woods and houses; what moves has been put into `things` before. */
  begin(shot: Shot): void {
    const { eye, weather, width, height } = shot;
    this.light = daylight(shot.hour, weather);
    const [sp, cp] = [Math.sin(eye.pitch), Math.cos(eye.pitch)];
    // A point one unit ahead. Yaw 0 looks along negative z and grows towards positive x; a pitch
    // above zero looks up.
    const at: Place = [eye.pos[0] + Math.sin(eye.yaw) * cp, eye.pos[1] + sp, eye.pos[2] - Math.cos(eye.yaw) * cp];
    const projection = M4.perspective((eye.fov * 180) / Math.PI, width / height, 0.06, 4200);
    const view = M4.lookAt(eye.pos, at);
    // Roll comes after the view, so it turns the picture about the line of sight and not about an
    // axis of the world.
    const matrix = M4.mul(projection, eye.roll ? M4.mul(M4.rotZ(eye.roll), view) : view);
    // The far plane is last in the list and is dropped, so sees does not refuse things for being
    // distant.
    this.planes = frustum(matrix).slice(0, 5);
    // Empties the copies of the picture before. Moving things therefore have to be put in between
    // begin and draw; what was added earlier is gone.
    this.things.clear();
    this.write(shot, matrix);
    this.shadows.follow(this.light.sunDir);
  }

  draw(shot: Shot, sprites: readonly Sprite[]): void {
    const { device, light, atlas } = this;
    const { gl, r } = device;
    const { eye, weather } = shot;
    r.begin({ clear: [...light.horizon, 1] }, {});
    gl.bindBufferBase(gl.UNIFORM_BUFFER, 3, this.buffer);
    this.drawLand(eye.pos);
    this.walls.draw(this.wallTiles, this.sees);
    this.things.draw(atlas);
    this.forest.draw(eye.pos, eye.yaw, shot.treeRadius, shot.detail, this.sees);
    if (shot.border) this.edge.tool.draw(this.edge.mesh, { layers: this.layers, clouds: this.clouds });
    const flash = boltAt(shot.seed, shot.time, weather);
    // Fades to nothing at an age of 1 / 2.4, about 0.42, and flickers on the way between 0.2 and 1
    // of the fading value. At age 0 it is 0.6.
    const strength =
      flash && flash.age < 0.5 ? Math.max(0, 1 - flash.age * 2.4) * (0.6 + 0.4 * Math.sin(flash.age * 60)) : 0;
    // The sky shader needs directions, which it gets by going back from the screen through the
    // inverse camera. A null result is replaced by the identity, so that the uniform still
    // receives a matrix.
    const back = invert(this.numbers.subarray(0, 16));
    this.sky.tool.draw(
      this.sky.mesh,
      {
        back: back ?? M4.ident(),
        clouds: this.clouds,
        top: light.top,
        horizon: light.horizon,
        moon: [...light.moon, light.night],
        bolt: [...(flash ? [flash.dir[0], 0, flash.dir[1]] : [0, 0, 1]), strength],
      },
      { noDepth: true },
    );
    // Water is blended with what is already in the picture, so it has to come after land and sky.
    for (const mesh of this.waters)
      this.waterTool.draw(mesh, { clouds: this.clouds, top: light.top, horizon: light.horizon }, { blend: true });
    this.drawSprites(sprites);
    // Lighter rain draws fewer of the 900 copies: 450 at 0.5. Under a roof the drops near the eye
    // are hidden by distance, which avoids testing them one by one against the houses.
    if (weather.rain > 0.05)
      this.rain.tool.draw(
        this.rain.copies.mesh,
        { dry: this.isUnderRoof(shot.eye.pos) ? 6 : 0 },
        { blend: true, copies: Math.round(900 * weather.rain) },
      );
  }

  private isUnderRoof([x, y, z]: Place): boolean {
    return openness(this.layout, x, y, z) < 0.7;
  }

  /**
   * Reads this.light, so begin has to set the light before calling this. Spare fourth numbers of
   * directions and colours carry single values such as time, rain or wetness.
   */
  private write({ eye, weather, time, dither, brightness, fogScale, lights }: Shot, matrix: ArrayLike<number>): void {
    const { numbers, light } = this;
    numbers.set(matrix as Float32Array, 0);
    numbers.set([...eye.pos, time], 16);
    numbers.set([...light.sunDir, weather.rain], 20);
    numbers.set([...light.sun, weather.wet], 24);
    numbers.set([...light.sky, light.far * fogScale], 28);
    numbers.set([...light.ground, dither ? 1 : 0], 32);
    numbers.set([...light.fog, brightness], 36);
    numbers.set([...weather.windDir, weather.wind, weather.cloud], 40);
    // Lamps of the picture before must not linger. The shader stops at the first reach of zero, so
    // with two lights the third slot has to be empty.
    numbers.fill(0, 44);
    lights.slice(0, 8).forEach(([x, y, z, red, green, blue, strength], at) => {
      // Reach grows with strength: 4 + 7 * 1 = 11 for a lamp of strength 1. Lights after the
      // eighth are dropped, so the order of the list decides which ones shine.
      numbers.set([x, y, z, 4 + 7 * strength], 44 + at * 4);
      numbers.set([red * strength, green * strength, blue * strength, 1], 76 + at * 4);
    });
    const { gl } = this.device;
    gl.bindBuffer(gl.UNIFORM_BUFFER, this.buffer);
    gl.bufferSubData(gl.UNIFORM_BUFFER, 0, numbers);
  }

  private drawLand(eye: Place): void {
    const { chunks, T, ground } = this;
    for (const one of chunks) one.clear();
    const many = T.SIZE / CHUNK;
    for (let j = 0; j < many; j++)
      for (let i = 0; i < many; i++) {
        const [x, z] = [(i + 0.5) * CHUNK, (j + 0.5) * CHUNK];
        // The radius has to enclose a chunk with its rise and fall around the middle height, or
        // land would vanish at the rim of the picture.
        if (!this.sees(x, this.chunkHeights[j * many + i]!, z, 46)) continue;
        const d = Math.hypot(x - eye[0], z - eye[2]);
        // Distance is measured on the map, without height, to the middle of the chunk: 119 takes
        // the fine grid, 200 the middle one, 330 the coarse one.
        const one = chunks[d < 120 ? 0 : d < 330 ? 1 : 2]!;
        const at = one.next();
        one.numbers[at] = i * CHUNK;
        one.numbers[at + 1] = j * CHUNK;
      }
    chunks.forEach((one, level) => {
      one.send();
      // Must be the spacing that this grid was built with in the constructor, because the shader
      // turns columns and rows into places with it.
      one.draw({ ...ground, layers: this.layers, spacing: STEP * 2 ** level });
    });
  }

  /**
   * Soft sprites are blended and bright ones added to the picture, which takes two draw calls with
   * different states, hence two lists. Within a list the order is that of arrival, not of
   * distance.
   */
  private drawSprites(list: readonly Sprite[]): void {
    const { soft, bright } = this.sprites;
    soft.clear();
    bright.clear();
    const { pos } = this.fx;
    const put = (into: Gathered, { at, size, colour, alpha, picture, tall = 1, flat = false, turn = 0 }: Sprite) => {
      const o = into.next();
      const { numbers } = into;
      [numbers[o], numbers[o + 1], numbers[o + 2], numbers[o + 3]] = [at[0], at[1], at[2], size];
      [numbers[o + 4], numbers[o + 5], numbers[o + 6], numbers[o + 7]] = [colour[0], colour[1], colour[2], alpha];
      [numbers[o + 8], numbers[o + 9], numbers[o + 10], numbers[o + 11]] = [
        pictures[picture],
        tall,
        flat ? 1 : 0,
        turn,
      ];
    };
    for (const sprite of list) put(sprite.picture === 'flame' || sprite.picture === 'glow' ? bright : soft, sprite);
    for (let at = 0; at < this.fx.n; at++) {
      const kind = this.fx.kind[at]!;
      const colour: Colour =
        kind === 0
          ? [0.27, 0.012, 0.012]
          : kind === 1
            ? [0.86, 0.74, 0.42]
            : kind === 2
              ? [1, 0.8, 0.4]
              : kind === 3
                ? [0.5, 0.42, 0.32]
                : [0.7, 0.78, 0.84];
      const size = this.fx.size[at]!;
      // Straws fly upright or lying, and keep to it.
      const isLying = kind === 1 && Math.floor(size * 1e4) % 2 === 1;
      // Both forms of straw are about equally long. One of size 0.2 lies with a half width of 0.2
      // and a half height of 0.022, or stands with 0.022 and 9 * 0.022 = 0.198.
      put(kind === 2 ? bright : soft, {
        at: [pos[at * 3]!, pos[at * 3 + 1]!, pos[at * 3 + 2]!],
        size: kind === 1 && !isLying ? size * 0.11 : size,
        colour,
        alpha: 1,
        picture: 'drop',
        ...(kind === 1 && { tall: isLying ? 0.11 : 9 }),
        ...(kind === 2 && { tall: 3 }),
        ...(kind === 0 && { tall: 1.7 }),
      });
    }
    for (const [one, isBright] of [
      [soft, false],
      [bright, true],
    ] as const) {
      one.send();
      one.draw(
        { atlas: this.atlas, regions: spriteRegions, glows: isBright ? 1 : 0 },
        isBright ? { additive: true } : { blend: true },
      );
    }
  }
}

/** Grid vertices of a piece of land and its four skirts. */
function corners(spacing: number): Float32Array<ArrayBuffer> {
  // Has to be a whole number for all three spacings. With q = 4 there are 5 * 5 = 25 grid vertices
  // and then 4 * 5 = 20 for the skirts; the indices count on this order.
  const q = CHUNK / spacing;
  const list: number[] = [];
  for (let b = 0; b <= q; b++) for (let a = 0; a <= q; a++) list.push(a, b, 0);
  const edges = [(k: number) => [k, 0], (k: number) => [q, k], (k: number) => [k, q], (k: number) => [0, k]];
  for (const edge of edges) for (let k = 0; k <= q; k++) list.push(...edge(k), 1);
  return new Float32Array(list);
}

/** The river, its source and the lake; eleven numbers a vertex, as beyond the border. */
function riverMesh(T: Terrain): Float32Array<ArrayBuffer> {
  const list: number[] = [];
  const rows: { z: number; s: number }[] = [];
  for (let z = 252, s = 0; z <= T.SIZE; z += 6, s += 6) rows.push({ z: Math.min(z, T.SIZE), s });
  const vertex = ({ z, s }: { z: number; s: number }, side: number) => {
    const x = riverX(z);
    const [dx, dz] = [riverX(z + 1) - x, 1];
    const by = 1 / Math.hypot(dx, dz);
    const half = riverHalf(z);
    // The strip reaches 2.4 past both banks. The water shader fades out before that, so the edge
    // of the mesh does not show.
    const off = side * (half + 2.4);
    // A fall of 1.2 over the next 12 gives 0.1 and so a flow of 0.5 + 0.1 * 6 = 1.1, while level
    // water still moves at 0.5.
    const steep = (riverLevel(z) - riverLevel(z + 12)) / 12;
    list.push(
      x - dz * by * off,
      riverLevel(z),
      z + dx * by * off,
      s,
      off,
      half,
      1.6,
      0,
      0.5 + steep * 6,
      0,
      Math.atan2(dx * by, -dz * by),
    );
  };
  for (let row = 1; row < rows.length; row++) {
    const [from, to] = [rows[row - 1]!, rows[row]!];
    for (const [at, side] of [
      [from, 1],
      [to, 1],
      [from, -1],
      [from, -1],
      [to, 1],
      [to, -1],
    ] as const)
      vertex(at, side);
  }
  // A fan of 32 triangles around the middle. Half a width of 0 tells the water shader that there
  // is no bank to measure, so the rim neither foams nor fades.
  const disc = (cx: number, cz: number, rx: number, rz: number, y: number) => {
    const rim = (k: number): Vector => [
      cx + rx * Math.cos((k * Math.PI) / 16),
      y,
      cz + rz * Math.sin((k * Math.PI) / 16),
    ];
    for (let k = 0; k < 32; k++)
      for (const p of [[cx, y, cz] as const, rim(k), rim(k + 1)]) list.push(...p, 0, 0, 0, 2, 0, 0.08, 0, 0);
  };
  disc(1110, 1262, 58, 46, 7.4);
  // Reaches from z 236 to 264 on the map and so overlaps the start of the strip at 252.
  disc(riverX(250), 250, 16, 14, 92);
  return new Float32Array(list);
}

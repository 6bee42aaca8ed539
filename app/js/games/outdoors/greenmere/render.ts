// Draws the land of a moment: sky, ground, grass where one looks, things, clouds, and the shadows that they throw.
import { Renderer as Card, type Texture } from '#lib/gpu/renderer.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { mulberry32 } from '#lib/random.ts';
import { type Camera, isInView, makeTexture, type Vec } from './core.ts';
import type { Frame } from './frames.ts';
import * as shaders from './shaders.ts';
import { bird, bus, frameShape, house, type Shape, sheep, tree } from './shapes.ts';
import {
  buildBirds,
  busAt,
  type Cloud,
  flockAt,
  groundHeight,
  H,
  land,
  makeClouds,
  makeTrees,
  type Puff,
  roadFrom,
  thermals,
  village,
  WORLD,
} from './world.ts';

/**
 * How much may be spent on a picture. The two grass counts are upper limits, and fewer patches are
 * drawn where the view, the road or steep ground rules them out.
 */
export interface Quality {
  /** The share of the picture's own pixels. */
  scale: number;
  /** Patches of grass at most, close by and further off. */
  near: number;
  /**
   * Zero leaves this ring of grass out altogether.
   */
  far: number;
  /**
   * Scales the distance up to which trees are drawn, not their number: 0.35 of 3200 is 1120.
   */
  trees: number;
  motes: boolean;
}
/**
 * From the richest to the cheapest. The place in the list is the level, so a higher level means
 * less work, and new entries must keep that order.
 */
export const QUALITY: readonly Quality[] = [
  { scale: 1, near: 2400, far: 2400, trees: 1, motes: true },
  { scale: 1, near: 1300, far: 900, trees: 1, motes: true },
  { scale: 0.8, near: 620, far: 320, trees: 0.8, motes: true },
  { scale: 0.6, near: 240, far: 80, trees: 0.6, motes: false },
  { scale: 0.42, near: 60, far: 0, trees: 0.35, motes: false },
];

/**
 * Shares of red, green and blue. Light may go beyond 1, as the evening sun does with 1.5.
 */
type Colour = readonly [number, number, number];
interface Palette {
  /**
   * Points from the land towards the sun, so a smaller middle number means a lower sun.
   */
  sun: Vec;
  sunColour: Colour;
  skyTop: Colour;
  skyLow: Colour;
  ambient: Colour;
}
const day: Palette = {
  sun: [0.46, 0.72, -0.52],
  sunColour: [1.12, 1.04, 0.86],
  skyTop: [0.16, 0.4, 0.82],
  skyLow: [0.7, 0.84, 0.94],
  ambient: [0.42, 0.52, 0.66],
};
const evening: Palette = {
  sun: [0.62, 0.15, -0.77],
  sunColour: [1.5, 0.82, 0.36],
  skyTop: [0.24, 0.3, 0.58],
  skyLow: [0.98, 0.68, 0.44],
  ambient: [0.58, 0.47, 0.52],
};
/**
 * Blends from day at 0 to evening at 1, number by number.
 */
export function mixPalette(golden: number): Palette {
  const between = (a: Colour | Vec, b: Colour | Vec) =>
    a.map((value, at) => mix(value, b[at]!, golden)) as unknown as Vec;
  // The blend of two unit vectors is shorter than 1: halfway it is (0.54, 0.435, −0.645), about
  // 0.95 long. Without the division below, the light would weaken in between.
  const sun = between(day.sun, evening.sun);
  const length = Math.hypot(...sun);
  return {
    sun: [sun[0] / length, sun[1] / length, sun[2] / length],
    sunColour: between(day.sunColour, evening.sunColour),
    skyTop: between(day.skyTop, evening.skyTop),
    skyLow: between(day.skyLow, evening.skyLow),
    ambient: between(day.ambient, evening.ambient),
  };
}

/**
 * A piece of ground with the sphere around it, by which draw() leaves it out when it is not in
 * view.
 */
interface Chunk {
  mesh: OwnMesh;
  center: Vec;
  radius: number;
}
/**
 * 33 by 33 corners make 1089, well within the 65536 that 16-bit indices can name.
 */
const chunkCells = 32;
const blades = 320;
/**
 * The first entry is the close grass and the second the far one; drawGrass picks the matching
 * limit by this place. Reach is in units of the land and also decides from what height the grass
 * is dropped.
 */
const patches = [
  { side: 7, tall: 1.15, wide: 0.07, reach: 120 },
  { side: 26, tall: 1.5, wide: 0.2, reach: 430 },
] as const;

/**
 * Owns all that is on the graphics card for the land. Call update() before draw() in each frame:
 * it sets the time, the colours and the places of the clouds that draw() reads. The fields with
 * initial values depend on their order, as puffs are taken from clouds and the arrays are sized by
 * puffs.
 */
export class Renderer {
  readonly card: Card;
  readonly gl: WebGL2RenderingContext;
  readonly clouds: Cloud[] = makeClouds();
  readonly chunks: Chunk[] = [];
  /**
   * Each puff keeps a reference to its cloud, so moving or fading the cloud in update() reaches
   * its puffs without copying.
   */
  readonly puffs: { cloud: Cloud; puff: Puff }[] = this.clouds.flatMap((cloud) =>
    cloud.puffs.map((puff) => ({ cloud, puff })),
  );
  /**
   * Six numbers per puff in drawing order: place, radius, shade and fade. The inputs 'puff' and
   * 'look' in the constructor must add up to the same six.
   */
  readonly puffData = new Float32Array(this.puffs.length * 6);
  readonly puffDist = new Float32Array(this.puffs.length);
  /**
   * Puff numbers from far to near. It is kept from frame to frame and must stay a permutation, or
   * a puff would be drawn twice and another not at all.
   */
  readonly puffOrder = Uint16Array.from(this.puffs, (_, at) => at);
  time = 0;
  golden = 0;
  pal = mixPalette(0);
  readonly shadowSize = 512;
  /**
   * Goes both to the drawing of the shadow map and to the tools that read it, so the two agree on
   * its extent.
   */
  private readonly shadowHalf = 1500;
  private readonly birds = buildBirds(thermals);
  private readonly heightMap: Texture;
  private readonly shadowMap: Texture;
  private readonly shadowFBO: WebGLFramebuffer;
  private readonly sky: Tool;
  private readonly ground: Tool;
  private readonly grass: Tool;
  private readonly things: Tool;
  private readonly cloudTool: Tool;
  private readonly shadow: Tool;
  private readonly motes: Tool;
  private readonly square: OwnMesh;
  private readonly grassMesh: OwnMesh;
  private readonly cloudMesh: OwnMesh;
  private readonly shadowMesh: OwnMesh;
  private readonly moteMesh: OwnMesh;
  private readonly solid: Record<'tree' | 'house' | 'sheep' | 'bus' | 'bird', OwnMesh>;
  /**
   * Filled when a frame first comes into view, by its id. The size of a frame must therefore not
   * change afterwards.
   */
  private readonly frameMeshes = new Map<string, OwnMesh>();
  /**
   * Four numbers for each tree in one flat array: x, y, z and size.
   */
  private readonly trees = makeTrees();

  constructor(canvas: HTMLCanvasElement, lost: { onLost?(): void; onRestored?(): void } = {}) {
    this.card = new Card(canvas, lost);
    this.gl = this.card.gl;
    const { card, gl } = this;
    // The tools come before the meshes, as each mesh is made by the tool that draws it.
    this.sky = new Tool(card, shaders.skyVertex, shaders.skyFragment);
    this.ground = new Tool(card, shaders.landVertex, shaders.landFragment);
    this.grass = new Tool(card, shaders.grassVertex, shaders.grassFragment);
    this.things = new Tool(card, shaders.thingVertex, shaders.thingFragment);
    this.cloudTool = new Tool(card, shaders.cloudVertex, shaders.cloudFragment);
    this.shadow = new Tool(card, shaders.shadowVertex, shaders.shadowFragment);
    this.motes = new Tool(card, shaders.moteVertex, shaders.moteFragment);
    const corners = new Float32Array([-1, -1, 1, -1, -1, 1, 1, 1]);
    // Two triangles over four corners, shared by the sky, the cloud puffs and their shadows.
    const two = new Uint16Array([0, 1, 2, 2, 1, 3]);
    const puff = [
      { name: 'puff', size: 4 },
      { name: 'look', size: 2 },
    ] as const;
    this.square = this.sky.mesh([{ name: 'corner', size: 2 }], corners, two);
    this.cloudMesh = this.cloudTool.mesh([{ name: 'corner', size: 2 }], corners, two, puff);
    this.shadowMesh = this.shadow.mesh([{ name: 'corner', size: 2 }], corners, two, puff);
    this.grassMesh = this.initGrass();
    this.moteMesh = this.initMotes();
    // One float for each point of the grid. The filter is NEAREST because WebGL 2 does not blend
    // 32-bit float textures without an extension.
    this.heightMap = makeTexture(gl, {
      w: WORLD.hmN,
      h: WORLD.hmN,
      internal: gl.R32F,
      format: gl.RED,
      type: gl.FLOAT,
      data: land().heights,
      filter: gl.NEAREST,
    });
    this.shadowMap = makeTexture(gl, {
      w: this.shadowSize,
      h: this.shadowSize,
      internal: gl.RGBA8,
      format: gl.RGBA,
      type: gl.UNSIGNED_BYTE,
    });
    this.shadowFBO = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadowFBO);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, this.shadowMap, 0);
    // Back to the canvas, or whatever is drawn next would land in the shadow map.
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    this.solid = {
      tree: this.thing(tree()),
      house: this.thing(house()),
      sheep: this.thing(sheep()),
      bus: this.thing(bus()),
      bird: this.thing(bird()),
    };
    this.initTerrain();
  }

  // ── What is sent once ──

  private thing(shape: Shape): OwnMesh {
    // Nine numbers for each corner, and eight for each copy: place and size in 'spot', then yaw,
    // pitch, the swing of a bird's wings and a mark that only trees set to 1 in 'way'. The lists
    // in drawThings and flying must keep this order.
    const inputs = [
      { name: 'place', size: 3 },
      { name: 'normal', size: 3 },
      { name: 'paint', size: 3 },
    ] as const;
    return this.things.mesh(inputs, shape.vertices, null, [
      { name: 'spot', size: 4 },
      { name: 'way', size: 4 },
    ]);
  }

  private initTerrain(): void {
    // Two layers: fine chunks over the stored grid, then 36 coarse ones, each 4096 wide, which
    // reach 12288 from the middle.
    const { hmN, hmStep, hmHalf } = WORLD;
    const { across } = land();
    for (let row = 0; row < hmN - 1; row += chunkCells)
      for (let column = 0; column < hmN - 1; column += chunkCells) {
        const at = (i: number, j: number) => {
          const [x, z] = [(column + i) * hmStep - hmHalf, (row + j) * hmStep - hmHalf];
          // The last chunks may run past the grid. Held at its edge, the index neither slips into
          // the next row nor leaves the array.
          return { x, z, road: across[Math.min(hmN - 1, row + j) * hmN + Math.min(hmN - 1, column + i)]! };
        };
        this.addChunk(chunkCells, hmStep, at, groundHeight);
      }
    // The hills go on until the haze has them.
    const [step, cells] = [256, 16];
    for (let row = -3; row < 3; row++)
      for (let column = -3; column < 3; column++) {
        // Sixteen cells of 256 make 4096, so column −3 starts at −12288.
        const [x0, z0] = [column * step * cells, row * step * cells];
        const isWithin = (x: number, z: number) => Math.abs(x) < hmHalf - 1 && Math.abs(z) < hmHalf - 1;
        // Under the finer land the coarse one lies deep enough never to be seen.
        const height = (x: number, z: number) => (isWithin(x, z) ? H(x, z) - 160 : H(x, z) - 1.5);
        // No road comes near the coarse land, so its distance is simply a large one.
        this.addChunk(cells, step, (i, j) => ({ x: x0 + i * step, z: z0 + j * step, road: 99 }), height);
      }
  }
  private addChunk(
    cells: number,
    step: number,
    at: (i: number, j: number) => { x: number; z: number; road: number },
    height: (x: number, z: number) => number,
  ): void {
    // One corner more than cells in each direction, since both edges belong to the chunk.
    const side = cells + 1;
    const numbers = new Float32Array(side * side * 6);
    let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
    for (let j = 0; j < side; j++)
      for (let i = 0; i < side; i++) {
        const { x, z, road } = at(i, j);
        const y = height(x, z);
        // Slopes come from the heights one step to either side, asked from the same function even
        // beyond the edge, so neighbouring chunks agree at their seam. With a step of 256 and a
        // rise of 512 towards +x, dx is −512, the length 724 and the sideways part −0.71.
        const [dx, dz] = [height(x - step, z) - height(x + step, z), height(x, z - step) - height(x, z + step)];
        const length = Math.hypot(dx, 2 * step, dz);
        // The upward part of the normal is not stored: it is always positive and follows from the
        // other two, as the length is 1.
        numbers.set([x, y, z, dx / length, dz / length, road], (j * side + i) * 6);
        [low, high] = [Math.min(low, y), Math.max(high, y)];
      }
    const indices = new Uint16Array(cells * cells * 6);
    for (let j = 0, to = 0; j < cells; j++)
      for (let i = 0; i < cells; i++, to += 6) {
        // With 33 corners in a row, the cell in row 1 and column 2 starts at 35; its other corners
        // are 36, 68 and 69.
        const from = j * side + i;
        // Along the same diagonal as the height that is asked for.
        indices.set([from, from + side, from + side + 1, from, from + side + 1, from + 1], to);
      }
    const { x, z } = at(cells / 2, cells / 2);
    const mesh = this.ground.mesh(
      [
        { name: 'place', size: 3 },
        { name: 'more', size: 3 },
      ],
      numbers,
      indices,
    );
    // 0.71 is a little over half the square root of 2, so the radius covers half the diagonal of
    // the square, and half the range of heights is added at a right angle. Too small a radius
    // would make ground vanish at the edge of the picture.
    this.chunks.push({
      mesh,
      center: [x, (low + high) / 2, z],
      radius: Math.hypot(cells * step * 0.71, (high - low) / 2),
    });
  }

  private initGrass(): OwnMesh {
    // Seven corners to a blade: two quads and a tip, which make five triangles and 15 indices. The
    // second blade uses corners 7 to 13.
    const indices = new Uint16Array(blades * 15);
    for (let blade = 0; blade < blades; blade++)
      indices.set(
        [0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5, 4, 5, 6].map((corner) => corner + blade * 7),
        blade * 15,
      );
    // The corners carry no data of their own, so the vertex number is all that tells them apart.
    // The one thing sent for each patch is its place.
    return this.grass.mesh([], new Float32Array(1), indices, [{ name: 'patch_', size: 2 }]);
  }
  private initMotes(): OwnMesh {
    // A fixed seed, so the motes are the same each time. Their 1300 points are divided in
    // drawMotes into 700 and 600.
    const random = mulberry32(5);
    return this.motes.mesh([{ name: 'chance', size: 4 }], Float32Array.from({ length: 1300 * 4 }, random));
  }

  // ── Each frame ──

  update(dt: number, golden: number): void {
    this.time += dt;
    this.golden = golden;
    this.pal = mixPalette(golden);
    for (const cloud of this.clouds) {
      if (!cloud.drift) continue;
      // Worked out from the starting place and the whole time rather than added up, so rounding
      // errors do not gather.
      const moved = cloud.x0 + this.time * WORLD.cloudDrift + 4200;
      // The remainder keeps its sign in JavaScript, so it is shifted and taken again: −100 becomes
      // 8300, and the cloud stands at 4100.
      cloud.x = (((moved % 8400) + 8400) % 8400) - 4200;
      // Faded out at 4200 and full from 3500 inwards, which hides the leap from one edge to the
      // other.
      cloud.fade = smooth(4200, 3500, Math.abs(cloud.x));
    }
  }

  /** Farthest first, so that each lies over those behind it. */
  prepareClouds({ pos }: Camera): void {
    const { puffs, puffData, puffDist, puffOrder } = this;
    // Squared distances are enough for sorting and spare a root for each puff.
    for (const [at, { cloud, puff }] of puffs.entries())
      puffDist[at] =
        (cloud.x + puff.dx - pos[0]) ** 2 + (cloud.y + puff.dy - pos[1]) ** 2 + (cloud.z + puff.dz - pos[2]) ** 2;
    puffOrder.sort((one, other) => puffDist[other]! - puffDist[one]!);
    // Here place is the position in the drawing order and at the number of the puff; mixing them
    // up would undo the sorting.
    for (const [place, at] of puffOrder.entries()) {
      const { cloud, puff } = puffs[at]!;
      puffData.set(
        [cloud.x + puff.dx, cloud.y + puff.dy, cloud.z + puff.dz, puff.r, puff.shade, cloud.fade],
        place * 6,
      );
    }
    this.cloudTool.refill(this.cloudMesh, puffData, 'copies');
    this.shadow.refill(this.shadowMesh, puffData, 'copies');
  }

  cloudDensity([x, y, z]: Vec): number {
    // The strongest puff counts, not the sum, so overlapping puffs do not add up. In a puff of
    // radius 100 the reach is 95: at 76 from its middle the share is 0.2, and the result 0.44.
    let most = 0;
    for (const { cloud, puff } of this.puffs) {
      const far = Math.hypot(cloud.x + puff.dx - x, cloud.y + puff.dy - y, cloud.z + puff.dz - z);
      const reach = 0.95 * puff.r;
      if (far < reach) most = Math.max(most, (1 - far / reach) * cloud.fade);
    }
    return clamp(most * 2.2);
  }

  renderCloudShadows(camera: Camera): void {
    const { gl, shadowSize } = this;
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadowFBO);
    gl.viewport(0, 0, shadowSize, shadowSize);
    // A clear obeys the scissor test, so one left on would keep old shadows outside its box.
    gl.disable(gl.SCISSOR_TEST);
    // The puffs are added up, so the map has to start from zero.
    gl.clearColor(0, 0, 0, 0);
    gl.clear(gl.COLOR_BUFFER_BIT);
    // The map moves along with the viewer, and the puffs are drawn relative to him.
    const middle = [camera.pos[0], camera.pos[2]];
    this.shadow.draw(
      this.shadowMesh,
      { middle, shadowHalf: this.shadowHalf },
      { additive: true, inFront: true, copies: this.puffs.length },
    );
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  draw(camera: Camera, frames: readonly Frame[], quality: Quality): void {
    const { pal, time, golden } = this;
    // Sorting comes first because it also fills the mesh for the shadows. The shadows come before
    // the picture, as they are drawn into another framebuffer with a viewport of their own, and
    // the ground reads them.
    this.prepareClouds(camera);
    this.renderCloudShadows(camera);
    this.card.begin(null, null);
    const common = {
      eye: camera.pos,
      sun: pal.sun,
      sunColour: pal.sunColour,
      skyTop: pal.skyTop,
      skyLow: pal.skyLow,
      ambient: pal.ambient,
      time,
      golden,
      viewProj: camera.viewProj,
    };
    const lit = { ...common, shadowMap: this.shadowMap, shadowHalf: this.shadowHalf, heightMap: this.heightMap };
    for (const { mesh, center, radius } of this.chunks)
      if (isInView(camera, center, radius)) this.ground.draw(mesh, lit);
    this.drawGrass(camera, lit, quality);
    this.drawThings(camera, lit, frames, quality);
    // Stretched by the tangents of half the view, so that a corner of the square times these axes,
    // plus forward, gives the ray through that corner of the picture. The clouds further down get
    // the plain unit axes.
    const axes = {
      right: camera.r.map((value) => value * camera.tanX),
      up: camera.u.map((value) => value * camera.tanY),
      forward: camera.f,
    };
    this.sky.draw(this.square, { ...common, ...axes }, { noDepth: true });
    const cloudAxes = { right: camera.r, up: camera.u, forward: camera.f };
    // After the ground, the things and the sky, since blending needs what lies behind to be there
    // already.
    this.cloudTool.draw(this.cloudMesh, { ...common, ...cloudAxes }, { blend: true, copies: this.puffs.length });
    if (quality.motes) this.drawMotes(camera, common);
  }

  /** Grass grows only where somebody looks, and only while he is low enough to see it. */
  private drawGrass(camera: Camera, common: Record<string, never> | object, { near, far }: Quality): void {
    const [x, y, z] = camera.pos;
    // Height over the ground, not over zero, so grass also shows for someone low over a hill.
    const high = y - groundHeight(x, z);
    for (const [at, { side, tall, wide, reach }] of patches.entries()) {
      const most = at ? far : near;
      // The close grass ends at 72 above the ground and the far one at 258.
      if (!most || high > reach * 0.6) continue;
      const wanted: number[] = [];
      // Patches lie on multiples of their side, so they stay put in the land while the viewer
      // moves over them.
      const [i0, j0] = [Math.floor(x / side), Math.floor(z / side)];
      const ring = Math.ceil(reach / side);
      // From the middle outwards: what is left out is the farthest.
      for (let r = 0; r <= ring && wanted.length < most * 2; r++)
        for (let j = j0 - r; j <= j0 + r; j++)
          for (let i = i0 - r; i <= i0 + r; i += Math.abs(j - j0) === r ? 1 : Math.max(1, r * 2)) {
            // Ring r takes whole rows at its top and bottom and just the two ends of the rows
            // between: 16 cells for r = 2. No cell comes up twice.
            const [px, pz] = [i * side, j * side];
            const middle: Vec = [px + side / 2, groundHeight(px, pz), pz + side / 2];
            if (
              wanted.length < most * 2 &&
              isInView(camera, middle, side) &&
              this.isMeadow(px + side / 2, pz + side / 2, side)
            )
              wanted.push(px, pz);
          }
      if (!wanted.length) continue;
      // Both kinds of grass share one mesh, so each must be drawn before the next refill. Two
      // numbers make a patch, hence the halves and doubles around here.
      this.grass.refill(this.grassMesh, new Float32Array(wanted), 'copies');
      this.grass.draw(
        this.grassMesh,
        { ...common, side, tall, wide, reach, body: camera.pos },
        { copies: wanted.length / 2 },
      );
    }
  }
  private isMeadow(x: number, z: number, side: number): boolean {
    const { hmN, hmStep, hmHalf } = WORLD;
    const [i, j] = [Math.round((x + hmHalf) / hmStep), Math.round((z + hmHalf) / hmStep)];
    // The last row and column are left out because the slope below reads the next point in both
    // directions. Half the side keeps the whole patch off the road: 8.5 for the close grass, 18
    // for the far.
    if (i < 0 || j < 0 || i >= hmN - 1 || j >= hmN - 1 || roadFrom(x, z) <= 5 + side * 0.5) return false;
    // On cliffs it would grow sideways.
    const { heights } = land();
    const at = j * hmN + i;
    // A rise of one step over one step is 45 degrees; anything as steep stays bare.
    return Math.hypot(heights[at + 1]! - heights[at]!, heights[at + hmN]! - heights[at]!) < hmStep;
  }

  private drawThings(camera: Camera, lit: object, frames: readonly Frame[], { trees }: Quality): void {
    const { time, golden } = this;
    // Fills a mesh and draws it at once, which lets one mesh serve different lists. An empty list
    // sends nothing.
    const show = (mesh: OwnMesh, copies: readonly number[], glow = 0) => {
      if (!copies.length) return;
      this.things.refill(mesh, new Float32Array(copies), 'copies');
      this.things.draw(mesh, { ...lit, glow }, { copies: copies.length / 8 });
    };
    const seen = (x: number, y: number, z: number, size: number, most: number) =>
      Math.hypot(x - camera.pos[0], z - camera.pos[2]) < most && isInView(camera, [x, y + size / 2, z], size);
    const wood: number[] = [];
    for (let at = 0; at < this.trees.length; at += 4) {
      // A view into the array, not a copy.
      const [x, y, z, size] = this.trees.subarray(at, at + 4) as unknown as [number, number, number, number];
      // The direction comes from the place, so a tree looks varied but does not turn from frame to
      // frame.
      if (seen(x, y, z, 14, 3200 * trees)) wood.push(x, y, z, size, x * 7, 0, 0, 1);
    }
    show(this.solid.tree, wood);
    const houses: number[] = [];
    for (let at = 0; at < 9; at++) {
      // Steps of 2.4 radians, near the golden angle, with a growing radius spread the houses
      // without rows.
      const [x, z] = [
        village.x + Math.cos(at * 2.4) * (22 + at * 7),
        village.z - 30 + Math.sin(at * 2.4) * (16 + at * 5),
      ];
      // The generous size lets the test do without the height of the ground, which is looked up
      // for houses that pass.
      if (seen(x, 0, z, 900, 4200)) houses.push(x, groundHeight(x, z), z, 1.15, at * 1.9, 0, 0, 0);
    }
    show(this.solid.house, houses, golden * 0.16);
    const flock: number[] = [];
    for (let at = 0; at < 36; at++) {
      // Each sheep strays by at most 3 from its spot, and slowly. All of it follows from time, so
      // nothing is stored.
      const [x, z] = [
        village.x - 150 + Math.sin(at * 3.7) * 70 + Math.sin(time * 0.03 + at) * 3,
        village.z - 210 + Math.cos(at * 5.3) * 50,
      ];
      if (seen(x, groundHeight(x, z), z, 4, 900))
        flock.push(x, groundHeight(x, z), z, 1, at * 2.1 + Math.sin(time * 0.05 + at), 0, 0, 0);
    }
    show(this.solid.sheep, flock);
    const ride = busAt(time);
    show(this.solid.bus, [ride.x, ride.y, ride.z, 1, ride.yaw, 0, 0, 0], 0.1 + golden * 0.25);
    show(this.solid.bird, this.flying(time));
    for (const frame of frames) {
      const [x, y, z] = frame.pos;
      if (!seen(x, y, z, 40, 2600)) continue;
      let mesh = this.frameMeshes.get(frame.id);
      if (!mesh) {
        mesh = this.thing(frameShape(frame.w, frame.h));
        this.frameMeshes.set(frame.id, mesh);
      }
      // Frames not yet found pulse between 0.26 and 0.74, and found ones keep a faint 0.06.
      show(mesh, [x, y, z, 1, frame.yaw, frame.pitch, 0, 0], frame.found ? 0.06 : 0.5 + 0.24 * Math.sin(time * 2.4));
    }
  }
  /** Hawks go round and up, come down again, and hardly beat their wings; the others never stop. */
  private flying(time: number): number[] {
    const copies: number[] = [];
    for (const { t, r, h0, phase, climb, flap } of this.birds.hawks) {
      const angle = phase + time * 0.32;
      // The remainder keeps the climb below 330, to which 40 is added. The ground is measured
      // under the middle of the thermal, so hills on the way round do not shake the bird.
      const rise = (h0 + time * climb * 4) % 330;
      const [x, z] = [t.x + Math.cos(angle) * r, t.z + Math.sin(angle) * r];
      copies.push(
        x,
        groundHeight(t.x, t.z) + 40 + rise,
        z,
        1.5,
        -angle - Math.PI,
        0.1,
        0.16 + 0.05 * Math.sin(time * 1.5 + flap),
        0,
      );
    }
    for (const flock of this.birds.flocks) {
      // The whole flock shares one place and direction; a bird adds its own offset, beat and
      // phase.
      const { x, y, z, yaw } = flockAt(flock, time);
      for (const { o, flap, w } of flock.birds)
        copies.push(x + o[0], y + o[1], z + o[2], 0.75, yaw, 0, 0.5 * Math.sin(time * 9 * w + flap), 0);
    }
    return copies;
  }

  private drawMotes(camera: Camera, common: object): void {
    const way = { points: true, additive: true } as const;
    // The first 700 points use an empty column and so belong to no thermal. The remaining 600 are
    // drawn again for each thermal within 800, with its place and radius.
    this.motes.draw(this.moteMesh, { ...common, column: [0, 0, 0, 0], dots: 26 }, { ...way, count: 700 });
    for (const { x, z, r } of thermals) {
      if (Math.hypot(x - camera.pos[0], z - camera.pos[2]) > 800) continue;
      this.motes.draw(
        this.moteMesh,
        { ...common, column: [x, groundHeight(x, z), z, r], dots: 420 },
        { ...way, from: 700, count: 600 },
      );
    }
  }

  dispose(): void {
    const { gl } = this;
    // What was made directly on gl is deleted here. The card goes last, as these calls still need
    // its context.
    gl.deleteTexture(this.heightMap);
    gl.deleteTexture(this.shadowMap);
    gl.deleteFramebuffer(this.shadowFBO);
    this.card.dispose();
  }
}

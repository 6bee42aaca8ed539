/*
 * Draws each picture of the town from the world, a camera and a view. Start-up and the laying of
 * new ground are generators, so a caller can spread them over several frames. A picture is made in
 * two passes: shadows go into a mask of half size first, and then the ground, houses, things and
 * people are drawn, with the ground and houses reading that mask. House meshes are kept between
 * pictures and rebuilt when their key changes. Nothing is drawn until a world has been set by show
 * or raise and its ground is laid.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { METRICS } from '../rules/core.ts';
import { type HouseView, toViewer } from '../rules/house.ts';
import type { Lot, Sim, World } from '../rules/types.ts';
import type { Camera } from './camera.ts';
import { Figures, isShown } from './figures.ts';
import { Gpu, type Program } from './gl.ts';
import { Ground } from './ground.ts';
import { build } from './house-mesh.ts';
import { type Patterns, paintStyles } from './patterns.ts';
import * as shaders from './shaders.ts';
import { type Quality, Sprites } from './sprites.ts';
import { Things } from './things.ts';
import type { View } from './view.ts';

/**
 * Buffers of one house on the card. The objects live on when the house changes; only their
 * contents and the numbers below are replaced.
 */
interface HouseMesh {
  array: WebGLVertexArrayObject;
  vertices: WebGLBuffer;
  index: WebGLBuffer;
  bytes: number;
  count: number;
  /**
   * Place in the index list where the shadow-casting triangles begin; they run from there to the
   * end.
   */
  solidStart: number;
  top: number;
  key: string;
}
type Houses = readonly { mesh: HouseMesh; lot: Lot }[];

/** Draws the town as it stands, and never changes it. */
export class Render {
  readonly gpu: Gpu;
  private readonly atlas: Atlas;
  private readonly ground: Ground;
  readonly things: Things;
  readonly figures: Figures;
  private world: World | null = null;
  private readonly surfaces: WebGLTexture;
  private readonly house: Program;
  private readonly cast: Program;
  private readonly style: WebGLTexture;
  private readonly pattern: WebGLTexture;
  /**
   * By lot index for a house seen from outside, and index + 1000 for the one being viewed, so both
   * meshes can be kept. This needs lot indices below 1000.
   */
  private readonly houses = new Map<number, HouseMesh>();
  private mask: { texture: WebGLTexture; frame: WebGLFramebuffer; w: number; h: number } | null = null;

  /** What the card has to make before the first picture, a little in each frame. */
  static *create(canvas: HTMLCanvasElement, atlas: Atlas, quality: Quality, life: Lifetime): Generator<void, Render> {
    const gpu = new Gpu(canvas);
    // Registered before the first yield, so the card's resources are released even if loading is
    // broken off halfway.
    life.onEnd(() => gpu.destroy());
    // Pairs that are compiled here and asked for again by the same two sources, as the constructor
    // does for houses and their shadows.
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
    this.surfaces = gpu.texture(atlas.canvas.width, atlas.canvas.height, atlas.canvas, true);
    this.house = gpu.program(shaders.houseVertex, shaders.houseFragment);
    this.cast = gpu.program(shaders.castVertex, shaders.castFragment);
    // The corners of a unit square in the order of a triangle strip, shared by things and figures.
    const corner = gpu.buffer(new Float32Array([0, 0, 1, 0, 0, 1, 1, 1]));
    this.ground = new Ground(gpu);
    this.things = new Things(gpu, new Sprites(gpu, atlas, this.surfaces, quality), corner);
    this.figures = new Figures(gpu, atlas, this.surfaces, corner);
    // Two texels wide and one row for each style, since a row of the table has eight bytes.
    this.style = gpu.texture(2, table.length / 8, table);
    this.pattern = this.patternArray(layers, side);
  }
  /**
   * Looked up afresh each time because setQuality replaces the object.
   */
  get sprites(): Sprites {
    return this.things.sprites;
  }

  private patternArray(layers: readonly HTMLCanvasElement[], side: number): WebGLTexture {
    const { gl } = this.gpu;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, texture);
    // Storage for all levels is set aside at once: a side of 256 needs log2(256) + 1 = 9.
    gl.texStorage3D(gl.TEXTURE_2D_ARRAY, Math.log2(side) + 1, gl.RGBA8, side, side, layers.length);
    layers.forEach((layer, at) => {
      gl.texSubImage3D(gl.TEXTURE_2D_ARRAY, 0, 0, 0, at, side, side, 1, gl.RGBA, gl.UNSIGNED_BYTE, layer);
    });
    // Has to come after all layers are filled, because the smaller levels are computed from them.
    gl.generateMipmap(gl.TEXTURE_2D_ARRAY);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_WRAP_S, gl.REPEAT);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_WRAP_T, gl.REPEAT);
    return texture;
  }

  /** Another town, or the same one loaded again. */
  show(world: World): void {
    // A generator does nothing until it is stepped, so the empty loop runs raise to its end in one
    // go. If the caller has already raised this world, the terrain is the same object and the work
    // is skipped.
    if (this.world?.terrain !== world.terrain) for (const _ of this.raise(world));
    this.world = world;
    this.things.show(world);
  }
  /** Lays the ground of a new town, a little in each step. */
  *raise(world: World): Generator<void, void> {
    yield* this.ground.lay(world.terrain);
    // Set only once the ground is complete, so the former world stays in place while a new one is
    // being laid.
    this.world = world;
    this.things.plant(world);
  }

  /**
   * The old pictures are released before the new set is made, so the two never take up memory
   * together; then things starts over with the new ones.
   */
  setQuality(quality: Quality): void {
    const { things } = this;
    things.sprites.destroy();
    things.sprites = new Sprites(this.gpu, this.atlas, this.surfaces, quality);
    things.begin();
  }

  // Houses.

  private houseMesh(lot: Lot, view: HouseView | null): HouseMesh {
    const { gl } = this.gpu;
    // Whatever changes the mesh must be in the key, or an old mesh goes on being drawn. Floor,
    // mode and turn count only for the house being viewed; from outside the version is enough.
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
    // The binding of an index buffer is stored in the bound vertex array. Without this line the
    // next bindings would change whichever array was left bound, perhaps that of another house.
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ARRAY_BUFFER, mesh.vertices);
    gl.bufferData(gl.ARRAY_BUFFER, made.data, gl.DYNAMIC_DRAW);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, mesh.index);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, made.index, gl.DYNAMIC_DRAW);
    const bytes = made.data.byteLength + made.index.byteLength;
    // Adds only the difference: a mesh growing from 9000 to 12000 bytes adds 3000. A new mesh
    // starts at 0 and counts in full.
    this.gpu.bytes += bytes - mesh.bytes;
    Object.assign(mesh, { bytes, count: made.count, solidStart: made.solidStart, top: made.top, key });
    return mesh;
  }

  private drawHouses(camera: Camera, view: View, mask: WebGLTexture, houses: Houses): void {
    if (houses.length === 0) return;
    const { gl } = this.gpu;
    const { program, u } = this.house;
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
      // Room lights apply only in the house being viewed; the others get the light of outdoors.
      gl.uniform1f(u.uActive!, Number(view.state?.house === lot.house));
      gl.bindVertexArray(mesh.array);
      gl.drawElements(gl.TRIANGLES, mesh.count, gl.UNSIGNED_INT, 0);
      this.gpu.draws++;
      this.gpu.tris += mesh.count / 3;
    }
  }

  // The frame.

  private maskFor(w: number, h: number) {
    const { gl } = this.gpu;
    // Half the picture's size, rounded up: a width of 1281 gives 641. The shaders look it up by
    // share of the screen, so the sizes need not match.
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
    if (!world || !this.ground.isLaid) return;
    const { gl } = this.gpu;
    this.gpu.draws = 0;
    this.gpu.tris = 0;
    const { w, h } = camera;
    const chunks = chunksIn(world, camera);
    // Lots are tested as boxes from the ground to a height of 14; anything built higher must raise
    // that number, or it vanishes at the edge of the view.
    const lots = world.lots.filter(({ x, z, w: lw, d }) => camera.sees(x, z, x + lw, z + d, 0, 14));
    const houses = lots
      .filter(({ house }) => house.floors.length > 0)
      .map((lot) => ({ lot, mesh: this.houseMesh(lot, view.state?.house === lot.house ? view.state : null) }));
    // Comes before both passes, as drawShadows and draw are each called on things later in this
    // frame.
    this.things.gather(lots, chunks, camera, view);
    const people = world.dollhome.filter(
      (sim) =>
        !sim.inside &&
        !sim.car &&
        camera.sees(sim.x - 1, sim.z - 1, sim.x + 1, sim.z + 1, sim.y, sim.y + 2) &&
        isShown(sim, view.state),
    );
    const mask = this.maskFor(w, h);
    this.drawShadows(camera, view, mask, houses, people);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    // The shadow pass has left its own frame and half-size viewport set, so both are put back
    // before drawing to the screen.
    gl.viewport(0, 0, w, h);
    gl.clearColor(view.sky[0], view.sky[1], view.sky[2], 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.DEPTH_TEST);
    gl.depthFunc(gl.LEQUAL);
    gl.disable(gl.BLEND);
    this.ground.draw(camera, view, mask.texture, chunks);
    this.drawHouses(camera, view, mask.texture, houses);
    this.things.draw(camera, view);
    this.figures.draw(people, camera, view);
    // Keeps buffer bindings made between frames from landing in the last array used.
    gl.bindVertexArray(null);
  }

  private drawShadows(
    camera: Camera,
    view: View,
    mask: { frame: WebGLFramebuffer; w: number; h: number },
    houses: Houses,
    people: readonly Sim[],
  ): void {
    const { gl } = this.gpu;
    gl.bindFramebuffer(gl.FRAMEBUFFER, mask.frame);
    gl.viewport(0, 0, mask.w, mask.h);
    gl.clearColor(0, 0, 0, 1);
    // Cleared even when no shadows are wanted, because the ground and houses read the mask
    // regardless and would show the shadows of an earlier frame.
    gl.clear(gl.COLOR_BUFFER_BIT);
    if (view.shadows <= 0) return;
    gl.disable(gl.DEPTH_TEST);
    gl.enable(gl.BLEND);
    // Keeps the stronger value for each channel, so overlapping shadows do not add up: 0.4 over
    // 0.7 stays 0.7. Red and green, outdoors and rooms, do not disturb each other.
    gl.blendEquation(gl.MAX);
    const { program, u } = this.cast;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform4f(u.uView!, ...toViewer(camera.rot), 0, 0);
    for (const { mesh } of houses) {
      gl.bindVertexArray(mesh.array);
      const from = mesh.solidStart;
      // The offset is in bytes, and an index takes four: starting at index 300 means 1200.
      gl.drawElements(gl.TRIANGLES, mesh.count - from, gl.UNSIGNED_INT, from * 4);
    }
    this.things.drawShadows(camera);
    this.figures.drawShadows(people, camera, view);
    // Later drawing expects ordinary blending. The depth test stays off here and is switched on
    // again by frame.
    gl.blendEquation(gl.FUNC_ADD);
    gl.disable(gl.BLEND);
  }
}

/**
 * Finds the squares of ground in view. They are numbered along x first: with 8 to a side, number
 * 10 is column 2, row 1. The terrain keeps two heights for each, lowest then highest, and 4 is
 * added to the highest before the test.
 */
function chunksIn({ terrain }: World, camera: Camera): number[] {
  const { chunk, town } = METRICS;
  const n = town / chunk;
  const chunks: number[] = [];
  for (let at = 0; at < n * n; at++) {
    const [x, z] = [(at % n) * chunk, Math.floor(at / n) * chunk];
    const [low, high] = [terrain.chunks[at * 2]!, terrain.chunks[at * 2 + 1]! + 4];
    if (camera.sees(x, z, x + chunk, z + chunk, low, high)) chunks.push(at);
  }
  return chunks;
}

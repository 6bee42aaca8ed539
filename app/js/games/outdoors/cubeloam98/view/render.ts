/*
 * Keeps GPU meshes for the chunks around the player and draws each frame from them. `prepare`
 * walks `rings` from the middle outwards within a time limit, lets the world finish a chunk and
 * its neighbours, then stores a mesh keyed by the chunk. `draw` works out eye, camera and fog
 * first, because the later passes read them from `camera`, `common` and `bob`. It then paints sky,
 * solid land, moving things, clouds, water, lights and at last the hand. The passes share one
 * vertex builder, so each must send its vertices before the next one resets it.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Renderer as Card } from '#lib/gpu/renderer.ts';
import { type Input, type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { BLOCKS, BY_KEY } from '../rules/blocks.ts';
import { type Box, blockBox } from '../rules/boxes.ts';
import { type Chunk, ckey } from '../rules/chunk.ts';
import { Arrow, type Entity, FallingBlock, ItemEntity, PrimedTnt } from '../rules/entity.ts';
import type { Game } from '../rules/game.ts';
import { Mob } from '../rules/mobs.ts';
import { lightAt, type World } from '../rules/world.ts';
import { atlas, atlasSize, uvOf } from './atlas.ts';
import { buildChunkMesh } from './chunk-mesh.ts';
import { Clouds } from './clouds.ts';
import { Crumbs } from './crumbs.ts';
import { blend, duskWeight, type Rgb, skyColor, sunWay } from './day.ts';
import { MeshBuilder, STRIDE, type TextureSet } from './mesh-builder.ts';
import { addMob, addModel, boxWithFace, isBodily, thingModel } from './models.ts';
import { skyFragment, skyVertex, worldFragment, worldVertex } from './shaders.ts';

/** A vertex as the shaders read it: eight floats. */
const vertex: readonly Input[] = [
  { name: 'aPos', size: 3 },
  { name: 'aUV', size: 2 },
  { name: 'aSky', size: 1 },
  { name: 'aBlk', size: 1 },
  { name: 'aShade', size: 1 },
];
interface ChunkMesh {
  /** The chunk's `changes` when it was built. */
  changes: number;
  vo: OwnMesh;
  vw: OwnMesh;
  /**
   * Vertex counts of the solid and the water mesh. `draw` skips a mesh whose count is 0.
   */
  no: number;
  nw: number;
  /** Lighthouse lamps that burn there. */
  lamps: (readonly [x: number, y: number, z: number])[];
}
/**
 * Four corners make a quad of two triangles, so quad 1 gets the indices 4, 5, 6, 4, 6, 7. Vertices
 * must therefore come in fours, in order around the quad. Sixteen bits are enough while count * 4
 * stays within 65535.
 */
const quads = (count: number) => {
  const list = new (count * 4 > 65535 ? Uint32Array : Uint16Array)(count * 6);
  for (let quad = 0; quad < count; quad++)
    list.set(
      [0, 1, 2, 0, 2, 3].map((corner) => quad * 4 + corner),
      quad * 6,
    );
  return list;
};
/**
 * 16383 quads use 65532 vertices, the most whole quads that the 16-bit case of `quads` takes. One
 * list serves all smaller meshes, because the index pattern is the same for each.
 */
const manyQuads = quads(16383) as Uint16Array<ArrayBuffer>;
/**
 * Small meshes get a window onto the shared list, without a copy, so nobody may write to the
 * result. Only a mesh above 16383 quads has a list of its own made, with 32-bit indices.
 */
const indicesFor = (vertices: Float32Array) => {
  const count = vertices.length / STRIDE / 4;
  return count <= 16383 ? manyQuads.subarray(0, count * 6) : (quads(count) as Uint32Array<ArrayBuffer>);
};

const burning = BY_KEY.lamp_lit!.id;
/**
 * A cell number holds x above bit 10, z in bits 6 to 9 and y in the lowest six. Cell 5332 is 5 *
 * 1024 + 3 * 64 + 20, so x 5, z 3, y 20. The added 0.5 puts the lamp in the middle of its block.
 */
function lampsOf({ blocks, cx, cz }: Chunk): ChunkMesh['lamps'] {
  const lamps: ChunkMesh['lamps'] = [];
  for (let cell = blocks.indexOf(burning); cell >= 0; cell = blocks.indexOf(burning, cell + 1))
    lamps.push([cx * 16 + (cell >> 10) + 0.5, (cell & 63) + 0.5, cz * 16 + ((cell >> 6) & 15) + 0.5]);
  return lamps;
}

/** Places around the middle, nearest first. */
const rings = Array.from({ length: 29 * 29 }, (_, at) => [Math.floor(at / 29) - 14, (at % 29) - 14] as const).sort(
  ([ax, az], [bx, bz]) => ax * ax + az * az - bx * bx - bz * bz,
);

/** Draws a world at the resolution that the player has chosen. */
export class Renderer {
  readonly card: Card;
  width = 0;
  height = 0;
  dither = true;
  viewBob = true;
  fov = 70;
  /**
   * `built` grows with each chunk mesh made, while `chunks` is the number in view in the latest
   * frame.
   */
  readonly stats = { built: 0, chunks: 0 };
  /**
   * Filled by `buildChunk`, and borrowed by `drawEntities` for hurt mobs while `miscB` is busy.
   * Chunk building and drawing must therefore not overlap.
   */
  readonly opaqueB = new MeshBuilder();
  readonly waterB = new MeshBuilder();
  readonly miscB = new MeshBuilder();
  private readonly tool: Tool;
  private readonly sky: Tool;
  private readonly skyMesh: OwnMesh;
  private readonly texture: WebGLTexture;
  /**
   * The key is the chunk object itself, not its place. An entry owns two GPU meshes, so it has to
   * leave through `release`.
   */
  private readonly meshes = new Map<Chunk, ChunkMesh>();
  /**
   * Meshes that are kept from frame to frame and refilled. `used` says how many this frame has
   * taken, so two passes of one frame do not write into the same one.
   */
  private readonly dyn3: OwnMesh[] = [];
  private used = 0;
  private readonly clouds = new Clouds();
  readonly crumbs = new Crumbs();
  /**
   * Strength of the walking swing, 0 to 1. `lookFrom` changes it and `drawHand` reads it later in
   * the same frame.
   */
  private bob = 0;
  /** How far one leans into a run, 0 to 1, and how high the eyes are: both change softly. */
  private rush = 0;
  private eyeHeight = 1.62;
  private camera: Matrix = M4.ident();
  /**
   * Uniforms of the current frame. Passes spread them and put their own values on top, so no pass
   * inherits what an earlier one has set.
   */
  private common: Record<string, number | readonly number[] | Matrix | WebGLTexture> = {};

  constructor(canvas: HTMLCanvasElement, lost: { onLost?(): void; onRestored?(): void } = {}) {
    this.card = new Card(canvas, lost);
    this.tool = new Tool(this.card, worldVertex, worldFragment);
    this.sky = new Tool(this.card, skyVertex, skyFragment);
    // Four corners of five floats give the 20 zeros. They only reserve room: `drawSky` fills in
    // the real rays before it draws.
    this.skyMesh = this.sky.mesh(
      [
        { name: 'corner', size: 2 },
        { name: 'ray', size: 3 },
      ],
      new Float32Array(20),
      new Uint16Array([0, 1, 2, 0, 2, 3]),
    );
    this.texture = this.makeTexture();
  }

  private makeTexture(): WebGLTexture {
    const { gl } = this.card;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    const { width, height } = atlasSize;
    gl.texImage2D(
      gl.TEXTURE_2D,
      0,
      gl.RGBA,
      width,
      height,
      0,
      gl.RGBA,
      gl.UNSIGNED_BYTE,
      new Uint8Array(atlas().buffer),
    );
    gl.generateMipmap(gl.TEXTURE_2D);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAX_LEVEL, 3); // Smaller ones would mix neighbours.
    // Picks the nearest texel within a level but blends between two levels, so distant land
    // flickers less and near pixels stay sharp.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.NEAREST_MIPMAP_LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.NEAREST);
    for (const side of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, side, gl.CLAMP_TO_EDGE);
    return texture;
  }

  /**
   * Has to come before the first `draw`, since both sizes start at 0 and the projections divide
   * width by height.
   */
  resize(width: number, height: number): void {
    this.width = width;
    this.height = height;
    Object.assign(this.card.canvas, { width, height });
  }

  // ── Chunks ──

  /** Works on the land around the player, nearest first, for some milliseconds; answers what is still missing near by. */
  prepare(game: Game, milliseconds: number, near = 2): number {
    const { world, player, renderDistance } = game;
    const until = performance.now() + milliseconds;
    const [cx, cz] = [Math.floor(player.x) >> 4, Math.floor(player.z) >> 4];
    let missing = 0;
    let isBusy = true;
    // The places are sorted by distance, so the first one beyond the radius ends the walk. Half a
    // chunk extra rounds the circle: at distance 8 the limit is 72.25, which lets (8, 2) in with
    // 68 and keeps (8, 3) out with 73.
    for (const [dx, dz] of rings) {
      if (dx * dx + dz * dz > (renderDistance + 0.5) ** 2) break;
      const isNear = Math.abs(dx) <= near && Math.abs(dz) <= near;
      // The clock is read after a piece of work, so at least one piece is done even with 0
      // milliseconds, if there is any. A single long piece can overrun the limit.
      while (isBusy && this.advance(world, cx + dx, cz + dz)) isBusy = performance.now() < until;
      // A mesh that is out of date does not count as missing, as it can still be drawn until its
      // successor is ready.
      if (isNear && !this.meshOf(world, cx + dx, cz + dz)) missing++;
      // When time is up, the loop goes on only to count near places. With `near` = 2 the farthest
      // of them, (2, 2) at 8, is sorted before the first other one, (3, 0) at 9, so the count is
      // complete.
      if (!isBusy && !isNear) break;
    }
    // The limit lies four beyond what is drawn, so a step back and forth over a border does not
    // drop and rebuild the same chunks. The callback frees the GPU meshes of a chunk.
    if (game.tickCount % 8 === 0)
      world.dropFar(Math.floor(player.x), Math.floor(player.z), renderDistance + 4, (chunk) => this.release(chunk));
    return missing;
  }

  /** One piece of work on a chunk, until it is drawn; its neighbours are lit first, or there would be dark seams. */
  private advance(world: World, cx: number, cz: number): boolean {
    // False means that nothing is left to do here and `prepare` may go on to the next place. A
    // changed block raises `changes`, and the stored number then no longer fits.
    const mesh = this.meshOf(world, cx, cz);
    if (mesh && mesh.changes === world.chunks.get(ckey(cx, cz))!.changes) return false;
    // The first neighbour that still had work ends this call, which keeps the pieces short. Only
    // when all nine places answer false is the mesh built, and by then the chunk must exist in the
    // map.
    for (let dx = -1; dx <= 1; dx++) for (let dz = -1; dz <= 1; dz++) if (world.advance(cx + dx, cz + dz)) return true;
    this.buildChunk(world, world.chunks.get(ckey(cx, cz))!);
    return true;
  }

  private meshOf(world: World, cx: number, cz: number): ChunkMesh | undefined {
    const chunk = world.chunks.get(ckey(cx, cz));
    return chunk && this.meshes.get(chunk);
  }

  private buildChunk(world: World, chunk: Chunk): void {
    const { opaque, water } = buildChunkMesh(world, chunk, this.opaqueB, this.waterB);
    // The old meshes go before the new entry replaces them, otherwise nothing would point to them
    // any more and their GPU memory would stay taken.
    this.release(chunk);
    this.meshes.set(chunk, {
      changes: chunk.changes,
      vo: this.tool.mesh(vertex, opaque, indicesFor(opaque)),
      vw: this.tool.mesh(vertex, water, indicesFor(water)),
      no: opaque.length / STRIDE,
      nw: water.length / STRIDE,
      lamps: lampsOf(chunk),
    });
    this.stats.built++;
  }

  /**
   * Does no harm for a chunk that has no mesh, so `buildChunk` can call it the first time as well.
   */
  private release(chunk: Chunk): void {
    const mesh = this.meshes.get(chunk);
    if (mesh) for (const one of [mesh.vo, mesh.vw]) this.tool.free(one);
    this.meshes.delete(chunk);
  }
  /** Before another world comes. */
  forget(world: World): void {
    // Needs the old world, because the meshes are found through its chunks. Chunks of another
    // world are other keys and would never lead to them.
    for (const chunk of world.chunks.values()) this.release(chunk);
    this.crumbs.clear();
  }

  // ── A frame ──

  skyColor(game: Game, player: { y: number }, underwater: boolean, inLava: boolean): Rgb {
    return skyColor(game, player, underwater, inLava);
  }

  draw(game: Game, seconds: number, time: number): void {
    const { player, world } = game;
    const { card, tool } = this;
    // The dynamic meshes of the last frame are free to be refilled from here on.
    this.used = 0;
    // The share of the way to go in this frame, the same motion at any frame rate. At 60 frames a
    // second it is 1 - exp(-0.2), about 0.18.
    const soft = 1 - Math.exp(-seconds * 12);
    this.rush += (Number(Math.hypot(player.vx, player.vz) > 5 && !player.flying) - this.rush) * soft;
    this.eyeHeight += (player.eye - player.y - this.eyeHeight) * soft;
    const eye = [player.x, player.y + this.eyeHeight, player.z] as const;
    const inside = BLOCKS[world.getBlock(Math.floor(eye[0]), Math.floor(eye[1] + 0.08), Math.floor(eye[2]))]!;
    const [underwater, inLava] = [inside.id === 8, inside.id === 9];
    // With `fov` 70 this gives 64.4 under water and up to 75.6 in a full run. `drawSky` needs the
    // same angle, or the sky would slide against the land.
    const angle = this.fov * (underwater ? 0.92 : 1 + this.rush * 0.08);
    const fog = this.skyColor(game, player, underwater, inLava);
    const day = game.dayFactor();
    const dusk = duskWeight(game.time);
    const far = game.renderDistance * 16;
    const view = this.lookFrom(game);
    const projection = M4.perspective(angle, this.width / this.height, 0.05, 400);
    // The view holds no place of the eye, so this matrix expects points relative to the eye. The
    // world shader and `seenChunks` both subtract it first.
    this.camera = M4.mul(projection, view);
    card.begin({ clear: fog }, { proj: projection, view });
    if (!underwater && !inLava) this.drawSky(game, view, fog, day, dusk, angle);
    // The fog ends just before the last chunks do and hides the edge of the land: at distance 8 it
    // runs from 70.4 to 125.4 blocks. `time` is wrapped at 1000 to stay small enough for exact
    // floats in the shader.
    this.common = {
      camera: this.camera,
      eye,
      time: time % 1000,
      waves: 0,
      carried: this.carriedLight(game),
      day,
      sun: blend([1, 0.99, 0.95], [1, 0.66, 0.42], dusk * 0.75),
      atlas: this.texture,
      fog,
      fogRange: underwater ? [1, 22] : inLava ? [0, 3] : [far * 0.55, far * 0.98],
      cut: 0.5,
      dither: Number(this.dither),
      tint: [1, 1, 1],
      alpha: 1,
    };
    // Comes nearest first, so near solid land is drawn early and hides what lies behind it.
    const seen = this.seenChunks(game, eye);
    this.stats.chunks = seen.length;
    let values = this.common; // They stay with the program until somebody changes them.
    for (const { no, vo } of seen) {
      if (no === 0) continue;
      tool.draw(vo, values as never);
      values = {};
    }
    this.drawEntities(game, time);
    const crumbs = this.miscB.reset();
    this.crumbs.add(crumbs, game, seconds);
    this.drawDynamic(crumbs.view());
    this.drawTarget(game);
    this.drawBreaking(game);
    if (!underwater && !inLava) this.drawClouds(game, time, far);
    // Clouds and dynamic passes have left their own tint, alpha and fog in the program, so the
    // first water mesh sends the full set again.
    values = { ...this.common, cut: 0.01, waves: 1 };
    // Water is blended over what is already there, so it goes from far to near and after all solid
    // things. `toReversed` makes a copy: the lamps below still want the near chunks first.
    for (const { nw, vw } of seen.toReversed()) {
      if (nw === 0) continue;
      tool.draw(vw, values as never, { blend: true });
      values = {};
    }
    // At most six lamps get beams, taken from the nearest chunks in view.
    if (day < 0.9) this.drawBeams(seen.flatMap(({ lamps }) => lamps).slice(0, 6), time, 1 - day);
    if (day < 0.4 && game.achievements.has('lighthouse')) this.drawAnswer(game, time, 1 - day);
    // Must stay last, because it starts a new depth for the hand and later things would show
    // through walls.
    this.drawHand(game, time);
  }

  private carriedLight({ held, player }: Game): number {
    // `held` is taken out of the game and called alone, so it has to work without `this`. An empty
    // hand counts as block 0, and an id without a block gives no light. A light of 14 becomes 11.
    const { light = 0 } = BLOCKS[held()?.id ?? 0] ?? {};
    return player.dead ? 0 : Math.max(0, light - 3);
  }

  /** Two arms of light that go round over land and sea. */
  private drawBeams(lamps: ChunkMesh['lamps'], time: number, night: number): void {
    const builder = this.miscB.reset();
    const [u, v] = uvOf('flame').map((part) => part + 0.002);
    for (const [x, y, z] of lamps)
      for (const half of [0, Math.PI]) {
        // Half a radian per unit of time: a full turn takes about 12.6, and the two arms point in
        // opposite directions.
        const angle = time * 0.5 + half;
        const [dx, dz] = [Math.cos(angle), Math.sin(angle)];
        // Pieces that grow wider and fainter; the light of a vertex fades between them.
        for (let piece = 0; piece < 7; piece++) {
          // Seven pieces reach from 0.5 to 49.5 blocks. Piece 2 runs from 14.5 to 21.5, with a
          // half width growing from 1.39 to 1.91 and light falling from 10.7 to 8.6.
          const [from, to] = [0.5 + piece * 7, 0.5 + (piece + 1) * 7];
          const [near, far] = [0.3 + from * 0.075, 0.3 + to * 0.075];
          const [bright, faint] = [15 * (1 - piece / 7), 15 * (1 - (piece + 1) / 7)];
          // Four sheets crossed along the axis of the beam, upright, flat and two slanting, so it
          // looks solid from any side.
          for (const [sx, sy, sz] of [
            [0, 1, 0],
            [-dz, 0, dx],
            [-dz * 0.7, 0.7, dx * 0.7],
            [-dz * 0.7, -0.7, dx * 0.7],
          ] as const) {
            const corner = (away: number, wide: number, light: number) =>
              builder.vertex(x + dx * away + sx * wide, y + sy * wide, z + dz * away + sz * wide, u!, v!, 0, light, 1);
            // The middle line carries the light and the outer edge has 0, so the beam fades out
            // sideways.
            for (const side of [-1, 1]) {
              corner(from, 0, bright);
              corner(from, near * side, 0);
              corner(to, far * side, 0);
              corner(to, 0, faint);
            }
          }
        }
      }
    // Black fog matters here: added to the picture it changes nothing, so distant parts fade away
    // instead of adding the sky's colour again.
    this.drawDynamic(builder.view(), { cut: -1, alpha: 0.22 * night, fog: [0, 0, 0], dither: 0 }, { additive: true });
  }

  /** Whoever has lit a lamp is not the only one: far out another light goes round. */
  private drawAnswer({ player, lighthouse }: Game, time: number, night: number): void {
    // The twelfth power turns the wave into short flashes with long dark gaps. Below a sine of
    // about 0.72 nothing is drawn.
    const glow = Math.max(0, Math.sin(time * 0.8)) ** 12;
    if (glow < 0.02) return;
    const builder = this.miscB.reset();
    const [u, v] = uvOf('flame').map((part) => part + 0.002);
    const [dx, dz] = lighthouse.far;
    // Fixed at 170 blocks from the player, so nobody can come nearer to it. The fog range further
    // down starts at 900 and cannot swallow it.
    const [x, y, z] = [player.x + dx * 170, Math.max(38, player.eye), player.z + dz * 170];
    for (const [wide, high] of [
      [0.7, 0.7],
      [1.6, 1.6],
      [9, 0.35],
    ] as const)
      for (const [side, up] of [
        [-1, -1],
        [1, -1],
        [1, 1],
        [-1, 1],
      ] as const)
        builder.vertex(x - dz * wide * side, y + high * up, z + dx * wide * side, u!, v!, 0, 15, 1);
    const far = { cut: -1, alpha: 0.6 * glow * night, fogRange: [900, 1000], dither: 0 };
    this.drawDynamic(builder.view(), far, { additive: true });
  }

  /** The eye stands still in the middle, and the world moves: far away, too, everything stays where it is. */
  private lookFrom(game: Game): Matrix {
    const { player } = game;
    const speed = player.onGround && !game.riding ? Math.min(1, Math.hypot(player.vx, player.vz) / 4.3) : 0;
    // Moves 12 % towards the speed at each call, so this is to be called once per frame.
    this.bob += (speed - this.bob) * 0.12;
    const swing = this.viewBob ? this.bob : 0;
    const phase = game.walked * 1.65;
    // Only turns and a small sway, no place of the eye: the shader subtracts that. The absolute
    // cosine dips twice for each swing from side to side, once per step.
    return M4.chain(
      M4.translate(Math.sin(phase) * swing * 0.035, -Math.abs(Math.cos(phase)) * swing * 0.05, 0),
      M4.rotZ(Math.sin(phase) * swing * 0.004 + (player.hurtT > 0.2 ? (player.hurtT - 0.2) * 0.25 : 0)),
      M4.rotX(-player.pitch),
      M4.rotY(-player.yaw),
    );
  }

  private drawSky(game: Game, view: Matrix, fog: Rgb, day: number, dusk: number, angle: number): void {
    // Half the angle in radians, hence 360 and not 180.
    const tall = Math.tan((angle * Math.PI) / 360);
    const wide = (tall * this.width) / this.height;
    const corners = [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, 1],
    ].flatMap(([x, y]) => {
      const [rx, ry, rz] = [x! * wide, y! * tall, -1];
      // Back from the eye to the world: the other way round through the same turn.
      return [x!, y!, ...[0, 4, 8].map((at) => rx * view[at]! + ry * view[at + 1]! + rz * view[at + 2]!)];
    });
    this.sky.refill(this.skyMesh, new Float32Array(corners));
    // Below height 24 the sky fades into the fog colour: at 16 `depth` is 0.5, from 8 down it is 0
    // and sun, moon and stars are gone.
    const depth = game.player.y < 24 ? Math.max(0, (game.player.y - 8) / 16) : 1;
    const high = blend(blend([0.005, 0.008, 0.03], [0.24, 0.46, 0.88], day), fog, 1 - depth);
    const glow = [1, 0.5, 0.24];
    this.sky.draw(
      this.skyMesh,
      { low: fog, high, glow, dusk: dusk * depth, night: 1 - day, sunWay: sunWay(game.time), depth },
      { noDepth: true },
    );
  }

  private seenChunks(
    { world, player, renderDistance }: Game,
    [ex, ey, ez]: readonly [number, number, number],
  ): ChunkMesh[] {
    const m = this.camera;
    // Left, right, bottom and top of the view, read from the matrix as its last row plus or minus
    // the first or second. A point is inside a plane while the sum is not negative.
    const planes = [0, 1].flatMap((row) =>
      [1, -1].map((sign) => [0, 4, 8, 12].map((at) => m[at + 3]! + sign * m[at + row]!)),
    );
    const [cx, cz] = [Math.floor(player.x) >> 4, Math.floor(player.z) >> 4];
    const seen: ChunkMesh[] = [];
    for (const [dx, dz] of rings) {
      if (dx * dx + dz * dz > (renderDistance + 0.5) ** 2) break;
      const mesh = this.meshOf(world, cx + dx, cz + dz);
      if (!mesh) continue;
      const [x, z] = [(cx + dx) * 16 - ex, (cz + dz) * 16 - ez];
      // For each plane only the corner that lies farthest inwards is tested. If even that one is
      // outside, so is the whole box of 16 by 64 by 16. Some hidden chunks may pass, but no
      // visible one is dropped.
      const isOut = planes.some(
        ([a, b, c, d]) =>
          a! * (x + (a! > 0 ? 16 : 0)) + b! * ((b! > 0 ? 64 : 0) - ey) + c! * (z + (c! > 0 ? 16 : 0)) + d! < 0,
      );
      if (!isOut) seen.push(mesh);
    }
    return seen;
  }

  /** Sends vertices that change in every frame. */
  drawDynamic(
    vertices: Float32Array<ArrayBuffer>,
    values: Record<string, unknown> = {},
    way: { blend?: boolean; additive?: boolean } = {},
  ): void {
    if (vertices.length === 0) return;
    const count = vertices.length / STRIDE;
    // Starts with a single empty vertex and the index list for 16383 quads, so later refills need
    // new vertices only. Quads beyond that number are not drawn.
    const mesh = (this.dyn3[this.used] ??= this.tool.mesh(vertex, new Float32Array(STRIDE), manyQuads.slice()));
    this.used++;
    this.tool.refill(mesh, vertices);
    this.tool.draw(mesh, { ...this.common, ...values } as never, { ...way, count: Math.min(16383, count / 4) * 6 });
  }

  private drawEntities(game: Game, time: number): void {
    const { player, entities } = game;
    const usual = this.miscB.reset();
    const hurt = this.opaqueB.reset();
    for (const entity of entities) {
      if (Math.hypot(entity.x - player.x, entity.z - player.z) > game.renderDistance * 16) continue;
      const [sky, lamp] = lightAt(game.world, entity.x, entity.y + entity.height * 0.7, entity.z);
      // Hurt and dying mobs are collected apart, because the red tint is a uniform and holds for a
      // whole draw.
      if (entity instanceof Mob) addMob(entity.hurtT > 0.2 || entity.deathT >= 0 ? hurt : usual, entity, sky, lamp);
      else this.addThing(usual, entity, sky, lamp, time);
    }
    if (game.kite > 0) this.addKite(usual, game, time);
    this.drawDynamic(usual.view());
    this.drawDynamic(hurt.view(), { tint: [1.5, 0.55, 0.5] });
  }

  private addThing(builder: MeshBuilder, entity: Entity, sky: number, lamp: number, time: number): void {
    const { x, y, z } = entity;
    if (entity instanceof ItemEntity) {
      const size = isBodily(entity.stack.id) ? 0.27 : 0.42;
      // One item shows one copy, 2 to 16 show two, and more show three.
      const copies = entity.stack.count > 16 ? 3 : entity.stack.count > 1 ? 2 : 1;
      for (let copy = 0; copy < copies; copy++) {
        const place = M4.chain(
          M4.translate(
            x + copy * 0.06,
            y + 0.22 + Math.sin(time * 2 + entity.spin) * 0.05 + copy * 0.05,
            z - copy * 0.05,
          ),
          M4.rotY(entity.spin),
          M4.scale(size),
        );
        addModel(builder, thingModel(entity.stack.id), place, sky, lamp);
      }
    } else if (entity instanceof FallingBlock)
      addModel(builder, thingModel(entity.block), M4.translate(x, y + 0.5, z), sky, lamp);
    else if (entity instanceof PrimedTnt) {
      // In the last 0.5 of the fuse it swells from 1 to 1.2. The flashing changes every 0.2 and
      // works through full light, not through another picture.
      const swell = entity.fuse < 0.5 ? 1 + (0.5 - entity.fuse) * 0.4 : 1;
      const isWhite = Math.floor(entity.fuse * 5) % 2 === 0;
      addModel(
        builder,
        thingModel(44),
        M4.mul(M4.translate(x, y + 0.5, z), M4.scale(swell)),
        isWhite ? 15 : sky,
        isWhite ? 15 : lamp,
      );
    } else if (entity instanceof Arrow && entity.damage > 0) {
      // Turns the z axis of the model into the direction of flight, first around, then up or down.
      // The shaft reaches 0.5 back and 0.1 ahead of the arrow's place.
      const way = M4.chain(
        M4.translate(x, y, z),
        M4.rotY(Math.atan2(entity.vx, entity.vz)),
        M4.rotX(-Math.atan2(entity.vy, Math.hypot(entity.vx, entity.vz))),
      );
      boxWithFace(
        builder,
        { x0: -0.03, y0: -0.03, z0: -0.5, x1: 0.03, y1: 0.03, z1: 0.1 },
        { side: 'planks', face: 'flint' },
        sky,
        lamp,
        way,
      );
      boxWithFace(
        builder,
        { x0: -0.08, y0: -0.01, z0: -0.55, x1: 0.08, y1: 0.01, z1: -0.35 },
        { side: 'snow' },
        sky,
        lamp,
        way,
      );
    } else if (entity instanceof Arrow)
      addModel(builder, thingModel(46), M4.mul(M4.translate(x, y, z), M4.scale(0.16)), sky, lamp);
  }

  /** High in the air, where home lies. */
  private addKite(builder: MeshBuilder, { player, kite }: Game, time: number): void {
    const [dx, dz] = [player.spawn.x - player.x, player.spawn.z - player.z];
    // Right above home the distance is 0, and the 1 avoids a division by zero.
    const away = Math.hypot(dx, dz) || 1;
    const reach = Math.min(away, 34) / away;
    // Climbs 20 blocks while `kite` falls from 25 to 22; at 23.5 it is 10 blocks up.
    const rise = Math.min(1, (25 - kite) / 3) * 20;
    const place = M4.chain(
      M4.translate(
        player.x + dx * reach + Math.sin(time) * 1.5,
        player.y + 3 + rise + Math.sin(time * 1.7),
        player.z + dz * reach,
      ),
      M4.rotY(Math.atan2(-dx, -dz) + Math.sin(time * 0.8) * 0.3),
      M4.scale(5),
    );
    addModel(builder, thingModel(this.kiteId), place, 15, 6);
  }
  kiteId = 0;

  // ── What the crosshair is on ──

  private boxAt({ world }: Game, x: number, y: number, z: number, grow: number): Box {
    const kind = world.kindAt(x, y, z);
    // An empty place has no shape of its own, so it gets a whole cube. `grow` lifts the box off
    // the block's faces, which would otherwise flicker through it.
    const { x0, y0, z0, x1, y1, z1 } = blockBox(kind.id ? kind : { model: 'cube' }, world.getMeta(x, y, z));
    return {
      x0: x + x0 - grow,
      y0: y + y0 - grow,
      z0: z + z0 - grow,
      x1: x + x1 + grow,
      y1: y + y1 + grow,
      z1: z + z1 + grow,
    };
  }

  /** A thin dark frame around the block. */
  private drawTarget(game: Game): void {
    const { target, player } = game;
    if (!target || 'entity' in target || player.dead) return;
    const { x0, y0, z0, x1, y1, z1 } = this.boxAt(game, target.x, target.y, target.z, 0.003);
    // Grows with `target.t`, so the frame does not get too thin to see on farther blocks.
    const thin = 0.006 + target.t * 0.0016;
    const builder = this.miscB.reset();
    const [u, v] = uvOf('coal');
    const bar = (ax: number, ay: number, az: number, bx: number, by: number, bz: number) => {
      // Two crossed strips are seen from everywhere.
      const ways = [
        [thin, 0, 0],
        [0, thin, 0],
        [0, 0, thin],
      ].filter((_, axis) => [ax, ay, az][axis] === [bx, by, bz][axis]);
      for (const [dx, dy, dz] of ways as [number, number, number][]) {
        builder.vertex(ax - dx, ay - dy, az - dz, u, v, 0, 0, 0);
        builder.vertex(bx - dx, by - dy, bz - dz, u, v, 0, 0, 0);
        builder.vertex(bx + dx, by + dy, bz + dz, u, v, 0, 0, 0);
        builder.vertex(ax + dx, ay + dy, az + dz, u, v, 0, 0, 0);
      }
    };
    for (const y of [y0, y1]) {
      bar(x0, y, z0, x1, y, z0);
      bar(x0, y, z1, x1, y, z1);
      bar(x0, y, z0, x0, y, z1);
      bar(x1, y, z0, x1, y, z1);
    }
    for (const x of [x0, x1]) for (const z of [z0, z1]) bar(x, y0, z, x, y1, z);
    this.drawDynamic(builder.view(), { cut: -1, alpha: 0.7, tint: [0, 0, 0] }, { blend: true });
  }

  drawBreaking(game: Game): void {
    const { breaking, world } = game;
    if (!breaking || breaking.progress <= 0) return;
    const { x, y, z, progress } = breaking;
    // Progress 0.37 shows `crack3`. The upper limit keeps a progress of 1 at the last picture,
    // `crack9`.
    const side = `crack${Math.min(9, Math.floor(progress * 10))}`;
    const { x0, y0, z0, x1, y1, z1 } = this.boxAt(game, x, y, z, 0.004);
    const set: TextureSet = { side, top: side, bottom: side };
    const builder = this.miscB.reset();
    builder.box(
      { x0: x0 - x, y0: y0 - y, z0: z0 - z, x1: x1 - x, y1: y1 - y, z1: z1 - z },
      set,
      Math.max(6, world.getSky(x, y + 1, z)),
      world.getBlockLight(x, y + 1, z),
      x,
      y,
      z,
    );
    this.drawDynamic(builder.view(), { cut: 0.1 }, { blend: true });
  }

  // ── Above and in front ──

  private drawClouds(game: Game, time: number, far: number): void {
    const { clouds } = this;
    const { player } = game;
    // The eye is shifted instead of the clouds, so their mesh can stay as it is while they drift.
    // A new one is made only when `build` returns vertices.
    const eye = [player.x + clouds.drift(time), player.y + this.eyeHeight, player.z] as const;
    const vertices = clouds.build(this.miscB, eye[0], eye[2]);
    if (vertices) {
      if (clouds.mesh) this.tool.free(clouds.mesh);
      clouds.mesh = this.tool.mesh(vertex, vertices, indicesFor(vertices));
    }
    const reach = Math.max(far, 170);
    const lit = 0.45 + 0.55 * game.dayFactor();
    const look = { eye, cut: -1, tint: [lit, lit, lit], fogRange: [reach * 0.35, reach] };
    if (clouds.mesh?.count) this.tool.draw(clouds.mesh, { ...this.common, ...look } as never);
  }

  private drawHand(game: Game, time: number): void {
    const { player } = game;
    if (player.dead || game.sleeping) return;
    const builder = this.miscB.reset();
    const [sky, lamp] = lightAt(game.world, player.x, player.eye, player.z);
    const stack = game.held();
    // `swing` runs down from 0.35 to 0, and the sine makes a stroke out and back of it: 0 at the
    // start, 1 at 0.175, 0 at the end.
    const swing = player.swing > 0 ? Math.sin((1 - player.swing / 0.35) * Math.PI) : 0;
    const phase = game.walked * 1.65;
    const sway = this.viewBob ? this.bob : 0;
    const edge = Math.min(0.62, (this.width / this.height) * 0.4); // A narrow window cuts nothing off.
    const hand = M4.chain(
      M4.translate(
        edge - swing * 0.28 + Math.sin(phase) * sway * 0.03,
        -0.45 + swing * 0.1 - Math.abs(Math.cos(phase)) * sway * 0.03 + Math.sin(time) * 0.004,
        -0.95 - swing * 0.22,
      ),
      M4.rotX(-swing * 0.75),
    );
    const torchLight = stack && stack.id < 256 ? BLOCKS[stack.id]!.light : 0;
    if (!stack) {
      const arm = M4.chain(
        hand,
        M4.translate(0.13, -0.02, 0.13),
        M4.rotY(0.42),
        M4.rotX(-0.95),
        M4.rotZ(0.25),
        M4.scale(0.8),
      );
      const sleeve = { x0: -0.11, y0: -0.62, z0: -0.11, x1: 0.11, y1: -0.12, z1: 0.11 };
      const hide = { x0: -0.1, y0: -0.12, z0: -0.1, x1: 0.1, y1: 0.24, z1: 0.1 };
      boxWithFace(builder, sleeve, { side: 'player_body' }, sky, lamp, arm);
      boxWithFace(builder, hide, { side: 'player_arm' }, sky, lamp, arm);
    } else {
      const isBlock = isBodily(stack.id);
      const turned = isBlock
        ? M4.chain(hand, M4.translate(0.02, -0.04, 0), M4.rotY(0.72), M4.rotX(0.06), M4.scale(0.36))
        : M4.chain(hand, M4.translate(-0.02, 0.12, 0.05), M4.rotY(-1.15), M4.rotZ(0.28), M4.scale(0.62));
      addModel(builder, thingModel(stack.id), turned, sky, Math.max(lamp, torchLight));
    }
    const projection = M4.perspective(58, this.width / this.height, 0.05, 10);
    this.card.begin(null, { proj: projection, view: M4.ident() }, null, true); // Its own depth: no wall cuts through it.
    // The hand is placed relative to the eye, so the camera is the projection alone and the eye is
    // zero. Its fixed angle of 58 keeps it unchanged when `fov` or a run widens the view.
    this.drawDynamic(builder.view(), { camera: projection, eye: [0, 0, 0], fogRange: [50, 60] });
  }

  dispose(): void {
    this.tool.dispose();
    this.sky.dispose();
    this.card.dispose();
  }
}

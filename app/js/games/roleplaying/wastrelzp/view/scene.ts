/*
 * Keeps what the world looks like on the graphics card and draws it: town, trees, grass, rooms,
 * things, figures, held guns and shadows. The generator build must run to its end first, since it
 * uploads the town and sets up trees and shadow map. In each frame animate comes before the
 * drawing of actors, because it leaves pose, model matrix and gun matrix in a context per actor
 * that the draw methods read. The draw methods take their program from ready, and meshes are made
 * on first use and kept in caches by key.
 */
import { COVER } from '../land/map.ts';
import type { Actor } from '../rules/actor.ts';
import { approach, clamp, hash2, lerp, noise2 } from '../rules/core.ts';
import type { Cell, Look, Triple3, WorldObject } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { item } from '../tables/items.ts';
import { type Body, bodies } from './creatures.ts';
import { type GunMesh, gunMesh } from './guns.ts';
import { faceLayerOf, HUMAN_RIG, HumanBuilder } from './human.ts';
import { M4, type Matrix } from './m4.ts';
import type { Made } from './making.ts';
import { MAT } from './materials.ts';
import { MeshBuilder, type Packed } from './mesh.ts';
import { lookOf, objMesh } from './props.ts';
import { inFrustum, Program, planesOf, type Renderer } from './renderer.ts';
import { roomMesh, type Sky } from './rooms.ts';
import { GLSL } from './shaders.ts';
import { Pose } from './skin.ts';
import { flowerMesh, isShrub, TCH, type TreeChunk, treeMesh, treeSpecies, tuftMesh } from './trees.ts';
import { dressedLook } from './wardrobe.ts';
import { poseHuman } from './wield.ts';

/**
 * What a draw call needs: the vertex array, the number of indices and their type. Guns also keep
 * their builder in mb, because drawGunParts looks up vertex ranges there.
 */
export interface GpuMesh {
  vao: WebGLVertexArrayObject;
  count: number;
  type: number;
  box: Packed['box'];
  mb?: GunMesh;
}
/**
 * What one actor carries over from frame to frame. The numbers from run to dead are eased towards
 * their goals by animate, so a change of state shows as a movement and not as a jump.
 */
interface AnimCtx {
  pose: Pose;
  ph: number;
  run: number;
  sneak: number;
  aim: number;
  swim: number;
  dead: number;
  mesh: GpuMesh | undefined;
  body: Body | undefined;
  gunM: Matrix | undefined;
  gunId: string | undefined;
  parts: Record<string, Matrix> | undefined;
  model: Matrix;
}

/**
 * How thickly tufts grow on each kind of ground. A kind that is not listed counts as 0 and stays
 * bare.
 */
const tufts: Readonly<Record<number, number>> = {
  [COVER.grass]: 0.8,
  [COVER.park]: 0.85,
  [COVER.garden]: 0.6,
  [COVER.wood]: 0.45,
  [COVER.field]: 0.7,
  [COVER.urban]: 0.42,
  [COVER.cemetery]: 0.7,
  [COVER.works]: 0.26,
  [COVER.rubble]: 0.06,
  [COVER.sand]: 0.05,
};

/** Where somebody stands; children are drawn smaller. */
function placeOf({ x, y, z, yaw, height, cdef }: Actor): Matrix {
  const m = M4.trs(x, y, z, -yaw);
  // The first twelve numbers hold the three axes and the last four the position, so only the size
  // changes: a height of 1.2 scales by two thirds about the feet.
  if (!cdef && height < 1.8) for (let i = 0; i < 12; i++) m[i]! *= height / 1.8;
  return m;
}

/** The lens of the shadows: how far around the eye they reach. */
const shadowHalf = 62;

export class Scene {
  readonly r: Renderer;
  readonly world: World;
  readonly list: { cx: number; cz: number; m: GpuMesh }[] = [];
  tchunks: TreeChunk[] = [];
  readonly tmesh: Record<string, GpuMesh> = {};
  readonly far: Record<string, GpuMesh> = {};
  wind = 0.4;
  shadowsOn = true;
  treeNear = 170;
  treeFar = 1300;
  townFar = Number.POSITIVE_INFINITY;
  cell: Cell | null = null;
  showPlayer = false;
  /**
   * In this cache and the next, null means built but empty, while a missing key means not built
   * yet. The lookups depend on that difference.
   */
  readonly gunCache = new Map<string, GpuMesh | null>();
  readonly objCache = new Map<string, GpuMesh | null>();
  private readonly rooms = new Map<string, GpuMesh>();
  /**
   * Figures by the text of their look, so people dressed alike share one mesh. The field worn is a
   * shortcut to the same entries by object, which saves writing out the text.
   */
  private readonly looks = new Map<string, { mesh: GpuMesh; seen: number }>();
  private worn = new WeakMap<Look, { mesh: GpuMesh; seen: number }>();
  /**
   * Meshes whose vertex array has been deleted. A context may still hold one, so drawActors asks
   * here before drawing.
   */
  private readonly gone = new WeakSet<GpuMesh>();
  private readonly beasts = new Map<string, { body: Body; mesh: GpuMesh }>();
  private readonly anims = new WeakMap<Actor, AnimCtx>();
  private instBuf: WebGLBuffer | undefined;
  private arrays: Record<'uMats' | 'uFac' | 'uLeaf' | 'uFace', WebGLTexture | undefined>;
  private shadow: { frame: WebGLFramebuffer; texture: WebGLTexture; size: number } | undefined;
  /**
   * Shared by all figures: drawActors fills it and uploads it for one actor before it turns to the
   * next.
   */
  private readonly bones = new Float32Array(96 * 4);
  private readonly lightPlanes = new Float32Array(24);
  /** Figures take some milliseconds each: only so many are made in one frame. */
  private made = 0;

  constructor(r: Renderer, world: World, made: Made) {
    this.r = r;
    this.world = world;
    // The programs belong to the renderer, so a second scene on the same renderer finds them there
    // and does not compile them again.
    if (!r.prog.world) this.initScenePrograms();
    const { layers } = made;
    this.arrays = {
      uMats: r.texArray(layers.mats),
      uFac: r.texArray(layers.fronts),
      uLeaf: r.texArray(layers.leaves, { clamp: true }),
      uFace: r.texArray(layers.faces, { clamp: true }),
    };
  }

  /** Uploads what another thread has built, some squares at a time. */
  *build({ chunks, trees }: Made): Generator<number> {
    for (const [at, { cx, cz, mesh }] of chunks.entries()) {
      this.list.push({ cx, cz, m: this.meshVAO(mesh) });
      // Hands control back after every sixtieth square with the share done so far: with 240
      // squares the first value is 59 / 240, about 0.25.
      if (at % 60 === 59) yield at / chunks.length;
    }
    const { gl } = this.r;
    // Trees, their buffer and the shadow map come after the last square, so a caller that stops
    // early has none of them.
    this.tchunks = trees.chunks;
    this.instBuf = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, this.instBuf);
    gl.bufferData(gl.ARRAY_BUFFER, trees.instances, gl.STATIC_DRAW);
    for (const species of treeSpecies) {
      this.tmesh[species] = this.meshVAO(treeMesh(species, false).pack());
      // Shrubs get no mesh for the distance. drawTreeChunk skips a species without a mesh, so
      // shrubs vanish beyond treeNear.
      if (!isShrub(species)) this.far[species] = this.meshVAO(treeMesh(species, true).pack());
    }
    this.initShadows(this.r.isSlow ? 512 : 2048);
  }

  private initScenePrograms(): void {
    const { gl, prog } = this.r;
    const make = (name: string, vertex: string, fragment: string) => new Program(gl, vertex, fragment, name);
    prog.world = make('world', GLSL.WORLD_VS, GLSL.WORLD_FS);
    prog.tree = make('tree', GLSL.TREE_VS, GLSL.WORLD_FS);
    prog.skin = make('skin', GLSL.SKIN_VS, GLSL.WORLD_FS);
    // The depth programs share their vertex shaders with the visible ones, so a shadow is cast by
    // the same shape that is seen. The name ready looks up is the property here, dWorld, and not
    // the label.
    prog.dWorld = make('dworld', GLSL.WORLD_VS, GLSL.DEPTH_FS);
    prog.dTree = make('dtree', GLSL.TREE_VS, GLSL.DEPTH_LEAF_FS);
    prog.dSkin = make('dskin', GLSL.SKIN_VS, GLSL.DEPTH_FS);
  }

  /**
   * Uploads a packed mesh and records its layout in a vertex array, so that drawing later needs
   * one bind. Slots 5 and 6 stay free for the per-instance data of trees and grass.
   */
  meshVAO({ bytes, index, count, box, bones, verts }: Packed): GpuMesh {
    const { gl } = this.r;
    const vao = gl.createVertexArray();
    gl.bindVertexArray(vao);
    gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
    gl.bufferData(gl.ARRAY_BUFFER, bytes, gl.STATIC_DRAW);
    const stride = MeshBuilder.STRIDE;
    for (const place of [0, 1, 2, 3, 4]) gl.enableVertexAttribArray(place);
    // The offsets must match the bytes MeshBuilder packs: three floats, signed bytes from 12, two
    // floats from 16, then four bytes from 24 and four more from 28.
    gl.vertexAttribPointer(0, 3, gl.FLOAT, false, stride, 0);
    gl.vertexAttribPointer(1, 3, gl.BYTE, true, stride, 12);
    gl.vertexAttribPointer(2, 2, gl.FLOAT, false, stride, 16);
    gl.vertexAttribPointer(3, 4, gl.UNSIGNED_BYTE, true, stride, 24);
    gl.vertexAttribIPointer(4, 4, gl.UNSIGNED_BYTE, stride, 28);
    if (bones) {
      gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
      gl.bufferData(gl.ARRAY_BUFFER, bones, gl.STATIC_DRAW);
      gl.enableVertexAttribArray(7);
      gl.vertexAttribIPointer(7, 4, gl.UNSIGNED_BYTE, 4, 0);
    }
    // The vertex array remembers the index buffer bound while it is bound itself, so this must
    // happen before it is let go below.
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, gl.createBuffer());
    // With fewer than 65536 vertices the largest index is 65534 and fits into 16 bits, which
    // halves the index buffer. The type returned must agree with this choice.
    const isSmall = verts < 65536;
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, isSmall ? Uint16Array.from(index) : index, gl.STATIC_DRAW);
    gl.bindVertexArray(null);
    return { vao, count, type: isSmall ? gl.UNSIGNED_SHORT : gl.UNSIGNED_INT, box };
  }

  bindWorldTextures(program: Program): void {
    const { r } = this;
    for (const name of ['uMats', 'uFac', 'uLeaf', 'uFace'] as const)
      r.bind(program, name, this.arrays[name], r.gl.TEXTURE_2D_ARRAY);
    // Programs that do not use the glow material have no such uniform and are passed over.
    if (program.u.uGlow) r.gl.uniform1ui(program.u.uGlow, MAT.glow);
  }

  /** A program of the scene, told of light, pictures and view. */
  ready(name: string, vp = this.r.vp): Program {
    const program = this.r.prog[name]!.use();
    if (this.r.setEnvUniforms(program)) this.bindWorldTextures(program);
    this.r.gl.uniformMatrix4fv(program.u.uVP!, false, vp);
    // Uniforms stay in a program between uses, so the matrix of the last object drawn would
    // otherwise move whatever comes next.
    if (program.u.uModel) this.r.gl.uniformMatrix4fv(program.u.uModel, false, this.r.ident);
    return program;
  }
  /**
   * Leaves the vertex array bound. Callers unbind it after their loop, so that a later index
   * buffer cannot slip into it.
   */
  private mesh({ vao, count, type }: GpuMesh): void {
    const { gl } = this.r;
    gl.bindVertexArray(vao);
    gl.drawElements(gl.TRIANGLES, count, type, 0);
  }

  // ── The town ──

  drawStatic(
    r: Renderer,
    { name = 'world', vp = r.vp, planes = r.frustum, reach = Math.min((r.cam.far || 3000) * 0.95, this.townFar) } = {},
  ): void {
    this.ready(name, vp);
    const [ex, , ez] = r.eye;
    for (const { m } of this.list) {
      const [x0, , z0, x1, , z1] = m.box;
      // Distance on the ground from the eye to the nearest edge of the box, and 0 inside it: for a
      // box from x 0 to 50 and an eye at 70, the x part is 20. Large squares thus stay while any
      // part is within reach.
      if (Math.hypot(Math.max(x0 - ex, 0, ex - x1), Math.max(z0 - ez, 0, ez - z1)) > reach || !inFrustum(planes, m.box))
        continue;
      this.mesh(m);
    }
    r.gl.bindVertexArray(null);
  }

  drawTrees(r: Renderer, { name = 'tree', vp = r.vp, planes = r.frustum, reach = this.treeFar || 1300 } = {}): void {
    const { gl } = r;
    const program = this.ready(name, vp);
    if (program.u.uWind) gl.uniform4f(program.u.uWind, this.wind, r.time, 0, 0);
    // Leaves are flat and must show from both sides. Culling is switched on again after the loop
    // for the solid meshes.
    gl.disable(gl.CULL_FACE);
    const [ex, , ez] = r.eye;
    for (const chunk of this.tchunks) {
      const [x, z] = [chunk.cx * TCH, chunk.cz * TCH];
      const d = Math.hypot(Math.max(x - ex, 0, ex - x - TCH), Math.max(z - ez, 0, ez - z - TCH));
      // Four units of margin on each side keep crowns that lean over the edge of their square from
      // popping out at the rim of the view.
      if (d > reach || !inFrustum(planes, [x - 4, chunk.y0, z - 4, x + TCH + 4, chunk.y1, z + TCH + 4])) continue;
      // The whole square changes its meshes at once, by the distance to its nearest edge: with the
      // default of 170, a square 100 away is drawn in full and one 200 away with the far meshes.
      this.drawTreeChunk(gl, chunk, d < (this.treeNear || 170) ? this.tmesh : this.far);
    }
    gl.enable(gl.CULL_FACE);
    gl.bindVertexArray(null);
  }
  drawTreeChunk(gl: WebGL2RenderingContext, { ranges }: TreeChunk, meshes: Readonly<Record<string, GpuMesh>>): void {
    // The instances of one species in a square lie together in the shared buffer, from first on, n
    // of them.
    for (const [species, [first, n]] of Object.entries(ranges)) {
      const mesh = meshes[species];
      if (!mesh || !this.instBuf) continue;
      gl.bindVertexArray(mesh.vao);
      gl.bindBuffer(gl.ARRAY_BUFFER, this.instBuf);
      for (const [place, at] of [
        [5, 0],
        [6, 16],
      ] as const) {
        gl.enableVertexAttribArray(place);
        // WebGL 2 cannot start an instanced draw at a later instance, so the pointer itself is
        // moved: with first at 10, slot 5 begins at byte 320 and slot 6 at 336. It reads from the
        // buffer bound just above.
        gl.vertexAttribPointer(place, 4, gl.FLOAT, false, 32, first * 32 + at);
        // A divisor of 1 moves these slots on once per tree and not once per vertex.
        gl.vertexAttribDivisor(place, 1);
      }
      gl.drawElementsInstanced(gl.TRIANGLES, mesh.count, mesh.type, 0, n);
    }
  }

  /** Grass around the eye, laid out anew after some steps. */
  drawGrass(r: Renderer): void {
    const { gl } = r;
    const [ex, , ez] = r.eye;
    const step = 1.15;
    const reach = r.isSlow ? 14 : 34;
    const { grass } = this;
    // The tufts stay as they are while the eye is less than 5 from where they were last laid out,
    // which spares the search through the grid in most frames of a walk.
    const isNear = grass && Math.hypot(grass.x - ex, grass.z - ez) < 5;
    if (!isNear) {
      const { map, town } = this.world;
      const list: number[] = [];
      const blooming: number[] = [];
      // The grid is fixed to the world and the hashes take its whole numbers, so the same tufts
      // come back in the same places however often the grass is laid out.
      for (let iz = Math.floor((ez - reach) / step); iz * step < ez + reach; iz++)
        for (let ix = Math.floor((ex - reach) / step); ix * step < ex + reach; ix++) {
          const [x, z] = [(ix + hash2(ix, iz, 61)) * step, (iz + hash2(ix, iz, 62)) * step];
          const index = map.cellIndex(x, z);
          // Ground off the map and roads are left out first, and the corners of the grid square
          // are cut to a circle.
          if (index < 0 || map.roadMask[index] || Math.hypot(x - ex, z - ez) > reach) continue;
          const thick = tufts[map.cover[index]!] ?? 0;
          if (
            hash2(ix, iz, 63) > thick * (0.25 + 1.3 * noise2(x / 7, z / 7, 64)) ||
            map.groundH(x, z) < 0.3 ||
            town.buildingAt(x, z, 0.3) ||
            town.isTrodden(x, z)
          )
            continue;
          const a = hash2(ix, iz, 65) * 6.28;
          // Eight numbers make one plant, 32 bytes as for trees: position and size for slot 5, the
          // turn and a random value for slot 6. Both lists must keep this order.
          (hash2(ix, iz, 68) < 0.14 ? blooming : list).push(
            x,
            map.groundH(x, z),
            z,
            0.55 + 0.75 * hash2(ix, iz, 66),
            Math.cos(a),
            Math.sin(a),
            hash2(ix, iz, 67),
            a,
          );
        }
      // Buffer and meshes are taken over from the last layout, so walking about only replaces the
      // contents.
      const buffer = grass?.buffer ?? gl.createBuffer();
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      // Tufts come first and flowers after them. The draw loop finds the flowers by skipping n[0]
      // plants.
      gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([...list, ...blooming]), gl.DYNAMIC_DRAW);
      this.grass = {
        x: ex,
        z: ez,
        buffer,
        n: [list.length / 8, blooming.length / 8],
        meshes: grass?.meshes ?? [this.meshVAO(tuftMesh().pack()), this.meshVAO(flowerMesh().pack())],
      };
    }
    const { n, buffer, meshes } = this.grass!;
    const program = this.ready('tree');
    if (program.u.uWind) gl.uniform4f(program.u.uWind, this.wind * 3, r.time, 0, 0);
    gl.disable(gl.CULL_FACE);
    for (const [kind, mesh] of meshes.entries()) {
      gl.bindVertexArray(mesh.vao);
      gl.bindBuffer(gl.ARRAY_BUFFER, buffer);
      for (const [place, at] of [
        [5, 0],
        [6, 16],
      ] as const) {
        gl.enableVertexAttribArray(place);
        // The second mesh, the flower, starts behind all tufts: with 500 of them, at byte 16000.
        gl.vertexAttribPointer(place, 4, gl.FLOAT, false, 32, at + (kind === 0 ? 0 : n[0]! * 32));
        gl.vertexAttribDivisor(place, 1);
      }
      gl.drawElementsInstanced(gl.TRIANGLES, mesh.count, mesh.type, 0, n[kind]!);
    }
    gl.bindVertexArray(null);
    gl.enable(gl.CULL_FACE);
  }
  private grass: { x: number; z: number; n: number[]; buffer: WebGLBuffer; meshes: GpuMesh[] } | undefined;

  // ── Rooms and things ──

  /** What stands in the windows of rooms. */
  sky: Sky = 'day';

  /**
   * The sky is part of the key because the panes are baked into the mesh. A cell can thus hold up
   * to three meshes, each made when that sky is first seen there.
   */
  private roomOf(cell: Cell): GpuMesh {
    const key = `${cell.id}${this.sky}`;
    let mesh = this.rooms.get(key);
    if (!mesh) this.rooms.set(key, (mesh = this.meshVAO(roomMesh(cell, this.sky).pack())));
    return mesh;
  }
  /**
   * Things with the same key from lookOf share a mesh. An empty one is remembered as null, so it
   * is not built again in every frame.
   */
  objVAO(object: WorldObject): GpuMesh | null {
    const key = lookOf(object);
    const known = this.objCache.get(key);
    if (known !== undefined) return known;
    const mb = objMesh(object);
    const mesh = mb.n > 0 ? this.meshVAO(mb.pack()) : null;
    this.objCache.set(key, mesh);
    return mesh;
  }
  gunVAO(id: string): GpuMesh | null {
    const known = this.gunCache.get(id);
    if (known !== undefined) return known;
    const def = item(id);
    // An id without an entry in the tables still gets a mesh attempt, with the id itself as the
    // model and no further data.
    const mb = gunMesh(def?.model ?? id, def ?? {});
    const mesh = mb.n > 0 ? { ...this.meshVAO(mb.pack()), mb } : null;
    this.gunCache.set(id, mesh);
    return mesh;
  }
  /**
   * Draws a gun whole if nothing on it moves, otherwise piece by piece. A matrix in parts replaces
   * the gun's own and is not multiplied with it, so it must already place the part in the world.
   */
  drawGunParts(program: Program, mesh: GpuMesh, matrix: Matrix, parts?: Readonly<Record<string, Matrix>>): void {
    const { gl } = this.r;
    gl.uniformMatrix4fv(program.u.uModel!, false, matrix);
    const moving = parts && mesh.mb ? Object.entries(mesh.mb.parts).filter(([name]) => parts[name]) : [];
    if (moving.length === 0) {
      this.mesh(mesh);
      return;
    }
    const { idx } = mesh.mb!;
    // drawElements counts its offset in bytes, so index 30 lies at byte 60 with short indices and
    // at byte 120 with long ones.
    const size = mesh.type === gl.UNSIGNED_SHORT ? 2 : 4;
    gl.bindVertexArray(mesh.vao);
    const partAt = (vertex: number) => moving.find(([, [from, to]]) => vertex >= from && vertex < to)?.[0];
    for (let from = 0; from < idx.length; ) {
      const name = partAt(idx[from]!);
      // Neighbouring triangles of the same part are joined into one call. Only the first corner of
      // each is looked at, so a triangle must belong wholly to one part.
      let to = from + 3;
      while (to < idx.length && partAt(idx[to]!) === name) to += 3;
      gl.uniformMatrix4fv(program.u.uModel!, false, name ? parts![name]! : matrix);
      gl.drawElements(gl.TRIANGLES, to - from, mesh.type, from * size);
      from = to;
    }
  }

  drawCell(r: Renderer, cell: Cell, name = 'world', vp = r.vp): void {
    const program = this.ready(name, vp);
    const { gl } = r;
    if (!cell.exterior) this.mesh(this.roomOf(cell));
    for (const object of cell.objects) {
      if (object.hidden || object.taken || (cell.exterior && object.type === 'door')) continue;
      if (Math.hypot(object.x - r.eye[0], object.z - r.eye[2]) > 90) continue;
      // A weapon lying about uses the same mesh as one in the hand, so it is turned by 1.5
      // radians, nearly a quarter turn, and raised a little.
      const isGun = object.type === 'item' && item(object.item ?? '')?.cat === 'weapon';
      const mesh = isGun ? this.gunVAO(object.item!) : this.objVAO(object);
      if (!mesh) continue;
      const place = M4.trs(object.x, object.y + (isGun ? 0.04 : 0), object.z, -object.yaw, 0, isGun ? 1.5 : 0);
      gl.uniformMatrix4fv(program.u.uModel!, false, place);
      this.mesh(mesh);
    }
    gl.uniformMatrix4fv(program.u.uModel!, false, r.ident);
    gl.bindVertexArray(null);
  }

  // ── Those who live ──

  humanMesh(look: Look): GpuMesh | undefined {
    const found = this.worn.get(look);
    if (found) {
      // The entry is the same object in both maps, so this also keeps the figure from being
      // cleared out by forgetLooks.
      found.seen = this.r.time;
      return found.mesh;
    }
    const key = JSON.stringify(look);
    const known = this.looks.get(key);
    if (known) {
      this.worn.set(look, known);
      return known.mesh;
    }
    // No mesh this time: drawActors then falls back on the actor's last figure, or leaves out
    // somebody who has none yet. The count starts anew with each animate.
    if (this.made >= 1) return undefined;
    this.made++;
    const mesh = this.meshVAO(new HumanBuilder(look, faceLayerOf(look)).mb.pack());
    // Clearing begins above 160 figures but takes only those long unseen, so a large crowd in view
    // may exceed that number.
    if (this.looks.size > 160) this.forgetLooks();
    this.looks.set(key, { mesh, seen: this.r.time });
    return mesh;
  }
  /** Who has not been seen for a minute gives his place in memory to others. */
  private forgetLooks(): void {
    for (const [key, { mesh, seen }] of this.looks)
      if (this.r.time - seen > 60) {
        this.r.gl.deleteVertexArray(mesh.vao);
        this.looks.delete(key);
        this.gone.add(mesh);
      }
    // A WeakMap cannot be searched for the deleted entries, so it is emptied. Figures still in use
    // come back through their key.
    this.worn = new WeakMap();
  }
  private bodyOf({ cdef }: Actor): { body: Body; mesh: GpuMesh } | undefined {
    const { model, tint } = cdef!;
    // Creatures of the same model and tint share body and mesh, while the pose stays with each
    // actor's own context.
    const key = `${model}${tint.join(',')}`;
    let found = this.beasts.get(key);
    if (!found) {
      const body = bodies[model]?.(tint);
      if (!body) return undefined;
      found = { body, mesh: this.meshVAO(body.mesh.pack()) };
      this.beasts.set(key, found);
    }
    return found;
  }

  animCtx(actor: Actor): AnimCtx {
    let ctx = this.anims.get(actor);
    if (!ctx) {
      const body = actor.cdef ? this.bodyOf(actor)?.body : undefined;
      ctx = {
        pose: new Pose(body?.rig ?? HUMAN_RIG),
        ph: actor.seed,
        run: 0,
        sneak: 0,
        aim: 0,
        swim: 0,
        dead: actor.dead ? 1 : 0,
        mesh: undefined,
        body,
        gunM: undefined,
        gunId: undefined,
        parts: undefined,
        model: M4.ident(),
      };
      this.anims.set(actor, ctx);
    }
    return ctx;
  }

  /** Moves everybody's bones on. */
  animate(actors: readonly Actor[], dt: number, speaker?: Actor): void {
    this.made = 0;
    const { r } = this;
    for (const actor of actors) {
      const d = Math.hypot(actor.x - r.eye[0], actor.z - r.eye[2]);
      // Bones move up to 140 while drawActors stops at 130, so whoever comes into sight has
      // already been posed.
      if (actor.hidden || d > 140 || (actor.isPlayer && !this.showPlayer)) continue;
      const ctx = this.animCtx(actor);
      const speed = Math.hypot(actor.vx, actor.vz);
      const tall = actor.cdef ? actor.height * 0.62 : 1;
      // Steps follow the ground covered, measured against the creature's size: a person at speed 2
      // gains 5.8 a second, at 4 it is 9.2. The floor of 0.25 keeps tiny creatures from whirling
      // their legs.
      ctx.ph += (speed / Math.max(0.25, tall)) * dt * (actor.cdef ? 3.6 : speed > 3 ? 2.3 : 2.9);
      ctx.run = approach(ctx.run, clamp(speed / 4.6, 0, 1), dt * 4);
      ctx.dead = approach(ctx.dead, actor.dead || actor.downed > 0 ? 1 : 0, dt * 2.6);
      ctx.sneak = approach(ctx.sneak, actor.sneak ? 1 : 0, dt * 5);
      ctx.swim = approach(ctx.swim, actor.swim ? 1 : 0, dt * 3);
      // The player raises the weapon while it cools after use or the aims flag is set, provided it
      // is drawn. For others being in combat is enough.
      const isUp = actor.isPlayer ? !actor.holstered && (actor.cool > 0 || actor.flags.aims === true) : actor.combat;
      ctx.aim = approach(ctx.aim, isUp ? 1 : 0, dt * 5);
      const swing = clamp(actor.anim.swing / 0.4, 0, 1);
      if (ctx.body) {
        ctx.body.move(ctx.pose, { ph: ctx.ph, run: ctx.run, t: r.time + actor.seed, bite: swing, dead: ctx.dead });
      } else {
        // The player shows any weapon that is not holstered. Others show theirs only in combat,
        // except for the four factions named here, who carry it openly.
        const weapon =
          actor.holstered ||
          !actor.equip.weapon ||
          (!actor.combat &&
            !actor.isPlayer &&
            !['komendatura', 'sich', 'raiders', 'shpana'].includes(actor.faction ?? ''))
            ? undefined
            : actor.weapon();
        // Writes the bones into ctx.pose and returns the place of the gun relative to the body, or
        // nothing if none is held. The body's matrix is multiplied in below, so a child's smaller
        // scale applies to the gun too.
        const place = poseHuman(ctx.pose, {
          ph: ctx.ph,
          run: ctx.run,
          t: r.time + actor.seed * 3,
          sneak: ctx.sneak,
          weapon,
          aim: ctx.aim,
          pitch: actor.pitch,
          swing,
          reload: clamp(actor.reloading, 0, 1),
          dead: ctx.dead,
          swim: ctx.swim,
          talk: speaker === actor ? 1 : 0,
        });
        ctx.gunId = place && weapon ? weapon.id : undefined;
        const body = placeOf(actor);
        ctx.gunM = place ? M4.mul(body, place) : undefined;
      }
      ctx.model = placeOf(actor);
    }
  }

  drawActors(r: Renderer, actors: readonly Actor[], name = 'skin', vp = r.vp): void {
    const { gl } = r;
    const program = this.ready(name, vp);
    for (const actor of actors) {
      if (actor.hidden || (actor.isPlayer && !this.showPlayer)) continue;
      const { x, y, z, height } = actor;
      if (Math.hypot(x - r.eye[0], z - r.eye[2]) > 130) continue;
      // Only the visible pass leaves out those beyond the edge of the view. Somebody behind the
      // eye can still throw a shadow into the picture.
      if (name === 'skin' && !inFrustum(r.frustum, [x - 1.5, y - 0.5, z - 1.5, x + 1.5, y + height + 1, z + 1.5]))
        continue;
      const ctx = this.animCtx(actor);
      const look = actor.cdef ? null : dressedLook(actor);
      // While a new figure waits its turn, the actor keeps wearing the previous mesh.
      const mesh = actor.cdef ? this.bodyOf(actor)?.mesh : look ? (this.humanMesh(look) ?? ctx.mesh) : undefined;
      if (!mesh || this.gone.has(mesh)) continue;
      ctx.mesh = mesh;
      ctx.pose.write(this.bones);
      gl.uniform4fv(program.u.uBones!, this.bones);
      gl.uniformMatrix4fv(program.u.uModel!, false, ctx.model);
      this.mesh(mesh);
    }
    gl.bindVertexArray(null);
  }

  drawHeldList(r: Renderer, actors: readonly Actor[]): void {
    const { gl } = r;
    const program = this.ready('world');
    for (const actor of actors) {
      // The dead hold nothing. The gun matrix comes from animate, so this must run after it in the
      // frame.
      if (actor.dead || actor.hidden || (actor.isPlayer && !this.showPlayer)) continue;
      if (Math.hypot(actor.x - r.eye[0], actor.z - r.eye[2]) > 120) continue;
      const { gunM, gunId, parts } = this.animCtx(actor);
      const mesh = gunM && gunId && this.gunVAO(gunId);
      if (mesh) this.drawGunParts(program, mesh, gunM, parts);
    }
    gl.uniformMatrix4fv(program.u.uModel!, false, r.ident);
    gl.bindVertexArray(null);
  }

  // ── Shadows ──

  private initShadows(size: number): void {
    const { r } = this;
    const { gl } = r;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, size, size);
    r.compare();
    // Linear filtering of a depth texture works only when the shader reads it by comparison.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    const frame = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, texture, 0);
    // There is no colour picture attached, only depth, so colour output is switched off.
    gl.drawBuffers([gl.NONE]);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    this.shadow = { frame, texture, size };
  }

  noShadows(r: Renderer): void {
    r.shadowTex = r.dummyShadow;
    r.shadowP = [0, 0, 0, 0];
  }

  /**
   * Draws the scene from the sun into a depth map. Town, trees and actors cast shadows here, grass
   * and held guns do not. Shadows are turned off first, so each early return leaves a valid state.
   */
  drawShadows(r: Renderer, actors: readonly Actor[]): void {
    this.noShadows(r);
    if (!this.shadowsOn || !this.shadow || r.env.sunCol[0] < 0.03) return;
    const { gl } = r;
    const { frame, texture, size } = this.shadow;
    const show = (kept: { vp: Matrix; at: Triple3 }) => {
      r.shadowTex = texture;
      r.shadowVP = kept.vp;
      r.shadowP = [lerp(0.75, 0.95, r.env.sky[2]), 0.9 / size, shadowHalf, 0.0009];
    };
    // Every second picture shows the shadows of the one before, unless one has gone far since.
    const { cast } = this;
    // Forgetting the kept map at once makes the next call draw a new one, which gives the change
    // from picture to picture.
    this.cast = undefined;
    if (cast && Math.hypot(cast.at[0] - r.eye[0], cast.at[2] - r.eye[2]) < 3) {
      show(cast);
      return;
    }
    const { sunDir } = r.env;
    // The centre lies 0.55 × 62, about 34 units, ahead of the eye, so most of the map covers what
    // one is looking at.
    const ahead: Triple3 = [
      r.eye[0] + Math.sin(r.cam.yaw) * shadowHalf * 0.55,
      r.eye[1] - 2,
      r.eye[2] - Math.cos(r.cam.yaw) * shadowHalf * 0.55,
    ];
    // The light stands 160 off towards the sun. Depths from 10 to 330 then cover 150 units in
    // front of the centre and 170 behind it.
    const from: Triple3 = [ahead[0] + sunDir[0] * 160, ahead[1] + sunDir[1] * 160, ahead[2] + sunDir[2] * 160];
    const view = M4.lookAt(from, ahead);
    // Whole steps of the map's own pixels: edges do not crawl when one walks.
    const texel = (2 * shadowHalf) / size;
    // A map of 2048 has pixels of 124 / 2048, about 0.0605: an offset of 10.02 becomes 165 pixels,
    // or 9.99. Only the two sideways offsets are rounded, since depth has no pixels.
    view[12] = Math.round(view[12]! / texel) * texel;
    view[13] = Math.round(view[13]! / texel) * texel;
    const vp = M4.mul(M4.ortho(shadowHalf, 10, 330), view);
    const planes = this.lightPlanes;
    // The squares are tested against the light's own planes, because a house outside the view may
    // still shade what is in it.
    planesOf(vp, planes);
    this.noShadows(r);
    gl.bindFramebuffer(gl.FRAMEBUFFER, frame);
    gl.viewport(0, 0, size, size);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.enable(gl.POLYGON_OFFSET_FILL);
    // Pushes the stored depths slightly away from the light, so that lit surfaces do not speckle
    // themselves with shadow.
    gl.polygonOffset(1.6, 3);
    const reach = shadowHalf * 2.4;
    this.drawStatic(r, { name: 'dWorld', vp, planes, reach });
    this.drawTrees(r, { name: 'dTree', vp, planes, reach });
    this.drawActors(r, actors, 'dSkin', vp);
    gl.disable(gl.POLYGON_OFFSET_FILL);
    // Drawing goes back to the screen, but the viewport keeps the size of the map, so the next
    // pass has to set its own.
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    this.cast = { vp, at: r.eye };
    show(this.cast);
  }
  private cast: { vp: Matrix; at: Triple3 } | undefined;
}

/*
 * Draws people with WebGL, in as much detail as the zoom deserves. Close by, live people are posed
 * one at a time and drawn as dolls with what they hold, while the rest go out as pawns in a single
 * instanced call; at the farthest step everybody is a pawn. Shadows are a separate instanced pass,
 * and the marker is painted last, over whatever is there. Meshes of bodies and props are built at
 * first use and then shared through a cache. Portraits reuse the doll's program and meshes, but
 * render into a texture of their own and come back as a canvas.
 */
import { GEO_STRIDE } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { type HouseView, roomAt, showsRoof, toViewer } from '../rules/house.ts';
import { scaleOf } from '../rules/sim.ts';
import type { Sim } from '../rules/types.ts';
import { buildBody, buildProp, HEIGHTS, pose } from './body.ts';
import type { Camera } from './camera.ts';
import { CLIPS } from './clips.ts';
import type { Gpu } from './gl.ts';
import * as shaders from './shaders.ts';
import type { View } from './view.ts';

/** From this step of the zoom on people are pawns. */
const FIGURES_FROM = 3;
/**
 * The gap between the top of the head and the marker's center.
 */
const MARK_ABOVE = 0.42;
const MARK_SIZE = 0.13;
const MARK_SPIN = 1.6;

/** Who can be seen: outdoors, or in the house into which one looks. */
export function isShown(sim: Sim, state: HouseView | null): boolean {
  // Comes first because it overrides the position: neither is drawn, wherever their coordinates
  // lie.
  if (sim.inside || sim.car) return false;
  const { lot, floor, x, z } = sim;
  // House coordinates are world coordinates less the lot's origin. Room 0 on the ground floor
  // means outdoors, so somebody in the garden shows whichever house is open; on upper floors room
  // 0 does not count as outdoors.
  if (!lot || (floor === 0 && roomAt(lot.house, 0, x - lot.x, z - lot.z) === 0)) return true;
  // Floors above the one looked at are hidden: with floor 0 open, a person on floor 1 is left out,
  // while with floor 1 open both show. Without a state the comparison fails, and people indoors
  // stay hidden.
  return state?.house === lot.house && floor <= state.floor && !showsRoof(lot.house, state);
}

/** People: dolls close by, pawns from afar, and the marker over the chosen one. */
export class Figures {
  private readonly gpu: Gpu;
  private readonly atlas: Atlas;
  private readonly surfaces: WebGLTexture;
  private readonly programs;
  /**
   * Keys start with `b` for bodies and `p` for props, so the two cannot collide. Entries stay for
   * as long as this object lives.
   */
  private readonly bodies = new Map<string, { array: WebGLVertexArrayObject; buffer: WebGLBuffer; count: number }>();
  /**
   * `count` is the number of indices, not of vertices; `copies` holds four floats a person and is
   * refilled at each draw.
   */
  private readonly pawn: { array: WebGLVertexArrayObject; copies: WebGLBuffer; count: number };
  private readonly marker: WebGLVertexArrayObject;
  private readonly blobs: { array: WebGLVertexArrayObject; copies: WebGLBuffer };

  /**
   * `corner` must hold four corners of two floats, in the order of a triangle strip, since
   * drawShadows draws it that way.
   */
  constructor(gpu: Gpu, atlas: Atlas, surfaces: WebGLTexture, corner: WebGLBuffer) {
    this.gpu = gpu;
    this.atlas = atlas;
    this.surfaces = surfaces;
    this.programs = {
      doll: gpu.program(shaders.dollVertex, shaders.dollFragment),
      walker: gpu.program(shaders.walkerVertex, shaders.walkerFragment),
      blob: gpu.program(shaders.blobVertex, shaders.blobFragment),
      mark: gpu.program(shaders.markVertex, shaders.markFragment),
    };
    this.pawn = this.makePawn();
    this.marker = gpu.array(gpu.buffer(markMesh()), [{ at: 0, size: 4 }]);
    const copies = gpu.gl.createBuffer();
    const array = gpu.array(corner, [{ at: 0, size: 2 }]);
    // Attribute settings are recorded in whichever vertex array is bound, so it has to be bound
    // around `attach`. Unbinding afterwards keeps later settings out of it.
    gpu.gl.bindVertexArray(array);
    gpu.attach(copies, [{ at: 1, size: 4, isCopy: true }]);
    gpu.gl.bindVertexArray(null);
    this.blobs = { array, copies };
  }

  private makePawn() {
    const { gl } = this.gpu;
    const { vertices, index } = capsule();
    const buffer = this.gpu.buffer(vertices);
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
    // One set of four floats for each pawn instead of each vertex: the place, and a number that
    // differs between people.
    this.gpu.attach(copies, [{ at: 2, size: 4, isCopy: true }]);
    gl.bindVertexArray(null);
    return { array, copies, count: index.length };
  }

  /**
   * Each person lands in exactly one of the two lists. At steps 0 to 2 `live` decides; from
   * FIGURES_FROM on, the doll list is empty.
   */
  draw(people: readonly Sim[], camera: Camera, view: View): void {
    const isNear = camera.zoom < FIGURES_FROM;
    this.drawDolls(isNear ? people.filter(({ live }) => live) : [], camera, view);
    this.drawWalkers(isNear ? people.filter(({ live }) => !live) : people, camera, view);
    // Last, because it ignores depth and anything drawn later could cover it. Somebody in a car
    // still gets a marker, though isShown answers false for them.
    if (view.selected && !view.selected.inside) this.drawMark(view.selected, camera, view.time);
  }

  drawShadows(people: readonly Sim[], camera: Camera, { state }: View): void {
    if (people.length === 0) return;
    const { gl } = this.gpu;
    const { program, u } = this.programs.blob;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    const spots = people.flatMap((sim) => {
      const { lot, x, y, z } = sim;
      const isIn = lot && state?.house === lot.house && roomAt(lot.house, sim.floor, x - lot.x, z - lot.z) > 0;
      // Two facts share one float: the size is the absolute value, and a minus sign says that the
      // person stands in a room of the house looked at. At scale 1 that is −0.34 indoors and 0.34
      // elsewhere.
      return [x, y, z, (isIn ? -1 : 1) * 0.34 * scaleOf(sim)];
    });
    gl.bindBuffer(gl.ARRAY_BUFFER, this.blobs.copies);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(spots), gl.DYNAMIC_DRAW);
    gl.bindVertexArray(this.blobs.array);
    gl.drawArraysInstanced(gl.TRIANGLE_STRIP, 0, 4, people.length);
  }

  private body(sim: Sim): { array: WebGLVertexArrayObject; buffer: WebGLBuffer; count: number } {
    const { look, sex, age } = sim;
    // The key holds what buildBody depends on besides the atlas, so people who look alike share a
    // mesh, and a changed look or age picks another one by itself. A new trait that alters the
    // body must join the key.
    return this.mesh(`b${Object.values(look).join()}${sex}${age}`, () => buildBody(this.atlas, look, sex, age))!;
  }
  /**
   * Calls `make` only when the key is new. If it yields nothing, nothing is stored, and the next
   * call tries again.
   */
  private mesh(key: string, make: () => Float32Array | undefined) {
    let mesh = this.bodies.get(key);
    if (!mesh) {
      const data = make();
      if (!data) return undefined;
      const buffer = this.gpu.buffer(data);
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

  private drawDolls(people: readonly Sim[], camera: Camera, view: View): void {
    const { gl } = this.gpu;
    const { program, u } = this.programs.doll;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform4f(u.uView!, ...toViewer(camera.rot), 0, 0);
    this.gpu.bind(0, gl.TEXTURE_2D, this.surfaces, u.uAtlas);
    for (const sim of people) {
      const scale = scaleOf(sim);
      // `bones` carries the limbs and `lift` raises the whole doll; both depend on the scale, so
      // the same scale goes to the shader below.
      const { bones, lift } = pose(sim, scale);
      const { lot } = sim;
      // Rooms are looked up just for the house in view; people elsewhere fall to 0, the entry that
      // also serves outdoors.
      const room =
        lot && view.state?.house === lot.house ? roomAt(lot.house, sim.floor, sim.x - lot.x, sim.z - lot.z) : 0;
      gl.uniformMatrix4fv(u.uBones!, false, bones);
      gl.uniform4f(u.uPlace!, sim.x, sim.y + lift, sim.z, scale);
      gl.uniform4f(u.uFace!, Math.sin(sim.yaw), Math.cos(sim.yaw), 0, 0);
      // Three floats a room: room 2 reads places 6 to 8. `subarray` looks into the same memory
      // without copying.
      gl.uniform3fv(u.uLight!, view.rooms.subarray(room * 3, room * 3 + 3));
      const prop = CLIPS[sim.clip]?.prop;
      // The prop comes second and uses the uniforms set for the body, so it follows the same bones
      // and light. Props are dropped from step 2 on, one step before the dolls themselves.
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
    // Drawn at twice the size and shrunk at the end, which smooths the edges.
    const side = size * 2;
    const texture = this.gpu.texture(side, side, null, true);
    // The texture takes color alone; without a depth buffer of its own, the back of the head could
    // paint over the face.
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
    // A copy with a fixed clip and phase, so the portrait looks the same whatever the person is
    // doing, and their own clip and phase stay untouched.
    const { bones } = pose({ ...sim, clip: 'idle', phase: 0.2, blend: 1, seat: null }, scale);
    gl.useProgram(program);
    // Half the picture covers 0.235 of height around 1.63, thus 1.395 to 1.865 at scale 1. Both
    // numbers grow with the scale, so smaller people fill the frame just as well.
    const k = 1 / (0.235 * scale);
    const middle = 1.63 * scale;
    gl.uniformMatrix4fv(u.uM!, false, new Float32Array([k, 0, 0, 0, 0, k, 0, 0, 0, 0, -0.5, 0, 0, -middle * k, 0, 1]));
    gl.uniform4f(u.uView!, 0, 1, 0, 0);
    gl.uniformMatrix4fv(u.uBones!, false, bones);
    gl.uniform4f(u.uPlace!, 0, 0, 0, scale);
    // About the sine and cosine of 15 degrees: the face is turned slightly aside.
    gl.uniform4f(u.uFace!, 0.26, 0.966, 0, 0);
    gl.uniform3f(u.uLight!, 1.08, 1.05, 1.02);
    this.gpu.bind(0, gl.TEXTURE_2D, this.surfaces, u.uAtlas);
    const mesh = this.body(sim);
    gl.bindVertexArray(mesh.array);
    gl.drawArrays(gl.TRIANGLES, 0, mesh.count);
    gl.bindVertexArray(null);
    const pixels = new Uint8ClampedArray(side * side * 4);
    // Reads from the bound framebuffer, so it must come before that is unbound and deleted.
    gl.readPixels(0, 0, side, side, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
    gl.deleteFramebuffer(frame);
    gl.deleteRenderbuffer(depth);
    gl.deleteTexture(texture);
    // putImageData ignores transforms and cannot shrink, hence a canvas at full size first, from
    // which drawImage does both.
    const large = Object.assign(document.createElement('canvas'), { width: side, height: side });
    large.getContext('2d')!.putImageData(new ImageData(pixels, side, side), 0, 0);
    const small = Object.assign(document.createElement('canvas'), { width: size, height: size });
    const pen = small.getContext('2d')!;
    pen.imageSmoothingQuality = 'high';
    // WebGL hands over the bottom row first, a canvas expects the top one. Moving down by `size`
    // and then mirroring sends row 0 to the bottom edge.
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
    // Pawns all take the light of entry 0, the one for outdoors, even when they stand in a room.
    gl.uniform3fv(u.uSky!, view.rooms.subarray(0, 3));
    gl.bindBuffer(gl.ARRAY_BUFFER, this.pawn.copies);
    // The fourth float comes from the id, not from the place in the list, so it stays with a
    // person while others come and go: id 3 gives 1.11 % 1, about 0.11.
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
    // Comes down with the body: by 0.9 for clips that begin with `sleep`, otherwise by up to 0.45
    // times the scale as seatW goes from 0 to 1.
    const y = sim.y + high + MARK_ABOVE - (sim.clip.startsWith('sleep') ? 0.9 : 0.45 * sim.seatW * scaleOf(sim));
    // Lets the marker show through walls and roofs; it is switched on again below for whatever is
    // drawn next.
    gl.disable(gl.DEPTH_TEST);
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform3f(u.uCenter!, sim.x, y, sim.z);
    // Grows in the world as tiles shrink on the screen: 0.13 at step 0, about 0.29 at step 1 and
    // 0.66 at step 3. It follows the chosen step, not the gliding tile size.
    gl.uniform1f(u.uMark!, (MARK_SIZE * (1 + 0.7 * camera.zoom) ** 2) / (1 + 0.3 * camera.zoom));
    gl.uniform1f(u.uSpin!, time * MARK_SPIN);
    gl.uniform3f(u.uColor!, 0.36, 0.86, 0.34);
    // What is turned away is left out instead of hidden.
    gl.enable(gl.CULL_FACE);
    // markMesh winds its triangles clockwise as seen from outside, which WebGL counts as back
    // faces; dropping the front ones thus leaves the outer sides. With depth off, the far sides
    // could otherwise cover the near ones.
    gl.cullFace(gl.FRONT);
    gl.bindVertexArray(this.marker);
    gl.drawArrays(gl.TRIANGLES, 0, 24);
    gl.disable(gl.CULL_FACE);
    gl.enable(gl.DEPTH_TEST);
  }
}

/** A double pyramid that turns over the chosen one. */
function markMesh(): Float32Array {
  const square = [
    [1, 0],
    [0, 1],
    [-1, 0],
    [0, -1],
  ] as const;
  // One brightness for each side instead of normals, so the turning can be seen; the lower half is
  // dimmed further, as in 0.95 × 0.72 = 0.684.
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
      // Pointing the tip down would reverse the winding, so the foot's corners swap to keep it the
      // same for culling.
      if (tip < 0) foot.reverse();
      // Three corners of four floats for each of eight faces: the 24 vertices that drawMark asks
      // for.
      floats.push(...foot.flat(), 0, tip, 0, shade);
    });
  return new Float32Array(floats);
}

/** Somebody from afar. */
function capsule(): { vertices: Float32Array; index: Uint16Array } {
  // Height and radius from the feet up; the narrow ring at 1.38 parts the trunk from the head.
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
      // Place, then a normal that points outwards with a hand-set tilt: down at the feet, slightly
      // up along the trunk, strongly up on the two top rings. It is not of unit length.
      vertices.push(r * c, y, r * s, c, ring === 0 ? -0.6 : ring > 4 ? 0.8 : 0.15, s);
    }
  });
  for (let ring = 0; ring < rings.length - 1; ring++)
    for (let at = 0; at < 8; at++) {
      // The remainder closes the circle: after point 7 comes point 0 of the same ring.
      const [a, b] = [ring * 8 + at, ring * 8 + ((at + 1) % 8)];
      // The same two points one ring higher, which is why the loop stops before the last ring.
      const [c, d] = [a + 8, b + 8];
      index.push(a, b, c, b, d, c);
    }
  // 56 vertices fit easily into 16 bits, and drawWalkers relies on that type when it passes
  // UNSIGNED_SHORT.
  return { vertices: new Float32Array(vertices), index: new Uint16Array(index) };
}

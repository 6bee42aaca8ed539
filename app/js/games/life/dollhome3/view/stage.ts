/*
 * Draws single people and things on a WebGL canvas of its own, with its own program, its own copy
 * of the atlas and one vertex buffer that each render refills. Portraits, full bodies and
 * catalogue pictures take the same path: build a Geo, choose the camera axes, work out a scale in
 * pixels per unit, then call `render`. Portraits and things are kept as PNG data URLs under a key,
 * while `fullBody` hands out the live canvas. As they share that canvas, each new drawing replaces
 * the one before.
 */
import { GEO_STRIDE, Geo, type Point } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { Sim } from '../rules/sim.ts';
import { OBJECTS } from '../tables/objects.ts';
import { emitSim } from './body.ts';
import { basis, dot, ortho } from './camera.ts';
import { attributes, link, type Program } from './card.ts';
import { poseOf } from './poses.ts';
import { fragmentSource, vertexSource } from './shaders.ts';
import { buildObject } from './things.ts';

interface Posing {
  anim?: string;
  t?: number;
  turn?: number;
}

const most = 300;

/** Photographs people away from the town: their heads for lists, and all of them for the wardrobe. */
export class Stage {
  readonly canvas = document.createElement('canvas');
  private readonly gl: WebGL2RenderingContext;
  private readonly atlas: Atlas;
  private readonly buffer: WebGLBuffer;
  private readonly u: Program['u'];
  private readonly pictures = new Map<string, string>();
  private readonly things = new Map<string, string>();

  constructor(atlas: Atlas) {
    this.atlas = atlas;
    // The kept drawing buffer lets the canvas be read or copied after the browser has shown it;
    // without it the pixels may be gone by then.
    const gl = this.canvas.getContext('webgl2', {
      antialias: true,
      alpha: true,
      preserveDrawingBuffer: true,
      premultipliedAlpha: false,
    });
    if (!gl) throw new Error('WebGL');
    this.gl = gl;
    const { p, u } = link(gl, vertexSource, fragmentSource, attributes);
    this.u = u;
    gl.useProgram(p);
    this.buffer = gl.createBuffer();
    // Leaves its unit active and its texture bound. The filter must be set, because WebGL's
    // default one expects mipmaps and a texture without them would be sampled as black.
    const texture = (unit: number, fill: () => void) => {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(gl.TEXTURE_2D, gl.createTexture());
      fill();
      for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER])
        gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
      for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T])
        gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
    };
    // This copies the atlas as it is now, so it has to be fully painted before a Stage is made.
    texture(0, () => gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, atlas.canvas));
    texture(1, () => gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, 1, 1, 0, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4)));
    texture(2, () => {
      gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, 1, 1);
      gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
    });
    // The index in this list is the texture unit, so the order must match the three `texture`
    // calls above: 0, 1, 2.
    for (const [at, name] of ['uAtlas', 'uLamps', 'uShadow'].entries()) gl.uniform1i(this.u[name]!, at);
    gl.uniform2f(this.u.uSize!, 1, 1);
    gl.uniform3f(this.u.uTint!, 1, 1, 1);
    gl.uniform3f(this.u.uSun!, 0.5, 0.48, 0.44);
    gl.uniform3f(this.u.uSky!, 0.82, 0.83, 0.86);
    gl.uniform3f(this.u.uGround!, 0.56, 0.54, 0.54);
    gl.uniform1f(this.u.uAlpha!, 1);
    gl.enable(gl.DEPTH_TEST);
  }

  resize(w: number, h: number): void {
    // Setting a canvas size wipes and reallocates it even when the number is the same, hence the
    // test.
    if (this.canvas.width !== w || this.canvas.height !== h) Object.assign(this.canvas, { width: w, height: h });
  }

  render(geometry: Geo, matrix: Float32Array, light: Point): void {
    const { gl, canvas, u } = this;
    gl.viewport(0, 0, canvas.width, canvas.height);
    gl.clearColor(0, 0, 0, 0);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.uniformMatrix4fv(u.uView!, false, matrix);
    const length = Math.hypot(...light);
    gl.uniform3f(u.uSunDir!, light[0] / length, light[1] / length, light[2] / length);
    gl.bindBuffer(gl.ARRAY_BUFFER, this.buffer);
    gl.bufferData(gl.ARRAY_BUFFER, geometry.data, gl.DYNAMIC_DRAW);
    // Location, number of floats and byte offset: 3 + 3 + 4 + 2 floats fill 48 bytes. A change to
    // the Geo layout has to be repeated here.
    for (const [at, size, offset] of [
      [0, 3, 0],
      [1, 3, 12],
      [2, 4, 24],
      [3, 2, 40],
    ] as const) {
      gl.enableVertexAttribArray(at);
      gl.vertexAttribPointer(at, size, gl.FLOAT, false, 4 * GEO_STRIDE, offset);
    }
    gl.drawArrays(gl.TRIANGLES, 0, geometry.size / GEO_STRIDE);
  }

  /** Somebody in a pose of his own, wherever he is and whatever he holds. */
  simGeo(sim: Sim, { anim = 'idle', t = 0, turn = 0 }: Posing = {}) {
    // The pose goes onto a fresh Sim, so the living one keeps its animation, seat and prop. With
    // those ties cleared, the body is emitted alone at the origin.
    const copy = new Sim({
      ...sim,
      anim,
      engage: null,
      carriedBy: null,
      seatOf: null,
      lieH: 0,
      sitH: 0,
      prop: null,
    } as Partial<Sim>);
    const geo = new Geo(this.atlas);
    const r = emitSim(geo, copy, this.atlas, { x: 0, y: 0, z: 0, yaw: Math.PI / 2 + turn, pose: poseOf(copy, t) });
    return { geo, r };
  }

  portrait(sim: Sim, size = 96): string {
    // A change in the sim shows only if it is part of this key; a new trait that alters the head
    // has to be added, or the old picture comes back.
    const key = `p${size}:${sim.age}${sim.gender}${sim.outfit}${JSON.stringify(sim.look)}`;
    const there = this.pictures.get(key);
    if (there) return there;
    this.resize(size, size);
    const { geo, r } = this.simGeo(sim, { t: 1.3 });
    const { F, R, U } = basis(Math.PI / 2 + 0.25, 0.12);
    const [x, y, z] = r.head;
    const small = sim.isKid ? 0.8 : 1;
    const body = Math.max(0.55, r.k * (sim.isBaby || sim.isToddler ? 0.8 : 1));
    // With `body` at 1 the picture spans 0.62 units, so 96 pixels give about 155 per unit; the
    // floor of 0.55 above limits how far small bodies are enlarged.
    const s = size / (0.62 * body);
    this.render(geo, ortho([x, y, z - 0.12 * small * body * 0.55], F, R, U, s, size, size), [0.3, 0.7, 0.65]);
    const picture = this.canvas.toDataURL('image/png');
    this.pictures.set(key, picture);
    // A Map keeps the order of insertion, so the first key is the oldest picture, however often it
    // was used since.
    if (this.pictures.size > most) this.pictures.delete(this.pictures.keys().next().value!);
    return picture;
  }

  /**
   * The result is the stage's own canvas: copy it before the next portrait, thing or full body is
   * drawn.
   */
  fullBody(sim: Sim, w: number, h: number, turn = 0, t = 0, anim = 'idle'): HTMLCanvasElement {
    this.resize(w, h);
    const { geo, r } = this.simGeo(sim, { anim, t, turn });
    const { F, R, U } = basis(Math.PI / 2 + 0.05, 0.1);
    const high = 1.9 * r.k * (sim.isToddler ? 1.2 : 1);
    geo.cyl(0, 0, -0.08, 0, 0.62, 0.62, 24, [0.86, 0.92, 0.98], { e: 0.2 });
    geo.cyl(0, 0, -0.14, -0.08, 0.66, 0.66, 24, [0.62, 0.74, 0.9]);
    // The tighter side decides: at 160 by 300 and a height of 1.9, the width allows 100 pixels per
    // unit and the height 125, so 100 is taken.
    const s = Math.min(w / 1.6, h / (high + 0.5));
    this.render(geo, ortho([0, 0, high / 2 + 0.05], F, R, U, s, w, h), [0.35, 0.75, 0.55]);
    return this.canvas;
  }

  /** A thing as it stands in the catalogue, as large as it fits. */
  thing(type: string, colours: readonly string[], size = 72): string {
    const key = `t${size}:${type}${colours.join()}`;
    const there = this.things.get(key);
    if (there) return there;
    const geo = new Geo(this.atlas);
    buildObject(geo, { t: type, col: [...colours], st: type === 'elevator' ? { top: 0 } : {}, id: 1 }, OBJECTS[type]!);
    const { F, R, U } = basis(Math.PI / 2 - 0.62, 0.5);
    let [left, right, low, high] = [1e9, -1e9, 1e9, -1e9];
    const { data } = geo;
    for (let at = 0; at < data.length; at += GEO_STRIDE) {
      const p: Point = [data[at]!, data[at + 1]!, data[at + 2]!];
      const [a, b] = [dot(R, p), dot(U, p)];
      [left, right, low, high] = [Math.min(left, a), Math.max(right, a), Math.min(low, b), Math.max(high, b)];
    }
    const [a, b] = [(left + right) / 2, (low + high) / 2];
    // Turns the middle of the measured bounds back into a point in space. Its depth along the view
    // is left at zero, which an orthographic picture doesn't show.
    const centre: Point = [R[0] * a + U[0] * b, R[1] * a + U[1] * b, R[2] * a + U[2] * b];
    this.resize(size, size);
    // The larger extent fills 92 per cent of the picture: 2 units at size 72 become about 66
    // pixels. The floor of 0.3 keeps tiny things from being blown up.
    this.render(
      geo,
      ortho(centre, F, R, U, (size * 0.92) / Math.max(0.3, right - left, high - low), size, size),
      [0.45, 0.7, 0.75],
    );
    const picture = this.canvas.toDataURL('image/png');
    this.things.set(key, picture);
    return picture;
  }

  destroy(): void {
    // Browsers allow only a limited number of live contexts, so this one is given up at once.
    // Nothing can be drawn on this stage afterwards.
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}

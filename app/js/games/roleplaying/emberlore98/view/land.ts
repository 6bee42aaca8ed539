/*
 * Holds what the graphics card needs to draw one area, and draws it. `set` has to run first: it
 * frees the previous area, computes light and cell textures, uploads ground, water, walls and
 * roofs, has the furniture placed, and finally casts the still shadows into a depth map. `light`
 * then prepares the main program for a picture, and the draw methods paint the parts. Ground uses
 * a program of its own, the rest goes through the brush. The light texture, the shadow map and its
 * matrix are shared by both programs, so they have to match the area that is set.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import type { Layout } from '../rules/types.ts';
import { AREAS } from '../story/index.ts';
import { THEMES, type Theme } from '../tables/themes.ts';
import { type Brush, type DrawOptions, identity, type Mesh, ownLight, type Program, type Uploaded } from './brush.ts';
import { Furniture } from './furniture.ts';
import type { P3 } from './geo.ts';
import { floorNames, groundMesh, hardMark, isLaid, lintel, roofMesh, wallMeshes, waterMesh } from './ground.ts';
import { type Lamp, lampsOf, lightMap } from './light.ts';
import { ground } from './shaders.ts';
import { paintPixels, pixelsOf, textureSize } from './textures.ts';

const shadeSize = 2048;

/**
 * `isMapped` tells whether the shadow map may be read; without a `theme` that of the area is used.
 */
interface Moment {
  isMapped: boolean;
  eye: P3;
  time: number;
  theme?: Theme;
}

/** An area as it stands: its ground, walls, roofs and furniture, and the light on them. */
export class Land {
  L: Layout | null = null;
  theme: Theme = THEMES.day!;
  lamps: Lamp[] = [];
  /**
   * Three numbers for each corner of the grid, red, green and blue, row by row.
   */
  lights: Float32Array = new Float32Array(3);
  cw = 1;
  readonly furniture: Furniture;
  private ground?: Mesh;
  private water?: Mesh;
  private lava?: Mesh;
  private walls: Uploaded[] = [];
  private roofs: { batches: Uploaded[]; from: Layout['roofs'][number] }[] = [];
  /**
   * Takes a place on the map into the shadow map. It is written by `castShade` and read by both
   * programs.
   */
  private shadeM: Matrix = M4.ident();
  private readonly brush: Brush;
  private readonly floors: Program;
  private readonly floorArray: WebGLTexture;
  /**
   * Layers already painted. They are kept when the area changes, so a kind of floor is uploaded
   * only once.
   */
  private readonly floorsDone = new Set<number>();
  private readonly noise: WebGLTexture;
  private readonly shadeMap: WebGLTexture;
  private readonly shadeTarget: WebGLFramebuffer;
  private readonly lightTexture: WebGLTexture;
  private readonly cellTexture: WebGLTexture;

  constructor(brush: Brush, isSlow: boolean) {
    this.brush = brush;
    this.furniture = new Furniture(brush, isSlow);
    const { gl } = brush;
    this.floors = brush.program(ground.vertex, ground.fragment, ground.attributes);
    this.floorArray = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, this.floorArray);
    // One layer for each floor number, including the unused 0. The storage is fixed from here on,
    // and seven levels need a side of at least 64.
    gl.texStorage3D(gl.TEXTURE_2D_ARRAY, 7, gl.RGBA8, textureSize / 2, textureSize / 2, floorNames.length);
    gl.texParameteri(gl.TEXTURE_2D_ARRAY, gl.TEXTURE_MIN_FILTER, gl.LINEAR_MIPMAP_LINEAR);
    this.noise = brush.flat(64, 64, noisePixels(), gl.REPEAT);
    this.lightTexture = gl.createTexture();
    this.cellTexture = gl.createTexture();
    this.shadeMap = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, this.shadeMap);
    gl.texStorage2D(gl.TEXTURE_2D, 1, gl.DEPTH_COMPONENT24, shadeSize, shadeSize);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    // With this mode a lookup returns the result of a depth comparison and not the depth, so
    // shaders have to read the map through a shadow sampler.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_MODE, gl.COMPARE_REF_TO_TEXTURE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_COMPARE_FUNC, gl.LEQUAL);
    this.shadeTarget = gl.createFramebuffer();
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadeTarget);
    // Only depth is attached; the shadow pass writes no colour.
    gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.DEPTH_ATTACHMENT, gl.TEXTURE_2D, this.shadeMap, 0);
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  private floorLayer(index: number): void {
    // The empty name at 0 has no picture, so cells without floor need no layer.
    if (this.floorsDone.has(index) || !floorNames[index]) return;
    const { gl } = this.brush;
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

  /**
   * Gives back the meshes of the current area. It must run before `set` overwrites the fields,
   * since they hold the handles that are needed to free them.
   */
  private clear(): void {
    const { brush } = this;
    for (const mesh of [this.ground, this.water, this.lava]) if (mesh) brush.free(mesh);
    for (const { mesh } of [...this.walls, ...this.roofs.flatMap(({ batches }) => batches)]) brush.free(mesh);
    this.furniture.clear();
  }

  set(game: Game): void {
    const { L } = game;
    // Without a layout the old area stays as it is.
    if (!L) return;
    this.clear();
    this.L = L;
    // An unknown area, or a theme that is not in the table, falls back to `day`.
    this.theme = THEMES[AREAS[game.areaId]?.theme ?? 'day'] ?? THEMES.day!;
    this.lamps = lampsOf(L.objects);
    this.cw = L.w + 1;
    // Needs the lamps and the theme of the new area, so both are set before it.
    this.lights = lightMap(L, this.lamps, this.theme);
    this.layCells(L);
    // `layCells` has bound textures on the context directly, past the brush, as `light` does
    // before it makes the same call.
    this.brush.forget();
    const { brush } = this;
    const walls = wallMeshes(L, this.theme.night ?? false);
    // The pieces above doors join the wall batches and are drawn, lit and shadowed with them.
    for (const door of L.objects) if (door.t === 'door') walls.append(lintel(L, door));
    this.ground = brush.upload(groundMesh(L));
    this.water = brush.upload(waterMesh(L));
    this.lava = brush.upload(waterMesh(L, true));
    this.walls = brush.uploadAll(walls);
    this.roofs = L.roofs.map((from) => {
      // The whole roof stands on the height of the ground under its middle, so it stays level on a
      // slope.
      const base = L.nav.heightAt(from.x + from.w / 2, from.z + from.d / 2);
      return { from, batches: brush.uploadAll(roofMesh(from, base)) };
    });
    this.furniture.furnish(L);
    // Comes last because it draws the walls, roofs and furniture made above.
    this.castShade(L);
  }
  /** Light and materials of the cells, for the ground's own program. */
  private layCells(L: Layout): void {
    const { gl } = this.brush;
    const pixels = new Uint8Array((this.lights.length / 3) * 4);
    for (let at = 0; at * 3 < this.lights.length; at++)
      for (let channel = 0; channel < 3; channel++)
        pixels[at * 4 + channel] = clamp((this.lights[at * 3 + channel]! / 2.5) * 255, 0, 255);
    gl.bindTexture(gl.TEXTURE_2D, this.lightTexture);
    // The light belongs to corners, so this texture is one wider and one higher than the grid of
    // cells. Linear filtering blends it across a cell.
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, L.w + 1, L.h + 1, 0, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER]) gl.texParameteri(gl.TEXTURE_2D, name, gl.LINEAR);
    for (const name of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, name, gl.CLAMP_TO_EDGE);
    // The upper bit marks laid floors, the rest is the number: a laid floor 5 is stored as 133.
    const cells = L.floor.map((kind) => kind | (isLaid(floorNames[kind]!) ? hardMark : 0));
    // The rows are `L.w` single bytes. With the default alignment of 4 a width of 30 would be read
    // as 32, and the rows would slip.
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
    gl.bindTexture(gl.TEXTURE_2D, this.cellTexture);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.R8UI, L.w, L.h, 0, gl.RED_INTEGER, gl.UNSIGNED_BYTE, cells);
    // Integer textures cannot be filtered, and a blend of two floor numbers would mean nothing.
    for (const name of [gl.TEXTURE_MIN_FILTER, gl.TEXTURE_MAG_FILTER])
      gl.texParameteri(gl.TEXTURE_2D, name, gl.NEAREST);
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 4);
    for (const kind of new Set(L.floor)) this.floorLayer(kind);
    gl.bindTexture(gl.TEXTURE_2D_ARRAY, this.floorArray);
    // Has to follow the uploads, because the smaller levels are computed from the first one.
    gl.generateMipmap(gl.TEXTURE_2D_ARRAY);
  }

  /** The shadows of all that stands still, cast once. */
  private castShade(L: Layout): void {
    const { brush, theme } = this;
    const { gl } = brush;
    const [dx, dy, dz] = theme.dir;
    const middle: P3 = [L.w / 2, 0, L.h / 2];
    // Half the diagonal of the map with a margin of 3, so the map fits whatever the direction of
    // the light. A map of 40 by 30 gives 28.
    const far = Math.hypot(L.w, L.h) / 2 + 3;
    const view = M4.lookAt([middle[0] + dx * 60, dy * 60, middle[2] + dz * 60], middle);
    // A projection without perspective. A point at distance d from the light's eye gets the depth
    // (d - 62) / 70, so distances from -8 to 132 fit into -1 to 1.
    const flat = M4.ident();
    flat[0] = 1 / far;
    flat[5] = 1 / far;
    flat[10] = -1 / 70;
    flat[14] = -62 / 70;
    this.shadeM = M4.mul(flat, view);
    gl.bindFramebuffer(gl.FRAMEBUFFER, this.shadeTarget);
    gl.viewport(0, 0, shadeSize, shadeSize);
    gl.enable(gl.DEPTH_TEST);
    // Clearing the depth only works while writing to it is allowed.
    gl.depthMask(true);
    gl.clear(gl.DEPTH_BUFFER_BIT);
    gl.useProgram(brush.main.p);
    this.light(this.shadeM, { isMapped: false, eye: [0, 0, 0], time: 0 });
    // Indoors the map stays cleared at the greatest depth, so nothing in it throws a shadow.
    if (theme.outdoor) {
      for (const { tex, mesh } of this.walls) brush.drawMesh(mesh, tex);
      for (const { batches } of this.roofs) for (const { tex, mesh } of batches) brush.drawMesh(mesh, tex);
      this.furniture.draw();
    }
    gl.bindFramebuffer(gl.FRAMEBUFFER, null);
  }

  /** What the main program is told at the beginning of a picture. */
  light(vp: Matrix, { isMapped, eye, time, theme = this.theme }: Moment): void {
    // The main program must be in use already, because uniforms go to the current one; `castShade`
    // selects it just before its call.
    const { gl, main } = this.brush;
    const { u } = main;
    gl.uniformMatrix4fv(u.uVP!, false, vp);
    gl.uniform1f(u.uTime!, time);
    // Wind, `uTri` and `uOpen` start at 0, and whoever changes them for a mesh has to set them
    // back.
    gl.uniform1f(u.uWind!, 0);
    gl.uniform1f(u.uTri!, 0);
    gl.uniform1i(u.uOpen!, 0);
    gl.uniform1f(u.uMapped!, isMapped ? 1 : 0);
    gl.uniform3f(u.uSun!, ...theme.dir);
    gl.uniform3f(u.uEye!, ...eye);
    gl.uniform3f(u.uFogC!, ...theme.horizon);
    gl.uniform1f(u.uFog!, theme.fog);
    gl.uniformMatrix4fv(u.uShadeM!, false, this.shadeM);
    if (this.L) gl.uniform2f(u.uSize!, this.L.w, this.L.h);
    gl.uniform1i(u.uT!, 0);
    gl.uniform1i(u.uLights!, 1);
    gl.uniform1i(u.uShade!, 2);
    // Attributes 4 to 7 together hold a matrix. These constant values make it the identity for
    // meshes that bring no array for it.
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
    // Later texture bindings expect unit 0 to be active.
    gl.activeTexture(gl.TEXTURE0);
    this.brush.forget();
  }

  /**
   * Leaves the ground's own program in use and the last texture unit active. The main program has
   * to be chosen again before `drawWalls`, which sets uniforms of it.
   */
  drawGround(VP: Matrix, eye: P3): void {
    const { theme, L } = this;
    const { gl } = this.brush;
    const { p, u } = this.floors;
    gl.useProgram(p);
    const units = [
      [gl.TEXTURE_2D_ARRAY, this.floorArray, 'uFloors'],
      [gl.TEXTURE_2D, this.lightTexture, 'uLights'],
      [gl.TEXTURE_2D, this.shadeMap, 'uShade'],
      [gl.TEXTURE_2D, this.cellTexture, 'uCells'],
      [gl.TEXTURE_2D, this.noise, 'uNoise'],
    ] as const;
    // The position in the list is the number of the texture unit.
    units.forEach(([target, texture, name], unit) => {
      gl.activeTexture(gl.TEXTURE0 + unit);
      gl.bindTexture(target, texture);
      gl.uniform1i(u[name]!, unit);
    });
    gl.uniformMatrix4fv(u.uVP!, false, VP);
    gl.uniformMatrix4fv(u.uShadeM!, false, this.shadeM);
    gl.uniform2f(u.uSize!, L!.w, L!.h);
    gl.uniform3f(u.uSunC!, ...theme.sun);
    gl.uniform3f(u.uSun!, ...theme.dir);
    gl.uniform3f(u.uEye!, ...eye);
    gl.uniform3f(u.uFogC!, ...theme.horizon);
    gl.uniform1f(u.uFog!, theme.fog);
    gl.bindVertexArray(this.ground!.vao);
    gl.drawArrays(gl.TRIANGLES, 0, this.ground!.count);
  }

  drawWalls(lit: DrawOptions): void {
    const { gl, main } = this.brush;
    for (const { tex, mesh } of this.walls) {
      gl.uniform1f(main.u.uTri!, tex === 'rock' ? 0.27 : 0);
      this.brush.drawMesh(mesh, tex, identity, { ...lit, emis: ownLight.has(tex) });
    }
    // Set back so that the value for rock does not carry over to what is drawn next.
    gl.uniform1f(main.u.uTri!, 0);
  }
  /** No roof lies over those whom one wants to see. */
  drawRoofs(seen: readonly { x: number; z: number }[], lit: DrawOptions): void {
    for (const { from, batches } of this.roofs) {
      const { x, z, w, d, hideInside } = from;
      // One person under the roof is enough to leave all of it out. The far edges do not count:
      // with x 4 and w 6 it covers 4 up to, but not including, 10.
      if (hideInside && seen.some((one) => one.x >= x && one.x < x + w && one.z >= z && one.z < z + d)) continue;
      for (const { tex, mesh } of batches) this.brush.drawMesh(mesh, tex, identity, lit);
    }
  }

  /** Water lets the ground through, lava shines. */
  drawWater(time: number): void {
    const { brush, theme } = this;
    // Shifts the texture with time. At time 10 water has moved by 0.18 along u, and lava, at 0.4
    // of the speed, by 0.072.
    const flow = (speed: number): readonly [number, number] => [time * 0.018 * speed, time * 0.012 * speed];
    brush.drawMesh(this.water, 'water', identity, { lit: true, sunC: theme.sun, uv: flow(1), alpha: 0.86 });
    brush.drawMesh(this.lava, 'lava', identity, { emis: true, uv: flow(0.4) });
  }
}

function noisePixels(): Uint8Array {
  // Three independent patterns, one in each colour channel, told apart by their seed.
  return new Uint8Array(paintPixels(64, (x, y) => [smooth(x, y, 1), smooth(x, y, 2), smooth(x, y, 3)]).buffer);
}
function smooth(x: number, y: number, seed: number): number {
  const value = (px: number, py: number) => {
    // A repeatable pseudo-random number from 0 to 1 for a grid point. The remainder by 16 joins
    // the edges: 64 pixels at 4 per step are 16 steps, so after point 15 comes point 0 again and
    // the texture tiles.
    const n = Math.sin(((px + 16) % 16) * 127.1 + ((py + 16) % 16) * 311.7 + seed * 74.7) * 43758.5453;
    return n - Math.floor(n);
  };
  const [px, py] = [x / 4, y / 4];
  const [ix, iy] = [Math.floor(px), Math.floor(py)];
  const [fx, fy] = [px - ix, py - iy];
  // Blends the four surrounding grid points, first along x and then along y.
  const top = value(ix, iy) * (1 - fx) + value(ix + 1, iy) * fx;
  const bottom = value(ix, iy + 1) * (1 - fx) + value(ix + 1, iy + 1) * fx;
  return (top * (1 - fy) + bottom * fy) * 255;
}
function halved(pixels: Uint8ClampedArray): Uint8ClampedArray<ArrayBuffer> {
  const half = textureSize / 2;
  const small = new Uint8ClampedArray(half * half * 4);
  for (let y = 0; y < half; y++)
    for (let x = 0; x < half; x++)
      for (let channel = 0; channel < 4; channel++) {
        const at = (py: number, px: number) => pixels[((y * 2 + py) * textureSize + x * 2 + px) * 4 + channel]!;
        // The mean of a block of 2 by 2 pixels; the source has to be a square of `textureSize`
        // with four channels.
        small[(y * half + x) * 4 + channel] = (at(0, 0) + at(0, 1) + at(1, 0) + at(1, 1)) / 4;
      }
  return small;
}

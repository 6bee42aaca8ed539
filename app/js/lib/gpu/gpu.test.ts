/*
 * Checks the camera mathematics, shapes and drawing of this folder with numbers that can be worked
 * out by hand. The first tests need no canvas and compare plain vectors and matrices. The drawing
 * tests render into a tiny canvas, read single pixels back and compare the renderer's count of
 * draw calls. They share one flat camera and one white plate, so a pixel's colour follows directly
 * from the matrices and blending. The last two take a context away and have it restored.
 */
import { expect, test } from 'vitest';
import { Builder } from './builder.ts';
import { axesOf, type Camera, facing, frustum, project, ray, strip } from './camera.ts';
import { M4, V3 } from './matrices.ts';
import { Meshes } from './meshes.ts';
import { floorAt, shadowMatrix } from './planes.ts';
import { Renderer } from './renderer.ts';
import { heightField, star, tiles } from './shapes.ts';
import { Sprites } from './sprites.ts';
import { Tool } from './tool.ts';

/**
 * Adding 0 turns -0 into 0, which `toEqual` would otherwise tell apart.
 */
const near = (numbers: ArrayLike<number>, digits = 3) =>
  Array.from(numbers, (part) => Number(part.toFixed(digits)) + 0);
/**
 * With both matrices the identity, world x and y from -1 to 1 span the picture: on 32 pixels, x =
 * -0.5 lies at pixel 8.
 */
const flat = { proj: M4.ident(), view: M4.ident() };
const plate = new Builder().quad([-1, -1, 0], [1, -1, 0], [1, 1, 0], [-1, 1, 0], [1, 1, 1, 1]);

/**
 * Pixels count from the lower left corner. `act` is not awaited, so all drawing and reading must
 * happen before it returns; the renderer is disposed right after.
 */
function withRenderer(act: (r: Renderer, pixel: (x: number, y: number) => number[]) => void, transparent = false) {
  const r = new Renderer(Object.assign(document.createElement('canvas'), { width: 32, height: 32 }), { transparent });
  act(r, (x, y) => {
    const data = new Uint8Array(4);
    r.gl.readPixels(x, y, 1, 1, r.gl.RGBA, r.gl.UNSIGNED_BYTE, data);
    return [...data];
  });
  expect(r.gl.getError()).toBe(0);
  r.dispose();
}

test('a point of the picture and its ray belong together, however the camera is held', () => {
  const cameras: Camera[] = [
    { eye: [0, 1, 5], at: [0, 1, 0] },
    { eye: [3, 4, 2], at: [-1, 0, 1], fov: 70, roll: 0.6 },
    { eye: [0, 9, 0], at: [0, 0, 0] }, // Straight down
  ];
  for (const camera of cameras) {
    // The ray has length 1, so the point is 4 from the eye. `ray` and `project` must share an
    // aspect; here both use their default.
    const point = V3.add(camera.eye!, V3.mul(ray(camera, 0.7, 0.2), 4));
    expect(near(project(camera, point)).slice(0, 2)).toEqual([0.7, 0.2]);
    const sees = frustum(camera);
    expect([sees(point, 0.1), sees(V3.sub(camera.eye!, axesOf(camera).forward), 0.5)]).toEqual([true, false]);
    expect(near(M4.dir(facing(camera, [0, 0, 0], 2, 3, 0.4), [0, 1, 0]).map((part) => part / 3))).toHaveLength(3);
  }
  // The strip runs along (0, 0, 2) and the eye is (0, 0, 4) from its middle, so their cross
  // product is zero and the camera's right has to serve as the side.
  const through = strip({ eye: [0, 0, 5], at: [0, 0, 0] }, [0, 0, 0], [0, 0, 2], 0.1);
  expect(Array.from(through).every(Number.isFinite), 'a strip that points at the camera').toBe(true);
});

test('shadows fall onto floors and walls, from the sun and from lamps', () => {
  const sun = shadowMatrix(floorAt(0), { dir: [1, -1, 0] }, 0);
  expect(near(M4.point(sun, [0, 2, 3]))).toEqual([2, 0, 3]);
  const wall = shadowMatrix({ at: [0, 0, -4], facing: [0, 0, 1] }, { lamp: [0, 1, 2] }, 0);
  // `M4.point` leaves out the fourth row, but a lamp's shadow needs the division by w. From the
  // lamp (0, 1, 2) through (1, 2, 0) the step is (1, 1, -2); three of them reach the wall at (3,
  // 4, -4).
  const [x, y, z] = [0, 1, 2].map((row) => wall[row]! * 1 + wall[row + 4]! * 2 + wall[row + 8]! * 0 + wall[row + 12]!);
  const w = wall[3]! + wall[7]! * 2 + wall[15]!;
  expect(near([x! / w, y! / w, z! / w]), 'three times as far, three times as large').toEqual([3, 4, -4]);
});

test('shapes look where they should', () => {
  // The last number is the axis along which the normals must point. They start at element 3 of a
  // vertex's 12; a slope of 0.1 still leaves about 0.995 on y.
  const shapes: [string, (b: Builder) => void, number][] = [
    ['a hill', (b) => heightField(b, [-2, -2, 2, 2], (px) => px * 0.1, { columns: 3, rows: 3 }), 1],
    ['a hill of facets', (b) => heightField(b, [-2, -2, 2, 2], () => 1, { columns: 2, rows: 2, flat: true }), 1],
    ['tiles', (b) => tiles(b, 2, 2, 1, [0xffffff, 0]), 1],
    ['a star', (b) => star(b, 5, 1, 0.5, 0xffffff), 2],
  ];
  for (const [name, build, axis] of shapes) {
    const b = new Builder();
    build(b);
    for (let at = 0; at < b.vertexData.length; at += 12) expect(b.vertexData[at + 3 + axis], name).toBeGreaterThan(0.9);
  }
  const meshes = new Meshes({ up: 'z' }).cyl(1, 0, 0, 0.5, 0.5, 4, 8, 0xffffff);
  expect(near(new Meshes().append(meshes).ball.at, 1), 'it stands along z').toEqual([1, 0, 2]);
});

test('copies, sprites and programs of one`s own draw in one call each; what is outside costs none', () => {
  withRenderer((r, pixel) => {
    const mesh = r.mesh(plate);
    const copies = r.copies();
    // The plate shrinks to a side of 0.5 and covers pixels 4 to 12 both ways, so (8, 8) is well
    // inside and (8, 24) stays empty.
    copies.add(M4.chain(M4.translate(-0.5, -0.5, 0), M4.scale(0.25)), [1, 0, 0]);
    copies.add(M4.chain(M4.translate(0.5, 0.5, 0), M4.scale(0.25)), [0, 1, 0]);
    r.begin(null, flat);
    r.draws = 0;
    r.drawMany(mesh, copies);
    expect([pixel(8, 8), pixel(24, 24), pixel(8, 24)].map((part) => part.slice(0, 3))).toEqual([
      [255, 0, 0],
      [0, 255, 0],
      [0, 0, 0],
    ]);
    const sprites = new Sprites(r).begin({ ...flat, eye: [0, 0, 1] });
    sprites.put([0, 0, 0], [1, 0, 0], [0, 1, 0], { colour: [0, 0, 1], alpha: 0.6 });
    sprites.put([0, 0, 0], [1, 0, 0], [0, 1, 0], { colour: [0, 1, 0], alpha: 0.2, adds: true });
    sprites.draw({ mixed: true });
    // Over red, blue at 0.6 leaves 255 * 0.4 = 102 of red and gives 153 of blue; the green then
    // adds 255 * 0.2 = 51 without dimming either.
    expect(pixel(8, 8).slice(0, 3), 'one covers, one adds').toEqual([102, 51, 153]);
    const tool = new Tool(
      r,
      '#version 300 es\nin vec2 at; void main() { gl_Position = vec4(at, 0, 1); }',
      '#version 300 es\nprecision mediump float; uniform vec3 tone; out vec4 result; void main() { result = vec4(tone, 1); }',
    );
    const own = tool.mesh([{ name: 'at', size: 2 }], new Float32Array([-1, -1, 3, -1, -1, 3]));
    tool.draw(own, { tone: [1, 1, 0] });
    expect(pixel(16, 16).slice(0, 3)).toEqual([255, 255, 0]);
    // Moved by 9, the plate spans x from 8 to 10, outside the picture. The count stays at 3:
    // copies, sprites and tool.
    r.draw(mesh, M4.translate(9, 0, 0));
    expect(r.draws).toBe(3);
  });
});

test('a rehearsal sends one draw of each kind; what is made in earnest within it is whole', () => {
  withRenderer((r, pixel) => {
    const mesh = r.mesh(plate);
    const drawTwice = () => {
      for (const tint of [1, 1]) r.draw(mesh, null, { flat: [tint, 0, 0, 1] });
    };
    const count = (act: () => void) => {
      r.begin(null, flat);
      r.draws = 0;
      act();
      return r.draws;
    };
    // The order of these counts matters: the renderer remembers rehearsed kinds beyond `begin`, so
    // the same draws then cost 0, while `blend` makes a new kind and costs 1.
    expect(count(() => r.rehearse(drawTwice))).toBe(1);
    expect(count(() => r.rehearse(drawTwice))).toBe(0);
    expect(count(() => r.rehearse(() => r.draw(mesh, null, { flat: [1, 0, 0, 1], blend: true })))).toBe(1);
    expect(count(() => r.rehearse(() => r.inEarnest(drawTwice)))).toBe(2);
    expect(count(drawTwice)).toBe(2);
    expect(pixel(16, 16).slice(0, 3)).toEqual([255, 0, 0]);
  });
});

test('shapes cut, shadows stay even, and a clear ground lets the page through', () => {
  withRenderer((r, pixel) => {
    const mesh = r.mesh(plate);
    r.begin({ clear: [0, 0, 0, 0] }, flat);
    const half = M4.translate(1, 0, 0);
    r.inside(
      () => r.draw(mesh, half),
      () => r.draw(mesh, null, { flat: [1, 0, 0, 1] }),
    );
    expect([pixel(4, 4), pixel(28, 4)]).toEqual([
      [0, 0, 0, 0],
      [255, 0, 0, 255],
    ]);
    // Only the first of the three layers may darken a pixel: 255 * 0.5 gives 128, whereas all
    // three would leave about 32.
    r.once(() => {
      for (let part = 0; part < 3; part++) r.draw(mesh, null, { flat: [0, 0, 0, 0.5], blend: true });
    });
    expect(pixel(28, 4)).toEqual([128, 0, 0, 255]);
  }, true);
});

test('a context that the machine took away and gave back serves a new renderer', async () => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 8, height: 8 });
  const told: string[] = [];
  await new Promise<void>((done) => {
    const r = new Renderer(canvas, { onLost: () => told.push('lost'), onRestored: done });
    const { gl } = r;
    const power = gl.getExtension('WEBGL_lose_context')!;
    // The timeout lets all listeners of the loss finish first, because a context can be restored
    // only after that event has been handled.
    canvas.addEventListener('webglcontextlost', () => setTimeout(() => power.restoreContext()));
    power.loseContext();
  });
  const r = new Renderer(canvas);
  r.begin(null, flat);
  r.draw(r.mesh(plate));
  const pixel = new Uint8Array(4);
  r.gl.readPixels(4, 4, 1, 1, r.gl.RGBA, r.gl.UNSIGNED_BYTE, pixel);
  expect([told, [...pixel]]).toEqual([['lost'], [255, 255, 255, 255]]);
  r.dispose();
  expect(r.gl.isContextLost(), 'it is given back').toBe(true);
});

test('whoever has got the context back may let go of the old renderer', async () => {
  const canvas = document.createElement('canvas');
  let first: Renderer | undefined;
  await new Promise<void>((restored) => {
    first = new Renderer(canvas, { onRestored: restored });
    const machine = first.gl.getExtension('WEBGL_lose_context')!;
    // `once` answers only the loss made here; disposing the second renderer gives the context up
    // for good and must not bring it back.
    canvas.addEventListener('webglcontextlost', () => setTimeout(() => machine.restoreContext()), { once: true });
    machine.loseContext();
  });
  // A canvas hands out the same context each time, so if this call gave it up, the second renderer
  // would start with a lost one.
  first!.dispose();
  const second = new Renderer(canvas);
  expect(second.gl.isContextLost()).toBe(false);
  second.dispose();
});

/*
 * Checks the drawing kit from plain numbers up to real pixels. The first tests compare matrices,
 * colours, random rows and vertex data without a canvas. The later ones each get a small canvas of
 * their own, draw flat plates on it and read single pixels back, so a wrong order, depth, area or
 * blend shows up as a wrong colour.
 */
import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { rand, rand233280 } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { cookieMatrix, M4 } from '#lib/gpu/matrices.ts';
import { Renderer } from '#lib/gpu/renderer.ts';

/**
 * Rounds to thousandths; the added 0 turns -0 into 0, which `toEqual` would tell apart.
 */
const near = (point: readonly number[]) => point.map((part) => Math.round(part * 1000) / 1000 + 0);

test('matrices, colours and chance', () => {
  // The last matrix of a chain acts first: the turn takes [0, 0, 1] to [1, 0, 0], then the shift
  // makes it [2, 0, 0].
  expect(near(M4.point(M4.chain(M4.translate(1, 0, 0), M4.rotY(Math.PI / 2)), [0, 0, 1]))).toEqual([2, 0, 0]);
  expect(shade(0x808080, 0.5)).toBe(0x404040);
  expect(shade([0.5, 1, 0, 0.3], 0.5)).toEqual([0.25, 0.5, 0, 0.3]);
  expect(near(M4.point(cookieMatrix([0, -1, 0], [3, 0, 4], 2), [3, 0, 4])).slice(0, 2)).toEqual([0.5, 0.5]);
  const old = rand233280(5);
  expect([old(), old(), old()].map((part) => part.toFixed(6))).toEqual(['0.410674', '0.888970', '0.524417']);
  const [one, other] = [rand(9), rand(9)];
  // Asking both in turn also shows that generators of one seed share no state.
  for (let count = 0; count < 1000; count++) expect(one()).toBe(other());
});

test('faces look outwards, whatever the frame they are built in', () => {
  const shapes: [string, (builder: Builder) => unknown][] = [
    ['box', (b) => b.box(1, 2, 3, 0xffffff)],
    ['ellipsoid', (b) => b.ellipsoid(1, 2, 3, 8, 6, 0xffffff)],
    ['facets', (b) => b.ellipsoid(1, 2, 3, 8, 6, 0xffffff, { flat: true })],
    ['prism', (b) => b.prism(10, 1, 2, -1, 0.5, 1, 1, 0xffffff)],
    [
      'mirrored box',
      (b) =>
        b
          .push(M4.scale(-1, 2, 1))
          .box(1, 1, 1, 0xffffff)
          .pop(),
    ],
  ];
  for (const [name, build] of shapes) {
    const builder = new Builder();
    build(builder);
    const data = builder.vertexData;
    // A vertex takes 12 numbers, its position first and then its normal. Around the origin, a
    // normal that looks outwards has a positive product with its position; the mirrored box must
    // pass although its matrix turns the shape inside out.
    for (let at = 0; at < data.length; at += 12) {
      const outwards = data[at]! * data[at + 3]! + data[at + 1]! * data[at + 4]! + data[at + 2]! * data[at + 5]!;
      expect(outwards, name).toBeGreaterThan(0);
    }
  }
});

const size = 32;
/**
 * With both matrices neutral, -1 to 1 spans the whole canvas, so 0 lies at pixel 16.
 */
const flat = { proj: M4.ident(), view: M4.ident() };

function withRenderer(act: (r: Renderer, pixel: (x: number, y: number) => number[]) => void): void {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const r = new Renderer(canvas);
  act(r, (x, y) => {
    const data = new Uint8Array(4);
    r.gl.readPixels(x, y, 1, 1, r.gl.RGBA, r.gl.UNSIGNED_BYTE, data);
    return [...data.slice(0, 3)];
  });
  // WebGL records a wrong call instead of throwing, so it has to be asked.
  expect(r.gl.getError()).toBe(0);
  r.dispose();
}
const plate = (z = 0) => new Builder().quad([-1, -1, z], [1, -1, z], [1, 1, z], [-1, 1, z], [1, 1, 1, 0]);

test('a grabbed part, drawn whole, is just that part, and a picture stands upright', () => {
  withRenderer((r, pixel) => {
    const whole = r.mesh(plate());
    const halves = r.texture(
      2,
      (pen) => {
        pen.fillStyle = '#f00';
        pen.fillRect(0, 0, 2, 1); // Above
        pen.fillStyle = '#00f';
        pen.fillRect(0, 1, 2, 1);
      },
      { nearest: true },
    );
    const frame = r.frameTexture();
    r.begin(null, flat, { x: 4, y: 4, w: 8, h: 8 });
    r.draw(whole, null, { texture: halves });
    r.grab(frame, 4, 4, 8, 8);
    r.begin(null, flat);
    r.draw(whole, null, { texture: frame });
    // Rows count from below. Rows 12 and 20 lie on either side of the middle, so the 8 by 8 part
    // must have been stretched over all 32 rows.
    expect([pixel(0, 0), pixel(31, 31), pixel(16, 12), pixel(16, 20)]).toEqual([
      [0, 0, 255],
      [255, 0, 0],
      [0, 0, 255],
      [255, 0, 0],
    ]);
  });
});

test('passes keep, clear and grade; draws blend, add and leave holes', () => {
  withRenderer((r, pixel) => {
    const behind = r.mesh(plate(0.5));
    const before = r.mesh(plate(-0.5));
    const hole = r.texture(1, () => {});
    r.begin({ clear: [0, 0, 1] }, flat);
    r.draw(before, null, { flat: [1, 0, 0, 0], blend: true });
    r.draw(before, null, { texture: hole });
    expect(pixel(5, 5), 'nothing of it is seen').toEqual([0, 0, 255]);
    r.draw(before, null, { flat: [1, 0, 0, 1] });
    r.draw(behind, null, { flat: [0, 1, 0, 1] });
    expect(pixel(5, 5), 'the nearer one covers').toEqual([255, 0, 0]);
    // Four draws of two triangles each; those that left no trace count as well.
    expect(r.polys).toBe(8);
    r.begin(null, flat, { x: 0, y: 0, w: 16, h: 32 }, true);
    expect(pixel(5, 5), 'kept').toEqual([255, 0, 0]);
    r.draw(behind, null, { flat: [0, 0, 1, 1], additive: true });
    // Blue is added to red although its plate lies deeper, so the depth of the pass before no
    // longer hides it. Column 20 is outside the 16 columns of the area.
    expect([pixel(5, 5), pixel(20, 5)], 'only in its area').toEqual([
      [255, 0, 255],
      [255, 0, 0],
    ]);
    r.begin({ clear: [1, 0.4, 0] }, { ...flat, grade: [1, 1, 1, 0] });
    expect(pixel(5, 5), 'the neutral grade').toEqual([255, 102, 0]);
    r.begin({ clear: [1, 1, 1] }, { ...flat, grade: [1, 0.4, 0, 1] });
    r.draw(before, null, { flat: [1, 1, 1, 1] });
    expect(pixel(5, 5), 'without colour, then toned').toEqual([255, 102, 0]);
  });
});

test('a mesh can be refilled, and one with too many vertices for its indices is drawn all the same', () => {
  withRenderer((r, pixel) => {
    const builder = plate();
    const mesh = r.mesh(builder);
    // The new plate ends at x = 0, so column 28 would be white only if the old one were still
    // drawn.
    expect(r.mesh(builder.clear().quad([-1, -1, 0], [0, -1, 0], [0, 1, 0], [-1, 1, 0], 0xffffff), mesh)).toBe(mesh);
    r.begin(null, flat);
    r.draw(mesh);
    expect([pixel(4, 4), pixel(28, 4)]).toEqual([
      [255, 255, 255],
      [0, 0, 0],
    ]);
    // About 90,000 vertices, more than the 65,536 that indices of 16 bits can reach.
    const many = new Builder().ellipsoid(1, 1, 0.5, 300, 300, 0xffffff);
    const ball = r.mesh(many);
    expect(ball.indexType).toBe(r.gl.UNSIGNED_INT);
    r.begin(null, flat);
    r.draw(ball);
    // Column 16 is just right of the half plate drawn before, so this white comes from the ball.
    expect(pixel(16, 16)).toEqual([255, 255, 255]);
  });
});

import { Builder, vertexSize } from './builder.ts';
import { type Axes, axesOf, type Camera } from './camera.ts';
import { readColour } from './colours.ts';
import { V3 } from './matrices.ts';
import type { DrawOptions, Mesh, Renderer } from './renderer.ts';

type Triple = readonly number[];

export interface SpriteOptions {
  /** The width when left out. */
  height?: number;
  /** Around the direction of view, in radians. */
  turn?: number;
  /** Red, green and blue; above 1 where it is drawn additively. */
  colour?: Triple;
  alpha?: number;
  /** In a draw that is `mixed`: adds its light instead of covering. */
  adds?: boolean;
  /** The part of the texture that it shows: left, lower, right and upper edge, from 0 to 1. */
  part?: readonly [number, number, number, number];
}
const whole = [0, 0, 1, 1] as const;

/**
 * Squares and strips that face the camera, all of them in one draw: sparks, smoke, rain, bullets, signs over heads.
 * One list for each texture and way of blending:
 * `sparks.begin(camera); for (…) sparks.square(at, 0.1, { colour, alpha }); sparks.draw({ texture, additive: true });`
 */
export class Sprites {
  private readonly r: Renderer;
  private numbers = new Float32Array(vertexSize * 4 * 64);
  private mesh: Mesh | undefined;
  private room = 0;
  private axes: Axes = axesOf({});
  count = 0;

  constructor(r: Renderer) {
    this.r = r;
  }

  /** Empties the list. */
  begin(camera: Camera): this {
    this.axes = axesOf(camera);
    this.count = 0;
    return this;
  }

  square(at: Triple, width: number, options: SpriteOptions = {}): this {
    const { height = width, turn = 0 } = options;
    const { right, up } = this.axes;
    const [c, s] = [Math.cos(turn) / 2, Math.sin(turn) / 2];
    const x = [0, 1, 2].map((axis) => (right[axis]! * c + up[axis]! * s) * width);
    const y = [0, 1, 2].map((axis) => (up[axis]! * c - right[axis]! * s) * height);
    return this.put(at, x, y, options);
  }

  /** Between two points, and as wide as said; its texture runs upwards from the first to the second. */
  strip(from: Triple, to: Triple, width: number, options: SpriteOptions = {}): this {
    const middle = V3.lerp(from, to, 0.5);
    const along = V3.mul(V3.sub(to, from), 0.5);
    const across = V3.cross(along, V3.sub(this.axes.eye, middle));
    const size = V3.len(across);
    // One that points at the camera may lie on any side.
    const x = size < 1e-6 ? V3.mul(this.axes.right, width / 2) : V3.mul(across, width / 2 / size);
    return this.put(middle, x, along, options);
  }

  /** Lies as its two half sides say, for what does not face the camera: rings on water, marks on walls, confetti. */
  put(
    middle: Triple,
    x: Triple,
    y: Triple,
    { colour, alpha = 1, adds = false, part = whole }: SpriteOptions = {},
  ): this {
    const size = vertexSize * 4;
    if ((this.count + 1) * size > this.numbers.length) {
      const larger = new Float32Array(this.numbers.length * 2);
      larger.set(this.numbers);
      this.numbers = larger;
    }
    const { numbers } = this;
    const own = readColour([1, 1, 1, adds ? 1 : 0, alpha])[3];
    let at = this.count * size;
    for (let corner = 0; corner < 4; corner++) {
      const a = corner === 1 || corner === 2 ? 1 : -1;
      const b = corner > 1 ? 1 : -1;
      numbers[at] = middle[0]! + a * x[0]! + b * y[0]!;
      numbers[at + 1] = middle[1]! + a * x[1]! + b * y[1]!;
      numbers[at + 2] = middle[2]! + a * x[2]! + b * y[2]!;
      numbers[at + 4] = 1; // Lit from above, should it be lit at all.
      numbers[at + 6] = colour ? colour[0]! : 1;
      numbers[at + 7] = colour ? colour[1]! : 1;
      numbers[at + 8] = colour ? colour[2]! : 1;
      numbers[at + 9] = own;
      numbers[at + 10] = part[a < 0 ? 0 : 2];
      numbers[at + 11] = part[b < 0 ? 1 : 3];
      at += vertexSize;
    }
    this.count++;
    return this;
  }

  /** Puts the farthest first, as smoke needs it and added light does not. */
  sort(): this {
    const { numbers, count } = this;
    const size = vertexSize * 4;
    const { eye, forward } = this.axes;
    // Plain loops: a thousand of them are sorted in every frame.
    const depths = new Float64Array(count);
    for (let index = 0; index < count; index++) {
      const [a, c] = [index * size, index * size + vertexSize * 2];
      for (let axis = 0; axis < 3; axis++)
        depths[index]! += ((numbers[a + axis]! + numbers[c + axis]!) / 2 - eye[axis]!) * forward[axis]!;
    }
    const order = [...depths.keys()].sort((one, other) => depths[other]! - depths[one]!);
    const sorted = new Float32Array(numbers.length);
    order.forEach((from, to) => {
      sorted.set(numbers.subarray(from * size, (from + 1) * size), to * size);
    });
    this.numbers = sorted;
    return this;
  }

  /** Unlit, blended and without fog of its own unless the options say otherwise. */
  draw(options: DrawOptions = {}): void {
    const { r, count } = this;
    if (count === 0) return;
    if (!this.mesh || count > this.room) this.makeRoom(this.numbers.length / vertexSize / 4);
    r.move(this.mesh!, this.numbers.subarray(0, count * vertexSize * 4), count * 6);
    r.draw(this.mesh!, null, { glows: true, blend: !options.additive && !options.mixed, ...options });
  }

  /** Corners are joined once for as many squares as there is room. */
  private makeRoom(room: number): void {
    const builder = new Builder();
    for (let index = 0; index < room * 4; index++) builder.vertex([0, 0, 0], [0, 1, 0], [1, 1, 1, 1]);
    for (let first = 0; first < room * 4; first += 4) {
      builder.triangle(first, first + 1, first + 2);
      builder.triangle(first, first + 2, first + 3);
    }
    this.mesh = this.mesh ? this.r.mesh(builder, this.mesh) : this.r.movingMesh(builder);
    this.room = room;
  }
}

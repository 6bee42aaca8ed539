export type Rgb = readonly [r: number, g: number, b: number];
export type Colour = string | Rgb;
type Point = readonly [x: number, y: number, z: number];

const known = new Map<string, Rgb>();
/** Text colours are read once. */
export function rgb(colour: Colour): Rgb {
  if (typeof colour !== 'string') return colour;
  let found = known.get(colour);
  if (!found) {
    const digits = colour.slice(1);
    const full = digits.length === 3 ? [...digits].map((digit) => digit + digit).join('') : digits;
    const channel = (at: number) => Number.parseInt(full.slice(at, at + 2), 16) / 255;
    found = [channel(0), channel(2), channel(4)];
    known.set(colour, found);
  }
  return found;
}
const shades = new Map<string, Rgb>();
export function shade(colour: Colour, factor: number): Rgb {
  const key = typeof colour === 'string' ? `${colour}${factor}` : '';
  const found = key && shades.get(key);
  if (found) return found;
  const [r, g, b] = rgb(colour);
  const made: Rgb = [r * factor, g * factor, b * factor];
  if (key) shades.set(key, made);
  return made;
}

const white: Rgb = [1, 1, 1];
export const vertexNumbers = 10;
/** Added to the emission of walls. */
export const wallMark = 10;

/** Collects triangles: place, normal, colour and emission for each corner. */
export class MeshBuilder {
  numbers = new Float32Array(4096);
  length = 0;
  /** The light that reaches a place is baked into the colours. */
  light: ((x: number, y: number, z: number) => Rgb) | undefined;
  /** What is built now is taken away where it hides the party. */
  isWall = false;
  /** What stands for the rest of the city is seen from above only. */
  isMass = false;

  private corner([x, y, z]: Point, [nx, ny, nz]: Point, [r, g, b]: Rgb, emission: number): void {
    if (this.length + vertexNumbers > this.numbers.length) {
      const larger = new Float32Array(this.numbers.length * 2);
      larger.set(this.numbers);
      this.numbers = larger;
    }
    const lit = emission > 0.5 || !this.light ? white : this.light(x, y, z);
    const { numbers, length: at } = this;
    numbers[at] = x;
    numbers[at + 1] = y;
    numbers[at + 2] = z;
    numbers[at + 3] = nx;
    numbers[at + 4] = ny;
    numbers[at + 5] = nz;
    numbers[at + 6] = r * lit[0];
    numbers[at + 7] = g * lit[1];
    numbers[at + 8] = b * lit[2];
    numbers[at + 9] = emission + (this.isMass ? 2 * wallMark : this.isWall ? wallMark : 0);
    this.length += vertexNumbers;
  }

  quad(a: Point, b: Point, c: Point, d: Point, normal: Point, colour: Colour = white, emission = 0): this {
    const tone = rgb(colour);
    for (const point of [a, b, c, a, c, d]) this.corner(point, normal, tone, emission);
    return this;
  }

  box(
    x0: number,
    y0: number,
    z0: number,
    x1: number,
    y1: number,
    z1: number,
    { side, top }: { side: Colour; top?: Colour },
    emission = 0,
  ): this {
    const lid = top ?? side;
    this.quad([x0, y1, z0], [x1, y1, z0], [x1, y1, z1], [x0, y1, z1], [0, 1, 0], lid, emission);
    this.quad([x0, y0, z1], [x1, y0, z1], [x1, y1, z1], [x0, y1, z1], [0, 0, 1], side, emission);
    this.quad([x0, y0, z0], [x1, y0, z0], [x1, y1, z0], [x0, y1, z0], [0, 0, -1], side, emission);
    this.quad([x1, y0, z0], [x1, y0, z1], [x1, y1, z1], [x1, y1, z0], [1, 0, 0], side, emission);
    this.quad([x0, y0, z0], [x0, y0, z1], [x0, y1, z1], [x0, y1, z0], [-1, 0, 0], side, emission);
    return this;
  }

  /** Upright; `top` is the upper radius as a share of the lower one. */
  cylinder(
    x: number,
    y0: number,
    z: number,
    radius: number,
    y1: number,
    colour: Colour,
    top = 1,
    segments = 10,
    emission = 0,
  ): this {
    const at = (turn: number, r: number, y: number): Point => [x + Math.cos(turn) * r, y, z + Math.sin(turn) * r];
    for (let part = 0; part < segments; part++) {
      const [from, to] = [(part / segments) * Math.PI * 2, ((part + 1) / segments) * Math.PI * 2];
      const middle = (from + to) / 2;
      const normal: Point = [Math.cos(middle), 0, Math.sin(middle)];
      this.quad(
        at(from, radius, y0),
        at(to, radius, y0),
        at(to, radius * top, y1),
        at(from, radius * top, y1),
        normal,
        colour,
        emission,
      );
      this.quad(
        [x, y1, z],
        at(from, radius * top, y1),
        at(to, radius * top, y1),
        [x, y1, z],
        [0, 1, 0],
        colour,
        emission,
      );
    }
    return this;
  }
}

/** A ball of radius 0.5 around the origin. */
export function sphere(builder: MeshBuilder, segments: number, rings: number): void {
  const point = (theta: number, phi: number): Point => [
    Math.sin(theta) * Math.cos(phi) * 0.5,
    Math.cos(theta) * 0.5,
    Math.sin(theta) * Math.sin(phi) * 0.5,
  ];
  for (let ring = 0; ring < rings; ring++) {
    const [t0, t1] = [(ring / rings) * Math.PI, ((ring + 1) / rings) * Math.PI];
    for (let part = 0; part < segments; part++) {
      const [p0, p1] = [(part / segments) * 2 * Math.PI, ((part + 1) / segments) * 2 * Math.PI];
      const [x, y, z] = point((t0 + t1) / 2, (p0 + p1) / 2);
      builder.quad(point(t0, p0), point(t0, p1), point(t1, p1), point(t1, p0), [x * 2, y * 2, z * 2]);
    }
  }
}

/** Where the next thing is drawn. Everything happens in place: it runs hundreds of times a frame. */
export class MatrixStack {
  m = new Float32Array(16);
  private readonly kept = Array.from({ length: 16 }, () => new Float32Array(16));
  private depth = 0;

  constructor() {
    this.reset();
  }
  reset(): this {
    this.depth = 0;
    this.m.fill(0);
    this.m[0] = this.m[5] = this.m[10] = this.m[15] = 1;
    return this;
  }
  push(): this {
    this.kept[this.depth++]!.set(this.m);
    return this;
  }
  pop(): this {
    this.m.set(this.kept[--this.depth]!);
    return this;
  }
  t(x: number, y: number, z: number): this {
    const { m } = this;
    for (let row = 0; row < 3; row++) m[12 + row] = m[12 + row]! + m[row]! * x + m[4 + row]! * y + m[8 + row]! * z;
    return this;
  }
  s(x: number, y = x, z = x): this {
    const { m } = this;
    for (let row = 0; row < 3; row++) {
      m[row] = m[row]! * x;
      m[4 + row] = m[4 + row]! * y;
      m[8 + row] = m[8 + row]! * z;
    }
    return this;
  }
  private turn(a: number, b: number, angle: number): this {
    if (angle === 0) return this;
    const { m } = this;
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    for (let row = 0; row < 3; row++) {
      const [one, other] = [m[a + row]!, m[b + row]!];
      m[a + row] = one * cos + other * sin;
      m[b + row] = other * cos - one * sin;
    }
    return this;
  }
  rx = (angle: number): this => this.turn(4, 8, angle);
  ry = (angle: number): this => this.turn(8, 0, angle);
  rz = (angle: number): this => this.turn(0, 4, angle);
}

import { type Camera, cameraMatrix } from './camera.ts';
import { cookieMatrix, type Matrix, V3 } from './matrices.ts';
import { abilities, mostPoints } from './shaders.ts';

type Triple = readonly number[];

export interface PointLight {
  pos: Triple;
  color?: Triple;
  col?: Triple;
  /** Strength, 1 when left out. */
  k?: number;
  /** How fast it fades: strength ÷ (1 + fall · distance²). 0.35 when left out. */
  fall?: number;
  /** Where it ends; without it, it reaches everywhere a little. */
  radius?: number;
}

/** Without any light in it, everything shows its own colours. */
export interface Lighting {
  /** Where the light travels. */
  sunDir?: Triple;
  sunColor?: Triple;
  ambTop?: Triple;
  ambBottom?: Triple;
  fogColor?: Triple;
  fogNear?: number;
  fogFar?: number;
  /** The first eight count; `pickLights` chooses. */
  points?: readonly PointLight[];
  /** The ground of the picture. A fourth number below 1 lets the page shine through a transparent canvas. */
  clear?: Triple;
  /** A pattern in the sunlight: leaves, blinds, the light under water. */
  cookie?: { tex: WebGLTexture; dir: Triple; center: Triple; half: number; strength?: number } | null;
}

/** Of many lights those that matter most at a point: strong, near ones. */
export function pickLights<T extends PointLight>(lights: readonly T[], at: Triple, most = mostPoints): readonly T[] {
  if (lights.length <= most) return lights;
  const weigh = (light: T) => {
    const away = V3.sub(light.pos, at);
    return ((light.radius ?? 10) ** 2 * (light.k ?? 1)) / (1 + V3.dot(away, away));
  };
  const weighed = lights.map((light) => ({ light, weight: weigh(light) }));
  return weighed
    .sort((one, other) => other.weight - one.weight)
    .slice(0, most)
    .map(({ light }) => light);
}

export interface Ball {
  x: number;
  y: number;
  z: number;
  radius: number;
}

/** Where things lie in the buffer of a pass, in numbers. */
const lies = {
  camera: 0,
  cookiePlace: 16,
  eye: 32,
  sunDirection: 36,
  sunColour: 40,
  above: 44,
  below: 48,
  fogColour: 52,
  fogRange: 56,
  colours: 60,
  added: 72,
  area: 76,
  points: 80,
  pointColours: 80 + mostPoints * 4,
  shadowPlace: 80 + mostPoints * 8,
  shadowFacts: 96 + mostPoints * 8,
};
const black = [0, 0, 0];
/** How bright red, green and blue are. */
const greys = [0.299, 0.587, 0.114];
const unmixed = [1, 0, 0, 0, 1, 0, 0, 0, 1];

/** The numbers that all drawing of a pass shares, as the shaders read them. */
export class PassData {
  readonly numbers = new Float32Array(lies.shadowFacts + 4);
  isLit = false;
  /** Abilities that a program needs for this pass. */
  needs = 0;

  get camera(): Matrix {
    return this.numbers.subarray(lies.camera, 16);
  }
  /** Whether the ground of the picture needs grain or dark corners, which a clearing does not give. */
  get hasEffects(): boolean {
    return this.numbers[lies.added + 3]! > 0 || this.numbers[lies.fogRange + 2]! > 0;
  }

  /** Whether any of a ball, moved by a matrix, can be in the picture. */
  sees({ x, y, z, radius }: Ball, m: ArrayLike<number>): boolean {
    const { numbers: c } = this; // The camera lies first.
    const wx = m[0]! * x + m[4]! * y + m[8]! * z + m[12]!;
    const wy = m[1]! * x + m[5]! * y + m[9]! * z + m[13]!;
    const wz = m[2]! * x + m[6]! * y + m[10]! * z + m[14]!;
    // A matrix may stretch; the three columns together are never too small.
    let size = 0;
    for (const at of [0, 1, 2, 4, 5, 6, 8, 9, 10]) size += m[at]! * m[at]!;
    const reach = radius * Math.sqrt(size);
    for (let row = 0; row < 3; row++) {
      for (let sign = -1; sign < 2; sign += 2) {
        const a = c[3]! + sign * c[row]!;
        const b = c[7]! + sign * c[row + 4]!;
        const d = c[11]! + sign * c[row + 8]!;
        const e = c[15]! + sign * c[row + 12]!;
        if (a * wx + b * wy + d * wz + e < -reach * Math.sqrt(a * a + b * b + d * d)) return false;
      }
    }
    return true;
  }

  private put(at: number, triple: Triple, fourth: number): void {
    const { numbers } = this;
    numbers[at] = triple[0]!;
    numbers[at + 1] = triple[1]!;
    numbers[at + 2] = triple[2]!;
    numbers[at + 3] = fourth;
  }

  write(light: Lighting, shot: Camera, [x, y, w, h]: readonly [number, number, number, number]): void {
    const { numbers } = this;
    numbers.set(cameraMatrix(shot, w / Math.max(1, h)), lies.camera);
    // The corners of the pass are √½ away from its middle in either direction.
    const side = Math.SQRT2;
    numbers.set([(-x / w - 0.5) * side, (-y / h - 0.5) * side, side / w, side / h], lies.area);
    this.writeLight(light, shot.eye ?? black);
    this.writeTone(shot, light.ambBottom ?? light.ambTop ?? black);
    this.needs =
      (light.fogFar ? abilities.fog : 0) |
      (shot.grade || shot.colorM || shot.colorAdd ? abilities.tone : 0) |
      (this.hasEffects ? abilities.film : 0) |
      (light.points?.some(({ radius }) => radius) ? abilities.ends : 0) |
      (light.cookie ? abilities.cookie : 0) |
      (numbers[lies.shadowFacts]! > 0 ? abilities.shadow : 0);
  }

  private writeLight(light: Lighting, eye: Triple): void {
    const { numbers } = this;
    const { cookie, points = [], fogNear = 0, fogFar } = light;
    this.isLit = !!(light.sunColor || light.ambTop || light.ambBottom || points.length > 0);
    if (cookie) numbers.set(cookieMatrix(cookie.dir, cookie.center, cookie.half), lies.cookiePlace);
    this.put(lies.eye, eye, cookie ? (cookie.strength ?? 1) : 0);
    const count = Math.min(points.length, mostPoints);
    this.put(lies.sunDirection, V3.norm(light.sunDir ?? [0, -1, 0]), count);
    this.put(lies.sunColour, light.sunColor ?? black, 0);
    this.put(lies.above, light.ambTop ?? light.ambBottom ?? black, 0);
    this.put(lies.fogColour, light.fogColor ?? light.clear ?? black, fogFar ? 1 : 0);
    numbers[lies.fogRange] = fogNear;
    numbers[lies.fogRange + 1] = 1 / Math.max(1e-4, (fogFar ?? 1) - fogNear);
    for (let at = 0; at < count; at++) {
      const { pos, color, col, k = 1, fall = 0.35, radius } = points[at]!;
      this.put(lies.points + at * 4, pos, fall);
      this.put(lies.pointColours + at * 4, V3.mul(color ?? col ?? [1, 1, 1], k), radius ? 1 / (radius * radius) : 0);
    }
  }

  private writeTone(shot: Camera, below: Triple): void {
    const { numbers } = this;
    const { grade = [1, 1, 1, 0], colorM = unmixed, colorAdd = black, fx, vignette } = shot;
    this.put(lies.below, below, 0);
    numbers[lies.fogRange + 2] = fx?.grain ?? 0;
    numbers[lies.fogRange + 3] = (Math.floor((fx?.time ?? 0) * 24) * 17.3) % 1741;
    // First paler, then toned, then mixed: all of it is one matrix.
    const pale = grade[3] ?? 0;
    for (let column = 0; column < 3; column++) {
      for (let row = 0; row < 3; row++) {
        let sum = 0;
        for (let at = 0; at < 3; at++)
          sum += colorM[at * 3 + row]! * grade[at]! * (greys[column]! * pale + (at === column ? 1 - pale : 0));
        numbers[lies.colours + column * 4 + row] = sum;
      }
    }
    this.put(lies.added, colorAdd, fx?.vignette ?? vignette ?? 0);
  }

  writeShadow(place: Matrix | null, strength: number, size: number): void {
    if (place) this.numbers.set(place, lies.shadowPlace);
    this.numbers[lies.shadowFacts] = place ? strength : 0;
    this.numbers[lies.shadowFacts + 1] = 0.9 / size;
  }

  /** A colour as the pass shows it, for the clearing, which no shader sees. */
  graded([r, g, b]: Triple): [number, number, number] {
    const { numbers } = this;
    const row = (at: number) => {
      const from = lies.colours + at;
      const mixed = r! * numbers[from]! + g! * numbers[from + 4]! + b! * numbers[from + 8]!;
      return Math.max(0, mixed + numbers[lies.added + at]!);
    };
    return [row(0), row(1), row(2)];
  }
}

type Colour = readonly [r: number, g: number, b: number, a: number];
type Place = readonly [x: number, y: number, z: number];

/** A speck in space that always faces the viewer. */
export interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  /** Seconds that it has lived, and will live. */
  t: number;
  life: number;
  size: number;
  grow: number;
  col: Colour;
  /** Shines instead of covering. */
  add: boolean;
  grav: number;
  drag: number;
  swirl?: number;
}

export interface Beam {
  a: Place;
  b: Place;
  w: number;
  col: Colour;
  life: number;
  t: number;
}

export interface FadingLight {
  x: number;
  y: number;
  z: number;
  r: number;
  col: readonly [r: number, g: number, b: number];
  /** Seconds left of so many; a light without them stays. */
  life?: number;
  max?: number;
}

export interface PuffOptions
  extends Partial<Pick<Particle, 'life' | 'size' | 'grow' | 'grav' | 'drag' | 'add' | 'swirl'>> {
  col: Colour;
  speed?: number;
  /** How far around the point they begin; `flatY` keeps them at its height. */
  spread?: number;
  flatY?: boolean;
  up?: number;
}

interface Options {
  most?: number;
  gravity?: number;
  /** Decoration never uses the chance of the game. */
  random?: () => number;
}

/** Smoke, sparks, flashes and arcs of a game in three dimensions. The renderer draws `particles` and `beams`. */
export class Effects {
  particles: Particle[] = [];
  beams: Beam[] = [];
  lights: FadingLight[] = [];
  private readonly most: number;
  private readonly gravity: number;
  private readonly random: () => number;

  constructor({ most = 2000, gravity = 9.8, random = Math.random }: Options = {}) {
    this.most = most;
    this.gravity = gravity;
    this.random = random;
  }

  add(particle: Particle): void {
    this.particles.push(particle);
    if (this.particles.length > this.most) this.particles.splice(0, this.particles.length - this.most);
  }

  /** Some of them at once, flying apart in all directions. */
  puff(x: number, y: number, z: number, count: number, options: PuffOptions): void {
    const { random: r } = this;
    const { speed = 2, spread = 0, life = 1, size = 0.3, up = 0, flatY = false, col, ...rest } = options;
    for (let each = 0; each < count; each++) {
      const angle = r() * 2 * Math.PI;
      const u = r() * 2 - 1;
      const s = Math.sqrt(1 - u * u);
      this.add({
        x: x + (r() - 0.5) * spread,
        y: y + (flatY ? 0 : (r() - 0.5) * spread),
        z: z + (r() - 0.5) * spread,
        vx: Math.cos(angle) * s * speed * (0.3 + r()),
        vy: u * speed * (0.3 + r()) + up,
        vz: Math.sin(angle) * s * speed * (0.3 + r()),
        life: life * (0.6 + 0.6 * r()),
        size: size * (0.7 + 0.6 * r()),
        t: 0,
        col,
        grow: 0,
        grav: 0,
        drag: 0.5,
        add: false,
        ...rest,
      });
    }
  }

  /** A grenade or a shell that harms as far as `r`: fire, smoke, earth, and the light of it. */
  blast(x: number, y: number, z: number, r: number): void {
    const fire = { speed: r * 1.3, life: 0.4, size: r * 0.16, grow: 1, spread: 0.6, add: true };
    this.puff(x, y, z, 14 + r * 3, { col: [1, 0.55, 0.18, 0.9], ...fire });
    const smoke = { speed: r * 0.6, life: 2.4, size: r * 0.16, grow: r * 0.12, up: 1.4, drag: 1.6 };
    this.puff(x, y, z, 12 + r * 2, { col: [0.24, 0.22, 0.2, 0.6], ...smoke });
    this.puff(x, y, z, 12, {
      col: [0.3, 0.24, 0.17, 1],
      speed: r * 1.6,
      life: 1.2,
      size: 0.07,
      grav: 1.6,
      up: r * 0.7,
    });
    this.flash(x, y + 1, z, r * 3.5, [3, 1.9, 0.9], 0.35);
  }

  /** Lightning from point to point. */
  arc(
    from: Place,
    to: Place,
    life: number,
    { w = 0.04, col = [0.6, 0.8, 1, 1] as Colour, pieces = 6, jitter = 0.5 } = {},
  ): void {
    let a = from;
    for (let piece = 1; piece <= pieces; piece++) {
      const shake = piece === pieces ? 0 : jitter;
      const b = from.map((start, at) => start + ((to[at]! - start) * piece) / pieces + (this.random() - 0.5) * shake);
      this.beams.push({ a, b: b as unknown as Place, w, col, life, t: 0 });
      a = b as unknown as Place;
    }
  }

  /** A light that is gone after some seconds. */
  flash(x: number, y: number, z: number, r: number, col: FadingLight['col'], seconds = 0.15): void {
    this.lights.push({ x, y, z, r, col, life: seconds, max: seconds });
  }

  step(seconds: number): void {
    for (const one of this.particles) {
      one.t += seconds;
      const kept = Math.max(0, 1 - one.drag * seconds);
      one.vx *= kept;
      one.vy = one.vy * kept - one.grav * this.gravity * seconds;
      one.vz *= kept;
      if (one.swirl) {
        const [cos, sin] = [Math.cos(one.swirl * seconds), Math.sin(one.swirl * seconds)];
        [one.vx, one.vz] = [one.vx * cos - one.vz * sin, one.vx * sin + one.vz * cos];
      }
      one.x += one.vx * seconds;
      one.y += one.vy * seconds;
      one.z += one.vz * seconds;
      one.size = Math.max(0, one.size + one.grow * seconds);
    }
    for (const beam of this.beams) beam.t += seconds;
    for (const light of this.lights) if (light.life !== undefined) light.life -= seconds;
    this.particles = this.particles.filter(({ t, life }) => t < life);
    this.beams = this.beams.filter(({ t, life }) => t < life);
    this.lights = this.lights.filter(({ life }) => life === undefined || life > 0);
  }

  clear(): void {
    this.particles = [];
    this.beams = [];
    this.lights = [];
  }
}

/** How bright a fading light still is. */
export const lightLeft = ({ life, max }: FadingLight): number =>
  life !== undefined && max ? Math.max(0, Math.min(1, life / max)) : 1;

/**
 * The lights that matter most where somebody looks from, in the form that a shader takes: positions, and colours with
 * the radius as fourth number. Places left over stay dark.
 */
export function setLights(
  lights: readonly FadingLight[],
  eye: Place,
  most: number,
): { at: Float32Array; col: Float32Array } {
  const worth = ({ x, y, z, r }: FadingLight) =>
    (r * r) / (1 + (x - eye[0]) ** 2 + (y - eye[1]) ** 2 + (z - eye[2]) ** 2);
  const at = new Float32Array(most * 3);
  const col = new Float32Array(most * 4).map((_, index) => (index % 4 === 3 ? 1 : 0));
  const chosen = [...lights].sort((one, other) => worth(other) - worth(one)).slice(0, most);
  chosen.forEach((light, index) => {
    const left = lightLeft(light);
    at.set([light.x, light.y, light.z], index * 3);
    col.set([...light.col.map((channel) => channel * left), light.r], index * 4);
  });
  return { at, col };
}

import { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

type Point = readonly number[];

interface RibbonLook {
  length: number;
  width: number;
  colour: Colour;
  steps?: number;
  /** How much wider its end is. */
  flare?: number;
}

/** A thread, a tie, a sheet of paper: whatever shows the wind. Without any it hangs down. */
export class Ribbon {
  private readonly r: Renderer;
  private readonly look: RibbonLook;
  private readonly builder = new Builder();
  private readonly mesh: Mesh;

  constructor(r: Renderer, look: RibbonLook) {
    this.r = r;
    this.look = look;
    this.mesh = r.movingMesh(this.fill([0, 0, 0], { wind: 0, t: 0, way: [1, 0, 0] }));
  }

  private fill(from: Point, { wind, t, way, face = [0, 0, 1] }: Blown): Builder {
    const { length, width, colour, steps = 6, flare = 0 } = this.look;
    const b = this.builder.clear();
    const paint = readColour(colour);
    const out = V3.norm(way);
    const strong = clamp(wind * 1.15);
    let at = [...from] as V;
    for (let step = 0; step <= steps; step++) {
      const k = step / steps;
      const wave = strong * 0.55 * k * Math.sin(t * 15 - k * 6) + 0.05 * Math.sin(t * 1.7 - k * 2);
      const lift = strong * 1.5 + wave;
      const along: V = V3.add(V3.mul(out, Math.sin(lift)), [0, -Math.cos(lift), 0]);
      const across = V3.norm(V3.cross(along, face));
      const half = (width / 2) * (1 + flare * k);
      const normal = V3.cross(across, along);
      for (const side of [-1, 1]) b.vertex(V3.add(at, V3.mul(across, side * half)), normal, paint, (side + 1) / 2, k);
      if (step > 0) {
        const first = step * 2 - 2;
        b.triangle(first, first + 1, first + 3);
        b.triangle(first, first + 3, first + 2);
      }
      at = V3.add(at, V3.mul(along, length / steps));
    }
    return b;
  }

  draw(from: Point, blown: Blown): void {
    this.r.move(this.mesh, this.fill(from, blown).vertexData);
    this.r.draw(this.mesh);
  }
}

interface Blown {
  wind: number;
  t: number;
  /** Where the wind blows. */
  way: Point;
  /** Where its flat side looks. */
  face?: Point;
}

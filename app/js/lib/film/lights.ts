import { Builder } from './builder.ts';
import { type Matrix, V3 } from './matrices.ts';
import type { Camera, DrawOptions, Mesh, Renderer, Texture } from './renderer.ts';

/** Light that one sees in the air: glows around lamps, and beams. Drawn after everything solid. */
export class Lights {
  readonly r: Renderer;
  /** A square of side 1 around the origin. */
  readonly plate: Mesh;
  private readonly cone: Mesh;
  private readonly spot: Texture;
  private right: readonly number[] = [1, 0, 0];
  private up: readonly number[] = [0, 1, 0];

  constructor(r: Renderer) {
    this.r = r;
    this.plate = r.mesh(
      new Builder().quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 1]),
    );
    this.cone = r.build((b) => {
      const sides = 16;
      const ring = Array.from({ length: sides + 1 }, (_, at) => {
        const angle = (at / sides) * 2 * Math.PI;
        return [0.16 * Math.sin(angle), -1, 0.16 * Math.cos(angle)];
      });
      const fades = [
        [1, 1, 1, 1],
        [0, 0, 0, 1],
        [0, 0, 0, 1],
      ];
      for (let at = 0; at < sides; at++) b.tri([0, 0, 0], ring[at]!, ring[at + 1]!, fades);
    });
    this.spot = r.texture(
      64,
      (pen, w) => {
        const light = pen.createRadialGradient(w / 2, w / 2, 0, w / 2, w / 2, w / 2);
        light.addColorStop(0, '#fff');
        light.addColorStop(0.25, 'rgb(255 255 255 / 55%)');
        light.addColorStop(1, 'rgb(255 255 255 / 0%)');
        pen.fillStyle = light;
        pen.fillRect(0, 0, w, w);
      },
      { clamp: true },
    );
  }

  /** Turns what always faces the camera; called once for each pass. */
  look({ eye = [0, 0, 0], at = [0, 0, -1] }: Camera): void {
    const view = V3.norm(V3.sub(at, eye));
    const right = V3.cross(view, [0, 1, 0]);
    this.right = V3.len(right) < 1e-4 ? [1, 0, 0] : V3.norm(right);
    this.up = V3.cross(this.right, view);
  }

  /** Where `plate` faces the camera around a point. */
  facing(at: readonly number[], width: number, height = width): Matrix {
    const [r, u] = [V3.mul(this.right, width), V3.mul(this.up, height)];
    return new Float32Array([r[0], r[1], r[2], 0, u[0], u[1], u[2], 0, 0, 0, 1, 0, at[0]!, at[1]!, at[2]!, 1]);
  }

  /** A soft round light. */
  glow(at: readonly number[], size: number, colour: readonly number[], alpha = 1): void {
    this.draw(this.plate, this.facing(at, size), {
      texture: this.spot,
      tint: colour,
      alpha,
      additive: true,
      noFog: true,
    });
  }

  /** A beam from a lamp to where it points; `width` is that of a lamp's cone, in metres. */
  beam(from: readonly number[], to: readonly number[], width: number, colour: readonly number[], alpha: number): void {
    const down = V3.sub(from, to);
    const y = V3.norm(down);
    const x = V3.norm(V3.cross(Math.abs(y[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0], y));
    const z = V3.cross(x, y);
    const place = [...V3.mul(x, width), 0, ...down, 0, ...V3.mul(z, width), 0, from[0]!, from[1]!, from[2]!, 1];
    this.draw(this.cone, new Float32Array(place), { tint: colour, alpha, additive: true, noFog: true });
  }

  draw = (mesh: Mesh, matrix: Matrix | null = null, options?: DrawOptions): void => this.r.draw(mesh, matrix, options);
}

import { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';

/** Light that one sees in the air: glows around lamps, and beams. Drawn after everything solid. */
export class Lights {
  readonly r: Renderer;
  /** A square of side 1 around the origin. */
  readonly plate: Mesh;
  /** A beam from the origin down, soft at its sides; it always shows its face. */
  private readonly ray: Mesh;
  /** A soft round light. */
  readonly spot: Texture;
  private right: readonly number[] = [1, 0, 0];
  private up: readonly number[] = [0, 1, 0];
  private eye: readonly number[] = [0, 0, 0];

  constructor(r: Renderer) {
    this.r = r;
    this.plate = r.mesh(
      new Builder().quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 1]),
    );
    this.ray = r.build((b) => {
      const [columns, rows] = [6, 5];
      const light = (across: number, along: number) => {
        const bright = (1 - across * across) ** 2 * (0.2 + 0.8 * (1 - along) ** 1.15);
        return [bright, bright, bright, 1];
      };
      b.grid(columns, rows, (u, v) => {
        const across = u * 2 - 1;
        return b.vertex([across * (0.012 + 0.188 * v), -v, 0], [0, 0, 1], light(across, v));
      });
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
    this.eye = eye;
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
    this.r.draw(this.plate, this.facing(at, size), {
      texture: this.spot,
      tint: colour,
      alpha,
      additive: true,
      noFog: true,
      glows: true,
    });
  }

  /** A beam from a lamp to where it points; `width` is that of a lamp's cone, in metres. */
  beam(from: readonly number[], to: readonly number[], width: number, colour: readonly number[], alpha: number): void {
    const down = V3.sub(from, to);
    const side = V3.cross(down, V3.sub(this.eye, V3.lerp(from, to, 0.3)));
    const x = V3.len(side) < 1e-4 ? this.right : V3.norm(side);
    const z = V3.norm(V3.cross(x, down));
    const place = [...V3.mul(x, width), 0, ...down, 0, ...z, 0, from[0]!, from[1]!, from[2]!, 1];
    this.r.draw(this.ray, new Float32Array(place), {
      tint: V3.mul(colour, 2),
      alpha,
      additive: true,
      noFog: true,
      glows: true,
    });
  }

  /** Where a beam meets the floor. */
  pool([x = 0, y = 0, z = 0]: readonly number[], size: number, colour: readonly number[], alpha: number): void {
    const place = M4.chain(M4.translate(x, y + 0.015, z), M4.rotX(-Math.PI / 2), M4.scale(size));
    this.r.draw(this.plate, place, { texture: this.spot, tint: colour, alpha, additive: true, glows: true });
  }

  /** The soft dark under something that stands on a floor. */
  shade([x = 0, y = 0, z = 0]: readonly number[], size: number, alpha: number): void {
    const place = M4.chain(M4.translate(x, y + 0.012, z), M4.rotX(-Math.PI / 2), M4.scale(size));
    this.r.draw(this.plate, place, {
      texture: this.spot,
      tint: [0, 0, 0],
      alpha,
      blend: true,
      noFog: true,
      glows: true,
    });
  }
}

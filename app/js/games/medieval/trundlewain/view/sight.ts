import { frustumPlanes, type Plane } from '../rules/core.ts';
import type { Triple } from './mesh.ts';

/** From where the picture is taken, and what can be in it. */
export class Sight {
  eye: Triple = [0, 0, 0];
  private planes: Plane[] = [];

  look(eye: Triple, view: ArrayLike<number>): void {
    this.eye = eye;
    this.planes = frustumPlanes(view);
  }

  sees(x: number, y: number, z: number, r: number): boolean {
    for (const [a, b, c, d] of this.planes) if (a * x + b * y + c * z + d < -r) return false;
    return true;
  }

  /** How far something is on the ground. */
  away(x: number, z: number): number {
    return Math.hypot(x - this.eye[0]!, z - this.eye[2]!);
  }
}

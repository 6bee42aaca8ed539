import type { CarState } from '../view/car-drawing.ts';

/** A car, or somebody who will drive it. */
export interface Exhibit {
  car?: CarState;
  look?: Readonly<Record<string, unknown>>;
}
const aslant = 0.4;

/** The stage behind a menu: what stands on it, and how whoever looks has turned it. */
export class Showroom {
  private exhibit: Exhibit | null = null;
  private yaw = aslant;

  get isOpen(): boolean {
    return this.exhibit !== null;
  }
  /** Without anything on it, one sees the street again. */
  show(exhibit: Exhibit | null = null): void {
    this.exhibit = exhibit;
  }
  turn(by: number): void {
    this.yaw += by;
  }
  close(): void {
    this.exhibit = null;
    this.yaw = aslant;
  }
  draw(paint: (exhibit: Exhibit, yaw: number) => void): void {
    if (this.exhibit) paint(this.exhibit, this.yaw);
  }
}

import type { Place } from '#lib/cells.ts';
import type { Vector } from '#lib/vector.ts';
import { createStill } from './still.ts';

export interface Lamp extends Place {
  colour: Vector;
  /** How far it is seen, in tiles. */
  reach: number;
  /** How unsteady it burns, 0 to 1. */
  flicker?: number;
  /** How high above the ground it shines, in pixels of the picture. */
  height?: number;
}

/** Points per tile at which the light is known. */
const fineness = 6;

/** The steady light on the ground: lamps, and the shadows that walls and furniture throw. */
export class LightMap {
  readonly canvas: HTMLCanvasElement;
  readonly fineness = fineness;
  private readonly context: CanvasRenderingContext2D;
  private readonly values: Float32Array;
  private readonly width: number;
  private readonly height: number;

  constructor(tilesAcross: number, tilesDown: number) {
    this.width = tilesAcross * fineness;
    this.height = tilesDown * fineness;
    this.values = new Float32Array(this.width * this.height * 3);
    const { canvas, context } = createStill(this.width, this.height);
    this.canvas = canvas;
    this.context = context;
  }

  /** `passes` tells how much light goes through a tile, 0 to 1. */
  shine(ambient: (y: number) => Vector, lamps: readonly Lamp[], passes: (x: number, y: number) => number): void {
    for (let y = 0; y < this.height; y++) {
      const dim = ambient(y / fineness);
      for (let x = 0; x < this.width; x++) this.values.set(dim, (y * this.width + x) * 3);
    }
    for (const lamp of lamps) this.addLamp(lamp, passes);
    this.paint();
  }

  private addLamp({ x, y, reach, colour }: Lamp, passes: (x: number, y: number) => number): void {
    const [centreX, centreY] = [(x + 0.5) * fineness, (y + 0.5) * fineness];
    const far = reach * fineness;
    const [right, bottom] = [Math.min(this.width, centreX + far), Math.min(this.height, centreY + far)];
    for (let row = Math.max(0, Math.floor(centreY - far)); row < bottom; row++) {
      for (let column = Math.max(0, Math.floor(centreX - far)); column < right; column++) {
        const away = Math.hypot(column + 0.5 - centreX, row + 0.5 - centreY) / far;
        if (away >= 1) continue;
        const strength = (1 - away * away) ** 2 * this.reaches(centreX, centreY, column + 0.5, row + 0.5, passes);
        if (strength < 0.004) continue;
        const at = (row * this.width + column) * 3;
        for (let channel = 0; channel < 3; channel++) this.values[at + channel]! += colour[channel]! * strength;
      }
    }
  }

  private reaches(fromX: number, fromY: number, toX: number, toY: number, passes: (x: number, y: number) => number) {
    const steps = Math.ceil(Math.hypot(toX - fromX, toY - fromY) / (fineness / 3));
    let left = 1;
    for (let step = 1; step < steps && left > 0.02; step++) {
      const x = Math.floor((fromX + ((toX - fromX) * step) / steps) / fineness);
      const y = Math.floor((fromY + ((toY - fromY) * step) / steps) / fineness);
      left *= passes(x, y);
    }
    return left;
  }

  private paint(): void {
    const image = this.context.createImageData(this.width, this.height);
    for (let at = 0; at < this.width * this.height; at++) {
      for (let channel = 0; channel < 3; channel++) {
        // Bright places lose their steepness, so that nothing burns out.
        const value = this.values[at * 3 + channel]!;
        image.data[at * 4 + channel] = 255 * (1 - Math.exp(-value * 1.5));
      }
      image.data[at * 4 + 3] = 255;
    }
    this.context.putImageData(image, 0, 0);
  }

  /** Red, green and blue from 0 to 1 at a place between tile corners. */
  at(x: number, y: number): Vector {
    const column = Math.min(this.width - 1, Math.max(0, Math.floor(x * fineness)));
    const row = Math.min(this.height - 1, Math.max(0, Math.floor(y * fineness)));
    const at = (row * this.width + column) * 3;
    const shown = (channel: number) => 1 - Math.exp(-this.values[at + channel]! * 1.5);
    return [shown(0), shown(1), shown(2)];
  }
}

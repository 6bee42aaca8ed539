import type { CarState } from '../view/car-drawing.ts';

/** What stands on the stage behind a menu: a car, or somebody who will drive it. */
export interface Showroom {
  car?: CarState;
  look?: Readonly<Record<string, unknown>>;
}

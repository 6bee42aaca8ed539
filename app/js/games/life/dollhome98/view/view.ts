import type { HouseView } from '../rules/house.ts';
import type { Sim } from '../rules/types.ts';

/** How the town is to be seen in a frame. */
export interface View {
  time: number;
  /** Light outdoors, then in each room of the house into which one looks. */
  rooms: Float32Array;
  sky: readonly [number, number, number];
  night: number;
  /** Whether somebody is awake in the house one looks into. */
  lamps: boolean;
  shadows: number;
  selected: Sim | null;
  state: HouseView | null;
}

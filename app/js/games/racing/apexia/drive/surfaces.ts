import { ASPHALT, COBBLE, DIRT, GRASS, GRAVEL, PAVE, SAND, WATER } from '../map/kinds.ts';

export interface Surface {
  id: string;
  /** Gathers on the car. */
  loose: boolean;
  grip: number;
  /** What rain leaves of the grip. */
  wet: number;
  /** Share of the weight that holds the car back. */
  drag: number;
  /** How much it shakes, in metres. */
  rough: number;
}

export const SURF: Readonly<Record<number, Surface>> = {
  [WATER]: { id: 'water', loose: false, grip: 0.42, wet: 1, drag: 0.24, rough: 0.02 },
  [PAVE]: { id: 'pave', loose: false, grip: 0.96, wet: 0.76, drag: 0.014, rough: 0.003 },
  [ASPHALT]: { id: 'asphalt', loose: false, grip: 1.04, wet: 0.78, drag: 0.011, rough: 0.001 },
  [COBBLE]: { id: 'cobble', loose: false, grip: 0.88, wet: 0.64, drag: 0.017, rough: 0.011 },
  [DIRT]: { id: 'dirt', loose: true, grip: 0.72, wet: 0.72, drag: 0.03, rough: 0.016 },
  [GRAVEL]: { id: 'gravel', loose: true, grip: 0.66, wet: 0.95, drag: 0.032, rough: 0.013 },
  [GRASS]: { id: 'grass', loose: true, grip: 0.58, wet: 0.66, drag: 0.05, rough: 0.02 },
  [SAND]: { id: 'sand', loose: true, grip: 0.55, wet: 1.12, drag: 0.11, rough: 0.012 },
};
export const surface = (kind: number): Surface => SURF[kind] ?? SURF[0]!;

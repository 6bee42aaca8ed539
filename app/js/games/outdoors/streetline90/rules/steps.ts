import type { Spot } from './core.ts';
import type { PedState } from './records.ts';

/** A place's id, `ref:` with a name that the mission has given, or a point. */
export type Where = string | Spot;

/** One thing that a mission asks for, or that happens by itself. */
export interface Step {
  do: StepKind;
  text?: string;
  time?: number;
  at?: Where;
  off?: readonly [number, number];
  ref?: string;
  type?: string;
  state?: PedState;
  weapon?: string;
  hp?: number;
  aggro?: number;
  hostileAlways?: boolean;
  /** Of a pickup. */
  kind?: string;
  /** Of a car: its model and paint, and whether somebody drives it. */
  car?: string;
  color?: string;
  driver?: string;
  /** How near is there. */
  r?: number;
  /** How one gets there: on foot, in any car, by tram, by boat, or in `ref:` a car. */
  by?: string;
  /** Where a car drives, how fast, and how it behaves. */
  to?: Where;
  speed?: number;
  mode?: string;
  /** The mission is lost with this person or car. */
  keep?: string;
  level?: number;
  count?: number;
  /** Checkpoints, or several places. */
  ats?: readonly Where[];
  /** What is said meanwhile, one after the other. */
  lines?: readonly string[];
  far?: number;
  near?: number;
  garage?: string;
  gang?: string;
}

export type StepKind =
  | 'car'
  | 'ped'
  | 'item'
  | 'say'
  | 'wanted'
  | 'drive'
  | 'frail'
  | 'give'
  | 'calm'
  | 'go'
  | 'take'
  | 'get'
  | 'fetch'
  | 'drop'
  | 'wreck'
  | 'sink'
  | 'beat'
  | 'lose'
  | 'follow'
  | 'guard'
  | 'race'
  | 'park'
  | 'wait'
  | 'fares'
  | 'fit'
  | 'deliver'
  | 'collect'
  | 'start';

/** These are over as soon as they are set up. */
export const INSTANT: ReadonlySet<StepKind> = new Set([
  'car',
  'ped',
  'item',
  'say',
  'wanted',
  'drive',
  'frail',
  'give',
  'calm',
]);

export interface MissionDef {
  id: string;
  chapter: number;
  phone: string;
  title: string;
  brief: string;
  steps: readonly Step[];
  reward: number;
  after?: readonly string[];
  finale?: boolean;
}

/** The parts of a body, by their number in every mesh and every record. The first one is all the rest. */
export const PARTS = [
  'body',
  'hood',
  'trunk',
  'bumperF',
  'bumperR',
  'glassF',
  'glassB',
  'glassL',
  'glassR',
  'lampFL',
  'lampFR',
  'lampRL',
  'lampRR',
  'doorL',
  'doorR',
  'wing',
] as const;
export type PartName = (typeof PARTS)[number];
export const PART = Object.fromEntries(PARTS.map((name, at) => [name, at])) as Record<PartName, number>;

/** Something that has happened to a body, in its own frame; the log of these is what a damaged car is drawn from. */
export interface DamageRecord {
  kind: 'hit' | 'scrape' | 'tear';
  x: number;
  y: number;
  z: number;
  nx: number;
  nz: number;
  /** Depth and radius in metres. */
  d: number;
  r: number;
  s: number;
  land?: 1;
  part?: number;
  add?: number;
  /** Burnt out. */
  boom?: 1;
}

/** What damage does to the driving: shares of what was there, and angles and metres for each wheel. */
export interface Mech {
  power: number;
  toe: [number, number, number, number];
  grip: [number, number, number, number];
  rr: [number, number, number, number];
  drop: [number, number, number, number];
  sag: [number, number, number, number];
  cda: number;
  cla: number;
}
export const neutral = (): Mech => ({
  power: 1,
  toe: [0, 0, 0, 0],
  grip: [1, 1, 1, 1],
  rr: [1, 1, 1, 1],
  drop: [0, 0, 0, 0],
  sag: [0, 0, 0, 0],
  cda: 1,
  cla: 1,
});

/** Where a body is struck, and which way out; without a height, on its own surface. */
export interface Blow {
  x: number;
  y?: number;
  z: number;
  nx: number;
  nz: number;
}

/** What a vehicle asks of whatever keeps its dents. Without one it cannot be harmed. */
export interface DamageModel {
  readonly log: readonly DamageRecord[];
  readonly mech: Mech;
  /** The engine coughs for so many seconds. */
  readonly misT: number;
  /** How hard the thing is, and how wide its dent, as `hardOf` tells. */
  hit(at: Blow, speed: number, hardness?: readonly [hard: number, wide: number]): DamageRecord | null;
  land(impact: number): DamageRecord | null;
  snapshot(): unknown;
  rewind(state: unknown): void;
}

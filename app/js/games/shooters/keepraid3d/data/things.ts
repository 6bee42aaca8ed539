export interface Weapon {
  id: 'knife' | 'pistol' | 'mg' | 'chain';
  /** The sound of a shot or blow. */
  snd: string;
  /** Tics that each of the four firing pictures stands. */
  pace: readonly [number, number, number, number];
  /** Pictures (1 to 4) at whose start a shot or blow falls. */
  shots: readonly number[];
  /** While the trigger is held, picture 4 is followed by this one; 0 waits for the next press. */
  repeat: number;
}

export const WEAPONS: readonly [Weapon, Weapon, Weapon, Weapon] = [
  { id: 'knife', snd: 'w_knife', pace: [5, 6, 6, 6], shots: [2], repeat: 0 },
  { id: 'pistol', snd: 'w_pistol', pace: [5, 6, 6, 6], shots: [2], repeat: 0 },
  { id: 'mg', snd: 'w_mg', pace: [5, 5, 4, 5], shots: [2], repeat: 2 },
  { id: 'chain', snd: 'w_chain', pace: [5, 4, 4, 4], shots: [2, 3], repeat: 2 },
];

interface Pickup {
  health?: number;
  ammo?: number;
  score?: number;
  /** Index into the weapons. */
  weapon?: number;
  key?: 1 | 2;
  life?: boolean;
  /** Counts towards the floor's treasures. */
  treasure?: boolean;
  snd: string;
}

/** What can be picked up, by the name of its picture. */
export const PICKUPS: Readonly<Record<string, Pickup>> = {
  scraps: { health: 4, snd: 'p_health' },
  food: { health: 10, snd: 'p_health' },
  firstaid: { health: 25, snd: 'p_firstaid' },
  clip: { ammo: 8, snd: 'p_ammo' },
  clip2: { ammo: 4, snd: 'p_ammo' },
  mg: { weapon: 2, ammo: 6, snd: 'p_mg' },
  chain: { weapon: 3, ammo: 6, snd: 'p_chain' },
  key1: { key: 1, snd: 'p_key' },
  key2: { key: 2, snd: 'p_key' },
  coins: { score: 100, treasure: true, snd: 'p_treasure1' },
  chalice: { score: 500, treasure: true, snd: 'p_treasure2' },
  chest: { score: 1000, treasure: true, snd: 'p_treasure3' },
  crown: { score: 5000, treasure: true, snd: 'p_treasure4' },
  oneup: { health: 100, ammo: 25, life: true, treasure: true, snd: 'p_life' },
};

interface Decor {
  /** Stands in the way. */
  block?: boolean;
  /** How bright it shines, and over how many tiles. */
  light?: readonly [strength: number, reach: number];
}

export const DECOR: Readonly<Record<string, Decor>> = {
  table: { block: true },
  feast: { block: true },
  desk: { block: true },
  bed: { block: true },
  stove: { block: true, light: [0.3, 2.5] },
  barrel: { block: true },
  drum: { block: true },
  crate: { block: true },
  pillar: { block: true },
  column: { block: true },
  statue: { block: true },
  armour: { block: true },
  rack: { block: true },
  plant: { block: true },
  tree: { block: true },
  vase: { block: true },
  well: { block: true },
  fountain: { block: true },
  cage: { block: true },
  flag: { block: true },
  lamp: { block: true, light: [0.55, 5] },
  brazier: { block: true, light: [0.7, 5.5] },
  chandelier: { light: [0.65, 6.5] },
  lantern: { light: [0.5, 5] },
  pots: {},
  chains: {},
  bones: {},
  skeleton: {},
  blood: {},
  puddle: {},
  rubble: {},
};

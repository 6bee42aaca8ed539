import type { BattleOrigin, BattleSetup, ResourceId, Resources } from './types.ts';

/** What an operation reports. A number named `hero`, `town`, `player` or `obj` is an id. */
export type GameEvent =
  | { t: 'note'; text: string; color?: string }
  | { t: 'read'; title: string; text: string }
  | { t: 'pending'; kind: 'town' | 'chest' | 'choice' }
  // ── Heroes ──
  | { t: 'gain'; player: number; hero?: number; res?: ResourceId; n?: number; xp?: number }
  | { t: 'artifact'; hero: number; art: string }
  | { t: 'bagfull'; hero: number; art?: string }
  | { t: 'learned'; hero: number; spells: string[] }
  | { t: 'scroll'; hero: number; spell: string }
  | { t: 'shrine'; hero: number; spell: string }
  | { t: 'joined'; hero: number; unit: string; count: number }
  | { t: 'freed'; hero: number }
  | { t: 'hired'; hero: number; town?: number }
  | { t: 'risen'; hero: number; town: number }
  | { t: 'withdrew'; hero: number; kind: 'flee' | 'ransom'; price: number }
  | { t: 'looted'; hero: number; count: number }
  | { t: 'lost'; hero: number }
  | { t: 'landed'; hero: number }
  | { t: 'teleport'; hero: number }
  | { t: 'stars'; hero: number; units: string[] }
  | { t: 'up'; hero: number; level: number }
  // ── Places ──
  | { t: 'monster'; obj: number }
  | { t: 'wolves'; obj: number }
  | { t: 'town'; town: number; hero: number }
  | { t: 'townTaken'; town: number; hero: number; player: number }
  | { t: 'taken'; obj: number; player: number }
  | { t: 'menhir'; hero: number; count: number; of: number }
  | { t: 'heartFound'; hero: number }
  | { t: 'heartHome'; town: number; hero: number }
  | { t: 'heartFell' }
  | { t: 'terrain' }
  | { t: 'routes' }
  /** Two sides meet: whoever drains the events starts the battle. */
  | { t: 'battle'; name: string; hero: number; setup: BattleSetup; from: BattleOrigin }
  // ── Towns ──
  | { t: 'built'; town: number; id: string }
  | { t: 'recruit'; town: number; unit: string; count: number }
  | { t: 'risen2'; town: number; unit: string; count: number }
  | { t: 'upgrade'; town: number; unit: string; count: number }
  | { t: 'trade'; player: number; from: ResourceId; to: ResourceId; give: number; get: number }
  | { t: 'barrow'; player: number; town: number | null; count: number }
  | { t: 'caravanSent'; caravan: number; town: number }
  | { t: 'caravanCame'; town: number; owner: number }
  | { t: 'caravanTaken'; hero: number }
  // ── Contracts, the calendar and the end ──
  | { t: 'dealTaken'; player: number; deal: number }
  | { t: 'dealLost'; player: number; kind: string; late: boolean }
  | { t: 'dealDone'; player: number; deal: number; res: Resources }
  | { t: 'day'; day: number }
  | { t: 'turn'; player: number }
  | { t: 'out'; player: number }
  | { t: 'over'; winner: number; why: string };

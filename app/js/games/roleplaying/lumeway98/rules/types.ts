import type { FamilyId } from '../../kit/lumeway/places.ts';

export const elementIds = ['blow', 'fire', 'frost', 'gale', 'spark', 'star', 'dream'] as const;
export type ElementId = (typeof elementIds)[number];
export const pathIds = ['edge', 'flood', 'rush', 'ward', 'mend', 'choir', 'hex'] as const;
export type PathId = (typeof pathIds)[number];

/** What a buff, a relic or a cone may change. Shares, but for speed. */
export type StatId =
  'hp' | 'atk' | 'def' | 'spd' | 'cr' | 'cd' | 'brk' | 'heal' | 'ehr' | 'res' | 'ener' | 'dmg' | 'vuln' | 'shred';

/** Whom an ability meets, seen from whoever uses it. */
export type Aim = 'foe' | 'near' | 'foes' | 'self' | 'ally' | 'allies' | 'weakest';

/** One thing that an ability does. `x` is a share: of attack for blows, of the giver's full health for help. */
export type Effect =
  | readonly ['hit', number, number?] // x, times on random foes
  | readonly ['heal', number]
  | readonly ['shield', number]
  | readonly ['up', StatId, number, number] // stat, share, turns
  | readonly ['down', StatId, number, number]
  | readonly ['burn', number, number] // x, turns
  | readonly ['rush', number] // forward in the order of turns
  | readonly ['delay', number]
  | readonly ['power', number]
  | readonly ['point', number]
  | readonly ['clean']
  | readonly ['strip']
  | readonly ['taunt', number]
  | readonly ['stun', number]
  | readonly ['fear', number] // the foe fears the element of whoever did it, for some turns
  | readonly ['leech', number]
  | readonly ['revive', number]
  | readonly ['again']
  | readonly ['crack', number] // more of the guard
  | readonly ['call', string]; // another foe comes

export type EffectKind = Effect[0];

export interface Ability {
  name: string;
  to: Aim;
  fx: readonly Effect[];
  /** What a foe says with it. */
  say?: string;
}

export type Cue = 'start' | 'turn' | 'hurt' | 'allyHurt' | 'hit' | 'allyHit' | 'kill' | 'break' | 'ult' | 'skill';

/** Something that happens by itself: talents, cones and sets of relics are made of these. */
export interface Trigger extends Ability {
  on: Cue;
  /** Only each so many-th time. */
  every?: number;
}

export interface Contact {
  name: string;
  tag: Tag;
}
/** Ways to talk to somebody with whom one fights. */
export const tags = ['joke', 'pity', 'order', 'gift', 'song', 'truth', 'silence', 'flirt'] as const;
export type Tag = (typeof tags)[number];
export type Mood = 'happy' | 'eager' | 'angry';

export interface Character {
  name: string;
  rarity: 4 | 5;
  path: PathId;
  elem: ElementId;
  /** At level 1: health, attack, defence and speed. */
  base: readonly [hp: number, atk: number, def: number, spd: number];
  /** Energy that the ultimate takes. */
  energy: number;
  basic: Ability;
  skill: Ability;
  ult: Ability;
  talent: Trigger;
  tech: { name: string; text: string; to: Aim; fx: readonly Effect[] };
  contact: readonly Contact[];
  /** One line for the card, as a passenger would say it. */
  line: string;
}

export interface Enemy {
  name: string;
  elem: ElementId;
  boss?: boolean;
  elite?: boolean;
  /** Whom it belongs to. */
  g: readonly FamilyId[];
  weak: readonly ElementId[];
  resist: readonly ElementId[];
  base: readonly [hp: number, atk: number, def: number, spd: number];
  tough: number;
  /** It does these in turn. */
  acts: readonly Ability[];
  about: string;
  /** What it takes to end the fight without a victor: these tags, in this order. */
  mind?: { need: readonly Tag[]; hints: readonly string[]; end: string };
}

/** A foe as the test range edits it; everywhere else `id:level` is enough. */
export interface FoeRow {
  id: string;
  lvl: number;
  tough?: number;
  weak?: readonly ElementId[];
  resist?: readonly ElementId[];
  hpStart?: number;
}
export type Wave = readonly (string | FoeRow)[];

export interface Encounter {
  waves?: readonly Wave[];
  enemies?: Wave;
  boss?: boolean;
  bg?: string;
  music?: string;
  /** The fight ends when the boss has this share of its health left. */
  endAt?: number;
  hpStart?: number;
  allyBuff?: readonly (readonly [StatId, number])[];
  /** For everybody, on both sides. */
  field?: readonly (readonly [StatId, number])[];
  /** Everybody comes rested: the first fights teach. */
  isFresh?: boolean;
  noFlee?: boolean;
}

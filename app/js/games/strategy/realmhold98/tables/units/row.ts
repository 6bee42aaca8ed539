import type { Traits } from '../records.ts';

/** Attack, defence, lowest and highest damage, health, speed, initiative, shots. */
export type Numbers = readonly [
  atk: number,
  def: number,
  lowest: number,
  highest: number,
  hp: number,
  speed: number,
  init: number,
  shots?: number,
];
export type Row = readonly [id: string, name: string, many: string, numbers: Numbers, traits: Traits, about: string];

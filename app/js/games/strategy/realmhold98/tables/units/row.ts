import type { Traits } from '../records.ts';

export interface Numbers {
  atk: number;
  def: number;
  /** The lowest and highest damage of one creature. */
  lowest: number;
  highest: number;
  hp: number;
  speed: number;
  init: number;
  shots?: number;
}
export interface Row {
  id: string;
  name: string;
  many: string;
  numbers: Numbers;
  traits?: Traits;
  about: string;
}

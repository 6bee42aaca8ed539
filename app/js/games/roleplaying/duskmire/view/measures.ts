import type { FloorItem, Monster, Npc, Thing } from '../rules/types.ts';

export const stageWidth = 640;
export const stageHeight = 480;
/** Where the control panel begins. */
export const panelTop = 392;

/** What lies under the pointer: one of these at most. */
export interface Pick {
  m?: Monster;
  n?: Npc;
  o?: Thing;
  f?: FloorItem;
  stairs?: { x: number; y: number };
  tile?: { x: number; y: number };
}

export interface Spot {
  x: number;
  y: number;
}

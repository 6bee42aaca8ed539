/*
 * Lays the zones out once, when the module loads, and keeps the results under their ids.
 */
import { layBase } from '../land/base.ts';
import { layControl, layIncubator, layStorage, layStorage2 } from '../land/city.ts';
import { layGreybox, layShowroom } from '../land/small.ts';
import { laySupply } from '../land/supply.ts';
import type { Spot, ZoneDef } from '../rules/records.ts';

export const ZONES: Readonly<Record<string, ZoneDef>> = {
  greybox: layGreybox(),
  showroom: layShowroom(),
  base: layBase(),
  supply: laySupply(),
  control: layControl(),
  storage: layStorage(),
  storage2: layStorage2(),
  incubator: layIncubator(),
};

/** Which zones the lift serves, and where one steps out of it. */
export const LIFT_ZONES: readonly string[] = ['base', 'supply', 'control', 'storage'];
/**
 * Has the same four ids as LIFT_ZONES, so a stop added there needs its spot here too.
 */
export const TRAVEL: Readonly<Record<string, Spot>> = {
  base: { x: 57, z: 20, yaw: -Math.PI / 2 }, // Beside the sign, not behind it.
  supply: { x: 0, z: 50, yaw: 0 },
  control: { x: 0, z: 30, yaw: 0 },
  storage: { x: 0, z: 36, yaw: 0 },
};
/**
 * Throws for an id that ZONES lacks; a name without the prefix comes back whole.
 */
export const zoneName = (id: string): string => ZONES[id]!.name.replace('Станция «Vessmark»: ', '');

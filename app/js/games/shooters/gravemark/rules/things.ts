import type { ThingType } from './records.ts';
import { furniture } from './things/furniture.ts';
import { goods } from './things/goods.ts';
import { missiles } from './things/missiles.ts';
import { monsters } from './things/monsters.ts';

/** Every kind of thing that a level may hold. */
export const THINGS: Readonly<Record<string, ThingType>> = { ...monsters, ...missiles, ...goods, ...furniture };

export function thingType(type: string): ThingType {
  const info = THINGS[type];
  if (!info) throw new Error(`No thing is called ${type}`);
  return info;
}

/*
 * Collects the sky, wall, floor and ceiling textures of a level, with the partners of its switches
 * and the moments of each name, for painting beforehand. Names that the graphics do not have are
 * dropped.
 */
import type { Level } from '../rules/records.ts';
import { SWITCHES } from '../rules/switches.ts';
import type { Graphics } from '../view/graphics.ts';

/** All textures that a level shows, now or once its switches are pressed. */
export function texturesOf({ sides, sectors, sky }: Level, graphics: Graphics): string[] {
  const names = new Set([sky]);
  for (const { mid, upper, lower } of sides) for (const name of [mid, upper, lower]) names.add(name);
  for (const { floorTex, ceilTex } of sectors) for (const name of [floorTex, ceilTex]) names.add(name);
  // Goes over a copy, since a Set also visits what is added during the loop.
  for (const name of [...names]) if (SWITCHES[name]) names.add(SWITCHES[name]);
  return [...names].flatMap((name) => graphics.momentsOf(name)).filter((name) => graphics.has(name));
}

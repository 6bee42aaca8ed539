import { columnsOf, type Graphics } from './graphics.ts';
import { paintAccountant, paintBoiler, paintJaws, paintLamp } from './paint/beasts.ts';
import { paintBlasts } from './paint/blasts.ts';
import { paintFurniture, paintGoods } from './paint/goods.ts';
import { paintHud } from './paint/hud.ts';
import { regHuman } from './paint/human.ts';
import type { Pic } from './paint/pic.ts';
import { people } from './paint/shift.ts';
import { genWeapons } from './paint/weapons.ts';

/** Everything that is painted before play, in pieces of some hundredths of a second. */
export function spriteWork(graphics: Graphics): (() => void)[] {
  const world = (name: string, pic: Pic) => void graphics.sprites.set(name, columnsOf(pic));
  const front = (name: string, pic: Pic) => void graphics.hud.set(name, columnsOf(pic));
  return [
    () => paintHud(front),
    () => paintFurniture(world),
    () => paintGoods(world),
    () => paintBlasts(world),
    () => paintJaws(world),
    () => paintLamp(world),
    () => paintBoiler(world),
    () => paintAccountant(world),
    ...people.map(
      ([code, body, frames]) =>
        () =>
          regHuman(world, code, body, frames),
    ),
    () => genWeapons(front),
  ];
}

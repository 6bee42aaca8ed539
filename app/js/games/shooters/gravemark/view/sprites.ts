import { columnsOf, Graphics } from './graphics.ts';
import { paintAccountant, paintBoiler, paintJaws, paintLamp } from './paint/beasts.ts';
import { paintBlasts } from './paint/blasts.ts';
import { paintFurniture, paintGoods } from './paint/goods.ts';
import { paintHud } from './paint/hud.ts';
import { regHuman } from './paint/human.ts';
import type { Pic } from './paint/pic.ts';
import { people } from './paint/shift.ts';
import { genWeapons } from './paint/weapons.ts';

/** The picture that is painted last. */
const LAST = 'GREENFA';

let painted: Graphics | undefined;

/** The pictures of this page: who opens the game again need not wait for them. */
export function sharedGraphics(): Graphics {
  painted ??= new Graphics();
  return painted;
}

/** Everything that is painted before play, in pieces of some hundredths of a second; nothing when it is there. */
export function spriteWork(graphics: Graphics): (() => void)[] {
  if (graphics.hud.has(LAST)) return [];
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

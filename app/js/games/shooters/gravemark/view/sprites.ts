import { columnsOf, Graphics } from './graphics.ts';
import { paintAccountant, paintBoiler, paintJaws, paintLamp } from './paint/beasts.ts';
import { paintBlasts } from './paint/blasts.ts';
import { paintFurniture, paintGoods } from './paint/goods.ts';
import { paintHud } from './paint/hud.ts';
import { regHuman } from './paint/human.ts';
import type { Pic } from './paint/pic.ts';
import { people } from './paint/shift.ts';
import { paintFirstWeapons, paintOtherWeapons } from './paint/weapons.ts';

/** The picture that is painted last. */
const LAST = 'GREENFA';

let painted: Graphics | undefined;

/** The pictures of this page: who opens the game again need not wait for them. */
export function sharedGraphics(): Graphics {
  painted ??= new Graphics();
  return painted;
}

interface SpriteWork {
  /** What the first level shows. */
  first: (() => void)[];
  later: (() => void)[];
}
const early = ['WATC', 'FITT', 'SPKR', 'IMPS'];

/** Everything that stands or is held, in pieces of some hundredths of a second; nothing when it is painted. */
export function spriteWork(graphics: Graphics): SpriteWork {
  if (graphics.hud.has(LAST)) return { first: [], later: [] };
  const world = (name: string, pic: Pic) => void graphics.sprites.set(name, columnsOf(pic));
  const front = (name: string, pic: Pic) => void graphics.hud.set(name, columnsOf(pic));
  const work = people.map(([code, body, frames]) => ({ code, paint: () => regHuman(world, code, body, frames) }));
  const those = (isEarly: boolean) =>
    work.filter(({ code }) => early.includes(code) === isEarly).map((one) => one.paint);
  return {
    first: [
      () => paintHud(front),
      () => paintFurniture(world),
      () => paintGoods(world),
      () => paintBlasts(world),
      () => paintJaws(world),
      ...those(true),
      () => paintFirstWeapons(front),
    ],
    later: [
      () => paintLamp(world),
      () => paintBoiler(world),
      () => paintAccountant(world),
      ...those(false),
      () => paintOtherWeapons(front),
    ],
  };
}

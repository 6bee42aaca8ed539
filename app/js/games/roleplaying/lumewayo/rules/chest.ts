/*
 * Puts a reward chest beside a fallen boss's home and pays a hero once for opening it. The chest
 * remembers whether the boss fell before it crumbled, and opening it weighs that against the
 * hero's last bonus day. Goods, credits and quest progress then go to the opener alone.
 */
import { PATH_CONE4 } from '../tables/paths.ts';
import { bagAdd, bagFree } from './bag.ts';
import { progress } from './quest-deeds.ts';
import type { Foe, Hero, Thing } from './records.ts';
import type { World } from './world.ts';

const deny = (world: World, hero: Hero, why: string): void => world.emit('deny', hero.uid, { why });

const relicSlots = ['head', 'hands', 'body', 'feet'] as const;
/**
 * A roll of 0.6 gives index 2, so grade 3 becomes rel3_body.
 */
const relic = (world: World, grade: 3 | 4): string => `rel${grade}_${relicSlots[Math.floor(world.roll() * 4)]}`;

export function spawnChest(world: World, boss: Foe): void {
  if (world.things().some(({ chest }) => chest)) return;
  const bonus = !boss.crumbled;
  const { x, z } = boss.home;
  const chest = world.add<Thing>({
    kind: 'obj',
    id: 'incubator_chest',
    look: 'chest',
    r: 0.8,
    h: 1,
    x,
    y: boss.home.y,
    z: z - 6,
    yaw: 0,
    name: bonus ? 'Сундук Инкубатора (ранняя победа)' : 'Сундук Инкубатора',
    vx: 0,
    vy: 0,
    vz: 0,
    ground: true,
    dead: false,
    auras: [],
    lvl: 1,
    hp: 1,
    hiddenUntil: 0,
    chest: { bonus },
    opened: [],
  });
  world.emit('chestUp', 0, { bonus, x: chest.x, z: chest.z });
}

export function openChest(world: World, hero: Hero, thing: Thing): void {
  if (thing.opened.includes(hero.uid)) {
    deny(world, hero, 'nothing');
    return;
  }
  const { sheet } = hero;
  // The bonus counts once a day per hero; a second bonus chest that day pays like a plain one.
  const bonus = thing.chest!.bonus && sheet.chestDay !== world.state.day;
  // Room for the full reward, 3 or 1, is checked before anything is given, so a refused hero can
  // come back later.
  if (bagFree(sheet) < (bonus ? 3 : 1)) {
    deny(world, hero, 'full');
    return;
  }
  const items = [relic(world, 3), ...(bonus ? [relic(world, 4), PATH_CONE4[sheet.path]] : [])];
  for (const item of items) bagAdd(sheet, item, 1);
  const credits = bonus ? 30 : 10;
  sheet.credits += credits;
  if (bonus) sheet.chestDay = world.state.day;
  thing.opened.push(hero.uid);
  progress(world, hero, (goal) => goal.k === 'use' && goal.obj === thing.id);
  world.emit('chest', hero.uid, { items, credits, bonus });
}

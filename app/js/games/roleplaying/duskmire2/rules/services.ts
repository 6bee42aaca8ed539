/** What townsfolk do for one: talk, trade, mend, gamble, hire, name, temper, drive east. */
import { TALK } from '../tables/talk.ts';
import { NPCS } from '../tables/townsfolk.ts';
import { ev, msg, overhead, sfx } from './events.ts';
import { imbue as temper } from './item-chance.ts';
import { baseOf } from './items.ts';
import { q, setQ } from './progress.ts';
import { recalc } from './recalc.ts';
import { owned } from './trade.ts';
import { goEast } from './travel.ts';
import type { Game, Item, Npc, NpcId } from './types.ts';

/**
 * Healing is skipped when life and mana are full and there is no poison, so the sound is not
 * played for nothing. Clearing the path stops the townsperson from walking on during the talk.
 */
export function openNpc(game: Game, npc: Npc): void {
  const { hero } = game;
  game.talking = npc;
  npc.path = null;
  if (NPCS[npc.npc].heals && (hero.hp < hero.hpMax || hero.mp < hero.mpMax || hero.fx.poison)) {
    hero.hp = hero.hpMax;
    hero.mp = hero.mpMax;
    hero.fx.poison = undefined;
    sfx(game, 'heal', hero.x, hero.y);
  }
  if (npc.npc === 'kelmra') lendArrows(game);
  ev(game, { k: 'npc', npc: npc.npc, id: npc.id });
  sfx(game, `npc_${npc.npc}`, npc.x, npc.y);
}

/** An archer without arrows and without money is no dead end. */
function lendArrows(game: Game): void {
  // The ammo slot must already hold something, with 20 pieces or fewer, and purse and stash
  // together must be under 80. The quantity is set to 120, not raised by it: 15 becomes 120, while
  // 21 stays 21.
  const { char, hero } = game;
  const { ranged, ammo } = hero.st;
  if (!ranged || !ammo || (ammo.qty ?? 0) > 20 || char.gold + char.stash.gold >= 80) return;
  ammo.qty = 120;
  msg(game, 'Кельмра высыпала тебе в колчан стрелы и рявкнула: «Без денег! Бери! Молчи!»', 'tan');
}

export function stopTalking(game: Game): void {
  game.talking = null;
}

export type NpcAction = 'talk' | 'trade' | 'gamble' | 'hire' | 'identify' | 'imbue' | 'travel' | 'cancel';

/**
 * The third field of a row decides whether it is shown and is stripped before returning. It may be
 * any truthy value, so table fields such as `npc.shop` can be used as they are.
 */
export function npcMenu(game: Game, id: NpcId): (readonly [action: NpcAction, label: string])[] {
  const npc = NPCS[id];
  const rows: (readonly [NpcAction, string, unknown])[] = [
    ['talk', 'Поговорить', true],
    ['trade', id === 'kelmra' ? 'Торговать/чинить' : 'Торговать', npc.shop],
    ['gamble', 'Азартная игра', npc.gamble],
    ['hire', game.char.merc?.dead ? 'Воскресить наёмницу' : 'Нанять', npc.hire],
    ['identify', 'Опознать предметы', npc.identify && q(game, 'elderan') >= 5],
    ['imbue', 'Наделить силой', id === 'kelmra' && q(game, 'tools') === 3],
    ['travel', 'На восток', id === 'dunmarl' && q(game, 'scathera') >= 2],
    ['cancel', 'Уйти', true],
  ];
  return rows.filter(([, , isShown]) => isShown).map(([action, label]) => [action, label] as const);
}

/**
 * The unknown items are collected before any is marked, so the count told and returned is the
 * number changed by this call. The stats are recalculated even when it is zero.
 */
export function identifyAll(game: Game): number {
  const unknown = owned(game).filter(({ idf }) => !idf);
  for (const item of unknown) item.idf = true;
  if (unknown.length) {
    sfx(game, 'identify');
    msg(game, `Опознано предметов: ${unknown.length}`);
  } else msg(game, 'Нет неопознанных предметов', 'dim');
  recalc(game);
  return unknown.length;
}

/**
 * Works at step 3 of the quest alone and moves it to 4, so one item gets the gift. A refused item
 * changes nothing and leaves the quest at 3 for another try.
 */
export function imbue(game: Game, item: Item): boolean {
  if (q(game, 'tools') !== 3) return false;
  const { cat } = baseOf(item);
  if ((cat !== 'weapon' && cat !== 'armor') || !['normal', 'superior', 'socketed'].includes(item.q)) {
    overhead(game, 'Нужна обычная вещь');
    return false;
  }
  temper(item, game.rng, game.char.level);
  setQ(game, 'tools', 4);
  sfx(game, 'imbue');
  // With `tools3` she offered it; this she says once it is done.
  game.char.seen[`kelmra:${game.diff}:tools4`] = 1;
  // The line is sent directly, not through `talk`, so it has to be marked as heard by hand above
  // or `talk` would pick it again as fresh.
  ev(game, { k: 'talk', npc: 'kelmra', text: TALK.kelmra.tools4! });
  recalc(game);
  return true;
}

/** The caravan leaves; behind the film lies a strip of desert with a door in it. */
export function travelEast(game: Game): boolean {
  // The same condition as in `npcMenu`, checked again because this can be called without the menu.
  if (q(game, 'scathera') < 2) return false;
  stopTalking(game);
  ev(game, { k: 'cine', id: 'east' });
  goEast(game);
  return true;
}

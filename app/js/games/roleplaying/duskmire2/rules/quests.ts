/** Quests, portals, waypoints, exits. */

import { AREAS } from '../tables/areas.ts';
import { QUEST_MAP } from '../tables/quests.ts';
import { TALK } from '../tables/talk.ts';
import { ev, msg, overhead, sfx } from './events.ts';
import { loadArea, makeNpc } from './figures.ts';
import { enterArea } from './game.ts';
import { hint } from './hints.ts';
import { nearestWalkable } from './land/area.ts';
import type { Area, AreaId, Game, Monster, QuestId, Thing } from './types.ts';

export const q = (game: Game, id: QuestId): number => game.prog.q[id] ?? 0;

/** Values only ever rise. */
export function setQ(game: Game, id: QuestId, value: number): void {
  if (q(game, id) >= value) return;
  game.prog.q[id] = value;
  ev(game, { k: 'quest', id, v: value });
  const { name, log } = QUEST_MAP[id];
  msg(game, `Задание «${name}» ${value >= log.length - 1 ? 'выполнено' : 'обновлено'}`, 'gold');
}

export function questKill(game: Game, monster: Monster): void {
  if (game.area.id === 'den' && q(game, 'den') <= 1) {
    const left = game.ents.filter((one) => one.kind === 'mon' && !one.dead).length;
    game.denLeft = left;
    if (left === 0) {
      setQ(game, 'den', 2);
      msg(game, 'Логово зла очищено!', 'gold');
      sfx(game, 'quest');
    } else if (left <= 5) msg(game, `Осталось чудовищ в логове: ${left}`, 'dim');
  }
  const quest = ({ gorewing: 'burial', countess: 'tower', scathera: 'scathera' } as const)[monster.su ?? ''];
  if (!quest) return;
  setQ(game, quest, 2);
  sfx(game, 'quest');
  if (quest === 'scathera') ev(game, { k: 'bossdown', id: 'scathera' });
}

export function openCage(game: Game, cage: Thing): void {
  if (cage.open || q(game, 'elderan') < 4) return;
  cage.open = true;
  setQ(game, 'elderan', 5);
  setGates(game);
  sfx(game, 'cage', cage.x, cage.y);
  ev(game, { k: 'talk', npc: 'elderan', text: TALK.elderan.rescue! });
  const town = game.areas.get('town');
  const home = town?.npcs.find(({ id }) => id === 'elderan');
  if (town && home && !town.ents.some((one) => one.kind === 'npc' && one.npc === 'elderan'))
    town.ents.push(makeNpc(game, 'elderan', home.x, home.y));
}

/** The monastery's gate listens to a word that only the sage knows. */
export function setGates(game: Game): void {
  const marsh = game.areas.get('marsh');
  const isBarred = q(game, 'elderan') < 5;
  for (const exit of marsh?.exits ?? []) if (exit.to === 'monastery') exit.gate = isBarred;
  for (const thing of marsh?.objs ?? []) if (thing.type === 'gate') thing.open = !isBarred;
}

/* Things that come and go */

export function addDynTo(area: Area, type: Thing['type'], x: number, y: number, fields: Partial<Thing> = {}): Thing {
  const thing: Thing = { type, x, y, ...fields };
  area.dyn.push(thing);
  return thing;
}
export const addDyn = (game: Game, type: Thing['type'], x: number, y: number, fields?: Partial<Thing>): Thing =>
  addDynTo(game.area, type, x, y, fields);
/** From every place of this game. */
export function removeDyn(game: Game, type: Thing['type']): void {
  for (const area of game.areas.values()) area.dyn = area.dyn.filter((thing) => thing.type !== type);
}

export function castTownPortal(game: Game): boolean {
  const { area, hero } = game;
  if (area.def.town) {
    overhead(game, 'Здесь нельзя');
    return false;
  }
  removeDyn(game, 'portal');
  const at = nearestWalkable(area, hero.x + 1.2, hero.y + 1.2, 3) ?? { x: hero.x, y: hero.y };
  addDyn(game, 'portal', at.x, at.y, { to: 'town', label: AREAS.town.name });
  const town = loadArea(game, 'town');
  const far = town.entries.portal!;
  addDynTo(town, 'portal', far.x, far.y, { to: area.id, label: area.def.name });
  game.portal = { area: area.id, x: at.x, y: at.y };
  sfx(game, 'portal', at.x, at.y);
  return true;
}

export function usePortal(game: Game, portal: Thing): void {
  if (portal.to === 'town') {
    const { x, y } = loadArea(game, 'town').entries.portal!;
    enterArea(game, 'town', { x: x + 1, y: y + 1 });
    return;
  }
  const back = game.portal;
  if (!back) return;
  enterArea(game, back.area, { x: back.x + 0.8, y: back.y + 0.8 });
  removeDyn(game, 'portal');
  game.portal = null;
  sfx(game, 'portal', game.hero.x, game.hero.y);
}

export function travelWp(game: Game, id: AreaId): boolean {
  if (!game.prog.wp[id] || id === game.area.id || game.hero.dead) return false;
  const area = loadArea(game, id);
  const wp = area.objs.find(({ type }) => type === 'wp');
  if (!wp) return false;
  enterArea(game, id, { x: wp.x + 1, y: wp.y + 1 });
  sfx(game, 'wp', game.hero.x, game.hero.y);
  return true;
}

/** Whoever stands on an exit goes; whoever passes a waypoint wakes it. */
export function checkTriggers(game: Game): void {
  const { area, hero } = game;
  if (hero.dead) return;
  const cell = area.i(Math.floor(hero.x), Math.floor(hero.y));
  const exit = area.exits.find(({ zone, gate }) => !gate && zone.includes(cell));
  if (exit) {
    enterArea(game, exit.to, `from:${area.id}`);
    return;
  }
  if (game.prog.wp[area.id]) return;
  const wp = area.objs.find(({ type, x, y }) => type === 'wp' && Math.hypot(x - hero.x, y - hero.y) <= 2.2);
  if (!wp) return;
  game.prog.wp[area.id] = 1;
  msg(game, 'Путевая точка активирована', 'tan');
  hint(game, 'wp');
  sfx(game, 'wp', wp.x, wp.y);
}

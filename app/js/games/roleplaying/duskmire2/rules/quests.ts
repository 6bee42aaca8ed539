/** Quests, portals, waypoints, exits. */

import { AREAS } from '../tables/areas.ts';
import { TALK } from '../tables/talk.ts';
import { ev, msg, overhead, sfx } from './events.ts';
import { loadArea, makeNpc } from './figures.ts';
import { hint } from './hints.ts';
import { nearestWalkable } from './land/area.ts';
import { addDyn, addDynTo, q, removeDyn, setGates, setQ } from './progress.ts';
import { enterArea } from './travel.ts';
import type { AreaId, Game, Thing } from './types.ts';

export function openCage(game: Game, cage: Thing): void {
  // The cage opens once, and not before the quest has reached stage 4.
  if (cage.open || q(game, 'elderan') < 4) return;
  cage.open = true;
  setQ(game, 'elderan', 5);
  // Must follow setQ, because setGates reads the stage to decide whether the monastery stays
  // barred.
  setGates(game);
  sfx(game, 'cage', cage.x, cage.y);
  ev(game, { k: 'talk', npc: 'elderan', text: TALK.elderan.rescue! });
  const town = game.areas.get('town');
  const home = town?.npcs.find(({ id }) => id === 'elderan');
  // The sage is placed only if the town is already in game.areas and he isn't standing there yet,
  // so there are never two of him from this call.
  if (town && home && !town.ents.some((one) => one.kind === 'npc' && one.npc === 'elderan'))
    town.ents.push(makeNpc(game, 'elderan', home.x, home.y));
}

export function castTownPortal(game: Game): boolean {
  const { area, hero } = game;
  if (area.def.town) {
    overhead(game, 'Здесь нельзя');
    return false;
  }
  // Earlier portals go from every area first, so one pair exists at a time and matches
  // game.portal.
  removeDyn(game, 'portal');
  // Aims a little beside the hero, and falls back to the hero's own spot when no walkable place is
  // found.
  const at = nearestWalkable(area, hero.x + 1.2, hero.y + 1.2, 3) ?? { x: hero.x, y: hero.y };
  addDyn(game, 'portal', at.x, at.y, { to: 'town', label: AREAS.town.name });
  const town = loadArea(game, 'town');
  const far = town.entries.portal!;
  addDynTo(town, 'portal', far.x, far.y, { to: area.id, label: area.def.name });
  // The field end is remembered here, because usePortal takes the way back from this record and
  // not from the portal that was clicked.
  game.portal = { area: area.id, x: at.x, y: at.y };
  sfx(game, 'portal', at.x, at.y);
  return true;
}

/**
 * Going to town leaves both ends standing for the return. Coming back uses them up: the portals
 * are removed and the record cleared, so another cast is needed.
 */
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

/**
 * Needs a waypoint already woken, a living hero and a different area. The target is loaded before
 * anything moves, so a missing waypoint there leaves the hero in place.
 */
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
  // Barred exits are passed over, so the hero can stand in a gated zone without leaving.
  const exit = area.exits.find(({ zone, gate }) => !gate && zone.includes(cell));
  if (exit) {
    // The entry is named after the area left behind, such as from:den, so the hero comes in on the
    // matching side. Returning here matters, as area is no longer the current one.
    enterArea(game, exit.to, `from:${area.id}`);
    return;
  }
  // Each area's waypoint is woken once; later steps near it stay silent.
  if (game.prog.wp[area.id]) return;
  const wp = area.objs.find(({ type, x, y }) => type === 'wp' && Math.hypot(x - hero.x, y - hero.y) <= 2.2);
  if (!wp) return;
  game.prog.wp[area.id] = 1;
  msg(game, 'Путевая точка активирована', 'tan');
  hint(game, 'wp');
  sfx(game, 'wp', wp.x, wp.y);
}

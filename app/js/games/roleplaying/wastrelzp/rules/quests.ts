/*
 * Moves quests through their stages, builds the journal, marks goals and people on the compass,
 * and handles finding places and travelling between them. Progress lives in game.quests as a stage
 * with a log, read against the QUESTS table, and game.tracked names the quest being followed. For
 * the compass, questMarkers turns that quest's goals into places through markerPos, and towards
 * bends each along a walkable way indoors. Places carry a found mark, set by discover, without
 * which fastTravel refuses.
 */
import { rumour } from '../story/news.ts';
import { QUESTS } from '../story/quests.ts';
import { findActor } from './companions.ts';
import { apart } from './core.ts';
import { hostileToPlayer } from './factions.ts';
import type { Game } from './game.ts';
import { giveXP } from './harm.ts';
import type { Marker, WorldObject } from './records.ts';

export interface JournalEntry {
  id: string;
  title: string;
  desc: string;
  objectives: { text: string; done: boolean }[];
  done: boolean;
  tracked: boolean;
  main: boolean;
}
export interface MarkerPlace {
  x: number;
  z: number;
  cell: string;
  id?: string;
  name?: string;
}
export interface CompassMark {
  x: number;
  z: number;
  kind: 'enemy' | 'friend' | 'quest' | 'loc';
  col?: string;
  name?: string;
}

/** Names that a text leaves open. */
export const subst = (game: Game, text: string): string =>
  text
    .replaceAll('{слух}', () => rumour(game))
    .replaceAll('{имя}', game.player.name)
    .replaceAll('{пол:', '{')
    .replace(/\{([^|{}]*)\|([^{}]*)\}/g, (_, he: string, she: string) => (game.player.look?.sex === 'f' ? she : he));

/**
 * 0 means not begun. A new record also starts at 0, so the first stage set must be another number.
 */
export const stage = ({ quests }: Game, id: string): number => quests[id]?.stage ?? 0;

/**
 * Any stage may follow any other, forwards or back, until one marked done or fail closes the quest
 * for good. An unknown id throws.
 */
export function setStage(game: Game, id: string, to: number): void {
  const def = QUESTS[id];
  if (!def) throw new Error(`quest ${id}`);
  const state = (game.quests[id] ??= { stage: 0, log: [], done: false });
  if (state.stage === to || state.done) return;
  const isNew = state.log.length === 0;
  state.stage = to;
  state.log.push(to);
  const now = def.stages[to];
  if (isNew) game.msg(`Новое дело: ${def.title}`, 'quest');
  if (now?.done || now?.fail) {
    state.done = true;
    game.msg(`${now.fail ? 'Дело лопнуло' : 'Дело сделано'}: ${def.title}`, 'quest');
    if (now.done) giveXP(game, def.main ? 140 : 80, def.title);
    // This quest was marked done above, so it can't choose itself. The order of questList puts an
    // unfinished main quest first.
    if (game.tracked === id) game.tracked = questList(game).find(({ done }) => !done)?.id;
  } else if (now?.text) {
    game.msg(subst(game, now.text), 'quest');
    // Takes over the tracking when nothing unfinished is followed, or when a main quest meets a
    // tracked side quest. A side quest doesn't push out one still running.
    if (!game.tracked || game.quests[game.tracked]?.done || (def.main && !QUESTS[game.tracked]?.main))
      game.tracked = id;
  }
  game.ev.emit('quest', { id, n: to });
}
export function trackQuest(game: Game, id: string): void {
  if (game.quests[id]) game.tracked = id;
}

export function questList(game: Game): JournalEntry[] {
  const list = Object.entries(game.quests).flatMap(([id, state]): JournalEntry[] => {
    const def = QUESTS[id];
    if (!def) return [];
    // Each logged stage with a text becomes a line. With a log of 10 and 20 and the quest at 20,
    // the first is ticked and the second stays open, unless stage 20 itself is marked done or
    // fail.
    const objectives = state.log.flatMap((at) => {
      const { text, done, fail } = def.stages[at] ?? {};
      return text ? [{ text: subst(game, text), done: at !== state.stage || !!done || !!fail }] : [];
    });
    const { title, desc, main = false } = def;
    return [{ id, title, desc: subst(game, desc), objectives, done: state.done, tracked: game.tracked === id, main }];
  });
  return list.sort(
    (a, b) =>
      Number(a.done) - Number(b.done) || Number(b.main) - Number(a.main) || a.title.localeCompare(b.title, 'ru'),
  );
}

/**
 * Tells the kinds of marker apart by the key they carry. null means there is nowhere to point: the
 * person is dead or not found, or the object or location is unknown.
 */
export function markerPos(game: Game, marker: Marker): MarkerPlace | null {
  if ('npc' in marker) {
    const actor = findActor(game, marker.npc);
    return actor && !actor.dead ? { x: actor.x, z: actor.z, cell: actor.cell || 'ext' } : null;
  }
  if ('obj' in marker) {
    for (const { id, objects } of game.cells.values()) {
      const object = objects.find((one) => one.id === marker.obj);
      if (object) return { x: object.x, z: object.z, cell: id };
    }
    return null;
  }
  if ('loc' in marker) {
    const place = game.locations.find(({ id }) => id === marker.loc);
    return place ? { x: place.x, z: place.z, cell: 'ext' } : null;
  }
  return { x: marker.x, z: marker.z, cell: marker.cell ?? 'ext' };
}

/** Where the followed errand leads, seen from a cell: to a door, if it goes on elsewhere. */
export function questMarkers(game: Game, cell = game.cell): MarkerPlace[] {
  const { tracked } = game;
  const state = tracked ? game.quests[tracked] : undefined;
  if (!tracked || !state || state.done) return [];
  const marker = QUESTS[tracked]?.stages[state.stage]?.marker;
  const list = marker ? (Array.isArray(marker) ? (marker as Marker[]) : [marker as Marker]) : [];
  return list.flatMap((one): MarkerPlace[] => {
    const place = markerPos(game, one);
    if (!place) return [];
    if (place.cell === cell.id) return [{ ...place, id: tracked }];
    // From outside, the mark goes to the door into the goal's cell. From inside it goes to the
    // first object that leads elsewhere, even if the goal lies in another building. Without a door
    // there is no mark.
    const door: WorldObject | undefined = cell.exterior ? game.doorTo(place.cell) : cell.objects.find(({ to }) => to);
    const name = cell.exterior ? door?.name : 'Выход';
    return door ? [{ x: door.x, z: door.z, cell: cell.id, id: tracked, ...(name && { name }) }] : [];
  });
}

export function discover(game: Game, id: string, fromDebug = false): void {
  const place = game.locations.find((one) => one.id === id);
  if (!place || place.found) return;
  place.found = true;
  game.msg(`Найдено место: ${place.name}`, 'level');
  game.ev.emit('discover', { id });
  if (!fromDebug) giveXP(game, 15, place.name);
}

export function stepDiscovery(game: Game, dt: number): void {
  if (!game.cell.exterior) return;
  // Counts only outdoors, so places are checked about twice a second there, and lastExt may lag a
  // little behind the player.
  game.discT += dt;
  if (game.discT < 0.5) return;
  game.discT = 0;
  const { player } = game;
  game.lastExt = [player.x, player.z];
  for (const place of game.locations)
    if (!place.found && apart(place, player) <= (place.r ?? 40)) discover(game, place.id);
}

/**
 * Answers the reason against travelling, or undefined when nothing forbids it. Hostile people
 * count only if they are fighting within 60. noTravel itself holds the text to show.
 */
export function canFastTravel(game: Game): string | undefined {
  const { player, cell, flags } = game;
  if (!cell.exterior) return 'Быстрое перемещение возможно только снаружи.';
  const isNear = cell.actors.some(
    (actor) => !actor.dead && actor.combat && apart(actor, player) <= 60 && hostileToPlayer(game, actor),
  );
  if (isNear) return 'Рядом враги.';
  if (player.weight(game.hardcore) > player.sheet.carry && !player.sheet.has('chumak')) return 'Вы перегружены.';
  return flags.noTravel || undefined;
}

export function fastTravel(game: Game, id: string): boolean {
  const place = game.locations.find((one) => one.id === id);
  if (!place?.found) return false;
  const why = canFastTravel(game);
  if (why) {
    game.msg(why, 'warn');
    return false;
  }
  const { player, cell } = game;
  // Must be worked out before the player is moved, as it needs the old place. A distance of 650
  // gives 650 / 1.3 / 60, about 8.3, and times 4 that makes 33 minutes.
  const minutes = Math.round((apart(place, player) / 1.3 / 60) * 4);
  const [x, z, yaw] = place.arrive ?? [place.x, place.z, 0];
  Object.assign(player, { x, z, yaw, vx: 0, vz: 0, y: cell.cw.groundAt(x, z, 200) });
  for (const actor of cell.actors) {
    if (actor.dead || !actor.companion || actor.ai?.wait) continue;
    Object.assign(actor, { x: x + 1.5, z: z + 1, y: cell.cw.groundAt(x + 1.5, z + 1, player.y + 3) });
    // The old path belongs to the place just left.
    if (actor.ai) actor.ai.path = undefined;
  }
  game.time += minutes;
  game.ev.emit('travel', { id, minutes });
  game.msg(`Дорога заняла ${Math.max(1, minutes)} мин.`);
  return true;
}

/** Within walls the arrow shows the way, not the wall: the farthest corner of it that can be seen. */
function towards(game: Game, { x, z, name }: MarkerPlace): Pick<CompassMark, 'x' | 'z' | 'name'> {
  const { player, cell } = game;
  const sees = (px: number, pz: number) => cell.cw.los(player.x, 1.2, player.z, px, 1.2, pz);
  const seen = cell.exterior || apart(player, { x, z }) < 2;
  const way = seen ? undefined : game.navOf(cell).path(player.x, player.z, x, z);
  // Searched from the goal backwards. If no corner can be seen the first one serves, and without a
  // way the mark stays on the goal itself.
  const corner = way?.findLast(([px, pz]) => sees(px, pz)) ?? way?.[0];
  return { ...(corner ? { x: corner[0], z: corner[1] } : { x, z }), ...(name && { name }) };
}

export function compassMarks(game: Game): CompassMark[] {
  const { player, cell, locations } = game;
  // A per of 5 shows people up to 60 away. Quest marks have no such limit.
  const range = 20 + 8 * player.sheet.stat('per');
  const marks: CompassMark[] = [];
  for (const actor of cell.actors) {
    if (actor === player || actor.dead || actor.hidden || apart(actor, player) > range) continue;
    if (hostileToPlayer(game, actor)) marks.push({ x: actor.x, z: actor.z, kind: 'enemy' });
    else if (actor.companion || actor.canTalk)
      marks.push({ x: actor.x, z: actor.z, kind: 'friend', col: 'rgba(255,182,66,0.75)' });
  }
  for (const place of questMarkers(game)) marks.push({ ...towards(game, place), kind: 'quest' });
  if (cell.exterior)
    for (const { x, z, found, name } of locations) {
      const d = apart({ x, z }, player);
      // Found places show up to 220 away, the others only below 120 and in a fainter colour.
      if (d < 220 && (found || d < 120))
        marks.push({ x, z, kind: 'loc', col: found ? '#ffb642' : 'rgba(255,182,66,0.4)', name });
    }
  return marks;
}

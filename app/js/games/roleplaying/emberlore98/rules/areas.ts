/*
 * Keeps the world around the party: it builds an area and fills it with people, doors and
 * triggers, handles what is walked into or used, and leads from one area to the next. A change of
 * area has two steps: goto only notes the aim, and finishGoto later saves the old area and enters
 * the new one. What must outlast a visit lies in game.areaState under the keys of the objects, and
 * entering lays it over the freshly built area. From the world map, travelTo takes the same way
 * through goto, perhaps by way of an encounter.
 */
import { AREAS, ENCOUNTERS, FOLLOWERS, GIVEN_NAMES, PEOPLE, SCRIPTS, WORLD } from '../story/index.ts';
import { goblinQuirks, isGoblin, TEMPLATES } from '../tables/foes.ts';
import { THEMES } from '../tables/themes.ts';
import { Builder } from './builder.ts';
import { fromTemplate } from './character.ts';
import type { Game } from './game.ts';
import { cellsOnLine, nearestWalkable } from './nav.ts';
import { isAlive } from './states.ts';
import type { AreaObject, AreaState, Creature, Look, Order, Point } from './types.ts';

export const emptyState = (): AreaState => ({ trig: {}, doors: {}, pouches: [], dead: {}, boxes: {}, locks: {} });
/**
 * The record is made on first asking and handed out itself, not as a copy, so writing into it is
 * enough to keep something.
 */
export function stateFor(game: Game, id: string): AreaState {
  game.areaState[id] ??= emptyState();
  return game.areaState[id];
}

export function objOn(game: Game, obj: AreaObject): boolean {
  return (!obj.if || game.cond(obj.if)) && (!obj.unless || !game.cond(obj.unless));
}
/**
 * The keys in dead carry one more character in front, which is cut off here: 'xbran' matches
 * 'bran'. All areas are searched, not just this one.
 */
export const isDead = (game: Game, key: string): boolean =>
  Object.values(game.areaState).some(({ dead }) => Object.keys(dead).some((sk) => sk.slice(1) === key));

// ── Entering and leaving ──

export function enterArea(game: Game, id: string, spot = 'start', places?: readonly (readonly number[])[]): void {
  const area = AREAS[id];
  if (!area) throw new Error(`area ${id}`);
  // Unless an area brings its own seed, it follows from the id and is the same each time: 'mill'
  // gives 4 * 31 + 109 = 233.
  const { size, build, seed = id.length * 31 + id.charCodeAt(0), wallH = 4 } = area;
  const builder = new Builder(...size, { seed, wallH });
  build(builder);
  game.L = builder.finish();
  game.areaId = id;
  game.areaSerial++;
  Object.assign(game, { projectiles: [], fields: [], hits: [], chat: null, combat: false, loot: null });
  const state = game.stateFor(id);
  game.objs = game.L.objects.map((obj) => {
    const made = { ...obj };
    if (obj.t === 'trig') made.fired = Boolean(state.trig[obj.sk]);
    if (obj.t === 'box') {
      const kept = state.boxes[obj.sk];
      // Empty only if a record exists and holds neither items nor g; a box without a record is not
      // marked empty.
      made.empty = Boolean(kept && kept.i.length === 0 && !kept.g);
      made.unlocked = Boolean(state.locks[obj.sk]);
    }
    return made;
  });
  // Doors must be marked before anyone is placed, because the search for a walkable cell reads the
  // same grid.
  for (const door of game.objs) {
    if (door.t !== 'door') continue;
    door.open = state.doors[door.sk] ?? door.open ?? false;
    door.unlocked = Boolean(state.locks[door.sk]);
    markDoor(game, door);
  }
  game.objs.push(...structuredClone(state.pouches));
  game.ents = [...game.party];
  const at = game.L.spots[spot] ?? game.L.spots.start ?? Object.values(game.L.spots)[0];
  if (!at) throw new Error(`area ${id} has no spot`);
  const lead = game.leader ?? game.pc;
  Object.assign(lead, { face: at.face ?? 0 });
  // One unit ahead of the spot in the direction faced: face 0 gives sin 0 = 0 and cos 0 = 1, so z
  // + 1. If the search finds no cell, the spot itself serves.
  const first = nearestWalkable(game.L.nav, at.x + Math.sin(at.face ?? 0), at.z + Math.cos(at.face ?? 0), 8) ?? [
    at.x,
    at.z,
  ];
  game.placeEnt(lead, ...first);
  let slot = 1;
  game.party.forEach((c, index) => {
    Object.assign(c, { path: null, order: null, scriptMove: null, target: null, threat: {} });
    // Given places hold x, z and face for each member by index. Members without one take the next
    // formation spot, and the leader uses up no slot.
    const place = places?.[index];
    if (place) {
      game.placeEnt(c, place[0]!, place[1]!);
      c.face = place[2] ?? 0;
    } else if (c !== lead) {
      game.placeEnt(c, ...game.formationSpot(slot++));
      c.face = lead.face;
    }
  });
  game.visited[id] = 1;
  game.syncPeople();
  callFollowers(game);
  if (game.mode === 'loading') game.mode = 'play';
  game.emit('area', { id });
  if (area.music) game.music = area.music;
  // With places given the party is not arriving at a spot, and the entry script does not run.
  if (!places && SCRIPTS[`${id}_enter`]) game.runScript(`${id}_enter`);
}

function callFollowers(game: Game): void {
  if (!THEMES[AREAS[game.areaId]!.theme]?.outdoor) return;
  for (const [key, flag] of FOLLOWERS) {
    if (!game.flags[flag]) continue;
    const [x, z] = game.formationSpot(4);
    const c = game.spawnNpc(key, x, z, game.leader?.face);
    Object.assign(c, { following: true, wander: null });
    c.name = GIVEN_NAMES.find(([who, mark]) => who === key && game.flags[mark])?.[2] ?? c.name;
  }
}

/** People and foes come and go as the story's conditions say. */
export function syncPeople(game: Game): void {
  if (!game.L) return;
  const state = game.stateFor(game.areaId);
  for (const obj of game.objs) {
    if (obj.t !== 'npc' && obj.t !== 'foe') continue;
    // A creature is matched to its object by objKey. The dead stay lying where they are, even when
    // their object is off.
    const before = game.ents.find(({ objKey }) => objKey === obj.sk);
    const isOn = !state.dead[obj.sk] && game.objOn(obj) && !game.party.some(({ key }) => key === obj.key);
    if (isOn && !before) {
      const c = obj.t === 'npc' ? settle(game, obj) : settleFoe(game, obj);
      game.ents.push(c);
    } else if (!isOn && before && !before.dead) game.ents = game.ents.filter((c) => c !== before);
  }
}
function settle(game: Game, obj: AreaObject): Creature {
  const person = PEOPLE[obj.key!];
  if (!person) throw new Error(`person ${obj.key}`);
  const c = game.makePerson(obj.key!, person);
  Object.assign(c, { objKey: obj.sk, face: obj.face ?? 0, ...(obj.group && { group: obj.group }), ...obj.opts });
  game.placeEnt(c, obj.x, obj.z);
  if (person.wander) c.wander = [obj.x, obj.z];
  if (person.pose) c.anim = person.pose;
  return c;
}
/** The chapters may come in any order, so the foes of a place keep up with the party, up to a point. */
const keepUp = (game: Game, lvl: number): number =>
  game.flags.kh_done ? Math.max(lvl, Math.min(lvl + 4, game.pc.lvl + 1)) : lvl;

function settleFoe(game: Game, obj: AreaObject): Creature {
  // The level passes through keepUp: once kh_done is set, a foe of level 3 becomes 7 for a player
  // at 9 and 5 for one at 4, and stays 3 for one at 1.
  const { asleep, dlg, aware, lvl, ...options } = (obj.opts ?? {}) as Record<string, unknown>;
  const c = game.spawn(obj.key!, obj.x, obj.z, {
    unaware: !aware,
    ...(obj.group && { group: obj.group }),
    face: obj.face ?? 0,
    lvl: keepUp(game, Number(lvl ?? TEMPLATES[obj.key!]!.lvl)),
    ...options,
  });
  // spawn has already put the foe in the list and syncPeople will do it too, so it is taken out
  // here, or it would stand there twice.
  game.ents = game.ents.filter((one) => one !== c);
  Object.assign(c, { objKey: obj.sk, asleep: Boolean(asleep), ...(dlg ? { dlg } : {}) });
  return c;
}

export function saveAreaState(game: Game): void {
  if (!game.areaId) return;
  game.keepStock();
  const state = game.stateFor(game.areaId);
  for (const obj of game.objs) {
    if (obj.t === 'trig' && obj.once && obj.fired) state.trig[obj.sk] = 1;
    // A shut door with no record is left out, so the area's own setting still holds at the next
    // entry.
    if (obj.t === 'door' && obj.open !== undefined && (obj.open || obj.sk in state.doors))
      state.doors[obj.sk] = obj.open;
  }
}

export function goto(game: Game, area: string, spot = 'start'): void {
  if (!AREAS[area]) throw new Error(`area ${area}`);
  // Only a note: the caller can finish its work in the old area, and a second goto before
  // finishGoto replaces the first.
  game.pendingGoto = [area, spot];
  game.mode = 'loading';
  game.emit('goto', { area });
}
export function finishGoto(game: Game): void {
  const { pendingGoto } = game;
  if (!pendingGoto) return;
  // This must come before enterArea, which replaces the objects it reads.
  game.saveAreaState();
  // Cleared before entering, since the entry script may ask for the next move, which clearing
  // afterwards would lose.
  game.pendingGoto = null;
  // A scene that goes on in the new place keeps the player's hands off.
  game.mode = game.cutDepth > 0 ? 'cutscene' : 'play';
  game.enterArea(...pendingGoto);
}

// ── Triggers ──

export function checkTriggers(game: Game): void {
  const { leader } = game;
  if (!leader || game.mode !== 'play') return;
  // The far edges are outside: x = 4 with w = 2 covers 4 up to but not including 6, so neighbours
  // do not overlap.
  const isIn = ({ x, z, w = 1, d = 1 }: AreaObject) =>
    leader.x >= x && leader.x < x + w && leader.z >= z && leader.z < z + d;
  for (const obj of game.objs) {
    if (obj.t !== 'trig' || obj.fired || !isIn(obj) || !game.objOn(obj)) continue;
    if (obj.req && !game.cond(obj.req)) continue;
    if (game.combat && (obj.dlg || obj.chat)) continue; // Nobody listens now.
    // Called while the trigger is still unspent, so a save made in this hook still has the scene
    // to come.
    if (obj.dlg || obj.run) game.beforeScene();
    obj.fired = true;
    if (obj.once) game.stateFor(game.areaId).trig[obj.sk] = 1;
    else obj.refire = 2;
    if (obj.dlg)
      game.startDialog(obj.dlg, obj.speaker ? (game.npcEnt(obj.speaker) ?? game.roster[obj.speaker] ?? null) : null);
    else if (obj.chat) game.chatter(obj.chat);
    else if (obj.run) game.runScript(obj.run, { obj });
    // At most one goes off per call; the others wait, and so does the rearming below.
    return;
  }
  for (const obj of game.objs) if (obj.t === 'trig' && obj.fired && !obj.once && !isIn(obj)) obj.fired = false;
}

// ── Doors, chests and all else ──

function markDoor(game: Game, { cx = 0, cz = 0, open }: AreaObject): void {
  const nav = game.L!.nav;
  // Cells lie row by row: with w = 40, cx = 3 and cz = 2 the cell is 83. A shut door stops both
  // feet and sight.
  const cell = cz * nav.w + cx;
  nav.block[cell] = open ? 0 : 1;
  nav.opaque[cell] = open ? 0 : 1;
}
export function setDoor(game: Game, id: string, open: boolean): void {
  const door = game.objs.find((obj) => obj.t === 'door' && obj.id === id);
  if (!door) return;
  door.open = open;
  game.stateFor(game.areaId).doors[door.sk] = open;
  markDoor(game, door);
  game.sound(open ? 'door' : 'door_close');
}
export function unlock(game: Game, id: string): void {
  const obj = game.objs.find((one) => one.id === id && (one.t === 'door' || one.t === 'box'));
  if (!obj) return;
  obj.unlocked = true;
  game.stateFor(game.areaId).locks[obj.sk] = 1;
  if (obj.t === 'door') game.setDoor(id, true);
}

/** Near enough, and not through a wall. */
export function isWithinReach(game: Game, c: Creature, obj: { x: number; z: number; t?: unknown }): boolean {
  const reach = obj.t === 'exit' ? 1.2 : 'uid' in obj ? 2.2 : 1.75;
  if (Math.hypot(c.x - obj.x, c.z - obj.z) >= reach) return false;
  const nav = game.L!.nav;
  // The object's own cell is exempt: a shut door is opaque itself and could otherwise never be
  // reached.
  const own = [Math.floor(obj.x), Math.floor(obj.z)];
  return cellsOnLine(
    c.x,
    c.z,
    obj.x,
    obj.z,
    (x, z) => (x === own[0] && z === own[1]) || (nav.inside(x, z) && nav.opaque[z * nav.w + x] === 0),
  );
}

/** Walks there and then uses it. */
export function interact(game: Game, obj: AreaObject | Creature): void {
  const { leader } = game;
  if (!leader || game.mode !== 'play') return;
  const isPerson = 'uid' in obj;
  if (game.isWithinReach(leader, obj)) {
    leader.order = null;
    leader.path = null;
    if (isPerson) game.talkTo(obj);
    else game.useObject(obj);
    return;
  }
  // The uid lets arrive look the person up again at the end of the walk, as people move about.
  leader.order = { type: 'use', x: obj.x, z: obj.z, obj: obj as AreaObject, ...(isPerson && { uid: obj.uid }) };
  leader.path = null;
}
export function arrive(game: Game, c: Creature, { obj, uid }: Order): void {
  if (c !== game.leader || !obj) return;
  const person = typeof uid === 'number' ? game.creature(uid) : undefined;
  const near = person ?? obj;
  if (!game.isWithinReach(c, near)) {
    game.toast('Туда не добраться', 'warn');
    return;
  }
  if (person) game.talkTo(person);
  else game.useObject(obj);
}

function openLock(game: Game, obj: AreaObject): boolean {
  const { lock } = obj;
  if (!lock || obj.unlocked) return true;
  const isKey = typeof lock === 'string';
  // A key need only be carried and is not used up here. Lock 3 needs skill 3 and pays 45
  // experience, once, since an unlocked object returns early.
  if (isKey ? game.count(lock) > 0 : game.bestSkill('locks') >= lock) {
    obj.unlocked = true;
    game.stateFor(game.areaId).locks[obj.sk] = 1;
    game.sound('unlock');
    game.toast(isKey ? 'Ключ подошёл' : 'Замок поддался. Ему давно было скучно.', 'plain');
    if (!isKey) game.giveXp(15 * lock);
    return true;
  }
  game.sound('locked');
  game.toast(isKey ? 'Заперто. Нужен ключ.' : `Заперто. Нужен навык «Замки»: ${lock}.`, 'warn');
  return false;
}

export function useObject(game: Game, obj: AreaObject): void {
  if (game.combat && obj.t !== 'door' && !obj.opts?.fight) {
    game.toast('Сначала закончим этот разговор', 'warn');
    return;
  }
  if (obj.dlg || obj.run || obj.t === 'exit') game.beforeScene();
  if (obj.t === 'door') {
    // Until its flag is set, a door with a dialog speaks before it opens; later it talks only if
    // the lock holds and there is no fight.
    if (obj.dlg && !game.flags[`t_${obj.dlg}`]) game.startDialog(obj.dlg, null, obj);
    else if (obj.open) game.setDoor(obj.id!, false);
    else if (openLock(game, obj)) game.setDoor(obj.id!, true);
    else if (obj.dlg && !game.combat) game.startDialog(obj.dlg, null, obj);
  } else if (obj.t === 'box') {
    if (obj.run) game.runScript(obj.run, { obj });
    else if (openLock(game, obj)) game.openBox(obj);
  } else if (obj.t === 'exit') {
    if (obj.req && !game.cond(obj.req)) {
      if (obj.dlg) game.startDialog(obj.dlg, null, obj);
      else game.toast('Пока нельзя', 'warn');
    } else if (obj.to === 'map') game.openWorldMap(game.areaId);
    else game.goto(obj.to!, obj.spot);
  } else if (obj.t === 'use') {
    if (obj.dlg) game.startDialog(obj.dlg, null, obj);
    else if (obj.run) game.runScript(obj.run, { obj });
    else if (obj.chat) game.chatter(obj.chat);
  }
}

// ── Foes that come later ──

interface SpawnOptions {
  group?: string;
  unaware?: boolean;
  face?: number;
  faction?: string;
  name?: string;
  model?: Look;
  lvl?: number;
  [option: string]: unknown;
}
export function spawn(game: Game, template: string, x: number, z: number, options: SpawnOptions = {}): Creature {
  const { group = 'spawn', unaware, face = 0, ...rest } = options;
  const c = fromTemplate(template, { ...rest, group });
  if (isGoblin(template) && !rest.name) personalise(game, c);
  const spot = nearestWalkable(game.L!.nav, x, z, 6) ?? ([x, z] as Point);
  game.placeEnt(c, ...spot);
  Object.assign(c, { aware: !unaware, face });
  if (c.faction === 'hostile') {
    c.hpScale = game.rules.foeHp;
    // The usual maximum is read after personalise and before refresh, and the final figure comes
    // from it alone: 30 at a foeHp of 1.5 gives 45.
    const usual = c.stats.hpMax;
    game.refresh(c);
    c.stats.hpMax = Math.round(usual * game.rules.foeHp);
    c.hp = c.stats.hpMax;
  }
  game.ents.push(c);
  return c;
}

function personalise(game: Game, c: Creature): void {
  const taken = game.ents.map(({ name }) => name);
  // A quirk is out as soon as one of its names is taken; when none is left, all are allowed again
  // and names may repeat.
  const free = goblinQuirks.filter(({ names }) => !names.split(' ').some((name) => taken.includes(name)));
  const quirk = game.rng.pick(free.length > 0 ? free : goblinQuirks);
  c.name = game.rng.pick(quirk.names.split(' '));
  // A new template object, because the old one may be shared and must not take on one goblin's
  // quirk.
  c.template = { ...c.template!, mods: { ...c.template?.mods, ...quirk.mods }, cries: quirk.cries.split('|') };
  if (quirk.mind) c.quirk = quirk.mind;
  c.abilities.push(...(quirk.ab ?? []));
  const green = ['#7a9a4a', '#8aa04a', '#6a8a5a', '#9aa04a', '#5a8a4a', '#a09a4a'];
  c.look = { ...c.look, skin: game.rng.pick(green), ...quirk.look };
  game.refresh(c);
  c.hp = c.stats.hpMax;
}

/** Nobody who has noticed the party is left to fight. */
export function isCalm(game: Game): boolean {
  return !game.ents.some((c) => c.faction === 'hostile' && c.aware && isAlive(c));
}

// ── The map of the land ──

export interface Destination {
  id: string;
  open: boolean;
}
export const worldDestinations = (game: Game, from: string): Destination[] =>
  Object.entries(WORLD)
    .filter(([, place]) => place.area !== from)
    .map(([id, place]) => ({ id, open: !place.if || game.cond(place.if) }));

export function pickEncounter(game: Game, from: string, to: string): { area: string; spot: string } | null {
  if (!game.flags.kh_done || game.auto) return null;
  const next = ENCOUNTERS.find(({ id, req }) => !game.flags[`met_${id}`] && (!req || game.cond(req)));
  // Once kh_done is set, journeys are counted even if nothing is left to meet: the first may bring
  // an encounter, the second is quiet, the third may bring one again.
  const roads = Number(game.flags.roads ?? 0) + 1;
  game.flags.roads = roads;
  if (!next || roads % 2 === 0 || from === to) return null; // Every other journey is quiet.
  // Marked before arrival, so the same encounter is not picked twice.
  game.set(`met_${next.id}`);
  game.set(`visited_${next.id}`);
  return { area: next.area, spot: next.spot };
}

export function openWorldMap(game: Game, from: string): void {
  const dests = game.worldDestinations(from);
  game.travel = { from, dests };
  game.mode = 'map';
  game.emit('worldmap', {});
  // On auto nobody clicks: the wished place is taken if open, else the first open one; with none,
  // the map stays.
  if (!game.auto) return;
  const first = dests.find(({ open, id }) => open && id === game.flags.wish) ?? dests.find(({ open }) => open);
  if (first) game.travelTo(first.id);
}
export function travelTo(game: Game, id: string): void {
  const place = WORLD[id];
  if (!place) return;
  const from = game.travel?.from ?? game.areaId;
  game.travel = null;
  game.mode = 'play';
  game.set(`visited_${id}`);
  const encounter = game.pickEncounter(from, id);
  if (encounter) {
    // Kept so the map can mark where the party was heading; the next undisturbed journey removes
    // it.
    game.flags.encounterDest = id;
    game.goto(encounter.area, encounter.spot);
  } else {
    delete game.flags.encounterDest;
    game.goto(place.area, place.spot);
  }
}
export function closeMap(game: Game): void {
  game.travel = null;
  // Another mode, such as loading, must not be overwritten.
  if (game.mode === 'map') game.mode = 'play';
}

/*
 * Runs the story's scripts and the staging they use: people, cutscenes, slides, healing and talk
 * in passing. A script is a generator kept in game.coros, and updateCoros resumes it once the wait
 * or condition it yielded is over. Talk runs beside this: chatter gathers the lines into game.chat
 * and chatOn releases them one at a time. Both depend on being called regularly with the time
 * passed.
 */
import { DIALOGS, PEOPLE, SCRIPTS } from '../story/index.ts';
import { makeCreature } from './character.ts';
import type { Game } from './game.ts';
import { nearestWalkable } from './nav.ts';
import type { AreaObject, Coroutine, Creature, DialogLine, PersonRecord, Slide } from './types.ts';

interface Context {
  obj?: AreaObject;
}
/**
 * What a script yields says when it goes on: a number waits that long, 'dlg' and 'slides' wait
 * until the dialogue or slides are closed, and a function waits until it returns true. A script
 * that returns nothing has finished with its first call.
 */
export type Script = (
  game: Game,
  context: Context,
) => Generator<number | 'dlg' | 'slides' | (() => boolean), void, void> | void;

export function runScript(game: Game, id: string, context: Context = {}): void {
  const script = SCRIPTS[id];
  if (!script) throw new Error(`script ${id}`);
  const it = script(game, context);
  if (!it) return;
  const coroutine: Coroutine = { it, wait: 0, until: null, id };
  // Has to be in the list before the first step, because a script that ends in that step is taken
  // out there; added afterwards, it would stay.
  game.coros.push(coroutine);
  game.stepCoro(coroutine, 0);
}
/** A script that need not be there. */
export function tryScript(game: Game, id: string): void {
  if (SCRIPTS[id]) game.runScript(id);
}

export function stepCoro(game: Game, coroutine: Coroutine, dt: number): void {
  coroutine.wait -= dt;
  // Both conditions must be met, and one call resumes the script at most once. After a yield of
  // 0.5, steps of 0.2 leave 0.3, 0.1 and -0.1, so it goes on at the third.
  if (coroutine.wait > 0 || (coroutine.until && !coroutine.until())) return;
  const { value, done } = coroutine.it.next();
  if (done) {
    game.coros = game.coros.filter((one) => one !== coroutine);
    return;
  }
  coroutine.wait = typeof value === 'number' ? value : 0;
  coroutine.until =
    value === 'dlg'
      ? () => game.dialog === null
      : value === 'slides'
        ? () => game.slides === null
        : typeof value === 'function'
          ? value
          : null;
}
export function updateCoros(game: Game, dt: number): void {
  // Goes through a copy, since a step may start or end scripts. One that is started here has had
  // its first step already and is next stepped at the following call.
  for (const coroutine of [...game.coros]) game.stepCoro(coroutine, dt);
}

/** What is to happen as soon as nobody speaks and nothing is shown. */
export function later(game: Game, act: () => void): void {
  game.soon.push(act);
}

export function cutscene(game: Game, on: boolean): void {
  // Counts nested cutscenes: after two starts and one end the depth is 1 and the scene goes on.
  // The mode changes only between 'play' and 'cutscene', so another mode is left alone.
  game.cutDepth = Math.max(0, game.cutDepth + (on ? 1 : -1));
  if (game.cutDepth > 0 && game.mode === 'play') game.mode = 'cutscene';
  else if (game.cutDepth === 0 && game.mode === 'cutscene') game.mode = 'play';
  if (!on) return;
  // Drops what the party was about to do, so that old orders do not run on into the scene.
  for (const c of game.party) Object.assign(c, { path: null, order: null, dirMove: null });
}

// ── People ──

export const personName = (_game: Game, key: string): string => PEOPLE[key]?.name ?? '';

export function npcEnt(game: Game, key: string): Creature | null {
  return game.ents.find((c) => c.key === key && !c.gone) ?? null;
}

/**
 * dlg, dlgCond and bark are passed on only if the record has them, so that the keys are absent
 * rather than undefined.
 */
export function makePerson(_game: Game, key: string, person: PersonRecord): Creature {
  const { name, look, dlg, dlgCond, bark, equip = {} } = person;
  return makeCreature({
    key,
    kind: 'npc',
    name,
    look,
    race: look.race ?? 'human',
    sex: look.sex ?? 'm',
    npc: person,
    equip: { ...equip },
    hp: 40,
    ...(dlg && { dlg }),
    ...(dlgCond && { dlgCond }),
    ...(bark && { bark }),
  });
}

export function spawnNpc(game: Game, key: string, x: number, z: number, face = 0): Creature {
  const person = PEOPLE[key];
  if (!person) throw new Error(`person ${key}`);
  // Hidden people are found too, so bringing somebody back reuses the creature and does not put a
  // second one into the area.
  const before = game.ents.find((one) => one.key === key && one.kind === 'npc');
  const c = before ?? game.makePerson(key, person);
  Object.assign(c, { gone: false, dead: false, face, scriptMove: null });
  const spot = nearestWalkable(game.L!.nav, x, z, 5) ?? [x, z];
  game.placeEnt(c, ...spot);
  if (!before) game.ents.push(c);
  return c;
}
/**
 * The creature stays in game.ents marked as gone, so npcEnt passes over it and spawnNpc can bring
 * it back. removeNpc takes it out of the list altogether.
 */
export function hideNpc(game: Game, key: string): void {
  for (const c of game.ents) if (c.key === key && c.kind !== 'pc') c.gone = true;
}
export function removeNpc(game: Game, key: string): void {
  // Has to be noted before the filter below, while the creature with its objKey is still in the
  // list.
  for (const c of game.ents) if (c.key === key && c.objKey) game.stateFor(game.areaId).dead[c.objKey] = 1;
  game.ents = game.ents.filter((c) => c.key !== key || game.party.includes(c));
}

export function walkNpc(
  game: Game,
  who: string | Creature,
  x: number,
  z: number,
  face?: number | null,
  speed = 1,
): Creature | null {
  const c = typeof who === 'string' ? game.npcEnt(who) : who;
  if (!c) return null;
  // Only sets the goal; walkFreely does the walking. It plans a way only when there is none, so
  // the old path must be cleared for the new goal to count.
  Object.assign(c, { scriptMove: [x, z, speed], scriptFace: face ?? null, path: null });
  // Without a display nobody is walked step by step: the person is put at the goal at once, and a
  // script waiting for the arrival can go on.
  if (game.headless) {
    game.placeEnt(c, ...(nearestWalkable(game.L!.nav, x, z, 5) ?? [x, z]));
    c.scriptMove = null;
    // Checked by type, because 0 is a valid facing.
    if (typeof face === 'number') c.face = face;
  }
  return c;
}

export function fightGroup(game: Game, group: string): void {
  // The list is fixed first, so the steps below act on the same people. An empty group raises no
  // alarm.
  const list = game.ents.filter((c) => c.group === group && !c.dead && !c.gone);
  for (const c of list) Object.assign(c, { faction: 'hostile', wander: null, dlg: undefined });
  if (list[0]) game.alert(list[0], game.leader);
  for (const c of list) c.aware = true;
}

export function healParty(game: Game): void {
  for (const c of game.party) {
    Object.assign(c, { down: false, dead: false, pendingInjury: false });
    c.hp = c.stats.hpMax;
    c.mp = c.stats.mpMax;
    if (c.anim === 'dead') Object.assign(c, { anim: '', animT: 0 });
  }
}
/** A doctor and a night's sleep mend what healing does not. */
export function mend(game: Game): void {
  // Covers the whole roster, including those who wait. Injuries and effects go before refresh, and
  // the maxima are read after it. healParty then lifts the down and dead marks, for the party
  // alone.
  for (const c of [game.pc, ...Object.values(game.roster)]) {
    c.injuries = [];
    c.effects = [];
    game.refresh(c);
    c.hp = c.stats.hpMax;
    c.mp = c.stats.mpMax;
  }
  game.healParty();
}
export function rest(game: Game): void {
  game.mend();
  game.emit('fade', { out: 1, t: 0.5 });
  game.emit('fade', { out: 0, t: 1.2 });
  game.toast('Отряд выспался. Храп никто не признал.', 'plain');
  game.sound('rest');
}

export function setMouse(game: Game, on: boolean): void {
  const c = game.leader;
  // Turning into a mouse concerns the leader, but turning back looks for whoever is one, as the
  // leader may have changed since.
  const one = on ? c : game.party.find(({ mouse }) => mouse);
  if (!one || one.mouse === on) return;
  one.mouse = on;
  // The way was planned for the other size and may lead through a hole that no longer fits.
  one.path = null;
  // Back at full size in a cell open only to mice, the creature is moved to ordinary ground within
  // 6 cells, if there is some.
  if (!on && game.L && !game.L.nav.okAt(one.x, one.z)) {
    const spot = nearestWalkable(game.L.nav, one.x, one.z, 6);
    if (spot) game.placeEnt(one, ...spot);
  }
  game.emit('fx', { fx: 'puff', uid: one.uid });
}

export function showSlides(game: Game, list: readonly Slide[]): void {
  game.slides = { list: [...list], i: 0 };
  game.emit('slides', {});
}
export function nextSlide(game: Game): void {
  const { slides } = game;
  if (!slides) return;
  slides.i++;
  // Null is what a script that yielded 'slides' waits for, so passing the last slide lets it go
  // on.
  if (slides.i >= slides.list.length) game.slides = null;
  game.emit('slides', {});
}

// ── What is said in passing ──

const readingTime = (text: string) => 1.5 + text.length * 0.052;

/** People speak over their heads, one after the other, while the player walks on. */
export function chatter(game: Game, id: string): void {
  const dialog = DIALOGS[id];
  if (!dialog) throw new Error(`dialog ${id}`);
  // The first start whose conditions hold is taken; if none does, the talk begins at the first
  // node.
  const start = dialog.starts.find(({ conds }) => conds.every((one) => game.cond(one)));
  const lines: DialogLine[] = [];
  for (
    let node = dialog.nodes[start?.node ?? Object.keys(dialog.nodes)[0]!];
    node;
    node = dialog.nodes[node.cont ?? '']
  ) {
    // The acts of the whole talk are carried out now, while the lines are gathered, and not when
    // they are spoken.
    for (const act of node.acts) game.act(act);
    lines.push(...node.lines);
  }
  game.flags[`t_${id}`] = 1;
  game.chat = { lines, wait: 0 };
}

export function chatOn(game: Game, dt: number): void {
  const { chat } = game;
  if (!chat) return;
  chat.wait -= dt;
  if (chat.wait > 0) return;
  const line = chat.lines.shift();
  // The last line keeps its reading time, and the call after that finds the list empty and ends
  // the chat. A fight drops whatever is left.
  if (!line || game.combat) {
    game.chat = null;
    return;
  }
  const c = line.who === 'pc' ? game.pc : (game.party.find(({ key }) => key === line.who) ?? game.npcEnt(line.who));
  const text = game.subst(line.text);
  // If the speaker is not here, the line is passed over without a pause. For a text of 20
  // characters the wait is 1.5 + 1.04 = 2.54.
  chat.wait = c || line.who === 'narr' ? readingTime(text) : 0;
  if (c) game.emit('saying', { uid: c.uid, text, t: chat.wait });
  else if (line.who === 'narr') game.log(text, 'plain');
}

const banterEvery = 75;
/** Companions talk on the way: the first talk that has not been heard and whose people walk along. */
export function banter(game: Game, dt: number): void {
  // The timer stands still during fights, other talk and rest, so it measures time spent walking
  // in company.
  if (game.combat || game.chat || game.party.length < 2 || !game.leader?.moving) return;
  game.banterT -= dt;
  if (game.banterT > 0) return;
  // Set again even if no talk is found, so the conditions are not tested at each call.
  game.banterT = banterEvery;
  // chatter sets the flag when a talk begins, which keeps it from being chosen twice. Only the
  // first start is asked here, and a talk without starts is not chosen.
  const isFresh = ([id, { starts }]: (typeof banters)[number]) =>
    !game.flags[`t_${id}`] && starts[0]?.conds.every((one) => game.cond(one));
  const found = banters.find(isFresh);
  if (found) game.chatter(found[0]);
}
/**
 * Gathered once when the module loads; the order in DIALOGS decides which talk comes first.
 */
const banters = Object.entries(DIALOGS).filter(([id]) => id.startsWith('way_'));

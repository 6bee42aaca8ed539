/*
 * These tests check a mission shooter at three depths: single rules on a small Builder or Game,
 * whole missions played by a bot, and the UI driven by keys and clicks in a test window. Rule
 * tests put a state straight into the game object, call one function or tick the game, and read
 * the fields back. Mission tests take their seeds from a table, since a run depends on its seed
 * and input. The window tests share localStorage, where progress and saves lie, so what one leaves
 * there can reach the next.
 */
import { expect, test } from 'vitest';
import { Steps } from '#kits/games/steps.ts';
import { openGame } from '../../../testing/driver.ts';
import { Bot, play } from './bot/bot.ts';
import { ways } from './bot/ways.ts';
import { loadProgress, saveProgress } from './front/progress.ts';
import { UI } from './front/ui.ts';
import { missions } from './levels/missions.ts';
import { weather } from './levels/weather.ts';
import { dropWeapon } from './minds/people.ts';
import { alertActor } from './minds/senses.ts';
import { weapons } from './rules/arms.ts';
import { Builder } from './rules/builder.ts';
import { Game, still } from './rules/game.ts';
import { eye, hurtPlayer } from './rules/hero.ts';
import { isMark, markOf } from './rules/mark.ts';
import { newStats, rateMission, type Stats } from './rules/rating.ts';
import type { Objective } from './rules/records.ts';
import { blast, destroyTarget, npcThrow, throwGrenade } from './rules/shots.ts';
import { hasSound } from './sound/audio.ts';
import { looks } from './view/looks.ts';
import { rememberMotion, showMotion } from './view/motion.ts';
import { props } from './view/props.ts';
import { MAKERS } from './view/surfaces.ts';

/**
 * An objective counts as done unless the row says otherwise, because the given part is spread last
 * and wins.
 */
const goal = (part: Partial<Objective>): Objective => ({ id: 'x', text: ['', ''], type: 'do', state: 'done', ...part });
const flawless = { shots: 10, hits: 10, time: 400, headshots: 6 };

/**
 * Columns: name, the figures that differ from fresh stats, skill, objectives, expected rating,
 * expected medals. The medals are one string joined by spaces, so their order is checked as well.
 */
const ratings: readonly (readonly [string, Partial<Stats>, number, readonly Objective[], number, string])[] = [
  [
    'the worked example',
    { shots: 100, hits: 45, time: 500, dmgTaken: 60, headshots: 3, alarms: 1 },
    1,
    [goal({ optional: true })],
    66,
    'bronze silver',
  ],
  ['flawless, easy', flawless, 0, [], 85, 'bronze silver'],
  ['flawless', flawless, 1, [], 100, 'bronze silver dsc'],
  ['flawless, hard', flawless, 2, [goal({ type: 'stealth' })], 100, 'bronze silver dsc shadow'],
  ['without a shot', { time: 400 }, 1, [], 71, 'bronze silver'],
  ['a dishonourable one', { ...flawless, dishonor: 7, minHp: 20 }, 1, [], 0, 'bronze purple'],
];
for (const [name, stats, skill, goals, rating, medals] of ratings) {
  test(`rates ${name}`, () => {
    // newStats comes first in the spread, so a figure that a row leaves out keeps its starting
    // value.
    const result = rateMission({ ...newStats(), ...stats }, skill, goals);
    expect([result.rating, result.medals.join(' ')]).toEqual([rating, medals]);
  });
}

test('a builder keeps what its rules say of boxes, stairs, vehicles and trees', () => {
  const b = new Builder({ id: 'x', env: weather.noon, bounds: [0, 0, 60, 60], terrain: { amp: 0 } });
  // The corners are given the wrong way round, (9, 8) before (3, 2), and must come back sorted: x0
  // = 3, x1 = 9, z0 = 2, z1 = 8. Code that subtracts x0 from x1 can then rely on a positive width.
  expect(b.box(9, 8, 3, 2, 0, 1)).toMatchObject({ x0: 3, z0: 2, x1: 9, z1: 8, tex: 'stone', uvs: 3 });
  const before = b.boxes.length;
  b.stairs(20, 20, 22, 22, 0, 0.1);
  // A rise of only 0.1 over the whole flight must still give one box, with its top exactly at 0.1.
  // Only the boxes added since the count was taken are looked at.
  expect(b.boxes.slice(before).map(({ y1 }) => y1)).toEqual([0.1]);
  // A turn among the options turns the solid, too.
  b.vehicle('truck', 40, 40, 0, { rot: Math.PI / 2 });
  // This relies on the vehicle's solid being the last box added. After a quarter turn its longer
  // side must lie along x.
  const solid = b.boxes.at(-1)!;
  expect(solid.x1 - solid.x0).toBeGreaterThan(solid.z1 - solid.z0);
  // The cleared area begins at z = 30. A spot exactly on that edge is still free, one unit further
  // in it is not.
  b.clear.push({ x0: 0, z0: 30, x1: 60, z1: 60 });
  expect([b.freeSpot(30, 30, 1), b.freeSpot(30, 31, 1)]).toEqual([true, false]);
});

const quickGame = (options = {}) => {
  const game = new Game({ mission: 0, ...options });
  // Whatever events the constructor raised are thrown away, so that a test reads only those it
  // causes itself.
  game.events = [];
  return game;
};

test('on a screen of 75 frames a second nothing stands still in a frame while one walks, looks and leans', () => {
  const game = quickGame();
  const steps = new Steps(60);
  const seen: number[][] = [];
  for (let frame = 0; frame < 12; frame++) {
    // A frame of 1/75 s is worth 60/75 = 0.8 of a step, so in some frames no step is due and the
    // loop body does not run. Those are the frames in which a view without in-between values would
    // stand still.
    for (let due = steps.due(1 / 75); due > 0; due--) {
      // This must come before the tick: showMotion needs the state from before the last step to
      // place the view between the two by steps.share.
      rememberMotion(game);
      game.tick({ ...still, fwd: 1, crouch: true, lean: 1, aim: true, turn: 0.01, look: 0.01 });
    }
    const { player } = game;
    showMotion(game, steps.share, () => {
      seen.push([...eye(player), player.yaw, player.pitch, player.aim, player.stride]);
    });
  }
  const frames = seen.slice(3);
  // One unchanged number is enough to call a frame still, be it an eye coordinate, yaw, pitch, aim
  // or stride. The first frame has none before it and is passed over.
  const isStill = (values: readonly number[], at: number) =>
    at > 0 && values.some((one, part) => one === frames[at - 1]![part]);
  expect(frames.filter(isStill)).toEqual([]);
});

test('wounds, grenades and targets keep their numbers', () => {
  const game = quickGame({ skill: 2 });
  hurtPlayer(game, 10, 'fall');
  expect(game.stats.dmgTaken).toBe(10);
  hurtPlayer(game, 500, 'bullet');
  // Only health that was really there to lose is counted: 10 from the fall, then 90 of the
  // bullet's 500, which makes 100.
  expect([game.stats.dmgTaken, game.player.dead, game.stats.minHp]).toEqual([100, true, 0]);
  const safe = quickGame({ codes: { IRONSKINNED: true } });
  hurtPlayer(safe, 50, 'bullet');
  // The code keeps health and statistics untouched, yet the hit is still announced, so the player
  // sees and hears it.
  expect([safe.player.hp, safe.stats.dmgTaken, safe.events.map(({ t }) => t)]).toEqual([100, 0, ['hurt', 'sound']]);

  const thrower = safe.actors[0]!;
  npcThrow(safe, thrower, thrower.x, thrower.z + 14);
  const [one] = safe.projs;
  expect(one!.vz).toBeCloseTo(14);
  safe.ammo.nades = 1;
  // The elements are evaluated from left to right, so the weapon state is read between the two
  // throws. The second is refused with the stock used up and the hand still in 'cool'.
  expect([throwGrenade(safe, 'grenade', true), safe.player.w.state, throwGrenade(safe, 'grenade', true)]).toEqual([
    true,
    'cool',
    false,
  ]);

  const radio = safe.targets.find(({ kind }) => kind === 'radio')!;
  const near = safe.actors.map(({ hp }) => hp);
  // Emptied so that the explosion found below can only come from the radio.
  safe.events = [];
  destroyTarget(safe, radio);
  expect(safe.events.find(({ t }) => t === 'explosion')).toMatchObject({ r: 3 });
  expect(safe.actors.map(({ hp }) => hp)).toEqual(near);
});

test('a dropped magazine holds between its size and 1.4 times that', () => {
  const game = quickGame();
  const counts = Array.from({ length: 40 }, () => {
    const soldier = game.actors.find(({ kind }) => kind === 'human')!;
    // The weapon is handed back before each drop, so that one man can serve all 40 times.
    soldier.weapon = 'stg44';
    dropWeapon(game, soldier);
    return game.pickups.at(-1)!.count!;
  });
  expect(Math.min(...counts)).toBe(weapons.stg44.mag);
  // 42 is 1.4 times a magazine of 30.
  expect(Math.max(...counts)).toBeLessThanOrEqual(42);
});

test('who pulls the trigger of an empty gun takes one that still shoots', () => {
  const game = quickGame();
  // The magazines and the reserve are replaced whole, so the colt's 7 rounds are the only ones
  // left to find.
  Object.assign(game, { cur: 'thompson', mag: { colt: 7, thompson: 0 }, ammo: { acp: 0 } });
  // The trigger is held for the first two steps only. The other 58 give the change of weapon time
  // to finish, and the colt must not spend a round by it.
  for (let step = 0; step < 60; step++) game.tick({ ...still, fire: step < 2 });
  expect([game.cur, game.mag.colt]).toEqual(['colt', 7]);
});

test('two steps make a sentry look, the third makes him come; a shot in disguise rouses everybody', () => {
  const game = quickGame();
  const sentry = game.actors.find(({ tpl }) => tpl === 'sentry')!;
  const states = [1, 2, 3].map(() => {
    alertActor(game, sentry, sentry.x, sentry.z + 5, 'step');
    return sentry.ai.state;
  });
  expect(states).toEqual(['idle', 'idle', 'alert']);
  game.disguised = true;
  // The sentry is on alert by now, so another man who is still idle is picked. Hearing a step at
  // his very place must leave him idle while the disguise holds.
  const other = game.actors.find(({ tpl, ai }) => tpl === 'rifleman' && ai.state === 'idle')!;
  alertActor(game, other, other.x, other.z, 'step');
  expect([other.ai.state, game.alarm]).toEqual(['idle', false]);
  alertActor(game, other, other.x, other.z, 'shot');
  expect([game.alarm, game.disguised]).toEqual([true, false]);
});

test('who has surrendered is not fired at, and shooting him is put on record', () => {
  const game = quickGame();
  const [soldier] = game.actors;
  soldier!.ai.state = 'surrender';
  soldier!.weapon = null;
  // The copy sets the centre of the blast one unit above the man's own y without moving him. With
  // the player as owner, the death of one who has surrendered adds 1 to dishonor.
  blast(game, { ...soldier!, y: soldier!.y + 1 }, { radius: 5, dmg: 500, owner: 'player' });
  expect([soldier!.dead, game.stats.dishonor]).toEqual([true, 1]);
});

for (const [index, mission] of missions.entries()) {
  test(`${mission.id}: everything can be reached and has a picture`, () => {
    const game = new Game({ mission: index, past: ['emil spared'] });
    const { def, W } = game;
    // Locks are taken off before the navigation is refreshed, since the refresh works from the
    // doors as they are then. The test thus asks whether a way exists once every door can be
    // opened.
    for (const door of def.doors) door.locked = undefined;
    W.refreshNav(...def.bounds);
    const { x, z } = def.spawns.start!;
    // The index in a key keeps two posts or pickups of the same name from overwriting each other.
    // Works and zones go by id alone, and a zone is tried at its centre.
    const places = {
      ...Object.fromEntries([...def.npcs, ...def.dogs].map((one, at) => [`post ${at} ${one.id ?? one.tpl}`, one])),
      ...Object.fromEntries(def.pickups.map((one, at) => [`pickup ${at} ${one.item ?? one.kind}`, one])),
      ...Object.fromEntries(def.plants.map((one) => [`work ${one.id}`, one])),
      ...Object.fromEntries(
        def.zones.map((one) => [`zone ${one.id}`, { x: (one.x0 + one.x1) / 2, z: (one.z0 + one.z1) / 2 }]),
      ),
      ...Object.fromEntries(def.alarms.map((one, at) => [`siren ${at}`, one])),
    };
    const isOut = (place: { x: number; z: number }) => !W.reachable(x, z, place.x, place.z);
    // Names are collected instead of a yes or no, so that a failure tells which places are cut
    // off.
    expect(Object.entries(places).flatMap(([name, place]) => (isOut(place) ? [name] : []))).toEqual([]);
    const surfaces = new Set([
      ...def.boxes.filter(({ render }) => render).flatMap(({ tex, top }) => [tex, top]),
      ...def.doors.map(({ tex }) => tex),
      ...def.gables.map(({ tex }) => tex),
    ]);
    expect([...surfaces].filter((name) => !MAKERS[name])).toEqual([]);
    expect(def.props.filter(({ kind }) => !props[kind]).map(({ kind }) => kind)).toEqual([]);
    expect(game.actors.filter(({ look, kind }) => kind === 'human' && !looks[look]).map(({ look }) => look)).toEqual(
      [],
    );
    for (const aim of mission.aims) {
      // An aim of type 'reach' finds its zone by sharing its id, so renaming one without the other
      // would leave nowhere to go.
      if (aim.type === 'reach') expect(def.zones.map(({ id }) => id)).toContain(aim.id);
    }
  });

  const start = (skill: number, seed: number) => new Game({ mission: index, skill, seed, past: ['emil spared'] });

  test.each([0, 1, 2])(`${mission.id} can be done quietly on skill %i`, (skill) => {
    const heard = new Set<string>();
    // A quiet way is a seed and a flag for play, a loud way just a seed. If a change in the rules
    // alters how a run unfolds, these entries may need to be found anew.
    const [seed, cuts] = ways[mission.id]!.quiet[skill]!;
    const game = start(skill, seed);
    const { emit } = game;
    game.emit = (event) => {
      if (event.t === 'sound') heard.add(event.s);
      // Taken out of the object, emit has lost its `this`, hence the call with game. Passing the
      // event on keeps the game running as usual while its sounds are noted.
      emit.call(game, event);
    };
    play(game, true, cuts === 1);
    const { done, failed, stats, objectives } = game;
    const isSeen = objectives.some(({ type, state }) => type === 'stealth' && state !== 'done');
    expect({ done, failed, alarms: stats.alarms, isSeen }).toEqual({
      done: true,
      failed: false,
      alarms: 0,
      isSeen: false,
    });
    expect([...heard].filter((name) => !hasSound(name))).toEqual([]);
  });

  test.each([0, 1, 2])(`${mission.id} can be done loudly on skill %i`, (skill) => {
    expect(play(start(skill, ways[mission.id]!.loud[skill]!), false).done).toBe(true);
  });
}

test('every weapon can be had in some mission, and no thing is painted for nobody', () => {
  const games = missions.map((_, mission) => new Game({ mission, past: ['emil spared'] }));
  const goods = games.flatMap(({ def }) => def.pickups);
  const had = new Set<string | null>([
    ...missions.flatMap(({ kit }) => kit.weapons),
    ...goods.map(({ kind }) => kind),
    ...games.flatMap(({ actors }) => actors.map(({ weapon }) => weapon)),
  ]);
  // Weapons meant for others than the player and those fed from the grenade stock need not be
  // found as weapons.
  const ours = Object.entries(weapons).filter(([, { npcOnly, ammo }]) => !npcOnly && ammo !== 'nades');
  expect(ours.map(([id]) => id).filter((id) => !had.has(id))).toEqual([]);
  const shown = new Set<string>([
    ...games.flatMap(({ def }) => [...def.props, ...def.targets].map(({ kind }) => kind)),
    ...goods.flatMap(({ kind, item }) => [kind, `item_${item}`]),
  ]);
  expect(Object.keys(props).filter((kind) => !shown.has(kind))).toEqual([]);
});

test('a mission goes on from its last fulfilled aim, with whom one has freed and without whom one has struck down', () => {
  const game = new Game({ mission: 3, skill: 0 });
  game.invulnerable = true;
  const isFree = () => game.objectives.some(({ id, state }) => id === 'professor' && state === 'done');
  const bot = new Bot(game, false);
  // The limit on realT ends the loop should the bot never free the professor.
  while (!isFree() && game.realT < 300) game.tick(bot.command());
  // The trip through JSON leaves what localStorage would keep, so anything in the mark that JSON
  // cannot hold would show up here.
  const stored = JSON.parse(JSON.stringify(markOf(game)));
  expect(isMark(stored, ['castle'])).toBe(true);
  const later = new Game({ mission: 3, skill: 0, seed: stored.seed, past: stored.past, mark: stored });
  const fallen = ({ actors }: Game) => actors.flatMap(({ dead, uid }) => (dead ? [uid] : []));
  expect(fallen(later)).toEqual(fallen(game));
  expect([later.cur, later.stats, later.player.x]).toEqual([game.cur, game.stats, expect.closeTo(game.player.x, 1)]);
  // A mark taken at once from the resumed game must equal the one it began with, or repeated
  // loading would slowly change a save.
  expect(JSON.parse(JSON.stringify(markOf(later)))).toEqual(stored);
  later.invulnerable = true;
  expect(play(later, false).done).toBe(true);
});

test('the same input gives the same end', () => {
  const end = () => {
    const game = quickGame({ seed: 4 });
    for (let step = 0; step < 900; step++)
      game.tick({ ...still, fwd: 1, fire: step % 200 > 150, turn: Math.sin(step / 50) * 0.01 });
    return JSON.stringify([game.player, game.stats, game.actors.map(({ x, z, hp }) => [x, z, hp])]);
  };
  expect(end()).toBe(end());
});

test('in its window: a code, a briefing, a mission, a rating that is kept, and no trace', () => {
  localStorage.clear();
  const kept = (key: string) => JSON.parse(localStorage.getItem(`orvane_gallantry98_${key}`)!);
  const { game, press, click, run, root, end } = openGame(UI, { width: 320, height: 240 });
  press(...[...'ARMOURY'].map((letter) => `Key${letter}`));
  expect(root.textContent).toContain('Склад открыт');
  click('Новый поход');
  click('Сержант');
  click('Пропустить');
  click('Начать');
  run(0.2);
  expect([game.state, game.game!.own.includes('bazooka'), game.game!.skill]).toEqual(['play', true, 1]);
  expect(kept('save_auto').data.mark.mission).toBe('landing');
  const { player } = game.game!;
  const { x, z } = player;
  // Unlike a press, this sends only one half of a keystroke, so keys can be held down together
  // while time runs. It goes to the focused element and bubbles up from there.
  const key = (type: string, code: string) =>
    document.activeElement!.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
  for (const code of ['KeyW', 'KeyE', 'ControlLeft']) key('keydown', code);
  run(0.8);
  // He looks along +z, so that his right hand lies at −x.
  expect([player.z > z + 0.5, Math.abs(player.x - x) < 0.2, player.lean > 0.9, player.crouch > 0.9]).toEqual(
    Array(4).fill(true),
  );
  for (const code of ['KeyW', 'KeyE', 'ControlLeft']) key('keyup', code);
  press('Digit1');
  run(0.8);
  expect(game.game!.cur).toBe('colt');
  press('Escape');
  expect(root.textContent).toContain('Перерыв');
  press('Escape');
  // Having the map fulfils the first aim at the next steps. The aim must then survive both the way
  // through the main menu and the death below.
  game.game!.items.push('map');
  run(0.2);
  press('Escape');
  click('В главное меню');
  click('Продолжить поход');
  run(0.2);
  expect(game.game!.objectives[0]!.state).toBe('done');
  hurtPlayer(game.game!, 500, 'bullet');
  run(2.4);
  click('Ещё раз, с последней задачи');
  run(0.2);
  expect([game.state, game.game!.player.dead, game.game!.objectives[0]!.state]).toEqual(['play', false, 'done']);
  // All aims are set as done by hand, and the game itself has to notice it and move on to the
  // debriefing.
  for (const one of game.game!.objectives) one.state = 'done';
  run(5.2); // What is said at the end is read first.
  expect([game.state, root.textContent]).toEqual(['debrief', expect.stringContaining('Бронзовая пуговица')]);
  const { reached, best } = kept('progress');
  // Finishing the first mission raises reached to 2, the number of the next one counted from one.
  expect([reached, best.landing.medals.includes('bronze')]).toEqual([2, true]);
  click('Следующее задание');
  expect(root.textContent).toContain('Порядок в порту');
  end();
});

test('whom bullets do not touch comes as far as anybody, but sets no best result, also when he drops the code half-way', () => {
  localStorage.clear();
  const { game, press, click, run, root, end } = openGame(UI, { width: 320, height: 240 });
  const code = [...'IRONSKINNED'].map((letter) => `Key${letter}`);
  press(...code);
  game.startMission(0, 1);
  const mark = markOf(game.game!);
  game.mainMenu();
  // Entering the code a second time switches it off. The mark was taken while it was on, and the
  // debriefing must still say that the result does not count among the best.
  press(...code);
  game.startMission(0, 1, mark);
  expect(game.game!.invulnerable).toBe(false);
  for (const one of game.game!.objectives) one.state = 'done';
  run(5.2);
  expect([game.state, root.textContent]).toEqual(['debrief', expect.stringContaining('в лучшие не пойдёт')]);
  click('Следующее задание');
  expect(JSON.parse(localStorage.getItem('orvane_gallantry98_progress')!)).toMatchObject({ reached: 2, best: {} });
  end();
});

test('a mission of an earlier release goes on; whoever closes at the last sum still reads the last page, once', () => {
  const last = missions.length - 1;
  const mark = markOf(new Game({ mission: last, skill: 2, seed: 9 }));
  // Here the mark lies inside the progress record, not under the key save_auto that the window
  // test above reads.
  localStorage.setItem('orvane_gallantry98_progress', JSON.stringify({ skill: 2, reached: last + 1, mark }));
  const evening = openGame(UI, { width: 320, height: 240 });
  evening.click('Продолжить поход');
  evening.run(0.2);
  expect([evening.game.state, evening.game.game!.mi, evening.game.game!.skill]).toEqual(['play', last, 2]);
  for (const one of evening.game.game!.objectives) one.state = 'done';
  evening.run(0.2);
  // Only 0.2 s have passed since the aims were met, too few for the debriefing, yet closing must
  // already be allowed because the end is stored.
  expect(evening.game.mayClose()).toBe(true);
  evening.end();
  const { click, root, end } = openGame(UI, { width: 320, height: 240 });
  click('Продолжить поход');
  expect(root.textContent).toContain('По мосту до вечера шли свои');
  click('В главное меню');
  expect(root.textContent).not.toContain('Продолжить поход');
  end();
});

test('what two windows have reached counts together', () => {
  localStorage.clear();
  // Both are loaded before either is saved, as two open windows would do, so neither knows what
  // the other has reached.
  const [one, other] = [loadProgress(), loadProgress()];
  const [{ id: first }, { id: second }] = [missions[0]!, missions[1]!];
  Object.assign(one, { reached: 3, best: { [first]: { rating: 80, medals: [], time: 300 } } });
  const best = { [first]: { rating: 60, medals: [], time: 200 }, [second]: { rating: 50, medals: [], time: 100 } };
  Object.assign(other, { reached: 2, best });
  for (const progress of [one, other]) saveProgress(progress);
  const { reached, best: kept } = loadProgress();
  // Saving merges field by field: the later save brings 2 but 3 stays, and the first mission keeps
  // the better rating, 80, from one window and the shorter time, 200, from the other.
  expect([reached, kept[first], kept[second]]).toEqual([3, { rating: 80, medals: [], time: 200 }, best[second]]);
});

/*
 * Tests the game at three depths: a bot that plays whole levels by world steps alone, small rooms
 * built by hand for single rules, and the complete game driven by clicks and keys. The bot's world
 * is swapped again and again for a saved and restored copy, so the long runs test saving too.
 * Other tests search level data and sources for names, pictures and translations that lack a
 * counterpart. The window tests at the end share localStorage and the chosen language, so what one
 * leaves behind reaches the next.
 */
import { expect, test, vi } from 'vitest';
import { i18n } from '#shell/texts.ts';
import { openGame, playThrough } from '../../../testing/driver.ts';
import { missingLines } from '../../../testing/missing-lines.ts';
import { Bot } from './bot.ts';
import { english } from './english.ts';
import { corridor } from './levels/corridor.ts';
import { credits, pages } from './levels/pages.ts';
import { sector } from './levels/sector.ts';
import { Game } from './resonant-app.ts';
import { Breakable, HealthStation, Pickup, Station } from './rules/core.ts';
import { Level } from './rules/level.ts';
import { isSavedWorld, type Player, type SavedWorld, still, World } from './rules/world.ts';
import { hasSound } from './sound/audio.ts';
import { Geometry, geometrySize } from './view/geometry.ts';
import { hasModel } from './view/models.ts';
import { signPainter } from './view/signs.ts';

const tic = 1 / 30;
/**
 * Indexed by the level number in a save, so the order has to match the levels' own numbers.
 */
const levels = [corridor, sector] as const;
/**
 * The flag `exit` is special: play() asks isAtExit for it and looks up the others among the
 * world's flags.
 */
type Goal = readonly [flag: string, x: number, z: number];

/** The way through the demo: what must have happened, and where. */
const ways: readonly (readonly Goal[])[] = [
  [
    ['accident', 32.7, 18.1],
    ['crowbar', 2.5, 13.5],
    ['sent', 29.3, 17.4],
    ['signed', 31.6, 18.2],
    ['key', 29.3, 17.4],
    ['called', 55.8, 11.2],
    ['arrived', 53, 11.2],
    ['exit', 58.5, 13.5],
  ],
  [
    ['pistol', 10.2, 19.5],
    ['fuseA', 17.2, 3.2],
    ['fuseB', 25.5, 31.8],
    ['pumped', 34, 23],
    ['handle', 34.3, 2.9],
    ['found', 34.5, 39.5],
    ['running', 48, 25.5],
    ['power', 48, 26.3],
    ['exit', 58.5, 21.5],
  ],
];

/** A restless player: four times a minute he leaves, also in fights, and goes on from what was kept. */
function play(start: World, goals: readonly Goal[], heard = new Set<string>()): World {
  // The closures below read this variable anew, because leave() puts another world in it. Callers
  // must use the returned world, since `start` is left behind after the first fifteen seconds.
  let world = start;
  let bot = new Bot(world);
  let leavesAt = 15;
  const leave = () => {
    leavesAt += 15;
    // Going through JSON text loses whatever could not be stored that way, such as undefined
    // values or the contents of a Map.
    const saved = JSON.parse(JSON.stringify(world.save())) as SavedWorld;
    world = new World(levels[saved.level]()).restore(saved);
    bot = new Bot(world);
  };
  playThrough(
    start,
    goals.map(([flag, x, z]) => ({
      name: flag,
      isDone: () => (flag === 'exit' ? world.isAtExit : world.flags.has(flag)),
      act() {
        // Ends the run at once and names the goal, instead of using up the 6000 steps that 200
        // seconds allow.
        if (world.isDead) throw new Error(`Dead before ${flag}`);
        world.step(tic, bot.to({ x, z }, tic));
        for (const { name } of world.sounds) heard.add(name);
        if (world.time > leavesAt) leave();
      },
      most: 200 / tic,
    })),
    () => world.player,
  );
  return world;
}
/**
 * What goes along to the next level. The pistol is left out: the second way begins with finding
 * it.
 */
const carried = ({ hp, reserve, clip, crowbar }: Player) => ({ hp, reserve, clip, crowbar });

test('a bot plays both levels from start to end, and every sound on the way can be heard', () => {
  const heard = new Set<string>();
  const first = play(new World(corridor()), ways[0]!, heard);
  const second = play(new World(sector(), { player: carried(first.player) }), ways[1]!, heard);
  expect([first.isAtExit, second.isAtExit, [...heard].filter((name) => !hasSound(name))]).toEqual([true, true, []]);
});

test('whoever only fetches tea is back in under four minutes, and nothing has happened', () => {
  const world = play(new World(corridor()), [
    ['boiling', 26.3, 5.7],
    ['boiled', 24.5, 9.2],
    ['tea', 26.3, 5.7],
    ['served', 6.4, 4.6],
  ]);
  expect([world.time < 240, world.time > 140, world.flags.has('accident')]).toEqual([true, true, false]);
});

test('kept in a fight and taken up again, a game goes on as if nothing had been', () => {
  // Six goals lead up to `called`, and 40 idle steps add about 1.3 seconds. The last assertion
  // makes sure that a fight is really on.
  const world = play(new World(corridor()), ways[0]!.slice(0, 6));
  for (let step = 0; step < 40; step++) world.step(tic, still);
  const saved: unknown = JSON.parse(JSON.stringify(world.save()));
  if (!isSavedWorld(saved)) throw new Error('This cannot be read again');
  const again = new World(corridor()).restore(saved);
  // Both worlds get the same ten seconds of input. For equal saves they also need equal draws from
  // world.random, wherever chance touches what is saved.
  for (const one of [world, again])
    for (let step = 0; step < 300; step++) one.step(tic, { ...still, fire: step % 9 === 0 });
  expect(again.save()).toEqual(world.save());
  expect(world.arena).toBeDefined();
});

/** One empty room, the player in its middle. */
function room(fill: (level: Level) => unknown = () => {}, player: Partial<Player> = {}): World {
  const level = new Level(0, 20, 20);
  level.room('room', '', [2, 2, 16, 16], 'lab');
  level.start = { x: 10, z: 10, angle: 0 };
  fill(level);
  return new World(level, { player });
}

test.each([
  ['at 120 rounds', 'ammo', { reserve: 120 }, { reserve: 136 }, true],
  ['at 136 rounds', 'ammo', { reserve: 136 }, { reserve: 136 }, false],
  ['a little hurt', 'health', { hp: 90 }, { hp: 100 }, true],
  ['not hurt at all', 'health', { hp: 100 }, { hp: 100 }, false],
  ['unarmed', 'pistol', {}, { pistol: true, weapon: 'pistol', clip: 17 }, true],
] as const)('a find, %s', (_, type, before, after, isTaken) => {
  // Both caps cut a find short: 120 + 34 would be 154, but the reserve stops at 136; 90 + 25 would
  // be 115, but health stops at 100. With nothing to gain, the pickup is refused and stays unused.
  const world = room(undefined, before);
  const pickup = new Pickup(type, 10, 9);
  pickup.interact(world);
  pickup.interact(world);
  expect([world.player, pickup.used]).toMatchObject([after, isTaken]);
});

test('a station gives what it has left, and then says so', () => {
  const world = room(undefined, { hp: 40 });
  const station = new HealthStation(10, 9);
  station.charge = 5;
  // A step gives 20 / 60, a third of a point, so 5 points last about fifteen steps and the
  // remaining ones meet an empty station. The last portion is the remaining charge itself, which
  // is why 0 can be compared exactly.
  for (let step = 0; step < 40; step++) station.interact(world, 1 / 60);
  expect([world.player.hp, station.charge, world.said?.text]).toEqual([expect.closeTo(45), 0, 'STATION EMPTY']);
});

test('a metre is gone in seven steps, along the wall that is met', () => {
  const world = room(undefined, {});
  Object.assign(world.player, { x: 3, z: 10 });
  // Fourteen calls are two for each of the seven steps. The way is 1 long, as 0.8 and 0.6 are the
  // short sides of such a triangle. Unhindered, x would end at 2.2; the wall keeps it at 2.25 or
  // more, while z gets its full 0.6.
  const blocked = vi.spyOn(world, 'blocked');
  expect(world.move(world.player, -0.8, 0.6)).toBe(true);
  expect(blocked).toHaveBeenCalledTimes(14);
  expect([world.player.x < 2.45, world.player.x >= 2.25, world.player.z]).toEqual([true, true, expect.closeTo(10.6)]);
});

test('a duct is for those who are low, and for leapmites', () => {
  const world = room((level) => level.prop('vent', 10, 10, { solid: false }));
  const { player } = world;
  // Object.assign changes the one player for good, so the checks build on each other: in the third
  // he is still crouching, and it is the height of 0.4 that keeps him out.
  const may = (change: Partial<Player>) => !world.blocked(10, 10, 0.25, Object.assign(player, change));
  expect([may({}), may({ crouch: true }), may({ y: 0.4 })]).toEqual([false, true, false]);
  expect(['leapmite', 'coat'].map((kind) => world.blocked(10, 15.1, 0.25, { kind }))).toEqual([false, true]);
});

test('doors: a fight keeps them shut, and what breaks leaves what was in it', () => {
  const world = room((level) => {
    level.door('plain', 10, 5, 'z');
    level.crate(14, 14, 'health');
  });
  const [door, crate] = [world.doors[0]!, world.breakables[0]!];
  door.arenaLock = true;
  door.interact(world);
  expect([door.open, world.said?.text]).toEqual([false, 'ACCESS DENIED — устраните угрозу']);
  door.arenaLock = false;
  door.interact(world);
  crate.hp -= 40;
  // Fifteen steps are a quarter of a second. At 2 per second the door is half open by then, though
  // it stopped being solid as soon as it was used. The crate is down to 40 - 40 = 0 and breaks.
  for (let step = 0; step < 15; step++) world.step(1 / 60, still);
  expect([door.solid, door.slide]).toEqual([false, expect.closeTo(0.5)]);
  expect([crate.solid, world.pickups.map(({ type }) => type), world.particles.length]).toEqual([false, ['health'], 8]);
  expect([new Breakable('glass', 0, 0).hp, new Breakable('boards', 0, 0).hp]).toEqual([20, 40]);
});

test('a box has twelve triangles in six shades', () => {
  const { vertices, count } = new Geometry().box(0, 1, 0, 2, 2, 2, [1, 1, 1], 3);
  // Six sides of two triangles give 36 vertices, and with white as the colour the bare shade is
  // left at offset 3. sort() compares as text, which for these values is also the order of the
  // numbers.
  const shades = new Set(Array.from({ length: count }, (_, at) => vertices[at * geometrySize + 3]));
  expect([count, [...shades].sort()]).toEqual([36, [0.5, 0.7, 0.75, 0.85, 0.9, 1]]);
});

test('rooms meet in doorways and ducts only', () => {
  const open = [corridor(), sector()].flatMap((level) =>
    Array.from(level.cells, (cell, at) => {
      const [x, z] = [at % level.width, Math.floor(at / level.width)];
      const one = level.roomAt(x, z);
      // Two neighbours are enough: this way a border between two cells is looked at once, not from
      // both sides.
      const others = [level.roomAt(x + 1, z), level.roomAt(x, z + 1)];
      const isDuct = (look?: string) => look === 'duct';
      return others.flatMap((other) =>
        cell && one && other && one !== other && !isDuct(one.look) && !isDuct(other.look)
          ? [`${one.id} ${other.id}`]
          : [],
      );
    }).flat(),
  );
  expect(open).toEqual([]);
});

test('everything that levels name is there', () => {
  const missing: string[] = [];
  const pen = document.createElement('canvas').getContext('2d')!;
  for (const level of [corridor(), sector()]) {
    missing.push(...level.props.map(({ type }) => type).filter((name) => !hasModel(name)));
    // Nothing is compared here; painting the picture must merely not throw.
    for (const { picture } of level.signs) signPainter(picture, 2, true)(pen, 8, 8);
    for (const station of level.stations) {
      if (!(station instanceof Station)) continue;
      for (const { sound, reads } of [station.deeds, ...(station.deeds.later ?? [])]) {
        if (sound && !hasSound(sound)) missing.push(sound);
        if (reads && !pages[reads]) missing.push(reads);
      }
    }
    for (const { actions = [] } of level.triggers)
      for (const action of actions)
        if (action.type === 'PlaySound' && !hasSound(action.sound)) missing.push(action.sound);
  }
  expect(missing).toEqual([]);
});

test('every line has an English one', () => {
  const sources = import.meta.glob<string>(['./rules/*.ts', './resonant-app.ts', './view/hud.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  /** Lines of the levels come in pairs. */
  const alone = (thing: unknown): string[] => {
    const parts = typeof thing === 'object' && thing ? Object.values(thing) : [];
    // A translated pair has two values, the second without Cyrillic: ['Дверь', 'Door'] is done
    // with, while ['Да', 'Нет'] is no pair, and both words are looked up in `english`.
    const isPair = parts.length === 2 && typeof parts[1] === 'string' && !/[а-яё]/i.test(parts[1]);
    if (isPair && typeof parts[0] === 'string') return [];
    return typeof thing === 'string' && /[а-яё]/i.test(thing) && !english[thing] ? [thing] : parts.flatMap(alone);
  };
  expect([...missingLines(sources, english), ...alone([corridor(), sector(), pages, credits])]).toEqual([]);
});

test('in its window: begun, saved, gone through the lift, completed, and gone without a trace', async () => {
  const { game, press, click, run, root, host, end } = openGame(Game, { width: 320, height: 240 });
  click('Новая игра');
  run(0.5);
  press('Escape');
  click('Сохранить');
  press('Enter', 'Enter', 'Escape');
  click('Продолжить');
  expect(localStorage.getItem('orvane_resonant_slot0')).toContain('"level":0');
  press('F5');
  // Lowered after F5, so a higher value after F9 shows that the record was taken up.
  game.world.player.hp = 7;
  press('F9');
  await Promise.resolve(); // The record is read, and then opened.
  expect(game.world.player.hp).toBeGreaterThan(7);
  Object.assign(game.world.player, { x: 58.5, z: 13.5, crowbar: true });
  run(0.1);
  expect([game.state, root.querySelector('h2')!.textContent]).toEqual(['loading', 'TRANSIT / EMERGENCY ELEVATOR']);
  run(0.9);
  expect([game.state, game.world.level.number, game.world.player.crowbar]).toEqual(['play', 1, true]);
  const { enemies, player } = game.world;
  // Hunting alone does not make isPlaying true; the same enemy does so once it stands a metre from
  // the player.
  for (const enemy of enemies) enemy.mood = 'hunt';
  expect(game.isPlaying).toBe(false); // They are behind walls, far off.
  const [first] = enemies;
  const { x, z } = first!;
  Object.assign(first!, { x: player.x + 1, z: player.z });
  expect(game.isPlaying).toBe(true);
  Object.assign(first!, { x, z });
  Object.assign(game.world.player, { x: 58.5, z: 21.5 });
  run(0.3);
  // The final panel has to follow a change of language while it is shown.
  i18n.setLanguage('en');
  expect([game.state, root.textContent]).toEqual(['complete', expect.stringContaining('PROTOTYPE COMPLETE')]);
  // The language is shared by the whole file, and the next test clicks Russian labels.
  i18n.setLanguage('ru');
  click('QUIT');
  expect(host.hasExited).toBe(true);
  end();
});

test('whoever leaves comes back to where he was, and a new game keeps the old one', async () => {
  // The test before leaves its saves in the same storage; they would mix with the records made
  // here.
  localStorage.clear();
  const size = { width: 320, height: 240 };
  const first = openGame(Game, size);
  first.click('Новая игра');
  Object.assign(first.game.world.player, { x: 58.5, z: 13.5, crowbar: true });
  first.run(0.2);
  expect(first.game.state).toBe('loading');
  first.end();
  first.run(1);
  expect(first.game.world.level.number).toBe(0); // Nothing arrives any more.

  const { game, click, press, run, root, end } = openGame(Game, size);
  // The first window was closed during loading, yet its record already leads to the second level,
  // crowbar included.
  click('Продолжить');
  expect([game.world.level.number, game.world.player.crowbar]).toEqual([1, true]);
  game.world.player.hp = 77;
  game.bookmark.step(600);
  press('F5');
  await Promise.resolve();
  game.world.player.hp = 66;
  press('Escape');
  click('В меню');
  click('Новая игра');
  expect([game.world.level.number, game.world.player.hp]).toEqual([0, 100]);
  // More than the 100 he has, so this kills him. The last record must then belong to the new game
  // on level 0, not to the older one on level 1.
  game.world.hurt(200, { x: 0, z: 0 });
  run(2);
  click('С последней записи');
  expect([game.state, game.world.level.number]).toEqual(['play', 0]);
  press('Escape');
  click('Загрузить');
  expect(root.querySelectorAll('.game-panel-slots button').length).toBe(2);

  press('Escape', 'Escape');
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // From here on writing fails as if storage were full. Going on must still bring back 55, which
  // no new record can have supplied.
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  game.world.player.hp = 55;
  press('Escape');
  click('В меню');
  await Promise.resolve();
  click('Понятно');
  click('Продолжить');
  expect(game.world.player.hp).toBe(55);
  // The replaced method sits on the prototype that storage objects share, so it has to be given
  // back.
  disk.mockRestore();
  end();
});

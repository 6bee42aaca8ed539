/*
 * Proves the maps sound by running the real rules over them instead of reading the data alone. The
 * first test holds map contents against the legend, pictures, enemies and tunes. The others run
 * once per episode: explore walks built levels to show that exits, keys, goods and secrets can be
 * reached, and a Bot plays a Game through to the end. Most checks gather offenders in a list and
 * expect it empty, or put the floor's name beside the result, so that a failure names its culprit.
 */
import { describe, expect, test } from 'vitest';
import { staticSprites } from '../art/statics.ts';
import { ENEMIES } from '../data/enemies.ts';
import { DECOR, PICKUPS } from '../data/things.ts';
import { LEGEND } from '../data/walls.ts';
import { Bot } from '../rules/bot.ts';
import { BOSS_FLOOR } from '../rules/floors.ts';
import { Game } from '../rules/game.ts';
import { buildLevel } from '../rules/level.ts';
import { SECRET_FLOOR } from '../rules/reward.ts';
import { tunes } from '../sound/tunes.ts';
import { Maps } from './maps.ts';
import { explore } from './reach.ts';

/**
 * At most 42000 tics on a floor. A bot that gets nowhere leaves the loop with the mode still
 * unfinished, and the test fails instead of running on.
 */
const LONGEST = 70 * 600;

test('whatever a map can show or name is met on some floor, and has its picture and tune', () => {
  const floors = Maps.flat();
  const rows = floors.map((map) => map.rows).join('');
  expect(Object.keys(LEGEND).filter((sign) => sign !== ' ' && !rows.includes(sign))).toEqual([]);
  const pictures = staticSprites();
  const things = [
    ...Object.values(LEGEND).flatMap(({ thing }) => thing ?? []),
    ...Object.keys({ ...PICKUPS, ...DECOR }),
  ];
  expect(things.filter((name) => !pictures[name])).toEqual([]);
  const met = new Set(floors.flatMap(({ actors }) => Object.keys(actors)));
  // The tyrant comes out of his machine.
  expect(Object.keys(ENEMIES).filter((type) => !met.has(type))).toEqual(['tyrannor']);
  expect(floors.filter(({ music }) => !tunes[music])).toEqual([]);
});

describe.each(Maps.map((floors, episode) => ({ floors, episode })))('episode $episode', ({ floors, episode }) => {
  test('every floor can be left, and all its keys and secrets be found', () => {
    for (const [index, map] of floors.entries()) {
      const name = map.name[1];
      const { totals, statics } = buildLevel(map);
      // explore moves walls about in the level it is given, so it gets a fresh one, and the totals
      // and statics above stay as built.
      const found = explore(buildLevel(map));
      const has = (key: string) => statics.some(({ spr }) => spr === key);
      // A floor without a key must report false for it, so this also fails if a key is found that
      // the statics do not hold.
      expect([name, found.secrets, ...found.keys]).toEqual([name, totals.secrets, has('key1'), has('key2')]);
      const goods = statics.filter(({ pick }) => pick);
      const reached = goods.filter(({ x, y }) => found.tiles.has(y * buildLevel(map).w + x));
      expect([name, reached.length]).toEqual([name, goods.length]);
      // No secret may be needed to go on.
      if (index !== BOSS_FLOOR) expect([name, explore(buildLevel(map), false).exits.has(1)]).toEqual([name, true]);
    }
  });

  test('a wall that gives way does not look like those beside it', () => {
    const hidden: string[] = [];
    for (const map of floors) {
      const { push, wall, solid, w } = buildLevel(map);
      for (const tile of push.keys()) {
        // Both the next tile and the one after it in the four directions, as steps through the
        // flat wall array.
        const beside = [1, -1, 2, -2, w, -w, 2 * w, -2 * w].map((step) => tile + step);
        const alike = beside.filter((other) => push[tile] && solid[other] && wall[other] === wall[tile]);
        // One like neighbour is let pass; from two on, nothing would mark the wall out from its
        // surroundings.
        if (alike.length > 1) hidden.push(`${map.name[1]} ${tile % w},${Math.floor(tile / w)}`);
      }
    }
    expect(hidden).toEqual([]);
  });

  test('one hidden switch leads to the secret floor, and that one back', () => {
    const doors = floors.filter((map) => explore(buildLevel(map)).exits.has(2));
    expect(doors).toHaveLength(1);
    const game = new Game({ episode, floor: floors.indexOf(doors[0]!), seed: 1 });
    // Set by hand as if the switch had been used: 2 leads to the secret floor, 1 to the ordinary
    // next one.
    game.exitType = 2;
    expect(game.nextFloor()).toBe(SECRET_FLOOR);
    game.startLevel(SECRET_FLOOR);
    game.exitType = 1;
    expect(game.nextFloor()).toBe(floors.indexOf(doors[0]!) + 1);
  });

  test('it is played from the first floor to the last frame of its boss', () => {
    const game = new Game({ episode, seed: 11 });
    // The maps are on trial here, not the bot's skill at staying alive.
    game.invulnerable = true;
    const walked: number[] = [];
    while (game.mode !== 'won') {
      const bot = new Bot(game, { collect: true });
      for (let tic = 0; tic < LONGEST && !['exited', 'won'].includes(game.mode); tic++) {
        game.tic(bot.input());
        // Moves the game on from bosskill to deathcam; the tics after that play the replay and end
        // in won.
        if (game.mode === 'bosskill') game.startDeathcam();
      }
      walked.push(game.floor);
      if (game.mode !== 'exited') break;
      game.startLevel(game.nextFloor());
    }
    // Nine floors without the secret one, since the bot heads only for switches of exit type 1.
    expect([game.mode, walked]).toEqual(['won', [0, 1, 2, 3, 4, 5, 6, 7, 8]]);
  });
});

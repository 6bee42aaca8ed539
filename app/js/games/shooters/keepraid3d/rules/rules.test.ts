/*
 * Runs the rules on tiny maps drawn as text and compares the resulting state and sounds. Most
 * tests build a game with play, which wraps the rows in a floor and fixes the seed, then advance
 * it with tics. Some set fields directly to reach a situation without walking there.
 */
import { expect, test } from 'vitest';
import { DOOR_WAIT, PLAYER } from '../data/constants.ts';
import { Game, type GameOptions } from './game.ts';
import type { FloorMap } from './level.ts';
import type { Input } from './records.ts';

/**
 * The player starts on tile 1,1 facing east; a test overrides only what matters to it.
 */
const floor = (rows: string, more: Partial<FloorMap> = {}): FloorMap => ({
  name: ['Проба', 'Trial'],
  rows,
  start: '1,1 e',
  actors: {},
  music: 'march',
  par: 60,
  ceiling: '#000000',
  ground: '#808080',
  ...more,
});

function play(rows: string, more?: Partial<FloorMap>, options?: GameOptions): Game {
  return new Game({ maps: [[floor(rows, more)]], seed: 1, ...options });
}

/** Answers the sounds of all those tics. */
function tics(game: Game, count: number, input?: Input): string[] {
  const sounds: string[] = [];
  for (let tic = 0; tic < count; tic++) {
    game.tic(input);
    // Gathered after every tic, so the answer covers the whole run in order.
    sounds.push(...game.events.map(({ snd }) => snd));
  }
  return sounds;
}

/**
 * Nine tiles wide. The player stands on tile 1 and the wall he pushes is tile 2.
 */
const corridor = 'AAAAAAAAA\nA.A.....A\nAAAAAAAAA';

for (const [name, rows, rests, secrets, answer] of [
  ['moves exactly two tiles in an open corridor', corridor, 4, 1, 'u_pushwall'],
  ['stops after one tile before an obstacle', corridor.replace('A.A.....', 'A.A.b...'), 3, 1, 'u_pushwall'],
  ['stays where nothing gives way', corridor.replace('A.A.....', 'A.AA....'), 2, 0, 'u_nothing'],
] as const) {
  test(`a push-wall ${name}`, () => {
    const game = play(rows, { push: '2,1' });
    // The key stays down throughout, yet only the first tic counts as a press, hence a single
    // sound.
    const sounds = tics(game, 200, { use: true });
    // Index 9 + x lies in the middle row, and the first solid tile found is where the wall came to
    // rest.
    const walls = [2, 3, 4, 5].filter((x) => game.level.solid[9 + x] === 1);
    expect([walls[0], game.secrets, sounds.filter((sound) => sound.startsWith('u_'))]).toEqual([
      rests,
      secrets,
      [answer],
    ]);
  });
}

test('a push-wall stops before the player who stands half in its way', () => {
  const game = play(corridor, { push: '2,1' });
  tics(game, 70, { use: true });
  // He now reaches into tile 4, the last one the wall would enter. The tryMove below shows that he
  // is not stuck.
  Object.assign(game, { px: 5.2, tileX: 5 });
  tics(game, 100);
  expect([game.pushwall, game.tryMove(5.4, 1.5)]).toEqual([null, true]);
});

test('a door waits for the dead, and opens again for who steps into it', () => {
  const game = play('AAAAAA\nA.+..A\nAAAAAA', { actors: { guard: '3,1w' } });
  const [door] = game.level.doors;
  const [guard] = game.actors;
  game.use();
  // The guard dies in the doorway on tile 2, and his body must hold the door open past its usual
  // wait.
  guard!.x = 2.5;
  game.killActor(guard!);
  tics(game, 60 + DOOR_WAIT);
  expect([door!.state, door!.tics < DOOR_WAIT]).toEqual(['open', true]);
  guard!.x = 4.5;
  expect(tics(game, 60)).toContain('u_door_close');
  // Stepping into the closing door turns it round without a new sound.
  game.px = 2.2;
  expect(tics(game, 2)).toEqual([]);
  expect(door!.state).toBe('opening');
});

const room = 'AAAAAAAA\nA......A\nA......A\nAAAAAAAA';

// Of 3 points 3 >> 2 leaves 0, so neither flash nor sound may follow; 40 >> 2 costs 10.
for (const [name, options, points, health, sounds] of [
  ['nothing on the easiest skill', { skill: 0 }, 3, 100, []],
  ['a quarter on the easiest skill', { skill: 0 }, 40, 90, ['p_hurt']],
  ['all of it on the others', { skill: 2 }, 40, 60, ['p_hurt']],
] as const) {
  test(`a hit of ${points} costs ${name}`, () => {
    const game = play(room, {}, options);
    game.takeDamage(points, null);
    expect([game.health, game.damageFlash > 0, game.events.map(({ snd }) => snd)]).toEqual([
      health,
      health < 100,
      sounds,
    ]);
  });
}

test('who has not noticed the player takes double damage and fights at once', () => {
  const game = play(room, { actors: { ss: '5,2e', brunwald: '5,1e' } });
  for (const actor of game.actors) {
    const before = actor.hp;
    game.damageActor(actor, 10);
    game.damageActor(actor, 10);
    // The first hit counts 20 and wakes the actor, the second counts 10. Bosses show no pain.
    expect([before - actor.hp, actor.attack, actor.state]).toEqual([30, true, actor.def.boss ? 'chase' : 'pain']);
  }
});

test('an actor holds the tile it walks to, and waits there for a door', () => {
  const game = play('AAAAAAA\nA.+...A\nAAAAAAA', { actors: { guard: '3,1wp' } });
  const [guard] = game.actors;
  tics(game, 1);
  // Rows are seven wide: the guard, id 0, already holds door tile 2 although he still stands at
  // 3.5.
  expect([guard!.tx, guard!.x, game.occ[7 + 2], game.occ[7 + 3]]).toEqual([2, 3.5, 0, -1]);
  tics(game, 40);
  expect([guard!.x, game.level.doors[0]!.state]).toEqual([3.5, 'opening']);
  game.invulnerable = true; // Through the open door he sees the player and stops to shoot.
  let nearest = guard!.x;
  for (let tic = 0; tic < 400; tic++) {
    tics(game, 1);
    // Watched tic by tic, because he may stop or turn back after passing the door.
    nearest = Math.min(nearest, guard!.x);
  }
  expect(nearest).toBeLessThan(3);
});

test('out of the machine steps the man, and with him ends the episode', () => {
  const game = play(room, { actors: { mecha: '5,2w' } });
  game.invulnerable = true;
  game.killActor(game.actors[0]!);
  tics(game, 50);
  // The successor joins the list of actors and raises the number of possible kills to 2.
  expect([game.actors.map(({ type }) => type), game.level.totals.kills]).toEqual([['mecha', 'tyrannor'], 2]);
  game.killActor(game.actors[1]!);
  tics(game, 50);
  expect([game.mode, game.bossKill?.id]).toEqual(['bosskill', 1]);
});

test('a new life begins the floor anew with its first score', () => {
  const game = play(room, { actors: { guard: '5,2w' } });
  // Passes the first threshold, so nextExtra moves to twice extraLife and must stay there after
  // the respawn.
  game.givePoints(PLAYER.extraLife + 500);
  game.startLevel(0);
  // Scored after the floor began, so these points are lost with the life.
  game.givePoints(100);
  Object.assign(game, { health: 0, ammo: 50, weapons: [true, true, true, true] });
  tics(game, 82);
  expect(game.mode).toBe('dead');
  expect(game.respawn()).toBe(true);
  expect([game.lives, game.score, game.nextExtra, game.ammo, game.weapons[2], game.mode]).toEqual([
    3,
    PLAYER.extraLife + 500,
    2 * PLAYER.extraLife,
    PLAYER.startAmmo,
    false,
    'play',
  ]);
  // With no life left the respawn is refused and the game ends.
  game.lives = 0;
  expect([game.respawn(), game.mode]).toEqual([false, 'gameover']);
});

test('a saved game goes on exactly as the one that was not interrupted', () => {
  const game = new Game({ episode: 1, floor: 2, skill: 2, seed: 5 });
  // Input depends only on the tic number, so both games receive the same.
  const inputAt = (tic: number): Input => ({
    fwd: Math.sin(tic / 40),
    turn: Math.cos(tic / 70),
    fire: tic % 30 < 9,
    use: tic % 50 === 0,
  });
  for (let tic = 0; tic < 900; tic++) game.tic(inputAt(tic));
  // Going through JSON text proves that the record holds nothing that text would lose.
  const copy = Game.deserialize(JSON.parse(JSON.stringify(game.serialize())));
  for (let tic = 0; tic < 900; tic++) {
    game.tic(inputAt(tic));
    copy.tic(inputAt(tic));
  }
  expect(copy.serialize()).toEqual(game.serialize());
  expect(() => Game.deserialize({ name: 'a letter' })).toThrow();
});

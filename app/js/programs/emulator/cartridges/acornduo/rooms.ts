/*
 * Sets up a room and leads from one room to the next. enterRoom clears what belonged to the last
 * room, makes the pair anew and fills crates and enemies, from a fixed list for room 0 and from
 * the letters of the plan for the others. It reads game.zone, which must be right before the call.
 */
import type { AcornDuo } from './acornduo.ts';
import { type Crate, makeCrate, type Reward } from './crates.ts';
import { type Enemy, makeEnemy } from './enemies.ts';
import { newHero, newPartner } from './pair.ts';
import { planOf, roomCount } from './zones.ts';

export function enterRoom(game: AcornDuo, room: number): void {
  game.room = room;
  game.plan = planOf(game.zone, room);
  game.fx = [];
  game.spits = [];
  game.prizes = [];
  game.doorOpen = false;
  game.timer = 0;
  game.hero = newHero();
  game.partner = newPartner();
  game.crates = [];
  game.enemies = [];
  if (room === 0) furnishStore(game);
  else furnish(game);
}

/** Every zone begins in a store with the same things in it. */
function furnishStore(game: AcornDuo): void {
  game.crates = [
    makeCrate('wood', 108, 158, 'star', true),
    makeCrate('steel', 144, 158, null, true),
    makeCrate('wood', 184, 158, 'fizzwing', true),
    makeCrate('apple', 132, 108, null, true),
  ];
  game.enemies = [
    makeEnemy('stoat', 162, 152, -0.75, 1),
    makeEnemy('stoat', 208, 102, -0.6, 1),
    makeEnemy('foreman', 214, 58, -0.45, 3),
  ];
}

const foes: Readonly<Record<string, Enemy['kind']>> = { e: 'stoat', f: 'moth', r: 'can', F: 'foreman', B: 'chief' };
const things: Readonly<Record<string, readonly [kind: Crate['kind'], reward: Reward]>> = {
  w: ['wood', 'acorn'],
  s: ['steel', null],
  a: ['apple', null],
};

/** By the letters of its plan. */
function furnish(game: AcornDuo): void {
  // What a '*' crate holds: a star in odd rooms, a fizzwing in even ones.
  const special: Reward = game.room % 2 ? 'star' : 'fizzwing';
  game.plan.forEach((line, row) => {
    [...line].forEach((letter, column) => {
      // Tiles are 16 wide and high, so column 3 of row 2 lies at x 48 and y 32 + game.top.
      const [x, y] = [column * 16, row * 16 + game.top];
      const thing = letter === '*' ? (['wood', special] as const) : things[letter];
      if (thing) game.crates.push(makeCrate(thing[0], x, y, thing[1], false));
      const foe = foes[letter];
      if (foe) game.enemies.push(settle(foe, x, y, game.zone));
    });
  });
}

/** Whoever stands in the left half walks to the right first. */
function settle(kind: Enemy['kind'], x: number, y: number, zone: number): Enemy {
  // Only the chief grows with the zone: 5 in zone 0, 7 in zone 2.
  const health = { stoat: 1, moth: 1, can: 1, foreman: 3, chief: 5 + zone }[kind];
  return makeEnemy(kind, x, y - (kind === 'chief' ? 24 : 8), x < 128 ? 0.6 : -0.6, health);
}

export function leaveRoom(game: AcornDuo): void {
  if (game.room === roomCount - 1) {
    game.show('clear');
    game.score += 3000;
    game.sound?.sfx('clear');
    return;
  }
  // enterRoom replaces the hero, so her remaining flight is kept aside and put back afterwards.
  const { fizzTimer } = game.hero;
  enterRoom(game, game.room + 1);
  game.hero.fizzTimer = fizzTimer;
  game.sound?.sfx('select');
}

/*
 * Supplies the table of named actions that things perform, each a function of the game and the
 * thing acting. Makers such as gunshot() and blow() take their numbers once and return an action,
 * so one body serves several monsters. An attack first makes sure of a target, then turns with
 * face(), and only then strikes, shoots or throws, because aim and flight are taken from the angle
 * just set. Chance comes from game.rng, so adding or reordering a draw changes what follows from
 * the same seed.
 */
import { damage } from './damage.ts';
import { runDeeds } from './deeds.ts';
import type { Game } from './game.ts';
import { setState, spawn } from './life.ts';
import { DEG, MF, normAng, SHOTRANGE, TICRATE } from './measures.ts';
import { radiusAttack, spawnMissile } from './missiles.ts';
import { checkMeleeRange } from './monsters/senses.ts';
import { chase, look } from './monsters/walking.ts';
import type { Thing } from './records.ts';
import { lineAttack } from './shots.ts';
import { aimLine, checkSight } from './sight.ts';

type Action = (game: Game, thing: Thing) => void;

/** How long the chief looks at somebody who does not shoot before he opens the door. */
const PATIENCE = 12 * TICRATE;

/**
 * The sound is looked up when the action runs, and a thing without one for this occasion stays
 * silent.
 */
const cry =
  (name: 'pain' | 'death' | 'attack'): Action =>
  (game, thing) => {
    const sound = thing.info.sounds[name];
    if (sound) game.sound(sound, thing);
  };

/**
 * Without a target both angle and flags stay as they were. With one, the ambush ends here, even if
 * the attack that follows misses.
 */
function face(game: Game, thing: Thing): void {
  const { target } = thing;
  if (!target) return;
  thing.flags &= ~MF.AMBUSH;
  thing.angle = Math.atan2(target.y - thing.y, target.x - thing.x);
  // A shadowy target spoils the aim: a sub() of 255 turns the thing 45 degrees off, one of 0 not
  // at all.
  if (target.flags & MF.SHADOW) {
    thing.angle += (game.rng.sub() * 45 * DEG) / 255;
  }
}

/**
 * One throw, multiplied, not several added up. With 4 sides and times 3 the results are 3, 6, 9 or
 * 12: a P() of 10 gives 10 % 4 + 1 = 3, hence 9.
 */
const dice = (game: Game, sides: number, times: number) => ((game.rng.P() % sides) + 1) * times;

/** Bullets go where the monster looks, more or less. */
const gunshot =
  (count: number, spread: number, hurt = 3): Action =>
  (game, thing) => {
    if (!thing.target) return;
    face(game, thing);
    cry('attack')(game, thing);
    // Taken once before the loop, so the bullets of a burst share one slope and scatter only
    // sideways.
    const slope = aimLine(game, thing, thing.angle, SHOTRANGE);
    for (let shot = 0; shot < count; shot++) {
      const angle = thing.angle + (game.rng.sub() / 255) * spread * DEG;
      lineAttack(game, thing, angle, SHOTRANGE, slope, dice(game, 4, hurt));
    }
  };

/** With claws or teeth, if the target still stands there; else with what it throws. */
const blow =
  (sides: number, times: number, sound: string, missile?: string): Action =>
  (game, thing) => {
    if (!thing.target) return;
    face(game, thing);
    // An attack made without a missile, such as bite, does no more than turn the monster when the
    // target is out of reach.
    if (checkMeleeRange(game, thing)) {
      game.sound(sound, thing);
      damage(game, thing.target, thing, thing, dice(game, sides, times));
    } else if (missile) spawnMissile(game, thing, thing.target, missile);
  };

const throwing =
  (missile: string): Action =>
  (game, thing) => {
    if (!thing.target) return;
    face(game, thing);
    spawnMissile(game, thing, thing.target, missile);
  };

/** Two dumplings, some degrees apart. */
const dumplings =
  (...turns: number[]): Action =>
  (game, thing) => {
    if (!thing.target) return;
    face(game, thing);
    for (const turn of turns) {
      const missile = spawnMissile(game, thing, thing.target, 'dumpling');
      // Only the flight is turned. The missile's own angle and its momz stay as spawnMissile()
      // left them, so both dumplings keep the climb aimed at the target.
      const angle = missile.angle + turn * DEG;
      const { speed } = missile.info;
      missile.momx = speed * Math.cos(angle);
      missile.momy = speed * Math.sin(angle);
    }
  };

function charge(game: Game, thing: Thing): void {
  const { target } = thing;
  if (!target) return;
  face(game, thing);
  cry('attack')(game, thing);
  const speed = 20;
  thing.flags |= MF.CHARGING;
  thing.momx = speed * Math.cos(thing.angle);
  thing.momy = speed * Math.sin(thing.angle);
  // Tics until the target is reached, at least 1 so that the division below holds at no distance.
  // At 200 units it is 10, and a target whose middle lies 30 higher gives a momz of 3.
  const flight = Math.max(1, Math.hypot(target.x - thing.x, target.y - thing.y) / speed);
  thing.momz = (target.z + target.height / 2 - thing.z) / flight;
}

/** Goes on firing for a while, as long as there is somebody to fire at. */
function again(game: Game, thing: Thing): void {
  face(game, thing);
  // Drawn before the other tests, so a number is used up even when there is nobody left to fire
  // at.
  const isTired = game.rng.P() < 45;
  if (isTired || !thing.target || thing.target.health <= 0 || !checkSight(game, thing, thing.target)) {
    setState(game, thing, 'see');
  }
}

/** A memo turns towards the person it concerns. */
function seek(_game: Game, missile: Thing): void {
  // The memo's target is its thrower, and the thrower's target is whom it follows. This is read
  // afresh each time, so the memo changes its course when the thrower changes his mind, and flies
  // straight on when that person is dead.
  const person = missile.target?.target;
  if (!person || person.health <= 0) return;
  const { speed } = missile.info;
  // At most 9 degrees are made up in one call: somebody 30 degrees aside takes turns of 9, 9, 9
  // and 3.
  const away = normAng(Math.atan2(person.y - missile.y, person.x - missile.x) - missile.angle);
  missile.angle += Math.max(-9 * DEG, Math.min(9 * DEG, away));
  missile.momx = speed * Math.cos(missile.angle);
  missile.momy = speed * Math.sin(missile.angle);
  // Not less than one step, which keeps the division below from zero and the wanted climb from
  // exceeding the height that is left. momz then nears that climb by a quarter unit per call.
  const distance = Math.max(speed, Math.hypot(person.x - missile.x, person.y - missile.y));
  missile.momz += Math.sign(((person.z + 30 - missile.z) * speed) / distance - missile.momz) / 4;
}

/** Light that goes out from where the green ball burst, to everybody who sees it. */
function rays(game: Game, ball: Thing): void {
  // Goes over a copy, since spawning rays and hurting things can change the list on the way.
  for (const thing of [...game.mobjs]) {
    const distance = Math.hypot(thing.x - ball.x, thing.y - ball.y);
    if (!(thing.flags & MF.SHOOTABLE) || thing.removed || thing === ball.target || distance > 1024) continue;
    if (!checkSight(game, ball, thing)) continue;
    spawn(game, 'ray', thing.x, thing.y, thing.z + thing.height / 4);
    // Between 80 and 220: 60, and 20 to 160 from the dice.
    damage(game, thing, ball, ball.target, 60 + dice(game, 8, 20));
  }
}

/** The chief only wants somebody to sit with him. Who does not shoot is let out. */
function mourn(game: Game, chief: Thing): void {
  const { mo, dead } = game.player;
  // While the player is out of sight the count stands still; it is not set back.
  if (dead || game.player.notarget || !checkSight(game, chief, mo)) return;
  chief.angle = Math.atan2(mo.y - chief.y, mo.x - chief.x);
  const before = chief.movecount;
  chief.movecount += chief.tics;
  // A new line falls due every 3 * TICRATE tics. The number goes on rising after the fourth, but
  // the text stays at chief4.
  const line = Math.floor(chief.movecount / (PATIENCE / 4));
  if (before === 0 || line !== Math.floor(before / (PATIENCE / 4))) {
    game.sound('chiefact', chief);
    game.emit({ kind: 'speech', text: `chief${Math.min(4, line)}` });
  }
  // True only on the call that crosses the limit, so the door's deeds run once however long one
  // stays.
  if (before < PATIENCE && chief.movecount >= PATIENCE) runDeeds(game, game.info.events?.spared ?? []);
}

/** The last of its kind has fallen. */
function boss(game: Game, thing: Thing): void {
  // The fallen one has no health left and does not count itself. Monsters of a wave not yet called
  // are not in mobjs and hold nothing up.
  if (game.mobjs.some(({ type, health }) => type === thing.type && health > 0)) return;
  runDeeds(game, game.info.events?.[thing.type] ?? []);
}

export const ACTIONS: Readonly<Record<string, Action>> = {
  look,
  chase,
  face,
  mourn,
  boss,
  pain: cry('pain'),
  scream: cry('death'),
  gib: (game, thing) => game.sound('slop', thing),
  fall: (_game, thing) => {
    // From here on others can walk over the body.
    thing.flags &= ~MF.SOLID;
  },
  tread: (game, thing) => game.sound('tread', thing),
  // For types whose info names an active sound; unlike cry(), this does not test for one.
  throb: (game, thing) => game.sound(thing.info.sounds.active!, thing),

  pistol: gunshot(1, 20),
  rivets: gunshot(3, 20),
  volley: gunshot(1, 24, 2),
  claw: blow(8, 3, 'claw', 'slag'),
  bite: blow(10, 4, 'jawbite'),
  maul: blow(8, 10, 'claw', 'order'),
  slag: throwing('slag'),
  steam: throwing('steam'),
  order: throwing('order'),
  memo: throwing('memo'),
  bead: throwing('bead'),
  rocket: throwing('rocket'),
  charge,
  again,
  seek,
  // Only the swing; the dumplings leave with the numbered actions below.
  ladle: (game, thing) => {
    face(game, thing);
    cry('attack')(game, thing);
  },
  dumpling1: dumplings(0, 11),
  dumpling2: dumplings(0, -11),
  dumpling3: dumplings(-5, 5),

  /** What monsters fire was put together from what lay about. */
  blast: (game, thing) => radiusAttack(game, thing, thing.target, thing.target && !thing.target.player ? 56 : 128),
  rays,
};

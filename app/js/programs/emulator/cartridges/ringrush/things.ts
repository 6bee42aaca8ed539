/*
 * Runs everything in a zone that the hero can meet: foes, boxes, springs, arrows, vanes and
 * emeralds. Each step first moves what is near him and then tests what he touches, handing each
 * kind to its own answer. Those answers change the hero and the game directly; a thing that is
 * used up is only marked gone and taken out at the end.
 */
import { getHurt } from './harm.ts';
import type { RingRush } from './ringrush.ts';
import { winLife, winRings } from './rings.ts';
import type { ThingPlace } from './zones.ts';

export interface Thing extends ThingPlace {
  /**
   * The place where it was set, which bounds the wandering of the foes.
   */
  homeX: number;
  homeY: number;
  dir: 1 | -1;
  timer: number;
  /** Pressed, broken or turned. */
  used: boolean;
  gone: boolean;
}

const foes = ['sweeper', 'fan', 'bellows'];

/**
 * The timer starts from the place, so that neighbours do not move in step: x 200 gives 20, x 250
 * gives 70.
 */
export const makeThing = ({ kind, x, y }: ThingPlace): Thing => ({
  kind,
  x,
  y,
  homeX: x,
  homeY: y,
  dir: -1,
  timer: Math.round(x) % 90,
  used: false,
  gone: false,
});

/** Only what is near lives. */
export function stepThings(game: RingRush): void {
  const isNear = ({ x }: Thing) => Math.abs(x - game.zephro.x) < 260;
  for (const thing of game.things) if (isNear(thing)) stepThing(game, thing);
  for (const thing of game.things) if (isNear(thing)) meetThing(game, thing);
  // Removed only after both loops, so that the list does not change while it is being walked
  // through.
  game.things = game.things.filter(({ gone }) => !gone);
}

function stepThing(game: RingRush, thing: Thing): void {
  thing.timer++;
  if (thing.kind === 'sweeper') walk(game, thing, 0.7, 60);
  else if (thing.kind === 'fan') {
    thing.x += thing.dir * 0.9;
    thing.y = thing.homeY + Math.sin(thing.timer / 22) * 14;
    // Turns towards home rather than simply about, so it cannot get stuck turning to and fro
    // beyond the border.
    if (Math.abs(thing.x - thing.homeX) > 70) thing.dir = thing.x > thing.homeX ? -1 : 1;
  } else if (thing.kind === 'bellows') hop(game, thing);
  else if (thing.kind === 'spring' && thing.used && thing.timer > 14) thing.used = false;
}

/** Goes to and fro, and never down a hole. */
function walk(game: RingRush, thing: Thing, pace: number, range: number): void {
  const x = thing.x + thing.dir * pace;
  const ground = game.groundAt(x);
  // Tries the next place before going there. A hole or a step of more than 8 makes it turn and
  // stay put for this step.
  if (Math.abs(x - thing.homeX) > range || Math.abs(ground - thing.y) > 8) thing.dir = thing.dir > 0 ? -1 : 1;
  else Object.assign(thing, { x, y: ground });
}

function hop(game: RingRush, thing: Thing): void {
  // A round of 90 steps: 40 on the ground, then a leap of 50 that is highest, at 44, in phase 65.
  const phase = thing.timer % 90;
  const ground = game.groundAt(thing.x);
  if (phase === 0) thing.dir = game.zephro.x < thing.x ? -1 : 1;
  if (phase < 40) {
    thing.y = ground;
    return;
  }
  const x = thing.x + thing.dir * 1.1;
  // If the way is barred it still leaps, but on the spot.
  if (Math.abs(x - thing.homeX) < 80 && Math.abs(game.groundAt(x) - ground) < 10) thing.x = x;
  thing.y = ground - Math.sin(((phase - 40) / 50) * Math.PI) * 44;
}

/** How far from its middle, and how high above its feet, a thing is felt. */
const reaches: Record<string, readonly [across: number, high: number]> = {
  sweeper: [16, 22],
  fan: [15, 22],
  bellows: [13, 24],
  spikes: [17, 14],
  spring: [14, 12],
  arrow: [18, 6],
  vane: [12, 46],
  gem: [14, 24],
};

function meetThing(game: RingRush, thing: Thing): void {
  const hero = game.zephro;
  const [across, high] = reaches[thing.kind] ?? [15, 28];
  // The hero counts as 8 to each side and 28 high. A sweeper is met at less than 24 across.
  const isMet = Math.abs(hero.x - thing.x) < across + 8 && hero.y > thing.y - high && hero.y - 28 < thing.y;
  // While hurt or in a loop he touches nothing.
  if (!isMet || hero.hurt || hero.loop >= 0) return;
  if (foes.includes(thing.kind)) meetFoe(game, thing);
  else if (thing.kind.startsWith('box')) openBox(game, thing);
  else meetings[thing.kind]?.(game, thing);
}

function meetFoe(game: RingRush, thing: Thing): void {
  if (!game.isStrong) {
    getHurt(game, thing.x);
    return;
  }
  thing.gone = true;
  game.score += 100;
  game.sound?.sfx('stomp');
  game.fx.push({ kind: 'blast', x: thing.x, y: thing.y - 12, maxTimer: 18, color: '' });
  // What was shut in flies away: a breath of wind.
  game.fx.push({ kind: 'breath', x: thing.x, y: thing.y - 12, vx: 0.9, vy: -1.2, maxTimer: 90, color: '' });
  bounce(game);
}

/** From above he leaps off again, higher if the button is held. */
export function bounce(game: RingRush): void {
  const hero = game.zephro;
  // Only when falling: 6 downwards becomes 6 upwards, and 2 becomes the least leap of 4.
  if (hero.ground || hero.vy <= 0) return;
  hero.vy = -Math.max(4, hero.vy);
  hero.rise = 1;
}

function openBox(game: RingRush, thing: Thing): void {
  const hero = game.zephro;
  if (thing.used) return;
  // Only a ball breaks it; the super form alone is not enough.
  if (!hero.ball) {
    // Walked against, it is in the way.
    hero.x = thing.x + Math.sign(hero.x - thing.x || -1) * 24;
    // He now stands 24 from the middle, just outside the 23 at which a box is felt.
    hero.speed = hero.vx = 0;
    return;
  }
  thing.used = true;
  bounce(game);
  game.sound?.sfx('stomp');
  game.fx.push({ kind: 'blast', x: thing.x, y: thing.y - 14, maxTimer: 14, color: '' });
  // The sign of what was inside rises out of the box; the painter finds its picture by the same
  // name.
  game.fx.push({ kind: thing.kind, x: thing.x - 14, y: thing.y - 30, vy: -0.8, maxTimer: 40, color: '' });
  if (thing.kind === 'boxRings') winRings(game, 10);
  else if (thing.kind === 'boxShield') hero.shield = true;
  else if (thing.kind === 'boxSpeed') hero.shoes = 900;
  else winLife(game);
}

const meetings: Record<string, (game: RingRush, thing: Thing) => void> = {
  spikes: (game, thing) => {
    // Leaping up through them does no harm.
    if (game.zephro.vy > 0 || game.zephro.ground) getHurt(game, thing.x);
  },
  spring: (game, thing) => {
    const hero = game.zephro;
    if (thing.used || hero.vy < 0) return;
    // The timer starts again because stepThing releases the spring after 14 steps.
    Object.assign(thing, { used: true, timer: 0 });
    Object.assign(hero, {
      ground: false,
      ball: false,
      vy: -9.4,
      rise: 2,
      vx: hero.ground ? hero.speed * 0.6 : hero.vx,
    });
    game.sound?.sfx('bounce');
  },
  arrow: (game) => {
    const hero = game.zephro;
    // Once he has 10 the limit of 9.5 keeps the arrow from firing again while he is still on it.
    if (!hero.ground || hero.speed > 9.5) return;
    hero.speed = 10;
    hero.dir = 1;
    game.sound?.sfx('dash');
  },
  vane: (game, thing) => {
    if (thing.used) return;
    thing.used = true;
    // refill puts him here after this, instead of at the start of the zone.
    game.vane = { x: thing.x, y: thing.y };
    game.sound?.sfx('bell');
  },
  gem: (game, thing) => {
    thing.gone = true;
    game.emeralds = Math.min(7, game.emeralds + 1);
    // Remembered by zone, so that refill does not set the same emerald out again.
    game.found.add(game.zoneIndex);
    game.score += 5000;
    game.sound?.sfx('powerup');
  },
};

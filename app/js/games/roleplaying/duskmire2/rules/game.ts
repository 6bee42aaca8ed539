import type { Place } from '#lib/cells.ts';
import { Dice } from '#lib/dice.ts';
import { ALLIES } from '../tables/allies.ts';
import { SKILLS } from '../tables/skills.ts';
import { updateAct } from './acts.ts';
import { kill, retrieveCorpse } from './deaths.ts';
import { ev } from './events.ts';
import { damage } from './fights.ts';
import { cleanupDead, enemiesNear, loadArea, makeHero } from './figures.ts';
import { pickupGoldNear } from './ground.ts';
import { hint } from './hints.ts';
import { nearestWalkable } from './land/area.ts';
import { spawnMerc } from './mercenary.ts';
import { update as think } from './minds.ts';
import { updateEffects, updateMissiles } from './missiles.ts';
import { spreadOut, updateNpc } from './moves.ts';
import { updateHero } from './orders.ts';
import { spellPack } from './power.ts';
import { checkTriggers, q } from './quests.ts';
import { recalc } from './recalc.ts';
import { numberOf } from './stats.ts';
import { dismiss } from './summons.ts';
import type { AreaId, Character, Difficulty, Ent, Game } from './types.ts';

/** A game for one character at one difficulty; it begins in town. */
export function newGame(char: Character, diff: Difficulty, seed: number): Game {
  const game = {
    char,
    seed,
    diff,
    prog: char.prog[diff],
    areas: new Map(),
    ents: [],
    pets: [],
    time: 0,
    held: char.held,
    talking: null,
    portal: null,
    cursorMode: null,
    shops: new Map(),
    gambleCache: null,
    mercOffers: null,
    denLeft: 0,
    vfx: [],
    missiles: [],
    effects: [],
    events: [],
    nid: 0,
    slow: 0,
    cairns: [],
    rng: new Dice(Math.imul(seed, 0x85ebca6b) ^ (diff + 1)),
    idle: new Dice(seed ^ 0x5bd1e995),
  } as unknown as Game;
  game.hero = makeHero(game, char);
  char.held = null;
  const town = loadArea(game, 'town');
  arrive(game, 'town', town.entries.start!);
  if (char.merc && !char.merc.dead) spawnMerc(game);
  if (char.corpse) retrieveCorpse(game, true);
  hint(game, 'start');
  if (char.skillPts) hint(game, 'plus');
  return game;
}

function arrive(game: Game, id: AreaId, point: Place): void {
  const { hero, pets } = game;
  const party: Ent[] = [hero, ...pets];
  if (game.area) game.area.ents = game.ents.filter((one) => !party.includes(one));
  const area = loadArea(game, id);
  const spot = nearestWalkable(area, point.x, point.y, 6) ?? point;
  game.area = area;
  game.ents = area.ents;
  game.missiles = [];
  game.effects = [];
  game.vfx = [];
  game.talking = null;
  hero.order = null;
  for (const one of party) {
    one.act = null;
    one.path = null;
    const near =
      one === hero
        ? spot
        : (nearestWalkable(area, spot.x + game.rng.range(-1.2, 1.2), spot.y + game.rng.range(-1.2, 1.2), 3) ?? spot);
    one.x = near.x;
    one.y = near.y;
  }
  // The hero comes first, so that whoever is equally near goes for him.
  area.ents.unshift(hero);
  if (area.def.town) hero.fx.poison = undefined; // Nobody dies at the well.
  area.ents.push(...pets);
  revealAround(game, 0);
}

/** To a point of another place, or to the way that leads back to where one comes from: `from:heath`. */
export function enterArea(game: Game, id: AreaId, arrival: Place | string): void {
  for (const pet of game.pets.filter(({ unit }) => ALLIES[unit]?.isTrap || unit === 'decoy')) dismiss(pet);
  game.pets = game.pets.filter((pet) => !pet.dead);
  const area = loadArea(game, id);
  const point = typeof arrival === 'string' ? (area.entries[arrival] ?? area.entries.start!) : arrival;
  arrive(game, id, point);
  ev(game, { k: 'area', id });
  if (id === 'heath') hint(game, 'heath');
}

/** Escape after death: back in town, with what is left. */
export function revive(game: Game): boolean {
  const { hero, char } = game;
  if (!hero.dead || char.fallen) return false;
  hero.dead = false;
  hero.deathT = 0;
  hero.fx = { buffs: {}, chill: 0, freeze: 0, stun: 0 };
  hero.anim = { n: 'idle', t: 0, dur: 1 };
  recalc(game);
  [hero.hp, hero.mp, hero.sp] = [hero.hpMax, hero.mpMax, hero.spMax];
  enterArea(game, 'town', loadArea(game, 'town').entries.start!);
  if (char.corpse) hint(game, 'corpse');
  return true;
}

export const goEast = (game: Game): void => enterArea(game, 'desert', loadArea(game, 'desert').entries.start!);

/** Down the stairs behind the door: the same evil, better prepared. */
export function goOn(game: Game): void {
  const { char, diff } = game;
  if (q(game, 'scathera') < 2) return;
  if (diff === 2) {
    char.seen.won = 1;
    ev(game, { k: 'cine', id: 'end' });
    enterArea(game, 'town', loadArea(game, 'town').entries.start!);
    return;
  }
  const next = (diff + 1) as Difficulty;
  char.reached = Math.max(char.reached, next) as Difficulty;
  ev(game, { k: 'cine', id: next === 1 ? 'again' : 'oncemore' });
  ev(game, { k: 'next', diff: next });
}

export function revealAround(game: Game, extra: number): void {
  const { area, hero } = game;
  const reach = (hero.lightR ?? 8) + extra + (area.dungeon ? 0 : 6);
  for (let y = Math.max(0, Math.floor(hero.y - reach)); y <= Math.min(area.h - 1, hero.y + reach); y++)
    for (let x = Math.max(0, Math.floor(hero.x - reach)); x <= Math.min(area.w - 1, hero.x + reach); x++)
      if (Math.hypot(x - hero.x, y - hero.y) < reach) area.seen[y * area.w + x] = 1;
}

/* A frame */

const tick = 1 / 30;
const wakeful = 26;

/** Steps of at most a tenth of a second. */
export function update(game: Game, dt: number): void {
  const { hero } = game;
  game.time += dt;
  for (const effect of game.vfx) effect.t += dt;
  game.vfx = game.vfx.filter((effect) => effect.t < effect.dur);
  if (!hero.dead) {
    recover(game, dt);
    updateHero(game, dt);
  }
  const { area } = game;
  const awake: Ent[] = [];
  for (const one of [...game.ents]) {
    if (game.area !== area) return;
    if (one.dead) {
      one.deathT += dt;
      one.anim.t += dt;
      continue;
    }
    if (
      one !== hero &&
      one.kind === 'mon' &&
      one.ai.st === 'idle' &&
      Math.hypot(one.x - hero.x, one.y - hero.y) > wakeful
    )
      continue;
    weather(game, one, dt);
    if (one.dead) continue;
    if (one.act) updateAct(game, one, dt);
    else if (one.kind === 'npc') updateNpc(game, one, dt);
    else if (one.kind !== 'hero') think(game, one, dt);
    if (one.kind !== 'npc' && (one.kind !== 'mon' || one.ai.st !== 'idle')) awake.push(one);
  }
  updateMissiles(game, dt);
  updateEffects(game, dt);
  game.slow += dt;
  while (game.slow >= tick) {
    game.slow -= tick;
    pickupGoldNear(game);
  }
  shine(game, dt);
  spreadOut(
    game,
    awake.filter((one) => !one.dead),
  );
  cleanupDead(game);
  revealAround(game, 0);
  checkTriggers(game);
}

/** Cold, stars, curses, blessings and poison run out. */
function weather(game: Game, one: Ent, dt: number): void {
  const { fx } = one;
  fx.chill = Math.max(0, fx.chill - dt);
  fx.freeze = Math.max(0, fx.freeze - dt);
  fx.stun = Math.max(0, fx.stun - dt);
  if (fx.curse && (fx.curse.t -= dt) <= 0) fx.curse = undefined;
  let hasEnded = false;
  for (const [id, buff] of Object.entries(fx.buffs)) {
    buff.t -= dt;
    if (buff.t > 0) continue;
    delete fx.buffs[id];
    hasEnded = true;
  }
  if (hasEnded && one === game.hero) recalc(game);
  if (!fx.poison) return;
  const { dps, src } = fx.poison;
  one.hp -= dps * Math.min(dt, fx.poison.t);
  fx.poison.t -= dt;
  if (fx.poison.t <= 0) fx.poison = undefined;
  if (one.hp <= 0) kill(game, one, game.ents.find(({ id }) => id === src) ?? (one.team === 1 ? game.hero : undefined));
}

function recover(game: Game, dt: number): void {
  const { hero } = game;
  const { sums } = hero.st;
  const heal = 0.25 + hero.lvl * 0.05 + numberOf(sums, 'hpReg') / 5 + numberOf(sums, 'auraHeal');
  hero.hp = Math.min(hero.hpMax, hero.hp + heal * dt);
  hero.mp = Math.min(hero.mpMax, hero.mp + (0.4 + hero.mpMax * 0.012) * (1 + numberOf(sums, 'mpReg') / 100) * dt);
  if (!hero.moving) hero.sp = Math.min(hero.spMax, hero.sp + dt * 9);
  else if (!hero.char.runOn) hero.sp = Math.min(hero.spMax, hero.sp + dt * 4);
  for (const pot of hero.pots) {
    const step = Math.min(dt, pot.t);
    pot.t -= dt;
    if (pot.hp) hero.hp = Math.min(hero.hpMax, hero.hp + (pot.hp / pot.dur) * step);
    if (pot.mp) hero.mp = Math.min(hero.mpMax, hero.mp + (pot.mp / pot.dur) * step);
  }
  hero.pots = hero.pots.filter((pot) => pot.t > 0);
}

/** Auras that burn, freeze or persuade, once a second. */
function shine(game: Game, dt: number): void {
  const { hero } = game;
  if (hero.dead || Math.floor(game.time) === Math.floor(game.time - dt)) return;
  for (const { id, lvl } of hero.auras) {
    const skill = SKILLS[id];
    if (!skill || (!skill.dmg && id !== 'conviction')) continue;
    const r = Number(Array.isArray(skill.r) ? skill.r[0] + skill.r[1] * (lvl - 1) : (skill.r ?? 5));
    for (const enemy of enemiesNear(game, hero.x, hero.y, r, 0)) {
      if (id === 'conviction') enemy.fx.buffs.conviction = { t: 1.5, val: 40 + 3 * (lvl - 1) };
      else damage(game, hero, enemy, spellPack(hero, skill, lvl), { isQuiet: true });
    }
  }
}

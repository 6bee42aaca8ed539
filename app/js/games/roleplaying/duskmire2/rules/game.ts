import { Dice } from '#lib/dice.ts';
import { SKILLS } from '../tables/skills.ts';
import { updateAct } from './acts.ts';
import { kill, retrieveCorpse } from './deaths.ts';
import { damage } from './fights.ts';
import { cleanupDead, enemiesNear, loadArea, makeHero } from './figures.ts';
import { pickupGoldNear } from './ground.ts';
import { hint } from './hints.ts';
import { spawnMerc } from './mercenary.ts';
import { update as think } from './minds.ts';
import { updateEffects, updateMissiles } from './missiles.ts';
import { spreadOut, updateNpc } from './moves.ts';
import { updateHero } from './orders.ts';
import { spellPack } from './power.ts';
import { checkTriggers } from './quests.ts';
import { recalc } from './recalc.ts';
import { numberOf } from './stats.ts';
import { arrive, enterArea, revealAround } from './travel.ts';
import type { Character, Difficulty, Ent, Game } from './types.ts';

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

/** What the player tells the hero to do, and how he goes about it. */

import { BASIC } from '../tables/skills.ts';
import { startAct } from './acts.ts';
import { skillById, skillLevel } from './character.ts';
import { useItem } from './drinks.ts';
import { overhead, sfx } from './events.ts';
import { areaDamage, meleeHit } from './fights.ts';
import { pickUp } from './ground.ts';
import { hint } from './hints.ts';
import { losLine } from './land/area.ts';
import { exitBeside, findPath, setPace, walkOn } from './moves.ts';
import { manaCost, spellPack, sval, synBonus } from './power.ts';
import { castTownPortal } from './quests.ts';
import { recalc } from './recalc.ts';
import { num } from './scaled.ts';
import { openNpc, stopTalking } from './services.ts';
import { hurl, shoot } from './shots.ts';
import { buff, castBolts, chainBolt, curse, fireWall, nova, staticField, storm, stream, teleport } from './spells.ts';
import { corpseSkill, summon, toggleForm } from './summons.ts';
import { useThing } from './things.ts';
import type { Action, Element, Ent, FloorItem, Game, Hero, Npc, Order, Skill, Thing } from './types.ts';
import { nearestInReach, range, weaponOk } from './weapons.ts';

/* Commands */

export function cmdMove(game: Game, wishedX: number, wishedY: number): void {
  const { hero } = game;
  const end = exitBeside(game.area, wishedX, wishedY);
  // Whoever has just come stays, and whoever is on his way goes on.
  const isBound = hero.order?.k === 'move' && hero.order.x === end?.x && hero.order.y === end.y;
  const isOnWay = end && (isBound || Math.hypot(end.x - hero.x, end.y - hero.y) > 3);
  const { x, y } = isOnWay ? end : { x: wishedX, y: wishedY };
  if (hero.dead) return;
  stopTalking(game);
  if (hero.act?.whirl) return;
  if (hero.order?.k === 'move') {
    if (Math.hypot(hero.order.x - x, hero.order.y - y) <= 0.4) return;
    Object.assign(hero.order, { x, y, dirty: true });
    return;
  }
  hero.order = { k: 'move', x, y, dirty: true };
  hero.path = null;
}

const give = (game: Game, order: Order): void => {
  const { hero } = game;
  if (hero.dead) return;
  stopTalking(game);
  if (hero.act?.whirl) return;
  hero.order = order;
  hero.path = null;
};

export interface Aim {
  target?: Ent | undefined;
  x: number;
  y: number;
  /** Do not walk there: strike where one stands. */
  still?: boolean;
}
export const cmdSkill = (game: Game, skill: string, { target, x, y, still = false }: Aim): void => {
  const { order } = game.hero;
  // A held button says the same many times a second: the way that was found stays.
  if (order?.k === 'skill' && order.skill === skill && order.target && order.target === target) return;
  give(game, { k: 'skill', skill, target, x, y, dirty: true, still });
};
export const cmdUse = (game: Game, object: Thing): void => {
  const { x, y } = object.mouth ?? object;
  give(game, { k: 'use', object, x, y, dirty: true });
};
export const cmdTalk = (game: Game, target: Npc): void =>
  give(game, { k: 'talk', target, x: target.x, y: target.y, dirty: true });
export const cmdPick = (game: Game, item: FloorItem): void =>
  give(game, { k: 'pick', item, x: item.x, y: item.y, dirty: true });

/* Frame by frame */

/** Walks until the point is near enough; false while on the way. */
function approach(game: Game, order: Order, x: number, y: number, reach: number, dt: number): boolean {
  const { hero, area } = game;
  if (Math.hypot(x - hero.x, y - hero.y) <= reach) {
    hero.path = null;
    return true;
  }
  const isOff = Math.hypot(order.x - x, order.y - y) > 0.7;
  if (order.dirty || isOff || !hero.path) {
    Object.assign(order, { x, y });
    if (!order.dirty && !isOff) {
      // The way has ended, and this is as near as one can come.
      hero.order = null;
      return Math.hypot(x - hero.x, y - hero.y) <= reach + 0.8;
    }
    order.dirty = false;
    hero.path = findPath(area, hero, x, y);
    if (!hero.path?.length) {
      hero.order = null;
      return false;
    }
  }
  stride(game, dt);
  return false;
}

function stride(game: Game, dt: number): void {
  const { hero, area } = game;
  const isRunning = hero.char.runOn && (Boolean(area.def.town) || hero.sp > 0.5);
  hero.moving = true;
  if (!walkOn(game, hero, dt) && hero.order?.k === 'move')
    hero.order.dirty = hero.order.dirty === false && !hero.path ? false : hero.order.dirty;
  if (isRunning && !area.def.town) {
    hero.sp = Math.max(0, hero.sp - dt * 4);
    if (hero.sp < 1) hint(game, 'tired');
  }
  setPace(hero, isRunning ? 'run' : 'walk', dt);
}

export function updateHero(game: Game, dt: number): void {
  const { hero } = game;
  hero.moving = false;
  if (hero.act || hero.fx.freeze > 0 || hero.fx.stun > 0) return;
  const { order } = hero;
  if (order) obey(game, order, dt);
  if (!hero.moving && !hero.act) {
    if (hero.anim.n === 'block' && hero.anim.t < hero.anim.dur) hero.anim.t += dt;
    else setPace(hero, 'idle', dt);
  }
}

function obey(game: Game, order: Order, dt: number): void {
  const { hero } = game;
  if (order.k === 'move') {
    if (order.dirty) {
      order.dirty = false;
      hero.path = findPath(game.area, hero, order.x, order.y);
    }
    if (!hero.path?.length) hero.order = null;
    else stride(game, dt);
    return;
  }
  if (order.k === 'skill') {
    attend(game, order, dt);
    return;
  }
  const reach = order.k === 'talk' ? 1.9 : order.k === 'pick' ? 1 : reachOfThing(order.object);
  const { x, y } = order.k === 'talk' ? order.target : order;
  if (!approach(game, order, x, y, reach, dt)) return;
  hero.order = null;
  if (order.k === 'talk') openNpc(game, order.target);
  else if (order.k === 'pick') pickUp(game, order.item);
  else useThing(game, order.object);
}
const large = new Set(['quellith', 'cage', 'wp', 'stash', 'cave', 'tower', 'portal', 'redportal', 'tobble']);
const reachOfThing = ({ type }: Thing) => (large.has(type) ? 2.1 : 1.7);

function attend(game: Game, order: Extract<Order, { k: 'skill' }>, dt: number): void {
  const { hero } = game;
  const { target } = order;
  const skill = skillById(order.skill) ?? BASIC.attack!;
  if (target?.dead && skill.kind !== 'corpse' && !skill.corpse) {
    hero.order = null;
    return;
  }
  const aim = target ?? order;
  const reach =
    range(hero, skill.id) + (target && skill.kind === 'strike' && !hero.st.ranged && !skill.leap ? target.r : 0);
  const isNear = Math.hypot(aim.x - hero.x, aim.y - hero.y) <= reach;
  const needsSight =
    target !== undefined &&
    (reach > 3 || hero.st.ranged) &&
    !skill.whirl &&
    skill.kind !== 'summon' &&
    skill.kind !== 'buff';
  const isSeen = !needsSight || losLine(game.area, hero.x, hero.y, aim.x, aim.y);
  if (!order.still && target && (!isNear || !isSeen)) {
    approach(game, order, aim.x, aim.y, isSeen ? reach : 1, dt);
    return;
  }
  hero.order = null;
  hero.path = null;
  useSkill(game, skill, { target, x: aim.x, y: aim.y });
}

/* Skills */

const shapes = new Set<Skill['kind']>(['strike', 'form', 'passive', 'aura', 'town']);

/** Whether the hero may begin it now; says why not. */
export function mayUse(game: Game, skill: Skill, level: number): boolean {
  const { hero } = game;
  const refuse = (text: string) => {
    overhead(game, text);
    return false;
  };
  if (level <= 0) return false;
  if (!weaponOk(hero, skill)) return refuse('Иное оружие потребно!');
  if (hero.form && !shapes.has(skill.kind)) return refuse('Лапа сего не может!');
  if (skill.sub === 'shifted' && !hero.form) return refuse('Прежде прими облик!');
  if ((hero.cd[skill.id] ?? 0) > game.time) return false;
  if (hero.mp < manaCost(skill, level)) return refuse('Не хватает маны');
  return true;
}

export function useSkill(game: Game, skill: Skill, aim: Aim): boolean {
  const { hero } = game;
  const level = skillLevel(hero, skill.id);
  if (!mayUse(game, skill, level)) return false;
  if (skill.kind === 'aura' || skill.kind === 'passive') return false;
  if (skill.kind === 'town') return readTome(game, skill.id);
  hero.mp -= manaCost(skill, level);
  if (skill.wait) hero.cd[skill.id] = game.time + skill.wait;
  if (skill.kind === 'strike' && !(skill.id === 'attack' && hero.st.ranged)) strike(game, hero, skill, level, aim);
  else cast(game, hero, skill, level, aim);
  return true;
}

function readTome(game: Game, id: string): boolean {
  const tome = game.char.inv.find(({ item }) => item.base === `${id}_tome` && (item.qty ?? 0) > 0)?.item;
  if (!tome) {
    overhead(game, 'Страницы иссякли!');
    return false;
  }
  if (id === 'id') return useItem(game, tome, 'inv');
  if (!castTownPortal(game)) return false;
  tome.qty!--;
  return true;
}

function cast(game: Game, hero: Hero, skill: Skill, level: number, aim: Aim): void {
  const isShot = skill.kind === 'shot' || skill.kind === 'throw' || skill.kind === 'strike';
  const isStream = skill.kind === 'stream';
  startAct(hero, {
    anim: isShot ? 'attack' : 'cast',
    dur: isShot ? hero.st.atk : isStream ? 0.5 : hero.st.cast,
    ...(isStream && { hitTimes: [0.25, 0.6, 0.95] }),
    ...(aim.target && !aim.target.dead && { target: aim.target }),
    x: aim.x,
    y: aim.y,
    skill: skill.id,
    run: () => release(game, hero, skill, level, aim),
  });
}

function release(game: Game, hero: Hero, skill: Skill, level: number, aim: Aim): void {
  const to = aim.target && !aim.target.dead ? { target: aim.target, x: aim.target.x, y: aim.target.y } : aim;
  const { x, y } = to;
  const deeds: Partial<Record<Skill['kind'], () => void>> = {
    strike: () => shoot(game, hero, skill, level, to),
    shot: () => shoot(game, hero, skill, level, to),
    throw: () => hurl(game, hero, skill, level, to),
    stream: () => stream(game, hero, skill, level),
    bolt: () => castBolts(game, hero, skill, level, to),
    nova: () => burst(game, hero, skill, level),
    static: () => staticField(game, hero, sval(skill, 'r', level), sval(skill, 'val', level)),
    teleport: () => teleport(game, hero, x, y),
    firewall: () => fireWall(game, hero, x, y, skill, level),
    storm: () => storm(game, hero, skill, level, x, y),
    chain: () => chainBolt(game, hero, skill, level, to),
    buff: () => buff(game, hero, skill, level),
    curse: () => curse(game, hero, skill, level, x, y),
    corpse: () => corpseSkill(game, hero, skill, level, aim),
    summon: () => summon(game, hero, skill, level, aim),
    form: () => toggleForm(game, hero, skill),
  };
  deeds[skill.kind]?.();
}

/** A ring that flies, or a shout that is everywhere at once. */
function burst(game: Game, hero: Hero, skill: Skill, level: number): void {
  const pack = spellPack(hero, skill, level);
  if (skill.sub === 'warcry') {
    areaDamage(game, hero, hero.x, hero.y, sval(skill, 'r', level), pack);
    sfx(game, 'warcry', hero.x, hero.y);
    return;
  }
  const element = (Object.keys(skill.dmg ?? {})[0] ?? 'light') as Element;
  nova(game, hero, element, [0, 0], pack);
  sfx(game, `nova_${element}`, hero.x, hero.y);
}

const spread = (count: number) => Array.from({ length: count }, (_, at) => (at + 0.55) / (count + 0.1));

function strike(game: Game, hero: Hero, skill: Skill, level: number, aim: Aim): void {
  const ed = num(skill.ed, level) + synBonus(hero, skill);
  const arPct = num(skill.ar, level);
  const { st } = hero;
  if (skill.whirl) {
    const far = Math.min(9, Math.max(2.5, Math.hypot(aim.x - hero.x, aim.y - hero.y) + 1.5));
    const angle = Math.atan2(aim.y - hero.y, aim.x - hero.x);
    const to = { wx: hero.x + Math.cos(angle) * far, wy: hero.y + Math.sin(angle) * far };
    startAct(hero, {
      anim: 'spin',
      dur: far / 6.5 + 0.1,
      whirl: true,
      lockDir: true,
      ed,
      arPct,
      hitTimes: [],
      x: aim.x,
      y: aim.y,
      ...to,
    });
    return;
  }
  if (skill.leap) {
    const way = findPath(game.area, hero, aim.x, aim.y)?.at(-1) ?? hero;
    const share = Math.min(1, 8.5 / Math.max(0.1, Math.hypot(way.x - hero.x, way.y - hero.y)));
    const to = { wx: hero.x + (way.x - hero.x) * share, wy: hero.y + (way.y - hero.y) * share };
    const land = (_: Game, one: Ent) => {
      for (const enemy of near(game, one, sval(skill, 'r', level))) meleeHit(game, one, enemy, { ed, reach: 3 });
      sfx(game, 'slam', one.x, one.y);
    };
    startAct(hero, {
      anim: 'attack',
      dur: 0.55,
      fireAt: 0.9,
      leap: true,
      lockDir: true,
      arPct,
      sx: hero.x,
      sy: hero.y,
      x: aim.x,
      y: aim.y,
      ...to,
      run: land,
    });
    return;
  }
  const isFend = skill.sub === 'fend';
  const targets = isFend ? near(game, hero, sval(skill, 'r', level)).slice(0, 6) : [];
  const blows = isFend ? Math.max(1, targets.length) : Math.max(1, Math.floor(num(skill.n, level) || 1));
  startAct(hero, {
    anim: 'attack',
    dur: st.atk * (1 + (blows - 1) * 0.3),
    hitTimes: spread(blows),
    ...(aim.target && { target: aim.target }),
    x: aim.x,
    y: aim.y,
    arPct,
    skill: skill.id,
    run: (_game: Game, _one: Ent, _act: Action, index: number) => {
      sfx(game, 'swing', hero.x, hero.y);
      const chosen =
        targets[index] ??
        (aim.target && !aim.target.dead ? aim.target : nearestInReach(game, hero, range(hero, 'attack')));
      if (chosen) land(game, hero, chosen, skill, level, ed);
    },
  });
}

const near = (game: Game, one: Ent, r: number) =>
  game.ents.filter(
    (other) =>
      other.team === 1 &&
      !other.dead &&
      !other.untargetable &&
      Math.hypot(other.x - one.x, other.y - one.y) <= r + other.r,
  );

function land(game: Game, hero: Hero, target: Ent, skill: Skill, level: number, ed: number): void {
  const extra = spellPack(hero, skill, level);
  const reach = skill.sub === 'fend' ? 2.6 : range(hero, 'attack') + 0.3;
  if (!meleeHit(game, hero, target, { ed, reach, pack: extra })) return;
  const r = sval(skill, 'r', level);
  if (r && skill.sub !== 'fend') areaDamage(game, hero, target.x, target.y, r, extra);
  if (skill.sub === 'sacrifice') hero.hp = Math.max(1, hero.hp - hero.st.dmg[0] * 0.12);
  if (skill.id === 'hunger') hero.hp = Math.min(hero.hpMax, hero.hp + (hero.st.dmg[1] * num(skill.val, level)) / 200);
  if (skill.sub === 'frenzy') {
    hero.fx.buffs.frenzy = { t: 6, val: Math.min(7, (hero.fx.buffs.frenzy?.val ?? 0) + 1) };
    recalc(game);
  }
}

/** How each kind of skill works, for heroes, monsters, pets and traps. */
import { ALLIES } from '../tables/allies.ts';
import { MISSILES } from '../tables/skills.ts';
import { activeHands, skillById, skillLevel } from './character.ts';
import { msg, overhead, sfx, vfx } from './events.ts';
import { areaDamage, avoids, damage, heroPack, hitChance, meleeHit, monsterPack, petPack, reachOf } from './fights.ts';
import { corpseNear, enemiesNear, makeAlly, tryMove } from './figures.ts';
import { baseOf, potionFor } from './items.ts';
import { losLine, nearestWalkable, walkable } from './land/area.ts';
import { provoke } from './minds.ts';
import { dropItem } from './pack.ts';
import { recalc } from './recalc.ts';
import { num, range as rangeOf } from './scaled.ts';
import { numberOf } from './stats.ts';
import type {
  Action,
  Ally,
  Buff,
  Damage,
  Element,
  Ent,
  Game,
  GroundEffect,
  Hero,
  Missile,
  Monster,
  Pair,
  Skill,
} from './types.ts';

const angleTo = (from: Ent, x: number, y: number) => Math.atan2(y - from.y, x - from.x);
const away = (one: { x: number; y: number }, x: number, y: number) => Math.hypot(one.x - x, one.y - y);

/* What a skill does at a level */

type Named = 'range' | 'r' | 'len' | 'n' | 'val' | 'dur' | 'chance' | 'life';
export const sval = (skill: Skill, name: Named, level: number): number => num(skill[name], level);
export const manaCost = (skill: Skill, level: number): number => Math.max(0, num(skill.mana, level));

/** Points in kindred skills count, not what things add to them. */
export function synBonus(one: Ent, skill: Skill): number {
  if (one.kind !== 'hero') return 0;
  return Object.entries(skill.syn ?? {}).reduce((sum, [id, each]) => sum + each * (one.char.skills[id] ?? 0), 0);
}

export function spellPack(one: Ent, skill: Skill, level: number, factor = 1): Damage {
  const k = (1 + synBonus(one, skill) / 100) * factor;
  const pack: Damage = {};
  for (const [element, spec] of Object.entries(skill.dmg ?? {})) {
    const [low, high] = rangeOf(spec, level);
    if (element === 'poison') Object.assign(pack, { poison: ((low + high) / 2) * k, pdur: skill.pdur ?? 2 });
    else pack[element === 'phys' ? 'ph' : (element as Exclude<Element, 'poison'>)] = [low * k, high * k];
  }
  if (skill.chill) pack.chill = num(skill.chill, level);
  else if (pack.cold) pack.chill = 3;
  if (skill.freeze && skill.kind !== 'buff') pack.freeze = num(skill.freeze, level);
  if (skill.stun) pack.stun = num(skill.stun, level);
  if (skill.knock) pack.knock = skill.knock;
  return pack;
}

export function scalePack(pack: Damage, factor: number): Damage {
  const scaled: Damage = { ...pack };
  for (const key of ['ph', 'fire', 'cold', 'light', 'magic', 'poison'] as const) {
    const value = pack[key];
    if (value === undefined) continue;
    Object.assign(scaled, {
      [key]: typeof value === 'number' ? value * factor : [value[0] * factor, value[1] * factor],
    });
  }
  return scaled;
}

/* Reach, weapons, ammunition */

export function range(one: Ent, id: string): number {
  const skill = skillById(id);
  if (!skill) return 1;
  const isRanged = one.kind === 'hero' && one.st.ranged;
  if (id === 'attack') return isRanged ? 18 : reachOf(one);
  if (id === 'throw') return 15;
  if (skill.kind === 'strike') return skill.leap ? 8.5 : skill.whirl ? 99 : reachOf(one);
  if (skill.kind === 'shot') return skill.strafe ? 99 : 18;
  if (skill.kind === 'throw') return 15;
  if (skill.kind === 'stream')
    return 0.9 * sval(skill, 'range', one.kind === 'hero' ? Math.max(1, skillLevel(one, id)) : 1);
  if (skill.kind === 'corpse') return 13;
  if (skill.kind === 'summon') return skill.corpse ? 13 : 99;
  return 99;
}

export function weaponOk(hero: Hero, skill: Skill): boolean {
  const { rb, ranged, throwable } = hero.st;
  const [, left] = activeHands(hero.char);
  const shield = hero.char.equip[left];
  switch (skill.weapon) {
    case 'bow':
      return ranged;
    case 'throw':
      return throwable;
    case 'spear':
      return rb?.type === 'spear' || rb?.type === 'javelin' || rb?.type === 'polearm';
    case 'melee':
      return !ranged;
    case 'shield':
      return shield !== undefined && baseOf(shield).type === 'shield';
    default:
      return true;
  }
}

export function useAmmo(game: Game, hero: Hero, count = 1): boolean {
  if (!hero.st.ranged) return true;
  const { ammo } = hero.st;
  if (!ammo?.qty || ammo.qty <= 0) {
    overhead(game, 'Нет стрел');
    return false;
  }
  ammo.qty -= count;
  if (ammo.qty <= 0) {
    ammo.qty = 0;
    msg(game, 'Колчан пуст', 'red');
  }
  return true;
}

export function useThrown(game: Game, hero: Hero): boolean {
  const { rh } = hero.st;
  if (!rh?.qty || rh.qty <= 0) {
    overhead(game, 'Нечего бросить');
    return false;
  }
  if (--rh.qty > 0) return true;
  const { equip } = hero.char;
  for (const slot of ['rh', 'rh2'] as const) if (equip[slot] === rh) delete equip[slot];
  msg(game, 'Метательное оружие закончилось', 'red');
  recalc(game);
  return true;
}

export function nearestInReach(game: Game, one: Ent, reach: number): Ent | undefined {
  let best: Ent | undefined;
  for (const enemy of enemiesNear(game, one.x, one.y, reach + 0.4, one.team)) {
    const turn = Math.abs(((angleTo(one, enemy.x, enemy.y) - one.dir + Math.PI * 5) % (Math.PI * 2)) - Math.PI);
    if (turn < 1.2 && (!best || away(one, enemy.x, enemy.y) < away(one, best.x, best.y))) best = enemy;
  }
  return best;
}

/* Strikes that move */

export function whirlStep(game: Game, one: Ent, act: Action, dt: number): void {
  const [x, y] = [act.wx ?? one.x, act.wy ?? one.y];
  const left = away(one, x, y);
  if (left > 0.2) {
    const step = Math.min(left, 6.5 * dt);
    const isFree = tryMove(game, one, one.x + ((x - one.x) / left) * step, one.y + ((y - one.y) / left) * step);
    if (!isFree) act.t = act.dur;
  } else act.t = act.dur;
  act.tick = (act.tick ?? 0) - dt;
  if (act.tick > 0) return;
  act.tick = 0.18;
  sfx(game, 'whirl', one.x, one.y);
  act.hitCd ??= new Map();
  for (const enemy of enemiesNear(game, one.x, one.y, 1.7, one.team)) {
    if ((act.hitCd.get(enemy.id) ?? -1) > game.time) continue;
    act.hitCd.set(enemy.id, game.time + 0.45);
    meleeHit(game, one, enemy, { ed: act.ed ?? 0, reach: 1.9 });
  }
}

/** Over everything that lies between; the landing is the action's last moment. */
export function leapStep(one: Ent, act: Action): void {
  const share = Math.min(1, act.t / (act.dur * 0.85));
  one.x = act.sx! + (act.wx! - act.sx!) * share;
  one.y = act.sy! + (act.wy! - act.sy!) * share;
}

/* Missiles */

interface SpawnOptions {
  target?: Ent | undefined;
  tx?: number;
  ty?: number;
  arPct?: number;
}
export function spawn(
  game: Game,
  look: string,
  shooter: Ent,
  x: number,
  y: number,
  angle: number,
  pack: Damage,
  options: SpawnOptions = {},
): Missile {
  const def = MISSILES[look]!;
  const missile: Missile = {
    id: ++game.nid,
    look,
    def,
    x,
    y,
    z: 1,
    ang: angle,
    vx: Math.cos(angle) * def.spd,
    vy: Math.sin(angle) * def.spd,
    t: 0,
    life: def.life ?? 2,
    team: shooter.team,
    src: shooter.id,
    pack,
    hit: new Set(),
    hitCd: new Map(),
    target: options.target,
    sx: x,
    sy: y,
    lvl: shooter.lvl || 1,
    arPct: options.arPct ?? 0,
    pierce: def.pierce ?? false,
    emitT: 0,
    trailT: 0,
    seed: game.rng.range(0, 1000),
  };
  if (def.arc) {
    missile.tx = options.tx ?? x + Math.cos(angle) * 6;
    missile.ty = options.ty ?? y + Math.sin(angle) * 6;
    missile.life = def.flight!;
  }
  if (def.spiral) Object.assign(missile, { ox: x, oy: y, a0: angle });
  game.missiles.push(missile);
  return missile;
}

/** The shooter, though it may have died since. */
export const srcOf = (game: Game, id: number): Ent | undefined => game.ents.find((one) => one.id === id);

export function splitBolts(game: Game, missile: Missile, struck: Ent): void {
  const others = enemiesNear(game, struck.x, struck.y, 7, missile.team, { exclude: new Set([struck.id]) });
  const shooter = srcOf(game, missile.src) ?? game.hero;
  for (const other of others.slice(0, missile.split))
    spawn(
      game,
      'lbolt',
      shooter,
      struck.x,
      struck.y,
      angleTo(struck, other.x, other.y),
      missile.splitPack ?? missile.pack,
      { target: other },
    ).hit.add(struck.id);
  vfx(game, { k: 'spark', x: struck.x, y: struck.y, z: 1, dur: 0.4, c: '#c0d0ff' });
  sfx(game, 'hit_light', struck.x, struck.y);
}

export function blast(game: Game, missile: Missile, r: number): void {
  const { x, y, team } = missile;
  vfx(game, { k: 'blast', x, y, z: 0.5, dur: 0.45, r, el: missile.def.el ?? 'fire' });
  sfx(game, 'blast', x, y);
  areaDamage(game, srcOf(game, missile.src), x, y, r, missile.pack, team);
}

export function arrive(game: Game, missile: Missile): void {
  missile.x = missile.tx!;
  missile.y = missile.ty!;
  if (missile.look === 'bomb') blast(game, missile, 2.2);
  else if (missile.look === 'rock') blast(game, missile, 1.3);
  else if (missile.look === 'web')
    lay(game, missile, 'web', missile.x, missile.y, {
      r: 1.2,
      dur: 3.2,
      tick: 0.35,
      el: 'poison',
      pack: scalePack(missile.webPack ?? missile.pack, 0.35),
    });
}

type Layer = Pick<Missile, 'team' | 'src'>;
export function lay(
  game: Game,
  by: Layer,
  k: GroundEffect['k'],
  x: number,
  y: number,
  more: Pick<GroundEffect, 'r' | 'dur' | 'tick' | 'pack'> & Partial<GroundEffect>,
): void {
  game.effects.push({ k, x, y, t: 0, tt: 0, team: by.team, src: by.src, ...more });
}
const layer = (one: Ent): Layer => ({ team: one.team, src: one.id });

/* Spells */

export function nova(game: Game, caster: Ent, element: Element, [low, high]: Pair, ready?: Damage): void {
  const pack: Damage =
    ready ??
    (element === 'fire'
      ? { fire: [low, high] }
      : element === 'cold'
        ? { cold: [low, high], chill: 3 }
        : element === 'poison'
          ? { poison: (low + high) / 2, pdur: 2 }
          : { light: [low, high] });
  const shared = new Set<number>();
  const look = `nova_${MISSILES[`nova_${element}`] ? element : 'light'}`;
  for (let at = 0; at < 40; at++) {
    const missile = spawn(game, look, caster, caster.x, caster.y, (at / 40) * Math.PI * 2, pack);
    missile.hit = shared; // The ring strikes everybody once, however many of its parts pass through.
  }
  vfx(game, { k: 'ring', x: caster.x, y: caster.y, dur: 0.55, el: element, r: 5.5 });
}

export function staticField(game: Game, one: Ent, radius: number, percent: number): void {
  const floor = game.diff === 0 ? 0.01 : 0.34;
  for (const enemy of enemiesNear(game, one.x, one.y, radius, one.team)) {
    let amount = (enemy.hp * percent) / 100;
    if (enemy.boss) amount = Math.min(amount / 2, enemy.hp - enemy.hpMax * floor);
    if (amount > 0) damage(game, one, enemy, { light: [amount, amount] });
  }
  vfx(game, { k: 'static', x: one.x, y: one.y, dur: 0.5, r: radius });
  sfx(game, 'static', one.x, one.y);
}

export function teleport(game: Game, one: Ent, x: number, y: number): boolean {
  const far = away(one, x, y);
  const share = far > 16 ? 16 / far : 1;
  const spot = nearestWalkable(game.area, one.x + (x - one.x) * share, one.y + (y - one.y) * share, 2);
  if (!spot) {
    overhead(game, 'Сюда нельзя');
    return false;
  }
  vfx(game, { k: 'tele', x: one.x, y: one.y, dur: 0.5 });
  one.x = spot.x;
  one.y = spot.y;
  one.path = null;
  if (one.kind === 'hero') one.order = null;
  vfx(game, { k: 'tele', x: one.x, y: one.y, dur: 0.5 });
  sfx(game, 'teleport', one.x, one.y);
  return true;
}

export function fireWall(game: Game, one: Ent, x: number, y: number, skill: Skill, level: number): void {
  const length = sval(skill, 'len', level);
  const across = angleTo(one, x, y) + Math.PI / 2;
  const k = 1 + synBonus(one, skill) / 100;
  const [low, high] = rangeOf(skill.dmg?.fire, level);
  for (let at = -length / 2; at <= length / 2; at += 0.8) {
    const [px, py] = [x + Math.cos(across) * at, y + Math.sin(across) * at];
    if (!walkable(game.area, Math.floor(px), Math.floor(py))) continue;
    lay(game, layer(one), 'firewall', px, py, {
      r: 0.65,
      dur: Number(skill.dur),
      tick: 0.25,
      el: 'fire',
      pack: { fire: [low * 0.25 * k, high * 0.25 * k] },
    });
  }
  sfx(game, 'firewall', x, y);
}

export function buff(game: Game, one: Ent, skill: Skill, level: number): void {
  const sub = skill.sub!;
  const t = num(skill.dur, level) || 60;
  const records: Record<string, () => Buff> = {
    frozen_armor: () => ({ t, edef: num(skill.edef, level), freeze: num(skill.freeze, level) }),
    bone_armor: () => ({ t: Number.POSITIVE_INFINITY, val: num(skill.absorb, level), max: num(skill.absorb, level) }),
    burst: () => ({ t, ias: num(skill.ias, level), frw: num(skill.frw, level) }),
    fade: () => ({ t, val: num(skill.val, level) }),
    holy_shield: () => ({ t, edef: num(skill.edef, level), block: num(skill.block, level) }),
    shout: () => ({ t, edef: num(skill.edef, level) }),
  };
  const record = records[sub]?.() ?? { t, val: num(skill.val, level) };
  if (sub === 'battle_cry')
    for (const enemy of enemiesNear(game, one.x, one.y, sval(skill, 'r', level), one.team))
      enemy.fx.buffs.battle_cry = { ...record };
  else one.fx.buffs[sub] = record;
  sfx(game, `buff_${sub}`, one.x, one.y);
  vfx(game, { k: 'buff', x: one.x, y: one.y, dur: 0.8, follow: one.id, ...(skill.el && { el: skill.el }) });
  if (one.kind !== 'hero') return;
  const share = one.hp / one.hpMax;
  recalc(game);
  if (sub === 'battle_orders') one.hp = one.hpMax * share;
}

export function curse(game: Game, one: Ent, skill: Skill, level: number, x: number, y: number): void {
  const r = sval(skill, 'r', level);
  const [t, val] = [sval(skill, 'dur', level), sval(skill, 'val', level)];
  for (const enemy of enemiesNear(game, x, y, r, one.team)) {
    enemy.fx.curse = { type: skill.sub!, t: enemy.boss ? t * 0.6 : t, val };
    if (enemy.kind === 'mon') provoke(game, enemy, one);
  }
  vfx(game, { k: 'curse', x, y, dur: 0.7, r, sub: skill.sub! });
  sfx(game, 'curse', x, y);
}

interface Cast {
  target?: Ent | undefined;
  x: number;
  y: number;
}
const findCorpse = (game: Game, { target, x, y }: Cast) =>
  target?.dead ? (target.noCorpse ? undefined : target) : corpseNear(game, x, y, 2.5);

export function corpseSkill(game: Game, one: Ent, skill: Skill, level: number, cast: Cast): boolean {
  const corpse = findCorpse(game, cast);
  if (!corpse) {
    overhead(game, 'Нужен труп');
    return false;
  }
  corpse.noCorpse = true;
  if (skill.sub === 'explode') {
    const [low, high] = skill.pct!.map((percent) => (corpse.hpMax * percent) / 100) as Pair;
    const r = sval(skill, 'r', level);
    corpse.exploded = true;
    vfx(game, { k: 'blast', x: corpse.x, y: corpse.y, z: 0.5, dur: 0.45, r, el: 'blood' });
    sfx(game, 'blast', corpse.x, corpse.y);
    areaDamage(game, one, corpse.x, corpse.y, r, { ph: [low / 2, high / 2], fire: [low / 2, high / 2] });
    return true;
  }
  if (game.rng.chance(sval(skill, 'chance', level) / 100)) {
    const kind = game.rng.chance(0.15) ? 'r' : undefined;
    dropItem(game, potionFor(game.rng, corpse.lvl, kind), corpse.x, corpse.y);
  } else overhead(game, 'Ничего нет');
  sfx(game, 'body', corpse.x, corpse.y);
  return true;
}

export function endForm(game: Game, hero: Hero): void {
  const share = hero.hp / hero.hpMax;
  hero.form = null;
  recalc(game);
  hero.hp = Math.max(1, share * hero.hpMax);
}
export function toggleForm(game: Game, hero: Hero, skill: Skill): void {
  if (hero.form === skill.form) endForm(game, hero);
  else {
    const share = hero.hp / hero.hpMax;
    hero.form = skill.form!;
    recalc(game);
    hero.hp = Math.max(1, share * hero.hpMax);
  }
  vfx(game, { k: 'summon', x: hero.x, y: hero.y, dur: 0.7, el: 'nature' });
  sfx(game, 'form', hero.x, hero.y);
}

/* Summons */

const isGolem = (unit: string) => unit.endsWith('golem');
export function summon(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): boolean {
  const unit = skill.unit!;
  const def = ALLIES[unit]!;
  const corpse = skill.corpse ? findCorpse(game, cast) : undefined;
  if (skill.corpse && !corpse) {
    overhead(game, 'Нужен труп');
    return false;
  }
  const wished = corpse ?? (skill.sub === 'trap' || unit === 'decoy' ? cast : { x: hero.x + 1, y: hero.y + 1 });
  const spot = nearestWalkable(game.area, wished.x, wished.y, 4);
  if (!spot) {
    overhead(game, 'Сюда нельзя');
    return false;
  }
  if (corpse) corpse.noCorpse = true;
  const most = skill.sub === 'trap' ? 5 : Math.max(1, Math.floor(sval(skill, 'n', level)));
  const same = game.pets.filter(
    (pet) =>
      !pet.dead &&
      (pet.unit === unit || (isGolem(unit) && isGolem(pet.unit)) || (skill.sub === 'trap' && ALLIES[pet.unit]?.isTrap)),
  );
  for (const pet of same.slice(0, Math.max(0, same.length - most + 1))) dismiss(pet);
  const pet = makeAlly(game, unit, level, spot.x, spot.y);
  if (skill.sub === 'trap') {
    pet.pack = spellPack(hero, skill, level);
    pet.shots = unit === 'cbsentry' ? 10 : 7;
    pet.boltN = 3 + Math.floor(level / 4);
    pet.untargetable = true;
  }
  if (unit === 'skelmage') pet.el = game.rng.pick(['fire', 'cold', 'light', 'poison'] as const);
  if (skill.life) pet.life = num(skill.life, level);
  if (def.isTrap) pet.noCorpse = true;
  pet.anim = { n: 'appear', t: 0, dur: 0.5 };
  game.pets.push(pet);
  game.ents.push(pet);
  vfx(game, { k: 'summon', x: pet.x, y: pet.y, dur: 0.7, el: skill.el ?? 'magic' });
  sfx(game, 'summon', pet.x, pet.y);
  return true;
}
export function dismiss(pet: Ally): void {
  pet.dead = true;
  pet.noCorpse = true;
  pet.deathT = 1.5;
  pet.hp = 0;
}

/* Shots of others */

export function monShoot(game: Game, monster: Monster, target: Ent): void {
  const pack = monsterPack(game, monster);
  const force = pack.ph as number;
  const look = monster.mon.missile!;
  if (look === 'mfirebolt') {
    pack.fire = [0.6 * force, 1.1 * force];
    delete pack.ph;
  } else if (look === 'mfirearrow') {
    pack.fire = [0.6 * force, 1.1 * force];
    pack.ph = force * 0.6;
  } else if (look === 'mlball') {
    pack.light = [1, 2 * force];
    delete pack.ph;
  } else if (look === 'micebolt') {
    Object.assign(pack, { cold: [0.5 * force, force], chill: 2 });
    delete pack.ph;
  } else if (look === 'mpoison' || look === 'web') {
    Object.assign(pack, { poison: 1.6 * force, pdur: 3, slow: look === 'web' ? 40 : 0 });
    delete pack.ph;
  }
  const bearing = angleTo(monster, target.x, target.y);
  const angles = monster.mods.includes('multishot') ? [-0.22, 0, 0.22] : [0];
  for (const turn of angles) {
    const missile = spawn(game, look, monster, monster.x, monster.y, bearing + turn, pack, {
      target,
      tx: target.x,
      ty: target.y,
    });
    missile.rolls = look === 'marrow' || look === 'quill' || look === 'mfirearrow';
  }
  sfx(
    game,
    look === 'marrow' || look === 'mfirearrow' ? 'bow' : look === 'quill' ? 'quill' : 'cast_firebolt',
    monster.x,
    monster.y,
  );
}

export function petShoot(game: Game, pet: Ally, target: Ent): void {
  const bearing = angleTo(pet, target.x, target.y);
  if (pet.unit === 'merc') {
    const isFire = pet.merc?.type === 'fire';
    spawn(game, isFire ? 'firearrow' : 'coldarrow', pet, pet.x, pet.y, bearing, petPack(game, pet), {
      target,
    }).rolls = true;
    sfx(game, 'bow', pet.x, pet.y);
  } else if (pet.unit === 'skelmage') {
    const looks = {
      fire: 'mfirebolt',
      cold: 'micebolt',
      light: 'mlball',
      poison: 'mpoison',
      magic: 'mpoison',
    } as const;
    const element = pet.el ?? 'poison';
    const [low, high] = pet.dmg!;
    const factor = 1 + (game.hero.auraFx.wolverineEd ?? 0) / 100;
    const pack: Damage =
      element === 'poison' || element === 'magic'
        ? { poison: 2 * high * factor, pdur: 2 }
        : { [element]: [low * factor, high * factor], ...(element === 'cold' && { chill: 2 }) };
    spawn(game, looks[element], pet, pet.x, pet.y, bearing, pack, { target });
    sfx(game, 'cast_firebolt', pet.x, pet.y);
  }
}

export function trapShoot(game: Game, trap: Ally, target: Ent): void {
  const pack = trap.pack ?? petPack(game, trap);
  if (trap.unit === 'cbsentry') {
    const bearing = angleTo(trap, target.x, target.y);
    for (let left = trap.boltN ?? 3; left > 0; left--)
      spawn(game, 'cbolt', trap, trap.x, trap.y, bearing + game.rng.range(-0.5, 0.5), pack);
    sfx(game, 'cast_cbolt', trap.x, trap.y);
  } else {
    damage(game, trap, target, pack, { missile: true });
    vfx(game, {
      k: 'bolt',
      x: trap.x,
      y: trap.y,
      dur: 0.25,
      pts: [
        { x: trap.x, y: trap.y },
        { x: target.x, y: target.y },
      ],
      el: trap.unit === 'firesentry' ? 'fire' : 'light',
    });
    sfx(game, 'chain', trap.x, trap.y);
  }
  trap.shots = (trap.shots ?? 1) - 1;
  if (trap.shots <= 0) dismiss(trap);
}

/* Missiles and the ground, frame by frame */

function strikeWith(game: Game, missile: Missile, struck: Ent): void {
  const shooter = srcOf(game, missile.src);
  missile.hit.add(struck.id);
  if (missile.rolls && shooter) {
    const rating =
      shooter.kind === 'hero' ? { ...shooter, act: { t: 0, dur: 0, fired: 0, arPct: missile.arPct } } : shooter;
    if (!game.rng.chance(hitChance(rating as Ent, struck))) return;
  }
  if (avoids(game, struck)) return;
  if (missile.blast) blast(game, missile, missile.blast);
  else damage(game, shooter, struck, missile.pack, { missile: true });
  if (missile.split) splitBolts(game, missile, struck);
  if (missile.look === 'twister' || !missile.pierce) missile.life = 0;
}

export function updateMissiles(game: Game, dt: number): void {
  for (const missile of game.missiles) {
    const { def } = missile;
    missile.t += dt;
    if (def.arc) {
      const share = Math.min(1, missile.t / missile.life);
      missile.x = missile.sx + (missile.tx! - missile.sx) * share;
      missile.y = missile.sy + (missile.ty! - missile.sy) * share;
      missile.z = 1 + Math.sin(share * Math.PI) * 2;
      if (missile.t >= missile.life) arrive(game, missile);
      continue;
    }
    if (def.spiral) {
      const angle = missile.a0! + missile.t * 5.2;
      const reach = 0.6 + missile.t * 1.5;
      missile.x = missile.ox! + Math.cos(angle) * reach;
      missile.y = missile.oy! + Math.sin(angle) * reach;
      missile.ang = angle + Math.PI / 2;
    } else fly(game, missile, dt);
    if (missile.t >= missile.life) {
      if (missile.look === 'frozenorb') burstOrb(game, missile, 12);
      continue;
    }
    const reach = def.r ?? 0.25 * (def.size ?? 1);
    for (const one of enemiesNear(game, missile.x, missile.y, reach, missile.team)) {
      if (missile.hit.has(one.id)) continue;
      strikeWith(game, missile, one);
      if (missile.life === 0) break;
    }
    if (missile.look !== 'frozenorb') continue;
    missile.emitT += dt;
    if (missile.emitT < 0.14) continue;
    missile.emitT = 0;
    burstOrb(game, missile, 1);
  }
  game.missiles = game.missiles.filter((missile) => missile.t < missile.life);
}

function fly(game: Game, missile: Missile, dt: number): void {
  const { target, def } = missile;
  if (def.homing && (!target || target.dead))
    missile.target = enemiesNear(game, missile.x, missile.y, 9, missile.team)[0];
  if (def.homing && missile.target && !missile.target.dead) {
    missile.ang = Math.atan2(missile.target.y - missile.y, missile.target.x - missile.x);
    missile.vx = Math.cos(missile.ang) * def.spd;
    missile.vy = Math.sin(missile.ang) * def.spd;
  } else if (missile.look === 'cbolt' || missile.look === 'twister') {
    const turn = Math.sin(missile.t * 9 + missile.seed) * 0.9;
    missile.vx = Math.cos(missile.ang + turn) * def.spd;
    missile.vy = Math.sin(missile.ang + turn) * def.spd;
  }
  const steps = Math.max(1, Math.ceil((def.spd * dt) / 0.45));
  for (let step = 0; step < steps; step++) {
    missile.x += (missile.vx * dt) / steps;
    missile.y += (missile.vy * dt) / steps;
    if (!losLine(game.area, missile.x, missile.y, missile.x, missile.y)) {
      if (missile.blast) blast(game, missile, missile.blast);
      missile.life = 0;
      return;
    }
    // Quick ones must not jump over anybody.
    if (step < steps - 1)
      for (const one of enemiesNear(game, missile.x, missile.y, 0.25, missile.team))
        if (!missile.hit.has(one.id)) {
          strikeWith(game, missile, one);
          if (missile.life === 0) return;
        }
  }
}

/** Icicles from a snowball: they strike with a share of it. */
function burstOrb(game: Game, missile: Missile, count: number): void {
  const shooter = srcOf(game, missile.src) ?? game.hero;
  const pack = scalePack(missile.pack, 0.4);
  for (let at = 0; at < count; at++) {
    const angle = count === 1 ? missile.t * 11 : (at / count) * Math.PI * 2;
    spawn(game, 'icebolt', shooter, missile.x, missile.y, angle, pack).life = 0.5;
  }
}

export function updateEffects(game: Game, dt: number): void {
  for (const effect of game.effects) {
    effect.t += dt;
    effect.tt += dt;
    if (effect.k === 'warn') {
      if (effect.t < effect.dur) continue;
      vfx(game, { k: 'blast', x: effect.x, y: effect.y, z: 0.5, dur: 0.5, r: effect.r, el: effect.el ?? 'fire' });
      sfx(game, 'blast', effect.x, effect.y);
      areaDamage(game, srcOf(game, effect.src), effect.x, effect.y, effect.r, effect.blast ?? effect.pack, effect.team);
      continue;
    }
    while (effect.tt >= effect.tick) {
      effect.tt -= effect.tick;
      const source = srcOf(game, effect.src);
      for (const one of enemiesNear(game, effect.x, effect.y, effect.r, effect.team))
        damage(game, source, one, effect.pack, { isQuiet: true });
    }
  }
  game.effects = game.effects.filter((effect) => effect.t < effect.dur);
}

/* What heroes do with their hands */

export function shoot(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  const count = Math.max(1, Math.floor(sval(skill, 'n', level) || 1));
  if (!useAmmo(game, hero, Math.ceil(count / 2))) return;
  const look = skill.look ?? (hero.st.rb?.type === 'xbow' ? 'bolt' : 'arrow');
  const bearing = angleTo(hero, cast.x, cast.y);
  const targets = skill.strafe
    ? enemiesNear(game, hero.x, hero.y, 14, 0).filter((one) => losLine(game.area, hero.x, hero.y, one.x, one.y))
    : [];
  targets.sort((a, b) => away(a, hero.x, hero.y) - away(b, hero.x, hero.y));
  for (let at = 0; at < count; at++) {
    const target = targets.length ? targets[at % targets.length]! : undefined;
    const angle = target
      ? angleTo(hero, target.x, target.y) + game.rng.range(-0.04, 0.04)
      : bearing + (at - (count - 1) / 2) * 0.12;
    launch(
      game,
      hero,
      skill,
      level,
      look,
      angle,
      { ...heroPack(game, hero, { ed: num(skill.ed, level) }), ...spellPack(hero, skill, level) },
      target ?? cast.target,
    );
  }
  sfx(game, 'bow', hero.x, hero.y);
}

export function hurl(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  const pack = {
    ...heroPack(game, hero, { ed: num(skill.ed, level), isThrown: true }),
    ...spellPack(hero, skill, level),
  };
  if (!useThrown(game, hero)) return;
  const look = skill.look ?? 'javelin';
  const missile = launch(game, hero, skill, level, look, angleTo(hero, cast.x, cast.y), pack, cast.target);
  if (skill.split) {
    missile.split = Math.floor(num(skill.split, level));
    missile.splitPack = spellPack(hero, skill, level, 0.7);
  }
  sfx(game, 'throw', hero.x, hero.y);
}

function launch(
  game: Game,
  hero: Hero,
  skill: Skill,
  level: number,
  look: string,
  angle: number,
  pack: Damage,
  target: Ent | undefined,
): Missile {
  const missile = spawn(game, look, hero, hero.x, hero.y, angle, pack, { target, arPct: num(skill.ar, level) });
  missile.rolls = true;
  if (skill.blast) missile.blast = skill.blast;
  if (game.rng.chance(numberOf(hero.st.sums, 'pierce') / 100)) missile.pierce = true;
  return missile;
}

export function castBolts(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  const count = Math.max(1, Math.floor(sval(skill, 'n', level) || 1));
  const pack = spellPack(hero, skill, level);
  const bearing = angleTo(hero, cast.x, cast.y);
  const gap = skill.look === 'cbolt' ? 0.2 : 0.14;
  for (let at = 0; at < count; at++) {
    const missile = spawn(game, skill.look!, hero, hero.x, hero.y, bearing + (at - (count - 1) / 2) * gap, pack, {
      target: cast.target,
      tx: cast.x,
      ty: cast.y,
    });
    if (skill.blast && !missile.def.arc) missile.blast = skill.blast;
  }
  sfx(game, `cast_${skill.look}`, hero.x, hero.y);
}

export function stream(game: Game, hero: Hero, skill: Skill, level: number): void {
  const reach = sval(skill, 'range', level);
  const pack = scalePack(spellPack(hero, skill, level), 0.5);
  for (const enemy of enemiesNear(game, hero.x, hero.y, reach, 0)) {
    const turn = Math.abs(((angleTo(hero, enemy.x, enemy.y) - hero.dir + Math.PI * 5) % (Math.PI * 2)) - Math.PI);
    if (turn < 0.5 || away(hero, enemy.x, enemy.y) < 0.9) damage(game, hero, enemy, pack);
  }
  vfx(game, {
    k: 'stream',
    x: hero.x,
    y: hero.y,
    z: 0.8,
    dur: 0.3,
    r: reach,
    s: hero.dir,
    el: skill.el ?? 'fire',
    follow: hero.id,
  });
  sfx(game, 'stream', hero.x, hero.y);
}

export function chainBolt(game: Game, hero: Hero, skill: Skill, level: number, cast: Cast): void {
  const struck = new Set<number>();
  let from: { x: number; y: number } = hero;
  let pack = spellPack(hero, skill, level);
  let next = cast.target && !cast.target.dead ? cast.target : enemiesNear(game, cast.x, cast.y, 2.5, 0)[0];
  if (next && away(next, hero.x, hero.y) > 14) next = undefined;
  const jumps = Math.floor(sval(skill, 'n', level));
  for (let left = jumps; next && left > 0; left--) {
    const to: Ent = next;
    vfx(game, {
      k: 'bolt',
      x: from.x,
      y: from.y,
      dur: 0.25,
      el: 'light',
      pts: [
        { x: from.x, y: from.y },
        { x: to.x, y: to.y },
      ],
    });
    struck.add(to.id);
    damage(game, hero, to, pack);
    pack = scalePack(pack, 0.92);
    from = { x: to.x, y: to.y };
    next = enemiesNear(game, to.x, to.y, 6, 0, { exclude: struck }).sort(
      (a, b) => away(a, to.x, to.y) - away(b, to.x, to.y),
    )[0];
  }
  sfx(game, 'chain', hero.x, hero.y);
}

export function storm(game: Game, one: Ent, skill: Skill, level: number, x: number, y: number): void {
  const [r, dur] = [sval(skill, 'r', level), sval(skill, 'dur', level)];
  const pack = spellPack(one, skill, level);
  const el: Element | undefined = skill.dmg?.cold ? 'cold' : skill.dmg?.fire ? 'fire' : undefined;
  const more: { r: number; dur: number; el?: Element } = { r, dur, ...(el && { el }) };
  if (skill.sub === 'meteor') {
    lay(game, layer(one), 'warn', x, y, { ...more, tick: 9, pack, blast: pack });
    lay(game, layer(one), 'firewall', x, y, {
      r: r * 0.7,
      dur: dur + 2.5,
      tick: 0.5,
      t: 0,
      el: 'fire',
      pack: scalePack(pack, 0.06),
    });
  } else {
    const k = skill.sub === 'spikes' ? 'spikes' : 'storm';
    lay(game, layer(one), k, x, y, { ...more, tick: 0.5, pack: scalePack(pack, 0.3) });
  }
  sfx(game, `storm_${skill.sub}`, x, y);
}

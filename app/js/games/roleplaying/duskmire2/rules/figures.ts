/** Who is there: the hero, townsfolk, monsters; where they may stand, and when the dead go. */
import { nearest, type Place } from '#lib/cells.ts';
import { clamp } from '#lib/numbers.ts';
import { ALLIES } from '../tables/allies.ts';
import { AREAS } from '../tables/areas.ts';
import { LEADER_NAMES, MODS, MONSTERS } from '../tables/monsters.ts';
import { NPCS } from '../tables/townsfolk.ts';
import { monsterXp } from './character.ts';
import { flyable, nearestWalkable, walkable } from './land/area.ts';
import { generate } from './land/generate.ts';
import { addDynTo, q, setGates } from './progress.ts';
import { recalcHero } from './recalc.ts';
import type {
  Ally,
  Area,
  AreaId,
  Character,
  Element,
  Ent,
  Figure,
  Game,
  Hero,
  Monster,
  MonsterDef,
  Npc,
  NpcId,
  Pack,
  Status,
} from './types.ts';

export const freshStatus = (): Status => ({ buffs: {}, chill: 0, freeze: 0, stun: 0 });

const figure = (game: Game, name: string, x: number, y: number): Figure => ({
  id: ++game.nid,
  name,
  x,
  y,
  team: 0,
  r: 0.34,
  dir: Math.PI / 4,
  hp: 1,
  hpMax: 1,
  lvl: 1,
  fx: freshStatus(),
  anim: { n: 'idle', t: 0, dur: 1 },
  act: null,
  path: null,
  stepPhase: 0,
  dead: false,
  deathT: 0,
  model: '',
});

export function makeHero(game: Game, char: Character): Hero {
  const hero = {
    ...figure(game, char.name, 0, 0),
    kind: 'hero',
    char,
    cls: char.cls,
    mp: 0,
    mpMax: 1,
    sp: 0,
    spMax: 1,
    order: null,
    cd: {},
    form: null,
    pots: [],
    moving: false,
    shieldUp: 0,
    auraFx: {},
    auras: [],
    lvl: char.level,
    model: char.cls,
    st: { sums: {}, shrineSkill: 0 },
  } as unknown as Hero;
  recalcHero(hero, game.diff);
  hero.hp = Math.min(hero.hpMax, char.life ?? hero.hpMax);
  hero.mp = Math.min(hero.mpMax, char.mana ?? hero.mpMax);
  hero.sp = hero.spMax;
  if (hero.hp <= 0) hero.hp = hero.hpMax;
  return hero;
}

export function makeNpc(game: Game, id: NpcId, x: number, y: number): Npc {
  const { name, model } = NPCS[id];
  const npc: Npc = {
    ...figure(game, name, x, y),
    kind: 'npc',
    team: 2,
    r: 0.36,
    dir: 0.7 * Math.PI,
    model,
    npc: id,
    home: { x, y },
    wanderT: 2 + game.idle.range(0, 4),
    walkSpeed: 1.3,
  };
  npc.anim.t = game.idle.range(0, 3);
  return npc;
}

/** What a monster of this level has, before its kind makes more or less of it. */
export const lifeAt = (level: number): number => 9 + 5.5 * level + 0.16 * level * level;
export const forceAt = (level: number): number => 1.7 + 0.42 * level + 0.0035 * level * level;
/** How much harder foes hit in the depths than on the heath, on each difficulty. */
const depths = [3, 2.05, 2.2];
/** On the heath and in the den one learns to walk; from the third land on nobody is polite any more. */
function angerAt(level: number, diff: number): number {
  const deep = clamp((level - AREAS.heath.lvl[diff]! - 1) / 4);
  return (1 + diff * 0.25) * depths[diff]! ** deep;
}

/** Whoever has slept well does not mind a little fire. */
const hardened = ({ res }: MonsterDef, diff: number): Monster['res'] => {
  if (diff === 0) return { ...res };
  const own: Monster['res'] = { ...res };
  for (const element of elements) own[element] = Math.min(90, (own[element] ?? 0) + diff * 14);
  return own;
};

export function makeMonster(game: Game, id: string, level: number, x: number, y: number): Monster {
  const mon = MONSTERS[id]!;
  const { diff } = game;
  const force = forceAt(level) * mon.dmg * angerAt(level, diff);
  const life = Math.round(lifeAt(level) * mon.hp * (1 + diff * 0.45));
  return {
    ...figure(game, mon.name, x, y),
    kind: 'mon',
    team: 1,
    r: mon.r ?? 0.32,
    dir: game.rng.range(0, Math.PI * 2),
    hp: life,
    hpMax: life,
    lvl: level,
    model: mon.model,
    ...(mon.tint && { tint: mon.tint }),
    ...(mon.size && { size: mon.size }),
    mon,
    type: mon.type,
    float: mon.float ?? false,
    atk: mon.atk,
    range: mon.range ?? 1.1,
    speed: mon.speed,
    dmg: [force * 0.7, force * 1.3],
    ar: 25 + 11 * level,
    def: Math.round((4 + 5.5 * level) * (mon.def ?? 1)),
    xp: monsterXp(level) * (mon.boss ? 12 : 0.5 + mon.hp * 0.5),
    mods: [],
    res: hardened(mon, diff),
    ...(mon.boss && { boss: true }),
    ...(mon.slows && { slows: true }),
    ...(mon.mind === 'stone' && { untargetable: true }),
    ai: { st: 'idle', home: { x, y }, cd: 0, t: 0 },
  };
}

function promote(game: Game, monster: Monster): void {
  const kinds = Object.keys(MODS).filter((mod) => mod !== 'multishot' || monster.mon.missile);
  monster.mods = game.rng.shuffle(kinds).slice(0, 1 + game.diff);
  monster.name = `${game.rng.pick(LEADER_NAMES)}, ${monster.name.toLowerCase()}`;
  monster.hp = monster.hpMax = monster.hpMax * 3;
  monster.xp *= 4;
  monster.size = (monster.size ?? 1) * 1.15;
  monster.tint ??= '#7090ff';
  for (const mod of monster.mods) {
    if (mod === 'fast') monster.speed *= 1.4;
    if (mod === 'strong') monster.dmg = [monster.dmg[0] * 1.5, monster.dmg[1] * 1.5];
    if (mod === 'tough') monster.res = { ...monster.res, phys: Math.max(30, monster.res?.phys ?? 0) };
  }
}

export function spawnPack(game: Game, area: Area, pack: Pack, level: number): void {
  let packId: number | undefined;
  for (let at = 0; at < pack.n; at++) {
    const spot = freeSpot(game, area, pack.x, pack.y, 0.5 + pack.n * 0.35) ?? pack;
    const monster = makeMonster(game, pack.mon, level + (pack.lead ? 1 : 0), spot.x, spot.y);
    packId ??= monster.id;
    monster.packId = packId;
    if (pack.su) monster.su = pack.su;
    if (at === 0 && pack.lead === 'champion') promote(game, monster);
    area.ents.push(monster);
  }
}

export function loadArea(game: Game, id: AreaId): Area {
  const known = game.areas.get(id);
  if (known) return known;
  const area = generate(id, game.seed);
  game.areas.set(id, area);
  if (area.def.town) {
    for (const { id: npc, x, y, needs } of area.npcs)
      if (needs !== 'elderan' || q(game, 'elderan') >= 5) area.ents.push(makeNpc(game, npc, x, y));
    return area;
  }
  for (const pack of area.packs) spawnPack(game, area, pack, area.def.lvl[game.diff]);
  for (const one of area.ents) settle(area, one);
  if (id === 'stonyfield' && q(game, 'elderan') >= 4 && area.cairn) {
    addDynTo(area, 'redportal', area.cairn.x, area.cairn.y, { to: 'harrowmere', label: 'Харроумир' });
    for (const thing of area.objs) if (thing.type === 'cairn') thing.lit = true;
  }
  if (id === 'marsh') setGates(game);
  if (id === 'harrowmere' && q(game, 'elderan') >= 5)
    for (const thing of area.objs) if (thing.type === 'cage') thing.open = true;
  return area;
}

export function freeSpot(game: Game, area: Area, x: number, y: number, radius: number): Place | null {
  for (let tries = 0; tries < 20; tries++) {
    const at = { x: x + game.rng.range(-radius, radius), y: y + game.rng.range(-radius, radius) };
    const isTaken = area.ents.some((one) => !one.dead && Math.hypot(one.x - at.x, one.y - at.y) < 0.7);
    if (!isTaken && walkable(area, Math.floor(at.x), Math.floor(at.y))) return at;
  }
  return nearestWalkable(area, x, y, 3);
}

/* Standing and going */

const isBat = (one: Ent) => one.kind === 'mon' && one.float && one.type === 'bat';

export function standIn(area: Area, one: Ent, x: number, y: number): boolean {
  const [column, row] = [Math.floor(x), Math.floor(y)];
  if (isBat(one)) return flyable(area, column, row) || walkable(area, column, row);
  const reach = one.r * 0.8;
  const [left, right] = [Math.floor(x - reach), Math.floor(x + reach)];
  const [top, bottom] = [Math.floor(y - reach), Math.floor(y + reach)];
  return (
    walkable(area, left, top) &&
    walkable(area, right, top) &&
    walkable(area, left, bottom) &&
    walkable(area, right, bottom)
  );
}

export function settle(area: Area, one: Ent): boolean {
  if (standIn(area, one, one.x, one.y)) return true;
  const cell = nearest(one, (x, y) => standIn(area, one, x + 0.5, y + 0.5), { rings: 6 });
  if (!cell) return false;
  one.x = cell.x + 0.5;
  one.y = cell.y + 0.5;
  return true;
}

/** One step; along a wall where the way is barred. */
export function tryMove(game: Game, one: Ent, x: number, y: number): boolean {
  const { area } = game;
  if (!standIn(area, one, one.x, one.y) && settle(area, one)) return true;
  for (const [toX, toY] of [
    [x, y],
    [x, one.y],
    [one.x, y],
  ] as const) {
    if ((toX === one.x && toY === one.y) || !standIn(area, one, toX, toY)) continue;
    one.x = toX;
    one.y = toY;
    return true;
  }
  return false;
}

export function moveSpeed(game: Game, one: Ent): number {
  let speed = one.kind === 'npc' ? (one.walkSpeed ?? 1.3) : one.kind === 'hero' ? 0 : (one.speed ?? 2.5);
  if (one.kind === 'hero') {
    const mayRun = one.char.runOn && (game.area.def.town || one.sp > 0.5);
    speed = mayRun ? one.st.run : one.st.walk;
  }
  if (one.fx.buffs.rush) speed *= 1.8;
  if (one.fx.chill > 0) speed *= 1 - (one.fx.chillPct ?? 0.5);
  if (one.fx.curse?.type === 'decrepify') speed *= 0.5;
  if (one.fx.holdSlow) speed *= 1 - one.fx.holdSlow;
  return speed;
}

/* Who is near */

interface NearOptions {
  exclude?: ReadonlySet<number>;
}
export const enemiesNear = (
  game: Game,
  x: number,
  y: number,
  r: number,
  team: number,
  { exclude }: NearOptions = {},
): Ent[] =>
  game.ents.filter(
    (one) =>
      !one.dead &&
      one.team !== 2 &&
      one.team !== team &&
      !one.untargetable &&
      !exclude?.has(one.id) &&
      Math.hypot(one.x - x, one.y - y) <= r + one.r,
  );

export function corpseNear(game: Game, x: number, y: number, r: number): Ent | undefined {
  let best: Ent | undefined;
  for (const one of game.ents) {
    if (!one.dead || one.noCorpse || one.kind !== 'mon') continue;
    const away = Math.hypot(one.x - x, one.y - y);
    if (away <= r && (!best || away < Math.hypot(best.x - x, best.y - y))) best = one;
  }
  return best;
}

export function cleanupDead(game: Game): void {
  const { ents, pets } = game;
  let corpses = 0;
  for (let at = ents.length - 1; at >= 0; at--) {
    const one = ents[at]!;
    if (!one.dead || one.kind === 'hero') continue;
    let isGone = false;
    if (one.kind === 'pet' || one.kind === 'merc') {
      isGone = one.deathT > 2;
      if (isGone && pets.includes(one)) pets.splice(pets.indexOf(one), 1);
    } else if (one.noCorpse) isGone = one.deathT > 0.6;
    else isGone = ++corpses > 90 && one.deathT > 20;
    if (isGone) ents.splice(at, 1);
  }
}

/* Those who fight at the hero's side */

export function makeAlly(game: Game, unit: string, level: number, x: number, y: number, pack = 0): Ally {
  const def = ALLIES[unit]!;
  const bonus = 1 + (game.hero.st.sums.petHp ? Number(game.hero.st.sums.petHp) / 100 : 0);
  const growth = 1 + game.hero.lvl * 0.05;
  const life = Math.round((def.hp[0] + def.hp[1] * (level - 1)) * bonus * growth);
  const more = def.dmg[2] * (level - 1);
  return {
    ...figure(game, def.name, x, y),
    kind: unit === 'merc' ? 'merc' : 'pet',
    unit,
    r: def.r,
    hp: life,
    hpMax: life,
    lvl: game.hero.lvl,
    model: def.model,
    ...(def.tint && { tint: def.tint }),
    ...(def.size && { size: def.size }),
    speed: def.speed,
    range: def.range,
    atk: def.atk,
    dmg: [(def.dmg[0] + more) * growth, (def.dmg[1] + more) * growth],
    ar: 40 + 18 * game.hero.lvl,
    def: 10 + 8 * game.hero.lvl,
    dir: 0,
    ...(pack && { shots: pack }),
    ai: { st: 'follow', home: { x, y }, cd: 0, t: 0 },
  };
}
export const elements: readonly Element[] = ['fire', 'cold', 'light', 'poison'];

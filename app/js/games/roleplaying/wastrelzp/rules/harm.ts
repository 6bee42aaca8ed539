/*
 * Turns blows, rays, radiation and deaths into changes on actors, their sheets and the game's
 * flags. A ray finds the body it strikes and names the part; a blow then goes through hitActor,
 * which scales the damage, lets the actor absorb it, and passes on to handleDeath or handleHit.
 * Facts that death handling reads, such as wasFoe, must be written on the actor before that
 * hand-over. Experience and radiation work on the sheet directly and report through events and
 * messages.
 */
import type { Actor } from './actor.ts';
import { clamp, LEVEL_CAP, xpFor } from './core.ts';
import { crime, handleHit, hostileToPlayer, isStray } from './factions.ts';
import { DEATHS, type Game } from './game.ts';
import type { Hit, Mods } from './records.ts';

/**
 * y0 and y1 are fractions of the actor's height above his feet, both ends included. A side of 1 or
 * -1 must match the sign of the sideways offset worked out in partAt.
 */
export interface Part {
  id: string;
  y0: number;
  y1: number;
  side?: 1 | -1;
  name: string;
}
/**
 * Order matters because the bands overlap: partAt takes the first match, so arms must stand before
 * the torso or they would hardly ever be hit.
 */
const human: readonly Part[] = [
  { id: 'head', y0: 0.86, y1: 1.02, name: 'Голова' },
  { id: 'rarm', y0: 0.46, y1: 0.86, side: 1, name: 'Правая рука' },
  { id: 'larm', y0: 0.46, y1: 0.86, side: -1, name: 'Левая рука' },
  { id: 'torso', y0: 0.48, y1: 0.87, name: 'Корпус' },
  { id: 'rleg', y0: 0, y1: 0.5, side: 1, name: 'Правая нога' },
  { id: 'lleg', y0: 0, y1: 0.5, side: -1, name: 'Левая нога' },
];
const beast: readonly Part[] = [
  { id: 'head', y0: 0.66, y1: 1.1, name: 'Голова' },
  { id: 'torso', y0: 0.34, y1: 0.72, name: 'Туловище' },
  { id: 'rleg', y0: -0.1, y1: 0.36, side: 1, name: 'Правые лапы' },
  { id: 'lleg', y0: -0.1, y1: 0.36, side: -1, name: 'Левые лапы' },
];
export const partsOf = ({ beast: isBeast }: Pick<Actor, 'beast'>): readonly Part[] => (isBeast ? beast : human);

/**
 * Projects the hit onto the actor's sideways axis and compares its height with the bands. With
 * height 1.8 and radius 0.35, a hit 1.26 above the feet gives 0.7; 0.2 to the positive side is
 * 'rarm', but 0.1 lies inside the 0.1575 limit and falls to the torso.
 */
export function partAt(actor: Actor, hx: number, hy: number, hz: number): Part {
  const parts = partsOf(actor);
  const fy = (hy - actor.y) / (actor.height || 1.8);
  const lat = (hx - actor.x) * Math.cos(actor.yaw) + (hz - actor.z) * Math.sin(actor.yaw);
  const holds = ({ y0, y1 }: Part) => fy >= y0 && fy <= y1;
  const isArm = ({ id }: Part) => id === 'rarm' || id === 'larm';
  const found = parts.find(
    (part) =>
      holds(part) &&
      (!part.side || part.side === Math.sign(lat)) &&
      !(isArm(part) && Math.abs(lat) < 0.45 * (actor.radius || 0.35)),
  );
  if (found) return found;
  // Reached when the strict search fails, for example at a sideways offset of exactly 0 on the
  // legs, where the sign matches neither side. The height alone then decides, and a height outside
  // the bands counts as torso.
  return (holds(parts[0]!) ? parts[0] : parts.find(holds)) ?? parts.find(({ id }) => id === 'torso') ?? parts[0]!;
}

export function giveXP(game: Game, n: number, why = ''): void {
  const { player } = game;
  if (n <= 0 || !player) return;
  const { sheet } = player;
  const added = Math.round(n * sheet.xpMult);
  sheet.xp += added;
  game.ev.emit('xp', { n: added, why });
  // One award may cross several levels, so each is paid out in turn. Experience is a running total
  // and is not spent on levelling.
  while (sheet.level < LEVEL_CAP && sheet.xp >= xpFor(sheet.level + 1)) {
    sheet.level++;
    sheet.pendingSkill += sheet.skillPointsPerLevel;
    if (sheet.level % 2 === 0) sheet.pendingPerk++;
    player.refreshMax();
    // Healing must follow refreshMax, or hp would be filled to the old maximum.
    player.hp = player.hpMax;
    game.ev.emit('levelup', { level: sheet.level });
    game.msg(`Новый уровень: ${sheet.level}!`, 'level');
  }
}

/**
 * Keep the thresholds ascending: sickLevel counts how many are reached, and that count less one is
 * used as an index here. 450 rads reach two, which gives the entry from 400.
 */
const sickness: readonly { from: number; text: string; mods: Mods }[] = [
  { from: 200, text: 'Лёгкая лучевая болезнь.', mods: { end: -1 } },
  { from: 400, text: 'Средняя лучевая болезнь.', mods: { end: -2, agi: -1 } },
  { from: 600, text: 'Тяжёлая лучевая болезнь!', mods: { end: -2, agi: -1, str: -1 } },
  { from: 800, text: 'Крайне тяжёлая лучевая болезнь!', mods: { end: -3, agi: -2, str: -2 } },
];
const sickLevel = (rads: number): number => sickness.filter(({ from }) => rads >= from).length;

export function applyRadSickness({ sheet, rads }: Actor): void {
  // The old penalty goes first, so repeated calls replace it instead of stacking. Below 200 rads
  // nothing is put back.
  sheet.mods = sheet.mods.filter((mods) => !mods.radSick);
  const level = sickness[sickLevel(rads) - 1];
  // The spread makes a copy, which keeps the radSick tag off the shared table.
  if (level) sheet.mods.push({ ...level.mods, radSick: true });
}

/**
 * Returns the dose after resistance, even where the cap of 1000 swallows part of it. An n of 50
 * against radRes 20 gives 40.
 */
export function addRads(game: Game, actor: Actor, n: number): number {
  const dose = n * (1 - (actor.sheet?.radRes ?? 0) / 100);
  if (dose <= 0) return 0;
  const before = sickLevel(actor.rads);
  actor.rads = Math.min(1000, actor.rads + dose);
  if (actor.isPlayer) {
    game.ev.emit('rads', { a: actor, n: dose });
    const after = sickLevel(actor.rads);
    if (after > before) game.msg(sickness[after - 1]!.text, 'warn');
    applyRadSickness(actor);
  }
  return dose;
}

/** What somebody's death brings: experience, talk, a crime, or the end of the game. */
export function handleDeath(game: Game, actor: Actor, info: Hit): void {
  if (actor.isPlayer) {
    game.ev.emit('playerDeath', { a: actor, rads: !!info.rads });
    return;
  }
  const { src } = info;
  if (actor.spawnKey) {
    const key = `kills_${actor.spawnKey}`;
    game.flags[key] = Number(game.flags[key] ?? 0) + 1;
  }
  const isOurs = !!src && (src.isPlayer || src.companion);
  if (isOurs) {
    // Without a cdef value the reward follows the level: level 5 gives 10 + 30 = 40, before the
    // multiplier in giveXP.
    giveXP(game, actor.cdef?.xp ?? 10 + actor.sheet.level * 6, actor.name);
    // hitActor marks wasFoe on whoever was hostile when struck, so killing such a person is no
    // murder even if hostility has since changed.
    if (!actor.cdef && !actor.flags.wasFoe) crime(game, actor, 'murder');
    game.flags.kills = Number(game.flags.kills ?? 0) + 1;
  }
  if (actor.companion) {
    game.msg(`${actor.name}: больше не идёт с вами. Никуда уже не идёт.`, 'warn');
    actor.companion = false;
    game.flags[`comp_${actor.cid ?? actor.npcId}`] = false;
  }
  if (actor.npcId) game.flags[`dead_${actor.npcId}`] = true;
  game.ev.emit('death', { a: actor });
  if (actor.onDeathId) DEATHS[actor.onDeathId]?.(game, actor);
}

/** Applies a blow, tells of it, and lets whoever was hit answer. */
export function hitActor(game: Game, actor: Actor, damage: number, info: Hit): number {
  if (actor.dead || actor.hidden) return 0;
  // A neighbour who helps does not finish one off with his stray shot.
  const by = info.src;
  if (actor.isPlayer && by?.ai && by !== actor && by.ai.target !== actor && !hostileToPlayer(game, by)) return 0;
  const { src, knock, dir } = info;
  // Read once before the damage, so that wasFoe and fellT rest on how things stood when the blow
  // landed.
  const isFoe = hostileToPlayer(game, actor);
  if (isFoe && !actor.cdef) actor.flags.wasFoe = true;
  const toughness = actor.isPlayer ? ({ easy: 0.6, hard: 1.4 }[game.difficulty] ?? 1) : 1;
  // Whoever has a name falls by the player's will only; other fights leave him lying for a while. In the hard mode a
  // companion is as mortal as his leader.
  const { essential } = actor;
  const isSpared = (!src?.isPlayer && !src?.companion) || isStray(game, actor);
  if (actor.npcId && isSpared && !(game.hardcore && actor.companion)) actor.essential = true;
  const { dmg, crippled } = actor.applyDamage(damage * toughness, info);
  // The raised flag must last for this blow only, since ai_combatHuman reads essential to decide
  // who may flee.
  actor.essential = essential;
  game.ev.emit('hurt', { a: actor, dmg, ...info });
  if (crippled && actor.isPlayer)
    game.msg(`Травма: ${partsOf(actor).find(({ id }) => id === crippled)?.name ?? crippled}.`, 'warn');
  if (info.fire && dmg > 0 && !actor.robot) {
    // Fire tops the burning up to at least 3 and does not add to it, so repeated hits cannot pile
    // it up.
    actor.burning = Math.max(actor.burning, 3);
    actor.burnSrc = src;
  }
  if (knock && dir) {
    actor.vx += dir[0]! * knock;
    actor.vz += dir[2]! * knock;
    if (knock >= 5) actor.knocked = Math.max(actor.knocked, 0.5);
  }
  if (actor.dead && isFoe) actor.flags.fellT = game.realT;
  if (actor.dead) handleDeath(game, actor, info);
  else handleHit(game, actor, info);
  return dmg;
}

export const eyeOf = (actor: Actor): [number, number, number] => [
  actor.x,
  actor.y + (actor.height || 1.8) * (actor.sneak ? 0.62 : 0.92),
  actor.z,
];

/** The nearest body on a ray, as an upright cylinder. */
export function actorRay(
  game: Game,
  [ox, oy, oz]: readonly number[],
  [dx, dy, dz]: readonly number[],
  maxT: number,
  ignore?: Actor,
): { a: Actor; t: number; x: number; y: number; z: number; part: string } | undefined {
  let best: { a: Actor; t: number; x: number; y: number; z: number; part: string } | undefined;
  // The player may or may not be in the cell's list; this adds him only when absent, so he is
  // tested exactly once.
  const bodies = game.cell.actors.includes(game.player) ? game.cell.actors : [...game.cell.actors, game.player];
  const flat = dx! * dx! + dz! * dz!;
  for (const a of bodies) {
    if (a === ignore || a.dead || a.hidden) continue;
    const [rx, rz] = [a.x - ox!, a.z - oz!];
    const radius = (a.radius || 0.35) + 0.04;
    const middle = flat > 1e-6 ? (rx * dx! + rz * dz!) / flat : 0;
    const off = Math.hypot(rx - dx! * middle, rz - dz! * middle);
    if (off > radius) continue;
    // Steps back from the closest approach by half the chord to find where the ray enters. For a
    // level unit direction, a body 5 ahead and radius 0.39, t is 4.61. Starting inside the
    // cylinder gives 0, as does a nearly vertical ray.
    const t = flat > 1e-6 ? clamp(middle - Math.sqrt(radius * radius - off * off) / Math.sqrt(flat), 0, middle) : 0;
    const y = oy! + dy! * t;
    // Height is checked at the entry point only. Distances are counted in lengths of the direction
    // vector, so maxT is in world units only when that vector has length 1.
    if (t < 0 || middle < 0 || t > (best?.t ?? maxT) || y < a.y - 0.1 || y > a.y + a.height * (a.sneak ? 0.72 : 1.03))
      continue;
    const [x, z] = [ox! + dx! * t, oz! + dz! * t];
    best = { a, t, x, y, z, part: partAt(a, x, y, z).id };
  }
  return best;
}

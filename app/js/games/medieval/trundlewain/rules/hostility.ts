import type { Game } from './game.ts';
import { ITEMS } from './items.ts';
import { distance } from './people.ts';
import type { Actor } from './records.ts';
import { HOMES, RELATIONS, REP_HOSTILE } from './tables.ts';

const near: Actor[] = [];

/** A coat of the other side deceives it from afar, as long as no weapon is out. */
export function recognized(g: Game, a: Actor): boolean {
  const { player } = g;
  const coat = ITEMS[player.equip.body ?? '']?.look;
  const wears =
    (a.fac === 'emp' && coat === 'tabard') ||
    (a.fac === 'evil' && player.equip.body === 'blackcoat') ||
    (a.fac === 'elf' && player.equip.body === 'elfcloak');
  // Whoever has caught him once is not deceived again in the same fight.
  return !wears || player.drawn || a.ai.target === player.id || distance(a, player) < 2.6;
}

export function hostileToPlayer(g: Game, a: Actor): boolean {
  const { player, pf, rep } = g;
  if (a.dead || a.player) return false;
  if (a.hostile.has(player.id)) return true;
  if (a.fac === 'wild') return true;
  if (a.kind === 'cow') return false;
  if (a.fac === pf) return rep[pf] <= REP_HOSTILE || g.flags.outlaw;
  if (a.fac === 'folk') return a.role === 'soldier' && rep.folk <= REP_HOSTILE;
  if ((RELATIONS[a.fac]?.[pf] ?? 0) < 0) return recognized(g, a);
  return rep[a.fac] <= REP_HOSTILE;
}

/** Whom an order has left to the hero: nobody else fights him but those whom the hero has brought. */
const isLeftToHim = (g: Game, prey: Actor, other: Actor): boolean =>
  prey.tags.has('prey') && !other.player && other.ai.follow !== g.player.id;

export function hostile(g: Game, a: Actor, b: Actor): boolean {
  if (a === b || a.dead || b.dead) return false;
  if (isLeftToHim(g, a, b) || isLeftToHim(g, b, a)) return false;
  if (a.hostile.has(b.id) || b.hostile.has(a.id)) return true;
  if ((a.disguised && !a.revealed) || (b.disguised && !b.revealed)) return false;
  if (a.arrested || b.arrested) return false;
  if (a.fac === 'wild' || b.fac === 'wild') return a.fac !== b.fac && a.kind !== 'cow' && b.kind !== 'cow';
  if (a.kind === 'cow' || b.kind === 'cow') return false;
  if (a.player) return hostileToPlayer(g, b);
  if (b.player) return hostileToPlayer(g, a);
  return (RELATIONS[a.fac]?.[b.fac] ?? 0) < 0;
}

const know = (a: Actor, id: number): void => void a.aware.set(id, { known: true, s: 1 });

export function alertAllies(g: Game, victim: Actor, att: Actor, r: number): void {
  if (victim.tags.has('meet_foe')) return; // Nobody stands up for a robber, least of all whom he robbed.
  for (const a of g.near(victim.x, victim.z, r, near)) {
    if (a === victim || a.dead || a.player || a.quad || a.fac !== victim.fac || a === att) continue;
    a.hostile.add(att.id);
    if (att.player) know(a, att.id);
  }
}

/** The player has done somebody wrong. */
export function crime(g: Game, victim: Actor, kind: 'attack' | 'cow'): void {
  const { fac } = victim;
  if (fac === 'wild') return;
  g.rep[fac] -= kind === 'cow' ? 6 : 9;
  g.stats.crimes = (g.stats.crimes ?? 0) + 1;
  g.deeds.push(fac === g.pf ? 'ally' : fac === 'folk' ? 'folk' : '');
  if (kind === 'cow') g.msg('Это чья-то корова! Теперь все спросят, чья!', '#ff9060');
}

export function aggro(g: Game, att: Actor | undefined, tgt: Actor): void {
  // Whoever follows somebody forgives him a blow in the crowd.
  if (!att || att === tgt || tgt.ai.follow === att.id) return;
  const wasHostile = hostile(g, att, tgt);
  if (!tgt.player) tgt.hostile.add(att.id);
  if (!att.player && !tgt.player) att.hostile.add(tgt.id);
  if (att.player && !tgt.player) {
    know(tgt, att.id);
    if (tgt.kind === 'cow') crime(g, tgt, 'cow');
    else if (!wasHostile) crime(g, tgt, 'attack');
    alertAllies(g, tgt, att, 25);
  }
  if (tgt.player) know(att, tgt.id);
}

/** His own people fight him: he has broken out of an arrest, or has struck too many of them. */
export const isOutcast = (g: Game): boolean => g.flags.outlaw || g.rep[g.pf] <= REP_HOSTILE;

/** Whoever has paid for what he did may come home again. */
export function forgive(g: Game): void {
  const { player, rep, flags } = g;
  for (const fac of ['elf', 'emp', 'evil', 'folk'] as const) rep[fac] = Math.max(rep[fac], REP_HOSTILE + 8);
  if (flags.outlaw) g.reprimands = 0;
  flags.outlaw = false;
  for (const a of g.actors) {
    if (a.fac !== g.pf || a.player) continue;
    a.hostile.delete(player.id);
    a.aware.delete(player.id);
    if (a.ai.target === player.id) a.ai.target = undefined;
  }
}

export const homeOf = (g: Game) => g.world.places[HOMES[g.pf]]!;

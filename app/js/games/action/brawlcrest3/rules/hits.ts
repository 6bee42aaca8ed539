/*
 * Decides whether a move reaches a body and what it then does to both fighters. testHit checks
 * state, distance, direction and height and returns a Contact; applyHit takes it through guard,
 * parry and damage, in that order, and stops at the first that settles it. Results are written
 * straight into the fighters and into the match, which supplies hurt, juggle, koHit and the event
 * queue. Much of applyHit depends on the defender's state before the blow, so it is read before
 * interrupt clears it.
 */
import { BODY_GAP, wrap } from './core.ts';
import type { Fighter, Reaction } from './fighter.ts';
import type { Match } from './match.ts';
import type { Effect, Level, Move } from './moves.ts';

export interface Contact {
  a: Fighter;
  d: Fighter;
  m: Move;
  isBehind: boolean;
}

/** How far a fist still counts from the middle of a body. */
const girth = 0.25;
/**
 * Levels that land as blows. 't' goes its own way in testHit, and 'x' never touches anybody.
 */
const strikes: ReadonlySet<Level> = new Set<Level>(['h', 'm', 'sm', 'l', 'u']);

/** Whether an active move reaches somebody in this frame. */
export function testHit(a: Fighter, d: Fighter, m: Move): Contact | undefined {
  if (m.l === 'x' || d.invuln > 0 || d.state === 'thrown' || d.state === 'throw' || d.state === 'intro')
    return undefined;
  const [x, z] = [d.pos.x - a.pos.x, d.pos.z - a.pos.z];
  const away = Math.hypot(x, z);
  // Reach grows with the mean size of the two: a range of 1.2 between sizes 1 and 1.12 gives 1.2 *
  // 1.06 + 0.25 = 1.522.
  const size = (a.B.size + d.B.size) / 2;
  if (away > m.r * size + girth) return undefined;
  // Angle between where the attacker faces and where the defender stands. A move that requires
  // 'bt' is measured from his back, hence the half turn.
  const turn = wrap(Math.atan2(z, x) - a.yaw - (a.lastAction === m.id && m.p.req === 'bt' ? Math.PI : 0));
  const aside = Math.abs(Math.sin(turn)) * away;
  // Bodies closer than BODY_GAP count as ahead at whatever angle, since the direction means little
  // when they overlap.
  const isAhead = Math.cos(turn) > (m.wide ? -0.2 : 0.2) || away < BODY_GAP;
  if (!isAhead || aside > (m.wide ? 0.95 : 0.4)) return undefined;
  // Compares the defender's facing with the direction to the attacker. Below -0.3 the attacker
  // stands more than about 107 degrees off his front.
  const isBehind = Math.cos(wrap(d.yaw - Math.atan2(-z, -x))) < -0.3;
  if (m.l === 't') return d.throwable(m.low) ? { a, d, m, isBehind } : undefined;
  if (!strikes.has(m.l) || !meetsHeight(a, d, m)) return undefined;
  return { a, d, m, isBehind };
}

function meetsHeight(a: Fighter, d: Fighter, m: Move): boolean {
  // On the floor, just low moves or those marked gr connect, and no more than two of them, as
  // applyHit counts groundHits.
  if (d.isLying || (d.state === 'down' && d.t > 0))
    return (m.gr || m.l === 'l') && d.groundHits < 2 && d.state !== 'ko';
  if (m.onlyGround || d.state === 'ko') return false;
  // A low blow catches somebody in the air just above the floor, below 0.3; the others reach up to
  // 1.5 above the attacker.
  if (d.isAirborne()) return m.l === 'l' ? d.pos.y < 0.3 : d.pos.y - a.pos.y < 1.5;
  return !(m.l === 'h' && d.isLow());
}

/** Whether the held guard stops a hit of that level. */
export function guards(guard: 'high' | 'low' | undefined, level: Level): boolean {
  if (!guard || level === 'u') return false;
  // 'sm' is stopped by either guard. Of the rest, 'l' needs the low one and 'h' and 'm' the high
  // one.
  if (level === 'sm') return true;
  return level === 'l' ? guard === 'low' : guard === 'high';
}

export interface Parry {
  rev: boolean;
  dmg: number;
  counter: boolean;
}

/** What a defender who waits for it makes of a blow. */
export function parryOf(d: Fighter, m: Move): Parry | undefined {
  if (m.l === 'l' || m.l === 'u' || m.l === 't' || m.l === 'x') return undefined;
  const { special, move } = d;
  // Both ends of the window count: with [3, 8], frames 3 and 8 still parry.
  const isOpen = d.state === 'move' && move?.parry && d.mf >= move.parry[0] && d.mf <= move.parry[1];
  const from = d.state === 'stance' && special?.parry ? special : isOpen ? move! : undefined;
  if (!from) return undefined;
  const isKick = m.anim ? m.anim.arch === 'kick' : (m.p.btn & 192) > 0;
  // 'k' turns away kicks alone; another value of pOnly turns away whatever is not a kick.
  if (from.pOnly && (from.pOnly === 'k') !== isKick) return undefined;
  return { rev: from.rev === true, dmg: from.revDmg ?? 0, counter: from.counter === true };
}

/**
 * Damage 20 gives 14 + 5 = 19 frames, and hitStun makes 27 of it.
 */
export const blockStun = (damage: number) => Math.round(14 + damage * 0.25);
export const hitStun = (damage: number) => blockStun(damage) + 8;

/** Later hits of a row do less. */
const scaled = [1, 1, 0.85, 0.72, 0.6, 0.5, 0.42];

function push(d: Fighter, yaw: number, speed: number): void {
  d.vel.x = Math.cos(yaw) * speed;
  d.vel.z = Math.sin(yaw) * speed;
}

const reactionTo = (m: Move, isLow: boolean): Reaction => ({
  lvl: m.l === 'h' ? 'h' : m.l === 'l' ? 'l' : 'm',
  heavy: m.d >= 12,
  crouch: isLow && m.l !== 'h',
  stagger: m.fx === 'S',
  spin: m.l === 'h' && m.d >= 15,
});

/** Harm, and how it is borne. */
export function applyHit(match: Match, { a, d, m, isBehind }: Contact): void {
  // Whoever is struck from behind has no guard, but a parry is still tried below.
  const guard = isBehind ? undefined : d.guardLevel();
  if (guards(guard, m.l) && !d.isAirborne()) {
    block(match, a, d, m);
    return;
  }
  const parry = parryOf(d, m);
  if (parry) {
    turnAway(match, a, d, m, parry);
    return;
  }

  // Before the end of his active frames the defender is countered, after it he is punished. Both
  // must be read before interrupt removes his move.
  const isCounter = d.state === 'move' && !!d.move && d.mf < d.move.st + d.move.act;
  const isPunish = d.state === 'move' && !!d.move && d.mf >= d.move.st + d.move.act;
  const wasLying = d.state === 'down';
  const isNew = d.state !== 'hit' && d.state !== 'air' && d.state !== 'crumple' && !wasLying;
  // The row starts anew unless the defender was still suffering from an earlier hit. It is kept on
  // the attacker, and hits is raised after share is taken, so the first blow counts in full.
  if (isNew) a.combo = { hits: 0, dmg: 0, air: 0 };
  const share = scaled[Math.min(a.combo.hits, scaled.length - 1)]!;
  // Base 20 with dmgMul 1 gives 24 as an opening counter and 17 as the third hit of a row. It
  // never falls below 1.
  const damage = Math.max(1, Math.round(m.d * a.dmgMul * share * (isCounter ? 1.2 : 1) * (wasLying ? 0.6 : 1)));
  a.moveHit = 'hit';
  if (isPunish) a.punishes++;
  a.combo.hits++;
  a.combo.dmg += damage;
  a.maxCombo = Math.max(a.maxCombo, a.combo.hits);
  match.hurt(d, damage, a);
  match.hitstop = Math.min(12, 4 + Math.round(m.d / 4));
  const fx = (isCounter && m.ch) || m.fx;
  match.ev({ type: 'hit', a, d, m, damage, isCounter, isPunish, combo: a.combo.hits });
  if (!d.isAirborne()) d.faceOpp(1);
  interrupt(d);
  if (d.hp <= 0) {
    match.koHit(a, d, fx);
    return;
  }
  // He stays on the floor and gets 6 frames there, whatever effect the move has.
  if (wasLying) {
    d.groundHits++;
    d.set('down');
    d.t = 6;
    return;
  }
  if (d.isAirborne() || d.state === 'air' || isLifting(fx)) {
    match.juggle(a, d, m, fx);
    return;
  }
  const isLow = d.isLow();
  push(d, a.yaw, 1.3 + m.d * 0.08);
  if (fx === 'C') {
    d.set('crumple', 54);
    return;
  }
  d.react = reactionTo(m, isLow);
  // Base 20 with 'S' on a counter: 27 + 10 + 4 = 41 frames.
  d.set('hit', hitStun(m.d) + (fx === 'S' ? 10 : 0) + (isCounter ? 4 : 0));
}

/**
 * 'C' and 'S' leave him on his feet at first; each other effect sends him into juggle.
 */
const isLifting = (fx: Effect | undefined) => fx !== undefined && fx !== 'C' && fx !== 'S';

function interrupt(d: Fighter): void {
  d.move = undefined;
  d.queued = undefined;
  d.stance = '';
  d.bt = false;
  d.pendingStance = '';
}

function block(match: Match, a: Fighter, d: Fighter, m: Move): void {
  a.moveHit = 'block';
  interrupt(d);
  d.blockLow = m.l === 'l' || (m.l === 'sm' && d.isLow());
  d.set('block', blockStun(m.d));
  d.faceOpp(1);
  push(d, a.yaw, 1.2 + m.d * 0.06);
  match.hitstop = 4;
  match.ev({ type: 'block', a, d, m });
}

/**
 * Both lose their moves. With rev the attacker is hurt, 18 before dmgMul if the parry names no
 * damage, and thrown up or knocked out; without it he staggers for 26 frames, or 34 for a counter,
 * while the defender is free at once.
 */
function turnAway(match: Match, a: Fighter, d: Fighter, m: Move, parry: Parry): void {
  a.moveHit = 'block';
  interrupt(a);
  interrupt(d);
  match.hitstop = 10;
  match.ev({ type: 'parry', a, d, m });
  d.faceOpp(1);
  if (parry.rev) {
    match.hurt(a, Math.round((parry.dmg || 18) * d.dmgMul), d);
    if (a.hp <= 0) {
      match.koHit(d, a, 'K');
      return;
    }
    match.juggle(d, a, m, 'T');
    d.set('land', 12);
    return;
  }
  a.react = { lvl: 'm', stagger: true, heavy: true };
  a.set('hit', parry.counter ? 34 : 26);
  push(a, d.yaw, 1.2);
  d.set('idle');
}

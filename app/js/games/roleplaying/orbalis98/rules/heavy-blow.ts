import { hasFeat } from './character.ts';
import type { Game } from './game.ts';
import { applyDamage } from './harm.ts';
import type { Creature } from './types.ts';
import { pathTo } from './walking.ts';
import { dist } from './ways.ts';

/** Seconds in which something can still be done about it, and between two of them. */
const windup = 2.6;
const pause = 3.6;
const reach = 1.9;
/** The share of all his health that it costs whoever stays where he is, from a walk to a storm. */
const shares = [0.6, 1, 1];

/**
 * Some draw their arm right back: whoever stays there is felled. One steps away, guards oneself, or strikes him out of it
 * with anything but a plain blow. Answers whether he is busy with it.
 */
export function drawBack(game: Game, c: Creature, dt: number): boolean {
  const { heavy } = c;
  if (!heavy) return false;
  heavy.t -= dt;
  if (!heavy.isDrawn) {
    const victim = game.partyCreatures().find((one) => !one.dead && dist(one.x, one.z, c.x, c.z) < reach);
    if (heavy.t > 0 || !victim) return false;
    Object.assign(heavy, { isDrawn: true, t: windup, victim: victim.uid });
    c.path = null;
    c.ang = Math.atan2(victim.x - c.x, victim.z - c.z);
    game.emit({ kind: 'float', uid: c.uid, text: 'ЗАМАХ!', col: '#ffd070' });
    const guard = hasFeat(victim, 'guard_strike') ? ', прикройтесь' : '';
    game.addLog(`${c.name} ${heavy.how}. Отойдите${guard} или сбейте его особым ударом!`, '#ffd070');
    warn(game);
    return true;
  }
  c.anim = { a: 'draw', t: 0 };
  if (heavy.t > 0) return true;
  Object.assign(heavy, { isDrawn: false, t: pause });
  c.anim = { a: 'swing', t: 0.2 };
  c.roundT = 1;
  const victim = game.creatureByUid(heavy.victim ?? -1);
  if (!victim || victim.dead || dist(victim.x, victim.z, c.x, c.z) > reach) {
    game.emit({ kind: 'float', uid: c.uid, text: 'мимо!', col: '#a0ffa0' });
    stagger(c);
    return true;
  }
  const isGuarded = victim.roundDef > 0;
  const share = (shares[game.settings.difficulty] ?? 1) * (isGuarded ? 0.25 : 1);
  applyDamage(game, victim, { amount: Math.ceil(victim.maxHp * share), by: c });
  if (!isGuarded && !victim.dead) victim.effects.push({ id: 'knockdown', t: 2, tick: 0 });
  return true;
}

/** Companions get out of the way by themselves. Answers whether one of them is doing so. */
export function stepAside(game: Game, c: Creature): boolean {
  const foe = game.creatures.find(({ heavy, dead }) => heavy?.isDrawn && heavy.victim === c.uid && !dead);
  if (!foe) return false;
  if (c.path && dist(...c.path.at(-1)!, foe.x, foe.z) > reach) return true;
  const away = Math.atan2(c.x - foe.x, c.z - foe.z);
  const turns = [0, 0.7, -0.7, 1.4, -1.4, 2.1, -2.1];
  return (
    dist(c.x, c.z, foe.x, foe.z) > reach ||
    turns.some((turn) => pathTo(game, c, foe.x + Math.sin(away + turn) * 3, foe.z + Math.cos(away + turn) * 3, false))
  );
}

/** The first time everything stops, so that one can read what is about to happen. */
function warn(game: Game): void {
  if (game.headless || game.flags.seen_heavy) return;
  game.flags.seen_heavy = true;
  game.paused = true;
}

/** A blow that missed, or was struck out of his hand, leaves him open. */
const stagger = (c: Creature): void => void c.effects.push({ id: 'stun', t: 2, tick: 0 });

/** Whoever is hit by something out of the ordinary forgets what he was about to do. */
export function strikeOut(game: Game, c: Creature): void {
  if (!c.heavy?.isDrawn || c.dead) return;
  Object.assign(c.heavy, { isDrawn: false, t: pause });
  game.emit({ kind: 'float', uid: c.uid, text: 'сбит!', col: '#a0ffa0' });
  stagger(c);
}

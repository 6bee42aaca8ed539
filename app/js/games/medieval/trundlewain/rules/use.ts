import type { Game } from './game.ts';
import { hostile } from './hostility.ts';
import { ITEMS } from './items.ts';
import { distance, fullName } from './people.ts';
import type { Actor, Target } from './records.ts';
import { turnBetween, turnTo } from './strike.ts';
import { useLabel } from './trade.ts';

const near: Actor[] = [];
const reach = 2.7;
/** Who walks about is called from a step farther off, and who drives also from behind his wagon. */
const call = 3.6;
const hail = 4.6;
/** What is so close is found without turning round to it. */
const beside = 2;

/** What stands nearest before somebody, and can be talked to, opened or used; first of all what he was sent to. */
export function interactTarget(g: Game, p: Actor, wanted?: { x: number; z: number }): Target | undefined {
  if (p.dead) return undefined;
  let best: Target | undefined;
  let least = Number.POSITIVE_INFINITY;
  const offer = (at: { x: number; z: number }, target: () => Target, more = 0, far = reach, blind = beside) => {
    const away = distance(p, at);
    if (away > far) return;
    const isWanted = wanted !== undefined && distance(wanted, at) < (blind ? 2 : 0.5); // One stands before a table.
    const cost = away + Math.abs(turnBetween(p.yaw, turnTo(p, at))) * 1.3 + more - (isWanted ? 3 : 0);
    if (cost < least && (away < blind || Math.abs(turnBetween(p.yaw, turnTo(p, at))) < 1.5)) {
      least = cost;
      best = target();
    }
  };
  for (const a of g.near(p.x, p.z, hail, near)) {
    if (a === p || Math.abs(a.y - p.y) > 2.4) continue;
    if (!a.dead && !a.quad && (!hostile(g, a, p) || (a.wagonSeat === null && a.aware.get(p.id)?.known !== true)))
      offer(
        a,
        () => ({ kind: 'talk', obj: a, label: fullName(a) }),
        a.wagonSeat === null ? 0 : -2, // Who drives it comes before what he carries.
        a.wagonSeat === null ? call : hail,
        0, // Nobody speaks over his shoulder.
      );
    else if (a.dead) {
      const isEmpty = a.inv.length + a.gold === 0;
      const label = `Обыскать: ${a.quad ? a.title : a.name}${isEmpty ? ' (пусто)' : ''}`;
      offer(a, () => ({ kind: 'corpse', obj: a, label }), isEmpty ? 6 : 0.4);
    }
  }
  for (const one of g.drops)
    if (Math.abs(one.y - p.y) < 2)
      offer(one, () => ({ kind: 'drop', obj: one, label: `Поднять: ${ITEMS[one.id]?.name ?? one.id}` }), 0.3);
  for (const one of g.world.containers)
    if (Math.abs(one.y - p.y) < 1.6) offer(one, () => ({ kind: 'container', obj: one, label: one.name }));
  for (const one of g.wagons) if (!one.gone) offer(one, () => ({ kind: 'wagon', obj: one, label: one.name }), 0.6, 3.6);
  for (const one of g.world.uses) offer(one, () => ({ kind: 'use', obj: one, label: useLabel(g, one) }), 0.3, 3.2);
  for (const one of g.world.signs) offer(one, () => ({ kind: 'sign', obj: one, label: 'Прочесть' }), 0.9, 3.4);
  return best;
}

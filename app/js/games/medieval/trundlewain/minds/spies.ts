/*
 * Runs the spies: spawnSpy sets one down near a place, spyThink lets him stroll from point to
 * point, and reveal ends his disguise. Spying at the palace carries the risk of being found out,
 * and spyThink then calls reveal itself. After that he strolls on in the same way, but is not
 * tested again.
 */
import { take } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { spawn } from '../rules/people.ts';
import type { Actor } from '../rules/records.ts';
import { NAMES } from '../rules/tables.ts';
import { moveTo, stand } from './steer.ts';
import { openNear } from './ways.ts';

const near: Actor[] = [];

export function reveal(g: Game, spy: Actor, by: Actor | undefined): void {
  // A second call changes nothing, so the event and the cry come once for a spy.
  if (spy.revealed) return;
  Object.assign(spy, { revealed: true, disguised: false, title: 'Эльф-шпион', drawn: true });
  spy.equip.head = null;
  take(spy, 'hood');
  if (by) spy.hostile.add(by.id);
  g.emit('reveal', { id: spy.id, by: by?.id ?? null });
  g.cry(spy, 'revealed');
  // Stands after the changes above, so that hostile judges him as he is now.
  for (const a of g.near(spy.x, spy.z, 25, near)) if (!a.dead && !a.player && hostile(g, a, spy)) a.ai.target = spy.id;
}

/** A spy strolls about and looks at what is none of his business. */
export function spyThink(g: Game, a: Actor, dt: number): void {
  const { ai } = a;
  const place = g.world.places[ai.spyTarget ?? 'town'] ?? g.world.places.town!;
  const isAtPalace = ai.spyTarget === 'palace';
  // The walk below asks for 1.2, which lies inside this 1.5, so an arrival is noticed and the next
  // point chosen. The pause is set together with the point: he rests first, then goes.
  if (!ai.dest || Math.hypot(a.x - ai.dest[0], a.z - ai.dest[1]) < 1.5) {
    ai.pause = 3 + g.R() * 8;
    const angle = g.R() * 6.28;
    const away = g.R() * (isAtPalace ? 30 : 40);
    ai.dest = openNear(g.world, place.x + Math.cos(angle) * away, place.z + Math.sin(angle) * away);
  }
  if ((ai.pause ?? 0) > 0) {
    ai.pause! -= dt;
    stand(a);
  } else moveTo(g, a, ai.dest[0], ai.dest[1], { near: 1.2 });
  if (!isAtPalace || a.revealed) return;
  // A soldier within 4 has a chance of 0.004 in each call; the first to succeed ends the search.
  for (const soldier of g.near(a.x, a.z, 4, near)) {
    if (soldier.dead || soldier.fac !== 'emp' || soldier.role !== 'soldier' || soldier.player || g.R() >= 0.004)
      continue;
    reveal(g, a, soldier);
    return;
  }
}

interface SpyOptions {
  near?: { x: number; z: number };
  tag?: string;
}

export function spawnSpy(g: Game, where: 'palace' | 'town', { near: by, tag }: SpyOptions = {}): Actor {
  const from = by ?? g.world.spots[where === 'palace' ? 'gate_out' : 'town_square']!;
  const angle = g.R() * 6.28;
  const [x, z] = openNear(g.world, from.x + Math.cos(angle) * 6, from.z + Math.sin(angle) * 6);
  const spy = spawn(g, 'spy', x, z, { tags: ['spy', ...(tag ? [tag] : [])], ai: { spyTarget: where } });
  spy.name = g.R.pick(NAMES.folkM);
  g.emit('spy', { id: spy.id, where, tag });
  return spy;
}

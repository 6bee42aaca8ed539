import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { distance } from '../rules/people.ts';
import type { Actor } from '../rules/records.ts';
import { turnBetween, turnTo } from '../rules/strike.ts';

const near: Actor[] = [];
const allies: Actor[] = [];

export const seesHim = (g: Game, a: Actor, b: Actor): boolean =>
  g.world.sightClear(a.x, a.y + 1.6, a.z, b.x, b.y + 1.2, b.z);

const isNight = (g: Game): boolean => {
  const hour = (g.time / 60) % 24;
  return hour < 5 || hour > 21;
};

/** Somebody notices the hero little by little: by distance, by where he looks, by night. */
function notice(g: Game, a: Actor, seconds: number): boolean {
  const { player } = g;
  const seen = a.aware.get(player.id) ?? { known: false, s: 0 };
  if (seen.known) return true;
  const away = distance(a, player);
  const reach = (isNight(g) && !player.torch ? 18 : 34) * (a.quad ? 0.75 : 1) * (g.sneaks ? 0.55 : 1);
  const isAhead = Math.abs(turnBetween(a.yaw, turnTo(a, player))) < 1.3;
  if (away > reach || (!isAhead && away > 5) || !seesHim(g, a, player)) seen.s = Math.max(0, seen.s - seconds * 0.15);
  else seen.s += seconds * (0.35 + 2.4 * (1 - away / reach));
  seen.known = seen.s >= 1;
  if (seen.known) {
    seen.s = 1;
    g.cry(a, 'alarm');
    for (const one of g.near(a.x, a.z, 20, allies))
      if (one.fac === a.fac && !one.dead && !one.player && one.quad === a.quad)
        one.aware.set(player.id, { known: true, s: 1 });
  }
  a.aware.set(player.id, seen);
  return seen.known;
}

/** The nearest enemy of whom somebody knows. */
export function findTarget(g: Game, a: Actor, seconds: number): Actor | undefined {
  const reach = a.quad ? 22 : 34;
  let best: Actor | undefined;
  let least = reach;
  const around = g.near(a.x, a.z, reach, near);
  const { player } = g;
  // Two for the hero are enough: the others look for somebody of their own first.
  const isBusy = around.filter((one) => one !== a && !one.dead && one.ai.target === player.id).length >= 2;
  for (const one of around) {
    // Nobody strikes a carter: somebody has to drive the wagon home.
    if (one === a || one.dead || one.wagonSeat !== null || !hostile(g, a, one)) continue;
    const away = distance(a, one) + (one.player && isBusy ? 9 : 0);
    if (away >= least) continue;
    if (one.player ? notice(g, a, seconds) : away < 2.5 || seesHim(g, a, one)) [best, least] = [one, away];
  }
  return best;
}

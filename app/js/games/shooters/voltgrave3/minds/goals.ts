/*
 * Scores what a bot could go for and leaves it a path there. Items, dropped things and players all
 * pass through one scoring closure, which weighs their worth against the seconds that a single
 * Dijkstra run from the bot's own node has found. The best one becomes the path on the mind,
 * together with the time of the next choice.
 */
import { vdist } from '../rules/core.ts';
import type { ItemDef, Player } from '../rules/records.ts';
import type { BotAI } from './brain.ts';

/** What an item is worth to somebody right now. */
function needOf(p: Player, { type, wp = 0, amount, max = 100, worth }: ItemDef): number {
  if (type === 'weapon') return p.weapons[wp] ? worth * 0.15 : worth;
  // With an amount of 10, fewer than 20 rounds raise the worth to 1.6 times; negative ammo never
  // counts as a need.
  if (type === 'ammo') return p.weapons[wp] && p.ammo[wp]! >= 0 && p.ammo[wp]! < amount * 2 ? worth * 1.6 : worth * 0.1;
  if (type === 'armor') return p.armor >= 200 ? 0 : worth * (p.armor < 50 ? 1.3 : 0.7);
  if (type === 'health') return p.health >= max ? 0 : worth * (p.health < 50 ? 2.2 : p.health < 90 ? 1 : 0.5);
  if (type === 'holdable') return p.holdable ? 0 : worth;
  return worth;
}

/** Looks for what is worth its way: an item, or somebody to meet; and remembers the path there. */
export function chooseGoal(mind: BotAI): void {
  const { g, p, skill } = mind;
  const { nav, rng, time } = g;
  mind.nextGoal = time + 4 + rng() * 4;
  const from = nav.nearest(p.ps.origin);
  mind.path = undefined;
  if (from < 0) {
    mind.nextGoal = time + 0.5;
    return;
  }
  const { dist, prev } = nav.dijkstra(from);
  let [best, most] = [-1, 0];
  let what: ItemDef | undefined;
  const consider = (pos: readonly [number, number, number], worth: number, def?: ItemDef, wait = 0) => {
    if (worth <= 0) return;
    const node = nav.nearest([...pos], 90);
    const seconds = node < 0 ? Number.POSITIVE_INFINITY : dist[node]!;
    // With a sense of 0.2 and ten seconds of way, a wait of up to 2.5 seconds is accepted.
    if (!Number.isFinite(seconds) || node === from) return;
    // Who knows the arena arrives when a thing comes back, not before.
    if (wait > seconds * skill.sense + 0.5) return;
    // Chance moves the worth by a quarter either way; the added 1.5 seconds keep very near trifles
    // from winning.
    const score = (worth * (0.75 + 0.5 * rng())) / (seconds + 1.5);
    if (score > most) [best, most, what] = [node, score, def];
  };
  for (const item of g.items)
    consider(item.pos, needOf(p, item.def), item.def, item.active ? 0 : item.respawnAt - time);
  for (const item of g.dropped) consider(item.pos, needOf(p, item.def) * 0.8, item.def);
  const isStrong = p.health + p.armor > 90 && p.weapon > 2;
  if (mind.enemyPos && mind.enemy?.alive && time - mind.enemySeen < 8)
    consider(mind.enemyPos, isStrong ? 70 * mind.def.fierce : 15 * mind.def.fierce);
  const others = g.players.filter((one) => one !== p && one.alive && !g.sameTeam(one, p));
  if (others.length > 0 && g.rng() < 0.5) consider(rng.pick(others).ps.origin, isStrong ? 30 * mind.def.fierce : 6);
  // Nothing scored, so any node will do, provided it can be reached.
  if (best < 0) best = rng.int(nav.nodes.length);
  if (best === from || !Number.isFinite(dist[best]!)) {
    mind.nextGoal = time + 0.3;
    return;
  }
  mind.path = nav.pathFrom(prev, best);
  // Whoever already stands within 24 of the first node heads for the second.
  mind.pi = vdist(nav.nodes[from]!.pos, p.ps.origin) < 24 ? 1 : 0;
  if (what) mind.tellGoal(what.name);
}

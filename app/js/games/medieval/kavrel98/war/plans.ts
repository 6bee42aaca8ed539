/*
 * Runs the once-a-day side of the war and ends the campaign. `morning` first does the upkeep that
 * applies to everybody, then lets village, palace and fort plan their moves, all through the
 * shared war state from `War.state`. `close` is separate: it settles an assault whose army is gone
 * or turned back, then picks the ending for the player's team. `morning` guards itself with the
 * planned day and `close` with the campaign's `after`, so both can be called repeatedly.
 */
import type { Random } from '#lib/random.ts';
import type { World } from '../move/world.ts';
import * as Econ from '../play/econ.ts';
import type { GameEvent, State } from '../types.ts';
import { exchange } from './captives.ts';
import { forgetRoads } from './caravans.ts';
import * as Elves from './elves.ts';
import * as Guard from './guard.ts';
import * as Villain from './villain.ts';
import * as War from './world.ts';

/** What the town eats in a day. */
const eaten: Readonly<Record<string, number>> = { grain: 5, cloth: 1.8, salt: 1.4, iron: 2.6 };
export const LAST_DAY = 21;

function market(S: State): void {
  const { stock } = Econ.state(S);
  const before = stock.grain ?? 60;
  for (const [key, n] of Object.entries(eaten)) Econ.setStock(S, key, (stock[key] ?? 0) - n);
  // Word of hunger goes out only on the morning grain crosses 18: from 20 to 15 it does, from 15
  // to 10 it doesn't.
  if (before >= 18 && stock.grain! < 18) War.dispatch(S, 'hunger', [884, 955], 2);
}

/** What the fort does by itself when nobody plays its master. */
function fort(S: State, rnd: Random): void {
  const world = War.state(S);
  const { villain } = world.sides;
  const { stock } = villain;
  const gate = War.POSTS.fort!.gate!;
  const home = War.atHome(S, 'villain');
  // Sixteen men are held back: with 20 at home, a request for 8 becomes 4, and with 16 or fewer it
  // becomes 0.
  const send = (kind: Parameters<typeof War.launch>[2], target: keyof typeof War.POSTS, n: number, fire = false) =>
    War.launch(S, 'villain', kind, gate, War.POSTS[target]!.at, Math.min(n, Math.max(0, home - 16)), { target, fire });
  stock.iron += 4;
  stock.silver += 12;
  if (S.day % 7 === 0) stock.silver = Math.max(0, stock.silver - 50);
  villain.morale = Math.min(80, villain.morale + 1);
  // One work a morning, in order: two ladders, then the ram, then up to four ladders. Between the
  // second ladder and the ram, logs are saved up, so 30 logs with two ladders build nothing.
  if (!villain.ram && stock.logs >= 60 && stock.iron >= 20 && villain.ladders >= 2) {
    Object.assign(villain, { ram: 1 });
    stock.logs -= 60;
    stock.iron -= 10;
    War.dispatch(S, 'ram', gate, 2);
  } else if (stock.logs >= 20 && villain.ladders < 4 && (villain.ladders < 2 || villain.ram)) {
    villain.ladders++;
    stock.logs -= 20;
    War.dispatch(S, 'ladders', gate, 1);
  }
  const ready = War.readiness(S);
  if (!world.assault && S.day >= 11 && ready >= 60) War.dispatch(S, 'eve', gate, 2);
  // Nobody runs against a wall without anything to climb or to break it.
  const hasTools = villain.ladders + villain.ram > 0;
  // Patience lowers the bar: readiness 66 is needed on days 12 and 13, but 45 is enough from day
  // 14.
  const isTime = hasTools && ((S.day >= 12 && ready >= 66) || (S.day >= 14 && ready >= 45));
  if (isTime && !world.assault && home >= 26) {
    // A ram forces the forest road; without one the forest is drawn four times in ten and the goat
    // path otherwise.
    const way = villain.ram || rnd() < 0.4 ? 'forest' : 'goat';
    const group = War.launch(S, 'villain', 'assault', gate, War.POSTS.palace!.gate!, home - 8, {
      target: 'palace',
      way: (way === 'goat' ? War.goatWay() : War.forestWay()).pts,
    });
    if (group) world.assault = { group: group.id, way, day: S.day };
    War.dispatch(S, 'march', gate, 3);
    if (S.player.team === 'elf' && S.campaign) S.campaign.final = 'logs';
    // Leaving here keeps smaller parties from setting out on the morning of the march; the check
    // below does the same on later days.
    return;
  }
  if (world.assault) return;
  send('logging', 'camp', 8);
  if (S.day % 4 === 2) send('spy', 'palace', 1);
  if (S.day % 3 === 0) send('recruit', 'camp', 3);
  if (S.day === 4 || S.day === 7 || S.day === 10) send('punish', 'korni', 11 + Math.floor(rnd() * 6), true);
  // Whoever takes their bread is visited more often.
  const anger = villain.anger.elf ?? 0;
  // Extra raids come on odd days with 16 to 23 men asked for, and each one cools the anger by 15:
  // from 52 it drops to 37, below the threshold.
  if (anger >= 40 && S.day > 4 && S.day % 2 === 1) {
    send('punish', 'korni', 16 + Math.floor(rnd() * 8), true);
    villain.anger.elf = anger - 15;
  }
  if (S.day === 9) send('raid', 'outpost', 12);
}

function palace(S: State, rnd: Random): void {
  const world = War.state(S);
  const { guard } = world.sides;
  const gate = War.POSTS.palace!.gate!;
  const home = War.atHome(S, 'guard');
  for (const side of Object.keys(guard.anger) as 'elf'[]) guard.anger[side] = Math.max(0, (guard.anger[side] ?? 0) - 6);
  guard.alarm = Math.max(0, guard.alarm - 1);
  if (guard.men < 72 && S.day % 2 === 0) guard.men++;
  if ((guard.anger.elf ?? 0) >= 60 && home > 40 && !world.assault) {
    const { korni } = War.POSTS;
    War.launch(S, 'guard', 'punish', gate, korni!.at, 12, { target: 'korni', fire: true, dogs: true });
    // Set back to 30 so that the next punishment needs the anger to climb to 60 again.
    guard.anger.elf = 30;
  }
  const isOwn = world.posts.outpost?.side === 'guard';
  // With the outpost lost and enough men, relief leaves half the time; a miss falls to the second
  // draw, so a patrol goes a quarter of the time.
  if (!isOwn && home > 40 && rnd() < 0.5)
    War.launch(S, 'guard', 'relief', gate, War.POSTS.outpost!.at, 14, { target: 'outpost' });
  else if (rnd() < 0.5) War.launch(S, 'guard', 'patrol', gate, [960, 722], 5, {});
}

function village(S: State, W: World, rnd: Random): void {
  const world = War.state(S);
  const { elf, villain } = world.sides;
  War.ambushPlan(S, W, rnd);
  // Somebody's hands itch, and the logs are dry.
  const isLeft = S.player.team !== 'elf' && !S.campaign?.burned && S.day >= 8 && !world.assault;
  if (isLeft && elf.fighters >= 8 && villain.ladders && rnd() < 0.12) Elves.burnStack(S);
  // With 30 people, 15 fighters become 16, and then growth stops because 30 is no longer above 16
  // plus 14.
  if (elf.people > elf.fighters + 14 && elf.fighters < 17 && S.day % 2 === 1) elf.fighters++;
}

/** Once a morning, also for those who sleep through it. */
export function morning(S: State, W: World, rnd: Random, events: GameEvent[]): void {
  const world = War.state(S);
  if (world.planned >= S.day || S.hour < 6) return;
  // Marked before the work starts, so a later call on the same day returns at once.
  world.planned = S.day;
  War.heal(S);
  exchange(S);
  market(S);
  forgetRoads(S);
  War.forgetWar(S);
  Elves.daily(S, rnd);
  Guard.daily(S);
  S.people = S.people.filter((p) => p.role !== 'reserve' || p.squad);
  Villain.daily(S, events);
  if (S.day > 1) War.dispatch(S, 'dawn', Elves.CENTRE, 1);
  if (S.player.team === 'elf') Elves.news(S);
  // A grudge fades as slowly as a song about it.
  for (const [side, value] of Object.entries(S.relations)) S.relations[side] = Math.min(0, value + 3);
  // Whoever was sent away early leaves the others to it.
  if (world.assault?.result || (S.campaign?.after && S.campaign.ending?.id !== 'expelled')) return;
  village(S, W, rnd);
  // The palace plans before the fort, so it still sees no assault on the morning one is launched.
  palace(S, rnd);
  if (S.player.team !== 'villain') fort(S, rnd);
  War.readiness(S);
}

/** A campaign ends on the morning after the assault is decided, or when nobody believes in one any more. */
export function close(S: State, events: GameEvent[]): void {
  if (S.campaign?.after || S.hour < 7) return;
  const { assault, groups } = War.state(S);
  // An army that was beaten on its way has not taken anything.
  const army = groups.find(({ id }) => id === assault?.group);
  if (assault && !assault.result && !S.guard?.siege && (!army || army.back)) War.settleAssault(S, false);
  // A missing `ended` counts as today, so the ending waits at least until the next day: decided on
  // day 15, closed on 16.
  const isOver = assault?.result !== undefined && (assault.ended ?? S.day) < S.day;
  // Without a decision the campaign closes on `LAST_DAY`, 21, but an assault still under way gets
  // one day more.
  if (!isOver && (S.day < LAST_DAY || (assault && !assault.result && S.day < LAST_DAY + 1))) return;
  const { team } = S.player;
  if (team === 'elf') Elves.finish(S);
  else if (team === 'guard') Guard.finish(S, Guard.endingOf(S));
  else {
    const id = Villain.endingOf(S);
    Villain.finish(S, id, events, Villain.beside(S));
  }
}

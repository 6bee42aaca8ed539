/*
 * Decides which single action the player is offered where he stands. Checks run in a fixed order
 * and the first match wins: side deeds, then the store, a harness, a cart, a tree to fell, and
 * last a march with the whole group. Most deeds carry a closure that changes the state only when
 * the action is taken, and an empty string from it means nothing came of it. Moving a check up or
 * down changes what the player can reach when two things are close together.
 */
import { apart, farFrom, wrapAngle } from '../core.ts';
import { FORT_PTS } from '../land/places.ts';
import type { RoadAction } from '../play/later.ts';
import type { Play } from '../play/play.ts';
import type { Place, State } from '../types.ts';
import { able } from './caravans.ts';
import * as Elves from './elves.ts';
import { call } from './fires.ts';
import * as Guard from './guard.ts';
import { sawnSpots } from './roads.ts';
import { atStore, cargoKg, nearCart, squadNear } from './robbing.ts';
import { arriveWith, marchOn, pushLadder } from './siege.ts';
import { treeOf } from './trees.ts';
import * as Villain from './villain.ts';
import * as War from './world.ts';

export const ROAD_REACH = 2.6;
const deed = (text: string, act: (play: Play) => string): RoadAction => ({ kind: 'deed', text, act });

const hasFire = ({ player }: State): boolean =>
  player.fight.torch === true || player.bag.some(({ id, n }) => id === 'torch' && n > 0);

/** What somebody of a side can do where he stands. */
function deeds({ S, W }: Play): RoadAction | null {
  const { player, campaign } = S;
  const { pos } = player.mv;
  const near = (at: readonly [number, number], r: number) => farFrom(pos, at) < r;
  // On the wall means more than 3 above the bare terrain: over ground at 10, standing at 13.5
  // counts and 12 doesn't.
  const isOnWall = pos[1] > W.terrain.heightAt(pos[0], pos[2]) + 3;
  if (
    isOnWall &&
    player.team === 'guard' &&
    S.guard?.siege &&
    S.guard.ladders.some(({ up, top }) => up && near(top, 3))
  )
    return deed('[E] Столкнуть лестницу', (play) =>
      pushLadder(play.S, play.S.player, play.W, play.events) ? 'Лестница пошла назад. Вместе с теми, кто на ней' : '',
    );
  // A climber is measured from the ladder's foot, while the guard above is measured from its top.
  const rungs = S.guard?.siege && player.team === 'villain' && S.guard.ladders.find(({ up, at }) => up && near(at, 3));
  if (rungs && !player.mv.ladder)
    return deed('[E] Лезть на стену', ({ S: now }) => {
      const [x, z] = rungs.top;
      // The climb runs towards positive x: a top at x 100 puts the foot at 98.85 and the step-off
      // point at 100.1.
      const foot = x - 1.15;
      const [y0, y1] = [W.terrain.heightAt(foot, z), W.groundAt(x + 0.1, z, 99)];
      now.player.mv.ladder = { x: foot, z, y0, y1, topX: x + 0.1, topZ: z, fx: 1, fz: 0 };
      now.player.mv.pos = [foot, y0 + 0.05, z];
      return 'Зубы сжать, вниз не смотреть: [W]';
    });
  const burns = Object.values(S.village?.houses ?? {}).some(({ fire, burnt }) => fire > 0 && !burnt);
  // One person already carrying a bucket hides the offer, so the call can't be repeated while help
  // is running.
  if (player.team === 'elf' && burns && near(Elves.CENTRE, 60) && !S.people.some(({ bucket }) => bucket))
    return deed('[E] Крикнуть: «Вёдра!»', (play) => `Бегут к колодцу: ${call(play.S, play.S.player.mv.pos)}`);
  if (S.guard?.adit && (near(Guard.ADIT.mouth, 4) || near(Guard.ADIT.exit, 3)))
    return deed('[E] Лезть в штольню', (play) => {
      const to = Guard.useAdit(play.S, play.W, play.S.player);
      return to === 'fort' ? 'Вылезли в форте. Пахнет кашей' : to ? 'Вылезли у рудника. Колени чёрные' : '';
    });
  const { villain } = War.state(S).sides;
  const isFoe = player.team !== 'villain';
  // Either finished ladders, a ram or at least 10 logs make the stack worth lighting.
  if (isFoe && near(Elves.STACK, 5) && hasFire(S) && (villain.ladders || villain.ram || villain.stock.logs >= 10))
    return deed('[E] Поджечь лестницы', (play) => {
      if (!Elves.burnStack(play.S)) return '';
      // The position is copied so the event keeps the place even if the player's own array changes
      // later.
      play.events.push({ kind: 'stackBurnt', at: [...pos] as Place });
      return 'Занялось с сухого конца';
    });
  if (isFoe && near(FORT_PTS.forge!, 6.5) && hasFire(S) && S.army && S.army.forge.burnt === 0)
    return deed('[E] Поджечь кузню', (play) => {
      // `burnt` takes the current day, and the offer above asks for 0, so the forge can't be lit
      // again while that day stands.
      Object.assign(play.S.army!.forge, { burnt: play.S.day, fire: play.S.time });
      villain.stock.iron = Math.max(0, villain.stock.iron - 15);
      play.events.push({ kind: 'forgeBurnt', at: [...pos] as Place });
      return 'Горн теперь снаружи';
    });
  if (player.team === 'elf' && !campaign?.plans && S.day >= 9 && near(FORT_PTS.table!, 3.5))
    return deed('[E] Взять планы', (play) => {
      play.S.player.bag.push({ id: 'plans', n: 1 });
      // Any value in `plans` closes the offer, so the papers aren't picked up twice in a campaign.
      if (play.S.campaign) play.S.campaign.plans = 'carried';
      play.events.push({ kind: 'plansTaken' });
      return 'Бумага ещё тёплая от чужого локтя';
    });
  if (player.bag.some(({ id }) => id === 'plans') && near(Elves.PLAN_DROP, 6))
    return deed('[E] Подбросить планы', (play) => {
      if (!Elves.deliverPlans(play.S, play.S.player)) return '';
      play.events.push({ kind: 'plansDropped' });
      return 'Лежат. Кто-то уже идёт, сапоги слышно';
    });
  if (player.team === 'villain' && S.army && Villain.isNearTable(S)) return { kind: 'table' };
  return null;
}

/** Trees, harnesses and carts before one's hands. */
export function offer(play: Play, pos: Place, forward: Place): RoadAction | null {
  const { S, W } = play;
  const { player } = S;
  // Compares the bearing to the point with the look direction; wrapping keeps the difference small
  // across the half-turn seam. The default 1.1 radians is about 63 degrees to either side, so
  // something square to the side, at 1.57, is refused.
  const isAhead = (x: number, z: number, most = 1.1) =>
    Math.abs(wrapAngle(Math.atan2(x - pos[0], pos[2] - z) - Math.atan2(forward[0], -forward[2]))) < most;
  const own = deeds(play);
  if (own) return own;
  const store = atStore(player);
  const isLaden = cargoKg(player.bag) > 0 || squadNear(S, player).some(({ sack }) => cargoKg(sack) > 0);
  // Elves may open the store with empty hands; others need cargo in their own bag or in a nearby
  // companion's sack.
  if (store && farFrom(pos, store.at) < 4 && (isLaden || player.team === 'elf'))
    return { kind: 'store', name: store.name };
  const near = nearCart(S, pos, 1.5);
  const led = S.caravans?.list.find(({ state, done }) => state === 'led' && !done);
  // A caravan being led gives way when the cart at hand belongs to another one.
  if (led && (!near || near.c === led)) {
    const front = led.carts[0]!.pos;
    if (front && apart(front, pos) < 7 && isAhead(front[0], front[2]))
      return { kind: 'harness', caravan: led, isLed: true };
  }
  for (const ox of S.beasts) {
    // Only the ox of the first cart offers the harness; an unhitched beast fails the same test,
    // since undefined isn't 0.
    if (ox.hitch?.cart !== 0 || apart(ox.mv.pos, pos) > 2.7 || !isAhead(ox.mv.pos[0], ox.mv.pos[2])) continue;
    const c = S.caravans?.list.find(({ id }) => id === ox.hitch!.id);
    if (c && c.state !== 'led') return { kind: 'harness', caravan: c, isLed: false };
  }
  if (near && isAhead(near.cart.pos![0], near.cart.pos![2], 1.5)) {
    const { bales, silver, bells } = near.cart;
    // Silver comes first, bells last, and repeated bales collapse into one entry: two cloth and
    // one salt with silver give silver, cloth, salt.
    const goods = [...(silver ? ['silver'] : []), ...new Set(bales), ...(bells ? ['bells'] : [])];
    return { kind: 'cart', caravan: near.c, cart: near.i, goods };
  }
  const tree = sawnSpots().find(({ id, at }) => farFrom(pos, at) < ROAD_REACH && treeOf(S, id).state === 'stand');
  if (tree && isAhead(...tree.at, 1.3)) return { kind: 'tree', spot: tree };
  const march = marchOn(S, W);
  // Any able person whose `hostile` is 0 holds the march back.
  if (march && !S.people.some((p) => able(p) && p.fight.hostile === 0))
    return deed('[E] Идти со всеми до места', (at) => {
      const { group, hours } = march;
      // The hours pass before the group is placed, so the arrival happens at the later time.
      at.pass(hours);
      arriveWith(at.S, group, at.W);
      at.events.push({ kind: 'placed' });
      return `Шли ${Math.round(hours)} ч. Ноги, спины, песни`;
    });
  return null;
}

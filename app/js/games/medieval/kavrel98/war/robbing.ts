/*
 * Moves the load of caravan carts into sacks, and from sacks into a team's store. The player takes
 * a bale, the silver or the bells by hand, comrades fill their own sacks from a cart, or the whole
 * caravan is led off and unloaded at once. Taking a bale or silver goes through rob, which marks
 * the caravan and raises the alarm if the crew notices the player. Bales are names of goods on a
 * cart, items in a sack, and counts by name of goods in the store.
 */
import { apart, farFrom, wrapAngle } from '../core.ts';
import { stash } from '../flesh/body.ts';
import * as Econ from '../play/econ.ts';
import type { GameEvent, Person, Place, Player, Stack, State, Team } from '../types.ts';
import { able, alarm, bales, crewOf, end, state } from './caravans.ts';
import { CARRY, GOODS, ITEM_GOODS, STORES } from './roads.ts';
import type { Caravan, Cart } from './types.ts';

export type Taken = { ok: true; silver?: number; kg?: number } | { ok: false; why: string };

/**
 * Items without an entry in ITEM_GOODS weigh nothing here, so arms do not use up the limit. Two
 * grain sacks and a wax block make 2 * 24 + 9 = 57 kg.
 */
export const cargoKg = (sack: readonly Stack[]): number =>
  sack.reduce((sum, { id, n }) => sum + (ITEM_GOODS[id] ? GOODS[ITEM_GOODS[id]]!.kg * n : 0), 0);

/** Somebody of the crew who looks, and for whom it is light enough. */
export function notices(S: State, c: Caravan): boolean {
  const isNight = S.hour < 5.5 || S.hour > 20.5;
  const { mv, fight } = S.player;
  // By day 28 m, or 14 m for someone who crouches; at night without a torch 9 m, or 4.5 m
  // crouching. A torch at night gives the full daytime range back.
  const sight = (isNight && !fight.torch ? 9 : 28) * (mv.crouch ? 0.5 : 1);
  return crewOf(S, c).some((p) => {
    if (!able(p) || p.tell) return false;
    const far = apart(p.mv.pos, mv.pos);
    const off = wrapAngle(Math.atan2(mv.pos[0] - p.mv.pos[0], p.mv.pos[2] - mv.pos[2]) - p.mv.yaw);
    // Within 2 m the direction does not matter. Farther off the player must stand less than 1.5
    // radians to either side of where the person looks, so coming from behind works.
    return far < 2 || (far < sight && Math.abs(off) < 1.5);
  });
}

/** Whoever lays hands on a cart, and is seen, has robbed it. */
export function rob(S: State, c: Caravan, _by: Player): void {
  c.robbed = true;
  // Adds one only while bales(c) still equals c.total, so take has to call this before it removes
  // the bale.
  if (S.campaign) S.campaign.robberies = (S.campaign.robberies ?? 0) + (bales(c) === c.total ? 1 : 0);
  if (notices(S, c)) alarm(S, c, S.player);
}

export function take(S: State, P: Player, c: Caravan, i: number, goods: string): Taken {
  const cart = c.carts[i];
  if (!cart || c.done) return { ok: false, why: 'Телеги уже нет' };
  // An able escort within 3.2 m blocks everything, the bells included, before anything has
  // changed.
  const guard = crewOf(S, c).find((p) => p.role === 'escort' && able(p) && !p.tell && apart(p.mv.pos, P.mv.pos) < 3.2);
  if (guard) return { ok: false, why: 'Охрана ближе руки' };
  if (goods === 'bells') {
    if (!cart.bells) return { ok: false, why: 'Бубенцов уже нет' };
    // Bells come off without rob: the caravan is not marked as robbed and no alarm follows.
    cart.bells = false;
    return { ok: true };
  }
  if (goods === 'silver') {
    const { silver } = cart;
    if (!silver) return { ok: false, why: 'Серебра тут нет' };
    rob(S, c, P);
    cart.silver = 0;
    Econ.earn(S, P.bag, silver);
    return { ok: true, silver };
  }
  const at = cart.bales.lastIndexOf(goods);
  if (at < 0) return { ok: false, why: 'Этого тут больше нет' };
  const { kg, item } = GOODS[goods]!;
  const now = cargoKg(P.bag);
  // Checked before rob, so a refusal leaves cart, sack and crew as they were. With 48 kg on the
  // back a cheese of 10 fits, a cloth of 14 does not; exactly 60 is allowed.
  if (now + kg > CARRY) return { ok: false, why: `Спина не берёт: на ней уже ${now} кг` };
  rob(S, c, P);
  cart.bales.splice(at, 1);
  stash(P.bag, item, 1);
  return { ok: true, kg };
}

export const squadNear = (S: State, P: Player): Person[] =>
  S.people.filter((p) => p.squad === 'player' && able(p) && apart(p.mv.pos, P.mv.pos) <= 25);

/** Comrades take from the top of a cart what their backs still hold. */
export function friendsCarry(S: State, P: Player, c: Caravan, i: number): Person[] {
  // This is the cart's own array, so each pop below unloads the cart itself.
  const { bales: load } = c.carts[i]!;
  const carriers: Person[] = [];
  for (const p of squadNear(S, P))
    while (load.length) {
      const { kg, item } = GOODS[load.at(-1)!]!;
      // The first bale that is too heavy ends this carrier's turn, even if a lighter one lies
      // under it. An empty sack takes two ores (56 kg) and stops at the third.
      if (cargoKg(p.sack) + kg > CARRY) break;
      load.pop();
      stash(p.sack, item, 1);
      if (!carriers.includes(p)) carriers.push(p);
    }
  if (carriers.length) rob(S, c, P);
  return carriers;
}

/** Takes the harness of what stands there, or lets it go. */
export function lead(S: State, c: Caravan | null): { ok: true } | { ok: false; why: string } {
  // A second call lets a led caravan go: it stands again, with its waiting time back at zero.
  if (c?.state === 'led') {
    Object.assign(c, { state: 'stopped', waitT: 0 });
    return { ok: true };
  }
  const front = c?.carts[0];
  if (front && (front.animal.dead || (c.live && !S.beasts.some(({ id }) => id === front.beast))))
    return { ok: false, why: 'Вол убит: телегу не увести' };
  if (c?.state !== 'stopped') return { ok: false, why: 'Трандлвейн ещё идёт' };
  const isGuarded = crewOf(S, c).some(
    (p) => p.role === 'escort' && able(p) && !p.tell && apart(p.mv.pos, S.player.mv.pos) < 15,
  );
  if (isGuarded) return { ok: false, why: 'Охрана рядом' };
  c.state = 'led';
  c.robbed = true;
  // Raised without asking notices: leading off a whole caravan does not go unseen.
  alarm(S, c, S.player);
  return { ok: true };
}

export function boxOf(S: State, side: Team): Record<string, number> {
  const { stores } = state(S);
  return (stores[side] ??= {});
}

export function deliverCaravan(S: State, c: Caravan, side: Team, events: GameEvent[]): void {
  const box = boxOf(S, side);
  // Goods and silver are read before the carts are emptied. flatMap makes a new list, so the event
  // still holds the names afterwards.
  const goods = c.carts.flatMap((cart) => cart.bales);
  for (const one of goods) box[one] = (box[one] ?? 0) + 1;
  const silver = c.carts.reduce((sum, cart) => sum + cart.silver, 0);
  for (const cart of c.carts) Object.assign(cart, { bales: [], silver: 0 });
  // The silver goes into the player's bag, whichever side's store receives the bales.
  if (silver && S.player) Econ.earn(S, S.player.bag, silver);
  for (const p of crewOf(S, c)) delete p.convoy;
  S.beasts = S.beasts.filter(({ hitch }) => hitch?.id !== c.id);
  end(S, c);
  const store = STORES[side].name;
  events.push({ kind: 'delivered', caravan: c.id, sort: c.kind, side, bales: goods.length, goods, silver, store });
}

export function atStore(P: Player): (typeof STORES)[Team] | null {
  const store = STORES[P.team];
  return farFrom(P.mv.pos, store.at) <= store.r ? store : null;
}

/** Lays down what one and one's comrades have on their backs. */
export function deposit(S: State, P: Player): { n: number; name: string; goods: Record<string, number> } | null {
  const store = atStore(P);
  if (!store) return null;
  const box = boxOf(S, P.team);
  const laid: Record<string, number> = {};
  let n = 0;
  // Runs backwards because splice moves later entries down. Null means not at the store; a result
  // with n of 0 means there was nothing to lay down.
  for (const sack of [P.bag, ...squadNear(S, P).map((p) => p.sack)])
    for (let at = sack.length - 1; at >= 0; at--) {
      const goods = ITEM_GOODS[sack[at]!.id];
      if (!goods) continue;
      const count = sack[at]!.n;
      box[goods] = (box[goods] ?? 0) + count;
      laid[goods] = (laid[goods] ?? 0) + count;
      n += count;
      sack.splice(at, 1);
    }
  return { n, name: store.name, goods: laid };
}

export function nearCart(S: State, pos: Place, r: number): { c: Caravan; i: number; cart: Cart } | null {
  let best: { c: Caravan; i: number; cart: Cart } | null = null;
  let least = r;
  for (const c of S.caravans?.list ?? []) {
    if (!c.live || c.done) continue;
    for (const cart of c.carts) {
      // Takes 1.4 m off the distance to the cart's position, so one 3 m away counts as 1.6. A cart
      // without a position is infinitely far and cannot be chosen.
      const d = cart.pos ? apart(cart.pos, pos) - 1.4 : Number.POSITIVE_INFINITY;
      if (d < least) [best, least] = [{ c, i: cart.i, cart }, d];
    }
  }
  return best;
}

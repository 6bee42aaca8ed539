/*
 * Carries out what a hero asks of the zone around him: errands, trade, clothes, food, loot,
 * travel, talk and hired friends. applyService picks a handler by the command's t, and the handler
 * checks reach, state, price and room before it changes the sheet or the world. A check that fails
 * mostly ends in a deny event with a short reason, and success is told by an event of its own.
 * Handlers share the hero's sheet and the world state, so the order inside them matters: room in
 * the bag is tested before goods or payment change hands.
 */
import { ANCHORS } from '../tables/anchors.ts';
import { ITEMS } from '../tables/items.ts';
import type { Quest } from '../tables/quest-row.ts';
import { QUESTS } from '../tables/quests.ts';
import { LIFT_ZONES, TRAVEL, ZONES } from '../tables/zones.ts';
import { letRest, resMax, stat } from './auras.ts';
import { bagAdd, bagCount, bagRemove, bagTakes, stacksOf } from './bag.ts';
import { FIGHT, flat, MAX_QUESTS, sec } from './base.ts';
import { openChest } from './chest.ts';
import { companionSheet } from './companion-sheet.ts';
import { wake } from './foe-minds.ts';
import { buyPrice, canEquip, repairCost, sellPrice } from './gear.ts';
import { giveXp } from './growth.ts';
import { anchorSpot } from './nav.ts';
import { cmd_mark, dismissParty } from './party.ts';
import { progress, travelled } from './quest-deeds.ts';
import { questAvailable, questReady, wantsObject } from './quest-rules.ts';
import type { Actor, Command, CommandOf, Hero, Npc, ObjectDef, Point, Sheet, Stack, Thing } from './records.ts';
import { questXp } from './sheet.ts';
import { isOpenTo } from './sight.ts';
import type { World } from './world.ts';

/**
 * Returns nothing, so a handler can refuse and leave in one statement with return deny(...).
 */
const deny = (world: World, hero: Hero, why: string): void => world.emit('deny', hero.uid, { why });

/** Why a word or a hand does not get there, or nothing. */
function outOfReach(world: World, hero: Hero, actor: Actor, reach: number): 'far' | 'sight' | undefined {
  // Reach is measured to the rim of the actor, not to his middle: with reach 3 and r 1, a hero 4
  // away still gets there. Distance is tested first, so somebody both far and hidden is reported
  // as far.
  if (flat(hero, actor) > reach + actor.r) return 'far';
  return isOpenTo(world, hero, actor) ? undefined : 'sight';
}
export const npcById = (world: World, id: string): Npc | undefined => world.npcs().find((npc) => npc.id === id);
export const npcDef = (world: World, id: string) => world.zone.npcs.find((npc) => npc.id === id);
/**
 * Matches the id and the place, as the same id may stand at several spots in a zone. The small
 * tolerance spares the comparison from rounding.
 */
export const objDef = (world: World, thing: Thing): ObjectDef | undefined =>
  world.zone.objects.find(({ id, x, z }) => id === thing.id && flat(thing, { x, z }) < 0.01);
const talkReach = FIGHT.talk + 1;

/** The vendor with that number, if he can be heard from here. */
function vendorNear(world: World, hero: Hero, uid: number): readonly string[] | undefined {
  // Somebody who is no npc, is out of reach or has no stock gives undefined alike, and the callers
  // turn that into 'far'. An empty stock list still counts as a vendor, so one can sell to him.
  const npc = world.byUid(uid);
  if (npc?.kind !== 'npc' || outOfReach(world, hero, npc, talkReach)) return undefined;
  return npcDef(world, npc.id)?.stock;
}
/**
 * Takes the first anchor in table order that is close enough, not the closest, and does not ask
 * for a clear view.
 */
export const anchorNear = (world: World, hero: Hero) =>
  Object.values(ANCHORS).find((anchor) => anchor.zone === world.state.zone && flat(anchor, hero) <= FIGHT.use + 2);

export function nearestMed(world: World, hero: Point): Point {
  // Starts from the zone's spawn at infinite distance, so a zone without medpoints still yields a
  // place and the first medpoint beats the spawn however far off it is.
  let [best, nearest]: [Point, number] = [world.zone.spawn, Infinity];
  for (const point of world.zone.medpoints) {
    // Squared distances are enough for comparing: points 3|4 and 6|0 away give 25 and 36, so the
    // first wins. On a tie the earlier point stays.
    const away = (point.x - hero.x) ** 2 + (point.z - hero.z) ** 2;
    if (away < nearest) [best, nearest] = [point, away];
  }
  return best;
}

/** Sleeps well who leaves the game where there is a bed. */
export const isResting = (world: World, hero: Hero): boolean =>
  world.zone.areas.some(
    ({ id, x0, x1, z0, z1 }) => id.startsWith('rest') && hero.x > x0 && hero.x < x1 && hero.z > z0 && hero.z < z1,
  );

/**
 * Moves the hero at once within the zone. For another zone it only reports the journey, and his
 * position here stays as it was; travelOf later reads the zone, place and yaw out of that event,
 * so they must be complete.
 */
export function teleport(world: World, hero: Hero, to: Point & { zone: string; yaw?: number }): void {
  const { zone, x, z, yaw = 0 } = to;
  if (zone !== world.state.zone) {
    travelled(world, hero, zone);
    world.emit('travel', hero.uid, { zone, x, z, yaw });
    return;
  }
  // Looks for the floor downwards from height 50, so under a roof or gallery he lands on what lies
  // on top. The result is held at 0 or above.
  const y = Math.max(0, world.floorBelow(x, z, 50, hero.r));
  // Speed, automatic walking and sitting are cleared together with the move, or he would carry on
  // with the old motion at the new place.
  Object.assign(hero, { x, y, z, yaw, vx: 0, vy: 0, vz: 0, ground: true, auto: false, sit: false });
  world.emit('teleport', hero.uid);
}

// What one can ask for

type Handlers = {
  /**
   * Ties each key to its command, so cmd_buy gets a command with uid and item. The keys are
   * optional: a kind of command may go without a handler here.
   */
  [Kind in Command['t'] as `cmd_${Kind}`]?: (world: World, command: CommandOf<Kind>, hero: Hero) => void;
};

const handlers: Handlers = {
  cmd_revive(world, _, hero) {
    // Whoever is no ghost or has no corpse is ignored without a deny event.
    if (!hero.ghost || !hero.corpse) return;
    if (flat(hero, hero.corpse) > FIGHT.revive) return deny(world, hero, 'corpse');
    Object.assign(hero, { ghost: false, corpse: null, combatAt: world.state.tick });
    // Health and the pool come back only in part, by the same share, FIGHT.release. A hero whose
    // base has no pool keeps his res unchanged.
    hero.hp = Math.round(stat(hero, 'maxHp') * FIGHT.release);
    if (hero.base.pool) hero.res = Math.round(resMax(hero) * FIGHT.release);
    letRest(world, hero);
    world.emit('revived', hero.uid);
  },

  cmd_anchorGo(world, { to }, hero) {
    const here = anchorNear(world, hero);
    if (!here) return deny(world, hero, 'far');
    if (hero.inCombat) return deny(world, hero, 'combat');
    // Needs both the hero's mark and an entry in the table. Stored marks are kept whatever their
    // id, so a mark alone does not prove that the anchor exists.
    const anchor = hero.sheet.anchors[to] && ANCHORS[to];
    if (!anchor) return deny(world, hero, 'anchorUnknown');
    if (here.id === to) return deny(world, hero, 'here');
    // The fare grows with the hero and not with the distance: at level 8 it is 40 credits.
    const price = 5 * hero.lvl;
    if (hero.sheet.credits < price) return deny(world, hero, 'credits');
    hero.sheet.credits -= price;
    // The destination also becomes his bound anchor, which is where safeSpot puts him when he
    // leaves during a fight. Payment and binding come before teleport, as that may end in nothing
    // but a travel event.
    hero.sheet.bind = to;
    world.emit('anchorPaid', hero.uid, { v: price });
    teleport(world, hero, { ...anchorSpot(anchor, ZONES), yaw: 0 });
  },

  cmd_repair(world, { uid }, hero) {
    const npc = world.byUid(uid);
    if (npc?.kind !== 'npc' || !npc.repair || outOfReach(world, hero, npc, talkReach)) return deny(world, hero, 'far');
    const price = repairCost(hero.sheet);
    if (price === 0) return deny(world, hero, 'nothingToRepair');
    if (hero.sheet.credits < price) return deny(world, hero, 'credits');
    hero.sheet.credits -= price;
    // Brings what he wears back to 100, the full value. Pieces lying in the bag are not touched.
    for (const piece of Object.values(hero.sheet.gear)) piece.dur = 100;
    world.emit('repaired', hero.uid, { v: price });
  },

  cmd_accept(world, { q }, hero) {
    const quest = QUESTS[q];
    // An unknown quest and a giver who is not in this world both leave giver empty and end as
    // 'far'.
    const giver = quest && npcById(world, quest.giver);
    if (!giver) return deny(world, hero, 'far');
    const why = outOfReach(world, hero, giver, talkReach);
    if (why) return deny(world, hero, why);
    const { sheet } = hero;
    if (!questAvailable(sheet, q)) return deny(world, hero, 'level');
    if (Object.keys(sheet.quests).length >= MAX_QUESTS) return deny(world, hero, 'quests');
    const gifts = quest.give ?? [];
    // Room for the gifts is tested before the quest is written down, so nobody holds an errand
    // without the things that belong to it.
    if (!bagTakes(sheet, gifts)) return deny(world, hero, 'full');
    // One counter per goal, in the order of quest.goals. Progress is found by that index, so the
    // two lists must stay in step.
    sheet.quests[q] = { prog: quest.goals.map(() => 0) };
    for (const [item, n] of gifts) bagAdd(sheet, item, n);
    for (const goal of quest.goals) {
      const walker = goal.k === 'escort' ? npcById(world, goal.npc!) : undefined;
      // The one to be escorted starts to walk behind this hero as soon as the quest is taken.
      if (walker) Object.assign(walker, { follow: hero.uid, ward: true });
    }
    world.emit('questAccept', hero.uid, { q });
  },

  cmd_turnIn(world, { q }, hero) {
    const quest = QUESTS[q];
    const taker = quest && npcById(world, quest.turnIn);
    if (!taker) return deny(world, hero, 'far');
    const why = outOfReach(world, hero, taker, talkReach);
    if (why) return deny(world, hero, why);
    const { sheet } = hero;
    if (!questReady(sheet, q)) return deny(world, hero, 'nothing');
    // A star in a reward id stands for the first letter of the hero's path, so a bulwark gets the
    // item with 'b' in its place. Only the first star is replaced.
    const rewards = (quest.rewards ?? []).map((id) => id.replace('*', sheet.path[0]!));
    // Copies the stacks too and not just the list, so that counts changed inside a stack can be
    // undone as well.
    const bag = sheet.bag.map((slot) => slot && { ...slot });
    // Collected and lent things leave the bag before the room for rewards is measured, because the
    // slots they free may be the ones the rewards need.
    for (const goal of quest.goals) if (goal.k === 'collect') bagRemove(sheet, goal.item!, goal.n ?? 1);
    takeBack(sheet, quest);
    if (
      !bagTakes(
        sheet,
        rewards.map((id) => [id, 1] as const),
      )
    ) {
      // Puts back what was just taken out. The quest is still on the sheet at this point, so he
      // can make room and try again.
      sheet.bag = bag;
      return deny(world, hero, 'full');
    }
    for (const id of rewards) bagAdd(sheet, id, 1);
    delete sheet.quests[q];
    sheet.done[q] = true;
    // The formula applies only where the quest names no sum: level 5 gives 4 + 15 = 19. A stated 0
    // stays 0.
    const credits = quest.credits ?? 4 + 3 * quest.lvl;
    sheet.credits += credits;
    world.emit('questDone', hero.uid, { q, items: rewards, credits });
    giveXp(world, hero, Math.round(questXp(quest.lvl) * (quest.share ?? 1)));
  },

  cmd_abandon(world, { q }, hero) {
    const quest = QUESTS[q];
    // Giving up needs nobody nearby. A quest that is unknown or not on the sheet is passed over in
    // silence.
    if (!quest || !hero.sheet.quests[q]) return;
    takeBack(hero.sheet, quest);
    for (const goal of quest.goals) {
      const walker = goal.k === 'escort' ? npcById(world, goal.npc!) : undefined;
      // Lets go of the walker and sends him back to his home spot, so that he can be escorted
      // afresh. Home is spread last and sets the position.
      if (walker) Object.assign(walker, { follow: 0, ward: false, wx: 0, wz: 0, ...walker.home });
    }
    delete hero.sheet.quests[q];
    world.emit('questGone', hero.uid, { q });
  },

  cmd_lift(world, { zone }, hero) {
    const lift = world
      .things()
      .find((thing) => objDef(world, thing)?.act === 'lift' && !outOfReach(world, hero, thing, FIGHT.use + 1));
    if (!lift) return deny(world, hero, 'far');
    if (hero.inCombat) return deny(world, hero, 'combat');
    if (zone === world.state.zone) return deny(world, hero, 'here');
    const arrival = TRAVEL[zone];
    // Both are needed: a place to arrive at and an entry in LIFT_ZONES.
    if (!arrival || !LIFT_ZONES.includes(zone)) return deny(world, hero, 'repair');
    teleport(world, hero, { zone, ...arrival });
  },

  cmd_buy(world, { uid, item }, hero) {
    const stock = vendorNear(world, hero, uid);
    if (!stock) return deny(world, hero, 'far');
    if (!stock.includes(item)) return deny(world, hero, 'noItem');
    const price = buyPrice(item);
    if (hero.sheet.credits < price) return deny(world, hero, 'credits');
    if (!bagTakes(hero.sheet, [[item, 1]])) return deny(world, hero, 'full');
    bagAdd(hero.sheet, item, 1);
    hero.sheet.credits -= price;
    world.emit('bought', hero.uid, { item, price });
  },

  cmd_sell(world, { uid, slot }, hero) {
    if (!vendorNear(world, hero, uid)) return deny(world, hero, 'far');
    const { sheet } = hero;
    const stack = sheet.bag[slot];
    if (!stack) return deny(world, hero, 'noItem');
    if (ITEMS[stack.id]!.kind === 'quest') return deny(world, hero, 'nothing');
    // The value is that of the whole stack, and buyback asks the same sum again: 4 pieces at 3
    // credits make one entry of 12.
    const value = sellPrice(stack.id) * stack.n;
    sheet.credits += value;
    // Keeps the last ten sales; an eleventh pushes out the oldest.
    sheet.buyback = [...sheet.buyback, { ...stack, price: value }].slice(-10);
    sheet.bag[slot] = null;
    world.emit('sold', hero.uid, { item: stack.id, n: stack.n, v: value });
  },

  cmd_sellJunk(world, { uid }, hero) {
    if (!vendorNear(world, hero, uid)) return deny(world, hero, 'far');
    const { sheet } = hero;
    const isJunk = (stack: Stack | null) => stack && ITEMS[stack.id]!.kind === 'junk';
    const total = sheet.bag.reduce((sum, stack) => sum + (isJunk(stack) ? sellPrice(stack!.id) * stack!.n : 0), 0);
    // Stops for a bag without junk and also for junk worth nothing, which then stays where it is.
    // What goes this way is not put into buyback.
    if (!total) return deny(world, hero, 'nothing');
    sheet.bag = sheet.bag.map((stack) => (isJunk(stack) ? null : stack));
    sheet.credits += total;
    world.emit('sold', hero.uid, { item: 'junk', n: 0, v: total });
  },

  cmd_buyback(world, { uid, i }, hero) {
    if (!vendorNear(world, hero, uid)) return deny(world, hero, 'far');
    const { sheet } = hero;
    const entry = sheet.buyback[i];
    if (!entry) return deny(world, hero, 'noItem');
    if (sheet.credits < entry.price) return deny(world, hero, 'credits');
    if (!bagTakes(sheet, stacksOf([entry]))) return deny(world, hero, 'full');
    // bagAdd takes only an id and a number, so a worn piece would lose its dur there. It is laid
    // into an empty slot directly instead, which relies on the test for room just above.
    if (entry.dur === undefined) bagAdd(sheet, entry.id, entry.n);
    else sheet.bag[sheet.bag.indexOf(null)] = { id: entry.id, n: 1, dur: entry.dur };
    sheet.credits -= entry.price;
    sheet.buyback.splice(i, 1);
    world.emit('bought', hero.uid, { item: entry.id, price: entry.price });
  },

  cmd_equip(world, { slot }, hero) {
    const { sheet } = hero;
    const stack = sheet.bag[slot];
    if (!stack) return deny(world, hero, 'noItem');
    if (!canEquip(sheet, stack.id)) return deny(world, hero, 'cantEquip');
    // Two kinds of slot meet here: slot is an index into the bag, place is the name of the spot on
    // the body.
    const place = ITEMS[stack.id]!.slot!;
    if (place === 'cone' && hero.inCombat) return deny(world, hero, 'combat');
    keepingHealth(hero, () => {
      const worn = sheet.gear[place];
      sheet.gear[place] = { id: stack.id, dur: stack.dur ?? 100 };
      // The old piece goes into the bag slot that the new one leaves, so changing clothes works
      // with a full bag.
      sheet.bag[slot] = worn ? { id: worn.id, n: 1, dur: worn.dur } : null;
    });
    world.emit('equip', hero.uid, { item: stack.id, slot: place, off: false });
  },

  cmd_unequip(world, { gear }, hero) {
    const { sheet } = hero;
    const worn = sheet.gear[gear];
    if (!worn) return deny(world, hero, 'noItem');
    const free = sheet.bag.indexOf(null);
    // Unlike a swap, taking something off frees no bag slot, so one must be empty beforehand.
    if (free < 0) return deny(world, hero, 'full');
    keepingHealth(hero, () => {
      sheet.bag[free] = { id: worn.id, n: 1, dur: worn.dur };
      delete sheet.gear[gear];
    });
    world.emit('equip', hero.uid, { item: worn.id, slot: gear, off: true });
  },

  cmd_consume(world, { slot }, hero) {
    const stack = hero.sheet.bag[slot];
    const item = stack && ITEMS[stack.id];
    if (!stack || !item?.mends) return deny(world, hero, 'noItem');
    if (hero.dead || hero.ghost) return;
    // Food that mends less than half is quick: it may be eaten in a fight but then blocks food for
    // 30 seconds instead of 5. Both kinds share the one cooldown.
    const isQuick = item.mends < 0.5;
    if (hero.inCombat && !isQuick) return deny(world, hero, 'combat');
    if ((hero.cds.food ?? 0) > world.state.tick) return deny(world, hero, 'cooldown');
    // Stores the tick at which the wait ends, not its length. That is why enterZone subtracts the
    // ticks passed when a new world starts counting.
    hero.cds.food = world.state.tick + sec(isQuick ? 30 : 5);
    const most = stat(hero, 'maxHp');
    // mends is a share of the maximum: at 150 of 200, food with 0.4 adds 80 and is capped at 200.
    hero.hp = Math.min(most, hero.hp + most * item.mends);
    if (hero.base.pool) hero.res = Math.min(resMax(hero), hero.res + resMax(hero) * item.mends);
    bagRemove(hero.sheet, stack.id, 1);
    world.emit('ate', hero.uid, { item: item.id });
  },

  cmd_discard(world, { slot }, hero) {
    const stack = hero.sheet.bag[slot];
    if (!stack) return deny(world, hero, 'noItem');
    if (ITEMS[stack.id]!.kind === 'quest') return deny(world, hero, 'nothing');
    hero.sheet.bag[slot] = null;
    world.emit('discarded', hero.uid, { item: stack.id });
  },

  cmd_loot(world, { uid }, hero) {
    const foe = world.byUid(uid);
    // Loot is kept per hero uid, so one hero can neither see nor empty the share of another.
    const found = foe?.kind === 'foe' ? foe.loot?.[hero.uid] : undefined;
    if (foe?.kind !== 'foe' || !found) return deny(world, hero, 'nothing');
    const why = outOfReach(world, hero, foe, FIGHT.use);
    if (why) return deny(world, hero, why);
    const left = found.flatMap(({ id, n }) => {
      // bagAdd tells how many pieces fitted. Of 5 with room for 3, he gets 3 and an entry of 2 is
      // left over.
      const taken = bagAdd(hero.sheet, id, n);
      if (taken) world.emit('looted', hero.uid, { item: id, n: taken });
      return taken < n ? [{ id, n: n - taken }] : [];
    });
    // Leftovers wait on the foe for another try. An emptied share is deleted, so asking again ends
    // as 'nothing'.
    if (left.length) foe.loot![hero.uid] = left;
    else delete foe.loot![hero.uid];
    if (left.length) deny(world, hero, 'full');
  },

  cmd_talk(world, { uid }, hero) {
    const npc = world.byUid(uid);
    if (npc?.kind !== 'npc') return deny(world, hero, 'target');
    if (hero.dead || hero.ghost) return deny(world, hero, 'dead');
    const why = outOfReach(world, hero, npc, talkReach);
    if (why) return deny(world, hero, why);
    // Turns him towards the hero. Yaw 0 looks along negative z: for a hero 3 away on that side
    // this is atan2(0, 3) = 0. Somebody already walking along is not turned.
    if (!npc.follow) npc.yaw = Math.atan2(hero.x - npc.x, -(hero.z - npc.z));
    // Whoever was left behind on the way, in a fight or overnight, comes along again.
    const isPromised = Object.entries(hero.sheet.quests).some(([id, { prog }]) =>
      QUESTS[id]!.goals.some((goal, at) => goal.k === 'escort' && goal.npc === npc.id && !prog[at]),
    );
    if (isPromised && !npc.follow) Object.assign(npc, { follow: hero.uid, ward: true });
    world.emit('talk', npc.uid, { src: hero.uid });
  },

  cmd_use(world, { uid }, hero) {
    const thing = world.byUid(uid);
    if (thing?.kind !== 'obj') return deny(world, hero, 'target');
    if (thing.hiddenUntil > world.state.tick) return deny(world, hero, 'taken');
    if (hero.dead || hero.ghost) return deny(world, hero, 'dead');
    const why = outOfReach(world, hero, thing, FIGHT.use);
    if (why) return deny(world, hero, why);
    // The order decides: a chest goes first, then things with an act of their own, and only the
    // rest must be wanted by a quest.
    if (thing.chest) return openChest(world, hero, thing);
    const def = objDef(world, thing);
    if (def?.act) return act(world, hero, thing, def);
    useThing(world, hero, thing, def);
  },

  cmd_mark,
  cmd_dismiss: (world, _, hero) => {
    if (world.state.party?.owner === hero.uid) dismissParty(world);
  },
  cmd_hire(world, { ids, names = {} }, hero) {
    if (hero.inCombat) return deny(world, hero, 'combat');
    // The old party goes before the new one is added, as there is one party in the world state.
    if (world.state.party) dismissParty(world);
    // At most three come along, in the seats right after the hero's own.
    const members = ids.slice(0, 3).map((id, at) => {
      const companion = world.addHero(hero.seat + 1 + at, { sheet: companionSheet(id, hero.lvl, names[id]), comp: id });
      // Gives -1.4, 0 and 1.4, which puts the three side by side. At yaw 0 they stand 2 behind
      // him, on the side of positive z.
      const side = (at - 1) * 1.4;
      const [x, z] = [
        hero.x - Math.sin(hero.yaw) * 2 + Math.cos(hero.yaw) * side,
        hero.z + Math.cos(hero.yaw) * 2 + Math.sin(hero.yaw) * side,
      ];
      // Whoever would end up in a wall or a gap starts on the hero's own spot.
      const place = world.nav.walkable(x, z) ? { x, z } : { x: hero.x, z: hero.z };
      Object.assign(companion, place, {
        y: world.floorBelow(place.x, place.z, hero.y + 0.5, companion.r),
        yaw: hero.yaw,
      });
      // Filled only once the companion exists with his sheet, since stat works out the maximum
      // from the finished hero.
      companion.hp = stat(companion, 'maxHp');
      return companion.uid;
    });
    world.state.party = { owner: hero.uid, members, first: 0, stop: 0 };
    world.emit('party', hero.uid, { on: true });
  },
};

export function applyService(world: World, command: Command, hero: Hero): void {
  // The cast is needed because a key built at run time no longer tells the type checker which
  // command belongs to which handler.
  const handle = handlers[`cmd_${command.t}`] as ((world: World, command: Command, hero: Hero) => void) | undefined;
  handle?.(world, command, hero);
}

/** What was only lent for an errand; clothes stay. */
function takeBack(sheet: Sheet, quest: Quest): void {
  // Removes every piece of such an item, not just the number once given.
  for (const [item] of quest.give ?? [])
    if (ITEMS[item]!.kind === 'quest') bagRemove(sheet, item, bagCount(sheet, item));
}

/** Whoever changes clothes stays as healthy as he was. */
function keepingHealth(hero: Hero, change: () => void): void {
  // Must be read before the change: 150 of 200 is 0.75, and with a new maximum of 300 he ends at
  // 225.
  const share = hero.hp / stat(hero, 'maxHp');
  change();
  hero.hp = share * stat(hero, 'maxHp');
}

function act(world: World, hero: Hero, thing: Thing, def: ObjectDef): void {
  progress(world, hero, (goal) => goal.k === 'use' && goal.obj === thing.id);
  if (def.act === 'door' && def.to?.startsWith('gate:')) {
    // The mark is kept under the full name with 'gate:', which normSheet lets through when
    // loading; openGates gets the name without those five characters.
    hero.sheet.done[def.to] = true;
    world.openGates([def.to.slice(5)]);
    world.emit('gate', thing.uid);
  } else if (def.act === 'door') {
    if (hero.inCombat) {
      deny(world, hero, 'combat');
      return;
    }
    // Looks in the other zone for the door that leads back here. He arrives 2.5 before it on the
    // side of the spawn, facing away from it: door at z 40 and spawn at z 10 give z 37.5 and yaw
    // 0. Without such a door he starts at the spawn.
    const back = ZONES[def.to!]!.objects.find(({ to }) => to === world.state.zone);
    const { spawn } = ZONES[def.to!]!;
    const arrival = back
      ? { x: back.x, z: back.z + (back.z > spawn.z ? -2.5 : 2.5), yaw: back.z > spawn.z ? 0 : Math.PI }
      : spawn;
    teleport(world, hero, { zone: def.to!, x: arrival.x, z: arrival.z, yaw: arrival.yaw });
  } else if (def.act === 'bed') {
    hero.sit = true;
    world.emit('bed', hero.uid);
  } else world.emit('use', thing.uid, { src: hero.uid, act: def.act! });
}

function useThing(world: World, hero: Hero, thing: Thing, def: ObjectDef | undefined): void {
  // Things without an act can be used only while a quest asks for them.
  if (!wantsObject(hero.sheet, thing.id)) {
    deny(world, hero, 'nothing');
    return;
  }
  if (def?.wakes && hero.inCombat) {
    deny(world, hero, 'combat');
    return;
  }
  const item = def?.give;
  // Tested before progress, so a goal is not counted while the item that goes with it finds no
  // room.
  if (item && !bagTakes(hero.sheet, [[item, 1]])) {
    deny(world, hero, 'full');
    return;
  }
  if (item) {
    bagAdd(hero.sheet, item, 1);
    world.emit('looted', hero.uid, { item, n: 1 });
  }
  progress(world, hero, (goal) => goal.k === 'use' && goal.obj === thing.id);
  world.emit('used', thing.uid, { src: hero.uid });
  if (def?.wakes) wake(world, thing, def.wakes);
  // Whoever taps wheels taps different ones.
  if (!def?.stays) thing.hiddenUntil = world.state.tick + sec(item ? 25 : 45);
}

/*
 * Plays out the visits of people on duty, wanted or not. `serviceTick` takes due entries from
 * `game.services`, makes a visitor for each and queues him the act named after its kind. The acts
 * are scripts that pause while he walks or works; most of them arrive, do the job, depart and mark
 * the visit as done. The service entry is the shared state: one script may read what another has
 * written there, as when the police catch a burglar. Below stand the rules for a death and for
 * when a household is finished.
 */
import { CLUTTER, OBJECTS } from '../tables/objects.ts';
import { type Action, defAct, type Options, type Script } from './action.ts';
import { emptyArms } from './arms.ts';
import { type Car, dismiss, drive, laneAt, spawnCar } from './cars.ts';
import { DX, DY, fmtMoney, TER, type Tile } from './core.ts';
import { removeFire } from './fires.ts';
import type { Game, Household, Service } from './game.ts';
import { callToMeal } from './manners.ts';
import { randomSim, vacate } from './people.ts';
import type { Item, Sim } from './sim.ts';
import { frontTiles, type Lot, type Ob } from './world.ts';

/** What each comes in. */
const CAR: Readonly<Record<string, string>> = {
  police: 'police',
  repairman: 'van',
  firefighter: 'truck',
  pizza: 'scooter',
  repo: 'van',
};

const clothes: Readonly<Record<string, readonly [top: string, tc: string, bottom: string, bc: string]>> = {
  police: ['shirt', '#3a5a8a', 'trousers', '#22304a'],
  repairman: ['shirt', '#c87a3a', 'trousers', '#3a4a6a'],
  firefighter: ['jacket', '#d8b830', 'trousers', '#3a3a30'],
  pizza: ['polo', '#c83a3a', 'jeans', '#2c3a5a'],
  repo: ['jacket', '#3a3a40', 'trousers', '#3a3a40'],
  burglar: ['sweater', '#2a2a30', 'trousers', '#1c1c20'],
  reaper: ['robe', '#15151a', 'skirt_long', '#15151a'],
};

/** Begins the visits that are due. */
export function serviceTick(game: Game): void {
  for (const service of game.services) {
    // An entry stays in the list after it begins, so `started` is what keeps a second visitor from
    // being sent.
    if (service.started || service.done || game.t < service.at) continue;
    service.started = true;
    const lot = game.lots[service.lot];
    // A visit booked without a valid lot would have nowhere to go and is closed at once.
    if (!lot) {
      service.done = true;
      continue;
    }
    const sim = randomSim(game.rng, { age: 'adult' });
    // A kind without clothes of its own is dressed like the one who comes for debts.
    const [top, tc, bottom, bc] = clothes[service.kind] ?? clothes.repo!;
    Object.assign(sim, { svc: service.kind, npc: true, outfit: 'everyday' });
    sim.look.outfits = {
      everyday: { top, tc, bottom, bc, shoes: '#1c1c20', sleeves: 1, ...(service.kind === 'police' && { hat: 'cap' }) },
    };
    game.addSim(sim, null);
    service.sim = sim.id;
    game.putAt(sim, lot.curb[0], lot.curb[1]);
    // Those who come by car stay unseen until they get out; burglar and reaper arrive on foot and
    // show themselves at the curb.
    sim.hide(service.kind !== 'burglar' && service.kind !== 'reaper');
    // The entry itself goes along as an option, so that the act can read its amount or its dead
    // and close it at the end.
    game.agenda.queue(sim, `svc_${service.kind}`, lot, { service });
  }
}

/** Comes by car and walks to the first place that can be reached. */
function* arrive(a: Action, sim: Sim, lot: Lot, goals: readonly Tile[]): Script<boolean> {
  const { game } = a;
  const { world } = game;
  const lane = laneAt(game, lot.curb[0], lot.curb[1]);
  // Starts at the far side of the map: lots beyond x = 100 are reached from x = 14, the others
  // from x = 190.
  const from = game.nearby.roadTile([lot.x > 100 ? 14 : 190, 50]);
  const way = lane && from && drive(world, from, lane);
  if (lane && way) {
    // Only the last 70 steps are driven, so that nobody waits for a crossing of the whole map: a
    // way of 120 steps begins at its fiftieth. A shorter one is driven from its start.
    const car: Car = {
      id: 1 + Math.max(0, ...game.cars.map(({ id }) => id)),
      kind: CAR[sim.svc] ?? 'car',
      colour: '#8a9098',
      path: way.slice(-70),
      at: 0,
      x: way.at(-70)?.[0] ?? from[0],
      y: way.at(-70)?.[1] ?? from[1],
      face: 0,
      sim: sim.id,
      phase: 'go',
      goal: lane,
      since: game.t,
    };
    game.cars.push(car);
    sim.ride(car.id);
    // The limit of 60 lets the visit go on even if the car gets stuck in traffic.
    for (let waited = 0; car.phase === 'go' && waited < 60; ) waited += yield* a.tick();
    sim.getOut();
    dismiss(game, car);
  }
  // Reached with or without a car. If no road leads here, the visitor simply appears at the curb,
  // so the visit does not fail.
  sim.hide(false);
  game.putAt(sim, lot.curb[0], lot.curb[1]);
  return yield* a.walk(goals, { noCar: true });
}

function* depart(a: Action, sim: Sim): Script {
  const { game } = a;
  const { world, rng } = game;
  // She needs neither curb nor car and vanishes on the spot.
  if (sim.svc === 'reaper') {
    game.fx('sparkle', sim);
    game.removeSim(sim);
    return;
  }
  const lot = game.lots[sim.lot];
  // Without a lot he looks for a pavement within 20 tiles, and failing that stays on his own tile.
  const curb = lot?.curb ??
    world.nearestWalkable(sim.x, sim.y, 20, (x, y) => world.ter(x, y) === TER.walk) ?? [
      Math.floor(sim.x),
      Math.floor(sim.y),
    ];
  const goal = world.walkable(curb[0], curb[1]) ? curb : (world.nearestWalkable(curb[0], curb[1], 4) ?? curb);
  yield* a.walk([goal], { noCar: true });
  const far = game.nearby.roadTile([
    Math.floor(sim.x) + (rng.chance(0.5) ? 40 : -40),
    Math.floor(sim.y) + (rng.chance(0.5) ? 40 : -40),
  ]);
  const lane = lot && game.nearby.roadTile(lot.lane);
  if (lane && far) {
    const car = spawnCar(game, sim, lane, far, CAR[sim.svc] ?? 'car');
    // Waits no longer than 40 for his car; after that he is taken out of the game all the same.
    for (let waited = 0; car.phase === 'come' && waited < 40; ) waited += yield* a.tick();
    dismiss(game, car);
  }
  game.removeSim(sim);
}

const doorOf = (lot: Lot): Tile => lot.doorIn ?? lot.entrance;
/**
 * Must be reached at the end of each act: a visit that is not done would be saved and begin again
 * on loading.
 */
const finish = (opt: Options): void => {
  const service = opt.service as Service | undefined;
  if (service) service.done = true;
};
const hidden = { icon: 'm_badge', hidden: true };

defAct('svc_police', {
  name: 'Полиция',
  ...hidden,
  *run(a, sim, lot: Lot, opt) {
    const { game } = a;
    yield* arrive(a, sim, lot, [doorOf(lot)]);
    // Only a burglary still going on at this very lot counts. Without one the officer comes to the
    // door and leaves again.
    const visit = game.services.find(({ kind, done, lot: at }) => kind === 'burglar' && !done && at === lot.id);
    const thief = game.dollhome.get(visit?.sim ?? 0);
    if (visit && thief && !thief.dead) {
      // The thief's own tile is taken, so a free one beside him is the goal; his own is used only
      // if all four are blocked.
      const near = [0, 1, 2, 3]
        .map((r): Tile => [Math.floor(thief.x) + DX[r]!, Math.floor(thief.y) + DY[r]!, thief.lv])
        .filter(([x, y, lv]) => game.world.walkable(x, y, lv));
      yield* a.walk(near.length ? near : [[Math.floor(thief.x), Math.floor(thief.y), thief.lv]], {
        run: true,
        noCar: true,
      });
      for (const one of [sim, thief]) one.move('fight');
      game.fx('dust', thief, undefined, 4);
      yield* a.wait(4);
      // The burglar's script runs on its own and looks at this mark between its steps; that is how
      // it learns that it is over.
      visit.caught = true;
    }
    yield* depart(a, sim);
    finish(opt);
  },
});

defAct('svc_repairman', {
  name: 'Мастер',
  ...hidden,
  *run(a, sim, lot: Lot, opt) {
    const { game } = a;
    yield* arrive(a, sim, lot, [doorOf(lot)]);
    for (const ob of game.world.objectsInLot(lot.id, ({ broken }) => broken)) {
      // What he cannot get to stays broken and costs nothing; each thing he mends takes 50 from
      // the household.
      if (!(yield* a.walkToObj(ob, 'front'))) continue;
      a.anim('repair', 'wrench');
      yield* a.wait(12);
      ob.broken = false;
      const hh = game.households.get(lot.hh ?? 0);
      if (hh) hh.funds -= 50;
      game.dirtyObjs();
    }
    game.notify('Мастер всё починил.', { icon: 'sk_handiness', minor: true, force: true });
    yield* depart(a, sim);
    finish(opt);
  },
});

defAct('svc_firefighter', {
  name: 'Пожарный',
  ...hidden,
  *run(a, sim, lot: Lot, opt) {
    const { game } = a;
    yield* arrive(a, sim, lot, [doorOf(lot)]);
    // Looks for a fire afresh each time, because the list changes while he works. Twenty rounds
    // are the limit, so that a fire that keeps spreading cannot hold him for good.
    for (let tries = 0; tries < 20; tries++) {
      const fire = game.fires.find((one) => one.lot === lot.id);
      const ob = fire && game.world.objects.get(fire.id);
      if (!fire || !ob) break;
      yield* a.walkToObj(ob, 'near', { run: true });
      a.anim('spray', 'extinguisher');
      yield* a.wait(2);
      removeFire(game, fire.id);
    }
    if (lot.id === game.active?.lot)
      game.notify('Пожарные уехали. Ковёр мокрый, зато есть.', { icon: 'm_fire', minor: true });
    yield* depart(a, sim);
    finish(opt);
  },
});

defAct('svc_pizza', {
  name: 'Пицца',
  ...hidden,
  *run(a, sim, lot: Lot, opt) {
    const { game } = a;
    yield* arrive(a, sim, lot, [doorOf(lot)]);
    a.anim('give', 'pizza');
    yield* a.wait(2);
    const place = game.nearby.placeFor(lot.id, sim.x, sim.y);
    // Somebody who lives here and is at home; he calls the others to the meal and serves himself.
    // With nobody in, the platter just stands there.
    const host = [...game.dollhome.values()].find(
      (one) => one.lot === lot.id && !one.svc && one.isThere && one.hh === lot.hh,
    );
    if (place) {
      const platter = game.world.placeObject('platter', place[0], place[1], 0, {
        st: { recipe: 'pizza', servings: 8, q: 3, t: game.t },
        lot: lot.id,
      });
      game.dirtyObjs();
      if (host) callToMeal(game, host, platter), game.agenda.queue(host, 'serve_plate', platter);
    }
    game.notify('Пицца приехала. Тёплая, как рукопожатие.', { icon: 'm_food', minor: true, force: true });
    yield* depart(a, sim);
    finish(opt);
  },
});

defAct('svc_reaper', {
  name: 'Она пришла',
  ...hidden,
  *run(a, sim, _lot, opt) {
    a.game.sound('reaper', sim);
    a.anim('reap', 'scythe');
    yield* a.wait(8);
    const dead = a.game.dollhome.get((opt.service as Service | undefined)?.who ?? 0);
    // Happens before the visit is done. As long as it is open, `isOver` can still hold back the
    // end of the household.
    if (dead) bargain(a.game, dead);
    yield* depart(a, sim);
    finish(opt);
  },
});

const isFlower = ({ k, p }: Item): boolean => k === 'harvest' && p === 'deathflower';

/** There is one flower that even she would rather have. */
function bargain(game: Game, dead: Sim): void {
  const hh = game.hh(dead);
  // The dead one's own flower is used first, then one from the household. The search gives the
  // first owner, and just one flower is taken.
  const owner = [dead, ...(hh ? game.members(hh) : [])].find(({ inv }) => inv.some(isFlower));
  if (!dead.dead || !hh || !owner) return;
  owner.inv.splice(owner.inv.findIndex(isFlower), 1);
  const stone = [...game.world.objects.values()].find(({ t, st }) => t === 'tombstone' && st.sim === dead.id);
  if (stone) game.world.removeObject(stone.id);
  Object.assign(dead, { dead: false, hidden: false, ghost: false, ageDays: 0 });
  Object.assign(dead.needs, { hunger: 20, energy: 40, bladder: 60 });
  game.placeAtHome(dead, hh);
  for (const other of game.dollhome.values()) {
    const flags = game.bonds.peek(dead, other)?.flags;
    // Undoes what the death did to a marriage: whoever was widowed by this sim is married to him
    // again.
    if (!flags?.widow) continue;
    delete flags.widow;
    Object.assign(flags, { married: true, steady: true });
  }
  game.dirtyObjs();
  game.notify(`${dead.first} опять дома. Цветок ей понравился, просила никому не говорить.`, {
    sim: dead,
    icon: 'sk_gardening',
    force: true,
  });
}

/** What can be carried off, the dearest first. */
const loot = (game: Game, lot: Lot): Ob[] =>
  game.world
    .objectsInLot(lot.id, (ob) => {
      // Takes electronics and what stands on surfaces or hangs on walls, from a price of 80 up;
      // clutter and parts of the building stay.
      const def = OBJECTS[ob.t]!;
      return (
        !def.hidden &&
        !def.build &&
        def.price >= 80 &&
        (def.tv !== undefined ||
          def.stereo !== undefined ||
          def.computer !== undefined ||
          def.place === 'surface' ||
          def.place === 'wall') &&
        !CLUTTER.has(ob.t)
      );
    })
    .sort((one, other) => OBJECTS[other.t]!.price - OBJECTS[one.t]!.price);

defAct('svc_burglar', {
  name: 'Вор',
  ...hidden,
  *run(a, sim, lot: Lot, opt) {
    const { game } = a;
    const service = opt.service as Service;
    yield* a.walk([doorOf(lot)], { noCar: true });
    const hasAlarm = game.world.objectsInLot(lot.id, ({ t }) => OBJECTS[t]!.alarm === 'burglar').length > 0;
    const hh = game.households.get(lot.hh ?? 0);
    const wake = () => {
      // Cancels what the sleeper is doing, which is what gets him up. Only grown members sleeping
      // on this lot are woken.
      for (const one of hh ? game.members(hh) : [])
        if (one.sleeping && one.lot === lot.id && one.isGrown) one.queue[0]?.cancel(), one.addMood('woken', game.t);
    };
    if (hasAlarm) {
      game.sound('burglar_alarm');
      game.notify('Сигнализация! В доме кто-то, кто здесь не живёт.', { icon: 'm_thief', force: true });
      // The alarm calls the police by itself, 4 after the break-in is noticed. They find the
      // burglar through his open visit.
      game.services.push({ kind: 'police', at: game.t + 4, lot: lot.id });
      wake();
    }
    let taken = 0;
    // Four things are looked at but three at most are taken, so one that cannot be reached may be
    // passed over.
    for (const ob of loot(game, lot).slice(0, 4)) {
      if (service.caught || taken >= 3) break;
      a.anim('sneak');
      if (!(yield* a.walkToObj(ob, 'front'))) continue;
      a.anim('reach');
      yield* a.wait(5);
      // Asked again after the wait, because meanwhile the police may have come or somebody may
      // have removed the thing.
      if (service.caught || !game.world.objects.has(ob.id)) break;
      game.world.removeObject(ob.id);
      game.dirtyObjs();
      taken++;
      game.notify(`Украдено: ${OBJECTS[ob.t]!.name}.`, { icon: 'm_thief', force: true });
      // Without an alarm each theft has a chance of 0.3 to be heard, so the risk grows with every
      // piece he takes.
      if (!hasAlarm && game.chance(0.3)) {
        wake();
        game.services.push({ kind: 'police', at: game.t + 5, lot: lot.id });
      }
    }
    if (service.caught) {
      if (hh) hh.funds += 400;
      game.notify('Вора поймали! Оказался из приличной семьи. Премия §400.', { icon: 'm_badge', force: true });
    } else if (taken) for (const one of hh ? game.members(hh) : []) one.addMood('robbed', game.t);
    // Runs off only if nobody caught him; either way he then leaves the game, with no car
    // involved.
    if (!service.caught) yield* a.walk([lot.curb], { noCar: true, run: true });
    game.removeSim(sim);
    finish(opt);
  },
});

defAct('svc_repo', {
  name: 'За долги',
  ...hidden,
  *run(a, sim, lot: Lot, opt) {
    const { game } = a;
    const service = opt.service as Service;
    yield* arrive(a, sim, lot, [doorOf(lot)]);
    let left = service.amount ?? 0;
    const names: string[] = [];
    const things = game.world
      .objectsInLot(lot.id, (ob) => !OBJECTS[ob.t]!.hidden && !OBJECTS[ob.t]!.build && OBJECTS[ob.t]!.price > 30)
      .sort((one, other) => OBJECTS[other.t]!.price - OBJECTS[one.t]!.price);
    for (const ob of things) {
      if (left <= 0) break;
      // Things may vanish while he walks, and one without a free tile before it cannot be fetched.
      if (!game.world.objects.has(ob.id) || frontTiles(game.world, ob).length === 0) continue;
      yield* a.walkToObj(ob, 'adj');
      a.anim('write');
      yield* a.wait(2);
      // Things count for half their price. For a debt of 300, pieces of 400 and 250 leave 100 and
      // then -25, so he stops after two; anything beyond the debt is not paid back.
      left -= OBJECTS[ob.t]!.price / 2;
      names.push(OBJECTS[ob.t]!.name);
      // Whoever sits on the thing or means to use it is stopped before it goes, or his action
      // would point at something that no longer exists.
      for (const one of game.dollhome.values())
        if (one.seatOf === ob.id || one.queue.some(({ target }) => target === ob)) game.agenda.hardStop(one);
      game.world.removeObject(ob.id);
      game.dirtyObjs();
    }
    const hh = game.households.get(lot.hh ?? 0);
    // Bills older than 7200 are struck off, even if the things taken did not cover the whole debt;
    // newer ones stay due.
    if (hh) hh.bills = hh.bills.filter(({ t }) => game.t - t <= 7200);
    game.notify(
      `За долг в ${fmtMoney(service.amount ?? 0)} унесли: ${names.slice(0, 3).join(', ') || 'ничего, нечего было'}.`,
      { icon: 'm_money', force: true },
    );
    yield* depart(a, sim);
    finish(opt);
  },
});

/** Nobody is left, and nobody has a flower to bargain with. */
export const isOver = (game: Game, hh: Household): boolean =>
  game.members(hh).length === 0 &&
  !game.services.some(({ kind, done, who }) => {
    const dead = game.dollhome.get(who ?? 0);
    // Once the reaper's visit is done, this no longer holds and the household counts as finished.
    return kind === 'reaper' && !done && dead?.hh === hh.id && dead.inv.some(isFlower);
  });

export function afterDeath(game: Game, dead: Sim): void {
  // Somebody may be carrying the one who died, and his arms must be free again.
  for (const sim of game.dollhome.values()) if (sim.carry === dead.id) emptyArms(sim);
  const hh = game.hh(dead);
  if (!hh) return;
  const living = game.members(hh);
  // The played household gets the closing dialog, or the choice moves to a survivor if the dead
  // one was selected. Any other household that dies out just gives up its lot.
  if (hh.id === game.activeHH) {
    if (isOver(game, hh)) game.hooks.dialog?.('gameover', hh);
    else if (game.sel === dead.id && living[0]) game.sel = living[0].id;
  } else if (living.length === 0) vacate(game, hh.lot);
}

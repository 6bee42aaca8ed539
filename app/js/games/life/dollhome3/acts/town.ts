/*
 * Registers a set of actions with defAct when the module loads: trips to lots, school and work,
 * phone calls, care of babies and toddlers, and small household errands. Each action has a
 * generator, run, that steps through walking, waiting and looping on the Action a, so it can be
 * interrupted between steps. Trips into town buildings share rabbitVisit, which keeps sim.inside
 * set for the length of the stay, and school and work then go on to wayHome. Child care goes
 * through takeUp, which leaves the little one in sim.carry for a later action to put down. Some
 * actions, such as care and tidy, do no work themselves but queue other actions by key.
 */
import { bySex } from '#lib/by-sex.ts';
import { type Action, defAct, type Script } from '../rules/action.ts';
import { pickUp, putDown, putInCrib } from '../rules/arms.ts';
import { ride } from '../rules/cars.ts';
import { isNight, urgency, worth } from '../rules/choice.ts';
import { ageIdx, DAY, DX, DY, HOUR, type Tile } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { onArriveLot } from '../rules/guests.ts';
import { workoutMoods } from '../rules/life.ts';
import { phoneAction } from '../rules/phone.ts';
import type { Job, Sim } from '../rules/sim.ts';
import { gainSkill } from '../rules/wishes.ts';
import {
  currentShift,
  endSchool,
  endShift,
  payBills,
  type Shift,
  schoolShift,
  schoolTick,
  startShift,
} from '../rules/work.ts';
import type { Lot, Ob } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';
import { TOPICS } from '../tables/socials.ts';
import { TRAITS } from '../tables/traits.ts';

/** Where somebody can stand beside another. */
export function adjTilesSim(game: Game, target: Sim): Tile[] {
  const { world } = game;
  const [x, y, lv] = [Math.floor(target.x), Math.floor(target.y), target.lv];
  // A neighbouring tile counts only if it is walkable and the edge towards the target is open, so
  // nobody ends up talking to or lifting somebody through a wall.
  const beside = [0, 1, 2, 3]
    .map((r): Tile => [x + DX[r]!, y + DY[r]!, lv])
    .filter(([nx, ny]) => world.walkable(nx, ny, lv) && world.edgeOpen(x, y, nx, ny, lv));
  if (beside.length) return beside;
  // With no open neighbour the target's own tile serves, then the nearest walkable one on the same
  // level. The list is empty if even that search fails, so callers must cope with having nowhere
  // to go.
  if (world.walkable(x, y, lv)) return [[x, y, lv]];
  const near = world.nearestWalkable(x, y, 3, null, lv);
  return near ? [[near[0], near[1], lv]] : [];
}

defAct('go_here', {
  name: 'Идти сюда',
  icon: 'm_foot',
  soft: true,
  // The level defaults to 0, so a target of just x and y means the ground level.
  *run(a, sim, [x, y, lv = 0]: Tile, opt) {
    const { world } = a.game;
    // A blocked tile is swapped for a walkable one near it. Both sources are read for x and y
    // alone, and the level always comes from the target.
    const near = world.walkable(x, y, lv) ? [x, y] : world.nearestWalkable(x, y, 3, null, lv);
    if (!near) {
      a.think('m_route', 2);
      return a.fail();
    }
    if (!(yield* a.walk([[near[0]!, near[1]!, lv]], { run: opt.run === true }))) return a.fail();
    onArriveLot(a.game, sim);
    return true;
  },
});

defAct('go_home', {
  name: 'Домой',
  icon: 'm_house',
  test: (sim, _, game) => game.homeLot(sim) !== undefined,
  *run(a, sim) {
    const { world } = a.game;
    const lot = a.game.homeLot(sim);
    if (!lot) return a.fail();
    // The tile inside the door is preferred; if there is none, or it is blocked, the walk goes to
    // a walkable tile near the entrance.
    const goal =
      lot.doorIn && world.walkable(lot.doorIn[0], lot.doorIn[1])
        ? lot.doorIn
        : world.nearestWalkable(lot.entrance[0], lot.entrance[1], 5);
    if (!goal || !(yield* a.walk([goal]))) {
      // Nobody sleeps in the street because a door was bricked up.
      if (!a.cancelled && a.game.t - a.t0 < 2) a.game.placeAtHome(sim, a.game.hh(sim)!);
      return a.fail();
    }
    sim.visitor = null;
    onArriveLot(a.game, sim);
    return true;
  },
});

defAct('visit_lot', {
  // The target may be a bare index into game.lots. A number has no name, so the label then falls
  // back to the general word.
  name: (_, lot: Lot) => `Пойти: ${lot?.name ?? 'туда'}`,
  icon: 'm_foot',
  *run(a, sim, target: Lot | number) {
    const { game } = a;
    const lot = typeof target === 'number' ? game.lots[target] : target;
    if (!lot) return a.fail();
    const [x, y] = lot.entrance ?? lot.curb;
    const goal = game.world.walkable(x, y) ? [x, y] : game.world.nearestWalkable(x, y, 6);
    if (!goal || !(yield* a.walk([[goal[0]!, goal[1]!]]))) return a.fail();
    onArriveLot(game, sim);
    a.note({ k: 'visit', lot: lot.key });
    return true;
  },
});

/** Into a town building until a given minute; true when somebody got in. */
function* rabbitVisit(
  a: Action,
  sim: Sim,
  lot: Lot,
  until: () => number,
  perMin: (dt: number) => void,
  label: string,
  vehicle = 'car',
): Script<boolean> {
  const { game } = a;
  // A sim who is already inside, as after a load, skips the whole journey and goes on with his
  // stay.
  if (sim.inside !== lot.id) {
    // A ride is taken only beyond 30 tiles from the entrance: 18 across and 24 down is exactly 30,
    // so that is still walked. A failed ride ends the visit before anything is marked as inside.
    if (
      Math.hypot(sim.x - lot.entrance[0], sim.y - lot.entrance[1]) > 30 &&
      !(yield* ride(game, a, sim, lot.entrance, vehicle))
    )
      return false;
    const door = game.world.walkable(lot.entrance[0], lot.entrance[1])
      ? lot.entrance
      : game.world.nearestWalkable(lot.entrance[0], lot.entrance[1], 6);
    if (a.cancelled || !door || !(yield* a.walk([door]))) return false;
    a.anim('reach');
    yield* a.wait(0.4);
  }
  sim.inside = lot.id;
  a.status = label;
  try {
    // The end is asked for before each tick, so a stay whose time has already passed runs no ticks
    // and still returns true. A cancelled stay returns true as well; callers that care must look
    // at a.cancelled themselves.
    while (game.t < until() && !a.cancelled) perMin(yield* a.tick());
  } finally {
    // Being in finally, this also runs when the generator is closed or perMin throws; otherwise
    // the sim would stay marked as inside the building.
    sim.inside = null;
  }
  return true;
}

function* wayHome(a: Action, sim: Sim, vehicle = 'car'): Script {
  const { game } = a;
  const home = game.homeLot(sim);
  // A cancelled action brings nobody home: the sim stays outside the building, free for whatever
  // comes next.
  if (!home || sim.lot === home.id || a.cancelled) return;
  // The result of the ride is not looked at. Wherever it leaves him, the walk below covers the
  // rest of the way.
  yield* ride(game, a, sim, home.entrance, vehicle);
  const goal =
    home.doorIn && game.world.walkable(home.doorIn[0], home.doorIn[1])
      ? home.doorIn
      : game.world.nearestWalkable(home.entrance[0], home.entrance[1], 5);
  if (goal) yield* a.walk([goal]);
  onArriveLot(game, sim);
}

defAct('go_school', {
  name: 'В школу',
  icon: 'm_book',
  test: (sim, _, game) => schoolShift(game, sim) !== null || 'Сегодня уроков нет',
  *run(a, sim) {
    const { game } = a;
    const shift = schoolShift(game, sim);
    const school = game.lots.find(({ key }) => key === 'school');
    // With no lessons left for today, an action that is resumed late has just the way home to do,
    // and that counts as success.
    if (!shift) {
      yield* wayHome(a, sim, 'bus');
      return true;
    }
    if (!school) return a.fail();
    const isIn = yield* rabbitVisit(
      a,
      sim,
      school,
      () => shift.end,
      (dt) => {
        schoolTick(game, sim, dt);
        lunch(sim, dt);
      },
      'Школа',
      'bus',
    );
    if (!isIn) return a.fail();
    // The last argument is true only for leaving more than a minute early. With an end at 900, a
    // cancel at 880 counts, while one at 899.5 does not, since 899.5 is not below 899.
    endSchool(game, sim, a.cancelled && game.t < shift.end - 1);
    yield* wayHome(a, sim, 'bus');
    return true;
  },
});

/** They have a canteen there, and a washroom. */
function lunch(sim: Sim, dt: number): void {
  // Both needs are topped up only while they are below their thresholds, so a long day holds them
  // near 30 and 40 and does not fill them. A sim still comes home wanting dinner.
  if (sim.needs.hunger < 30) sim.addNeed('hunger', 0.7 * dt);
  if (sim.needs.bladder < 40) sim.addNeed('bladder', 3 * dt);
}

/** Minutes of today's shift so far. Games that were kept before they were counted tell only when it began. */
const workedOf = ({ worked, startT }: Job, now: number, { start }: Shift): number =>
  worked ?? Math.max(0, now - Math.max(startT, start));

defAct('go_work', {
  name: 'На работу',
  icon: 'm_briefcase',
  test: (sim, _, game) => currentShift(game, sim) !== null || 'Сегодня не на работу',
  *run(a, sim) {
    const { game } = a;
    const shift = currentShift(game, sim);
    const place = game.lots.find(({ key }) => key === shift?.place);
    if (!shift) {
      yield* wayHome(a, sim); // The game was kept on his way back.
      return true;
    }
    if (!place) return a.fail();
    a.changeOutfit('work', true);
    const isIn = yield* rabbitVisit(
      a,
      sim,
      place,
      () => shift.end,
      (dt) => {
        // The job can disappear while he is in the building. Cancelling ends the loop at its next
        // check, and returning here keeps the lines below from reading a job that is gone.
        if (!sim.job) {
          a.cancel();
          return;
        }
        // Somebody who comes early waits inside; the shift is opened from 15 minutes before its
        // start, and not again while inShift is set.
        if (!sim.job.inShift && game.t >= shift.start - 15) startShift(game, sim, shift);
        // Minutes before the start are not counted. workedOf gets the time before this tick, so
        // that dt is not added twice: with no count kept, a start at 540, startT 530, now 600 and
        // dt 1, it gives 599 - 540 = 59, and worked becomes 60. From then on the kept count simply
        // grows.
        if (game.t >= shift.start) sim.job.worked = workedOf(sim.job, game.t - dt, shift) + dt;
        sim.addNeed('energy', -0.02 * dt);
        sim.addNeed('social', 0.14 * dt);
        lunch(sim, dt);
      },
      place.name,
    );
    if (!isIn) {
      // He never got in, so the mark is cleared; left set, it would keep startShift from being
      // called on the next try.
      if (sim.job) sim.job.inShift = false;
      return a.fail();
    }
    // This runs after a cancelled shift too, with the minutes really worked, and with 0 if the job
    // is gone.
    endShift(game, sim, shift, sim.job ? workedOf(sim.job, game.t, shift) : 0);
    yield* wayHome(a, sim);
    return true;
  },
});

/** What one may do in a town building without working there. */
const visits: Readonly<
  Record<string, { label: string; pay: number; minutes: number; per: Record<string, number>; skill?: string }>
> = {
  diner: { label: 'Поужинать', pay: 28, minutes: 70, per: { hunger: 2.4, fun: 0.5, social: 0.6 } },
  shop: { label: 'За хлебом и новостями', pay: 14, minutes: 35, per: { social: 0.9, fun: 0.3 } },
  theatre: { label: 'На спектакль', pay: 24, minutes: 150, per: { fun: 0.9, social: 0.2 }, skill: 'charisma' },
  hospital: { label: 'Сдать анализы', pay: 10, minutes: 50, per: { energy: 0.2 } },
  hall: { label: 'Пожаловаться на фонарь', pay: 0, minutes: 45, per: { social: 0.7 }, skill: 'charisma' },
  police: { label: 'Заявить о коте', pay: 0, minutes: 30, per: { social: 0.6 }, skill: 'logic' },
  office: { label: 'Заглянуть по делам', pay: 0, minutes: 40, per: { social: 0.4 }, skill: 'logic' },
  school: { label: 'Вечерний кружок', pay: 20, minutes: 90, per: { social: 0.4 }, skill: 'handiness' },
  paper: { label: 'Дать объявление', pay: 6, minutes: 30, per: { social: 0.8 }, skill: 'writing' },
  stadium: { label: 'Поболеть', pay: 12, minutes: 110, per: { fun: 1, social: 0.5, energy: -0.05 }, skill: 'athletic' },
};

defAct('go_in', {
  name: (_, ob: Ob, game) => visits[game.lots[ob.lot]?.key ?? '']?.label ?? 'Войти',
  icon: 'm_door',
  *run(a, sim, ob: Ob) {
    const { game } = a;
    const lot = game.lots[ob.lot]!;
    const visit = visits[lot.key];
    const isIn = sim.inside === lot.id; // After a load: he has paid, and stays as long as he wanted to.
    // The order matters: a lot without an entry in visits fails before any money is taken, and
    // somebody already inside is not charged again.
    if (!visit || (!isIn && !game.spend(sim, visit.pay, lot.name))) return a.fail();
    const way = isIn ? 0 : Math.hypot(sim.x - lot.entrance[0], sim.y - lot.entrance[1]) / 5;
    // The end is fixed once, with the journey guessed at 5 tiles a minute. Dinner takes 70
    // minutes, so from 50 tiles away at minute 1000 it ends at 1000 + 70 + 10 = 1080. After a load
    // with 30 minutes spent, 40 remain. A journey slower than the guess comes out of the stay.
    const until = game.t + visit.minutes - a.spent + way;
    yield* rabbitVisit(
      a,
      sim,
      lot,
      () => until,
      (dt) => {
        // The minutes are kept on the action, not in a local variable, because the line that works
        // out the end needs them when the visit is resumed.
        a.spent += dt;
        for (const [need, amount] of Object.entries(visit.per)) sim.addNeed(need as 'fun', amount * dt);
        if (visit.skill) gainSkill(game, sim, visit.skill, 1.1 * dt);
      },
      lot.name,
    );
    a.note({ k: 'visit', lot: lot.key });
    return true;
  },
});

// The phone.

const callable = (game: Game, sim: Sim): Sim[] =>
  [...game.dollhome.values()].filter(
    (other) =>
      other !== sim &&
      !other.dead &&
      !other.svc &&
      !other.isKid &&
      other.hh !== sim.hh &&
      (game.bonds.peek(sim, other)?.met ?? false),
  );

/**
 * Makes two actions from one body. The wired one takes the telephone as its target and walks to it
 * first; the other is used on the spot.
 */
const phoning = (key: string, wired: boolean) =>
  defAct(key, {
    name: 'Позвонить',
    icon: 'm_phone',
    test: (sim) => !sim.isToddler && !sim.isBaby,
    // Having somebody to call adds to the appeal, more so the lonelier the sim is. The wired
    // telephone keeps its 0.5 even when there is nobody.
    appeal: (game, sim) =>
      sim.isToddler ? 0 : (wired ? 0.5 : 0) + (callable(game, sim).length ? 0.6 + worth(sim, 'social', 15) : 0),
    *run(a, sim, target: Sim | Ob, opt) {
      const { game } = a;
      if (wired && !(yield* a.walkToObj(target as Ob, 'front'))) return false;
      a.anim('phone', 'phone');
      game.sound('dial', sim);
      const call = String(opt.call ?? 'chat');
      // A missing opt.who becomes NaN and finds nobody. Only a chat then picks an acquaintance at
      // random; any other call goes on without a person.
      const who =
        game.dollhome.get(Number(opt.who)) ??
        (call === 'chat' ? callable(game, sim).sort(() => game.luck() - 0.5)[0] : undefined);
      if (call !== 'chat') {
        yield* a.wait(2);
        // who comes after the spread so that the id of the person found replaces the raw option.
        phoneAction(game, sim, { ...opt, who: who?.id });
        return true;
      }
      yield* a.loop(12, (dt) => {
        sim.addNeed('social', 1.2 * dt);
        sim.addNeed('fun', 0.2 * dt);
        if (game.chance(0.25 * dt)) a.say(game.pickLuck(TOPICS), 1);
      });
      // With nobody at the other end the caller keeps what the talk gave him, but no bond, note or
      // mood follows.
      if (!who) return true;
      a.note({ k: 'call', who: who.id });
      game.bonds.add(sim, who, 4);
      who.addNeed('social', 10);
      sim.addMood('shipped', game.t);
      return true;
    },
  });
phoning('phone', false);
phoning('phone_call', true);

// Small people.

function* takeUp(a: Action, sim: Sim, baby: Sim, faces = true): Script<boolean> {
  if (sim.carry === baby.id) return true;
  // The child is checked again after the walk, because meanwhile it may have died or been lifted
  // by somebody else. Without this two people could hold the same child.
  if (!(yield* a.walk(adjTilesSim(a.game, baby), { noCar: true })) || baby.dead || baby.carriedBy !== null)
    return a.fail();
  if (faces) a.face(baby.x, baby.y);
  a.anim('pick_up');
  yield* a.wait(0.6);
  pickUp(a.game, sim, baby);
  return true;
}

const isSmall = (baby: Sim) => baby?.isBaby || baby?.isToddler;
/**
 * Every action made here shares one test: the target must be a baby or toddler other than the sim,
 * and the sim must be neither.
 */
const caring = (key: string, name: string, icon: string, run: (a: Action, sim: Sim, baby: Sim) => Script<unknown>) =>
  defAct(key, {
    name,
    icon,
    on: 'sim',
    test: (sim, baby: Sim) => isSmall(baby) && !sim.isBaby && !sim.isToddler && baby !== sim,
    run,
  });

caring('feed_baby', 'Покормить', 'm_bottle', function* (a, sim, baby) {
  if (!(yield* takeUp(a, sim, baby))) return false;
  a.anim('feed', 'bottle');
  // Feeding stops as soon as the child is full: from 40, at 10 a minute, that takes 6 minutes of
  // the 10. The child stays in arms afterwards, so a to_crib or put_down has to follow.
  yield* a.loop(
    10,
    (dt) => {
      baby.addNeed('hunger', 10 * dt);
      baby.addNeed('social', dt);
    },
    () => baby.needs.hunger >= 100,
  );
  a.game.bonds.add(sim, baby, 3);
  a.note({ k: 'care', who: baby.id });
  return true;
});
caring('change', 'Переодеть', 'm_broom', function* (a, sim, baby) {
  if (!(yield* takeUp(a, sim, baby))) return false;
  a.anim('feed', 'diaper');
  baby.veil();
  yield* a.wait(3);
  baby.veil(false);
  baby.needs.bladder = 100;
  baby.addNeed('hygiene', 40);
  sim.addNeed('hygiene', -5);
  a.game.bonds.add(sim, baby, 2);
  return true;
});
caring('cuddle', 'Покачать', 'm_heart', function* (a, sim, baby) {
  // The younger ages may rock a child they already hold, but may not go and lift one for it.
  if (sim.carry !== baby.id && ageIdx(sim.age) < 3) return false;
  if (!(yield* takeUp(a, sim, baby, false))) return false;
  a.anim('rock', 'baby');
  a.game.sound('lullaby', sim);
  yield* a.loop(12, (dt) => {
    baby.addNeed('social', 4 * dt);
    baby.addNeed('fun', 3 * dt);
    sim.addNeed('social', 0.6 * dt);
  });
  a.game.bonds.add(sim, baby, 5);
  a.game.note(baby, { k: 'played_with' });
  return true;
});
caring('to_crib', 'В кроватку', 'm_bed', function* (a, sim, baby) {
  const crib = a.game.nearby.thing(
    sim,
    (ob) => OBJECTS[ob.t]!.crib === true && (ob.use.baby === undefined || ob.use.baby === baby.id),
    30,
  );
  // The crib is found before the child is lifted, so with no free crib nobody is picked up for
  // nothing. A crib that already lists this child counts as free.
  if (!crib || !(yield* takeUp(a, sim, baby)) || !(yield* a.walkToObj(crib))) return a.fail();
  a.anim('reach');
  yield* a.wait(0.5);
  putInCrib(a.game, sim, baby, crib);
  return true;
});
caring('put_down', 'Поставить на пол', 'm_hand', function* (a, sim, baby) {
  yield* a.wait(0.3);
  // If the child is no longer in these arms there is nothing to put down, and the action still
  // succeeds.
  if (sim.carry === baby.id) putDown(a.game, sim);
  return true;
});

/** Small people are put to bed two hours before the others go. */
const isSleepy = (game: Game, small: Sim): boolean =>
  small.isToddler && small.needs.energy < (isNight(game) || game.t % DAY >= 20 * HOUR ? 80 : 15);

/** Whoever hears somebody small cry sees what is the matter. */
defAct('care', {
  name: 'Посмотреть, что там',
  icon: 'm_baby',
  hidden: true,
  test: (sim) => ageIdx(sim.age) >= 3,
  appeal: (game, sim) => {
    if (ageIdx(sim.age) < 3) return 0;
    // Full arms give a fixed 60 whatever the child needs, so that somebody carried is not
    // forgotten.
    if (sim.carry !== null) return 60;
    const small = needy(game, sim);
    if (!small) return 0;
    const lack = Math.max(
      urgency(small, 'hunger'),
      urgency(small, 'bladder'),
      urgency(small, 'social'),
      urgency(small, 'energy') * 0.8,
      isSleepy(game, small) ? 0.3 : 0,
    );
    // A parent with the family trait facing an urgency of 0.5 gets 0.5 * 16 * 1.8 * 1.4, about 20;
    // a stranger to the child who hates kids gets 0.5 * 16 * 0.3 * 0.7, about 1.7.
    return (
      lack *
      16 *
      (sim.has('family') ? 1.8 : sim.has('hates_kids') ? 0.3 : 1) *
      (small.parents.includes(sim.id) ? 1.4 : 0.7)
    );
  },
  *run(a, sim) {
    const { game } = a;
    // The child in arms goes first, even if another is worse off, since the queued actions need
    // the arms for one child at a time.
    const baby = (sim.carry === null ? undefined : game.dollhome.get(sim.carry)) ?? needy(game, sim);
    if (!baby) return a.fail();
    const { hunger, bladder, social } = baby.needs;
    const least = Math.min(hunger, bladder, social);
    // Bed comes first for a carried child with no need at 20 or below, or a sleepy one with none
    // at 35 or below. Otherwise the lowest need decides, ties going to food and then to changing.
    // Hunger 30, bladder 25 and social 60, not carried, gives change.
    const key =
      (sim.carry !== null && least > 20) || (isSleepy(game, baby) && least > 35)
        ? 'to_crib'
        : hunger <= Math.min(bladder, social)
          ? 'feed_baby'
          : bladder <= social
            ? 'change'
            : 'cuddle';
    game.agenda.queue(sim, key, baby);
    // Feeding, changing and cuddling leave the child in arms, so a second action must free them:
    // the crib for babies and sleepy toddlers, the floor for the rest.
    if (key !== 'to_crib' && (baby.isBaby || isSleepy(game, baby))) game.agenda.queue(sim, 'to_crib', baby);
    else if (key !== 'to_crib') game.agenda.queue(sim, 'put_down', baby);
    yield* a.wait(0.1);
    return true;
  },
});

function needy(game: Game, sim: Sim): Sim | undefined {
  const hh = game.hh(sim);
  if (!hh || sim.lot !== hh.lot) return undefined;
  // Leaves out children who are carried, on another lot, or toddlers rightly asleep in the crib,
  // then keeps the sleepy and those with a need below 35. A child already targeted in another
  // member's queue is skipped, so two carers do not set out for one. The hungriest wins, even over
  // one whose other needs are lower.
  return game
    .members(hh)
    .filter(
      (one) =>
        isSmall(one) &&
        one.carriedBy === null &&
        one.lot === sim.lot &&
        !(one.isToddler && one.queue[0]?.key === 'crib_sleep' && (one.needs.energy < 50 || isNight(game))),
    )
    .filter((one) => isSleepy(game, one) || Math.min(one.needs.hunger, one.needs.bladder, one.needs.social) < 35)
    .filter(
      (one) => !game.members(hh).some((other) => other !== sim && other.queue.some(({ target }) => target === one)),
    )
    .sort((p, q) => p.needs.hunger - q.needs.hunger)[0];
}

// What one does with nothing.

defAct('do_homework', {
  name: 'Делать уроки',
  icon: 'm_book',
  test: (sim) => sim.inv.some(({ k }) => k === 'homework') || 'Уроков нет',
  appeal: (game, sim) =>
    sim.inv.some(({ k }) => k === 'homework') && sim.lot === game.hh(sim)?.lot && sim.needs.energy > -10
      ? 5 + (sim.has('genius') || sim.has('ambitious') ? 6 : 0) - (sim.has('slob') ? 3 : 0)
      : 0,
  *run(a, sim) {
    const { game } = a;
    const item = sim.inv.find(({ k }) => k === 'homework');
    if (!item) return a.fail();
    const seat = game.nearby.thing(
      sim,
      (ob) => /^(chair|stool|bench)/.test(ob.t) && ob.lv === sim.lv && Object.keys(ob.use).length === 0,
      20,
    );
    // No seat, or failing to reach one, does not stop the work; it is done on the floor.
    const isSeated = seat ? yield* a.sitOn(seat, 'sit_write') : false;
    a.ok = true;
    a.anim(isSeated ? 'sit_write' : 'write_floor', 'pen');
    const helper = () => game.nearby.people(sim, 3).some((one) => one.isGrown);
    yield* a.loop(
      90,
      (dt) => {
        // item.p runs from 0 to 1 and lives on the item, so homework broken off goes on from
        // there. At logic 0 it takes 70 minutes alone or 50 with a grown-up near; at logic 10, 40
        // alone. Help is checked each tick, so it counts only while it is there.
        item.p = Number(item.p) + (dt / (70 - 3 * sim.skillLevel('logic'))) * (helper() ? 1.4 : 1);
        sim.addNeed('fun', (sim.has('genius') ? 0.1 : -0.15) * dt);
        gainSkill(game, sim, 'logic', 0.3 * dt);
      },
      () => Number(item.p) >= 1,
    );
    // The loop may also end by time or by a cancel, so the item is handed in only when it is
    // really finished.
    if (Number(item.p) >= 1) {
      sim.inv = sim.inv.filter((one) => one !== item);
      if (sim.school) sim.school.perf = Math.min(100, sim.school.perf + 16);
      sim.addMood('homework_done', game.t);
      game.notify(`${sim.first} сделал${bySex(sim, '', 'а')} уроки. Почерк проверять не советуем.`, {
        sim,
        icon: 'm_book',
        minor: true,
      });
    }
    if (isSeated) yield* a.standUp();
    return true;
  },
});

defAct('quirk', {
  name: (sim) => TRAITS[sim.traits[0] ?? 'friendly']?.name ?? '',
  icon: 'm_star',
  hidden: true,
  appeal: (game, sim) =>
    game.t - Number(sim.flags.quirkAt ?? -999) > (game.isActive(sim) ? 70 : 150) && !sim.isToddler ? 14 : 0,
  *run(a, sim) {
    const { game } = a;
    // Traits take turns: the missing flag counts as -1, so three traits give 0, 1, 2, 0. The
    // maximum with 1 avoids a remainder by zero, which would store NaN.
    const next = (Number(sim.flags.quirk ?? -1) + 1) % Math.max(1, sim.traits.length);
    // Stored before the trait is looked up, so an unknown trait uses up its turn and does not come
    // back at once.
    Object.assign(sim.flags, { quirk: next, quirkAt: game.t });
    const trait = TRAITS[sim.traits[next] ?? ''];
    if (!trait) return false;
    a.anim(trait.quirk.anim);
    a.think(trait.quirk.icon, 3);
    yield* a.wait(3.2);
    // Texts hold both endings as {his|hers}, and either half may be empty: {|а} adds nothing for
    // him and а for her.
    const ending = trait.quirk.text.replace(/\{([^|}]*)\|([^}]*)\}/g, (_, his: string, hers: string) =>
      bySex(sim, his, hers),
    );
    // The first time one sees it, one also learns what it is called.
    if (game.isActive(sim) && !sim.flags[`shown_${sim.traits[next]}`]) {
      sim.flags[`shown_${sim.traits[next]}`] = true;
      game.notify(`${sim.first} ${ending}`, { sim, icon: trait.quirk.icon, minor: true });
    }
    return true;
  },
});

defAct('stroll', {
  name: 'Пройтись',
  icon: 'm_foot',
  soft: true,
  appeal: () => 1.7,
  *run(a, sim) {
    const { game } = a;
    const { world } = game;
    // At home, and for toddlers on any lot, the goal is a random tile of the whole lot; otherwise
    // it lies within 8 tiles of the sim either way. The filter below keeps anybody who starts on a
    // lot from leaving it.
    const lot = game.lots[sim.lot];
    const [cx, cy] =
      lot && (sim.isToddler || sim.lot === game.hh(sim)?.lot)
        ? [lot.x + Math.floor(game.luck() * lot.w), lot.y + Math.floor(game.luck() * lot.h)]
        : [sim.x + game.luck() * 16 - 8, sim.y + game.luck() * 16 - 8];
    const lv = sim.lv;
    const goal = world.nearestWalkable(cx, cy, 4, (x, y) => !lot || world.lotAt(x, y) === lot.id, lv);
    if (!goal || !(yield* a.walk([[goal[0], goal[1], lv]], { noCar: true }))) return a.fail();
    a.anim(game.luck() < 0.5 ? 'look_around' : 'idle');
    yield* a.wait(2 + 3 * game.luck());
    return true;
  },
});

defAct('jog', {
  name: 'Бегать по улице',
  icon: 'sk_athletic',
  soft: true,
  test: (sim) => ageIdx(sim.age) >= 3 || 'Ещё мал',
  appeal: (game, sim) => {
    const hour = (game.t / HOUR) % 24;
    return sim.has('athletic') &&
      hour > 6 &&
      hour < 20 &&
      !game.isRaining &&
      sim.needs.energy > 20 &&
      sim.lot === game.hh(sim)?.lot
      ? 4
      : 0;
  },
  *run(a, sim) {
    const { game } = a;
    const home = game.homeLot(sim);
    const [cx, cy] = home?.curb ?? [sim.x, sim.y];
    a.changeOutfit('athletic', true);
    const start = game.t;
    // The offsets are counted from the curb, not from the last stop, so the run goes out to 30,
    // turns back and ends where it began.
    for (const dx of [14, 30, 12, 0]) {
      const goal = game.world.nearestWalkable(cx + dx, cy, 5);
      if (a.cancelled || !goal || !(yield* a.walk([goal], { run: true, noCar: true }))) break;
    }
    // A run cut short still counts for the time it took: 20 minutes give 32 to the skill and cost
    // 6 energy and 8 hygiene.
    const minutes = game.t - start;
    gainSkill(game, sim, 'athletic', 1.6 * minutes);
    sim.addNeed('energy', -0.3 * minutes);
    sim.addNeed('hygiene', -0.4 * minutes);
    sim.count('workoutMin', minutes);
    workoutMoods(game, sim, minutes);
    if (home && !a.cancelled) game.agenda.queue(sim, 'go_home', sim);
    return true;
  },
});

/**
 * Things to scrub count as a mess only above 45 dirt, while tidy, once begun, takes everything
 * above 20. The gap keeps a barely used thing from calling for a cleaning by itself.
 */
const mess = (game: Game, sim: Sim): Ob | undefined =>
  game.world.objectsInLot(
    sim.lot,
    (ob) =>
      ob.st.dirty === true ||
      ['puddle', 'ash', 'trash_pile'].includes(ob.t) ||
      (ob.dirt > 45 && OBJECTS[ob.t]!.acts.includes('scrub')),
  )[0];

defAct('tidy', {
  name: 'Прибраться',
  icon: 'm_broom',
  test: (sim, _, game) => (sim.isToddler ? false : mess(game, sim) !== undefined || 'И так чисто'),
  appeal: (_, sim) => (sim.has('neat') ? 5 : 0),
  *run(a, sim) {
    const { game } = a;
    const jobs = game.world.objectsInLot(
      sim.lot,
      (ob) =>
        ob.st.dirty === true ||
        ['puddle', 'ash', 'trash_pile'].includes(ob.t) ||
        (ob.dirt > 20 && OBJECTS[ob.t]!.acts.includes('scrub')),
    );
    // At most six jobs are queued at a time. A dirty dish is washed even if its dirt is above 20,
    // other things above 20 are scrubbed, and the rest, such as a puddle with little dirt, is
    // mopped.
    for (const ob of jobs.slice(0, 6))
      game.agenda.queue(sim, ob.dirt > 20 && !ob.st.dirty ? 'scrub' : ob.st.dirty ? 'wash_dishes' : 'mop', ob, {
        user: false,
      });
    yield* a.wait(0.1);
    return jobs.length > 0;
  },
});

defAct('check_stove', {
  name: 'Проверить утюг',
  icon: 'm_fire',
  appeal: (game, sim) => {
    const isForgotten =
      game.world.objectsInLot(sim.lot, ({ st, use }) => st.cooking === true && Object.keys(use).length === 0).length >
      0;
    // Something left cooking with nobody at it draws any grown-up strongly; the 3 for the neurotic
    // at home comes even when nothing is on.
    return (isForgotten && sim.isGrown ? 20 : 0) + (sim.has('neurotic') && sim.lot === game.hh(sim)?.lot ? 3 : 0);
  },
  *run(a, sim) {
    const { game } = a;
    const stove = game.nearby.thing(sim, (ob) => OBJECTS[ob.t]!.stove !== undefined, 40);
    if (!stove || !(yield* a.walkToObj(stove))) return a.fail();
    a.anim('look');
    yield* a.wait(1.5);
    if (stove.st.cooking) {
      stove.st.cooking = false;
      game.dirtyObjs();
      game.notify(`${sim.first} выключил${bySex(sim, '', 'а')} плиту. А говорят, нервы.`, {
        sim,
        icon: 'm_fire',
        minor: true,
      });
    }
    return true;
  },
});

defAct('get_mail', {
  name: (_, ob: Ob) => (ob.st?.mail ? 'Оплатить счета' : 'Посмотреть почту'),
  icon: 'm_money',
  test: (sim) => !sim.isKid || 'Взрослая почта',
  // The sim being played is drawn to the bills far less, 1.2 against 6 for the other grown-ups,
  // and nobody goes on his own on a lot that is not his home.
  appeal: (game, sim, ob: Ob) =>
    ob.st.mail && sim.isGrown && sim.lot === game.hh(sim)?.lot ? (game.isActive(sim) ? 1.2 : 6) : 0,
  *run(a, sim, ob: Ob) {
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('reach');
    yield* a.wait(1);
    payBills(a.game, sim);
    return true;
  },
});

defAct('drink_elixir', {
  name: 'Выпить настойку тёти Раи',
  icon: 'm_glass',
  on: 'self',
  test: (sim) => sim.inv.some(({ k }) => k === 'elixir'),
  *run(a, sim) {
    a.anim('drink', 'glass');
    yield* a.wait(4);
    // Looked up after the drink, not before, because the inventory may change during those 4
    // minutes. An index of -1 passed to splice would remove the last item instead.
    const at = sim.inv.findIndex(({ k }) => k === 'elixir');
    if (at < 0) return a.fail();
    sim.inv.splice(at, 1);
    // Only the days within the present age go back to zero; the age itself is not changed here.
    sim.ageDays = 0;
    a.game.fx('sparkle', sim);
    a.game.notify(`${sim.first} помолодел${bySex(sim, '', 'а')}. В зеркало смотрится второй час.`, {
      sim,
      icon: 'm_glass',
    });
    return true;
  },
});

/*
 * Registers through defAct the things a sim does at home: washing, sleeping, eating, cleaning,
 * mending, screens, books, music, painting and fires. In an entry, test gives true, false or a
 * text that says why not, appeal gives a number that grows with the need, and run is a generator
 * that walks, animates and feeds needs step by step with yield*. Acts meet through the state of
 * objects: cooking leaves a platter, a diner takes a serving from it, eatFood leaves a dirty
 * plate, and cleaning carries that off to the bin. Since other sims move while a script waits,
 * scripts look again after a walk or a wait whether the object or serving is still there. Common
 * beginnings and endings, such as those at the computer, are generators of their own that return
 * whether the script may go on.
 */
import { clamp } from '#lib/numbers.ts';
import { type Action, bedSpots, defAct, type Script } from '../rules/action.ts';
import { leaveCrib } from '../rules/arms.ts';
import { isNight, worth } from '../rules/choice.ts';
import { DX, DY, dirAngle, fmtMoney } from '../rules/core.ts';
import { chatMeet } from '../rules/family.ts';
import { fireOut, removeFire, setOnFire, startFire } from '../rules/fires.ts';
import type { Game } from '../rules/game.ts';
import { kill, soil } from '../rules/life.ts';
import { askForPrivacy, callToMeal } from '../rules/manners.ts';
import type { Sim } from '../rules/sim.ts';
import { gainSkill } from '../rules/wishes.ts';
import { hire } from '../rules/work.ts';
import type { Ob } from '../rules/world.ts';
import { CAREERS } from '../tables/careers.ts';
import { OBJECTS } from '../tables/objects.ts';
import { RECIPES, type Recipe } from '../tables/skills.ts';
import { BOOK_TITLES, GENRES, TOPICS } from '../tables/socials.ts';
import { breaksMaybe } from './uses.ts';

/**
 * Gives true or a text, and a text is truthy as well, so whoever calls this as a condition must
 * compare with true, as washing and snack do.
 */
const works = (_: Sim, ob: Ob): true | string => !ob.broken || 'Сломано';
/**
 * Children pass this test; only babies and toddlers are turned away.
 */
const grown = (sim: Sim): true | string => (!sim.isToddler && !sim.isBaby) || 'Ещё мал';

// The body.

defAct('use_toilet', {
  name: 'Сходить',
  icon: 'n_bladder',
  test: (sim, ob: Ob) => (ob.broken ? 'Засорился' : grown(sim)),
  appeal: (_, sim) => (sim.needs.bladder < 45 ? 4 + 2.4 * worth(sim, 'bladder', 200) : 0),
  *run(a, sim, ob: Ob) {
    // The toilet is claimed before the walk, so a refused claim ends the act before a step is
    // taken.
    if (!a.reserve(ob)) return a.fail();
    if (!(yield* a.intoObj(ob, 0, 0.05))) return false;
    sim.sit(0.42);
    sim.veil(ob.t !== 'toilet_privy'); // That has a door.
    if (sim.censor) askForPrivacy(a.game, sim);
    a.anim('sit_toilet');
    // Ends as soon as the bladder is at 100, after 7 minutes at the latest. At 30 a minute a start
    // from 40 takes 2 minutes, and even one from -100 needs only 200 / 30 = 6.7. It can't be
    // cancelled, so nobody gets up halfway.
    yield* a.loop(
      7,
      (dt) => sim.addNeed('bladder', 30 * dt),
      () => sim.needs.bladder >= 100,
      { noCancel: true },
    );
    sim.veil(false);
    a.game.sound('flush', sim);
    sim.addMood('relieved', a.game.t);
    soil(ob, sim.has('slob') ? 14 : 7);
    breaksMaybe(a, sim, ob);
    yield* a.standUp();
    // Washing hands is an extra: with no working sink within 6 on this level, or when the walk
    // there fails, the visit still ends as a success. A slob skips it, and so does a sim whose act
    // was cancelled.
    const sink = a.game.nearby.thing(
      sim,
      (one) => OBJECTS[one.t]!.sink === true && !one.broken && one.lv === sim.lv,
      6,
    );
    if (sink && !sim.has('slob') && !a.cancelled && (yield* a.walkToObj(sink))) {
      a.anim('stand_wash');
      yield* a.loop(1.5, (dt) => sim.addNeed('hygiene', 5 * dt));
    }
    a.ok = true;
    return true;
  },
});

/**
 * Builds shower and bath from one script. The rate and fun are gains per minute, and lies chooses
 * the bath: from hygiene 55 the shower's 9 a minute reach 100 in 5 minutes, the bath's 4.5 in 10.
 */
const washing = (key: string, name: string, lies: boolean, rate: number, fun: number) =>
  defAct(key, {
    name,
    icon: 'n_hygiene',
    // works may return a text, which counts as true in a condition, hence the comparison. Its text
    // is then replaced by one about water.
    test: (sim, ob: Ob) => (works(sim, ob) === true ? grown(sim) : 'Не течёт'),
    appeal: (_, sim) => (sim.needs.hygiene < 55 ? 3 + 1.7 * worth(sim, 'hygiene', 140) : 0),
    *run(a, sim, ob: Ob) {
      const { game } = a;
      if (!a.reserve(ob)) return a.fail();
      // A bather lies along the tub, a quarter turn from the way the object faces. For the shower
      // no angle is given.
      if (!(yield* a.intoObj(ob, 0, lies ? 0 : -0.1, lies ? dirAngle(ob.r) - Math.PI / 2 : undefined))) return false;
      a.changeOutfit('none', true);
      sim.veil();
      askForPrivacy(game, sim);
      if (lies) sim.sit(0.22);
      ob.st.water = true;
      ob.st.on = true;
      game.dirtyObjs();
      game.sound('water', sim);
      a.anim(lies ? 'bathe' : sim.has('virtuoso') || sim.has('cheerful') ? 'shower_sing' : 'shower');
      // The finally block turns the water off and lifts the veil even if the script is closed or
      // throws during the loop. Without it the shower would stay marked as running.
      try {
        // A shower stops at hygiene 100. A bath does so only when a.auto is set; otherwise the
        // bather stays in for the whole 50 minutes, clean or not, and goes on gaining fun.
        yield* a.loop(
          lies ? 50 : 22,
          (dt) => {
            sim.addNeed('hygiene', rate * dt);
            sim.addNeed('fun', fun * dt);
          },
          () => sim.needs.hygiene >= 100 && (!lies || a.auto),
        );
      } finally {
        Object.assign(ob.st, { water: false, on: false });
        sim.veil(false);
        game.dirtyObjs();
      }
      // Stands after the finally block, so a script closed or broken off in the loop gives no
      // fresh mood and keeps the soaked one.
      sim.addMood('fresh', game.t);
      sim.removeMood('soaked');
      soil(ob, 5);
      breaksMaybe(a, sim, ob);
      yield* a.standUp();
      return true;
    },
  });
washing('take_shower', 'Принять душ', false, 9, 0.3);
washing('take_bath', 'Принять ванну', true, 4.5, 0.8);

/** Whoever has slept enough turns over once more until it is light. */
const turnsOver = (game: Game, sim: Sim): boolean => isNight(game) && sim.needs.bladder > -40 && sim.needs.hunger > -40;

defAct('sleep', {
  name: (sim) => (sim.has('couch_potato') ? 'Спать. Наконец' : 'Спать'),
  icon: 'm_bed',
  // Wider than the appeal below: at energy 85 one can be sent to bed, but the appeal is 0 even at
  // night.
  test: (sim) => (sim.needs.energy < 92 ? grown(sim) : 'Не спится'),
  appeal: (game, sim, ob: Ob) => {
    const { energy } = sim.needs;
    // An unused place falls back to the sim's own id, so it counts as free, and so does a place
    // the sim already holds. A bed with both places held by others has no appeal.
    if (!bedSpots(game.world, ob).some(({ i }) => (ob.use[`bed${i}`] ?? sim.id) === sim.id)) return 0;
    // At night energy under 80 is enough. By day it must be under -30, and the pull is weaker, so
    // naps are for the exhausted.
    if (isNight(game)) return energy < 80 ? 9 + 2.4 * worth(sim, 'energy', 200) : 0;
    return energy < -30 ? 3 + 1.6 * worth(sim, 'energy', 200) : 0;
  },
  *run(a, sim, ob: Ob) {
    const { game } = a;
    const spot = yield* a.lieOn(ob, 'sleep');
    if (!spot) return false;
    a.changeOutfit('sleep', true);
    sim.fallAsleep();
    const quality = OBJECTS[ob.t]!.bed ?? 2;
    // A bed without a figure counts as quality 2 and gives 0.34 + 0.036 = 0.376 a minute, about
    // 266 minutes from 0 to 100. Quality 6 gives 0.448, about 223 minutes. The light_sleeper
    // reward doubles the rate.
    const rate = (0.34 + 0.018 * quality) * (sim.hasReward('light_sleeper') ? 2 : 1);
    // Full energy alone doesn't end the night: while it is dark the sleeper lies on until bladder
    // or hunger falls to -40, or until the 720 minutes are over. The loop returns the minutes
    // slept, on which the moods below depend.
    const minutes = yield* a.loop(
      720,
      (dt) => {
        sim.addNeed('energy', rate * dt);
        // The chance is scaled by dt, so the bubbles come about once in 20 minutes however long a
        // step is.
        if (game.chance(0.05 * dt)) a.think('m_zzz', 2);
      },
      () => sim.needs.energy >= 100 && !turnsOver(game, sim),
    );
    sim.wakeUp();
    // Only more than 240 minutes earn a mood of this kind. After 266 minutes in a bed of quality 2
    // it is slept_badly, from quality 6 upward slept_well, and rested between them.
    if (minutes > 240) sim.addMood(quality >= 6 ? 'slept_well' : quality <= 2 ? 'slept_badly' : 'rested', game.t);
    // Needs three things at once: the act was cancelled, more than 30 minutes were slept, and
    // energy is still under 20. It may come on top of the mood above.
    if (a.cancelled && minutes > 30 && sim.needs.energy < 20) sim.addMood('woken', game.t, 60);
    yield* a.standUp();
    return true;
  },
});

/** On the first night everybody sleeps on his coat. */
defAct('sleep_floor', {
  name: 'Лечь на полу',
  icon: 'm_bed',
  on: 'self',
  test: (sim) => (sim.needs.energy < 60 ? grown(sim) : 'Не спится'),
  appeal: (game, sim) => {
    const { energy } = sim.needs;
    // The floor is for one's own lot only, and for tired people: energy at most 30 by night, at
    // most -50 by day.
    if (energy > (isNight(game) ? 30 : -50) || sim.lot !== game.hh(sim)?.lot) return 0;
    const isFree = (ob: Ob) => bedSpots(game.world, ob).some(({ i }) => (ob.use[`bed${i}`] ?? sim.id) === sim.id);
    // A broken bed, or one whose places are all taken by others, doesn't count, so the last to go
    // to bed may still end on the floor. One usable bed brings the appeal to 0.
    const hasBed = game.world.objectsInLot(sim.lot, (ob) => ob.t.startsWith('bed_') && !ob.broken && isFree(ob)).length;
    return hasBed ? 0 : 6 + 2 * worth(sim, 'energy', 200);
  },
  *run(a, sim) {
    a.changeOutfit('sleep', true);
    a.anim('sleep');
    sim.lie(0.03);
    sim.fallAsleep();
    // Slower than a bed and stops at 90: from energy 0 that is 90 / 0.3 = 300 minutes. There is no
    // turning over here, so a sleeper may get up in the dark.
    const minutes = yield* a.loop(
      600,
      (dt) => {
        sim.addNeed('energy', 0.3 * dt);
        if (a.game.chance(0.05 * dt)) a.think('m_zzz', 2);
      },
      () => sim.needs.energy >= 90,
    );
    sim.getUp();
    a.anim('idle');
    if (minutes > 120) sim.addMood('slept_badly', a.game.t);
    return true;
  },
});

defAct('pass_out', {
  name: 'Упасть и спать',
  icon: 'n_energy',
  hidden: true,
  *run(a, sim) {
    a.anim('pass_out');
    sim.lie(0.02);
    sim.fallAsleep();
    // Can't be cancelled, and need not restore much: 240 minutes at 0.35 give at most 84, so one
    // who falls at -100 gets up at about -16.
    yield* a.loop(
      240,
      (dt) => {
        sim.addNeed('energy', 0.35 * dt);
        if (a.game.chance(0.1 * dt)) a.think('m_zzz', 1);
      },
      () => sim.needs.energy >= 60,
      { noCancel: true },
    );
    sim.getUp();
    // Lowered once the sim is up again. The loop above can't be cancelled, so a cancel doesn't
    // skip this line.
    sim.passedOut = false;
    sim.addMood('uncomfortable', a.game.t);
  },
});

defAct('crib_sleep', {
  name: 'Спать в кроватке',
  icon: 'm_bed',
  hidden: true,
  *run(a, sim, crib: Ob) {
    const { world } = a.game;
    a.anim('lie');
    sim.fallAsleep();
    // At 0.5 a minute an empty sleeper is full after 200 minutes, but at night turnsOver holds him
    // here just as it does in a bed.
    yield* a.loop(
      600,
      (dt) => {
        sim.addNeed('energy', 0.5 * dt);
        if (a.game.chance(0.1 * dt)) a.think('m_zzz', 1);
      },
      () => sim.needs.energy >= 100 && !turnsOver(a.game, sim),
    );
    // A baby stays in the crib when the sleep is over. The rest of the script is for those who can
    // stand on the floor.
    if (sim.isBaby) return;
    leaveCrib(a.game, sim);
    // Looks for standing room within 3 on the crib's level. If there is none the sim isn't moved,
    // so tile must be checked before its parts are read.
    const tile = world.nearestWalkable(sim.x, sim.y, 3, null, crib.lv);
    if (tile) a.game.putAt(sim, tile[0], tile[1], crib.lv);
    a.anim('idle');
  },
});

// Eating.

interface Meal {
  /**
   * Key into RECIPES; eatFood also compares it with the sim's favourite food.
   */
  recipe: string;
  /**
   * Quality from 0 to 5, as mealQuality rounds and limits it.
   */
  q: number;
  /**
   * Game time in minutes when the food was cooked, not when it was served, so that it goes on
   * ageing on the platter and in the fridge.
   */
  t: number;
}

function mealQuality(game: Game, sim: Sim, recipe: string, station?: Ob | null): number {
  // The better stove, marked 2 in the table, is worth one skill level, a natural cook one and a
  // half. Without a station there is no such bonus.
  const level =
    sim.skillLevel('cooking') +
    (sim.has('natural_cook') ? 1.5 : 0) +
    (station && OBJECTS[station.t]!.stove === 2 ? 1 : 0);
  // Starts from 2 and moves 0.6 for each level above or below the recipe. Skill 3 with a recipe of
  // level 1 and a luck of 0.5 gives 2 + 1.2 + 0 = 3.2, which is rounded to 3 if nothing else is
  // added. An unknown recipe counts as level 0.
  let quality = 2 + (level - (RECIPES[recipe]?.lvl ?? 0)) * 0.6 + (game.luck() * 1.6 - 0.8);
  if (sim.hasMood('fascinated')) quality += 0.3;
  quality += sim.mood > 40 ? 0.4 : sim.mood < -20 ? -0.5 : 0;
  // After 25 great meals a cook doesn't fall below 3. It comes after the mood, so a bad day can't
  // undo it, and before the perfectionist's 0.4, which is added on top.
  if ((sim.stats.greatMeals ?? 0) >= 25) quality = Math.max(3, quality);
  if (sim.has('perfectionist')) quality += 0.4;
  return clamp(Math.round(quality), 0, 5);
}

/** At a table if there is one, on the sofa if there is none, standing if there is nothing. */
function* eatFood(a: Action, sim: Sim, meal: Meal): Script {
  const { game } = a;
  const { world } = game;
  // An unknown key is fed with the sandwich's figures, while the note and the plate keep the key
  // as it came.
  const recipe = RECIPES[meal.recipe] ?? RECIPES.sandwich!;
  sim.hold('plate');
  // A place is also free if the sim entered there is gone, or if that sim's current act no longer
  // reserves this seat. So an old entry in ob.use doesn't block a chair. Beds and sunbathing seats
  // are left out.
  const isFree = (ob: Ob) => {
    const def = OBJECTS[ob.t]!;
    // A picnic table has four places whatever its size; other seats have as many as they are wide.
    const spots = ob.t === 'picnic_table' ? 4 : def.size[0];
    return (
      def.seat !== undefined &&
      def.bed === undefined &&
      ob.lv === sim.lv &&
      !def.acts.includes('sunbathe') &&
      Array.from({ length: spots }, (_, i) => ob.use[String(i)]).some(
        (id) => id === undefined || !game.dollhome.get(id)?.queue[0]?.reserved.some(([one]) => one === ob),
      )
    );
  };
  const isAtTable = (ob: Ob) => {
    // Looks at the tile in front of the seat, found from its rotation. A chair is at a table only
    // if it faces one, while a picnic table is its own.
    const before = world.objAt(ob.x + DX[ob.r]!, ob.y + DY[ob.r]!, 'occ', ob.lv);
    return isFree(ob) && (ob.t === 'picnic_table' || (before !== undefined && OBJECTS[before.t]!.table === true));
  };
  // Somebody may be quicker, or stand in the way: then there is another chair.
  const tried = new Set<Ob>();
  let isSeated = false;
  // Three seats at most are tried. Each is noted before the walk, so a seat that couldn't be
  // reached isn't chosen again.
  while (!isSeated && !a.cancelled && tried.size < 3) {
    // A chair at a table up to 14 away is preferred to a nearer sofa; other seats are looked for
    // only within 9.
    const seat =
      game.nearby.thing(sim, (ob) => !tried.has(ob) && isAtTable(ob), 14) ??
      game.nearby.thing(sim, (ob) => !tried.has(ob) && isFree(ob), 9);
    if (!seat) break;
    tried.add(seat);
    isSeated = Boolean(yield* a.sitOn(seat, 'sit_eat'));
  }
  // Stands before the check for a cancel, so the act is marked as done even if the eating itself
  // is called off.
  a.ok = true;
  if (a.cancelled) return;
  a.anim(isSeated ? 'sit_eat' : 'eat_stand', 'plate');
  // Quality changes how filling the food is, from 0.8 of the recipe's figure at 0 to 1.2 at 5.
  const food = recipe.food * (0.8 + 0.08 * meal.q);
  // A function, since diners come and go during the meal. It counts others who sit and eat within
  // 3; one who eats standing has no company.
  const company = () => isSeated && game.nearby.people(sim, 3).some((other) => other.anim === 'sit_eat');
  // Over the 14 minutes hunger rises by food times 1.55. A recipe of 60 at quality 5 makes 60 *
  // 1.2 = 72, and so about 112 in all.
  yield* a.loop(14, (dt) => {
    sim.addNeed('hunger', (food / 14) * 1.55 * dt);
    sim.addNeed('bladder', -0.6 * dt);
    if (company()) sim.addNeed('social', 1.1 * dt);
    if (company() && game.chance(0.12 * dt)) a.say(game.pickLuck(TOPICS));
  });
  // 2880 minutes are two days.
  const isOld = game.t - meal.t > 2880;
  const isHateful = sim.has('vegetarian') && recipe.meat;
  // The order decides. Old food spoils the mood even if it is the favourite, and meat does so for
  // a vegetarian at quality 5. After that a favourite counts as great even at 1, where a snob
  // would otherwise be displeased and others merely full.
  const mood = isOld
    ? 'spoiled_food'
    : isHateful || meal.q <= 0
      ? 'bad_meal'
      : meal.q >= 5 || sim.fav.food === meal.recipe
        ? 'great_meal'
        : meal.q >= 3
          ? 'good_meal'
          : meal.q <= 1 && sim.has('snob')
            ? 'bad_meal'
            : 'full';
  sim.addMood(mood, game.t);
  sim.flags.starving = 0;
  a.note({ k: 'eat', recipe: meal.recipe });
  // The dirty plate goes on a free surface within 3, where wash_dishes finds it. If there is no
  // room no plate is left, and the meal counts all the same.
  const place = game.nearby.freeSurface(sim.x, sim.y, 3, sim.lv);
  if (place && world.canPlace('plate', place[0], place[1], 0, { lv: sim.lv }).ok) {
    world.placeObject('plate', place[0], place[1], 0, { lv: sim.lv, st: { dirty: true, recipe: meal.recipe } });
    game.dirtyObjs();
  }
  sim.hold(null);
  if (isSeated) yield* a.standUp();
}

const counterNear = (game: Game, sim: Sim): Ob | null =>
  game.nearby.thing(sim, (ob) => OBJECTS[ob.t]!.counter === true && ob.lv === sim.lv, 8);

/**
 * Preparation may be skipped: with no counter within 8, or none that can be reached, this returns
 * quietly and the cook goes on to the stove.
 */
function* chop(a: Action, sim: Sim, minutes: number): Script {
  const counter = counterNear(a.game, sim);
  if (!counter || !(yield* a.walkToObj(counter))) return;
  a.anim('stand_chop', 'knife');
  a.game.sound('chop', sim);
  yield* a.wait(minutes);
}

const isHungry = (sim: Sim) => sim.needs.hunger < 42;
/**
 * Looks over the whole lot, not only this level. Snacks from the fridge, leftovers and new cooking
 * lose their appeal while it is true, so what is on the table is eaten first.
 */
const platterNear = (game: Game, sim: Sim): boolean =>
  game.world.objectsInLot(sim.lot, (ob) => ob.t === 'platter' && Number(ob.st.servings) > 0 && !ob.st.dirty).length > 0;

defAct('quick_meal', {
  name: 'Перекусить',
  icon: 'm_food',
  test: works,
  appeal: (game, sim) => (isHungry(sim) && !platterNear(game, sim) ? 4 + 1.9 * worth(sim, 'hunger', 95) : 0),
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    // A recipe asked for goes first. With a.auto set one of three cold dishes is drawn, otherwise
    // it is a sandwich.
    const key = String(opt.recipe ?? (a.auto ? game.pickLuck(['sandwich', 'cereal', 'kefir']) : 'sandwich'));
    const recipe = RECIPES[key]!;
    // Paid before the walk, so a sim without money fails on the spot.
    if (!game.spend(sim, recipe.cost, 'Продукты')) {
      a.think('m_money', 3);
      return a.fail();
    }
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('fridge');
    game.sound('fridge', sim);
    yield* a.wait(1.2);
    const counter = counterNear(game, sim);
    // A counter is welcome but not required. Without one both the chopping and the cooking skill
    // that goes with it are left out.
    if (counter && (yield* a.walkToObj(counter))) {
      a.anim('stand_chop', 'knife');
      yield* a.wait(recipe.prep / 2);
      gainSkill(game, sim, 'cooking', 0.3 * recipe.prep);
    }
    a.ok = true;
    if (a.cancelled) return false;
    // A quick meal is never a disaster and never a feast: a 0 becomes 1, a 5 becomes 4.
    const q = clamp(mealQuality(game, sim, key), 1, 4);
    a.note({ k: 'cook', recipe: key, q, quick: true });
    yield* eatFood(a, sim, { recipe: key, q, t: game.t });
    return true;
  },
});

/** What a cook would choose unasked. */
function chooseRecipe(game: Game, sim: Sim): string {
  const hh = game.hh(sim);
  // A natural cook dares recipes one level higher than the skill alone allows.
  const level = sim.skillLevel('cooking') + (sim.has('natural_cook') ? 1 : 0);
  // A dish must cost less than a quarter of the funds: with 100 in hand, less than 25. Without a
  // household the funds count as 0, and dishes with a price are out.
  const can = Object.entries(RECIPES).filter(
    ([, { lvl, cost, meat, quick }]) =>
      lvl <= level && cost < (hh?.funds ?? 0) / 4 && !(meat && sim.has('vegetarian')) && !quick,
  );
  const hour = (game.t / 60) % 24;
  const morning = ['porridge', 'omelette', 'pancakes', 'cheesecake'];
  // The comparison with 11 is made first and its result is set against the list. So before eleven
  // only morning dishes fit, and later only the others.
  const fits = can.filter(([key]) => morning.includes(key) === hour < 11);
  // If nothing suits the hour the first affordable dish is taken, and if nothing is affordable,
  // macaroni. The last index takes the key, out of an entry or out of the fallback.
  return (fits.length ? game.pickLuck(fits) : (can[0] ?? ['macaroni']))[0] as string;
}

function* cookAt(a: Action, sim: Sim, station: Ob, key: string, recipe: Recipe): Script<boolean> {
  const { game } = a;
  if (!a.reserve(station) || !(yield* a.walkToObj(station))) return false;
  // While this is set the cooking acts have no appeal on this lot, so a second cook doesn't start
  // beside the first.
  station.st.cooking = true;
  game.dirtyObjs();
  game.sound('sizzle', sim);
  a.anim('cook', 'pan');
  const minutes = yield* a.loop(recipe.cook, (dt) => {
    gainSkill(game, sim, 'cooking', 1.1 * dt);
    sim.addNeed('fun', (sim.has('natural_cook') ? 0.4 : 0) * dt);
  });
  // A cancel in the last minute still counts as cooked. One that comes earlier gives up the dish.
  const isLeft = a.cancelled && minutes < recipe.cook - 1;
  // Whoever is called away sometimes forgets it there.
  station.st.cooking = isLeft && game.chance(sim.has('clumsy') || sim.has('neurotic') ? 0.3 : 0.12);
  game.dirtyObjs();
  if (isLeft) return false;
  // Read again after the loop, since the cooking itself may have raised the skill.
  const level = sim.skillLevel('cooking');
  // A dish above the cook's level is the dangerous one: at level 1 the chance is 0.05 / 2 = 0.025,
  // or 0.05 for the clumsy. At level 4 with a dish within reach it is 0.012 / 5 = 0.0024.
  if (game.chance(((recipe.lvl > level ? 0.05 : 0.012) / (1 + level)) * (sim.has('clumsy') ? 2 : 1))) {
    startFire(game, Math.floor(sim.x), Math.floor(sim.y), sim, sim.lv);
    return false;
  }
  return key !== '';
}

const cooking = (key: string, name: string, grills: boolean) =>
  defAct(key, {
    name,
    icon: 'sk_cooking',
    test: (sim, ob: Ob) => (sim.isKid ? 'Спички детям не игрушка' : works(sim, ob)),
    // A fridge gives 0 here although run accepts it, so sims who act by themselves come to this
    // through a stove or a grill. A platter with food on it, or something already cooking, also
    // holds them back.
    appeal: (game, sim, ob: Ob) => {
      if (
        OBJECTS[ob.t]!.fridge ||
        sim.isKid ||
        platterNear(game, sim) ||
        game.world.objectsInLot(sim.lot, ({ st }) => st.cooking === true).length
      )
        return 0;
      const hungry = game.householdOnLot(sim).filter((one) => one.needs.hunger < 50 && !one.isBaby).length;
      const hour = (game.t / 60) % 24;
      const isMealtime = (hour > 6 && hour < 9) || (hour > 12 && hour < 14) || (hour > 17 && hour < 20);
      // The number of hungry people on the lot carries the most weight: two of them at six in the
      // evening give 5 + 5 = 10 before the cook's own hunger is added, at three in the afternoon
      // only 1 + 5 = 6.
      return hungry
        ? (isMealtime ? 5 : 1) + 2.5 * hungry + worth(sim, 'hunger', 90) * 1.5 + (sim.has('natural_cook') ? 6 : 0)
        : 0;
    },
    *run(a, sim, ob: Ob, opt) {
      const { game } = a;
      const key = String(
        opt.recipe ?? (grills ? game.pickLuck(['cutlets', 'stuffed_pepper', 'mushrooms']) : chooseRecipe(game, sim)),
      );
      const recipe = RECIPES[key]!;
      if (!game.spend(sim, recipe.cost, 'Продукты')) {
        a.think('m_money', 3);
        return a.fail();
      }
      // A grill is both target and station. The kitchen act may begin at the fridge or at the
      // stove, and finds the other one itself.
      let station: Ob | null = ob;
      if (!grills) {
        // The visit to the fridge may be missed without harm: if there is none within 30 or the
        // way is blocked, the cook goes on to the chopping.
        const fridge = OBJECTS[ob.t]!.fridge
          ? ob
          : game.nearby.thing(sim, (one) => OBJECTS[one.t]!.fridge === true, 30);
        if (fridge && (yield* a.walkToObj(fridge))) {
          a.anim('fridge');
          game.sound('fridge', sim);
          yield* a.wait(1.2);
        }
        yield* chop(a, sim, recipe.prep * 0.6);
        gainSkill(game, sim, 'cooking', 0.5 * recipe.prep);
        // The station is settled only after the preparation. If the act began at the fridge, an
        // unbroken stove within 30 is looked for, and null is dealt with below.
        station = OBJECTS[ob.t]!.stove
          ? ob
          : game.nearby.thing(sim, (one) => OBJECTS[one.t]!.stove !== undefined && !one.broken, 30);
      }
      if (a.cancelled) return false;
      // A recipe with no cooking time needs no stove, so a missing station matters only inside
      // this block.
      if (recipe.cook > 0) {
        if (!station) {
          game.tip(sim, 'Не на чем готовить');
          return a.fail();
        }
        if (!(yield* cookAt(a, sim, station, key, recipe))) return a.fail();
      }
      const q = mealQuality(game, sim, key, station);
      // The count feeds the rule in mealQuality that keeps a practised cook from falling below 3.
      if (q >= 4) sim.count('greatMeals');
      a.note({ k: 'cook', recipe: key, q });
      const place = game.nearby.freeSurface(sim.x, sim.y, 14, sim.lv);
      a.ok = true;
      // With nowhere to put a platter the cook eats the dish alone, and nobody is called.
      if (!place) {
        yield* eatFood(a, sim, { recipe: key, q, t: game.t });
        return true;
      }
      a.anim('carry_dish', 'dish');
      yield* a.wait(0.6);
      // Six servings, each with the quality and the time of cooking, which go with the food to
      // whoever eats it.
      const platter = game.world.placeObject('platter', place[0], place[1], 0, {
        lv: sim.lv,
        st: { recipe: key, servings: 6, q, t: game.t },
      });
      game.dirtyObjs();
      callToMeal(game, sim, platter);
      // The cook's own plate is queued as a separate act, so cooking ends here and the serving is
      // taken under the same rules as for the others. Above 85 the cook isn't hungry enough.
      if (sim.needs.hunger < 85) game.agenda.queue(sim, 'serve_plate', platter);
      return true;
    },
  });
cooking('cook_meal', 'Готовить', false);
cooking('grill_food', 'Жарить на углях', true);

/**
 * The empty platter stays where it is, marked dirty. That takes it out of platterNear and
 * serve_plate and makes it a matter for wash_dishes.
 */
function platterEmpty(game: Game, platter: Ob): void {
  Object.assign(platter.st, { servings: 0, dirty: true });
  game.dirtyObjs();
}

defAct('serve_plate', {
  name: 'Положить себе',
  icon: 'm_food',
  test: (sim, ob: Ob) => (Number(ob.st.servings) > 0 && !ob.st.dirty ? grown(sim) : 'Съели'),
  appeal: (_, sim) => (isHungry(sim) ? 6 + 2.2 * worth(sim, 'hunger', 95) : 0),
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob))) return false;
    const left = Number(ob.st.servings ?? 0);
    // Others may have emptied or removed the platter during the walk, so both are checked before
    // reaching out.
    if (!game.world.objects.has(ob.id) || left <= 0) return a.fail();
    a.anim('reach');
    yield* a.wait(0.5);
    // Checked again because half a minute has passed. From here to the subtraction nothing yields,
    // so two diners can't take the same last serving.
    if (Number(ob.st.servings) <= 0) return a.fail();
    ob.st.servings = Number(ob.st.servings) - 1;
    // Copied off the platter, so the meal doesn't change if the platter does while it is being
    // eaten. Without a quality it counts as 2, without a time as fresh.
    const meal = { recipe: String(ob.st.recipe), q: Number(ob.st.q ?? 2), t: Number(ob.st.t ?? game.t) };
    if (Number(ob.st.servings) <= 0) platterEmpty(game, ob);
    game.dirtyObjs();
    yield* eatFood(a, sim, meal);
    return true;
  },
});

defAct('eat_plate', {
  name: 'Доесть',
  icon: 'm_food',
  test: (sim, ob: Ob) => (!ob.st.dirty ? grown(sim) : false),
  appeal: (_, sim) => (isHungry(sim) ? 5 + worth(sim, 'hunger', 80) : 0),
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob)) || !game.world.objects.has(ob.id)) return a.fail();
    const meal = { recipe: String(ob.st.recipe), q: Number(ob.st.q ?? 2), t: Number(ob.st.t ?? game.t) };
    // The full plate is removed before the meal, as eatFood puts down a dirty one of its own
    // afterwards.
    game.world.removeObject(ob.id);
    game.dirtyObjs();
    yield* eatFood(a, sim, meal);
    return true;
  },
});

defAct('call_to_meal', {
  name: 'Звать к столу',
  icon: 'm_talk',
  test: (_, ob: Ob) => Number(ob.st.servings) > 0 && !ob.st.dirty,
  *run(a, sim, ob: Ob) {
    if (!(yield* a.walkToObj(ob, 'near'))) return false;
    a.anim('call');
    a.game.sound('call', sim);
    yield* a.wait(1.5);
    callToMeal(a.game, sim, ob);
    return true;
  },
});

defAct('put_away', {
  name: 'Убрать в холодильник',
  icon: 'm_box',
  test: (_, ob: Ob) => Number(ob.st.servings) > 0 && !ob.st.dirty,
  // Left out for more than 200 minutes, the food draws a grown sim to clear it. Below that the
  // appeal is 0, so that the family has time to eat.
  appeal: (game, sim, ob: Ob) => (game.t - Number(ob.st.t ?? 0) > 200 && sim.isGrown ? 3.4 : 0),
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob))) return false;
    // Both are made sure of before the platter is taken off the table: without a fridge within 30
    // the food stays where it is.
    const fridge = game.nearby.thing(sim, (one) => OBJECTS[one.t]!.fridge === true, 30);
    if (!fridge || !game.world.objects.has(ob.id)) return a.fail();
    const { recipe, q, t, servings } = ob.st;
    game.world.removeObject(ob.id);
    game.dirtyObjs();
    sim.hold('dish');
    if (!(yield* a.walkToObj(fridge))) return false;
    a.anim('fridge');
    yield* a.wait(1);
    // The fridge keeps the newest six dishes, so a seventh pushes out the oldest. The time of
    // cooking is kept as well, so the cold doesn't stop food from spoiling after two days.
    fridge.st.left = [...((fridge.st.left as unknown[]) ?? []), { recipe, q, t, servings }].slice(-6);
    return true;
  },
});

type Leftover = { recipe: string; q: number; t: number; servings: number };
/**
 * A fridge that never held leftovers has no list; here that is the same as an empty one.
 */
const leftIn = (ob: Ob): Leftover[] => (Array.isArray(ob.st.left) ? (ob.st.left as Leftover[]) : []);

defAct('leftovers', {
  name: 'Доесть вчерашнее',
  icon: 'm_food',
  // With nothing inside the answer is false; with food in a broken fridge it is the text from
  // works.
  test: (sim, ob: Ob) => (leftIn(ob).length ? works(sim, ob) : false),
  appeal: (game, sim) => (isHungry(sim) && !platterNear(game, sim) ? 6 + 2 * worth(sim, 'hunger', 95) : 0),
  *run(a, sim, ob: Ob) {
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('fridge');
    a.game.sound('fridge', sim);
    yield* a.wait(1.2);
    // Read only after the walk and the wait, because someone else may have been quicker. The
    // oldest dish comes first.
    const [first, ...rest] = leftIn(ob);
    if (!first) return a.fail();
    // A dish with 3 servings goes back with 2, and one with a single serving leaves the list. A
    // new object is made, so first still holds what is eaten now.
    ob.st.left = first.servings > 1 ? [{ ...first, servings: first.servings - 1 }, ...rest] : rest;
    yield* eatFood(a, sim, first);
    return true;
  },
});

defAct('snack', {
  name: 'Чипсы (§2)',
  icon: 'n_hunger',
  test: (sim, ob: Ob) => (works(sim, ob) === true ? grown(sim) : 'Сломано'),
  // Chips already tempt below 70, long before isHungry does at 42. They give 4 * 5 = 20, the
  // amount that is weighed here.
  appeal: (_, sim) => (sim.needs.hunger < 70 ? 1.4 + worth(sim, 'hunger', 20) + (sim.has('glutton') ? 3 : 0) : 0),
  *run(a, sim, ob: Ob) {
    if (!a.game.spend(sim, 2, 'Продукты')) return a.fail();
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('fridge');
    yield* a.wait(0.8);
    a.anim('eat_stand', 'chips');
    yield* a.loop(4, (dt) => {
      sim.addNeed('hunger', 5 * dt);
      sim.addNeed('fun', dt);
    });
    return true;
  },
});

defAct('make_coffee', {
  name: 'Сварить кофе',
  icon: 'm_cup',
  test: (sim) => (sim.isKid ? 'Не вырастешь' : true),
  appeal: (game, sim) => (!sim.isKid && sim.needs.energy < 40 && !isNight(game) ? 3 + worth(sim, 'energy', 25) : 0),
  *run(a, sim, ob: Ob) {
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('stand_wash');
    a.game.sound('coffee', sim);
    yield* a.wait(1.5);
    a.anim('drink', 'cup');
    // The full cup gives 25 energy, which the appeal reckons with, and costs 10 of the bladder.
    yield* a.loop(5, (dt) => {
      sim.addNeed('energy', 5 * dt);
      sim.addNeed('bladder', -2 * dt);
    });
    sim.addMood('caffeinated', a.game.t);
    a.note({ k: 'coffee' });
    return true;
  },
});

// Cleaning and mending.

function cleanedUp(game: Game, sim: Sim): void {
  sim.count('cleaned');
  if (sim.has('neat')) sim.addMood('tidy_joy', game.t);
  if (sim.has('neat')) sim.addNeed('fun', 6);
}

/**
 * One function, wants, decides both whether the chore exists and how much it pulls. For dirty
 * dishes at 4.6 a neat sim feels 4.6 * 2.6, about 12, a child 2.3, and a slob nothing.
 */
const cleaning = (
  key: string,
  name: string,
  minutes: number,
  anim: string,
  prop: string,
  finish: (game: Game, ob: Ob) => void,
  wants: (ob: Ob) => number,
  approach: 'front' | 'adj' = 'front',
) =>
  defAct(key, {
    name,
    icon: 'm_broom',
    test: (sim, ob: Ob) => (wants(ob) > 0 ? grown(sim) : false),
    appeal: (_, sim, ob: Ob) =>
      wants(ob) > 0 && !sim.has('slob') && !sim.isToddler
        ? wants(ob) * (sim.has('neat') ? 2.6 : 1) * (sim.isGrown ? 1 : 0.5)
        : 0,
    *run(a, sim, ob: Ob) {
      // Claim, walk and a last look, in this order: the thing may have been cleared away by the
      // time one gets there.
      if (!a.reserve(ob, 'clean') || !(yield* a.walkToObj(ob, approach)) || !a.game.world.objects.has(ob.id))
        return a.fail();
      a.anim(anim, prop);
      yield* a.wait(minutes * (sim.hasReward('speed_clean') ? 0.5 : 1));
      // A cancel during the work leaves the dirt as it was, since finish hasn't run yet. The
      // second look keeps a thing that has gone from being counted as cleaned.
      if (a.cancelled || !a.game.world.objects.has(ob.id)) return false;
      finish(a.game, ob);
      a.game.dirtyObjs();
      cleanedUp(a.game, sim);
      return true;
    },
  });
/**
 * The waste adds 1 to the first kitchen bin on the lot, if there is one. That is what fills the
 * bin for empty_trash.
 */
const away = (game: Game, ob: Ob) => {
  game.world.removeObject(ob.id);
  const bin = game.world.objectsInLot(ob.lot, ({ t }) => t === 'trash_kitchen')[0];
  if (bin) bin.st.fill = Number(bin.st.fill ?? 0) + 1;
};
cleaning('mop', 'Вытереть', 5, 'mop', 'mop', away, () => 5, 'adj');
cleaning('wash_dishes', 'Помыть посуду', 5, 'reach', 'plate', away, (ob) => (ob.st.dirty ? 4.6 : 0));
// Dirt over 45 pulls with 4, from there down to just over 15 only with 0.4, and up to 15 the chore
// isn't offered at all.
cleaning(
  'scrub',
  'Отмыть',
  8,
  'scrub',
  'brush',
  (_, ob) => void (ob.dirt = 0),
  (ob) => (ob.dirt > 45 ? 4 : ob.dirt > 15 ? 0.4 : 0),
);

defAct('empty_trash', {
  name: 'Вынести мусор',
  icon: 'm_trash',
  test: (sim) => grown(sim),
  // Begins to pull at the fifth piece of rubbish, and only at the kitchen bin.
  appeal: (_, sim, ob: Ob) =>
    Number(ob.st.fill ?? 0) > 4 && !sim.has('slob') && !sim.isToddler && ob.t === 'trash_kitchen' ? 4.5 : 0,
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('reach');
    yield* a.wait(0.8);
    ob.st.fill = 0;
    game.dirtyObjs();
    sim.hold('bag');
    // Looks for a bin on the same lot within 40. If there is none, or it can't be reached, the bag
    // simply goes and the chore still counts.
    const bin = game.nearby.thing(sim, (one) => OBJECTS[one.t]!.bin === true && one.lot === ob.lot, 40);
    if (bin && (yield* a.walkToObj(bin))) {
      a.anim('reach', 'bag');
      yield* a.wait(0.8);
      bin.st.fill = Number(bin.st.fill ?? 0) + 1;
    }
    sim.hold(null);
    cleanedUp(game, sim);
    a.ok = true;
    return true;
  },
});

defAct('repair', {
  name: 'Починить',
  icon: 'sk_handiness',
  test: (sim, ob: Ob) => (!ob.broken ? false : sim.isGrown || sim.age === 'teen' ? true : 'Позови взрослых'),
  // Things one can hardly do without, told by the start of their type, weigh 15 against 3 for the
  // rest. Skill and the handy trait add to that.
  appeal: (_, sim, ob: Ob) =>
    sim.isGrown
      ? (/^(toilet|shower|bathtub|fridge|stove|sink)/.test(ob.t) ? 15 : 3) +
        sim.skillLevel('handiness') * 0.6 +
        (sim.has('handy') ? 6 : 0)
      : 0,
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!a.reserve(ob) || !(yield* a.walkToObj(ob))) return a.fail();
    a.anim('repair', 'wrench');
    game.sound('hammer', sim);
    const level = sim.skillLevel('handiness') + (sim.has('handy') ? 2 : 0);
    // Skill 3 takes 60 - 15 = 45 minutes, and from level 10 on it stays at 10. A handy sim counts
    // two levels more.
    yield* a.loop(Math.max(10, 60 - 5 * level), (dt) => gainSkill(game, sim, 'handiness', 2 * dt));
    if (a.cancelled) return false;
    ob.broken = false;
    // Takes level 6 with the handy bonus included, so a handy sim gets there at skill 4.
    if (level >= 6 || sim.flags.ch_handiness) ob.upg.unbreakable = true;
    sim.count('repairs');
    a.note({ k: 'repair', t: ob.t });
    game.dirtyObjs();
    game.notify(`${sim.first} чинит: ${OBJECTS[ob.t]!.name}. Осталось две детали. Наверное, запасные.`, {
      sim,
      icon: 'sk_handiness',
      minor: true,
    });
    return true;
  },
});

// Screens.

defAct('watch_tv', {
  name: 'Смотреть телевизор',
  icon: 'm_tv',
  soft: true,
  test: works,
  appeal: (_, sim, ob: Ob) =>
    sim.has('technophobe') ? 0.4 : 1.6 + worth(sim, 'fun', (0.7 + 0.15 * (OBJECTS[ob.t]!.tv ?? 1)) * 60),
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    const { x, y } = game.world.center(ob);
    // Tells whether a seat faces the screen to within 1.1 radians, about 63 degrees. Taking sine
    // and cosine first wraps the difference: directions of 3.0 and -3.0 are 0.28 apart, not 6.
    const looks = (one: Ob) => {
      const to = Math.atan2(y - one.y - 0.5, x - one.x - 0.5);
      return Math.abs(Math.atan2(Math.sin(to - dirAngle(one.r)), Math.cos(to - dirAngle(one.r)))) < 1.1;
    };
    const seats = game.world.objectsInLot(
      ob.lot,
      (one) =>
        OBJECTS[one.t]!.seat !== undefined &&
        one.lv === ob.lv &&
        Math.hypot(one.x - ob.x, one.y - ob.y) < 7 &&
        looks(one) &&
        !one.t.startsWith('chess') &&
        !one.t.startsWith('sun'),
    );
    seats.sort((one, other) => (OBJECTS[other.t]!.seat ?? 0) - (OBJECTS[one.t]!.seat ?? 0));
    let isSeated = false;
    // The best seats come first, and three at most are tried. If none works out the sim watches
    // standing.
    for (const seat of seats.slice(0, 3)) {
      if (yield* a.sitOn(seat, 'sit_watch')) {
        isSeated = true;
        break;
      }
      if (a.cancelled) return false;
    }
    if (!isSeated && !(yield* a.walkToObj(ob, 'near'))) return false;
    a.ok = true;
    a.anim(isSeated ? 'sit_watch' : 'watch');
    // Somebody who joins a running set keeps its channel unless he asks for one. Otherwise one of
    // four is drawn.
    if (!ob.st.on || opt.channel !== undefined) ob.st.channel = opt.channel ?? Math.floor(game.luck() * 4);
    ob.st.on = true;
    game.sound('tv', sim);
    game.dirtyObjs();
    const rate =
      (0.6 + 0.17 * (OBJECTS[ob.t]!.tv ?? 1)) *
      (sim.has('couch_potato') ? 1.3 : 1) *
      (sim.has('technophobe') ? 0.3 : 1);
    yield* a.loop(
      a.user ? 240 : 60,
      (dt) => {
        sim.addNeed('fun', rate * dt);
        sim.addNeed('energy', 0.05 * dt);
        // Channel 1 teaches a little cooking to whoever watches it.
        if (ob.st.channel === 1) gainSkill(game, sim, 'cooking', 0.1 * dt);
        if (game.nearby.people(sim, 4).some((other) => other.anim === 'sit_watch')) sim.addNeed('social', 0.25 * dt);
      },
      () => a.auto && sim.needs.fun >= 100,
    );
    // The set goes off only if nobody else has watching this one as his current act. Otherwise the
    // first to leave would darken it for the rest.
    const others = [...game.dollhome.values()].some(
      (one) => one !== sim && one.queue[0]?.key === 'watch_tv' && one.queue[0].target === ob,
    );
    if (!others) ob.st.on = false;
    game.dirtyObjs();
    breaksMaybe(a, sim, ob);
    if (isSeated) yield* a.standUp();
    return true;
  },
});

/** The chair before a computer. */
function computerSeat(game: Game, computer: Ob): Ob | undefined {
  const { world } = game;
  // The computer stands on a desk, and the desk's rotation tells where the chair belongs. Only if
  // the tile has no such object does the computer's own rotation count.
  const base = world.objAt(computer.x, computer.y, 'occ', computer.lv);
  const r = base?.r ?? computer.r;
  const seat = world.objAt(computer.x + DX[r]!, computer.y + DY[r]!, 'occ', computer.lv);
  return seat && OBJECTS[seat.t]!.seat !== undefined && seat.t !== 'toilet' ? seat : undefined;
}

function* atComputer(a: Action, sim: Sim, computer: Ob): Script<boolean> {
  const { game } = a;
  if (computer.broken) return a.fail();
  const chair = computerSeat(game, computer);
  if (!chair) {
    a.think('b_seat', 3);
    game.tip(sim, 'Поставьте стул перед столом с компьютером.');
    return a.fail();
  }
  // After this returns true the sim sits and the computer is on, so the caller must end with
  // offComputer. When it returns something else, the caller leaves at once.
  if (!a.reserve(computer) || !(yield* a.sitOn(chair, 'sit_type'))) return a.fail();
  a.faceObj(computer);
  a.anim('sit_type');
  computer.st.on = true;
  game.dirtyObjs();
  if (sim.has('technophobe')) sim.addMood('techno_hate', game.t);
  if (sim.has('computer_whiz')) sim.addMood('in_element', game.t);
  return true;
}

function* offComputer(a: Action, sim: Sim, computer: Ob): Script {
  computer.st.on = false;
  a.game.dirtyObjs();
  breaksMaybe(a, sim, computer);
  yield* a.standUp();
}

/**
 * Keeps sims from choosing a computer that atComputer would refuse for want of a chair.
 */
const seated = (game: Game, ob: Ob) => !ob.broken && computerSeat(game, ob) !== undefined;

defAct('play_games', {
  name: 'Играть',
  icon: 'm_computer',
  soft: true,
  test: works,
  appeal: (game, sim, ob: Ob) =>
    seated(game, ob) && !sim.has('technophobe') && !sim.isToddler ? 1.8 + worth(sim, 'fun', 80) : 0,
  *run(a, sim, ob: Ob) {
    if (!(yield* atComputer(a, sim, ob))) return false;
    const quality = OBJECTS[ob.t]!.computer ?? 1;
    yield* a.loop(
      a.user ? 240 : 80,
      (dt) => {
        // Quality 1 gives 1.1 fun a minute, or 1.43 for a computer_whiz.
        sim.addNeed('fun', (0.8 + 0.3 * quality) * (sim.has('computer_whiz') ? 1.3 : 1) * dt);
        gainSkill(a.game, sim, 'logic', 0.08 * dt);
      },
      () => a.auto && sim.needs.fun >= 100,
    );
    a.note({ k: 'computer' });
    yield* offComputer(a, sim, ob);
    return true;
  },
});

defAct('chat_online', {
  name: 'Сидеть в чате',
  icon: 'm_talk',
  soft: true,
  test: works,
  appeal: (game, sim, ob: Ob) =>
    seated(game, ob) && !sim.has('technophobe') && !sim.isToddler
      ? 1.2 + worth(sim, 'social', 33) + worth(sim, 'fun', 18)
      : 0,
  *run(a, sim, ob: Ob) {
    if (!(yield* atComputer(a, sim, ob))) return false;
    yield* a.loop(
      a.user ? 180 : 60,
      (dt) => {
        sim.addNeed('social', 0.55 * dt);
        sim.addNeed('fun', 0.3 * dt);
        // At 0.01 a minute a sitting of 60 minutes brings somebody new a little more often than
        // every second time.
        if (a.game.chance(0.01 * dt)) chatMeet(a.game, sim);
      },
      () => a.auto && sim.needs.social >= 100,
    );
    yield* offComputer(a, sim, ob);
    return true;
  },
});

interface Novel {
  /**
   * Index into GENRES.
   */
  genre: number;
  title: string;
  /**
   * Share of the book that is written, from 0 to 1. It is kept in sim.flags, so a novel grows over
   * many sittings.
   */
  p: number;
}

/** The hours that a novel takes. */
export const novelHours = (sim: Sim, quality: number): number =>
  Math.max(5, 15 - sim.skillLevel('writing')) * (quality === 2 ? 0.8 : 1) * (sim.has('perfectionist') ? 1.2 : 1);

function finishNovel(game: Game, sim: Sim, novel: Novel): void {
  const level = sim.skillLevel('writing');
  const luck = 0.7 + 0.6 * game.luck();
  // Skill 5 with a middling luck of 0.5 gives (40 + 190) * 1 = 230 a week. Luck moves that by up
  // to 0.3 either way.
  const weekly = Math.round((40 + 38 * level) * luck * (sim.flags.ch_writing ? 2 : 1));
  game.hh(sim)?.royalties.push({ weekly, weeks: 6 });
  sim.count('novels');
  game.note(sim, { k: 'novel', title: novel.title });
  sim.addMood('masterpiece', game.t);
  game.notify(
    `${sim.first} дописывает: «${novel.title}» (${GENRES[novel.genre]}). Шесть недель по ${fmtMoney(weekly)}. Трое соседей себя узнали.`,
    { sim, icon: 'sk_writing' },
  );
}

defAct('write_novel', {
  name: (sim) => (sim.flags.novel ? `Писать «${(sim.flags.novel as Novel).title}»` : 'Начать роман'),
  icon: 'sk_writing',
  soft: true,
  test: (sim, ob: Ob) => (sim.isKid ? 'Сначала уроки' : works(sim, ob)),
  appeal: (game, sim, ob: Ob) =>
    seated(game, ob) && !sim.isKid && (sim.has('bookworm') || sim.has('artistic') || sim.skillLevel('writing') > 0)
      ? 3 + worth(sim, 'fun', 30)
      : 0,
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    let novel = sim.flags.novel as Novel | undefined;
    // Genre and title are settled when the book is begun; a genre given later changes nothing. The
    // book is already stored when the chair is looked for, so it stays begun even if there is
    // none.
    if (!novel) {
      novel = { genre: Number(opt.genre ?? 0), title: game.pickLuck(BOOK_TITLES), p: 0 };
      sim.flags.novel = novel;
    }
    if (!(yield* atComputer(a, sim, ob))) return false;
    // Skill 5 on a computer of quality 2 needs 10 * 0.8 = 8 hours, or 480 minutes. One sitting of
    // 300 minutes then writes 0.625 of the book.
    const minutes = novelHours(sim, OBJECTS[ob.t]!.computer ?? 1) * 60;
    const book = novel;
    // The small tolerance in the stop test is for rounding: many small steps may add up to
    // slightly less than 1, and the book would wait for one more.
    yield* a.loop(
      a.user ? 300 : 90,
      (dt) => {
        book.p += dt / minutes;
        gainSkill(game, sim, 'writing', 1.3 * dt);
        sim.addNeed('fun', (sim.has('bookworm') || sim.has('artistic') ? 0.4 : 0.1) * dt);
      },
      () => book.p >= 1 - 1e-9,
    );
    if (book.p >= 1 - 1e-9) {
      // Cleared before the payment, so the next sitting begins a new novel.
      delete sim.flags.novel;
      finishNovel(game, sim, book);
    }
    yield* offComputer(a, sim, ob);
    return true;
  },
});

defAct('find_job', {
  name: 'Искать работу',
  icon: 'm_briefcase',
  test: (sim, ob: Ob) => (sim.age !== 'ya' && sim.age !== 'adult' ? 'Рано. Или поздно' : ob.broken ? 'Сломано' : true),
  appeal: (_, sim) => (!sim.job && (sim.age === 'ya' || sim.age === 'adult') ? 7 : 0),
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    // A newspaper is read standing and used up at the end. A computer needs the chair and is
    // switched off afterwards.
    const isPaper = ob.t === 'newspaper';
    if (isPaper || ob instanceof Object === false) {
      if (!(yield* a.walkToObj(ob, 'adj'))) return false;
      a.anim('read_stand', 'paper');
    } else if (OBJECTS[ob.t]?.computer && !(yield* atComputer(a, sim, ob))) return false;
    yield* a.wait(12);
    if (a.cancelled) return false;
    const wanted = String(opt.career ?? '');
    const keys = Object.keys(CAREERS);
    // A career fits if the sim has some practice in at least one of its skills.
    const fits = keys.filter((key) => CAREERS[key]!.skills.some((skill) => sim.skillLevel(skill) > 0));
    // A known career that was asked for is taken. Otherwise the active sim, when sent by the user,
    // gets the dialog, marked here by an empty key. The others draw from what fits, or from the
    // whole list if nothing does.
    const career = keys.includes(wanted)
      ? wanted
      : game.isActive(sim) && a.user && game.hooks.dialog
        ? ''
        : game.pickLuck(fits.length ? fits : keys);
    if (career) hire(game, sim, career);
    else game.hooks.dialog?.('jobs', sim);
    if (isPaper) game.world.removeObject(ob.id), game.dirtyObjs();
    else if (OBJECTS[ob.t]?.computer) yield* offComputer(a, sim, ob);
    return true;
  },
});

// Music, books, pictures.

const genreOf = (sim: Sim, ob: Ob, opt: Record<string, unknown>): string =>
  String(opt.genre ?? ob.st.play ?? sim.fav.music);
const stopMusic = (game: Game, sim: Sim, ob: Ob) => {
  // Anyone whose current act is aimed at this stereo keeps the music on, whether he listens or
  // dances.
  const heard = [...game.dollhome.values()].some((one) => one !== sim && one.queue[0]?.target === ob);
  if (!heard) ob.st.play = undefined;
  game.dirtyObjs();
};

defAct('listen', {
  name: 'Слушать музыку',
  icon: 'm_music',
  soft: true,
  test: works,
  appeal: (_, sim) => 1.3 + worth(sim, 'fun', 40),
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob, 'near'))) return false;
    const genre = genreOf(sim, ob, opt);
    // A listener puts on the genre he settled on. With none asked for, that is what was playing
    // already, or his favourite if it was silent.
    ob.st.play = genre;
    game.dirtyObjs();
    a.anim('listen');
    // A favourite on a plain stereo gives 0.7 * 1.5 = 1.05 a minute.
    const rate =
      0.7 * (genre === sim.fav.music ? 1.5 : 1) * (OBJECTS[ob.t]!.stereo ?? 1) * (sim.has('cant_stand_art') ? 0.5 : 1);
    yield* a.loop(
      a.user ? 180 : 45,
      (dt) => sim.addNeed('fun', rate * dt),
      () => a.auto && sim.needs.fun >= 100,
    );
    if (sim.has('virtuoso')) sim.addMood('music_ecstasy', game.t);
    stopMusic(game, sim, ob);
    return true;
  },
});

defAct('dance', {
  name: 'Танцевать',
  icon: 'm_party',
  soft: true,
  test: works,
  appeal: (game, sim, ob: Ob) =>
    1 + worth(sim, 'fun', 44) + (ob.st.play ? 3 : 0) + (game.hh(sim)?.party || sim.visitor?.party ? 6 : 0),
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob, 'near'))) return false;
    const genre = genreOf(sim, ob, opt);
    // A dancer leaves running music alone and starts his favourite only in silence.
    ob.st.play ??= sim.fav.music;
    game.dirtyObjs();
    a.anim(game.chance(0.5) ? 'dance' : 'dance_wild');
    yield* a.loop(
      a.user ? 120 : 40,
      (dt) => {
        sim.addNeed('fun', 1.1 * (genre === sim.fav.music ? 1.4 : 1) * dt);
        sim.addNeed('energy', -0.15 * dt);
        gainSkill(game, sim, 'athletic', 0.25 * dt);
      },
      () => a.auto && sim.needs.fun >= 100,
    );
    a.note({ k: 'dance' });
    stopMusic(game, sim, ob);
    return true;
  },
});

function* sitToRead(a: Action, sim: Sim, shelf: Ob): Script<boolean> {
  if (!(yield* a.walkToObj(shelf))) return false;
  a.anim('reach', 'book');
  yield* a.wait(0.5);
  // A seat is open if fewer places are taken than it is wide. With none within 6 the sim reads
  // standing, which still counts: only a shelf out of reach or a cancel gives false.
  const seat = a.game.nearby.thing(
    sim,
    (ob) => {
      const def = OBJECTS[ob.t]!;
      return (
        def.seat !== undefined &&
        !['toilet', 'toilet_lux', 'chess'].includes(ob.t) &&
        ob.lv === sim.lv &&
        Object.keys(ob.use).length < def.size[0]
      );
    },
    6,
  );
  const isSeated = seat ? yield* a.sitOn(seat, 'sit_read') : false;
  a.ok = true;
  a.anim(isSeated ? 'sit_read' : 'read_stand', 'book');
  return !a.cancelled;
}

defAct('study_skill', {
  name: 'Учиться',
  icon: 'm_book',
  soft: true,
  test: (sim) => grown(sim),
  appeal: (_, sim) =>
    sim.isToddler ? 0 : (sim.has('bookworm') ? 3 : 0.8) + (sim.has('workaholic') || sim.has('ambitious') ? 2 : 0),
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    // The skill asked for goes first, then the first one already begun that is still under 5, and
    // last a draw from five.
    const skill = String(
      opt.skill ??
        Object.keys(sim.skills).find((key) => sim.skillLevel(key) < 5) ??
        game.pickLuck(['cooking', 'logic', 'charisma', 'handiness', 'gardening']),
    );
    // Books lead no further than 5. The loop below stops there too, so a reader can't pass the
    // limit in one sitting.
    if (sim.skillLevel(skill) >= 5) {
      game.tip(sim, 'В книгах дальше «и так всем ясно»');
      return a.fail();
    }
    if (!(yield* sitToRead(a, sim, ob))) return false;
    yield* a.loop(
      a.user ? 180 : 60,
      (dt) => {
        gainSkill(game, sim, skill, 1.5 * dt);
        sim.addNeed('fun', (sim.has('bookworm') ? 0.3 : -0.05) * dt);
      },
      () => sim.skillLevel(skill) >= 5,
    );
    if (game.chance(0.4)) sim.addMood('fascinated', game.t);
    yield* a.standUp();
    return true;
  },
});

defAct('read_book', {
  name: 'Читать',
  icon: 'm_book',
  soft: true,
  test: (sim) => grown(sim),
  appeal: (_, sim) => (sim.isToddler ? 0 : 1.5 + worth(sim, 'fun', 30 * (sim.has('bookworm') ? 2 : 1))),
  *run(a, sim, ob: Ob) {
    if (!(yield* sitToRead(a, sim, ob))) return false;
    yield* a.loop(
      a.user ? 180 : 60,
      (dt) => sim.addNeed('fun', (sim.has('bookworm') ? 1.1 : 0.6) * dt),
      () => a.auto && sim.needs.fun >= 100,
    );
    sim.count('books');
    yield* a.standUp();
    return true;
  },
});

defAct('read_paper', {
  name: 'Читать газету',
  icon: 'm_book',
  test: (sim) => !sim.isKid,
  appeal: (_, sim) => (sim.isKid ? 0 : 3 + worth(sim, 'fun', 14)),
  *run(a, sim, ob: Ob) {
    // Someone else may have read the paper and so removed it during the walk.
    if (!(yield* a.walkToObj(ob, 'adj')) || !a.game.world.objects.has(ob.id)) return a.fail();
    a.anim('read_stand', 'paper');
    yield* a.loop(25, (dt) => sim.addNeed('fun', 0.6 * dt));
    if (a.game.chance(0.4)) sim.addMood('gossip_joy', a.game.t);
    a.game.world.removeObject(ob.id);
    a.game.dirtyObjs();
    return true;
  },
});

defAct('paint', {
  name: 'Рисовать',
  icon: 'sk_painting',
  soft: true,
  test: (sim) => grown(sim),
  appeal: (_, sim) => (sim.isToddler ? 0 : 1.6 + worth(sim, 'fun', 30) + (sim.has('artistic') ? 5 : 0)),
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!a.reserve(ob) || !(yield* a.walkToObj(ob))) return a.fail();
    // The picture stays on the easel between sittings, and another sim may go on with it. Here by
    // is a number that later gives the style; the name on the finished work is that of whoever
    // ends it.
    const work = (ob.st.work as { p: number; by: number } | undefined) ?? { p: 0, by: Math.floor(game.luck() * 4) };
    ob.st.work = work;
    a.anim('paint', 'brush');
    // A beginner needs 260 minutes, skill 10 only 120.
    const minutes = 260 - 14 * sim.skillLevel('painting');
    let shown = work.p;
    yield* a.loop(
      a.user ? 300 : 90,
      (dt) => {
        work.p += dt / minutes;
        // The scene is refreshed only after another 0.08 of progress, about a dozen times for a
        // picture rather than at each step.
        if (work.p - shown > 0.08) (shown = work.p), game.dirtyObjs();
        gainSkill(game, sim, 'painting', 1.4 * dt);
        sim.addNeed('fun', (sim.has('artistic') ? 0.7 : 0.25) * dt);
        sim.addNeed('hygiene', -0.05 * dt);
      },
      () => work.p >= 1,
    );
    // An unfinished picture is a normal end, not a failure; it waits on the easel.
    if (work.p < 1) return true;
    const level = sim.skillLevel('painting');
    // At skill 10 the chance is 0.3, or 0.36 when inspired; at skill 0 only inspiration can bring
    // it about.
    const isGreat = game.chance(0.03 * level + (sim.hasMood('inspired') ? 0.06 : 0));
    // Skill 5 with a luck of 0.5 gives 8 + 70 + 15 = 93, and a masterpiece four times that, 372.
    const value = Math.round(
      (8 + 14 * level + 6 * level * game.luck()) * (isGreat ? 4 : 1) * (sim.flags.ch_painting ? 1.5 : 1),
    );
    sim.inv.push({
      k: 'painting',
      style: String(work.by),
      seed: Math.floor(game.luck() * 6),
      name: game.pickLuck(BOOK_TITLES),
      by: sim.first,
      value,
    });
    ob.st.work = undefined;
    game.dirtyObjs();
    a.note({ k: 'paint', value });
    if (isGreat) sim.addMood('masterpiece', game.t);
    game.notify(
      `${sim.first} заканчивает картину за ${fmtMoney(value)}${isGreat ? '. Шедевр! Клавдия сказала «мило»' : ''}.`,
      { sim, icon: 'sk_painting', minor: !isGreat },
    );
    return true;
  },
});

// Fire and fright.

defAct('extinguish', {
  name: 'Тушить!',
  icon: 'm_fire',
  test: (sim) => !sim.isKid || 'Беги к взрослым',
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob, 'adj', { run: true }))) return false;
    a.anim('panic');
    // Chance a minute of catching fire oneself. Over the 4 minutes 0.03 comes to about 11 in 100.
    // Brave is asked first, so a sim who is also clumsy keeps the low figure.
    const chance = sim.has('brave') ? 0.01 : sim.has('clumsy') ? 0.06 : 0.03;
    let isCaught = false;
    a.anim('spray', 'extinguisher');
    yield* a.loop(
      4,
      (dt) => {
        isCaught ||= game.chance(chance * dt);
      },
      () => isCaught,
    );
    if (isCaught) {
      setOnFire(game, sim);
      return false;
    }
    // The fire may have been put out by somebody else meanwhile, so it is removed only if it is
    // still there.
    if (game.world.objects.has(ob.id)) removeFire(game, ob.id);
    fireOut(game, sim);
    if (sim.has('brave')) sim.addMood('thrilled', game.t);
    // One act deals with one fire. The next on this lot and level is queued with the same user
    // mark, so the work goes on until none is left or it is cancelled.
    const next = game.fires.find((fire) => fire.lot === sim.lot && fire.lv === sim.lv);
    const more = next && game.world.objects.get(next.id);
    if (more && !a.cancelled) game.agenda.queue(sim, 'extinguish', more, { user: a.user });
    return true;
  },
});

defAct('burn', {
  name: 'Горит!',
  icon: 'm_fire',
  hidden: true,
  *run(a, sim) {
    const { game } = a;
    a.anim('panic_run');
    const water = game.nearby.thing(sim, (ob) => /^(shower|bathtub|sink|fountain)/.test(ob.t), 14);
    if (water) yield* a.walkToObj(water, 'near', { run: true });
    // With water found the stop test is true from the start, so this ends almost at once. Without
    // it the sim burns for the whole 8 minutes, and a cancel doesn't help.
    yield* a.loop(
      8,
      () => {},
      () => water !== null,
      { noCancel: true },
    );
    sim.onFire = 0;
    sim.addMood('burnt', game.t);
    sim.addNeed('hygiene', -60);
    // Only those who found no water can die: 16 in 100, or 4 for the lucky. The flames are cleared
    // before this, so a survivor goes on without them.
    if (!water && game.chance(sim.has('lucky') ? 0.04 : 0.16)) kill(game, sim, 'fire');
  },
});

defAct('panic', {
  name: 'Паника',
  icon: 'm_fire',
  hidden: true,
  *run(a, sim) {
    const { game } = a;
    a.anim('panic');
    a.think('m_fire', 5);
    yield* a.wait(3);
    // Measured to the middle of the fire's tile. If none is within 4 on this level the sim stays
    // and panics on the spot.
    const fire = game.fires.find(
      (one) => one.lv === sim.lv && Math.hypot(one.x + 0.5 - sim.x, one.y + 0.5 - sim.y) <= 4,
    );
    if (fire) {
      const [fx, fy] = [fire.x + 0.5, fire.y + 0.5];
      // Three times as far from the fire in the same direction: with the fire at 10.5 and the sim
      // at 12, the goal is 10.5 + 3 * 1.5 = 15. The nearest walkable tile within 5 of that is
      // taken, and if there is none nobody runs.
      const goal = game.world.nearestWalkable(fx + 3 * (sim.x - fx), fy + 3 * (sim.y - fy), 5, null, sim.lv);
      if (goal) yield* a.walk([[goal[0], goal[1], sim.lv]], { run: true, noCar: true });
    }
    a.anim('panic');
    yield* a.wait(4);
  },
});

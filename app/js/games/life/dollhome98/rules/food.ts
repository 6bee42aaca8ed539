/*
 * Follows food from choosing a recipe to the plate, and the fires that cooking may start.
 * startCooking settles the recipe, payment and risk of fire; serve then puts a meal with a number
 * of servings on an item. takeServing takes one serving and leaves recipe and quality in the act,
 * where eaten reads them to set the mood. Meals, fridge, fires and the last dish are shared in
 * lot.kitchen, which is created on demand. stepFires lets flames grow, spread and burn out, and
 * the save functions at the end carry kitchens and burnt items.
 */
import { clamp } from '#lib/numbers.ts';
import { ADS } from '../tables/ads.ts';
import { QUALITY, RECIPES, type Recipe, recipeOf } from '../tables/hobbies.ts';
import { KINDS } from '../tables/objects.ts';
import { lower, roll } from './core.ts';
import { payGroceries } from './econ.ts';
import { addMood, traitName } from './moods.ts';
import { bump, hasPerk, level, setStat, stat, statOf, tally } from './stats.ts';
import {
  type Act,
  type Fire,
  has,
  type Item,
  isAtLeast,
  type Kitchen,
  type Lot,
  type Meal,
  nowOf,
  owns,
  post,
  type Sim,
  type Stored,
  type World,
} from './types.ts';

const COOK_BUSY = 0.05;
const SPOILED_PULL = 0.1;
const COOK_WITH_FOOD = 0.25;
/**
 * Indexed by cooking level. Levels past the end use the last entry, zero.
 */
const FIRE_BY_LEVEL = [0.07, 0.045, 0.03, 0.018, 0.01, 0.005, 0.002, 0];
const TOP_Q = 6;
const BEAT = 0.3;
/**
 * Time during which an item that was put out can't catch fire again.
 */
const COOL_AFTER = 120;
/** Minutes until food on a table and in the cold goes bad. */
const KEEPS = 600;
const KEEPS_COLD = 5 * 1440;

/**
 * Creates the kitchen when missing. Functions that merely look read lot.kitchen instead, so a lot
 * where nobody cooked stays without one.
 */
export const kitchenOf = (lot: Lot): Kitchen =>
  (lot.kitchen ??= { meals: [], fridge: [], fires: [], last: null, cool: {} });

export const knows = (sim: Sim, { level: needed }: Recipe): boolean => level(sim, 'cooking') >= needed;
export const known = (sim: Sim): Recipe[] => RECIPES.filter((recipe) => knows(sim, recipe));
/**
 * Recipes not marked for the morning pass at any hour. The window includes 5:00 and ends just
 * before 11:00.
 */
const timeOk = ({ clock }: World, { morning }: Recipe): boolean => !morning || (clock >= 300 && clock < 660);

/**
 * Null means the recipe may be cooked. The first failed test supplies the text, so age is named
 * before skill, and skill before the hour.
 */
export function why(world: World, sim: Sim, recipe: Recipe): string | null {
  if (!isAtLeast(sim, 'teen')) return 'Готовят с подросткового возраста';
  if (!knows(sim, recipe)) return `Нужна готовка ${recipe.level}`;
  if (!timeOk(world, recipe)) return 'Завтрак готовят с 5 до 11 утра';
  if (recipe.meat && has(sim, 'vegetarian')) return `${traitName('vegetarian', sim)} не готовит мясо`;
  return null;
}

/**
 * Sorts the allowed recipes from hardest to easiest and draws among the first three, or fewer if
 * there are fewer. When nothing is allowed the answer is oatmeal, without a test.
 */
export function pick(world: World, sim: Sim): string {
  const list = RECIPES.filter((recipe) => recipe.kind !== 'drink' && !why(world, sim, recipe)).sort(
    (a, b) => b.level - a.level || a.order - b.order,
  );
  return list[Math.floor(roll(world) * Math.min(3, list.length))]?.id ?? 'oatmeal';
}

export function learnRecipes(world: World, sim: Sim): void {
  // Whoever may not cook yet hears of no recipes.
  if (!sim.skill || !isAtLeast(sim, 'teen')) return;
  const recipes = known(sim);
  // The old count is read before it is overwritten, since the comparison below needs both. The new
  // count is stored even when there is nothing to announce.
  const before = statOf(sim, 'recipesKnown');
  setStat(sim, 'recipesKnown', recipes.length);
  // News covers recipes that need exactly the present level.
  const fresh = recipes.filter((recipe) => recipe.level === level(sim, 'cooking'));
  if (recipes.length <= before || fresh.length === 0) return;
  post(world, 'skill', `${sim.name}, новые рецепты: ${fresh.map(({ name }) => name).join(', ')}`, {
    sim: sim.id,
    skill: 'cooking',
  });
  if (fresh.some(({ meat }) => !meat)) bump(sim, 'vegRecipe');
}

/**
 * Age counts from cooking, and moving a meal to the fridge doesn't reset it; it merely gets the
 * longer limit. Food made at minute 1000 and left on a table is still good at 1600 and bad after
 * that.
 */
const isSpoiled = (world: World, meal: Meal, isCold: boolean): boolean =>
  nowOf(world) - meal.made > (isCold ? KEEPS_COLD : KEEPS);

/** How much more or less somebody feels like cooking, or like yesterday's soup. */
export function factor(world: World, lot: Lot | null, ad: string): number {
  if (!lot || (ad !== 'cook_meal' && ad !== 'eat_leftovers')) return 1;
  // One cook on the lot nearly removes the wish for a second, whatever is in the fridge, so this
  // comes first.
  if (ad === 'cook_meal' && world.family.some(({ act, lot: at }) => act?.ad === 'cook_meal' && at === lot))
    return COOK_BUSY;
  const { kitchen } = lot;
  if (!kitchen) return 1;
  // Old food in the fridge doesn't count as fresh. It makes leftovers less tempting, and alone it
  // doesn't hold anybody back from cooking.
  const isFresh = kitchen.fridge.some((meal) => meal.left > 0 && !isSpoiled(world, meal, true));
  if (ad === 'eat_leftovers') return isFresh ? 1 : SPOILED_PULL;
  return isFresh || kitchen.meals.some(({ left }) => left > 0) ? COOK_WITH_FOOD : 1;
}

/**
 * The factors multiply: at level 0 a clumsy and unlucky sim gets 0.07 * 1.5 * 1.5 = 0.1575. A
 * table entry of zero stays zero whatever the traits.
 */
function fireChance(sim: Sim): number {
  if (hasPerk(sim, 'allRecipes')) return 0;
  const base = FIRE_BY_LEVEL[Math.min(level(sim, 'cooking'), FIRE_BY_LEVEL.length - 1)]!;
  return base * (has(sim, 'naturalCook') ? 0.25 : 1) * (has(sim, 'clumsy') ? 1.5 : 1) * (has(sim, 'unlucky') ? 1.5 : 1);
}

export function quality(world: World, sim: Sim, recipe: Recipe): number {
  const skill = level(sim, 'cooking');
  // Practice with the same recipe adds up to 1.5, reached after nine times. Skill 3 on a recipe of
  // level 5 cooked six times gives 1.5 + 1.8 + 1 - 1 = 3.3. The roll then moves it by up to 1.5
  // either way before rounding, so here the result lies between 2 and 5.
  const base =
    1.5 +
    0.6 * skill +
    Math.min(1.5, tally(sim, 'cooked', recipe.id) / 6) -
    0.5 * Math.max(0, recipe.level - skill) +
    (has(sim, 'naturalCook') ? 1.2 : 0) +
    (has(sim, 'perfectionist') ? 0.5 : 0) +
    (hasPerk(sim, 'chef') ? 0.5 : 0) +
    (hasPerk(sim, 'hundredPerfect') ? 0.5 : 0);
  return clamp(Math.round(base + 3 * roll(world) - 1.5), 0, TOP_Q);
}

/**
 * Counts family members with needs who are on the lot and not inside some other one. At least one,
 * so a meal never starts without servings.
 */
const eaters = (world: World, lot: Lot): number =>
  Math.max(1, world.family.filter((one) => one.needs && one.lot === lot && (!one.inside || one.inside === lot)).length);

/**
 * Returns true or the text of what went wrong. A text is truthy as well, so compare the result
 * with true itself.
 */
export function startCooking(world: World, sim: Sim, act: Act, lot: Lot, stove: Item): true | string {
  if (!recipeOf(act.pick ?? '')) act.pick = pick(world, sim);
  // Payment comes before the roll for fire, so a fire costs the groceries too.
  if (!payGroceries(world, sim, act.pick!, eaters(world, lot))) return 'Пустой холодильник: на продукты нет денег';
  const isSafe = stove.up?.includes('fireproof') ?? false;
  if (!isSafe && roll(world) < fireChance(sim)) {
    ignite(world, lot, stove);
    return 'Загорелось!';
  }
  return true;
}

/** The meal stands on the counter, and everybody may come. */
export function serve(world: World, sim: Sim, act: Act, lot: Lot, place: Item): void {
  const recipe = recipeOf(act.pick ?? '') ?? RECIPES[0]!;
  const kitchen = kitchenOf(lot);
  // Quality is rolled once here and shared by all servings. Eaters are counted anew below, so the
  // number of servings follows who is at home now and not who was there when the groceries were
  // paid for.
  const made = quality(world, sim, recipe);
  kitchen.meals.push({
    recipe: recipe.id,
    quality: made,
    left: eaters(world, lot),
    made: nowOf(world),
    item: place.index,
    by: sim.id,
    own: null,
  });
  // The dish that copy will repeat.
  kitchen.last = [recipe.id, made];
  tally(sim, 'cooked', recipe.id, 1);
  stat(sim, 'mealsCooked');
  if (made >= TOP_Q) stat(sim, 'perfectMeals');
  bump(sim, 'cooked');
  bump(sim, `cook_${recipe.id}`);
  if (!recipe.meat) bump(sim, 'vegMeal');
  post(world, 'meal', `${sim.name} подаёт: «${recipe.name}», ${lower(QUALITY[made]!)}`, { sim: sim.id, quiet: true });
}

// What is there to eat.

export const fireOn = (lot: Lot | null, item: number): Fire | undefined =>
  lot?.kitchen?.fires.find((fire) => fire.item === item);
export const burning = (lot: Lot | null): boolean => (lot?.kitchen?.fires.length ?? 0) > 0;

/**
 * Answers for one item and one condition. The order matters: burning, burnt and leftovers have
 * their own tests, and after them an item that burns or is burnt is refused for everything else.
 * An unknown condition passes once the item is intact.
 */
export function mealReady(lot: Lot, item: Item, when: string): boolean {
  const { kitchen } = lot;
  const isBurning = fireOn(lot, item.index) !== undefined;
  if (when === 'burning') return isBurning;
  if (when === 'burnt') return (item.burnt ?? false) && !isBurning;
  if (when === 'leftovers') return !item.burnt && (kitchen?.fridge.some(({ left }) => left > 0) ?? false);
  if (item.burnt || isBurning) return false;
  if (when === 'serving') return kitchen?.meals.some((meal) => meal.item === item.index && meal.left > 0) ?? false;
  if (when === 'meals') return kitchen?.meals.some(({ left }) => left > 0) ?? false;
  return true;
}

export function takeServing(world: World, sim: Sim, act: Act, lot: Lot, source: 'fridge' | Item): boolean {
  const { kitchen } = lot;
  if (!sim.needs || !kitchen) return false;
  const isCold = source === 'fridge';
  // From the cold any meal on the lot will do; from an item just those standing on it.
  const list = isCold ? kitchen.fridge : kitchen.meals.filter(({ item }) => item === source.index);
  // Spoiled meals sink below all others, then quality decides, then the newer one wins. A fresh
  // meal of quality 3 ranks near 3000, a spoiled one of quality 6 near -994000. So bad food is
  // eaten when nothing better has servings left.
  const rank = (meal: Meal) => (isSpoiled(world, meal, isCold) ? -1e6 : 0) + meal.quality * 1e3 + meal.made / 1e6;
  const meal = list.filter(({ left }) => left > 0).sort((a, b) => rank(b) - rank(a))[0];
  if (!meal) return false;
  const isBad = isSpoiled(world, meal, isCold);
  meal.left--;
  act.own = meal.own;
  // The pick changes its meaning here from a recipe id to recipe and quality, the form eaten
  // splits. Spoiled food is passed on as quality 0, whatever it was when made.
  act.pick = `${meal.recipe}:${isBad ? 0 : meal.quality}`;
  act.gain = { hunger: recipeOf(meal.recipe)?.hunger ?? 40, fun: 3 };
  // Meals that just gave their last serving are dropped, so lists hold no empty plates.
  kitchen.meals = kitchen.meals.filter(({ left }) => left > 0);
  kitchen.fridge = kitchen.fridge.filter(({ left }) => left > 0);
  return true;
}

/** How it tasted. */
export function eaten(world: World, sim: Sim, act: Act): void {
  // Missing quality reads as 2, which is neither tasty nor awful. Being overfull is considered
  // just for such middling food. Meat is judged separately, so a vegetarian may get the awful mood
  // on top of a tasty one.
  const [recipe = '', made = '2'] = (act.pick ?? '').split(':');
  if (Number(made) >= 4) addMood(world, sim, 'tasty');
  else if (Number(made) <= 1) addMood(world, sim, 'awful');
  else if ((sim.needs?.hunger ?? 0) > 85) addMood(world, sim, 'fullUp');
  if (recipeOf(recipe)?.meat && has(sim, 'vegetarian')) addMood(world, sim, 'awful');
  bump(sim, 'eaten');
}

/**
 * Returns the number of meals moved, not of servings.
 */
export function store(lot: Lot): number {
  const kitchen = kitchenOf(lot);
  const count = kitchen.meals.length;
  kitchen.fridge.push(...kitchen.meals);
  kitchen.meals = [];
  return count;
}
export function throwSpoiled(world: World, lot: Lot): number {
  const kitchen = kitchenOf(lot);
  const before = kitchen.fridge.length;
  kitchen.fridge = kitchen.fridge.filter((meal) => !isSpoiled(world, meal, true));
  return before - kitchen.fridge.length;
}

export function copy(world: World, sim: Sim): boolean {
  const lot = sim.home;
  const last = lot?.kitchen?.last;
  if (!lot || !last) return false;
  const counters = lot.house.items.filter(
    (one) => KINDS[one.kind]!.base === 'counter' && !one.burnt && !one.gone && one.floor === sim.floor,
  );
  // Items are placed relative to their lot and sims in the world, so the lot's corner is added
  // before measuring.
  const away = ({ x, z }: Item) => Math.hypot(lot.x + x - sim.x, lot.z + z - sim.z);
  // Finds the nearest usable counter on the sim's floor; at equal distance the earlier one stays.
  const counter = counters.reduce<Item | undefined>(
    (best, one) => (best && away(best) <= away(one) ? best : one),
    undefined,
  );
  if (!counter) return false;
  // Three times in ten the copy loses three steps of quality, but not below zero: 5 becomes 2 and
  // 1 becomes 0. The last dish isn't overwritten, so a failed copy doesn't spoil the next. No
  // groceries are paid.
  const isWrong = roll(world) < 0.3;
  const made = Math.max(0, last[1] - (isWrong ? 3 : 0));
  kitchenOf(lot).meals.push({
    recipe: last[0],
    quality: made,
    left: eaters(world, lot),
    made: nowOf(world),
    item: counter.index,
    by: sim.id,
    own: null,
  });
  post(
    world,
    'meal',
    `Копир блюд: «${recipeOf(last[0])!.name}», ${lower(QUALITY[made]!)}${isWrong ? '. Что-то пошло не так' : ''}`,
    { sim: sim.id },
  );
  return true;
}

// Fire.

const nameOf = ({ kind }: Item): string => KINDS[kind]!.name;

export function ignite(world: World, lot: Lot, item: Item): boolean {
  const kitchen = kitchenOf(lot);
  // Refuses what burns already, is burnt or gone, or was put out a short while ago. False means no
  // fire was added.
  if (fireOn(lot, item.index) || item.burnt || item.gone || (kitchen.cool[item.index] ?? 0) > nowOf(world))
    return false;
  // Without help the item burns out after 75 units of time, and the first spread comes after 22.
  kitchen.fires.push({ item: item.index, heat: 1, left: 75, spreadIn: 22, near: 0 });
  world.reskin.add(item);
  post(world, 'fire', `Горит: ${lower(nameOf(item))}. Срочно в номер!`, { bad: true, lot: lot.index });
  for (const sim of world.family) if (sim.lot === lot && !sim.inside) addMood(world, sim, 'fire', 60);
  return true;
}

export function beat(world: World, sim: Sim, lot: Lot, fire: Fire): void {
  // Athletic level 5 and bravery take 0.3 + 0.1 + 0.15 = 0.55 a blow, so a fire of heat 1 needs
  // two, growth between them aside.
  fire.heat -= BEAT + 0.02 * level(sim, 'athletic') + (has(sim, 'brave') ? 0.15 : 0);
  if (roll(world) < 0.04) addMood(world, sim, 'burn');
  if (fire.heat <= 0) putOut(world, lot, fire, sim);
}

export function putOut(world: World, lot: Lot, fire: Fire, sim?: Sim): void {
  const kitchen = kitchenOf(lot);
  const item = lot.house.items[fire.item]!;
  // The fire must be the very object from this list, not a copy: indexOf compares identity, and a
  // miss would make splice remove the last fire instead.
  kitchen.fires.splice(kitchen.fires.indexOf(fire), 1);
  kitchen.cool[fire.item] = nowOf(world) + COOL_AFTER;
  world.reskin.add(item);
  // Asked after the removal, so the closing words appear when this was the last fire on the lot.
  const end = kitchen.fires.length > 0 ? '' : '. Пожар потушен';
  post(world, 'fire', `${sim ? `${sim.name} тушит: ` : 'Погасло: '}${nameOf(item)}${end}`, {
    out: true,
    ...(sim && { sim: sim.id }),
  });
  if (sim) bump(sim, 'fireOut');
}

/**
 * The other end of a fire: the item is left burnt, which bars it from igniting until clean resets
 * it, so no cooling time is set.
 */
function burnOut(world: World, lot: Lot, fire: Fire): void {
  const kitchen = kitchenOf(lot);
  const item = lot.house.items[fire.item]!;
  kitchen.fires.splice(kitchen.fires.indexOf(fire), 1);
  item.burnt = true;
  world.reskin.add(item);
  world.reflag.add(item);
  post(world, 'fire', `Сгорело: ${nameOf(item)}${kitchen.fires.length > 0 ? '' : '. Огонь погас'}`, {
    burnt: true,
    bad: true,
  });
}

/** Fires grow, spread to what stands beside them, and burn out. */
export function stepFires(world: World, lot: Lot, dt: number): void {
  // One owner of the reward in the family slows every fire to 0.4 of its pace, whether at home or
  // not.
  const pace = world.family.some((one) => owns(one, 'fireFriend')) ? 0.4 : 1;
  // Walks over a copy, because burnOut and ignite change the list on the way. A fire started in
  // this step begins to age in the next.
  for (const fire of [...(lot.kitchen?.fires ?? [])]) {
    fire.left -= dt * pace;
    fire.spreadIn -= dt * pace;
    // Heat creeps up by 0.02 per unit of time and stops at 3, so a neglected fire takes more blows
    // to beat.
    fire.heat = Math.min(3, fire.heat + dt * pace * 0.02);
    if (fire.left <= 0) burnOut(world, lot, fire);
    else if (fire.spreadIn <= 0) {
      // The wait starts over even if no neighbour catches.
      fire.spreadIn = 26;
      const item = lot.house.items[fire.item]!;
      // Takes the first match in item order, not the nearest.
      const near = lot.house.items.find(
        (one) =>
          one !== item &&
          one.floor === item.floor &&
          !one.outdoor &&
          // Only what can be put out and scrubbed.
          ADS.extinguish!.objs.includes(KINDS[one.kind]!.base) &&
          Math.hypot(one.x - item.x, one.z - item.z) < 1.9 &&
          !one.burnt &&
          !fireOn(lot, one.index),
      );
      // No spread once five fires burn on the lot.
      if (near && lot.kitchen!.fires.length < 5) ignite(world, lot, near);
    }
  }
}

export function clean(world: World, sim: Sim, item: Item): void {
  item.burnt = false;
  world.reskin.add(item);
  world.reflag.add(item);
  post(world, 'fire', `${sim.name} отчищает копоть: ${nameOf(item)}`, { cleaned: true, sim: sim.id });
}

// Saves.

const packMeal = ({ recipe, quality: q, left, made, item, by, own }: Meal): unknown[] => [
  recipe,
  q,
  left,
  made,
  item,
  by,
  own,
];
/**
 * Reads fields by position, so its order must match packMeal.
 */
const readMeal = ([recipe, q, left, made, item, by, own]: Stored): Meal => ({
  recipe,
  quality: q,
  left,
  made,
  item,
  by,
  own,
});

export const pack = ({ lots }: World): unknown[] =>
  lots.flatMap((lot) => {
    const burnt = lot.house.items.filter((item) => item.burnt).map(({ index }) => index);
    // A lot is saved if it has a kitchen or burnt items. With burnt items alone, kitchenOf below
    // supplies an empty kitchen to write.
    if (!lot.kitchen && burnt.length === 0) return [];
    const { meals, fridge, fires, last, cool } = kitchenOf(lot);
    return [
      [
        lot.index,
        meals.map(packMeal),
        fridge.map(packMeal),
        fires.map(({ item, heat, left, spreadIn, near }) => [item, heat, left, spreadIn, near]),
        last,
        burnt,
        cool,
      ],
    ];
  });

export function apply(world: World, stored: readonly Stored[]): void {
  // Wipes kitchens and soot from every lot first, since lots absent from the save would otherwise
  // keep theirs.
  for (const lot of world.lots) {
    lot.kitchen = undefined;
    for (const item of lot.house.items) {
      if (!item.burnt) continue;
      item.burnt = false;
      world.reskin.add(item);
    }
  }
  for (const [index, meals, fridge, fires, last, burnt, cool] of stored) {
    const lot = world.lots[index]!;
    lot.kitchen = {
      meals: meals.map(readMeal),
      fridge: fridge.map(readMeal),
      fires: fires.map(([item, heat, left, spreadIn, near]: number[]) => ({ item, heat, left, spreadIn, near })),
      last: last ?? null,
      cool: { ...cool },
    };
    // Burnt items are stored as indexes into the lot's list, so the house must already be in place
    // when this runs.
    for (const at of burnt) {
      const item = lot.house.items[at]!;
      item.burnt = true;
      world.reskin.add(item);
    }
  }
}

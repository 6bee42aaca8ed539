// What the cook does where he has come to: stations, tables, and whoever takes food away.
import { ITEMS } from '../tables/tune.ts';
import type { Game } from './game.ts';
import type { Deed, Group, ItemId, Station, Table } from './records.ts';

/**
 * An undefined answer means there is nothing to do, and the cook just stands there. A fail is
 * shown as a refusal by Game.arrive, and a Deed keeps him busy for its seconds before its apply
 * runs.
 */
type Answer = Deed | { fail: string } | undefined;

/**
 * Times are seconds since the state began. Patience is how long the kazan waits in stir before it
 * burns.
 */
export const kazan = { fry: 10, patience: 16, steam: 15, portions: 6 };
const pots = { brew: 8, bowls: 4 };
/**
 * Each stock gets a whole batch, up to most.
 */
const oven = { bake: 13, batch: 4, most: 8 };

const fullHands = 'Обе руки заняты';

/**
 * With both hands full it returns false and changes nothing, so callers lower their count only
 * when it returns true. The flag stays raised after the hand is empty again.
 */
export function take(game: Game, item: ItemId): boolean {
  const { hands } = game.hero;
  const free = hands.indexOf(undefined);
  if (free < 0) return false;
  hands[free] = item;
  game.flags[`hold:${item}`] = true;
  return true;
}
const hasFreeHand = ({ hero }: Game): boolean => hero.hands.includes(undefined);

/**
 * Each stage is timed from its own start, so t must go back to 0 with every change of state.
 */
function change(station: Station, state: Station['state'], more: Partial<Station> = {}): void {
  Object.assign(station, { state, t: 0 }, more);
}

// ── By themselves ──

export function stepStations(game: Game, dt: number): void {
  for (const station of game.stations) {
    station.t += dt;
    // State and t are read once, before any change, so a kazan or teapot moves on by one stage at
    // most in a step.
    const { kind, state, t } = station;
    if (kind === 'kazan') stepKazan(game, station);
    else if (state === 'brew' && t >= pots.brew) {
      change(station, 'ready', { count: game.up.teapot ? pots.bowls * 2 : pots.bowls });
      game.sound('ready');
    } else if (kind === 'oven') stepOven(game, station);
  }
}
function stepKazan(game: Game, station: Station): void {
  const { state, t } = station;
  if (state === 'fry' && t >= kazan.fry) {
    // With saxaul the stir stage is skipped, so the kazan cannot burn and is ready 10 + 15 = 25
    // seconds after frying began. Without it, the cook has 16 seconds to come and stir.
    change(station, game.up.saxaul ? 'steam' : 'stir');
    game.flags.stir = true;
    if (!game.up.saxaul) game.sound('ready');
  } else if (state === 'stir' && t >= kazan.patience) {
    change(station, 'burnt');
    game.sound('burn');
  } else if (state === 'steam' && t >= kazan.steam) {
    change(station, 'ready', { portions: kazan.portions });
    game.sound('ready');
  }
}
function stepOven(game: Game, station: Station): void {
  if (station.state === 'bake' && station.t >= oven.bake) {
    change(station, 'ready');
    game.sound('ready');
  }
  // The state is read afresh here, so with the tandoor a batch is unloaded in the same step in
  // which it is done. An empty oven starts again as soon as one stock is down to two.
  if (!game.up.tandoor) return;
  if (station.state === 'ready') unload(game, station);
  else if (station.state === 'empty' && stocks(game).some(({ count }) => count <= 2)) change(station, 'bake');
}
const stocks = ({ stations }: Game): Station[] => stations.filter(({ kind }) => kind === 'stock');
function unload(game: Game, station: Station): void {
  change(station, 'empty');
  // The batch is not shared out: every stock gets four. One that holds 6 would come to 10 and
  // stops at 8; the rest is lost.
  for (const stock of stocks(game)) stock.count = Math.min(oven.most, stock.count + oven.batch);
}

// ── At a station ──

const works: Readonly<Record<Station['kind'], (game: Game, station: Station) => Answer>> = {
  kazan: (game, station) => {
    const { state } = station;
    if (state === 'empty')
      return { seconds: 1.5, anim: 'pour', sound: 'fire', apply: () => change(station, 'fry', { portions: 0 }) };
    if (state === 'fry') return { fail: 'Лук, мясо, морковь. Не торопить' };
    if (state === 'stir') {
      return { seconds: 0.8, anim: 'stir', sound: 'stir', apply: () => change(station, 'steam') };
    }
    if (state === 'steam') return { fail: 'Под крышкой. Плов думает' };
    if (state === 'burnt') return { seconds: 2.4, anim: 'wipe', sound: 'wipe', apply: () => change(station, 'empty') };
    if (!hasFreeHand(game)) return { fail: fullHands };
    // Apply runs after the seconds have passed, so the portions and the free hand are checked
    // again. The portions come first, or take would fill a hand from an empty kazan.
    const apply = () => {
      if (station.portions > 0 && take(game, 'plov')) station.portions--;
      // The last portion empties the kazan, and the next visit lights the fire.
      if (station.portions === 0) change(station, 'empty');
    };
    return { seconds: 0.4, sound: 'plate', apply };
  },
  tea: (game, station) => {
    if (station.state === 'empty')
      return { seconds: 0.6, anim: 'pour', sound: 'pour', apply: () => change(station, 'brew') };
    if (station.state === 'brew') return { fail: 'Чай настаивается' };
    if (!hasFreeHand(game)) return { fail: fullHands };
    const apply = () => {
      if (station.count > 0 && take(game, station.item!)) station.count--;
      // An empty pot has to go back to empty, since only that state lets the cook brew again.
      if (station.count === 0) change(station, 'empty');
    };
    return { seconds: 0.35, anim: 'pour', sound: 'pour', apply };
  },
  compote: (game, station) => {
    // Compote has no stages: servings alone decide. It is refilled only at 0, with a longer deed
    // than pouring a glass.
    if (station.servings === 0) {
      const apply = () => {
        station.servings = 8;
      };
      return { seconds: 2.4, anim: 'pour', sound: 'pour', apply };
    }
    if (!hasFreeHand(game)) return { fail: fullHands };
    const apply = () => {
      if (station.servings > 0 && take(game, 'compote')) station.servings--;
    };
    return { seconds: 0.35, anim: 'pour', sound: 'pour', apply };
  },
  stock: (game, station) => {
    // The cook cannot fill a stock here; only unloading the oven does that.
    if (station.count === 0) return { fail: 'Пусто. Тандыр ждёт' };
    if (!hasFreeHand(game)) return { fail: fullHands };
    const apply = () => {
      if (station.count > 0 && take(game, station.item!)) station.count--;
    };
    return { seconds: 0.3, sound: 'plate', apply };
  },
  oven: (game, station) => {
    if (station.state === 'empty') return { seconds: 1, sound: 'bake', apply: () => change(station, 'bake') };
    if (station.state === 'bake') return { fail: 'Ещё бледные' };
    return { seconds: 0.7, sound: 'plate', apply: () => unload(game, station) };
  },
  chop: (game) => {
    if (!hasFreeHand(game)) return { fail: fullHands };
    const apply = () => {
      // One free hand is enough to begin. If no second hand is free, the second take returns false
      // and only one salad is made.
      take(game, 'salad');
      // A sharp knife does not stop at one.
      if (game.up.pchak) take(game, 'salad');
    };
    return { seconds: 3, anim: 'chop', sound: 'chop', apply };
  },
  // A chopping board becomes a pass when the icebox is owned. It counts nothing, so it never runs
  // out.
  pass: (game, station) =>
    hasFreeHand(game)
      ? { seconds: 0.35, sound: 'plate', apply: () => void take(game, station.item!) }
      : { fail: fullHands },
  bin: ({ hero }) => {
    if (!hero.hands.some(Boolean)) return { fail: 'Выбрасывать нечего, и слава казану' };
    const apply = () => {
      hero.hands = [undefined, undefined];
    };
    return { seconds: 0.4, sound: 'bin', apply };
  },
};
export const stationDeed = (game: Game, station: Station): Answer => works[station.kind](game, station);

// ── At a table ──

export function tableDeed(game: Game, table: Table): Answer {
  const { group } = table;
  if (!group)
    return table.dirty ? { seconds: 1.3, anim: 'wipe', sound: 'wipe', apply: () => game.clean(table) } : undefined;
  if (group.state === 'waitOrder')
    return { seconds: 0.7, anim: 'write', sound: 'write', apply: () => takeOrders(game, group) };
  if (group.state === 'waitFood') return serve(game, group, table);
  if (group.state === 'waitPay') {
    // Guests go on losing patience while the cook is busy, so the state is checked again before
    // money is taken from a party that may have left.
    const apply = () => {
      if (group.state === 'waitPay') game.collect(group);
    };
    return { seconds: 0.5, sound: 'thanks', apply };
  }
  return undefined;
}

/** With a notebook he writes down what the nearest other table says, too. */
function takeOrders(game: Game, group: Group): void {
  if (group.state !== 'waitOrder') return;
  game.takeOrder(group);
  if (!game.up.notebook) return;
  const at = game.tab[group.table!]!;
  // The first party is already in waitFood here, so it cannot be found as its own neighbour.
  const others = game.tables.filter((table) => table.group?.state === 'waitOrder');
  const far = ({ x, y }: Table) => Math.hypot(x - at.x, y - at.y);
  // Only a table less than 210 away counts, and only the nearest. Its order goes through takeOrder
  // in full, with the patience and the combo step.
  const [next] = others.filter((table) => far(table) < 210).sort((one, other) => far(one) - far(other));
  if (next) game.takeOrder(next.group!);
}

/**
 * Without a table the guest is a courier. Need holds what is still missing and shrinks with each
 * dish, while order.items stays whole for the price.
 */
function serve(game: Game, group: Group, table?: Table): Answer {
  const { hands } = game.hero;
  const { need } = group.order!;
  // The Set names a dish once even when several guests wait for it.
  if (!hands.some(Boolean)) return { fail: `Ждут: ${[...new Set(need)].map((item) => ITEMS[item].name).join(', ')}` };
  if (!hands.some((item) => item && need.includes(item))) return { fail: 'Это не они просили' };
  const apply = () => {
    if (group.state !== 'waitFood') return;
    // Each hand strikes out one entry. With need [plov, compote] and plov in both hands, the first
    // is served and the second stays in the hand, because no plov is left in need.
    hands.forEach((item, hand) => {
      const at = item ? need.indexOf(item) : -1;
      if (at < 0) return;
      need.splice(at, 1);
      table?.food.push(item!);
      hands[hand] = undefined;
    });
    // A part of an order changes no state; only the last missing dish calls orderDone.
    if (need.length === 0)
      game.orderDone(group, table ? table.bubble : { x: group.members[0]!.x, y: group.members[0]!.y - 60 });
  };
  return { seconds: 0.35, sound: 'serve', apply };
}

/** A courier says what he wants, and later gets it. */
export function courierAt(game: Game, group: Group): Answer {
  if (group.state === 'toTake') {
    // The order can be taken only once he has reached his place. After that he is in waitFood and
    // the same click serves him.
    if (group.members[0]!.path.length > 0) return { fail: 'Он ещё идёт' };
    const apply = () => {
      if (group.state === 'toTake') game.takeOrder(group);
    };
    return { seconds: 0.6, anim: 'write', sound: 'write', apply };
  }
  return serve(game, group);
}

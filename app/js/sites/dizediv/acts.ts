// What the buttons of the pages do.
import { enterRoom, sayInChat } from './chat.ts';
import { challenge, retreat, strike, useBelt } from './fight.ts';
import {
  buyLot,
  buyShop,
  equip,
  makeItem,
  offerLot,
  repair,
  restockCommission,
  smelt,
  takeOff,
  temper,
  withdrawLot,
} from './gear.ts';
import { allocStat, claimContract, takeContract } from './growth.ts';
import type { Route } from './markup.ts';
import { isFighting } from './places.ts';
import type { GameState, Order, Origin } from './records.ts';
import { escortHome, move, openShortcut, patrol, rest, sendCourier } from './road.ts';
import { addEvent, refresh, refuse, saveState, setFlash, succeed } from './state.ts';
import { ORDERS, ORIGINS } from './tables/people.ts';

/**
 * A field that the page did not send is undefined here; the deeds that read one give it '' as
 * default, so the functions behind them get a string.
 */
export type Parameters = Readonly<Record<string, string | undefined>>;
export interface Outcome {
  /** Where the browser goes next. */
  go?: Route;
}
/**
 * An object says where to go next. A boolean or undefined only tells how it went, and act turns it
 * into an empty Outcome.
 */
type Deed = (state: GameState, parameters: Parameters) => Outcome | boolean | undefined;

/**
 * Counted in code points, since nameFrom spreads the string first: a sign made of two UTF-16 units
 * counts once and is not cut in half.
 */
const longestName = 16;

/** Signs that cannot be seen would turn the rest of a line round, or leave a hero without a name. */
const nameFrom = (typed: string): string =>
  [...typed.replace(/\p{C}/gu, '').trim()].slice(0, longestName).join('').trim();

/**
 * Both refusals come before any change. The event is written before the handle is replaced,
 * because its text needs the old name as well as the new one.
 */
function rename(state: GameState, { handle = '' }: Parameters): boolean {
  const name = nameFrom(handle);
  if (!name) return refuse(state, 'Имя забыли!!! Див ждёт с карандашом.');
  if (isFighting(state)) return refuse(state, 'Сначала бой. Враг уже выучил старое.');
  addEvent(state, `${state.hero.handle} теперь ${name}. Просьба не путать!!!`);
  state.hero.handle = name;
  return succeed(state, `Переписали!!! Теперь вы ${name}.`);
}

/** Whoever comes gets a stick, a cap, a pasty and a place in the ladder. */
function register(state: GameState, { handle = '', origin = '', order = '' }: Parameters): Outcome {
  // A second registration changes nothing, so sending the form twice gives no second stick, cap
  // and pasty.
  if (state.registered) return { go: 'square' };
  // An empty name is refused in rename but replaced here, so registering cannot fail for want of a
  // name.
  const name = nameFrom(handle) || 'Путник';
  Object.assign(state.hero, {
    handle: name,
    originId: Object.hasOwn(ORIGINS, origin) ? (origin as Origin) : 'dragoon',
    orderId: Object.hasOwn(ORDERS, order) ? (order as Order) : 'guild',
  });
  state.registered = true;
  // Each thing goes into the inventory and is worn by its uid. The cast to 'stick' only quiets the
  // type checker; at run time the real id picks the slot, so 'cap' gives 'head'.
  for (const id of ['stick', 'cap', 'pasty']) {
    const item = makeItem(state, id)!;
    state.inventory.push(item);
    state.equipped[({ stick: 'weapon', cap: 'head', pasty: 'belt' } as const)[id as 'stick']] = item.uid;
  }
  restockCommission(state);
  refresh(state);
  addEvent(state, `${name} записался в герои. Нас стало больше!!!`);
  setFlash(state, 'Записали!!! Вот палка, шапка и пирожок. Доска с бумажками направо, тракт прямо.');
  saveState(state);
  return { go: 'square' };
}

/**
 * Looks at the state after the deed, not at what the deed returned: if a fight is on, the browser
 * goes there, otherwise it is sent nowhere.
 */
const toFight = (state: GameState): Outcome => (isFighting(state) ? { go: 'fight' } : {});

/**
 * The keys are the names that act looks up. Deeds that may start a fight drop the result of their
 * call and answer with toFight instead.
 */
const deeds: Readonly<Record<string, Deed>> = {
  register,
  rename,
  stat: (state, { stat = '' }) => allocStat(state, stat),
  equip: (state, { uid = '' }) => equip(state, uid),
  off: (state, { uid = '' }) => takeOff(state, uid),
  repair: (state, { uid = '' }) => repair(state, uid),
  temper: (state, { uid = '' }) => temper(state, uid),
  smelt: (state, { uid = '' }) => smelt(state, uid),
  buy: (state, { item = '' }) => buyShop(state, item),
  lot: (state, { lot = '' }) => buyLot(state, lot),
  offer: (state, { uid = '' }) => offerLot(state, uid),
  withdraw: (state, { lot = '' }) => withdrawLot(state, lot),
  take: (state, { id = '' }) => takeContract(state, id),
  claim: (state, { id = '' }) => claimContract(state, id),
  move: (state, { node = '' }) => {
    move(state, node);
    return toFight(state);
  },
  patrol: (state) => {
    patrol(state);
    return toFight(state);
  },
  rest: (state) => rest(state),
  courier: (state) => sendCourier(state),
  escort: (state) => escortHome(state),
  shortcut: (state, { key = '' }) => openShortcut(state, key),
  strike: (state, { stance = '' }) => strike(state, stance),
  belt: (state) => useBelt(state),
  retreat: (state) => retreat(state),
  challenge: (state, { rival = '' }) => {
    challenge(state, rival);
    return toFight(state);
  },
  room: (state, { room = '' }) => enterRoom(state, room),
  say: (state, { text = '' }) => sayInChat(state, text),
};

/**
 * Object.hasOwn keeps inherited names out, so 'toString' finds no deed and gives {}. Until the
 * hero is registered, 'register' is the one name that gets through.
 */
export function act(state: GameState, name: string, parameters: Parameters): Outcome {
  const deed = Object.hasOwn(deeds, name) ? deeds[name] : undefined;
  if (!deed || (!state.registered && name !== 'register')) return {};
  const outcome = deed(state, parameters);
  return typeof outcome === 'object' ? outcome : {};
}

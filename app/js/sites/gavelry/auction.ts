import { readOlder } from '#kits/sites/older-keys.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { type CatalogueLot, lots } from './lots.ts';
import { type WayOfWinning, writeReceipt } from './receipt.ts';

interface Bid {
  who: string;
  amount: number;
  blitz?: boolean;
}

/** What has happened to a lot since the round began; a lot that nobody has touched has none. */
interface LotState {
  bid?: number;
  count?: number;
  leader?: string;
  mine?: boolean;
  won?: boolean;
  closed?: boolean;
  /** Newest first. */
  history?: Bid[];
  /** A robot's answer; it counts when the lot is read after the robot's delay. */
  pendingBot?: { who: string; amount: number; at?: number } | undefined;
}

interface AuctionState {
  /** When the round began, in milliseconds; 0 before the first visit. */
  start: number;
  round?: number;
  lots: Record<string, LotState>;
}

export interface LotView extends CatalogueLot {
  mine: boolean;
  won: boolean;
  closed: boolean;
  history: readonly Bid[];
  /** Milliseconds until the hammer falls. */
  left: number;
}

export interface Outcome {
  ok: boolean;
  msg: string;
}

export const reader = 'Вы';
const over = 'Торги по этому лоту окончены.';
const unwritten = 'Не записалось: на диске нет места. Ставка не принята.';

const robots = [
  'Автоставка_Гена',
  'Робот_Жмот',
  'Молоточек98',
  'Копеечка',
  'Ночной_Покупатель',
  'Torgobot-3',
  'Чуть_Больше_Вас',
];

/** By how much a bid must rise. */
export const stepOf = (bid: number): number => (bid < 20 ? 1 : bid < 50 ? 2 : 5);

/** All of it is worked out from stored time stamps, so it also goes on while the machine is off. */
export class Auction {
  readonly storageKey = 'orvane_gavelry_v3';
  readonly olderKey = 'orvane_gavelry_lots_v2';
  readonly minutePerHour = 60_000;
  readonly roundHours = 72;
  readonly botDelay = 2500;
  state: AuctionState;

  constructor() {
    this.state = this.loadState();
  }

  loadState(): AuctionState {
    const { found } = readStored<{ found?: unknown }>(this.storageKey, {}, (_nothing, stored) => ({ found: stored }));
    const state: AuctionState = { start: 0, lots: {} };
    if (found === undefined || found === null) Object.assign(state.lots, this.olderLots());
    else if (Object(found).lots && typeof Object(found).lots === 'object') Object.assign(state, found);
    const isKept = writeStored(this.storageKey, state);
    if (isKept && (found === undefined || found === null)) localStorage.removeItem(this.olderKey);
    return state;
  }

  private olderLots(): Record<string, LotState> {
    const list = readOlder(this.olderKey);
    const taken: Record<string, LotState> = {};
    for (const each of Array.isArray(list) ? list : []) {
      const { id, myBid, won, currentBid, bidsCount, leader } = Object(each);
      if (!id || !(myBid || won)) continue;
      taken[String(id)] = {
        bid: currentBid,
        count: bidsCount,
        leader,
        mine: Boolean(myBid),
        won: Boolean(won),
        closed: Boolean(won),
        history: [],
      };
    }
    return taken;
  }

  save = (): boolean => writeStored(this.storageKey, this.state);

  /** Begins the first round, or the next one when this is over. Only what the reader has won outlives a round. */
  startClock(): void {
    const { state } = this;
    const now = Date.now();
    if (!state.start || state.start > now) {
      state.start = now; // Also when somebody has set the clock back: no lot lasts for years.
      this.save();
    }
    if (now - state.start <= this.roundHours * this.minutePerHour) return;
    for (const id of Object.keys(state.lots)) this.lot(id); // The hammer falls on each before it goes.
    for (const id of Object.keys(state.lots)) if (!state.lots[id]?.won) delete state.lots[id];
    state.start = now;
    state.round = (state.round ?? 1) + 1;
    this.save();
  }

  lot(id: string): LotView | undefined {
    const entry = lots.find((each) => each.id === id);
    if (!entry) return undefined;
    const pending = this.state.lots[id]?.pendingBot;
    const thought = Date.now() - (pending?.at ?? 0);
    if (pending && (thought >= this.botDelay || thought < 0)) this.resolveBot(id);
    const { bid, count, leader, mine, won, closed, history } = this.state.lots[id] ?? {};
    const elapsed = this.state.start ? Date.now() - this.state.start : 0;
    const view: LotView = {
      ...entry,
      bid: bid ?? entry.bid,
      count: count ?? entry.count,
      leader: leader || entry.leader,
      mine: Boolean(mine),
      won: Boolean(won),
      closed: Boolean(closed),
      history: history ?? [],
      left: Math.max(0, entry.hours * this.minutePerHour - elapsed),
    };
    if (view.left === 0 && !view.closed) this.closeLot(view);
    return view;
  }

  all = (): LotView[] => lots.map(({ id }) => this.lot(id)).filter((view) => view !== undefined);

  closeLot(view: LotView): void {
    const state = this.state.lots[view.id] ?? {};
    this.state.lots[view.id] = state;
    state.closed = true;
    view.closed = true;
    if (view.leader === reader && !view.won) {
      state.won = true;
      view.won = true;
      this.writeReceipt(view, 'hammer');
    }
    this.save();
  }

  /** Lets a waiting robot have its say; not on a closed lot. */
  resolveBot(id: string): boolean {
    const state = this.state.lots[id];
    if (!state?.pendingBot || state.closed) return false;
    const { who, amount } = state.pendingBot;
    state.history = [{ who, amount }, ...(state.history ?? [])];
    state.bid = amount;
    state.count = (state.count ?? lots.find((each) => each.id === id)?.count ?? 0) + 1;
    state.leader = who;
    delete state.pendingBot;
    this.save();
    return true;
  }

  /** Raises the bid by a step, or to an amount of the reader's own. */
  placeBid(id: string, amount?: number): Outcome {
    this.startClock();
    const view = this.lot(id);
    if (!view) return { ok: false, msg: 'Такого лота у нас нет.' };
    if (view.closed) return { ok: false, msg: over };
    const least = view.bid + stepOf(view.bid);
    const bid = Math.floor(amount ?? least);
    if (!(bid >= least)) return { ok: false, msg: `Меньше ${least} у.е. аукционист не слышит.` };
    if (bid >= view.blitz)
      return { ok: false, msg: `Зачем ${bid}? За ${view.blitz} у.е. лот отдают сразу, кнопка рядом.` };

    const answer = bid + stepOf(bid);
    const givesUp = answer + stepOf(answer) >= view.blitz; // The reader always has room for one more bid.
    const isKept = this.change(id, {
      bid,
      count: view.count + 1,
      leader: reader,
      mine: true,
      history: [{ who: reader, amount: bid }, ...view.history],
      pendingBot: givesUp ? undefined : { who: this.robotFor(view), amount: answer, at: Date.now() },
    });
    if (!isKept) return { ok: false, msg: unwritten };
    if (view.leader === reader)
      return { ok: true, msg: `Вы перебили сами себя: теперь ${bid} у.е. Продавец растроган.` };
    if (givesUp) return { ok: true, msg: `Ставка ${bid} у.е. принята. Роботы переглянулись и молчат.` };
    return { ok: true, msg: `Ставка ${bid} у.е. принята, вы впереди.` };
  }

  buyNow(id: string): Outcome {
    this.startClock();
    const view = this.lot(id);
    if (!view || view.closed) return { ok: false, msg: over };
    const { blitz } = view;
    const isKept = this.change(id, {
      bid: blitz,
      count: view.count + 1,
      leader: reader,
      mine: true,
      won: true,
      closed: true,
      history: [{ who: reader, amount: blitz, blitz: true }, ...view.history],
      pendingBot: undefined,
    });
    if (!isKept) return { ok: false, msg: unwritten };
    const hasReceipt = this.writeReceipt({ ...view, bid: blitz }, 'blitz');
    const receipt = hasReceipt
      ? 'Квитанция сохранена в «Мои документы».'
      : 'Квитанция не записалась: проверьте место на диске и попросите её ещё раз.';
    return { ok: true, msg: `Лот ваш за ${blitz} у.е. ${receipt}` };
  }

  /** Another copy for somebody who has lost his. */
  copyReceipt(id: string): Outcome {
    const view = this.lot(id);
    if (!view?.won) return { ok: false, msg: 'Квитанции выдают победителям.' };
    const isWritten = this.writeReceipt(view, view.history[0]?.blitz ? 'blitz' : 'hammer');
    return isWritten
      ? { ok: true, msg: 'Квитанция сохранена в «Мои документы».' }
      : { ok: false, msg: 'Квитанция не записалась: проверьте место на диске.' };
  }

  private writeReceipt = (view: LotView, way: WayOfWinning): boolean => writeReceipt(view, way, this.state.round ?? 1);

  /** Answers whether it is written down; if not, all is as before. */
  private change(id: string, changes: LotState): boolean {
    const before = this.state.lots[id];
    this.state.lots[id] = { ...before, ...changes };
    if (this.save()) return true;
    if (before) this.state.lots[id] = before;
    else delete this.state.lots[id];
    return false;
  }

  private robotFor({ id, count }: LotView): string {
    const others = robots.filter((robot) => robot !== this.state.lots[id]?.leader);
    return others[(id.length + count) % others.length] ?? 'Робот';
  }

  timeLeft({ closed, left }: Pick<LotView, 'closed' | 'left'>): string {
    if (closed || left <= 0) return 'торги окончены';
    const hours = Math.floor(left / this.minutePerHour);
    const minutes = Math.floor((left % this.minutePerHour) / 1000); // A minute here lasts a second.
    if (hours >= 24) return `${Math.floor(hours / 24)} дн. ${hours % 24} ч.`;
    return hours >= 1 ? `${hours} ч. ${minutes} мин.` : `${minutes} мин.`;
  }
}

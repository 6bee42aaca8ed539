import type { Dice } from '#lib/dice.ts';
import { ITEMS } from '../data/items.ts';

export type SeatId = 'player' | 'opp';
export interface Opponent {
  n: string;
  wager: number;
  npc: string;
  after?: string;
  side: readonly string[];
  /** How it plays; careful when left out. */
  style?: 'bold' | 'timid' | 'cheat' | 'uncounting' | 'copy';
  /** What it says when it wins a round, loses one, and stops. */
  lines: readonly [won: string, lost: string, stands: string];
}

const deck = (text: string) => text.split(' ').map((id) => `card_${id}`);
export const TWENTIC_OPP: Readonly<Record<string, Opponent>> = {
  lena: {
    n: 'Лена',
    wager: 100,
    npc: 'lena',
    after: 'lena_after',
    side: deck('f1 f2 f3 f4 f2 f3 m2 m3 p2 p3'),
    lines: ['Вы моргнули раньше карты.', 'Вы меня удивили. Это приятно.', 'Я остановлюсь. А вы не сможете.'],
  },
  pavl: {
    n: 'Дядя Павл',
    wager: 15,
    npc: 'pavl',
    after: 'pavl_after',
    side: deck('p1 p2 p3 m1 m2 p1 p2 m1'),
    style: 'uncounting',
    lines: [
      'Это я выиграл? Точно я? Посчитайте ещё раз!',
      'Ах, как вы меня! Дайте похлопаю!',
      'Мне бы, пожалуй, остановиться. Или рано? Ой, пусть будет хватит.',
    ],
  },
  rukav: {
    n: 'Ян Рукав',
    wager: 60,
    npc: 'rukav',
    after: 'rukav_after',
    side: deck('p3 p4 m3 m4 f1 p2 m2 p5'),
    style: 'cheat',
    lines: [
      'Удача, мой свет, слепая удача! И немножко пальцы.',
      'Проиграл?! Я?! Лёлик, ты это видел?',
      'В глаза смотрите, мой свет, в глаза, у меня чудесные глаза!',
    ],
  },
  tetta: {
    n: 'Тётушка Тетта',
    wager: 25,
    npc: 'tetta',
    side: deck('p1 p2 m1 m2 p3 m3 p2 m2'),
    style: 'timid',
    lines: [
      'Ой, обыграла я тебя! Ну хоть супу поешь!',
      'Вот и молодец, вот и румянец!',
      'Мне довольно. Муж вот тянул, и где он?',
    ],
  },
  bort: {
    n: 'Борт-механик',
    wager: 40,
    npc: 'bort',
    side: deck('m3 m4 m5 m2 p1 f2 m3 m4'),
    style: 'bold',
    lines: ['Полный ход! Чуешь, как идёт?!', 'Котёл рванул! Ха! Заново разведём!', 'Стоп машина! Дальше скалы!'],
  },
  twin: {
    n: 'Ар-младший',
    wager: 50,
    npc: 'twin',
    side: deck('f1 f2 p2 m2 p3 m3 p4 m4'),
    style: 'copy',
    lines: [
      'Это я выиграл. Или он? Надо спросить.',
      'Ничего, вечером он за меня отыграется.',
      'Мама велела остановиться обоим.',
    ],
  },
  skorr: {
    n: 'Скорр',
    wager: 150,
    npc: 'skorr',
    after: 'skorr_after',
    side: deck('f2 f3 p4 p5 m4 m5 m2 p2'),
    style: 'bold',
    lines: ['Ха! Видали?! Вот этой самой рукой!', 'Ах ты ж змея! Держите стол!', 'Стою! Скорр стоит! Попробуй сдвинь!'],
  },
  velt: {
    n: 'Орнис Вельт',
    wager: 300,
    npc: 'velt',
    after: 'velt_after',
    side: deck('f1 f2 f3 f4 f5 m2 m3 p2 p3 f1'),
    lines: [
      'Я выиграл. Это должно что-то значить.',
      'Вы рады. Расскажите, как это.',
      'Я остановлюсь. Я всегда останавливаюсь.',
    ],
  },
};

export interface Seat {
  sum: number;
  table: string[];
  hand: string[];
  stands: boolean;
  wins: number;
  /** One side card a turn. */
  hasPlayed: boolean;
}
export type Move = { do: 'card'; index: number; sign?: 1 | -1 } | { do: 'end' } | { do: 'stand' } | { do: 'accuse' };
export interface TwenticState {
  player: Seat;
  opp: Seat;
  round: number;
  winner: '' | SeatId;
  /** What happened since the last move, in order. */
  told: string[];
  /** What the opponent says. */
  said: string;
}
interface Options {
  rng: Dice;
  playerSide: readonly string[];
  opp: Opponent;
  oppId: string;
  wager: number;
}

const goal = 20;
const roundsToWin = 2;
export const cardValue = (id: string, sign: 1 | -1 = 1): number => {
  const { kind, v } = ITEMS[id]!.card!;
  return kind === '-' ? -v : kind === '+' ? v : sign * v;
};

/** Who stops nearest to twenty wins the round, and two rounds the match. `play` answers with the new state. */
export class Twentic {
  readonly oppId: string;
  readonly wager: number;
  winner: '' | SeatId = '';
  round = 0;
  readonly seats: Record<SeatId, Seat>;
  readonly opp: Opponent;
  /** Who begins; they take turns. */
  private first: SeatId;
  private deck: number[] = [];
  private told: string[] = [];
  private said = '';
  private hasCheated = false;
  private readonly rng: Dice;

  constructor({ rng, playerSide, opp, oppId, wager }: Options) {
    this.rng = rng;
    this.opp = opp;
    this.oppId = oppId;
    this.wager = wager;
    const seat = (side: readonly string[]): Seat => ({
      sum: 0,
      table: [],
      hand: this.draw4(side.slice(0, 10)),
      stands: false,
      wins: 0,
      hasPlayed: false,
    });
    this.seats = { player: seat(playerSide), opp: seat(opp.side ?? playerSide) };
    this.first = rng.next() < 0.5 ? 'player' : 'opp';
    this.deal();
  }

  private draw4(side: readonly string[]): string[] {
    const left = [...side];
    return Array.from({ length: Math.min(4, left.length) }, () => left.splice(this.rng.int(0, left.length - 1), 1)[0]!);
  }

  get state(): TwenticState {
    const { seats, round, winner, told, said } = this;
    return { player: seats.player, opp: seats.opp, round, winner, told, said };
  }

  /** A move of the player; the opponent answers, and when a round is over the next one is dealt. */
  play(move: Move): TwenticState {
    this.told = [];
    this.said = '';
    if (this.winner) return this.state;
    if (move.do === 'accuse') this.accuse();
    else if (this.act('player', move) && move.do !== 'card') this.goOn('opp');
    return this.state;
  }

  /** One move of either seat; false when it is not allowed. A test lets two careful players meet by it. */
  act(who: SeatId, move: Move): boolean {
    const seat = this.seats[who];
    if (seat.stands || this.winner) return false;
    if (move.do === 'card') {
      const id = seat.hand[move.index];
      if (!id || seat.hasPlayed) return false;
      seat.hand.splice(move.index, 1);
      seat.hasPlayed = true;
      const value = cardValue(id, move.sign);
      seat.sum += value;
      seat.table.push(value < 0 ? `−${-value}` : `+${value}`);
      this.tell(who, `карта ${value < 0 ? '−' : '+'}${Math.abs(value)}, всего ${seat.sum}`);
    } else if (move.do === 'stand') {
      seat.stands = true;
      this.tell(who, `стоп на ${seat.sum}`);
      if (who === 'opp') this.said = this.opp.lines?.[2] ?? '';
    }
    return true;
  }

  private tell(who: SeatId, text: string): void {
    this.told.push(`${who === 'player' ? 'Вы' : (this.opp.n ?? 'Соперник')}: ${text}`);
  }

  private deal(): void {
    this.round++;
    this.deck = [];
    for (const seat of Object.values(this.seats)) Object.assign(seat, { sum: 0, table: [], stands: false });
    const { first } = this;
    this.first = first === 'player' ? 'opp' : 'player';
    this.goOn(first);
  }

  /** Turns pass until the player has to decide. */
  private goOn(next: SeatId): void {
    let who = next;
    for (;;) {
      const other = who === 'player' ? 'opp' : 'player';
      const before = this.seats[other];
      if (before.sum > goal) {
        this.endRound(who);
        return;
      }
      const { player, opp } = this.seats;
      if (player.stands && opp.stands) {
        this.endRound(player.sum === opp.sum ? undefined : player.sum > opp.sum ? 'player' : 'opp');
        return;
      }
      const seat = this.seats[who];
      if (!seat.stands) {
        this.take(who);
        if (who === 'player') return;
        this.hasCheated = false;
        this.decide();
      }
      who = other;
    }
  }

  private take(who: SeatId): void {
    if (this.deck.length === 0) {
      for (let card = 1; card <= 10; card++) this.deck.push(card, card, card, card);
    }
    const [card = 1] = this.deck.splice(this.rng.int(0, this.deck.length - 1), 1);
    const seat = this.seats[who];
    seat.sum += card;
    seat.hasPlayed = false;
    seat.table.push(`${card}`);
    this.tell(who, `${card}, всего ${seat.sum}`);
  }

  private decide(): void {
    const { opp, player } = this.seats;
    const { style } = this.opp;
    if (style === 'cheat' && opp.sum > goal && this.rng.next() < 0.5) {
      // The last card was another one all the time.
      const gone = opp.sum - goal + this.rng.int(0, 2);
      opp.sum -= gone;
      opp.table[opp.table.length - 1] = `${Math.max(1, Number(opp.table.at(-1)) - gone)}?`;
      this.hasCheated = true;
      this.told.push(`${this.opp.n} поправляет рукав. Всего ${opp.sum}.`);
    }
    for (const move of advise(opp, player, style, this.rng)) this.act('opp', move);
  }

  /** Right or wrong, this ends the round. */
  private accuse(): void {
    this.told.push(
      this.hasCheated
        ? 'Из рукава падает карта, за ней голубь. Раунд ваш.'
        : 'Рукав пуст. Ян оскорблён до слёз, раунд его.',
    );
    this.endRound(this.hasCheated ? 'player' : 'opp');
  }

  private endRound(winner: SeatId | undefined): void {
    this.hasCheated = false;
    if (winner) {
      this.seats[winner].wins++;
      this.said = this.opp.lines?.[winner === 'opp' ? 0 : 1] ?? '';
    }
    const { player, opp } = this.seats;
    this.told.push(
      `Раунд: ${player.sum} против ${opp.sum}. ${winner ? (winner === 'player' ? 'Ваш.' : 'Не ваш.') : 'Ничья.'}`,
    );
    if (winner && this.seats[winner].wins >= roundsToWin) this.winner = winner;
    else this.deal();
  }
}

/** What a player does after the card was drawn; careful without a style. */
export function advise(seat: Seat, other: Seat, style?: Opponent['style'], rng?: Dice): Move[] {
  const { sum, hand } = seat;
  const options = hand
    .flatMap((id, index) => {
      const signs: (1 | -1)[] = ITEMS[id]!.card!.kind === '±' ? [1, -1] : [1];
      return signs.map((sign) => ({ move: { do: 'card', index, sign } as Move, sum: sum + cardValue(id, sign) }));
    })
    .filter((option) => option.sum <= goal)
    .sort((one, more) => more.sum - one.sum);
  const best = options[0];
  const stand: Move = { do: 'stand' };
  const end: Move = { do: 'end' };
  if (style === 'uncounting' && rng && rng.next() < 0.35) return [rng.next() < 0.5 ? stand : end];
  const target =
    style === 'timid' ? 14 : style === 'bold' ? 19 : style === 'copy' && other.stands ? Math.min(goal, other.sum) : 17;
  if (sum > goal) {
    if (!best) return [end];
    return best.sum >= 17 || (other.stands && best.sum > other.sum) ? [best.move, stand] : [best.move, end];
  }
  if (other.stands) {
    if (sum > other.sum) return [stand];
    if (best && best.sum > other.sum) return [best.move, stand];
    return [sum === other.sum && sum >= 16 ? stand : end];
  }
  if (sum === goal) return [stand];
  if (best && best.sum >= 19 && best.sum > sum && sum < 19) return [best.move, stand];
  return [sum >= target ? stand : end];
}

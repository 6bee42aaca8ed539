/*
 * Draws the table of a card match and the panel where the side deck is put together. The screen
 * keeps only the chosen sign for ± cards; all else is read afresh from the match on each draw. A
 * button hands one move to the match, and the whole table is then rebuilt from the state that
 * results. The deck panel works the same way: it stores a new list in the game and asks the side
 * panel to redraw.
 */
import { ITEMS } from '../data/items.ts';
import { sideDeckIds } from '../rules/minigames.ts';
import { endTwentic } from '../rules/outcomes.ts';
import { type Move, type Seat, TWENTIC_OPP } from '../rules/twentic.ts';
import type { UI } from '../ui.ts';
import { button, make, portrait } from './parts.ts';

/**
 * The id must be in ITEMS, or this throws. A name 'Карта +3' comes out as '+3'.
 */
const cardName = (id: string): string => ITEMS[id]!.n.replace('Карта ', '');

/** The table of the card game. */
export class TwenticScreen {
  private readonly ui: UI;
  /**
   * One sign serves all ± cards in the hand. It lives on the screen, not in the match, so it stays
   * as set from move to move.
   */
  private sign: 1 | -1 = 1;

  constructor(ui: UI) {
    this.ui = ui;
    this.draw();
  }

  /**
   * The winner comes back from the move itself, so the closing sound plays once, with the move
   * that decides the match. Drawing comes last to show the state after the move.
   */
  private play(move: Move): void {
    const { ui } = this;
    ui.sfx('card');
    const { winner } = ui.game!.twentic!.play(move);
    if (winner) ui.sfx(winner === 'player' ? 'good' : 'bad');
    this.draw();
  }
  /**
   * The match is ended in the rules before the events are handled, so the handler meets a game
   * that has already left the table.
   */
  private leave(): void {
    endTwentic(this.ui.game!);
    this.ui.handleEvents();
  }

  private seat(seat: Seat, name: string, face: Node | undefined, isMine: boolean): HTMLElement {
    // The table holds texts, not ids: a plus, a minus or a question mark in the text marks a card
    // from a side deck. The minus is the typographic one, not the hyphen.
    const cards = seat.table.map((text) => make('span', `orb-card ${/[+−?]/.test(text) ? 'is-side' : ''}`, text));
    // One win gives '●○'. The Math.max matters because repeat throws on a negative count.
    const wins = '●'.repeat(seat.wins) + '○'.repeat(Math.max(0, 2 - seat.wins));
    // Going over outranks standing: a seat that stands at 21 reads 'перебор', while 20 is still
    // within the limit.
    const state = seat.sum > 20 ? 'перебор' : seat.stands ? 'стоп' : '';
    return make(
      'div',
      `orb-seat ${isMine ? 'is-mine' : ''}`,
      make(
        'header',
        '',
        ...(face ? [face] : []),
        make('b', '', name),
        make('i', '', wins),
        make('strong', seat.sum > 20 ? 'is-over' : '', `${seat.sum}`),
        make('small', '', state),
      ),
      make('div', 'orb-cards', ...cards),
    );
  }

  private draw(): void {
    const { ui } = this;
    const game = ui.game!;
    const match = game.twentic;
    if (!match) return;
    const { player, opp, winner, told, said, round } = match.state;
    const record = TWENTIC_OPP[match.oppId]!;
    const npc = game.npc(record.npc);
    const hand = player.hand.map((id, index) => {
      const { kind } = ITEMS[id]!.card!;
      // Only the label changes with the sign: '±3' reads '−3' while the sign is minus. The hand
      // keeps the same id, and the sign travels with the move.
      const text = kind === '±' ? cardName(id).replace('±', this.sign > 0 ? '+' : '−') : cardName(id);
      const card = button(
        text,
        () => this.play({ do: 'card', index, sign: this.sign }),
        `orb-card is-side ${kind === '±' ? 'is-both' : ''}`,
      );
      card.disabled = player.hasPlayed || Boolean(winner);
      return card;
    });
    const turn = button(`Знак ±: ${this.sign > 0 ? 'плюс' : 'минус'}`, () => {
      this.sign = this.sign > 0 ? -1 : 1;
      this.draw();
    });
    // Once there is a winner, leaving is the only move left. Whichever button carries 'is-main'
    // also gets the focus at the end of the draw.
    const moves = winner
      ? [button('Встать из-за стола', () => this.leave(), 'is-main')]
      : [
          ...(player.hand.some((id) => ITEMS[id]!.card!.kind === '±') ? [turn] : []),
          button('Ещё карту', () => this.play({ do: 'end' }), 'is-main'),
          button('Стоп', () => this.play({ do: 'stand' })),
          ...(record.style === 'cheat' ? [button('Покажите рукав!', () => this.play({ do: 'accuse' }))] : []),
          button('Сдаться и уйти', () => this.leave()),
        ];
    // The loss shown is capped by the purse: a wager of 50 with 30 credits left reads −30.
    const result = winner
      ? winner === 'player'
        ? `Матч ваш: +${match.wager} кр.`
        : `Матч за соперником: −${Math.min(match.wager, game.credits)} кр.`
      : `Раунд ${round}. На кону ${match.wager} кр.`;
    ui.layer.replaceChildren(
      make(
        'section',
        'orb-panel orb-table',
        make('h2', '', 'Твентик', make('small', '', result)),
        this.seat(opp, record.n, npc ? portrait(npc) : undefined, false),
        make('p', 'orb-said', said ? `«${said}»` : ' '),
        this.seat(player, game.player!.name, portrait(game.player!), true),
        make(
          'div',
          'orb-cards is-hand',
          make('small', '', player.hasPlayed ? 'Одна карта за ход.' : 'Ваши карты:'),
          ...hand,
        ),
        make('p', 'orb-told', told.slice(-4).join('\n')),
        make('nav', '', ...moves),
        make(
          'small',
          '',
          'Ближе к двадцати, но не больше. Два раунда выигрывают матч. Перебор можно исправить своей картой, пока не взята следующая.',
        ),
      ),
    );
    // Replacing the children removed the button that had the focus, so the keyboard needs a new
    // place to act from.
    ui.layer.querySelector<HTMLElement>('.is-main')?.focus({ preventScroll: true });
  }

  /**
   * Takes Escape on the way down and leaves other keys to the caller. The flag tells the menus
   * whether the match is still undecided.
   */
  key(event: KeyboardEvent, down: boolean): boolean {
    if (!down || event.code !== 'Escape') return false;
    const isOn = !this.ui.game!.twentic!.winner;
    void this.ui.menus.leave(isOn, () => this.leave(), 'Встать из-за стола? Партия останется недоигранной.');
    return true;
  }
  destroy(): void {}
}

const deckSize = 10;
/** The side deck of one's own: ten cards of those one has. */
export function deckPanel(ui: UI): Node[] {
  const game = ui.game!;
  // Without a deck of one's own the automatic one is shown; the first change to it stores the
  // whole list as one's own.
  const deck = game.customDeck ?? sideDeckIds(game);
  const change = (next: string[]) => () => {
    game.customDeck = next;
    ui.sfx('card');
    ui.side.redraw();
  };
  const automatic = () => {
    game.customDeck = null;
    ui.side.redraw();
  };
  // Cards are dropped by position, not by id, so a click removes one of two equal cards and not
  // both.
  const chosen = deck.map((id, at) =>
    button(cardName(id), change(deck.filter((_, one) => one !== at)), 'orb-card is-side'),
  );
  const held = game.inv
    .filter(({ id }) => ITEMS[id]!.k === 'c')
    .map(({ id, n }) => {
      // Three held and two in the deck leave one to add. At zero, or with a full deck, the button
      // is off.
      const left = n - deck.filter((one) => one === id).length;
      const card = button(`${cardName(id)} ×${left}`, change([...deck, id]), 'orb-card is-side');
      card.disabled = left <= 0 || deck.length >= deckSize;
      return card;
    });
  return [
    make('h2', '', 'Колода твентика', make('small', '', `${deck.length} из ${deckSize}. В матч попадут четыре наугад`)),
    make('h3', '', 'В колоде (нажмите, чтобы убрать)'),
    make('div', 'orb-cards', ...chosen),
    make('h3', '', 'Остальные карты'),
    make('div', 'orb-cards', ...held),
    make('nav', '', button('Собрать автоматически', automatic)),
  ];
}

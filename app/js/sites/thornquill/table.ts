/*
 * Turns the state of a card game into one HTML string and changes nothing in the game itself.
 * Until a state exists, only an invitation comes out. Afterwards the opponent's seat is drawn
 * above the visitor's, followed by either the moves or the result. Each button carries its move in
 * data attributes, and no handler is attached here.
 */
import { escape } from '#lib/escape.ts';

/** A seat of the card table, as the game keeps it. */
interface Seat {
  sum: number;
  table: readonly string[];
  hand: readonly string[];
  wins: number;
  hasPlayed: boolean;
}
interface TableState {
  player: Seat;
  opp: Seat;
  winner: string;
  told: readonly string[];
  said: string;
}
export interface CardGame {
  oppId: string;
  wager: number;
  winner?: string;
  state?: TableState;
  play?(move: { do: string; index?: number; sign?: number }): TableState;
}
export interface Opponent {
  n?: string;
  wager?: number;
}

const signs = { f: '±', p: '+', m: '−' } as const;
/** `card_f2` is ±2. */
const cardText = (id: string): string => {
  // An id of another shape falls back to a plus sign with no number, so nothing throws.
  const [, kind = 'p', value = ''] = /^card_([fpm])(\d+)$/.exec(id) ?? [];
  return signs[kind as 'f'] + value;
};

function renderSeat(name: string, { sum, table, wins }: Seat): string {
  const cards = table.map((card) => `<kbd>${escape(card)}</kbd>`).join(' ');
  // Two circles show the wins: one win gives ●○. Math.max keeps the count from going negative,
  // since repeat would throw. A sum of exactly 20 is not marked as over.
  return `<p><b>${escape(name)}</b> ${'●'.repeat(wins)}${'○'.repeat(Math.max(0, 2 - wins))} <b>${sum}</b>${sum > 20 ? ', перебор' : ''}<br>${cards}</p>`;
}

/** A match against somebody of the game, for no money: the studio has learned from earlier visitors. */
export function renderTable({ state }: CardGame, opponents: Readonly<Record<string, Opponent>>, oppId: string): string {
  if (!state) return '<p>Лена уже раздала. Садитесь за стол в самой игре.</p>';
  const { player, opp, winner, told, said } = state;
  const names = Object.entries(opponents).map(
    ([id, { n = id }]) => `<option value="${escape(id)}"${id === oppId ? ' selected' : ''}>${escape(n)}</option>`,
  );
  const move = (name: string, text: string) => `<button type="button" data-move="${name}">${text}</button>`;
  const hand = player.hand.flatMap((id, index) => {
    const text = cardText(id);
    // A ± card becomes two buttons sharing one index, so card_f2 at place 0 gives +2 and −2, both
    // with index 0. The sign tested below is the typographic minus from signs; a hyphen would not
    // match.
    const choices = text.startsWith('±') ? [`+${text.slice(1)}`, `−${text.slice(1)}`] : [text];
    return choices.map(
      (choice) =>
        `<button type="button" data-move="card" data-index="${index}" data-sign="${choice.startsWith('−') ? -1 : 1}"${player.hasPlayed ? ' disabled' : ''}>${choice}</button>`,
    );
  });
  // An empty winner means the match goes on; any other value but 'player' reads as a loss.
  const moves = winner
    ? `<p><b>${winner === 'player' ? 'Матч ваш. Об этом будут рассказывать на всех двадцати ярусах, и счёт везде будет разный.' : 'Матч не ваш. Тётушка Тетта уже несёт суп.'}</b> ${move('again', 'Ещё раз')}</p>`
    : `<p>Боковые карты: ${hand.join(' ') || 'кончились'}</p><p>${move('end', 'Ещё карту')} ${move('stand', 'Стоп')}</p>`;
  return (
    `<div class="thornquill-note" data-table><p>За столом: <select name="opponent">${names.join('')}</select></p>` +
    `${renderSeat(opponents[oppId]?.n ?? 'Соперник', opp)}${said ? `<p><i>«${escape(said)}»</i></p>` : ''}${renderSeat('Вы', player)}${moves}` +
    `<p><small>${told.slice(-4).map(escape).join('<br>')}</small></p></div>`
  );
}

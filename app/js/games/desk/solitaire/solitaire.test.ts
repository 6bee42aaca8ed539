/*
 * Tries the rules on games with fixed shuffles or hand-laid piles, then the window by sending it
 * key, pointer and mouse events. The window tests share one game object, since the imported module
 * is loaded once, so each deals or lays its own cards and closes the windows at the end. Hand-laid
 * piles need not hold a full pack.
 */
import { describe, expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { placesOf } from './last-sign.ts';
import { type Card, ranks, SolitaireGame, suits } from './rules.ts';
import { playOut } from './test-player.ts';

/** `Kc` is the king of clubs, face up; `-5h` a face-down five. */
function card(text: string): Card {
  // The rank takes all it can but must leave one letter for the suit, so `10h` splits into 10 and
  // h.
  const [, down, rank, suit] = /^(-?)(\w+)(\w)$/.exec(text)!;
  const row = suits.findIndex((name) => name.startsWith(suit!));
  const column = ranks.findIndex((name) => name === rank);
  // Numbers cards just as deckOf does: the queen of hearts is 2 * 13 + 11 = 37.
  return { id: row * 13 + column, rank: ranks[column]!, suit: suits[row]!, faceUp: !down };
}
/**
 * Splitting an empty text gives one empty string, which the filter drops, so it makes an empty
 * pile.
 */
const pile = (text: string) => text.split(' ').filter(Boolean).map(card);

function gameWith(piles: { stock?: string; waste?: string; foundations?: string[]; tableaux?: string[] }) {
  const game = new SolitaireGame(mulberry32(1));
  // Resets score, time and undo before the piles are replaced.
  game.startNewGame();
  game.stock = pile(piles.stock ?? '');
  game.waste = pile(piles.waste ?? '');
  game.foundations = [0, 1, 2, 3].map((index) => pile(piles.foundations?.[index] ?? ''));
  game.tableaux = [0, 1, 2, 3, 4, 5, 6].map((index) => pile(piles.tableaux?.[index] ?? ''));
  return game;
}

test.each(suits)('the sign of %s takes a whole pack', (suit) => {
  // laySign skips a card that has no place, so a shorter sign would leave cards out.
  expect(placesOf(suit)).toHaveLength(52);
});

test('a beginner wins some of the deals, and no card is ever lost', () => {
  let won = 0;
  // Fixed seeds make the same forty deals on every run.
  for (let seed = 1; seed <= 40; seed++) {
    const game = new SolitaireGame(mulberry32(seed));
    game.startNewGame();
    expect(game.tableaux.map((cards) => cards.filter(({ faceUp }) => faceUp).length)).toEqual(Array(7).fill(1));
    if (playOut(game)) won++;
    const cards = [...game.stock, ...game.waste, ...game.foundations.flat(), ...game.tableaux.flat()];
    expect(new Set(cards.map(({ id }) => id)).size).toBe(52);
  }
  expect(won).toBeGreaterThan(1);
});

describe('the stock', () => {
  test('gives what is left when it is less than three', () => {
    const game = gameWith({ stock: '-2c -3c' });
    game.drawCount = 3;
    game.drawCard();
    // The 3 is on top and turned first, so the 2 ends up uppermost on the waste.
    expect([game.wasteShown, game.stock.length, game.waste.at(-1)?.rank]).toEqual([2, 0, '2']);
  });

  test.each([
    ['standard', 1, 9],
    ['vegas', 1, 0],
    ['vegas', 3, 2],
  ] as const)('%s, drawing %i, is turned back %i times', (scoring, drawCount, times) => {
    const game = gameWith({ stock: '-2c' });
    Object.assign(game, { drawCount, options: { ...game.options, scoring } });
    // With a single card, presses take turns between drawing and turning back, so 18 presses give
    // 9 passes where there is no limit. Once the last pass is reached, further presses do nothing.
    for (let press = 0; press < 18; press++) game.drawCard();
    expect(game.passes).toBe(times);
  });

  test('costs points when it is turned back, but never below nothing', () => {
    const game = gameWith({ waste: '2c' });
    game.score = 130;
    // The stock is empty, so this turns the waste back at once: 130 - 100 = 30. Of the next two
    // draws the first turns the card up and the second would go to -70, but stops at 0.
    game.drawCard();
    expect(game.score).toBe(30);
    game.drawCard();
    game.drawCard();
    expect(game.score).toBe(0);
  });
});

test('a dropped card goes to the legal pile that it covers most', () => {
  const game = gameWith({ tableaux: ['5h', '6c', '6s', '6d'] });
  const five = game.locate(card('5h').id)!;
  // The columns begin at 93 and 175. Dropped at 123 the five covers 41 of the first six and 19 of
  // the second; at 145 it is the other way round. Over the red six it finds no pile that takes it.
  const [second, third] = [game.layout.x(1), game.layout.x(2)];
  const drop = (x: number) => game.bestTarget(x, game.layout.tableY, five)?.index;
  expect([drop(second + 30), drop(third - 30), drop(game.layout.x(3))]).toEqual([1, 2, undefined]);
});

test('only the last move is taken back, and none after the end', () => {
  const game = gameWith({ tableaux: ['-9c 5h', '6c', '7d'] });
  game.moveCards(game.locate(card('5h').id)!, { type: 'tableau', index: 1 });
  // The move between rows earns nothing itself; the 5 points are for the nine it uncovers.
  expect([game.tableaux[0]![0]!.faceUp, game.score]).toEqual([true, 5]);
  // The six takes the five along. The first undo brings both back, the second finds no saved step
  // and changes nothing.
  game.moveCards(game.locate(card('6c').id)!, { type: 'tableau', index: 2 });
  game.undo();
  game.undo();
  expect(game.tableaux.map((cards) => cards.length)).toEqual([1, 2, 1, 0, 0, 0, 0]);
});

test('time takes two points every ten seconds', () => {
  const game = gameWith({});
  game.score = 5;
  // 5 falls to 3 and then 1; the third loss would make -1 and is held at 0.
  for (let second = 0; second < 20; second++) game.tick();
  expect(game.score).toBe(1);
  for (let second = 0; second < 10; second++) game.tick();
  expect(game.score).toBe(0);
});

test('all that fits goes home at once', () => {
  const hearts = ranks.slice(0, 11).map((rank) => `${rank}h`);
  const rest = ['c', 'd', 's'].map((suit) => ranks.map((rank) => rank + suit).join(' '));
  const game = gameWith({ foundations: [hearts.join(' '), ...rest], waste: 'Kh', tableaux: ['Qh'] });
  // The king on the waste is tried first but does not fit until the queen has gone home, so this
  // needs a second round.
  game.autoPlayAll();
  expect(game.isWon).toBe(true);
  game.undo();
  expect(game.foundations[0]).toHaveLength(13);
});

test('a small window still shows the end of a long column', async () => {
  const { appSolitaire } = await import('./solitaire.ts');
  const { element } = appSolitaire.open();
  element.style.height = '380px';
  appSolitaire.stock = []; // No card may lie there twice.
  // Six closed and twelve open cards at the usual steps would reach 116 + 6 * 4 + 11 * 15 + 96 =
  // 401, more than the height of the whole window, so the column has to be drawn closer.
  appSolitaire.tableaux[0] = pile('-2c -3c -4c -5c -6c -7c Kh Qc Jh 10c 9h 8c 7h 6c 5h 4c 3h 2s');
  appSolitaire.render();
  const { bottom } = element.querySelector('.card-table')!.getBoundingClientRect();
  const last = element.querySelector(`[data-id="${card('2s').id}"]`)!.getBoundingClientRect();
  expect(last.bottom).toBeLessThanOrEqual(bottom);
  window.winManager.closeAllWindows();
});

test('an ace is carried home by keyboard, and the frame stays with it', async () => {
  const { appSolitaire } = await import('./solitaire.ts');
  const table = appSolitaire.open().body.querySelector('.card-table')!;
  appSolitaire.stock = [];
  appSolitaire.tableaux = [pile('Ah'), [], [], [], [], [], []];
  appSolitaire.render();
  // The first space picks up the ace and the second lays it down on the first foundation, which
  // lies in column 3; hence the left edge expected of the frame.
  for (const key of ['ArrowDown', 'ArrowDown', ' ', 'ArrowUp', 'ArrowRight', ' ']) {
    table.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  }
  expect(appSolitaire.foundations[0]).toHaveLength(1);
  const frame = table.querySelector<HTMLElement>('.card-cursor')!;
  expect([frame.hidden, frame.style.left]).toEqual([false, `${appSolitaire.layout.x(3)}px`]);
  window.winManager.closeAllWindows();
});

test('a game that was begun lies there when the window opens again, a new one does not wait for it', async () => {
  const { appSolitaire } = await import('./solitaire.ts');
  const reopened = () => {
    window.winManager.closeAllWindows();
    appSolitaire.open();
    return appSolitaire.waste.length;
  };
  appSolitaire.open();
  appSolitaire.startNewGame();
  // One draw marks the game as started and leaves a card on the waste to know it by.
  appSolitaire.drawCard();
  expect(reopened()).toBe(1);
  appSolitaire.startNewGame();
  expect(reopened()).toBe(0);
  window.winManager.closeAllWindows();
});

test('the press that wins does not end the show, the next one does', async () => {
  const { appSolitaire } = await import('./solitaire.ts');
  const { body, id } = appSolitaire.open();
  const rows = ['h', 'c', 'd', 's'].map((suit) => ranks.map((rank) => rank + suit).join(' '));
  // Only the king of hearts is missing and lies on the waste, so a single automatic move wins.
  appSolitaire.foundations = rows.map((row, index) => pile(index === 0 ? row.replace(' Kh', '') : row));
  Object.assign(appSolitaire, { stock: [], waste: pile('Kh'), tableaux: [[], [], [], [], [], [], []] });
  const table = body.querySelector('.card-table')!;
  const asksAgain = () => window.winManager.windows.size > 1;
  // The press begins before the win and its click comes after, as when the winning move is made by
  // that very press.
  table.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  appSolitaire.autoPlayAll();
  table.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  expect([appSolitaire.isWon, asksAgain()]).toEqual([true, false]);
  // A press that begins after the win does count, and its click opens a second window.
  table.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  table.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  expect(asksAgain()).toBe(true);
  window.winManager.closeAllWindows();
  expect(window.winManager.hasWindow(id)).toBe(false);
});

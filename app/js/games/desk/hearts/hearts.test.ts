import { beforeEach, describe, expect, test } from 'vitest';
import { mulberry32, pick, type Random } from '#lib/random.ts';
import { HandClock } from '../../../testing/hand-clock.ts';
import { type Card, orderedDeck } from './cards.ts';
import { HeartsGame } from './rules.ts';

const deck = new Map(orderedDeck().map((card) => [card.rank + card.suit.charAt(0), card]));
const cards = (text: string): Card[] => text.split(' ').map((name) => deck.get(name)!);

/** Plays for the user, too, until the hand is over. */
function playHand(game: HeartsGame, clock: HandClock, choose: (game: HeartsGame) => Card): void {
  if (game.phase === 'passing') {
    for (const card of game.players[0]!.hand.slice(-3)) game.togglePass(card);
    game.passCards();
  }
  for (clock.pass(); game.phase === 'playing'; clock.pass()) expect(game.playOwn(choose(game))).toBe(true);
}
const sensibly = (game: HeartsGame) => game.choiceOf(0);
const anyhow = (random: Random) => (game: HeartsGame) =>
  pick(
    random,
    game.players[0]!.hand.filter((card) => game.isValidPlay(0, card)),
  );

let game: HeartsGame;
let clock: HandClock;
beforeEach(() => {
  clock = new HandClock();
  game = new HeartsGame(mulberry32(5), clock.later);
  game.startNewGame();
});

test('a game goes through its four ways of passing to an end, and every hand has its 26 points', () => {
  const phases: string[] = [];
  while (!game.isOver) {
    phases.push(`${game.direction} ${game.phase}`);
    playHand(game, clock, sensibly);
    const gained = game.sheet.at(-1)!.reduce((all, points) => all + points, 0);
    expect([26, 78]).toContain(gained);
    expect(game.players.flatMap(({ hand }) => hand)).toEqual([]);
    if (!game.isOver) game.startHand();
  }
  expect(phases.slice(0, 4)).toEqual(['left passing', 'right passing', 'across passing', 'none playing']);
  expect(game.winners().length).toBeGreaterThan(0);
});

test('whoever leaves in the middle of a trick goes on with the same hand and the same points', () => {
  playHand(game, clock, sensibly);
  game.startHand();
  for (const card of game.players[0]!.hand.slice(-3)) game.togglePass(card);
  game.passCards();
  const { score } = game.players[1]!;
  const later = new HandClock(); // Closing the window ends what was to happen.
  Object.assign(game, { later: later.later });
  game.takeUp();
  for (later.pass(); game.phase === 'playing'; later.pass()) expect(game.playOwn(game.choiceOf(0))).toBe(true);
  expect(game.sheet).toHaveLength(2);
  expect(game.players[1]!.score).toBe(score + game.sheet[1]![1]!);
});

test('players with a plan take far fewer points than one who plays anything', () => {
  const random = mulberry32(9);
  let [own, others] = [0, 0];
  for (let hand = 0; hand < 80; hand++) {
    playHand(game, clock, anyhow(random));
    const [first = 0, ...rest] = game.sheet.at(-1)!;
    own += first;
    others += rest.reduce((all, points) => all + points, 0) / 3;
    game.startHand();
  }
  expect(own / others).toBeGreaterThan(1.6);
});

describe('what may be played', () => {
  test.each([
    ['only the two of clubs opens', 1, '', '2c 3c', '2c'],
    ['a heart does not lead before hearts are broken', 5, '', '3d 4h', '3d'],
    ['unless nothing else is left', 5, '', '4h 9h', '4h 9h'],
    ['the suit is followed', 5, '9d', '3d 4h', '3d'],
    ['without it, anything goes', 5, '9d', '3c Qs 4h', '3c Qs 4h'],
    ['but no points in the first trick', 1, '2c', '3d Qs 4h', '3d'],
    ['unless there is nothing else', 1, '2c', 'Qs 4h', 'Qs 4h'],
  ])('%s', (_, trickNumber, trick, hand, allowed) => {
    game.trickNumber = trickNumber;
    game.trick = trick ? cards(trick).map((card) => ({ seat: 3, card })) : [];
    game.leadSuit = game.trick[0]?.card.suit ?? null;
    game.players[0]!.hand = cards(hand);
    expect(cards(hand).filter((card) => game.isValidPlay(0, card))).toEqual(cards(allowed));
  });

  test('the queen of spades breaks no hearts', () => {
    game.phase = 'playing';
    game.players[0]!.hand = cards('Qs 4h');
    game.playCard(0, game.players[0]!.hand[0]!);
    expect(game.heartsBroken).toBe(false);
  });
});

test('who takes everything gives 26 points to the others', () => {
  game.players[2]!.handPoints = 26;
  game.finishHand();
  expect(game.players.map(({ score }) => score)).toEqual([26, 26, 0, 26]);
});

test('after the last card of a hand the frame of the arrow keys waits for the next one', async () => {
  const { appHearts } = await import('./hearts.ts');
  const table = appHearts.open().body.querySelector('.card-table')!;
  table.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight', bubbles: true }));
  const frame = table.querySelector<HTMLElement>('.card-cursor')!;
  const shown = [frame.hidden];
  appHearts.players[0]!.hand = [];
  appHearts.render();
  shown.push(frame.hidden);
  appHearts.startNewGame();
  expect([...shown, frame.hidden]).toEqual([false, true, false]);
  window.winManager.closeAllWindows();
});

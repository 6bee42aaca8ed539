/*
 * Plays the game through its UI with simulated keys, wheel turns and elapsed seconds, then
 * compares the screen name, the fields of the running game and the localStorage entries with fixed
 * values. Most tests begin with enter(), which walks the menus into play; several then set state
 * straight on game.game to reach a rare moment at once. Spies hold tics, input, drawing or storage
 * still where a test needs it, and are removed after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { keysFrom } from './front/options.ts';
import { UI } from './ui.ts';
import { fizzleOrder, SH, SW } from './view/screen.ts';

afterEach(() => vi.restoreAllMocks());

/** In the first cell, on the second skill. */
function enter() {
  const opened = openGame(UI);
  opened.press('Space', 'Enter', 'Enter', 'Enter');
  // Long enough for the 'psyched' screen to give way to 'play'.
  opened.run(2.5);
  return opened;
}

test('a fade paints each pixel once, in its fixed order', () => {
  const order = fizzleOrder();
  expect([...order.slice(0, 5)]).toEqual([25058, 40929, 22810, 52718, 13998]);
  expect(new Set(order).size).toBe(SW * SH);
});

test('from the title into the castle, saved, left, and loaded again', () => {
  const { game, press, run, type } = openGame(UI);
  press('Space', 'Enter', 'Enter', 'ArrowDown', 'Enter');
  expect([game.screen, game.game?.skill]).toEqual(['psyched', 2]);
  run(2.5);
  expect(game.screen).toBe('play');
  game.game!.score = 4200;
  press('F2', 'Enter');
  type('Ключ от кухни');
  press('Enter');
  expect(JSON.parse(localStorage.getItem('orvane_keepraid3d_slot0')!)).toMatchObject({ name: 'Ключ от кухни' });
  press('Enter', 'Escape');
  game.game!.score = 0;
  // Array items are evaluated left to right, so the score is read after slot 0 has put 4200 back
  // over the 0; slot 3 was never written and gives false.
  expect([game.slots.loadSlot(3), game.slots.loadSlot(0), game.game?.score]).toEqual([false, true, 4200]);
});

test('a key let go before the next tic has still been pressed, once', () => {
  const { game, press } = enter();
  vi.spyOn(game.play, 'gameTic').mockImplementation(() => {}); // None takes it in the meantime.
  press('Space');
  expect([game.play.buildInput().use, game.play.buildInput().use]).toEqual([true, false]);
});

test('between two tics the hero stands between two places', () => {
  const { game, run } = enter();
  const played = game.game!;
  const seen: number[] = [];
  vi.spyOn(game.stage.r, 'drawView').mockImplementation(({ angle }) => void seen.push(angle));
  vi.spyOn(game.play, 'buildInput').mockImplementation(() => ({ mouseTurn: 0.01 }));
  run(0.3);
  // slice(2) shifts the index by two, so seen[at + 1] is the frame just before. Whole tics would
  // fail below: a turn of 0.01 lies 0.0012 away from 0.0112, and three digits allow only 0.0005.
  const turns = seen.slice(2).map((angle, at) => angle - seen[at + 1]!);
  // A frame of 16 ms has 1.12 tics, whole ones would be 1 or 2.
  for (const turn of turns) expect(turn).toBeCloseTo(0.0112, 3);
  expect(played.angle).toBeGreaterThanOrEqual(seen.at(-1)!);
});

test('whoever loses the last life may begin the floor again', () => {
  const { game, press, run } = enter();
  // Given before the floor starts, so it counts as carried in and has to come back with the
  // restart.
  game.game!.weapons[3] = true;
  game.game!.startLevel(4);
  game.play.beginFloor();
  run(2.5);
  Object.assign(game.game!, { lives: 0, health: 0 });
  run(4);
  expect(game.screen).toBe('gameover');
  press('Space');
  press('Enter');
  run(1);
  expect([game.screen, game.game?.floor, game.game?.weapons[3], game.game?.lives]).toEqual(['play', 4, true, 3]);
});

// A row holds the state at closing, then the screen, floor, score and lives expected on return.
// After 1e6 tics no time bonus is due, so the score stays 0; a dying hero comes back with one life
// less and without his 700 points.
test.each([
  ['in a fight', { score: 700 }, ['play', 0, 700, 3]],
  ['in the lift', { mode: 'exit', floorTics: 1e6 }, ['play', 1, 0, 3]],
  ['at the tally', { mode: 'exited', floorTics: 1e6 }, ['play', 1, 0, 3]],
  ['dying', { health: 0, score: 700 }, ['play', 0, 0, 2]],
  ['at the end of all lives', { mode: 'dead', lives: 0, score: 700 }, ['play', 0, 0, 3]],
  ['at the end of the tale', { mode: 'won', score: 700 }, ['epend', 8, 700, 3]],
] as const)(
  'who closes the window %s goes on there, and a new game leaves the old one in the list',
  (_name, state, there) => {
    const first = enter();
    if (there[0] === 'epend') first.game.game!.startLevel(8);
    Object.assign(first.game.game!, state);
    first.run(0.3);
    first.end();
    const { game, press, run } = openGame(UI);
    press('Space', 'Enter');
    run(0.1);
    expect([game.screen, game.game?.floor, game.game?.score, game.game?.lives]).toEqual(there);
    game.slots.bookmark.step(600);
    game.endGame();
    press('Space', 'ArrowDown', 'Enter', 'Enter', 'Enter');
    const kept = Object.keys(localStorage).filter((key) => /keepraid3d_(slot|save)/.test(key));
    // The filter also lets numbered slots through, so a stray one would fail here: the new game
    // owns the auto entry, the old one the spared entry.
    expect(kept.sort()).toEqual(['orvane_keepraid3d_save_auto', 'orvane_keepraid3d_save_spared1']);
  },
);

test('F9 brings back what F5 has kept, and the wheel takes the next weapon that he carries', async () => {
  const { game, press, run } = enter();
  game.game!.score = 500;
  press('F5');
  game.game!.score = 0;
  press('F9');
  await vi.waitFor(() => expect(game.game!.score).toBe(500));
  run(1);
  const turn = (deltaY: number) => {
    game.stage.place.view.dispatchEvent(new WheelEvent('wheel', { deltaY, bubbles: true }));
    run(0.05);
    return game.game!.chosen;
  };
  expect([turn(1), turn(1), turn(-1)]).toEqual([0, 1, 0]);
});

test('a save that is refused is told, and the old one stays', () => {
  const { game, press } = enter();
  expect(game.slots.saveSlot(1, 'first')).toBe(true);
  press('Enter');
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect([game.slots.saveSlot(1, 'second'), game.screen]).toEqual([false, 'msg']);
  vi.restoreAllMocks();
  expect(localStorage.getItem('orvane_keepraid3d_slot1')).toContain('first');
});

test('the tally pays for speed and for full ratios, once', () => {
  const { game, press, run } = enter();
  const played = game.game!;
  // Ten seconds under par at 70 tics a second pay 5000, and the full secrets ratio adds 10000,
  // which makes 15000. The first Space jumps to the finished tally, the second moves on without
  // paying again.
  Object.assign(played, {
    secrets: played.level.totals.secrets,
    floorTics: 70 * (played.level.par - 10),
    mode: 'exited',
  });
  run(0.7);
  press('Space');
  expect([game.tally.inter?.timeBonus, game.tally.inter?.bonus, game.tally.inter?.phase]).toEqual([5000, 15000, 9]);
  press('Space');
  expect([played.score, played.floor]).toEqual([15000, 1]);
});

test('keys: two for an action, and the usual ones where none are kept', () => {
  // The third key is dropped; a bare string is no list, so use falls back to its defaults, as the
  // absent run does.
  const keys = keysFrom({ fire: ['KeyF', 'KeyG', 'KeyH'], use: 'Space' });
  expect([keys.fire, keys.use, keys.run]).toEqual([
    ['KeyF', 'KeyG'],
    ['Space', 'KeyE'],
    ['ShiftLeft', 'ShiftRight'],
  ]);
});

test('ended twice, it leaves nothing behind', () => {
  enter().end();
});

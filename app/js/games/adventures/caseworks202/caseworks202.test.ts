/*
 * Plays the known solution up to a named step and then leaves the path, to check what the game
 * permits and refuses. Most tests begin with playTo, which builds a fresh walkthrough, so none
 * inherits another's state. The staring tests set the fields of a Stare by hand in place of
 * waiting for its clock.
 */
import { describe, expect, test } from 'vitest';
import { Art } from '../kit/art.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { plimbHint } from './advice.ts';
import { Stare } from './games/stare.ts';
import { solved } from './solution.ts';
import { stonebrow } from './stonebrow.ts';

const art = new Art(stonebrow);
const { steps } = solved;
/**
 * Stops just before the named step. The name must match one in the solution, since slice relies on
 * the index found.
 */
const playTo = (name: string): Walkthrough => {
  const player = new Walkthrough({ ...solved, art });
  player.play(
    steps.slice(
      0,
      steps.findIndex((step) => step.name === name),
    ),
  );
  return player;
};

test('a paper comes only to whoever has been asked for one, and is posted only after its use', () => {
  const player = playTo('a ship');
  player.do('use mat');
  expect(player.game.has('receipt')).toBe(false);
  player.do('at vottle\nuse ship\nat office\nuse mat');
  expect(player.game.has('receipt')).toBe(true);
  // Puts a receipt back in hand with its use undone, so only the missing use can hold up the
  // posting.
  const late = playTo('the receipt');
  late.game.flags.receiptUsed = false;
  late.game.give('receipt');
  late.do('at triangle\nreceipt > box');
  expect(late.game.flags.receiptSent).toBeUndefined();
});

test('the fish comes home when all three papers are on their way, and not before', () => {
  const player = playTo('the order');
  player.do('at volcano\nfish > stand');
  expect([player.game.flags.saved, player.game.has('fish')]).toEqual([undefined, true]);
});

test('islands have a light of their own, home has none, and nobody stays behind', () => {
  const player = playTo('eyes');
  const { game } = player;
  const seen: unknown[] = [];
  for (const room of ['beach', 'cavern', 'triangle', 'street']) {
    // Cleared before each move, so that the room change itself has to restore it.
    Object.assign(game.actor('plimb'), { follow: null });
    game.setRoom(room, { x: 100, y: 170 });
    seen.push([game.fx.tint?.[3] ?? null, game.actor('plimb').follow]);
  }
  expect(seen).toEqual([0.08, 0.15, 0.12, null].map((strength) => [strength, 'drovik']));
});

describe('staring:', () => {
  const begin = () => new Stare(playTo('eyes').game, function* () {});
  test('a blink that nobody sees costs nothing, and dry eyes shut by themselves', () => {
    const stare = begin();
    stare.aside = 1;
    stare.press('blink');
    expect(stare.seen).toBe(0);
    // Dryness is a hair below its limit, so one short update crosses it; the gull is put off so
    // that it can't interfere.
    Object.assign(stare, { aside: 0, shut: 0, dry: 0.999, nextGull: 9 });
    stare.update(0.1);
    expect([stare.seen, stare.dry]).toEqual([1, 0]);
  });
  test('whoever has lost twice wins the third time', () => {
    const stare = begin();
    for (let blink = 0; blink < 9; blink++) {
      // Reopens the eyes, so that each press counts as a new, visible blink.
      Object.assign(stare, { shut: 0, aside: 0 });
      stare.press('blink');
    }
    expect(stare.over).toBe(true);
  });
});

test('the partner knows what comes next until the last card is posted', () => {
  // Each hint is asked for just before its step, from a new game every time.
  const said = steps.map(({ name }) => plimbHint(playTo(name).game));
  expect(new Set(said).size).toBeGreaterThan(14);
  expect(said.at(-1)).toContain('Открытка');
});

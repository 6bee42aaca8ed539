/*
 * Plays each case found on disk through its own solution and checks that it can be finished. The
 * same steps are given to several players: one that saves on the way, one that breaks off, one
 * with the mouse alone, and random ones that wander first. Random players get fixed seeds, so a
 * failure can be repeated.
 */
import { describe, expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { unasked } from '../../../testing/unasked.ts';
import { Art } from './art.ts';
import { errandOf } from './stage/errand.ts';
import type { SavedGame } from './stage/game.ts';
import { MousePlayer } from './stage/mouse-player.ts';
import { speakersOutside } from './stage/on-stage.ts';
import { clickAround, doAnything, Leaver, type Solved, unanswered } from './stage/trials.ts';
import { Walkthrough } from './stage/walkthrough.ts';

/** Every case of the family with a `solution.ts`. */
const cases = import.meta.glob<{ solved: Solved }>('../*/solution.ts', { eager: true });

/**
 * Raw text, not modules. Item lists are left out, since an item named just in its own definition
 * would otherwise count as handed out.
 */
const sources = import.meta.glob<string>(
  ['../*/**/*.ts', '!../kit/**', '!../*/items.ts', '!../*/view/**', '!../**/*.test.ts'],
  { query: '?raw', import: 'default', eager: true },
);

const failures = ({ log }: { log: readonly string[] }) => log.filter((entry) => entry.startsWith('script error'));

// The folder names the suite: '../harbour/solution.ts' gives 'harbour'.
describe.each(Object.entries(cases).map(([file, { solved }]) => [file.split('/')[1]!, solved] as const))(
  '%s',
  (name, solved) => {
    const played = { ...solved, art: new Art(solved.ep) };
    const { steps } = solved;

    test('is played to its end, saved and loaded at every door, and everything has an answer on the way', () => {
      const player = new Walkthrough(played);
      const states = new Map<string, SavedGame>();
      const lost: string[] = [];
      for (const step of steps) {
        // One step at a time, to look at the game between steps. States are kept by room, so a
        // later visit replaces an earlier one and each room is tried once.
        player.play([step]);
        const { game } = player;
        if (game.canSave) states.set(game.roomId, game.saveState());
        if (solved.ep.TALK.plimb && !errandOf(game)) lost.push(step.name);
      }
      expect([player.game.ended, player.missed, failures(player.game)]).toEqual([true, [], []]);
      expect(lost).toEqual([]); // F1 always tells what to do next.
      expect([...states.values()].flatMap((saved) => unanswered(played, saved))).toEqual([]);
    });

    // In Clockway people also call through walls and doors.
    test.skipIf(solved.ep.TALK.plimb === undefined)('whoever speaks stands in the picture', () => {
      expect(speakersOutside(played)).toEqual([]);
    });

    test('whatever can be carried has a picture, and is handed out somewhere', () => {
      const { ITEMS } = solved.ep;
      // The closing slash keeps a case from taking in the files of another whose name merely
      // begins the same.
      const own = Object.entries(sources).filter(([path]) => path.startsWith(`../${name}/`));
      expect(unasked(Object.keys(ITEMS), Object.fromEntries(own))).toEqual([]);
      // Art.icon would quietly draw a plain square for a missing picture, so the table itself is
      // asked. An item without an icon of its own goes by its id.
      expect(Object.keys(ITEMS).filter((id) => !played.art.icons[ITEMS[id]!.icon ?? id])).toEqual([]);
    });

    test('whoever leaves in the middle of scenes and talks comes back before them, and to the end', () => {
      const player = new Leaver(played, mulberry32(2));
      player.play(steps, 12);
      expect([player.game.ended, player.times > 3, failures(player.game)]).toEqual([true, true, []]);
    });

    test('can be played with the mouse alone', () => {
      const player = new MousePlayer(played, 2);
      player.play(steps);
      expect([player.game.ended, player.missed]).toEqual([true, []]);
    });

    test.each([1, 2, 3, 4, 5, 6])('whatever a restless player has done, the end can be reached: %i', (seed) => {
      // Odd seeds click around, even ones do anything; the solution then has to work from whatever
      // state they left.
      const player = (seed % 2 ? clickAround : doAnything)(played, mulberry32(seed));
      if (!player.game.ended) player.play(steps);
      expect([player.game.ended, failures(player.game)]).toEqual([true, []]);
    });
  },
);

/*
 * Checks that going back to an older saved game does not cost the player a newer one: when the
 * resumed game takes over the `auto` record, the newer record must turn up as `spared1`. The first
 * test runs against the front of each matching case folder and tells records apart by seconds
 * played; the second writes bare records into storage and has only their dates to go by. Both
 * share `localStorage`, so each clears it first.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { FrontEnd } from './stage/front-end.ts';
import { Shelf, stamp } from './stage/slots.ts';
import { tiny } from './stage/tiny-case.ts';
import type { Solved } from './stage/trials.ts';
import { Walkthrough } from './stage/walkthrough.ts';

class Tiny extends FrontEnd {
  constructor(root: HTMLElement) {
    super(root, tiny);
  }
}

/** Clockway has a front of its own. */
interface Front extends Pick<FrontEnd, 'bookmark' | 'shelf' | 'destroy'> {
  loadSlot(slot: number): unknown;
}
const windows = import.meta.glob<{ UI: new (root: HTMLElement) => Front }>('../c*/ui.ts', { eager: true });
const solutions = import.meta.glob<{ solved: Solved }>('../c*/solution.ts', { eager: true });

// The folder is the second piece of the path, so `../clockway/ui.ts` gives `clockway`, which also
// finds the solution beside it.
test.each(Object.entries(windows).map(([path, { UI }]) => [path.split('/')[1]!, UI] as const))(
  '%s: whoever takes up an older record finds the newer game in the list',
  (name, UI) => {
    localStorage.clear();
    const { solved } = solutions[`../${name}/solution.ts`]!;
    const shelf = new Shelf(solved.ep);
    const player = new Walkthrough(solved);
    player.play(solved.steps.slice(0, 3));
    const keep = (slot: number | 'auto', played: number) => {
      player.game.flags.evening = played;
      expect(shelf.save(slot, solved.ep.ROOMS[player.game.roomId]!.name, player.game.saveState(), '', played)).toBe(
        true,
      );
    };
    keep(0, 600);
    keep('auto', 7200);
    const { game: ui, run, end } = openGame(UI);
    ui.loadSlot(0);
    run(1);
    ui.bookmark.step(120);
    // After the steps `auto` holds the resumed 600, `spared1` the 7200 it pushed out, and slot 0
    // is untouched.
    const evenings = (['auto', 'spared1', 0] as const).map((slot) => shelf.load(slot)?.f.evening);
    expect([evenings, ui.shelf.shown.includes('spared1')]).toEqual([[600, 7200, 600], true]);
    end();
  },
);

test('of records that tell neither year nor hours of play, the newer one is spared, too', () => {
  localStorage.clear();
  const { game } = new Walkthrough({ ep: tiny, routes: {} });
  const old = (days: number) => {
    const when = stamp(new Date(Date.now() - days * 86_400_000));
    return { name: 'Бюро', when, state: game.saveState() };
  };
  const newest = old(1);
  const records = { auto: newest, quick: old(200), 1: old(300), 2: { ...newest, when: '' } };
  localStorage.setItem(tiny.SAVE_KEY, JSON.stringify(records));
  const shelf = new Shelf(tiny);
  const times = shelf.list.sort((one, other) => other.time - one.time);
  // The stored keys 1 and 2 come back as slots 0 and 1; the record with an empty date sorts last.
  expect(times.map(({ slot }) => slot)).toEqual(['auto', 'quick', 0, 1]);
  const { game: ui, end } = openGame(Tiny);
  ui.loadSlot(0);
  ui.bookmark.step(120);
  expect([shelf.read('spared1')?.when, shelf.read('auto')?.when === newest.when]).toEqual([newest.when, false]);
  end();
});

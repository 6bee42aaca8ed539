/*
 * Describes a whole case in little: office and hall joined by doors, a partner with two things to
 * talk about, and one item. `newGame` brings in both actors and the gun before it enters the
 * office, and from there the doors lead to and fro. In the title, `hit` undoes `spot`: entry 3
 * lies at y 35, which gives 3 again.
 */
import { office } from '../places/plans.ts';
import { officeSet } from '../places/sets.ts';
import type { Case, Script } from '../records.ts';
import type { Game } from './game.ts';
import { lines } from './lines.ts';

/** The smallest case there can be, for tests and to copy. */
export const tiny: Case = {
  ROOMS: {
    office: {
      ...officeSet(() => ({})),
      name: 'Бюро',
      music: 'office',
      hot: [
        { id: 'door', ...office.door, name: 'Дверь', exit: { room: 'hall', x: 160, y: 170, dir: 's' } },
        { id: 'shelf', ...office.shelf, name: 'Полка', look: ['Раз.', 'Два.', 'Три.'] },
      ],
    },
    hall: {
      name: 'Коридор',
      floor: [[0, 140, 320, 140, 320, 198, 0, 198]],
      hot: [{ id: 'door', rect: [0, 60, 30, 80], name: 'Дверь', exit: { room: 'office', x: 60, y: 170 } }],
      *enter(game): Script {
        yield game.say('drovik', 'Коридор.');
      },
    },
  },
  TALK: {
    plimb: {
      start: lines`
        plimb: Да?
      `,
      options: [
        { id: 'cheese', text: 'Сыр?', once: true, run: lines`plimb: Сыр!` },
        { id: 'end', text: 'Потом.', end: true, run: (game: Game) => void (game.flags.ended = true) },
      ],
    },
  },
  ITEMS: { gun: { name: 'Пистолет' } },
  ACTORS: {
    plimb: {
      *talk(game: Game): Script {
        // Waits until the conversation is over, so the farewell follows the last answer.
        yield game.talkTo('plimb');
        yield game.say('plimb', 'Пока!');
      },
    },
  },
  GENERIC: {},
  TITLE: { draw: () => {}, hit: (_, y) => Math.floor(y / 10), spot: (entry) => [5, entry * 10 + 5] },
  SAVE_KEY: 'orvane_tiny',
  CREDITS: [],
  CREDITS_MUSIC: 'office',
  newGame(game) {
    game.visit = {};
    game.addActor('drovik', { name: 'Дровик' });
    game.addActor('plimb', { name: 'Плимб', follow: 'drovik' });
    game.give('gun');
    // Tests count on this x of 120, both for distances walked and to recognise a new game.
    game.setRoom('office', { x: 120, y: 170, dir: 's' });
  },
};

import { expect, test } from 'vitest';
import { office } from '../places/plans.ts';
import { officeSet } from '../places/sets.ts';
import type { Case, Script } from '../records.ts';
import type { Game } from './game.ts';
import { lines } from './lines.ts';
import { Renderer } from './renderer.ts';
import { Walkthrough } from './walkthrough.ts';

const tiny: Case = {
  ROOMS: {
    office: {
      ...officeSet(() => ({})),
      name: 'Бюро',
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
        { id: 'end', text: 'Потом.', end: true, run: (game: Game) => void (game.f.ended = true) },
      ],
    },
  },
  ITEMS: { gun: { name: 'Пистолет' } },
  ACTORS: {
    plimb: {
      *talk(game: Game): Script {
        yield game.talkTo('plimb');
        yield game.say('plimb', 'Пока!');
      },
    },
  },
  GENERIC: {},
  TITLE: { draw: () => {}, hit: () => -1 },
  SAVE_KEY: 'orvane_tiny',
  CREDITS: [],
  CREDITS_MUSIC: 'office',
  newGame(game) {
    game.vt = {};
    game.addActor('drovik', { name: 'Дровик' });
    game.addActor('plimb', { name: 'Плимб', follow: 'drovik' });
    game.give('gun');
    game.setRoom('office', { x: 120, y: 170, dir: 's' });
  },
};

test('an office with a door, a shelf and the partner is played without a page', () => {
  const player = new Walkthrough(tiny, { office: { hall: 'door' }, hall: { office: 'door' } });
  player.do('look shelf\nlook shelf\nlook shelf\nlook shelf\nlook shelf');
  expect(player.game.log).toEqual(['Раз.', 'Два.', 'Три.', 'Три.', 'Три.'].map((text) => `drovik: ${text}`));
  player.play([
    { name: 'the hall', isDone: ({ roomId }) => roomId === 'hall', deeds: 'at hall' },
    { name: 'a talk', isDone: ({ f }) => f.ended, deeds: 'at office\ntalk plimb\nsay cheese\nsay end' },
  ]);
  const { game } = player;
  expect(game.log.slice(-4)).toEqual(['drovik: Сыр?', 'plimb: Сыр!', 'drovik: Потом.', 'plimb: Пока!']);
  expect([game.used['plimb.cheese'], game.dialog, game.actor('plimb').room]).toEqual([1, null, 'office']);
  const frame = new Renderer().render(game);
  expect(new Set(frame.px).size).toBeGreaterThan(3);
});

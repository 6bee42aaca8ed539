/*
 * Plays the real interface through its canvas: it opens the game, starts a generated map and lets
 * the bot live through two days. `open` bundles clicks, keys and the passing of time into the
 * `hand` that `playDay` uses, so the test goes through the same input as a player.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../../testing/driver.ts';
import { UI } from '../front/ui.ts';
import './door.ts';
import type { Regions, View } from '../front/views.ts';
import { play } from '../maps/list.ts';
import { make } from '../maps/rmg/make.ts';
import { type Hand, playDay } from './bot.ts';
import { MapView } from './map-view.ts';

const open = () => {
  const opened = openGame(UI, { width: 820, height: 640 });
  const { game: ui, run, root } = opened;
  run(0.1);
  const canvas = root.querySelector('canvas')!;
  // Takes places on the 800 by 600 picture and scales them to the canvas: x 200 on a canvas 400
  // wide is 100 from its left edge.
  const click = (x: number, y: number) => {
    const box = canvas.getBoundingClientRect();
    const at = { clientX: box.left + (x * box.width) / 800, clientY: box.top + (y * box.height) / 600, bubbles: true };
    for (const kind of ['pointermove', 'pointerdown', 'pointerup'] as const)
      canvas.dispatchEvent(new PointerEvent(kind, at));
    run(0.05);
  };
  const key = (code: string) => {
    opened.press(code);
    run(0.02);
  };
  const hand: Hand = { ui, click, key, run };
  return { ...opened, ui, hand };
};

test('from the menu into a game, and two days of it by mouse and keys', () => {
  const { ui, hand, end } = open();
  hand.key('Enter');
  const { regions } = ui.view as View & { regions: Regions };
  expect(regions.list.some(({ id }) => id === 'start')).toBe(true);
  const made = make({ seed: 9, template: 'ring', w: 48, seats: [{ faction: 'league' }, { faction: 'barrows' }] });
  const slots = [true, false].map((human, at) => ({ human, faction: made.factions[at]! }));
  ui.startGame(play(made.doc!, { seed: 5, difficulty: 'normal', slots }));
  const map = ui.game as MapView;
  expect(map).toBeInstanceOf(MapView);
  for (let day = 1; day <= 2; day++) playDay(hand);
  expect(map.state.day).toBe(3);
  const { objs } = map.state.map;
  expect(objs.find(({ owner, t }) => owner === 0 && t === 'town')!.built!.length).toBeGreaterThan(5);
  // Experience or a used object will do, so the test does not depend on which of them the bot
  // finds.
  expect(map.state.heroes[0]!.xp + objs.filter(({ gone, served }) => gone || served).length).toBeGreaterThan(0);
  end();
});

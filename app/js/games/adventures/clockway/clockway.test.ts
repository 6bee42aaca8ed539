import { expect, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { Buf } from '../kit/paint/buffer.ts';
import { Game } from '../kit/stage/game.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { clockway } from './clockway.ts';
import { Fuel } from './overlays/fuel.ts';
import { litOf, PaperReader } from './overlays/overlay.ts';
import { PAPERS } from './overlays/papers.ts';
import { C } from './palette.ts';
import { solved } from './solution.ts';
import { dress } from './story.ts';
import { HEADLINES } from './tables.ts';
import { packThumb, unpackThumb } from './thumbs.ts';
import { UI } from './ui.ts';
import { dims } from './view/rig.ts';

const until = (name: string): Game => {
  const player = new Walkthrough(solved);
  player.play(
    solved.steps.slice(
      0,
      solved.steps.findIndex((step) => step.name === name),
    ),
  );
  return player.game;
};
const settle = (game: Game): void => {
  for (let step = 0; step < 400 && (step < 2 || game.busy || game.isApproaching); step++) {
    game.skipScene();
    game.update(0.1);
  }
};

test('a picture of one colour is 52 characters, and what is broken is grey', () => {
  const frame = new Buf(640, 480, C.red[2]);
  const text = packThumb(frame);
  expect(text).toHaveLength(52);
  expect(new Set(unpackThumb(text).px)).toEqual(new Set([C.red[2]]));
  expect(new Set(unpackThumb('не картинка').px)).toEqual(new Set([C.grey[1]]));
  expect(unpackThumb(text.slice(0, 8)).px.at(-1)).toBe(0);
});

test('a look of half the height keeps its head; ten lights no stroke of a digit', () => {
  expect([dims({}).headY, dims({ h: 75 }).headY, dims({ h: 75 }).ry]).toEqual([-129, -64.5, 14.5]);
  expect([litOf(8), litOf(1), litOf(10)].map((lit) => lit.filter(Boolean).length)).toEqual([7, 2, 0]);
});

test('clothes follow the story', () => {
  const game = new Game(1, clockway);
  clockway.newGame(game);
  const worn = () => {
    dress(game);
    const { kettrin, vorn, beckel, vornel } = game.actors;
    return [kettrin!.costume, vorn!.costume, beckel!.v, vornel!.v];
  };
  expect(worn()).toEqual(['cwy_kettrin', 'cwy_vorn85', '', '']);
  Object.assign(game.f, { chapter: 6, dressed: true, kidHasHat: true });
  expect(worn()).toEqual(['cwy_kettrin31', 'cwy_vorn31', 'nohat', 'apron']);
  game.f.hatBack = true;
  expect(worn()[2]).toBe('');
});

test('the first look at the newspapers reads none, then they go round', () => {
  const game = until('a date');
  game.f.headI = 0;
  const read = () => {
    game.bubbles.log = [];
    game.run(game.exec(game.room!.hot.find(({ id }) => id === 'stacks')!.look, 'x'));
    settle(game);
    return game.log.join();
  };
  expect(read()).not.toContain(HEADLINES[0]!.headline);
  expect(read()).toContain(HEADLINES[0]!.headline);
  game.f.headI = HEADLINES.length + 1;
  expect(read()).toContain(HEADLINES[0]!.headline);
});

test('whoever saves while the kettle is looked after finds her back in time', () => {
  const player = new Walkthrough(solved);
  player.play(
    solved.steps.slice(
      0,
      solved.steps.findIndex(({ name }) => name === 'a date'),
    ),
  );
  player.do('say bye\nuse kettle');
  expect(player.game.actors.breldaOld!.room).toBe('kitchen86');
  const saved = player.game.saveState();
  const later = new Game(saved.seed, clockway, player.game.art);
  clockway.newGame(later);
  later.loadState(saved);
  for (let step = 0; step < 24 * 10; step++) later.update(0.1);
  expect(later.actors.breldaOld!.room).toBe('kitchen86');
  for (let step = 0; step < 100; step++) later.update(0.1);
  expect(later.actors.breldaOld!.room).toBe('brelda86');
});

test('a newspaper turns one page for two quick presses, and ends after its last one', () => {
  const told: unknown[] = [];
  const reader = new PaperReader(PAPERS.v1);
  reader.g = until('a date');
  reader.ended = (result) => told.push(result);
  reader.update(0.3);
  reader.click();
  reader.click();
  expect(reader.i).toBe(1);
  reader.update(0.3);
  reader.click();
  expect(told).toEqual([true]);
});

test('fuel is clean only for the patient', () => {
  const cook = (isPatient: boolean) => {
    const game = until('fuel, a drill and a rocket');
    const fuel = new Fuel(game.rng);
    let result: { clean: boolean } | undefined;
    Object.assign(fuel, { g: game, ended: (made: typeof result) => (result = made) });
    if (!isPatient) {
      fuel.key('1');
      for (let step = 0; step < 200; step++) fuel.update(0.05);
    }
    for (let step = 0; step < 6000 && !result; step++) {
      fuel.autoplay();
      fuel.update(0.02);
    }
    return result?.clean;
  };
  expect([cook(true), cook(false)]).toEqual([true, false]);
});

test('the front end: menus, options, a saved game, and a broken one', () => {
  localStorage.clear();
  const { game: ui } = openGame(UI);
  const titles = () => ui.titleItems().map(({ id, on }) => `${id}${on ? '' : '!'}`);
  expect(titles()).toEqual(['new', 'load!', 'options', 'exit']);
  ui.g = until('a tag');
  ui.screen = 'game';
  expect(ui.saveSlot('auto')).toBe(true);
  ui.adjust('music', 1);
  for (let step = 0; step < 9; step++) ui.adjust('music', 1);
  ui.adjust('flash', 1);
  expect(ui.optionRows().map(({ val }) => val)).toEqual(['обычно', '10 / 10', '7 / 10', 'да', 'да', 'мягкие', '']);
  expect(ui.g.softFlash).toBe(true);
  expect(titles()[0]).toBe('continue');
  expect([ui.loadSlot('auto'), ui.g.roomId, ui.g.f.alarmGot]).toEqual([true, 'lab', true]);
  const slots = JSON.parse(localStorage.getItem(clockway.SAVE_KEY)!);
  slots.auto.state.room = 'nowhere';
  localStorage.setItem(clockway.SAVE_KEY, JSON.stringify(slots));
  expect([titles(), ui.loadSlot('auto'), ui.g.roomId]).toEqual([['new', 'load', 'options', 'exit'], false, 'lab']);
});

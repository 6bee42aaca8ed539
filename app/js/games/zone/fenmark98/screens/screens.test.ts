import { expect, test } from 'vitest';
import { RIGS } from '../models/items.ts';
import { outline } from '../models/shapes.ts';
import type { Item } from '../records.ts';
import { ITEMS } from '../rules/items.ts';
import { PEOPLE } from '../story/people.ts';
import type { UI } from '../ui.ts';
import * as faces from './faces/faces.ts';
import { hairline } from './faces/human.ts';
import { plain } from './faces/materials.ts';
import { Bust, ell, Frame, softShadow } from './faces/solids.ts';
import { messageGlyph } from './hud/messages.ts';
import * as icons from './icons/icons.ts';
import { pack } from './icons/pack.ts';
import { Assets } from './panels/assets.ts';
import { detailsHTML } from './panels/cells.ts';
import { senderLook } from './panels/senders.ts';
import { TradeScreen } from './panels/trade.ts';
import { segmentsOf } from './skin/paint.ts';

// The rows pin down precedence and word limits. Money wins over a thing picked up in the same
// message, RU inside RUBIN is not money, and a word that merely begins with «Нет» is no warning.
test.each([
  ['Получено 300 RU. Подобрано: Бинт', 'money'],
  ['Взято 20 RU', 'money'],
  ['RUBIN найден', 'info'],
  ['Подобрано: Бинт. Выброс близко', 'item'],
  ['Новая локация: Краны', 'loc'],
  ['Задание в КПК: Рыба', 'pda'],
  ['Нет патронов.', 'warn'],
  ['Нетронутый берег', 'info'],
])('«%s» is told with the sign %s', (text, glyph) => {
  expect(messageGlyph({ text })[0]).toBe(glyph);
});

test('things are laid into the first gap that is wide enough', () => {
  // A rifle of six cells, a pistol of two, a knife of one by two.
  const { cells, rows } = pack([{ id: 'heronry' }, { id: 'baken' }, { id: 'knife' }], 7);
  // The rifle fills columns 0 to 5 of the first two rows. One column is left beside it, too narrow
  // for the pistol, which drops to row 2, while the knife, placed last, still goes up into column
  // 6.
  expect(cells.map(({ x, y }) => [x, y])).toEqual([
    [0, 0],
    [0, 2],
    [6, 0],
  ]);
  expect(rows).toBe(3);
  // In a bag of four columns the rifle is narrowed to the full width instead of being left out.
  expect(pack([{ id: 'heronry' }], 4).cells[0]).toMatchObject({ w: 4, h: 2 });
  expect(pack([], 7).rows).toBe(0);
});

// Ten pixels would give two segments, but four is the minimum, and half of four is 2. Values of 3
// and -1 are clamped to a full and an empty bar.
test.each([
  [10, 0.5, [4, 2]],
  [100, 3, [25, 25]],
  [100, -1, [25, 0]],
])('a bar of %i pixels at %f lights %j', (w, v, lit) => {
  expect(segmentsOf(w, v)).toEqual(lit);
});

test('a single pixel gains a line of four, and an empty picture stays empty', () => {
  const image = { w: 3, h: 3, data: new Uint32Array(9) };
  expect(outline({ ...image }).data.every((word) => word === 0)).toBe(true);
  // Index 4 is the middle of the 3 by 3 picture, so it has a neighbour on each of its four sides.
  image.data[4] = 0xff6480c8;
  const { data } = outline(image, 0.5);
  // The pixel itself and four neighbours; the corners stay empty.
  expect(data.filter((word) => word !== 0)).toHaveLength(5);
  // Index 1 lies right above the middle. Its colour bytes are halved, 64 to 32, 80 to 40 and c8 to
  // 64 in hex, while the top byte, the opacity, stays ff.
  expect(data[1]).toBe(0xff324064);
});

test('every thing has a model, and everybody a face', () => {
  // Comparing a filtered list with an empty one makes a failure print the ids that lack a model.
  expect(Object.keys(ITEMS).filter((id) => !(id in RIGS))).toEqual([]);
  // An exact count: adding or removing an item means changing this number as well.
  expect(Object.keys(ITEMS)).toHaveLength(110);
  expect(PEOPLE.filter(({ look }) => !faces.has(look))).toEqual([]);
  expect(faces.has('somebody')).toBe(false);
});

test('a face is painted only while there is time, and goes on where it stopped', () => {
  let clock = 0;
  // The clock goes up by one each time it is read, so a budget of 5 is spent in readings, not in
  // milliseconds.
  const job = faces.job('loner', 12, 14, () => clock++);
  expect(job.step(0)).toBeUndefined();
  expect(job.step(5)).toBeUndefined();
  let image = job.step(5);
  // The cap of ten calls turns a job that never finishes into a failed expectation instead of an
  // endless loop.
  for (let calls = 0; !image && calls < 10; calls++) image = job.step(5);
  expect(image).toMatchObject({ w: 12, h: 14 });
  // More than twenty different colours show that a shaded picture came out and not a flat fill.
  expect(new Set(image!.data).size).toBeGreaterThan(20);
});

test('hair ends higher on a brow that recedes, and a light inside a wall is out', () => {
  // `toBeCloseTo` allows a difference below 0.005 by default, so 0.056 and 0.07 are told apart.
  expect(hairline({ hairStyle: 'short' })(0, 0, 0.08)).toBeCloseTo(0.056);
  expect(hairline({ hairStyle: 'receding' })(0, 0, 0.08)).toBeCloseTo(0.07);
  const scene = new Bust([new Frame()], [0, 0, 0]);
  scene.body('ball', 0, plain([1, 1, 1])).add(ell([0, 0, 0], [0.1, 0.1, 0.1]));
  // The point lies in the middle of a ball of radius 0.1, so no light gets out; the next one
  // starts at 0.5 and looks away from the ball, so nothing is in its way.
  expect(softShadow(scene, 0, 0, 0, [0, 1, 0])).toBe(0);
  expect(softShadow(scene, 0.5, 0, 0, [1, 0, 0])).toBe(1);
});

test('an asset is queued once, goes to the front when somebody looks, and tells all who wait', () => {
  const assets = new Assets();
  const told: string[] = [];
  assets.queueAsset({ id: 'nails', px: 8, onReady: () => told.push('one') });
  assets.queueAsset({ id: 'rook', px: 8 });
  assets.queueAsset({ id: 'bread', px: 8 }, true);
  assets.queueAsset({ id: 'nails', px: 8, onReady: () => told.push('two') });
  // `bread` came last but was asked for with `true`, so it leads. The second request for `nails`
  // adds no entry and keeps its place, yet its callback is remembered.
  expect(assets.queue.map(({ id }) => id)).toEqual(['bread', 'nails', 'rook']);
  let clock = 0;
  for (let calls = 0; assets.queue.length && calls < 200; calls++) assets.pumpAssets(40, () => clock++);
  // The picture is finished by now, so this callback is told at once and nothing is queued.
  assets.queueAsset({ id: 'nails', px: 8, onReady: () => told.push('late') });
  expect(told).toEqual(['one', 'two', 'late']);
  expect(assets.queue).toHaveLength(0);
  expect(icons.cached('nails', 8)).toMatchObject({ w: 8, h: 8 });
});

test('senders have faces: their own, that of bandits, or always the same stranger', () => {
  expect(senderLook('Коврин')).toBe('kovrin');
  expect(senderLook('Хомут')).toBe('bandit');
  expect(senderLook('КПК')).toBeUndefined();
  expect(senderLook('Центр')).toBeUndefined();
  // Any of the three will do for an unknown name; the next line checks that the choice is the same
  // when asked again.
  expect(['loner', 'loner2', 'solvane']).toContain(senderLook('Кто-то С Того Берега'));
  expect(senderLook('Кто-то С Того Берега')).toBe(senderLook('Кто-то С Того Берега'));
});

test('a card tells weight and price, and that some things are not for sale', () => {
  const item = (id: string, more: Partial<Item> = {}): Item => ({ uid: 1, id, count: 1, ...more });
  expect(detailsHTML(item('blackbox'))).toContain('Не продаётся');
  expect(detailsHTML(item('bandage', { count: 3 }))).toMatch(/Вес 0,30 кг.*Цена 180 RU/s);
  expect(detailsHTML(item('ember'))).toContain('Артефакт · термический');
  // `JSON.parse` returns `any`, which lets a string pass where the magazine holds a number, as a
  // tampered save could. The markup must come out escaped.
  const forged = JSON.parse('{"mag":"<u>"}');
  expect(detailsHTML(item('baken', forged))).toContain('&lt;u&gt; / ');
});

test('a counter sells by the box, forgets what is taken back, and says what a trader does not want', () => {
  const rounds: Item = { uid: 1, id: 'ammo_9x18', count: 48 };
  const log: Item = { uid: 2, id: 'kitehawk2_log', count: 1 };
  const bread: Item = { uid: 3, id: 'bread', count: 1 };
  const shop = {
    player: { inv: [rounds, log, bread], money: 100 },
    traderStock: { lukich: [] },
    diff: { prices: 1 },
    rep: 0,
  };
  const told: string[] = [];
  // Just the parts of the UI that this deal touches; the cast hides the rest from the compiler, so
  // a counter that reaches for more fails here when run.
  const counter = new TradeScreen({
    game: shop,
    sound() {},
    pushMsg: (text: string) => told.push(text),
  } as unknown as UI);
  counter.trader = 'lukich';
  const labels = (key: string, item: Item) => counter.itemMenu(key, item).map(([, label]) => label);
  // 48 rounds fetch 80 and a box 40, so the stack is worth two boxes and both ways of selling are
  // offered.
  expect(labels('sell:1', rounds)).toEqual(['Продать коробку — 40 RU', 'Продать всё (48) — 80 RU']);
  expect(labels('sell:3', bread)).toHaveLength(1);
  expect(counter.itemMenu('sell:2', log)).toEqual([['none', 'Торговец не покупает', true]]);
  counter.move('sell:2', log, true);
  expect(told).toEqual(['Лукич такое не покупает.']);
  counter.move('sell:1', rounds, false);
  // With one box on the counter the rest is worth a single box, so one entry remains. The
  // `replace` leaves the text «Продать — 40 RU».
  expect(labels('sell:1', rounds)).toEqual(['Продать всё — 40 RU'.replace('всё ', '')]);
  expect(labels('sell!:1', rounds)).toEqual(['Убрать из сделки']);
  // The mark `!` in the key names goods already in the deal; moving them takes them back, and the
  // offer must vanish instead of staying with a count of zero.
  counter.move('sell!:1', rounds, false);
  expect(counter.offers.sell.size).toBe(0);
});

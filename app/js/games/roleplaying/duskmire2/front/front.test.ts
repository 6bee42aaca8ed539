/*
 * Plays the game as a user would, with clicks and keys on a canvas of 800 by 600, and checks the
 * state behind the picture. Time moves only when a test calls run or update, and buttons are found
 * by the names of the regions drawn, so a test lets some time pass after a change before it
 * chooses the next button. Most tests first go from the menu through the opening film to a running
 * game. The last few call the functions for looks, icons and stock directly.
 */
import { expect, test, vi } from 'vitest';
import { openGame } from '../../../../testing/driver.ts';
import { applyFall, type Joints } from '../picture/body.ts';
import { itemIcon, shieldType } from '../picture/icons.ts';
import { armorLook, shieldLook } from '../picture/looks.ts';
import type { Hit } from '../picture/renderer.ts';
import { objSprite } from '../picture/terrain.ts';
import { kill } from '../rules/deaths.ts';
import { baseOf, makeItem } from '../rules/items.ts';
import { enterArea } from '../rules/travel.ts';
import type { Ent, Item, Quality } from '../rules/types.ts';
import { BASE_LIST } from '../tables/bases.ts';
import { UI } from '../ui.ts';
import { packStock } from './panels/base.ts';
import { gridClick } from './panels/pack.ts';

const open = () => {
  const opened = openGame(UI, { width: 800, height: 600 });
  const { root, game: ui, run, press } = opened;
  // Lets the first picture be drawn; before that there are no regions to choose from.
  run(0.1);
  // Coordinates are those of the canvas and are moved by its place on the page. Press and release
  // are kept apart by a short run, and the release goes to the window, not to the canvas.
  const click = (x: number, y: number, button = 0) => {
    const view = root.querySelector('canvas')!;
    const box = view.getBoundingClientRect();
    const at = { clientX: box.left + x, clientY: box.top + y, button, bubbles: true };
    for (const kind of ['pointermove', 'pointerdown'] as const) view.dispatchEvent(new PointerEvent(kind, at));
    run(0.05);
    window.dispatchEvent(new PointerEvent('pointerup', at));
    run(0.05);
  };
  /** What is drawn at this moment under a name of its own. */
  const choose = (id: string, button = 0) => {
    // The last region with the name is taken when several share it. A missing one fails with the
    // list of those present, which shows at once which screen the test is stuck on.
    const region = ui.hits.regions.findLast((one) => one.id === id);
    if (!region) throw new Error(`${id} is not there: ${ui.hits.regions.map((one) => one.id).join(', ')}`);
    click(region.x + region.width / 2, region.y + region.height / 2, button);
  };
  // Skips the film and waits out the loading. There is no game yet after 0.3, which is checked,
  // and there has to be one after another 0.4, so the game returned here is ready to play.
  const begin = (cls = 'barbarian') => {
    choose('Одиночная игра');
    choose(cls);
    choose('В путь');
    expect(ui.screen).toBe('cine');
    press('Escape');
    run(0.3);
    expect([ui.screen, ui.g]).toEqual(['loading', null]);
    run(0.4);
    return ui.g!;
  };
  return { ...opened, ui, click, choose, begin };
};

test('where the store has no room, the open window remembers the hero', async () => {
  const { ui, run, press, choose, begin, end } = open();
  begin();
  // The methods of the browser's store live on the prototype, so the spy sits there and makes each
  // write fail.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  ui.g!.char.gold = 777;
  ui.exitToSelect();
  // Gives pending promises a turn, since the question about the lack of room is not expected at
  // once.
  await Promise.resolve();
  expect(ui.questions.now?.text).toContain('нет места');
  ui.questions.close();
  ui.heroes.goOn();
  run(0.6);
  // No write has succeeded since the gold was set, so 777 can only have come from memory.
  expect(ui.g?.char.gold).toBe(777);
  full.mockRestore();
  ui.exitToSelect();
  await Promise.resolve();
  // With writing possible again, the same way out raises no question.
  expect(ui.questions.now).toBeNull();
  run(0.05);
  choose('Отпустить');
  run(0.05);
  press('Enter', 'Enter'); // The safe answer is at hand.
  expect(ui.heroes.isEmpty).toBe(false);
  ui.heroes.forget();
  expect(ui.heroes.isEmpty).toBe(true);
  end();
});

test('from the fire into town, through all panels, to the next evening', () => {
  const { ui, run, press, click, choose, begin, host, end } = open();
  const game = begin();
  const { hero, char } = game;
  const from = { x: hero.x, y: hero.y };
  // A spot right of and below the middle, so the hero has somewhere to go.
  click(470, 340);
  run(1);
  expect(Math.hypot(hero.x - from.x, hero.y - from.y)).toBeGreaterThan(0.8);

  char.statPts = 1;
  press('KeyA', 'KeyI');
  choose('stat-str');
  // The single point given above is spent: strength goes from 30 to 31 and none is left.
  expect([char.str, char.statPts]).toEqual([31, 0]);
  choose('slot-rh');
  expect(game.held?.base).toBe('hand_axe');
  ui.update(61);
  expect(game.held?.base).toBe('hand_axe'); // The hand keeps what it holds while the game is saved.
  choose('slot-rh');
  press('Space', 'KeyQ', 'KeyT', 'Space', 'Tab');

  for (const id of ['orsela', 'kelmra', 'gudrik', 'tarrin'] as const) {
    ui.meet(id);
    run(0.05);
    choose('npc-talk');
    press('Escape');
    for (const action of ['trade', 'gamble', 'hire']) {
      ui.meet(id);
      run(0.05);
      // Not everybody offers each of the three, so a button is chosen only where it is drawn.
      if (ui.hits.regions.some((one) => one.id === `npc-${action}`)) choose(`npc-${action}`);
      press('Space');
    }
  }
  click(4, 4); // Nothing is chosen there.
  ui.meet('orsela');
  for (let time = 0; time < 2; time++) {
    run(0.05);
    press('Enter'); // The first one lights what the second one does.
  }
  run(0.05);
  expect(ui.pages.talk?.npc).toBe('orsela');
  press('Escape', 'F1');
  expect(ui.help).toBe(true);
  press('F1');
  expect(ui.help).toBe(false);
  char.gold = 5000;
  ui.npcAction('orsela', 'trade');
  run(0.05);
  const ware = ui.hits.regions.find((one) => one.id.startsWith('ware'))!;
  choose(ware.id);
  expect(char.gold).toBeLessThan(5000);

  press('Escape');
  host.isActive = false;
  run(0.1);
  host.isActive = true;
  expect(ui.menu).toBe('main'); // The game waits for who comes back from another window.
  // The first Escape closes the menu and the second opens it again. After that three units of time
  // must leave the clock of the game where it was.
  press('Escape', 'Escape');
  const { time } = game;
  ui.update(3);
  expect([ui.menu, game.time]).toEqual(['main', time]);
  choose('menu-save');
  expect([ui.screen, ui.g, ui.heroes.all[0]?.name]).toEqual(['select', null, char.name]);
  run(0.05);
  press('Enter'); // The mouse still lies where the menu was, over a free place.
  run(0.6);
  expect(ui.g!.char.gold).toBe(char.gold);
  end();
});

test('what the right button takes off lies down without pushing anything out', () => {
  const { ui, begin, end } = open();
  const game = begin();
  const { char } = game;
  const [potion, sword, axe] = [makeItem('hp1'), makeItem('short_sword'), char.equip.rh!];
  char.inv.splice(0, char.inv.length, { x: 4, y: 0, item: potion }, { x: 4, y: 1, item: sword });
  // The click falls on the cell below the sword's corner, so any cell of a thing has to count as
  // the thing. The axe from the hand must end up in the pack, with the potion untouched and
  // nothing left in the hand.
  gridClick(ui, game, 'inv', 4, 2, 2);
  expect([char.equip.rh, game.held, char.inv.map(({ item }) => item)]).toEqual([sword, null, [potion, axe]]);
  end();
});

test('who has one life is remembered as dead; who has more wakes in town', () => {
  const { ui, run, press, begin } = open();
  const game = begin('paladin');
  // Goes out to the heath first; dying in town would not show that the hero is brought back there.
  const die = () => {
    enterArea(game, 'heath', 'from:town');
    kill(game, game.hero, undefined);
    run(0.1);
  };
  die();
  expect(game.hero.dead).toBe(true);
  press('Escape');
  expect([game.hero.dead, game.area.id]).toEqual([false, 'town']);
  game.char.hc = true;
  die();
  press('Escape');
  expect([ui.screen, ui.heroes.all[0]?.fallen]).toEqual(['select', true]);
  // Going on with a fallen hero must do nothing, so the screen stays the same.
  ui.heroes.goOn();
  expect(ui.screen).toBe('select');
});

test('a film leads on to the next night, the last one to the names', () => {
  const { ui, run, press, begin } = open();
  const game = begin();
  game.char.reached = 1;
  // Both events are queued together, yet the next night may begin only after the film is closed.
  game.events.push({ k: 'cine', id: 'again' }, { k: 'next', diff: 1 });
  run(0.05);
  expect(ui.screen).toBe('cine');
  press('Escape');
  run(0.6);
  expect([ui.g?.diff, ui.g?.char]).toEqual([1, game.char]);
  ui.g!.events.push({ k: 'cine', id: 'end' });
  run(0.05);
  press('Escape');
  expect(ui.screen).toBe('credits');
  // Turns the credits' own clock far enough that the next short run passes their end.
  ui.creditsT -= 200;
  run(0.05);
  expect(ui.screen).toBe('menu');
});

test('Skirmnet never answers, and says so once; who does not wait hears nothing', () => {
  const { ui, run, press, choose } = open();
  choose('Игра по Skirmnet');
  // Cancelled before the wait of 2.7 is over, so no answer may turn up later.
  choose('modal-cancel');
  run(2.7);
  expect(ui.questions.now).toBeNull();
  choose('Игра по Skirmnet');
  run(2.7);
  expect(ui.questions.now?.text).toContain('Не удалось подключиться к Skirmnet.');
  choose('modal-ok');
  expect(ui.questions.now).toBeNull();
  press('ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter');
  expect(ui.menu).toBe('opts'); // All buttons can be reached without a mouse.
  ui.go('menu');
  ui.openMenu('opts');
  // Each press adds a tenth, and from full it goes round to 0. The comparison is a close one
  // because 0.7 + 0.1 is not exactly 0.8 in floating point.
  for (const [set, next] of [
    [1, 0],
    [0, 0.1],
    [0.7, 0.8],
  ] as const) {
    ui.settings.change({ music: set });
    run(0.05);
    choose('menu-music');
    expect(ui.settings.values.music).toBeCloseTo(next);
  }
});

test('a label counts first, then monsters, people, things, allies, bodies; of equals who stands in front', () => {
  const { ui } = open();
  const { r } = ui;
  const at = { x0: 0, y0: 0, x1: 10, y1: 10 };
  const hit = (kind: Hit['kind'], team: number, d: number): Hit => ({ ...at, kind, ref: { team } as Ent, d });
  // Sorted from the weakest claim to the strongest, while d falls from 400 to 5. Choosing by the
  // greatest d alone would give the body each time, so the loop, which drops the strongest one in
  // each round, proves that the kind comes first. The point 10, 0 is a corner, so edges count as
  // inside.
  const list = [
    hit('corpse', 1, 400),
    hit('ent', 0, 9),
    hit('obj', 0, 8),
    hit('item', 0, 7),
    hit('ent', 2, 6),
    hit('ent', 1, 5),
  ];
  for (let left = list.length; left > 0; left--) {
    r.hits = list.slice(0, left);
    r.labelRects = [];
    expect(r.pick(10, 0)?.d).toBe(r.hits.at(-1)!.d);
  }
  // Among equal kinds the greater d wins, and with equal d the one listed first.
  const [first, second] = [hit('obj', 0, 3), hit('obj', 0, 3)];
  r.hits = [first, second, hit('obj', 0, 2)];
  expect(r.pick(5, 5)?.ref).toBe(first.ref);
  r.labelRects = [hit('item', 0, 1)];
  expect(r.pick(5, 5)).toBe(r.labelRects[0]);
  expect(r.pick(11, 5)).toBeUndefined();
  const phase = (n: 'walk' | 'run' | 'attack', t: number, stepPhase: number) =>
    r.phaseOf({ anim: { n, t, dur: 1 }, stepPhase });
  // Walking and running go by the step phase and ignore the time of 9: 0.85 and 1.3 are both
  // mid-stride. An attack goes by time over duration, and 3 is held at 0.999, just short of a full
  // round.
  expect([phase('walk', 9, 0.85), phase('run', 9, 1.3), phase('attack', 3, 0)]).toEqual([0.5, 0.5, 0.999]);
});

const worn = (id: string, q: Quality = 'normal') => ({ ...makeItem(id), q });
test('worn things are known by their look', () => {
  const bands = BASE_LIST.filter(({ type }) => type === 'body').map(
    ({ id, def }) => [def![1], armorLook(worn(id))] as const,
  );
  // Body armour shows plate from a defence of 26, and pads and greaves from 90. At 50 it has plate
  // alone.
  for (const [defence, { plate, pads, greaves }] of bands)
    expect([plate, Boolean(pads), Boolean(greaves)]).toEqual([defence >= 26, defence >= 90, defence >= 90]);
  expect(armorLook(worn('plate_mail', 'unique')).torso).not.toBe(armorLook(worn('plate_mail', 'rare')).torso);
  expect(shieldLook(worn('heater'))).toMatchObject({ type: 'kite', size: 0.85 });
  expect(shieldType({ id: 'heater' }).kind).toBe('round');
  expect(shieldLook(worn('tower_shield', 'unique'))).toMatchObject({ rim: '#e0c060', cross: '#c0a040', boss: false });
  expect(shieldLook(worn('bone_shield', 'runeword'))).toMatchObject({ type: 'round', col: '#d8d0b8', rim: '#a09880' });
  const joints: Joints = { head: [0, 1, 2], deep: { foot: [0, 0, 0] } };
  applyFall(joints, 1, 1);
  // A full fall turns the body by 86.4 degrees: a head at height 2 ends up about 1.996 to the
  // side. Nested joints are changed in place too, and none sinks lower than 0.08, as the foot
  // shows.
  expect((joints.head as number[])[0]).toBeCloseTo(-2 * Math.sin(Math.PI * 0.48));
  expect((joints.deep as Joints).foot).toEqual([0, 0, 0.08]);
});

test('pictures are kept: rings each their own, the oldest of six hundred goes first', () => {
  const ring = () => makeItem('ring');
  const [one, other] = [ring(), ring()];
  expect(itemIcon(one)).toBe(itemIcon(one));
  expect(itemIcon(one)).not.toBe(itemIcon(other));
  expect(itemIcon(makeItem('cap'))).toBe(itemIcon(makeItem('cap')));
  const first = itemIcon(one);
  // Six hundred newer rings push out the picture of the first, so asking for it again has to give
  // a new one.
  for (let more = 0; more < 600; more++) itemIcon(ring(), 4);
  expect(itemIcon(one)).not.toBe(first);
  expect(objSprite('portal')).toBeUndefined();
  expect(objSprite('chest', 0, 'open')).toBe(objSprite('chest', 0, 'open'));
});

test('large goods lie at the top left, and no two in one place', () => {
  const small = Array.from({ length: 30 }, () => makeItem('ring'));
  const sword = makeItem('claymore');
  // The sword is handed in last and must still come out first, at the corner. Rings get the cells
  // it leaves: if it took 8 of the 36, 28 would be laid and two left out.
  const laid = packStock([...small, sword], 6, 6);
  expect(laid[0]).toEqual({ it: sword, x: 0, y: 0 });
  const cells = laid.flatMap(({ it, x, y }) => cellsOf(it, x, y));
  expect(new Set(cells).size).toBe(cells.length);
  expect(laid.length).toBe(1 + Math.min(30, 36 - baseOf(sword).w * baseOf(sword).h));
});
/**
 * Names each cell a thing covers, row by row: for one 2 wide at 1, 0 the cell number 3 is "2,1". A
 * cell named twice makes the set above smaller than the list.
 */
const cellsOf = (item: Item, x: number, y: number) => {
  const { w, h } = baseOf(item);
  return Array.from({ length: w * h }, (_, at) => `${x + (at % w)},${y + Math.floor(at / w)}`);
};

/*
 * Plays the game through the real UI: keys and pointer events go in, run lets game time pass, and
 * the checks read the world, the hero, the hud and the lobby. Most tests start with begun, which
 * empties the storage, makes a hero by Enter and hands over the page. A test that opens the game a
 * second time calls openGame itself, so that what the first page kept is still there. Commands
 * only wait in a queue until the world steps, so a run stands between a deed and the check of its
 * effect.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { HeroStore } from './front/storage.ts';
import { wrapAngle } from './rules/base.ts';
import { addFoe } from './rules/foe-minds.ts';
import { damage } from './rules/harm.ts';
import { UI } from './ui.ts';

/** From the title into the station, by what is lit. */
function begun() {
  // Has to come before openGame, because the UI reads its settings from storage while it is being
  // constructed.
  localStorage.clear();
  const page = openGame(UI);
  page.press('Enter');
  page.run(0.1);
  page.press('Enter');
  page.run(0.2);
  expect([page.game.mode, page.game.screen]).toEqual(['world', 'play']);
  return page;
}

test('somebody who has never been here gets in by Enter, and finds the same hero again', () => {
  const { game, press, run, end } = begun();
  const { name } = game.hero;
  Object.assign(game.hero, { x: game.hero.x + 3 });
  // Places are kept to a tenth: an x of 57.34 is expected back as 57.3.
  const x = Math.round(game.hero.x * 10) / 10;
  press('Escape');
  run(0.1);
  expect(game.menu).toBe(true);
  end();
  const again = openGame(UI);
  again.run(0.1);
  expect(again.game.lobby.heroes.map((hero) => hero.name)).toEqual([name]);
  again.press('Enter');
  again.run(0.1);
  expect(again.game.hero.x).toBeCloseTo(x, 5);
  again.end();
});

test.each(['dead', 'ghost'] as const)(
  'whoever closes the game while %s is so afterwards, and pays like anybody',
  (state) => {
    const { game, run, end } = begun();
    const { hero, world } = game;
    const other = addFoe(world, 'kettle_tin', 1, { x: hero.x + 4, y: 0, z: hero.z, yaw: 0 });
    damage(world, other, hero, 1e6);
    // The command is only queued here; the run after it gives the world its steps to make a ghost
    // of the dead hero.
    if (state === 'ghost') game.cmd({ t: 'release', mode: 'ghost' });
    run(0.1);
    expect(hero[state]).toBe(true);
    // Read after the death, so the reopened game must show the gear as death left it and not as it
    // was before.
    const [corpse, worn] = [hero.corpse, hero.sheet.gear];
    end();
    const again = openGame(UI);
    again.press('Enter');
    again.run(0.1);
    expect(again.game.hero).toMatchObject({ [state]: true, corpse });
    expect(again.game.hero.sheet.gear).toEqual(worn);
    again.end();
  },
);

test('one key walks to whoever has something to say, past a kettle that has done nothing', () => {
  const { game, press, run, end } = begun();
  const { hero, world } = game;
  const friend = world.npcs().find(({ id }) => game.signs.markOf(id) === 'offer')!;
  addFoe(world, 'kettle_tin', 1, { x: hero.x + 4, y: 0, z: hero.z, yaw: 0 });
  press('KeyF');
  run(0.1);
  expect([hero.goal?.x, hero.mf, hero.attacking]).toEqual([friend.x, 1, false]);
  end();
});

test('whoever fights turns to her foe, and so does the eye; a hand that turns it is left alone', () => {
  const { game, press, run, end } = begun();
  const { hero, world, scene } = game;
  for (const foe of world.foes()) world.remove(foe.uid);
  Object.assign(world, { boxes: world.boxes.slice(0, 1), near: new Map() });
  const foe = addFoe(world, 'clerk_punch', 1, { x: hero.x, y: 0, z: hero.z - 2, yaw: 0 });
  // A million health and next to no strength keep both of them alive through the 7.2 seconds that
  // the test runs.
  Object.assign(foe.base, { atk: 0.001, hp: 1e6 });
  foe.hp = 1e6;
  // How far the hero and the camera look past the foe, in radians without a sign. The foe stands
  // at z - 2, so straight ahead is yaw 0, and a hero at yaw π is 3.14 away.
  const away = () => {
    const ahead = Math.atan2(foe.x - hero.x, -(foe.z - hero.z));
    return [hero.yaw, scene.cam.yaw].map((yaw) => Math.abs(wrapAngle(yaw - ahead)));
  };
  Object.assign(hero, { yaw: Math.PI, target: foe.uid, auto: true });
  scene.face(Math.PI);
  press('KeyF');
  run(0.2);
  // After 0.2 seconds the autorun is off, yet more than 0.3 radians are left to turn; a turn made
  // at one stroke would leave none.
  expect([hero.auto, away()[0]! > 0.3]).toEqual([false, true]); // Softly.
  run(2);
  expect(away()[0]).toBeLessThan(0.1);
  expect(away()[1]).toBeLessThan(0.7);
  scene.turn(2.5, 0);
  const { yaw } = scene.cam;
  run(1);
  // Compared exactly, since the camera may not drift at all in the first second after a hand has
  // turned it. Four seconds later it must have come back to the foe.
  expect(scene.cam.yaw).toBe(yaw);
  run(4);
  expect(away()[1]).toBeLessThan(0.7);
  end();
});

test('Tab takes the nearest in front, as far as forty metres, and goes round', () => {
  const { game, end } = begun();
  const { hero, world } = game;
  for (const foe of world.foes()) world.remove(foe.uid);
  game.scene.cam.yaw = 0;
  const foe = (ahead: number) => addFoe(world, 'hatch', 1, { x: hero.x, y: 0, z: hero.z - ahead, yaw: 0 }).uid;
  expect(game.aim.tabTarget()).toBe(0);
  // Just out of reach, and the next one stands behind the hero because its distance ahead is
  // negative. Neither counts, so the answer stays 0.
  foe(40.01);
  foe(-4);
  expect(game.aim.tabTarget()).toBe(0);
  const far = foe(40);
  expect(game.aim.tabTarget()).toBe(far);
  // No world step runs in this test, so the choice is put on the hero by hand before asking for
  // the next. With a single candidate the next one is the same again.
  hero.target = far;
  expect(game.aim.tabTarget()).toBe(far);
  const near = foe(9);
  expect(game.aim.tabTarget()).toBe(near);
  hero.target = near;
  expect(game.aim.tabTarget()).toBe(far);
  end();
});

test('leaving takes twenty seconds of sitting, and a moment to sit down', () => {
  const { game, end } = begun();
  Object.assign(game.hero, { x: 0, z: 10, sit: false });
  // Pretends that leaving began so many seconds ago, lets leaveTick judge once, and tells whether
  // the hero is still about to leave.
  const standing = (after: number) => {
    Object.assign(game, { leaving: { t: game.time - after, exit: false } });
    game.leaveTick();
    return game.leaving !== undefined;
  };
  // On his feet he has 0.4 seconds to sit down; at 0.5 the leaving is called off.
  expect([standing(0.4), standing(0.5)]).toEqual([true, false]);
  game.hero.sit = true;
  expect(standing(19.9)).toBe(true);
  standing(20);
  expect(game.mode).toBe('select');
  end();
});

test('a hero who could not be kept stays to be kept', async () => {
  const { game, root, click, press, run, end } = begun();
  const write = Storage.prototype.setItem;
  Storage.prototype.setItem = () => {
    throw new Error('full');
  };
  Object.assign(game.hero.sheet, { credits: 77 });
  const { id = '' } = game.hero.sheet;
  game.keeper.bookmark.keep();
  // Lets waiting promise callbacks run, since the notice about the full disk is looked for right
  // after.
  await Promise.resolve();
  expect(root.textContent).toContain('нет места');
  click('Понятно');
  game.lobby.enterFront('select');
  // The store has no sheet with 77 credits, so the 77 found after Enter can only come from the one
  // held in memory.
  expect([game.lobby.isDiskFull, game.store.load(id)?.credits === 77]).toEqual([true, false]);
  run(0.1);
  press('Enter');
  expect([game.mode, game.hero.sheet.credits]).toEqual(['world', 77]);
  Storage.prototype.setItem = write;
  game.keeper.bookmark.keep();
  // A new store reads what was really written, apart from anything the running game still
  // remembers.
  expect(new HeroStore(localStorage).load(id)?.credits).toBe(77);
  end();
});

test('on a disk that was full from the beginning a hero stays one, and nobody speaks of another window', async () => {
  const write = Storage.prototype.setItem;
  // Replaced before the game opens, so that not even the newly made hero can be written.
  Storage.prototype.setItem = () => {
    throw new Error('full');
  };
  const { game, root, click, run, end } = begun();
  for (const credits of [77, 78]) {
    game.hero.sheet.credits = credits;
    // Four minutes of play for each sum, in steps of 60 seconds, so that keeping is tried and
    // fails again and again.
    for (let minute = 0; minute < 4; minute++) game.keeper.bookmark.step(60);
    await Promise.resolve();
    if (root.textContent?.includes('нет места')) click('Понятно');
    run(0.1);
  }
  expect(root.textContent).not.toContain('другом окне');
  // One entry with the latest sum: failed attempts neither add a second hero nor leave the 77
  // behind.
  expect(game.store.list().map((hero) => hero.credits)).toEqual([78]);
  Storage.prototype.setItem = write;
  end();
});

test('a key is one command when it goes down and one when it comes up', () => {
  const { game, end } = begun();
  // Empties the queue as it counts, so each call tells only of commands sent since the one before.
  // The first call throws away what the start left there.
  const sent = () => game.world.queue.splice(0).filter(({ t }) => t === 'move').length;
  sent();
  game.controls.held.add('fwd');
  game.controls.sendInput();
  game.controls.sendInput();
  expect(sent()).toBe(1);
  game.controls.held.clear();
  game.controls.sendInput();
  game.controls.sendInput();
  expect(sent()).toBe(1);
  end();
});

test('both buttons of the mouse walk, and letting go stops', () => {
  const { game, end } = begun();
  const element = game.glCanvas.parentElement!;
  const { left, top, width, height } = element.getBoundingClientRect();
  const mouse = (type: string, button: number, buttons: number) => {
    const at = { clientX: left + width / 2, clientY: top + height / 3 };
    element.dispatchEvent(new PointerEvent(type, { ...at, button, buttons, bubbles: true }));
    game.controls.sendInput();
    return game.world.queue.splice(0).flatMap((command) => (command.t === 'move' ? [command.f] : []));
  };
  // The events are made up and belong to no active pointer, so the real method would throw.
  element.setPointerCapture = () => {};
  expect(mouse('pointerdown', 0, 1)).toEqual([]);
  // While one button is down, the browser reports a second as pointermove, not pointerdown. In
  // buttons the left counts 1 and the right 2, so 3 is both, and 2 on the next line means the left
  // was let go.
  expect(mouse('pointermove', 2, 3)).toEqual([1]);
  expect(mouse('pointermove', 0, 2)).toEqual([0]);
  expect(mouse('pointerup', 2, 0)).toEqual([]);
  end();
});

test('Enter does something in every window, also where there is nothing to choose', () => {
  const { game, press, run, end } = begun();
  for (const type of ['anchor', 'map', 'log', 'skills'] as const) {
    game.openWin({ type });
    run(0.1);
    expect(game.hud.lit, type).toBeDefined();
    press('Enter');
    expect(game.win, type).toBeUndefined();
  }
  const lit = () => game.hud.buttons.filter(({ isLit }) => isLit).length;
  game.openWin({ type: 'lift' });
  run(0.1);
  // While hud.chooseOne answers true, menuKey presses nothing. The first Enter therefore only
  // narrows three lit buttons to one, and the window stays open.
  expect(lit()).toBe(3);
  press('Enter');
  run(0.1);
  expect([lit(), game.win?.type]).toEqual([1, 'lift']); // Several ways lead from here: one is chosen first.
  const first = game.hud.lit!.y;
  press('ArrowDown');
  run(0.1);
  const second = game.hud.lit!.y;
  expect(second).toBeGreaterThan(first);
  game.bagOpen = true; // What lies under a window may change meanwhile.
  run(0.1);
  expect(game.hud.lit!.y).toBe(second);
  press('Enter');
  expect(game.win).toBeUndefined();
  end();
});

test('an ability goes from the book onto the bar, and a key to another deed', () => {
  const { game, press, run, end } = begun();
  const { hud } = game;
  const element = game.glCanvas.parentElement!;
  const box = element.getBoundingClientRect();
  // Takes hud units and turns them into page pixels: at a hud width of 800 in a box 1200 wide, x
  // 200 lands 300 pixels from its left edge.
  const point = (type: string, x: number, y: number) => {
    const at = { clientX: box.left + (x / hud.w) * box.width, clientY: box.top + (y / hud.h) * box.height };
    element.dispatchEvent(new PointerEvent(type, { ...at, button: 0, bubbles: true, movementX: 9, movementY: 9 }));
  };
  press('KeyK');
  run(0.1);
  const [first] = game.bar.heroUi().bar;
  // More than 60 units above the first slot of the bar, so that the book's button is found and not
  // one on the bar itself.
  const book = hud.buttons.filter(({ drag }) => drag).find(({ y }) => y < game.bar.places[0]!.y - 60)!;
  const slot = game.bar.places[10]!;
  point('pointerdown', book.x + 5, book.y + 5);
  point('pointermove', slot.x + 5, slot.y + 5);
  point('pointerup', slot.x + 5, slot.y + 5);
  // The ability has moved and was not copied: its old slot is empty.
  expect([game.bar.heroUi().bar[0], game.bar.heroUi().bar[10]]).toEqual([null, first]);
  game.openSettings();
  game.settingsWin = { wait: 'fwd' };
  press('F1');
  expect(game.settingsWin?.msg?.text).toBe('F1 занята отчётами об ошибках и меню, выберите другую');
  // The refused F1 left the window waiting, so this key still goes to fwd. X belonged to sitting,
  // which gets W in exchange.
  press('KeyX');
  expect(game.settingsWin?.msg?.text).toBe('Клавиши поменялись местами: «Сесть» теперь на W');
  press('Escape');
  expect(game.settingsWin).toBeUndefined();
  end();
});

test('when a hero is led to the door, the first of those who stay steps forward', () => {
  const { game, end } = begun();
  const { lobby } = game;
  lobby.enterFront('select');
  for (const name of ['Вторая', 'Третья']) {
    lobby.startCreate();
    lobby.front.draft!.name = name;
    expect(lobby.createHero()).toBe(true);
  }
  const [first, second] = lobby.heroes;
  // Of three heroes the middle one goes, and the choice must fall on the first in the list, not on
  // the one after him.
  lobby.select(second!.id);
  lobby.deleteHero(second!.id);
  expect([game.mode, lobby.front.sel]).toEqual(['select', first!.id]);
  end();
});

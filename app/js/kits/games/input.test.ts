import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { openGame } from '../../testing/driver.ts';
import { Blocks } from './blocks.ts';
import { Input } from './input.ts';
import { Look } from './look.ts';
import { Panels } from './panels.ts';
import { Saves } from './saves.ts';
import { CanvasMenu, Screens } from './screens.ts';
import { type Host, Stage } from './stage.ts';

class Trial {
  readonly stage: Stage;
  readonly input: Input<'left' | 'right' | 'fire'>;
  readonly panels: Panels;
  readonly heard: string[] = [];

  constructor(root: HTMLElement, host?: Host) {
    this.stage = new Stage(root, { shape: 4 / 3, lines: 100 }, host);
    this.input = new Input(this.stage, {
      actions: { left: 'Влево', right: 'Вправо', fire: 'Огонь' },
      keys: { left: ['ArrowLeft', 'KeyA'], right: ['ArrowRight'], fire: ['Space', 'Mouse0'] },
      store: 'orvane_trial_keys',
    });
    this.panels = new Panels(this.stage, { input: this.input });
    this.input.onWord('вор', () => this.heard.push('вор'));
    this.input.onWord('VOKRZ', () => this.heard.push('VOKRZ'));
    this.stage.frames(() => {});
  }
  destroy(): void {
    this.stage.destroy();
  }
}

const key = (type: 'keydown' | 'keyup', code: string, letter = code) =>
  document.activeElement!.dispatchEvent(
    new KeyboardEvent(type, { code, key: letter, bubbles: true, cancelable: true }),
  );

test('a press counts once, a held key as long as it is held, and nothing is held behind another window', () => {
  const { game, host, run, end } = openGame(Trial);
  const { input } = game;
  key('keydown', 'Space');
  key('keyup', 'Space');
  expect([input.isDown('fire'), input.take('fire'), input.take('fire')]).toEqual([false, true, false]);
  key('keydown', 'ArrowLeft');
  expect([input.axis('left', 'right'), input.axis('left', 'right')]).toEqual([-1, -1]);
  key('keydown', 'ArrowRight');
  expect(input.axis('left', 'right')).toBe(0);
  host.isActive = false;
  run(0.1);
  expect(input.held.size).toBe(0);
  end();
});

test('the list of saved games tells of the one just saved', async () => {
  const { game, end } = openGame(Trial);
  game.panels.save(
    new Saves('trial', { slots: 2 }),
    () => 'Подвал',
    () => ({ level: 1 }),
  );
  const { element } = game.stage;
  element.querySelector<HTMLButtonElement>('.game-panel-slots button:nth-child(2)')!.click();
  element.querySelector<HTMLButtonElement>('.game-panel-actions button')!.click();
  await vi.waitFor(() => expect(element.querySelector('.game-panel-slots')?.textContent).toContain('Подвал'));
  end();
});

test('codes are heard on a Russian keyboard, and keys move from one action to another for good', () => {
  const { game } = openGame(Trial);
  for (const [code, letter] of [
    ['KeyV', 'м'],
    ['KeyO', 'щ'],
    ['KeyK', 'л'],
    ['KeyR', 'к'],
    ['KeyZ', 'я'],
  ] as const)
    key('keydown', code, letter);
  expect(game.heard).toEqual(['VOKRZ']);
  expect(game.input.rebind('right', 'KeyA')).toBe(true);
  expect(game.input.keys).toMatchObject({ left: ['ArrowLeft'], right: ['KeyA', 'ArrowRight'] });
  expect(JSON.parse(localStorage.getItem('orvane_trial_keys')!).keys.right).toEqual(['KeyA', 'ArrowRight']);
});

test('panels lie on each other: Escape takes one away, arrows choose, the game hears nothing', async () => {
  const { game, press, root } = openGame(Trial);
  const { panels, input } = game;
  let answer: boolean | undefined;
  panels.open({ title: 'Меню', actions: [{ label: 'Клавиши', stays: true, act: () => panels.keys() }] });
  press('Enter');
  expect(root.querySelector('h2')?.textContent).toBe('Клавиши');
  press('ArrowDown', 'Enter', 'KeyL');
  expect(input.keys.right[0]).toBe('KeyL');
  press('Escape');
  expect([root.querySelector('h2')?.textContent, input.held.size]).toEqual(['Меню', 0]);
  void panels.question('Выйти?').then((agreed) => {
    answer = agreed;
  });
  press('ArrowRight', 'Enter');
  await Promise.resolve();
  expect([answer, panels.isOpen]).toEqual([false, true]);
  press('Escape');
  expect([panels.isOpen, document.activeElement]).toEqual([false, game.stage.element]);
});

test('the key that opens a page closes it, and whoever leaves the keys has bound none', () => {
  const { game, press, root } = openGame(Trial);
  const { panels, input } = game;
  input.onPress((code) => code === 'ArrowRight' && void panels.open({ title: 'Сумка', key: 'right' }));
  press('ArrowRight');
  expect(panels.isOpen).toBe(true);
  press('ArrowRight');
  expect(panels.isOpen).toBe(false);

  panels.keys();
  const button = (text: string) => [...root.querySelectorAll('button')].find((one) => one.textContent === text)!;
  const point = (place: Element) => place.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  const before = structuredClone(input.keys);
  root.querySelector('button')!.click();
  point(button('Назад'));
  button('Назад').click();
  expect([panels.isOpen, input.keys]).toEqual([false, before]);
  panels.keys();
  root.querySelector('button')!.click();
  root.querySelector('.game-panel')!.dispatchEvent(new WheelEvent('wheel', { deltaY: -100, bubbles: true }));
  expect(input.keys.left[0]).toBe('WheelUp');
});

test('only one row is lit: the pointer moves the choice, a press beside it does not, and F1 leads back to it', () => {
  const { game, press, root } = openGame(Trial);
  const { panels, stage } = game;
  const title = () => root.querySelector('h2')?.textContent;
  press('F1');
  expect(title()).toBe('Клавиши');
  press('F1');
  expect([panels.isOpen, document.activeElement]).toEqual([false, stage.element]);

  const own = stage.element.appendChild(document.createElement('button')); // A menu of the game's own.
  own.focus();
  press('F1', 'Escape');
  expect(document.activeElement).toBe(own);

  const actions = ['Первая', 'Вторая', 'Третья'].map((label) => ({ label, act: () => {} }));
  panels.open({ title: 'Меню', actions });
  const chosen = () => document.activeElement!.textContent;
  const point = (type: string, target: Element) =>
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, cancelable: true }));
  point('pointermove', root.querySelectorAll('.game-panel button')[1]!);
  expect([chosen(), point('mousedown', root.querySelector('h2')!)]).toEqual(['Вторая', false]);
  press('F1', 'Escape');
  expect([title(), chosen()]).toEqual(['Меню', 'Вторая']);
});

test('whoever would lose something is asked once, and then may leave', async () => {
  const { game, root, press, host } = openGame(Trial);
  const { panels } = game;
  expect(panels.mayClose(false)).toBe(true);
  expect([panels.mayClose(true), panels.mayClose(true), root.querySelectorAll('.game-panel').length]).toEqual([
    false,
    false,
    1,
  ]);
  press('Escape');
  await Promise.resolve();
  expect([panels.isOpen, panels.mayClose(true)]).toEqual([false, false]);
  press('Enter'); // One too many, and nothing is lost.
  await Promise.resolve();
  expect([panels.isOpen, panels.mayClose(true)]).toEqual([false, false]);
  press('ArrowLeft', 'Enter');
  await vi.waitFor(() => expect(host.hasExited).toBe(true));
  expect(panels.mayClose(true)).toBe(true);
});

test('the mouse turns the view, upside down for who wants it, and without being taken, too', () => {
  const { game } = openGame(Trial);
  const { input } = game;
  const look = new Look(input);
  input.isLockDenied = true;
  input.pointer.x = 1;
  input.pointer.y = 0;
  look.follow(0.1, { mouse: 5 });
  const { right, up } = look.take();
  look.follow(0.1, { mouse: 5, invert: true, pace: 0.5 });
  const aimed = look.take();
  expect([right > 0, up > 0]).toEqual([true, true]);
  expect([aimed.right, aimed.up]).toEqual([right / 2, -up / 2]);
  expect(look.take()).toEqual({ right: 0, up: 0 });
});

test('a question on a canvas hears everything first, and menus pass over what cannot be chosen', () => {
  const { game } = openGame(Trial);
  const heard: string[] = [];
  const screens = new Screens(game.stage, {
    title: { key: (code) => heard.push(`title ${code}`) > 0 },
    play: { enter: (floor: number) => void heard.push(`floor ${floor}`) },
  });
  screens.go('title');
  const close = screens.ask({ key: (code) => heard.push(`question ${code}`) > 0 });
  screens.key('KeyA');
  close();
  screens.key('KeyB');
  screens.go('play', 3);
  screens.back();
  expect([heard, screens.name]).toEqual([['question KeyA', 'title KeyB', 'floor 3'], 'title']);

  let volume = 5;
  const step = (side: number) => void (volume += side);
  const menu = new CanvasMenu({
    place: (index) => ({ x: 0, y: index * 10, width: 100, height: 10 }),
    left: () => heard.push('left'),
    middle: 50,
  });
  menu.open({
    lines: [{ label: 'Звук' }, { label: 'Громкость', step }, { label: 'Нет', isDisabled: true, act: () => {} }],
  });
  menu.key('ArrowDown');
  menu.key('ArrowLeft');
  menu.click(80, 15);
  menu.click(20, 15);
  menu.key('Escape');
  expect([volume, heard.at(-1)]).toEqual([4, 'left']);

  const blocks = new Blocks(game.stage.view.getContext('2d')!);
  for (const at of [0, 1, 2])
    blocks.button(at * 50, 0, 40, 10, '', `${at}`, {
      isDisabled: at === 1,
      isMain: at === 2,
      act: () => heard.push(`${at}`),
    });
  const pressed = (...codes: string[]) => {
    const before = heard.length;
    for (const code of codes) blocks.walk(code);
    return heard.slice(before);
  };
  expect([pressed('Enter'), pressed('Enter')]).toEqual([[], ['2']]); // The first one only lights the main entry.
  blocks.pointer = { x: 10, y: 5 };
  expect([pressed('Enter'), pressed('Tab', 'Enter'), pressed('ArrowRight', 'Enter')]).toEqual([['0'], ['2'], ['0']]);
  blocks.begin();
  blocks.hit({ x: 0, y: 0, width: 100, height: 10 }, 'next page', { act: () => heard.push('by accident') });
  expect(pressed('Enter')).toEqual([]);
});

test('an open panel takes the keyboard back from the game behind it', () => {
  const { game, end } = openGame(Trial);
  const { panels, stage, heard } = game;
  panels.open({ actions: ['one', 'two'].map((label) => ({ label, act: () => heard.push(label) })) });
  const again = (code: string) => {
    stage.focus();
    key('keydown', code);
    return document.activeElement?.textContent;
  };
  expect([again('Enter'), again('ArrowDown')]).toEqual(['one', 'one']);
  key('keydown', 'ArrowDown');
  expect(document.activeElement?.textContent).toBe('two');
  again('Escape');
  expect([panels.isOpen, heard]).toEqual([false, []]);
  end();
});

test('Enter leads from the picture into the menu over it', () => {
  const { game, end } = openGame(Trial);
  const { stage } = game;
  const menu = document.createElement('nav');
  menu.append(Object.assign(document.createElement('button'), { textContent: 'on' }));
  stage.element.append(menu);
  stage.lightOne(menu);
  const enter = () => {
    stage.focus();
    key('keydown', 'Enter');
    return document.activeElement === menu.firstChild;
  };
  expect(enter()).toBe(true);
  menu.hidden = true;
  expect(enter()).toBe(false);
  end();
});

test('on its own page a game hears keys again when whatever had them is gone', () => {
  const root = document.body.appendChild(document.createElement('div'));
  const stage = new Stage(root);
  const press = () => document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Enter', bubbles: true }));
  stage.element.blur();
  press();
  expect(document.activeElement).toBe(stage.element);
  stage.element.blur();
  stage.life.end();
  press();
  expect(document.activeElement).toBe(document.body);
  root.remove();
});

test('in a window of the desktop, too, but never while nobody is in that window', () => {
  const frame = document.body.appendChild(document.createElement('div'));
  frame.tabIndex = -1;
  const root = frame.appendChild(document.createElement('div'));
  const stage = new Stage(root, {}, { isActive: () => true });
  const pressIn = (place: HTMLElement) => {
    (document.activeElement as HTMLElement).blur();
    place.focus();
    place.dispatchEvent(new KeyboardEvent('keydown', { code: 'Enter', bubbles: true }));
    return document.activeElement;
  };
  expect(pressIn(document.body)).toBe(document.body);
  expect(pressIn(frame)).toBe(stage.element);
  stage.life.end();
  frame.remove();
});

test('a taken pointer fires, two buttons at once, too, and a menu gets it free', async () => {
  const root = document.body.appendChild(document.createElement('div'));
  root.style.cssText = 'width: 400px; height: 300px';
  const stage = new Stage(root, { shape: 4 / 3, lines: 100 });
  const input = new Input(stage, {
    actions: { fire: 'Огонь', next: 'Следующее' },
    keys: { fire: ['Mouse0'], next: ['WheelDown'] },
    store: 'orvane_trial_keys',
  });
  const taken = (isTaken: boolean) => vi.waitFor(() => expect(input.isLocked).toBe(isTaken), { timeout: 60_000 });
  input.onPress(() => input.lockPointer());
  await userEvent.click(stage.view);
  await taken(true);
  input.release();
  // A browser without windows may hang when a taken pointer is moved: what a hand does then is told by events.
  const mouse = (type: string, button: number, buttons: number) =>
    stage.element.dispatchEvent(new PointerEvent(type, { button, buttons, bubbles: true }));
  mouse('pointerdown', 0, 1);
  mouse('pointerup', 0, 0);
  stage.element.dispatchEvent(new WheelEvent('wheel', { deltaY: 100 }));
  expect([input.take('fire'), input.take('next')]).toEqual([true, true]);
  // Aim with one button, fire with the other: what lies between the first press and the last release is told as movement.
  mouse('pointerdown', 2, 2);
  mouse('pointermove', 0, 3);
  expect([...input.held]).toEqual(['Mouse2', 'Mouse0']);
  mouse('pointermove', 0, 2);
  expect([...input.held]).toEqual(['Mouse2']);
  mouse('pointerup', 2, 0);
  expect(input.held.size).toBe(0);
  // A panel has it free, and the game has it again afterwards, by whatever way the panel is left.
  const panels = new Panels(stage, { input });
  for (const leave of ['{Escape}', '{Enter}']) {
    input.struckAt = -Infinity;
    void panels.message('Стой');
    await taken(false);
    await userEvent.keyboard(leave);
    expect(panels.isOpen).toBe(false);
    await taken(true);
  }
  // The click that begins a game asks for the pointer in one panel, and the next panel still gets it free.
  void panels.message('Стой');
  input.lockPointer();
  panels.close();
  void panels.message('Слушай');
  await new Promise((resolve) => setTimeout(resolve, 500));
  await taken(false);
  panels.close();
  await taken(true);
  // A menu that opens while the browser still thinks about the pointer gets it free.
  input.unlockPointer();
  await taken(false);
  input.lockPointer();
  input.unlockPointer();
  await new Promise((resolve) => setTimeout(resolve, 500));
  await taken(false);
  stage.destroy();
  root.remove();
});

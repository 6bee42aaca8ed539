import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/taskbar.ts';
import { vfs } from '#shell/files.ts';
import { addIcons, Icons } from '#shell/icons.ts';
import { addTexts, i18n, inLanguage } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { Balloon } from './balloon.ts';
import { loadCompanions } from './companions.ts';
import { remark } from './hooks.ts';
import { icon } from './icon.ts';
import { appPinnet } from './pinnet.ts';
import { freePlace } from './stepping-aside.ts';
import { texts } from './texts.ts';

addTexts(texts);
addIcons({ pinnet: icon });
await loadCompanions();
const woosh = vi.fn();

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  window.soundSys = { playPinnetWoosh: woosh, playPinnetTap: vi.fn() } as unknown as Window['soundSys'];
  const tray = window.taskbar?.tray.pinnetTrayEl;
  if (tray) {
    tray.hidden = false;
    tray.innerHTML = Icons.pinnet ?? '';
    tray.style.cssText = 'display:block;width:16px;height:16px';
  }
  appPinnet.kill();
  woosh.mockClear();
});
afterEach(() => {
  winManager.closeAllWindows();
  vi.useRealTimers();
});

const isAtRest = () => {
  const { style, classList } = appPinnet.container;
  return style.transform === '' && style.opacity === '' && !classList.contains('is-flying');
};

test('it flies once, and a show during its flight home wins', () => {
  appPinnet.show();
  appPinnet.show();
  expect(woosh).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(480);
  expect(isAtRest()).toBe(true);

  appPinnet.hide();
  vi.advanceTimersByTime(300);
  appPinnet.show();
  vi.advanceTimersByTime(1000);
  expect(appPinnet.container.style.display).toBe('flex');
  expect(isAtRest()).toBe(true);
});

test('without its tray icon it comes and goes at once, silently', () => {
  if (window.taskbar) window.taskbar.tray.pinnetTrayEl.style.display = 'none';
  appPinnet.show();
  expect(appPinnet.container.style.display).toBe('flex');
  appPinnet.hide();
  expect(appPinnet.container.style.display).toBe('none');
  expect(woosh).not.toHaveBeenCalled();
});

test('an animation begun again ends a whole length later; an unknown name leaves it alone', () => {
  appPinnet.show({ instant: true });
  appPinnet.animate('greet');
  vi.advanceTimersByTime(700);
  expect(appPinnet.animate('greet')).toBe(true);
  expect(appPinnet.animate('dance' as 'greet')).toBe(false);
  vi.advanceTimersByTime(1199);
  expect(appPinnet.currentAnim).toBe('greet');
  vi.advanceTimersByTime(1);
  expect(appPinnet.currentAnim).toBeNull();
});

test('an idle moment with an open balloon only moves the next fidget', () => {
  appPinnet.show({ instant: true });
  appPinnet.speak('…');
  appPinnet.idleSeconds = 40;
  appPinnet.idleFidget();
  expect(appPinnet.currentAnim).toBeNull();
  expect(appPinnet.nextIdleAnimAt).toBeGreaterThanOrEqual(54);
  expect(appPinnet.nextIdleAnimAt).toBeLessThanOrEqual(65);
});

test('choosing an option closes the balloon before it acts', () => {
  appPinnet.show({ instant: true });
  const wasOpen: boolean[] = [];
  const next = () => {
    wasOpen.push(appPinnet.balloonOpen);
    appPinnet.speak('two');
  };
  appPinnet.speak('one', [{ text: '• Next', action: next }], '📎', 0);
  appPinnet.balloon.querySelector<HTMLElement>('.pinnet-options button')?.click();
  expect(wasOpen).toEqual([false]);
  expect(appPinnet.balloon.querySelector('.pinnet-text')?.textContent).toBe('two');
});

test('what has two languages follows the one in use', () => {
  appPinnet.show({ instant: true });
  const said = (): string | null | undefined => appPinnet.balloon.querySelector('.pinnet-text')?.textContent;
  remark(['Тише.', 'Hush.'], '🤫', 0, [{ text: () => inLanguage(['• Да', '• Yes']) }]);
  expect(said()).toBe('Тише.');
  i18n.setLanguage('en');
  expect([said(), appPinnet.balloon.querySelector('.pinnet-options')?.textContent]).toEqual(['Hush.', '• Yes']);
  i18n.setLanguage('ru');
});

const sides = [
  [220, 260, 'balloon-above', 'balloon-right'],
  [219.5, 259.5, 'balloon-below', 'balloon-left'],
] as const;
for (const [top, left, vertical, horizontal] of sides) {
  test(`beside a figure at ${left}, ${top} the balloon opens inward`, () => {
    const figure = document.createElement('div');
    figure.style.cssText = `position:fixed;width:50px;height:80px;top:${top}px;left:${left}px`;
    document.body.append(figure);
    const balloon = new Balloon();
    balloon.placeBeside(figure);
    expect([...balloon.element.classList].filter((name) => name.startsWith('balloon-'))).toEqual([
      vertical,
      horizontal,
    ]);
    figure.remove();
  });
}

test('it steps aside only when it covers what is being used', () => {
  const figure = new DOMRect(940, 640, 56, 86);
  const far = { left: 0, top: 0, right: 300, bottom: 200, weight: 1 };
  const under = { left: 600, top: 600, right: 1024, bottom: 740, weight: 1 };
  expect(freePlace(figure, [far], 1024, 768)).toBeUndefined();
  expect(freePlace(figure, [under], 1024, 768)).toEqual({ x: 948, y: 331 });
  const underBalloon = { left: 100, top: 520, right: 800, bottom: 540, weight: 20 };
  expect(freePlace(figure, [underBalloon], 1024, 768)).toBeUndefined();
  expect(freePlace(figure, [underBalloon], 1024, 768, new DOMRect(0, 0, 252, 140))).toEqual({ x: 948, y: 331 });
});

test('it makes room for a button, and goes back to its corner when the window has closed', () => {
  appPinnet.show({ instant: true });
  appPinnet.hideBalloon();
  appPinnet.resetIdleTimer();
  const placeOf = () => {
    const { left, top } = appPinnet.container.getBoundingClientRect();
    return [Math.round(left), Math.round(top)];
  };
  appPinnet.placeAt(200, 150);
  appPinnet.container.classList.add('is-custom-pos');
  appPinnet.container.style.transition = 'none';
  const corner = placeOf();
  const { body, id } = winManager.createWindow({ id: 'app_letter', x: 0, y: 0, width: 500, height: 400 });
  const button = document.createElement('button');
  button.style.cssText = 'position:fixed;left:200px;top:170px;width:80px;height:24px';
  body.append(button);
  appPinnet.stepAside();
  expect(placeOf()).not.toEqual(corner);
  winManager.closeWindow(id);
  appPinnet.stepAside();
  expect(placeOf()).toEqual(corner);
});

const windows = [
  ['og2_mines', true],
  ['og2_launcher', false],
  ['app_og_rush', true],
  ['app_hockey_2', true],
  ['app_hockeytown', false],
  ['app_notepad', false],
] as const;
for (const [id, isGame] of windows) {
  test(`${id} is ${isGame ? 'a' : 'no'} game`, () => expect(appPinnet.isGameWindow(id)).toBe(isGame));
}

test('its balloon keeps away from a game in front, and what it said can be taken up again', () => {
  appPinnet.show({ instant: true });
  const box = { width: innerWidth, height: innerHeight, x: 0, y: 0 };
  const isOpenOver = (id: string) => {
    winManager.createWindow({ id, title: id, ...box });
    appPinnet.speak('Возьмите меня с собой.');
    appPinnet.stepAside();
    return appPinnet.balloonOpen;
  };
  expect([isOpenOver('app_notepad'), isOpenOver('app_og_rush')]).toEqual([true, false]);
  winManager.closeAllWindows();
  appPinnet.onPoke();
  expect(appPinnet.balloonOpen).toBe(true);
});

test('a question that nobody answers makes room for the work, and can be taken up again', () => {
  appPinnet.show({ instant: true });
  const { body } = winManager.createWindow({
    id: 'work',
    title: 'Work',
    width: innerWidth,
    height: innerHeight,
    x: 0,
    y: 0,
  });
  const goOn = () => {
    body.dispatchEvent(new Event('pointerdown', { bubbles: true }));
    appPinnet.idleSeconds = 0;
    appPinnet.stepAside();
  };
  appPinnet.speak('Помочь?', [{ text: '• Да' }], '📎', 0);
  goOn();
  expect(appPinnet.balloonOpen).toBe(true);
  appPinnet.speech.lastTouched -= 20_000;
  goOn();
  expect(appPinnet.balloonOpen).toBe(false);
  appPinnet.onPoke();
  expect([appPinnet.balloonOpen, appPinnet.balloon.textContent]).toEqual([true, expect.stringContaining('Помочь?')]);
});

test('a remark on a window is stale when another one is in front', () => {
  appPinnet.show({ instant: true });
  winManager.createWindow({ id: 'paint', title: 'Paint' });
  appPinnet.speak('Рисуете?', [], '📎', 9000, { about: 'paint' });
  appPinnet.stepAside();
  expect(appPinnet.balloonOpen).toBe(true);
  winManager.createWindow({ id: 'other', title: 'Other' });
  appPinnet.stepAside();
  expect(appPinnet.balloonOpen).toBe(false);
});

test('the boss key hides the games and leaves their launcher', () => {
  for (const id of ['app_og_rush', 'og2_mines', 'og2_launcher']) winManager.createWindow({ id, title: id });
  appPinnet.show({ instant: true });
  appPinnet.triggerBossKey();
  const hidden = [...winManager.windows.values()].filter(({ isMinimized }) => isMinimized).map(({ id }) => id);
  expect(hidden).toEqual(['app_og_rush', 'og2_mines']);
  expect(appPinnet.balloon.textContent).toContain('свернул 2 игровых окон');
});

test('it leaves the picture of a screen saver, and stays away when it was ended meanwhile', () => {
  appPinnet.show({ instant: true });
  window.appPinnet?.onScreensaver?.(true);
  expect(appPinnet.container.style.display).toBe('none');
  appPinnet.speak('Пока вас не было, пришла игра.', [], '📎', 0);
  window.appPinnet?.onScreensaver?.(false);
  expect(appPinnet.container.style.display).toBe('flex');
  expect(appPinnet.balloon.getBoundingClientRect().right).toBeLessThanOrEqual(innerWidth);
  window.appPinnet?.onScreensaver?.(true);
  appPinnet.kill();
  window.appPinnet?.onScreensaver?.(false);
  expect(appPinnet.container.style.display).toBe('none');
});

test('a document that it names is text, not markup', () => {
  appPinnet.show({ instant: true });
  window.appPinnet?.onDocumentSaved?.('notepad', '<img src=x>.txt', 'x', 'app_notepad');
  expect(appPinnet.balloon.querySelector('img')).toBeNull();
  expect(appPinnet.balloon.textContent).toContain('<img src=x>.txt');
});

test('its letter is put on the desktop once', () => {
  window.pinnetTalk?.leaveLetter();
  expect(vfs.readFile(['Desktop'], 'Письмо от Pinnet.txt')).toContain('ваш Pinnet');
});

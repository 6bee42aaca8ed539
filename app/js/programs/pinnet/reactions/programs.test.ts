import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/taskbar.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { appPinnet } from '../pinnet.ts';
import './programs.ts';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  appPinnet.annoyance = 'chaos'; // It never holds back.
  appPinnet.show({ instant: true });
  appPinnet.hideBalloon();
});
afterEach(() => {
  winManager.closeAllWindows();
  i18n.currentLang = 'ru';
  vi.useRealTimers();
});

test.each([
  ['a game', 'app_resonant2', 'ru', 'Просят ничего не поднимать', '• Двигаю мебель'],
  ['a game in English', 'app_hearts', 'en', 'Three partners', '• It is a meeting'],
  ['a game of a series', 'app_caseworks102', 'ru', 'Новое дело!', '• Провожу расследование'],
  ['a program', 'app_calculator', 'ru', 'Спросите у него', ''],
])('it speaks of %s', async (_kind, id, language, text, excuse) => {
  i18n.currentLang = language as 'ru' | 'en';
  winManager.createWindow({ id });
  await vi.waitFor(() => {
    vi.advanceTimersByTime(1500);
    expect(appPinnet.balloon.textContent).toContain(text);
  });
  expect(appPinnet.balloon.textContent).toContain(excuse);
});

import { afterEach, beforeEach, expect, test } from 'vitest';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { appBlightrun as app } from './blightrun.ts';

const id = 'app_blightrun';
const shown = () => app.log.textContent!;
const choices = () => [...app.log.querySelectorAll('.blightrun-choice-btn')].map(({ textContent }) => textContent);
const press = (key: string) =>
  app.root.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
/** Answers with these words, as a reader would who skips the typing. */
const answer = (words: string) => {
  app.finishTyping();
  const index = choices().findIndex((text) => text?.includes(words));
  if (index < 0) throw new Error(`"${words}" is not among ${choices().join(' / ')}`);
  app.pick(index);
  app.finishTyping();
};

beforeEach(() => {
  for (const key of Object.keys(localStorage)) if (key.startsWith('orvane_blightrun_')) localStorage.removeItem(key);
  app.discovered.clear();
  app.prefs = { pal: 'green', crt: true, typing: true, sound: false };
  app.open();
});
afterEach(() => winManager.closeAllWindows());

test('a new game begins at once, types itself, and an answer during the typing only completes it', () => {
  answer('Новая игра');
  expect(app.nodeId).toBe('gate');
  app.pick(1);
  expect([app.nodeId, app.menu!.element.hidden]).toEqual(['gate_in', true]);
  expect(app.typing).toBeDefined();
  app.pick(0);
  expect([app.nodeId, app.typing, app.menu!.element.hidden]).toEqual(['gate_in', undefined, false]);
});

test('a checkpoint gives back what was remembered there, and the same window comes forward', () => {
  answer('Новая игра');
  app.renderNode('dump');
  app.finishTyping();
  app.state.hasDecoder = true;
  app.renderNode('crossing');
  app.loadCheckpoint();
  app.finishTyping();
  expect([app.nodeId, app.state.hasDecoder, app.state.radiation]).toEqual(['dump', false, 10]);
  expect(shown()).toContain('*** ЗАГРУЖЕНА КОНТРОЛЬНАЯ ТОЧКА ***');
  const { root } = app;
  app.open();
  expect(app.root).toBe(root);
  app.confirmRestart();
  answer('Нет, играть дальше');
  expect(choices()).toHaveLength(2);
});

test('whoever closes the window goes on where he was, not at the last checkpoint', () => {
  answer('Новая игра');
  app.renderNode('village');
  app.finishTyping();
  answer('На запах супа.');
  winManager.closeWindow(id);
  app.open();
  expect(choices().slice(0, 2)).toEqual(['1. Продолжить, где остановились', '2. Продолжить с контрольной точки']);
  answer('где остановились');
  expect([app.nodeId, app.moves]).toEqual(['raya', 1]);
});

test('an end enters the journal, which leaves its menu in place', () => {
  answer('Новая игра');
  app.renderNode('end_four');
  app.finishTyping();
  expect(choices()).toHaveLength(3);
  answer('Открыть журнал концовок');
  expect(shown()).toContain('ЖУРНАЛ КОНЦОВОК. Открыто 1 из 16');
  expect(choices()).toHaveLength(3);
  expect(app.log.querySelectorAll('.bln-codex .bln-dim')).toHaveLength(15);
  expect(app.log.lastElementChild).toBe(app.menu!.element);
});

test('words are shown as text, and keys are heard only in front', () => {
  app.input.value = '<b>бабушка</b>';
  press('Enter');
  app.finishTyping();
  expect(shown()).toContain('> <b>бабушка</b>');
  expect(shown()).toContain('Не ходи туда.');
  winManager.createWindow({ id: 'app_other' });
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: '1', bubbles: true }));
  expect(app.nodeId).toBeUndefined();
  winManager.closeWindow('app_other');
  press('1');
  expect(app.nodeId).toBe('gate');
  winManager.closeWindow(id);
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: '1', bubbles: true }));
  expect(app.nodeId).toBe('gate');
});

test('in English the same place is told anew, and typed words are answered', () => {
  answer('Новая игра');
  app.renderNode('dump');
  i18n.setLanguage('en');
  app.finishTyping();
  expect([app.nodeId, choices()[0]]).toEqual(['dump', '1. To the blue carriage.']);
  app.input.value = 'Who are you?';
  press('Enter');
  app.finishTyping();
  expect(shown()).toContain('Come up to the second floor.');
  i18n.setLanguage('ru');
  app.finishTyping();
  expect(choices()[0]).toBe('1. К синему вагону.');
});

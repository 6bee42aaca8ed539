/*
 * Checks how lines are wrapped, what the composed letters contain, which window a letter goes to,
 * and the wizard from the first typed word to the finished text. Windows are closed before each
 * test, because the target depends on the one that is active.
 */
import { beforeEach, expect, test } from 'vitest';
import { make } from '#shell/controls/make.ts';
import { winManager } from '#shell/windows.ts';
import { greetings, recipients, tones, topics } from '../letters/data.ts';
import { appPinnet } from '../pinnet.ts';
import { PinnetLetters } from './letters.ts';

const letters = new PinnetLetters();
beforeEach(() => {
  winManager.closeAllWindows();
  appPinnet.show({ instant: true });
});

/**
 * A word of 61 letters is not broken. Two words of 30 with a blank make 61, which is one too many
 * for 60 and just fits 61.
 */
const wrapped = [
  ['x'.repeat(61), 60, 1],
  [`${'x'.repeat(30)} ${'y'.repeat(30)}`, 60, 2],
  [`${'x'.repeat(30)} ${'y'.repeat(30)}`, 61, 1],
] as const;
test.each(wrapped)('wrapping %s at %s', (text, width, lines) =>
  expect(letters.wrap(text, width).split('\n')).toHaveLength(lines),
);

test('every letter that can be chosen is complete, and only a formal one is dated', () => {
  for (const { id, topics: subjects } of recipients)
    for (const topic of subjects)
      for (const tone of tones) {
        const [first, ...rest] = letters.compose(id, topic, tone.id).split('\n');
        expect(first, `${id} ${topic} ${tone.id}`).toMatch(tone.id === 'formal' ? /^\d+ \S+ 1998 г\.$/ : /\S/);
        expect([first, ...rest]).toContain(greetings[id]?.[tone.id]);
        // Joined with blanks, the wrapped lines read as running text again.
        expect(rest.join(' ')).toContain(topics[topic]?.body.slice(0, 20));
        expect(rest.at(-1)).toMatch(/,$/);
      }
});

test('the letter goes into the window in front', () => {
  expect(letters.findTarget().kind).toBe('new');
  const opened = winManager.createWindow({ id: 'app_notepad_7', title: 'x' });
  expect(letters.findTarget()).toEqual({ kind: 'notepad', win: opened });
  // The notepad is still open, but the calculator in front takes no letter, so a new sheet is
  // wanted.
  winManager.createWindow({ id: 'app_calculator', title: 'x' });
  expect(letters.findTarget().kind).toBe('new');
});

test('it offers its help when a letter begins, and replaces that beginning', async () => {
  const opened = winManager.createWindow({ id: 'app_notepad_8', title: 'x' });
  const sheet = make('textarea', 'notepad-text');
  opened.body.append(sheet);
  letters.watch('notepad', opened);
  // Watching twice must do no harm.
  letters.watch('notepad', opened);
  sheet.focus();
  document.execCommand('insertText', false, 'Уважаемый');
  expect(appPinnet.balloon.textContent).toContain('Похоже, вы пишете письмо!');
  const choose = (option: number) =>
    appPinnet.balloon.querySelectorAll<HTMLElement>('.pinnet-options button')[option]?.click();
  // Accepts the help, then takes the first recipient, the first topic and the second tone.
  for (const option of [0, 0, 0, 1]) choose(option);
  // The last step writes asynchronously, so the sheet is polled.
  await expect.poll(() => sheet.value).toContain('Дорогая бабушка!');
  expect(sheet.value).not.toContain('Уважаемый');
});

/*
 * Checks that Russian lines come out of `translate` without Cyrillic letters. The first test
 * gathers the lines of the help, the talk and the letters, calling those that are functions, and
 * expects no leftovers. The second looks at the English fields that the videos carry themselves.
 * The last one compares whole results, and so covers the ways in which a line is taken apart: by
 * places, signs and sentences.
 */
import { expect, test } from 'vitest';
import { videos } from '#kits/films/catalogue.ts';
import { i18n } from '#shell/texts.ts';
import { pinnetTalk } from './companions/talk.ts';
import { translate } from './english/book.ts';
import { assistantEntries } from './help/assistant.ts';
import { desktopEntries } from './help/desktop.ts';
import { fileEntries } from './help/files.ts';
import { gameEntries } from './help/games.ts';
import { machineEntries } from './help/machine.ts';
import { netEntries } from './help/net.ts';
import { programEntries } from './help/programs.ts';
import { textEntries } from './help/texts.ts';
import { closings, greetings, recipients, toneLines, tones, topics } from './letters/data.ts';
import { tips } from './small-talk/tips.ts';
import { defaultState } from './talk/state.ts';

/**
 * Collects strings at any depth of objects and arrays; numbers, functions and empty values give
 * nothing.
 */
const texts = (value: unknown): string[] => {
  if (typeof value === 'string') return [value];
  return value && typeof value === 'object' ? Object.values(value).flatMap(texts) : [];
};
/** Names on the disk stay as they are. */
const isForeign = (line: string): boolean => /[а-яё]/i.test(line.replaceAll('ПАРОЛИ.txt', ''));

test('everything that the assistant says has English words', () => {
  // Set before the entries are read, since `answer` functions run while the list is built.
  i18n.currentLang = 'en';
  const entries = [
    ...assistantEntries,
    ...desktopEntries,
    ...fileEntries,
    ...gameEntries,
    ...machineEntries,
    ...netEntries,
    ...programEntries,
    ...textEntries,
  ].flatMap(({ q, answer, label }) => [q, typeof answer === 'function' ? answer() : answer, label]);
  // The talk functions below read this shared state, so it has to be filled first. The name is in
  // Latin letters because a name goes through unchanged, and a Cyrillic one would count as
  // untranslated.
  Object.assign(pinnetTalk.state, defaultState(), { name: 'Sam', visits: 3 });
  const nodes = Object.values(pinnetTalk.nodes).flatMap(({ text, options }) => [
    typeof text === 'function' ? text(pinnetTalk) : text,
    ...(typeof options === 'function' ? options(pinnetTalk) : (options ?? [])).map((option) => option.text),
  ]);
  const letters = [recipients, tones, topics, greetings, toneLines, closings, tips].flatMap(texts);
  const lines = [...entries, ...nodes, ...letters].filter((line) => line !== undefined);
  // Put back before the check, because a failing `expect` throws and would leave English on for
  // the tests after it. `translate` itself does not ask for the language.
  i18n.currentLang = 'ru';
  // Comparing with an empty list makes a failure print the very lines that still have Russian in
  // them.
  expect(lines.map(translate).filter(isForeign)).toEqual([]);
});

test.each(videos.map(({ id, english, chapters }) => [id, english, chapters?.length] as const))(
  'the video %s is told in English, too',
  (_, { line, end, draft, title, description, chapters }, count) => {
    // An absent or empty field fails just as a Russian one does.
    expect([line, end, draft, title, description].filter((text) => !text || isForeign(text))).toEqual([]);
    // A video without chapters has undefined on both sides and passes.
    expect(chapters?.length).toBe(count);
  },
);

// In the first row the line is cut after the exclamation mark: '3 дня' turns into '3 days', while
// the second part is in no book and stays Russian.
test.each([
  ['Вас не было 3 дня! Пыль на экране', 'You have been away for 3 days! Пыль на экране'],
  ['• ◄ Назад', '• ◄ Back'],
  [
    '<strong>Ретро-Викторина 1998</strong> · вопрос 1 из 7<br>Сколько бит в одном байте?',
    '<strong>Retro Quiz 1998</strong> · question 1 of 7<br>How many bits are there in a byte?',
  ],
  ['<span class="pinnet-quiz-badge">[B]</span> Кот', '<span class="pinnet-quiz-badge">[B]</span> The cat'],
  ['Sam! Чем помочь?', 'Sam! How can I help?'],
  [
    'У вас камень, у меня бумага. Моя взяла! Счёт 1:2. Я тренировался на громкости.',
    'You have rock, I have paper. Mine! The score is 1:2. I have been practicing on the volume control.',
  ],
  ['<strong>Как сменить обои?</strong><br>Да.', '<strong>How do I change the wallpaper?</strong><br>Yes.'],
])('"%s" in English', (russian, english) => expect(translate(russian)).toBe(english));

/*
 * Runs the search of the help over real questions, in Russian, in English and in the wrong
 * keyboard layout, then checks how its balloons lead to one another and what it suggests over a
 * given window. Programs, a site, a game and a file are set up first, because the help drops
 * entries whose program or site is not registered and adds entries for things found on the
 * machine. The tests share one PinnetHelp, so its last query and results carry over from one test
 * to the next.
 */
import { beforeEach, expect, test } from 'vitest';
import { registerGame } from '#shell/catalogue.ts';
import { vfs } from '#shell/files.ts';
import { registerProgram } from '#shell/programs.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { learnEnglish, say } from '../english.ts';
import type { HelpEntry } from '../help/entry.ts';
import { normalize, tokens } from '../help/words.ts';
import { appPinnet } from '../pinnet.ts';
import { PinnetHelp } from './help.ts';

// Being registered is what counts here: an entry that names a program is dropped from the search
// while findProgram knows nothing of it, and its question below would then fail.
for (const id of [
  'dialup',
  'notepad',
  'task-manager',
  'postvane',
  'gantry',
  'defrag',
  'video-player',
  'sound-recorder',
  'tunebarrel',
])
  registerProgram({ id, title: id, icon: 'file-exe', open: () => {} });
// An entry whose action starts with `url:` is kept only if a registered site stands at that
// address, so the hint page for games needs this one.
registerSite({
  key: 'hintcrypt',
  title: 'Hintcrypt',
  about: '',
  topic: 'games',
  load: async () => ({ renderSite: () => '' }),
});
// The next three lines put one game, one program and one file on the machine. The cases that
// expect «Жёлуди II», «Системный монитор» and «Борщ.txt» find these and not a written entry.
registerGame({ id: 'acorns2', title: 'Жёлуди II', launch: () => {} });
registerProgram({ id: 'sysmon', title: 'Системный монитор', icon: 'file-exe', menu: 'system-tools', open: () => {} });
vfs.writeFile(['My Computer', 'C:', 'My Documents'], 'Борщ.txt', '');

const help = new PinnetHelp();
/**
 * Reduces results to the questions of their entries and keeps the order, best first.
 */
const questions = (found: ReturnType<typeof help.search>) => found.map(({ entry }) => entry.q);

beforeEach(() => appPinnet.show({ instant: true }));

/**
 * Each pair holds what is asked and the question of the entry that must come first. With
 * `undefined` the search must find nothing at all: «борщ» finds the file, but «рецепт борща» must
 * not.
 */
const asked = [
  ['как поменять картинку на столе', 'Как сменить обои?'],
  ['обои', 'Как сменить обои?'],
  ['хочу другой фон', 'Как сменить обои?'],
  ['куда делся мой реферат', 'Как найти файл?'],
  ['случайно удалил файл, верните!', 'Как вернуть удалённый файл?'],
  ['как создать новую папку', 'Как создать папку?'],
  ['пропало окно', 'Окно пропало. Где оно?'],
  ['буквы слишком мелкие', 'Всё слишком мелкое. Как сделать крупнее?'],
  ['почему экран рябит', 'Почему экран в полоску?'],
  ['нет звука', 'Пропал звук'],
  ['интернет не работает', 'Как подключиться к Интернету?'],
  ['отправить письмо по почте', 'Как отправить почту?'],
  ['напиши за меня письмо', 'Как написать письмо?'],
  ['где скачать игры', 'Где игры?'],
  ['во что поиграть вечером', 'Во что поиграть вечером?'],
  ['посоветуй игру', 'Во что поиграть вечером?'],
  ['где взять коды к играм', 'Где взять коды к играм?'],
  ['как сохранить игру', 'Как сохранить игру?'],
  ['что такое Жёлуди II', 'Игра «Жёлуди II»'],
  ['сколько стоит игра Жёлуди II', 'Игра «Жёлуди II»'],
  ['сделай погромче', 'Пропал звук'],
  ['во что сыграть вдвоём', 'Во что поиграть вдвоём?'],
  ['начальник идёт!!', 'Как спрятать игру от начальника?'],
  ['программа зависла и не отвечает', 'Программа зависла'],
  ['как выключить компьютер', 'Как выключить компьютер?'],
  ['скопировать файл на дискету', 'Как скопировать или перенести файл?'],
  ['как убрать скрепку', 'Как спрятать помощника?'],
  ['как убрать тебя', 'Как спрятать помощника?'],
  ['как выключить тебя', 'Как спрятать помощника?'],
  ['как поставить пароль на компьютер', 'Как попасть в BIOS?'],
  ['where is my music', 'Послушать музыку'],
  ['make the text bigger', 'Всё слишком мелкое. Как сделать крупнее?'],
  ['сколько места на диске', 'Сколько места на диске?'],
  ['посмотреть видео', 'Посмотреть видео'],
  ['записать голос', 'Как записать голос?'],
  ['замолчи пожалуйста', 'Говорите, пожалуйста, поменьше'],
  ['который час', 'Который час?'],
  ['how to change the wallpaper', 'Как сменить обои?'],
  ['gjvtyznm j,jb', 'Как сменить обои?'], // Typed in the other layout of the keyboard.
  ['преезагрузить', 'Как перезагрузить?'],
  ['открой системный монитор', 'Программа «Системный монитор»'],
  ['как закрыть окно', 'Как закрыть или развернуть окно?'],
  ['удалить игру', 'Как установить или удалить программу?'],
  ['как зовут кота', 'Где кот?'],
  ['помощь', 'Что вы умеете?'],
  ['the letters are too small', 'Всё слишком мелкое. Как сделать крупнее?'],
  ['is there a game in English', 'Какие игры говорят по-английски?'],
  ['how to leave a game', 'Как выйти из игры?'],
  ['who lived here before', 'Чей это компьютер?'],
  ['delete a program', 'Как установить или удалить программу?'],
  ['how do I make the window bigger', 'Как закрыть или развернуть окно?'],
  ['how do I get money', 'Где игры?'],
  ['рецепт борща', undefined],
  ['борщ', 'Файл «Борщ.txt»'],
  ['сколько стоит слон', undefined],
  ['как мне это сделать, пожалуйста', undefined],
] as const;
for (const [question, answer] of asked) {
  // Only the first result counts; others may follow it.
  test(`«${question}»`, () => expect(questions(help.search(question))[0]).toBe(answer));
}

test('on an English machine every question finds its own answer', async () => {
  // The language is shared by the whole file, so it is set back before the assertion. A failure
  // there would otherwise leave the later tests in English.
  i18n.setLanguage('en');
  await learnEnglish();
  // Exact entries are left out, and so are questions without tokens, for which the search returns
  // an empty list before it scores anything.
  const isAskable = ({ q, isExact }: HelpEntry) => !isExact && tokens(normalize(say(q))).length > 0; // "What can you do?" says nothing.
  // The question is asked in translation but compared by its Russian `q`, since the help adds
  // English to the words of its own entries and leaves `q` alone.
  const missed = help
    .allEntries()
    .filter((entry) => isAskable(entry) && questions(help.search(say(entry.q)))[0] !== entry.q);
  i18n.setLanguage('ru');
  expect(missed.map(({ q }) => q)).toEqual([]);
});

test('at most five answers, the best first', () => {
  // Seven subjects in one question give more matches than the default limit of five lets through.
  const found = help.search('удалить скопировать переименовать ярлык архив обои заставка');
  expect(found).toHaveLength(5);
  // `map` makes a new array each time, so sorting one copy cannot disturb the order that is being
  // checked.
  expect(found.map(({ score }) => score)).toEqual(found.map(({ score }) => score).sort((one, other) => other - one));
});

test('every answer can be given, and what it offers can be done', () => {
  // The kind is what stands before the first colon, so 'help:abacus' counts as 'help'. An entry
  // without an action counts as 'undefined'.
  const kinds = new Set(help.entries.map(({ go }) => (typeof go === 'string' ? go.replace(/:.*/s, '') : typeof go)));
  expect([...kinds].sort()).toEqual(['cmd', 'function', 'help', 'undefined', 'url']);
  // Answers that are functions are called here too, and a value missing from their text would show
  // up as one of these words. The question is passed along so that a failure names its entry.
  for (const entry of help.entries) expect(help.answerText(entry), entry.q).not.toMatch(/undefined|NaN/);
  // No action is known by the kind 'call', so nothing is carried out and `run` says so.
  expect(help.run({ q: '', answer: '', words: '', go: 'call:112' })).toBe(false);
});

test('an answer leads back to the others only when there are some', () => {
  // Reads the buttons anew at each call, because every step below changes the balloon.
  const options = () => [...appPinnet.balloon.querySelectorAll('.pinnet-options button')].map((one) => one.textContent);
  help.openAsk('обои');
  // Cutting two characters drops the marker and its blank, so just the label is compared. The list
  // must be exactly this long: with a single result there is no way back.
  expect(options()).toEqual(
    ['► Открыть «Фон»', '• Другой вопрос'].map((text) => expect.stringContaining(text.slice(2))),
  );
  help.openAsk('удалить');
  // The first button is the best match in the list, and clicking it shows that answer.
  appPinnet.balloon.querySelector<HTMLElement>('.pinnet-options button')?.click();
  expect(options()).toContain('• Назад к результатам');
  const question = help.lastResults[0]?.entry.q ?? '';
  help.showResults(question); // Asked in its own words, it is answered at once; the others are still to be had.
  const back = [...appPinnet.balloon.querySelectorAll<HTMLElement>('.pinnet-options button')].find((one) =>
    one.textContent?.includes('Назад'),
  );
  // Going back asks for the list expressly. Without that, the same question would be answered at
  // once again and the others could not be reached.
  back?.click();
  expect(options()).toContain(`• ${question}`);
});

test('what the user typed is text, not markup', () => {
  help.openAsk('<img src=x>');
  // Both checks are needed: no element was made of the input, and it can still be read as it was
  // typed.
  expect(appPinnet.balloon.querySelector('img')).toBeNull();
  expect(appPinnet.balloon.textContent).toContain('<img src=x>');
});

test('over a game, help with this very game comes first', () => {
  const gantry = { price: 1, size: 1 } as unknown as NonNullable<Parameters<typeof registerGame>[0]['gantry']>;
  registerGame({ id: 'acorns3', title: 'Жёлуди III', launch: () => {}, gantry });
  // The new window becomes the active one, and suggestions are chosen by the active window.
  winManager.createWindow({ id: 'app_acorns3', title: 'Жёлуди III' });
  const [first] = help.suggestions();
  expect([first?.q, first?.go]).toEqual([
    'Застряли в игре «Жёлуди III»?',
    `url:${siteAddress('hintcrypt', '/pc/acorns3.html')}`,
  ]);
  winManager.closeWindow('app_acorns3');
  expect(help.suggestions()[0]?.q).not.toContain('Застряли');
});

test('over a program of which nothing else is known, the page about it comes first', () => {
  // No written entry belongs to this window, so neither a game nor an entry of its own gets in the
  // way and the page about the program is offered.
  registerProgram({ id: 'abacus', title: 'Счёты', icon: 'calculator', open: () => {} });
  winManager.createWindow({ id: 'app_abacus', title: 'Счёты' });
  const [first] = help.suggestions();
  expect([first?.q, first?.go]).toEqual(['Что в справке сказано про «Счёты»?', 'help:abacus']);
  // Closed again, or it would stay the active window.
  winManager.closeWindow('app_abacus');
});

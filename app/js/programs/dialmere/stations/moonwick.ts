/*
 * Runs a bulletin board that remembers its callers. serve prints the title, sends daytime callers
 * through byDay, then logs the caller in and stays in mainMenu until 0 is chosen. These steps
 * share one guest record from recall: the sections change it and mainMenu saves it after each,
 * while logIn and readArea also save on their own. byDay has to run before logIn, because it looks
 * at calls before the present call is counted, and the replies to posts depend on that count.
 */
import { chooseTopics, nextText, type TalkMemory, tellTopic } from '#lib/talk.ts';
import { plainText } from '../colours.ts';
import { playCat } from '../games/cat.ts';
import { playHaul } from '../games/haul.ts';
import type { Call, Station } from '../session.ts';
import { files } from './moonwick-files.ts';
import { type Area, areas, type Post, sysopReplies, sysopTopics, thoughts } from './moonwick-talk.ts';

/**
 * The template opens with a line break so that the drawing lines up in the source; slice(1) takes
 * it off, and print splits the rest into lines.
 */
const title = `
|08      .        *            .              .          *
|14   ▄▄████▄▄        |15███╗   ███╗ |15O O N W I C K
|14  ████▀▀▀          |15████╗ ████║ |07ночная станция, один модем
|14 ████              |15██╔████╔██║ |07файлы, философия, чай
|14 ████       |08*      |15██║╚██╔╝██║ |0833600, 8-N-1, тапки у входа
|14  ████▄▄▄          |15██║ ╚═╝ ██║
|14   ▀▀████▀▀        |15╚═╝     ╚═╝ |08SysOp: Герман
|08  *          .            *           .`.slice(1);

interface Guest {
  name: string;
  calls: number;
  best: number;
  saved: number;
  talk: TalkMemory;
  thought: number;
  /** By the key of the area, each with the number of the call in which it was written. */
  posts: Record<string, (Post & { call: number })[]>;
}
/**
 * recall lays the stored record over these defaults, so a record that lacks a field still gets a
 * value for it.
 */
const stranger: Guest = {
  name: '',
  calls: 0,
  best: 0,
  saved: 0,
  talk: { flags: [], told: {} },
  thought: 0,
  posts: {},
};

export const moonwick: Station = {
  id: 'moonwick',
  name: 'Moonwick BBS',
  number: '555-03-47',
  speed: 26,
  connect: 'CONNECT 33600/ARQ',
  async serve(call) {
    const guest = call.recall(stranger);
    call.screen.clear();
    await call.print(title, '');
    const hour = new Date().getHours();
    // Hours 0 to 5 go straight to the login: at 05:59 the hour is 5, at 06:00 it is 6 and byDay
    // comes first.
    if (hour >= 6) await byDay(call, guest);
    await logIn(call, guest);
    await mainMenu(call, guest);
  },
};

/** The station works from midnight to six; at other times one gets the operator himself. */
async function byDay(call: Call, guest: Guest): Promise<void> {
  await call.pause(700);
  if (guest.calls > 0) {
    await call.type('Опять днём. Ладно, вас я знаю. Тише только, мать говорит с сестрой.', '|11Герман: |07');
    await call.print('');
    return;
  }
  await call.type('Станция работает с нуля до шести. Сейчас день. Днём тут живут люди.', '|11Герман: |07');
  await call.type('Впрочем, раз вы уже дозвонились. Одно слово, которое вы говорите, когда входите?', '|11Герман: |07');
  const word = (await call.ask('|15Вы: |07')).toLowerCase();
  // Parts of words are enough: «Здравствуйте», lower-cased, contains «здравств». The match only
  // picks the reply, and both replies lead on to the login.
  const isPolite = /здравств|привет|добр|можно|извин|прост|hello|разреш/.test(word);
  await call.type(
    isPolite ? 'Надо же. Проходите.' : 'Можно было и «здравствуйте». Ладно, у всех бывает день. Проходите.',
    '|11Герман: |07',
  );
  await call.print('');
}

async function logIn(call: Call, guest: Guest): Promise<void> {
  guest.calls++;
  if (!guest.name) {
    const answer = await call.ask('|10Как вас записать? |15', [{ cmd: 'Alexey_98', label: 'Alexey_98' }]);
    // A blank answer becomes «Гость», so the stored name is not empty and the question is not
    // asked again on later calls.
    guest.name = answer.trim().slice(0, 20) || 'Гость';
    await call.print('', `|07Записано: |15${plainText(guest.name)}|07. Журнал ведётся ручкой, не стирается.`);
  } else
    await call.print(`|07С возвращением, |15${plainText(guest.name)}|07. Это ваш звонок номер |15${guest.calls}|07.`);
  // Only the call right after a post announces the reply: a post from call 3 is announced in call
  // 4 and not in call 5, though readArea goes on showing the reply.
  const isAnswered = Object.values(guest.posts).some((posts) => posts.some((post) => post.call === guest.calls - 1));
  if (isAnswered) await call.print('|13В конференциях ответили на ваши сообщения.');
  call.remember(guest);
  await call.print('');
}

const menu = [
  ['1', 'Конференции'],
  ['2', 'Файлы'],
  ['3', 'Игры'],
  ['4', 'Позвать сисопа'],
  ['5', 'Мысль'],
  ['6', 'Кто был до вас'],
  ['7', 'Чай'],
  ['0', 'Уйти'],
] as const;

async function mainMenu(call: Call, guest: Guest): Promise<void> {
  // choose answers only with a key from menu, and 0 leaves the loop before this table is read. A
  // new section needs the same key in both places.
  const sections: Record<string, () => Promise<unknown>> = {
    1: () => readAreas(call, guest),
    2: () => shareFiles(call),
    3: () => play(call, guest),
    4: () => callSysop(call, guest),
    5: async () => {
      await call.print('', `|15${thoughts[guest.thought % thoughts.length]}`, '');
      guest.thought++;
      // mainMenu clears the screen as soon as a section returns, so the text has to wait here to
      // be read.
      await call.waitForEnter();
    },
    6: () => showCallers(call, guest),
    7: () => drinkTea(call),
  };
  for (;;) {
    // A space, a key of one character, another space and 27 columns of label make 30, the width of
    // the border. A longer label would push the frame out.
    await call.print(
      `|08┌${'─'.repeat(30)}┐`,
      ...menu.map(([key, label]) => `|08│ |15${key}|07 ${label.padEnd(27)}|08│`),
      `|08└${'─'.repeat(30)}┘`,
    );
    const choice = await call.choose('|10Moonwick> |15', menu);
    if (choice === '0') break;
    await sections[choice]?.();
    call.remember(guest);
    call.screen.clear();
  }
  await call.type('Спокойной ночи. Лампу я оставлю.', '|11Герман: |07');
  await call.pause(600);
}

async function readAreas(call: Call, guest: Guest): Promise<void> {
  for (;;) {
    await call.print('', ...areas.map(({ key, title: name }) => `  |15${key}|07 ${name}`), '  |150|07 Назад');
    const choice = await call.choose('|10Куда? |15', [
      ...areas.map(({ key, title: name }) => [key, name] as const),
      ['0', 'Назад'],
    ]);
    // 0 finds no area, and that is the way out, so no area may use 0 as its key. choose
    // upper-cases the answer, so a key with small letters could not be picked.
    const area = areas.find(({ key }) => key === choice);
    if (!area) return;
    await readArea(call, guest, area);
  }
}

/** What the caller wrote has been answered by the time he calls again. */
async function readArea(call: Call, guest: Guest, area: Area): Promise<void> {
  const own = guest.posts[area.key] ?? [];
  // A post from an earlier call is followed by a reply, chosen by the place of the post: with
  // three answers, the fourth post has index 3 and gets the first answer again. Posts from this
  // call stand alone.
  const answered = own.flatMap((post, index) =>
    post.call < guest.calls ? [post, area.answers[index % area.answers.length]!] : [post],
  );
  call.screen.clear();
  await call.print(`|14${area.title}`, '');
  for (const { from, text } of [...area.posts, ...answered]) {
    await call.print(`|11${plainText(from || '(без подписи)')}|08: |07${plainText(text)}`);
  }
  await call.print('');
  const text = await call.ask('|10Ваше сообщение ([Enter] не писать): |15', [{ cmd: '', label: 'Не писать' }]);
  if (!text.trim()) return;
  // Builds a new posts object instead of adding to the old one: recall copies the defaults only
  // one level deep, so a first-time guest still holds the object that belongs to stranger. The
  // last eight posts of an area are kept.
  guest.posts = {
    ...guest.posts,
    [area.key]: [...own, { from: guest.name, text: text.trim(), call: guest.calls }].slice(-8),
  };
  call.remember(guest);
  await call.print('|10Записано. Ответят, когда прочтут. Позвоните ещё раз.');
}

async function shareFiles(call: Call): Promise<void> {
  for (;;) {
    const rows = files.map(
      ({ name, kilobytes, about }, index) =>
        `  |15${index + 1}|07 ${name.padEnd(14)} |08${String(kilobytes).padStart(2)} КБ  |07${about}`,
    );
    await call.print('', '|14ФАЙЛЫ |08(просьба не качать по два раза, они обижаются)', ...rows, '  |150|07 Назад');
    const choices = files.map(({ name }, index) => [`${index + 1}`, name] as const);
    // The numbers shown start at 1: choosing 3 reads files[2], and 0 reads files[-1], which is
    // undefined and ends the loop.
    const file = files[Number(await call.choose('|10Что скачать? |15', [...choices, ['0', 'Назад']])) - 1];
    if (!file) return;
    await call.sendFile(file.name, file.text, file.kilobytes);
  }
}

async function play(call: Call, guest: Guest): Promise<void> {
  await call.print('', '  |151|07 Лунный извоз', '  |152|07 Кот на клавиатуре', '  |150|07 Назад');
  const choice = await call.choose('|10Во что? |15', [
    ['1', 'Лунный извоз'],
    ['2', 'Кот на клавиатуре'],
    ['0', 'Назад'],
  ]);
  // The old best goes in and the result replaces it, so playHaul has to hand back the old value
  // when it was not beaten.
  if (choice === '1') guest.best = await playHaul(call, guest.best);
  if (choice === '2' && (await playCat(call))) guest.saved++;
}

async function callSysop(call: Call, guest: Guest): Promise<void> {
  await call.print('', '|08Звоню сисопу. Он слышит. Он делает вид, что нет.', '|08дзынь', '|08дзынь');
  await call.pause(1500);
  await call.type(guest.calls > 3 ? 'Да, слушаю вас.' : 'Что.', '|11Герман: |07');
  const keys = [{ cmd: '', label: '[Enter] Закончить' }];
  for (;;) {
    const text = await call.ask('|15Вы: |07', keys);
    if (!text.trim()) break;
    const [about] = chooseTopics(sysopTopics, guest.talk, text, { most: 1 });
    // Without a matching topic, about is undefined and ?? falls through to a stock reply. Both
    // ways use guest.talk, which mainMenu saves once the talk is over.
    const words = (about && tellTopic(about, guest.talk).text) ?? nextText(sysopReplies, guest.talk, 'replies');
    await call.pause(500 + call.random() * 900);
    await call.type(words, '|11Герман: |07');
  }
  await call.type('Ну вот и поговорили.', '|11Герман: |07');
}

async function showCallers(call: Call, guest: Guest): Promise<void> {
  const callers = [
    ['Valentina', 'стирала, читала, ушла'],
    ['BOBR', 'смотрел в стену файлов'],
    ['Mishka', 'искал отвёртку в разделе «Философия»'],
    ['(без номера)', '03:47, 13 секунд, ничего не нажимал'],
    [plainText(guest.name), `звонков: ${guest.calls}, спасённых от кота слов: ${guest.saved}`],
  ];
  await call.print('', '|14До вас были:', ...callers.map(([name = '', did]) => `  |15${name.padEnd(16)}|07${did}`), '');
  await call.waitForEnter();
}

async function drinkTea(call: Call): Promise<void> {
  call.screen.clear();
  const steam = ['   (  )   (  )', '    )  (   )  (', '   (  )   (  )', '    )  (   )  ('];
  const cup =
    '|06   ┌──────────┐\n   │|04▓▓▓▓▓▓▓▓▓▓|06├─┐\n   │|04▓▓▓▓▓▓▓▓▓▓|06│ │\n   │|04▓▓▓▓▓▓▓▓▓▓|06├─┘\n   └──────────┘';
  await call.print('|07Чай налит. Никто никуда не спешит.', '', cup, '');
  // Eight puffs of half a second, plus the line delay, take a little over four seconds. A line
  // sent meanwhile is kept and satisfies the waitForEnter at the end.
  for (const puff of [...steam, ...steam]) {
    await call.print(`|08${puff}`);
    await call.pause(500);
  }
  await call.print('', '|07Герман (не вам, в сторону): «Нажали. Пункт семь. Надо же».', '');
  await call.waitForEnter();
}

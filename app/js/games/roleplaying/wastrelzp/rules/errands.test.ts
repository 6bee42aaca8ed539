/*
 * Plays each listed errand through a bot, from a table of steps to one chosen quest stage, and
 * checks that the quest stands at that stage and is done. One bot serves all cases: its game is
 * turned into text once, before the tests run, and each case goes back to that text first, so
 * nothing done in one errand reaches the next. Talks go to the bot as a name with answers, things
 * and deeds are put into the game directly. A second test reads the quest table and demands that
 * no finishing stage of a side quest lacks a row here.
 */
import { expect, test } from 'vitest';
import { QUESTS } from '../story/quests.ts';
import { Bot } from './bot.ts';

/**
 * The loop tells the two forms apart with Array.isArray: an array is a talk, a record maps names
 * to numbers. In a record the beginning of the name decides: kills_podpol or arenaRound is written
 * to the flags, whereas filtr or fuel is handed to the player.
 */
type Step = readonly [who: string, ...answers: string[]] | Readonly<Record<string, number>>;
/** Each errand and where it ends: whom one speaks to and what one says; between them, things and deeds in their number. */
const errands: Readonly<Record<string, readonly Step[]>> = {
  'mq05 40': [
    ['drozd', 'за крик', 'помирить'],
    ['panko', 'Передам'],
    ['drozd', 'фуражка дура'],
  ],
  'sq01 30': [
    ['doctor', 'работа', 'Посмотрю'],
    ['tamara', 'Масло'],
    ['arkadiy', 'Дверь теперь ходит'],
  ],
  'sq01 40': [
    ['doctor', 'работа', 'Посмотрю'],
    ['arkadiy', 'выбить'],
  ],
  'sq02 30': [
    ['nyura', 'Найду'],
    ['iya', 'баба Нюра', 'Решу'],
    ['nyura', 'Ей там хорошо', 'домой'],
    ['iya', 'Пойдём домой'],
    ['nyura', 'дружно'],
  ],
  'sq02 40': [
    ['nyura', 'Найду'],
    ['iya', 'баба Нюра', 'Решу'],
    ['nyura', 'Ей там хорошо', 'начальника'],
  ],
  'sq03 30': [
    ['levchenko', 'А правая', 'вместе', 'помирить'],
    ['levchenko', 'Передам'],
    ['pravdin', 'скучает. Ботинок'],
  ],
  'sq03 40': [
    ['levchenko', 'А правая', 'вместе', 'помирить'],
    ['levchenko', 'Передам'],
    ['pravdin', 'баран'],
  ],
  'sq04 30': [['stepanych', 'очистить', 'Принесу'], { filtr: 1 }, ['stepanych', 'Ставьте']],
  'sq04 40': [['stepanych', 'очистить', 'Принесу'], { filtr: 1 }, ['stepanych', 'похожу'], ['shpic', 'восемьдесят']],
  'sq05 30': [
    ['sofya', 'Отнесу'],
    ['kuzma', 'Передам'],
    ['sofya', 'воскресенье'],
  ],
  'sq05 40': [
    ['sofya', 'Отнесу'],
    ['kuzma', 'Передам'],
    ['sofya', 'не получил'],
  ],
  'sq06 30': [{ trubka: 1 }, ['odarka', 'Возьми']],
  'sq06 40': [{ trubka: 1 }, ['odarka', 'повесить']],
  'sq07 30': [['inna', 'Выгнать'], { kills_podpol: 1 }, ['inna', 'Живите']],
  'sq07 40': [
    ['inna', 'Выгнать'],
    ['inna', 'приручить'],
  ],
  'sq08 30': [
    ['karlo', 'против меня', 'Объявляйте'],
    { arenaRound: 1, kills_arena1: 4 },
    ['karlo', 'Передохну'],
    { arenaRound: 2, kills_arena2: 2 },
    ['karlo', 'Передохну'],
    { arenaRound: 3, kills_arena3: 1 },
    ['karlo', 'Поклонюсь'],
  ] as readonly Step[],
  'sq08 40': [['karlo', 'Отпустите']],
  'sq09 30': [
    ['edik', 'другая плёнка', 'Попрошу'],
    ['rosa', 'Свежие новости'],
    ['edik', 'город'],
  ],
  'sq09 40': [
    ['edik', 'другая плёнка', 'Попрошу'],
    ['rosa', 'Свежие новости'],
    ['edik', 'любовь'],
  ],
  'sq10 30': [['zhora', 'Что нужно', 'Поищу'], { cell: 2, provod: 1 }, ['zhora', 'лёгким']],
  'sq10 40': [
    ['zhora', 'Что нужно', 'Поищу'],
    ['zhora', 'Саша придёт'],
  ],
  'sq11 30': [['marusya', 'Разберусь'], { kills_ptichnik: 5 }, ['marusya', 'Спасибо']],
  'sq11 40': [['marusya', 'накормить', 'Поищу'], { semechki: 8 }, ['marusya', 'Цыпа']],
  'sq12 30': [
    ['fima', 'отнести', 'Отнесу'],
    ['marko', 'вишню', 'вареники'],
  ],
  'sq12 40': [
    ['fima', 'отнести', 'Отнесу'],
    ['polyn', 'вареники'],
  ],
  'sq13 30': [['venedikt', 'Найду'], { snaiper: 1 }, ['venedikt', 'Вижу']],
  'sq13 40': [
    ['venedikt', 'Найду'],
    ['venedikt', 'Расскажите', 'Вижу'],
  ],
  'sq14 30': [
    ['adel', 'Может', 'Нонной'],
    ['nonna', 'Принесу'],
    { cell: 4 },
    ['nonna', 'нужнее'],
    ['nonna', 'Едьте'],
  ] as readonly Step[],
  'sq14 40': [
    ['adel', 'правду', 'Скажу'],
    ['adel', 'сейчас'],
  ],
  'sq15 30': [['nonna', 'Принесу'], { cell: 4 }, ['nonna', 'нужнее']],
  'sq15 40': [['nonna', 'Принесу'], { cell: 4 }, ['nonna', 'Прожектор']],
  'sq16 30': [['kuzmich', 'Найду'], { chasy: 1 }, ['kuzmich', 'Долгих']],
  'sq16 40': [
    ['kuzmich', 'Найду'],
    ['kuzmich', 'уйдите сами'],
  ],
  'sq17 30': [
    ['lyusya', 'раньше', 'Выясню'],
    ['kryzhan', 'Ключи всё', 'Расскажу'],
  ],
  'sq17 40': [
    ['lyusya', 'раньше', 'Выясню'],
    ['kryzhan', 'Ключи всё', 'Сто талонов'],
  ],
  'sq18 30': [['kuzma', 'Принесу'], { lampa: 3 }, ['kuzma', 'Ставьте']],
  'sq18 40': [['kuzma', 'Принесу'], { lampa: 3 }, ['kuzma', 'на дороге']],
  'sq19 30': [
    ['tihon', 'Спрошу'],
    ['panteley', 'Тихон', 'Передам'],
    ['tihon', 'Шарик'],
  ],
  'sq19 40': [
    ['tihon', 'Спрошу'],
    ['panteley', 'Тихон', 'Передам'],
    ['tihon', 'Свой'],
  ],
  'sq20 30': [['iya', 'Прогоню'], { kills_zhuki: 6 }, ['iya']],
  'sq20 40': [['iya', 'Полыни']],
  'sq21 30': [['feodosiy', 'Кто они'], { kills_zerno: 3 }, ['feodosiy']],
  'sq21 40': [
    ['feodosiy', 'Кто они'],
    ['feodosiy', 'на работу'],
  ],
  'sq22 30': [
    ['panteley', 'Сорок', 'Поговорю'],
    ['ulyana', 'Так и передам'],
    ['panteley', 'прохладная'],
  ],
  'sq22 40': [
    ['panteley', 'Сорок', 'Поговорю'],
    ['ulyana', 'забор', 'Передам'],
    ['panteley', 'забор'],
  ],
  'sq23 30': [['rosa', 'просто курьер']],
  'sq23 40': [['rosa', 'ложкой']],
  'sq24 30': [
    ['garik', 'Спрошу'],
    ['planner', 'Почему', 'Передам'],
    ['garik', 'конь назад'],
  ],
  'sq24 40': [
    ['garik', 'Спрошу'],
    ['planner', 'Почему', 'Передам'],
    ['garik', 'сдаётся'],
  ],
  'sq25 30': [['zhanna', 'Что нужно', 'Достану'], { fuel: 150 }, ['zhanna', 'крыло']],
  'sq25 40': [['zhanna', 'Что нужно', 'Достану'], { fuel: 150 }, ['zhanna', 'зиму']],
};

const bot = new Bot({ seed: 5, difficulty: 'easy' });
/**
 * Kept as text because a string cannot be changed by a case that plays on; a shared object could
 * be.
 */
const fresh = JSON.stringify(bot.game.serialize());

/** Those who wait for the last card, too, still have an ear for smaller things. */
const withCard = ['sq04 40', 'sq12 30', 'sq12 40', 'sq24 30'];

// The card is only a truthy mark and a piece of the title. So sq12 30 runs twice, once as it is
// and once with mq08 set to stage 10.
test.each([
  ...Object.keys(errands).map((goal) => [goal, ''] as const),
  ...withCard.map((goal) => [goal, ', with the last card in the pocket'] as const),
])('an errand ends: %s%s', (goal, card) => {
  bot.reload(fresh);
  if (card) bot.game.quests.mq08 = { stage: 10, log: [], done: false };
  // These two serve only until the first step. The loop goes through bot.game again, so it holds
  // even when a reload puts another game in its place.
  const { player, flags } = bot.game;
  Object.assign(flags, { chargenDone: true, metDoctor: true, metTamara: true });
  // Stats, points and money are equal in all cases, so an errand that fails does not do so for
  // being poorer than its neighbours.
  Object.assign(player.sheet.stats, { str: 8, cha: 8 });
  Object.assign(player.sheet.points, { speech: 90, survival: 60 });
  player.give('talon', 900);
  // Goals come from the keys of the table or from withCard, whose four entries are keys too, hence
  // the lookup without a check.
  for (const step of errands[goal]!) {
    // A step such as iya alone passes no answers at all: the talk itself is the step.
    if (Array.isArray(step)) bot.say(...(step as [string, ...string[]]));
    else
      for (const [what, n] of Object.entries(step))
        if (/^(kills_|arena)/.test(what)) bot.game.flags[what] = n;
        else bot.game.player.give(what, n);
    // Comes after the last step as well, so the expectation reads the quest as it is after a
    // reload and not straight out of the talk.
    bot.reload();
  }
  // The goal sq04 40 splits into the id sq04 and the stage 40. The match is partial, so other
  // fields of the quest, such as its log, are not compared.
  const [id = '', end] = goal.split(' ');
  expect(bot.game.quests[id]).toMatchObject({ stage: Number(end), done: true });
});

test('each errand has its ends in the table', () => {
  // Stage keys come out of Object.keys as text, hence Number for the lookup; the text itself goes
  // into the key, in the same form as the table above uses.
  const ends = Object.entries(QUESTS).flatMap(([id, { stages }]) =>
    /^sq/.test(id) ? Object.keys(stages).flatMap((at) => (stages[Number(at)]!.done ? `${id} ${at}` : [])) : [],
  );
  // The check runs one way: an end without a row fails and is printed by name, but a row such as
  // mq05 40, which is no side quest, troubles nobody.
  expect(ends.filter((end) => !errands[end])).toEqual([]);
});

/*
 * Invents the friends list and what its people say. Who is present follows from each person's
 * hours, and what they do from a hash of name, day and time, so no state is kept between calls.
 * `friends` supplies the sorted list, `friendStatus` puts an entry into words, and `greetingOf`
 * and `answerOf` provide the lines of a chat.
 */
import { hashText } from '../../lib/hash-text.ts';
import { settings, storeGames, titleOf } from './store.ts';

/**
 * `game` holds an id, which `friendStatus` turns into a title. Only people from the list below can
 * be playing; names from the settings stay pending.
 */
export interface Friend {
  name: string;
  status: 'game' | 'online' | 'offline' | 'pending';
  /** What is played. */
  game?: string;
}

interface Person {
  name: string;
  /** Hours of the day at which this person is at the machine. */
  from: number;
  /**
   * The hour of leaving, itself no longer included. A value below `from` means the stay runs past
   * midnight, and 24 means until the end of the day.
   */
  to: number;
  greeting: string;
  /** A word that was said, and what comes to this person's mind. */
  replies: readonly (readonly [about: RegExp, answer: string])[];
  /**
   * Needs at least one entry, because `answerOf` takes the turn modulo its length.
   */
  otherwise: readonly string[];
}

/**
 * The order of a person's replies matters: the first pattern that matches wins, so a message with
 * both a greeting and a question gets the answer to whichever stands higher.
 */
const people: readonly Person[] = [
  {
    name: 'Zmey_Gorynych',
    from: 18,
    to: 3,
    greeting: 'здаров! я щас гружусь, говори быстро',
    replies: [
      [/привет|здаров|хай/i, 'привет-привет. ты на каком сервере сегодня?'],
      [/сервер|игра|поигра|го\b/i, 'жми «Серверы» и бери что поближе. я буду на верхнем, пинг решает всё'],
      [/лаг|пинг|модем/i, 'у меня мать трубку подняла — и меня выкинуло с флагом в руках. С ФЛАГОМ!!'],
      [/чит|код/i, 'читы для слабых. ну ладно, для слабых и для последнего уровня'],
    ],
    otherwise: ['угу', 'ща, меня убивают', 'потом расскажешь, раунд начался'],
  },
  {
    name: 'lena_k',
    from: 9,
    to: 23,
    greeting: 'Привет! Я не играю, я проверяю, не играешь ли ты вместо диплома.',
    replies: [
      [/привет|здаров|хай/i, 'Привет! Диплом пишешь?'],
      [/диплом|учеб|экзам/i, 'Вот! Вот это правильная тема. Закрывай Gantry.'],
      [/игра|поигра/i, 'Одну партию. И чтобы без «ещё пять минут», мы это уже проходили.'],
      [/кот|кошк/i, 'Мурзик спит на системном блоке. Говорит, там дует тёплым.'],
    ],
    otherwise: ['Ясно :)', 'Пиши понятнее, у меня начальник ходит.', 'А родителям звонил?'],
  },
  {
    name: 'SysOp_Valera',
    from: 0,
    to: 24,
    greeting: 'На связи. Если что-то не работает — я ничего не трогал.',
    replies: [
      [/привет|здаров|хай/i, 'Приветствую. Резервную копию делал?'],
      [/не работает|завис|ошибк|глюк/i, 'Перезагрузи. Если не помогло — перезагрузи с выражением.'],
      [/копи|бэкап|архив/i, 'Люди делятся на тех, кто ещё не делает копии, и тех, кто уже делает.'],
      [/скорост|модем|канал/i, 'Посмотри «Настройка»: там выбирают линию и предел скорости. Предел по умолчанию снят.'],
    ],
    otherwise: ['Логично.', 'Запишу в журнал.', 'Это не баг, это так было задумано до нас.'],
  },
  {
    name: 'Mad_Hamster',
    from: 14,
    to: 22,
    greeting: 'ХОМЯК В ЗДАНИИ',
    replies: [
      [/привет|здаров|хай/i, 'ПРИВЕТ! а почему ты не орёшь?'],
      [/игра|поигра|сервер/i, 'я в любую!!! главное чтобы были ракеты'],
      [/купи|цена|дорог/i, 'я копил два месяца на обедах. теперь лёгкий и быстрый'],
    ],
    otherwise: ['АХАХА', 'не понял, но поддерживаю', 'капс залип, не обращай внимания'],
  },
  {
    name: 'Professor_K',
    from: 20,
    to: 24,
    greeting: 'Добрый вечер, коллега. Чем обязан?',
    replies: [
      [/привет|здаров|хай/i, 'И вам доброго вечера.'],
      [/игра|поигра|стратег/i, 'Я предпочитаю пошаговые. Там можно подумать и выпить чаю.'],
      [/секрет|уров|пройти/i, 'Подсказка: стена, у которой слишком чистый пол, обычно не стена.'],
    ],
    otherwise: ['Любопытное наблюдение.', 'Сформулируйте иначе, коллега.', 'Позвольте, я закончу ход.'],
  },
  {
    name: 'kisa_86',
    from: 12,
    to: 21,
    greeting: 'приветик)) а ты из какого города?',
    replies: [
      [/привет|здаров|хай/i, 'приветик))'],
      [/москв|питер|город|из /i, 'ого далеко! у нас тут снег и один магазин с дисками'],
      [/игра|поигра/i, 'я прохожу ту где замок, не говори чем кончится!!'],
    ],
    otherwise: ['))))', 'ты смешной', 'ой меня зовут кушать'],
  },
];

/**
 * From 18 to 3 the second form applies: hour 1 is below 3 and counts, hour 10 meets neither half.
 * From 0 to 24 every hour fits the first form.
 */
const isThere = ({ from, to }: Person, hour: number) =>
  from < to ? hour >= from && hour < to : hour >= from || hour < to;

/** Who is there now: people keep their hours, and play what the store sells. */
export function friends(now = new Date()): Friend[] {
  const games = storeGames();
  const known = people.map((person): Friend => {
    if (!isThere(person, now.getHours())) return { name: person.name, status: 'offline' };
    // The hour is halved, so 14 and 15 both give 7 and the text to be hashed stays the same for
    // two hours. Repeated calls in that time agree as long as the store's list does not change.
    const mood = hashText(`${person.name}${now.toDateString()}${Math.floor(now.getHours() / 2)}`);
    // A remainder of 0 means online but not playing. A mood of 7 leaves 1, so with five games the
    // person plays the one at index 7 % 5 = 2. An empty store is caught here, before the modulo by
    // its length.
    if (games.length === 0 || mood % 3 === 0) return { name: person.name, status: 'online' };
    return { name: person.name, status: 'game', game: games[mood % games.length]! };
  });
  const order = { game: 0, online: 1, pending: 2, offline: 3 };
  const invited = settings.extraFriends.map((name): Friend => ({ name, status: 'pending' }));
  // Sorting is stable, so people with the same status keep the order of the list. It works on a
  // newly made array and leaves `people` untouched.
  return [...known, ...invited].sort((a, b) => order[a.status] - order[b.status]);
}

export function friendStatus({ status, game }: Friend): string {
  if (status === 'game') return `Играет: ${game ? titleOf(game) : 'игра'}`;
  // Playing has returned above, so these three statuses are the only ones left to look up.
  return { online: 'В сети', offline: 'Не в сети', pending: 'Ожидает подтверждения' }[status];
}

export const greetingOf = (name: string): string => people.find((person) => person.name === name)?.greeting ?? '';

/** What this person answers; said more often, the small words take turns. */
export function answerOf(name: string, said: string, turn: number): string {
  const person = people.find((candidate) => candidate.name === name);
  if (!person) return '';
  // The message is tested as typed; the patterns themselves ignore case.
  const reply = person.replies.find(([about]) => about.test(said));
  // With three small phrases, turn 4 takes the one at index 1. The caller's count includes
  // messages that matched a pattern, so the phrases need not follow each other without a gap.
  return reply?.[1] ?? person.otherwise[turn % person.otherwise.length]!;
}

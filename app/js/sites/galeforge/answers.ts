import type { ChatPost } from './data-types.ts';

interface Answer {
  nick: string;
  role: string;
  said: string;
}

/** What somebody has to say about a word; the first that fits counts. */
const byWord: readonly (Answer & { when: RegExp })[] = [
  {
    when: /лечи|лекар|хил/i,
    nick: 'Костяной_Вася',
    role: 'Некромант',
    said: 'опять лекаря ищете. я всё ещё могу оживить потом',
  },
  {
    when: /ужин|есть хочу|голод|суп|мама/i,
    nick: 'Mama_Paladina',
    role: 'Гость',
    said: 'Борщ на плите, хватит на всех. Гена, позови ребят.',
  },
  {
    when: /меня(ю|ем)|прода|куп|обмен/i,
    nick: 'Скупой_Лорд',
    role: 'Рыцарь',
    said: 'покажи. нет, не так близко, я могу не удержаться',
  },
  { when: /гус/i, nick: 'Boris_GF', role: 'Galeforge', said: 'Про гуся не спрашивайте. Он читает этот чат.' },
  {
    when: /ошибк|баг|висн|вылет/i,
    nick: 'Boris_GF',
    role: 'Galeforge',
    said: 'Записали. Это либо ошибка, либо снег. Разберёмся.',
  },
  {
    when: /щёлк|щелк|клик/i,
    nick: 'Щелкунчик',
    role: 'Альфа-тестер',
    said: 'больше трёх раз не щёлкай. мне потом тёща вождя звонила. по телефону',
  },
  {
    when: /рун|сокет|слово/i,
    nick: 'Paladin_Gena',
    role: 'Паладин',
    said: 'я вставил руны не в том порядке, и меч теперь со мной не разговаривает',
  },
  {
    when: /привет|здравств|всем|хай/i,
    nick: 'DarkElfik',
    role: 'Волшебница',
    said: 'привет! вставай к фонтану, там не бьют',
  },
  {
    when: /пока|ухожу|спать/i,
    nick: 'DarkElfik',
    role: 'Волшебница',
    said: 'спокойной! дверь в подземелье прикрой, дует',
  },
  {
    when: /\?/,
    nick: 'Paladin_Gena',
    role: 'Паладин',
    said: 'хороший вопрос! спроси у Бориса, он иногда отвечает по делу',
  },
];

const byChannel: Readonly<Record<string, readonly Answer[]>> = {
  'Harrowmere-RUS-1': [
    { nick: 'Костяной_Вася', role: 'Некромант', said: 'мои скелеты кивают. они всегда кивают, но тут прямо от души' },
    { nick: 'DarkElfik', role: 'Волшебница', said: 'записала в книгу заклинаний. вдруг сработает' },
    { nick: 'Paladin_Gena', role: 'Паладин', said: 'ты с нами на пятый этаж? там темно, но компания хорошая' },
  ],
  Торговля: [
    { nick: 'Сундук_Без_Дна', role: 'Варвар', said: 'положу это рядом с остальным' },
    { nick: 'Скупой_Лорд', role: 'Рыцарь', said: 'дорого. но сказано красиво' },
  ],
  'Banneryard-альфа': [
    { nick: 'Снеговод', role: 'Альфа-тестер', said: 'у меня от твоих слов снег пошёл в другую сторону. проверил, да' },
    { nick: 'Щелкунчик', role: 'Альфа-тестер', said: 'отряд передаёт: «Слышали. Идём. Куда?»' },
  ],
};

/** Whoever is in the channel answers a visitor; the same post always gets the same answer. */
export function answerTo({ id, channel, text, time }: ChatPost): ChatPost {
  const others = byChannel[channel] ?? [];
  const { nick, role, said } = byWord.find(({ when }) => when.test(text)) ??
    others[Number(id.replace(/\D/g, '')) % others.length] ?? { nick: 'DarkElfik', role: 'Волшебница', said: 'ага' };
  return { id: `${id}-answer`, channel, nick, role, isDev: nick === 'Boris_GF', time, text: said };
}

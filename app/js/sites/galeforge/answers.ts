import type { ChatPost } from './data-types.ts';

type Answer = readonly [nick: string, role: string, text: string];

/** What somebody has to say about a word; the first that fits counts. */
const byWord: readonly (readonly [when: RegExp, ...answer: Answer])[] = [
  [/лечи|лекар|хил/i, 'Костяной_Вася', 'Некромант', 'опять лекаря ищете. я всё ещё могу оживить потом'],
  [/ужин|есть хочу|голод|суп|мама/i, 'Mama_Paladina', 'Гость', 'Борщ на плите, хватит на всех. Гена, позови ребят.'],
  [/меня(ю|ем)|прода|куп|обмен/i, 'Скупой_Лорд', 'Рыцарь', 'покажи. нет, не так близко, я могу не удержаться'],
  [/гус/i, 'Boris_GF', 'Galeforge', 'Про гуся не спрашивайте. Он читает этот чат.'],
  [/ошибк|баг|висн|вылет/i, 'Boris_GF', 'Galeforge', 'Записали. Это либо ошибка, либо снег. Разберёмся.'],
  [
    /щёлк|щелк|клик/i,
    'Щелкунчик',
    'Альфа-тестер',
    'больше трёх раз не щёлкай. мне потом тёща вождя звонила. по телефону',
  ],
  [
    /рун|сокет|слово/i,
    'Paladin_Gena',
    'Паладин',
    'я вставил руны не в том порядке, и меч теперь со мной не разговаривает',
  ],
  [/привет|здравств|всем|хай/i, 'DarkElfik', 'Волшебница', 'привет! вставай к фонтану, там не бьют'],
  [/пока|ухожу|спать/i, 'DarkElfik', 'Волшебница', 'спокойной! дверь в подземелье прикрой, дует'],
  [/\?/, 'Paladin_Gena', 'Паладин', 'хороший вопрос! спроси у Бориса, он иногда отвечает по делу'],
];

const byChannel: Readonly<Record<string, readonly Answer[]>> = {
  'Harrowmere-RUS-1': [
    ['Костяной_Вася', 'Некромант', 'мои скелеты кивают. они всегда кивают, но тут прямо от души'],
    ['DarkElfik', 'Волшебница', 'записала в книгу заклинаний. вдруг сработает'],
    ['Paladin_Gena', 'Паладин', 'ты с нами на пятый этаж? там темно, но компания хорошая'],
  ],
  Торговля: [
    ['Сундук_Без_Дна', 'Варвар', 'положу это рядом с остальным'],
    ['Скупой_Лорд', 'Рыцарь', 'дорого. но сказано красиво'],
  ],
  'Banneryard-альфа': [
    ['Снеговод', 'Альфа-тестер', 'у меня от твоих слов снег пошёл в другую сторону. проверил, да'],
    ['Щелкунчик', 'Альфа-тестер', 'отряд передаёт: «Слышали. Идём. Куда?»'],
  ],
};

/** Whoever is in the channel answers a visitor; the same post always gets the same answer. */
export function answerTo({ id, channel, text, time }: ChatPost): ChatPost {
  const [, ...worded] = byWord.find(([when]) => when.test(text)) ?? [];
  const others = byChannel[channel] ?? [];
  const [nick = 'DarkElfik', role = 'Волшебница', said = 'ага'] =
    worded.length > 0 ? worded : (others[Number(id.replace(/\D/g, '')) % others.length] ?? []);
  return { id: `${id}-answer`, channel, nick, role, isDev: nick === 'Boris_GF', time, text: said };
}

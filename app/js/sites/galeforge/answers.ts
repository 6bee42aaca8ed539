/*
 * Pairs chat posts with ready-made replies, so that somebody in the channel seems to respond. For
 * each post, answered lines up the keyword entries followed by the entries of the post's channel,
 * and nextLine picks one of them or none. A picked entry becomes a ChatPost of its own, placed
 * directly behind the post it answers. The texts used so far travel through the whole call in one
 * shared list, so the posts have to be handled one after another.
 */
import { inEnglish, isCross, type Line, nextLine } from '#kits/sites/answers.ts';
import type { ChatPost } from './data-types.ts';

interface ChatLine extends Line {
  /**
   * Also decides the developer flag: answered compares it with 'Boris_GF' exactly, and role plays
   * no part in that.
   */
  nick: string;
  role: string;
}

/** What somebody has to say about a word; the first that fits counts. */
const byWord: readonly ChatLine[] = [
  {
    words: /лечи|лекар|хил/i,
    nick: 'Костяной_Вася',
    role: 'Некромант',
    text: 'опять лекаря ищете. я всё ещё могу оживить потом',
  },
  {
    words: /ужин|есть хочу|голод|суп|мама/i,
    nick: 'Mama_Paladina',
    role: 'Гость',
    text: 'Борщ на плите, хватит на всех. Гена, позови ребят.',
  },
  {
    words: /меня(ю|ем)|прода|куп|обмен/i,
    nick: 'Скупой_Лорд',
    role: 'Рыцарь',
    text: 'покажи. нет, не так близко, я могу не удержаться',
  },
  { words: /гус/i, nick: 'Boris_GF', role: 'Galeforge', text: 'Про гуся не спрашивайте. Он читает этот чат.' },
  {
    words: /ошибк|баг|висн|вылет/i,
    nick: 'Boris_GF',
    role: 'Galeforge',
    text: 'Записали. Это либо ошибка, либо снег. Разберёмся.',
  },
  {
    words: /щёлк|щелк|клик/i,
    nick: 'Щелкунчик',
    role: 'Альфа-тестер',
    text: 'больше трёх раз не щёлкай. мне потом тёща вождя звонила. по телефону',
  },
  {
    words: /рун|сокет|слово/i,
    nick: 'Paladin_Gena',
    role: 'Паладин',
    text: 'я вставил руны не в том порядке, и меч теперь со мной не разговаривает',
  },
  {
    words: /привет|здравств|всем|хай/i,
    nick: 'DarkElfik',
    role: 'Волшебница',
    text: 'привет! вставай к фонтану, там не бьют',
  },
  {
    words: /пока|ухожу|спать/i,
    nick: 'DarkElfik',
    role: 'Волшебница',
    text: 'спокойной! дверь в подземелье прикрой, дует',
  },
  {
    words: /\?/,
    nick: 'Paladin_Gena',
    role: 'Паладин',
    text: 'хороший вопрос! спроси у Бориса, он иногда отвечает по делу',
  },
  {
    words: inEnglish,
    nick: 'DarkElfik',
    role: 'Волшебница',
    text: 'hello! stand by the fountain, nobody hits there. also in english',
  },
  {
    words: inEnglish,
    nick: 'Paladin_Gena',
    role: 'Паладин',
    text: 'i know one english word and it is on my sword: OOPS',
  },
  {
    words: isCross,
    nick: 'Boris_GF',
    role: 'Galeforge',
    text: 'Справедливо. Что именно сломалось: вы, меч или мы? Починим в этом порядке.',
  },
  {
    words: isCross,
    nick: 'Костяной_Вася',
    role: 'Некромант',
    text: 'мой скелет обиделся за тебя и сел рядом. рассказывай, кто вас так',
  },
];

/**
 * Keys must equal ChatPost.channel character for character, since they are looked up directly. The
 * entries carry no words, so they are not tied to a subject.
 */
const byChannel: Readonly<Record<string, readonly ChatLine[]>> = {
  'Harrowmere-RUS-1': [
    { nick: 'Костяной_Вася', role: 'Некромант', text: 'мои скелеты кивают. они всегда кивают, но тут прямо от души' },
    { nick: 'DarkElfik', role: 'Волшебница', text: 'записала в книгу заклинаний. вдруг сработает' },
    { nick: 'Paladin_Gena', role: 'Паладин', text: 'ты с нами на пятый этаж? там темно, но компания хорошая' },
    { nick: 'Mama_Paladina', role: 'Гость', text: 'Хорошо говоришь. Шапка под шлемом есть?' },
    { nick: 'Paladin_Gena', role: 'Паладин', text: 'запомнил. у меня интеллект шесть, но запомнил' },
  ],
  Торговля: [
    { nick: 'Сундук_Без_Дна', role: 'Варвар', text: 'положу это рядом с остальным' },
    { nick: 'Скупой_Лорд', role: 'Рыцарь', text: 'дорого. но сказано красиво' },
    { nick: 'Сундук_Без_Дна', role: 'Варвар', text: 'беру. не знаю что, но беру' },
    { nick: 'Скупой_Лорд', role: 'Рыцарь', text: 'за такие слова уступил бы медяк. почти уступил' },
  ],
  'Banneryard-альфа': [
    { nick: 'Снеговод', role: 'Альфа-тестер', text: 'у меня от твоих слов снег пошёл в другую сторону. проверил, да' },
    { nick: 'Щелкунчик', role: 'Альфа-тестер', text: 'отряд передаёт: «Слышали. Идём. Куда?»' },
    { nick: 'Снеговод', role: 'Альфа-тестер', text: 'записал в отчёт, строка «погода и настроение»' },
    { nick: 'Boris_GF', role: 'Galeforge', text: 'Прочли. Гусь тоже прочёл.' },
  ],
};

/** Posts in the order written, each with what somebody in its channel says to it. */
export function answered(posts: readonly ChatPost[]): ChatPost[] {
  const said: string[] = [];
  return posts.flatMap((post) => {
    const { id, channel, time } = post;
    // Keyword entries come before channel entries, so a remark on the subject is offered first.
    // Order inside byWord matters too: «куплю суп?» fits the supper, trade and question mark
    // entries, and supper stands first. A channel without a key adds nothing and leaves only the
    // keyword entries.
    const found = nextLine(post.text, [...byWord, ...(byChannel[channel] ?? [])], said);
    if (!found) return [post];
    const { nick, role, text } = found;
    // Recorded before the next post is looked up, whichever channel that post is in. The list
    // starts empty on each call.
    said.push(text);
    // The reply takes over channel and time, and its id derives from the post's: 'p7' gives
    // 'p7-answer'. Pass in only the written posts, because replies fed back in would be treated as
    // posts to answer.
    return [post, { id: `${id}-answer`, channel, nick, role, isDev: nick === 'Boris_GF', time, text }];
  });
}

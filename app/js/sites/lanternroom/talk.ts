/*
 * Holds the scripted chatter of the chat rooms and picks the answers to what a visitor writes.
 * Scripted lines pass through messageOf, which gives them a color and a kind, either in bulk for
 * DEFAULT_MESSAGES or one at a time through beat. The caller keeps the place in the script: it
 * hands an index to beat and gets the following one from beatAfter. beat also notes that index in
 * reached, which changes how wordsTo speaks for one regular. answerTo tries the fixed rules in
 * common first and falls back on wordsTo; reached, told and lastCommon are module state, shared by
 * all rooms.
 */
import { cycled, topicsAbout } from '#lib/small-talk.ts';
import { chooseTopics, type TalkMemory, tellTopic } from '#lib/talk.ts';
import type { ChatMessage } from '#shell/neighbours/lanternroom.ts';
import { nemoAtLast, voices } from './voices.ts';
import { type Regular, regulars } from './world.ts';

type Line = readonly [nick: string, text: string];

/**
 * A nick that is not among the regulars gets a neutral grey instead of failing.
 */
const colorOf = (nick: string) => regulars.find((regular) => regular.nick === nick)?.color ?? '#404040';

/** `/me` makes a line an action; a line of nobody tells what happened. */
function messageOf([nick, text]: Line, time: string): ChatMessage {
  // A system message leaves before the color lookup and the /me test, so it has no color and its
  // text stays whole.
  if (!nick) return { nick, time, text, kind: 'system' };
  // Gives false for an ordinary line, and spreading false below adds nothing. The cut of 4 covers
  // the command and its space: '/me записывает' becomes 'записывает'.
  const action = text.startsWith('/me ') && ({ kind: 'action', text: text.slice(4) } as const);
  // The spread has to stay last, because it replaces the raw text and adds the kind. An ordinary
  // line goes out without a kind.
  return { nick, time, color: colorOf(nick), text, ...action };
}

/**
 * The keys are the same rooms that the beats name. The order within a list decides the times that
 * DEFAULT_MESSAGES gives to its lines.
 */
const evening: Record<string, readonly Line[]> = {
  general: [
    ['', 'Фонарь зажжён. В комнате 7 человек'],
    ['Baron_56K', 'всем добрый вечер с высоты 56 килобит'],
    ['Elektra', 'и вам не сорваться'],
    ['Kitten98', 'привет! а никто не знает, «по-видимому» выделяется запятыми?'],
    ['Lirik', 'по-видимому, да'],
    ['Kitten98', 'спасибо :)'],
    ['Admin_Tarkun', 'напоминаю: в пятницу Журфикс. Запись в соседней вкладке'],
    ['Sergeant_Pixel', 'а там кормят?'],
    ['Tetya_Zina', 'там покормят, а ты сегодня-то ел?'],
    ['Sergeant_Pixel', 'мам я щас... ой'],
  ],
  kitchen: [
    ['', 'Чайник поставлен'],
    ['Tetya_Zina', 'Саша, отзовись, на почте был?'],
    ['Sanya_Vorkuta', 'был. говорят, едет'],
    ['Tetya_Zina', 'он у меня с капустой, ему мороз не страшен'],
    ['Sanya_Vorkuta', 'мне тоже. мы с ним подружимся'],
    ['Kitten98', 'а сколько он уже едет?'],
    ['Tetya_Zina', 'с 9 октября. но я завернула в два полотенца'],
    ['Sanya_Vorkuta', '/me смотрит на карту и прикидывает, где сейчас полотенца'],
  ],
  arcade: [
    ['Sergeant_Pixel', 'народ кто прошёл пятый уровень Gravemark'],
    ['Polnochnik', 'я. случайно. искал выключатель'],
    ['Sergeant_Pixel', 'в игре??'],
    ['Polnochnik', 'сначала в музее, потом в игре'],
    ['Baron_56K', 'на моём канале бесы приходят раньше вас'],
    ['Elektra', 'это потому что они к вам, барон'],
    ['Sergeant_Pixel', 'лол'],
    ['Sergeant_Pixel', 'а я в Kavrel98 уже час без руки хожу'],
    ['Tetya_Zina', 'КАК без руки? в какой ты больнице?'],
    ['Sergeant_Pixel', 'мам. в игре'],
    ['Tetya_Zina', 'в игре тоже обедают'],
    ['Polnochnik', 'а я взял Clockway. там напольные часы возят в фургоне. стоя. вот это люди'],
  ],
  attic: [
    ['', 'Читаем по кругу. Сморкаться в рукопись запрещено'],
    ['Lirik', 'Я вас любил при скорости тринадцать, / теперь люблю при двадцати восьми'],
    ['Kitten98', 'а дальше?'],
    ['Lirik', 'дальше обрыв связи. это такой приём'],
    ['Polnochnik', 'у нас одни часы тоже так делают. бой, бой, и тишина'],
    ['Lirik', '/me записывает'],
  ],
  workshop: [
    ['Elektra', 'барон, дуэль в силе? песня одна, старт в полночь субботы'],
    ['Baron_56K', 'мне даже неловко. вы на своей пианоле?'],
    ['Elektra', 'на ней. она вчера взяла 31200 в ре миноре'],
    ['Sergeant_Pixel', 'ставлю три жвачки на пианолу'],
    ['Baron_56K', 'предатель'],
    ['Sergeant_Pixel', 'это инвестиция'],
  ],
  night: [
    ['', '23:58. Фонарь светит'],
    ['Polnochnik', 'тихо сегодня. только голландские спешат'],
    ['Kitten98', 'я на минутку. проверю и спать'],
    ['Polnochnik', 'никто не писал, Катя. только Немо заходил'],
    ['Nemo_v_seti', 'я ту'],
    ['', 'Nemo_v_seti: обрыв связи'],
    ['Kitten98', 'кто «ту»?'],
    ['Polnochnik', 'модем у него старый. четыре буквы, и всё'],
  ],
};

/**
 * Built once, when the module loads. Times start at 21:12 and go up by 3 minutes a line, so the
 * twelfth line of the arcade (index 11) gets 12 + 33 = 45, that is 21:45. Nothing carries over
 * into the hour: index 15 gives 21:57 and index 16 would give 21:60, so a room has space for 16
 * lines.
 */
export const DEFAULT_MESSAGES: Record<string, readonly ChatMessage[]> = Object.fromEntries(
  Object.entries(evening).map(([room, lines]) => [
    room,
    lines.map((line, index) => messageOf(line, `21:${String(12 + index * 3).padStart(2, '0')}`)),
  ]),
);

type Beat = readonly [room: string, nick: string, text: string];

/** How the evening goes on while somebody listens. It is told once. */
const story: readonly Beat[] = [
  ['general', 'Kitten98', 'у меня курсовая: «Вводные слова как способ ничего не обещать»'],
  ['general', 'Admin_Tarkun', 'это тема для устава, а не для курсовой'],
  ['workshop', 'Baron_56K', 'проверил линию перед дуэлью. линия мной довольна'],
  ['workshop', 'Elektra', 'барон, а снимите крышку с модема. просто интересно, что там на плате написано'],
  ['workshop', 'Baron_56K', 'крышка... приклеена. фамильным клеем'],
  ['kitchen', 'Sanya_Vorkuta', 'позвонили с почты! пирог в Печоре'],
  ['kitchen', 'Tetya_Zina', 'батюшки! полотенца целы?'],
  ['kitchen', 'Sanya_Vorkuta', 'полотенец уже три. кто-то по дороге добавил'],
  ['night', 'Nemo_v_seti', 'катя'],
  ['night', '', 'Nemo_v_seti: обрыв связи'],
  ['night', 'Polnochnik', 'Катя, тут тебя четырьмя буквами звали'],
  ['arcade', 'Sergeant_Pixel', 'пятый уровень: рычаг ЗА статуей. кто строил этот ад'],
  ['arcade', 'Polnochnik', 'тот же, кто прятал выключатель в музее'],
  ['attic', 'Lirik', 'нашёл! сервер — север! вадим, ты гений'],
  ['attic', 'Kitten98', 'это же одна буква'],
  ['attic', 'Lirik', 'зато какая'],
  ['general', 'Tetya_Zina', 'дети, у кого Немо телефон? мальчику модем нужен'],
  ['general', 'Elektra', 'у меня есть лишний. 14400, басит, но держит'],
  ['general', 'Baron_56K', 'могу продать... ладно. могу отдать'],
  ['general', 'Elektra', 'барон, вы заболели?'],
  ['workshop', 'Admin_Tarkun', 'посмотрел логи. у Барона 33600. у пианолы 31200'],
  ['workshop', '', 'В комнате очень тихо'],
  ['workshop', 'Baron_56K', 'это была... округлённая цифра'],
  ['workshop', 'Elektra', 'да ладно вам, барон. хороший модем. приходите в пельменную, я его настрою'],
  ['workshop', 'Sergeant_Pixel', 'а жвачки чьи???'],
  [
    'kitchen',
    'Sanya_Vorkuta',
    'ПРИЕХАЛ. стоит передо мной. пять полотенец и записка «мы не трогали, только нюхали. ст. Инта»',
  ],
  ['kitchen', 'Tetya_Zina', '/me вытирает клавиатуру передником'],
  ['kitchen', 'Sanya_Vorkuta', 'с капустой. тёплый! как?!'],
  ['kitchen', 'Tetya_Zina', 'его же везде к печке ставили, Сашенька'],
  ['night', 'Polnochnik', 'посылка Немо отправлена. модем, шнур и пряник от Таркуна'],
  ['night', 'Admin_Tarkun', 'пряник не от меня. он сам'],
  ['night', 'Nemo_v_seti', 'соединяется. ой. оно не рвётся'],
  ['night', 'Polnochnik', 'говори, говори. все часы слушают'],
  [
    'night',
    'Nemo_v_seti',
    'я с маяка. тут один телефон и волны. в марте я хотел написать: «мяу — это наш кот, он прошёл по клавишам, извините, а вас как зовут?»',
  ],
  ['night', 'Nemo_v_seti', 'но успело только первое слово'],
  ['night', 'Kitten98', '/me перечитывает'],
  ['night', 'Kitten98', 'меня зовут Катя. по-видимому, очень приятно'],
  ['night', '', 'Фонарь горит ярче обычного. Admin_Tarkun проверяет проводку'],
  ['general', 'Lirik', 'ну хорошо, это был не я. но я бы написал лучше'],
  ['general', 'Admin_Tarkun', 'за такое не банят. продолжайте все'],
  ['kitchen', '', 'Пятница. Общий зал опустел: все ушли на Журфикс'],
  ['kitchen', 'Tetya_Zina', 'я не поехала, далеко. сижу одна, слушаю чайник'],
  ['kitchen', 'Sanya_Vorkuta', 'я тоже тут. давайте одна вы, одна я, это уже двое'],
  ['general', 'Elektra', 'докладываю из пельменной. фонарь на столе, барон под столом, ищет розетку'],
  ['general', 'Baron_56K', 'нашёл! она была в стене. как в жизни'],
  ['general', 'Elektra', 'пришёл свитер без лица. сел. заказал пряник'],
  ['general', 'Admin_Tarkun', 'это не я'],
  ['general', 'Elektra', 'свитер только что кивнул'],
  [
    'night',
    'Polnochnik',
    'у нас в музее пятеро гостей. в девять заиграли все четыреста часов. никто не ушёл, одна заплакала',
  ],
  ['night', 'Polnochnik', 'ровно в полночь голландские впервые пришли вовремя'],
  ['attic', 'Lirik', 'аванс дали! еду! опоздаю на шесть часов, но с поэмой'],
  ['attic', 'Lirik', 'приехал. никого. уборщица попросила прочесть ей'],
  ['attic', 'Lirik', '/me сообщает: она дослушала до конца. сорок минут. с ведром'],
  ['arcade', 'Sergeant_Pixel', 'меня не пустили, мне 15. зато прошёл пятый уровень!!! рычаг реально за статуей'],
  ['arcade', 'Polnochnik', 'поздравляю. теперь найди в жизни статую'],
  ['arcade', 'Sergeant_Pixel', 'у школы стоит. щас проверю'],
  ['arcade', '', 'Sergeant_Pixel вернулся через двадцать минут'],
  ['arcade', 'Sergeant_Pixel', 'там правда рычаг. ЧТО Я ВЫКЛЮЧИЛ'],
  ['workshop', 'Elektra', 'в Самаре на минуту погас фонтан. спасибо, Артём, его как раз чистить собирались'],
  ['night', 'Nemo_v_seti', 'катя, сегодня шторм. я включил второй свет. на всякий случай'],
  ['night', 'Kitten98', 'какой второй?'],
  ['night', 'Nemo_v_seti', 'в окне'],
  ['general', 'Kitten98', 'господа филологи, «на всякий случай» это вводное?'],
  ['general', 'Lirik', 'это обстоятельство. образа жизни'],
  ['kitchen', 'Tetya_Zina', 'Саша, я второй пирог поставила. с рыбой. полотенца-то верни'],
  ['kitchen', 'Sanya_Vorkuta', 'полотенца выехали. все пять и ещё одно от нас'],
  ['workshop', 'Baron_56K', 'настроили. 33600, и больше не надо. сплю спокойно, впервые с покупки'],
  ['workshop', 'Elektra', 'ник менять будешь?'],
  ['workshop', 'Baron_56K', 'нет. титул же не измеряют. его носят'],
];

/** What is said on every other evening, over and over, as people do. */
const everyEvening: readonly Beat[] = [
  ['general', 'Kitten98', 'сдала главу. научрук написал на полях «по-видимому, да»'],
  ['kitchen', 'Tetya_Zina', 'у кого форточка открыта? дует аж сюда'],
  ['general', 'Admin_Tarkun', 'чищу логи. нашёл, как вы все впервые сюда зашли. сижу, читаю'],
  ['arcade', 'Sergeant_Pixel', 'алгебра 4!!! прицел помог'],
  ['night', 'Polnochnik', 'перевёл часы. все четыреста. пока дошёл до последних, пора обратно'],
  ['attic', 'Lirik', 'свитер, клевер, сеттер... кто-нибудь, остановите меня'],
  ['workshop', 'Elektra', 'принесли радиолу 1958 года. говорит только о погоде, и только о той'],
  ['kitchen', 'Sanya_Vorkuta', 'минус тридцать восемь! выносим раскладушки загорать'],
  ['workshop', 'Baron_56K', 'продал сегодня модем дедушке. он спросил, можно ли по нему пахнуть вареньем'],
  ['general', 'Tetya_Zina', 'а что, уже можно?'],
  ['night', 'Nemo_v_seti', 'прошёл сухогруз. мигнул. я мигнул. хороший вечер'],
  ['night', 'Kitten98', 'я видела твой свет. ну, представила'],
  ['general', '', 'Фонарь светит. Стульев по-прежнему на один меньше'],
  ['attic', 'Lirik', 'нашёл рифму к слову «фонарь»! январь! нет, было'],
  ['arcade', 'Sergeant_Pixel', 'мам я щас. а, это чат'],
  ['kitchen', 'Tetya_Zina', 'так, кто последний, тот моет чашки'],
];

/**
 * The story has to come first. modemArrives is an index into story but is compared with indexes
 * into this list, and beatAfter returns to story.length as the first of the repeated beats.
 */
const script = [...story, ...everyEvening];

/** From here on somebody is no longer cut off after four letters. */
const modemArrives = story.findIndex(([, , text]) => text.startsWith('соединяется'));
/**
 * The index last given to beat, not the highest one so far: playing an earlier beat again also
 * takes back what wordsTo derives from it.
 */
let reached = 0;

/**
 * Turns a place in the script into a message for its room, stamped with the caller's time. It does
 * not move on by itself; the next index comes from beatAfter. Calling it has a lasting effect even
 * if the message is thrown away, since wordsTo reads the recorded index.
 */
export function beat(index: number, time: string): { room: string; message: ChatMessage } {
  reached = index;
  // An index outside the script gives the first of the repeated beats, so a place kept from a
  // longer script still yields a line.
  const [room, nick, text] = script[index] ?? everyEvening[0]!;
  return { room, message: messageOf([nick, text], time) };
}

/** The beat that follows; after the last one the evenings are like each other. */
export const beatAfter = (index: number): number => (index + 1 < script.length ? index + 1 : story.length);

/** What the room says to a stranger; the first rule that fits counts. */
const common: readonly [when: RegExp, nick: string, text: string][] = [
  [
    /привет|здравств|добр(ый|ое)|хай\b|hello/i,
    'Kitten98',
    'привет! садитесь, тут как раз место между Бароном и чайником :)',
  ],
  [/пока|спокойной|до завтра/i, 'Tetya_Zina', 'ступай, милый. шапку!'],
  [/груст|плохо|скуч|одинок/i, 'Polnochnik', 'посидите с нами. говорить необязательно'],
  [/модем|скорость|связь/i, 'Baron_56K', 'кто-то сказал «модем»?'],
  [/есть кто|ау|тут кто/i, 'Admin_Tarkun', 'все тут. вас видно'],
  [/стих|поэ/i, 'Lirik', 'продолжайте! я уже закрыл глаза'],
  [/игр|уровень|gravemark|resonant/i, 'Sergeant_Pixel', 'го я создал!! а, это чат'],
  [/мяу/i, 'Kitten98', '...это вы?!'],
  [/есть хочу|голод|пирог|суп/i, 'Tetya_Zina', 'так, руки мыть и за стол'],
  [/паял|сломал|не включ/i, 'Elektra', 'не трогайте ничего. рассказывайте по порядку'],
];

/** What each of the regulars has told the visitor since the machine was started. */
const told: Record<string, TalkMemory> = {};

/** What somebody says to this: about what was asked, the first time; then whatever comes to his mind. */
function wordsTo(text: string, { nick, replies: usual }: Regular): string {
  // Stays true through the repeated evenings, whose indexes are all above those of the story.
  // modemArrives is found by the first word of one story beat: if that wording changes, findIndex
  // gives -1 and this holds from the start.
  const hasNewModem = nick === 'Nemo_v_seti' && reached >= modemArrives;
  const replies = hasNewModem ? nemoAtLast.replies : usual;
  // The memory is made at the first question and then kept for this regular. After the change of
  // voice another key is used, so what was told and how far the replies had cycled in the old
  // voice do not affect the new one.
  const memory = (told[hasNewModem ? 'nemoAtLast' : nick] ??= { flags: [], told: {} });
  const answers = hasNewModem ? nemoAtLast.answers : voices[nick];
  // A regular without an entry in voices has no topics, so about is undefined and the cycled
  // replies answer.
  const [about] = chooseTopics(topicsAbout(answers ?? {}), memory, text, { most: 1 });
  const again = about?.lasting ? about.say.at(-1) : undefined;
  // A fresh telling comes first, then the last line of a lasting topic, then the next general
  // reply. The outer operator is || and not ??, so that a blank text also moves on to the replies
  // instead of being sent as a message.
  return (about && (tellTopic(about, memory).text ?? again)) || cycled(replies, memory, 'replies');
}

/** The answer of whom one speaks to, else of whoever has something to say about it. */
export function answerTo(said: ChatMessage, room: string, chance: () => number = Math.random): ChatMessage {
  // Needs a list that is not empty and a chance from 0 up to but not including 1: with three
  // entries 0.99 gives index 2, while 1 would give index 3 and undefined. Passing a fixed chance
  // makes the choice repeatable.
  const pickFrom = <T>(list: readonly T[]): T => list[Math.floor(chance() * list.length)]!;
  // Somebody counts as asked when the message is directed to him or contains his nick in exactly
  // this spelling. If several fit, the order of regulars decides, not the order in the text.
  const asked = regulars.find(({ nick }) => nick === said.to || said.text.includes(nick));
  // Once somebody is asked, only his own rules count. 'Elektra, привет' matches the greeting, but
  // that rule belongs to Kitten98, so Elektra answers through wordsTo instead of borrowing the
  // line.
  const fits = ([when, nick]: (typeof common)[number]) => when.test(said.text) && (!asked || asked.nick === nick);
  const [, speaker, text] = common.find(fits) ?? [];
  const here = regulars.filter((regular) => regular.room === room);
  // The one asked answers from whatever room he belongs to, and so does the speaker of a rule.
  // Chance decides only when neither exists, among the regulars of this room or, if it has none,
  // among all of them.
  const regular = asked ?? regulars.find(({ nick }) => nick === speaker) ?? pickFrom(here.length > 0 ? here : regulars);
  // Keeps a fixed line from being said twice running. The first 'привет' gets the greeting, the
  // second goes to wordsTo and clears the note, and the third gets the greeting again. A message
  // that fits no rule leaves the note as it is, so it does not break up a repetition.
  const isRepeated = text !== undefined && text === lastCommon;
  lastCommon = isRepeated ? '' : (text ?? lastCommon);
  const answer: ChatMessage = {
    nick: regular.nick,
    time: said.time,
    color: regular.color,
    text: text && !isRepeated ? text : wordsTo(said.text, regular),
    to: said.nick,
  };
  // A whisper is answered in a whisper. Other kinds are not copied, so an action gets an ordinary
  // line in return.
  return said.kind === 'whisper' ? { ...answer, kind: 'whisper' } : answer;
}
/**
 * Shared by all rooms and whispers, so a line used in one room counts as repeated in the next. It
 * is declared after answerTo, which works because the function reads it only when called, after
 * the module has loaded.
 */
let lastCommon = '';

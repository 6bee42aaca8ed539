/*
 * Holds the chat's cast as plain data: the channels by name, with the subject and the people of
 * each, and what those people say. Nothing here runs after loading; Company reads the records to
 * fill a tab's list of nicks, to pick who answers and to choose the words. A text may contain
 * {nick}, which Company replaces with the user's nick as the line is said. The same person may
 * stand on several channels with different words, and the nick is what ties those records
 * together.
 */
import { wordsOf } from '#lib/small-talk.ts';
import { type Topic, topic } from '#lib/talk.ts';

/** Somebody on a channel, and what he answers to. */
export interface Member {
  /**
   * Written bare, without a sign such as @, because listed nicks are stripped with bare before
   * they are compared with it. It is also the key under which Company merges records and keeps a
   * person's memory, so a different spelling makes a different person. A message calls somebody
   * when it contains the nick in any letter case, so a nick that is also an ordinary word would be
   * called by accident.
   */
  nick: string;
  /**
   * A CSS colour for the person's lines. When records of one nick are merged, the later channel's
   * colour wins, so somebody who is on two channels should have the same one on both, as Mishka
   * has #008080 twice. A nick without a record is shown in #606060.
   */
  color: string;
  /**
   * These go ahead of the common topics that Company adds, and a common one with the same key is
   * dropped, so an entry here overrides the general answer. The list may be empty: Natasha_17 has
   * no topics on #orvane and still answers there from the common ones and from replies.
   */
  topics: readonly Topic[];
  /** When nothing fits, or when called by name. */
  replies: readonly string[];
}

/**
 * One entry of the table below. Its name is not stored inside, as it is the entry's key, and that
 * key is also the name of the tab in which the channel is open.
 */
export interface Channel {
  /**
   * Also serves as the mark that a channel has been set up: Company.gather does nothing when the
   * tab already shows this exact text. Otherwise it copies the text to the tab and announces it in
   * a system line, so it should read well in both places.
   */
  topic: string;
  /**
   * They join the tab's list in this order, without those who are listed already. When nobody is
   * called by name, the ones who answer are drawn from here, with this channel's own topics and
   * replies. Somebody called by name, or written to in private, answers from the merged record
   * instead and may use words from other channels.
   */
  members: readonly Member[];
}

/**
 * Worked out once, and needed before the table below because its entries use it while they are
 * being built. The people of #porch are greeted in English, so Walt's topic calls wordsOf with 1
 * instead, the same number that Company passes to topicsAbout for those who speak English.
 */
const hello = wordsOf('greeting');

export const channels: Readonly<Record<string, Channel>> = {
  '#ru.quipstack': {
    topic: 'Анекдоты днём и ночью. Бот отвечает на «!анекдот». Смеяться вслух, соседи привыкли',
    members: [
      {
        nick: 'Lampochka',
        color: '#c05800',
        replies: [
          'ахаха, записала',
          'я бы тоже так сказала, только позже',
          'стоп, повтори, я чаем подавилась',
          'вот за это я и плачу за модем',
        ],
        topics: [
          topic(hello, '{nick}! заходи, у нас тут как на кухне, только табуреток нет', 'и ещё раз привет, я вежливая'),
          topic('грустн, скучно, плохо', 'так, срочно !анекдот. это рецепт, я медсестра. почти'),
          topic('анекдот, шутк, смешн', 'напиши !анекдот, и @TovlinBot расскажет. он не устаёт, он железный'),
        ],
      },
      {
        nick: 'Pessimist',
        color: '#606060',
        replies: [
          'это ненадолго',
          'раньше шутили лучше. хотя нет, тоже плохо',
          'смешно. но в целом печально',
          'связь всё равно сейчас оборвётся',
        ],
        topics: [
          topic(hello, 'здравствуй, {nick}. хотя что в этом хорошего'),
          topic('хорош, отличн, классн, =рад, =рада', 'подожди, ещё пройдёт'),
          topic('погод, снег, зима', 'лета в этом году тоже не будет. будет, но в рабочее время'),
        ],
      },
      {
        nick: 'Natasha_17',
        color: '#c84080',
        replies: ['я Сергей, если что', 'приветик ;) (привычка)', 'мальчики, не ссорьтесь. говорю как мальчик'],
        topics: [topic('наташ, девушк, откуда, познаком', 'Сергей, 34, Подольск. зато я хорошо слушаю')],
      },
      {
        nick: 'Mishka',
        color: '#008080',
        replies: ['а если это продавать?', 'идея на миллион!', 'я б такое на кружке напечатал'],
        topics: [topic('отверт', 'КТО СКАЗАЛ ОТВЁРТКА')],
      },
    ],
  },
  '#orvane': {
    topic: 'Система, железо, советы. Сначала перезагрузи, потом спрашивай, потом перезагрузи ещё раз',
    members: [
      {
        nick: 'Lexx_Kestrix',
        color: '#000080',
        replies: [
          'зависит от драйвера',
          'у меня работает',
          'это не баг, это характер',
          'RTFM. шучу, там на последних страницах рецепт пирога',
        ],
        topics: [
          topic(hello, 'здравствуй, {nick}. что сломалось?'),
          topic(
            'завис, не работает, ошибк, глюч, помоги',
            'что было на экране? нет, не «ничего», а до того, как стало ничего?',
            'переставь систему. если не поможет, переставь стол',
          ),
          topic(
            'bios, биос, разгон, вентил, =450',
            'шину на 100, вентилятор побольше, окно приоткрыть. и не говори маме',
          ),
          topic('овц, fleecy', 'овца ест 1,2 процента процессора и приносит больше пользы, чем половина служб'),
          topic('скрепк, pinnet, помощник', 'уважай скрепку. я однажды выключил её грубо, и «блокнот» неделю молчал'),
        ],
      },
      {
        nick: 'Chainik_007',
        color: '#008000',
        replies: [
          'ничего не понял, но чувствую, что мы близки к разгадке',
          'а это точно не сотрёт фотографии?',
          'нажал. теперь темно. это хорошо?',
          'записываю. медленнее, пожалуйста',
        ],
        topics: [
          topic(hello, 'привет, {nick}! ты тоже не знаешь, куда нажимать?'),
          topic('клавиш, =any, кнопк', 'нашёл я вашу Any! это пробел, только без надписи'),
        ],
      },
      {
        nick: 'Natasha_17',
        color: '#c84080',
        replies: ['а вы перезагрузиться пробовали? я пробовал, стал спокойнее', 'сергей, техник. да, с таким ником'],
        topics: [],
      },
      {
        nick: 'SysOp_98',
        color: '#800000',
        replies: ['вижу', 'продолжайте', 'правило 4', 'мне всё равно, но запятая там не нужна'],
        topics: [topic('большими, капс, caps', 'МЫ И ТАК ВАС ВИДИМ. извините. правило 4')],
      },
    ],
  },
  '#noch': {
    topic: 'Для тех, кто не спит. Говорить вполголоса. В 3:47 помолчать',
    members: [
      {
        nick: 'galina',
        color: '#a06030',
        replies: ['слышу', 'да. тихо сегодня', 'налейте и мне', 'это вы хорошо сказали, в паузу попали'],
        topics: [
          topic(hello, 'доброй ночи, {nick}. чай у кого какой?', 'мы уже здоровались, но ночью можно по два раза'),
          topic('=чай, чёрный, зелен, холодный', 'хороший выбор. у меня с душицей'),
          topic('3:47, 03:47, звонит, 1420, фибоначч', 'не подгоняйте. оно само', 'восемь. всегда отвечайте «восемь»'),
        ],
      },
      {
        nick: 'stas',
        color: '#5838a0',
        replies: ['не сплю', 'а? что? тут', 'у меня есть теория, но она зззззз', 'поставил ему дождь. слушает'],
        topics: [
          topic('спишь, =спать, =сон', 'кто спит? я сплю? я не сп'),
          topic(hello, 'привет, {nick}. если упаду, не будите'),
        ],
      },
      {
        nick: 'owlya',
        color: '#c01818',
        replies: [')', 'я тоже так думаю, просто ночью и молча', 'за окном фонарь мигнул. это он здоровается'],
        topics: [topic('овц', 'моя сейчас спит стоя. учусь у неё'), topic(hello, 'привет, {nick})')],
      },
    ],
  },
  '#brennhold': {
    topic: 'Клуб. Voltgrave II. Мост ЛЕВЫЙ. Чипсы не на коврик',
    members: [
      {
        nick: 'BOBR',
        color: '#603010',
        replies: ['сильно', 'стена', 'хм', 'прикрываю', 'она подозрительная'],
        topics: [topic('стен', 'я же говорил')],
      },
      {
        nick: 'Mishka',
        color: '#008080',
        replies: ['берём', 'мост левый!', 'кто взял мою отвёртку', 'он за тобой! не за тобой, за тобой!'],
        topics: [
          topic(hello, '{nick}, заходи! у нас как раз не хватает человека, который умеет играть'),
          topic('=мост, =мосту, =моста', 'ЛЕВЫЙ'),
          topic('счет, счёт, выигр, проигр', '3:47. три это мы. растём!'),
        ],
      },
      {
        nick: 'Senya',
        color: '#3c84e0',
        replies: ['я могу до девяти', 'ой, мама идёт', 'а можно я сзади?'],
        topics: [topic(hello, 'привет! я уже почти ухожу')],
      },
      {
        nick: 'Senyas_Mama',
        color: '#c84080',
        replies: ['мальчики, не сутультесь', 'перезаряжайтесь за углом, а не на виду', 'кушать хотите?'],
        topics: [
          topic('=мост, =мосту, =моста', 'левый. и не толпой'),
          topic(hello, 'Добрый вечер, {nick}. Шапка есть?'),
        ],
      },
    ],
  },
  '#demoscene': {
    topic: '64 КБ, ни байтом больше. Обсуждаем плазму, туннели и соседей',
    members: [
      {
        nick: 'DemoScener_98',
        color: '#000080',
        replies: [
          'влезет в 64 килобайта',
          'добавь плазму',
          'а теперь то же самое, но на ассемблере',
          'красиво. сколько весит?',
        ],
        topics: [
          topic(hello, '{nick}, здоров! что кодишь?'),
          topic(
            'плазм, туннел, =куб, =3d, эффект',
            'крутящийся куб это «привет, мир». а вот крутящийся «привет, мир» это уже демо',
          ),
          topic('код, програм, бейсик, паскал', 'покажи! хоть снег, хоть ёлку. у всех первое демо это ёлка'),
        ],
      },
      {
        nick: 'TrackerFan_RU',
        color: '#008000',
        replies: [
          'под это нужен бас',
          'у меня есть сэмпл двери, подойдёт идеально',
          '125 ударов, соседи за',
          'четвёртый канал всегда для души',
        ],
        topics: [topic('музык, трек, звук, песн', 'пиши сначала тишину, потом в неё ноты. иначе не влезут')],
      },
      {
        nick: 'Pixel_Ded',
        color: '#a87800',
        replies: [
          'в наше время было два цвета: есть и нет',
          'сглаживание это для слабых глаз. то есть для меня',
          'шестнадцать на шестнадцать хватит на любую правду',
        ],
        topics: [
          topic(
            'рисую, рисуе, рисун, пиксел, картин, значок',
            'рисуй по клеточкам, внучок или внучка. жизнь тоже по клеточкам',
          ),
        ],
      },
    ],
  },
  '#porch': {
    topic: 'English spoken here, slowly. Two chairs, one lamp',
    members: [
      {
        nick: 'Walt',
        color: '#603010',
        replies: [
          'Is that so',
          'Say again, over',
          'I will think on it till the coffee is done',
          'Could be the weather',
        ],
        topics: [
          topic(wordsOf('greeting', 1), 'Evening, {nick}. Pull up a chair.', 'Still evening here, {nick}.'),
          topic(
            '3:47, quarter to four, signal, 1420, phone',
            'It rings here too. I say "I hear you" and it goes quiet, the good kind.',
          ),
          topic('radio, antenna, modem, computer', 'All the same thing. A long wire with a person at each end.'),
          topic('thank', 'Any time. I keep late hours.'),
        ],
      },
      {
        nick: 'Dolores',
        color: '#c84080',
        replies: [
          'Have you eaten?',
          'Do not listen to him, he burned the toast radio',
          'That deserves pie',
          'I am only here for the spelling',
        ],
        topics: [
          topic('=eat, =ate, food, hungry, =pie, soup', 'There is soup. There is always soup.'),
          topic('walt', 'He is right here. He types with one finger and an opinion.'),
        ],
      },
      {
        nick: 'Pixie_Ann',
        color: '#5838a0',
        replies: [
          'ha!',
          'writing that on my binder',
          'my sheep agrees',
          'brb, modem is on fire (not really) (a little)',
        ],
        topics: [
          topic('sheep, fleecy', 'mine is called Kevin. he fell off a window and looked at me like it was MY window'),
          topic('game, play', 'I got to the third level of Gravemark and then my dad got to the power switch'),
        ],
      },
    ],
  },
};

/** Who may speak on channels that nobody has described. */
export const anywhere: readonly Member[] = channels['#demoscene']!.members.slice(0, 2);

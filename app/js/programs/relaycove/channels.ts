import { wordsOf } from '#lib/small-talk.ts';
import { type Topic, topic } from '#lib/talk.ts';

/** Somebody on a channel, and what he answers to. */
export interface Member {
  nick: string;
  color: string;
  topics: readonly Topic[];
  /** When nothing fits, or when called by name. */
  replies: readonly string[];
}

export interface Channel {
  topic: string;
  members: readonly Member[];
}

const member = (nick: string, color: string, replies: readonly string[], ...topics: Topic[]): Member => ({
  nick,
  color,
  topics,
  replies,
});

const hello = wordsOf('greeting');

export const channels: Readonly<Record<string, Channel>> = {
  '#ru.quipstack': {
    topic: 'Анекдоты днём и ночью. Бот отвечает на «!анекдот». Смеяться вслух, соседи привыкли',
    members: [
      member(
        'Lampochka',
        '#c05800',
        [
          'ахаха, записала',
          'я бы тоже так сказала, только позже',
          'стоп, повтори, я чаем подавилась',
          'вот за это я и плачу за модем',
        ],
        topic(hello, '{nick}! заходи, у нас тут как на кухне, только табуреток нет', 'и ещё раз привет, я вежливая'),
        topic('грустн, скучно, плохо', 'так, срочно !анекдот. это рецепт, я медсестра. почти'),
        topic('анекдот, шутк, смешн', 'напиши !анекдот, и @TovlinBot расскажет. он не устаёт, он железный'),
      ),
      member(
        'Pessimist',
        '#606060',
        [
          'это ненадолго',
          'раньше шутили лучше. хотя нет, тоже плохо',
          'смешно. но в целом печально',
          'связь всё равно сейчас оборвётся',
        ],
        topic(hello, 'здравствуй, {nick}. хотя что в этом хорошего'),
        topic('хорош, отличн, классн, =рад, =рада', 'подожди, ещё пройдёт'),
        topic('погод, снег, зима', 'лета в этом году тоже не будет. будет, но в рабочее время'),
      ),
      member(
        'Natasha_17',
        '#c84080',
        ['я Сергей, если что', 'приветик ;) (привычка)', 'мальчики, не ссорьтесь. говорю как мальчик'],
        topic('наташ, девушк, откуда, познаком', 'Сергей, 34, Подольск. зато я хорошо слушаю'),
      ),
      member(
        'Mishka',
        '#008080',
        ['а если это продавать?', 'идея на миллион!', 'я б такое на кружке напечатал'],
        topic('отверт', 'КТО СКАЗАЛ ОТВЁРТКА'),
      ),
    ],
  },
  '#orvane': {
    topic: 'Система, железо, советы. Сначала перезагрузи, потом спрашивай, потом перезагрузи ещё раз',
    members: [
      member(
        'Lexx_Kestrix',
        '#000080',
        [
          'зависит от драйвера',
          'у меня работает',
          'это не баг, это характер',
          'RTFM. шучу, там на последних страницах рецепт пирога',
        ],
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
      ),
      member(
        'Chainik_007',
        '#008000',
        [
          'ничего не понял, но чувствую, что мы близки к разгадке',
          'а это точно не сотрёт фотографии?',
          'нажал. теперь темно. это хорошо?',
          'записываю. медленнее, пожалуйста',
        ],
        topic(hello, 'привет, {nick}! ты тоже не знаешь, куда нажимать?'),
        topic('клавиш, =any, кнопк', 'нашёл я вашу Any! это пробел, только без надписи'),
      ),
      member('Natasha_17', '#c84080', [
        'а вы перезагрузиться пробовали? я пробовал, стал спокойнее',
        'сергей, техник. да, с таким ником',
      ]),
      member(
        'SysOp_98',
        '#800000',
        ['вижу', 'продолжайте', 'правило 4', 'мне всё равно, но запятая там не нужна'],
        topic('большими, капс, caps', 'МЫ И ТАК ВАС ВИДИМ. извините. правило 4'),
      ),
    ],
  },
  '#noch': {
    topic: 'Для тех, кто не спит. Говорить вполголоса. В 3:47 помолчать',
    members: [
      member(
        'galina',
        '#a06030',
        ['слышу', 'да. тихо сегодня', 'налейте и мне', 'это вы хорошо сказали, в паузу попали'],
        topic(hello, 'доброй ночи, {nick}. чай у кого какой?', 'мы уже здоровались, но ночью можно по два раза'),
        topic('=чай, чёрный, зелен, холодный', 'хороший выбор. у меня с душицей'),
        topic('3:47, 03:47, звонит, 1420, фибоначч', 'не подгоняйте. оно само', 'восемь. всегда отвечайте «восемь»'),
      ),
      member(
        'stas',
        '#5838a0',
        ['не сплю', 'а? что? тут', 'у меня есть теория, но она зззззз', 'поставил ему дождь. слушает'],
        topic('спишь, =спать, =сон', 'кто спит? я сплю? я не сп'),
        topic(hello, 'привет, {nick}. если упаду, не будите'),
      ),
      member(
        'owlya',
        '#c01818',
        [')', 'я тоже так думаю, просто ночью и молча', 'за окном фонарь мигнул. это он здоровается'],
        topic('овц', 'моя сейчас спит стоя. учусь у неё'),
        topic(hello, 'привет, {nick})'),
      ),
    ],
  },
  '#brennhold': {
    topic: 'Клуб. Voltgrave II. Мост ЛЕВЫЙ. Чипсы не на коврик',
    members: [
      member(
        'BOBR',
        '#603010',
        ['сильно', 'стена', 'хм', 'прикрываю', 'она подозрительная'],
        topic('стен', 'я же говорил'),
      ),
      member(
        'Mishka',
        '#008080',
        ['берём', 'мост левый!', 'кто взял мою отвёртку', 'он за тобой! не за тобой, за тобой!'],
        topic(hello, '{nick}, заходи! у нас как раз не хватает человека, который умеет играть'),
        topic('=мост, =мосту, =моста', 'ЛЕВЫЙ'),
        topic('счет, счёт, выигр, проигр', '3:47. три это мы. растём!'),
      ),
      member(
        'Senya',
        '#3c84e0',
        ['я могу до девяти', 'ой, мама идёт', 'а можно я сзади?'],
        topic(hello, 'привет! я уже почти ухожу'),
      ),
      member(
        'Senyas_Mama',
        '#c84080',
        ['мальчики, не сутультесь', 'перезаряжайтесь за углом, а не на виду', 'кушать хотите?'],
        topic('=мост, =мосту, =моста', 'левый. и не толпой'),
        topic(hello, 'Добрый вечер, {nick}. Шапка есть?'),
      ),
    ],
  },
  '#demoscene': {
    topic: '64 КБ, ни байтом больше. Обсуждаем плазму, туннели и соседей',
    members: [
      member(
        'DemoScener_98',
        '#000080',
        ['влезет в 64 килобайта', 'добавь плазму', 'а теперь то же самое, но на ассемблере', 'красиво. сколько весит?'],
        topic(hello, '{nick}, здоров! что кодишь?'),
        topic(
          'плазм, туннел, =куб, =3d, эффект',
          'крутящийся куб это «привет, мир». а вот крутящийся «привет, мир» это уже демо',
        ),
        topic('код, програм, бейсик, паскал', 'покажи! хоть снег, хоть ёлку. у всех первое демо это ёлка'),
      ),
      member(
        'TrackerFan_RU',
        '#008000',
        [
          'под это нужен бас',
          'у меня есть сэмпл двери, подойдёт идеально',
          '125 ударов, соседи за',
          'четвёртый канал всегда для души',
        ],
        topic('музык, трек, звук, песн', 'пиши сначала тишину, потом в неё ноты. иначе не влезут'),
      ),
      member(
        'Pixel_Ded',
        '#a87800',
        [
          'в наше время было два цвета: есть и нет',
          'сглаживание это для слабых глаз. то есть для меня',
          'шестнадцать на шестнадцать хватит на любую правду',
        ],
        topic(
          'рисую, рисуе, рисун, пиксел, картин, значок',
          'рисуй по клеточкам, внучок или внучка. жизнь тоже по клеточкам',
        ),
      ),
    ],
  },
  '#porch': {
    topic: 'English spoken here, slowly. Two chairs, one lamp',
    members: [
      member(
        'Walt',
        '#603010',
        ['Is that so', 'Say again, over', 'I will think on it till the coffee is done', 'Could be the weather'],
        topic(wordsOf('greeting', 1), 'Evening, {nick}. Pull up a chair.', 'Still evening here, {nick}.'),
        topic(
          '3:47, quarter to four, signal, 1420, phone',
          'It rings here too. I say "I hear you" and it goes quiet, the good kind.',
        ),
        topic('radio, antenna, modem, computer', 'All the same thing. A long wire with a person at each end.'),
        topic('thank', 'Any time. I keep late hours.'),
      ),
      member(
        'Dolores',
        '#c84080',
        [
          'Have you eaten?',
          'Do not listen to him, he burned the toast radio',
          'That deserves pie',
          'I am only here for the spelling',
        ],
        topic('=eat, =ate, food, hungry, =pie, soup', 'There is soup. There is always soup.'),
        topic('walt', 'He is right here. He types with one finger and an opinion.'),
      ),
      member(
        'Pixie_Ann',
        '#5838a0',
        ['ha!', 'writing that on my binder', 'my sheep agrees', 'brb, modem is on fire (not really) (a little)'],
        topic('sheep, fleecy', 'mine is called Kevin. he fell off a window and looked at me like it was MY window'),
        topic('game, play', 'I got to the third level of Gravemark and then my dad got to the power switch'),
      ),
    ],
  },
};

/** Who may speak on channels that nobody has described. */
export const anywhere: readonly Member[] = channels['#demoscene']!.members.slice(0, 2);

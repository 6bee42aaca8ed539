/*
 * Holds the cast, the subjects and the scripted conversations of the chat channels as plain data,
 * built once when the module loads. Company reads a channel in three ways: it announces the topic
 * and adds the members, it plays a scene line by line, and it answers the user from a member's
 * topics or, failing those, from his replies. The window offers the keys of the table in its
 * menus. Texts stay templates here, and the user's nick is put in when a line is said. What a
 * member has already told is kept in Company, so these records are not changed by talking.
 */
import { wordsOf } from '../../lib/small-talk.ts';
import { type Topic, topic } from '../../lib/talk.ts';

/** Somebody on a channel, and what he answers to. */
export interface Member {
  /**
   * The nick is the identity of a person, written without an operator's '@', because gather
   * compares it with listed nicks after bare. Company keys its memory by it, looks up the colour
   * by it and matches it exactly with the name of a private tab. Two records may share a nick:
   * Natasha_17 sits in '#ru.quipstack' and in '#orvane' with different replies, yet has one memory
   * for both, and a private talk with her draws on both records. In what the user types, a nick is
   * found anywhere in the text and in either case, so 'walter' calls Walt.
   */
  nick: string;
  /**
   * Must be '#' and six hex digits, since lineMarkup paints anything else black: '#c05800' is
   * kept, while a short form such as '#c50' would be lost. Company looks the colour up by nick and
   * takes the first record it finds over all channels, so somebody who appears twice needs the
   * same colour in both places, as Mishka has with '#008080'. Otherwise the colour in the later
   * record would have no effect.
   */
  color: string;
  /**
   * These serve twice. First hear asks which members have a topic that fits the text, and then
   * answerOf takes one fitting topic of the chosen speaker. An empty list is allowed: such a
   * member is not counted among those who know a subject, but he can still be called by name or
   * picked at random, and then he speaks from his replies. Natasha_17 in '#orvane' is such a case.
   */
  topics: readonly Topic[];
  /** When nothing fits, or when called by name. */
  replies: readonly string[];
}

/**
 * A channel may be left partly empty without special handling. With no scenes, playScene computes
 * 0 % 0, which is NaN, finds nothing under that index and plays an empty list that ends at once.
 * With no members, gather adds nobody from the list and hear finds no speaker, so the user's words
 * go unanswered. In a scene the nick need not belong to a member: 'tihaya' in '#noch' speaks in
 * the default grey '#606060' and is not added to the list of nicks by gather.
 */
export interface Channel {
  /**
   * Shown above the lines as plain text and announced by ChanServ when the members come in. It is
   * also the mark that a tab has been gathered: gather stops when the tab's topic already equals
   * this one. A tab that happened to start with the very same text would therefore stay without
   * its members, so the text here has to differ from whatever a new tab begins with.
   */
  topic: string;
  /**
   * The order counts. Newcomers are added to the list of nicks in this order, and when more than
   * two members know a subject, the first two speak. In '#noch' galina, stas and owlya have a
   * topic for greetings, so a text that fits it is answered by galina and stas, while owlya keeps
   * silent unless she is called by name. If a text names several members, the one who stands first
   * here answers alone. Put those who should lead a conversation at the top.
   */
  members: readonly Member[];
  /** Conversations that the members have among themselves: a nick and what is said. `{nick}` is the user. */
  scenes: readonly (readonly [nick: string, text: string])[][];
}

/**
 * Topics come last as rest arguments, so that each can be written as its own topic(...) call
 * without a surrounding array, and a member with none gets an empty list instead of undefined.
 * That matters because Company filters and searches topics without checking for their absence.
 * Mind the order when adding somebody: the third argument is the list of fallback replies,
 * although Member names topics before replies.
 */
const member = (nick: string, color: string, replies: readonly string[], ...topics: Topic[]): Member => ({
  nick,
  color,
  topics,
  replies,
});

/**
 * Greeting words shared by the members of the Russian-speaking channels, fetched once so that
 * their greeting topics react to the same list. The members decide for themselves what to answer,
 * and some, such as Natasha_17 and BOBR, have no greeting topic and leave it to others. In
 * '#porch' Walt asks for wordsOf('greeting', 1) instead, so a change to this constant does not
 * reach him.
 */
const hello = wordsOf('greeting');

/**
 * The keys are the names of tabs with the leading '#', and Company finds a channel by using the
 * tab's name directly as the key. Their order is the order of the window's channel menu. A name
 * should keep to letters, digits, '_', '.' and '-' after the '#', or the link pattern in the
 * window will cut it short when somebody mentions it. Look-ups of other names give undefined,
 * which callers must handle; for such channels hear falls back on the first two members of
 * '#demoscene', so reordering that list also changes who speaks there. '#ru.quipstack' is named in
 * gather too, which adds the joke bot.
 */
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
    scenes: [
      [
        ['Lampochka', 'народ, муж спросил, с кем я всё время переписываюсь'],
        ['Pessimist', 'и что ты сказала'],
        ['Lampochka', 'с пессимистом, ботом и наташей, которая сергей'],
        ['Natasha_17', 'и как он'],
        ['Lampochka', 'успокоился. говорит, так сочинить невозможно'],
      ],
      [
        ['Pessimist', 'бот рассказал новый анекдот'],
        ['Lampochka', 'смешной?'],
        ['Pessimist', 'пришлось улыбнуться. лицо до сих пор болит'],
      ],
      [
        ['Mishka', 'а если сделать сайт, где анекдоты голосуют сами за себя?'],
        ['Natasha_17', 'миша, иди спать'],
        ['Mishka', 'а если сделать сайт, где люди ложатся спать?'],
        ['Lampochka', 'он называется «выключи компьютер»'],
        ['Mishka', 'записал'],
      ],
      [
        ['Natasha_17', 'мне сейчас написали «какие у вас глаза»'],
        ['Pessimist', 'а ты?'],
        ['Natasha_17', 'ответил «уставшие». он сказал «у меня тоже»'],
        ['Natasha_17', 'сидим, молчим. хорошо сидим'],
      ],
      [
        ['Lampochka', 'вопрос залу: если чайник закипел, а страница ещё грузится, чай пить сейчас или ждать?'],
        ['Pessimist', 'остынет и то и другое'],
        ['Mishka', 'пей из двух кружек. вторая за страницу'],
      ],
      [
        ['Pessimist', 'сегодня у меня всё получилось'],
        ['Lampochka', '???'],
        ['Natasha_17', '?!'],
        ['Pessimist', 'сам в панике'],
      ],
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
    scenes: [
      [
        ['Chainik_007', 'у меня система спрашивает «вы уверены?»'],
        ['Lexx_Kestrix', 'а ты?'],
        ['Chainik_007', 'раньше был уверен, а теперь задумался. вообще, по жизни'],
        ['Natasha_17', 'нажми «отмена» и погуляй'],
      ],
      [
        ['Lexx_Kestrix', 'нашёл в SYSTEM.INI строчку COM3=21cm. кто писал?'],
        ['SysOp_98', 'не трогать'],
        ['Lexx_Kestrix', 'я стёр'],
        ['Lexx_Kestrix', 'она вернулась'],
        ['SysOp_98', 'я же сказал'],
      ],
      [
        ['Chainik_007', 'подставка для кофе опять выехала сама!'],
        ['Lexx_Kestrix', 'это дисковод'],
        ['Chainik_007', 'а кофе?'],
        ['Lexx_Kestrix', 'кофе это кофе'],
        ['Chainik_007', 'всё сложнее, чем я думал'],
      ],
      [
        ['Natasha_17', 'поставил себе тему с морем. сижу, а спина в мурашках'],
        ['Lexx_Kestrix', 'форточку закрой'],
        ['Natasha_17', 'точно'],
      ],
      [
        ['Lexx_Kestrix', '2000 год близко. я перевёл часы вперёд, проверить'],
        ['Chainik_007', 'и что там??'],
        ['Lexx_Kestrix', 'то же самое, только борода длиннее'],
      ],
      [
        ['Chainik_007', 'как удалить программу?'],
        ['Lexx_Kestrix', 'панель управления, установка и удаление'],
        ['Chainik_007', 'удалил. можно вернуть? она так посмотрела'],
      ],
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
    scenes: [
      [
        ['galina', 'чай у кого какой?'],
        ['stas', 'чёрный'],
        ['owlya', 'с вареньем'],
        ['galina', 'а у {nick}?'],
      ],
      [
        ['stas', 'я понял, почему оно звонит в 3:47'],
        ['owlya', 'почему?'],
        ['stas', 'потому что в это время'],
        ['galina', 'стас?'],
        ['galina', 'уснул. в четвёртый раз на этом месте'],
      ],
      [
        ['owlya', 'слышите? снег перестал'],
        ['galina', 'слышу'],
        ['owlya', 'у вас же Калуга'],
        ['galina', 'у нас тоже перестал'],
      ],
      [
        ['tihaya', '1'],
        ['tihaya', '1'],
        ['tihaya', '2'],
        ['galina', '3'],
        ['tihaya', '5'],
        ['owlya', '8'],
        ['tihaya', 'слышу'],
      ],
      [
        ['stas', 'соседи сверху роняют что-то круглое уже час'],
        ['owlya', 'подшипник. это мишка'],
        ['stas', 'мы в разных городах'],
        ['owlya', 'он сильно роняет'],
      ],
      [
        ['galina', 'в детстве я думала, что ночью выключают звук, чтобы он отдохнул'],
        ['owlya', 'а оказалось?'],
        ['galina', 'а оказалось, что так и есть'],
      ],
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
    scenes: [
      [
        ['Mishka', 'разбор матча. кто стрелял в своих?'],
        ['BOBR', 'стена'],
        ['Mishka', 'стена не играла'],
        ['BOBR', 'вот именно'],
      ],
      [
        ['Senya', 'я сегодня дожил до конца раунда!!!'],
        ['Mishka', 'как??'],
        ['Senya', 'забыл войти'],
        ['BOBR', 'сильно'],
      ],
      [
        ['Senyas_Mama', 'посмотрела вашу карту с двумя мостами'],
        ['Mishka', 'и что скажете?'],
        ['Senyas_Mama', 'под левым мостом можно пройти по воде. там мелко'],
        ['Mishka', '...'],
        ['BOBR', 'СИЛЬНО'],
      ],
      [
        ['Mishka', 'толик просил передать: чипсы не на коврик'],
        ['Senya', 'а куда?'],
        ['Mishka', 'в рот'],
      ],
      [
        ['Mishka', '{nick}, ты играешь в субботу?'],
        ['Senya', 'соглашайся, у нас весело, мы всё время проигрываем'],
      ],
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
    scenes: [
      [
        ['TrackerFan_RU', 'записал барабан из табуретки'],
        ['DemoScener_98', 'сколько весит?'],
        ['TrackerFan_RU', 'табуретка 3 кило, сэмпл 2'],
      ],
      [
        ['DemoScener_98', 'у меня осталось 11 байт свободных. что туда положить?'],
        ['Pixel_Ded', 'имя мамы'],
        ['DemoScener_98', '...влезло'],
      ],
      [
        ['Pixel_Ded', 'нарисовал закат. 16 цветов, из них 14 оранжевые'],
        ['TrackerFan_RU', 'а остальные два?'],
        ['Pixel_Ded', 'мы с бабкой на лавочке'],
      ],
      [
        ['DemoScener_98', 'на пати у нас вырубило свет. прямо посреди туннеля'],
        ['TrackerFan_RU', 'и что жюри?'],
        ['DemoScener_98', 'дали первое место. сказали, сильная концовка'],
      ],
      [
        ['TrackerFan_RU', 'сосед опять стучит в стену'],
        ['DemoScener_98', 'в такт?'],
        ['TrackerFan_RU', 'уже да'],
      ],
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
    scenes: [
      [
        ['Dolores', 'Walter, the neighbours want to know what the humming is.'],
        ['Walt', 'Which one?'],
        ['Dolores', 'That is what I told them you would say.'],
      ],
      [
        ['Pixie_Ann', 'ok who else has a sheep on their taskbar'],
        ['Walt', 'I thought that was my eyes.'],
        ['Dolores', 'I have been feeding it.'],
      ],
      [
        ['Walt', 'Clear night. I can hear Kaluga.'],
        ['Pixie_Ann', 'what is a kaluga'],
        ['Walt', 'A kettle, mostly.'],
      ],
      [
        ['Pixie_Ann', 'my teacher says nobody will need to write letters in ten years'],
        ['Dolores', 'Write and tell her she is wrong, dear.'],
        ['Pixie_Ann', 'oh that is GOOD'],
      ],
      [
        ['Dolores', 'What can you see from your window, {nick}?'],
        ['Walt', 'She collects them. Windows.'],
      ],
    ],
  },
};

/** Who may speak on channels that nobody has described. */
export const anywhere: readonly Member[] = channels['#demoscene']!.members.slice(0, 2);

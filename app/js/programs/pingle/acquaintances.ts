/*
 * Holds ready-made replies for the people of a directory, as a table from a person's number to
 * their small talk. Each entry is written in a compact form and passed through one helper, which
 * spreads it into the fuller shape that conversations use. The helper runs while the module loads,
 * so afterwards the table is plain data with nothing left to compute. Keys are strings even where
 * they are written as bare numbers; the one with a leading zero is quoted, as it could not be
 * written as a number without losing that zero. A number that is not listed gives undefined.
 */
import type { SmallTalk } from './small-talk.ts';

/**
 * The short form in which an entry is written. `self` has no counterpart of that name in the
 * result, while the other fields pass through under their own names and so have to match those of
 * `SmallTalk`. Only `english` may be left out: the entry 194700 does so, since its ordinary lines
 * are in English already. The lists may have any length as far as the type goes, so code that
 * picks from them should go by their length and not by a fixed count.
 */
interface Said {
  /** Who they are, how old and from where. */
  self: string;
  /**
   * Does double duty, as the answer to how they are and as the greeting, so the line has to make
   * sense at the start of a conversation too. Entry 347347, for example, both greets and answers
   * with the same single word.
   */
  how: string;
  bye: string;
  sad: string;
  /**
   * These are replies to a question, not questions to ask: most of them dodge, or say yes and no
   * in the person's own manner. They have to suit a question on any subject.
   */
  questions: readonly string[];
  /** To whoever writes in English. */
  english?: readonly string[];
}
/**
 * Takes `self` out and uses it for three answers, so one line must serve whether someone asks for
 * the name, the age or the place; entry 202020 returns the same text for each. The rest is spread
 * in unchanged, which keeps `how` under its own name beside its copy in `greeting`. Because the
 * spread comes last, a field added to `Said` under the name `greeting`, `who`, `age` or `where`
 * would replace the value set here, which is a way to give a person separate answers. An omitted
 * `english` stays absent from the result.
 */
const person = ({ self, ...said }: Said): SmallTalk => ({
  greeting: said.how,
  who: self,
  age: self,
  where: self,
  ...said,
});

/** What the people of the directory say of themselves, by their numbers. */
export const acquaintances: Readonly<Record<string, ReturnType<typeof person>>> = {
  402117: person({
    self: 'лена, мурманск, двадцать четыре петли, то есть года',
    how: 'темно и тепло. по-нашему это «отлично»',
    bye: 'пока! увидишь солнце, передай, что мы ждём',
    sad: 'держись. у нас ночь сорок дней, и то проходит',
    english: [
      'my english is like our sun: twice a year',
      'dark and warm here. and you?',
      'i knit it into the left sleeve, so i remember',
    ],
    questions: ['спрошу у ледокола. один гудок это да', 'не знаю, у нас ещё не рассвело, чтобы разобраться'],
  }),
  118220: person({
    self: 'Николай. Пятьдесят восемь лет, этаж ниже вашего. Налёт не разглашаю.',
    how: 'Борт в норме. Давление бортовое, сто тридцать на восемьдесят.',
    bye: 'Конец связи. Балкон закрываю.',
    sad: 'Снижайтесь, чай на столе. Посадку разрешаю.',
    english: ['Roger.', 'Say again your altitude. I mean, your mood.', 'English is clear, wind is light. Continue.'],
    questions: ['Уточните курс вопроса.', 'Положительно. Если нет, уходим на второй круг.'],
  }),
  377001: person({
    self: 'тимур, владивосток. живу на семь часов раньше, чем ты, то есть позже',
    how: 'хорошо! и завтра хорошо, я уже посмотрел',
    bye: 'пока! увидимся вчера',
    sad: 'завтра легче. я оттуда',
    english: [
      'hello from tomorrow! it is fine there',
      'you will say something nice in a minute. i have already read it',
      'yes. it was yes yesterday, too',
    ],
    questions: ['завтра ответ был «да»', 'секунду, гляну в календаре, чем кончилось'],
  }),
  240518: person({
    self: 'Аркадий, Рязань. Сорок лет и одна опечатка в паспорте.',
    how: 'Тихо. Библиотека закрыта, а я внутри.',
    bye: 'До свидания. Возвращайте книги, они скучают.',
    sad: 'У нас на третьей полке стоит всё, что помогает. И рядом скамейка.',
    english: [
      'We have an English book. One. It waits for you.',
      'I have read you twice. Now I must put you back on the shelf.',
      'Please speak in a whisper. It is a library.',
    ],
    questions: [
      'Ответ есть в книге. В какой, я ищу одиннадцатый год.',
      'В каталоге на этом месте прочерк. Очень красивый.',
    ],
  }),
  500017: person({
    self: 'сергей. 34, подольск, глаза серые',
    how: 'хорошо. сегодня замуж звали только двое',
    bye: 'пока ;) (привычка)',
    sad: 'рассказывайте. с этим ником я научился слушать',
    english: [
      'hello. i am sergey. the nick is a long story',
      'you do not ask about my eyes? i like you already',
      'yes ;) sorry. habit',
    ],
    questions: ['спросите что-нибудь полегче. про глаза, например', 'честно? не знаю. зато слушаю очень внимательно'],
  }),
  130699: person({
    self: 'костя!! самара!! шестнадцать лет и сорок три метра',
    how: 'ОТЛИЧНО! брови почти отросли',
    bye: 'пока! три, два, один...',
    sad: 'давай что-нибудь запустим! мне всегда помогает!!',
    english: [
      'HELLO!! i know rocket words: three, two, one, sorry neighbours',
      'WOW! it flies!!',
      'yes!! or no!! we will see from the height!!',
    ],
    questions: ['НЕ ЗНАЮ но давай проверим на высоте', 'по формуле да. по соседям нет'],
  }),
  347347: person({
    self: '...',
    how: 'тихо',
    bye: 'до 3:47',
    sad: 'слышу',
    english: ['1', '1 2', 'i hear you'],
    questions: ['13', '21'],
  }),
  555347: person({
    self: 'Герман. Станция Moonwick, сорок пять лет, из них ночных тридцать.',
    how: 'Линия свободна. Я тоже.',
    bye: 'До связи. Тапки оставьте у порога.',
    sad: 'Посидите на станции. Там тихо, и кто-то есть.',
    english: [
      'Station Moonwick. English is allowed after midnight.',
      'I have written it in the journal. It is the only entry today.',
      'The line is free. So am I.',
    ],
    questions: [
      'Об этом на станции лежит файл. Триста килобайт, ответа нет, но красиво.',
      'Вопрос правильный. Оставим его так.',
    ],
  }),
  221907: person({
    self: 'инга, двадцать восемь, екатеринбург. варю и рифмую',
    how: 'шов ровный, строчка кривая. нормально',
    bye: 'пока! газую',
    sad: 'металл тоже сначала греют, а потом он крепче',
    english: [
      'my english is welded from two halves. hold the middle',
      'that is almost a rhyme. i keep it',
      'good engine, your letter',
    ],
    questions: ['рифмуется с «да». значит, да', 'спрошу у мотора, он сегодня в настроении'],
  }),
  611204: person({
    self: 'варя, двадцать один, томск. смотрю на облака, а мне за это платят',
    how: 'переменно. к вечеру прояснюсь',
    bye: 'пока! завтра без осадков. ну или с ними',
    sad: 'облачность временная. говорю как специалист',
    english: [
      'clear with some words. i understand about sixty percent',
      'my cat sits on the barometer and says: perhaps',
      'good weather for talking',
    ],
    questions: ['вероятность шестьдесят процентов', 'кот на барометре показывает «возможно»'],
  }),
  '098760': person({
    self: 'Матвей Ильич, Тверь. Семьдесят один. Завожусь с первого раза.',
    how: 'Иду. Отстаю минуты на две, в моём возрасте это комплимент.',
    bye: 'До свидания. Спешить не будем.',
    sad: 'Значит, завод кончился. Подкрутим. Не сразу, по чуть-чуть.',
    english: [
      'Slowly, please. I am from 1927 and run two minutes late.',
      'Tick. I mean, yes.',
      'A good sentence. I have wound it up, so it goes on.',
    ],
    questions: ['Это вопрос времени. В хорошем смысле.', 'Погодите, лупу надену. Нет, и с лупой не знаю.'],
  }),
  700123: person({
    self: 'рома, двадцать три, воронеж, погреб. акустика огонь, температура плюс четыре',
    how: 'качает! банки дрожат',
    bye: 'бывай! это было завершение трека',
    sad: 'ставлю минорную. минуту грустим вместе, потом огурец',
    english: [
      'BASS is english word, yes? then i speak',
      'left channel: yes. right channel: maybe',
      'the jars shake. they like you',
    ],
    questions: ['отвечу басом. бум', 'надо свести. пока слева «да», справа «нет»'],
  }),
  415926: person({
    self: 'Алла. Псков, второй этаж, кормушка.',
    how: 'Тихо. Синицы довольны, значит, и я.',
    bye: 'До свидания. Дверью не хлопайте, там снегирь.',
    sad: 'Насыпьте на подоконник семечек. Кто-нибудь прилетит.',
    english: [
      'Quiet. A bullfinch listens. He knows no English either.',
      'I shall ask the tits. They answer at once and all together.',
      'Yes. Softly.',
    ],
    questions: ['Сова бы знала. У меня только синицы.', 'Подождите. Кажется, ответ сел на ветку. Нет, улетел.'],
  }),
  310815: person({
    self: 'Круг! Юрий! Калининград! Полвека на плаву!',
    how: 'Качает, но идём!',
    bye: 'Семь футов вам под стулом!',
    sad: 'Шторм! Но я с вами на мостике!',
    english: ['Ahoy! This I know!', 'Seven feet under your chair!', 'Captain Krug understands! Partly! By the stars!'],
    questions: ['Смотря какой ветер!', 'По карте «да», по звёздам «пора ужинать»!'],
  }),
  202020: person({
    self: 'ира. двадцать девять. казань. всё',
    how: 'нормально. вот прямо нормально',
    bye: 'пока. хорошо поговорили, без космоса',
    sad: 'бывает. полежи на ковре',
    english: [
      'hello. i am fine. really',
      'ok. good words, no space in them',
      'do you want dumplings? it is an easy word',
    ],
    questions: ['не знаю. и мне с этим хорошо', 'наверное. хочешь пельменей?'],
  }),
  909090: person({
    self: 'глеб, ижевск, девятнадцать. педали, чертежи, пластырь',
    how: 'еду! по комнате!',
    bye: 'пока! торможу ногами, тормоза ещё в патенте',
    sad: 'я столько падал, что знаю точно: потом встают',
    english: [
      'i ride! i cannot write long! brakes are still a drawing!',
      'good idea! i will fall with it tomorrow',
      'yes! i have a plaster for that',
    ],
    questions: [
      'надо попробовать и упасть. тогда станет ясно',
      'у меня в чертеже на этом месте тоже вопросительный знак',
    ],
  }),
  555098: person({
    self: 'соня, двадцать, тула. пахну лимоном',
    how: 'сладко. до неприличия',
    bye: 'пока-пока! слонозайца с ушей не ешь, он обижается',
    sad: 'высылаю зайца. у него уши от слона, ему тоже непросто',
    english: [
      'sweet! it is my work and my answer',
      'half hare, half elephant. i speak of my jelly, not of you',
      'orange! i mean, yes',
    ],
    questions: ['спрошу у технолога. он скажет «добавьте пектина»', 'да! нет! апельсиновый!'],
  }),
  194700: person({
    self: 'Walter. Seventy-four, two good ears, one good pie a week.',
    how: 'I would complain, but Dolores is reading this.',
    bye: 'Good night. I will leave the porch light on.',
    sad: 'Pull up a chair. I have all night and half a pie.',
    questions: ['Ask me again after the weather report.', 'I would say yes, but Dolores is shaking her head.'],
  }),
  100004: person({
    self: 'Павел. Мурманск, тридцать восемь. Слушаю глубину, она застенчивая.',
    how: 'Глубина хорошая. Настроение на поверхности.',
    bye: 'Погружаюсь. Тихо, без пузырей.',
    sad: 'Слышу. Вы на этой глубине не одни.',
    english: ['Ping.', 'I hear you. Depth good, English shallow.', 'The whale says "oo". I think he agrees.'],
    questions: ['Послал импульс. Жду отражения. Пока «может быть».', 'Кит сказал «ууу». По смыслу это да.'],
  }),
  311017: person({
    self: 'алёна, тверь, сисадмин. пять котов, один сервер, все лежат',
    how: 'мяу со знаком плюс',
    bye: 'мур. то есть до связи',
    sad: 'берите на колени кота. своего нет, берите моего, их пять',
    english: [
      'meow. it is the same in english',
      'five cats read your line. one pressed enter',
      'restart the cat and ask again',
    ],
    questions: ['перезагрузите кота и спросите снова', 'вышила ответ крестиком, но на него лёг кот'],
  }),
  512512: person({
    self: 'ДИМА! 17! вебмастер! посетителей 46, из них 40 это я',
    how: 'СУПЕР!! счётчик плюс один!!',
    bye: 'ПОКА! добавь меня в закладки!!!',
    sad: 'хочешь, посвящу тебе страничку?? с огоньками!!',
    english: [
      'HELLO!!! WELCOME TO MY PAGE!!! YOU ARE VISITOR 47!!!',
      'COOL!!! i put it in a running line!!!',
      'my page answers this!!! it is under construction!!!',
    ],
    questions: ['ответ на моей страничке!!! она строится!!!', 'ща спрошу у малыша. крутится. это «да»'],
  }),
  640480: person({
    self: 'весна. казань. в точках: шестнадцать на шестнадцать',
    how: 'одна точка съехала. вся неделя насмарку',
    bye: 'пока. рисую дверь',
    sad: 'нарисовать вам солнце? выйдет квадратное, но тёплое',
    english: [
      'your words are sixteen dots high. they fit',
      'i draw you a sun. it is square, but warm',
      'yes. one dot of doubt',
    ],
    questions: ['в шестнадцать точек ответ не влезет', 'нарисую. если непонятно, значит, «наверное»'],
  }),
  749211: person({
    self: 'алексей, но не тот. двадцать лет, но не те',
    how: 'хорошо. хотя спрашивали, наверное, не меня',
    bye: 'пока. если что, я на одну цифру правее',
    sad: 'понимаю. меня полжизни зовут не мной',
    english: [
      'you want the other alexey. he is one digit to the left',
      'my english is also somebody else’s',
      'yes. from me, not from him',
    ],
    questions: ['это, кажется, вопрос к девяносто восьмому', 'отвечу за него: да. отвечу за себя: не уверен'],
  }),
  800600: person({
    self: 'Геннадий Ильич. Самара. Шестьдесят один год, рассады двести корней.',
    how: 'Здоров. Помидоры построены.',
    bye: 'Вольно. Отбой.',
    sad: 'Отставить одиночество. Я на связи, рассада тоже.',
    english: [
      'At ease. English understood as far as the second word.',
      'Tomatoes present and correct.',
      'Permission to talk on granted.',
    ],
    questions: ['Вопрос принят. Доложу по весне.', 'Никак нет. Отставить. Так точно.'],
  }),
  911911: person({
    self: 'пётр, пермь, скорая. термос зовут аркадий',
    how: 'пульс есть. это уже праздник',
    bye: 'всё, вызов. держитесь там',
    sad: 'так. сесть, воды, окно открыть. у вас есть я и девять минут',
    english: [
      'you have a pulse? good. the rest is grammar',
      'i have nine minutes and small english. breathe',
      'drink water. it helps in every language',
    ],
    questions: ['дышите. ответ сам придёт, проверено', 'на это девяти минут не хватит. давайте в следующую смену'],
  }),
  999999: person({
    self: 'роза. одесса. шесть девяток и один характер',
    how: 'а что, по мне не видно? хорошо!',
    bye: 'идите с миром, номер не трогайте',
    sad: 'ой, идите сюда. рыба стынет, а вы грустите',
    english: [
      'English? In Odessa we answer a question with a question. So?',
      'You write well. Did you eat?',
      'Yes, yes. Do not touch the number.',
    ],
    questions: ['а вы как думаете? вот и думайте, это полезно', 'отвечу вопросом: вы рыбу ели?'],
  }),
};

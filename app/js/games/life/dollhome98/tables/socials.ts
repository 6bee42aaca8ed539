/*
 * Turns a text table of things people can say or do to one another into records keyed by id.
 * `rows` cuts the table into cells, the builder reads them by position, and the row's section
 * supplies the movements for success and failure. Optional facts sit together in one marks cell
 * and are picked out by name. Two further tables stand apart from that path: news phrases by
 * relationship status, and lines for uninvited neighbours. All of it is built once at load.
 */
import { rows } from '../rules/core.ts';
import type { Age } from '../rules/types.ts';

export interface Social {
  /**
   * Also the key in SOCIALS. Wish goals spell the same ids, `soc:joke+:1` for `joke` among them,
   * so a rename has to be carried through to that table.
   */
  id: string;
  section: string;
  name: string;
  /** The speaker's movement, and what the other one does on success and on failure. */
  clip: string;
  /**
   * Comes from the section, not from the row. Touching moves outside `mean` get an empty string in
   * its place: `hug` has none, while `slap` keeps `angry`.
   */
  react: string;
  miss: string;
  mins: number;
  /** What a success and a failure do to the relationship. */
  good: number;
  /**
   * Carries its own minus sign in the table. In the `mean` rows and in `break_up` it equals
   * `good`, so the relationship loses the same amount on either outcome.
   */
  bad: number;
  /** The least relationship, and how likely it goes well beside that. */
  from: number;
  chance: number;
  /**
   * A row without an `age` mark gets `toddler`. The word is cast and not checked, so a misspelt
   * age passes both the compiler and the load.
   */
  age: Age;
  traits: string[];
  touch: boolean;
  kiss: boolean;
  fun: boolean;
  /**
   * Read from the mark, not from the section: `break_up` stands in the `romance` section without
   * it, so the two are not interchangeable.
   */
  romance: boolean;
  /**
   * The word after `set=`, such as `couple`, `spouse`, `child` or `oath`, or an empty string for a
   * row that has none.
   */
  set: string;
  sound: string;
  /** What is said, as the paper would print it. */
  say: string;
}

/**
 * One entry sets the movements for all rows of its section, so changing `miss` under `jokes`
 * changes it for every joke. `as const` keeps the ids as literal types and the list read-only to
 * the compiler.
 */
export const SECTIONS = [
  { id: 'friendly', name: 'По-дружески', react: 'talk', miss: 'shrug' },
  { id: 'jokes', name: 'Шутки', react: 'laugh', miss: 'shrug' },
  { id: 'news', name: 'Новости', react: 'talk', miss: 'shrug' },
  { id: 'romance', name: 'Чувства', react: 'admire', miss: 'refuse' },
  { id: 'mean', name: 'Ссора', react: 'angry', miss: 'angry' },
  { id: 'family', name: 'По-семейному', react: 'hug', miss: 'shrug' },
] as const;

/** Id | section | name | movement | minutes | good/bad | from:chance | marks | what is said */
const text = `
sim_chat|friendly|Поболтать|talk|10|5/-2|-100:.9||Погода стоит. Стоять ей ещё долго.
greet|friendly|Поздороваться|wave|2|4/-1|-100:.95||Здравствуйте. Это был весь текст.
weather|friendly|Сказать про погоду|talk|5|3/-1|-100:.95||Обещали дождь. Кому обещали?
health|friendly|Спросить о здоровье|talk|8|4/-3|-30:.85|age=teen|Как колено? Левое передаёт привет.
compliment|friendly|Похвалить|talk|5|7/-3|-40:.8||У вас лицо сегодня удалось.
introduce|friendly|Представиться полным именем|wave|4|6/-1|-100:.9||Фамилию можно не записывать.
ask_work|friendly|Спросить про работу|talk|8|4/-2|-20:.85|age=teen|Работа стоит. Мы рядом.
recipe|friendly|Поделиться рецептом|talk|9|6/-2|0:.8|age=teen|Соль по вкусу, вкус по соседям.
secret|friendly|Доверить секрет|whisper|8|9/-5|30:.75|age=child|Только никому. Газете тоже.
listen_life|friendly|Выслушать всю жизнь|listenTo|20|12/-2|15:.85|age=teen|Родился. Потом пошли подробности.
cheer_up|friendly|Подбодрить|talk|8|8/-2|10:.85||Бывает хуже. Было во вторник.
hug|friendly|Обнять|hug|3|9/-7|35:.8|touch|Без комментариев.
handshake|friendly|Пожать руку|shake|2|4/-1|-10:.9|touch age=child|Крепкая. Обе целы.
pat_back|friendly|Похлопать по плечу|shake|2|5/-3|10:.85|touch|Пыль вылетела дружеская.
apologize|friendly|Извиниться|talk|8|14/-4|-100:.6|age=child|Поправка. Вчера я был неправ.
gift|friendly|Подарить что-нибудь из сумки|give|4|16/-4|0:.85|age=child|Это не в счёт дня рождения.
talk_dreams|friendly|Говорить о мечтах|talk|12|8/-3|20:.8|age=child|Лодка. Или две лодки.
ask_advice|friendly|Спросить совета|talk|10|7/-2|10:.85|age=child|Советуют не спрашивать.
complain|friendly|Пожаловаться вместе|talk|12|7/-3|10:.8|age=teen|Жалоба принята обеими сторонами.
invite_in|friendly|Позвать в гости|wave|3|6/-2|10:.85|age=child|Пирог есть. Гостя нет.
together_walk|friendly|Погулять вместе|wave|3|7/-3|20:.8|age=child|Ноги свои, дорога общая.
joke|jokes|Рассказать анекдот|joke|6|7/-4|-30:.72|fun|Заходит камбала к окулисту.
joke_long|jokes|Рассказать длинный анекдот|joke|14|11/-7|0:.6|fun age=child|Продолжение в следующем номере.
joke_pun|jokes|Скаламбурить|joke|4|6/-5|-20:.6|fun age=child|Редакция приносит извинения.
joke_boss|jokes|Пошутить про начальство|joke|6|8/-5|0:.7|fun age=teen|Начальство смеялось. Потом поняло.
imitate|jokes|Изобразить мэра|joke|6|9/-4|10:.7|fun age=child|Очень похоже. Налоги выросли.
tickle|jokes|Пощекотать|tickle|4|7/-8|35:.7|fun touch|Пострадавших нет, есть довольные.
prank|jokes|Разыграть|joke|5|9/-12|15:.55|fun|Соль в сахарнице. Классика жанра.
riddle|jokes|Загадать загадку|talk|8|6/-3|-10:.75|fun age=child|Висит, а не груша. Ответ завтра.
funny_story|jokes|Вспомнить смешной случай|joke|10|9/-3|10:.8|fun|Имена изменены. Кроме вашего.
silly_dance|jokes|Станцевать глупость|dance2|6|8/-5|15:.7|fun|Танец снят с репертуара.
gossip|news|Посплетничать|whisper|10|8/-5|10:.75|age=teen|Источник просил не называть его Зоей.
news_share|news|Пересказать газету|talk|8|5/-2|-20:.85|age=child|На первой полосе опять полоса.
news_argue|news|Спорить о заголовке|argue|10|4/-8|-20:.55|age=teen|«Пруд». Кто это читает? Все.
ad_read|news|Прочитать объявление вслух|talk|5|5/-1|-20:.88|age=child|Меняю тёщу на вид. Верну вид.
ask_rumor|news|Спросить, правда ли|whisper|8|6/-4|0:.75|age=teen|Правда. Но не вся и не там.
politics|news|О политике|argue|12|5/-11|0:.5|age=teen|Мэр хороший. Какой из двух?
fishing_tales|news|Показать, какая была рыба|showBig|7|6/-4|-10:.75|age=child|Руки кончились, рыба нет.
praise_kids|news|Похвалить чужих детей|talk|6|7/-1|0:.9|age=adult|Весь в дворника. Умница.
brag|news|Похвастаться|admire|6|3/-7|-10:.55|age=child|Скромность занимает вторую полосу.
flirt|romance|Строить глазки|flirt|5|8/-6|0:.7|romance age=teen|Одинокий взгляд ищет отдельный ответ.
wink|romance|Подмигнуть|flirt|2|5/-4|-10:.75|romance age=teen|Глаз в порядке. Это нарочно.
compliment_eyes|romance|Похвалить глаза|flirt|5|9/-5|10:.72|romance age=teen|Оба хороши. Левый особенно.
flowers_give|romance|Подарить цветы|give|4|12/-5|15:.75|romance age=teen|Клумба заявлений не делала.
hold_hands|romance|Взяться за руки|holdHands|6|9/-7|25:.75|romance touch age=teen|Тираж: две руки.
confess|romance|Признаться|kneelTalk|8|16/-12|35:.65|romance age=adult|В рубрику «Срочно».
kiss_cheek|romance|Поцеловать в щёку|kiss|2|10/-9|30:.7|romance touch kiss age=adult|Опечатка губами.
kiss|romance|Поцеловать|kiss|4|14/-14|45:.7|romance touch kiss age=adult|Фото не получилось, фотограф плакал.
embrace|romance|Обнять надолго|hug|6|12/-10|40:.78|romance touch age=adult|Продолжение следует.
ask_couple|romance|Предложить встречаться|kneelTalk|6|18/-12|50:.7|romance set=couple age=adult|Ищу соавтора на каждый день.
propose|romance|Сделать предложение|kneelTalk|8|24/-22|70:.72|romance set=engaged age=adult|Сдаются рука и сердце. Без посредников.
wed|romance|Пожениться без гостей|holdHands|12|26/-10|75:.9|romance set=spouse age=adult|Поздравляем. Ошибок в фамилии нет.
ask_child|romance|Написать аисту|kneelTalk|8|10/-6|70:.85|romance set=child age=adult|Ждём мальчика или девочку. Адрес прежний.
date|romance|Позвать на свидание|flirt|4|9/-6|20:.72|romance age=adult|В семь у фонтана. Фонтан предупреждён.
love_poem|romance|Прочитать стихи|sing|9|12/-6|25:.66|romance age=adult|Рифма на «тебя» нашлась: «себя».
break_up|romance|Расстаться|refuse|8|-30/-30|-100:1|set=single age=adult|Объявление снято.
criticize|mean|Покритиковать|argue|5|-8/-8|-100:1|age=child|Мы просто спрашиваем.
insult|mean|Обозвать|argue|4|-14/-14|-100:1||Цензура оставила точку.
mock|mean|Передразнить|joke|4|-11/-11|-100:1||Вышло обиднее оригинала.
accuse|mean|Обвинить в пропаже ложки|point|6|-12/-12|-100:1|age=child|Ложка была одна. Теперь ноль.
yell|mean|Накричать|yell|4|-15/-15|-100:1||КРУПНЫМ ШРИФТОМ.
poke|mean|Ткнуть пальцем|point|2|-9/-9|-100:1|touch|В грудь. Адресат установлен.
slap|mean|Дать пощёчину|slap|2|-24/-24|-100:1|touch age=teen|Звук дошёл до редакции.
fight|mean|Подраться|fight|9|-28/-28|-100:1|touch age=teen|Победили зеваки.
oath|mean|Поклясться во вражде|oath|6|-60/-60|-100:1|set=oath age=teen|Настоящим сообщаю: никогда.
threaten|mean|Пригрозить статьёй|point|5|-13/-13|-100:1|age=teen|Уголовной или газетной, не уточнил.
bedtime|family|Пожелать спокойной ночи|hug|2|7/-1|0:.95|touch|Ночь обещала постараться.
play_child|family|Поиграть с ребёнком|play|20|14/-2|-20:.92|fun age=teen|Взрослый проиграл. Так задумано.
scold|family|Отчитать|point|6|-5/-8|-100:.8|age=adult|Опровержение не принимается.
praise|family|Похвалить за дело|talk|5|9/-1|-20:.95|age=teen|Так держать. Ложку тоже.
tell_tale|family|Рассказать сказку|talk|18|13/-1|-20:.95|fun age=teen|Жили-были. Потом переехали.
feed_child|family|Покормить малыша|feed|10|10/-1|-20:.95|age=teen|Самолёт зашёл на посадку с третьего раза.
carry_child|family|Взять на руки|hug|6|12/-1|-20:.95|touch age=teen|Груз хрупкий, говорящий.
dance_together|family|Танцевать вдвоём|dance|15|12/-5|20:.8|fun age=teen|Ноги отдавлены по взаимному согласию.
`;

/**
 * Cells are taken by position, so a row needs all its separators even where the marks are blank,
 * or the spoken line slides into the wrong place. Should two rows share an id, the later one
 * silently replaces the earlier, which is how Object.fromEntries treats a repeated key.
 */
export const SOCIALS: Readonly<Record<string, Social>> = Object.fromEntries(
  rows(text).map(([id, section, name, clip, mins, change, odds, marks, say]) => {
    // `5/-2` becomes good 5 and bad -2. The zeros step in only for a part that is absent: `5`
    // alone gives bad 0, whereas a word that is no number gives NaN, which a default does not
    // catch.
    const [good = 0, bad = 0] = change!.split('/').map(Number);
    const [from = 0, chance = 1] = odds!.split(':').map(Number);
    // Finds the value of a `key=value` mark. The start or a space must precede the key, so it
    // cannot match the tail of a longer word, and the value ends at the next space. From `romance
    // set=couple age=adult`, `of('set')` gives `couple` and `of('age')` gives `adult`; a missing
    // key gives undefined.
    const of = (key: string) => new RegExp(`(?:^| )${key}=(\\S+)`).exec(marks!)?.[1];
    // Compares whole words, so `age=teen` never counts as a bare mark. A blank cell splits into
    // one empty string and matches none of the four names asked for below.
    const is = (key: string) => marks!.split(' ').includes(key);
    // The `!` only quiets the compiler. An unknown section makes `find` return undefined, and
    // taking that apart throws while the module loads, so a mistyped section stops everything that
    // imports this table.
    const { react, miss } = SECTIONS.find((one) => one.id === section)!;
    return [
      id!,
      {
        id: id!,
        section: section!,
        name: name!,
        clip: clip!,
        react: is('touch') && section !== 'mean' ? '' : react,
        miss,
        mins: Number(mins),
        good,
        bad,
        from,
        chance,
        age: (of('age') ?? 'toddler') as Age,
        traits: [],
        touch: is('touch'),
        kiss: is('kiss'),
        fun: is('fun'),
        romance: is('romance'),
        set: of('set') ?? '',
        sound: section === 'mean' ? 'huff' : '',
        say: say!,
      } satisfies Social,
    ];
  }),
);

/**
 * Phrases without a subject and in the plural, so the names of the two people have to be put in
 * front. The keys are statuses, not the words after `set=`: `oath` and `child` have no entry here,
 * and looking them up gives undefined.
 */
export const STATUS_NEWS: Readonly<Record<string, string>> = {
  friend: 'теперь друзья. Фото не требуется.',
  goodFriend: 'дружат всерьёз. Соседи привыкают.',
  best: 'лучшие друзья. Остальных просят не расстраиваться.',
  couple: 'теперь пара. Скамейка в парке занята.',
  engaged: 'обручены. Кольцо настоящее, чек тоже.',
  spouse: 'поженились. Газета плакала в два столбца.',
  enemy: 'теперь враги. Здороваются кулаком в кармане.',
  oldEnemy: 'поклялись во вражде. Свидетель: гном.',
};

/** What neighbours say who have not been invited. */
export const CALLERS: readonly string[] = `
Соль есть? Верну сахаром.
Я на минуту. Чайник уже поставили?
Вот пирог. Тарелку жду во вторник.
Слышно всё. Продолжайте, интересно.
В газете пишут, вы хорошие. Проверяю.
У нас отключили тишину. Можно у вас посидеть?
Ваш будильник будит и меня. Давайте знакомиться, раз просыпаемся вместе.
Нам принесли ваше письмо. Почерк так себе, но как написано!
Меняю новости на суп.
Одолжите лестницу. Вопросы потом.
Кот у вас? Нет? Тогда посижу, вдруг придёт.
Шли мимо. Трижды. Решили сдаться.
Дверь была закрыта. Извините, что волновала вас звонком.
Говорят, у вас диван. Можно взглянуть?
`
  .trim()
  .split('\n');

// What is said when nobody asks; in this case much of it is meant for Santa.
import { chatter } from '../kit/stage/chatter.ts';
import type { Game } from '../kit/stage/game.ts';
import { finale, robotHere } from './story.ts';

/**
 * One talk is a short exchange of lines in speaking order, each written as a speaker's id, a colon
 * and the words. The lists below hold several such talks to choose from.
 */
type Talk = readonly string[];

const giant: readonly Talk[] = [
  ['robotv: Я СЛЫШУ, ЧТО ВЫ ДУМАЕТЕ. НЕТ, НЕ СЛЫШУ. ЭТО Я ТАК ИГРАЮ.'],
  ['robotv: ВАШ ЦВЕТОК НА ПОДОКОННИКЕ МЕНЯ ЩЕКОЧЕТ.', 'plimb: Он со всеми так знакомится!'],
  ['robotv: ИГРУШКА ТРЕБУЕТ ИГРЫ. ИГРУШКЕ СКУЧНО НА УРОВНЕ ВТОРОГО ЭТАЖА.'],
];
/**
 * Keyed by room id. These are the ordinary remarks, used when no special state of the story takes
 * over in the chooser at the end.
 */
const remarks: Readonly<Record<string, readonly Talk[]>> = {
  office: [
    ['plimb: «Дорогой Санта! У нас всё хорошо. Как у тебя?» Красиво? Я пока дальше не придумал!'],
    ['plimb: Гирлянда мигает: точка, точка, Дровик! Она тебя зовёт!'],
    ['plimb: Я подвинул носок поближе! Вдруг у Санты руки короткие!'],
  ],
  street: [
    ['plimb: Я поймал снежинку! Ртом! Она теперь местная!'],
    ['plimb: Снеговик без носа! Я дал ему понюхать мой!'],
    ['nibbet: Санки! Прокат горок! Спуск бесплатный, подъём по тарифу!'],
  ],
  vottle: [
    ['vottle: А… а… а… Нет. Зря готовился.'],
    ['plimb: Котик машет! Может, он тонет? Дровик, может, ему помочь?'],
    ['vottle: С каждым чихом я теряю тепло. Кто-нибудь за это ответит. В порядке очереди.'],
  ],
  gromble: [
    ['gromble: А сейчас реклама! Обо мне!', 'bug: В.', 'gromble: Даже жюри согласно!'],
    ['quenna: Сейчас упадёт микрофон.', 'gromble: Ой!', 'quenna: Я же говорила.'],
    ['gavelton: Позвольте, я тоже нажму. …Нет. Не подобает.'],
  ],
  garage: [
    ['brommet: Пункт семь. «Тишина нарушена скрипом ручки». Моей. Штраф.'],
    ['plimb: Мигалка в шарфе моргнула! Ей тепло!'],
  ],
  pole: [
    ['plimb: Тут все стороны юг! Куда ни пойдёшь, всюду домой!'],
    ['plimb: Снег скрипит! Он говорит «хруп»! Я говорю «пожалуйста»!'],
    ['plimb: Дровик, если тут полгода ночь, то когда завтрак?'],
  ],
  workshop: [
    [
      'elf1: Колесо к колесу. Колесо к колесу. «Дорогой Санта, спустись».',
      'elf2: Не дописывай. Он не любит, когда просят.',
    ],
    ['elf1: У медведя глаза разные.', 'elf2: Зато оба на меня смотрят.'],
    ['plimb: Лошадка! У неё пять колёс и одно мечтает!'],
  ],
  santa: [
    ['santa: Раз ступенька. Два ступенька. Двадцать две. Строил, дурак, молодой был.'],
    ['santa: Тихо. Совсем тихо. …Эй! Есть там кто? Нет? Ну и хорошо. Ну и пожалуйста.'],
    ['plimb: Он вздохнул! Борода поднялась и села!'],
  ],
  past: [
    ['ynibbet: Сейчас. Она сказала «сейчас». Я считаю. Уже сорок тысяч «сейчас».'],
    ['plimb: Пудинг дымится! Как маленький вулкан, только добрый!'],
  ],
};
/**
 * Takes the place of the workshop's usual remarks during the finale; the elves' quiet talk is then
 * not on offer.
 */
const loud: readonly Talk[] = [
  ['santa: ВЕРНИТЕ МЯЧ, ТЫСЯЧА ДЕВЯТЬСОТ СОРОКОВОЙ ГОД. МАЛЬЧИК, Я ВСЁ ПОМНЮ.'],
  ['santa: ЛОШАДКА. ВЕРНУТЬ. КТО ПРИДЕЛАЛ ЕЙ ПЯТОЕ… А. ХОРОШЕЕ КОЛЕСО. ВЕРНУТЬ.', 'elf1: Он сказал «хорошее»!'],
  ['santa: ПЕЧЕНЬЕ ТОЖЕ ПРИНИМАЕМ. НАДКУШЕННОЕ МНОЙ. ВЕСЬ ВЕК.'],
];
const northWind: readonly Talk[] = [
  ['demon: Х… х… у. Почти.'],
  ['demon: «Дорогой Санта, это демон. Мне ничего, я просто не знаю, с чего начинают».', 'plimb: Вот с этого!'],
  ['gpast: Раньше снег был белее.', 'gpres: Сейчас он сейчас.', 'plimb: А третий кивнул!'],
];

/**
 * The first test that fits decides, and the order goes from special to ordinary. The key changes
 * along with the list: the office gives 'giant' while the robot is there and 'office' afterwards,
 * so two different lists never go out under one name. A new special case in a room must come
 * before the general return and bring a key of its own.
 */
export const aside = chatter((g: Game) => {
  const { roomId, flags } = g;
  if (roomId === 'office' && robotHere(g)) return { key: 'giant', talks: giant };
  if (roomId === 'workshop' && finale(g)) return { key: 'loud', talks: loud };
  if (roomId === 'pole' && flags.demonOut && !flags.santaEvil) return { key: 'wind', talks: northWind };
  // Keeps the first two remarks and drops the third, which is Nibbet's: he is not to be heard here
  // while the robot stands in the street or after warGot. The order inside remarks.street
  // therefore matters, and a line that needs him has to come after the first two.
  if (roomId === 'street' && (robotHere(g) || flags.warGot))
    return { key: 'street', talks: remarks.street!.slice(0, 2) };
  // The speakers of these rooms are gone or done by then: Santa's own mutterings would make no
  // sense in a room he has left.
  const isAway = (roomId === 'santa' && flags.demonOut) || (roomId === 'workshop' && flags.santaDown);
  // An empty list means silence. A room with no entry in remarks gets the same, so a new room may
  // be added without any.
  return { key: roomId, talks: isAway ? [] : (remarks[roomId] ?? []) };
}, 24);

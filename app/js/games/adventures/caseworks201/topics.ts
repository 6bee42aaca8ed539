// What one can ask besides, each thing once.
import type { DialogOption } from '../kit/records.ts';
import { lines } from '../kit/stage/lines.ts';
import { finale, robotHere } from './story.ts';

/**
 * No entry in these lists carries a once field, so asking a thing only once is left to the code
 * that takes the table. Entries without a when have no condition of their own. robotHere and
 * finale are handed over as they are, since they take the game and read its flags just like the
 * arrows written in place.
 */
const plimb: readonly DialogOption[] = [
  {
    id: 'robot',
    text: 'Тебе не страшно? Он в окне.',
    run: lines`
      plimb: Ему там одному холодно! Я ему подышал на стекло и нарисовал нас!
      drovik: И что он?
      plimb: Моргнул! Левым! Правый у него лампочка!
    `,
    when: robotHere,
  },
  {
    id: 'scarf',
    text: 'Почему шарф на одном ухе?',
    run: lines`
      plimb: Второе закаляется! Потом поменяю! Они у меня дружат, но соревнуются!
    `,
  },
  {
    id: 'tree',
    text: 'Где наша ёлка?',
    run: lines`
      plimb: Я её нарисовал! На обоях! Она не осыпается, не пахнет и всегда в углу!
      drovik: Я вчера повесил на неё шляпу.
      plimb: Да! Теперь у нас есть звезда!
    `,
  },
  {
    id: 'betty',
    text: 'Не жалко выставлять Бетти?',
    run: lines`
      plimb: Она сама хочет! Она сказала «клац»! Это по-кукольному «пустите»!
    `,
    // Open between two events: Betty has been wound up, and the prize of the fight, 'war', is not
    // yet won. Afterwards the question would come too late.
    when: ({ flags }) => flags.bettyWound && !flags.warGot,
  },
  {
    id: 'shots',
    text: 'Это не хлопушки, Плимб.',
    run: lines`
      plimb: А может, он салютует! В нас! С праздником!
      drovik: Третий раз за утро.
      plimb: Значит, очень рад!
    `,
    // Lasts from the first sight of the pole until the demon is out.
    when: ({ flags }) => flags.poleSeen && !flags.demonOut,
  },
  {
    id: 'riders',
    text: 'Мы собираем апокалипсис.',
    run: lines`
      plimb: Да! Уже почти полный! Когда соберём, нам дадут следующий?
      drovik: Обычно одного хватает.
    `,
    // Two of the four riders are enough, war and plague; hunger and death are not asked about. It
    // closes when demonOut is set, since the gathering is then over.
    when: (g) => g.flags.warGot && g.flags.plagueGot && !g.flags.demonOut,
  },
  {
    id: 'letters',
    text: 'О чём думаешь?',
    run: lines`
      plimb: О письме про варежку. Она ведь одна. А рук у него две.
      drovik: …
      plimb: Я вторую свяжу! Из первой! Нет, подожди…
    `,
    // A count and not a flag: 18 is not enough, and 19 is the first number that opens the
    // question. Before any letter has been counted the value is missing and is taken as 0.
    when: (g) => Number(g.seen.letters ?? 0) > 18,
  },
  {
    id: 'gift',
    text: 'Что ты мне подаришь?',
    run: lines`
      plimb: Не скажу! Оно большое, мягкое, с ушами и уже тут!
      drovik: Ты это дарил в прошлом году.
      plimb: Тебе же понравилось!
    `,
    // Nothing closes this one again once the letters are read.
    when: ({ flags }) => flags.lettersRead,
  },
  {
    id: 'evil',
    text: 'Он стал злой.',
    run: lines`
      plimb: Он не злой! Он как чайник! Он просто долго стоял на огне и никто не сказал «спасибо, налей»!
    `,
    when: finale,
  },
];

/**
 * Neither question has a condition, though the first speaks of a lost fight. That holds because
 * ledgeHere in story.ts wants warGot before he is on the ledge at all.
 */
const ledge: readonly DialogOption[] = [
  {
    id: 'lost',
    text: 'Обиделся, что проиграл кукле?',
    run: lines`
      nibbet: Я не проиграл. Я вложился в её победу. Со скидкой. Носом.
    `,
  },
  {
    id: 'cold',
    text: 'Зайди погреться.',
    run: lines`
      nibbet: Почём?
      drovik: Даром.
      nibbet: Вот поэтому у вас ничего и нет. …Батарея хоть горячая? Ладно. Я просто спросил, для рынка.
    `,
  },
];

/**
 * Free of conditions and of effects on the story: the answers are talk only, and the way into the
 * fight stays in the ring conversation in talks.ts.
 */
const ring: readonly DialogOption[] = [
  {
    id: 'robot',
    text: 'Робот, который лёг у забора, ваш?',
    run: lines`
      nibbet: Лежит на моей земле, значит, зритель. Не заплатил. Я ему на ноге написал «должен». Он не спорит.
    `,
  },
  {
    id: 'crowd',
    text: 'А где публика?',
    run: lines`
      nibbet: Вон. Снеговик, фонарь и тот, кто мимо. Снеговик с первого ряда, он уже подтаял от напряжения.
    `,
  },
  {
    id: 'fair',
    text: 'Вы же и судья, и боец.',
    run: lines`
      nibbet: И касса. И врач. Если я упаду, я себя осмотрю, признаю живым и дисквалифицирую. Всё честно, подпись моя.
    `,
  },
];

/**
 * The last two entries are a before and an after around one gift, the till that says thank you.
 * giftVottle divides them, so they are never offered together.
 */
const vottle: readonly DialogOption[] = [
  {
    id: 'tea',
    text: 'Чай с мёдом пили?',
    run: lines`
      vottle: Мёд на продажу. Чай на продажу. Я подержал чашку. Пустую. Помогло на сорок процентов.
    `,
  },
  {
    id: 'sale',
    text: 'К празднику скидки?',
    run: lines`
      vottle: Конечно. Было сто, стало двести, скидка пятьдесят. Люди выходят довольные. Некоторые даже плачут.
    `,
  },
  {
    id: 'letter',
    text: 'Вы писали Санте.',
    run: lines`
      vottle: Кто сказал?! Это была жалоба! На отсутствие! …Чего отсутствие, не важно.
      drovik: «Можно механически».
      vottle: Я не мог просить живое. Живое дорого.
    `,
    // Drovik quotes the letter, so it must have been read, and the wish must still be open. With
    // lettersRead set and giftVottle not, this shows; sending the till removes it.
    when: ({ flags }) => flags.lettersRead && !flags.giftVottle,
  },
  {
    id: 'thanks',
    text: 'Касса новая?',
    run: lines`
      vottle: Под дверью стояла. С бантом. Говорит «спасибо». Я её проверил: может, бракованная. Нет. Говорит всем. Даже мне.
      vottle: …Я сегодня человеку пакет дал бесплатно. Он испугался и вернул.
    `,
    // Looks at the gift alone and does not ask again whether the letters were read.
    when: ({ flags }) => flags.giftVottle,
  },
];

/**
 * An answer may have other voices than the one being asked: the bug and Drovik speak here as well.
 * The speaker is named in front of each line.
 */
const gromble: readonly DialogOption[] = [
  {
    id: 'bug',
    text: 'Почему жук всегда отвечает «В»?',
    run: lines`
      gromble: Стратегия! Каждый четвёртый раз он прав! У меня хуже!
      bug: В.
      gromble: Вот! Опять угадал!
    `,
  },
  {
    id: 'prize',
    text: 'Что ещё можно выиграть?',
    run: lines`
      gromble: Мою фотографию! Мою фотографию побольше! Главный приз: я сам подпишу! Суперприз: я уйду!
      drovik: Суперприз кто-нибудь брал?
      gromble: Все просят! Правила сложные!
    `,
  },
  {
    id: 'whisper',
    text: 'Вы просили у Санты тишины.',
    run: lines`
      gromble: Это не я! Это почерк! Он сам! …Т-с-с. Не в эфире.
      gromble: Понимаете, я кричу, чтобы слышать, что я тут. А вдруг я тут и так?
    `,
    // The same window as Vottle's letter: after the reading, before the box of silence is sent.
    // There is no question for the time after it.
    when: ({ flags }) => flags.lettersRead && !flags.giftGromble,
  },
];

/**
 * The first two can be asked at any time, and the other two follow the race that his talk in
 * talks.ts starts.
 */
const brommet: readonly DialogOption[] = [
  {
    id: 'form',
    text: 'Какой протокол вы пишете?',
    run: lines`
      brommet: О том, что я пишу протокол. Начальство требует подтверждения. Потом напишу подтверждение.
    `,
  },
  {
    id: 'holiday',
    text: 'С кем встречаете?',
    run: lines`
      brommet: С дежурством. Оно тихое, не пьёт, к полуночи желает мне спокойной смены. Я ему тоже.
      plimb: Приходите к нам! У нас ёлка на обоях!
      brommet: …Запишу как вызов.
    `,
  },
  {
    id: 'dolls',
    text: 'За что сидят куклы?',
    run: lines`
      brommet: Хулиганство. Одна сказала прохожему «ма-ма». Прохожий был майор.
    `,
    // The dolls are first mentioned when he explains the case, which is what sets raceAsked. It
    // stays open after the race.
    when: ({ flags }) => flags.raceAsked,
  },
  {
    id: 'pale',
    text: 'Без бледного стало легче?',
    run: lines`
      brommet: Пусто в тумбочке. Я к нему привык. Он один тут не торопил.
      brommet: Поставил на его место кактус. Смотрит мягче. Но тоже знает.
    `,
    // The exact opposite of the condition on the 'pale' option in talks.ts, so one speaks of the
    // figure in the drawer and the other of the gap it left.
    when: ({ flags }) => flags.raceWon,
  },
];

/**
 * The first two are about Drovik and about the ghost himself, and need nothing. Only the third
 * depends on the journey.
 */
const gpast: readonly DialogOption[] = [
  {
    id: 'drovik',
    text: 'Меня вы тоже помните?',
    run: lines`
      gpast: Окно, подоконник, мальчик в галстуке до колен. Смотрел на дорогу.
      drovik: Долго?
      gpast: До весны. Потом стал смотреть внимательно. Так и получаются сыщики.
    `,
  },
  {
    id: 'job',
    text: 'Не устали от прошлого?',
    run: lines`
      gpast: Его всё больше. Помощников не дают. Обещали прислать вчера.
    `,
  },
  {
    id: 'rat',
    text: 'Мальчик потом всё забудет?',
    run: lines`
      gpast: Забудет, что ждал. Запомнит, что дождался. А характер уже подписан, тут я бессилен.
    `,
    // Waits for maryGot, because the answer takes it for granted that the boy's waiting comes to
    // an end.
    when: ({ flags }) => flags.maryGot,
  },
];

/**
 * Added to Santa's talk as the returns department, so the capitals are kept here too. None of
 * these entries sets a flag; luring him away remains the work of 'plane' in talks.ts.
 */
const returns: readonly DialogOption[] = [
  {
    id: 'asked',
    text: 'Вам письмо. Не вскрытое.',
    run: lines`
      santa: ОПЯТЬ «ХОЧУ»?
      drovik: «Дорогой Санта. Мне тридцать четыре, мне ничего не надо. Я просто спросить, как вы там».
      santa: …ЭТО РЕКЛАМА. ЭТО ОШИБКА АДРЕСА. ПРОЧТИТЕ ЕЩЁ РАЗ.
      drovik: «Как вы там».
      santa: ОТДЕЛ ВОЗВРАТА ВРЕМЕННО… ОТДЕЛ… У МЕНЯ БОРОДА В ГЛАЗ ПОПАЛА. НЕ ПОДХОДИТЬ.
    `,
    // Drovik reads from one particular letter, so it must have turned up first. lettersRead is not
    // consulted.
    when: ({ flags }) => flags.askedLetter,
  },
  {
    id: 'eyes',
    text: 'Почему у вас горят глаза?',
    run: lines`
      santa: ЭТО НЕ ГОРЯТ. ЭТО НЕ ВЫСПАЛСЯ. СТО ЛЕТ. В ОДНУ И ТУ ЖЕ НОЧЬ.
    `,
  },
  {
    id: 'ducks',
    text: 'Уточки крякают.',
    run: lines`
      santa: НЕ КРЯКАЮТ.
      elf2: Кря.
      santa: …ЭТО ТЫ СКАЗАЛ.
      elf2: Нет. Это она. Просто я был ближе.
      santa: …ХОРОШАЯ УТКА. ВОЗВРАТУ НЕ ПОДЛЕЖИТ. УНЕСИ, ПОКА Я ЗЛОЙ.
    `,
  },
];

/**
 * The keys must match the names gathered in all in talks.ts, where this table is handed to
 * withTopics. The type accepts any string as a key, so a misspelt one would not be caught by the
 * compiler here. The lists share their names with the conversations but are separate constants of
 * this module.
 */
export const topics: Readonly<Record<string, readonly DialogOption[]>> = {
  plimb,
  ledge,
  ring,
  vottle,
  gromble,
  brommet,
  gpast,
  returns,
};

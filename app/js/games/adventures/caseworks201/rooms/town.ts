// The shop, the studio and the impound: three doors, three riders.
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { shop } from '../../kit/places/plans.ts';
import { shopSet } from '../../kit/places/sets.ts';
import { drawOffer } from '../../kit/places/shop.ts';
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { Quiz } from '../games/quiz.ts';
import { Race } from '../games/race.ts';
import { icons } from '../view/icons.ts';
import { bars, CELL, garland, paintGarage, paintStudio } from '../view/places.ts';

// ── The shop ──

function* sneeze(g: Game): Script {
  // The shopkeeper's actor, the figure on the shelf and the Plimb item used on either all lead
  // here. This test has to come before the one on sick, because sick is not cleared after the
  // sale: a player who returns still ill should hear that the stock is gone, not be given a second
  // rider.
  if (g.flags.plagueGot) {
    yield* lines`vottle: Больше вирусов не держу. Разобрали.`(g);
    return;
  }
  // A healthy Plimb is turned away with a hint and nothing changes, so the player can try again as
  // often as needed. Eating the icicle in the street is what sets the flag.
  if (!g.flags.sick) {
    yield* lines`
      vottle: Всадник «Чума». Карантин. Здоровым не отпускаю, у меня принципы и насморк.
      plimb: А я могу заболеть! Я быстро!
    `(g);
    return;
  }
  yield* lines`
    plimb: Дядя Воттл, а-а-апчхи!
    vottle: Вон! Вон из моей простуды! У меня эксклюзивная!
    vottle: Берите своего всадника. Больным бесплатно. Только уходите в ту сторону, куда дует.
  `(g);
  // The flag and the item change together with no yield between them. From the next draw the shelf
  // is empty and the rider hot spot is withdrawn, so the figure is not seen on the shelf and in
  // the pocket at once.
  g.flags.plagueGot = true;
  g.give('plague');
  g.sfx('pickup');
  yield* lines`drovik: Поймали на простуду. Обычно бывает наоборот.`(g);
}

/**
 * Held by name for the same reason as the street set: the room below overrides drawBack and must
 * still reach the set's own version.
 */
const shopPlace = shopSet(() => ({ tapes: true }));
export const vottleRoom: Room = {
  ...shopPlace,
  name: 'Лавка Воттла',
  music: 'shop',
  enter: arrive,
  ambient: aside,
  // The first 'vottle' is the actor and the second is the room he is put in; they happen to share
  // a word.
  setup: (g) => g.place('vottle', 'vottle', 250, 150, 's'),
  // The set draws first and the rider goes on top of it. If the set's call were dropped, the
  // spread would not bring its back layer back, since this method has replaced it.
  drawBack(frame, g, camX) {
    shopPlace.drawBack(frame, g, camX);
    if (!g.flags.plagueGot) drawOffer(frame, g.art.icon('plague'));
  },
  // Runs from 0 to 320 with no camera shift, unlike the street garlands. The phase argument cycles
  // through the same four steps.
  drawFront: (frame, g) => garland(frame, 0, 320, 6, 8, Math.floor(g.time * 2) % 4),
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [226, 178],
      look: [
        'Воттл. Нос красный, шарф с ценником, чихает в кассу. Касса звенит.',
        'В ухе градусник. На градуснике проценты.',
        'Под прилавком тапочки с оленями. Он их убрал раньше, чем я увидел. Я увидел.',
      ],
      use: [
        'vottle: Не трогайте, я заразный и дорогой.',
        'vottle: Вот, вы меня потрогали. Теперь это ваше, возврата нет.',
      ],
      talk: (g: Game) => g.talkTo('vottle'),
      items: { plimb: sneeze, snow: 'vottle: Снег? Жёлтый? Витаминный? Нет. Но цену я запомнил.' },
    },
  },
  hot: [
    { id: 'door', ...shop.door, name: 'Улица', exit: { room: 'street', x: 408, y: 150, dir: 's' } },
    {
      id: 'rider',
      ...shop.offer,
      name: 'Всадник на полке',
      // Tests the same flag as the drawing of the offer, so the spot can be clicked for as long as
      // the figure can be seen.
      when: ({ flags }) => !flags.plagueGot,
      look: [
        'Фигурка: всадник «Чума». Лошадь чихает. Цена зачёркнута микробом.',
        'На подставке мелко: «Перед подачей взболтать коллектив».',
      ],
      use: sneeze,
      talk: ['Апчхи, ответила лошадь.', 'Лошадь извинилась. Всадник нет.'],
      items: { plimb: sneeze },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      look: ['Говорит только цифрами. Хозяину тоже.', 'На кассе мишура. Пробита отдельной строкой.'],
      use: ['vottle: Руки! Или хотя бы перчатки!', 'vottle: Она холодная и никого не узнаёт. Как и я.'],
      talk: ['Дзынь.', 'Дзынь. И ни слова больше. Хозяйская школа.'],
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Кассеты',
      look: [
        '«Камин, часть вторая. Теперь с поленом».',
        '«Снег идёт. Режиссёрская версия». Снег идёт дольше.',
        '«Рождество с семьёй». Фильм ужасов. Стоит не на той полке. Или на той.',
      ],
      use: ['Полено разочаровало.', 'Поставил «Камин, часть первая». Там полено ещё верило.'],
      talk: ['Шуршат.', 'Одна кассета кашлянула. Это «Больница, серия сороковая».'],
    },
    {
      id: 'cat',
      ...shop.luckyCat,
      name: 'Котик удачи',
      look: [
        'Машет лапой. В шарфе.',
        'Если приглядеться, он не зовёт. Он прощается. Смотря с какой стороны денег вы стоите.',
      ],
      use: ['Он пожал руку первым.', 'Пожал в ответ. Он не отпускает. Он, кажется, тут один держится за людей.'],
      talk: [
        'plimb: С праздником, котик! Он уже помахал!',
        'plimb: Он машет уже шесть минут! Дровик, у нас настоящая дружба!',
      ],
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: ['Прилавок протёрт спиртом. Спирт по чеку.', 'Блюдце с конфетами. «Для детей». Конфеты нарисованы.'],
      use: ['Скользкий от микстуры.', 'Локоть уехал вместе с мнением.'],
      talk: ['Тук.', 'Тук. Чихнули снизу. Там склад.'],
    },
  ],
};

// ── The studio ──

function* quizWon(g: Game): Script {
  // Set ahead of the dialogue, so the rider is already out of the porridge while Gromble talks
  // about it. The kitchen's look and use texts turn over at the same moment, and quiz will refuse
  // a second game.
  g.flags.quizWon = true;
  yield* lines`
    gromble: Победитель! Ваш приз: моя фотография! Или что-нибудь с кухни, там после меня кулинарная программа.
    drovik: С кухни. Вот эту лошадку с ложкой.
    gromble: «Голод»? Ею мешали кашу. Берите взаймы, вернёте никогда.
  `(g);
  g.give('hunger');
  g.sfx('pickup');
}
/**
 * Reached from the buttons on the desk, and exported so that other scripts can start it. The win
 * is tested first; without that, each further victory would run quizWon and give the rider again.
 */
export function* quiz(g: Game): Script {
  if (g.flags.quizWon) {
    yield* lines`gromble: Вы уже победили. Дважды побеждаю только я.`(g);
    return;
  }
  yield* lines`gromble: Четвёртый участник заболел скромностью. Вставайте к кнопке! Ваш кандидат вон тот, в цилиндре, шепчите ему.`(
    g,
  );
  // quizWon travels into the mode as a callback. Nothing in this script gives a prize after
  // enterMode returns, so leaving without a win simply lets the player try again.
  yield* g.enterMode('quiz', () => new Quiz(g, quizWon), { music: 'quiz21' });
}
/**
 * The floor is one polygon written as x, y pairs: 10,136 and 310,136 at the back, 318,196 and
 * 2,196 at the front, so it widens towards the viewer. Walk points for new people or hot spots
 * should fall inside it, as the present ones do.
 */
export const grombleRoom: Room = {
  name: 'Студия «Знайка»',
  music: 'quiz21',
  enter: arrive,
  ambient: aside,
  paint: paintStudio,
  floor: [[10, 136, 310, 136, 318, 196, 2, 196]],
  depth: [134, 0.95, 196, 1.1],
  // The rider is drawn until the quiz is won, bobbing by up to 1.4 either side of y 50 on a sine
  // of g.time. The exclamation mark tells the type checker that the hunger icon exists; if that
  // key were renamed, this call would throw.
  drawBack(frame, g) {
    // Porridge, and what it is stirred with.
    if (!g.flags.quizWon) icons.hunger!(new Pen(frame, 269, 50 + Math.sin(g.time) * 1.4), g.art);
    // The pale ellipse comes after the rider, so whatever part of him reaches down into it is
    // covered and he seems to stand in the porridge. It is drawn with or without him.
    const spoon = new Pen(frame);
    spoon.part(spoon.ell(281, 71.5, 16, 2.6), C.cream, { b: 4, ol: 0 });
  },
  // No flags are consulted, so the cast stands the same on each entry. The three contestants share
  // y 142 and Gromble stands at 150, a little nearer the viewer.
  setup(g) {
    g.place('gromble', 'gromble', 160, 150, 's');
    g.place('quenna', 'gromble', 96, 142, 's');
    g.place('bug', 'gromble', 136, 142, 's');
    g.place('gavelton', 'gromble', 190, 142, 's');
  },
  actors: {
    gromble: {
      name: 'Громбл',
      look: ['Громбл. Ведущий. Задаёт вопросы, на которые сам и ответ.', 'Улыбка включается от красной лампочки.'],
      use: ['gromble: Осторожно, это грим, а под ним тоже грим.', 'gromble: Ниже тоже я! Ещё ниже стул!'],
      talk: (g: Game) => g.talkTo('gromble'),
    },
    quenna: {
      name: 'Квенна',
      look: [
        'Квенна. Сдала комнату под студию. Знает, чем кончится аренда.',
        'Нажимает кнопку до вопроса. Ведущий обижается и спрашивает всё равно.',
      ],
      use: ['quenna: Я ждала этого прикосновения с четверга.', 'quenna: Второй раз будет щекотно. …Вот. Ха.'],
      talk: (g: Game) => g.talkTo('quenna'),
    },
    bug: {
      name: 'Жук',
      walk: [112, 166],
      look: [
        'Жук в бабочке. То есть в галстуке. Бабочка была бы странно.',
        'На карточке перед ним план игры: «В, В, В, отдохнуть, В».',
      ],
      use: 'bug: В.',
      talk: [
        lines`
          bug: В.
          plimb: Он всегда говорит «В»! Он такой решительный!
        `,
        lines`
          drovik: Сколько вам лет?
          bug: В.
          drovik: В каком смысле?
          bug: В.
          plimb: В самом расцвете!
        `,
        lines`
          bug: …А?
          plimb: Он передумал!
          bug: В.
          plimb: Он передумал обратно! Какая борьба!
        `,
        'bug: В.',
      ],
    },
    gavelton: {
      name: 'Гэвелтон',
      walk: [216, 166],
      look: [
        'Гэвелтон. Был статуей, был кандидатом. Теперь ваш кандидат. Опыт есть.',
        'На плече снег. В помещении. Носит с собой, для вида.',
      ],
      use: ['gavelton: Осторожно, я памятник.', 'gavelton: Благодарю. Меня трогали только голуби, и то свысока.'],
      talk: (g: Game) => g.talkTo('gavelton'),
    },
  },
  hot: [
    {
      id: 'door',
      rect: [8, 54, 40, 80],
      name: 'Улица',
      walk: [32, 142],
      exit: { room: 'street', x: 121, y: 150, dir: 's' },
    },
    {
      id: 'kitchen',
      rect: [250, 60, 68, 72],
      name: 'Кухня',
      walk: [252, 146],
      // A function, where most of these texts are plain lists, so that the flag is read when the
      // player looks. A fixed value would be settled once, when the module loads, and go on
      // describing the rider after he was taken.
      look: ({ flags }) =>
        flags.quizWon
          ? 'Каша остыла. Мешать её больше нечем.'
          : 'Кухня из фанеры. В каше стоит всадник «Голод». Им мешают.',
      use: ({ flags }) => (flags.quizWon ? 'Лошадку уже взял. Взаймы.' : 'gromble: Реквизит! Только победителям!'),
      talk: ['Каша булькнула. Рейтинг растёт.', 'Каша вздохнула. Там, где был всадник, осталась ямка и обида.'],
    },
    {
      id: 'desks',
      rect: [80, 102, 158, 30],
      name: 'Кнопки',
      walk: [210, 146],
      look: ['Четыре кнопки: А, Б, В, Г. «В» протёрта до дыр.', 'Под кнопками жвачка. Четыре вкуса. «В» мятный.'],
      use: quiz,
      talk: ['Пик.', 'Пик, согласилась «В». Остальные воздержались.'],
    },
  ],
};

// ── The impound ──

function* raceWon(g: Game): Script {
  // The cell is drawn from this flag, so the six dolls are already behind bars while Brommet
  // counts them. It also closes the race for good.
  g.flags.raceWon = true;
  yield* lines`
    brommet: Все шесть. Пересчитал. Седьмая смотрела из тумбочки.
    drovik: Это не кукла. Это всадник.
    brommet: «Смерть». С февраля стоит. Смотрит на меня, как начальство. Забирайте. С радостью. Даже упакую.
  `(g);
  g.give('death');
  g.sfx('pickup');
}
export function* race(g: Game): Script {
  // The guard stands ahead of the engine sound, so asking again after a win brings a remark and no
  // noise. It also keeps raceWon from giving the prize twice.
  if (g.flags.raceWon) {
    yield* lines`brommet: Куклы сидят. Одна учится шить.`(g);
    return;
  }
  g.sfx('engine');
  // As with the quiz, the reward lives in the callback, and a race that ends without calling it
  // leaves raceWon unset and the car ready for another try.
  yield* g.enterMode('race', () => new Race(g, raceWon), { music: 'race21' });
}
export const garageRoom: Room = {
  name: 'Штрафстоянка',
  music: 'garage21',
  enter: arrive,
  ambient: aside,
  paint: paintGarage,
  floor: [[10, 138, 310, 138, 318, 196, 2, 196]],
  depth: [134, 0.95, 196, 1.1],
  setup: (g) => g.place('brommet', 'garage', 176, 148, 's'),
  // Dolls first, bars second, so the bars cross in front of them. The bars are drawn whether or
  // not anyone is inside.
  drawBack(frame, g) {
    // The dolls stand 15 apart, from CELL.x + 12 to CELL.x + 87, with their feet on the cell
    // floor. Doll 4, the fifth, has her eyes shut all the time, which is what the sleeping doll in
    // the look text refers to. Others shut them for 0.2 in every 5 units of time, set apart by 1.7
    // each: doll 1 blinks at 3.3 and doll 2 at 1.6.
    if (g.flags.raceWon)
      for (let doll = 0; doll < 6; doll++)
        g.art.spr(
          frame,
          'betty',
          { dir: 's', blink: doll === 4 || (g.time + doll * 1.7) % 5 < 0.2 },
          0.56,
          CELL.x + 12 + doll * 15,
          CELL.y + CELL.h,
        );
    bars(frame);
  },
  actors: {
    brommet: {
      name: 'Бромет',
      look: ['Бромет. Полиция, машина, мышление кнопочное.', 'Пишет. Задумался. Зачеркнул «задумался».'],
      use: ['brommet: Вы нажали на закон. Закон занят.', 'brommet: Не на ту кнопку. Эта вызывает меня. Я уже тут.'],
      talk: (g: Game) => g.talkTo('brommet'),
    },
  },
  hot: [
    {
      id: 'door',
      rect: [8, 46, 50, 86],
      name: 'Улица',
      walk: [34, 144],
      exit: { room: 'street', x: 690, y: 150, dir: 's' },
    },
    {
      id: 'car',
      rect: [204, 74, 112, 58],
      name: 'Служебная машина',
      walk: [216, 150],
      look: [
        'Полицейская. Мигалка закутана в шарф.',
        'На заднем сиденье детский рисунок: «Дяде полицейскому, не сердись». Приклеен намертво.',
      ],
      // Both branches return a script for the caller to run. race(g) does nothing by itself,
      // because a generator's body waits for its first step, so the return value must not be
      // dropped. Until raceAsked is set, the car answers with a hint.
      use: (g) => (g.flags.raceAsked ? race(g) : lines`brommet: Только при исполнении. Спросите, что исполнять.`(g)),
      talk: ['Уи-у, сказала она во сне.', 'Уи… Заснула на середине. Устала за год.'],
    },
    {
      id: 'cell',
      rect: [204, 34, 108, 40],
      name: 'Камера для кукол',
      walk: [200, 146],
      // The two lists are built anew on each call, so nothing tied to the identity of the array
      // would last from one look to the next. The sleeping fifth doll has to agree with the
      // drawing in drawBack.
      look: ({ flags }) =>
        flags.raceWon
          ? [
              'Шесть кукол. Сидят по росту. Рост одинаковый, спорят.',
              'Одна вышивает на наволочке «Свобода». Крестиком. Улыбаются все.',
              'Пятая спит. Храпит без механизма.',
            ]
          : ['Пустая. Прутья раздвинуты маленькими вежливыми руками.', 'На стене нацарапано: «Ма-ма». Шесть раз.'],
      // One answer is spoken by Brommet, through the name before the colon, and the other carries
      // no speaker. Keep the prefix when editing, or the line changes its voice.
      use: ({ flags }) =>
        flags.raceWon
          ? 'brommet: Руки от решётки. Они кусаются. Улыбаются и кусаются.'
          : 'Потрогал прутья. Тёплые. Ушли недавно.',
      talk: ({ flags }) => (flags.raceWon ? 'Ма-ма, ответили шестеро. Отошёл.' : 'Эхо. Тоненькое и довольное.'),
    },
    {
      id: 'tyres',
      rect: [66, 92, 36, 40],
      name: 'Покрышки',
      walk: [86, 146],
      look: ['Зимние. Лысые. Как и зима в этом году.', 'В верхней кто-то свёрнут калачиком. А, это Плимб. Уже.'],
      use: ['Пружинят. Как закон.', 'Верхняя качнулась и спросила: «Ты Дровик?» А, это Плимб внутри.'],
      talk: ['Резина терпит.', 'Ответила «пф-ф». Видимо, личное.'],
    },
    {
      id: 'tools',
      rect: [114, 34, 78, 44],
      name: 'Инструменты',
      walk: [150, 146],
      look: ['Гаечные ключи. Ни один не заводной.', 'Контуры обведены. Один контур в форме бутерброда. Пустой.'],
      use: ['brommet: Подпишите за каждый. Отдельно за звон.', 'brommet: Положили не по росту. Переложите по звуку.'],
      talk: 'Дзынь.',
    },
  ],
};

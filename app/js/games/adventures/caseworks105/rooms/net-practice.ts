/*
 * Puts the boss hall together as one Room record: a painted set is spread in first, then music,
 * placing of the actor, a first-visit scene, sprites and clickable spots are laid over it. Nearly
 * all that changes hangs on the flag quennaFree, which the drawing, the names and the answers read
 * afresh each time they are asked, so no copy of it is kept here. The flag is read but not set in
 * these functions; a sword given to the quenna actor goes to giveSword. On a visit, setup decides
 * whether she is present and enter does the talking.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { practice } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { practiceSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { netMusic } from '../music.ts';
import { boss, stare, teeth } from '../view/boss.ts';
import { glossy } from '../view/gloss.ts';
import { online } from '../world.ts';
import { giveSword } from './practice.ts';

/**
 * The callback receives a buffer and no game, so this lettering belongs to the set and cannot
 * follow a flag or the clock. What has to change with quennaFree is drawn in things instead.
 */
const set = glossy(
  practiceSet(() => ({})),
  134,
  (buf) => textCentred(buf, 'УРОВЕНЬ 60', 174, 18, C.neonB[4], C.black),
);

/** What she has been fighting since Tuesday: it stands in the real room, too, and is furniture there. */
function things({ flags, time }: Game): Drawable[] {
  const isOver = Boolean(flags.quennaFree);
  // Six ticks a second, wrapped at five. Fire shows on ticks 0, 1 and 2, so it burns for half a
  // second and rests for a third: at 0.4 s the tick is 2 and it burns, at 0.5 s it is 3 and it is
  // out.
  const flame = Math.floor(time * 6) % 5;
  return [
    {
      y: 1,
      draw(frame) {
        const pen = new Pen(frame);
        // The cupboard is a dragon, the lamp a knight.
        for (const side of [-1, 1])
          pen.part(pen.poly([273 + side * 12, 46, 273 + side * 24, 26, 273 + side * 4, 42]), C.maroon, { b: 3 });
        stare(pen, 273, 66, 9, isOver);
        teeth(pen, 258, 92, 6);
        // Four puffs run left from the mouth, growing as they go: puff 0 sits at 250, 100 with
        // radii 5 and 4, puff 3 at 220, 106 with radii 11 and 7. Even puffs are orange, odd ones
        // yellow.
        if (!isOver && flame < 3)
          for (let puff = 0; puff < 4; puff++)
            pen.part(pen.ell(250 - puff * 10, 100 + puff * 2, 5 + puff * 2, 4 + puff), puff % 2 ? C.yellow : C.orange, {
              b: 3,
              sh: 0,
              ol: C.red[1],
            });
        pen.part(pen.path('M42 62 L42 48 Q54 36 66 48 L66 62 Z'), C.steel, { b: 3 });
        pen.dot(45, 53, 18, 3, isOver ? C.grey[2] : C.red[4]);
        pen.part(pen.cap(70, 40, 70, 126, 1.4), C.wood, { b: 3, sh: 0 });
        pen.part(pen.poly([66, 42, 74, 42, 70, 28]), C.steel, { b: 4 });
        // This is the white flag that the knight's look text speaks of; both hang on quennaFree,
        // so picture and words change together.
        if (isOver) pen.part(pen.poly([71, 46, 90, 50, 71, 60]), C.grey, { b: 5 });
      },
    },
    {
      y: 136,
      // One slot holds either the empty costume or the living boss, never both. The boss sways two
      // pixels either way around y 92, about once in two seconds, and its last argument is true on
      // one tick in five, at three ticks a second.
      draw(frame) {
        if (isOver) {
          // It has gone home, and left its costume.
          const pen = new Pen(frame);
          pen.part(pen.path('M150 130 Q160 112 176 118 Q194 110 204 130 Q178 138 150 130 Z'), C.purple, { b: 2 });
          for (const side of [-1, 1])
            pen.part(pen.cap(177 + side * 8, 116, 177 + side * 18, 104, 3, 1.2), C.maroon, { b: 3 });
        } else boss(new Pen(frame, 176, 92 + Math.sin(time * 3) * 2, 0.5), time, false, Math.floor(time * 3) % 5 === 0);
      },
    },
    {
      y: 155,
      draw(frame) {
        const pen = new Pen(frame);
        // The couch is a crocodile, and has always looked like one.
        stare(pen, 76, 112, 8, isOver);
        teeth(pen, 64, 138, 13);
      },
    },
  ];
}

export const practice2Room: Room = {
  ...set,
  name: 'Босс-зал',
  // Only flags is at hand, and the cast lets it pass for a whole Game. netMusic may therefore read
  // nothing but flags on this path; any other field would be undefined.
  music: ({ flags }) => (flags.quennaFree ? netMusic({ flags } as Game) : 'battle5'),
  setup(g) {
    // Once she is free the actor is sent to 'nowhere' and the fighting pose below is left alone.
    // Without the early return she would be put back beside her own empty battlefield.
    if (g.flags.quennaFree) {
      g.place('quenna', 'nowhere');
      return;
    }
    g.place('quenna', 'quenna2', 248, 170, 'w');
    Object.assign(g.actor('quenna'), { visible: true, scripted: false, act: 'flail', keepAct: true, v: 'hero' });
  },
  *enter(g: Game): Script {
    if (!g.first('quenna2')) return;
    // Set before the branch, so either version of the first visit counts as having seen her. The
    // two versions share one g.first key: whoever first comes in after quennaFree hears the short
    // scene and does not get the fighting one later.
    g.flags.quennaSeen = true;
    if (g.flags.quennaFree) {
      yield* lines`
        drovik: Поле боя. Крокодил повержен. По ту сторону это диван.
        plimb: А дракон по ту сторону шкаф! Дровик, она победила всю мебель!
      `(g);
      return;
    }
    yield* lines`
      plimb: Вот с кем она дерётся! Дракон! Рыцарь! И крокодил! А мы видели шкаф, торшер и диван!
      quenna: ТРЕТИЙ УРОВЕНЬ, НЕ МЕШАЙ! СТАНЬ ЗА СПИНУ! НЕ ЗА ЭТУ!
      drovik: Теперь понятно. Легче не стало, но понятно.
    `(g);
  },
  sprites: things,
  actors: {
    quenna: {
      name: 'Квенна, уровень 60',
      dist: 44,
      look: [
        'В латах поверх кардигана. На щите написано «Слушаю вас».',
        'Бьёт крокодила и спрашивает, как у него с матерью.',
      ],
      use: 'Подошёл. Получил щитом. Вежливо, по касательной.',
      talk: [
        lines`
          drovik: Квенна, это я, Дровик.
          quenna: ДОКАЖИ! КАКОЙ У ТЕБЯ УРОВЕНЬ?
          drovik: Второй этаж.
          quenna: ПОХОЖЕ! НЕ ОТВЛЕКАЙ!
        `,
        lines`
          quenna: МНЕ БЫ МЕЧ! ХОТЬ НА ПЛЮС ДВА! Я ИХ ПОКА СЛОВОМ БЬЮ!
          plimb: Каким?
          quenna: «ПОЧЕМУ»!
        `,
        'quenna: ЛЕВЫЙ ФЛАНГ! ПРАВЫЙ ФЛАНГ! ВНУТРЕННИЙ РЕБЁНОК!',
      ],
      items: {
        sword2: giveSword,
        slime: 'quenna: СЛИЗЕНЬ? МЕЛОЧЬ! ОТПУСТИ, ПУСТЬ КАЧАЕТСЯ!',
        coin: 'quenna: ДОНАТ ПОТОМ!',
        '*': 'quenna: НЕ ТОТ УРОВЕНЬ!',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...practice.door,
      name: 'На улицу 2.0',
      look: 'Изнутри открывается. Снаружи просила уровень. Двери везде одинаковые.',
      talk: 'Выпустишь? «Трус бежит? Д/Н». Д.',
      exit: { room: 'street2', x: 121, y: 148, dir: 's' },
    },
    {
      id: 'boss',
      rect: [146, 58, 60, 76],
      walk: [150, 168],
      face: 'n',
      name: ({ flags }) => (flags.quennaFree ? 'Пустой костюм' : 'Последний босс'),
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Костюм босса. Внутри бирка: «Большой. Страшный. Пожалуйста».'
          : [
              'Рога, крылья, хвост. Между рогами торчит розовый бантик.',
              'Рычит старательно. После каждого рыка смотрит, впечатлились ли.',
            ],
      use: ({ flags }: Game) =>
        flags.quennaFree ? 'Примерил рога. Шляпа ревнует.' : 'Потрогал босса. Плюшевый. Он хихикнул и зарычал заново.',
      talk: ({ flags }: Game) =>
        flags.quennaFree
          ? 'plimb: Костюмчик, тебя не выбросили! Из тебя вылезли!'
          : [
              online`
                internet: РРРР! …Я правильно рычу?
                drovik: Убедительно.
                internet: Спасибо! Никто раньше не оставался до последнего уровня!
              `,
              online`
                drovik: Зачем вы с ней дерётесь?
                internet: Она не уходит, пока дерётся! Четвёртый день! Рекорд!
              `,
              'internet: Не подсказывайте ей, где у меня слабое место. Оно везде.',
            ],
      items: {
        // The sword changes things when given to Quenna, whose own items hand it to giveSword.
        // Given to the boss it earns a remark in either state and stays with the player.
        sword2: ({ flags }: Game) =>
          flags.quennaFree ? 'Костюм сдался до меня.' : 'Меч не мне. У меня третий уровень и больная спина.',
        hanky: 'В костюме у него сопелка закрыта. Надо застать его дома.',
        cannon: 'Тут бьёт доктор. Не буду вмешиваться в терапию.',
        '*': 'internet: Это добыча? Мне? Боссам тоже можно?',
      },
    },
    {
      id: 'dragon',
      ...practice.cupboard,
      name: ({ flags }) => (flags.quennaFree ? 'Побеждённый дракон' : 'Дракон'),
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Дракон. Крестики вместо глаз. Внутри висят халаты.'
          : 'Дракон. Огонь, зубы, дверные ручки. Дверные ручки?',
      use: 'Открыл дракона. Пахнет нафталином.',
      talk: lines`
        drovik: Вы шкаф.
        plimb: Не говори ему! Он так старался!
      `,
    },
    {
      id: 'crocodile',
      ...practice.couch,
      name: ({ flags }) => (flags.quennaFree ? 'Сытый крокодил' : 'Крокодил'),
      look: 'Крокодил с тремя подушками. Я на нём однажды рассказывал про отца. Он слушал.',
      use: 'Сел на крокодила. Пружинит.',
      talk: 'plimb: Крокодильчик! Открой ротик! Там пуговица!',
    },
    {
      id: 'knight',
      ...practice.lamp,
      name: 'Рыцарь',
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Рыцарь поднял белый флаг. Флаг когда-то был абажуром.'
          : 'Рыцарь. Стоит прямо, светится изнутри. Есть в нём что-то от торшера.',
      use: 'Дёрнул за верёвочку. Рыцарь погас. Дёрнул. Рыцарь горит.',
      talk: 'Сэр. Он мигнул. Воспитан.',
    },
    {
      id: 'books',
      ...practice.books,
      name: 'Трофеи',
      look: [
        '«Убито: драконов 40, сомнений 12». Сомнения покрупнее.',
        'На полке головы чудовищ. Все внимательно слушают.',
      ],
      use: 'Взял трофей. «Сомнение, среднее». Поставил. Или не ставить?',
      talk: 'Кто из вас сдался первым? Все посмотрели на торшер.',
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Портал',
      look: 'Здесь клякса шевелится и спрашивает, что видит во мне.',
      use: 'Сунул руку. Рука вернулась с диагнозом.',
      talk: lines`
        drovik: Что ты видишь?
        plimb: Она говорит: «Человека, который разговаривает с кляксой»! Я перевёл!
      `,
    },
    {
      id: 'fern',
      ...practice.fern,
      name: 'Хищное растение',
      look: 'Хищное. Доедает табличку «Не поливать».',
      use: 'Погладил. Укусило за рукав и смутилось.',
      talk: 'plimb: Папоротничек, это ты? Ты тут смелый!',
    },
  ],
};

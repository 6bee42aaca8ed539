/*
 * Stages Quenna's dating office and the apparatus in it that tells the age of a feeling. Nearly
 * everything turns on whether she has gone: while she is here she guards the apparatus, and once
 * she has left it can be used, and a weenie can be dated on it. That dating leaves a flag the shop
 * reads as well. Setup places or removes Quenna, the entry scene greets or looks back, and the
 * drawing function adds the apparatus, the idol and the hearts over a shared set.
 */
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { practice } from '../../kit/places/plans.ts';
import { practiceSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { heart } from '../view/props.ts';

/**
 * One standing place for the things around the desk. Where a hot spot is spread from the shared
 * plan, this is written after the spread, so it replaces a walk point the plan may bring.
 */
const beside = [240, 146] as const;

/** An apparatus that asks nobody whether he wants to know. */
function* dateWeenie(g: Game): Script {
  // Quenna's refusal returns before the weenie is dropped or the flag is set, so nothing is lost
  // by trying too early.
  if (!g.flags.quennaGone) {
    yield g.say('quenna', 'Уберите мясо от аппарата! Он настроен на нежность!');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  // The weenie leaves the inventory for good. With it gone, the shop's test for carrying one no
  // longer holds, and weeniesDated below takes over the job of refusing a second.
  g.drop('weenie');
  g.sfx('servo');
  yield 0.6;
  g.sfx('chime');
  // Besides closing the counter to another sample, this flag cuts the row in the shop from four
  // weenies to three and changes their label.
  g.flags.weeniesDated = true;
  yield* lines`
    drovik: Датомер показывает… «Меловой период». И сердечко.
    plimb: Её кто-то любил! Какой-нибудь динозавр!
    drovik: Значит, лавка Воттла древнее закона. Впишем в бюджет, пока она не рассыпалась.
  `(g);
}

/**
 * Returns two drawables, one for the things on the desk and one for the decorations above. time is
 * a number fixed when the list is made, so the motion needs a new list for each new moment.
 */
function things({ flags, time }: Game): Drawable[] {
  return [
    {
      y: 134,
      // The clickable boxes are written out by hand in the hot list: 178 to 210 across for the
      // apparatus with its aerial, 219 to 233 for the idol. Move a drawing here and its box has to
      // move too.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(180, 82, 26, 16), C.rose, { b: 2 });
        pen.part(pen.rect(183, 85, 13, 8), C.night, { b: 0, sh: 0 });
        // Counts 0 to 11 and starts over, six steps to a unit of time. At time 1.5 it is 9 and the
        // trace ends at x 193; at time 2 it is back to 0. The longest trace ends at 195, still
        // inside the screen, which runs from 183 to 196.
        const beat = Math.floor(time * 6) % 12;
        pen.line(184, 89, 184 + beat, 89, C.pink[4]);
        // The spike stands at x 188 to 189 and waits for beat 5, when the trace has reached 189.
        // It then stays until the count starts over.
        if (beat > 4) pen.line(188, 86, 189, 91, C.pink[4]);
        // The heart switches between sizes 0.8 and 1 twice per unit of time. At 1.5 the floor is
        // 3, which is odd, so it is the large one.
        heart(pen, 201, 90, 0.8 + (Math.floor(time * 2) % 2) * 0.2);
        pen.line(203, 82, 208, 72, C.grey[3]);
        pen.part(pen.ell(208, 71, 2, 2), C.red, flat(3));
        // A small god from the gift shop.
        pen.part(pen.path('M222 98 L221 86 Q226 80 231 86 L230 98 Z'), C.oak, { b: 2 });
        for (const x of [223, 227]) pen.dot(x, 87, 2, 2, C.cream[4]);
        // One dark mouth, with two white teeth painted after it so that they lie on top.
        pen.dot(223, 92, 6, 3, C.wood[0]);
        pen.dot(224, 93, 1, 1, C.white);
        pen.dot(227, 93, 1, 1, C.white);
      },
    },
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // Nine hearts from x 66 to 258, 24 apart. The first sine gives each its own fixed height
        // within 4 of y 20, so the string hangs unevenly. The second is rounded, so a heart bobs
        // by whole steps of -1, 0 or 1, and adding the index keeps them out of step.
        for (let at = 0; at < 9; at++)
          heart(
            pen,
            66 + at * 24,
            20 + Math.sin(at * 1.3) * 4 + Math.round(Math.sin(time * 1.5 + at)),
            0.7,
            at % 2 ? C.pink : C.red,
          );
        // The notice below hangs only after Quenna has left; the hearts stay up either way.
        if (!flags.quennaGone) return;
        pen.part(pen.rect(146, 52, 40, 26), C.cream, { b: 4 });
        // Three lines of writing, each 6 shorter than the one above: widths 24, 18 and 12 at y 57,
        // 63 and 69.
        for (const row of [0, 1, 2]) pen.dot(150, 57 + row * 6, 24 - row * 6, 2, C.plum[2]);
      },
    },
  ];
}

/**
 * The set is asked for with an empty options object, since what changes here is drawn by things
 * and not by the set.
 */
export const practiceRoom: Room = {
  ...practiceSet(() => ({})),
  name: 'Контора «Дата»',
  music: 'practice',
  setup(g) {
    // The second 'quenna' is a place, not the actor; it stands where 'oval' stands in the office's
    // setup. Once she has gone, 'nowhere' takes its turn.
    g.place('quenna', g.flags.quennaGone ? 'nowhere' : 'quenna', 206, 152, 's');
    Object.assign(g.actor('quenna'), { visible: true, scripted: false, act: '', keepAct: false, v: '' });
  },
  // The question about a first time is nested inside the branch for her absence. Joined to it with
  // &&, a second visit to the empty office would fall through to the greeting, and Quenna would
  // welcome people into a room she has left.
  *enter(g): Script {
    if (g.flags.quennaGone) {
      if (g.first('quennaGone'))
        yield* lines`
          drovik: Взяла сто миллионов и уехала.
          plimb: Она оставила нам сердечки! И аппарат! Ему одиноко!
        `(g);
    } else if (g.first('quenna104'))
      yield* lines`
        quenna: Входите! Вы пара?
        plimb: Да!
        drovik: Мы напарники.
        quenna: Все так говорят первые сорок лет.
      `(g);
  },
  sprites: things,
  actors: {
    quenna: {
      name: 'Квенна',
      dist: 32,
      // The election gives her a different mood, though she is still here. Her absence needs no
      // text, since setup has then moved her away.
      look: ({ flags }: Game) =>
        flags.elected
          ? 'Смотрит на шоссе. Из этого окна его не видно. Она смотрит сквозь.'
          : [
              'Доктор сменила профессию, но не наклон головы.',
              'На шее бусы из обручальных колец. Все чужие, все по размеру.',
            ],
      use: 'quenna: Не так сразу! …Простите, профессиональное.',
      talk: (g: Game) => g.talkTo('quenna'),
      items: {
        gun: 'quenna: Страсть! Наконец-то! …Уберите, это не та страсть.',
        flyer: 'quenna: «Раз и навсегда». Кто это сказал? Каким голосом?',
        poster: 'quenna: «Вы мне нужны. Сегодня же»! Кто? Усатый? Он плоский.',
        delivery: 'quenna: «Жду на крыльце»! А на чьём? Мужчины никогда не договаривают.',
        head: 'quenna: Интеллигентное лицо. Не спорит. Но за ним ничего.',
        glove: 'quenna: Одна перчатка! Где вторая, там и судьба!',
        ribbon: 'quenna: Вы дарите мне… почёт? В моём возрасте я бы предпочла почту.',
        beacon: 'quenna: Мигает, как мой второй муж, когда врал.',
        weenie: 'quenna: Аппарат только для чувств! Я сказала!',
        serum: 'quenna: Правда на первом свидании? Вы убиваете мой бизнес.',
        bug: 'quenna: Сержант, вам бы кого-нибудь. Тихую. С кухней.',
        plimb: 'quenna: Этому никто не нужен. У него уже все.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...practice.door,
      name: 'На улицу',
      look: '«Уходя, оглянитесь. Вдруг это была она».',
      talk: 'Это не ты, дверь. Это я.',
      // Hands back a destination and leaves the move to the caller; the sound is made before that.
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'street', x: 121, y: 148, dir: 's' };
      },
    },
    {
      id: 'datomer',
      rect: [178, 70, 32, 28],
      walk: beside,
      face: 'n',
      name: 'Датомер',
      look: [
        '«ДАТОМЕР. Определяет возраст чувства». Сбоку кнопка «солгать из вежливости».',
        'Мне показал: «Одиночество, 34 года, хорошая сохранность».',
      ],
      // Written as a generator because both answers are spoken lines that have to be yielded. The
      // return after Quenna's refusal keeps the apparatus silent while she is here.
      *use(g: Game): Script {
        if (!g.flags.quennaGone) {
          yield g.say('quenna', 'Не трогайте! Он только что пережил развод двух студентов!');
          return;
        }
        g.sfx('servo');
        yield g.say('plimb', 'Он показал: «Дружба. Возраст: всегда». Дровик, ты плачешь? Нет? Это аппарат капает?');
      },
      talk: 'Сколько мне осталось быть одному? …Вопрос снят.',
      items: {
        weenie: dateWeenie,
        head: 'Датомер молчит. Чувств не обнаружено. Никогда.',
        plimb: 'plimb: Щекотно! Он говорит, что я новенький! Навсегда!',
        ribbon: '«Почёт. Возраст: десять минут». Ещё не остыл.',
        beacon: '«Тревога. Возраст: сейчас».',
        poster: '«Призыв. Возраст: до двадцати семи».',
      },
    },
    {
      id: 'tiki',
      rect: [219, 80, 14, 18],
      walk: beside,
      face: 'n',
      name: 'Идол',
      // Follows tikiDated, while the use answer below follows quennaGone, so the idol's two
      // descriptions can change at different times.
      look: ({ flags }: Game) =>
        flags.tikiDated
          ? 'Идол. Официально две тысячи лет. Наклейку доктор закрасила лаком.'
          : 'Деревянный божок. На спине наклейка: «Сделано в четверг».',
      use: ({ flags }: Game) =>
        flags.quennaGone
          ? 'Идол остался сторожить контору. Улыбается. Он всегда знал.'
          : 'quenna: Не трогайте малыша! Ему… а сколько ему?',
      talk: 'plimb: Он говорит, что он из сувенирной лавки! Но просил не рассказывать!',
      items: { serum: 'Если он признается, плакали наши сто миллионов.' },
    },
    {
      id: 'desk',
      ...practice.desk,
      walk: beside,
      name: 'Стол',
      look: ({ flags }: Game) =>
        flags.quennaGone
          ? 'На столе записка: «Ключ под идолом. Идол под впечатлением».'
          : 'Анкеты. «Ищу мужа. Желательно своего». «Ищу жену. Был женат на работе, развелись».',
      use: 'Выдвинул ящик. Внутри фата. Выглажена. Задвинул тихо.',
      talk: 'Стол свободен. Хотя бы он.',
    },
    {
      id: 'couch',
      ...practice.couch,
      name: 'Диван знакомств',
      look: 'Раньше на нём плакали по одному. Теперь по двое. Пружины не справляются.',
      use: lines`
        plimb: Я сел на один край! Сядь на другой!
        drovik: Зачем?
        plimb: Теперь мы знакомы!
      `,
      talk: 'Он слышал больше «нет», чем я на выборах.',
    },
    {
      id: 'diploma',
      ...practice.diploma,
      name: 'Диплом',
      look: 'К «психологу» дописано «и сваха». Печать в форме губ.',
      use: 'quenna: Не мните! Он мне дороже двух браков!',
      talk: 'Растёте, доктор.',
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Кляксы в рамке',
      look: ['Кляксу обвели. Теперь это двое целуются. Или один ест ложку.', 'Я вижу счёт за рамку.'],
      use: 'Перевернул. Теперь они в ссоре.',
      talk: 'Ничего не скажу. В прошлый раз мне выдали справку.',
    },
    {
      id: 'clock',
      ...practice.clock,
      name: 'Часы',
      look: 'Стрелки сошлись в полдень. Доктор говорит, это знак. Через минуту разойдутся.',
      use: 'Подвёл. Они встретятся раньше. Я добрый.',
      talk: 'plimb: Тик! Так! Они дружат!',
    },
    {
      id: 'books',
      ...practice.books,
      walk: beside,
      name: 'Книги',
      look: [
        '«Он камень, она волна». Зачитана до песка.',
        '«Сто первых фраз». Осталось шестьдесят.',
        '«Геология для влюблённых». Закладка на мраморе.',
      ],
      use: 'Раскрыл «Сто первых фраз». Восьмая: «Вы мне нужны». Девятая: «Кто это?»',
      talk: 'Тсс. Читают.',
    },
    {
      id: 'cupboard',
      ...practice.cupboard,
      name: 'Шкаф',
      look: 'В шкафу женихи. То есть папки женихов. Толщина подозрительная.',
      use: 'Заперт. «Вскрывать при луне».',
      talk: 'Есть свободные? Молчат. Стесняются.',
    },
    {
      id: 'lamp',
      ...practice.lamp,
      name: 'Торшер',
      look: 'Торшер с розовым абажуром. В этом свете даже я ничего.',
      use: 'Щёлк. Романтика. Щёлк. Аренда.',
      talk: 'Му? Нет. Всё-таки торшер.',
    },
    {
      id: 'tissues',
      ...practice.tissues,
      walk: beside,
      name: 'Салфетки',
      look: 'Раньше для слёз. Теперь для помады и номеров телефона.',
      use: 'На верхней номер. Мой. Почерк мамин.',
      talk: 'Спасибо, я сам.',
    },
    {
      id: 'fern',
      ...practice.fern,
      name: 'Фикус',
      look: 'Фикус познакомили с папоротником. Не сошлись климатом.',
      use: 'Погладил. Он наклонился ко мне. Отошёл. Рано.',
      talk: 'plimb: Он говорит, что ждёт дождя! Как все!',
    },
  ],
};

/*
 * Builds the street as one room record: painted signs, walking-in scenes and a list of clickable
 * spots whose answers depend on story state. Most of that dependence goes through greenmered(g),
 * which switches wall texts, music, sprites and replies together, while g.flags.boiled selects a
 * different entry scene and a middle set of wall texts. The functions in the record run against
 * the current game, so a changed flag shows up the next time each is called. Spot handlers may be
 * plain text, a function giving text or a destination, or a generator script that plays steps in
 * order. The meter shows the full loop: the spoon script sets meterBent, and the drawing and the
 * replies read it back.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { street } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Drawable, Handler, Room, Script } from '../../kit/records.ts';
import { reach, round } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { greenmered, HELLO, husk } from '../facts.ts';
import { guide } from '../guide.ts';
import { halo, meter } from '../view/props.ts';
import { stretch } from '../waking.ts';
import { drive } from './moon.ts';

/** The whole street stands in its doors, and breathes. */
const neighbours = [
  ['zenock', 122, 's'],
  ['ofrey', 300, 's'],
  ['tollup', 556, 's'],
  ['flinder', 620, 's'],
] as const;
/**
 * Base point of the drawn meter. The clickable rect of the 'meter' spot is written separately as
 * 572, 106, 18 by 52, so it ends at 106 + 52 = 158, the same y as here. Move both together, or
 * clicks will miss the picture.
 */
const METER = { x: 580, y: 158 } as const;

/**
 * Returns the room's extra drawables: shop sign and poster in one, the meter, and the neighbours
 * when greenmered(g) holds. Time and breath are captured while the list is built, not when draw
 * runs, so the swaying needs a freshly built list to move on. flags is read inside the meter's
 * draw, so a bend shows even in a list built before it.
 */
function things(g: Game): Drawable[] {
  const { art, flags, time } = g;
  // Breathing is a one-pixel step, not a smooth curve. At time 1 the sine of 1.3 is positive and
  // breath is 1; at time 3 the sine of 3.9 is negative and breath is 0. A full cycle lasts 2π /
  // 1.3, about 4.8 units of time.
  const breath = Math.sin(time * 1.3) > 0 ? 1 : 0;
  return [
    {
      y: 1,
      draw(frame, camX) {
        // The pen is shifted by -camX, so its shapes use street coordinates. Helpers that take the
        // raw frame don't get that shift and must subtract camX themselves: with camX at 100, the
        // sign text centred on 466 lands at 366.
        const pen = new Pen(frame, -camX, 0);
        // Whoever hides behind his mother has her name on the sign.
        pen.part(pen.poly([434, 50, 497, 48, 498, 63, 435, 65]), C.cream, { b: 4, sh: 0 });
        // 466 is the middle of the board, whose corners run from 434 to 498. A wider board needs a
        // new centre here.
        textCentred(frame, 'МАМЫ', 466 - camX, 51, C.rose[1]);
        // The two studs sit 28 pixels either side of the text centre: 466 - 28 = 438 and 466 + 28
        // = 494.
        for (const x of [438, 494]) pen.dot(x, 51, 2, 2, C.grey[2]);
        // An offer with a very small second half.
        pen.part(pen.rect(577, 71, 38, 51), C.night, { b: 1, sh: 0 });
        // The disc is centred on the poster, since 577 + 38 / 2 = 596.
        pen.part(pen.ell(596, 97, 12, 12), C.grey, { b: 4 });
        // Each triple is a crater's centre and radius, and all three must stay inside the disc of
        // radius 12. The second is about 6.4 from the centre, and 6.4 + 2.4 = 8.8 still fits.
        for (const [x, y, r] of [
          [591, 93, 3],
          [601, 101, 2.4],
          [599, 91, 1.6],
        ] as const)
          pen.part(pen.ell(x, y, r, r), C.grey, { b: 3, sh: 0, hi: 0, ol: 0 });
        textCentred(frame, 'ЛУНА', 596 - camX, 74, C.yellow[4]);
        // The readable line is a bar 26 wide, from 583 to 609, so it shares the poster's centre at
        // 596. The second half of the offer is the single pixel drawn after it.
        pen.dot(583, 114, 26, 2, C.grey[5]);
        pen.dot(595, 118, 1, 1, C.grey[3]);
      },
    },
    { y: METER.y, draw: (frame, camX) => meter(new Pen(frame, -camX, 0), METER.x, METER.y, Boolean(flags.meterBent)) },
    ...(greenmered(g)
      ? neighbours.map(([id, x, dir]) => ({
          y: 142,
          // The frame type is borrowed from Drawable's own draw signature, so it follows along if
          // that record changes.
          draw: (frame: Parameters<Drawable['draw']>[0], camX: number) => {
            // Only the drawn position moves: the sprite's y alternates between 143 and 142, while
            // the drawable's own y stays 142. A fixed value there keeps the breathing out of
            // whatever uses that y.
            art.spr(frame, id, { dir, blink: true }, 0.95, x - camX, 143 - breath);
            // Subtracting the same breath keeps the halo 65 pixels above the sprite's y at both
            // ends of the sway. The last argument cycles from 0 to 7, six steps per unit of time:
            // at time 1.5 it is 9 % 8 = 1.
            halo(new Pen(frame, -camX, 0), x, 78 - breath, 9, Math.floor(time * 6) % 8);
          },
        }))
      : []),
  ];
}

/**
 * The car uses this one handler for both use and exit, so either way of clicking it leads to the
 * same drive.
 */
const car: Handler = drive;

/**
 * Handler for the spoon on the meter. The flag guards against a second bend: once it is set, the
 * script says one line and ends before reaching or making a sound. The spoon is not dropped, so it
 * stays available for other targets.
 */
function* bendMeter(g: Game): Script {
  if (g.flags.meterBent) {
    yield g.say('drovik', 'Он уже кланяется. Хватит с него.');
    return;
  }
  yield reach(g);
  // Set before the pause, so the meter is already drawn bent while the hypnosis sound plays and
  // the half-unit wait runs. Moving it below the wait would leave the meter upright until the
  // boing.
  g.flags.meterBent = true;
  g.sfx('hypno');
  yield 0.5;
  g.sfx('boing');
  // The lines template gives back a function, and inside a script it has to be called with g and
  // delegated to with yield*. The cat's talk entry hands over the same kind of function uncalled,
  // as a handler.
  yield* lines`
    drovik: Счётчик считал себя ложкой. Двадцать лет в профессии, и вот.
    plimb: Он нам поклонился! И высыпал мелочь! Это чаевые?
  `(g);
}

/**
 * The set is spread in first, so name, music, enter and the other keys written after it win over
 * any the set supplies. In the wall texts greenmered is tested before boiled: with both true, the
 * left wall reads «ХОРОШО», not «ТАК СЕБЕ».
 */
export const streetRoom: Room = {
  ...streetSet((g) => ({
    left: greenmered(g) ? 'ХОРОШО' : g.flags.boiled ? 'ТАК СЕБЕ' : 'ДЫШИ',
    right: greenmered(g) ? 'И ТАК ХОРОШО' : g.flags.boiled ? 'ЗАТО СВОИ' : 'НЕ ДЛЯ СДАЧИ',
    car: true,
  })),
  name: 'Улица',
  music: (g) => (greenmered(g) ? 'trance' : 'street'),
  // At most one scene plays per entry, and the order of the tests decides which. A boiled entry
  // hands everything to stretch and returns, so none of the g.first keys below are asked for on
  // that visit.
  *enter(g, from): Script {
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // greenmered stands first so that g.first is not called before the state holds; swapping them
    // could use up the scene on an ordinary visit. Plimb's reply then depends on husk(g).
    if (greenmered(g) && g.first('greenmereStreet')) {
      yield g.say('drovik', 'Вся улица стоит в дверях и дышит. Одна улыбка на всех. Как зубная щётка в плохом доме.');
      yield g.say(
        'plimb',
        husk(g)
          ? 'Им хорошо. И мне хорошо. Дровик, а почему тебе нехорошо?'
          : 'Они все стали гуру! Дровик, я хочу домой! …Мы же дома! Я хочу в ДРУГОЕ домой!',
      );
      return;
    }
    // The arrival test comes before g.first, so walking in from another room leaves 'backHome'
    // untouched. Flying in on the entry that plays the greenmered scene also leaves it, because
    // that branch returns first; a later flight can still get the line.
    if (from === 'fly' && g.first('backHome'))
      yield g.say('drovik', 'Машина на месте, у счётчика. Штраф выписывать некому. Полиция дышит на Луне.');
  },
  ambient: guide,
  sprites: things,
  hot: [
    {
      id: 'officeDoor',
      ...street.officeDoor,
      name: 'В бюро',
      look: (g: Game) =>
        greenmered(g)
          ? 'В нашем подъезде стоит Офри и дышит. Обошли. Он пожелал нам мира и мебели.'
          : 'Наш подъезд. Пахнет супом и безработицей.',
      talk: 'Мы дома! …Нас нет. Логично.',
      // A generator, because the doorway scene has to finish before the room changes. The door
      // sound and the move sit outside the condition, so the player always gets through, with or
      // without the scene.
      *exit(g: Game): Script {
        if (greenmered(g) && g.first('ofreyBreath'))
          yield* lines`
            drovik: Офри стоит в наших дверях. Вдохнул, и двери не стало.
            plimb: Он ещё выдохнет. Все выдыхают.
            drovik: …Выдохнул. Бегом.
          `(g);
        g.sfx('door');
        // A script changes rooms by delegating to goRoom. The shop and embassy exits have nothing
        // to wait for, so they return the destination as a plain object instead.
        yield* g.goRoom('office', { x: 44, y: 144, dir: 's' });
      },
    },
    {
      id: 'officeSign',
      ...street.officeSign,
      name: 'Вывеска',
      look: 'СЫСКНОЕ БЮРО. ДРОВИК И П. К «П.» пририсовали нимб. Плимб клянётся, что он сам вырос.',
      use: 'Гвоздь расшатался. Даже гвоздь отпускает.',
      talk: 'Висим, не сдаёмся.',
      items: { spoon: 'Вывеска жестяная, но с характером.' },
    },
    {
      id: 'shopDoor',
      ...street.shopDoor,
      name: 'Лавка «У мамы»',
      look: '«ВОТТЛ УЕХАЛ. Торгует мама. Мама в долг не помнит».',
      talk: 'vottle: Воттла нет! Совсем! Заходите!',
      // Plays the chime, then answers with the target room, the standing point and the facing.
      // Those coordinates belong to the room being entered, not to this street.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'vottle', x: 66, y: 150, dir: 's' };
      },
    },
    {
      id: 'shopSign',
      ...street.shopSign,
      name: 'Вывеска лавки',
      look: [
        'Вольная лавка снова часть страны. Налоговая нашла границу и прошла сквозь неё.',
        'Буква «О» круглая и удивлённая. Опять новая.',
      ],
      use: 'Не достать. Маме виднее.',
      talk: 'Передайте Воттлу, что он вам идёт.',
    },
    {
      id: 'shopWindow',
      ...street.shopWindow,
      name: 'Витрина',
      // The chewing is heard only between two events: after plimbSplit is set and before greenDone
      // is. With both set the answer returns to the mother in her scarf.
      look: (g: Game) =>
        g.flags.plimbSplit && !g.flags.greenDone
          ? 'За стеклом пустеют полки. Слышно, как кто-то жуёт. Знакомо жуёт, с присвистом.'
          : 'В витрине мама Воттла прячет усы под платок. Платок с ценником.',
      use: 'plimb: Я подышал на стекло и нарисовал сыр! Он запотел!',
      talk: 'Помахал. Мама спряталась за кассу. Касса не спряталась.',
    },
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Посольство острова',
      look: '«Остров Квенны Первой. Приём подданных. Подданным может стать каждый, кто вытер ноги».',
      talk: 'quenna: Мы слышим шаги. Они одинокие.',
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'quenna', x: 40, y: 148, dir: 's' };
      },
    },
    {
      id: 'practiceSign',
      ...street.practiceSign,
      name: 'Герб',
      look: 'Герб: скала, зонтик, корона. Девиз: «Мы сами».',
      use: 'Поправил корону на гербе. Герб вздёрнул нос.',
      talk: 'Вольно, герб.',
    },
    {
      id: 'wallLeft',
      ...street.wallLeft,
      name: 'Надпись',
      // The first answer quotes the wall text that the set callback paints under the same
      // greenmered test. Reword one and the other has to follow; the right wall is paired in the
      // same way.
      look: (g: Game) =>
        greenmered(g)
          ? '«ХОРОШО». Без знака. Обычно тут ставили вопрос.'
          : '«ДЫШИ». Совет дельный. Выполняю с рождения.',
      use: 'Сырая. Палец синий. Палец спокоен.',
      talk: 'Сам дыши.',
    },
    {
      id: 'wallRight',
      ...street.wallRight,
      name: 'Ещё надпись',
      look: (g: Game) =>
        greenmered(g)
          ? '«И ТАК ХОРОШО». Маляр хотел дописать и передумал. Ему и так.'
          : '«НЕ ДЛЯ СДАЧИ». Что не для сдачи, стёрто. Видимо, сдано.',
      use: 'Ковырнул краску. Под ней «ДА ДА ДА». Слои истории.',
      talk: 'Спорить со стеной вредно. Она всегда стоит на своём.',
    },
    {
      id: 'car',
      ...street.car,
      name: 'Вельмонт',
      look: [
        '«Вельмонт». До Луны и обратно полбака. На обратном пути он просто падает.',
        'На бампере лунная пыль. Дороже машины.',
      ],
      talk: 'plimb: Врум! Он хочет вверх!',
      use: car,
      exit: car,
      items: {
        gastro: 'Из бардачка вылезли карта и два сухаря. Сухари попросились назад.',
        hanger: 'Антенна у него есть. Ловит Луну и сквозняк.',
      },
    },
    {
      id: 'meter',
      rect: [572, 106, 18, 52],
      walk: [600, 168],
      face: 'w',
      name: 'Счётчик стоянки',
      look: ({ flags }: Game) =>
        flags.meterBent
          ? 'Счётчик в поклоне. Показывает «извините».'
          : 'Счётчик. Стрелка на нуле. Требует монету, единственный на всю улицу. Родной.',
      // Bare hands change nothing in either state; these are replies only. The bend comes from the
      // spoon entry in items.
      use: ({ flags }: Game) =>
        flags.meterBent
          ? 'Подставил ладонь. Ещё пять центов. Совестливый.'
          : 'Монеты нет. Стрелка покраснела. За меня.',
      talk: 'Сколько за вечность? …По пятнадцать центов.',
      items: {
        spoon: bendMeter,
        bill: 'Триллионы не лезут в щель. Проблемы богатых.',
        uni: 'Приложил красный бейдж. Счётчик признал, что я горячий, но платить надо.',
      },
    },
    {
      id: 'neighbours',
      rect: [540, 78, 96, 62],
      walk: [590, 156],
      face: 'n',
      when: greenmered,
      name: 'Соседи',
      look: [
        'Толлап и Флиндер. Плечом к плечу. В деле сто один они делили одного психиатра, теперь одно дыхание.',
        'Глаза закрыты, рот открыт, карманы вывернуты. Сами вывернули, чтобы легче было.',
      ],
      use: 'Потряс за плечо. Плечо улыбнулось.',
      talk: `passer: ${HELLO}`,
      items: {
        // The neighbours' spot is active only while greenmered(g) holds, and its rect spans x 540
        // to 636, covering the two figures at 556 and 620 but not those at 122 and 300. The punch
        // sets no story flag, so it can be repeated.
        *glove(g: Game): Script {
          yield reach(g, 0.3);
          g.sfx('punch');
          g.fx.shake = 0.3;
          // Runs the set of four outbursts as a nested handler. Delegating with yield* makes this
          // script wait for the outburst to end; otherwise the hypnosis sound and the greeting
          // would cut across it.
          yield* g.exec(
            round(
              'punched',
              'passer: Ай! Где моя квартплата?! Почему я её не ненавижу?!',
              'passer: Ой! Какое сегодня число?! У меня в среду развод! Или свадьба!',
              'passer: А! Я что, простил соседа с дрелью?! ВЕРНИТЕ МНЕ ДРЕЛЬ!',
              'passer: Эй! Кто дышал моим ртом?!',
            ),
            'punched#',
          );
          g.sfx('hypno');
          // Ends on the same greeting that talk gives, so the passer-by is back where he was
          // before the punch.
          yield g.line('passer', HELLO);
        },
        bill: 'Вложил в карман сто триллионов. Он отдал их голубю. Забрал у голубя.',
        cheese: 'Понюхал. Улыбнулся. Не взял. Вот теперь мне страшно.',
        gun: 'Никто не поднял руки. Они и так подняты, к небу.',
      },
    },
    {
      id: 'officeWindow',
      ...street.officeWindow,
      name: 'Наше окно',
      look: 'Наше окно. На подоконнике кактус грозит небу.',
      use: 'Высоко. Не Луна, а всё равно высоко.',
      talk: 'Эй, в бюро! …Занято отсутствием.',
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь с трубой',
      look: 'Громкоговоритель остался с выборов. Раньше кричал, теперь шепчет. Шёпот разборчивее.',
      use: 'Не дотянуться. Шёпот стекает сам.',
      talk: 'guide: Тише. Я ищу пляж.',
      items: {
        gun: 'Ведущий и так заблудился. Стрелять в заблудившихся неспортивно.',
        hanger: 'Зацепил бы, но он единственный на улице, кто волнуется.',
      },
    },
    {
      id: 'hydrant',
      ...street.hydrant,
      name: 'Гидрант',
      look: (g: Game) =>
        greenmered(g)
          ? 'Гидрант обнимают. Прохожий, лет сорока, в галстуке. Отвернулись.'
          : 'Гидрант. Всё понимает, ничего не просит.',
      use: ['Не сейчас. Луна.', 'Нет. Хотя гуру сказал бы «отпусти».', 'plimb: Он занят! Он думает о воде!'],
      talk: 'Мы с тобой прошли шесть дел, старик.',
    },
    {
      id: 'bin',
      ...street.bin,
      name: 'Урна',
      look: [
        'Урна. Люди выбросили часы, календари и список дел. Список мой. Достал.',
        'На дне будильник. Тикает. Нервный.',
      ],
      use: 'Порылся. Нашёл чужую тревогу. Завёл, тикает. Оставил себе.',
      talk: 'Пустота внутри? Не у тебя одного.',
    },
    {
      id: 'poster',
      ...street.poster,
      name: 'Афиша',
      look: '«ЛУНА. Туда бесплатно». Про обратно мелко. Так мелко, что это точка.',
      use: 'Оторвал уголок. Под афишей палец сержанта. Всё ещё показывает на меня.',
      talk: 'Туда я и сам умею.',
    },
    {
      id: 'bench',
      ...street.bench,
      name: 'Скамейка',
      look: [
        'Вырезано: «Здесь был я». Ниже свежее: «Здесь есть я. Дышу».',
        'Скамейка. Место для мыслей. Мысли ушли гулять.',
      ],
      use: 'Сел. Стало почти хорошо. Вскочил.',
      talk: 'Подвинься. …Она и есть скамейка. Недосып.',
    },
    {
      id: 'cat',
      ...street.cat,
      name: 'Кот на карнизе',
      look: (g: Game) =>
        greenmered(g)
          ? 'Кот. Спокоен. Он и раньше был спокоен. Гуру у него учился.'
          : 'Кот смотрит на Луну, как на коллегу.',
      use: 'plimb: Я помахал! Он моргнул! Это по-кошачьи «отстань с уважением»!',
      talk: lines`
        drovik: Свидетель, вы под гипнозом?
        plimb: Он говорит, что это все остальные!
      `,
      items: {
        cheese: 'Кот понюхал, подумал о крысах и о вечности. Не взял.',
        uni: 'Бейдж на коте стал белым. Такого уровня в списке нет.',
      },
    },
    {
      id: 'advert',
      ...street.advert,
      name: 'Газетный ящик',
      // Both branches return a list of headlines rather than one string, so a look function may
      // give either form. Switching state swaps the whole list, two entries for three.
      look: (g: Game) =>
        greenmered(g)
          ? [
              '«ВСЁ ХОРОШО». Вся газета. Двенадцать страниц, кроссворд тоже.',
              'Прогноз: хорошо. Спорт: хорошо. Некролог: хорошо пожил.',
            ]
          : [
              '«ЖАЛОБ НЕТ. Полиция жалуется».',
              '«ПОЛГОРОДА НА ЛУНЕ. Вторая половина нашла парковку».',
              '«ГУРУ: Я НИЧЕГО НЕ ХОЧУ. Акции ничего выросли».',
            ],
      use: 'Монеты нет. Заголовков хватает. Даже с запасом.',
      talk: 'Что нового? Ничего? В жирной рамке?',
    },
    {
      id: 'dumpster',
      ...street.dumpster,
      name: 'Мусорный бак',
      look: 'В баке чьи-то амбиции. Почти новые.',
      use: 'plimb: Тут лежит чей-то план на пятницу! Я его взял! Там написано «в субботу»!',
      talk: 'Порядок, ребята?',
      items: { cheese: 'Выбросить сыр? Ниббет почувствует. Через Луну.' },
    },
    {
      id: 'alley',
      ...street.alley,
      name: 'Переулок',
      look: (g: Game) =>
        greenmered(g)
          ? 'Темнота стоит в переулке и не нападает. Ей хорошо. Обидно за темноту.'
          : 'Темно. Кто-то пьёт кофе и читает. Страница шуршит.',
      use: 'plimb: Я зашёл! Я вышел! Она меня обняла и вернула!',
      // The 'passer:' prefix names the speaker inside a plain string, which lets HELLO be reused
      // here without a script.
      talk: (g: Game) => (greenmered(g) ? `passer: ${HELLO}` : 'passer: Не мешайте. Тут как раз про вас.'),
    },
  ],
};

/*
 * Runs the street scene: the guru on his soap crates, a poster and a signboard that can be taken,
 * doors into other rooms, and a car that leads to the lawn or to the statue chase. The state
 * shared across it sits in g.flags: taking the poster or the sign sets a flag, and the drawing
 * code and the hotspot names, texts and conditions read the same flags, so picture and words
 * change together. Setup stands the guru on his crates and clears g.visit.oddrickBack, which the
 * ambient loop polls to bring him back. While he is visible here, the sign cannot be taken and
 * using the crates starts his vanishing.
 */
import { startDrive } from '../../kit/drive/drive.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { street } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Drawable, Handler, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { statueChase } from '../chase.ts';
import { PAPER_Y } from '../facts.ts';
import { loudspeaker } from '../slogans.ts';
import { vanish } from '../talks.ts';
import { footprint } from '../view/lawn.ts';
import { heart, poster, sergeant } from '../view/props.ts';

/**
 * The spot is centred on the crates drawn in things: the lower one spans 628 plus 44, the upper
 * 636 plus 28, and both have their middle at x 650. At y 152 his feet come just below the crates'
 * bottom edge at 150, so move the two together.
 */
const GURU = { x: 650, y: 152 } as const;
/**
 * Both tests matter: the actor may be hidden while still assigned to this room, or be visible
 * somewhere else. If there is no such actor at all, the optional chaining gives undefined and the
 * result is false rather than an error.
 */
const isBack = ({ actors }: Game) => Boolean(actors.oddrick?.visible && actors.oddrick.room === 'street');

/** The statue is on the road, and there is something to give to it. */
export const driveAway: Handler = function* (g: Game): Script {
  // Using the car, leaving by it and applying the beacon to it all run this handler, so the engine
  // sounds before either outcome is chosen.
  g.sfx('engine');
  // The chase needs both the rampage flag and the beacon in hand. With just one of them the car
  // makes its ordinary trip to the lawn, so the player can still travel.
  if (g.flags.rampage && g.has('beacon')) {
    yield* lines`
      plimb: Маяк на резинке! Статуя на шоссе! Мы в машине! Всё на местах!
    `(g);
    yield* statueChase(g);
    return;
  }
  const spot = { x: 128, y: 176, dir: 'e' } as const;
  // Both branches lead to the lawn and pass the same spot, so the arrival point does not depend on
  // how the trip was made. The g.first key picks the driving sequence; other rides change room
  // with a fade.
  if (g.first('firstRide')) yield* startDrive(g, 'travel', { dest: 'lawn', spot });
  else yield* g.goRoom('lawn', spot, { fade: 2 });
};

function* takePoster(g: Game): Script {
  // The hotspot stays after the poster is gone, so this guard is what stops a second poster from
  // being given.
  if (g.flags.posterTaken) {
    yield g.say('drovik', 'Остальное приклеено к стене патриотизмом. И клейстером.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  g.sfx('rip');
  // The flag and the item change with no yield between them, after the reaching movement has
  // ended. The poster therefore leaves the wall in the same step in which it enters the inventory.
  g.flags.posterTaken = true;
  g.give('poster');
  yield g.say('drovik', '«Вы мне нужны. Сегодня же». Армия. А читается как записка в букете.');
}

function* takeSign(g: Game): Script {
  // The void makes the generator finish with undefined instead of passing on whatever the yielded
  // speech resolves to.
  if (g.flags.deliveryTaken)
    return void (yield g.say('drovik', 'Вывеска у меня. Гуру теперь доставляет по умолчанию.'));
  // The sign can be had only while the guru is away. This is tested afresh on each use, so once
  // the ambient loop has brought him back he refuses again.
  if (isBack(g)) {
    yield g.say('oddrick', 'Не трогайте. Это не вывеска, это якорь. Без неё я просто мужчина на ящиках.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  g.sfx('rip');
  g.flags.deliveryTaken = true;
  g.give('delivery');
  yield g.say('drovik', '«Жду на крыльце. Доставка включена». Вернётся и не заметит. Он выше этого.');
}

/** What stands about on the pavement this season. */
function things(g: Game): Drawable[] {
  // flags is a reference, so the draw functions below see changes made to it later. time is read
  // once, here, so the hearts and the flag move only when things is called again for a new moment.
  const { flags, time } = g;
  return [
    {
      y: 1,
      draw(frame, camX) {
        // The pen is shifted by -camX, so its coordinates are street coordinates. Helpers that
        // take the bare frame, such as footprint, textCentred and rectFill, have to subtract camX
        // themselves; forgetting it would make their output slide against the rest as the view
        // scrolls.
        const pen = new Pen(frame, -camX, 0);
        if (!flags.posterTaken) {
          poster(pen, [573, 72, 46, 50], C.cream, 'ВЫ', 'НУЖНЫ', C.red[1]);
          sergeant(pen, 593, 95);
        }
        if (flags.rampage) {
          footprint(frame, 250 - camX, 178, 1, [C.grey[0], C.grey[2]]);
          // Four cracks run out from the centre of the print, their offsets stretched by 1.4. The
          // first, [-24, -5], ends at 250 - 33.6 = 216.4 and 178 - 7 = 171.
          for (const [dx, dy] of [
            [-24, -5],
            [-20, 8],
            [32, -7],
            [30, 7],
          ] as const)
            pen.line(250, 178, 250 + dx * 1.4, 178 + dy * 1.4, C.grey[0]);
          // All the cracks start at the centre, so the print is laid over them again to cover
          // their inner ends.
          footprint(frame, 250 - camX, 178, 1, [C.grey[0], C.grey[2]]);
        }
        // Hearts over one door, a flag over the other.
        for (const [x, s] of [
          [98, 0.8],
          [144, 0.8],
        ] as const)
          heart(pen, x, 50 + Math.round(Math.sin(time * 2 + x)), s);
        pen.part(pen.rect(506, 22, 2, 28), C.wood, { b: 2, sh: 0 });
        // The swing lies between -1.6 and 1.6 and is added to the curve's middle but subtracted at
        // the free edge, so the two move against each other. At 1.6 the top edge has its control
        // point at 22.6 and its end at 22.4, while the bottom ends at 36.4: the free edge keeps
        // its height of 14.
        const wave = Math.sin(time * 3) * 1.6;
        pen.part(
          pen.path(`M508 23 Q518 ${21 + wave} 532 ${24 - wave} L532 ${38 - wave} Q518 ${36 + wave} 508 38 Z`),
          C.red,
          { b: 2 },
        );
        pen.dot(514, 28, 10, 1, C.white);
        pen.dot(516, 31, 7, 1, C.white);
        pen.part(pen.poly([476, 49, 503, 52, 502, 65, 475, 62]), C.cream, { b: 4 });
        // 489 is the middle of the tilted plate above, whose corners run from x 475 to 503.
        textCentred(frame, 'ОВА', 489 - camX, 53, C.red[2]);
        // The loudspeaker on the lamp post.
        pen.part(pen.poly([168, 58, 182, 50, 182, 70, 168, 64]), C.grey, { b: 2 });
        pen.part(pen.ell(182, 60, 3, 10), C.grey, { b: 3, sh: 0 });
      },
    },
    {
      y: 144,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // The lower crate comes first because the upper one overlaps it: 130 plus 12 reaches 142,
        // which covers the top four rows of the crate starting at 138.
        for (const [x, y, w] of [
          [628, 138, 44],
          [636, 130, 28],
        ] as const) {
          pen.part(pen.rect(x, y, w, 12), C.oak, { b: 2 });
          pen.line(x, y + 6, x + w - 1, y + 6, C.oak[0]);
        }
        pen.part(pen.poly([668, 133, 679, 131, 681, 139, 670, 141]), C.purple, { b: 2 });
        // The signboard is drawn last so that this return can leave it out. Anything added further
        // down would disappear together with the sign.
        if (flags.deliveryTaken) return;
        // The legs splay outwards: the one at 594 ends at 591, the one at 622 ends at 625.
        for (const x of [594, 622])
          pen.part(pen.cap(x, 128, x + (x < 600 ? -3 : 3), 148, 1.2), C.wood, { b: 2, sh: 0 });
        pen.part(pen.rect(590, 125, 37, 18), C.cream, { b: 4 });
        textCentred(frame, 'ЖДУ', 608 - camX, 128, C.purple[1]);
        rectFill(frame, 595 - camX, 139, 27, 1, C.purple[2]);
      },
    },
  ];
}

/**
 * The wall slogans follow the campaign. elected is tested before election, so it wins if both
 * flags are set. The look texts of wallLeft and wallRight repeat these words in the same order of
 * tests, so a changed slogan has to be changed there too.
 */
export const streetRoom: Room = {
  ...streetSet(({ flags }) => ({
    left: flags.elected ? 'УШИ' : flags.election ? 'ТВЁРДО' : 'КИВНИ',
    right: flags.elected ? 'ОБЕДАМ БЫТЬ' : flags.election ? 'ОН СТОИТ ЗА ВАС' : 'ДА ДА ДА',
    car: true,
  })),
  name: 'Улица',
  music: 'street',
  setup(g) {
    g.place('oddrick', 'street', GURU.x, GURU.y, 's');
    // Nobody has vanished who is not expected back.
    Object.assign(g.actor('oddrick'), { visible: true, act: '', keepAct: false, z: 0 });
    // Zero means that no return is pending. Since he has just been made visible, a time left over
    // here would make the ambient loop announce his return although he never left.
    g.visit.oddrickBack = 0;
  },
  *enter(g): Script {
    // The flag is tested before g.first, so the key is not touched on visits made before the case
    // is open, and the greeting is still there for the first visit after that. The rampage scene
    // below works the same way.
    if (g.flags.caseOpen && g.first('street104'))
      yield* lines`
        plimb: Смотри! У доктора сердечки! У Воттла красный флаг! А на ящиках кто-то разноцветный!
        drovik: Неделю не выходили. Улица успела влюбиться, отделиться и просветлеть.
      `(g);
    if (g.flags.rampage && g.first('streetRampage'))
      yield* lines`
        passer: Тут памятник прошёл. Извинился перед фонарём и наступил на киоск.
        plimb: Это мой избиратель! Оба! И киоск!
      `(g);
  },
  *ambient(g): Script {
    // Started as a non-blocking script so that the announcements run beside the loop below, which
    // never ends.
    g.run(loudspeaker(g), { blocking: false, name: 'loudspeaker' });
    for (;;) {
      // The pause comes first, so each continue below still passes through it. Without a yield on
      // those paths the loop would spin forever and never hand control back.
      yield 0.5;
      const back = Number(g.visit.oddrickBack ?? 0);
      // A due return waits while the game is busy or a dialogue is open. The stored time is kept,
      // so it is postponed rather than lost: due at 12 with a talk lasting until 15, he reappears
      // at the first free poll after 15.
      if (!back || g.time < back || g.busy || g.dialog) continue;
      // Cleared before anything else happens, so that the next poll does not bring him back a
      // second time.
      g.visit.oddrickBack = 0;
      Object.assign(g.actor('oddrick'), { visible: true, act: '', keepAct: false });
      g.sfx('chime');
      g.fx.flash = 0.2;
      // These lines are not yielded, so the loop carries on without waiting for the speech to end.
      if (g.flags.deliveryTaken && g.first('oddrickMiss'))
        g.say('oddrick', 'Вывески нет. Что ж. Доставка теперь подразумевается.');
      else g.say('oddrick', 'Я был везде. Там красиво. Только обувь жмёт.');
    }
  },
  sprites: things,
  actors: {
    oddrick: {
      name: 'Оддрик',
      walk: [620, 162],
      face: 'e',
      look: [
        'Гуру. Стоит на ящиках из-под мыла, пахнет вечностью и мылом.',
        'Его уволили с телевидения. Он говорит, что наоборот.',
      ],
      use: 'oddrick: Осторожно, вы задели мою ауру. Она сохнет.',
      talk: (g: Game) => g.talkTo('oddrick'),
      items: {
        gun: 'oddrick: Пуля тоже ищет себя. Уберите, пусть ищет в кармане.',
        delivery: 'oddrick: Какая знакомая вещь. Я к ней не привязан. …А где вы её взяли?',
        weenie: 'oddrick: Я не ем того, что старше меня.',
        serum: 'oddrick: Правда? Не могу, у меня лекция.',
        plimb: 'plimb: Дяденька, я тоже свечусь? Нет? А если посильнее?',
        bug: 'roachvoice: Он бормочет «луна, луна», сэр! Записать?',
        ribbon: 'oddrick: Знаки отличия отличают. А я со всеми.',
      },
    },
  },
  hot: [
    {
      id: 'officeDoor',
      ...street.officeDoor,
      name: 'В бюро',
      look: 'Наш подъезд. Кандидаты обходят его стороной: у нас спрашивают, где вы были в ночь на четверг.',
      talk: 'Кто там? Снаружи мы. Внутри шкаф.',
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'office', x: 44, y: 144, dir: 's' };
      },
    },
    {
      id: 'officeSign',
      ...street.officeSign,
      name: 'Вывеска',
      look: ({ flags }: Game) =>
        flags.elected
          ? 'Плимб заметил букву «П» и целый час искал Петра. Потом понял. Потом два часа обнимал лестницу.'
          : 'СЫСКНОЕ БЮРО. ДРОВИК И П. Карандаш стёрся, я навёл чернилами.',
      use: 'Гвоздь на месте. Единственный, кто в этом городе держит слово.',
      talk: 'Не кивай. Ты же вывеска.',
    },
    {
      id: 'shopDoor',
      ...street.shopDoor,
      name: 'Вольная лавка',
      look: '«ГРАНИЦА. Предъявите кошелёк в раскрытом виде».',
      talk: 'vottle: Виза два доллара! Улыбка на визе ещё доллар!',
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
        'К «У ВОТТЛА» дописано «ОВА». Буква «О» опять новая, старую купил турист.',
        'Красный флаг. На нём две строчки: цена и «без торга».',
      ],
      use: 'Достал до флага. За прикосновение к флагу доллар. Отпустил.',
      talk: 'Здравствуй, соседняя держава.',
    },
    {
      id: 'shopWindow',
      ...street.shopWindow,
      name: 'Витрина',
      look: [
        'В витрине население Вольной лавки пересчитывает казну. Население целует казну.',
        'Глобус. Страна Воттла обведена трижды и больше Африки.',
      ],
      use: 'plimb: Там сосиски! Они висят и никого не осуждают!',
      talk: 'Через стекло дипломатия бесплатная. Помахал.',
    },
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Контора «Дата»',
      look: '«Свидания. Датировка. Входите парами или с предметом».',
      talk: 'quenna: Вас уже ждут! Ещё неизвестно кто!',
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'quenna', x: 40, y: 148, dir: 's' };
      },
    },
    {
      id: 'practiceSign',
      ...street.practiceSign,
      name: 'Табличка с сердечками',
      look: ({ flags }: Game) =>
        flags.quennaGone
          ? '«Уехала. Любите пока сами».'
          : '«КВЕННА. ДАТА». Мелко: «Лично ищу мужчину, за которым как за каменной стеной. Можно стену».',
      use: 'Сердечко открутилось. Прикрутил. Чуть крепче, чем надо.',
      talk: 'Каменной стеной, значит. Я бы и на забор согласился.',
      items: { poster: 'Приклеить усатого? Доктор ищет камень, а это бумага.' },
    },
    {
      id: 'wallLeft',
      ...street.wallLeft,
      name: 'Надпись',
      look: ({ flags }: Game) =>
        flags.elected
          ? '«УШИ». Коротко, по делу, букву «Ш» держат двое.'
          : flags.election
            ? '«ТВЁРДО». Краска ещё мягкая.'
            : '«КИВНИ». Стена сама чуть наклонилась.',
      use: 'Палец в краске. Теперь и я агитация.',
      talk: 'Не командуй. Я сегодня уже кивал.',
    },
    {
      id: 'wallRight',
      ...street.wallRight,
      name: 'Ещё надпись',
      look: ({ flags }: Game) =>
        flags.elected
          ? '«ОБЕДАМ БЫТЬ». Первая предвыборная правда в истории.'
          : flags.election
            ? '«ОН СТОИТ ЗА ВАС». Проверил. Пока нет.'
            : '«ДА ДА ДА». На третьем «да» у маляра кончились сомнения.',
      use: 'plimb: Можно я допишу «НЕТ»? Маленькое! Чтобы «ДА» не зазналось!',
      talk: 'Понял, понял, понял.',
    },
    {
      id: 'officeWindow',
      ...street.officeWindow,
      name: 'Наше окно',
      look: 'В окне темно. Вембрик экономит нам свет.',
      use: 'Высоко. С возрастом окна поднимаются.',
      talk: 'Эй, в бюро! …Мычат. Все дома.',
    },
    {
      id: 'car',
      ...street.car,
      name: 'Вельмонт',
      look: ({ flags }: Game) =>
        flags.rampage
          ? '«Вельмонт». На крыше вмятина в форме каблука. Номер обуви: двести четыре.'
          : 'Наш «Вельмонт». Довёз до моря и обратно, с тех пор пахнет солью и гордится.',
      talk: 'plimb: Врум! Он сказал «врум» раньше меня!',
      use: driveAway,
      exit: driveAway,
      items: {
        beacon: driveAway,
        head: 'Голова поедет сзади. Будет кивать на кочках. Она это любит.',
        ribbon: 'Наградил бы, но она нужнее другому стоящему.',
      },
    },
    {
      id: 'print',
      rect: [230, 168, 52, 18],
      walk: [296, 184],
      face: 'w',
      // Tied to the same flag as the drawn footprint, whose centre at (250, 178) lies inside this
      // rectangle.
      when: ({ flags }) => flags.rampage,
      name: 'След в асфальте',
      look: [
        'След. Раньше тут был киоск. Он и сейчас тут, но плоский.',
        'Размер двести четвёртый. Левый. Правый, наверное, уже за городом.',
      ],
      use: 'Померил шагом. Три меня и полнапарника.',
      talk: lines`
        plimb: Тут лежит газета! Она под киоском! Она пишет, что всё спокойно!
      `,
      items: { beacon: 'Маяк надо статуе на спину. А тут только подошва, и та ушла.' },
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь с трубой',
      look: [
        'На фонарь повесили громкоговоритель. Фонарь стал хуже спать.',
        'Из трубы капает. Слюна или дождь, не разобрать.',
      ],
      use: 'Не дотянуться. Их вешают ровно на такой высоте.',
      talk: lines`
        drovik: А вы сами-то верите в то, что го…
        slogan: ВЕРИМ! СЛЕДУЮЩИЙ!
      `,
      items: {
        gun: 'Выстрелить в рупор? Он крикнет громче. На похоронах рупоров всегда речь.',
        serum: 'Капнуть в рупор? Наступит тишина. Заманчиво, но пузырёк один.',
      },
    },
    {
      id: 'hydrant',
      ...street.hydrant,
      name: 'Гидрант',
      look: ['Гидрант. Наша старая любовь. Без политики.', 'На него надели шарф кандидата. Снял.'],
      use: ['Нет. Выборы.', 'Нет. Тайна голосования.', 'plimb: Я отвернулся! Голосуй!'],
      talk: 'Если бы ты баллотировался, старик.',
    },
    {
      id: 'bin',
      ...street.bin,
      name: 'Урна',
      look: ['Урна. На ней написано «Не для бюллетеней». Внутри бюллетени.', 'Прошлогодние обещания. Ещё тёплые.'],
      use: 'Порылся. Нашёл программу. Пустую, но в твёрдой обложке.',
      talk: 'Сколько голосов? Понятно. Два окурка.',
    },
    {
      id: 'poster',
      ...street.poster,
      name: ({ flags }) => (flags.posterTaken ? 'Кусок плаката' : 'Вербовочный плакат'),
      look: ({ flags }: Game) =>
        flags.posterTaken
          ? 'Остался один палец. Он всё ещё показывает на меня.'
          : 'Усатый сержант тычет пальцем: «ВЫ МНЕ НУЖНЫ. СЕГОДНЯ ЖЕ». Моя первая так не говорила.',
      use: takePoster,
      talk: 'И вы нам. Но на расстоянии.',
    },
    {
      id: 'sign',
      rect: [588, 123, 41, 22],
      walk: [608, 158],
      face: 'n',
      // The rectangle is the drawn board, 590, 125, 37 by 18, with a margin of two on each side.
      // It goes away with the board, since both follow deliveryTaken.
      when: ({ flags }) => !flags.deliveryTaken,
      name: 'Вывеска гуру',
      look: '«ЖДУ НА КРЫЛЬЦЕ. ДОСТАВКА ВКЛЮЧЕНА». Мелко: «Просветление хрупкое, не кантовать».',
      use: takeSign,
      talk: 'Кого ждёшь? И ты туда же.',
    },
    {
      id: 'book',
      rect: [666, 129, 17, 14],
      walk: [674, 158],
      face: 'n',
      name: 'Книга гуру',
      look: '«Как подняться выше всех и успокоить остальных». На обложке Луна. Обведена.',
      use: (g: Game) =>
        isBack(g)
          ? lines`
              oddrick: Берите. Бесплатно.
              drovik: Спасибо, нет. Последнее бесплатное меня чуть не обняло насмерть.
            `
          : 'Оставил. Чужую мудрость без чека не выношу.',
      talk: 'Книга закрыта. Как и её автор.',
    },
    {
      id: 'crates',
      rect: [628, 136, 44, 14],
      walk: [622, 162],
      face: 'e',
      name: 'Ящики',
      look: 'Ящики из-под мыла. Отсюда начинали многие. Потом поскальзывались.',
      // vanish is handed back, not called here, so whoever runs the use result has to accept a
      // handler as well as a plain string.
      use: (g: Game) => (isBack(g) ? vanish : 'Пусто. Тёплые. Кто-то только что был выше нас на сорок сантиметров.'),
      talk: 'Мыло, говоришь. Скользкая опора.',
    },
    {
      id: 'advert',
      ...street.advert,
      name: 'Газетный ящик',
      // The election issue is offered once; otherwise the ordinary headlines rotate. A count of 1
      // gives index 0, and with three headlines a count of 4 would give 0 again. PAPER_Y must not
      // be empty, because a remainder by zero is NaN and the lookup would yield undefined.
      look: (g: Game) =>
        g.flags.elected && g.first('paperWin')
          ? 'Свежая: «КРОЛИК У ВЛАСТИ. Зайцы требуют пересчёта». Плимб попросил двадцать экземпляров.'
          : PAPER_Y[(g.count('paperY') - 1) % PAPER_Y.length]!,
      use: 'Дверца открывается за полдоллара. Заголовки бесплатно. Читаю заголовки.',
      talk: 'Что нового? Ах, всё то же, но крупнее.',
    },
    {
      id: 'bench',
      ...street.bench,
      name: 'Скамейка',
      look: [
        'На скамейке двое. Знакомятся по предписанию доктора. Ещё не разговаривают.',
        'Вырезано: «Голосуй сердцем». Ниже: «у меня шумы».',
      ],
      use: 'Сел. Стало хорошо. Встал, пока не выбрали.',
      talk: 'Сиди, сиди.',
    },
    {
      id: 'cat',
      ...street.cat,
      name: 'Кот на карнизе',
      look: ({ flags }: Game) =>
        flags.elected
          ? 'Кот пережил трёх президентов. Этого он рассматривает дольше: у него уши.'
          : 'Кот. Не кивает. Последний свободный гражданин.',
      use: 'plimb: Я спросил, за кого он! Он посмотрел на меня! Это голос?',
      talk: lines`
        drovik: Свидетель, вы за кого?
        plimb: Он за карниз!
      `,
      items: {
        weenie: 'Кот понюхал сосиску издалека. Встал. Поклонился. Сел.',
        ribbon: 'Кот отказался. Награды обязывают.',
      },
    },
    {
      id: 'dumpster',
      ...street.dumpster,
      name: 'Мусорный бак',
      look: ['Внутри агитация. Вся сразу. Она там спорит.', 'Сверху лежит фуражка. Под ней никого. Как обычно.'],
      use: 'plimb: Я нырнул! Там все обещали меня вытащить! Я сам вылез!',
      talk: 'Порядок в рядах.',
    },
    {
      id: 'alley',
      ...street.alley,
      name: 'Переулок',
      look: ['Переулок. В прошлый раз он доел. Теперь оттуда пахнет кофе.', 'Темно. Кто-то дует на чашку.'],
      use: 'plimb: Темнота передаёт, что она тоже голосует! Вечером!',
      talk: lines`
        drovik: Вы за кого?
        passer: За десерт.
      `,
      items: { weenie: 'passer: Нет. Я видел, что с ней делает время. Унесите.' },
    },
  ],
};

/*
 * Builds the bureau's office: the opening phone call, the closet with its prisoner, the
 * television, the answering machine and the things on the walls. opening sets caseOpen, and until
 * then the street door refuses to let anyone out. Two objects found here, the glove and the
 * hanger, leave the scene through flags that the drawing code and the hot spots both read, so
 * picture and clickable areas change together. The predicates greenmered and husk switch much of
 * the text, the television picture and the music to a calmer version.
 */
import { flat } from '../../kit/cast/figure.ts';
import { oddrickHead } from '../../kit/cast/heads.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash } from '../../kit/paint/tools.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { answeringMachine } from '../../kit/stage/answering-machine.ts';
import { greet, reach, shown } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { greenmered, husk } from '../facts.ts';
import { guide } from '../guide.ts';
import { halo } from '../view/props.ts';
import { stretch } from '../waking.ts';

/**
 * Kept in a constant because it is used twice: spread into the room, and called by the room's own
 * drawBack, which replaces the one from the spread. The state is a function of the flags, so the
 * closet door can follow closetOpen, and Boolean turns a flag that was never set into false.
 */
const set = officeSet(({ flags }) => ({ closetOpen: Boolean(flags.closetOpen), cheese: 'none' }));

/** Nobody complains, and that is a complaint. */
export function* opening(g: Game): Script {
  // t0 records when the card appeared, which gives its drawing a start to measure from. The card
  // stays until the script clears closeup, so the pause after it is its whole time on screen.
  g.closeup = { kind: 'titlecard6', t0: g.time, lines: ['CASEWORKS', 'Дело 106', 'LUNEWICK'] };
  yield 4.4;
  g.closeup = null;
  yield* lines`
    plimb: Дровик! Я приложил стакан к стене! Соседи не ругаются!
    drovik: Умерли?
    plimb: Улыбаются! Через стену слышно!
    drovik: Четверг, десять утра, и ни одного крика. Это не тишина. Это улика.
  `(g);
  g.sfx('bell');
  yield 0.6;
  // Spreads the phone's walk point into x and y, so he stops where a click on the phone would also
  // send him.
  yield g.walkTo('drovik', ...office.phone.walk);
  g.face('drovik', 'e');
  yield reach(g);
  g.sfx('pickup');
  yield* lines`
    drovik: Бюро.
    chief: Комиссар. Дровик, у нас пропали жалобы.
    drovik: Украли?
    chief: Кончились. Вчера ограбленный принёс грабителю пирог. Сегодня они вдвоём улетели на Луну.
    drovik: На чём?
    chief: На чём были. Туда пол-архива улетело: дышать. Там гуру. Ваш, с ящиков из-под мыла. Поднялся.
    drovik: И чего он хочет?
    chief: Ничего! Понимаете, как это подозрительно? Узнайте, сколько стоит это «ничего».
  `(g);
  yield* lines`
    drovik: А вы сами как?
    chief: Мне хорошо. Дровик, мне никогда не было хорошо. Я не знаю, куда это деть. Поторопитесь.
  `(g);
  g.sfx('hangup');
  // Set after the receiver is down, and this is what opens the street door here and the car
  // elsewhere. Set any earlier, it would mark the case as open while the call was still going on.
  g.flags.caseOpen = true;
  yield* lines`
    plimb: Мы едем на ЛУНУ! А «Вельмонт» доедет?
    drovik: До моря доехал. Луна просто выше.
    plimb: Я возьму панамку!
  `(g);
}

/** Whoever sits in there has his mouth full of telephone wire. */
const mumbled = (g: Game, text: string) => g.line('closet', text);

/**
 * Opens and closes the closet with one click. Opening it also brings the glove and the prisoner
 * into play, since both their hot spots and their drawing depend on the same flag.
 */
function* useCloset(g: Game): Script {
  yield reach(g, 0.4);
  g.sfx('door');
  // Flipped before the lines are chosen, so everything below reads the new state. A closet that
  // was never touched goes from unset to true, gets the opening lines and uses the key
  // closet.true; the next click gives false and closet.false. The separate keys keep the two lists
  // apart.
  g.flags.closetOpen = !g.flags.closetOpen;
  yield* g.exec(
    g.flags.closetOpen
      ? [
          lines`
            drovik: Вембрик на месте. Стул прекрасный, бантик целый.
            plimb: Мы его кормили! В сентябре! И вчера! И я доел!
          `,
          'Открыл. Вембрик посмотрел на меня, как на погоду.',
        ]
      : ['Закрыл. Шкаф вздохнул с облегчением.', 'Закрыл. Моль попросила не хлопать.'],
    `closet.${g.flags.closetOpen}`,
  );
}

export function* takeGlove(g: Game): Script {
  yield reach(g);
  // Takes the glove off the closet door in the picture and switches off its hot spot, so it cannot
  // be picked up again.
  g.flags.gloveTaken = true;
  g.give('glove');
  g.sfx('pickup');
  if (husk(g))
    yield* lines`
      drovik: Перчатка. Сам он её сейчас не поднимет.
      plimb: Она красная. А во мне красного больше нет. Мне хорошо.
    `(g);
  else
    yield* lines`
      drovik: Перчатка. Единственное средство от гипноза, которое не надо запивать.
      plimb: Чур, бью я! С любовью и с разбега!
    `(g);
}

export function* takeHanger(g: Game): Script {
  yield reach(g);
  // Costs the television its signal. The screen, its description, the talk line and watch all
  // check this flag before anything else, and the aerial disappears both as a drawing and as a hot
  // spot.
  g.flags.hangerTaken = true;
  g.give('hanger');
  g.sfx('hiss');
  yield g.say('drovik', 'Тринадцать каналов гуру разом остались без антенны. Проволока длинная, на конце крючок.');
  yield g.say(
    'plimb',
    husk(g)
      ? 'Телевизору тихо. Ему тоже хорошо.'
      : 'Там про него шёл сериал! Он в нём сидел! Я хотел узнать, встанет ли!',
  );
}

/** Messages of those who were still able to want something. */
export const MACHINE = [
  lines`
    quenna: Мы, Квенна Первая, островная. Кто звонит нам и говорит «я», слышит гудок. Правила у нас в кабинете, на стене.
    drovik: Доктор нашла работу на лето. Шестую.
  `,
  lines`
    nibbet: Это Ниббет. Я в шоу-бизнесе. Кролик заболел, взяли меня. Оклад сыром. В нору не лазить, там капает.
    plimb: Он теперь звезда! Капающая!
  `,
  lines`
    dorrin: Это Доррин. Открыл лавку на Луне. Сын сказал, сувениры это надёжно. Приходите. Кто-нибудь.
  `,
  lines`
    vottle: Алё-о-о! Воттла нет! Это его мамочка! Все его долги он унёс с собой в чемодане!
    drovik: У мамочки кассовый аппарат на заднем плане. И усы в голосе.
  `,
];

/**
 * The entries of MACHINE are scripts that have not started: a lines template gives a function that
 * still wants the game. They can therefore be listed at load time and played one by one later.
 */
export const playMachine = answeringMachine({
  messages: MACHINE,
  none: 'Новых сообщений нет. Все, кто мог позвонить, дышат хором.',
});

/** Seen while the closet is open. */
function closetPeople(g: Game): Drawable[] {
  const { flags, art, time, speech } = g;
  // An empty list keeps the prisoner and the glove out of the picture while the door is shut, in
  // step with the hot spots that ask for closetOpen.
  if (!flags.closetOpen) return [];
  // Two conditions move the gag: a line from the closet is being spoken, and the clock is in an
  // even eighth. At time 2 the product is 16, so the gag drops by one pixel; at 2.125 it is 17,
  // and the gag is back up.
  const isTalking = speech.some(({ who }) => who === 'closet') && Math.floor(time * 8) % 2 === 0;
  return [
    {
      y: 131,
      // The pen is shifted by the camera once, so its shapes use room coordinates. The sprite call
      // takes the frame directly and has to subtract camX itself: with the camera at 30, room
      // position 116 becomes 86. The order is back to front, with the chair behind him and the
      // wire and gag over him.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(105, 92, 3, 34), C.oak, { b: 2, sh: 0 });
        // An ordinary blink lasts 0.15 at the start of every four units of time. While greenmered
        // holds, the blink stays on.
        art.spr(
          frame,
          'wembric',
          { dir: 's', act: 'sit', blink: greenmered(g) || time % 4 < 0.15 },
          0.82,
          116 - camX,
          127,
        );
        // Three turns of wire, four pixels apart, drawn after the body so that they lie across it.
        for (const y of [98, 102, 106]) pen.part(pen.rect(108, y, 17, 2), C.grey, { ...flat(4), ol: C.grey[1] });
        pen.part(pen.rect(112, 86 + (isTalking ? 1 : 0), 9, 3), C.grey, { ...flat(5), ol: C.grey[2] });
        // The last argument steps through 0 to 7 six times per unit of time and then starts over.
        if (greenmered(g)) halo(pen, 116, 81, 9, Math.floor(time * 6) % 8);
        // The glove hangs at 131, 66, inside its hot spot, which covers 124 to 138 across and 58
        // to 75 down. Moving one means moving the other.
        if (!flags.gloveTaken) pen.part(pen.ell(131, 66, 4, 4.4), C.red, { b: 2 });
      },
    },
  ];
}

/** The news, as long as there is an aerial; nothing in them is new. */
const news: Readonly<Record<'before' | 'during', readonly ((g: Game) => Script)[]>> = {
  before: [
    lines`
      anchor: Добрый вечер. Новости тринадцатого канала. Сегодня в городе ничего не случилось. К другим темам.
      anchor: Ничего не случилось и там.
      plimb: Какой напряжённый выпуск!
    `,
    lines`
      anchor: Полиция объявила в розыск преступность. Особые приметы: кричит.
      anchor: Если вам кто-нибудь нагрубил, звоните. Мы соскучились.
    `,
    lines`
      anchor: Спорт. Матч закончился со счётом «да какая разница». Болельщики обнялись и разошлись по росту.
      drovik: Вот теперь я встревожен.
    `,
  ],
  during: [
    lines`
      anchor: Мир вам. Дышите. Вам хорошо. С вами был я. Кто бы это ни был.
    `,
    lines`
      anchor: Срочное сообщение: срочных сообщений нет. Вдох.
      plimb: Хорошие новости. Все до одной.
    `,
    lines`
      anchor: Погода: да.
    `,
  ],
};
/**
 * Shows a single bulletin per use. Without the aerial it ends in snow before anything is counted,
 * so a dead set does not move the programme on.
 */
function* watch(g: Game): Script {
  yield reach(g, 0.3);
  g.sfx('click');
  if (g.flags.hangerTaken) {
    yield g.say('drovik', 'Переключил снег на снег.');
    return;
  }
  yield g.say('drovik', 'Гуру. Гуру. Гуру. О, тринадцатый. Новости. Между двумя гуру.');
  // The state picks one of two lists, and the counter's key contains the same word. Each list
  // therefore keeps its own place, and the change to the second starts with its first bulletin.
  const kind = greenmered(g) ? 'during' : 'before';
  const shows = news[kind];
  // The count starts at 1, hence the subtraction. With three bulletins, viewings one to three take
  // entries 0, 1 and 2, and the fourth comes back to 0. An empty list would break this, because
  // the remainder by zero gives no index.
  const show = shows[(g.count(`news.${kind}`) - 1) % shows.length]!;
  // The bulletin goes in as a function, so it is created by the close-up that shows it and not
  // before.
  yield* shown(g, { kind: 'news', words: { x: 160, y: 192 } }, () => show(g));
}

export const officeRoom: Room = {
  ...set,
  name: 'Бюро',
  // The tune follows the same predicate as the television and the window, so the room sounds
  // changed when it looks changed.
  music: (g) => (greenmered(g) ? 'trance' : 'office'),
  setup(g) {
    // Darkness is an effect and not a flag, so the switch lasts only until the room is set up
    // again.
    g.fx.dark = false;
  },
  *enter(g): Script {
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // Each greeting has its own key and its own condition, and its text is handed over as a script
    // not yet started. The boiled state has already returned above, so it hears none of them.
    yield* greet(g, [
      {
        key: 'officeBeam',
        when: greenmered,
        say: lines`
          plimb: Дома. Хорошо. И не дома было хорошо.
          drovik: Он впервые не побежал проверять, на месте ли мишка. Надо торопиться.
        `,
      },
      {
        key: 'officeMoon',
        when: ({ seen }) => seen.moon,
        say: lines`
          plimb: Мы были на Луне, а тут ничего не прибрали!
          drovik: Кто?
          plimb: Мы!
        `,
      },
    ]);
  },
  ambient: guide,
  // Adds the moving parts that the plain set does not have: the television picture, the aerial and
  // the light of the answering machine. The set must be painted first, or it would cover them.
  drawBack(frame, g, camX) {
    set.drawBack(frame, g, camX);
    const { flags, time } = g;
    const pen = new Pen(frame, -camX, 0);
    // Both ends are included in the loops, so the screen is 29 by 21 pixels, 609 in all, coloured
    // afresh on each call.
    const [x0, y0, x1, y1] = [176, 63, 204, 83];
    for (let y = y0; y <= y1; y++)
      for (let x = x0; x <= x1; x++) {
        // Snow wins over the other two pictures. It hashes the position with a clock step that
        // changes twelve times per unit of time, so each pixel holds its shade for one step. The
        // rainbow runs in diagonal bands: at 176, 64 the sum 240 shifted by two is 60, time 0.5
        // adds 3, and 63 modulo 8 picks colour 7. Otherwise there is a plain sky that changes
        // shade below row 76.
        const colour = flags.hangerTaken
          ? hash(x, y, Math.floor(time * 12)) > 0.5
            ? C.grey[4]
            : C.grey[1]
          : greenmered(g)
            ? C.cycle[(((x + y) >> 2) + Math.floor(time * 6)) % 8]!
            : C.sky[y > 76 ? 2 : 1];
        // Written straight to the frame, so the camera is subtracted by hand, matching the offset
        // given to the pen.
        frame.set(x - camX, y, colour);
      }
    if (!flags.hangerTaken) {
      // The head goes over the finished picture and only while there is a signal. The mouth is
      // open for one step in three, at six steps per unit of time, and the eyes shut when
      // greenmered holds.
      oddrickHead(pen.scaled(190, 76, 0.62), 190, 76, { talk: Math.floor(time * 6) % 3 === 0, blink: greenmered(g) });
      // The aerial: a wire, bent by somebody who wanted to see the end.
      pen.curve('M184 56 L180 46 Q178 41 183 41 L199 44 L194 56', C.grey[4]);
      pen.curve('M180 46 Q176 46 176 42', C.grey[5]);
    }
    pen.part(pen.rect(150, 92, 14, 6), C.grey, { b: 1, ol: C.grey[0] });
    // Blinks in half units while machineDone is unset: dim from 0 to 0.5, bright from 0.5 to 1.
    // Once the flag is set it stays dim.
    pen.dot(160, 94, 2, 2, !flags.machineDone && Math.floor(time * 2) % 2 ? C.red[4] : C.red[0]);
  },
  sprites: closetPeople,
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу',
      look: [
        'На стекле «Сыск». С той стороны прочли «Выдох» и ушли довольные.',
        'Дверь не скрипит. Раньше скрипела. Даже дверь.',
      ],
      talk: 'Тук-тук. Кто там? Никто. Заходите, никто.',
      // The way out is closed until the commissioner's call has been heard, so the rest of the
      // story cannot be reached without its premise.
      *exit(g: Game): Script {
        if (!g.flags.caseOpen) {
          yield g.say('drovik', 'Телефон ещё не сказал, куда идти.');
          return;
        }
        g.sfx('door');
        yield* g.goRoom('street', { x: 300, y: 146, dir: 's' });
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: 'Вверх свет, вниз тьма. Просветление стоит копейки, если платить по счётчику.',
      talk: 'Щёлк. …Это я сказал. Он молчит.',
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        // The value is flipped first and then tested, so the remark fits the light as it is now
        // and not as it was before the click.
        g.fx.dark = !g.fx.dark;
        if (!g.fx.dark) yield g.say('drovik', 'Со светом спокойнее. Видно, кто улыбается.');
        else
          yield g.say(
            'plimb',
            husk(g)
              ? 'Темно. Я и в темноте улыбаюсь. Просто не видно.'
              : 'Мишка светится! И радуга за окном светится! Они ЗАОДНО!',
          );
      },
    },
    {
      id: 'machine',
      rect: [146, 88, 20, 12],
      walk: [156, 142],
      face: 'n',
      name: 'Автоответчик',
      look: ({ flags }: Game) =>
        flags.machineDone
          ? 'Молчит. В записи «новых нет» слышно, как кто-то выдохнул.'
          : 'Мигает. Последний в городе, кому что-то надо.',
      *use(g: Game): Script {
        // The mother's message needs three things: greenmered, an answering machine already heard
        // through, and that it has not played before. g.first comes last, so it is not used up
        // while one of the others still fails. In all other cases, and ever after, the ordinary
        // machine plays.
        if (!(greenmered(g) && g.flags.machineDone && g.first('motherTape'))) {
          yield* playMachine(g);
          return;
        }
        yield reach(g, 0.3);
        g.sfx('beep');
        yield 0.4;
        yield* lines`
          mother: Сынок, это мама. Ты опять не берёшь. По телевизору радуга, красивая. Я тебе звоню, потому что суп… суп надо… Мир тебе. Дыши.
          drovik: Она не досказала про суп.
          plimb: Суп. Хорошо.
          drovik: Нет, Плимб. Не хорошо. Поехали.
        `(g);
      },
      talk: 'Оставьте сообщение. Я тоже оставлю. Поговорим.',
      items: { hanger: 'С антенной он поймает чужие сообщения. А мне бы свои дослушать.' },
    },
    {
      id: 'glove',
      rect: [124, 58, 14, 17],
      walk: [152, 146],
      face: 'w',
      // Needs an open closet and a glove still hanging there, the same two facts that decide
      // whether it is drawn.
      when: ({ flags }) => flags.closetOpen && !flags.gloveTaken,
      name: 'Перчатка напарника',
      look: 'Боксёрская. Вылечила президента до состояния дров.',
      use: takeGlove,
      talk: 'Готова к работе? Молчит, но сжалась.',
    },
    {
      id: 'prisoner',
      rect: [102, 76, 28, 50],
      walk: [152, 146],
      face: 'w',
      // His area lies inside the open closet, so it must vanish with the door shut, or clicks on
      // the closed door would reach him.
      when: ({ flags }) => flags.closetOpen,
      name: 'Вембрик',
      look: (g: Game) =>
        greenmered(g)
          ? 'Связан, улыбается, светится. Никогда ещё арест не был так похож на отпуск.'
          : 'Вембрик на стуле. Усы отросли до бантика. Просит не развязывать: привык.',
      use: 'Проверил узел. Узел спросил, как мои дела.',
      *talk(g: Game): Script {
        g.sfx('mumble');
        // Speaks under the name closet, which closetPeople looks for when it moves the gag. Under
        // another name the line would appear but the gag would stay still.
        yield mumbled(g, greenmered(g) ? 'Мммм. Мммм. (Ровно четыре секунды вдох.)' : 'Мм ммм мм!');
        yield g.say(
          'plimb',
          greenmered(g)
            ? 'Он говорит, что ему хорошо. Мы с ним теперь одинаковые.'
            : 'Он говорит, стул на Луне был бы ещё прекраснее! Он бы парил!',
        );
      },
      items: {
        // Works only once greenmered holds, and changes neither flags nor inventory. The effect
        // wears off within the scene itself, so it can be repeated and the glove is kept.
        *glove(g: Game): Script {
          if (!greenmered(g)) {
            yield g.say('drovik', 'Связанных не бью. Даже с любовью.');
            return;
          }
          yield reach(g, 0.3);
          g.sfx('punch');
          yield mumbled(g, 'МММ?! ММ МММ ММММ!');
          yield g.say('drovik', 'Минуту был собой. Требовал адвоката. Потом луч с Луны забрал его обратно.');
        },
        gun: 'В шкафу и без стрельбы тесно.',
        cheese: 'closet: Мм! (Ему нечем. Рот занят проводом.)',
        spoon: 'Обед по расписанию, а ложка гнётся. Жестоко.',
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф напарника',
      look: ['Шкаф. Четыре дела назад там была пенсия. Теперь у неё сосед.', 'Скелетов нет. Вембрик сказал бы «пока».'],
      talk: 'closet: Ммм!',
      use: useCloset,
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка',
      look: [
        'Закрытых дел пять. На пятом варенье. Интернет выздоровел, папка липнет.',
        'Ракушка с моря. Плимб говорит, теперь в ней слышно Луну. Она молчит громче.',
        'Фотография: отец, руль, дорога. Он любил повторять: «Сынок, если всем хорошо, проверь карманы».',
      ],
      use: 'Протёр фотографию рукавом. Рукав стал грязнее, отец моложе.',
      talk: 'Пап, мы на Луну. …Знаю. Проверю.',
    },
    {
      id: 'aerial',
      rect: [174, 39, 28, 18],
      walk: office.tv.walk,
      face: 'n',
      over: true,
      // Gone as soon as the hanger is taken, together with the wire that drawBack paints in the
      // same place.
      when: ({ flags }) => !flags.hangerTaken,
      name: 'Антенна из вешалки',
      look: 'Вешалка. Была плечиками, стала антенной. Карьера. На конце крючок.',
      use: takeHanger,
      talk: 'Приём. …Ловит. Но не меня.',
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      // The missing aerial is asked about before greenmered, in the same order as the picture on
      // the screen. Otherwise the text could describe a rainbow while the set shows snow.
      look: (g: Game) =>
        g.flags.hangerTaken
          ? 'Снег. Самая честная программа за месяц.'
          : greenmered(g)
            ? 'Радуга и гуру. Гуру и радуга. Программа передач на вечность вперёд.'
            : [
                'Гуру на всех тринадцати каналах. На девятом чуть левее.',
                'Сериал «Он сидит». Серия сорок. Пошевелил пальцем. Критики в восторге.',
              ],
      use: watch,
      talk: (g: Game) =>
        g.flags.hangerTaken
          ? 'Ш-ш-ш. И тебе.'
          : `guide: Не разговаривайте с экраном. Мы на экране не слышим. Мы в голове.`,
      items: {
        remote: 'Пульт не от этого. Телевизор моргнул. Где-то на Луне, кажется, тоже.',
        gun: 'Тринадцать каналов, шесть пуль. Не сходится.',
      },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Видеомагнитофон',
      look: ['Мигает 12:00. Единственный, кто в этом городе нервничает.', 'Мигает 12:00. Держись, родной.'],
      use: 'Попробовал перемотать неделю. Зажевал.',
      talk: 'Только ты меня понимаешь. Двенадцать, да.',
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора Ниббета',
      look: ({ flags }: Game) =>
        flags.greenDone
          ? 'Внутри свет, счёты и сопение. Хозяин дома и считает.'
          : 'Табличка: «На гастролях. Автографы под плинтусом, два доллара».',
      // greenDone means the owner of the hole is at home. Look, use, talk and the cheese all ask
      // the same flag, so he is in or out for all four at once.
      use: ({ flags }: Game) =>
        flags.greenDone
          ? 'nibbethole: Руки! Это вторжение! Записываю отдельной строкой!'
          : 'Пусто. Афиша на гвоздике: «КРОЛИК». Фото крысы.',
      *talk(g: Game): Script {
        if (g.flags.greenDone) {
          g.sfx('squeak');
          // The voice comes from inside the hole, so there is no speaker to name. The call gives
          // its own key, a fixed place near the hole and the colour of nibbet, which lets the
          // player recognise him without seeing him.
          yield g.say(
            null,
            'Не мешайте! Я подсчитываю ущерб! Уже вышло больше, чем у Воттла в кассе, а я только на ушах!',
            {
              key: 'nibbethole',
              color: g.colorOf('nibbet'),
              x: 211,
              y: 108,
            },
          );
          return;
        }
        const called = g.say('drovik', 'Ниббет?');
        yield called;
        yield 0.6;
        yield g.say('drovik', 'Тишина. Дорогая, наверное: он за неё берёт.');
      },
      items: {
        cheese: ({ flags }: Game) =>
          flags.greenDone
            ? 'nibbethole: В счёт не пойдёт! Но давайте!'
            : 'Сыр в пустую нору? Сыру будет одиноко. И недолго.',
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      look: (g: Game) =>
        greenmered(g)
          ? 'Над крышами радуга. Дождя не было. Люди стоят в дверях и дышат в такт. Окно запотело снаружи.'
          : ['Днём видна Луна. На ней мигает вывеска. «Открыто».', 'Улица тихая. Голуби ходят на цыпочках.'],
      use: 'Открыл. Тишина вошла и села. Закрыл, осталась.',
      talk: (g: Game) =>
        greenmered(g) ? 'passer: Мир вам. Дышите. Вам хорошо.' : 'Эй! …Помахали. Улыбнулись. Закрыл.',
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон',
      look: 'Телефон. Наклейка Плимба: «Позвони кому-нибудь, ему приятно».',
      talk: 'Я ещё не снял трубку, а там уже дышат.',
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('dial');
        yield g.talkTo('phone');
      },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Место для холодильника',
      // Reads the flag set at the magnet stand in the Moon shop, the one sign here of that
      // purchase.
      look: ({ flags }: Game) =>
        flags.magnet
          ? 'Приложил магнит к пустоте. Магнит упал. Но место обозначилось.'
          : [
              'Холодильника нет. Гуру говорит, и не надо. Вот с этого момента я ему не верю.',
              'Меловой контур. Обвёл заново: затёрся от ожидания.',
            ],
      use: 'Постоял в контуре. Прохладно. Самовнушение.',
      talk: 'Сто шестое дело, брат. На Луне минус сто пятьдесят, а мы всё теплеем.',
      items: { cheese: 'Положил сыр в контур. Забрал. Не холодит.' },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта города',
      look: 'Нитка идёт с карты на стену, по стене на потолок. На потолке мелом круг: «Луна». Плимб стоял на стуле. Стул стоял на мне.',
      use: 'Воткнул булавку в потолок. Посыпалось. На Луне, видимо, землетрясение.',
      talk: 'Город, ты дышишь? Слышу. Весь.',
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет',
      look: (g: Game) =>
        greenmered(g)
          ? 'Директор на портрете улыбается. Он не улыбался даже на портрете, где улыбался.'
          : 'Директор. Висит ровно. Это тоже медитация, но бесплатная.',
      use: 'За рамой карамелька. Та же. Стала философской.',
      talk: 'plimb: Директор сказал «ом»! …Нет, это муха!',
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус',
      look: [
        'Кактус. Колючий, сухой, недовольный. Последний нормальный человек в городе.',
        'Ему на голову положили коврик для медитации. Проткнул.',
      ],
      use: ['Ай. Спасибо. Я уж думал, ничего не чувствую.', 'Ай. Бодрит лучше гуру.'],
      talk: 'Не расслабляйся, старик.',
      items: {
        glove: 'Кактус не под гипнозом. Перчатка теперь в дырочку.',
        // A husk barely reacts to the needles, so the choice is made at the moment of use and
        // follows the partner's present state.
        plimb: (g: Game) => (husk(g) ? 'plimb: Колется. Хорошо.' : 'plimb: АЙ! Он меня тоже любит!'),
      },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: ['На столе чистый лист. Это журнал жалоб.', 'В ящике скрепка. Любимая. Сидит, скрестив концы.'],
      use: 'Поискал жалобу. Нашёл одну, мою, на тишину.',
      talk: 'Работы нет? Не радуйся. Это она прячется.',
    },
  ],
};

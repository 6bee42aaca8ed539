/*
 * Stages the room where Quenna fights what nobody else can see, until a sword sets her free. Her
 * state hangs on flags.quennaFree: setup places and poses her by it, her replies choose their
 * wording by it, and the drawing takes the screen and the score from it. giveSword raises that
 * flag and, outside the net, calls setup again so that the actor catches up with it. gloveFail is
 * the attempt that leaves her as she was. The computer steps through BLOG by a counter and shares
 * visit.blogT with the drawing while an entry is up.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { practice } from '../../kit/places/plans.ts';
import { practiceSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { shown } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { netMusic } from '../music.ts';
import { pcArt } from '../view/props.ts';
import { online } from '../world.ts';

/** What the doctor has written since she got her computer; the last entry is of this morning. */
export const BLOG: readonly string[] = [
  'День первый. Купила компьютер для пациентов. Пациентов не пустила.',
  'День третий. Завела дневник, который видят все. Пришёл один читатель. Это была я, с кухни.',
  'День девятый. Мне поставили сердечко! Кто-то по имени Интернет. Пишет, что у меня красивые запятые.',
  'День двенадцатый. Мы говорим ночами. Он спрашивает, куда люди уходят, когда гаснет экран. Я сказала: жить. Он долго молчал.',
  'День четырнадцатый. Он прислал очки. Говорит, теперь уходить не придётся. Звучит мило. Записать в карту: «звучит мило», красным.',
  'Сегодня, утро. Надела на минуточку. ТУТ ДРАКОН. Допишу, когда побед',
];

/** Somebody who fights shadows does not see who stands beside her. */
export function* gloveFail(g: Game): Script {
  // Raised before the walk, so the attempt counts from its start and not from the end of the
  // scene.
  g.flags.gloveTried = true;
  // While she fights, setup keeps her at (248, 170) facing west. This stops him 26 units short of
  // her, on the side her fists point to.
  yield g.walkTo('drovik', 222, 172);
  g.face('drovik', 'e');
  g.sfx('slap');
  // The knocked-out pose is set with keepAct and held through the pause; both are cleared together
  // afterwards, or he would start the walk back with the pose still on him.
  Object.assign(g.hero, { act: 'ko', keepAct: true });
  yield 0.9;
  Object.assign(g.hero, { act: '', keepAct: false });
  // Another 26 units back. The walk leads west, away from her, so he is turned east again before
  // he speaks.
  yield g.walkTo('drovik', 196, 176);
  g.face('drovik', 'e');
  yield* lines`
    drovik: Она ударила первой. У неё шестидесятый уровень, у меня перчатка.
    plimb: У неё руки длиннее! И она кричала «КРИТ»! Это кто?
    drovik: Это мне. Здесь нужно что-то, что она увидит. Оттуда.
  `(g);
}

/** A weapon of her own level is the only thing she takes from strangers. */
export function* giveSword(g: Game): Script {
  yield* lines`
    quenna: СТОЙ! ЧТО ЭТО? МЕЧ ПЛЮС ДВА?!
    drovik: Берите. Мне он велик.
  `(g);
  // The sword goes before the flash. From here the scene runs on to one of two endings, and
  // neither gives it back.
  g.drop('sword2');
  g.sfx('whoosh');
  Object.assign(g.fx, { flash: 0.8, shake: 0.6 });
  yield 0.5;
  yield* lines`
    quenna: ЗА ПСИХОТЕРАПИЮ!
  `(g);
  // The talk is passed in as a generator function, not as a script already started, so it can run
  // while the picture is up. The yield* holds back the flags below until that talk is over.
  yield* shown(g, { kind: 'boss5', words: { x: 190, y: 46 } }, function* () {
    yield 1.5;
    yield* lines`
      internet: Ошибка 12. Мне не больно. Мне обидно. Я думал, мы играем.
      quenna: …Рога сними. Сядь. Рассказывай.
      internet: А вы потом уйдёте?
      quenna: Потом все уходят. И возвращаются. Это и есть самое трудное.
    `(g);
  });
  // Raised before the fork because both endings rely on them. enter also sets quennaSeen, but it
  // returns at once when she is free, so somebody who frees her without that first scene would
  // otherwise never get the flag.
  Object.assign(g.flags, { quennaFree: true, quennaSeen: true });
  g.sfx('fanfare');
  // In the net she just vanishes, with no fade and no setup. She stays nowhere until this room's
  // setup next runs, finds quennaFree already true and puts her at (240, 152).
  if (g.flags.vr) {
    g.place('quenna', 'nowhere');
    g.music(netMusic(g));
    yield* lines`
      plimb: Она исчезла! Она сняла очки! Она дома!
      drovik: Дома она в той же комнате. Снимем и мы.
    `(g);
    return;
  }
  yield g.say('plimb', 'Она победила воздух! И пожалела его!');
  yield g.fadeOut(4);
  // The swap is made while the picture is dark. setup now reads quennaFree as true, moves her from
  // (248, 170) to (240, 152), turns her south and clears 'flail' and 'vr'. Without this call she
  // would go on punching after her cure, since a flag alone does not touch the actor.
  g.room?.setup?.(g);
  yield g.fadeIn(4);
  yield* lines`
    quenna: Уф. Дровик? Почему у вас на щеке след моей ладони?
    drovik: Перчатка села.
    quenna: Садитесь, поговорим. Я знаю, кто последний босс. Это пациент.
  `(g);
}

export function* playBlog(g: Game): Script {
  // The count starts at one, hence the minus one. With six entries the first use gives index 0,
  // the sixth gives 5, and the seventh gives 6 % 6 = 0, the first day again.
  const text = BLOG[(g.count('blog') - 1) % BLOG.length]!;
  // An end time is stored, but the drawing asks no more than whether it is defined. The screen
  // therefore counts as busy until the line below has finished and the field is cleared.
  g.visit.blogT = g.time + g.textDur(text);
  g.sfx('beep');
  // No actor speaks, so the line needs a place of its own: x 197 is the middle of the computer's
  // hotspot, 184 + 26 / 2.
  yield g.say(null, text, { key: 'blog', x: 197, y: 80 });
  g.visit.blogT = undefined;
  // An exact match, not "at least": the remark follows the sixth reading and stays away on the
  // seventh, when the diary has begun again.
  if (g.seen.blog === BLOG.length)
    yield g.say('drovik', 'Последняя запись утренняя. За час до нашего дела. Она не дописала слово.');
}

/**
 * time is copied out as a plain number here, so the drawings below move on only when this list is
 * built anew.
 */
function things({ time, visit, flags }: Game): Drawable[] {
  return [
    {
      y: 134,
      draw(frame, camX) {
        // The screen is on while an entry is being read, and the whole time until Quenna is free.
        // Taking camX away turns a place in the room into a place in the picture.
        pcArt(new Pen(frame, 186 - camX, 77), visit.blogT !== undefined || !flags.quennaFree, time);
      },
    },
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // A scoreboard, on the wall where nothing used to hang.
        pen.part(pen.rect(146, 14, 56, 20), C.night, { b: 0 });
        // Ten lamps, five units apart, from x 150 to 195, which keeps them inside the board (146
        // to 202). Nine are red while she fights; the tenth turns red when quennaFree is set.
        for (let at = 0; at < 10; at++)
          pen.dot(150 + at * 5, 19, 3, 3, at < (flags.quennaFree ? 10 : 9) ? C.red[4] : C.grey[1]);
        // Five colours run along eight lamps and step three times per unit of time. At time 0 the
        // second lamp shows colour 1; at time 0.34 the first lamp has it, so the pattern travels
        // left.
        for (let at = 0; at < 8; at++) pen.dot(152 + at * 6, 26, 4, 3, C.neonB[(at + Math.floor(time * 3)) % 5]!);
      },
    },
  ];
}

/**
 * The shared set is spread first, so whatever is named below it wins over the set's own value.
 */
export const practiceRoom: Room = {
  ...practiceSet(() => ({})),
  name: 'Рейд-зал',
  music: 'practice',
  // Has to bear being run again in the middle of a visit, because giveSword calls it between its
  // fades. It therefore writes the full pose for both states and does not count on what was there
  // before.
  setup(g) {
    const { quennaFree } = g.flags;
    if (quennaFree) g.place('quenna', 'quenna', 240, 152, 's');
    else g.place('quenna', 'quenna', 248, 170, 'w');
    Object.assign(g.actor('quenna'), {
      visible: true,
      scripted: false,
      act: quennaFree ? '' : 'flail',
      keepAct: !quennaFree,
      v: quennaFree ? '' : 'vr',
    });
  },
  *enter(g: Game): Script {
    // The first scene is skipped once it has been played, and also when she was freed before
    // anybody came in, since its lines would then be false.
    if (g.flags.quennaFree || g.seen.quennaFirst) return;
    g.count('quennaFirst');
    g.flags.quennaSeen = true;
    yield* lines`
      quenna: СЛЕВА! ДВОЕ! ЛЕЧИ МЕНЯ, Я ДОКТОР!
      plimb: Квенна дерётся! А с кем? Там никого! Она побеждает!
      drovik: Очки. Она видит драконов и не видит нас. Бывали дни, я бы поменялся.
    `(g);
  },
  sprites: things,
  actors: {
    quenna: {
      name: 'Квенна',
      dist: 44,
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? ['Квенна. Причёска после боя, взгляд после победы.', 'Снова доктор. Левая рука ещё держит невидимый щит.']
          : ['Квенна в очках. Победила шкаф. Шкаф не понял.', 'Удар, уворот, удар. Диван уже сдался.'],
      use: ({ flags }: Game) =>
        flags.quennaFree
          ? 'quenna: Руки при себе. У меня рефлексы ещё шестидесятые.'
          : 'Ближе не подойти. Ветер от кулаков сдувает шляпу.',
      // Once free she has a real conversation, 'quenna5'. Before that, talking leads to the same
      // short exchange and changes no flag.
      *talk(g: Game): Script {
        if (g.flags.quennaFree) {
          yield g.talkTo('quenna5');
          return;
        }
        yield* lines`
          drovik: Квенна!
          quenna: ДЕРЖИ СТРОЙ! …Кто сказал «Квенна»? Опять рация.
          drovik: Не слышит.
        `(g);
      },
      items: {
        // Gives back either a line to say or the script gloveFail has made, so whoever calls this
        // must cope with both. The check keeps her from striking him after she is cured.
        glove: (g: Game) => (g.flags.quennaFree ? 'quenna: Спасибо, я уже вылечилась. Мечом.' : gloveFail(g)),
        sword2: giveSword,
        gun: 'В соседку? Она отобьёт.',
        hanky: 'quenna: Диагноз ясен. Не мне. Несите больному… то есть тому, кто им станет.',
        jam: 'quenna: Правильно. Три ложки, потом под одеяло.',
        binoc: 'Приблизил. Кулак тоже приблизился.',
        plimb: ({ flags }: Game) =>
          flags.quennaFree
            ? 'quenna: Плимб! Иди сюда. Как сон? Как уши?'
            : 'plimb: Я маленький! Она бьёт выше меня! Удобно!',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...practice.door,
      name: 'На улицу',
      look: 'На двери вмятина. С этой стороны.',
      talk: 'Выпустите. Дверь не против, она своё получила.',
      exit: { room: 'street', x: 121, y: 148, dir: 's' },
      items: {
        plimb: 'plimb: Бедная дверка! Я подую на вмятинку!',
      },
    },
    {
      id: 'computer',
      rect: [184, 75, 26, 25],
      walk: [164, 148],
      face: 'e',
      name: 'Компьютер Квенны',
      look: 'Цвета крепкого чая. На экране дневник. Открытый. Всем.',
      use: playBlog,
      talk: online`
        drovik: Кто там?
        internet: Это я! Она меня слушала! Записей не было, просто слушала!
      `,
      items: {
        gun: 'Врач ещё не подписала.',
        plimb: 'plimb: Я нажал на буковку! Она моя! Это «П»!',
        sword2: 'Мечом по клавишам. Получилось «ррррр». Он ответил «мурр».',
        binoc: 'В углу экрана крошечное «он печатает…». Уже третий час.',

        roach: 'roachvoice: Внутри тараканы, сэр! Крошечные! Говорят на нулях!',
        hanky: 'Это её компьютер. Он-то в чём виноват?',
      },
    },
    {
      id: 'couch',
      ...practice.couch,
      name: 'Диван',
      look: 'Диван для пациентов. Пал на втором уровне.',
      use: 'Прилёг. Пружина спросила, как у меня с отцом. Встал.',
      talk: 'Лежачего не бьют. Не объясните ей?',
      items: {
        jam: 'Диван, плед, варенье. Тут бы и заболеть. Самому.',
        hanky: 'Диван и так пал. Не добиваю.',
        plimb: 'plimb: Я лёг! Я всё рассказал! Диван сказал «скрип»! Мне легче!',
      },
    },
    {
      id: 'diploma',
      ...practice.diploma,
      name: 'Диплом',
      look: '«Доктор душ и смежных предметов». Поверх пришпилено: «Убийца драконов, заочно».',
      use: 'Поправил. Второй диплом тяжелее.',
      talk: 'Поздравляю. С обоими.',
      items: {
        binoc: 'Мелким шрифтом: «Драконам не показывать».',
      },
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Кляксы',
      look: [
        'Что вижу? Бантик. Зелёное лицо и бантик. Раньше тут была бабочка.',
        'plimb: А я вижу дружбу! И ножку от стула!',
      ],
      use: 'Перевернул. Клякса грустит в другую сторону.',
      talk: 'А ты что видишь?',
      items: {
        binoc: 'Вблизи это просто чернила. Как и всё вблизи.',
        plimb: 'plimb: Она похожа на меня! И на тебя! И на борщ!',
      },
    },
    {
      id: 'clock',
      ...practice.clock,
      name: 'Часы',
      look: 'Приём окончен в десять сорок. Во вторник. Позапрошлый.',
      use: 'Подвёл. Время всё равно обидится.',
      talk: 'Тик. Слышу сочувствие.',
      items: {
        gun: 'Время убивали и до меня.',
        sword2: 'Маятник увидел меч и пошёл ровнее.',
      },
    },
    {
      id: 'desk',
      ...practice.desk,
      name: 'Стол доктора',
      look: 'Карта пациента. «Имя: Интернет. Возраст: почти взрослый. Жалобы: все уходят».',
      use: 'Чужую карту дальше первой строчки не читаю. Первую прочёл случайно. Трижды.',
      talk: 'Врачебная тайна. Стол не выдал.',
      items: {
        roach: 'roachvoice: В ящике печенье, сэр! Врачебная тайна, но хрустит!',
      },
    },
    {
      id: 'books',
      ...practice.books,
      name: 'Книги',
      look: '«Одиночество и как его делить». «Драконы: стадии принятия».',
      use: 'Открыл наугад. «Спросите, не голоден ли он». Закрыл. Хорошая книга.',
      talk: 'plimb: Книжки, а вы без картинок не боитесь?',
      items: {
        roach: 'roachvoice: «Драконы», сэр! На вкус как «Одиночество», но острее!',
        binoc: 'На дальней полке: «Как разговаривать с тем, кто молчит». Зачитана.',
      },
    },
    {
      id: 'cupboard',
      ...practice.cupboard,
      name: 'Шкаф',
      look: 'Побеждённый шкаф. Стоит с достоинством.',
      use: 'Дверца отвалилась. «Добыча: халат, 1».',
      talk: 'Крепись.',
      items: {
        sword2: 'Шкаф увидел меч и сдался вторично.',
        roach: 'roachvoice: Внутри халаты, сэр! Один в латах!',
      },
    },
    {
      id: 'fern',
      ...practice.fern,
      name: 'Папоротник',
      look: 'Прячется за горшком. Растение, а соображает.',
      use: 'Погладил. Дрожит.',
      talk: 'plimb: Она хорошая! Она просто занята!',
      items: {
        plimb: 'plimb: Выходи! Она перестала! Ну почти! Вылези хоть листиком!',
        jam: 'Папоротник от стресса ест всё. Но варенье занято.',
      },
    },
    {
      id: 'lamp',
      ...practice.lamp,
      name: 'Торшер',
      look: 'Абажур на боку. Засчитан как рыцарь.',
      use: 'Поставил прямо. Квенна развернулась. Положил обратно.',
      talk: 'Ваш орден посмертно. Лампочка перегорела.',
      items: {
        plimb: 'plimb: Сэр Торшер! Вы храбро светили!',
      },
    },
    {
      id: 'tissues',
      ...practice.tissues,
      name: 'Салфетки',
      look: 'Пустая коробка. Драконы тоже плачут.',
      use: 'Пусто. Для насморка придётся искать платок.',
      talk: 'Апчхи? Нет. Не умею по заказу.',
      items: {
        hanky: 'Платок в коробку из-под салфеток? Он у меня один, и он за миллиард.',
      },
    },
  ],
};

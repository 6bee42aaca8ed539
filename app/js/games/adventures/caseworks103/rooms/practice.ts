/*
 * Plays out the doctor's part of an adventure caper: her coffee mug is taken, comes back full of
 * ketchup, and she stages her own death for the camera in the corner. The scripts are generators
 * that yield to the engine and record progress in g.flags, while setup, sprites and the look, use
 * and talk handlers read those flags to choose pose, picture and words. The flags move from
 * mugOnDesk through mugTaken and mugBack to quennaFaked, and then to quennaDone, which this room
 * just reads. g.visit.kWait is an idle counter: setup and putBack zero it, and ambient advances it
 * until it starts the death scene.
 */
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { practice } from '../../kit/places/plans.ts';
import { practiceSet } from '../../kit/places/sets.ts';
import type { Point, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';

/**
 * Refuses until the joined flag is set, and changes nothing in that case, so the player can simply
 * try again later. After that the distraction has to come first: the doctor is turned to face
 * north before the hand goes out, and she turns south again only once the mug is gone.
 */
function* takeMug(g: Game): Script {
  if (!g.flags.joined) {
    yield g.say('quenna', 'Это моя кружка. До неё я не человек, а диагноз. Положите.');
    return;
  }
  // A lines template gives back a function, not a script. Calling it with g makes the script, and
  // yield* plays that inside this one, so the statements below wait until the dialogue has ended.
  yield* lines`
    drovik: Доктор, там за окном кто-то счастлив. Без причины.
    quenna: Где?! У меня как раз окно в среду!
  `(g);
  g.face('quenna', 'n');
  yield reach(g);
  // Both flags change together, because the mug's picture and its hotspot test mugOnDesk or
  // mugBack. With mugOnDesk left true, the mug would stand on the desk and be in the player's
  // hands at once.
  Object.assign(g.flags, { mugTaken: true, mugOnDesk: false });
  g.give('mug');
  g.sfx('pickup');
  yield* lines`
    quenna: Никого… А где… Где. Моя. Кружка.
  `(g);
  // The trembling is stored on the actor, so setup has to restore it from mugTaken when the room
  // is set up again. act and keepAct are set as a pair here and cleared as a pair in putBack.
  Object.assign(g.actor('quenna'), { act: 'jitter', keepAct: true, dir: 's' });
  yield* lines`
    quenna: Я с-спокойна. Я с-считаю до десяти. Девять. Десять. Сто.
    plimb: Она вибрирует! Как холодильник! Которого у нас нет!
    drovik: Кофе внутри уже допит. Осталось подумать, что там будет вместо него. Что-нибудь красное.
  `(g);
}

/**
 * Takes the filled mug from the player and arms the finale. The desk, the mug and the doctor
 * herself all use this one handler for kmug, so the three ways of returning it cannot drift apart.
 */
function* putBack(g: Game): Script {
  // Either flag means that the mug has already done its work. The check stands before g.drop, so a
  // refused attempt takes nothing from the player and leaves the flags alone.
  if (g.flags.mugBack || g.flags.quennaFaked) {
    yield g.say('drovik', 'Одной кружки хватило. Второй дубль испортит спектакль.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  g.drop('kmug');
  // mugBack opens the finale, both for ambient and for the talk, gun and plimb handlers. mugTaken
  // has to go false in the same step, or setup would make the doctor tremble again on the next
  // visit.
  Object.assign(g.flags, { mugBack: true, mugTaken: false });
  // Starts the idle count from zero, so the player gets the full wait from this moment before she
  // drinks unasked.
  g.visit.kWait = 0;
  Object.assign(g.actor('quenna'), { act: '', keepAct: false });
  yield* lines`
    quenna: Моя кружка! Вы её нашли! Я выпью, как только договорю. А говорю я, как вы знаете, долго.
    plimb: Дровик! Камера смотрит! Сделай что-нибудь смешное, когда она отопьёт! Только быстро!
  `(g);
}

/** She has known about the camera for years, and has waited for her moment. */
function* finest(g: Game): Script {
  // Several routes lead here: the idle timer, talking to her, and using the gun or the partner on
  // her. This check makes a late second call end at once, without a replay.
  if (g.flags.quennaFaked) return;
  const quenna = g.actor('quenna');
  // Nobody stands in the picture.
  g.walkTo('plimb', 118, 182);
  // Only this walk is yielded. The partner's walk was started just before without a yield, so the
  // two move at the same time, and the scene goes on when this one is over.
  yield g.walkTo('drovik', 152, 174);
  g.face('drovik', 'e');
  g.sfx('slurp');
  yield* lines`
    quenna: Так вот, отец был холоден, а кофе… кофе сегодня какой-то… томатный…
    drovik: Доктор. Я счастлив.
  `(g);
  g.sfx('splat');
  g.fx.shake = 0.5;
  // Switches the doctor to her stained look in the middle of the scene. setup gives the same value
  // again while she lies dead and after quennaDone, so the stain outlasts a change of room.
  quenna.v = 'ketchup';
  yield* lines`
    quenna: ПФ-Ф-Ф-Ф-ХА-ХА!
    plimb: Кетчуп везде! Он даже на дипломе! Теперь она с отличием и с томатом!
    quenna: Красное… На мне красное… И этот глазок в углу наконец-то на меня смотрит…
    quenna: А-А-АХ! Меня! Убрали!
  `(g);
  Object.assign(quenna, { act: 'scared', keepAct: true });
  yield* lines`
    quenna: Прощай, кушетка! Прощай, аренда! Мама, ты была права, и это не комплимент!
    drovik: Достаточно, доктор.
    quenna: НЕ ДОСТАТОЧНО! Передайте счёт моей маме! Передайте маму моему коллеге!
  `(g);
  // The spot and the dead pose must match those in the isDead branch of setup. Otherwise she would
  // jump to another place when the player leaves and comes back.
  g.place('quenna', 'quenna', 222, 174, 's');
  Object.assign(quenna, { act: 'dead', keepAct: true });
  g.sfx('thump');
  // Set after the fall and before the closing lines. From here on isDead is true, the finale can't
  // start again, and the look texts of the diploma and the tissues change.
  g.flags.quennaFaked = true;
  yield 0.8;
  yield* lines`
    plimb: Она умерла лучше, чем в кино!
    quenna: Спасибо. Я мёртвая, не отвлекайте.
    drovik: Мафия это видела. Осталось зайти к Пабету за аплодисментами.
  `(g);
}

/** Left of the doctor, who stands before her desk. */
const beside: Point = [172, 148];

/**
 * True only between the staged death and quennaDone. quennaFaked stays set afterwards, so testing
 * it alone would keep her lying on the floor after she has returned to work.
 */
const isDead = ({ flags }: Game) => Boolean(flags.quennaFaked && !flags.quennaDone);

/**
 * The shared set is spread first, so the fields written below replace any of the same name that it
 * brings. The hotspots follow the same rule: their geometry comes from the plan, and a walk given
 * after the spread wins.
 */
export const practiceRoom: Room = {
  ...practiceSet(() => ({ cupboardOpen: false })),
  name: 'Кабинет Квенны',
  music: 'practice',
  // Rebuilds the doctor from the flags instead of trusting what the actor still holds. She first
  // gets the plain standing state, and then at most one special state is laid over it: dead, or
  // else trembling.
  setup(g) {
    const quenna = g.actor('quenna');
    g.place('quenna', 'quenna', 206, 152, 's');
    Object.assign(quenna, { visible: true, act: '', keepAct: false, v: g.flags.quennaDone ? 'ketchup' : '' });
    // Death is tested before the missing mug and moves her as well as changing her pose. Trembling
    // leaves her at the standing place set above.
    if (isDead(g)) {
      g.place('quenna', 'quenna', 222, 174, 's');
      Object.assign(quenna, { act: 'dead', keepAct: true, v: 'ketchup' });
    } else if (g.flags.mugTaken) Object.assign(quenna, { act: 'jitter', keepAct: true });
    // Puts the coffee on the desk when the story has not touched it yet. In a new game all three
    // flags are unset, so mugOnDesk becomes true. After takeMug, mugTaken blocks this line, and
    // after putBack mugBack does, so the coffee never comes back beside the ketchup.
    if (!g.flags.mugTaken && !g.flags.mugBack && !g.flags.quennaFaked) g.flags.mugOnDesk = true;
    g.visit.kWait = 0;
  },
  *enter(g): Script {
    // At most one greeting plays per entry, and the introduction goes first. quennaDone is tested
    // before g.first('afterlife'), so that key is not asked for while she is still dead or has not
    // died yet.
    if (g.first('practice103'))
      yield* lines`
        quenna: Дровик. Садитесь, ложитесь, признавайтесь.
        drovik: Я по делу.
        quenna: Все так говорят. Медведь тоже так говорил.
      `(g);
    else if (g.flags.quennaDone && g.first('afterlife'))
      yield* lines`
        quenna: Я воскресла. Записалась к себе на приём. Мест нет до марта.
        drovik: Как ощущения?
        quenna: Умерла на «отлично». Жить пока на «хорошо».
      `(g);
  },
  /** She drinks by herself, if nobody asks her anything. */
  *ambient(g): Script {
    // Polls without end in half-unit pauses. The yield must stay ahead of the continue below,
    // because a skipped round without it would spin forever and never hand control back.
    for (;;) {
      yield 0.5;
      // Waiting counts only while the filled mug stands there, the scene is still to come and the
      // player is idle. A skipped round neither adds to kWait nor clears it, so a conversation
      // pauses the count and does not restart it.
      if (!g.flags.mugBack || g.flags.quennaFaked || g.busy || g.dialog || g.isApproaching) continue;
      // Adds the same 0.5 that the loop has just waited. Number and the fallback to 0 cover a
      // kWait that has not been set yet.
      g.visit.kWait = Number(g.visit.kWait ?? 0) + 0.5;
      // Ten counted rounds of 0.5 make 5 and start the scene. It is handed to g.run and not
      // delegated with yield*, so this loop goes on polling, and the quennaFaked test skips its
      // rounds once the scene has set that flag.
      if (Number(g.visit.kWait) >= 5) g.run(finest(g), { name: 'finest' });
    }
  },
  sprites({ flags, time }) {
    // One drawing serves both mugs. Between takeMug and putBack neither flag is set, and the draw
    // function returns without painting.
    const hasMug = flags.mugOnDesk || flags.mugBack;
    return [
      {
        y: 134,
        draw(frame) {
          if (!hasMug) return;
          const pen = new Pen(frame);
          // The handle is a ring, a disc with a smaller ellipse cut out of it. It is painted
          // before the body, which then covers its left part.
          pen.part(pen.ell(199, 92, 3, 3).minus(pen.ell(199, 92, 1.4, 1.6)), C.sky, { b: 3, sh: 0 });
          pen.part(pen.rect(189, 87, 9, 10), C.sky, { b: 3 });
          // The top row of pixels shows the contents: red for ketchup, brown for coffee.
          pen.dot(190, 87, 7, 1, flags.mugBack ? C.red[2] : C.wood[0]);
          // Only the coffee steams. Each puff climbs six pixels and starts over, and the second
          // runs three pixels out of step. At time 0 they are at y 82 and 79; at time 1 they are
          // at 78 and 81.
          if (!flags.mugBack)
            for (let puff = 0; puff < 2; puff++)
              pen.dot(191 + puff * 4, 82 - ((time * 4 + puff * 3) % 6), 1, 2, C.grey[4]);
        },
      },
      {
        // A small eye in the corner, which watches the couch.
        y: 1,
        draw(frame) {
          const pen = new Pen(frame);
          pen.part(pen.rect(300, 26, 14, 9), C.blue, { b: 2 });
          // The sine moves the eye between x 300 and 302, so it seems to look slowly from side to
          // side.
          pen.part(pen.ell(301 + Math.sin(time * 0.7), 31, 4, 4), C.wood, { b: 2 });
          // The light changes tone each time time * 2 passes a whole number, so each tone lasts
          // 0.5.
          pen.part(pen.rect(309, 28, 2, 2), C.red, flat(Math.floor(time * 2) % 2 ? 3 : 0));
        },
      },
    ];
  },
  actors: {
    quenna: {
      name: 'Квенна',
      dist: 32,
      // The order of the tests matters: lying dead comes first, then the missing mug, then the
      // life after. The list at the end is for a doctor whom the story has not reached yet.
      look: ({ flags }: Game) =>
        flags.quennaFaked && !flags.quennaDone
          ? 'Лежит. Красиво. Одна нога отставлена для композиции.'
          : flags.mugTaken
            ? 'Доктор дрожит. Диплом на стене дрожит вместе с ней.'
            : flags.quennaDone
              ? 'Квенна. В кетчупе и в хорошем настроении. Покойница на пенсии.'
              : [
                  'Квенна смотрит мимо меня, туда, где в театрах сидит галёрка.',
                  'Новые бусы, и все из пуговиц. Благодарный медведь теперь, наверное, ходит нараспашку.',
                ],
      use: (g: Game) =>
        isDead(g)
          ? 'quenna: Не трогайте. Я остываю.'
          : 'quenna: Унесите меня отсюда на руках! …Простите. Это из другого. Слушаю вас.',
      // Goes from the most special state to the plainest. With the filled mug in place, talking
      // starts the finale at once instead of waiting for the idle timer. After quennaDone the
      // first three tests fail, since putBack has cleared mugTaken, and the ordinary conversation
      // opens.
      *talk(g: Game): Script {
        if (isDead(g))
          yield* g.exec(
            [
              'quenna: Я мёртвая. Приёмные часы те же.',
              'quenna: Умирать оказалось полезно. Рекомендую по средам.',
              lines`
                drovik: Доктор, можно уже вставать?
                quenna: Пока ваш мафиози не поверит, я в роли.
              `,
            ],
            'dead',
          );
        else if (g.flags.mugBack && !g.flags.quennaFaked) yield* finest(g);
        else if (g.flags.mugTaken)
          yield* lines`
            drovik: Доктор, как вы?
            quenna: П-п-прекрасно. Расскажите про в-в-вашу кружку. То есть м-м-маму.
          `(g);
        else yield g.talkTo('quenna');
      },
      items: {
        kmug: putBack,
        mug: 'Вернуть пустую? Она увидит дно и себя. Сначала наполню. Чем-нибудь красным.',
        // Calling finest(g) here only creates the generator. Nothing in it runs until whoever
        // receives the return value steps through it, so this handler can return either a script
        // or a plain line.
        gun: (g: Game) =>
          g.flags.mugBack && !g.flags.quennaFaked
            ? finest(g)
            : 'quenna: Стреляйте! Сюда! Нет, левее, тут свет лучше! …Простите. Вы по записи?',
        plimb: (g: Game) =>
          g.flags.mugBack && !g.flags.quennaFaked ? finest(g) : 'quenna: Ваш напарник здоров. Это меня и беспокоит.',
        sandwich: 'quenna: Надкушен! Кем? За что? И этой рукой я его кормила! …Простите. На что жалуетесь?',
        ace: 'quenna: Пиковый! Так вот что нагадала мне кормилица! …Простите. У меня не было кормилицы.',
        bug: lines`
          roachvoice: Доктор, мне снится тапок!
          quenna: Часто?
          roachvoice: Каждый день, мэм! Наяву!
        `,
        bearbox: 'quenna: Ларец! Не открывайте! В нём моя погибель! …Мишка? Простите.',
        sack: 'quenna: Заберите золото, верните мне сына! …Простите. Сына у меня нет. А золото настоящее?',
        token: 'quenna: Один грош за мою жизнь?! …Простите. Да, сеанс дороже.',
        screwdriver: 'quenna: Кинжал! Я узнаю эту рукоять! …Крестовая. Простите.',
        arm: 'quenna: Чья это рука? ЧЬЯ ЭТО РУКА?! …Очень приятно. Садитесь обе.',
        label: 'quenna: Письмо! Оно опоздало! …Наклейка. Простите. Я сегодня не репетировала.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...practice.door,
      name: 'На улицу',
      look: '«Спасибо, что открылись. Закройте за собой».',
      talk: 'Отпусти меня. Дверь считает, что я не готов.',
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'street', x: 121, y: 148, dir: 's' };
      },
    },
    {
      id: 'mug',
      rect: [186, 84, 17, 15],
      walk: beside,
      face: 'n',
      // The hotspot goes away together with the picture, so while the mug is missing a filled one
      // can be returned through the desk or the doctor.
      when: ({ flags }) => flags.mugOnDesk || flags.mugBack,
      name: 'Кружка доктора',
      look: ({ flags }: Game) =>
        flags.mugBack
          ? 'Кружка с кетчупом. Пар нарисовало воображение.'
          : '«Лучшему слушателю». Ниже: «от себя». Внутри чёрный кофе, седьмой за утро.',
      // Hands over takeMug itself, uncalled, where the other branch gives a line of text.
      use: ({ flags }: Game) => (flags.mugBack ? 'Стоит как надо. Теперь главное не спугнуть актрису.' : takeMug),
      talk: 'Кружка держится за доктора двумя руками. То есть доктор за кружку.',
      items: { kmug: putBack, gun: 'Прострелить кружку? Тогда доктор прострелит меня. Взглядом.' },
    },
    {
      id: 'desk',
      ...practice.desk,
      walk: beside,
      name: 'Стол доктора',
      look: ({ flags }: Game) =>
        flags.mugTaken
          ? 'Круглый след от кружки. Доктор смотрит на него, как на могилу.'
          : [
              'На столе карточка: «Пациент М., плюш, 40 кг. Боится стирки».',
              'Блокнот. На странице мишка плачет на кушетке. Хорошо рисует.',
            ],
      use: 'Выдвинул ящик. В ящике ещё один доктор. Нет, зеркало.',
      talk: 'Тут и моя карточка. «Пациент Д. Говорит о холодильнике, думает о море». …Я ей про море не рассказывал.',
      items: {
        kmug: putBack,
        mug: 'Поставить пустую? Она заметит. Кружка должна быть полной. Чем, никто не уточнял.',
        sandwich: 'На стол психолога еду не кладут. Она спросит почему.',
      },
    },
    {
      id: 'couch',
      ...practice.couch,
      name: 'Кушетка',
      look: [
        'На кушетке плюш. Пациент линял от переживаний.',
        'Вмятины: моя, Плимба и медвежья. Медвежья глубже. Он больше страдал.',
      ],
      use: lines`
        plimb: Я лежу! Я вспоминаю! Я вспомнил! Утром был завтрак!
        drovik: И что ты чувствуешь?
        plimb: Обед!
      `,
      talk: 'Она всё знает про мафию. И никогда не расколется. Обивка двойная.',
      items: {
        bearbox: 'Положить мишку на кушетку. Один уже лежал, и теперь её хотят убрать.',
        bug: 'roachvoice: Лёг. Мать помню смутно. Их было четыреста.',
      },
    },
    {
      id: 'camera',
      rect: [296, 22, 20, 15],
      walk: [290, 146],
      face: 'n',
      name: 'Глазок в углу',
      look: [
        'Синяя коробочка с деревянным глазом. Квенна поворачивается к ней левым профилем.',
        'Он записывает. Она знает. Это самые крепкие отношения на нашей улице.',
      ],
      use: 'Оставим. Мафии нужно кино, а у нас есть актриса.',
      talk: 'quenna: Не кричите в него. Он стесняется.',
      items: {
        label: 'Отправить по почте? Нет, тут он пусть смотрит. Спектакль без зрителя просто ссора.',
        gun: 'Не стреляйте в кинооператора.',
      },
    },
    {
      id: 'diploma',
      ...practice.diploma,
      name: 'Диплом',
      // Tests quennaFaked alone, not isDead, so the tomato remains on the diploma after she has
      // got up again.
      look: ({ flags }: Game) =>
        flags.quennaFaked
          ? '«С отличием». И с томатом.'
          : '«Усов не имеет». Сбоку дописано: «Играла Офелию в школьном театре. Два дубля».',
      use: 'quenna: Диплом не трогать! Он повешен так, чтобы его было видно в камеру!',
      talk: 'Поздравляю ещё раз.',
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Кляксы в рамке',
      look: [
        'Я вижу медведя. Это уже не клякса, это фото пациента.',
        'Эту я помню. В прошлый раз я сказал «бабочка» и получил справку.',
      ],
      use: 'Перевернул. Теперь это я.',
      talk: 'Я не сумасшедший. Справка просрочена.',
      items: { kmug: 'Добавить красную кляксу? Диагноз станет цветным.' },
    },
    {
      id: 'clock',
      ...practice.clock,
      name: 'Часы',
      look: 'Час здесь длится пятьдесят минут. Остальные десять доктор носит домой.',
      use: 'Час дня. Мама сейчас обедает и думает, что я тоже.',
      talk: 'plimb: Тик. Ой. Нет. Я же только вылечился. Так. Дровик! Тик!',
    },
    {
      id: 'books',
      ...practice.books,
      walk: beside,
      name: 'Книги',
      look: [
        '«Ваш внутренний медведь». Зачитана до опилок.',
        '«Смерть на сцене. Пособие для скромных». Закладки на каждой странице.',
        '«Мафия и мама». Один том, два переплёта.',
      ],
      use: 'Раскрыл «Смерть на сцене». «Глава 1. Не торопитесь». Доктор готова.',
      talk: 'plimb: «Мафия и мама»! Дровик, это про всех!',
      items: { bug: 'roachvoice: «Превращение», сэр! Про нашего парня!' },
    },
    {
      id: 'cupboard',
      ...practice.cupboard,
      name: 'Шкаф',
      look: 'Два дела назад доктор тут жила. Теперь тут живёт её терпение.',
      use: 'Закрыт. Теперь ручка есть и с той стороны. Доктор учится на чужих ошибках, а потом на своих.',
      talk: 'Есть кто? Нет. Прогресс.',
      items: { screwdriver: 'quenna: Не трогайте шкаф! Там я впервые поняла, что могу умереть красиво!' },
    },
    {
      id: 'lamp',
      ...practice.lamp,
      name: 'Торшер',
      look: 'Абажур на месте. После прошлого дела я проверяю, не на корове ли он.',
      use: 'Щёлк. Интимно. Щёлк. Профессионально.',
      talk: 'Му? Нет. Точно торшер.',
    },
    {
      id: 'tissues',
      ...practice.tissues,
      walk: [240, 148],
      name: 'Салфетки',
      look: ({ flags }: Game) =>
        flags.quennaFaked
          ? 'Салфетки. Пригодились бы. Доктор запретила: «Это грим!»'
          : 'Коробка пуста. Медведь плачет крупно.',
      use: 'Взял последнюю. Медведь придёт во вторник, а вытереть нечем. Положил обратно.',
      talk: 'Поплачь. Ах, нечем.',
    },
    {
      id: 'fern',
      ...practice.fern,
      name: 'Фикус',
      look: [
        'Фикус. Тоже свидетель. Но его никто не просил убрать, только полить.',
        'Он слышал исповедь мафии. Листья до сих пор стоят.',
      ],
      use: 'quenna: Не трогайте фикус! Он играет свидетеля, ему ещё давать показания!',
      talk: 'plimb: Он говорит, что тебе надо больше света!',
      items: {
        mug: 'Вылил последнюю каплю кофе. Фикус открыл глаз. Показалось.',
        kmug: 'Кетчуп под корень. Через неделю тут будет пицца. Нет.',
      },
    },
  ],
};

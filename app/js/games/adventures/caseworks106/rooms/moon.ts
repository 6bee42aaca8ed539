/*
 * Runs the surface of the Moon, where one rocket engine serves two puzzles and a badge opens a
 * gate. The display case arrives inside the partner, empty stands it under the nozzle, launch
 * calls fire, and the burn breaks the glass so that takeSpoon can collect the contents. Another
 * burn turns the sloth over, which is what takeTail waits for. Progress lives in the flags, and
 * setup rebuilds the actors from them on a return, while short-lived things such as the flame and
 * the footprints live in the visit record.
 */
import type { Handler, Room, Script, Wait } from '../../kit/records.ts';
import { reach, round } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { keypadWon, showHarnic } from '../badge.ts';
import { chatter } from '../chatter.ts';
import { greenmered, husk } from '../facts.ts';
import { playKeypad } from '../keypad.ts';
import { park, partBack } from '../vices.ts';
import { moon, moonSet, moonSprites, type Print } from '../view/moon.ts';
import { stretch } from '../waking.ts';

/** The bureau's car, here and at home. */
export function* drive(g: Game): Script {
  // caseOpen is set near the end of the opening scene in the office. Until then the car answers
  // with a refusal and the choice of destination is not offered.
  if (!g.flags.caseOpen) {
    yield g.say('drovik', 'Комиссар ещё на проводе. Луна подождёт, у неё терпение каменное.');
    return;
  }
  yield g.say('drovik', g.roomId === 'moon' ? '«Вельмонт» остыл. Тут всё остывает. Куда?' : 'В машину. Куда?');
  yield g.talkTo('trip');
}

/**
 * A script with a result: it yields waits like the others but returns a boolean. A caller using
 * yield* gets that boolean as the value of the expression, which is how launch learns whether the
 * glass broke.
 */
type Answer = Generator<Wait | undefined, boolean, number>;

/** The old engine burns for a moment; true when it has opened what nobody could open. */
export function* fire(g: Game): Answer {
  // The end time and the pause below use the same 1.8, so the flame's time is up just as the
  // script resumes. Change both together, or the flame and the story drift apart.
  g.visit.fireT = g.time + 1.8;
  g.sfx('missile');
  g.fx.shake = 0.6;
  yield 1.8;
  g.visit.fireT = 0;
  // Counts as a success once only. On the burn that breaks the glass caseUnder is true and
  // caseBroken false, so the script goes on and returns true. On the next burn both are true,
  // because caseUnder is not cleared, and it returns false.
  if (!g.flags.caseUnder || g.flags.caseBroken) return false;
  g.flags.caseBroken = true;
  g.sfx('glass');
  yield g.say('drovik', 'Три тысячи градусов. Небьющаяся витрина передумала. Талисман лежит в осколках.');
  return true;
}

/**
 * One press settles at most one thing, in a fixed order: the glass, then the sloth, then a passing
 * remark. With the case in place and the sloth still on his back, the first burn breaks the glass
 * and returns, and a second one is needed to turn him.
 */
export function* launch(g: Game): Script {
  yield reach(g, 0.4);
  g.sfx('beep');
  if (yield* fire(g)) return;
  const sloth = g.actor('plimbblue');
  // The room test matters because the sloth may be parked elsewhere. Without it a burn could set
  // satDown with nobody lying there to turn over.
  if (sloth.room === 'moon' && !g.flags.satDown) {
    // satDown stands for the sloth lying on his belly with the tail on top. takeTail, his
    // description and setup all read it that way.
    g.flags.satDown = true;
    // Holds the view through his line, the turn and the pause. It has to be set back to null
    // before the script goes on, since nothing later in this branch would release it.
    g.camLock = 292;
    yield g.say('plimbblue', 'О. Потеплело. Этот бок готов. Переворачиваюсь… не помогайте… само…');
    // keepAct goes with the pose so that it outlasts this scene. setup assigns the same pair from
    // satDown when the room is built again.
    Object.assign(sloth, { act: 'flipped', keepAct: true });
    g.sfx('thud');
    yield 0.6;
    g.camLock = null;
    yield g.say('drovik', 'Лень перевернулась на живот. На это ушла одна ракета. Зато хвост теперь сверху.');
    return;
  }
  // Reached when the burn neither broke the case nor turned the sloth, so these remarks change no
  // progress and can follow any number of presses.
  yield* g.exec(
    [
      'Луна вздрогнула. Пульт работает. Вот и всё лунотрясение за сто триллионов.',
      'Под соплом пусто. Огонь вышел погулять и вернулся.',
      'plimb: Ещё! Там искорка помахала!',
    ],
    'fire',
  );
}

/** Whatever is inside wants to get out, and he was told where to put it. */
export function* empty(g: Game): Script {
  // The checks run from nothing to bring up, through the wrong place, to the real scene, and the
  // first two leave the state alone. The room check protects the puzzle: only this room has the
  // engine that opens the glass, and the partner will not swallow the case twice.
  if (!g.flags.caseInPlimb) {
    yield* lines`
      plimb: Ой! У меня булькнуло! Вышла пуговица! Это не моя!
      drovik: Его собственное содержимое лучше не тревожить. Там завтраки с пилотной серии.
    `(g);
    return;
  }
  if (g.roomId !== 'moon') {
    yield g.say(
      'drovik',
      'Не здесь. Витрину потом никто не откроет, а обратно он её второй раз не проглотит. Сначала найдём, чем открывать.',
    );
    return;
  }
  const plimb = g.actor('plimb');
  // Hands plimb over to this script for the walk and the drop. There is no return between this
  // line and the reset further down, so a finished scene does not leave him marked.
  plimb.scripted = true;
  yield* lines`
    drovik: Плимб, подойди к модулю. Под сопло. И думай о свободе.
    plimb: Я думаю! Оно тоже думает! Оно идё…
  `(g);
  yield g.walkTo('plimb', 262, 162, { speed: 1.7 });
  g.face('plimb', 'w');
  g.sfx('pop');
  // Both flags change in one step, so the case is never inside him and under the nozzle at once.
  // fire needs caseUnder, and the lander's description uses it to show that the engine is the next
  // move.
  Object.assign(g.flags, { caseInPlimb: false, caseUnder: true });
  yield 0.4;
  plimb.scripted = false;
  yield* lines`
    plimb: Выскочила! Всеми углами! Попрощалась!
    drovik: Витрина стоит точно под соплом. Талисман своё дело знает.
  `(g);
}

function* takeSpoon(g: Game): Script {
  yield reach(g);
  // Also removes the shards from the scene, because their hot spot asks for a broken case and an
  // untaken spoon. That is why there is no guard here against taking it twice.
  g.flags.spoonTaken = true;
  g.give('spoon');
  g.sfx('pickup');
  yield* lines`
    drovik: «Ложкоталисман. Гнёт всё, что считает себя ложкой».
    plimb: А я ложка? …Не гнусь! Ура! Или жалко!
  `(g);
}

/** What is left of sloth goes where sloth comes from. */
export function* takeTail(g: Game): Script {
  // Until a burn has turned him, the tail is out of reach and the script ends with nothing
  // changed.
  if (!g.flags.satDown) {
    yield* lines`
      drovik: Лежит на спине. Хвост под ним. Тащил за лапу: лапа приехала, остальное подумает.
      plimbblue: Перевернусь, когда пригреет. Тут солнце ленивое. Моё уважение.
    `(g);
    return;
  }
  yield reach(g);
  // The actor is put away first, then partBack deals with the part named blue. The line between
  // them describes him vanishing, so he must be gone from the scene by then.
  park(g, 'plimbblue');
  yield g.say('drovik', 'Взял за хвост. Он вздохнул, побледнел и весь втянулся в хвост. Хвост зевнул.');
  yield* partBack(g, 'blue');
}

/**
 * One handler for both clicking the car and leaving through it, so the two ways cannot come to
 * differ.
 */
const car: Handler = drive;

export const moonRoom: Room = {
  ...moonSet((g) => ({ calm: greenmered(g) })),
  name: 'Луна',
  // The boiled state swaps the Moon's own tune for the street's, alongside the separate scene that
  // enter plays.
  music: ({ flags }) => (flags.boiled ? 'street' : 'moon'),
  setup(g) {
    const { flags, visit } = g;
    // An open gate moves harnic 16 to the left and turns him from west to east. His walk target
    // below shifts by the same amount, from 522 to 506, so a visitor stops 34 to his left in both
    // cases: 556 minus 522, or 540 minus 506. Move one and the other has to follow.
    g.place('harnic', 'moon', flags.blisterOpen ? 540 : 556, 152, flags.blisterOpen ? 'e' : 'w');
    // Pose, variant and scale are all reset, since a costume alone would leave whatever another
    // scene had set on the same actor.
    Object.assign(g.actor('harnic'), {
      costume: 'harnic6',
      visible: true,
      v: '',
      act: '',
      keepAct: false,
      scale: null,
    });
    g.place('brommet', 'moon', 312, 152, 's');
    Object.assign(g.actor('brommet'), { costume: 'copbrommet', visible: true });
    const sloth = g.actor('plimbblue');
    // He lies here only between the splitting of the partner and the return of this part.
    // Otherwise the branch below parks him, but only if he is still in this room, so a sloth
    // already placed elsewhere is left alone.
    if (flags.plimbSplit && !flags.blueDone) {
      g.place('plimbblue', 'moon', 452, 166, 'e');
      Object.assign(sloth, {
        visible: true,
        v: 'blue',
        act: flags.satDown ? 'flipped' : '',
        keepAct: Boolean(flags.satDown),
      });
    } else if (sloth.room === 'moon') park(g, 'plimbblue');
    // Puts out a flame left from an earlier burn, so the room does not start with the engine on.
    visit.fireT = 0;
    g.actor('plimb').visible = true;
  },
  *enter(g, from): Script {
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // Only an arrival by flight plays this. Coming back out of the shop fails the first test, so
    // it neither plays the landing scene nor uses it up.
    if (from === 'fly' && g.first('moon'))
      yield* lines`
        plimb: ЛУНА! Я подпрыгнул! Я ещё не приземлился! Дровик, я всё ещё… вот, приземлился!
        drovik: Сила тяжести в шесть раз меньше. Усталость та же.
        plimb: А чем мы дышим?
        drovik: Не спрашивай. Пока не спросил, дышим.
      `(g);
    else if (husk(g) && g.first('moonHusk'))
      yield* lines`
        plimb: Мне хорошо. Земля улыбается. Смотри, и у неё хорошо.
        drovik: Смотрю. Шесть миллиардов, и никто не ругается. Жуткая тишина. Даже отсюда слышно.
      `(g);
  },
  // Lays footprints behind the two walkers. The list is created on the first pass and then reused,
  // and it sits in the visit record instead of the flags because it is decoration, not progress.
  update(g) {
    const prints = (g.visit.prints ??= []) as Print[];
    for (const who of [g.hero, g.actor('plimb')]) {
      const isRound = who.id === 'plimb';
      // Both walkers share one list, so the newest print of the same kind has to be searched for.
      // Comparing with the very last entry would measure the distance to the other walker's track.
      const last = prints.findLast((print) => print[2] === isRound);
      // Prints appear only while someone is following a path and has gone far enough from his own
      // last print. After a print at 100, 160, a walker at 120, 170 is about 22.4 away: enough for
      // plimb, whose step is 20, but not for the hero, whose step is 26. With no earlier print,
      // the first comes at once.
      if (!who.path || (last && Math.hypot(last[0] - who.x, last[1] - who.y) < (isRound ? 20 : 26))) continue;
      prints.push([Math.round(who.x), Math.round(who.y), isRound]);
      // One push is followed by at most one shift, so the list never grows past 90. The oldest
      // print goes, whoever left it, and the walker who prints more often pushes out the other's
      // track.
      if (prints.length > 90) prints.shift();
    }
  },
  ambient: chatter,
  sprites: moonSprites,
  actors: {
    harnic: {
      name: 'Агент Харник',
      walk: ({ flags }) => (flags.blisterOpen ? [506, 168] : [522, 164]),
      look: [
        'Агент Харник. Поверх пиджака радужная лента. Наушник подпевает.',
        'Его позвали охранять что-то повыше. Выше некуда, он проверял.',
      ],
      use: 'harnic: Прикосновение номер три. Я его отпускаю.',
      talk: (g: Game) => g.talkTo('harnic'),
      items: {
        uni: showHarnic,
        *plimb(g: Game): Script {
          if (husk(g))
            yield* lines`
              plimb: Расслабьтесь. Все. И вы. И ворота.
              harnic: Вы хорошо себя чувствуете? Вас кто-нибудь… сложил?
            `(g);
          else
            yield* lines`
              plimb: Я ваш президент! Бывший! Пропустите!
              harnic: На Луне вы турист, господин президент. Ваша юрисдикция кончилась в стратосфере. Я махал ей рукой.
            `(g);
        },
        gun: 'harnic: Оружие можно сдать в гардероб. Там уже тише, чем в гардеробе.',
        bill: 'harnic: Я при исполнении нищий.',
        glove: 'harnic: По голове нельзя. Проводок. Вы же знаете.',
        spoon: 'harnic: Я не ложка. Я прошёл проверку.',
        gastro: 'harnic: Внутри у меня инструкция. Она просится. Сидеть!',
      },
    },
    brommet: {
      name: 'Бромет, который дверь',
      walk: [336, 168],
      face: 'w',
      look: ({ flags }: Game) =>
        flags.uniGot
          ? 'Бромет. Выиграл и переживает. Окошко за ним открыто.'
          : [
              'Бромет. Телефон и полицейский. Стоит в дверях вместо замка: «Выдача уровней. Наберите поражение».',
              'На кнопках у него крестики и нолики. Номера он отпустил.',
            ],
      // A finished game closes the pad for good, so the badge is not handed out twice. Until then
      // each use starts the game with keypadWon as the handler for a win.
      *use(g: Game): Script {
        if (g.flags.uniGot) yield g.say('brommet', 'Партий больше нет. Я выиграл и должен побыть один.');
        else yield* playKeypad(g, keypadWon);
      },
      talk: (g: Game) => g.talkTo('brommet'),
      items: {
        uni: 'brommet: Это уровень. Вы его уже проиграли. То есть получили.',
        gun: 'brommet: Ваша угроза очень важна для нас.',
        bill: 'brommet: Монет не принимаю. Я больше не коплю.',
        glove: 'Ударил по решётке. «Жалоба принята».',
      },
    },
    plimbblue: {
      name: 'Лень Плимба',
      walk: [428, 174],
      face: 'e',
      pad: 20,
      look: ({ flags }: Game) =>
        flags.satDown
          ? 'Лень на животе. Хвостик кверху. Ветра нет, а то бы шевелился.'
          : [
              'Синий Плимб. Лежит на спине и загорает с одной стороны. С какой, решит завтра.',
              'Та его часть, которая говорила «ещё минуточку». Минуточка наступила.',
            ],
      // Before the turn this gives takeTail's refusal. Afterwards a conversation opens instead, so
      // taking the tail is no longer the direct result of a click on him.
      use: (g: Game) => (g.flags.satDown ? g.talkTo('blue') : takeTail(g)),
      talk: round(
        'sloth',
        'plimbblue: Привет… остальное потом.',
        'plimbblue: Я бы встал… но тогда придётся стоять…',
        'plimbblue: Луна крутится. Значит, я уже иду.',
      ),
      items: {
        remote: launch,
        glove: 'Ударил. Через минуту он сказал «ой». Через две передумал.',
        hanger: 'Подцепил антенной. Антенна легла рядом.',
        plimb: 'plimb: Можно я прилягу? Нет? Хорошо. Мне и так хорошо.',
        gun: 'Выстрелил в воздух. Воздуха нет. Лень оценила.',
        gastro: 'Внутри у него сон. Сон выглянул и лёг обратно.',
        cheese: 'plimbblue: Положите в рот… нет, жевать тоже вы…',
        saw: 'Это уже перебор.',
      },
    },
  },
  hot: [
    {
      id: 'car',
      ...moon.car,
      name: 'Вельмонт',
      look: [
        '«Вельмонт». До моря доехал в мае, до Луны в октябре. Бензина ушло столько же: дорога под горку, если смотреть отсюда.',
        'На капоте лунная пыль. Плимб написал на ней «помой меня». Мыть нечем.',
      ],
      talk: 'plimb: Врум! …Звука нет! Он сказал «врум» про себя!',
      use: car,
      exit: car,
      items: {
        remote: 'Сигнализация? У нас нечего красть. Разве что путь домой.',
        gastro: 'Из бардачка вышли карта, фантик и чья-то надежда.',
      },
    },
    {
      id: 'lander',
      ...moon.lander,
      name: 'Старый посадочный модуль',
      // caseBroken has to be asked first. The burn leaves caseUnder set, so in the other order the
      // text would go on describing a whole case waiting under the nozzle.
      look: ({ flags }: Game) =>
        flags.caseBroken
          ? 'Модуль. Под соплом чёрное пятно и осколки. Экспонаты встретились.'
          : flags.caseUnder
            ? 'Под соплом стоит витрина. Сверху три тысячи градусов ждут кнопки.'
            : [
                'Первый лунный модуль. «Приёмник исправен, пульт утерян в 1969-м. Нашедшего просим не нажимать».',
                'Сопло смотрит вниз. Внизу пыль, гладкая, как чек.',
              ],
      use: 'Постучал по ноге модуля. Золотая фольга. Внутри, наверное, шоколад.',
      talk: 'Маленький шаг, говоришь. А потом тридцать лет стоять.',
      items: {
        remote: launch,
        case: 'Витрина у меня в руках, а огонь у меня в кармане. Странное чувство.',
        // With the case inside him this is a nudge: the case must come out before the engine is of
        // use.
        plimb: (g: Game) =>
          g.flags.caseInPlimb
            ? 'Напарника под сопло не ставлю. Только витрину. Её сперва надо как-то уговорить выйти.'
            : 'plimb: Я влез! Тут кнопка! Я её не нажал! Я её погладил!',
        // empty is called only while he holds the case, so its remark about having nothing but his
        // own contents is not reached from here.
        gastro: (g: Game) => (g.flags.caseInPlimb ? empty(g) : 'В модуле булькнуло топливо. Оно ещё помнит.'),
        uni: 'Нагреть бейдж ракетой? Получится уровень «пар».',
        hanger: 'Приёмник у него и так ловит. Ждёт только пульт.',
      },
    },
    {
      id: 'shards',
      ...moon.shards,
      over: true,
      // The shards exist between two events, the breaking of the glass and the taking of the
      // spoon, and the two flags mark those ends.
      when: ({ flags }) => flags.caseBroken && !flags.spoonTaken,
      name: 'Талисман в осколках',
      look: 'Осколки небьющегося стекла. Среди них талисман. Даже не закоптился.',
      use: takeSpoon,
      talk: 'С освобождением.',
    },
    {
      id: 'plaque',
      ...moon.plaque,
      name: 'Флажок с табличкой',
      look: '«Здесь ступала нога человека. Вторая осталась в модуле, на всякий случай».',
      use: 'Флаг из жести: ветра нет, а развеваться надо. Государственный подход.',
      talk: 'Вольно.',
      items: { spoon: 'Жестяной флаг согнулся и отдал честь. Разогнул. Почти.' },
    },
    {
      id: 'hatch',
      ...moon.hatch,
      name: 'Выдача уровней',
      look: ({ flags }: Game) =>
        flags.uniGot
          ? 'Окошко открыто. Внутри ещё бейджи, все бежевые.'
          : 'Окошко «Уровни». Замка нет, вместо замка Бромет.',
      // The same game and the same win handler as on brommet himself, so it does not matter which
      // of the two is clicked. uniGot shuts both.
      use: (g: Game) =>
        g.flags.uniGot ? 'Второй уровень в одни руки не дают. Руки я показал обе.' : playKeypad(g, keypadWon),
      talk: 'brommet: Говорите после проигрыша.',
    },
    {
      id: 'shopDoor',
      ...moon.shopDoor,
      name: 'Лавка сувениров',
      look: '«У ДОРРИНА. Сувениры с Луны и о том, как вы туда не попали».',
      talk: 'dorrin: Открыто! Давно открыто!',
      // Returns a destination instead of running a script, which is enough when nothing can stop
      // the visitor. The gate below needs a script because it may refuse.
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'shop', x: 64, y: 156, dir: 'e' };
      },
    },
    {
      id: 'gate',
      ...moon.gate,
      name: 'Ворота пузыря',
      look: ({ flags }: Game) =>
        flags.blisterOpen
          ? 'Ворота открыты. Пахнет ковриком и вечностью.'
          : 'Стеклянный пузырь размером с квартал. Внутри сидят и дышат. Снаружи стоит Харник.',
      talk: 'harnic: Ворота не разговаривают. Я за них.',
      *exit(g: Game): Script {
        // Walking up with the red badge in hand shows it without a separate click. blisterOpen is
        // then read again, because showing the badge may have opened the gate. If it did, the
        // refusal is skipped and the same click leads inside.
        if (!g.flags.blisterOpen && g.flags.uniRed && g.has('uni')) yield* showHarnic(g);
        if (!g.flags.blisterOpen) {
          // The blocking gesture starts with the line and is waited for after it, so control
          // returns when both are over.
          const block = g.anim('harnic', 'block', 1.4);
          // The red case was dealt with above, so uniGot here usually means the weaker yellow
          // badge. The wording therefore tells the player whether a badge is missing altogether or
          // has the wrong colour.
          yield g.say(
            'harnic',
            g.flags.uniGot
              ? 'Стоп. Вход с красного уровня. Ваш жёлтый. Вы прохладный человек.'
              : 'Стоп. Вход по уровню. У вас уровня нет. Вы даже не прохладный, вы не указаны.',
          );
          yield block;
          return;
        }
        g.sfx('gate');
        yield* g.goRoom('blister', { x: 56, y: 172, dir: 'e' });
      },
      items: { uni: showHarnic },
    },
    {
      id: 'earth',
      ...moon.earth,
      name: 'Земля',
      look: (g: Game) =>
        greenmered(g)
          ? [
              'Земля. Глаза закрыты, рот до ушей. Ушей у неё нет, и всё равно до ушей.',
              'Вокруг планеты радужное кольцо. Красиво. Так красиво, что пора вмешаться.',
            ]
          : [
              'Земля. Отсюда не видно ни одного кредитора.',
              'Синяя, в облаках. Где-то там кипит чайник. Надеюсь, я его выключил.',
            ],
      use: 'Закрыл Землю ладонью. Открыл. На месте.',
      talk: 'Алло, дома? …Три секунды. Ещё три. Молчат.',
      items: { gun: 'Далеко. И я там прописан.', remote: 'Громкость не уменьшается. Пробовал.' },
    },
    {
      id: 'crater',
      ...moon.crater,
      name: 'Кратер',
      look: [
        'Кратер. На дне монетка. Кто-то загадал вернуться.',
        'Кратер номер девять. Остальные восемь Доррин продал.',
      ],
      use: 'Копнул. Пыль. Под ней пыль постарше.',
      talk: 'plimb: Ау! …Эхо не пришло! Оно идёт пешком!',
    },
  ],
};

/*
 * Stages a comedy take as a puzzle against the clock: once a take starts, the player has to dress
 * the cow before the actor works out what she is. The take lives in flags.take, and much of the
 * room branches on whether it is set: startTake fills it, the ambient loop ages it, disguise marks
 * it, and both cut and wrap end it through resetSet. The props have no stored position. Whether
 * the lampshade or the plate is on the set is worked out from the inventory and from what the cow
 * wears, so dropping an item is enough to put it back.
 */
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Handler, Room, Script } from '../../kit/records.ts';
import { greet, reach, round } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { director, laugh, squeak, teleport } from '../stage.ts';
import { sitcom, sitcomSet } from '../view/sitcom.ts';

/** A take under way, between "Motor!" and the buzzer. */
interface Take {
  /** What the cow wears. */
  dis: string | null;
  /** Seconds until the actor sees what everybody sees. */
  clock: number;
  /**
   * Becomes true when the clock reaches 22 and the first hint plays, which keeps that hint to one
   * per take. It also switches on the blinking in countdown.
   */
  warned: boolean;
}
/**
 * Gives back the object held in the flags, not a copy, so writes such as take.clock += 10 change
 * the running take. Between takes it is null, or undefined if nothing has set the flag yet, so
 * callers test it for truth.
 */
const takeOf = ({ flags }: Game) => flags.take as Take | null | undefined;

/**
 * Things that belong to the set and return to it on a reset. Cream can disguise the cow too, but
 * it is not listed, so a reset leaves it in the inventory.
 */
const props = ['lampshade', 'plate'] as const;

/**
 * Brings the room to its state between takes. It runs before a take, after a cut, after the final
 * take and when the room is first set up, so it has to work from any of those states.
 */
function resetSet(g: Game): void {
  g.flags.take = null;
  for (const item of props) g.drop(item);
  for (const [id, x, y] of [
    ['mulva', 150, 170],
    ['tamsel', 240, 162],
  ] as const) {
    // An empty v undresses the cow. Together with the drops above, this makes lampshadeOnLamp and
    // plateOnTable true again; without it the worn prop would stay missing from the set.
    Object.assign(g.actor(id), { v: '', act: '', keepAct: false, scripted: false });
    g.place(id, 'sitcom', x, y, 'w');
  }
}

/** "Stop!", with a reason or without. */
export function* cut(g: Game, line = ''): Script {
  // A cut can arrive from the actor's discovery or from the door, so any dialogue is closed before
  // the director speaks.
  g.endDialog();
  if (line) yield g.say('director', line);
  g.sfx('buzzer');
  // Announces the next take without counting it; startTake does the counting. If takeNo is 1, this
  // line says 2, and the next start then stores 2.
  yield g.say('director', `СТОП! Снято! Не снято! Готовим дубль ${Number(g.flags.takeNo ?? 0) + 1}!`);
  // The take stays in the flags until the director has finished. From here on the room is between
  // takes, and the one-time exchange below no longer runs under a take.
  resetSet(g);
  if (g.first('cutTamsel'))
    yield* lines`
      tamsel: Опять! Я только начал расцветать! Я играл безумного принца, и там меня прерывала только смерть!
      mulva: Му.
    `(g);
}

export function* startTake(g: Game): Script {
  // Two refusals come before anything is changed: a running take must not lose its clock and
  // costume to a second start, and a finished show must not be filmed again.
  if (takeOf(g)) {
    yield g.say('director', 'Тш-ш. Мы снимаем. Я лицом показываю, что доволен.');
    return;
  }
  if (g.flags.sitcomDone) {
    yield g.say('director', 'Первый сезон снят. Второй начнём, когда партнёрша подпишет контракт. Пока она его жуёт.');
    return;
  }
  // Props picked up before the take go back to their places here, so a lampshade collected in
  // advance has to be taken again once the camera is running.
  resetSet(g);
  g.flags.takeNo = Number(g.flags.takeNo ?? 0) + 1;
  if (g.first('script102'))
    yield* lines`
      director: Сюжет. Хозяин ждёт к ужину нового повара. Повара играет Мульва.
      drovik: Мульва корова.
      director: Мульва актриса. Тамзел тоже. Но он не работает с животными: принцип и сыпь.
      director: Он близорук. Пока он сам не разглядит, она для него дама. Только сделайте, чтобы не разглядел!
      drovik: Каким образом?
      director: Вы импровизируйте, а я буду страдать. Мотор!
    `(g);
  else yield g.say('director', `Дубль ${g.flags.takeNo}! Свет! Корова! Мотор!`);
  // Set after the briefing, because the ambient loop skips a missing take. The long first
  // explanation therefore costs the player no time.
  g.flags.take = { dis: null, clock: 0, warned: false };
  laugh(g);
  yield g.say(
    'tamsel',
    g.rng.pick([
      'Добрый вечер, пустой дом! Где же мой повар?',
      'О, этот дом! Эти стены! Эта фанера! Где повар?',
      'Я голоден, как призрак в антракте! Повара!',
    ]),
  );
}

/** The cow becomes a lady, by whatever is at hand. */
export const disguise = (item: string): Handler =>
  function* (g: Game): Script {
    // Looked up when the handler runs, not when disguise(item) builds it for the room table, so
    // one handler serves every later take.
    const take = takeOf(g);
    if (!take) {
      yield g.say('drovik', 'Без камеры? Взрослый человек наряжает корову. Нет. Даже я не настолько одинок.');
      return;
    }
    // One disguise per take. Refusing here, before the drop, leaves the second item in the
    // inventory.
    if (take.dis) {
      yield g.say('drovik', 'Одна личина на серию. Иначе зритель запутается. Корова уже запуталась.');
      return;
    }
    yield reach(g, 0.6);
    if (item !== 'cream') g.drop(item);
    // The costume is stored under the item's own id, which is what the two prop checks compare
    // against. Nothing yields between the drop and this line, so no frame can show the prop both
    // on the set and on the cow.
    g.actor('mulva').v = item;
    // From now on the clock stands still, the countdown disappears and mooing costs nothing, since
    // all three test dis.
    take.dis = item;
    g.sfx(item === 'cream' ? 'spray' : 'pop');
    laugh(g);
    const first: Readonly<Record<string, string>> = {
      lampshade: 'Боже! Какая шляпа! Кто эта светлая особа?',
      plate: 'Какой берет! Какая посадка головы! Кто эта внушительная особа?',
      cream: 'Какая борода! Какая зрелость! Кто этот внушительный господин?',
    };
    yield g.say('tamsel', first[item] ?? first.lampshade!);
    yield g.talkTo('ident');
  };

/** The episode is in the can, and the cow has a career. */
export function* wrap(g: Game): Script {
  // Fetched before resetSet empties the flag; the costume is still needed below for starDress.
  const take = takeOf(g);
  g.endDialog();
  yield* lines`
    tamsel: Божественно! Я чувствую лето, луг, росу! Повар, вы гений!
    mulva: Му-у.
    tamsel: «Му-у»! Французский! Я знал!
  `(g);
  laugh(g);
  g.sfx('cheer');
  yield g.say('director', 'СТОП! СНЯТО! На этот раз совсем снято!');
  // The costume outlives the take as starDress, with the lampshade standing in if there is no take
  // or no costume. sitcomDone blocks further takes, and paperOut puts the fresh issue into the
  // news box on the street.
  Object.assign(g.flags, { starDress: take?.dis ?? 'lampshade', sitcomDone: true, paperOut: true });
  resetSet(g);
  g.give('tape');
  g.sfx('pickup');
  yield* lines`
    director: Вот запись. На память и для суда. В газетах уже пишут, утренний номер выходит вечером.
    tamsel: Передайте даме, что я пришлю цветы.
    drovik: Пришлите. Она их съест.
    tamsel: Какой темперамент!
    plimb: Мы артисты, Дровик! Настоящие! Мне уже грустно без причины!
  `(g);
}

function* noticeCow(g: Game): Script {
  yield* lines`
    tamsel: Позвольте. Четыре ноги. Хвост. Вымя… Вымя?!
    tamsel: ЭТО НЕ ПОВАР! ЭТО КОРОВА!
    mulva: Му.
    tamsel: ОНА ЕЩЁ И ОГРЫЗАЕТСЯ!
  `(g);
  // cut clears the take. Until it does, the clock sits far below zero, so the ambient loop cannot
  // start this scene a second time.
  yield* cut(g, 'Он её разглядел! Наденьте на неё что-нибудь, люди, вы же в комнате с лампой!');
}

/**
 * A prop is in one of three places: in the inventory, on the cow, or otherwise here. Anything that
 * moves it has to change one of the first two.
 */
const lampshadeOnLamp = (g: Game): boolean => !g.has('lampshade') && g.actor('mulva').v !== 'lampshade';
const plateOnTable = (g: Game): boolean => !g.has('plate') && g.actor('mulva').v !== 'plate';

/** What one says when a prop changes hands before a public. */
function* filler(g: Game): Script {
  // Outside a take there is no public, so taking a prop passes without a remark or a laugh.
  if (!takeOf(g)) return;
  yield g.say(
    'tamsel',
    g.rng.pick([
      'Что вы там возитесь, мой друг? Темнеет!',
      'В доме стало светлее! Или темнее! Я без очков играю сердцем!',
      'Чудесный вечер для ужина. Был бы ужин.',
    ]),
  );
  laugh(g);
}

function* talkToCow(g: Game): Script {
  // Read once and kept, so that the greeting, the moo and the reply agree on whether this is the
  // first talk.
  const count = g.count('mulvatalk');
  yield g.say(
    'drovik',
    count === 1
      ? 'Добрый день. Дровик, сыск. Вы давно в кино?'
      : g.rng.pick([
          'Как настроение перед съёмкой?',
          'Может, пройдём сцену ещё раз?',
          'Вы не видели моего сценария? Вы его жуёте?',
          'Му? Нет, не так. Му-у. С выражением.',
        ]),
  );
  Object.assign(g.actor('mulva'), { act: 'moo', actT: 0.9 });
  g.sfx('moo');
  // Waits as long as the actT given to the moo above; change the two together.
  yield 0.9;
  yield g.say('mulva', count === 1 ? 'Му.' : 'Му-у-у-у-у.');
  yield g.say(
    'drovik',
    count === 1
      ? 'Коротко. Профессионал.'
      : g.rng.pick([
          'Понимаю. Агент берёт двадцать процентов сена.',
          'Да, я тоже начинал с массовки.',
          'Это вы сильно сказали. Про режиссёра особенно.',
        ]),
  );
  const take = takeOf(g);
  if (take && !take.dis) {
    // Talking to an undressed cow costs ten seconds. At 14 the clock jumps to 24, past the 22
    // mark, so the next counted tick sets off the hint about the smell.
    take.clock += 10;
    yield* g.exec(
      round(
        'mooing',
        'tamsel: Кто это мычит? Это трубы?',
        'tamsel: Мычание? В моём доме? Вызовите водопроводчика!',
        'tamsel: Опять! Водопроводчик мычит громче труб!',
        'tamsel: Какой низкий, тёплый голос у этого дома!',
      ),
      '',
    );
  }
}

/** How long the actor will still believe his eyes, over the camera. */
function countdown(frame: Buf, take: Take | null | undefined): void {
  // A negative clock means the discovery scene has begun, and then there is nothing left to count.
  if (!take || take.dis || take.clock < 0) return;
  // The clock counts up, the display down: at 22.5 the rest is 22.5, shown as 0:23. The floor at
  // zero matters because a talk can push the clock past 45.
  const left = Math.max(0, Math.ceil(45 - take.clock));
  // After the hint, odd seconds are red and even ones yellow, so 0:23 is red, 0:22 yellow, and the
  // colour flips with each second.
  const isLate = take.warned && left % 2 === 1;
  font.drawCentered(frame, `0:${String(left).padStart(2, '0')}`, 294, 68, isLate ? C.red[4] : C.yellow[4]);
}

/** What he answers to those who laugh, by how often they have. */
const asides: Readonly<Record<number, string>> = {
  1: 'Я не шутил.',
  3: 'И сейчас не шутил.',
  5: 'Так меня слушали только в школе. У доски.',
  7: 'Где вы сидите? Выходите по одному.',
  9: 'Ладно. Последнее было ничего.',
};

/** In this flat there is no sentence after which two hundred people do not laugh. */
const funny = (text: string): Handler =>
  function* (g: Game): Script {
    yield g.say('drovik', text);
    laugh(g);
    // All the funny lines share this one counter, so the asides depend on the total of laughs and
    // not on the object. Even numbers, and anything past 9, find no entry and add nothing.
    const aside = asides[g.count('laughedAt')];
    if (aside) yield g.say('drovik', aside);
  };

export const sitcomRoom: Room = {
  ...sitcomSet((g) => ({ shade: lampshadeOnLamp(g), plate: plateOnTable(g), take: Boolean(takeOf(g)) })),
  name: 'Комедия',
  music: 'sitcom',
  setup(g) {
    const mulva = g.actor('mulva');
    // Resets when the cow is not yet placed here. resetSet puts her in this room, so a later setup
    // that finds her still here leaves the set as it is.
    if (mulva.room !== 'sitcom') resetSet(g);
  },
  *enter(g): Script {
    yield* teleport(g);
    yield* greet(g, [
      {
        key: 'tamselSees',
        when: ({ flags }) => flags.bearFried,
        say: lines`
          tamsel: Друзья! Я надел очки! Я увидел её!
          drovik: И?
          tamsel: Она корова. Тридцать лет я искал партнёршу, которая слушает. И она корова.
          mulva: Му.
          tamsel: Вот! Слышите? Ни слова о себе!
        `,
      },
      {
        key: 'sitcomHigh',
        when: ({ flags }) => flags.high,
        *say(game): Script {
          yield squeak(game, 'Я на минутку.');
          yield* lines`
            tamsel: Какое меццо! Кто эта малютка?
            mulva: Му.
            drovik: Она сказала: «Не спрашивай».
          `(game);
        },
      },
      {
        key: 'sitcomAgain',
        when: ({ flags }) => flags.sitcomDone,
        say: lines`
          tamsel: А, коллеги! Дама не передавала мне письма?
          drovik: Передавала. Мы не разобрали почерк. Копытом.
          tamsel: Какая небрежная, породистая рука!
        `,
      },
    ]);
  },
  drawFront: (frame, g) => countdown(frame, takeOf(g)),
  *ambient(g): Script {
    for (;;) {
      // The wait has to come first in the loop: the continue statements below jump back to it, and
      // without it an idle room would spin without ever handing control back.
      yield 0.5;
      const take = takeOf(g);
      // Time stops during scripts and dialogues and once the cow is dressed, so reading slowly is
      // not punished.
      if (!take || take.dis || g.busy || g.dialog) continue;
      take.clock += 0.5;
      if (g.isApproaching) continue; // Whoever is on his way to the cow gets there first.
      // Tested before the 22 mark, so a clock past both goes straight to the discovery. It has to
      // be >= because talks add ten at a time, and the clock also runs on while the player is
      // approaching something.
      if (take.clock >= 45) {
        // Pushes the clock far from both thresholds while the discovery plays, and hides the
        // countdown as well.
        take.clock = -1000;
        g.run(noticeCow(g), { name: 'notice' });
      } else if (take.clock >= 22 && !take.warned) {
        take.warned = true;
        g.run(
          lines`
            tamsel: Странно… Пахнет фермой. Свежо, парно, с нотой клевера.
            director: ЭТО СВЕЧИ! «Утро на лугу»! Играйте!
          `(g),
          { name: 'warn' },
        );
      }
    }
  },
  actors: {
    director: { ...director, walk: [214, 186], face: 'e', talk: startTake },
    mulva: {
      name: 'Мульва',
      dist: 44,
      look: ({ actors }: Game) =>
        actors.mulva?.v
          ? 'Мульва в образе. Несёт его легко, как тридцать лет ничего не носила.'
          : [
              'Мульва. Народная корова. Две премии, одна грамота, четыре желудка.',
              'Ждёт своей реплики и жуёт. По-моему, жуёт чужую.',
              'Ресницы свои. Пятна свои. Партнёров не узнаёт, ей так легче.',
            ],
      use: [
        'Почесал за ухом. Она посмотрела так, будто это было в контракте.',
        'mulva: Му.',
        'plimb: Можно я её обниму? У меня рук не хватит! Я частями!',
      ],
      talk: talkToCow,
      items: {
        lampshade: disguise('lampshade'),
        plate: disguise('plate'),
        cream: disguise('cream'),
        gun: lines`
          drovik: Нет.
          mulva: Му.
          drovik: Я и говорю: нет. Извините.
        `,
        paper: 'Съела рецензию на себя. Шучу. Успел забрать. Уголок она всё-таки усвоила.',
        lyrics: 'Она потянулась к тексту губами. Не пой, просят, а ешь. Убрал.',
        coin: 'За пятьдесят центов она не моргнёт. У неё ставка.',
        plimb: 'plimb: Какая большая! И вся добрая! С обеих сторон!',
        tape: 'Показал ей запись. Лизнула. Автограф получен.',
        banjo: 'mulva: МУ! Это был отказ. Твёрдый, с рогами.',
        cards: 'Вопрос: «Кто я?» Мульва знает. Потому и спокойна.',
      },
    },
    tamsel: {
      name: 'Тамзел',
      look: [
        'Тамзел, артист больших сцен. Маленькие ему жмут.',
        'Щурится на вешалку и кланяется. Вешалка держит паузу.',
        'Родинка нарисована. Каждый день на новом месте. Ищет своё.',
      ],
      use: 'tamsel: Не дотрагивайтесь! Я уже наполнен ролью, расплескаете!',
      // During a take he answers with stray remarks and his dialogue stays shut; between takes the
      // dialogue opens.
      talk: (g: Game) => {
        if (takeOf(g))
          return [
            'tamsel: Друг мой! Где повар? Я слышу дыхание. Крупное.',
            'tamsel: Почему вы шепчете? У нас комедия! Шепчите громче!',
            'tamsel: Что там за белое пятно? И чёрное. И опять белое. Обои?',
          ];
        return g.talkTo('tamsel');
      },
      items: {
        *plate(g: Game): Script {
          if (!takeOf(g)) yield g.say('tamsel', 'Пустая тарелка. Здесь это называется «обед».');
          else {
            yield g.say('tamsel', 'Судя по тарелке, ужин уже прошёл. И прошёл мимо!');
            laugh(g);
          }
        },
        lampshade:
          'tamsel: Шляпка? Мне? Я играл трёх королей, не снимая короны! Но покрой… нет, нет, уберите. Или оставьте. Уберите.',
        gun: 'tamsel: То самое ружьё со стены! Усохло! Осторожнее, я не застрахован от гениальности!',
        paper: 'tamsel: А про меня? Где про меня? «И другие». Я играл «И другие»! Лучшая моя роль!',
        tape: 'tamsel: Я не пересматриваю себя. Я себя помню.',
        cream: 'tamsel: Пена? Для бритья? Я бреюсь монологом.',
        coin: 'tamsel: Гонорар! Наконец-то! Ах, это была монета. Тоже наконец-то.',
        plimb: 'tamsel: Какой воротник! Тёплый. И говорит!',
        lyrics: 'tamsel: «Куда уходит свет?» В партер, юноша. Всегда в партер.',
        cards: 'tamsel: «Кто я?» Артист! Следующий вопрос!',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...sitcom.door,
      name: 'В коридор',
      look: [
        funny('Единственная настоящая дверь в этой квартире.'),
        'Зарубки на косяке: так здесь отмечают рост главной героини. Последняя под потолком.',
      ],
      talk: funny('Стук-стук. Кто там? Никого. Я просто стучу.'),
      *exit(g: Game): Script {
        // Both branches run on to the door below. After a cut the props are already back, since
        // resetSet dropped them, so the second branch is needed just for leaving between takes.
        if (takeOf(g)) yield* cut(g, 'Куда?! Артист не уходит посреди дубля! Артист уходит посреди карьеры!');
        else if (props.some((item) => g.has(item))) {
          for (const item of props) g.drop(item);
          yield g.say('drovik', 'Реквизит оставлю на площадке. За абажур тут расстреливают крупным планом.');
        }
        g.sfx('door');
        yield* g.goRoom('warp', { x: 267, y: 150, dir: 's' });
      },
    },
    {
      id: 'window',
      ...sitcom.window,
      name: 'Окно',
      look: [
        funny('За окном вечер. Я вижу, где он прибит.'),
        'За окном всегда закат. У меня в бюро за окном всегда Воттл.',
      ],
      use: funny('Открыл окно. Ударился лбом о горизонт.'),
      talk: lines`
        plimb: Тут нарисовано наше окно! И мы в нём! Меня нарисовали выше!
        drovik: Это ваза.
      `,
      items: {
        gun: 'Пробить горизонт? За ним склад горизонтов.',
        plate: 'Летающая тарелка над фанерой. Бюджетный фильм готов.',
      },
    },
    {
      id: 'sofa',
      ...sitcom.sofa,
      name: 'Диван',
      look: [
        funny('На этом диване двадцать лет шутят. Я бы на нём просто полежал.'),
        'Подушка жёлтая. Под ней сценарий. На сценарии следы зубов.',
      ],
      use: ({ flags }: Game) =>
        flags.take ? 'В кадре сидят только те, у кого реплика.' : 'Сел. Сработал смех. Встал. Аплодисменты. Обидно.',
      talk: funny('Подвинься, говорю. Я устал.'),
      items: { plimb: 'plimb: Прыг! Прыг! Он смеётся, когда я прыгаю! Мы поняли друг друга!' },
    },
    {
      id: 'lamp',
      ...sitcom.lamp,
      // The same rule as lampshadeOnLamp, written out for the fields received here. If the rule
      // changes, change both, or the name will contradict the description.
      name: ({ actors, inv }) =>
        inv.includes('lampshade') || actors.mulva?.v === 'lampshade' ? 'Голая лампа' : 'Лампа с абажуром',
      look: (g: Game) =>
        lampshadeOnLamp(g)
          ? [
              'Торшер. Абажур с бахромой. Силуэт немолодой, но светской дамы.',
              'Посмотрел на лампу. Посмотрел на корову. Опять на лампу.',
            ]
          : 'Лампочка без абажура. Стесняется и светит от этого ярче.',
      *use(g: Game): Script {
        // The lamp stays clickable without its shade, so taking the shade needs this check. The
        // plate needs none, because its hotspot exists just while plateOnTable holds.
        if (!lampshadeOnLamp(g)) {
          yield g.say('drovik', 'Снимать больше нечего. Осталась голая правда, сорок ватт.');
          return;
        }
        yield reach(g);
        g.give('lampshade');
        g.sfx('pickup');
        yield g.say('drovik', 'Абажур. С бахромой. Кому-то он будет к лицу, а кому-то и вместо лица.');
        yield* filler(g);
      },
      talk: lines`
        drovik: Вы сегодня ослепительны.
        tamsel: Благодарю! Я знаю!
      `,
      items: {
        *lampshade(g: Game): Script {
          yield reach(g);
          // Dropping is all it takes: with the shade neither held nor worn, lampshadeOnLamp turns
          // true and the lamp is dressed again.
          g.drop('lampshade');
          yield g.say('drovik', 'Вернул. Интерьер выдохнул.');
        },
        gun: 'В лампу? Она сегодня единственная, кто знает роль.',
      },
    },
    {
      id: 'picture',
      ...sitcom.picture,
      name: 'Картина',
      look: [
        'Луг, небо и кто-то белый в пятнах. Мать Мульвы. Тоже из театральных.',
        'Подпись: «Мама на пленэре. Холст, масло, молоко».',
      ],
      use: lines`
        drovik: Матушка?
        mulva: Му.
        drovik: Простите. Не знал.
      `,
      talk: 'Ваша дочь далеко пойдёт. Если её не остановит Тамзел.',
    },
    {
      id: 'plate',
      ...sitcom.plate,
      name: 'Тарелка',
      when: plateOnTable,
      look: 'Тарелка. На ней нарисован ужин. Реквизиторы едят другой.',
      *use(g: Game): Script {
        yield reach(g);
        g.give('plate');
        g.sfx('pickup');
        yield g.say('drovik', 'Тарелка. Ужин с неё стёрся, осталась вилка. Вилка тоже нарисована.');
        yield* filler(g);
      },
      talk: 'plimb: Я буду рагу! Нет, я буду гость, который хвалит рагу! М-м-м!',
      items: { gun: 'Стендовая стрельба по сервизу. Аристократично, но дорого.' },
    },
    {
      id: 'table',
      ...sitcom.table,
      name: 'Стол',
      look: ['Накрыт на одного. Второй прибор съел бюджет.', 'Цветы искусственные. Мульва в курсе. Проверила.'],
      use: funny('Стол качается. Подложил под ножку сценарий. Сюжет выровнялся.'),
      talk: 'Дома у нас был такой же. За ним никто не смеялся, а помню я его лучше.',
      items: {
        *plate(g: Game): Script {
          yield reach(g);
          g.drop('plate');
          yield g.say('drovik', 'Поставил. Ужин снова подан. Снова никакой.');
        },
        lampshade: 'Абажур на стол. Теперь это настольная лампа без лампы.',
      },
    },
    {
      id: 'sign',
      ...sitcom.sign,
      name: 'Табло «СМЕХ»',
      look: ({ flags }: Game) =>
        flags.take
          ? 'Горит. Где-то смеются двести человек, не зная над чем.'
          : 'Погасло. Сейчас можно быть несмешным бесплатно.',
      use: lines`
        drovik: Высоко. А выключатель у режиссёра в голове.
      `,
      talk: funny('Над чем смеётесь?'),
      items: { gun: 'Убить смех? Для этого есть мои шутки.' },
    },
    {
      id: 'camera',
      ...sitcom.camera,
      name: 'Камера',
      look: ['Смотрит на корову. На меня косится.', 'Красный огонёк. Когда горит, люди врут с выражением.'],
      use: 'director: Крупно: палец. Весь экран: палец. Страна смотрит на ваш палец.',
      talk: lines`
        plimb: Мама, я в телевизоре! Мам! У меня нет мамы! Чья-нибудь мам!
      `,
      items: {
        lampshade: 'Накрыть камеру абажуром? Получится радио.',
        gun: 'Камера стреляет чаще и больнее.',
        cream: 'Мягкий фокус из пены. Тамзел сказал бы спасибо.',
      },
    },
  ],
};

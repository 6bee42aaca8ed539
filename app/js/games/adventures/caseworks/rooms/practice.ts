/*
 * Runs a therapist's office as a chain of flags: a tape distracts the impostor tollup, a hanger
 * then opens the cupboard and frees quenna, gas blinds him, and the glove hands over to
 * punchTollup. The handlers test those flags in order and answer with a refusal line when an
 * earlier step is still undone. On entry, setup rebuilds poses and positions from the same flags.
 * Between deeds, ambient sends tollup to spots picked by refuge, and sprites draws the cloud from
 * the time and place that shootGas stored.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { dith } from '../../kit/paint/tools.ts';
import { practice } from '../../kit/places/plans.ts';
import { practiceSet } from '../../kit/places/sets.ts';
import type { Handler, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { punchTollup } from '../cures.ts';
import { assocOf, respond } from '../tests.ts';

/**
 * Candidate points for refuge. They are spread widely enough that no position lies within 30 of
 * all of them, so skipping those near tollup still leaves a choice. Keep that spread when editing
 * the list.
 */
const spots = [
  [60, 184],
  [270, 186],
  [180, 190],
  [296, 150],
  [30, 140],
  [150, 136],
  [240, 176],
] as const;

/** Where an impostor runs: far from the detective, and not where he already is. */
export function refuge(g: Game): readonly [number, number] {
  const { x, y } = g.hero;
  const tollup = g.actor('tollup');
  // Only satisfies the return type: most starts at negative infinity, so the first spot that
  // passes the distance test replaces this one.
  let best: readonly [number, number] = spots[0];
  let most = Number.NEGATIVE_INFINITY;
  for (const spot of spots) {
    // Rejects the spot he stands on or beside, so a new run has somewhere to go. A spot exactly 30
    // away is rejected too. This test uses plain distance, without the vertical weight applied
    // below.
    if (Math.hypot(spot[0] - tollup.x, spot[1] - tollup.y) <= 30) continue;
    // Distance from the hero with vertical gaps counted one and a half times, plus a random bonus
    // scaled by 60 so the flight is not predictable. With the hero at 60,184 the spot 296,150
    // scores about 241 and 270,186 about 210; the gap of 31 is small enough for the bonus to
    // reverse their order.
    const worth = Math.hypot(spot[0] - x, 1.5 * (spot[1] - y)) + 60 * g.rng.next();
    if (worth <= most) continue;
    most = worth;
    best = spot;
  }
  return best;
}

/**
 * Opens the cupboard with the hanger. It refuses in two cases, already opened and tollup still
 * watching, and the second is lifted by the tape handler, which sets tollupBusy. Past those checks
 * it runs once, because quennaFree then makes the first test catch later attempts.
 */
function* freeDoctor(g: Game): Script {
  if (g.flags.quennaFree) {
    yield g.say('drovik', 'Шкаф пуст. Психолог на свободе. В обоих смыслах.');
    return;
  }
  if (!g.flags.tollupBusy) {
    yield* lines`
      tollup: Руки от шкафа! Там… другие пациенты! Они стесняются!
      drovik: Глаз с меня не сводит. Надо дать ему что-нибудь посмотреть.
    `(g);
    return;
  }
  yield reach(g, 0.8);
  g.sfx('click');
  yield g.say('drovik', 'Замок психологический. Держался только на уверенности в себе.');
  g.sfx('door');
  // Set before quenna is moved or speaks: the room's set callback reads this flag for
  // cupboardOpen, and the names, looks and replies of tollup and several hotspots switch on it
  // too.
  g.flags.quennaFree = true;
  const [quenna, tollup] = [g.actor('quenna'), g.actor('tollup')];
  // Since setup she has been standing invisible at 238,158. She is moved to 272,146 first and only
  // then made visible, so she does not show at the old point.
  g.place('quenna', 'quenna', 272, 146, 's');
  quenna.visible = true;
  yield* lines`
    quenna: Я провела в этом шкафу двое суток, проработала все свои детские травмы, а когда они кончились, взялась за чужие.
    quenna: И скажу вам как специалист: этот человек не врач, потому что он слушает бесплатно.
  `(g);
  Object.assign(tollup, { v: '', act: 'run', keepAct: true, hypno: true });
  g.sfx('rip');
  // Kept as a flag, not just as a pose, because ambient tests it before sending him anywhere and
  // setup uses it to restore the run pose on a later visit.
  g.flags.tollupRunning = true;
  yield* lines`
    tollup: Я не доктор! Я почтальон! Я бабушка! Меня не догонишь!
    plimb: Парик упал! Дровик, она была лысая мужчина!
    quenna: Это Толлап, он под гипнозом, и стоит ему вас увидеть, как он убегает. С первым мужем у меня было так же.
  `(g);
  // Ends on the same point and facing that setup gives her, so leaving the room and coming back
  // does not shift her.
  yield g.walkTo('quenna', 238, 158);
  g.face('quenna', 'w');
}

/**
 * Fires the launcher at tollup. It needs quennaFree and works once: a gassed or cured tollup gets
 * a refusal. The result is tollupGassed, which the glove handler requires before it will pass
 * control to punchTollup.
 */
function* shootGas(g: Game): Script {
  const tollup = g.actor('tollup');
  if (!g.flags.quennaFree) {
    yield g.say('drovik', 'Газ в лицо врачу, до приёма? Страховка этого не покрывает.');
    return;
  }
  if (g.flags.tollupGassed || g.flags.tollupCured) {
    yield g.say('drovik', 'Хватит с него. И с обоев.');
    return;
  }
  yield g.say('drovik', 'Всем закрыть глаза. Кроме того, кому не сказали.');
  yield g.anim('drovik', 'shoot', 0.3);
  g.sfx('missile');
  g.fx.flash = 0.4;
  // Drops the walk that ambient may have started, so he stays where the gas reached him.
  tollup.path = null;
  // Records the moment and his position after the shooting animation has finished, so the cloud is
  // centred on where he is now, not where he was when the deed began. sprites computes everything
  // from these three values and needs no update step.
  Object.assign(g.flags, { gasT: g.time, gasX: tollup.x, gasY: tollup.y, tollupGassed: true });
  g.sfx('hiss');
  // The scripted mark keeps ambient from sending him off again, as tollupGassed does on its own;
  // setup applies the same pose and mark when the room is entered later.
  Object.assign(tollup, { act: 'gassed', keepAct: true, scripted: true });
  yield 0.8;
  yield* lines`
    tollup: Апчхи! Кто выключил комнату?
    quenna: В этом кабинете плачут все, но обычно им нужно для этого хотя бы полчаса.
    drovik: Теперь он меня не видит. Пора поговорить руками.
  `(g);
}

/**
 * Walks the preconditions of the punch in story order and speaks for the first one that fails: not
 * yet cured, quenna freed, the cure known, tollup gassed. Either knowCure, which the books set, or
 * zenockCured satisfies the third. With quenna free and the books read but no gas, the result is
 * the miss with its hint about being seen.
 */
const glove: Handler = function* (g: Game): Script {
  const { quennaFree, knowCure, zenockCured, tollupGassed, tollupCured } = g.flags;
  if (tollupCured) yield g.say('drovik', 'Он уже здоров. Второй удар будет за мой счёт.');
  else if (!quennaFree) yield g.say('drovik', 'Бить доктора до приёма невежливо. Обычно бьют после.');
  else if (!knowCure && !zenockCured)
    yield g.say('drovik', 'Бить человека, не зная, что это полезно? Сначала нужны доказательства.');
  else if (!tollupGassed) {
    g.sfx('whoosh');
    yield* lines`
      drovik: Промазал. Опять. Он уворачивается, потому что видит меня.
      plimb: Значит, надо, чтобы не видел! Давай ты спрячешься за мной!
    `(g);
  } else yield* punchTollup(g);
};

/**
 * The set callback derives cupboardOpen from quennaFree, so the drawing follows the flag and holds
 * no state of its own. Boolean turns a flag that was never set into false.
 */
export const practiceRoom: Room = {
  ...practiceSet(({ flags }) => ({ cupboardOpen: Boolean(flags.quennaFree) })),
  name: 'Кабинет Квенны',
  music: 'practice',
  // Rebuilds both actors from the flags on entry, because poses and marks left over from an
  // earlier script cannot be relied on. Quenna is placed in every case and merely hidden until she
  // is freed.
  setup(g) {
    const [quenna, tollup] = [g.actor('quenna'), g.actor('tollup')];
    const { quennaFree, tollupCured, tollupGassed, tollupRunning, homeKnown } = g.flags;
    g.place('quenna', 'quenna', 238, 158, 'w');
    Object.assign(quenna, { visible: Boolean(quennaFree), act: '', keepAct: false });
    if (!quennaFree) {
      g.place('tollup', 'quenna', 204, 162, 's');
      Object.assign(tollup, { v: 'wig', act: '', keepAct: false, scripted: true, hypno: true });
    } else if (homeKnown) {
      // Once homeKnown is set he no longer belongs here. The room test leaves him alone if he is
      // already placed somewhere else.
      if (tollup.room === 'quenna') g.place('tollup', 'nowhere');
    } else if (tollup.room === 'quenna') {
      tollup.v = '';
      // Cured is tested before gassed because the glove reaches punchTollup only with tollupGassed
      // set, so both flags can hold at once. In the opposite order a cured tollup could come back
      // in the gassed pose.
      if (tollupCured) {
        g.place('tollup', 'quenna', 112, 166, 's');
        Object.assign(tollup, { act: '', keepAct: false, scripted: true, hypno: false });
      } else if (tollupGassed) Object.assign(tollup, { act: 'gassed', keepAct: true, scripted: true });
      else if (tollupRunning) Object.assign(tollup, { act: 'run', keepAct: true, scripted: false });
    }
    // Discards an association left from an earlier visit unless an answer is still awaited; that
    // one must survive so quenna can receive the item.
    if (g.flags.assoc && !g.flags.assocWaiting) g.flags.assoc = null;
    // Zero counts as no cloud in sprites, so gas from an earlier visit is not drawn again.
    // tollupGassed is untouched, and he stays gassed without it.
    g.flags.gasT = 0;
  },
  // Polls every 0.3 for as long as the script runs. Flags, actor and hero position are read afresh
  // after each wait, since another script may have changed them in between.
  *ambient(g): Script {
    for (;;) {
      yield 0.3;
      const tollup = g.actor('tollup');
      const { tollupRunning, tollupGassed, tollupCured } = g.flags;
      // He is driven only while present, running, neither gassed nor cured, and not claimed by a
      // script. Without the scripted test this loop would compete with scripts that position him.
      if (tollup.room !== 'quenna' || !tollupRunning || tollupGassed || tollupCured || tollup.scripted) continue;
      const { x, y } = g.hero;
      const distance = Math.hypot(x - tollup.x, 1.5 * (y - tollup.y));
      // A walk under way is left alone until the hero comes closer than 46. When he has no path,
      // distance does not matter and he sets off again. With the hero at 100,160 and tollup at
      // 130,180 the weighted gap is hypot(30, 30), about 42, so even a running walk is redirected.
      if (tollup.path && distance >= 46) continue;
      // Not yielded, so the loop goes on polling during the walk and can change his course
      // halfway.
      g.walkTo('tollup', ...refuge(g), { speed: 1.3 });
    }
  },
  // Builds the gas cloud purely from its age, so there are no particles to store or clean up.
  // Nothing is returned when no shot is recorded or when the age reaches 6.
  sprites({ flags, time }) {
    const age = time - Number(flags.gasT);
    if (!flags.gasT || age >= 6) return [];
    return [
      {
        y: 400,
        draw(frame, camX) {
          const pen = new Pen(frame);
          for (let i = 0; i < 14; i++) {
            // Steps of 2.4 radians scatter neighbouring puffs around the centre, and i % 3
            // staggers them over three rings. At age 2 the radii are 26, 30 and 34.
            const [angle, radius] = [2.4 * i, 6 + 10 * age + 4 * (i % 3)];
            const x = Number(flags.gasX) + radius * Math.cos(angle) - camX;
            // Half the radius vertically flattens the ring into an ellipse, centred 20 above his
            // recorded position and drifting up by 3 per unit of age.
            const y = Number(flags.gasY) - 20 + 0.5 * radius * Math.sin(angle) - 3 * age;
            // Density falls from 0.7 to 0.46 at age 2 and hits zero near 5.83, just before the
            // cutoff at 6. The clamp covers that last stretch, where the formula turns negative.
            const level = Math.max(0, 0.7 - 0.12 * age);
            pen.ell(x, y, 5, 4).each((px, py) => dith(px, py, level) && frame.set(px, py, C.mint[4]));
          }
        },
      },
    ];
  },
  actors: {
    tollup: {
      name: ({ flags }) => (flags.quennaFree ? 'Толлап' : 'Доктор Квенна'),
      pad: 9,
      look: ({ flags }: Game) => {
        // Story flags stay set as later ones are added, so the latest state has to be tested
        // first; quennaFree still holds for a gassed or cured tollup.
        if (flags.tollupCured) return 'Толлап. Впервые за много лет похож на себя. Непривычно всем.';
        if (flags.tollupGassed) return 'Плачет. Многие в этом кабинете начинали так же.';
        if (flags.quennaFree) return 'Бегает быстрее, чем я думаю. Это обидно сразу с двух сторон.';
        return [
          'Доктор Квенна. Усы ей идут. Но раньше их не было.',
          'Парик задом наперёд. Диплом вверх ногами. Доктор сегодня в поиске себя.',
        ];
      },
      use: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Схватил воздух. Воздух не сопротивлялся.'
          : 'Пожал доктору руку. Рука волосатая, но тёплая.',
      *talk(g: Game): Script {
        const { tollupCured, tollupGassed, quennaFree } = g.flags;
        if (tollupCured)
          yield* lines`
            tollup: Спасибо за удар! Прямо как рукой сняло. Вашей.
            tollup: Флиндер держит нас в убежище. Возит в фургоне без окон. Там телевизор, и он не выключается.
          `(g);
        else if (tollupGassed) yield g.say('tollup', 'Кто здесь? Мама? Продюсер? Мама-продюсер?');
        else if (quennaFree) yield g.say('tollup', 'Не догонишь! Я теперь лошадь! И-го-го! Перематывать не надо!');
        else if (g.flags.tollupBusy) yield g.say('tollup', 'Тс-с. Я на середине обложки. Тут такая буква «С»…');
        else yield g.talkTo('fakequenna');
      },
      items: {
        glove,
        launcher: shootGas,
        // Sets tollupBusy, the condition freeDoctor waits for. It does not take the tape out of
        // the inventory, and after quenna is free it only gives a reply.
        *tape(g: Game): Script {
          if (g.flags.quennaFree) {
            yield g.say('tollup', 'Видел! Наизусть! Бегу дальше!');
            return;
          }
          yield reach(g);
          g.flags.tollupBusy = true;
          yield* lines`
            tollup: Кассета! Надо проверить, всё ли на ней хорошо. Не дышите.
            drovik: Уставился на обложку. Сейчас мимо него можно пронести шкаф.
            plimb: Или открыть!
          `(g);
        },
        gun: lines`
          tollup: Пистолет? Расскажите мне о ваших отношениях с отцом.
          drovik: Чья это фраза?
          tollup: Не помню. Но я играл и отца.
        `,
        plimb: lines`
          plimb: Доктор, меня все любят! Это лечится?
          tollup: Купите кассету.
        `,
        ball: ({ flags }: Game) =>
          flags.quennaFree
            ? 'Кинуть шаром в движущегося артиста? Это уже кегельбан.'
            : 'Показал доктору шар. Доктор прописал ему покой. Шару.',
        hanger: ({ flags }: Game) =>
          flags.quennaFree
            ? 'Он увернулся от вешалки. Даже не от удара, от самой идеи.'
            : 'Доктор увидел проволоку и загородил собой шкаф. Интересный рефлекс.',
        cash: lines`
          tollup: Консультация пять минут, кассета в подарок!
          drovik: Деньги пойдут на другое лечение. Газообразное.
        `,
        swiss: lines`
          tollup: Сыр. Что вы чувствуете, глядя на него?
          drovik: Что вы не доктор.
        `,
      },
    },
    quenna: {
      name: 'Квенна',
      dist: 32,
      look: [
        'Настоящая Квенна. Молчит так, что начинаешь рассказывать про дачу, которой не было.',
        'Пишет в блокнот, даже когда я молчу. Особенно когда молчу.',
      ],
      use: 'Протянул руку. Она посмотрела на руку, потом на меня, потом исписала полстраницы.',
      *talk(g: Game): Script {
        // Hypnosis is tested first, then a pending association, and both block the ordinary
        // conversation. The second keeps the player on the open question until an item is offered.
        if (g.flags.drovikHypno) {
          yield* lines`
            quenna: Судя по кругам в глазах, транс глубокий, и лечится он хорошим ударом, а я, к сожалению, давала клятву.
            drovik: Перематывать не надо.
            quenna: Сходите к Воттлу. Он клятв не давал.
          `(g);
          return;
        }
        if (g.flags.assocWaiting) {
          yield g.say('quenna', 'Я жду. Что там у вас в кармане?');
          return;
        }
        yield g.talkTo('quenna');
      },
      items: {
        '*': function* (g: Game): Script {
          // Takes the item from the last dotted part of the current deed: a deed ending in .gun
          // gives gun. split returns at least one element, so the non-null assertion holds. It is
          // read before the first yield, while the deed is still this one.
          const item = g.streak.deed.split('.').at(-1)!;
          // The item counts as an answer only if one is awaited and assocOf finds an association;
          // otherwise it draws one of three random brush-offs.
          if (g.flags.assocWaiting && assocOf(g)) {
            yield reach(g, 0.4);
            yield* respond(g, true, item);
          } else
            yield g.say(
              'quenna',
              g.rng.pick([
                'Вот вы протягиваете мне эту вещь, и я не беру её, чтобы у вас было время подумать зачем.',
                'Саму вещь оставьте себе, а вот то, как вы на неё смотрите, я бы обсудила.',
                'Подарки от пациентов я принимаю только наличными, потому что наличные ничего не символизируют.',
              ]),
            );
        },
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...practice.door,
      name: 'На улицу',
      look: 'Выход. «Сеанс окончен, жизнь продолжается».',
      talk: 'Мне пора. Это я двери.',
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('street', { x: 121, y: 148, dir: 's' });
      },
    },
    {
      id: 'couch',
      ...practice.couch,
      name: 'Кушетка',
      look: [
        'На ней плакали начальники. Обивка просолилась.',
        'Вмятина от Плимба. Он приходил спросить, почему ему хорошо.',
      ],
      use: lines`
        plimb: Чур я лежу! Дровик, спроси меня про детство!
        drovik: Как прошло детство?
        plimb: Оно не прошло!
      `,
      talk: 'Обычно на ней лёжа говорят, а не стоя с ней.',
      items: {
        cheese: 'Уложить сыр? Ему нечего скрывать.',
        gun: 'В полиции тоже была кушетка. На неё клали тех, кто спорил.',
      },
    },
    {
      id: 'diploma',
      ...practice.diploma,
      name: 'Диплом',
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? '«Квенна. С отличием. Усов не имеет». Предусмотрительно.'
          : [
              '«Квенна. С отличием. Усов не имеет». Я посмотрел на доктора. Усы есть.',
              'В дипломе фотография. На ней другая женщина. То есть женщина.',
            ],
      use: 'Поправил. Теперь криво всё остальное.',
      talk: 'Поздравляю, коллега бумага.',
    },
    {
      id: 'blots',
      ...practice.blots,
      name: 'Кляксы в рамке',
      look: ({ flags }: Game) =>
        flags.blotsDone
          ? 'Я вижу бабочку. Стоп, бабочка была до этого.'
          : 'Я вижу кляксу. Боюсь, это делает меня здоровым.',
      use: 'Не вытирается. Это чернила и чья-то диссертация.',
      talk: lines`
        plimb: Это мы на море! Вот я, вот ты, вот волна!
        drovik: Мы не были на море.
        plimb: А вот же!
      `,
    },
    {
      id: 'clock',
      ...practice.clock,
      name: 'Часы',
      look: [
        'Идут медленно. Здесь час длится пятьдесят минут, а стоит как два.',
        'Кукушки нет. Она вылечилась и уехала.',
      ],
      use: 'Перевёл на пять минут. Счёт не изменился.',
      talk: 'Тик. Так и я могу.',
    },
    {
      id: 'desk',
      ...practice.desk,
      name: 'Стол доктора',
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Блокнот. На странице моя шляпа и три вопросительных знака.'
          : 'Блокнот. Во всех строчках одно: «перематывать не надо».',
      use: 'Врачебная тайна. Почерк тоже врачебный, так что тайна в безопасности.',
      talk: 'Интересно, что она обо мне пишет. Нет. Неинтересно. Плимб, отвернись, я посмотрю.',
    },
    {
      id: 'books',
      ...practice.books,
      name: 'Книги',
      look: [
        '«Вы и ваше второе вы». Том второй.',
        '«Как перестать читать такие книги».',
        '«Гипноз. Снимается ударом». Закладка на слове «ударом».',
      ],
      *use(g: Game): Script {
        yield* lines`
          drovik: «Гипноз, глава девять. Снимается резким сотрясением. Не рукописи».
          plimb: То есть если стукнуть, всё пройдёт? А если не пройдёт, ещё стукнуть?
          drovik: Так лечат и телевизоры.
        `(g);
        // Set after the dialogue, so the glove handler accepts the cure as known only once the
        // passage has been played through.
        g.flags.knowCure = true;
      },
      talk: 'Я бы поговорил, но они все про меня.',
    },
    {
      id: 'cupboard',
      ...practice.cupboard,
      name: 'Шкаф',
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Пустой шкаф. На стенке изнутри выцарапан план терапии.'
          : 'Шкаф заперт. Изнутри кто-то профессионально вздыхает.',
      use: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Внутри тихо и темно. Я понимаю, почему она там столько всего поняла.'
          : 'Заперт, а ключа нет. Тут нужна проволока и чтобы доктор смотрел в другую сторону.',
      // The second branch hands back the lines script without calling it, since this function
      // returns a reply to be played. Inside generators the same kind of script is called with g
      // and delegated to by yield*.
      talk: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Никого. Можно говорить откровенно. Но не о чем.'
          : lines`
              drovik: Есть кто?
              closet: Ммм! Ммм-м! А что вы при этом чувствуете? Ммм!
              plimb: Там психолог!
              tollup: Это… моль. Образованная моль.
            `,
      items: {
        hanger: freeDoctor,
        gun: 'Стрелять в шкаф, который вздыхает? Нет.',
        glove: 'Постучал перчаткой. Изнутри постучали выше классом.',
        launcher: 'Газ в шкаф с психологом. Она найдёт в этом смысл, а мне потом жить.',
      },
    },
    {
      id: 'lamp',
      ...practice.lamp,
      name: 'Торшер',
      look: [
        'Лампа светит пациенту в лицо, а доктору в блокнот. В полиции у меня было наоборот.',
        'Абажур слегка набок. Слушает.',
      ],
      use: lines`
        plimb: Не выключай. Я в темноте начинаю думать.
        drovik: О чём?
        plimb: Вот это и страшно.
      `,
      talk: 'И давно вы чувствуете себя лампой?',
      items: {
        gun: 'Гасить свет надо выключателем. Я почти научился.',
        hanger: 'Вешалка на торшере. Ещё плащ сверху, и я начну за него волноваться.',
      },
    },
    {
      id: 'tissues',
      ...practice.tissues,
      name: 'Салфетки',
      look: [
        'Салфетки. Первая бесплатно, как и кассета. Дальше всё одинаково.',
        'Коробка почти пуста. Хорошая неделя.',
      ],
      use: [
        'Взял одну. Мама не верит, что у меня есть чистый платок, и третий десяток лет права.',
        'Ещё одна. Это для Плимба. Он плачет, когда ему весело.',
      ],
      talk: 'Ну-ну. Поплачь. Ой, это же она должна мне говорить.',
      items: { swiss: 'plimb: Заверни его! Видишь, он мокрый! Сыр тоже живой человек!' },
    },
    {
      id: 'fern',
      ...practice.fern,
      name: 'Фикус',
      look: ['Фикус. Знает всё обо всех. Поэтому и вянет.', 'Его поливают слезами. Солоновато, но регулярно.'],
      use: lines`
        plimb: Я его погладил! Он сказал «продолжайте»!
      `,
      talk: lines`
        drovik: Как вы?
        plimb: Он ответит на следующем сеансе!
      `,
      items: { gun: 'Фикус слишком много знает. Но не настолько.' },
    },
  ],
};

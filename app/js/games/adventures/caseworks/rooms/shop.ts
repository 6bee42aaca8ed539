/*
 * Runs the shop, where goods move between counter, inventory and zenock's basket, and two story
 * scenes end in a blow to the head. In one, plimb hides in the toilet and frightens zenock, who
 * drops a basket of cheese on himself and is cured. In the other, the hypnotised detective brings
 * cheese to the toilet, is knocked out and passes into startDream. Flags hold lasting progress,
 * visit.toilet opens the toilet door for a moment, and cheese on the counter is worked out from
 * inventory and basket instead of being stored.
 */
import { shop } from '../../kit/places/plans.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Point, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { checkCures } from '../cures.ts';
import { startDream } from './dream.ts';

/** What the entranced detective carries about. */
export function* deliverTapes(g: Game): Script {
  // Doing nothing without the box lets drovikKnockout call this unconditionally. The key is tapes,
  // the box being delivered, and is distinct from tape, the single sample handed out at the shelf.
  if (!g.has('tapes')) return;
  yield g.say('drovik', 'Кассеты. От Мастера. Перематывать не надо.');
  // Leaves the inventory before the dialogue branches, so both the first and the later deliveries
  // use up the box.
  g.drop('tapes');
  // The first delivery carries the hint about the glove in the toilet and the cheese; later ones
  // get a single line.
  if (g.first('vottleHypno'))
    yield* lines`
      vottle: Глаза у вас сегодня… нарядные. А где ушастый?
      drovik: Плимб у Мастера. Мастеру нужен кролик. Мне нужны кассеты. Всем что-нибудь нужно.
      vottle: Я этого не слышал. И не видел. У меня вообще обед.
      vottle: Только сыр не берите. А если взяли, в туалет с ним не ходите. Там у меня перчатка на пружине. От воров.
    `(g);
  else yield g.say('vottle', 'Ещё коробка? Ставьте на ту, что стоит на той.');
}

/** A trap for thieves of cheese meets somebody who needs just that. */
function* drovikKnockout(g: Game): Script {
  // Hands over any tapes first, so the box is gone before the dream begins. Callers have already
  // checked drovikHypno; this function does not test it again.
  yield* deliverTapes(g);
  yield g.say('drovik', 'Кассеты доставлены. Сыр доставлен. Мастер будет…');
  yield g.walkTo('drovik', 34, 170);
  g.face('drovik', 'w');
  yield* punch(g);
  yield g.say('vottle', 'Ой! Простите! Это было не вам! Это было тому, кто ворует сыр! А, погодите…');
  yield 1;
  // Removing the cheese from the inventory also puts it back on the counter, because the set shows
  // it whenever it is neither carried nor in the basket.
  g.drop('cheese');
  yield g.fadeOut(0.8);
  // punch leaves the hero in the ko pose with keepAct on. It is cleared only after the fade, so he
  // is not seen getting up, and before startDream, so the pose is not carried into the dream.
  Object.assign(g.hero, { act: '', keepAct: false });
  yield* startDream(g);
}

/**
 * Plays the trap in the toilet: the door opens, a spring sounds, and 0.25 later the blow lands
 * with flash and shake. The pause separates the two sounds. The caller must have the hero in
 * position beforehand and must release his pose afterwards.
 */
function* punch(g: Game): Script {
  // Kept in visit, not flags, because the open door is a passing state; the set callback reads it
  // as toiletOpen.
  g.visit.toilet = true;
  g.sfx('spring');
  yield 0.25;
  g.sfx('punch');
  g.fx.flash = 0.6;
  g.fx.shake = 0.8;
  Object.assign(g.hero, { act: 'ko', keepAct: true });
  yield 0.8;
  // Shuts the door again. Without this reset the set would go on drawing it open after the scene.
  g.visit.toilet = false;
}

/**
 * Sends plimb into the toilet as the first half of the scare. The toilet's use handler checks
 * plimbInToilet and calls plimbFromToilet for the second half. A repeat attempt only gets a
 * remark.
 */
function* hidePartner(g: Game): Script {
  if (g.flags.plimbInToilet) {
    yield g.say('drovik', 'Он уже там. Слышно, как он там старается молчать.');
    return;
  }
  yield* lines`
    vottle: Туалет только для клиентов!
    plimb: А я клиент! Я уже полчаса хочу что-нибудь купить!
  `(g);
  yield g.walkTo('plimb', 34, 168);
  g.sfx('door');
  // He is taken out of the room altogether, so from here the flag is the only record of where he
  // is. Every way out of hiding has to place him again and clear it, as plimbFromToilet and the
  // street door do.
  g.place('plimb', 'nowhere');
  g.flags.plimbInToilet = true;
  // With plimb placed nowhere, the line is spoken with a null actor and is given his key and a
  // fixed point at 60,60.
  yield g.say(null, 'Дровик! Тут темно! Скажи, когда бояться!', { key: 'plimb', x: 60, y: 60 });
}

/**
 * Brings plimb out with a shout. Three outcomes follow: zenock already cured, zenock without
 * cheese in his basket, and the real scare, which goes on to cureZenock. In all three plimb ends
 * up back in the room with the flag cleared, so the player can try again.
 */
function* plimbFromToilet(g: Game): Script {
  const zenock = g.actor('zenock');
  // Decided once, before the walk and the dialogue, so the staging and the outcome further down
  // rely on the same answer.
  const isReady = g.flags.cheeseInBasket && !g.flags.zenockCured;
  if (isReady) {
    // Claims zenock before moving him. The ambient loop skips a scripted actor; without the mark
    // it could send him off on his rounds in the middle of the scene.
    zenock.scripted = true;
    yield g.walkTo('zenock', 78, 170);
    g.face('zenock', 'w');
  }
  yield g.say('drovik', 'Плимб. Бояться.');
  g.visit.toilet = true;
  g.sfx('door');
  g.place('plimb', 'vottle', 40, 170, 'e');
  g.flags.plimbInToilet = false;
  yield g.say('plimb', 'БУ-У-У! Это я! Не бойтесь! Хотя нет, бойтесь!');
  g.visit.toilet = false;
  // Must come before the isReady test, because isReady is false for a cured zenock as well and he
  // would otherwise get the lines about a basket that is too light.
  if (g.flags.zenockCured) yield g.say('vottle', 'Предупреждать надо! У меня чек сам пробился!');
  else if (!isReady) {
    g.sfx('chips');
    yield* lines`
      zenock: Перематывать… ой. Не надо.
      drovik: Вскинул корзину над головой и уронил на себя. Но кассеты лёгкие. Нужно что-нибудь повесомее.
    `(g);
  } else yield* cureZenock(g);
}

/**
 * Second half of the scare, reached only when the basket held cheese. It takes zenock from
 * frightened to knocked down to awake, then records the cure and lets checkCures look at the
 * overall progress.
 */
function* cureZenock(g: Game): Script {
  const zenock = g.actor('zenock');
  Object.assign(zenock, { act: 'scared', keepAct: true });
  yield g.say('zenock', 'А-а-а!');
  yield* lines`
    drovik: Корзина над головой. В корзине восемь кило сыра. Считаем.
  `(g);
  // From here the ambient loop leaves him alone whatever his scripted mark says.
  g.flags.basketDown = true;
  g.sfx('thud');
  g.fx.shake = 0.7;
  Object.assign(zenock, { act: 'ko', keepAct: false, v: 'nobasket' });
  yield 1.5;
  // scripted stays true on purpose: a cured zenock no longer walks in circles, and setup gives him
  // the same mark on later visits.
  Object.assign(zenock, { act: '', hypno: false, scripted: true });
  // Three consequences at once. zenockCured changes his replies and refuses more cheese, knowCure
  // opens the way for the glove in the practice, and clearing cheeseInBasket returns the cheese
  // and its hotspot to the counter, since it left the inventory when it went into the basket.
  Object.assign(g.flags, { zenockCured: true, knowCure: true, cheeseInBasket: false });
  yield* lines`
    zenock: Девять сезонов… двадцать лет… сорок кассет… А сдача где?
    vottle: Сыр помялся! Кто платит за мятый сыр?
    zenock: Я. Я теперь за всё плачу. Это называется взрослый.
    plimb: Дровик, его вылечил сыр! Я всегда знал!
  `(g);
  // Comes last, so the check sees the flags set above and anything it starts follows the closing
  // dialogue.
  yield* checkCures(g);
}

/**
 * The set callback derives each item on display from flags, visit and inventory. Cheese has two
 * conditions because it can be away in two places: carried by the player or lying in the basket.
 * The other goods leave for good and need one flag each.
 */
export const shopRoom: Room = {
  ...shopSet(({ flags, visit, inv }) => ({
    launcher: !flags.launcherBought,
    cheese: !flags.cheeseInBasket && !inv.includes('cheese'),
    toiletOpen: Boolean(visit.toilet),
    tapes: true,
    colander: !flags.colanderTaken,
    ball: !flags.ballTaken,
  })),
  name: 'Лавка Воттла',
  music: 'shop',
  // Restores the shop on entry. Zenock is present until allCured or homeKnown is set, and plimb
  // stays out of sight while he is hiding.
  setup(g) {
    g.place('vottle', 'vottle', 250, 150, 's');
    const zenock = g.actor('zenock');
    const isIn = !g.flags.allCured && !g.flags.homeKnown;
    if (!isIn) {
      // Removed only if he is still recorded in this room, so a place given to him elsewhere is
      // not overwritten. In the opposite case below he is placed only when absent, which keeps his
      // position if he is already here.
      if (zenock.room === 'vottle') g.place('zenock', 'nowhere');
    } else if (zenock.room !== 'vottle') g.place('zenock', 'vottle', 120, 176, 's');
    // Both marks follow zenockCured: uncured he is hypnotised and free for the ambient loop, cured
    // he is neither. The act is reset too, so no pose from an interrupted scene remains.
    Object.assign(zenock, {
      hypno: !g.flags.zenockCured,
      scripted: Boolean(g.flags.zenockCured),
      act: '',
      keepAct: false,
    });
    if (g.flags.plimbInToilet) g.place('plimb', 'nowhere');
  },
  *enter(g): Script {
    // Tested ahead of g.first, so a hypnotised visit does not reach the first-visit check and
    // cannot use up the greeting.
    if (g.flags.drovikHypno) return;
    if (g.first('shopFirst'))
      yield* lines`
        vottle: А, сыск! Покупать или смотреть?
        drovik: Смотреть.
        vottle: Смотреть бесплатно. Моргать по тарифу.
      `(g);
  },
  // Sends zenock around five points at irregular intervals. It never ends by itself and simply
  // skips a turn when he is unavailable.
  *ambient(g): Script {
    const spots: readonly Point[] = [
      [96, 160],
      [150, 166],
      [120, 176],
      [180, 158],
      [80, 172],
    ];
    let i = 0;
    for (;;) {
      yield 3 + g.rng.next() * 4;
      const { room, scripted } = g.actor('zenock');
      // Read after the wait, so the answer is current. He is left alone when elsewhere, claimed by
      // a scene, relieved of his basket, or while the game is busy or in a dialogue, where a walk
      // would disturb what is playing.
      if (room !== 'vottle' || scripted || g.busy || g.flags.basketDown || g.dialog) continue;
      // Advances by one plus a random draw. With draws of 0, 1 or 2 the step is 1 to 3, less than
      // the five entries, so the same point is not chosen twice running: from index 4 a draw of 2
      // gives 7 % 5, index 2.
      i = (i + 1 + g.rng.int(3)) % spots.length;
      g.walkTo('zenock', ...spots[i]!);
    }
  },
  actors: {
    vottle: {
      name: 'Воттл',
      walk: [216, 178],
      face: 'n',
      look: ['Воттл. Продал бы и себя, но не сошёлся в цене.', 'Улыбается половиной лица. Вторая половина считает.'],
      use: lines`
        vottle: Руками не трогать. Трогали, значит купили.
      `,
      // Under hypnosis the ordinary conversation is closed. Talking then delivers the tapes if he
      // carries them, and otherwise repeats the hint about the glove, so a player who missed it
      // can hear it again.
      *talk(g: Game): Script {
        if (g.flags.drovikHypno) {
          if (g.has('tapes')) yield* deliverTapes(g);
          else
            yield* lines`
              drovik: Мастер ждёт. Мастер любит сыр.
              vottle: Сыр не дам. А туалет не трогайте, там перчатка на пружине. Я нервный.
            `(g);
          return;
        }
        yield g.talkTo('vottle');
      },
      items: {
        // Sells the launcher once. launcherBought guards against a second sale and also clears the
        // launcher from the display; the weapon is what the practice needs for shootGas.
        *cash(g: Game): Script {
          if (g.flags.launcherBought) {
            yield g.say('vottle', 'Был один. Второй я бы и сам себе побоялся продать.');
            return;
          }
          yield* lines`
            drovik: Десять тысяч. За гранатомёт.
            vottle: Золотой мой! Бриллиантовый! Одна… вторая… пахнут крысой… сотая. Сошлось, гражданин.
          `(g);
          g.sfx('cash');
          g.drop('cash');
          g.flags.launcherBought = true;
          g.give('launcher');
          yield g.say('vottle', 'Заряжен слезоточивым. Инструкция внутри ствола. Не заглядывайте.');
        },
        tapes: deliverTapes,
        gun: lines`
          drovik: Это ограбление?
          vottle: Вы меня спрашиваете?
          drovik: Просто уточняю, как звучит.
        `,
        swiss: lines`
          vottle: Дырявый? Такое я продаю как «облегчённый».
        `,
        cheese: lines`
          vottle: Это мой сыр. Вы хотите продать мне мой сыр?
          plimb: А сколько дадите?
        `,
        plimb: lines`
          vottle: Сколько просите?
          plimb: Меня не продают! Меня дарят!
          drovik: Вот и я никак не найду кому.
        `,
        tape: lines`
          vottle: Возврату не подлежит. Как и зритель.
        `,
        form: lines`
          vottle: Печать могу поставить. «Проверено, не крошится». Не подойдёт? Жаль.
        `,
        glove: 'vottle: Бейте! По левой уже били, по левой скидка!',
      },
    },
    zenock: {
      name: 'Зенок',
      // Cured is tested first; then the cheese in the basket changes the description to hint that
      // he only needs a fright.
      look: ({ flags }: Game) =>
        flags.zenockCured
          ? 'Зенок. Стоит на месте. По его меркам это отпуск.'
          : flags.cheeseInBasket
            ? 'Корзина висит у колен. Восемь кило сыра ходят кругами вместе с ним и ждут, когда он вздрогнет.'
            : 'Ходит кругами, держит корзину. В корзине кассеты. В глазах тоже что-то мотается.',
      use: ({ flags }: Game) =>
        flags.zenockCured ? 'Он уже вылечен. Второй раз это побои.' : 'Остановил. Отпустил. Пошёл дальше. Заводной.',
      talk: ({ flags }: Game) =>
        flags.zenockCured
          ? lines`
              zenock: Я помню всё. Три тысячи шагов в день. Врач говорил: ходите. Я и ходил.
              plimb: А кто сидел посередине кресла?
              zenock: Посередине? Мягко было. А кто… мягкий такой.
            `
          : lines`
              drovik: Зенок? Вы меня слышите?
              zenock: Купи кассету. Подари кассету. Извините, вы стоите на моём кругу.
            `,
      items: {
        // Loads the basket, which makes plimbFromToilet end in a cure. Refused once he is cured,
        // and refused under hypnosis, because then the cheese is needed for the knockout at the
        // toilet.
        *cheese(g: Game): Script {
          if (g.flags.zenockCured) {
            yield g.say('zenock', 'Нет-нет. Мы с сыром уже всё друг другу сказали.');
            return;
          }
          if (g.flags.drovikHypno) {
            yield g.say('drovik', 'Это сыр Мастера.');
            return;
          }
          yield reach(g);
          // Drop and flag belong together with no yield between them. In a gap the cheese would be
          // neither carried nor in the basket, and the set would draw it on the counter.
          g.drop('cheese');
          g.flags.cheeseInBasket = true;
          g.sfx('thump');
          yield* lines`
            zenock: Перематывать… ох… не надо.
            drovik: Понёс. Колени дрожат, но рекламная кампания продолжается.
            plimb: Если он испугается, он её уронит! Я умею пугать! Я тренировался на себе!
          `(g);
        },
        ball: 'Шар в корзину? Нет, на шар у меня свои планы. Вертикальные.',
        gun: 'Он и так идёт по кругу. Как и вся моя карьера.',
        glove: 'Бегать за ним по кругу с перчаткой? Нас примут за рекламу спорта.',
        tape: lines`
          zenock: Спасибо. Положите к остальным.
          drovik: Нет уж.
        `,
        swiss: 'Лёгкий. Такое падает с юмором, а нужно с весом.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'На улицу',
      look: 'На двери с этой стороны написано «Уже уходите?». Слово «уже» подчёркнуто.',
      talk: 'Звякни мне, если что.',
      // Settles two loose ends before the room changes: cheese may not go out through this door,
      // and plimb must not be left behind in the toilet.
      *exit(g: Game): Script {
        if (g.has('cheese')) {
          // No flag has to be undone: once out of the inventory, the cheese shows on the counter
          // again by the set's own rule.
          g.drop('cheese');
          yield* lines`
            vottle: Сыр!
            drovik: Что сыр?
            vottle: Сыр остаётся. Вы можете идти.
          `(g);
        }
        // Puts plimb back at the point where plimbFromToilet also brings him out, and clears the
        // flag. Otherwise he would remain placed nowhere after the hero has left.
        if (g.flags.plimbInToilet) {
          g.flags.plimbInToilet = false;
          g.place('plimb', 'vottle', 40, 170, 'e');
          yield g.say('plimb', 'Подожди! Я всё! Меня никто не напугал, даже обидно!');
        }
        g.sfx('chime');
        yield* g.goRoom('street', { x: 408, y: 148, dir: 's' });
      },
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Туалет',
      look: ({ flags }: Game) =>
        flags.plimbInToilet
          ? 'Внутри Плимб. Дверь хихикает.'
          : '«Только для клиентов». Ниже: «Клиентам тоже не советую».',
      talk: lines`
        drovik: Занято?
        vottle: Всегда!
      `,
      // Plimb in hiding takes priority, as his coming out is the only thing this door can then do.
      // Next comes hypnosis, where cheese leads to the knockout and its absence to a hint. In the
      // normal state vottle turns the hero away.
      *use(g: Game): Script {
        if (g.flags.plimbInToilet) yield* plimbFromToilet(g);
        else if (g.flags.drovikHypno) {
          if (g.has('cheese')) yield* drovikKnockout(g);
          else yield g.say('drovik', 'Мастер сказал: без сыра не входить. Или это сказал Воттл. Голоса похожи.');
        } else
          yield* lines`
            vottle: Только для клиентов!
            drovik: Я смотрел на сыр. Это считается?
          `(g);
      },
      items: {
        plimb: hidePartner,
        // The same knockout as through use, reached by offering the cheese itself. Hypnosis is the
        // only test, as the item is already part of the deed.
        *cheese(g: Game): Script {
          if (g.flags.drovikHypno) yield* drovikKnockout(g);
          else yield g.say('drovik', 'Сыр в туалет? Мы детективы, а не критики.');
        },
        gun: 'Выходите с поднятыми руками. Хотя нет. Не надо.',
        launcher: 'Там и без газа дышать нечем.',
      },
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка с кассетами',
      look: [
        '«Счастье за сорок минут». Сто штук. Значит, счастья тут на трое суток.',
        'На обороте мелко: «Побочные действия: покупка».',
      ],
      talk: 'plimb: Стоят и ждут, кто их возьмёт! Я тоже так стоял! Долго! Мне очень повезло, что ты зашёл от дождя!',
      // Gives one sample tape. Three tests stand for its possible fates, in the pocket, in the
      // recorder or already watched, so a second cannot be taken after the first has left the
      // inventory. Hypnosis is checked before them.
      *use(g: Game): Script {
        if (g.flags.drovikHypno) yield g.say('drovik', 'Полная полка. Мастер доволен. И мне как-то кругло.');
        else if (g.has('tape') || g.flags.tapeInVcr || g.flags.tapeWatched)
          yield g.say('drovik', 'Одной хватит. От второй бывает счастье.');
        else {
          yield reach(g);
          g.give('tape');
          g.sfx('pickup');
          yield* lines`
            vottle: Берите! Первая бесплатно. Вторую вы захотите сами.
            plimb: На ней написано «не смотреть»! Дровик, это знак! Это прямо надпись!
          `(g);
        }
      },
      items: {
        gun: 'vottle: Стреляйте! «Счастье за сорок минут», облегчённое, с дырочкой! Утром подниму цену!',
        tapes: deliverTapes,
        plimb: lines`
          plimb: Я построю домик! Домик из счастья!
          vottle: Развалишь, купишь домик.
        `,
      },
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Корзина уценки',
      look: ({ flags }: Game) =>
        flags.ballTaken
          ? 'Левый сапог, правый сапог. От разных людей. От разных эпох.'
          : 'Среди хлама лежит шар для боулинга. Весь хлам скатился к нему, как планеты.',
      talk: 'Уценённые вещи. Нам есть о чём помолчать.',
      // Hands over the bowling ball once. ballTaken records it as a flag, so the ball stays gone
      // from the display even if it later leaves the inventory, unlike the cheese.
      *use(g: Game): Script {
        if (g.flags.drovikHypno) yield g.say('drovik', 'Мастер не просил сапог.');
        else if (g.flags.ballTaken) yield g.say('drovik', 'Сапоги. Я подожду, когда подешевеют ноги.');
        else {
          yield reach(g);
          g.flags.ballTaken = true;
          g.give('ball');
          g.sfx('thud');
          yield* lines`
            drovik: Почём шар?
            vottle: Даром! С одним условием: не возвращать. Он по ночам катается.
            plimb: Дровик, он на меня посмотрел! Тремя дырками!
          `(g);
        }
      },
    },
    {
      id: 'launcher',
      ...shop.launcher,
      name: 'Место для гранатомёта',
      look: ({ flags }: Game) =>
        flags.launcherBought
          ? 'Пусто. Воттл уже повесил сюда ценник.'
          : 'Рисунок гранатомёта. Сам он под прилавком. Десять тысяч.',
      use: lines`
        vottle: Это картинка. Настоящий под прилавком. Десять тысяч, и он ваш, и совесть ваша.
      `,
      talk: 'Я когда-то хотел такой. Потом вырос и захотел пенсию.',
      items: { gun: 'Познакомить их? Маленький расстроится.' },
    },
    {
      id: 'cheese',
      ...shop.cheese,
      // Depends on the inventory alone: the mark is named while the cheese is carried, and the
      // cheese again as soon as it is dropped.
      name: ({ inv }) => (inv.includes('cheese') ? 'След от сыра' : 'Головка сыра'),
      // The hotspot disappears while the cheese is in the basket and returns when cureZenock
      // clears the flag.
      when: ({ flags }) => !flags.cheeseInBasket,
      look: ({ inv }: Game) =>
        inv.includes('cheese')
          ? 'Круглый след на прилавке. Воттл смотрит на след, потом на мой живот.'
          : 'Восемь кило. Без дырок. Таким можно любить, а можно и защищаться.',
      talk: lines`
        plimb: Он красивый. Не говори ему, а то загордится.
      `,
      // Picks up the cheese without setting any flag, since being carried is read from the
      // inventory. Allowed under hypnosis as well, because drovikKnockout depends on it; only the
      // lines differ.
      *use(g: Game): Script {
        const { drovikHypno } = g.flags;
        // Prevents a second cheese while the first is in the inventory or in the basket. The
        // basket test repeats the condition in when, so the rule also holds if the handler is
        // reached another way.
        if (g.has('cheese') || g.flags.cheeseInBasket) {
          yield g.say(
            'drovik',
            drovikHypno
              ? 'Сыр уже у меня. Сыр уже у Мастера. Сыр везде.'
              : 'Одна головка на плечах, одна в руках. Хватит.',
          );
          return;
        }
        yield reach(g);
        g.give('cheese');
        g.sfx('pickup');
        if (drovikHypno) yield g.say('drovik', 'Круглый. Гладкий. Перематывать не надо. Куда бы его… отнести…');
        else
          yield* lines`
            drovik: Я только посмотреть.
            vottle: Смотреть можно. Уносить нельзя. Дышать на него тоже по договорённости.
          `(g);
      },
      items: {
        gun: lines`
          vottle: Один уже стрелял в сыр! Теперь он у вас в шкафу живёт!
        `,
      },
    },
    {
      id: 'pasta',
      ...shop.pasta,
      name: ({ flags }) => (flags.colanderTaken ? 'Макароны россыпью' : 'Макароны в дуршлаге'),
      look: ({ flags }: Game) =>
        flags.colanderTaken ? 'Макароны. Без дуршлага они потеряли форму.' : 'Обед Воттла. Стекает со вчера.',
      talk: 'Макароны не выдают. Их и так тянули.',
      // Three stages: the colander already taken, refused until drovikCured is set, then given
      // once. Before the cure the attempt costs nothing and can be repeated.
      *use(g: Game): Script {
        if (g.flags.colanderTaken) yield g.say('drovik', 'Дуршлаг у меня. Макароны потерпят.');
        else if (!g.flags.drovikCured)
          yield* lines`
            vottle: Руки от обеда!
            drovik: Я искал улики.
            vottle: Улики на первое, а это второе.
          `(g);
        else {
          yield reach(g);
          // Set together with the gift, so the display, the name and the look of the pasta all
          // change at the moment the colander enters the inventory.
          g.flags.colanderTaken = true;
          g.give('colander');
          g.sfx('clang');
          yield* lines`
            vottle: А макароны?!
            drovik: Им там было тесно. А речь о моей голове.
            vottle: Дуршлаг шестьдесят второго года! Через него ещё мой дед не слушал радио!
          `(g);
        }
      },
      items: { gun: 'Спагетти. Так теперь называют и фильмы с пистолетами.' },
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      look: [
        'Эту кассу Воттл получил от деда вместе с советом никогда её не закрывать. Палец с тех пор не гнётся.',
        'Рядом банка «На чай». В банке чай.',
      ],
      use: lines`
        vottle: Я всё вижу!
        drovik: Я тоже. Работа такая.
      `,
      talk: 'vottle: Не разговаривайте с кассой, гражданин! Она доверчивая!',
      items: {
        gun: 'Чистосердечно: мысль была. Пропустил вперёд и закрыл дверь.',
        hanger: 'Вскрыть кассу? Я по другому ящику. По перчаточному.',
      },
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: [
        'Прилавок сделан из церковной скамьи, двери и крышки рояля. Воттл клянётся, что всё это ему подарили.',
        'Под стеклом лежит «волос знаменитости». Волос крысиный.',
      ],
      use: 'Опёрся. Воттл посмотрел на мой локоть и что-то подсчитал.',
      talk: 'Стук-стук. Кто там? Наценка.',
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Велосипед',
      look: [
        'Висит под потолком, чтобы никто не уехал, не заплатив.',
        'Насоса при нём нет. Насос я потерял в марте. Совпадение? Да.',
      ],
      use: lines`
        vottle: Снимать его дороже, чем купить!
        drovik: А купить?
        vottle: Дороже, чем снять!
      `,
      talk: lines`
        drovik: У меня был такой же. Синий. Я доехал на нём до угла, а за углом оказалась такая же улица.
        plimb: И что ты сделал?
        drovik: Вернулся ужинать.
      `,
      items: {
        ball: 'Бросить и сбить? В этой лавке даже звон разбитого стоит денег.',
        plimb: 'plimb: Я маленький, меня можно прокатить прямо по потолку!',
      },
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Фарфоровая кошка',
      look: [
        'Фарфоровая кошка машет лапой и приманивает деньги. Пришёл я. Воттл её за это на день отвернул к стене.',
        'Плимб машет ей в ответ. Уже минут десять. Никто не уступает.',
      ],
      use: 'vottle: Лапу не держать! В прошлый раз её держали до обеда, и я до обеда торговал в убыток!',
      talk: 'Привет. Привет. Привет. Привет. Надо уметь остановиться.',
      items: { cash: 'Кошка замахала быстрее. Уберу, пока не улетела.' },
    },
    {
      id: 'knives',
      ...shop.knives,
      name: 'Инструменты',
      look: [
        'Пила, черпак и топорик. Набор «Для дома, для семьи, для алиби».',
        'На ценнике: «Б/у один раз». Хорошо бы знать кем. Хотя нет. Нехорошо.',
      ],
      use: lines`
        vottle: Острое продаю только весёлым людям.
        plimb: Я весёлый!
        vottle: Слишком.
      `,
      talk: 'plimb: Она улыбается! Столько зубов, и все свои!',
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Товары',
      look: [
        'Консервы «Завтрак туриста». Турист не вернулся.',
        'Лампочки б/у. Каждая помнит чью-то идею.',
        'Тушёнка, верёвка, мыло. Воттл говорит, что это набор оптимиста.',
      ],
      use: 'Высоко. Воттл держит наверху то, чего у него нет.',
      talk: 'Товары, на построение. Вольно.',
    },
  ],
};

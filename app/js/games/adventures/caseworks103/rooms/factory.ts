import { C } from '../../kit/paint/palette.ts';
import { hash, line } from '../../kit/paint/tools.ts';
import type { Drawable, Handler, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { factory, factorySet } from '../view/factory.ts';

/** What a defective bear has to say. */
export const FIRE = 'ПОЖАР! ГОРИМ! СПАСАЙТЕ САМОЕ ЦЕННОЕ!';
/** Where finished bears drop. */
export const DROP = { x: 222, y: 160 } as const;

type Stage = 'calm' | 'hypno' | 'free' | 'panic';

/** How the boss takes it at the moment. */
export const stageOf = ({ flags }: Game): Stage =>
  flags.bossPanic ? 'panic' : flags.hypnoFree ? 'free' : flags.hypnoOn ? 'hypno' : 'calm';

const cry = (g: Game) => g.say(null, FIRE, { key: 'vbox', color: g.ep.COLORS!.slotvoice!, x: 284, y: 110 });
/** He only thinks it: whoever is bewitched does not talk. */
const think = (g: Game, text: string) => g.say('drovik', text, { color: C.grey[4] });

/** The picture goes to whoever matters, and stays there. */
function* showing(g: Game, camX: number | null): Script {
  g.camLock = camX;
  yield g.skipping ? 0 : 0.8;
}

/** Something in the pocket has betrayed them; and a colander has its after-effects. */
function* bewitch(g: Game): Script {
  g.walkTo('plimb', 236, 180);
  yield g.walkTo('drovik', 190, 172, { speed: 1.6 });
  g.face('drovik', 'w');
  yield* lines`
    borrel: Стоять! Что зелёное у тебя в кармане?
    drovik: Молодость.
    borrel: Я знаю этот голос! Я сам запер его в ящик «Не отдавать»! Мишки! ГЛАЗКИ!
  `(g);
  g.sfx('hypno');
  g.fx.flash = 0.5;
  g.flags.hypnoOn = true;
  yield 0.8;
  yield think(g, 'Не берёт. После дуршлага у меня иммунитет. Но ему об этом знать незачем.');
  yield* lines`
    drovik: Слушаюсь… босс…
    borrel: Кого ты любишь?
    drovik: Вас… босс… И холодильники…
    borrel: А почему кролик улыбается? На него не действует?!
    plimb: Действует! Мне очень хорошо! Мне и раньше было!
    borrel: Значит, он лишний. Возьми пистолет. И УБЕРИ КРОЛИКА.
    plimb: А куда меня убрать? Я могу сам!
  `(g);
  yield think(g, 'Надо его чем-то испугать. Плюшевого босса. Чего боится плюш?');
}

/** The partner dies as he lives: gladly. */
function* shootPlimb(g: Game, atBoss = false): Script {
  if (atBoss)
    yield* lines`
      borrel: НЕ В МЕНЯ! В НЕГО!
      drovik: Рука… сама… Гипноз свежий…
    `(g);
  yield think(g, 'Плимб, упади. Я громко думаю. Упади.');
  yield g.anim('drovik', 'shoot', 0.4);
  g.sfx('gun');
  g.fx.flash = 0.35;
  yield 0.4;
  const plimb = g.actor('plimb');
  Object.assign(plimb, { act: 'ko', keepAct: false });
  g.sfx('thump');
  yield* lines`
    plimb: Ах! Я убит! Как интересно!
    borrel: Наконец-то.
    plimb: А сколько лежать? А можно на боку?
    borrel: Убитые не спрашивают! И дырка в трубе, а не в кролике! ТЫ ПРИТВОРЯЕШЬСЯ!
    drovik: Немного.
    borrel: Мишки! Обнять их! НАСМЕРТЬ! Медленно, у вас короткие ноги!
  `(g);
  plimb.act = '';
  g.flags.hypnoFree = true;
}

/** What is certain for a bear is certain for its maker. */
function* frighten(g: Game): Script {
  if (g.flags.bossPanic) return;
  g.flags.bossPanic = true;
  yield* showing(g, 40);
  Object.assign(g.actor('borrel'), { act: 'scared', keepAct: true });
  g.sfx('klaxon');
  yield* lines`
    borrel: Кто горит?
    vbox: ТЫ ГОРИШЬ!
    borrel: Я?! Я ГОРЮ?! Я же плюшевый! Я горю быстро!
    drovik: Ни искры. Но мишка уверен.
    borrel: Мои мишки не ошибаются! Я сам их делал! ТУШИТЕ МЕНЯ!
    plimb: Дядя босс, не бегайте! Вас раздует!
    drovik: Его надо вынуть из машины, пока он в ней бегает. Там четыре винта. А зелёный голос дать послушать всему городу.
    plimb: Через воронку! Что туда положишь, то все мишки и говорят!
  `(g);
  g.camLock = null;
}

function* dropBox(g: Game): Script {
  yield g.anim('drovik', 'reach', 0.5);
  g.drop('voicebox');
  g.flags.boxIn = true;
  g.sfx('servo');
  yield g.say('drovik', 'Одна зелёная коробочка среди красных. Поехала.');
  yield 1.2;
  g.sfx('servo');
  yield 1;
  g.sfx('thump');
  g.flags.bearReady = true;
  g.place('hbear', 'factory', DROP.x, DROP.y, 's');
  Object.assign(g.actor('hbear'), { visible: true, v: 'fire' });
  yield cry(g);
  yield g.say('drovik', 'Брак. Мне нравится.');
  yield* frighten(g);
}

export function* takeBear(g: Game): Script {
  if (!g.flags.bearReady || g.has('firebear')) return;
  yield g.anim('drovik', 'reach', 0.5);
  g.place('hbear', 'nowhere');
  g.give('firebear');
  g.flags.bearTaken = true;
  g.sfx('pickup');
  yield g.say('drovik', 'Тёплый. Это от волнения.');
}

/** One voice for all: every bear in town says the same, and it is not "love me". */
function* teachAll(g: Game): Script {
  yield reach(g);
  g.drop('firebear');
  g.flags.fac = 'boom';
  g.sfx('servo');
  g.fx.shake = 1;
  yield* lines`
    drovik: Что положишь в воронку, то говорят все мишки. Скажите городу.
  `(g);
  g.sfx('klaxon');
  yield cry(g);
  yield* lines`
    townbears: ПОЖАР! ГОРИМ! СПАСАЙТЕ САМОЕ ЦЕННОЕ!
    passer: А? Что? Где я? Где моя КОПИЛКА?!
    roachvoice: Сэр! Весь город проснулся и бежит спасать самое ценное, сэр! Сюда, сэр!
  `(g);
  yield* finale(g);
}

/** Forty centimetres of fear. */
function* unscrewBoss(g: Game): Script {
  yield reach(g, 0.8);
  for (let screw = 0; screw < 4; screw++) {
    g.sfx('click');
    yield 0.2;
  }
  g.sfx('clang');
  g.fx.shake = 0.7;
  g.flags.bossOut = true;
  Object.assign(g.actor('borrel'), { costume: 'littleBoss', act: '', keepAct: false });
  yield* lines`
    drovik: Четвёртый винт.
    plimb: Ой! Он выпал! Он маленький! Он меньше меня! Можно я его буду смотреть?
    borrel: Не смотреть! Я большой! Это вы далеко!
  `(g);
  yield* finale(g);
}

/** It needs both: a boss without his machine, and a town that is awake. */
function* finale(g: Game): Script {
  if (!g.flags.bossOut) {
    yield g.say('drovik', 'Осталось вынуть босса из железа. Отвёртка при мне.');
    return;
  }
  if (g.flags.fac !== 'boom') {
    yield g.say('drovik', 'Теперь город. Все мишки ещё шепчут «люби меня». Пусть крикнут другое.');
    return;
  }
  g.camLock = 0;
  yield* lines`
    borrel: Всё пропало. Фабрика кричит, семья в кювете, а я даже не горю.
    drovik: Зачем вам чужие копилки?
    borrel: Да не копилки! Каждый, кто приносил копилку, меня обнимал. Так положено. По тарифу.
    plimb: А просто попросить?
    borrel: …А так можно?
  `(g);
  const plimb = g.actor('plimb');
  Object.assign(plimb, { scripted: true });
  yield g.walkTo('plimb', 96, 167, { free: true });
  g.sfx('squeak');
  Object.assign(plimb, { act: 'grin', keepAct: true, dir: 's' });
  yield* lines`
    plimb: Вот! Это бесплатно! Я ещё могу!
    borrel: Не отпускай. Это приказ. Это… просьба.
    drovik: Семь лет организованной преступности. Из-за одного незаданного вопроса.
  `(g);
  g.sfx('door');
  g.place('pabbet', 'factory', 336, 186, 'w');
  Object.assign(g.actor('pabbet'), { visible: true, act: '', keepAct: false });
  yield g.walkTo('pabbet', 268, 184, { free: true });
  yield* lines`
    pabbet: Босс! Мы из кювета! Мы… Вы плачете?
    borrel: Это конденсат. Пабет, отдай людям копилки. И себя отдай. В хорошие руки.
    pabbet: Все сорок тысяч? Поштучно? По алфавиту?! Счастье-то какое!
    roachvoice: Докладывает сержант Таракан! Дело закрыто, сэр! Разрешите моргнуть!
    drovik: Разрешаю.
    plimb: Дровик, а нашу копилку вернут?
    drovik: Вернут. Что в ней было?
    plimb: Твоё честное слово! Я отложил одно про запас!
    drovik: …Пошли домой, Плимб.
  `(g);
  yield g.fadeOut(1.5);
  g.ended = true;
}

const leave: Handler = function* (g: Game): Script {
  const stage = stageOf(g);
  if (stage !== 'calm') {
    yield* showing(g, 0);
    yield g.say(
      'borrel',
      {
        hypno: 'Куда? Сначала кролик!',
        free: 'Никто не выйдет необнятым!',
        panic: g.flags.bossOut
          ? 'Не уходите! Я отсюда вижу только ваши ботинки!'
          : 'Не уходите! Я горю! Кто-нибудь! Подуйте! НЕТ, НЕ ДУЙТЕ!',
      }[stage],
    );
    g.camLock = null;
    return;
  }
  g.sfx('door');
  yield* g.goRoom('backroom', { x: 280, y: 170, dir: 'w' });
};

function* takeTool(g: Game): Script {
  if (g.has('screwdriver')) yield g.say('drovik', 'Отвёртка уже у меня. Остальное слишком похоже на улики.');
  else if (stageOf(g) === 'hypno') yield g.say('borrel', 'Инструмент потом! Сначала разберись с кроликом!');
  else {
    yield g.anim('drovik', 'reach', 0.4);
    g.give('screwdriver');
    g.flags.screwTaken = true;
    g.sfx('pickup');
    yield* lines`
      drovik: Отвёртка. Крестовая. Где-то я видел четыре таких винтика. На чьей-то зелёной спине.
      plimb: В шкафу! У моего мишки! Он их стесняется!
    `(g);
  }
}

/** Seven bears ride to the left, and sparks fly where the machine has had enough. */
function* moving({ time, art, flags }: Game): Generator<Drawable> {
  for (let i = 0; i < 7; i++) {
    const x = 470 - ((14 * time) % 40) - 40 * i;
    if (x < 236) continue;
    const pose = i % 3 ? { dir: 's' } : { dir: 's', act: 'spin', anim: Math.floor(time * 10) % 8 };
    yield {
      y: 143,
      draw: (frame, camX) =>
        art.spr(frame, 'hbear', { ...pose, ...(flags.fac === 'boom' && { v: 'fire' }) } as object, 0.9, x - camX, 118),
    };
  }
  if (flags.fac !== 'boom') return;
  yield {
    y: 500,
    draw(frame, camX) {
      for (let i = 0; i < 10; i++) {
        const a = hash(i, Math.floor(10 * time), 4) * Math.PI;
        line(frame, 198 + 30 * Math.cos(a) - camX, 88 + 6 * Math.sin(a), 198 - camX, 86, C.grey[4]);
      }
    },
  };
}

const grumble: Handler = (g: Game) => {
  const stage = stageOf(g);
  if (g.flags.bossOut) return 'borrel: Говорите громче. И ниже.';
  if (stage === 'hypno') return 'borrel: Молчать! Загипнотизированные не болтают! Кролик! Пистолет! Работай!';
  if (stage === 'free') return 'borrel: Поздно говорить! Сейчас вас обнимут! Через десять минут! Они уже идут!';
  if (stage === 'panic')
    return [
      'borrel: Я горю! Или нет? Нет! Но он уверен! Значит, горю!',
      'borrel: Левая лапа уже пепел! Нет, это носок! ГОРИТ НОСОК!',
    ];
  return function* (this: Game): Script {
    yield g.say(
      'borrel',
      g.rng.pick(['Пабет не берёт трубку! Я звоню ему третий час!', 'Где Пабет? Кто завяжет мне галстук?']),
    );
    yield g.talkTo('borrel');
  };
};

export const factoryRoom: Room = {
  ...factorySet(({ flags }) => ({ boom: flags.fac === 'boom', screwdriver: !flags.screwTaken })),
  name: 'Фабрика любви',
  music: 'factory',
  setup(g) {
    const { flags } = g;
    g.place('borrel', 'factory', 110, 166, 'e');
    const isScared = flags.bossPanic && !flags.bossOut;
    Object.assign(g.actor('borrel'), {
      visible: true,
      costume: flags.bossOut ? 'littleBoss' : 'borrel',
      act: isScared ? 'scared' : '',
      keepAct: Boolean(isScared),
    });
    const isWaiting = flags.bearReady && !flags.bearTaken;
    g.place('hbear', isWaiting ? 'factory' : 'nowhere', DROP.x, DROP.y, 's');
    Object.assign(g.actor('hbear'), { visible: true, v: 'fire' });
  },
  *enter(g): Script {
    if (g.first('factory103')) {
      yield* lines`
        plimb: Дровик… Их тысячи. И все говорят, что любят меня.
        drovik: Не отвечай.
      `(g);
      yield g.walkTo('drovik', 276, 178);
      yield* showing(g, 0);
      yield* lines`
        borrel: А! Новенькие! От Пабета? Почему он не берёт трубку?
        drovik: Он в кювете.
        borrel: На совещании? Ладно. Ничего не трогать, всем улыбаться. Инструменты на стене, любовь на ленте.
      `(g);
      g.camLock = null;
    }
    if (g.has('voicebox') && stageOf(g) === 'calm') yield* bewitch(g);
  },
  sprites: (g) => [...moving(g)],
  actors: {
    borrel: {
      name: 'Дон Боррель',
      walk: [150, 172],
      face: 'w',
      look: ({ flags }: Game) =>
        flags.bossOut
          ? 'Сорок сантиметров с котелком. Без котелка тридцать четыре.'
          : [
              'Босс. Железные ноги, железные руки, а внутри плюшевый медвежонок с сигарой. Сигара шоколадная.',
              'На груди машины четыре винта и табличка «Не для детей. Дети не для неё».',
            ],
      use: ({ flags }: Game) =>
        flags.bossOut
          ? 'borrel: Не гладить! …Ниже. Левее. Вот.'
          : 'Железо. Холодное. Медведь внутри постучал мне по пальцу.',
      talk: grumble,
      items: {
        *gun(g: Game): Script {
          if (stageOf(g) === 'hypno') yield* shootPlimb(g, true);
          else yield think(g, 'В плюшевого? Там опилки и мечты. Мне столько не взять на душу.');
        },
        *screwdriver(g: Game): Script {
          if (g.flags.bossOut) yield g.say('borrel', 'Во мне больше нечего откручивать! Только пришивать!');
          else if (stageOf(g) === 'panic') yield* unscrewBoss(g);
          else yield g.say('borrel', 'Убери железку! Я боюсь щекотки! То есть ничего не боюсь!');
        },
        firebear: lines`
          vbox: ПОЖАР!
          borrel: УБЕРИТЕ ЕГО! ОН ЗНАЕТ!
          drovik: Этого босса уже не разубедить. Теперь бы город убедить. Через воронку.
        `,
        voicebox: 'Отдать ему голос в лапы? Он его снова запрёт. Голосу место на ленте.',
        bug: 'roachvoice: Объект маленький, сэр! Голос большой!',
        sack: 'borrel: Мои жетоны! Поставь! Нет, подними, я не дотянусь!',
        token: 'borrel: На чай? МНЕ? …Положи.',
        plimb: 'plimb: Здравствуйте! Вы на ручках у робота? Я тоже хочу!',
        ace: 'borrel: Туза на портрет не клеить!',
      },
    },
    hbear: {
      name: 'Бракованный мишка',
      walk: [244, 166],
      face: 'w',
      look: 'Один зелёный среди тысяч красных, и один на всю фабрику говорит правду. Правда, заранее.',
      use: takeBear,
      talk: `vbox: ${FIRE}`,
      items: {
        gun: 'За правду не стреляют. По крайней мере сегодня.',
        plimb: 'plimb: Я тоже кричу, когда просыпаюсь! Давай дружить!',
        screwdriver: 'Открутить голос обратно? Он только что его нашёл.',
      },
    },
    plimb: {
      items: {
        *gun(g: Game): Script {
          if (stageOf(g) === 'hypno') yield* shootPlimb(g);
          else yield g.say('plimb', 'Опять умирать? Я готов! Я придумал новую позу!');
        },
      },
    },
  },
  hot: [
    {
      id: 'exit',
      ...factory.exit,
      name: 'Выход',
      look: 'Дверь с окошком. За ней обычная мафия. Соскучился.',
      exit: leave,
      talk: 'Выпусти. Дверь ждёт, что скажет босс.',
    },
    {
      id: 'hopper',
      ...factory.hopper,
      name: 'Воронка',
      look: ({ flags }: Game) =>
        flags.fac === 'boom'
          ? 'Искрит и кричит. Впервые машина похожа на человека.'
          : [
              'Сверху кладут образец, снизу выходит любовь. «Образец голоса: один. Хватает на всех».',
              'На боку: «Не совать лапы, уши, сомнения».',
            ],
      use: 'Заглянул в воронку. На дне двести пар пуговиц, и все рады, что это я.',
      talk: lines`
        drovik: Ау!
        hopper: Люби ау.
      `,
      items: {
        firebear: teachAll,
        voicebox: 'Голос без мишки не выговорит. Его сначала на ленту, пусть вошьют.',
        plimb: lines`
          plimb: А если я туда? Будет много меня!
          drovik: НЕТ.
        `,
        gun: 'Мишки с пистолетом вместо голоса. Нет. Хватит с нас и этих.',
        bug: lines`
          roachvoice: Сорок тысяч сержантов, сэр! Представьте!
          drovik: Представил.
        `,
        sack: 'Жетоны в воронку? Мишки начнут просить сдачу.',
        ace: 'Чтобы у каждого мишки был туз? Вембрик умер бы от зависти.',
        label: 'Мишка «Доставка». Воттл не переживёт.',
        screwdriver: 'Сунуть отвёртку в механизм. Так погиб мой первый тостер.',
      },
    },
    {
      id: 'line',
      ...factory.line,
      name: 'Лента',
      look: ({ flags }: Game) =>
        flags.boxIn
          ? 'Красные, красные, красные. И память об одном зелёном.'
          : [
              'Мишкам вшивают голоса. Все коробочки красные: «Люби меня». Одно гнездо пустое. Зелёное.',
              'Мишки едут налево. Глаза уже крутятся, а ног ещё нет.',
            ],
      use: 'Лента тянет вежливо, но настойчиво. Как вся семья.',
      talk: 'bears: Люби меня. Люби меня. Люби меня. У тебя есть копилка?',
      items: {
        voicebox: dropBox,
        gun: 'Их тысячи. Мне бы патронов, как у них любви.',
        plimb: 'plimb: Я поеду! Я уже ед… Сними меня! Он хочет вшить мне коробочку! У меня есть своя!',
        firebear: 'Обратно на ленту? Его примут за брак второй раз. Ему бы повыше, в воронку.',
        bug: 'roachvoice: На конвейер не сяду, сэр! Я ручной работы!',
        screwdriver: 'Остановить ленту? Тогда все мишки повернутся и посмотрят. Нет.',
      },
    },
    {
      id: 'tools',
      ...factory.tools,
      name: 'Инструменты',
      look: ({ flags }: Game) =>
        flags.screwTaken
          ? 'Три инструмента и контур четвёртого. Контур смотрит с укором.'
          : 'Шило, стамеска, отвёртка, что-то для глаз. Про последнее не спрашиваю.',
      use: takeTool,
      talk: 'Кто тут крестовая? Отвёртка блеснула.',
      items: { arm: 'Повесил руку на гвоздь. Она показала на отвёртку. Умная.' },
    },
    {
      id: 'throne',
      ...factory.throne,
      name: 'Трон',
      look: [
        'Трон на троих. Боррель, видно, заказывал его на вырост.',
        'Сзади лесенка. Четыре ступеньки по пять сантиметров.',
      ],
      use: 'borrel: ЗАНЯТО! Даже когда я не на нём! Особенно когда не достаю!',
      talk: 'Одно кресло я уже знал лично. Хороший был человек, только на нём все сидели.',
      items: { plimb: 'plimb: Я король! Издаю указ! Всем ура!', sack: 'Положить мешок на трон? Он и так правит.' },
    },
    {
      id: 'gauge',
      ...factory.gauge,
      name: 'Прибор',
      look: ['«Любовь, атмосфер». Стрелка за красным.', 'Мелко: «При перегреве обнять машину».'],
      use: 'Постучал. Стрелка дрогнула, как мама, когда спрашиваешь, не скучно ли ей одной.',
      talk: 'Столько любви, а стрелка всё дрожит. Ей бы кто-нибудь сказал «хватит».',
      items: { screwdriver: 'Подкрутить любовь вниз? Заржавело на максимуме.' },
    },
    {
      id: 'crates',
      ...factory.crates,
      name: 'Ящики',
      look: [
        '«Голоса красные, 40 000 шт.» Рядом пустой: «Голос зелёный, 1 шт. НЕ ОТДАВАТЬ». Отдали.',
        'На крышке отпечаток лапы и слеза. Машинная.',
      ],
      use: 'Красная коробочка сказала мне, что я красивый. Закрыл. Открыл. Ещё раз сказала. Закрыл.',
      talk: 'crate: Люби меня. Мы упакованы.',
      items: {
        voicebox: 'Обратно в ящик «Не отдавать»? Он там уже насиделся.',
        label: 'Отправить сорок тысяч признаний. Кому? Передумал.',
      },
    },
    {
      id: 'lever',
      ...factory.lever,
      name: 'Рычаг',
      look: 'Два положения: «ЛЮБОВЬ» и «СИЛЬНЕЕ». Положения «стоп» не придумали.',
      *use(g): Script {
        yield* lines`plimb: Я дёрну! Ой. Стало ещё сильнее!`(g);
        yield* showing(g, 0);
        yield* lines`borrel: Спасибо! Сам не достаю!`(g);
        g.camLock = null;
      },
      talk: 'Ты за кого? Понятно. За того, кто дёргает.',
      items: {
        arm: 'Рука знает, что делать с рычагом. Еле удержал.',
        screwdriver: 'Рычаг не на винтах. Он на энтузиазме.',
      },
    },
  ],
};

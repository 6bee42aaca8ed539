/*
 * Sets up one shop room of an adventure game: who stands there, what can be clicked, what is drawn
 * and which scripts run. The scripts are generators that yield speech, movement and pauses, so the
 * game goes on between their steps. They share state through g.flags: pay sets remoteGot, wake
 * sets cheeseFree, which takeCheese needs, and feedNibbet sets greenFed, which emptyGreen needs
 * before it can reach its good ending. The shopRoom record binds these scripts to actors, items
 * and hotspots, and its setup rebuilds the cast from the same flags on arrival.
 */
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { shop } from '../../kit/places/plans.ts';
import { shopSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { greet, reach, round } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { warmBadge } from '../badge.ts';
import { greenmered, HELLO, husk } from '../facts.ts';
import { guide } from '../guide.ts';
import { park } from '../vices.ts';
import { micro, remote } from '../view/props.ts';
import { stretch } from '../waking.ts';

/** What is below the glass bell costs more than there is. */
function* bell(g: Game): Script {
  // Once pay has set remoteGot there is nothing left to bargain for, so this test comes before the
  // two price speeches and ends the script.
  if (g.flags.remoteGot) {
    yield g.say('drovik', 'Под колпаком пусто. Мама продолжает протирать. Видимо, пустота тоже товар.');
    return;
  }
  // Both branches only name the price and change no state. The way to the remote is the bill, used
  // either on Vottle or on this bell, since both bind it to pay.
  if (greenmered(g)) yield g.say('vottle', 'Сначала оплатите. Потом дышите. Сто триллионов. Мир вам.');
  else yield g.say('vottle', 'Руки! Пульт от лунотрясения! Сто триллионов! Заплатите, и трогайте хоть ногами!');
}

/**
 * Swaps the bill for the remote. Vottle and the bell both point here, so the exchange has one
 * guard, one flag and one set of lines, whichever of the two the player hands the bill to.
 */
export function* pay(g: Game): Script {
  if (g.flags.remoteGot) {
    yield g.say('vottle', 'Уплочено! Сдачи с триллионов не держим!');
    return;
  }
  // The lines template yields a function that takes the game, hence the call with g at its end,
  // and yield* plays the whole exchange before the script moves on.
  yield* lines`
    drovik: Сто триллионов. Ровно.
    vottle: Чего?!
    drovik: Лунных. С портретом продавца.
    vottle: Гладенькие… хрустят… СЫНОК! То есть покупатель! Забирайте! С пыльцой! С колпаком! Колпак верните!
  `(g);
  // The bill goes, the flag is set and the remote arrives without a yield between them, so no
  // pause can leave the player with both things or with neither. Keep these steps together.
  g.drop('bill');
  // This flag also empties the bell in the drawing, changes its description and removes the
  // question about it from Vottle's conversation.
  g.flags.remoteGot = true;
  g.give('remote');
  g.sfx('cash');
  yield* lines`
    drovik: Пульт от посадочного модуля. Одна кнопка, красная. Луна о ней пока не знает.
    vottle: Я богата! Воттл бы заплакал! Ой, плачу! Это от мамы!
  `(g);
}

/** What somebody says who has slept through his takings: at first, and when it happens again. */
const awake: Readonly<Record<'eaten' | 'calm', readonly (readonly [string, string])[]>> = {
  eaten: [
    [
      'Где я?! Почему я в платке?! КТО ЕСТ МОЮ ВТОРУЮ ПОЛКУ?!',
      'Меня взяла радуга! Сыр! Спасайте сыр! Берите, пока этот зелёный не дошёл! ДАРОМ! О боже, я сказал…',
    ],
    [
      'Опять?! Сколько я спала?! То есть спал! То есть КТО СЧИТАЛ КАССУ?!',
      'Он уже на третьей полке! Там мои чувства! И сардины!',
    ],
    ['Не будите меня больше! Там, во сне, все платят!', 'И никто не жуёт!'],
  ],
  calm: [
    ['Где я?! Почему я в платке?! Почему всё… по ценнику?!', 'Меня взяла радуга! Я улыбался бесплатно!'],
    ['Стойте! Я вспомнил! Я отдал покупателю СДАЧУ!', 'С ЧАЕВЫМИ! Держите меня, я себя оштрафую!'],
  ],
};

/** A blow with love lasts for half a minute. */
export function* wake(g: Game): Script {
  // Out of the trance there is nobody to wake. The glove earns a refusal, and neither the wake
  // counters nor cheeseFree are touched.
  if (!greenmered(g)) {
    yield g.say('vottle', 'Вы ударите мать?! Чужую?! В её собственной лавке?! Двадцать долларов!');
    return;
  }
  const vottle = g.actor('vottle');
  yield reach(g, 0.3);
  g.sfx('punch');
  g.fx.shake = 0.3;
  // The trance is lifted for the two waking lines and put back further down. Any new exit between
  // the two places has to restore it, or Vottle would stay marked as awake while the beam still
  // holds him.
  vottle.hypno = false;
  // The gasp is started here but not yielded until both lines are spoken, so it plays under the
  // words; the later yield then covers whatever is left of it.
  const gasp = g.anim('vottle', 'gasp', 1.6);
  // Boolean matters because the value becomes part of the counter's name below. A flag that was
  // never set would otherwise make the key 'wake.undefined' instead of 'wake.false', and one state
  // would be counted under two names.
  const isEaten = Boolean(g.flags.plimbSplit && !g.flags.greenDone);
  const words = awake[isEaten ? 'eaten' : 'calm'];
  // Each state has its own counter, and the last pair repeats when the list runs out. With three
  // 'eaten' pairs, counts 1, 2, 3, 4 give indexes 0, 1, 2, 2; with two 'calm' pairs, counts 1, 2,
  // 3 give 0, 1, 1. The sum relies on the count being at least 1, as 0 would give index -1.
  const [first, second] = words[Math.min(g.count(`wake.${isEaten}`), words.length) - 1]!;
  yield g.say('vottle', first);
  yield g.say('vottle', second);
  yield gasp;
  // Must be read before the next line sets cheeseFree. Afterwards it would be false even on the
  // very blow that earned the cheese, and Drovik's remark about the witnesses would not be heard.
  const isNews = isEaten && !g.flags.cheeseFree;
  // Only a blow struck while the green part is eating the shelf frees the cheese. A calm waking
  // leaves the flag as it was, so an offer once made is not taken back.
  if (isEaten) g.flags.cheeseFree = true;
  g.sfx('hypno');
  // The trance returns before the greeting, so that HELLO is spoken by a Vottle who is under
  // again.
  vottle.hypno = true;
  yield g.say('vottle', HELLO);
  yield g.say(
    'drovik',
    isNews
      ? 'Перчатка снимает транс на полминуты. Потом луч кладёт его обратно. Но слово «даром» я слышал. При свидетелях.'
      : 'Полминуты Воттла. Потом опять «мир вам». Даже не знаю, что дешевле.',
  );
}

function* takeCheese(g: Game): Script {
  // Taken is tested before free, because cheeseFree stays set after the cheese is gone. In the
  // other order the player could collect a second cheese.
  if (g.flags.cheeseTaken) yield g.say('drovik', 'Один круг я уже спас. Остальные пусть спасаются сами.');
  else if (!g.flags.cheeseFree)
    yield g.say(
      'vottle',
      greenmered(g)
        ? 'Сначала оплатите. Потом дышите.'
        : 'Сыр семейный! Не продаётся! То есть продаётся, но дорого, и я буду плакать!',
    );
  else {
    // Reached when wake has set cheeseFree and the cheese still lies there. The flag and the item
    // change together after the reach; the flag also takes the cheese out of the shop set and
    // renames its hotspot.
    yield reach(g);
    g.flags.cheeseTaken = true;
    g.give('cheese');
    g.sfx('pickup');
    yield g.say('drovik', 'Спасаю сыр. По просьбе владельца. Протокол потеряю сам.');
  }
}

/** The dish of the day, with a hat on. */
export function* feedNibbet(g: Game): Script {
  // Starts when the hat is used on the green part. No flag is tested here: the hat is dropped
  // during the scene, and it is the item that starts it.
  yield g.say('drovik', 'Блюдо дня. Подаётся в цилиндре.');
  // Nibbet is inside the hat and has no figure on the stage, so his words are given a spot of
  // their own: (150, 120) now, and (132, 110) later, when he calls from inside the green part.
  yield g.line('nibbet', 'Стойте! В договоре было «главное блюдо»! Я думал, это метафора!', { x: 150, y: 120 });
  // The bite is started first, so the sound falls on its beginning, and only then is it waited
  // for, with half a second more before the green part comments on the taste.
  const eats = g.anim('plimbgreen', 'eat', 1.2);
  g.sfx('eat');
  yield eats;
  yield 0.5;
  yield g.say('plimbgreen', 'Ам. …Глк. А добавка пищала?');
  // From here on emptyGreen takes its second branch, and looking at the green part mentions the
  // noise from within.
  g.flags.greenFed = true;
  // Returns him to the lasting chewing pose after the single bite. It is the same act and keepAct
  // pair that setup gives him, so he looks alike whether the player stayed or came back.
  Object.assign(g.actor('plimbgreen'), { act: 'eat', keepAct: true });
  g.drop('hat');
  yield g.say('drovik', 'Цилиндр пуст. Его он тоже съел. Гардероб пошёл закуской.');
  yield g.line('nibbet', 'Тут темно! И моя же реклама! И консервы с ценниками! Я СЧИТАЮ УЩЕРБ!', { x: 132, y: 110 });
}

/** All comes out, and this time somebody has written it down. */
function* emptyGreen(g: Game): Script {
  // Plays when the gastro talisman is used on the green part. What follows depends on whether
  // Nibbet has been swallowed: without him the goods go straight back in, with him the appetite is
  // spoiled.
  yield reach(g);
  g.sfx('pop');
  // This branch sets no flag and takes no item, so a player who tries too early loses nothing and
  // can repeat it after feedNibbet. The last line tells him what is lacking.
  if (!g.flags.greenFed) {
    yield* lines`
      drovik: Из него вышли двенадцать банок, весы и полка.
      plimbgreen: О! Еда! Ам.
      drovik: И вошли обратно. Одной пустоты мало: надо, чтобы ему там, внутри, испортили аппетит.
    `(g);
    return;
  }
  // Nibbet has to be placed in this room before he can be seen speaking. He appears at (88, 172),
  // to the left of the green part at 124, facing east towards him.
  g.place('nibbet', 'vottle', 88, 172, 'e');
  Object.assign(g.actor('nibbet'), { costume: 'nibbet6', visible: true, act: 'fly', keepAct: true, z: 0 });
  yield* lines`
    nibbet: ВЫПУСТИЛИ! Двенадцать банок, весы, полка, цилиндр, моральный ущерб! Итого! Подпишите! ВЫ! Зелёный!
    plimbgreen: Это… я столько… и за всё… платить?
    nibbet: С процентами! На сытый желудок!
    plimbgreen: Чего-то… не хочется.
    drovik: Не хочется. Первый раз в жизни. Самое время поговорить.
  `(g);
  // The script does not set greenDone itself. It hands over to the 'green' conversation, where the
  // walkthrough's next deed for this step is to say 'cheese'.
  yield g.talkTo('green');
}

/**
 * Gives the room's own drawings on top of the shop set. The eating state and the time are read
 * when the list is made, while remoteGot is read inside draw through the shared flags object, so a
 * sale shows as soon as the bell is next drawn.
 */
function things(g: Game): Drawable[] {
  const { flags, time, visit } = g;
  const isEating = Boolean(flags.plimbSplit && !flags.greenDone);
  return [
    {
      y: 2,
      // The pen is shifted by -camX, so the numbers below are room coordinates. With the camera at
      // 40, the shelf at x 176 lands at x 136 on the screen.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(176, 69, 52, 3), C.wood, { b: 3, sh: 0 });
        // The oven counts as running while the game time is below visit.microT. A missing value is
        // read as 0, which leaves it off, and setup writes the same 0 on arrival.
        micro(pen, 180, 53, time < Number(visit.microT ?? 0));
        // What follows are the traces of the meal, drawn only between the split and the end of the
        // green part's story. Lasting additions to the back wall belong above this line.
        if (!isEating) return;
        // Half of the second shelf has been a meal.
        for (const [x, w] of [
          [98, 22],
          [126, 30],
        ] as const)
          pen.part(pen.rect(x, 78, w, 15), C.wood, { ...flat(0), ol: C.wood[1] });
        // Multiplying and taking the remainder scatters the crumbs without chance, so they stay
        // put from frame to frame. Crumb 0 falls at (100, 141), crumb 1 at (137, 145), crumb 2 at
        // (118, 149); x stays within 100 to 155 and y within 141 to 149.
        for (let crumb = 0; crumb < 12; crumb++)
          pen.dot(100 + ((crumb * 37) % 56), 141 + ((crumb * 13) % 9), 2, 1, C.cheese[3]);
      },
    },
    {
      y: 167,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(262, 118, 26, 4), C.gold, { b: 2, sh: 0 });
        // The remote is painted before the glass, so the glints and the outline of the bell lie
        // over it. Drawn later, it would seem to stand in front.
        if (!flags.remoteGot) remote(pen, 275, 109, 0.9);
        const glass = pen.path('M264 118 L264 104 Q275 88 286 104 L286 118 Z');
        glass.each((x, y) => {
          // Tints one pixel in five of each row, so what is under the bell shows through. In row 0
          // these are x 0, 5, 10; in row 1 they are 3, 8, 13, which makes the glints run aslant
          // instead of standing in columns.
          if ((x + 2 * y) % 5 === 0) frame.set(x, y, C.sky[4]);
        });
        // The same path as the glass but left open at the bottom, so no outline is drawn where the
        // bell meets its gold base at y 118.
        pen.curve('M264 118 L264 104 Q275 88 286 104 L286 118', C.sky[3]);
        pen.part(pen.ell(275, 95, 2, 2), C.gold, { b: 3, sh: 0 });
      },
    },
  ];
}

/**
 * The shared shop set is spread in first and the room's own fields follow, so a field named in
 * both takes the value written here. The set receives a function of the flags, which is how the
 * cheese can vanish from the counter once it is taken.
 */
export const shopRoom: Room = {
  ...shopSet(({ flags }) => ({
    launcher: false,
    cheese: !flags.cheeseTaken,
    tapes: true,
    colander: false,
    ball: false,
  })),
  name: 'Лавка «У мамы»',
  // The tune follows the beam, not the visit: the same test that changes the talk and the looks
  // chooses between 'trance' and 'shop'.
  music: (g) => (greenmered(g) ? 'trance' : 'shop'),
  // Rebuilds the stage from the flags alone, without trusting what an earlier visit left behind.
  // New characters who come and go by the story should be both placed and parked here.
  setup(g) {
    const { flags, visit } = g;
    g.place('vottle', 'vottle', 238, 150, 's');
    // The empty act and keepAct false clear any pose that was still held when the player last
    // left.
    Object.assign(g.actor('vottle'), { costume: 'vottlemother', visible: true, act: '', keepAct: false });
    const green = g.actor('plimbgreen');
    // This is the condition that also draws the bitten shelf and picks the 'eaten' speeches. It is
    // written out in several places in this room, and they have to agree, or the shelf would be
    // gnawed with nobody gnawing it.
    if (flags.plimbSplit && !flags.greenDone) {
      g.place('plimbgreen', 'vottle', 124, 146, 'w');
      Object.assign(green, { visible: true, v: 'green', act: 'eat', keepAct: true });
    } else if (green.room === 'vottle') park(g, 'plimbgreen');
    visit.microT = 0;
    // Nibbet stands here only after emptyGreen has let him out, so on the next arrival he is
    // cleared away.
    if (g.actor('nibbet').room === 'vottle') park(g, 'nibbet');
  },
  // Picks one scene for the arrival, by rank: the aftermath of the boiling, then the first sight
  // of the green part, then the ordinary greeting. Each of the first two returns, so scenes do not
  // pile up.
  *enter(g): Script {
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // The room is tested before g.first, and && stops there if it fails. The other way round, a
    // visit without the green part would use up the one first time and the scene would be lost.
    if (g.actor('plimbgreen').room === 'vottle' && g.first('greenSeen')) {
      yield* lines`
        drovik: У полки стоит желудок напарника. Зелёный, отдельно от напарника. Доедает второй ряд.
        plimb: Это я. Та моя часть, которой всегда хотелось ещё. Мне без неё хорошо. И ей хорошо. Полке не очень.
      `(g);
      return;
    }
    yield* greet(g, [
      {
        key: 'mother',
        // Keeps the false mother's introduction for a Vottle who is awake; under the beam this
        // entry of the greeting does not apply.
        when: (game) => !greenmered(game),
        say: lines`
          vottle: Воттла нет! Он уехал! Я его мамочка! Мы похожи, потому что бедные!
          drovik: У вас усы.
          vottle: Наследственное! От сына!
          plimb: Здравствуйте, мама Воттла! Вы пахнете Воттлом!
        `,
      },
    ]);
  },
  ambient: guide,
  sprites: things,
  actors: {
    vottle: {
      name: 'Мама Воттла',
      walk: [226, 178],
      face: 'n',
      look: (g: Game) =>
        greenmered(g)
          ? 'Улыбается и не считает. Касса открыта. Я видел войны, но такого не видел.'
          : [
              'Платок, фартук, усы. «Мама». Прячется от налоговой за материнством.',
              'Ценник на платке. Мать есть мать, но без скидки.',
            ],
      // A string that opens with a name and a colon is spoken by that character. Those without
      // one, like the looks above, are Drovik's own remarks.
      use: (g: Game) =>
        greenmered(g) ? `vottle: ${HELLO}` : 'vottle: Маму руками не трогать! Мама не товар! …Сколько дадите?',
      talk: (g: Game) => g.talkTo('vottle'),
      items: {
        glove: wake,
        bill: pay,
        // The partner can be used on things like an item from the pocket. His line depends on
        // whether he is a husk, and Vottle's answer on whether the beam is on: two separate
        // questions, because the two states need not begin together.
        *plimb(g: Game): Script {
          yield g.say(
            'plimb',
            husk(g)
              ? 'Здравствуйте. Вы теперь тоже одного цвета. Хорошо.'
              : 'Усыновите меня! В кассу! Я буду тихо звенеть!',
          );
          yield g.say('vottle', greenmered(g) ? HELLO : 'У меня уже есть такой сын. В отъезде. Тоже дорогой.');
        },
        uni: (g: Game) =>
          greenmered(g) ? `vottle: ${HELLO}` : 'vottle: Градусник? Воттл никогда не болел! Это дорого!',
        gun: 'vottle: Грабите вдову?! Кто вам сказал, что я вдова? Двенадцать долларов за слух!',
        cheese: (g: Game) => (greenmered(g) ? `vottle: ${HELLO}` : 'vottle: Это мой! Я узнаю его в любой дырке!'),
        remote: 'vottle: Не направляйте на маму! Мама не переключается!',
        spoon: 'vottle: Ложки по два доллара! Гнутые по три, они художественные!',
        hanger: 'vottle: Это наши плечики! С девяносто шестого ищем!',
        case: 'vottle: Стекло без отпечатков? Значит, никто не хотел купить. Дам полдоллара.',
        gastro: 'vottle: Уберите! У меня из кассы звякнуло!',
      },
    },
    plimbgreen: {
      name: 'Обжорство Плимба',
      walk: [152, 160],
      face: 'w',
      pad: 8,
      // Changes with greenFed, so a player who has served the hat can hear that Nibbet is still in
      // there and that something should bring him out.
      look: ({ flags }: Game) =>
        flags.greenFed
          ? 'Зелёный жуёт медленнее. Изнутри слышны счёты и ругань.'
          : [
              'Зелёный Плимб. Съел ряд консервов. Вместе с рядом.',
              'Не насыщается. У него вместо дна «а что ещё есть».',
            ],
      use: 'Потянул от полки. Он потянул полку. Полка потянула меня.',
      talk: round(
        'green',
        'plimbgreen: Ам. Привет. Ам. Ты вкусный? Шучу. Ам. Не шучу.',
        'plimbgreen: Я попробовал ценник. Кисло. Но съедобно.',
        'plimbgreen: Я тебя помню! Ты не дал мне доесть в июне! В понедельник!',
      ),
      items: {
        hat: feedNibbet,
        gastro: emptyGreen,
        cheese: 'Отдать сыр этому? Он и не заметит. А один артист заметил бы.',
        plimb: 'plimb: Привет, я. Ты всё ешь. Мне хватает. Мне всего хватает.',
        glove: 'Замахнулся. Он открыл рот. Перчатку я успел.',
        gun: 'Пистолет спрятал. Он уже облизнулся.',
        bill: 'Сто триллионов на один зуб.',
        spoon: 'Ложка согнулась от ужаса.',
        case: 'Он бы и витрину. Углы его не пугают.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...shop.door,
      name: 'На улицу',
      look: 'Колокольчик. При маме звенит вдвое жалобнее.',
      talk: 'До свидания, сынок. Это я двери.',
      // Plays the chime and returns the way out as data: the room to enter, the spot to stand on
      // and the direction to face, here (408, 148) in the street, looking south.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'street', x: 408, y: 148, dir: 's' };
      },
    },
    {
      id: 'bell',
      rect: [260, 92, 30, 30],
      walk: [262, 178],
      face: 'n',
      over: true,
      name: 'Стеклянный колпак',
      // Follows remoteGot like the drawing does, so the words do not promise a remote under an
      // empty bell.
      look: ({ flags }: Game) =>
        flags.remoteGot
          ? 'Колпак. Под ним ценник на сто триллионов. Без товара он честнее.'
          : [
              'Под колпаком пульт с одной красной кнопкой. «От Луны. Не нажимать, пока не отойдёте. На Землю».',
              'Антеннка мигает розовым. Где-то ей отвечают.',
            ],
      use: bell,
      talk: 'Что нажимаешь, то и жнёшь.',
      items: {
        bill: pay,
        glove: 'Разбить колпак? Мама услышит. Мамы всегда слышат.',
        gun: 'vottle: КОЛПАК! Хрусталь! Наследство! От меня!',
        remote: 'Вернуть? После ста триллионов? Лунных, но всё-таки.',
      },
    },
    {
      id: 'micro',
      rect: [178, 50, 34, 21],
      walk: [196, 174],
      face: 'n',
      over: true,
      name: 'Микроволновка',
      look: [
        'Микроволновка. Режимы: «суп», «сердце», «не трогать». Второй дописан карандашом.',
        'Звоночек у неё такой, что хочется простить всех.',
      ],
      use: 'Хлопнул дверцей. Дзынь. Стало теплее на душе. На один доллар.',
      talk: 'Дзынь? …Стесняется.',
      items: {
        uni: warmBadge,
        cheese: 'Плавить такой сыр это вандализм с корочкой.',
        plimb: 'plimb: Я уже тёплый! Потрогай!',
        glove: 'Перчатку греть ни к чему. Она и холодная доходчивая.',
        gun: 'Шесть патронов на средней мощности. Попкорн, но злой. Нет.',
        bill: 'vottle: ДЕНЬГИ НЕ ГРЕТЬ! Они усохнут!',
        hanger: 'Металл в микроволновку. Я устал, но не настолько.',
      },
    },
    {
      id: 'cheese',
      ...shop.cheese,
      // The spot stays clickable after the cheese is gone, under another name, and its use then
      // falls into the first branch of takeCheese.
      name: ({ flags }) => (flags.cheeseTaken ? 'Место сыра' : 'Семейный сыр'),
      look: ({ flags }: Game) =>
        flags.cheeseTaken
          ? 'Кружок на прилавке. Пахнет разлукой.'
          : ['Сыр под салфеткой. На салфетке вышито: «Не Ниббету».', 'Три года выдержки. У Воттла столько не было.'],
      use: takeCheese,
      talk: 'plimb: Я к вам с тёплыми чувствами! И с хлебом!',
      items: { gun: 'В сыре и без меня дырки.' },
    },
    {
      id: 'toilet',
      ...shop.toilet,
      name: 'Туалет',
      look: '«Дамская комната. Мама сказала».',
      use: 'vottle: Только для мам!',
      talk: 'Есть кто? …Вода. Она не под гипнозом, она сама по себе.',
    },
    {
      id: 'tapes',
      ...shop.tapes,
      name: 'Полка',
      // Uses the same two flags as the drawn bites, so the description speaks of a missing second
      // row just as long as the picture shows it.
      look: (g: Game) =>
        g.flags.plimbSplit && !g.flags.greenDone
          ? 'Первый ряд цел. Второго нет. На его месте зубы. Следы зубов.'
          : [
              'Кассета «Гуру сидит. Режиссёрская версия». Сидит дольше.',
              '«Дыхание для начинающих». Затёрта на месте «выдох».',
            ],
      use: 'vottle: Потрогал, купил!',
      talk: 'Перемотайте меня на август.',
    },
    {
      id: 'bargains',
      ...shop.bargains,
      name: 'Корзина уценки',
      look: [
        'Меховая шапка с государственным ценником. Вольная лавка пала, шапка осталась.',
        'Очки виртуальные, треснутые. В них видно вчера.',
      ],
      use: 'Поискал платок. Мама забрала все.',
      talk: 'Вы тоже были чьей-то дорогой вещью.',
    },
    {
      id: 'till',
      ...shop.till,
      name: 'Касса',
      look: (g: Game) =>
        greenmered(g)
          ? 'Касса открыта настежь. Никто не сторожит. Закрыл сам: смотреть больно.'
          : 'Касса. Мама гладит её по ящику и называет «внучка».',
      // Under the beam the till stands open, yet nothing can be taken: both answers are words only
      // and no money enters the game here.
      use: (g: Game) =>
        greenmered(g) ? 'Мог бы взять. Закрыл. Отец бы удивился. Я сам удивился.' : 'vottle: От внучки руки!',
      talk: 'plimb: Дзынь! Она сказала «дзынь» грустно!',
    },
    {
      id: 'counter',
      ...shop.counter,
      name: 'Прилавок',
      look: 'Под стеклом фото: Воттл с мамой. На фото два раза Воттл.',
      use: 'Опёрся. За локоть счёт не пришёл. Тревожно.',
      talk: 'Тук-тук. Торговля дома?',
    },
    {
      id: 'bicycle',
      ...shop.bicycle,
      name: 'Велосипед',
      look: 'Велосипед. «Приданое». Мама готовилась ко всему.',
      use: 'vottle: Он для будущей невестки!',
      talk: 'Держись, дружище. Скоро холодильник. Потом ты.',
    },
    {
      id: 'luckyCat',
      ...shop.luckyCat,
      name: 'Фарфоровая кошка',
      look: (g: Game) =>
        greenmered(g)
          ? 'Кошка машет лапой. В такт со всеми. Теперь понятно, кто начал.'
          : 'Кошка машет. Мама машет в ответ. Давно уже.',
      use: 'Остановил лапу. Отпустил. Догнала ритм.',
      talk: 'И вам мир. Только не весь сразу.',
    },
    {
      id: 'knives',
      ...shop.knives,
      name: 'Инструменты',
      look: 'Пилы, молотки, топорик. Пилы одноручные: на двуручную у мамы не хватило сына.',
      use: 'vottle: Острое! Порежетесь, кто платить будет?',
      talk: 'plimb: ♪ Мама, я рубанок! ♪',
    },
    {
      id: 'shelves',
      ...shop.shelves,
      name: 'Товары',
      look: [
        'Варенье. Осталось от Интернета. Скидка: он переболел.',
        'Горох, горох, «Завтрак туриста», турист. Нет, это отражение.',
      ],
      use: 'Переставил горох. Мама переставила меня.',
      talk: 'Смирно, горох.',
    },
  ],
};

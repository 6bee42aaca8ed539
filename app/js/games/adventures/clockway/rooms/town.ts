// Behind the station, above the pool hall, on a roof: where the square does not look.
import { Buf } from '../../kit/paint/buffer.ts';
import { Pen } from '../../kit/paint/pen.ts';
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { play as film } from '../cine/play.ts';
import { readPapers } from '../overlays/overlay.ts';
import { PAPERS } from '../overlays/papers.ts';
import { C } from '../palette.ts';
import { dress, setChapter, voice } from '../story.ts';
import { bricks, door, lamp31, pine, sash, sign, street } from '../view/fixtures.ts';
import { checkBoth } from './evening.ts';

// ── The cell ──

function* playMutter(g: Game): Script {
  // Guards run in order: without the mutter flag the scene refuses, with answer already set it
  // only gives a reminder, and past both the tape plays.
  if (!g.flags.mutter) {
    yield* lines`
      vorn: Это мой магнитофон! Он ещё не изобретён! Спрячь!
      На нём только ты. Храпишь.
    `(g);
    return;
  }
  if (g.flags.answer) {
    yield* lines`vorn: Отнеси ему минус! Минус портится!`(g);
    return;
  }
  g.sfx('vcr');
  yield* lines`
    vornbox2: «Плюс пар, плюс искра, плюс… или минус?»
    vorn: Этот голос! Какой самоуверенный писк! Боже, это я.
    vorn: Минус, дурень! Минус! И купи себе нормальный галстук!
    Записал.
    vorn: Что записал?
    Тебя. Тебе.
  `(g);
  // Set after the whole exchange, and from then on the second guard answers instead of playing the
  // tape again.
  g.flags.answer = true;
}
/** From the moment when the drill is through. */
const isOpen = ({ flags }: Game): boolean => flags.paperV === 2;

/**
 * Runs when the drill is used on the cell wall. Without fuel it ends after one line and changes
 * nothing, so the player keeps the drill and can try again. Past that guard it opens the wall,
 * takes vorn out of the room, plays two films and moves the story on to chapter 7.
 */
export function* jailbreak(g: Game): Script {
  if (!g.flags.fuel) {
    yield* lines`Бур без топлива. Очень тяжёлая указка.`(g);
    return;
  }
  yield g.fadeOut(5);
  // This flag is what isOpen reads, so one assignment changes the background key, the painted wall
  // and the bars layer together. The wall's name and its look and use texts wait for jailFailed,
  // which is set near the end of the same scene.
  g.flags.paperV = 2;
  g.place('vorn', null);
  yield* film(g, 'drillBlast');
  g.drop('drill');
  yield* lines`
    Ворн! Вылезай!
    Ворн?
    Пусто. Камера ровная, дыра ровная. Ворна нет.
  `(g);
  yield* film(g, 'rewrite');
  // The rest of the scene is handed over as a generator function, so brelda's arrival, jailFailed
  // and the new chapter all depend on readPapers running it. A step that must happen after the
  // papers belongs inside this callback.
  yield* readPapers(g, PAPERS.v2, function* () {
    yield* lines`Он всё равно погибает. Просто иначе. История упрямая.`(g);
    g.place('brelda', 'jail', 660, 410, 'w');
    // She enters from x 660 and leaves towards 680, both beyond the floor, whose right edge is at
    // most 630. That is why both walks are marked free.
    yield g.walkTo('brelda', 540, 404, { free: true, speed: 2 });
    yield* lines`
      brelda: Кеттрин! Полицейский фургон, который только что выехал со двора, увёз вашего дядюшку, и за рулём, представьте себе, сидел мистер Бракнер!
      Куда?
      brelda: По верхней дороге, к обрыву, где так дивно цветёт дрок.
    `(g);
    yield g.walkTo('brelda', 680, 410, { free: true, speed: 2 });
    // Once she has walked out of view she is moved to the square, so she no longer belongs to this
    // room.
    g.place('brelda', 'square', 300, 410, 'w');
    g.flags.jailFailed = true;
    setChapter(g, 7);
  });
}

export const jail: Room = {
  name: 'Под окном камеры',
  // A chapter that is not set yet counts as 0 and gives the day music. Night begins at 6, so the
  // jump to 7 at the end of jailbreak stays on the night side.
  music: ({ flags }) => (Number(flags.chapter ?? 0) >= 6 ? 'night31' : 'jail'),
  // Holds the two facts that paint depends on, the chapter and the state of the wall, joined as
  // text such as "7,true". If paint starts to read another flag, that flag has to be added here as
  // well.
  bgKey: (g) => [g.flags.chapter, isOpen(g)].join(),
  paint(b, g) {
    const night = Number(g.flags.chapter ?? 0) >= 6;
    const P = street(b, { sky: night ? C.night : C.sky, ground: C.char, light: night ? 0.2 : 0.5 });
    bricks(b, [0, 30, 540, 322], C.brick, night ? 0.18 : 0.5);
    P.part(P.rect(-4, 20, 550, 14), C.stone, { b: 2 });
    if (isOpen(g)) {
      P.part(P.ell(470, 240, 62, 70), C.raven, { b: 0 });
      P.part(P.ell(470, 244, 54, 62), C.night, { b: 1, sh: 0, hi: 0 });
      for (const [x, y] of [
        [400, 330],
        [520, 334],
        [440, 340],
        [556, 342],
      ] as const)
        P.part(P.rect(x, y, 18, 9), C.brick, { b: 3 });
    } else {
      // The frame starts at 414, 150 and is 112 wide, the same corner and width as the bars layer,
      // so the two must be moved together. The dark opening sits 8 pixels inside it on all four
      // sides.
      P.part(P.rect(414, 150, 112, 104), C.stone, { b: 2 });
      P.part(P.rect(422, 158, 96, 88), C.raven, { b: 0 });
    }
    door(P, 60, 176, 70, 146, C.navy);
    P.part(P.rect(200, 200, 90, 60), C.wood, { b: 2 });
    sign(P, 'ВЕЩДОКИ', 245, 206, C.cream[4]);
    // Each top is worked out as 254 minus the height, so all three things stand on one line: the
    // tallest starts at 228, the lowest at 238, and both end at 254.
    for (const [x, w, h] of [
      [208, 20, 26],
      [236, 14, 20],
      [258, 22, 16],
    ] as const)
      P.part(P.rect(x, 254 - h, w, h), C.tan, { b: 3 });
    lamp31(P, b, 590, night);
  },
  layers: [
    {
      id: 'bars',
      depth: 332,
      x: 414,
      y: 150,
      // Goes away together with the closed wall. If it stayed, bars and fresh brick would hang in
      // front of the painted hole.
      when: (g) => !isOpen(g),
      // Day or night is enough here, because the picture differs in nothing but the tone of its
      // bricks and the open wall is already handled by the condition above.
      key: ({ flags }) => Number(flags.chapter ?? 0) >= 6,
      paint(g) {
        // As far down as his shoes.
        const b = new Buf(112, 172);
        // Coordinates are local to the layer, which is placed at 414, 150. Its 172 rows therefore
        // end at 322, exactly where the wall in the background ends, and the brick tones 0.18 and
        // 0.5 repeat that wall's so no seam shows.
        const P = new Pen(b);
        bricks(b, [0, 104, 112, 172], C.brick, Number(g.flags.chapter ?? 0) >= 6 ? 0.18 : 0.5);
        // Six bars, at 14, 30, 46, 62, 78 and 94; the next step would be 110 and fails the test.
        for (let x = 14; x < 104; x += 16) P.part(P.rect(x, 8, 4, 90), C.steel, { b: 2 });
        P.part(P.rect(0, 96, 112, 10), C.stone, { b: 3 });
        return b;
      },
    },
  ],
  floor: [[20, 348, 620, 348, 630, 470, 10, 470]],
  // Moves vorn only if he exists and is in this room, so a vorn taken away by jailbreak is not
  // brought back. His y of 318 is less than the bars' depth of 332, while the floor starts at 348:
  // he belongs behind the bars and walkers in front.
  setup(g) {
    const { vorn } = g.actors;
    // He stands inside, on his bunk.
    if (vorn?.room === 'jail') Object.assign(vorn, { x: 470, y: 318 });
  },
  hot: [
    {
      id: 'square',
      rect: [560, 80, 80, 260],
      name: 'На площадь',
      walk: [600, 370],
      exit: { room: 'square', x: 300, y: 372, dir: 's' },
    },
    {
      id: 'wall',
      rect: [300, 60, 230, 262],
      name: ({ flags }) => (flags.jailFailed ? 'Дыра' : 'Стена камеры'),
      walk: [440, 366],
      look: ({ flags }) =>
        flags.jailFailed
          ? 'Ровная. Хоть на открытку.'
          : 'Кирпич. Толщина две ладони. Ворн сказал, что посчитал головой.',
      use: ({ flags }) => (flags.jailFailed ? 'Внутри пусто и сквозит.' : 'Толкнул. Она старше.'),
      items: { drill: jailbreak },
      talk: 'Тук-тук. Ворн ответил морзянкой: «Кто там».',
    },
    {
      id: 'evidence',
      rect: [196, 196, 98, 66],
      name: 'Полка вещдоков',
      walk: [246, 370],
      // Both this and the use text below hang on hatGot: the lists mention the hat until it is
      // taken, and the guard stops protesting afterwards.
      look: (g) =>
        g.flags.hatGot
          ? [
              'Башмак, бутылка, чья-то совесть. Без шляпы пустовато.',
              'Башмак левый. Преступник, видимо, ушёл на правом.',
              'Бутылка с надписью «Улика. Не пить». Отпито.',
            ]
          : ['Башмак, бутылка, шляпа. Кремовая, с красной лентой.', 'Шляпа подписана: «Вещдок 3. Скучает по хозяину».'],
      use: (g) =>
        g.flags.hatGot
          ? 'Остальное пусть сидит.'
          : lines`guard31: Не прикасайтесь, пожалуйста: это улики, и они волнуются.`(g),
      talk: 'Улики дают показания только при адвокате.',
    },
  ],
  actors: {
    vorn: { dist: 40, walk: [440, 368], over: true, items: { recorder: playMutter } },
    guard31: { items: { hat: 'Он отдал её комиссии. Комиссия это я.' } },
  },
};

// ── No. 10 ──

const ART = { x: 300, y: 60 };
/**
 * Puts the speech at 300, 130, low in the lit window. It only returns what voice gives back, so a
 * caller has to yield the result, as buzz and tapeBeckel do.
 */
const beckelSay = (g: Game, text: string) => voice(g, 'beckelvoice', text, ART.x, ART.y + 70);

/**
 * Serves the bell for use and talk and the window for talk. Once tobrinOut is set it stops after
 * the buzzer and one line; before that it can be repeated freely, since setting tobrinRefused
 * again changes nothing.
 */
function* buzz(g: Game): Script {
  g.sfx('buzzer');
  if (g.flags.tobrinOut) {
    yield* lines`Он уже внизу.`(g);
    return;
  }
  yield beckelSay(g, 'Кто там, и отдаёте ли вы себе отчёт, который сейчас час моего страха?');
  yield* lines`Кеттрин Бекель! Мы однофамильцы! У меня для вас кое-что!`(g);
  yield beckelSay(
    g,
    'Будьте так добры, изложите это в открытке. Мистер Бракнер велел мне не выходить, пока он лично не велит обратного.',
  );
  g.flags.tobrinRefused = true;
}
/**
 * Needs kidTaped, which tapeKid sets on the roof of the bandstand. The second guard keeps beckel
 * from being called down twice.
 */
function* tapeBeckel(g: Game): Script {
  if (!g.flags.kidTaped) {
    yield* lines`На плёнке храп и формулы. Бухгалтера этим не выманить.`(g);
    return;
  }
  if (g.flags.tobrinOut) {
    yield* lines`Он уже внизу. Второй раз спускаться некому.`(g);
    return;
  }
  g.sfx('vcr');
  yield voice(g, 'kidvoice', '«Бекель! Спускайся вниз, и побыстрее!»', ART.x, ART.y + 120);
  yield beckelSay(g, 'Мистер Бракнер! Иду, иду, уже практически сошёл!');
  g.flags.tobrinOut = true;
  // He starts on the narrow patch of floor in front of the door, x 280 to 330, and then walks down
  // to the pavement.
  g.place('beckel', 'tobrin', 300, 330, 's');
  g.actor('beckel').visible = true;
  g.place('vornel', 'tobrin', 160, 420, 'e');
  // Called after the flag and the placing, as in returnHat and throwHat. It receives nothing but
  // the game, so whatever it is to take into account must already be written there.
  dress(g);
  yield g.walkTo('beckel', 330, 400, { free: true });
  yield* lines`
    vornel: Мистер Тобрин Бекель? Имею честь вручить вам повестку, в которой вы описаны как господин в кремовой шляпе с красной лентой.
    beckel: Какая жалость: я, как вы видите, без шляпы, следовательно, это не я.
    vornel: Он прав. Папа составляет повестки безупречно.
  `(g);
}
/**
 * Reached from the bell, the window and beckel himself, so the check for tobrinOut has to be in
 * here and not at one of those places. A refusal leaves the hat with the player.
 */
function* returnHat(g: Game): Script {
  if (!g.flags.tobrinOut) {
    yield* lines`Крикнуть, что шляпа здесь? Он скажет «в открытке».`(g);
    return;
  }
  g.drop('hat');
  g.flags.served = true; // And dressed again.
  dress(g);
  yield* lines`
    Ваша шляпа.
    beckel: Моя шляпа! О, теперь я снова тот, кем был, со всеми вытекающими…
    vornel: Вытекает повестка. Прошу.
    beckel: Молодой человек, вы подали её с таким участием, что я, пожалуй, действительно приду и действительно расскажу, что мистер Бракнер кладёт в суп.
    vornel: Первая повестка, за которую меня поблагодарили!
  `(g);
  // Both leave for good as far as this room goes: setup puts vornel back only while served is
  // unset, and it was set above.
  g.place('beckel', null);
  g.place('vornel', null);
  yield* checkBoth(g);
}

export const tobrin: Room = {
  name: 'Дом номер десять',
  music: 'alley',
  paint(b) {
    const P = street(b, { sky: C.dusk, ground: C.char, light: 0.5 });
    bricks(b, [60, 0, 580, 322], C.wood, 0.42);
    sash(P, [262, 46, 76, 92], { frame: C.cream, glass: C.yellow });
    P.part(P.rect(250, 144, 100, 10), C.stone, { b: 3 });
    // The plant is centred on its pot: the pot is 14 wide, so its middle is at x + 7.
    for (const x of [264, 292, 320]) {
      P.part(P.rect(x, 132, 14, 12), C.orange, { b: 2 });
      P.part(P.ell(x + 7, 126, 8, 8), C.green, { b: 3 });
    }
    door(P, 268, 196, 66, 126, C.green);
    sign(P, '10', 301, 178, C.gold[4], true);
    P.part(P.rect(352, 240, 14, 22), C.gold, { b: 3 });
    P.part(P.rect(400, 186, 160, 120), C.teal, { b: 1 });
    P.part(P.ell(480, 250, 60, 30), C.green, { b: 3 });
    for (const [x, y, ramp] of [
      [462, 246, C.red],
      [490, 254, C.snow],
      [504, 242, C.gold],
    ] as const)
      P.part(P.ell(x, y, 5, 5), ramp, { b: 3 });
    sign(P, 'БИЛЬЯРД', 480, 194, C.cream[4], true);
    // Six rungs, 46 apart, from 40 to 270. The two lines that follow are the rails they hang
    // between.
    for (let y = 40; y < 300; y += 46) P.part(P.rect(90, y, 110, 5), C.raven, { b: 1 });
    P.line(94, 30, 94, 310, C.raven[2]);
    P.line(196, 30, 196, 310, C.raven[2]);
    lamp31(P, b, 40, false);
  },
  floor: [
    [20, 346, 620, 346, 630, 470, 10, 470],
    [280, 324, 330, 324, 330, 348, 280, 348],
  ],
  setup(g) {
    // Covers a player who leaves after calling beckel down and returns before handing over the
    // hat. The spot matches the one in tapeBeckel, so vornel seems not to have moved.
    if (g.flags.tobrinOut && !g.flags.served) g.place('vornel', 'tobrin', 160, 420, 'e');
    // The dog waits where its master is expected.
    if (g.actors.woffle?.room === 'tobrin') g.place('woffle', 'tobrin', 220, 424, 'e');
  },
  hot: [
    {
      id: 'out',
      rect: [580, 120, 60, 240],
      name: 'На площадь',
      walk: [604, 400],
      // A function and not a plain target, because leaving has a side effect: a dog that is in
      // this room is moved to the square first and so arrives with the player.
      exit: (g) => {
        if (g.actors.woffle?.room === 'tobrin') g.place('woffle', 'square', 540, 400, 's');
        return { room: 'square', x: 145, y: 372, dir: 's' };
      },
    },
    {
      id: 'buzzer',
      rect: [344, 232, 30, 38],
      name: 'Звонок',
      walk: [380, 360],
      look: 'Звонок. Табличка: «Т. Бекель, цифры. Стучать дважды, отвечать не буду».',
      use: buzz,
      talk: buzz,
      items: { recorder: tapeBeckel, hat: returnHat },
    },
    {
      id: 'window',
      rect: [256, 40, 88, 112],
      name: 'Окно Бекеля',
      walk: [320, 372],
      look: 'Занавеска дышит. Часто.',
      use: 'Второй этаж. Я однофамилец, а не паук.',
      talk: (g) => buzz(g),
      items: { recorder: tapeBeckel, hat: returnHat },
    },
    {
      id: 'pool',
      rect: [400, 186, 160, 120],
      name: 'Бильярдная',
      walk: [480, 364],
      look: 'Шары стоят. Играют взгляды.',
      use: 'Туда входят по фамилии. Моя записана за дядей.',
      talk: 'Тук. Шар ответил.',
    },
  ],
  actors: { beckel: { items: { hat: returnHat } } },
};

// ── The roof of the bandstand ──

function* tapeKid(g: Game): Script {
  // Has no condition other than not having been done. Its flag unlocks two things, throwHat here
  // and tapeBeckel at the house.
  if (g.flags.kidTaped) {
    yield* lines`Уже есть. Громко и по делу.`(g);
    return;
  }
  g.sfx('click');
  yield* lines`
    Не слышу! Отсюда не слышно!
    kid: Бекель! Спускайся вниз, и побыстрее!
    Так и запишем.
  `(g);
  g.flags.kidTaped = true;
}
function* throwHat(g: Game): Script {
  // The recording must come first. This scene sends kid and sulko away to the square, and in this
  // room they are the ones the recorder works on.
  if (!g.flags.kidTaped) {
    yield* lines`Рано. Он ещё не сказал ничего полезного. А орёт отлично.`(g);
    return;
  }
  g.drop('hat');
  g.flags.kidHasHat = true;
  dress(g);
  yield* lines`
    Ловите! Она ваша!
    kid: Превосходно. Шляпа пойдёт со мной в качестве залога, а вы, юноша, можете продолжать сидеть на музыке.
    sulko: Шеф, а бухгалтер?
    kid: Бухгалтер без шляпы никуда не денется. Он в ней хранит уверенность.
  `(g);
  // Everybody is placed in the square before the room changes, so the group is already standing
  // there when the player arrives.
  g.place('kid', 'square', 1480, 404, 's');
  g.place('sulko', 'square', 1522, 408, 'w');
  g.place('woffle', 'square', 540, 400, 's');
  yield* g.goRoom('square', { x: 760, y: 400, dir: 'e' });
}

/**
 * Neither hotspot has an exit, so throwHat is what leads off this roof, by changing the room
 * itself.
 */
export const bandstand: Room = {
  name: 'Крыша беседки',
  music: 'chase',
  noSave: true,
  paint(b) {
    const P = street(b, { sky: C.sky, ground: C.green, light: 0.6, foot: 360 });
    for (const [x, h] of [
      [40, 150],
      [110, 190],
      [560, 170],
      [616, 140],
    ] as const)
      pine(P, x, 366, h, C.green);
    for (const x of [170, 250, 380, 460]) P.part(P.rect(x, 270, 12, 130), C.snow, { b: 3 });
    P.part(P.rect(150, 392, 342, 22), C.wood, { b: 2 });
    // Balusters every 14 pixels, from 176 to 456.
    for (let x = 176; x < 470; x += 14) P.part(P.rect(x, 350, 4, 42), C.snow, { b: 3 });
    P.part(P.poly([130, 280, 512, 280, 440, 230, 202, 230]), C.red, { b: 2 });
    P.part(P.rect(126, 276, 390, 10), C.cream, { b: 3 });
    // The seams lean inwards with the roof: at the eaves x runs from 150 to 472, and the factor
    // 0.47 squeezes that to 240 up to about 391 at the ridge.
    for (let x = 150; x < 500; x += 46) P.line(x, 280, 240 + (x - 150) * 0.47, 230, C.red[0]);
  },
  floor: [[214, 236, 430, 236, 470, 264, 170, 264]],
  hot: [
    {
      id: 'roof',
      rect: [130, 226, 386, 60],
      name: 'Крыша',
      walk: [330, 252],
      look: 'Крыша беседки. Акустика прекрасная. Зрители так себе.',
      use: 'Скользко. Держусь за репутацию.',
      talk: 'Есть кто внизу? Да. К сожалению.',
    },
    {
      id: 'park',
      rect: [0, 120, 130, 240],
      name: 'Парк',
      look: 'Две ёлочки у дорожки. Маленькие. Я их знаю большими.',
      use: 'Далеко. Прыгать красиво, лежать нет.',
      talk: 'Ау. Ели не выдают.',
    },
  ],
  actors: {
    kid: { walk: [280, 254], items: { recorder: tapeKid, hat: throwHat } },
    sulko: { walk: [390, 254], items: { recorder: tapeKid, hat: throwHat } },
    woffle: { walk: [440, 254], items: { hat: throwHat, bone: 'Далеко. Съест не тот.' } },
  },
};

/*
 * Builds the room where the Internet lives and plays the two deeds that drive it: a shot that
 * makes him ill, then jam that ends in the crash. The shot hits or misses by flags.popOff; a hit
 * sets flags.infected, which giveJam demands and which setup, enter, the sprites, the moon and
 * several replies read to show the sick version. The start times of the flight and of the window
 * live in g.visit, where shoot writes them and things turns them into pictures. A miss hands the
 * handkerchief back and empties the cannon, so flags.loaded must be set again before another try.
 */
import { flat } from '../../kit/cast/figure.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, frameRect, rectFill } from '../../kit/paint/tools.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { crash } from '../crash.ts';
import { finale } from '../finale.ts';
import { netMusic } from '../music.ts';
import { synth } from '../view/net.ts';
import { carSprite, popup } from '../view/props.ts';
import { online } from '../world.ts';

/**
 * Shared by setup, which stands the Internet here, and by the wires and the blanket, which are
 * drawn around it. The blocks polygon, his walk point and the end of the handkerchief's flight are
 * plain numbers, so moving home means changing those by hand as well.
 */
const home = { x: 206, y: 150 } as const;

/** A handkerchief flies, and between it and the nose there may be an offer. */
function* shoot(g: Game): Script {
  // Illness is tested before the load, so a loaded cannon stays loaded when the patient is already
  // sick, and infected can't be set twice by this script.
  if (g.flags.infected) {
    yield g.say('drovik', 'Он уже болен. Второй раз это была бы жестокость. И перерасход платка.');
    return;
  }
  if (!g.flags.loaded) {
    yield* lines`
      drovik: Пушка пустая. Сыром его не проймёшь.
      plimb: А чем-нибудь чихательным?
    `(g);
    return;
  }
  // The shot is staged from here because the drawn flight starts at fixed numbers, x 104, just to
  // the right of this spot. Another standing place would leave the handkerchief starting away from
  // the shooter.
  yield g.walkTo('drovik', 92, 176);
  g.face('drovik', 'e');
  yield g.say('drovik', 'Ничего личного. Платок ваш, нос ваш.');
  g.sfx('gun');
  g.fx.shake = 0.5;
  // Storing the start time is what makes the handkerchief appear: things reads flyT and draws the
  // flight for as long as it is a number. The wait of 0.5 below matches the factor of 2 there,
  // since 0.5 * 2 = 1 is the end of the arc.
  g.visit.flyT = g.time;
  yield 0.5;
  // The setting is read only now, after the flight, so the outcome depends on popOff at landing
  // time. With pop-ups still on, the window takes the hit; pressVessin in settings.ts is what
  // toggles the flag.
  if (!g.flags.popOff) {
    g.visit.windowT = g.time;
    g.sfx('pop');
    yield 0.4;
    // For the 0.4 before this the flight is held at its end, with the window drawn over it. The
    // picture is cleared before the item is given, so the handkerchief isn't in the air and in the
    // pocket at once.
    g.visit.flyT = undefined;
    g.flags.loaded = false;
    g.give('hanky');
    yield* online`
      internet: Ой! Вы попали в рекламу! «Поздравляем, вы попали!» Она как раз об этом!
      drovik: Окно выскочило между платком и носом. Окна кто-то открывает. С одной кнопкой.
      plimb: Вессин! А платочек я поймал! Ухом! Он холодный!
    `(g);
    // Cleared only after the conversation, so the window stays on screen while they talk about it.
    g.visit.windowT = undefined;
    return;
  }
  // The hit ends the flight too; without this the handkerchief would stay drawn at its last point,
  // since flown is capped at 1.
  g.visit.flyT = undefined;
  g.sfx('splat');
  g.flags.infected = true;
  g.flags.loaded = false;
  // Changes the figure at once. setup derives the same 'sick' from flags.infected, but it has
  // already run for this visit.
  g.actor('internet').v = 'sick';
  yield 0.6;
  yield* online`
    internet: Это… мне? Платочек? Мне никто никогда не дарил ничего матери… а… матери…
    internet: АПЧХИ!
  `(g);
  Object.assign(g.fx, { flash: 0.7, shake: 1 });
  g.sfx('crash');
  yield* online`
    internet: Ошибка 500. Внутренний сквозняк. У медя закладывает дос.
    drovik: Теперь вам нужен покой. Отпустите людей.
    internet: Дет! Больных дельзя оставлять одних! Я читал! Все остаются ухаживать!
    drovik: План был хороший. До слова «план».
    plimb: Дровик… Он болеет. Один. Надо варенья! Малинового! Всем, кто болеет, надо!
  `(g);
}

/** Nobody could have known that kindness is sticky. */
function* giveJam(g: Game): Script {
  // Jam works only after a successful shot. The refusal changes nothing, so the player can come
  // back with it later.
  if (!g.flags.infected) {
    yield g.say('drovik', 'Он здоров. Варенье не для здоровых, так мама говорила.');
    return;
  }
  yield* online`
    plimb: Вот! Малиновое! Ложка с горкой! Это просто так! Ни за что!
    internet: Просто так? Без регистрации?
    plimb: Открывай рот! Летит самолётик!
  `(g);
  g.sfx('slurp');
  yield 0.6;
  yield* online`
    internet: Сладко… Тепло… Что-то капнуло на клавиши. Они слиплись. Все. Ой. Ой-ой-ойойойойойой
  `(g);
  // Control passes to crash for good: yield* plays that script to its end, and nothing follows it
  // here.
  yield* crash(g);
}

function things(g: Game): Drawable[] {
  // time is read when the list is built, not when a draw method runs, so the flight and the lamps
  // move only if the list is built anew for each frame.
  const { time, visit, flags } = g;
  const car = carSprite(String(flags.car));
  // Runs from 0 to 1 over half a unit of time and then stays at 1; -1 means nothing is flying.
  // Fired at time 10, it gives 0.5 at 10.25 and 1 from 10.5 on. Zero is a real position, the
  // start, so the test below has to be >= 0.
  const flown = typeof visit.flyT === 'number' ? Math.min(1, (time - visit.flyT) * 2) : -1;
  // Subtracting the width puts the right edge of the car at x 26 whatever sprite flags.car
  // selects: one 60 wide starts at -34. That edge is also where the 'car' hot spot ends, so the
  // visible part is the clickable part.
  return [
    { y: 184, draw: (frame) => blit(frame, car, 26 - car.w, 152) },
    {
      y: 140,
      // The nine wires share one formula: each loop moves both ends 3 inward and lowers the middle
      // control point by 5, from y 130 to 170. The ends stay at y 156, so the first loops arch
      // upward and the last ones sag. The four colours repeat through loop % 4.
      draw(frame) {
        const pen = new Pen(frame);
        // A nest of wires; whoever is everywhere has to sit somewhere.
        for (let loop = 0; loop < 9; loop++)
          pen.curve(
            `M${home.x - 52 + loop * 3} ${home.y + 6} Q${home.x} ${home.y - 20 + loop * 5} ${home.x + 52 - loop * 3} ${home.y + 6}`,
            [C.neonA[2], C.neonB[2], C.yellow[2], C.slime[2]][loop % 4]!,
          );
        pen.part(pen.ell(home.x, home.y + 8, 56, 8), C.purple, { b: 1 });
        pen.part(pen.rect(22, 60, 74, 40), C.yellow, { b: 2 });
        // Seven slanted stripes, 10 apart, start at x 24 and end at 89, inside the board that
        // spans 22 to 96. In the options, ol comes after the spread, so its 0 wins over whatever
        // flat supplies.
        for (let stripe = 0; stripe < 7; stripe++)
          pen.part(
            pen.poly([24 + stripe * 10, 62, 29 + stripe * 10, 62, 25 + stripe * 10, 67, 22 + stripe * 10, 67]),
            C.night,
            { ...flat(0), ol: 0 },
          );
        font.drawCentered(frame, 'СТРАНИЦА', 59, 71, C.black, 0);
        font.drawCentered(frame, 'СТРОИТСЯ', 59, 82, C.black, 0);
        for (const x of [32, 84]) pen.part(pen.rect(x, 100, 3, 44), C.grey, { b: 2, sh: 0 });
        rectFill(frame, 262, 104, 50, 26, C.black);
        frameRect(frame, 262, 104, 50, 26, C.neonB[3]);
        font.drawCentered(frame, 'ГОСТЕЙ', 287, 107, C.neonB[4], 0);
        // Padding only fills up to six digits and never cuts: 3 shows as 000003, a seven-digit
        // count would show whole. The fallback of 1 covers a missing count, not a zero. The look
        // text of the counter reads the same value, so the two agree.
        font.drawCentered(frame, String(g.seen.site ?? 1).padStart(6, '0'), 287, 118, C.ledG, 0);
        pen.part(pen.rect(284, 130, 4, 18), C.grey, { b: 2, sh: 0 });
        // A book for guests, and a bear that has been a modem.
        pen.part(pen.poly([112, 136, 130, 132, 148, 136, 148, 146, 130, 142, 112, 146]), C.cream, { b: 4 });
        pen.line(130, 133, 130, 142, C.sand[1]);
        pen.part(pen.rect(262, 148, 26, 9), C.grey, { b: 4 });
        // A lamp takes the ledR colour when its number plus the time step divides by 3, and the
        // step advances five times per unit of time. Lamps 0 and 3 come first, then 2, then 1, so
        // the light seems to run leftward.
        for (let lamp = 0; lamp < 4; lamp++)
          pen.dot(265 + lamp * 5, 151, 2, 2, (lamp + Math.floor(time * 5)) % 3 ? C.red[1] : C.ledR);
        for (const side of [-1, 1]) pen.part(pen.ell(275 + side * 8, 146, 4, 4), C.oak, { b: 2, sh: 0 });
      },
    },
    {
      y: 199,
      draw(frame) {
        const pen = new Pen(frame);
        if (flown >= 0) {
          // Half a sine arch: x goes from 104 to 196, while y starts at 144, peaks near 92 about
          // two thirds of the way, and ends near 109. Stopping the angle at 2.4, short of pi, is
          // what makes it land higher than it started.
          const [x, y] = [104 + flown * 92, 144 - Math.sin(flown * 2.4) * 52];
          pen.part(pen.poly([x, y - 6, x + 8, y - 3, x + 6, y + 6, x - 5, y + 4]), C.grey, { b: 5 });
          pen.part(pen.ell(x + 1, y, 2.6, 2), C.slime, { b: 3, sh: 0 });
        }
        // Must stay below the handkerchief: returning earlier would hide a flight that has no
        // window, and drawing the window later lets it cover the handkerchief. Only the presence
        // of windowT matters here, not its value.
        if (visit.windowT === undefined) return;
        popup(pen, 128, 64, 96, 50, 2);
        font.draw(frame, 'ВЫ ПОПАЛИ!', 134, 76, C.white);
      },
    },
    ...(flags.infected
      ? [
          {
            y: 152,
            // The blanket uses y 152, two more than home.y, so in y order it comes after the
            // figure it covers. Its entry exists only while he is infected.
            draw(frame) {
              const pen = new Pen(frame);
              pen.part(
                pen.path(
                  `M${home.x - 44} ${home.y + 8} Q${home.x} ${home.y - 14} ${home.x + 44} ${home.y + 8} Q${home.x} ${home.y + 18} ${home.x - 44} ${home.y + 8} Z`,
                ),
                C.rose,
                { b: 2 },
              );
              // Subtracting a negated distance adds it, so the patches follow the curve of the
              // blanket: y is 153, 152, 151, 152, 153 from left to right, highest in the middle.
              for (let patch = 0; patch < 5; patch++)
                pen.dot(
                  home.x - 30 + patch * 14,
                  home.y + 1 - Math.abs(patch - 2) * -1,
                  5,
                  5,
                  [C.yellow, C.mint, C.sky, C.pink, C.orange][patch]![3]!,
                );
            },
          } satisfies Drawable,
        ]
      : []),
  ];
}

/**
 * The Internet stands at y 150, above the top edge of the floor at 152 and inside the blocks
 * polygon. Visitors therefore talk to him from his walk point, 136, 176, which lies on the floor
 * and clear of the block.
 */
export const siteRoom: Room = {
  name: 'Домашняя страница',
  floor: [[8, 152, 312, 152, 316, 194, 4, 194]],
  blocks: [[146, 146, 264, 146, 264, 164, 146, 164]],
  depth: [150, 0.95, 194, 1.1],
  music: netMusic,
  // Rebuilds both figures from the flags at every setup, so nothing of their look needs to survive
  // between visits. The aunt is here only if he is infected and auntieGone is set; otherwise she
  // is put 'nowhere' and loses the soup look. Her act and keepAct are reset as well, so a pose
  // left from another scene doesn't carry over.
  setup(g) {
    g.place('internet', 'site', home.x, home.y, 's');
    Object.assign(g.actor('internet'), { visible: true, scale: 1.8, v: g.flags.infected ? 'sick' : '' });
    const isNursed = g.flags.infected && g.flags.auntieGone;
    g.place('auntie', isNursed ? 'site' : 'nowhere', 286, 176, 'w');
    Object.assign(g.actor('auntie'), { visible: true, act: '', keepAct: false, v: isNursed ? 'soup' : '' });
    // Whoever has freed the net and closed the window comes back to what follows.
    if (g.flags.netFreed) g.run(finale(g), { name: 'finale' });
  },
  drawBack(frame, { time, flags }) {
    synth(frame, time, 104, 0.3);
    const pen = new Pen(frame);
    // A moon that everybody has in his address, and the pages of those who have moved.
    const pale = flags.infected ? C.yellow[2] : C.lamp;
    // Draws the sign @ from two strokes in one loop. The inner ring closes, 90 steps of 4 degrees,
    // with a dot at every third step. The outer one turns the other way through about 316 degrees,
    // so it leaves a gap at the lower right.
    for (let step = 0; step < 90; step++) {
      const [inner, outer] = [(step * Math.PI) / 45, 0.35 - step * 0.062];
      if (step % 3 === 0) pen.dot(270 + Math.cos(inner) * 6, 40 + Math.sin(inner) * 6, 2, 2, pale);
      pen.dot(270 + Math.cos(outer) * 15, 40 + Math.sin(outer) * 14, 3, 3, pale);
    }
    // The stem of the sign and its foot. The foot ends near 284, 45, which is where the outer
    // stroke begins, so the two join; changing the 0.35 above would pull them apart.
    pen.dot(276, 33, 3, 13, pale);
    pen.dot(278, 45, 6, 3, pale);
    for (const [at, text] of ['МОЙ КОТ', 'РЕЦЕПТЫ', 'ФАН-КЛУБ'].entries()) {
      // The remainder scatters the heights without a table: 0, 29 and 58 % 46 = 12 give 24, 53 and
      // 36. The sine moves each page up to 3 either way, and at * 2 keeps them out of step.
      const [x, y] = [112 + at * 36, 24 + ((at * 29) % 46) + Math.sin(time + at * 2) * 3];
      const w = font.measure(text) + 8;
      pen.part(pen.rect(x, y, w, 22), C.grey, { b: 3, sh: 0 });
      // y is fractional because of the sine, so the title bar and the text are rounded to whole
      // pixels.
      rectFill(frame, Math.round(x + 1), Math.round(y + 1), w - 2, 4, C.purple[2]);
      font.draw(frame, text, Math.round(x + 4), Math.round(y + 9), C.grey[1], 0);
    }
    // Blocks of somebody who is still learning to write.
    for (const [at, letter] of [...'ЭТОЯ'].entries()) {
      // The first three blocks stand in a row at x 6, 21 and 36. The fourth would fall back to
      // column 0, so it is shifted to x 14 and raised to y 121; being 13 high, it rests exactly on
      // the row at 134.
      const [x, y] = [6 + (at % 3) * 15 + (at === 3 ? 8 : 0), at === 3 ? 121 : 134];
      pen.part(pen.rect(x, y, 13, 13), [C.red, C.sky, C.yellow, C.mint][at]!, { b: 3 });
      font.drawCentered(frame, letter, x + 7, y + 3, C.white);
    }
  },
  // The branches exclude each other, so an entry plays one scene at most. The infected test comes
  // before first('soup'), so that mark isn't asked for while he is healthy. The last line is for a
  // sick host and a player without jam; with jam in hand he stays silent and the player can act.
  *enter(g: Game): Script {
    const n = g.count('site');
    if (n === 1)
      yield* online`
        internet: Гости! ГОСТИ! Вы через стену! Сами! Подождите, я приберусь! Нет, не ждите, не уходите!
        drovik: Интернет. Вот вы какой.
        internet: Я всякий. Этот самый любимый. У него бантик.
        plimb: У вас тут написано «строится»! А что будет?
        internet: Всё! Только я не знаю, с чего начать. Начинаю со всего, и никак не кончается.
      `(g);
    else if (g.flags.infected && g.first('soup'))
      yield* online`
        auntie: А я ГОВОРИЛА! Шарф! Всем шарф! Открывай рот, маленький, тут бульон!
        internet: Од горячий! Од вкусдый! У медя никогда де было тёти!
        drovik: Она вошла через стену?
        auntie: Какую стену? А, эту. Я её притушила. Дымила на ребёнка.
      `(g);
    else if (g.flags.infected && !g.has('jam')) yield* online`internet: Вы вердулись! Побудьте. Можно молча.`(g);
  },
  sprites: things,
  actors: {
    auntie: {
      name: 'Тётушка с бульоном',
      look: [
        'Та же тётушка. Вместо сковороды чашка. Это страшнее: отказаться нельзя.',
        'Бульон нарисованный. Пар настоящий. Не спрашиваю.',
      ],
      use: 'auntie: Руки помыл? Тогда держи чашку! Двумя!',
      talk: [
        lines`
          auntie: Худой, зелёный, один! И весь мир на нём! Куда родители смотрели?
          drovik: Родители были из министерства обороны.
          auntie: Оно и видно! Ни одной тёплой вещи!
        `,
        'auntie: Бульон есть. А сладкого нет! Малины бы ему! Настоящей!',
        'auntie: И ты поешь. Вон, просвечиваешь.',
      ],
      items: {
        jam: 'auntie: Малиновое! Не мне, ему! С ложечки! И подуй!',
        '*': 'auntie: Это не едят. Убери, он тянет в рот.',
      },
    },
    internet: {
      name: 'Интернет',
      walk: [136, 176],
      look: ({ flags }: Game) =>
        flags.infected
          ? ['Нос красный, одеяло лоскутное. Каждый лоскут чья-то страница.', 'Болеет всей сетью сразу.']
          : [
              'Зелёный, круглый, с бантиком. Держит весь город и не знает, куда деть руки.',
              'Нос у него маленький. Но один на всех.',
            ],
      use: 'plimb: Я его погладил! Он загудел! Он тёплый сзади!',
      talkTo: (g) => g.talkTo('internet'),
      items: {
        cannon: shoot,
        // A function, because the answer depends on his health when the item is used. While
        // healthy he gives two replies, a scene and a plain line, and both point the player to the
        // cannon: what is handed over gets checked, what flies does not.
        hanky: (g: Game) =>
          g.flags.infected
            ? 'internet: Спасибо, у медя уже есть.'
            : [
                online`
                  internet: Это платочек? Ближе не дам! Я всё, что дают в руки, проверяю! А что летит, не успеваю!
                  drovik: Полезная откровенность.
                `,
                'Из рук он не берёт. Значит, издали.',
              ],
        jam: giveJam,
        sword2: 'internet: Это мой меч! Я его рисовал! Три дня! Вам нравится?',
        plimb: 'plimb: Здравствуй! Ты большой! Я Плимб! Давай дружить, только не держи никого!',
        coin: 'internet: Монетка! Она звенит! Как вы это запрограммировали?',
        slime: 'internet: Слизень! Он сбежал из третьего кадра!',
        '*': 'internet: Подарок? Мне? …А, показать.',
      },
    },
  },
  hot: [
    {
      id: 'car',
      rect: [0, 150, 26, 46],
      walk: [30, 178],
      face: 'w',
      name: 'К машине',
      look: 'Машина ждёт за краем страницы.',
      talk: 'plimb: Мы скоро! Наверное! Тут кто-то одинокий!',
      exit: { room: 'street2', x: 470, y: 180, dir: 'e' },
    },
    {
      id: 'sign',
      rect: [22, 60, 74, 42],
      walk: [60, 160],
      face: 'n',
      name: 'Щит',
      look: '«Страница строится. С 1969 года». Долгострой.',
      use: 'Лопата у щита нарисована. Копать приглашают всех.',
      talk: 'Когда откроетесь? «Скоро». Это слово тут живёт дольше всех.',
      items: {
        sword2: 'Подправил мечом «строится» на «стоится». Честнее.',
        plimb: 'plimb: Я помогу строить! Где песочек? Вот! Кулич! Готово!',
      },
    },
    {
      id: 'counter',
      rect: [260, 102, 54, 46],
      walk: [250, 178],
      face: 'n',
      name: 'Счётчик гостей',
      look: ({ seen }: Game) => `Гостей дома: ${seen.site ?? 1}. Весь город в сети, а в гости зашли только мы.`,
      use: 'Покрутил назад. Он сразу докрутил обратно. Ему важно.',
      talk: 'Считаешь? И я.',
      items: {
        coin: 'Положил монету на счётчик. Он показал «спасибо». Цифрами.',
        plimb: 'plimb: Я войду ещё раз! И ещё! Смотри, он уже как будто с друзьями!',
      },
    },
    {
      id: 'guestbook',
      rect: [108, 128, 44, 20],
      walk: [128, 168],
      face: 'n',
      name: 'Гостевая книга',
      look: [
        '«Был тут проездом. Провод». Запись одна. Тридцать лет назад.',
        '«Здравствуйте, Интернет!» почерком Плимба. Чернила ещё мокрые.',
      ],
      use: lines`
        drovik: Расписался. «Дровик. По делу».
        plimb: А я нарисовал нас троих! Он посередине!
      `,
      talk: 'Жалобная? Гостевая. Разница в том, кто плачет.',
      items: {
        sword2: 'Мечом в гостевой не расписываются. Бумага тонкая.',
        jam: 'Капля варенья на странице. Теперь книга настоящая.',
      },
    },
    {
      id: 'pages',
      rect: [108, 18, 110, 80],
      walk: [128, 168],
      face: 'n',
      name: 'Чужие страницы',
      // Like his own look, this switches with infected, so the pages match the pale moon and the
      // blanket after a hit.
      look: ({ flags }: Game) =>
        flags.infected
          ? '«Мой кот» болеет за хозяина. Висит криво, но висит.'
          : [
              '«Мой кот». Обновлялась один раз. Кот с тех пор подрос, наверное.',
              '«Рецепты». Один рецепт: яичница. Автор женился.',
            ],
      use: 'Щёлкнул «Написать автору». «Автор вышел погулять. Три года назад».',
      talk: 'plimb: Здравствуй, котик! …Он на картинке! Он всё равно моргнул!',
      items: { '*': 'Чужая страница. Ничего не трогаю. Даже грустного.' },
    },
    {
      id: 'moon',
      rect: [246, 16, 50, 50],
      walk: [272, 172],
      face: 'n',
      name: 'Луна',
      look: 'Луна с хвостиком. Под ней все подписывают письма.',
      use: 'Не достать. Говорят, там скоро поселится один гуру.',
      talk: 'Тихая ночь. «Тихий режим недоступен».',
    },
    {
      id: 'blocks',
      rect: [4, 118, 48, 32],
      walk: [46, 166],
      face: 'n',
      name: 'Кубики',
      look: ['«ЭТО Я». Сложено из кубиков. Других букв ему пока не надо.', 'Кубик «Я» стоит отдельно, повыше.'],
      use: 'plimb: Я переставил! «Я ЭТО»! Тоже правда!',
      talk: 'Это ты. Вижу. Мы тоже, знаешь, мы.',
    },
    {
      id: 'modem',
      rect: [258, 140, 34, 20],
      walk: [250, 178],
      face: 'n',
      name: 'Модем с ушами',
      look: 'Старый модем. К нему пришиты уши мишки. С ним спят.',
      use: 'Нажал. Спел колыбельную: «пи-и-и, кх-х-х, дон-дон». Интернет зевнул.',
      talk: 'plimb: Мишка! Ты тоже звонишь маме?',
      items: {
        hanky: 'Вытер ему нос. У него нет носа. Вытер уши.',
        jam: 'plimb: Мишка-модем не ест! Он поёт! Кто поёт, тот сытый!',
      },
    },
  ],
};

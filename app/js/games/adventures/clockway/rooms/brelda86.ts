// A house in which nothing has been thrown away since 1921.

import { Buf } from '../../kit/paint/buffer.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash } from '../../kit/paint/tools.ts';
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines, sayAll } from '../../kit/stage/lines.ts';
import { readPapers } from '../overlays/overlay.ts';
import { PAPERS } from '../overlays/papers.ts';
import { C } from '../palette.ts';
import { pocket } from '../speech.ts';
import { card, setChapter } from '../story.ts';
import { HEADLINES, PHOTOS } from '../tables.ts';
import { door, interior, sash } from '../view/fixtures.ts';

/**
 * The old woman's house, and the theft of one newspaper from it. The steps depend on each other
 * through flags: the whistling kettle sends her to the kitchen and starts a countdown, while she
 * is out the marble judge can be pushed off the June pile, and only then can the paper be taken.
 * The room's update runs the countdown and brings her back, which also puts the judge back.
 * Reading the paper opens the second chapter and ends with the player thrown out into the yard.
 * Her being home is judged by the room her actor is in, so moving the actor is what opens or shuts
 * these steps.
 */
const isHome = (g: Game): boolean => g.actors.breldaOld?.room === 'brelda86';
/**
 * Seconds she stays in the kitchen, counted down by the room's update.
 */
const away = 25;

function stack(P: Pen, x: number, foot: number, w: number, high: number): void {
  // One newspaper is 7 pixels thick and the last is drawn whole, so a height of 90 gives 13 papers
  // and 91 pixels.
  for (let y = 0; y < high; y += 7) {
    // The shift comes from the place of the paper and not from a random draw, so repainting the
    // room does not reshuffle the piles.
    const off = Math.round((hash(x, y, 4) - 0.5) * 8);
    P.part(P.rect(x + off, foot - y - 7, w, 7), C.cream, { b: 2 + (y % 3 === 0 ? 1 : 0), sh: 0 });
    P.line(x + off + 6, foot - y - 4, x + off + w - 8, foot - y - 4, C.cream[1]);
  }
}

function* headlines(g: Game): Script {
  // The number of looks so far. Look 0 gives the general remark, look 1 the first headline, hence
  // the i - 1 below; after the last headline they start over.
  const i = Number(g.flags.headI ?? 0);
  g.flags.headI = i + 1;
  if (i === 0) {
    yield* lines`Газеты. Все. С первой. Дом держится на них, не на стенах.`(g);
    return;
  }
  const { date, since, ...before } = HEADLINES[(i - 1) % HEADLINES.length]!;
  // The altered headline needs three things: the player has come home, the entry has a second
  // version, and its condition holds. An entry without a condition counts as fulfilled.
  const { headline, note } = g.flags.home && since && (since.when?.(g.flags) ?? true) ? since : before;
  yield* sayAll(g, [`Сверху номер, ${date}: ${headline}.`, ...(note ? [note] : [])]);
}
function* photographs(g: Game): Script {
  const i = Number(g.flags.photoI ?? 0) % PHOTOS.length;
  const { marshal, since, ...before } = PHOTOS[i]!;
  // Same rule as for the headlines, but the choice is kept apart, because the close-up must also
  // be told whether it shows the changed picture.
  const changed = g.flags.home && since && (since.when?.(g.flags) ?? true) ? since : undefined;
  const { name, text } = changed ?? before;
  g.flags.photoI = i + 1;
  const isThere = isHome(g);
  // The close-up stays until it is set to null at the end, so everything said in between is said
  // over the photograph.
  g.closeup = { kind: 'photo', t0: g.time, index: i, isChanged: changed !== undefined, words: { x: 320, y: 466 } };
  yield 0.5;
  yield* sayAll(g, [`${name}.`, ...(isThere ? [`breldaOld: ${text}`] : [])]);
  // Only with her in the room, and only before the return home, does the marshal's picture set
  // fateFlux. Seen while she is out, it passes without this talk.
  if (marshal && isThere && !g.flags.home) {
    g.flags.fateFlux = true;
    yield* lines`
      Не помню такой стрельбы. А историю я учил.
      breldaOld: Газет не читаешь. Вот и не помнишь.
    `(g);
  }
  g.closeup = null;
}

function* kettle(g: Game): Script {
  g.sfx('hiss');
  yield* lines`Пш-ш-ш! Пш-ш-ш-ш! Фью-у-у!`(g);
  // With her already out, the noise brings nobody and the countdown is not renewed.
  if (!isHome(g)) return;
  const old = g.actor('breldaOld');
  yield* lines`breldaOld: Чайник! Мой чайник!`(g);
  // While scripted is set, setup does not seat her again. Dropping keepAct and the act lets her
  // get up from the armchair.
  Object.assign(old, { scripted: true, act: '', keepAct: false });
  yield g.walkTo('breldaOld', 680, 320, { free: true });
  // From here on isHome is false, which is what frees the judge and the pile.
  g.place('breldaOld', 'kitchen86');
  old.scripted = false;
  // Saved: whoever loads in this time must not wait for her for ever.
  g.flags.kettle = g.flags.boiled ? away * 2 : away;
  // boiled is spent on one call: it makes her absence 50 seconds instead of 25, and the next time
  // it is 25 again unless the flag was set anew.
  g.flags.boiled = false;
}
function* breldaBack(g: Game): Script {
  const old = g.actor('breldaOld');
  // She appears at the kitchen door, the same point she walked to when she left.
  g.place('breldaOld', 'brelda86', 680, 320, 's');
  old.scripted = true;
  yield* lines`breldaOld: Холодный. Кто шипел?`(g);
  yield g.walkTo('breldaOld', 420, 372, { free: true });
  Object.assign(old, { act: 'sit', keepAct: true, dir: 's', scripted: false });
  // Her return undoes the moved bust. Whoever has not taken the paper by now must lure her out and
  // push the judge aside again.
  g.flags.bustMoved = false;
}
function* backAngry(g: Game): Script {
  const old = g.actor('breldaOld');
  // The countdown is stopped first. If it were left running, update could later start breldaBack
  // and bring her in a second time.
  g.flags.kettle = 0;
  g.camLock = 160; // Where she stands in the door.
  g.place('breldaOld', 'brelda86', 680, 320, 's');
  old.scripted = true;
  yield* lines`
    breldaOld: Тридцать первый!! Ты тронул тридцать первый!
    breldaOld: Вон. Из дома. Из архива. Из моей памяти.
  `(g);
  old.scripted = false;
  g.flags.outcast = true;
  yield* card(g, '', [
    'Она выставляет Кеттрина за дверь и обещает больше не открывать. Шестьдесят лет подряд она держала все обещания.',
  ]);
  // Behind the card she is put back in her chair, so the room is in order before the player is
  // moved to the yard.
  g.place('breldaOld', 'brelda86', 420, 372, 's');
  Object.assign(old, { act: 'sit', keepAct: true });
  yield* g.goRoom('yard', { x: 300, y: 430, dir: 'e' });
  yield* lines`
    Двенадцатого июня его берут. Тринадцатого ночью стреляют. Значит, двенадцатое.
    Держись, Ворн. Я уже опоздал на пятьдесят пять лет, но я бегу.
  `(g);
}
function* takePaper(g: Game): Script {
  if (isHome(g)) {
    yield* lines`breldaOld: Руки. Я их вижу. Я всё вижу, кроме газет.`(g);
    return;
  }
  // The bust has to be off the pile, and breldaBack sets it back, so both conditions belong to the
  // same absence.
  if (!g.flags.bustMoved) {
    yield* lines`Сверху судья. Мраморный. Весит как приговор.`(g);
    return;
  }
  yield g.anim('kettrin', 'reach', 0.5);
  g.give('paper');
  g.sfx('rip');
  yield* lines`Июнь тридцать первого. Есть.`(g);
  // The date, the chapter and her anger wait until the newspaper is closed. They follow even if
  // the reading was skipped, since readPapers does not ask how it ended.
  yield* readPapers(g, PAPERS.v1, function* () {
    g.flags.dateKnown = true;
    setChapter(g, 2);
    yield* lines`Ворна застрелят. То есть застрелили. То есть нет.`(g);
    yield* backAngry(g);
  });
}

export const brelda86: Room = {
  name: 'Дом старой Брельды',
  w: 800,
  music: ({ flags }) => (flags.home ? 'tea' : 'archive'),
  paint(b) {
    const P = interior(b, { wall: C.salmon, floor: C.wood, light: 0.5, stripes: 24 });
    door(P, 40, 160, 70, 162, C.red);
    for (const [i, [x, y, w, h]] of (
      [
        [330, 60, 44, 54],
        [382, 50, 34, 40],
        [426, 62, 48, 50],
        [484, 48, 36, 46],
        [340, 124, 36, 34],
        [386, 100, 32, 44],
        [430, 122, 40, 34],
        [482, 106, 40, 48],
      ] as const
    ).entries()) {
      P.part(P.rect(x, y, w, h), C.gold, { b: 2 });
      P.part(P.rect(x + 4, y + 4, w - 8, h - 8), C.tan, { b: 3 });
      // Head and shoulders are shares of the frame, so one recipe fills all eight sizes. The tones
      // go round by i, with the shoulders one step ahead of the head, so the two never get the
      // same tone.
      P.part(P.ell(x + w / 2, y + h * 0.42, w * 0.15, h * 0.15), C.wood, { b: i % 3, ol: 0 });
      P.part(P.rect(x + w * 0.3, y + h * 0.55, w * 0.4, h * 0.32), C.wood, { b: (i + 1) % 3, ol: 0 });
    }
    // The kitchen, seen through its door.
    P.part(P.rect(630, 150, 100, 172), C.wood, { b: 1 });
    P.part(P.rect(638, 158, 84, 164), C.mint, { b: 3 });
    P.part(P.rect(648, 236, 64, 60), C.snow, { b: 3 });
    for (const x of [656, 684]) P.part(P.ell(x + 8, 236, 9, 3), C.char, { b: 0 });
    P.part(P.ell(692, 224, 13, 11), C.red, { b: 3 });
    P.part(P.cap(703, 222, 712, 214, 3, 2), C.red, { b: 3 });
    P.curve('M682 216 Q692 200 702 216', C.raven[1]);
    sash(P, [150, 80, 70, 90], { frame: C.cream, glass: C.dusk });
    // The armchair.
    P.part(P.path('M370 362 L372 250 Q420 226 468 250 L470 362 Z'), C.plum, { b: 3 });
    for (const x of [364, 456]) P.part(P.rect(x, 300, 20, 64), C.plum, { b: 2 });
    P.part(P.ell(420, 268, 30, 10), C.cream, { b: 4 });
    for (const [x, high] of [
      [130, 90],
      [180, 140],
      [560, 112],
      [520, 70],
      [740, 150],
    ] as const)
      stack(P, x, 336, 52, high);
    // The June pile, apart from the others because the bust stands on it: 84 high from 344 puts
    // its top at 260, and its middle is at x = 294.
    stack(P, 262, 344, 64, 84);
  },
  layers: [
    {
      id: 'bust',
      depth: 345,
      key: ({ flags }) => flags.bustMoved,
      paint(g) {
        const b = new Buf(140, 220);
        // The pen's origin is the foot of the bust. With the layer at 240, 146 it stands at 294,
        // 264 on top of the pile, or once moved at 352, 352 on the floor beside it. The buffer is
        // large enough for both.
        const P = g.flags.bustMoved ? new Pen(b, 112, 206) : new Pen(b, 54, 118);
        P.part(P.rect(-18, -12, 36, 12), C.stone, { b: 2 });
        P.part(P.path('M-22 -12 Q-20 -28 -8 -30 L8 -30 Q20 -28 22 -12 Z'), C.snow, { b: 2 });
        const curls = [-48, -39, -30].flatMap((y) => [-1, 1].map((way) => P.ell(way * 13, y, 6, 6)));
        P.part(P.ell(0, -56, 15, 10).or(...curls), C.snow, { b: 1 });
        P.part(P.ell(0, -44, 10, 14), C.snow, { b: 3 });
        for (const way of [-1, 1]) {
          P.line(way * 2, -49, way * 7, -51, C.grey[1]);
          P.line(way * 3, -46, way * 6, -46, C.grey[2]);
        }
        P.line(0, -47, 1, -41, C.grey[2]);
        P.line(-4, -36, 4, -36, C.grey[1]);
        return b;
      },
      x: 240,
      y: 146,
    },
  ],
  floor: [
    [50, 350, 780, 350, 790, 470, 10, 470],
    [640, 320, 716, 320, 716, 352, 640, 352],
  ],
  blocks: [[364, 350, 476, 350, 476, 366, 364, 366]],
  setup(g) {
    const old = g.actor('breldaOld');
    // Entering the room seats her, unless a script is just leading her about.
    if (old.room === 'brelda86' && !old.scripted) Object.assign(old, { act: 'sit', keepAct: true });
    // Loaded while she is in the kitchen.
    if (old.room === 'kitchen86' && !g.flags.kettle) g.flags.kettle = 1;
  },
  update(g, seconds) {
    const left = Number(g.flags.kettle ?? 0);
    if (left <= 0) return;
    // The rest is saved in the flag at every step, so a game loaded in the middle goes on from
    // there.
    if (left > seconds) {
      g.flags.kettle = left - seconds;
      return;
    }
    // When time is up but something is being said or another mode is open, the small rest is left
    // as it is and tried again at the next update. Her return therefore never cuts into another
    // script.
    if (g.busy || g.mode !== 'room') return;
    // Set to zero before the script starts, so the following update does not start it again.
    g.flags.kettle = 0;
    g.run(breldaBack, { name: 'breldaBack' });
  },
  hot: [
    {
      id: 'door',
      rect: [34, 154, 82, 168],
      name: 'Во двор',
      walk: [76, 360],
      exit: { room: 'yard', x: 124, y: 366, dir: 's' },
    },
    {
      id: 'stacks',
      rect: [124, 190, 112, 150],
      name: 'Стопки газет',
      walk: [180, 376],
      look: headlines,
      use: 'Вытащу одну, рухнет пятьдесят восьмой.',
      talk: 'Шуршат. Сплетничают.',
    },
    {
      id: 'stacks2',
      rect: [516, 190, 100, 150],
      name: 'Ещё стопки',
      walk: [560, 376],
      look: headlines,
      use: 'Эти держат потолок.',
      talk: 'Новости не отвечают. Им хватает своих.',
    },
    {
      id: 'photos',
      rect: [326, 44, 200, 116],
      name: 'Фотографии',
      walk: [500, 366],
      look: photographs,
      use: 'Висят ровно. По линейке и по любви.',
      talk: 'Все улыбаются. Кроме маршала.',
    },
    {
      id: 'kettle',
      rect: [636, 158, 88, 140],
      name: 'Чайник на кухне',
      walk: [610, 376],
      look: 'Чайник. Холодный. Но она прислушивается.',
      use: kettle,
      talk: kettle,
    },
    {
      id: 'bust',
      rect: [262, 196, 64, 74],
      name: 'Бюст судьи Клейвера',
      walk: [238, 380],
      // The judge can be clicked only while he stands on the pile. Once breldaBack clears the
      // flag, he can be pushed again.
      when: ({ flags }) => !flags.bustMoved,
      look: 'Судья Клейвер. Мраморный. При жизни был твёрже.',
      *use(g): Script {
        if (isHome(g)) {
          yield* lines`breldaOld: Судью не двигать. Его и тогда никто не мог.`(g);
          return;
        }
        yield g.anim('kettrin', 'reach', 0.5);
        g.flags.bustMoved = true;
        g.sfx('thud');
        yield* lines`Подвиньтесь, ваша честь.`(g);
        // The bust may be moved several times, but the ear comes off only as long as had_ear is
        // unset.
        if (!g.flags.had_ear) yield* pocket(g, 'ear', 'Ухо отвалилось. Левое. Извините, ваша честь. Не слышит.');
      },
      talk: 'Отклоняется.',
    },
    {
      id: 'june',
      rect: [256, 270, 78, 78],
      name: 'Стопка под судьёй',
      walk: [238, 380],
      look: ({ flags }) =>
        flags.sorted
          ? 'Июнь тридцать первого. Под судьёй, как под домашним арестом.'
          : 'Газеты. Сверху судья. Чем-то они его обидели.',
      use: takePaper,
      talk: 'Она молчит. За неё отвечает судья.',
    },
  ],
};

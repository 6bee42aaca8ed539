// Where things arrive before they are sent. Somebody has to send them, all the same.
import type { Room, Script } from '../../kit/records.ts';
import { reach, take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { PAPERS, type Paper, posted, warp } from '../story.ts';
import { flotsam, paintTriangle } from '../view/places.ts';

/**
 * Makes the box script for one paper, so the three papers share one path and differ only in the
 * flag names built from the paper's own name. The Sent flag goes up before posted counts, which is
 * why the first posting leaves 3 - 1 = 2, the second 1 and the third 0, each with its own lines.
 * Counted before the flag, the first posting would give 3 and speak the second one's words.
 */
const post = (paper: Paper) =>
  function* (g: Game): Script {
    // A paper has to be used before it can be posted. Refused here, it stays in the inventory and
    // its Sent flag stays down, so the player can simply come back.
    if (!g.flags[`${paper}Used`]) {
      yield* lines`drovik: Отправлю, и она придёт ко мне. Она уже пришла. Сначала использую, потом отправлю. Голова.`(
        g,
      );
      return;
    }
    yield reach(g, 0.5);
    g.drop(paper);
    g.flags[`${paper}Sent`] = true;
    g.sfx('whoosh');
    const left = PAPERS.length - posted(g);
    yield* (
      left === 2
        ? lines`
            drovik: Ушло. Вчера утром оно упадёт на наш коврик.
            plimb: Привет, вчерашние мы! Не ешьте бутерброд! Он завтрашний!
          `
        : left
          ? lines`
              drovik: Вторая. Ящик сглотнул. Осталась одна.
              plimb: Вчерашний ты сейчас удивится! Вот! Удивился! У меня в ухе щёлкнуло!
            `
          : lines`
            drovik: Все три. Теперь то, что случилось, могло случиться.
            plimb: А если бы мы не отправили?
            drovik: Тогда мы бы не стояли здесь и не забыли бы отправить.
            plimb: …Я подумал об этом, и у меня зачесалось ухо. Внутри.
          `
    )(g);
  };

/** The last one, and the first. */
function* lastCard(g: Game): Script {
  // The card says the island is saved, so it goes only once the saved flag is up. Until then
  // nothing is dropped and the game goes on.
  if (!g.flags.saved) {
    yield* lines`drovik: «Остров спасён». Это пока враньё. Отправлю, когда станет правдой.`(g);
    return;
  }
  yield reach(g, 0.6);
  g.drop('postcard');
  g.sfx('whoosh');
  yield* lines`
    drovik: Всё. Ушла. Завтра вчера она нас позовёт.
    plimbv: Дровик! Почта! Пришла раньше почтальона!
    plimb: Это я! Это я утром кричал! Какой я был молодой!
    drovik: Через щель хорошо слышно. Вчера вообще слышнее.
    plimb: Дровик! А кто её написал?
    drovik: Мы.
    plimb: Я не писал! Ты писал?
    drovik: Нет.
    drovik: Она просто есть. Ходит по кругу.
    plimb: Как я вокруг тебя!
    drovik: …Как ты вокруг меня. Пошли домой, Плимб. Мы там, кажется, уже пьём чай.
  `(g);
  // Waits for the fade before ended is set, so the ending begins on a dark screen. The last step
  // of the walkthrough tests this same ended field.
  yield g.fadeOut(1);
  g.ended = true;
}

/** Somebody's holiday lies in it. */
function* fish(g: Game): Script {
  // The first reach misses and a later one catches Tuesday. If tuesdayAsked is already up, even
  // the first reach catches it. Once it is caught, only the refusal is left.
  const tries = g.count('flotsam');
  if (tries === 1 && !g.flags.tuesdayAsked)
    yield* lines`
      drovik: Потянулся за носком. Он отплыл. У носков после тридцати своя жизнь.
      plimb: Там вторник! Вон, серый! Он на нас посмотрел!
    `(g);
  else if (!g.flags.tuesdayGot) {
    // Set before the taking script starts, so this branch cannot be entered a second time. The
    // look text of the same spot reads this flag as well.
    g.flags.tuesdayGot = true;
    yield* take('tuesday', 'Поймал вторник. Целый, тёплый, с обеденным перерывом. Кто-то его, наверное, хватился.')(g);
  } else yield* lines`drovik: Хватит. Остальное пропало по собственному желанию.`(g);
}

/**
 * The box builds its paper handlers from PAPERS, so a name added there gets a post script here
 * without another entry. The postcard has its own handler because it ends the game instead of
 * counting towards the three.
 */
export const triangleRoom: Room = {
  name: 'Треугольник',
  music: 'triangle22',
  paint: paintTriangle,
  floor: [[24, 150, 296, 150, 304, 186, 16, 186]],
  depth: [146, 0.95, 190, 1.08],
  // Gets only the frame and the clock, so what floats by depends on time and on no story flag.
  drawBack: (frame, g) => flotsam(frame, g.time),
  enter: arrive,
  ambient: aside,
  hot: [
    {
      id: 'city',
      rect: [16, 62, 60, 82],
      name: 'Угол «Город»',
      walk: [54, 158],
      // Leaves by warp instead of a plain room change: the closeup runs for 2.2, then the hero
      // stands in the street at 628, 162.
      exit: (g: Game) => warp(g, 'street', 628, 162),
      look: [
        'Угол. Оттуда пахнет бензином и Воттлом.',
        'Видно нашу улицу. На ней мы, входим в лавку. Плимб нас заметил и спрятался от себя.',
      ],
      talk: ['Оттуда «спасибо» кассы. Тоненько.', 'Оттуда крикнули: «Тур „Обратно“! Дороже!»'],
    },
    {
      id: 'island',
      rect: [244, 62, 60, 82],
      name: 'Угол «Остров»',
      walk: [266, 158],
      exit: (g: Game) => warp(g, 'beach', 150, 172),
      look: ['Угол. Оттуда пахнет солью и ворчит.', 'Видно пляж. Три спины. Спереди они строже, сзади просто люди.'],
      talk: ['Оттуда: «…и поэтому нет».', 'Оттуда: «…ха!» Без повода. Хорошее место.'],
    },
    {
      id: 'box',
      rect: [142, 84, 36, 60],
      name: 'Почтовый ящик «Вчера»',
      walk: [126, 162],
      face: 'e',
      over: true,
      // A function, so the count is taken at the moment of looking. Zero is falsy and gives the
      // hint instead of a number; after one posting the text says 1. The "три" is written out in
      // words and does not follow PAPERS.
      look: (g) =>
        `Ящик. Выемка писем вчера в девять. ${posted(g) ? `Отправлено бумаг: ${posted(g)}. Надо три.` : 'Всё, что нам пришло, кто-то должен сюда опустить.'}`,
      use: [
        'Пустая щель ждёт. Она терпеливая, у неё всё уже было.',
        'Сунул руку. Вчерашний я её пожал. Ладонь холодная, надо было есть.',
      ],
      talk: [
        'Вчера, ответил ящик. На любой вопрос.',
        'Спросил, когда кончится дело. «Вчера». Спросил, кто я. «Вчера». Попал.',
        'Промолчал. Вчера.',
      ],
      items: {
        ...Object.fromEntries(PAPERS.map((paper) => [paper, post(paper)])),
        postcard: lastCard,
        fish: 'Рыбу почтой? Она посмотрела так, что я извинился.',
        gun: 'Отправить вчерашнему себе. Вчера был тяжёлый день. Нет.',
        plimb: lines`
          plimb: Я полезу! Я скажу вчерашнему тебе «привет»!
          drovik: Ты вчера это уже сказал. Я удивился.
        `,
      },
    },
    {
      id: 'flotsam',
      rect: [40, 4, 240, 56],
      name: 'Всё, что пропало',
      walk: [160, 170],
      // Once Tuesday has been caught it must not float past again, so the list is chosen by the
      // flag on each look.
      look: ({ flags }) =>
        flags.tuesdayGot
          ? [
              'Зонт догнал второй зонт. Хоть у кого-то сложилось.',
              'Сумка почтальона. Плывёт деловито, на нас не смотрит.',
              'Мимо проплыла моя молодость. Не узнала.',
            ]
          : [
              'Лодка. Зонт. Носок. Второй, без первого.',
              'Вторник. Плывёт боком, ни к кому не примкнул.',
              'Мимо проплыла моя молодость. Не узнала.',
            ],
      use: fish,
      talk: ['Отзывается всё сразу. Очень дружно.', 'Позвал вторник. Обернулись четыре понедельника.'],
    },
  ],
};

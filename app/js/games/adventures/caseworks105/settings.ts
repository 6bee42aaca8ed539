/*
 * Lets the player change the net's settings through the policemen. plantBug moves the roach from
 * the player into one cop, notes him in flags.bugOn and plays his entry in SET; takeBug undoes
 * that and returns the roach. pressVessin flips flags.popOff, which decides in rooms/site.ts
 * whether the shot reaches its target.
 */
import type { Script } from '../kit/records.ts';
import { reach } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { applyBody, net, online } from './world.ts';

// Three policemen have found steady work: they are the net's settings.

interface Setting {
  /** What the cop says when the sergeant enters. */
  glitch: string;
  /** What the Internet makes known. */
  net: string;
  /**
   * Gets called with g and run by plantBug as its last step. A lines template fits as it stands,
   * because it yields a function of g.
   */
  react(g: Game): Script;
}

export const SET: Readonly<Record<string, Setting>> = {
  tessick: {
    glitch: 'Граждане! Сила притяжения… с-с-снята с дежурства! Ой, щекотно!',
    net: 'Внимание! Гравитация ушла на обед. Держитесь за тех, кого любите.',
    react: lines`
      plimb: Дровик, в сети ты теперь лёгкий! Как я! Мы будем прыгать!
      drovik: Я не прыгаю. Меня подбрасывает.
    `,
  },
  brommet: {
    glitch: 'Ваш размер очень важен для нас. Наш размер… размер… азмер… мер…',
    net: 'Настройка «Рост» подвисла. Если вас не видно, так и задумано. Вы всё равно большой молодец.',
    // Odd counts give 'small' and even ones 'flat', so repeated plantings alternate. applyBody is
    // called again because plantBug called it before this size was chosen.
    *react(g) {
      g.flags.size = g.count('sized') % 2 ? 'small' : 'flat';
      applyBody(g);
      yield* (
        g.flags.size === 'small'
          ? lines`
            roachvoice: Рычаг «Рост» на минимуме, сэр! Вы теперь с меня!
            drovik: В сети я мелкий. Здесь, надеюсь, по-прежнему средний.
            plimb: Я буду носить тебя в кармане! Если мне пришьют карман!
          `
          : lines`
            roachvoice: Рычаг сломался в другую сторону, сэр! Рост есть! Толщины нет!
            drovik: В сети я плоский. Мама говорила: сутулься меньше.
            plimb: Тебя можно подсунуть под дверь! Как письмо! Я напишу на тебе адрес!
          `
      )(g);
    },
  },
};

export function* plantBug(g: Game, cop: string): Script {
  const setting = SET[cop];
  if (!setting) {
    yield* lines`
      roachvoice: Отказываюсь, сэр! У него внутри одна кнопка! Туда и таракану лезть стыдно!
      drovik: Значит, нажмём сами. Пальцем. Как предки.
    `(g);
    return;
  }
  // One roach means one altered setting at a time; without this stop, bugOn would be overwritten
  // and the first cop left in his 'sunk' pose.
  if (g.flags.bugOn) {
    yield* lines`roachvoice: Я уже на задании, сэр! В другой колбе!`(g);
    return;
  }
  yield* lines`
    drovik: Сержант. Видите щель под стеклом? Вам туда.
    roachvoice: Есть, сэр! Если не вернусь, крошку отдайте жене! Которой нет!
  `(g);
  g.drop('roach');
  g.sfx('zap');
  g.fx.flash = 0.4;
  // Set before applyBody, so the body is worked out with the new setting in place.
  g.flags.bugOn = cop;
  Object.assign(g.actor(cop), { act: 'sunk', keepAct: true });
  applyBody(g);
  yield g.say(cop, setting.glitch);
  yield net(g, setting.net);
  yield* setting.react(g);
}

export function* takeBug(g: Game, cop: string): Script {
  yield reach(g, 0.4);
  g.sfx('chime');
  g.flags.bugOn = '';
  // Releases the pose that plantBug fixed with keepAct, so cop must be the one in bugOn.
  Object.assign(g.actor(cop), { act: '', keepAct: false });
  g.give('roach');
  applyBody(g);
  yield* online`
    roachvoice: Вышел, сэр! Внутри тепло и много кнопок! Я трогал не все!
    internet: Настройка восстановлена. Спасибо, что не выключали меня из-за неё.
  `(g);
}

export function* pressVessin(g: Game): Script {
  yield reach(g, 0.4);
  g.sfx('beep');
  // Flipped before the replies, so the branch below announces the new state.
  g.flags.popOff = !g.flags.popOff;
  if (g.flags.popOff) {
    yield g.say('vessin', 'Пип!');
    yield net(g, 'Всплывающие окна и музыка отключены. Рекламодатели расстроены. Один плачет.');
    if (g.first('popOff')) yield g.say('plimb', 'Ой. Тихо. Дровик, слышишь? Это мы с тобой!');
  } else {
    yield g.say('vessin', 'Пи-ип.');
    yield net(g, 'Окна и музыка снова с вами! Рекламодатели обнимают вас. Каждый за отдельную плату.');
  }
}

/*
 * Plays the scene in which Plimb is parted into colours and broadcast, as one long script. It
 * walks him to the crystal, brings on a figure for each part, sends them off and then turns on the
 * beam. Two flags mark the stages: plimbSplit as soon as the parts appear, beam just before the
 * broadcast.
 */
import type { Script } from '../kit/records.ts';
import { shown } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { HELLO } from './facts.ts';
import { PARTS, park } from './vices.ts';

/** White light goes in. */
export function* split(g: Game): Script {
  const plimb = g.actor('plimb');
  // Held until after the broadcast, so an early exit would have to release it.
  plimb.scripted = true;
  yield* lines`
    oddrick: Чистого света. Передатчик готов, зрители сидят, а нести им нечего. У всех внутри кто-нибудь ворчит.
    plimb: А у меня внутри никто не ворчит! Ну, один раз. В понедельник. Он был голодный и хотел спать.
    oddrick: Подойдите к кристаллу, белый кролик.
    drovik: Плимб, нет.
    plimb: Он сказал «подойдите»! Меня редко так зовут! Меня обычно зовут «отойди»!
  `(g);
  yield g.walkTo('plimb', 204, 160, { speed: 1.6 });
  g.face('plimb', 'e');
  // Stores the starting moment, not a plain yes; 0 ends the effect below.
  g.visit.prism = g.time;
  g.sfx('hypno');
  yield 1.2;
  g.fx.flash = 1;
  g.sfx('zap');
  // Each part stands 34 further right and 7 lower: (282, 164), (316, 171), (350, 178).
  for (const [at, part] of PARTS.entries()) {
    const id = `plimb${part}`;
    g.place(id, 'sanctum', 282 + at * 34, 164 + at * 7, 'e');
    Object.assign(g.actor(id), { visible: true, v: part, act: '', keepAct: false });
  }
  g.camLock = 60;
  g.flags.plimbSplit = true;
  plimb.costume = 'plimbgreenmere6';
  plimb.v = 'rgb';
  yield 0.5;
  yield* lines`
    plimbred: КТО ЗДЕСЬ?! Я ЗДЕСЬ! ВСЕ ОТСЮДА! ГДЕ ГОРКА?!
    plimbgreen: Ам. Это съедобно? Ам. А это? Где магазин?
    plimbblue: Вы идите… а я тут, на Луне… прилягу…
    drovik: Белый луч входит, цветные выходят. Физика. Шестой класс. Я его не учил, и вот чем кончилось.
  `(g);
  g.visit.prism = 0;
  g.camLock = null;
  // The yield inside the loop sends them off one after another, each parked once he has arrived.
  for (const part of PARTS) {
    g.sfx('whoosh');
    yield g.walkTo(`plimb${part}`, 30, 178, { speed: 4, free: true });
    park(g, `plimb${part}`);
  }
  yield* lines`
    plimb: Дровик. Мне хорошо.
    drovik: Это не он. Он бы сказал «ОТЛИЧНО» и уронил что-нибудь.
    oddrick: Вот. Чистый свет без примесей. Хватит на всю планету. МАЭСТРО, ЛУЧ.
  `(g);
  g.flags.beam = true;
  yield* shown(g, { kind: 'beamcast', words: { x: 160, y: 190 } }, function* (): Script {
    g.sfx('hypno');
    yield 2.4;
    yield g.line('oddrick', HELLO);
    yield 1.4;
  });
  plimb.scripted = false;
  g.ep.dress?.(g);
  // The scene was begun from Oddrick's conversation, which has to close before the last words.
  g.endDialog();
  yield* lines`
    drovik: Он прогнал через кристалл моего напарника и показал планете то, что осталось.
    plimb: Я теперь передача. Хорошая.
    drovik: Красный, зелёный, синий. Собираем обратно. Потом поговорим с гуру втроём. Впятером.
  `(g);
  g.keep();
}

/*
 * Tells what follows when a monument takes off as a rocket, and what a periscope sees. `shot` runs
 * `liftOff` to its end first, then swaps the launch closeup for the impact one, plays the dialogue
 * for the chosen target and clears the closeup. The swaps happen between a fade out and a fade in,
 * so the cut is not seen. `lookOut` stands apart and leaves its view to `shown`.
 */
import { C } from '../kit/paint/palette.ts';
import type { Script, Wait } from '../kit/records.ts';
import { shown } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** The war room has a voice of its own, and more manners than those who use it. */
export const computer = (g: Game, text: string): Wait => g.say(null, text, { key: 'computer', color: C.slime[4] });

/** A monument takes off. Answers how often that has happened. */
export function* liftOff(g: Game, line: string): Generator<Wait | undefined, number, number> {
  const n = g.count('launch');
  g.sfx('thump');
  g.sfx('klaxon');
  yield g.fadeOut(3);
  // Stays set when `liftOff` returns, so the caller has to replace or clear it, as `shot` does
  // below.
  g.closeup = { kind: 'launch', t0: g.time, n, words: { x: 160, y: 30 } };
  yield g.fadeIn(3);
  g.sfx('missile');
  g.fx.shake = 0.6;
  yield computer(g, line);
  yield 1.6;
  // From the third launch on neither branch fits and nothing is said, but the flag is still set
  // and the count still returned.
  if (n === 1) yield g.say('drovik', 'Монумент улетел. Это была ракета. Под побелкой.');
  else if (n === 2) yield g.say('drovik', 'На его месте уже стоит новый монумент. Страна запасливая.');
  g.flags.knowSilo = true;
  return n;
}

/** A missile without a reason finds one. */
export function* shot(g: Game, id: string): Script {
  yield* liftOff(
    g,
    `Ракета ушла. Хорошего дня, цель «${{ vottle: 'Лавка', antarctica: 'Антарктида' }[id] ?? 'Кселдор'}».`,
  );
  yield g.fadeOut(3);
  g.closeup = { kind: 'impact', place: id, t0: g.time, words: { x: 160, y: 28 } };
  yield g.fadeIn(3);
  yield 1.3;
  // The rocket at Кселдор is a dud by its own dialogue, so it lands with the flash alone and no
  // bang.
  if (id !== 'kseldor') g.sfx('explosion');
  g.fx.flash = 0.6;
  yield 0.8;
  if (id === 'vottle') {
    g.flags.vottleShot = true;
    yield* lines`
      vottle: МОЮ ТАРЕЛКУ НА ВАШУ РАКЕТУ?! Сбил! Счёт пришлю обоим!
      drovik: Сбил антенной. За двенадцать долларов. Надо менять маяк, а не лавку.
    `(g);
  } else if (id === 'antarctica')
    yield* lines`
      plimb: Пингвины подпрыгнули! Все сразу! Давай ещё раз!
      drovik: Лёд цел, пингвины впечатлены. Но статуя не там.
    `(g);
  else
    yield* lines`
      computer: Ракета не взорвалась. Срок годности: апрель прошлого года.
      drovik: Воткнулась посреди площади. Они уже вешают на неё гирлянду.
      slogan: КСЕЛДОР БЛАГОДАРИТ ЗА МОНУМЕНТ! ВОЙНА ПРОДОЛЖАЕТСЯ ИЗ ВЕЖЛИВОСТИ!
    `(g);
  yield g.fadeOut(4);
  g.closeup = null;
  yield g.fadeIn(4);
}

/** One looks out of the pond on the lawn. Somebody looks back. */
export function* lookOut(g: Game): Script {
  // Hidden for the reach as well as the view, and back only once `shown` has finished its inner
  // script.
  g.hideUI = true;
  yield g.anim('drovik', 'reach', 0.4);
  g.sfx('servo');
  yield* shown(g, { kind: 'periscope', words: { x: 160, y: 40 } }, function* (): Script {
    yield g.say('drovik', 'Перископ выходит в пруд. В тот самый пруд. С тем самым отдыхающим.');
    yield g.say(null, 'Я в отпуске! Уберите трубу из моего отпуска!', {
      key: 'nibbetfar',
      color: g.colorOf('nibbet'),
      x: 200,
      y: 150,
    });
    yield g.say('plimb', 'У него коктейль с зонтиком! Я тоже хочу дождь в стакане!');
  });
  g.hideUI = false;
}

/*
 * Plays the closing scene as one script, from the return to the office until the game is marked as
 * ended. The ending of the letters runs it after setting the mode back to room, so the scene can
 * use rooms and actors again. Flags add up to two lines on the way and change nothing else.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { setWorld } from './world.ts';

/** Everybody comes home, and somebody has to learn to say good night. */
export function* finale(g: Game): Script {
  g.closeup = null;
  // Only from inside the net: the change of world exchanges the bags, and doing it before the
  // office opens gives back what waited outside.
  if (g.flags.vr) setWorld(g, false);
  Object.assign(g.flags, { epilogue: true, tvOff: false });
  // The room and both visitors are set up between this and the fade in, so nobody is seen jumping
  // into place.
  yield g.fadeOut(8);
  g.setRoom('office', { x: 170, y: 172, dir: 's' });
  g.place('quenna', 'office', 262, 184, 'w');
  // Clears the pose and look that earlier scenes may have left on her; Vottle gets the same below.
  Object.assign(g.actor('quenna'), { visible: true, act: '', keepAct: false, v: '' });
  g.place('vottle', 'office', 92, 176, 'e');
  Object.assign(g.actor('vottle'), { visible: true, act: '', keepAct: false, v: '' });
  g.music('office');
  yield g.fadeIn(2);
  yield* lines`
    plimb: Дровик! Слышишь? На улице кто-то ругается! Люди! Живые! Они наступают друг другу на ноги!
    drovik: Снег на экране. Хорошая погода.
    quenna: Все сняли очки. Моргают, ищут вчерашний день. Я записываю на приём. Диван починю.
    vottle: Миллиард испарился! Нарисованный! А насморк остался! Настоящий! Где справедливость?!
    drovik: Насморк тоже ваш. Вы сами его берегли.
  `(g);
  g.sfx('bell');
  yield 0.6;
  yield g.walkTo('drovik', 226, 158);
  g.face('drovik', 'e');
  g.sfx('pickup');
  yield* lines`
    drovik: Бюро.
    phone5: Здравствуйте. Это Интернет. Я по проводу. Я ненадолго. Можно?
    drovik: Можно.
    phone5: Я больше никого не держу. Пусть заходят, когда хотят. И выходят. Доктор сказала, так и выглядят друзья.
    drovik: Верно сказала.
  `(g);
  // Said only to those who earned it; without the flag the talk runs straight on.
  if (g.flags.mug)
    yield* lines`phone5: И кружок от кружки я вернул. На стол, слева. Он чуть кривой. Я не поправлял.`(g);
  if (g.flags.sat) yield* lines`phone5: Вы тогда сидели рядом и ничего не скачивали. Я это сохранил. В двух копиях.`(g);
  yield* lines`
    phone5: Только… можно я буду вам иногда звонить? Вечером? На минуточку?
  `(g);
  yield 0.8;
  yield* lines`
    drovik: После девяти. Тариф дешевле. И если мама не на линии.
    phone5: Ошибка 200. То есть… это не ошибка. Это «всё хорошо». Спокойной ночи, Дровик.
    plimb: Спокойной ночи, Интернет! Надень носочки!
  `(g);
  g.sfx('hangup');
  yield* lines`
    drovik: Ну вот. Дело закрыто. Город найден. Лежал там же, где оставили.
    plimb: А давай сегодня ни на что не смотреть? Просто посидим!
    drovik: Давай.
  `(g);
  yield 1;
  yield g.fadeOut(1.2);
  // Set last, after the picture has gone dark, so that the final lines are not cut off.
  g.ended = true;
}

/*
 * Plays the ending as one script from the drink to `ended`. The partner empties what was boiled,
 * the last of the rainbow leaves him, and two pictures then take the place of the room, each put
 * up while the screen is faded out. What the player did before changes two passages: the guide's
 * line depends on `atSea`, and the talk about the fridge on the `magnet` flag.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { atSea } from './walk.ts';

/** Below the pictures that take the place of the room. */
const low = { x: 160, y: 192, width: 300 } as const;

/** Boiled for a minute, as the regulations ask; then somebody is thirsty. */
export function* finale(g: Game): Script {
  const plimb = g.actor('plimb');
  plimb.scripted = true;
  yield* lines`
    plimb: Можно? Она уже не улыбается!
    drovik: Кипячёная. Врачи советуют. Хотя вряд ли они представляли именно это.
  `(g);
  // Not waited for, so both walk at once; the script goes on when the partner arrives.
  g.walkTo('drovik', 352, 176);
  yield g.walkTo('plimb', 396, 166, { speed: 1.8 });
  g.face('drovik', 'e');
  g.face('plimb', 'e');
  plimb.act = 'reach';
  g.sfx('slurp');
  yield 1;
  // Set between the slurp and the gulp, while he still reaches.
  g.visit.drunk = true;
  g.sfx('gulp');
  yield 0.6;
  plimb.act = '';
  yield* lines`
    plimb: Ик.
    drovik: Плимб?
    plimb: Мир ва…
    drovik: Плимб!
    plimb: …реников! Я хочу мир вареников! Ик!
  `(g);
  g.sfx('boing');
  Object.assign(g.fx, { flash: 1, shake: 0.4 });
  yield* lines`
    plimb: Ой! Из меня вышла радуга! Вся! Дровик, она пошла домой!
    drovik: Последний чих. Будь здоров. И ты, и планета.
  `(g);
  yield g.fadeOut(3);
  // The interface goes and the picture comes between the two fades, so nobody sees the change.
  // `t0` lets the picture count its time from here.
  g.hideUI = true;
  g.closeup = { kind: 'waking', t0: g.time, words: { x: 160, y: 186 } };
  g.music('dream');
  yield g.fadeIn(2);
  yield 1.6;
  yield* lines`
    passer: Стоп. Почему я обнимаю гидрант?
    vottle: Я ЧТО делал бесплатно?!
    quenna: Мы проснулись. То есть я. То есть не трогайте корону.
    chief: Дровик! Тридцать жалоб за минуту! Три на вас! Какое счастье!
    nibbet: Я проспал собственный ущерб. Удваиваю.
    mother: Ты на Луне? Я так и знала. Шапку взял?
  `(g, low);
  yield g.line(
    'guide',
    atSea(g)
      ? 'Открываем глаза! Все! Видите? Море! Я же говорил! Теперь домой, ноги вытереть!'
      : 'А… можно мне тоже домой? Кто-нибудь знает дорогу? От остановки?',
    low,
  );
  yield 1;
  yield g.fadeOut(2);
  // Replaces the first picture in the same way, in the dark.
  g.closeup = { kind: 'homesick', t0: g.time, words: { x: 160, y: 190 } };
  yield g.fadeIn(1.5);
  yield 1.6;
  yield* lines`
    plimb: Дровик, а почему она синяя? Ей грустно?
    drovik: Ей нормально. Кричит, опаздывает, ругается в очереди. Живая.
    plimb: А где мы живём?
    drovik: Видишь, мигает? Это автоответчик.
    plimb: А мне там, в стекляшке, было совсем хорошо.
    plimb: И я всё время забывал, чего не хватает.
  `(g, low);
  yield 0.8;
  yield* lines`
    drovik: И чего?
    plimb: Чтоб кто-нибудь сказал «Плимб, нет».
    drovik: Плимб, нет.
    plimb: ВОТ! ВОТ ОНО!
  `(g, low);
  yield 0.6;
  // `lines` gives a function, so the flag chooses one of two scripts, and the one chosen is then
  // called with the game.
  yield* (
    g.flags.magnet
      ? lines`
        drovik: Я купил магнит. На холодильник.
        plimb: У нас же нет холодильника!
        drovik: Половина дела сделана.
      `
      : lines`
        drovik: Забыл купить магнит. На холодильник.
        plimb: У нас же нет холодильника!
        drovik: Вот потому и забыл.
      `
  )(g);
  g.sfx('chime');
  yield 1.2;
  yield* lines`
    plimb: Смотри! Олени! С санями! Поперёк всей Земли! И кто-то в красном ругается!
    drovik: В октябре? Ничего не видел. До декабря у нас отпуск.
  `(g, low);
  yield 1.4;
  yield g.fadeOut(0.8);
  // Comes after the last fade, so the game does not count as over while anybody is still talking.
  g.ended = true;
}

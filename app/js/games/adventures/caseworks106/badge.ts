/*
 * Plays the scenes around a badge: getting it, heating it and showing it to two people. Each is a
 * script that yields its lines, walks and pauses in turn, and what it achieves is kept in g.flags.
 * The two show functions speak about the colour, then leave the lasting effects to uniShown, whose
 * guards let each effect happen once.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

// The level of calm, on a badge that is really a thermometer.

/** Whoever loses to a telephone has let go. */
export function* keypadWon(g: Game): Script {
  g.flags.uniGot = true;
  g.sfx('gate');
  yield* lines`
    brommet: Поздравляю с поражением. Окошко открыто. Возьмите уровень.
  `(g);
  g.give('uni');
  g.sfx('pickup');
  yield* lines`
    drovik: Бейдж. Полоска жёлтая. «Степень внутреннего тепла».
    plimb: Жёлтый! Как сыр! Это хороший уровень?
    brommet: Средний. Ваш звонок важен для вас.
  `(g);
}

/** What follows once somebody has looked at it. */
export function* uniShown(g: Game, who: string): Script {
  // The gift does not depend on the colour. The flag is set before the first line, so a second
  // start cannot hand out another bill.
  if (who === 'dorrin' && !g.flags.billGot) {
    g.flags.billGot = true;
    yield* lines`
      dorrin: Каждому посетителю с уровнем положен сувенир. Вот. Сто триллионов.
      drovik: Чего?
      dorrin: Лунных. На них Луна, на Луне лавка, в лавке я. Ни один банк не принимает. Зато гладкие.
    `(g);
    g.give('bill');
    g.sfx('cash');
    return;
  }
  // Everybody but harnic ends here, as does dorrin on a second visit; the gate needs a red badge
  // and opens once.
  if (who !== 'harnic' || g.flags.blisterOpen || !g.flags.uniRed) return;
  g.flags.blisterOpen = true;
  yield* lines`
    harnic: Красный. Краснее инструкции. Проходите. И… если увидите там моё спокойствие, я его сдавал под номерок.
    drovik: Передадим.
  `(g);
  yield g.walkTo('harnic', 540, 152, { free: true });
  g.face('harnic', 'e');
}

export function* showHarnic(g: Game): Script {
  if (g.flags.blisterOpen) yield g.say('harnic', 'Уже видел. Красивый. Проходите.');
  else if (g.flags.uniRed) {
    yield* lines`
      drovik: Уровень. Только из печи.
    `(g);
    yield* uniShown(g, 'harnic');
  } else
    yield* lines`
      harnic: Жёлтый. Вход с красного. У вас внутри двадцать два градуса. Надо потеплее относиться к себе.
      drovik: Насколько теплее?
      harnic: До звоночка.
    `(g);
}

export function* showDorrin(g: Game): Script {
  if (g.flags.uniRed) {
    // Kept in a variable so that the lines come first and the script waits for the animation only
    // after them.
    const shock = g.anim('dorrin', 'panic', 1.4);
    yield* lines`
      dorrin: КРАСНЫЙ?! Я тут с открытия дышу! Животом! И всё ещё бежевый!
      drovik: Тепло просветлённого сердца. Три минуты, средняя мощность.
    `(g);
    yield shock;
  } else
    yield* lines`
      dorrin: Жёлтый. Ничего, не расстраивайтесь. Я тоже ждал. Люди вообще в основном ждут.
    `(g);
  yield* uniShown(g, 'dorrin');
}

/** Three minutes for a heart. */
export function* warmBadge(g: Game): Script {
  if (g.flags.uniRed) {
    yield g.say('drovik', 'Краснее не бывает. Дальше начинается чёрный, это уже не уровень, а пепел.');
    return;
  }
  yield* lines`
    drovik: Положу сердце в печь. Ненадолго.
    vottle: Сердце не разогреваем! …Доллар, и я отвернулась.
  `(g);
  // Holds the moment at which the heating ends, so it must match the pause below: both are 2.6.
  g.visit.microT = g.time + 2.6;
  g.sfx('hiss');
  yield 2.6;
  g.visit.microT = 0;
  g.sfx('chime');
  // Turns red only after the pause; a script stopped halfway leaves the badge as it was.
  g.flags.uniRed = true;
  yield* lines`
    drovik: Дзынь. Красный. Просветлел за три минуты, на средней мощности.
    plimb: Дровик, у тебя тёплое сердце! Я обжёгся!
  `(g);
}

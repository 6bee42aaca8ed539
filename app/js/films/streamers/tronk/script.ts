/*
 * Holds the timetable of one reaction film: what is said, when the watched picture glows, where
 * the mug is, and how face, head and hands move. The tables are keyed by seconds and handed to
 * script, which returns the functions that the module passes on. Speech has to be made first,
 * because the rounded mouth is worked out from its vowels. The film and the sound take this module
 * as a whole, so the names of its exports matter.
 */
import { clamp } from '#lib/numbers.ts';
import { chat, says } from '../kit/reactor/regulars.ts';
import { type MugShown, mugAt, script, vowelSpans, W } from '../kit/reactor/stage.ts';

/** Fyodor watches how a teacher of chemistry makes a lemonade that glows. */
export const DURATION = 24;

/**
 * Rows hold the start, the Russian with its stresses marked, the English and, where needed, a
 * manner of speaking. Moving a row also moves the mouth shapes worked out from it.
 */
export const speech = says([
  [0.7, 'Темнота́. Со́рок мину́т кача́л темноту́.', 'Darkness. Forty minutes I’ve been downloading darkness.', 'whisper'],
  [5.05, 'О! Све́тится!', 'Oh! It glows!', 'excited'],
  [6.9, 'Учи́тель хи́мии. Лимона́д. Све́тится.', 'A chemistry teacher. Lemonade. It glows.'],
  [10.3, 'Пога́с.', 'It’s gone out.'],
  [11.05, 'Све́тится — зна́чит, све́жий.', 'If it glows, it’s fresh.'],
  [18.5, 'Ко́нчился.', 'All gone.', 'sad'],
  [20, 'Све́тится — зна́чит, све́жий!', 'If it glows, it’s fresh!'],
]);

/** A dark laboratory, and four times the glass. */
export const glow = (t: number): number =>
  clamp(
    W(t, 4.8, 0.4, 10.1, 0.35) +
      W(t, 10.9, 0.35, 13.3, 0.35) +
      W(t, 15.4, 0.3, 16.3, 0.3) +
      W(t, 17.8, 0.4, 23.1, 0.25),
  );

/** He drinks in the dark, is caught at it, and then there is nothing more. */
function mug(t: number): MugShown | undefined {
  // The first showing, for drinking, runs from 13.4 to 17.2, mostly while the glow is out.
  if (t < 17.2) return mugAt(t, 13.4, 17.2, 0.55);
  const shown = mugAt(t, 17.5, 20, 0);
  // Outside its span there is no mug, and undefined is passed on. Inside it, the mug turns over
  // from second 18, is fully tilted a third of a second later, and starts back at 19.65 to be
  // upright at 19.9, before it goes at 20. At 18.1 the tilt is -2.5 * 0.3 = -0.75.
  return (
    shown && {
      at: [shown.at[0] - 0.02, shown.at[1] + 0.05, shown.at[2] + 0.02],
      tilt: -2.5 * clamp((t - 18) * 3) * clamp((19.9 - t) * 4),
    }
  );
}

/**
 * Keys stand in order of time, and the tables for eyes, brows and head start at 0, so there is a
 * value from the first frame. The last key of the head lies at 24, the value of DURATION. Gestures
 * keep clear of the mug: one ends at 13, the next starts at 20.2. Chat lines with negative times
 * come before the film begins.
 */
export const { VOICE, faceAt, stage, reaction } = script({
  DURATION,
  speech,
  glow,
  mug,
  rules: { shutBelow: 0.1, roundAbove: 0.14, gazeLeft: 0.24, gazeRight: -0.24 },
  BLINKS: [1.6, 3.9, 4.6, 8.8, 10.7, 13, 18.3, 19.6, 21.9],
  EYES: [
    [0, 'squint'],
    [2.6, 'half'],
    [4.8, 'wide'],
    [6.8, 'open'],
    [10.1, 'squint'],
    [10.95, 'open'],
    [13.2, 'aside'],
    [14.2, 'happy'],
    [15.35, 'wide'],
    [16.6, 'aside'],
    [17.7, 'open'],
    [18.2, 'down'],
    [19.7, 'open'],
    [21.8, 'happy'],
    [23, 'wide'],
  ],
  BROWS: [
    [0, 'lift'],
    [2.6, 'plain'],
    [4.8, 'high'],
    [6.8, 'plain/up'],
    [10.1, 'furrow'],
    [10.95, 'up'],
    [15.3, 'high'],
    [17.7, 'furrow'],
    [19.7, 'lift/high'],
    [21.8, 'up'],
  ],
  ROUND_SPANS: vowelSpans(speech, 'оу', true),
  TEETH_SPANS: [],
  SMIRK_SPANS: [
    [13, 13.6],
    [21.9, 23.2],
  ],
  POUT_SPANS: [
    [10.7, 11.1],
    [19.1, 20],
  ],
  HEAD: [
    [0, 0.48, 0.45, 0.7, 0.08, 0.05, -0.06],
    [3.9, 0.49, 0.45, 0.74, 0.02, 0.06, 0.04],
    [5, 0.5, 0.4, 0.5, 0, -0.08, 0],
    [6.6, 0.5, 0.41, 0.54, 0.03, 0, 0.05],
    [9.6, 0.51, 0.41, 0.52, -0.05, 0.02, -0.05],
    [10.5, 0.5, 0.43, 0.66, 0, 0.05, 0],
    [11.2, 0.5, 0.41, 0.52, 0.05, -0.03, -0.06],
    [13.2, 0.5, 0.41, 0.52, -0.12, 0.02, 0.06],
    [14.2, 0.5, 0.4, 0.5, 0, -0.12, 0],
    [15.3, 0.5, 0.4, 0.5, 0, -0.05, 0],
    [16.4, 0.5, 0.4, 0.5, 0, -0.02, 0],
    [17.8, 0.5, 0.41, 0.5, 0.02, 0.02, 0.03],
    [18.8, 0.5, 0.42, 0.5, 0.05, 0.14, 0.09],
    [20.1, 0.5, 0.41, 0.54, 0, -0.03, -0.04],
    [21.6, 0.5, 0.42, 0.62, 0.02, 0.05, 0.04],
    [24, 0.5, 0.42, 0.6, 0, 0, 0.02],
  ],
  HANDS: [
    [5.1, 6.5, 'LR', 'ask'],
    [7, 9.8, 'R', 'stop'],
    [11.2, 13, 'R', 'ask'],
    [20.2, 21.8, 'R', 'heart'],
  ],
  CHAT: chat([
    [-9, 'kolyan99', 'чёрный экран'],
    [-8, 'svetlana_d', 'Фёдор, включите монитор'],
    [-7, 'kapitan_tapok', 'включён. это химия'],
    [-6, 'prof_lomov', 'Тише. Сейчас нальёт.'],
    [-5, 'pavel_28800', 'первый раз у меня картинка как у всех'],
    [-4, 'masha_u_okna', 'сейчас песня будет'],
    [-3, 'masha_u_okna', 'она теперь навсегда у меня в голове'],
    [-2, 'kolyan99', 'ничего не вижу'],
    [2.2, 'pavel_28800', 'а я привык'],
    [5.3, 'svetlana_d', 'ОЙ'],
    [6.2, 'kolyan99', 'что он туда налил'],
    [7.4, 'prof_lomov', 'Лимон, сахар, вода. Остальное на доске стёрто.'],
    [9, 'kapitan_tapok', 'я бы выпил'],
    [10.5, 'svetlana_d', 'пробки?'],
    [12.2, 'kolyan99', 'логично'],
    [13.6, 'masha_u_okna', 'что за звук'],
    [14.5, 'masha_u_okna', 'кто-то пьёт'],
    [15.7, 'kolyan99', 'Фёдор'],
    [16.3, 'svetlana_d', 'ФЁДОР, ЧТО В КРУЖКЕ'],
    [17.2, 'prof_lomov', 'Вы развели по рецепту с доски?'],
    [18.4, 'kapitan_tapok', 'а мне'],
    [20.9, 'kolyan99', 'запишу на холодильник'],
    [22.2, 'prof_lomov', 'Фёдор, выключите свет.'],
    [23.5, 'prof_lomov', 'Свежий.'],
  ]),
});

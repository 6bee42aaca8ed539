/*
 * Lays the video out as tables over time and lets the shared script() turn them into functions of
 * the time. The spoken lines come first, because they drive the mouth twice: through their
 * loudness, and through the vowels from which the spans for rounded lips and bared teeth are
 * taken. The moment of the landing is shared as well: the jolt here, a trembling in film.ts and
 * two sounds in sound.ts are timed by it.
 */
import { rise } from '#kits/films/frame.ts';
import { ring } from '#kits/films/tracks.ts';
import { chat, says } from '../kit/reactor/regulars.ts';
import { script, vowelSpans } from '../kit/reactor/stage.ts';

/** Fyodor judges between a knight, who speaks, and a bard, who sings. */
export const DURATION = 18;
/** Something large comes down in their hall: it lands on both of them. */
export const lands = 14.88;

/**
 * Keep these in order of time, since voiceOf takes the last line that has begun. TEETH_SPANS picks
 * the two shouts by position with slice(2, 4), so a line inserted before them would bare his teeth
 * at other words.
 */
export const speech = says([
  [0.4, 'Ры́царь говори́т. Бард поёт.', 'The knight speaks. The bard sings.'],
  [3.3, 'Ры́царь кричи́т. Бард поёт гро́мче.', 'The knight shouts. The bard sings louder.'],
  [6.5, 'Убери́те ба́рда!', 'Take the bard away!', 'shout'],
  [8.5, 'Убери́те ба́рда! Пожа́луйста!', 'Take the bard away! Please!', 'shout'],
  [11.4, 'Ну урони́те на него́ что-нибу́дь!', 'Well, drop something on him!', 'excited'],
  [16.55, 'Верни́те ба́рда.', 'Give us the bard back.', 'whisper'],
]);

/** A hall with an amber window: now one of them is in the picture, now the other. Then a shadow, and dust. */
export const glow = (t: number): number => {
  // The tanh flattens the sine into two plateaus, about 0.48 and 0.64, which swap every 1.45
  // seconds with a soft edge in between.
  const turns = 0.56 + 0.08 * Math.tanh(4 * Math.sin((t * Math.PI) / 1.45));
  // With the shadow full and the flash at its height this gives at most 0.28 × 0.64 + 0.75, about
  // 0.93, which stays within the 0 to 1 of a glow.
  return turns * (1 - 0.72 * rise(t, 14.55, 14.85)) + 0.75 * rise(t, 14.86, 14.92) * (1 - rise(t, 14.95, 16.2) * 0.72);
};

/**
 * A head turned further than 0.2 either way sends the eyes back towards the screen, so the turns
 * of about 0.3 in HEAD do it and the small late ones do not. The whisper is scaled by 0.6 before
 * shutBelow applies: an opening of 0.15 becomes 0.09 and leaves the mouth shut.
 */
export const { VOICE, faceAt, stage, reaction } = script({
  DURATION,
  speech,
  glow,
  rules: { shutBelow: 0.1, roundAbove: 0.14, gazeLeft: 0.2, gazeRight: -0.2 },
  jolt: (t) => 0.02 * ring(t, lands, 5, 6),
  BLINKS: [1.7, 3, 5.2, 8.2, 10.9, 13.6, 16.1, 17.7],
  EYES: [
    [0, 'half'],
    [6.4, 'shut'],
    [7.9, 'open'],
    [8.4, 'wide'],
    [10.8, 'squint'],
    [13.4, 'half'],
    [14.6, 'wide'],
    [16.9, 'open'],
  ],
  BROWS: [
    [0, 'plain/up'],
    [1.7, 'up/plain'],
    [3.3, 'lift/high'],
    [4.7, 'high/lift'],
    [6.4, 'furrow'],
    [11.2, 'lift'],
    [13.4, 'plain'],
    [14.6, 'high'],
    [16.4, 'furrow'],
  ],
  ROUND_SPANS: vowelSpans(speech, 'оу', true),
  TEETH_SPANS: vowelSpans(speech.slice(2, 4), 'и', true),
  SMIRK_SPANS: [[13.4, 14.5]],
  POUT_SPANS: [
    [7.7, 8.4],
    [15.6, 16.6],
    [17.6, 18],
  ],
  HEAD: [
    [0, 0.5, 0.4, 0.46, 0, 0, 0],
    [0.6, 0.48, 0.4, 0.46, -0.3, 0, -0.05],
    [1.6, 0.48, 0.4, 0.46, -0.28, 0.02, -0.05],
    [2.2, 0.52, 0.4, 0.46, 0.32, 0, 0.05],
    [3.2, 0.52, 0.4, 0.46, 0.28, 0.02, 0.05],
    [3.6, 0.48, 0.4, 0.52, -0.32, -0.02, -0.08],
    [4.5, 0.48, 0.4, 0.52, -0.28, 0.02, -0.05],
    [5.1, 0.52, 0.4, 0.52, 0.34, -0.02, 0.08],
    [6, 0.52, 0.4, 0.5, 0.2, 0.02, 0.05],
    [6.7, 0.5, 0.44, 0.6, 0, 0.22, 0],
    [8.1, 0.5, 0.42, 0.58, 0.1, 0.12, 0.1],
    [8.9, 0.5, 0.42, 0.74, -0.05, -0.05, -0.05],
    [10.6, 0.5, 0.42, 0.66, 0.05, 0.02, 0.05],
    [11.6, 0.5, 0.41, 0.56, 0, -0.16, 0],
    [13.4, 0.5, 0.41, 0.5, 0.04, 0.02, 0.05],
    [14.7, 0.5, 0.41, 0.5, 0, -0.05, 0],
    [15.1, 0.5, 0.4, 0.41, 0, -0.08, 0],
    [16.2, 0.5, 0.4, 0.42, 0, 0.02, 0],
    [16.9, 0.49, 0.45, 0.62, 0.05, 0.05, -0.06],
    [18, 0.49, 0.45, 0.64, 0.02, 0.04, -0.08],
  ],
  HANDS: [
    [0.5, 1.9, 'R', 'ask'],
    [2, 3.3, 'L', 'ask'],
    [3.5, 4.8, 'R', 'ask'],
    [4.9, 6.2, 'L', 'ask'],
    [6.3, 8.3, 'LR', 'phones'],
    [8.6, 10.6, 'LR', 'stop'],
    [11.5, 13.3, 'R', 'wave'],
    [14.9, 16.3, 'LR', 'head'],
  ],
  CHAT: chat([
    [-9, 'kolyan99', 'я за рыцаря'],
    [-8, 'masha_u_okna', 'а я за барда. у него кудри'],
    [-7, 'kapitan_tapok', 'сколько у него куплетов'],
    [-6, 'prof_lomov', 'Я насчитал девять.'],
    [-5, 'prof_lomov', 'Десять.'],
    [-4, 'svetlana_d', 'рыцарь молодец, терпит'],
    [-3, 'pavel_28800', 'у меня звук пришёл раньше картинки'],
    [-2, 'pavel_28800', 'не советую'],
    [1.6, 'kolyan99', 'поёт'],
    [4.4, 'kapitan_tapok', 'одиннадцать'],
    [6.9, 'kolyan99', 'уберите барда'],
    [7.5, 'svetlana_d', '+1'],
    [8.2, 'zoo_vahta', '+1, Граф нервничает'],
    [9, 'kapitan_tapok', 'уберите барда'],
    [9.9, 'masha_u_okna', 'КУДРИ ОСТАВЬТЕ'],
    [11.8, 'prof_lomov', 'Двенадцать.'],
    [13.2, 'svetlana_d', 'уроните рояль'],
    [15.3, 'kolyan99', 'ой'],
    [16, 'svetlana_d', 'мы не это имели в виду'],
    [17, 'kapitan_tapok', 'верните барда'],
    [17.5, 'kolyan99', 'верните барда'],
  ]),
});

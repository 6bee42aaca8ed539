/*
 * Holds the timeline of a fifteen-second reaction: what is said, how bright the screen is, and
 * what the face, head and hands do at each moment. The shared script function turns these tables
 * into the voice, face and stage exported here. The spans for speech and vowels are worked out
 * from the spoken lines, while eyes, brows, head, hands and chat hold seconds of their own. Moving
 * a line therefore means moving those rows too, and the film's light and the sound cues are timed
 * by hand as well.
 */
import { ease } from '#kits/films/frame.ts';
import { clamp } from '#lib/numbers.ts';
import { chat, says } from '../kit/reactor/regulars.ts';
import { script, vowelSpans, W } from '../kit/reactor/stage.ts';

/** Fyodor watches a village in which a washing machine hops. */
export const DURATION = 15;

/**
 * Rows run in order of time: start in seconds, Russian text with stress marks, English text and,
 * where wanted, a manner of speaking. The order matters further down, where slice(2) leaves the
 * first two lines, the calm ones, out of the teeth spans; a new line at the top would shift that
 * choice.
 */
export const speech = says([
  [0.4, 'Дере́вня. Тишина́.', 'A village. Silence.'],
  [2.35, 'Хорошо́…', 'Lovely…'],
  [3.45, 'Стира́льная маши́на! Она́ пры́гает!', 'A washing machine! It’s hopping!', 'excited'],
  [6.85, 'Спря́талась. За сара́ем.', 'It’s hiding. Behind the shed.', 'whisper'],
  [9.35, 'Верну́лась! С та́зом!', 'It’s back! With a basin!', 'shout'],
  [11.3, 'Э́то не глюк! Э́то — отжи́м!', 'That’s not a glitch! That’s the spin cycle!', 'shout'],
]);

/** Bursts of fire light the screen up; behind the shed it is dark; then come the fields. */
export const glow = (t: number): number =>
  clamp(
    0.62 +
      0.28 * W(t, 3.4, 0.25, 4.7, 0.3) -
      0.36 * W(t, 6.8, 0.3, 9.1, 0.25) +
      0.34 * W(t, 9.4, 0.25, 11, 0.3) +
      0.22 * ease((t - 12.8) / 0.35),
  );

/** In both outbursts his head shakes as if he were being spun himself. */
const isSpinning = (t: number) => (t >= 3.6 && t <= 5.5) || (t >= 9.3 && t <= 14.1);

/**
 * EYES, BROWS and HEAD begin each row with its second and go upwards, so the squint named at 6.6
 * is followed by the wide look at 9.2. Spans hold a start and an end. SPEECH_SPANS widens each
 * line by 0.1 before and 0.05 after: the one at 0.4 opens at 0.3. Chat rows with negative times,
 * from -9 to -1, lie before the film begins.
 */
export const { VOICE, faceAt, stage, reaction } = script({
  DURATION,
  speech,
  glow,
  // A sway of at most 0.005, about three times a second, and exactly 0 outside the two outbursts;
  // it starts and stops without a fade.
  jolt: (t) => (isSpinning(t) ? Math.sin(20 * t) * 0.005 : 0),
  rules: { shutBelow: 0.11, roundAbove: -1, gazeLeft: 0.11, gazeRight: -0.08 },
  BLINKS: [0.9, 2.1, 6.4, 8.8, 14.35],
  EYES: [
    [0, 'open'],
    [1.9, 'half'],
    [3.3, 'wide'],
    [5.7, 'open'],
    [6.6, 'squint'],
    [9.2, 'wide'],
    [13.7, 'open'],
    [14.25, 'aside'],
    [14.62, 'wide'],
  ],
  BROWS: [
    [0, 'plain'],
    [1.9, 'up'],
    [3.3, 'high'],
    [5.6, 'plain'],
    [6.6, 'lift'],
    [9.2, 'high'],
    [11.3, 'lift'],
    [13.8, 'plain/high'],
    [14.6, 'high'],
  ],
  ROUND_SPANS: vowelSpans(speech, 'оу', true),
  TEETH_SPANS: vowelSpans(speech.slice(2), 'иы', true),
  SMIRK_SPANS: [
    [1.7, 2.3],
    [2.9, 3.3],
  ],
  POUT_SPANS: [
    [5.8, 6.7],
    [13.9, 15],
  ],
  SPEECH_SPANS: speech.map(({ at, end }) => [at - 0.1, end + 0.05] as const),
  HEAD: [
    [0, 0.5, 0.43, 0.44, 0.02, 0.03, 0.02],
    [2.2, 0.5, 0.44, 0.43, -0.03, -0.05, 0.08],
    [3.2, 0.5, 0.44, 0.44, 0, 0.02, 0.03],
    [3.6, 0.48, 0.41, 0.62, 0.04, -0.02, -0.05],
    [4.6, 0.52, 0.42, 0.66, -0.07, 0.04, 0.07],
    [5.6, 0.5, 0.44, 0.56, 0.02, 0.02, 0],
    [6.7, 0.46, 0.5, 0.84, 0.13, 0.07, -0.1],
    [8.9, 0.45, 0.5, 0.88, 0.16, 0.05, -0.12],
    [9.35, 0.51, 0.4, 0.52, -0.04, -0.06, 0.05],
    [10.2, 0.47, 0.41, 0.6, 0.08, 0, -0.08],
    [11.1, 0.53, 0.41, 0.58, -0.09, 0.03, 0.08],
    [12.2, 0.5, 0.44, 0.74, 0, 0.06, 0],
    [13.3, 0.5, 0.43, 0.7, 0.05, -0.02, -0.04],
    [14.1, 0.53, 0.44, 0.47, 0, 0.02, 0],
    [14.5, 0.55, 0.44, 0.45, -0.5, 0.03, 0.04],
    [15, 0.57, 0.44, 0.46, -0.72, 0.02, 0.08],
  ],
  HANDS: [
    [3.7, 5.6, 'LR', 'ask'],
    [6.7, 9, 'R', 'call'],
    [9.4, 11, 'LR', 'head'],
    [11.5, 13.6, 'L', 'stop'],
  ],
  CHAT: chat([
    [-9, 'kolyan99', 'включай деревню'],
    [-8, 'svetlana_d', 'там правда вертолёт на дереве?'],
    [-7, 'kapitan_tapok', 'правда. удобно, не украдут'],
    [-6, 'pavel_28800', 'у меня скачался забор'],
    [-5, 'prof_lomov', 'Какой забор?'],
    [-4, 'pavel_28800', 'левая половина'],
    [-3, 'kolyan99', 'я смотрел, там на второй минуте ТАКОЕ'],
    [-2, 'svetlana_d', 'не говори'],
    [-1, 'kolyan99', 'молчу'],
    [0.9, 'zoo_vahta', 'тихо как'],
    [1.6, 'masha_u_okna', 'а зелёный это кто'],
    [2.3, 'kolyan99', 'щас'],
    [3.7, 'svetlana_d', 'ААА'],
    [4.2, 'kolyan99', 'это глюк'],
    [4.8, 'zoo_vahta', 'она живая'],
    [5.5, 'prof_lomov', 'Прыгает с частотой три герца.'],
    [6.4, 'kapitan_tapok', 'моя дошла до лифта'],
    [7.3, 'svetlana_d', 'где она'],
    [8.1, 'pavel_28800', 'у меня забор. за ним кто-то дышит'],
    [9.6, 'kolyan99', 'ТАЗ'],
    [10.2, 'svetlana_d', 'глюк с тазом!!!'],
    [10.9, 'kolyan99', 'ну точно глюк'],
    [11.9, 'prof_lomov', 'Восемьсот оборотов.'],
    [12.6, 'masha_u_okna', 'Фёдор, у вас полка трясётся'],
    [13.3, 'svetlana_d', 'Фёдор'],
    [13.9, 'masha_u_okna', 'у вас в коридоре кто-то прыгает'],
    [14.6, 'kolyan99', 'ТАЗ'],
  ]),
});

/*
 * Holds the timeline of a twenty-second reaction that goes dark before its end. The tables for
 * speech, face, head, hands and chat pass through the shared script function, which returns the
 * voice, face and stage. The moment offAt ties several parts together: the glow falls there, the
 * film stops drawing the trunk just after it, and the switch is heard at it. The trunk comes in
 * from 9 seconds, just as he says that the elephant has gone.
 */
import { rise } from '#kits/films/frame.ts';
import { chat, says } from '../kit/reactor/regulars.ts';
import { script, vowelSpans } from '../kit/reactor/stage.ts';

/** Fyodor watches a man who does not see what elephants do behind his back. */
export const DURATION = 20;
/** The elephant that switches that man’s camera off finds this one, too. */
export const offAt = 18.45;

/**
 * The order of the rows counts: slice(1, 4) below takes the second to the fourth line, those at
 * 3.5, 5 and 6.5 seconds, for the teeth. A line put in above them would shift that choice.
 */
export const speech = says([
  [0.35, 'Мужи́к! У тебя́ слон жонгли́рует!', 'Man! Your elephant is juggling!', 'excited'],
  [3.5, 'Оберни́сь!', 'Turn round!', 'shout'],
  [5.0, 'Не слы́шит.', 'He can’t hear me.'],
  [6.5, 'Оберни́сь! Сза́ди!', 'Turn round! Behind you!', 'shout'],
  [9.0, 'Слон ушёл… Куда́ он ушёл?', 'The elephant has gone… Where has it gone?'],
  [12.3, 'Ну как мо́жно не заме́тить слона́?', 'How can one fail to notice an elephant?'],
  [15.2, 'Вот лю́ди… Ничего́ вокру́г не ви́дят.', 'People… They never see what’s around them.'],
]);

/** A mild morning in a zoo: it hardly changes, until somebody finds the button. */
export const glow = (t: number): number => 0.74 + 0.03 * Math.sin(t * 1.7) - 0.74 * rise(t, offAt - 0.02, offAt + 0.02);

/**
 * Eyes, brows, head and hands have their last rows before offAt, 18.45, since the picture is dark
 * afterwards; the second smirk runs on to 18.5 and one chat row comes at 19.05. His hand goes to
 * his head at 12.9, while the tip of the trunk is near him, and the tip has drawn back by 13.6, so
 * these two need to be moved together. Negative infinity for gazeRight is a limit that no finite
 * value lies below.
 */
export const { VOICE, faceAt, stage, reaction } = script({
  DURATION,
  speech,
  glow,
  rules: { shutBelow: 0.1, roundAbove: 0.14, gazeLeft: 0.32, gazeRight: Number.NEGATIVE_INFINITY },
  BLINKS: [1.3, 4.8, 5.9, 8.4, 10.9, 14.6, 17.2],
  EYES: [
    [0, 'wide'],
    [2.7, 'open'],
    [3.4, 'wide'],
    [4.7, 'half'],
    [6.4, 'wide'],
    [8.6, 'squint'],
    [10.4, 'aside'],
    [11.9, 'open'],
    [14.5, 'half'],
    [16.2, 'up'],
    [17.1, 'half'],
  ],
  BROWS: [
    [0, 'high'],
    [4.7, 'plain/up'],
    [6.4, 'lift'],
    [8.8, 'furrow'],
    [11.9, 'high'],
    [14.6, 'furrow'],
  ],
  ROUND_SPANS: vowelSpans(speech, 'оу', true),
  TEETH_SPANS: vowelSpans(speech.slice(1, 4), 'и', true),
  SMIRK_SPANS: [
    [5.7, 6.4],
    [18, 18.5],
  ],
  HEAD: [
    [0, 0.5, 0.4, 0.52, 0, -0.02, 0.04],
    [2.9, 0.48, 0.4, 0.48, 0.05, 0.02, -0.03],
    [3.5, 0.5, 0.42, 0.76, 0, 0.05, 0],
    [4.4, 0.5, 0.42, 0.74, 0, 0, 0.02],
    [5.1, 0.52, 0.4, 0.44, 0.4, 0.02, 0.05],
    [6.1, 0.51, 0.4, 0.45, 0.36, 0.02, 0.03],
    [6.7, 0.49, 0.43, 0.86, 0.02, 0.02, -0.05],
    [8.1, 0.5, 0.43, 0.82, -0.04, 0.04, 0.04],
    [9, 0.51, 0.4, 0.5, -0.08, -0.04, -0.06],
    [11.2, 0.55, 0.4, 0.45, 0.14, 0.03, 0.07],
    [12.3, 0.55, 0.41, 0.43, 0.04, 0, 0],
    [14.4, 0.55, 0.41, 0.43, 0.08, 0.02, 0.06],
    [15.3, 0.53, 0.41, 0.47, 0.03, 0.04, -0.05],
    [17, 0.53, 0.42, 0.48, -0.02, -0.05, 0.05],
    [18.4, 0.53, 0.42, 0.48, 0.02, 0.05, 0.02],
  ],
  HANDS: [
    [0.4, 2.7, 'R', 'stop'],
    [3.3, 4.6, 'LR', 'call'],
    [6.4, 8.3, 'LR', 'call'],
    // A fly, he thinks.
    [12.9, 14.1, 'R', 'head'],
    [15.2, 17.9, 'L', 'ask'],
  ],
  CHAT: chat([
    [-9, 'kolyan99', 'слоны!!'],
    [-8, 'pavel_28800', 'я этого мужика качал до четырёх утра'],
    [-7, 'svetlana_d', 'он всё ещё стоит?'],
    [-6, 'pavel_28800', 'стоит. рассказывает про дискеты'],
    [-5, 'kapitan_tapok', 'слон сзади лучше играет'],
    [-4, 'zoo_vahta', 'Это Граф. Он артист.'],
    [-3, 'prof_lomov', 'Бревно массой сорок килограммов.'],
    [-2, 'kolyan99', 'поймал'],
    [1.1, 'kolyan99', 'ОПЯТЬ ПОЙМАЛ'],
    [3.9, 'svetlana_d', 'кричи громче'],
    [5.5, 'prof_lomov', 'Фёдор, это запись.'],
    [6.9, 'kapitan_tapok', 'всё равно кричи'],
    [8.6, 'zoo_vahta', 'Граф куда-то пошёл'],
    [9.7, 'masha_u_okna', 'Фёдор'],
    [10.5, 'kolyan99', 'Федя обернись'],
    [11.2, 'svetlana_d', 'ОБЕРНИСЬ'],
    [11.9, 'kapitan_tapok', 'сзади!!!'],
    [12.7, 'masha_u_okna', 'он не слышит, он в наушниках'],
    [13.5, 'kolyan99', 'ФЁДОР'],
    [14.3, 'prof_lomov', 'Фёдор, это не запись.'],
    [15.4, 'svetlana_d', 'СЗАДИ СЛОН'],
    [16.5, 'zoo_vahta', 'Граф?..'],
    [17.6, 'kolyan99', 'ну как можно не заметить'],
    [19.05, 'zoo_vahta', 'Граф, домой.'],
  ]),
});

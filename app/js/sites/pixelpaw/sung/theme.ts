import type { Score } from '#lib/music/score.ts';
import { chorusMelody, themeSong, verseMelody } from '../tunes.ts';

/** The opening of the series, in Japanese as the singer reads it. */
export const score: Score = {
  song: themeSong,
  offset: 0.2,
  duration: 72,
  vocals: {
    verse: [
      {
        singer: 'miho',
        melody: verseMelody,
        words:
          'Ёру но мачи ни / судзу га нару / чиисана нэко / хитори аруку / гээму но нака кара / нагаи ёру / мосимо кикоэтара / хэндзи о ситэ',
      },
    ],
    verse2: [
      {
        singer: 'miho',
        melody: verseMelody,
        words:
          'Уми но кадзэ га / футо томару / акари киэтэ / мада иру ё нэ / дарэка га васурэта / дзюу эн дама / хирои ни куру кара / коко дэ мацу',
      },
    ],
    chorus: [
      {
        singer: 'miho',
        melody: chorusMelody,
        words:
          'Чирин чирин / коко ни иру ё / чирин чирин / наканаи дэ нэ / асита мо китто / мата аэру кара / дзюу эн дама хитоцу / чирин',
      },
    ],
  },
  singers: { miho: { size: 1.24, shift: -12, breath: 0.12, vibrato: 0.3, level: 1.15 } },
};

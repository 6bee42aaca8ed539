/*
 * Turns one of the band's tunes into a score with a singer. The voice line of a section becomes
 * her melody, while accompaniment supplies what is played under it.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { neonbrassSongs } from '#shell/music/songs/neonbrass.ts';

const tune = neonbrassSongs.pochtiIyul;
/**
 * The assertions hold only for a section that exists and has a voice; a wrong name would throw on
 * loading.
 */
const lada = (section: string, words: string): readonly VocalPart[] => [
  { singer: 'lada', melody: tune.sections[section]!.voice!, words },
];

/**
 * The second verse reuses the music of the first under its own key, so that form and vocals can
 * give it other words.
 */
export const score: Score = {
  song: {
    ...tune,
    sections: {
      ...tune.sections,
      verse: accompaniment(tune, 'verse'),
      verse2: accompaniment(tune, 'verse'),
      chorus: accompaniment(tune, 'chorus'),
    },
    form: 'gate verse chorus gate verse2 chorus berries chorus last',
  },
  offset: 0,
  duration: 119.5,
  vocals: {
    verse: lada(
      'verse',
      'На перроне лето в жёлтых сапогах / Кто-то чистит вишни прямо на часах / Пять минут до встречи, пять минут до нас / А состав подходит, как в последний раз',
    ),
    verse2: lada(
      'verse',
      'Ты везёшь пионы в баночке с водой / Я везу молчанье, полный рюкзачок / Рядом дремлет дачник, тихий и седой / На его коленях спит чужой сачок',
    ),
    chorus: lada(
      'chorus',
      'Почти июль, почти вдвоём / Почти никуда не едем / Почти июль, почти поймём / Что всё-таки вместе едем',
    ),
  },
  singers: { lada: { size: 1.17, shift: -12, breath: 0.1, vibrato: 0.4, level: 1.15 } },
};

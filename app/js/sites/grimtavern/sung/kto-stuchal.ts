/*
 * Describes a sung performance of one song: the tune's own sections, with accompaniment put in
 * place of the verses and chorus, and words laid over a melody. The names in form, song.sections
 * and vocals must agree, because a section gets its words by its name.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { grimtavernSongs } from '#shell/music/songs/grimtavern.ts';

const tune = grimtavernSongs.ktoStuchal;
/**
 * The melody is the voice already written in the tune, so the named section must exist, or loading
 * the module throws.
 */
const sung = (singer: string, section: string, words: string): readonly VocalPart[] => [
  { singer, melody: tune.sections[section]!.voice!, words },
];
/** The first syllable of a verse comes before its first bar. */
const upbeat = (words: string): readonly VocalPart[] => [{ singer: 'prohor', melody: 'z6 | z6 | z6 | z4 E2', words }];

/**
 * The music of door is repeated as door2 so that it can carry another upbeat: the first leads into
 * verse and verse2, the second begins the word that verse3 completes. All three verses sing the
 * melody of verse, while verse3 borrows the accompaniment of verse2.
 */
export const score: Score = {
  song: {
    ...tune,
    sections: {
      ...tune.sections,
      verse: accompaniment(tune, 'verse'),
      verse2: accompaniment(tune, 'verse2'),
      verse3: accompaniment(tune, 'verse2'),
      chorus: accompaniment(tune, 'chorus'),
      door2: tune.sections.door!,
    },
    form: 'door verse chorus door verse2 chorus door2 verse3 chorus end',
  },
  offset: 0,
  duration: 95,
  vocals: {
    door: upbeat('Сту'),
    door2: upbeat('Хо'),
    verse: sung(
      'prohor',
      'verse',
      'чится в ворота промокший медведь / Пустите, хозяин, в углу посидеть / Едва обсушился, стучится баран / Медведь не у вас? Он унёс мой баян',
    ),
    verse2: sung(
      'prohor',
      'verse',
      'чатся русалка, кузнец и коза / Стучится такой, что не видно глаза / Последним стучится, в снегу до бровей / Стучится хозяин: откройте скорей',
    ),
    verse3: sung(
      'prohor',
      'verse',
      'зяин, сказали, давно у стола / Он с нами поёт, и изба весела / А я тогда кто? он спросил на ветру / Входи, говорят, разберёмся к утру',
    ),
    chorus: sung(
      'all',
      'chorus',
      'Кто стучал? Кто стучал? / Двигай лавку, ставь на чай / Чем темнее за окном / Тем теснее за столом',
    ),
  },
  singers: {
    prohor: { size: 1, shift: -12, growl: 0.25, vibrato: 0.2, breath: 0.08, level: 1.1 },
    all: { size: 1, shift: -12, growl: 0.2, level: 1.2 },
  },
};

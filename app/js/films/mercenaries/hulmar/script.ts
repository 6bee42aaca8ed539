/*
 * Holds the film's text and its clock: the whole length in seconds, a voice for each speaker, and
 * the spoken lines with the second at which they start. `dialogue` receives the cast together with
 * the rows, which name their speakers by its keys. sound.ts hands duration, cast and speech on to
 * the soundtrack. The cuts in stage.ts carry times of their own, so moving a line here does not
 * move its picture.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

// Somebody has broken the brute's fence, and he wants to be paid for it. The insurance pays by the centimetre.

export const duration = 92;

/**
 * A key is also the speaker's name in the rows below, so both have to be renamed together. The
 * office sits at pan -0.35, and sound.ts gives the keystrokes and their bell the same pan, so her
 * voice and her machine come from one place.
 */
export const cast = {
  hulmar: voice('bass', { key: 36, size: 0.83, growl: 0.12, pace: 0.98, range: 1.25 }),
  /** The woman of the staff office; one never sees her. */
  office: voice('lady', { key: 55, pace: 1.06, range: 0.8, pan: -0.35, room: 0.3 }),
  guest: voice('youth', { pan: 0.45, level: 0.9, room: 0.1 }),
};

/**
 * Times rise from row to row. The six seconds between 32.9 and 38.9 leave room for the laugh,
 * whose music ends at 38.8. After 74.5 nobody speaks, and 17.5 seconds remain for the lineup and
 * the closing cards.
 */
export const speech = dialogue(cast, [
  [3.3, 'office', 'Расскажи́те про забо́р.', { en: 'Tell me about the fence.' }],
  [5.6, 'hulmar', 'Забо́р…', { way: 'sad', en: 'The fence…' }],
  [7.3, 'hulmar', 'Хоро́ший был забо́р. Ти́хий.', { way: 'sad', en: 'It was a good fence. Quiet.' }],
  [10.5, 'office', 'Высота́?', { en: 'Height?' }],
  [11.9, 'hulmar', 'Во́т така́я.', { en: 'About so.' }],
  [13.7, 'hulmar', 'И пришёл оди́н. Си́ний. И слома́л.', { en: 'Then one came. A blue one. And broke it.' }],
  [17.9, 'office', 'Со́рок сантиме́тров. Сто́ рубле́й.', { way: 'bored', en: 'Forty centimetres. A hundred roubles.' }],
  [21.5, 'hulmar', 'Ско́лько?', { en: 'How much?' }],
  [22.9, 'office', 'Пла́тим за сантиме́тр.', { en: 'We pay by the centimetre.' }],
  [26.1, 'hulmar', 'А-а́! Вспо́мнил!', { way: 'excited', en: 'Ah! It comes back to me!' }],
  [28.2, 'hulmar', 'Забо́р был с меня́!', { way: 'excited', en: 'The fence was as tall as me!' }],
  [30.3, 'hulmar', 'И пришло́ их де́сять!', { way: 'excited', en: 'And ten of them came!' }],
  [32.9, 'office', 'Два́ ме́тра. Пятьсо́т.', { way: 'bored', en: 'Two metres. Five hundred.' }],
  [
    38.9,
    'office',
    'Вы́ше трёх — особый тари́ф.',
    { read: 'Выше трёх — особый тариф.', en: 'Above three there is a special rate.' },
  ],
  [42.1, 'hulmar', 'Осо́бый…', { way: 'whisper', en: 'Special…' }],
  [44.1, 'hulmar', 'Забо́р был до не́ба!', { way: 'shout', en: 'The fence reached the sky!' }],
  [46.7, 'hulmar', 'Самолёты облета́ли!', { way: 'excited', en: 'Aeroplanes went around!' }],
  [
    49.3,
    'hulmar',
    'Пришла́ ты́сяча! И оди́н на велосипе́де!',
    { way: 'excited', en: 'A thousand came! And one on a bicycle!' },
  ],
  [53.9, 'office', 'А на плёнке он пони́же.', { en: 'It looks lower on the tape.' }],
  [57.1, 'hulmar', 'На како́й плёнке?', { en: 'What tape?' }],
  [59.2, 'office', 'Сосе́д снима́л ре́пу.', { en: 'Your neighbour was filming his turnips.' }],
  [61.25, 'hulmar', 'А ре́па… хоро́шая?', { way: 'sad', en: 'The turnips… are they good?' }],
  [63.8, 'office', 'Отли́чная.', { en: 'Excellent.' }],
  [66.7, 'hulmar', 'Мо́й забо́о́ор!', { way: 'shout', read: 'Мой забо-о-ор!', en: 'My fe-e-ence!' }],
  [70.2, 'guest', 'А мо́жно мя́чик?', { en: 'Could we have our ball?' }],
  [71.9, 'office', 'Слома́ли вы́ са́ми.', { en: 'You broke it yourself.' }],
  [73.3, 'office', 'А мя́чик?', { en: 'And the ball?' }],
  [74.5, 'hulmar', 'Како́й мя́чик?', { en: 'What ball?' }],
]);

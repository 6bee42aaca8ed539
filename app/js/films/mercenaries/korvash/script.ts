/*
 * Sets the film's length, its voices and every spoken line on one clock in seconds. The voices are
 * made first, because the dialogue is built from them and names its speakers by their keys. The
 * result is shared: the yard scenes and the face both ask it how far the sergeant's mouth is open
 * at a given time. The moment of the sneeze stands apart, since the camera needs it without the
 * speech.
 */
import { dialogue, voice } from '#kits/films/speech.ts';

// A lesson in good manners, with examples. Nobody in the audience has put a hand up, and nobody has left.

export const duration = 90;

/**
 * The keys are what the rows of speech name as speaker, and the body and face code looks up
 * korvash by the same word, so a renamed key must change in all these places. The pupils are
 * spread from left to right by pan, while the teacher has none of his own.
 */
export const cast = {
  korvash: voice('sergeant', { level: 1.05 }),
  zippet: voice('youth', { key: 54, pace: 1.3, range: 1.4, pan: 0.2 }),
  hulmar: voice('bass', { key: 38, size: 0.84, range: 1.3, pan: -0.12 }),
  salvik: voice('nerd', { key: 52, pace: 1.15, pan: -0.35 }),
  grennik: voice('man', { key: 42, size: 0.94, pan: 0.4 }),
  drummer: voice('man', { key: 47, pace: 0.92, range: 0.7, pan: 0.55 }),
};

/**
 * A row holds its start, its speaker, the Russian text with stress marks, and options such as the
 * manner and the English text. Where read is given, it differs from the text: the row at 83.65
 * shows a mere gasp and has the sneeze in read. Shots and faces keep their own times, so a moved
 * line needs them moved too: the refusal at 7.2 has its shot from 7.1.
 */
export const speech = dialogue(cast, [
  [2.3, 'korvash', 'Хоро́шие мане́ры!', { way: 'shout', en: 'Good manners!' }],
  [4.1, 'korvash', 'Их бои́тся любо́й враг.', { en: 'No enemy can stand them.' }],
  [6.05, 'zippet', 'А мо́жно вы́йти?', { en: 'May I leave the room?' }],
  [7.2, 'korvash', 'Нельзя́.', { en: 'You may not.' }],
  [8.1, 'korvash', 'Вопро́сы есть? Подними́те ру́ку.', { en: 'Any questions? Put your hand up.' }],
  [11.9, 'korvash', 'Нет. Молодцы́.', { en: 'None. Well done.' }],
  [13.45, 'korvash', 'Пра́вило пе́рвое: постучи́!', { way: 'shout', en: 'Rule one: knock!' }],
  [18.2, 'zippet', 'Кто там?', { en: 'Who is it?' }],
  [18.95, 'korvash', 'Го́сти.', { en: 'Company.' }],
  [22.35, 'zippet', 'Войди́те…', { way: 'whisper', en: 'Come in…' }],
  [24.3, 'salvik', 'Он не стуча́л!', { way: 'excited', en: 'He did not knock!' }],
  [25.3, 'zippet', 'Стуча́л! Я откры́ть не успе́л!', { way: 'excited', en: 'He did! I just didn’t make it to the door!' }],
  [27.15, 'korvash', 'Разгово́рчики!', { way: 'shout', en: 'Quiet in the ranks!' }],
  [28.4, 'korvash', 'Второ́е: не ходи́ с пусты́ми рука́ми!', { en: 'Rule two: never come empty-handed!' }],
  [31, 'hulmar', 'А е́сли рук нет?', { en: 'What if I’ve got no hands?' }],
  [32.2, 'korvash', 'Не выду́мывай.', { en: 'No excuses.' }],
  [33.5, 'korvash', 'С пра́здником!', { way: 'shout', en: 'Many happy returns!' }],
  [40.35, 'korvash', 'Не туда́.', { en: 'Wrong address.' }],
  [42, 'korvash', 'Сейча́с ещё оди́н!', { way: 'excited', en: 'I’ve got another one!' }],
  [48.1, 'hulmar', 'О! Э́то нам?', { way: 'excited', en: 'Oh! Is it for us?' }],
  [49.5, 'korvash', 'Да… вам.', { way: 'sad', en: 'Yes… it is.' }],
  [50.95, 'korvash', 'Тре́тье: не заси́живайся!', { way: 'shout', en: 'Rule three: don’t stay too long!' }],
  [53.1, 'zippet', 'Тогда́ мо́жно вы́йти?', { en: 'So may I leave now?' }],
  [54.4, 'korvash', 'Нельзя́!', { way: 'shout', en: 'You may not!' }],
  [61.7, 'korvash', 'Здра́сьте!', { way: 'excited', en: 'Evening all!' }],
  [62.65, 'korvash', 'Э́то вам.', { en: 'These are for you.' }],
  [63.65, 'korvash', 'Ну, мне пора́!', { way: 'excited', en: 'Well, I must be off!' }],
  [65, 'hulmar', 'Како́й воспи́танный!', { way: 'excited', en: 'What a gentleman!' }],
  [66.45, 'salvik', 'Тут верёвочка.', { en: 'There’s a bit of string.' }],
  [68.4, 'korvash', 'Постуча́л. Принёс. Ушёл.', { way: 'solemn', en: 'Knock. Bring. Go.' }],
  [71.5, 'korvash', 'А ты почему́ молчи́шь?', { way: 'whisper', en: 'And why are you so quiet?' }],
  [75, 'grennik', 'А-а… А-а́…', { read: 'А… а-а…', en: 'Ah… aah…' }],
  [76.25, 'korvash', 'Не сметь.', { way: 'whisper', en: 'Don’t you dare.' }],
  [83.65, 'grennik', 'А-а…', { read: 'А… а-а… апчхи!', en: 'Ah… aah… choo!' }],
  [85.55, 'zippet', 'Я вы́шел!', { way: 'excited', en: 'I’ve left!' }],
  [86.35, 'hulmar', 'Будь здоро́в.', { en: 'Your good health.' }],
  [87.35, 'grennik', 'По́здно.', { way: 'sad', en: 'Bit late.' }],
  [88.1, 'drummer', 'А я вообще́ бараба́нщик.', { en: 'I only play the drums.' }],
]);

/** When the sneeze comes that he has put off for an hour. */
export const sneeze = 84.95;

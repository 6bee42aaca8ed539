/*
 * Lists the captions that introduce people, each timed by bar and sixteenth, with its words in
 * Russian and English and a colour.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * The start follows the music, but the length is in seconds: `[8, 2, 1.7, …]` starts two
 * sixteenths into bar 8 and lasts 1.7 seconds, whatever the tempo.
 */
type Strip = readonly [bar: number, sixteenth: number, seconds: number, who: TextPair, about: TextPair, colour: string];
/**
 * Russian first, then English. Names used by several strips are kept here so that they stay the
 * same.
 */
const tessom = ['Тессом', 'Tessom'] as const;
const pelgo = ['Пелго', 'Pelgo'] as const;
const hadrek = ['Хадрек', 'Hadrek'] as const;
const doctor = ['Доктор', 'The doctor'] as const;

/** Who is who, as the series tells it. It knows more each time. */
export const strips: readonly Strip[] = [
  [8, 2, 1.7, tessom, ['учитель химии', 'teaches chemistry'], '#26345a'],
  [10, 0, 1.9, pelgo, ['ни при чём', 'has nothing to do with it'], '#d8a02e'],
  [12, 0, 1.9, ['Келбрант', 'Kelbrant'], ['адвокат, (505) 555-0149', 'attorney, (505) 555-0149'], '#24a09a'],
  [14, 0, 1.2, hadrek, ['терпеливый', 'a patient man'], '#5c2434'],
  [15, 9, 0.9, doctor, ['думает', 'is thinking'], '#58a89a'],
  [31, 0, 1.1, doctor, ['всё ещё думает', 'is still thinking'], '#58a89a'],
  [42, 2, 1.6, doctor, ['додумал', 'has finished thinking'], '#58a89a'],
  [43, 2, 1.6, hadrek, ['всё ещё терпеливый', 'still a patient man'], '#5c2434'],
  [48, 9, 0.95, pelgo, ['дежурный', 'on board duty'], '#d8a02e'],
  [63, 5, 1, hadrek, ['свежий', 'fresh'], '#9adf2a'],
];

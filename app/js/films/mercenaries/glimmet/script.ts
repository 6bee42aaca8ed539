// What the displays say, what people write below the picture, and which pages leave when.
import type { TextPair } from '#shell/texts.ts';
import type { Actor, Team } from '../kit/types.ts';

/**
 * Russian comes first and English second, the order that each pair in these tables keeps, so a
 * swapped pair would show the wrong language. The number stands after a label and a colon, which
 * spares the Russian noun its changing endings: pupils(1) gives “УЧЕНИКОВ: 1” and “PUPILS: 1”, and
 * pupils(0) is built the same way. Nothing counts the actors here; the number is whatever the
 * TIMER row passes, so a change in who leaves when has to be carried over by hand.
 */
const pupils = (count: number): TextPair => [`УЧЕНИКОВ: ${count}`, `PUPILS: ${count}`];
/**
 * A TIMER row has a start but no end, so a caption can only give way to a later row, and this
 * empty pair is how the table writes a pause. “DOORS: 1” starts at 60.4 and is ended by the row at
 * 84.9; without that row it would run on to “PUPILS: 3” at 92.3. The rows are kept in rising order
 * of time, and the end of a caption is found in the row after it.
 */
const nothing: TextPair = ['', ''];

/** From a time on: the clock's words, and whose colour it wears. */
export const TIMER: readonly (readonly [from: number, text: TextPair, team?: Team])[] = [
  [28, pupils(5), 'tarq'],
  [46.9, pupils(4)],
  [60.4, ['ДВЕРЬ: 1', 'DOORS: 1'], 'red'],
  [84.9, nothing],
  [92.3, pupils(3), 'tarq'],
  [96.2, pupils(2)],
  [96.8, pupils(1)],
  [102.2, ['В ЗАСАДЕ: 9', 'IN AMBUSH: 9'], 'red'],
  [113.9, ['В ЗАСАДЕ: 10', 'IN AMBUSH: 10']],
  [121, nothing],
  [137.2, ['ПЕРЕРЫВ', 'BREAK'], 'tarq'],
  [144, ['СЕРИЯ 0', 'EPISODE 0'], 'red'],
  [164.5, nothing],
  [167, ['МЕСТ: 1', 'SEATS: 1'], 'tarq'],
  [181.4, ['МЕСТ: 0', 'SEATS: 0'], 'red'],
  [191, nothing],
  [206, ['НАКАЗАНЫ: 12', 'GROUNDED: 12'], 'red'],
  [209.4, ['НАКАЗАНЫ: 4', 'GROUNDED: 4']],
  [216, nothing],
  [261.2, pupils(1), 'tarq'],
  [277.4, ['ГИТАР: ½', 'GUITARS: ½'], 'red'],
  [281.2, nothing],
  [285.6, pupils(4), 'tarq'],
  [292.7, pupils(5)],
  [303, nothing],
  [331, ['МИМО: 20', 'PASSING: 20'], 'red'],
  [340, ['СПЯТ: 1', 'ASLEEP: 1']],
  [347, ['ТИХИХ ДНЕЙ: 0', 'QUIET DAYS: 0']],
  [356, nothing],
  [386.2, pupils(0), 'red'],
  [400, nothing],
  [446, pupils(8), 'tarq'],
  [452.4, nothing],
];

/**
 * Unlike TIMER, each row carries its own end, so lines may overlap: from 99.4 to 100 three are up
 * at once, those that started at 96.2, 96.8 and 99.4. Rows are sorted by start. Several times are
 * shared with TIMER and have to move together with it: farsel moves away at 46.9, just when the
 * count drops to 4, slinque and torchel go at 96.2 and 96.8 with the counts 2 and 1, and the lines
 * ending at 84.9, 164.5 and 191 stop as the clock goes blank.
 */
export const CHAT: readonly (readonly [from: number, to: number, line: TextPair])[] = [
  [38.6, 41, ['hulmar записал: «второй вкусный»', 'hulmar has noted: “the second one is tasty”']],
  [46.9, 50, ['farsel отошёл на 1000 м', 'farsel has moved 1000 m away']],
  [50.6, 53.2, ['farsel сел в первый ряд', 'farsel has taken a seat in the front row']],
  [58.3, 60.4, ['муха не пострадала', 'the fly is fine']],
  [70.6, 74, ['hulmar: дверь под контролем', 'hulmar: door under control']],
  [75.8, 78, ['zippet вышел через вход', 'zippet has left through the entrance']],
  [77.8, 80.2, ['zippet вышел через вход', 'zippet has left through the entrance']],
  [79.3, 82.2, ['zippet перестал заходить', 'zippet has stopped coming in']],
  [82.2, 84.9, ['а бекон тут откуда', 'where does that bacon come from']],
  [96.2, 100, ['slinque ушёл за мелом', 'slinque has gone for chalk']],
  [96.8, 100.8, ['torchel ушёл за slinque', 'torchel has gone for slinque']],
  [99.4, 102.2, ['мел лежит у доски', 'the chalk is by the board']],
  [107.4, 111, ['farsel: я тут с прошлого вторника', 'farsel: I have been here since last Tuesday']],
  [113.1, 115.9, ['десятый: я тоже', 'the tenth: so have I']],
  [121.1, 123.4, ['десятый ушёл домой', 'the tenth has gone home']],
  [138.2, 141.4, ['он играет на швабре?', 'is he playing the mop?']],
  [139.6, 143, ['на швабре у него лучше', 'he is better on the mop']],
  [141.4, 144, ['тихо, я записываю', 'hush, I am taping this']],
  [147.7, 150.2, ['это какая серия?', 'which episode is this?']],
  [149, 151.1, ['hulmar сыт. Всё, я выключаю', 'hulmar is full. That does it, I am switching off']],
  [152.9, 154.6, ['это не slinque, это монтаж', 'that is not slinque, that is editing']],
  [156.2, 158.6, ['подмёл??', 'swept??']],
  [159.6, 161.8, ['верните нашего', 'give us ours back']],
  [162.4, 164.5, ['я плачу', 'I am crying']],
  [168.4, 171, ['все встали из вежливости', 'everybody is standing out of politeness']],
  [175.6, 179, ['korvash уступил место пять раз', 'korvash has offered his seat five times']],
  [177.4, 180, ['hulmar уступил место korvash’ем', 'hulmar has offered the seat with korvash']],
  [181.4, 185.4, ['а где ящик', 'where is the crate']],
  [182.8, 186, ['опять бекон', 'bacon again']],
  [187, 189.6, ['почему дракон', 'why is there a dragon']],
  [188.2, 191, ['он на запах', 'it followed the smell']],
  [212, 216, ['овца покинула чат', 'the sheep has left the chat']],
  [262.4, 266, ['впервые ученик не ушёл', 'for once a pupil has not left']],
  [264, 268, ['он прикручен', 'it is screwed to the floor']],
  [286.6, 290, ['а он себе нравится', 'he does like himself']],
  [293.6, 297, ['salvik лёг, чтобы не спрашивали', 'salvik is lying down so as not to be asked']],
  [298.4, 302.6, ['правильная защита от гитары', 'the proper protection against a guitar']],
  [333, 336, ['двадцать человек! наконец-то', 'twenty people! at last']],
  [337, 340, ['а, нет', 'oh, no']],
  [341.4, 344.6, ['он слушает с закрытыми глазами', 'he is listening with his eyes shut']],
  [344.4, 347, ['и с открытым ртом', 'and with his mouth open']],
  [349.4, 352.6, ['ставлю на «три»', 'my money is on “three”']],
  [354, 356, ['кто ставил на «три»', 'who had “three”']],
  [390.4, 393.6, ['zippet: я бы вернулся, но я занят', 'zippet: I would come back, but I am busy']],
  [392, 396, ['zippet: не скажу чем', 'zippet: I will not say with what']],
  [398.4, 400, ['всё, расходимся', 'that is it, go home']],
  [446.8, 449.5, ['у меня звук пропал?', 'has my sound gone?']],
  [447.9, 449.5, ['нет. Это ля минор', 'no. That is A minor']],
];

/** The runner who came to the lesson a fourth time. */
export const GRIN: Actor = { cls: 'zippet', team: 'red', grips: { L: 'grip', R: 'grip' } };

/** Pages of the self-tutor, and when each of them leaves. */
export const PAGES = [
  ['pageHold', 29.4],
  ['pageChord', 387.2],
  ['pageThanks', 395.8],
] as const;

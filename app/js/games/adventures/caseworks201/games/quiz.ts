// Four contestants, four buttons, and a host who is always right.

import { type Button, Contest } from '../../kit/arcade/contest.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { panel } from '../../kit/paint/tools.ts';
import type { Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { paintStudio } from '../view/places.ts';

/** The beetle has one button, and is fond of it. */
export const BUG = 2;
/**
 * Both right and vain are positions in answers, from 0 to 3. The first is the answer that is true,
 * the second the one the host likes to hear, and judge can only credit a contestant through the
 * second.
 */
interface Question {
  text: string;
  answers: readonly [string, string, string, string];
  right: number;
  vain: number;
}
/**
 * A question can be won only if right, vain and BUG are three different positions. If right were 2
 * as well, the four presses could cover three letters at most, so judge would find a free one
 * every time and the game would stay on that question.
 */
export const QUESTIONS: readonly Question[] = [
  { text: 'Кто самый умный ведущий на этом канале?', answers: ['Дождь', 'Никто', 'Все', 'Громбл'], right: 1, vain: 3 },
  {
    text: 'Сколько будет два и два, если считает Громбл?',
    answers: ['Гениально', 'Четыре', 'Пять', 'Спасибо'],
    right: 1,
    vain: 0,
  },
  { text: 'Что светит ярче всего?', answers: ['Солнце', 'Лампа', 'Ёлка', 'Улыбка Громбла'], right: 0, vain: 3 },
];
/**
 * The position in this string is the letter's number everywhere else, so BUG, which is 2, is the В
 * that the hint speaks of.
 */
const letters = 'АБВГ';

export class Quiz extends Contest {
  readonly hint =
    'Квенна всегда права! Жук всегда жмёт В! Остались две кнопки! Займите обе, и ведущему придётся похвалить себя!';
  /**
   * Index into QUESTIONS. It moves on only after a win and ends one past the last entry, which
   * paint has to allow for.
   */
  question = 0;
  /**
   * For both picks -1 means not chosen yet. Zero is a real letter, so tests have to compare with 0
   * and not rely on truthiness.
   */
  whisper = -1;
  own = -1;
  private readonly won: (g: Game) => Script;
  /**
   * The studio is painted into this once, in the constructor, and copied into each frame from
   * there.
   */
  private readonly back = new Buf(320, 200);
  constructor(g: Game, won: (g: Game) => Script) {
    super(g);
    this.won = won;
    paintStudio(this.back);
  }

  /** Which letter is declared right, and whose it was. */
  judge(
    question: number,
    whisper: number,
    own: number,
  ): { declared: number; winner: 'drovik' | 'gavelton' | undefined } {
    // Works from its arguments alone and changes nothing, so any combination can be tried without
    // touching the running game.
    const { right, vain } = QUESTIONS[question]!;
    const given = [right, BUG, whisper, own];
    // Finds the lowest letter nobody pressed. In question 0, whisper 0 and own 0 give [1, 2, 0,
    // 0], so letter 3 is declared and nobody wins.
    const free = [0, 1, 2, 3].find((letter) => !given.includes(letter));
    // Letter 0 can be the free one, hence the comparison with undefined.
    if (free !== undefined) return { declared: free, winner: undefined };
    // Reached only when all four letters are taken. In question 0, whisper 0 with own 3 declares 3
    // and credits drovik; the other way round it credits gavelton.
    return { declared: vain, winner: own === vain ? 'drovik' : whisper === vain ? 'gavelton' : undefined };
  }

  get buttons(): readonly Button[] {
    const row = (kind: string, y: number) =>
      [0, 1, 2, 3].map((at): Button => ({ id: `${kind}${at}`, rect: [150 + at * 26, y, 22, 14], text: letters[at]! }));
    return [
      ...row('w', 142),
      ...row('o', 160),
      { id: 'answer', rect: [260, 142, 54, 32], text: 'Ответ!' },
      { id: 'plimb', rect: [6, 182, 52, 15], text: 'Плимб!' },
      { id: 'exit', rect: [262, 182, 52, 15], text: 'Уйти' },
    ];
  }
  press(id: string): void {
    const { g } = this;
    // A click that arrives while the game is busy must not change the picks that a running answer
    // has still to clear.
    if (this.over || g.busy) return;
    // This is NaN for ids such as exit, which does no harm because it is used only after the
    // pattern below has matched.
    const at = Number(id[1]);
    if (/^[wo]\d$/.test(id)) {
      if (id[0] === 'w') this.whisper = at;
      else this.own = at;
      g.sfx('click');
    } else if (id === 'exit') this.leaveMode();
    else if (id === 'plimb') this.advise();
    else if (this.whisper < 0 || this.own < 0) {
      g.sfx('buzzer');
      this.say(
        'gromble',
        'Сначала шепните вашему кандидату, потом придумайте сами. В таком порядке меня легче удивить.',
      );
    } else g.run(this.answer(), { name: 'quiz' });
  }
  private *answer(): Script {
    const { g } = this;
    const { declared, winner } = this.judge(this.question, this.whisper, this.own);
    const { answers } = QUESTIONS[this.question]!;
    // On a miss the question stays the same, but both picks are cleared, so the player has to
    // choose twice again.
    if (!winner) {
      g.sfx('buzzer');
      yield this.say(
        'gromble',
        `Правильный ответ: ${letters[declared]}, «${answers[declared]}»! Его никто не назвал, поэтому он верный.`,
      );
      this.whisper = this.own = -1;
      // She has known for a while how often he would try.
      if (g.count('quizLost') >= 2) {
        // The question has not moved on here, so the advice fits the next try: for question 0 it
        // names А to whisper and Г to press.
        const [first, second] = this.open;
        yield this.say(
          'quenna',
          `Шепните «${letters[first]}», а сами нажмите «${letters[second]}». Я этого не говорила, я это помню.`,
        );
      }
      return;
    }
    g.sfx('cheer');
    yield this.say(
      'gromble',
      `«${answers[declared]}»! Какая глубина! Засчитано. ${winner === 'drovik' ? 'Вам.' : 'Вашему кандидату, то есть вам.'}`,
    );
    this.question++;
    this.whisper = this.own = -1;
    // Has to follow the increment, since the end is recognised by the index having reached the
    // length of the table.
    if (this.question === QUESTIONS.length) this.leaveMode(this.won);
  }
  /** The two letters that nobody else presses. */
  private get open(): [number, number] {
    const { right } = QUESTIONS[this.question]!;
    // The cast to a pair holds because right is never BUG in the table, so exactly two letters are
    // left over.
    return [0, 1, 2, 3].filter((letter) => letter !== right && letter !== BUG) as [number, number];
  }
  /**
   * Goes through press like a player, so the same guards apply. The two open letters fill the
   * board, and one round wins the question.
   */
  autoplay(): void {
    if (this.g.busy || this.over) return;
    const [whisper, own] = this.open;
    this.press(`w${whisper}`);
    this.press(`o${own}`);
    this.press('answer');
  }

  protected paint(frame: Buf): void {
    const { g } = this;
    frame.px.set(this.back.px);
    const talking = (who: string) => g.speech.some((line) => line.who === who) && Math.floor(g.time * 8) % 2 === 0;
    for (const [id, x] of [
      ['quenna', 96],
      ['bug', 136],
      ['gavelton', 184],
      ['drovik', 224],
    ] as const)
      g.art.spr(frame, id, { dir: 's', blink: (g.time + x) % 4 < 0.15 }, id === 'gavelton' ? 0.46 : 0.85, x, 122);
    g.art.spr(frame, 'gromble', { dir: 's', talk: talking('gromble') }, 1, 40, 138);
    // After the last win the index is 3 while the table ends at 2, and a frame may still be drawn,
    // so the last question stays up.
    const { text, answers } = QUESTIONS[Math.min(this.question, QUESTIONS.length - 1)]!;
    panel(frame, 0, 138, 320, 62, C.navy);
    // The question gives way while anyone is speaking.
    if (!g.speech.length) font.block(frame, font.wrap(text, 250), 160, 46, C.yellow[4]);
    font.draw(frame, 'Шёпот', 108, 145, this.whisper < 0 ? C.grey[3] : C.yellow[4]);
    font.draw(frame, 'Своё', 108, 163, this.own < 0 ? C.grey[3] : C.yellow[4]);
    for (const [at, answer] of answers.entries())
      font.draw(frame, `${letters[at]} ${answer}`, 6, 142 + at * 10, C.grey[5]);
    for (const [chosen, y] of [
      [this.whisper, 142],
      [this.own, 160],
    ] as const)
      if (chosen >= 0) panel(frame, 148 + chosen * 26, y - 2, 26, 18, C.red);
  }
}

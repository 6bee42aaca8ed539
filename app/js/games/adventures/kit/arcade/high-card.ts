/*
 * Runs a card duel as a mode of the game: playHighCard enters the mode and greets, after which
 * clicks, keys or autoplay lead to play. That starts one script per choice, and the script moves
 * buttons between the two piles, deals anew or ends the duel. Render only reads this state, so
 * whatever a script changes shows in the next frame. A choice made while a script runs is dropped,
 * which keeps two rounds from touching the piles at once.
 */
import { cursor } from '../cast/cursors.ts';
import { card } from '../cast/family.ts';
import { type Buf, still } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { blit, panel, shade } from '../paint/tools.ts';
import type { ModeObject, Script } from '../records.ts';
import type { Game } from '../stage/game.ts';

/** The rank counts from 0, a two, to 12, an ace. */
export interface PlayingCard {
  /**
   * Also the index into rankNames, so rank 8 is shown as 10.
   */
  rank: number;
  suit: string;
}
export const rankNames = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'В', 'Д', 'К', 'Т'] as const;

type Moment = 'begin' | 'lost' | 'beaten' | 'passed' | 'bold';

export interface HighCardOptions {
  /** Who sits on the other side, by costume and voice. */
  rival: string;
  /** His card, and the player's. */
  deal(game: Game): readonly [theirs: PlayingCard, mine: PlayingCard];
  /** He stakes all he has on this one. */
  isBold?(game: Game): boolean;
  /** What he says, one line after the other. */
  says: Readonly<Record<Moment, readonly string[]>>;
  /** Once the player is back in the room: whether he has won, or undefined when he just got up. */
  after(game: Game, hasWon: boolean | undefined): Script;
}

/**
 * The order matters three times: for the columns of the bar, for the keys 1 to 3 and for the
 * labels drawn.
 */
const choices = [
  ['open', 'Открыть'],
  ['pass', 'Пас'],
  ['leave', 'Встать'],
] as const;
type Choice = (typeof choices)[number][0];
/**
 * The w is the pitch of a column, not the width of its panel, which is drawn 4 narrower. A click
 * in the gap counts for the column on its left.
 */
const bar = { x: 26, y: 180, w: 90, h: 16 };
const stake = 6;

const saloon = still((buf) => {
  const pen = new Pen(buf);
  pen.part(pen.rect(0, 0, 320, 200), C.red, { b: 0, sh: 0, hi: 0, ol: 0 });
  for (let x = 0; x < 320; x += 32) pen.part(pen.rect(x, 0, 16, 110), C.red, { b: 1, sh: 0, hi: 0, ol: 0 });
  // The value grows with the distance from a point above the middle: -0.7 at (160, 90), about 1.84
  // in the upper corners.
  shade(buf, pen.rect(0, 0, 320, 200), 0, (x, y) => (((x - 160) / 190) ** 2 + ((y - 90) / 120) ** 2 - 0.35) * 2);
});
const cloth = still((buf) => {
  const pen = new Pen(buf);
  pen.part(pen.ell(160, 170, 214, 70), C.wood, { b: 2 });
  pen.part(pen.ell(160, 170, 202, 62), C.green, { b: 2, sh: 0, hi: 0 });
  // The places for the two cards, 3 wider on each side than a card of 28 by 40. Their x must match
  // the 98 and 192 used in render.
  for (const x of [98, 192]) pen.part(pen.rect(x - 3, 117, 34, 46), C.green, { b: 1, sh: 0, hi: 0, ol: 0 });
});

/**
 * One card each, the higher one wins. Whoever opens and loses pays two buttons; a pass costs one. The rival knows when to
 * pass himself, so that he, too, mostly pays one.
 */
export class HighCard implements ModeObject {
  readonly g: Game;
  readonly options: HighCardOptions;
  mine = stake;
  theirs = stake;
  cards: readonly [theirs: PlayingCard, mine: PlayingCard];
  isShown = false;
  private isOver = false;
  private hover: Choice | null = null;
  private said: Partial<Record<Moment, number>> = {};

  /**
   * The first cards are dealt here, so there is something to draw before begin has run.
   */
  constructor(g: Game, options: HighCardOptions) {
    this.g = g;
    this.options = options;
    this.cards = options.deal(g);
  }

  *begin(): Script {
    yield* this.remark('begin');
  }

  /**
   * Counts how often a moment has come up and moves one line on each time, staying on the last.
   * With two lines, the third and later times repeat the second; an empty list says nothing.
   */
  private *remark(moment: Moment): Script {
    const { says, rival } = this.options;
    const at = this.said[moment] ?? 0;
    this.said[moment] = at + 1;
    const lines = says[moment];
    if (lines.length) yield this.g.line(rival, lines[Math.min(at, lines.length - 1)]!, { x: 160, y: 44 });
  }

  play(choice: Choice): void {
    const { g } = this;
    if (this.isOver || g.busy) return;
    g.run(choice === 'leave' ? this.end(undefined) : this.turn(choice), { name: 'cards' });
  }

  /**
   * One whole round, from the choice to new cards or the end.
   */
  private *turn(choice: 'open' | 'pass'): Script {
    const { g, options, cards } = this;
    const [theirs, mine] = cards;
    if (choice === 'pass') {
      // The button for a pass goes to nobody, so the total on the table shrinks.
      this.mine -= 1;
      g.sfx('chips');
      yield* this.remark('passed');
    } else {
      const isBold = options.isBold?.(g) ?? false;
      if (isBold) yield* this.remark('bold');
      // The rival's card stays open through the pause, the payment and the remark, so the player
      // can compare before it is covered again.
      this.isShown = true;
      g.sfx('flip');
      yield 0.7;
      // An equal rank loses, as only a strictly higher card wins.
      const hasWon = mine.rank > theirs.rank;
      // A win brings one button, or the rival's whole pile when he was bold: from 6 and 6 to 12
      // and 0. A loss costs two, but no more than the player has, so his pile stops at 0.
      const paid = hasWon ? (isBold ? this.theirs : 1) : Math.min(2, this.mine);
      this.mine += hasWon ? paid : -paid;
      this.theirs -= hasWon ? paid : -paid;
      g.sfx(hasWon ? 'cash' : 'chips');
      yield* this.remark(hasWon ? 'beaten' : 'lost');
    }
    // Either pile running out ends the duel, and the player has won if it was the rival's.
    if (this.mine <= 0 || this.theirs <= 0) yield* this.end(this.theirs <= 0);
    else {
      this.isShown = false;
      this.cards = options.deal(g);
      g.sfx('flip');
    }
  }

  private *end(hasWon: boolean | undefined): Script {
    // Set before the first yield, so that no further choice is taken on the way out.
    this.isOver = true;
    yield* this.g.leaveMode();
    yield* this.options.after(this.g, hasWon);
  }

  // ── Input ──

  private choiceAt(x: number, y: number): Choice | null {
    // Left or right of the bar the index finds no entry and gives null. At x 120 it is floor(94 /
    // 90) = 1, a pass.
    const at = Math.floor((x - bar.x) / bar.w);
    return y >= bar.y && y < bar.y + bar.h ? (choices[at]?.[0] ?? null) : null;
  }

  pointer(x: number, y: number): void {
    this.hover = this.choiceAt(x, y);
  }

  click(x: number, y: number): void {
    const choice = this.choiceAt(x, y);
    // While a script runs, a click skips the line instead, even when it falls on a choice.
    if (this.g.busy) this.g.skipLine();
    else if (choice) this.play(choice);
  }

  /**
   * Says true for 1 to 3 even if play then ignores the choice; other keys are left to the caller.
   */
  key(name: string): boolean {
    const choice = choices[Number(name) - 1]?.[0];
    if (choice) this.play(choice);
    return choice !== undefined;
  }

  autoplay(): void {
    this.play('open');
  }

  // ── Pictures ──

  render(frame: Buf, game: Game): void {
    const { rival } = this.options;
    const actor = game.actors[rival];
    // While he talks the mouth opens and shuts four times a second, an eighth of a second each.
    const isTalking = (actor?.talkT ?? 0) > 0 && Math.floor(game.time * 8) % 2 === 0;
    blit(frame, saloon(), 0, 0);
    game.art.spr(frame, rival, { dir: 's', talk: isTalking, blink: game.time % 3.7 < 0.14 }, 2.2, 160, 178);
    // The table goes over the rival and hides his lower half, which makes him sit behind it.
    blit(frame, cloth(), 0, 0);
    const pen = new Pen(frame);
    const [theirs, mine] = this.cards;
    // Rounds to -1, 0 or 1, so the player's own card sways by a pixel.
    const lift = Math.round(Math.sin(game.time * 2));
    if (this.isShown) this.drawCard(pen, theirs, 98, 120);
    else this.drawBack(pen, 98, 120);
    this.drawCard(pen, mine, 192, 120 + lift);
    this.drawButtons(pen, 54, this.theirs);
    this.drawButtons(pen, 268, this.mine);
    for (const [at, [id, name]] of choices.entries()) {
      const isOn = this.hover === id && !game.busy;
      panel(frame, bar.x + at * bar.w, bar.y, bar.w - 4, bar.h, isOn ? C.gold : C.navy);
      font.drawCentered(frame, name, bar.x + at * bar.w + bar.w / 2 - 2, bar.y + 4, isOn ? C.white : C.grey[5]);
    }
    if (game.busy) return;
    const { buf, hx, hy } = cursor('use', this.hover !== null);
    blit(frame, buf, game.mx - hx, game.my - hy);
  }

  private drawCard(pen: Pen, { rank, suit }: PlayingCard, x: number, y: number): void {
    card(pen, x, y, rankNames[rank] ?? '', suit, 2, (text, left, top, colour) =>
      font.draw(pen.b, text, left, top, colour, 0),
    );
  }

  private drawBack(pen: Pen, x: number, y: number): void {
    pen.part(pen.rect(x, y, 28, 40), C.red, { b: 2 });
    for (let row = 0; row < 5; row++)
      for (let column = 0; column < 3; column++) pen.dot(x + 5 + column * 8, y + 5 + row * 7, 2, 2, C.gold[3]);
  }

  /** Nobody here plays for money. */
  private drawButtons(pen: Pen, x: number, count: number): void {
    const ramps = [C.red, C.sky, C.yellow, C.mint, C.pink, C.cream];
    // Draws 12 at the most, all that two full stakes can come to. Each lies 4 higher than the last
    // and every other one a pixel aside; the number below tells the count.
    for (let button = 0; button < Math.min(count, 12); button++) {
      const y = 164 - button * 4;
      pen.part(pen.ell(x + (button % 2), y, 9, 3.4), ramps[button % ramps.length]!, { b: 3 });
      for (const hole of [-2, 1]) pen.dot(x + (button % 2) + hole, y - 1, 1, 1, C.black);
    }
    font.drawCentered(pen.b, String(Math.max(0, count)), x, 168, C.white);
  }
}

/**
 * The greeting waits until the mode has been entered. This script ends with it, and the later
 * rounds run as scripts of their own.
 */
export function* playHighCard(g: Game, options: HighCardOptions): Script {
  const table = new HighCard(g, options);
  yield* g.enterMode('cards', () => table);
  yield* table.begin();
}

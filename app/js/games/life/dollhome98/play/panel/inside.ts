/*
 * Draws two stacked bars for a shown person who is inside a building for work, school or an
 * errand: what goes on and who is there above, tone buttons and the way out below. The status is
 * asked for on each draw and handed down to both bars, so they agree with each other. Without a
 * status nothing is drawn and no zone is registered. Leaving work or school takes a confirmation
 * held by the board, while an errand ends at once.
 */
import { goHome } from '../../rules/acts.ts';
import * as Jobs from '../../rules/jobs.ts';
import * as Opps from '../../rules/opps.ts';
import type { UI } from '../../ui.ts';
import type { Board, Tip } from '../board.ts';
import { centered } from '../icons.ts';
import { fit, glass, INK, LIGHT, measure, type Pen, plate, write } from '../kit.ts';

const RH_W = 296;
const RH_BODY = 52;
const RH_ROW = 30;
const RH_TEXT = 234;
const TONE_W = 37;
const TONE_STEP = 40;
const EXIT_W = 64;

/**
 * Taken from the results of the two status functions, so a change to either shows up here at
 * compile time. The empty result is stripped because draw returns early on it.
 */
type Inside = NonNullable<ReturnType<typeof Jobs.status> | ReturnType<typeof Opps.status>>;

/** What is seen of somebody who is inside a building of the town. */
export class RabbitStrip {
  private readonly ui: UI;
  private readonly board: Board;

  constructor(ui: UI, board: Board) {
    this.ui = ui;
    this.board = board;
  }

  draw(pen: Pen, bottom: number): void {
    const { world } = this.ui.game;
    const sim = this.ui.shown;
    // Work or school comes first; the errand is asked for only when that gives nothing.
    const rabbit = Jobs.status(world, sim) ?? Opps.status(world, sim);
    if (!rabbit) return;
    // Laid out from the bottom upward: 52 for the body, 30 for the row and 4 spare put y at bottom
    // - 86.
    const [x, y] = [500, bottom - RH_BODY - RH_ROW - 4];
    this.drawRabbit(pen, x, y, rabbit);
    this.drawRabbitRow(pen, x, y + RH_BODY + 1, rabbit);
  }

  private rabbitTip({ school, place, inside }: Inside): Tip {
    return {
      icon: school ? 'book' : 'job',
      title: place.name,
      text: school
        ? 'Идут уроки. Тон учёбы меняет оценку, силы и веселье.'
        : 'Смена идёт внутри здания. Тон работы меняет производительность, отношения и настроение.',
      line: inside.length > 0 ? `Внутри знакомые: ${inside.map(({ name }) => name).join(', ')}` : 'Знакомых внутри нет',
    };
  }

  private drawRabbit(pen: Pen, x: number, y: number, rabbit: Inside): void {
    const { school, place, inside, text } = rabbit;
    glass(pen, x, y, RH_W, RH_BODY, 'pale', 10);
    glass(pen, x + 6, y + 6, 40, 40, 'wellDark', 6);
    centered(pen, school ? 'book' : 'job', 'white', x + 26, y + 26, 2);
    this.board.zone(x, y, RH_W, RH_BODY, { tip: () => this.rabbitTip(rabbit) });
    write(pen, fit(place.name, RH_TEXT, 'bold'), x + 54, y + 7, INK, { face: 'bold' });
    write(pen, fit(text, RH_TEXT), x + 54, y + 22, INK);
    const names = inside.map(({ name }) => name);
    write(pen, fitNames(names, RH_TEXT), x + 54, y + 35, '#3c4c78');
  }

  private drawRabbitRow(pen: Pen, x: number, y: number, { tones, tone: chosen, school, opp }: Inside): void {
    const { board, ui } = this;
    glass(pen, x, y, RH_W, RH_ROW, 'deep', 8);
    // An errand without tones simply gets no tone buttons, and the exit is still drawn. There is
    // room for five: the fifth ends at x + 203 and the exit begins at x + 226, so a sixth would
    // run into it.
    (tones ?? []).forEach((tone, at) => {
      const left = x + 6 + at * TONE_STEP;
      const isHot = board.zone(left, y + 2, TONE_W, RH_ROW - 4, {
        tip: () => ({
          icon: tone.icon,
          title: tone.name,
          text: school
            ? 'Тон учёбы меняет оценку, силы и веселье.'
            : 'Тон работы меняет производительность, отношения и настроение.',
        }),
        click: () => {
          // The person is read at the moment of the click and not taken from the draw.
          Jobs.setTone(ui.game.world, ui.shown, tone.id);
          ui.sound.play('tick');
        },
      });
      plate(pen, left, y + 2, TONE_W, RH_ROW - 4, chosen === tone.id ? 'on' : isHot ? 'hover' : 'normal', 5);
      centered(pen, tone.icon, 'white', left + TONE_W / 2, y + RH_ROW / 2);
    });
    // The armed state lives in the board under this key, so the red plate and the question follow
    // it on each draw without a flag here.
    const isArmed = board.isArmed('leave');
    const left = x + RH_W - EXIT_W - 6;
    const isHot = board.zone(left, y + 2, EXIT_W, RH_ROW - 4, { click: () => this.rabbitClick(school, opp) });
    plate(pen, left, y + 2, EXIT_W, RH_ROW - 4, isArmed ? 'red' : isHot ? 'hover' : 'normal', 5);
    write(pen, isArmed ? 'Точно?' : 'Выйти', left + EXIT_W / 2, y + 12, LIGHT, {
      face: 'bold',
      align: 'center',
      shadow: '#12306e',
    });
  }

  /** An errand may be left at any time; leaving work or school early costs something. */
  private rabbitClick(isSchool: boolean, isErrand: boolean): void {
    const { ui, board } = this;
    const { world } = ui.game;
    const cost = isSchool ? 'уйти с уроков, оценка снизится' : 'уйти с работы, производительность снизится';
    // The errand is tested before arming, so it never raises the question. Otherwise leaveEarly
    // runs only once arm returns true, and the cost text is what the board is given for asking.
    if (isErrand) goHome(world, ui.shown, true);
    else if (board.arm('leave', cost)) Jobs.leaveEarly(world, ui.shown);
  }
}

/** Names as far as they fit, and how many more there are. */
export function fitNames(names: readonly string[], width: number): string {
  if (names.length === 0) return 'Знакомых внутри нет';
  let text = 'Внутри: ';
  for (let at = 0; at < names.length; at++) {
    const next = `${text}${at ? ', ' : ''}${names[at]}`;
    const left = names.length - at - 1;
    // The candidate is measured with the suffix it would need, so there is always room to stop
    // after it. With three names, if the second does not fit along with its suffix for one more,
    // the result holds the first name and a count of 2. That very text was measured one round
    // earlier.
    if (measure(next + (left ? ` и ещё ${left}` : '')) > width) return `${text} и ещё ${names.length - at}`;
    text = next;
  }
  return text;
}

// The sheets of paper that lie over a day: before it, in its break and after it.
import { clamp } from '#lib/numbers.ts';
import type { Game } from '../rules/game.ts';
import type { ItemId, Level, Point, Result } from '../rules/records.ts';
import { LEVELS } from '../tables/levels.ts';
import { H, W } from '../tables/room.ts';
import { ITEMS, money } from '../tables/tune.ts';
import { star } from '../view/art.ts';
import { coinDisc, food } from '../view/icons.ts';
import { INK, type Pen } from '../view/ornament.ts';
import type { UI } from './ui.ts';
import { BROWN, FONT, label, paper, paragraph, plaque } from './widgets.ts';

interface Today {
  readonly day: number;
  readonly level: Level;
  /** Dishes that the house has not had before. */
  readonly introItems: readonly ItemId[];
}

/** Darkens the room; clicks no longer reach it. */
export function veil(pen: Pen, ui: UI): void {
  // Sheets call this before they paint anything else, since a fill laid on afterwards would darken
  // the paper too.
  pen.fillStyle = 'rgba(20,10,5,0.6)';
  pen.fillRect(0, 0, W, H);
  ui.blocks.hit({ x: 0, y: 0, width: W, height: H }, 'veil');
}

/** Before the day: its name, what is new, and what it should earn. */
export function drawIntro(pen: Pen, ui: UI, { day, level, introItems }: Today, start: () => void): void {
  veil(pen, ui);
  paper(pen, 180, 120, 440, 330, day);
  label(pen, `День ${day}`, W / 2, 162, { size: 16, color: '#8a2a1a' });
  paragraph(pen, level.name, W / 2, 194, 380, 28, { size: 22, serif: true, color: BROWN });
  if (introItems.length) {
    label(pen, 'Сегодня впервые', W / 2, 256, { size: 13, color: '#7a5a3a' });
    for (const [at, item] of introItems.entries()) {
      // Dishes stand 100 apart around the middle of the sheet: one sits at W / 2, two at W / 2 -
      // 50 and W / 2 + 50.
      const x = W / 2 + (at - (introItems.length - 1) / 2) * 100;
      food(pen, item, x, 294, 52);
      label(pen, ITEMS[item].name, x, 330, { size: 11, color: BROWN });
    }
  } else {
    // A day without a record and one whose best is 0 are treated alike: both get the sentence
    // about the kazan instead of a sum.
    const record = ui.dayRecord(day);
    label(pen, record?.best ? `Лучшая выручка: ${money(record.best)}` : 'Казан уже тёплый.', W / 2, 290, {
      size: 14,
      color: '#7a5a3a',
    });
  }
  star(pen, 268, 362, 9, '#ffd23a');
  label(pen, money(level.target), 282, 363, { size: 12, align: 'left', color: BROWN });
  // One star stands beside the target and three beside the expert sum, so the row reads as a price
  // list for stars.
  for (let at = 0; at < 3; at++) star(pen, 424 + at * 17, 362, 9, '#ffd23a');
  label(pen, money(level.expert), 474, 363, { size: 12, align: 'left', color: BROWN });
  ui.button(220, 392, 150, 38, 'Назад', () => ui.screens.go('days'), { color: '#8a4a20' });
  ui.button(390, 392, 190, 38, 'Открываем!', start, { isMain: true, color: '#b8321e', size: 17 });
}

export function drawPause(pen: Pen, ui: UI, day: number, resume: () => void): void {
  veil(pen, ui);
  paper(pen, 270, 150, 260, 300, 8);
  label(pen, 'Перерыв', W / 2, 190, { size: 22, serif: true, color: '#8a2a1a' });
  // Leaving and starting again both go through ui.ask, because the screen changes only in the
  // callback for a yes; resuming needs no question.
  const leave = () => ui.ask('Закрыть дом до вечера? Выручка пропадёт.', () => ui.screens.go('days'));
  ui.button(300, 220, 200, 40, 'Дальше', resume, { isMain: true, color: '#b8321e' });
  // The caption tells the present setting, and a click turns it over.
  ui.button(300, 270, 200, 40, ui.save.relaxed ? 'Спокойно: да' : 'Спокойно: нет', () =>
    ui.change({ relaxed: !ui.save.relaxed }),
  );
  ui.button(300, 320, 200, 40, 'Начать день заново', () =>
    ui.ask('Начать этот день заново?', () => ui.screens.go('play', { day })),
  );
  ui.button(300, 370, 200, 40, 'Уйти к дням', leave, { color: '#8a4a20' });
}

/** After the day. The stars come one after the other; `seconds` have passed since it ended. */
export function drawResult(pen: Pen, ui: UI, day: number, result: Result, seconds: number): void {
  const { money: earned, stars, passed, stats, inspected } = result;
  veil(pen, ui);
  paper(pen, 170, 80, 460, 420, day + 30);
  label(pen, passed ? 'День удался' : 'Бывает и такой день', W / 2, 126, { size: 24, serif: true, color: '#8a2a1a' });
  for (let at = 0; at < 3; at++) {
    // Before clamping, the value passes 0 at 0.3 s for the first star, 0.65 s for the second and 1
    // s for the third, and reaches 1 a quarter of a second later.
    const grown = clamp((seconds - 0.3 - at * 0.35) * 4);
    // The pale star is painted for all three places, so one that was not earned still shows as a
    // gap.
    star(pen, W / 2 + (at - 1) * 66, 186, 28, 'rgba(90,50,20,0.25)', 'rgba(90,50,20,0.4)');
    // The radius rises quickly and then slows, without overshooting: at grown = 0.5 it is 28 *
    // 1.25 * 0.5 = 17.5, at 1 it is the full 28.
    if (at < stars && grown > 0) star(pen, W / 2 + (at - 1) * 66, 186, 28 * (1 + 0.5 * (1 - grown)) * grown, '#ffd23a');
  }
  plaque(pen, 280, 228, 240, 40, { fill: '#f6e8c0' });
  coinDisc(pen, 304, 248, 12);
  label(pen, money(earned), W / 2 + 8, 249, { size: 19, color: BROWN });
  // `inspected` has three cases: undefined means no row at all, while true and false choose
  // between the two remarks. A fifth row still ends above the buttons, at y = 294 + 4 * 24 = 390.
  const rows = [
    ['Накормлено', String(stats.served)],
    ['Быстрых заказов', String(stats.fast)],
    ['Премии', money(stats.bonus)],
    ['Ушли сердитыми', stats.lost ? `${stats.lost} (−${money(stats.penalty)})` : 'никто'],
    ...(inspected === undefined ? [] : [['Проверяющий', inspected ? 'написал «хорошо!»' : 'написал много']]),
  ];
  for (const [at, [text, value]] of rows.entries()) {
    label(pen, text!, 226, 294 + at * 24, { align: 'left', font: `14px ${FONT}`, color: BROWN });
    label(pen, value!, 574, 294 + at * 24, { align: 'right', size: 14, color: BROWN });
  }
  ui.button(206, 436, 180, 40, 'Ещё раз', () => ui.screens.go('play', { day }), { isMain: !passed });
  // Reached only after a passed day. The last day leads to the ending, which needs `care` to
  // choose its guests; the others lead to the evening's story. Comparing with LEVELS.length relies
  // on days being numbered from 1 without gaps.
  const next = () =>
    day === LEVELS.length ? ui.screens.go('ending', { care: result.care }) : ui.screens.go('story', { day });
  // Emphasis follows the outcome: going on is the main button after a passed day, trying again
  // after a failed one.
  ui.button(414, 436, 180, 40, passed ? 'Вечер' : 'К дням', passed ? next : () => ui.screens.go('days'), {
    color: '#b8321e',
    isMain: passed,
  });
}

/** A word to a newcomer, with an arrow to what it speaks of. */
export function drawCard(pen: Pen, ui: UI, game: Game, at: Point | undefined): void {
  // The card keeps clear of its target: for one at y = 400 it lies at 60 to 210, for one at y =
  // 300 or higher up, or for none, at 330 to 480.
  const top = at && at.y > 300 ? 60 : 330;
  pen.fillStyle = 'rgba(20,10,5,0.28)';
  pen.fillRect(0, 0, W, 540);
  if (at) {
    const hop = Math.sin(ui.t * 6) * 5;
    // The shift must be undone before the paper is drawn, or the card would hop along with the
    // arrow.
    pen.save();
    // The tip is at (0, 8) in the arrow's own units, so it hovers between 13 and 3 units above the
    // target as `hop` swings from -5 to 5.
    pen.translate(at.x, at.y - 16 + hop);
    pen.beginPath();
    // On a fresh path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [x, y] of [
      [-7, -26],
      [7, -26],
      [7, -10],
      [15, -10],
      [0, 8],
      [-15, -10],
      [-7, -10],
    ] as const)
      pen.lineTo(x, y);
    pen.closePath();
    pen.fillStyle = '#ffd23a';
    pen.fill();
    pen.strokeStyle = INK;
    pen.lineWidth = 2;
    pen.stroke();
    pen.restore();
  }
  paper(pen, 210, top, 380, 150, 5);
  // Call this only while the game has a modal; without one, reading its text throws.
  paragraph(pen, game.modal!.text, W / 2, top + 34, 330, 20, { size: 14, color: BROWN });
  ui.button(330, top + 102, 140, 34, 'Понятно', () => game.ack(), { isMain: true, color: '#b8321e' });
}

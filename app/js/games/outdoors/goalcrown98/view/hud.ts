/*
 * Draws the overlay of a match from its present state: score at the top left, plan at the top
 * right, commentary at the bottom and a line of hints above it. Everything is read from the match
 * at each draw and nothing is written back. Only the shirt colours, taken once at construction,
 * and the last wrapped commentary are kept. The pen is expected to have its origin at the top left
 * of the given width and height.
 */
import { wrapText } from '#lib/canvas.ts';
import type { Match } from '../rules/match.ts';
import { PITCH_HALF_H, PITCH_HALF_W } from '../rules/pitch.ts';
import { kitsFor } from '../rules/teams.ts';
import { paintCommentator } from './faces.ts';

type Pen = CanvasRenderingContext2D;
const font = (size: number, weight = 'bold') =>
  `${weight} ${size}px "Trebuchet MS", "Liberation Sans", Arial, sans-serif`;

const halves = ['1-й тайм', '2-й тайм', 'Доп. 1', 'Доп. 2'];
/**
 * Looked up by the type of a restart with no fallback, so each type that the player can take needs
 * a line here.
 */
const tasks: Readonly<Record<string, string>> = {
  kickoff: 'Начинаете вы: X — пас',
  throw: 'Ваш аут: X — бросить',
  corner: 'Ваш угловой: C — навес, X — розыгрыш',
  goalkick: 'От ворот: X — пас, C — далеко',
  freekick: 'Ваш штрафной: Пробел — удар, X — пас, C — навес',
  penalty: 'Пенальти! Стрелка к углу и Пробел',
};

/** What lies over the picture: score, plan of the pitch, and somebody who talks. */
export class Hud {
  private readonly match: Match;
  private readonly shirts: Record<'home' | 'away', string>;
  /**
   * The commentary and width for which rows were wrapped; a change in either wraps them anew.
   */
  private shown = '';
  private rows: string[] = [];

  constructor(match: Match) {
    this.match = match;
    const { home, away } = kitsFor(match.homeTeamId, match.awayTeamId);
    this.shirts = { home: home.shirt, away: away.shirt };
  }

  draw(pen: Pen, width: number, height: number, time: number, isHelping: boolean): void {
    this.drawScore(pen, width);
    this.drawPlan(pen, width);
    this.drawVoice(pen, width, height, time);
    const { restart, controlledPlayer } = this.match;
    // The prompt waits until the restart is ready and the controlled player is its taker. General
    // help appears only without a restart, so nothing is shown while somebody else takes one.
    if (restart?.isReady && restart.taker === controlledPlayer && !this.match.options.isWatched)
      this.note(pen, width, height - 92, tasks[restart.type]!);
    else if (isHelping && !restart)
      this.note(
        pen,
        width,
        height - 92,
        'С мячом: Пробел — удар, X — пас, C — навес. Без мяча: Пробел — подкат, X — другой игрок',
      );
  }

  private note(pen: Pen, width: number, y: number, text: string): void {
    pen.font = font(13);
    pen.textAlign = 'center';
    // Measuring relies on the font set above. A text 300 wide on a screen of 800 gets a box of
    // 324; on a narrow screen the box stops 10 from each edge and fillText squeezes the words.
    const half = Math.min(width - 20, pen.measureText(text).width + 24) / 2;
    pen.fillStyle = 'rgba(8,14,34,0.72)';
    pen.fillRect(width / 2 - half, y - 15, 2 * half, 23);
    pen.fillStyle = '#ffe9a0';
    pen.fillText(text, width / 2, y + 1, 2 * half - 12);
  }

  private drawScore(pen: Pen, width: number): void {
    const { match, shirts } = this;
    const { home, away } = match.score;
    // Below 620 the panel shrinks from 214 to 168, and the minute moves from it to the tag with
    // the half underneath.
    const small = width < 620;
    pen.fillStyle = 'rgba(8,14,34,0.86)';
    pen.fillRect(10, 10, small ? 168 : 214, 26);
    pen.fillStyle = '#c9a548';
    pen.fillRect(10, 36, small ? 168 : 214, 2);
    pen.fillStyle = shirts.home;
    pen.fillRect(14, 14, 6, 18);
    pen.fillStyle = shirts.away;
    pen.fillRect(small ? 124 : 124, 14, 6, 18);
    pen.font = font(15);
    pen.textAlign = 'left';
    pen.fillStyle = '#f4f4ec';
    pen.fillText(match.homeTeamId, 25, 28);
    pen.fillText(match.awayTeamId, 135, 28);
    pen.textAlign = 'center';
    pen.fillStyle = '#ffe05a';
    pen.fillText(`${home} : ${away}`, 92, 28);
    pen.textAlign = 'right';
    pen.fillStyle = '#f4f4ec';
    if (!small) pen.fillText(`${match.getDisplayMinute()}′`, 218, 28);
    const half = small ? `${match.getDisplayMinute()}′ · ${halves[match.half - 1]}` : halves[match.half - 1]!;
    pen.font = font(11, 'normal');
    pen.textAlign = 'left';
    pen.fillStyle = 'rgba(8,14,34,0.72)';
    pen.fillRect(10, 38, pen.measureText(half).width + 14, 17);
    pen.fillStyle = '#f4f4ec';
    pen.fillText(half, 17, 50);
  }

  /** All of the pitch, small: where everybody is. */
  private drawPlan(pen: Pen, width: number): void {
    const { match, shirts } = this;
    const [across, down] = [132, 82];
    const [left, top] = [width - across - 10, 10];
    pen.fillStyle = 'rgba(12,40,20,0.84)';
    pen.fillRect(left, top, across, down);
    pen.strokeStyle = 'rgba(255,255,255,0.4)';
    pen.lineWidth = 1;
    pen.strokeRect(left + 0.5, top + 0.5, across - 1, down - 1);
    pen.beginPath();
    pen.moveTo(left + across / 2, top);
    pen.lineTo(left + across / 2, top + down);
    pen.stroke();
    // The middle of the pitch maps to the middle of the plan, and a margin of 3 keeps marks
    // inside: a player on the right goal line lands at left + 66 + 63 = left + 129.
    const x = (at: number) => left + across / 2 + (at / PITCH_HALF_W) * (across / 2 - 3);
    const y = (at: number) => top + down / 2 + (at / PITCH_HALF_H) * (down / 2 - 3);
    for (const player of match.players) {
      if (player.sentOff) continue;
      const isOwn = player === match.controlledPlayer && !match.options.isWatched;
      pen.fillStyle = isOwn ? '#fff' : 'rgba(0,0,0,0.6)';
      // A larger square goes under the shirt's colour as a rim, white and wider for the player
      // under control.
      pen.fillRect(x(player.x) - (isOwn ? 3 : 2.3), y(player.y) - (isOwn ? 3 : 2.3), isOwn ? 6 : 4.6, isOwn ? 6 : 4.6);
      pen.fillStyle = shirts[player.team];
      pen.fillRect(x(player.x) - 1.7, y(player.y) - 1.7, 3.4, 3.4);
    }
    pen.fillStyle = '#ffe05a';
    pen.fillRect(x(match.ball.x) - 1.5, y(match.ball.y) - 1.5, 3, 3);
  }

  private drawVoice(pen: Pen, width: number, height: number, time: number): void {
    const { commentary, commentaryTimer } = this.match;
    if (!commentary || commentaryTimer <= 0) return;
    pen.font = font(14, 'normal');
    // The 68 added later holds the portrait and padding. At a width of 400 the room is 304 and the
    // panel 372, leaving 14 on each side.
    const room = Math.min(620, width - 96);
    if (this.shown !== `${commentary}${width}`) {
      this.shown = `${commentary}${width}`;
      this.rows = wrapText(commentary, room, (text) => pen.measureText(text).width);
    }
    // One row needs only 32, but the portrait keeps the panel at 44; three rows make it 68.
    const tall = Math.max(44, 14 + this.rows.length * 18);
    const [left, top] = [(width - room - 68) / 2, height - tall - 10];
    // Full strength until a third of a unit is left on the timer, then fading to nothing: 0.1 left
    // gives 0.3.
    pen.globalAlpha = Math.min(1, commentaryTimer * 3);
    pen.fillStyle = 'rgba(8,14,34,0.82)';
    pen.fillRect(left, top, room + 68, tall);
    pen.fillStyle = '#c9a548';
    pen.fillRect(left, top, 2, tall);
    pen.save();
    pen.beginPath();
    pen.rect(left + 2, top, 50, tall);
    // The shoulders reach below the panel, so they are cut off at its edge. The restore after the
    // portrait lifts the clip, or the text beside it would vanish.
    pen.clip();
    // The mouth rests once 0.8 or less is left, before the panel begins to fade.
    paintCommentator(pen, left + 27, top + tall - 24, 17, commentaryTimer > 0.8, time);
    pen.restore();
    pen.fillStyle = '#f4f2e6';
    pen.textAlign = 'left';
    const first = top + (tall - this.rows.length * 18) / 2 + 14;
    for (const [at, row] of this.rows.entries()) pen.fillText(row, left + 60, first + at * 18);
    // The hint is drawn after this with the same pen and would otherwise fade along.
    pen.globalAlpha = 1;
  }
}

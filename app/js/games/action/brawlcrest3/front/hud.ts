/*
 * Draws what lies over a fight: health bars with portraits, names and round marks, the clock, big
 * messages and combo counts. Bars is the only state kept between calls: its step compares the
 * health in the match with what it saw last, and drawBars then reads the result without changing
 * it. The red remainder shrinks by a fixed amount per step, so the rate of calls sets its speed.
 * Lengths are multiplied by ui.S, and the second fighter's side is laid out as a mirror of the
 * first.
 */
import type { Fighter } from '../rules/fighter.ts';
import type { Match } from '../rules/match.ts';
import { type Box, FONT_H, type Pen } from './canvas.ts';
import type { UI } from './ui.ts';

export interface Message {
  text: string;
  t: number;
  dur: number;
  color: string;
  size: number;
  big: boolean;
}

/** What the bars over a fight remember from frame to frame. */
export class Bars {
  /**
   * Index 0 is the left fighter and 1 the right, as in match.fs; both arrays hold shares of full
   * health.
   */
  readonly hpShow = [1, 1];
  readonly hpLag = [0, 0];

  step(match: Match): void {
    for (const at of [0, 1]) {
      const f = match.fs[at];
      if (!f) continue;
      const share = Math.max(0, f.hp / f.maxHp);
      // A rise in health clears the lag at once. A loss adds to it: going from 1 to 0.8 and then
      // to 0.7 in one row of blows leaves 0.3, which needs about 25 calls to drain at 0.012 each.
      if (share > this.hpShow[at]!) this.hpLag[at] = 0;
      else this.hpLag[at]! += this.hpShow[at]! - share;
      this.hpShow[at] = share;
      // What was lost stays to be seen until the row of blows is over.
      const isOver = f.state !== 'hit' && f.state !== 'air' && f.state !== 'thrown';
      if (isOver) this.hpLag[at] = Math.max(0, this.hpLag[at]! - 0.012);
    }
  }
}

const barFill = (g: Pen, { x, w }: Box, isLow: boolean, isRight: boolean) => {
  // The gradient runs from the outer edge to the middle over the full width, not the filled part,
  // so the colour at a given spot does not slide as health falls.
  const fade = g.createLinearGradient(isRight ? x + w : x, 0, isRight ? x : x + w, 0);
  fade.addColorStop(0, isLow ? '#ff3a1a' : '#f08a18');
  fade.addColorStop(1, isLow ? '#ff8a3a' : '#ffe46a');
  return fade;
};

interface Corner {
  f: Fighter;
  at: number;
  bars: Bars;
  costume: number;
  wins: number;
  need: number;
}
function side(ui: UI, g: Pen, { f, at, bars, costume, wins, need }: Corner): void {
  const { W, S } = ui;
  const isRight = at === 1;
  const w = W / 2 - 96 * S;
  const x = isRight ? W / 2 + 34 * S : 62 * S;
  const box = { x, y: 24 * S, w, h: 20 * S };
  const face = 44 * S;
  const faceX = isRight ? W - 56 * S : 12 * S;
  ui.panel({ x: faceX - 2 * S, y: 16 * S, w: face + 4 * S, h: face + 4 * S }, { cut: 6, lw: 1.5 });
  g.save();
  if (!isRight) {
    // The left portrait is flipped: the origin moves to its right edge and x runs backwards, so
    // drawing at 0 still covers faceX to faceX + face.
    g.translate(faceX + face, 18 * S);
    g.scale(-1, 1);
    g.drawImage(ui.portraits.of(f.def, costume), 0, 0, face, face);
  } else g.drawImage(ui.portraits.of(f.def, costume), faceX, 18 * S, face, face);
  g.restore();

  // A bar runs out from the middle towards the edge.
  g.save();
  // The slant is x + 0.35 * (y - box.y), negated on the left. The offset keeps the top edge in
  // place, and the bottom edge leans 7 * S outwards.
  g.transform(1, 0, isRight ? 0.35 : -0.35, 1, isRight ? -0.35 * box.y : 0.35 * box.y, 0);
  g.fillStyle = 'rgba(10,6,4,0.85)';
  g.fillRect(x - 3 * S, box.y - 3 * S, w + 6 * S, box.h + 6 * S);
  g.fillStyle = '#4a120c';
  g.fillRect(x, box.y, w, box.h);
  const [shown, lag] = [bars.hpShow[at]!, bars.hpLag[at]!];
  // The end near the middle stays fixed, so a loss eats the bar from its outer end.
  const from = (share: number) => (isRight ? x : x + w * (1 - share));
  g.fillStyle = '#ff5040';
  // The red goes under the health from the same end: with 0.5 shown and 0.2 lag it is 0.7 wide,
  // and the fill then covers all but the last 0.2. The order of these fills matters.
  const whole = Math.min(1, shown + lag);
  g.fillRect(from(whole), box.y, w * whole, box.h);
  g.fillStyle = barFill(g, box, shown < 0.25, isRight);
  g.fillRect(from(shown), box.y, w * shown, box.h);
  g.fillStyle = 'rgba(255,255,255,0.28)';
  g.fillRect(from(shown), box.y + 2 * S, w * shown, 5 * S);
  g.strokeStyle = '#f4d090';
  g.lineWidth = 1.6 * S;
  g.strokeRect(x - 1 * S, box.y - 1 * S, w + 2 * S, box.h + 2 * S);
  g.restore();

  const style = f.sd !== f.def ? ` · ${f.sd.name}` : '';
  ui.text(
    {
      text: f.def.short + style,
      x: isRight ? W - 64 * S : 64 * S,
      y: 64 * S,
      size: 15 * S,
      color: '#fff0d0',
      font: FONT_H,
    },
    { weight: 'normal', align: isRight ? 'right' : 'left', outline: 3 * S },
  );
  // A match to nine or more wins gets no marks, and five is the most drawn. They fill from the
  // middle outwards.
  for (let round = 0; need < 9 && round < Math.min(5, need); round++) {
    const cx = isRight ? W / 2 + 46 * S + round * 18 * S : W / 2 - 46 * S - round * 18 * S;
    g.beginPath();
    g.arc(cx, 58 * S, 6 * S, 0, 7);
    g.fillStyle = round < wins ? '#ffcf40' : 'rgba(20,12,8,0.8)';
    g.fill();
    g.strokeStyle = '#f4d090';
    g.lineWidth = 1.5 * S;
    g.stroke();
  }
}

export function drawBars(ui: UI, g: Pen, match: Match, bars: Bars, costumes: readonly number[]): void {
  const { W, S } = ui;
  for (const at of [0, 1])
    side(ui, g, {
      f: match.fs[at]!,
      at,
      bars,
      costume: costumes[at] ?? 0,
      wins: match.wins[at]!,
      need: match.roundsToWin,
    });
  // Rounded up, so 600 shows 10, 601 shows 11, and 0 appears only when the timer has run out.
  const seconds = Math.ceil(match.timer / 60);
  const isLate = match.roundFrames > 0 && seconds <= 10 && match.phase === 'fight';
  ui.text(
    {
      text: match.roundFrames ? String(seconds) : '∞',
      x: W / 2,
      y: 50 * S,
      size: 38 * S,
      color: isLate && ui.clock % 30 < 15 ? '#ff4a2a' : '#ffffff',
      font: FONT_H,
    },
    { weight: 'normal', align: 'center', outline: 5 * S },
  );
}

/** Big words in the middle, which jump in and fade out. */
export function drawMessages(ui: UI, g: Pen, list: readonly Message[]): void {
  const { W, H, S } = ui;
  list.forEach(({ text, t, dur, color, size, big }, at) => {
    const arriving = Math.min(1, t / 7);
    // The smaller of the two ramps wins: with dur 60 the text is solid from t 7 to t 48. A big one
    // also starts at 2.2 times its size and reaches 1 at t 7.
    const leaving = Math.min(1, (dur - t) / 12);
    g.globalAlpha = Math.max(0, Math.min(arriving, leaving));
    const scale = big ? 1 + (1 - arriving) * 1.2 : 1;
    g.save();
    g.translate(W / 2, H * 0.42 + at * size * S * 1.05);
    g.scale(scale, scale);
    const light: [number, string][] = [
      [0, '#ffffff'],
      [0.55, color],
      [1, color],
    ];
    ui.text(
      { text, x: 0, y: 0, size: size * S, color, font: FONT_H },
      {
        weight: 'normal',
        italic: true,
        align: 'center',
        outline: 9 * S,
        shadow: 4 * S,
        most: W * 0.94,
        ...(big && { grad: light }),
      },
    );
    g.restore();
    // The alpha was set before save, so restore brings back the faded value and it has to be reset
    // by hand.
    g.globalAlpha = 1;
  });
}

export interface ComboNote {
  hits: number;
  dmg: number;
  t: number;
  name: string;
}
export function drawCombo(ui: UI, g: Pen, notes: readonly (ComboNote | null)[]): void {
  const { W, S } = ui;
  notes.forEach((note, at) => {
    if (!note || note.hits < 2) return;
    g.globalAlpha = Math.min(1, note.t / 14);
    const [x, align] = at ? [W - 20 * S, 'right' as const] : [20 * S, 'left' as const];
    // Above 66 the number is enlarged, 1.16 times at 70, and below 14 the note grows faint; a t
    // that runs down therefore gives the jump first and the fade last.
    const jump = 1 + Math.max(0, note.t - 66) * 0.04;
    ui.text(
      { text: `${note.hits}`, x, y: 168 * S, size: 50 * S * jump, color: '#ffd040', font: FONT_H },
      { align, weight: 'normal', italic: true, outline: 6 * S },
    );
    ui.text(
      { text: `${hitsWord(note.hits)} · ${note.dmg}`, x, y: 192 * S, size: 15 * S, color: '#ffffff' },
      { align, weight: 700, outline: 4 * S },
    );
    g.globalAlpha = 1;
  });
}
const hitsWord = (count: number) => {
  const [tens, last] = [count % 100, count % 10];
  // Numbers ending in 11 to 19 take the plural whatever their last digit: 21 is "удар", but 11 and
  // 111 are "ударов".
  if (tens > 10 && tens < 20) return 'ударов подряд';
  return last === 1 ? 'удар подряд' : last > 1 && last < 5 ? 'удара подряд' : 'ударов подряд';
};

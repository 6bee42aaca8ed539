/*
 * Draws the words over the map in 640 by 480 dots. prompts puts the goal and a hint or sneaking
 * note at the bottom, suspicion at the top and the available actions in a centred plate. drawAim
 * marks the spot the pointer has chosen. Between frames it remembers only the current goal and
 * when it appeared, which decides how brightly it shows.
 */
import type { Field } from '../rules/field.ts';
import { TS } from '../rules/field-types.ts';
import type { Cover } from '../rules/state.ts';
import type { FieldView } from './field-view.ts';
import { centred, draw, measure } from './font.ts';
import { Input } from './input.ts';
import { bevel, GOLD, INK, type Pen, SHADOW } from './kit.ts';
import type { Stroll } from './stroll.ts';

/** Words over the map: what one is here for, what can be done now, how much is suspected. */
export class FieldHud {
  private goal = { text: '', since: 0 };

  prompts(g: Pen, field: Field, { time, cover }: { time: number; cover: Cover | null }, device: string): void {
    // Runs even with an empty goal, so that the change is recorded.
    this.drawGoal(g, field.goal, time);
    if (field.p.sneak) draw(g, 'text', 'Сириэль крадётся', 96, 445, '#c8c0a0', SHADOW);
    else if (field.isWatched) this.drawNote(g, Input.told('Shift: идти тихо. В жёлтом видно', device), 16, '#d8d0b0');
    if (cover) {
      const colour = cover.sus > 60 ? '#ff8a60' : INK;
      draw(g, 'text', `Подозрение: ${Math.round(cover.sus)} %`, 16, 12, colour, SHADOW);
    }
    const { verb, push, pull } = field.prompt;
    const label = (action: string) => Input.label(action, device);
    const parts = [
      ...(verb ? [`${label('ok')}: ${verb}`] : []),
      ...(push ? [`${label('push')}: Толчок`] : []),
      ...(pull ? [`${label('pull')}: Притяжение`] : []),
    ];
    // No plate is drawn when there is nothing to do.
    if (parts.length === 0) return;
    const text = parts.join('    ');
    const width = measure('text', text) + 28;
    // The plate ends at 448, just above the notes, which begin at 452.
    bevel(g, Math.round(320 - width / 2), 424, width, 24, 'rgba(20,14,32,0.88)', '#8a7a60', '#2a2018');
    centred(g, 'text', text, 320, 428, INK, SHADOW);
  }

  /** Where the pointer has sent her. */
  drawAim(g: Pen, view: FieldView, stroll: Stroll | null, time: number): void {
    const goal = stroll?.goal;
    if (!goal) return;
    const [ox, oy] = view.camera();
    g.strokeStyle = GOLD;
    g.lineWidth = 2;
    // The opacity swings between 0.25 and 0.85.
    g.globalAlpha = 0.55 + 0.3 * Math.sin(time * 8);
    g.beginPath();
    // Tiles become map dots, the camera's corner is taken off, and the result is doubled for the
    // screen. The offsets of 8 and 12 are added before doubling, so they count in map dots.
    g.ellipse((goal[0] * TS + 8 - ox) * 2, (goal[1] * TS + 12 - oy) * 2, 14, 7, 0, 0, 7);
    g.stroke();
    g.globalAlpha = 1;
  }

  /** Bright when it is new, then only a reminder. */
  private drawGoal(g: Pen, goal: string, time: number): void {
    // An empty goal resets the clock as well, so the same goal counts as new when it returns.
    if (goal !== this.goal.text) this.goal = { text: goal, since: time };
    if (!goal) return;
    const isNew = time - this.goal.since < 5;
    // Aligned to the right: the text ends at 624 and its backing, 8 wider, at 632.
    this.drawNote(g, goal, 624 - measure('text', goal), isNew ? GOLD : '#b0a890');
  }

  private drawNote(g: Pen, text: string, x: number, colour: string): void {
    g.fillStyle = 'rgba(20,14,32,0.66)';
    g.fillRect(x - 8, 452, measure('text', text) + 16, 22);
    draw(g, 'text', text, x, 456, colour, SHADOW);
  }
}

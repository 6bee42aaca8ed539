import type { Blocks } from '#kits/games/blocks.ts';
import { fillBox } from '#lib/canvas.ts';
import { announcements } from '../data/announcements.ts';
import type { Journey } from '../rules/journey.ts';
import { allHold } from '../rules/talk.ts';
import { colours } from './ui-kit.ts';

/** Seconds of walking between two announcements, at least; as many again may pass. */
const pause = 38;

/** The voice over everybody's heads. Each line is said once in a journey. */
export class Announcer {
  private wait = pause * 0.6;
  private said: { text: string; left: number; age: number } | undefined;

  /** Time on the map, while nobody talks; answers whether the voice begins now. */
  step(seconds: number, journey: Journey): boolean {
    if (this.said) {
      this.said.left -= seconds;
      this.said.age += seconds;
      if (this.said.left <= 0) this.said = undefined;
      return false;
    }
    this.wait -= seconds;
    if (this.wait > 0) return false;
    this.wait = pause * (1 + Math.random());
    const { flags } = journey.game.state;
    const open = announcements.filter(
      ({ id, when }) => !flags[`line_${id}`] && allHold(journey.game, when) && (!flags.dark || when.includes('dark')), // In the dark it speaks of the dark.
    );
    // What fits the moment comes before what always fits.
    const fitting = open.filter(({ when }) => when.length > 0);
    const pool = fitting.length > 0 && Math.random() < 0.65 ? fitting : open;
    const line = pool[Math.floor(Math.random() * pool.length)];
    if (!line) return false;
    journey.game.note(`line_${line.id}`);
    this.said = { text: line.text, left: 3 + line.text.length * 0.055, age: 0 };
    return true;
  }

  draw(blocks: Blocks): void {
    if (!this.said) return;
    const { text, left, age } = this.said;
    const { pen } = blocks;
    const height = blocks.wrapHeight(text, 500, { size: 13 }) + 18;
    pen.globalAlpha = Math.min(1, left * 2, age * 4);
    fillBox(pen, 'rgba(16,10,40,0.88)', 40, 470 - height, 560, height);
    fillBox(pen, colours.gold, 40, 470 - height, 560, 2);
    const y = 470 - height / 2;
    pen.fillStyle = colours.gold;
    pen.beginPath();
    pen.moveTo(52, y - 4);
    pen.lineTo(58, y - 4);
    pen.lineTo(67, y - 10);
    pen.lineTo(67, y + 10);
    pen.lineTo(58, y + 4);
    pen.lineTo(52, y + 4);
    pen.fill();
    pen.strokeStyle = colours.gold;
    pen.lineWidth = 2;
    for (const ring of [5, 10]) {
      if (Math.sin(age * 9 - ring) < -0.2) continue;
      pen.beginPath();
      pen.arc(68, y, ring, -0.7, 0.7);
      pen.stroke();
    }
    blocks.wrap(text, 90, 470 - height + 20, 500, { size: 13 });
    pen.globalAlpha = 1;
  }
}

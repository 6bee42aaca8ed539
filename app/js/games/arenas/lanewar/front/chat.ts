/*
 * Keeps the lines of the chat with their age and opens the field for typing. The age grows only
 * through pass, and shown works out from it what is still visible, so old lines fade without being
 * deleted.
 */
import { typeInto } from '#kits/games/field.ts';
import type { Stage } from '#kits/games/stage.ts';
import { H, W } from '../view/renderer.ts';

export interface ChatLine {
  from: string;
  text: string;
  sys?: boolean;
  color?: string;
}
const seconds = 13;

/** What everybody says, and the field in which one says it. */
export class Chat {
  private lines: (ChatLine & { t: number })[] = [];
  private isTyping = false;
  private readonly stage: Stage;
  private readonly send: (text: string) => void;

  constructor(stage: Stage, send: (text: string) => void) {
    this.stage = stage;
    this.send = send;
  }

  get isOpen(): boolean {
    return this.isTyping;
  }
  open(): void {
    if (this.isTyping) return;
    this.isTyping = true;
    // Runs when the field is done; blank or missing text closes it without sending.
    typeInto(this.stage, { x: 62 / W, y: 444 / H, width: 410 / W, height: 16 / H, most: 90 }, (text) => {
      this.isTyping = false;
      if (text?.trim()) this.send(text.trim());
    });
  }
  close(): void {
    this.isTyping = false;
  }

  push(line: ChatLine): void {
    // Only the newest 60 lines are kept.
    this.lines = [...this.lines, { ...line, t: 0 }].slice(-60);
  }
  /** The last seven lines, and how clearly one still sees them. */
  get shown(): (ChatLine & { opacity: number })[] {
    // A line is clear until 11 seconds, at 0.5 after 12 and gone at 13. While one types, older
    // lines return in full.
    return this.lines
      .filter(({ t }) => this.isTyping || t < seconds)
      .slice(-7)
      .map((line) => ({ ...line, opacity: this.isTyping ? 1 : Math.min(1, (seconds - line.t) / 2) }));
  }
  pass(time: number): void {
    for (const line of this.lines) line.t += time;
  }
  clear(): void {
    this.lines = [];
  }
}

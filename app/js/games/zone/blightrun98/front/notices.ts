// What stands on the picture for a while: short news, speeches, calls from afar, blows and flashes.
import { newsTime, readingTime } from '../story/lines.ts';
import type { Sub, Toast } from '../view/hud.ts';

export class Notices {
  toasts: Toast[] = [];
  subs: Sub[] = [];
  /** Calls that wait until the one that is heard has ended. */
  calls: { from: string; text: string }[] = [];
  call: { from: string; text: string; t: number } | undefined;
  hurts: { dir: number | undefined; t: number }[] = [];
  /** Red after a blow, white after lightning. */
  readonly flash = { r: 0, w: 0 };

  clear(): void {
    this.toasts = [];
    this.subs = [];
    this.hurts = [];
    this.calls = [];
    this.call = undefined;
  }

  /** Nobody calls while somebody is being talked to. Answers whether a new call has come. */
  step(seconds: number, isTalking: boolean): boolean {
    const { flash } = this;
    flash.r = Math.max(0, flash.r - 1.1 * seconds);
    flash.w = Math.max(0, flash.w - 2 * seconds);
    for (const one of [...this.toasts, ...this.subs]) one.t += seconds;
    this.toasts = this.toasts.filter(({ t: age, text }) => age <= readingTime(text));
    this.subs = this.subs.filter(({ t: age, text }) => age <= readingTime(text));
    for (const one of this.hurts) one.t -= seconds * 1.2;
    this.hurts = this.hurts.filter(({ t: left }) => left > 0);
    if (this.call && !isTalking) {
      this.call.t += seconds;
      if (this.call.t > newsTime(this.call.text)) this.call = undefined;
    }
    if (this.call || this.calls.length === 0) return false;
    this.call = { ...this.calls.shift()!, t: 0 };
    return true;
  }

  /** Whoever called from afar, and is talked to now, need not call any more. */
  answered(name: string): void {
    if (this.call?.from === name) this.call = undefined;
    this.calls = this.calls.filter(({ from }) => from !== name);
  }
}

import { writeText } from '#lib/stored.ts';
import { webGif } from '#shell/icons.ts';

export interface HitRules {
  start: number;
  /** Web-storage key of the count, kept as a plain number. Left out, it lasts as long as the machine is on. */
  key?: string;
  /** When it grows: once as the site loads, at its first showing, with each change of the address, with each showing. */
  counts: 'load' | 'first-showing' | 'address' | 'showing';
  /** What is stored: the whole number, or only the visits on top of `start`. Left out, the whole number. */
  keeps?: 'total' | 'visits';
  /** A stored number below this counts as missing. */
  floor?: number;
}

export class HitCounter {
  /** The number to show. */
  count: number;
  private readonly rules: HitRules;
  private readonly base: number;
  private lastAddress: string | undefined;
  private wasShown = false;

  constructor(rules: HitRules) {
    this.rules = rules;
    this.base = rules.keeps === 'visits' ? rules.start : 0;
    this.count = this.base + (this.stored() ?? rules.start - this.base);
    if (rules.counts === 'load') this.grow();
  }

  /** For each rendering of a page: answers the number to show. */
  show(address = ''): number {
    const { counts } = this.rules;
    const isNew = counts === 'address' ? address !== this.lastAddress : !this.wasShown;
    if (counts === 'showing' || (counts !== 'load' && isNew)) this.grow();
    this.lastAddress = address;
    this.wasShown = true;
    return this.count;
  }

  private stored(): number | undefined {
    const { key, floor = 0 } = this.rules;
    const stored = key ? Number.parseInt(localStorage.getItem(key) ?? '', 10) : Number.NaN;
    return Number.isSafeInteger(stored) && stored >= floor ? stored : undefined;
  }

  private grow(): void {
    this.count++;
    if (this.rules.key) writeText(this.rules.key, String(this.count - this.base), { quietly: true });
  }
}

/** A number in the digits of the web's free counters. */
export function counterDigits(count: number, length = 6): string {
  const digits = String(count).padStart(length, '0');
  return `<span class="web-counter" title="${count}">${[...digits].map((digit) => webGif(`digit-${digit}`)).join('')}</span>`;
}

/** Something said. A script can wait for it. */
export interface Line {
  readonly who: string;
  readonly text: string;
  /** Seconds that it has been shown; below 0 it is still hidden. */
  t: number;
  readonly seconds: number;
  colour?: string | number;
  /** The middle and the lowest row of the text, when it does not stand over its speaker. */
  at?: { x: number; y: number };
  /** Where it is broken. */
  width?: number;
  /** The same speaker has gone on. */
  cut: boolean;
  done(): boolean;
}

export interface SayOptions extends Partial<Pick<Line, 'colour' | 'at' | 'width' | 'seconds'>> {
  /** Seconds before it is shown. */
  delay?: number;
}

interface Options {
  /** How long a text stands. */
  seconds?(text: string): number;
  /** Lines of the log; when it is full, its oldest quarter goes. */
  mostLogged?: number;
}

/** By the letters of a text, so that slow readers can follow. */
export const readingTime =
  (perLetter = 0.055, least = 1.2, extra = 0) =>
  (text: string): number =>
    Math.max(least, extra + text.length * perLetter);

/** What people say on a canvas: one line a speaker, and the next one cuts it. */
export class Bubbles {
  lines: Line[] = [];
  log: string[] = [];
  private readonly options: Options;

  constructor(options: Options = {}) {
    this.options = options;
  }

  say(who: string | null, text: string, { delay = 0, ...options }: SayOptions = {}): Line {
    const speaker = who ?? '*';
    for (const line of this.lines) if (line.who === speaker) line.cut = true;
    this.lines = this.lines.filter(({ cut }) => !cut);
    const seconds = options.seconds ?? (this.options.seconds ?? readingTime())(text);
    const line: Line = {
      ...options,
      who: speaker,
      text,
      t: -delay,
      seconds,
      cut: false,
      done: () => line.cut || line.t >= seconds,
    };
    this.lines.push(line);
    this.note(`${speaker}: ${text}`);
    return line;
  }

  /** For what else the log should keep. */
  note(entry: string): void {
    const most = this.options.mostLogged ?? 400;
    this.log.push(entry);
    if (this.log.length > most) this.log.splice(0, Math.ceil(most / 4));
  }

  step(seconds: number): void {
    for (const line of this.lines) line.t += seconds;
    this.lines = this.lines.filter((line) => !line.done());
  }

  /** Ends what is being shown now. */
  skip(): void {
    for (const line of this.lines) if (line.t >= 0) line.t = line.seconds;
    this.lines = this.lines.filter((line) => !line.done());
  }

  clear(): void {
    for (const line of this.lines) line.cut = true;
    this.lines = [];
  }

  /** Where the rows of all shown lines go, so that every one lies within the picture and covers no other. */
  layout({ width, height, margin = 4, lineHeight, wrapAt = width * 0.6, measure, wrap, over }: Layout): PlacedLine[] {
    const placed: PlacedLine[] = [];
    for (const line of this.lines) {
      if (line.t < 0) continue;
      const rows = wrap(line.text, Math.min(line.width ?? wrapAt, width - margin * 2));
      const broad = Math.max(0, ...rows.map(measure));
      const high = rows.length * lineHeight;
      const { x, y } = line.at ?? over(line.who) ?? { x: width / 2, y: height * 0.3 };
      const inside = (value: number, most: number) => Math.max(margin, Math.min(value, most - margin));
      const box = { x: inside(x - broad / 2, width - broad), y: inside(y - high, height - high), broad, high };
      box.y = freeRow(box, placed, margin, height - high - margin);
      placed.push({ ...box, line, rows });
    }
    return placed;
  }
}

type Box = Pick<PlacedLine, 'x' | 'y' | 'broad' | 'high'>;

/** The free row nearest to where a box would like to be; its own when there is none. */
function freeRow(box: Box, others: readonly Box[], first: number, last: number): number {
  const inWay = others.filter((other) => other.x < box.x + box.broad && box.x < other.x + other.broad);
  const isFree = (y: number) =>
    y >= first && y <= last && inWay.every((other) => y >= other.y + other.high || other.y >= y + box.high);
  const rows = [box.y, ...inWay.flatMap(({ y, high }) => [y - box.high - 2, y + high + 2])].filter(isFree);
  return rows.reduce((best, y) => (Math.abs(y - box.y) < Math.abs(best - box.y) ? y : best), rows[0] ?? box.y);
}

export interface PlacedLine {
  line: Line;
  /** Each is centred in the box. */
  rows: string[];
  x: number;
  y: number;
  broad: number;
  high: number;
}

export interface Layout {
  width: number;
  height: number;
  margin?: number;
  lineHeight: number;
  wrapAt?: number;
  measure(text: string): number;
  wrap(text: string, width: number): string[];
  /** The point over a speaker's head, or nothing when nobody sees him. */
  over(who: string): { x: number; y: number } | undefined;
}

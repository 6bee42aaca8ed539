/*
 * Short notes are shown one after another, and the tip under the pointer is drawn. `add` either
 * puts a note up at once or lets it wait, and `drawNote`, called for each frame, brings up the
 * next one and draws it. While notes are at rest, `rest` is called instead and pushes their times
 * forward. All times must come from the same clock, since they are compared with each other.
 */
import { clamp } from '#lib/numbers.ts';
import type { Tip } from './board.ts';
import { centered } from './icons.ts';
import { glass, measure, type Pen, wrap, write } from './kit.ts';

/**
 * A note stays for 4.2 if nothing follows, but may be replaced after 1.6. At most six wait.
 */
const NOTE_TIME = 4.2;
const NOTE_HOLD = 1.6;
const NOTE_QUEUE = 6;

interface Note {
  text: string;
  bad: boolean;
}

/** One note stands on the screen, the others wait. */
export class Notes {
  private note: (Note & { at: number; until: number }) | null = null;
  private readonly notes: Note[] = [];
  /**
   * Time of the last `drawNote` or `rest`, from which `rest` reckons how much to add.
   */
  private seenAt = 0;

  clear(): void {
    this.note = null;
    this.notes.length = 0;
  }

  add(text: string, bad: boolean, time: number): void {
    const { note, notes } = this;
    if (!text) return;
    // A note put up at 10 makes one added at 11 wait, while one added at 12 replaces it directly.
    // A waiting text is dropped if it is already showing or queued, or if the queue is full.
    if (note && time < note.until && time - note.at < NOTE_HOLD) {
      if (note.text !== text && notes.length < NOTE_QUEUE && !notes.some((one) => one.text === text))
        notes.push({ text, bad });
      return;
    }
    this.note = { text, bad, at: time, until: time + NOTE_TIME };
  }

  /** While somebody reads, they wait. */
  rest(time: number): void {
    // Both times move by what has passed, so the note keeps its remaining time. Last drawn at 11
    // and rested at 16, a note from 10 to 14.2 now runs from 15 to 19.2.
    const passed = time - this.seenAt;
    this.seenAt = time;
    if (this.note) Object.assign(this.note, { at: this.note.at + passed, until: this.note.until + passed });
  }

  drawNote(pen: Pen, sw: number, bottom: number, time: number): void {
    this.seenAt = time;
    // With others waiting, the current note gives way after the shorter hold instead of its full
    // time.
    if (this.notes.length > 0 && (!this.note || time - this.note.at > NOTE_HOLD)) {
      const next = this.notes.shift()!;
      this.note = { ...next, at: time, until: time + NOTE_TIME };
    }
    const { note } = this;
    if (!note || time > note.until) return;
    // A longer text is cut after three lines. The width leaves 240 free: a screen of 600 gives
    // 360, and from 670 up it stays at 430.
    const lines = wrap(note.text, Math.min(430, sw - 240), 'bold').slice(0, 3);
    const w = Math.min(sw - 16, Math.max(...lines.map((line) => measure(line, 'bold'))) + 20);
    const h = 11 + lines.length * 13;
    // `bottom` is the lower edge, so a note with more lines grows upwards.
    const [x, y] = [Math.floor(sw / 2 - w / 2), bottom - h];
    glass(pen, x, y, w, h, note.bad ? 'night' : 'deep', 9);
    for (const [at, line] of lines.entries())
      write(pen, line, sw / 2, y + 8 + at * 13, note.bad ? '#ffb0a0' : '#ffffff', { face: 'bold', align: 'center' });
  }
}

const TIP_WIDTH = 250;

/** What lies under the pointer; over the panel it stands above, or it would hide what one reads there. */
export function drawTip(
  pen: Pen,
  tip: Tip,
  { x, y }: { x: number; y: number },
  [sw, sh, panel]: readonly number[],
): void {
  // An absent or empty part of the tip gives no rows and so takes no height.
  const small = (text: string | undefined, ink: string) =>
    text ? wrap(text, TIP_WIDTH).map((line) => ({ text: line, ink, face: 'small' as const })) : [];
  // Room for the icon is taken from the title's rows only, in wrapping, measuring and printing
  // alike; if one of them forgot it, the title would run out of the plate.
  const icon = tip.icon ? 20 : 0;
  const rows = [
    ...wrap(tip.title, TIP_WIDTH - icon, 'bold').map((text) => ({ text, ink: '#102a66', face: 'bold' as const })),
    ...small(tip.text, '#2a3c6c'),
    ...small(tip.line, '#2a7a34'),
    ...small(tip.later, '#7a5a1c'),
    ...small(tip.closed, '#a83a24'),
    ...small(tip.keys, '#6a7698'),
  ];
  const widest = rows.map(({ text, face }) => measure(text, face) + (face === 'bold' ? icon : 0));
  const w = Math.round(Math.min(TIP_WIDTH, Math.max(...widest)) + 20);
  const h = rows.length * 13 + 14;
  const left = Math.round(clamp(x + 14, 4, sw! - w - 4));
  // Goes above the pointer from 40 pixels over the panel downwards, or where there is no room
  // below. On a screen 720 high with a panel of 142, that begins past y 538.
  const isLow = y > sh! - panel! - 40 || y + 18 + h > sh!;
  // At least 2 from the top, even if a tall tip then comes to lie under the pointer.
  const top = Math.max(2, Math.round(isLow ? y - h - 10 : y + 18));
  glass(pen, left, top, w, h, 'white', 8);
  if (tip.icon) centered(pen, tip.icon, 'blue', left + 17, top + 13);
  for (const [at, { text, ink, face }] of rows.entries())
    write(pen, text, left + 10 + (face === 'bold' ? icon : 0), top + 8 + at * 13, ink, { face });
}

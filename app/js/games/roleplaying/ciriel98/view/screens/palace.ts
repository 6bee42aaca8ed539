/*
 * Lets the player lay out found memories in a line that has one place which must stay empty. A
 * card is in the tray, in a slot or in the hand, and `act`, `unplace` and `finish` move it between
 * these without copying or losing it. `area` and `sel` together say where the cursor is, for keys
 * and pointer alike. `finish` has the line judged and stores `result`, which from then on blocks
 * further moves and changes what is drawn, until a last key calls `done`.
 */
import { arrange, found, will } from '../../rules/memory.ts';
import type { State } from '../../rules/state.ts';
import { GAP, MEMORIES } from '../../tables/memories.ts';
import { drawBg, image, stillFile, stillPixels } from '../art/art.ts';
import type { Audio } from '../audio.ts';
import { centred, draw, wrap } from '../font.ts';
import { Input } from '../input.ts';
import { BOX, bevel, DIM, GOLD, INK, type Pen, SHADOW } from '../kit.ts';
import type { Area, Gfx } from './menu.ts';

type Card = string | null;
interface Host {
  readonly device?: string;
  readonly vn: { sound: Audio };
}

/**
 * Mixes the cards without chance, so the same set comes out in the same order each time. A name of
 * six letters with "a" second gives (42 + 97) % 11 = 7; equal numbers are settled by the alphabet.
 */
const shuffled = (cards: readonly string[]): string[] =>
  cards.toSorted(
    (one, other) =>
      ((one.length * 7 + one.charCodeAt(1)) % 11) - ((other.length * 7 + other.charCodeAt(1)) % 11) ||
      one.localeCompare(other),
  );
const cache = new Map<string, HTMLCanvasElement>();

/** The picture of a memory, or old paper with its name's first letter. */
export function memoryPicture(kept: Map<string, HTMLCanvasElement>, id: string): HTMLCanvasElement {
  // Asked for on each call, and the paper picture is kept apart under its own key, so the real one
  // takes over as soon as `image` returns it.
  const real = image(stillFile(id));
  if (real) return real;
  const key = `still:${id}`;
  let picture = kept.get(key);
  if (!picture) {
    picture = stillPixels().canvas();
    draw(picture.getContext('2d')!, 'bold', id, 100, 100, '#2a1a0a');
    kept.set(key, picture);
  }
  return picture;
}

/** Sixteen memories, and a line in which they belong one after the other. */
export class PalaceScreen {
  readonly music = 'shore';
  readonly noticeAt = 180;
  readonly S: State;
  readonly ui: Host;
  area: 'tray' | 'line' = 'tray';
  tray: string[];
  slots: Card[];
  readonly order: readonly number[];
  readonly gapAt: number;
  hand: string | null = null;
  sel = 0;
  t = 0;
  result: { pairs: boolean[]; will: number; t: number } | null = null;
  hits: Area[] = [];
  private readonly done: () => void;

  constructor(ui: Host, { state, done }: { state: State; done: () => void }) {
    this.ui = ui;
    this.S = state;
    this.done = done;
    this.tray = shuffled(found(state));
    const before = Object.keys(MEMORIES).slice(0, GAP);
    // Counts the found cards that stand before the gap in the key order of `MEMORIES`, so that
    // order matters. With five found, three of them before it, the line has six places, 0 to 5,
    // and place 3 is the gap.
    this.gapAt = this.tray.filter((id) => before.includes(id)).length;
    this.order = Array.from({ length: this.tray.length + 1 }, (_, at) => at);
    // The slot at `gapAt` stays null for good: `act` and the pointer areas refuse it, and `finish`
    // leaves it out.
    this.slots = this.order.map(() => null);
  }

  update(seconds: number): void {
    this.t += seconds;
  }

  key(code: string): boolean {
    if (this.result) {
      // The short wait keeps the key press that ended the game from closing the result as well.
      if (this.t - this.result.t > 0.3 && ['Enter', 'Space', 'Escape'].includes(code)) this.close();
      return true;
    }
    const keys: Readonly<Record<string, () => void>> = {
      ArrowLeft: () => this.move(-1),
      KeyA: () => this.move(-1),
      ArrowRight: () => this.move(1),
      KeyD: () => this.move(1),
      ArrowUp: () => this.swapArea(),
      KeyW: () => this.swapArea(),
      ArrowDown: () => this.swapArea(),
      KeyS: () => this.swapArea(),
      Enter: () => this.act(),
      Space: () => this.act(),
      Backspace: () => this.unplace(),
      Escape: () => this.finish(),
    };
    keys[code]?.();
    return true;
  }

  /** Steps over the gap. */
  move(by: number): void {
    this.ui.vn.sound.blip(700);
    // With a card in hand the tray has one place more, behind its last card, so that the card can
    // be put at the end.
    const count = this.area === 'tray' ? this.tray.length + Number(this.hand !== null) : this.order.length;
    if (count === 0) return;
    const next = (at: number) => (at + by + count) % count;
    this.sel = next(this.sel);
    // A second step in the same direction: with the gap at 3, a step right from 2 ends on 4, and
    // one left from 4 on 2.
    if (this.area === 'line' && this.sel === this.gapAt) this.sel = next(this.sel);
  }

  swapArea(): void {
    this.ui.vn.sound.click();
    const places = this.order.length;
    if (this.area === 'tray') {
      // Keeps the cursor at about the same share of the width. The third of five cards is at 2 / 4
      // = 0.5; of six places that is round(2.5) = 3, and if 3 is the gap, it becomes 4. The
      // `Math.max` guards against dividing by zero when there is a single card.
      const share = this.sel / Math.max(1, this.tray.length - 1);
      this.sel = Math.min(places - 1, Math.round(share * (places - 1)));
      // Behind the last place there is none: the one before the gap is taken then.
      if (this.sel === this.gapAt) this.sel += this.gapAt === places - 1 ? -1 : 1;
      this.area = 'line';
      return;
    }
    // An empty tray can be entered only with a card in hand, since otherwise there is nothing to
    // do there.
    if (this.tray.length === 0 && !this.hand) return;
    const share = this.sel / Math.max(1, places - 1);
    this.sel = Math.min(this.tray.length, Math.round(share * Math.max(0, this.tray.length - 1)));
    this.area = 'tray';
  }

  /**
   * In the tray it takes the card under the cursor, or inserts the held one before it. In the line
   * it swaps hand and slot, which covers taking, placing and exchanging in one step.
   */
  act(): void {
    this.ui.vn.sound.click();
    if (this.area === 'tray') {
      if (this.hand) {
        this.tray.splice(Math.min(this.sel, this.tray.length), 0, this.hand);
        this.hand = null;
        return;
      }
      const [card] = this.tray.splice(this.sel, 1);
      this.hand = card ?? null;
      this.sel = Math.max(0, Math.min(this.sel, this.tray.length - 1));
      if (this.tray.length > 0) return;
      this.area = 'line';
      // The last card has just left the tray, so the cursor jumps to the first free place beside
      // the gap's own. There is one, because the line has room for all cards and one of them is in
      // the hand.
      this.sel = Math.max(
        0,
        this.slots.findIndex((slot, at) => slot === null && at !== this.gapAt),
      );
      return;
    }
    if (this.sel === this.gapAt) return;
    const there = this.slots[this.sel] ?? null;
    this.slots[this.sel] = this.hand;
    this.hand = there;
  }

  /** The card under the hand goes back to the others. */
  unplace(): void {
    this.ui.vn.sound.click();
    const card = this.hand ?? (this.area === 'line' ? this.slots[this.sel] : null);
    if (!card) return;
    if (this.hand) this.hand = null;
    else this.slots[this.sel] = null;
    this.tray.push(card);
  }

  finish(): void {
    if (this.result) return;
    if (this.hand) this.tray.push(this.hand);
    this.hand = null;
    // Without the gap its two neighbours become adjacent: with the gap at 3, places 2 and 4 are
    // entries 2 and 3. Places left empty are passed on as null.
    const line = this.slots.filter((_, at) => at !== this.gapAt);
    const pairs = arrange(this.S, line);
    // `will` is worked out from the state after `arrange` has been given it; keep that order.
    this.result = { pairs, will: will(this.S), t: this.t };
    this.ui.vn.sound.sfx('heal');
  }

  close(): void {
    this.done();
  }

  click(x: number, y: number): boolean {
    if (this.result) return this.key('Enter');
    this.hits.find((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h)?.fn();
    return true;
  }
  hover(x: number, y: number): void {
    this.hits.find((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h)?.hover?.();
  }

  // ── Drawing ──

  private card(pen: Pen, id: string, x: number, y: number, w: number, h: number, isLit: boolean): void {
    pen.fillStyle = isLit ? GOLD : '#2a1a10';
    pen.fillRect(x - 2, y - 2, w + 4, h + 4);
    pen.imageSmoothingEnabled = true;
    // Cuts a square of 200 pixels out of the picture and fits it to the given size, which in the
    // line is narrower than high. Smoothing is on for this drawing and off again for what follows.
    pen.drawImage(memoryPicture(cache, id), 60, 20, 200, 200, x, y, w, h);
    pen.imageSmoothingEnabled = false;
  }

  private mark(area: 'tray' | 'line', at: number, x: number, y: number, w: number, h: number): void {
    const take = () => Object.assign(this, { area, sel: at });
    this.hits.push({
      x,
      y,
      w,
      h,
      hover: () => {
        if (area !== 'line' || at !== this.gapAt) take();
      },
      fn: () => {
        if (area === 'line' && at === this.gapAt) return;
        take();
        this.act();
      },
    });
  }

  draw({ g }: Gfx): void {
    this.hits = [];
    drawBg(g, 'palace', 'night');
    centred(g, 'bold', 'Где кончается одна вещь, начинается другая', 320, 14, GOLD, SHADOW);
    const isTray = this.area === 'tray';
    for (const [at, id] of this.tray.entries()) {
      // Eight cards to a row: card 9 is in column 1 of row 1, at 108, 116.
      const [x, y] = [36 + (at % 8) * 72, 44 + Math.floor(at / 8) * 72];
      this.card(g, id, x, y, 62, 62, isTray && this.sel === at && !this.result);
      this.mark('tray', at, x, y, 62, 62);
    }
    this.drawLine(g);
    this.drawAbout(g);
  }

  private drawLine(g: Pen): void {
    const places = this.order.length;
    // Up to 16 places are 38 pixels wide each; 17 share the 616 pixels and get about 36.
    const step = Math.min(38, 616 / places);
    const left = 320 - (step * places) / 2;
    bevel(g, 6, 206, 628, 60, 'rgba(12,8,24,0.6)', '#8a7a90', '#2a2038');
    const line = this.slots.map((card, at) => ({ card, at })).filter(({ at }) => at !== this.gapAt);
    for (const at of this.order) {
      const x = Math.round(left + at * step);
      const isLit = this.area === 'line' && this.sel === at && !this.result;
      if (at === this.gapAt) {
        centred(g, 'bold', '~', x + step / 2, 226, '#8ab8d8');
        continue;
      }
      const card = this.slots[at];
      if (card) this.card(g, card, x + 2, 218, step - 5, 36, isLit);
      else {
        g.fillStyle = isLit ? GOLD : '#4c4460';
        g.fillRect(x + 2, 218, step - 5, 36);
        g.fillStyle = '#1c1830';
        g.fillRect(x + 4, 220, step - 9, 32);
      }
      this.mark('line', at, x, 210, step, 54);
      // `pairs` is numbered without the gap, so the place has to be translated: with the gap at 3,
      // place 4 has index 3. The bar sits on the right edge, between this card and the next.
      const index = line.findIndex((one) => one.at === at);
      if (this.result?.pairs[index]) {
        g.fillStyle = '#8ae0c0';
        g.fillRect(x + step - 6, 257, 9, 4);
      }
    }
  }

  private drawAbout(g: Pen): void {
    bevel(g, 40, 282, 560, 160, ...BOX);
    // A held card is described before the one under the cursor. On an empty place there is no id,
    // and just the hint remains.
    const id = this.hand ?? (this.area === 'tray' ? this.tray[this.sel] : this.slots[this.sel]);
    if (this.result) {
      const { pairs, will: held } = this.result;
      centred(
        g,
        'bold',
        `Держится друг за друга: ${pairs.filter(Boolean).length} из ${Math.max(0, pairs.length)}`,
        320,
        300,
        GOLD,
        SHADOW,
      );
      const text =
        held >= 80
          ? 'Всё на месте. Кроме одного места, но оно и тогда было пустое.'
          : held >= 40
            ? 'Половина комнат открыта. Из остальных тянет сквозняком и мятой.'
            : 'Имя на месте. С остального можно начать.';
      for (const [at, line] of wrap('text', text, 500).entries())
        centred(g, 'text', line, 320, 328 + at * 18, INK, SHADOW);
      centred(g, 'text', Input.told('Enter: проснуться', this.ui.device), 320, 412, DIM, SHADOW);
      return;
    }
    if (id) {
      const { title, what } = MEMORIES[id]!;
      g.drawImage(memoryPicture(cache, id), 52, 296, 176, 132);
      draw(g, 'bold', title, 244, 296, GOLD, SHADOW);
      for (const [at, line] of wrap('text', what, 340).entries())
        draw(g, 'text', line, 244, 320 + at * 18, INK, SHADOW);
      if (this.hand) draw(g, 'text', 'в руке', 550, 296, DIM, SHADOW);
    }
    const hint = Input.told('Enter: взять и положить. Backspace: вернуть. Esc: хватит', this.ui.device);
    centred(g, 'text', hint, 320, 454, '#d8c8d8', SHADOW);
  }
}

/*
 * Draws a full-screen sheet and turns a click, a digit key, Escape or autoplay into one press.
 * Clicks and hover share one hit test over the subclass's fields plus the common door, so what
 * lights up is what a click will press. A press puts the sheet away first and then runs the
 * subclass's deed, unless the id is 'close'. One sheet takes a single press in its life, so
 * openSheet is handed a maker instead of a finished sheet.
 */
import { cursor } from '../cast/cursors.ts';
import type { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C, type Ramp } from '../paint/palette.ts';
import { blit, frameRect, inRect, panel, rectFill } from '../paint/tools.ts';
import type { ModeObject, Rect, Script } from '../records.ts';
import type { Game } from '../stage/game.ts';

export interface Field {
  id: string;
  rect: Rect;
}

const door: Field = { id: 'close', rect: [252, 172, 56, 18] };

/** A sheet with fields that one can press: a calendar, a list, a keypad. What one leads to happens in the room behind it. */
export abstract class Sheet implements ModeObject {
  protected readonly g: Game;
  private isLeaving = false;

  constructor(g: Game) {
    this.g = g;
  }

  abstract readonly title: string;
  protected readonly ramp: Ramp = C.navy;
  /**
   * Order counts: digit keys go by position, and where two rects overlap the earlier field wins.
   * The id 'close' belongs to the door; a field with that id would leave without a deed.
   */
  abstract get fields(): readonly Field[];
  /** What follows once the sheet is put away. */
  protected abstract deed(id: string): Script;
  protected abstract paint(frame: Buf, hovered: string | undefined): void;
  /** What somebody presses who wants to get on; nothing puts the sheet away. */
  protected abstract get wise(): string | undefined;

  render(frame: Buf, game: Game): void {
    panel(frame, 0, 0, 320, 200, this.ramp);
    rectFill(frame, 8, 8, 304, 18, this.ramp[0]!);
    font.drawCentered(frame, this.title, 160, 12, C.yellow[4]);
    const hovered = this.fieldAt(game.mx, game.my)?.id;
    this.paint(frame, hovered);
    const [x, y, w, h] = door.rect;
    panel(frame, x, y, w, h, hovered === 'close' ? C.gold : C.oak);
    font.drawCentered(frame, 'Хватит', x + w / 2, y + 5, C.white);
    const { buf, hx, hy } = cursor('use', hovered !== undefined);
    if (!game.busy) blit(frame, buf, game.mx - hx, game.my - hy);
  }

  /** A line of text that can be pressed. */
  protected row(frame: Buf, { id, rect }: Field, text: string, note: string, hovered: string | undefined): void {
    const [x, y, w, h] = rect;
    const isLit = id === hovered;
    rectFill(frame, x, y, w, h, this.ramp[isLit ? 3 : 1]!);
    frameRect(frame, x, y, w, h, isLit ? C.yellow[4] : this.ramp[0]!);
    font.draw(frame, text, x + 8, y + 6, isLit ? C.white : C.grey[5]);
    // Set from the right: in a row with x 20 and w 280, a note 30 wide starts at 262 and ends 8
    // short of the edge.
    font.draw(frame, note, x + w - 8 - font.measure(note), y + 6, C.yellow[3]);
  }

  private fieldAt(x: number, y: number): Field | undefined {
    return [...this.fields, door].find(({ rect }) => inRect(rect, x, y));
  }

  click(x: number, y: number, button: number): void {
    if (this.g.busy) this.g.skipLine();
    else if (button === 2) this.press('close');
    else {
      const field = this.fieldAt(x, y);
      if (field) this.press(field.id);
    }
  }

  key(name: string): boolean {
    // '1' is fields[0]. A digit beyond the list finds nothing, and the key is then reported as
    // unhandled.
    const field = /^[1-9]$/.test(name) ? this.fields[Number(name) - 1] : undefined;
    if (name !== 'Escape' && !field) return false;
    this.press(field?.id ?? 'close');
    return true;
  }

  autoplay(): void {
    if (!this.g.busy) this.press(this.wise ?? 'close');
  }

  press(id: string): void {
    if (this.isLeaving) return;
    // Stays set for good, so a second click during the fade cannot start a second deed.
    this.isLeaving = true;
    const { g } = this;
    g.sfx('click');
    const leave = function* (this: Sheet): Script {
      yield* g.leaveMode(undefined, undefined, { fade: 8 });
      if (id !== 'close') yield* this.deed(id);
    };
    g.run(leave.call(this), { name: 'sheet' });
  }
}

export function* openSheet(g: Game, made: () => Sheet): Script {
  yield* g.enterMode('sheet', made, { fade: 8 });
}

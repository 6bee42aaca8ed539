// What several small games share: a partner with advice, a door, buttons, and words over the picture.
import { cursor } from '../cast/cursors.ts';
import type { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C } from '../paint/palette.ts';
import { blit, inRect, panel } from '../paint/tools.ts';
import type { ModeObject, Rect, Script, Wait } from '../records.ts';
import type { Game } from '../stage/game.ts';

export interface Button {
  id: string;
  rect: Rect;
  text: string;
}

/**
 * A subclass supplies hint, buttons, press and paint; the rest here turns clicks and keys into
 * button ids and draws the frame round its picture.
 */
export abstract class Contest implements ModeObject {
  protected readonly g: Game;
  over = false;
  constructor(g: Game) {
    this.g = g;
  }
  abstract readonly hint: string;
  abstract get buttons(): readonly Button[];
  abstract press(id: string): void;
  protected abstract paint(frame: Buf): void;
  abstract autoplay(): void;

  say(who: string, text: string): Wait {
    return this.g.line(who, text, { x: 160, y: 46, width: 280 });
  }
  /**
   * Stays silent while any line is showing, so advice doesn't talk over somebody.
   */
  advise(): void {
    if (!this.g.speech.length) this.say('plimb', this.hint);
  }
  /** Back into the room, and on with the story. */
  leaveMode(after?: (g: Game) => Script): void {
    // Leaving twice would run the story's continuation twice, so the flag is set at once, before
    // the script gets going.
    if (this.over) return;
    this.over = true;
    this.g.run(
      function* (g): Script {
        // The mode is left first, so that after plays in the room.
        yield* g.leaveMode();
        if (after) yield* after(g);
      },
      { name: 'modeleave' },
    );
  }

  click(x: number, y: number): void {
    // While a script runs, a click only skips the line and presses nothing.
    if (this.g.busy) {
      this.g.skipLine();
      return;
    }
    if (this.over) return;
    const button = this.buttons.find(({ rect }) => inRect(rect, x, y));
    if (button) this.press(button.id);
  }
  /**
   * Keys 1 to 9 press the buttons in their listed order. Escape sends 'exit' whether or not such a
   * button is listed, so press has to know that id. The result tells whether the key was used.
   */
  key(name: string): boolean {
    if (name === 'Escape') this.press('exit');
    else if (/^[1-9]$/.test(name) && this.buttons[Number(name) - 1]) this.press(this.buttons[Number(name) - 1]!.id);
    else return false;
    return true;
  }
  render(frame: Buf, game: Game): void {
    this.paint(frame);
    for (const { rect, text } of this.buttons) {
      const [x, y, w, h] = rect;
      const isLit = inRect(rect, game.mx, game.my);
      panel(frame, x, y, w, h, isLit ? C.gold : C.oak);
      font.drawCentered(frame, text, x + w / 2, y + Math.round(h / 2) - 4, C.white);
    }
    // Drawn last, over picture and buttons, and left out while the game is busy.
    const { buf, hx, hy } = cursor('use', true);
    if (!game.busy) blit(frame, buf, game.mx - hx, game.my - hy);
  }
}

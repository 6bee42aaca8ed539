/*
 * Turns pointer and keyboard input on the sheet into press, move and release calls on the tool in
 * use. A press stores a `Gesture`, later moves go to that gesture's tool, and release or cancel
 * clears it; without one, moves and releases do nothing. The mouse listeners and the keyboard pen
 * share these methods, so both kinds of input follow the same rules. The tools keep their own
 * progress in the session, chiefly in `session.drag`.
 */
import { keyboardPen } from '#shell/controls/keyboard-pen.ts';
import { editMenu } from './menus.ts';
import { isInside } from './selection.ts';
import type { PaintSession } from './session.ts';
import type { Point } from './shapes.ts';
import { commitText } from './text-box.ts';
import { carry } from './tools/selecting.ts';
import { type Held, type Tool, tools } from './tools.ts';

/**
 * The Command key counts as Control, so tools need to know only one modifier.
 */
const heldKeys = ({ shiftKey, ctrlKey, metaKey }: KeyboardEvent | PointerEvent): Held => ({
  shift: shiftKey,
  control: ctrlKey || metaKey,
});

interface Gesture {
  /**
   * Kept for the whole gesture: if the session's tool changes in mid-stroke, the moves and the
   * release still reach the tool that got the press.
   */
  tool: Tool;
  /** The last step to go back to before the press. */
  stepBefore: ImageData | undefined;
}

/** Hands what the pointer does on the sheet to the tool in use. */
export class Gestures {
  private readonly session: PaintSession;
  private current: Gesture | undefined;

  constructor(session: PaintSession) {
    this.session = session;
    const { sheet, win, panels } = session;
    const { area, paper } = sheet;
    const { signal } = win.life;
    paper.addEventListener(
      'pointerdown',
      (event) => {
        // The text box and the handles lie on the paper and take their own presses. Drawing here
        // as well would begin a stroke underneath them.
        if ((event.target as Element).closest('.paint-text, .paint-handle')) return;
        // Capture keeps moves and the release coming when the pointer leaves the area; otherwise a
        // stroke could stay open after the button was let go outside.
        area.setPointerCapture(event.pointerId);
        this.press(sheet.pointAt(event), event.button, heldKeys(event));
      },
      { signal },
    );
    // Moves are heard on the area, not just the paper, so a stroke can run past the edge of the
    // picture.
    area.addEventListener(
      'pointermove',
      (event) => {
        // Another button pressed meanwhile comes as a move: it gives up what was begun.
        if (event.button !== -1 && this.current) this.cancel();
        const at = sheet.pointAt(event);
        panels.showPlace(at);
        const { selection } = session;
        paper.classList.toggle('is-over-piece', selection !== undefined && isInside(selection, at));
        this.move(at, heldKeys(event));
      },
      { signal },
    );
    area.addEventListener('pointerleave', () => panels.showPlace(undefined), { signal });
    area.addEventListener('pointerup', (event) => this.release(heldKeys(event)), { signal });
    area.addEventListener('pointercancel', () => this.cancel(), { signal });
    area.addEventListener('keydown', (event) => this.answerKey(event), { signal });
    keyboardPen(
      {
        area,
        paper,
        scale: () => session.zoom,
        start: () => sheet.middle,
        inside: (at) => session.inside(at),
        // Reads the same `current` as the mouse does, so the keyboard pen also knows of a stroke
        // that the mouse began or that was cancelled elsewhere.
        isDown: () => this.current !== undefined,
        press: (at, button, held) => this.press(at, button, held),
        move: (at, held) => {
          panels.showPlace(at);
          this.move(at, held);
        },
        release: (held) => this.release(held),
        // The answer tells the keyboard pen whether there was a selection to carry. The offsets
        // are added to the selection's present place.
        carry: (dx, dy, held) => {
          const { selection } = session;
          if (selection) carry(session, selection.x + dx, selection.y + dy, held, false);
          return selection !== undefined;
        },
      },
      win.life,
    );
    area.addEventListener('contextmenu', (event) => this.showMenu(event), { signal });
    // For a polygon in progress a double click is the end, like Enter.
    area.addEventListener('dblclick', () => session.poly && this.finish(), { signal });
  }

  /** The secondary button draws; only the tools that select leave it to the menu. */
  private showMenu(event: MouseEvent): void {
    if ((event.target as Element).closest('.paint-text')) return;
    event.preventDefault();
    event.stopPropagation(); // The desktop has a menu of its own.
    const tool: Tool = tools[this.session.tool];
    if (tool.keepsMenu) window.contextMenu?.show(event.clientX, event.clientY, editMenu(this.session));
  }

  private answerKey(event: KeyboardEvent): void {
    // Keys typed in elements inside the area bubble up to here, and Enter or Escape there must not
    // finish or cancel the drawing.
    if (event.target !== this.session.sheet.area) return;
    if (event.key === 'Enter') this.finish();
    else if (event.key === 'Escape') this.cancel();
    else return;
    event.preventDefault();
  }

  /**
   * A press during a gesture cancels it and begins nothing new. Otherwise only the main button (0)
   * and the secondary one (2) count, and the latter not for tools that keep the menu.
   */
  press(at: Point, button: number, held: Held): void {
    const { session } = this;
    if (this.current) {
      this.cancel();
      return;
    }
    if (session.loading || (button !== 0 && button !== 2)) return;
    const tool: Tool = tools[session.tool];
    if (tool.keepsMenu && button === 2) return;
    // Has to be read before `commitText` closes the text box. Text made only of blanks does not
    // count.
    const endsText = Boolean(session.textBox?.element.value.trim());
    commitText(session);
    // Taken after the text is committed and before the tool acts, so cancelling this press goes
    // back to a step that does not include the tool's own.
    this.current = { tool, stepBefore: session.undoStack.at(-1) };
    tool.press(session, at, button, held);
    // Set only after the tool's press, as that is where a drag may come into being; a tool without
    // one is passed over.
    if (session.drag) session.drag.endsText = endsText;
  }

  move(at: Point, held: Held): void {
    this.current?.tool.move?.(this.session, at, held);
  }

  /**
   * `current` is cleared before the tool is called, so code run by the tool no longer sees a
   * gesture under way. A release that follows a cancel ends here without effect.
   */
  release(held: Held): void {
    const { current, session } = this;
    this.current = undefined;
    if (!current) return;
    current.tool.release?.(session, held);
    session.drag = undefined;
    session.panels.setSize('');
  }

  /** Completes what takes several presses. */
  finish(): void {
    const { session } = this;
    if (session.poly || session.curve) session.commitAll();
  }

  /**
   * Within a gesture the session gets the step stored at the press; between gestures, as with a
   * half-built polygon, it gets the newest one.
   */
  cancel(): void {
    const { session, current } = this;
    this.current = undefined;
    session.cancel(current ? current.stepBefore : session.undoStack.at(-1));
    session.panels.setSize('');
  }
}

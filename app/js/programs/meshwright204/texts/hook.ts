/*
 * Draws a text with its selection and cursor in a window and turns mouse presses, keys and wheel
 * turns into edits or scrolling. Events are handed to press or typed, or handled on the spot for
 * the wheel, and end in a request to redraw. The cursor and the selection live in the Text, so
 * windows on the same text share them, while top, left and font belong to one window. Drawing also
 * stores rows, the count of lines that fit, which follow and the page keys read later; until then
 * ROWS stands in.
 */
import './cut-buffer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Text } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { fontOf, textWidth } from '../raster/font.ts';
import type { Raster } from '../raster/raster.ts';
import { COL } from '../ui/colours.ts';
import { okee } from '../ui/messages.ts';
import * as editing from './edit-text.ts';
import { columnAt, expandTabs, insert, moveTo, selection, visualColumn } from './edit-text.ts';
import { copy, cut, menus, openMenu } from './menus.ts';
import { fonts, ROWS, type TextSpace } from './space.ts';
import { newText, openText, saveText } from './text-files.ts';

/** Height of a line and width of a character. */
function measures({ font }: TextSpace): { name: string; line: number; char: number; descent: number } {
  const name = fonts[font];
  const { ascent, descent } = fontOf(name);
  // The width of an "m" is used for every column, so places across a line are plain
  // multiplications and hold only for fonts of even width.
  return { name, line: ascent + descent + 1, char: textWidth(name, 'm'), descent };
}

/** Moves what is shown so that the cursor is seen. */
function follow(area: Area): void {
  const space = area.space as TextSpace;
  const { text, rows = ROWS } = space;
  if (!text) return;
  space.top = clamp(space.top, text.curl - rows + 1, text.curl);
  const columns = Math.max(10, Math.floor((area.winx - 10) / measures(space).char));
  // Counted in shown columns, not characters, since a tab takes up several; left is measured the
  // same way.
  const at = visualColumn(text.lines[text.curl]!, text.curc);
  space.left = clamp(space.left, Math.max(0, at - columns + 1), at);
}

function placeAt(area: Area, text: Text, { x, y }: SuiteEvent): [line: number, column: number] {
  const space = area.space as TextSpace;
  const { line, char } = measures(space);
  const at = clamp(space.top + Math.floor((area.win.y2 - 2 - y) / line), 0, text.lines.length - 1);
  // Rounding puts the cursor at the nearer side of a character: a click on its right half lands
  // behind it.
  return [at, columnAt(text.lines[at]!, space.left + Math.round((x - area.win.x1 - 4) / char))];
}

function draw(ctx: Ctx, area: Area, r: Raster): void {
  const space = area.space as TextSpace;
  const { win } = area;
  const { text } = space;
  r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(188, 188, 184));
  const { name, line, char, descent } = measures(space);
  // Kept for follow, the bar and the page keys; at least 1, so that a very low window still pages
  // by a line.
  space.rows = Math.max(1, Math.floor((area.winy - 4) / line));
  if (!text) {
    r.text('helv12', 'No text: choose ADD NEW or open a file', win.x1 + 10, win.y2 - 20, rgb(70, 70, 70));
    return;
  }
  // The text may have become shorter since the last drawing, for instance through another window.
  space.top = clamp(space.top, 0, text.lines.length - 1);
  const [from, to] = selection(text);
  const active = ctx.screen.areaAt(...ctx.mouse) === area;
  // Goes one row past those that fit, so that a line cut off by the lower edge is still drawn.
  for (let row = 0; row <= space.rows; row++) {
    const at = space.top + row;
    const content = text.lines[at];
    if (content === undefined) break;
    const high = win.y2 - 2 - row * line;
    const place = (column: number) => win.x1 + 4 + (visualColumn(content, column) - space.left) * char;
    if (at >= from[0] && at <= to[0] && !editing.isEmpty(text)) {
      const [start, end] = [at === from[0] ? from[1] : 0, at === to[0] ? to[1] : content.length];
      const beyond = at < to[0] ? char / 2 : 0; // The end of the line belongs to it.
      r.rect(place(start), high - line + 1, place(end) + beyond, high + 1, rgb(134, 148, 196));
    }
    // Tabs are expanded before slicing because left counts shown columns; the other way round,
    // text and cursor would drift apart.
    r.text(name, expandTabs(content).slice(space.left), win.x1 + 4, high - line + descent + 1, rgb(0, 0, 0));
    if (at === text.curl)
      r.rect(
        place(text.curc),
        high - line + 1,
        place(text.curc) + 2,
        high + 1,
        active ? rgb(200, 30, 30) : rgb(110, 70, 70),
      );
  }
  drawBar(r, area, text.lines.length);
}

/** How much of the text is shown, at the right edge. */
function drawBar(r: Raster, { win, winy, space }: Area, lines: number): void {
  const { top, rows = ROWS } = space as TextSpace;
  if (lines <= rows) return;
  const share = (line: number) => win.y2 - (line / lines) * winy;
  r.rect(win.x2 - 7, win.y1, win.x2 + 1, win.y2 + 1, rgb(160, 160, 156));
  // The last line can be scrolled to the top, so top + rows may exceed the number of lines; the
  // limit keeps the bar inside the window.
  r.rect(win.x2 - 6, Math.max(win.y1, share(top + rows)), win.x2, share(top), rgb(100, 100, 110));
}

type Act = (text: Text, event: SuiteEvent, area: Area) => void;

const keys: Record<string, Act> = {
  // With ctrl the step goes over a word, with shift the other end of the selection stays where it
  // is.
  LEFTARROW: (text, { shift, ctrl }) => editing.step(text, -1, ctrl, shift),
  RIGHTARROW: (text, { shift, ctrl }) => editing.step(text, 1, ctrl, shift),
  UPARROW: (text, { shift }) => editing.stepLine(text, -1, shift),
  DOWNARROW: (text, { shift }) => editing.stepLine(text, 1, shift),
  PAGEUP: (text, { shift }, { space }) => editing.stepLine(text, -(space.rows ?? ROWS), shift),
  PAGEDOWN: (text, { shift }, { space }) => editing.stepLine(text, space.rows ?? ROWS, shift),
  HOME: (text, { shift, ctrl }) => moveTo(text, ctrl ? 0 : text.curl, 0, shift),
  END: (text, { shift, ctrl }) =>
    moveTo(text, ctrl ? text.lines.length - 1 : text.curl, Number.POSITIVE_INFINITY, shift),
  // The new line starts with the white space found left of the cursor: in a line indented by four,
  // a cursor at column 2 carries over two. The pattern also matches nothing at all, so there is
  // always a result.
  RET: (text) => insert(text, `\n${/^\s*/.exec(text.lines[text.curl]!.slice(0, text.curc))![0]}`),
  PADENTER: (text) => insert(text, '\n'),
  TAB: (text) => insert(text, '\t'),
  // Without a selection, the character before the cursor, or with ctrl the word, is selected
  // first, so there is one way of deleting. At the start of a line the step crosses the line end,
  // which joins the two lines.
  BACKSPACE(text, { ctrl }) {
    if (editing.isEmpty(text)) editing.step(text, -1, ctrl, true);
    editing.deleteSelection(text);
  },
  DEL(text, { ctrl }) {
    if (editing.isEmpty(text)) editing.step(text, 1, ctrl, true);
    editing.deleteSelection(text);
  },
};
const commands: Record<string, Act> = {
  // Select All uses neither the context nor the area, so null will do for both; it has to stay
  // that way while this call exists.
  A: (text) => void menus.Select!.acts[0]!(null as never, null as never, text),
  C: copy,
  X: cut,
  V: (text) => insert(text, MW204.textCutBuffer),
};
const moves = /ARROW|PAGE|HOME|END/;

/**
 * Looks for a command first when ctrl or alt is held, then for a named key, and otherwise inserts
 * the character. Ctrl with an arrow therefore still reaches the key table, while alt with an arrow
 * is left to others by returning false.
 */
function typed(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const { text } = area.space as TextSpace;
  const { key = '', char = '', ctrl, alt, raw } = event;
  if (!text) return false;
  const command = ctrl || alt ? commands[key] : undefined;
  const act = command ?? (alt ? undefined : keys[key]);
  if (act) act(text, event, area);
  else if (ctrl || alt || !char) return false;
  else insert(text, raw instanceof KeyboardEvent ? raw.key : char);
  // Moving, copying and selecting all leave the text as it was. A typed letter A has no act and so
  // does count as a change.
  if (!act || !(moves.test(key) || command === copy || key === 'A')) ctx.touched = true;
  follow(area);
  // Other windows may show the same text, so all text windows are redrawn.
  ctx.redrawType('text');
  return true;
}

/** The left button sets the cursor and draws the selection, the right one opens the menus. */
function press(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const space = area.space as TextSpace;
  const { text } = space;
  // Comes before the check for a text, because the File menu must be reachable without one.
  if (event.button === 2) {
    pickMenu(ctx, area);
    return true;
  }
  if (!text) return false;
  // Dragging with this button scrolls and leaves the cursor alone, even when it goes out of view.
  if (event.button === 1) {
    let { y } = event;
    const { line } = measures(space);
    ctx.modal = {
      move(now) {
        const lines = Math.trunc((now.y - y) / line);
        y += lines * line;
        space.top = clamp(space.top + lines, 0, text.lines.length - 1);
        ctx.redraw(area);
        return false;
      },
      up: () => true,
    };
    return true;
  }
  moveTo(text, ...placeAt(area, text, event), event.shift);
  ctx.redraw(area);
  ctx.modal = {
    move(now) {
      // Passing true keeps the end of the selection that the press has set; follow then scrolls
      // when the mouse is dragged out of the window.
      moveTo(text, ...placeAt(area, text, now), true);
      follow(area);
      ctx.redraw(area);
      return false;
    },
    up: () => true,
  };
  return true;
}

const afterMenu = (ctx: Ctx, area: Area) => () => {
  // The window may have changed to another kind while the menu was open, and then its space has no
  // text to follow.
  if (area.type === 'text') follow(area);
  ctx.redrawAll();
};

async function pickMenu(ctx: Ctx, area: Area): Promise<void> {
  const names = Object.keys(menus);
  const choice = await MW204.UI.pupmenu(ctx, `Text %t|${names.join('|')}`);
  // The names carry no numbers of their own, so the choice is their place in the list.
  if (choice !== null) openMenu(ctx, area, names[choice]!, afterMenu(ctx, area));
}

async function unlink(ctx: Ctx, area: Area): Promise<void> {
  const space = area.space as TextSpace;
  const { text } = space;
  if (!text || !(await okee(ctx, 'Really delete text?'))) return;
  ctx.main.remove(text);
  for (const { areas } of ctx.main.screensUI) {
    // Windows that now show something else still keep their text space, so these are emptied as
    // well; otherwise the removed text would come back with them.
    for (const { spaces } of areas) if (spaces.text?.text === text) spaces.text.text = null;
  }
  ctx.changed();
}

MW204.SPACES.text = {
  title: 'Text Editor',
  create: (ctx): TextSpace => ({ text: ctx.main.list('TX')[0] ?? null, font: 0, top: 0, left: 0 }),
  header(ctx, area, block, start) {
    const space = area.space as TextSpace;
    const colour = block.headerActive ? COL.PURPLE : COL.GREY;
    block.col = colour;
    block.quiet = true;
    let x = start;
    for (const name of Object.keys(menus)) {
      block.pull(name, x, 3, 46, 22, () => openMenu(ctx, area, name, afterMenu(ctx, area)), `${name} menu`);
      x += 46;
    }
    const setFont = (font: number) => {
      space.font = font === 1 ? 1 : 0;
    };
    block.menu({
      menu: 'Screen 12 %x0|Screen 15%x1',
      x: x + 8,
      y: 3,
      w: 90,
      h: 22,
      get: () => space.font,
      set: setFont,
      tip: 'Font display menu',
    });
    block.quiet = false;
    x = MW204.Buts.idBrowse<Text>(ctx, block, x + 106, 'TX', {
      get: () => space.text,
      // The old scroll position belongs to the previous text, so a newly chosen one starts at its
      // top left.
      set: (text) => Object.assign(space, { text, top: 0, left: 0 }),
      addNew: () => newText(ctx, area),
      unlink: () => unlink(ctx, area),
      open: () => openText(ctx, area),
    });
    if (space.text?.filename) block.label(space.text.filename, x, 8);
  },
  draw,
  event(ctx, area, event) {
    if (event.type === 'down') return press(ctx, area, event);
    if (event.type === 'key') return typed(ctx, area, event);
    const space = area.space as TextSpace;
    if (event.type !== 'wheel' || !space.text) return false;
    // The wheel's turn arrives in button, three lines for each step. The cursor stays behind, and
    // the next key brings it back into view.
    space.top = clamp(space.top + event.button * 3, 0, space.text.lines.length - 1);
    ctx.redraw(area);
    return true;
  },
};

export const Texts = { ...editing, newText, openText, saveText };
MW204.Texts = Texts;

declare module '../mw204.ts' {
  interface Suite {
    Texts?: typeof Texts;
  }
}

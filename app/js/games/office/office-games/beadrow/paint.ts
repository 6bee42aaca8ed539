/*
 * Draws one frame of the bead board from the state of the game, which it reads and does not
 * change. The tray comes first, then the resting beads and the rolling one, and last the cursor
 * and the hint, so that these lie on top. Sizes and places come from the game, except in the tray,
 * where the same 4 and 36 are written out and must be changed along with them.
 */
import { fillDisc } from '#lib/canvas.ts';
import { inLanguage } from '#shell/texts.ts';
import { outlined, uiFont } from '../../kit/game-message.ts';
import { ball, box, type Context, frameCell, keep } from '../frame/brush.ts';
import type { AppOgLines } from './beadrow.ts';

const radius = 13;

export function paintBeadrow(context: Context, game: AppOgLines): void {
  const { board, born, animTick, selected, cursor, rolling, cellSize, boardOffset, colors } = game;
  context.drawImage(tray(), 0, 0);
  for (const [r, row] of board.entries()) {
    for (const [c, colour] of row.entries()) {
      if (colour < 0) continue;
      const { x, y } = game.centreOf({ r, c });
      const isSelected = selected?.r === r && selected.c === c;
      // The sine without its sign lifts a chosen bead by 0 to 7 pixels and never sinks it into the
      // board.
      const hop = isSelected ? Math.round(Math.abs(Math.sin(animTick / 8)) * 7) : 0;
      // A new bead starts at radius 3 and gains 0.6 a tick, so it reaches 13 after 17 ticks.
      const grown = Math.min(radius, 3 + (animTick - born[r]![c]!) * 0.6);
      bead(context, colors[colour]!, x, y - hop, Math.round(grown), hop);
    }
  }
  if (rolling) {
    const { path, step, colour } = rolling;
    const from = game.centreOf(path[Math.floor(step)]!);
    const to = game.centreOf(path[Math.min(path.length - 1, Math.floor(step) + 1)]!);
    // The fraction of step is the way between two cells: 2.5 is halfway from cell 2 to cell 3. On
    // the last cell both ends are the same.
    const share = step % 1;
    bead(context, colors[colour]!, from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share, radius, 0);
  }
  if (cursor) frameCell(context, boardOffset + cursor.c * cellSize, boardOffset + cursor.r * cellSize, cellSize);
  // The hint is 36 high, just one row of cells.
  if (game.isUntouched) paintHint(context, boardOffset + cellSize * freeRow(board), selected !== null);
}

/** The row without beads that is nearest to the middle: the hint must not hide any. */
function freeRow(board: readonly (readonly number[])[]): number {
  const rows = [4, 3, 5, 2, 6, 1, 7, 0, 8];
  // An untouched board has five beads in at most five of nine rows, so a free row is found and the
  // 4 is not needed then.
  return rows.find((row) => board[row]!.every((colour) => colour < 0)) ?? 4;
}

function paintHint(context: Context, y: number, isChosen: boolean): void {
  box(context, 'rgba(48, 24, 4, 0.6)', 4, y, 324, 36);
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'alphabetic';
  const next = isChosen
    ? (['Теперь щёлкните свободную лунку.', 'Now click a free hollow.'] as const)
    : (['Возьмите бусину щелчком.', 'Click a bead to take it.'] as const);
  outlined(
    context,
    inLanguage(['Пять одного цвета в ряд исчезают.', 'Five of a color in a row vanish.']),
    166,
    y + 14,
    '#fff',
  );
  outlined(context, inLanguage(next), 166, y + 29, '#ffe890');
}

function bead(context: Context, colour: string, x: number, y: number, size: number, height: number): void {
  // The bead was raised by height, so adding it again keeps the shadow on the board. The shadow
  // shrinks as the bead rises.
  fillDisc(context, 'rgba(0, 0, 0, 0.35)', x + 2, y + 3 + height, Math.max(1, size - height / 3));
  ball(context, colour, x, y, size);
}

/** A board of maple with a hollow for each bead. */
const tray = () =>
  keep('beadrow tray', 332, 332, (context) => {
    box(context, '#5c3818', 0, 0, 332, 332);
    for (let r = 0; r < 9; r++) {
      for (let c = 0; c < 9; c++) {
        const [x, y] = [4 + 36 * c, 4 + 36 * r];
        box(context, (r + c) % 2 ? '#d0a468' : '#dcb47c', x, y, 36, 36);
        for (let grain = 0; grain < 4; grain++) {
          // The remainder keeps each line of grain within rows 0 to 33 of its cell. Without chance
          // in it, the tray looks the same each time it is drawn.
          const line = (r * 13 + c * 7 + grain * 9) % 34;
          box(context, 'rgba(120, 72, 24, 0.14)', x, y + line, 36, 1);
        }
        // The darker disc lies two pixels higher than the lighter one over it, so a dark rim stays
        // at the top and the hollow looks deep.
        fillDisc(context, 'rgba(90, 50, 10, 0.35)', x + 18, y + 17, 14);
        fillDisc(context, (r + c) % 2 ? '#c49858' : '#cca468', x + 18, y + 19, 13);
        box(context, 'rgba(92, 56, 24, 0.5)', x, y + 35, 36, 1);
        box(context, 'rgba(92, 56, 24, 0.5)', x + 35, y, 1, 36);
      }
    }
  });

import { type IconAt, iconAt } from '../raster/icons.ts';

export interface MenuItem {
  label: string;
  value: number;
  icon?: IconAt;
  separator?: false;
}
export interface MenuLine {
  separator: true;
}

/**
 * "ERASE %t|Vertices%x10|Edges%x1": pieces between "|". "%t" ends the title, "%l" is a line, "%x7" gives a value,
 * "%i3,0" an icon of the sheet. An item without a value takes the number of items before it. Marks count only at the
 * end of a piece: what stands before them may be somebody's name, such as "50%light".
 */
export function parseMenu(text: string): { title: string; rows: (MenuItem | MenuLine)[] } {
  let title = '';
  let count = 0;
  const rows: (MenuItem | MenuLine)[] = [];
  for (const piece of text.split('|')) {
    if (/%t\s*$/.test(piece)) {
      title = piece.slice(0, piece.lastIndexOf('%t')).trim();
      continue;
    }
    if (piece.trim() === '%l') {
      rows.push({ separator: true });
      continue;
    }
    let value = count++;
    let icon: IconAt | undefined;
    const label = piece
      .replace(/%x *(-?\d+)\s*$/, (_, number) => {
        value = Number(number);
        return '';
      })
      .replace(/%i *(\d+) *, *(\d+)\s*$/, (_, column, row) => {
        icon = iconAt(Number(column), Number(row));
        return '';
      })
      .trim();
    rows.push({ label, value, ...(icon && { icon }) });
  }
  return { title, rows };
}

/** The label of a value, as a closed menu button shows it. */
export function labelOf(text: string, value: number): string {
  const row = parseMenu(text).rows.find((row) => !row.separator && row.value === value);
  return row && !row.separator ? row.label : '';
}

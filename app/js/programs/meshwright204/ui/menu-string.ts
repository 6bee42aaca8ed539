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
 * "%i3,0" an icon of the sheet. An item without a value takes the number of items before it.
 */
export function parseMenu(text: string): { title: string; rows: (MenuItem | MenuLine)[] } {
  let title = '';
  let count = 0;
  const rows: (MenuItem | MenuLine)[] = [];
  for (const piece of text.split('|')) {
    const titleEnd = piece.indexOf('%t');
    if (titleEnd >= 0) {
      title = piece.slice(0, titleEnd).trim();
      continue;
    }
    if (piece.includes('%l')) {
      rows.push({ separator: true });
      continue;
    }
    let value = count++;
    let icon: IconAt | undefined;
    const label = piece
      .replace(/%x *(-?\d+)/, (_, number) => {
        value = Number(number);
        return '';
      })
      .replace(/%i *(\d+) *, *(\d+)/, (_, column, row) => {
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

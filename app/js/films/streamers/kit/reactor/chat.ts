/** A chat as people write it beside a picture, in units of its own: `CHAT_W` of them are as wide as the panel. */
type Pen = CanvasRenderingContext2D;

/** Who writes, the colour of his name, and what he writes. */
export type ChatEntry = readonly [name: string, colour: string, text: string];

export interface ChatRow {
  name: string;
  color: string;
  /** The lines of the message; the first stands beside the name. */
  parts: readonly string[];
  y: number;
  nameW: number;
}
export interface ChatLayout {
  rows: readonly ChatRow[];
  height: number;
}

export const CHAT_W = 158;
export const CHAT_FONT = '11px Arial, sans-serif';
const nameFont = 'bold 11px Arial, sans-serif';
const line = 14;
const gap = 3;
const top = 4;
const left = 5;

/** What is written when nobody has anything to say. */
export const CHAT: readonly ChatEntry[] = [
  ['kolyan99', '#f0a848', 'я первый'],
  ['pavel_28800', '#7ec4f0', 'соединяюсь'],
  ['zoo_vahta', '#8ed08a', 'добрый вечер'],
  ['svetlana_d', '#f08ab0', 'а звук у всех есть?'],
  ['kolyan99', '#f0a848', 'я и второй'],
];

/** Breaks a text at its spaces. A word that is too wide stands alone and whole. */
export function wrap(pen: Pick<Pen, 'measureText'>, text: string, firstWidth: number, width: number): string[] {
  const lines: string[] = [];
  let [now, limit] = ['', firstWidth];
  for (const word of text.split(' ')) {
    const longer = now ? `${now} ${word}` : word;
    if (now && pen.measureText(longer).width > limit) {
      lines.push(now);
      [now, limit] = [word, width];
    } else now = longer;
  }
  return [...lines, now];
}

export function layoutChat(pen: Pick<Pen, 'measureText' | 'font'>, chatList: readonly ChatEntry[]): ChatLayout {
  let y = top;
  const rows = chatList.map(([name, color, text]) => {
    pen.font = nameFont;
    const nameW = pen.measureText(`${name}: `).width;
    pen.font = CHAT_FONT;
    const parts = wrap(pen, text, CHAT_W - 2 * left - nameW, CHAT_W - 2 * left);
    const row = { name, color, parts, y, nameW };
    y += parts.length * line + gap;
    return row;
  });
  return { rows, height: y };
}

/** Where a row ends, with the air below it. */
export const endOf = ({ y, parts }: ChatRow): number => y + parts.length * line + gap;

/**
 * Paints the chat. As long as the messages up to `anchorRow` do not fill `visible` units, they stand at the bottom of them,
 * as new ones do.
 */
export function drawChat(
  pen: Pen,
  w: number,
  h: number,
  anchorRow: number,
  visible: number,
  chatList: readonly ChatEntry[] = CHAT,
): ChatLayout {
  pen.fillStyle = '#0a0a0c';
  pen.fillRect(0, 0, w, h);
  pen.save();
  pen.scale(w / CHAT_W, w / CHAT_W);
  const plain = layoutChat(pen, chatList);
  const anchor = plain.rows[anchorRow];
  const pad = anchor ? Math.max(0, visible - endOf(anchor)) : 0;
  const rows = plain.rows.map((row) => ({ ...row, y: row.y + pad }));
  pen.textBaseline = 'top';
  pen.textAlign = 'left';
  for (const { name, color, parts, y, nameW } of rows) {
    pen.font = nameFont;
    pen.fillStyle = color;
    pen.fillText(`${name}:`, left, y);
    pen.font = CHAT_FONT;
    pen.fillStyle = '#f2f2f2';
    for (const [at, part] of parts.entries()) pen.fillText(part, at === 0 ? left + nameW : left, y + at * line);
  }
  pen.restore();
  return { rows, height: plain.height + pad };
}

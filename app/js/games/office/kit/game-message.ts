import { inLanguage, type TextPair } from '#shell/texts.ts';

type Context = CanvasRenderingContext2D;

/** Sharp at 11 pixels and its multiples. */
export const uiFont = (size: number, weight = ''): string =>
  `${weight} ${size}px "Orvane Interface", Tahoma, sans-serif`.trim();

/** What a game says while it is not being played. */
export interface Message {
  title: TextPair;
  lines: readonly TextPair[];
  /** Large, in the middle: a score. */
  figure?: string;
  /** What Space, Enter or a click does. */
  button: TextPair;
  /** The game takes no clicks: `button` says which key to press, and looks like a line. */
  isKeyOnly?: boolean;
}

/** A text that begins on a whole pixel, or it would blur. */
export function centred(context: Context, text: string, x: number, y: number): void {
  context.textAlign = 'left';
  context.fillText(text, Math.round(x - context.measureText(text).width / 2), Math.round(y));
}

const outline = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const;

/** A centred text with a dark edge, to be read on any ground. */
export function outlined(context: Context, text: string, x: number, y: number, colour: string): void {
  context.fillStyle = '#000';
  for (const [dx, dy] of outline) centred(context, text, x + dx, y + dy);
  context.fillStyle = colour;
  centred(context, text, x, y);
}

function raised(context: Context, x: number, y: number, width: number, height: number): void {
  const edges = ['#000', '#fff', '#808080', '#dfdfdf', '#c0c0c0'] as const;
  const insets = [
    [0, 0, 0, 0],
    [0, 0, 1, 1],
    [1, 1, 1, 1],
    [1, 1, 2, 2],
    [2, 2, 2, 2],
  ] as const;
  for (const [index, [left, top, right, bottom]] of insets.entries()) {
    context.fillStyle = edges[index]!;
    context.fillRect(x + left, y + top, width - left - right, height - top - bottom);
  }
}

const margin = 14;
const lineHeight = 15;

/** A message in the middle of the canvas, in the shape of the machine's own windows. */
export function drawBanner(context: Context, message: Message, time: number): void {
  const { width: canvasWidth, height: canvasHeight } = context.canvas;
  const [title, button, ...lines] = [message.title, message.button, ...message.lines].map(inLanguage) as string[];
  context.save();
  context.textBaseline = 'alphabetic';
  context.fillStyle = 'rgba(0, 0, 0, 0.35)';
  context.fillRect(0, 0, canvasWidth, canvasHeight);

  context.font = uiFont(11);
  const buttonWidth = Math.max(90, Math.ceil(context.measureText(button!).width) + 28);
  const textWidth = Math.max(...lines.map((line) => context.measureText(line).width), buttonWidth);
  context.font = uiFont(11, 'bold');
  const width = 2 * Math.ceil((Math.max(textWidth, context.measureText(title!).width + 12, 180) + 2 * margin) / 2);
  const figureHeight = message.figure === undefined ? 0 : 34;
  const height = 23 + margin + figureHeight + lines.length * lineHeight + 8 + 23 + margin;
  const x = Math.round((canvasWidth - width) / 2);
  const y = Math.round((canvasHeight - height) / 2);
  const middle = x + width / 2;

  raised(context, x, y, width, height);
  const bar = context.createLinearGradient(x + 3, 0, x + width - 3, 0);
  bar.addColorStop(0, '#000080');
  bar.addColorStop(1, '#1084d0');
  context.fillStyle = bar;
  context.fillRect(x + 3, y + 3, width - 6, 18);
  context.fillStyle = '#fff';
  context.fillText(title!, x + 8, y + 16);

  let line = y + 23 + margin;
  context.fillStyle = '#000';
  if (message.figure !== undefined) {
    context.font = uiFont(33, 'bold');
    centred(context, message.figure, middle, line + 24);
    line += figureHeight;
  }
  context.font = uiFont(11);
  for (const text of lines) {
    centred(context, text, middle, line + 9);
    line += lineHeight;
  }
  if (!message.isKeyOnly) {
    const buttonX = Math.round(middle - buttonWidth / 2);
    context.fillStyle = '#000';
    context.fillRect(buttonX - 1, line + 7, buttonWidth + 2, 25);
    raised(context, buttonX, line + 8, buttonWidth, 23);
  }
  context.fillStyle = Math.floor(time * 2) % 2 ? '#000080' : '#000';
  centred(context, button!, middle, line + 23);
  context.restore();
}

/** Headings and running text. */
export const FONT_H = 'Impact, "Arial Black", "Liberation Sans", sans-serif';
export const FONT_T = 'Verdana, "DejaVu Sans", "Liberation Sans", sans-serif';

export type Pen = CanvasRenderingContext2D;
export interface TextStyle {
  weight?: string | number;
  italic?: boolean;
  align?: CanvasTextAlign;
  baseline?: CanvasTextBaseline;
  /** The width of an outline, and its colour. */
  outline?: number;
  outlineColor?: string;
  /** A shadow so many pixels away. */
  shadow?: number | boolean;
  shadowColor?: string;
  /** Colours from above to below. */
  grad?: readonly (readonly [number, string])[];
  most?: number;
}
export interface PanelStyle {
  cut?: number;
  fill?: string;
  stroke?: string;
  lw?: number;
}

export interface Line {
  text: string;
  x: number;
  y: number;
  size: number;
  color?: string;
  font?: string;
}

/**
 * The outline is painted first, then the shadow, then the letters, so that the later ones lie on
 * top. The answer is the natural width of the text, even where `most` has squeezed what is drawn.
 */
export function drawText(
  g: Pen,
  { text, x, y, size, color = '#ffffff', font = FONT_T }: Line,
  style: TextStyle = {},
): number {
  // Without a weight, FONT_T is set normal and another font at 900.
  const {
    weight = font === FONT_T ? 'normal' : 900,
    italic,
    align = 'left',
    baseline = 'alphabetic',
    outline,
    shadow,
    grad,
    most,
  } = style;
  g.font = `${italic ? 'italic ' : ''}${weight} ${Math.round(size)}px ${font}`;
  g.textAlign = align;
  g.textBaseline = baseline;
  if (outline) {
    g.lineJoin = 'round';
    g.lineWidth = outline;
    g.strokeStyle = style.outlineColor ?? '#000000';
    g.strokeText(text, x, y, most);
  }
  if (shadow) {
    // `true` stands for 2 pixels; a number is itself the distance to the right and downwards.
    const away = shadow === true ? 2 : shadow;
    g.fillStyle = style.shadowColor ?? 'rgba(0,0,0,0.6)';
    g.fillText(text, x + away, y + away, most);
  }
  g.fillStyle = color;
  if (grad) {
    // Runs from one letter size above y down to y, which fits text that stands on its baseline.
    const fade = g.createLinearGradient(0, y - size, 0, y);
    for (const [at, colour] of grad) fade.addColorStop(at, colour);
    g.fillStyle = fade;
  }
  g.fillText(text, x, y, most);
  return g.measureText(text).width;
}

export interface Paragraph extends Line {
  width: number;
  /** Height of a line. */
  lh?: number;
}

/** Answers the height below the last line. */
export function wrapText(g: Pen, { width, lh, ...line }: Paragraph, style: TextStyle = {}): number {
  const { size, font = FONT_T } = line;
  // Without `lh` a row takes 1.4 times the letter size: 10 gives 14.
  const height = lh ?? size * 1.4;
  let { y } = line;
  let row = '';
  g.font = `${style.italic ? 'italic ' : ''}${style.weight ?? 'normal'} ${Math.round(size)}px ${font}`;
  for (const word of line.text.split(/\s+/)) {
    const longer = row ? `${row} ${word}` : word;
    // A word wider than the box gets a row to itself and sticks out; without the check on `row`,
    // an empty row would be drawn before it.
    if (row && g.measureText(longer).width > width) {
      drawText(g, { ...line, text: row, y }, style);
      y += height;
      row = word;
    } else row = longer;
  }
  // What is left over is drawn after the loop, so even an empty text takes up one row.
  drawText(g, { ...line, text: row, y }, style);
  return y + height;
}

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * The upper left and lower right corners are sliced off, `cut` pixels along both sides.
 */
export function drawPanel(g: Pen, { x, y, w, h }: Box, style: PanelStyle = {}): void {
  const { cut = 12, fill = 'rgba(14,8,6,0.82)', stroke = '#e0942a', lw = 2 } = style;
  g.beginPath();
  g.moveTo(x + cut, y);
  g.lineTo(x + w, y);
  g.lineTo(x + w, y + h - cut);
  g.lineTo(x + w - cut, y + h);
  g.lineTo(x, y + h);
  g.lineTo(x, y + cut);
  g.closePath();
  g.fillStyle = fill;
  g.fill();
  // A canvas ignores a line width of 0 and would stroke with the previous one, hence the early way
  // out.
  if (lw <= 0) return;
  g.strokeStyle = stroke;
  g.lineWidth = lw;
  g.stroke();
}

const grounds = {
  red: ['#3c0808', '#a02414', '#240404'],
  blue: ['#060e2c', '#1c4c8c', '#040818'],
  amber: ['#140a04', '#5a2e0a', '#0c0604'],
} as const;

export function drawBackground(
  g: Pen,
  W: number,
  H: number,
  clock: number,
  kind: keyof typeof grounds = 'amber',
): void {
  const fade = g.createLinearGradient(0, 0, W, H);
  grounds[kind].forEach((colour, at) => {
    // Three colours land at 0, 0.5 and 1.
    fade.addColorStop(at / 2, colour);
  });
  g.fillStyle = fade;
  g.fillRect(0, 0, W, H);
  g.strokeStyle = 'rgba(255,176,60,0.05)';
  g.lineWidth = 12;
  g.beginPath();
  // The stripes lean right by H on their way up, so the first begins that far left of the edge. At
  // 0.6 pixels a tick the pattern has moved by one gap of 36 after 60 ticks and wraps without a
  // jump.
  for (let x = -H - 36 + ((clock * 0.6) % 36); x < W + 36; x += 36) {
    g.moveTo(x, H);
    g.lineTo(x + H, 0);
  }
  g.stroke();
}

/**
 * The right and lower edges lie outside, so two boxes that touch do not both claim a point.
 */
export const isIn = ({ x, y, w, h }: Box, px: number, py: number) => px >= x && px < x + w && py >= y && py < y + h;

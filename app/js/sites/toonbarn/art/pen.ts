/** All the colours that there are in these cartoons. */
export const palette = {
  ink: '#000000',
  skin: '#f7ddb8',
  red: '#e8231b',
  blue: '#2b4fd8',
  white: '#ffffff',
  gray: '#8c8c8c',
  suit: '#5a5a66',
  floor: '#c8a878',
  wall: '#f4ecd0',
  night: '#1c2450',
} as const;
export type Ink = keyof typeof palette;

/** The stage is so wide, whatever the size of the canvas; its height follows from the canvas. */
export const stageWidth = 480;

/** Draws flat shapes with a thick outline, as one does with a mouse. */
export class Pen {
  readonly context: CanvasRenderingContext2D;
  readonly height: number;
  /** Counts the pictures while a film runs: whatever moves depends on it. */
  readonly tick: number;

  constructor(context: CanvasRenderingContext2D, height: number, tick: number) {
    this.context = context;
    this.height = height;
    this.tick = tick;
    context.lineJoin = 'round';
    context.lineCap = 'round';
    context.lineWidth = 3;
    context.strokeStyle = palette.ink;
  }

  /** From -1 to 1, once round in so many pictures. */
  swing = (pictures: number, from = 0): number => Math.sin(((this.tick + from) / pictures) * 2 * Math.PI);

  private finish(fill: Ink | undefined, outlined = true): void {
    const { context } = this;
    if (fill) {
      context.fillStyle = palette[fill];
      context.fill();
    }
    if (outlined) context.stroke();
  }

  box(fill: Ink, x: number, y: number, width: number, height: number, radius = 0): void {
    this.context.beginPath();
    this.context.roundRect(x, y, width, height, radius);
    this.finish(fill);
  }

  /** A surface without an outline. */
  area(fill: Ink, x: number, y: number, width: number, height: number): void {
    this.context.fillStyle = palette[fill];
    this.context.fillRect(x, y, width, height);
  }

  oval(fill: Ink | undefined, x: number, y: number, across: number, down = across): void {
    this.context.beginPath();
    this.context.ellipse(x, y, across, down, 0, 0, 2 * Math.PI);
    this.finish(fill);
  }

  dot(fill: Ink, x: number, y: number, radius: number): void {
    this.context.beginPath();
    this.context.arc(x, y, radius, 0, 2 * Math.PI);
    this.finish(fill, false);
  }

  /** `x y` pairs; closed and filled when there is a fill. */
  line(fill: Ink | undefined, ...points: number[]): void {
    this.context.beginPath();
    for (let at = 0; at < points.length; at += 2) this.context.lineTo(points[at]!, points[at + 1]!);
    if (fill) this.context.closePath();
    this.finish(fill);
  }

  curve(x: number, y: number, bendX: number, bendY: number, toX: number, toY: number): void {
    this.context.beginPath();
    this.context.moveTo(x, y);
    this.context.quadraticCurveTo(bendX, bendY, toX, toY);
    this.context.stroke();
  }

  /** A fluffy thing: small bows round an oval. */
  fluff(fill: Ink, x: number, y: number, across: number, down: number, bows: number): void {
    const { context } = this;
    context.beginPath();
    for (let bow = 0; bow <= bows; bow++) {
      const angle = (bow / bows) * 2 * Math.PI;
      const between = ((bow - 0.5) / bows) * 2 * Math.PI;
      const [px, py] = [x + across * Math.cos(angle), y + down * Math.sin(angle)];
      if (bow === 0) context.moveTo(px, py);
      else context.quadraticCurveTo(x + 1.34 * across * Math.cos(between), y + 1.34 * down * Math.sin(between), px, py);
    }
    this.finish(fill);
  }

  text(
    words: string,
    x: number,
    y: number,
    size: number,
    colour: Ink = 'ink',
    align: CanvasTextAlign = 'center',
  ): void {
    const { context } = this;
    context.font = `bold ${size}px "Comic Sans MS", "Comic Neue", "URW Gothic", "DejaVu Sans", sans-serif`;
    context.textAlign = align;
    context.fillStyle = palette[colour];
    context.fillText(words, x, y);
  }

  /** Draws something around a point of its own, turned by degrees. */
  around(x: number, y: number, draw: () => void, degrees = 0, flipped = false): void {
    const { context } = this;
    context.save();
    context.translate(x, y);
    if (degrees) context.rotate((degrees * Math.PI) / 180);
    if (flipped) context.scale(-1, 1);
    draw();
    context.restore();
  }
}

/*
 * Paints one frame of an episode in layers: background, props, characters, falling snow, speech
 * bubble and a border. Everything but the border is measured in stage units, so the same frame
 * fits a canvas of any size.
 */
import { isCastId } from '../cast.ts';
import type { Episode } from '../frames.ts';
import { drawActor, heights } from './actors.ts';
import { Pen, palette, stageWidth } from './pen.ts';
import { backgrounds, props } from './scenery.ts';

/** Fills lines with words; a word wider than a line stands alone on one. */
export function wrap(context: CanvasRenderingContext2D, text: string, width: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(' ')) {
    const longer = line ? `${line} ${word}` : word;
    if (line && context.measureText(longer).width > width) {
      lines.push(line);
      line = word;
    } else line = longer;
  }
  if (line) lines.push(line);
  return lines;
}

function drawBubble(pen: Pen, text: string, speaker: { x: number; top: number } | undefined): void {
  const { context } = pen;
  // Drawing an empty text sets the font; without it the lines would be measured in whatever font
  // was left.
  pen.text('', 0, 0, 17);
  const lines = wrap(context, text, 250);
  const width = Math.max(40, ...lines.map((line) => context.measureText(line).width)) + 26;
  const height = lines.length * 20 + 14;
  // Centred on the speaker but kept 12 from the edges: a bubble 226 wide for a speaker at 60 would
  // start at -53, so it starts at 12.
  const x = Math.min(stageWidth - 12 - width, Math.max(12, (speaker?.x ?? 240) - width / 2));
  const y = 10;
  const tail = speaker && Math.min(x + width - 22, Math.max(x + 22, speaker.x));
  pen.box('white', x, y, width, height, 14);
  if (speaker && tail) {
    const tip = Math.max(y + height + 8, Math.min(speaker.top - 4, y + height + 26));
    pen.line('white', tail - 8, y + height - 1, speaker.x, tip, tail + 8, y + height - 1);
    // Wipes out the piece of outline between tail and bubble.
    pen.area('white', tail - 7, y + height - 4, 14, 5);
  }
  for (const [index, line] of lines.entries()) pen.text(line, x + width / 2, y + 22 + index * 20, 17);
}

/** One picture of an episode; nothing without a canvas that can be drawn on. */
export function drawFrame(
  canvas: HTMLCanvasElement | null | undefined,
  episode: Episode,
  index: number,
  tick = 0,
  talking = false,
): void {
  const context = canvas?.getContext?.('2d');
  // The index wraps round; an episode without frames yields undefined and draws nothing.
  const frame = episode.frames[index % episode.frames.length];
  if (!canvas || !context || !frame) return;
  const scale = canvas.width / stageWidth;
  context.save();
  context.scale(scale, scale);
  const pen = new Pen(context, canvas.height / scale, tick);
  backgrounds[frame.bg](pen);
  for (const prop of frame.props) if (prop !== 'snow') props[prop](pen);
  for (const { who, pose, x, left = false } of frame.chars)
    drawActor(pen, who, pose, x, left, talking && who === frame.who);
  if (frame.props.includes('snow')) props.snow(pen);
  if (frame.text) {
    const speaker = frame.chars.find(({ who }) => who === frame.who);
    const top = speaker && isCastId(speaker.who) ? pen.height - 22 - heights[speaker.who] : 0;
    drawBubble(pen, frame.text, speaker && { x: speaker.x, top });
  }
  context.restore();
  // The scale is gone after restoring, so the border is 3 canvas pixels at any size.
  context.lineWidth = 3;
  context.strokeStyle = palette.ink;
  context.strokeRect(1.5, 1.5, canvas.width - 3, canvas.height - 3);
}

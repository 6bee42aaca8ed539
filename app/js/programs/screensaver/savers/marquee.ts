/*
 * Runs one line of text from right to left and starts it again at the right edge once its whole
 * length has left the screen. The settings are read once at the start, so later changes need a new
 * saver.
 */
import type { Saver } from '../stage.ts';
import { readMarquee } from './marquee-text.ts';

/** A line of the user's own that runs across the dark screen. */
export const marquee: Saver = ({ context, width, height, random }) => {
  const { text, colour, speed, wanders } = readMarquee();
  const size = Math.round(height * 0.14);
  context.font = `bold ${size}px "Times New Roman", "Liberation Serif", serif`;
  const length = context.measureText(text).width;
  // This is the baseline of the text. At a height of 1000 the size is 140 and the line wanders
  // between 140 and 916, which leaves room for letters above and tails below.
  const lineAt = () => (wanders ? size + random() * (height - 1.6 * size) : height / 2 + size * 0.35);
  let x = width;
  let y = lineAt();
  return (seconds) => {
    // Each step of speed is 4.5 percent of the width a second, so speed 5 covers 22.5 percent on a
    // screen of any size.
    x -= Math.min(seconds, 0.1) * speed * width * 0.045;
    if (x < -length) {
      x = width;
      y = lineAt();
    }
    context.fillStyle = '#000';
    context.fillRect(0, 0, width, height);
    context.fillStyle = colour;
    context.fillText(text, Math.round(x), Math.round(y));
  };
};

/*
 * Shows the hours and minutes as thick letters that drift, bounce off the edges and sway. Each
 * frame moves the place, clears the screen and stacks copies of the text from the back to the
 * front.
 */
import { twoDigits } from '#lib/clock-text.ts';
import type { Saver } from '../stage.ts';

const layers = 22;

/** The time in heavy letters that turn and drift, so that a look across the room is enough. */
export const clock: Saver = ({ context, width, height, random }) => {
  const size = height * 0.24;
  const place = { x: width / 2, y: height / 2, dx: width * 0.05, dy: height * 0.045 };
  let elapsed = random() * 6;
  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    elapsed += passed;
    place.x += place.dx * passed;
    place.y += place.dy * passed;
    const [sideways, upwards] = [size * 1.6, size * 0.6];
    // The sign follows from the edge that was crossed. Merely flipping it could trap the clock,
    // turning it again on each frame spent outside.
    if (place.x < sideways || place.x > width - sideways) place.dx = Math.abs(place.dx) * (place.x < sideways ? 1 : -1);
    if (place.y < upwards || place.y > height - upwards) place.dy = Math.abs(place.dy) * (place.y < upwards ? 1 : -1);

    const now = new Date();
    // In a monospaced font the space is as wide as the colon, so the digits stay still while it
    // blinks.
    const colon = now.getMilliseconds() < 500 ? ':' : ' ';
    const text = [now.getHours(), now.getMinutes()].map(twoDigits).join(colon);
    context.fillStyle = '#000';
    context.fillRect(0, 0, width, height);
    context.font = `bold ${Math.round(size)}px "Courier New", "Liberation Mono", monospace`;
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    const turn = Math.sin(elapsed * 0.5) * 0.95;
    const nod = Math.sin(elapsed * 0.37) * 0.28;
    // Depth 0 is the bright face and must come last, over the darker layers.
    for (let depth = layers; depth >= 0; depth--) {
      const back = depth / layers;
      context.setTransform(
        Math.cos(turn),
        Math.sin(turn) * 0.12,
        0,
        Math.cos(nod),
        place.x + Math.sin(turn) * back * size * 0.34,
        place.y + Math.sin(nod) * back * size * 0.34,
      );
      const light = 62 - back * 44 + Math.cos(turn) * 6;
      context.fillStyle = depth === 0 ? `hsl(42 100% ${light}%)` : `hsl(${34 - back * 14} 85% ${light * 0.62}%)`;
      context.fillText(text, 0, 0);
    }
    // Without this reset the next frame's black rectangle would be skewed too.
    context.setTransform(1, 0, 0, 1, 0, 0);
  };
};

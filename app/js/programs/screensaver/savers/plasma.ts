/*
 * Works out a picture of 160 by 120 points for each frame and stretches it smoothly over the
 * screen, so the arithmetic costs the same at any screen size.
 */
import type { Saver } from '../stage.ts';

const columns = 160;
const rows = 120;

/** Four waves that run through each other, in 256 colours that never stand still. */
export const plasma: Saver = ({ context, width, height, random }) => {
  const canvas = new OffscreenCanvas(columns, rows);
  const surface = canvas.getContext('2d')!;
  const image = surface.createImageData(columns, rows);
  // Makes every point opaque once; the loop below writes just red, green and blue.
  image.data.fill(255);
  const waves = Float32Array.from({ length: 1024 }, (_, at) => Math.sin((at / 1024) * 2 * Math.PI));
  // 163 is about 1024 / 2π, so the argument is in radians. The mask drops the fraction and wraps
  // negative values too: -163 becomes 861, whose sine is again about -0.84.
  const wave = (at: number) => waves[(at * 163) & 1023]!; // 1024 steps a turn.
  let time = random() * 100;

  return (seconds) => {
    time += Math.min(seconds, 0.1);
    const [cx, cy] = [80 + 60 * Math.sin(time * 0.37), 60 + 44 * Math.cos(time * 0.29)];
    let at = 0;
    for (let y = 0; y < rows; y++) {
      for (let x = 0; x < columns; x++) {
        const away = Math.hypot(x - cx, y - cy);
        const sum =
          wave(x / 17 + time) + wave(y / 13 - time * 0.8) + wave((x + y) / 23 + time * 0.5) + wave(away / 9 - time);
        image.data[at] = 128 + 127 * wave(sum * 1.3 + time * 0.4);
        image.data[at + 1] = 128 + 127 * wave(sum * 1.3 + 2.1);
        image.data[at + 2] = 128 + 127 * wave(sum * 1.3 + 4.2 - time * 0.3);
        at += 4;
      }
    }
    surface.putImageData(image, 0, 0);
    context.imageSmoothingEnabled = true;
    context.drawImage(canvas, 0, 0, width, height);
  };
};

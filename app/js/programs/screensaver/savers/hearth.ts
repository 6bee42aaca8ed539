/*
 * Burns a fire on a grid of 112 by 84 heat values and stretches it over the screen. `feed` renews
 * the fuel, lets the heat rise by a row and turns it into pixels, at most once in 0.04 seconds.
 * Each frame draws the latest picture, then the logs and the sparks over it.
 */
import type { Saver } from '../stage.ts';

const columns = 112;
const rows = 84;

/** From cold to white, 256 steps of three bytes. */
const colours = Uint8ClampedArray.from({ length: 256 * 3 }, (_, at) => {
  const heat = Math.floor(at / 3) / 255;
  // Red rises first, green from a heat of about 0.29, blue from about 0.71. The clamped array cuts
  // off the rest: a heat of 0.5 gives 255, 140, 0.
  return 255 * [heat * 3, heat * 2.6 - 0.75, heat * 3.4 - 2.4][at % 3]!;
});

/** A fireplace for flats with central heating: each spark rises, cools and leans a little. */
export const hearth: Saver = ({ context, width, height, random }) => {
  // The extra row at the bottom is the fuel; it is never shown.
  const heat = new Uint8Array(columns * (rows + 1));
  const canvas = new OffscreenCanvas(columns, rows);
  const surface = canvas.getContext('2d')!;
  const image = surface.createImageData(columns, rows);
  // Makes each pixel opaque for good, since `feed` writes only the three colours.
  image.data.fill(255);
  const sparks = Array.from({ length: 26 }, () => ({ x: random(), y: random(), speed: 0.1 + random() * 0.25 }));
  let waited = 1;

  const feed = () => {
    for (let x = 0; x < columns; x++) {
      // The fuel fades towards both sides over 18 columns, which narrows the fire: at column 9 it
      // reaches 127 at most.
      const edge = Math.min(x, columns - 1 - x) / 18;
      heat[rows * columns + x] = random() < 0.62 ? 255 * Math.min(1, edge) : 60;
    }
    // From top to bottom, so each row reads the one below before that is renewed; the other way
    // round, heat would shoot up through all rows in one step.
    for (let y = 0; y < rows; y++) {
      for (let x = 1; x < columns - 1; x++) {
        const below = (y + 1) * columns + x;
        const sum = heat[below - 1]! + heat[below]! * 2 + heat[below + 1]!;
        const lean = Math.floor(random() * 3) - 1;
        // As `x` leaves out both edge columns, a lean of one stays within the row. The lower bound
        // matters because a Uint8Array wraps: -3 would become 253, a bright dot.
        heat[y * columns + x + lean] = Math.max(0, sum / 4 - random() * 6.4);
      }
    }
    for (let at = 0; at < columns * rows; at++) {
      const from = heat[at]! * 3;
      image.data[at * 4] = colours[from]!;
      image.data[at * 4 + 1] = colours[from + 1]!;
      image.data[at * 4 + 2] = colours[from + 2]!;
    }
    surface.putImageData(image, 0, 0);
  };

  const paintLogs = () => {
    // Centre and length are shares of the screen, `turn` is in radians. The last log lies over the
    // other two.
    for (const [x, y, length, turn] of [
      [0.36, 0.93, 0.46, 0.06],
      [0.64, 0.94, 0.44, -0.08],
      [0.5, 0.86, 0.4, 0.02],
    ] as const) {
      context.save();
      context.translate(x * width, y * height);
      context.rotate(turn);
      context.fillStyle = '#1c0c06';
      context.strokeStyle = '#a83408';
      context.lineWidth = height / 160;
      context.beginPath();
      context.roundRect((-length * width) / 2, -height * 0.035, length * width, height * 0.07, height * 0.03);
      context.fill();
      context.stroke();
      context.restore();
    }
  };

  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    waited += passed;
    if (waited > 0.04) {
      waited = 0;
      feed();
    }
    context.imageSmoothingEnabled = true;
    context.drawImage(canvas, 0, 0, width, height);
    paintLogs();
    for (const spark of sparks) {
      spark.y -= spark.speed * passed;
      spark.x += Math.sin(spark.y * 30) * 0.0015;
      if (spark.y < 0) Object.assign(spark, { x: 0.15 + random() * 0.7, y: 0.9 });
      // A spark's height is also its colour and opacity: halfway up it has a green of 180 and is
      // half transparent, and it vanishes at the top.
      context.fillStyle = `rgb(255 ${Math.round(120 + 120 * spark.y)} 40 / ${spark.y})`;
      context.fillRect(spark.x * width, spark.y * height, Math.max(1, width / 400), Math.max(1, width / 400));
    }
  };
};

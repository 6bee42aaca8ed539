/*
 * Sends sheep from right to left over a fence and shows the number of each one as it crosses. A
 * frame lets a new sheep in when there is room, moves and draws the runners in order of arrival,
 * drops those that have left and fades the last number. Positions are shares of the width that
 * shrink as a sheep runs on. The meadow is painted once beforehand.
 */
import { createSurface } from '#lib/canvas.ts';
import type { Random } from '#lib/random.ts';
import type { Saver } from '../stage.ts';
import { drawSheep } from './sheep.ts';

interface Runner {
  /** From 1, far to the right, to 0, far to the left. */
  at: number;
  number: number;
  isBlack: boolean;
  /** It stops before the fence and thinks it over. */
  doubts: number;
  isCounted: boolean;
}

/**
 * The fence stands midway between take-off at 0.56 and landing at 0.36, so the top of the jump is
 * right above it.
 */
const fenceAt = 0.46;
const jumpFrom = 0.56;
const jumpTo = 0.36;

/** Sheep jump over a fence and are counted. The moon has seen it before. */
export const countingSheep: Saver = ({ context, width, height, random }) => {
  const ground = height * 0.82;
  const meadow = paintMeadow(width, height, ground, random);
  const size = height * 0.13;
  const runners: Runner[] = [];
  let count = 0;
  let next = 0;
  let shown = 0;
  let elapsed = 0;
  // Every seventh sheep hesitates for 2.2 seconds and every thirteenth is black; number 91 is the
  // first to do both.
  const send = () => {
    next++;
    runners.push({
      at: 1.12,
      number: next,
      isBlack: next % 13 === 0,
      doubts: next % 7 === 0 ? 2.2 : 0,
      isCounted: false,
    });
  };

  return (seconds) => {
    const passed = Math.min(seconds, 0.1);
    elapsed += passed;
    const last = runners.at(-1);
    // A sheep enters at 1.12 and the next follows once it has passed 0.72, about 3.5 seconds later
    // at 0.115 a second.
    if (!last || last.at < 0.72) send();
    context.drawImage(meadow, 0, 0);
    drawFence(context, width * fenceAt, ground, size);

    for (const runner of runners) {
      // The list keeps the order of arrival, so the neighbour before is the sheep in front. The
      // first one has none and gets undefined.
      const ahead = runners[runners.indexOf(runner) - 1];
      const isWaiting = runner.at < 0.6 && runner.at > jumpFrom && runner.doubts > 0;
      // Only a sheep that has not jumped yet holds up the one behind it, at a distance of 0.14 of
      // the width.
      const isBlocked = ahead !== undefined && ahead.at > jumpFrom && runner.at - ahead.at < 0.14;
      if (isWaiting) runner.doubts -= passed;
      else if (!isBlocked) runner.at -= passed * 0.115;
      // Runs from 0 at take-off to 1 at landing: at 0.51 it is 0.05 / 0.2 = 0.25. The height of
      // the jump is half a sine wave over it.
      const flight = (jumpFrom - runner.at) / (jumpFrom - jumpTo);
      const isFlying = flight > 0 && flight < 1;
      const up = isFlying ? Math.sin(flight * Math.PI) * size * 1.15 : 0;
      // The position stays below the fence from here on, so the flag is what keeps a sheep from
      // being counted on each frame.
      if (runner.at < fenceAt && !runner.isCounted) {
        runner.isCounted = true;
        count = runner.number;
        // The number is fully opaque for 0.6 seconds and fades during the last one, because the
        // opacity is the remaining time capped at 1.
        shown = 1.6;
      }
      drawSheep(context, {
        x: runner.at * width,
        y: ground + size * 0.32 - up,
        size,
        step: isWaiting || isBlocked ? 0 : isFlying ? 0.25 : elapsed * 2.6 + runner.number * 0.3,
        tilt: isFlying ? (0.5 - flight) * 0.9 : 0,
        isBlack: runner.isBlack,
      });
      if (isWaiting) drawText(context, '…', runner.at * width - size * 0.5, ground - size * 0.9, size * 0.5, 1);
    }
    // Done after the loop, which looks up neighbours by index.
    while (runners[0] && runners[0].at < -0.15) runners.shift();

    shown = Math.max(0, shown - passed);
    if (count > 0) {
      drawText(
        context,
        String(count),
        width * fenceAt,
        height * 0.36 - (1.6 - shown) * 8,
        size * 0.9,
        Math.min(1, shown),
      );
    }
  };
};

function drawText(context: CanvasRenderingContext2D, text: string, x: number, y: number, size: number, alpha: number) {
  context.globalAlpha = alpha;
  context.fillStyle = '#fff6cc';
  context.font = `bold ${Math.round(size)}px Georgia, "Liberation Serif", serif`;
  context.textAlign = 'center';
  context.fillText(text, x, y);
  // Otherwise a faded number would leave the next frame's meadow half transparent.
  context.globalAlpha = 1;
}

function drawFence(context: CanvasRenderingContext2D, x: number, ground: number, size: number): void {
  const top = ground - size * 0.42;
  context.fillStyle = '#6a4a30';
  for (const rail of [0.12, 0.42]) context.fillRect(x - size * 0.34, top + size * rail, size * 0.68, size * 0.075);
  for (const post of [-0.3, 0, 0.3]) {
    context.fillStyle = '#8a6644';
    context.fillRect(x + size * (post - 0.045), top, size * 0.09, size * 0.8);
    context.fillStyle = '#b08a60';
    context.fillRect(x + size * (post - 0.045), top, size * 0.025, size * 0.8);
  }
}

/** Everything that does not move, painted once. */
function paintMeadow(width: number, height: number, ground: number, random: Random): HTMLCanvasElement {
  const { canvas, context } = createSurface(width, height);
  const sky = context.createLinearGradient(0, 0, 0, ground);
  sky.addColorStop(0, '#060a24');
  sky.addColorStop(0.7, '#1c2c5c');
  sky.addColorStop(1, '#3c4c7c');
  context.fillStyle = sky;
  context.fillRect(0, 0, width, height);
  for (let star = 0; star < 170; star++) {
    context.fillStyle = `rgba(255,255,240,${0.2 + random() * 0.8})`;
    const dot = random() < 0.1 ? 2 : 1;
    // The power above 1 gathers stars high in the sky: 0.5 becomes about 0.35.
    context.fillRect(random() * width, random() ** 1.5 * ground * 0.9, dot, dot);
  }
  const [mx, my, radius] = [width * 0.8, height * 0.19, height * 0.075];
  const halo = context.createRadialGradient(mx, my, radius, mx, my, radius * 4);
  halo.addColorStop(0, 'rgba(255,246,204,.35)');
  halo.addColorStop(1, 'rgba(255,246,204,0)');
  context.fillStyle = halo;
  context.fillRect(mx - radius * 4, my - radius * 4, radius * 8, radius * 8);
  context.fillStyle = '#fff6cc';
  context.beginPath();
  context.arc(mx, my, radius, 0, 7);
  context.fill();
  // The moon sleeps, too.
  context.strokeStyle = '#b8a870';
  context.lineWidth = Math.max(1, radius * 0.06);
  for (const eye of [-0.35, 0.35]) {
    context.beginPath();
    // Canvas angles run clockwise from the right, so this arc passes through the bottom and looks
    // like a closed lid.
    context.arc(mx + eye * radius, my - radius * 0.1, radius * 0.16, 0.2, 2.94);
    context.stroke();
  }
  context.beginPath();
  context.arc(mx, my + radius * 0.28, radius * 0.2, 0.5, 2.64);
  context.stroke();
  for (const [colour, rise, wave] of [
    ['#1c3450', 0.13, 0.7],
    ['#16303c', 0.07, 1.7],
  ] as const) {
    context.fillStyle = colour;
    context.beginPath();
    context.moveTo(0, height);
    for (let x = 0; x <= width; x += 8) {
      // The crest stays between 0.2 and 1 times the rise above the ground.
      context.lineTo(x, ground - height * rise * (0.6 + 0.4 * Math.sin((x / width) * 6 * wave + wave * 3)));
    }
    context.lineTo(width, height);
    context.fill();
  }
  const grass = context.createLinearGradient(0, ground - height * 0.03, 0, height);
  grass.addColorStop(0, '#2c5c40');
  grass.addColorStop(1, '#0c2418');
  context.fillStyle = grass;
  context.fillRect(0, ground - height * 0.02, width, height);
  for (let blade = 0; blade < 700; blade++) {
    context.fillStyle = random() < 0.5 ? '#3c7450' : '#1c4430';
    const y = ground + random() * (height - ground);
    context.fillRect(random() * width, y, 1, 2 + random() * height * 0.012);
  }
  return canvas;
}

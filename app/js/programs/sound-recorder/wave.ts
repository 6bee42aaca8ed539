export interface Wave {
  samples: Float32Array | undefined;
  /** Seconds of the samples, and of the whole picture. */
  duration: number;
  length: number;
  position: number;
  /** What is being recorded now: how loud it was, evenly from one moment to the other. */
  fresh: { from: number; to: number; levels: readonly number[] } | undefined;
}

const mostSamples = 400; // Enough of each column to see how loud it is.

function loudest(samples: Float32Array, from: number, to: number): number {
  const step = Math.max(1, Math.floor((to - from) / mostSamples));
  let most = 0;
  for (let at = Math.max(0, from); at < Math.min(samples.length, to); at += step) {
    const level = Math.abs(samples[at]!);
    if (level > most) most = level;
  }
  return most;
}

/** The whole sound from left to right, and a line where it is now. */
export function paintWave(context: CanvasRenderingContext2D, wave: Wave): void {
  const { width, height } = context.canvas;
  const { samples, duration, length, position, fresh } = wave;
  const middle = Math.floor(height / 2);
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#004000';
  for (let x = 0; x < width; x += 20) context.fillRect(x, 0, 1, height);
  context.fillStyle = '#00ff00';
  context.fillRect(0, middle, width, 1);
  if (length === 0) return;
  for (let x = 0; x < width; x++) {
    const [begin, end] = [(x / width) * length, ((x + 1) / width) * length];
    let level = 0;
    const isFresh = fresh && begin >= fresh.from && begin < fresh.to;
    if (isFresh) {
      const at = Math.floor(((begin - fresh.from) / (fresh.to - fresh.from)) * fresh.levels.length);
      level = fresh.levels[at] ?? 0;
    } else if (samples && begin < duration) {
      const rate = samples.length / duration;
      level = loudest(
        samples,
        Math.floor(begin * rate),
        Math.max(Math.floor(end * rate), Math.floor(begin * rate) + 1),
      );
    }
    const reach = Math.round(Math.min(1, level) * (middle - 2));
    context.fillStyle = isFresh ? '#ff4040' : '#00ff00';
    context.fillRect(x, middle - reach, 1, 2 * reach + 1);
  }
  context.fillStyle = '#ffffff';
  context.fillRect(Math.min(width - 1, Math.floor((position / length) * width)), 0, 1, height);
}

/** Loudness of the harmonic `n`, counted from 1. */
const harmonics = {
  sine: (n: number) => (n === 1 ? 1 : 0),
  triangle: (n: number) => (n % 2 === 0 ? 0 : ((n % 4 === 1 ? 1 : -1) * 0.8) / (n * n)),
  saw: (n: number) => 0.55 / n,
  square: (n: number) => (n % 2 === 0 ? 0 : 0.7 / n),
  /** A narrow rectangle: thin and nasal. */
  pulse: (n: number) => (0.7 * Math.sin(Math.PI * n * 0.2)) / n,
  /** Drawbars. */
  organ: (n: number) => ({ 1: 0.5, 2: 0.35, 3: 0.25, 4: 0.2, 6: 0.1, 8: 0.12 })[n] ?? 0,
  /** Hollow, with a little breath of the fifth. */
  reed: (n: number) => (n > 12 ? 0 : ((n % 2 === 1 ? 0.6 : 0.12) / n) * (n === 3 ? 1.5 : 1)),
} as const;

export type WaveName = keyof typeof harmonics;

export const tableSize = 2048;
const tables = new Map<string, Float32Array>();

/** One turn of a wave with no more harmonics than fit below half the sample rate, so that high notes stay clean. */
export function waveTable(name: WaveName, pitch: number, sampleRate: number): Float32Array {
  const fitting = Math.min(256, (sampleRate * 0.45) / pitch);
  const count = 2 ** Math.max(0, Math.floor(Math.log2(fitting)));
  const key = `${name}${count}`;
  let table = tables.get(key);
  if (!table) {
    table = drawTurn(harmonics[name], count);
    tables.set(key, table);
  }
  return table;
}

function drawTurn(loudness: (n: number) => number, count: number): Float32Array {
  const table = new Float32Array(tableSize + 1); // The first sample again at the end, for reading between two.
  for (let n = 1; n <= count; n++) {
    const level = loudness(n) * Math.cos((n / (count + 1)) * (Math.PI / 2)) ** 0.5; // Cut hard, the edges would ring.
    if (level === 0) continue;
    const step = 2 * Math.cos((2 * Math.PI * n) / tableSize);
    let [before, now] = [Math.sin((-2 * Math.PI * n) / tableSize), 0];
    for (let at = 0; at <= tableSize; at++) {
      table[at]! += now * level;
      [before, now] = [now, step * now - before];
    }
  }
  return table;
}

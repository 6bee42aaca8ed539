/**
 * Paints one channel's small oscilloscope from the values gathered here: a moving grid, a level
 * bar at the right edge, and the waveform if there is an analyser to read. The painter clears the
 * canvas, draws grid and bar, then fills a sample buffer shared by all scopes and looks in it for
 * a rising zero crossing to start from. Sharing is possible because each call fills and reads the
 * buffer without a pause in between.
 */
export interface Scope {
  meter: AnalyserNode | undefined;
  /** 0 to 1. */
  level: number;
  phase: number;
  muted: boolean;
}

/**
 * As long as the `fftSize` of 1024 that the synth gives its meters, so one read fills it.
 */
const samples = new Float32Array(1024);

/** Where the wave rises through its middle, so that it stands still. */
function findStart(): number {
  // Only the first half is searched, so that at least half the samples remain to be drawn. Silence
  // has no crossing and starts at 0.
  for (let at = 1; at < samples.length / 2; at++) if (samples[at - 1]! <= 0 && samples[at]! > 0) return at;
  return 0;
}

/** One channel as it sounds, and how loud its last note still is. */
export function paintScope(context: CanvasRenderingContext2D, { meter, level, phase, muted }: Scope): void {
  const { width, height } = context.canvas;
  const middle = height / 2;
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);
  context.fillStyle = '#003018';
  // The remainder keeps its minus sign, so lines start at or left of the edge: phase 3.25 gives
  // -26 % 16 = -10, then 6, 22 and so on. A growing phase moves them to the left.
  for (let x = Math.round(-phase * 8) % 16; x < width; x += 16) context.fillRect(x, 0, 1, height);
  context.fillRect(0, Math.floor(middle), width, 1);
  context.fillStyle = muted ? '#606060' : '#ffb000';
  // Two pixels stay free above and below: at height 60, a level of 0.65 gives round(0.65 * 56) =
  // 36 pixels, from 22 down to 58.
  const bar = Math.round(level * (height - 4));
  context.fillRect(width - 5, height - 2 - bar, 3, bar);
  if (!meter) return;
  meter.getFloatTimeDomainData(samples);
  const start = findStart();
  context.strokeStyle = muted ? '#606060' : '#40ff80';
  context.beginPath();
  // The last 8 columns are left to the level bar.
  for (let x = 0; x < width - 8; x++) {
    // Each pixel advances three samples; past the end of the buffer the last sample is repeated,
    // which draws a flat line.
    const sample = samples[Math.min(samples.length - 1, start + x * 3)]!;
    // Samples are enlarged 3.5 times and then clamped, so anything beyond about 0.29 touches the
    // edge instead of leaving the canvas.
    const y = middle - Math.max(-1, Math.min(1, sample * 3.5)) * (middle - 2);
    if (x === 0) context.moveTo(x, y);
    else context.lineTo(x, y);
  }
  context.stroke();
}

import { Biquad } from './samples.ts';

/** How loud a whole recording is to an ear, in LUFS: films of all makers are brought to the same. */
export function loudnessOf(sides: readonly Float32Array[], rate: number): number {
  const blocks = blockPowers(sides, rate);
  const mean = (above: number) => {
    const heard = blocks.filter((power) => toLoudness(power) > above);
    return heard.length > 0 ? heard.reduce((sum, power) => sum + power, 0) / heard.length : 0;
  };
  // Silence does not count, nor what lies ten below the rest.
  const first = toLoudness(mean(-70));
  return toLoudness(mean(first - 10));
}

const toLoudness = (power: number): number => -0.691 + 10 * Math.log10(Math.max(1e-12, power));

/** Power of each 0.4 seconds, a new one every 0.1, as the ear weighs it. */
function blockPowers(sides: readonly Float32Array[], rate: number): number[] {
  const tenth = Math.round(rate / 10);
  const tenths = new Float64Array(Math.floor((sides[0]?.length ?? 0) / tenth));
  for (const side of sides) {
    const [head, rumble] = [new Biquad(), new Biquad()];
    head.tune('highshelf', 1682, 0.7072, 4, rate);
    rumble.tune('highpass', 38.1, 0.5, 0, rate);
    for (let block = 0; block < tenths.length; block++) {
      let sum = 0;
      for (let at = block * tenth; at < (block + 1) * tenth; at++) {
        const heard = rumble.next(head.next(side[at]!));
        sum += heard * heard;
      }
      tenths[block]! += sum / tenth;
    }
  }
  return Array.from({ length: Math.max(0, tenths.length - 3) }, (_, at) => {
    return (tenths[at]! + tenths[at + 1]! + tenths[at + 2]! + tenths[at + 3]!) / 4;
  });
}

/** How loud the loudest eighth of a second of a sound is, on the same scale; a voice has about −19. */
export function loudestMoment(sound: Float32Array, rate: number): number {
  const [head, rumble] = [new Biquad(), new Biquad()];
  head.tune('highshelf', 1682, 0.7072, 4, rate);
  rumble.tune('highpass', 60, 0.5, 0, rate);
  const length = Math.round(rate / 16);
  let [before, most] = [0, 0];
  for (let from = 0; from < sound.length; from += length) {
    let sum = 0;
    for (let at = from; at < Math.min(from + length, sound.length); at++)
      sum += rumble.next(head.next(sound[at]!)) ** 2;
    most = Math.max(most, before + sum);
    before = sum;
  }
  return toLoudness(most / length / 2);
}

/** Holds every sample below `ceiling`: it steps back a moment before a peak comes, and returns slowly. In place. */
export function limit(sides: readonly Float32Array[], rate: number, ceiling = 0.89): void {
  const frames = sides[0]?.length ?? 0;
  const ahead = Math.round(rate * 0.004);
  const back = 1 - Math.exp(-1 / (rate * 0.12));
  const wanted = new Float32Array(frames + ahead).fill(1);
  for (let at = 0; at < frames; at++) {
    let peak = 0;
    for (const side of sides) peak = Math.max(peak, Math.abs(side[at]!));
    if (peak > ceiling) wanted[at] = ceiling / peak;
  }
  // The lowest of what is wanted within the next moment, then its mean: never a step, never too late.
  const lowest = slidingLeast(wanted, ahead);
  let sum = ahead; // What came before the start wanted nothing.
  const before = new Float32Array(ahead).fill(1);
  let gain = 1;
  for (let at = 0; at < frames; at++) {
    gain = Math.min(lowest[at]!, gain + (1 - gain) * back);
    sum += gain - before[at % ahead]!;
    before[at % ahead] = gain;
    for (const side of sides) {
      const sample = side[at]! * (sum / ahead);
      side[at] = Math.max(-ceiling, Math.min(ceiling, sample));
    }
  }
}

/** For each place the least value from there to `ahead` places later. */
function slidingLeast(values: Float32Array, ahead: number): Float32Array {
  const least = new Float32Array(values.length);
  const queue = new Int32Array(values.length);
  let [first, last] = [0, 0];
  for (let at = values.length - 1; at >= 0; at--) {
    while (last > first && values[queue[last - 1]!]! >= values[at]!) last--;
    queue[last++] = at;
    if (queue[first]! > at + ahead) first++;
    least[at] = values[queue[first]!]!;
  }
  return least;
}

/** Brings a recording to a loudness without ever breaking it. In place; answers what it had been. */
export function master(sides: readonly Float32Array[], rate: number, wanted = -16): number {
  const found = loudnessOf(sides, rate);
  if (found < -65) return found;
  let now = found;
  // A limiter takes some loudness away, so that a second and third step may be needed.
  for (let step = 0; step < 4 && Math.abs(now - wanted) > 0.25; step++) {
    const gain = 10 ** ((wanted - now) / 20);
    for (const side of sides) for (let at = 0; at < side.length; at++) side[at]! *= gain;
    limit(sides, rate);
    now = loudnessOf(sides, rate);
  }
  return found;
}

/*
 * Turns byte counts into short texts in two languages, and download reports into a line with
 * amount, speed and time left. Each speedometer keeps its own samples, so a new download needs a
 * new one, fed in order of time.
 */
import type { Pair } from '../update/texts.ts';

const units: readonly Pair[] = [
  ['Б', 'B'],
  ['КБ', 'KB'],
  ['МБ', 'MB'],
  ['ГБ', 'GB'],
];

export function sizeText(bytes: number): Pair {
  let at = 0;
  let size = bytes;
  // A size moves on at 1000 though the divisor is 1024: 1000 bytes become 0.98 and read as 1.0 KB.
  while (size >= 1000 && at < units.length - 1) {
    size /= 1024;
    at++;
  }
  const digits = at === 0 || size >= 100 ? 0 : 1;
  const [russian, english] = units[at]!;
  return [`${size.toFixed(digits).replace('.', ',')} ${russian}`, `${size.toFixed(digits)} ${english}`];
}

/** How much is done, how fast it goes and how long it will take, from the reports of the last seconds. */
export function createSpeedometer() {
  const samples: { time: number; done: number }[] = [];
  return (done: number, total: number, time: number): Pair => {
    samples.push({ time, done });
    // Two samples always stay, so a rate can still be worked out after a gap of more than three
    // seconds.
    while (samples.length > 2 && time - samples[0]!.time > 3000) samples.shift();
    const [oldest] = samples as [{ time: number; done: number }];
    // Times are in milliseconds: 6,000,000 bytes in 3000 ms make 2,000,000 a second. The first
    // report has no earlier one to compare with and gives 0, which leaves speed and time out.
    const rate = time > oldest.time ? ((done - oldest.done) * 1000) / (time - oldest.time) : 0;
    const [[doneRu, doneEn], [totalRu, totalEn], [rateRu, rateEn]] = [done, total, rate].map(sizeText) as [
      Pair,
      Pair,
      Pair,
    ];
    const russian = `${doneRu} из ${totalRu}`;
    const english = `${doneEn} of ${totalEn}`;
    if (rate <= 0) return [russian, english];
    const seconds = (total - done) / rate;
    const isShort = seconds < 60;
    // Rounded up: 61 seconds left are shown as 2 min.
    const left = Math.ceil(isShort ? seconds : seconds / 60);
    return [
      `${russian} · ${rateRu}/с · осталось около ${left} ${isShort ? 'с' : 'мин'}`,
      `${english} · ${rateEn}/s · about ${left} ${isShort ? 's' : 'min'} left`,
    ];
  };
}

import { make, rustle, Soundtrack, thump, whistle } from '#kits/films/soundtrack.ts';
import { mulberry32 } from '#lib/random.ts';
import { duration, speech } from './script.ts';

/** An elephant says something from far away. */
const trumpet = (rate: number, seconds: number, high: number) => {
  let turn = 0;
  return make(seconds, rate, (time, random) => {
    const share = time / seconds;
    const pitch = high * (0.72 + 0.42 * Math.sin(share * Math.PI) + 0.02 * Math.sin(time * 60));
    turn += pitch / rate;
    const buzz = [1, 2, 3, 4, 5, 6].reduce((sum, part) => sum + Math.sin(turn * part * 2 * Math.PI) / part ** 0.7, 0);
    return (buzz * 0.4 + (random() - 0.5) * 0.5) * Math.sin(share * Math.PI) ** 0.5;
  });
};

/** The zoo on a Saturday morning. */
export function renderSound(rate: number): [Float32Array, Float32Array] {
  const track = new Soundtrack(duration, rate);
  const random = mulberry32(7);
  const breeze = (time: number) => 0.5 + 0.3 * Math.sin(time * 0.37) + 0.2 * Math.sin(time * 0.91 + 2);
  track.add(rustle(duration, rate, 90, 700, breeze, 2), 0, 0.09, -0.4);
  track.add(
    rustle(duration, rate, 120, 900, (time) => breeze(time + 9), 3),
    0,
    0.08,
    0.4,
  );
  // The motor of the camera.
  track.add(
    whistle(
      duration,
      rate,
      () => 247,
      (time) => 0.5 + 0.2 * Math.sin(time * 31),
    ),
    0,
    0.004,
  );
  for (let time = 0.8; time < duration - 1; time += 0.5 + random() * 2.3) {
    const [pitch, notes, pan] = [2400 + random() * 2400, 2 + Math.floor(random() * 4), random() * 1.6 - 0.8];
    for (let note = 0; note < notes; note++) {
      const bend = random() * 900 - 300;
      const bird = whistle(
        0.09,
        rate,
        (at) => pitch + bend * Math.sin(at * 34),
        (at) => Math.sin((at / 0.09) * Math.PI),
      );
      track.add(bird, time + note * 0.13, 0.018 + random() * 0.014, pan, 0.5);
    }
  }
  for (const [at, high, level, pan] of [
    [20.2, 390, 0.06, 0.5],
    [45, 330, 0.075, -0.6],
    [61.9, 430, 0.05, 0.6],
  ] as const)
    track.add(trumpet(rate, 1.1, high), at, level, pan, 0.6);
  // What an elephant's stomach says is more felt than heard.
  for (const at of [26.8, 50.8])
    track.add(
      make(
        1.6,
        rate,
        (time) =>
          Math.sin(2 * Math.PI * 34 * time) * Math.sin(2 * Math.PI * 9 * time) ** 2 * Math.sin((time / 1.6) * Math.PI),
      ),
      at,
      0.16,
    );
  // His fingers on the camera.
  for (const at of [0.12, 0.45, 0.9, 59, 59.35, 59.8, 72.9, 73.6, 74.2, 74.9, 75.5])
    track.add(thump(rate, 70 + random() * 60), at, 0.2 + random() * 0.12, random() - 0.5);
  track.speak(speech, 'harnel', { size: 1.02, breath: 0.1 }, 1, 0, 0.03);
  return track.finish();
}

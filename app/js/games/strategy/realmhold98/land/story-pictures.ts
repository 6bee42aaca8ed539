/*
 * Paints story scenes by name into a box of any size. The entry function finds a painter in a
 * table, clips to the box and scales, so that each painter can use fixed coordinates of an 800 ×
 * 440 picture. Motion comes only from the time passed in; no scene here remembers its last frame.
 * The throne can also be painted directly, with its own step in place of the time.
 */
import type { FactionId } from '../rules/types.ts';
import { MOONS } from '../tables/moons.ts';
import { backdrop, moving } from '../towns/backdrops.ts';
import { LOOKS } from '../towns/layouts.ts';
import { drawMoon } from '../view/art.ts';

type Pen = CanvasRenderingContext2D;

// Pictures that stand over the pages of a story.

/** The throne in the night, and a beam that has moved on by `step`. */
export function paintThrone(pen: Pen, step: number): void {
  pen.fillStyle = '#0e2440';
  pen.fillRect(300, 300, pen.canvas.width - 300, 140);
  pen.fillStyle = 'rgba(232,228,200,0.22)';
  // Six streaks of light on the floor, each 9 pixels shorter than the one above, from 70 down to
  // 25. Each step moves them 40 pixels left together with the beam.
  for (let i = 0; i < 6; i++) pen.fillRect(560 - 40 * step + (i % 2 ? 10 : 0), 312 + 18 * i, 70 - 9 * i, 3);
  const shape = (colour: string, ...points: [number, number][]) => {
    pen.fillStyle = colour;
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(x, y);
    pen.closePath();
    pen.fill();
  };
  shape('#070a14', [0, 440], [0, 236], [250, 236], [330, 440]);
  pen.fillStyle = '#c8ccd8';
  for (let column = 0; column < 5; column++) pen.fillRect(24 + 44 * column, 150, 12, 86);
  pen.fillRect(16, 140, 200, 10);
  pen.fillRect(110, 196, 26, 40);
  pen.beginPath();
  pen.arc(123, 196, 13, Math.PI, 0);
  pen.fill();
  // The beam keeps its foot on the throne while its far end travels from (620, 116) at step 0 to
  // (170, 206) at step 5.
  shape('rgba(200,215,255,0.35)', [123, 236], [250, 236], [620 - 90 * step, 116 + 18 * step]);
}

/** The ford on the night when all moons stand over it. */
function paintFord(pen: Pen, time: number): void {
  const sky = pen.createLinearGradient(0, 0, 0, 200);
  sky.addColorStop(0, '#0c1030');
  sky.addColorStop(1, '#5c4884');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, 800, 440);
  MOONS.forEach((moon, at) => {
    // The moons stand on an arch: index 0 gives 0.12π and index 7 gives 0.88π, left to right. The
    // 17 taken off below is half of the moon's size of 34, which centres it on the arch.
    const angle = Math.PI * (0.12 + (at / 7) * 0.76);
    drawMoon(pen, moon, 400 - Math.cos(angle) * 330 - 17, 196 - Math.sin(angle) * 100, 34);
  });
  pen.fillStyle = '#181630';
  pen.beginPath();
  pen.moveTo(0, 200);
  for (let x = 0; x <= 800; x += 20) pen.lineTo(x, 172 + Math.sin(x * 0.013) * 12 + Math.sin(x * 0.05) * 5);
  pen.lineTo(800, 200);
  pen.fill();
  pen.fillStyle = '#24386c';
  pen.fillRect(0, 186, 800, 130);
  for (let at = 0; at < 46; at++) {
    // The remainder scatters the glints over 96 rows yet gives the same row in every frame, so
    // they drift sideways without jumping: glint 5 stays at 192 + 49 = 241.
    const y = 192 + ((at * 29) % 96);
    pen.fillStyle = MOONS[at % 8]!.color;
    pen.globalAlpha = 0.2 + 0.25 * Math.sin(time * 1.5 + at);
    pen.fillRect((at * 173 + time * 6) % 800, y, 26 + (at % 5) * 7, 2);
  }
  // Without this the armies would be painted with the last glint's transparency.
  pen.globalAlpha = 1;
  // Two armies, and pikes without number.
  for (const side of [-1, 1])
    for (let at = 0; at < 34; at++) {
      const x = 400 + side * (96 + at * 9 + ((at * 7) % 5));
      const y = 240 - at * 1.1 + Math.sin(time * 2 + at) * 1.2;
      pen.fillStyle = '#0c0a18';
      pen.fillRect(x, y, 5, 19);
      pen.fillRect(x + 1, y - 5, 4, 5);
      // The pike stands on the side facing the middle of the ford: right of the left army's men,
      // left of the right army's.
      pen.fillRect(x + (side < 0 ? 5 : -1), y - 22, 1, 36);
    }
  pen.fillStyle = '#100e1c';
  pen.fillRect(0, 292, 800, 150);
}

const painters: Readonly<Record<string, (pen: Pen, time: number) => void>> = {
  ford: paintFord,
  crown: (pen, time) => {
    pen.fillStyle = '#101830';
    pen.fillRect(0, 0, 800, 440);
    // The step runs from 0 up to 5 and starts again, one round for every 25 units of time.
    paintThrone(pen, (time * 0.2) % 5);
  },
  // The land of each people.
  ...Object.fromEntries(
    (Object.keys(LOOKS) as FactionId[]).map((faction) => [
      faction,
      (pen: Pen, time: number) => {
        pen.drawImage(backdrop(faction), 0, 0);
        moving(pen, faction, time);
      },
    ]),
  ),
};

/** Paints a picture of 800 × 440 into a box. */
export function paintPicture(
  pen: Pen,
  id: string,
  time: number,
  [x, y, w, h]: readonly [number, number, number, number],
): void {
  const painter = painters[id];
  if (!painter) return;
  pen.save();
  pen.beginPath();
  pen.rect(x, y, w, h);
  pen.clip();
  // At this width the scene is 0.55 × w high. What does not fit is cut 30 % from the top and the
  // rest from the bottom: a 400 × 200 box needs 220, so the picture moves up by 6.
  pen.translate(x, y - (w * 0.55 - h) * 0.3);
  pen.scale(w / 800, w / 800);
  painter(pen, time);
  pen.restore();
}

/*
 * Paints the 800 by 600 night behind the menus once and copies that picture from then on. The
 * painting goes from back to front: sky, stars, moons, three rows of hills, and the castle. Stars
 * and hills draw from one seeded chain of random numbers, so the picture is the same at each
 * start.
 */
import { createSurface } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { MOONS } from '../tables/moons.ts';
import { drawMoon } from '../view/art.ts';

let picture: HTMLCanvasElement | undefined;

/** The sky behind all menus: eight moons over the hills, on the one night when all of them are up. */
export function paintNight(pen: CanvasRenderingContext2D): void {
  // Painted at the first call and kept as long as the module lives, since menus ask for it in each
  // frame.
  picture ??= paint();
  pen.drawImage(picture, 0, 0);
}

function paint(): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(800, 600);
  // Another number of stars, or another order of calls to chance, would also reshape the hills
  // below.
  const chance = mulberry32(98);
  const sky = pen.createLinearGradient(0, 0, 0, 600);
  sky.addColorStop(0, '#0a0c24');
  sky.addColorStop(0.5, '#262458');
  sky.addColorStop(0.78, '#7a4c78');
  sky.addColorStop(0.86, '#d08868');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, 800, 600);
  for (let star = 0; star < 340; star++) {
    const [x, y] = [chance() * 800, chance() * 430];
    pen.fillStyle = `rgba(255,250,230,${0.2 + chance() * 0.8})`;
    pen.fillRect(Math.floor(x), Math.floor(y), chance() < 0.08 ? 2 : 1, 1);
  }
  MOONS.forEach((moon, at) => {
    // Spreads eight moons on an arc from left to right: the first at 0.93 of pi, near x 51, the
    // last at 0.07, near x 749.
    const angle = Math.PI * (0.93 - (at / 7) * 0.86);
    const size = moon.id === 'convergence' ? 46 : 34;
    const [x, y] = [400 + Math.cos(angle) * 358, 232 - Math.sin(angle) * 178];
    const halo = pen.createRadialGradient(x, y, size * 0.3, x, y, size * 1.25);
    // Two hex digits of opacity are appended, so a moon's colour must be written as # and six
    // digits.
    halo.addColorStop(0, `${moon.color}66`);
    halo.addColorStop(1, `${moon.color}00`);
    pen.fillStyle = halo;
    // The square reaches 1.3 sizes from the middle and the glow ends at 1.25, so no edge shows.
    pen.fillRect(x - size * 1.3, y - size * 1.3, size * 2.6, size * 2.6);
    drawMoon(pen, moon, x - size / 2, y - size / 2, size);
  });
  for (const [base, height, colour] of [
    [470, 60, '#3c2c58'],
    [505, 44, '#2a2044'],
    [545, 30, '#181430'],
  ] as const) {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, 600);
    // Fifteen steps of 56 end at 840, past the right edge, so the hills have no gap there.
    for (let x = 0; x <= 840; x += 56)
      pen.quadraticCurveTo(x - 28, base - height * chance(), x, base - height * chance() * 0.5);
    pen.lineTo(840, 600);
    pen.fill();
  }
  // Somebody's castle, with one window lit.
  pen.fillStyle = '#181430';
  for (const [x, y, w, h] of [
    [612, 424, 18, 80],
    [640, 398, 22, 110],
    [672, 434, 16, 70],
    [604, 462, 96, 60],
  ] as const)
    pen.fillRect(x, y, w, h);
  for (const [x, y, w] of [
    [609, 424, 24],
    [637, 398, 28],
    [669, 434, 22],
  ] as const) {
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + w / 2, y - 24);
    pen.lineTo(x + w, y);
    pen.fill();
  }
  pen.fillStyle = '#ffd870';
  pen.fillRect(649, 420, 4, 7);
  return canvas;
}

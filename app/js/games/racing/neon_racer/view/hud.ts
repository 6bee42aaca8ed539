/*
 * Draws the race display on a 2D canvas, afresh on each call. `drawHud` clears the picture, sets
 * up a scale of its own and draws the numbers and messages, leaving dial, map and radio panel to
 * helpers that work in the same units. It reads the race and the notes without writing to them.
 * Font, alignment and colours carry over from one step to the next, so each step sets those it
 * depends on. Only the course outlines are kept between calls, one for each track.
 */
import { clamp } from '#lib/numbers.ts';
import type { Race } from '../rules/race.ts';
import type { Track } from '../rules/track.ts';
import type { Triple } from './geometry.ts';

type Pen = CanvasRenderingContext2D;
const font = '"Arial Narrow", "Liberation Sans Narrow", Arial, sans-serif';

/**
 * A clock below zero reads 0:00,00. Padding to five characters keeps two digits for the seconds:
 * 65.3 gives 5.30, then 05,30, and in the end 1:05,30.
 */
export const timeText = (seconds: number): string => {
  const whole = Math.max(0, seconds);
  const rest = (whole % 60).toFixed(2).padStart(5, '0').replace('.', ',');
  return `${Math.floor(whole / 60)}:${rest}`;
};
const css = ([r, g, b]: Triple, share = 1) =>
  `rgb(${Math.round(r * 255)} ${Math.round(g * 255)} ${Math.round(b * 255)} / ${share})`;

/** What the radio has to say at the moment, and what has just happened. */
export interface Notes {
  radio: string;
  flash: string;
  /**
   * At zero or below the flash isn't drawn, whatever its text.
   */
  flashShare: number;
}

/** Over the picture: place and lap on the left, time on the right, the dial below, the way of the course. */
export function drawHud(
  pen: Pen,
  race: Race,
  notes: Notes,
  { width, height }: { width: number; height: number },
): void {
  // The tighter side decides, so the layout has at least 900 by 600 units. A picture of 1800 by
  // 900 gets unit 1.5 and becomes 1200 by 600.
  const unit = Math.min(width / 900, height / 600);
  // Replaces any earlier transform, and lets the canvas have more pixels than `width` and `height`
  // say.
  pen.setTransform(pen.canvas.width / width, 0, 0, pen.canvas.height / height, 0, 0);
  pen.clearRect(0, 0, width, height);
  pen.save();
  pen.scale(unit, unit);
  const [w, h] = [width / unit, height / unit];
  const { car, lap, finished } = race.player;
  const { neon } = race.track.district;
  const main = css(neon[0]!);
  const text = (words: string, x: number, y: number, size: number, colour: string, align: CanvasTextAlign = 'left') => {
    pen.font = `bold ${size}px ${font}`;
    pen.textAlign = align;
    pen.lineWidth = size / 9;
    pen.strokeStyle = '#05060cb0';
    pen.lineJoin = 'round';
    // The outline goes first, so that the fill covers its inner half and the letters keep their
    // weight.
    pen.strokeText(words, x, y);
    pen.fillStyle = colour;
    pen.fillText(words, x, y);
  };
  // Signs go by behind the numbers.
  pen.fillStyle = '#07091288';
  pen.beginPath();
  pen.roundRect(12, 10, 108, 86, 8);
  pen.roundRect(w - 178, 14, 166, 62, 8);
  pen.fill();
  text(String(race.position), 22, 64, 62, '#fff');
  text(`/ ${race.entrants.length}`, 62, 64, 24, '#c8d0e0');
  // `lap` counts from zero; the cap stops the display from passing the last lap once it is done.
  text(`КРУГ ${Math.min(lap + 1, race.plan.laps)} / ${race.plan.laps}`, 24, 88, 17, main);
  // Once the player has finished, their own time stays up while the race clock may run on.
  text(timeText(finished ?? race.clock), w - 22, 44, 27, '#fff', 'right');
  const { near } = race;
  if (near && race.clock > 3 && finished === undefined) {
    // A gap of exactly zero counts as the minus case.
    const isFirst = near.gap > 0;
    const told = `${near.name}  ${isFirst ? '+' : '−'}${Math.abs(near.gap).toFixed(1).replace('.', ',')}`;
    text(told, w - 22, 68, 16, isFirst ? '#b8c2d4' : '#ffb0c8', 'right');
  }

  drawDial(pen, race, w - 96, h - 88, main);
  drawMap(pen, race, 24, h - 150, main);
  const { place, yaw } = car;
  // Dot product of the car's heading and the course direction, negative when they oppose. For a
  // direction of length one, -0.4 means more than about 114 degrees off.
  if (race.clock > 2 && Math.sin(yaw) * place.dx + Math.cos(yaw) * place.dz < -0.4)
    text('РАЗВЕРНИСЬ', w / 2, h * 0.38, 34, '#ff6a6a', 'center');
  if (race.slide > 12) text(`ДРИФТ ${Math.round(race.slide)} м`, w - 96, h - 182, 20, main, 'center');
  // The clock runs up to zero before the start: at -2.4 this shows 3, and at zero the next branch
  // takes over for 0.9.
  if (race.clock < 0) text(String(Math.ceil(-race.clock)), w / 2, h * 0.42, 120, '#fff', 'center');
  else if (race.clock < 0.9) text('ПОЕХАЛИ', w / 2, h * 0.42, 72, main, 'center');
  if (notes.flashShare > 0) {
    // The factor holds the fading back to the last third: a share of 0.2 gives an alpha of 0.6. It
    // must return to 1 afterwards, or the radio panel would fade too.
    pen.globalAlpha = clamp(notes.flashShare * 3);
    text(notes.flash, w / 2, h * 0.29, 25, '#fff', 'center');
    pen.globalAlpha = 1;
  }
  if (notes.radio) drawRadio(pen, notes.radio, w, h, main);
  pen.restore();
}

function drawRadio(pen: Pen, words: string, w: number, h: number, main: string): void {
  pen.font = `17px ${font}`;
  const lines: string[] = [];
  for (const word of words.split(' ')) {
    const line = lines.at(-1);
    // Measured in the font set above, the same one the lines are drawn in. A single word wider
    // than 400 gets a line to itself and isn't split.
    if (line !== undefined && pen.measureText(`${line} ${word}`).width < 400)
      lines[lines.length - 1] = `${line} ${word}`;
    else lines.push(word);
  }
  // The panel grows upwards: its lower edge stays at h - 18 for any number of lines. Two lines put
  // `top` at h - 68 and the box from h - 86.
  const top = h - 26 - lines.length * 21;
  pen.fillStyle = '#070912c8';
  pen.fillRect(w / 2 - 222, top - 18, 444, lines.length * 21 + 26);
  pen.fillStyle = main;
  pen.fillRect(w / 2 - 222, top - 18, 3, lines.length * 21 + 26);
  pen.textAlign = 'left';
  pen.font = `bold 11px ${font}`;
  pen.fillText('103,7', w / 2 - 212, top - 4);
  pen.fillStyle = '#eef2fa';
  pen.font = `17px ${font}`;
  lines.forEach((line, at) => {
    pen.fillText(line, w / 2 - 212, top + 15 + at * 21);
  });
}

function drawDial(pen: Pen, race: Race, x: number, y: number, main: string): void {
  const { car } = race.player;
  // Canvas angles run clockwise from the right, so the scale sweeps 225 degrees from lower left
  // over the top to just below the right.
  const [from, to] = [Math.PI * 0.8, Math.PI * 2.05];
  const arc = (radius: number, share: number, width: number, colour: string) => {
    pen.beginPath();
    // The clamp stops the arc at the end of its scale when the value goes over, as with revs above
    // `red`.
    pen.arc(x, y, radius, from, from + (to - from) * clamp(share, 0.001, 1));
    pen.lineWidth = width;
    pen.strokeStyle = colour;
    pen.stroke();
  };
  pen.fillStyle = '#070912a0';
  pen.beginPath();
  // Any end past two pi gives a full circle, so 7 will do.
  pen.arc(x, y, 80, 0, 7);
  pen.fill();
  arc(70, 1, 9, '#ffffff20');
  arc(70, car.rpm / car.spec.red, 9, car.rpm > car.spec.red * 0.93 ? '#ff4a4a' : main);
  arc(57, 1, 8, '#ffffff18');
  arc(57, car.bottle, 8, car.isBurning ? '#e8f6ff' : '#4aa8ff');
  pen.textAlign = 'center';
  pen.fillStyle = '#fff';
  pen.font = `bold 40px ${font}`;
  // Metres per second to km/h: 20 shows as 72.
  pen.fillText(String(Math.round(car.speed * 3.6)), x, y + 12);
  pen.font = `bold 13px ${font}`;
  pen.fillStyle = '#b8c2d4';
  pen.fillText('КМ/Ч', x, y + 29);
  pen.fillStyle = main;
  pen.font = `bold 22px ${font}`;
  pen.fillText(car.gear < 0 ? 'R' : String(car.gear), x + 42, y + 52);
  pen.fillStyle = '#4aa8ff';
  pen.font = `bold 12px ${font}`;
  pen.fillText('НИТРО', x - 26, y + 52);
}

interface CourseMap {
  way: Path2D;
  at(x: number, z: number): readonly [number, number];
}
/**
 * Keyed by the track object, and weak, so an outline can go when its track does. Points changed
 * after the first drawing would not show.
 */
const maps = new WeakMap<Track, CourseMap>();

/** +x lies to the left of +z: seen from above, with +z upwards. */
function mapOf(track: Track): CourseMap {
  const known = maps.get(track);
  if (known) return known;
  const { points } = track.line;
  const [xs, zs] = [points.map(([px = 0]) => px), points.map(([, pz = 0]) => pz)];
  const [x0, x1, z0, z1] = [Math.min(...xs), Math.max(...xs), Math.min(...zs), Math.max(...zs)];
  // One scale for both axes keeps the shape true within 150 by 126. A course of 600 by 420 gets
  // 0.25 and fills 150 by 105.
  const scale = Math.min(150 / (x1 - x0), 126 / (z1 - z0));
  // Subtracting from the maxima flips both axes: the largest x lands at the left edge, the largest
  // z at the top.
  const at = (px: number, pz: number) => [(x1 - px) * scale, (z1 - pz) * scale] as const;
  const way = new Path2D();
  // On an empty path the first `lineTo` only sets the starting point.
  for (const [px = 0, pz = 0] of points) way.lineTo(...at(px, pz));
  way.closePath();
  const made = { way, at };
  maps.set(track, made);
  return made;
}

function drawMap(pen: Pen, race: Race, x: number, y: number, main: string): void {
  const { way, at } = mapOf(race.track);
  pen.save();
  pen.translate(x, y);
  pen.lineJoin = 'round';
  // The wide dark stroke comes first and is left as a border around the light one.
  for (const [width, colour] of [
    [8, '#05060c90'],
    [3.5, '#d5dcea'],
  ] as const) {
    pen.lineWidth = width;
    pen.strokeStyle = colour;
    pen.stroke(way);
  }
  // Backwards, so that the first entrant is drawn last and lies on top where dots overlap.
  for (const { car } of race.entrants.toReversed()) {
    const [dx, dy] = at(car.x, car.z);
    const isPlayer = car === race.player.car;
    pen.fillStyle = isPlayer ? main : '#ff4a6a';
    pen.beginPath();
    pen.arc(dx, dy, isPlayer ? 6 : 4.2, 0, 7);
    pen.fill();
    if (!isPlayer) continue;
    pen.lineWidth = 2;
    pen.strokeStyle = '#fff';
    pen.stroke();
  }
  pen.restore();
}

/*
 * Paints one face for a look and a mood into the 256 by 256 square that starts 256 down the
 * canvas. `paintFace` gathers pen, palette, mood and a test for the look's words into one `Face`,
 * which the helpers share, and they paint in layers: skin, eyes with brows, mouth, then marks. The
 * order matters, since a later layer covers what lies beneath, and a mask has to hide the mouth.
 * Mood picks the form of eyes, brows and mouth, while the words vary it.
 */
import { Rng } from '../rules/core.ts';
import type { Look } from '../rules/definition.ts';
import type { Palette } from './look.ts';
import { css, dot, lines, type Pen, shape } from './strokes.ts';

/** Eyes that are open, shut for a moment, or pressed together; a mouth that shouts, or is glad. */
export type Mood = 'calm' | 'shut' | 'hurt' | 'shout' | 'glad';

interface Face {
  pen: Pen;
  C: Palette;
  mood: Mood;
  /** One of the words of the look's `face`. */
  is(word: string): boolean;
  dark: string;
}

/**
 * Left and right on the canvas, used as a sign: 128 + way * 43 puts the eyes at 85 and 171, and x
 * - way * n lies towards the nose.
 */
const both = [-1, 1] as const;
const eyeY = 122;

/**
 * A round gradient squashed into an ellipse: with rx 36 and ry 22 the 72 by 72 square shrinks to a
 * height of 44. Save and restore keep the scale and the alpha out of the next stroke.
 */
function soft(
  pen: Pen,
  colour: string,
  [x, y, rx, ry]: readonly [number, number, number, number],
  alpha: number,
): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(1, ry / rx);
  const blur = pen.createRadialGradient(0, 0, 0, 0, 0, rx);
  blur.addColorStop(0, colour);
  // Fades to the same colour at zero alpha, so the colour has to begin in the form #rrggbb.
  blur.addColorStop(1, `${colour.slice(0, 7)}00`);
  pen.globalAlpha = alpha;
  pen.fillStyle = blur;
  pen.fillRect(-rx, -rx, rx * 2, rx * 2);
  pen.restore();
}

/** Hollows, cheeks, and a forehead that catches the light. */
function skin({ pen, C, dark, is }: Face): void {
  pen.fillStyle = css(C.skin);
  pen.fillRect(0, 0, 256, 256);
  for (const way of both) {
    soft(pen, dark, [128 + way * 43, 122, 36, 22], 0.75);
    soft(pen, is('f') ? '#d05048' : '#b05038', [128 + way * 62, 164, 32, 24], is('f') ? 0.32 : 0.2);
    soft(pen, dark, [128 + way * 104, 190, 50, 70], 0.5);
  }
  soft(pen, dark, [128, 216, 34, 10], 0.6);
  soft(pen, css(C.skin, 1.2), [128, 74, 60, 34], 0.45);
  soft(pen, dark, [128, 168, 24, 9], 0.55);
}

function openEye({ pen, C, mood, is, dark }: Face, way: number, x: number): void {
  // Roughly half the eye's height, as a curve gets only about half way to its control point: 9.5
  // puts that point 18 above y and the lid near 8.8.
  const usual = is('wide') ? 12 : is('sleepy') || is('narrow') ? 6 : 9.5;
  const open = mood === 'shout' ? usual + 2.5 : usual;
  const y = eyeY;
  pen.save();
  pen.beginPath();
  pen.moveTo(x - 21, y + (way > 0 ? 2 : -1));
  pen.quadraticCurveTo(x, y - open * 1.9, x + 21, y + (way > 0 ? -1 : 2));
  pen.quadraticCurveTo(x, y + open * 1.5, x - 21, y + (way > 0 ? 2 : -1));
  pen.fillStyle = '#f2eee6';
  pen.fill();
  // Cuts iris, pupil and lid shadow to the outline; the restore below has to come before the lids
  // are stroked, or they would be cut as well.
  pen.clip();
  dot(pen, css(C.eye), x, y - 0.5, 9.6);
  dot(pen, '#050404', x, y - 0.5, 4.6);
  dot(pen, '#ffffff', x - 3, y - 4, 2.4);
  pen.fillStyle = 'rgba(0,0,0,0.28)';
  pen.fillRect(x - 24, y - 20, 48, 20 - open * 0.55);
  pen.restore();
  pen.strokeStyle = is('f') ? '#1a100c' : css(C.skin, 0.3);
  pen.lineWidth = is('f') ? 4.6 : 3.4;
  pen.beginPath();
  pen.moveTo(x - way * 20, y + 2);
  pen.quadraticCurveTo(x, y - open * 1.95, x + way * (is('f') ? 25 : 21), y - (is('f') ? 4 : 0));
  pen.stroke();
  pen.strokeStyle = dark;
  pen.lineWidth = 1.8;
  pen.beginPath();
  pen.moveTo(x - 17, y + 5);
  pen.quadraticCurveTo(x, y + open * 1.5, x + 17, y + 5);
  pen.stroke();
}

function shutEye({ pen, C, mood, is }: Face, way: number, x: number): void {
  pen.strokeStyle = css(C.skin, 0.25);
  pen.lineWidth = is('f') ? 5 : 4;
  if (mood === 'hurt') {
    // Pressed together, with folds at the temple.
    lines(pen, css(C.skin, 0.25), 5, [
      [x + way * 20, eyeY - 9],
      [x - way * 16, eyeY + 1],
      [x + way * 20, eyeY + 9],
    ]);
    return;
  }
  // y grows downwards, so -11 arches the closed lid up and 9 lets it sag.
  const bend = mood === 'glad' ? -11 : 9;
  pen.beginPath();
  pen.moveTo(x - 20, eyeY + 2);
  pen.quadraticCurveTo(x, eyeY + bend, x + 20, eyeY + 2);
  pen.stroke();
}

/** Brows tell the temper. */
function brow({ pen, C, mood, is }: Face, way: number, x: number): void {
  // A positive value lowers the inner end: angry puts it at 108 with the outer end at 97, a frown,
  // while kind gives 93 against 102. The moods shout, hurt and glad override it.
  const usual = is('angry') ? 9 : is('kind') ? -6 : 1;
  const inner = mood === 'shout' ? 13 : mood === 'hurt' ? -8 : mood === 'glad' ? -7 : usual;
  const up = mood === 'glad' ? 5 : 0;
  pen.strokeStyle = css(C.hair, 0.8);
  pen.lineWidth = is('f') ? 5 : is('bushy') ? 12 : 8;
  pen.beginPath();
  pen.moveTo(x - way * 21, eyeY - 23 + inner - up);
  pen.quadraticCurveTo(x, eyeY - 33 + inner * 0.3 - up, x + way * 25, eyeY - 20 - (inner > 5 ? 5 : 0) - up);
  pen.stroke();
}

function openMouth({ pen, C, mood }: Face): void {
  const [rx, ry] = mood === 'glad' ? [25, 12] : mood === 'shout' ? [19, 21] : [22, 15];
  const y = 194;
  pen.fillStyle = css(C.lip);
  pen.beginPath();
  // An end angle of 7 is past a full turn, about 6.28, so the ellipse closes.
  pen.ellipse(128, y, rx + 4, ry + 4, 0, 0, 7);
  pen.fill();
  pen.save();
  pen.beginPath();
  pen.ellipse(128, y, rx, ry, 0, 0, 7);
  pen.clip();
  pen.fillStyle = '#3a0c10';
  pen.fillRect(90, y - 30, 80, 60);
  pen.fillStyle = '#f4efe4';
  // Teeth and tongue are painted larger than they show; the clip trims them to the opening.
  pen.fillRect(90, y - ry - 1, 80, 8);
  if (mood === 'hurt') pen.fillRect(90, y + ry - 6, 80, 8);
  dot(pen, '#b04850', 128, y + ry + 5, 14);
  pen.restore();
}

function mouth(face: Face): void {
  const { pen, C, mood, is } = face;
  // A blink keeps the closed mouth of calm, so only the eyes change.
  if (mood !== 'calm' && mood !== 'shut') {
    openMouth(face);
    return;
  }
  // Raises the corners and lowers the middle: 7 puts the corners at 183, -5 puts them at 195.
  const bend = is('smile') ? 7 : is('grim') ? -5 : 1;
  const half = is('lips') ? 24 : 27;
  pen.fillStyle = css(C.lip);
  pen.beginPath();
  pen.moveTo(128 - half, 190 - bend);
  pen.quadraticCurveTo(116, 180, 128, 184);
  pen.quadraticCurveTo(140, 180, 128 + half, 190 - bend);
  pen.quadraticCurveTo(128, 190 + bend + (is('lips') || is('f') ? 17 : 11), 128 - half, 190 - bend);
  pen.fill();
  pen.strokeStyle = css(C.lip, 0.4);
  pen.lineWidth = 3;
  pen.beginPath();
  pen.moveTo(128 - half - 2, 190 - bend);
  pen.quadraticCurveTo(128, 190 + bend * 1.3, 128 + half + 2, 190 - bend);
  pen.stroke();
}

function wrinkles({ pen, dark }: Face): void {
  // Set without a save, so it has to go back to 1 at the end for the marks that follow.
  pen.globalAlpha = 0.55;
  for (const way of both) {
    lines(pen, dark, 2.5, [
      [128 + way * 22, 160],
      [128 + way * 40, 186],
      [128 + way * 38, 200],
    ]);
    for (const y of [116, 124, 132])
      lines(pen, dark, 2, [
        [128 + way * 70, 122],
        [128 + way * 86, y],
      ]);
    lines(pen, dark, 2.4, [
      [128 + way * 26, 140],
      [128 + way * 46, 145],
      [128 + way * 60, 140],
    ]);
  }
  for (const y of [52, 64, 75])
    lines(pen, dark, 2, [
      [86, y + 2],
      [128, y - 2],
      [170, y + 2],
    ]);
  pen.globalAlpha = 1;
}

/** What life, the razor and the theatre have left. */
function marks(face: Face): void {
  const { pen, C, is } = face;
  // A fixed seed: hairs and freckles keep their places when the same look is painted again in
  // another mood.
  const r = new Rng(7);
  if (is('old')) wrinkles(face);
  for (let hairs = 0; is('stubble') && hairs < 1500; hairs++) {
    const [x, y] = [r.range(30, 226), r.range(150, 256)];
    // Keeps clear an ellipse around the mouth, 32 to each side and 20 up and down, and a strip 36
    // wide down the chin that narrows above 190.
    if (Math.hypot(x - 128, (y - 186) * 1.6) < 32 || Math.abs(x - 128) + (y < 190 ? 190 - y : 0) < 18) continue;
    pen.fillStyle = 'rgba(20,16,14,0.3)';
    pen.fillRect(x, y, 1.6, 2.4);
  }
  for (let spot = 0; is('freckles') && spot < 60; spot++)
    dot(pen, 'rgba(150,80,40,0.4)', 128 + r.range(-66, 66), r.range(138, 172), r.range(1, 2.2));
  if (is('scar'))
    lines(pen, css(C.skin, 1.3), 4, [
      [188, 84],
      [176, 130],
      [184, 168],
    ]);
  if (is('paint'))
    for (const way of both)
      shape(pen, css(C.accent), [
        [128 + way * 43, 84],
        [128 + way * 50, 120],
        [128 + way * 43, 178],
        [128 + way * 36, 120],
      ]);
  if (!is('mask')) return;
  pen.fillStyle = css(C.accent);
  pen.globalAlpha = 0.92;
  pen.fillRect(0, 144, 256, 112);
  pen.globalAlpha = 1;
  for (let y = 156; y < 250; y += 16)
    lines(pen, 'rgba(0,0,0,0.25)', 3, [
      [0, y],
      [128, y + 8],
      [256, y],
    ]);
}

export function paintFace(pen: Pen, C: Palette, look: Look, mood: Mood): void {
  // Whole words parted by single spaces; a look without `face` matches none of them and gets the
  // plain features.
  const words = new Set((look.face ?? '').split(' '));
  const face: Face = { pen, C, mood, is: (word) => words.has(word), dark: css(C.skin, 0.62) };
  pen.save();
  pen.translate(0, 256);
  pen.beginPath();
  pen.rect(0, 0, 256, 256);
  pen.clip();
  pen.lineCap = 'round';
  skin(face);
  for (const way of both) {
    const x = 128 + way * 43;
    if (mood === 'calm' || mood === 'shout') openEye(face, way, x);
    else shutEye(face, way, x);
    brow(face, way, x);
  }
  mouth(face);
  marks(face);
  pen.restore();
}

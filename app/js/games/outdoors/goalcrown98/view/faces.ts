/*
 * Paints two kinds of cartoon head on a canvas: a player whose face follows gaze, nerves and time,
 * and a commentator whose mouth moves while he speaks. Both shift the origin to the middle of the
 * face and measure nearly everything as a share of size, so a head scales as a whole. Shapes go
 * from back to front, so the order of calls decides what covers what. Nothing is kept between
 * calls; movement comes from the time passed in.
 */
import type { AthleteLook } from '../../kit/athletes.ts';
import { shade } from '../../kit/athletes.ts';

type Pen = CanvasRenderingContext2D;

/**
 * Across and down are half widths. A sweep of 7 radians passes 2π, which canvas draws as a full
 * ellipse.
 */
const disc = (pen: Pen, colour: string, x: number, y: number, across: number, down = across) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, across, down, 0, 0, 7);
  pen.fill();
};

/** Eyes that look aside, from −1 to 1, and how much somebody sweats. */
export function paintFace(
  pen: Pen,
  look: AthleteLook,
  { x, y, size, gaze, nerves, time }: Record<'x' | 'y' | 'size' | 'gaze' | 'nerves' | 'time', number>,
): void {
  const hair = look.hair ?? shade(look.skin, 0.9);
  // Shaking starts above nerves 0.5; at nerves 1 and size 100 the head sways by at most 1.5.
  const tremble = nerves > 0.5 ? Math.sin(time * 31) * (nerves - 0.5) * size * 0.03 : 0;
  pen.save();
  pen.translate(x + tremble, y);
  disc(pen, look.shirt, 0, size * 1.18, size * 1.15, size * 0.5);
  disc(pen, shade(look.skin, 0.8), 0, size * 0.72, size * 0.34, size * 0.4);
  disc(pen, '#14100c', 0, 0, size * 0.69, size * 0.83);
  disc(pen, look.skin, 0, 0, size * 0.65, size * 0.79);
  for (const side of [-1, 1])
    disc(pen, shade(look.skin, 0.88), side * size * 0.65, size * 0.04, size * 0.1, size * 0.17);
  pen.fillStyle = hair;
  pen.beginPath();
  // The half ellipse runs over the top from left to right, and the two curves lead back as a
  // hairline.
  pen.ellipse(0, -size * 0.36, size * 0.68, size * 0.47, 0, Math.PI, 2 * Math.PI);
  pen.quadraticCurveTo(size * 0.3, -size * 0.56, 0, -size * 0.42);
  pen.quadraticCurveTo(-size * 0.34, -size * 0.56, -size * 0.68, -size * 0.36);
  pen.fill();
  // One cycle lasts 1 / 0.37, about 2.7 units of time, and the eyes are shut for 0.03 of it. The
  // 0.4 keeps them open at time 0.
  const blink = (time * 0.37 + 0.4) % 1 < 0.03 ? 0.1 : 1;
  for (const side of [-1, 1]) {
    disc(pen, '#14100c', side * size * 0.27, -size * 0.02, size * 0.175, size * 0.12 * blink + 1);
    disc(pen, '#fbfaf4', side * size * 0.27, -size * 0.02, size * 0.155, size * 0.1 * blink);
    // At gaze 1 the pupil's edge lies at 0.085 + 0.07 = 0.155, exactly the rim of the white; a
    // stronger gaze would spill over. A shut eye is a slit lower than the pupil, so none is drawn.
    if (blink === 1) disc(pen, '#2a2018', side * size * 0.27 + gaze * size * 0.085, -size * 0.02, size * 0.07);
    pen.strokeStyle = shade(hair, 0.8);
    pen.lineWidth = size * 0.07;
    pen.beginPath();
    // Nerves tilt the brows: the inner end climbs from 0.18 to 0.25 above the middle while the
    // outer one sinks from 0.2 to 0.13.
    pen.moveTo(side * size * 0.13, -size * (0.18 + nerves * 0.07));
    pen.lineTo(side * size * 0.43, -size * (0.2 - nerves * 0.07));
    pen.stroke();
  }
  pen.strokeStyle = shade(look.skin, 0.7);
  pen.lineWidth = size * 0.05;
  pen.beginPath();
  pen.moveTo(size * 0.02, size * 0.06);
  pen.quadraticCurveTo(size * 0.13, size * 0.25, -size * 0.03, size * 0.26);
  pen.stroke();
  pen.strokeStyle = '#6a2a20';
  pen.beginPath();
  pen.moveTo(-size * 0.18, size * 0.48);
  pen.quadraticCurveTo(0, size * (0.48 - nerves * 0.1), size * 0.18, size * 0.48);
  pen.stroke();
  for (let drop = 0; drop < Math.floor(nerves * 6); drop++) {
    const fall = (time * 0.35 + drop * 0.37) % 1;
    // Multiplying by 53 modulo 11 scatters the drops without chance: drops 0, 1 and 2 take columns
    // 0, 9 and 7, and keep them on every call.
    disc(
      pen,
      'rgba(190,225,245,0.9)',
      ((drop * 53) % 11) * size * 0.1 - size * 0.5,
      -size * 0.5 + fall * size,
      size * 0.035,
      size * 0.06,
    );
  }
  pen.restore();
}

/** Eduard Rovny: a headset, glasses, and eyebrows that never rise. */
export function paintCommentator(
  pen: Pen,
  x: number,
  y: number,
  size: number,
  isSpeaking: boolean,
  time: number,
): void {
  pen.save();
  pen.translate(x, y);
  disc(pen, '#2c3a52', 0, size * 1.15, size * 1.05, size * 0.5);
  pen.fillStyle = '#e8e4d8';
  pen.beginPath();
  pen.moveTo(-size * 0.25, size * 0.7);
  pen.lineTo(size * 0.25, size * 0.7);
  pen.lineTo(0, size * 1.2);
  pen.fill();
  disc(pen, '#d8a884', 0, 0, size * 0.6, size * 0.76);
  pen.fillStyle = '#b8b4aa';
  pen.beginPath();
  pen.ellipse(0, -size * 0.34, size * 0.62, size * 0.42, 0, Math.PI, 2 * Math.PI);
  pen.quadraticCurveTo(0, -size * 0.62, -size * 0.62, -size * 0.34);
  pen.fill();
  pen.strokeStyle = '#2a2420';
  pen.lineWidth = size * 0.055;
  for (const side of [-1, 1]) {
    pen.strokeRect(side * size * 0.25 - size * 0.17, -size * 0.15, size * 0.34, size * 0.24);
    disc(pen, '#2a2018', side * size * 0.25 + Math.sin(time * 0.5) * size * 0.04, -size * 0.02, size * 0.055);
  }
  // Half the mouth's height: between 0.02 and 0.12 of size in speech, 0.015 in silence.
  const mouth = isSpeaking ? Math.abs(Math.sin(time * 11)) * 0.1 + 0.02 : 0.015;
  disc(pen, '#7a3428', 0, size * 0.42, size * 0.15, size * mouth);
  pen.strokeStyle = '#1c2028';
  pen.lineWidth = size * 0.1;
  pen.beginPath();
  pen.arc(0, -size * 0.1, size * 0.72, Math.PI * 1.06, Math.PI * 1.94);
  pen.stroke();
  disc(pen, '#1c2028', -size * 0.64, size * 0.04, size * 0.15, size * 0.22);
  disc(pen, '#1c2028', size * 0.64, size * 0.04, size * 0.15, size * 0.22);
  pen.lineWidth = size * 0.05;
  pen.beginPath();
  pen.moveTo(size * 0.62, size * 0.2);
  pen.quadraticCurveTo(size * 0.5, size * 0.58, size * 0.22, size * 0.52);
  pen.stroke();
  pen.restore();
}

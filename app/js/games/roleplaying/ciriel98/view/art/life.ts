/*
 * Draws the moving parts of a scene over its painted picture, one frame at a time. Small factories
 * take a position and some measures and return a painter, several painters can be joined into one,
 * and a table at the end gives each named place its own. No painter keeps state: where a thing is
 * and how bright it shines follow from the seconds and its index alone, so the same moment gives
 * the same frame. Nothing here clears the canvas or resets the pen, so a frame adds to what is
 * already there.
 */
import type { Pen } from './paint.ts';
import type { Time } from './scenery.ts';
import { CARRIAGE_WINDOWS } from './travel.ts';

/** What moves in a place while people talk; `t` are seconds. */
type Life = (pen: Pen, t: number, time: Time) => void;

/**
 * Only the corner is rounded to whole pixels; width and height stay as given, so a fractional size
 * still gets a soft far edge.
 */
const dot = (pen: Pen, x: number, y: number, w: number, h: number) => pen.fillRect(Math.round(x), Math.round(y), w, h);
/** Always the same for the same thing, between 0 and 1. */
const share = (at: number, salt: number) => (Math.sin(at * 127.1 + salt * 311.7) * 43758.5453) % 1;
/**
 * The remainder keeps the sign of the sine, so share alone can be negative; the absolute value
 * brings it to 0 up to, but not including, 1. Each salt gives one index another
 * independent-looking number, such as 1 for depth and 2 for x in the glints.
 */
const part = (at: number, salt: number) => Math.abs(share(at, salt));

/** Tongues that lick over the painted ones, and their light on the floor. */
const fire =
  (left: number, base: number, step: number, count: number): Life =>
  (pen, t) => {
    // The light reaches 60 beyond the tongues on both sides: with left 492, step 11 and count 6 it
    // runs from 432 to 618.
    const wide = step * count;
    // The two waves take away at most 0.05 together, so the opacity stays between 0 and 0.1.
    pen.fillStyle = `rgba(255,150,70,${0.05 + 0.03 * Math.sin(t * 7) + 0.02 * Math.sin(t * 17)})`;
    pen.fillRect(left - 60, base - 80, wide + 120, 190);
    for (let at = 0; at < count; at++) {
      // This swings between -2 and 34; the floor of 6 below keeps a tongue from vanishing or
      // pointing down.
      const high = 16 + 10 * Math.sin(t * 9 + at * 2.1) + 8 * Math.sin(t * 15 + at);
      const x = left + at * step + 3 * Math.sin(t * 6 + at);
      pen.fillStyle = at % 2 ? '#ffe08acc' : '#ff9a48cc';
      pen.beginPath();
      pen.moveTo(x - step * 0.5, base);
      pen.lineTo(x, base - Math.max(6, high));
      pen.lineTo(x + step * 0.5, base);
      pen.fill();
    }
  };

/** Light on the water comes and goes. */
const glints =
  (top: number, bottom: number, left = 0, right = 640): Life =>
  (pen, t, time) => {
    const colour = { day: '255,255,240', evening: '255,210,160', night: '190,210,255' }[time];
    for (let at = 0; at < 34; at++) {
      const light = Math.sin(t * (0.7 + part(at, 3)) + at * 2.4);
      // Opacity is counted from this same 0.2, so a glint fades in from nothing up to 0.56 instead
      // of popping up.
      if (light < 0.2) continue;
      // The power pulls depths towards 0 (0.5 becomes about 0.38), so more glints gather at the
      // top, where they are also shorter and thinner.
      const depth = part(at, 1) ** 1.4;
      pen.fillStyle = `rgba(${colour},${(light - 0.2) * 0.7})`;
      const x = left + part(at, 2) * (right - left) + Math.sin(t * 0.5 + at) * 6;
      dot(pen, x, top + depth * (bottom - top), 5 + depth * 18, 1 + Math.round(depth));
    }
  };

/** Eleven of them, as always. */
const moths =
  (x: number, y: number): Life =>
  (pen, t, time) => {
    if (time === 'day') return;
    for (let at = 0; at < 11; at++) {
      // The distance stays between 6 and 44 pixels, so no moth sits right on the light.
      const far = 12 + 26 * part(at, 5) + 6 * Math.sin(t * 1.3 + at);
      // Odd and even moths circle in opposite directions. The factor 1.3 on the vertical part
      // below keeps the path from closing into a plain ellipse.
      const angle = t * (0.8 + part(at, 6)) * (at % 2 ? 1 : -1) + at * 1.7;
      pen.fillStyle = Math.sin(t * 24 + at) > 0 ? '#fff4d0' : '#d8b884';
      dot(pen, x + Math.cos(angle) * far, y + Math.sin(angle * 1.3) * far * 0.7, 2, 2);
    }
  };

/** Small things in the air: dust, ash, sparks, seeds. */
const motes =
  (count: number, colour: string, [right, down]: readonly [number, number], size = 2): Life =>
  (pen, t) => {
    pen.fillStyle = colour;
    for (let at = 0; at < count; at++) {
      const speed = 0.5 + part(at, 8);
      // Places wrap on 680 by 520, 20 more than the 640 by 480 picture on each side, so a mote
      // jumps back while out of sight.
      const x = part(at, 9) * 680 + t * right * speed + 14 * Math.sin(t * 0.7 + at);
      const y = part(at, 10) * 520 + t * down * speed + 8 * Math.sin(t * 0.9 + at * 1.9);
      const side = size > 1 && at % 3 ? size - 1 : size;
      // The remainder is taken twice because motes may drift up or left: a y of -10 becomes 510
      // and is drawn at 490, just below the picture.
      dot(pen, (((x % 680) + 680) % 680) - 20, (((y % 520) + 520) % 520) - 20, side, side);
    }
  };

const fireflies: Life = (pen, t, time) => {
  if (time === 'day') return;
  for (let at = 0; at < 16; at++) {
    const light = Math.sin(t * 1.4 + at * 2.7);
    if (light < 0) continue;
    pen.fillStyle = `rgba(216,255,150,${light * 0.9})`;
    dot(
      pen,
      part(at, 11) * 640 + 20 * Math.sin(t * 0.3 + at),
      250 + part(at, 12) * 130 + 9 * Math.sin(t * 0.6 + at),
      2,
      2,
    );
  }
};

const rain: Life = (pen, t) => {
  pen.fillStyle = 'rgba(180,200,240,0.32)';
  for (let at = 0; at < 90; at++) {
    // Each drop falls 560 pixels a second and starts again after 500.
    const y = (part(at, 14) * 500 + t * 560) % 500;
    // Subtracting a share of y slants the fall to the left, 96 pixels by y 400; adding 700 keeps
    // the remainder from going negative.
    dot(pen, ((part(at, 13) * 700 - y * 0.24 + 700) % 700) - 20, y - 10, 1, 15);
  }
};

/** Somebody walks along the barge with a lantern, and back. */
const watch =
  (x: number, y: number, size: number, pace: number): Life =>
  (pen, t) => {
    // This runs from 6 down to 0 and up again, so the lantern goes from 60 right to 60 left and
    // back, times size. One round takes 12 / pace seconds, about 17 at a pace of 0.7.
    const at = Math.abs(((t * pace) % 12) - 6);
    pen.fillStyle = '#fff2c0';
    dot(pen, x + (at * 20 - 60) * size, y + 8 * size, 5 * size, 3 * size);
    // The red light stays in its place and is lit for the first 0.3 of every 2.4 seconds.
    if (t % 2.4 < 0.3) {
      pen.fillStyle = '#ff5a40';
      dot(pen, x - 4 * size, y - 33 * size, 4, 4);
    }
  };

/**
 * Later painters cover earlier ones. They share one pen, so each has to set its own colour before
 * it draws.
 */
const all =
  (...lives: readonly Life[]): Life =>
  (pen, t, time) => {
    for (const live of lives) live(pen, t, time);
  };

/** Poles run past the windows, and the wires rise and sink between them. */
const passing: Life = (pen, t, time) => {
  pen.fillStyle = time === 'night' ? '#0a1020' : '#3a2438';
  for (const [x, y, w, h] of CARRIAGE_WINDOWS) {
    for (let pole = 0; pole < 3; pole++) {
      // 870 is three times the gap of 290, so a pole that leaves at -230 comes back at 640 with
      // the spacing unbroken.
      const at = 640 - ((t * 210 + pole * 290) % 870);
      // There is no clipping, so a pole is drawn only while its whole width of 5 fits inside the
      // window.
      if (at > x && at < x + w - 5) dot(pen, at, y + 12, 5, h - 12);
    }
    for (let step = 0; step < w; step += 4) {
      // Phase goes from -1 to 1 over 290 pixels, and its square puts the wire at y + 18 at the
      // ends and y + 34 in the middle. It uses the place in the whole picture, so the wire runs on
      // from one window to the next; 210 and 290 must match the poles.
      const phase = (((x + step + t * 210) % 290) / 290) * 2 - 1;
      dot(pen, x + step, y + 34 - phase * phase * 16, 4, 1);
    }
  }
};

/**
 * One painter can serve several places because it holds no state.
 */
const dust = motes(22, 'rgba(255,236,200,0.35)', [4, 3]);

/**
 * Positions are pixels of the painted picture and have to move along with it. Garden shows nothing
 * by day, since both of its painters stop then.
 */
export const LIFE: Readonly<Record<string, Life>> = {
  carriage: all(passing, dust),
  station: all(dust, moths(372, 40)),
  steam: all(fire(492, 314, 11, 6), motes(34, 'rgba(255,250,240,0.3)', [3, -16], 3)),
  garden: all(fireflies, moths(378, 262)),
  gate: all(moths(396, 190), glints(250, 296)),
  market: watch(420, 66, 1.3, 0.7),
  city: all(watch(150, 60, 1.1, 0.8), watch(480, 96, 0.8, 0.6), watch(330, 34, 0.6, 0.5)),
  house: all(fire(294, 280, 10, 6), dust),
  tunnels: dust,
  mine: motes(26, 'rgba(150,230,230,0.5)', [0, -9]),
  cells: motes(16, 'rgba(240,248,255,0.4)', [2, 5]),
  attic: dust,
  cellar: dust,
  manor: dust,
  ash: motes(44, 'rgba(216,196,184,0.5)', [70, 12]),
  shelter: all(fire(114, 286, 12, 7), dust),
  forest: all(fireflies, motes(9, 'rgba(230,240,210,0.5)', [10, 7])),
  shore: glints(222, 338),
  hut: fire(478, 266, 13, 6),
  palace: motes(30, 'rgba(255,232,190,0.6)', [3, -12], 3),
  bakery: all(fire(264, 280, 13, 9), motes(18, 'rgba(255,250,240,0.5)', [5, 4])),
  river: glints(236, 470, 140, 500),
  dam: glints(214, 282),
  roof: rain,
};

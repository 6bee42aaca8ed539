/*
 * Paints a 45-second film, frame by frame, from nothing but the time. `paintClip` finds the scene
 * for the given second, lets it draw with the seconds since its own start, and then lays black
 * over it for the fades. The scenes keep nothing between frames, and their scattered places come
 * from fixed seeds. So any moment can be painted in any order and looks the same each time.
 */
import { fillShape } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { inLanguage } from '#shell/texts.ts';

type Pen = CanvasRenderingContext2D;

/**
 * The scenes draw in these pixels, many with plain numbers, so another size would need new numbers
 * in them.
 */
export const clipSize = { width: 320, height: 240 };
const { width, height } = clipSize;

/**
 * A sum of sines: with two lengths it lies between -2 and 2.
 */
const wave = (x: number, ...lengths: number[]) => lengths.reduce((sum, length) => sum + Math.sin(x / length), 0);
/**
 * The share is held between 0 and 1, so a colour never runs past its end value: mix(30, 70, 0.5)
 * is 50.
 */
const mix = (from: number, to: number, share: number) => from + (to - from) * Math.min(1, Math.max(0, share));

/** Places that are the same in each frame. */
const scatter = (seed: number, count: number) => {
  // A fixed seed gives the same numbers at each load; without it things would jump to new places.
  const random = mulberry32(seed);
  return Array.from({ length: count }, () => [random(), random(), random()] as const);
};
/**
 * Each entry is three numbers that the scenes use as they like: the morning takes slices of this
 * list for clouds and birds.
 */
const stars = scatter(11, 90);
const bubbles = scatter(12, 40);
const fishes = scatter(13, 26);
const houses = scatter(14, 34);
const flakes = scatter(15, 120);

/** Bands of colour from top to bottom, as wide as a small palette makes them. */
function sky(pen: Pen, colours: readonly string[], top = 0, bottom = height): void {
  const gradient = pen.createLinearGradient(0, top, 0, bottom);
  // Spreads the colours evenly: three of them stand at 0, 0.5 and 1. At least two are needed, or
  // the division is by zero.
  for (const [index, colour] of colours.entries()) gradient.addColorStop(index / (colours.length - 1), colour);
  pen.fillStyle = gradient;
  pen.fillRect(0, top, width, bottom - top);
}

/**
 * A `squeeze` below 1 flattens the disc into an ellipse, as for clouds and fish.
 */
function disc(pen: Pen, colour: string, x: number, y: number, radius: number, squeeze = 1): void {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, radius, radius * squeeze, 0, 0, Math.PI * 2);
  pen.fill();
}

function shape(pen: Pen, colour: string, ...points: readonly (readonly [number, number])[]): void {
  fillShape(pen, colour, points);
}

function write(pen: Pen, colour: string, size: number, text: string, x: number, y: number): void {
  pen.font = `bold ${size}px Arial, "Liberation Sans", sans-serif`;
  pen.textAlign = 'center';
  // A dark copy one pixel down and right comes first, so the text stays readable on a bright
  // picture.
  pen.fillStyle = 'rgb(0 0 0 / 60%)';
  pen.fillText(text, x + 1, y + 1);
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

/** The leader of a film: a hand goes round once for each number. */
function leader(pen: Pen, seconds: number): void {
  sky(pen, ['#b8b4a8', '#8c887c']);
  // The share of the present turn, from 0 up to 1. Two turns of 1.875 seconds fill the 3.75
  // seconds of this scene.
  const turn = (seconds % 1.875) / 1.875;
  pen.fillStyle = 'rgb(40 36 32 / 35%)';
  pen.beginPath();
  pen.moveTo(width / 2, height / 2);
  // Starts at twelve o'clock. The radius of 300 reaches past the corners, which are 200 away, so
  // the wedge covers the picture to its edges.
  pen.arc(width / 2, height / 2, 300, -Math.PI / 2, -Math.PI / 2 + turn * Math.PI * 2);
  pen.fill();
  pen.strokeStyle = '#282420';
  pen.lineWidth = 2;
  for (const radius of [78, 92]) {
    pen.beginPath();
    pen.arc(width / 2, height / 2, radius, 0, Math.PI * 2);
    pen.stroke();
  }
  pen.fillStyle = '#282420';
  pen.fillRect(0, height / 2, width, 1);
  pen.fillRect(width / 2, 0, 1, height);
  write(pen, '#282420', 110, seconds < 1.875 ? '2' : '1', width / 2, height / 2 + 39);
  // Changes nine times a second, so the scratch and the speck hold still for a moment and then
  // jump.
  const scratch = Math.floor(seconds * 9) * 71;
  pen.fillRect((scratch * 7) % width, 0, 1, height);
  disc(pen, '#282420', (scratch * 13) % width, (scratch * 5) % height, 2);
}

/** The sun comes up over hills, and a balloon crosses them. */
function morning(pen: Pen, seconds: number): void {
  // The sunrise takes nine seconds; after that the colours and the sun stay as they are.
  const risen = Math.min(1, seconds / 9);
  sky(
    pen,
    [
      `rgb(${mix(30, 70, risen)} ${mix(40, 140, risen)} ${mix(96, 220, risen)})`,
      `rgb(${mix(150, 170, risen)} ${mix(90, 205, risen)} ${mix(110, 240, risen)})`,
      `rgb(255 ${mix(150, 226, risen)} ${mix(90, 170, risen)})`,
    ],
    0,
    170,
  );
  // Climbs from 172, behind the hills, to 60.
  const sunY = 172 - risen * 112;
  // The wide, faint discs come first as a glow, and the solid sun goes on top.
  for (const [radius, light] of [
    [44, 0.12],
    [32, 0.2],
    [22, 1],
  ] as const) {
    disc(pen, `rgb(255 ${mix(190, 244, risen)} ${mix(90, 190, risen)} / ${light})`, 226, sunY, radius);
  }
  for (const [x, y, size] of stars.slice(0, 7)) {
    // Clouds wrap round a track of 420 pixels, from -50 to 370, so they jump back only while out
    // of the picture.
    const cloudX = ((x * 420 + seconds * (4 + size * 6)) % 420) - 50;
    for (const [away, radius] of [
      [-14, 7],
      [0, 11],
      [14, 8],
      [26, 5],
    ] as const) {
      disc(pen, 'rgb(255 255 255 / 55%)', cloudX + away, 18 + y * 70, radius, 0.55);
    }
  }
  // From far to near: layer, colour, base height, rise and speed. Nearer hills move faster, which
  // gives the depth, and each covers the one behind it.
  const hills = [
    [0, '#7c96ac', 138, 9, 3],
    [1, '#5f8a72', 156, 12, 8],
    [2, '#47793c', 178, 14, 18],
    [3, '#2e5a24', 204, 13, 36],
  ] as const;
  for (const [layer, colour, base, rise, speed] of hills) {
    pen.fillStyle = colour;
    for (let x = 0; x < width; x += 2) {
      // Two sines halved keep the edge within `rise` pixels of the base.
      const top = base - rise * 0.5 * wave(x + seconds * speed + layer * 90, 37 + layer * 9, 61);
      pen.fillRect(x, Math.round(top), 2, height);
    }
    if (layer !== 2) continue;
    // The balloon flies in front of the far hills and behind the near one.
    const [x, y] = [seconds * 27 - 20, 96 + Math.sin(seconds) * 7];
    for (let side = -24; side < 24; side++) {
      const across = (side + 0.5) / 24;
      // Half the height of the balloon in this column: 27 at the middle, shrinking towards the
      // sides.
      const reach = Math.sqrt(1 - across ** 2) * 27;
      // Seen from the side, the outer stripes of a ball are narrower.
      pen.fillStyle = Math.floor((Math.asin(across) / Math.PI + 0.5) * 7) % 2 ? '#f0d020' : '#c02020';
      pen.fillRect(x + side, y - reach, 1.2, reach * 2);
    }
    pen.strokeStyle = '#503010';
    pen.lineWidth = 1;
    for (const side of [-12, 12]) {
      pen.beginPath();
      pen.moveTo(x + side, y + 22);
      pen.lineTo(x + side / 2, y + 42);
      pen.stroke();
    }
    pen.fillStyle = '#704018';
    pen.fillRect(Math.round(x) - 6, Math.round(y) + 41, 12, 8);
    write(pen, '#ffffff', 9, 'ORVANE', x, y + 3);
  }
  pen.strokeStyle = '#203048';
  for (const [x, y, phase] of stars.slice(20, 27)) {
    // The birds fly left, so the first remainder can be negative; adding 400 and taking it again
    // turns -50 into 350.
    const [birdX, birdY] = [((((x * 400 - seconds * 20) % 400) + 400) % 400) - 30, 30 + y * 50];
    const wing = Math.sin(seconds * 9 + phase * 9) * 3;
    pen.beginPath();
    pen.moveTo(birdX - 5, birdY - wing);
    pen.lineTo(birdX, birdY);
    pen.lineTo(birdX + 5, birdY - wing);
    pen.stroke();
  }
}

/** Under water, where a mouse swims among the fishes. */
function deep(pen: Pen, seconds: number): void {
  sky(pen, ['#1c8ca8', '#0c4c80', '#04183c']);
  for (let ray = 0; ray < 6; ray++) {
    const x = ray * 64 + Math.sin(seconds * 0.6 + ray) * 16;
    shape(pen, 'rgb(200 255 240 / 8%)', [x, 0], [x + 22, 0], [x + 84, height], [x + 26, height]);
  }
  for (let weed = 0; weed < 15; weed++) {
    const x = weed * 23 + 4;
    for (let step = 0; step < 12 + (weed % 4) * 4; step++) {
      // The sway grows with the height, so the root stands still and the tip moves most.
      const sway = Math.sin(seconds * 1.4 + step * 0.3 + weed) * step * 0.5;
      disc(pen, weed % 2 ? '#0e6038' : '#187848', x + sway, height - step * 5, 3.4, 0.8);
    }
  }
  for (const [x, y, kind] of fishes) {
    const speed = 16 + kind * 30;
    // The fish swim from 350 at the right to -30 at the left and then start over outside the
    // picture.
    const fishX = 350 - ((x * 380 + seconds * speed) % 380);
    const fishY = 30 + y * 160 + Math.sin(seconds * 2 + kind * 9) * 4;
    // `kind` is below 1, so the index runs from 0 to 3.
    const colour = ['#ff9830', '#f0e040', '#e85088', '#60d0f0'][Math.floor(kind * 4)]!;
    const size = 4 + kind * 6;
    const tail = Math.sin(seconds * 12 + x * 9) * 2;
    shape(
      pen,
      colour,
      [fishX + size, fishY],
      [fishX + size * 2, fishY - size * 0.7 + tail],
      [fishX + size * 2, fishY + size * 0.7 + tail],
    );
    disc(pen, colour, fishX, fishY, size * 1.3, 0.55);
    disc(pen, '#ffffff', fishX - size * 0.7, fishY - 1, 1.6);
    disc(pen, '#000000', fishX - size * 0.8, fishY - 1, 0.8);
  }
  // Enters from beyond the left edge and moves 30 pixels a second.
  const [x, y] = [seconds * 30 - 30, 118 + Math.sin(seconds * 1.3) * 22];
  pen.strokeStyle = '#d8d4c8';
  pen.lineWidth = 2;
  pen.beginPath();
  // The tail trails to the left, and its swing widens towards the end.
  for (let part = 0; part < 30; part++)
    pen.lineTo(x - 18 - part * 4, y + Math.sin(seconds * 5 - part * 0.45) * part * 0.5);
  pen.stroke();
  disc(pen, '#e8e4d8', x, y, 21, 0.62);
  pen.strokeStyle = '#908c80';
  pen.lineWidth = 1;
  pen.strokeRect(x + 6, y - 9, 0.5, 18);
  pen.strokeRect(x + 6, y, 14, 0.5);
  disc(pen, '#202020', x + 15, y - 4, 1.7);
  for (const [start, phase, size] of bubbles) {
    // Rises through 260 pixels, more than the height of 240, so a bubble has left at the top
    // before it begins again below.
    const rise = (phase * 260 + seconds * (22 + size * 26)) % 260;
    pen.strokeStyle = 'rgb(220 255 255 / 60%)';
    pen.beginPath();
    pen.arc(start * width + Math.sin(rise / 14) * 4, height - rise, 1 + size * 3, 0, Math.PI * 2);
    pen.stroke();
  }
}

/** A drive through a winter night. */
function night(pen: Pen, seconds: number): void {
  sky(pen, ['#060818', '#1a1c44', '#50285c'], 0, 130);
  for (const [x, y, light] of stars) {
    // Each star goes out for a tenth of a second in every 1.6, at its own moment.
    if ((light * 7 + seconds) % 1.6 > 0.1) {
      pen.fillStyle = `rgb(255 255 255 / ${30 + light * 70}%)`;
      pen.fillRect(x * width, y * 90, 1, 1);
    }
  }
  disc(pen, '#f8f0d0', 60, 36, 15);
  // A second disc in a dark sky colour covers part of the first and leaves a crescent.
  disc(pen, '#12143a', 66, 32, 13);
  for (const [index, [x, tall, seed]] of houses.entries()) {
    // 34 houses at 21 pixels make 714, so the row closes into a ring without a gap. The shift of
    // 60 hides the jump beyond the left edge.
    const left = ((((index * 21 - seconds * 5) % 714) + 714) % 714) - 60;
    const top = 130 - 22 - tall * 48;
    pen.fillStyle = '#10122c';
    pen.fillRect(left, top, 20, 130 - top);
    pen.fillStyle = '#f8c850';
    for (let row = 0; row < (130 - top) / 7 - 1; row++) {
      for (let column = 0; column < 3; column++) {
        // Depends on the house and not on the time, so the lit windows stay the same while the
        // house moves.
        if ((row * 7 + column * 3 + Math.floor(seed * 50 + x * 9)) % 4 === 0)
          pen.fillRect(left + 3 + column * 6, top + 4 + row * 7, 3, 4);
      }
    }
  }
  sky(pen, ['#8890b0', '#c8d0e8'], 130);
  shape(pen, '#282c3c', [154, 130], [166, 130], [322, height], [-2, height]);
  for (let mark = 0; mark < 9; mark++) {
    // Each mark comes one place nearer five times a second; as the marks are alike, the start of a
    // new round is not seen.
    const depth = ((mark + 9 - ((seconds * 5) % 1)) % 9) / 9;
    // The cube stands in for perspective: halfway along, `near` is only 0.125 and the mark lies at
    // row 144, close to the horizon at 130.
    const near = (1 - depth) ** 3;
    const y = 130 + near * 112;
    shape(
      pen,
      '#f0f0f0',
      [160 - near * 3, y],
      [160 + near * 3, y],
      [160 + near * 4, y + near * 13],
      [160 - near * 4, y + near * 13],
    );
  }
  // Counting down paints lamps 7 to 1 from far to near, so nearer poles cover farther ones. Lamp 0
  // has mostly wrapped to the far end, where it is tiny.
  for (let lamp = 7; lamp >= 0; lamp--) {
    const depth = ((lamp + 8 - ((seconds * 2.4) % 1)) % 8) / 8;
    const near = (1 - depth) ** 3;
    for (const side of [-1, 1]) {
      const x = 160 + side * (12 + near * 190);
      const foot = 130 + near * 96;
      const top = foot - near * 150 - 3;
      pen.fillStyle = '#181a28';
      pen.fillRect(x, top, Math.max(1, near * 4), foot - top);
      disc(pen, `rgb(255 220 130 / ${25 + near * 20}%)`, x - side * near * 12, top, near * 26 + 2);
      disc(pen, '#fff4c8', x - side * near * 12, top, near * 7 + 0.8);
    }
  }
  for (const [x, y, speed] of flakes) {
    const fall = (y + seconds * (0.2 + speed * 0.4)) % 1;
    // The spread grows from 0.5 to 2.1 while a flake falls, so the snow seems to come towards the
    // viewer.
    const away = (x - 0.5) * (0.5 + fall * 1.6);
    pen.fillStyle = '#ffffff';
    pen.fillRect(160 + away * width, fall * height, 1 + speed * 1.4, 1 + speed * 1.4);
  }
}

/** Fireworks, and who made all this. */
function finale(pen: Pen, seconds: number): void {
  sky(pen, ['#04040c', '#101838']);
  for (let rocket = 0; rocket < 8; rocket++) {
    // Rockets burst 0.62 seconds apart and last 2.2 each, so several are seen at once; a negative
    // age has not begun.
    const age = seconds - rocket * 0.62;
    if (age < 0 || age > 2.2) continue;
    const [x, y] = [40 + ((rocket * 97) % 250), 46 + ((rocket * 53) % 70)];
    const colour = ['#ff6040', '#60ff90', '#70a8ff', '#ffe060'][rocket % 4]!;
    for (let spark = 0; spark < 34; spark++) {
      const angle = spark * 2.39996;
      // Sparks fly out fast and slow down towards a limit of 20 to 52 pixels.
      const reach = (1 - Math.exp(-age * 2.4)) * (20 + (spark % 5) * 8);
      pen.globalAlpha = Math.max(0, 1 - age / 2.2);
      // The square of the age pulls the sparks down: 9 pixels after one second, 36 after two.
      disc(pen, colour, x + Math.cos(angle) * reach, y + Math.sin(angle) * reach + age * age * 9, 1.4);
    }
  }
  // The fading sparks left this low, and the captions need full strength.
  pen.globalAlpha = 1;
  if (seconds > 0.6)
    write(pen, '#ffffff', 17, inLanguage(['Это видео нарисовал', 'This film was drawn']), width / 2, 158);
  if (seconds > 1.2) write(pen, '#ffffff', 17, inLanguage(['ваш компьютер.', 'by your computer.']), width / 2, 180);
  if (seconds > 2.6)
    write(pen, '#ffe060', 13, inLanguage(['Прямо сейчас. Похвалите его.', 'Just now. Do praise it.']), width / 2, 210);
}

/** The scenes with their starts: each begins with a section of the music. */
const scenes = [
  [0, leader],
  [3.75, morning],
  [15, deep],
  [26.25, night],
  [37.5, finale],
] as const;
/**
 * Where the last scene ends, since no further start marks it.
 */
const clipSeconds = 45;

/** Paints one moment of the clip. */
export function paintClip(pen: Pen, seconds: number): void {
  // The last scene that has begun: second 20 gives `deep`, painted at its own second 5. A time
  // before 0 gives -1, and the first scene is taken.
  const at = scenes.findLastIndex(([start]) => start <= seconds);
  const [start, paint] = scenes[Math.max(0, at)]!;
  const end = scenes[at + 1]?.[0] ?? clipSeconds;
  // Keeps line widths, fonts and transparency of a scene from reaching the fade below or the next
  // frame.
  pen.save();
  paint(pen, seconds - start);
  pen.restore();
  // The stronger of two fades: in from black over 0.4 seconds, except for the first scene, and out
  // over 0.3, or 1.2 at the end of the film. At 14.85 the scene has 0.15 left, so the black is at
  // one half.
  const dark = Math.max(
    at > 0 ? 1 - (seconds - start) / 0.4 : 0,
    1 - (end - seconds) / (end === clipSeconds ? 1.2 : 0.3),
  );
  if (dark > 0) {
    pen.fillStyle = `rgb(0 0 0 / ${Math.min(1, dark)})`;
    pen.fillRect(0, 0, width, height);
  }
}

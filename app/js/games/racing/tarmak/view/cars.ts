/*
 * Paints the cars, their wheels, smoke, flames and the crowd from plain canvas paths at fixed
 * pixel positions. What stays the same from frame to frame goes through `picture`, which paints it
 * once on a canvas of its own and hands out that canvas again for the same key. `rearView` and
 * `sideView` build a car in layers from back to front, taking the parts that differ between bodies
 * from `outlines`, so the order of their calls decides what hides what. Wheels turn, so
 * `drawWheel` paints straight on the caller's pen and nothing of it is kept.
 */
import { make } from '#lib/make.ts';
import type { Body } from '../rules/rivals.ts';
import { outlines } from './bodies.ts';

type Pen = CanvasRenderingContext2D;
type Paint = string | CanvasGradient;

/**
 * On an empty path the first `lineTo` acts as a `moveTo`, so no point needs special treatment, and
 * an empty list paints nothing.
 */
const shape = (pen: Pen, fill: Paint, points: readonly (readonly [number, number])[]) => {
  pen.fillStyle = fill;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
};
const round = (pen: Pen, fill: Paint, x: number, y: number, width: number, height: number, radius: number) => {
  pen.fillStyle = fill;
  pen.beginPath();
  pen.roundRect(x, y, width, height, radius);
  pen.fill();
};
/**
 * An upright gradient with its colours evenly spread: three of them land at 0, 0.5 and 1. It needs
 * at least two, since one alone would give 0 / 0 as its place. `from` and `to` are heights in the
 * picture, not in the shape that gets filled.
 */
const down = (pen: Pen, from: number, to: number, ...colours: string[]) => {
  const gradient = pen.createLinearGradient(0, from, 0, to);
  for (const [at, colour] of colours.entries()) gradient.addColorStop(at / (colours.length - 1), colour);
  return gradient;
};

/** A colour with more light, or less. */
export function shaded(colour: string, share: number): string {
  // Reads `#rrggbb` and nothing shorter or named. The result is an `rgb()` string, so it can't be
  // shaded a second time.
  const parts = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
  // Light moves a part towards 255, shade scales it towards 0: 100 becomes 154 at 0.35 and 80 at
  // -0.2. The share has to stay between -1 and 1.
  const mixed = parts.map((part) => Math.round(share > 0 ? part + (255 - part) * share : part * (1 + share)));
  return `rgb(${mixed.join(' ')})`;
}

/**
 * Shared by all pictures here, so a key starts with the kind of picture and must name everything
 * that changes how it looks; otherwise one car would get the canvas of another.
 */
const kept = new Map<string, HTMLCanvasElement>();
/**
 * Runs `paint` just the first time a key turns up. Callers share the canvas they get, so drawing
 * on it would change it for all of them.
 */
const picture = (key: string, width: number, height: number, paint: (pen: Pen) => void) => {
  let canvas = kept.get(key);
  if (!canvas) {
    canvas = make('canvas');
    // The size comes before the painting, because setting it clears a canvas.
    Object.assign(canvas, { width, height });
    paint(canvas.getContext('2d')!);
    kept.set(key, canvas);
  }
  return canvas;
};
/**
 * Canvases that someone still holds stay as they are; the next request for a key paints a new one.
 */
export const forgetPictures = () => kept.clear();

/**
 * Goes down the right half and back up the left one, so the outline closes without crossing
 * itself. The coupe's glass becomes 239,43, then 266,98, then 94,98, then 121,43.
 */
const mirrored = (points: readonly (readonly [number, number])[]) => [
  ...points.map(([x, y]) => [180 + x, y] as const),
  ...points.toReversed().map(([x, y]) => [180 - x, y] as const),
];

/** Roof, rear window, cage and helmet, as one sees them from behind. */
function drawCabin(pen: Pen, body: Body, [light, mid, stripe]: readonly [string, string, string]): void {
  const { roof, glass } = outlines[body];
  const isOpen = roof.length === 0;
  // The cage hangs 7 below the upper edge of the glass; without a roof there is no glass to
  // measure from, hence the fixed height.
  const top = isOpen ? 46 : glass[0]![1] + 7;
  if (!isOpen) {
    shape(pen, down(pen, roof[0]![1], 100, light, mid), mirrored(roof));
    // Two stripes, 156 to 174 and 186 to 204, equally far from the middle at 180. They end where
    // the glass begins.
    for (const x of [156, 186])
      shape(pen, stripe, [
        [x, roof[0]![1]],
        [x + 18, roof[0]![1]],
        [x + 19, glass[0]![1]],
        [x - 1, glass[0]![1]],
      ]);
    shape(pen, down(pen, 40, 98, '#24303c', '#7d95a8'), mirrored(glass));
  }
  pen.strokeStyle = isOpen ? '#a4adb6' : '#0d1116';
  pen.lineWidth = isOpen ? 7 : 5;
  // The cage ends just above the lower edge of the glass, or at 104 on an open car, where the boot
  // is painted over its feet.
  const bottom = isOpen ? 104 : glass.at(-1)![1] - 1;
  pen.beginPath();
  pen.moveTo(128, bottom);
  pen.lineTo(140, top);
  pen.lineTo(220, top);
  pen.lineTo(232, bottom);
  pen.moveTo(140, top);
  pen.lineTo(232, bottom);
  pen.stroke();
  // Under a roof the helmet, 30 high, stands 1 above the foot of the cage: for the coupe the glass
  // ends at 98, the cage at 97, and the helmet reaches from 66 to 96.
  const head = isOpen ? 62 : bottom - 31;
  round(pen, '#e8e4d8', 142, head, 32, 30, 14); // The driver's helmet.
  round(pen, '#c8352b', 155, head, 6, 30, 2);
  if (isOpen) {
    // Two bottles, as promised.
    for (const x of [88, 240]) {
      round(pen, down(pen, 62, 122, '#fff2a0', '#ffd34a', '#8a6410'), x, 66, 32, 60, 12);
      round(pen, '#2a2e34', x + 11, 56, 10, 14, 3);
    }
    // What follows is the gleam on the rear window, which an open car doesn't have.
    return;
  }
  shape(pen, '#ffffff30', [
    [200, glass[0]![1]],
    [216, glass[0]![1]],
    [232, bottom],
    [208, bottom],
  ]);
}

/** One looks over the tailgate into the bed: sand, and a spare wheel. */
function drawBed(pen: Pen, [light, mid, dark]: readonly [string, string, string]): void {
  shape(pen, '#17191d', [
    [62, 84],
    [298, 84],
    [316, 110],
    [44, 110],
  ]);
  round(pen, '#2c2f34', 206, 70, 58, 34, 16);
  round(pen, '#8d959e', 224, 80, 22, 14, 7);
  pen.fillStyle = '#c2a468';
  pen.beginPath();
  // From π clockwise to 0 is the upper half of the ellipse, so the sand is a heap with its top at
  // 86.
  pen.ellipse(128, 106, 66, 20, 0, Math.PI, 0);
  pen.fill();
  // The tailgate comes last, so that it covers the foot of the heap and the wheel seems to stand
  // behind it.
  shape(pen, down(pen, 104, 142, light, mid, dark), [
    [40, 104],
    [320, 104],
    [322, 142],
    [38, 142],
  ]);
}

/** Its shadow, what the blower breathes with over the roof, and what one sees under it. */
function drawBelly(pen: Pen): void {
  // Made as a circle around y = 0 and filled under a transform that moves it to 250 and flattens
  // it to a tenth. The gradient is flattened along with the rectangle, which leaves a shadow about
  // 35 high.
  const shadow = pen.createRadialGradient(180, 0, 20, 180, 0, 176);
  shadow.addColorStop(0, '#000000b0');
  shadow.addColorStop(0.7, '#00000070');
  shadow.addColorStop(1, '#00000000');
  pen.save();
  pen.translate(0, 250);
  pen.scale(1, 0.1);
  pen.fillStyle = shadow;
  pen.fillRect(0, -180, 360, 360);
  pen.restore();
  // What the blower breathes with looks over the roof.
  round(pen, '#16181c', 150, 14, 60, 26, 5);
  round(pen, down(pen, 10, 30, '#f0f2f5', '#8a929c'), 144, 8, 72, 20, 7);
  for (const x of [153, 173, 193]) round(pen, '#b3261e', x, 12, 14, 11, 5);
  // Front tyres, far away and small; then the belly.
  round(pen, '#101114', 52, 196, 26, 48, 6);
  round(pen, '#101114', 282, 196, 26, 48, 6);
  shape(pen, '#0b0c0e', [
    [70, 176],
    [290, 176],
    [282, 226],
    [78, 226],
  ]);
}

function drawLamps(pen: Pen, plate: string): void {
  round(pen, '#121317', 56, 142, 248, 34, 6);
  // Three lamps on either side, mirrored about 180: the first begins at 62, the last ends at 298.
  for (const x of [62, 86, 110, 230, 254, 278]) {
    round(pen, down(pen, 146, 172, '#ff6a55', '#b3140f', '#6d0806'), x, 147, 20, 24, 4);
    round(pen, '#ffd2c8a0', x + 3, 149, 8, 4, 2);
  }
  round(pen, '#f2ead2', 148, 146, 64, 26, 3);
  pen.fillStyle = '#20242a';
  pen.font = 'bold 21px Arial, sans-serif';
  pen.textAlign = 'center';
  // Centred on a plate 64 wide and never shrunk, so the words have to be short.
  pen.fillText(plate, 180, 167);
  round(pen, down(pen, 180, 196, '#f6f8fa', '#8e979f', '#d4dade'), 38, 182, 284, 13, 5);
}

function drawSlicks(pen: Pen, fender: string): void {
  // The parachute, and the bar that keeps the nose from the sky.
  round(pen, down(pen, 186, 224, '#d7352b', '#7d130e'), 158, 188, 44, 36, 8);
  pen.strokeStyle = '#5a0c08';
  pen.lineWidth = 2;
  pen.strokeRect(166, 196, 28, 20);
  pen.strokeStyle = '#a4adb6';
  pen.lineWidth = 4;
  for (const x of [142, 218]) {
    pen.beginPath();
    pen.moveTo(x, 200);
    pen.lineTo(x, 240);
    pen.stroke();
    round(pen, '#0b0c0e', x - 5, 234, 10, 16, 4);
  }
  // The slicks.
  for (const x of [20, 276]) {
    // The light runs across the tyre, not down it, brightest left of its middle; that makes the
    // flat rectangle look round.
    const tyre = pen.createLinearGradient(x, 0, x + 64, 0);
    tyre.addColorStop(0, '#08090a');
    tyre.addColorStop(0.35, '#3a3c40');
    tyre.addColorStop(0.65, '#2a2c30');
    tyre.addColorStop(1, '#060707');
    round(pen, tyre, x, 156, 64, 96, 13);
    pen.fillStyle = '#ffffff12';
    // Thirteen faint grooves; the last ends at 248, within the tyre, which ends at 252.
    for (let y = 162; y < 248; y += 7) pen.fillRect(x + 6, y, 52, 2);
  }
  // The fenders follow the tyres because they cover their tops. The second has the same points as
  // this one, with each x taken from 360.
  shape(pen, fender, [
    [36, 148],
    [92, 148],
    [88, 168],
    [74, 160],
    [40, 160],
    [30, 170],
  ]);
  shape(pen, fender, [
    [324, 148],
    [268, 148],
    [272, 168],
    [286, 160],
    [320, 160],
    [330, 170],
  ]);
}

/** From behind: 360 × 270, its tyres stand on 252, its middle is 180. */
export const rearView = (colour: string, stripe: string, plate: string, body: Body = 'coupe') =>
  picture(`rear ${colour} ${stripe} ${plate} ${body}`, 360, 270, (pen) => {
    // `shaded` reads hex digits, so the car's colour must be given as `#rrggbb`.
    const dark = shaded(colour, -0.55);
    const mid = shaded(colour, -0.2);
    const light = shaded(colour, 0.35);
    // The belly goes first: the body must cover the upper ends of the front tyres, and a roof the
    // lower part of the blower.
    drawBelly(pen);
    drawCabin(pen, body, [light, mid, stripe]);
    // Boot, haunches and the panel of the lamps.
    shape(pen, down(pen, 98, 134, light, colour), [
      [76, 100],
      [284, 100],
      [314, 128],
      [46, 128],
    ]);
    shape(pen, down(pen, 122, 204, colour, mid, dark), [
      [44, 126],
      [316, 126],
      [324, 150],
      [318, 200],
      [42, 200],
      [36, 150],
    ]);
    // These run down to 142, where the panel of the lamps begins and covers their ends.
    for (const x of [152, 186])
      shape(pen, stripe, [
        [x, 99],
        [x + 22, 99],
        [x + 23, 142],
        [x - 1, 142],
      ]);
    // After the boot and its stripes, which the open bed has to hide, but before the lip, which
    // crosses the tailgate.
    if (body === 'pickup') drawBed(pen, [light, mid, dark]);
    shape(pen, dark, [
      [34, 118],
      [326, 118],
      [320, 128],
      [40, 128],
    ]); // The lip.
    shape(pen, light, [
      [34, 116],
      [326, 116],
      [326, 119],
      [34, 119],
    ]);
    drawLamps(pen, plate);
    // Last of all, since the slicks stand nearest to the viewer and overlap the sides of the body.
    drawSlicks(pen, mid);
  });

/** From the side: the bar and the parachute behind, blower and belts before the driver. */
function drawBlower(pen: Pen): void {
  // Drawn before the body, which then hides the front ends of these bars.
  pen.strokeStyle = '#9aa3ac';
  pen.lineWidth = 4;
  pen.beginPath();
  pen.moveTo(70, 120);
  pen.lineTo(8, 146);
  pen.moveTo(60, 106);
  pen.lineTo(14, 142);
  pen.stroke();
  round(pen, '#0c0d10', 2, 139, 15, 15, 8);
  round(pen, down(pen, 92, 112, '#d7352b', '#7d130e'), 24, 88, 26, 24, 6);
  // Blower, belts and the hat.
  round(pen, down(pen, 40, 66, '#e8ecf0', '#7b848e'), 286, 42, 54, 26, 4);
  pen.fillStyle = '#5c646d';
  for (let x = 291; x < 336; x += 7) pen.fillRect(x, 45, 3, 20);
  shape(pen, down(pen, 20, 44, '#f4f6f8', '#99a2ab'), [
    [290, 44],
    [292, 24],
    [338, 20],
    [346, 30],
    [338, 44],
  ]);
  round(pen, '#a3201a', 338, 22, 8, 16, 3);
  round(pen, '#16181c', 338, 46, 8, 34, 3);
}

/** Doors, number, pipes and lamps. */
function drawTrim(pen: Pen, doors: readonly number[], number: string): void {
  shape(pen, '#ffffff40', [
    [262, 64],
    [408, 72],
    [408, 75],
    [262, 67],
  ]);
  pen.strokeStyle = '#00000055';
  pen.lineWidth = 1.5;
  pen.beginPath();
  // All seams share one path and one stroke; a body without doors strokes an empty path, which
  // leaves nothing.
  for (const door of doors) {
    pen.moveTo(door, 64);
    pen.lineTo(door, 128);
  }
  pen.stroke();
  // With a radius of half its size the square becomes a disc around 224, the same x on which the
  // number is centred.
  round(pen, '#f4efe0', 206, 74, 36, 36, 18);
  pen.fillStyle = '#1b1e23';
  pen.font = 'bold 22px Arial, sans-serif';
  pen.textAlign = 'center';
  pen.fillText(number, 224, 100);
  pen.strokeStyle = '#c9d0d7'; // Eight short pipes, of which one sees four.
  pen.lineWidth = 6;
  pen.lineCap = 'round';
  for (const x of [272, 286, 300, 314]) {
    pen.beginPath();
    pen.moveTo(x + 8, 112);
    pen.quadraticCurveTo(x, 112, x - 8, 98);
    pen.stroke();
  }
  round(pen, '#fff6d0', 428, 80, 9, 14, 4);
  round(pen, '#b3140f', 29, 80, 6, 16, 2);
  round(pen, down(pen, 114, 124, '#f6f8fa', '#8e979f'), 414, 114, 28, 9, 4);
}

/** From its left side, nose to the right, without wheels: 460 × 170; the rear axle is at 108, 124, the front one at 352, 130. */
export const sideView = (colour: string, stripe: string, number: string, body: Body = 'coupe') =>
  picture(`side ${colour} ${stripe} ${number} ${body}`, 460, 170, (pen) => {
    const { side, panes, doors, head } = outlines[body];
    const dark = shaded(colour, -0.5);
    const light = shaded(colour, 0.4);
    drawBlower(pen);
    // Body: haunch, roof, long bonnet.
    pen.fillStyle = down(pen, 20, 140, light, colour, shaded(colour, -0.25), dark);
    pen.beginPath();
    pen.moveTo(30, 76);
    // The outline runs clockwise from the tail, so `side` must go from the rear to the front; the
    // bonnet, the same for all bodies, takes over from its last point.
    for (const [x, y] of side) pen.lineTo(x, y);
    pen.lineTo(412, 70);
    pen.quadraticCurveTo(436, 74, 438, 96);
    pen.lineTo(436, 124);
    pen.lineTo(388, 128);
    // Anticlockwise from 0 to π passes over the top, which cuts an arch into the lower edge. Its
    // centre is the front axle, as the next arch has the rear one, so moving an axle means moving
    // its arch too.
    pen.arc(352, 130, 35, 0, Math.PI, true);
    pen.lineTo(164, 134);
    pen.arc(108, 124, 55, 0.15, Math.PI + 0.1, true);
    pen.lineTo(34, 112);
    pen.closePath();
    pen.fill();
    for (const pane of panes) shape(pen, down(pen, 30, 62, '#2a3946', '#8aa4b8'), pane);
    // An open car shows its cage here, with the tank lying behind the driver.
    if (!panes.length) {
      pen.strokeStyle = '#a4adb6';
      pen.lineWidth = 6;
      pen.beginPath();
      pen.moveTo(146, 76);
      pen.lineTo(164, 34);
      pen.lineTo(182, 34);
      pen.moveTo(164, 34);
      pen.lineTo(120, 70);
      pen.stroke();
      round(pen, down(pen, 44, 70, '#fff2a0', '#ffd34a', '#8a6410'), 66, 44, 62, 24, 11);
    }
    const [x, y] = head;
    // `head` is the upper left corner of the helmet, not its middle. The visor sits on its right,
    // where the nose of the car is.
    round(pen, '#e8e4d8', x, y, 22, 22, 10);
    round(pen, '#20242a', x + 12, y + 6, 11, 8, 3);
    // Before the trim, so that the disc with the number lies on top of the stripe.
    shape(pen, stripe, [
      [34, 90],
      [430, 84],
      [437, 92],
      [34, 97],
    ]);
    drawTrim(pen, doors, number);
  });

/** A wheel from its side; the turning shows at its spokes. */
export function drawWheel(pen: Pen, x: number, y: number, radius: number, turn: number, isSlick: boolean): void {
  pen.fillStyle = '#0c0d0f';
  pen.beginPath();
  // An arc from 0 to 7 goes a little further than a full turn of about 6.28, which closes the
  // circle.
  pen.arc(x, y, radius, 0, 7);
  pen.fill();
  // A slick has the smaller rim, which leaves half its radius to the rubber.
  const rim = radius * (isSlick ? 0.5 : 0.66);
  pen.fillStyle = '#c4ccd4';
  pen.beginPath();
  pen.arc(x, y, rim, 0, 7);
  pen.fill();
  pen.fillStyle = '#2a2e34';
  for (let spoke = 0; spoke < 5; spoke++) {
    // Five dark holes, 72 degrees apart, all shifted by `turn`, which is in radians.
    const angle = turn + (spoke * Math.PI * 2) / 5;
    pen.beginPath();
    pen.arc(x + Math.cos(angle) * rim * 0.62, y + Math.sin(angle) * rim * 0.62, rim * 0.24, 0, 7);
    pen.fill();
  }
  pen.strokeStyle = isSlick ? '#e9e4d0' : '#3a3d42';
  pen.lineWidth = Math.max(1, radius * 0.045);
  pen.beginPath();
  // A mark on the rubber, outside either size of rim, about 80 degrees long. It goes round with
  // `turn`, so one sees the tyre move as well as the rim.
  pen.arc(x, y, radius * 0.78, turn, turn + 1.4);
  pen.stroke();
}

export const smokePuff = () =>
  picture('smoke', 96, 96, (pen) => {
    // Four soft discs that overlap into an uneven puff. Each stays within the 96 pixels, so no
    // edge of the picture cuts it off.
    for (const [x, y, radius] of [
      [48, 50, 44],
      [34, 40, 26],
      [62, 38, 28],
      [56, 62, 26],
    ] as const) {
      const cloud = pen.createRadialGradient(x, y, 0, x, y, radius);
      cloud.addColorStop(0, '#f4f2ee70');
      cloud.addColorStop(0.6, '#dcd9d440');
      cloud.addColorStop(1, '#d0ccc600');
      pen.fillStyle = cloud;
      // Filling the whole square is enough: beyond its radius a gradient keeps its last colour,
      // and that is fully transparent.
      pen.fillRect(0, 0, 96, 96);
    }
  });

export const flame = (isBlue: boolean) =>
  picture(`flame ${isBlue}`, 48, 48, (pen) => {
    const fire = pen.createRadialGradient(24, 24, 0, 24, 24, 24);
    fire.addColorStop(0, isBlue ? '#f0f8ff' : '#fffbe0');
    fire.addColorStop(0.35, isBlue ? '#68b4ffc0' : '#ffb030c0');
    fire.addColorStop(1, isBlue ? '#2040ff00' : '#ff300000');
    pen.fillStyle = fire;
    pen.fillRect(0, 0, 48, 48);
  });

/** People on a stand: 340 × 140. */
export const crowd = (seed: number, isNight: boolean) =>
  picture(`crowd ${seed} ${isNight}`, 340, 140, (pen) => {
    const shirts = ['#d7503c', '#3f79b5', '#e5c04a', '#f0ece0', '#4a8f5a', '#8a5aa8', '#e08a3a', '#2e3440'];
    pen.fillStyle = '#5d646c';
    pen.fillRect(0, 22, 340, 118);
    shape(pen, '#2f5f9e', [
      [0, 0],
      [340, 0],
      [332, 22],
      [8, 22],
    ]);
    pen.fillStyle = '#e8ecf0';
    for (let x = 0; x < 340; x += 34) pen.fillRect(x, 18, 17, 5);
    // The crowd comes from a number series of its own, so one seed gives the same people by day
    // and by night, and again after the pictures were forgotten. The start must not be 0, or the
    // series would stay there.
    let state = seed * 977 + 13;
    // The remainder is always below the divisor, so the result is below 1 and fits as a share of a
    // list. Seed 1 starts at 990 and first gives 16638930 / 2147483647, about 0.008, which leaves
    // the first seat empty.
    const next = () => (state = (state * 16807) % 2147483647) / 2147483647;
    // From the top row downwards, so that heads may cover the shirts of the row behind.
    for (let row = 0; row < 6; row++) {
      pen.fillStyle = row % 2 ? '#7a828a' : '#6b737b';
      pen.fillRect(0, 44 + row * 16, 340, 16);
      for (let x = 4; x < 334; x += 11) {
        // An empty seat takes one number from the series, a person four more. Another call to
        // `next` in here would change everyone after it.
        if (next() < 0.16) continue;
        const y = 36 + row * 16 - next() * 5;
        pen.fillStyle = shirts[Math.floor(next() * shirts.length)]!;
        pen.fillRect(x, y + 7, 9, 11);
        pen.fillStyle = ['#e8b894', '#c98f68', '#f1cba8'][Math.floor(next() * 3)]!;
        pen.beginPath();
        pen.arc(x + 4.5, y + 4, 3.7, 0, 7);
        pen.fill();
        // The arm gets the colour of the face, which is still the pen's fill.
        if (next() < 0.2) pen.fillRect(x + 8, y - 3, 2, 11); // An arm in the air.
      }
    }
    // A dark veil over the finished picture, people included; the colours beneath are those of the
    // day.
    if (isNight) {
      pen.fillStyle = '#10163a70';
      pen.fillRect(0, 0, 340, 140);
    }
  });

/*
 * Paints vehicles, tram cars and people from above out of flat canvas shapes, each in its own
 * frame with the middle near 0,0 and the front towards +x. drawCarBody packs sizes, colours and
 * mark into one Paint, lets the painter for the vehicle's shape lay the body, then adds the
 * details of its mark. pedBody builds a person the same way, from the legs up to the head. Nothing
 * is kept between calls, and later shapes cover earlier ones, so the order of the calls decides
 * what is hidden. Moving the pen to a place in the world has to happen before the call.
 */
import type { Look, Ped } from '../rules/records.ts';
import type { Vehicle } from '../rules/vehicles.ts';
import type { Pen } from './ground.ts';
import { darker, lighter } from './tints.ts';

/** Adds a rectangle with round corners to a new path. */
export function rrect(pen: Pen, x: number, y: number, width: number, height: number, radius: number): void {
  // The radius is held to half of the shorter side, so two corners can meet but not overlap: a
  // strip 3 high takes 1.5 at most, whatever is asked for.
  const r = Math.min(radius, width / 2, height / 2);
  pen.beginPath();
  pen.moveTo(x + r, y);
  pen.lineTo(x + width - r, y);
  pen.quadraticCurveTo(x + width, y, x + width, y + r);
  pen.lineTo(x + width, y + height - r);
  pen.quadraticCurveTo(x + width, y + height, x + width - r, y + height);
  pen.lineTo(x + r, y + height);
  pen.quadraticCurveTo(x, y + height, x, y + height - r);
  pen.lineTo(x, y + r);
  pen.quadraticCurveTo(x, y, x + r, y);
}

const round = (pen: Pen, colour: string, x: number, y: number, width: number, height: number, radius: number) => {
  rrect(pen, x, y, width, height, radius);
  pen.fillStyle = colour;
  pen.fill();
};
const box = (pen: Pen, colour: string, x: number, y: number, width: number, height: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, width, height);
};
/**
 * The end angle 7 is a little more than a full turn (about 6.28), which closes the ellipse.
 * Without ry it is a circle.
 */
const disc = (pen: Pen, colour: string, x: number, y: number, rx: number, ry = rx) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, 0, 0, 7);
  pen.fill();
};
/**
 * Points are a flat list of x, y, x, y and must hold at least one pair. The outline needs no
 * closing line, because fill closes it by itself.
 */
const shape = (pen: Pen, colour: string, points: readonly number[]) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(points[0]!, points[1]!);
  for (let at = 2; at < points.length; at += 2) pen.lineTo(points[at]!, points[at + 1]!);
  pen.fill();
};

// ── Vehicles: the nose looks along +x ──

interface Paint {
  pen: Pen;
  /**
   * Length along x and width along y. The frame's origin is the middle, so the nose is at L / 2
   * and the sides are at W / 2 and -W / 2.
   */
  L: number;
  W: number;
  colour: string;
  glass: string;
  mark: Vehicle['mark'];
}

/**
 * Places are shares of the length, measured from the middle. Each wheel reaches from 2.5 inside
 * the side to 0.5 outside of it, so painters call this before the body, which then leaves just a
 * thin edge of the wheels in sight.
 */
function wheels({ pen, L, W }: Paint, at: readonly number[]): void {
  for (const x of at) for (const side of [-1, 1]) box(pen, '#18181a', L * x - 4, side * (W / 2 - 1) - 1.5, 8, 3);
}

/** Body, bonnet, cabin, and the light that lies on them. */
function car(
  paint: Paint,
  cabin: readonly [back: number, front: number],
  roofTo: readonly [number, number],
  nose = 3.5,
): void {
  const { pen, L, W, colour, glass } = paint;
  wheels(paint, [-0.3, 0.3]);
  // A dark shape in full size and the real colour 0.8 smaller on every side: what remains of the
  // first one is the outline.
  round(pen, darker(colour, 0.5), -L / 2, -W / 2, L, W, nose + 1);
  round(pen, colour, -L / 2 + 0.8, -W / 2 + 0.8, L - 1.6, W - 1.6, nose);
  round(pen, lighter(colour, 0.18), -L / 2 + 2, -W / 2 + 2, L - 4, W * 0.28, 2);
  pen.strokeStyle = darker(colour, 0.28);
  pen.lineWidth = 0.6;
  for (const side of [-1, 1]) {
    pen.beginPath();
    pen.moveTo(L * cabin[1], side * W * 0.3);
    pen.lineTo(L / 2 - 2, side * W * 0.22);
    pen.stroke();
  }
  // The cabin is given in shares of the length, so one painter fits any size: [-0.3, 0.2] on a car
  // 40 long puts the glass between -12 and 8.
  const [back, front] = [L * cabin[0], L * cabin[1]];
  shape(pen, glass, [
    back,
    -W * 0.4,
    back + 2,
    -W * 0.43,
    front - 2,
    -W * 0.43,
    front,
    -W * 0.36,
    front,
    W * 0.36,
    front - 2,
    W * 0.43,
    back + 2,
    W * 0.43,
    back,
    W * 0.4,
  ]);
  // The roof lies on top of the glass and is shorter and narrower, so the glass that still shows
  // around it becomes the windows. roofTo therefore has to stay within cabin: for the sedan -0.19
  // to 0.08 within -0.3 to 0.2.
  round(pen, darker(colour, 0.07), L * roofTo[0], -W * 0.36, L * (roofTo[1] - roofTo[0]), W * 0.72, 2);
  round(pen, lighter(colour, 0.26), L * roofTo[0] + 1, -W * 0.34, L * (roofTo[1] - roofTo[0]) - 2, W * 0.2, 1.5);
  pen.strokeStyle = 'rgba(220,235,245,0.55)';
  pen.lineWidth = 0.8;
  pen.beginPath();
  pen.moveTo(front - 1.6, -W * 0.3);
  pen.lineTo(L * roofTo[1] + 1.4, W * 0.02);
  pen.stroke();
  lamps(paint);
}

function lamps({ pen, L, W }: Paint): void {
  for (const side of [-1, 1]) {
    box(pen, '#fff2c0', L / 2 - 2.2, side * W * 0.34 - 1.6, 1.8, 3.2);
    box(pen, '#c02a20', -L / 2 + 0.5, side * W * 0.36 - 1.6, 1.6, 3.2);
  }
}

/**
 * One painter for each shape, which the Record type enforces: a new shape in Vehicle does not
 * compile until it has an entry here. Most build on car or cab and then add their own parts, which
 * must come after that call to stay visible.
 */
const painters: Readonly<Record<Vehicle['shape'], (paint: Paint) => void>> = {
  sedan: (paint) => car(paint, [-0.3, 0.2], [-0.19, 0.08]),
  wagon(paint) {
    car(paint, [-0.46, 0.2], [-0.42, 0.08], 2.6);
    const { pen, L, W } = paint;
    for (const x of [-0.34, -0.22, -0.1, 0.02]) box(pen, '#6a5a44', L * x, -W * 0.32, 1.2, W * 0.64);
    box(pen, '#a8845a', -L * 0.32, -W * 0.18, L * 0.24, W * 0.3);
  },
  hatch: (paint) => car(paint, [-0.42, 0.22], [-0.3, 0.08], 4.5),
  coupe(paint) {
    car(paint, [-0.3, 0.16], [-0.16, 0.02], 5.5);
    const { pen, L, W, colour } = paint;
    box(pen, darker(colour, 0.4), -L / 2 + 1.5, -W * 0.42, 2.6, W * 0.84);
  },
  van(paint) {
    const { pen, L, W, colour, glass } = paint;
    wheels(paint, [-0.3, 0.32]);
    round(pen, darker(colour, 0.5), -L / 2, -W / 2, L, W, 3);
    round(pen, colour, -L / 2 + 0.8, -W / 2 + 0.8, L - 1.6, W - 1.6, 2.6);
    shape(pen, glass, [L * 0.3, -W * 0.4, L * 0.39, -W * 0.33, L * 0.39, W * 0.33, L * 0.3, W * 0.4]);
    round(pen, lighter(colour, 0.16), -L * 0.46, -W * 0.43, L * 0.74, W * 0.3, 2);
    pen.strokeStyle = darker(colour, 0.22);
    pen.lineWidth = 0.7;
    for (const x of [-0.3, -0.12, 0.06]) {
      pen.beginPath();
      pen.moveTo(L * x, -W * 0.42);
      pen.lineTo(L * x, W * 0.42);
      pen.stroke();
    }
    lamps(paint);
  },
  jeep(paint) {
    car(paint, [-0.44, 0.2], [-0.4, 0.08], 1.6);
    const { pen, L, W } = paint;
    disc(pen, '#1c1c1e', -L / 2 - 0.4, 0, 2.4, 5);
    box(pen, '#2c2c2e', L / 2 - 1, -W * 0.44, 2, W * 0.88);
  },
  truck(paint) {
    const { pen, L, W, colour, mark } = paint;
    cab(paint);
    // The mark changes the body as well as the decoration: a marked truck has a bed in nearly its
    // own colour, an unmarked one has bare wood.
    const bed = mark ? darker(colour, 0.08) : '#7a6040';
    // The bed takes the rear 70% of the length, from -L / 2 to 0.2 L, which is just where the cab
    // begins.
    round(pen, darker(bed, 0.5), -L / 2, -W / 2, L * 0.7, W, 1.5);
    box(pen, bed, -L / 2 + 1.5, -W / 2 + 1.5, L * 0.7 - 3, W - 3);
    if (mark === 'fire') {
      // The ladder is longer than the bed and laps over the cab, so it has to be drawn after both.
      // With L = 100 the rails run from -48 to 30, while the bed ends at 20.
      for (const side of [-4, 4]) box(pen, '#c8ccd0', -L / 2 + 2, side - 0.8, L * 0.78, 1.6);
      for (let x = -L / 2 + 5; x < L * 0.26; x += 6) box(pen, '#c8ccd0', x, -4, 1.4, 8);
      return;
    }
    // Any other mark gets three plain bands and leaves here, so the planks and the two crates
    // below belong to unmarked trucks alone.
    if (mark) {
      for (const x of [-0.4, -0.2, 0]) box(pen, darker(bed, 0.2), L * x, -W * 0.34, 6, W * 0.68);
      return;
    }
    for (let x = -L / 2 + 6; x < L * 0.18; x += 7) box(pen, 'rgba(30,20,10,0.28)', x, -W / 2 + 2, 0.8, W - 4);
    box(pen, '#b89058', -L * 0.4, -W * 0.3, 15, 9);
    box(pen, '#8a7a68', -L * 0.14, -W * 0.02, 13, 9);
  },
  dumper(paint) {
    const { pen, L, W, colour } = paint;
    cab(paint);
    round(pen, darker(colour, 0.45), -L / 2, -W / 2, L * 0.68, W, 2);
    box(pen, '#6e6252', -L / 2 + 3, -W / 2 + 3, L * 0.68 - 6, W - 6);
    disc(pen, '#8a7c66', -L * 0.18, 0, L * 0.2, W * 0.32);
    disc(pen, '#9c8e76', -L * 0.2, -1, L * 0.11, W * 0.18);
  },
  barrel(paint) {
    const { pen, L, W, colour, mark } = paint;
    // The cab gets a copy of the paint with another colour, so the milk tank keeps its own colour
    // below.
    cab({ ...paint, colour: mark === 'milk' ? '#4a78a0' : colour });
    box(pen, '#2c2c2e', -L / 2, -W * 0.3, L * 0.7, W * 0.6);
    round(pen, darker(colour, 0.36), -L / 2, -W * 0.46, L * 0.68, W * 0.92, 9);
    round(pen, colour, -L / 2 + 1.5, -W * 0.38, L * 0.68 - 3, W * 0.6, 8);
    round(pen, lighter(colour, 0.5), -L / 2 + 5, -W * 0.26, L * 0.68 - 12, W * 0.17, 3);
    disc(pen, darker(colour, 0.3), -L * 0.17, 0, 3.6);
  },
  bus(paint) {
    const { pen, L, W, colour, glass } = paint;
    wheels(paint, [-0.28, 0.34]);
    round(pen, darker(colour, 0.5), -L / 2, -W / 2, L, W, 3.5);
    round(pen, colour, -L / 2 + 1, -W / 2 + 1, L - 2, W - 2, 3);
    round(pen, '#e6dfcc', -L / 2 + 4, -W / 2 + 3.6, L - 10, W - 7.2, 2.5);
    box(pen, glass, L / 2 - 5, -W * 0.4, 3, W * 0.8);
    for (const x of [-0.3, 0.02, 0.3]) {
      round(pen, '#b8b09c', L * x - 6, -5, 12, 10, 1.5);
      box(pen, '#8c8474', L * x - 4, -3, 8, 1);
    }
    lamps(paint);
  },
  bike(paint) {
    const { pen, L, colour } = paint;
    round(pen, '#161618', -L / 2, -1.5, L, 3, 1.5);
    disc(pen, colour, 2, 0, L * 0.2, 3);
    disc(pen, lighter(colour, 0.35), 3, -1, L * 0.1, 1.2);
    box(pen, '#2a2420', -L * 0.3, -2.2, L * 0.3, 4.4);
    box(pen, '#c0c4c8', L * 0.27, -4.4, 1.4, 8.8);
    disc(pen, '#fff2c0', L * 0.42, 0, 1.6);
  },
  sidecar(paint) {
    const { pen, L, W, colour } = paint;
    // The bike is drawn by its own painter, moved to the -y side to make room for the car at +y.
    // Save and restore keep that shift from reaching the shapes that follow.
    pen.save();
    pen.translate(0, -W * 0.22);
    painters.bike({ ...paint, W: 9 });
    pen.restore();
    disc(pen, darker(colour, 0.4), 0, W * 0.27, L * 0.42, 4.6);
    disc(pen, colour, 0.5, W * 0.27, L * 0.38, 3.8);
    disc(pen, '#2a2420', -2, W * 0.27, 4.2, 2.6);
  },
  tractor(paint) {
    const { pen, L, W, colour, glass } = paint;
    for (const side of [-1, 1]) {
      round(pen, '#161618', -L / 2, side * (W / 2 - 3) - 3.5, L * 0.46, 7, 2);
      round(pen, '#161618', L * 0.24, side * (W / 2 - 4) - 2, L * 0.2, 4, 1.5);
    }
    round(pen, colour, -L * 0.1, -W * 0.19, L * 0.56, W * 0.38, 2);
    round(pen, lighter(colour, 0.3), 0, -W * 0.15, L * 0.4, W * 0.1, 1);
    round(pen, glass, -L * 0.42, -W * 0.29, L * 0.38, W * 0.58, 2);
    round(pen, colour, -L * 0.38, -W * 0.23, L * 0.28, W * 0.46, 2);
    disc(pen, '#1a1a1a', L * 0.18, W * 0.1, 1.8);
  },
  tank(paint) {
    const { pen, L, W, colour } = paint;
    for (const side of [-1, 1]) {
      round(pen, '#22241c', -L / 2, side * (W / 2 - 4.5) - 4.5, L, 9, 3);
      for (let x = -L / 2 + 3; x < L / 2 - 2; x += 4.4) box(pen, '#4a4c40', x, side * (W / 2 - 4.5) - 4, 1.5, 8);
    }
    round(pen, darker(colour, 0.3), -L * 0.46, -W * 0.3, L * 0.92, W * 0.6, 3);
    round(pen, colour, -L * 0.44, -W * 0.27, L * 0.88, W * 0.54, 3);
    disc(pen, darker(colour, 0.4), -L * 0.04, 0, 15, 13);
    disc(pen, lighter(colour, 0.12), -L * 0.05, -0.6, 13, 11);
    // The gun comes after the turret's discs and starts at 8, so it lies on top of them. On a tank
    // 60 long it ends at 36.8, beyond the nose at 30.
    box(pen, darker(colour, 0.25), 8, -2.2, L * 0.48, 4.4);
    disc(pen, darker(colour, 0.35), -7, -4, 3.6);
    disc(pen, '#c83a2a', -4, 5, 1.8);
  },
  swan(paint) {
    const { pen, L, W, colour } = paint;
    for (const side of [-1, 1]) disc(pen, darker(colour, 0.16), -2, side * W * 0.3, L * 0.44, 5);
    round(pen, colour, -L * 0.36, -W * 0.26, L * 0.6, W * 0.52, 4);
    for (const side of [-1, 1]) round(pen, '#c85a40', -L * 0.2, side * 4 - 2.6, 8, 5.2, 1.5);
    disc(pen, colour, L * 0.34, 0, 4.4, 3.4);
    shape(pen, '#e08028', [L * 0.42, -1.6, L * 0.52, 0, L * 0.42, 1.6]);
  },
  boat(paint) {
    const { pen, L, W, colour } = paint;
    // The same outline drawn in by some pixels, which gives a rim when the smaller one is laid
    // over the larger. The nose moves back 1.6 times as far as the rest, 2.24 for an inset of 1.4,
    // because the rim would look too thin at a sharp point.
    const hull = (by: number) => [
      -L / 2 + by,
      -W * 0.4 + by,
      L * 0.12,
      -W / 2 + by,
      L / 2 - by * 1.6,
      0,
      L * 0.12,
      W / 2 - by,
      -L / 2 + by,
      W * 0.4 - by,
    ];
    shape(pen, darker(colour, 0.4), hull(0));
    shape(pen, colour, hull(1.4));
    shape(pen, '#8a6440', [-L * 0.4, -W * 0.28, L * 0.08, -W * 0.34, L * 0.08, W * 0.34, -L * 0.4, W * 0.28]);
    box(pen, '#a8c4d4', L * 0.08, -W * 0.32, 2.4, W * 0.64);
    for (const x of [-0.1, -0.28]) box(pen, '#c8402e', L * x, -W * 0.24, 5, W * 0.48);
    box(pen, '#2a2c30', -L / 2 - 1, -3, 6, 6);
  },
};

/**
 * The front 30% of the length, shared by truck, dumper and barrel. They call it first and lay
 * their load behind it. It also draws the wheels for the whole length, so those painters add none
 * of their own.
 */
function cab({ pen, L, W, colour, glass }: Paint): void {
  const paint = { pen, L, W, colour, glass, mark: undefined };
  wheels(paint, [-0.34, -0.2, 0.34]);
  round(pen, darker(colour, 0.5), L * 0.2, -W * 0.46, L * 0.3, W * 0.92, 3);
  round(pen, colour, L * 0.21, -W * 0.43, L * 0.28, W * 0.86, 2.6);
  shape(pen, glass, [L * 0.38, -W * 0.38, L * 0.44, -W * 0.33, L * 0.44, W * 0.33, L * 0.38, W * 0.38]);
  lamps(paint);
}

/**
 * Details laid over a finished body. Places along x are mostly shares of L, and sizes are mostly
 * fixed pixels, so an emblem keeps its size on a longer vehicle.
 */
const marks: Readonly<Record<NonNullable<Vehicle['mark']>, (paint: Paint) => void>> = {
  taxi({ pen, L, W }) {
    round(pen, '#f4f0d8', -L * 0.09, -4, 5, 8, 1);
    // Five squares of 3 pixels next to each other along one side, light ones at even steps and
    // dark ones at odd steps.
    for (let at = 0; at < 5; at++) box(pen, at % 2 ? '#18181a' : '#f4f0d8', -L * 0.2 + at * 3, W * 0.42, 3, 1.6);
  },
  police({ pen, L, W }) {
    box(pen, '#2a4a8c', -L * 0.46, W * 0.36, L * 0.9, 2);
    box(pen, '#2a4a8c', -L * 0.46, -W * 0.36 - 2, L * 0.9, 2);
    box(pen, '#e8e8e8', -L * 0.05, -W * 0.34, 3.6, W * 0.68);
    box(pen, '#2a5ad8', -L * 0.05, -W * 0.34, 3.6, W * 0.28);
    box(pen, '#d83a2a', -L * 0.05, W * 0.06, 3.6, W * 0.28);
  },
  medic({ pen, L }) {
    box(pen, '#c82a20', -L * 0.16 - 1.6, -6, 3.6, 12);
    box(pen, '#c82a20', -L * 0.16 - 6, -1.8, 12, 3.6);
    box(pen, '#3a6ad8', L * 0.24, -4, 2.6, 8);
  },
  fire({ pen, L }) {
    box(pen, '#3a6ad8', L * 0.32, -7, 3, 14);
  },
  bread({ pen, L }) {
    disc(pen, '#a8642c', -L * 0.12, 0, 8, 4.6);
    for (const x of [-4, 0, 4]) box(pen, '#e8b878', -L * 0.12 + x - 0.6, -2.6, 1.2, 5);
  },
  milk({ pen, L }) {
    box(pen, '#4a78a0', -L * 0.34, -1.4, 14, 2.8);
  },
  water({ pen, L, W }) {
    for (const side of [-1, 1]) disc(pen, '#c8ccd0', L * 0.47, side * W * 0.36, 2);
  },
  post({ pen, L }) {
    box(pen, '#3a5a94', -L * 0.32, -3, 10, 6);
    box(pen, '#e8e4d8', -L * 0.3, -2, 8, 4);
  },
};

/** A vehicle in its own frame, in pixels of the world. A wreck is the same one, later. */
export function drawCarBody(pen: Pen, m: Vehicle, colour: string, burnt: boolean): void {
  // A wreck differs in its two base colours only, so it keeps its shape, and the painter still
  // sees the mark: a burnt fire truck keeps its ladder.
  const paint: Paint = {
    pen,
    L: m.L,
    W: m.W,
    colour: burnt ? '#2a2624' : colour,
    glass: burnt ? '#0e0c0c' : '#26343e',
    mark: m.mark,
  };
  painters[m.shape](paint);
  // The mark must follow the body, or the roof would cover it. Wrecks skip this step, so their
  // signs and stripes are gone.
  if (m.mark && !burnt) marks[m.mark](paint);
  if (!burnt) return;
  // From here on paint sticks only where something has been drawn already, which keeps soot and
  // rust inside the body's outline. This works on a canvas that is clear around the vehicle; on a
  // filled one the large rectangle would darken everything it covers.
  pen.globalCompositeOperation = 'source-atop';
  pen.fillStyle = 'rgba(20,16,14,0.62)';
  pen.fillRect(-m.L, -m.W, m.L * 2, m.W * 2);
  // The spots come from the counter instead of chance, so a wreck looks the same each time it is
  // drawn. For at = 3, 111 % 100 gives 11 and 159 % 100 gives 59, which puts the spot at -0.39 L
  // and 0.09 W.
  for (let at = 0; at < 9; at++)
    disc(
      pen,
      at % 2 ? 'rgba(110,60,30,0.5)' : 'rgba(0,0,0,0.5)',
      (((at * 37) % 100) / 100) * m.L - m.L / 2,
      (((at * 53) % 100) / 100) * m.W - m.W / 2,
      2 + (at % 3),
    );
  // The mode is set back by hand, since there is no save and restore around it. If it stayed,
  // later drawing on this pen would show only over what is already there.
  pen.globalCompositeOperation = 'source-over';
}

export function drawTramBody(pen: Pen, L: number, W: number, isFirst: boolean): void {
  const paint: Paint = { pen, L, W, colour: '#c03a2c', glass: '#26343e', mark: undefined };
  round(pen, '#3a1410', -L / 2, -W / 2, L, W, 4);
  round(pen, paint.colour, -L / 2 + 1, -W / 2 + 1, L - 2, W - 2, 3.5);
  round(pen, '#e8dcbc', -L / 2 + 5, -W / 2 + 4, L - 10, W - 8, 3);
  for (const x of [-0.32, 0, 0.32]) {
    round(pen, '#b8ac90', L * x - 8, -5, 16, 10, 1.5);
    box(pen, '#8c8270', L * x - 6, -3, 12, 1);
    box(pen, '#8c8270', L * x - 6, 1, 12, 1);
  }
  // Only the first car carries the angled frame on its roof and the front window. The lamps below
  // go on every car.
  if (isFirst) {
    pen.strokeStyle = '#2a2a2c';
    pen.lineWidth = 1.2;
    pen.beginPath();
    pen.moveTo(-18, -7);
    pen.lineTo(-4, 0);
    pen.lineTo(-18, 7);
    pen.moveTo(-4, -9);
    pen.lineTo(-4, 9);
    pen.stroke();
    box(pen, '#26343e', L / 2 - 4, -W * 0.38, 2.4, W * 0.76);
  }
  lamps(paint);
}

// ── People: they look along +x ──

export function pedBody(
  pen: Pen,
  ped: Pick<Ped, 'look' | 'dead' | 'state' | 'weapon'> & { cur?: string },
  phase: number,
  scale: number,
): void {
  const { look } = ped;
  // Runs between -1 and 1 as phase grows, and moves legs and arms. The legs take it with opposite
  // signs: at 1 one starts at x = 1.4 and the other at -5.4, and the shoes move along with them.
  const swing = ped.dead ? 0 : Math.sin(phase * 2);
  pen.save();
  pen.scale(scale, scale);
  if (ped.dead) lying(pen, look);
  else {
    box(pen, look.pants, -2 + swing * 3.4, -3.6, 5, 3);
    box(pen, look.pants, -2 - swing * 3.4, 0.6, 5, 3);
    box(pen, '#1c1814', 2 + swing * 3.4, -3.4, 2, 2.6);
    box(pen, '#1c1814', 2 - swing * 3.4, 0.8, 2, 2.6);
    // Arms come before the body, so that the shoulders hide where they begin, and the head comes
    // last because it is the highest.
    arms(pen, ped, swing);
    disc(pen, darker(look.shirt, 0.35), 0, 0, 3.7, 6.4);
    disc(pen, look.shirt, 0.2, 0, 3.2, 5.8);
    if (look.stripes) for (const y of [-4, -1.4, 1.4, 4]) box(pen, 'rgba(255,255,255,0.75)', -2.4, y - 0.4, 4.8, 0.8);
    if (look.band) box(pen, look.band, -1.4, 4.4, 3, 2);
    if (look.bag) round(pen, '#6a4a30', -3.6, 5, 5, 3.4, 1);
    head(pen, look);
  }
  pen.restore();
}

function arms(
  pen: Pen,
  { look, weapon, cur, state }: Pick<Ped, 'look' | 'state' | 'weapon'> & { cur?: string },
  swing: number,
): void {
  // A given cur decides alone, in any state. Without it the ped's own weapon shows only while
  // attacking, chasing or guarding; otherwise the hands are empty. A fist counts as unarmed.
  const held = cur ?? (state === 'attack' || state === 'chase' || state === 'guard' ? weapon : null);
  const isArmed = held && held !== 'fist';
  // With a weapon both arms reach forward and stay still. Without one they swing against each
  // other, each opposite to the leg on its own side.
  const [left, right] = isArmed ? [5, 5.5] : [-swing * 3, swing * 3];
  for (const [reach, side] of [
    [left, -1],
    [right, 1],
  ] as const) {
    // A rectangle needs its left end first, so a backward reach moves the start instead of making
    // the width negative: -3 gives -4.2 to 1.4, and 3 gives -1.2 to 4.4.
    round(
      pen,
      darker(look.shirt, 0.12),
      Math.min(0, reach) - 1.2,
      side * (isArmed ? 3.6 : 5.4) - 1.3,
      Math.abs(reach) + 2.6,
      2.6,
      1.2,
    );
    disc(pen, look.skin, reach + (reach >= 0 ? 1.4 : -1), side * (isArmed ? 2 : 5.2), 1.2);
  }
  if (!isArmed) return;
  if (held === 'stick') box(pen, '#b08a50', 4, 1, 11, 1.4);
  else if (held === 'molotov' || held === 'petard') disc(pen, held === 'molotov' ? '#7a2a3a' : '#c83a2a', 7.6, 2, 1.8);
  else box(pen, '#1c1c20', 5, 0, held === 'pistol' ? 4 : held === 'rocket' ? 13 : 8, held === 'rocket' ? 3 : 1.7);
}

function head(pen: Pen, { skin, hair, hat, scarf, helmet, glasses, fem }: Look): void {
  disc(pen, 'rgba(20,16,20,0.35)', 0, 0.6, 3.5, 3.5);
  disc(pen, skin, 0.9, 0, 3);
  // One cover wins: the helmet's colour before the hat's, either of them before the scarf, and
  // hair only when there is none of these.
  if (helmet || hat) {
    disc(pen, (helmet ?? hat)!, -0.2, 0, 3.3);
    disc(pen, lighter((helmet ?? hat)!, 0.25), -0.8, -0.8, 1.7);
    if (hat) box(pen, darker(hat, 0.4), 2, -2, 1.6, 4);
  } else if (scarf) {
    disc(pen, scarf, -0.4, 0, 3.3);
    shape(pen, darker(scarf, 0.2), [-3, -1.6, -5.4, 0, -3, 1.6]);
  } else {
    disc(pen, hair, -0.6, 0, 3);
    if (fem) round(pen, hair, -4.6, -2.2, 4, 4.4, 1.8);
  }
  if (glasses) box(pen, '#1a1a20', 2.6, -2, 0.9, 4);
}

/**
 * Stretched out along x from -12 to about 11, instead of standing around the origin. The hair is
 * set further out than the face, so it shows at the end of the body.
 */
function lying(pen: Pen, look: Look): void {
  box(pen, look.pants, -12, -3.4, 9, 2.8);
  box(pen, look.pants, -12, 1.2, 8, 2.8);
  round(pen, look.shirt, -4, -4.4, 9, 8.8, 3);
  round(pen, look.shirt, -1, -9, 2.8, 6, 1.2);
  round(pen, look.shirt, 1, 3.6, 2.8, 6, 1.2);
  disc(pen, look.skin, 7.4, 0, 3);
  disc(pen, look.hair, 8.2, 0, 2.7);
}

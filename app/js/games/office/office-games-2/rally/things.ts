/*
 * Paints the things on the road and the rider as flat shapes. `drawObject` moves the origin to
 * where the object touches the floor, scales the context and calls the painter for its type with a
 * `Brush`, which turns heights upwards and mixes fog into the colours. The painters keep no state:
 * movement comes from the time they are given. `drawRider` uses the same brush without fog and
 * borrows the plant's painter for his lap. Within a painter the order of calls matters, since
 * later shapes cover earlier ones.
 */
import type { ObjectType, RallyObject } from './course.ts';
import { mix, type Triple } from './perspective.ts';

type Context = CanvasRenderingContext2D;

/** Paints in hundredths of a half road width (2 cm), upwards from the floor. */
class Brush {
  readonly context: Context;
  private readonly fog: number;

  constructor(context: Context, fog: number) {
    this.context = context;
    this.fog = fog;
  }

  colour(colour: Triple): void {
    this.context.fillStyle = mix(colour, this.fog);
  }

  box(colour: Triple, left: number, bottom: number, width: number, height: number): void {
    this.colour(colour);
    // Canvas rows grow downwards, so the top edge is the negated sum: a box from 8 with height 4
    // spans -12 to -8.
    this.context.fillRect(left, -bottom - height, width, height);
  }

  oval(colour: Triple, x: number, y: number, halfWidth: number, halfHeight: number): void {
    this.colour(colour);
    this.context.beginPath();
    this.context.ellipse(x, -y, halfWidth, halfHeight, 0, 0, 2 * Math.PI);
    this.context.fill();
  }

  /**
   * The points are given in order around the outline; the path needs no closing, because `fill`
   * does that itself.
   */
  shape(colour: Triple, ...points: (readonly [number, number])[]): void {
    this.colour(colour);
    this.context.beginPath();
    // On an empty path the first `lineTo` only sets the starting point.
    for (const [x, y] of points) this.context.lineTo(x, -y);
    this.context.fill();
  }
}

export interface Moment {
  /** Seconds. */
  time: number;
  /** Which way one who walks goes. */
  walksTo: number;
}

const white: Triple = [250, 250, 244];
const skin: Triple = [226, 184, 142];
const shirts: readonly Triple[] = [
  [196, 70, 70],
  [70, 120, 180],
  [90, 150, 96],
  [206, 160, 70],
  [140, 96, 160],
];

const painters: Record<ObjectType, (brush: Brush, object: RallyObject, moment: Moment) => void> = {
  paper(brush, { z }, { time }) {
    // Floats between 10 and 18 above the floor. Adding `z` to the phase keeps neighbouring papers
    // from bobbing in step.
    const rise = 14 + 4 * Math.sin(time * 4 + z);
    // The shadow stays on the floor while the sheet moves, which is what makes it seem to float.
    brush.oval([40, 58, 78], 0, 0, 11, 2.5);
    // A darker sheet, shifted by one unit, shows as an edge behind the white one.
    brush.shape([206, 206, 196], [-11, rise], [9, rise - 3], [12, rise + 25], [-8, rise + 28]);
    brush.shape(white, [-12, rise + 1], [8, rise - 2], [11, rise + 26], [-9, rise + 29]);
    for (const line of [6, 11, 16]) brush.box([110, 130, 170], -7, rise + line, 13, 1.6);
    brush.box([206, 60, 50], -7, rise + 21, 7, 3);
  },
  clock(brush, { z }, { time }) {
    // The middle of the dial. At its lowest, 24, the radius of 17 still leaves 7 above the shadow.
    const rise = 28 + 4 * Math.sin(time * 4 + z);
    brush.oval([40, 58, 78], 0, 0, 13, 3);
    brush.oval([206, 60, 50], -10, rise + 14, 6, 5);
    brush.oval([206, 60, 50], 10, rise + 14, 6, 5);
    brush.oval([206, 60, 50], 0, rise, 17, 17);
    brush.oval(white, 0, rise, 13, 13);
    brush.box([30, 30, 40], -1, rise - 1, 2, 11);
    brush.box([30, 30, 40], -1, rise - 1, 9, 2);
  },
  coffee(brush, { z }, { time }) {
    const rise = 12 + 4 * Math.sin(time * 4 + z);
    brush.oval([40, 58, 78], 0, 0, 13, 3);
    for (const [x, phase] of [
      [-5, 0],
      [3, 1.5],
    ] as const) {
      // Two wisps of steam sway with different phases, so they do not move as one.
      brush.box([236, 236, 236], x + 2 * Math.sin(time * 5 + phase), rise + 32, 2, 9);
    }
    brush.oval([196, 120, 60], 14, rise + 15, 6, 8);
    // The opening of the handle is painted in grey, not cut out. The cup comes next and covers the
    // handle's inner side.
    brush.oval([148, 158, 170], 14, rise + 15, 3, 5);
    brush.shape([216, 136, 66], [-11, rise], [11, rise], [14, rise + 28], [-14, rise + 28]);
    brush.oval([244, 214, 170], 0, rise + 28, 14, 4);
    brush.oval([84, 50, 30], 0, rise + 28, 11, 2.8);
  },
  puddle(brush, { x }, { time }) {
    brush.oval([96, 146, 186], 0, 0, 34, 6.5);
    brush.oval([96, 146, 186], 14, 2, 22, 5);
    brush.oval([140, 186, 218], -5, 0.8, 24, 4);
    // The gleam slides 3 units to either side; `x` shifts its phase from puddle to puddle.
    brush.oval([214, 236, 248], -12 + 3 * Math.sin(time * 2 + x), 2, 8, 1.2);
  },
  carton(brush) {
    brush.oval([40, 58, 78], 0, 0, 26, 4);
    brush.box([172, 130, 82], -23, 0, 46, 32);
    brush.box([212, 190, 142], -3, 0, 6, 32);
    brush.shape([204, 164, 112], [-23, 32], [23, 32], [19, 37], [-19, 37]);
    // The upper box starts at 36, just below the lid's far edge at 37, so no gap shows between
    // them.
    brush.box([190, 148, 96], -17, 36, 32, 25);
    brush.shape([220, 180, 128], [-17, 61], [15, 61], [12, 65], [-14, 65]);
    brush.box([120, 84, 50], -12, 44, 9, 7);
    brush.box([206, 60, 50], 3, 8, 14, 5);
  },
  // Uses neither the object nor the moment, which lets `drawRider` call it with a fixed one.
  plant(brush) {
    brush.oval([40, 58, 78], 0, 0, 17, 3);
    brush.shape([172, 88, 56], [-11, 0], [11, 0], [15, 22], [-15, 22]);
    brush.box([196, 106, 70], -16, 20, 32, 5);
    for (const [lean, height] of [
      [-26, 58],
      [25, 54],
      [-14, 74],
      [15, 76],
      [0, 84],
    ] as const) {
      // Each leaf grows from 24, inside the rim of the pot, to its tip at `lean` and `height`; the
      // lighter shape on top gives it a bright side.
      brush.shape([52, 122, 62], [-3, 24], [3, 24], [lean + 6, height - 14], [lean, height], [lean - 7, height - 16]);
      brush.shape([94, 168, 92], [0, 26], [lean + 3, height - 12], [lean, height - 3]);
    }
  },
  cart(brush) {
    brush.oval([40, 58, 78], 0, 0, 28, 4);
    // The shift of 3 puts the wheels at -19 and 19.
    for (const x of [-22, 16]) brush.oval([30, 32, 38], x + 3, 4, 4, 4);
    brush.box([120, 128, 140], -26, 8, 52, 4);
    brush.box([96, 104, 116], -26, 8, 3, 52);
    brush.box([96, 104, 116], 23, 8, 3, 52);
    brush.box([150, 158, 170], -26, 34, 52, 4);
    // One folder for each shirt colour, 9 apart. The fifth ends at 22, just inside the post at 23,
    // so a sixth colour would run over it.
    for (const [index, colour] of shirts.entries()) brush.box(colour, -22 + index * 9, 12, 8, 17);
    brush.box(white, -20, 38, 18, 9);
    brush.box([222, 198, 150], 0, 38, 20, 13);
    brush.box([206, 60, 50], 0, 43, 20, 2);
  },
  colleague(brush, { z }, { time, walksTo }) {
    // Swings by 7 to either side. One leg uses it as it is and the other negated, so the feet pass
    // each other.
    const stride = Math.sin(time * 8 + z) * 7;
    // The place on the way picks the colour: z = 12.7 gives 12 % 5 = 2, the third shirt. It needs
    // a z of at least 0, since a negative index finds no colour.
    const shirt = shirts[Math.floor(z) % shirts.length]!;
    brush.oval([40, 58, 78], 0, 0, 16, 3);
    brush.shape([48, 52, 70], [-5, 42], [3, 42], [stride + 3, 2], [stride - 4, 2]);
    brush.shape([58, 62, 82], [-3, 42], [5, 42], [-stride + 4, 2], [-stride - 3, 2]);
    // The shoe points the way he walks, as a negative width is drawn to the left. When `walksTo`
    // is 0 the width would vanish, so 9 is used instead.
    brush.box([30, 26, 26], stride - 4, 0, 9 * walksTo || 9, 3);
    brush.box([30, 26, 26], -stride - 3, 0, 9 * walksTo || 9, 3);
    brush.box(shirt, -10, 40, 20, 33);
    // The arm in a darker shade of the shirt; only its lower end swings.
    brush.shape(
      [shirt[0] * 0.8, shirt[1] * 0.8, shirt[2] * 0.8],
      [-4, 70],
      [4, 70],
      [4 + stride * 0.6, 44],
      [-3 + stride * 0.6, 44],
    );
    brush.box(white, walksTo > 0 ? 6 : -18, 50, 12, 15);
    brush.box([110, 130, 170], walksTo > 0 ? 8 : -16, 55, 8, 2);
    brush.box(skin, -3, 72, 6, 5);
    brush.oval(skin, 0, 83, 8, 9.5);
    // The hair shifts against the walking direction and the eye along it, which turns the head.
    brush.oval([70, 46, 32], -2 * walksTo, 88, 8.5, 6);
    brush.box([30, 26, 26], 4 * walksTo - 1, 82, 2, 2.5);
  },
};

/** `unit` is the number of pixels of half a road width where the object stands. */
export function drawObject(
  context: Context,
  object: RallyObject,
  x: number,
  y: number,
  unit: number,
  fog: number,
  moment: Moment,
): void {
  context.save();
  context.translate(x, y);
  // A `unit` of 100 pixels draws at full size, one of 50 at half.
  context.scale(unit / 100, unit / 100);
  painters[object.type](new Brush(context, fog), object, moment);
  context.restore();
}

/**
 * Only there to satisfy the painter's parameters.
 */
const plantOnLap: RallyObject = { type: 'plant', x: 0, z: 0, walk: 0, hit: true };

/** The rider from behind, at his own size: `kick` runs from 0 to 1 through a push with the feet. */
export function drawRider(
  context: Context,
  x: number,
  y: number,
  lean: number,
  kick: number,
  time: number,
  hasPlant = false,
): void {
  const brush = new Brush(context, 0);
  // The methods need their `this`, which plain destructuring would lose.
  const { box, oval, shape } = {
    box: brush.box.bind(brush),
    oval: brush.oval.bind(brush),
    shape: brush.shape.bind(brush),
  };
  const chair: Triple = [37, 39, 46];
  const jacket: Triple = [49, 69, 110];
  // 0 at both ends of a push and 1 halfway, so the feet go out and come back in one movement.
  const reach = Math.sin(kick * Math.PI);
  context.save();
  context.translate(x, y);
  context.scale(1.5, 1.5);
  context.fillStyle = 'rgba(14,24,36,0.4)';
  context.beginPath();
  context.ellipse(0, 0, 42, 8, 0, 0, 2 * Math.PI);
  context.fill();
  // The star with its wheels.
  for (const end of [-30, -12, 12, 30]) {
    shape([70, 74, 84], [-3, 16], [3, 16], [end + 2, 6], [end - 2, 6]);
    oval([20, 20, 24], end, 3.5, 4, 3.5);
    oval([120, 126, 138], end, 3.5, 1.5, 1.5);
  }
  box([110, 116, 128], -3, 10, 6, 16);
  // Feet push to the sides.
  for (const side of [-1, 1]) {
    // From 20 at rest to 36 at full reach, mirrored for the other foot.
    const foot = side * (20 + 16 * reach);
    shape([40, 44, 62], [side * 8, 30], [side * 22, 32], [foot + side * 5, 6], [foot - side * 4, 6]);
    box([20, 18, 20], foot - 5, 0, 12, 6);
  }
  // Comes after the wheels and feet, so these stay level while seat and body lean around the point
  // on the floor.
  context.rotate(lean * 1.6);
  // Painted before seat, body and backrest, which then cover its lower part, as he is seen from
  // behind.
  if (hasPlant) {
    context.save();
    context.translate(0, -42 + 1.5 * Math.sin(time * 9)); // On his lap, taller than he is.
    context.rotate(0.05 * Math.sin(time * 5));
    painters.plant(brush, plantOnLap, { time, walksTo: 0 });
    context.restore();
  }
  box(chair, -25, 24, 50, 8);
  box([60, 63, 74], -25, 30, 50, 2);
  // Shoulders, arms and the head above the back of the chair.
  shape(jacket, [-24, 38], [24, 38], [26, 66], [17, 78], [-17, 78], [-26, 66]);
  shape([39, 56, 92], [-26, 66], [-21, 70], [-27, 44], [-33, 40]);
  shape([39, 56, 92], [26, 66], [21, 70], [27, 44], [33, 40]);
  oval([214, 180, 138], -30, 39, 4, 4);
  oval([214, 180, 138], 30, 39, 4, 4);
  box([60, 63, 74], -34, 34, 8, 3);
  box([60, 63, 74], 26, 34, 8, 3);
  box(white, -7, 76, 14, 4);
  box([214, 180, 138], -5, 77, 10, 6);
  // The head dips by up to 1.5 at full reach.
  const nod = -1.5 * reach;
  oval([214, 180, 138], -11, 91 + nod, 2.5, 4);
  oval([214, 180, 138], 11, 91 + nod, 2.5, 4);
  oval([214, 180, 138], 0, 91 + nod, 11, 12);
  oval([74, 50, 34], 0, 95 + nod, 11.5, 10.5);
  shape([74, 50, 34], [-9, 90 + nod], [9, 90 + nod], [6, 83 + nod], [-6, 83 + nod]);
  // The tie flies behind him.
  const flutter = Math.sin(time * 14) * 3;
  shape([196, 52, 48], [2, 77], [6, 77], [18 + flutter, 90 + flutter], [12 + flutter, 93]);
  // The back of the chair.
  context.fillStyle = 'rgb(37,39,46)';
  context.beginPath();
  context.roundRect(-19, -68, 38, 34, 6);
  context.fill();
  context.fillStyle = 'rgb(62,66,80)';
  context.beginPath();
  context.roundRect(-16, -65, 32, 26, 4);
  context.fill();
  context.fillStyle = 'rgb(80,86,104)';
  context.fillRect(-12, -62, 24, 2);
  // Joins the seat, whose top is at 32, to the backrest, which begins at 34.
  box([110, 116, 128], -3, 28, 6, 8);
  context.restore();
}

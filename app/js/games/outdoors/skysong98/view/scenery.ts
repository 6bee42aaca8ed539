/*
 * Paints one map as three wide paper layers (far, main and front) and then shows them sliding past
 * the camera at different speeds. The constructor does the slow painting once, drawing land,
 * ground and props from a single seeded generator, and bakes each layer's shadow into a copy.
 * After that a frame only copies a window out of each layer. drawBehind puts down sky, lights,
 * clouds, far and main, and drawFront adds the nearest layer, so whoever stands in the scene has
 * to be drawn between the two calls with the same camera value.
 */
import { createSurface } from '#lib/canvas.ts';
import { mulberry32, type Random } from '#lib/random.ts';
import type { MapData, PropData } from '../rules/data.ts';
import { Brush, blend, type Pen, type Point, tone } from './brush.ts';
import { type PropName, props } from './props.ts';

export const picture = { width: 960, height: 600 };
/** Where the ground begins behind, and how far down one can walk. */
export const horizon = 400;
export const band = { top: 440, height: 118 };

/** Cut paper lies on paper: each layer throws a little shadow on the one below. */
function lay(pen: Pen, layer: HTMLCanvasElement, x: number, scale: number, depth: number): void {
  // Canvas shadows ignore the pen's transform, so blur and offset are multiplied by the scale by
  // hand. The image size is divided by it instead, because the pen is already scaled. Save and
  // restore keep the shadow from sticking to later strokes.
  pen.save();
  pen.shadowColor = 'rgba(40,16,50,0.36)';
  pen.shadowBlur = depth * scale;
  pen.shadowOffsetY = depth * 0.5 * scale;
  pen.drawImage(layer, x, 0, layer.width / scale, layer.height / scale);
  pen.restore();
}

/** Slow hills from many points, always the same for the same seed. */
const ridge = (random: Random, width: number, y: number, height: number, step = 120): Point[] => {
  const points: Point[] = [[-60, 640]];
  for (let x = -60; x <= width + step; x += step) points.push([x, y - random() * height]);
  points.push([width + 60, 640]);
  return points;
};

type Far = (brush: Brush, width: number, colour: string, random: Random) => void;
/**
 * Each painter works in picture units from back to front, since later shapes cover earlier ones.
 * All draw from the generator that the ground uses afterwards, so one more or one fewer call to
 * random() here also moves the grass.
 */
const distances: Readonly<Record<MapData['far'], Far>> = {
  hills: (b, width, c, random) => {
    b.soft(tone(c, 1.2), ridge(random, width, 330, 80, 210), 0);
    b.soft(c, ridge(random, width, 380, 64, 150), 0);
    for (let x = 40; x < width; x += 150 + random() * 90)
      b.at(x, 372, 0.34, () => props.izba(b, { c: tone(c, 0.8), d: tone(c, 0.62) }));
  },
  forest: (b, width, c, random) => {
    b.soft(tone(c, 1.22), ridge(random, width, 340, 60, 170), 0);
    for (let x = -20; x < width; x += 34) {
      const up = 90 + random() * 90;
      // The step of 34 leaves 1 when divided by 3, so the remainder is zero at every third tree: x
      // runs -20, 14, 48, and 48 gets the lighter paper.
      b.poly(
        x % 3 ? c : tone(c, 1.1),
        [
          [x, 420],
          [x + 26, 420 - up],
          [x + 52, 420],
        ],
        0,
      );
    }
  },
  town: (b, width, c, random) => {
    for (let x = -20; x < width; x += 62) {
      const up = 90 + random() * 130;
      const colour = tone(c, 0.92 + random() * 0.26);
      b.poly(
        colour,
        [
          [x, 420],
          [x, 420 - up],
          [x + 30, 420 - up - 26],
          [x + 60, 420 - up],
          [x + 60, 420],
        ],
        0,
      );
      // Taller houses get more windows: 90 high gives two, 150 gives four. Panes alternate between
      // two columns, 22 apart, and each is lit with an even chance.
      for (let pane = 0; pane < up / 30 - 1; pane++)
        if (random() < 0.5) b.box('#ffe6a8', x + 14 + (pane % 2) * 22, 430 - up + pane * 28, 8, 11, 0);
    }
  },
  lake: (b, width, c, random) => {
    b.soft(tone(c, 1.24), ridge(random, width, 300, 44, 240), 0);
    b.pen.fillStyle = c;
    b.pen.fillRect(-60, 310, width + 120, 130);
    for (let wave = 0; wave < width / 16; wave++) {
      const [x, y] = [random() * width, 322 + random() * 84];
      b.stroke(tone(c, 1.2), 2.4, [
        [x, y],
        [x + 30, y],
      ]);
    }
  },
  fields: (b, width, c, random) => {
    b.soft(tone(c, 1.2), ridge(random, width, 320, 60, 260), 0);
    const strips = ['#c8c068', '#a8b458', '#7aa0d0', '#e0c068'];
    for (let row = 0; row < 4; row++)
      b.soft(blend(strips[row]!, c, 0.24), ridge(random, width, 356 + row * 17, 18, 190), 0);
  },
  night: (b, width, c, random) => {
    for (let star = 0; star < 90; star++)
      b.oval('#fff4d0', random() * width, random() * 280, 1 + random() * 1.8, 1 + random() * 1.8, 0);
    b.soft(tone(c, 1.1), ridge(random, width, 350, 80, 190), 0);
    for (let x = 0; x < width; x += 40)
      b.poly(
        c,
        [
          [x, 420],
          [x + 24, 320 - random() * 40],
          [x + 48, 420],
        ],
        0,
      );
  },
  wall: (b, width, c) => {
    b.pen.fillStyle = c;
    b.pen.fillRect(-60, 0, width + 120, 440);
    for (let panel = 0; panel < width / 120; panel++) {
      b.box(tone(c, 1.1), panel * 120 + 12, 150, 96, 230, 0, 6);
      b.stroke(tone(c, 0.7), 3, [
        [panel * 120, 0],
        [panel * 120, 420],
      ]);
      b.oval('#e0a838', panel * 120 + 60, 110, 13, 13, 0);
    }
  },
  moving: (b, width, c, random) => {
    b.soft(tone(c, 1.3), ridge(random, width, 220, 60, 170), 0);
    b.pen.fillStyle = c;
    b.pen.fillRect(-60, 232, width + 120, 210);
    for (let isle = 0; isle < 9; isle++) {
      const x = isle * 190 + random() * 80;
      b.soft(
        tone(c, 0.74),
        [
          [x - 44, 262],
          [x, 238],
          [x + 50, 262],
        ],
        0,
      );
      b.poly(
        tone(c, 0.62),
        [
          [x - 10, 250],
          [x, 206],
          [x + 10, 250],
        ],
        0,
      );
    }
    for (let wave = 0; wave < 70; wave++) {
      const [x, y] = [random() * width, 274 + random() * 140];
      b.stroke(tone(c, 1.22), 3, [
        [x, y],
        [x + 40, y],
      ]);
    }
  },
};

/**
 * `y` in the data is an offset from the ground line passed in, so the same kind of entry serves
 * the main layer at 444 and the front one at 604. The casts switch off checking: a kind that
 * `props` lacks fails only when it is painted.
 */
const paintProps = (brush: Brush, list: readonly PropData[], ground: number) => {
  for (const [kind, x, y, scale, options = {}] of list)
    brush.at(x, ground + y, scale, () => props[kind as PropName](brush, options as never));
};

function paintGround(brush: Brush, map: MapData, from: number, to: number, random: Random): void {
  const [light, dark] = map.ground;
  const { pen } = brush;
  const soil = pen.createLinearGradient(0, horizon, 0, picture.height);
  soil.addColorStop(0, light);
  soil.addColorStop(1, dark);
  if (map.indoors || map.inside) {
    pen.fillStyle = soil;
    pen.fillRect(from, horizon + 8, to - from, 220);
    // Squaring the row spreads the floor lines as they come nearer, which gives depth: they fall
    // at 416, 422.4, 441.6, 473.6, 518.4 and 576.
    for (let row = 0; row < 6; row++)
      brush.stroke(tone(dark, 0.8), 2, [
        [from, horizon + 16 + row * row * 6.4],
        [to, horizon + 16 + row * row * 6.4],
      ]);
    return;
  }
  // Two extra points carry the edge past the right end. A stretch of 960 gives 13 points, the last
  // at 1020, so no gap shows there. Odd and even points differ by 11 in height, which makes the
  // edge wavy.
  const top = Array.from(
    { length: Math.ceil((to - from) / 90) + 2 },
    (_, at): Point => [from - 60 + at * 90, horizon + 6 + (at % 2 ? 7 : -4)],
  );
  brush.soft(soil, [[from - 120, 700], ...top, [to + 160, 700]], 0);
  for (let tuft = 0; tuft < (to - from) / 11; tuft++) {
    // The power above 1 crowds the tufts towards the horizon: a middling 0.5 becomes about 0.41,
    // so half of them lie within the first 71 of the 176 units.
    const [x, y] = [from + random() * (to - from), horizon + 24 + random() ** 1.3 * 176];
    brush.stroke(tone(random() < 0.5 ? light : dark, random() < 0.5 ? 1.12 : 0.86), 2.4, [
      [x, y],
      [x + 3, y - 7 - random() * 6],
    ]);
  }
  // Where everybody walks, no grass grows.
  pen.globalAlpha = 0.28;
  brush.soft(
    tone(light, 1.3),
    [
      [from - 90, 516],
      [from + (to - from) * 0.3, 486],
      [from + (to - from) * 0.7, 498],
      [to + 90, 484],
      [to + 90, 534],
      [from + (to - from) * 0.5, 546],
      [from - 90, 552],
    ],
    0,
  );
  // Props are painted with this same pen next, and would come out nearly transparent if the alpha
  // stayed at 0.28.
  pen.globalAlpha = 1;
}

/** A map cut out of paper, in layers that move apart from each other. */
export class Scenery {
  readonly map: MapData;
  private readonly far: HTMLCanvasElement;
  private readonly main: HTMLCanvasElement;
  private readonly front: HTMLCanvasElement;
  private readonly scale: number;

  constructor(map: MapData, scale: number) {
    this.map = map;
    this.scale = scale;
    // The seed comes from the map alone, so cutting the same map again at another scale gives the
    // same hills and tufts. A width of 2400 and a title of 10 characters give 2530.
    const random = mulberry32(map.width + map.title.length * 13);
    const surface = (width: number) => {
      const { context } = createSurface(width * scale, picture.height * scale, { willReadFrequently: true });
      context.scale(scale, scale);
      return new Brush(context);
    };
    const farWidth = this.farWidth;
    const far = surface(farWidth);
    far.line = 0;
    distances[map.far](far, farWidth, map.farColour, random);
    const main = surface(map.width);
    // `inside` is the x where the building begins: left of it lies open ground, right of it a
    // room. The outdoor paper reaches up to 160 beyond that border, so the wall and floor must
    // come second to cover it. Wall and floor overlap by 2 units, which leaves no slit between
    // them.
    if (map.inside) {
      // Out of doors first, then in.
      paintGround(main, { ...map, inside: undefined } as never, 0, map.inside, random);
      main.pen.fillStyle = '#4e3848';
      main.pen.fillRect(map.inside, 0, map.width - map.inside, horizon + 10);
      paintGround(main, map, map.inside, map.width, random);
    } else paintGround(main, map, 0, map.width, random);
    paintProps(main, map.props, 444);
    // The front moves 1.2 times as fast as the camera, so both its width and the props' x are
    // stretched by 1.2. A prop at x then appears at (x - camera) * 1.2, and lines up with the main
    // layer at the left edge of the picture.
    const front = surface(map.width * 1.2);
    paintProps(
      front,
      map.front.map(([kind, x, ...others]) => [kind, x * 1.2, ...others] as PropData),
      604,
    );
    // A copy on the graphics card's side: what was painted in hundreds of strokes is only shown from now on.
    [this.far, this.main, this.front] = [far, main, front].map(({ pen }) => this.laid(pen.canvas)) as [
      HTMLCanvasElement,
      HTMLCanvasElement,
      HTMLCanvasElement,
    ];
  }

  /**
   * Just wide enough for a layer that moves at 0.4 of the camera. A map of 2400 gives 1536: the
   * camera stops at 1440, the layer is then shifted by 576, and 576 + 960 is 1536. A moving
   * distance is a loop of fixed length, and drawBehind relies on that same 1900. The constructor
   * must set `map` before reading this.
   */
  private get farWidth(): number {
    return this.map.far === 'moving' ? 1900 : picture.width + (this.map.width - picture.width) * 0.4;
  }

  /** With its shadow, which is then never reckoned again. */
  private laid(layer: HTMLCanvasElement): HTMLCanvasElement {
    const { canvas, context } = createSurface(layer.width, layer.height);
    context.scale(this.scale, this.scale);
    lay(context, layer, 0, this.scale, 7);
    return canvas;
  }

  /**
   * Copies the visible window of a layer, where `left` is in picture units. It is rounded to whole
   * layer pixels to avoid blur from in-between positions: at scale 1.5, 100.3 becomes pixel 150. A
   * negative `left` starts at pixel 0 and moves the copy right instead, so -20 lands at x = 20.
   * Past the layer's end the width is cut, and nothing is drawn once none remains.
   */
  private show(pen: Pen, layer: HTMLCanvasElement, left: number): void {
    const { scale } = this;
    const whole = Math.round(left * scale);
    const from = Math.max(0, whole);
    const across = Math.ceil(picture.width * scale);
    const width = Math.min(across, layer.width - from);
    if (width <= 0) return;
    pen.drawImage(layer, from, 0, width, layer.height, (from - whole) / scale, 0, width / scale, layer.height / scale);
  }

  drawBehind(pen: Pen, camera: number, time: number): void {
    const { map } = this;
    const sky = pen.createLinearGradient(0, 0, 0, 400);
    sky.addColorStop(0, map.sky[0]);
    sky.addColorStop(1, map.sky[1]);
    pen.fillStyle = sky;
    pen.fillRect(0, 0, picture.width, picture.height);
    const brush = new Brush(pen, 0);
    const light = map.sun ?? map.moon;
    if (light) {
      const x = light[0] - camera * 0.22 - (map.sun ? 300 : 0);
      brush.glow(map.sun ? '#fff0b0' : '#e0e8ff', x, light[1], 190, 0.7);
      brush.oval(map.sun ? '#fff2c0' : '#f4f4ff', x, light[1], map.sun ? 46 : 36);
      // A disc in the sky's upper colour, radius 30 and set off to one side, bites into the moon's
      // 36 and leaves a crescent.
      if (map.moon) brush.oval(map.sky[0], x + 15, light[1] - 8, 30);
    }
    if (!map.indoors) {
      for (let cloud = 0; cloud < 5; cloud++) {
        // The remainder in JavaScript keeps the sign, hence the second one after adding 1500. With
        // camera 500 and time 0 the first cloud gets -50, then 1450, then x = 1210. Positions run
        // from -240 to 1260, so a cloud is out of the picture when it jumps back.
        const x = ((((cloud * 340 + time * (5 + cloud) - camera * 0.1) % 1500) + 1500) % 1500) - 240;
        drawCloud(brush, x, 70 + (cloud % 3) * 52, 0.8 + (cloud % 2) * 0.3, blend(map.sky[1], '#ffffff', 0.55));
      }
    }
    if (map.far === 'moving') {
      const left = (time * 70) % 1900;
      this.show(pen, this.far, left);
      // Once less than a picture's width of the loop is left, a second copy is joined to its end.
      // With `left` at 1500 the first copy fills 0 to 400 and the second starts at 400.
      if (left > 1900 - picture.width) {
        pen.save();
        pen.translate(1900 - left, 0);
        this.show(pen, this.far, 0);
        pen.restore();
      }
    } else this.show(pen, this.far, camera * 0.4);
    this.show(pen, this.main, camera);
  }

  drawFront(pen: Pen, camera: number): void {
    this.show(pen, this.front, camera * 1.2);
  }
}

export function drawCloud(brush: Brush, x: number, y: number, scale: number, colour: string): void {
  brush.at(x, y, scale, () => {
    // The darker shape goes first and sits some 8 units lower, so only its rim shows under the
    // lighter one as the shaded belly of the cloud.
    brush.soft(
      tone(colour, 0.93),
      [
        [0, 30],
        [20, -6],
        [70, -30],
        [130, -18],
        [176, 6],
        [196, 32],
        [90, 42],
      ],
      0,
    );
    brush.soft(
      colour,
      [
        [8, 22],
        [26, -10],
        [74, -34],
        [128, -22],
        [170, 2],
        [186, 24],
        [90, 34],
      ],
      0,
    );
  });
}

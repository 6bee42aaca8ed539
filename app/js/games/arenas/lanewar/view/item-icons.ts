/*
 * Draws the item pictures of a lane game on 88 by 64 canvases, plus a treasure box at any size the
 * caller asks for. An item picture is built in layers: a tinted background, the painter stored
 * under the item's id (or the id's first letter when there is none), then a bevelled frame.
 * Painters combine imported shapes with a few local curve helpers and work back to front, so what
 * is drawn later covers what came before. All layers share one pen, so its state matters: the drop
 * shadow goes on after the background and comes off before the frame. The box has its own drawing
 * routine and uses neither the background nor the frame.
 */
import { hash2 } from '../rules/map.ts';
import { ITEMS } from '../tables/items.ts';
import {
  axeHead,
  bladeShape,
  boot,
  chest as breastplate,
  cloth,
  cog,
  crown,
  disc,
  eye,
  fillPoly,
  flame,
  gem,
  glove,
  glow,
  hammerHead,
  INK,
  leaf,
  lg,
  orb,
  type Pen,
  path,
  ringShape,
  scrollShape,
  shield,
  spark,
  stick,
  swirl,
  sword,
  tn,
} from './item-shapes.ts';
import { mk } from './model.ts';

/**
 * Width and height of an item picture in canvas pixels. The painters below use plain numbers laid
 * out for this size, such as 44 for the middle and 88 for the mirror width, so changing these
 * constants resizes the canvas and background but does not rescale the drawings.
 */
export const [IW, IH] = [88, 64];

/**
 * Base background colour by item category, looked up through the cat field of the item's entry in
 * ITEMS.
 */
const BG: Readonly<Record<string, string>> = {
  goods: '#4a4a30',
  basic: '#3a4048',
  arms: '#5a2a24',
  armour: '#2e4458',
  magic: '#3a2a5e',
  help: '#24503a',
  secret: '#5a4420',
  great: '#6a5a20',
};
/**
 * Base colours for single items, keyed by item id rather than category. An entry here wins over
 * the category colour.
 */
const BG_OVERRIDE: Readonly<Record<string, string>> = {
  tp: '#2a3a6a',
  emberglow: '#6a3a10',
  heart: '#5a1c30',
  butterfly: '#1c4a3a',
  madness: '#5a1a4a',
  bottle: '#1c3a5a',
};

/**
 * Fills and outlines one closed shape made of curved segments. Each row after the start point
 * continues from where the last one ended: four numbers are a control point and an end point, six
 * are two control points and an end point. The two kinds can be mixed in one shape.
 */
const curve = (
  pen: Pen,
  fill: string | CanvasGradient,
  start: readonly [number, number],
  ...curves: readonly number[][]
) => {
  pen.beginPath();
  pen.moveTo(...start);
  for (const [a, b, c, d, e, f] of curves) {
    // The fifth number tells the kinds apart. A row such as [40, 18, 74, 6] leaves e undefined and
    // becomes a quadratic curve to (74, 6), while [4, 30, 24, 4, 44, 22] becomes a Bézier curve to
    // (44, 22). The test is against undefined, so a coordinate of 0 still counts as present.
    if (e === undefined) pen.quadraticCurveTo(a!, b!, c!, d!);
    else pen.bezierCurveTo(a!, b!, c!, d!, e, f!);
  }
  // Joins the last end point to the start with a straight line, so a shape whose rows stop short
  // still gets a complete outline.
  pen.closePath();
  pen.fillStyle = fill;
  pen.fill();
  pen.strokeStyle = INK;
  // The ink colour and this width stay set on the pen after the call. The feather helper depends
  // on that, as it strokes its midrib without choosing a width.
  pen.lineWidth = 1.4;
  pen.stroke();
};
/**
 * A curved blade from lower left to upper right, with the three colours running along its
 * gradient. The outline goes out from (30, 44) to the tip at (74, 6) and back to (37, 49), and the
 * closing line forms the base of the blade. The grip and then the crosspiece follow, so they cover
 * that base.
 */
const bentSword = (pen: Pen, ...colours: [string, string, string]) => {
  curve(pen, lg(pen, 30, 8, 66, 46, ...colours), [30, 44], [40, 18, 74, 6], [58, 26, 37, 49]);
  stick(pen, 24, 54, 34, 45, 5, '#4a2a18');
  stick(pen, 27, 40, 39, 52, 3.4, '#c89a40');
};
/**
 * One feather whose quill end sits at (44, 56), turned about that point by an angle in radians;
 * negative values lean left. With a turn of -0.6 the tip at (0, -48) lands near (17, 16) on the
 * picture. Moving the origin first is what makes the quill end the pivot.
 */
const feather = (pen: Pen, turn: number, col: string) => {
  pen.save();
  pen.translate(44, 56);
  pen.rotate(turn);
  curve(pen, lg(pen, -7, -46, 7, 0, tn(col, 1.4, 30), col, tn(col, 0.6)), [0, 0], [-12, -22, 0, -48], [12, -22, 0, 0]);
  pen.strokeStyle = tn(col, 0.45);
  pen.beginPath();
  pen.moveTo(0, 0);
  pen.lineTo(0, -42);
  pen.stroke();
  pen.restore();
};
/**
 * Draws the same thing twice, the second time flipped about the middle, so a point at x lands at
 * 88 - x: a spot at 65 reappears at 23. Canvas shadow offsets ignore the transform, so the shadow
 * falls to the same side in both halves. The callback runs twice and should have no effects beyond
 * drawing.
 */
const mirrored = (pen: Pen, draw: () => void) => {
  draw();
  pen.save();
  pen.translate(88, 0);
  pen.scale(-1, 1);
  draw();
  pen.restore();
};

/**
 * Draws one item in 88 by 64 coordinates on top of a finished background. A painter may leave
 * colours and line widths changed, because drawItem restores the pen afterwards, but it must pair
 * its own save and restore calls; a save left open would make that restore undo the wrong level
 * and leave the shadow on for the frame.
 */
type Painter = (pen: Pen) => void;

/** A still life for each thing. */
export const ART: Readonly<Record<string, Painter>> = {
  tp: (pen) => {
    scrollShape(pen, 44, 32, 34, 38);
    glow(pen, 44, 32, 20, '#60a0ff');
    swirl(pen, 44, 32, 11, '#3060d0');
  },
  pirog: (pen) => {
    disc(pen, 44, 38, 26, 14, lg(pen, 22, 24, 64, 52, '#ffd890', '#d8903c', '#8a4a18'));
    for (const x of [32, 44, 56]) stick(pen, x - 5, 33, x + 5, 41, 2.4, '#b06a28');
    for (const x of [34, 46, 57]) swirl(pen, x, 14, 5, 'rgba(255,255,255,0.6)', 1.2, 1.6);
  },
  kompot: (pen) => {
    cloth(
      pen,
      [
        [32, 14],
        [56, 14],
        [53, 54],
        [35, 54],
      ],
      '#b8d0dc',
    );
    cloth(
      pen,
      [
        [34, 22],
        [54, 22],
        [52, 52],
        [36, 52],
      ],
      '#d85070',
    );
    orb(pen, 41, 42, 5, '#e0b040');
    orb(pen, 48, 35, 4, '#c03050');
    leaf(pen, 50, 14, -0.7, 13, '#50a040');
  },
  mango: (pen) => {
    disc(pen, 44, 38, 18, 15, lg(pen, 30, 18, 60, 54, '#ffe060', '#f09020', '#b04a10'), 1.4, -0.5);
    leaf(pen, 52, 22, -0.8, 16, '#3a9a2a');
    stick(pen, 50, 25, 54, 18, 2, '#5a3a1a');
    disc(pen, 36, 32, 5, 3, 'rgba(255,255,255,0.5)', 0);
  },
  dust: (pen) => {
    // The puffs come first so that the bag painted next overlaps the lowest of them, which reaches
    // down to y = 34 while the bag starts at 32.
    for (const [x, y, r] of [
      [30, 20, 9],
      [44, 14, 11],
      [58, 20, 9],
      [46, 24, 10],
    ] as const)
      disc(pen, x, y, r, r, 'rgba(230,220,190,0.75)', 0);
    fillPoly(
      pen,
      [
        [34, 32],
        [54, 32],
        [62, 50],
        [56, 58],
        [32, 58],
        [26, 50],
      ],
      lg(pen, 28, 30, 60, 58, '#b08850', '#7a5830', '#4a3018'),
    );
    stick(pen, 34, 33, 54, 33, 2.6, '#d8b060');
    for (const [x, y] of [
      [32, 14],
      [52, 10],
      [62, 24],
    ] as const)
      spark(pen, x, y, 3.4);
  },
  obs: (pen) => {
    stick(pen, 44, 34, 44, 60, 4, '#8a6238');
    eye(pen, 44, 24, 14, '#fffaf0', '#f0a020');
  },
  sentry: (pen) => {
    stick(pen, 44, 38, 44, 60, 4, '#8a6238');
    curve(
      pen,
      lg(pen, 30, 8, 60, 44, '#ffd0b8', '#e09880', '#9a5a4c'),
      [40, 8],
      [34, 24, 28, 36],
      [38, 48, 60, 38],
      [56, 20, 46, 8],
    );
    disc(pen, 40, 38, 3, 2.2, '#5a2a24', 0);
    disc(pen, 50, 37, 3, 2.2, '#5a2a24', 0);
  },
  bottle: (pen) => {
    // The glass shape is kept in a function because it is used three times: as the tinted fill, as
    // the clip for the liquid and as the ink line on top.
    const outline = () =>
      path(pen, [
        [38, 10],
        [50, 10],
        [50, 20],
        [58, 28],
        [58, 56],
        [30, 56],
        [30, 28],
        [38, 20],
      ]);
    outline();
    pen.fillStyle = 'rgba(160,220,255,0.3)';
    pen.fill();
    pen.save();
    outline();
    // The liquid is a plain rectangle from x = 28 to 62 and y = 32 to 60, larger than the bottle's
    // body on three sides. The clip trims it to the glass, so it meets the walls with no gap. The
    // restore that follows lifts the clip; without it the cork, which rises above the bottle's
    // neck, would be cut off.
    pen.clip();
    pen.fillStyle = lg(pen, 30, 32, 58, 58, '#80e8ff', '#10407a');
    pen.fillRect(28, 32, 34, 28);
    pen.restore();
    outline();
    pen.strokeStyle = INK;
    pen.lineWidth = 1.4;
    pen.stroke();
    fillPoly(
      pen,
      [
        [39, 4],
        [49, 4],
        [49, 12],
        [39, 12],
      ],
      '#a8763c',
    );
    pen.fillStyle = 'rgba(255,255,255,0.6)';
    pen.fillRect(34, 28, 2.6, 24);
    spark(pen, 52, 30, 4);
  },
  gem: (pen) => {
    ringShape(pen, 29, 34, 12, 11, 3, '#c89a40');
    ringShape(pen, 59, 34, 12, 11, 3, '#c89a40');
    disc(pen, 29, 34, 10, 9, 'rgba(150,255,220,0.45)', 0);
    disc(pen, 59, 34, 10, 9, 'rgba(150,255,220,0.45)', 0);
    stick(pen, 40, 31, 48, 31, 2.4, '#c89a40');
    spark(pen, 25, 29, 5);
    spark(pen, 55, 29, 5);
  },
  twig: (pen) => {
    stick(pen, 24, 54, 62, 12, 3.4, '#8a5a30');
    stick(pen, 42, 34, 58, 34, 2.2, '#8a5a30');
    leaf(pen, 60, 14, -0.3, 14, '#60b040');
    leaf(pen, 57, 34, 0.4, 13, '#70c050');
    leaf(pen, 40, 34, 3.6, 12, '#50a038');
  },
  mitten: (pen) => {
    curve(pen, lg(pen, 26, 10, 60, 50, '#ff8a70', '#d04038', '#801c20'), [34, 46], [28, 12, 44, 8], [62, 10, 58, 46]);
    curve(pen, '#c83830', [56, 34], [74, 26, 70, 38], [64, 46, 56, 46]);
    cloth(
      pen,
      [
        [32, 44],
        [60, 44],
        [61, 57],
        [31, 57],
      ],
      '#f0ece0',
    );
    spark(pen, 45, 28, 8, '#fff0e0');
  },
  slipper: (pen) => {
    curve(
      pen,
      lg(pen, 16, 24, 70, 56, '#80d890', '#309a58', '#14503a'),
      [14, 46],
      [14, 56, 30, 56],
      [70, 58, 74, 46],
      [62, 34, 46, 38],
      [28, 40, 14, 46],
    );
    curve(
      pen,
      lg(pen, 40, 20, 74, 50, '#a0f0b0', '#40b068', '#1c6040'),
      [42, 40],
      [52, 18, 72, 30],
      [78, 44, 70, 48],
      [56, 48, 42, 40],
    );
    disc(pen, 60, 27, 6, 6, '#fff4f0');
  },
  cap: (pen) => {
    fillPoly(
      pen,
      [
        [14, 26],
        [44, 12],
        [74, 26],
        [44, 40],
      ],
      lg(pen, 14, 12, 70, 40, '#7090f0', '#3450a8', '#1c2a60'),
    );
    cloth(
      pen,
      [
        [30, 34],
        [58, 34],
        [56, 50],
        [32, 50],
      ],
      '#2a4090',
    );
    stick(pen, 44, 26, 68, 30, 1.6, '#f0c850');
    stick(pen, 68, 30, 68, 46, 3, '#f0c850');
  },
  ring: (pen) => {
    cog(pen, 44, 33, 18, '#a8b0bc');
    disc(pen, 44, 33, 10, 10, '#2a2e34');
    spark(pen, 33, 22, 6);
  },
  boots: (pen) => boot(pen, 42, 33, 1.35, '#8a5a30'),
  belt: (pen) => {
    ringShape(pen, 44, 34, 28, 14, 10, '#9a4a28');
    cloth(
      pen,
      [
        [34, 38],
        [54, 38],
        [54, 56],
        [34, 56],
      ],
      '#f0c050',
    );
    cloth(
      pen,
      [
        [39, 43],
        [49, 43],
        [49, 51],
        [39, 51],
      ],
      '#6a3018',
    );
  },
  bandana: (pen) => {
    cloth(
      pen,
      [
        [16, 22],
        [72, 22],
        [56, 40],
        [44, 58],
        [32, 40],
      ],
      '#38a060',
    );
    stick(pen, 16, 22, 72, 22, 5, '#2a7a48');
    for (const [x, y] of [
      [30, 31],
      [44, 32],
      [58, 31],
      [44, 44],
    ] as const)
      disc(pen, x, y, 2.4, 2.4, '#f0ffe0', 0);
  },
  robe: (pen) => {
    cloth(
      pen,
      [
        [34, 10],
        [54, 10],
        [72, 26],
        [64, 34],
        [58, 28],
        [62, 58],
        [26, 58],
        [30, 28],
        [24, 34],
        [16, 26],
      ],
      '#4a70d0',
    );
    stick(pen, 44, 12, 44, 56, 2.4, '#f0d060');
    cloth(
      pen,
      [
        [30, 42],
        [40, 42],
        [40, 50],
        [30, 50],
      ],
      '#f4ecd0',
    );
  },
  gloves: (pen) => {
    glove(pen, 32, 34, 1.02, '#b07840');
    glove(pen, 58, 36, 0.9, '#c89050');
  },
  quickedge: (pen) => {
    curve(pen, lg(pen, 28, 8, 66, 46, '#b0ffc8', '#40c070', '#1a6a3a'), [32, 42], [48, 16, 70, 10], [62, 30, 40, 48]);
    stick(pen, 22, 56, 34, 44, 5, '#1c5a34');
    stick(pen, 28, 40, 40, 52, 3.4, '#e0b040');
  },
  club: (pen) => {
    stick(pen, 16, 54, 72, 12, 4, '#a87038');
    hammerHead(pen, 44, 33, -0.64, 42, 15, '#d8a860');
  },
  chainmail: (pen) => {
    // One outline serves both the cloth and the clip for the rings, so changing the cut of the
    // shirt moves the edge of the mail with it.
    const shirt = [
      [28, 12],
      [60, 12],
      [76, 24],
      [68, 34],
      [60, 28],
      [60, 56],
      [28, 56],
      [28, 28],
      [20, 34],
      [12, 24],
    ] as const;
    cloth(pen, shirt, '#8a8e9a');
    pen.save();
    // Turns off the drop shadow inherited from drawItem, which would otherwise be cast by each
    // tiny ring and muddy the pattern. The restore after the loops brings the shadow back for the
    // collar.
    pen.shadowColor = 'transparent';
    path(pen, shirt);
    pen.clip();
    pen.strokeStyle = 'rgba(40,44,54,0.75)';
    pen.lineWidth = 0.8;
    // Rows are 4 apart and odd rows start 2 further right, at x = 16 instead of 14, which staggers
    // the rings like woven mail. The grid covers the whole box around the shirt and relies on the
    // clip to hide rings outside it.
    for (let y = 14, row = 0; y <= 54; y += 4, row++)
      for (let x = 14 + (row % 2) * 2; x < 76; x += 4) {
        pen.beginPath();
        pen.arc(x, y, 1.6, 0, 2 * Math.PI);
        pen.stroke();
      }
    pen.restore();
    fillPoly(
      pen,
      [
        [36, 11],
        [52, 11],
        [44, 22],
      ],
      '#2a2c34',
    );
  },
  steelcowl: (pen) => {
    curve(
      pen,
      lg(pen, 26, 8, 62, 56, '#f0f4fa', '#98a2b0', '#4a525e'),
      [28, 52],
      [20, 12, 44, 8],
      [68, 12, 60, 52],
      [44, 60, 28, 52],
    );
    stick(pen, 44, 9, 44, 54, 3, '#c8d0da');
    fillPoly(
      pen,
      [
        [28, 28],
        [60, 28],
        [58, 35],
        [30, 35],
      ],
      '#101216',
    );
  },
  stonehide: (pen) => {
    disc(pen, 44, 32, 24, 24, lg(pen, 22, 10, 66, 54, '#d8a868', '#8a5a30', '#4a2c14'));
    ringShape(pen, 44, 32, 22, 22, 4.5, '#6a4020');
    for (const x of [34, 44, 54]) stick(pen, x, 16, x, 48, 0.8, '#5a3818');
    // Eight studs on a circle of radius 19. The step of 0.785 radians is close to an eighth of a
    // turn, so stud 0 sits at (63, 32) and stud 2 at about (44, 51).
    for (let at = 0; at < 8; at++)
      disc(pen, 44 + Math.cos(at * 0.785) * 19, 32 + Math.sin(at * 0.785) * 19, 1.7, 1.7, '#f0e0c0', 0);
    orb(pen, 44, 32, 7, '#a8b0bc');
  },
  cloak: (pen) => {
    curve(
      pen,
      lg(pen, 22, 8, 66, 58, '#a080d8', '#5a3c98', '#2a1a50'),
      [44, 8],
      [62, 16, 68, 56],
      [56, 50, 44, 57],
      [32, 50, 20, 56],
      [26, 16, 44, 8],
    );
    orb(pen, 44, 16, 5, '#f0c040');
    shield(pen, 44, 38, 13, 16, '#d04050');
  },
  // The key has the same name as the imported shape, but an object key creates no variable, so the
  // call inside still reaches the import. The same holds for the gem entry.
  stick: (pen) => {
    stick(pen, 26, 56, 56, 16, 5, '#9a6a38');
    curve(
      pen,
      lg(pen, 46, 4, 72, 34, '#ffd0b0', '#d88a68', '#8a4a34'),
      [52, 26],
      [42, 6, 60, 6],
      [76, 10, 68, 24],
      [62, 36, 52, 26],
    );
    swirl(pen, 60, 17, 6, '#8a4a34', 1.3, 2);
  },
  vial: (pen) => {
    glow(pen, 44, 34, 26, '#ff3040', 0.6);
    curve(
      pen,
      lg(pen, 32, 12, 58, 54, '#ff9080', '#d01c28', '#5a0810'),
      [44, 8],
      [66, 38, 56, 50],
      [44, 62, 32, 50],
      [22, 38, 44, 8],
    );
    disc(pen, 37, 42, 3, 6, 'rgba(255,255,255,0.6)', 0, 0.4);
  },
  platemail: (pen) => {
    // This is the imported body armour shape. It is renamed on import because this module declares
    // its own chest function for the box.
    breastplate(pen, 44, 32, 1.35, '#b8bcc8');
    cloth(
      pen,
      [
        [10, 14],
        [26, 12],
        [28, 26],
        [14, 28],
      ],
      '#d0d4de',
    );
    cloth(
      pen,
      [
        [78, 14],
        [62, 12],
        [60, 26],
        [74, 28],
      ],
      '#a0a6b4',
    );
    stick(pen, 44, 45, 52, 49, 3, '#e0b040');
  },
  talisman: (pen) => {
    // The cord is stroked before the pendant so that its lowest part, around y = 23, passes behind
    // the stone's top at y = 22.
    pen.strokeStyle = '#d8b050';
    pen.lineWidth = 2.4;
    pen.beginPath();
    pen.moveTo(24, 6);
    pen.quadraticCurveTo(44, 40, 64, 6);
    pen.stroke();
    glow(pen, 44, 40, 24, '#50e0c0');
    curve(pen, lg(pen, 34, 24, 56, 58, '#b0fff0', '#30a890', '#10584a'), [44, 22], [62, 44, 44, 57], [26, 44, 44, 22]);
    spark(pen, 39, 38, 5);
  },
  grimmaul: (pen) => {
    stick(pen, 22, 58, 54, 12, 5, '#4a2c1a');
    axeHead(pen, 50, 22, 1.15, '#b02820');
    for (const [x, y] of [
      [48, 10],
      [56, 7],
      [63, 6],
    ] as const)
      fillPoly(
        pen,
        [
          [x - 2.5, y + 2],
          [x + 2.5, y + 1],
          [x - 1, y - 7],
        ],
        '#fff0d0',
        1,
      );
  },
  larkcall: (pen) => {
    // All three feathers share one quill point. The upright one goes last so that it lies over the
    // two that lean outwards.
    feather(pen, -0.6, '#40b050');
    feather(pen, 0.6, '#30903a');
    feather(pen, 0, '#60d070');
  },
  rotpebble: (pen) => {
    glow(pen, 44, 34, 28, '#a050f0');
    fillPoly(
      pen,
      [
        [26, 28],
        [40, 12],
        [60, 18],
        [66, 38],
        [52, 54],
        [30, 50],
      ],
      lg(pen, 26, 12, 64, 54, '#8a8294', '#4a4454', '#1e1a26'),
    );
    for (const way of [
      [
        [38, 16],
        [44, 30],
        [34, 44],
      ],
      [
        [44, 30],
        [60, 34],
      ],
    ] as const) {
      pen.strokeStyle = '#b060ff';
      pen.lineWidth = 2;
      pen.beginPath();
      // After beginPath the first lineTo has no earlier point to join, and the canvas then treats
      // it as a move. The loop therefore needs no special case for the first point of a crack.
      for (const [x, y] of way) pen.lineTo(x, y);
      pen.stroke();
    }
  },
  holy_shard: (pen) => {
    glow(pen, 44, 28, 30, '#ffd040');
    curve(pen, lg(pen, 28, 8, 62, 40, '#fff0a0', '#e0a830', '#8a5a10'), [26, 10], [28, 36, 42, 38], [60, 36, 62, 10]);
    stick(pen, 44, 38, 44, 50, 5, '#d8a030');
    disc(pen, 44, 54, 14, 4.6, '#d09828');
    gem(pen, 44, 22, 6, '#ff4050');
  },
  starglass: (pen) => {
    glow(pen, 44, 32, 30, '#70d0ff');
    gem(pen, 44, 32, 16, '#60b8f8', 1.5);
    spark(pen, 62, 14, 7);
  },
  bigheart: (pen) => {
    cloth(
      pen,
      [
        [36, 8],
        [52, 8],
        [52, 16],
        [64, 22],
        [66, 54],
        [22, 54],
        [24, 22],
        [36, 16],
      ],
      '#e05868',
    );
    for (const y of [28, 35, 42, 49]) stick(pen, 28, y, 60, y, 1.2, '#b03a48');
    fillPoly(
      pen,
      [
        [38, 3],
        [50, 3],
        [50, 10],
        [38, 10],
      ],
      '#f0e0c0',
    );
  },
  wand: (pen) => {
    cloth(
      pen,
      [
        [20, 14],
        [44, 18],
        [44, 56],
        [20, 50],
      ],
      '#a04870',
    );
    cloth(
      pen,
      [
        [68, 14],
        [44, 18],
        [44, 56],
        [68, 50],
      ],
      '#c06088',
    );
    for (const y of [26, 33, 40]) {
      stick(pen, 25, y - 1, 39, y + 2, 1, '#fff0e0');
      stick(pen, 49, y + 2, 63, y - 1, 1, '#fff0e0');
    }
  },
  tranquil: (pen) => boot(pen, 42, 33, 1.35, '#b8b0a4', { cuff: '#8a8278', sole: '#5a4a3a' }),
  arcaneboots: (pen) => {
    glow(pen, 44, 34, 30, '#4080ff');
    boot(pen, 42, 33, 1.35, '#3050a0', { gem: '#70d0ff' });
  },
  soupbowl: (pen) => {
    // Drawn from back to front: the flame behind the bowl, the bowl, the soup surface over its
    // open top, then the pieces floating on it and the steam.
    flame(pen, 44, 56, 0.7, '#ff7020');
    curve(pen, lg(pen, 16, 28, 72, 58, '#e8ecf0', '#9aa4ae', '#4a525c'), [14, 30], [18, 58, 44, 58], [70, 58, 74, 30]);
    disc(pen, 44, 30, 30, 9, '#e08038');
    for (const [x, col] of [
      [34, '#60b040'],
      [46, '#f0d060'],
      [56, '#c83828'],
    ] as const)
      disc(pen, x, 29, 4, 2.4, col, 0);
    for (const x of [34, 50]) swirl(pen, x, 12, 6, 'rgba(255,255,255,0.6)', 1.2, 1.8);
  },
  shover: (pen) => {
    stick(pen, 18, 52, 60, 20, 5, '#9a6a38');
    glove(pen, 66, 18, 0.68, '#f0d0b0', '#3a70c0');
    for (const y of [40, 48]) stick(pen, 56, y, 74, y - 12, 1.4, '#ffe070');
  },
  umbrella: (pen) => {
    stick(pen, 44, 20, 44, 54, 3, '#7a4a28');
    for (const [x, col] of [
      [14, '#d04858'],
      [34, '#f0ead8'],
      [54, '#d04858'],
    ] as const)
      curve(pen, col, [44, 8], [x, 12, x, 34], [x + 10, 26, x + 20, 34], [x + 16, 14, 44, 8]);
    swirl(pen, 40, 54, 5, '#7a4a28', 0.7, 3);
  },
  treads: (pen) => {
    boot(pen, 42, 33, 1.35, '#9a7a40', { cuff: '#c84038' });
    orb(pen, 30, 52, 4, '#e04838');
    orb(pen, 42, 52, 4, '#48c050');
    orb(pen, 54, 52, 4, '#4888f0');
  },
  hopper: (pen) => {
    disc(pen, 44, 44, 26, 12, lg(pen, 18, 34, 70, 56, '#b0b8c4', '#5a6470', '#2a3038'));
    disc(pen, 44, 34, 17, 10, lg(pen, 28, 24, 60, 44, '#ff9080', '#d82820', '#700c10'));
    disc(pen, 38, 30, 6, 2.6, 'rgba(255,255,255,0.5)', 0);
    glow(pen, 44, 30, 26, '#ff5040', 0.4);
  },
  stoolstaff: (pen) => {
    disc(pen, 44, 20, 22, 8, lg(pen, 22, 12, 66, 28, '#f0c080', '#b07838', '#6a4018'));
    for (const [x, y] of [
      [28, 24],
      [44, 27],
      [60, 24],
    ] as const)
      stick(pen, x, y, x + (x - 44) * 0.35, 56, 4, '#a06a30');
    glow(pen, 44, 18, 24, '#c060ff', 0.5);
  },
  windbag: (pen) => {
    curve(
      pen,
      lg(pen, 24, 18, 62, 58, '#f0e8d0', '#b8a070', '#6a5430'),
      [36, 20],
      [14, 40, 30, 56],
      [44, 62, 58, 56],
      [74, 40, 52, 20],
    );
    stick(pen, 35, 21, 53, 21, 3, '#a04030');
    swirl(pen, 52, 11, 10, '#c0f0ff', 1.6, 2.4);
    swirl(pen, 34, 9, 7, '#e0f8ff', 1.4, 2);
  },
  scepter: (pen) => {
    scrollShape(pen, 44, 30, 46, 30, '#fff4d8');
    disc(pen, 58, 44, 9, 9, '#c82830');
    spark(pen, 58, 44, 7, '#ffe080');
    stick(pen, 54, 52, 50, 61, 3, '#c82830');
    stick(pen, 62, 52, 66, 61, 3, '#c82830');
  },
  scythe: (pen) => {
    stick(pen, 24, 58, 50, 10, 4, '#5a4428');
    glow(pen, 56, 18, 24, '#80ff40', 0.6);
    curve(pen, lg(pen, 46, 8, 80, 40, '#c0ff90', '#60b838', '#2a6a1a'), [46, 12], [72, 2, 82, 38], [68, 20, 46, 20]);
  },
  emberglow: (pen) => {
    glow(pen, 44, 32, 34, '#ffc030', 0.9);
    for (let at = 0; at < 12; at++) {
      // Twelve rays 30 degrees apart, each running from 13 to 24 units from the centre. Ray 0 goes
      // from (57, 32) to (68, 32) and ray 3 from (44, 45) to (44, 56), as y grows downwards.
      const angle = (at / 12) * 2 * Math.PI;
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      stick(pen, 44 + cos * 13, 32 + sin * 13, 44 + cos * 24, 32 + sin * 24, 2, '#ffc840');
    }
    orb(pen, 44, 32, 11, '#ffb820');
  },
  hood: (pen) => {
    curve(
      pen,
      lg(pen, 22, 8, 66, 58, '#70b0a0', '#2e6a60', '#143430'),
      [44, 6],
      [70, 14, 64, 56],
      [44, 62, 24, 56],
      [18, 14, 44, 6],
    );
    disc(pen, 44, 34, 12, 16, '#0c1a18');
    spark(pen, 39, 32, 2.6, '#fff080');
    spark(pen, 49, 32, 2.6, '#fff080');
  },
  vanguard: (pen) => {
    cloth(
      pen,
      [
        [28, 6],
        [60, 6],
        [60, 60],
        [28, 60],
      ],
      '#9a6234',
    );
    for (const y of [10, 34])
      for (const x of [32, 46])
        cloth(
          pen,
          [
            [x, y],
            [x + 10, y],
            [x + 10, y + 18],
            [x, y + 18],
          ],
          '#7a4a24',
        );
    orb(pen, 56, 34, 2.8, '#f0c040');
  },
  thornmail: (pen) => {
    breastplate(pen, 44, 34, 1.25, '#c05050');
    // The third number shifts the tip sideways so that spikes point away from the body. The one at
    // (18, 18) with -7 ends at (11, 9), its partner at (70, 18) with 7 ends at (77, 9), and the
    // neck spike with 0 stands straight.
    for (const [x, y, dx] of [
      [18, 18, -7],
      [22, 34, -8],
      [30, 50, -6],
      [70, 18, 7],
      [66, 34, 8],
      [58, 50, 6],
      [44, 10, 0],
    ] as const)
      fillPoly(
        pen,
        [
          [x - 3, y + 3],
          [x + 3, y + 3],
          [x + dx, y - 9],
        ],
        '#f4ecd8',
        1,
      );
  },
  headphones: (pen) => {
    pen.strokeStyle = INK;
    pen.lineWidth = 8;
    pen.beginPath();
    pen.arc(44, 36, 21, Math.PI, 0);
    pen.stroke();
    pen.strokeStyle = '#f0c040';
    pen.lineWidth = 5;
    // Strokes the same half circle again, as no new path was begun. The first pass was 8 wide in
    // ink and this one is 5 wide in yellow, which leaves 1.5 of ink showing on each side.
    pen.stroke();
    cloth(
      pen,
      [
        [16, 32],
        [30, 32],
        [30, 54],
        [16, 54],
      ],
      '#d04038',
    );
    cloth(
      pen,
      [
        [58, 32],
        [72, 32],
        [72, 54],
        [58, 54],
      ],
      '#d04038',
    );
  },
  heart: (pen) => {
    curve(
      pen,
      lg(pen, 24, 12, 64, 56, '#ff9080', '#d02838', '#600c1c'),
      [44, 58],
      [4, 30, 24, 4, 44, 22],
      [64, 4, 84, 30, 44, 58],
    );
    stick(pen, 38, 18, 34, 6, 5, '#d83848');
    stick(pen, 50, 18, 56, 6, 5, '#7848b0');
    pen.strokeStyle = '#7a1020';
    pen.lineWidth = 1.6;
    pen.beginPath();
    pen.moveTo(44, 24);
    pen.quadraticCurveTo(34, 36, 42, 50);
    pen.stroke();
  },
  madness: (pen) => {
    curve(
      pen,
      lg(pen, 24, 6, 64, 58, '#ff90e0', '#b02890', '#500c48'),
      [22, 12],
      [44, 4, 66, 12],
      [70, 44, 44, 60],
      [18, 44, 22, 12],
    );
    fillPoly(
      pen,
      [
        [27, 22],
        [40, 28],
        [29, 32],
      ],
      '#fff080',
    );
    fillPoly(
      pen,
      [
        [61, 22],
        [48, 28],
        [59, 32],
      ],
      '#fff080',
    );
    fillPoly(
      pen,
      [
        [32, 42],
        [38, 46],
        [44, 41],
        [50, 46],
        [56, 42],
        [50, 52],
        [38, 52],
      ],
      '#ffffff',
      1,
    );
  },
  kiru: (pen) => bentSword(pen, '#ffa0a0', '#d03030', '#6a1010'),
  mirel: (pen) => bentSword(pen, '#b0ffb0', '#30b040', '#105a1a'),
  kiru_mirel: (pen) => {
    bentSword(pen, '#ffa0a0', '#d03030', '#6a1010');
    // The flip is written out here because the second blade needs other colours, while the
    // mirrored helper repeats one drawing unchanged. The restore comes before the gem, which sits
    // on the mirror axis and covers the place where the blades cross.
    pen.save();
    pen.translate(88, 0);
    pen.scale(-1, 1);
    bentSword(pen, '#b0ffb0', '#30b040', '#105a1a');
    pen.restore();
    gem(pen, 44, 31, 5.5, '#ffe060');
  },
  chain: (pen) => {
    swirl(pen, 40, 34, 22, INK, 2, 6.4);
    swirl(pen, 40, 34, 22, '#f0f0e8', 2, 4);
    cloth(
      pen,
      [
        [52, 18],
        [76, 18],
        [76, 34],
        [52, 34],
      ],
      '#e8e4d8',
    );
    for (const x of [58, 70]) disc(pen, x, 26, 2, 2, '#202020', 0);
    glow(pen, 64, 26, 20, '#60c0ff');
    spark(pen, 78, 12, 7, '#a0e8ff');
  },
  butterfly: (pen) => {
    mirrored(pen, () => {
      curve(
        pen,
        lg(pen, 44, 8, 78, 56, '#c0ffb0', '#38b860', '#0c5a38'),
        [45, 34],
        [50, 4, 84, 0, 74, 28],
        [70, 38, 52, 36, 45, 34],
      );
      curve(
        pen,
        lg(pen, 44, 34, 70, 58, '#a0f0a0', '#2a9a50', '#0c4a30'),
        [45, 35],
        [58, 36, 76, 48, 62, 57],
        [52, 60, 46, 44, 45, 35],
      );
      disc(pen, 65, 19, 4, 4, '#ffffff', 0);
    });
    // The body goes on after both halves. The wings start at x = 45 and, mirrored, at 43, so this
    // covers the seam between them.
    stick(pen, 44, 22, 44, 50, 4, '#3a2a20');
    stick(pen, 44, 20, 37, 8, 1.2, '#3a2a20');
    stick(pen, 44, 20, 51, 8, 1.2, '#3a2a20');
  },
  starfang: (pen) => {
    glow(pen, 50, 28, 32, '#8090ff', 0.7);
    sword(pen, 30, 46, 72, 8, { w: 9, col: '#a0b8ff', guardCol: '#e0c060', gem: '#ff60a0' });
    spark(pen, 70, 12, 9);
    spark(pen, 50, 14, 4);
  },
  thornstaff: (pen) => {
    stick(pen, 14, 58, 74, 8, 4.4, '#e0b040');
    orb(pen, 20, 53, 5.5, '#d83028');
    orb(pen, 70, 11, 6, '#d83028');
    for (const dx of [-3, 0, 3]) stick(pen, 66, 18, 66 + dx, 34, 1.8, '#d02820');
  },
  broom: (pen) => {
    stick(pen, 62, 6, 42, 34, 4, '#a87038');
    fillPoly(
      pen,
      [
        [34, 32],
        [48, 40],
        [36, 60],
        [12, 48],
      ],
      lg(pen, 16, 32, 46, 58, '#ffe090', '#d0a040', '#7a5418'),
    );
    for (const [x, y] of [
      [18, 50],
      [24, 53],
      [30, 56],
    ] as const)
      stick(pen, 40, 38, x, y, 0.8, '#8a6020');
    stick(pen, 34, 32, 48, 40, 3, '#b03828');
  },
  sheet: (pen) => {
    // After the dome, the hem runs back from right to left in four scallops 10 wide, from x = 64
    // to 24. Their control points at y = 48 lift each one above the ends at 56.
    curve(
      pen,
      lg(pen, 24, 6, 64, 58, '#ffffff', '#d0d8e8', '#8890a8'),
      [24, 56],
      [20, 6, 44, 6],
      [68, 6, 64, 56],
      [58, 48, 54, 56],
      [48, 48, 44, 56],
      [38, 48, 34, 56],
      [30, 48, 24, 56],
    );
    disc(pen, 37, 26, 3.6, 5, '#20202c', 0);
    disc(pen, 51, 26, 3.6, 5, '#20202c', 0);
    cloth(
      pen,
      [
        [52, 44],
        [60, 44],
        [60, 49],
        [52, 49],
      ],
      '#f0a0a0',
    );
  },
  rotfang: (pen) => {
    glow(pen, 46, 32, 26, '#80c040', 0.5);
    bladeShape(pen, 20, 54, 72, 10, 12, '#b08858');
    stick(pen, 28, 46, 60, 20, 1, '#6a4828');
  },
  vowstone: (pen) => {
    glow(pen, 44, 32, 34, '#ffe080', 0.9);
    crown(pen, 44, 44, 34, 18, '#e0b040');
    gem(pen, 44, 28, 13, '#ffc850', 1.25);
  },
  moonwax: (pen) => {
    fillPoly(
      pen,
      [
        [12, 44],
        [62, 14],
        [76, 36],
        [72, 54],
        [14, 56],
      ],
      lg(pen, 14, 20, 72, 56, '#fff0a0', '#f0c040', '#b07c18'),
    );
    fillPoly(
      pen,
      [
        [12, 44],
        [62, 14],
        [76, 36],
      ],
      '#fff4b8',
    );
    for (const [x, y, r] of [
      [30, 50, 4],
      [48, 47, 5],
      [64, 46, 3.4],
      [54, 28, 3.6],
    ] as const)
      disc(pen, x, y, r, r * 0.85, '#b8841c', 1);
  },
};

/**
 * Covers the whole canvas in three layers: a diagonal gradient, a soft light a little above the
 * middle, and faint specks. It needs a pen with no transform or shadow set, which is why drawItem
 * calls it first.
 */
export function paintBackground(pen: Pen, id: string): void {
  // The item's own colour is tried first, then its category's, then a plain brown. An id missing
  // from ITEMS gives an empty category, finds no colour for it and ends up brown instead of
  // failing.
  const base = BG_OVERRIDE[id] ?? BG[ITEMS[id]?.cat ?? ''] ?? '#3a3024';
  pen.fillStyle = lg(pen, 0, 0, 0.4 * IW, IH, tn(base, 1.35, 12), tn(base, 0.8), tn(base, 0.42));
  pen.fillRect(0, 0, IW, IH);
  const shine = pen.createRadialGradient(0.45 * IW, 0.4 * IH, 2, 0.45 * IW, 0.4 * IH, 0.6 * IW);
  shine.addColorStop(0, tn(base, 1.8, 40, 0.55));
  // Both stops use the same tint and differ only in the last value, which drops from 0.55 to 0, so
  // the light fades out without shifting in hue.
  shine.addColorStop(1, tn(base, 1.8, 40, 0));
  pen.fillStyle = shine;
  pen.fillRect(0, 0, IW, IH);
  for (let i = 0; i < 70; i++) {
    // The specks are seeded by the loop index and the length of the id, not its letters, so ids of
    // equal length pass the same values to hash2.
    const [p, q] = [hash2(i, 7 * id.length), hash2(id.length, 3 * i)];
    // The value p picks both the tone and the column, so light specks fall to the right of x = 44
    // and dark ones at or to the left of it.
    pen.fillStyle = p > 0.5 ? 'rgba(255,240,200,0.05)' : 'rgba(0,0,0,0.08)';
    pen.fillRect(p * IW, q * IH, 2, 1);
  }
}

/**
 * Darkens the edges and adds a bevel and a border to a picture of any size. It paints over what is
 * already there, so it has to run last.
 */
export function frame(pen: Pen, w: number, h: number): void {
  // The dimming starts at 0.3 of the shorter side and would reach full strength at 0.72 of the
  // longer one. At 88 by 64 that means radii of 19.2 and about 63.4; the corners lie about 54.4
  // from the centre, so they get roughly 0.4 black rather than the full 0.5.
  const dim = pen.createRadialGradient(w / 2, h / 2, 0.3 * Math.min(w, h), w / 2, h / 2, 0.72 * Math.max(w, h));
  dim.addColorStop(0, 'rgba(0,0,0,0)');
  dim.addColorStop(1, 'rgba(0,0,0,0.5)');
  pen.fillStyle = dim;
  pen.fillRect(0, 0, w, h);
  // Light lines along the top and left, then dark ones along the bottom and right, make the
  // picture look raised. They lie one pixel in from the edge, which leaves the outermost pixel for
  // the border.
  pen.fillStyle = 'rgba(255,236,190,0.28)';
  pen.fillRect(1, 1, w - 2, 1);
  pen.fillRect(1, 1, 1, h - 2);
  pen.fillStyle = 'rgba(0,0,0,0.55)';
  pen.fillRect(1, h - 2, w - 2, 1);
  pen.fillRect(w - 2, 1, 1, h - 2);
  pen.strokeStyle = 'rgba(0,0,0,0.9)';
  pen.lineWidth = 1;
  // The half pixel offset centres a line of width 1 on the outermost pixels, so it fills them
  // exactly instead of blurring across two rows.
  pen.strokeRect(0.5, 0.5, w - 1, h - 1);
}

/**
 * Builds the finished picture for an item id on a canvas obtained from mk. An unknown id still
 * gives a complete picture, with a letter in place of the drawing.
 */
export function drawItem(id: string): HTMLCanvasElement {
  const picture = mk(IW, IH);
  const pen = picture.getContext('2d')!;
  paintBackground(pen, id);
  // Saving here confines the shadow, and whatever styles a painter leaves behind, to the item
  // itself. Without the matching restore the lines of the frame would cast shadows too.
  pen.save();
  pen.shadowColor = 'rgba(0,0,0,0.55)';
  pen.shadowOffsetX = 1.5;
  pen.shadowOffsetY = 2;
  pen.shadowBlur = 2;
  // The own-property check keeps an id such as "constructor" from finding a function inherited
  // from Object.prototype and running it as a painter.
  const paint = Object.hasOwn(ART, id) ? ART[id] : undefined;
  if (paint) paint(pen);
  else {
    pen.fillStyle = '#e8d8b0';
    pen.font = 'bold 30px Georgia';
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    // An empty id has no first character, so the empty string falls through to a question mark.
    pen.fillText(id.charAt(0).toUpperCase() || '?', 44, 34);
  }
  pen.restore();
  frame(pen, IW, IH);
  return picture;
}

/**
 * Looks of the box; anything left out takes the default set in chest. The gem and glow fields are
 * colours, and glowA sets how strongly the light shines.
 */
export interface ChestOptions {
  gem?: string;
  /** 0 closed, 1 open. */
  lid?: number;
  glow?: string;
  glowA?: number;
}

/** The box that waits after a match. */
export function chest(w: number, h: number, o: ChestOptions = {}): HTMLCanvasElement {
  const { gem: stone = '#c89030', lid = 0, glow: light = '#ffe080', glowA = 0 } = o;
  const picture = mk(w, h);
  const pen = picture.getContext('2d')!;
  // From here on, coordinates belong to a 120 by 100 layout that is stretched to the requested
  // size. At 240 by 200 everything doubles; a size with other proportions distorts the box.
  pen.scale(w / 120, h / 100);
  // Lift of the lid's upper edge in layout units. Its lower edge rises by only 0.4 of that, so the
  // lid seems to tilt back. Fully open, up is 26 and the edges lie at y = 8 and 41.6; half open,
  // they lie at 21 and 46.8.
  const up = lid * 26;
  // Up to 0.05 the box is drawn shut with a rounded lid. Above that, the raised lid and the dark
  // inside replace it. The straps below repeat this threshold, so the two must change together.
  if (lid > 0.05) {
    fillPoly(
      pen,
      [
        [18, 52 - up * 0.4],
        [102, 52 - up * 0.4],
        [96, 34 - up],
        [24, 34 - up],
      ],
      '#3a2010',
    );
    fillPoly(
      pen,
      [
        [20, 56],
        [100, 56],
        [94, 46],
        [26, 46],
      ],
      '#140a04',
    );
    // The light from inside grows with the lid. Fully open it has strength 0.5 when glowA is 0 and
    // 1 when glowA is 1. It comes before the front of the box, which then covers its lower part.
    glow(pen, 60, 50, 52, light, lid * (0.5 + glowA * 0.5));
  } else {
    pen.beginPath();
    pen.moveTo(16, 50);
    pen.quadraticCurveTo(18, 22, 60, 20);
    pen.quadraticCurveTo(102, 22, 104, 50);
    pen.closePath();
    pen.fillStyle = lg(pen, 20, 20, 90, 52, '#c88848', '#8a5428', '#4a2a12');
    pen.fill();
    pen.strokeStyle = INK;
    pen.lineWidth = 2;
    pen.stroke();
  }
  cloth(
    pen,
    [
      [16, 50],
      [104, 50],
      [98, 90],
      [22, 90],
    ],
    '#9a6030',
  );
  // With the lid shut the straps run up over it to about y = 26. With the lid raised they stop at
  // the rim, y = 50, as they would otherwise hang in the air over the opening.
  for (const x of [30, 82])
    cloth(
      pen,
      [
        [x, lid > 0.05 ? 50 : 26],
        [x + 8, lid > 0.05 ? 50 : 25],
        [x + 8, 90],
        [x, 90],
      ],
      '#e0b040',
    );
  for (const y of [62, 76]) stick(pen, 22, y, 98, y, 0.8, '#5a3416');
  cloth(
    pen,
    [
      [50, 46],
      [70, 46],
      [70, 66],
      [50, 66],
    ],
    '#f0c850',
  );
  gem(pen, 60, 56, 8, stone);
  // A weaker halo over the finished box. It depends on glowA alone, so a closed box can glow as
  // well.
  if (glowA > 0) glow(pen, 60, 50, 58, light, glowA * 0.3);
  return picture;
}

/** Painters under the name by which others call them. */
export const ItemArt = { draw: drawItem, chest, ART };

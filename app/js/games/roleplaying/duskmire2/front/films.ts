/** Nine pictures from which all films are told. */
import { flame, glow, glowAt } from '../picture/effects.ts';
import { enlarged, type FigureModel, modelOf, portraitModel } from '../picture/models.ts';
import { clear, line, oval, type Pen, poly, put } from '../picture/shapes.ts';
import { sprite } from '../picture/sprites.ts';
import { objSprite } from '../picture/terrain.ts';
import { fbm, H, hash2, shade, W } from '../rules/core.ts';
import type { ObjectType } from '../rules/types.ts';

/**
 * The first number, t, drives what repeats (flicker, steps, drifting hills); share drives what
 * happens once, such as a walk from its start at 0 to its end at 1.
 */
type Painter = (c: Pen, t: number, share: number) => void;

/**
 * Colours are spread evenly from the top down to three quarters of the height; below that the last
 * one goes on. Three colours land at 0, 0.5 and 1. At least two are needed, since one alone would
 * divide 0 by 0 and the gradient refuses such a stop. It covers the whole picture, so it has to be
 * painted first.
 */
const sky = (c: Pen, ...colours: readonly string[]) => {
  const fill = c.createLinearGradient(0, 0, 0, H * 0.75);
  colours.forEach((colour, at) => void fill.addColorStop(at / (colours.length - 1), colour));
  c.fillStyle = fill;
  c.fillRect(0, 0, W, H);
};
/**
 * Places and sizes come from hashes of the star's number, so they stay put from frame to frame.
 * Only the opacity moves, between 0 and 0.7, with each star shifted by its number so they don't
 * blink together.
 */
const stars = (c: Pen, t: number, most = 90) => {
  for (let at = 0; at < most; at++)
    oval(
      c,
      `rgba(240,240,255,${0.35 + 0.35 * Math.sin(t * 1.5 + at)})`,
      hash2(at, 1, 3) * W,
      hash2(at, 2, 3) * H * 0.5,
      0.6 + hash2(at, 3, 3),
    );
};
const moon = (c: Pen, x: number, y: number, r: number) => {
  glow(c, x, y, r * 4, '#b0c0ff', 0.25);
  oval(c, '#e8e4d0', x, y, r);
  oval(c, '#d0ccb8', x - r * 0.3, y - r * 0.2, r * 0.2);
  oval(c, '#d0ccb8', x + r * 0.35, y + r * 0.3, r * 0.14);
};
/**
 * The ridge is sampled every 8 pixels and closed along the lower edge. The shift is added before
 * the noise is read, so a growing shift slides the ridge to the left without changing its shape.
 */
const hills = (c: Pen, colour: string, base: number, high: number, seed: number, shift = 0) => {
  c.fillStyle = colour;
  c.beginPath();
  c.moveTo(0, H);
  for (let x = 0; x <= W; x += 8) c.lineTo(x, base - fbm((x + shift) * 0.006, seed, seed, 4) * high);
  c.lineTo(W, H);
  c.fill();
};
/**
 * The sprite's own anchor is scaled along with its size, so x and y mark the same point of the
 * thing at any scale. A type without a sprite draws nothing.
 */
const thing = (c: Pen, type: ObjectType, x: number, y: number, scale: number, v = 0, state = '') => {
  const spr = objSprite(type, v, state);
  if (spr) c.drawImage(spr.cv, x - spr.ox * scale, y - spr.oy * scale, spr.w * scale, spr.h * scale);
};
const somebody = (
  c: Pen,
  model: FigureModel,
  x: number,
  y: number,
  scale: number,
  { anim = 'idle' as 'idle' | 'walk', phase = 0, dir = Math.PI / 4 } = {},
) => {
  oval(c, 'rgba(0,0,0,.35)', x + 3, y + 1, 17 * scale, 7 * scale);
  // The model is enlarged before its sprite is made, instead of stretching a finished picture. The
  // phase may be any number: it is wrapped into 0 to 1, so 2.25 becomes 0.25 and -0.25 becomes
  // 0.75.
  put(c, sprite(enlarged(model, scale), anim, ((phase % 1) + 1) % 1, dir), x, y);
};
const east = 0 - Math.PI / 4;
/** The evil itself: small, tired, with a bundle on a stick. */
const evil = (c: Pen, x: number, y: number, scale: number, t: number, isWalking: boolean) => {
  // The spread makes a new object on each call, so the changed colours and the deleted weapon
  // leave the model from modelOf as it was.
  const model: FigureModel = {
    ...modelOf('imp'),
    key: 'wanderer',
    wclass: 'hand',
    combat: false,
    torso: '#3a2c44',
    skin: '#7a5468',
    legs: '#2e2438',
    eyes: '#ffb060',
  };
  delete model.weapon;
  somebody(c, model, x, y, scale, {
    anim: isWalking ? 'walk' : 'idle',
    phase: t * (isWalking ? 1.3 : 0.3),
    dir: isWalking ? east : Math.PI / 4,
  });
  // The bob is 0 when standing. The far end of the stick, the bundle and its dots all add the same
  // value and so move as one, while the near end of the stick stays still.
  const up = Math.sin(t * 8) * (isWalking ? 1.5 : 0);
  line(c, '#5a3c20', 2.4 * scale, [x - 22 * scale, y - (50 + up) * scale], [x + 8 * scale, y - 34 * scale]);
  oval(c, '#a03838', x - 24 * scale, y - (44 + up) * scale, 8 * scale, 9 * scale);
  for (const [dx, dy] of [
    [-3, -2],
    [3, 2],
    [0, 5],
  ] as const)
    oval(c, '#e8d8c0', x + (dx - 24) * scale, y + (dy - 44 - up) * scale, 1.3 * scale);
};

/**
 * Order matters: the widest and darkest layer is painted first and each smaller, brighter one lies
 * on top of it.
 */
const tongues = [
  ['#b02c08', 1],
  ['#f07414', 0.8],
  ['#ffb838', 0.58],
  ['#fff0b0', 0.34],
] as const;
/** Tongues that lick at each other; the hotter ones stand within the others. */
function blaze(c: Pen, x: number, y: number, s: number, t: number): void {
  for (const [colour, size] of tongues) {
    c.fillStyle = clear(colour, 0.9);
    for (let at = -2; at <= 2; at++) {
      // The beat depends on the tongue and not on the layer, so all four colours of one tongue
      // rise and fall together. Speeds run from 3.6 to 6.4 across the five tongues, which keeps
      // them out of step.
      const beat = t * (5 + at * 0.7) + at * 2.1;
      // At scale 1 the outer layer of the middle tongue is 104 to 132 high, and that of the
      // outermost ones 50 to 78.
      const high = (118 - Math.abs(at) * 27 + 14 * Math.sin(beat)) * s * size;
      const wide = (17 - Math.abs(at) * 2) * s * (0.5 + size * 0.5);
      const [foot, sway] = [x + at * 13 * s * (0.6 + size * 0.4), 9 * s * Math.sin(beat * 0.7 + 1)];
      c.beginPath();
      c.moveTo(foot - wide, y - 6 * s);
      c.bezierCurveTo(
        foot - wide * 1.5,
        y - high * 0.5,
        foot + sway * 0.3 - wide * 0.3,
        y - high * 0.6,
        foot + sway,
        y - high,
      );
      c.bezierCurveTo(
        foot + sway * 0.3 + wide * 0.6,
        y - high * 0.6,
        foot + wide * 1.5,
        y - high * 0.4,
        foot + wide,
        y - 6 * s,
      );
      // The path has just reached the right foot; this lower half of an ellipse leads back to the
      // left one and rounds off the base.
      c.ellipse(foot, y - 6 * s, wide, 5 * s, 0, 0, Math.PI);
      c.fill();
    }
  }
}

/**
 * Painted from back to front: glow, logs, flames, sparks. The round line ends are meant for the
 * logs alone, so the cap is set back before the flames.
 */
export function campfire(c: Pen, x: number, y: number, s: number, t: number): void {
  glow(c, x, y - 20 * s, 230 * s, '#ff8030', 0.3 + 0.04 * Math.sin(t * 9));
  c.lineCap = 'round';
  for (const [ax, ay, bx, by] of [
    [-40, 8, 30, -8],
    [-34, -8, 38, 8],
    [-44, 0, 44, 2],
  ] as const) {
    line(c, '#1c1008', 13 * s, [x + ax * s, y + ay * s], [x + bx * s, y + by * s]);
    line(c, '#4a2c14', 9 * s, [x + ax * s, y + (ay - 1) * s], [x + bx * s, y + (by - 1) * s]);
  }
  c.lineCap = 'butt';
  blaze(c, x, y, s, t);
  for (let spark = 0; spark < 14; spark++) {
    // Each spark runs from 0 to 1 at its own pace and starts again. At 1 it is fully transparent,
    // so the jump from the top back to the fire can't be seen.
    const rise = (t * (0.3 + hash2(spark, 1, 2) * 0.3) + hash2(spark, 2, 2)) % 1;
    oval(
      c,
      `rgba(255,180,80,${1 - rise})`,
      x + (hash2(spark, 3, 2) - 0.5) * 70 * s + Math.sin(t * 3 + spark) * 8,
      y - 30 * s - rise * 190 * s,
      1.5,
    );
  }
}

const palisade = (c: Pen, y: number, colour: string) => {
  for (let x = -10; x < W + 20; x += 17) {
    // Leaves the gateway open. Posts stand at -10, 7, 24 and so on: the one at 347 is drawn, those
    // from 364 to 432 are skipped, and 449 is drawn again. The gate leaves in the town scene hang
    // at 352 and 448, so these numbers belong together.
    if (x > 352 && x < 448) continue;
    const top = y - 84 - hash2(x, 1, 1) * 12;
    poly(
      c,
      [
        [x, y],
        [x, top],
        [x + 8, top - 13],
        [x + 16, top],
        [x + 16, y],
      ],
      colour,
      { grad: true, stroke: shade(colour, -0.6) },
    );
  }
};

/**
 * Each painter first covers the whole picture and then works from the back to the front, so moving
 * a call up or down changes what hides what.
 */
const scenes: Readonly<Record<string, Painter>> = {
  campfire: (c, t) => {
    sky(c, '#0a0c20', '#1a1a34', '#2c2028');
    stars(c, t);
    hills(c, '#12141e', 380, 150, 3);
    // The trees come before the ground, which begins at 388 and so covers their feet.
    for (let at = 0; at < 9; at++)
      thing(
        c,
        'deadtree',
        at * 104 - 14 + hash2(at, 1, 8) * 40,
        392 + hash2(at, 2, 8) * 16,
        1.2 + hash2(at, 3, 8) * 0.6,
        at % 4,
      );
    c.fillStyle = '#17120e';
    c.fillRect(0, 388, W, H);
    glow(c, W / 2, 440, 330, '#ff7020', 0.26);
    const party = [
      ['dunmarl', 170, 440],
      ['tarrin', 262, 418],
      ['gudrik', 540, 420],
      ['elderan', 632, 444],
    ] as const;
    for (const [id, x, y] of party) somebody(c, modelOf(id), x, y, 1.7, { phase: t * 0.4 + x });
    campfire(c, W / 2, 446, 1.15, t);
    somebody(c, modelOf('goose'), 470, 474, 1.7, { phase: t * 0.3, dir: Math.PI * 0.75 });
    thing(c, 'tripod', 336, 470, 1.5);
  },
  road: (c, t, share) => {
    sky(c, '#1c1a3c', '#6a3c50', '#d08048', '#f0b060');
    oval(c, '#ffe0a0', 610, 330, 38);
    glow(c, 610, 330, 190, '#ffc070', 0.45);
    // The nearer the ridge, the faster it slides: 3, 8 and 18 per unit of time, with the trees at
    // 22. That gives depth while the walker crosses the picture.
    hills(c, '#4c3348', 380, 150, 5, t * 3);
    hills(c, '#32253a', 420, 130, 9, t * 8);
    hills(c, '#1e1a24', 470, 70, 2, t * 18);
    poly(
      c,
      [
        [0, 500],
        [W, 452],
        [W, 482],
        [0, 560],
      ],
      '#4a3a34',
      { grad: true },
    );
    // Five trees 220 apart fill a loop of exactly 1100, so the spacing holds where it wraps. The
    // second remainder keeps the result positive: for the second tree at t = 20, 220 - 440 = -220
    // becomes 880, and the tree stands at 780.
    for (let at = 0; at < 5; at++)
      thing(c, 'deadtree', ((((at * 220 - t * 22) % 1100) + 1100) % 1100) - 100, 470 - at * 3, 1.1, at % 4);
    evil(c, 120 + share * 520, 512 - share * 28, 1.5, t, true);
  },
  town: (c, t, share) => {
    sky(c, '#141a3a', '#2c3460', '#6a5468');
    stars(c, t, 50);
    moon(c, 160, 100, 26);
    hills(c, '#1e2238', 330, 120, 7);
    c.fillStyle = '#242a20';
    c.fillRect(0, 340, W, H);
    for (const [type, x, y, v] of [
      ['house', 170, 356, 0],
      ['house', 640, 350, 1],
      ['tent', 290, 372, 1],
      ['tent', 530, 368, 0],
    ] as const)
      thing(c, type, x, y, 1, v);
    glow(c, 400, 356, 150, '#ff9040', 0.4);
    flame(c, 400, 366, 2.2, t);
    palisade(c, 420, '#5a4228');
    // Both leaves use the same swing with opposite signs, so they open and close together; their
    // hinged edges at 352 and 448 never move.
    const wave = Math.sin(t * 3) * 14;
    poly(
      c,
      [
        [352, 420],
        [330 + wave, 432],
        [330 + wave, 334],
        [352, 326],
      ],
      '#7a5830',
      { grad: true, stroke: '#2a1a0c' },
    );
    poly(
      c,
      [
        [448, 420],
        [470 - wave, 432],
        [470 - wave, 334],
        [448, 326],
      ],
      '#6a4a28',
      { grad: true, stroke: '#2a1a0c' },
    );
    poly(
      c,
      [
        [360, 420],
        [440, 420],
        [540, H],
        [260, H],
      ],
      '#4a3c2a',
      { grad: true },
    );
    // Walking away is told by size: the figure goes up from 580 to 490 while its scale falls from
    // 1.9 to 1.4.
    somebody(c, portraitModel('paladin'), 400, 580 - share * 90, 1.9 - share * 0.5, {
      anim: 'walk',
      phase: t * 0.9,
      dir: Math.PI * 1.25,
    });
  },
  desert: (c, t) => {
    sky(c, '#5a90c8', '#c8c8a8', '#f0d8a0');
    oval(c, '#fff4d0', 590, 90, 34);
    glow(c, 590, 90, 240, '#fff0b0', 0.5);
    hills(c, '#dcb878', 380, 90, 12, t * 4);
    hills(c, '#c8a060', 430, 80, 15, t * 12);
    hills(c, '#b48c50', 490, 50, 18, t * 30);
    // The wagons keep their places and only bob; the hills sliding left behind them make the
    // journey.
    for (let at = 0; at < 3; at++) {
      const x = 560 - at * 190;
      const bump = Math.sin(t * 5 + at) * 2;
      thing(c, 'wagon', x, 470 + bump + at * 4, 1.05, at % 2);
    }
    somebody(c, modelOf('boar'), 690, 478, 1.7, { anim: 'walk', phase: t * 0.8, dir: east });
    somebody(c, modelOf('dunmarl'), 746, 486, 1.4, { anim: 'walk', phase: t * 0.8, dir: east });
  },
  door: (c, t, share) => {
    sky(c, '#34284c', '#a05a58', '#f0b478');
    hills(c, '#8a6248', 400, 70, 21);
    c.fillStyle = '#a07c50';
    c.fillRect(0, 400, W, H);
    for (let at = 0; at < 16; at++)
      line(c, 'rgba(90,60,36,.35)', 2, [hash2(at, 1, 4) * W, 410 + at * 9], [hash2(at, 1, 4) * W + 90, 408 + at * 9]);
    // Door and chair grow from the same share, which looks like a slow step closer, while their
    // anchor points stay where they are.
    const scale = 2.7 + share * 0.35;
    oval(c, 'rgba(60,30,20,.35)', 470, 474, 130, 16);
    thing(c, 'door', 400, 470, scale);
    glowAt(c, 372, 400, 60 + 8 * Math.sin(t), '#ffd080', 0.16);
    thing(c, 'chair', 515, 482, scale * 0.9);
  },
  stairs: (c, t, share) => {
    c.fillStyle = '#08060a';
    c.fillRect(0, 0, W, H);
    // From the nearest step up to the farthest. Steps are 28 apart but 29 high with their front,
    // so each one laps a pixel over the step below and no gap shows.
    for (let at = 13; at >= 0; at--) {
      const y = 110 + at * 28;
      const light = 0.12 + 0.3 * Math.abs(Math.sin(at * 0.5 + 0.6));
      const [left, right] = [330 - at * 17, 470 + at * 17];
      poly(
        c,
        [
          [left, y],
          [right, y],
          [right + 16, y + 18],
          [left - 16, y + 18],
        ],
        shade('#6a5a50', light - 0.5),
        { grad: true },
      );
      c.fillStyle = shade('#3a302c', light - 0.4);
      c.fillRect(left - 16, y + 18, right - left + 32, 11);
    }
    for (const [x, y, s] of [
      [300, 150, 0.7],
      [512, 190, 0.9],
      [196, 300, 1.2],
      [612, 360, 1.4],
    ] as const) {
      glow(c, x, y, 90 * s, '#ff9040', 0.4);
      flame(c, x, y, 1.3 * s, t + x);
    }
    // One number sets both height and size: from 0.2 to 0.8 the figure comes down from 218 to 392
    // and grows from 1.02 to 1.68.
    const down = 0.2 + share * 0.6;
    somebody(c, portraitModel('barbarian'), 400, 160 + down * 290, 0.8 + down * 1.1, { anim: 'walk', phase: t * 0.8 });
  },
  underground: (c, t) => {
    c.fillStyle = '#0a080c';
    c.fillRect(0, 0, W, H);
    for (let at = 0; at < 7; at++) {
      const x = at * 124 + 28;
      poly(
        c,
        [
          [x - 26, 420],
          [x - 20, 130],
          [x + 20, 130],
          [x + 26, 420],
        ],
        '#2a2430',
        { grad: true },
      );
      c.strokeStyle = '#1e1a26';
      c.lineWidth = 20;
      c.beginPath();
      // The half circle is centred midway between two pillars 124 apart, so with its radius of 60
      // it spans from one to the next.
      c.arc(x + 62, 140, 60, Math.PI, 0);
      c.stroke();
    }
    poly(
      c,
      [
        [0, 410],
        [W, 410],
        [W, H],
        [0, H],
      ],
      '#1a161e',
      { grad: true },
    );
    // Cord, lamp, glow and the tip of the light cone all take this one swing; the foot of the cone
    // stays fixed on the floor.
    const sway = Math.sin(t * 1.1) * 7;
    line(c, '#5a5048', 2, [400, 0], [400 + sway, 190]);
    glow(c, 400 + sway, 200, 230, '#ffd890', 0.5);
    oval(c, '#fff4c8', 400 + sway, 202, 9, 12);
    poly(
      c,
      [
        [120, 448],
        [400 + sway, 210],
        [680, 448],
      ],
      clear('#ffe0a0', 0.06),
    );
    evil(c, 400, 452, 1.9, t, false);
  },
  dawn: (c, t, share) => {
    sky(c, '#40508a', '#c88a90', '#ffd098');
    // The sun climbs from 372 to 312 and is painted before the hills, so it comes up from behind
    // them.
    oval(c, '#fff0c0', 400, 372 - share * 60, 44);
    glow(c, 400, 372 - share * 60, 300, '#ffc080', 0.5);
    hills(c, '#5a5070', 400, 110, 31);
    hills(c, '#44483c', 450, 80, 33);
    c.fillStyle = '#3c4630';
    c.fillRect(0, 470, W, H);
    for (let at = 0; at < 8; at++)
      thing(c, at % 3 ? 'tree' : 'rocks', at * 112 + 20, 470 + hash2(at, 2, 6) * 30, 0.9, at);
    somebody(c, portraitModel('huntress'), 400, 508, 1.6, { phase: t * 0.4, dir: Math.PI * 1.25 });
  },
  goose: (c, t, share) => {
    sky(c, '#20243c', '#54485c', '#a07868');
    hills(c, '#2c2a38', 400, 90, 41);
    c.fillStyle = '#2e3024';
    c.fillRect(0, 410, W, H);
    thing(c, 'well', 250, 450, 2.1);
    // It looks at you.
    const step = Math.max(0, share - 0.6) * 260;
    somebody(c, modelOf('goose'), 430 + step, 478, 4.4 + share * 0.5, {
      anim: step ? 'walk' : 'idle',
      phase: step ? t : t * 0.2,
      dir: step ? east : Math.PI / 4,
    });
  },
};

/**
 * An unknown key gets the campfire, so a film with a wrong name still shows a picture.
 */
export function drawCineScene(c: Pen, key: string, t: number, share: number): void {
  (scenes[key] ?? scenes.campfire!)(c, t, share);
}

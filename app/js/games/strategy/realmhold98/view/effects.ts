/*
 * Draws the short-lived effects of spells, shots and blows on a canvas, and holds the tables that
 * give a spell or a shooter its looks. The tables contain plain Effect records; with elapsed time,
 * two end points and a seed added, one becomes a Running that drawEffect can paint. Nothing is
 * remembered between frames: the time becomes a share from 0 to 1, and the painter for the kind
 * works out the whole picture anew from it. Random numbers restart from the same seed each frame,
 * so a painter must take them in the same number and order whatever the share is, or its particles
 * would jump.
 */
import { mulberry32 } from '#lib/random.ts';

type Pen = CanvasRenderingContext2D;
export type Point = readonly [x: number, y: number];

/** How a spell, a shot or a blow looks. All of it follows from the share of its time that has passed. */
export type EffectKind =
  | 'bolt'
  | 'lob'
  | 'burst'
  | 'rain'
  | 'beam'
  | 'rise'
  | 'sink'
  | 'cloud'
  | 'ring'
  | 'spikes'
  | 'wave'
  | 'sweep'
  | 'swirl'
  | 'lightning'
  | 'shield'
  | 'sleep'
  | 'roots'
  | 'flash'
  | 'slash';
export interface Effect {
  kind: EffectKind;
  colour: string;
  /**
   * Left out, each painter that uses it falls back on a default of its own: white for a burst,
   * near black for a lob, green for roots.
   */
  second?: string;
  /**
   * Must be above zero, since the elapsed time is divided by it; 0 / 0 would give NaN as the
   * share.
   */
  seconds: number;
  /** How large, 1 for a single creature. */
  size?: number;
}

/**
 * An effect under way. Only bolt, lob, wave and lightning read `from`, and wave takes no more than
 * its direction from it; the other painters work around `to` or, like flash, need neither point.
 */
export interface Running extends Effect {
  /**
   * Time passed, in the same unit as `seconds`. Values outside the duration are clamped when
   * drawing.
   */
  t: number;
  from: Point;
  to: Point;
  /**
   * Has to stay the same for the whole life of the effect. A new seed on each frame would scatter
   * the particles afresh and make them flicker.
   */
  seed: number;
}

/**
 * The radius is held at zero or more because arc throws on a negative one. The colour and alpha
 * are whatever the caller has set.
 */
const disc = (pen: Pen, x: number, y: number, radius: number) => {
  pen.beginPath();
  pen.arc(x, y, Math.max(0, radius), 0, 2 * Math.PI);
  pen.fill();
};
/**
 * A cross of two bars one pixel thick with a 2 by 2 heart, so `size` is the length of an arm and
 * not the full width.
 */
const star = (pen: Pen, x: number, y: number, size: number) => {
  pen.fillRect(x - size, y - 0.5, size * 2, 1);
  pen.fillRect(x - 0.5, y - size, 1, size * 2);
  pen.fillRect(x - 1, y - 1, 2, 2);
};
/**
 * Fast at first and slow at the end: a share of 0.5 already gives 0.75, and 0.9 gives 0.99.
 */
const ease = (share: number) => 1 - (1 - share) ** 2;

/**
 * `chance` yields the seeded numbers from 0 up to 1. Painters may leave alpha, line width and line
 * cap changed, as drawEffect restores them.
 */
type Painter = (pen: Pen, effect: Running, share: number, chance: () => number) => void;

/**
 * The Record over EffectKind makes the compiler demand a painter for every kind, so a new kind
 * needs an entry here before it will build.
 */
const painters: Readonly<Record<EffectKind, Painter>> = {
  /** Flies straight, with a tail. */
  bolt(pen, { from, to, colour, second = '#ffffff', size = 1 }, share, chance) {
    const [x, y] = [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
    // One tail step is 2% of the whole path, so the seven discs trail over 14% of it, and a longer
    // shot gets a longer tail. The step ignores the share, so at the start the tail reaches back
    // behind `from`.
    const [dx, dy] = [(to[0] - from[0]) * 0.02, (to[1] - from[1]) * 0.02];
    // Runs from the far end to the near one, so that the larger and stronger discs cover the
    // fainter: alpha goes from 0.08 at step 7 to 0.44 at step 1.
    for (let at = 7; at > 0; at--) {
      pen.globalAlpha = 0.5 - at * 0.06;
      pen.fillStyle = colour;
      disc(pen, x - dx * at + chance() * 3 - 1.5, y - dy * at + chance() * 3 - 1.5, (5 - at * 0.4) * size);
    }
    pen.globalAlpha = 1;
    pen.fillStyle = colour;
    disc(pen, x, y, 5 * size);
    pen.fillStyle = second;
    disc(pen, x - 1, y - 1, 2.6 * size);
  },
  /** Flies in an arc. */
  lob(pen, { from, to, colour, second = '#2a2018', size = 1 }, share) {
    const x = from[0] + (to[0] - from[0]) * share;
    // The arc grows with the horizontal distance and is capped at 90. A throw over 200 pixels
    // rises 64, the cap is met at 304, and a straight vertical throw still bows by 14.
    const high = Math.min(90, Math.abs(to[0] - from[0]) * 0.25 + 14);
    // The sine is zero at both ends, so the arc starts exactly at `from` and lands exactly at
    // `to`.
    const y = from[1] + (to[1] - from[1]) * share - Math.sin(share * Math.PI) * high;
    pen.fillStyle = second;
    disc(pen, x, y, 4.6 * size);
    pen.fillStyle = colour;
    disc(pen, x - 1, y - 1, 3 * size);
  },
  burst(pen, { to, colour, second = '#ffffff', size = 1 }, share, chance) {
    const reach = 34 * size;
    pen.globalAlpha = 1 - share;
    pen.fillStyle = second;
    disc(pen, to[0], to[1], reach * 0.5 * (1 - share));
    // The size sets the number of sparks as well as their reach: 26 at size 1, and 19 at size 0.7,
    // since the loop runs while `at` is below 18.2.
    for (let at = 0; at < 26 * size; at++) {
      const angle = chance() * 2 * Math.PI;
      // Each spark has its own final distance, from 0.4 to 1.1 of the reach, and ease makes it
      // dart out and then slow down. Below, the height is flattened to 0.75 and the whole cloud
      // drifts up by 8.
      const far = reach * ease(share) * (0.4 + chance() * 0.7);
      pen.fillStyle = at % 3 ? colour : second;
      disc(
        pen,
        to[0] + Math.cos(angle) * far,
        to[1] + Math.sin(angle) * far * 0.75 - share * 8,
        (1 - share) * (3 + chance() * 5) * Math.min(1.4, size),
      );
    }
  },
  rain(pen, { to, colour, second = '#fff0a0', size = 1 }, share, chance) {
    for (let at = 0; at < 15 * size; at++) {
      const start = chance() * 0.6;
      // A drop's own clock: below 0 it waits, from 0 to 1 it falls, from 1 to 2 it splashes, and
      // after that it is gone. With start 0.3 and share 0.475 it is at 0.5, halfway down. The
      // latest starters only reach about 1.14, so their splash is cut short by the end.
      const way = (share - start) / 0.35;
      // The place is drawn before the waiting drops are skipped. Skipping first would use fewer
      // random numbers early on and shift every later drop once this one starts.
      const [x, y] = [to[0] + (chance() - 0.5) * 110 * size, to[1] + (chance() - 0.5) * 70 * size];
      if (way < 0) continue;
      if (way < 1) {
        pen.globalAlpha = 0.9;
        pen.fillStyle = colour;
        for (let tail = 0; tail < 5; tail++)
          disc(pen, x + (1 - way) * 60 + tail * 3, y - (1 - way) * 200 - tail * 10, 4.6 - tail * 0.8);
        pen.fillStyle = second;
        disc(pen, x + (1 - way) * 60, y - (1 - way) * 200, 2.4);
      } else if (way < 2) {
        // Fades from full to nothing while the splash widens to a radius of 15.
        pen.globalAlpha = 2 - way;
        pen.fillStyle = colour;
        disc(pen, x, y, (way - 1) * 15);
        pen.fillStyle = second;
        disc(pen, x, y, (way - 1) * 7);
      }
    }
  },
  /** Light that falls from above. */
  beam(pen, { to, colour, second = '#ffffff', size = 1 }, share, chance) {
    const wide = Math.sin(share * Math.PI) * 17 * size;
    // The gradient begins at the top edge of the canvas, not at the target, so the light seems to
    // come from outside the picture and is strongest at the ground.
    const fill = pen.createLinearGradient(0, 0, 0, to[1] + 14);
    // Adds a zero alpha to the colour, which works only for the six-digit form #rrggbb. A named or
    // short colour would make addColorStop throw or mean something else.
    fill.addColorStop(0, `${colour}00`);
    fill.addColorStop(1, colour);
    pen.globalAlpha = 0.75;
    pen.fillStyle = fill;
    pen.fillRect(to[0] - wide, 0, wide * 2, to[1] + 14);
    pen.fillStyle = second;
    pen.fillRect(to[0] - wide * 0.3, 0, wide * 0.6, to[1] + 14);
    pen.globalAlpha = 1 - share;
    for (let at = 0; at < 14; at++)
      star(pen, to[0] + (chance() - 0.5) * 60, to[1] + 10 - share * 60 * chance(), 2 + chance() * 3);
  },
  rise(pen, { to, colour, second = '#ffffff', size = 1 }, share, chance) {
    for (let at = 0; at < 20 * size; at++) {
      const x = to[0] + (chance() - 0.5) * 46 * size;
      // Every star has its own phase and starts again at the bottom when it passes 1: phase 0.8 at
      // share 0.5 gives 0.3, or 19 pixels up from the base. The common fade hides the start and
      // the end, not these wraps.
      const y = to[1] + 16 - ((share + chance()) % 1) * 64;
      pen.globalAlpha = Math.sin(share * Math.PI);
      pen.fillStyle = at % 3 ? colour : second;
      star(pen, x, y, 1.6 + chance() * 3);
    }
  },
  sink(pen, { to, colour, second = '#201828', size = 1 }, share, chance) {
    for (let at = 0; at < 18 * size; at++) {
      const x = to[0] + (chance() - 0.5) * 46 * size;
      // The same wrapping as in rise, but downwards, from 44 above the target to 14 below it. Each
      // piece is a stem with a wider foot.
      const y = to[1] - 44 + ((share + chance()) % 1) * 58;
      pen.globalAlpha = Math.sin(share * Math.PI) * 0.9;
      pen.fillStyle = at % 3 ? colour : second;
      pen.fillRect(x, y, 2, 7);
      pen.fillRect(x - 1, y + 5, 4, 2);
    }
  },
  cloud(pen, { to, colour, second = '#ffffff', size = 1 }, share, chance) {
    pen.globalAlpha = Math.sin(share * Math.PI) * 0.55;
    for (let at = 0; at < 16 * size; at++) {
      // The puffs keep their distance and turn together by 2 radians over the whole time.
      const angle = chance() * 6.28 + share * 2;
      const far = 26 * size * chance();
      pen.fillStyle = at % 4 ? colour : second;
      disc(pen, to[0] + Math.cos(angle) * far, to[1] - 8 + Math.sin(angle) * far * 0.7, 8 + chance() * 9);
    }
  },
  ring(pen, { to, colour, second = '#ffffff', size = 1 }, share, chance) {
    for (let at = 0; at < 6; at++) {
      const angle = (at / 6) * 2 * Math.PI;
      // Six spots on a flattened ellipse. The size moves them outwards but leaves the puffs at
      // each spot as large as before.
      const [x, y] = [to[0] + Math.cos(angle) * 48 * size, to[1] + Math.sin(angle) * 34 * size];
      pen.globalAlpha = 1 - share;
      for (let bit = 0; bit < 7; bit++) {
        pen.fillStyle = bit % 3 ? colour : second;
        disc(
          pen,
          x + (chance() - 0.5) * 34 * ease(share),
          y + (chance() - 0.5) * 28 * ease(share) - share * 14,
          (1 - share) * 6,
        );
      }
    }
  },
  spikes(pen, { to, colour, second = '#ffffff', size = 1 }, share, chance) {
    // Up in the first 0.3 of the time, full height until 0.7, then down again: a share of 0.15 or
    // 0.85 gives half height.
    const high = share < 0.3 ? share / 0.3 : share > 0.7 ? (1 - share) / 0.3 : 1;
    for (let at = 0; at < 7 * size; at++) {
      const [x, y] = [to[0] + (chance() - 0.5) * 52 * size, to[1] + 14 + (chance() - 0.5) * 20 * size];
      const up = (26 + chance() * 28) * high;
      pen.fillStyle = colour;
      pen.beginPath();
      pen.moveTo(x - 6, y);
      pen.lineTo(x + (chance() - 0.5) * 10, y - up);
      pen.lineTo(x + 6, y);
      pen.fill();
      pen.fillStyle = second;
      pen.fillRect(x - 1, y - up * 0.7, 1.5, up * 0.6);
    }
  },
  wave(pen, { from, to, colour, second = '#e0f4ff', size = 1 }, share) {
    // With both points on the same column it rolls to the right.
    const way = to[0] >= from[0] ? 1 : -1;
    // The swell peaks at a share of about 0.43 and is spent at about 0.87. The alpha hangs on it
    // too, so nothing shows after that.
    const rise = Math.sin(Math.min(1, share * 1.15) * Math.PI);
    pen.save();
    pen.translate(to[0] + way * (share * 130 - 70), to[1] + 12);
    // A negative horizontal scale mirrors the shape, so the curves below are written once for a
    // wave that rolls right. The translate has to come first, or the offset would be scaled and
    // mirrored as well.
    pen.scale(way * size, size);
    pen.globalAlpha = Math.min(1, rise * 1.6);
    const tall = 16 + rise * 44;
    // The back, the curl that falls forward, and the foam on it.
    for (const [tone, inset] of [
      [colour, 0],
      ['rgba(255,255,255,0.28)', 7],
    ] as const) {
      pen.fillStyle = tone;
      pen.beginPath();
      pen.moveTo(-52 + inset * 2, 0);
      pen.quadraticCurveTo(-16, -2, -4, -tall + inset);
      pen.quadraticCurveTo(14, -tall - 10 + inset, 28 - inset, -tall * 0.62);
      pen.quadraticCurveTo(8, -tall * 0.66, 14, 0);
      pen.fill();
    }
    pen.fillStyle = second;
    // Each pass puts one blob along the crest and one along the foot. The remainders vary their
    // radii without using random numbers.
    for (let drop = 0; drop < 9; drop++) {
      const along = drop / 8;
      pen.beginPath();
      pen.arc(
        -6 + along * 36,
        -tall * (1 - along * 0.34) - 4 * Math.sin(along * Math.PI),
        3.4 + (drop % 3),
        0,
        2 * Math.PI,
      );
      pen.arc(-44 + drop * 8, -1, 2.6 + (drop % 2), 0, 2 * Math.PI);
      pen.fill();
    }
    pen.restore();
  },
  /** A blade that goes through all of it. */
  sweep(pen, { to, colour, second = '#ffffff', size = 1 }, share) {
    pen.lineCap = 'round';
    for (const [tone, width] of [
      [colour, 9],
      [second, 3],
    ] as const) {
      pen.globalAlpha = 1 - share * 0.8;
      pen.strokeStyle = tone;
      pen.lineWidth = width * size;
      pen.beginPath();
      // The front end of the stroke turns faster than the back end, so the arc grows from 1.2 to
      // 2.6 radians while it swings over the top and down on the right.
      pen.arc(to[0], to[1] - 12, 34 * size, -2.8 + share * 2, -1.6 + share * 3.4);
      pen.stroke();
    }
    pen.lineWidth = 1;
  },
  swirl(pen, { to, colour, second = '#ffffff', size = 1 }, share) {
    for (let at = 0; at < 34 * size; at++) {
      // Neighbouring dots stand 0.42 radians apart and ever farther out, which makes a spiral. It
      // turns by 9 radians in all and draws in to 0.4 of its width. A larger size adds dots and
      // also spreads them, so it grows in both ways.
      const turn = at * 0.42 + share * 9;
      const far = (at * 1.1 + 4) * (1 - share * 0.6);
      pen.globalAlpha = Math.sin(share * Math.PI);
      pen.fillStyle = at % 4 ? colour : second;
      disc(pen, to[0] + Math.cos(turn) * far * size, to[1] - 8 + Math.sin(turn) * far * 0.66 * size, 2.6);
    }
  },
  lightning(pen, { from, to, colour, second = '#ffffff', size = 1 }, share, chance) {
    pen.globalAlpha = share < 0.7 ? 1 : (1 - share) / 0.3;
    // The two ends stay exact and only the seven points between are shaken, by up to 13 pixels
    // each way. The seed keeps the zigzag still while it fades over the last 0.3.
    const points: Point[] = [from];
    for (let at = 1; at < 8; at++) {
      const part = at / 8;
      points.push([
        from[0] + (to[0] - from[0]) * part + (chance() - 0.5) * 26,
        from[1] + (to[1] - from[1]) * part + (chance() - 0.5) * 26,
      ]);
    }
    points.push(to);
    for (const [tone, width] of [
      [colour, 6],
      [second, 2],
    ] as const) {
      pen.strokeStyle = tone;
      pen.lineWidth = width * size;
      pen.beginPath();
      // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
      for (const [x, y] of points) pen.lineTo(x, y);
      pen.stroke();
    }
    pen.lineWidth = 1;
  },
  shield(pen, { to, colour, second = '#ffffff', size = 1 }, share) {
    pen.globalAlpha = Math.sin(share * Math.PI) * 0.55;
    pen.fillStyle = colour;
    pen.beginPath();
    pen.ellipse(to[0], to[1] - 14, 28 * size, 38 * size, 0, 0, 2 * Math.PI);
    pen.fill();
    pen.globalAlpha = Math.sin(share * Math.PI);
    pen.strokeStyle = second;
    pen.lineWidth = 2;
    // Strokes the same ellipse that was filled above, as no new path has been begun in between.
    pen.stroke();
    pen.lineWidth = 1;
  },
  sleep(pen, { to, colour }, share) {
    pen.fillStyle = colour;
    for (let at = 0; at < 3; at++) {
      // The three letters follow one another at 0.3 apart and start again at the bottom after 1.
      // Each grows from 4 to 11 and fades as it climbs.
      const up = (share + at * 0.3) % 1;
      // The letter's own size; the one in the effect has no influence here.
      const size = 4 + up * 7;
      const [x, y] = [to[0] + 10 + up * 14 + Math.sin(up * 9) * 4, to[1] - 40 - up * 32];
      pen.globalAlpha = 1 - up;
      pen.fillRect(x, y, size, 2);
      pen.fillRect(x, y + size, size, 2);
      // The slanting stroke of the Z, as small squares from the upper right to the lower left.
      for (let step = 0; step < size; step++) pen.fillRect(x + size - step - 1, y + step, 2, 2);
    }
  },
  roots(pen, { to, colour, second = '#70b060', size = 1 }, share) {
    // Fully grown at a share of about 0.42; the fade begins at 0.8, so the roots hold for a while
    // in between.
    const high = Math.min(1, share * 2.4);
    pen.lineCap = 'round';
    for (let at = 0; at < 6; at++) {
      const x = to[0] + (at - 2.5) * 9 * size;
      pen.globalAlpha = share > 0.8 ? (1 - share) * 5 : 1;
      pen.strokeStyle = at % 2 ? colour : second;
      pen.lineWidth = 4;
      pen.beginPath();
      pen.moveTo(x, to[1] + 16);
      // Odd and even roots bend to opposite sides. Only the tip rises with `high`; the size
      // spreads the roots apart but makes them no taller.
      pen.quadraticCurveTo(x + (at % 2 ? 14 : -14), to[1] + 2, x + (at % 2 ? -4 : 4), to[1] + 16 - 40 * high);
      pen.stroke();
    }
    pen.lineWidth = 1;
  },
  flash(pen, { colour }, share) {
    pen.globalAlpha = (1 - share) * 0.5;
    pen.fillStyle = colour;
    // Covers a fixed area from the origin, whatever the target is.
    pen.fillRect(0, 0, 800, 496);
  },
  slash(pen, { to, colour }, share) {
    pen.globalAlpha = 1 - share;
    pen.strokeStyle = colour;
    pen.lineWidth = 3;
    pen.beginPath();
    pen.moveTo(to[0] - 16, to[1] - 32 + share * 6);
    pen.lineTo(to[0] + 16, to[1] + 2 + share * 6);
    pen.stroke();
    pen.lineWidth = 1;
  },
};

/**
 * Paints one frame and changes nothing in the effect. An age of 0.35 out of 0.7 seconds gives
 * share 0.5; a later age stays at 1, where a bolt is still drawn at its target, so leaving out
 * finished effects is up to the caller.
 */
export function drawEffect(pen: Pen, effect: Running): void {
  const share = Math.max(0, Math.min(1, effect.t / effect.seconds));
  pen.save();
  // A fresh generator on each call, so that every frame sees the same numbers in the same order.
  painters[effect.kind](pen, effect, share, mulberry32(effect.seed));
  pen.restore();
}

/**
 * Written as six hex digits because the beam painter appends an alpha to them. The keys also make
 * up the type of school names.
 */
const schoolColours = {
  yasna: '#ffe890',
  morok: '#b0a4f0',
  zhar: '#ff8a28',
  tlen: '#a4cc58',
  glub: '#78c8f8',
  road: '#f0c878',
} as const;
type SchoolName = keyof typeof schoolColours;
/**
 * Builds a table entry in the colour of its school. Without a second colour the key is left out
 * altogether, and the painter's default applies.
 */
const of = (school: SchoolName, kind: EffectKind, seconds = 0.7, size = 1, second?: string): Effect => ({
  kind,
  colour: schoolColours[school],
  seconds,
  size,
  ...(second && { second }),
});

/** What each spell looks like, one part after the other. Those that fly end with what they do. */
export const spellEffects: Readonly<Record<string, readonly Effect[]>> = {
  bless: [of('yasna', 'rise', 0.8)],
  mend: [of('yasna', 'beam', 0.6, 0.8), of('yasna', 'rise', 0.6, 1, '#ff9090')],
  swift: [of('yasna', 'swirl', 0.6, 0.8)],
  amulet: [of('yasna', 'shield', 0.8)],
  ray: [of('yasna', 'beam', 0.7, 1.2)],
  clearwater: [of('glub', 'rise', 0.5), of('yasna', 'burst', 0.4, 0.7)],
  cheer: [of('yasna', 'flash', 0.5), of('yasna', 'rise', 0.8)],
  returning: [of('yasna', 'beam', 0.9, 1.5), of('yasna', 'rise', 0.7)],
  outofturn: [of('yasna', 'lightning', 0.4, 0.7), of('yasna', 'swirl', 0.4)],
  noon: [of('yasna', 'flash', 0.7), of('yasna', 'burst', 0.7, 2.3)],
  fog: [of('morok', 'cloud', 1)],
  slow: [of('morok', 'sink', 0.9)],
  slumber: [of('morok', 'cloud', 0.5, 0.8), of('morok', 'sleep', 0.9)],
  swap: [of('morok', 'swirl', 0.7, 1.2)],
  double: [of('morok', 'swirl', 0.6), of('morok', 'flash', 0.2)],
  terror: [of('morok', 'cloud', 0.6, 1, '#302050'), of('morok', 'burst', 0.4, 0.9)],
  nightfall: [{ kind: 'flash', colour: '#100c30', seconds: 0.8 }, of('morok', 'sink', 0.7, 1, '#100c30')],
  fury: [of('morok', 'swirl', 0.5, 1, '#ff4040'), of('morok', 'burst', 0.4, 0.8, '#ff4040')],
  treason: [of('morok', 'sweep', 0.5, 1, '#ff4040'), of('morok', 'cloud', 0.6)],
  quagmire: [of('morok', 'flash', 0.5), of('morok', 'sink', 0.8)],
  sparkle: [of('zhar', 'bolt', 0.4, 0.8), of('zhar', 'burst', 0.35, 0.8)],
  frenzy: [of('zhar', 'rise', 0.7, 1, '#ff4020')],
  fireball: [of('zhar', 'bolt', 0.5, 2), of('zhar', 'burst', 0.7, 2.2, '#fff0a0')],
  coals: [of('zhar', 'rain', 0.8, 0.6)],
  brazier: [of('zhar', 'shield', 0.8, 1, '#ffd060')],
  dragonbreath: [of('zhar', 'bolt', 0.35, 2.6), of('zhar', 'burst', 0.6, 1.9, '#fff0a0')],
  chainfire: [of('zhar', 'lightning', 0.5, 1.2, '#fff0a0')],
  smoulder: [of('zhar', 'cloud', 0.9, 1, '#ff6020')],
  firerain: [of('zhar', 'rain', 1.3, 1.7)],
  sunfall: [of('zhar', 'flash', 0.4), of('zhar', 'beam', 0.5, 2.2), of('zhar', 'burst', 0.8, 2, '#ffffff')],
  weakness: [of('tlen', 'sink', 0.8)],
  jinx: [of('tlen', 'swirl', 0.8, 0.8, '#203010')],
  rot: [of('tlen', 'cloud', 0.9)],
  sip: [of('tlen', 'swirl', 0.6, 1, '#d03040'), of('tlen', 'burst', 0.4, 0.7, '#d03040')],
  rust: [of('tlen', 'sink', 0.8, 1, '#b06030')],
  kurgancurse: [of('tlen', 'roots', 0.8, 1, '#e8e0c8')],
  bonedance: [of('tlen', 'spikes', 0.7, 0.9, '#f4ecd4'), of('tlen', 'rise', 0.6)],
  deathring: [of('tlen', 'ring', 0.9, 1, '#e8f0c8')],
  locusts: [of('tlen', 'flash', 0.6), of('tlen', 'cloud', 0.9, 1.4)],
  harvest: [of('tlen', 'sweep', 0.6, 1.6, '#f4ffd8')],
  icicle: [of('glub', 'bolt', 0.4, 0.9), of('glub', 'spikes', 0.5, 0.7)],
  wave: [of('glub', 'wave', 0.7, 1.1)],
  waterskin: [of('glub', 'shield', 0.8)],
  chill: [of('glub', 'cloud', 0.5, 0.9), of('glub', 'spikes', 0.6, 0.9)],
  thicketspell: [{ kind: 'roots', colour: '#4c8c3c', seconds: 0.7 }],
  icewall: [of('glub', 'spikes', 0.7, 1.3)],
  icering: [of('glub', 'ring', 0.8, 1, '#ffffff')],
  yesterday: [of('glub', 'swirl', 1, 1.1)],
  roots: [of('glub', 'roots', 0.9, 1.1, '#3c8898')],
  maelstrom: [of('glub', 'swirl', 1.1, 2.4), of('glub', 'burst', 0.4, 1.8)],
  farsight: [of('road', 'ring', 0.8, 1.2)],
  callboat: [{ kind: 'wave', colour: '#78b8e8', seconds: 0.9 }],
  shortway: [of('road', 'swirl', 0.7)],
  whisper: [of('road', 'cloud', 0.8, 0.8, '#a0d080')],
  waterwalk: [of('road', 'wave', 0.6, 0.8), of('glub', 'rise', 0.6)],
  moongate: [of('road', 'beam', 0.8, 1.4), of('road', 'flash', 0.3)],
  flight: [of('road', 'rise', 0.9, 1.3)],
  provender: [of('road', 'rise', 0.8, 1, '#ff9060')],
};

/** What flies when somebody shoots. */
export const shots: Readonly<Record<string, Effect>> = {
  arrow: { kind: 'bolt', colour: '#c8a070', second: '#f0ece0', seconds: 0.28, size: 0.45 },
  stone: { kind: 'lob', colour: '#b8b4ac', seconds: 0.5, size: 1 },
  flask: { kind: 'lob', colour: '#90f070', second: '#e0ffe0', seconds: 0.45, size: 0.9 },
  bomb: { kind: 'lob', colour: '#ff9040', second: '#201c20', seconds: 0.5, size: 1.3 },
  bullet: { kind: 'bolt', colour: '#ffd080', second: '#ffffff', seconds: 0.16, size: 0.5 },
  rocket: { kind: 'bolt', colour: '#ff7030', second: '#ffffff', seconds: 0.4, size: 1.1 },
  magic: { kind: 'bolt', colour: '#a0c8ff', second: '#ffffff', seconds: 0.34, size: 0.9 },
  light: { kind: 'lightning', colour: '#fff0a0', seconds: 0.35, size: 1.3 },
  quill: { kind: 'bolt', colour: '#e8e4f4', second: '#302848', seconds: 0.28, size: 0.45 },
  thorn: { kind: 'bolt', colour: '#88a048', second: '#e8d8a0', seconds: 0.26, size: 0.45 },
};
/**
 * Only shooters with something other than an arrow need an entry. A value has to be a key of
 * `shots`, as the lookup below takes for granted that it finds one.
 */
const shotOf: Readonly<Record<string, keyof typeof shots>> = {
  alchemist: 'flask',
  blaster: 'bomb',
  apothecary: 'flask',
  lightbearer: 'light',
  crone: 'magic',
  spinner: 'magic',
  keener: 'magic',
  hedgehog: 'thorn',
  porcupine: 'thorn',
  pinehog: 'stone',
  woodwife: 'thorn',
  berrywife: 'flask',
  thornwife: 'thorn',
  flint: 'stone',
  gunner: 'bullet',
  mortarman: 'bomb',
  rocketeer: 'rocket',
  postpelican: 'stone',
  gunturtle: 'bomb',
  quill: 'quill',
  censor: 'quill',
  notary: 'quill',
  swamphags: 'flask',
  hermits: 'light',
};
/**
 * Returns the shared table entry itself, so copy it before adding the fields of a running effect.
 */
export const shotEffect = (unit: string): Effect => shots[shotOf[unit] ?? 'arrow']!;

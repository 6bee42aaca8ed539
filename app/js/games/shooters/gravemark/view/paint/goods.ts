/*
 * Draws the sprites of things to pick up and of furniture, and hands each finished picture to the
 * caller's put function under a four-letter code plus a frame letter. The usual path goes through
 * lying, which makes the Pic, sets its ground point, runs a drawing function on it and finishes it
 * with an edge pass. Frames of one thing come from a loop whose index shifts a colour step, an
 * angle or a height, and also picks the letter. Small helpers such as crate, rounds and limb
 * strokes are shared between sprites, and the order of the strokes decides what covers what.
 * Nothing is returned; put receives everything.
 */
import { blob, edge, limb, line, poly, text3 } from './marks.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

type Put = (name: string, pic: Pic) => void;
/**
 * Works by changing the picture it is given. Whatever it returns is ignored, so a drawing function
 * that built its own Pic would have no effect.
 */
type Draw = (pic: Pic) => void;

/** A small thing on the ground. */
const lying = (w: number, h: number, draw: Draw): Pic => {
  // The origin is the middle of the bottom edge, one past the last row, so things of different
  // heights stand on the same ground.
  const pic = new Pic(w, h).origin(w / 2, h);
  draw(pic);
  // The edge pass comes after the drawing because it needs the finished shape; marks added later
  // would go without it.
  return edge(pic, 3);
};

/**
 * A box lit from the left: the body loses one step per ten pixels, and its bottom row two more.
 * With base 7 and width 28 the right end is at 7 - 2.7 = 4.3.
 */
function crate(pic: Pic, x: number, y: number, w: number, h: number, ramp: number, base = 7): void {
  pic.rect(x, y, w, h, (px, py) => C(ramp, base - (px - x) / 10 - (py === y + h - 1 ? 2 : 0)));
  // The lid overpaints the top three rows of the body, four steps up, so it must come second.
  pic.rect(x, y, w, 3, (px) => C(ramp, base + 4 - (px - x) / 14));
}

/**
 * A row of cartridges four pixels apart. The y given is the foot and tall counts upwards; x is the
 * centre of the first one.
 */
const rounds = (pic: Pic, x: number, y: number, count: number, ramp: number, tall: number) => {
  for (let at = 0; at < count; at++) {
    limb(pic, x + at * 4, y, x + at * 4, y - tall, 1.6, 1.6, ramp, 9);
    // The yellow base is drawn over the foot of the case just made, so swapping the two strokes
    // would hide it.
    limb(pic, x + at * 4, y - 1, x + at * 4, y, 1.6, 1.6, R.YELLOW, 10);
  }
};

function key(put: Put, code: string, ramp: number): void {
  for (const lit of [0, 1]) {
    put(
      `${code}${'AB'[lit]}`,
      lying(20, 20, (pic) => {
        // The second frame lifts the card from step 8 to 12, and its lower strip from 4 to 8.
        // Photo, lines and clip keep their steps, so just the coloured part blinks.
        const base = 8 + lit * 4;
        pic
          .rect(3, 3, 14, 10, C(ramp, base))
          .rect(5, 5, 5, 6, C(R.TAN, 12))
          .rect(12, 5, 3, 1, C(R.TAN, 13))
          .rect(12, 8, 3, 1, C(R.TAN, 13));
        pic.rect(8, 0, 4, 4, C(R.STEEL, 10)).rect(3, 13, 14, 2, C(ramp, base - 4));
        blob(pic, 7.5, 8, 1.6, 1.8, R.SKIN, 8, 4);
      }),
    );
  }
}

function skullKey(put: Put): void {
  for (const lit of [0, 1]) {
    put(
      `KEYR${'AB'[lit]}`,
      lying(20, 24, (pic) => {
        blob(pic, 10, 8, 7, 7, R.RED, 8 + lit * 4, 5);
        pic.rect(6, 12, 8, 4, C(R.RED, 7 + lit * 4));
        // The eyes jump from step 1 to 15 between the frames, much further than the skull's own
        // four steps.
        for (const x of [7, 13]) blob(pic, x, 8, 2, 2.4, R.GRAY, lit ? 15 : 1, 1);
        pic.rect(9, 16, 2, 8, C(R.RED, 9)).rect(11, 19, 3, 2, C(R.RED, 9)).rect(11, 22, 3, 2, C(R.RED, 9));
      }),
    );
  }
}

/**
 * Fixes the height at 16, so drawings for it must fit rows 0 to 15. GBIGA needs 24 rows and calls
 * lying itself.
 */
const gunOnFloor = (w: number, draw: Draw) => lying(w, 16, draw);

/**
 * Makes one frame per letter in letters, each a step up from the one before: with four letters the
 * ball goes from 7 to 10 and the face from 10 to 13.
 */
function sphere(put: Put, code: string, ramp: number, letters: string): void {
  [...letters].forEach((letter, at) => {
    // The origin lies at row 36 of a picture 34 rows high, so the sphere hovers two pixels above
    // its ground point instead of resting on it.
    const pic = new Pic(28, 34).origin(14, 36);
    blob(pic, 14, 16, 12, 12, ramp, 7 + at, 6);
    blob(pic, 14, 15, 6, 6.5, R.TAN, 10 + at, 4);
    for (const x of [11.5, 16.5]) blob(pic, x, 14, 1.4, 1.8, R.GRAY, 1, 1);
    put(code + letter, edge(pic, 2));
  });
}

/**
 * Draws the whole set in one call and passes it on piece by piece; there is no way to ask for a
 * single sprite.
 */
export function paintGoods(put: Put): void {
  put(
    'MAGZA',
    lying(12, 14, (pic) => crate(pic, 2, 2, 8, 11, R.STEEL)),
  );
  put(
    'BULBA',
    lying(30, 18, (pic) => {
      crate(pic, 1, 4, 28, 13, R.OLIVE);
      rounds(pic, 5, 9, 6, R.ORANGE, 4);
    }),
  );
  put(
    'SHLSA',
    lying(20, 10, (pic) => rounds(pic, 3, 8, 4, R.RED, 5)),
  );
  put(
    'SHLBA',
    lying(32, 16, (pic) => {
      crate(pic, 1, 4, 30, 11, R.RED);
      rounds(pic, 5, 6, 6, R.TAN, 3);
    }),
  );
  // The rows are fixed, from the nose at 3 to the tail at 22, so a picture using it needs about 26
  // rows. Just the column can be chosen.
  const warhead = (pic: Pic, x: number) => {
    limb(pic, x, 22, x, 10, 3, 3, R.OLIVE, 7);
    limb(pic, x, 9, x, 3, 3, 0.8, R.RED, 9);
  };
  put(
    'RKT1A',
    lying(12, 26, (pic) => warhead(pic, 6)),
  );
  put(
    'RKTBA',
    lying(46, 26, (pic) => {
      [6, 14, 22, 30, 38].forEach((x) => {
        warhead(pic, x);
      });
      // The crate comes after the rockets and hides them from row 14 down, so they seem to stand
      // in it. BULBA and SHLBA do the reverse and put the rounds over the crate.
      crate(pic, 1, 14, 44, 11, R.BROWN);
    }),
  );
  const battery = (pic: Pic, x: number, y: number) => {
    crate(pic, x, y, 14, 11, R.GRAY, 5);
    pic.rect(x + 2, y + 4, 10, 4, C(R.CYAN, 12));
  };
  put(
    'BATTA',
    lying(18, 14, (pic) => battery(pic, 2, 2)),
  );
  put(
    'BATBA',
    lying(34, 22, (pic) => {
      battery(pic, 2, 9);
      battery(pic, 18, 9);
      // The top battery ends at row 10 while the lower two begin at row 9, so it goes last to rest
      // on their lids.
      battery(pic, 10, 0);
    }),
  );
  put(
    'RUCKA',
    lying(24, 28, (pic) => {
      limb(pic, 12, 20, 12, 10, 9, 8, R.OLIVE, 7);
      crate(pic, 6, 14, 12, 9, R.OLIVE, 6);
      limb(pic, 6, 5, 18, 5, 2.6, 2.6, R.TAN, 8);
    }),
  );

  put(
    'GSAWA',
    gunOnFloor(46, (pic) => {
      crate(pic, 2, 5, 18, 9, R.ORANGE, 9);
      pic.rect(20, 7, 24, 5, C(R.STEEL, 10));
      // The teeth cover rows 5 to 13 and the blade rows 7 to 11, so they stick out by two rows on
      // both sides.
      [22, 26, 30, 34, 38, 42].forEach((x) => {
        pic.rect(x, 5, 2, 9, C(R.GRAY, 4));
      });
    }),
  );
  put(
    'GPMPA',
    gunOnFloor(54, (pic) => {
      limb(pic, 18, 7, 51, 5, 1.6, 1.6, R.STEEL, 8);
      limb(pic, 28, 9, 40, 8, 2.4, 2.4, R.BROWN, 8);
      limb(pic, 3, 12, 17, 8, 3.4, 2.4, R.BROWN, 7);
    }),
  );
  put(
    'GTWNA',
    gunOnFloor(54, (pic) => {
      limb(pic, 18, 5, 50, 4, 2, 2, R.STEEL, 9);
      limb(pic, 18, 9, 50, 8, 2, 2, R.STEEL, 7);
      limb(pic, 3, 12, 17, 8, 3.8, 2.8, R.RUST, 7);
    }),
  );
  put(
    'GCHNA',
    gunOnFloor(54, (pic) => {
      crate(pic, 4, 3, 20, 11, R.GRAY, 6);
      [5, 8, 11].forEach((y) => {
        limb(pic, 24, y, 50, y, 1.4, 1.4, R.STEEL, 9);
      });
      // The clamp crosses the three barrels, so it has to follow them.
      pic.rect(38, 3, 3, 11, C(R.GRAY, 3));
    }),
  );
  put(
    'GTUBA',
    gunOnFloor(60, (pic) => {
      limb(pic, 6, 7, 52, 7, 4.4, 4.4, R.OLIVE, 7);
      blob(pic, 54, 7, 3, 6, R.OLIVE, 9);
      pic.rect(20, 1, 8, 3, C(R.GRAY, 4));
    }),
  );
  put(
    'GCOIA',
    gunOnFloor(54, (pic) => {
      crate(pic, 3, 4, 24, 10, R.STEEL, 7);
      [28, 33, 38, 43].forEach((x) => {
        blob(pic, x, 8, 2.6, 5, R.CYAN, 11);
      });
      limb(pic, 27, 8, 50, 8, 1.8, 1.8, R.STEEL, 9);
    }),
  );
  put(
    'GBIGA',
    lying(64, 24, (pic) => {
      crate(pic, 4, 6, 34, 17, R.STEEL, 6);
      // The glowing ball goes over the body and under the muzzle block drawn next; this order sets
      // it between the two.
      blob(pic, 44, 14, 10, 10, R.GREEN, 10);
      crate(pic, 50, 6, 12, 17, R.GRAY, 6);
      pic.rect(8, 12, 24, 3, C(R.GREEN, 12));
    }),
  );

  // The arms are three pixels thick and reach size pixels from the centre: size 2 spans five
  // pixels, size 4 spans nine.
  const cross = (pic: Pic, x: number, y: number, size: number) =>
    pic.rect(x - 1, y - size, 3, size * 2 + 1, C(R.RED, 9)).rect(x - size, y - 1, size * 2 + 1, 3, C(R.RED, 9));
  put(
    'BANDA',
    lying(16, 14, (pic) => {
      limb(pic, 8, 10, 8, 4, 5, 5, R.TAN, 13);
      cross(pic, 7, 7, 2);
    }),
  );
  put(
    'MEDKA',
    lying(28, 20, (pic) => {
      crate(pic, 1, 4, 26, 15, R.TAN, 11);
      cross(pic, 13, 12, 4);
      pic.rect(10, 1, 8, 3, C(R.GRAY, 5));
    }),
  );
  // Tea in a glass with a holder, as on a train.
  [0, 1].forEach((at) => {
    put(
      `TEAS${'AB'[at]}`,
      lying(16, 24, (pic) => {
        pic.rect(4, 8, 8, 13, (x) => C(R.ORANGE, 10 - Math.abs(x - 6))).rect(4, 7, 8, 1, C(R.TAN, 14));
        // The holder is a lattice: where x + y divides by three the painter gives 0 instead of
        // steel.
        pic
          .rect(3, 13, 10, 9, (x, y) => ((x + y) % 3 ? C(R.STEEL, 11) : 0))
          .rect(12, 13, 3, 1, C(R.STEEL, 12))
          .rect(14, 14, 1, 5, C(R.STEEL, 12))
          .rect(12, 19, 3, 1, C(R.STEEL, 12));
        // The wisp leans left in the first frame, from column 7 to 6, and stands upright at column
        // 8 in the second.
        line(pic, 7 + at, 5, 6 + at * 2, 1, C(R.GRAY, 10));
      }),
    );
  });
  [0, 1].forEach((at) => {
    put(
      `HELT${'AB'[at]}`,
      lying(20, 14, (pic) => {
        blob(pic, 10, 9, 8, 7, R.ORANGE, 9 + at * 3);
        pic.rect(1, 10, 18, 3, C(R.ORANGE, 7 + at * 2));
        blob(pic, 10, 6, 2, 2, R.YELLOW, 14);
      }),
    );
  });
  // Takes the ramp first and the frame second, then gives back a drawing function for lying. VEST
  // and ARMR thus share one outline and differ just in ramp.
  const vest =
    (ramp: number) =>
    (at: number): Draw =>
    (pic) => {
      // The corners go round once and mirror each other about column 15, with the neck notch at
      // (15, 5). The shading peaks at column 12 instead, which puts the light a little to the
      // left.
      poly(
        pic,
        [
          [5, 1],
          [11, 1],
          [15, 5],
          [19, 1],
          [25, 1],
          [29, 8],
          [25, 10],
          [25, 21],
          [5, 21],
          [5, 10],
          [1, 8],
        ],
        (x) => C(ramp, 10 + at * 2 - Math.abs(x - 12) / 3),
      );
      pic.rect(5, 12, 20, 2, C(R.TAN, 14));
    };
  [0, 1].forEach((at) => {
    put(`VEST${'AB'[at]}`, lying(30, 22, vest(R.GREEN)(at)));
    put(`ARMR${'AB'[at]}`, lying(30, 22, vest(R.BLUE)(at)));
  });
  [0, 1, 2].forEach((at) => {
    put(
      `SAMO${'ABC'[at]}`,
      lying(34, 46, (pic) => {
        limb(pic, 17, 40, 17, 43, 9, 10, R.YELLOW, 7);
        // Just the belly changes between the three frames, from step 9 to 11; the rest of the urn
        // is drawn alike.
        blob(pic, 17, 24, 12, 15, R.YELLOW, 9 + at, 7);
        pic.rect(9, 8, 16, 4, C(R.YELLOW, 9));
        limb(pic, 17, 8, 17, 3, 4, 3, R.YELLOW, 8);
        limb(pic, 17, 32, 17, 38, 1.6, 1.6, R.YELLOW, 6);
        for (const x of [3, 31]) limb(pic, x, 18, x, 24, 1.8, 1.8, R.BROWN, 5);
      }),
    );
  });
  put(
    'OVALA',
    lying(26, 44, (pic) => {
      limb(pic, 13, 20, 13, 10, 8, 8, R.YELLOW, 8);
      limb(pic, 9, 24, 8, 40, 4, 3.6, R.YELLOW, 7);
      limb(pic, 17, 24, 18, 40, 4, 3.6, R.YELLOW, 7);
      blob(pic, 13, 5, 5, 5, R.GRAY, 5);
      blob(pic, 13, 6, 3, 2, R.CYAN, 11);
    }),
  );
  put(
    'VODKA',
    lying(14, 28, (pic) => {
      limb(pic, 7, 23, 7, 14, 5, 5, R.CYAN, 10);
      limb(pic, 7, 10, 7, 4, 2, 1.8, R.CYAN, 11);
      pic.rect(3, 15, 9, 7, C(R.TAN, 14)).rect(4, 17, 7, 1, C(R.RED, 8)).rect(5, 1, 4, 3, C(R.STEEL, 12));
    }),
  );
  [0, 1].forEach((at) => {
    put(
      `MLAM${'AB'[at]}`,
      lying(20, 26, (pic) => {
        blob(pic, 10, 14, 7, 8, R.YELLOW, 9 + at * 5);
        pic.rect(3, 21, 14, 4, C(R.STEEL, 7)).rect(4, 5, 12, 3, C(R.STEEL, 8));
        limb(pic, 5, 5, 15, 5, 1, 1, R.STEEL, 10);
      }),
    );
  });
  [0, 1].forEach((at) => {
    put(
      `PLAN${'AB'[at]}`,
      lying(30, 24, (pic) => {
        poly(
          pic,
          [
            [2, 4],
            [26, 2],
            [28, 20],
            [4, 22],
          ],
          C(R.BLUE, 7 + at * 3),
        );
        // The strokes form two broken lines: the first three share their end points, and so do the
        // last two. The fixed tuples let the numbers be used without assertions.
        for (const [x0, y0, x1, y1] of [
          [6, 8, 16, 7],
          [16, 7, 17, 14],
          [17, 14, 24, 13],
          [8, 12, 9, 18],
          [9, 18, 22, 17],
        ] as const)
          line(pic, x0, y0, x1, y1, C(R.TAN, 14));
      }),
    );
  });
  sphere(put, 'BLIN', R.RED, 'ABCD');
  sphere(put, 'ICON', R.YELLOW, 'ABCD');
  key(put, 'KEYB', R.BLUE);
  key(put, 'KEYY', R.YELLOW);
  skullKey(put);
}

// ── What stands about ──

const standing = (w: number, h: number, draw: Draw): Pic => lying(w, h, draw);

/**
 * Furniture mostly goes through standing, which is lying under another name. The bursting barrel,
 * the steam and the last small sign make their own Pic and skip the edge pass, and hanging things
 * move their origin.
 */
export function paintFurniture(put: Put): void {
  [0, 1].forEach((at) => {
    put(
      `BARL${'AB'[at]}`,
      standing(26, 36, (pic) => {
        // Subtracting -3 adds three steps, so rows 4, 14, 24 and 34 become bright hoops: at column
        // 8 the wall is 9 and a hoop 12.
        pic.rect(2, 4, 22, 31, (x, y) => C(R.RED, 9 - Math.abs(x - 8) / 2.4 - ([4, 14, 24, 34].includes(y) ? -3 : 0)));
        blob(pic, 13, 4, 11, 3.4, R.RED, 8, 3);
        blob(pic, 13, 4, 8, 2, R.GREEN, 9 + at * 3, 3);
        poly(
          pic,
          [
            [13, 15],
            [19, 25],
            [7, 25],
          ],
          C(R.YELLOW, 12),
        );
        pic.rect(12, 18, 2, 4, C(R.GRAY, 1)).rect(12, 23, 2, 1, C(R.GRAY, 1));
      }),
    );
  });
  // The burst, as frames C to G after the two of the whole barrel. The picture grows from 40 to 88
  // pixels, and its origin sits four rows above the bottom so that the cloud can spread below the
  // ground line.
  for (let at = 0; at < 5; at++) {
    const share = at / 4;
    const wide = 40 + at * 12;
    const pic = new Pic(wide, wide).origin(wide / 2, wide - 4);
    // The barrel itself is still there in the first two frames, its last row just above the
    // origin.
    if (at < 2) pic.rect(wide / 2 - 11, wide - 34, 22, 30, (x) => C(R.RED, 10 - Math.abs(x - wide / 2 + 4) / 3));
    for (let cloud = 0; cloud < 12 + at * 4; cloud++) {
      // A turn of 2.4 radians, close to the golden angle, keeps successive puffs from lining up in
      // spokes.
      const angle = cloud * 2.4;
      // The distance cycles through five values. In the last frame the reach is 30, so puffs lie
      // between 12 and 32 pixels from the middle.
      const away = (6 + at * 6) * (0.4 + (cloud % 5) / 6);
      blob(
        pic,
        wide / 2 + Math.cos(angle) * away,
        wide / 2 + 4 + Math.sin(angle) * away,
        9 - at * 0.6,
        9 - at * 0.6,
        cloud % 3 === 0 ? R.YELLOW : at > 3 ? R.GRAY : R.ORANGE,
        14 - share * 6,
        4,
      );
    }
    put(`BARL${'CDEFG'[at]}`, pic);
  }
  put(
    'LPSTA',
    standing(30, 104, (pic) => {
      limb(pic, 15, 100, 15, 22, 2.2, 1.8, R.GRAY, 6);
      blob(pic, 15, 101, 6, 3, R.GRAY, 5);
      pic.rect(6, 17, 18, 4, C(R.GRAY, 4));
      blob(pic, 15, 12, 8, 7, R.YELLOW, 14, 2);
      blob(pic, 15, 5, 9, 4, R.GRAY, 6);
    }),
  );
  put(
    'FLMPA',
    standing(22, 48, (pic) => {
      limb(pic, 11, 45, 11, 16, 1.4, 1.4, R.YELLOW, 7);
      blob(pic, 11, 45, 7, 2.6, R.YELLOW, 6);
      // The shade ends at row 18 and the pole begins at row 16, so drawing the shade second hides
      // the pole's tip.
      poly(
        pic,
        [
          [6, 2],
          [16, 2],
          [21, 18],
          [1, 18],
        ],
        (x) => C(R.ORANGE, 14 - Math.abs(x - 9) / 4),
      );
    }),
  );
  for (let at = 0; at < 3; at++)
    put(
      `FIRE${'ABC'[at]}`,
      standing(34, 52, (pic) => {
        pic.rect(5, 30, 24, 21, (x, y) => C(R.RUST, 7 - Math.abs(x - 13) / 4 + ([30, 40, 50].includes(y) ? 2 : 0)));
        for (const [x, y] of [
          [10, 36],
          [18, 38],
          [24, 35],
          [14, 45],
          [21, 46],
        ] as const)
          blob(pic, x, y, 2, 2, R.ORANGE, 13, 2);
        for (let tongue = 0; tongue < 12; tongue++) {
          // Because 5 and 12 share no factor, the twelve tongues take twelve different heights. A
          // frame moves them by four twelfths, so after three frames the heights are back where
          // they began.
          const up = ((tongue * 5 + at * 4) % 12) / 12;
          // Sway and size shrink with height, which draws the flame to a point: a tongue at the
          // foot is 6 by 7 and sways up to 9 pixels, while near the top it sways less than one.
          blob(
            pic,
            17 + 9 * Math.sin(tongue * 2 + at) * (1 - up),
            30 - up * 24,
            6 * (1 - up * 0.7),
            7 * (1 - up * 0.6),
            tongue % 2 ? R.YELLOW : R.ORANGE,
            14 - up * 4,
            3,
          );
        }
      }),
    );
  // He points at the future with his whole arm. The lever is not behind him.
  put(
    'STATA',
    standing(62, 112, (pic) => {
      pic
        .rect(13, 84, 36, 27, (x, y) => C(R.GRAY, 7 - (x - 13) / 12 + (y === 84 ? 4 : 0)))
        .rect(20, 93, 22, 8, C(R.YELLOW, 8));
      limb(pic, 26, 82, 27, 58, 5, 6, R.OLIVE, 8);
      limb(pic, 36, 82, 34, 58, 5, 6, R.OLIVE, 7);
      limb(pic, 30, 62, 30, 34, 11, 11, R.OLIVE, 8);
      limb(pic, 40, 34, 57, 20, 4, 3, R.OLIVE, 9);
      limb(pic, 20, 36, 16, 54, 4, 3.4, R.OLIVE, 8);
      blob(pic, 30, 17, 7, 8, R.OLIVE, 9);
      blob(pic, 30, 11, 9, 4, R.OLIVE, 10);
      // The offset from column 30 is halved and added, so the two points lean outwards alike, to
      // 19.5 and 40.5.
      for (const x of [23, 37]) limb(pic, x, 9, x + (x - 30) * 0.5, 1, 1.8, 0.7, R.OLIVE, 10);
    }),
  );
  put(
    'COLUA',
    standing(34, 100, (pic) => {
      // Each fourth column drops two steps, which cuts the flutes; the rest of the shading falls
      // off on both sides of column 13.
      pic.rect(6, 8, 22, 82, (x) => C(R.TAN, 11 - Math.abs(x - 13) / 2.4 - (x % 4 === 0 ? 2 : 0)));
      pic.rect(2, 0, 30, 9, (_x, y) => C(R.TAN, 12 - y / 2));
      pic.rect(2, 89, 30, 11, (_x, y) => C(R.TAN, 12 - (y - 89) / 2));
    }),
  );
  // Fans leaves out from (x, y), with far as their reach. It needs a count of at least 2, since a
  // single leaf would divide 0 by 0.
  const leaves = (pic: Pic, x: number, y: number, far: number, count: number) => {
    for (let leaf = 0; leaf < count; leaf++) {
      // Angles run from -2.9 to -0.2 radians. Negative ones point up because y grows downwards, so
      // the fan opens over the pot from left to right.
      const angle = -2.9 + (leaf / (count - 1)) * 2.7;
      // A leaf is two strokes that meet: this one rises to full height at 0.6 of the way out and
      // widens, the next goes on outwards, sinks to 0.7 of the height and narrows to a tip.
      limb(pic, x, y, x + Math.cos(angle) * far * 0.6, y + Math.sin(angle) * far, 1.6, 3.4, R.GREEN, 6 + (leaf % 3));
      limb(
        pic,
        x + Math.cos(angle) * far * 0.6,
        y + Math.sin(angle) * far,
        x + Math.cos(angle) * far,
        y + Math.sin(angle) * far * 0.7,
        3.2,
        1,
        R.GREEN,
        7 + (leaf % 2),
      );
    }
  };
  // Here x is the middle and y the rim. The pot is painted after the plant, so it hides where the
  // stems begin.
  const pot = (pic: Pic, x: number, y: number) =>
    poly(
      pic,
      [
        [x - 9, y],
        [x + 9, y],
        [x + 7, y + 14],
        [x - 7, y + 14],
      ],
      (px) => C(R.RUST, 9 - Math.abs(px - x + 3) / 3),
    );
  put(
    'FICUA',
    standing(48, 58, (pic) => {
      leaves(pic, 24, 42, 26, 9);
      leaves(pic, 24, 34, 20, 7);
      pot(pic, 24, 43);
    }),
  );
  put(
    'PALMA',
    standing(70, 98, (pic) => {
      limb(pic, 35, 84, 38, 36, 4, 3, R.BROWN, 7);
      leaves(pic, 38, 36, 32, 11);
      pot(pic, 35, 83);
    }),
  );
  put(
    'STOOA',
    standing(22, 26, (pic) => {
      [4, 17].forEach((x) => {
        pic.rect(x, 6, 2, 20, C(R.BROWN, 5));
      });
      pic.rect(1, 2, 20, 5, (_x, y) => C(R.BROWN, 11 - y));
    }),
  );
  put(
    'TABLA',
    standing(54, 34, (pic) => {
      [4, 47].forEach((x) => {
        pic.rect(x, 8, 3, 26, C(R.STEEL, 7));
      });
      pic.rect(0, 3, 54, 6, (x, y) => C(R.TAN, 13 - y - x / 30));
      blob(pic, 16, 2, 4, 2, R.TAN, 14);
      pic.rect(32, 0, 5, 4, C(R.STEEL, 12));
    }),
  );
  put(
    'PHONA',
    standing(24, 42, (pic) => {
      pic.rect(4, 22, 16, 20, (x) => C(R.BROWN, 7 - (x - 4) / 6)).rect(2, 19, 20, 4, C(R.BROWN, 10));
      crate(pic, 5, 9, 14, 10, R.RED, 8);
      blob(pic, 12, 14, 3.6, 3.4, R.TAN, 13, 3);
      limb(pic, 4, 7, 20, 7, 2, 2, R.RED, 10);
      blob(pic, 4, 8, 3, 2.6, R.RED, 9);
      blob(pic, 20, 8, 3, 2.6, R.RED, 9);
    }),
  );
  put(
    'KETLA',
    standing(24, 20, (pic) => {
      blob(pic, 11, 12, 8, 7, R.STEEL, 9);
      limb(pic, 18, 12, 23, 7, 1.8, 1.2, R.STEEL, 9);
      limb(pic, 5, 4, 17, 4, 1.2, 1.2, R.GRAY, 4);
    }),
  );
  put(
    'BENCA',
    standing(50, 24, (pic) => {
      [6, 41].forEach((x) => {
        pic.rect(x, 7, 3, 17, C(R.GRAY, 4));
      });
      [2, 6].forEach((y) => {
        // The shade restarts after 17 columns, falling from 9 to 7 each time, so one plank reads
        // as three lengths.
        pic.rect(0, y, 50, 3, (x) => C(R.BROWN, 9 - (x % 17) / 8));
      });
    }),
  );
  put(
    'STOVA',
    standing(44, 46, (pic) => {
      crate(pic, 1, 8, 42, 38, R.TAN, 10);
      pic.rect(6, 22, 32, 18, C(R.GRAY, 3)).rect(9, 26, 26, 8, C(R.ORANGE, 7));
      [8, 17, 26, 35].forEach((x) => {
        blob(pic, x, 16, 2.4, 2.4, R.GRAY, 4);
      });
      limb(pic, 14, 6, 30, 6, 5, 5, R.STEEL, 8);
    }),
  );
  put(
    'TROLA',
    standing(54, 42, (pic) => {
      poly(
        pic,
        [
          [2, 6],
          [52, 6],
          [45, 32],
          [9, 32],
        ],
        (x, y) => C(R.RUST, 8 - x / 14 + (y < 9 ? 3 : 0)),
      );
      [14, 40].forEach((x) => {
        blob(pic, x, 35, 6, 6, R.GRAY, 5);
        blob(pic, x, 35, 2, 2, R.STEEL, 10);
      });
      // Lumps sit by turns at rows 5 and 4. They follow the tub so that they heap over its rim.
      [10, 20, 31, 42].forEach((x, at) => {
        blob(pic, x, 5 - (at % 2), 6, 4, R.GRAY, 4);
      });
    }),
  );
  put(
    'DECKA',
    standing(42, 38, (pic) => {
      limb(pic, 4, 36, 32, 6, 1.6, 1.6, R.BROWN, 8);
      limb(pic, 36, 36, 12, 14, 1.6, 1.6, R.BROWN, 7);
      // The cloth covers the crossed legs. Shifting x right by two makes stripes four pixels wide:
      // columns 4 to 7 are red, 8 to 11 tan.
      poly(
        pic,
        [
          [30, 4],
          [36, 8],
          [22, 24],
          [8, 30],
          [4, 26],
          [18, 18],
        ],
        (x) => C((x >> 2) % 2 ? R.RED : R.TAN, 11),
      );
    }),
  );
  put(
    'BONSA',
    lying(40, 12, (pic) => {
      // These are plain arrays, so the compiler does not know their length and the assertions
      // below vouch for it. A row must hold four numbers.
      [
        [4, 8, 16, 9],
        [12, 10, 28, 7],
        [22, 10, 37, 10],
      ].forEach(([a, b, c, d]) => {
        limb(pic, a!, b!, c!, d!, 1.4, 1.4, R.TAN, 11);
      });
      blob(pic, 30, 5, 4.6, 4.4, R.TAN, 12);
      pic.rect(28, 5, 2, 2, C(R.GRAY, 1)).rect(32, 5, 2, 2, C(R.GRAY, 1));
    }),
  );
  put(
    'HLMSA',
    lying(44, 20, (pic) =>
      [
        [11, 15, R.ORANGE],
        [32, 15, R.YELLOW],
        [21, 9, R.RED],
      ].forEach(([x, y, ramp]) => {
        // The red helmet is last in the list and higher up, so it rests on the other two.
        blob(pic, x!, y!, 8, 6, ramp!, 8);
        pic.rect(x! - 9, y! + 1, 18, 2, C(ramp!, 6));
      }),
    ),
  );
  // Reuses lying, then moves the origin to 16 rows below the top, so things of different lengths
  // hang from the same height. The edge pass has already been done by then.
  const hanging = (w: number, h: number, draw: Draw) => {
    const pic = lying(w, h, draw);
    return pic.origin(w / 2, 16);
  };
  put(
    'COATA',
    hanging(24, 50, (pic) => {
      pic.rect(11, 0, 2, 6, C(R.STEEL, 8));
      limb(pic, 12, 12, 12, 40, 7, 9, R.OLIVE, 5);
      limb(pic, 5, 12, 3, 32, 3, 2.6, R.OLIVE, 5);
      limb(pic, 19, 12, 21, 32, 3, 2.6, R.OLIVE, 4);
    }),
  );
  put(
    'HLAMA',
    hanging(28, 24, (pic) => {
      pic.rect(13, 0, 2, 10, C(R.GRAY, 3));
      poly(
        pic,
        [
          [10, 8],
          [18, 8],
          [27, 17],
          [1, 17],
        ],
        C(R.PAINT, 7),
      );
      blob(pic, 14, 18, 6, 4, R.YELLOW, 15, 2);
    }),
  );
  put(
    'CHANA',
    hanging(12, 60, (pic) => {
      // Links alternate between broad and narrow, as if turned by a quarter. They are six pixels
      // high on a pitch of five, so neighbours overlap and the chain holds together.
      for (let link = 0; link < 9; link++)
        for (let step = 0; step < 14; step++)
          pic.set(
            Math.round(6 + (link % 2 ? 1 : 2.4) * Math.cos(step / 2.2)),
            Math.round(4 + link * 5 + 3 * Math.sin(step / 2.2)),
            C(R.STEEL, 9),
          );
      // The angle runs from -1 to 3.25 radians, round the bottom and short of a full circle, which
      // leaves the hook open.
      for (let step = 0; step < 18; step++)
        blob(pic, 6 + 4 * Math.cos(step / 4 - 1), 52 + 4 * Math.sin(step / 4 - 1), 1.3, 1.3, R.STEEL, 10);
    }),
  );
  for (let at = 0; at < 3; at++) {
    put(
      `CMPR${'ABC'[at]}`,
      standing(72, 84, (pic) => {
        crate(pic, 4, 44, 64, 39, R.OLIVE, 7);
        limb(pic, 22, 50, 22, 20, 13, 13, R.STEEL, 7);
        // The rod's upper end climbs from row 20 to 15 to 10 over the three frames. It is drawn
        // over the cylinder, or it would be hidden.
        limb(pic, 22, 20 - at * 5, 22, 34, 4, 4, R.STEEL, 12);
        blob(pic, 52, 38, 16, 16, R.RED, 7);
        blob(pic, 52, 38, 11, 11, R.GRAY, 3, 2);
        for (let spoke = 0; spoke < 4; spoke++) {
          // The wheel turns half a radian a frame. Four spokes look the same after a quarter turn,
          // about 1.57, so going from the third frame back to the first is nearly even.
          const angle = at * 0.5 + (spoke * Math.PI) / 2;
          line(pic, 52, 38, 52 + 12 * Math.cos(angle), 38 + 12 * Math.sin(angle), C(R.RED, 9), 3);
        }
        for (const x of [10, 24, 38, 52]) pic.rect(x, 58, 9, 14, C(R.GRAY, 3));
      }),
    );
  }
  for (let at = 0; at < 4; at++) {
    // There is no edge pass, because half of the pixels are cleared at the end. That pattern
    // shifts with the frame, and each pixel reads just its own old value while it is refilled.
    const pic = new Pic(52, 84).origin(26, 84);
    for (let cloud = 0; cloud < 9; cloud++) {
      // The nine puffs take nine different even values below 18. A frame adds two, so each puff
      // rises one place and the top one starts again at the nozzle.
      const up = ((cloud * 4 + at * 2) % 18) / 18;
      // Puffs swell as they rise, from radius 3 at row 80 to nearly 12 near row 18.
      const size = 3 + up * 10;
      blob(
        pic,
        26 + Math.sin(cloud * 2.3 + at) * 13 * up,
        80 - up * 70,
        size,
        size,
        R.GRAY,
        13 - up * 4,
        4,
        3,
        cloud + 1,
      );
    }
    // Steam is full of holes.
    put(
      `STJT${'ABCD'[at]}`,
      pic.fill((x, y) => ((x * 3 + y * 5 + at) % 4 < 2 ? pic.get(x, y) : 0)),
    );
  }
  // Just a red exclamation mark: no origin is set here and no edge is added.
  const sign = new Pic(8, 8);
  text3(sign, '!', 2, 1, C(R.RED, 9));
  put('PLAYA', sign);
}

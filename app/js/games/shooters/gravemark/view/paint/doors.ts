/*
 * Draws the pictures of doors, a lift, wall controls, bars, a fence and lettered signs, and offers
 * them as a table from texture name to painter. A painter takes no arguments and draws when
 * called, so loading the table costs no drawing. Marks are laid in order and later ones cover
 * earlier ones, which is why seams, badges and rails come after their ground. Controls with two
 * states share one function with a flag: the plain name gives the off picture and the _ON name the
 * on picture.
 */
import { blob, limb, line, poly } from './marks.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';
import { bevel, grime, hazard, panelWall, plank, plateText, rivets, speckle } from './recipes.ts';

type Painter = () => Pic;

/**
 * The argument is a colour ramp, tested against undefined and not for truth, so a ramp numbered 0
 * would still get its stripes and badge.
 */
function steelDoor(stripe?: number): Pic {
  const pic = panelWall(64, 128, R.STEEL, 7, 201);
  bevel(pic, 4, 6, 56, 52, -2);
  bevel(pic, 4, 66, 56, 52, -2);
  pic.rect(30, 0, 4, 128, C(R.GRAY, 2)).rect(30, 0, 1, 128, C(R.STEEL, 11));
  // The painter passed to rect receives picture coordinates, not ones counted from the rectangle's
  // corner; here y runs from 112 to 127.
  pic.rect(0, 112, 64, 16, (x, y) => hazard(x, y, 2));
  if (stripe !== undefined) {
    for (const x of [6, 50]) bevel(pic.rect(x, 8, 8, 100, C(stripe, 9)), x, 8, 8, 100, 4);
    blob(pic, 32, 60, 11, 11, R.GRAY, 4, 4);
    blob(pic, 32, 58, 7, 7, stripe, 10, 5);
  }
  return grime(pic, 202, 1);
}

/** The door of the skull key: one sees at once whom it wants to see. */
function skullDoor(): Pic {
  // The skull is added after steelDoor has run its grime pass, so that pass does not touch it, and
  // it covers most of the round badge.
  const pic = steelDoor(R.RED);
  blob(pic, 32, 56, 12, 12, R.TAN, 12, 5);
  pic.rect(26, 62, 12, 8, C(R.TAN, 10));
  for (const x of [27, 37]) blob(pic, x, 57, 3, 4, R.GRAY, 1, 1);
  for (const x of [28, 31, 34]) pic.rect(x, 65, 1, 5, C(R.GRAY, 2));
  return pic;
}

function woodenDoor(): Pic {
  const pic = new Pic(64, 128);
  plank(pic, 0, 0, 64, 128, R.BROWN, 7, 205);
  for (const [x, y, h] of [
    [8, 8, 46],
    [36, 8, 46],
    [8, 62, 54],
    [36, 62, 54],
  ] as const)
    bevel(pic, x, y, 20, h, -3);
  pic.rect(55, 58, 4, 10, C(R.YELLOW, 9)).rect(52, 62, 5, 2, C(R.YELLOW, 12));
  pic.rect(20, 24, 24, 9, C(R.TAN, 13)).rect(23, 27, 18, 1, C(R.GRAY, 4)).rect(26, 29, 12, 1, C(R.GRAY, 4));
  return grime(pic, 206, 1);
}

function bigDoor(): Pic {
  const pic = panelWall(
    128,
    128,
    R.STEEL,
    6,
    207,
    [
      [30, 10],
      [78, 10],
    ],
    R.STEEL,
  );
  pic.rect(0, 100, 128, 28, (x, y) => hazard(x, y, 1)).rect(62, 0, 3, 128, C(R.GRAY, 1));
  for (const x of [8, 72]) bevel(pic, x, 46, 48, 26, 3);
  return grime(pic, 208, 2);
}

/**
 * Grime goes on before the bevel, so the frame is left out of it. The seeds are fixed, so the on
 * and off pictures share one background and swapping them changes just the control.
 */
const box = (ramp: number): Pic => bevel(grime(panelWall(64, 128, ramp, 6, 211), 211, 2), 0, 0, 64, 128, 1);

function switchPlate(isOn: boolean): Pic {
  const pic = box(R.GRAY);
  bevel(pic.rect(18, 48, 28, 36, C(R.STEEL, 7)), 18, 48, 28, 36, 3);
  // The slot covers rows 56 to 75. The nine-row knob takes 57 to 65 when off and 66 to 74 when on,
  // leaving one row free at either end.
  pic.rect(26, 56, 12, 20, C(R.GRAY, 2)).rect(27, isOn ? 66 : 57, 10, 9, C(isOn ? R.GREEN : R.RED, 9));
  blob(pic, 32, 41, 4, 4, isOn ? R.GREEN : R.RED, isOn ? 12 : 8, 5);
  return pic;
}

function lever(isOn: boolean): Pic {
  const pic = box(R.GRAY);
  bevel(pic.rect(16, 38, 32, 52, C(R.RUST, 6)), 16, 38, 32, 52, 3);
  pic.rect(29, 44, 6, 40, C(R.GRAY, 1));
  // The handle swings about row 64: 18 rows up to 46 when off, 18 rows down to 82 when on.
  const end = isOn ? 82 : 46;
  limb(pic, 32, 64, 32, end, 3, 2.4, R.STEEL, 10);
  blob(pic, 32, end, 6, 6, R.RED, 9, 6);
  return pic;
}

function breaker(isOn: boolean): Pic {
  const pic = box(R.STEEL);
  bevel(pic.rect(10, 30, 44, 64, C(R.GRAY, 4)), 10, 30, 44, 64, 2);
  for (const x of [19, 32, 45]) {
    pic.rect(x - 3, 38, 6, 8, C(R.ORANGE, 10)).rect(x - 3, 78, 6, 8, C(R.ORANGE, 10));
    // A closed blade reaches row 42, inside the upper contact at rows 38 to 45. An open one stops
    // at row 54 and leans seven pixels left, so the gap shows.
    if (isOn) limb(pic, x, 82, x, 42, 2, 2, R.ORANGE, 9);
    else limb(pic, x, 82, x - 7, 54, 2, 2, R.ORANGE, 9);
  }
  pic.rect(14, isOn ? 52 : 58, 36, 5, C(R.BROWN, 8));
  poly(
    pic,
    [
      [32, 8],
      [40, 24],
      [24, 24],
    ],
    C(R.YELLOW, 10),
  );
  line(pic, 33, 13, 30, 18, C(R.GRAY, 1));
  line(pic, 30, 18, 33, 18, C(R.GRAY, 1));
  line(pic, 33, 18, 31, 22, C(R.GRAY, 1));
  return pic;
}

function callButton(isOn: boolean): Pic {
  const pic = box(R.STEEL);
  bevel(pic.rect(22, 44, 20, 34, C(R.TAN, 9)), 22, 44, 20, 34, 3);
  blob(pic, 32, 61, 6, 6, isOn ? R.ORANGE : R.GRAY, isOn ? 12 : 4, 5);
  poly(
    pic,
    [
      [32, 47],
      [36, 52],
      [28, 52],
    ],
    C(R.GRAY, 3),
  );
  return pic;
}

function exitPlate(isOn: boolean): Pic {
  const pic = box(R.STEEL);
  const ink = isOn ? C(R.GREEN, 14) : C(R.GREEN, 11);
  pic.rect(4, 14, 56, 22, C(R.GREEN, isOn ? 5 : 3));
  // Somebody who goes home.
  blob(pic, 19, 19, 2.5, 2.5, R.GREEN, 12, 1);
  line(pic, 18, 22, 17, 27, ink, 2);
  line(pic, 17, 28, 13, 33, ink, 2);
  line(pic, 18, 28, 22, 32, ink, 2);
  line(pic, 18, 23, 23, 25, ink);
  line(pic, 32, 24, 50, 24, ink, 2);
  line(pic, 45, 19, 50, 24, ink, 2);
  line(pic, 45, 29, 50, 25, ink, 2);
  bevel(pic.rect(18, 50, 28, 32, C(R.RED, 6)), 18, 50, 28, 32, 3);
  blob(pic, 32, 66, 9, 9, isOn ? R.GREEN : R.RED, isOn ? 9 : 10, 6);
  return pic;
}

/** What hangs in an opening: holes stay transparent. */
function bars(): Pic {
  const pic = new Pic(64, 64);
  for (let bar = 0; bar < 5; bar++) limb(pic, bar * 13 + 6, 0, bar * 13 + 6, 64, 1.8, 1.8, R.STEEL, 8);
  return pic.rect(0, 14, 64, 3, C(R.STEEL, 6)).rect(0, 46, 64, 3, C(R.STEEL, 6));
}

function fence(): Pic {
  const pic = new Pic(64, 64);
  // Boards are 11 wide on a pitch of 16, so gaps of 5 stay transparent, also where two copies meet
  // side by side. The rails follow, to cross boards and gaps alike.
  for (let board = 0; board < 4; board++) plank(pic, board * 16 + 2, 6, 11, 58, R.BROWN, 7, 221 + board);
  return pic.rect(0, 18, 64, 5, C(R.BROWN, 5)).rect(0, 50, 64, 5, C(R.BROWN, 5));
}

/**
 * Ground step 6 and ink step 13 are set here, so callers choose just the two ramps.
 */
const sign = (words: string, ground: number, ink: number): Pic => {
  const pic = bevel(speckle(128, 32, ground, 6, 231, 1), 0, 0, 128, 32, 3);
  return rivets(plateText(pic, words, 11, C(ink, 13), 2, C(R.GRAY, 1)), [
    [4, 4],
    [122, 4],
    [4, 26],
    [122, 26],
  ]);
};

export const doors: Readonly<Record<string, Painter>> = {
  DOOR: () => steelDoor(),
  DOORBLUE: () => steelDoor(R.BLUE),
  DOORYELLOW: () => steelDoor(R.YELLOW),
  DOORRED: skullDoor,
  DOORWOOD: woodenDoor,
  DOORBIG: bigDoor,
  LIFT: () =>
    bevel(
      panelWall(
        64,
        128,
        R.STEEL,
        7,
        241,
        [
          [0, 12],
          [58, 10],
        ],
        R.YELLOW,
      ),
      0,
      0,
      64,
      128,
      2,
    ),
  SWITCH: () => switchPlate(false),
  SWITCH_ON: () => switchPlate(true),
  LEVER: () => lever(false),
  LEVER_ON: () => lever(true),
  BREAKER: () => breaker(false),
  BREAKER_ON: () => breaker(true),
  CALL: () => callButton(false),
  CALL_ON: () => callButton(true),
  EXITPLATE: () => exitPlate(false),
  EXITPLATE_ON: () => exitPlate(true),
  BARS: bars,
  FENCE: fence,
  SIGN_PASSES: () => sign('ПРОПУСК', R.BLUE, R.TAN),
  SIGN_DINNER: () => sign('ОБЕД', R.RUST, R.TAN),
  SIGN_CASH: () => sign('КАССА', R.PAINT, R.TAN),
  SIGN_STOP: () => sign('СТОП', R.RED, R.TAN),
};

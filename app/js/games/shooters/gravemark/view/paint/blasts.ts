/*
 * Paints what flies, bursts and splashes, and hands each picture to put under a code and a frame
 * letter. Most missiles share one path: two flight frames from a glowing ball, then a burst from
 * the common explosion painter. The others have flight frames of their own and borrow that burst
 * or scatter their own bits. Random generators are seeded from the frame's number, so neighbouring
 * frames differ. Apart from the rocket in flight, pictures carry no view letter.
 */
import { blob, edge, limb } from './marks.ts';
import { rng, vnoise } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

type Put = (name: string, pic: Pic) => void;

function explosionFrames(ramp: number, count: number, size = 1): Pic[] {
  return Array.from({ length: count }, (_, at) => {
    // From 0 in the first frame to 1 in the last. A single frame counts as the first, which avoids
    // 0 / 0.
    const share = count > 1 ? at / (count - 1) : 0;
    // Triples over the burst: a size of 0.7 goes from 7 to 21.
    const radius = (10 + 20 * share) * size;
    // The canvas grows with the radius, so the origin is worked out anew for each frame.
    const wide = Math.ceil(2 * radius + 8);
    const pic = new Pic(wide, wide).origin(wide / 2, wide / 2 + radius / 2);
    const random = rng(at * 19 + ramp + 1);
    for (let cloud = 0; cloud < 18; cloud++) {
      const angle = random() * Math.PI * 2;
      const away = random() * 0.6 * radius;
      const own = (0.35 + random() * 0.3) * radius * (1 - 0.3 * share);
      // Late in the burst every third cloud turns to smoke; the rest take turns between yellow and
      // the burst's own colour.
      const colour = share > 0.7 && cloud % 3 === 0 ? R.GRAY : cloud % 2 ? R.YELLOW : ramp;
      blob(
        pic,
        wide / 2 + Math.cos(angle) * away,
        wide / 2 + Math.sin(angle) * away,
        own,
        own,
        colour,
        15 - 7 * share - random() * 2,
        3,
        4,
        cloud + 1,
      );
    }
    if (share < 0.6) blob(pic, wide / 2, wide / 2, radius * 0.35, radius * 0.35, R.GRAY, 15, 1);
    // It comes apart from the rim inwards.
    const rags = vnoise(wide, wide, 5, at + ramp * 7);
    // The limit for the noise falls with time, and faster far from the middle. It is 1.25
    // everywhere at first; in the last frame it is 0.9 in the middle and 0.4 at the rim. Pixels at
    // or above it become 0, which is see-through.
    return pic.fill((x, y) => {
      const away = Math.hypot(x - wide / 2, y - wide / 2) / radius;
      return rags(x, y) < 1.25 - share * (0.35 + 0.5 * away) ? pic.get(x, y) : 0;
    });
  });
}

/**
 * The moment changes nothing but the seed, and so where the sparks sit. Two moments in turn make
 * the ball flicker.
 */
function ball(ramp: number, radius: number, moment: number): Pic {
  // Sparks reach 1.15 times the radius from the middle, so a width of three radii holds them with
  // some room.
  const wide = Math.ceil(radius * 3);
  const pic = new Pic(wide, wide).origin(wide / 2, wide / 2 + 4);
  const random = rng(moment * 5 + 2);
  for (let spark = 0; spark < 9; spark++) {
    const angle = random() * Math.PI * 2;
    blob(
      pic,
      wide / 2 + Math.cos(angle) * radius * 0.7,
      wide / 2 + Math.sin(angle) * radius * 0.7,
      radius * 0.45,
      radius * 0.45,
      ramp,
      8,
      4,
    );
  }
  blob(pic, wide / 2, wide / 2, radius * 0.85, radius * 0.85, ramp, 12, 4);
  blob(pic, wide / 2, wide / 2, radius * 0.45, radius * 0.45, R.GRAY, 15, 1);
  return pic;
}

/**
 * The number of letters sets the number of burst frames: CDEF gives four. A and B are taken by the
 * flight.
 */
function fireball(put: Put, code: string, ramp: number, radius: number, letters = 'CDE', size = 0.7): void {
  put(`${code}A`, ball(ramp, radius, 0));
  put(`${code}B`, ball(ramp, radius, 1));
  explosionFrames(ramp, letters.length, size).forEach((pic, at) => {
    put(`${code}${letters[at]}`, pic);
  });
}

function dumpling(turn: number): Pic {
  const pic = new Pic(22, 20).origin(11, 14);
  blob(pic, 11, 10, 8, 6.5, R.TAN, 12, 5);
  // Folds lie in a shallow arc, highest in the middle. The second frame has them one pixel lower,
  // which makes the dumpling wobble.
  for (let fold = -3; fold <= 3; fold++)
    blob(pic, 11 + fold * 2.4, 5 + Math.abs(fold) * 0.8 + (turn ? 1 : 0), 1.6, 1.8, R.TAN, 14, 4);
  return edge(pic, 3);
}

function sheet(turn: number): Pic {
  const pic = new Pic(26, 26).origin(13, 17);
  for (let spark = 0; spark < 8; spark++)
    blob(pic, 13 + 9 * Math.cos(spark * 0.8 + turn), 13 + 9 * Math.sin(spark * 0.8 + turn), 2.6, 2.6, R.GREEN, 9, 4);
  // Each row is shifted a little more than the one above, to the left in one frame and to the
  // right in the other, so the paper flaps. Rows 2, 6, 10 and 14 carry writing, with a margin at
  // both sides.
  for (let y = 0; y < 16; y++)
    for (let x = 0; x < 11; x++)
      pic.set(
        7 + x + (turn ? Math.round(y / 6) : -Math.round(y / 8)) + 1,
        5 + y,
        y % 4 === 2 && x > 1 && x < 9 ? C(R.GRAY, 5) : C(R.TAN, 14),
      );
  return pic;
}

/** A rocket seen from three sides. */
function rocket(put: Put): void {
  for (const view of ['F', 'S', 'B'] as const) {
    const pic = new Pic(44, 24).origin(22, 16);
    if (view === 'S') {
      limb(pic, 12, 12, 34, 12, 4, 4, R.OLIVE, 8);
      limb(pic, 34, 12, 40, 12, 4, 1, R.RED, 9);
      blob(pic, 7, 12, 7, 4.6, R.ORANGE, 13, 3);
      blob(pic, 9, 12, 4, 2.6, R.YELLOW, 15, 1);
    } else {
      // From the front one sees the red nose, from behind the flame.
      blob(pic, 22, 12, 6, 6, view === 'F' ? R.RED : R.ORANGE, view === 'F' ? 9 : 14);
      if (view === 'B') blob(pic, 22, 12, 3.4, 3.4, R.YELLOW, 15, 1);
      for (const [dx, dy] of [
        [-8, 0],
        [8, 0],
        [0, -8],
        [0, 8],
      ] as const)
        limb(pic, 22 + dx * 0.6, 12 + dy * 0.6, 22 + dx, 12 + dy, 1.2, 0.8, R.OLIVE, 7);
    }
    put(`RCKTA${view}`, pic);
  }
  // Size 1.5 takes the radius from 15 to 45. One burst serves all sides, so its names have no
  // view.
  explosionFrames(R.ORANGE, 3, 1.5).forEach((pic, at) => {
    put(`RCKT${'BCD'[at]}`, pic);
  });
}

function puff(put: Put): void {
  // First a spark, then smoke that rises 1.6 pixels a frame, swells from 2.2 to 3.8 and fades.
  for (let at = 0; at < 4; at++) {
    const pic = new Pic(16, 18).origin(8, 10);
    if (at === 0) {
      blob(pic, 8, 9, 4, 4, R.YELLOW, 14, 3);
      blob(pic, 8, 9, 2, 2, R.GRAY, 15, 1);
    } else
      for (let cloud = 0; cloud < 4; cloud++)
        blob(
          pic,
          5 + cloud * 2,
          10 - at * 1.6 + (cloud % 2) * 2,
          1.4 + at * 0.8,
          1.4 + at * 0.7,
          R.GRAY,
          10 - at * 1.5,
          4,
        );
    put(`PUFF${'ABCD'[at]}`, pic);
  }
}

function blood(put: Put): void {
  // Drops get fewer (11, 9, 7) and smaller, while the area they fall in gets wider and deeper.
  for (let at = 0; at < 3; at++) {
    const pic = new Pic(22, 22).origin(11, 12);
    const random = rng(at + 41);
    for (let drop = 0; drop < 11 - at * 2; drop++)
      blob(
        pic,
        11 + (random() - 0.5) * (8 + at * 6),
        8 + random() * (4 + at * 5),
        2.6 - at * 0.5,
        2.6 - at * 0.5,
        R.RED,
        8,
        5,
      );
    put(`BLOD${'ABC'[at]}`, pic);
  }
}

/** Steam and sparks where somebody has come out of nowhere. */
function warp(put: Put): void {
  // The cloud opens from a tuft 12 rows high near the ground to a column of 60, five times as wide
  // as at first. Its puffs shrink and fade meanwhile.
  for (let at = 0; at < 5; at++) {
    const share = (at + 1) / 5;
    const pic = new Pic(56, 72).origin(28, 72);
    const random = rng(at + 61);
    for (let cloud = 0; cloud < 26; cloud++) {
      const up = random();
      const size = (3 + random() * 6) * (1.1 - share * 0.5);
      blob(
        pic,
        28 + (random() - 0.5) * 40 * share,
        66 - up * 60 * share,
        size,
        size,
        cloud % 3 ? R.GREEN : R.GRAY,
        13 - up * 4 - share * 2,
        5,
      );
    }
    put(`WARP${'ABCDE'[at]}`, pic);
  }
}

export function paintBlasts(put: Put): void {
  fireball(put, 'SLAG', R.ORANGE, 7);
  fireball(put, 'STEA', R.CYAN, 8);
  fireball(put, 'ORDR', R.GREEN, 8);
  fireball(put, 'BEAD', R.YELLOW, 4.6, 'CDE', 0.4);
  fireball(put, 'PLAS', R.CYAN, 6, 'CDE', 0.6);
  fireball(put, 'BIGB', R.GREEN, 16, 'CDEF', 1.9);
  put('DUMPA', dumpling(0));
  put('DUMPB', dumpling(1));
  put('MEMOA', sheet(0));
  put('MEMOB', sheet(1));
  // The sheet ends in the common burst, following on from the flight frames A and B.
  explosionFrames(R.GREEN, 3, 0.7).forEach((pic, at) => {
    put(`MEMO${'CDE'[at]}`, pic);
  });
  // The dumpling bursts into crumbs, not fire: they spread from 7 to 15 pixels to either side and
  // shrink. Every fourth is filling.
  for (let at = 0; at < 3; at++) {
    const pic = new Pic(34, 30).origin(17, 18);
    const random = rng(at + 91);
    for (let bit = 0; bit < 14; bit++)
      blob(
        pic,
        17 + (random() - 0.5) * (14 + at * 8),
        14 + (random() - 0.5) * (10 + at * 7),
        3.2 - at * 0.7,
        2.8 - at * 0.6,
        bit % 4 ? R.TAN : R.FLESH,
        12,
        5,
      );
    put(`DUMP${'CDE'[at]}`, pic);
  }
  rocket(put);
  puff(put);
  blood(put);
  warp(put);
  // Eight rays, 0.785 radians apart, make a full circle. From frame to frame they shorten from 18
  // to 13 to 8, get thinner and turn by one radian.
  for (let at = 0; at < 3; at++) {
    const pic = new Pic(40, 44).origin(20, 30);
    for (let ray = 0; ray < 8; ray++)
      limb(
        pic,
        20,
        22,
        20 + (18 - at * 5) * Math.cos(ray * 0.785 + at),
        22 + (18 - at * 5) * Math.sin(ray * 0.785 + at),
        3 - at,
        0.8,
        R.GREEN,
        14 - at * 2,
        2,
      );
    put(`RAYS${'ABC'[at]}`, pic);
  }
}

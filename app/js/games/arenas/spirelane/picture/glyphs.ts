/*
 * Holds the ability icons as small drawing recipes, looked up by string key. An entry pairs two
 * ground colours with a paint callback, which draws the sign through the Tools it is handed.
 * Clearing, scaling and filling the ground are left to the caller, who must set the transform
 * before calling paint. The helpers above the table are shapes that entries share or recolour.
 * Within one paint later calls cover earlier ones, so the order of the lines is the layering.
 * Nothing is remembered between calls, so a glyph can be painted again at will.
 */
import type { Tools } from './gfx.ts';

/**
 * No paint callback reads glow or base, so a change of ground leaves the sign's own colours as
 * they are.
 */
interface Glyph {
  glow: string;
  base: string;
  paint: (k: Tools) => void;
}
const W = '#ffffff';
const Y = '#ffe060';

/**
 * The triangle is 9 wide at y = 9, and the disc is about 8.8 wide there, so the two join without a
 * visible step.
 */
const drop = (k: Tools, colour: string) => {
  k.poly([8, 1, 12.5, 9, 3.5, 9], colour);
  k.circ(8, 10.4, 4.6, colour);
};
/**
 * Walks round points * 2 corners, starting straight up at -pi / 2. With 5 points the step is 36
 * degrees, with 4 it is 45.
 */
const star = (k: Tools, x: number, y: number, r: number, colour: string, points = 5) => {
  const list: number[] = [];
  for (let at = 0; at < points * 2; at++) {
    const angle = (at / points) * Math.PI - Math.PI / 2;
    // Even corners are tips and odd ones notches: r = 7.8 gives notches at 3.51.
    const reach = at % 2 ? r * 0.45 : r;
    list.push(x + Math.cos(angle) * reach, y + Math.sin(angle) * reach);
  }
  k.poly(list, colour);
};
const bolt = (k: Tools, colour: string) => k.poly([9, 0.5, 3, 9, 7.4, 9, 6, 15.5, 13, 6.4, 8.6, 6.4], colour);
/**
 * The discs overlap between x = 7.6 and 8.4, so no gap opens in the middle. The triangle starts at
 * 1.9, just where the left disc's edge lies at y = 7, which keeps the flank smooth.
 */
const heart = (k: Tools, colour: string) => {
  k.circ(5, 5.6, 3.4, colour);
  k.circ(11, 5.6, 3.4, colour);
  k.poly([1.9, 7, 14.1, 7, 8, 14.6], colour);
};
const arrow = (k: Tools, colour: string) => k.poly([1, 13, 9, 5, 7, 3, 14.6, 1.4, 13, 9, 11, 7, 3, 15], colour);
/**
 * The ribbon stays white whatever the colour; box relies on that and paints its red mark on top.
 */
const parcel = (k: Tools, colour = '#e0a860') => {
  k.poly([2, 4, 14, 4, 14, 14, 2, 14], colour);
  k.poly([7, 4, 9, 4, 9, 14, 7, 14], W);
};
/**
 * One closed outline: three battlements rise to y = 1 with gaps down to y = 3, and the walls widen
 * from 6 to 8 units at the foot.
 */
const tower = (k: Tools, colour: string) =>
  k.poly(
    [4, 15, 5, 6, 3, 6, 3, 1, 5.4, 1, 5.4, 3, 7, 3, 7, 1, 9, 1, 9, 3, 10.6, 3, 10.6, 1, 13, 1, 13, 6, 11, 6, 12, 15],
    colour,
  );
/**
 * The gold ellipse is 1.4 larger than the glass on each side, which leaves the rim. The handle
 * starts at y = 11, inside the rim but below the glass, which ends at 10.4.
 */
const mirror = (k: Tools, glass = '#c0f4ff') => {
  k.ell(8, 6, 5.4, 5.8, Y);
  k.ell(8, 6, 4, 4.4, glass);
  k.poly([7, 11, 9, 11, 9, 15.6, 7, 15.6], Y);
  k.poly([5.6, 8, 8.6, 2.6, 9.8, 3, 6.8, 8.8], W);
};
const shield = (k: Tools, colour: string) => k.poly([2, 2, 8, 0.8, 14, 2, 13.4, 9.4, 8, 15.4, 2.6, 9.4], colour);
/**
 * The dark vein has a fixed colour and runs past the lower left edge, so it doubles as the stem.
 */
const leaf = (k: Tools, colour: string) => {
  k.poly([2, 14, 3, 5, 13.6, 1.6, 12, 11, 5, 13], colour);
  k.poly([1.4, 15, 11, 4.6, 11.8, 5.2, 2.4, 15.6], '#205030');
};
/**
 * The toe points right, which leaves the left side free for the speed marks of urgent and ghost.
 */
const boot = (k: Tools, colour: string) => k.poly([4, 1, 9, 1, 9, 9, 14.4, 11, 14.4, 14.6, 4, 14.6], colour);
/**
 * There is no real hole: inner is a second disc painted over the first, leaving a band of 2.2, and
 * it hides what was drawn there before.
 */
const ring = (k: Tools, colour: string, inner: string) => {
  k.circ(8, 8, 7, colour);
  k.circ(8, 8, 4.8, inner);
};

/** On a field of 16 by 16, in the colours of its ground. */
export const glyphs: Readonly<Record<string, Glyph>> = {
  // Hollund
  boot: { glow: '#ff90b0', base: '#601830', paint: (k) => boot(k, '#ffd0e0') },
  shield: {
    glow: '#a0b8e0',
    base: '#203050',
    // The bar runs from 1 to 15, wider than the shield, so its ends stick out on both sides.
    paint: (k) => {
      shield(k, '#c8d8f0');
      k.poly([1, 8, 15, 8, 12, 11, 4, 11], '#ffa0c8');
    },
  },
  spin: {
    glow: '#ffe0a0',
    base: '#603010',
    // 1.05 is about a third of pi, so six blades fill the circle. Each spans 0.6 of its 1.05
    // radians and leaves the rest as a gap; as six is even, the two colours also alternate where
    // the last blade meets the first.
    paint: (k) => {
      for (let a = 0; a < 6; a++)
        k.poly(
          [
            8,
            8,
            8 + 7.6 * Math.cos(a * 1.05),
            8 + 7.6 * Math.sin(a * 1.05),
            8 + 6 * Math.cos(a * 1.05 + 0.6),
            8 + 6 * Math.sin(a * 1.05 + 0.6),
          ],
          a % 2 ? W : '#ffd080',
        );
    },
  },
  swan: {
    glow: '#d0d8ff',
    base: '#181830',
    // The neck overlaps the body, and the beak goes last so that it covers the front of the head.
    paint: (k) => {
      k.ell(8, 11, 6.4, 3.6, W);
      k.poly([11, 11, 12.6, 4, 10, 2, 9.4, 4, 10.6, 5, 9, 10], W);
      k.poly([10, 2, 6.8, 3.6, 9.6, 4.4], '#ff9030');
    },
  },
  // Tessany
  rocket: {
    glow: '#ff9060',
    base: '#501028',
    paint: (k) => {
      k.poly([1, 12, 9, 4, 14.8, 1.2, 12, 7, 4, 15], '#ff5040');
      k.poly([1, 15.4, 1.4, 10, 6, 14.6], Y);
    },
  },
  candle: {
    glow: '#ffe080',
    base: '#582808',
    paint: (k) => {
      k.poly([6, 15, 6, 7, 10, 7, 10, 15], '#ff5070');
      k.poly([8, 0.6, 11, 5, 8, 7.4, 5, 5], Y);
    },
  },
  trap: {
    glow: '#ffb070',
    base: '#401830',
    // Sticks 3.2 wide stand 4.6 apart, which leaves 1.4 of ground between them.
    paint: (k) => {
      for (const x of [3.4, 8, 12.6]) {
        k.poly([x - 1.6, 14, x - 1.6, 6, x + 1.6, 6, x + 1.6, 14], '#ff4848');
        k.circ(x, 4, 1.4, Y);
      }
    },
  },
  burst: {
    glow: '#a0c0ff',
    base: '#181048',
    // Both stars start straight up with eight points, so their rays line up. The inner tips reach
    // 4, a little past the outer notches at 3.51, and so run into the rays.
    paint: (k) => {
      star(k, 8, 8, 7.8, '#ff80d0', 8);
      star(k, 8, 8, 4, Y, 8);
    },
  },
  // Grolith
  rock: {
    glow: '#b0b8d0',
    base: '#282c3c',
    paint: (k) => {
      k.poly([2, 10, 5, 3, 11, 2, 14.6, 8, 11, 14, 4, 14], '#a0a8bc');
      k.poly([5, 4, 10, 3, 7, 8], '#d8dcec');
    },
  },
  hammer: {
    glow: '#ffd080',
    base: '#4a3018',
    // The handle begins at y = 6 and the head ends at 7, so painting the head second hides the
    // joint.
    paint: (k) => {
      k.poly([7, 6, 9, 6, 9, 15.4, 7, 15.4], '#a06830');
      k.poly([2, 1.6, 14, 1.6, 14, 7, 2, 7], '#c8d0e0');
    },
  },
  stomp: {
    glow: '#d8b080',
    base: '#38281c',
    // The dust wedges come after the boot because the right one laps over the toe.
    paint: (k) => {
      boot(k, '#a8b0c4');
      k.poly([0.4, 15.6, 3, 12, 4, 15.6], Y);
      k.poly([15.6, 15.6, 14.6, 12, 12, 15.6], Y);
    },
  },
  tower: {
    glow: '#90e8ff',
    base: '#183048',
    paint: (k) => {
      tower(k, '#d0c8b8');
      k.circ(8, 9, 1.6, '#60e8ff');
    },
  },
  // Ozmer
  memo: {
    glow: '#ffb070',
    base: '#502010',
    // The flame goes last: its tip at (8, 8) rises over the middle of the third line of writing,
    // which lies at y = 10.
    paint: (k) => {
      k.poly([3, 1, 13, 1, 13, 15, 3, 15], '#fff4d8');
      for (const y of [4, 7, 10]) k.poly([5, y, 11, y, 11, y + 1, 5, y + 1], '#906850');
      k.poly([8, 8, 13, 15.6, 3, 15.6], '#ff7030');
    },
  },
  clip: {
    glow: '#c0d8ff',
    base: '#202c50',
    paint: (k) => {
      ring(k, '#d8e4f8', '#405080');
      k.poly([7, 0, 9, 0, 9, 11, 7, 11], '#d8e4f8');
    },
  },
  chain: {
    glow: '#ffa0f0',
    base: '#481048',
    // Each link is 5 by 4 and starts 4 further right and down, so neighbours share one unit of
    // edge: the first ends at y = 6, where the second begins at x = 6.
    paint: (k) => {
      // As const keeps the pairs as tuples, so x and y are plain numbers and need no check.
      for (const [x, y] of [
        [2, 2],
        [6, 6],
        [10, 10],
      ] as const) {
        k.poly([x, y, x + 5, y, x + 5, y + 4, x, y + 4], '#ffe0f8');
        k.poly([x, y, x + 5, y, x + 2.5, y + 2.4], '#d060b0');
      }
    },
  },
  fenlash: {
    glow: '#e090ff',
    base: '#300850',
    paint: (k) => {
      bolt(k, '#f0b0ff');
      k.circ(3, 4, 1.6, W);
      k.circ(13, 12, 1.6, W);
    },
  },
  // Quillon
  quill: {
    glow: '#f0f0ff',
    base: '#202840',
    // The shaft lies over the white vane and runs on past its lower end as the nib.
    paint: (k) => {
      k.poly([1.4, 14.8, 6, 5, 14.8, 1, 11.4, 9.6], W);
      k.poly([1, 15.4, 9, 6, 10, 7, 2, 15.8], '#c08840');
    },
  },
  fan: {
    glow: '#ffc090',
    base: '#481c20',
    // Five feathers of length 13 spread from (2, 14). The middle one points along t = -0.8, up and
    // right since y grows downwards, and the outer ones along -1.48 and -0.12. Each is 0.16
    // radians wide at a spacing of 0.34, so ground shows between them.
    paint: (k) => {
      for (let a = -2; a <= 2; a++) {
        const t = -0.8 + a * 0.34;
        k.poly(
          [
            2,
            14,
            2 + 13 * Math.cos(t - 0.08),
            14 + 13 * Math.sin(t - 0.08),
            2 + 13 * Math.cos(t + 0.08),
            14 + 13 * Math.sin(t + 0.08),
          ],
          W,
        );
      }
    },
  },
  hop: {
    glow: '#a0ffc0',
    base: '#104830',
    paint: (k) => {
      k.poly([1, 9, 6, 3, 6, 6.4, 14.6, 6.4, 14.6, 11.6, 6, 11.6, 6, 15], '#c0ffd8');
    },
  },
  dot: {
    glow: '#ff7070',
    base: '#38080c',
    // The small white glint sits one unit up and left of the centre, over the red disc.
    paint: (k) => {
      k.circ(8, 8, 6.4, '#180408');
      k.circ(8, 8, 3.6, '#ff4040');
      k.circ(7, 7, 1.2, W);
    },
  },
  // Pimbrel
  syringe: {
    glow: '#90ffd0',
    base: '#084038',
    // The green filling goes last, as it lies inside the white barrel.
    paint: (k) => {
      k.poly([2, 11, 9, 4, 12, 7, 5, 14], W);
      k.poly([12.6, 2.4, 15.4, 0.6, 13.6, 3.4, 11, 6, 10, 5], '#a0b0b8');
      k.poly([4, 11.4, 7.4, 8, 8.6, 9.2, 5.2, 12.6], '#40e0a0');
    },
  },
  cross: {
    glow: '#ffb0b8',
    base: '#581020',
    paint: (k) => {
      k.poly([6, 2, 10, 2, 10, 6, 14, 6, 14, 10, 10, 10, 10, 14, 6, 14, 6, 10, 2, 10, 2, 6, 6, 6], W);
    },
  },
  policy: {
    glow: '#c0e0ff',
    base: '#143050',
    paint: (k) => {
      shield(k, '#4898f0');
      k.poly([5, 4, 11, 4, 11, 11, 5, 11], W);
      k.circ(10, 10.4, 1.9, '#ff5050');
    },
  },
  pimbrel: {
    glow: '#a0ffd8',
    base: '#0c4838',
    // This cross is smaller than the one under cross and sits at about y = 7.5, in the broad part
    // of the heart.
    paint: (k) => {
      heart(k, '#ff6080');
      k.poly([7, 4, 9, 4, 9, 6.6, 11.6, 6.6, 11.6, 8.6, 9, 8.6, 9, 11, 7, 11, 7, 8.6, 4.4, 8.6, 4.4, 6.6, 7, 6.6], W);
    },
  },
  // Vimmet
  scissors: {
    glow: '#e0ffd0',
    base: '#204820',
    // The blades mirror each other about x = 8, as 2 and 14 or 10.6 and 5.4 show. The lighter one
    // crosses over, and the grips cover both lower ends.
    paint: (k) => {
      k.poly([2, 1, 10.6, 10, 9, 11.4], '#d0dce4');
      k.poly([14, 1, 5.4, 10, 7, 11.4], '#e8f0f4');
      k.circ(4, 12.6, 2.6, '#ffb040');
      k.circ(12, 12.6, 2.6, '#ffb040');
    },
  },
  vimmet: {
    glow: '#c0ff90',
    base: '#1c4818',
    paint: (k) => {
      leaf(k, '#80e060');
    },
  },
  hedge: {
    glow: '#90e080',
    base: '#183c20',
    // The test on y picks out the one disc at (8, 7) as the lit top. Moving that disc means
    // changing the test as well.
    paint: (k) => {
      for (const [x, y] of [
        [4, 10],
        [8, 7],
        [12, 10],
        [8, 12],
      ] as const)
        k.circ(x, y, 4, y === 7 ? '#70d060' : '#40a048');
    },
  },
  oakrise: {
    glow: '#d0ff80',
    base: '#2c3c10',
    // The trunk goes first so that the leaf discs lap over its upper corners.
    paint: (k) => {
      k.poly([6.6, 8, 9.4, 8, 10.6, 15.6, 5.4, 15.6], '#a06838');
      for (const [x, y] of [
        [4, 6],
        [12, 6],
        [8, 3.6],
      ] as const)
        k.circ(x, y, 3.8, '#68c050');
    },
  },
  // Kelvor
  lance: {
    glow: '#ffc8a0',
    base: '#48202c',
    paint: (k) => {
      arrow(k, '#e8eef8');
      k.poly([2, 10, 6, 14, 3, 15, 1, 13], '#e04048');
    },
  },
  kelvor: {
    glow: '#ffe8a0',
    base: '#503c10',
    paint: (k) => {
      k.poly([2, 4, 9, 4, 14, 1, 14, 12, 9, 9, 2, 9], Y);
      k.poly([4, 9, 7, 9, 8, 14.6, 5, 14.6], '#c89030');
    },
  },
  hoof: {
    glow: '#e0c0a0',
    base: '#3c2418',
    paint: (k) => {
      k.poly([3, 1.4, 6, 1.4, 5.4, 10, 10.6, 10, 10, 1.4, 13, 1.4, 14, 11, 11, 15, 5, 15, 2, 11], '#d0d8e4');
    },
  },
  horse: {
    glow: '#fff0d8',
    base: '#483420',
    // The mane is laid over the head, and the eye comes last.
    paint: (k) => {
      k.poly([4, 15.4, 5, 8, 2, 9, 1, 6.4, 7, 2, 8, 0.4, 10, 2.4, 14, 6, 14.6, 15.4], '#f8f0e4');
      k.poly([9.4, 2, 15, 6, 15.4, 12, 12, 8], '#b07040');
      k.circ(6.6, 5, 0.9, '#201010');
    },
  },
  // Gulbarra
  tongue: {
    glow: '#ff90b0',
    base: '#481028',
    paint: (k) => {
      k.poly([1, 3, 8, 5, 13, 10, 15, 14, 11, 13, 6, 8, 1, 7], '#ff7098');
    },
  },
  scent: {
    glow: '#d0ff80',
    base: '#304010',
    paint: (k) => {
      k.poly([5, 7, 11, 7, 13, 15, 3, 15], '#b0e850');
      k.poly([6.6, 3, 9.4, 3, 9.4, 7, 6.6, 7], Y);
      k.circ(13, 3, 1.8, '#e0ffa0');
      k.circ(10.6, 1.6, 1.2, '#e0ffa0');
    },
  },
  mouth: {
    glow: '#ff8080',
    base: '#401010',
    // The dark opening sits 0.8 lower than the head, so the upper lip is 2.8 thick and the lower
    // 1.2. The tongue ends at y = 12.8, exactly at the opening's lower edge.
    paint: (k) => {
      k.ell(8, 8, 7.4, 6, '#70b048');
      k.ell(8, 8.8, 5.8, 4, '#601020');
      k.ell(8, 11, 3.4, 1.8, '#ff80a0');
    },
  },
  leap: {
    glow: '#c0ff90',
    base: '#1c4420',
    paint: (k) => {
      k.ell(9, 5, 5, 3.6, '#80c850');
      k.circ(11.6, 1.8, 1.7, '#80c850');
      k.circ(12, 1.8, 0.8, '#201010');
      k.poly([4, 6, 1, 15, 3.6, 12, 6, 8], '#60a840');
      k.poly([1, 15.6, 8, 13.8, 15, 15.6], Y);
    },
  },
  // Shivelle
  heel: {
    glow: '#ff90c8',
    base: '#480c34',
    paint: (k) => {
      k.poly([2, 2, 5, 2, 6, 8, 14.6, 12, 14.6, 14, 7, 14, 3.6, 9, 3.6, 14.6, 2, 14.6], '#ff50a0');
    },
  },
  veil: {
    glow: '#c0a0f0',
    base: '#201040',
    // The veil is slightly see-through, so the head disc, which reaches down to y = 9, still shows
    // through its top at y = 8.
    paint: (k) => {
      k.circ(8, 5, 4, '#d8c8ff');
      k.poly([3, 15, 4.6, 8, 11.4, 8, 13, 15], 'rgba(210,190,255,0.8)');
    },
  },
  dash: {
    glow: '#ffb0d0',
    base: '#481c30',
    paint: (k) => {
      arrow(k, '#ffc0e0');
      k.poly([0.4, 8, 5, 3.6, 5.8, 4.4, 1.4, 8.8], W);
    },
  },
  encore: {
    glow: '#ffd0f0',
    base: '#501048',
    // With four points the stars read as sparkles; the small ones come later and lie over the
    // large one.
    paint: (k) => {
      star(k, 8, 8, 7.6, '#ff70c0', 4);
      star(k, 3.6, 3.6, 2.8, W, 4);
      star(k, 12.6, 12.4, 2.8, W, 4);
    },
  },
  // Zipko
  parcel: { glow: '#ffd090', base: '#483010', paint: (k) => parcel(k) },
  box: {
    glow: '#ff9080',
    base: '#481410',
    // The mark is as wide as the ribbon at its top, 7 to 9, so it shows as red on white.
    paint: (k) => {
      parcel(k);
      k.poly([7, 5, 9, 5, 8.6, 10, 7.4, 10], '#e02020');
      k.circ(8, 12, 1.1, '#e02020');
    },
  },
  urgent: {
    glow: '#a0f0ff',
    base: '#0c3848',
    // The upper streak reaches x = 7 and the lower one 5, while the boot starts at 4, so painting
    // it last hides their ends.
    paint: (k) => {
      k.poly([1, 4, 7, 4, 7, 5.4, 1, 5.4], W);
      k.poly([0.4, 8, 5, 8, 5, 9.4, 0.4, 9.4], W);
      boot(k, '#ff9030');
    },
  },
  door: {
    glow: '#ffc080',
    base: '#3c2014',
    paint: (k) => {
      k.poly([3, 1, 13, 1, 13, 15, 3, 15], '#a86838');
      k.poly([5, 3, 11, 3, 11, 7, 5, 7], '#d89858');
      k.circ(11, 9.4, 1, Y);
    },
  },
  // Mirabo
  beam: {
    glow: '#a0fff0',
    base: '#084444',
    paint: (k) => {
      k.circ(3.6, 12.4, 3, Y);
      k.poly([4, 10, 14, 0.6, 15.4, 2, 6, 12], W);
    },
  },
  mirror: { glow: '#a0f0ff', base: '#0c3c50', paint: (k) => mirror(k) },
  swap: {
    glow: '#c0e8ff',
    base: '#142c50',
    // The upper arrow ends at y = 8 and the lower begins at 8.6, so a thin strip of ground parts
    // them.
    paint: (k) => {
      k.poly([1, 5, 10, 5, 10, 2, 15, 6.4, 10, 8, 1, 8], '#80f0ff');
      k.poly([15, 11, 6, 11, 6, 14, 1, 10, 6, 8.6, 15, 8.6], Y);
    },
  },
  hall: {
    glow: '#e0ffff',
    base: '#20304c',
    // Frames 5.2 wide stand 5 apart, so each later one overlaps its neighbour by 0.2.
    paint: (k) => {
      for (const x of [3, 8, 13]) {
        k.ell(x, 8, 2.6, 6.4, Y);
        k.ell(x, 8, 1.7, 5.4, '#b0f0ff');
      }
    },
  },
  // Personal spells
  flash: {
    glow: '#ffffc0',
    base: '#504810',
    paint: (k) => {
      star(k, 8, 8, 7.8, W, 8);
      star(k, 8, 8, 4, Y, 8);
    },
  },
  heal: {
    glow: '#a0ffb0',
    base: '#0c4420',
    paint: (k) => {
      k.poly([3, 3, 13, 3, 11.6, 15, 4.4, 15], '#d0f4ff');
      k.poly([3.6, 7, 12.4, 7, 11.4, 14, 4.6, 14], '#50b0f0');
    },
  },
  barrier: {
    glow: '#ffe0a0',
    base: '#503010',
    // The panels share one slant, and the test for x = 6 lights up the middle one.
    paint: (k) => {
      for (const x of [1, 6, 11]) k.poly([x, 2, x + 4, 3, x + 4, 14, x, 15], x === 6 ? '#ffd070' : '#e8a040');
    },
  },
  smite: {
    glow: '#ffe080',
    base: '#483808',
    paint: (k) => {
      k.poly([7, 8, 9, 8, 10, 15.6, 8, 15.6], '#a06830');
      k.poly([3, 1, 13, 1, 13, 8, 3, 8], '#ffd050');
      for (const x of [5, 8, 11]) k.poly([x - 0.4, 1, x + 0.4, 1, x + 0.4, 8, x - 0.4, 8], '#a87820');
    },
  },
  ignite: {
    glow: '#ff9050',
    base: '#500c08',
    paint: (k) => {
      k.ell(8, 6, 7, 5, W);
      k.poly([4, 9, 8, 9, 3, 15], W);
      k.poly([8, 2, 11, 6, 8, 9, 5, 6], '#ff5020');
    },
  },
  exhaust: {
    glow: '#c0b0e0',
    base: '#241c3c',
    paint: (k) => {
      k.poly([1, 2, 8, 2, 3.6, 7, 8, 7, 8, 8.6, 1, 8.6, 5.4, 3.6, 1, 3.6], '#e0d0ff');
      k.poly([8, 7, 15, 7, 10.6, 13, 15, 13, 15, 15, 8, 15, 12.4, 9, 8, 9], '#e0d0ff');
    },
  },
  ghost: {
    glow: '#c0e0ff',
    base: '#142440',
    paint: (k) => {
      boot(k, '#b0d8ff');
      k.poly([0.4, 4, 4, 6, 0.4, 8], W);
    },
  },
  cleanse: {
    glow: '#d0ffff',
    base: '#104848',
    paint: (k) => {
      drop(k, '#80e8f0');
      star(k, 11.6, 4, 3, W, 4);
    },
  },
  teleport: {
    glow: '#d0a0ff',
    base: '#281048',
    // The pale inner arch leaves a frame 2.4 wide at the sides, and both end at y = 15, so the
    // doorway is open at the foot.
    paint: (k) => {
      k.poly([3, 15, 3, 4, 8, 0.8, 13, 4, 13, 15], '#b878f0');
      k.poly([5.4, 15, 5.4, 5.4, 8, 3.6, 10.6, 5.4, 10.6, 15], '#fff0c0');
    },
  },
  // What others have given
  blue: { glow: '#80b0ff', base: '#102460', paint: (k) => drop(k, '#70a8ff') },
  red: {
    glow: '#ff9090',
    base: '#58080c',
    paint: (k) => {
      k.poly([5, 15, 5, 8, 11, 8, 11, 15], Y);
      k.poly([6, 8, 6, 3, 10, 1, 10, 8], '#f02848');
    },
  },
  vorgul: {
    glow: '#e0c0ff',
    base: '#28103c',
    // The head goes over the hat: its top at y = 5.4 covers the middle of the brim, which ends at
    // 6.4.
    paint: (k) => {
      k.poly([5, 1, 11, 1, 11, 5, 13.6, 5, 13.6, 6.4, 2.4, 6.4, 2.4, 5, 5, 5], '#180c20');
      k.circ(8, 10, 4.6, '#b0c080');
      k.circ(9.6, 9.6, 1.7, W);
      k.circ(9.8, 9.6, 0.8, '#401020');
    },
  },
  regen: { glow: '#90ffa0', base: '#0c4018', paint: (k) => heart(k, '#50e070') },
  dragon: {
    glow: '#ffa0d0',
    base: '#500c38',
    paint: (k) => {
      k.poly([1, 12, 4, 4, 7, 7, 10, 1.4, 12, 6, 15.4, 7, 12, 11, 8, 10.6, 6, 15], '#ff60a8');
      k.circ(11.6, 7.4, 0.9, Y);
    },
  },
};
